/** The rows of a pane: a name on the left, its control on the right. */
import { type ReactNode, useId } from 'react';
import { text } from '@velmora/core/interface/text/current-text';
import type {
  CheckboxRowProps,
  MenuRowProps,
  PopoverFooterProps,
  RadioRowProps,
  SelectRowProps,
  SwitchRowProps,
} from '../control-props.ts';
import { SelectField } from '../fields/select-field.tsx';
import { encodeInfoRows } from '../help/info-rows.ts';
import { Icon } from './icon.tsx';
import { MenuButton } from './menu-button.tsx';
import { Marked, SegmentedControl } from './segmented-control.tsx';

/** The classes of a row or of a control without one. */
const rowClass = (disabled: boolean, form = 'scene-property-row'): string => (disabled ? `${form} is-disabled` : form);

/**
 * The label element encloses the input, so a press on the text toggles it as well. The help stands
 * on the whole row.
 */
export function CheckboxRow({ label, className, style, ...props }: CheckboxRowProps) {
  return (
    <label
      className={className ? `scene-checkbox-row ${className}` : 'scene-checkbox-row'}
      style={style}
      {...checkHelp({ label, ...props })}
    >
      <Check {...props} />
      {label !== undefined && <span>{label}</span>}
    </label>
  );
}

/** Only the switch and its name take a press: the row is as wide as the pane. */
export function SwitchRow({ label, className, style, warning, ...props }: SwitchRowProps) {
  // The label is tied to the switch by this id instead of enclosing it, which keeps the empty part
  // of the row from toggling anything.
  const id = useId();
  // A warning takes the place of the usual help: with both given, only the warning is told.
  const info = warning ?? props.info;
  return (
    <div
      className={className ? `scene-property-row ${className}` : 'scene-property-row'}
      style={style}
      {...checkHelp({ label, ...props, ...(info !== undefined && { info }) })}
    >
      <span>
        <label htmlFor={id}>{label}</label>
      </span>
      <Marked by={warning !== undefined}>
        <Check {...props} id={id} isSwitch />
      </Marked>
    </div>
  );
}

/**
 * Makes the help attributes for a checkbox or switch row. An undefined value leaves its attribute
 * out, so a row without `info` gets no title either.
 */
function checkHelp({
  label,
  info,
  infoTitle,
  infoKeys,
  ariaLabel,
  reason,
}: Omit<CheckboxRowProps, 'onChange' | 'checked'>) {
  // A label can be more than a string, and then it can't serve as a title. In that case
  // `ariaLabel` does, unless `infoTitle` was given.
  const title = infoTitle ?? (typeof label === 'string' ? label : ariaLabel);
  return {
    'data-info-title': info && title,
    'data-info': info,
    'data-info-keys': encodeInfoRows(infoKeys),
    'data-info-reason': reason,
  };
}

/**
 * The input that both kinds of row share. Its state belongs to the caller: a press only reports
 * the wanted value through `onChange`. A `reason` disables it even when `disabled` is false.
 */
function Check({
  checked,
  mixed = false,
  disabled = false,
  ariaLabel,
  reason,
  tabIndex,
  onChange,
  id,
  isSwitch = false,
}: Omit<CheckboxRowProps, 'label'> & { readonly id?: string; readonly isSwitch?: boolean }) {
  return (
    <input
      ref={(input) => {
        // The indeterminate state has no HTML attribute and must be set on the element. This
        // function is a new one at each render, so React calls it again and the state is renewed,
        // also after a press has cleared it in the browser. On removal it gets null, hence the
        // check.
        if (input) input.indeterminate = mixed;
      }}
      id={id}
      type="checkbox"
      role={isSwitch ? 'switch' : undefined}
      className={isSwitch ? 'scene-switch' : undefined}
      aria-label={ariaLabel}
      aria-checked={mixed ? 'mixed' : checked}
      checked={checked}
      disabled={disabled || reason !== undefined}
      tabIndex={tabIndex}
      onChange={(event) => onChange(event.currentTarget.checked)}
    />
  );
}

/**
 * A named row of choices of which one is active. The options are copied with `active` worked out
 * from `value`, so the caller keeps nothing but the value.
 */
export function RadioRow<Value extends string>(props: RadioRowProps<Value>) {
  const { label, value, options, onChange, info, infoKeys, warning, reason, iconOnly } = props;
  // A reason why the row can't be used is enough to disable it. It goes to each option too: with a
  // reason given, an option whose own `disabled` is false is still disabled.
  const disabled = props.disabled || reason !== undefined;
  const help = warning ?? info;
  return (
    <div
      className={rowClass(disabled)}
      data-info-title={help && label}
      data-info={help}
      data-info-keys={encodeInfoRows(infoKeys)}
      data-info-reason={reason}
    >
      <span>{label}</span>
      <SegmentedControl
        radio
        label={label}
        iconOnly={iconOnly}
        warned={warning !== undefined}
        options={options.map((option) => ({
          ...option,
          active: option.value === value,
          disabled: disabled || option.disabled,
        }))}
        onSelect={(next) => {
          // Pressing the value that is already chosen is no change, and the caller doesn't hear of
          // it.
          if (next !== value) onChange(next);
        }}
      />
    </div>
  );
}

