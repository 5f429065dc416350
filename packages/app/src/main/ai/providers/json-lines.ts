/** Records of JSON, one a line. Whatever else stands there is passed over. */
import { isRecord, type PlainRecord } from '@velmora/core/base/data/plain-data';
import { textLines } from './text-lines.ts';

export async function* jsonLines(
  body: ReadableStream<Uint8Array>,
  signal: AbortSignal | undefined,
): AsyncGenerator<PlainRecord, void> {
  for await (const line of textLines(body, signal)) {
    const value = parsed(line);
    if (isRecord(value)) yield value;
  }
}

export function parsed(json: string): unknown {
  try {
    return JSON.parse(json);
  } catch {
    return undefined;
  }
}
