/**
 * The edits that one window makes to its open presentation. Each is one turn of the document: looked at, applied, and
 * kept as a named step of the window's history before anybody else's turn begins.
 */
import { isRecord, type PlainRecord } from '@velmora/core/base/data/plain-data';
import {
  PresentationNoChangeError,
  type PresentationIdEffects,
  type SkippedItem,
} from '@velmora/core/edits/operation-results';
import { batchMembers, type OperationRecord } from '@velmora/core/edits/operations';
import type { CompositeSelection } from '@velmora/core/edits/selection';
import { text } from '@velmora/core/interface/text/current-text';
import { AuthorError } from '@velmora/core/messages/author-message';
import { formatAuthorMessage } from '@velmora/core/messages/format-message';
import { PresentationRuntimeError } from '@velmora/core/messages/request-errors';
import type { ObjectRecord } from '@velmora/core/objects/records/object-record';
import type { LaidOutPair, ReadPair, ResolvedPresentation } from '@velmora/core/render/resolved-pair';
import { withTextSizes } from '@velmora/core/scene/measure/measured-slide';
import type { ResolvedTheme, ThemeMaster } from '@velmora/core/themes/records';
import { type CellsPlace, OUTSIDE_CHANGE } from '../../../shared/contracts/flush.ts';
import type { DocumentState } from '../../../shared/contracts/runtime.ts';
import type {
  DocumentUpdate,
  LostWords,
  LostWordsAnswer,
  OperationRequest,
} from '../../../shared/contracts/runtime-edits.ts';
import type { DocumentSnapshot, HistoryState } from '../../../shared/contracts/runtime-snapshot.ts';
import type { Transaction } from '../../../shared/document/crdt.ts';
import { isOfPeople, ORIGINS } from '../../../shared/document/origins.ts';
import { applyWindowUpdate } from '../../../shared/document/window-updates.ts';
import { operationStepName, textEditStepName } from '../../../shared/history-step-names.ts';
import type { DocumentHost, HostClosing } from '../../documents/document-host.ts';
import { followFirstWords } from '../../edits/follow-ups/first-words.ts';
import { followParagraphCues } from '../../edits/follow-ups/paragraph-cues.ts';
import type { OperationContext } from '../../edits/operation-run.ts';
import { type PlannedOperation, planOperation } from '../../edits/run-operation.ts';
import {
  type Direction,
  type HistoryChange,
  type HistoryOutcome,
  SessionHistory,
  type Standpoint,
  type StepRequest,
  type TurnableStep,
  type TurnedStep,
} from '../../history/session-history.ts';
import { bringingFiles, themeFileCopies } from '../../media/brought-files.ts';
import { withDuplicatedFiles } from '../../media/duplicated-files.ts';
import { withThemePictures } from '../theme-pictures.ts';
import { EmptiedWords } from './emptied-words.ts';
import { type FileEdit, FileSteps } from './file-steps.ts';
import { LaidOutDocument } from './laid-out-document.ts';
import { areWordsGone, keepLostWords, takeBack } from './lost-words.ts';
import { isAboutGone, isStale, revisionOf } from './revisions.ts';
import { WindowSelection } from './selection.ts';
import { SlideChanges } from './slide-changes.ts';
import { snapshotOf } from './snapshot.ts';
import { ThemeFollowing } from './theme-following.ts';
import { UnseenWords } from './unseen-words.ts';
import { WindowCopy, type WindowCopyListeners } from './window-copy.ts';

export interface SessionHooks extends WindowCopyListeners {
  /** Has the window finish what is being typed. Answers up to which update that is, or nothing when the window is gone. */
  readonly seal: (reason: string) => Promise<SealedInput | undefined>;
  /** Something in the snapshot changed. */
  readonly published: (snapshot: DocumentSnapshot) => void;
  /** Why nothing may be edited now. */
  readonly refusal?: () => string | undefined;
  /** A step was made. */
  readonly stepped?: () => void;
  /** What was measured of texts and tables when the slides were drawn last. */
  readonly textSizes?: () => NonNullable<OperationContext['textSizes']>;
  /** Slides may be laid out anew. What it gives is called once they were. */
  readonly layingAnew?: () => WordsLook | undefined;
  /** Failures that nobody waits for. */
  readonly report: (error: unknown) => void;
}

