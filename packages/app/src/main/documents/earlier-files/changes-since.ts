/**
 * How much somebody has changed of a presentation's files, counted in values, words and lines. Slides that stayed are the
 * very same records, and cost nothing.
 */
import { Carried } from '@velmora/core/base/caches/carried';
import { sameStrings } from '@velmora/core/base/data/lists';
import type { PresentationRecord, SlideRecord } from '@velmora/core/presentation/file/records';
import type { PairMember } from '../../collaboration/cloud-drives/conflict-names.ts';

/** By their places. */
type Facts = ReadonlyMap<string, readonly string[]>;

const NOTHING: Facts = new Map();
const NO_LINES: readonly string[] = [];
const ITSELF: readonly string[] = ['-'];

/**
 * For each of these states, how much somebody has changed who had read it and wrote the file. What the file has although
 * it only came with a later state counts twice: nobody writes by chance what he hasn't read. What neither the file nor the
 * newest state has any more counts for nothing: a colleague may have deleted it himself, and his other file came first.
 *
 * @param states from the oldest to the newest
 */
export function changesSince(
  states: readonly PresentationRecord[],
  file: PresentationRecord,
  member: PairMember,
): readonly number[] {
  const slides = states.map(slidesOf);
  const now = slidesOf(file);
  const ids = new Set([...slides.at(-1)!.keys(), ...now.keys()]);
  const ofSlide = (id: string) =>
    changesOf(
      slides.map((each) => each.get(id)),
      now.get(id),
      SLIDE[member],
    );
  const isThere = ({ id }: SlideRecord) => ids.has(id);
  const wholes = states.map((state) =>
    state.slides.every(isThere) ? state : { ...state, slides: state.slides.filter(isThere) },
  );
  const counts = [changesOf(wholes, file, WHOLE[member]), ...Array.from(ids, ofSlide)].filter(
    (each) => each.length > 0,
  );
  return states.map((_, at) => counts.reduce((sum, each) => sum + each[at]!, 0));
}

/** The same for one slide, or for what stands on none. An empty list where nothing ever changed. */
function changesOf(
  parts: readonly (object | undefined)[],
  now: object | undefined,
  read: (part: object) => Facts,
): readonly number[] {
  const isNext = (at: number) => at === 0 || parts[at] !== parts[at - 1];
  const versions = parts.filter((_, at) => isNext(at));
  if (versions.length === 1 && versions[0] === now) return [];
  const facts = versions.map((part) => (part ? read(part) : NOTHING));
  const written = now ? read(now) : NOTHING;
  const changes = versions.map(() => 0);
  // An object or a step is deleted as one, whatever it says.
  const isGone = (place: string) => {
    const [item] = /^\/[^/]*\/[^/]*(?=\/)/.exec(place) ?? [];
    return item !== undefined && !written.has(item) && facts.some((each) => each.has(item));
  };
  for (const place of new Set([...facts.at(-1)!.keys(), ...written.keys()])) {
    if (isGone(place)) continue;
    const old = facts.map((each) => each.get(place) ?? NO_LINES);
    const lines = written.get(place) ?? NO_LINES;
    if (old.every((each) => sameStrings(each, lines))) continue;
    for (const [at, count] of changesAt(old, lines).entries()) changes[at]! += count;
  }
  let version = -1;
  return parts.map((_, at) => changes[isNext(at) ? ++version : version]!);
}

/** How much differs in one place from each of its states. */
function changesAt(states: readonly (readonly string[])[], now: readonly string[]): readonly number[] {
  const found: Difference[] = [];
  let later: readonly string[] = [];
  for (const state of states.toReversed()) {
    const difference = differenceOf(state, now, later);
    later = [...difference.common, ...difference.known];
    found.unshift(difference);
  }
  // Who writes a line anew doesn't tell by it what stood there before.
  const isAnew = now.length > 0 && found.every(({ isAnother }) => isAnother);
  return found.map(({ changed, goneWords }) => changed + (isAnew ? 0 : goneWords));
}

interface Difference {
  readonly changed: number;
  readonly goneWords: number;
  /** Lines and words that both have, each as often as both do. */
  readonly common: readonly string[];
  /** Those that the file has although they only came with newer states. */
  readonly known: readonly string[];
  /** Less than half of what stood there is left. */
  readonly isAnother: boolean;
}

