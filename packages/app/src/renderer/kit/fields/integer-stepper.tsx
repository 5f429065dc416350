/** A whole number with two buttons that make it one more or one less. */
import { ChevronDown, ChevronUp } from 'lucide';
import { text } from '@velmora/core/interface/text/current-text';
import type { IntegerStepperProps } from '../control-props.ts';
import { Icon, type IconNode, ShortName } from '../controls/icon.tsx';
import { IntegerField } from './integer-field.tsx';

/**
 * Typed numbers and arrow keys go through commit to onCommit, while the two buttons only call
 * onStep with 1 or -1 and leave it to the owner to work out the new number. IntegerField is used
 * bare, since the name and the help are drawn here.
 */
export function IntegerStepper(props: IntegerStepperProps) {
  const { label, value, min = 1, max, mixed = false, reason, info, placeholder, defaultValue, compact } = props;
  const { addLabel = text.propertyControls.increase(label), removeLabel = text.propertyControls.decrease(label) } =
    props;
  const disabled = props.disabled || reason !== undefined;
  // The buttons measure an unset value by its default: with no value, a default of 1 and min 1,
  // the lower button is off.
  const reference = value ?? defaultValue;
  // null stands for an emptied box, which IntegerField lets through only when onClear is given.
  const commit = (next: number | null) => {
    if (next === null) return props.onClear?.() ?? false;
    // Without a max the top is still the largest safe integer, 2^53 - 1, above which whole numbers
    // are no longer exact.
    const isAllowed = Number.isSafeInteger(next) && next >= min && next <= (max ?? Infinity);
    return isAllowed && props.onCommit(next);
  };
  // Mixed values turn both buttons off and empty the box. With neither a value nor a default, the
  // upper button can still be pressed and the lower one can't.
  const content = (
    <>
      <IntegerField
        bare
        label={label}
        value={mixed ? null : value}
        placeholder={mixed ? text.propertyControls.mixed : placeholder}
        min={min}
        max={max}
        disabled={disabled}
        defaultValue={defaultValue}
        allowEmpty={props.onClear !== undefined}
        onCommit={commit}
        onEditorSessionChange={props.onEditorSessionChange}
      />
      <div className="scene-stepper">
        <Step
          label={addLabel}
          icon={ChevronUp}
          info={props.addInfo}
          disabled={disabled || mixed || (max !== undefined && reference !== undefined && reference >= max)}
          onClick={() => props.onStep(1)}
        />
        <Step
          label={removeLabel}
          icon={ChevronDown}
          info={props.removeInfo}
          disabled={disabled || mixed || reference === undefined || reference <= min}
          onClick={() => props.onStep(-1)}
        />
      </div>
    </>
  );
  const help = { 'data-info-title': label, 'data-info': info, 'data-info-reason': reason };
  if (compact) {
    return (
      <div className={disabled ? 'scene-compact-field is-disabled' : 'scene-compact-field'} {...help}>
        <span className="scene-compact-icon" aria-hidden="true">
          <ShortName of={compact} />
        </span>
        {content}
      </div>
    );
  }
  return (
    <div className={disabled ? 'scene-property-row is-disabled' : 'scene-property-row'} {...help}>
      <span>{label}</span>
      <div className="scene-number-with-unit">{content}</div>
    </div>
  );
}

/**
 * Out of the tab order, since the arrow keys in the box step the number too.
 */
function Step(props: {
  readonly label: string;
  readonly icon: IconNode;
  readonly info: string | undefined;
  readonly disabled: boolean;
  readonly onClick: () => void;
}) {
  const { label, icon, info, disabled, onClick } = props;
  return (
    <button
      type="button"
      tabIndex={-1}
      aria-label={label}
      data-info-title={label}
      data-info={info}
      disabled={disabled}
      onClick={onClick}
    >
      <Icon of={icon} />
    </button>
  );
}
