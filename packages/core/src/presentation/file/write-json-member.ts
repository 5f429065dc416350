/**
 * Writing `presentation.velc`. The slides stand in the order of their ids, whatever order they are shown in: a slide
 * that moves in the show changes `slides.md` alone, and two people who add slides rarely touch the same lines.
 *
 * What a newer minor format holds beyond what we know goes back where it stood.
 */
import { lazily, Memo } from '../../base/caches/carried.ts';
import { compareText } from '../../base/data/lists.ts';
import { isRecord, namedRecord, ownEntry, type PlainRecord } from '../../base/data/plain-data.ts';
import { writeJsonValue, type JsonLayout } from '../../base/json/write-json.ts';
import type { Resumable } from '../../base/resumable.ts';
import { kebabCaseKey, kebabCaseKeys } from '../../base/text/keys.ts';
import { readBackgroundRecord } from '../../objects/records/backgrounds.ts';
import { formatVersionStanding, savedFormatVersion } from '../../values/format-version.ts';
import { itemKey, withLeftovers } from '../unread-content/keyed-lists.ts';
import { mergeUnreadValue } from '../unread-content/merge.ts';
import { commentsSource } from './comments.ts';
import { presentationFileFormat, slideFormat } from './file-format.ts';
import { fileText, joinedObject, memberOf, writtenMember } from './json-places.ts';
import { sceneObjectsSource } from './object-entries.ts';
import type { PresentationRecord, SlideRecord } from './records.ts';
import { animationSource } from './slide-animation.ts';

/** The file in pieces: whole members, and the text of each slide's value. */
export interface JsonMemberPieces {
  readonly values: readonly string[];
  /** By id, in the order of the ids. */
  readonly slides: readonly (readonly [id: string, value: string])[];
  readonly after: readonly string[];
}

/** `presentation.velc` as it is written. A long text is put together only when somebody reads it. */
export interface WrittenJson {
  readonly pieces: JsonMemberPieces;
  readonly text: string;
}

/** The slides that another value was written for; nothing when anything else differs, too. */
export function changedSlides(
  before: JsonMemberPieces,
  after: JsonMemberPieces,
): JsonMemberPieces['slides'] | undefined {
  const areSame = (old: readonly string[], now: readonly string[]) =>
    old.length === now.length && now.every((piece, at) => piece === old[at]);
  const isSameFile =
    areSame(before.values, after.values) &&
    areSame(before.after, after.after) &&
    before.slides.length === after.slides.length &&
    after.slides.every(([id], at) => id === before.slides[at]![0]);
  return isSameFile ? after.slides.filter(([, value], at) => value !== before.slides[at]![1]) : undefined;
}

export type SlideJsonWriter = (slide: SlideRecord) => string;

// Values

/** The file's value, without what only a newer format knows. */
export function presentationJsonValue(presentation: PresentationRecord): PlainRecord {
  const slides = inIdOrder(presentation.slides).map((slide) => [slide.id, slideRecordSource(slide)] as const);
  return { ...settingsSource(presentation), slides: namedRecord(slides), ...commentsMember(presentation) };
}

function settingsSource(presentation: PresentationRecord): PlainRecord {
  const { format, type, id, saveId, mdSaveId, theme } = presentation;
  const { transition, soundtrack, selfPlaying, countdown, imageStyle, backgroundImageStyle } = presentation;
  const { swatches, date, locale } = presentation;
  const members = {
    velmora: savedFormatVersion(format),
    type,
    id,
    'save-id': saveId,
    'md-save-id': mdSaveId,
    theme,
    transition: kebabCaseKeys(transition),
    soundtrack: kebabCaseKeys(soundtrack),
    'self-playing': kebabCaseKeys(selfPlaying),
    countdown,
    'image-style': imageStyle,
    'background-image-style': backgroundImageStyle,
    swatches,
    date,
    locale,
  };
  return Object.fromEntries(Object.entries(members).filter(([, value]) => value !== undefined));
}

