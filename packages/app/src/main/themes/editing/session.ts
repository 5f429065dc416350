/**
 * The theme of an open presentation while its author edits it in place.
 *
 * Its master and layouts are pages of a shared document, so everything that edits slides edits them too. The files follow
 * the document: slides are laid over them at once, and they are written with the presentation's own at its next save.
 */
import { sameData } from '@velmora/core/base/data/plain-data';
import { inSlices } from '@velmora/core/base/resumable';
import { mintId } from '@velmora/core/base/text/stable-ids';
import {
  emptyPresentationIdEffects,
  PresentationNoChangeError,
  type SkippedItem,
} from '@velmora/core/edits/operation-results';
import { type CompositeSelection, normalizeCompositeSelection, onlySlide } from '@velmora/core/edits/selection';
import { type ThemeFiles, themeFilesCheck } from '@velmora/core/edits/themes/file-checks';
import type { ThemeTarget } from '@velmora/core/edits/themes/operations';
import { text } from '@velmora/core/interface/text/current-text';
import { AuthorError } from '@velmora/core/messages/author-message';
import { masterView, type MasterView } from '@velmora/core/themes/views';
import type { ThemeChange } from '@velmora/storage/store/types';
import type { DocumentState } from '../../../shared/contracts/runtime.ts';
import type { DocumentUpdate } from '../../../shared/contracts/runtime-edits.ts';
import type { DocumentSnapshot } from '../../../shared/contracts/runtime-snapshot.ts';
import { applyCheckedUpdate, newSharedDocument, type Transaction } from '../../../shared/document/crdt.ts';
import { sharedDocumentHandles, type SharedDocumentHandles } from '../../../shared/document/layout.ts';
import { ORIGINS } from '../../../shared/document/origins.ts';
import { operationStepName, textEditStepName } from '../../../shared/history-step-names.ts';
import { selectableSlides } from '../../../shared/selectable-slides.ts';
import { DocumentCore } from '../../documents/document-core.ts';
import type { DocumentHost } from '../../documents/document-host.ts';
import type { HostTheme, ThemeEdits, ThemeTurn } from '../../documents/theme-workspace.ts';
import type { OperationContext } from '../../edits/operation-run.ts';
import { planOperation } from '../../edits/run-operation.ts';
import { buildThemeDocument, replaceThemePage, type ThemePage } from '../../edits/theme-document.ts';
import {
  type Direction,
  type Recorded,
  SessionHistory,
  type StepRequest,
  type TurnedStep,
} from '../../history/session-history.ts';
import type { EditedDocument } from '../../runtime/edited-document.ts';
import type { EditOutcome, EditRequest, HistoryOutcome } from '../../runtime/editing-session/session.ts';
import { WindowCopy, type WindowCopyListeners } from '../../runtime/editing-session/window-copy.ts';
import { bringFiles, operationWithFiles, settingWithFiles } from './bring-files.ts';
import { carryMaster, refuseLostChanges } from './carry.ts';
import { EditedFiles } from './edited-files.ts';
import { readThemeFiles } from './edited-theme.ts';
import { pageOfOperation, type PageSetting, writeSettings } from './page-edits.ts';
import type { PageRecords } from './promotion.ts';
import { layoutPage, MASTER_PAGE, masterPage, themePages } from './session-files.ts';
import { type PagesPair, ShownPages } from './shown-pages.ts';
import { settingStepName } from './step-names.ts';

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

export interface ThemeSettingsRequest extends Omit<StepRequest, 'name' | 'files' | 'outline'> {
  readonly target: ThemeTarget;
  readonly settings: readonly PageSetting[];
  readonly stepName?: string | undefined;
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
  #isTelling = false;
  /** What the slides are to follow. */
  #turn: ThemeTurn | undefined;
  #selection: CompositeSelection;
  #scheme: string | undefined;
  #pair!: PagesPair;
  #snapshot: DocumentSnapshot;

  /** @param id names the session of the presentation */
  static async open(host: DocumentHost, id: string, hooks: ThemeEditHooks): Promise<ThemeEditSession> {
    await host.theme.refresh();
    const found = host.theme.current;
    const disk = await readThemeFiles(found);
    const handles = sharedDocumentHandles(newSharedDocument());
    await inSlices(buildThemeDocument(handles, themePages(disk)));
    return new ThemeEditSession(host, id, hooks, { found, disk, handles });
  }

