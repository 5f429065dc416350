/**
 * What the two files of a presentation say, in single facts: values, words and lines. How many of them differ tells how
 * much somebody has changed. Slides that stayed are the very same records, and cost nothing.
 */
import { Carried } from '@velmora/core/base/caches/carried';
import { isRecord } from '@velmora/core/base/data/plain-data';
import type { PresentationRecord, SlideRecord } from '@velmora/core/presentation/file/records';
import type { PairMember } from '../collaboration/cloud-drives/conflict-names.ts';

/** By their places. */
type Facts = ReadonlyMap<string, readonly string[]>;

const NOTHING: Facts = new Map();

/**
 * For each of these states, how much somebody has changed who had read it and wrote the file. What the file has although
 * it only came with a later state counts twice: nobody writes by chance what he hasn't read.
 *
 * @param states from the oldest to the newest
 */
export function changesSince(
  states: readonly PresentationRecord[],
  file: PresentationRecord,
  member: PairMember,
): readonly number[] {
  const changes = states.map(() => 0);
  const compare = (parts: readonly (object | undefined)[], now: object | undefined, read: FactsReader) => {
    if (parts.every((part) => part === now)) return;
    const facts = now ? read(now) : NOTHING;
    const later = new Set<string>();
    let last: { readonly part: object | undefined; readonly changed: number } | undefined;
    for (let at = parts.length - 1; at >= 0; at--) {
      const part = parts[at];
      if (!last || last.part !== part)
        last = { part, changed: changedFacts(part ? read(part) : NOTHING, facts, later) };
      changes[at]! += last.changed;
    }
  };
  compare(states, file, WHOLE[member]);
  const slides = states.map(slidesOf);
  const now = slidesOf(file);
  for (const id of new Set([...now.keys(), ...slides.flatMap((each) => [...each.keys()])])) {
    const versions = slides.map((each) => each.get(id));
    compare(versions, now.get(id), SLIDE[member]);
  }
  return changes;
}

/** @param later what the file has in common with newer states; gets what it has in common with this one */
function changedFacts(old: Facts, now: Facts, later: Set<string>): number {
  let changed = 0;
  const common: string[] = [];
  for (const place of new Set([...old.keys(), ...now.keys()])) {
    const [before, after] = [old.get(place) ?? [], now.get(place) ?? []];
    const came = without(after, before);
    const gone = without(before, after);
    common.push(...without(after, came).map((fact) => `${place} ${fact}`));
    if (came.length + gone.length === 0) continue;
    const [cameWords, goneWords] = [came.flatMap(wordsOf), gone.flatMap(wordsOf)];
    const newWords = without(cameWords, goneWords);
    const kept = without(cameWords, newWords);
    common.push(...kept.map((word) => `${place} ${word}`));
    const known = newWords.filter((word) => later.has(`${place} ${word}`)).length;
    // Who writes a line anew doesn't tell by it what stood there before.
    const isAnew = came.length > 0 && 2 * kept.length < cameWords.length;
    changed += came.length + gone.length + newWords.length + known;
    if (!isAnew) changed += goneWords.length - kept.length;
  }
  for (const fact of common) later.add(fact);
  return changed;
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

type FactsReader = (part: object) => Facts;

const slidesOf = carriedBy(
  ({ slides }: PresentationRecord) => new Map<string, SlideRecord>(slides.map((slide) => [slide.id, slide])),
);

const SLIDE: Readonly<Record<PairMember, FactsReader>> = {
  json: carriedBy(({ text: _text, notes: _notes, section: _section, ...drawn }: SlideRecord) => factsIn(drawn)),
  markdown: carriedBy(({ text, notes, section }: SlideRecord) => factsIn({ text, notes, section })),
};

const WHOLE: Readonly<Record<PairMember, FactsReader>> = {
  json: carriedBy((record: PresentationRecord) => {
    const { slides: _slides, sections: _sections, footer: _footer, frontmatter: _matter, ...settings } = record;
    return factsIn({ ...settings, saveId: undefined, mdSaveId: undefined });
  }),
  markdown: carriedBy(({ slides, sections, footer, frontmatter }: PresentationRecord) => {
    const order = Object.fromEntries(slides.map(({ id }, at) => [id, slides[at + 1]?.id ?? '']));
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

/** By their places: lines of text, and values. */
function factsIn(value: unknown): Facts {
  const facts = new Map<string, readonly string[]>();
  const read = (place: string, each: unknown): void => {
    if (Array.isArray(each)) for (const [at, item] of each.entries()) read(`${place}/${at}`, item);
    else if (isRecord(each)) {
      for (const [key, item] of Object.entries(each)) read(`${place}/${key}`, item);
      if (place === '/objects') facts.set('order', [Object.keys(each).join('\t')]);
    } else if (each !== undefined)
      facts.set(
        place,
        String(each)
          .split('\n')
          .filter((line) => line.trim() !== ''),
      );
  };
  read('', value);
  return facts;
}
