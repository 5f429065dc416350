/** What becomes of a save that fails on its way: the members hold what they held before, and nothing is left of it. */
import { relative, sep } from 'node:path';
import { memberChange, NEW_MEMBER_MODE, type MemberChange, type ReplacedMember } from './member-changes.ts';
import { memberDigest, membersByPath, readPairStably } from './pair-reads.ts';
import { changeSeenMembers, discardTransaction, finalizeTransaction } from './recover-transaction.ts';
import type {
  MemberObservation,
  PresentationStorePaths,
  PublishedJournal,
  StoreCallOptions,
  StoreContext,
} from './types.ts';

/**
 * Puts back what the save itself has replaced, and nothing else: another process may have saved the very same bytes
 * before the journal stood. It never fails: the author is told why the save did, and a journal that stays behind is
 * taken up by the next who opens the presentation.
 */
export async function takeBackRefusedSave(
  context: StoreContext,
  paths: PresentationStorePaths,
  published: PublishedJournal,
  replaced: readonly ReplacedMember[],
  limits: Pick<StoreCallOptions, 'memberBytes'>,
): Promise<void> {
  try {
    if (replaced.length === 0) {
      await finalizeTransaction(context, paths, published);
      return;
    }
    // Should this process die now, nobody must finish a save that its author saw fail.
    await discardTransaction(context, paths, published.journal).catch(() => {});

    const pair = [paths.json, paths.markdown];
    const themes = replaced
      .filter(({ change }) => !pair.includes(change.path))
      .map(({ change }) => relative(paths.root, change.path).replaceAll(sep, '/'));
    const reading = { ...limits, themes };
    const members = membersByPath(await readPairStably(context.fileSystem, paths, reading));
    const ours = replaced
      .map(({ change, before }) => ({ change, before, path: change.path, member: members.get(change.path)! }))
      .filter(({ change, before, member }) => isOurs(change, before, member))
      .reverse();
    const changes = ours.map(({ path, before }) =>
      before.status === 'present'
        ? memberChange(path, before.bytes, before.mode)
        : memberChange(path, null, NEW_MEMBER_MODE),
    );
    await changeSeenMembers(context, paths, published, reading, ours, changes);
  } catch {
    // The next recovery finds what is left.
  }
}

/** What somebody has written over the save's bytes stays. */
function isOurs({ bytes }: MemberChange, before: MemberObservation, now: MemberObservation): boolean {
  if (memberDigest(now) === (bytes && bytes.sha256)) return true;
  // The save takes the name of a new member before it gives it its bytes.
  return before.status === 'missing' && now.status === 'present' && now.bytes.length === 0;
}
