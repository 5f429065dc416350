import { expect, test } from 'vitest';
import { placedLetters } from './placed-letters.ts';

test('letters stand where the browser has put them, and know their place in the words', () => {
  const slide = document.body.appendChild(document.createElement('section'));
  slide.style.cssText = 'width:800px;height:400px;font:100px/1.5 Arial';
  slide.innerHTML = `<div data-vq-object="text" style="width:500px;transform:rotate(20deg)">
    <div class="vq-scene-text-content"><p style="margin:0">A<b style="text-transform:uppercase">g</b></p><p style="margin:0">i</p></div>
  </div>`;
  const { text: runs } = placedLetters(slide, ['text', 'gone']);
  slide.remove();
  const letters = runs!.flatMap((run) => run.letters);
  expect(letters.map(({ text, characters }) => [text, ...characters])).toEqual([
    ['A', 0, 0, 1],
    ['G', 0, 1, 2],
    ['i', 1, 0, 1],
  ]);
  expect(letters[0]).toMatchObject({ x: 0, y: 0 });
  expect(letters[1]!.x).toBeGreaterThan(50);
  expect(letters[2]).toMatchObject({ x: 0, y: -150 });
  expect(runs!.map(({ weight }) => weight)).toEqual([400, 700, 400]);
});
