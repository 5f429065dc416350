/*
 * Runs a real session on a temporary copy of the gallery, with a measuring page whose clashes each
 * test dictates. A test opens the talk, makes one change of the slides through `mutate`, and then
 * compares the notices heard with those expected. The clashes are looked for after the change, so
 * the notices are awaited apart from it.
 */
import { cp, mkdtemp, realpath, rm } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join, resolve } from 'node:path';
import type { PlainRecord } from '@velmora/core/base/data/plain-data';
import { expect, onTestFinished, test, vi } from 'vitest';
import type { WordClash } from '../../shared/contracts/slides-page.ts';
import { openQuietly } from './open-quietly.ts';

const GALLERY = resolve(import.meta.dirname, '../../../../../fixtures/gallery');

/** @param clashesOf what a look at the slides finds where the object `grown` is */
async function openTalk(clashesOf: () => readonly WordClash[]) {
  const home = await realpath(await mkdtemp(join(tmpdir(), 'clashes-')));
  await cp(GALLERY, join(home, 'talk'), { recursive: true });
  const runtime = await openQuietly(join(home, 'talk'), {
    measuring: {
      measure: async (_style, slides) => slides.map(() => ({})),
      // The caller matches answers to slides by index, so each slide needs an entry, even an empty
      // one. It may ask for several batches, and `clashesOf` is called once for each.
      async wordClashes(_style, slides) {
        const found = clashesOf();
        return slides.map((html) => (html.includes('data-vq-object="grown"') ? found : []));
      },
    },
    report: (error) => expect.fail(String(error)),
  });
  // The session ends before its folder is removed, so that it doesn't work on files that are gone.
  onTestFinished(async () => {
    await runtime.close({ discard: true });
    await rm(home, { recursive: true, force: true });
  });
  await vi.waitFor(() => expect(runtime.snapshot.render.status).toBe('ready'), 20_000);
  const heard: string[] = [];
  // Subscribed only once the first rendering is ready: notices from before that aren't counted.
  runtime.notices.subscribe(({ message }) => heard.push(message));
  return { runtime, heard };
}

/** Nobody waits for the look at the words, so what isn't told takes a moment to be sure of. */
async function expectHeard(heard: readonly string[], told: readonly unknown[]): Promise<void> {
  await expect.poll(() => heard.length).toBe(told.length);
  // With nothing expected, the poll above succeeds at once at length 0, before a late notice could
  // come.
  if (told.length === 0) await new Promise((resolve) => setTimeout(resolve, 300));
  expect(heard).toEqual(told);
}

// In the second row both pairs are sorted to "grown wide", so the clash counts as known although
// its order differs. In the third, neither object was placed by an author on the slide, so the
// pair is dropped before any comparison.
test.each<[string, readonly WordClash[], readonly WordClash[], readonly string[]]>([
  ['is told with its slide', [], [['grown', 'wide']], ['On slide 3, text']],
  ['that was there before isn’t told', [['wide', 'grown']], [['grown', 'wide']], []],
  ['of what the theme has put there isn’t told', [], [['title', 'body']], []],
])('a clash of words after a change of layout %s', async (_, before, after, told) => {
  const looks = [after, before]; // what is new is looked for first
  const { runtime, heard } = await openTalk(() => looks.shift() ?? before);
  await runtime.mutate({ operation: { type: 'setSlideLayout', slideIds: ['growth'], layout: 'title' } });
  await expectHeard(
    heard,
    told.map((sentence) => expect.stringContaining(sentence)),
  );
});

// Both rows find the same clash; only the id of the pasted master differs, and without one the
// slides keep the theme that the presentation has.
test.each([
  ['another theme', 'b8a6a1a4-6f0e-4f0c-9d0a-5a3f0f5f7c11', 1],
  ['the same theme', undefined, 0],
])('a clash of words on pasted slides of %s', async (_, id, times) => {
  const { runtime, heard } = await openTalk(() => [['grown', 'wide']]);
  const { core, theme } = runtime.session.host;
  const presentation = core.document;
  const { master, layouts } = theme.resolved;
  const slides = presentation.slides.filter((slide) => slide.id === 'growth');
  const paste = {
    presentation: { ...presentation, slides },
    master: { ...master, ...(id && { id }) },
    layouts: [...layouts.values()],
  };
  await runtime.mutate({ operation: { type: 'insertSlidePaste', paste: paste as unknown as PlainRecord } });
  await expectHeard(heard, Array(times).fill(expect.any(String)));
});
