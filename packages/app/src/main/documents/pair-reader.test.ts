/*
 * Feeds one reader four successive versions of a presentation and checks each result twice: it
 * equals what a fresh reader gives, and unchanged slides come back as identical objects.
 */
import { expect, test } from 'vitest';
import { PairReader, readPresentationPair } from './pair-reader.ts';

const slide = (x: number, more = {}) => ({
  layout: 'blank',
  objects: [{ id: 'box', type: 'shape', frame: { x, y: 0, width: 9, height: 9 }, ...more }],
});

/**
 * Words belong to slides by position, so reordering the slides means reordering `words` too;
 * `ends` changes the Markdown alone.
 */
const texts = (slides: object, words: readonly string[], ends = '\n') => ({
  jsonPath: 'presentation.velc',
  markdownPath: 'slides.md',
  jsonText: JSON.stringify({ velmora: '1.0', type: 'presentation', id: ID, theme: 'basic', slides }),
  markdownText: [
    `---\nvelmora: "1.0"\nid: "${ID}"\n---\n`,
    ...Object.keys(slides).map((id, at) => `\n<!-- slide: ${id} -->\n\n<!-- text: box -->\n${words[at]}\n`),
  ]
    .join('')
    .replaceAll('\n', ends),
});
const ID = '0b8f4c52-6d0e-4f6b-9c1d-2a7e5f3b9d10';

test('what has changed is read as if for the first time, and the other slides are the very same', async () => {
  const reader = new PairReader();
  const versions = [
    [texts({ a: slide(1), b: slide(2, { odd: 1 }), c: slide(3) }, ['one', 'two', 'three']), []],
    [texts({ a: slide(1), b: slide(2, { odd: 1 }), c: slide(3) }, ['one', 'two', 'third'], '\r\n'), ['a', 'b']],
    [texts({ a: slide(4), b: slide(2, { odd: 1 }), c: slide(3) }, ['one', 'two', 'third']), ['c']],
    [texts({ c: slide(3), b: slide(2), a: slide(4, { odd: 1 }) }, ['third', 'two', 'one']), ['c']],
  ] as const;
  let before: unknown[] = [];
  for (const [files, same] of versions) {
    const reading = await reader.read('/talk', files);
    expect(reading).toEqual(await readPresentationPair('/talk', files));
    const { slides } = reading.record!;
    // `includes` compares objects by identity, so an equal but rebuilt slide doesn't count.
    expect(slides.flatMap((each) => (before.includes(each) ? [each.id] : []))).toEqual(same);
    before = [...slides];
  }
});
