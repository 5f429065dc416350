/**
 * The elements of a slide: its own objects, and the blocks that hold its words.
 *
 * An element's record is a root of the document that is known by its name, so nobody has to list it first. Words
 * without an own object belong to a name: whoever types into an empty placeholder writes into the same text. An own
 * object whose id was used before gets the next number, so that it doesn't come with the old one's words.
 */
import { namedRecord, type PlainRecord } from '@velmora/core/base/data/plain-data';
import {
  firstItemOf,
  holderOf,
  isWritten,
  rootNamesOf,
  rootTypeOf,
  SharedArray,
  type SharedDocument,
  SharedElement,
  SharedMap,
  SharedText,
  type SharedType,
} from './crdt.ts';
import { initSequenceValues, readSequenceValue, readSequenceValues, writeSequenceValues } from './entity-values.ts';
import {
  DELETED,
  type Entity,
  type EntityMap,
  type Incarnation,
  MADE,
  nameOfSharedType,
  ORDER,
  parseSharedTypeName,
  sharedTypeName,
  STEPS,
} from './layout.ts';
import { appendSequenceChange, type PropertySequence, readPropertySequence } from './property-sequence.ts';

export type ElementRecord = PropertySequence;

/** Where a text block stands among the words of its slide. An own object has an order of its own beside it. */
export const TEXT_ORDER = 'textOrder';
/** Which of its texts or tables a block shows. */
export const GENERATION = 'generation';
/** Of an own object, the layout whose placeholder it stands for; of a held placeholder, what the layout asks for. */
export const PLACEHOLDER = 'placeholder';
/** As what a placeholder is filled with words: `table` or `chart`. */
export const FILL_TYPE = 'fill-type';
/** In a slide map: what its words by name belong to, where that isn't the slide's id. */
export const LIFE = 'life';

export interface ListedElement {
  readonly record: ElementRecord;
  readonly inc: Incarnation;
  readonly isHeldByName: boolean;
}

/** The own objects of a slide, or its text blocks, as something that has an order. */
export interface ElementList {
  readonly registry: ElementRegistry;
  /** The property of a record that holds its order. */
  readonly orderKey: string;
  get(id: string): ElementRecord | undefined;
  /** Every element of the list, deleted and unmade ones too. */
  entries(): [id: string, record: ElementRecord][];
  /** A new element with its first values, or an earlier one by name with these and no others. */
  make(id: string, values: PlainRecord, own?: ElementRecord): ElementRecord;
}

export class ElementRegistry {
  readonly doc: SharedDocument;
  readonly slideId: string;
  readonly objects: ElementList;
  readonly text: ElementList;
  /** The own objects that were asked for: what was written once stays written. */
  readonly #own = new Map<string, { readonly number: number; readonly record: ElementRecord }>();
  #listed: SharedMap<number> | undefined;

  constructor(doc: SharedDocument, slideId: string) {
    this.doc = doc;
    this.slideId = slideId;
    this.objects = {
      registry: this,
      orderKey: ORDER,
      get: (id) => this.own(id),
      entries: () => this.#entries(this.#roots.own.keys(), (id) => this.own(id)),
      make: (id, values) => this.#makeOwn(id, values),
    };
    this.text = {
      registry: this,
      orderKey: TEXT_ORDER,
      get: (id) => this.#block(id),
      entries: () => this.#entries(this.#roots.ids, (id) => this.#block(id)),
      make: (id, values, own) => this.#makeBlock(id, values, own),
    };
  }

  get slide(): EntityMap | undefined {
    return this.doc.getMap<EntityMap>('slides').get(this.slideId);
  }

  /** What words by name belong to: a slide that comes back under its id doesn't get its old ones. */
  get life(): string {
    return (this.slide?.get(LIFE) as string | undefined) ?? this.slideId;
  }

  // Elements

  /** The record of an incarnation, whether or not anything was written there. */
  record(inc: Incarnation): ElementRecord {
    const life = inc.kind === 'named' ? { life: this.life } : {};
    return this.doc.getArray(sharedTypeName({ part: 'element', slideId: this.slideId, inc, ...life }));
  }

