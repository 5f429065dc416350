/**
 * Where the characters of a field stand on the screen. Browsers don't tell, so a copy that nobody sees is laid out with
 * the same words in the same box.
 */
import { segmenter } from '@velmora/core/base/text/segmenter';
import { partitionPoint } from '@velmora/core/base/data/lists';

/** What decides where lines break and how wide letters are. */
const COPIED = [
  'direction',
  'font',
  'font-feature-settings',
  'font-variant-numeric',
  'letter-spacing',
  'line-break',
  'overflow-wrap',
  'tab-size',
  'text-align',
  'text-indent',
  'text-transform',
  'unicode-bidi',
  'word-break',
  'word-spacing',
];

interface CharacterPlace {
  readonly top: number;
  readonly left: number;
}

/** Asks about places in the field while the copy is there. It is laid out once, and apart from the rest of the page. */
function measured<Answer>(
  field: HTMLTextAreaElement,
  ask: (placeOf: (offset: number) => CharacterPlace) => Answer,
): Answer {
  const style = getComputedStyle(field);
  const copy = document.createElement('div');
  for (const property of COPIED) copy.style.setProperty(property, style.getPropertyValue(property));
  const width = field.clientWidth - Number.parseFloat(style.paddingLeft) - Number.parseFloat(style.paddingRight);
  copy.style.cssText += `;contain:strict;position:fixed;left:-10000px;top:0;white-space:pre-wrap;height:0;width:${Math.max(0, width)}px`;
  copy.lang = field.closest<HTMLElement>('[lang]')?.lang ?? '';
  const words = document.createTextNode(`${field.value}\u200b`); // the end has a place, too
  copy.append(words);
  document.body.append(copy);
  const isRtl = style.direction === 'rtl';
  const character = document.createRange();
  try {
    const { left } = copy.getBoundingClientRect();
    return ask((offset) => {
      character.setStart(words, offset);
      character.setEnd(words, offset + 1);
      const box = character.getClientRects()[0];
      return box ? { top: Math.round(box.top), left: (isRtl ? box.right : box.left) - left } : { top: 0, left: 0 };
    });
  } finally {
    copy.remove();
  }
}

const contentLeft = (field: HTMLTextAreaElement): number =>
  field.getBoundingClientRect().left + Number.parseFloat(getComputedStyle(field).paddingLeft) - field.scrollLeft;

export interface CaretRow {
  /** On the screen. */
  readonly x: number;
  readonly isFirst: boolean;
  readonly isLast: boolean;
}

export function caretRow(field: HTMLTextAreaElement): CaretRow {
  return measured(field, (placeOf) => {
    const { top, left } = placeOf(field.selectionStart);
    return {
      x: contentLeft(field) + left,
      isFirst: top === placeOf(0).top,
      isLast: top === placeOf(field.value.length).top,
    };
  });
}

/** The place nearest to an x on the screen, in a row: the first or last one, or that beside the caret's. */
export function offsetInRow(field: HTMLTextAreaElement, row: 'first' | 'last' | 'above' | 'below', x: number): number {
  const { value, selectionStart } = field;
  const { length } = value;
  const left = x - contentLeft(field);
  return measured(field, (placeOf) => {
    const firstBelow = (top: number): number => partitionPoint(0, length + 1, (offset) => placeOf(offset).top <= top);
    const firstAt = (top: number): number => partitionPoint(0, length + 1, (offset) => placeOf(offset).top < top);
    const here = placeOf(selectionStart).top;
    const inRow = {
      first: () => 0,
      last: () => length,
      above: () => Math.max(0, firstAt(here) - 1),
      below: () => Math.min(length, firstBelow(here)),
    }[row]();
    const { top } = placeOf(inRow);
    const [start, end] = [firstAt(top), firstBelow(top) - 1];
    const isRtl = placeOf(start).left > placeOf(end).left;
    const next = partitionPoint(start, end, (offset) =>
      isRtl ? placeOf(offset).left > left : placeOf(offset).left < left,
    );
    const before = Math.max(start, next - 1);
    const isNearerBefore = Math.abs(placeOf(before).left - left) <= Math.abs(placeOf(next).left - left);
    return characterStart(value, isNearerBefore ? before : next);
  });
}

/** A caret never stands inside of a character. */
function characterStart(text: string, offset: number): number {
  if (offset >= text.length) return text.length;
  for (const { index, segment } of segmenter(undefined, 'grapheme').segment(text)) {
    if (offset < index + segment.length) return index;
  }
  return offset;
}
