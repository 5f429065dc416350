/**
 * How many objects a slide may make by itself. A repeater of a repeater of a chart is soon more than any computer draws;
 * so a repeated object that no longer has room makes no copies, while smaller ones after it still may.
 */
import { Carried } from '../../base/caches/carried.ts';
import { chartPieceCount } from '../charts/values.ts';
import { ObjectHierarchy } from '../hierarchy.ts';
import type { ObjectRecord } from '../records/object-record.ts';
import type { Repeater } from '../records/property-values.ts';
import { activeRepeater, repeaterOf } from './repeaters.ts';

export const MAX_DERIVED_OBJECTS = 512;

export interface ObjectsPastLimit {
  readonly leftOut: readonly ObjectRecord[];
  /** Their ids, and those of everything in them. */
  readonly withheld: ReadonlySet<string>;
}

/** The objects that draw copies, by id, and those that would if their slide had room. */
export interface SlideRepeaters extends ObjectsPastLimit {
  readonly repeaters: ReadonlyMap<string, Repeater>;
}

const NONE: SlideRepeaters = { leftOut: [], withheld: new Set(), repeaters: new Map() };

const slides = new Carried<readonly ObjectRecord[], SlideRepeaters>();

/** Worked out once for a list of objects. */
export function slideRepeaters(objects: readonly ObjectRecord[]): SlideRepeaters {
  let found = slides.get(objects);
  if (!found) slides.set(objects, (found = newSlideRepeaters(objects)));
  return found;
}

function newSlideRepeaters(objects: readonly ObjectRecord[]): SlideRepeaters {
  if (!objects.some(repeaterOf)) return NONE;
  const hierarchy = new ObjectHierarchy(objects);
  const active = new Map(
    objects.flatMap((object) => {
      const repeater = activeRepeater(hierarchy, object);
      return repeater ? [[object.id, repeater] as const] : [];
    }),
  );
  if (active.size === 0) return NONE;
  const { leftOut, withheld } = objectsPastLimit(hierarchy, active);
  return { leftOut, withheld, repeaters: new Map([...active].filter(([id]) => !withheld.has(id))) };
}

function objectsPastLimit(hierarchy: ObjectHierarchy, active: ReadonlyMap<string, Repeater>): ObjectsPastLimit {
  const counts = derivedCounts(hierarchy, active);
  const leftOut: ObjectRecord[] = [];
  const withheld = new Set<string>();
  let budget = MAX_DERIVED_OBJECTS;
  const ahead = [...topObjects(hierarchy)].reverse();
  for (let object = ahead.pop(); object; object = ahead.pop()) {
    const { id } = object;
    if (!active.has(id)) {
      for (const child of [...(hierarchy.children.get(id) ?? [])].reverse()) ahead.push(child);
    } else if (counts.get(id)! <= budget) budget -= counts.get(id)!;
    else {
      leftOut.push(object);
      withheld.add(id);
      for (const member of hierarchy.descendants(id)) withheld.add(member.id);
    }
  }
  return { leftOut, withheld };
}

/** Objects that stand in no group. */
function topObjects(hierarchy: ObjectHierarchy): readonly ObjectRecord[] {
  return hierarchy.objects.filter(({ id }) => hierarchy.ancestorChain(id).length === 0);
}

/**
 * By id, how many objects are made of one and of everything in it, up to one more than there is room for. Each further
 * copy adds the whole of it, with the parts of its charts; the first is there anyway.
 */
function derivedCounts(hierarchy: ObjectHierarchy, active: ReadonlyMap<string, Repeater>): ReadonlyMap<string, number> {
  const most = MAX_DERIVED_OBJECTS + 1;
  const derived = new Map<string, number>();
  const withCharts = new Map<string, number>();
  const sizes = new Map<string, number>();
  const order = [...topObjects(hierarchy)];
  for (const { id } of order) for (const child of hierarchy.children.get(id) ?? []) order.push(child);
  for (const object of order.reverse()) {
    const children = hierarchy.children.get(object.id) ?? [];
    const sum = (counts: ReadonlyMap<string, number>) =>
      children.reduce((total, { id }) => Math.min(most, total + (counts.get(id) ?? 0)), 0);
    const size = Math.min(most, 1 + sum(sizes));
    const inside = Math.min(most, sum(withCharts) + (object.type === 'chart' ? chartPieceCount(object) : 0));
    const more = ((active.get(object.id)?.copies ?? 1) - 1) * (inside + size);
    sizes.set(object.id, size);
    derived.set(object.id, Math.min(most, sum(derived) + more));
    withCharts.set(object.id, Math.min(most, inside + more));
  }
  return derived;
}