  /** The own object that counts for the id, deleted or not. */
  own(id: string): ElementRecord | undefined {
    if (!this.#roots.own.has(id)) return undefined;
    const number = this.#listing.get(id) ?? 0;
    const known = this.#own.get(id);
    if (known?.number === number) return known.record;
    const record = this.#written({ kind: 'own', id, number });
    if (record) this.#own.set(id, { number, record });
    return record;
  }

  /** The held placeholder of the id. */
  themed(id: string): ElementRecord | undefined {
    return this.#roots.themed.has(id) ? this.#written({ kind: 'themed', id, number: 0 }) : undefined;
  }

  /** The words by name. */
  named(id: string): ElementRecord | undefined {
    return this.#namedIds.has(id) ? this.#written({ kind: 'named', id, number: 0 }) : undefined;
  }

  listed(): ListedElement[] {
    const { own, themed } = this.#roots;
    const records = [
      ...Array.from(own.keys(), (id) => this.own(id)),
      ...Array.from(themed, (id) => this.themed(id)),
      ...Array.from(this.#namedIds, (id) => this.named(id)),
    ];
    return records.flatMap((record) => (record ? [this.elementOf(record)!] : []));
  }

  elementOf(record: ElementRecord): ListedElement | undefined {
    const name = nameOfSharedType(record);
    if (name?.part !== 'element' || name.slideId !== this.slideId || !name.inc) return undefined;
    return { record, inc: name.inc, isHeldByName: name.inc.kind === 'named' };
  }

  themedIds(): string[] {
    return [...this.#roots.themed].filter((id) => isMade(this.themed(id)));
  }

  /** Takes an element away as though it had never been made. What it held stays for whoever undoes that. */
  unmake(record: ElementRecord): void {
    takeMade(record);
  }

  /** Makes an element stand again that was unmade, with the words of a generation. */
  renew(record: ElementRecord, generation: number): void {
    writeSequenceValues(record, [[GENERATION, generation || undefined]]);
    if (!isMade(record)) makeAgain(record);
  }

  /**
   * Holds a placeholder of the layout that isn't for words, so that the slide can fill it with a table. One that was given
   * up begins without the words that it held before.
   *
   * @param placeholder what the layout asks for there
   */
  holdPlaceholder(id: string, placeholder: string): ElementRecord {
    const record = this.record({ kind: 'themed', id, number: 0 });
    if (!isMade(record)) {
      const generation = this.#unusedGeneration(record, isWritten(record) ? this.generation(record) : 0);
      replaceValues(record, { [PLACEHOLDER]: placeholder, [GENERATION]: generation || undefined });
      return record;
    }
    writeSequenceValues(record, [[PLACEHOLDER, placeholder]]);
    return record;
  }

  writeFillType(record: ElementRecord, type: string | undefined): void {
    writeSequenceValues(record, [[FILL_TYPE, type]]);
  }

  // Words

  generation(record: ElementRecord): number {
    return generationIn({ [GENERATION]: readSequenceValue(record, GENERATION) });
  }

  /** Gives the block empty words and an empty table. The old ones stay where they are. */
  startGeneration(record: ElementRecord): number {
    const generation = this.#unusedGeneration(record, this.generation(record));
    writeSequenceValues(record, [[GENERATION, generation || undefined]]);
    return generation;
  }

  words(record: ElementRecord, generation = this.generation(record)): SharedText {
    return this.doc.getText(this.#contentName(record, 'words', generation));
  }

  /** Words by name are never a table. */
  grid(record: ElementRecord, generation = this.generation(record)): SharedElement | undefined {
    const element = this.elementOf(record);
    if (!element || element.isHeldByName) return undefined;
    return this.doc.getXmlElement(this.#contentName(record, 'grid', generation));
  }

  /** Whether there is anything in the text or the grid. Asking doesn't make them. */
  isFilled(record: ElementRecord, part: 'words' | 'grid', generation = this.generation(record)): boolean {
    const root = this.doc.share.get(this.#contentName(record, part, generation));
    return root !== undefined && firstItemOf(root) !== null;
  }

  /** Writes down once more that the words stand there, as whoever did so first may undo it. */
  relist(record: ElementRecord): void {
    const keys = [TEXT_ORDER, GENERATION, ...(this.elementOf(record)?.isHeldByName ? [MADE] : [])];
    const values = keys.map((key) => ({ key, value: readSequenceValue(record, key) }));
    const appended = values.filter(({ value }) => value !== undefined);
    appendSequenceChange(readPropertySequence(record, false), {
      appended,
      takes: appended.map(({ key }) => ({ key })),
    });
  }

  // Inside

  get #roots(): SlideRoots {
    return slideRootsOf(this.doc, this.slideId);
  }

  get #namedIds(): ReadonlySet<string> {
    return this.#roots.named.get(this.life) ?? NO_IDS;
  }

  /** Which incarnation of an own object counts, for ids that were used again. */
  get #listing(): SharedMap<number> {
    return (this.#listed ??= this.doc.getMap(sharedTypeName({ part: 'listing', slideId: this.slideId })));
  }

  #written(inc: Incarnation): ElementRecord | undefined {
    const record = this.record(inc);
    return isWritten(record) ? record : undefined;
  }

  #entries(
    ids: Iterable<string>,
    recordOf: (id: string) => ElementRecord | undefined,
  ): [id: string, record: ElementRecord][] {
    return Array.from(ids).flatMap((id) => {
      const record = recordOf(id);
      return record ? [[id, record]] : [];
    });
  }

  #block(id: string): ElementRecord | undefined {
    const own = this.own(id);
    const hasWords = own !== undefined && readSequenceValue(own, TEXT_ORDER) !== undefined;
    if (hasWords && isLive(own)) return own;
    const themed = this.themed(id);
    if (themed && isMade(themed) && readSequenceValue(themed, TEXT_ORDER) !== undefined) return themed;
    return this.named(id) ?? (hasWords ? own : undefined);
  }

  #makeOwn(id: string, values: PlainRecord): ElementRecord {
    const last = this.#roots.own.get(id);
    let number = last ?? 0;
    if (last !== undefined && isWritten(this.record({ kind: 'own', id, number }))) number++;
    const record = this.record({ kind: 'own', id, number });
    initSequenceValues(record, values);
    if (number !== (this.#listing.get(id) ?? 0)) this.#listing.set(id, number);
    return record;
  }

  #makeBlock(id: string, values: PlainRecord, own: ElementRecord | undefined): ElementRecord {
    const themed = this.themed(id);
    const shared = own ?? (isMade(themed) ? themed : undefined);
    if (shared) {
      writeSequenceValues(shared, Object.entries(values));
      return shared;
    }
    const record = this.record({ kind: 'named', id, number: 0 });
    replaceValues(record, values);
    return record;
  }

  #unusedGeneration(record: ElementRecord, from: number): number {
    let generation = from;
    while (this.isFilled(record, 'words', generation) || this.isFilled(record, 'grid', generation)) generation++;
    return generation;
  }

