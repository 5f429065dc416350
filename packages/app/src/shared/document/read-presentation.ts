/** The presentation of a shared document as a record: what is saved, shown, and compared with the files. */
import { isPlainRecord, isRecord, namedRecord, type PlainRecord, sameData } from '@velmora/core/base/data/plain-data';
import { isThemeKey } from '@velmora/core/base/names/member-paths';
import { camelCaseKey } from '@velmora/core/base/text/keys';
import { isLowercaseCanonicalUuid } from '@velmora/core/base/text/stable-ids';
import { readIssues } from '@velmora/core/issues/issue-list';
import { readComment } from '@velmora/core/presentation/file/comments';
import type {
  CommentRecord,
  PresentationRecord,
  PresentationSettings,
  SlideRecord,
} from '@velmora/core/presentation/file/records';
import { readJsonPresentationSettings } from '@velmora/core/presentation/file/read-json-member';
import { unreadObjectIds, type UnreadContent } from '@velmora/core/presentation/unread-content/uses';
import type { FormatReading } from '@velmora/core/values/format-reading';
import { FORMAT_VERSION, formatVersionStanding } from '@velmora/core/values/format-version';
import { canonicalPresentationFieldProperty } from '@velmora/core/words/fields/field-properties';
import { isLive } from './element-registry.ts';
import { readSequenceValue, readSequenceValues } from './entity-values.ts';
import { type EntityMap, nameOfSharedType, repliesOf, type SharedDocumentHandles } from './layout.ts';
import { type Navigation, readNavigation } from './navigation.ts';
import { readKnownProperties } from './properties.ts';
import { readSlideRecord, type SlideReading } from './read-slide.ts';
import type { StoredReader } from './stored-reader.ts';
import { slideReaders } from './slide-readers.ts';
import { rootTypeOf, type SharedDocument, type SharedMap, type SharedType, type Transaction } from './crdt.ts';

/**
 * The presentation as it stands between two transactions. Slides that didn't change since the last reading come back as
 * the very same records, so a keystroke costs one slide.
 *
 * @param misplaced is told of each slide whose place can't be read
 */
export function readSharedPresentation(
  handles: SharedDocumentHandles,
  misplaced?: (slideId: string, error: unknown) => void,
): PresentationRecord {
  // This has to come before any slide is looked up, since it throws away the cached slides if the
  // format or the unread content has changed.
  const cache = cacheOf(handles);
  // `misplaced` is only called while the navigation is read anew. A call that finds the navigation
  // in the cache reports nothing, even if a slide is still misplaced.
  cache.navigation ??= readNavigation(handles, misplaced);
  const slides = cache.navigation.slides.map(({ id, section }) => {
    const known = readCachedSlide(handles, cache, id);
    // The section comes from the navigation, not from the slide, so moving a slide to another
    // section doesn't make it be read again. A new object is made only when the section differs;
    // otherwise the same record goes out, which callers can compare by identity.
    if (known.shown.section !== section) {
      const { record } = known.reading;
      known.shown = section === undefined ? record : { ...record, section };
    }
    return known.shown;
  });
  return readPresentationRecord(handles, cache.navigation, slides);
}

/** The same for one slide, with what stands beside its record. */
export function readSharedSlide(handles: SharedDocumentHandles, slideId: string): SlideReading {
  return readCachedSlide(handles, cacheOf(handles), slideId).reading;
}

interface CachedSlide {
  readonly reading: SlideReading;
  /** The record in its section. */
  shown: SlideRecord;
}

interface ReadingCache {
  navigation: Navigation | undefined;
  slides: Map<string, CachedSlide>;
  /** What the slides were read with. */
  format: unknown;
  /**
   * Compared by identity in `cacheOf`, which works because `readUnreadContent` gives the same
   * object for the same text.
   */
  unread: UnreadContent | undefined;
}

const caches = new WeakMap<SharedDocument, ReadingCache>();

