/**
 * Turns in space that another object takes over. A quaternion and its negative are the same turn, but the way to them
 * isn't. So all of a copy go through one multiplication, which keeps them as near to each other as they were: the other
 * object turns the same way round.
 */
import { multiplyQuaternions, type Turn } from '@velmora/core/base/numbers/quaternions';
import { millionths } from '@velmora/core/base/numbers/rounding';
import type { Quaternion } from '@velmora/core/objects/records/property-values';

/** What turned an object from `source` to `value` turns another from `target` to this, about the same lines. */
export function turnFrom(value: Quaternion, source: Quaternion, target: Quaternion): Quaternion {
  const back: Turn = [-source.x, -source.y, -source.z, source.w];
  const change = multiplyQuaternions(turnOf(value), back);
  const [x, y, z, w] = multiplyQuaternions(change, turnOf(target));
  return { w: millionths(w), x: millionths(x), y: millionths(y), z: millionths(z) };
}

const turnOf = ({ x, y, z, w }: Quaternion): Turn => [x, y, z, w];
