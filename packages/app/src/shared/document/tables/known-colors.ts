/**
 * The colours of names that a chart lacks just now. A party that is missing from one state of the figures stands in the next
 * one again, and has its colour there. They are known for as long as the presentation is open.
 */
import type { EntityMap } from '../layout.ts';

export type NamedColor = readonly [name: string, color: unknown];

const bySlide = new WeakMap<EntityMap, Map<string, unknown>>();

/**
 * The colours of a chart with other data, where names that come back have theirs.
 *
 * @param list the object and its list of colours
 * @param before those that the names had until now
 * @param after those that they would have without this
 */
export function withKnownColors(
  slide: EntityMap,
  list: readonly [objectId: string, key: string],
  before: readonly NamedColor[],
  after: readonly NamedColor[],
): readonly unknown[] {
  const known = bySlide.get(slide) ?? new Map<string, unknown>();
  bySlide.set(slide, known);
  const keyOf = (name: string) => JSON.stringify([...list, name]);
  for (const [name, color] of before) known.set(keyOf(name), color ?? null);
  const names = new Set(before.map(([name]) => name));
  return after.map(([name, color]) => (names.has(name) || !known.has(keyOf(name)) ? color : known.get(keyOf(name))));
}
