/** The ids of the objects that a step does something with. */
import type { PresentationStep } from '@velmora/core/animation/records';

export function stepObjects({ curves, cues = [], effects = [] }: PresentationStep): readonly string[] {
  return [
    ...curves.flatMap(({ target, keyframes }) => (keyframes.length > 0 ? [target.objectId] : [])),
    ...cues.map(({ cue }) => cue.object),
    ...effects.map(({ objectId }) => objectId),
  ];
}
