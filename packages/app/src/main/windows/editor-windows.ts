/**
 * The windows in which presentations are edited, and the welcome screen is one without a presentation. Here it is
 * decided which window takes a request, whether a folder is open already, and what goes with a window that closes.
 */
import { realpath } from 'node:fs/promises';
import { resolve } from 'node:path';
import { caselessKey } from '@velmora/core/base/text/caseless-names';
import { reportUnexpectedError } from '@velmora/core/messages/caught-errors';
import type { Page, PageSource, Questions, Window, Windows } from '@velmora/shell/desktop-shell';
import { windowCommandsContract, type WindowCommand } from '../../shared/contracts/window-commands.ts';
import type { SendChoice } from '../quit/unsaved-choices.ts';
import { askUnsaved } from '../quit/unsaved-questions.ts';
import type { QuitState } from '../quit/quit-state.ts';
import { tellPage } from '../requests/page-events.ts';
import type { AuthorQuestions } from './author-questions.ts';
import { failureSentence } from './failure-words.ts';
import { keepLeastSize } from './least-size.ts';
import { LostWindows } from './lost-windows.ts';
import type { Blocking, FolderPlaces, OpenPresentations, PresentationCopies } from './open-presentations.ts';
import { WindowCommandQueue } from './window-command-queue.ts';
import { EditorWindowRecords, type EditorWindowRecord, type RefusedOpen } from './window-records.ts';

const SIZE = { width: 1440, height: 900 };
const LEAST = { width: 1120, height: 680 };
const TITLE = 'VelMora';

export interface EditorWindowsHost {
  readonly windows: Windows;
  readonly shellQuestions: Pick<Questions, 'ask'>;
  readonly questions: AuthorQuestions;
  readonly presentations: OpenPresentations;
  readonly folders: FolderPlaces;
  readonly quitState: Pick<QuitState, 'closing'>;
  readonly copies: Pick<PresentationCopies, 'salvage'>;
  /** What all windows load. It learns from its commands which presentation to open. */
  readonly page: PageSource;
  /** Carries out what the author chose for a presentation that can't be saved. */
  readonly sendChoice: SendChoice;
  readonly created: (window: Window) => void;
  /** The window has opened what it was told to, or shows why it can't. */
  readonly settled?: (window: number) => void;
  /** The page no longer answers, and may come back in the same window. */
  readonly pageGone: (window: number) => void;
  readonly closed: (window: number) => void;
  /** The last window has closed, and none is on its way. */
  readonly emptied: () => void;
}

export interface OpenWindowOptions {
  /** The window that asks. */
  readonly requestedId?: number | undefined;
  /** Another program asks: the window isn't the author's own, and whoever asked brings it forward. */
  readonly agent?: boolean;
  /** Only a window with the welcome screen is taken, never one with a presentation. */
  readonly launcherOnly?: boolean;
  /** The folder of a presentation to open. */
  readonly root?: string;
  readonly folder?: string | undefined;
  readonly command?: WindowCommand;
  readonly reveal?: boolean;
}

type Asker = Pick<OpenWindowOptions, 'requestedId' | 'agent'>;

export interface OpenedPresentation {
  readonly window: Window;
  readonly root: string;
  /** It was open already. */
  readonly focused: boolean;
}

export class EditorWindows {
  readonly records = new EditorWindowRecords();
  readonly commands = new WindowCommandQueue<WindowCommand>();
  readonly #host: EditorWindowsHost;
  readonly #lost: LostWindows;
  /** The windows as the author used them, the last one first. */
  #used: readonly number[] = [];
  /** Folders on their way to a window, which can't claim them yet. */
  readonly #opening = new Map<string, Promise<OpenedPresentation>>();
  /** How many windows are on their way. They have no record before their page asks for something. */
  #coming = 0;
  #hadWindow = false;

  constructor(host: EditorWindowsHost) {
    this.#host = host;
    this.#lost = new LostWindows(host.shellQuestions);
  }

  // ——— Which window

  get count(): number {
    return this.records.size;
  }

  has(id: number): boolean {
    return this.records.has(id);
  }

  authorEditor(): EditorWindowRecord | undefined {
    const [latest = this.records.values().find(({ agentOpened }) => !agentOpened)?.id] = this.#used;
    return latest === undefined ? undefined : this.records.get(latest);
  }

