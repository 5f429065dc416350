/** Files that the author gives to the window, by dropping or pasting them, on their way into the presentation. */
import { text } from '@velmora/core/interface/text/current-text';
import { withGivenFile } from '../../../bridge/given-files.ts';
import type { ImportedFile, ImportedFiles } from '../../../shared/contracts/media.ts';
import { failureSentence } from '../../session/failure-sentences.ts';
import { mediaBridge, runtimeNow } from '../state/editor-page.ts';

/** One after the other, so that they keep their order in the library. One that can't be used leaves the others alone. */
export async function importGivenFiles(files: readonly File[], sessionId: string): Promise<ImportedFiles> {
  const imported: ImportedFile[] = [];
  const refused: string[] = [];
  for (const file of files) {
    try {
      imported.push(await importGivenFile(file, sessionId));
    } catch (error) {
      refused.push(failureSentence(error, runtimeNow().snapshot));
    }
  }
  return { files: imported, refused };
}

/** A picture that was dragged out of a web page is in the browser's memory only: it comes as bytes. */
async function importGivenFile(file: File, sessionId: string): Promise<ImportedFile> {
  const bridge = mediaBridge();
  try {
    return await withGivenFile(file, (number) => bridge.importDroppedFile({ sessionId, file: number }));
  } catch (error) {
    if (!(error instanceof Error) || error.message !== text.files.fileMissing || file.size === 0) throw error;
    return importPicture(file, file.name, sessionId);
  }
}

/**
 * Files come in before the edit that needs them. Nothing came of it, or it was one of the theme, which has copies of its
 * own: what is in use by now stays.
 */
export async function takeBackImports(files: readonly ImportedFile[], sessionId: string): Promise<void> {
  const made = files.filter(({ created }) => created).map(({ file }) => file);
  if (made.length === 0) return;
  await mediaBridge()
    .takeBackImports({ sessionId, files: made })
    .catch(() => undefined); // the library lists them as unused
}

export async function importPicture(picture: Blob, name: string, sessionId: string): Promise<ImportedFile> {
  const data = new Uint8Array(await picture.arrayBuffer());
  return mediaBridge().pasteImage({ sessionId, name, mimeType: picture.type, data });
}
