/**
 * What a level changes and removes of the objects that it inherits.
 *
 * An override never makes an object unreadable. What can't be applied is told and left out, and the object keeps what it
 * had; the file keeps the override as it is written.
 */
import { namedRecord, type PlainRecord } from '../../base/data/plain-data.ts';
import {
  isModelFilePath,
  presentationMediaTypeForPath,
  visualMediaTypeForPath,
} from '../../base/names/member-paths.ts';
import type { AuthorMessage } from '../../messages/message-record.ts';
import {
  FILE_BOUND_KEYS,
  FILE_DEPENDENT_KEYS,
  PARENT_DEPENDENT_KEYS,
  REPLACED_TOGETHER_KEYS,
  URL_BOUND_KEYS,
} from '../../objects/catalogue/key-families.ts';
import { PRESENTATION_OBJECT_SOURCE_KEYS } from '../../objects/catalogue/object-keys.ts';
import { isFixedObjectType, presentationObjectHolds, type ObjectType } from '../../objects/object-types.ts';
import { objectModelKey } from '../../objects/records/object-key-names.ts';
import { readObjectKey } from '../../objects/records/read-object-key.ts';
import { normalizeWebVideo } from '../../objects/records/web-video-links.ts';
import { readingKnown } from '../../values/format-reading.ts';
import { formatVersionStanding } from '../../values/format-version.ts';
import type {
  AppliedOverrides,
  OverrideProperties,
  OverrideWarning,
  SceneLevel,
  SlideObject,
} from '../resolution-types.ts';
import { fileForm, formReader, withFile } from './file-form.ts';
import {
  applyOverrideEntries,
  invalidOverride,
  overriddenRotationMode,
  type OverrideEntry,
} from './override-entries.ts';
import { retypeObject } from './retype-object.ts';

/** By object id; null removes the object. */
export type LevelOverrides = Readonly<Record<string, OverrideProperties | null>>;

export interface OverrideOptions {
  /** What the levels before have changed, by object id. */
  readonly previous?: ReadonlyMap<string, ReadonlySet<string>>;
  /** Whose overrides they are. */
  readonly page?: SceneLevel;
  /** The format version of their file. */
  readonly format?: string | undefined;
  /** Objects that already have the file which their other properties are about. */
  readonly filesGiven?: ReadonlySet<string>;
}

/** Everything about a level that decides how its overrides are read. */
interface LevelReading {
  /**
   * When set, keys and values that this version doesn't know are skipped without a warning.
   */
  readonly isNewerMinor: boolean;
  /** Where the files are that the level names. */
  readonly scope: 'theme' | undefined;
}

/**
 * Takes the overrides id by id and collects warnings instead of throwing. The objects and the sets
 * handed in are not written to; changes go into copies.
 */
export function applyObjectOverrides(
  objects: readonly SlideObject[],
  overrides: LevelOverrides | undefined,
  { previous = new Map(), page = 'slide', format, filesGiven = new Set() }: OverrideOptions = {},
): AppliedOverrides {
  // Setting an id that a map already has keeps its place, so overridden objects stay where they
  // were from back to front.
  const changed = new Map(objects.map((object) => [object.id, object]));
  const overridden = new Map(previous);
  const removed: string[] = [];
  const warnings: OverrideWarning[] = [];
  const level: LevelReading = {
    isNewerMinor: formatVersionStanding(format) === 'newer-minor',
    scope: page === 'slide' ? undefined : 'theme',
  };
  for (const [id, properties] of Object.entries(overrides ?? {})) {
    const object = changed.get(id);
    if (!object) {
      const message: AuthorMessage = { code: 'scene.override-uninherited', values: { id, kind: page } };
      warnings.push({ objectId: id, code: 'unknown-object', message });
    } else if (properties !== null) {
      const result = overrideObject(object, properties, warnings, level, filesGiven.has(id));
      changed.set(id, result.object);
      // A property stays marked once an earlier level has changed it: with opacity from before and
      // fill now, the set holds both. An override that changed nothing adds no entry.
      if (result.changed.size > 0) overridden.set(id, new Set([...(overridden.get(id) ?? []), ...result.changed]));
    } else if (isFixedObjectType(object.type)) {
      const message: AuthorMessage = { code: 'scene.removal-kept', values: { id, kept: object.type } };
      warnings.push({ objectId: id, code: 'ignored-override', message });
    } else {
      removed.push(id);
    }
  }
  // A removed object also loses its marks from earlier levels, so `overridden` doesn't speak of
  // objects that are gone.
  for (const id of removed) {
    changed.delete(id);
    overridden.delete(id);
  }
  return { objects: [...changed.values()], overridden, removed, warnings };
}