  focused(): EditorWindowRecord | undefined {
    return this.records.values().find(({ window }) => window.isFocused);
  }

  shownRoots(): readonly string[] {
    return this.records.values().flatMap(({ id, claim }) => this.#host.presentations.rootIn(id) ?? claim?.root ?? []);
  }

  refusedOpenOf(id: number): RefusedOpen | null {
    return this.records.get(id)?.refusedOpen ?? null;
  }

  /** A window opens what it was told to open, and shows again what it showed before. */
  mayOpen(id: number, root: string): boolean {
    return this.records.claimFor(id, root) !== null || this.#host.presentations.rootIn(id) === root;
  }

  /** The window shows why, and may open something else. */
  refused(id: number, root: string, message: string): void {
    this.records.rememberRefusedOpen(id, { root, message });
    const claim = this.records.claimFor(id, root);
    if (claim) this.records.release(id, claim);
    this.#host.settled?.(id);
  }

  /** The window's presentation stands, so its folder is no longer only claimed. */
  opened(id: number, root: string): void {
    const record = this.records.get(id);
    if (!record) return;
    record.refusedOpen = null;
    const claim = this.records.claimFor(id, root) ?? record.claim;
    if (claim) this.records.release(id, claim);
    this.#host.settled?.(id);
  }

  // ——— Opening

  /** Gives the window that takes the request. */
  async open(options: OpenWindowOptions = {}): Promise<Window> {
    const { root, command, agent = false, reveal = false } = options;
    const request: WindowCommand | null = root === undefined ? (command ?? null) : { open: root };
    const record = this.#candidates(options).find((each) => this.#takes(each, request));
    if (!record) return this.#create(request, options);
    if (root !== undefined) this.records.reserve(record.id, root, options.folder);
    if (request) this.#deliver(record, request);
    if (reveal && !agent) await this.reveal(record.id);
    return record.window;
  }

  /**
   * Opens a folder in a window of its own, or brings the window forward that shows it.
   * @param asking the window whose author asks. With the welcome screen in it, it is the one.
   */
  openPresentation(root: string, asking?: number): Promise<OpenedPresentation> {
    return this.#openRoot(root, { requestedId: asking });
  }

  openForAgent({ root }: { readonly root: string }): Promise<OpenedPresentation> {
    return this.#openRoot(root, { agent: true });
  }

  async #openRoot(given: string, by: Asker): Promise<OpenedPresentation> {
    const root = await canonical(given);
    const underWay = this.#opening.get(root);
    if (underWay) return { ...(await underWay), focused: true };
    const opened = this.#openFolder(root, by);
    this.#opening.set(root, opened);
    try {
      return await opened;
    } finally {
      this.#opening.delete(root);
    }
  }

  async #openFolder(root: string, by: Asker): Promise<OpenedPresentation> {
    const { folders } = this.#host;
    const folder = await folders.identityOf(root).catch(() => undefined);
    const taker =
      this.#windowWith(root) ??
      (await this.#openingMovedFolder(root, folder)) ??
      this.#windowWith((await folders.placeOf(root, folder).catch(() => undefined)) ?? root) ??
      (await this.#holderOf(root));
    if (taker) {
      if (!by.agent) await this.reveal(taker.id);
      return { window: taker.window, root, focused: true };
    }
    const window = await this.open({ ...by, root, folder, launcherOnly: true, reveal: true });
    return { window, root, focused: false };
  }

  #windowWith(root: string): EditorWindowRecord | undefined {
    return this.records
      .values()
      .find(({ id, claim }) => this.#host.presentations.rootIn(id) === root || claim?.root === root);
  }

  /** A window that shows the presentation, though it looked for its folder elsewhere until now. */
  async #holderOf(root: string): Promise<EditorWindowRecord | undefined> {
    const id = await this.#host.presentations.windowOf(root);
    return id === undefined ? undefined : this.records.get(id);
  }

  /** Another window is opening the same folder, which was moved here meanwhile. */
  async #openingMovedFolder(root: string, folder: string | undefined): Promise<EditorWindowRecord | undefined> {
    if (folder === undefined) return undefined;
    const record = this.records.values().find(({ claim }) => claim?.folder === folder && claim.root !== root);
    const claim = record?.claim;
    if (!record || !claim) return undefined;
    const { root: from } = claim;
    const standsThere = (await this.#host.folders.identityOf(from).catch(() => undefined)) === folder;
    if (standsThere || record.claim !== claim || claim.root !== from) return undefined;
    this.records.follow(record.id, claim, root);
    return record;
  }

