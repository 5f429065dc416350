/**
 * Reading `presentation.velc`: the settings, the slides without their words, and the comments.
 *
 * People and other programs write this file too. So whatever can't be read is reported and left out, and the rest is
 * read on; only without an identity, a theme or slides there is no presentation.
 */
import { isRecord, namedRecord, type PlainRecord } from '../../base/data/plain-data.ts';
import { jsonKeysAt } from '../../base/json/json-faults.ts';
import { fileNameIn } from '../../base/names/file-paths.ts';
import { PRESENTATION_FILE } from '../../base/names/member-paths.ts';
import type { Resumable } from '../../base/resumable.ts';
import { normalizePresentationSource } from '../../base/text/lines.ts';
import { isLowercaseCanonicalUuid, validStableId } from '../../base/text/stable-ids.ts';
import { withoutByteOrderMark } from '../../base/text/utf8.ts';
import { pushIssue, readIssues } from '../../issues/issue-list.ts';
import { IN_PRESENTATION_FILE, slideRecordLocation } from '../../issues/issue-places.ts';
import type { Issue, IssueTarget } from '../../issues/issue.ts';
import {
  memberRefusalIssue,
  readableFormatVersion,
  reportMissingKeys,
  reportUnknownKeys,
  requiredRecord,
} from '../../issues/refusal-issues.ts';
import type { KeyPath } from '../../messages/any-message.ts';
import { authorReason, type CodedError } from '../../messages/author-message.ts';
import type { AuthorMessage } from '../../messages/message-record.ts';
import { readSlideBackground } from '../../objects/records/backgrounds.ts';
import { keepsUnknown, readingNewerMinorSteps, type FormatReading } from '../../values/format-reading.ts';
import { formatVersionStanding } from '../../values/format-version.ts';
import type { RecordFields } from '../../values/formats.ts';
import { JsonReadError, parseJsonFileSteps } from '../../values/read-json.ts';
import { readFormatValue } from '../../values/read-value.ts';
import { unpairedSurrogate, unpairedSurrogateRefusal } from '../../values/unpaired-surrogates.ts';
import { writesDates } from '../../words/fields/dates.ts';
import { readComments } from './comments.ts';
import { FILE_FIELDS, FILE_KEYS, SLIDE_FIELDS, SLIDE_KEYS } from './file-format.ts';
import { parseObjectEntries } from './object-entries.ts';
import type { PresentationRecord, PresentationSettings, SlideRecord } from './records.ts';
import {
  canonicalPresentationTransition,
  presentationSelfPlayingFromSource,
  readSoundtrack,
  readSwatches,
} from './settings.ts';
import { readInitialValues, readSteps } from './slide-animation.ts';

// The stage

/** A slide that was read before from the same value, without an issue; nothing when there is none. */
export type KnownSlides = (id: string, value: unknown) => SlideRecord | undefined;

export interface JsonStageInput {
  /** The folder of the presentation. */
  readonly root: string;
  /**
   * Without it, the file is looked for under its usual name in `root`.
   */
  readonly jsonPath?: string | undefined;
  readonly jsonText: string;
  readonly known?: KnownSlides | undefined;
}

/** What `presentation.velc` alone gives. It never changes, so any number of readings of `slides.md` can follow. */
export interface JsonStageReading extends Omit<JsonStageInput, 'known'> {
  /**
   * Absent when the text could not be parsed, or when the format, the id, the theme or the slide
   * map was refused. The issues tell which.
   */
  readonly record?: PresentationRecord;
  /** The slides that the file names, also those that can't be read. */
  readonly listed: ReadonlySet<string>;
  /** Still open for the issues of the next stage. */
  readonly issues: readonly Issue[];
  /** Present for a file of a newer minor format: its value, and whether it holds more than was read. */
  readonly newerMinor?: { readonly source: PlainRecord; readonly kept: boolean };
  readonly rounded: boolean;
  readonly stamps: SaveIds;
}

/** Which save wrote the file, and which one wrote `slides.md` beside it if that was another. */
export interface SaveIds {
  readonly saveId?: string;
  readonly mdSaveId?: string;
}

/**
 * Parses the text, then turns the value into a record, with pauses between for the caller. Both
 * steps add to one list of issues. A file that can't be parsed still gives a stage: without a
 * record, with nothing listed, and with the issue that says why.
 */
export function* readPresentationJsonStage({
  root,
  jsonPath,
  jsonText: given,
  known,
}: JsonStageInput): Resumable<JsonStageReading> {
  // From here on the normalized text counts: it is what gets parsed, and what the stage hands on
  // as `jsonText`.
  const jsonText = normalizePresentationSource(given);
  const issues = readIssues();
  const source = yield* parsedMember(jsonText, fileNameIn(root, jsonPath ?? PRESENTATION_FILE), issues);
  yield;
  return yield* readJsonValue(source, { root, jsonPath, jsonText, known }, issues);
}