/** @param stands whether the change wasn't undone since */
export type WordsLook = (stands: () => boolean) => void;

export interface SealedInput {
  readonly document: number;
  readonly throughSequence: number;
  readonly openCell?: CellsPlace | undefined;
  readonly resume: () => void;
}

export type EditRequest = Omit<OperationRequest, 'sessionId'> &
  Pick<Partial<OperationContext>, 'landing'> &
  Pick<StepRequest, 'isOutside'>;

export type EditOutcome =
  | {
      readonly status: 'applied';
      readonly ordinal: number;
      readonly ids: PresentationIdEffects;
      readonly skipped: readonly SkippedItem[];
      readonly step?: string;
      readonly historyChange?: HistoryChange;
    }
  | { readonly status: 'no-change'; readonly skipped: readonly SkippedItem[] }
  | { readonly status: 'stale' };

/** What gives slides another theme, size or layout: in another size, too, a line can break elsewhere. */
const LAYING_ANEW: ReadonlySet<OperationRecord['type']> = new Set(['setTheme', 'rescaleSlides', 'setSlideLayout']);
const laysAnew = (operation: OperationRecord, { master }: ResolvedTheme): boolean =>
  batchMembers(operation).some(
    (each) => LAYING_ANEW.has(each.type) || (each.type === 'insertSlidePaste' && comesFromOther(each.paste, master)),
  );
/** Slides of another theme are pasted into layouts that they weren't made for. */
const comesFromOther = ({ master }: PlainRecord, { id }: ThemeMaster): boolean => isRecord(master) && master.id !== id;

export class EditingSession {
  readonly id: string;
  readonly host: DocumentHost;
  readonly #hooks: SessionHooks;
  #history: SessionHistory;
  readonly #document: LaidOutDocument;
  readonly #selection: WindowSelection;
  #snapshot: DocumentSnapshot;
  #published!: LaidOutPair;
  readonly #copy: WindowCopy;
  readonly #theme: ThemeFollowing;
  readonly #files: FileSteps;
  readonly #unseen: UnseenWords;
  readonly #emptied: EmptiedWords;
  readonly #changes: SlideChanges;
  /** The paragraph that is being typed may get an id. */
  #isRewriting = false;
  readonly #unsubscribe: readonly (() => void)[];

  static async open(host: DocumentHost, id: string, hooks: SessionHooks): Promise<EditingSession> {
    await LaidOutDocument.prepare(host);
    return new EditingSession(host, id, hooks);
  }

