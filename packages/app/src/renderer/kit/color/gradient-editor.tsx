/**
 * Edits a gradient: its form and direction, and its stops on a bar. Outside of here, positions are fractions; inside, as
 * everything that is shown, they are percentages.
 */
import type { Fill, Gradient, LinearGradient } from '@velmora/core/objects/records/property-values';
import { text } from '@velmora/core/interface/text/current-text';
import { CheckboxRow, RadioRow } from '../controls/rows.tsx';
import { NumberField } from '../fields/number-field.tsx';
import { fromPercent, toPercent } from '../fields/percent.ts';
import type { GradientCenterFieldsProps, GradientFillProps } from './color-props.ts';
import { GradientStops } from './gradient-stop-fields.tsx';
import { gradientInPercent, gradientOfPercent } from './gradient-stops.ts';

/**
 * Stands between the owner and the editor: the fill goes in with its stops in percent, and
 * previews and commits come out in fractions. The centre and the length of the line stay fractions
 * inside as well, and their number fields convert them, so converting them here too would do it
 * twice.
 */
export function GradientFill({ fill, targets, onCommit, onPreview, ...props }: GradientFillProps) {
  const preview: GradientFillProps['onPreview'] = (next, byTarget) => {
    // Without stops there is nothing to convert.
    if (!next || next.type === 'none' || next.type === 'solid') return onPreview?.(next);
    const stored = gradientOfPercent(next);
    const own = byTarget && new Map([...byTarget].map(([id, each]) => [id, ofPercent(each)]));
    // A map that came from the editor goes first, with its fills converted. Otherwise a linear
    // gradient gets one made from the targets, and a radial one has none, as it has no line.
    return onPreview?.(stored, own ?? (stored.type === 'linear' ? withOwnLines(stored, targets) : undefined));
  };
  return (
    <GradientEditor
      {...props}
      fill={gradientInPercent(fill)}
      targets={targets}
      onPreview={onPreview && preview}
      onCommit={(change) =>
        onCommit((current) => {
          // `current` is what the owner holds when the change is applied, in fractions, so it is
          // converted on the way in and on the way out. An undefined result is passed on
          // unconverted.
          const next = change(gradientInPercent(current));
          return next && gradientOfPercent(next);
        })
      }
    />
  );
}

const ofPercent = (fill: Fill): Fill => ('stops' in fill ? gradientOfPercent(fill) : fill);

/** Each object keeps the line that it has of its own. */
function withOwnLines(
  fill: LinearGradient,
  targets: GradientFillProps['targets'],
): ReadonlyMap<string, Fill> | undefined {
  // The edited gradient's own line is taken out first; otherwise an object without a line would be
  // shown with that of another.
  const { line: _, ...whole } = fill;
  return targets && new Map(targets.shown.map(({ id, line }) => [id, line ? { ...whole, line } : whole]));
}

function GradientEditor(props: GradientFillProps) {
  const { fill, onCommit, onPreview, onPrepare, onCanvas, onEditorSessionChange } = props;
  const words = text.fill.gradient;
  // Gives the centre's fields the true they return as their answer, whatever `onCommit` itself
  // returns.
  const change = (part: (fill: Gradient) => Gradient | undefined) => {
    onCommit(part);
    return true;
  };
  return (
    <>
      <RadioRow
        label={words.type.short}
        value={fill.type}
        info={words.type.info}
        options={[
          { value: 'linear', label: words.type.linear, info: words.type.linearInfo },
          { value: 'radial', label: words.type.radial, info: words.type.radialInfo },
        ]}
        onChange={(type) => {
          // A new type asks `onPrepare` first, and a false keeps the gradient as it is.
          if (onPrepare?.() !== false) change((current) => withType(current, type));
        }}
      />
      {fill.type === 'linear' ? (
        <LinearFields {...props} fill={fill} />
      ) : (
        <>
          <RadioRow
            label={words.form.label}
            value={fill.shape}
            info={words.form.info}
            options={[
              { value: 'ellipse', label: words.form.ellipse },
              { value: 'circle', label: words.form.circle },
            ]}
            onChange={(shape) => change((current) => (current.type === 'radial' ? { ...current, shape } : undefined))}
          />
          <GradientCenterFields
            fill={fill}
            onCommit={change}
            onPreview={onPreview && ((next) => onPreview(next))}
            onEditorSessionChange={onEditorSessionChange}
          />
        </>
      )}
      {onCanvas && (
        <CheckboxRow
          label={words.editOnCanvas.label}
          info={words.editOnCanvas.info}
          infoKeys={fill.type === 'linear' ? words.editOnCanvas.rows : words.editOnCanvas.centerRows}
          checked={onCanvas.shown}
          onChange={(shown) => onCanvas.onChange(shown)}
        />
      )}
      <GradientStops {...props} />
    </>
  );
}

