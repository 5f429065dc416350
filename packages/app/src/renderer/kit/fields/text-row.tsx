/*
 * Draws a labelled row for one text, on one line or several. `useTextEntry` holds the draft and
 * the session; the row adds the label, the keys and the help, and hands the whole bundle to the
 * input it picks.
 */
import type { KeyboardEvent } from 'react';
import type { TextRowProps } from '../control-props.ts';
import { Marked } from '../controls/segmented-control.tsx';
import { fieldKey } from './field-keys.ts';
import { TextArea } from './text-area.tsx';
import { useTextEntry } from './text-entry.ts';
import { TextField } from './text-field.tsx';

/** A text of the presentation, such as its footer. */
export function TextRow({
  label,
  value,
  onCommit,
  clean,
  lines = false,
  info,
  warning,
  reason,
  ...props
}: TextRowProps) {
  // A reason alone disables the row, even where `disabled` was not passed.
  const disabled = props.disabled || reason !== undefined;
  const { session, field: entry } = useTextEntry({ value, onCommit, ...(clean && { clean }) });
  const field = {
    ...entry,
    // This replaces the `ref` spread in from `entry`, so it has to call that one too: the session
    // begins on the element stored there.
    ref(element: (HTMLInputElement & HTMLTextAreaElement) | null) {
      entry.ref(element);
      if (typeof props.ref === 'function') props.ref(element);
      else if (props.ref) props.ref.current = element;
    },
    'aria-label': label,
    placeholder: props.placeholder,
    disabled,
    onKeyDown: (event: KeyboardEvent<HTMLElement>) => fieldKey(event, session, { lines }),
  };
  const look = lines ? 'scene-text-row' : 'scene-property-row';
  const help = warning ?? info;
  const input = lines ? <TextArea {...field} /> : <TextField {...field} />;
  return (
    <label
      className={disabled ? `${look} is-disabled` : look}
      data-info-title={help && label}
      data-info={help}
      data-info-reason={reason}
    >
      <span>{label}</span>
      <Marked by={warning !== undefined}>{input}</Marked>
    </label>
  );
}
