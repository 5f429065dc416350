/*
 * Checks where `placedLetters` puts letters, markers and lines, and which characters they stand
 * for, on slides that the browser has laid out. The first test writes its own markup with fixed
 * sizes, while the others go through `placedIn`, which generates a slide, reads it and takes it
 * off the page again. Positions count from an origin in the text, with y growing upwards.
 */
import { drained } from '@velmora/core/base/resumable';
import { madeOptions, madeScene, madeText } from '@velmora/core/markup/made-scenes';
import { sceneMarkup } from '@velmora/core/markup/slide';
import { expect, test } from 'vitest';
import type { LetterRun } from '../../shared/letters/placed-letters.ts';
import { placedLetters } from './placed-letters.ts';

test('letters stand where the browser has put them, and know their place in the words', () => {
  const slide = document.body.appendChild(document.createElement('section'));
  slide.style.cssText = 'width:800px;height:400px;font:100px/1.5 Arial';
  slide.innerHTML = `<div data-vq-object="text" style="width:500px;transform:rotate(20deg)">
    <div class="vq-scene-text-content"><p style="margin:0">A<b style="text-transform:uppercase">g</b></p><p style="margin:0">i</p></div>
  </div>`;
  // No object has the id `gone`, and asking for it must not disturb the others.
  const { text: runs } = placedLetters(slide, ['text', 'gone']);
  slide.remove();
  const letters = runs!.flatMap((run) => run.letters);
  // `characters` holds the block, then start and end within it: the G is 1 to 2 in block 0, and
  // the i begins again at 0 in block 1. The letter itself comes as it is drawn, here in capitals.
  expect(letters.map(({ text, characters }) => [text, ...characters])).toEqual([
    ['A', 0, 0, 1],
    ['G', 0, 1, 2],
    ['i', 1, 0, 1],
  ]);
  expect(letters[0]).toMatchObject({ x: 0, y: 0 });
  expect(letters[1]!.x).toBeGreaterThan(50);
  // One line is 100 × 1.5 = 150 high, so the second one lies at -150. The rotation by 20 degrees
  // leaves no trace in these numbers.
  expect(letters[2]).toMatchObject({ x: 0, y: -150 });
  expect(runs!.map(({ weight }) => weight)).toEqual([400, 700, 400]);
});

/** Those of a text on a slide. */
function placedIn(content: string, direction: 'ltr' | 'rtl' = 'ltr') {
  const frame = { x: 0, y: 0, width: 400, height: 300 };
  const scene = madeScene([madeText({ id: 'text', frame, content, style: { ...madeText().style, direction } })]);
  const { html, css } = drained(sceneMarkup(scene, madeOptions()));
  const host = document.body.appendChild(document.createElement('div'));
  host.innerHTML = `<style>${css}</style>${html}`;
  const runs = placedLetters(host.querySelector('section')!, ['text']).text!;
  host.remove();
  return { runs, letters: runs.flatMap((run) => run.letters), lines: runs.flatMap((run) => run.lines ?? []) };
}

test('emoji are cut from the family that has outlines of them', () => {
  const [{ families }] = placedIn('👍').runs as [LetterRun];
  expect(families).toContain('slide noto emoji');
  expect(families.filter((family) => family.includes('color'))).toEqual([]);
});

test('a list has its bullets and numbers, each before the first letter that it comes with', () => {
  const { letters } = placedIn('- One\n- two\n\n1. three');
  // A marker stands for no character of the words, so its range is empty.
  const isMarker = ({ characters: [, start, end] }: (typeof letters)[number]) => start === end;
  const markers = letters.filter((letter) => isMarker(letter) && letter.text.trim() !== '');
  expect(markers.map(({ text, characters: [block] }) => [text, block])).toEqual([
    ['•', 0],
    ['•', 1],
    ['1', 2],
    ['.', 2],
  ]);
  for (const {
    x,
    y,
    characters: [block],
  } of markers) {
    const word = letters.find((letter) => letter.characters[0] === block && !isMarker(letter))!;
    expect([x < word.x, y]).toEqual([true, word.y]);
  }
});

test('struck words, links and quotes have their lines, a part for each letter', () => {
  const { letters, lines } = placedIn('A ~~b c~~ [d](https://example.org)\n\n> e');
  expect(lines.map(({ kind, characters, opacity }) => [kind, ...characters, opacity])).toEqual([
    ['through', 0, 2, 3, 1],
    ['through', 0, 4, 5, 1],
    ['below', 0, 5, 6, 1],
    ['beside', 1, 0, 0, 0.5],
  ]);
  const [b, c, d, quote] = lines;
  expect(b!.x + b!.width).toBeCloseTo(c!.x); // over the blank, too
  // The strike lies wholly above the baseline and the underline wholly below it.
  expect([b!.y > 0, d!.y + d!.height < 0]).toEqual([true, true]);
  expect(quote!.x + quote!.width).toBeLessThan(letters.at(-1)!.x);
});

test('in a text from the right, a number’s point stands on its left, and words of both directions share an origin', () => {
  const { letters } = placedIn('1. א', 'rtl');
  // The number begins at the right and runs to the left, so the point after the digit has the
  // smaller x.
  const [point, digit] = ['.', '1'].map((text) => letters.find((letter) => letter.text === text)!.x);
  expect(point).toBeLessThan(digit!);
  // Brackets join the run of the letter between them, even where the whole text has the other
  // direction.
  expect(placedIn('(a)\n\n(א)', 'rtl').runs.map(({ rtl }) => rtl)).toEqual([false, true]);
  // The first of these letters stands rightmost, so the origin is held against the smallest x, not
  // the first.
  expect(Math.min(...placedIn('אב').letters.map(({ x }) => x))).toBeCloseTo(0);
});
