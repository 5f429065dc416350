/** The letters of texts on a slide that is laid out: where the browser has put each of them, and in which look. */
import { segmenter } from '@velmora/core/base/text/segmenter';
import { sceneFontFamily } from '@velmora/core/markup/fonts';
import { TEXT_MODEL_CLASS } from '@velmora/core/markup/vocabulary';
import { BUNDLED_FONT_FAMILIES } from '@velmora/core/media/fonts/shipped-fonts';
import type { LetterRun } from '../../shared/letters/placed-letters.ts';
import { type LaidLetter, type LaidLine, linesAlong, rulesOf } from './letter-lines.ts';
import { listMarker } from './list-markers.ts';
import { measurableTextNodes, stretchRects } from './text-nodes.ts';
import { setFont, type TextRun, textRun } from './text-run.ts';

/** By the ids of the objects. A text without letters has none. */
export function placedLetters(slide: HTMLElement, objectIds: readonly string[]): Record<string, readonly LetterRun[]> {
  // Screen pixels for each pixel of the slide: the rectangle counts the transforms around the
  // slide, `offsetWidth` doesn't. A slide 1000 wide that is shown 300 wide gives 0.3. The slide
  // has to be laid out, or there is no width to divide by.
  const scale = slide.getBoundingClientRect().width / slide.offsetWidth;
  return Object.fromEntries(
    objectIds.flatMap((id) => {
      // An id that isn't on the slide is left out of the record, while an object without letters
      // is there with an empty list.
      const object = slide.querySelector<HTMLElement>(`[data-vq-object="${CSS.escape(id)}"]`);
      return object ? [[id, lettersOf(object, scale)] as const] : [];
    }),
  );
}

/**
 * Letters and lines still in screen pixels, as the browser tells them. `lettersOf` turns them into
 * the slide's pixels once the origin is known.
 */
interface RawRun extends Omit<LetterRun, 'letters' | 'lines'> {
  readonly letters: readonly LaidLetter[];
  readonly lines: readonly LaidLine[];
}

function lettersOf(object: HTMLElement, scale: number): readonly LetterRun[] {
  // This has to come before `runsOf`, which reads the color from the computed style.
  object.classList.remove(TEXT_MODEL_CLASS); // words that models show have no color
  const { transform } = object.style;
  // Without the turn, boxes lie along the axes, so that a left edge and a baseline say where a
  // letter is. All that reads boxes has to run before the transform is put back.
  object.style.transform = 'none'; // how the text is turned, its model knows already
  const blocks: { readonly element: Element; length: number }[] = [];
  const runs: RawRun[] = [];
  const firstLetters = new Map<Text, LaidLetter>();
  for (const text of measurableTextNodes(object)) {
    const element = blockAround(text);
    let block = blocks.at(-1);
    // Only the last block is compared, so texts share a block as long as they follow each other in
    // it. Of `One ` and `two` in one paragraph, the second starts at 4.
    if (block?.element !== element) blocks.push((block = { element, length: 0 }));
    const own = runsOf(text, { block: blocks.length - 1, start: block.length }, scale);
    if (own[0]) firstLetters.set(text, own[0].letters[0]!);
    runs.push(...own);
    // A break after the text's element counts as one character: after `One` and a break, the next
    // text starts at 4.
    block.length += text.length + (text.parentElement!.nextElementSibling?.matches('br') ? 1 : 0);
  }
  // An item without a placed letter has no baseline to stand on, and gets no marker.
  const markers = Array.from(object.querySelectorAll('li')).flatMap((item) => {
    const first = firstLetters.get(measurableTextNodes(item)[0]!);
    return first ? markerRun(item, first, scale) : [];
  });
  const rules = rulesOf(object, firstLetters, scale);
  const x = lineStart(object);
  object.style.transform = transform;
  if (!runs[0]) return [];
  // The baseline of the first run is the origin, and y grows upwards. At a scale of 0.5, with
  // baselines at 100 and 120 on the screen, the second line is at (100 - 120) / 0.5 = -40.
  const y = runs[0].letters[0]!.baseline;
  return [...runs, ...markers].map((run, index, { length }) => ({
    ...run,
    letters: run.letters.map(({ text, characters, left, baseline }) => {
      return { text, characters, x: (left - x) / scale, y: (y - baseline) / scale };
    }),
    lines: [...run.lines, ...(index === length - 1 ? rules : [])].map(({ left, right, top, bottom, ...line }) => {
      // The rules of the whole object go along with the last run, so that they are there once. The
      // y of a line is its lower edge, from which its height goes up.
      const [width, height] = [(right - left) / scale, (bottom - top) / scale];
      return { ...line, x: (left - x) / scale, y: (y - bottom) / scale, width, height };
    }),
  }));
}

/** Where the first line begins. The first letter may stand elsewhere: not all words are read from the same side. */
function lineStart(object: HTMLElement): number {
  const mark = document.createElement('span');
  mark.style.display = 'inline-block';
  // Without a text the mark never enters the page and the result is 0, which `lettersOf` doesn't
  // use, as it returns no runs then.
  measurableTextNodes(object)[0]?.before(mark);
  const { left } = mark.getBoundingClientRect();
  mark.remove();
  return left;
}

/**
 * The nearest element that isn't inline. Texts with the same one count their characters together.
 */
function blockAround(text: Text): Element {
  let element = text.parentElement!;
  while (getComputedStyle(element).display.startsWith('inline')) element = element.parentElement!;
  return element;
}

