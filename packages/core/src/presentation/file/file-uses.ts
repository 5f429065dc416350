/**
 * The files that a presentation uses, and what uses them: objects, backgrounds, the soundtrack, and content of a newer
 * format that we can't read. When a file gets another name, all of them follow it.
 */
import { Carried } from '../../base/caches/carried.ts';
import { appendTo } from '../../base/data/lists.ts';
import { isRecord, namedRecord, type PlainRecord } from '../../base/data/plain-data.ts';
import { isPresentationFilePath } from '../../base/names/member-paths.ts';
import { camelCaseKey } from '../../base/text/keys.ts';
import type { BackgroundImage } from '../../objects/records/backgrounds.ts';
import type { ObjectEntry, ObjectFile, ObjectRecord, OwnObjectEntry } from '../../objects/records/object-record.ts';
import type { WebVideo } from '../../objects/records/property-values.ts';
import { unreadFileUses, type UnreadContent, type UnreadFileUse } from '../unread-content/uses.ts';
import type { ObjectEntries, PresentationRecord, SlideRecord } from './records.ts';

/** The properties of an object that name a file, as files spell them. */
const OBJECT_FILE_FIELDS = ['file', 'poster', 'restyled-from', 'model.file'] as const;
/**
 * Fewer than for objects, as these are the only two that renamedImage looks up in a background.
 */
const BACKGROUND_FILE_FIELDS = ['file', 'restyled-from'] as const;

/**
 * Taken from the list above, so a field added there is known to the type as well.
 */
export type ObjectFileField = (typeof OBJECT_FILE_FIELDS)[number];

export type PresentationFileUse =
  | { readonly kind: 'object'; readonly slideId: string; readonly objectId: string; readonly field: ObjectFileField }
  | { readonly kind: 'background'; readonly slideId: string }
  | { readonly kind: 'soundtrack' }
  | UnreadFileUse;

/** What uses each file, by its path. Slides alone will do. */
export function presentationFileUses({
  slides,
  soundtrack,
  unread,
}: Pick<PresentationRecord, 'slides' | 'soundtrack' | 'unread'>): ReadonlyMap<string, readonly PresentationFileUse[]> {
  // A map keeps the order of insertion, so paths come in the order of their first use. A path used
  // twice has two uses in its list.
  const uses = new Map<string, PresentationFileUse[]>();
  for (const slide of slides) for (const [path, use] of slideFileUses(slide)) appendTo(uses, path, use);
  for (const path of soundtrack?.files ?? []) appendTo(uses, path, { kind: 'soundtrack' });
  // The slides are passed along too, so that their own unread content can be searched, and not
  // just that of the presentation.
  for (const [path, use] of unreadFileUses({ slides, ...(unread && { unread }) })) appendTo(uses, path, use);
  return uses;
}

type PathUse = readonly [path: string, use: PresentationFileUse];
/**
 * Keyed by the slide object itself. This holds as long as an edit makes a new record: a slide
 * changed in place would keep its old list of uses.
 */
const usesOfSlides = new Carried<SlideRecord, readonly PathUse[]>();

function slideFileUses(slide: SlideRecord): readonly PathUse[] {
  const known = usesOfSlides.get(slide);
  if (known) return known;
  const { id: slideId, objects, background } = slide;
  const uses: PathUse[] = [];
  // Finding files is renaming them to the same name: each path is noted and returned unchanged, so
  // the walk alters nothing. Listing and renaming thus share one walk and can't disagree about
  // where files stand.
  const collect = (use: PresentationFileUse) => (path: string) => {
    uses.push([path, use]);
    return path;
  };
  for (const [objectId, entry] of Object.entries(objects)) {
    // The result is thrown away; only the calls matter. A picture that differs by scheme gives one
    // use for each scheme, all with the same field.
    renameObjectEntryFiles(entry, (path, field) => collect({ kind: 'object', slideId, objectId, field })(path));
  }
  if (background?.image) renamedImage(background.image, collect({ kind: 'background', slideId }));
  // A slide without files is remembered too, since an empty list is truthy and passes the test at
  // the top.
  usesOfSlides.set(slide, uses);
  return uses;
}

// Renaming

/** Gives the path that takes the place of another one, or the same. */
export type FileRename = (path: string) => string;