/** @param later what the file has in common with newer states */
function differenceOf(state: readonly string[], now: readonly string[], later: readonly string[]): Difference {
  const [came, gone] = [without(now, state), without(state, now)];
  const [cameWords, oldWords] = [came.flatMap(wordsOf), gone.flatMap(wordsOf)];
  const newWords = without(cameWords, oldWords);
  const kept = without(cameWords, newWords);
  const stayed = without(now, came);
  const common = [...stayed, ...stayed.flatMap(wordsOf), ...kept];
  const known = without(later, common); // one more "the" is new, however many there were
  return {
    changed: came.length + gone.length + newWords.length + known.length,
    goneWords: oldWords.length - kept.length,
    common,
    known,
    isAnother: gone.length > 0 && 2 * kept.length < oldWords.length,
  };
}

/** What a list has beyond another one, each as often as it does. */
function without(items: readonly string[], others: readonly string[]): readonly string[] {
  if (others.length === 0) return items;
  const left = new Map<string, number>();
  for (const item of others) left.set(item, (left.get(item) ?? 0) + 1);
  return items.filter((item) => {
    const count = left.get(item) ?? 0;
    if (count > 0) left.set(item, count - 1);
    return count === 0;
  });
}

const wordsOf = (line: string): readonly string[] => line.match(/[\p{L}\p{M}\p{N}]+/gu) ?? [];

// What a record says

export const slidesOf = carriedBy(
  ({ slides }: PresentationRecord) => new Map<string, SlideRecord>(slides.map((slide) => [slide.id, slide])),
);

const SLIDE: Readonly<Record<PairMember, (part: object) => Facts>> = {
  json: carriedBy(({ text: _text, notes: _notes, section: _section, ...drawn }: SlideRecord) => factsIn(drawn)),
  markdown: carriedBy(({ text, notes, section }: SlideRecord) => factsIn({ text, notes, section })),
};

const WHOLE: Readonly<Record<PairMember, (part: object) => Facts>> = {
  json: carriedBy((record: PresentationRecord) => {
    const { slides: _slides, sections: _sections, footer: _footer, frontmatter: _matter, ...settings } = record;
    return factsIn({ ...settings, saveId: undefined, mdSaveId: undefined });
  }),
  markdown: carriedBy(({ slides, sections, footer, frontmatter }: PresentationRecord) => {
    const order = slides.map(({ id }, at) => `${id} before ${slides[at + 1]?.id}`).join('\n');
    return factsIn({ sections, footer, frontmatter, order });
  }),
};

function carriedBy<Part extends object, Value>(read: (part: Part) => Value): (part: object) => Value {
  const known = new Carried<object, Value>();
  return (part) => {
    const value = known.get(part) ?? read(part as Part);
    known.set(part, value);
    return value;
  };
}

/** Where a line of a text begins that isn't only the rest of a paragraph, wrapped by somebody. */
const LINE_START = /\n(?=\s*(?:\n|[-+*>#|]|\d+[.)]\s))/;

function linesOf(text: string): readonly string[] {
  const lines = text.includes('\n') ? text.split(LINE_START) : [text];
  return lines.map((line) => line.trim().replace(/\s*\n\s*/g, ' ')).filter(Boolean);
}

/** By their places: lines of text, and values. What has an id stands under it, beside a line for itself. */
function factsIn(value: unknown): Facts {
  const facts = new Map<string, readonly string[]>();
  const read = (place: string, each: unknown): void => {
    if (each === undefined) return;
    if (typeof each !== 'object' || each === null) {
      facts.set(place, linesOf(String(each)));
      return;
    }
    const areNamed = place === '/objects' || (Array.isArray(each) && each.some((item) => idOf(item) !== undefined));
    const items = Object.entries(each).map(([key, item]) => [idOf(item) ?? key, item] as const);
    for (const [key, item] of items) {
      if (areNamed) facts.set(`${place}/${key}`, ITSELF);
      read(`${place}/${key}`, item);
    }
    if (areNamed) facts.set(`${place} order`, [items.map(([key]) => key).join(' ')]);
  };
  read('', value);
  return facts;
}

function idOf(item: unknown): string | undefined {
  const id = typeof item === 'object' && item !== null && 'id' in item ? item.id : undefined;
  return typeof id === 'string' ? id : undefined;
}
