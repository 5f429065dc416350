/** The part of a slide: its shapes, completed by what needs the whole slide, on the ground of its colour scheme. */
import { isRightToLeftLocale } from '@velmora/core/base/locales/locale-tags';
import { ObjectHierarchy } from '@velmora/core/objects/hierarchy';
import type { SlideBuilds } from '../animation/build-record.ts';
import { patchedTiming, type SlideMotion } from '../animation/patch-timing.ts';
import { namedFill } from '../colors.ts';
import { liftedShapeCount, type SlideLayouts } from '../slide-layouts.ts';
import type { BuiltSlide } from '../slide-records.ts';
import { layoutPath, slidePath } from './deck-parts.ts';
import { element } from './elements.ts';
import { groupedShapes, withTitle } from './groups-and-title.ts';
import { notesPart, notesPath } from './notes-parts.ts';
import type { Part } from './parts.ts';
import { type PatchContext, patchedShapes } from './patch-objects.ts';
import { inheritedColors, shapeTree } from './shape-tree.ts';

/**
 * @param number from 1, in the order of the export
 * @param layouts gets what the slide shows of its theme
 */
export function slideParts(
  slide: BuiltSlide,
  number: number,
  deck: PatchContext,
  layouts: SlideLayouts,
  motion: SlideMotion,
): readonly Part[] {
  // Lowest shapes may move to a shared layout, so the steps below depend on each other: the shapes
  // are completed, the lifted ones are counted and split off, and only the rest is grouped and
  // animated.
  const { scene, notes } = slide;
  const path = slidePath(number);
  const ground = element('p:bgPr', {}, namedFill('background', scene.colorRoles), element('a:effectLst'));
  const shapes = withTitle(patchedShapes(slide, deck), slide, deck.join);
  // Counted after `withTitle`, since a shape that holds a `p:ph` ends the stretch that can be
  // lifted. Animated objects end it too: the timing is built from `own` alone and would not find
  // them on a layout.
  const lifted = liftedShapeCount(shapes, slide, animatedObjects(motion.builds));
  // With five shapes and `lifted` at 2, the layout takes shapes 0 and 1 and the slide keeps 2 to
  // 4. A look not met before is also added to `layouts.shapes`, so that list is complete only
  // after the last slide.
  const layout = layouts.numberOf(shapes.slice(0, lifted).map((shape) => shape.element));
  const own = shapes.slice(lifted);
  const { elements, groups } = groupedShapes(own, slide, partedObjects(slide, motion.builds));
  const { soundtrack } = deck.join.pair.presentation ?? {};
  const part: Part = {
    path,
    contentType: 'application/vnd.openxmlformats-officedocument.presentationml.slide+xml',
    root: element(
      'p:sld',
      { show: scene.skipped ? false : undefined },
      element('p:cSld', {}, element('p:bg', {}, ground), shapeTree(elements)),
      inheritedColors(),
      patchedTiming(slide, { shapes: own, groups }, motion, soundtrack),
    ),
    relations: [
      { type: 'slideLayout', part: layoutPath(layout) },
      ...(notes ? ([{ type: 'notesSlide', part: notesPath(number) }] as const) : []),
    ],
  };
  const isRightToLeft = isRightToLeftLocale(deck.join.pair.record!.locale);
  // Slide and notes name each other by path and share `number`. The relation above hangs on the
  // same condition as this part; with only one of them the link would lead nowhere.
  return notes ? [part, notesPart(number, path, notes, isRightToLeft)] : [part];
}

/** Groups with members that play for themselves, and charts whose parts do. */
function partedObjects({ joined }: BuiltSlide, builds: SlideBuilds): ReadonlySet<string> {
  const hierarchy = new ObjectHierarchy(joined.slide.objects);
  // A build of an object in group B, which lies in group A, marks both A and B. With `grow` the
  // object's own id is added. An object outside groups adds nothing unless it grows.
  const parted = [...builds.values()].flat().flatMap(({ effect, objectId }) => {
    const groups = hierarchy.ancestorChain(objectId).map(({ id }) => id);
    return effect === 'grow' ? [objectId, ...groups] : groups;
  });
  return new Set(parted);
}

/**
 * An object counts once, whatever its effect and however many builds it has.
 */
function animatedObjects(builds: SlideBuilds): ReadonlySet<string> {
  return new Set([...builds.values()].flatMap((each) => each.map(({ objectId }) => objectId)));
}
