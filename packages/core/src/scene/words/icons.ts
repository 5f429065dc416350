/** The icons that a slide shows at any time. */
import type { ResolvedSlide } from '../resolution-types.ts';

/** By name, in the order in which they are first met. */
export function iconsUsed({
  objects,
  initial = [],
  steps,
}: Pick<ResolvedSlide, 'objects' | 'initial' | 'steps'>): Set<string> {
  const values: unknown[] = [
    ...objects.map((object) => object.type === 'icon' && object.icon),
    ...initial.map(({ target, value }) => target.parameter === 'icon' && value),
  ];
  for (const { curves } of steps) {
    for (const { target, keyframes } of curves) {
      if (target.parameter === 'icon')
        values.push(...keyframes.flatMap(({ value, interrupted }) => [value, interrupted?.value]));
    }
  }
  return new Set(values.filter((value) => typeof value === 'string'));
}
