/** A presentation is called like its folder, so giving it another name renames that. */
import { dirname, join } from 'node:path';
import { presentationFolderNewName, renameFailure } from '@velmora/core/base/names/folder-names';
import { text } from '@velmora/core/interface/text/current-text';
import { errnoCode } from '@velmora/core/messages/caught-errors';
import {
  moveFolder,
  renameDirectory,
  renameDirectoryToNew,
  windowsRenameRefusal,
} from '@velmora/storage/files/folder-moves';
import type { RenameAnswer } from '../../shared/contracts/presentation-folder.ts';
import type { DocumentHost } from './document-host.ts';

/** @param isOpenElsewhere whether another window shows the presentation of that folder */
export async function renamePresentationFolder(
  host: DocumentHost,
  typed: string,
  isOpenElsewhere: (root: string) => Promise<boolean>,
): Promise<RenameAnswer> {
  const { rename, folderMissing } = text.presentationFolder;
  // Some refusals are fixed sentences and others are built around a name, so `name` counts only
  // for the latter.
  const refused = (refusal: keyof typeof rename, name: string): RenameAnswer => {
    const sentence = rename[refusal];
    return { status: 'refused', message: typeof sentence === 'string' ? sentence : sentence(name) };
  };
  // The root is looked up inside the queued task, so a path from before the wait is never used.
  return host.lane.enqueue('external', async () => {
    const { folder } = host;
    const root = await folder.availableRoot();
    if (root === null) return { status: 'refused', message: folderMissing(folder.name) };
    // There are three outcomes: nothing when there is no new name to give, a refusal with its
    // reason, or the name to use.
    const wanted = presentationFolderNewName(typed, folder.name, process.platform);
    if (!wanted) return { status: 'unchanged' };
    if ('refused' in wanted) return refused(wanted.refused, wanted.name);

    // Only the last part of the path changes: `/talks/Intro` with the name `Outro` becomes
    // `/talks/Outro`.
    const target = join(dirname(root), wanted.name);
    if (await isOpenElsewhere(target)) return refused('openElsewhere', typed.trim());
    try {
      await moveFolder(root, async (movedTo) => {
        // Where case doesn't count, the folder itself stands at its new name already.
        await (folder.standsAt(target) ? renameDirectory : renameDirectoryToNew)(root, target);
        // Reached only once the rename has succeeded; if it throws, the new path isn't reported
        // and the catch below answers.
        movedTo(target);
      });
    } catch (error) {
      return refused(renameFailure(errnoCode(error), windowsRenameRefusal(error)), typed.trim());
    }
    // This stands outside the `try` because the folder already has its new name: an error here
    // rejects the call instead of passing for a refused rename.
    await folder.movedTo(target);
    return { status: 'renamed' };
  });
}
