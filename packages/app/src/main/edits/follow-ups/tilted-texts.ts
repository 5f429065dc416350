/** Texts in 3D letters that are tilted out of the slide stay where they are seen. */
import { sameData } from '@velmora/core/base/data/plain-data';
import { millionths } from '@velmora/core/base/numbers/rounding';
import { objectAnchorPoint } from '@velmora/core/objects/geometry/anchors';
import { isTilted3DText } from '@velmora/core/objects/geometry/scaled-records';
import { pivotMove } from '@velmora/core/scene/inherit/override-upkeep';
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
