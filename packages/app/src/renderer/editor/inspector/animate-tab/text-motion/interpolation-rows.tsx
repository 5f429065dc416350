/** How each piece gets from one look to the other. */
import { text } from '@velmora/core/interface/text/current-text';
import {
  DEFAULT_DAMPING_RATIO,
  type Easing,
  easingControlPoints,
  type EasingName,
  PRESENTATION_ANIMATION_INTERPOLATIONS,
} from '@velmora/core/objects/motion-defaults';
import { useState } from 'react';
import { SelectRow } from '../../../../kit/controls/rows.tsx';
import { NumberField } from '../../../../kit/fields/number-field.tsx';
import { CurveEditor } from '../../../controls/interpolation/curve-editor.tsx';
import { InterpolationCurveGraph } from '../../../controls/interpolation/curve-graph.tsx';
import { type ShapeField, shapeField, withShape } from '../../../controls/interpolation/shape-field.ts';
import { type AnyMotion, type TextMotionSettings, whereMoving, withValue } from './motion-settings.ts';

type Choice = EasingName | 'spring' | 'cubic-bezier';

export function TextMotionCurveRows({ motion }: { readonly motion: TextMotionSettings }) {
  const { kind, key, read, change, edits } = motion;
  const words = text.inspector[kind];
  const { choices, rows, customRows } = text.interpolation;
  const { value: interpolation, mixed } = read<Easing>('interpolation');
  /** Named curves can be taken as a start, and stay what they are until a handle is moved. */
  const [isShaping, setShaping] = useState(false);
  const name = typeof interpolation === 'string' ? interpolation : interpolation.type;
  const points = mixed ? undefined : easingControlPoints(interpolation);
  const isCustom = points !== undefined && (isShaping || name === 'cubic-bezier');
  const shape = mixed || isCustom ? undefined : shapeField(interpolation);

  const eased = (easing: Easing) => withValue(kind, 'interpolation', easing);
  const shaped = (field: ShapeField, value: number | null) => (each: AnyMotion) =>
    eased(withShape(each.interpolation ?? interpolation, field.key, value))(each);
  const choose = (chosen: Choice) => {
    setShaping(chosen === 'cubic-bezier');
    if (chosen === 'spring') void change(eased({ type: chosen, 'damping-ratio': DEFAULT_DAMPING_RATIO }));
    else if (chosen !== 'cubic-bezier') void change(eased(chosen));
    else if (!points) void change(eased('ease-in-out'));
  };
  return (
    <>
      <SelectRow<Choice>
        label={words.ease.label}
        info={words.ease.info}
        infoKeys={[...rows, ...customRows]}
        value={isCustom ? 'cubic-bezier' : name}
        mixed={mixed}
        options={CHOICES.map((value) => ({ value, label: choices[CHOICE_WORDS[value]] }))}
        onChange={choose}
      />
      {shape && (
        <NumberField
          {...shape}
          {...words[SHAPE_WORDS[shape.key]]}
          key={`${key} ${shape.key}`}
          digits={2}
          authored={shape.value !== shape.defaultValue}
          onPreview={(value) => edits.preview(value === null ? null : whereMoving(shaped(shape, value)))}
          onCommit={(value) => change(shaped(shape, value))}
        />
      )}
      {!mixed && (
        <div className="scene-property-row">
          <span />
          {isCustom ? (
            <CurveEditor
              points={points}
              infoTitle={words.graph.title}
              info={words.graph.info}
              onPreview={(curve) => edits.preview(curve && whereMoving(eased(curve)))}
              onCommit={(curve) => {
                setShaping(true); // also when it comes upon a named curve
                return change(eased(curve));
              }}
            />
          ) : (
            <InterpolationCurveGraph
              interpolation={interpolation}
              infoTitle={words.graph.title}
              info={words.graph.info}
            />
          )}
        </div>
      )}
    </>
  );
}

const CHOICES: readonly Choice[] = [...PRESENTATION_ANIMATION_INTERPOLATIONS, 'spring', 'cubic-bezier'];

const CHOICE_WORDS = {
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
} as const satisfies Record<Choice, keyof (typeof text)['interpolation']['choices']>;

const SHAPE_WORDS = {
  damping: 'springDampingRatio',
  back: 'back',
  amplitude: 'amplitude',
  bounciness: 'bounciness',
} as const satisfies Record<ShapeField['key'], string>;
