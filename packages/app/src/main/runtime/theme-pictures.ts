/**
 * A slide that changes the background of its layout keeps the picture on it. Slides never point into a theme, which may
 * be changed or taken away, so the presentation gets a copy.
 */
import { isRecord } from '@velmora/core/base/data/plain-data';
import { batchMembers, joinOperations, type OperationRecord } from '@velmora/core/edits/operations';
import type { SlidePropertyChange } from '@velmora/core/edits/property-changes';

/**
 * The same operation when it takes no picture of the theme.
 *
 * @param copied gives the presentation's copy of a file of the theme
 */
export async function withThemePictures(
  operation: OperationRecord,
  copied: (path: string) => Promise<string>,
): Promise<OperationRecord> {
  const members = batchMembers(operation);
  const takesPicture = (member: OperationRecord) =>
    member.type === 'updateSlideProperties' && member.changes.some(takesThemePicture);
  if (!members.some(takesPicture)) return operation;
  const changed: OperationRecord[] = [];
  for (const member of members) {
    if (member.type !== 'updateSlideProperties') {
      changed.push(member);
      continue;
    }
    const changes: SlidePropertyChange[] = [];
    for (const change of member.changes) {
      if (!takesThemePicture(change)) {
        changes.push(change);
        continue;
      }
      const { scope: _scope, file, ...look } = change.value.image;
      changes.push({ ...change, value: { ...change.value, image: { ...look, file: await copied(file) } } });
    }
    changed.push({ ...member, changes });
  }
  return joinOperations(changed)!;
}

interface ThemePictureChange {
  readonly property: 'background';
  readonly value: { readonly image: { readonly scope: 'theme'; readonly file: string } };
}

function takesThemePicture(change: SlidePropertyChange | ThemePictureChange): change is ThemePictureChange {
  const { property, value } = (isRecord(change) ? change : {}) as {
    readonly property?: unknown;
    readonly value?: unknown;
  };
  const image = property === 'background' && isRecord(value) && value.image;
  return isRecord(image) && image.scope === 'theme' && typeof image.file === 'string';
}
