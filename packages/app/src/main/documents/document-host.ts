/**
 * One open presentation: its shared document, the files that it was built from, and everything that happens to both.
 *
 * The window's editing session changes the document through its lanes. The host saves it, takes in what other programs
 * write, and closes it once every word is safe.
 */
import type { Issue } from '@velmora/core/issues/issue';
import type { PresentationRecord } from '@velmora/core/presentation/file/records';
import type { ResolvedTheme } from '@velmora/core/themes/records';
import type { PresentationStore } from '@velmora/storage/store/store';
import type { Transaction } from '../../shared/document/crdt.ts';
import type { SharedDocumentHandles } from '../../shared/document/layout.ts';

// ——— Opening

export interface OpenOptions {
  /** The folder identity name that the folder must have. */
  readonly key?: string;
  readonly disk?: PresentationStore;
  readonly folderEditing?: FolderEditing;
  readonly resolveTheme?: ThemeResolver;
  /** Where words are kept while the presentation's own folder is away. */
  readonly stateDirectory?: string;
  /** Failures of work that nobody waits for. */
  readonly onBackgroundError?: (error: unknown) => void;
  readonly onForensic?: (event: string, detail: Readonly<Record<string, unknown>>) => void;
  /** A version was saved of words that another program's change removes: `text` is its name, `number` its number. */
  readonly onWordsKept?: (version: KeptVersion) => void;
  /** In milliseconds. */
  readonly autosaveDelay?: number;
}

export type FolderEditing =
  | { readonly mode: 'local' }
  | { readonly mode: 'unsupported-volume'; readonly format: string };

export interface HostTheme {
  readonly theme: ResolvedTheme;
  /** Changes with everything that the theme's files say. */
  readonly revision: string;
  /** The theme's folder; none when it couldn't be read. */
  readonly root?: string;
}

export type ThemeResolver = (presentationRoot: string, themeKey: string) => Promise<HostTheme>;

export interface KeptVersion {
  readonly id: string;
  readonly number: number;
  readonly name: string;
}

// ——— What a session uses

export interface DocumentHost {
  readonly handles: SharedDocumentHandles;
  readonly core: DocumentCore;
  readonly lane: Lanes;
  readonly folder: HostFolder;
  readonly theme: ThemeWorkspace;
  readonly access: FolderAccess;
  readonly persistence: Persistence;
  readonly window: WindowLink;

  save(options?: { readonly autosave?: boolean }): Promise<SaveStatus>;
  /** Reads the files now, whether or not anything told of a change. */
  refreshExternalFromDisk(): Promise<ObservedChange>;
  /** Saves first, unless told to discard. A blocked presentation stays open and goes on as before. */
  close(options?: CloseOptions): Promise<HostClosing>;
}

/** The document as it stands now, and who is told when it changes. */
export interface DocumentCore {
  /** The very same record until the document changes; unchanged slides are the very same, too. */
  readonly document: PresentationRecord;
  /** What is wrong in the two files as they were last read. */
  readonly readIssues: readonly Issue[];
  /** Rises with every change of the document. */
  readonly ordinal: number;
  /** The ordinal at which the slide last changed. */
  slideRevision(slideId: string): number;
  slidesAsExpected(expected: Readonly<Record<string, number>>): boolean;
  /** Tells the listeners now, or after a pause in which more may change. */
  documentChanged(): void;
  documentChangedSoon(): void;
  /** Told when there is something new to show: the document, the save state, the theme, or where the folder is. */
  subscribe(listener: () => void): () => void;
  /** Told of each change of the shared document as it happens, with the bytes for other copies. */
  onUpdate(listener: (update: Uint8Array, transaction: Transaction) => void): () => void;
}

export type LaneName = 'system' | 'content' | 'theme' | 'external';

/**
 * Steps of `content`, `system` and `theme` see a document that nobody else changes until they are done. Inside of a
 * step don't wait for `save`, `close` or `refreshExternalFromDisk`: these wait for the step.
 */
export interface Lanes {
  readonly closing: boolean;
  readonly disposed: boolean;
  admits(lane: LaneName): boolean;
  /** Refuses, while the presentation closes, everything but `system` steps. */
  enqueue<Result>(lane: LaneName, work: () => Promise<Result> | Result): Promise<Result>;
}

export interface HostFolder {
  /** The real path of the folder, wherever it stands now. */
  readonly root: string;
  readonly name: string;
  /** The folder identity name. */
  readonly key: string;
  /** The root while the folder exists, else null. */
  availableRoot(): Promise<string | null>;
  onRelocated(listener: (root: string) => void): () => void;
}

export interface ThemeWorkspace {
  readonly resolved: ResolvedTheme;
  readonly revision: string;
  readonly root: string | undefined;
  /** Reads the theme again; whether it is another one now. */
  refresh(): Promise<boolean>;
}

export interface FolderAccess {
  readonly state: FolderEditing;
  /** The presentation can only be looked at. */
  viewing(): boolean;
  writesPair(): boolean;
}

export interface Persistence {
  readonly state: SaveState;
}

export interface SaveState {
  /** `saving` while a write is under way; `failed` when the last one failed; `stalled` until the files are sound. */
  readonly status: 'saved' | 'dirty' | 'saving' | 'failed' | 'stalled';
  /** Something here isn't on disk. */
  readonly localChanges: boolean;
  /** Why it isn't saved, for the author. */
  readonly message?: string;
  readonly saveError?: string;
  readonly issues?: readonly Issue[];
  readonly folderMissing?: true;
}

// ——— The window

/** What the host asks of the session that joined. */
export interface JoinedSession {
  /**
   * Has the window finish what is being typed and hold further keys, and settles when all of its updates are in the
   * document. The answer lets it go on, once it has every change that was made meanwhile.
   */
  pause(reason: string): Promise<() => void | Promise<void>>;
  /** Another program changed the document. */
  afterExternalChange?(): void;
  /** The shared document is another one now. */
  replaced?(): void;
}

export interface WindowLink {
  readonly session: JoinedSession | null;
  /** One window shows a presentation, and joins once. */
  join(session: JoinedSession): void;
}

// ——— Answers

export type ObservedChange = 'imported' | 'unchanged' | 'stalled';

export type SaveStatus =
  | { readonly status: 'saved' | 'unchanged' }
  | { readonly status: 'deferred'; readonly message: string; readonly folderMissing?: true }
  | { readonly status: 'error'; readonly error: unknown };

export interface CloseOptions {
  readonly discard?: boolean;
  /** Waited for just before the host lets go of the presentation. */
  readonly onReleaseCommitted?: () => Promise<void> | void;
}

export type HostClosing =
  | { readonly status: 'closed' }
  | {
      readonly status: 'blocked';
      /** "dirty": the save failed. "stalled": the folder keeps changing, can't be read or is gone. */
      readonly code: 'dirty' | 'stalled';
      readonly message: string;
      readonly folderMissing?: true;
    };
