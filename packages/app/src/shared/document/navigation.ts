/**
 * Sections and the order of slides.
 *
 * A slide says itself in which section it stands and where in the whole show, so a slide that moves writes one value.
 * A change is planned against the document first; a refusal leaves everything as it was.
 */
import { sameData, type PlainRecord } from '@velmora/core/base/data/plain-data';
import { validStableId } from '@velmora/core/base/text/stable-ids';
import type { SectionRecord } from '@velmora/core/presentation/file/records';
import {
  flattenSectionSlides,
  parsePresentationSections,
  sectionNameOf,
  slidesBySection,
} from '@velmora/core/presentation/sections';
import { requireStableId } from '@velmora/core/values/ids';
import { SharedMap } from './crdt.ts';
import { type ElementList, type ElementRecord, isLive, isMade, slideIdOf } from './element-registry.ts';
import { initSequenceValues, readSequenceValue, writeSequenceValues } from './entity-values.ts';
import { DELETED, type Entity, type EntityMap, isSlideMap, ORDER, type SharedDocumentHandles } from './layout.ts';
import { inKeyOrder, isOrderKey, orderKeysBetween, targetOrderKeys } from './order-keys.ts';

/** In a slide map: its section and its place in the show. */
export const PLACEMENT = 'placement';

export interface SlidePlacement {
  /** Null for a slide before all sections. */
  readonly section: string | null;
  readonly order: string;
}

export interface NavigationSlide {
  readonly id: string;
  readonly section?: string | undefined;
}

export interface Navigation {
  readonly sections: readonly SectionRecord[];
  readonly slides: readonly (NavigationSlide & { readonly order: string })[];
}

// Order

/** Entities that have an order: those of a map, or the elements of a slide. */
export type Registry = SharedMap<EntityMap> | ElementList;

/** How a planned operation is seen before it is written. */
export interface OrderReading {
  readonly value?: (entity: Entity, key: string) => unknown;
  readonly entries?: (registry: Registry) => Iterable<readonly [id: string, entity: Entity]>;
  readonly isMade?: (entity: Entity) => boolean;
}

export type OrderedEntity<Each extends Entity = Entity> = readonly [id: string, entity: Each, order: string];

/** @param include deleted entities too, or also those whose making was undone */
export function orderedEntities(
  registry: SharedMap<EntityMap>,
  reading?: OrderReading,
  include?: 'removed' | 'all',
): OrderedEntity<EntityMap>[];
export function orderedEntities(
  registry: ElementList,
  reading?: OrderReading,
  include?: 'removed' | 'all',
): OrderedEntity<ElementRecord>[];
export function orderedEntities(
  registry: Registry,
  { value = readSequenceValue, entries = entriesOf, isMade: stands = isMade }: OrderReading = {},
  include?: 'removed' | 'all',
): OrderedEntity[] {
  const orderKey = orderKeyOf(registry);
  const listed = Array.from(entries(registry)).flatMap(([id, entity]) => {
    if (include !== 'all' && !stands(entity)) return [];
    if (include === undefined && value(entity, DELETED) === true) return [];
    const order = value(entity, orderKey);
    return [{ id, entity, order: typeof order === 'string' ? order : '' }];
  });
  return inKeyOrder(listed).map(({ id, entity, order }) => [id, entity, order]);
}

function entriesOf(registry: Registry): Iterable<readonly [string, Entity]> {
  return registry.entries();
}

function orderKeyOf(registry: Registry): string {
  return registry instanceof SharedMap ? ORDER : registry.orderKey;
}

// Reading

/** Throws for a placement that can't be read: nothing may be planned on top of it. */
function readSlidePlacement(slide: EntityMap): SlidePlacement {
  const value = readSequenceValue(slide, PLACEMENT) as PlainRecord | undefined;
  if (!isPlacement(value)) throw new TypeError('Slide placement must contain a section and order');
  if (value.section !== null) requireStableId(value.section, ['section']);
  if (!isOrderKey(value.order)) throw new TypeError(`Slide placement has an invalid order key: ${value.order}`);
  return value;
}

function isPlacement(value: unknown): value is SlidePlacement {
  const record = (value ?? {}) as PlainRecord;
  return (
    Object.keys(record).length === 2 && 'section' in record && typeof record.order === 'string' && record.order !== ''
  );
}

/**
 * The navigation as it is shown and saved. A slide whose placement can't be read comes last in the last section, so
 * that one bad value doesn't close the presentation for everybody.
 *
 * @param misplaced is told of each such slide
 */
