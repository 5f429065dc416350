/** The part of a slide: its shapes, completed by what needs the whole slide, on the ground of its colour scheme. */
import { namedFill } from '../colors.ts';
import type { BuiltSlide } from '../slide-records.ts';
import { layoutPath, slidePath } from './deck-parts.ts';
import { element } from './elements.ts';
import { notesPart, notesPath } from './notes-parts.ts';
import type { Part } from './parts.ts';
import { inheritedColors, shapeTree } from './shape-tree.ts';

/** @param number from 1, in the order of the export */
export function slideParts({ scene, shapes, notes }: BuiltSlide, number: number): readonly Part[] {
  const path = slidePath(number);
  const ground = element('p:bgPr', {}, namedFill('background', scene.colorRoles), element('a:effectLst'));
  const tree = shapeTree(shapes.map((shape) => shape.element));
  const slide: Part = {
    path,
    contentType: 'application/vnd.openxmlformats-officedocument.presentationml.slide+xml',
    root: element(
      'p:sld',
      { show: scene.skipped ? false : undefined },
      element('p:cSld', {}, element('p:bg', {}, ground), tree),
      inheritedColors(),
    ),
    relations: [
      { type: 'slideLayout', part: layoutPath(1) },
      ...(notes ? ([{ type: 'notesSlide', part: notesPath(number) }] as const) : []),
    ],
  };
  return notes ? [slide, notesPart(number, path, notes)] : [slide];
}
