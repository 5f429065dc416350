/** GIF: a screen with a size, then blocks, whose data comes in strings of short pieces that an empty one ends. */
import { latin1, viewOf } from '../../bytes.ts';
import type { PictureSize } from '../types.ts';

const EXTENSION = 0x21;
const GRAPHIC_CONTROL = 0xf9;
const IMAGE = 0x2c;

export function gifSize(head: Uint8Array): PictureSize | undefined {
  if (head.length < 10 || !beginsGif(head)) return undefined;
  return { width: viewOf(head).getUint16(6, true), height: viewOf(head).getUint16(8, true) };
}

/**
 * Where the data of the first picture ends, given the beginning of a file. "more": it ends further on than these
 * bytes go. Nothing: this is no GIF that can be shown.
 */
export function gifFirstFrameEnd(bytes: Uint8Array): number | 'more' | undefined {
  if (bytes.length < 6) return 'more';
  if (!beginsGif(bytes)) return undefined;
  if (bytes.length < 13) return 'more';
  const view = viewOf(bytes);
  const width = view.getUint16(6, true);
  const height = view.getUint16(8, true);
  if (width === 0 || height === 0) return undefined;

  const sharedColors = colorTableLength(bytes[10]!);
  let at: number | 'more' = 13 + sharedColors;
  while (at !== 'more' && at < bytes.length) {
    const block = bytes[at];
    if (block === IMAGE) return imageEnd(bytes, at + 1, { width, height }, sharedColors > 0);
    if (block !== EXTENSION) return undefined;

    if (at + 1 >= bytes.length) return 'more';
    const data: number = at + 2;
    const end = piecesEnd(bytes, data);
    if (bytes[at + 1] === GRAPHIC_CONTROL && data < bytes.length) {
      if (bytes[data] !== 4 || (end !== 'more' && end !== data + 6)) return undefined;
    }
    at = end;
  }
  return 'more';
}

function imageEnd(
  bytes: Uint8Array,
  start: number,
  screen: PictureSize,
  hasColors: boolean,
): number | 'more' | undefined {
  if (start + 9 > bytes.length) return 'more';
  const view = viewOf(bytes);
  const [left, top, width, height] = [0, 2, 4, 6].map((at) => view.getUint16(start + at, true)) as [
    number,
    number,
    number,
    number,
  ];
  if (width === 0 || height === 0 || left + width > screen.width || top + height > screen.height) return undefined;
  const ownColors = colorTableLength(bytes[start + 8]!);
  if (!hasColors && ownColors === 0) return undefined;

  const data = start + 9 + ownColors;
  if (data + 2 > bytes.length) return 'more';
  const codeSize = bytes[data]!;
  if (codeSize < 2 || codeSize > 8 || bytes[data + 1] === 0) return undefined;
  return piecesEnd(bytes, data + 1);
}

/** The length of the colour table that the flags announce: 0 when they announce none. */
function colorTableLength(flags: number): number {
  return flags & 0x80 ? 3 * 2 ** ((flags & 7) + 1) : 0;
}

function piecesEnd(bytes: Uint8Array, start: number): number | 'more' {
  let at = start;
  while (at < bytes.length) {
    const length = bytes[at]!;
    at += 1 + length;
    if (length === 0) return at;
  }
  return 'more';
}

function beginsGif(bytes: Uint8Array): boolean {
  return /^GIF8[79]a$/.test(latin1(bytes, 0, 6));
}
