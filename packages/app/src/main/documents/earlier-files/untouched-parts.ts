/**
 * A colleague's file that took the place of one from here may be made from any of the last saves: which of them a cloud
 * drive had sent isn't known. One of them is taken for what he had read, and may say more than that, or less. So whatever
 * he has as it once stood here isn't his doing: what was moved, written or deleted here since stays so, piece by piece.
 */
import { isRecord, namedRecord, ownEntry, type PlainRecord, sameData } from '@velmora/core/base/data/plain-data';
import type { PresentationRecord, SlideRecord } from '@velmora/core/presentation/file/records';
import type { PairMember } from '../../collaboration/cloud-drives/conflict-names.ts';
import { countedWords, isRepeated, newWords } from '../../outside-changes/counted-words.ts';
import { slidesOf } from './changes-since.ts';

/**
 * What he had read, as far as it counts.
 *
 * @param base taken for that
 * @param file what he wrote
 * @param earlier all that he may have read, the newest last
 */
export function withUntouchedParts(
  base: PresentationRecord,
  file: PresentationRecord,
  member: PairMember,
  earlier: readonly PresentationRecord[],
): PresentationRecord {
  const [known, written, states] = [slidesOf(base), slidesOf(file), earlier.map(slidesOf)];
  const slides = Array.from(new Set([...known.keys(), ...written.keys()])).flatMap((id) => {
    const [read, now] = [known.get(id), written.get(id)];
    if (read === now) return read ?? [];
    const versions = [...new Set(states.map((state) => state.get(id)))];
    if (!now) return versions.includes(undefined) ? [] : read!; // he may never have had it
    const stood = read ?? versions.findLast((version) => version !== undefined);
    if (!stood) return [];
    const part = asRead(SLIDE_PART[member](stood), SLIDE_PART[member](now), versions.map(optional(SLIDE_PART[member])));
    return joined<SlideRecord>(SLIDE_PART[OTHER[member]](stood), part);
  });
  const part = asRead(WHOLE_PART[member](base), WHOLE_PART[member](file), earlier.map(WHOLE_PART[member]));
  return joined(WHOLE_PART[OTHER[member]](base), part, { slides });
}

function asRead(read: unknown, now: unknown, versions: readonly unknown[]): unknown {
  if (sameData(read, now)) return read;
  if (versions.some((version) => sameData(version, now))) return now;
  if (areListed(read) && areListed(now)) {
    const lists = versions.map((version) => byId(areListed(version) ? version : []));
    return Object.values(asRead(byId(read), byId(now), lists) as PlainRecord);
  }
  if (typeof read === 'string' && typeof now === 'string') return closestText(now, [...versions, read]);
  if (!isRecord(read) || !isRecord(now)) return read;
  const parts = Array.from(new Set([...Object.keys(read), ...Object.keys(now)]), (key) => {
    const stood = versions.map((version) => (isRecord(version) ? ownEntry(version, key) : undefined));
    return [key, asRead(ownEntry(read, key), ownEntry(now, key), stood)] as const;
  });
  return namedRecord(parts.filter(([, value]) => value !== undefined));
}

/** He went on with it. Words of later saves, which never reached him, aren't deleted by that: they count more than new ones. */
function closestText(now: string, versions: readonly unknown[]): string {
  const texts = versions.filter((version) => typeof version === 'string');
  // Whoever has none of its words may have had it empty, as it once was.
  if (texts.length < versions.length && isDisjoint(countedWords([now]), countedWords(texts))) return '';
  const changes = texts.map((text) => weightOf(newWords([text], [now])) + 2 * weightOf(newWords([now], [text])));
  return texts[changes.lastIndexOf(Math.min(...changes))]!;
}

const isDisjoint = (some: ReadonlySet<string>, others: ReadonlySet<string>): boolean =>
  [...some].every((word) => !others.has(word));

/**
 * One more "to" may be anybody's. It only decides where no other word does, or whoever deletes a sentence would seem to
 * have read none of the later ones.
 */
const weightOf = (words: readonly string[]): number =>
  words.reduce((sum, word) => sum + (isRepeated(word) ? 1 : 1000), 0);

type Listed = readonly { readonly id: string }[];

/** Comments, replies, sections: each by itself. */
function areListed(value: unknown): value is Listed {
  return Array.isArray(value) && value.every((item) => isRecord(item) && typeof item.id === 'string');
}

const byId = (items: Listed): PlainRecord => namedRecord(items.map((item) => [item.id, item]));

// What each file says

const OTHER = { json: 'markdown', markdown: 'json' } as const;

const SLIDE_PART: Readonly<Record<PairMember, (slide: SlideRecord) => PlainRecord>> = {
  json: ({ text: _text, notes: _notes, section: _section, ...drawn }) => drawn,
  markdown: ({ text, notes, section }) => present({ text, notes, section }),
};

const WHOLE_PART: Readonly<Record<PairMember, (record: PresentationRecord) => PlainRecord>> = {
  json: ({ slides: _slides, sections: _sections, footer: _footer, frontmatter: _matter, ...settings }) => settings,
  markdown: ({ sections, footer, frontmatter }) => present({ sections, footer, frontmatter }),
};

const present = (values: PlainRecord): PlainRecord =>
  namedRecord(Object.entries(values).filter(([, value]) => value !== undefined));

const joined = <Whole extends object>(...parts: readonly unknown[]): Whole => Object.assign({}, ...parts);

const optional =
  <Part, Value>(read: (part: Part) => Value) =>
  (part: Part | undefined): Value | undefined =>
    part === undefined ? undefined : read(part);
