/** A copy of what a layout shows belongs to its slide, and so do its files: the presentation gets copies of the theme's. */
import {
  batchMembers,
  type CopiedFiles,
  joinOperations,
  type OperationOf,
  type OperationRecord,
} from '@velmora/core/edits/operations';
import { ObjectHierarchy } from '@velmora/core/objects/hierarchy';
import type { ResolvedSlide, SlideObject } from '@velmora/core/scene/resolution-types';

/**
 * The same operation when no copy needs anything.
 *
 * @param copied gives the presentation's copy of a file of the theme
 */
export async function withDuplicatedFiles(
  operation: OperationRecord,
  slides: () => readonly ResolvedSlide[],
  copied: (path: string) => Promise<string>,
): Promise<OperationRecord> {
  const members = batchMembers(operation);
  // Runs parallel to `members`: the same index gives the theme's objects that a member duplicates,
  // and an empty list for other kinds of operation.
  const needs = members.map((each) => (each.type === 'duplicateObjects' ? themeObjects(slides(), each) : []));
  if (needs.every((objects) => objects.length === 0)) return operation;

  const changed: OperationRecord[] = [];
  for (const [index, member] of members.entries()) {
    const objects = needs[index]!;
    if (member.type !== 'duplicateObjects' || objects.length === 0) {
      changed.push(member);
      continue;
    }
    // A fresh record, so the operation that came in stays as it was. Objects that already have an
    // entry keep it, and nothing is copied for them.
    const files: Record<string, CopiedFiles> = { ...member.files };
    for (const object of objects) files[object.id] ??= await filesOf(object, copied);
    changed.push({ ...member, files });
  }
  // Members keep their order, and there is at least one, because an operation without needs has
  // returned above.
  return joinOperations(changed)!;
}

/**
 * A missing slide or ids that aren't a list give nothing, so such an operation passes through
 * unchanged.
 */
function themeObjects(
  slides: readonly ResolvedSlide[],
  { slideId, objectIds }: OperationOf<'duplicateObjects'>,
): readonly SlideObject[] {
  const slide = slides.find(({ id }) => id === slideId);
  if (!slide?.objects.some(isOfTheme) || !Array.isArray(objectIds)) return [];
  return new ObjectHierarchy(slide.objects).expand(objectIds).filter(isOfTheme);
}

const isOfTheme = ({ scope, posterScope }: SlideObject): boolean => scope === 'theme' || posterScope === 'theme';

/**
 * The two scopes are independent: with only `posterScope` at `theme`, `poster` and `webPoster` are
 * copied while `file` and `restyledFrom` are left out.
 */
async function filesOf(object: SlideObject, copied: (path: string) => Promise<string>): Promise<CopiedFiles> {
  const { file, scope, posterScope, webVideo } = object;
  const { poster, restyledFrom } = object as { readonly poster?: string; readonly restyledFrom?: string };
  const named = {
    ...(scope === 'theme' && { file, restyledFrom }),
    ...(posterScope === 'theme' && { poster, webPoster: webVideo?.poster }),
  };
  const files: Record<string, string> = {};
  // One after the other, so when `poster` and `webPoster` name the same path, a `copied` that
  // remembers its results has the first copy ready for the second.
  for (const [key, path] of Object.entries(named)) if (path !== undefined) files[key] = await copied(path);
  return files;
}
