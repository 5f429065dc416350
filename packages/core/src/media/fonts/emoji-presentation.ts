/**
 * Which characters a font has as emoji. A character such as ☺ can be text or a colour picture; U+FE0F after it asks for
 * the picture, and a font that has one says so in the variation sequences of its character map.
 */
import { viewOf } from '../bytes.ts';
import { tableBytes, tableDirectory } from './sfnt.ts';

const EMOJI_SELECTOR = 0xfe0f;

/** As many code points as there are. A damaged table could name the same ones without end. */
const MOST_CODE_POINTS = 0x110000;

/** The code points that the font, a single one and no collection, has as emoji. */
export function emojiPresentationCodePoints(font: Uint8Array): ReadonlySet<number> {
  const emoji = new Set<number>();
  let read = 0;
  for (const codePoint of variantCodePoints(variationSequences(font))) {
    if (++read > MOST_CODE_POINTS) break;
    emoji.add(codePoint);
  }
  return emoji;
}

/** The subtable of variation sequences, up to the end of the character map; a map has at most one. */
function variationSequences(font: Uint8Array): DataView {
  const map = tableBytes(font, tableDirectory(font).get('cmap'));
  const view = viewOf(map);
  const count = map.length < 4 ? 0 : view.getUint16(2);
  for (let record = 4; record < 4 + count * 8 && record + 8 <= map.length; record += 8) {
    const start = view.getUint32(record + 4);
    if (start + 10 <= map.length && view.getUint16(start) === 14) return viewOf(map.subarray(start));
  }
  return new DataView(new ArrayBuffer(0));
}

function* variantCodePoints(sequences: DataView): Generator<number> {
  const length = sequences.byteLength;
  const count = length < 10 ? 0 : sequences.getUint32(6);
  for (let record = 10; record < 10 + count * 11 && record + 11 <= length; record += 11) {
    if (uint24(sequences, record) !== EMOJI_SELECTOR) continue;
    // Ranges of characters that look so anyway, and characters that have a glyph of their own for it.
    for (const range of entries(sequences, sequences.getUint32(record + 3), 4)) {
      const start = uint24(sequences, range);
      for (let more = 0; more <= sequences.getUint8(range + 3); more++) yield start + more;
    }
    for (const mapping of entries(sequences, sequences.getUint32(record + 7), 5)) yield uint24(sequences, mapping);
  }
}

/** Where the entries of a counted list begin, as far as the table reaches. An offset of 0 stands for no list. */
function* entries(sequences: DataView, offset: number, size: number): Generator<number> {
  if (offset === 0 || offset + 4 > sequences.byteLength) return;
  const end = offset + 4 + sequences.getUint32(offset) * size;
  for (let at = offset + 4; at < end && at + size <= sequences.byteLength; at += size) yield at;
}

function uint24(view: DataView, at: number): number {
  return (view.getUint16(at) << 8) | view.getUint8(at + 2);
}