/** The same for a file's value that was never written; nothing stands for a file without one. */
function* readJsonValue(
  source: PlainRecord | undefined,
  { root, jsonPath, jsonText, known }: JsonStageInput,
  issues: Issue[] = readIssues(),
): Resumable<JsonStageReading> {
  // Handed down with the reading and shared by reference, so the flag may be looked at only after
  // `readMember` has finished.
  const rounding = { rounded: false };
  const isNewer = formatVersionStanding(source?.velmora) === 'newer-minor';
  const read = source && (yield* readMember(source, issues, isNewer ? undefined : known, isNewer, { rounding }));
  yield;
  return {
    root,
    jsonPath,
    jsonText,
    ...(read?.value && { record: read.value }),
    listed: new Set(isRecord(source?.slides) ? Object.keys(source.slides) : []),
    issues,
    ...(source && isNewer && { newerMinor: { source, kept: read?.kept ?? false } }),
    rounded: rounding.rounded,
    stamps: stampsOf(source),
  };
}

/**
 * Gives the object, or reports one issue and gives nothing. JSON that is valid but no object, such
 * as a list, gets past the first check and falls through to the end.
 */
function* parsedMember(text: string, file: string, issues: Issue[]): Resumable<PlainRecord | undefined> {
  try {
    const value = yield* parseJsonFileSteps(text, file);
    if (isRecord(value)) return value;
    pushIssue(issues, 'error', 'velc', 'invalid-json-root', { code: 'json.not-object', values: { file } });
  } catch (error) {
    // Only faults in the JSON are for the author to mend. Any other error goes on to the caller.
    if (!(error instanceof JsonReadError)) throw error;
    const { authorMessage, position, key } = error;
    // Some faults have no position; the issue then goes without a location.
    const location = position && { ...IN_PRESENTATION_FILE, ...position };
    // Only for a syntax fault is the slide worked out from the position in the text. The others
    // name their key as the subject.
    const target = authorMessage.code === 'json.syntax' ? slideAt(text, position) : {};
    pushIssue(issues, 'error', 'velc', 'invalid-json', authorMessage, [], {
      location,
      subject: key,
      target,
      disposition: 'refuse-presentation',
    });
  }
  return undefined;
}

/** The slide in whose record the text goes wrong: somebody who wrote many of them looks there first. */
function slideAt(text: string, position: JsonReadError['position']): IssueTarget {
  // Without a column there is no single point in the text from which to find the keys around it.
  if (position?.column === undefined) return {};
  const { line, column } = position;
  // A fault inside the record of `agenda` gives the keys `slides` and `agenda`, and so that slide.
  // One in the theme gives no slide.
  const [member, slideId] = jsonKeysAt(withoutByteOrderMark(text), { line, column });
  return member === 'slides' && slideId ? { slideId } : {};
}

function* readMember(
  source: PlainRecord,
  issues: Issue[],
  known: KnownSlides | undefined,
  isNewer: boolean,
  reading: FormatReading,
): Resumable<{ readonly value: PresentationRecord | undefined; readonly kept: boolean }> {
  if (!isNewer) return { value: yield* readJsonPresentation(source, issues, known, reading), kept: false };
  // Known slides are not passed on here. They would skip the reading that notices unknown content,
  // and `kept` could then miss what they hold.
  return yield* readingNewerMinorSteps((newer) => readJsonPresentation(source, issues, undefined, newer), reading);
}

/**
 * Takes the ids straight from the source, so they are there even when the record is refused. A
 * malformed one is dropped in silence, since reporting it is up to `readJsonPresentation`.
 */
function stampsOf(source: PlainRecord | undefined): SaveIds {
  const [saveId, mdSaveId] = [source?.['save-id'], source?.['md-save-id']];
  return {
    ...(isLowercaseCanonicalUuid(saveId) && { saveId }),
    ...(isLowercaseCanonicalUuid(mdSaveId) && { mdSaveId }),
  };
}

// The record

const REQUIRED_KEYS = ['type', 'id', 'theme', 'slides'];

