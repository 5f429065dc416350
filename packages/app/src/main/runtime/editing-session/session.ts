/**
 * The edits that one window makes to its open presentation. Each is one turn of the document: looked at, applied, and
 * kept as a named step of the window's history before anybody else's turn begins.
 */
import {
  PresentationNoChangeError,
  type PresentationIdEffects,
  type SkippedItem,
} from '@velmora/core/edits/operation-results';
import type { OperationRecord } from '@velmora/core/edits/operations';
import {
  type CompositeSelection,
  EMPTY_SELECTION,
  normalizeCompositeSelection,
  onlySlide,
  type SelectableSlides,
} from '@velmora/core/edits/selection';
import { sameData } from '@velmora/core/base/data/plain-data';
import { drained, inSlices } from '@velmora/core/base/resumable';
import { text } from '@velmora/core/interface/text/current-text';
import { AuthorError } from '@velmora/core/messages/author-message';
import { PresentationRuntimeError } from '@velmora/core/messages/request-errors';
import type { ObjectRecord } from '@velmora/core/objects/records/object-record';
import { type PresentationPair, type ResolvedPresentation, resolvedPair } from '@velmora/core/render/resolved-pair';
import type { SelectedTheme } from '@velmora/core/themes/discovered';
import type { ResolvedTheme } from '@velmora/core/themes/records';
import type { DocumentState } from '../../../shared/contracts/runtime.ts';
import type { DocumentUpdate, OperationRequest } from '../../../shared/contracts/runtime-edits.ts';
import type { DocumentSnapshot } from '../../../shared/contracts/runtime-snapshot.ts';
import type { Transaction } from '../../../shared/document/crdt.ts';
import { rewriteFileReferences } from '../../../shared/document/file-references.ts';
import { ORIGINS } from '../../../shared/document/origins.ts';
import { applyWindowUpdate } from '../../../shared/document/window-updates.ts';
import { operationStepName, textEditStepName } from '../../../shared/history-step-names.ts';
import { selectableSlides } from '../../../shared/selectable-slides.ts';
import type { DocumentHost, HostClosing } from '../../documents/document-host.ts';
import type { SlideStepTurn } from '../../documents/theme-workspace.ts';
import { followParagraphCues } from '../../edits/follow-ups/paragraph-cues.ts';
import type { OperationContext } from '../../edits/operation-run.ts';
import { planOperation } from '../../edits/run-operation.ts';
import {
  type Direction,
  type FileChange,
  type HistoryChange,
  SessionHistory,
  StepRetiredError,
  type TurnedStep,
} from '../../history/session-history.ts';
import { bringingFiles, themeFileCopies } from '../../media/brought-files.ts';
import { withDuplicatedFiles } from '../../media/duplicated-files.ts';
import { withThemePictures } from '../theme-pictures.ts';
import { snapshotOf } from './snapshot.ts';
import { ThemeFollowing } from './theme-following.ts';
import { WindowCopy, type WindowCopyListeners } from './window-copy.ts';

export interface SessionHooks extends WindowCopyListeners {
  /** Has the window finish what is being typed. Answers up to which update that is, or nothing when the window is gone. */
  readonly seal: (reason: string, closes: boolean) => Promise<SealedInput | undefined>;
  /** Something in the snapshot changed. */
  readonly published: (snapshot: DocumentSnapshot) => void;
  /** Why nothing may be edited now. */
  readonly refusal?: () => string | undefined;
  /** A step was made. */
  readonly stepped?: () => void;
  /** What was measured of texts and tables when the slides were drawn last. */
  readonly textSizes?: () => NonNullable<OperationContext['textSizes']>;
  /** Failures that nobody waits for. */
  readonly report: (error: unknown) => void;
}

export interface SealedInput {
  readonly document: number;
  readonly throughSequence: number;
  readonly resume: () => void;
}

export type EditRequest = Omit<OperationRequest, 'sessionId'> & Pick<Partial<OperationContext>, 'landing'>;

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

