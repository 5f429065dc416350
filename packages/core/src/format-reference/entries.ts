/**
 * The entries of the reference: records of files with what there is to say of them. Some records hold their words
 * themselves; for the others they are written beside this file, and the walk over the grammar finds what they belong to.
 * A record or a key without words fails the whole reference, and so do words for something that isn't there.
 */
import { lazily } from '../base/caches/carried.ts';
import { appendTo } from '../base/data/lists.ts';
import {
  LAYOUT_OBJECT_VALUE,
  LAYOUT_OVERRIDES_VALUE,
  MASTER_OBJECT_VALUE,
  MASTER_OVERRIDES_VALUE,
  OBJECT_VALUE,
  OVERRIDES_VALUE,
} from '../objects/records/slide-object-formats.ts';
import { presentationFileFormat } from '../presentation/file/file-format.ts';
import { IMAGE_STYLES_FILE_VALUE } from '../presentation/file/image-styles.ts';
import { VERSION_RECORD_VALUE } from '../presentation/file/version-record.ts';
import { THEME_MANIFEST_VALUE } from '../themes/manifest-file.ts';
import { layoutFileFormat, masterFileFormat } from '../themes/whole-file-formats.ts';
import {
  type About,
  aboutText,
  type OneOfFormat,
  type RecordAbout,
  type RecordFormat,
  recordKeysOf,
  recordsOf,
  type ValueFormat,
} from '../values/formats.ts';
import { describedKeys, type KeyTable, referenceKeyTable } from './key-table.ts';
import { describedObjectKeys } from './object-properties.ts';
import { OBJECT_KEYS } from './texts/object-keys.ts';
import { PLACES_WITH_OBJECT_KEYS, RECORD_GROUPS, type RecordTexts } from './texts/records.ts';

// Records that hold their words themselves

export interface ReferenceEntry extends RecordAbout {
  readonly keys: KeyTable;
  /** What stands under keys that the author chooses. */
  readonly named?: About;
}

export function collectReferenceEntries(grammar: ValueFormat): ReferenceEntry[] {
  const entries: ReferenceEntry[] = [];
  const nodes = new Map<string, ValueFormat>();
  const seen = new Set<ValueFormat>();

  const enter = (node: RecordFormat | OneOfFormat, about: RecordAbout) => {
    if (nodes.has(about.id)) throw new Error(`Two of the grammar's records are the reference's ${about.id}`);
    nodes.set(about.id, node);
    const keys = referenceKeyTable(node, (key, field) => {
      if (field.about) return field.about.text;
      throw new Error(`The grammar of ${about.id} says nothing of its key ${key}`);
    });
    const named = node.kind === 'record' ? node.named?.about : undefined;
    entries.push({ ...about, keys, ...(named && { named }) });
  };
  const walk = (node: ValueFormat): void => {
    if (node.kind === 'list') return walk(node.item);
    if (node.kind === 'map') return walk(node.value);
    if (node.kind === 'any-of') return node.of.forEach(walk);
    if ((node.kind !== 'record' && node.kind !== 'one-of') || seen.has(node)) return;
    seen.add(node);
    if (node.about) enter(node, node.about);
    for (const { fields, named } of recordsOf(node)) {
      for (const { value } of Object.values(fields)) walk(value);
      if (named) walk(named.value);
    }
  };
  walk(grammar);
  return entries;
}

// Records whose words are written beside this file

export interface DescribedEntry {
  readonly id: string;
  readonly text: string;
  readonly keys: KeyTable;
  readonly described?: ValueFormat;
  /** The names that some of its records have in schemas. */
  readonly definitions?: Readonly<Record<string, ValueFormat>>;
  /** Further records that take the same words for their keys. */
  readonly keysFor?: readonly ValueFormat[];
}

/** The grammars of all files, in the order in which their schemas are listed. */
export const fileGrammars = lazily((): readonly RecordFormat[] => [
  presentationFileFormat(),
  masterFileFormat(),
  layoutFileFormat(),
  THEME_MANIFEST_VALUE,
  VERSION_RECORD_VALUE,
  IMAGE_STYLES_FILE_VALUE,
]);

