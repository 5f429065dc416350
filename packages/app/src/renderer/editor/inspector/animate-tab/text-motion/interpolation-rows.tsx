/** How each piece gets from one look to the other. */
import { text } from '@velmora/core/interface/text/current-text';
import {
  DEFAULT_DAMPING_RATIO,
  type Easing,
  type EasingName,
  PRESENTATION_ANIMATION_INTERPOLATIONS,
} from '@velmora/core/objects/motion-defaults';
import type { SelectOption } from '../../../../kit/control-props.ts';
import { SelectRow } from '../../../../kit/controls/rows.tsx';
import { NumberField } from '../../../../kit/fields/number-field.tsx';
import { InterpolationCurveGraph } from '../../../controls/interpolation/curve-graph.tsx';
import { type ShapeField, shapeField, withShape } from '../../../controls/interpolation/shape-field.ts';
import { type AnyMotion, type TextMotionSettings, whereMoving, withValue } from './motion-settings.ts';

type Choice = EasingName | 'spring';

export function TextMotionCurveRows({ motion }: { readonly motion: TextMotionSettings }) {
  const { kind, key, read, change, edits } = motion;
  const words = text.inspector[kind];
  const { choices, rows } = text.interpolation;
  const { value: interpolation, mixed } = read<Easing>('interpolation');
  const shape = mixed ? undefined : shapeField(interpolation);
  const name = typeof interpolation === 'string' ? interpolation : interpolation.type;
  const options: readonly SelectOption<Choice>[] = [...PRESENTATION_ANIMATION_INTERPOLATIONS, 'spring' as const].map(
    (value) => ({ value, label: choices[CHOICE_WORDS[value]] }),
  );
  const shaped = (field: ShapeField, value: number | null) => (each: AnyMotion) =>
    withValue(kind, 'interpolation', withShape(each.interpolation ?? interpolation, field.key, value))(each);
  return (
    <>
      <SelectRow<string>
        label={words.ease.label}
        info={words.ease.info}
        infoKeys={rows}
        value={name}
        mixed={mixed}
        unnamed={name === 'cubic-bezier' ? choices.custom : undefined}
        options={options}
        onChange={(chosen) => {
          const easing = chosen === 'spring' ? { type: chosen, 'damping-ratio': DEFAULT_DAMPING_RATIO } : chosen;
          void change(withValue(kind, 'interpolation', easing));
        }}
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
          <InterpolationCurveGraph
            interpolation={interpolation}
            infoTitle={words.graph.title}
            info={words.graph.info}
          />
        </div>
      )}
    </>
  );
}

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
} as const satisfies Record<Choice, keyof (typeof text)['interpolation']['choices']>;

const SHAPE_WORDS = {
  damping: 'springDampingRatio',
  back: 'back',
  amplitude: 'amplitude',
  bounciness: 'bounciness',
} as const satisfies Record<ShapeField['key'], string>;
