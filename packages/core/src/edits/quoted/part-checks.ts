/**
 * Quoted edits of a presentation's parts, and what the parts must still be afterwards: JSON where JSON stands, words in
 * the part of their slide, and a marker for every slide. Nobody deletes a slide by quoting a little too much.
 */
import { englishList } from '../../messages/english/words.ts';
import { AgentError } from '../../messages/request-errors.ts';
import {
  type DeckMarkers,
  firstPageMarker,
  firstSlideLine,
  type PairPages,
  type PairPart,
  readDeckMarkers,
} from '../../presentation/file/pair-pages.ts';
import type { PresentationRecord } from '../../presentation/file/records.ts';
import { applyQuotedEdit, type QuotedEdit } from './quoted-edits.ts';

export interface PartEdit extends QuotedEdit {
  /** Absent for the deck's own part. */
  readonly slideId?: string;
  readonly file: keyof PairPart;
}

export interface EditedParts extends PairPages {
  /** Whether the deck's own part was edited, and the slides whose parts were. */
  readonly touched: { readonly deck: boolean; readonly pages: readonly string[] };
}

/**
 * Read for a slide that is marked but has no parts yet; an edit with an empty quote can then fill
 * it.
 */
const EMPTY: PairPart = { md: '', velc: '' };

/** @param document numbers the slides for whoever reads a refusal */
export function applyPartEdits(
  given: PairPages,
  edits: readonly PartEdit[],
  document: Pick<PresentationRecord, 'slides'>,
): EditedParts {
  let { deck } = given;
  const pages = new Map(given.pages);
  const touched = new Set<string>();
  let marked: ReadonlySet<string> | undefined;
  // Edits apply in order, and each quotes the text that those before it left. What the parts must
  // be is checked once, behind the loop, so a marker may be missing or JSON broken between two
  // edits of one call.
  for (const [index, { slideId, file, ...edit }] of edits.entries()) {
    if (slideId === undefined) {
      deck = { ...deck, [file]: applyQuotedEdit(deck[file], edit, index, `the deck’s ${file} part`) };
      // Markers are read from the md part alone, so an edit of velc leaves the set valid. It is
      // built again once a slide's edit needs it.
      if (file === 'md') marked = undefined;
      continue;
    }
    marked ??= new Set(readDeckMarkers(deck.md).pages);
    // The marker must stand there by now: an edit that adds it has to come before those that fill
    // the slide.
    if (!marked.has(slideId)) {
      const words = `The deck’s md part marks no slide "${slideId}": add <!-- slide: ${slideId} --> there first.`;
      throw new AgentError('unknown-target', words, { edit: { index, found: 0 } });
    }
    const page = pages.get(slideId) ?? EMPTY;
    const part = `slide "${slideId}"’s ${file} part`;
    pages.set(slideId, { ...page, [file]: applyQuotedEdit(page[file], edit, index, part) });
    touched.add(slideId);
  }
  // Compares objects, not texts: each edit of the deck makes a new object, so one that writes the
  // same words back still counts as touched.
  const edited = { deck, pages, touched: { deck: deck !== given.deck, pages: [...touched] } };
  const deckWords = edits.some(({ slideId, file }) => slideId === undefined && file === 'md');
  const refusal = partsRefusal(given, edited, document, deckWords);
  if (refusal !== undefined) throw new AgentError('refused', refusal);
  return edited;
}

function partsRefusal(
  before: PairPages,
  { deck, pages, touched }: EditedParts,
  document: Pick<PresentationRecord, 'slides'>,
  deckWords: boolean,
): string | undefined {
  // The deck is checked if either of its parts was edited, and left alone otherwise. An empty velc
  // part is refused here, because JSON.parse throws on an empty text; further down, that of a
  // slide passes.
  const problem = touched.deck ? jsonProblem(deck.velc) : undefined;
  if (problem !== undefined) return `The deck’s velc part isn’t JSON: ${problem}.`;
  const misplaced = touched.deck ? firstSlideLine(deck.md) : undefined;
  if (misplaced) {
    const { line, marker, slideId } = misplaced;
    const way = `Write those words in an edit with slideId "${slideId}" and file md.`;
    return `The deck’s md part has "${line}" after ${marker}. ${way}`;
  }
  const markers = readDeckMarkers(deck.md);
  for (const id of touched.pages) {
    const refusal = markerEditRefusal(id, pages.get(id)!.md, markers);
    if (refusal !== undefined) return refusal;
  }
  // Without an edit of the deck's md part no marker can have gone, and each touched slide was
  // found marked in the loop.
  if (deckWords) {
    const duplicate = markers.errors.find(({ code }) => code === 'duplicate-slide-marker');
    if (duplicate) return duplicate.message;
    const refusal = droppedSlidesRefusal(readDeckMarkers(before.deck.md), markers, touched.pages, { pages, document });
    if (refusal !== undefined) return refusal;
  }
  for (const id of touched.pages) {
    const { velc } = pages.get(id)!;
    const wrong = velc === '' ? undefined : jsonProblem(velc);
    if (wrong !== undefined) return `"${id}"’s velc part isn’t JSON: ${wrong}.`;
  }
  return undefined;
}

