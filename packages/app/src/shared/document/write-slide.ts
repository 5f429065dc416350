/**
 * Slides on their way into the shared document: first a record becomes stored values, which needs no document; then the
 * values are written in one transaction.
 */
import { namedRecord, NO_NAMES, ownEntry, type PlainRecord } from '@velmora/core/base/data/plain-data';
import { mintId } from '@velmora/core/base/text/stable-ids';
import { holdsWords } from '@velmora/core/objects/object-words';
import { isPlaceholderType, presentationTextSchema } from '@velmora/core/objects/object-types';
import type { SlideRecord } from '@velmora/core/presentation/file/records';
import { slideRecordSource } from '@velmora/core/presentation/file/write-json-member';
import { filledPlaceholderKind, isWordFillType, slideWordObjects } from '@velmora/core/scene/word-objects';
import type { ResolvedTheme } from '@velmora/core/themes/records';
import { prepareWords, type WordsContent, writeBlockWords, writeNotesMarkdown } from './block-words.ts';
import { SharedMap, SharedText } from './crdt.ts';
import { type ElementRecord, elementRegistry, isMade, LIFE, registryOfSlide, TEXT_ORDER } from './element-registry.ts';
import { initSequenceValues, type PropertyWrite } from './entity-values.ts';
import { type EntityMap, NOTES, ORDER, type SharedDocumentHandles, STEPS, stepsOf } from './layout.ts';
import { orderKeysBetween } from './order-keys.ts';
import { splitTrackLists, writeProperties } from './properties.ts';
import { UNREAD_OBJECTS } from './read-slide.ts';
import { overrideKey, placementKey, removalKey } from './slide-keys.ts';
import { initialValueSource, ownObjectValues, stepValues } from './stored-values.ts';

/** How the words of a block are read, where the slide itself doesn't say it. */
export type SchemaOf = (slideId: string, blockId: string) => 'rich-text' | 'table';

/**
 * Everything about the blocks is worked out before the document is touched. An id may stand in
 * both `text` and `objects`: writeSlideElements then puts the words into the object's record
 * instead of making a text record for them.
 */
export interface PreparedSlide {
  readonly values: PlainRecord;
  readonly notes: string;
  /** In writing order. A placeholder for a table without words has nothing prepared. */
  readonly text: readonly { readonly id: string; readonly prepared?: PreparedBlock }[];
  readonly objects: readonly PreparedObject[];
  readonly placeholders: readonly PlaceholderFill[];
  readonly steps: readonly { readonly id: string; readonly values: PlainRecord }[];
}

export interface PreparedBlock {
  readonly markdown: string;
  readonly values: PlainRecord;
  readonly content: WordsContent;
}

/**
 * `order` comes from the same run of keys as the placements in the slide's values, so own and
 * inherited objects sort among each other.
 */
interface PreparedObject {
  readonly id: string;
  readonly order: string;
  readonly values: PlainRecord;
}

/** A placeholder of the layout that the slide doesn't own, and as what it is filled with words. */
export interface PlaceholderFill {
  readonly id: string;
  readonly fill: { readonly placeholder: string; readonly type?: 'chart' | 'table' };
}

// Preparing

