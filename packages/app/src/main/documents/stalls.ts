/** What keeps the files from being read and saved, as the author is told. */
import { text } from '@velmora/core/interface/text/current-text';
import type { CompositeReading } from '@velmora/core/presentation/file/read-pair';
import type { FolderFollowing } from './folder-following.ts';
import { blockingIssues, pairFileProblem, pairProblemMessage } from './open-refusals.ts';
import type { Stall } from './save-state.ts';
import { liesInTrash } from './trashed-folder.ts';

/** How many problems a message names. */
const TOLD_PROBLEMS = 3;

/** The two texts give no whole presentation. */
export function unsoundFiles(reading: CompositeReading): Stall {
  const issues = blockingIssues(reading);
  const problems = issues.slice(0, TOLD_PROBLEMS).map(pairProblemMessage);
  const told = problems.length > 0 ? problems : [pairFileProblem(reading) ?? ''];
  const message = text.presentationFolder.invalidFiles(text.notices.sentences(told));
  return { message, ...(issues.length > 0 && { issues }) };
}

export async function missingFolder({ root, key, name }: FolderFollowing): Promise<Stall> {
  const { folderInTrash, folderMissing } = text.presentationFolder;
  const { detail, trashDetail } = text.appWindow.folderMissing;
  const [told, advice] = (await liesInTrash(root, key)) ? [folderInTrash, trashDetail] : [folderMissing, detail];
  return { message: told(name), advice, folderMissing: true };
}
