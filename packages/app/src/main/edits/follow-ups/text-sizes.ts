/**
 * Texts whose size follows their words, between an edit and the moment in which a page has measured them anew. Until
 * then they are as large as they were, or as large as their author has just made them.
 */
import { namedRecord, ownEntry, sameData } from '@velmora/core/base/data/plain-data';
import { millionths } from '@velmora/core/base/numbers/rounding';
import { grownSides } from '@velmora/core/objects/catalogue/grown-sides';
import { objectAnchorPoint } from '@velmora/core/objects/geometry/anchors';
import { isTilted3DText } from '@velmora/core/objects/geometry/scaled-records';
import { pivotMove } from '@velmora/core/scene/inherit/override-upkeep';
import { isMeasured, textMeasureKey } from '@velmora/core/scene/measure/measuring-boxes';
import type { TextSizeEntry } from '@velmora/core/scene/measure/measured-slide';
import type { SlideObject } from '@velmora/core/scene/resolution-types';
import { ObjectPropertyWriter } from '../property-writer.ts';
import type { SlideEditContext } from '../slide-edit-context.ts';

/**
 * A text in 3D letters tilts about its anchor point. With another one it would be seen elsewhere, so it moves back, unless
 * the edit has placed it in depth itself.
 */
export function keepTiltedTexts(before: SlideEditContext, after: SlideEditContext): void {
  const writer = new ObjectPropertyWriter(after);
  for (const text of after.scene) {
    const was = text.type === 'text' && isTilted3DText(text) ? before.hierarchy.get(text.id) : undefined;
    if (text.type !== 'text' || was?.type !== 'text' || !isTilted3DText(was) || was.z !== text.z) continue;
    if (sameData(objectAnchorPoint(was), objectAnchorPoint(text))) continue;
    const { x, y, z } = pivotMove(was, text);
    writer.setFrame(text.id, { x: millionths(text.frame.x + x), y: millionths(text.frame.y + y) });
    writer.setProperty(text.id, 'z', millionths((text.z ?? 0) + z) || null);
  }
  if (writer.pending) writer.stage();
}

/** The sizes of texts and tables that the edit has changed in any other way than in their words. */
export function heldTextSizes(
  before: SlideEditContext | undefined,
  after: SlideEditContext,
): Readonly<Record<string, TextSizeEntry>> {
  const measured = after.context.textSizes?.get(after.slideId) ?? {};
  const given = after.staged.sizes(after.slideId);
  return namedRecord(
    after.scene.filter(isMeasured).flatMap((object): [string, TextSizeEntry][] => {
      const { id, text } = object;
      const known = ownEntry(measured, id);
      const was = before?.hierarchy.get(id);
      const box = textMeasureKey(object, text);
      const isRestyled = known && was && was.text === text && textMeasureKey(was, text) !== box;
      const isHeld = given.has(id) || isRestyled;
      const size = isHeld ? sizeOf(object, known) : undefined;
      return size ? [[id, { box, ...size }]] : [];
    }),
  );
}

function sizeOf(object: SlideObject, known: TextSizeEntry | undefined): Omit<TextSizeEntry, 'box'> | undefined {
  if (object.type !== 'text') return known?.needs && { needs: known.needs };
  const { width, height } = grownSides(object);
  if (!width && !height) return undefined;
  return { ...(width && { width: object.frame.width }), ...(height && { height: object.frame.height }) };
}
