/** The agent in the sidebar and beside the selection: what its author asks there, and what he does about the answers. */
import { sameData } from '@velmora/core/base/data/plain-data';
import { withAgentChatNews } from '../../../shared/agent-chat-news.ts';
import type { AgentChatNews, AgentChatState, AgentCostAnswer } from '../../../shared/contracts/agent-chat.ts';
import { editorSessions } from '../../kit/editor-sessions.ts';
import { failureSentence } from '../../session/failure-sentences.ts';
import { showNotice } from '../../session/notices.ts';
import { type AgentSubject, withoutChips } from '../plans/agent-subject.ts';
import {
  agentNow,
  agentStore,
  type ComposerPlace,
  type ComposerState,
  EMPTY_COMPOSER,
  INITIAL_AGENT,
  removedChips,
  shownSubject,
} from '../state/agent-chat.ts';
import { canvasSlot } from '../state/canvas-slots.ts';
import { agentBridge, runtimeNow, windowSession } from '../state/editor-page.ts';
import { editorSettings } from '../state/editor-settings.ts';
import { editorUi, setEditorUi } from '../state/editor-ui-store.ts';
import { viewNow, viewStore } from '../state/view-store.ts';
import { attachPictures } from './agent-pictures.ts';
import { giveKeysToWork } from './command-panels.ts';

// Showing it

const isAgentShown = (): boolean =>
  viewNow().slidesVisible && viewNow().sidebarView === 'agent' && !editorUi().lightTable;

export function toggleAgent(): void {
  if (!isAgentShown()) return revealAgent();
  viewStore.setState({ sidebarView: viewNow().viewBeforeAgent });
  giveKeysToWork();
}

function revealAgent(): void {
  viewStore.setState({ sidebarView: 'agent', slidesVisible: true });
  setEditorUi({ lightTable: false });
  agentStore.setState(({ revealRequest }) => ({ revealRequest: revealRequest + 1 }));
}

/** Beside what is selected. Without a selection the pane takes the request. */
export function askAgent(): void {
  const ask = shownSubject(runtimeNow());
  if (ask.objectIds.length === 0 || !canvasSlot('viewport')?.selection()) return revealAgent();
  agentStore.setState({ ask });
  void readAgentChat();
}

export function closeAsk(): void {
  if (!agentNow().ask) return;
  agentStore.setState({ ask: null });
  giveKeysToWork();
}

// Requests

/** Sends what is typed there. It stays when the host refuses it. */
export async function sendRequest(place: ComposerPlace, subject: AgentSubject): Promise<void> {
  const composer = agentNow().composers[place];
  const { draft, pictures } = composer;
  if (draft.trim() === '') return;
  const attachments = pictures.map(({ name, mimeType, data }) => ({ name, mimeType, data }));
  const isSent = await send(draft, withoutChips(subject, removedChips(composer, subject)), attachments);
  if (!isSent) return;
  for (const { url } of pictures) URL.revokeObjectURL(url);
  agentStore.setState(({ composers }) => ({
    composers: { ...composers, [place]: withoutSent(composers[place], composer) },
  }));
  if (place === 'pane' || agentNow().ask !== subject) return; // its author has closed the box and gone on
  agentStore.setState({ ask: null });
  revealAgent();
}

/** What was written while the request was on its way stays. */
function withoutSent(now: ComposerState, sent: ComposerState): ComposerState {
  if (now === sent) return EMPTY_COMPOSER;
  const draft = now.draft.startsWith(sent.draft) ? now.draft.slice(sent.draft.length).trimStart() : now.draft;
  return { ...now, draft, pictures: now.pictures.filter((each) => !sent.pictures.includes(each)) };
}

/** A reply that was offered, about what the author looks at now. */
export const sendReply = (words: string): Promise<boolean> => send(words, shownSubject(runtimeNow()), []);

async function send(
  words: string,
  { labels: contextLabels, ...context }: AgentSubject,
  attachments: Parameters<ReturnType<typeof agentBridge>['agentChatSend']>[0]['attachments'],
): Promise<boolean> {
  if (agentNow().sending || !editorSessions.prepareForChange()) return false;
  agentStore.setState({ sending: true });
  const sent = await withChat(async (sessionId) => {
    await windowSession().runtime.settle(); // the agent reads what the author sees
    return agentBridge().agentChatSend({ sessionId, text: words, context, contextLabels, attachments });
  });
  agentStore.setState({ sending: false });
  return sent;
}