function* readJsonPresentation(
  source: PlainRecord,
  issues: Issue[],
  known?: KnownSlides,
  reading?: FormatReading,
): Resumable<PresentationRecord | undefined> {
  // Comes first, so that a version that can't be read is reported even if nothing else is looked
  // at.
  const format = readableFormatVersion(source.velmora, 'velc', issues);
  // Stops before the other checks: a file of a newer major format would otherwise collect issues
  // about keys and values that may be right there. A version that is refused for another reason
  // does not stop the reading, and costs the record only at the end.
  if (formatVersionStanding(source.velmora) === 'newer' || hasBrokenText(source, issues)) return undefined;
  reportUnknownKeys(source, FILE_KEYS, [], issues, reading);
  // Absent keys are told here. The field readers pass over them without an issue, and `slides` is
  // not read at all when it is in this set, so none is told twice.
  const missing = reportMissingKeys(source, REQUIRED_KEYS, [], issues);

  const field = fieldReader(source, FILE_FIELDS, [], issues, reading);
  const uuid = (key: 'id' | 'save-id' | 'md-save-id') =>
    field(key, 'invalid-uuid', { code: 'file.uuid', values: { at: [key] } }) as string | undefined;
  // Read for its issue alone. The record gets a constant type, and a wrong one does not keep this
  // function from returning a record.
  field('type', 'invalid-type', { code: 'file.type' });
  const id = uuid('id');
  const saveId = uuid('save-id');
  // Also read only for its issue: the id itself travels in the stamps and not in the record.
  uuid('md-save-id');
  const theme = field('theme', 'invalid-theme-key', { code: 'file.theme-key', values: { at: ['theme'] } });
  const settings = readJsonPresentationSettings(source, issues, reading);
  const slides = missing.has('slides') ? undefined : yield* readJsonSlides(source.slides, issues, known, reading);
  const comments = source.comments === undefined ? [] : readComments(source.comments, issues, reading);
  // Decided last, so that one reading tells everything that is wrong. A refused save id is not
  // among the conditions and costs only itself.
  if (format === undefined || id === undefined || theme === undefined || !slides) return undefined;
  return {
    format,
    type: 'presentation',
    id,
    ...(saveId !== undefined && { saveId }),
    theme: theme as string,
    ...settings,
    slides,
    ...(comments.length > 0 && { comments }),
  };
}

/** No file can hold half of a character, so whatever is saved with one would come back changed. */
function hasBrokenText(source: PlainRecord, issues: Issue[]): boolean {
  // Looks through the whole value at once, before any field is read, and gives the path to the
  // text at fault.
  const at = unpairedSurrogate(source);
  const disposition = 'refuse-presentation';
  if (at) pushIssue(issues, 'error', 'velc', 'invalid-value', unpairedSurrogateRefusal(at), at, { disposition });
  return at !== undefined;
}

/**
 * Gives `undefined` both for a field that is absent and for one that was refused. Who has to tell
 * them apart must look at the source as well.
 */
type FieldReader<Key extends string> = (key: Key, code: string, message?: AuthorMessage) => unknown;

/** Reads single fields of a record. One that is refused is reported, in the words given or its own, and left out. */
function fieldReader<Fields extends RecordFields>(
  source: PlainRecord,
  fields: Fields,
  path: KeyPath,
  issues: Issue[],
  reading: FormatReading | undefined,
): FieldReader<keyof Fields & string> {
  return (key, code, message) => {
    if (source[key] === undefined) return undefined;
    const at = [...path, key];
    try {
      return readFormatValue(fields[key]!.value, source[key], at, reading);
    } catch (error) {
      // A value that only a newer minor format knows is left out without an issue while the
      // reading keeps unknown content. In all other cases a refusal is reported.
      const isNewer = (error as Partial<CodedError>).unknownValue === true && keepsUnknown(reading);
      if (!isNewer) pushIssue(issues, 'error', 'velc', code, message ?? authorReason(error), at);
      return undefined;
    }
  };
}

/** The value that `read` gives; one that it refuses is reported and left out. */
function optionalValue<Value>(
  value: unknown,
  read: (value: unknown, at: KeyPath, reading?: FormatReading) => Value,
  at: KeyPath,
  issues: Issue[],
  reading: FormatReading | undefined,
): Value | undefined {
  // Absent is no fault, so `read` never has to deal with a missing value.
  if (value === undefined) return undefined;
  try {
    return read(value, at, reading);
  } catch (error) {
    memberRefusalIssue(error, at, issues, 'invalid-value', reading);
    return undefined;
  }
}

/**
 * Reads the settings independently of each other: one that is refused is reported and left out,
 * and the rest still come through. No setting can cost the presentation here.
 */
