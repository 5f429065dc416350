/** The chat beside one open presentation: what its author does there, and the turn that runs. */
import { readFile } from 'node:fs/promises';
import type { ContentPart } from '@velmora/core/ai/chat-records';
import { isLocalChoice } from '@velmora/core/ai/model-choices/role-choices';
import { text } from '@velmora/core/interface/text/current-text';
import { AuthorError } from '@velmora/core/messages/author-message';
import { AgentError } from '@velmora/core/messages/request-errors';
import type { HiddenPages } from '@velmora/shell/desktop-shell';
import { agentChatNews, withAgentChatNews } from '../../shared/agent-chat-news.ts';
import type {
  AgentAttachmentRecord,
  AgentChatNews,
  AgentChatState,
  AgentChatSummary,
  AgentTurn,
  AgentTurnRequest,
} from '../../shared/contracts/agent-chat.ts';
import type { OrganizationPolicy } from '../../shared/contracts/settings.ts';
import type { ProviderAccess } from '../ai/chats/start-conversation.ts';
import type { AgentModel, ModelChoiceService } from '../ai/model-choice-service.ts';
import type { AgentRequest, AnswerRequest } from '../automation/dispatcher.ts';
import type { PresentationRuntime } from '../runtime/presentation-runtime.ts';
import { failureSentence } from '../windows/failure-words.ts';
import { answerTurn } from './answer-turn.ts';
import { asJpeg, type AttachedPicture, picturesForModel } from './attachments.ts';
import { type AgentChatStore, chatSummary } from './chat-store.ts';
import { OpenChat } from './open-chat.ts';
import { TurnRun } from './turn-run.ts';

/**
 * The chat reaches the rest of the app through these. `isQuitting` and `window` are functions, so
 * they answer for the moment they are called, not for when the chat was made.
 */
export interface ChatServices {
  readonly answer: AnswerRequest;
  readonly models: Pick<ModelChoiceService, 'agentModelFor' | 'imageKey' | 'meshyKey'>;
  readonly providers: ProviderAccess;
  readonly policy: Pick<OrganizationPolicy, 'cloudAi'>;
  readonly store: AgentChatStore;
  readonly hiddenPages: HiddenPages;
  readonly isQuitting: () => boolean;
  /** The window that shows the presentation now. */
  readonly window: () => number | undefined;
  readonly publish: (news: AgentChatNews) => void;
}

type Asked = Omit<AgentTurnRequest, 'attachments'>;

interface GivenPicture extends AttachedPicture {
  /** It lies in the chat's folder. */
  readonly isKept?: boolean;
}

/** Why a turn ends before its time. */
type Ending = 'stopped' | 'left' | 'closed';

/**
 * Serves as the abort reason of a turn, so whoever catches it can tell an ending by the author or
 * by closing from a real failure.
 */
class TurnEnded extends Error {
  readonly ending: Ending;
  constructor(ending: Ending) {
    super(`The turn was ${ending}`);
    this.ending = ending;
  }
}

/**
 * Exists from the moment `send` accepts a request, so it also covers the preparation before the
 * turn itself starts.
 */
interface Running {
  readonly stop: AbortController;
  /** Settles once the turn has ended and is saved. */
  readonly ended: Promise<void>;
  readonly end: () => void;
  /**
   * Missing while the request is still being prepared; `publish` then falls back to `NOTHING`.
   */
  turn?: TurnRun;
}

/** Streamed words don't reach the window more often, in milliseconds. */
const PUBLISHED_EVERY = 100;

/** Neither, when only the next request will tell. */
type KnownModel = Pick<AgentChatState, 'model' | 'notice'>;

const NOTHING: AgentChatState['working'] = [];

/**
 * What the window is taken to know before the first publication; the constructor adds the session
 * id.
 */
const UNTOLD: Omit<AgentChatState, 'sessionId'> = {
  revision: 0,
  chatId: null,
  turns: [],
  running: false,
  unkeptTurnId: null,
  model: null,
  notice: null,
  chats: [],
  working: NOTHING,
};

