/** The presentation's chats, the newest first. */
import { text } from '@velmora/core/interface/text/current-text';
import type { MouseEvent } from 'react';
import type { AgentChatState } from '../../../../shared/contracts/agent-chat.ts';
import { useMenus } from '../../../kit/controls/menu-service.ts';
import { encodeInfoRows } from '../../../kit/help/info-rows.ts';

/**
 * Draws the chats as a list of buttons, each with title, preview and time, and marks the open one.
 * A click hands the chat's id to onOpen, and a right click opens a menu at the pointer whose one
 * entry leads to onDelete. No state is kept here: the order and the open chat come in with the
 * props.
 */
export interface AgentChatListProps {
  readonly chat: AgentChatState;
  readonly onOpen: (chatId: string) => void;
  readonly onDelete: (chatId: string) => void;
}

export function AgentChatList({ chat: { chats, chatId }, onOpen, onDelete }: AgentChatListProps) {
  const menus = useMenus();
  const { view } = text.agent;
  // The hook above has to stay before this return, since hooks must run in the same order whether
  // or not there are chats.
  if (chats.length === 0) return <div className="agent-scroll agent-empty">{view.noChats}</div>;
  const openMenu = (event: MouseEvent, id: string) => {
    // Keeps the browser's own context menu from opening as well.
    event.preventDefault();
    const place = { x: event.clientX, y: event.clientY };
    // A menu closed without a choice must delete nothing, so onDelete runs only for a chosen id.
    void menus.menu([{ id: 'delete', label: view.deleteChat }], place, (chosen) => chosen && onDelete(id));
  };
  return (
    <div className="agent-scroll agent-chat-list" role="list">
      {chats.map(({ id, title, preview, updatedAt }) => (
        <div key={id} role="listitem">
          <button
            type="button"
            className={`agent-chat-row${id === chatId ? ' is-open' : ''}`}
            aria-current={id === chatId || undefined}
            data-info-title={view.chat.title}
            data-info={view.chat.info}
            data-info-keys={encodeInfoRows(view.chat.rows)}
            onClick={() => onOpen(id)}
            onContextMenu={(event) => openMenu(event, id)}
          >
            <b className="agent-chat-title author-words">{title}</b>
            <span className="agent-chat-meta">
              <span className="agent-chat-preview author-words">{preview}</span>
              <time dateTime={new Date(updatedAt).toISOString()}>{chatTime(updatedAt)}</time>
            </span>
          </button>
        </div>
      ))}
    </div>
  );
}

/** Today the hour tells enough, and this year the day. */
function chatTime(time: number): string {
  // The calendar day counts, not the hours between: at 00:10, a chat from 23:50 the evening before
  // gets month and day.
  const [then, now] = [new Date(time), new Date()];
  // The styles and the single fields stay in separate branches, as Intl.DateTimeFormat throws when
  // they are mixed.
  const form: Intl.DateTimeFormatOptions =
    then.toDateString() === now.toDateString()
      ? { timeStyle: 'short' }
      : then.getFullYear() === now.getFullYear()
        ? { month: 'short', day: 'numeric' }
        : { dateStyle: 'medium' };
  return new Intl.DateTimeFormat(text.language, form).format(then);
}
