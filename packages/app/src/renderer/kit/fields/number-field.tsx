/** A number of a property, with its name as a handle and, where it helps, a slider. */
import { text } from '@velmora/core/interface/text/current-text';
import type { NumberFieldProps } from '../control-props.ts';
import { ShortName } from '../controls/icon.tsx';
import { WarningMark } from '../controls/segmented-control.tsx';
import { encodeInfoRows } from '../help/info-rows.ts';
import { useNumberEntry, type NumberEntry } from './number-entry.ts';
import { numberText, unitWords } from './number-text.ts';
import { ResetButton } from './reset-button.tsx';

/**
 * One useNumberEntry serves three places: the name is dragged by its scrub handlers, the box is
 * typed into, and the slider moves the same draft, so they work on one number. The compact form
 * puts the handle inside the label and has no slider.
 */
export function NumberField(props: NumberFieldProps) {
  const {
    label,
    mixed = false,
    unknown = false,
    pending = false,
    reason,
    warning,
    unit,
    compact,
    slider = false,
  } = props;
  const disabled = props.disabled || reason !== undefined;
  // These come after the spread to override the props. A mixed or unknown field has no number of
  // its own, so the box is empty and its placeholder shows; a number out of bounds is corrected,
  // and an emptied box commits null.
  const entry = useNumberEntry({
    ...props,
    value: mixed || unknown ? null : props.value,
    defaultValue: mixed ? undefined : props.defaultValue, // none of the values has to do with it
    onStepEach: mixed ? props.onStepEach : undefined,
    strict: false,
    allowEmpty: true,
  });
  const field = (
    <label
      className={`${compact ? 'scene-compact-field' : 'scene-number-with-unit'}${fieldState(props)}`}
      aria-busy={pending || undefined}
    >
      {compact && (
        <span className="scene-compact-icon" {...entry.scrub}>
          <ShortName of={compact} />
        </span>
      )}
      {warning && <WarningMark />}
      <input
        {...entry.input}
        aria-label={props.ariaLabel ?? label}
        placeholder={placeholder(props)}
        disabled={disabled}
      />
      <Reset {...props} disabled={disabled} />
      {unit && <span className="unit">{unitWords(unit)}</span>}
    </label>
  );
  const help = {
    'data-info-title': props.infoTitle ?? label,
    'data-info': warning ?? props.info,
    'data-info-keys': encodeInfoRows(props.infoKeys),
    'data-info-reason': reason,
  };
  if (compact) {
    return (
      <div className={disabled ? 'scene-compact-number is-disabled' : 'scene-compact-number'} {...help}>
        {field}
      </div>
    );
  }
  // A slider of 'waiting' is drawn, but disabled.
  return (
    <div className={disabled ? 'scene-property-row is-disabled' : 'scene-property-row'} {...help}>
      <span className="scene-scrub" {...entry.scrub}>
        {label}
      </span>
      {slider === false ? (
        field
      ) : (
        <div className="scene-slider-with-number">
          <Slider {...props} disabled={disabled || slider === 'waiting'} entry={entry} />
          {field}
        </div>
      )}
    </div>
  );
}

/**
 * has-default is given just when placeholder below shows the default, so the two have to keep the
 * same order of cases.
 */
function fieldState({ mixed, unknown, placeholder: given, defaultValue }: NumberFieldProps): string {
  if (mixed) return ' is-mixed';
  return unknown || given !== undefined || defaultValue === undefined ? '' : ' has-default';
}

function placeholder({
  mixed,
  unknown,
  placeholder: given,
  defaultValue,
  digits,
}: NumberFieldProps): string | undefined {
  if (mixed) return text.propertyControls.mixed;
  if (unknown) return '–';
  return given ?? (defaultValue === undefined ? undefined : numberText(defaultValue, digits));
}

function Slider({ entry, ...props }: NumberFieldProps & { readonly entry: NumberEntry }) {
  const { label, min = 0, max = 100, span, sliderMax, step = 1, mixed = false, defaultValue } = props;
  // The slider may reach less far than the box: with max 1000 and sliderMax 200 it ends at 200,
  // while 500 can still be typed.
  const range = { min: span?.min ?? min, max: sliderMax ?? span?.max ?? max };
  // entry.shown follows a number as it is typed or dragged. A mixed field rests at its default, or
  // else at the low end.
  const value = (mixed ? null : entry.shown) ?? defaultValue ?? range.min;
  // Kept between 0 and 1 for numbers outside of the slider's range; the 1 avoids a division by
  // zero when both ends are equal.
  const levelOf = (number: number) => Math.min(1, Math.max(0, (number - range.min) / (range.max - range.min || 1)));
  // What goes both ways is filled from zero: at zero nothing has been done.
  const [from, to] = [levelOf(0), levelOf(value)].toSorted((a, b) => a - b) as [number, number];
  return (
    <input
      {...entry.slider}
      type="range"
      className={mixed ? 'slider is-mixed' : 'slider'}
      style={{ '--level-from': `${from * 100}%`, '--level': `${to * 100}%` }}
      aria-label={text.numberField.slider(label)}
      data-info-more-keys={encodeInfoRows(text.infoView.rows.slider)}
      {...range}
      step={step}
      value={value}
      aria-valuetext={props.spoken?.(value)}
      disabled={props.disabled}
      onDoubleClick={() => reset(props)}
    />
  );
}

function Reset(props: NumberFieldProps) {
  const { label, authored, disabled, resetInfo, defaultValue, digits, unit } = props;
  // null is a way to reset, by clearing, so only undefined hides the button.
  if (!authored || disabled || resetValue(props) === undefined) return null;
  const written = defaultValue === undefined ? undefined : numberText(defaultValue, digits);
  const info =
    resetInfo ?? (written === undefined ? undefined : text.numberField.resetDefault(written, unitWords(unit)));
  return <ResetButton label={label} info={info} onReset={() => reset(props)} />;
}

/**
 * An onReset only needs something other than undefined here, as its own call does the work. A
 * resetValue of null is kept, where ?? would have passed over it to the default.
 */
const resetValue = ({ onReset, resetValue: value, defaultValue }: NumberFieldProps) =>
  onReset ? null : value === undefined ? defaultValue : value;

function reset(props: NumberFieldProps): void {
  const value = resetValue(props);
  if (props.onReset) props.onReset();
  else if (value !== undefined) void props.onCommit(value);
}
