/**
 * The theme of an open presentation while its author edits it in place.
 *
 * Its master and layouts are pages of a shared document, so everything that edits slides edits them too. The files follow
 * the document: slides are laid over them at once, and they are written with the presentation's own at its next save.
 */
import { sameData } from '@velmora/core/base/data/plain-data';
import { inSlices } from '@velmora/core/base/resumable';
import { type CompositeSelection, normalizeCompositeSelection, onlySlide } from '@velmora/core/edits/selection';
import { type ThemeFiles, themeFilesCheck } from '@velmora/core/edits/themes/file-checks';
import type { FileScope } from '@velmora/core/edits/themes/operations';
import { text } from '@velmora/core/interface/text/current-text';
import { AuthorError } from '@velmora/core/messages/author-message';
import type { LaidOutPair } from '@velmora/core/render/resolved-pair';
import { masterView, type MasterView } from '@velmora/core/themes/views';
import type { ThemeChange } from '@velmora/storage/store/types';
import type { DocumentState } from '../../../shared/contracts/runtime.ts';
import type { DocumentUpdate } from '../../../shared/contracts/runtime-edits.ts';
import type { DocumentSnapshot } from '../../../shared/contracts/runtime-snapshot.ts';
import { newSharedDocument, type Transaction } from '../../../shared/document/crdt.ts';
import { sharedDocumentHandles, type SharedDocumentHandles } from '../../../shared/document/layout.ts';
import { ORIGINS } from '../../../shared/document/origins.ts';
import { applyWindowUpdate } from '../../../shared/document/window-updates.ts';
import { textEditStepName } from '../../../shared/history-step-names.ts';
import { selectableSlides } from '../../../shared/selectable-slides.ts';
import { DocumentCore } from '../../documents/document-core.ts';
import type { DocumentHost } from '../../documents/document-host.ts';
import type { HostTheme, SlideStepTurn, ThemeEdits, ThemeTurn } from '../../documents/theme-workspace.ts';
import type { OperationContext } from '../../edits/operation-run.ts';
import { buildThemeDocument } from '../../edits/theme-document.ts';
import { type Direction, type HistoryOutcome, SessionHistory, type TurnedStep } from '../../history/session-history.ts';
import { opposite } from '../../history/undo-entries.ts';
import type { EditedDocument } from '../../runtime/edited-document.ts';
import type { EditOutcome, EditRequest } from '../../runtime/editing-session/session.ts';
import { snapshotOf } from '../../runtime/editing-session/snapshot.ts';
import { WindowCopy, type WindowCopyListeners } from '../../runtime/editing-session/window-copy.ts';
import { bringFiles, operationWithFiles, settingWithFiles, type ThemeFolders } from './bring-files.ts';
import { EditedFiles, type ThemeOnDisk } from './edited-files.ts';
import { readThemeFiles } from './edited-theme.ts';
import { type FoundCopy, OwnCopies } from './own-copies.ts';
import { type MadeStep, type PageRecords, PageSteps, type ThemeSettingsRequest, turnOf } from './page-steps.ts';
import { MASTER_PAGE, themePages } from './session-files.ts';
import { ShownPages } from './shown-pages.ts';

export interface ThemeEditHooks extends WindowCopyListeners {
  /** Something in the snapshot changed. */
  readonly published: (snapshot: DocumentSnapshot) => void;
  /** A step was made: what was undone elsewhere can't come back. */
  readonly stepped: () => void;
  /** Why nothing may be edited now. */
  readonly refusal: () => string | undefined;
  /** What was measured of the pages when they were drawn last. */
  readonly textSizes: () => NonNullable<OperationContext['textSizes']>;
  readonly report: (error: unknown) => void;
}

interface OpenedTheme extends ThemeOnDisk {
  readonly handles: SharedDocumentHandles;
}

export class ThemeEditSession implements EditedDocument, ThemeEdits {
  readonly themeKey: string;
  readonly #id: string;
  readonly #host: DocumentHost;
  readonly #hooks: ThemeEditHooks;
  readonly #handles: SharedDocumentHandles;
  readonly #core: DocumentCore;
  readonly #history: SessionHistory;
  readonly #copy: WindowCopy;
  readonly #shown = new ShownPages();
  readonly #files: EditedFiles;
  readonly #copies: OwnCopies;
  readonly #steps: PageSteps;
  #isTelling = false;
  /** What the slides are to follow. */
  #turn: ThemeTurn | undefined;
  #selection: CompositeSelection;
  #scheme: string | undefined;
  #pair!: LaidOutPair;
  #snapshot: DocumentSnapshot;

