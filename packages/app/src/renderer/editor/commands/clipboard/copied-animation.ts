/** The part of a slide's animation that concerns the copied objects. It names them by their places in the copy. */
import { authoredAnimation } from '@velmora/core/animation/effects/expansion';
import type { PresentationStep } from '@velmora/core/animation/records';
import { loopsPastItsEnd } from '@velmora/core/animation/steps/loop-starts';
import { stepSurroundings } from '@velmora/core/animation/steps/step-reach';
import type { PlainRecord } from '@velmora/core/base/data/plain-data';
import type { OperationOf } from '@velmora/core/edits/operations';
import type { ResolvedSlide } from '@velmora/core/scene/resolution-types';

export type ClipboardAnimation = Pick<OperationOf<'pasteObjects'>, 'initial' | 'steps'>;

/**
 * The map gives each copied object's id its index in the copy. With a at 0 and c at 1, an initial
 * value of c comes out with objectIndex 1, while one of b, which isn't in the map, is dropped.
 */
export function copiedAnimation(shown: ResolvedSlide, places: ReadonlyMap<string, number>): ClipboardAnimation {
  // Effects bring their curves with them, wherever they are pasted.
  const slide = { ...shown, ...authoredAnimation(shown) };
  // The test is for undefined and not for a falsy value, because the first copied object has index
  // 0.
  const initial = (slide.initial ?? []).flatMap(({ target, value }) => {
    const objectIndex = places.get(target.objectId);
    return objectIndex === undefined ? [] : [{ target: { objectIndex, parameter: target.parameter }, value }];
  });
  // A step that comes back undefined turns into an empty list, which flatMap drops, so the
  // remaining steps close up in their old order.
  const steps = slide.steps.flatMap((step) => copiedStep(step, slide, places) ?? []);
  // Empty lists are left out altogether: a copy without animation gives an object with no keys.
  return { ...(initial.length > 0 && { initial }), ...(steps.length > 0 && { steps }) };
}

function copiedStep(step: PresentationStep, slide: ResolvedSlide, places: ReadonlyMap<string, number>) {
  const { cues = [], effects = [] } = step;
  // This still names objects by id, as keepsLoop needs a real step to measure. Cues and effects
  // are always set here, which is what the non-null assertions below rely on.
  const left: PresentationStep = {
    ...step,
    curves: step.curves.filter(({ target, keyframes }) => places.has(target.objectId) && keyframes.length > 0),
    cues: cues.filter(({ cue }) => places.has(cue.object)),
    effects: effects.filter(({ objectId }) => places.has(objectId)),
  };
  // A step with nothing left goes entirely, along with its name and minDuration, so it leaves no
  // empty pause behind.
  if (left.curves.length + left.cues!.length + left.effects!.length === 0) return undefined;
  const { name, minDuration, repeatCount, loopStart } = step;
  // Only the fields named here are carried over. A curve's own loop stays only if its loopKeyframe
  // is the id of one of that curve's keyframes.
  return {
    ...(name !== undefined && { name }),
    minDuration,
    ...(repeatCount !== undefined && { repeatCount }),
    ...(loopStart !== undefined && keepsLoop(step, left, slide, places) && { loopStart }),
    curves: left.curves.map(({ target, keyframes, loop }) => ({
      target: { objectIndex: places.get(target.objectId), parameter: target.parameter },
      keyframes,
      ...(loop && keyframes.some(({ id }) => id === loop.loopKeyframe) && { loop }),
    })),
    ...(left.cues!.length > 0 && {
      cues: left.cues!.map(({ id, time, cue: { object, ...cue } }) => ({
        id,
        time,
        cue: { ...cue, objectIndex: places.get(object) },
      })),
    }),
    ...(left.effects!.length > 0 && {
      effects: left.effects!.map(({ objectId, ...effect }) => ({ ...effect, objectIndex: places.get(objectId) })),
    }),
  } satisfies PlainRecord;
}

/** Without the other objects the step may end before its loop begins. One that was past its end anyway isn't judged. */
function keepsLoop(
  step: PresentationStep,
  left: PresentationStep,
  { objects, initial }: ResolvedSlide,
  places: ReadonlyMap<string, number>,
): boolean {
  if (loopsPastItsEnd(step, stepSurroundings(objects, initial))) return true;
  // The shortened step is measured against the copied objects and their initial values alone,
  // since nothing else of the slide comes along.
  const copied = objects.filter(({ id }) => places.has(id));
  const values = initial?.filter(({ target }) => places.has(target.objectId));
  return !loopsPastItsEnd(left, stepSurroundings(copied, values));
}
