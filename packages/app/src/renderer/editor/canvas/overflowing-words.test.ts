/*
 * Lays out a text of two lines in a real page, in a frame only 20 high, and measures how far the
 * box grows to take in the words. The drawing is moved and halved on the page, so the numbers only
 * match if the function takes both out again.
 */
import { drained } from '@velmora/core/base/resumable';
import { madeOptions, madeScene, madeText } from '@velmora/core/markup/made-scenes';
import { sceneMarkup } from '@velmora/core/markup/slide';
import { expect, onTestFinished, test } from 'vitest';
import { withOverflowingWords } from './overflowing-words.ts';
import type { CanvasContext } from './canvas-context.ts';

test('words that run out of their frame belong to what is seen of the object', () => {
  const frame = { x: 100, y: 100, width: 400, height: 20 };
  const { html, css } = drained(sceneMarkup(madeScene([madeText({ frame, content: 'One  \ntwo' })]), madeOptions()));
  const size = document.createElement('div');
  size.style.cssText = 'position:absolute;left:30px;top:40px;transform:scale(0.5);transform-origin:0 0';
  size.innerHTML = `<style>${css}</style>${html}`;
  document.body.append(size);
  onTestFinished(() => size.remove());

  // Whatever key is asked for, the answer is the one object that is drawn here.
  const element = () => size.querySelector('[data-vq-object]');
  const overflowing = [{ id: 'title', side: 'height' }];
  const canvas = {
    store: { getState: () => ({ overflowing }) },
    surface: { dom: { element } },
    elements: { size },
    viewport: { scale: 0.5 },
  } as unknown as CanvasContext;
  const seen = withOverflowingWords(canvas, frame);
  expect(seen).toMatchObject({ x: 100, y: 100, width: 400 });
  expect(seen.height).toBeGreaterThan(40);
  // A filter that refuses the id leaves nothing to measure, so the box comes back as it went in.
  expect(withOverflowingWords(canvas, frame, () => false)).toEqual(frame);
});
