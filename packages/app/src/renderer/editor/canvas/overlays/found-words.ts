/**
 * Marks what the find bar has found on the shown slide. The browser paints the marks over the words as they stand, so
 * nothing in the slide changes; they are looked up anew when words do.
 */
import { foundStretches, type WordMatch, type WordSearch } from '../../plans/find-words.ts';
import { wordFinder } from '../../state/word-finder.ts';
import type { CanvasContext } from '../canvas-context.ts';

const [FOUND, HERE] = ['vq-found', 'vq-found-here'];
/** White under blue letters shows on any slide. */
const STYLES = `
::highlight(${FOUND}),::highlight(${HERE}){color:var(--color-handle);background-color:#fff;text-decoration:underline .09em}
::highlight(${HERE}){color:#fff;background-color:var(--color-handle)}
`;

export function markFoundWords({ surface, painter }: CanvasContext): () => void {
  const { root } = surface;
  const sheet = new CSSStyleSheet({ disabled: true });
  sheet.replaceSync(STYLES);
  root.adoptedStyleSheets = [...root.adoptedStyleSheets, sheet];

  const mark = (): void => {
    const { matches, visit, ...search } = wordFinder.getState();
    const found = matches.filter(({ slideId }) => slideId === painter.page?.slideId);
    sheet.disabled = found.length === 0; // else every element has styles for marks, which are made anew when it moves
    const ids = new Set(found.map(({ objectId }) => objectId));
    const rangesOf = new Map(
      Array.from(ids, (id) => {
        const name = CSS.escape(id ?? '');
        // The words of a chart stand in pieces of their own.
        const drawn = root.querySelectorAll(`[data-vq-object="${name}"], [data-vq-original="${name}"]`);
        return [id, id === null ? [] : Array.from(drawn, (element) => foundRanges(element, search)).flat()];
      }),
    );
    const here = visit && rangesOf.get(visit.match.objectId)?.[numberInObject(found, visit.match)];
    CSS.highlights.set(FOUND, new Highlight(...[...rangesOf.values()].flat()));
    CSS.highlights.set(HERE, new Highlight(...(here ? [here] : [])));
  };
  const watcher = new MutationObserver(mark);
  const stop = wordFinder.subscribe((finder, before) => {
    if (finder.matches === before.matches && finder.visit === before.visit) return;
    watcher.disconnect();
    mark();
    if (finder.matches.length > 0) watcher.observe(root, { subtree: true, childList: true, characterData: true });
  });
  return () => {
    stop();
    watcher.disconnect();
    for (const name of [FOUND, HERE]) CSS.highlights.delete(name);
  };
}

const numberInObject = (found: readonly WordMatch[], match: WordMatch): number =>
  found.filter(({ objectId }) => objectId === match.objectId).indexOf(match);

const foundRanges = (object: Element, search: WordSearch): StaticRange[] =>
  drawnBlocks(object).flatMap(({ text, pieces }) => {
    let at = 0;
    const pieceAt = (place: number): Piece => {
      while (pieces[at + 1] && pieces[at + 1]!.start <= place) at += 1;
      return pieces[at]!;
    };
    return foundStretches(text, search).map(([start, end]) => {
      const [first, last] = [pieceAt(start), pieceAt(end - 1)];
      return new StaticRange({
        startContainer: first.node,
        startOffset: Math.min(start - first.start, first.node.length),
        endContainer: last.node,
        endOffset: Math.min(end - last.start, last.node.length),
      });
    });
  });

/** A run of words, and where it stands in the text of its block. */
interface Piece {
  readonly node: Text;
  readonly start: number;
}

interface DrawnBlock {
  text: string;
  readonly pieces: Piece[];
}

const BLOCKS = 'p, h1, h2, h3, h4, h5, h6, li, pre, td, th, text, .vq-scene-text-content';

/** The words of a block belong together, whatever marks stand around them. */
function drawnBlocks(object: Element): readonly DrawnBlock[] {
  const walker = document.createTreeWalker(object, NodeFilter.SHOW_TEXT | NodeFilter.SHOW_ELEMENT);
  const blocks: DrawnBlock[] = [];
  let element: Element | null = null;
  while (walker.nextNode()) {
    const node = walker.currentNode;
    if (node instanceof HTMLBRElement && blocks.length > 0) blocks.at(-1)!.text += '\n';
    // Letters on a path would vanish under a mark: the browser paints its ground alone.
    if (!(node instanceof Text) || node.parentElement!.closest('textPath')) continue;
    const own = node.parentElement!.closest(BLOCKS);
    if (own !== element || blocks.length === 0) blocks.push({ text: '', pieces: [] });
    element = own;
    const block = blocks.at(-1)!;
    block.pieces.push({ node, start: block.text.length });
    block.text += node.data;
  }
  return blocks;
}
