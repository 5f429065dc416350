/**
 * A slide as a set of named pieces, each of which can change by itself: what a merge compares, and what it brings the
 * shared document to. Only pieces that differ are written, so that carets, the history, and what others do to the rest
 * of the slide stay as they are.
 */
import { Memo } from '@velmora/core/base/caches/carried';
import { namedRecord, ownEntry, type PlainRecord, sameData } from '@velmora/core/base/data/plain-data';
import { sameStrings } from '@velmora/core/base/data/lists';
import { holdsWords } from '@velmora/core/objects/object-words';
import { type ObjectType, presentationTextSchema } from '@velmora/core/objects/object-types';
import type { OwnObjectEntry } from '@velmora/core/objects/records/object-record';
import type { SlideRecord } from '@velmora/core/presentation/file/records';
import { isWordFillType } from '@velmora/core/scene/word-objects';
import type { ResolvedTheme } from '@velmora/core/themes/records';
import {
  prepareWords,
  readBlockMarkdown,
  readNotesMarkdown,
  type WordsContent,
  writeBlockWords,
  writeNotesMarkdown,
} from '../../shared/document/block-words.ts';
import { SharedMap, stateClock } from '../../shared/document/crdt.ts';
import {
  type ElementRecord,
  elementRegistry,
  type ElementRegistry,
  isLive,
  TEXT_ORDER,
} from '../../shared/document/element-registry.ts';
import { initSequenceValues, readSequenceValue, writeSequenceValues } from '../../shared/document/entity-values.ts';
import { DELETED, type EntityMap, ORDER, type SharedDocumentHandles, stepsOf } from '../../shared/document/layout.ts';
import { orderedEntities } from '../../shared/document/navigation.ts';
import { type Ordered, targetOrderKeys } from '../../shared/document/order-keys.ts';
import { readProperties, splitTrackLists, writeProperties } from '../../shared/document/properties.ts';
import { presentationReader } from '../../shared/document/read-presentation.ts';
import { readSlideOverrides, readSlideRecord } from '../../shared/document/read-slide.ts';
import { parseSlideKey, placementKey } from '../../shared/document/slide-keys.ts';
import { ownObjectValues, stepValues } from '../../shared/document/stored-values.ts';
import { trackListsOf } from '../../shared/document/tables/track-lists.ts';
import { layoutPlaceholderFills, type PlaceholderFill, slideValues } from '../../shared/document/write-slide.ts';

export type ById<Value> = ReadonlyMap<string, Value>;

export interface SlideState {
  /** The slide's own values and what it says about inherited objects, as the shared document stores them. */
  readonly values: PlainRecord;
  /** The stored values of own objects. */
  readonly objects: ById<PlainRecord>;
  /** Own objects from back to front, with those inherited ones that have a place among them. */
  readonly painted: readonly string[];
  readonly text: ById<string>;
  readonly notes: string;
  /** In the order in which they play. */
  readonly steps: ById<PlainRecord>;
}

const states = new WeakMap<SlideRecord, SlideState>();
/** Mostly other things of a slide changed than its objects. */
const objectValues = new Memo<OwnObjectEntry, PlainRecord>();

export function slideState(slide: SlideRecord): SlideState {
  const known = states.get(slide);
  if (known) return known;
  const own = Object.entries(slide.objects).flatMap(([id, entry]) =>
    entry.type === 'own' ? [[id, entry] as const] : [],
  );
  const state: SlideState = {
    values: slideValues(slide),
    objects: new Map(own.map(([id, entry]) => [id, objectValues.get(entry, ownObjectValues)])),
    painted: [...new Set([...(slide.order ?? []), ...own.map(([id]) => id)])],
    text: new Map(Object.entries(slide.text)),
    notes: slide.notes ?? '',
    steps: new Map((slide.steps ?? []).map((step) => [step.id, stepValues(step)])),
  };
  states.set(slide, state);
  return state;
}

export function sameSlideState(a: SlideState, b: SlideState): boolean {
  if (a === b) return true;
  const sameParts = (some: ById<unknown>, others: ById<unknown>) =>
    some.size === others.size &&
    Array.from(some).every(([id, part]) => others.has(id) && sameData(part, others.get(id)));
  return (
    sameData(a.values, b.values) &&
    sameParts(a.objects, b.objects) &&
    sameStrings(a.painted, b.painted) &&
    sameParts(a.text, b.text) &&
    sameStrings([...a.text.keys()], [...b.text.keys()]) &&
    a.notes === b.notes &&
    sameParts(a.steps, b.steps) &&
    sameStrings([...a.steps.keys()], [...b.steps.keys()])
  );
}

