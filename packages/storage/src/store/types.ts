/**
 * What the modules of the presentation store hand to each other.
 *
 * A presentation's members are its two files and its themes' JSON files. A save changes any of them as one: it first
 * writes a journal that tells, for each member, how it stood and how it shall stand. After a crash, whoever opens the
 * presentation next finds the journal and finishes the save or takes it back.
 */
import type { BigIntStats } from 'node:fs';
import type { LongText } from '@velmora/core/base/text/long-text';
import type { FileBytes } from '../files/file-bytes.ts';
import { PassingError } from '../files/read-errors.ts';
import type { FileMaking } from './save-marks.ts';

// ——— Where things are

/** A folder as its file system knows it: the same after a move on one volume. Each part is a decimal number. */
export interface FolderIdentity {
  readonly volume: string;
  readonly ino: string;
  readonly born: string;
}

export interface PresentationStorePaths {
  /** The presentation's folder, with all links resolved. */
  readonly root: string;
  /** The two files as the folder spells them; a missing one as it will be called. */
  readonly json: string;
  readonly markdown: string;
  readonly identity: FolderIdentity;
  /** The folder in the state folder that belongs to this identity: journal and transactions are there. */
  readonly workspace: string;
  /** Stands for the workspace in the names of endpoints. */
  readonly workspaceKey: string;
  readonly journal: string;
}

// ——— What was read

export interface PresentMember extends KnownMember {
  readonly status: 'present';
  /** Permission bits. */
  readonly mode: number;
  readonly stats: BigIntStats;
}
export type MemberObservation = PresentMember | { readonly status: 'missing' };

/** Both files as they were at one moment. */
export interface PairObservation {
  readonly paths: PresentationStorePaths;
  readonly json: MemberObservation;
  readonly markdown: MemberObservation;
  /** Changes whenever the bytes of either file do. */
  readonly token: string;
  /** The theme files that were asked for, by their path below the root. */
  readonly themes: ReadonlyMap<string, MemberObservation>;
}

/** A text as the file has it, with its byte order mark if there is one. A long one may be put together when it is read. */
export interface MemberText {
  readonly text: string;
  readonly sha256: string;
  /** Of a file that was looked at: tells whether it was written since. See `nsFileFingerprint`. */
  readonly fingerprint?: string;
}

/** An observation for those who merge texts. */
export interface ObservationView {
  readonly root: string;
  readonly jsonPath: string;
  readonly markdownPath: string;
  readonly json: MemberView;
  readonly markdown: MemberView;
  readonly token: string;
}
export interface PresentView extends MemberText {
  readonly status: 'present';
  /** A window saved the file, here or on another computer, and no other program wrote it. */
  readonly isSaved?: boolean;
  readonly making?: FileMaking;
}
export type MemberView = PresentView | { readonly status: 'missing' };

export interface PairSnapshot {
  readonly jsonPath: string;
  readonly markdownPath: string;
  readonly json: MemberText;
  readonly markdown: MemberText;
  readonly token: string;
}

/** Bytes that the caller holds with their digest, so that equal ones aren't digested again. */
export interface KnownBytes {
  readonly json?: KnownMember | undefined;
  readonly markdown?: KnownMember | undefined;
  readonly themes?: ReadonlyMap<string, KnownMember> | undefined;
}
export interface KnownMember {
  readonly bytes: FileBytes;
  readonly sha256: string;
}

// ——— What is asked

export interface CompositeChanges {
  readonly jsonText?: string | LongText;
  readonly markdownText?: string | LongText;
  readonly themes?: readonly ThemeChange[];
}

export interface ThemeChange {
  /** Below the root. */
  readonly path: string;
  /** What the caller read; null where there was no file. */
  readonly beforeText: string | null;
  /** Null deletes the file. */
  readonly text: string | null;
}

export interface StoreCallOptions {
  /** The identity that the folder had when the caller opened it: another folder at that path is refused. */
  readonly folder?: string;
  /** Entries that aren't taken for one of the two files, whatever their names: second copies whose owners see to them. */
  readonly beside?: (name: string) => boolean;
  readonly known?: KnownBytes;
  /** The most bytes that a member may have. */
  readonly memberBytes?: number;
}

export type SaveResult =
  | { readonly status: 'saved'; readonly snapshot: PairSnapshot }
  | { readonly status: 'conflict'; readonly observation: PairObservation };

export type RecoveryAnswer = 'none' | 'finalized' | 'aborted' | 'rolled-forward' | 'rolled-back' | 'quarantined';

// ——— The journal

/** One member before and after a save. Digests are null, and files absent, where there is no member. */
export interface JournalTarget {
  readonly path: string;
  readonly touched: boolean;
  readonly oldSha256: string | null;
  readonly newSha256: string | null;
  /** The new and the old bytes, below the workspace. */
  readonly stage: string | null;
  readonly backup: string | null;
  readonly oldMode: number | null;
}

export interface SaveJournal {
  readonly transaction: string;
  readonly root: string;
  readonly rootVolume: string;
  readonly rootIno: string;
  readonly rootBorn: string;
  readonly pid: number;
  /** When the process started that saves, in milliseconds: another one may get its number later. */
  readonly ownerBorn: number;
  readonly endpoint: string;
  readonly ownerId: string;
  readonly targets: {
    readonly json: JournalTarget;
    readonly markdown: JournalTarget;
    readonly themes?: readonly JournalTarget[];
  };
}

