/**
 * The open presentation of a window, and everything that changes it. There is one for each page.
 *
 * Readers subscribe to the state and compare by identity: whatever a publication leaves as it was is the same object as
 * before. Changes run one after the other, each once the window shows the outcome of the one before. So an edit is
 * planned on what its author sees, however fast the next one follows.
 */
import { type CompositeSelection, normalizeCompositeSelection } from '@velmora/core/edits/selection';
import { sameData } from '@velmora/core/base/data/plain-data';
import type { ObjectInput, OperationRecord } from '@velmora/core/edits/operations';
import { text } from '@velmora/core/interface/text/current-text';
import { objectsInReadingOrder } from '@velmora/core/scene/words/plain-text';
import { createStore } from 'zustand/vanilla';
import type {
  CommandResult,
  HistoryAnswer,
  HistoryRequest,
  LostWords,
  LostWordsAnswer,
  OperationRequest,
} from '../../shared/contracts/runtime-edits.ts';
import type { CloseAnswer, HeldWords, OpenAnswer, SaveAnswer, TextMeasure } from '../../shared/contracts/runtime.ts';
import type { RuntimeSnapshot } from '../../shared/contracts/runtime-snapshot.ts';
import { LOCAL_EDITING } from '../../shared/folder-editing-notice.ts';
import { DocumentMirror } from './document-mirror.ts';
import { type CommitEdits, FlushResponder } from './flush-responder.ts';
import { selectableSlides } from '../../shared/selectable-slides.ts';
import { LocalSelection } from './local-selection.ts';
import { PublicationReceiver } from './publications.ts';
import { CLOSED_STATE, type RuntimeState, type RuntimeStateStore } from './runtime-state.ts';
import type { SessionPort } from './session-port.ts';
import { DocumentUpdateQueue, type FencedJobOptions } from './update-queue.ts';
import { WindowTextSizes } from './window-text-sizes.ts';

/** What an undo or redo is about, beside what the window shows. */
type HistoryAim = Pick<HistoryRequest, 'words' | 'step'>;

/** How often an edit is planned anew when others are faster. */
const MOST_TRIES = 5;

/** Makes the operation when its turn comes, from the presentation as it is then. Null: there is nothing to do. */
export type OperationProducer = (snapshot: RuntimeSnapshot) => OperationRecord | null | Promise<OperationRecord | null>;

export interface MutateOptions extends Partial<Omit<OperationRequest, 'sessionId' | 'operation'>> {
  /** The edit is about these slides as they were at its turn: when somebody changes them first, it is planned anew. */
  readonly unchangedAtTurn?: readonly string[] | undefined;
}

export type SelectionChange = CompositeSelection | ((current: CompositeSelection) => CompositeSelection);

export type SelectionAnswer =
  | { readonly status: 'selected' }
  | { readonly status: 'refused'; readonly message: string };

/** An answer that tells which publication shows what it did. */
interface Numbered {
  readonly sequence: number;
}

export class RuntimeStore implements Omit<RuntimeStateStore, 'setState'> {
  readonly #port: SessionPort;
  readonly #state: RuntimeStateStore = createStore<RuntimeState>(() => CLOSED_STATE);
  readonly #selection = new LocalSelection();
  readonly #receiver: PublicationReceiver;
  readonly #flushes: FlushResponder;
  readonly #unsubscribe: readonly (() => void)[];
  readonly queue: DocumentUpdateQueue;
  readonly mirror: DocumentMirror;
  readonly textSizes = new WindowTextSizes();
  /** An edit, an undo or a redo of this window is at its turn. */
  isEditing = false;