  private constructor(
    host: DocumentHost,
    id: string,
    hooks: ThemeEditHooks,
    {
      found,
      disk,
      handles,
    }: { readonly found: HostTheme; readonly disk: ThemeFiles; readonly handles: SharedDocumentHandles },
  ) {
    this.#id = id;
    this.#host = host;
    this.#hooks = hooks;
    this.#handles = handles;
    this.themeKey = disk.parsed.record.themeKey;
    this.#core = new DocumentCore(handles, []);
    this.#copy = new WindowCopy(handles.doc, hooks);
    this.#files = new EditedFiles(handles, this.#core, found, disk);
    this.#selection = onlySlide(MASTER_PAGE);
    this.#history = new SessionHistory({
      doc: handles.doc,
      session: this.#origin,
      document: () => this.#core.document,
      selection: () => this.#selection,
      stepped: hooks.stepped,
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
  get published(): PagesPair {
    return this.#pair;
  }

  get master(): MasterView {
    return masterView(this.#files.now.parsed);
  }

  get files(): ThemeFiles {
    return this.#files.now;
  }

  /** Of the presentation, and of the theme in it. */
  get folders(): { readonly root: string; readonly themeRoot: string } {
    return { root: this.#host.folder.root, themeRoot: this.#files.folder };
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
    const { core, folder, persistence, theme } = this.#host;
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
    return {
      sessionId: this.#id,
      revision: this.revision,
      ordinal: this.#core.ordinal,
      theme: theme.revision,
      name: folder.name,
      root: folder.root,
      folder: folder.key,
      persistence: persistence.state,
      history: this.#history.state,
      selection: this.#selection,
      presentation,
      issues,
    };
  }

  // What is shown

  select(selection: CompositeSelection): void {
    const next = normalizeCompositeSelection(selectableSlides(this.#pair.presentation.slides), selection);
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

  async mutate(request: EditRequest): Promise<EditOutcome> {
    return this.#withFiles(
      (rename) => operationWithFiles(request.operation, rename),
      (operation) => this.#mutate({ ...request, operation }),
    );
  }

  /** Edits name files of the presentation; the theme has its own. */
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

  #mutate(request: EditRequest): Promise<EditOutcome> {
    const { operation, coalesceKey: key, edit, stepName, step, keepsSelection } = request;
    return this.#host.lane.enqueue('content', () => {
      this.#assertEditable();
      const page = pageOfOperation(operation);
      const isStale = request.unchangedSince?.slides.some((id) =>
        this.#changedSince(id, request.unchangedSince!.revision),
      );
      if (isStale || (request.expectSlides && !this.#core.slidesAsExpected(request.expectSlides))) {
        return { status: 'stale' };
      }
      refuseLostChanges(operation, page, this.#files.now, this.#host.core.document.slides);
      const name = stepName ?? operationStepName(operation, (id) => this.#objectsOf(id), step);
      return this.#step({ name, key, edit }, (files) => {
        const planned = planOperation(this.#handles, operation, this.#contextOf(page, request.textSizes));
        return () => {
          const { ids, skipped, selection } = planned.apply();
          if (page === MASTER_PAGE) carryMaster(this.#handles, files, this.#files.follow().parsed.master, this.#origin);
          return { ids, skipped, ...(!keepsSelection && { selection }) };
        };
      });
    });
  }

  /** Settings of a page, and layouts that come and go. */
  change(request: ThemeSettingsRequest): Promise<EditOutcome> {
    return this.#withFiles(
      (rename) => request.settings.map((setting) => settingWithFiles(setting, rename)),
      (settings) => this.#change({ ...request, settings }),
    );
  }

  #change({ target, settings, stepName, ...step }: ThemeSettingsRequest): Promise<EditOutcome> {
    return this.#host.lane.enqueue('content', () => {
      this.#assertEditable();
      const deleted = settings.flatMap((setting) => (setting.type === 'deleteLayouts' ? setting.keys : []));
      if (deleted.length > 0) this.#refuseUsed(deleted);
      const name = stepName ?? settingStepName(settings[0]!);
      const [only] = settings;
      if (only?.type === 'insertPlaceholder') {
        return this.#step({ ...step, name }, () => this.#placeholderInsertion(target, only));
      }
      return this.#step({ ...step, name }, (files) => () => {
        const write = { handles: this.#handles, origin: this.#origin, taken: this.#usedIds() };
        const shown = writeSettings(files, target, settings, write);
        if (shown !== undefined) return { selection: () => onlySlide(shown) };
        return { selection: (selection) => this.#withNewName(selection, files) };
      });
    });
  }

  /** An object that is no placeholder any more has another id. */
  #withNewName(selection: CompositeSelection, { layouts }: ThemeFiles): CompositeSelection {
    const { activeSlideId, objectIds } = selection;
    const before = layouts.get(activeSlideId ?? '')?.layout?.scene.objects ?? {};
    const now = this.#files.now.layouts.get(activeSlideId ?? '')?.layout?.scene.objects ?? {};
    const news = Object.keys(now).filter((id) => !Object.hasOwn(before, id));
    const gone = objectIds.filter((id) => Object.hasOwn(before, id) && !Object.hasOwn(now, id));
    if (news.length !== 1 || gone.length !== 1) return selection;
    const renamed = (id: string) => (id === gone[0] ? news[0]! : id);
    const { primaryObjectId: primary } = selection;
    return { ...selection, objectIds: objectIds.map(renamed), primaryObjectId: primary && renamed(primary) };
  }