/** The presentation with files under their new names. What names none of them stays the same object. */
export function renamePresentationFiles(presentation: PresentationRecord, rename: FileRename): PresentationRecord {
  const { soundtrack, unread } = presentation;
  const slides = presentation.slides.map((slide) => renameSlideFiles(slide, rename));
  const files = soundtrack?.files.map(rename);
  const newUnread = unread && renameUnreadFiles(unread, rename);
  // The list was mapped one to one, so comparing by position is enough. It relies on
  // renameSlideFiles giving back the same object when nothing in the slide changed.
  const areSlidesNew = slides.some((slide, index) => slide !== presentation.slides[index]);
  const areFilesNew = files?.some((file, index) => file !== soundtrack?.files[index]);
  // Without unread content both sides of the last comparison are undefined, which counts as
  // unchanged.
  if (!areSlidesNew && !areFilesNew && newUnread === unread) return presentation;
  return {
    ...presentation,
    ...(areSlidesNew && { slides }),
    ...(soundtrack && files && areFilesNew && { soundtrack: { ...soundtrack, files } }),
    ...(newUnread && { unread: newUnread }),
  };
}

export function renameSlideFiles(slide: SlideRecord, rename: FileRename): SlideRecord {
  const { background } = slide;
  const entries = Object.entries(slide.objects).map(
    ([id, entry]): [string, ObjectEntry] => [id, renameObjectEntryFiles(entry, rename)], //
  );
  // The entries were built from these same ids, so each is compared with its former self. One
  // changed entry makes a new record, in which the other entries are still the same objects.
  const objects: ObjectEntries = entries.some(([id, entry]) => entry !== slide.objects[id])
    ? namedRecord(entries)
    : slide.objects;
  const image = background?.image && renamedImage(background.image, rename);
  // A slide without a background image has undefined on both sides here and counts as unchanged.
  if (objects === slide.objects && image === background?.image) return slide;
  return { ...slide, objects, ...(image && { background: { ...background, image } }) };
}

/** @param rename is told of each file; for the pictures of a theme, which can differ by scheme, also for which it is */
export function renameObjectEntryFiles(entry: ObjectEntry, rename: RenameHeldFile<ObjectFileField>): ObjectEntry {
  // A removal only says that an object is gone, so there is no path to follow.
  if (entry.type === 'removal') return entry;
  if (entry.type === 'override') {
    // The properties of an override are looked up, and written back, under the spelling of the
    // files, without the camel case that own objects need.
    const changes = renameHeldFiles((key) => entry.properties[key], OBJECT_FILE_FIELDS, rename);
    return changes.length === 0
      ? entry
      : { ...entry, properties: { ...entry.properties, ...Object.fromEntries(changes) } };
  }
  return renamedOwnEntry(entry, rename);
}

/**
 * An own entry keeps its files in three places: file stands beside the object, the poster of a web
 * video in webVideo, and the rest in the object. The values are gathered from all three, renamed
 * together and then put back where they came from.
 */
function renamedOwnEntry(entry: OwnObjectEntry, rename: RenameHeldFile<ObjectFileField>): OwnObjectEntry {
  const { object, file, webVideo } = entry;
  const record = object as unknown as PlainRecord;
  const valueOf = (key: string) => {
    if (key === 'file') return file;
    // Only a web video has its poster outside the object; any other poster is a property like the
    // rest.
    return key === 'poster' && webVideo ? webVideo.poster : record[camelCaseKey(key)];
  };
  // Keyed by the member that changes, not by the field: a new model.file is found under model,
  // with the whole model as its value.
  const changes = new Map(renameHeldFiles(valueOf, OBJECT_FILE_FIELDS, rename));
  if (changes.size === 0) return entry;
  const newFile = changes.get('file') as ObjectFile | undefined;
  const newPoster = webVideo && (changes.get('poster') as WebVideo['poster']);
  // What is left belongs in the object. For a web video with a new poster this is empty, so the
  // object is kept as it is.
  const own = [...changes].filter(([key]) => key !== 'file' && !(key === 'poster' && webVideo));
  // Back to the spelling in memory: restyled-from becomes restyledFrom.
  const properties = Object.fromEntries(own.map(([key, value]) => [camelCaseKey(key), value]));
  return {
    ...entry,
    ...(own.length > 0 && { object: { ...object, ...properties } as ObjectRecord }),
    ...(newFile !== undefined && { file: newFile }),
    ...(webVideo && newPoster !== undefined && { webVideo: { ...webVideo, poster: newPoster } }),
  };
}

