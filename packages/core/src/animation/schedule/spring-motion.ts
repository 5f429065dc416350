/** A weight on a damped spring in space. */
import type { PositionConstraint, SpacePoint } from '../../objects/records/property-values.ts';

export interface SpringState {
  readonly at: SpacePoint;
  /** Per second. */
  readonly speed: SpacePoint;
}

/** The state after a time in which the target stood still. Exact for any time, so that nothing can swing itself up. */
export function advancedSpring(
  { at, speed }: SpringState,
  target: SpacePoint,
  { dampingRatio, response }: NonNullable<PositionConstraint['spring']>,
  seconds: number,
): SpringState {
  const frequency = (2 * Math.PI) / response;
  // At a ratio of 1 `damped` would be 0 and `swinging` would divide by it, so ratios from 1 up
  // take the formula without a swing, which doesn't use the ratio.
  const move = dampingRatio < 1 ? swinging(frequency, dampingRatio, seconds) : creeping(frequency, seconds);
  // The axes don't affect one another. Each is solved as an offset from the target, which is added
  // back below, while the speed needs no shift because the target stands still.
  const axis = (name: 'x' | 'y' | 'z') => move(at[name] - target[name], speed[name]);
  const [x, y, z] = [axis('x'), axis('y'), axis('z')];
  return {
    at: { x: target.x + x.off, y: target.y + y.off, z: target.z + z.off },
    speed: { x: x.speed, y: y.speed, z: z.speed },
  };
}

type AxisMove = (off: number, speed: number) => { readonly off: number; readonly speed: number };

function swinging(frequency: number, ratio: number, seconds: number): AxisMove {
  const damped = frequency * Math.sqrt(1 - ratio * ratio);
  const decay = Math.exp(-ratio * frequency * seconds);
  // Both already carry the decay, so the speed below needs no further factor.
  const [cos, sin] = [decay * Math.cos(damped * seconds), decay * Math.sin(damped * seconds)];
  return (off, speed) => {
    const swing = (speed + ratio * frequency * off) / damped;
    const now = off * cos + swing * sin;
    return { off: now, speed: damped * (swing * cos - off * sin) - ratio * frequency * now };
  };
}

function creeping(frequency: number, seconds: number): AxisMove {
  const decay = Math.exp(-frequency * seconds);
  return (off, speed) => {
    // With `off` 1, speed 0, frequency 2 and 1 second, `pull` is 2, `off` becomes 3 · e^-2 ≈ 0.41
    // and the speed -4 · e^-2 ≈ -0.54.
    const pull = speed + frequency * off;
    return { off: (off + pull * seconds) * decay, speed: (speed - frequency * pull * seconds) * decay };
  };
}