export function readJsonPresentationSettings(
  source: PlainRecord,
  issues: Issue[],
  reading?: FormatReading,
): PresentationSettings {
  const field = fieldReader(source, FILE_FIELDS, [], issues, reading);
  const optional = <Value>(key: string, read: (value: unknown, at: KeyPath, reading?: FormatReading) => Value) =>
    optionalValue(source[key], read, [key], issues, reading);
  const settings = {
    transition: optional('transition', canonicalPresentationTransition),
    soundtrack: optional('soundtrack', readSoundtrack),
    selfPlaying: optional('self-playing', presentationSelfPlayingFromSource),
    countdown: field('countdown', 'invalid-value'),
    imageStyle: field('image-style', 'invalid-image-style'),
    backgroundImageStyle: field('background-image-style', 'invalid-image-style'),
    swatches: optional('swatches', (value) => readSwatches(value, reading)) ?? undefined,
    date: field('date', 'invalid-value', { code: 'field.invalid-date' }),
    locale: field('locale', 'invalid-locale', { code: 'field.invalid-locale' }),
  };
  const { locale } = settings;
  // The locale itself is valid and stays in the settings. The warning only says that dates can't
  // be written in it.
  if (typeof locale === 'string' && !writesDates(locale)) {
    const message = { code: 'field.unsupported-locale', values: { locale } } as const;
    pushIssue(issues, 'warning', 'velc', 'unsupported-date-locale', message, ['locale']);
  }
  // Drops the keys without a value, so that a setting which is absent or refused leaves no trace
  // in the record. Values such as `false` or `0` stay.
  return Object.fromEntries(Object.entries(settings).filter(([, value]) => value !== undefined));
}

// Slides

function* readJsonSlides(
  slides: unknown,
  issues: Issue[],
  known?: KnownSlides,
  reading?: FormatReading,
): Resumable<SlideRecord[] | undefined> {
  // A list is refused too, since slides are found by their ids.
  if (!isRecord(slides)) {
    pushIssue(issues, 'error', 'velc', 'invalid-slides', { code: 'file.slide-map' }, ['slides']);
    return undefined;
  }
  const read: SlideRecord[] = [];
  for (const [id, value] of Object.entries(slides)) {
    const at = slideRecordLocation(id);
    // The id is checked before anything else, for known slides as well. A wrong one costs its own
    // slide, and the loop goes on to the next.
    if (!validStableId(id)) {
      pushIssue(issues, 'error', 'velc', 'invalid-slide-id', { code: 'file.slide-id', values: { id } }, at);
      continue;
    }
    // A known slide is taken as it is, and nothing is reported for it. That is why it must have
    // been read without an issue.
    const slide = known?.(id, value) ?? readJsonSlide(id, value, issues, reading);
    if (slide) read.push(slide);
    // A pause after each slide, so that a long deck can be read in portions.
    yield;
  }
  return read;
}

/**
 * Reads every field before it decides whether the slide holds, so that all its faults are told
 * together. What comes back has no words yet: `text` is an empty record.
 */
function readJsonSlide(id: string, value: unknown, issues: Issue[], reading?: FormatReading): SlideRecord | undefined {
  const path = slideRecordLocation(id);
  const source = requiredRecord(value, path, issues);
  if (!source) return undefined;
  reportUnknownKeys(source, SLIDE_KEYS, path, issues, reading);
  reportMissingKeys(source, ['layout'], path, issues);

  const field = fieldReader(source, SLIDE_FIELDS, path, issues, reading);
  const layout = field('layout', 'invalid-layout', { code: 'file.layout-key', values: { at: path } });
  const scheme = field('scheme', 'invalid-scheme', { code: 'file.scheme-name', values: { at: [...path, 'scheme'] } });
  const background = optionalValue(source.background, readSlideBackground, [...path, 'background'], issues, reading);
  const boolean = { code: 'file.boolean', values: { at: [...path, 'skipped'] } } as const;
  // Absent means `false`, so `undefined` can only mean that the value was refused. The check below
  // relies on this.
  const skipped = source.skipped === undefined ? false : field('skipped', 'invalid-value', boolean);
  const at = [...path, 'transition'];
  const transition = optionalValue(source.transition, canonicalPresentationTransition, at, issues, reading);
  const scene = parseObjectEntries(source, { path, issues, formatReading: reading, inherits: true });
  const initial = readInitialValues(source.initial, path, issues, reading);
  // Like the initial values, steps report their own faults and don't decide whether the slide is
  // kept. When none are left, the record has no such key.
  const steps = readSteps(source.steps, path, issues, reading);

  // Layout, scheme and `skipped` must not be refused, or the whole slide is left out. A scheme may
  // be absent: without one the slide is whole, but a `scheme` of 7 costs the slide. A refused
  // background or transition is only dropped.
  const isWhole =
    layout !== undefined && skipped !== undefined && (scheme !== undefined || source.scheme === undefined);
  if (!isWhole || !scene) return undefined;
  const { entries, order, unreadObjects } = scene;
  return {
    id,
    layout: layout as string,
    ...(scheme !== undefined && { scheme: scheme as string }),
    ...(background && { background: background.model }),
    skipped: skipped as boolean,
    ...(transition && { transition }),
    objects: entries,
    ...(order && { order }),
    ...(initial.length > 0 && { initial }),
    ...(steps.length > 0 && { steps }),
    text: namedRecord(),
    ...(unreadObjects && { unreadObjects }),
  };
}
