/** When a slide has come to rest after a click, so that nobody paints it any longer. */
import { REST_LOOP } from '@velmora/core/animation/schedule/loop-fitting';
import { slideTimingPlan } from '@velmora/core/animation/schedule/timing-plan';
import { actionLength } from '@velmora/core/animation/steps/action-lengths';
import { Memo } from '@velmora/core/base/caches/carried';
import type { AnimationScene } from '@velmora/core/render/animation-scene';

type Rests = ReadonlyMap<string, number>;

const rests = new Memo<AnimationScene, Rests>();

/** Seconds after the start of the click; endless for one that loops while the show waits. */
export function secondsToRest(scene: AnimationScene, stepId: string): number {
  return rests.get(scene, restsOf).get(stepId) ?? 0;
}

/** What the plans of a slide's motion ask of it. */
export const timedScene = ({ animation, objects, actions, context }: AnimationScene) => ({
  animation,
  objects,
  actions,
  action(objectId: string, name: string) {
    const duration = actionLength(actions, objectId, name);
    return duration === undefined ? undefined : { duration };
  },
  size: context.size,
  restLoop: REST_LOOP,
});

function restsOf(scene: AnimationScene): Rests {
  const plan = slideTimingPlan(timedScene(scene));
  return new Map(
    plan.flatMap(({ seconds, tail, click }) => {
      if (!click) return [];
      const isEndless = click.tailLoops || tail.kind === 'loop';
      return [[click.id, isEndless ? Infinity : seconds - click.at] as const];
    }),
  );
}
