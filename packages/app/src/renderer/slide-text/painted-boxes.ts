/** What elements paint besides the letters in them, and how much of it is left to see. */
import { isVisibleColor } from './text-run.ts';

const ALWAYS_PAINTS = 'img,svg,video,canvas';
/** What stands ahead of these is the marker of a list. */
const HAS_MARKER = 'li,li>p:first-child';

export function paintsSomething(element: Element): boolean {
  if (element.matches(ALWAYS_PAINTS)) return true;
  const style = getComputedStyle(element);
  const hasBorder = ['top', 'right', 'bottom', 'left'].some((side) => {
    const line = style.getPropertyValue(`border-${side}-style`);
    return (
      line !== 'none' && line !== 'hidden' && Number.parseFloat(style.getPropertyValue(`border-${side}-width`)) > 0
    );
  });
  return (
    hasBorder ||
    style.backgroundImage !== 'none' ||
    isVisibleColor(style.backgroundColor) ||
    (!element.matches(HAS_MARKER) && paintsBeside(element, '::before')) ||
    paintsBeside(element, '::after')
  );
}

function paintsBeside(element: Element, part: '::before' | '::after'): boolean {
  const { content, display } = getComputedStyle(element, part);
  return content !== 'none' && content !== 'normal' && display !== 'none';
}

/** The part of its box on the screen that neither it nor what stands around it cuts off. */
export function visibleBox(element: HTMLElement): DOMRect {
  const own = insetBox(element);
  let box = own;
  for (let outer = element.parentElement; outer && !outer.classList.contains('slide'); outer = outer.parentElement) {
    const { overflowX, clipPath } = getComputedStyle(outer);
    if (overflowX !== 'visible' || clipPath.startsWith('inset(')) box = shared(box, insetBox(outer)) ?? emptyAt(own);
  }
  return box;
}

/** The element's box, less what an inset takes off its sides. */
function insetBox(element: HTMLElement): DOMRect {
  const box = element.getBoundingClientRect();
  const [, insets] = /^inset\((.*?)(?: round .*)?\)$/.exec(getComputedStyle(element).clipPath) ?? [];
  if (insets === undefined) return box;
  const { offsetWidth, offsetHeight } = element;
  const [top = '0', right = top, bottom = top, left = right] = insets.split(' ');
  const scale = offsetWidth > 0 ? box.width / offsetWidth : 1;
  const taken = (value: string, side: number) =>
    Number.parseFloat(value) * (value.endsWith('%') ? side / 100 : 1) * scale;
  const [above, below] = [taken(top, offsetHeight), taken(bottom, offsetHeight)];
  const [before, behind] = [taken(left, offsetWidth), taken(right, offsetWidth)];
  const inside = new DOMRect(box.x + before, box.y + above, box.width - before - behind, box.height - above - below);
  return shared(inside, box) ?? emptyAt(box);
}

function shared(a: DOMRect, b: DOMRect): DOMRect | undefined {
  const [left, top] = [Math.max(a.left, b.left), Math.max(a.top, b.top)];
  const [right, bottom] = [Math.min(a.right, b.right), Math.min(a.bottom, b.bottom)];
  return a.width >= 0 && a.height >= 0 && left <= right && top <= bottom
    ? new DOMRect(left, top, right - left, bottom - top)
    : undefined;
}

const emptyAt = ({ x, y }: DOMRect): DOMRect => new DOMRect(x, y, 0, 0);
