/*
 * Checks what the times of a file tell about how it was written. The first test goes through a
 * store that marks its saves, on real files; the others hand made-up times to the functions, so
 * that no drive or clock decides them. Times are bigints in nanoseconds, but the marked time comes
 * in seconds.
 */
import { mkdir, writeFile } from 'node:fs/promises';
import { join } from 'node:path';
import { expect } from 'vitest';
import { test } from '../../../../tests/scratch-folder.ts';
import { fileMaking, isMarkedAsSaved, markedTime } from './save-marks.ts';
import { createPresentationStore } from './store.ts';

test('a file tells that a window saved it, until another program writes it', async ({ folder }) => {
  const root = join(folder, 'talk');
  const slides = join(root, 'slides.md');
  await mkdir(root);
  await writeFile(join(root, 'presentation.velc'), '{}');
  await writeFile(slides, 'first');
  const stateDirectory = join(folder, 'state');
  const store = createPresentationStore(undefined, { stateDirectory, marksSaves: true });
  const { token } = await store.observe(root);
  await store.save(root, { markdownText: 'saved' }, token);
  expect(await store.observe(root)).toMatchObject({ json: { isSaved: false }, markdown: { isSaved: true } });
  await writeFile(slides, 'by hand');
  expect(await store.observe(root)).toMatchObject({ markdown: { isSaved: false } });
});

test('the marked time is a moment ago, and a later copy that keeps it is nothing that was just saved', () => {
  const second = 1_000_000_000n;
  // The odd step goes through 811 moments of one second, so the writing falls at many different
  // places between two marks, which are 10 ms apart.
  for (let part = 0n; part < second; part += 1_234_567n) {
    const written = 1_800_000_000n * second + part;
    const mtimeNs = BigInt(Math.round(markedTime({ mtimeNs: written }) * 1e6 * 10)) * 100n; // as Windows counts
    // Going back takes at most 9,999 microseconds and the fraction of one that was cut off. The
    // half microsecond added against rounding can put the mark just after the writing, hence the
    // allowance below zero.
    expect(written - mtimeNs).toBeLessThan(10_001_000n);
    expect(written - mtimeNs).toBeGreaterThan(-1000n);
    expect(isMarkedAsSaved({ mtimeNs, ctimeNs: written + second })).toBe(true);
    expect(isMarkedAsSaved({ mtimeNs, ctimeNs: written + 60n * second })).toBe(false);
  }
});

// In seconds, where more than two count as a delay: 20 - 5 = 15 makes a copy whatever the birth
// time, 20 - 2 = 18 since birth a rewritten file, and 20 - 25 = -5 is no delay.
test.each([
  ['copied', { mtimeNs: 5n, ctimeNs: 20n, birthtimeNs: 20n }],
  ['copied', { mtimeNs: 5n, ctimeNs: 20n, birthtimeNs: 2n }],
  ['rewritten', { mtimeNs: 20n, ctimeNs: 20n, birthtimeNs: 2n }],
  ['new', { mtimeNs: 20n, ctimeNs: 20n, birthtimeNs: 20n }],
  ['new', { mtimeNs: 25n, ctimeNs: 20n, birthtimeNs: 20n }], // the other computer's clock is ahead
  ['new', { mtimeNs: 20n, ctimeNs: 20n, birthtimeNs: 0n }], // the drive doesn't note when it was made
])('a file’s times tell that it was %s', (making, { mtimeNs, ctimeNs, birthtimeNs }) => {
  const second = 1_000_000_000n;
  const times = { mtimeNs: mtimeNs * second, ctimeNs: ctimeNs * second, birthtimeNs: birthtimeNs * second };
  expect(fileMaking(times)).toBe(making);
});