  #contentName(record: ElementRecord, part: 'words' | 'grid', generation: number): string {
    const name = nameOfSharedType(record);
    if (name?.part !== 'element') throw new TypeError("A block's words are written once the block is in the document");
    return sharedTypeName({ ...name, part, generation });
  }
}

/** Which of its texts or tables a block shows, by its values. */
export function generationIn({ [GENERATION]: generation }: PlainRecord): number {
  return Number.isSafeInteger(generation) && (generation as number) > 0 ? (generation as number) : 0;
}

/** Whether the entity stands: what made it wasn't undone. */
export function isMade(entity: Entity | undefined): boolean {
  return entity !== undefined && readSequenceValue(entity, MADE) === true;
}

/** Whether the entity stands and isn't deleted. */
export function isLive(entity: Entity | undefined): boolean {
  return isMade(entity) && readSequenceValue(entity!, DELETED) !== true;
}

export function takeMade(record: PropertySequence): void {
  appendSequenceChange(readPropertySequence(record, false), { appended: [], takes: [{ key: MADE }], erases: true });
}

export function makeAgain(record: PropertySequence): void {
  const appended = [{ key: MADE, value: true }];
  appendSequenceChange(readPropertySequence(record, false), { appended, takes: [{ key: MADE }] });
}

/** Makes a record that may have been made before, with these values alone. */
function replaceValues(record: ElementRecord, values: PlainRecord): void {
  if (!isWritten(record)) {
    initSequenceValues(record, values);
    return;
  }
  const old = Object.keys(readSequenceValues(record)).map((key) => [key, undefined] as const);
  writeSequenceValues(record, Object.entries({ ...namedRecord(old), ...values }));
  if (!isMade(record)) makeAgain(record);
}

// Registries

const registries = new WeakMap<SharedDocument, Map<string, ElementRegistry>>();