export function readNavigation(
  { slides, sections }: Pick<SharedDocumentHandles, 'slides' | 'sections'>,
  misplaced: (slideId: string, error: unknown) => void = () => undefined,
): Navigation {
  const sectionRecords = orderedEntities(sections).flatMap(([id, section]) =>
    validStableId(id) ? [sectionRecordOf(id, section)] : [],
  );
  const placed: { readonly id: string; readonly order: string; readonly section?: string }[] = [];
  const stray: string[] = [];
  for (const [id, slide] of slides.entries()) {
    if (!validStableId(id) || !isSlideMap(slide) || !isLive(slide)) continue;
    try {
      const { section, order } = readSlidePlacement(slide);
      placed.push({ id, order, ...(section !== null && { section }) });
    } catch (error) {
      misplaced(id, error);
      stray.push(id);
    }
  }
  const last = sectionRecords.at(-1)?.id;
  const slidesInOrder = [
    ...inKeyOrder(placed),
    ...stray.sort().map((id) => ({ id, order: '', ...(last !== undefined && { section: last }) })),
  ];
  return { sections: sectionRecords, slides: inSections(sectionRecords, slidesInOrder) };
}

/** Every slide in a section that there is: two people may have moved a slide and deleted its section. */
function inSections(
  sections: readonly SectionRecord[],
  slides: readonly (NavigationSlide & { readonly order: string })[],
): Navigation['slides'] {
  if (sections.length === 0) return slides.map(({ id, order }) => ({ id, order }));
  return Array.from(slidesBySection(sections, slides), ([section, members]) =>
    members.map(({ id, order }) => ({ id, order, section })),
  ).flat();
}

/** A section whose name can't be read is called by its id. */
function sectionRecordOf(id: string, section: EntityMap): SectionRecord {
  try {
    return { id, name: sectionNameOf(readSequenceValue(section, 'name')) };
  } catch {
    return { id, name: id };
  }
}

// Writing

/** The first navigation of a document that already holds its slides. */
export function initNavigation(
  { slides, sections }: Pick<SharedDocumentHandles, 'slides' | 'sections'>,
  record: { readonly sections: readonly SectionRecord[]; readonly slides: readonly NavigationSlide[] },
): void {
  const shown = flattenSectionSlides(record.sections, record.slides);
  if (sections.size > 0 || slides.size !== shown.length || shown.some(({ id }) => !slides.has(id))) {
    throw new Error('Navigation initialization requires matching slide maps and an empty section registry');
  }
  const sectionKeys = orderKeysBetween(record.sections.length);
  record.sections.forEach((section, index) => sections.set(section.id, newSection(section, sectionKeys[index]!)));
  const slideKeys = orderKeysBetween(shown.length);
  shown.forEach(({ id, section = null }, index) => {
    writeSequenceValues(slides.get(id)!, [[PLACEMENT, { section, order: slideKeys[index]! }]]);
  });
}

function newSection({ id: _id, ...fields }: SectionRecord, order: string): EntityMap {
  const section: EntityMap = new SharedMap();
  initSequenceValues(section, { ...fields, [ORDER]: order });
  return section;
}

export interface NavigationChange {
  readonly sections: readonly SectionRecord[];
  /** In the order of their sections. */
  readonly slides: readonly NavigationSlide[];
  readonly createdSectionIds: readonly string[];
  readonly deletedSectionIds: readonly string[];
  readonly deletedSlideIds: readonly string[];
}

/** What the operations of a batch before this one have planned but not written. */
export interface BatchNavigation {
  readonly current: Navigation;
  readonly placements: ReadonlyMap<string, SlidePlacement>;
  readonly inserted: ReadonlySet<string>;
}

export interface NavigationPlan {
  readonly change: NavigationChange;
  readonly placements: ReadonlyMap<string, SlidePlacement>;
  /** The same as the context of the next operation of a batch. */
  readonly adopt: BatchNavigation;
  /** Writes the plan, once, inside the caller's transaction. */
  apply(): void;
}

/**
 * Plans a change of sections and slide order.
 *
 * @param inserted the new slides among the target's, as maps that no document holds yet
 */