export class SessionChat {
  /** Settles when the saved chats are known. */
  readonly listed: Promise<void>;
  readonly #runtime: PresentationRuntime;
  readonly #services: ChatServices;
  readonly #unsubscribe: () => void;
  /**
   * Replaced as a whole when the author goes to another chat. Work in progress keeps its own
   * reference, so a late result lands in the chat it belongs to.
   */
  #chat = new OpenChat();
  #saved: readonly AgentChatSummary[] = [];
  #running: Running | undefined;
  /**
   * Keeps requests and a second undo out while steps are being undone, and keeps the history
   * subscription quiet.
   */
  #isUndoing = false;
  #model: KnownModel = { model: null, notice: null };
  #modelAsks = 0;
  /** How often the author went to another chat: only the last one that was chosen opens. */
  #choices = 0;
  /**
   * The tail of a queue of writes. Each link catches its own store failure, so one failed save
   * doesn't hold up the next, and waiting here means that the writes queued so far are done.
   */
  #saving = Promise.resolve();
  #publication: NodeJS.Timeout | undefined;
  /** What the window knows. */
  #told: AgentChatState;
  #isReleased = false;

  constructor(runtime: PresentationRuntime, services: ChatServices) {
    this.#runtime = runtime;
    this.#services = services;
    this.#told = { ...UNTOLD, sessionId: runtime.sessionId };
    let known = '';
    this.#unsubscribe = runtime.subscribe(({ history: { undoStamp, redoStamp } }) => {
      // Both stamps together tell whether the history moved. An event that leaves them as they
      // were is dropped here, before the step lists are built and compared.
      const stamps = `${undoStamp} ${redoStamp}`;
      if (stamps === known) return;
      known = stamps;
      // While a turn is being undone, the chat follows the history once at the end, in `undoTurn`,
      // rather than after each step.
      if (!this.#isUndoing && this.#followHistory()) this.publish();
    });
    this.lookUpModel();
    // Both outcomes are handled, so `listed` settles without rejecting even when the folder can't
    // be read.
    this.listed = services.store.list(this.#workspace).then(
      (saved) => void (this.#saved = saved),
      (error: unknown) => void failureSentence(error), // logs it; a new chat needs none of them
    );
  }