export interface OverriddenObject {
  readonly object: SlideObject;
  /** The properties that changed, as memory calls them. */
  readonly changed: ReadonlySet<string>;
}

/**
 * Works in a fixed order: the file, then the address of a web video, then everything else. A new
 * file can change the type, and the remaining keys are judged by the type that results; a poster
 * given to a picture together with a movie is accepted for that reason.
 */
export function overrideObject(
  object: SlideObject,
  properties: OverrideProperties,
  warnings: OverrideWarning[],
  level: LevelReading = { isNewerMinor: false, scope: undefined },
  isFileGiven = false,
): OverriddenObject {
  // The type is taken out and not applied here, so it causes no warning about an unknown key
  // either.
  const { file, url, type: _type, ...others } = properties;
  const changed = new Set<string>();
  let current = object;
  // Undefined means that the override doesn't speak of the file, whereas null asks to clear it.
  const filed = file === undefined ? undefined : fileOverride(object, file, warnings, level);
  if (filed) {
    current = filed;
    changed.add('file');
  }
  // Clearing the file doesn't count as having one, so properties that describe a file are then
  // refused unless they are null.
  const hasFile = isFileGiven || (filed !== undefined && file !== null);

  const isWebVideo = object.type === 'web-video' && object.webVideo !== undefined;
  // A url on a type that doesn't know the key is passed over in a newer minor format, and
  // otherwise refused by webVideoOverride with a warning.
  const linked =
    url === undefined || (level.isNewerMinor && !hasKey(object.type, 'url'))
      ? undefined
      : webVideoOverride(object, { url, ...truthyPoster(others) }, warnings, level.scope);
  if (linked) {
    current = linked;
    changed.add('url');
    // A null poster counts as changed too: it is left out of the new link, and the old link is
    // replaced as a whole.
    if (others.poster !== undefined) changed.add('poster');
  }

  // Keys bound to the address of a web video are dealt with above, so they are held back here.
  // Without a url they are told as ignored; with one, webVideoOverride has already used the value
  // or told why the address failed.
  const entries = Object.entries(others).filter(([key]) => {
    if (!isWebVideo || !URL_BOUND.has(key)) return true;
    if (url === undefined) {
      const message: AuthorMessage = { code: 'scene.override-with-url', values: { key, id: object.id } };
      warnings.push({ objectId: object.id, code: 'ignored-override', property: key, message });
    }
    return false;
  });
  if (entries.length === 0) return { object: current, changed };

  const applied = overrideProperties(current, entries, warnings, level, hasFile);
  // Overrides use the spelling of files, but changes are reported as memory names them. The lookup
  // takes the current type, which a new file may have changed.
  for (const key of applied.keys) changed.add(objectModelKey(current.type, key));
  return { object: applied.object, changed };
}

/** The poster of a web video changes with its address. */
function truthyPoster({ poster }: PlainRecord): { poster?: unknown } {
  return poster ? { poster } : {};
}

const URL_BOUND: ReadonlySet<string> = new Set(URL_BOUND_KEYS);
const FILE_BOUND: ReadonlySet<string> = new Set(FILE_BOUND_KEYS);
const REPLACED_TOGETHER: ReadonlySet<string> = new Set(REPLACED_TOGETHER_KEYS);

