/*
 * Covers image styles as JSON text: the round trip through writer and reader, the refusals, and
 * fields that a later 1.x format adds.
 */
import { expect, test } from 'vitest';
import { readImageStylesFile, writeImageStylesFile } from './image-styles.ts';

const ink = { name: 'Ink', prompt: 'Black ink on paper', transparentBackground: true };
const plain = { name: 'Plain', prompt: 'Flat colours', transparentBackground: false };

test('styles come back as they were written', () => {
  expect(readImageStylesFile(writeImageStylesFile([ink, plain]))).toEqual([{ definition: ink }, { definition: plain }]);
});

// The last row has an empty list as well, yet must be refused for its version and not with
// `image-styles.empty-file`.
test.each([
  ['no JSON', 'image-styles.invalid-file'],
  ['[]', 'image-styles.invalid-file'],
  ['{"velmora":"1.0","styles":[]}', 'image-styles.empty-file'],
  ['{"velmora":"1.0","styles":[{"name":"Ink"}]}', 'format.missing-key'],
  ['{"velmora":"2.0","styles":[]}', 'file.newer-format'],
])('%s is refused with %s', (text, code) => {
  expect(() => readImageStylesFile(text)).toThrow(
    expect.objectContaining({ name: 'AuthorError', authorMessage: expect.objectContaining({ code }) }),
  );
});

test('what a newer version adds is kept beside the style', () => {
  const style = { name: 'Ink', prompt: 'Black ink', grain: 3 };
  const [entry] = readImageStylesFile(JSON.stringify({ velmora: '1.9', styles: [style] }));
  expect(entry).toMatchObject({ definition: { name: 'Ink' }, unread: { version: '1.9' } });
  // The source holds the whole style, known keys included, and not just `grain`.
  expect(JSON.parse(entry!.unread!.source)).toEqual(style);
});
