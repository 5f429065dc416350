/** The numbers of an easing as fields: its shape, then its time. Each changes every easing of its kind that it is given. */
import { text } from '@velmora/core/interface/text/current-text';
import type { Easing } from '@velmora/core/objects/motion-defaults';
import type { CommitAnswer } from '../../../kit/control-props.ts';
import { NumberField } from '../../../kit/fields/number-field.tsx';
import { type ShapeField, shapeField, timingField, withShape, withTiming } from './shape-field.ts';

/**
 * A function instead of a finished easing, so that one edit can be applied to several easings
 * while each keeps its other numbers.
 */
export type EasingChange = (easing: Easing) => Easing;

export interface TimelineCurveFieldsProps {
  readonly interpolation: Easing;
  readonly disabled?: boolean | undefined;
  readonly onChange: (change: EasingChange) => CommitAnswer;
  /** What is tried out; null ends that. */
  readonly onHold: (interpolation: Easing | null) => void;
}

export function TimelineCurveFields({ interpolation, disabled, onChange, onHold }: TimelineCurveFieldsProps) {
  const shape = shapeField(interpolation);
  const timing = timingField(interpolation);
  // Both ways of an edit share one change: a preview applies it to the shown easing and hands over
  // the result, a commit hands over the change itself.
  const edits = (change: (value: number | null) => EasingChange) => ({
    disabled,
    digits: 2,
    // Null ends the trial here and is not passed to the change.
    onPreview: (value: number | null) => onHold(value === null ? null : change(value)(interpolation)),
    // Null does reach the change here: withShape then puts the default back, and withTiming drops
    // the easing's own time.
    onCommit: (value: number | null) => onChange(change(value)),
  });
  return (
    <>
      {shape && (
        <NumberField
          {...shape}
          key={shape.key}
          {...text.timeline[SHAPE_WORDS[shape.key]]}
          {...edits((value) => (easing) => withShape(easing, shape.key, value))}
        />
      )}
      {timing && (
        <NumberField
          {...timing}
          key={timing.key}
          {...text.timeline[timing.key]}
          {...edits((value) => (easing) => withTiming(easing, timing.key, value))}
        />
      )}
    </>
  );
}

/**
 * Names the text entry of each shape key; a new key without one fails type checking. Timing keys
 * need no such table, as they name their entries themselves.
 */
const SHAPE_WORDS = {
  damping: 'springDampingRatio',
  back: 'back',
  amplitude: 'elasticAmplitude',
  bounciness: 'bounciness',
} as const satisfies Record<ShapeField['key'], keyof (typeof text)['timeline']>;
