/**
 * A slide of the shared document as a record.
 *
 * People change different pieces of one thing at the same moment, so what stands here may be something that nobody
 * wrote. Nothing of it throws: a value that can't be read stands beside the record, and costs no other.
 */
import type { PresentationStep } from '@velmora/core/animation/records';
import { Memo } from '@velmora/core/base/caches/carried';
import { isPlainRecord, namedRecord, ownEntry, type PlainRecord } from '@velmora/core/base/data/plain-data';
import { readIssues } from '@velmora/core/issues/issue-list';
import type { Issue } from '@velmora/core/issues/issue';
import { holdsWords } from '@velmora/core/objects/object-words';
import { presentationTextSchema } from '@velmora/core/objects/object-types';
import { readSlideBackground } from '@velmora/core/objects/records/backgrounds';
import type { ObjectEntry, OwnObjectEntry } from '@velmora/core/objects/records/object-record';
import { readObjectWithMedia } from '@velmora/core/objects/records/read-object';
import { SLIDE_KEYS } from '@velmora/core/presentation/file/file-format';
import type { SlideRecord } from '@velmora/core/presentation/file/records';
import { canonicalPresentationTransition } from '@velmora/core/presentation/file/settings';
import { isWordFillType } from '@velmora/core/scene/word-objects';
import type { FormatReading } from '@velmora/core/values/format-reading';
import { readBlockMarkdown, readNotesMarkdown } from './block-words.ts';
import {
  elementRegistry,
  type ElementRecord,
  type ElementRegistry,
  FILL_TYPE,
  GENERATION,
  generationIn,
  isMade,
  LIFE,
  PLACEHOLDER,
  TEXT_ORDER,
} from './element-registry.ts';
import { DELETED, type Entity, type EntityMap, ORDER } from './layout.ts';
import { orderedEntities, PLACEMENT } from './navigation.ts';
import { inKeyOrder } from './order-keys.ts';
import { readProperties } from './properties.ts';
import { readSlideAnimation, type StoredAnimation } from './read-animation.ts';
import { parseSlideKey } from './slide-keys.ts';
import { KeptSpelling } from './words/kept-spelling.ts';
import { orderReading, type StoredReader } from './stored-reader.ts';
import type { StoredInitialValue } from './stored-values.ts';

/** In a slide map: the own objects of the file that couldn't be read. Their ids stay taken. */
export const UNREAD_OBJECTS = 'unread-objects';

/** What a text block's record holds beside what its object says. */
export const SPELLING = 'spelling';
const BLOCK_KEYS: ReadonlySet<string> = new Set([
  ORDER,
  TEXT_ORDER,
  GENERATION,
  SPELLING,
  FILL_TYPE,
  PLACEHOLDER,
  DELETED,
]);

/**
 * `slide` reads what a file would hold; `blocks` gives empty text blocks, too; `unworded` reads no words, and `objects`
 * no animation.
 */
export type ReadingMode = 'slide' | 'blocks' | 'unworded' | 'objects';

export interface SlideReading {
  readonly record: SlideRecord;
  /** Inherited objects that are taken off, and own ones that are deleted. */
  readonly removed: ReadonlySet<string>;
  readonly deletedObjects: ReadonlySet<string>;
  /** Text blocks that went with their object, or whose making was undone. */
  readonly deletedWords: ReadonlySet<string>;
  /** Text blocks that went with an inherited object, and come back with it. */
  readonly hiddenWords: ReadonlySet<string>;
  /** Initial values that wait for the steps whose removal took them. */
  readonly keptInitial: readonly StoredInitialValue[];
}

