/**
 * Makes the command-line tool a command of the author's shell: a link in `~/.local/bin`. A record remembers what the link
 * was made for, so that a later version knows it for its own and may replace it. Anything else that stands there stays.
 */
import { execFile } from 'node:child_process';
import { appendFile, lstat, mkdir, readdir, readFile, readlink, symlink, unlink, writeFile } from 'node:fs/promises';
import { delimiter, dirname, join, resolve } from 'node:path';
import { promisify } from 'node:util';
import { text } from '@velmora/core/interface/text/current-text';
import { isMissingPath } from '@velmora/core/messages/caught-errors';
import { pathExists } from '@velmora/storage/files/file-identity';
import { unlessMissing } from '@velmora/storage/files/missing-files';
import { readStateFile, writeStateFile } from '@velmora/storage/files/state-records';
import type { LauncherStatus } from '../../shared/contracts/launcher.ts';
import { LAUNCHER_RECORD, type Launcher } from './launcher.ts';

export interface LauncherHost {
  readonly home: string;
  /** The tool of this build. */
  readonly launcher: string | undefined;
  /** Where the link is remembered. */
  readonly record: string;
  /** The path of the author's shell; nothing when it doesn't tell. */
  readonly shellPath: () => Promise<string | undefined>;
  /** What the author's shell reads when it starts, on systems whose shells don't look into `~/.local/bin` by themselves. */
  readonly profile?: string | undefined;
}

const PROFILE_LINE = 'export PATH="$HOME/.local/bin:$PATH"\n';

export class LauncherLink implements Launcher {
  readonly #host: LauncherHost;
  readonly #path: string;

  constructor(host: LauncherHost) {
    this.#host = host;
    this.#path = join(host.home, '.local', 'bin', 'velc');
  }

  async status(): Promise<LauncherStatus> {
    const { launcher, shellPath } = this.#host;
    const isThere = launcher !== undefined && (await pathExists(launcher));
    const [found, path = ''] = await Promise.all([isThere ? this.#find() : 'nothing', shellPath()]);
    return {
      available: isThere,
      ...(!isThere && { unavailableReason: launcher === undefined ? text.cli.noLauncher : text.cli.launcherMissing }),
      installed: found === 'ours',
      via: 'link',
      linkPath: this.#path,
      conflict: found === 'foreign',
      onPath: path.split(delimiter).some((folder) => folder !== '' && resolve(folder) === dirname(this.#path)),
    };
  }

  async install(): Promise<LauncherStatus> {
    const { launcher, record } = this.#host;
    const found = await this.#find();
    if (launcher !== undefined && found !== 'foreign' && (await pathExists(launcher))) {
      if (found !== 'nothing') await unlink(this.#path);
      await mkdir(dirname(this.#path), { recursive: true });
      await symlink(launcher, this.#path);
      await writeStateFile(record, LAUNCHER_RECORD, { 'link-path': this.#path, target: launcher });
      if (!(await this.status()).onPath) await this.#addToProfile();
    }
    return this.status();
  }

  async #addToProfile(): Promise<void> {
    const { profile } = this.#host;
    if (profile === undefined) return;
    const known = (await unlessMissing(() => readFile(profile, 'utf8'))) ?? '';
    if (known.includes('.local/bin')) return; // the author has settled it, whatever comes of it
    await appendFile(profile, `${known === '' || known.endsWith('\n') ? '' : '\n'}${PROFILE_LINE}`);
  }

  async remove(): Promise<LauncherStatus> {
    const found = await this.#find();
    if (found === 'ours' || found === 'former') {
      await unlink(this.#path);
      await this.#takeFromProfile();
    }
    return this.status();
  }

  /** Other commands in the same folder may rely on what the shell was told. */
  async #takeFromProfile(): Promise<void> {
    const { profile } = this.#host;
    if (profile === undefined || (await readdir(dirname(this.#path))).length > 0) return;
    const known = (await unlessMissing(() => readFile(profile, 'utf8'))) ?? '';
    if (known.includes(PROFILE_LINE)) await writeFile(profile, known.replace(PROFILE_LINE, ''));
  }

  /** What stands in the link's place: one to this tool, one that an earlier version made, or somebody else's file. */
  async #find(): Promise<'nothing' | 'ours' | 'former' | 'foreign'> {
    try {
      if (!(await lstat(this.#path)).isSymbolicLink()) return 'foreign';
    } catch (error) {
      if (isMissingPath(error)) return 'nothing';
      throw error;
    }
    const target = await readlink(this.#path);
    if (target === this.#host.launcher) return 'ours';
    const reading = await readStateFile(this.#host.record, LAUNCHER_RECORD);
    return reading.standing === 'readable' && reading.fields.target === target ? 'former' : 'foreign';
  }
}

const SHELL_PATIENCE = 2000;

/** A login shell reads the files in which authors put folders into their path. */
export async function loginShellPath(): Promise<string | undefined> {
  const words = ['-l', '-c', 'printf %s "$PATH"'];
  const shell = process.env.SHELL || '/bin/zsh';
  const answer = await promisify(execFile)(shell, words, { timeout: SHELL_PATIENCE }).catch(() => undefined);
  return answer?.stdout;
}
