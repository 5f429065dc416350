/**
 * What an operation has planned and not written yet.
 *
 * Appliers read the document through this record and put their changes into it, so the next operation of a batch sees
 * what the ones before it planned. Nothing reaches the document until everything is planned and nobody has refused;
 * then `commit` writes the outcome in one go. Two changes that undo each other write nothing.
 *
 * New elements and steps have an entity from the start, under which they are read and changed like any other.
 */
import type { PlainRecord } from '@velmora/core/base/data/plain-data';
import type { WordsContent } from '../../shared/document/block-words.ts';
import { SharedArray, SharedMap } from '../../shared/document/crdt.ts';
import {
  type ElementList,
  type ElementRecord,
  type ElementRegistry,
  elementRegistry,
  FILL_TYPE,
  isMade,
  PLACEHOLDER,
  slideIdOfType,
  TEXT_ORDER,
} from '../../shared/document/element-registry.ts';
import { initSequenceValues, type PropertyWrite } from '../../shared/document/entity-values.ts';
import {
  DELETED,
  type ElementKind,
  type Entity,
  type EntityMap,
  ORDER,
  type SharedDocumentHandles,
  stepsOf,
} from '../../shared/document/layout.ts';
import { orderedEntities, type Registry } from '../../shared/document/navigation.ts';
import { orderKeysBetween } from '../../shared/document/order-keys.ts';
import { splitTrackLists, writeProperties } from '../../shared/document/properties.ts';
import { presentationReader, readSharedSlide } from '../../shared/document/read-presentation.ts';
import { readSlideRecord, type SlideReading } from '../../shared/document/read-slide.ts';
import type { StoredReader } from '../../shared/document/stored-reader.ts';
import type { TableWords } from '../../shared/document/tables/table-words.ts';
import { newSlideMap, type PlaceholderFill, type PreparedSlide } from '../../shared/document/write-slide.ts';
import { type StagedNavigation, StagedOrder } from './staged-order.ts';
import { StagedValues, type StagedWrite } from './staged-values.ts';
import { StagedWords } from './staged-words.ts';

/** A size that an operation gives a text whose box otherwise follows its words. */
export interface StagedSize {
  readonly width?: number;
  readonly height?: number;
}

interface StoredElements {
  readonly own: ReadonlyMap<string, ElementRecord>;
  readonly themed: ReadonlyMap<string, ElementRecord>;
  readonly named: ReadonlyMap<string, ElementRecord>;
}

interface NewElement {
  readonly kind: 'object' | 'block';
  readonly slideId: string;
  readonly id: string;
  readonly entity: ElementRecord;
}

interface NewEntity {
  readonly kind: 'entity';
  readonly slideId: string | undefined;
  readonly registry: SharedMap<EntityMap>;
  readonly id: string;
  readonly entity: EntityMap;
}

interface NewSlide {
  readonly map: EntityMap;
  readonly placeholders: readonly PlaceholderFill[];
}

export class OperationStaging {
  readonly handles: SharedDocumentHandles;
  /** Rises with every change, so that whoever derives something from a slide knows when it is out of date. */
  readonly #versions = new Map<string, number>();
  readonly #made = new Map<Entity, boolean>();
  readonly #elements = new Map<string, StoredElements>();
  readonly #created = new Map<Entity, NewElement | NewEntity>();
  readonly #createdIn = new Map<unknown, Map<string, Entity>>();
  readonly #values = new StagedValues(this.#created);
  readonly #slides = new Map<string, NewSlide>();
  /** To which new slide a map belongs: the slide's own, and that of its steps. */
  readonly #newSlideOf = new Map<EntityMap | SharedMap<EntityMap>, string>();
  readonly #words = new StagedWords((slideId) => this.registry(slideId));
  readonly #order: StagedOrder;
  readonly #placeholders: { readonly slideId: string; readonly fill: PlaceholderFill }[] = [];
  readonly #reserved = new Map<string, Set<string>>();
  readonly #sizes = new Map<string, Map<string, StagedSize>>();
  readonly #readings = new Map<string, { readonly version: number; readonly reading: SlideReading }>();
  readonly #judged = new Set<string>();
  readonly #effects: (() => void)[] = [];
  /** How the stored slide is read with everything that is planned. */
  readonly reader: StoredReader;
  /** Behind which slide the next one lands that is inserted after the same slide. */
  readonly insertedAfter = new Map<string, string>();