export function elementRegistry(doc: SharedDocument, slideId: string): ElementRegistry {
  let ofDocument = registries.get(doc);
  if (!ofDocument) registries.set(doc, (ofDocument = new Map()));
  let registry = ofDocument.get(slideId);
  if (!registry) ofDocument.set(slideId, (registry = new ElementRegistry(doc, slideId)));
  return registry;
}

/** The registry of a slide that the document holds. */
export function registryOfSlide(slide: EntityMap): ElementRegistry | undefined {
  const slideId = slideIdOf(slide);
  return slideId === undefined ? undefined : elementRegistry(slide.doc!, slideId);
}

export function slideIdOf(slide: EntityMap): string | undefined {
  const place = holderOf(slide);
  return place && place.key !== null && place.holder === slide.doc?.share.get('slides') ? place.key : undefined;
}

export interface ElementContext {
  readonly kind: 'element' | 'slide' | 'step';
  readonly registry: ElementRegistry;
}

const contexts = new WeakMap<SharedType, ElementContext | null>();

/** To which slide an element's record, a slide or a step belongs; none for other types. */
export function elementContextOf(type: SharedType): ElementContext | undefined {
  if (type.doc === null) return undefined;
  let context = contexts.get(type);
  if (context === undefined) contexts.set(type, (context = findContext(type) ?? null));
  return context ?? undefined;
}

function findContext(type: SharedType): ElementContext | undefined {
  if (type instanceof SharedArray) {
    const name = nameOfSharedType(type);
    return name?.part === 'element'
      ? { kind: 'element', registry: elementRegistry(type.doc!, name.slideId) }
      : undefined;
  }
  if (!(type instanceof SharedMap)) return undefined;
  const registry = registryOfSlide(type);
  if (registry) return { kind: 'slide', registry };
  const steps = holderOf(type)?.holder;
  const place = steps && holderOf(steps);
  if (place?.key !== STEPS || !(place.holder instanceof SharedMap)) return undefined;
  const ofStep = registryOfSlide(place.holder);
  return ofStep && { kind: 'step', registry: ofStep };
}

/** The slide to which any type of the document belongs; none for what belongs to the whole presentation. */
export function slideIdOfType(type: SharedType): string | undefined {
  const name = nameOfSharedType(rootTypeOf(type));
  if (name) return name.slideId;
  let inside = type;
  for (let place = holderOf(inside); place; place = holderOf(inside)) {
    if (place.holder === type.doc?.share.get('slides')) return place.key ?? undefined;
    inside = place.holder;
  }
  return undefined;
}

// Roots by slide

interface SlideRoots {
  /** The highest number of each id. */
  readonly own: Map<string, number>;
  readonly themed: Set<string>;
  /** By the life of the slide to which the words belong. */
  readonly named: Map<string, Set<string>>;
  readonly ids: Set<string>;
}

interface RootIndex {
  /** How many names have been read. */
  read: number;
  readonly slides: Map<string, SlideRoots>;
}

const indexes = new WeakMap<SharedDocument, RootIndex>();
const NO_IDS: ReadonlySet<string> = new Set();
const NO_ROOTS: SlideRoots = { own: new Map(), themed: new Set(), named: new Map(), ids: new Set() };

/** Each name is read once, when somebody asks after it came. */
function slideRootsOf(doc: SharedDocument, slideId: string): SlideRoots {
  let index = indexes.get(doc);
  if (!index) indexes.set(doc, (index = { read: 0, slides: new Map() }));
  const names = rootNamesOf(doc);
  for (; index.read < names.length; index.read++) gatherRoot(index.slides, names[index.read]!);
  return index.slides.get(slideId) ?? NO_ROOTS;
}

function gatherRoot(slides: Map<string, SlideRoots>, name: string): void {
  const parsed = parseSharedTypeName(name);
  if (!parsed?.inc) return;
  const { slideId, inc, life = slideId } = parsed;
  let roots = slides.get(slideId);
  if (!roots) slides.set(slideId, (roots = { own: new Map(), themed: new Set(), named: new Map(), ids: new Set() }));
  roots.ids.add(inc.id);
  if (inc.kind === 'own') roots.own.set(inc.id, Math.max(inc.number, roots.own.get(inc.id) ?? 0));
  else if (inc.kind === 'themed') roots.themed.add(inc.id);
  else {
    const named = roots.named.get(life) ?? new Set();
    roots.named.set(life, named.add(inc.id));
  }
}
