/**
 * The presentations that windows have open, by the ids of the windows' pages. One window shows one presentation, and no
 * presentation is shown in two.
 */
import { text } from '@velmora/core/interface/text/current-text';
import { authored, AuthorError } from '@velmora/core/messages/author-message';
import { reportUnexpectedError } from '@velmora/core/messages/caught-errors';
import { PresentationRuntimeError, WindowRuntimeError } from '@velmora/core/messages/request-errors';
import { presentationFileUses } from '@velmora/core/presentation/file/file-uses';
import type { Page, Serving } from '@velmora/shell/desktop-shell';
import type { DocumentSnapshot, RuntimeSnapshot } from '../../shared/contracts/runtime-snapshot.ts';
import type { OpenAnswer } from '../../shared/contracts/runtime.ts';
import { type FolderEditingState, LOCAL_EDITING } from '../../shared/folder-editing-notice.ts';
import type { HostClosing, OpenOptions } from '../documents/document-host.ts';
import { liesInTrash } from '../documents/trashed-folder.ts';
import { uneditedFormat } from '@velmora/storage/files/volumes';
import type { HeldFolders } from '../serving/held-folders.ts';
import type {
  Blocking,
  CloseOutcome,
  MissingFolder,
  OpenPresentations,
  PresentationLease,
  SaveOutcome,
} from '../windows/open-presentations.ts';
import { failureSentence } from '../windows/failure-words.ts';
import { SEAL_PATIENCE, sealWindow, type WindowSeals } from '../windows/window-seals.ts';
import type { EditingSession } from './editing-session/session.ts';
import { openingSnapshot } from './opening-snapshot.ts';
import { newSessionNames, PresentationRuntime, type RuntimeOptions } from './presentation-runtime.ts';
import { PresenceRelay } from './presence-relay.ts';
import { WindowRelay } from './relay.ts';

export interface WindowRuntimesHost extends Pick<
  RuntimeOptions,
  'measuring' | 'letterModels' | 'stills' | 'posters' | 'shownPictures' | 'bundledFontsRoot'
> {
  readonly seals: WindowSeals;
  readonly serving: Pick<Serving, 'grant'>;
  readonly files: HeldFolders;
  readonly pageOf: (id: number) => Page | undefined;
  /** A window may open only what its author chose. */
  readonly mayOpen: (page: Page, root: string) => boolean;
  readonly opened: (page: Page, root: string) => void;
  /** What the window shows is another state: its name, or whether everything is saved. */
  readonly represent: (page: number, document: DocumentSnapshot) => void;
  /** The folder of an open presentation has another name or place. */
  readonly relocated?: (root: string) => void;
  /** Nobody has the presentation open any more. */
  readonly closed?: (runtime: PresentationRuntime) => void;
  /** Keeps a copy of work that can't be saved where it belongs. Nobody is there to be asked. */
  readonly keepLostWork: (runtime: PresentationRuntime) => Promise<void>;
  readonly document?: OpenOptions;
  /** How long a window that is gone waits for its folder, in milliseconds. */
  readonly closeGrace?: number;
}

interface OpenWindow {
  readonly runtime: PresentationRuntime;
  readonly relay: WindowRelay;
  readonly presence: PresenceRelay;
  readonly release: () => void;
  closing: Promise<CloseOutcome> | undefined;
  page: number;
}

const CLOSE_GRACE = 5000;

/** Windows that are sealed for these reasons are about to close: they also wait for what is on its way to them. */
const CLOSING_REASONS: readonly string[] = ['close', 'quit'];

/** How long a window may close without a word, in milliseconds. */
const A_MOMENT = 300;

/** How long the last letters may take from the window to the document, in milliseconds. */
const LETTERS_WAY = 100;

