/**
 * The colours of names that a chart lacks just now. A party that is missing from one state of the figures stands in the next
 * one again, and has its colour there. They are known for as long as the presentation is open.
 */
import type { EntityMap } from '../../shared/document/layout.ts';

const bySlide = new WeakMap<EntityMap, Map<string, unknown>>();

/**
 * @param list the object and its list of colours
 * @param now the names that the chart had until now, with their colours
 * @returns the last colour of a name, if it had one
 */
export function rememberedColors(
  slide: EntityMap,
  list: readonly [objectId: string, key: string],
  now: readonly (readonly [name: string, color: unknown])[],
): (name: string) => unknown {
  const colors = bySlide.get(slide) ?? new Map<string, unknown>();
  bySlide.set(slide, colors);
  const keyOf = (name: string) => JSON.stringify([...list, name]);
  for (const [name, color] of now) {
    if (color) colors.set(keyOf(name), color);
    else colors.delete(keyOf(name));
  }
  return (name) => colors.get(keyOf(name));
}