  /** The presentation's, which may have moved to another folder since. */
  get #workspace(): string {
    return this.#runtime.session.host.folder.key;
  }

  #changed = (): void => {
    // The first change starts the timer and later ones ride on it: changes after 0, 30 and 80 ms
    // go out together at about 100 ms. Restarting the timer instead would hold back the news as
    // long as words keep streaming.
    if (!this.#isReleased) this.#publication ??= setTimeout(() => this.publish(), PUBLISHED_EVERY);
  };

  /** Tells the window what is new. @returns all of it */
  publish(): AgentChatState {
    // A publication made at once takes the waiting one with it, since it sends the current state
    // anyway.
    clearTimeout(this.#publication);
    this.#publication = undefined;
    const { id, turns, unkept } = this.#chat;
    const news = agentChatNews(this.#told, {
      sessionId: this.#runtime.sessionId,
      chatId: id,
      turns,
      running: this.#running !== undefined,
      unkeptTurnId: unkept,
      ...this.#model,
      chats: this.#saved,
      working: this.#running?.turn?.working ?? NOTHING,
    });
    if (news) {
      // What was told moves on even after the release, when nothing is sent any more, so the
      // returned state stays complete.
      this.#told = withAgentChatNews(this.#told, news);
      if (!this.#isReleased) this.#services.publish(news);
    }
    return this.#told;
  }

  lookUpModel(): void {
    // Lookups may finish out of order. If the second is asked before the first has answered, the
    // first finds 2 where it holds 1, and is ignored.
    const ask = ++this.#modelAsks;
    const found = (model: KnownModel) => {
      if (ask !== this.#modelAsks) return;
      this.#model = model;
      this.publish();
    };
    void this.#services.models.agentModelFor().then(
      (model) => found('notice' in model ? { model: null, notice: model.notice } : knownModel(model)),
      (error: unknown) => {
        failureSentence(error); // logs what nobody expected; the next request tells
        found({ model: null, notice: null });
      },
    );
  }

  // What the author asks for

  async send(asked: Asked, pictures: readonly GivenPicture[]): Promise<AgentChatState> {
    // No `await` lies between this check and setting `#running`, so two requests sent at nearly
    // the same time can't both get through.
    if (this.#running || this.#isUndoing) throw new AuthorError(text.agent.busy);
    const request = { ...asked, text: asked.text.trim() };
    if (request.text === '') throw new AuthorError(text.agent.emptyRequest);
    const chat = this.#chat;
    const running = newRun();
    this.#running = running;
    this.#changed();
    // Remembered before the chat gets its name and id, so that a failed first request can take
    // them back.
    const isNew = chat.id === null;
    try {
      const model = await this.#services.models.agentModelFor();
      if ('notice' in model) throw new AuthorError(model.notice);
      this.#model = knownModel(model);
      const { provider } = model.selection;
      // Comes before the chat is named and its files are written: a picture that can't be prepared
      // leaves nothing in the store to clean up.
      const seen = await picturesForModel(this.#services.hiddenPages, provider, pictures);
      if (isNew) chat.name(request.text);
      const attachments = await this.#keep(chat.id!, pictures);
      // The steps before don't watch the signal here, so a stop during the preparation takes
      // effect at this point, before a turn exists.
      running.stop.signal.throwIfAborted();
      const turn = chat.start({ ...request, attachments });
      // Not awaited: the author gets the state back while the turn runs on. `#work` turns the
      // failure of an answer into the turn's status.
      void this.#work(chat, turn, model, seen, running);
    } catch (error) {
      // A chat that got its id in this attempt has no turn yet. Its folder is deleted, and without
      // an id `#save` passes it over and the next request names it anew.
      if (isNew && chat.id !== null) {
        await this.#services.store.delete(this.#workspace, chat.id).catch(failureSentence);
        chat.id = null;
      }
      this.#end(running);
      this.publish();
      // Three ways out: a real failure goes on to the caller, a stop by the author is no error and
      // returns the state, and leaving or closing tells that the chat was switched.
      if (!(error instanceof TurnEnded)) throw error;
      if (error.ending !== 'stopped') throw new AuthorError(text.agent.chatSwitched);
      return this.publish();
    }
    // Saves the turn as soon as it has started, so the request is written without waiting for the
    // answer.
    void this.#save(chat);
    return this.publish();
  }

  /** The pictures as the author gave them, under the names by which the chat knows them. */
  async #keep(chatId: string, pictures: readonly GivenPicture[]): Promise<readonly AgentAttachmentRecord[]> {
    const kept: AgentAttachmentRecord[] = [];
    for (const { name, mimeType, bytes, isKept } of pictures) {
      const { store } = this.#services;
      // A picture from `retry` already lies in the chat's folder and goes by its recorded name;
      // saving it again would make a second copy.
      const saved = isKept ? { name } : await store.saveAttachment(this.#workspace, chatId, name, bytes);
      kept.push({ name: saved.name, mimeType });
    }
    return kept;
  }

  stop(): void {
    // Only signals. The turn ends in `#work`, or in `send` if it is still being prepared, and is
    // running until then.
    this.#running?.stop.abort(new TurnEnded('stopped'));
  }

  answerCost(costId: string, allowed: boolean): void {
    this.#chat.allowance.answer(costId, allowed);
  }

  /** The same request again, as long as nothing came of it. */
  async retry(turnId: string): Promise<AgentChatState> {
    const { id, last } = this.#chat;
    const hasEnded = last?.status === 'failed' || last?.status === 'stopped';
    // The turn must be the last one, have failed or been stopped, and contain no change block.
    // Asking again after a change would apply the work on top of what already landed.
    const mayAsk = id !== null && last?.id === turnId && hasEnded && !last.blocks.some(({ kind }) => kind === 'change');
    if (!mayAsk) throw new Error('Only the latest turn, ended with nothing applied, is asked again');
    const { attachments, ...asked } = last.request;
    const pictures = await Promise.all(
      attachments.map(async (record) => {
        // All files are read before `send`, so a missing attachment is reported before a new
        // request begins.
        const path = await this.#services.store.attachmentPath(this.#workspace, id, record.name);
        if (path === undefined) throw new AuthorError(text.agent.attachmentGone(record.name));
        return { ...record, bytes: await readFile(path), isKept: true };
      }),
    );
    return this.send(asked, pictures);
  }

  // Chats

  async newChat(): Promise<AgentChatState> {
    // Taken before the first wait. If the author asks for a new chat (1) and then opens another
    // (2), the first call finds 2 after waiting and only returns the state.
    const choice = ++this.#choices;
    await this.#leave();
    if (choice !== this.#choices) return this.publish();
    this.#chat = new OpenChat();
    return this.publish();
  }

  async open(chatId: string): Promise<AgentChatState> {
    const choice = ++this.#choices;
    // The choice was counted already, so picking the chat that is open cancels an opening that
    // still loads.
    if (chatId === this.#chat.id) return this.publish();
    // A queued save may concern the very chat being opened; loading before it is written would
    // bring back older turns.
    await this.#saving;
    const saved = await this.#services.store.load(this.#workspace, chatId);
    if (choice !== this.#choices) return this.publish();
    // Checked before the open chat is left, so a chat that is gone doesn't end the running turn.
    if (!saved) throw new AuthorError(text.agent.chatGone);
    await this.#leave();
    if (choice !== this.#choices) return this.publish();
    this.#chat = new OpenChat(saved);
    return this.publish();
  }

  async delete(chatId: string): Promise<AgentChatState> {
    if (chatId === this.#chat.id) {
      // Comes before the id is cleared, because ending a turn saves its chat once more.
      await this.#leave();
      this.#chat.id = null; // nothing can save it again
      this.#chat = new OpenChat();
    }
    // A save still in the queue would otherwise write the chat again after its deletion.
    await this.#saving;
    await this.#services.store.delete(this.#workspace, chatId);
    this.#saved = this.#saved.filter(({ id }) => id !== chatId);
    return this.publish();
  }

  /** The open chat is left: its turn ends, and is saved with it. */
  async #leave(ending: Ending = 'left'): Promise<void> {
    // A loop, because another request may have begun by the time the wait is over. Aborting twice
    // does no harm: the first reason stays, so a turn that the author stopped remains stopped.
    while (this.#running) {
      this.#running.stop.abort(new TurnEnded(ending));
      await this.#running.ended;
    }
  }

  #save(chat: OpenChat): Promise<void> {
    // Read now and not when the queue gets there, so the id is kept even if the chat loses it in
    // the meantime.
    const { id, title, createdAt, turns, last } = chat;
    // Without an id or a turn there is nothing to write. The queue is returned all the same, so
    // that the caller waits for earlier saves.
    if (id === null || !last) return this.#saving;
    const saved = { id, title, createdAt, updatedAt: Date.now(), turns };
    this.#saving = this.#saving.then(async () => {
      try {
        await this.#services.store.save(this.#workspace, saved);
        // The chat moves to the front in place of its older entry: saving b in [a, b, c] gives [b,
        // a, c].
        this.#saved = [chatSummary(saved), ...this.#saved.filter((each) => each.id !== id)];
        chat.unkept = null;
      } catch (error) {
        process.stderr.write(`[agent] could not save the chat: ${String(error)}\n`);
        // Published as `unkeptTurnId` until a later save of this chat succeeds and clears it.
        chat.unkept = last.id;
      }
      this.#changed();
    });
    return this.#saving;
  }

  // A turn

  async #work(
    chat: OpenChat,
    turn: AgentTurn,
    model: AgentModel,
    pictures: readonly ContentPart[],
    running: Running,
  ): Promise<void> {
    const { providers, policy, store, models, hiddenPages } = this.#services;
    const { signal } = running.stop;
    const run = new TurnRun(chat, turn.id, signal, {
      runtime: this.#runtime,
      serve: this.#serve,
      pictureForModel: (picture) => asJpeg(hiddenPages, picture),
      attachmentPath: (name) => store.attachmentPath(this.#workspace, chat.id!, name),
      canPay: async (unit) => (await (unit === 'images' ? models.imageKey() : models.meshyKey())) !== undefined,
      changed: this.#changed,
      landed: () => void this.#save(chat),
    });
    // From here on `publish` can read what the run changed last.
    running.turn = run;
    try {
      const services = { runtime: this.#runtime, serve: this.#serve, providers, policy, hiddenPages };
      await answerTurn({ chat, turn, model, pictures, run, signal }, services);
    } catch (error) {
      // After an abort the reason counts, whatever error the interrupted work happened to throw.
      chat.change(turn.id, () => this.#failure(signal.aborted ? signal.reason : error));
    }
    chat.change(turn.id, () => ({ endedAt: Date.now() }));
    // The order matters: the undo state is brought up to date before the save, so that it is
    // written too, and the run ends after the save, because `#leave` takes `ended` to mean saved.
    this.#followHistory();
    await this.#save(chat);
    this.#end(running);
    this.publish();
  }

  #failure(error: unknown): Pick<AgentTurn, 'status' | 'error'> {
    // Stopped and left both count as stopped, without an error text. A closed presentation makes
    // the turn fail, with words that depend on whether the app is quitting.
    if (error instanceof TurnEnded && error.ending !== 'closed') return { status: 'stopped' };
    const { interrupted, closed } = text.agent;
    if (error instanceof TurnEnded) {
      return { status: 'failed', error: this.#services.isQuitting() ? interrupted : closed };
    }
    return { status: 'failed', error: failureSentence(error) };
  }

  #end(running: Running): void {
    // Clears the field only for its own run, but settles `ended` in either case, so nobody waits
    // for ever.
    if (this.#running === running) this.#running = undefined;
    running.end();
  }

  readonly #serve = (request: Pick<AgentRequest, 'method' | 'params' | 'signal' | 'follower'>): Promise<unknown> => {
    // Handed over as a function, so the window is looked up when the method asks for it; during a
    // long turn it may have changed.
    const target = () => {
      const window = this.#services.window();
      if (window === undefined) throw new AgentError('busy', 'The presentation’s window is opening anew. Try again.');
      return { root: this.#runtime.root, focused: true, window };
    };
    return this.#services.answer({ ...request, window: target });
  };

  // Undo

  /** @returns whether that says something new about a turn */
  #followHistory(): boolean {
    // Gives the chat the ids of the steps done, of those that can be undone next and of those
    // undone; from these it tells where its turns stand.
    const { session, undoableSteps } = this.#runtime;
    const idsOf = (steps: readonly { readonly id: string }[]) => steps.map(({ id }) => id);
    return this.#chat.follow({
      done: idsOf(session.steps('undo')),
      next: idsOf(undoableSteps),
      undone: idsOf(session.steps('redo')),
    });
  }

  async undoTurn(turnId: string): Promise<AgentChatState & { readonly sequence: number }> {
    const chat = this.#chat;
    // Brings the turn's undo state up to date first, so the check below doesn't rest on an older
    // history.
    if (!this.#running && !this.#isUndoing) this.#followHistory();
    if (this.#running || this.#isUndoing || chat.turn(turnId)?.undo !== 'available') {
      this.publish();
      throw new AuthorError(text.agent.undoUnavailable);
    }
    const steps = chat.standingSteps(turnId);
    let undone = 0;
    this.#isUndoing = true;
    try {
      for (const step of steps) {
        const { status } = await this.#runtime.undoStep(step);
        // Ends at the first step that is neither applied nor skipped. With three steps, a refusal
        // of the second leaves `undone` at 1 and reports a partial undo; a refusal of the first
        // leaves 0 and reports that undo is unavailable.
        if (status !== 'applied' && status !== 'skipped') break;
        chat.undid(turnId, step);
        undone++;
      }
    } finally {
      // Runs after a failure as well, so the steps that were undone are saved and shown, and the
      // chat accepts requests again.
      this.#isUndoing = false;
      this.#followHistory();
      void this.#save(chat);
      this.publish();
    }
    if (undone < steps.length) throw new AuthorError(text.agent[undone > 0 ? 'undoPartial' : 'undoUnavailable']);
    return { ...this.publish(), sequence: this.#runtime.snapshot.sequence };
  }

  /** The presentation has closed. Settles when its chat is saved. */
  async release(): Promise<void> {
    // Set first, so that the ending turn below starts no timer and sends nothing more to the
    // window. The chat is still saved.
    this.#isReleased = true;
    clearTimeout(this.#publication);
    this.#unsubscribe();
    await this.#leave('closed');
    await this.#saving;
  }
}

function newRun(): Running {
  let end = (): void => undefined;
  // A promise runs its function at once, so `end` is already the real one when the object is
  // returned.
  const ended = new Promise<void>((settle) => (end = settle));
  return { stop: new AbortController(), ended, end };
}

function knownModel({ choice, selection, reasoning }: AgentModel): KnownModel {
  const { models } = text.settings;
  const name = choice.label ?? selection.model;
  // The level is shown only for a choice that isn't local and a model that came with reasoning;
  // otherwise the label is the bare name.
  const level = isLocalChoice(choice) || reasoning === undefined ? undefined : choice.reasoning;
  const label = level ? models.choiceName(name, models.levels[level]) : name;
  return { model: { provider: choice.provider, label }, notice: null };
}