export class WindowRuntimes implements OpenPresentations {
  readonly #host: WindowRuntimesHost;
  readonly #windows = new Map<number, OpenWindow>();
  readonly #opening = new Set<number>();
  /** Presentations of which windows show the first slide already. Their authors may have changed it. */
  readonly #early = new Map<number, { readonly root: string; readonly opened: Promise<unknown> }>();
  /** What is opened for windows that haven't asked yet. */
  readonly #ahead = new Map<number, { readonly ask: () => void; readonly opened: Promise<unknown> }>();

  constructor(host: WindowRuntimesHost) {
    this.#host = host;
  }

  // Opening

  /** The window is going to ask for this presentation. Its page takes a while to load, and the host has time until then. */
  openAhead(page: Page, root: string): void {
    if (!this.#host.mayOpen(page, root) || this.#all().some(({ runtime }) => runtime.root === root)) return;
    let ask = (): void => undefined;
    const asked = new Promise<void>((settle) => (ask = settle));
    const opened = this.#open(page, root, asked).then(() => {
      return page.isDestroyed ? this.closeLost(page.id) : undefined;
    });
    this.#ahead.set(page.id, { ask, opened: opened.catch(() => undefined) }); // whoever asks is told what is wrong
  }

  /** The window shows this presentation from now on. One that it showed before is closed first, or stays. */
  async open(page: Page, root: string): Promise<OpenAnswer> {
    if (!this.#host.mayOpen(page, root)) {
      throw new WindowRuntimeError(
        'unknown-target',
        'A window asked to open a presentation that its author never chose',
      );
    }
    if (this.#opening.has(page.id)) {
      throw authored(new WindowRuntimeError('window-busy', text.welcome.stillOpening));
    }
    this.#opening.add(page.id);
    try {
      const ahead = this.#ahead.get(page.id);
      this.#ahead.delete(page.id);
      ahead?.ask();
      await ahead?.opened;
      this.#takeFromLostWindow(page, root);
      const before = this.#windows.get(page.id);
      if (before?.runtime.root === root) {
        if (!ahead) before.runtime.edited.replaceCopy(0); // a page that loads anew counts what is typed from 1 again
        this.#host.opened(page, root);
        return this.#answer(page, before);
      }
      const closed = await this.close(page.id);
      if (closed.status === 'blocked') throw new AuthorError(closed.blocking.message);
      const window = await this.#open(page, root);
      if (page.isDestroyed) {
        await this.closeLost(page.id);
        throw new PresentationRuntimeError('unavailable', text.presentationRuntime.noLongerOpen);
      }
      this.#host.opened(page, window.runtime.root);
      return this.#answer(page, window);
    } finally {
      this.#opening.delete(page.id);
    }
  }

  /** A window that died comes back with another page, which may ask before anybody has told of the move. */
  #takeFromLostWindow(page: Page, root: string): void {
    const other = this.#all().find((window) => window.page !== page.id && window.runtime.root === root);
    if (!other) return;
    if (this.#host.pageOf(other.page)) {
      throw new WindowRuntimeError('window-busy', 'Another window shows this presentation');
    }
    this.moveTo(other.page, page.id);
  }

  /** @param asked settles when the window asks for it */
  async #open(page: Page, root: string, asked = Promise.resolve()): Promise<OpenWindow> {
    const { files, seals, measuring, letterModels, stills, posters, shownPictures } = this.#host;
    const { bundledFontsRoot, document } = this.#host;
    const names = newSessionNames();
    const relay = new WindowRelay(page);
    const format = await uneditedFormat(root);
    const folderEditing: FolderEditingState = format === null ? LOCAL_EDITING : { mode: 'unsupported-volume', format };
    const record: { window?: OpenWindow; isAsked?: true; hasFailed?: true } = {};
    void asked.then(() => (record.isAsked = true));
    const release = files.hold(names.fileKey, () => record.window?.runtime.root ?? root);
    this.#host.serving.grant(page, 'vq-file', names.fileKey);
    // What is wrong with the files is told by opening them.
    const first = await openingSnapshot(root, names, bundledFontsRoot).catch(() => undefined);
    const opening = first && { snapshot: first, fileKey: names.fileKey, ...(format !== null && { folderEditing }) };
    const opened = PresentationRuntime.open(root, {
      names,
      measuring,
      letterModels,
      stills,
      posters,
      shownPictures,
      bundledFontsRoot,
      document: { ...document, folderEditing },
      report: reportUnexpectedError,
      seal: async (reason) => {
        if (!record.isAsked) return undefined;
        const closes = CLOSING_REASONS.includes(reason);
        return sealWindow(seals, record.window?.page ?? page.id, reason, SEAL_PATIENCE, closes);
      },
      updated: (number, update, from) => {
        if (record.window) relay.updated(record.window.runtime.sessionId, number, update, from);
      },
      replaced: (state) => {
        if (record.window) relay.replaced(record.window.runtime.sessionId, state);
      },
    }).catch((error: unknown) => {
      record.hasFailed = true;
      this.#early.delete(page.id);
      release();
      throw error;
    });
    if (opening) {
      void asked.then(() => {
        if (record.window || record.hasFailed) return;
        relay.opening(opening);
        this.#early.set(page.id, { root, opened });
      });
    }
    const runtime = await opened;
    this.#early.delete(page.id);
    const presence = new PresenceRelay(runtime.sessionId, runtime.session.host.window.presence, relay);
    const window: OpenWindow = { runtime, relay, presence, release, closing: undefined, page: page.id };
    record.window = window;
    this.#windows.set(page.id, window);
    let shown: DocumentSnapshot | undefined;
    const represent = ({ document }: RuntimeSnapshot) => {
      if (!record.isAsked) return; // the page still has its own title to give
      if (!shown || !isRepresentedAlike(shown, document)) this.#host.represent(window.page, document);
      shown = document;
    };
    runtime.subscribe((snapshot) => {
      presence.around(snapshot.shown.kind === 'version', () => relay.publish(snapshot));
      represent(snapshot);
    });
    void asked.then(() => {
      represent(runtime.snapshot);
      runtime.notices.subscribe((notice) => relay.notice(runtime.sessionId, notice));
    });
    const { folder, access } = runtime.session.host;
    folder.onRelocated((moved) => this.#host.relocated?.(moved));
    access.subscribe((state) => relay.folderEditing(runtime.sessionId, state));
    return window;
  }

  /** The window gets the whole snapshot with the answer, and differences from then on. */
  #answer(page: Page, { runtime, relay, presence }: OpenWindow): OpenAnswer {
    presence.publish();
    this.#host.serving.grant(page, 'vq-file', runtime.fileKey); // the page may be another one by now
    const { state } = runtime.session.host.access;
    const folderEditing = state.mode === 'local' ? {} : { folderEditing: state };
    return { snapshot: relay.seed(runtime.snapshot), fileKey: runtime.fileKey, ...folderEditing };
  }

  /** The author turns to another window, which may be an editor with the same files. */
  left(page: number): void {
    setTimeout(() => this.runtimeIn(page)?.session.host.persistence.hurry(), LETTERS_WAY).unref();
  }

  // Looking up

  /** The presentation of the window, if the session is still the one that the request names. */
  sessionOf(page: Page, { sessionId }: { readonly sessionId: string }): PresentationRuntime {
    const runtime = this.#windows.get(page.id)?.runtime;
    if (runtime?.sessionId === sessionId) return runtime;
    throw new PresentationRuntimeError('unavailable', text.presentationRuntime.noLongerOpen);
  }

  runtimeIn(page: number): PresentationRuntime | undefined {
    return this.#windows.get(page)?.runtime;
  }

  /** The window's page, which is another one after a crash. */
  pageShowing(runtime: PresentationRuntime): Page | undefined {
    const window = this.#all().find((each) => each.runtime === runtime);
    return window && this.#host.pageOf(window.page);
  }

  /** All presentations that are open. */
  sessions(): readonly PresentationRuntime[] {
    return this.#all().map(({ runtime }) => runtime);
  }

  republish(page: Page, request: { readonly sessionId: string }): void {
    const runtime = this.sessionOf(page, request);
    this.#windows.get(page.id)!.relay.forget();
    runtime.republish();
  }

  rootIn(page: number): string | null {
    return (this.#windows.get(page)?.runtime ?? this.#early.get(page))?.root ?? null;
  }

  async windowOf(root: string): Promise<number | undefined> {
    for (const [page, { runtime }] of this.#windows) {
      const { folder } = runtime.session.host;
      if (!folder.standsAt(root)) continue;
      if (!folder.standsAt(folder.root)) await folder.movedTo(root);
      return page;
    }
    return undefined;
  }

  nameIn(page: number): string | null {
    return this.#windows.get(page)?.runtime.snapshot.document.name ?? null;
  }

  // Closing

  async close(page: number, { discard = false }: { readonly discard?: boolean } = {}): Promise<CloseOutcome> {
    await this.#early.get(page)?.opened.catch(() => undefined);
    const window = this.#windows.get(page);
    if (!window) return { status: 'closed' };
    if (window.closing && !discard) return window.closing;
    await window.closing?.catch(() => undefined);
    if (!this.#windows.has(page)) return { status: 'closed' };
    window.closing = this.#close(window, discard).finally(() => (window.closing = undefined));
    return window.closing;
  }

  async #close(window: OpenWindow, discard: boolean): Promise<CloseOutcome> {
    const { session } = window.runtime;
    if (!discard) await waitForOthers(window.runtime);
    let resume: (() => void) | undefined;
    try {
      resume = await session.seal('close');
    } catch (error) {
      if (!discard) return { status: 'blocked', blocking: { code: 'dirty', message: failureSentence(error) } };
    }
    try {
      const closing = await window.runtime.close({ discard });
      if (closing.status === 'blocked') return { status: 'blocked', blocking: await blockingOf(closing, session) };
      this.#forget(window);
      resume = undefined;
      return { status: 'closed' };
    } finally {
      resume?.();
    }
  }

  #forget(window: OpenWindow): void {
    window.release();
    this.#windows.delete(window.page);
    this.#host.closed?.(window.runtime);
  }

  async closeLost(page: number): Promise<void> {
    const window = this.#windows.get(page);
    if (!window) return;
    window.runtime.stopDrawing();
    await window.closing?.catch(() => undefined);
    if (!this.#windows.has(page)) return;
    window.closing = this.#closeLost(window);
    await window.closing;
  }

  async #closeLost(window: OpenWindow): Promise<CloseOutcome> {
    const { runtime } = window;
    const { persistence } = runtime.session.host;
    const tryClosing = () => runtime.close().catch((error: unknown): HostClosing => failedClosing(error));
    let closing = await tryClosing();
    const end = performance.now() + (this.#host.closeGrace ?? CLOSE_GRACE);
    const mayPass = () => closing.status === 'blocked' && closing.code === 'stalled' && persistence.localChanges;
    while (mayPass() && performance.now() < end) {
      await new Promise((resolve) => setTimeout(resolve, 250));
      closing = await tryClosing();
    }
    if (closing.status === 'blocked' && persistence.localChanges) {
      reportUnexpectedError(new Error(`Could not save ${runtime.root} while closing its window: ${closing.code}`));
      await this.#host.keepLostWork(runtime).catch(reportUnexpectedError);
    }
    if (closing.status === 'blocked') await runtime.close({ discard: true }).catch(reportUnexpectedError);
    this.#forget(window);
    return { status: 'closed' };
  }

  moveTo(from: number, to: number): void {
    const window = this.#windows.get(from);
    const page = this.#host.pageOf(to);
    if (!window || !page) return;
    this.#windows.delete(from);
    window.page = to;
    window.relay.moveTo(page);
    window.runtime.holdWords(null);
    this.#windows.set(to, window);
    this.#host.represent(to, window.runtime.snapshot.document); // a new window knows no name yet
  }

  // Quitting

  async closings(waitsFor: (page: number) => void): Promise<() => void> {
    const sealed: Seals = new Map();
    const lift = () => liftAll(sealed);
    try {
      await this.#arrivals();
      for (;;) {
        const closing = this.#all().filter((window) => window.closing);
        for (const { page, closing: end } of closing) {
          waitsFor(page);
          await end?.catch(() => undefined);
        }
        const open = this.#all().filter((window) => !sealed.has(window));
        if (open.length === 0) return lift;
        for (const [window, resume] of await sealAll(open)) sealed.set(window, resume);
      }
    } catch (error) {
      lift();
      throw error;
    }
  }

  async quiesceAll(): Promise<readonly PresentationLease[]> {
    await this.#arrivals();
    return Array.from(await sealAll(this.#all()), ([window, resume]) => this.#lease(window, resume));
  }

  #lease(window: OpenWindow, resume: () => void): PresentationLease {
    const { runtime, page } = window;
    return {
      page,
      name: runtime.snapshot.document.name,
      saveForQuitting: async (): Promise<SaveOutcome> => {
        const saved = await runtime.session.host.save();
        if (saved.status !== 'deferred') return saved;
        const { message } = saved;
        const isMissing = 'folderMissing' in saved;
        return {
          status: 'deferred',
          message,
          ...(isMissing && { folderMissing: await missingFolder(runtime.session) }),
        };
      },
      close: async () => {
        const closing = await runtime.close();
        if (closing.status === 'blocked') throw new AuthorError(closing.message);
        this.#forget(window);
      },
      resume,
    };
  }

  /** Settles when every presentation that somebody sees can be saved. */
  async #arrivals(): Promise<void> {
    await Promise.allSettled(Array.from(this.#early.values(), ({ opened }) => opened));
  }

  #all(): readonly OpenWindow[] {
    return [...this.#windows.values()];
  }
}

function isRepresentedAlike(before: DocumentSnapshot, after: DocumentSnapshot): boolean {
  return before.root === after.root && before.persistence.localChanges === after.persistence.localChanges;
}

/** What lets each window take input again. */
type Seals = Map<OpenWindow, () => void>;

/** All of them or none: when one can't finish its edit, the others take input again. */
async function sealAll(windows: readonly OpenWindow[]): Promise<Seals> {
  const sealOf = async (window: OpenWindow) => [window, await window.runtime.session.seal('quit')] as const;
  const answers = await Promise.allSettled(windows.map(sealOf));
  const sealed = new Map(answers.flatMap((answer) => (answer.status === 'fulfilled' ? [answer.value] : [])));
  const failed = answers.find((answer) => answer.status === 'rejected');
  if (!failed) return sealed;
  liftAll(sealed);
  throw failed.reason;
}

function liftAll(sealed: Seals): void {
  for (const resume of sealed.values()) resume();
}

/** Its media files went with it. */
async function missingFolder({ host }: EditingSession): Promise<MissingFolder> {
  const { root, key } = host.folder;
  return { inTrash: await liesInTrash(root, key), media: presentationFileUses(host.core.document).size > 0 };
}

async function blockingOf(
  { code, message, folderMissing }: Extract<HostClosing, { status: 'blocked' }>,
  session: EditingSession,
): Promise<Blocking> {
  return { code, message, ...(folderMissing && { folderMissing: await missingFolder(session) }) };
}

function failedClosing(error: unknown): HostClosing {
  return { status: 'blocked', code: 'dirty', message: failureSentence(error) };
}

/** Somebody else may have to save what was changed here. */
async function waitForOthers({ session, notices }: PresentationRuntime): Promise<void> {
  const { closeWaits } = text.folderEditing;
  const telling = setTimeout(() => notices.warn(closeWaits), A_MOMENT);
  try {
    await session.host.room.closing();
  } finally {
    clearTimeout(telling);
    notices.withdraw(closeWaits);
  }
}
