/** What the application is asked to open when it gets a path: from a file manager, a dropped file or a command. */
import { stat } from 'node:fs/promises';
import { dirname, resolve } from 'node:path';
import { THEME_PACKAGE_EXTENSION } from '@velmora/core/base/names/member-paths';
import { isMissingPath } from '@velmora/core/messages/caught-errors';
import { requireDownloaded } from './cloud-placeholders.ts';
import { retryTransientIo } from './retry.ts';

/** A presentation by its folder, a theme's package by its file; nothing where there is neither. */
export type OpenPath = { readonly presentation: string } | { readonly package: string } | undefined;

export async function classifyOpenPath(given: string): Promise<OpenPath> {
  const path = resolve(given);
  try {
    const stats = await retryTransientIo(() => stat(path));
    if (stats.isDirectory()) return { presentation: path };
  } catch (error) {
    if (!isMissingPath(error)) throw error;
    await requireDownloaded(path);
    return undefined;
  }
  if (path.toLowerCase().endsWith(THEME_PACKAGE_EXTENSION)) return { package: path };
  return { presentation: dirname(path) }; // any file of a presentation stands for the whole
}
