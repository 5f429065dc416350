/** Where the bullets and numbers of lists stand. The page draws them by itself, so no element of theirs could tell. */
import { createInkMeasurer } from './ink.ts';
import { measurableTextNodes, stretchRects } from './text-nodes.ts';
import { textRun } from './text-run.ts';

/** On the screen, as high as their items. */
export interface MarkerBox {
  readonly left: number;
  readonly right: number;
  readonly top: number;
  readonly bottom: number;
}

/** @param unitsPerPixel how many pixels of the slide one of the screen shows */
export function listMarkerBoxes(words: Element, unitsPerPixel: number): readonly MarkerBox[] {
  const measure = createInkMeasurer(words.ownerDocument);
  return Array.from(words.querySelectorAll('li')).flatMap((item): readonly MarkerBox[] => {
    const marker = listMarker(item, unitsPerPixel);
    const advance = marker && measure(marker.text, textRun(marker.style))?.advance;
    if (!marker || advance === undefined) return [];
    const { top, bottom } = item.getBoundingClientRect();
    const width = advance / unitsPerPixel;
    const { start, runsLeft } = marker;
    return [{ left: runsLeft ? start - width : start, right: runsLeft ? start : start + width, top, bottom }];
  });
}

export interface ListMarker {
  readonly text: string;
  readonly style: CSSStyleDeclaration;
  /** Where it begins, and whether it runs to the left from there. */
  readonly start: number;
  readonly runsLeft: boolean;
}

/** Nothing for an item without one. */
export function listMarker(item: HTMLLIElement, unitsPerPixel: number): ListMarker | undefined {
  const isRtl = getComputedStyle(item).direction === 'rtl';
  const hanging = getComputedStyle(item, '::before');
  if (isMarker(hanging)) {
    const { left, right } = item.getBoundingClientRect();
    const start = isRtl
      ? right - Number.parseFloat(hanging.right) / unitsPerPixel
      : left + Number.parseFloat(hanging.left) / unitsPerPixel;
    return { text: contentText(hanging.content), style: hanging, start, runsLeft: isRtl };
  }
  // Where lines don't begin at one side, it stands in the line, ahead of the words.
  const block = item.querySelector(':scope>p:first-child');
  const inLine = block && getComputedStyle(block, '::before');
  const [text] = block ? measurableTextNodes(block) : [];
  const first = text && stretchRects({ text, from: 0, to: text.length })[0];
  if (!inLine || !isMarker(inLine) || !first) return undefined;
  const gap = Number.parseFloat(inLine.marginInlineEnd) / unitsPerPixel;
  const start = isRtl ? first.right + gap : first.left - gap;
  return { text: contentText(inLine.content), style: inLine, start, runsLeft: !isRtl };
}

const isMarker = ({ content, display }: CSSStyleDeclaration): boolean =>
  content !== 'none' && content !== 'normal' && display !== 'none';

/** What the quoted strings of a computed `content` say. */
function contentText(content: string): string {
  return Array.from(content.matchAll(/"((?:[^"\\]|\\.)*)"/g), ([, quoted]) => quoted!.replace(/\\(.)/g, '$1')).join('');
}
