import { cp, mkdtemp, realpath, rm } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join, resolve } from 'node:path';
import { expect, onTestFinished, test, vi } from 'vitest';
import type { WordClash } from '../../shared/contracts/slides-page.ts';
import { openQuietly } from './open-quietly.ts';

const GALLERY = resolve(import.meta.dirname, '../../../../../fixtures/gallery');

test.each<[string, readonly WordClash[], readonly WordClash[], readonly string[]]>([
  ['is told with its slide', [], [['grown', 'wide']], ['On slide 3, text']],
  ['that was there before isn’t told', [['wide', 'grown']], [['grown', 'wide']], []],
  ['of what the theme has put there isn’t told', [], [['title', 'body']], []],
])('a clash of words after a change of layout %s', async (_, before, after, told) => {
  const home = await realpath(await mkdtemp(join(tmpdir(), 'clashes-')));
  await cp(GALLERY, join(home, 'talk'), { recursive: true });
  let isChanged = false;
  const runtime = await openQuietly(join(home, 'talk'), {
    measuring: {
      measure: async (_style, slides) => slides.map(() => ({})),
      async wordClashes(_style, slides) {
        const found = isChanged ? before : after; // what is new is looked for first
        isChanged = true;
        return slides.map((html) => (html.includes('data-vq-object="grown"') ? found : []));
      },
    },
    report: (error) => expect.fail(String(error)),
  });
  onTestFinished(async () => {
    await runtime.close({ discard: true });
    await rm(home, { recursive: true, force: true });
  });
  await vi.waitFor(() => expect(runtime.snapshot.render.status).toBe('ready'), 20_000);
  const heard: string[] = [];
  runtime.notices.subscribe(({ message }) => heard.push(message));
  await runtime.mutate({ operation: { type: 'setSlideLayout', slideIds: ['growth'], layout: 'title' } });
  expect(heard).toEqual(told.map((sentence) => expect.stringContaining(sentence)));
});