/** Whether nothing but words changed, and the same texts hold some as before: nothing else follows from that. */
export function isReworded(a: SlideState, b: SlideState): boolean {
  const isHeldAsBefore = ([id, words]: readonly [string, string]) =>
    a.text.has(id) && holdsWords(a.text.get(id)) === holdsWords(words);
  return (
    a.text.size === b.text.size &&
    [...b.text].every(isHeldAsBefore) &&
    sameSlideState({ ...a, text: b.text, notes: b.notes }, b)
  );
}

// Writing

/**
 * Brings a slide that the document holds to the state. It runs inside the caller's transaction.
 *
 * @param now the slide as it stands, where that is known: reading it takes longer than writing
 */
export function writeSlideState(
  handles: SharedDocumentHandles,
  slideId: string,
  next: SlideState,
  theme: ResolvedTheme | undefined,
  now?: SlideState,
): void {
  const slide = handles.slides.get(slideId)!;
  const writer = new SlideWriter(handles, slideId, slide, next, theme, now);
  const isMore = !now || !isReworded(now, next);
  if (isMore) {
    writer.writeValues();
    writer.writeObjects();
    writer.writePlaceholders();
    writer.writeSteps();
  }
  writer.writeText();
  if (isMore) writer.writePaintedOrder();
  writer.writeNotes();
}

/** The slide as it stands inside a transaction, which caches don't know yet. */
export function slideAmidChange(handles: SharedDocumentHandles, slideId: string): SlideRecord {
  const reader = { ...presentationReader(handles), values: readProperties };
  return readSlideRecord(slideId, handles.slides.get(slideId)!, reader).record;
}

class SlideWriter {
  readonly #handles: SharedDocumentHandles;
  readonly #slideId: string;
  readonly #slide: EntityMap;
  readonly #next: SlideState;
  readonly #registry: ElementRegistry;
  readonly #fills: ReadonlyMap<string, PlaceholderFill['fill']>;
  /** What was read last, and how much this window had written by then. */
  #read: { readonly clock: number; readonly state: SlideState } | undefined;
  /** Behind which the next new text stands. */
  #lastText: Ordered | undefined;

  constructor(
    handles: SharedDocumentHandles,
    slideId: string,
    slide: EntityMap,
    next: SlideState,
    theme: ResolvedTheme | undefined,
    now: SlideState | undefined,
  ) {
    this.#handles = handles;
    this.#slideId = slideId;
    this.#slide = slide;
    this.#next = next;
    this.#registry = elementRegistry(handles.doc, slideId);
    const fills = layoutPlaceholderFills(recordFor(next), theme);
    this.#fills = new Map(fills.map(({ id, fill }) => [id, fill]));
    this.#read = now && { clock: this.#clock, state: now };
  }

