/** Whether a new presentation begins with the slides of its theme's example. */
import { text } from '@velmora/core/interface/text/current-text';
import { CheckboxRow } from '../kit/controls/rows.tsx';
import { rememberKeptSetting, useKeptSetting } from '../kit/stored/stored-settings.ts';

export interface ExamplesCheckboxProps {
  readonly className?: string;
  readonly checked: boolean;
  readonly disabled?: boolean;
  /** The theme has no example slides. */
  readonly unavailable?: boolean;
  readonly fullKeyboardAccess: boolean;
  readonly onChange: (checked: boolean) => void;
}

export function ExamplesCheckbox(props: ExamplesCheckboxProps) {
  const { className, checked, disabled = false, unavailable = false, fullKeyboardAccess, onChange } = props;
  const { label, info, none } = text.themes.examples;
  return (
    <CheckboxRow
      className={className}
      label={label}
      info={unavailable ? none : info}
      checked={checked && !unavailable}
      disabled={disabled || unavailable}
      tabIndex={fullKeyboardAccess ? 0 : -1}
      onChange={onChange}
    />
  );
}

const KEY = 'velmora.newPresentation.exampleSlides';

/** The author's last choice, the same in all windows. */
export function useExampleSlides(): readonly [boolean, (wanted: boolean) => void] {
  return [useKeptSetting(KEY) !== 'false', (wanted) => rememberKeptSetting(KEY, String(wanted))];
}
