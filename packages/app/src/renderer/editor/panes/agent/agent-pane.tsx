/** The agent in the sidebar: its author asks for changes, follows them, and takes them back. */
import './agent.css';
import { text } from '@velmora/core/interface/text/current-text';
import { History, Plus } from 'lucide';
import { type DragEvent, useEffect, useState } from 'react';
import { useStore } from 'zustand';
import { IconButton } from '../../../kit/controls/icon-button.tsx';
import { InfoViewFooter } from '../../../kit/help/info-view.tsx';
import { useInfoView } from '../../../kit/stored/info-view-state.ts';
import { attachPictures } from '../../commands/agent-pictures.ts';
import { deleteChat, newChat, openChat, readAgentChat } from '../../commands/agent.ts';
import { giveKeysToWork } from '../../commands/command-panels.ts';
import { AgentComposer, takeFiles, useComposerFocus } from '../../controls/agent/composer.tsx';
import { shownSubject, useAgent } from '../../state/agent-chat.ts';
import { useRuntimeData, windowSession } from '../../state/editor-page.ts';
import { SidebarViewMenu } from '../navigator/sidebar-view-menu.tsx';
import { AgentChatList } from './chat-list.tsx';
import { AgentThread } from './thread.tsx';

export function AgentChatPane() {
  const chat = useAgent((state) => state.chat);
  const revealRequest = useAgent((state) => state.revealRequest);
  /** The request at which the list was opened: a later one closes it. */
  const [listedAt, setListedAt] = useState<number | null>(null);
  // Opened at request 3, the list stays while revealRequest is 3. At 4 the numbers differ and the
  // thread is back, with no effect needed to reset listedAt. Without a chat there is no list to
  // show.
  const isListOpen = listedAt === revealRequest && chat !== null;
  const { open, toggle } = useInfoView();
  const field = useComposerFocus(revealRequest);
  // The result is dropped on purpose: the call subscribes the pane to editing, so that it renders
  // again when this changes and the runtime snapshot does not.
  useStore(windowSession().scopes, ({ editing }) => editing); // the playhead is a part of the subject
  const subject = useRuntimeData(shownSubject);
  // Reads the chat once, when the pane is mounted. The void keeps the promise from being returned
  // to React, which expects a cleanup function or nothing.
  useEffect(() => void readAgentChat(), []);

  const { view } = text.agent;
  const chats = isListOpen ? view.back : view.chats;
  // A chat without an id and without turns is as good as none, so starting a new one is disabled
  // and the button gives the reason.
  const isEmpty = !chat || (chat.chatId === null && chat.turns.length === 0);
  // A drop without files, such as dragged text, is left to the browser. With files the default is
  // prevented, as the browser might otherwise open them in place of the page. They are copied into
  // an array at once, because the drop's data is not available after the event.
  const drop = (event: DragEvent) => {
    if (event.dataTransfer.files.length === 0) return;
    event.preventDefault();
    void attachPictures('pane', [...event.dataTransfer.files]);
  };
  return (
    <aside className="scene-slide-navigation agent-pane" aria-label={view.region} onDragOver={takeFiles} onDrop={drop}>
      <div className="scene-pane-head">
        <SidebarViewMenu view="agent" />
        <span className="agent-head-buttons">
          <IconButton
            icon={History}
            label={chats.label}
            info={chats.info}
            pressed={isListOpen}
            disabled={!chat}
            onClick={() => setListedAt(isListOpen ? null : revealRequest)}
          />
          <IconButton
            icon={Plus}
            label={view.newChat.label}
            info={view.newChat.info}
            disabled={isEmpty}
            data-info-reason={isEmpty ? view.newChat.emptyReason : undefined}
            onClick={() => {
              // Closing the list first brings the thread into view without waiting for the new
              // chat.
              setListedAt(null);
              void newChat();
            }}
          />
        </span>
      </div>
      {isListOpen ? (
        <AgentChatList
          chat={chat}
          onOpen={(id) => {
            // The same order as for a new chat: the thread replaces the list while the chosen chat
            // is still being opened.
            setListedAt(null);
            void openChat(id);
          }}
          onDelete={(id) => void deleteChat(id)}
        />
      ) : (
        <AgentThread chat={chat} revealRequest={revealRequest} />
      )}
      <div className="agent-foot">
        <AgentComposer place="pane" subject={subject} field={field} onEscape={giveKeysToWork} />
        <InfoViewFooter open={open} onToggle={toggle} />
      </div>
    </aside>
  );
}
