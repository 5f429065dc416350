/*
 * Follows a chain of size changes through SlideFits and asks which policy leads back, with the
 * notes kept in a state directory under an id so that new instances find them.
 */
import { mkdtemp, rm } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { SLIDE_SIZES } from '@velmora/core/themes/slide-sizes';
import type { SlideSize } from '@velmora/core/themes/records';
import { expect, onTestFinished, test } from 'vitest';
import { SlideFits } from './slide-fits.ts';

test('what gives slides back as they were in a size is known, also after a new start and on longer ways', async () => {
  const state = await mkdtemp(join(tmpdir(), 'fits-'));
  onTestFinished(() => rm(state, { recursive: true }));
  const [wide, old, tall] = SLIDE_SIZES as [SlideSize, SlideSize, SlideSize];
  const started = (id = 'talk') => new SlideFits(state, id);
  await started().note(wide, old, 'fit');
  await started().note(old, tall, 'fill');
  const fits = started();
  // The way back takes the opposite policy: old to tall was noted as fill, so tall to old is fit,
  // and wide to old as fit gives fill.
  expect(await fits.known(tall, old)).toBe('fit');
  expect(await fits.known(old, wide)).toBe('fill');
  expect(await fits.known(tall, wide)).toBeUndefined();
  expect(await started('another').known(old, wide)).toBeUndefined();

  await fits.note(old, wide, 'fit'); // which isn't the way back: there are two of them now
  expect(await fits.known(wide, old)).toBe('fill');
  await fits.note(wide, old, 'fill');
  expect(await fits.known(old, wide)).toBe('fill');
  // This goes back along the first note, so it doesn't count as a new way that could itself be
  // reversed.
  await fits.note(old, wide, 'fill');
  expect(await started().known(wide, old)).toBeUndefined();
  expect(await fits.known(old, wide)).toBe('fill'); // that was undone
});
