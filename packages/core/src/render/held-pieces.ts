/**
 * Texts whose pieces are drawn apart although nothing moves yet. A text that is about to come in piece by piece must
 * not change how it is drawn the instant its motion begins.
 */
import { playedSlide } from '../animation/sampling/played-slide.ts';
import { sampleSlide } from '../animation/sampling/sample-slide.ts';
import type { AnimationMoment } from '../animation/records.ts';
import { Carried } from '../base/caches/carried.ts';
import { ownEntry } from '../base/data/plain-data.ts';
import { samplingContext } from '../scene/build/slide-objects.ts';
import type { AnimationScene } from './animation-scene.ts';

const heldScenes = new Carried<AnimationScene, Map<string, AnimationScene>>();

/** The same scene each time for the same texts; the given one when nothing is held. */
export function withHeldPieces(scene: AnimationScene, { stepId }: AnimationMoment): AnimationScene {
  const { pieceBoxes, pathLines } = scene.context;
  if ((!pieceBoxes && !pathLines) || stepId === null) return scene;
  const held = piecesEnteringIn(scene, stepId);
  if (held.size === 0) return scene;

  const key = [...held].sort().join('\0');
  const scenes = heldScenes.get(scene) ?? new Map<string, AnimationScene>();
  heldScenes.set(scene, scenes);
  let copy = scenes.get(key);
  if (!copy) scenes.set(key, (copy = { ...scene, context: { ...scene.context, piecesHeld: held } }));
  return copy;
}

const entering = new Carried<AnimationScene, Map<number, ReadonlySet<string>>>();

/** The measured texts that come in on the click of the step, and aren't all there as it begins. */
export function piecesEnteringIn(scene: AnimationScene, stepId: string): ReadonlySet<string> {
  const { objects, animation, actions, context } = scene;
  const { places, played } = playedSlide(animation, objects, actions);
  const click = places.get(stepId)?.click;
  if (click === undefined) return NONE;
  const found = entering.get(scene) ?? new Map<number, ReadonlySet<string>>();
  entering.set(scene, found);
  let ids = found.get(click);
  if (!ids) {
    const { id, curves } = played.steps[click]!;
    const moving = curves.filter(({ target: { objectId, parameter } }) => {
      const isMeasured = ownEntry(context.pieceBoxes, objectId)?.enter ?? ownEntry(context.pathLines, objectId);
      return parameter === 'enter.progress' && isMeasured !== undefined;
    });
    const start = moving.length > 0 && sampleSlide(scene, animation, { stepId: id, time: 0 }, samplingOf(scene));
    ids = new Set(
      moving.flatMap(({ target, keyframes }) => {
        const values = [...keyframes.map(({ value }) => value), start ? start.value(target) : 1];
        return values.some((value) => typeof value === 'number' && value < 1) ? [target.objectId] : [];
      }),
    );
    found.set(click, ids);
  }
  return ids;
}

const NONE: ReadonlySet<string> = new Set();

export function samplingOf({ context, actions }: Pick<AnimationScene, 'context' | 'actions'>) {
  return { context: samplingContext(context, actions) };
}
