import { type KeyboardEvent, useRef } from 'react';
import type { TextRowProps } from '../control-props.ts';
import { SESSION_HISTORY } from '../focus/focus-kind.ts';
import { useFieldDraft } from './field-draft.ts';
import { fieldKey } from './field-keys.ts';
import { TextArea } from './text-area.tsx';
import { TextField } from './text-field.tsx';
import { useFieldSession } from './use-field-session.ts';

/** A text of the presentation, such as its footer. */
export function TextRow({
  label,
  value,
  onCommit,
  clean = asTyped,
  lines = false,
  info,
  reason,
  ...props
}: TextRowProps) {
  const disabled = props.disabled || reason !== undefined;
  const input = useRef<(HTMLInputElement & HTMLTextAreaElement) | null>(null);
  const draft = useFieldDraft(value, { input });
  const write = (final: boolean): boolean => {
    const typed = clean(draft.shown.text);
    if (draft.reuse(typed, final)) return true;
    if (typed !== draft.outside) return draft.submit(typed, final, () => onCommit(typed));
    if (final) draft.reset();
    return true;
  };
  const session = useFieldSession({
    cancelDraft: () => draft.reset(),
    commitDraft: write,
    flushDraft: () => write(false),
    dirty: () => draft.shown.text !== draft.outside,
  });
  const field = {
    ref(element: (HTMLInputElement & HTMLTextAreaElement) | null) {
      input.current = element;
      if (typeof props.ref === 'function') props.ref(element);
      else if (props.ref) props.ref.current = element;
    },
    'aria-label': label,
    value: draft.shownOver(value).text,
    placeholder: props.placeholder,
    disabled,
    spellCheck: false,
    [SESSION_HISTORY]: '',
    onFocus: () => session.begin(input.current) || input.current?.blur(),
    onChange: (typed: string) => session.begin(input.current) && draft.edit(typed),
    onBlur: () => session.blur(),
    onKeyDown: (event: KeyboardEvent<HTMLElement>) => fieldKey(event, session, { lines }),
  };
  const look = lines ? 'scene-text-row' : 'scene-property-row';
  return (
    <label
      className={disabled ? `${look} is-disabled` : look}
      data-info-title={info && label}
      data-info={info}
      data-info-reason={reason}
    >
      <span>{label}</span>
      {lines ? <TextArea {...field} /> : <TextField {...field} />}
    </label>
  );
}

const asTyped = (typed: string): string => typed;