/**
 * Sorts out the keys that can't apply, takes away what the rest replaces, and lets
 * applyOverrideEntries try the entries on the object in its file form. When none is left or none
 * succeeds, the very record that came in is returned.
 */
function overrideProperties(
  object: SlideObject,
  properties: readonly (readonly [key: string, value: unknown])[],
  warnings: OverrideWarning[],
  { isNewerMinor, scope }: LevelReading,
  hasFile: boolean,
): { readonly object: SlideObject; readonly keys: readonly string[] } {
  const { id, type } = object;
  const form = fileForm(object);
  // The mode is settled from the object and all the overrides at once, because it decides how a
  // rotation among them is read, whichever is written first.
  const mode = overriddenRotationMode(
    form,
    properties.map(([key, value]) => ({ key, value })),
  );
  const entries = properties.flatMap(([key, value]): OverrideEntry[] => {
    if (!hasKey(type, key)) {
      const message: AuthorMessage = { code: 'scene.override-property', values: { key, type, id } };
      if (!isNewerMinor) warnings.push({ objectId: id, code: 'ignored-override', property: key, message });
      return [];
    }
    // Such a key speaks about one particular file, so it needs a file from the same override or
    // one given beforehand. Null is let through, since clearing claims nothing about a file.
    if (FILE_BOUND.has(key) && value !== null && !hasFile) {
      const reason: AuthorMessage = { code: 'format.requires-key', values: { at: [], key, needs: 'file' } };
      warnings.push(invalidOverride(id, key, reason));
      return [];
    }
    return isNewerMinor && isBeyondThisVersion(key, value, type, mode) ? [] : [{ key, value }];
  });
  if (entries.length === 0) return { object, keys: [] };

  const has = (keys: ReadonlySet<string>) => entries.some(({ key }) => keys.has(key));
  const replacesPoster = has(REPLACED_TOGETHER);
  // Keys that belong together are removed from the base when one of them is overridden, so no old
  // value is left beside a new one. Another parent likewise takes away what was said in relation
  // to the old one.
  const left = [...(replacesPoster ? REPLACED_TOGETHER_KEYS : []), ...(has(PARENT) ? PARENT_DEPENDENT_KEYS : [])];
  const base = Object.fromEntries(Object.entries(form).filter(([key]) => !(left as readonly string[]).includes(key)));
  // The new poster belongs to the level that names it. The scope has to be changed before
  // formReader is made, because that copies it from this object into each record it reads.
  const source = replacesPoster ? withPosterScope(object, scope) : object;
  const result = applyOverrideEntries(source, base, entries, warnings, formReader(source, isNewerMinor));
  // On failure the untouched object is returned, not `source`, so the old poster keeps its own
  // scope.
  return result ? { object: result.object, keys: result.applied.map(({ key }) => key) } : { object, keys: [] };
}

const PARENT: ReadonlySet<string> = new Set(['parent']);

/**
 * The old scope is taken out first, since a slide's override sets none and would otherwise leave
 * 'theme' in place.
 */
function withPosterScope(object: SlideObject, scope: 'theme' | undefined): SlideObject {
  const { posterScope: _scope, ...rest } = object;
  return { ...rest, ...(scope && { posterScope: scope }) } as SlideObject;
}

/**
 * The key has to be in the spelling of files, such as 'anchor-point'.
 */
function hasKey(type: ObjectType, key: string): boolean {
  return PRESENTATION_OBJECT_SOURCE_KEYS[type].has(key);
}

/** Whether only a newer version can say what the value means. */
function isBeyondThisVersion(key: string, value: unknown, type: ObjectType, mode: unknown): boolean {
  // Clearing a property needs no understanding of a value, so null is handled like in any known
  // format.
  if (value === null) return false;
  const rotationMode = mode === 'quaternion' ? mode : undefined;
  const reading = { newerMinor: { kept: false } };
  const read = () => {
    readObjectKey(key, value, type, [key], { partial: true, rotationMode }, reading);
    return false;
  };
  try {
    return readingKnown(read, true, reading);
  } catch {
    return false; // wrong in every version, and told when it is applied
  }
}

