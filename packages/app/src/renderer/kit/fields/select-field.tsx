import { text } from '@velmora/core/interface/text/current-text';
import { type KeyboardEvent, useLayoutEffect, useRef } from 'react';
import type { SelectFieldProps } from '../control-props.ts';
import { takeKey } from '../focus/taken-keys.ts';
import { useTypedChoice } from './typed-choice.ts';

/**
 * Options that stand for no value of their own. Each begins with a blank, which no real value does: so none can be
 * mistaken for another.
 */
const MIXED_OPTION = ' mixed';
const UNNAMED_OPTION = ' unnamed';
export const DEFAULT_OPTION = ' default';
export const NONE_OPTION = ' none';
export const OFF_OPTION = ' off';
export const CLEAR_OPTION = ' clear';

export function SelectField({
  value,
  onChange,
  children,
  mixed = false,
  unnamed,
  invalid = false,
  className,
  ...attributes
}: SelectFieldProps) {
  const typed = useTypedChoice(onChange);
  const isMixed = mixed !== false;
  const shown = isMixed ? MIXED_OPTION : unnamed === undefined ? value : UNNAMED_OPTION;
  return (
    <select
      onKeyDown={keepInList}
      {...attributes}
      {...typed.handlers}
      className={className ? `scene-select ${className}` : 'scene-select'}
      aria-invalid={invalid || undefined}
      data-mixed={isMixed ? '' : undefined}
      value={typed.shown ?? shown}
      onChange={(event) => {
        const chosen = event.currentTarget.value;
        if (chosen !== shown || (chosen !== MIXED_OPTION && chosen !== UNNAMED_OPTION)) typed.take(chosen);
      }}
    >
      <ShownChoice />
      {isMixed && <option value={MIXED_OPTION}>{mixed === true ? text.propertyControls.mixed : mixed}</option>}
      {children}
      {!isMixed && unnamed !== undefined && <option value={UNNAMED_OPTION}>{unnamed}</option>}
    </select>
  );
}

/**
 * Keys in the open list are for the list: Escape closes it and leaves the selected objects alone, and the panel that it
 * stands in. On a closed menu the Enter key is for the form's own button, as in every other field.
 */
function keepInList(event: KeyboardEvent<HTMLSelectElement>): void {
  const { form } = event.currentTarget;
  if (event.target !== event.currentTarget) {
    takeKey(event);
    if (event.key === 'Escape') event.stopPropagation();
  } else if (event.key === 'Enter' && form) {
    event.preventDefault();
    form.requestSubmit();
  }
}

/** The words of a closed menu run out of it. These end in "…". */
function ShownChoice() {
  const words = useRef<HTMLButtonElement>(null);
  useLayoutEffect(() => {
    const { current } = words;
    current!.textContent = current!.closest('select')!.selectedOptions[0]?.text ?? '';
  });
  return <button ref={words} type="button" tabIndex={-1} />;
}