  /** How much this window has written. */
  get #clock(): number {
    const { doc } = this.#handles;
    return stateClock(doc, doc.clientID);
  }

  /**
   * As the slide stands now: some writes let words come back that stood behind what they change. Reading it takes longer
   * than writing, and most changes of a slide are of one kind.
   */
  #now(): SlideState {
    const clock = this.#clock;
    if (this.#read?.clock !== clock) {
      this.#read = { clock, state: slideState(slideAmidChange(this.#handles, this.#slideId)) };
    }
    return this.#read.state;
  }

  writeValues(): void {
    const changes = changedKeys(this.#now().values, this.#next.values).filter(([key]) => !isTrackListOverride(key));
    if (changes.length > 0) writeProperties(this.#slide, changes);
  }

  writeNotes(): void {
    if (readNotesMarkdown(this.#slide) !== this.#next.notes) writeNotesMarkdown(this.#slide, this.#next.notes);
  }

  writeObjects(): void {
    const now = this.#now();
    const { objects, text } = this.#next;
    const gone = [...now.objects.keys()].filter((id) => !objects.has(id));
    const named = gone.length > 0 && this.#named();
    for (const id of gone) {
      const record = this.#registry.own(id)!;
      // What animates a deleted object is left out, which mustn't happen to an inherited one of the same id.
      if (named && named.has(id)) this.#unmake(record);
      else writeSequenceValues(record, [[DELETED, true]]);
    }
    for (const [id, values] of objects) {
      const known = now.objects.get(id);
      if (known && known.type === values.type) {
        const changes = text.has(id)
          ? changedKeys(withoutTrackLists(known), withoutTrackLists(values))
          : changedKeys(known, values);
        if (changes.length > 0) writeProperties(this.#registry.own(id)!, changes);
        continue;
      }
      const old = known && this.#registry.own(id);
      const order = old && readSequenceValue(old, ORDER);
      if (old) this.#unmake(old);
      const own = text.has(id) ? withoutTrackLists(values) : values;
      this.#registry.objects.make(id, { ...own, ...(order !== undefined && { [ORDER]: order }) });
    }
  }

  /** Only takes something away, which doesn't count as written. */
  #unmake(record: ElementRecord): void {
    this.#registry.unmake(record);
    this.#read = undefined;
  }

  /** What else the slide speaks of. */
  #named(): ReadonlySet<unknown> {
    const { values, text, painted, steps } = this.#next;
    const animated = [values, ...steps.values()].flatMap((part) =>
      Object.entries(part).map(([key, value]) => animatedObject(key, value)),
    );
    return new Set([...text.keys(), ...painted, ...animated]);
  }

  writePlaceholders(): void {
    for (const [id, { placeholder, type }] of this.#fills) {
      const record = this.#registry.holdPlaceholder(id, placeholder);
      const filled = type && holdsWords(this.#next.text.get(id)) ? type : undefined;
      this.#registry.writeFillType(record, filled);
    }
  }

  writeText(): void {
    const now = this.#now().text;
    const { text } = this.#next;
    for (const id of now.keys()) {
      if (text.has(id)) continue;
      this.#writeWords(id, '');
      // Or the files would get an empty text back in place of none.
      if (this.#next.objects.has(id)) writeSequenceValues(this.#registry.own(id)!, [[TEXT_ORDER, undefined]]);
    }
    for (const [id, markdown] of text) if (now.get(id) !== markdown || !now.has(id)) this.#writeWords(id, markdown);
    this.#writeTrackLists();

    const orders = this.#textOrders();
    const held = orders.filter(({ id }) => text.has(id));
    const heldIds = new Set(held.map(({ id }) => id));
    const ids = [...text.keys()].filter((id) => heldIds.has(id));
    const keys = targetOrderKeys(held, ids);
    for (const { id, order, record } of held) {
      if (keys.get(id) !== order) writeSequenceValues(record, [[TEXT_ORDER, keys.get(id)]]);
    }
  }

  /** Widths and colours stand with their rows and columns, so these have to be there first. */
  #writeTrackLists(): void {
    const now = this.#now();
    const changes = changedKeys(now.values, this.#next.values).filter(([key]) => isTrackListOverride(key));
    if (changes.length > 0) writeProperties(this.#slide, changes);
    for (const [id, values] of this.#next.objects) {
      if (!this.#next.text.has(id)) continue;
      const lists = changedKeys(
        namedRecord(splitTrackLists(now.objects.get(id) ?? {}).lists),
        namedRecord(splitTrackLists(values).lists),
      );
      if (lists.length > 0) writeProperties(this.#registry.own(id)!, lists);
    }
  }

  #textOrders(): (Ordered & { readonly record: ElementRecord })[] {
    return orderedEntities(this.#registry.text).map(([id, record, order]) => ({ id, record, order }));
  }

  #writeWords(id: string, markdown: string): void {
    const content = prepareWords(markdown, this.#schemaOf(id));
    const own = this.#next.objects.has(id) ? this.#registry.own(id) : undefined;
    const known = this.#registry.text.get(id);
    if (known && isLive(known)) {
      if (own && known !== own) {
        this.#moveWords(known, own, content);
        return;
      }
      if (readBlockMarkdown(this.#registry, known) === markdown) return;
      const read = this.#read?.clock === this.#clock ? this.#read : undefined;
      const isText = content.schema === 'rich-text' && !this.#registry.isFilled(known, 'grid');
      writeBlockWords(known, content);
      // All but these words is as it was.
      if (isText && read) this.#read = { ...read, clock: this.#clock };
      return;
    }
    if (markdown === '' && !this.#next.text.has(id)) return;
    const last = (this.#lastText ??= this.#textOrders().at(-1));
    const order = targetOrderKeys(last ? [last] : [], last ? [last.id, id] : [id]).get(id)!;
    writeBlockWords(this.#registry.text.make(id, { [TEXT_ORDER]: order }, own), content);
    this.#lastText = { id, order };
  }

  /** An object that couldn't be read left its words to its name. Now it has them, and may be a table. */
  #moveWords(named: ElementRecord, own: ElementRecord, content: WordsContent): void {
    writeSequenceValues(own, [[TEXT_ORDER, readSequenceValue(named, TEXT_ORDER)]]);
    this.#unmake(named);
    writeBlockWords(own, content);
  }

  #schemaOf(id: string): 'rich-text' | 'table' {
    const own = this.#next.objects.get(id);
    if (own) return presentationTextSchema(own.type as ObjectType) === 'table' ? 'table' : 'rich-text';
    return isWordFillType(this.#fills.get(id)?.type) ? 'table' : 'rich-text';
  }

  writePaintedOrder(): void {
    const { painted, objects } = this.#next;
    const { placed } = readSlideOverrides(readProperties(this.#slide));
    const orderOf = (id: string): string | undefined =>
      objects.has(id) ? (readSequenceValue(this.#registry.own(id)!, ORDER) as string | undefined) : placed.get(id);
    const held = painted.flatMap((id): Ordered[] => {
      const order = orderOf(id);
      return order === undefined ? [] : [{ id, order }];
    });
    const keys = targetOrderKeys(held, painted);
    const onSlide: [string, unknown][] = [];
    for (const id of painted) {
      const key = keys.get(id)!;
      if (orderOf(id) === key) continue;
      if (objects.has(id)) writeSequenceValues(this.#registry.own(id)!, [[ORDER, key]]);
      else onSlide.push([placementKey(id), key]);
    }
    const stays = new Set(painted);
    for (const id of placed.keys()) if (!stays.has(id) || objects.has(id)) onSlide.push([placementKey(id), undefined]);
    if (onSlide.length > 0) writeProperties(this.#slide, onSlide);
  }

  writeSteps(): void {
    const registry = stepsOf(this.#slide)!;
    const { steps } = this.#next;
    const now = this.#now().steps;
    const held = new Map(orderedEntities(registry).map(([id, step, order]) => [id, { id, step, order }]));
    for (const [id, { step }] of held) if (!steps.has(id)) writeSequenceValues(step, [[DELETED, true]]);
    const keys = targetOrderKeys(
      [...held.values()].filter(({ id }) => steps.has(id)),
      [...steps.keys()],
    );
    for (const [id, values] of steps) {
      const known = held.get(id);
      const order = keys.get(id)!;
      if (!known) {
        const step: EntityMap = new SharedMap();
        initSequenceValues(step, { [ORDER]: order, ...values });
        registry.set(id, step);
        continue;
      }
      const changes = changedKeys(now.get(id) ?? {}, values);
      if (known.order !== order) changes.push([ORDER, order]);
      if (changes.length > 0) writeProperties(known.step, changes);
    }
  }
}

function withoutTrackLists(values: PlainRecord): PlainRecord {
  return splitTrackLists(values).own;
}

/** Whether it says something of an inherited table's rows or columns. */
function isTrackListOverride(key: string): boolean {
  const name = parseSlideKey(key);
  return name?.kind === 'override' && TRACK_LIST_KEYS.has(name.property);
}

const TRACK_LIST_KEYS = new Set(['table', 'chart'].flatMap((type) => trackListsOf(type).map(({ key }) => key)));

export function changedKeys(from: PlainRecord, to: PlainRecord): [key: string, value: unknown][] {
  const keys = new Set([...Object.keys(from), ...Object.keys(to)]);
  return Array.from(keys, (key): [string, unknown] => [key, ownEntry(to, key)]).filter(
    ([key, value]) => !sameData(ownEntry(from, key), value),
  );
}

/** The id of the object that a value of a slide or step animates, if it animates one. */
export function animatedObject(key: string, value: unknown): unknown {
  const name = parseSlideKey(key);
  if (name?.kind === 'initial' || name?.kind === 'loop' || name?.kind === 'effect') return name.objectId;
  if (name?.kind !== 'event') return undefined;
  const { target, cue } = value as { readonly target?: string; readonly cue?: { readonly object?: unknown } };
  return target === undefined ? cue?.object : target.split('.', 1)[0];
}

/** As much of a record as tells how the slide fills its layout. */
function recordFor({ values, objects }: SlideState): SlideRecord {
  const { overrides } = readSlideOverrides(values);
  return {
    id: '',
    layout: String(values.layout),
    skipped: false,
    text: {},
    objects: namedRecord<unknown>([
      ...Array.from(overrides, ([id, properties]) => [id, { type: 'override', properties }] as const),
      ...Array.from(objects.keys(), (id) => [id, { type: 'own' }] as const),
    ]) as unknown as SlideRecord['objects'],
  };
}
