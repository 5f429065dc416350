/** Which clicks of a slide do something in its 3D layer, and what of them does. */
import type { PlayedStep, TimingInput } from '../records.ts';
import { playedSlide } from '../sampling/played-slide.ts';
import { presentationStepWaitLoopCurves } from '../steps/waiting-loops.ts';

export interface Scene3dClicks {
  /** The indices of the clicks that move the layer. */
  readonly moving: ReadonlySet<number>;
  /** Those that end a loop in which it moved. */
  readonly ending: ReadonlySet<number>;
}

export function clicksOfScene3d({
  animation,
  objects,
  actions,
  scene3d = new Set(),
}: Pick<TimingInput, 'animation' | 'objects' | 'actions' | 'scene3d'>): Scene3dClicks {
  const { played, copyDelays } = playedSlide(animation, objects, actions);
  const moving = new Set<number>();
  const ending = new Set<number>();
  for (const [index, step] of played.steps.entries()) {
    const part = scene3dPart(step, scene3d);
    if (part.curves.length > 0 || part.cues) moving.add(index);
    if (presentationStepWaitLoopCurves(part, copyDelays).length > 0) ending.add(index + 1);
  }
  ending.delete(played.steps.length);
  return { moving, ending };
}

/** The click with what it does in the 3D layer. It takes as long as the whole click. */
export function scene3dPart(step: PlayedStep, scene3d: ReadonlySet<string>): PlayedStep {
  const { curves, cues = [], ...rest } = step;
  const own = cues.filter(({ cue }) => cue.type !== 'play' && scene3d.has(cue.object));
  return {
    ...rest,
    minDuration: step.pass,
    curves: curves.filter(({ target }) => scene3d.has(target.objectId)),
    ...(own.length > 0 && { cues: own }),
  };
}
