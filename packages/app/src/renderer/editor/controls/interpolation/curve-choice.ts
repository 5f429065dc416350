/** The easings that authors choose from. */
import { text } from '@velmora/core/interface/text/current-text';
import {
  type ControlPoints,
  DEFAULT_DAMPING_RATIO,
  type Easing,
  easingControlPoints,
  type EasingName,
  PRESENTATION_ANIMATION_INTERPOLATIONS,
} from '@velmora/core/objects/motion-defaults';
import { useState } from 'react';
import type { SelectOption } from '../../../kit/control-props.ts';

export type InterpolationChoice = EasingName | 'spring' | 'cubic-bezier';

const CHOICES: readonly InterpolationChoice[] = [...PRESENTATION_ANIMATION_INTERPOLATIONS, 'spring', 'cubic-bezier'];

const WORDS = {
  hold: 'hold',
  linear: 'linear',
  'ease-in': 'easeIn',
  'ease-out': 'easeOut',
  'ease-in-out': 'easeInOut',
  smooth: 'smooth',
  anticipate: 'anticipate',
  overshoot: 'overshoot',
  'anticipate-overshoot': 'anticipateOvershoot',
  bounce: 'bounce',
  elastic: 'elastic',
  spring: 'spring',
  'cubic-bezier': 'custom',
} as const satisfies Record<InterpolationChoice, keyof (typeof text)['interpolation']['choices']>;

export const interpolationOptions = (): readonly SelectOption<InterpolationChoice>[] =>
  CHOICES.map((value) => ({ value, label: text.interpolation.choices[WORDS[value]] }));

export interface CurveChoice {
  readonly choice: InterpolationChoice;
  /** Of a curve whose handles are shown. */
  readonly points?: ControlPoints;
  /** The easing that is to be written for what was chosen; nothing when the handles only appear. */
  choose(chosen: InterpolationChoice): Easing | undefined;
  /** The handles stay, also when they come upon a curve that has a name. */
  shape(): void;
}

/**
 * A named curve can be taken as a start for one's own, and stays what it is until a handle is moved.
 *
 * @param interpolation null for several that differ
 */
export function useCurveChoice(interpolation: Easing | null): CurveChoice {
  const [isShaping, setShaping] = useState(false);
  const name = typeof interpolation === 'string' ? interpolation : (interpolation?.type ?? 'linear');
  const points = interpolation === null ? undefined : easingControlPoints(interpolation);
  const isCustom = points !== undefined && (isShaping || name === 'cubic-bezier');
  return {
    choice: isCustom ? 'cubic-bezier' : name,
    ...(isCustom && { points }),
    choose(chosen) {
      setShaping(chosen === 'cubic-bezier');
      if (chosen === 'spring') return { type: chosen, 'damping-ratio': DEFAULT_DAMPING_RATIO };
      if (chosen !== 'cubic-bezier') return chosen;
      return points ? undefined : 'ease-in-out';
    },
    shape: () => setShaping(true),
  };
}
