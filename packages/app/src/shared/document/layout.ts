/**
 * What stands where in the shared document.
 *
 * Entities (the settings, slides, sections, steps, comments) are maps that hold their properties in one sequence.
 * What a slide's elements hold stands outside of it, in roots of its own, named after the slide and the element: two
 * people who begin to type in the same empty placeholder must write into the same text, and a root needs nobody to
 * make it first.
 */
import { validStableId } from '@velmora/core/base/text/stable-ids';
import {
  rootNameOf,
  SharedArray,
  type SharedDocument,
  type SharedElement,
  SharedMap,
  SharedText,
  type SharedType,
  valueIn,
} from './crdt.ts';
import type { PropertySequence } from './property-sequence.ts';

export interface SharedDocumentHandles {
  readonly doc: SharedDocument;
  /** Who the presentation is: `id`, `type`, `save-id`, `md-save-id`. */
  readonly meta: SharedMap<unknown>;
  /** An entity: what holds for the whole presentation. */
  readonly settings: EntityMap;
  readonly slides: SharedMap<EntityMap>;
  readonly sections: SharedMap<EntityMap>;
  readonly comments: SharedMap<EntityMap>;
  /** What is known of each save, by its id. */
  readonly saves: SharedMap<unknown>;
  readonly pause: SharedMap<unknown>;
  /** Files that the presentation has claimed, by path. */
  readonly claims: SharedMap<true>;
  /** The presentation is new while its id stands here. */
  readonly newIds: SharedMap<true>;
}

export type EntityMap = SharedMap<unknown>;

/** An entity map, or a sequence that stands by itself: an element's record, a table track's. */
export type Entity = EntityMap | PropertySequence;

export function sharedDocumentHandles(doc: SharedDocument): SharedDocumentHandles {
  return {
    doc,
    meta: doc.getMap('meta'),
    settings: doc.getMap('settings'),
    slides: doc.getMap('slides'),
    sections: doc.getMap('sections'),
    comments: doc.getMap('comments'),
    saves: doc.getMap('saves'),
    pause: doc.getMap('pause'),
    claims: doc.getMap('claims'),
    newIds: doc.getMap('newIds'),
  };
}

// Entities

/** Under which an entity map holds its properties. */
export const SEQUENCE = 'sequence';

/** True while the entity stands; undoing what made it takes this away. */
export const MADE = 'made';

/** True on an entity that was deleted. It stays where it is, so that a deletion can be undone and merged. */
export const DELETED = 'deleted';

/** Where an entity stands among its siblings. */
export const ORDER = 'order';

/** In a slide map: the steps, and the shared text of the notes. Both are made together with the map. */
export const STEPS = 'steps';
export const NOTES = 'notes';

/** In a comment map: the replies, each an entity. Made together with the comment. */
export const REPLIES = 'replies';

export function sequenceOf(entity: Entity): PropertySequence | undefined {
  if (entity instanceof SharedArray) return entity;
  if (!(entity instanceof SharedMap)) return undefined; // somebody else may write anything into a map of entities
  const sequence = valueIn(entity, SEQUENCE);
  return sequence instanceof SharedArray ? sequence : undefined;
}

export function stepsOf(slide: EntityMap): SharedMap<EntityMap> | undefined {
  const steps = valueIn(slide, STEPS);
  return steps instanceof SharedMap ? steps : undefined;
}

export function notesOf(slide: EntityMap): SharedText | undefined {
  const notes = valueIn(slide, NOTES);
  return notes instanceof SharedText ? notes : undefined;
}

export function repliesOf(comment: EntityMap): SharedMap<EntityMap> | undefined {
  const replies = valueIn(comment, REPLIES);
  return replies instanceof SharedMap ? replies : undefined;
}

/** Whether a value among the slides has all that belongs to one. What lacks something is no slide for anybody. */
export function isSlideMap(value: unknown): value is EntityMap {
  if (!(value instanceof SharedMap)) return false;
  return [sequenceOf, stepsOf, notesOf].every((partOf) => partOf(value) !== undefined);
}

// Roots of a slide's elements

/**
 * How an element came to be. `own`: an object of the slide, of which an id may have had several. `themed`: a layout's
 * placeholder for something else than words, which the slide may fill with a table. `named`: words alone, for whatever
 * the theme shows under that name.
 */
export type ElementKind = 'own' | 'themed' | 'named';

/** One life of an element id: the first `own` object called `photo`, the second after that was deleted, and so on. */
export interface Incarnation {
  readonly kind: ElementKind;
  readonly id: string;
  /** 0 for the first. */
  readonly number: number;
}

export type TrackAxis = 'row' | 'column';

