/*
 * Checks when an earlier result is handed back: for asynchronous work, while context and recorded
 * link answers hold; for slides, while only notes differ.
 */
import { expect, test, vi } from 'vitest';
import type { SlideRecord } from '../presentation/file/records.ts';
import { RenderMemo } from './render-memo.ts';

const SLIDE: SlideRecord = { id: 'intro', layout: 'title', skipped: false, objects: {}, text: { title: 'Hi' } };

test('a result is made again when its context or a link that it follows has changed', async () => {
  const memo = new RenderMemo();
  const carrier = {};
  const make = vi.fn(async (slides: { has(id: string): boolean }) => slides.has('next'));
  const ask = (context: string, ...ids: string[]) => memo.rememberAsking(carrier, 'a', context, new Set(ids), make);

  expect(await ask('1', 'next')).toBe(true);
  // Only 'next' was asked for during the first run, so adding 'other' changes no recorded answer.
  expect(await ask('1', 'next', 'other')).toBe(true);
  expect(make).toHaveBeenCalledTimes(1);
  // The recorded answer for 'next' was true and is now false, which forces the second run.
  expect(await ask('1')).toBe(false);
  await ask('2');
  expect(make).toHaveBeenCalledTimes(3);
});

test('a slide is drawn as the one before while only its notes change', () => {
  const memo = new RenderMemo();
  expect(memo.asDrawn(SLIDE)).toBe(SLIDE);
  const noted = { ...SLIDE, notes: 'Breathe' };
  expect(memo.asDrawn(noted)).toBe(SLIDE);
  // Compared with `noted`, the last slide seen, which itself leads back to SLIDE.
  expect(memo.asDrawn({ ...noted, notes: 'Smile' })).toBe(SLIDE);
  const skipped = { ...noted, skipped: true };
  expect(memo.asDrawn(skipped)).toBe(skipped);
});
