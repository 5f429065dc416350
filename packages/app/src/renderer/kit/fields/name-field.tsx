/** A name that is typed right where it stands, in a row of a list or as a title. */
import { useEffect, useId, useRef, type KeyboardEvent, type SyntheticEvent } from 'react';
import type { NameFieldProps } from '../control-props.ts';
import { MessageText } from '../controls/message-text.tsx';
import { takeKey } from '../focus/taken-keys.ts';

export function NameField(props: NameFieldProps) {
  const { ref, value, label, onChange, form = 'row', refusal = null, busy = false, info, infoTitle = label } = props;
  const note = useId();
  const input = useRef<HTMLInputElement | null>(null);

  useEffect(() => {
    const field = input.current;
    field?.focus({ preventScroll: true });
    field?.select();
    if (field) field.scrollLeft = 0;
  }, []);

  const keyDown = (event: KeyboardEvent) => {
    if (!isForPage(event)) event.stopPropagation();
    if (event.nativeEvent.isComposing || (event.key !== 'Enter' && event.key !== 'Escape')) return;
    event.preventDefault();
    takeKey(event);
    if (event.key === 'Enter') props.onKeep();
    else props.onLeave();
  };
  return (
    <>
      <input
        ref={(element) => {
          input.current = element;
          if (typeof ref === 'function') return ref(element);
          if (ref) ref.current = element;
          return undefined;
        }}
        type="text"
        className={`scene-name-field author-words${form === 'title' ? ' is-title' : ''}`}
        value={value}
        aria-label={label}
        aria-invalid={refusal ? true : undefined}
        aria-describedby={refusal ? note : undefined}
        aria-busy={busy || undefined}
        spellCheck={false}
        autoComplete="off"
        draggable={false}
        readOnly={props.readOnly}
        disabled={props.disabled}
        data-info-title={info && infoTitle}
        data-info={info}
        onChange={(event) => onChange(event.currentTarget.value)}
        onFocus={props.onFocus}
        onBlur={props.onBlur}
        onKeyDown={keyDown}
        onPointerDown={stop}
        onClick={stop}
        onDoubleClick={stop}
        onContextMenu={stop}
        onDragStart={(event) => {
          event.preventDefault();
          event.stopPropagation();
        }}
      />
      {refusal && (
        <span id={note} className="scene-name-note" role="alert">
          <MessageText message={refusal} />
        </span>
      )}
    </>
  );
}

/** Shortcuts that edit no field go on to the page: it closes the window, saves and goes to the next pane. */
const isForPage = ({ key, ctrlKey, metaKey }: KeyboardEvent): boolean =>
  key === 'F6' || ((ctrlKey || metaKey) && /^[^acvxyz]$/i.test(key));

/** What lies below, a canvas or a list, doesn't hear of it. */
const stop = (event: SyntheticEvent) => event.stopPropagation();
