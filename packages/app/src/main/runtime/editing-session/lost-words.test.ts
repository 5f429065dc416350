/*
 * Tests what becomes of words that the author is writing when a colleague deletes their slide or
 * object. The first test reports the loss, undoes the step named in the answer to get everything
 * back with the last letters, and redoes it to lose them again. The second closes the session and
 * reads the saved versions, depending on when the letters arrived and whether the loss was
 * reported.
 */
import { readVersions, readVersionTexts } from '@velmora/storage/versions/saved-versions';
import { expect, onTestFinished, test } from 'vitest';
import type { KeptVersion } from '../../documents/kept-words.ts';
import { colleague, openSession, type Slides, typist } from './made-session.ts';

const without = (entries: Readonly<Record<string, unknown>>) =>
  Object.fromEntries(Object.entries(entries).filter(([id]) => id !== 'one'));

test.each([
  ['slide', (slides: Slides) => slides.slice(1)],
  [
    'object',
    ([slide, ...slides]: Slides) =>
      [{ ...slide!, objects: without(slide!.objects), text: without(slide!.text) }, ...slides] as Slides,
  ],
])('the %s that a colleague deletes under a writing hand comes back with the last letters', async (what, change) => {
  const session = await openSession(onTestFinished);
  const { core } = session.host;
  colleague(session, change);
  expect(core.document.slides[0]!.text.one).toBeUndefined();

  const answer = await session.lostWords({ slideId: 'a', objectId: 'one', markdown: 'One more' });
  expect(answer).toMatchObject({ step: expect.any(String), isSlide: what === 'slide' });
  expect(await session.undo({ step: answer.step! })).toMatchObject({ status: 'applied' });
  expect(core.document.slides.map(({ id, text }) => [id, text])).toEqual([
    ['a', { one: 'One more', two: 'Two' }],
    ['b', {}],
  ]);
  expect(Object.keys(core.document.slides[0]!.objects)).toEqual(['one', 'two']);
  await session.redo();
  expect(core.document.slides[0]?.text.one).toBeUndefined();
  // Slide "b" was never deleted, so there is no loss to answer for.
  expect(await session.lostWords({ slideId: 'b' })).toEqual({});
});

test.each([
  ['are just written', false, false],
  ['come late', true, false],
  ['come late to words that the window has told of', true, true],
])('letters that %s are kept once when a colleague deletes their slide', async (_, isLate, isTold) => {
  // Filled by the callback, and compared below with the versions that are really on disk.
  const kept: KeptVersion[] = [];
  const session = await openSession(onTestFinished, (version) => void kept.push(version));
  const type = typist(session);
  // The letters reach the host either before the deletion or, further down, after it; the page was
  // copied before in both cases.
  if (!isLate) await type();
  colleague(session, (slides) => slides.slice(1));
  if (isTold) await session.lostWords({ slideId: 'a', objectId: 'one', markdown: 'One more' });
  if (isLate) await type();
  const { root } = session;
  await session.close();
  expect(kept).toHaveLength(isTold ? 0 : 1);
  const { versions } = await readVersions(root);
  const texts = await Promise.all(versions.map((version) => readVersionTexts(version)));
  // `[^]*` also matches line breaks, so both texts must be in the one version, in this order.
  expect(texts.map(({ markdownText }) => /One more[^]*Two/.test(markdownText))).toEqual(isTold ? [] : [true]);
});
