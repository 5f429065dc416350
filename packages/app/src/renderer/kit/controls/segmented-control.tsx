/** One of several, or several at once, on one line. */
import { TriangleAlert } from 'lucide';
import type { KeyboardEvent, ReactNode } from 'react';
import type { SegmentedControlProps, SegmentOption, ToggleGroupProps } from '../control-props.ts';
import { radioArrowTarget } from '../focus/radio-arrows.ts';
import { encodeInfoRows } from '../help/info-rows.ts';
import { Icon } from './icon.tsx';

/**
 * With `radio` this is a radio group, one stop for the Tab key with arrows to move inside. Without
 * it, the segments are ordinary toggle buttons, each reached by Tab, and several can be active.
 */
export function SegmentedControl<Value extends string>(props: SegmentedControlProps<Value>) {
  const { label, options, radio = false, pressesChecked = false, onSelect } = props;
  // The one segment that Tab reaches: the active one, or the first that isn't disabled when the
  // active one is disabled or there is none. With options A disabled and active, B and C enabled,
  // it is B.
  const tabStop = options.find(({ active, disabled }) => active && !disabled) ?? options.find((each) => !each.disabled);
  const role = (option: SegmentOption<Value>) =>
    radio
      ? { role: 'radio', 'aria-checked': option.active === true, tabIndex: option === tabStop ? 0 : -1 }
      : { 'aria-pressed': option.active === true };

  return (
    <div
      className="scene-segmented"
      role={radio ? 'radiogroup' : 'group'}
      aria-label={label}
      onKeyDown={radio ? (event) => moveByArrow(event, pressesChecked) : undefined}
    >
      {options.map((option) => (
        <button
          key={option.value}
          type="button"
          className={option.active ? 'scene-segment is-active' : 'scene-segment'}
          disabled={option.disabled}
          {...role(option)}
          aria-label={option.icon && option.label}
          data-info-title={option.label}
          data-info-authored={option.authored ? '' : undefined}
          data-info={option.info}
          data-info-keys={encodeInfoRows(option.infoKeys)}
          data-info-reason={option.reason}
          onClick={() => onSelect(option.value)}
        >
          <SegmentContent {...props} option={option} />
        </button>
      ))}
    </div>
  );
}

function SegmentContent<Value extends string>({
  option,
  radio = false,
  iconOnly = false,
  warned = false,
}: SegmentedControlProps<Value> & { readonly option: SegmentOption<Value> }) {
  // The label is written if there is no icon, or if the control is neither `radio` nor `iconOnly`.
  // Where the icon stands alone, the button's `aria-label` still gives the name.
  const { icon, label, authored, active } = option;
  return (
    <>
      {warned && active && <WarningMark />}
      {icon && <Icon of={icon} />}
      {(!icon || !(radio || iconOnly)) && <span className={authored ? 'author-words' : undefined}>{label}</span>}
    </>
  );
}

/** Stands beside a value that has a problem; the help says which. */
export function WarningMark() {
  return <Icon of={TriangleAlert} className="scene-warning-mark" />;
}

/** A control that may get the sign of a problem before it. It is the same one with and without, and keeps the keyboard. */
export function Marked({ by, children }: { readonly by: boolean; readonly children: ReactNode }) {
  // The span is there with or without the sign, so the control inside isn't mounted anew when a
  // problem comes or goes.
  return (
    <span className="scene-marked-control">
      {by && <WarningMark />}
      {children}
    </span>
  );
}

/**
 * Only groups and names its children; how they behave is up to them.
 */
export function ToggleGroup({ label, children }: ToggleGroupProps) {
  return (
    <div className="scene-toggles" role="group" aria-label={label}>
      {children}
    </div>
  );
}

/**
 * Moves focus in a radio group and chooses by the same key. Combinations with Alt, Ctrl or Meta
 * are left to others.
 */
function moveByArrow(event: KeyboardEvent<HTMLElement>, pressesChecked: boolean): void {
  if (event.altKey || event.ctrlKey || event.metaKey) return;
  // Only enabled buttons count, so an arrow passes over disabled ones. With the middle one of
  // three disabled, the list has two and the third has index 1.
  const buttons = [...event.currentTarget.querySelectorAll<HTMLButtonElement>(':scope > button:enabled')];
  const index = buttons.findIndex((button) => button === event.target);
  const target = index < 0 ? undefined : radioArrowTarget(event.key, index, buttons.length);
  if (target === undefined) return;
  // Only a key that leads somewhere is taken from the page and from handlers further out.
  event.preventDefault();
  event.stopPropagation();
  const button = buttons[target]!;
  button.focus();
  // The click goes through the same `onSelect` as the mouse. A segment that is already checked
  // gets the focus only, unless `pressesChecked` asks for the press as well.
  if (pressesChecked || button.ariaChecked !== 'true') button.click();
}