// Files

/** The object with another file, or nothing when it can't have it. */
export function fileOverride(
  object: SlideObject,
  file: unknown,
  warnings: OverrideWarning[],
  { isNewerMinor, scope }: LevelReading,
): SlideObject | undefined {
  const { id, type } = object;
  if (isNewerMinor && !hasKey(type, 'file')) return undefined;
  // Tells the refusal and returns undefined, so that each case below can end with it.
  const refuse = (code: FileRefusal) => {
    warnings.push({ objectId: id, code: 'ignored-override', property: 'file', message: { code, values: { id } } });
    return undefined;
  };
  if (presentationObjectHolds(type) !== 'file') return refuse('scene.override-not-media');
  // A model needs a file: null is no string, so it is refused here, and the same goes for audio.
  // Pictures and videos can be cleared.
  if (type === 'model') {
    return typeof file === 'string' && isModelFilePath(file)
      ? withFile(withoutOldFile(object, file), file, scope)
      : refuse('scene.override-glb');
  }
  if (type === 'audio') {
    return typeof file === 'string' && presentationMediaTypeForPath(file) === 'audio'
      ? withFile(withoutOldFile(object, file), file, scope)
      : refuse('scene.override-audio');
  }
  // The type stays when the file is cleared; without a path there is nothing to choose another one
  // from.
  if (file === null) return withoutOldFile(object, file);
  const kind = typeof file === 'string' ? visualMediaTypeForPath(file) : undefined;
  if (!kind) return refuse('scene.override-media');
  // The old file's properties are looked up by the old type, so they have to go before the object
  // is retyped. An image with alt text that gets a .mp4 loses the alt text, becomes a video and
  // then receives the path.
  return withFile(retypeObject(withoutOldFile(object, file), kind, warnings), file as string, scope);
}

type FileRefusal = 'scene.override-not-media' | 'scene.override-glb' | 'scene.override-audio' | 'scene.override-media';

/** What the object said about the file that it had goes with that file. */
function withoutOldFile(object: SlideObject, next: unknown): SlideObject {
  const bare = withFile(object, undefined, undefined);
  // With the same path again, or with no file before, what the object says about its file still
  // holds and is kept. Just the file, its scope and its map are taken off, for the caller to set
  // anew.
  if (object.file === undefined || object.file === next) return bare;
  // The family lists keys as files spell them, while the object here is the one in memory, so the
  // names are translated before they are compared.
  const about = new Set((FILE_DEPENDENT_KEYS[object.type] ?? []).map((key) => objectModelKey(object.type, key)));
  return Object.fromEntries(Object.entries(bare).filter(([key]) => !about.has(key))) as unknown as SlideObject;
}

/** The web video with another address, or nothing when it can't have it. */
function webVideoOverride(
  object: SlideObject,
  value: unknown,
  warnings: OverrideWarning[],
  scope: 'theme' | undefined,
): SlideObject | undefined {
  const { id, type, webVideo } = object;
  const refuse = (code: 'scene.override-not-web-video' | 'scene.override-web-video') => {
    warnings.push({ objectId: id, code: 'ignored-override', property: 'url', message: { code, values: { id } } });
    return undefined;
  };
  if (type !== 'web-video' || !webVideo) return refuse('scene.override-not-web-video');
  const next = normalizeWebVideo(value);
  if (!next) return refuse('scene.override-web-video');
  // The scope describes whoever named the address. The old one is removed, and 'theme' is set
  // again just for a master or a layout.
  const { scope: _scope, ...rest } = object;
  return { ...rest, webVideo: next, ...(scope && { scope }) } as SlideObject;
}

/** A record of overrides; any id can be a key. */
export function levelOverrides(entries: Iterable<readonly [string, OverrideProperties | null]>): LevelOverrides {
  return namedRecord(entries);
}
