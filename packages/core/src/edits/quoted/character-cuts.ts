/**
 * Where a text may be cut without breaking a character in two.
 *
 * Texts are long and places few, so only what stands around a place is looked at: between two plain letters there is
 * always a cut, and from there on the rules for characters look no further back.
 */
import { partitionPoint } from '../../base/data/lists.ts';
import { segmenter } from '../../base/text/segmenter.ts';

export class CharacterCuts {
  readonly #text: string;
  /** The cuts between two certain ones, as they were worked out last. */
  #known: readonly number[] = [0];

  constructor(text: string) {
    this.#text = text;
  }

  /** Whether the text can be cut there. Line ends and joined letters can be edited apart. */
  has(place: number): boolean {
    if (this.#isCertain(place) || this.#isLoose(place)) return true;
    const cuts = this.#around(place);
    return cuts[partitionPoint(0, cuts.length, (index) => cuts[index]! < place)] === place;
  }

  /** The nearest cut at the place or before it. */
  before(place: number): number {
    let cut = place;
    while (!this.has(cut)) cut -= 1;
    return cut;
  }

  /** The nearest cut at the place or behind it. */
  after(place: number): number {
    let cut = place;
    while (!this.has(cut)) cut += 1;
    return cut;
  }

  #isCertain(place: number): boolean {
    const text = this.#text;
    if (place <= 0 || place >= text.length) return true;
    const [before, after] = [text.charCodeAt(place - 1), text.charCodeAt(place)];
    return isPlain(before) && isPlain(after) && !(before === CARRIAGE_RETURN && after === LINE_FEED);
  }

  #isLoose(place: number): boolean {
    const after = this.#text.charCodeAt(place);
    return after === NON_JOINER || (after === LINE_FEED && this.#text.charCodeAt(place - 1) === CARRIAGE_RETURN);
  }

  #around(place: number): readonly number[] {
    if (place > this.#known[0]! && place < this.#known.at(-1)!) return this.#known;
    let [start, end] = [place, place];
    while (!this.#isCertain(start)) start -= 1;
    while (!this.#isCertain(end)) end += 1;
    const cuts = charactersOf(this.#text.slice(start, end)).map(({ index }) => start + index);
    return (this.#known = [...cuts, end]);
  }
}

/** Of a text that begins and ends with whole ones. */
export function charactersOf(text: string): { readonly segment: string; readonly index: number }[] {
  return Array.from(segmenter('und', 'grapheme').segment(text));
}

const [LINE_FEED, CARRIAGE_RETURN, NON_JOINER] = [0x0a, 0x0d, 0x200c];

/** Letters that never join with one another: those of Latin, Greek, Cyrillic, Japanese and Chinese. */
function isPlain(code: number): boolean {
  return (
    code < 0x300 ||
    (code >= 0x370 && code <= 0x482) ||
    (code >= 0x3041 && code <= 0x3096) ||
    (code >= 0x30a1 && code <= 0x30fa) ||
    (code >= 0x4e00 && code <= 0x9fff)
  );
}
