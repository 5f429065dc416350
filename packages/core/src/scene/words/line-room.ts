/** Gives the words of a placeholder the room between their lines that its layout has no letters to know of. */
import { ownEntry } from '../../base/data/plain-data.ts';
import { letterSizeFor } from '../../objects/paint/line-room.ts';
import { resolvedTextMetrics } from '../../objects/paint/text-style-values.ts';
import type { ThemeMaster } from '../../themes/records.ts';
import type { SlideObject, SlideProvenance } from '../resolution-types.ts';

export function withRoomBetweenLines(
  object: SlideObject,
  { objects }: SlideProvenance,
  { textStyles = {} }: ThemeMaster,
  defaultScale: number,
): SlideObject {
  if (object.type !== 'text') return object;
  const { text, textStyle = '', ...wordless } = object;
  if (object.fontSize === undefined && object.lineHeight === undefined) return object; // those of its text style
  const { level = 'slide', overridden = [] } = ownEntry(objects, object.id) ?? {};
  if (level === 'slide' || overridden.includes('lineHeight')) return object;

  const given = resolvedTextMetrics(ownEntry(textStyles, textStyle)?.properties, wordless, 1, defaultScale);
  const { fontSize, lineHeight } = letterSizeFor(text, given);
  if (lineHeight === given.lineHeight) return object;
  return { ...object, lineHeight, ...(!overridden.includes('fontSize') && { fontSize }) };
}