  /** It looks as its layout says, not as texts that authors draw themselves. */
  #placeholderInsertion(target: ThemeTarget, { kind, object }: PlaceholderInsertion): () => StepOutcome {
    if (target.kind !== 'layout') throw new TypeError('A placeholder is added to a layout');
    const { key } = target;
    const context = this.#contextOf(key);
    const { defaultTextBox: _textBox, ...master } = context.theme.master;
    const used = new Set([...context.takenObjectIds!, ...(this.#objectsOf(key)?.keys() ?? [])]);
    const id = mintId(kind, used);
    const operation = { type: 'insertObject', slideId: key, object: { ...object, id } } as const;
    const planned = planOperation(this.#handles, operation, { ...context, theme: { ...context.theme, master } });
    return () => {
      const { ids, selection } = planned.apply();
      const write = { handles: this.#handles, origin: this.#origin, taken: this.#usedIds() };
      writeSettings(this.#files.follow(), target, [{ type: 'setPlaceholder', objectId: id, placeholder: true }], write);
      return { ids, selection };
    };
  }

  #assertEditable(): void {
    const refusal = this.#hooks.refusal();
    if (refusal !== undefined) throw new AuthorError(refusal);
  }

  #changedSince(page: string, revision: string): boolean {
    const ordinal = Number.parseInt(revision, 10);
    return !revision.startsWith(`${ordinal} ${this.#origin}`) || this.#core.slideRevision(page) > ordinal;
  }

  /** Slides that use a layout can't lose it. */
  #refuseUsed(keys: readonly string[]): void {
    const gone = new Set(keys);
    const uses = this.#host.core.document.slides.filter(({ layout }) => gone.has(layout)).length;
    const { layoutInUse, layoutsInUse } = text.presentationRuntime.theme;
    if (uses > 0) throw new AuthorError(keys.length === 1 ? layoutInUse(uses, 'delete') : layoutsInUse(uses));
  }

  /** Runs one step, or none at all when the theme wouldn't be whole after it. */
  #step(request: StepRequest, plan: (files: ThemeFiles) => () => StepOutcome): EditOutcome {
    const before = this.#files.now;
    let work: () => StepOutcome;
    try {
      work = plan(before);
    } catch (error) {
      if (error instanceof PresentationNoChangeError) return { status: 'no-change', skipped: error.skipped };
      throw error;
    }
    const recorded = this.#history.record(request, work);
    const { ids = emptyPresentationIdEffects(), skipped = [], selection } = recorded.result;
    if (!recorded.change) return { status: 'no-change', skipped };
    this.#turn = turnOf(recorded);
    try {
      const problem = themeFilesCheck(before, this.#files.follow(), this.#usedIds());
      if (problem) throw new AuthorError(problem.reason);
    } catch (error) {
      this.#history.turn('undo');
      this.#history.drop('redo');
      this.#files.follow();
      throw error;
    }
    if (selection) this.#selection = selection(this.#selection);
    this.#core.documentChanged();
    this.#history.select(this.#selection);
    const { change: historyChange, step } = recorded;
    return {
      status: 'applied',
      ordinal: this.#core.ordinal,
      ids,
      skipped,
      historyChange,
      ...(step !== undefined && { step }),
    };
  }

  #contextOf(page: string, given?: EditRequest['textSizes']): OperationContext {
    const theme = this.#shown.themeOf(page);
    if (!theme) throw new RangeError(`Unknown page "${page}"`);
    const drawn = this.#hooks.textSizes();
    return {
      origin: this.#origin,
      theme,
      modelRig: (file) => this.#host.rigs.rig(file),
      themePage: { scheme: this.#shown.schemeOf(page)! },
      takenObjectIds: this.#usedIds(page),
      textSizes: given ? new Map([...drawn, ...Object.entries(given)]) : drawn,
    };
  }

  #objectsOf(page: string) {
    const slide = this.#pair.presentation.slides.find(({ id }) => id === page);
    return slide && new Map(slide.objects.map((object) => [object.id, object]));
  }

  /** The ids of objects that slides have of their own, and of those that layouts build on the master. */
  #usedIds(page?: string): ReadonlySet<string> {
    const { slides } = this.#host.core.document;
    const others = page === MASTER_PAGE ? this.#core.document.slides.filter(({ id }) => id !== page) : [];
    return new Set(
      [...slides, ...others].flatMap(({ objects }) =>
        Object.entries(objects).flatMap(([id, { type }]) => (type === 'own' ? [id] : [])),
      ),
    );
  }

