/** A name that turns into a field: by a double click, or when its list asks for it. */
import { readableLines } from '@velmora/core/base/text/writing-direction';
import { text } from '@velmora/core/interface/text/current-text';
import { type ReactNode, useState } from 'react';
import type { EditorSessionChange } from '../../kit/editor-sessions.ts';
import { RenameField } from './rename-field.tsx';

export interface RenamableNameProps {
  /** Its own name. Without one, what it is called is where the typing begins. */
  readonly name: string | undefined;
  readonly shownName: string;
  /** What is renamed, as screen readers say it. */
  readonly label: string;
  /** What a name is for, while it is typed. */
  readonly renameInfo?: string;
  readonly disabled?: boolean;
  /** The name that is kept of a typed text. */
  readonly canonical: (typed: string) => string;
  /** False: it can't be renamed now, and the field stays open. */
  readonly onRename: (name: string) => boolean;
  readonly onEditorSessionChange?: EditorSessionChange;
  readonly labelClassName?: string;
  /** Another number than before, and not 0, opens the field for the keyboard. */
  readonly renameRequest?: number;
  /** A key has closed the field that was opened by a request. */
  readonly onKeyClose?: () => void;
  readonly children: ReactNode;
}

interface Editing {
  readonly requested: boolean;
  readonly name: string | undefined;
  readonly start: string;
}

export function RenamableName(props: RenamableNameProps) {
  const { name, shownName, label, disabled = false, canonical, onRename, onEditorSessionChange } = props;
  const { labelClassName = '', renameInfo, renameRequest = 0, onKeyClose, children } = props;
  const [editing, setEditing] = useState<Editing | null>(null);
  const [seenRequest, setSeenRequest] = useState(renameRequest);
  const begin = (requested: boolean): void => {
    if (!disabled) setEditing({ requested, name, start: name ?? shownName });
  };
  if (renameRequest !== seenRequest) {
    setSeenRequest(renameRequest);
    if (renameRequest !== 0) begin(true);
  }
  if (!editing) {
    return (
      <span
        className={`${labelClassName} author-words`}
        onDoubleClick={(event) => {
          event.stopPropagation();
          begin(false);
        }}
      >
        {typeof children === 'string' ? readableLines(children) : children}
      </span>
    );
  }
  const close = (byKey: boolean): void => {
    setEditing(null);
    if (byKey && editing.requested) onKeyClose?.();
  };
  const write = (typed: string): boolean => {
    const next = typed === editing.start ? editing.name : canonical(typed);
    return next === undefined || next === editing.name || onRename(next);
  };
  return (
    <RenameField
      name={editing.start}
      label={text.app.rename(label)}
      {...(renameInfo !== undefined && { info: renameInfo })}
      disabled={disabled}
      write={write}
      onClose={close}
      onEditorSessionChange={onEditorSessionChange}
    />
  );
}