export interface FileEdit {
  /** What the step is called. */
  readonly name: string;
  readonly files: FileChange;
  readonly isThemeEdit?: boolean;
  /** What becomes of slides. */
  readonly operation?: OperationRecord | null;
  /** Told what the operation made. That is selected then. */
  readonly made?: (ids: PresentationIdEffects) => void;
  /** Does what no operation says. */
  readonly write?: () => void;
  /** The theme that they have then. */
  readonly landing?: OperationContext['landing'];
  /** The new path of each file that the presentation names. */
  readonly rename?: (path: string) => string;
}

export type HistoryOutcome =
  | { readonly status: 'applied'; readonly outline: TurnedStep['outline'] }
  | { readonly status: 'skipped' | 'empty' | 'stale' };

export class EditingSession {
  readonly id: string;
  readonly host: DocumentHost;
  readonly #hooks: SessionHooks;
  #history: SessionHistory;
  #selection: CompositeSelection = EMPTY_SELECTION;
  /** The slides for which the selection was made. */
  #selectable: SelectableSlides;
  #resolved: ResolvedDocument | undefined;
  #snapshot: DocumentSnapshot;
  #published!: ResolvedDocument['pair'];
  readonly #copy: WindowCopy;
  readonly #theme: ThemeFollowing;
  /** The paragraph that is being typed may get an id. */
  #isRewriting = false;
  /** Files and document change together, and nobody sees the one without the other. */
  #isTurning = false;
  readonly #unsubscribe: readonly (() => void)[];

  /** Lays the slides over their theme in slices, since other presentations go on meanwhile. */
  static async open(host: DocumentHost, id: string, hooks: SessionHooks): Promise<EditingSession> {
    await inSlices(resolvedPair(documentPair(host), selectedTheme(host.theme.resolved)));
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
    this.#selectable = selectableSlides(this.presentation.slides);
    this.#selection = onlySlide(this.#selectable.slides[0]?.id ?? null);
    this.#history = this.#newHistory();
    this.#snapshot = this.#newSnapshot();
    this.#unsubscribe = [
      host.core.onUpdate((update, transaction) => this.#tellCopies(update, transaction)),
      host.core.subscribe(() => {
        if (this.#isTurning) return;
        this.#theme.follow();
        this.publish();
      }),
    ];
    host.window.join({
      pause: (reason) => this.seal(reason),
      afterExternalChange: () => this.publish(),
      replaced: () => this.#startAnew(),
    });
  }

  #newHistory(): SessionHistory {
    const { host } = this;
    return new SessionHistory({
      doc: host.handles.doc,
      session: this.id,
      document: () => host.core.document,
      selection: () => this.#selection,
      stepped: this.#hooks.stepped,
    });
  }

