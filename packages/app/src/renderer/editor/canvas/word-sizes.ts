/** The room that the words of the painted slide take. Lines of a text can end long before its box does. */
import { namedRecord } from '@velmora/core/base/data/plain-data';
import { measureTextObjects } from '../../slide-text/text-sizes.ts';
import { objectInkBox } from '../../slide-text/word-boxes.ts';
import type { WordSizes } from '../plans/word-sizes.ts';
import type { CanvasContext } from './canvas-context.ts';

export function shownWordSizes({ surface: { dom }, viewport: { scale } }: CanvasContext): WordSizes {
  if (!dom) return {};
  const sizes = Object.entries(measureTextObjects(dom.section)).map(([id, size]) => {
    const object = 'height' in size ? dom.element(`object:${id}`) : undefined;
    const ink = object && objectInkBox(object, scale);
    return [id, ink ? { ...size, ink } : size] as const;
  });
  return namedRecord(sizes);
}
