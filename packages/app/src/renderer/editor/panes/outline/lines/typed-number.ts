/**
 * A number typed into a new item takes the place of the one that came by itself: behind "12. September" somebody writes
 * "14. September".
 */
import { type KeyEdit, keyEditTo } from './line-edits.ts';
import { leafAt, outlineStructure } from './line-structure.ts';

/** The mark of the item, and what its author typed behind it. */
const TWO_NUMBERS = /^([ \t>]*)\d{1,9}([.)]) +(\d{1,9})[.)] $/;

/** Null when the blank before the caret ends no such number. */
export function typedNumber(text: string, caret: number): KeyEdit | null {
  const start = text.lastIndexOf('\n', caret - 1) + 1;
  const [, marks, delimiter, number] = TWO_NUMBERS.exec(text.slice(start, caret)) ?? [];
  if (number === undefined) return null;
  const line = text.slice(0, start).split('\n').length - 1;
  // Markdown counts on from the first item of a list, so another number needs a list of its own: that has the other sign.
  for (const sign of [delimiter, delimiter === '.' ? ')' : '.']) {
    const head = `${text.slice(0, start)}${marks}${number}${sign} `;
    const item = leafAt(outlineStructure(`${head}x`).leaves, line);
    if (item?.position?.number === Number(number))
      return keyEditTo(text, head + text.slice(caret), { start: head.length, end: head.length });
  }
  return null;
}
