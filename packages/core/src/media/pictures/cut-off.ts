/**
 * Whether a picture's file ends before the picture does, as after a download that broke off. Browsers draw what there is of
 * it, and leave the rest empty.
 */
import { viewOf } from '../bytes.ts';
import { PNG_SIGNATURE } from './headers/png.ts';

/** Only PNG and JPEG files tell where they end; of others it isn't known. */
export function isCutOff(bytes: Uint8Array): boolean {
  if (PNG_SIGNATURE.every((byte, at) => bytes[at] === byte)) return isPngCutOff(bytes);
  return bytes[0] === 0xff && bytes[1] === 0xd8 && isJpegCutOff(bytes);
}

/** Each chunk says how long it is, and a last one without data ends the picture. */
function isPngCutOff(bytes: Uint8Array): boolean {
  const view = viewOf(bytes);
  for (let at = PNG_SIGNATURE.length; at + 12 <= bytes.length; at += 12 + view.getUint32(at)) {
    if (view.getUint32(at + 4) === IEND) return false;
  }
  return true;
}

const IEND = 0x49454e44;

/** Segments say how long they are; the picture's data goes on until a marker that isn't a part of it. */
function isJpegCutOff(bytes: Uint8Array): boolean {
  const view = viewOf(bytes);
  let at = 2;
  while (at + 4 <= bytes.length) {
    if (bytes[at] !== 0xff) return false; // nobody knows what this is
    const marker = bytes[at + 1]!;
    if (marker === 0xd9) return false;
    at += marker === 0xff ? 1 : 2 + view.getUint16(at + 2);
    if (marker === 0xda) at = dataEnd(bytes, at);
  }
  return bytes[at] !== 0xff || bytes[at + 1] !== 0xd9;
}

function dataEnd(bytes: Uint8Array, start: number): number {
  let at = bytes.indexOf(0xff, start);
  while (at >= 0 && isData(bytes[at + 1])) at = bytes.indexOf(0xff, at + 1);
  return at < 0 ? bytes.length : at;
}

/** A byte of the data itself, or the mark between two stretches of it. */
const isData = (next: number | undefined): boolean =>
  next === 0 || next === 0xff || (next !== undefined && next >= 0xd0 && next <= 0xd7);
