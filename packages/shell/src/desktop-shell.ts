/**
 * What the application needs of a desktop: windows, pages that talk to the host, questions, files for pages and
 * hidden pages that paint. The rest of the system knows these types only; a browser and an operating system stand
 * behind them in the folders beside this file.
 */

/** Takes a listener back. */
export type Unsubscribe = () => void;

export interface Size {
  readonly width: number;
  readonly height: number;
}

export interface Bounds extends Size {
  readonly x: number;
  readonly y: number;
}

// ——— The application as a process

/** The kinds of folders that the system keeps for its user. */
export type SystemFolder =
  | 'home'
  | 'desktop'
  | 'documents'
  | 'downloads'
  | 'music'
  | 'pictures'
  | 'videos'
  | 'temporary';

/** What a launch was asked to open, in the order given. */
export interface LaunchRecord {
  readonly arguments: readonly string[];
  readonly folder: string;
}

export interface ApplicationEvents {
  /** Another start of the application handed over what it was asked to open. */
  readonly secondLaunch: (launch: LaunchRecord) => void;
  // The next three are never told on Linux, where files and links come as the arguments of a launch.
  readonly openFile: (path: string) => void;
  readonly openLink: (address: string) => void;
  /** The author came back to the application. */
  readonly activated: () => void;
  /** A signal asks the application to end. */
  readonly quitAsked: () => void;
}

export interface Application {
  readonly version: string;
  /** Whether this is an installed build, not one started from its sources. */
  readonly installed: boolean;
  /** The folder of fonts, themes and pages that ship with the application. */
  readonly resourcesFolder: string;
  /** False when another instance holds the lock; it has then been handed the launch. */
  takeInstanceLock(launch: LaunchRecord): Promise<boolean>;
  folder(kind: SystemFolder): string | undefined;
  /** BCP 47 tags, the most wanted first. */
  preferredLanguages(): readonly string[];
  relaunch(words: readonly string[]): void;
  /** Work that goes on when the application has ended for its author, who may start it anew meanwhile. */
  afterwards(work: () => Promise<void>): void;
  exit(status: number): Promise<never>;
  on<Name extends keyof ApplicationEvents>(name: Name, listener: ApplicationEvents[Name]): Unsubscribe;
}

// ——— Windows and their pages

export interface WindowOptions {
  readonly page: PageSource;
  readonly title: string;
  readonly bounds?: Partial<Bounds>;
  /** The window beside which the new one opens. */
  readonly near?: Window;
  /** When false, the window of ours that has the focus keeps it. */
  readonly focus?: boolean;
  /** The page itself runs the commands of the application's menus by their accelerators. */
  readonly routesKeys?: boolean;
  /** A window that opens fast and where its bounds say, be it on another display: dark until it has its page. */
  readonly openedBy?: Window;
}

/** A page of the application's own, by its file below the pages' folder, and what its address carries on. */
export interface PageSource {
  readonly file: string;
  readonly query?: Readonly<Record<string, string>>;
  /** Answers that the page has before its first script runs, by channel. Asked for anew with each load. */
  readonly answers?: (page: Page) => Readonly<Record<string, unknown>>;
  /** Sites whose pages it may show in frames, such as `https://player.example`. */
  readonly frames?: readonly string[];
}

export interface WindowEvents {
  /** The author wants to close the window. The window stays until `close` is called. */
  readonly closeAsked: () => void;
  readonly closed: () => void;
  /** The page has answered nothing for several seconds. The signal tells that it does again, or was closed. */
  readonly hang: (over: AbortSignal) => void;
  readonly focus: () => void;
  readonly blur: () => void;
  readonly resize: (bounds: Bounds) => void;
  readonly move: (bounds: Bounds) => void;
  readonly minimize: () => void;
  readonly restore: () => void;
  readonly fullScreen: (on: boolean) => void;
}

export interface Windows {
  /** Fails with a `WindowClosedError` when somebody closes the window before its page is there. */
  open(options: WindowOptions): Promise<Window>;
  all(): readonly Window[];
  focused(): Window | undefined;
}