/**
 * Shared by all measuring here. The font stays set between calls, so `setFont` has to come before
 * each series of measurements.
 */
const context = new OffscreenCanvas(1, 1).getContext('2d')!;

/** One for each line. */
function runsOf(text: Text, at: { readonly block: number; readonly start: number }, scale: number): RawRun[] {
  const style = getComputedStyle(text.parentElement!);
  const run = textRun(style);
  setFont(context, run);
  // Rounded in the text's own pixels and scaled only then: 30.6 at a scale of 0.5 gives 31 × 0.5 =
  // 15.5, not 15.3.
  const ascent = Math.round(context.measureText('x').fontBoundingBoxAscent) * scale; // as lines are laid out
  const look = lookOf(run, style);
  const runs: (Omit<RawRun, 'letters'> & { readonly letters: LaidLetter[] })[] = [];
  for (const { segment, index } of segmenter('und', 'grapheme').segment(text.data)) {
    const [box] = stretchRects({ text, from: index, to: index + segment.length });
    // A letter without a box is skipped, but the index goes on counting it, so the ranges of later
    // letters still fit the text.
    if (!box) continue;
    const baseline = box.top + ascent;
    // Another baseline begins another run. The first letter finds no run and opens one too.
    if (runs.at(-1)?.letters[0]!.baseline !== baseline) runs.push({ ...look, letters: [], lines: [] });
    const start = at.start + index;
    runs.at(-1)!.letters.push({
      text: shownCase(segment, style.textTransform),
      left: box.left,
      right: box.right,
      baseline,
      characters: [at.block, start, start + segment.length],
    });
  }
  return runs.map((each) => ({ ...each, lines: linesAlong(text, each.letters, scale) }));
}

/** The bullet or number of a list's item. It comes and goes with the first letter of the item. */
function markerRun(item: HTMLLIElement, { baseline, characters }: LaidLetter, scale: number): RawRun[] {
  const marker = listMarker(item, 1 / scale);
  if (!marker) return [];
  const run = textRun(marker.style);
  setFont(context, run);
  const advance = (text: string) => context.measureText(text).width * scale;
  // A marker that runs left gives its right end: with a start of 50 and a width of 12, its letters
  // begin at 38.
  const begin = marker.runsLeft ? marker.start - advance(marker.text) : marker.start;
  const [block, start] = characters;
  // In a text that is read from the right, the point of a number stands on its left.
  const shown = run.direction === 'rtl' ? marker.text.replace(/^(\d+)\.$/, '.$1') : marker.text;
  const letters = Array.from(segmenter('und', 'grapheme').segment(shown), ({ segment, index }): LaidLetter => {
    // Measuring all that stands before a letter keeps the kerning between letters, which a sum of
    // single widths would lose.
    const left = begin + advance(shown.slice(0, index));
    // The range is empty, since a marker stands for no characters of the text.
    return { text: segment, left, right: left + advance(segment), baseline, characters: [block, start, start] };
  });
  // The letters are already in the order in which they are seen, from left to right, so the run
  // isn't marked as read from the right.
  return [{ ...lookOf(run, marker.style), rtl: false, letters, lines: [] }];
}

/**
 * Letter spacing other than zero turns ligatures off, as browsers do with spaced text.
 */
const lookOf = (
  run: TextRun,
  { fontVariantNumeric, fontVariationSettings, color }: CSSStyleDeclaration,
): Omit<RawRun, 'letters' | 'lines'> => ({
  families: familiesOf(run.family),
  weight: Number(run.weight),
  italic: run.style !== 'normal',
  size: run.size,
  ...opticalSizeOf(fontVariationSettings, run.size),
  hasKerning: run.kerning !== 'none',
  hasLigatures: run.letterSpacing === 0,
  tabular: fontVariantNumeric.includes('tabular-nums'),
  rtl: run.direction === 'rtl',
  color,
});

function opticalSizeOf(settings: string, size: number): Pick<RawRun, 'opticalSize'> {
  // Settings without an `opsz` fall back to the size of the font, and then nothing is told. At
  // size 32, `"opsz" 14` gives 14, and `"opsz" 32` gives nothing.
  const opticalSize = Number(/"opsz" ([\d.]+)/.exec(settings)?.[1] ?? size);
  return Math.abs(opticalSize - size) < 0.01 ? {} : { opticalSize };
}

function familiesOf(stack: string): string[] {
  // A quoted name may hold a comma: `"A, B", serif` gives `A, B` and `serif`.
  const families = Array.from(stack.matchAll(/"([^"]*)"|([^",]+)/g), ([, quoted, plain]) => (quoted ?? plain!).trim());
  // Duplicates go after the replacement, since two names can become the same one. The order of the
  // stack stays.
  return [...new Set(families.filter(Boolean).map((family) => OUTLINED.get(family) ?? family))];
}

/** Emoji are pictures, which have no outlines; another family has them. */
const OUTLINED: ReadonlyMap<string, string> = new Map(
  BUNDLED_FONT_FAMILIES.flatMap(({ family, outlines }) =>
    outlines ? [[sceneFontFamily(family), sceneFontFamily(outlines)] as const] : [],
  ),
);

/**
 * A text node keeps the case in which it was written, so the style's case is applied here. The
 * result can be longer than its range of characters: `ß` becomes `SS`.
 */
function shownCase(letter: string, transform: string): string {
  if (transform === 'uppercase') return letter.toUpperCase();
  return transform === 'lowercase' ? letter.toLowerCase() : letter;
}