export async function retryTurn(turnId: string): Promise<void> {
  if (!editorSessions.prepareForChange()) return;
  await withChat((sessionId) => agentBridge().agentChatRetry({ sessionId, turnId }));
}

/** Comes after all that the author has done before, which then stands in its way. */
export async function undoTurn(turnId: string): Promise<void> {
  if (!editorSessions.prepareForChange()) return;
  await withChat((sessionId) =>
    windowSession().runtime.command(() => agentBridge().agentChatUndo({ sessionId, turnId })),
  );
}

export const stopTurn = () => withChat((sessionId) => agentBridge().agentChatStop({ sessionId }));

export const answerCost = (answer: Omit<AgentCostAnswer, 'sessionId'>) =>
  withChat((sessionId) => agentBridge().agentChatAnswerCost({ sessionId, ...answer }));

export async function choosePictures(place: ComposerPlace): Promise<void> {
  await withChat(async (sessionId) => {
    const chosen = await agentBridge().chooseAgentPictures({ sessionId });
    const files = chosen.map(({ name, mimeType, bytes }) => new File([bytes as BlobPart], name, { type: mimeType }));
    await attachPictures(place, files, sessionId);
  });
}

// Chats

export const newChat = () => withChat((sessionId) => agentBridge().agentChatNew({ sessionId }));
export const openChat = (chatId: string) => withChat((sessionId) => agentBridge().agentChatOpen({ sessionId, chatId }));
export const deleteChat = (chatId: string) =>
  withChat((sessionId) => agentBridge().agentChatDelete({ sessionId, chatId }));
export const readAgentChat = () => withChat((sessionId) => agentBridge().agentChatState({ sessionId }));

/** Asks the host, and takes the chat that it answers with. @returns false when that failed, as its author has been told */
async function withChat(ask: (sessionId: string) => Promise<AgentChatState | null | void>): Promise<boolean> {
  const sessionId = runtimeNow().snapshot?.sessionId;
  if (sessionId === undefined) return false;
  try {
    const chat = await ask(sessionId);
    if (chat) takeChat(chat);
    return true;
  } catch (error) {
    showNotice(failureSentence(error, runtimeNow().snapshot), 'transient', { failure: true });
    return false;
  }
}

/** What is as before stays the very same record, and isn't drawn anew. */
function takeChat(chat: AgentChatState): void {
  const { chat: before } = agentNow();
  if (chat.sessionId !== runtimeNow().snapshot?.sessionId || chat.revision < (before?.revision ?? 0)) return;
  const known = new Map(before?.turns.map((turn) => [turn.id, turn]));
  const kept = <Value>(value: Value, old: Value | undefined): Value =>
    old !== undefined && sameData(value, old) ? old : value;
  const turns = chat.turns.map((turn) => kept(turn, known.get(turn.id)));
  agentStore.setState({ chat: { ...chat, turns, working: kept(chat.working, before?.working) } });
}

/** Whoever missed something asks for all of it. */
function takeNews(news: AgentChatNews): void {
  const { chat } = agentNow();
  if (news.sessionId !== runtimeNow().snapshot?.sessionId) return;
  if (chat?.revision === news.after) takeChat(withAgentChatNews(chat, news));
  else if (!chat || chat.revision < news.after) void readAgentChat();
}

/** What is written for one presentation isn't sent for another. */
export function followAgentChat(): () => void {
  const leaveHidden = ({ showAiTools }: { readonly showAiTools: boolean }): void => {
    if (!showAiTools && viewNow().sidebarView === 'agent') {
      viewStore.setState({ sidebarView: viewNow().viewBeforeAgent });
    }
  };
  const ends = [
    agentBridge().onAgentChat(takeNews),
    editorSettings.subscribe(leaveHidden),
    windowSession().runtime.subscribe(({ snapshot }, before) => {
      if (snapshot?.sessionId !== before.snapshot?.sessionId) agentStore.setState(INITIAL_AGENT, true);
    }),
  ];
  return () => {
    for (const end of ends) end();
  };
}
