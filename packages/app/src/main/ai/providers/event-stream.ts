/** Server-sent events whose data is JSON. An event ends with a blank line: one that the stream leaves open never came. */
import { isRecord, type PlainRecord } from '@velmora/core/base/data/plain-data';
import { parsed } from './json-lines.ts';
import { textLines } from './text-lines.ts';

export async function* streamedEvents(
  body: ReadableStream<Uint8Array>,
  signal: AbortSignal | undefined,
): AsyncGenerator<PlainRecord, void> {
  let data: string[] = [];
  for await (const line of textLines(body, signal)) {
    if (line === '\n' || line === '\r\n') {
      const event = parsed(data.join('\n'));
      data = [];
      if (isRecord(event)) yield event;
    } else if (line.startsWith('data:')) data.push(line.slice(5).trim());
  }
}
