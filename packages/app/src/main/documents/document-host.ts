/**
 * One open presentation: its shared document, the files that it was built from, and everything that happens to both.
 *
 * The window's editing session changes the document through its lanes. The host saves it, takes in what other programs
 * write, and closes it once every word is safe.
 */
import { randomUUID } from 'node:crypto';
import { realpath } from 'node:fs/promises';
import { join, sep } from 'node:path';
import { THEMES_FOLDER } from '@velmora/core/base/names/member-paths';
import { isAuthorError } from '@velmora/core/messages/author-message';
import { reportUnexpectedError } from '@velmora/core/messages/caught-errors';
import { PresentationRuntimeError } from '@velmora/core/messages/request-errors';
import { presentationFileUses } from '@velmora/core/presentation/file/file-uses';
import type { PresentationRecord } from '@velmora/core/presentation/file/records';
import { resolveStateDirectory } from '@velmora/storage/files/state-folder';
import { refuseMisplacedPresentation } from '@velmora/storage/new-presentations/location';
import { storeFileSystem } from '@velmora/storage/store/file-system';
import { createPresentationStore, type PresentationStore } from '@velmora/storage/store/store';
import type { ThemeChange } from '@velmora/storage/store/types';
import type { SavedVersion } from '@velmora/storage/versions/saved-versions';
import { MOVES_DOCUMENT, OUTSIDE_CHANGE } from '../../shared/contracts/flush.ts';
import { rootTypeOf, type Transaction } from '../../shared/document/crdt.ts';
import type { SharedDocumentHandles } from '../../shared/document/layout.ts';
import { LOCAL_EDITING } from '../../shared/folder-editing-notice.ts';
import { conflictedCopyOf } from '../collaboration/cloud-drives/conflict-names.ts';
import { FolderEditing } from '../collaboration/folder-editing.ts';
import { NO_ROOM } from '../collaboration/no-room.ts';
import type { JoinableRoom } from '../collaboration/room-link.ts';
import { UpdateTrial } from '../workers/update-trial/update-trial.ts';
import { withAwaitedTheme } from './awaited-theme.ts';
import { buildFromPair, type PairBuild } from './build-from-pair.ts';
import { isInCloudDrive, rememberedService } from './copying-service.ts';
import { DiskDelivery, FileFingerprintFilter } from './disk-delivery.ts';
import { DiskObserver, type ObservedChange, PATIENCE } from './disk-observer.ts';
import { DocumentCore } from './document-core.ts';
import { FileClaims, type FileTurn } from './file-claims.ts';
import { FirstReadings } from './first-readings.ts';
import { FolderFollowing } from './folder-following.ts';
import type { FolderBatch } from './folder-watcher.ts';
import type { HostContext } from './host-context.ts';
import { KnownSaves } from './earlier-files/known-saves.ts';
import { ReadMarks } from './earlier-files/read-marks.ts';
import { type KeptVersion, KeptWords } from './kept-words.ts';
import { RetiredMedia, type Trash } from '../media/retired-media.ts';
import { UnsavedMoves } from '../media/unsaved-moves.ts';
import { WrittenThemeFiles } from '../themes/editing/written-files.ts';
import { HeldThemes } from '../themes/operations/held-themes.ts';
import { SlideFits } from '../themes/operations/slide-fits.ts';
import { LastArrivals } from './last-arrivals.ts';
import { type BlockedClosing, blocked, saveLast } from './last-save.ts';
import { ModelRigs } from './model-rigs.ts';
import { readForOpening, removeOldStagedFiles } from './open-files.ts';
import type { OpenOptions } from './open-options.ts';
import { blockingIssues, unreadFolder } from './open-refusals.ts';
import { readPresentationId } from './own-presentation-id.ts';
import { OwnSaves } from './own-saves.ts';
import { PairState } from './pair-state.ts';
import { PairWriter, type SaveStatus } from './pair-writer.ts';
import { rememberedTheme } from './remembered-theme.ts';
import { RoomHost } from './room-host.ts';
import type { CopySource } from './save-copy.ts';
import { saveFailureMessage } from './save-failures.ts';
import { SaveStamps } from './save-stamps.ts';
import { Persistence } from './save-state.ts';
import { ThemeCopies } from './theme-copies.ts';
import { resolveThemeFromFiles, type ThemeResolver, ThemeWorkspace } from './theme-workspace.ts';
import { TypedWords } from './typed-words.ts';
import { UnsavedWords } from './unsaved-words.ts';
import { UnseenWords } from './unseen-words.ts';
import { type JoinedSession, WindowLink } from './window-link.ts';
import { WorkLanes } from './work-lanes.ts';