  constructor(handles: SharedDocumentHandles) {
    this.handles = handles;
    this.#order = new StagedOrder(handles, this.#slides);
    this.reader = {
      ...presentationReader(handles),
      doc: handles.doc,
      values: (entity) => this.values(entity),
      entries: (registry) => this.entries(registry),
      isMade: (entity) => this.isMade(entity),
      markdown: (block) => this.markdown(block),
      notes: (slide) => this.#words.notes(slide) ?? (slide.doc === null ? '' : undefined),
    };
  }

  // Reading

  values(entity: Entity): PlainRecord {
    return this.#values.of(entity);
  }

  get(entity: Entity, key: string): unknown {
    return this.values(entity)[key];
  }

  isMade(entity: Entity): boolean {
    if (this.#created.has(entity) || this.#newSlideOf.has(entity as EntityMap)) return true;
    let made = this.#made.get(entity);
    if (made === undefined) this.#made.set(entity, (made = isMade(entity)));
    return made;
  }

  isLive(entity: Entity | undefined): entity is Entity {
    return entity !== undefined && this.isMade(entity) && this.get(entity, DELETED) !== true;
  }

  /** The entities of a registry, new ones too. Those that are deleted or were unmade are among them. */
  entries(registry: SharedMap<EntityMap>): [id: string, entity: EntityMap][];
  entries(registry: ElementList): [id: string, entity: ElementRecord][];
  entries(registry: Registry): [id: string, entity: Entity][];
  entries(registry: Registry): [id: string, entity: Entity][] {
    if (registry instanceof SharedMap) {
      const stored: [string, Entity][] = registry.doc === null ? [] : [...registry.entries()];
      if (registry === this.handles.slides)
        return [...stored, ...Array.from(this.#slides, ([id, { map }]) => [id, map] as [string, Entity])];
      return [...stored, ...(this.#createdIn.get(registry) ?? [])];
    }
    const { slideId } = registry.registry;
    const stored = this.#storedElements(slideId);
    const made = this.#newOf(slideId, 'object');
    if (registry.orderKey !== TEXT_ORDER) return [...new Map([...stored.own, ...made])];
    const ids = [...stored.own, ...stored.themed, ...stored.named, ...made, ...this.#newOf(slideId, 'block')];
    return Array.from(new Set(ids.map(([id]) => id))).flatMap((id) => {
      const block = this.textBlock(slideId, id);
      return block ? [[id, block]] : [];
    });
  }

  /** What the document holds of the slide. A new one has nothing there, whatever an earlier one of its id has left. */
  #storedElements(slideId: string): StoredElements {
    let elements = this.#elements.get(slideId);
    if (elements) return elements;
    const listed = this.#slides.has(slideId) ? [] : this.registry(slideId).listed();
    const ofKind = (kind: ElementKind): ReadonlyMap<string, ElementRecord> =>
      new Map(listed.flatMap(({ record, inc }) => (inc.kind === kind ? [[inc.id, record] as const] : [])));
    elements = { own: ofKind('own'), themed: ofKind('themed'), named: ofKind('named') };
    this.#elements.set(slideId, elements);
    return elements;
  }

  #newOf(slideId: string, kind: NewElement['kind']): ReadonlyMap<string, ElementRecord> {
    return (this.#createdIn.get(`${kind} ${slideId}`) ?? NO_ENTITIES) as ReadonlyMap<string, ElementRecord>;
  }

  registry(slideId: string): ElementRegistry {
    return elementRegistry(this.handles.doc, slideId);
  }

  /** The slide's own object of the id, if it stands. */
  ownObject(slideId: string, id: string): ElementRecord | undefined {
    const entity = this.#newOf(slideId, 'object').get(id) ?? this.#storedElements(slideId).own.get(id);
    return this.isLive(entity) ? entity : undefined;
  }

  /** What holds the words of the id: an own object, a placeholder that became a table, or the name alone. */
  textBlock(slideId: string, id: string): ElementRecord | undefined {
    const hasWords = (entity: ElementRecord | undefined): entity is ElementRecord =>
      entity !== undefined && this.get(entity, TEXT_ORDER) !== undefined;
    const stored = this.#storedElements(slideId);
    const own = this.#newOf(slideId, 'object').get(id) ?? stored.own.get(id);
    if (hasWords(own) && this.isLive(own)) return own;
    const block = this.#newOf(slideId, 'block').get(id);
    if (block) return block;
    const themed = stored.themed.get(id);
    if (themed && this.isMade(themed) && hasWords(themed)) return themed;
    return stored.named.get(id) ?? (hasWords(own) ? own : undefined);
  }

  slide(slideId: string): EntityMap | undefined {
    const slide = this.#slides.get(slideId)?.map ?? this.handles.slides.get(slideId);
    return this.isLive(slide) && !this.#order.leavesOut(slideId) ? slide : undefined;
  }

  /** The steps of a slide in their order. */
  steps(slide: EntityMap): readonly (readonly [id: string, step: EntityMap, order: string])[] {
    return orderedEntities(stepsOf(slide)!, {
      value: (entity, key) => this.get(entity, key),
      entries: (registry) => this.entries(registry),
      isMade: (entity) => this.isMade(entity),
    });
  }

  /** The slide as its file would hold it after what is planned so far. */
  readSlide(slideId: string): SlideReading {
    const version = this.version(slideId);
    if (version === 0) return readSharedSlide(this.handles, slideId);
    const known = this.#readings.get(slideId);
    if (known?.version === version) return known.reading;
    const slide = this.#slides.get(slideId)?.map ?? this.handles.slides.get(slideId)!;
    const reading = readSlideRecord(slideId, slide, this.reader);
    this.#readings.set(slideId, { version, reading });
    return reading;
  }

  /** 0 for a slide that nobody has planned anything for. */
  version(slideId: string): number {
    return this.#versions.get(slideId) ?? 0;
  }

  /** The slides for which something is planned, in the order in which they were first touched. */
  get touchedSlides(): readonly string[] {
    return [...this.#versions.keys()];
  }

  // Planning

  stage(writes: Iterable<StagedWrite>): void {
    for (const write of writes) {
      this.#values.stage(write);
      this.touch(this.slideIdOf(write[0]));
    }
  }

  /** Marks what was derived from the slide as out of date. */
  touch(slideId: string | undefined): void {
    if (slideId !== undefined) this.#versions.set(slideId, this.version(slideId) + 1);
  }

  slideIdOf(entity: Entity): string | undefined {
    const created = this.#created.get(entity);
    if (created) return created.slideId;
    return entity.doc === null ? this.#newSlideOf.get(entity as EntityMap) : slideIdOfType(entity);
  }

  /** Keeps an id from being given to something else by a later operation of the batch. */
  reserve(slideId: string, ids: Iterable<string>): void {
    const reserved = this.#reserved.get(slideId) ?? new Set();
    for (const id of ids) reserved.add(id);
    this.#reserved.set(slideId, reserved);
  }

  reservedIds(slideId: string): ReadonlySet<string> {
    return this.#reserved.get(slideId) ?? NO_IDS;
  }

  /** A new object of the slide. Its words, if it has any, are staged on the same entity. */
  createObject(slideId: string, id: string, values: PlainRecord): ElementRecord {
    return this.#createElement('object', slideId, id, values);
  }

  /**
   * The block that takes the words of the id. An empty placeholder gets one by this.
   *
   * @param order its place among the words of the slide, where it is new
   */
  blockForWords(slideId: string, id: string, order: () => string): ElementRecord {
    const known = this.textBlock(slideId, id);
    if (this.isLive(known)) return known;
    const own = this.ownObject(slideId, id);
    const themed = this.#storedElements(slideId).themed.get(id);
    const holder = own ?? (themed && this.isMade(themed) ? themed : undefined);
    if (!holder) return this.#createElement('block', slideId, id, { [TEXT_ORDER]: order() });
    this.stage([[holder, TEXT_ORDER, order()]]);
    return holder;
  }

  #createElement(kind: NewElement['kind'], slideId: string, id: string, values: PlainRecord): ElementRecord {
    const entity: ElementRecord = new SharedArray();
    this.#register(`${kind} ${slideId}`, { kind, slideId, id, entity });
    this.stage(Object.entries(values).map(([key, value]) => [entity, key, value]));
    this.reserve(slideId, [id]);
    return entity;
  }

  /** A new step, comment or reply. The map may already hold shared types of its own, but no values. */
  createEntity(
    registry: SharedMap<EntityMap>,
    id: string,
    values: PlainRecord,
    entity: EntityMap = new SharedMap(),
  ): EntityMap {
    const slideId = registry.doc === null ? this.#newSlideOf.get(registry) : slideIdOfType(registry);
    this.#register(registry, { kind: 'entity', slideId, registry, id, entity });
    this.stage(Object.entries(values).map(([key, value]) => [entity, key, value]));
    return entity;
  }

  #register(place: unknown, created: NewElement | NewEntity): void {
    this.#created.set(created.entity, created);
    const known = this.#createdIn.get(place);
    if (known) known.set(created.id, created.entity);
    else this.#createdIn.set(place, new Map([[created.id, created.entity]]));
    this.touch(created.slideId);
  }

  /** Plans a slide with all that it holds. Where it stands, `stageNavigation` says. */
  createSlide(slideId: string, prepared: PreparedSlide): EntityMap {
    const worded = new Set(prepared.text.flatMap(({ id, prepared: words }) => (words ? [id] : [])));
    const placeholders = prepared.placeholders.map(({ id, fill: { placeholder, type } }) => ({
      id,
      fill: { placeholder, ...(type && worded.has(id) && { type }) },
    }));
    const map = this.createEmptySlide(slideId, prepared.values, placeholders);
    for (const { id, order, values } of prepared.objects) this.createObject(slideId, id, { ...values, [ORDER]: order });
    const textOrders = orderKeysBetween(prepared.text.length);
    prepared.text.forEach(({ id, prepared: words }, index) => {
      const block = this.blockForWords(slideId, id, () => textOrders[index]!);
      this.stage(Object.entries(words?.values ?? {}).map(([key, value]) => [block, key, value]));
      if (words) this.stageWords(block, words.content);
    });
    const stepOrders = orderKeysBetween(prepared.steps.length);
    prepared.steps.forEach(({ id, values }, index) => {
      this.createEntity(stepsOf(map)!, id, { ...values, [ORDER]: stepOrders[index]! });
    });
    if (prepared.notes !== '') this.stageNotes(map, prepared.notes);
    return map;
  }

  /** Plans a slide with its own values alone. */
  createEmptySlide(slideId: string, values: PlainRecord, placeholders: readonly PlaceholderFill[]): EntityMap {
    const map = newSlideMap(slideId, this.handles);
    this.#slides.set(slideId, { map, placeholders });
    this.#elements.delete(slideId);
    this.#newSlideOf.set(map, slideId).set(stepsOf(map)!, slideId);
    this.stage(Object.entries(values).map(([key, value]) => [map, key, value]));
    this.touch(slideId);
    return map;
  }

  /** The placeholders of a slide that are held for something else than words. */
  placeholdersOf(slideId: string): readonly PlaceholderFill[] {
    const planned = this.#slides.get(slideId);
    if (planned) return planned.placeholders;
    const registry = this.registry(slideId);
    return registry.themedIds().flatMap((id): PlaceholderFill[] => {
      const { [PLACEHOLDER]: placeholder, [FILL_TYPE]: type } = this.values(registry.themed(id)!);
      if (typeof placeholder !== 'string') return [];
      return [{ id, fill: { placeholder, ...((type === 'chart' || type === 'table') && { type }) } }];
    });
  }

  holdsPlaceholder(slideId: string, { id, fill }: PlaceholderFill): boolean {
    const known = this.placeholdersOf(slideId).find((each) => each.id === id);
    return known?.fill.placeholder === fill.placeholder && known.fill.type === fill.type;
  }

  // Words

  markdown(block: ElementRecord): string {
    return this.#words.markdown(block);
  }

  /** The words that the block will have. */
  words(block: ElementRecord): WordsContent {
    return this.#words.of(block);
  }

  stageWords(block: ElementRecord, content: WordsContent): void {
    this.#words.stage(block, content);
    this.touch(this.slideIdOf(block));
  }

  /** The block begins anew with these words: what somebody else types into the old ones stays there. */
  stageFreshWords(block: ElementRecord, content: WordsContent): void {
    this.#words.stageFresh(block, content);
    this.touch(this.slideIdOf(block));
  }

  /** An edited table of a block that has one. What has kept its id is the same row or column as before. */
  stageTable(block: ElementRecord, table: TableWords): void {
    this.#words.stageTable(block, table);
    this.touch(this.slideIdOf(block));
  }

  stageNotes(slide: EntityMap, markdown: string): void {
    this.#words.stageNotes(slide, markdown);
    this.touch(this.slideIdOf(slide));
  }

  /** Holds a placeholder that isn't for words, so that the slide can fill it with a table. */
  holdPlaceholder(slideId: string, fill: PlaceholderFill): void {
    this.#placeholders.push({ slideId, fill });
    this.touch(slideId);
  }

  // Sizes

  stageSize(slideId: string, id: string, size: StagedSize): void {
    const sizes = this.#sizes.get(slideId) ?? new Map<string, StagedSize>();
    this.#sizes.set(slideId, sizes.set(id, { ...sizes.get(id), ...size }));
  }

  sizes(slideId: string): ReadonlyMap<string, StagedSize> {
    return this.#sizes.get(slideId) ?? NO_SIZES;
  }

  // Animation

  /** Has the slide's animation looked at once everything is planned, so that nothing in it is worse than before. */
  judgeAnimation(slideId: string): void {
    this.#judged.add(slideId);
  }

  judgesAnimation(slideId: string): boolean {
    return this.#judged.has(slideId);
  }

  // The order of slides

  /** Sections and slides as planned so far. */
  get navigation(): StagedNavigation {
    return this.#order.now;
  }

  /** Plans sections and the order of slides. Slides that the target leaves out are deleted. */
  stageNavigation(target: StagedNavigation): void {
    this.#order.stage(target);
  }

  /** The ids of all slides that ever were, and of those that are planned. */
  get usedSlideIds(): ReadonlySet<string> {
    return new Set([...this.handles.slides.keys(), ...this.#slides.keys()]);
  }

  // Writing

  /** Plans something that this record doesn't know how to hold. It is written last. */
  stageEffect(write: () => void): void {
    this.#effects.push(write);
  }

  /** Whether all that is planned comes to nothing. */
  netEmpty(): boolean {
    return (
      this.#effects.length === 0 &&
      this.#placeholders.length === 0 &&
      ![...this.#created.values()].some((created) => this.#isKept(created)) &&
      this.#order.changesNothing &&
      this.#values.changeNothing &&
      this.#words.changeNothing(this.#created)
    );
  }

  /** What was made and deleted in one run never comes to be. */
  #isKept({ entity, slideId }: NewElement | NewEntity): boolean {
    if (this.get(entity, DELETED) === true) return false;
    return slideId === undefined || !this.#slides.has(slideId) || !this.#order.leavesOut(slideId);
  }

  /** Writes everything, inside the caller's transaction. Nothing may be planned afterwards. */
  commit(): void {
    this.#order.commit();
    for (const [slideId, { map, placeholders }] of this.#slides) {
      if (map.doc === null) continue; // it was left out again
      const registry = this.registry(slideId);
      for (const { record } of registry.listed()) if (isMade(record)) registry.unmake(record);
      for (const fill of placeholders) holdPlaceholder(registry, fill);
    }
    for (const { slideId, fill } of this.#placeholders) holdPlaceholder(this.registry(slideId), fill);

    const real = new Map<Entity, ElementRecord>();
    const later: (readonly [Entity, readonly PropertyWrite[]])[] = [];
    for (const created of this.#created.values()) {
      if (!this.#isKept(created)) continue;
      const values = this.values(created.entity);
      if (created.kind === 'entity') {
        initSequenceValues(created.entity, values);
        created.registry.set(created.id, created.entity);
        continue;
      }
      const list: ElementList = this.registry(created.slideId)[created.kind === 'object' ? 'objects' : 'text'];
      const hasWords = this.#words.has(created.entity);
      const { own, lists } = hasWords ? splitTrackLists(values) : { own: values, lists: [] };
      const record = list.make(created.id, own);
      real.set(created.entity, record);
      if (lists.length > 0) later.push([record, lists]);
    }
    this.#words.commitBlocks(real);
    this.#values.commit();
    for (const [entity, writes] of later) writeProperties(entity, writes);
    this.#words.commitNotes();
    for (const write of this.#effects) write();
  }
}

const NO_ENTITIES: ReadonlyMap<string, Entity> = new Map();
const NO_IDS: ReadonlySet<string> = new Set();
const NO_SIZES: ReadonlyMap<string, StagedSize> = new Map();

function holdPlaceholder(registry: ElementRegistry, { id, fill }: PlaceholderFill): void {
  const record = registry.holdPlaceholder(id, fill.placeholder);
  registry.writeFillType(record, fill.type);
}
