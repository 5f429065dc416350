/*
 * Checks when sizes of texts and tables are measured, remembered and dropped, by running a
 * presentation runtime on a temporary copy of the gallery with a fake measuring page. That page
 * gives fixed sizes and passes on the ids it was asked for, so a size taken from memory shows as
 * an id that is absent. Edits go through the runtime, and the tests then wait for a drawing of the
 * new revision. The last test instead holds a measurement open while a second edit lands.
 */
import { cp, mkdtemp, realpath, rm } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join, resolve } from 'node:path';
import { expect, onTestFinished, test, vi } from 'vitest';
import type { MeasuredSection } from '../../../shared/contracts/slides-page.ts';
import { openQuietly } from '../open-quietly.ts';

const GALLERY = resolve(import.meta.dirname, '../../../../../../fixtures/gallery');
/** All else that is measured there has rows. */
const TEXTS = ['grown', 'wide', 'tilted', 'columns'];

type Measured = Readonly<Record<string, { readonly width: number; readonly height: number } | readonly number[]>>;

/** @param measure called before anything is measured, and awaited */
async function openedGallery(measure: (ids: readonly string[]) => unknown) {
  const home = await realpath(await mkdtemp(join(tmpdir(), 'sizes-')));
  await cp(GALLERY, join(home, 'talk'), { recursive: true });
  const runtime = await openQuietly(join(home, 'talk'), {
    measuring: {
      async measure(_style: string, slides: readonly MeasuredSection[]) {
        await measure(slides.flatMap(({ objectIds }) => objectIds));
        // Texts come out 50 high and tables as three rows of 50, so any other height in a test
        // must come from elsewhere.
        const sizeOf = (id: string) => [id, TEXTS.includes(id) ? { width: 100, height: 50 } : [50, 50, 50]] as const;
        return slides.map(({ objectIds }) => Object.fromEntries(objectIds.map(sizeOf)) as Measured);
      },
      wordClashes: async (_, slides) => slides.map(() => []),
    },
    report: (error) => expect.fail(String(error)),
  });
  onTestFinished(async () => {
    await runtime.close({ discard: true });
    await rm(home, { recursive: true, force: true });
  });
  const drawn = () =>
    vi.waitFor(() => {
      const { render, document } = runtime.snapshot;
      // A ready drawing may still belong to the revision before the edit. Throwing makes waitFor
      // try again.
      if (render.status !== 'ready' || render.revision !== document.revision) throw new Error(render.status);
    }, 20_000);
  await drawn();
  return { runtime, drawn };
}

test('sizes of words that were written over are forgotten, and nothing else is measured again', async () => {
  const measured: string[] = [];
  const { runtime, drawn } = await openedGallery((ids) => measured.push(...ids));
  // The same object is read again after the edits, so sizes must be added to it and dropped from
  // it in place.
  const { snapshot } = runtime.textSizes;
  const before = snapshot.size;
  // Opening measured the whole gallery. The array is emptied, not replaced, because the callback
  // keeps pushing into this one.
  measured.length = 0;
  for (const value of ['One', 'Two', 'Three', 'Four']) {
    await runtime.mutate({ operation: { type: 'setText', slideId: 'growth', objectId: 'grown', value } });
    await drawn();
  }
  // The sizes for "Three" and "Four" stay while that of the first words goes: one less and two
  // more.
  expect(snapshot.size).toBe(before + 1); // what stood there before is only an undo away
  await runtime.session.undo();
  await drawn();
  // Four edits, four measurements: the undo back to "Three" found its size still there.
  expect(measured).toEqual(Array(4).fill('grown'));
});

test('words that are being typed stand as their window shows them, and are measured once nobody types any more', async () => {
  const measured: string[] = [];
  const { runtime, drawn } = await openedGallery((ids) => measured.push(...ids));
  const height = () => {
    const { render } = runtime.snapshot;
    const sections = render.status === 'ready' ? render.projection.slides : [];
    return sections.find(({ slideId }) => slideId === 'growth')?.textSizes?.grown?.height;
  };
  const place = { slideId: 'growth', objectId: 'grown' };
  measured.length = 0;
  runtime.holdWords({ ...place, size: { width: 300, height: 70 } });
  for (const value of ['One', 'Two']) {
    await runtime.mutate({ operation: { type: 'setText', ...place, value } });
    await drawn();
    expect([height(), measured]).toEqual([70, []]);
  }
  runtime.holdWords(null);
  // Letting go of the words leaves the revision as it was, so drawn() could accept the old drawing
  // with 70.
  await vi.waitFor(() => expect([height(), measured]).toEqual([50, ['grown']]), 20_000);
});

test('a table tells how high its rows will be before it stands on a slide, and is measured once for that', async () => {
  const measured: string[] = [];
  const { runtime, drawn } = await openedGallery((ids) => measured.push(...ids));
  measured.length = 0;
  // The line of dashes is no row, which leaves three: the header, b and c.
  const table = { type: 'table', frame: { x: 0, y: 0 }, columnWidths: [200], text: '| a |\n| - |\n| b |\n| c |' };
  const before = runtime.snapshot.document.revision;
  expect(await runtime.tableRows('growth', table)).toEqual([50, 50, 50]);
  expect([measured.length, runtime.snapshot.document.revision]).toEqual([1, before]);
  await runtime.mutate({ operation: { type: 'insertObject', slideId: 'growth', object: table } });
  await drawn();
  // Neither the inserted table nor the second question adds to the one measurement.
  expect([await runtime.tableRows('growth', table), measured.length]).toEqual([[50, 50, 50], 1]);
  expect(await runtime.tableRows('growth', { ...table, text: 'no table' })).toBeNull();
});

test('a table takes a height while its rows are measured in another width', async () => {
  // Both fields are read at each call, so opening passes at once and a later measurement can be
  // held up.
  const measuring = { began: () => {}, ends: Promise.resolve() as Promise<unknown> };
  const { runtime } = await openedGallery(() => (measuring.began(), measuring.ends));
  const resize = (width: number, height?: number) => {
    const frame = { x: 96, y: 240, width, ...(height !== undefined && { height }) };
    const transforms = [{ objectId: 'plain', frame, rotation: 0 }];
    return runtime.mutate({ operation: { type: 'transformObjects', slideId: 'tables', transforms } });
  };
  let end = () => {};
  measuring.ends = new Promise<void>((settle) => (end = settle));
  const began = new Promise<void>((settle) => (measuring.began = settle));
  await resize(500);
  // Only now is the measurement for width 500 under way, so the next resize falls in the middle of
  // it.
  await began;
  await resize(500, 300);
  end();
  const slide = runtime.snapshot.document.presentation.slides.find(({ id }) => id === 'tables');
  // The height of 300 is shared among three rows, 100 each, without waiting for the measured 50s.
  expect(slide!.objects.find(({ id }) => id === 'plain')).toHaveProperty('minRowHeights', [100, 100, 100]);
});
