/** When the clips of a step stop showing, because others have taken over all that they move. */
import { ownEntry } from '../../base/data/plain-data.ts';
import { largest, wholeMicroseconds } from '../../base/numbers/rounding.ts';
import type { ActionLengths, StepCue } from '../records.ts';
import { presentationAnimationKeyframeOrder } from '../targets.ts';

/** Stands for all that an Action moves of which nothing is known: any later one hides it. */
const ANYTHING = -1;

/** In seconds within the step, by the id of the cue. A clip that goes on showing has no time. */
export function clipCueCutTimes(cues: readonly StepCue[], { channels }: ActionLengths): Map<string, number> {
  const cuts = new Map<string, number>();
  /** By object: from when on a later clip hides what it moves. */
  const taken = new Map<string, Map<number, number>>();
  for (const { id, time, cue } of cues.toSorted(presentationAnimationKeyframeOrder).reverse()) {
    if (cue.type !== 'clip') continue;
    const takenOver = taken.get(cue.object) ?? new Map<number, number>();
    taken.set(cue.object, takenOver);
    const known = ownEntry(ownEntry(channels, cue.object)?.keyed, cue.action);
    const moved = known && known.length > 0 ? known : [ANYTHING];
    const cut = largest(moved.map((part) => takenOver.get(part) ?? Infinity));
    if (cut < Infinity) cuts.set(id, cut);

    const whole = wholeMicroseconds(time + (cue.blendIn ?? 0));
    for (const part of [...moved, ANYTHING]) takenOver.set(part, Math.min(whole, takenOver.get(part) ?? Infinity));
  }
  return cuts;
}