  private constructor(host: DocumentHost, id: string, hooks: SessionHooks) {
    this.id = id;
    this.host = host;
    this.#hooks = hooks;
    this.#copy = new WindowCopy(() => host.handles.doc, hooks);
    this.#theme = new ThemeFollowing({
      host,
      history: () => this.#history,
      textSizes: () => hooks.textSizes?.() ?? new Map(),
      report: hooks.report,
    });
    this.#document = new LaidOutDocument(host);
    this.#selection = new WindowSelection(this.presentation);
    this.#history = this.#newHistory();
    this.#files = new FileSteps({
      id,
      host,
      history: () => this.#history,
      theme: this.#theme,
      selection: this.#selection,
      presentation: () => this.presentation,
      context: (given) => this.#context(given),
      turnDocument: (...step) => this.#turned(() => this.#history.turn(...step)),
      assertThemeFree: () => this.assertThemeFree(),
      report: hooks.report,
    });
    this.#unseen = new UnseenWords({ host, history: () => this.#history, report: hooks.report });
    this.#emptied = new EmptiedWords({ host, isAt: (place) => this.#selection.isAt(place), report: hooks.report });
    this.#changes = new SlideChanges(host);
    this.#snapshot = this.#newSnapshot();
    this.#unsubscribe = [
      host.core.onUpdate((_, transaction) => {
        this.#changes.note(transaction);
        this.#emptied.note(transaction);
      }),
      host.core.onUpdate((update, transaction) => this.#tellCopies(update, transaction)),
      host.core.subscribe(() => {
        if (this.#files.isTurning) return;
        this.#theme.follow();
        this.publish();
      }),
    ];
    host.window.join({
      pause: (reason) => this.seal(reason),
      afterExternalChange: () => this.publish(),
      replaced: (isRelated) => this.#startAnew(isRelated),
    });
  }

  #newHistory(): SessionHistory {
    const { host } = this;
    return new SessionHistory({
      doc: host.handles.doc,
      session: this.id,
      document: () => host.core.document,
      selection: () => this.#selection.current,
      stepped: this.#hooks.stepped,
    });
  }

  /** The host has another document. Where that knows nothing of the one before, nothing can be undone in it. */
  #startAnew(isRelated: boolean): void {
    const before = this.#history;
    this.#history = this.#newHistory();
    if (isRelated) this.#history.goOnFrom(before, (change) => takeBack(this.host, change, this.id));
    before.destroy();
    this.#changes.startAnew();
    this.#emptied.follow();
    this.#copy.replace();
  }

  // What stands

  get snapshot(): DocumentSnapshot {
    return this.#snapshot;
  }

  /** What the snapshot shows, as drawings are made from it. */
  get published(): ReadPair {
    return this.#published;
  }

  /** The slides over their theme: unchanged ones are the very same records. */
  get pair(): LaidOutPair {
    return this.#document.pair;
  }

  get presentation(): ResolvedPresentation {
    return this.pair.presentation;
  }

  get root(): string {
    return this.host.folder.root;
  }

  get revision(): string {
    return revisionOf(this.host.core.ordinal, this.id);
  }

  /** Publishes what there is now. */
  publish(): void {
    this.#snapshot = this.#newSnapshot();
    this.#hooks.published(this.#snapshot);
  }

  #newSnapshot(): DocumentSnapshot {
    this.#published = this.pair;
    const { presentation, issues } = this.#published;
    this.#selection.follow(presentation);
    const selection = this.#selection.current;
    const { activeSlideId, objectIds } = selection;
    this.host.window.presence.stands({ slide: activeSlideId, objects: objectIds });
    return snapshotOf(this.host, {
      sessionId: this.id,
      revision: this.revision,
      ordinal: this.host.core.ordinal,
      history: this.#history.state,
      selection,
      presentation,
      issues,
    });
  }

  select(selection: CompositeSelection): void {
    if (this.#selection.choose(selection)) this.publish();
  }

  // Operations

  async mutate(request: EditRequest): Promise<EditOutcome> {
    // Other programs look at the slides that they change, and change many one by one.
    const isLaidAnew = !request.isOutside && laysAnew(request.operation, this.host.theme.resolved);
    const look = isLaidAnew ? this.#hooks.layingAnew?.() : undefined;
    const outcome = await this.#mutate(request);
    if (outcome.status === 'applied') look?.(() => this.#stands(outcome.step));
    return outcome;
  }

  #stands(step: string | undefined): boolean {
    return this.steps('undo').some(({ id }) => id === step);
  }

  async #mutate(request: EditRequest): Promise<EditOutcome> {
    const landing = await this.#theme.landingOf(request.operation);
    if (landing) this.assertThemeFree();
    return bringingFiles(this.host, async (bring) => {
      const copied = themeFileCopies(this.host, bring);
      const pictured = await withThemePictures(request.operation, copied);
      const operation = await withDuplicatedFiles(pictured, () => this.presentation.slides, copied);
      return this.host.lane.enqueue('content', () => {
        this.#assertEditable();
        if (isStale(request, this.host, this.#changes, this.id)) return this.#stale();
        return this.#apply({ ...request, operation, ...(landing && { landing }) });
      });
    });
  }

  /** The window plans it anew, on what there is now. */
  #stale(): EditOutcome {
    this.host.core.documentChanged();
    return { status: 'stale' };
  }

  /** What an operation would make of the slides, or why it can't be made. Nothing is written. */
  planned(operation: OperationRecord): PlannedOperation {
    return planOperation(this.host.handles, operation, this.#context({}));
  }

  #assertEditable(): void {
    const { refusal } = this;
    if (refusal !== undefined) throw new AuthorError(refusal);
  }

  /** Why nothing may be edited now. */
  get refusal(): string | undefined {
    return this.#folderRefusal ?? this.#hooks.refusal?.();
  }

  get #folderRefusal(): string | undefined {
    return this.host.access.viewingReason();
  }

  #apply(request: EditRequest): EditOutcome {
    const { core, handles } = this.host;
    const { operation, coalesceKey, edit, outlineSelections, keepsSelection, isOutside } = request;
    let planned: PlannedOperation;
    try {
      planned = planOperation(handles, operation, this.#context(request));
    } catch (error) {
      if (error instanceof PresentationNoChangeError) return { status: 'no-change', skipped: error.skipped };
      if (!isOutside && isAboutGone(handles, operation)) return this.#stale();
      throw error;
    }
    const name = request.stepName ?? this.#stepName(operation, request.step);
    const isLate = keepsSelection === true && !outlineSelections; // its author has gone on, unless that is the outline's
    const step = { name, key: coalesceKey, edit, outline: outlineSelections, isOutside, isLate };
    const recorded = this.#history.record(step, () => planned.apply());
    this.#theme.land();
    const { ids, skipped, selection } = recorded.result;
    if (!keepsSelection) this.#select(selection(this.#selection.current));
    this.#history.select(this.#selection.current);
    core.documentChanged();
    return {
      status: 'applied',
      ordinal: core.ordinal,
      ids,
      skipped,
      ...(recorded.step !== undefined && { step: recorded.step }),
      ...(recorded.change && { historyChange: recorded.change }),
    };
  }

  /** Of the slides as the edit has left them. */
  #select(selection: CompositeSelection): void {
    this.#selection.take(selection);
    this.#selection.follow(this.presentation);
  }

  /**
   * Takes back what a saved version says, as one step. The window may still show that version.
   *
   * @param prepare runs in the turn of the document. Gives what writes it, or nothing when there is nothing to write
   */
  restore(
    selection: CompositeSelection,
    prepare: () => Promise<(() => void) | undefined>,
  ): Promise<string | undefined> {
    return this.host.lane.enqueue('content', async () => {
      if (this.#folderRefusal !== undefined) throw new AuthorError(this.#folderRefusal);
      const write = await prepare();
      if (!write) return undefined;
      const { step } = this.#history.record({ name: text.presentationRuntime.history.restoreVersion }, write);
      this.#theme.land();
      this.#select(selection);
      this.#history.select(this.#selection.current);
      this.host.core.documentChanged();
      return step;
    });
  }

  /**
   * Takes in what another program wrote, as one step. The author's selection stays where it is.
   *
   * @param prepare runs in the turn of the document. Gives what writes it
   */
  takeWritten<Plan extends { readonly write: () => void }>(
    name: string,
    prepare: () => Promise<Plan>,
  ): Promise<{ readonly plan: Plan; readonly step?: string }> {
    return this.host.lane.enqueue('content', async () => {
      this.#assertEditable();
      const plan = await prepare();
      const { change, step } = this.#history.record({ name, isOutside: true }, plan.write);
      if (!change) return { plan };
      this.#theme.land();
      this.#selection.follow(this.presentation);
      this.#history.select(this.#selection.current);
      this.host.core.documentChanged();
      return { plan, ...(step !== undefined && { step }) };
    });
  }

  // Files

  /**
   * Changes files, and with them whatever names them: one step, or nothing at all.
   *
   * @param work does it, in a turn of its own. Nothing when there is nothing to do
   * @returns the step
   */
  changeFiles(work: () => Promise<FileEdit | undefined>): Promise<string | undefined> {
    return this.host.lane.enqueue('media', async () => {
      this.#assertEditable();
      await this.#writeThemeEdits();
      return this.#files.make(work);
    });
  }

  /** What changes files may be about those of the theme, and takes them as they are on disk. */
  async #writeThemeEdits(): Promise<void> {
    if (this.host.theme.pending.length > 0) await this.host.save();
  }

  /** The same, for files of themes. */
  async changeThemeFiles(work: () => Promise<FileEdit | undefined>): Promise<string | undefined> {
    this.assertThemeFree();
    const look = this.#hooks.layingAnew?.();
    let edit: FileEdit | undefined;
    const step = await this.changeFiles(async () => {
      this.assertThemeFree(); // somebody may have come in meanwhile
      edit = await work();
      return edit && { ...edit, isThemeEdit: true };
    });
    if (edit?.operation && !edit.isOutside && laysAnew(edit.operation, this.host.theme.resolved))
      look?.(() => this.#stands(step));
    return step;
  }

  /** While others have the presentation open, nobody can change what all slides stand on. */
  assertThemeFree(): void {
    const { themeRefusal } = this;
    if (themeRefusal !== undefined) throw new AuthorError(themeRefusal);
  }

  get themeRefusal(): string | undefined {
    const { access, theme } = this.host;
    if (this.refusal !== undefined) return this.refusal;
    if (theme.isAwaited) return formatAuthorMessage(text.authorMessages, theme.resolved.refusal!);
    return access.themeHeld() ? text.folderEditing.themeHeld : undefined;
  }

  #context({ textSizes: given, landing }: Pick<EditRequest, 'textSizes' | 'landing'>): OperationContext {
    const drawn = this.#hooks.textSizes?.();
    const textSizes = given ? withTextSizes(given, drawn) : drawn;
    return {
      origin: this.id,
      theme: this.host.theme.resolved,
      modelRig: (file) => this.host.rigs.rig(file),
      isArriving: (file) => this.host.rigs.isArriving(file),
      ...(textSizes && { textSizes }),
      ...(landing && { landing }),
    };
  }

  #stepName(operation: OperationRecord, kind: OperationRequest['step']): string {
    const objectsOf = (slideId: string): ReadonlyMap<string, ObjectRecord> | undefined => {
      const slide = this.presentation.slides.find(({ id }) => id === slideId);
      return slide && new Map(slide.objects.map((object) => [object.id, object]));
    };
    return operationStepName(operation, objectsOf, kind);
  }

  // Typing

  /** @returns the last update that was dealt with */
  async applyDocumentUpdate(update: Omit<DocumentUpdate, 'sessionId' | 'theme'>): Promise<number> {
    const type = (): boolean => {
      if (this.refusal !== undefined) return false;
      this.#type(update);
      return true;
    };
    return this.host.lane.enqueue('content', () => this.#copy.receive(update, type, this.#hooks.report));
  }

  #type({ update, coalesceKey, textStep, words }: Omit<DocumentUpdate, 'sessionId'>): void {
    const { core, handles } = this.host;
    if (words) this.#unseen.typed(words);
    if (words && areWordsGone(handles, words)) {
      this.#history.unseen(() => applyWindowUpdate(handles.doc, update, ORIGINS.historyMirror));
      this.#unseen.look();
      return;
    }
    // What else was typed since it was published changes nothing that matters here.
    const slide = words && this.#published.presentation?.slides.find(({ id }) => id === words.slideId);
    const followers = words
      ? [followFirstWords, followParagraphCues].map((follower) => follower(handles, words.objectId, slide))
      : [];
    const step = { name: textEditStepName(textStep), key: coalesceKey, isTyping: true };
    const { change } = this.#history.record(step, () => {
      applyWindowUpdate(handles.doc, update, ORIGINS.historyMirror);
      for (const follow of followers) if (follow) this.#followWords(follow);
    });
    if (change) core.documentChangedSoon();
  }

  /** What is typed stands, whether or not the animation of its paragraphs can follow. */
  #followWords(follow: (context: OperationContext) => void): void {
    this.#isRewriting = true;
    try {
      follow(this.#context({}));
    } catch (error) {
      this.#hooks.report(error);
    } finally {
      this.#isRewriting = false;
    }
  }

  get documentState(): DocumentState {
    return this.#copy.state;
  }

  /** Publishes all that was typed. */
  showTyping(): void {
    this.host.core.documentChanged();
  }

  /** The window edits words in this document from now on. */
  replaceCopy(above: number): void {
    this.#copy.replace(above);
  }

  #tellCopies(update: Uint8Array, { origin }: Transaction): void {
    if (origin === ORIGINS.historyMirror) return; // the copy that it comes from
    const own = this.#isRewriting ? 'words' : undefined;
    if (isOfPeople(origin)) this.#unseen.look();
    const from = origin === this.#history.origin ? 'history' : origin === this.id ? own : 'outside';
    this.#copy.updated(update, from);
  }

  // History

  undo(from?: Standpoint): Promise<HistoryOutcome> {
    return this.#turn('undo', from);
  }

  redo(from?: Standpoint): Promise<HistoryOutcome> {
    return this.#turn('redo', from);
  }

  /** What can be turned, the newest first. */
  steps(direction: Direction): readonly TurnableStep[] {
    return this.#history.steps(direction);
  }

  historyAt(from?: Standpoint): HistoryState {
    return this.#history.stateAt(from);
  }

  /** Somebody did something that what was undone here no longer fits. */
  discardRedo(): void {
    this.#history.discardRedo();
  }

  cancelEdit(edit: string): Promise<HistoryOutcome> {
    return this.host.lane.enqueue('content', () => this.#turned(() => this.#history.cancel(edit)));
  }

  async #turn(direction: Direction, from?: Standpoint): Promise<HistoryOutcome> {
    const turned = await this.host.lane.enqueue('content', () => {
      this.#assertEditable();
      if (this.#isGone(direction, from)) return { status: 'stale' } as const;
      const next = this.#history.next(direction, from);
      if (next?.changesTheme) this.assertThemeFree();
      if (next?.files || next?.changesTheme) return undefined; // files need a turn of their own
      return this.#turned(() => this.#history.turn(direction, from));
    });
    return turned ?? this.#turnWithFiles(direction, from);
  }

  #turnWithFiles(direction: Direction, from?: Standpoint): Promise<HistoryOutcome> {
    return this.host.lane.enqueue('media', async () => {
      this.#assertEditable();
      if (this.#isGone(direction, from)) return { status: 'stale' };
      await this.#writeThemeEdits();
      return this.#files.turn(direction, from);
    });
  }

  /** The step that whoever asked had in mind is gone. */
  #isGone(direction: Direction, from?: Standpoint): boolean {
    return from?.step !== undefined && this.#history.next(direction, from)?.id !== from.step;
  }

  #turned(turn: () => TurnedStep | undefined): HistoryOutcome {
    let turned: TurnedStep | undefined;
    try {
      turned = turn();
      this.#theme.land();
      if (turned?.isTurned) this.#selection.take(turned.selection);
    } finally {
      this.host.core.documentChanged(); // also when a step went that can't be turned
    }
    if (!turned) return { status: 'empty' };
    return turned.isTurned ? { status: 'applied', outline: turned.outline } : { status: 'skipped' };
  }

  /** The words in which the author was are gone, and he didn't delete them. */
  lostWords(words: LostWords): Promise<LostWordsAnswer> {
    this.#unseen.told(words);
    return this.host.lane.enqueue('content', async () => {
      const answer = await keepLostWords(this.host, this.#history, words, this.id);
      this.publish(); // Undo has a step more
      return answer;
    });
  }

  // Holding still

  /** Has the window finish what is being typed, and waits until all of it is here. */
  async seal(reason: string): Promise<() => void> {
    const sealed = await this.#hooks.seal(reason);
    if (!sealed) return () => undefined;
    const { document, throughSequence, resume } = sealed;
    if (!this.#copy.hasArrived(document, throughSequence)) {
      resume();
      throw new PresentationRuntimeError('conflict', text.presentationRuntime.windowUnresponsive);
    }
    return resume;
  }

  /** The table or chart in a cell of which the author types right now. A window that doesn't answer holds up nobody. */
  async openCell(): Promise<CellsPlace | undefined> {
    const sealed = await this.#hooks.seal(OUTSIDE_CHANGE).catch(() => undefined);
    sealed?.resume();
    return sealed?.openCell;
  }

  async close(options: { readonly discard?: boolean } = {}): Promise<HostClosing> {
    if (!options.discard) await this.#unseen.settle();
    const closing = await this.host.close(options);
    if (closing.status === 'blocked') return closing;
    for (const end of this.#unsubscribe) end();
    this.#history.destroy();
    return closing;
  }
}