function renamedImage(image: BackgroundImage, rename: FileRename): BackgroundImage {
  const valueOf = (key: string) => (image as PlainRecord)[camelCaseKey(key)];
  const changes = renameHeldFiles(valueOf, BACKGROUND_FILE_FIELDS, rename);
  // Giving back the same image is what lets renameSlideFiles see that nothing changed.
  if (changes.length === 0) return image;
  return { ...image, ...Object.fromEntries(changes.map(([key, value]) => [camelCaseKey(key), value])) };
}

/**
 * The scheme is given only for a file that is one of several; for a single file it is absent.
 */
type RenameHeldFile<Field extends string> = (path: string, field: Field, ofScheme?: FileOfScheme) => string;

/** A file that is shown in one colour scheme, and those of the others. */
export interface FileOfScheme {
  readonly scheme: string;
  /**
   * The paths of all schemes before the renaming, including the one being renamed.
   */
  readonly files: Readonly<Record<string, string>>;
}

/** One file, or one for each colour scheme, under their new names. */
export function renamedObjectFile(
  file: ObjectFile,
  rename: (path: string, ofScheme?: FileOfScheme) => string,
): ObjectFile {
  if (typeof file === 'string') return rename(file);
  // Each call gets the record as it was, so what one scheme is renamed to can't influence the
  // next.
  const files = Object.entries(file).map(([scheme, path]) => [scheme, rename(path, { scheme, files: file })] as const);
  // The old record is kept unless a path differs, and callers compare by identity to learn that. A
  // record without schemes also comes back as it is.
  return files.every(([scheme, path]) => path === file[scheme]) ? file : namedRecord(files);
}

/**
 * One member that is not a string is enough to disqualify a record. Values that fail are passed
 * over by renameHeldFiles, not refused.
 */
function isObjectFile(value: unknown): value is ObjectFile {
  return (
    typeof value === 'string' || (isRecord(value) && Object.values(value).every((path) => typeof path === 'string'))
  );
}

/** The members that change when their files are renamed, with their new values. */
function renameHeldFiles<Field extends string>(
  valueOf: (key: string) => unknown,
  fields: readonly Field[],
  rename: RenameHeldFile<Field>,
): [key: string, value: unknown][] {
  return fields.flatMap((field): [string, unknown][] => {
    // For model.file the key is model and the part is file; for poster there is a key and no part.
    const [key = field, part] = field.split('.');
    const value = valueOf(key);
    const file = part !== undefined && isRecord(value) ? value[part] : value;
    // Covers fields that the holder doesn't have as well: their value is undefined.
    if (!isObjectFile(file)) return [];
    const renamed = renamedObjectFile(file, (path, ofScheme) => rename(path, field, ofScheme));
    if (renamed === file) return [];
    // For a nested file the whole surrounding value is returned, copied with its new path, so that
    // a model keeps its type and other members when it is put back.
    return [[key, part !== undefined && isRecord(value) ? { ...value, [part]: renamed } : renamed]];
  });
}

/** Whatever looks like a file of the presentation is taken for one: we can't know what else it could be. */
function renameUnreadFiles(unread: UnreadContent, rename: FileRename): UnreadContent {
  // The source and what was read from it are renamed alike, so that both go on naming the same
  // files.
  const source = unread.source && (renamedValue(unread.source, rename) as PlainRecord);
  const read = unread.read && (renamedValue(unread.read, rename) as PlainRecord);
  if (source === unread.source && read === unread.read) return unread;
  return { ...unread, ...(source && { source }), ...(read && { read }) };
}

/**
 * Goes down through lists and records and rebuilds only the branches where a path changed; all
 * else keeps its identity. For a source with jingle holding media/a.mp3, a new name makes a new
 * list and a new record around it. Keys are never renamed, only values.
 */
function renamedValue(value: unknown, rename: FileRename): unknown {
  if (isPresentationFilePath(value)) return rename(value);
  if (Array.isArray(value)) {
    const items = value.map((item) => renamedValue(item, rename));
    // Items are compared by identity, which works for nested values because unchanged ones come
    // back as the same object.
    return items.some((item, index) => item !== value[index]) ? items : value;
  }
  if (!isRecord(value)) return value;
  const entries = Object.entries(value).map(([key, member]) => [key, renamedValue(member, rename)] as const);
  return entries.some(([key, member]) => member !== value[key]) ? namedRecord(entries) : value;
}
