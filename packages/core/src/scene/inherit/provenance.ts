/**
 * Where each object of a slide comes from, and in which file each of its properties is written. A problem is told where
 * the author mends it, and an editor knows whether a change lands on the slide or in the theme.
 */
import { namedRecord, ownEntry, type PlainRecord } from '../../base/data/plain-data.ts';
import { MASTER_FILE } from '../../base/names/member-paths.ts';
import {
  IN_MARKDOWN_FILE,
  IN_PRESENTATION_FILE,
  inThemeFile,
  markdownBlockLocation,
  slideRecordLocation,
} from '../../issues/issue-places.ts';
import type { KeyPath } from '../../messages/any-message.ts';
import { PRESENTATION_OBJECT_SOURCE_KEYS } from '../../objects/catalogue/object-keys.ts';
import { objectModelKey } from '../../objects/records/object-key-names.ts';
import type { ObjectRecord } from '../../objects/records/object-record.ts';
import type { FilePlace } from '../../presentation/file/places.ts';
import { layoutFileName } from '../../themes/names.ts';
import type {
  ObjectProvenance,
  PropertyPlace,
  ResolvedSlide,
  SlideInheritance,
  SlideObject,
  SlideProvenance,
} from '../resolution-types.ts';
import type { KeptWordsOrigin } from './kept-words.ts';

type Origins = ReadonlyMap<string, KeptWordsOrigin>;

/**
 * Expects the slide's final objects, after own objects are bound and kept words are added. It only
 * records what happened: the keys come from the slide's changes and from the sets that the earlier
 * steps left in `context`.
 */
export function slideProvenance(
  context: SlideInheritance,
  objects: readonly SlideObject[],
  lockedOnSlides: ReadonlySet<string>,
  origins: Origins,
): SlideProvenance {
  const { slide, layout, themeScope, inherited, applied } = context;
  // Kept words come second, so their base replaces an inherited object with the same id. The bases
  // supply the types by which keys are spelled, and the `inherited` object in each provenance.
  const bases = new Map([
    ...inherited.objects.map((object) => [object.id, object] as const),
    ...[...origins].map(([id, { base }]) => [id, base] as const),
  ]);
  const changed = overriddenKeys(context, bases, origins);
  // A theme's page declares its placeholders itself, on its own entries; a slide gets them from
  // the layout.
  const placeholders = themeScope
    ? Object.entries(slide.objects).flatMap(([id, entry]) => (entry.type === 'own' && entry.placeholder ? [id] : []))
    : inherited.placeholders.map(({ id }) => id);
  const isPlaceholder = new Set(placeholders);

  const provenanceOf = ({ id }: SlideObject): ObjectProvenance => {
    const kept = origins.get(id);
    // Kept words count as the layout's although the current layout doesn't have them. An id
    // without a recorded level is an object that the slide added.
    const level = kept ? 'layout' : (inherited.levels.get(id) ?? 'slide');
    const appliedKeys = new Set(kept ? kept.applied : applied.overridden.get(id));
    // `changesBesideFill` takes a file that filled a placeholder out of the remaining changes, so
    // it is put back here from `slideFilled`. Without it `propertyPlace` could send the author to
    // the layout for a picture that the slide chose.
    if (inherited.slideFilled.has(id)) appliedKeys.add('file');
    const layoutKeys = inherited.layoutOverrides.get(id);
    const base = bases.get(id);
    // Optional keys are left out rather than set to undefined or false. `overridden` is the
    // exception: it is there for every object, and empty when nothing changed.
    return {
      level,
      overridden: sorted(changed.model.get(id)),
      ...(level !== 'slide' && { overriddenFileKeys: sorted(changed.file.get(id)) }),
      ...(level !== 'slide' && appliedKeys.size > 0 && { appliedOverrides: sorted(appliedKeys) }),
      ...((kept || isPlaceholder.has(id)) && { placeholder: true }),
      ...(kept && { kept: { words: kept.words, ...(kept.layout !== undefined && { layout: kept.layout }) } }),
      ...(lockedOnSlides.has(id) && { lockedOnSlides: true }),
      ...(layoutKeys && { layoutOverridden: sorted(layoutKeys) }),
      ...(base && { inherited: base }),
    };
  };
  return {
    objects: namedRecord(objects.map((object) => [object.id, provenanceOf(object)])),
    removed: applied.removed,
    layoutRemoved: Object.entries(layout.scene.objects).flatMap(([id, { type }]) => (type === 'removal' ? [id] : [])),
    placeholders,
    reordered: (slide.order?.length ?? 0) > 0,
    schemeOverridden: slide.scheme !== undefined,
    transitionOverridden: slide.transition !== undefined,
    ...(layout.background && { layoutBackground: true }),
  };
}

/**
 * Copies before sorting, so the sets passed in stay as they are, and gives an empty list for
 * undefined.
 */
function sorted(keys: Iterable<string> = []): string[] {
  return [...keys].sort();
}

/**
 * The two maps differ in more than spelling: `model` takes each changed key, while `file` takes
 * only keys that the object's type has.
 */
interface OverriddenKeys {
  /** As memory spells them, by object id. */
  readonly model: ReadonlyMap<string, ReadonlySet<string>>;
  readonly file: ReadonlyMap<string, ReadonlySet<string>>;
}