/**
 * The stops are carried over, the rest starts afresh: linear at 90 degrees, radial as an ellipse
 * in the middle. Going to radial and back therefore loses an angle of 30 and the line.
 */
function withType(fill: Gradient, type: Gradient['type']): Gradient {
  const { stops } = fill;
  // A gradient that already has the type keeps its angle, line or centre.
  if (fill.type === type) return fill;
  if (type === 'linear') return { type, angle: 90, stops };
  return { type, center: { x: 0.5, y: 0.5 }, shape: 'ellipse', stops };
}

/**
 * The angle, and the length of the line when the gradient has one. Without a line there is nothing
 * to measure in percent, so that field is left out.
 */
function LinearFields({
  fill,
  onCommit,
  onPreview,
  onEditorSessionChange,
}: GradientFillProps & { readonly fill: LinearGradient }) {
  const { gradient, line } = text.fill;
  // Makes the handlers of both fields from one `apply`. A preview applies it to the fill on show,
  // a commit to the one that is current by then.
  const field = (apply: (fill: LinearGradient, value: number) => LinearGradient) => ({
    onEditorSessionChange,
    onPreview: (value: number | null) => onPreview?.(value === null ? null : apply(fill, value)),
    onCommit(value: number | null) {
      // An emptied field is refused, as there is no default here to fall back on.
      if (value === null) return false;
      // The current gradient may be radial by now, and then nothing is changed.
      onCommit((current) => (current.type === 'linear' ? apply(current, value) : undefined));
      return true;
    },
  });
  return (
    <>
      <NumberField
        {...field((current, angle) => ({ ...current, angle }))}
        label={gradient.angle.label}
        ariaLabel={gradient.angle.ariaLabel}
        info={gradient.angle.info}
        unit="°"
        digits={1}
        dragRange={{ min: -360, max: 360 }}
        value={fill.angle}
      />
      {fill.line && (
        <NumberField
          {...field((current, percent) =>
            current.line ? { ...current, line: { ...current.line, length: fromPercent(percent) } } : current,
          )}
          label={line.length.label}
          info={line.length.info}
          unit="%"
          digits={1}
          min={0.1}
          max={10_000}
          dragRange={{ min: 0.1, max: 200 }}
          value={toPercent(fill.line.length)}
        />
      )}
    </>
  );
}

/**
 * One field for each axis, and a change of one keeps the other. The centre is stored in fractions:
 * 0.25 shows as 25, and a value other than 0.5 is marked as authored.
 */
function GradientCenterFields({ fill, onCommit, onPreview, onEditorSessionChange }: GradientCenterFieldsProps) {
  const { line } = text.fill;
  const axes = [
    { axis: 'x', words: line.centerX },
    { axis: 'y', words: line.centerY },
  ] as const;
  return axes.map(({ axis, words }) => (
    <NumberField
      key={axis}
      label={words.label}
      info={words.info}
      unit="%"
      digits={2}
      min={-10_000}
      max={10_000}
      dragRange={{ min: 0, max: 100 }}
      defaultValue={50}
      authored={fill.center[axis] !== 0.5}
      value={toPercent(fill.center[axis])}
      onEditorSessionChange={onEditorSessionChange}
      onPreview={(percent) =>
        onPreview?.(
          percent === null || !Number.isFinite(percent)
            ? null
            : { ...fill, center: { ...fill.center, [axis]: fromPercent(percent) } },
        )
      }
      onCommit={(percent) => {
        // Emptying the field puts the centre back to the middle, the same 50 that is given as the
        // field's default.
        const value = percent ?? 50;
        // Infinity and NaN are refused here, and the preview shows nothing for them, so neither
        // gets into the gradient.
        if (!Number.isFinite(value)) return false;
        return onCommit((current) =>
          current.type === 'radial'
            ? { ...current, center: { ...current.center, [axis]: fromPercent(value) } }
            : undefined,
        );
      }}
    />
  ));
}
