/** The field in which a name is typed where it stands. It is there for as long as the typing lasts. */
import { useEffect, useRef } from 'react';
import { NameField } from '../../kit/fields/name-field.tsx';
import { type RenameSessionOptions, useRenameSession } from './rename-session.ts';

export interface RenameFieldProps extends Pick<RenameSessionOptions, 'name' | 'write' | 'onEditorSessionChange'> {
  readonly label: string;
  readonly info?: string;
  readonly disabled: boolean;
  /**
   * True when a key ended the typing, false when the focus left or the session called it off.
   * RenamableName passes only true on to its onKeyClose.
   */
  readonly onClose: (byKey: boolean) => void;
}

export function RenameField({ label, info, disabled, onClose, ...typing }: RenameFieldProps) {
  // Shared with the session's draft, and used to give the focus back when focus() says that this
  // edit can't begin.
  const input = useRef<HTMLInputElement>(null);
  const { text, session, focus, type } = useRenameSession({ ...typing, input, cancel: () => onClose(false) });
  useEffect(() => {
    // A field that becomes disabled while it is open gives up its typing instead of writing it.
    if (disabled) session.discard();
  }, [disabled, session]);
  return (
    <NameField
      ref={input}
      value={text}
      label={label}
      {...(info !== undefined && { info })}
      onChange={type}
      onFocus={() => focus() || input.current?.blur()}
      onBlur={() => {
        session.blur();
        onClose(false);
      }}
      onKeep={() => session.commit() && onClose(true)}
      onLeave={() => {
        session.cancel();
        onClose(true);
      }}
    />
  );
}
