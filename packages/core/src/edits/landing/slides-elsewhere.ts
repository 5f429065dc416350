/**
 * What slides are called in another presentation, so that links find them there. Slides often go over one after the
 * other, and a link may arrive before its target or after it.
 */
import { isPlainRecord, namedRecord, ownEntry } from '../../base/data/plain-data.ts';
import { derivedId, idStem } from '../../base/text/stable-ids.ts';
import type { SlideRecord } from '../../presentation/file/records.ts';
import { SLIDE_LINK_PREFIX } from '../../scene/link-reader.ts';

/** A presentation, with the words of slides of its own by their ids. */
export interface KnownSlides {
  readonly id: string;
  readonly words: Readonly<Record<string, readonly string[]>>;
}

export interface Crossing {
  /** Where copies come from: the slides to which links lead that part from them on the way. */
  readonly from: KnownSlides;
  readonly here: KnownSlides;
}

export function wordsBySlide(slides: readonly SlideRecord[]): KnownSlides['words'] {
  return namedRecord(slides.map(({ id, text }) => [id, Object.values(text)]));
}

/** What a clipboard says of them. Any web page can write there. */
export function readKnownSlides(value: unknown): KnownSlides {
  const { id, words } = isPlainRecord(value) ? value : {};
  const entries = isPlainRecord(words) ? Object.entries(words) : [];
  const known = entries.filter((entry): entry is [string, string[]] => Array.isArray(entry[1]));
  return { id: String(id), words: namedRecord(known) };
}

const LINK = new RegExp(`${SLIDE_LINK_PREFIX}([a-z0-9-]+)`, 'g');

/** The ids of slides to which something in the record leads. Words that only look like a link count as one. */
export function linkedSlideIds(record: unknown): ReadonlySet<string> {
  return new Set([...JSON.stringify(record).matchAll(LINK)].map(([, id]) => id!));
}

/** Where a link leads here whose slide doesn't come along. If that isn't here yet, it will get this id. */
export function linkedIdHere(id: string, { from, here }: Crossing): string {
  const elsewhere = idElsewhere(from.id, id);
  if (ownEntry(here.words, elsewhere)) return elsewhere;
  const own = Object.keys(here.words).find((each) => isFromHere(id, each, here));
  return own ?? (saysTheSame(ownEntry(from.words, id), ownEntry(here.words, id)) ? id : elsewhere);
}

/**
 * The id by which links find a slide that arrives; nothing for one that may get any.
 *
 * @param awaited slides that aren't here, though links lead to them
 */
export function awaitedId(id: string, { from, here }: Crossing, awaited: ReadonlySet<string>): string | undefined {
  const elsewhere = idElsewhere(from.id, id);
  if (awaited.has(elsewhere)) return elsewhere;
  const own = [...awaited].find((each) => isFromHere(id, each, here));
  return own ?? (elsewhere === id || ownEntry(from.words, id) || ownEntry(here.words, id) ? elsewhere : undefined);
}

/** Slides of many presentations are called `closing`, but only one has an id that chance ended. */
function idElsewhere(presentationId: string, id: string): string {
  return idStem(id) === id ? derivedId(id, presentationId, id) : id;
}

/** Whether a slide of this presentation is called so in others, and comes back. */
function isFromHere(id: string, own: string, here: KnownSlides): boolean {
  return id.startsWith(`${own}-`) && id === idElsewhere(here.id, own);
}

/** Of a presentation that was made as a copy of the other one, slides of the same id are mostly the same. */
function saysTheSame(there: readonly string[] = [], here: readonly string[] = []): boolean {
  return there.some((words) => words.trim() !== '' && here.includes(words));
}