export interface PublishedJournal {
  readonly journal: SaveJournal;
  /** Tells the journal from every other at its path, since no two name the same transaction. */
  readonly sha256: string;
  /** Held while this process owns the transaction; null when its owner died. */
  readonly endpoint: TransactionEndpoint | null;
}

// ——— Who saves

/** A socket that is open for as long as a save runs: others see by it that its owner lives. */
export interface TransactionEndpoint {
  readonly name: string;
  close(): Promise<void>;
}

export interface OwnedTransaction {
  readonly ownerId: string;
  readonly endpoint: TransactionEndpoint;
  /** False once the save ended without removing its journal. */
  readonly active: boolean;
}

/** This process's own transactions, by the path of their journal. */
export interface TransactionRegistry {
  get(journal: string): OwnedTransaction | undefined;
  claim(journal: string, ownerId: string, endpoint: TransactionEndpoint): void;
  settle(journal: string, ownerId: string): void;
  release(journal: string, ownerId: string): void;
}

/** What this process has flushed to disk once and needn't flush again. */
export interface DurableAnchors {
  /** The real path of the state folder, which is prepared the first time. */
  stateDirectory(configured: string, prepare: () => Promise<string>): Promise<string>;
  anchoredWorkspace(workspace: string, key: string): boolean;
  anchorWorkspace(workspace: string, key: string): void;
}

export type EndpointProbe = 'accepts' | 'indeterminate' | 'dead';

export interface TransactionOwnership {
  readonly transactions: TransactionRegistry;
  readonly anchors: DurableAnchors;
  bind(endpoint: string): Promise<TransactionEndpoint>;
  probe(endpoint: string): Promise<EndpointProbe>;
  /** When the process started, in milliseconds; null when there is none. */
  processStart(pid: number): Promise<number | null | 'indeterminate'>;
}

// ——— What all calls share

/**
 * The file operations that a save is made of. Crash tests stop a save after any one of them, so nothing in the store
 * changes files in another way.
 */
export interface StoreFileSystem {
  realpath(path: string): Promise<string>;
  lstat(path: string): Promise<BigIntStats>;
  /** Answers `expected` itself when the file holds just that. */
  readFile(path: string, expected?: FileBytes): Promise<FileBytes>;
  mkdir(path: string, options: { readonly recursive?: boolean; readonly mode: number }): Promise<void>;
  rm(path: string, options: { readonly recursive?: boolean; readonly force?: boolean }): Promise<void>;
  /** Flushes the bytes, gives the file exactly these permission bits, and leaves nothing behind when it fails. */
  writeFileExclusive(path: string, bytes: Uint8Array | FileBytes, mode: number): Promise<void>;
  /** Sets when the file was last changed, in seconds. */
  setTime(path: string, time: number): Promise<void>;
  fsyncDirectory(path: string): Promise<void>;

  lstatSync(path: string): BigIntStats;
  readFileSync(path: string, expected?: FileBytes): FileBytes;
  renameSync(from: string, to: string): void;
  unlinkSync(path: string): void;
  linkSync(existing: string, path: string): void;
  /** Takes a name with an empty file; EEXIST when it is taken. */
  claimFileSync(path: string): void;
  directoryIdentitySync(path: string): FolderIdentity;
  /** Opens a file that is about to be replaced. */
  holdFileSync(path: string): HeldFile;
}

/** A file that stays readable when its name has passed to another one. */
export interface HeldFile {
  stats(): Promise<BigIntStats>;
  read(): Promise<FileBytes>;
  close(): void;
}

export type StoreDiagnostic = 'ownership' | 'quarantine' | 'journal-in-flight' | 'late-write';

export interface StoreContext {
  readonly fileSystem: StoreFileSystem;
  readonly ownership: TransactionOwnership;
  readonly configuredStateDirectory: string;
  /** See `save-marks.ts`. */
  readonly marksSaves: boolean;
  /** Tells the log. It never fails. */
  diagnose(kind: StoreDiagnostic, root: string, detail: Readonly<Record<string, unknown>>): void;
}

// ——— Refusals

/** Another save of the presentation runs now: wait and try again. */
export class PresentationBusyError extends PassingError {
  readonly root: string;

  constructor(root: string) {
    super(`Another process is saving this presentation: ${root}`);
    this.name = 'PresentationBusyError';
    this.root = root;
  }
}

/** A theme file isn't what the caller read any more. */
export class SaveConflictError extends Error {
  constructor(message = 'A theme file changed since it was read') {
    super(message);
    this.name = 'SaveConflictError';
  }
}

/** The store can't go on without risking the author's files; they stay as they are. */
export class PresentationStoreError extends Error {
  constructor(message: string, options?: ErrorOptions) {
    super(message, options);
    this.name = 'PresentationStoreError';
  }
}

/** Another folder stands where the presentation was. */
export class PresentationFolderChangedError extends Error {
  readonly root: string;

  constructor(root: string) {
    super(`Another folder stands at the presentation's path: ${root}`);
    this.name = 'PresentationFolderChangedError';
    this.root = root;
  }
}