export function readSlideRecord(
  slideId: string,
  slide: EntityMap,
  given: StoredReader = {},
  mode: ReadingMode = 'slide',
): SlideReading {
  const reader = readingOnce(given);
  const { values, reading } = reader;
  const stored = values(slide);
  const registry = elementRegistry(reader.doc ?? slide.doc!, slideId);
  const changes = readSlideOverrides(stored);
  const own = readOwnObjects(registry, reader);
  const entries = namedRecord<ObjectEntry>([
    ...Array.from(changes.overrides, ([id, properties]) => [id, { type: 'override', properties }] as const),
    ...Array.from(changes.removed, (id) => [id, { type: 'removal' }] as const),
    ...own.entries,
  ]);
  const words = readText(registry, reader, mode, changes, entries);

  const readsAnimation = mode !== 'objects';
  const animation = readsAnimation
    ? readSlideAnimation(slide, stored, reader, own.deleted)
    : { initial: [], keptInitial: [], steps: [], unreadable: {} };
  const notes = readsAnimation ? (reader.notes?.(slide) ?? readNotesMarkdown(slide)) : '';
  const order = paintedOrder(own, changes);
  if (mode === 'slide' || mode === 'blocks') dropEmptyNames(entries, words.text, order, animation);

  const unread = new Set([
    ...listOfTexts(stored[UNREAD_OBJECTS]),
    ...own.unread,
    ...(reader.unreadObjects?.(slideId) ?? []),
  ]);
  for (const id of own.live) unread.delete(id);
  const initial = animation.initial.map(({ target, value }) => ({ target, value }));
  const { unreadable: ofSettings, ...settings } = readSlideSettings(stored, reading);
  const unreadable = { ...ofSettings, ...animation.unreadable };
  return {
    record: {
      id: slideId,
      ...settings,
      objects: entries,
      ...(order && { order }),
      ...(initial.length > 0 && { initial }),
      ...(animation.steps.length > 0 && { steps: animation.steps }),
      text: words.text,
      ...(notes.trim() !== '' && { notes }),
      ...(unread.size > 0 && { unreadObjects: [...unread] }),
      ...(Object.keys(unreadable).length > 0 && { unreadable }),
      ...(own.unreadable && { unreadableObjects: own.unreadable }),
    },
    removed: new Set([...changes.removed, ...own.deleted]),
    deletedObjects: own.deleted,
    deletedWords: words.deleted,
    hiddenWords: words.hidden,
    keptInitial: animation.keptInitial,
  };
}

/** Several pieces of a slide ask for the same values, and those of a table stand in many places. */
function readingOnce(reader: StoredReader): StoredReader & Required<Pick<StoredReader, 'values'>> {
  const { values = readProperties } = reader;
  const read = new Map<Entity, PlainRecord>();
  return {
    ...reader,
    values: (entity) => {
      let known = read.get(entity);
      if (!known) read.set(entity, (known = values(entity)));
      return known;
    },
  };
}

function listOfTexts(value: unknown): string[] {
  return Array.isArray(value) ? value.filter((item) => typeof item === 'string') : [];
}

// The slide's own values

type SlideSettings = Pick<SlideRecord, 'layout' | 'scheme' | 'background' | 'skipped' | 'transition' | 'unreadable'>;

function readSlideSettings(stored: PlainRecord, reading?: FormatReading): SlideSettings {
  const { layout, scheme } = stored;
  const unreadable = namedRecord<unknown>();
  const readOr = <Value>(key: string, read: (value: unknown, by?: FormatReading) => Value): Value | undefined => {
    const value = stored[key];
    if (value === undefined || value === null) return undefined;
    try {
      return read(value);
    } catch {
      unreadable[key] = value;
    }
    try {
      return reading && read(value, reading);
    } catch {
      return undefined;
    }
  };
  if (layout !== undefined && typeof layout !== 'string') unreadable.layout = layout;
  if (scheme !== undefined && scheme !== null && typeof scheme !== 'string') unreadable.scheme = scheme;
  if (reading) {
    for (const [key, value] of Object.entries(stored)) if (isOfNewerSlide(key)) unreadable[key] = value;
  }
  const background = readOr('background', (value, by) => readSlideBackground(value, ['background'], by).model);
  const transition = readOr('transition', (value, by) => canonicalPresentationTransition(value, ['transition'], by));
  return {
    layout: typeof layout === 'string' ? layout : 'blank',
    ...(typeof scheme === 'string' && { scheme }),
    ...(background && { background }),
    skipped: stored.skipped === true,
    ...(transition && { transition }),
    unreadable,
  };
}

function isOfNewerSlide(key: string): boolean {
  return !key.includes(':') && !SLIDE_KEYS.has(key) && !BESIDE_SLIDE.has(key);
}

const BESIDE_SLIDE: ReadonlySet<string> = new Set([PLACEMENT, LIFE, DELETED, UNREAD_OBJECTS]);

// Inherited objects

export interface StoredOverrides {
  readonly overrides: ReadonlyMap<string, Readonly<Record<string, unknown>>>;
  readonly removed: ReadonlySet<string>;
  /** Up to which generation the words of a removed object went with it. */
  readonly hiding: ReadonlyMap<string, number>;
  readonly placed: ReadonlyMap<string, string>;
}

/** That an inherited object is removed together with its words up to a generation. */
export function hidingValue(generation: number): PlainRecord {
  return { words: generation };
}