  /** @param id names the session of the presentation */
  static async open(host: DocumentHost, id: string, hooks: ThemeEditHooks): Promise<ThemeEditSession> {
    await host.theme.refresh();
    const found = host.theme.current;
    const disk = await readThemeFiles(found);
    const handles = sharedDocumentHandles(newSharedDocument());
    await inSlices(buildThemeDocument(handles, themePages(disk)));
    const written = await host.writtenThemes.read(disk.parsed.record.themeKey);
    return new ThemeEditSession(host, id, hooks, { found, disk, handles, written });
  }

  private constructor(host: DocumentHost, id: string, hooks: ThemeEditHooks, { handles, ...files }: OpenedTheme) {
    const { disk } = files;
    this.#id = id;
    this.#host = host;
    this.#hooks = hooks;
    this.#handles = handles;
    this.themeKey = disk.parsed.record.themeKey;
    this.#core = new DocumentCore(handles, []);
    this.#copy = new WindowCopy(() => handles.doc, hooks);
    this.#files = new EditedFiles(handles, this.#core, files);
    this.#copies = new OwnCopies(host.trash);
    this.#selection = onlySlide(MASTER_PAGE);
    this.#history = new SessionHistory({
      doc: handles.doc,
      session: this.#origin,
      document: () => this.#core.document,
      selection: () => this.#selection,
      stepped: hooks.stepped,
    });
    this.#steps = new PageSteps({
      host,
      handles,
      core: this.#core,
      files: this.#files,
      history: this.#history,
      shown: this.#shown,
      origin: this.#origin,
      textSizes: hooks.textSizes,
    });
    this.#snapshot = this.#newSnapshot();
    this.#core.onUpdate((update, transaction) => this.#tellCopy(update, transaction));
    this.#core.subscribe(() => this.#changed());
  }

  /** Under which the pages are edited from here. */
  get #origin(): string {
    return `${this.#id} theme`;
  }

  // What stands

  get snapshot(): DocumentSnapshot {
    return this.#snapshot;
  }

  /** What the snapshot shows, as drawings are made from it. */
  get published(): LaidOutPair {
    return this.#pair;
  }

  get master(): MasterView {
    return masterView(this.#files.now.parsed);
  }

  get files(): ThemeFiles {
    return this.#files.now;
  }

  /** Of the presentation, and of the theme in it. */
  get folders(): ThemeFolders {
    const { folder, themeCopies } = this.#host;
    return { root: folder.root, themeRoot: this.#files.folder, copies: themeCopies };
  }

  get history(): SessionHistory {
    return this.#history;
  }

  get revision(): string {
    return [this.#core.ordinal, this.#origin, this.#scheme ?? ''].join(' ');
  }

  publish(): void {
    if (this.#isTelling) return; // it follows
    this.#snapshot = this.#newSnapshot();
    this.#hooks.published(this.#snapshot);
  }

  #newSnapshot(): DocumentSnapshot {
    const { core, folder } = this.#host;
    this.#pair = this.#shown.resolved({
      root: folder.root,
      files: this.#files.now,
      pages: this.#core.document.slides,
      presentation: core.document,
      scheme: this.#scheme,
    });
    const { presentation, issues } = this.#pair;
    const before = this.#snapshot as DocumentSnapshot | undefined;
    const previous = before && selectableSlides(before.presentation.slides);
    this.#select(normalizeCompositeSelection(selectableSlides(presentation.slides), this.#selection, previous));
    return snapshotOf(this.#host, {
      sessionId: this.#id,
      revision: this.revision,
      ordinal: this.#core.ordinal,
      history: this.#history.state,
      selection: this.#selection,
      presentation,
      issues,
    });
  }

  // What is shown

  select(selection: CompositeSelection): void {
    const chosen = normalizeCompositeSelection(selectableSlides(this.#pair.presentation.slides), selection);
    // A layout that can't be read has no page.
    const next = chosen.activeSlideId === null ? onlySlide(MASTER_PAGE) : chosen;
    if (sameData(next, this.#selection)) return;
    this.#select(next);
    this.publish();
  }

  #select(next: CompositeSelection): void {
    if (!sameData(next, this.#selection)) this.#selection = next;
  }

  /** Shows the master in another colour scheme. */
  preview(scheme: string | undefined): void {
    if (scheme === this.#scheme) return;
    this.#scheme = scheme;
    this.publish();
  }

  get previewScheme(): string {
    return this.#shown.schemeOf(MASTER_PAGE) ?? 'light';
  }

  /** The window edits words in the theme's document from now on. */
  replaceCopy(above: number): void {
    this.#copy.replace(above);
  }

  get documentState(): DocumentState {
    return this.#copy.state;
  }

  hasArrived(document: number, sequence: number): boolean {
    return this.#copy.hasArrived(document, sequence);
  }

  #tellCopy(update: Uint8Array, { origin }: Transaction): void {
    if (origin === ORIGINS.historyMirror) return; // the copy that it comes from
    this.#copy.updated(
      update,
      origin === this.#history.origin ? 'history' : origin === this.#origin ? undefined : 'outside',
    );
  }

  // Edits

  /** @param scope where the files lie that the edit names */
  async mutate(request: EditRequest, scope: FileScope = 'presentation'): Promise<EditOutcome> {
    return this.#withFiles(
      (rename) => (scope === 'theme' ? request.operation : operationWithFiles(request.operation, rename)),
      (operation) =>
        this.#made(() => (this.#isStale(request) ? undefined : this.#steps.operation({ ...request, operation }))),
    );
  }

  /** Most edits name files of the presentation; the theme has its own. */
  async #withFiles<Edit>(
    renamed: (rename: (path: string) => string) => Edit,
    run: (edit: Edit) => Promise<EditOutcome>,
  ): Promise<EditOutcome> {
    const files = await bringFiles(renamed, this.folders);
    try {
      const outcome = await run(renamed(files.rename));
      if (outcome.status !== 'applied') await files.discard();
      return outcome;
    } catch (error) {
      await files.discard();
      throw error;
    }
  }

  /** Settings of a page, and layouts that come and go. */
  change(request: ThemeSettingsRequest): Promise<EditOutcome> {
    return this.#withFiles(
      (rename) => request.settings.map((setting) => settingWithFiles(setting, rename)),
      (settings) => this.#made(() => this.#steps.settings({ ...request, settings })),
    );
  }

  #made(make: () => MadeStep | undefined): Promise<EditOutcome> {
    return this.#host.lane.enqueue('content', () => {
      this.#assertEditable();
      const made = make();
      if (!made) return { status: 'stale' };
      const { outcome, turn, selection } = made;
      if (!turn) return outcome;
      this.#turn = turn;
      if (selection) this.#selection = selection(this.#selection);
      this.#core.documentChanged();
      this.#history.select(this.#selection);
      return outcome;
    });
  }

  #assertEditable(): void {
    const refusal = this.#hooks.refusal();
    if (refusal !== undefined) throw new AuthorError(refusal);
  }

  #isStale({ unchangedSince, expectSlides }: EditRequest): boolean {
    if (expectSlides && !this.#core.slidesAsExpected(expectSlides)) return true;
    if (!unchangedSince) return false;
    const { revision, slides } = unchangedSince;
    const ordinal = Number.parseInt(revision, 10);
    const isOther = !revision.startsWith(`${ordinal} ${this.#origin}`);
    return slides.some((page) => isOther || this.#core.slideRevision(page) > ordinal);
  }

  // Typing

  /** @returns the last update that was dealt with */
  applyDocumentUpdate(update: Omit<DocumentUpdate, 'sessionId' | 'theme'>): Promise<number> {
    const { coalesceKey: key, textStep } = update;
    const type = (): boolean => {
      if (this.#hooks.refusal() !== undefined) return false;
      const recorded = this.#history.record({ name: textEditStepName(textStep), key }, () =>
        applyWindowUpdate(this.#handles.doc, update.update, ORIGINS.historyMirror),
      );
      if (recorded.change) {
        this.#turn = turnOf(recorded);
        this.#core.documentChangedSoon();
      }
      return true;
    };
    return this.#host.lane.enqueue('content', () => this.#copy.receive(update, type, this.#hooks.report));
  }

  /** Shows all that was typed. */
  showTyping(): void {
    this.#core.documentChanged();
  }

  // History

  turn(direction: Direction): Promise<HistoryOutcome> {
    return this.#host.lane.enqueue('content', () => {
      this.#assertEditable();
      return this.#turned(direction, () => this.#soundly(direction));
    });
  }

  /** Another program may have changed what the step would need. */
  #soundly(direction: Direction): TurnedStep | undefined {
    const before = this.#files.now;
    const turned = this.#history.turn(direction);
    const problem = turned?.isTurned ? themeFilesCheck(before, this.#files.follow()) : undefined;
    if (!problem) return turned;
    this.#history.turn(opposite(direction));
    throw new AuthorError(problem.reason);
  }

  cancelEdit(edit: string): Promise<HistoryOutcome> {
    return this.#host.lane.enqueue('content', () => this.#turned('undo', () => this.#history.cancel(edit)));
  }

  #turned(direction: Direction, turn: () => TurnedStep | undefined): HistoryOutcome {
    let turned: TurnedStep | undefined;
    try {
      turned = turn();
      if (turned?.isTurned) {
        this.#selection = turned.selection;
        this.#turn = { step: turned.step, direction };
      }
    } finally {
      this.#core.documentChanged(); // also when a step went that can't be turned
    }
    if (!turned) return { status: 'empty' };
    return turned.isTurned ? { status: 'applied', outline: turned.outline } : { status: 'skipped' };
  }

  // The files

  /** The slides follow the files, and these the document. */
  #changed(): void {
    this.#files.follow();
    const theme = this.#files.news();
    if (theme) {
      this.#isTelling = true;
      try {
        this.#host.theme.edited(theme, this.#turn && { ...this.#turn, textSizes: this.#hooks.textSizes() });
        this.#host.persistence.unsaved();
      } finally {
        this.#isTelling = false;
      }
    }
    this.publish();
  }

  get pending(): readonly ThemeChange[] {
    return this.#files.pending;
  }

  saved(changes: readonly ThemeChange[]): void {
    this.#files.saved(changes);
    this.#host.writtenThemes.note(this.themeKey, this.#files.written(changes));
    if (this.pending.length === 0) void this.#copies.saved();
  }

  async hasDisplaced(): Promise<boolean> {
    return this.#files.displaced(await this.#foundCopies()).length > 0;
  }

  /** What can't be written here now is left for later. */
  async #foundCopies(): Promise<readonly FoundCopy[]> {
    return this.#hooks.refusal() === undefined ? this.#copies.find(this.#files.folder) : [];
  }

  /**
   * Changes pages as a part of a step of the slides.
   *
   * @param changed tells the pages if the step hasn't changed any here that could be turned
   */
  rewrite({ step, direction }: SlideStepTurn, changed: (files: ThemeFiles) => PageRecords): void {
    if (this.#history.turnFollowed(step, direction)) this.#files.follow();
    else this.#history.follow(step, direction, () => this.#steps.rewrite(changed(this.#files.now)));
    this.#core.documentChanged();
  }

  /** Where somebody else changed the same as an edit that wasn't saved, the files win. Nothing is written meanwhile. */
  meet(read: () => Promise<HostTheme>, step: SlideStepTurn | undefined): Promise<HostTheme> {
    const { lane } = this.#host;
    return lane.enqueueAccepted('external', async () => {
      const found = await read();
      if (found.theme.refusal) return found;
      const disk = await readThemeFiles(found);
      const copies = step ? [] : await this.#foundCopies();
      return lane.enqueueAccepted('content', () => {
        const isNew = step ? this.#followSlides(step, found, disk) : this.#join(found, disk, copies);
        if (this.pending.length > 0) this.#host.persistence.unsaved(); // the files may have been away
        else void this.#copies.saved();
        if (isNew) lane.unscoped(() => queueMicrotask(() => this.publish()));
        return this.#files.theme;
      });
    });
  }

  /** What the files take from edits that weren't saved comes back by Undo. */
  #join(found: HostTheme, disk: ThemeFiles, copies: readonly FoundCopy[]): boolean {
    this.#files.follow();
    const isUnsaved = this.pending.length > 0;
    const step = { name: text.historySteps.outsideChanges, isOutside: true };
    const taken = this.#files.join(found, disk, copies, (overwrite) => {
      if (isUnsaved) this.#history.record(step, overwrite);
      else overwrite();
    });
    if (!taken) return false;
    this.#copies.merged(taken);
    if (isUnsaved) this.#history.discardRedo();
    else this.#history.clear();
    return true;
  }

  /** Pages that a step of the slides takes away come back as they were, and with them what can be undone on them. */
  #followSlides({ step, direction }: SlideStepTurn, found: HostTheme, disk: ThemeFiles): boolean {
    if (this.#history.turnFollowed(step, direction)) {
      this.#files.follow();
      this.#files.takeIn(found, disk);
      return true;
    }
    let isNew = false;
    this.#history.follow(step, direction, () => (isNew = this.#files.takeIn(found, disk, ORIGINS.themeFollowing)));
    return isNew;
  }

  close(): void {
    this.#core.close();
    this.#history.destroy();
    this.#handles.doc.destroy();
  }
}
