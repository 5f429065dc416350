/**
 * A slide that changes the background of its layout keeps the picture on it. Slides never point into a theme, which may
 * be changed or taken away, so the presentation gets a copy.
 */
import { join } from 'node:path';
import { isRecord } from '@velmora/core/base/data/plain-data';
import { batchMembers, joinOperations, type OperationRecord } from '@velmora/core/edits/operations';
import type { SlidePropertyChange } from '@velmora/core/edits/property-changes';
import type { DocumentHost } from '../documents/document-host.ts';
import { importFile } from '../media/imports.ts';

/** The same operation when it takes no picture of the theme. */
export async function withThemePictures(host: DocumentHost, operation: OperationRecord): Promise<OperationRecord> {
  const copies = new Map<string, Promise<string>>();
  const copyOf = (path: string, root: string): Promise<string> => {
    const copy =
      copies.get(path) ?? importFile(host, join(root, path), { containmentRoot: root }).then(({ file }) => file);
    copies.set(path, copy);
    return copy;
  };
  const { root } = host.theme;
  if (root === undefined) return operation;
  const members = await Promise.all(
    batchMembers(operation).map(async (member) => {
      if (member.type !== 'updateSlideProperties' || !member.changes.some(takesThemePicture)) return member;
      const changes = member.changes.map(async (change) => {
        if (!takesThemePicture(change)) return change;
        const { scope: _scope, file, ...look } = change.value.image;
        return { ...change, value: { ...change.value, image: { ...look, file: await copyOf(file, root) } } };
      });
      return { ...member, changes: await Promise.all(changes) };
    }),
  );
  return copies.size === 0 ? operation : joinOperations(members)!;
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
