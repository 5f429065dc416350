/** Where the colours of a gradient stand. */
import type { GradientStop } from '../records/property-values.ts';

/**
 * The place of each stop as a fraction of the way, as pages paint it: the first stands at the start and the last at the
 * end, no stop stands before the one ahead of it, and those without a place are spread evenly between their neighbours.
 */
export function gradientStopPositions(stops: readonly Pick<GradientStop, 'position'>[]): number[] {
  const last = stops.length - 1;
  const positions: number[] = [];
  let reached = 0;
  for (let index = 0; index <= last; index += 1) {
    const position = stops[index]!.position ?? (index === 0 ? 0 : index === last ? 1 : undefined);
    if (position === undefined) continue;
    reached = Math.max(reached, position);
    const gap = index - positions.length + 1;
    const before = positions.at(-1) ?? 0;
    for (let step = 1; step < gap; step += 1) positions.push(before + ((reached - before) * step) / gap);
    positions.push(reached);
  }
  return positions;
}
