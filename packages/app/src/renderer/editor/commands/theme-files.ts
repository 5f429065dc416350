/**
 * A copy of what a layout or the master shows belongs to the slide, which can't name files of the theme. They come into
 * the presentation before the copy is made.
 */
import type { CopiedFiles, OperationRecord } from '@velmora/core/edits/operations';
import type { SlideObject } from '@velmora/core/scene/resolution-types';
import type { RuntimeSnapshot } from '../../../shared/contracts/runtime-snapshot.ts';
import { slideHierarchy } from '../../../shared/plans/slide-hierarchy.ts';
import { fileImporter, type FileImporter, tellNotCopied } from './clipboard/carried-objects.ts';

/** Null when a file can't come: its author has been told why. */
export async function withThemeFiles(
  operation: OperationRecord,
  { sessionId, shown, document, master }: RuntimeSnapshot,
): Promise<OperationRecord | null> {
  // Other operations pass through unchanged, and so do copies made while the theme itself is shown
  // or when the master has no themeRoot.
  if (operation.type !== 'duplicateObjects' || shown.kind === 'theme' || !master?.themeRoot) return operation;
  const { slideId, objectIds } = operation;
  const slide = document.presentation.slides.find(({ id }) => id === slideId);
  // The ids are expanded first, so that files of objects inside the chosen ones are found too. A
  // slide that isn't in the presentation gives an empty list, and the operation goes on as it was.
  const fromTheme = slide ? slideHierarchy(slide).expand(objectIds).filter(hasThemeFiles) : [];
  if (fromTheme.length === 0) return operation;

  const { folder, root } = document;
  const { themeRoot } = master;
  // Source and destination share folder and presentation; only the root differs, from the theme's
  // to the presentation's.
  const source = { folder, presentation: root, root: themeRoot };
  const importFile = fileImporter(source, { sessionId, folder, presentation: root, root, imported: [] });
  try {
    const files: Record<string, CopiedFiles> = {};
    // Files come one after another, and are kept under the id of the object they belong to. The
    // first failure ends the loop and gives up the whole copy, not just that object.
    for (const object of fromTheme) files[object.id] = await filesHere(object, (path) => importFile(path, themeRoot));
    return { ...operation, files };
  } catch (error) {
    tellNotCopied(error);
    return null;
  }
}

const hasThemeFiles = ({ scope, posterScope }: SlideObject): boolean => scope === 'theme' || posterScope === 'theme';

/**
 * Brings only what the theme holds. The scope decides for file and restyledFrom, posterScope for
 * both kinds of poster: an object with only scope 'theme' keeps its poster out of the result.
 */
async function filesHere(object: SlideObject, bring: (path: string) => ReturnType<FileImporter>): Promise<CopiedFiles> {
  const { file, scope, posterScope, webVideo } = object;
  const { poster, restyledFrom } = object as { readonly poster?: string; readonly restyledFrom?: string };
  const [hasFile, hasPoster] = [scope === 'theme', posterScope === 'theme'];
  return {
    ...(hasFile && file !== undefined && { file: await bring(file) }),
    ...(hasFile && restyledFrom !== undefined && { restyledFrom: await bring(restyledFrom) }),
    ...(hasPoster && poster !== undefined && { poster: await bring(poster) }),
    ...(hasPoster && webVideo?.poster !== undefined && { webPoster: await bring(webVideo.poster) }),
  };
}
