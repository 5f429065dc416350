/**
 * Makes the command-line tool a command on Windows, whose shells find it by its folder in the author's Path. A record
 * remembers that folder, so that a later version in another place takes it out again. Everything else in the Path stays
 * as it was written.
 */
import { win32 } from 'node:path';
import { text } from '@velmora/core/interface/text/current-text';
import { readStateFile, writeStateFile } from '@velmora/storage/files/state-records';
import type { LauncherStatus } from '../../shared/contracts/launcher.ts';
import { LAUNCHER_RECORD, type Launcher } from './launcher.ts';

export interface LauncherPathHost {
  /** The tool of this build. A checkout has none that Windows could start. */
  readonly launcher: string | undefined;
  readonly installed: boolean;
  /** Where the folder is remembered. */
  readonly record: string;
  readonly userPath: UserPath;
  readonly environment?: NodeJS.ProcessEnv;
}

/** The author's own Path, as it is written. */
export interface UserPath {
  read(): Promise<string>;
  write(path: string): Promise<void>;
}

export class LauncherPath implements Launcher {
  readonly #host: LauncherPathHost;
  readonly #folder: string;

  constructor(host: LauncherPathHost) {
    this.#host = host;
    this.#folder = host.launcher === undefined ? '' : win32.dirname(host.launcher);
  }

  async status(): Promise<LauncherStatus> {
    const { installed, userPath } = this.#host;
    const isThere = this.#folder !== '';
    const isFound = isThere && this.#isIn(await userPath.read());
    return {
      available: isThere,
      ...(!isThere && { unavailableReason: installed ? text.cli.noLauncher : text.cli.windowsCheckout }),
      installed: isFound,
      via: 'path',
      linkPath: this.#folder,
      conflict: false,
      onPath: isFound,
    };
  }

  async install(): Promise<LauncherStatus> {
    const { launcher, record } = this.#host;
    if (launcher === undefined) return this.status();
    const earlier = await this.#recorded();
    await this.#change((path) => {
      const own = earlier === undefined || this.#isSame(earlier, this.#folder) ? path : this.#without(path, earlier);
      return this.#isIn(own) ? own : withFolder(own, this.#folder);
    });
    await writeStateFile(record, LAUNCHER_RECORD, { 'link-path': this.#folder, target: launcher });
    return this.status();
  }

  async remove(): Promise<LauncherStatus> {
    const earlier = await this.#recorded();
    await this.#change((path) =>
      [earlier, this.#folder].reduce<string>((left, folder) => (folder ? this.#without(left, folder) : left), path),
    );
    return this.status();
  }

  async #recorded(): Promise<string | undefined> {
    const reading = await readStateFile(this.#host.record, LAUNCHER_RECORD);
    const folder = reading.standing === 'readable' ? reading.fields['link-path'] : undefined;
    return typeof folder === 'string' ? folder : undefined;
  }

  async #change(change: (path: string) => string): Promise<void> {
    const { userPath } = this.#host;
    const before = await userPath.read();
    const after = change(before);
    if (after !== before) await userPath.write(after);
  }

  #isIn(path: string): boolean {
    return path.split(';').some((entry) => this.#isSame(entry, this.#folder));
  }

  #without(path: string, folder: string): string {
    const entries = path.split(';');
    const kept = entries.filter((entry) => !this.#isSame(entry, folder));
    return kept.length === entries.length ? path : kept.join(';');
  }

  /** Windows tells neither letter case nor the kind of slash apart, and an entry may name variables. */
  #isSame(entry: string, folder: string): boolean {
    const { environment = process.env } = this.#host;
    const plain = (path: string) =>
      win32
        .normalize(
          path
            .trim()
            .replace(/^"(.*)"$/, '$1')
            .replace(/%([^%;]+)%/g, (whole, name) => environment[name] ?? whole),
        )
        .replace(/(?<!:)\\$/, '')
        .toLowerCase();
    return entry.trim() !== '' && plain(entry) === plain(folder);
  }
}

function withFolder(path: string, folder: string): string {
  if (path === '') return folder;
  return path.endsWith(';') ? `${path}${folder};` : `${path};${folder}`;
}
