/**
 * Tells that other people have the presentation open, and who is where; or else that it can only be viewed, and how to get
 * a copy that can be edited. An author who works alone sees nothing of it.
 */
import './collaboration.css';
import { Popover } from '@base-ui/react/popover';
import { text } from '@velmora/core/interface/text/current-text';
import { Eye, Users } from 'lucide';
import { type ReactNode, useState } from 'react';
import { useStore } from 'zustand';
import type { RoomPeer } from '../../../../shared/contracts/presence.ts';
import {
  folderEditingNotice,
  type FolderEditingState,
  isViewedOnly,
} from '../../../../shared/folder-editing-notice.ts';
import { Icon, type IconNode } from '../../../kit/controls/icon.tsx';
import { useSurface } from '../../../kit/dialogs/dialog-stack.ts';
import { editorSessions } from '../../../kit/editor-sessions.ts';
import { useFullKeyboardAccess } from '../../../kit/focus/full-keyboard-access.ts';
import { useGiveFocusBack } from '../../../kit/focus/return-focus.ts';
import { showNotice } from '../../../session/notices.ts';
import { otherPeople } from '../../../session/presence.ts';
import { PersonMark } from '../../controls/person-mark.tsx';
import { presentationsBridge, runtimeNow, useRuntime } from '../../state/editor-page.ts';
import { selectSlides } from '../../state/selection.ts';
import { shownFailure } from '../../state/shown-failure.ts';

/**
 * Shows one of two popover buttons, or nothing. Other people come first: as long as the list of
 * peers is not empty, the button carries their number and opens the list, even when the folder can
 * only be viewed. Without peers, a folder state that counts as viewed only gives a button whose
 * popover can save a copy. Both go through CollaborationPopover, which owns the open state and
 * hands its content a function to close it. The two keys make React build a new popover when the
 * case changes, so one left open for people doesn't stay open for the viewing notice.
 */
export function CollaborationControl() {
  const peers = useStore(otherPeople, (people) => people.peers);
  const folderEditing = useRuntime((state) => state.folderEditing);
  const { roomPeople, folderEditing: words } = text;
  if (peers.length > 0) {
    const { title, info, label } = roomPeople;
    return (
      <CollaborationPopover
        key="people"
        button={{ icon: Users, words: String(peers.length), label: label(peers.length), title, info }}
      >
        {() => <RoomPeopleList peers={peers} />}
      </CollaborationPopover>
    );
  }
  if (!isViewedOnly(folderEditing)) return null;
  const title = words.viewingTitle;
  return (
    <CollaborationPopover key="viewing" button={{ icon: Eye, words: title, title, info: viewingInfo(folderEditing) }}>
      {(close) => <ViewingStatus state={folderEditing} onClose={close} />}
    </CollaborationPopover>
  );
}

/**
 * An unsupported volume has a text of its own that takes the format. Other states use the same
 * notice as the popover's body, and the empty string stands in where there is none, because the
 * button needs a string.
 */
function viewingInfo(state: FolderEditingState): string {
  if (state.mode === 'unsupported-volume') return text.folderEditing.unsupportedVolumeInfo(state.format);
  return folderEditingNotice(state) ?? '';
}

interface CollaborationPopoverProps {
  readonly button: {
    readonly icon: IconNode;
    readonly words: string;
    /**
     * Needed where the words alone say too little to a screen reader: with three peers the button
     * reads just "3". The viewing button leaves it out, since its words are already its title.
     */
    readonly label?: string;
    readonly title: string;
    readonly info: string;
  };
  /**
   * A function rather than nodes, so that the content can close the popover from inside.
   * ViewingStatus uses that; the list of people ignores it.
   */
  readonly children: (close: () => void) => ReactNode;
}

