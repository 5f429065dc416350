/**
 * The group tree of a slide, for everybody who asks about members, ancestors and what is inside a group.
 *
 * Objects stand in one flat list, and only their `parent` makes the tree. Moving or restyling objects leaves it as it
 * is; so the answers that depend on the tree alone are kept in a `HierarchyShape`, which a caller hands on from one
 * version of the list to the next. Neither class expects the list to change after it got it.
 */
import { appendTo, groupedBy } from '../base/data/lists.ts';
import type { PlainRecord } from '../base/data/plain-data.ts';
import type { ObjectType } from './object-types.ts';
import { groupOf, type TreeObject } from './parents.ts';
import type { ObjectRecord } from './records/object-record.ts';

const NONE: readonly never[] = [];

export class HierarchyShape {
  readonly #ids: readonly string[];
  readonly #types: readonly ObjectType[];
  readonly #parents: readonly (string | undefined)[];
  readonly #groups: readonly (string | undefined)[];
  readonly #places: ReadonlyMap<string, number>;
  readonly #chains = new Map<string, readonly string[]>();
  readonly #descendants = new Map<string, readonly string[]>();
  #children: ReadonlyMap<string | undefined, readonly string[]> | undefined;

  /** Of several objects with one id the last counts. */
  constructor(objects: readonly TreeObject[]) {
    this.#ids = objects.map(({ id }) => id);
    this.#types = objects.map(({ type }) => type);
    this.#parents = objects.map(({ parent }) => parent);
    this.#groups = objects.map(groupOf);
    this.#places = new Map(this.#ids.map((id, place) => [id, place]));
  }

  /** The previous shape when it still fits; nothing for a list in which an id repeats. */
  static of(objects: readonly TreeObject[], previous?: HierarchyShape): HierarchyShape | undefined {
    if (previous?.fits(objects)) return previous;
    const shape = new HierarchyShape(objects);
    return shape.#places.size === objects.length ? shape : undefined;
  }

  fits(objects: readonly TreeObject[]): boolean {
    return (
      objects.length === this.#ids.length &&
      objects.every(
        ({ id, type, parent }, place) =>
          id === this.#ids[place] && type === this.#types[place] && parent === this.#parents[place],
      )
    );
  }

  indexOf(id: string): number | undefined {
    return this.#places.get(id);
  }

  /** The groups around an object, the nearest first. */
  chain(id: string): readonly string[] {
    return remembered(this.#chains, id, () => {
      const chain = new Set<string>();
      let group = this.#groupAround(id);
      while (group !== undefined && group !== id && !chain.has(group)) {
        chain.add(group);
        group = this.#groupAround(group);
      }
      return [...chain];
    });
  }

  #groupAround(id: string): string | undefined {
    const place = this.#places.get(id);
    const group = place === undefined ? undefined : this.#groups[place];
    const groupPlace = group === undefined ? undefined : this.#places.get(group);
    return groupPlace !== undefined && this.#types[groupPlace] === 'group' ? group : undefined;
  }

  /** Those that stand in the group, or for no id at the top of the slide. */
  childIds(id: string | undefined): readonly string[] {
    this.#children ??= groupedBy(this.#ids, (each) => this.#groups[this.#places.get(each)!]);
    return this.#children.get(id) ?? NONE;
  }

  /** Everything inside a group: the last member first, each followed by what it holds. */
  descendantIds(id: string): readonly string[] {
    return remembered(this.#descendants, id, () => {
      const met = new Set([id]);
      const ahead = [...this.childIds(id)];
      for (let next = ahead.pop(); next !== undefined; next = ahead.pop()) {
        if (met.has(next)) continue;
        met.add(next);
        for (const child of this.childIds(next)) ahead.push(child);
      }
      met.delete(id);
      return [...met];
    });
  }
}

export class ObjectHierarchy<Item extends TreeObject = ObjectRecord> {
  readonly objects: readonly Item[];
  #knownShape: HierarchyShape | undefined;
  #byId: ReadonlyMap<string, Item> | undefined;
  #children: ReadonlyMap<string | undefined, readonly Item[]> | undefined;
  #subtrees: ReadonlyMap<string, readonly Item[]> | undefined;
  readonly #chains = new Map<string, readonly Item[]>();

  /** The shape must be that of the same list. */
  constructor(objects: readonly Item[], shape?: HierarchyShape) {
    this.objects = objects;
    this.#knownShape = shape;
  }

  get #shape(): HierarchyShape {
    return (this.#knownShape ??= new HierarchyShape(this.objects));
  }

  get byId(): ReadonlyMap<string, Item> {
    return (this.#byId ??= new Map(this.objects.map((object) => [object.id, object])));
  }

  get(id: string): Item | undefined {
    const place = this.#shape.indexOf(id);
    return place === undefined ? undefined : this.objects[place];
  }

  /** The members by the id of their group; without an id, what stands at the top of the slide. */
  get children(): ReadonlyMap<string | undefined, readonly Item[]> {
    return (this.#children ??= groupedBy(this.objects, groupOf));
  }

  /** The groups around an object, the nearest first. The list is shared: callers don't change it. */
  ancestorChain(id: string): readonly Item[] {
    return remembered(this.#chains, id, () => this.#objectsOf(this.#shape.chain(id)));
  }

  ancestors(id: string): Item[] {
    return [...this.ancestorChain(id)];
  }

  outermostAncestor(id: string, holds: (group: Item) => boolean): Item | undefined {
    return this.ancestorChain(id).findLast(holds);
  }

  descendants(id: string): Item[] {
    return this.#objectsOf(this.#shape.descendantIds(id));
  }

  #objectsOf(ids: readonly string[]): Item[] {
    return ids.map((id) => this.get(id)!);
  }

  /** The group and everything inside it, in the order of the list; nothing for other objects. */
  subtree(id: string): readonly Item[] {
    this.#subtrees ??= this.#allSubtrees();
    return this.#subtrees.get(id) ?? NONE;
  }

  #allSubtrees(): ReadonlyMap<string, readonly Item[]> {
    const subtrees = new Map<string, Item[]>();
    for (const object of this.objects) {
      if (object.type === 'group') appendTo(subtrees, object.id, object);
      for (const id of this.#shape.chain(object.id)) appendTo(subtrees, id, object);
    }
    return subtrees;
  }

  /** A selection together with all that is inside its groups. */
  expand(ids: Iterable<string>): Item[] {
    const chosen = new Set(ids);
    return this.objects.filter(({ id }) => chosen.has(id) || this.#standsInAny(id, chosen));
  }

  /** A selection without what its own groups already hold. */
  selectionRoots(ids: Iterable<string>): Item[] {
    const chosen = new Set(ids);
    return this.objects.filter(({ id }) => chosen.has(id) && !this.#standsInAny(id, chosen));
  }

  #standsInAny(id: string, groups: ReadonlySet<string>): boolean {
    return this.#shape.chain(id).some((group) => groups.has(group));
  }

  /** Whether the object or a group around it has the field set to true, such as `locked`. */
  hasFlag(id: string, name: string): boolean {
    return this.#hasAround(id, name, true);
  }

  isVisible(id: string): boolean {
    return !this.#hasAround(id, 'visible', false);
  }

  #hasAround(id: string, name: string, value: boolean): boolean {
    const has = (each: string) => (this.get(each) as PlainRecord | undefined)?.[name] === value;
    return has(id) || this.#shape.chain(id).some(has);
  }
}

function remembered<Value>(values: Map<string, Value>, id: string, make: () => Value): Value {
  let value = values.get(id);
  if (value === undefined) values.set(id, (value = make()));
  return value;
}
