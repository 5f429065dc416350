/**
 * What one step of the history does to theme files.
 *
 * A step brings files and folders, takes others away, and changes texts of masters and layouts. What slides need is
 * there before they name it, and goes when the files on disk no longer do: so a crash in between costs nothing. Texts
 * are written in one transaction with the presentation's own files.
 */
import { mkdir, rmdir } from 'node:fs/promises';
import { dirname, join } from 'node:path';
import { domainHash } from '@velmora/core/base/digests';
import { text } from '@velmora/core/interface/text/current-text';
import { AuthorError } from '@velmora/core/messages/author-message';
import { errnoCode } from '@velmora/core/messages/caught-errors';
import { publishFileByClaim } from '@velmora/storage/files/durable-writes';
import { entryAt } from '@velmora/storage/files/file-identity';
import { syncDirectory } from '@velmora/storage/files/flushes';
import { moveFolder, renameDirectoryToNew } from '@velmora/storage/files/folder-moves';
import { readFileIfPresent } from '@velmora/storage/files/missing-files';
import { fileSha256 } from '@velmora/storage/files/stable-reads';
import { SaveConflictError, type ThemeChange } from '@velmora/storage/store/types';
import { listThemePayloadFiles } from '@velmora/storage/themes/folder';
import type { DocumentHost, SaveStatus } from '../../documents/document-host.ts';
import { type Direction, type FileChange, StepRetiredError } from '../../history/session-history.ts';

/** A file or a folder. Both paths begin at the presentation's root. */
export interface HeldEntry {
  readonly path: string;
  readonly held: string;
}

export interface ThemeStepPlan {
  /** The name of the theme, for sentences. */
  readonly theme: string;
  /** What the author reads when a file isn't any more what the step was planned for. */
  readonly conflict: string;
  /** Those that wait for their place. */
  readonly arriving?: readonly HeldEntry[];
  /** Those that have come already. Below the presentation's root. */
  readonly arrived?: readonly string[];
  /** Below the presentation's root. */
  readonly leaving?: readonly string[];
  readonly texts?: (direction: Direction) => Promise<readonly ThemeChange[]>;
  /** Slides are laid out by the texts, so these come first. */
  readonly textsFirst?: boolean;
}

/** The texts of a step that are the same whenever it is turned. */
export function turnedTexts(changes: readonly ThemeChange[]): NonNullable<ThemeStepPlan['texts']> {
  const back = changes.map(({ path, beforeText, text: after }) => ({ path, beforeText: after, text: beforeText }));
  return async (direction) => (direction === 'redo' ? changes : back);
}

/** The place was taken, or what was to go there is gone. */
const OTHERWISE: ReadonlySet<string | undefined> = new Set(['EEXIST', 'ENOTEMPTY', 'ENOENT']);

interface Entry {
  readonly path: string;
  readonly arrives: boolean;
  /** Where it lies while it isn't in its place. */
  held: string | undefined;
  /** What it was when it got there. */
  digest?: string;
  /** Folders that were made for it, the innermost first. */
  folders: readonly string[];
}

export class ThemeStep implements FileChange {
  readonly #host: DocumentHost;
  readonly #plan: ThemeStepPlan;
  readonly #entries: readonly Entry[];
  /** Files that an undo has left. */
  readonly #staying = new Set<string>();
  #hasTexts = false;
  #wasDone = false;

  /** Does what the slides wait for. `finish` does the rest. */
  static async begin(host: DocumentHost, plan: ThemeStepPlan): Promise<ThemeStep> {
    const step = new ThemeStep(host, plan);
    for (const entry of step.#entries) {
      if (plan.arrived?.includes(entry.path)) entry.digest = await digestOf(join(host.folder.root, entry.path));
    }
    await step.turn('redo');
    return step;
  }