export function readSlideOverrides(stored: PlainRecord): StoredOverrides {
  const overrides = new Map<string, Record<string, unknown>>();
  const removed = new Set<string>();
  const hiding = new Map<string, number>();
  const placed = new Map<string, string>();
  for (const [key, value] of Object.entries(stored)) {
    const name = parseSlideKey(key);
    if (!name || value === undefined) continue;
    if (name.kind === 'override') {
      const properties = overrides.get(name.objectId) ?? namedRecord<unknown>();
      properties[name.property] = value;
      overrides.set(name.objectId, properties);
    } else if (name.kind === 'removal') {
      removed.add(name.objectId);
      if (isPlainRecord(value) && typeof value.words === 'number') hiding.set(name.objectId, value.words);
    } else if (name.kind === 'placement' && typeof value === 'string' && value !== '') {
      placed.set(name.objectId, value);
    }
  }
  for (const id of removed) overrides.delete(id);
  return { overrides, removed, hiding, placed };
}

// Own objects

interface OwnObjects {
  readonly entries: readonly (readonly [id: string, entry: OwnObjectEntry])[];
  /** With the places of all that are in the file, also of those that can't be read. */
  readonly orders: readonly { readonly id: string; readonly order: string }[];
  readonly live: ReadonlySet<string>;
  readonly deleted: ReadonlySet<string>;
  readonly unread: readonly string[];
  readonly unreadable: SlideRecord['unreadableObjects'];
}

function readOwnObjects(registry: ElementRegistry, reader: StoredReader): OwnObjects {
  const { values = readProperties } = reader;
  const entries: [string, OwnObjectEntry][] = [];
  const orders: { id: string; order: string }[] = [];
  const deleted = new Set<string>();
  const unread = new Map<string, PlainRecord>();
  for (const [id, record, order] of orderedEntities(registry.objects, orderReading(reader), 'removed')) {
    const stored = values(record);
    if (stored[DELETED] === true) {
      deleted.add(id);
      continue;
    }
    orders.push({ id, order });
    const entry = readOwnObject(id, stored, reader);
    if (entry) entries.push([id, entry]);
    else unread.set(id, unreadSource(id, stored));
  }
  const live = new Set(entries.map(([id]) => id));
  const unreadable = unread.size > 0 ? orders.map(({ id }) => [id, unread.get(id)] as const) : undefined;
  return { entries, orders, live, deleted, unread: [...unread.keys()], unreadable };
}

/** As the file has it. */
function unreadSource(id: string, stored: PlainRecord): PlainRecord {
  const { [PLACEHOLDER]: placeholder } = stored;
  return { id, ...objectSource(stored), ...(placeholder !== undefined && { placeholder }) };
}

const ownObjects = new Memo<PlainRecord, OwnObjectEntry | undefined>();

/**
 * Nothing for an object that can't do without a value that can't be read. The same values give the very same object.
 */
function readOwnObject(
  id: string,
  stored: PlainRecord,
  { isTheme = false, reading }: Pick<StoredReader, 'isTheme' | 'reading'> = {},
): OwnObjectEntry | undefined {
  return ownObjects.get(stored, ownObjectOf, id, isTheme, reading?.newerMinor !== undefined);
}

function objectSource(stored: PlainRecord): Record<string, unknown> {
  return namedRecord(Object.entries(stored).filter(([key]) => !BLOCK_KEYS.has(key)));
}

/** What only a newer format knows is shown as far as it can be read, and stays as it is. */
function ownObjectOf(
  stored: PlainRecord,
  id: string,
  isTheme: boolean,
  isNewerMinor: boolean,
): OwnObjectEntry | undefined {
  const source = objectSource(stored);
  const { read, unreadable } = readablePart(source, id, isTheme);
  const shown = isNewerMinor ? readablePart(source, id, isTheme, { newerMinor: { kept: false } }).read : read;
  return shown && ownEntryOf(shown, stored[PLACEHOLDER], unreadable, isTheme);
}

/** The object without those of its values that can't be read. */
function readablePart(
  whole: PlainRecord,
  id: string,
  isTheme: boolean,
  reading?: FormatReading,
): { readonly read: ReturnType<typeof readObjectWithMedia>; readonly unreadable: PlainRecord } {
  const source = { ...whole };
  const path = ['objects', id];
  const unreadable = namedRecord<unknown>();
  for (;;) {
    const issues: Issue[] = readIssues();
    const read = readObjectWithMedia(id, { ...source, id }, path, issues, reading, isTheme);
    const refused = issues.flatMap(({ severity, at }) => {
      const key = severity === 'error' ? at?.[path.length] : undefined;
      return typeof key === 'string' && key !== 'type' && Object.hasOwn(source, key) ? [key] : [];
    });
    if (refused.length === 0) return { read, unreadable };
    for (const key of refused) {
      unreadable[key] = source[key];
      delete source[key];
    }
  }
}

