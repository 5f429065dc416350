/** All values that the animation of a slide gives to properties, with their places in the file. */
import type { AnimationTarget, AnimationValue } from '../../animation/records.ts';
import {
  animationCurveName,
  initialValuePlace,
  renameAnimationTarget,
  stepCurvePlace,
} from '../../animation/targets.ts';
import type { KeyPath } from '../../messages/any-message.ts';
import { recordPlace, type FilePlace } from '../../presentation/file/places.ts';
import type { ResolvedSlide } from '../resolution-types.ts';

export interface AnimatedValue {
  readonly target: AnimationTarget;
  readonly value: AnimationValue;
  readonly place: FilePlace;
  /** Absent for an initial value. */
  readonly step?: string;
}

export function animatedValuePlaces(
  slide: Pick<ResolvedSlide, 'id' | 'initial' | 'steps' | 'provenance'>,
): AnimatedValue[] {
  const { initial = [], steps, provenance } = slide;
  const names = new Map(
    Object.entries(provenance.objects).flatMap(([id, { kept }]) =>
      kept && kept.words !== id ? [[id, kept.words]] : [],
    ),
  );
  /** As the file calls the target: kept words go by the name of their text block. */
  const nameOf = (target: AnimationTarget) => animationCurveName(renameAnimationTarget(target, names));
  const placed = (target: AnimationTarget, value: AnimationValue, way: KeyPath, step?: string): AnimatedValue => ({
    target,
    value,
    place: recordPlace(slide, way),
    ...(step !== undefined && { step }),
  });
  return [
    ...initial.map(({ target, value }) => placed(target, value, initialValuePlace(nameOf(target)))),
    ...steps.flatMap(({ id, curves }) =>
      curves.flatMap(({ target, keyframes }) =>
        keyframes.flatMap((keyframe) => {
          const way = stepCurvePlace(id, nameOf(target), keyframe.id);
          const reached = placed(target, keyframe.value, [...way, 'value'], id);
          const { interrupted } = keyframe;
          return interrupted
            ? [reached, placed(target, interrupted.value, [...way, 'interrupted', 'value'], id)]
            : [reached];
        }),
      ),
    ),
  ];
}
