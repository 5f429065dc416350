/**
 * Texts that can't be read well for what lies there beside them: other words, a rule that crosses them, or the slide's
 * edge. Those that fit their frames can clash, too.
 */
import { chartOfPiece } from '@velmora/core/objects/derived-ids';
import type { WordClash } from '../../shared/contracts/slides-page.ts';
import { objectsWithWords } from './hidden-words.ts';
import { measurableTextNodes } from './text-nodes.ts';
import { objectWordRects } from './word-boxes.ts';

/** In pixels of the slide. What is thicker than a rule is something that words stand on. */
const RULE = 14;
const TOLERANCE = 2;

export function wordClashes(slide: HTMLElement): readonly WordClash[] {
  const edge = slide.getBoundingClientRect();
  const texts = Array.from(objectsWithWords(slide)).flatMap(([id, object]) => {
    const lines = chartOfPiece(id) === undefined ? objectWordRects(object) : []; // a chart sees to its labels
    return lines.length > 0 && isLevel(object, lines) ? [{ id, lines: lines.map(inked) }] : [];
  });
  const known = new Set(texts.map(({ id }) => id));
  const rules = Array.from(slide.querySelectorAll<HTMLElement>('[data-vq-object]')).flatMap((object) => {
    const { width, height } = object.getBoundingClientRect();
    const id = object.dataset.vqObject!;
    const isRule = !known.has(id) && Math.min(width, height) < RULE && chartOfPiece(id) === undefined;
    return isRule ? [{ id, lines: [object.getBoundingClientRect()] }] : [];
  });
  return texts.flatMap(({ id, lines }, index): WordClash[] => {
    const others = [...rules, ...texts.slice(index + 1)];
    const met = others.filter((other) => lines.some((line) => other.lines.some((each) => meet(line, each))));
    const isOff = lines.some((line) => leaves(line, edge));
    return [...(isOff ? [[id] as const] : []), ...met.map((other) => [id, other.id] as const)];
  });
}

/** The boxes of turned lines say little about where their letters are. */
function isLevel(object: HTMLElement, lines: readonly DOMRect[]): boolean {
  const letters = Number.parseFloat(getComputedStyle(measurableTextNodes(object)[0]?.parentElement ?? object).fontSize);
  return lines.every(({ height }) => height < 2 * letters);
}

/** Without the room that letters leave above and below them. */
const inked = ({ x, y, width, height }: DOMRect): DOMRect => new DOMRect(x, y + height / 4, width, height / 2);

const meet = (a: DOMRect, b: DOMRect): boolean =>
  Math.min(a.right, b.right) - Math.max(a.left, b.left) > TOLERANCE &&
  Math.min(a.bottom, b.bottom) > Math.max(a.top, b.top);

const leaves = (line: DOMRect, edge: DOMRect): boolean =>
  line.left < edge.left - TOLERANCE ||
  line.top < edge.top - TOLERANCE ||
  line.right > edge.right + TOLERANCE ||
  line.bottom > edge.bottom + TOLERANCE;
