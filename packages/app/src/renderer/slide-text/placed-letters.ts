/** The letters of texts on a slide that is laid out: where the browser has put each of them, and in which look. */
import { segmenter } from '@velmora/core/base/text/segmenter';
import { TEXT_MODEL_CLASS } from '@velmora/core/markup/vocabulary';
import type { LetterRun, PlacedLetter } from '../../shared/letters/placed-letters.ts';
import { listMarker } from './list-markers.ts';
import { measurableTextNodes, stretchRects } from './text-nodes.ts';
import { setFont, type TextRun, textRun } from './text-run.ts';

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
  const firstLetters = new Map<Text, RawLetter>();
  for (const text of measurableTextNodes(object)) {
    const element = blockAround(text);
    let block = blocks.at(-1);
    if (block?.element !== element) blocks.push((block = { element, length: 0 }));
    const own = runsOf(text, { block: blocks.length - 1, start: block.length }, scale);
    if (own[0]) firstLetters.set(text, own[0].letters[0]!);
    runs.push(...own);
    block.length += text.length + (text.parentElement!.nextElementSibling?.matches('br') ? 1 : 0);
  }
  const markers = Array.from(object.querySelectorAll('li')).flatMap((item) => {
    const first = firstLetters.get(measurableTextNodes(item)[0]!);
    return first ? markerRun(item, first, scale) : [];
  });
  object.style.transform = transform;
  const first = runs[0]?.letters[0];
  if (!first) return [];
  const [x, y] = [runs[0]!.rtl ? first.right : first.left, first.baseline];
  return [...runs, ...markers].map((run) => ({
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
  const look = lookOf(run, style);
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

/** The bullet or number of a list's item. It comes and goes with the first letter of the item. */
function markerRun(item: HTMLLIElement, { baseline, characters }: RawLetter, scale: number): RawRun[] {
  const marker = listMarker(item, 1 / scale);
  if (!marker) return [];
  const run = textRun(marker.style);
  setFont(context, run);
  const advance = (text: string) => context.measureText(text).width * scale;
  const begin = marker.runsLeft ? marker.start - advance(marker.text) : marker.start;
  const [block, start] = characters;
  const letters = Array.from(segmenter('und', 'grapheme').segment(marker.text), ({ segment, index }): RawLetter => {
    const left = begin + advance(marker.text.slice(0, index));
    return { text: segment, left, right: left + advance(segment), baseline, characters: [block, start, start] };
  });
  return [{ ...lookOf(run, marker.style), rtl: false, letters }];
}

const lookOf = (run: TextRun, { fontVariantNumeric, color }: CSSStyleDeclaration): Omit<LetterRun, 'letters'> => ({
  families: familiesOf(run.family),
  weight: Number(run.weight),
  italic: run.style !== 'normal',
  size: run.size,
  hasKerning: run.kerning !== 'none',
  hasLigatures: run.letterSpacing === 0,
  tabular: fontVariantNumeric.includes('tabular-nums'),
  rtl: run.direction === 'rtl',
  color,
});

const familiesOf = (family: string): string[] =>
  Array.from(family.matchAll(/"([^"]*)"|([^",]+)/g), ([, quoted, plain]) => (quoted ?? plain!).trim()).filter(Boolean);

function shownCase(letter: string, transform: string): string {
  if (transform === 'uppercase') return letter.toUpperCase();
  return transform === 'lowercase' ? letter.toLowerCase() : letter;
}