function cacheOf({ doc, settings }: SharedDocumentHandles): ReadingCache {
  const format = readSequenceValue(settings, 'format');
  const unread = readUnreadContent(settings);
  const known = caches.get(doc);
  if (known) {
    // The cache object is changed in place, not replaced, because the listener below and the
    // callbacks of `readCachedSlide` hold on to it. Every slide is dropped, as each was read with
    // the old format or unread content; the navigation stays.
    if (known.format !== format || known.unread !== unread) Object.assign(known, { format, unread, slides: new Map() });
    return known;
  }
  const cache: ReadingCache = { navigation: undefined, slides: new Map(), format, unread };
  caches.set(doc, cache);
  // Added once for each document, when its cache is made. A change to any type whose root has no
  // shared name clears the navigation, and the next reading builds it again.
  doc.on('afterTransaction', ({ changed }: Transaction) => {
    // Most changes are made inside of elements, which the order of slides has nothing to do with.
    const isInside = (type: SharedType): boolean => nameOfSharedType(rootTypeOf(type)) !== undefined;
    if (![...changed.keys()].every(isInside)) cache.navigation = undefined;
  });
  return cache;
}

/**
 * The slide must exist in `handles.slides`. The first reading registers a callback that removes
 * the slide from the cache when it changes, also when only its words do, so the next call reads it
 * afresh.
 */
function readCachedSlide(handles: SharedDocumentHandles, cache: ReadingCache, slideId: string): CachedSlide {
  const known = cache.slides.get(slideId);
  if (known) return known;
  const reading = readSlideRecord(slideId, handles.slides.get(slideId)!, presentationReader(handles));
  const read = { reading, shown: reading.record };
  cache.slides.set(slideId, read);
  const changed = (): boolean => cache.slides.delete(slideId);
  slideReaders(handles.doc).set(slideId, { readsByWords: true, changed });
  return read;
}

/** How the slides of the presentation are read: by its format, and with what only a newer one knows. */
export function presentationReader({ settings, meta }: SharedDocumentHandles): StoredReader {
  const reading = formatReading(readSequenceValue(settings, 'format'));
  const unread = readUnreadContent(settings);
  return {
    values: readKnownProperties,
    ...(reading && { reading }),
    ...(unread && { unreadObjects: (slideId) => unreadObjectIds(unread, slideId) }),
    ...(isThemeType(meta.get('type')) && { isTheme: true }),
  };
}

function isThemeType(type: unknown): boolean {
  return type === 'master' || type === 'layout';
}

function formatReading(format: unknown): FormatReading | undefined {
  return formatVersionStanding(format) === 'newer-minor' ? { newerMinor: { kept: false } } : undefined;
}

/** @param slides the records of the slides, in the order of the navigation */
function readPresentationRecord(
  handles: Pick<SharedDocumentHandles, 'meta' | 'settings' | 'comments'>,
  { sections }: Pick<Navigation, 'sections'>,
  slides: readonly SlideRecord[],
): PresentationRecord {
  const settings = readSharedSettings(handles);
  const { comments, newer } = readSharedComments(handles.comments, formatReading(settings.format));
  // `unreadable` is spread last and starts from that of the settings, so unreadable comments are
  // added to unreadable settings and don't replace them.
  return {
    ...settings,
    slides,
    ...(sections.length > 0 && { sections }),
    ...(comments.length > 0 && { comments }),
    ...(newer && { unreadable: { ...settings.unreadable, comments: newer } }),
  };
}

const lastSettings = new WeakMap<
  EntityMap,
  { readonly said: readonly unknown[]; readonly record: PresentationRecord }
>();

/** What holds for the whole presentation, as a record without slides: the very same one until something changes. */
export function readSharedSettings({
  meta,
  settings,
}: Pick<SharedDocumentHandles, 'meta' | 'settings'>): PresentationRecord {
  const identity = (key: string): string | undefined => {
    const value = meta.get(key);
    return typeof value === 'string' ? value : undefined;
  };
  const stored = readSequenceValues(settings);
  // Everything that `settingsRecord` depends on has to be in this list, or a change to it would go
  // unnoticed and the old record would come back. The text of the unread content is covered, being
  // one of the stored settings.
  const said = [stored, ...['type', 'id', 'save-id', 'md-save-id'].map(identity)];
  const known = lastSettings.get(settings);
  if (known && sameData(known.said, said)) return known.record;
  // The former record is handed on so that an unusable id or theme can fall back to it. On the
  // first reading there is none, and the values are taken as they stand.
  const record = settingsRecord(stored, identity, readUnreadContent(settings), known?.record);
  lastSettings.set(settings, { said, record });
  return record;
}

