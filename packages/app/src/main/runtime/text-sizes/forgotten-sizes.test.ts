import { cp, mkdtemp, realpath, rm } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join, resolve } from 'node:path';
import { expect, test, vi } from 'vitest';
import type { MeasuredSection } from '../../../shared/contracts/slides-page.ts';
import { PresentationRuntime } from '../presentation-runtime.ts';

const GALLERY = resolve(import.meta.dirname, '../../../../../../fixtures/gallery');
/** All else that is measured there has rows. */
const TEXTS = ['grown', 'wide', 'tilted', 'columns'];

test('sizes of words that were written over are forgotten, and nothing else is measured again', async () => {
  const home = await realpath(await mkdtemp(join(tmpdir(), 'sizes-')));
  await cp(GALLERY, join(home, 'talk'), { recursive: true });
  const measured: string[] = [];
  const runtime = await PresentationRuntime.open(join(home, 'talk'), {
    document: { stateDirectory: join(home, 'state'), autosaveDelay: 60_000 },
    bundledFontsRoot: join(home, 'fonts'),
    measuring: {
      async measure(_style: string, slides: readonly MeasuredSection[]) {
        measured.push(...slides.flatMap(({ objectIds }) => objectIds));
        const sizeOf = (id: string) => [id, TEXTS.includes(id) ? { width: 100, height: 50 } : [50]] as const;
        return slides.map(({ objectIds }) => Object.fromEntries(objectIds.map(sizeOf)));
      },
    },
    report: (error) => expect.fail(String(error)),
    seal: async () => undefined,
    updated: () => undefined,
    replaced: () => undefined,
  });
  const drawn = () =>
    vi.waitFor(() => {
      const { render, document } = runtime.snapshot;
      if (render.status !== 'ready' || render.revision !== document.revision) throw new Error(render.status);
    }, 20_000);
  try {
    await drawn();
    const { snapshot } = runtime.textSizes;
    const before = snapshot.size;
    measured.length = 0;
    for (const value of ['One', 'Two', 'Three', 'Four']) {
      await runtime.mutate({ operation: { type: 'setText', slideId: 'growth', objectId: 'grown', value } });
      await drawn();
    }
    expect(snapshot.size).toBe(before + 1); // what stood there before is only an undo away
    await runtime.session.undo();
    await drawn();
    expect(measured).toEqual(Array(4).fill('grown'));
  } finally {
    await runtime.close({ discard: true });
    await rm(home, { recursive: true, force: true });
  }
});