export function prepareSlideValues(slide: SlideRecord, schemaOf: SchemaOf, theme?: ResolvedTheme): PreparedSlide {
  const { id: slideId, objects, order = [], text, notes = '', steps = [] } = slide;
  const own = Object.entries(objects).flatMap(([id, entry]) => (entry.type === 'own' ? [[id, entry] as const] : []));
  // Own objects that the order leaves out go behind the others, and an id named twice keeps its
  // first place: order `a, b, a` with own objects `b` and `c` gives `a, b, c`. Keys are handed out
  // by index in this list.
  const painted = [...new Set([...order, ...own.map(([id]) => id)])];
  const keys = orderKeysBetween(painted.length);
  const orderOf = new Map(painted.map((id, index) => [id, keys[index]!]));
  // An own object carries its key itself. The other ids have no prepared object, so their keys go
  // into the slide's values.
  const placed = order.filter((id) => ownEntry(objects, id)?.type !== 'own');
  const tables = new Set(slideWordObjects(slide, theme?.layouts.get(slide.layout)).tablePlaceholders);
  return {
    values: { ...slideValues(slide), ...namedRecord(placed.map((id) => [placementKey(id), orderOf.get(id)!])) },
    notes,
    text: Object.entries(text).map(([id, markdown]) => {
      // Without `prepared` the id still gets its place in the text order, but no words are
      // written.
      if (tables.has(id) && !holdsWords(markdown)) return { id };
      const schema = tables.has(id) ? 'table' : schemaOfBlock(slide, id, () => schemaOf(slideId, id));
      return { id, prepared: { markdown, values: NO_NAMES, content: prepareWords(markdown, schema) } };
    }),
    objects: own.map(([id, entry]) => ({ id, order: orderOf.get(id)!, values: ownObjectValues(entry) })),
    placeholders: layoutPlaceholderFills(slide, theme),
    steps: steps.map((step) => ({ id: step.id, values: stepValues(step) })),
  };
}

/** An own object or a filled placeholder says itself whether its words are a table. */
function schemaOfBlock(
  { objects }: SlideRecord,
  id: string,
  otherwise: () => 'rich-text' | 'table',
): 'rich-text' | 'table' {
  const entry = ownEntry(objects, id);
  if (entry?.type === 'own') return presentationTextSchema(entry.object.type) === 'table' ? 'table' : 'rich-text';
  // An override decides only with a word fill type. Any other override, a removal or no entry at
  // all leaves the answer to the caller.
  return entry?.type === 'override' && isWordFillType(entry.properties.type) ? 'table' : otherwise();
}

/** The stored values of the slide itself, with what it says about inherited objects. */
export function slideValues(slide: SlideRecord): Record<string, unknown> {
  const { objects, initial = [], unreadObjects } = slide;
  // Objects and steps are emptied because they are stored elsewhere: own objects and steps as
  // entries of their own, overrides and removals under the keys below. Fields without a value
  // leave no key.
  const { layout, scheme, background, skipped, transition } = slideRecordSource({ ...slide, objects: {}, steps: [] });
  const values = namedRecord<unknown>(
    Object.entries({ layout, scheme, background, skipped, transition }).filter(([, value]) => value !== undefined),
  );
  // Own objects leave nothing here. An override becomes one key per property, so two changed
  // properties give two values; an undefined one is skipped, while null is stored.
  for (const [id, entry] of Object.entries(objects)) {
    if (entry.type === 'removal') values[removalKey(id)] = true;
    if (entry.type !== 'override') continue;
    for (const [property, value] of Object.entries(entry.properties)) {
      if (value !== undefined) values[overrideKey(id, property)] = value;
    }
  }
  for (const value of initial) {
    const [key, source] = initialValueSource(value);
    values[key] = source;
  }
  if (unreadObjects) values[UNREAD_OBJECTS] = unreadObjects;
  return values;
}

/**
 * Without a theme, or when it lacks the slide's layout, the list is empty. It follows the layout's
 * objects and not the slide's text, so placeholders without words are in it too.
 */
export function layoutPlaceholderFills(slide: SlideRecord, theme: ResolvedTheme | undefined): PlaceholderFill[] {
  const placeholders = Object.entries(theme?.layouts.get(slide.layout)?.scene.objects ?? {});
  return placeholders.flatMap(([id, entry]): PlaceholderFill[] => {
    if (entry.type !== 'own' || entry.placeholder !== true) return [];
    const { type } = entry.object;
    const change = ownEntry(slide.objects, id);
    // Text placeholders are passed over, and so are ids for which the slide has an own object, as
    // that gets its record from `objects`.
    if (type === 'text' || !isPlaceholderType(type) || change?.type === 'own') return [];
    const filled = filledPlaceholderKind(type, change?.type === 'override' ? change.properties : undefined);
    return [{ id, fill: { placeholder: type, ...(isWordFillType(filled) && { type: filled }) } }];
  });
}