/** @param last what they were before. An id or a theme that no file can have doesn't take the place of a sound one. */
function settingsRecord(
  stored: PlainRecord,
  identity: (key: string) => string | undefined,
  unread: UnreadContent | undefined,
  last: PresentationRecord | undefined,
): PresentationRecord {
  const { format, frontmatter } = stored;
  const [id, theme] = [identity('id') ?? '', typeof stored.theme === 'string' ? stored.theme : ''];
  const [saveId, mdSaveId] = [identity('save-id'), identity('md-save-id')];
  const { known, unreadable } = readSettings(stored, formatReading(format));
  return {
    format: typeof format === 'string' ? format : FORMAT_VERSION,
    type: (isThemeType(identity('type')) ? identity('type') : 'presentation') as PresentationRecord['type'],
    id: last && !isLowercaseCanonicalUuid(id) ? last.id : id,
    ...(saveId !== undefined && { saveId }),
    ...(mdSaveId !== undefined && { mdSaveId }),
    theme: last && !isThemeKey(theme) ? last.theme : theme,
    ...known,
    slides: [],
    ...(typeof frontmatter === 'string' && { frontmatter }),
    ...(unread && { unread }),
    ...(unreadable && { unreadable }),
  };
}

// Settings

/** Settings by their file key, with the parts that they can't do without. */
const SETTINGS: Readonly<Record<string, readonly string[]>> = {
  transition: ['type'],
  soundtrack: ['files'],
  'self-playing': [],
  countdown: [],
  'image-style': [],
  'background-image-style': [],
  swatches: [],
  date: [],
  locale: [],
  footer: [],
};

/** A setting that can't be read as a whole gives what can be read of it. */
function readSettings(
  stored: PlainRecord,
  reading: FormatReading | undefined,
): { readonly known: PresentationSettings; readonly unreadable: PlainRecord | undefined } {
  const known = namedRecord<unknown>();
  const unreadable = namedRecord<unknown>();
  for (const [key, needed] of Object.entries(SETTINGS)) {
    const value = stored[key];
    // Null counts as not set, the same as a missing key, so it is never listed as unreadable.
    if (value === undefined || value === null) continue;
    const property = camelCaseKey(key);
    let read = readSetting(key, value, reading);
    // An empty list that reads as nothing is taken as an unset value. Anything else that can't be
    // read is kept whole under its property name, while the readable parts of a plain record may
    // still be shown.
    if (read === undefined && !(Array.isArray(value) && value.length === 0)) {
      unreadable[property] = value;
      read = isPlainRecord(value) ? salvagedSetting(key, value, needed, reading) : undefined;
    }
    // With a newer format the tolerant reading may succeed where the strict one doesn't. The
    // setting is then shown as far as it is understood, and its full stored value is kept beside
    // it.
    if (reading && readSetting(key, value, undefined) === undefined) unreadable[property] = value;
    if (read !== undefined) known[property] = read;
  }
  if (reading) {
    // Keys that this code doesn't know are listed only for a newer format. They keep their file
    // key, whereas known settings are listed under their camel case property, such as
    // `selfPlaying` for `self-playing`.
    const newer = Object.entries(stored).filter(([key]) => !Object.hasOwn(SETTINGS, key) && !BESIDE_SETTINGS.has(key));
    for (const [key, value] of newer) unreadable[key] = value;
  }
  const isWhole = Object.keys(unreadable).length === 0;
  return { known: { ...known } as PresentationSettings, unreadable: isWhole ? undefined : unreadable };
}

/**
 * Issues are collected into a list that nobody looks at, because the callers only need to know
 * whether a value came out. The footer is read by another function, where a null result and a
 * thrown error both count as unreadable.
 */
function readSetting(key: string, value: unknown, reading: FormatReading | undefined): unknown {
  if (key !== 'footer') {
    const read = readJsonPresentationSettings({ [key]: value }, readIssues(), reading) as PlainRecord;
    return read[camelCaseKey(key)];
  }
  try {
    return canonicalPresentationFieldProperty('footer', value, reading) ?? undefined;
  } catch {
    return undefined;
  }
}

/**
 * Starts with the needed parts alone and gives up if even those can't be read. The other parts are
 * then tried one by one, and each stays only if the whole still reads with it: of parts a, b and c
 * with a bad b, it tries a, then a and b, then a and c, and ends with a and c.
 */
function salvagedSetting(
  key: string,
  value: PlainRecord,
  needed: readonly string[],
  reading: FormatReading | undefined,
): unknown {
  let source: PlainRecord = Object.fromEntries(Object.entries(value).filter(([part]) => needed.includes(part)));
  let read = readSetting(key, source, reading);
  if (read === undefined) return undefined;
  for (const [part, each] of Object.entries(value)) {
    if (needed.includes(part)) continue;
    const next = { ...source, [part]: each };
    const more = readSetting(key, next, reading);
    if (more === undefined) continue;
    source = next;
    read = more;
  }
  return read;
}