export const describedEntries = lazily((): ReadonlyMap<string, DescribedEntry> => {
  const places = recordPlaces();
  const { described, keys } = describedObjectKeys(OBJECT_KEYS);
  const shared = PLACES_WITH_OBJECT_KEYS.flatMap((place) => taken(places, place));
  const changes = taken(places, 'object');
  const objects: DescribedEntry = {
    id: 'Object',
    text: 'An object of a slide, a layout or a master.',
    keys,
    described,
    keysFor: [...shared, ...changes.filter((node) => !recordsOf(described).includes(node))],
  };
  const entries = RECORD_GROUPS.flatMap(({ records }) => records).map((texts) => describedEntry(texts, places));
  const [untold] = places.keys();
  if (untold !== undefined) throw new Error(`The reference says nothing of the records at ${untold}`);
  return new Map([objects, ...entries].map((entry) => [entry.id, entry]));
});

function describedEntry({ id, places, text, keys }: RecordTexts, found: Map<string, RecordFormat[]>): DescribedEntry {
  const nodes = [...new Set(places.flatMap((place) => taken(found, place)))];
  const described: ValueFormat = nodes.length === 1 ? nodes[0]! : { kind: 'any-of', of: nodes };
  const authored = Object.entries(keys).map(([key, about]) => [
    key,
    typeof about === 'string' ? aboutText(about) : about,
  ]);
  return { id, text, keys: describedKeys(described, Object.fromEntries(authored)), described };
}

/** Takes the records at the place out of those that are left to describe. */
function taken(places: Map<string, RecordFormat[]>, place: string): readonly RecordFormat[] {
  const nodes = places.get(place);
  if (!nodes) throw new Error(`No record of a file stands at ${place}`);
  places.delete(place);
  return nodes;
}

/** Wherever they stand, their records are objects and changes of objects. */
const OBJECTS: ReadonlySet<ValueFormat> = new Set([OBJECT_VALUE, MASTER_OBJECT_VALUE, LAYOUT_OBJECT_VALUE]);
const OVERRIDES: ReadonlySet<ValueFormat> = new Set([OVERRIDES_VALUE, MASTER_OVERRIDES_VALUE, LAYOUT_OVERRIDES_VALUE]);

/** All records without words of their own, by where they stand in their files. */
function recordPlaces(): Map<string, RecordFormat[]> {
  const places = new Map<string, RecordFormat[]>();
  const walk = (node: ValueFormat, place: string): void => {
    if (node.kind === 'record' && OVERRIDES.has(node)) {
      const changes = [...Object.values(node.fields), ...(node.named ? [node.named] : [])];
      return changes.forEach(({ value }) => walk(value, 'object'));
    }
    if (node.kind === 'list') return walk(node.item, place);
    if (node.kind === 'map') return walk(node.value, place);
    if (node.kind === 'any-of') return node.of.forEach((each) => walk(each, place));
    if (node.kind === 'one-of') {
      return Object.values(node.records).forEach((each) => walk(each, OBJECTS.has(node) ? 'object' : place));
    }
    if (node.kind !== 'record' || places.get(place)?.includes(node)) return;
    if (recordKeysOf(node).length > 0 && !node.about) appendTo(places, place, node);
    for (const [key, { value }] of Object.entries(node.fields)) {
      walk(value, place === 'presentation' && key === 'slides' ? 'slide' : `${place}.${key}`);
    }
    if (node.named) walk(node.named.value, `${place}.*`);
  };
  for (const grammar of fileGrammars()) if (!grammar.about) walk(grammar, String(fileTypeOf(grammar)));
  return places;
}

/** The word by which files of the grammar name their kind. */
export function fileTypeOf({ fields }: RecordFormat): string {
  const type = fields.type?.value;
  if (type?.kind === 'words' && type.words.length === 1) return type.words[0]!;
  throw new Error("A file's grammar states its one type");
}
