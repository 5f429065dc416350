/** How each piece gets from one look to the other. */
import { text } from '@velmora/core/interface/text/current-text';
import type { Easing } from '@velmora/core/objects/motion-defaults';
import { SelectRow } from '../../../../kit/controls/rows.tsx';
import { NumberField } from '../../../../kit/fields/number-field.tsx';
import {
  type InterpolationChoice,
  interpolationOptions,
  useCurveChoice,
} from '../../../controls/interpolation/curve-choice.ts';
import { CurveEditor } from '../../../controls/interpolation/curve-editor.tsx';
import { InterpolationCurveGraph } from '../../../controls/interpolation/curve-graph.tsx';
import { type ShapeField, shapeField, withShape } from '../../../controls/interpolation/shape-field.ts';
import { type AnyMotion, type TextMotionSettings, withValue } from './motion-settings.ts';

/**
 * Offers the choice of easing, then what fits it: a number field for an easing with a shape, an
 * editor for a curve with points, or a plain graph. Previews go through `edits.preview` and
 * commits through `change`, both built from the same functions, so what is previewed is what gets
 * written.
 */
export function TextMotionCurveRows({ motion }: { readonly motion: TextMotionSettings }) {
  const { kind, key, read, change, moving, edits } = motion;
  const words = text.inspector[kind];
  const { rows, customRows } = text.interpolation;
  const { value: interpolation, mixed } = read<Easing>('interpolation');
  // Motions that differ have no one easing to start from, so the choice gets null instead of a
  // value that holds for only some of them.
  const { choice, points, choose, shape: keepShaping } = useCurveChoice(mixed ? null : interpolation);
  // A curve with points is shaped in the editor below, and mixed easings have no single number to
  // show, so neither gets a field.
  const shape = mixed || points ? undefined : shapeField(interpolation);

  const eased = (easing: Easing) => withValue(kind, 'interpolation', easing);
  // Shapes each motion's own easing and falls back on the shared one where a motion names none.
  // `moving` passes motions as they are stored, so `interpolation` can be missing there.
  const shaped = (field: ShapeField, value: number | null) => (each: AnyMotion) =>
    eased(withShape(each.interpolation ?? interpolation, field.key, value))(each);
  return (
    <>
      <SelectRow<InterpolationChoice>
        label={words.ease.label}
        info={words.ease.info}
        infoKeys={[...rows, ...customRows]}
        value={choice}
        mixed={mixed}
        options={interpolationOptions()}
        onChange={(chosen) => {
          // An undefined easing means the choice has nothing to write, so no change is committed.
          const easing = choose(chosen);
          if (easing !== undefined) void change(eased(easing));
        }}
      />
      {shape && (
        <NumberField
          {...shape}
          {...words[SHAPE_WORDS[shape.key]]}
          key={`${key} ${shape.key}`}
          digits={2}
          authored={shape.value !== shape.defaultValue}
          onPreview={(value) => edits.preview(value === null ? null : moving(shaped(shape, value)))}
          onCommit={(value) => change(shaped(shape, value))}
        />
      )}
      {!mixed && (
        <div className="scene-property-row">
          <span />
          {points ? (
            <CurveEditor
              points={points}
              infoTitle={words.graph.title}
              info={words.graph.info}
              onPreview={(curve) => edits.preview(curve && moving(eased(curve)))}
              onCommit={(curve) => {
                keepShaping();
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

/**
 * Only `damping` goes by another name among the words. `satisfies` turns a shape key without an
 * entry into a type error, while `as const` keeps the values exact enough to index the words with.
 */
const SHAPE_WORDS = {
  damping: 'springDampingRatio',
  back: 'back',
  amplitude: 'amplitude',
  bounciness: 'bounciness',
} as const satisfies Record<ShapeField['key'], string>;
