/**
 * The agent in the editor. Each open presentation has one chat in its window, and a turn of it runs beside the author, who
 * may stop it, answer its questions, and take back all that it changed. The chats of a presentation are kept on this
 * computer.
 *
 * Everything is found by the presentation's session and not by its window's page: a window that crashed comes back with
 * another page, and its turn goes on.
 */
import type { Page } from '@velmora/shell/desktop-shell';
import type {
  AgentChatChoice,
  AgentChatNews,
  AgentChatRequest,
  AgentChatState,
  AgentCostAnswer,
  AgentTurnChoice,
} from '../../shared/contracts/agent-chat.ts';
import type { SessionRequest } from '../../shared/contracts/runtime.ts';
import type { PresentationRuntime } from '../runtime/presentation-runtime.ts';
import type { WindowRuntimes } from '../runtime/window-runtimes.ts';
import { type ChatServices, SessionChat } from './session-chat.ts';

export interface AgentChatServices extends Omit<ChatServices, 'publish' | 'window'> {
  readonly runtimes: Pick<WindowRuntimes, 'sessionOf' | 'pageShowing'>;
  readonly publish: (page: Page, news: AgentChatNews) => void;
}

export class AgentChats {
  readonly #services: AgentChatServices;
  readonly #chats = new Map<string, SessionChat>();
  /** Turns whose presentation has closed. They are still being saved. */
  readonly #ending = new Set<Promise<void>>();

  constructor(services: AgentChatServices) {
    this.#services = services;
  }

  async snapshot(page: Page, request: SessionRequest): Promise<AgentChatState> {
    return (await this.#chatOf(page, request)).publish();
  }

  async send(page: Page, request: AgentChatRequest): Promise<AgentChatState> {
    const { attachments, ...asked } = request;
    const pictures = attachments.map(({ data, ...record }) => ({ ...record, bytes: Buffer.from(data, 'base64') }));
    return (await this.#chatOf(page, request)).send(asked, pictures);
  }

  async stop(page: Page, request: SessionRequest): Promise<void> {
    (await this.#chatOf(page, request)).stop();
  }

  async newChat(page: Page, request: SessionRequest): Promise<AgentChatState> {
    return (await this.#chatOf(page, request)).newChat();
  }

  async open(page: Page, request: AgentChatChoice): Promise<AgentChatState> {
    return (await this.#chatOf(page, request)).open(request.chatId);
  }

  async delete(page: Page, request: AgentChatChoice): Promise<AgentChatState> {
    return (await this.#chatOf(page, request)).delete(request.chatId);
  }

  async undoTurn(page: Page, request: AgentTurnChoice): Promise<AgentChatState & { readonly sequence: number }> {
    return (await this.#chatOf(page, request)).undoTurn(request.turnId);
  }

  async retry(page: Page, request: AgentTurnChoice): Promise<AgentChatState> {
    return (await this.#chatOf(page, request)).retry(request.turnId);
  }

  async answerCost(page: Page, { costId, allowed, ...request }: AgentCostAnswer): Promise<void> {
    (await this.#chatOf(page, request)).answerCost(costId, allowed);
  }

  /** Keys, models or the choice among them are others now. */
  modelsChanged(): void {
    for (const chat of this.#chats.values()) chat.lookUpModel();
  }

  /** The presentation has closed: nobody is asked or paid for it any more. */
  release({ sessionId }: Pick<PresentationRuntime, 'sessionId'>): void {
    const chat = this.#chats.get(sessionId);
    if (!chat) return;
    this.#chats.delete(sessionId);
    const ending = chat.release().finally(() => this.#ending.delete(ending));
    this.#ending.add(ending);
  }

  /** Settles when all that was said is saved. The application ends without what takes longer than this many milliseconds. */
  async saved(patience = 3000): Promise<void> {
    const late = new Promise<void>((settle) => setTimeout(settle, patience).unref());
    await Promise.race([Promise.allSettled(this.#ending), late]);
  }

  async #chatOf(page: Page, request: SessionRequest): Promise<SessionChat> {
    const { runtimes, publish, ...services } = this.#services;
    const runtime = runtimes.sessionOf(page, request);
    const { sessionId } = runtime;
    let chat = this.#chats.get(sessionId);
    if (!chat) {
      const shown = () => runtimes.pageShowing(runtime);
      chat = new SessionChat(runtime, {
        ...services,
        window: () => shown()?.id,
        publish: (news) => {
          const to = shown();
          if (to) publish(to, news);
        },
      });
      this.#chats.set(sessionId, chat);
    }
    await chat.listed;
    return chat;
  }
}
