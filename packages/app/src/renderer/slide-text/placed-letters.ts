/** The letters of texts on a slide that is laid out: where the browser has put each of them, and in which look. */
import { segmenter } from '@velmora/core/base/text/segmenter';
import { TEXT_MODEL_CLASS } from '@velmora/core/markup/vocabulary';
import type { LetterRun, PlacedLetter } from '../../shared/letters/placed-letters.ts';
import { measurableTextNodes, stretchRects } from './text-nodes.ts';
import { setFont, textRun } from './text-run.ts';

/** By the ids of the objects. A text without letters has none. */
export function placedLetters(slide: HTMLElement, objectIds: readonly string[]): Record<string, readonly LetterRun[]> {
  const scale = slide.getBoundingClientRect().width / slide.offsetWidth;
  return Object.fromEntries(
    objectIds.flatMap((id) => {
      const object = slide.querySelector<HTMLElement>(`[data-vq-object="${CSS.escape(id)}"]`);
      return object ? [[id, lettersOf(object, scale)] as const] : [];
    }),
  );
}

interface RawLetter extends Omit<PlacedLetter, 'x' | 'y'> {
  readonly left: number;
  readonly right: number;
  readonly baseline: number;
}

type RawRun = Omit<LetterRun, 'letters'> & { readonly letters: readonly RawLetter[] };

function lettersOf(object: HTMLElement, scale: number): readonly LetterRun[] {
  object.classList.remove(TEXT_MODEL_CLASS); // words that models show have no color
  const { transform } = object.style;
  object.style.transform = 'none'; // how the text is turned, its model knows already
  const blocks: { readonly element: Element; length: number }[] = [];
  const runs: RawRun[] = [];
  for (const text of measurableTextNodes(object)) {
    const element = blockAround(text);
    let block = blocks.at(-1);
    if (block?.element !== element) blocks.push((block = { element, length: 0 }));
    runs.push(...runsOf(text, { block: blocks.length - 1, start: block.length }, scale));
    block.length += text.length + (text.parentElement!.nextElementSibling?.matches('br') ? 1 : 0);
  }
  object.style.transform = transform;
  const first = runs[0]?.letters[0];
  if (!first) return [];
  const [x, y] = [runs[0]!.rtl ? first.right : first.left, first.baseline];
  return runs.map((run) => ({
    ...run,
    letters: run.letters.map(({ text, characters, left, baseline }) => {
      return { text, characters, x: (left - x) / scale, y: (y - baseline) / scale };
    }),
  }));
}

function blockAround(text: Text): Element {
  let element = text.parentElement!;
  while (getComputedStyle(element).display.startsWith('inline')) element = element.parentElement!;
  return element;
}

const context = new OffscreenCanvas(1, 1).getContext('2d')!;

/** One for each line. */
function runsOf(text: Text, at: { readonly block: number; readonly start: number }, scale: number): RawRun[] {
  const style = getComputedStyle(text.parentElement!);
  const run = textRun(style);
  setFont(context, run);
  const ascent = Math.round(context.measureText('x').fontBoundingBoxAscent) * scale; // as lines are laid out
  const look = {
    families: familiesOf(run.family),
    weight: Number(run.weight),
    italic: run.style !== 'normal',
    size: run.size,
    hasKerning: run.kerning !== 'none',
    hasLigatures: run.letterSpacing === 0,
    tabular: style.fontVariantNumeric.includes('tabular-nums'),
    rtl: run.direction === 'rtl',
    color: style.color,
  };
  const runs: (Omit<LetterRun, 'letters'> & { readonly letters: RawLetter[] })[] = [];
  for (const { segment, index } of segmenter('und', 'grapheme').segment(text.data)) {
    const [box] = stretchRects({ text, from: index, to: index + segment.length });
    if (!box) continue;
    const baseline = box.top + ascent;
    if (runs.at(-1)?.letters[0]!.baseline !== baseline) runs.push({ ...look, letters: [] });
    const start = at.start + index;
    runs.at(-1)!.letters.push({
      text: shownCase(segment, style.textTransform),
      left: box.left,
      right: box.right,
      baseline,
      characters: [at.block, start, start + segment.length],
    });
  }
  return runs;
}

const familiesOf = (family: string): string[] =>
  Array.from(family.matchAll(/"([^"]*)"|([^",]+)/g), ([, quoted, plain]) => (quoted ?? plain!).trim()).filter(Boolean);

function shownCase(letter: string, transform: string): string {
  if (transform === 'uppercase') return letter.toUpperCase();
  return transform === 'lowercase' ? letter.toLowerCase() : letter;
}