  constructor(port: SessionPort) {
    this.#port = port;
    this.queue = new DocumentUpdateQueue(port, this.#state, (session, sequence) => this.published(session, sequence));
    const readingOrder = (slideId: string): readonly string[] => {
      const slide = this.getState().snapshot?.document.presentation.slides.find(({ id }) => id === slideId);
      return slide ? objectsInReadingOrder(slide).map(({ id }) => id) : [];
    };
    this.mirror = new DocumentMirror({ port, queue: this.queue, readingOrder });
    this.#receiver = new PublicationReceiver({
      port,
      store: this.#state,
      measurer: this.textSizes,
      selection: this.#selection,
    });
    const document = (): number => this.mirror.document;
    this.#flushes = new FlushResponder({ port, store: this.#state, queue: this.queue, document });
    this.#unsubscribe = [
      port.onRuntimeSnapshot((wire) => void this.#receiver.accept(wire)),
      port.onRuntimeFolderEditing(({ sessionId, state }) => {
        if (sessionId === this.#sessionId) this.#state.setState({ folderEditing: state });
      }),
    ];
  }

  readonly getState = (): RuntimeState => this.#state.getState();
  readonly getInitialState = (): RuntimeState => this.#state.getInitialState();
  readonly subscribe: RuntimeStateStore['subscribe'] = (listener) => this.#state.subscribe(listener);

  get commandsWaiting(): boolean {
    return this.queue.commandsWaiting;
  }

