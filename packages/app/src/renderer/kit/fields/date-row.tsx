/*
 * Shows a date input whose text lives in a draft until the field session has it written. Focus or
 * a change begins the session, keys and blur go through it, and it calls back into the draft to
 * write or reset. Focus is given up when the session can't begin.
 */
import type { DateRowProps } from '../control-props.ts';
import { SESSION_HISTORY } from '../focus/focus-kind.ts';
import { useFieldDraft } from './field-draft.ts';
import { fieldKey } from './field-keys.ts';
import { ResetButton } from './reset-button.tsx';
import { useFieldSession } from './use-field-session.ts';

/** A day, typed or picked from the browser's calendar. */
export function DateRow({ label, value, onCommit, info, reason, onReset, resetInfo, ...props }: DateRowProps) {
  const disabled = props.disabled || reason !== undefined;
  const draft = useFieldDraft(value);
  const isDirty = () => draft.shown.text !== draft.outside;
  // An unchanged text counts as written, so onCommit isn't called for it. With `final` the draft
  // turns idle and can follow the presentation again; without it the text stays the author's.
  const write = (final: boolean) =>
    !isDirty() || draft.submit(draft.shown.text, final, () => onCommit(draft.shown.text));
  const session = useFieldSession({
    cancelDraft: () => draft.reset(),
    commitDraft: write,
    // Drops the `closes` argument: a changed date is sent at any flush, not only when the window
    // closes.
    flushDraft: () => write(false),
    dirty: isDirty,
  });
  return (
    <div
      className={disabled ? 'scene-property-row is-disabled' : 'scene-property-row'}
      data-info-title={info && label}
      data-info={info}
      data-info-reason={reason}
    >
      <span>{label}</span>
      <label className="scene-number-with-unit">
        <input
          type="date"
          aria-label={label}
          value={draft.shownOver(value).text}
          disabled={disabled}
          {...{ [SESSION_HISTORY]: '' }}
          onFocus={(event) => session.begin(event.currentTarget) || event.currentTarget.blur()}
          onChange={(event) => session.begin(event.currentTarget) && draft.edit(event.currentTarget.value)}
          onBlur={() => session.blur()}
          onKeyDown={(event) => fieldKey(event, session)}
        />
        {onReset && !disabled && <ResetButton label={label} info={resetInfo} onReset={onReset} />}
      </label>
    </div>
  );
}