/**
 * Gives the parser's own message, or nothing if the text parses. Any JSON value will do here, even
 * a bare number.
 */
function jsonProblem(text: string): string | undefined {
  try {
    JSON.parse(text);
    return undefined;
  } catch (error) {
    return (error as SyntaxError).message;
  }
}

/** A marker that would begin another slide in the middle of this one. */
function markerEditRefusal(slideId: string, page: string, deck: DeckMarkers): string | undefined {
  const found = firstPageMarker(page);
  if (!found) return undefined;
  const { marker, id, section } = found;
  const there = `Slide "${slideId}"’s md part has ${marker}.`;
  // Sections and slides have separate lists of markers, so an id counts as known only among
  // markers of its own kind.
  if ((section ? deck.sections : deck.pages).includes(id)) {
    return `${there} The deck’s md part already has that marker. Leave it out of the slide’s md part.`;
  }
  const what = section ? 'that marker and its heading' : 'that marker';
  return `${there} Write ${what} in the deck’s md part with an edit that has no slideId.`;
}

/**
 * Looks for slides that were marked before or edited in this call, have no marker now and aren't
 * blank. The edited ones are included because a call can add a marker, fill the slide and take the
 * marker out again; the markers from before don't show that slide.
 */
function droppedSlidesRefusal(
  before: DeckMarkers,
  after: DeckMarkers,
  touched: readonly string[],
  { pages, document }: Pick<PairPages, 'pages'> & { readonly document: Pick<PresentationRecord, 'slides'> },
): string | undefined {
  const marked = new Set(after.pages);
  const holdsAnything = ({ md, velc }: PairPart) => md.trim() !== '' || velc.trim() !== '';
  const dropped = [...new Set([...before.pages, ...touched])].filter(
    (id) => !marked.has(id) && holdsAnything(pages.get(id) ?? EMPTY),
  );
  if (dropped.length === 0) return undefined;
  // An error of a kind that the deck didn't have before goes first: its message is told in place
  // of the one about lost slides.
  const known = new Set(before.errors.map(({ code }) => code));
  const problem = after.errors.find(({ code }) => !known.has(code));
  if (problem) return problem.message;

  const numbers = new Map(document.slides.map(({ id }, index) => [id, index + 1]));
  const lost = dropped.filter((id) => numbers.has(id));
  // If the document knows some of the dropped slides, the words name those alone, and the count
  // must follow. With one known and one new slide dropped, lost.length is 1 and the sentence stays
  // in the singular.
  const isOne = (lost.length || dropped.length) === 1;
  const [slides, them, markers] = isOne ? ['slide', 'it', 'its marker'] : ['slides', 'them', 'their markers'];
  const because = `because the edits take ${markers} out of the deck’s md part.`;
  if (lost.length === 0) {
    const goes = isOne ? 'the slide goes' : 'the slides go';
    const names = englishList(dropped.map((id) => `"${id}"`));
    const way = `Write ${markers} where ${goes} in the same call, or leave ${isOne ? 'the slide' : 'the slides'} out of the call.`;
    return `VelMora would drop ${slides} ${names} with everything on ${them} ${because} ${way}`;
  }
  const names = englishList(lost.map((id) => `"${id}" (${numbers.get(id)})`));
  const place = isOne ? 'its new place' : 'their new places';
  return (
    `VelMora would delete ${slides} ${names} with everything on ${them} ${because} To move the ${slides}, write ` +
    `${markers} in ${place} in the same call. To delete the ${slides}, run the command delete-slide on ${them}.`
  );
}