  get #sessionId(): string | undefined {
    return this.getState().snapshot?.sessionId;
  }

  // Opening and closing

  /** Opens the presentation instead of the one that is open. It can be seen before its words can be edited. */
  async open(root: string): Promise<void> {
    this.#state.setState({ opening: true });
    let early: string | undefined;
    const opened = this.#port.runtimeOpen({ root }).then(
      (answer) => this.#begin(answer),
      (error: unknown) => {
        if (early !== undefined) this.#ended(early);
        throw error;
      },
    );
    const stop = this.#port.onRuntimeOpening((opening) => {
      early = this.#begin(opening);
      // What the author does from now on waits for the whole presentation: it is planned on that.
      void this.queue.enqueue(() => opened.catch(() => undefined));
    });
    try {
      await this.mirror.start(await opened);
    } finally {
      stop();
      this.#state.setState({ opening: false });
    }
  }

  /** @returns the session */
  #begin({ snapshot, fileKey, folderEditing = LOCAL_EDITING }: OpenAnswer): string {
    // The host has closed what was open before.
    if (this.#sessionId !== undefined && this.#sessionId !== snapshot.sessionId) this.#ended(this.#sessionId);
    this.#state.setState({ fileKey, folderEditing, opening: true });
    this.#receiver.install(snapshot);
    return snapshot.sessionId;
  }

  /** Null when there was nothing to close. A presentation that can't be closed stays open. */
  async close(discard = false): Promise<CloseAnswer | null> {
    const job = async (): Promise<CloseAnswer | null> => {
      const sessionId = this.mirror.sessionId ?? this.#sessionId;
      if (sessionId === undefined) return null;
      const answer = await this.#port.runtimeClose({ sessionId, ...(discard && { discard }) });
      if (answer.status === 'closed') this.#ended(sessionId);
      return answer;
    };
    return this.queue.enqueueFenced(job, { discardPending: discard });
  }

  #ended(sessionId: string): void {
    this.#flushes.forget();
    if (this.mirror.sessionId !== undefined && this.mirror.sessionId !== sessionId) {
      this.#state.setState({ inputPausedReason: null });
      return;
    }
    this.mirror.stop();
    this.queue.restart();
    this.#receiver.forget();
    this.#selection.forget();
    this.#state.setState(CLOSED_STATE);
  }

  /** The page goes. */
  dispose(): void {
    for (const end of this.#unsubscribe) end();
    this.mirror.stop();
  }

  bindFlush(commit: CommitEdits): () => void {
    return this.#flushes.bind(commit);
  }

  /** Whether input is taken: no save or closing waits, or this is what it waits for. */
  admitsEdits(): boolean {
    return this.#flushes.admits();
  }

  /** A save or a merge pauses input for a moment: what is asked for meanwhile waits for its end. */
  admitted(): Promise<void> {
    return this.#flushes.admitted();
  }

  save(): Promise<SaveAnswer | null> {
    return this.command(({ sessionId }) => this.#port.runtimeSave({ sessionId }));
  }

  // Edits

  /** Null when the producer had nothing to do, or the presentation is closed by now. */
  async mutate(produce: OperationProducer, options: MutateOptions = {}): Promise<CommandResult | null> {
    const { unchangedAtTurn, ...given } = options;
    return this.#inTurn(async (snapshot) => {
      const operation = await produce(snapshot);
      if (!operation) return null;
      const { sessionId, document } = snapshot;
      const { revision } = document;
      return this.#port.runtimeMutate({
        sessionId,
        operation,
        expectTheme: document.theme,
        ...(unchangedAtTurn && { unchangedSince: { revision, slides: unchangedAtTurn } }),
        ...given,
      });
    });
  }

  undo(from?: HistoryAim): Promise<HistoryAnswer | null> {
    return this.#turnHistory('runtimeUndo', from);
  }

  redo(from?: HistoryAim): Promise<HistoryAnswer | null> {
    return this.#turnHistory('runtimeRedo', from);
  }

  /** What becomes of words that somebody else has deleted. */
  async lostWords(words: LostWords): Promise<LostWordsAnswer | null> {
    const sessionId = this.getState().snapshot?.sessionId;
    return sessionId === undefined ? null : this.#port.runtimeLostWords({ sessionId, words });
  }

  /** Takes back all that was written under the id, as long as nothing else came after it. */
  cancelEdit(edit: string): Promise<HistoryAnswer | null> {
    return this.#inTurn(({ sessionId }) => this.#port.runtimeCancelEdit({ sessionId, edit }));
  }

  #turnHistory(direction: 'runtimeUndo' | 'runtimeRedo', from?: HistoryAim): Promise<HistoryAnswer | null> {
    const { undoStamp = 0, redoStamp = 0 } = this.getState().snapshot?.history ?? {};
    const shownStamp = Math.max(undoStamp, redoStamp); // what others do after the key isn't taken back
    return this.#inTurn(({ sessionId }) => this.#port[direction]({ sessionId, shownStamp, ...from }));
  }

  /** Runs a job of the lane until it isn't stale, and ends once the window shows its outcome. */
  #inTurn<Answer extends Numbered & { readonly status: string }>(
    ask: (snapshot: RuntimeSnapshot) => Promise<Answer | null>,
  ): Promise<Answer | null> {
    const seen = this.#snapshotAtTurn();
    const work = async (): Promise<Answer | null> => {
      let answer: Answer | null = null;
      for (let tries = 0; tries < MOST_TRIES; tries++) {
        const snapshot = seen();
        answer = snapshot && (await ask(snapshot));
        if (!snapshot || !answer) return null;
        const isShown = await this.published(snapshot.sessionId, answer.sequence);
        if (answer.status !== 'stale' || !isShown) return answer;
      }
      return answer;
    };
    const job = (): Promise<Answer | null> => {
      this.isEditing = true;
      return work().finally(() => (this.isEditing = false));
    };
    return this.queue.enqueueFenced(job, { readsDocument: true });
  }

  /** Asks the host for something that has to come after all edits before it. */
  command<Answer>(ask: (snapshot: RuntimeSnapshot) => Promise<Answer>): Promise<Answer | null> {
    const seen = this.#snapshotAtTurn();
    return this.queue.enqueueFenced(async () => {
      const snapshot = seen();
      if (!snapshot) return null;
      const answer = await ask(snapshot);
      const { sequence } = (answer ?? {}) as Partial<Numbered>;
      if (typeof sequence === 'number') await this.published(snapshot.sessionId, sequence);
      return answer;
    });
  }

  /**
   * Asks the host for something that comes after all edits before it, and holds up nothing behind it: the host may wait
   * for this window's edits before it answers.
   */
  async commandAside<Answer>(ask: (snapshot: RuntimeSnapshot) => Promise<Answer>): Promise<Answer | null> {
    const snapshot = await this.read((at) => at, {});
    const answer = snapshot && (await ask(snapshot));
    const { sequence } = (answer ?? {}) as Partial<Numbered>;
    if (snapshot && typeof sequence === 'number') await this.published(snapshot.sessionId, sequence);
    return answer;
  }

  /** Reads the presentation with all that was typed and asked for before. */
  read<Answer>(
    reader: (snapshot: RuntimeSnapshot) => Answer | Promise<Answer>,
    options: FencedJobOptions = { readsDocument: true },
  ): Promise<Answer | null> {
    const seen = this.#snapshotAtTurn();
    return this.queue.enqueueFenced(() => {
      const snapshot = seen();
      return snapshot ? reader(snapshot) : null;
    }, options);
  }

  /** For a job that is asked for now: the presentation as it is at its turn, but what is selected now. */
  #snapshotAtTurn(): () => RuntimeSnapshot | null {
    const { moment } = this.#selection;
    return () => {
      const { snapshot } = this.getState();
      const document = snapshot && this.#selection.at(moment, snapshot.document);
      return snapshot && document !== snapshot.document ? { ...snapshot, document: document! } : snapshot;
    };
  }

  /** Settles once the host has all that was typed and asked for. */
  settle(): Promise<void> {
    return this.queue.settle();
  }

  // The selection

  /** Selects at once. A refusal takes that back, unless something else was selected since. */
  async select(change: SelectionChange): Promise<SelectionAnswer> {
    const { snapshot } = this.getState();
    if (!snapshot) return { status: 'refused', message: text.presentationFolder.changedTryAgain };
    const { document, sessionId } = snapshot;
    const wanted = typeof change === 'function' ? change(document.selection) : change;
    const selection = normalizeCompositeSelection(selectableSlides(document.presentation.slides), wanted);
    if (sameData(selection, document.selection)) return { status: 'selected' };
    this.#selection.choose(selection, document.selection);
    this.#receiver.showAgain();
    let sequence: number | undefined;
    try {
      const answer = await this.queue.enqueue(async () => {
        return this.#sessionId === sessionId ? this.#port.runtimeSelect({ sessionId, selection }) : null;
      });
      sequence = answer?.sequence;
      return answer?.status === 'refused' ? answer : { status: 'selected' };
    } finally {
      if (this.#sessionId === sessionId) {
        this.#selection.answered(sequence);
        this.#receiver.showAgain();
      }
    }
  }

  /** The window has measured words that the host has drawn without knowing their size. */
  measureTextSizes(measures: readonly TextMeasure[]): void {
    const sessionId = this.#sessionId;
    if (sessionId === undefined) return;
    this.textSizes.take(measures);
    this.#receiver.showAgain();
    // The host measures them, too: nothing is lost when it has gone on by now.
    void this.#port.runtimeTextSizes({ sessionId, measures }).catch(() => undefined);
  }

  /** How high the rows of a table would be on the slide. Null when nobody can tell. */
  async tableRows(slideId: string, table: ObjectInput): Promise<readonly number[] | null> {
    const sessionId = this.#sessionId;
    if (sessionId === undefined) return null;
    return this.#port.runtimeTableRows({ sessionId, slideId, table }).catch(() => null);
  }

  /** Tells the host how much room the words take that are being typed, so that it needn't measure them with each key. */
  holdWords(words: HeldWords | null): void {
    const sessionId = this.#sessionId;
    if (sessionId !== undefined) void this.#port.runtimeHoldWords({ sessionId, words }).catch(() => undefined);
  }

  // Publications

  /** Settles with true once the window has the publication, and with false when the session ends before that. */
  published(sessionId: string, sequence: number): Promise<boolean> {
    const standing = ({ snapshot }: RuntimeState): boolean | undefined => {
      if (snapshot?.sessionId !== sessionId) return false;
      return snapshot.sequence >= sequence ? true : undefined;
    };
    const now = standing(this.getState());
    if (now !== undefined) return Promise.resolve(now);
    return new Promise((settle) => {
      const stop = this.subscribe((state) => {
        const answer = standing(state);
        if (answer === undefined) return;
        stop();
        settle(answer);
      });
    });
  }
}