  /** The host has another document. What was done in the one before can't be undone in it. */
  #startAnew(): void {
    this.#history.destroy();
    this.#history = this.#newHistory();
    this.#copy.replace();
  }

  // What stands

  get snapshot(): DocumentSnapshot {
    return this.#snapshot;
  }

  /** What the snapshot shows, as drawings are made from it. */
  get published(): PresentationPair {
    return this.#published;
  }

  /** The slides over their theme: unchanged ones are the very same records. */
  get pair(): PresentationPair & { readonly presentation: ResolvedPresentation } {
    const { core, theme } = this.host;
    const known = this.#resolved;
    const isSame = known?.document === core.document && known.theme === theme.resolved && known.root === this.root;
    if (known && isSame && known.readIssues === core.readIssues) return known.pair;
    const pair = drained(
      resolvedPair(documentPair(this.host), selectedTheme(theme.resolved)),
    ) as ResolvedDocument['pair'];
    this.#resolved = {
      document: core.document,
      theme: theme.resolved,
      root: this.root,
      readIssues: core.readIssues,
      pair,
    };
    return pair;
  }

  get presentation(): ResolvedPresentation {
    return this.pair.presentation;
  }

  get root(): string {
    return this.host.folder.root;
  }

  /** Another one for each ordinal. */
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
    this.#follow(presentation);
    const { activeSlideId, objectIds } = this.#selection;
    this.host.window.presence.stands({ slide: activeSlideId, objects: objectIds });
    return snapshotOf(this.host, {
      sessionId: this.id,
      revision: this.revision,
      ordinal: this.host.core.ordinal,
      history: this.#history.state,
      selection: this.#selection,
      presentation,
      issues,
    });
  }

  // Selection

  select(selection: CompositeSelection): void {
    const next = normalizeCompositeSelection(this.#selectable, selection);
    if (sameData(next, this.#selection)) return;
    this.#selection = next;
    this.publish();
  }

  /** Slides and objects that are gone are no longer selected. */
  #follow({ slides }: ResolvedPresentation): void {
    const before = this.#selectable;
    this.#selectable = selectableSlides(slides);
    const next = normalizeCompositeSelection(this.#selectable, this.#selection, before);
    if (!sameData(next, this.#selection)) this.#selection = next;
  }

  // Operations

  async mutate(request: EditRequest): Promise<EditOutcome> {
    const landing = await this.#theme.landingOf(request.operation);
    if (landing) this.assertThemeFree();
    return bringingFiles(this.host, async (bring) => {
      const copied = themeFileCopies(this.host, bring);
      const pictured = await withThemePictures(request.operation, copied);
      const operation = await withDuplicatedFiles(pictured, () => this.presentation.slides, copied);
      return this.host.lane.enqueue('content', () => {
        this.#assertEditable();
        if (this.#isStale(request)) return { status: 'stale' };
        return this.#apply({ ...request, operation, ...(landing && { landing }) });
      });
    });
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

  #isStale({ expectSlides, expectTheme, unchangedSince }: EditRequest): boolean {
    const { core, theme } = this.host;
    if (expectTheme !== undefined && expectTheme !== theme.revision) return true;
    if (expectSlides && !core.slidesAsExpected(expectSlides)) return true;
    if (!unchangedSince) return false;
    const ordinal = ordinalOf(unchangedSince.revision, this.id);
    return ordinal === undefined || unchangedSince.slides.some((id) => core.slideRevision(id) > ordinal);
  }

  #apply(request: EditRequest): EditOutcome {
    const { core, handles } = this.host;
    const { operation, coalesceKey, edit, outlineSelections, keepsSelection } = request;
    let planned: ReturnType<typeof planOperation>;
    try {
      planned = planOperation(handles, operation, this.#context(request));
    } catch (error) {
      if (error instanceof PresentationNoChangeError) return { status: 'no-change', skipped: error.skipped };
      throw error;
    }
    const name = request.stepName ?? this.#stepName(operation, request.step);
    const step = { name, key: coalesceKey, edit, outline: outlineSelections };
    const recorded = this.#history.record(step, () => planned.apply());
    this.#theme.land();
    const { ids, skipped, selection } = recorded.result;
    if (!keepsSelection) {
      this.#selection = selection(this.#selection);
      this.#follow(this.presentation);
    }
    this.#history.select(this.#selection);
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

  /**
   * Takes back what a saved version says, as one step. The window may still show that version.
   *
   * @param prepare runs in the turn of the document. Gives what writes it, or nothing when there is nothing to write
   */
  restore(selection: CompositeSelection, prepare: () => Promise<(() => void) | undefined>): Promise<boolean> {
    return this.host.lane.enqueue('content', async () => {
      if (this.#folderRefusal !== undefined) throw new AuthorError(this.#folderRefusal);
      const write = await prepare();
      if (!write) return false;
      this.#history.record({ name: text.presentationRuntime.history.restoreVersion }, write);
      this.#theme.land();
      this.#selection = selection;
      this.#follow(this.presentation);
      this.#history.select(this.#selection);
      this.host.core.documentChanged();
      return true;
    });
  }

  // Files

  /**
   * Changes files, and with them whatever names them: one step, or nothing at all.
   *
   * @param work does it, in a turn of its own. Nothing when there is nothing to do
   */
  changeFiles(work: () => Promise<FileEdit | undefined>): Promise<boolean> {
    return this.host.lane.enqueue('media', async () => {
      this.#assertEditable();
      if (this.host.theme.pending.length > 0) await this.host.save(); // the work may be about the theme's files
      return this.#together(async () => {
        const edit = await work();
        if (!edit) return false;
        const { files } = edit;
        try {
          const step = this.#recordFiles(edit);
          this.#theme.land();
          await this.#finish(files, { step, direction: 'redo' }, () => {
            this.#history.turn('undo');
            this.#history.drop('redo');
            this.#theme.land();
          });
        } catch (error) {
          await turnBack(files, 'undo').catch(this.#hooks.report);
          throw error;
        }
        this.#follow(this.presentation);
        this.#history.select(this.#selection);
        return true;
      });
    });
  }

  /** The same, for files of themes. */
  changeThemeFiles(work: () => Promise<FileEdit | undefined>): Promise<boolean> {
    this.assertThemeFree();
    return this.changeFiles(async () => {
      this.assertThemeFree(); // somebody may have come in meanwhile
      const edit = await work();
      return edit && { ...edit, isThemeEdit: true };
    });
  }

  /** While others have the presentation open, nobody can change what all slides stand on. */
  assertThemeFree(): void {
    const { themeRefusal } = this;
    if (themeRefusal !== undefined) throw new AuthorError(themeRefusal);
  }

  get themeRefusal(): string | undefined {
    return this.refusal ?? (this.host.access.themeHeld() ? text.folderEditing.themeHeld : undefined);
  }

  async #together<Result>(work: () => Promise<Result>): Promise<Result> {
    this.#isTurning = true;
    try {
      return await work();
    } finally {
      this.#isTurning = false;
      this.host.core.documentChanged();
    }
  }

  /** Theme files change with the document, whose slides have been laid out for them. */
  async #finish(files: FileChange | undefined, turn: SlideStepTurn, takeBack: () => void): Promise<void> {
    if (!files?.finish) return;
    try {
      await this.host.theme.changedBy(turn, async () => files.finish!(turn.direction));
      this.#theme.settle();
    } catch (error) {
      takeBack();
      throw error;
    }
  }

  #recordFiles({ name, files, isThemeEdit, operation, made, write, landing, rename }: FileEdit): string {
    const { handles } = this.host;
    const planned = operation && planOperation(handles, operation, this.#context(landing ? { landing } : {}));
    const { step, result: applied } = this.#history.record({ name, files, isThemeEdit }, () => {
      const outcome = planned?.apply();
      write?.();
      if (rename) rewriteFileReferences(handles, undefined, rename, this.id);
      return outcome;
    });
    if (made && applied) {
      made(applied.ids);
      this.#selection = applied.selection(this.#selection);
    }
    return step!; // files are a step by themselves
  }

  #context({ textSizes: given, landing }: Pick<EditRequest, 'textSizes' | 'landing'>): OperationContext {
    const drawn = this.#hooks.textSizes?.();
    const textSizes = given ? new Map([...(drawn ?? []), ...Object.entries(given)]) : drawn;
    return {
      origin: this.id,
      theme: this.host.theme.resolved,
      modelRig: (file) => this.host.rigs.rig(file),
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
    const slide = words && this.presentation.slides.find(({ id }) => id === words.slideId);
    const follow = words && followParagraphCues(handles, words.objectId, slide);
    const { change } = this.#history.record({ name: textEditStepName(textStep), key: coalesceKey }, () => {
      applyWindowUpdate(handles.doc, update, ORIGINS.historyMirror);
      if (follow) this.#followWords(follow);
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
    const from = origin === this.#history.origin ? 'history' : origin === this.id ? own : 'outside';
    this.#copy.updated(update, from);
  }

  // History

  undo(baseRevision?: string): Promise<HistoryOutcome> {
    return this.#turn('undo', baseRevision);
  }

  redo(baseRevision?: string): Promise<HistoryOutcome> {
    return this.#turn('redo', baseRevision);
  }

  /** Somebody did something that what was undone here no longer fits. */
  discardRedo(): void {
    this.#history.discardRedo();
  }

  cancelEdit(edit: string): Promise<HistoryOutcome> {
    return this.host.lane.enqueue('content', () => this.#turned(() => this.#history.cancel(edit)));
  }

  async #turn(direction: Direction, baseRevision: string | undefined): Promise<HistoryOutcome> {
    const turned = await this.host.lane.enqueue('content', () => {
      this.#assertEditable();
      if (baseRevision !== undefined && baseRevision !== this.revision) return { status: 'stale' } as const;
      const next = this.#history.next(direction);
      if (next?.changesTheme) this.assertThemeFree();
      if (next?.files) return undefined; // they need a turn of their own
      return this.#turned(() => this.#history.turn(direction));
    });
    return turned ?? this.#turnWithFiles(direction, baseRevision);
  }

  #turnWithFiles(direction: Direction, baseRevision: string | undefined): Promise<HistoryOutcome> {
    return this.host.lane.enqueue('media', async () => {
      this.#assertEditable();
      if (baseRevision !== undefined && baseRevision !== this.revision) return { status: 'stale' };
      return this.#together(() => this.#turnTogether(direction, this.#history.next(direction)));
    });
  }

  async #turnTogether(direction: Direction, next: ReturnType<SessionHistory['next']>): Promise<HistoryOutcome> {
    if (!next) return { status: 'empty' };
    const { id: step, files, changesTheme } = next;
    if (changesTheme) this.assertThemeFree();
    const back = direction === 'undo' ? 'redo' : 'undo';
    try {
      await files?.turn(direction);
      try {
        const outcome = this.#turned(() => this.#history.turn(direction));
        await this.#finish(files, { step, direction }, () => this.#turned(() => this.#history.turn(back)));
        return outcome;
      } catch (error) {
        if (files) await turnBack(files, back).catch(this.#hooks.report);
        throw error;
      }
    } catch (error) {
      if (error instanceof StepRetiredError) this.#history.drop(direction);
      throw error;
    }
  }

  #turned(turn: () => TurnedStep | undefined): HistoryOutcome {
    let turned: TurnedStep | undefined;
    try {
      turned = turn();
      this.#theme.land();
      if (turned?.isTurned) this.#selection = turned.selection;
    } finally {
      this.host.core.documentChanged(); // also when a step went that can't be turned
    }
    if (!turned) return { status: 'empty' };
    return turned.isTurned ? { status: 'applied', outline: turned.outline } : { status: 'skipped' };
  }

  // Holding still

  /** Has the window finish what is being typed, and waits until all of it is here. */
  async seal(reason: string, closes = false): Promise<() => void> {
    const sealed = await this.#hooks.seal(reason, closes);
    if (!sealed) return () => undefined;
    const { document, throughSequence, resume } = sealed;
    if (!this.#copy.hasArrived(document, throughSequence)) {
      resume();
      throw new PresentationRuntimeError('conflict', text.presentationRuntime.windowUnresponsive);
    }
    return resume;
  }

  async close(options: { readonly discard?: boolean } = {}): Promise<HostClosing> {
    const closing = await this.host.close(options);
    if (closing.status === 'blocked') return closing;
    for (const end of this.#unsubscribe) end();
    this.#history.destroy();
    return closing;
  }
}

async function turnBack(files: FileChange, direction: Direction): Promise<void> {
  await files.turn(direction);
  await files.finish?.(direction);
}

interface ResolvedDocument {
  readonly document: unknown;
  readonly theme: unknown;
  readonly readIssues: unknown;
  readonly root: string;
  readonly pair: PresentationPair & { readonly presentation: ResolvedPresentation };
}

function documentPair({ core, folder }: DocumentHost): PresentationPair {
  return { root: folder.root, record: core.document, issues: core.readIssues };
}

export function selectedTheme(theme: ResolvedTheme): SelectedTheme {
  return 'issues' in theme ? (theme as SelectedTheme) : { ...theme, issues: [] };
}

export function revisionOf(ordinal: number, sessionId: string): string {
  return `${ordinal} ${sessionId}`;
}

function ordinalOf(revision: string, sessionId: string): number | undefined {
  const ordinal = Number.parseInt(revision, 10);
  return revision === revisionOf(ordinal, sessionId) ? ordinal : undefined;
}