export interface Window {
  readonly page: Page;
  readonly isDestroyed: boolean;
  readonly isFocused: boolean;
  readonly isVisible: boolean;
  readonly isFullScreen: boolean;
  bounds(): Promise<Bounds>;
  contentBounds(): Promise<Bounds>;
  setBounds(bounds: Partial<Bounds>): Promise<void>;
  minimize(): Promise<void>;
  restore(): Promise<void>;
  setFullScreen(on: boolean): Promise<void>;
  focus(): Promise<void>;
  setTitle(title: string): void;
  /** Tells the author which presentation the window shows and whether it has changes that aren't saved. */
  represent(root: string | null, edited: boolean): void;
  /** Opens the browser's own tools for the page in a window beside, or closes them. */
  toggleDevTools(): Promise<void>;
  /** Lays another page over the window's own. Settles when it is on its way. */
  lay(source: PageSource): Promise<LaidPage>;
  displays(): Promise<DisplayView>;
  /** The same, told again whenever they change, for as long as the window's page isn't loaded anew. */
  followDisplays(changed: (view: DisplayView) => void): Promise<DisplayView>;
  /** Closes without asking. */
  close(): Promise<void>;
  on<Name extends keyof WindowEvents>(name: Name, listener: WindowEvents[Name]): Unsubscribe;
}

export interface Display {
  /** Names the display to whoever follows it, wherever it is moved. */
  readonly id: number;
  readonly bounds: Bounds;
  /** Without the system's own bars. */
  readonly workArea: Bounds;
  /** How many of its pixels one of these lengths has. */
  readonly pixelRatio: number;
}

export interface DisplayView {
  readonly displays: readonly Display[];
  /** The one on which the window stands. */
  readonly current: number;
}

/**
 * Why a page is gone: it was closed, its process died, or the whole browser did. The window of a page that crashed
 * stays, and the page can be loaded anew there.
 */
export type PageEnd = 'closed' | 'crashed' | 'browser-gone';

export interface PageEvents {
  readonly loading: () => void;
  readonly loaded: () => void;
  readonly failed: (reason: string) => void;
  readonly gone: (reason: PageEnd) => void;
  readonly title: (title: string) => void;
}

/** Edits that the browser itself makes in the focused field of a page. */
export type EditCommand = 'undo' | 'redo' | 'cut' | 'copy' | 'paste' | 'pasteAndMatchStyle' | 'selectAll' | 'delete';

/** A page as the host talks with it, whatever shows it. */
export interface ConnectedPage {
  /** Names the page for as long as the host runs. */
  readonly id: number;
  readonly isDestroyed: boolean;
  /** Tells the page something and expects no answer. */
  send(channel: string, payload?: unknown): void;
  /** Calls a service that the page offers. With `optional`, a page without that service answers nothing. */
  call(service: string, method: string, words?: readonly unknown[], options?: CallOptions): Promise<unknown>;
  on<Name extends keyof PageEvents>(name: Name, listener: PageEvents[Name]): Unsubscribe;
}

/** A page over another one. It has ports, but no other channel answers it. */
export interface LaidPage extends ConnectedPage {
  /** Gives it the keyboard, once it is there. */
  focus(): Promise<void>;
  close(): Promise<void>;
}

export interface Page extends ConnectedPage {
  /** Its scripts or its drawing keep it from hearing anything, and have for a while. */
  readonly isHanging?: boolean;
  /** Shows another page here. Of several loads at once the last one counts, and the others fail. */
  load(source: PageSource): Promise<void>;
  /** Runs a script and gives its answer, which must be plain data. */
  runScript(source: string, options?: { readonly userGesture?: boolean }): Promise<unknown>;
  insertStyle(css: string): Promise<void>;
  /** A picture of what the page shows, as PNG. */
  capture(): Promise<Uint8Array>;
  performEdit(command: EditCommand): Promise<void>;
  /** The path of a file that the author dropped on the page or chose there, told by an expression that gives it. */
  filePath(expression: string): Promise<string | undefined>;
}

