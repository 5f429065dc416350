/** Objects whose sides only grow together. */
import { mustKeepProportions } from '@velmora/core/objects/geometry/group-transforms';
import type { DrawnObjects } from './drawn-objects.ts';

interface Resized {
  readonly id: string;
  readonly type: string;
  readonly constrainProportions?: boolean;
  readonly rotation?: unknown;
}

/** Its author wants it so, or it can't be otherwise. */
export function keepsProportions(object: Resized, drawn: DrawnObjects): boolean {
  return object.constrainProportions === true || isUnstretchable(object, drawn);
}

/** Something in the group stands aslant, and would have to become a parallelogram. */
export function isUnstretchable({ id, type, rotation }: Resized, drawn: DrawnObjects): boolean {
  return type === 'group' && mustKeepProportions(drawn.subtree(id), typeof rotation === 'number' ? rotation : 0);
}