export type { JoinedSession, KeptVersion, ObservedChange, OpenOptions, SaveStatus, ThemeResolver };

export type HostClosing = { readonly status: 'closed' } | BlockedClosing;

export interface CloseOptions {
  readonly discard?: boolean;
  /** Waited for just before the host lets go of the presentation. */
  readonly onReleaseCommitted?: () => Promise<void> | void;
}

type HostOptions = OpenOptions & Required<Pick<OpenOptions, 'copyingService' | 'stateDirectory'>>;

const AUTOSAVE_DELAY = 1000;

export class DocumentHost {
  readonly core: DocumentCore;
  readonly lane = new WorkLanes();
  readonly folder: FolderFollowing;
  readonly theme: ThemeWorkspace;
  readonly access: FolderEditing;
  readonly room: JoinableRoom;
  readonly persistence: Persistence;
  readonly pair: PairState;
  readonly window = new WindowLink();
  readonly rigs = new ModelRigs({
    root: () => this.folder.root,
    themeRoot: () => this.theme.root,
    files: () => presentationFileUses(this.core.document).keys(),
  });
  /** Media files that were deleted here. */
  readonly retired = new RetiredMedia();
  readonly unsavedMoves: UnsavedMoves;
  /** Theme files that were taken away here. */
  readonly heldThemes: HeldThemes;
  /** Theme files that were written here. */
  readonly writtenThemes: WrittenThemeFiles;
  /** How the slides came from one size to another. */
  readonly slideFits: SlideFits;
  readonly themeCopies = new ThemeCopies(() => this.folder.root);

  readonly #context: Omit<HostContext, 'handles'> & { handles: SharedDocumentHandles };
  readonly #options: HostOptions;
  readonly #disk: PresentationStore;
  readonly #delivery: DiskDelivery;
  readonly #external: DiskObserver;
  readonly #saving: PairWriter;
  readonly #claims: FileClaims;
  readonly #inRoom: RoomHost;
  readonly #files = new FileFingerprintFilter();
  readonly #filesListeners = new Set<(batch: FolderBatch) => void>();
  readonly #unsaved: UnsavedWords;
  /** What somebody's change would have taken away. */
  #lastKept: { readonly version: KeptVersion; readonly document: PresentationRecord } | undefined;
  #closing: Promise<HostClosing> | undefined;

