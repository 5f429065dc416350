/** Groups that had to be mended, told at the level where the author finds the cause. */
import { MASTER_FILE } from '../../base/names/member-paths.ts';
import { inThemeFile, IN_PRESENTATION_FILE } from '../../issues/issue-places.ts';
import { normalizeObjectHierarchy, pushGroupIssues, type HierarchyIssue } from '../../objects/hierarchy-repair.ts';
import type { FilePlace } from '../../presentation/file/places.ts';
import { layoutFileName } from '../../themes/names.ts';
import type { ObjectEntries } from '../../presentation/file/records.ts';
import { propertyPlace } from '../inherit/provenance.ts';
import type { ResolvedSlide, SlideInheritance, SlideObject } from '../resolution-types.ts';
import { pushPlacedWarning } from './placed-warnings.ts';

/**
 * Problems of order belong to a whole list and are placed by `orderPlace`. Problems with a parent
 * belong to one object and are placed where its `parent` was written, which may be a theme file.
 * Without problems nothing is looked up.
 */
export function reportGroupProblems(
  context: SlideInheritance,
  slide: ResolvedSlide,
  problems: readonly HierarchyIssue[],
): void {
  if (problems.length === 0) return;
  const byId = new Map(slide.objects.map((object) => [object.id, object]));
  pushGroupIssues(context.issues, problems, context.path, {
    order: (code, message) => pushPlacedWarning(context, code, message, orderPlace(context)),
    parent: (objectId, code, message) => {
      // An object that is no longer on the slide leaves the place undefined, and the warning is
      // still passed on.
      const object = byId.get(objectId);
      const place = object && propertyPlace(slide, object, 'parent')?.place;
      pushPlacedWarning(context, code, message, place, { objectId, property: 'parent' });
    },
  });
}

/** The list of objects in which members stand apart from their group, or the overrides that put them there. */
function orderPlace({ inherited, layout, path, slide }: SlideInheritance): FilePlace {
  // The master is asked first, then the list the slide inherits, and the slide is what remains. A
  // disorder in the master can show up again further down, so asking in another order would blame
  // the wrong file.
  if (isDisordered(inherited.masterObjects)) return { at: ['objects'], location: inThemeFile(MASTER_FILE) };
  if (isDisordered(inherited.objects)) {
    const { order, objects } = layout.scene;
    return { at: [memberOfOrder(order, objects)], location: inThemeFile(layoutFileName(layout.key)) };
  }
  return { at: [...path, memberOfOrder(slide.order, slide.objects)], location: IN_PRESENTATION_FILE };
}

function isDisordered(objects: readonly SlideObject[]): boolean {
  // Other reasons for a repair don't count here. The mended list itself is discarded.
  return normalizeObjectHierarchy(objects).issues.some(({ reason }) => reason === 'order');
}

function memberOfOrder(order: readonly string[] | undefined, objects: ObjectEntries): 'objects' | 'overrides' {
  // Without an order and without own objects, a level can have moved inherited objects only
  // through its overrides, so the place points there.
  return order || Object.values(objects).some(({ type }) => type === 'own') ? 'objects' : 'overrides';
}
