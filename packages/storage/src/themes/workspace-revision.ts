/**
 * The state of a presentation's themes folder in one text. Two equal ones mean that no entry of any theme was added,
 * removed or changed in between, so whatever was read from the themes still holds.
 */
import type { BigIntStats, Dirent } from 'node:fs';
import { lstat } from 'node:fs/promises';
import { join } from 'node:path';
import { sideBySide } from '@velmora/core/base/async';
import { compareText } from '@velmora/core/base/data/lists';
import { domainHash } from '@velmora/core/base/digests';
import { isThemeKey, THEMES_FOLDER } from '@velmora/core/base/names/member-paths';
import { isMissingPath } from '@velmora/core/messages/caught-errors';
import { DependencyStaleError } from '@velmora/core/render/files';
import { changeStamp, entryAt } from '../files/file-identity.ts';
import { unlessMissing } from '../files/missing-files.ts';
import { retryTransientIo } from '../files/retry.ts';
import { isThemeEntry, listedEntries } from './folder.ts';

/** Where there is no folder to look through. */
const BARE_TAG = 'velmora-theme-enumeration-v2';
const FOLDER_TAG = 'velmora-theme-enumeration-v5';

export async function themeWorkspaceRevision(themes: string): Promise<string> {
  const stats = await entryAt(themes);
  if (!stats) return domainHash(BARE_TAG, ['missing']);
  if (stats.isSymbolicLink()) return domainHash(BARE_TAG, ['link', await stampOf(themes, stats)]);
  if (!stats.isDirectory()) throw new Error(`Theme workspace is not a regular directory: ${themes}`);

  const entries = await unlessMissing(() => listedEntries(themes));
  if (!entries) return domainHash(BARE_TAG, ['missing']);
  const lines = await sideBySide(entries.filter(({ name }) => isThemeKey(name)).sort(byName), async (entry) => [
    ['theme', entry.name, kindOf(entry)].join('\0'),
    ...(entry.isDirectory() ? await themeFolderEntries(join(themes, entry.name), entry.name) : []),
  ]);
  return domainHash(FOLDER_TAG, [THEMES_FOLDER, ...lines.flat()]);
}

/** Fails when the themes are no longer in the state that the revision tells. */
export async function recheckThemeWorkspace(themes: string, revision: string, sentence: string): Promise<void> {
  if ((await themeWorkspaceRevision(themes)) !== revision) throw new DependencyStaleError(sentence);
}

async function themeFolderEntries(folder: string, themeKey: string, below = ''): Promise<string[]> {
  const entries = (await unlessMissing(() => listedEntries(join(folder, below)))) ?? [];
  const own = entries.filter(({ name }) => isThemeEntry(below + name)).sort(byName);
  const lines = await sideBySide(own, async (entry) => {
    const path = below + entry.name;
    if (entry.isDirectory()) return themeFolderEntries(folder, themeKey, `${path}/`);
    const full = join(folder, path);
    const stats = await entryAt(full);
    const state = stats ? [kindOf(stats), await stampOf(full, stats).catch(missingStamp)] : ['missing'];
    return [['entry', themeKey, path, ...state].join('\0')];
  });
  return lines.flat();
}

function stampOf(path: string, stats: BigIntStats): Promise<string> {
  return changeStamp(stats, () => retryTransientIo(() => lstat(path, { bigint: true })));
}

/** The entry went while its times settled. */
function missingStamp(error: unknown): string {
  if (isMissingPath(error)) return 'missing';
  throw error;
}

function kindOf(entry: Dirent | BigIntStats): string {
  if (entry.isFile()) return 'file';
  if (entry.isDirectory()) return 'directory';
  return entry.isSymbolicLink() ? 'link' : 'other';
}

function byName(a: Dirent, b: Dirent): number {
  return compareText(a.name, b.name);
}
