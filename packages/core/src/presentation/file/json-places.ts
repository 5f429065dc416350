/**
 * Where the members of `presentation.velc` stand in its text: the settings, each slide and each comment.
 *
 * Autosave comes after every few words, and scanning a thousand slides each time would hold up the host. So a text
 * that is put together here is known by its places from the start. Only what another program wrote is scanned.
 */
import { objectAt, whitespaceEnd, type MemberSpan, type ObjectScan } from '../../base/json/scan-json.ts';
import { withoutByteOrderMark } from '../../base/text/utf8.ts';

/** Members of the file whose own members have places too. */
const MAPS: ReadonlySet<string> = new Set(['slides', 'comments']);

/** A member as it stands in some text. */
export interface PlacedMember {
  readonly text: string;
  readonly span: MemberSpan;
}

export interface ScannedObject {
  readonly text: string;
  readonly scan: ObjectScan;
}

interface KnownText {
  readonly text: string;
  readonly scan: ObjectScan | undefined;
  isJson?: boolean;
}

/**
 * The newest first. A save knows three texts, and the next one starts with two of them. A map would compare a new text
 * with all others of its length, which long ones mostly have: here whoever asks finds the very same string at the front.
 */
let knownTexts: readonly KnownText[] = [];

/** How long all of them are together. */
const MOST_KNOWN = 2 ** 23;

function remember(known: KnownText): KnownText {
  let room = MOST_KNOWN - known.text.length;
  const others = knownTexts.filter((other) => other !== known && (room -= other.text.length) >= 0);
  knownTexts = [known, ...others.slice(0, MOST_TEXTS - 1)];
  return known;
}

const MOST_TEXTS = 8;

/** The object that the text holds; nothing when it holds something else. */
export function filePlaces(text: string): ObjectScan | undefined {
  return known(text).scan;
}

export function isKnownJson(text: string): boolean {
  const facts = known(text);
  return (facts.isJson ??= isJson(text));
}

export function isJson(text: string): boolean {
  try {
    JSON.parse(withoutByteOrderMark(text));
    return true;
  } catch {
    return false;
  }
}

function known(text: string): KnownText {
  const found = knownTexts.find((known) => known.text === text);
  if (found) return found === knownTexts[0] ? found : remember(found);
  const start = whitespaceEnd(text, text.length - withoutByteOrderMark(text).length);
  return remember({ text, scan: objectAt(text, start, MAPS) });
}

/** Puts a text around the object and remembers the places. Every piece of it must have been JSON before. */
export function fileText({ text, scan }: ScannedObject, before = '', after = ''): string {
  const whole = before + text + after;
  remember({ text: whole, scan: movedObject(scan, before.length), isJson: true });
  return whole;
}

export function slidesOf(file: ObjectScan | undefined): ObjectScan | undefined {
  return file?.members.find(({ id }) => id === 'slides')?.object;
}

/** Each slide, and what stands between two. Nothing for a file that has no slides, or two with one id. */
export function cutAtSlides({ text, scan }: ScannedObject): readonly string[] | undefined {
  const slides = slidesOf(scan)?.members ?? [];
  if (slides.length === 0 || new Set(slides.map(({ id }) => id)).size < slides.length) return undefined;
  let cut = 0;
  const pieces = slides.flatMap(({ start, end }) => {
    const before = text.slice(cut, start);
    cut = end;
    return [before, text.slice(start, end)];
  });
  return [...pieces, text.slice(cut)];
}

/** The file with others in the place of some of its slides. */
export function withSlides({ text, scan }: ScannedObject, given: ReadonlyMap<string, PlacedMember>): ScannedObject {
  let [whole, copied, by] = ['', 0, 0];
  const placed = (slide: MemberSpan): MemberSpan => {
    const other = given.get(slide.id);
    if (!other) return movedMember(slide, by);
    const { start, valueStart, end } = other.span;
    const at = slide.start + by;
    whole += text.slice(copied, slide.start) + other.text.slice(start, end);
    copied = slide.end;
    by += end - start - (slide.end - slide.start);
    return { id: slide.id, index: slide.index, start: at, valueStart: at + valueStart - start, end: slide.end + by };
  };
  const members = scan.members.map((member): MemberSpan => {
    const { id, end, object } = member;
    if (id !== 'slides' || !object) return movedMember(member, by);
    const slides = object.members.map(placed);
    return { ...member, end: end + by, object: { ...object, end: object.end + by, members: slides } };
  });
  return { text: whole + text.slice(copied), scan: { ...scan, end: scan.end + by, members } };
}

/** An object made of members from different texts; `separator` gives what stands before the member of that index. */
export function joinedObject(
  opening: string,
  members: readonly PlacedMember[],
  separator: (index: number) => string,
  closing: string,
): ScannedObject {
  // Strings are added, never cut, unless they must be: a long one is then copied once, when it is first looked into.
  let whole = opening;
  const spans = members.map(({ text, span }, index) => {
    if (index > 0) whole += separator(index);
    const placed = { ...movedMember(span, whole.length - span.start), index };
    whole += span.start === 0 && span.end === text.length ? text : text.slice(span.start, span.end);
    return placed;
  });
  whole += closing;
  return { text: whole, scan: { start: 0, end: whole.length, members: spans } };
}

/** A member whose value is written as it stands. */
export function memberOf(
  id: string,
  name: string,
  { text, scan }: { readonly text: string; readonly scan?: ObjectScan },
) {
  const span = { id, index: 0, start: 0, valueStart: name.length, end: name.length + text.length };
  const member: PlacedMember = {
    text: name + text,
    span: scan ? { ...span, object: movedObject(scan, name.length) } : span,
  };
  return member;
}

/** A member given as its text, `"key": value`. */
export function writtenMember(member: string): PlacedMember {
  const text = `{${member}}`;
  const span = objectAt(text, 0, MAPS)?.members[0];
  if (!span) throw new TypeError('A member of the file must be written as JSON');
  return { text, span };
}

function movedObject(object: ObjectScan, by: number): ObjectScan {
  if (by === 0) return object;
  const members = object.members.map((member) => movedMember(member, by));
  return { start: object.start + by, end: object.end + by, members };
}

function movedMember(member: MemberSpan, by: number): MemberSpan {
  const { id, index, start, valueStart, end, object } = member;
  const moved = { id, index, start: start + by, valueStart: valueStart + by, end: end + by };
  return object ? { ...moved, object: movedObject(object, by) } : moved;
}