/**
 * Has two forms around the same select field: a compact one without a visible label, and a full
 * row with the name or an icon before the field.
 */
export function SelectRow<Value extends string>(props: SelectRowProps<Value>) {
  const { label, ariaLabel = label, infoTitle = label, info, warning, compact, labelIcon, reason } = props;
  const disabled = props.disabled || reason !== undefined;
  // The general sentence about choosing, made from the label, for places where no help of their
  // own was given.
  const choose = text.propertyControls.chooseInfo(label);
  const select = (
    <SelectField
      id={props.id}
      aria-label={ariaLabel}
      invalid={props.invalid}
      mixed={props.mixed}
      unnamed={props.unnamed}
      // Nobody knows how long the names are that authors give.
      value={props.value}
      disabled={disabled}
      tabIndex={props.tabIndex}
      onChange={(value) => props.onChange(value as Value)}
    >
      {props.options.map(selectOption)}
    </SelectField>
  );
  // Both forms carry these. The row's own reason comes before that of the chosen option, so a
  // select that is usable as a whole can still explain why its present value is a problem. The
  // empty string writes an attribute without a value, and undefined writes none.
  const shared = {
    'data-info-keys': encodeInfoRows(props.infoKeys),
    'data-info-reason': reason ?? props.options.find((option) => option.value === props.value)?.reason,
    'data-preserve-text-selection': props.wordsKept ? '' : undefined,
  };
  // In the compact form the label isn't drawn, so there is always help: the given one or the
  // general sentence.
  if (compact) {
    const look = compact.icon ? 'scene-compact-select' : 'scene-compact-select is-bare';
    return (
      <label className={rowClass(disabled, look)} data-info-title={infoTitle} data-info={info ?? choose} {...shared}>
        {compact.icon && (
          <span className="scene-compact-icon">
            <Icon of={compact.icon} />
          </span>
        )}
        {select}
      </label>
    );
  }
  // The first that is there wins: warning, info, then the general sentence, and that one only if
  // an icon stands in for the name. A row with a written name and no help gets neither help nor
  // title.
  const help = warning ?? info ?? (labelIcon && choose);
  return (
    <label className={rowClass(disabled)} data-info-title={help && infoTitle} data-info={help} {...shared}>
      {labelIcon ? (
        <span className="scene-compact-icon">
          <Icon of={labelIcon} />
        </span>
      ) : (
        <span>{label}</span>
      )}
      <Marked by={warning !== undefined}>{select}</Marked>
    </label>
  );
}

function selectOption(option: SelectRowProps['options'][number]): ReactNode {
  const shown = (
    <option
      key={option.value}
      value={option.value}
      disabled={option.disabled}
      className={option.authored ? 'author-words' : undefined}
      data-invalid={option.invalid ? '' : undefined}
      data-note={option.note}
    >
      {option.label}
    </option>
  );
  // The line and the option are returned as an array, so each needs a key. The line's key has
  // words before the value to keep it apart from the key of its option.
  return option.separated ? [<hr key={`line before ${option.value}`} />, shown] : shown;
}

/**
 * `label` names the row and `shown` is what the button says, usually the present choice. The
 * accessible name joins both, since the button alone would tell the value without saying of what.
 */
export function MenuRow({ label, shown, compact, wordsKept, info, reason, ...button }: MenuRowProps) {
  // Worked out here and passed after the spread, so it replaces the button's own `disabled`, and a
  // reason disables the button too.
  const disabled = button.disabled === true || reason !== undefined;
  const control = (
    <MenuButton
      {...button}
      label={shown}
      ariaLabel={text.labelled(button.ariaLabel ?? label, shown)}
      icon={compact?.icon ?? button.icon}
      disabled={disabled}
    />
  );
  // The help is put on the row, around the button. `info` and `reason` are taken out of the
  // button's props above, so they aren't passed on to it.
  const help = {
    'data-info-title': button.infoTitle ?? label,
    'data-info': info ?? text.propertyControls.chooseInfo(label),
    'data-info-reason': reason,
    'data-preserve-text-selection': wordsKept ? '' : undefined,
  };
  if (compact)
    return (
      <div className={rowClass(disabled, 'scene-compact-menu')} {...help}>
        {control}
      </div>
    );
  return (
    <div className={rowClass(disabled)} {...help}>
      <span>{label}</span>
      {control}
    </div>
  );
}

/**
 * Without something leading, an empty span takes its place, so that `trailing` still comes second
 * in the footer.
 */
export function PopoverFooter({ leading, trailing }: PopoverFooterProps) {
  return (
    <div className="popover-footer">
      {leading ?? <span />}
      {trailing}
    </div>
  );
}