function commentsMember({ comments = [] }: PresentationRecord, newer?: unknown): PlainRecord {
  const source = { ...commentsSource(comments), ...(isRecord(newer) && newer) };
  return Object.keys(source).length > 0 ? { comments: source } : {};
}

/** The slide as the file holds it under its id. */
export function slideRecordSource(slide: SlideRecord): PlainRecord {
  const { layout, scheme, background, skipped, transition, objects, order, initial, steps } = slide;
  return {
    layout,
    ...(scheme !== undefined && { scheme }),
    ...(background && { background: readBackgroundRecord(background, ['background']).value }),
    ...(skipped && { skipped }),
    ...(transition && { transition: kebabCaseKeys(transition) }),
    ...sceneObjectsSource({ entries: objects, ...(order && { order }) }),
    ...animationSource(initial, steps),
  };
}

function inIdOrder(slides: readonly SlideRecord[]): SlideRecord[] {
  return slides.toSorted((a, b) => compareText(a.id, b.id));
}

// Text

/** Every object, change and step has a line of its own. */
const SLIDE_LAYOUT: JsonLayout = { overrides: true, objects: true, steps: true };
const COMMENTS_LAYOUT: JsonLayout = { '*': { replies: true } };

export function slideRecordJson(slide: SlideRecord): string {
  return slideText(slideRecordSource(slide));
}

function slideText(source: unknown): string {
  return writeJsonValue(source, SLIDE_LAYOUT, '    ');
}

export function* writePresentationJson(
  presentation: PresentationRecord,
  writeSlide: SlideJsonWriter = slideRecordJson,
): Resumable<JsonMemberPieces> {
  const held = heldMembers(presentation);
  const isNewer = formatVersionStanding(presentation.format) === 'newer-minor';
  const settings = { ...settingsSource(presentation), ...(isNewer && unreadableSettings(presentation)) };
  const known = { ...settings, ...commentsMember(presentation, isNewer && presentation.unreadable?.comments) };
  const write = isNewer ? (slide: SlideRecord) => slideWithUnreadable(slide, writeSlide) : writeSlide;
  const { comments, ...values } = held ? withUnread(known, held.members, held.readMembers) : known;

  const slides: [string, string][] = [];
  for (const slide of inIdOrder(presentation.slides)) {
    const unread = ownEntry(held?.slides, slide.id);
    slides.push([slide.id, unread ? slideWithUnread(slide, write, unread, held?.readSlides) : write(slide)]);
    yield;
  }
  return {
    values: Object.entries(values).map(([key, value]) => memberText(key, value)),
    slides: held ? [...slides, ...neverRead(held, presentation)].sort(([a], [b]) => compareText(a, b)) : slides,
    after: comments === undefined ? [] : [memberText('comments', comments, COMMENTS_LAYOUT)],
  };
}

function memberText(key: string, value: unknown, layout?: JsonLayout): string {
  return `${JSON.stringify(key)}: ${writeJsonValue(value, layout, '  ')}`;
}

// What only a newer format knows

interface HeldMembers {
  readonly members: PlainRecord;
  readonly readMembers: PlainRecord;
  readonly slides: PlainRecord;
  readonly readSlides: PlainRecord;
}

/** The file of a newer minor format as it was read, and as we would have written it then. */
function heldMembers({ unread }: PresentationRecord): HeldMembers | undefined {
  if (!unread?.source || !unread.read) return undefined;
  const { slides, ...members } = unread.source;
  const { slides: readSlides, ...readMembers } = unread.read;
  return {
    members,
    readMembers,
    slides: isRecord(slides) ? slides : {},
    readSlides: isRecord(readSlides) ? readSlides : {},
  };
}

function withUnread(known: PlainRecord, source: PlainRecord, read: PlainRecord): PlainRecord {
  return mergeUnreadValue(source, read, known, presentationFileFormat()) as PlainRecord;
}