/** Handles one call of a page. What it returns or throws is the page's answer. */
export type ChannelHandler = (page: Page, ...words: readonly unknown[]) => unknown;

/**
 * Calls between the host and its pages: each page has one socket, on which everything arrives in order. Bytes stay
 * bytes and absent fields stay absent. A call fails when either side goes; a page that loads anew starts anew, and
 * answers to its former self are dropped.
 */
export interface Channels {
  /** Answers the calls of all pages on a channel. A channel has one handler. */
  handle(channel: string, handler: ChannelHandler): Unsubscribe;
  /** Takes what one page posts on a channel of its own, until the page goes or opens the channel again. */
  openPort(page: ConnectedPage, channel: string, receive: (words: readonly unknown[]) => unknown): Unsubscribe;
}

export interface CallOptions {
  readonly optional?: boolean;
  readonly signal?: AbortSignal;
}

// ——— Questions

export interface Question {
  readonly type?: 'info' | 'question' | 'warning' | 'error';
  readonly title?: string;
  readonly message: string;
  readonly detail?: string;
  readonly buttons: readonly string[];
  /** The button that Enter presses; the first one when absent. */
  readonly defaultId?: number;
  /** The button that Escape presses, and the answer when the window goes; the last one when absent. */
  readonly cancelId?: number;
  /** The button after which something is gone. */
  readonly losesId?: number;
  readonly checkboxLabel?: string;
  readonly signal?: AbortSignal;
}

export interface QuestionAnswer {
  readonly response: number;
  readonly checkboxChecked: boolean;
}

export interface FileFilter {
  readonly name: string;
  /** Without a dot; `*` stands for every file. */
  readonly extensions: readonly string[];
}

export interface OpenDialogOptions {
  readonly title?: string;
  readonly button?: string;
  readonly defaultPath?: string;
  readonly filters?: readonly FileFilter[];
  /** Folders are chosen; with filters, files of these types too. */
  readonly folders?: boolean;
  /** Folders that hold a file of this name are documents: they are opened as files are. */
  readonly documentFile?: string;
  readonly several?: boolean;
  readonly mayCreate?: boolean;
}

export interface SaveDialogOptions {
  readonly title?: string;
  readonly button?: string;
  readonly defaultPath?: string;
  readonly nameLabel?: string;
  readonly filters?: readonly FileFilter[];
}

/** One entry of a menu. The id comes back when the entry is chosen. */
export interface MenuEntry {
  readonly id?: string;
  /** `&` stands before the letter that chooses the entry while the menu is open; `&&` is shown as `&`. */
  readonly label?: string;
  /** A second, quieter text, such as the folder of a presentation. */
  readonly sublabel?: string;
  /** A picture beside the label, as a `data:` address. */
  readonly icon?: string;
  readonly type?: 'normal' | 'separator' | 'checkbox' | 'radio' | 'header';
  readonly checked?: boolean;
  readonly enabled?: boolean;
  /** A hidden entry still runs by its accelerator. */
  readonly visible?: boolean;
  /** A key combination in the system's own notation, such as `CmdOrCtrl+Shift+K`. */
  readonly accelerator?: string;
  /** False when the menu only shows the accelerator. In menus that pop up it never does more. */
  readonly registerAccelerator?: boolean;
  readonly submenu?: readonly MenuEntry[];
}

export interface MenuPlace {
  readonly x: number;
  readonly y: number;
  /** Opened by the keyboard: the first entry is marked at once. */
  readonly fromKeys?: boolean;
}

export interface QuestionsEvents {
  /** The menus of the application are about to come up in the window. What is set now is what it shows. */
  readonly menusAsked: (window: Window) => void;
  /** A menu of the window opened or closed. */
  readonly menuOpen: (window: Window, open: boolean) => void;
  /** An entry of the application's menus was chosen, by hand or by its accelerator. */
  readonly menuChosen: (window: Window, id: string) => void;
  /** The author wants the menu of a field that can be edited, and the page has none of its own. */
  readonly fieldMenuAsked: (window: Window, field: FieldMenuRequest) => void;
}

