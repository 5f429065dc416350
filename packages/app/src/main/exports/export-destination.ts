/** Where an export goes. */
import { lstat, readdir, realpath } from 'node:fs/promises';
import { basename, dirname, isAbsolute, join } from 'node:path';
import { FolderNames, freeFileName } from '@velmora/core/base/names/file-names';
import { text } from '@velmora/core/interface/text/current-text';
import { AuthorError } from '@velmora/core/messages/author-message';
import type { SaveDialogOptions } from '@velmora/shell/desktop-shell';
import type { ExportFormat } from '../../shared/contracts/exports.ts';

/** Asks for a PDF that may replace the one before, or for a folder that isn't there yet. */
export async function exportPlaceQuestion(
  format: ExportFormat,
  folder: string,
  presentationName: string,
): Promise<SaveDialogOptions> {
  const { exportPdf, exportPngs, exportButton: button, pdfFiles, folderName, pngFolder } = text.openDialogs;
  if (format === 'pdf') {
    const filters = [{ name: pdfFiles, extensions: ['pdf'] }];
    return { title: exportPdf, button, filters, defaultPath: join(folder, `${presentationName}.pdf`) };
  }
  const taken = new FolderNames(await readdir(folder).catch(() => []));
  const defaultPath = join(folder, freeFileName(taken, pngFolder(presentationName)));
  return { title: exportPngs, button, nameLabel: folderName, defaultPath };
}

/** The very place that is written, or why it can't be. */
export async function checkExportDestination(format: ExportFormat, path: string): Promise<string> {
  if (!isAbsolute(path)) throw new TypeError('Export destination must be an absolute path.');
  const named = format === 'pdf' && !path.toLowerCase().endsWith('.pdf') ? `${path}.pdf` : path;
  const place = join(await realpath(dirname(named)), basename(named));
  const present = await lstat(place).catch(() => undefined);
  if (present?.isSymbolicLink()) throw new AuthorError(text.export.notSymbolicLink);
  if (present && format === 'png') throw new AuthorError(text.export.newFolderName);
  return place;
}
