/** What the timeline lists of a step: its objects in the order of the layers, each with what the step does to it. */
import type {
  AnimationCurve,
  AnimationTarget,
  PresentationStep,
  StepCue,
  StepEffect,
} from '@velmora/core/animation/records';
import { appendTo } from '@velmora/core/base/data/lists';
import { presentationAnimationParameters } from '@velmora/core/objects/catalogue/animation-parameters';
import type { ResolvedSlide, SlideObject } from '@velmora/core/scene/resolution-types';
import { layerRows } from '../plans/layer-rows.ts';

export interface ObjectRows {
  readonly object: SlideObject;
  readonly curves: readonly AnimationCurve[];
  readonly effect?: StepEffect;
  readonly playsClips: boolean;
  /** Where its media start or its paragraphs appear. */
  readonly cues: readonly StepCue[];
}

/**
 * @param step in the form in which it is edited
 * @param only the ids of the objects that are listed; nothing lists all
 */
export function objectRows(
  { objects }: Pick<ResolvedSlide, 'objects'>,
  { curves, effects = [], cues = [] }: Pick<PresentationStep, 'curves' | 'effects' | 'cues'>,
  only?: ReadonlySet<string>,
): readonly ObjectRows[] {
  const effectOf = new Map(effects.map((effect) => [effect.objectId, effect]));
  const curvesOf = new Map<string, AnimationCurve[]>();
  for (const curve of curves) {
    // An effect holds back the keyframes of its object.
    if (curve.keyframes.length > 0 && !effectOf.has(curve.target.objectId)) {
      appendTo(curvesOf, curve.target.objectId, curve);
    }
  }
  const cuesOf = new Map<string, StepCue[]>();
  for (const cue of cues) appendTo(cuesOf, cue.cue.object, cue);

  const order = timelineRowOrder(objects);
  const shown = objects.filter(({ id }) => {
    const isMoved = curvesOf.has(id) || effectOf.has(id) || cuesOf.has(id);
    return isMoved && (!only || only.has(id));
  });
  return order
    .sorted(shown, ({ id }) => ({ objectId: id, parameter: '' }))
    .map((object) => {
      const { id } = object;
      const effect = effectOf.get(id);
      const own = cuesOf.get(id);
      return {
        object,
        curves: order.sorted(curvesOf.get(id) ?? [], ({ target }) => target),
        ...(effect && { effect }),
        playsClips: own?.some(({ cue }) => cue.type === 'clip') ?? false,
        cues: own?.filter(({ cue }) => cue.type !== 'clip') ?? NO_CUES,
      };
    });
}

/** The same one each time, so that its row isn't drawn anew. */
const NO_CUES: readonly StepCue[] = [];

export interface TimelineRowOrder {
  /** The place of an object among the layers; the last one for an object that isn't there. */
  object(objectId: string): number;
  /** By object, then by property as the inspector lists them. */
  sorted<Item>(items: readonly Item[], targetOf: (item: Item) => AnimationTarget): readonly Item[];
}

function timelineRowOrder(objects: readonly SlideObject[]): TimelineRowOrder {
  const places = new Map(layerRows(objects, new Set()).rows.map(({ object }, place) => [object.id, { object, place }]));
  const object = (objectId: string): number => places.get(objectId)?.place ?? places.size;
  return {
    object,
    sorted(items, targetOf) {
      const parameters = new Map<string, ReadonlyMap<string, number>>();
      const parameterPlace = ({ objectId, parameter }: AnimationTarget): number => {
        const record = places.get(objectId)?.object;
        if (!record) return 0;
        let known = parameters.get(objectId);
        if (!known) {
          known = new Map(presentationAnimationParameters(record).map((each, place) => [each, place]));
          parameters.set(objectId, known);
        }
        return known.get(parameter) ?? -1; // a point as a whole comes before what has a place of its own
      };
      return items.toSorted((a, b) => {
        const [first, second] = [targetOf(a), targetOf(b)];
        return object(first.objectId) - object(second.objectId) || parameterPlace(first) - parameterPlace(second);
      });
    },
  };
}