/** What the slide changes on each object, whether or not it could be applied. */
function overriddenKeys(
  { slide, inherited, writableText, overrides }: SlideInheritance,
  bases: ReadonlyMap<string, SlideObject>,
  origins: Origins,
): OverriddenKeys {
  const model = new Map<string, Set<string>>();
  const file = new Map<string, Set<string>>();
  // Merges with what is there already, since an object can have both changed properties and
  // changed words. An empty list adds no entry.
  const add = (keys: Map<string, Set<string>>, id: string, added: readonly string[]) => {
    if (added.length > 0) keys.set(id, new Set([...(keys.get(id) ?? []), ...added]));
  };
  // Changes of kept words are filed under the object's id from `origins`, not under the name that
  // the slide's record uses for them.
  const records = [...overrides.inherited, ...Array.from(origins, ([id, { changes }]) => [id, changes] as const)];
  for (const [id, properties] of records) {
    const base = bases.get(id);
    const keys = Object.keys(properties).filter((key) => key !== 'type');
    add(
      model,
      id,
      keys.map((key) => objectModelKey(base?.type, key)),
    );
    // Without a base there is no type to check the keys against, so only the model's spelling is
    // recorded.
    if (base) add(file, id, overriddenFileKeys(base, properties));
  }
  const placeholders = new Set(inherited.placeholders.map(({ id }) => id));
  for (const [name, words] of Object.entries(slide.text)) {
    // Words count as a change only for a placeholder that the slide may write. An empty block
    // changes nothing: with `title` set to an empty string, `title` gets no `text` key.
    if (words === '' || !placeholders.has(name) || !writableText.has(name)) continue;
    add(model, name, ['text']);
    add(file, name, ['text']);
  }
  return { model, file };
}

/** The keys of an override that the object has. */
function overriddenFileKeys({ type }: ObjectRecord, properties: PlainRecord): string[] {
  return Object.keys(properties).filter((key) => key !== 'type' && PRESENTATION_OBJECT_SOURCE_KEYS[type].has(key));
}

// Places

type PlacedSlide = Pick<ResolvedSlide, 'id' | 'layout' | 'provenance'>;

/** Where the property is written, by its key in files; nothing where no file says anything about it. */
export function propertyPlace(
  slide: PlacedSlide,
  object: Pick<ObjectRecord, 'id' | 'type'>,
  key: string,
): PropertyPlace | undefined {
  const provenance = ownEntry(slide.provenance.objects, object.id);
  if (!provenance) return undefined;
  // This has to come before the checks by level. Kept words have level `layout`, and would
  // otherwise be looked for in the layout that the slide uses now.
  if (provenance.kept) return keptPropertyPlace(slide, provenance, object, key);
  const { level, appliedOverrides, layoutOverridden } = provenance;
  const { id, type } = object;
  const property = objectModelKey(type, key);
  if (level === 'slide') return onSlide(slide, ['objects', id, key]);
  // The checks run from the strongest level down. If the slide and the layout both change the
  // colour of a master's object, the slide's override is the place; without the slide's, the
  // layout's is; without either, the master's own object.
  if (appliedOverrides?.includes(property)) return onSlide(slide, ['overrides', id, key]);
  if (level === 'layout') return inLayout(slide.layout, ['objects', id, key]);
  if (layoutOverridden?.includes(property)) return inLayout(slide.layout, ['overrides', id, key]);
  return inMaster(['objects', id, key]);
}

/** Where the words of an object are written; nothing where they are nobody's. */
export function wordsPlace(slide: PlacedSlide, { id }: Pick<ObjectRecord, 'id'>): FilePlace | undefined {
  // Words of placeholders and kept words are placed in the slide's markdown even though the object
  // is the theme's, because that is where the author writes them. A kept block is found by its
  // name in the file, which may differ from the id.
  const provenance = ownEntry(slide.provenance.objects, id);
  if (!provenance) return undefined;
  const { kept, level, placeholder } = provenance;
  if (kept || placeholder || level === 'slide') {
    return { at: markdownBlockLocation(slideRecordLocation(slide.id), kept?.words ?? id), location: IN_MARKDOWN_FILE };
  }
  return (level === 'layout' ? inLayout(slide.layout, ['text', id]) : inMaster(['text', id])).place;
}

/**
 * The way uses `kept.words`, since both the slide's overrides and the earlier layout know the
 * object by that name. When no earlier layout is known, only the text style and the colour have a
 * place, in the master's default text box.
 */
function keptPropertyPlace(
  slide: PlacedSlide,
  { kept, appliedOverrides }: ObjectProvenance,
  { type }: Pick<ObjectRecord, 'type'>,
  key: string,
): PropertyPlace | undefined {
  if (!kept) return undefined;
  if (appliedOverrides?.includes(objectModelKey(type, key))) return onSlide(slide, ['overrides', kept.words, key]);
  if (kept.layout !== undefined) return inLayout(kept.layout, ['objects', kept.words, key]);
  return key === 'text-style' || key === 'color' ? inMaster(['default-text-box', key]) : undefined;
}

/**
 * `file` rises with the level: 0 for the master, 1 for a layout, 2 for the slide.
 */
function onSlide({ id }: PlacedSlide, way: KeyPath): PropertyPlace {
  return { place: { at: [...slideRecordLocation(id), ...way], location: IN_PRESENTATION_FILE }, file: 2 };
}

function inLayout(layout: string | undefined, at: KeyPath): PropertyPlace {
  return { place: { at, location: inThemeFile(layoutFileName(layout ?? '')) }, file: 1 };
}

function inMaster(at: KeyPath): PropertyPlace {
  return { place: { at, location: inThemeFile(MASTER_FILE) }, file: 0 };
}
