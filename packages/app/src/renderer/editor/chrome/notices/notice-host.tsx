/** Where the editor tells its author something: on a card over the canvas, or in the dialog that stands over it. */
import { text } from '@velmora/core/interface/text/current-text';
import { CircleAlert, TriangleAlert, X } from 'lucide';
import { type ReactNode, useId } from 'react';
import { useStore } from 'zustand';
import { Icon } from '../../../kit/controls/icon.tsx';
import { IconButton } from '../../../kit/controls/icon-button.tsx';
import { MessageText } from '../../../kit/controls/message-text.tsx';
import { Refusal } from '../../../kit/controls/refusal.tsx';
import { WindowNoticeContext } from '../../../kit/dialogs/dialog-actions.tsx';
import { useFrontDialogOpened } from '../../../kit/dialogs/dialog-stack.ts';
import { dismissRefusal, noticeState, showNotice } from '../../../session/notices.ts';
import { useRuntime } from '../../state/editor-page.ts';
import { salvagePresentation } from '../../commands/presentation-folder.ts';
import { discardAndClose, saveAgain } from '../../commands/unsaved-changes.ts';
import { type NoticeCardContent, workspaceNotice } from './workspace-notice.ts';

/**
 * Joins the notices of the session with the state of saving and of the folder, and lets
 * workspaceNotice pick a single card. When it picks none, the empty host stays in the page.
 */
export function NoticeHost() {
  const notices = useStore(noticeState);
  const persistence = useRuntime((state) => state.snapshot?.document.persistence ?? null);
  const folderEditing = useRuntime((state) => state.folderEditing);
  const card = workspaceNotice({ ...notices, persistence, folderEditing });
  return (
    <div className="scene-notice-host">{card && <NoticeCard card={card} isFromStore={Boolean(notices.notice)} />}</div>
  );
}

/** Stands around all dialogs. What was said before one opened isn't its matter. */
export function DialogNotices({ children }: { readonly children: ReactNode }) {
  // The moment at which the front dialog opened, on the same scale as the raised mark of a
  // message; null when no dialog stands, and then nothing is passed on.
  const opened = useFrontDialogOpened();
  const { notice, refusal } = useStore(noticeState);
  // The refusal is looked at first, so it wins when both are new enough. If the dialog opened at
  // 5, a refusal raised at 3 is skipped and a notice raised at 7 is shown. One raised at exactly 5
  // counts as said before.
  const said = [refusal, notice].find((each) => each && opened !== null && each.raised > opened);
  return (
    <WindowNoticeContext
      value={
        said ? (
          said === notice && notice?.failure ? (
            <Refusal className="quotes-author-words" role="status" message={said.message} />
          ) : (
            <p className="quotes-author-words" role="status">
              <MessageText message={said.message} />
            </p>
          )
        ) : null
      }
    >
      {children}
    </WindowNoticeContext>
  );
}

function NoticeCard({ card, isFromStore }: { readonly card: NoticeCardContent; readonly isFromStore: boolean }) {
  const { kind, message, warning, failure, discard, salvage, retry, action } = card;
  const id = useId();
  // Urgent cards are alerts, which screen readers announce at once, while a status waits its turn.
  // Where both flags are set, the warning decides the icon and the class.
  const isUrgent = warning || failure;
  // Dismissing only empties the store, so it is offered only where that removes the card.
  // isFromStore merely says that the store has some notice, which may be hidden behind another
  // card. The other two tests sort those out: a failed save has a retry, and cards about a stalled
  // or followed folder are warnings.
  const mayDismiss = kind === 'refusal' || (isFromStore && !warning && !retry);
  return (
    <div className="scene-notice-layer">
      <div
        className={`scene-notice quotes-author-words${warning ? ' is-warning' : failure ? ' is-failure' : ''}`}
        role={isUrgent ? 'alert' : 'status'}
      >
        {isUrgent && <Icon of={warning ? TriangleAlert : CircleAlert} />}
        <p id={id} className="scene-notice-message">
          <MessageText message={message} />
        </p>
        {mayDismiss && (
          <IconButton
            className="scene-notice-dismiss"
            label={text.notices.dismiss.label}
            info={text.notices.dismiss.info}
            icon={X}
            onClick={() => (kind === 'refusal' ? dismissRefusal() : showNotice(null))}
          />
        )}
        {(discard || salvage || retry || action) && (
          <div className="scene-actions is-end scene-notice-actions" role="group" aria-labelledby={id}>
            {discard && <NoticeButton label={text.app.discardAndClose} onClick={discardAndClose} />}
            {salvage && <NoticeButton label={text.appWindow.folderMissing.save} onClick={salvagePresentation} />}
            {retry && <NoticeButton label={text.app.retrySave} onClick={saveAgain} />}
            {action && (
              <NoticeButton
                label={action.label}
                info={action.info}
                onClick={() => {
                  // Cleared before the action runs, so that a notice which the action itself
                  // raises isn't wiped away. The promise is returned for the button to handle its
                  // failure.
                  showNotice(null);
                  return action.run();
                }}
              />
            )}
          </div>
        )}
      </div>
    </div>
  );
}

interface NoticeButtonProps {
  readonly label: string;
  readonly info?: string;
  /**
   * Has to return a promise, because the button attaches its catch to the result.
   */
  readonly onClick: () => Promise<unknown>;
}

/**
 * Preventing the default of mouse down keeps the focus where the author was working; the click
 * still comes. The title for the info is given only together with an info text.
 */
function NoticeButton({ label, info, onClick }: NoticeButtonProps) {
  return (
    <button
      type="button"
      className="button"
      data-info-title={info && label}
      data-info={info}
      onMouseDown={(event) => event.preventDefault()}
      onClick={() => void onClick().catch(() => undefined)} // the host says why in a notice of its own
    >
      {label}
    </button>
  );
}
