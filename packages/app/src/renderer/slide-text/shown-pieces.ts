/**
 * Which letters on the slide show the words of an object. Words whose pieces come in or go out may be drawn apart: the
 * line keeps their place, and a copy that is bound to that place shows them.
 */
import { TEXT_PIECE_COPY_CLASS, TEXT_PIECE_LINE_CLASS, TEXT_PIECE_UNSEEN_CLASS } from '@velmora/core/markup/vocabulary';
import { measurableTextNodes, textNodes } from './text-nodes.ts';

/** A part of a text of the object, and where it is seen. */
export interface ShownPiece {
  readonly from: number;
  readonly to: number;
  readonly text: Text;
  /** Where the piece begins in `text`. */
  readonly at: number;
  /** It isn't seen anywhere: then `text` is the object's own. */
  readonly unseen?: true;
}

/** For each text of the object that isn't simply seen where it stands, its pieces in their order. */
export function shownTextPieces(object: Element): ReadonlyMap<Text, readonly ShownPiece[]> {
  const copies = drawnApart(object);
  const pieces = new Map<Text, readonly ShownPiece[]>();
  for (const text of measurableTextNodes(object)) {
    const shown = shownParts(text, 0, text.length, copies);
    if (shown.length !== 1 || shown[0]!.text !== text || shown[0]!.unseen) pieces.set(text, shown);
  }
  return pieces;
}

/** By the element that keeps their place in the line: the letters that are seen instead. */
type Copies = ReadonlyMap<Element, readonly Text[]>;

function drawnApart(object: Element): Copies {
  const blocks = new Map<Element, Map<string, Element>>();
  const copies = new Map<Element, readonly Text[]>();
  for (const copy of object.querySelectorAll<HTMLElement>(`.${TEXT_PIECE_COPY_CLASS}`)) {
    const block = copy.parentElement!;
    if (!blocks.has(block)) blocks.set(block, placesIn(block)); // names of places count within a block
    const place = blocks.get(block)!.get(copy.style.getPropertyValue('position-anchor'));
    if (place) copies.set(place, copy.getClientRects().length > 0 ? textNodes(copy) : []);
  }
  return copies;
}

function placesIn(block: Element): Map<string, Element> {
  const places = [...block.querySelectorAll<HTMLElement>(`.${TEXT_PIECE_LINE_CLASS}`)];
  return new Map(places.map((place) => [place.style.getPropertyValue('anchor-name'), place]));
}

/** A letter of a word that is drawn apart may be drawn apart once more. */
function shownParts(text: Text, from: number, to: number, copies: Copies): readonly ShownPiece[] {
  const place = text.parentElement!.closest(`.${TEXT_PIECE_LINE_CLASS},.${TEXT_PIECE_UNSEEN_CLASS}`);
  if (!place) return [{ from, to, text, at: from }];
  const unseen = { from, to, text, at: from, unseen: true } as const;
  const copy = copies.get(place);
  if (!copy || copy.length === 0) return [unseen];

  let before = 0;
  for (const each of textNodes(place)) {
    if (each === text) break;
    before += each.length;
  }
  const pieces: ShownPiece[] = [];
  let start = -before - joinerLength(copy[0]!); // in the text, where the next letters of the copy begin
  for (const each of copy) {
    const [first, last] = [Math.max(from, start), Math.min(to, start + each.length)];
    if (first < last) {
      const parts = shownParts(each, first - start, last - start, copies);
      const own = start;
      pieces.push(
        ...parts.map((part): ShownPiece => {
          const range = { from: part.from + own, to: part.to + own };
          return part.unseen ? { ...range, text, at: range.from, unseen: true } : { ...part, ...range };
        }),
      );
    }
    start += each.length;
  }
  return pieces;
}

/** Letters that are joined to those beside them are drawn behind a joiner. */
const joinerLength = ({ data }: Text): number => (data.startsWith('\u200d') ? 1 : 0);
