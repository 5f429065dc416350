/** What a command works with: what it was given, where it prints, and how it fails. */
import type { SystemFolderLookup } from '@velmora/storage/new-presentations/location';
import type { Flags } from './flags.ts';

export interface CommandIo {
  /** Each prints one line. */
  readonly out: (line: string) => void;
  readonly err: (line: string) => void;
  readonly cwd: string;
  readonly input: AsyncIterable<Uint8Array | string>;
  /** The fonts and themes that ship with the application. */
  readonly bundledRoot: string;
  readonly systemFolderOf: SystemFolderLookup;
  /** The folder of the application's own records. */
  readonly stateDirectory: string;
  /** How long the application may take to answer, in milliseconds. */
  readonly patience?: number;
  /** Starts the application, which then has no window. Absent where the tool can't. */
  readonly startApp?: () => Promise<void>;
}

export interface Failure {
  /** `usage` is a command line that makes no sense. */
  readonly code: string;
  readonly message: string;
  /** What else programs are told, by name. */
  readonly [detail: string]: unknown;
}

export interface CommandContext {
  readonly operands: readonly string[];
  readonly flags: Flags;
  readonly io: CommandIo;
  /**
   * Tells the failure and gives the exit status for it.
   *
   * @param lines what people read instead of the message with its details
   */
  readonly fail: (failure: Failure, lines?: readonly string[]) => number;
  /** Prints the result: as JSON when that was asked for, else as lines. */
  readonly tell: (result: object, lines: readonly string[]) => void;
}
