/** Gives the words of a placeholder the room between their lines that its layout has no letters to know of. */
import { ownEntry } from '../../base/data/plain-data.ts';
import { lineHeightFor } from '../../objects/paint/line-room.ts';
import type { SlideObject, SlideProvenance } from '../resolution-types.ts';

export function withRoomBetweenLines(object: SlideObject, { objects }: SlideProvenance): SlideObject {
  if (object.type !== 'text' || object.lineHeight === undefined) return object;
  const { level = 'slide', overridden = [] } = ownEntry(objects, object.id) ?? {};
  if (level === 'slide' || overridden.includes('lineHeight')) return object;
  const lineHeight = lineHeightFor(object.text, object.lineHeight);
  return lineHeight === object.lineHeight ? object : { ...object, lineHeight };
}