  // Typing

  /** @returns the last update that was dealt with */
  applyDocumentUpdate(update: Omit<DocumentUpdate, 'sessionId' | 'theme'>): Promise<number> {
    return this.#host.lane.enqueue('content', () => {
      const { document, sequence } = update;
      if (!this.#copy.isCurrent(document)) return sequence; // it was replaced
      try {
        if (this.#hooks.refusal() === undefined) {
          const { coalesceKey: key, textStep } = update;
          const recorded = this.#history.record({ name: textEditStepName(textStep), key }, () =>
            applyCheckedUpdate(this.#handles.doc, update.update, ORIGINS.historyMirror),
          );
          if (recorded.change) {
            this.#turn = turnOf(recorded);
            this.#core.documentChangedSoon();
          }
          return this.#copy.applied(sequence);
        }
      } catch (error) {
        this.#hooks.report(error);
      }
      this.#copy.replace();
      return sequence;
    });
  }

  /** Shows all that was typed. */
  showTyping(): void {
    this.#core.documentChanged();
  }

  // History

  turn(direction: Direction): Promise<HistoryOutcome> {
    return this.#host.lane.enqueue('content', () => {
      this.#assertEditable();
      return this.#turned(direction, () => this.#history.turn(direction));
    });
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
        this.#host.theme.edited(theme, this.#turn);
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
  }

  /** Changes pages as a part of a step of the slides, which turns them back itself. */
  rewrite(changed: (files: ThemeFiles) => PageRecords): void {
    const before = this.#files.now;
    const { master, layouts = [] } = changed(before);
    const replace = (from: ThemePage, to: ThemePage) => replaceThemePage(this.#handles, from, to, ORIGINS.themeWatcher);
    const write = (turn: (from: ThemePage, to: ThemePage) => void) => {
      if (master) turn(masterPage(before), masterPage({ parsed: { record: master, master: before.parsed.master } }));
      for (const layout of layouts) {
        const old = before.layouts.get(layout.key)?.layout;
        if (old) turn(layoutPage(old, before), layoutPage(layout, before));
      }
    };
    write(replace);
    const problem = themeFilesCheck(before, this.#files.follow());
    if (problem) {
      write((from, to) => replace(to, from));
      this.#files.follow();
      throw new AuthorError(problem.reason);
    }
    this.#core.documentChanged();
  }

  /** Another program's files win over edits of the same ones that weren't saved. Nothing is written meanwhile. */
  meet(read: () => Promise<HostTheme>): Promise<HostTheme> {
    const { lane } = this.#host;
    return lane.enqueueAccepted('external', async () => {
      const found = await read();
      if (found.theme.refusal) return found;
      const disk = await readThemeFiles(found);
      return lane.enqueueAccepted('content', () => {
        if (this.#files.takeIn(found, disk)) {
          this.#history.clear();
          lane.unscoped(() => queueMicrotask(() => this.publish()));
        }
        return this.#files.theme;
      });
    });
  }

  close(): void {
    this.#core.close();
    this.#history.destroy();
    this.#handles.doc.destroy();
  }
}

/** A step that coalescing took away again was undone. */
function turnOf({ step, change }: Recorded<unknown>): ThemeTurn | undefined {
  return step === undefined ? undefined : { step, direction: change === 'removed' ? 'undo' : 'redo' };
}

type PlaceholderInsertion = Extract<PageSetting, { readonly type: 'insertPlaceholder' }>;
type Applied = Extract<EditOutcome, { readonly status: 'applied' }>;

interface StepOutcome {
  readonly ids?: Applied['ids'];
  readonly skipped?: readonly SkippedItem[];
  readonly selection?: (selection: CompositeSelection) => CompositeSelection;
}
