/** Whether the greeting fits into its rows, and a shorter form of the name in it when it doesn't. */
import { segmenter } from '@velmora/core/base/text/segmenter';
import { middleCutCuts } from '../../kit/controls/middle-cuts.ts';
import { withShownName, type GreetingLine } from './greeting.ts';

export interface FittedGreeting {
  readonly line: GreetingLine;
  /** Where its rows begin, counted in characters of the set line. */
  readonly starts: ReadonlySet<number>;
  readonly nameDirection: 'ltr' | 'rtl';
}

/** More rows than this don't fit above the picture. */
const GREETING_ROWS = 3;

/** The first characters of the rows of a set line, at most `limit` of them. */
function renderedRowStarts(element: Element, limit: number): ReadonlySet<number> {
  const starts = new Set<number>();
  const lineHeight = parseFloat(getComputedStyle(element).lineHeight);
  const graphemes = segmenter(undefined, 'grapheme');
  const texts = document.createTreeWalker(element, NodeFilter.SHOW_TEXT);
  const range = document.createRange();
  let [next, rowTop] = [0, -Infinity];
  for (let node = texts.nextNode(); node; node = texts.nextNode()) {
    for (const { segment, index: at } of graphemes.segment(node.textContent ?? '')) {
      const index = next;
      next += [...segment].length;
      if (segment === ' ') continue;
      range.setStart(node, at);
      range.setEnd(node, at + segment.length);
      const { top } = range.getBoundingClientRect();
      if (top <= rowTop + lineHeight / 2) continue;
      rowTop = top;
      starts.add(index);
      if (starts.size >= limit) return starts;
    }
  }
  return starts;
}

/** @param element shows the line whole, with its name in an element of its own */
export function fitGreetingLine(element: Element, line: GreetingLine): FittedGreeting {
  const measure = () => renderedRowStarts(element, GREETING_ROWS + 1);
  const name = element.querySelector('.author-words');
  const nameDirection = name && getComputedStyle(name).direction === 'rtl' ? 'rtl' : 'ltr';
  let starts = measure();
  const node = name?.firstChild;
  if (line.name === undefined || starts.size <= GREETING_ROWS || !(node instanceof Text)) {
    return { line, starts, nameDirection };
  }
  const whole = node.data;
  let shown = whole;
  for (const cut of middleCutCuts(line.name).shorter()) {
    shown = cut.shown;
    node.data = shown;
    starts = measure();
    if (starts.size <= GREETING_ROWS) break;
  }
  node.data = whole;
  return { line: withShownName(line, shown), starts, nameDirection };
}
