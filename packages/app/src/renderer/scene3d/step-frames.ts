/**
 * The 3D layer of a slide at each moment of a step at which something begins or ends, and what the step does with its objects.
 * Whatever is drawn between them needs nothing else: once these are ready, the step plays without a pause.
 */
import { heldTiming } from '@velmora/core/animation/edits/held-samples';
import type { TimedStep } from '@velmora/core/animation/records';
import { wholeMicroseconds } from '@velmora/core/base/numbers/rounding';
import { drained } from '@velmora/core/base/resumable';
import { type Scene3dFrame, scene3dFrame } from '@velmora/core/markup/scene-3d';
import type { AnimationScene } from '@velmora/core/render/animation-scene';
import { momentScene, resolveMoment } from '@velmora/core/render/moment';
import type { SlideObject } from '@velmora/core/scene/resolution-types';
import type { VariedNodes } from './frame/variants.ts';

export interface StepFrames extends VariedNodes {
  /** Each is made when it is asked for. */
  readonly frames: Iterable<Scene3dFrame>;
}

export interface FrameAnchors extends VariedNodes {
  /** Seconds within the step, in their order. */
  readonly anchors: readonly number[];
}

/** Nothing for a step that the slide hasn't got. */
export function stepFrames(scene: AnimationScene, stepId: string): StepFrames | undefined {
  const { animation, objects, actions } = scene;
  const step = heldTiming({ ...animation, objects }, actions).timed.steps.find(({ id }) => id === stepId);
  if (!step) return undefined;
  const { anchors, ...varied } = stepFrameAnchors(objects, step);
  const frames = {
    *[Symbol.iterator]() {
      for (const time of anchors) {
        const resolved = drained(resolveMoment(scene, { stepId, time, running: true }));
        yield scene3dFrame(momentScene(resolved), resolved.designed.resources);
      }
    },
  };
  return { ...varied, frames };
}

/** After two rounds a step that repeats shows nothing new. */
const MOST_ROUNDS = 2;

export function stepFrameAnchors(objects: readonly SlideObject[], step: TimedStep): FrameAnchors {
  const { curves, cues = [], repeatCount = 1, pass } = step;
  const inSpace = new Map(objects.flatMap((object) => (isDrawnInSpace(object) ? [[object.id, object.type]] : [])));
  const [touched, faded, blurred] = [new Set<string>(), new Set<string>(), new Set<string>()];
  const times = new Set([0, pass]);
  const touch = (id: string, parameter: string): void => {
    const type = inSpace.get(id);
    if (type === undefined || type === 'light') return;
    touched.add(id);
    const isMotion = /^(?:enter|exit)\./.test(parameter);
    if (isMotion || parameter === 'opacity') faded.add(id);
    if (type !== 'model' && (isMotion || parameter === 'blur')) blurred.add(id);
  };
  for (const { target, keyframes } of curves) {
    if (!inSpace.has(target.objectId)) continue;
    touch(target.objectId, target.parameter);
    for (const { time, start } of keyframes) times.add(time).add(start ?? time);
  }
  for (const { time, cue } of cues) {
    if (!inSpace.has(cue.object)) continue;
    touch(cue.object, cue.type === 'paragraph' ? 'enter.progress' : '');
    times.add(time);
  }
  const rounds = Array.from({ length: Math.min(repeatCount, MOST_ROUNDS) }, (_, round) => round * pass);
  const all = rounds.flatMap((begin) => Array.from(times, (time) => wholeMicroseconds(begin + time)));
  const anchors = [...new Set(all)].filter((time) => time <= pass * repeatCount).sort((a, b) => a - b);
  return { anchors, touched, faded, blurred };
}

function isDrawnInSpace(object: SlideObject): boolean {
  return (
    ['model', 'light', 'shadow-catcher', 'floor', 'camera'].includes(object.type) ||
    (object.type === 'text' && object.model !== undefined)
  );
}
