/** The text of an answer, line by line, while it still comes. */

/**
 * Each line with its line feed; the last one may lack it. Whoever stops reading closes the connection.
 */
export async function* textLines(
  body: ReadableStream<Uint8Array>,
  signal: AbortSignal | undefined,
): AsyncGenerator<string, void> {
  const decoder = new TextDecoder();
  const reader = body.getReader();
  /** Pieces of a line that hasn't ended: joined once, however many they are. */
  let open: string[] = [];
  try {
    for (;;) {
      signal?.throwIfAborted();
      const { done, value } = await reader.read();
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