  private constructor(host: DocumentHost, plan: ThemeStepPlan) {
    this.#host = host;
    this.#plan = plan;
    this.#entries = [
      ...(plan.arriving ?? []).map(({ path, held }) => ({ path, held, arrives: true, folders: [] })),
      ...(plan.arrived ?? []).map((path) => ({ path, held: undefined, arrives: true, folders: [] })),
      ...(plan.leaving ?? []).map((path) => ({ path, held: undefined, arrives: false, folders: [] })),
    ];
  }

  async turn(direction: Direction): Promise<void> {
    const coming = this.#entries.filter((entry) => entry.held !== undefined && isComing(entry, direction));
    const placed: Entry[] = [];
    try {
      for (const entry of coming) {
        await this.#place(entry);
        placed.push(entry);
      }
      if (direction === 'redo' && this.#plan.textsFirst) await this.#changeTexts(direction);
    } catch (error) {
      for (const entry of placed.reverse()) await this.#takeAway(entry);
      throw this.#refusal(direction, error);
    }
  }

  async finish(direction: Direction): Promise<void> {
    try {
      await this.#changeTexts(direction);
    } catch (error) {
      throw this.#refusal(direction, error);
    }
    const going = this.#entries.filter((entry) => entry.held === undefined && !isComing(entry, direction));
    if (going.length > 0) {
      // The files on disk may still name what goes: without it, a program that ends now leaves slides that nobody can read.
      const status = await this.#host.save();
      if (!isWritten(status) && direction === 'redo') throw new AuthorError(status.message);
      // The first one brought the folder of the others: it goes last, and the folder with it.
      if (isWritten(status)) for (const entry of going.toReversed()) await this.#takeAway(entry);
    }
    if (direction === 'redo') this.#wasDone = true;
    await this.#host.theme.refresh();
  }

  #refusal(direction: Direction, error: unknown): unknown {
    const isOtherwise = OTHERWISE.has(errnoCode(error)) || error instanceof SaveConflictError;
    if (!isOtherwise) return error;
    const { conflict, theme } = this.#plan;
    if (!this.#wasDone) return new AuthorError(conflict, { cause: error });
    return new StepRetiredError(text.themeMessages.stepRetired(direction, theme), { cause: error });
  }

  // Texts

  async #changeTexts(direction: Direction): Promise<void> {
    const wanted = direction === 'redo';
    const planned = this.#hasTexts === wanted ? [] : ((await this.#plan.texts?.(direction)) ?? []);
    const themes = await this.#withoutStaying(planned, direction);
    if (themes.length > 0) {
      const status = await this.#host.save({ themes });
      if (status.status === 'error' && status.error instanceof SaveConflictError) throw status.error;
      if (!isWritten(status)) throw new AuthorError(status.message);
    }
    this.#hasTexts = wanted;
  }

  /** A file that came with the step and that somebody has changed since is theirs: it stays, and needn't come again. */
  async #withoutStaying(changes: readonly ThemeChange[], direction: Direction): Promise<readonly ThemeChange[]> {
    const { root } = this.#host.folder;
    const taken: ThemeChange[] = [];
    for (const change of changes) {
      const { path, beforeText, text: after } = change;
      const isWhole = after === null || beforeText === null;
      const now = isWhole ? (await readFileIfPresent(join(root, path)))?.toString('utf8') : undefined;
      const isTheirs = direction === 'undo' && after === null && now !== undefined && now !== beforeText;
      if (isTheirs) this.#staying.add(path);
      else if (direction === 'undo' || now === undefined || !this.#staying.delete(path)) taken.push(change);
    }
    return taken;
  }

  // Files and folders

  async #place(entry: Entry): Promise<void> {
    const { folder } = this.#host;
    const [from, to] = [join(folder.root, entry.held!), join(folder.root, entry.path)];
    entry.folders = await madeFolders(dirname(to));
    if ((await entryAt(from))?.isDirectory()) await renameDirectoryToNew(from, to);
    else await publishFileByClaim(from, to);
    await syncDirectory(dirname(to));
    entry.held = undefined;
    if (entry.arrives) entry.digest = await digestOf(to);
  }

  /** What somebody changed since it came stays where it is. */
  async #takeAway(entry: Entry): Promise<void> {
    const { folder, heldThemes } = this.#host;
    const { path, arrives, digest } = entry;
    const from = join(folder.root, path);
    const stats = await entryAt(from);
    if (!stats) return;
    if (arrives && (await digestOf(from).catch(() => undefined)) !== digest) return;
    const name = path.slice(path.lastIndexOf('/') + 1);
    const isDeleted = !arrives && stats.isDirectory();
    const held = await (isDeleted ? heldThemes.roomForDeleted(name) : heldThemes.room(name));
    const to = join(folder.root, held);
    await moveFolder(from, async (movedTo) => {
      await renameDirectoryToNew(from, to);
      movedTo(to);
    });
    entry.held = held;
    for (const made of entry.folders) await rmdir(made).catch(() => undefined); // it may hold something else by now
    await syncDirectory(dirname(from)).catch(() => undefined);
  }
}

function isWritten(status: SaveStatus): status is Extract<SaveStatus, { readonly status: 'saved' | 'unchanged' }> {
  return status.status === 'saved' || status.status === 'unchanged';
}

function isComing({ arrives }: Entry, direction: Direction): boolean {
  return arrives === (direction === 'redo');
}

/** Makes the folder, and tells which ones weren't there, the innermost first. */
async function madeFolders(folder: string): Promise<readonly string[]> {
  const missing: string[] = [];
  for (let at = folder; !(await entryAt(at)); at = dirname(at)) missing.push(at);
  if (missing.length > 0) await mkdir(folder, { recursive: true, mode: 0o755 });
  return missing;
}

async function digestOf(path: string): Promise<string> {
  if (!(await entryAt(path))?.isDirectory()) return fileSha256(path);
  const files = await listThemePayloadFiles(path);
  const digests: string[] = [];
  for (const file of files) digests.push(file, await fileSha256(join(path, file)));
  return domainHash('velmora-theme-folder-v1', digests);
}