function ownEntryOf(
  read: NonNullable<ReturnType<typeof readObjectWithMedia>>,
  placeholder: unknown,
  unreadable: PlainRecord,
  isTheme: boolean,
): OwnObjectEntry {
  const isMarked = isTheme ? placeholder === true : typeof placeholder === 'string';
  return {
    type: 'own',
    ...read,
    ...(isMarked && { placeholder: placeholder as true | string }),
    ...(Object.keys(unreadable).length > 0 && { unreadable }),
  };
}

/** All objects from back to front, when an inherited one has a place among the slide's own. */
function paintedOrder({ orders }: OwnObjects, { placed, removed }: StoredOverrides): readonly string[] | undefined {
  const own = new Set(orders.map(({ id }) => id));
  const inherited = Array.from(placed, ([id, order]) => ({ id, order })).filter(
    ({ id }) => !own.has(id) && !removed.has(id),
  );
  return inherited.length > 0 ? inKeyOrder([...orders, ...inherited]).map(({ id }) => id) : undefined;
}

// Words

interface SlideWords {
  readonly text: Record<string, string>;
  readonly deleted: ReadonlySet<string>;
  readonly hidden: ReadonlySet<string>;
}

function readText(
  registry: ElementRegistry,
  reader: StoredReader,
  mode: ReadingMode,
  { hiding }: StoredOverrides,
  entries: Readonly<Record<string, ObjectEntry>>,
): SlideWords {
  const text = namedRecord<string>();
  const deleted = new Set<string>();
  const hidden = new Set<string>();
  const { values = readProperties, isMade: stands = isMade } = reader;
  for (const [id, block] of orderedEntities(registry.text, orderReading(reader), 'all')) {
    const stored = values(block);
    if (!stands(block) || stored[DELETED] === true) deleted.add(id);
    else if ((hiding.get(id) ?? -1) >= generationIn(stored)) hidden.add(id);
    else if (mode !== 'unworded') {
      const words = reader.markdown?.(block) ?? readBlockMarkdown(registry, block);
      const markdown = mode === 'slide' ? spelledWords(block, words, stored[SPELLING], schemaOf(entries, id)) : words;
      if (mode === 'blocks' || holdsWords(markdown) || missesWords(entries, id)) text[id] = markdown;
    }
  }
  return { text, deleted, hidden };
}

function schemaOf(entries: Readonly<Record<string, ObjectEntry>>, id: string): 'rich-text' | 'table' {
  const entry = ownEntry(entries, id);
  if (entry?.type === 'own') return presentationTextSchema(entry.object.type) === 'table' ? 'table' : 'rich-text';
  return entry?.type === 'override' && isWordFillType(entry.properties.type) ? 'table' : 'rich-text';
}

const spellings = new WeakMap<ElementRecord, KeptSpelling>();

/** The words as their author spelled them, as long as that says the same. */
function spelledWords(block: ElementRecord, words: string, spelling: unknown, schema: 'rich-text' | 'table'): string {
  if (typeof spelling !== 'string') return words;
  let kept = spellings.get(block);
  if (kept?.spelling !== spelling || kept.schema !== schema) {
    spellings.set(block, (kept = new KeptSpelling(spelling, schema)));
  }
  return kept.spell(words);
}

/** A text, a table or a chart of the slide's own says that it is empty. */
function missesWords(entries: Readonly<Record<string, ObjectEntry>>, id: string): boolean {
  const entry = ownEntry(entries, id);
  return entry?.type === 'own' && entry.object.type !== 'shape';
}

/** The name of a layout is kept for the words that were written for it, and goes with them. */
function dropEmptyNames(
  entries: Record<string, ObjectEntry>,
  text: Readonly<Record<string, string>>,
  order: readonly string[] | undefined,
  { initial, steps }: Pick<StoredAnimation, 'initial' | 'steps'>,
): void {
  const empty = Object.entries(entries).flatMap(([id, entry]) => {
    const isNameAlone =
      entry.type === 'override' && Object.keys(entry.properties).every((key) => key === 'placeholder-layout');
    return isNameAlone && !holdsWords(ownEntry(text, id)) ? [id] : [];
  });
  if (empty.length === 0) return;
  const named = new Set([
    ...(order ?? []),
    ...initial.map(({ target }) => target.objectId),
    ...steps.flatMap(objectsOf),
  ]);
  for (const id of empty) if (!named.has(id)) delete entries[id];
}

function objectsOf({ curves, cues = [], effects = [] }: PresentationStep): string[] {
  const cueObjects = cues.flatMap(({ cue }) => ('object' in cue && typeof cue.object === 'string' ? [cue.object] : []));
  return [...curves.map(({ target }) => target.objectId), ...cueObjects, ...effects.map(({ objectId }) => objectId)];
}
