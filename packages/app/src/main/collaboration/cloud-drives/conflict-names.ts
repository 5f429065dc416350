/**
 * Second copies of a presentation's files, by their names. A cloud drive makes one when two computers wrote a file at
 * once, and calls it so that people see what it is. Names that an author would also choose count as the author's.
 */
import { CONFLICT_MARKS } from '@velmora/core/base/names/conflicted-copies';
import { PRESENTATION_FILE, PRESENTATION_MARKDOWN_FILE } from '@velmora/core/base/names/member-paths';
import { type CloudDriveRoots, cloudSyncRootOf, segmentsBelow } from './drive-roots.ts';

/** `another`: a drive whose copies say in words what they are, or have names like those that people give. */
export type CopyingService = 'dropbox' | 'onedrive' | 'another';

export function copyingServiceOf(folder: string, roots: CloudDriveRoots): CopyingService | null {
  const holds = ({ root }: { readonly root: string }) => segmentsBelow(root, folder, roots.platform) !== undefined;
  if (roots.dropbox.some(holds)) return 'dropbox';
  if (roots.onedrive.some(holds)) return 'onedrive';
  return cloudSyncRootOf(folder, roots) === null ? null : 'another';
}

const MARKS: Readonly<Record<CopyingService, RegExp>> = {
  ...CONFLICT_MARKS,
  another: CONFLICT_MARKS.dropbox,
};

const MEMBERS = { json: PRESENTATION_FILE, markdown: PRESENTATION_MARKDOWN_FILE } as const;
export type PairMember = keyof typeof MEMBERS;

export interface ConflictedCopy {
  readonly member: PairMember;
  /** What copies of one conflict have in common. */
  readonly conflict: string;
}

/** Nothing for an entry that isn't a copy of the service's making. */
export function conflictedCopyOf(entry: string, service: CopyingService): ConflictedCopy | undefined {
  for (const member of ['json', 'markdown'] as const) {
    const [stem, extension] = MEMBERS[member].split('.') as [string, string];
    const name = entry.toLowerCase();
    if (!name.startsWith(stem) || !name.endsWith(`.${extension}`)) continue;
    const conflict = entry.slice(stem.length, -extension.length - 1);
    if (MARKS[service].test(conflict)) return { member, conflict };
  }
  return undefined;
}
