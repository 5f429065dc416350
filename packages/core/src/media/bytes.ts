/** Numbers at places in the bytes. Whoever asks has checked that they are there. */
export function viewOf(bytes: Uint8Array): DataView {
  return new DataView(bytes.buffer, bytes.byteOffset, bytes.byteLength);
}

/** The bytes as characters, one each: the names of chunks, boxes and markers, and whole photos. */
export function latin1(bytes: Uint8Array, start = 0, end = bytes.length): string {
  let text = '';
  for (let at = start; at < end; at += AT_ONCE) {
    const some = bytes.subarray(at, Math.min(at + AT_ONCE, end));
    text += String.fromCharCode.apply(null, some as unknown as number[]);
  }
  return text;
}

/** One by one, a photo would take seconds. A call takes no more arguments than it has room for. */
const AT_ONCE = 8192;

export function latin1Bytes(text: string): Uint8Array {
  const bytes = new Uint8Array(text.length);
  for (let at = 0; at < text.length; at++) bytes[at] = text.charCodeAt(at);
  return bytes;
}

export function joinedBytes(pieces: readonly Uint8Array[]): Uint8Array {
  const joined = new Uint8Array(pieces.reduce((length, piece) => length + piece.length, 0));
  let at = 0;
  for (const piece of pieces) {
    joined.set(piece, at);
    at += piece.length;
  }
  return joined;
}