// Writing

/** A slide map with its first values, for a document that may have held a slide of that id before. */
export function newSlideMap(slideId: string, { slides }: SharedDocumentHandles, values: PlainRecord = {}): EntityMap {
  const slide: EntityMap = new SharedMap();
  initSequenceValues(slide, values);
  slide.set(STEPS, new SharedMap());
  slide.set(NOTES, new SharedText());
  // This has to be asked before the new map is set in `slides`, or the slide would seem to have
  // been there before. The first slide of an id gets no such value.
  if (hasHadSlide({ slides }, slideId)) slide.set(LIFE, mintId(undefined, new Set([slideId])));
  return slide;
}

/** Whether there is such a slide, or was before it was deleted or its making undone. */
export function hasHadSlide({ slides }: Pick<SharedDocumentHandles, 'slides'>, slideId: string): boolean {
  // Elements are looked up by the slide's id in the document, so they can be found when the
  // slide's map is gone. The handles must already belong to a document.
  return slides.has(slideId) || elementRegistry(slides.doc!, slideId).listed().length > 0;
}

/** Writes everything of a slide that the document already holds. It runs in the caller's transaction. */
export function writeSlideElements(slide: EntityMap, prepared: PreparedSlide): void {
  const registry = registryOfSlide(slide);
  if (!registry) throw new Error("A slide's elements are written once the document holds the slide");
  // Elements of an earlier slide with this id may still be made. Unmaking them first keeps those
  // that the prepared slide lacks from showing up in it; ids that are used again are made anew
  // below.
  for (const { record } of registry.listed()) if (isMade(record)) registry.unmake(record);

  const own = new Map<string, ElementRecord>();
  const textKeys = orderKeysBetween(prepared.text.length);
  const blocks = new Map(
    prepared.text.map(({ id, prepared: block }, index) => [
      id,
      { markdown: block?.markdown, values: { ...block?.values, [TEXT_ORDER]: textKeys[index]! } },
    ]),
  );
  const lists: (readonly [record: ElementRecord, writes: readonly PropertyWrite[]])[] = [];
  for (const { id, order, values } of prepared.objects) {
    const block = blocks.get(id);
    // Only objects with words have their track lists held back. They wait in `lists` until the
    // loop over the text has written those words; other objects get all their values at once.
    const split = block ? splitTrackLists(values) : { own: values, lists: [] };
    // The record also takes the values of the object's words, so the loop over the text finds it
    // in `own` and makes no second one.
    const record = registry.objects.make(id, { ...split.own, [ORDER]: order, ...block?.values });
    own.set(id, record);
    if (split.lists.length > 0) lists.push([record, split.lists]);
  }
  for (const { id, fill } of prepared.placeholders) {
    const record = registry.holdPlaceholder(id, fill.placeholder);
    // A placeholder is held even when it stays empty, but it gets a fill type only when its
    // Markdown holds words.
    if (fill.type && holdsWords(blocks.get(id)?.markdown)) registry.writeFillType(record, fill.type);
  }
  for (const { id, prepared: block } of prepared.text) {
    const record = own.get(id) ?? registry.text.make(id, blocks.get(id)!.values);
    if (block) writeBlockWords(record, block.content);
  }
  for (const [record, writes] of lists) writeProperties(record, writes);

  writeProperties(slide, Object.entries(prepared.values));
  writeNotesMarkdown(slide, prepared.notes);
  const stepKeys = orderKeysBetween(prepared.steps.length);
  // The map of steps must exist by now, which newSlideMap sees to. Each step is filled before it
  // is added, with the order key of its index.
  const steps = stepsOf(slide)!;
  prepared.steps.forEach(({ id, values }, index) => {
    const step: EntityMap = new SharedMap();
    initSequenceValues(step, { [ORDER]: stepKeys[index]!, ...values });
    steps.set(id, step);
  });
}