  /** Finishes or undoes a save that was interrupted, then reads the files. Refuses what gives no presentation. */
  static async open(givenRoot: string, options: OpenOptions = {}): Promise<DocumentHost> {
    const { folderEditing = LOCAL_EDITING, resolveTheme = resolveThemeFromFiles, key } = options;
    const { stateDirectory = resolveStateDirectory() } = options;
    const copyingService = rememberedService(options.copyingService);
    const isWritable = folderEditing.mode === 'local';
    const disk =
      options.disk ??
      createPresentationStore(storeFileSystem, { stateDirectory, mayRecover: () => isWritable, marksSaves: true });
    // Slides show files of the folder, and nothing is read through a link.
    const root = await realpath(givenRoot).catch((error: unknown) => {
      throw unreadFolder(givenRoot, error);
    });
    await refuseMisplacedPresentation(root); // opening alone may write
    const report = options.onBackgroundError ?? reportUnexpectedError;
    const delivery = new DiskDelivery(report, options.watcherFactory);
    const opened: { host?: DocumentHost } = {};
    const room = (isWritable && (await options.room?.(() => opened.host?.folder.root ?? root))) || NO_ROOM;
    try {
      if (isWritable) {
        await removeOldStagedFiles(root);
        // Whatever is wrong with the files is told by reading them.
        await options.claims?.claim(root).catch((error: unknown) => isAuthorError(error) || report(error));
      }
      // What happens from here on is reported, so that nothing falls between reading and watching.
      await delivery.watch(root);
      const provider = await room.covered();
      if (provider !== null) room.join(provider);
      const service = await copyingService(root);
      const beside = (name: string) => Boolean(service && conflictedCopyOf(name, service));
      const call = { ...(key !== undefined && { folder: key }), ...(service && { beside }) };
      const { arrival } = service ? { ...PATIENCE, ...options.patience } : { arrival: 0 };
      const snapshot = await readForOpening(disk, root, call, provider !== null, arrival);
      const areOthersThere = async (id: string) => {
        return service !== null && provider === null && new ReadMarks(stateDirectory, id).areShared(root);
      };
      const read = await buildFromPair(snapshot, root, resolveTheme, provider !== null, areOthersThere);
      const saves = new OwnSaves(stateDirectory, read.accepted.record.id);
      const build = await withAwaitedTheme(read, snapshot, saves, arrival);
      const host = new DocumentHost(root, build, disk, delivery, room, { ...options, stateDirectory, copyingService });
      opened.host = host;
      if (provider === null) host.#context.unseen.met(host.core.document);
      if (service && provider === null) await host.#external.opened(root, snapshot).catch(report);
      if (host.theme.isAwaited) await host.theme.refresh(); // and again when its time is up
      if (!host.persistence.stall) await host.#external.held(root, snapshot);
      if (service) host.persistence.lookAgain(0); // a copy may lie there
      if (isWritable) {
        await host.heldThemes.trashDeleted(options.trash).catch(report);
        await host.unsavedMoves.takeBack(root, [...presentationFileUses(host.core.document).keys()]).catch(report);
        await host.#unsaved.find();
        if (host.persistence.stall) {
          await host.lane.enqueue('external', () => host.#external.mendRested()).catch(report);
        }
      }
      if (build.lineage) {
        const { saves, handles, pair } = host.#context;
        saves.note(pair.base.saveId ?? snapshot.json.sha256, pair.base);
        room.attach(host.#inRoom.link(handles, build.lineage));
      }
      return host;
    } catch (error) {
      room.detach();
      await delivery.close().catch(() => undefined);
      throw unreadFolder(root, error);
    }
  }

  private constructor(
    root: string,
    { handles, reading, reader, theme, accepted, awaited }: PairBuild,
    disk: PresentationStore,
    delivery: DiskDelivery,
    room: JoinableRoom,
    options: HostOptions,
  ) {
    this.#options = options;
    this.heldThemes = new HeldThemes(() => this.folder.root, options.stateDirectory);
    this.#disk = disk;
    this.#delivery = delivery;
    this.room = room;
    this.access = new FolderEditing(options.folderEditing ?? LOCAL_EDITING, room);
    this.pair = new PairState(accepted);
    this.core = new DocumentCore(handles, reading.issues, (slide, error) =>
      this.#forensic('slide without a place', { slide, message: String(error) }),
    );
    this.persistence = new Persistence({
      autosaveDelay: options.autosaveDelay ?? AUTOSAVE_DELAY,
      ordinal: () => this.core.contentOrdinal,
      awaitsOthers: () => (room.roomed() && !room.writes() ? this.#inRoom.hasLooseWords : undefined),
      autosave: () => this.#inBackground(() => this.save({ autosave: true })),
      keep: () => this.#inBackground(() => this.lane.enqueue('external', () => this.#unsaved.keep())),
      look: () => this.#inBackground(() => this.refreshExternalFromDisk()),
      changed: () => this.core.documentChanged(),
    });
    this.folder = new FolderFollowing({
      root,
      isOurs: (folder) => this.#holdsThis(folder),
      relocated: async (folder) => {
        await delivery.watch(folder);
        this.persistence.lookAgain(0); // nothing told what others saved until now
        await this.theme.relocated();
      },
    });
    this.theme = new ThemeWorkspace(theme, {
      resolve: options.resolveTheme ?? resolveThemeFromFiles,
      presentationRoot: () => this.folder.root,
      themeKey: () => this.core.document.theme,
      changed: () => this.core.documentChanged(),
      arrival: {
        layouts: () => this.core.document.slides.map(({ layout }) => layout),
        patience: () => this.#external.arrivalTime(),
        lookAgain: (delay) => void setTimeout(() => this.#followThemeKey(), delay).unref(),
      },
    });
    this.unsavedMoves = new UnsavedMoves(options.stateDirectory, this.core.document.id);
    const context = this.#newContext(handles);
    this.#context = context;
    const isDelivered = () => isInCloudDrive(context);
    this.writtenThemes = new WrittenThemeFiles(options.stateDirectory, this.core.document.id, isDelivered);
    this.slideFits = new SlideFits(options.stateDirectory, this.core.document.id);
    this.#unsaved = new UnsavedWords({
      host: context,
      found: (version) => options.onWordsFound?.(version),
      report: (error) => this.#report(error),
    });
    const stamps = new SaveStamps(context);
    this.#external = new DiskObserver(context, reader, stamps, options.patience);
    this.#saving = new PairWriter(context, this.#external, stamps);
    this.#claims = new FileClaims(context);
    this.#inRoom = new RoomHost({
      host: context,
      presence: this.window.presence,
      rest: () => this.window.rest(MOVES_DOCUMENT),
      replace: (next, isRelated) => this.#replace(next, isRelated),
      changed: () => {
        this.access.changed();
        this.core.documentChangedSoon();
      },
      settle: () => this.#inBackground(() => this.#settle()),
      trialOf: (doc) => (options.updateTrial === undefined ? undefined : new UpdateTrial(options.updateTrial, doc)),
    });
    this.core.onUpdate((_update, transaction) => this.#updated(transaction));
    if (blockingIssues(reading).length > 0) this.#external.openedUnsound(reading);
    this.#external.openedWithout(awaited);
    delivery.stands((batch) => this.#apply(batch));
  }

  /** Another one after the presentation was moved onto somebody else's document. */
  get handles(): SharedDocumentHandles {
    return this.#context.handles;
  }

  get trash(): Trash | undefined {
    return this.#options.trash;
  }

  #newContext(handles: SharedDocumentHandles): HostContext {
    const { copyingService, stateDirectory } = this.#options;
    const { core, lane, folder, pair, persistence, theme, rigs } = this;
    const isSynchronised = async (held: string) => (await copyingService(held)) !== null;
    return {
      handles,
      core,
      lane,
      folder,
      pair,
      persistence,
      theme,
      rigs,
      disk: this.#disk,
      typed: new TypedWords(),
      unseen: new UnseenWords(),
      kept: new KeptWords(stateDirectory, core.document.id, isSynchronised),
      saves: new KnownSaves(),
      readings: new FirstReadings(isSynchronised),
      ownSaves: new OwnSaves(stateDirectory, core.document.id),
      arrivals: new LastArrivals(stateDirectory, core.document.id),
      marks: new ReadMarks(stateDirectory, core.document.id),
      room: this.room,
      trash: this.#options.trash,
      copyingService,
      pause: () => this.window.pause(OUTSIDE_CHANGE, (error) => this.#report(error)),
      forensic: (event, detail) => this.#forensic(event, detail),
      wordsKept: (version, reason = 'changed', document = this.core.document) => {
        this.#lastKept = { version, document };
        this.#options.onWordsKept?.(version, reason);
      },
      slidesAwaited: () => this.#options.onSlidesAwaited?.(),
      slidesLacking: (advice) => this.#options.onSlidesLacking?.(advice),
      importedOutsideChange: () => this.window.session?.afterExternalChange?.(),
    };
  }

  // Saving

  /** @param themes changes of theme files, which land together with the presentation's own or not at all */
  async save({
    autosave = false,
    themes = [],
  }: { readonly autosave?: boolean; readonly themes?: readonly ThemeChange[] } = {}): Promise<SaveStatus> {
    if (this.access.keepsWords()) return this.lane.enqueue('external', () => this.#keepWords());
    if (!this.access.writesPair() || (autosave && this.room.holds())) return { status: 'unchanged' };
    return this.lane.enqueue('external', async () => {
      const status = await this.#saving.save(themes, () => autosave && this.lane.closing);
      const isSaved = status.status === 'saved' || status.status === 'unchanged';
      if (isSaved) {
        await this.unsavedMoves.saved().catch((error: unknown) => this.#report(error));
        await this.#unsaved.saved();
      } else if (autosave && !this.lane.closing) await this.#unsaved.keep();
      return status;
    });
  }

  /** Somebody else writes the files, and won't soon. */
  async #keepWords(): Promise<SaveStatus> {
    try {
      await this.#inRoom.keepWords();
      return { status: 'saved' };
    } catch (error) {
      return { status: 'error', error, message: saveFailureMessage(error, this.folder.root) };
    }
  }

  /**
   * Keeps the presentation as it was before somebody deleted something, unless that was kept already.
   *
   * @param letters puts in what was typed last
   */
  async keepDeleted(
    before: PresentationRecord,
    letters: (document: PresentationRecord) => PresentationRecord,
  ): Promise<KeptVersion> {
    if (this.#lastKept?.document === before) return this.#lastKept.version;
    const { kept, pair, typed } = this.#context;
    const version = await kept.keepForGood(await this.folder.availableRoot(), pair.sources(letters(before)));
    typed.kept();
    return version;
  }

  /** The same where its author wrote until then and is elsewhere now: he is told. */
  async keepUnseen(
    before: PresentationRecord,
    letters: (document: PresentationRecord) => PresentationRecord,
  ): Promise<void> {
    if (this.#lastKept?.document === before) return;
    this.#context.wordsKept(await this.keepDeleted(before, letters), 'others', before);
  }

  // Together with others

  /** Another document takes the place of this one, which the presentation was moved off. */
  #replace(handles: SharedDocumentHandles, isRelated: boolean): void {
    const before = this.handles;
    this.#context.handles = handles;
    this.core.replace(handles);
    this.persistence.documentUpdated();
    this.window.session?.replaced?.(isRelated);
    this.core.documentChanged();
    this.#followThemeKey();
    before.doc.destroy();
  }

  /** Files may have come that were somebody else's work until now, or somebody waits for a save. */
  async #settle(): Promise<void> {
    if (!this.lane.admits('external')) return;
    await this.refreshExternalFromDisk();
    if (this.persistence.localChanges || this.room.awaitsSave()) await this.save({ autosave: true });
  }

  /** What a copy of the presentation is made of, as it stands now or as a saved version has it. */
  async saveCopySources(version?: PresentationRecord): Promise<CopySource> {
    if (this.theme.pending.length > 0) await this.save(); // themes are copied from their folder
    const root = await this.folder.availableRoot();
    const pair = this.pair.copied(version ?? this.core.document, randomUUID());
    return { pair, root, theme: rememberedTheme(this.theme) };
  }

  /** Versions with words that the presentation's folder doesn't take, such as one on a locked drive. */
  versionsElsewhere(): Promise<readonly SavedVersion[]> {
    return this.#unsaved.elsewhere();
  }

  /** For whoever adds, moves or removes media files. */
  fileTurn(): FileTurn {
    return this.#claims.turn(this.retired.paths);
  }

  // What other programs do

  /** Reads the files now, whether or not anything told of a change. Closing does that itself. */
  refreshExternalFromDisk(): Promise<ObservedChange> {
    return this.lane.enqueue('external', () => (this.lane.closing ? 'unchanged' : this.#external.look()));
  }

  /** How long files that a colleague's slides name may still be on their way, in milliseconds. */
  async filesArriveWithin(): Promise<number> {
    return (await this.#external.arrivalTime()) - this.#context.arrivals.age;
  }

  /** Another program seems to be still writing the files, for a second at most. */
  get awaitsRest(): boolean {
    return this.#external.awaitsRest;
  }

  /** The files are there, and couldn't be read the last time. */
  get isHeldUp(): boolean {
    return this.#external.isHeldUp;
  }

  /** Told of changed files that slides show, of changed themes, and of saved versions. */
  onFilesChanged(listener: (batch: FolderBatch) => void): () => void {
    this.#filesListeners.add(listener);
    return () => this.#filesListeners.delete(listener);
  }

  async #apply({ pair, dependencies, versions, isDrafted }: FolderBatch): Promise<void> {
    if (!this.lane.admits('external')) return; // closing looks by itself
    if (isDrafted) this.#external.drafted();
    if (pair) await this.refreshExternalFromDisk();
    const changed = await this.#files.changed(dependencies);
    const themes = join(this.folder.root, THEMES_FOLDER);
    // Of a folder that comes whole, only the folder itself is told.
    if (changed.some((path) => `${path}${sep}`.startsWith(themes + sep))) await this.theme.refresh();
    if (changed.length === 0 && !versions) return;
    for (const listener of this.#filesListeners) listener({ pair, dependencies: changed, versions });
  }

  #updated({ changed }: Transaction): void {
    this.lane.unscoped(() => {
      this.persistence.documentUpdated();
      const isSettings = [...changed.keys()].some((type) => rootTypeOf(type) === this.handles.settings);
      if (isSettings) queueMicrotask(() => this.#followThemeKey());
    });
  }

  #followThemeKey(): void {
    if (this.lane.disposed || this.core.document.theme === this.theme.resolved.master.themeKey) return;
    this.#inBackground(() => this.theme.refresh());
  }

  /** What can't be read there is somebody else's. */
  #holdsThis(folder: string): Promise<boolean> {
    return readPresentationId(folder).then(
      (id) => id === this.pair.base.id,
      () => false,
    );
  }

  // Closing

  /** Saves first, unless told to discard. A blocked presentation stays open and goes on as before. */
  async close(options: CloseOptions = {}): Promise<HostClosing> {
    for (let running = this.#closing; running; running = this.#closing) {
      const answer = await running;
      if (answer.status === 'closed' || !options.discard) return answer;
    }
    if (this.lane.disposed) return { status: 'closed' };
    if (!options.discard) await this.room.closing();
    this.#closing = this.#close(options).finally(() => (this.#closing = undefined));
    return this.#closing;
  }

  async #close({ discard = false, onReleaseCommitted }: CloseOptions): Promise<HostClosing> {
    const reopen = this.lane.close();
    try {
      await this.lane.drain();
      const refusal = discard ? undefined : await this.#saveBeforeClose();
      if (refusal) {
        reopen();
        this.persistence.postponed();
        // Looks at the files again, and keeps the words as long as these can't take them.
        if (refusal.code === 'stalled') this.#inBackground(() => this.save({ autosave: true }));
        else this.persistence.lookAgain(0);
        return refusal;
      }
      await onReleaseCommitted?.();
    } catch (error) {
      reopen();
      this.persistence.postponed();
      throw error;
    }
    this.lane.dispose();
    this.persistence.close();
    this.#context.readings.close();
    await this.#delivery.close().catch((error: unknown) => this.#report(error));
    await this.#trashDeletedMedia().catch((error: unknown) => this.#report(error));
    await this.heldThemes.end(this.#options.trash).catch((error: unknown) => this.#report(error));
    await this.writtenThemes.rest();
    await this.themeCopies.takeBack().catch((error: unknown) => this.#report(error));
    this.room.detach();
    this.core.close();
    this.window.close();
    this.handles.doc.destroy();
    return { status: 'closed' };
  }

  async #trashDeletedMedia(): Promise<void> {
    const { trash } = this.#options;
    if (!trash || this.retired.paths.length === 0) return;
    await this.retired.putInTrash(this.folder.root, presentationFileUses(this.pair.base).keys(), trash);
  }

  #saveBeforeClose(): Promise<BlockedClosing | undefined> {
    return this.lane.enqueueAccepted('external', async () => {
      if (this.access.keepsWords()) {
        const kept = await this.#keepWords();
        return kept.status === 'error' ? blocked('dirty', kept) : undefined;
      }
      return this.access.writesPair()
        ? saveLast({
            persistence: this.persistence,
            kept: this.#context.kept,
            observer: this.#external,
            writer: this.#saving,
          })
        : undefined;
    });
  }

  // In the background

  /** Work that nobody waits for. While the presentation closes, closing sees to it. */
  async #inBackground(work: () => Promise<unknown>): Promise<void> {
    try {
      await this.lane.unscoped(work);
    } catch (error) {
      const isClosing = error instanceof PresentationRuntimeError && (this.lane.closing || this.lane.disposed);
      if (!isClosing) this.#report(error);
    }
  }

  #report(error: unknown): void {
    (this.#options.onBackgroundError ?? reportUnexpectedError)(error);
  }

  #forensic(event: string, detail: Readonly<Record<string, unknown>>): void {
    this.#options.onForensic?.(event, detail);
  }
}
