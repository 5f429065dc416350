/** The texts on a slide that hold the words of its objects. */
import { segmenter } from '@velmora/core/base/text/segmenter';
import { PATH_TEXT_CLASS } from '@velmora/core/markup/vocabulary';

/** Copies, and what stands in the place of words. Words on a path have a drawing of their own. */
const ELSEWHERE = `[inert],[data-vq-ghost-for],.vq-path-text-line,.${PATH_TEXT_CLASS}>.vq-scene-text-content`;

/** Those of the object itself, or of a part of it: not of objects inside of it. */
export function measurableTextNodes(within: Element): readonly Text[] {
  const owner = within.closest('[data-vq-object]');
  return textNodes(within).filter(({ data, parentElement }) => {
    if (data.trim() === '' || parentElement!.closest('[data-vq-object]') !== owner) return false;
    return !within.contains(parentElement!.closest(ELSEWHERE));
  });
}

export function textNodes(within: Node): readonly Text[] {
  const nodes: Text[] = [];
  const walker = document.createTreeWalker(within, NodeFilter.SHOW_TEXT);
  while (walker.nextNode()) nodes.push(walker.currentNode as Text);
  return nodes;
}

/** A part of the words in one text. */
export interface TextStretch {
  readonly text: Text;
  readonly from: number;
  readonly to: number;
}

/** Its boxes on the screen, one for each line. */
export function stretchRects({ text, from, to }: TextStretch): readonly DOMRect[] {
  const range = document.createRange();
  range.setStart(text, from);
  range.setEnd(text, to);
  return Array.from(range.getClientRects()).filter(({ width, height }) => width > 0 || height > 0);
}

export function wordsOf({ text, from, to }: TextStretch): readonly TextStretch[] {
  return Array.from(text.data.slice(from, to).matchAll(/\S+/g), ({ 0: word, index }) => {
    return { text, from: from + index, to: from + index + word.length };
  });
}

export function lettersOf({ text, from, to }: TextStretch): readonly TextStretch[] {
  return Array.from(segmenter('und', 'grapheme').segment(text.data.slice(from, to)), ({ segment, index }) => {
    return { text, from: from + index, to: from + index + segment.length };
  });
}

export function isSeen(element: Element): boolean {
  return element.checkVisibility({ opacityProperty: true, visibilityProperty: true });
}
