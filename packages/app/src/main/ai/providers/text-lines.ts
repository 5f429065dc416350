/** The text of an answer, line by line, while it still comes. */
import { tooLong } from '../chats/refused-answers.ts';
import { Refusal } from './failures.ts';
import { LONGEST_ANSWER } from './requests.ts';

/**
 * Each line with its line feed; the last one may lack it. Whoever stops reading closes the connection. One that breaks
 * fails with a `Refusal`, and one that never ends is left.
 */
export async function* textLines(
  body: ReadableStream<Uint8Array>,
  signal: AbortSignal | undefined,
): AsyncGenerator<string, void> {
  const decoder = new TextDecoder();
  const reader = body.getReader();
  /** Pieces of a line that hasn't ended: joined once, however many they are. */
  let open: string[] = [];
  let length = 0;
  try {
    for (;;) {
      signal?.throwIfAborted();
      const { done, value } = await reader.read().catch((cause: unknown) => {
        signal?.throwIfAborted();
        throw new Refusal({ cause });
      });
      length += value?.length ?? 0;
      if (length > LONGEST_ANSWER) throw tooLong();
      const text = done ? decoder.decode() : decoder.decode(value, { stream: true });
      let start = 0;
      for (let end = text.indexOf('\n'); end >= 0; end = text.indexOf('\n', start)) {
        yield open.join('') + text.slice(start, end + 1);
        open = [];
        start = end + 1;
      }
      if (start < text.length) open.push(text.slice(start));
      if (!done) continue;
      if (open.length > 0) yield open.join('');
      return;
    }
  } finally {
    await reader.cancel().catch(() => undefined); // it broke already
    reader.releaseLock();
  }
}