const mergedSlides = new Memo<SlideRecord, string>();

function slideWithUnread(
  slide: SlideRecord,
  writeSlide: SlideJsonWriter,
  source: unknown,
  readSlides: PlainRecord | undefined,
): string {
  const merge = (each: SlideRecord, held: unknown, read: unknown) =>
    slideText(mergeUnreadValue(held, read, JSON.parse(writeSlide(each)), slideFormat()));
  return mergedSlides.get(slide, merge, source, ownEntry(readSlides, slide.id));
}

/**
 * Somebody who edits the same presentation with a newer version writes values that only that one can read. A value of
 * the format that everybody knows is left out when it can't be read: nobody wrote it just so.
 */
function unreadableSettings({ unreadable = {} }: PresentationRecord): PlainRecord {
  const { footer: _footer, comments: _comments, ...settings } = unreadable; // the footer stands in the other file
  return Object.fromEntries(Object.entries(settings).map(([name, value]) => [kebabCaseKey(name), value]));
}

function slideWithUnreadable(slide: SlideRecord, writeSlide: SlideJsonWriter): string {
  const { objects, unreadable = {}, unreadableObjects = [] } = slide;
  const isWhole = Object.keys(unreadable).length === 0 && unreadableObjects.length === 0;
  if (isWhole && !Object.keys(objects).some((id) => unreadableOf(slide, id))) return writeSlide(slide);
  return slideText(newerSlideSource(slide, JSON.parse(writeSlide(slide))));
}

/** @param source the slide as we know it */
export function newerSlideSource(slide: SlideRecord, source: PlainRecord): PlainRecord {
  const { layout: _layout, ...unreadable } = slide.unreadable ?? {}; // without one that everybody knows there's no slide
  const items = Array.isArray(source.objects) ? source.objects : [];
  const known = items.map((item: unknown) => (isRecord(item) ? { ...item, ...unreadableOf(slide, item.id) } : item));
  const keyed = known.map((item) => [itemKey(item), item] as const);
  const whole = withLeftovers<unknown>(keyed, slide.unreadableObjects ?? []).map(([, item]) => item);
  return { ...source, ...unreadable, ...(whole.length > 0 && { objects: whole }) };
}

function unreadableOf({ objects }: SlideRecord, id: unknown): PlainRecord | undefined {
  const entry = typeof id === 'string' ? ownEntry(objects, id) : undefined;
  return entry?.type === 'own' ? entry.unreadable : undefined;
}

/** Slides that the presentation never had: all others that are gone were deleted. */
function neverRead({ slides, readSlides }: HeldMembers, presentation: PresentationRecord): [string, string][] {
  const shown = new Set(presentation.slides.map(({ id }) => id));
  return Object.entries(slides).flatMap(([id, value]): [string, string][] =>
    shown.has(id) || Object.hasOwn(readSlides, id) ? [] : [[id, slideText(value)]],
  );
}

// The text

export function writtenJson(pieces: JsonMemberPieces): WrittenJson {
  const text = lazily(() => presentationJsonText(pieces));
  return {
    pieces,
    get text() {
      return text();
    },
  };
}

/** The whole file. Its members are known by their places, which the next save asks for. */
export function presentationJsonText({ values, slides, after }: JsonMemberPieces): string {
  const slidesValue =
    slides.length === 0
      ? { text: '{}', scan: { start: 0, end: 2, members: [] } }
      : joinedObject(
          '{\n    ',
          slides.map(([id, text]) => memberOf(id, `${JSON.stringify(id)}: `, { text })),
          () => ',\n    ',
          '\n  }',
        );
  const members = [
    ...values.map(writtenMember),
    memberOf('slides', '"slides": ', slidesValue),
    ...after.map(writtenMember),
  ];
  return fileText(
    joinedObject('{\n  ', members, () => ',\n  ', '\n}'),
    '',
    '\n',
  );
}
