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
  /** The folder of the application's own records; that of the author unless it is given. */
  readonly stateDirectory?: string;
}

export interface Failure {
  readonly code: 'usage' | 'refused' | 'unavailable' | 'unknown-target' | 'internal';
  readonly message: string;
  /** What the message is about, line by line. */
  readonly details?: readonly string[];
}

export interface CommandContext {
  readonly operands: readonly string[];
  readonly flags: Flags;
  readonly io: CommandIo;
  /** Tells the failure and gives the exit status for it. */
  readonly fail: (failure: Failure) => number;
  /** Prints the result: as JSON when that was asked for, else as lines. */
  readonly tell: (result: object, lines: readonly string[]) => void;
}
