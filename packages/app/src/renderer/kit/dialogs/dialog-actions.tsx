/** The foot of a dialog: a notice or a hint, and the answers. */
import { createContext, useContext, type ReactNode } from 'react';
import type { DialogActionsProps } from '../control-props.ts';
import { Refusal } from '../controls/refusal.tsx';

/** What the window has to say now; set around its dialogs. */
export const WindowNoticeContext = createContext<ReactNode>(null);

/** The same for the content of one dialog: only the one in front says it. */
export const DialogNoticeContext = createContext<ReactNode>(null);

const useDialogNotice = (): ReactNode => useContext(DialogNoticeContext);

export function DialogActions({ leading, hint, status, className, children }: DialogActionsProps) {
  const notice = useDialogNotice();
  return (
    <div className={className ? `dialog-actions ${className}` : 'dialog-actions'}>
      {notice && <div className="dialog-notice">{notice}</div>}
      {leading && <div className="dialog-leading">{leading}</div>}
      {!notice && hint}
      {status}
      {children && <div className="dialog-buttons">{children}</div>}
    </div>
  );
}

/** Why the last answer couldn't be carried out; nothing without a message. It is a status of the actions. */
export function DialogError({ message }: { readonly message: string | null }) {
  return message === null ? null : <Refusal className="quotes-author-words" message={message} />;
}