/**
 * These keys live among the settings but are handled elsewhere. Without this set a newer format
 * would have them reported as unreadable.
 */
const BESIDE_SETTINGS: ReadonlySet<string> = new Set(['format', 'theme', 'frontmatter', 'unread']);

// What only a newer format knows

/** Kept as JSON text: it may hold any key, also one that the document would take for something else. */
export const UNREAD = 'unread';

/**
 * Holds the last text and its result for each settings map. Parsing anew each time would give a
 * different object, and `cacheOf` would then drop all slides on each reading.
 */
const lastUnread = new WeakMap<EntityMap, { readonly text: string; readonly content: UnreadContent | undefined }>();

export function readUnreadContent(
  settings: EntityMap,
  text: unknown = readSequenceValue(settings, UNREAD),
): UnreadContent | undefined {
  if (typeof text !== 'string') return undefined;
  const known = lastUnread.get(settings);
  // A text that couldn't be parsed is remembered too, with undefined as its content, so it isn't
  // parsed again until it changes.
  if (known?.text === text) return known.content;
  const content = parsedUnread(text);
  lastUnread.set(settings, { text, content });
  return content;
}

function parsedUnread(text: string): UnreadContent | undefined {
  let content: unknown;
  try {
    content = JSON.parse(text);
  } catch {
    return undefined;
  }
  if (!isRecord(content)) return undefined;
  const { source, read, markdownBlocks } = content;
  // `source` and `read` belong together: both are records or both are missing. Content with only
  // one of them is refused as a whole, and so is content with a single malformed block.
  const isPair = isRecord(source) ? isRecord(read) : source === undefined && read === undefined;
  const areBlocks =
    markdownBlocks === undefined || (Array.isArray(markdownBlocks) && markdownBlocks.every(isUnreadBlock));
  return isPair && areBlocks ? content : undefined;
}

function isUnreadBlock(block: unknown): boolean {
  if (!isRecord(block) || typeof block.text !== 'string') return false;
  // A place may be missing but not null, since only undefined or a string passes.
  return [block.page, block.section, block.after].every((place) => place === undefined || typeof place === 'string');
}

// Comments

interface CommentsReading {
  readonly comments: readonly CommentRecord[];
  /** What a file holds of those that only a newer version can read whole, by their ids. */
  readonly newer: PlainRecord | undefined;
}

function readSharedComments(held: SharedMap<EntityMap>, reading: FormatReading | undefined): CommentsReading {
  const comments: CommentRecord[] = [];
  const newer = namedRecord<unknown>();
  for (const [id, comment] of held.entries()) {
    // A deleted comment is skipped, and so is one without a map for its replies.
    const answers = isLive(comment) && repliesOf(comment);
    if (!answers) continue;
    const replies = Array.from(answers.entries()).flatMap(([replyId, reply]) =>
      isLive(reply) ? [[replyId, { ...readSequenceValues(reply) }] as const] : [],
    );
    const source = {
      ...readSequenceValues(comment),
      ...(replies.length > 0 && { replies: namedRecord(replies) }),
    };
    // The strict reading comes first. Only if it fails, and the format is newer, is the source
    // kept and the tolerant reading tried, so one comment can be both shown and listed in `newer`.
    // In any other format a comment that can't be read is left out.
    const read = commentOf(id, source);
    if (!read && reading) newer[id] = source;
    const shown = read ?? (reading && commentOf(id, source, reading));
    if (shown) comments.push(shown);
  }
  return { comments: comments.sort(byTime), newer: Object.keys(newer).length > 0 ? newer : undefined };
}

/**
 * Turns a thrown error into undefined, so that one bad comment doesn't stop the reading of the
 * rest.
 */
function commentOf(id: string, source: PlainRecord, reading?: FormatReading): CommentRecord | undefined {
  try {
    return readComment(id, source, reading);
  } catch {
    return undefined;
  }
}

/**
 * Comments of the same time are ordered by id, so the result doesn't depend on the order in which
 * the map yields them. Equal ids don't occur, as they are keys of that map.
 */
function byTime(a: CommentRecord, b: CommentRecord): number {
  if (a.created !== b.created) return a.created < b.created ? -1 : 1;
  return a.id < b.id ? -1 : 1;
}
