/*
 * Puts generated slide markup into a real page and checks which texts `overflowingTexts` reports,
 * on which side they lack room and what hides them. The tests share one host, which leaves the
 * page after each of them.
 */
import { drained } from '@velmora/core/base/resumable';
import { madeOptions, madeScene, madeText } from '@velmora/core/markup/made-scenes';
import { sceneMarkup } from '@velmora/core/markup/slide';
import type { TextNode } from '@velmora/core/scene/node-types';
import { afterEach, expect, test } from 'vitest';
import { type FoundTexts, type OverflowingText, overflowingTexts } from './overflow.ts';

const host = document.createElement('div');
// At 0.3 of its size, the slide shows that room is compared in its own pixels, not in those of the
// screen.
host.style.cssText = 'position:absolute;transform:scale(0.3)';
afterEach(() => host.remove());

const frame = (width: number, height: number) => ({ frame: { x: 100, y: 100, width, height } });
const MANY = { content: 'Many words '.repeat(20) };

// Height is compared first, so the long word gets a frame 600 high: only the width is left to fall
// short.
test.each<[string, Partial<TextNode>, Omit<OverflowingText, 'id'> | null]>([
  ['fits', frame(800, 300), null],
  ['has no words', { ...frame(400, 5), content: '' }, null],
  ['has too many lines', { ...frame(400, 60), ...MANY }, { side: 'height' }],
  ['has a word that is too long', { ...frame(100, 600), content: 'Donaudampfschifffahrt' }, { side: 'width' }],
  [
    'runs off the slide',
    { frame: { x: 100, y: 1000, width: 400, height: 60 }, ...MANY },
    { side: 'height', hidden: 'slide' },
  ],
])('a text that %s', (_, changes, found) => {
  const { html, css } = drained(sceneMarkup(madeScene([madeText(changes)]), madeOptions()));
  host.innerHTML = `<style>${css}</style>${html}`;
  document.body.append(host);
  const slide = host.querySelector('section')!;
  const { id } = madeText(changes);
  const known: FoundTexts = new Map();
  expect(overflowingTexts(slide, null, known)).toEqual(found ? [{ id, ...found }] : []);
  expect(overflowingTexts(slide, id)).toEqual([]);

  // The first call stored this text's markup in `known`. More words change the markup, so the
  // stored answer no longer counts and the text is measured again.
  slide.querySelector<HTMLElement>('.vq-scene-text-content')!.append('Words '.repeat(300));
  expect(overflowingTexts(slide, null, known)).toMatchObject([{ id, side: 'height' }]);
});

test('the number of a chart tells which box would hold it', () => {
  const number = madeText({ id: 'label-0~sales', ...frame(100, 600), content: '1234567890123' });
  const { html, css } = drained(sceneMarkup(madeScene([number]), madeOptions()));
  host.innerHTML = `<style>${css}</style>${html}`;
  document.body.append(host);
  const [found] = overflowingTexts(host.querySelector('section')!);
  // The room takes the larger of box and need on each side: the height stays 600, while the width
  // grows from 100 to what the digits need.
  expect(found).toMatchObject({ id: 'sales', side: 'width', room: { height: 600 } });
  expect(found!.room!.width).toBeGreaterThan(150);
});
