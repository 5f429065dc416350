/**
 * The scene of a theme file: the objects of a master or a layout, its changes of inherited ones, and their words.
 *
 * Every master has a camera and a World, and a layout changes them there. A file needn't name what has nothing to
 * say, so they are added when it is read and left out again when it is written.
 */
import { isRecord, namedRecord, ownEntry, type PlainRecord } from '../base/data/plain-data.ts';
import type { Issue } from '../issues/issue.ts';
import { inFileMessage } from '../messages/author-message.ts';
import type { AuthorMessage } from '../messages/message-record.ts';
import { fileChartTable } from '../objects/charts/cell-numbers.ts';
import { CAMERA_ID, isFixedObjectType, presentationObjectHolds, WORLD_OBJECT_ID } from '../objects/object-types.ts';
import type { ObjectEntry } from '../objects/records/object-record.ts';
import { objectEntrySource, parseObjectEntries, sceneObjectsSource } from '../presentation/file/object-entries.ts';
import type { ObjectEntries } from '../presentation/file/records.ts';
import { keepsUnknown, type FormatReading } from '../values/format-reading.ts';
import { normalizePresentationTextValue } from '../words/rich-text/stored-words.ts';
import { refusedAt, ThemeFileRefusal, type ThemeFileWarning } from './file-refusals.ts';
import type { ThemeScene } from './records.ts';

/**
 * The result of a reading that succeeded. An issue of severity `error` is thrown before this is
 * built, so `warnings` holds the remaining issues alone.
 */
export interface ThemeSceneReading {
  readonly scene: ThemeScene;
  readonly warnings: readonly ThemeFileWarning[];
}

/**
 * The objects are parsed first, because the words can only be judged against the entries that come
 * of them. When a file has several faults, this order decides which one is told: those of the
 * objects, then a layout's own camera or World, then the text.
 */
export function readThemeScene(
  source: PlainRecord,
  kind: 'master' | 'layout',
  file: string,
  reading: FormatReading,
): ThemeSceneReading {
  const issues: Issue[] = [];
  const read = parseObjectEntries(source, {
    path: [],
    issues,
    formatReading: reading,
    theme: kind,
    inherits: kind === 'layout',
  });
  // A single error refuses the whole file, and the first in the list speaks for it. If it has no
  // place of its own, the empty path stands for the root of the file.
  const error = issues.find(({ severity }) => severity === 'error');
  if (error) throw refusedAt(file, error.authorMessage!, error.code, error.at ?? []);
  // Reached when the parser gives neither entries nor an error. There is no reason to show the
  // author then, so this is a plain `Error` and not a refusal.
  if (!read) throw new Error(`The objects of ${file} were refused without a reason`);

  const { entries, order } = kind === 'master' ? withFixedObjects(read) : read;
  if (kind === 'layout') refuseFixedObjects(entries, file);
  return {
    scene: { objects: entries, ...(order && { order }), text: readTexts(source, entries, file, reading) },
    warnings: issues.map(({ code, authorMessage, at }) => ({
      code,
      message: inFileMessage(file, authorMessage!),
      ...(at && { at }),
    })),
  };
}

// The camera and the World

interface SceneObjects {
  readonly entries: ObjectEntries;
  readonly order?: readonly string[];
}

/**
 * Adds what a master leaves unnamed. The added ids come first, in the entries as well as in the
 * order: a lone `rule` with the order `['rule']` becomes `camera`, `world`, `rule`. Where the file
 * gives no order, none is made up.
 */
function withFixedObjects({ entries, order }: SceneObjects): SceneObjects {
  const added: Record<string, ObjectEntry> = {};
  if (!Object.hasOwn(entries, CAMERA_ID)) added[CAMERA_ID] = { type: 'own', object: { id: CAMERA_ID, type: 'camera' } };
  if (!Object.hasOwn(entries, WORLD_OBJECT_ID)) {
    added[WORLD_OBJECT_ID] = { type: 'own', object: { id: WORLD_OBJECT_ID, type: 'world' } };
  }
  const ids = Object.keys(added);
  if (ids.length === 0) return { entries, ...(order && { order }) };
  return { entries: { ...added, ...entries }, ...(order && { order: [...ids, ...order] }) };
}

