/** What keeps the files from being read and saved, as the author is told. */
import { text } from '@velmora/core/interface/text/current-text';
import { presentationFileUses } from '@velmora/core/presentation/file/file-uses';
import type { CompositeReading } from '@velmora/core/presentation/file/read-pair';
import type { PresentationRecord } from '@velmora/core/presentation/file/records';
import type { FolderFollowing } from './folder-following.ts';
import { readPresentationId } from './own-presentation-id.ts';
import { blockingIssues, pairFileProblem, pairProblemMessage, TOLD_PROBLEMS } from './open-refusals.ts';
import type { Stall } from './save-state.ts';
import { liesInTrash } from './trashed-folder.ts';

/** The two texts give no whole presentation. */
export function unsoundFiles(reading: CompositeReading): Stall {
  const issues = blockingIssues(reading);
  const problems = issues.slice(0, TOLD_PROBLEMS).map(pairProblemMessage);
  const told = problems.length > 0 ? problems : [pairFileProblem(reading) ?? ''];
  const message = text.presentationFolder.invalidFiles(text.notices.sentences(told));
  return { message, ...(issues.length > 0 && { issues }) };
}

/** @param document its media files were in the folder, and no copy of the presentation will have them */
export async function missingFolder(
  { root, key, name }: FolderFollowing,
  document: PresentationRecord,
): Promise<Stall> {
  const { anotherPresentation, folderInTrash, folderMissing } = text.presentationFolder;
  const { detail, media, trashDetail, trashMedia } = text.appWindow.folderMissing;
  const isInTrash = await liesInTrash(root, key);
  const [told, advice, lost] = isInTrash ? [folderInTrash, trashDetail, trashMedia] : [folderMissing, detail, media];
  const hasMedia = presentationFileUses(document).size > 0;
  // A script may have made the folder anew, from files of another presentation.
  const another = isInTrash ? null : await readPresentationId(root).catch(() => null);
  return {
    message: another === null || another === document.id ? told(name) : anotherPresentation(another, document.id),
    advice: text.notices.sentences(hasMedia ? [advice, lost] : [advice]),
    folderMissing: true,
  };
}
