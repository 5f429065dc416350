/*
 * Draws a box for one number, with its name, unit and help around it. The props go on to
 * useNumberEntry with strict set, so a number outside of the bounds stays in the box, marked
 * invalid, instead of being changed to the nearest one. What comes back is spread out: the input
 * handlers onto the box, the scrub handlers onto the name or icon that is dragged.
 */
import type { IntegerFieldProps } from '../control-props.ts';
import { Icon, ShortName } from '../controls/icon.tsx';
import { encodeInfoRows } from '../help/info-rows.ts';
import { useNumberEntry } from './number-entry.ts';
import { numberText, unitWords } from './number-text.ts';

/** A number that is refused when it isn't allowed. */
export function IntegerField(props: IntegerFieldProps) {
  const {
    label,
    bare = false,
    labelIcon,
    compact,
    unit,
    reason,
    integer = true,
    allowEmpty = false,
    defaultValue,
  } = props;
  const disabled = props.disabled || reason !== undefined;
  const entry = useNumberEntry({ ...props, integer, strict: true, allowEmpty });
  // An empty box shows the default in place of a number, unless the caller gives a placeholder of
  // its own.
  const placeholder =
    props.placeholder ?? (defaultValue === undefined ? undefined : numberText(defaultValue, props.digits));
  const input = (
    <input {...entry.input} aria-label={props.ariaLabel ?? label} placeholder={placeholder} disabled={disabled} />
  );
  const help = {
    'data-info-title': props.info && (props.infoTitle ?? label),
    'data-info': props.info,
    'data-info-keys': encodeInfoRows(props.infoKeys),
    'data-info-reason': reason,
  };
  // Only the input is given back here, so the caller has to draw name, unit and help itself, and
  // there is nothing to drag.
  if (bare) return input;
  const field = (
    <label className={compact ? 'scene-compact-field' : 'scene-number-with-unit'}>
      {compact && (
        <span className="scene-compact-icon" {...entry.scrub}>
          <ShortName of={compact} />
        </span>
      )}
      {input}
      {unit && <span className="unit">{unitWords(unit)}</span>}
    </label>
  );
  if (compact) {
    return (
      <div className={disabled ? 'scene-compact-number is-disabled' : 'scene-compact-number'} {...help}>
        {field}
      </div>
    );
  }
  return (
    <div className={disabled ? 'scene-property-row is-disabled' : 'scene-property-row'} {...help}>
      <span className={labelIcon ? 'scene-compact-icon' : 'scene-scrub'} {...entry.scrub}>
        {labelIcon ? <Icon of={labelIcon} /> : label}
      </span>
      {field}
    </div>
  );
}
