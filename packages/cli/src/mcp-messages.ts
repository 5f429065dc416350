/** The messages that a client of `velc mcp` sends, a line each. One that is too long is refused, and the next ones come through. */

/** How much of a refused message is kept at both of its ends: enough to read whom to answer. */
const END_BYTES = 1024;

/** @param refuse is given the id of a message that is longer than `most` bytes, as JSON; nothing when it shows none */
export async function* clientMessages(
  input: AsyncIterable<Uint8Array | string>,
  most: number,
  refuse: (id: string | undefined) => void,
): AsyncGenerator<Buffer> {
  let parts: Buffer[] = [];
  let length = 0;
  for await (const chunk of input) {
    let rest = Buffer.from(chunk);
    while (rest.length > 0) {
      const end = rest.indexOf('\n') + 1;
      const part = end > 0 ? rest.subarray(0, end) : rest;
      rest = rest.subarray(part.length);
      length += part.length;
      parts.push(part);
      if (length > most) parts = endsOf(Buffer.concat(parts));
      if (end === 0) continue;
      if (length > most) refuse(messageId(Buffer.concat(parts).toString()));
      else yield Buffer.concat(parts);
      [parts, length] = [[], 0];
    }
  }
}

function endsOf(message: Buffer): Buffer[] {
  if (message.length <= 2 * END_BYTES) return [message];
  return [Buffer.from(message.subarray(0, END_BYTES)), Buffer.from(message.subarray(-END_BYTES))];
}

/** Clients write it before the parameters or behind them. */
function messageId(message: string): string | undefined {
  const [, first] = /^\{(?:"jsonrpc":"2\.0",)?"id":(\d+|"[^"\\]*")/.exec(message) ?? [];
  return first ?? /"id":(\d+|"[^"\\]*")(?:,"jsonrpc":"2\.0")?\}\s*$/.exec(message)?.[1];
}
