import { mkdtemp, rm } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { SLIDE_SIZES } from '@velmora/core/themes/slide-sizes';
import type { SlideSize } from '@velmora/core/themes/records';
import { expect, onTestFinished, test } from 'vitest';
import { SlideFits } from './slide-fits.ts';

test('the way back to a size is known after a new start, until it is gone, and again when that is undone', async () => {
  const state = await mkdtemp(join(tmpdir(), 'fits-'));
  onTestFinished(() => rm(state, { recursive: true }));
  const [wide, old, tall] = SLIDE_SIZES as [SlideSize, SlideSize, SlideSize];
  const started = (id = 'talk') => new SlideFits(state, id);
  const first = started();
  await first.note(wide, old, 'fit');
  await first.note(old, tall, 'fill');

  const second = started();
  expect(await second.wayBack(tall, old)).toBe('fit');
  expect(await second.wayBack(old, wide)).toBe('fill');
  expect(await second.wayBack(wide, old)).toBeUndefined();
  expect(await started('another').wayBack(old, wide)).toBeUndefined();

  await second.note(old, wide, 'fill');
  expect(await started().wayBack(old, wide)).toBeUndefined();
  expect(await second.wayBack(old, wide)).toBe('fill');
});