  #candidates({ requestedId, launcherOnly = false, root }: OpenWindowOptions): readonly EditorWindowRecord[] {
    if (launcherOnly || (root === undefined && this.count > 0 && requestedId === undefined && !this.authorEditor())) {
      const first = requestedId ?? this.authorEditor()?.id;
      const free = this.records.values().filter((record) => !this.#isHosted(record));
      return free.toSorted((a, b) => Number(b.id === first) - Number(a.id === first));
    }
    const requested = requestedId === undefined ? undefined : this.records.get(requestedId);
    const record = requested ?? this.authorEditor();
    return record ? [record] : [];
  }

  #isHosted({ id, claim }: EditorWindowRecord): boolean {
    return claim !== null || this.#host.presentations.rootIn(id) !== null;
  }

  /**
   * A window whose page is dead hears nothing. One that waits to open a presentation opens no other, and neither does one
   * that asks its author something: the question would stand over what it has nothing to do with.
   */
  #takes({ id }: EditorWindowRecord, request: WindowCommand | null): boolean {
    if (!this.commands.willHear(id)) return false;
    if (request === null || !('open' in request)) return true;
    return !this.#host.questions.asking(id) && this.commands.isFree(id);
  }

  #deliver({ id, window }: EditorWindowRecord, request: WindowCommand): void {
    if (this.commands.canReuse(id)) tellPage(window.page, windowCommandsContract.onCommand, request);
    else this.commands.queue(id, request);
  }

  /** Tells a page that now listens what it was to be told. */
  listening(page: Page): void {
    if (!this.records.has(page.id)) return;
    for (const command of this.commands.rendererReady(page.id)) {
      tellPage(page, windowCommandsContract.onCommand, command);
    }
  }

  /** Sends a command to one window, now or once it listens. */
  send(id: number, command: WindowCommand): void {
    const record = this.records.get(id);
    if (record && this.commands.willHear(id)) this.#deliver(record, command);
  }

  async reveal(id = this.authorEditor()?.id): Promise<void> {
    const record = id === undefined ? this.records.values()[0] : this.records.get(id);
    if (!record) return;
    this.records.authorAsked(record.id);
    await record.window.focus().catch(() => undefined); // it closed in the same moment
  }

  /**
   * Whether another window shows or opens this folder. Systems that ignore case may show one folder under two names.
   */
  async holdsPlace(given: string, except: number | null): Promise<boolean> {
    const root = await canonical(given);
    const held = this.records
      .values()
      .filter(({ id }) => id !== except)
      .flatMap(({ id, claim }) => [this.#host.presentations.rootIn(id), claim?.root])
      .filter((each) => typeof each === 'string');
    if (held.includes(root)) return true;
    const alike = held.filter((each) => caselessKey(each) === caselessKey(root));
    const places = await Promise.all(alike.map((each) => realpath(each).catch(() => root)));
    return places.includes(root);
  }

  // ——— The life of a window

  async #create(first: WindowCommand | null, options: OpenWindowOptions): Promise<Window> {
    const { windows, page: source } = this.#host;
    const near = windows.focused();
    this.#coming += 1;
    try {
      return await windows.open({
        title: TITLE,
        // The record stands before the page's first script, which may say at once that it listens.
        page: { ...source, answers: (page) => (this.#admit(page, first, options), source.answers?.(page) ?? {}) },
        bounds: SIZE,
        routesKeys: true,
        focus: !options.agent,
        ...(near && { near }),
      });
    } finally {
      this.#coming -= 1;
      this.#tellEmptied();
    }
  }

  #admit(page: Page, first: WindowCommand | null, { agent = false, root, folder }: OpenWindowOptions): void {
    const window = this.#host.windows.all().find((each) => each.page === page);
    if (!window || this.records.has(page.id)) return; // a page that loads anew
    const record = this.records.add(window, agent);
    this.#hadWindow = true;
    this.commands.registerWindow(record.id, first);
    if (root !== undefined) this.records.reserve(record.id, root, folder);
    this.#watch(record);
    this.#host.created(window);
  }

  #watch(record: EditorWindowRecord): void {
    const { id, window } = record;
    keepLeastSize(window, LEAST);
    const settleLost = (over?: AbortSignal) => {
      const lost = { reopen: () => this.#reopen(record), giveUp: () => this.#giveUp(record) };
      this.#lost.settle(window, lost, over).catch((error: unknown) => {
        if (!window.isDestroyed) reportUnexpectedError(error);
        return this.#giveUp(record);
      });
    };
    window.page.on('loading', () => this.commands.rendererLoading(id));
    window.page.on('failed', () => this.commands.rendererStopped(id));
    window.page.on('gone', (reason) => {
      this.commands.rendererStopped(id);
      this.#host.pageGone(id);
      if (reason === 'closed') void this.#release(id);
      else settleLost();
    });
    window.on('hang', settleLost);
    window.on('focus', () => (this.#used = [id, ...this.#used.filter((each) => each !== id)]));
    window.on('closeAsked', () => void this.askToClose(id).catch(reportUnexpectedError));
  }

  /** Closes the window as its close button does: the author is asked when the presentation can't be saved. */
  async askToClose(id: number): Promise<void> {
    const record = this.records.get(id);
    if (!record || record.closing) return;
    const { quitState, presentations, questions, copies, sendChoice } = this.#host;
    if (record.allowClose || quitState.closing || presentations.rootIn(id) === null) {
      await this.records.closeUnasked(id);
      return;
    }
    const blocking = await this.close(id);
    if (!blocking || !this.records.has(id)) return;
    const { page } = record.window;
    const choice = await askUnsaved(questions, { page, blocking, ending: { kind: 'close' } });
    if (choice === 'salvage') {
      if (await copies.salvage(id)) await this.askToClose(id);
    } else if (choice) sendChoice(page, choice, 'close');
  }

  /** @returns what stands in the way, or null when the window is closed */
  close(id: number): Promise<Blocking | null> {
    return this.records.closeOnce(id, async () => {
      try {
        const answer = await this.#host.presentations.close(id);
        return answer.status === 'blocked' ? answer.blocking : null;
      } catch (error) {
        return { code: 'dirty', message: failureSentence(error) };
      }
    });
  }

  /** For the end of the application, when everything is saved. */
  async closeAll(): Promise<void> {
    await Promise.all(this.records.values().map(({ id }) => this.records.closeUnasked(id)));
  }

  /** The pages load anew, and show what they showed. */
  async reloadAll(): Promise<void> {
    await Promise.all(this.records.values().map((record) => this.#reopen(record)));
  }

  /** What the page shows has failed. Its presentation stays open meanwhile. */
  async reload(id: number): Promise<void> {
    const record = this.records.get(id);
    if (record) await this.#reopen(record);
  }

  async #reopen({ id, window, agentOpened }: EditorWindowRecord): Promise<void> {
    const { presentations, page } = this.#host;
    const root = presentations.rootIn(id) ?? this.records.get(id)?.claim?.root;
    const first: WindowCommand | null = root === undefined ? null : { open: root };
    if (!window.isDestroyed) {
      this.commands.registerWindow(id, first);
      await window.page.load(page);
      return;
    }
    const reopened = await this.#create(first, { agent: agentOpened, ...(root !== undefined && { root }) });
    presentations.moveTo(id, reopened.page.id);
    await this.#release(id);
  }

  async #giveUp({ id, window }: EditorWindowRecord): Promise<void> {
    if (window.isDestroyed) await this.#release(id);
    else await this.records.closeUnasked(id);
  }

  /** Everything that belonged to the window lets go of it. */
  async #release(id: number): Promise<void> {
    if (!this.records.has(id)) return;
    this.records.forget(id);
    this.commands.forgetWindow(id);
    this.#used = this.#used.filter((each) => each !== id);
    await this.#host.presentations.closeLost(id).catch(reportUnexpectedError);
    this.#host.closed(id);
    this.#tellEmptied();
  }

  #tellEmptied(): void {
    if (this.#hadWindow && this.count === 0 && this.#coming === 0) this.#host.emptied();
  }
}

/** The path as the file system has it, or as it was given where nothing stands. */
function canonical(root: string): Promise<string> {
  return realpath(root).catch(() => resolve(root));
}
