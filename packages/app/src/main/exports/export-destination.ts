/** Where an export goes. */
import { lstat, readdir, realpath } from 'node:fs/promises';
import { basename, dirname, isAbsolute, join } from 'node:path';
import type { ExportFormat, MovieExportOptions } from '@velmora/core/automation/movie-options';
import { FolderNames, freeFileName } from '@velmora/core/base/names/file-names';
import { text } from '@velmora/core/interface/text/current-text';
import { AuthorError } from '@velmora/core/messages/author-message';
import type { SaveDialogOptions } from '@velmora/shell/desktop-shell';
import { EXPORTS } from './export-formats.ts';

/** Asks for a file that may replace the one before, or for a folder that isn't there yet. */
export async function exportPlaceQuestion(
  format: ExportFormat,
  folder: string,
  presentationName: string,
  movie?: MovieExportOptions,
): Promise<SaveDialogOptions> {
  const { exportButton: button, folderName, pngFolder } = text.openDialogs;
  const title = EXPORTS[format].title();
  const file = EXPORTS[format].file?.(movie);
  if (file) {
    const filters = [{ name: file.kind, extensions: [file.ending] }];
    return { title, button, filters, defaultPath: join(folder, `${presentationName}.${file.ending}`) };
  }
  const taken = new FolderNames(await readdir(folder).catch(() => []));
  const defaultPath = join(folder, freeFileName(taken, pngFolder(presentationName)));
  return { title, button, nameLabel: folderName, defaultPath };
}

/** The very place that is written, or why it can't be. */
export async function checkExportDestination(
  format: ExportFormat,
  path: string,
  movie?: MovieExportOptions,
): Promise<string> {
  if (!isAbsolute(path)) throw new TypeError('Export destination must be an absolute path.');
  const file = EXPORTS[format].file?.(movie);
  const named = file && !path.toLowerCase().endsWith(`.${file.ending}`) ? `${path}.${file.ending}` : path;
  const place = join(await realpath(dirname(named)), basename(named));
  const present = await lstat(place).catch(() => undefined);
  if (present?.isSymbolicLink()) throw new AuthorError(text.export.notSymbolicLink);
  if (present && !file) throw new AuthorError(text.export.newFolderName);
  return place;
}