export interface SharedTypeName {
  /**
   * `listing`: which incarnation of each id counts. `element`: a record. `words` and `grid`: what a text block says,
   * as text or as a table. `track`: the record of a row or column. `past`: lists that are longer than the table.
   */
  readonly part: 'listing' | 'element' | 'words' | 'grid' | 'past' | 'track';
  readonly slideId: string;
  readonly inc?: Incarnation;
  /** Of words by name: the life of the slide that they belong to. */
  readonly life?: string;
  /** Which text or table of the element this is; each new one leaves the older ones as they were. */
  readonly generation?: number;
  readonly axis?: TrackAxis;
  readonly id?: string;
}

const PREFIXES = { listing: 'listing/', element: 'element/', words: 'words/', grid: 'grid/' } as const;
const PAST = 'past';

/** `own@photo`, and `own2@photo` for the third that was called so. */
function incarnationToken({ kind, id, number }: Incarnation): string {
  return `${kind}${number || ''}@${id}`;
}

const INCARNATION = /^(own|themed|named)([1-9][0-9]*)?@([^/@]+)$/;

function parseIncarnation(token: string): Incarnation | undefined {
  const match = INCARNATION.exec(token);
  const number = Number(match?.[2] ?? 0);
  if (!match || !Number.isSafeInteger(number)) return undefined;
  return { kind: match[1] as ElementKind, id: match[3]!, number };
}

export function sharedTypeName({ part, slideId, inc, life, generation, axis, id }: SharedTypeName): string {
  let name = PREFIXES[part === 'past' || part === 'track' ? 'grid' : part] + slideId;
  if (life !== undefined) name += `/${life}`;
  if (inc) name += `/${incarnationToken(inc)}`;
  if (generation) name += `/${generation}`;
  if (part === 'past') name += `/${PAST}`;
  if (part === 'track') name += `/${axis}/${id}`;
  return name;
}

/** What the name of a root says; none for a root that isn't a slide's. */
export function parseSharedTypeName(name: string): SharedTypeName | undefined {
  if (name.startsWith(PREFIXES.listing)) {
    const slideId = name.slice(PREFIXES.listing.length);
    return slideId === '' || slideId.includes('/') ? undefined : { part: 'listing', slideId };
  }
  const part = (['element', 'words', 'grid'] as const).find((each) => name.startsWith(PREFIXES[each]));
  if (!part) return undefined;

  const [slideId = '', ...rest] = name.slice(PREFIXES[part].length).split('/');
  const hasLife = rest.length > 1 && !rest[0]!.includes('@') && validStableId(rest[0]);
  const life = hasLife ? rest.shift() : undefined;
  const inc = parseIncarnation(rest.shift() ?? '');
  if (slideId === '' || !inc) return undefined;
  if (life !== undefined && (part === 'grid' || inc.kind !== 'named' || inc.number !== 0)) return undefined;

  const found = { slideId, inc, ...(life === undefined ? {} : { life }) };
  if (part === 'element') return rest.length === 0 ? { part, ...found } : undefined;
  if (/^[1-9][0-9]*$/.test(rest[0] ?? '')) {
    const generation = Number(rest.shift());
    if (!Number.isSafeInteger(generation)) return undefined;
    Object.assign(found, { generation });
  }
  if (rest.length === 0) return { part, ...found };
  if (part === 'words') return undefined;
  if (rest.length === 1) return rest[0] === PAST ? { part: 'past', ...found } : undefined;
  const [axis, id] = rest;
  const isTrack = rest.length === 2 && (axis === 'row' || axis === 'column') && id !== '';
  return isTrack ? { part: 'track', ...found, axis, id: id! } : undefined;
}

const parsedNames = new WeakMap<SharedType, SharedTypeName | null>();

/** The parsed name of a root; none for other types and for roots that aren't a slide's. */
export function nameOfSharedType(type: SharedType): SharedTypeName | undefined {
  const known = parsedNames.get(type);
  if (known !== undefined) return known ?? undefined;
  const name = rootNameOf(type);
  if (name === undefined) return undefined;
  const parsed = parseSharedTypeName(name);
  parsedNames.set(type, parsed ?? null);
  return parsed;
}

/** The record of a table's row or column. */
export function trackRecord(grid: SharedElement, axis: TrackAxis, id: string): PropertySequence {
  return grid.doc!.getArray(sharedTypeName({ ...gridName(grid), part: 'track', axis, id }));
}

/** The record of what a table's lists hold beyond its last row or column. */
export function pastRecord(grid: SharedElement): PropertySequence {
  return grid.doc!.getArray(sharedTypeName({ ...gridName(grid), part: 'past' }));
}

function gridName(grid: SharedElement): SharedTypeName {
  const name = nameOfSharedType(grid);
  if (name?.part !== 'grid') throw new TypeError("A table's tracks are written once its grid is in the document");
  return name;
}
