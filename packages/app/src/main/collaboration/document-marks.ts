/** What the shared document notes for everybody who edits it, beside the presentation itself. */
import { isPresentationFilePath } from '@velmora/core/base/names/member-paths';
import type { SharedDocumentHandles } from '../../shared/document/layout.ts';
import { ORIGINS } from '../../shared/document/origins.ts';

/** Nobody else gives these names to other files, though the files may take a while to reach them. */
export function claimFiles({ doc, claims }: Pick<SharedDocumentHandles, 'doc' | 'claims'>, paths: readonly string[]) {
  const fresh = paths.filter((path) => isPresentationFilePath(path) && !claims.has(path));
  if (fresh.length === 0) return;
  doc.transact(() => {
    for (const path of fresh) claims.set(path, true);
  }, ORIGINS.claim);
}