/**
 * Looks for entries of type `own`, those that the layout would bring itself. An entry that changes
 * the inherited camera or World has another type and passes.
 */
function refuseFixedObjects(entries: ObjectEntries, file: string): void {
  if (ownEntry(entries, CAMERA_ID)?.type === 'own') {
    const message: AuthorMessage = { code: 'theme-file.layout-camera', values: { file } };
    throw new ThemeFileRefusal(message, 'camera-outside-master', { at: ['objects', CAMERA_ID] });
  }
  if (ownEntry(entries, WORLD_OBJECT_ID)?.type === 'own') {
    const message: AuthorMessage = { code: 'theme-file.layout-world', values: { file } };
    throw new ThemeFileRefusal(message, 'world-outside-master', { at: ['objects', WORLD_OBJECT_ID] });
  }
}

// Words

function readTexts(
  { text, objects }: PlainRecord,
  entries: ObjectEntries,
  file: string,
  reading: FormatReading,
): Record<string, string> {
  if (text === undefined) return {};
  const refused = (message: AuthorMessage, ...at: string[]) =>
    new ThemeFileRefusal(message, 'invalid-value', { at: ['text', ...at] });
  if (!isRecord(text)) throw refused({ code: 'theme-file.text-map', values: { file } });

  const listed = Array.isArray(objects) ? objects : [];
  // Words of an object that parsing left out are dropped instead of refused, but only if the file
  // lists that object and the reading keeps unknown content. An id that the list doesn't have
  // stays an error.
  const isLeftOut = (id: string) =>
    !Object.hasOwn(entries, id) && listed.some((each) => isRecord(each) && each.id === id) && keepsUnknown(reading);

  const texts = Object.entries(text).flatMap(([id, words]): [string, string][] => {
    const entry = ownEntry(entries, id);
    // Words go with an object that this file brings itself and whose type holds words. An entry
    // that only changes an inherited object can't have any here.
    if (entry?.type !== 'own' || presentationObjectHolds(entry.object.type) !== 'words') {
      if (isLeftOut(id)) return [];
      throw refused({ code: 'theme-file.text-object', values: { file, id } }, id);
    }
    if (typeof words !== 'string') throw refused({ code: 'theme-file.text-value', values: { file, id } }, id);
    const stored = normalizePresentationTextValue(words);
    // A chart's words take one more step, which works on the normalized text and so has to come
    // second.
    return [[id, entry.object.type === 'chart' ? fileChartTable(stored) : stored]];
  });
  return Object.fromEntries(texts);
}

// Writing

/** The members that hold the scene, each only when it isn't empty. */
export function themeSceneSource({ objects, order, text }: ThemeScene): PlainRecord {
  // The same set filters the entries and the order; otherwise the order would go on naming ids
  // that the written file lacks. Reading a master puts these objects back through
  // `withFixedObjects`.
  const bare = new Set(Object.keys(objects).filter((id) => isBareFixedObject(objects[id]!)));
  const entries = namedRecord(Object.entries(objects).filter(([id]) => !bare.has(id)));
  return {
    ...sceneObjectsSource({ entries, ...(order && { order: order.filter((id) => !bare.has(id)) }) }),
    ...(Object.keys(text).length > 0 && { text }),
  };
}

/** A camera or a World of which the file says nothing but that it is there. */
function isBareFixedObject(entry: ObjectEntry): boolean {
  if (entry.type !== 'own' || !isFixedObjectType(entry.object.type)) return false;
  // An id and a type make two keys, so a camera with one more member counts three and is written.
  // An entry without a source counts zero and isn't taken for bare.
  return Object.keys(objectEntrySource(entry.object.id, entry) ?? {}).length === 2;
}
