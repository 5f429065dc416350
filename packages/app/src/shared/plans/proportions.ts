/** Objects whose sides only grow together. */
import { mustKeepProportions } from '@velmora/core/objects/geometry/group-transforms';
import type { DrawnObjects } from './drawn-objects.ts';

interface Resized {
  readonly id: string;
  readonly type: string;
  readonly constrainProportions?: boolean;
  readonly rotation?: unknown;
}

/**
 * Its author wants it so, or it can't be otherwise.
 *
 * @param generating the objects for which a picture is being made
 */
export function keepsProportions(object: Resized, drawn: DrawnObjects, generating: ReadonlySet<string>): boolean {
  return (
    object.constrainProportions === true || awaitsPicture(object, drawn, generating) || isUnstretchable(object, drawn)
  );
}

/** A picture is being made for it, or for something in it. It will have the proportions that were asked for. */
export function awaitsPicture({ id }: Resized, drawn: DrawnObjects, generating: ReadonlySet<string>): boolean {
  if (generating.size === 0) return false;
  return generating.has(id) || drawn.subtree(id).some((member) => generating.has(member.id));
}

/** In a step its words aren't laid out anew: they are drawn larger or smaller. */
export const scalesInSteps = (type: string): boolean => type === 'text' || type === 'table';

/** A step scales a group as a whole, as much across as down. */
export const keepsProportionsInSteps = (type: string): boolean => type === 'group';

/** Something in the group stands aslant, and would have to become a parallelogram. */
export function isUnstretchable({ id, type, rotation }: Resized, drawn: DrawnObjects): boolean {
  return type === 'group' && mustKeepProportions(drawn.subtree(id), typeof rotation === 'number' ? rotation : 0);
}
