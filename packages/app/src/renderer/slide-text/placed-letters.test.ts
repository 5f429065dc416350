import { drained } from '@velmora/core/base/resumable';
import { madeOptions, madeScene, madeText } from '@velmora/core/markup/made-scenes';
import { sceneMarkup } from '@velmora/core/markup/slide';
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

test('a list has its bullets and numbers, each before the first letter that it comes with', () => {
  const frame = { x: 0, y: 0, width: 400, height: 300 };
  const scene = madeScene([madeText({ id: 'text', frame, content: '- One\n- two\n\n1. three' })]);
  const { html, css } = drained(sceneMarkup(scene, madeOptions()));
  const host = document.body.appendChild(document.createElement('div'));
  host.innerHTML = `<style>${css}</style>${html}`;
  const letters = placedLetters(host.querySelector('section')!, ['text']).text!.flatMap((run) => run.letters);
  host.remove();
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