function CollaborationPopover({ button, children }: CollaborationPopoverProps) {
  const { icon, words, label, title, info } = button;
  const [isOpen, setOpen] = useState(false);
  const giveFocusBack = useGiveFocusBack();
  const { tab } = useFullKeyboardAccess(isOpen);
  useSurface(isOpen);
  // Serves both a dismissal reported by the popover and a button in its content. The focus is
  // given back in a timer, after the current event has ended, so that the closing has begun by
  // then.
  const close = () => {
    setOpen(false);
    setTimeout(giveFocusBack, 0);
  };
  return (
    <div className="scene-collaboration-control">
      <Popover.Root open={isOpen} onOpenChange={(open) => (open ? setOpen(true) : close())} modal="trap-focus">
        <Popover.Trigger
          className={`scene-tool scene-collaborate-button${isOpen ? ' is-active' : ''}`}
          aria-label={label}
          data-info-title={title}
          data-info={info}
        >
          <Icon of={icon} />
          {words}
        </Popover.Trigger>
        <Popover.Portal>
          <Popover.Positioner className="popover-layer" side="bottom" align="start" sideOffset={8}>
            <Popover.Popup
              id="scene-collaboration-popover"
              className="popover scene-collaboration-popover"
              data-floating=""
              aria-label={title}
              data-info-title={title}
              data-info={info}
              onKeyDown={tab}
            >
              {children(close)}
            </Popover.Popup>
          </Popover.Positioner>
        </Popover.Portal>
      </Popover.Root>
    </div>
  );
}

function RoomPeopleList({ peers }: { readonly peers: readonly RoomPeer[] }) {
  const slides = useRuntime(({ snapshot }) => snapshot?.document.presentation.slides);
  const isOnSlides = useRuntime(({ snapshot }) => snapshot?.shown.kind === 'presentation');
  // With -1 the rows can still be pressed with the mouse but are left out of the Tab order, unless
  // full keyboard access is on.
  const tabIndex = useFullKeyboardAccess().fullKeyboardAccess ? 0 : -1;
  return (
    <ul className="collaborate-members">
      {peers.map(({ peer, slide, user: { id, name, color } }) => {
        // Where the person is, counted from 0, or -1 when there is no snapshot, when something
        // other than the presentation itself is shown, or when no slide has that id. Someone on
        // the third slide gives 2, and the label gets 3.
        const place = isOnSlides ? (slides?.findIndex((each) => each.id === slide) ?? -1) : -1;
        const row = { className: 'collaborate-member-row', 'data-vq-presence-person': id };
        const content = (
          <>
            <PersonMark name={name} color={slide === null ? undefined : color} />
            <span className="collaborate-member-name author-words">{name}</span>
            {place >= 0 && <span className="collaborate-member-slide">{text.canvas.slide.label(place + 1)}</span>}
          </>
        );
        // A row without a place is a plain block that can't be pressed. A place of 0 or more means
        // that an id matched, which is why the handler takes `slide` as not null. It moves the
        // selection only if `prepareForChange` agrees. The key is the peer and not the user's id,
        // so two peers with one user would still be two rows.
        return (
          <li key={peer}>
            {place < 0 ? (
              <div {...row}>{content}</div>
            ) : (
              <button
                type="button"
                {...row}
                tabIndex={tabIndex}
                data-info-title={name}
                data-info={text.roomPeople.goInfo}
                onClick={() => editorSessions.prepareForChange() && void selectSlides([slide!])}
              >
                {content}
              </button>
            )}
          </li>
        );
      })}
    </ul>
  );
}

function ViewingStatus({ state, onClose }: { readonly state: FolderEditingState; readonly onClose: () => void }) {
  const { label, title, info } = text.folderEditing.saveCopy;
  const tabIndex = useFullKeyboardAccess().fullKeyboardAccess ? 0 : -1;
  const saveCopy = () => {
    // Read at the moment of the press and not while rendering, so the copy is made of the session
    // that is open now.
    const sessionId = runtimeNow().snapshot?.sessionId;
    onClose();
    if (sessionId === undefined) return;
    // The popover is already closing when the answer comes, so a failure is told in a notice
    // outside it.
    presentationsBridge()
      .runtimeSaveCopy({ sessionId })
      .catch((error: unknown) => showNotice(shownFailure(error)));
  };
  return (
    <div className="is-viewing">
      <p id="folder-editing-status" className="collaborate-status" role="status">
        {folderEditingNotice(state)}
      </p>
      <button
        type="button"
        className="button primary"
        tabIndex={tabIndex}
        data-info-title={title}
        data-info={info}
        onClick={saveCopy}
      >
        {label}
      </button>
    </div>
  );
}
