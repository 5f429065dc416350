/**
 * Texts as UTF-8, read strictly: a file that isn't UTF-8 is refused, since replacement characters would be
 * written back over the author's words.
 */

export class InvalidUtf8Error extends TypeError {
  constructor(file: string, options?: ErrorOptions) {
    super(`${file} is not valid UTF-8`, options);
    this.name = 'InvalidUtf8Error';
  }
}

/** The text without a leading byte order mark. The file name is for the refusal. */
export function decodeUtf8(bytes: Uint8Array, file: string): string {
  return withoutByteOrderMark(decodeUtf8KeepingMark(bytes, file));
}

export function decodeUtf8KeepingMark(bytes: Uint8Array, file: string): string {
  try {
    return new TextDecoder('utf-8', { fatal: true, ignoreBOM: true }).decode(bytes);
  } catch (error) {
    // Anything but a type error tells of something else, such as a text longer than texts can be.
    throw error instanceof TypeError ? new InvalidUtf8Error(file, { cause: error }) : error;
  }
}

export function withoutByteOrderMark(text: string): string {
  return text.startsWith('\ufeff') ? text.slice(1) : text;
}

/** How many bytes the text takes, counted without encoding it. */
export function utf8Length(text: string): number {
  let bytes = text.length;
  for (let at = 0; at < text.length; at++) {
    const unit = text.charCodeAt(at);
    if (unit < 0x80) continue;
    bytes += unit < 0x800 ? 1 : 2;
    if (surrogatePair(unit, text.charCodeAt(at + 1))) at++; // 4 bytes for the two units
  }
  return bytes;
}

function surrogatePair(high: number, low: number): boolean {
  return high >= 0xd800 && high <= 0xdbff && low >= 0xdc00 && low <= 0xdfff;
}

/** Whether the text can be written as UTF-8: no half of a character stands alone. */
export function wellFormedText(text: string): boolean {
  return text.isWellFormed();
}

/** The offset of the first half of a character that stands alone, or −1. */
export function unpairedSurrogateIn(text: string): number {
  return text.isWellFormed() ? -1 : text.search(/\p{Surrogate}/u);
}
