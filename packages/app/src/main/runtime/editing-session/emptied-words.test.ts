/*
 * Lets one author type into a text, changes that text as a colleague, and closes the session. What
 * counts is how many versions were kept meanwhile, and that they hold the words from before the
 * colleague's change.
 */
import { onlySlide } from '@velmora/core/edits/selection';
import { readVersions, readVersionTexts } from '@velmora/storage/versions/saved-versions';
import { expect, onTestFinished, test } from 'vitest';
import type { KeptVersion } from '../../documents/kept-words.ts';
import { colleague, openSession, type Slides, typist } from './made-session.ts';

const says = (one: string) => (slides: Slides) => slides.with(0, { ...slides[0]!, text: { ...slides[0]!.text, one } });
const silenced = (slides: Slides) => {
  const { one: _, ...text } = slides[0]!.text;
  return slides.with(0, { ...slides[0]!, text });
};

// More than 0.75 of the letters must be gone. From "One much more" to "One such more" 1 letter of
// 11 changes, so nothing is kept; to "Other" it is 10 of 11, and all three words are missing.
test.each([
  ['empties', silenced, true, 1],
  ['writes something else in', says('Other'), true, 1],
  ['formats', says('**One much more**'), true, 0],
  ['corrects a word of', says('One such more'), true, 0],
  ['empties, after its author has left,', silenced, false, 0],
])('a colleague who %s the text in which one writes', async (_, change, isThere, count) => {
  const kept: KeptVersion[] = [];
  const session = await openSession(onTestFinished, (version) => void kept.push(version));
  const { root } = session;
  session.select({ ...onlySlide('a'), objectIds: ['one'], primaryObjectId: 'one' });
  await typist(session, ' much more')();
  // The text is emptied all the same, but its author is no longer at that place.
  if (!isThere) session.select(onlySlide('b'));
  colleague(session, change);
  await session.close();
  expect(kept).toHaveLength(count); // and its author is told
  const { versions } = await readVersions(root);
  const texts = await Promise.all(versions.map((version) => readVersionTexts(version)));
  expect(texts.map(({ markdownText }) => markdownText.includes('One much more'))).toEqual(Array(count).fill(true));
});