export interface FieldMenuRequest extends MenuPlace {
  readonly field: 'input' | 'text-area' | 'rich-text';
  readonly selection: string;
}

export interface Questions {
  ask(window: Window | undefined, question: Question): Promise<QuestionAnswer>;
  openDialog(window: Window | undefined, options: OpenDialogOptions): Promise<readonly string[] | null>;
  saveDialog(window: Window | undefined, options: SaveDialogOptions): Promise<string | null>;
  popupMenu(window: Window, entries: readonly MenuEntry[], place: MenuPlace): Promise<string | null>;
  /**
   * The menus of the application. No system shows them here: Alt or F10 brings up a bar at the top of the window, and
   * `openApplicationMenu` opens its first menu too.
   */
  setApplicationMenu(entries: readonly MenuEntry[]): void;
  openApplicationMenu(window: Window): void;
  on<Name extends keyof QuestionsEvents>(name: Name, listener: QuestionsEvents[Name]): Unsubscribe;
}

// ——— Files for pages

export interface ServedRequest {
  readonly method: 'GET' | 'HEAD';
  /** The key and path that the address carries, and the text of its query. */
  readonly key: string;
  readonly path: string;
  readonly query: string;
  readonly range: string | null;
  /** Ends when the page no longer wants the answer. */
  readonly signal: AbortSignal;
}

export interface ServedResponse {
  readonly status: number;
  readonly headers: Readonly<Record<string, string>>;
  readonly body?: Uint8Array | ReadableStream<Uint8Array> | AsyncIterable<Uint8Array>;
}

export type ServingHandler = (request: ServedRequest) => ServedResponse | Promise<ServedResponse>;

export interface Serving {
  /**
   * Answers the addresses of a scheme. A page reads only the keys it was granted, unless the scheme serves what every
   * page may see, such as the fonts that ship with the application.
   */
  serve(scheme: string, handler: ServingHandler, options?: { readonly everyPage?: boolean }): Unsubscribe;
  /** Lets one page read what stands under a key of a scheme, until the page goes or the grant is taken back. */
  grant(page: ConnectedPage, scheme: string, key: string): Unsubscribe;
}

// ——— Hidden pages

export interface HiddenPageOptions {
  readonly size: Size;
  /** What the page doesn't paint stays transparent in its pictures. */
  readonly transparent?: boolean;
  /** The page, or the whole text of one that has no file of its own. */
  readonly source: PageSource | { readonly html: string };
  /** Own storage, no network, no socket, a share of the memory: for pages that run what others wrote. */
  readonly sandbox?: boolean;
}

export interface HiddenPagesEvents {
  /** The browser's GPU process started anew: what was drawn on it is lost. */
  readonly gpuRestarted: () => void;
}

export interface HiddenPages {
  open(options: HiddenPageOptions): Promise<HiddenPage>;
  on<Name extends keyof HiddenPagesEvents>(name: Name, listener: HiddenPagesEvents[Name]): Unsubscribe;
}

export type PictureFormat = 'png' | 'jpeg';

export interface HiddenPage extends Page {
  setContentSize(size: Size): Promise<void>;
  /** A picture of exactly the page's size, taken when its fonts are there and it has painted. Fails beyond 67 megapixels. */
  frame(format?: PictureFormat): Promise<Uint8Array>;
  /** The page on paper of this size in CSS pixels, unless its own style says another: as many sheets as it takes. */
  pdf(size: Size): Promise<Uint8Array>;
  /** Gives files to an `input` of the page, by its selector, as if somebody had chosen them there. */
  giveFiles(input: string, paths: readonly string[]): Promise<void>;
  /** The bytes of the `Blob` that a script comes to. Fails when there are more than the limit. */
  takeBytes(source: string, limit: number): Promise<Uint8Array>;
  close(): Promise<void>;
}

// ——— Other programs

export interface Outside {
  openOutside(address: string): Promise<void>;
  openFile(path: string): Promise<void>;
  applicationFor(scheme: string): Promise<string | undefined>;
  reveal(path: string): Promise<void>;
}