export function planNavigation(
  handles: Pick<SharedDocumentHandles, 'slides' | 'sections'>,
  target: { readonly sections?: unknown; readonly slides: readonly NavigationSlide[] },
  inserted: ReadonlyMap<string, EntityMap> = new Map(),
  batch?: BatchNavigation,
): NavigationPlan {
  const { slides, sections } = handles;
  const current = batch?.current ?? readNavigation(handles);
  const sectionRecords = parsePresentationSections(target.sections);
  const shown = flattenSectionSlides(sectionRecords, target.slides);
  const ids = checkTarget(shown, inserted, slides, batch);

  const placementOf = (id: string): SlidePlacement | undefined => {
    const planned = batch?.placements.get(id);
    if (planned || !slides.has(id)) return planned;
    try {
      return readSlidePlacement(slides.get(id)!);
    } catch {
      return undefined; // it gets a new one
    }
  };
  const slideKeys = targetOrderKeys(
    current.slides.filter(({ id, order }) => ids.has(id) && isOrderKey(order)),
    shown.map(({ id }) => id),
  );
  const placements = new Map(
    shown.map(({ id, section = null }) => [id, { section, order: slideKeys.get(id)! }] as const),
  );
  const moved = [...placements].filter(([id, next]) => !inserted.has(id) && !sameData(placementOf(id), next));
  const sectionPlan = planSections(sections, current.sections, sectionRecords);
  const deletedSlideIds = current.slides.flatMap(({ id }) => (ids.has(id) ? [] : [id]));
  const change: NavigationChange = {
    sections: sectionRecords,
    slides: shown,
    createdSectionIds: sectionPlan.created.map(([id]) => id),
    deletedSectionIds: sectionPlan.deleted,
    deletedSlideIds,
  };
  return {
    change,
    placements,
    adopt: {
      current: {
        sections: sectionRecords,
        slides: shown.map(({ id, section }) => ({ id, section, order: slideKeys.get(id)! })),
      },
      placements: new Map([...(batch?.placements ?? []), ...placements]),
      inserted: new Set([...(batch?.inserted ?? []), ...inserted.keys()]),
    },
    apply() {
      for (const [id, section] of sectionPlan.created) sections.set(id, section);
      for (const [id, writes] of sectionPlan.writes) writeSequenceValues(sections.get(id)!, writes);
      for (const [id, slide] of inserted) {
        slides.set(id, slide);
        writeSequenceValues(slide, [[PLACEMENT, placements.get(id)]]);
      }
      for (const [id, placement] of moved) writeSequenceValues(slides.get(id)!, [[PLACEMENT, placement]]);
      for (const id of deletedSlideIds) writeSequenceValues(slides.get(id)!, [[DELETED, true]]);
      for (const id of sectionPlan.deleted) writeSequenceValues(sections.get(id)!, [[DELETED, true]]);
    },
  };
}

function checkTarget(
  shown: readonly NavigationSlide[],
  inserted: ReadonlyMap<string, EntityMap>,
  slides: SharedMap<EntityMap>,
  batch: BatchNavigation | undefined,
): ReadonlySet<string> {
  const ids = new Set<string>();
  for (const { id } of shown) {
    requireStableId(id, ['id']);
    if (ids.has(id)) throw new Error(`Repeated slide "${id}"`);
    ids.add(id);
    if (!isSlideMap(slides.get(id)) && !inserted.has(id) && !batch?.inserted.has(id)) {
      throw new RangeError(`Missing inserted slide "${id}"`);
    }
  }
  const maps = new Set<EntityMap>();
  for (const [id, slide] of inserted) {
    const isNew = ids.has(id) && !isSlideMap(slides.get(id)) && slide instanceof SharedMap && slide.doc === null;
    if (!isNew || slideIdOf(slide) !== undefined) {
      throw new Error('An inserted slide must have a new id and an unattached map in the target order');
    }
    if (maps.has(slide)) throw new Error('Inserted slides must own distinct maps');
    maps.add(slide);
  }
  return ids;
}

interface SectionPlan {
  readonly created: readonly (readonly [id: string, section: EntityMap])[];
  readonly writes: readonly (readonly [id: string, writes: readonly (readonly [string, unknown])[]])[];
  readonly deleted: readonly string[];
}

function planSections(
  registry: SharedMap<EntityMap>,
  current: readonly SectionRecord[],
  target: readonly SectionRecord[],
): SectionPlan {
  const orders = orderedEntities(registry).map(([id, , order]) => ({ id, order }));
  const keys = targetOrderKeys(
    orders,
    target.map(({ id }) => id),
  );
  const known = new Map(current.map((section) => [section.id, section as unknown as PlainRecord]));
  const targetIds = new Set(target.map(({ id }) => id));
  const isKept = ({ id }: SectionRecord): boolean => known.has(id) && registry.has(id);
  return {
    created: target
      .filter((section) => !isKept(section))
      .map((section) => [section.id, newSection(section, keys.get(section.id)!)]),
    writes: target.filter(isKept).flatMap((section) => {
      const [before, after] = [known.get(section.id)!, section as unknown as PlainRecord];
      const fields = [...new Set([...Object.keys(before), ...Object.keys(after)])].filter((field) => field !== 'id');
      const writes = fields
        .filter((field) => !sameData(before[field], after[field]))
        .map((field) => [field, after[field]] as const);
      const order = keys.get(section.id)!;
      const isMoved = readSequenceValue(registry.get(section.id)!, ORDER) !== order;
      const all = isMoved ? [...writes, [ORDER, order] as const] : writes;
      return all.length > 0 ? [[section.id, all] as const] : [];
    }),
    deleted: current.flatMap(({ id }) => (targetIds.has(id) || !registry.has(id) ? [] : [id])),
  };
}
