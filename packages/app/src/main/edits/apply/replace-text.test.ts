/*
 * Checks replaceText on a slide with a text, a locked text, a table and an inherited title. The
 * target helper builds requests that carry the words as they were when found, and open gives each
 * test a new presentation. One test follows successful replacements and the skipping of locked
 * text, the other the refusal of a whole operation when the words found are no longer there.
 */
import { PresentationNoChangeError } from '@velmora/core/edits/operation-results';
import { expect, test } from 'vitest';
import { openPresentation } from '../edits-fixture.ts';

const frame = { x: 100, y: 100, width: 600, height: 200 };
const words = 'A **red** cat\n\nA red dog';
const table = '| red | b |\n| --- | --- |\n| c | red |';
const objects = [
  { id: 'note', type: 'text', frame },
  { id: 'still', type: 'text', frame, locked: true },
  { id: 'sums', type: 'table', frame: { x: 0, y: 0 }, 'min-row-heights': [10, 20] },
];
const open = () =>
  openPresentation({ one: { objects } }, { one: { note: words, still: 'Red', sums: table, title: 'Red' } });
/**
 * A place is a block and an offset in its plain text, without the markup: in "A **red** cat" the
 * word starts at 2. The end is three letters on, the length of "red".
 */
const target = (objectId: string | null, before: string, ...places: [block: number, start: number][]) => ({
  slideId: 'one',
  objectId,
  before,
  replacements: places.map(([block, start]) => ({ block, start, end: start + 3, value: 'blue' })),
});

test('words are replaced in all their places, with the look that they have there', () => {
  const { run, slide } = open();
  const targets = [
    target('note', words, [0, 2], [1, 2]),
    target('sums', table, [0, 0], [3, 0]),
    target('still', 'Red', [0, 0]),
  ];
  const { skipped } = run({ type: 'replaceText', targets });
  expect(skipped).toEqual([{ reason: 'locked', slideId: 'one', objectId: 'still' }]);
  expect(slide('one').text).toMatchObject({ note: 'A **blue** cat\n\nA blue dog', still: 'Red' });
  expect(slide('one').text.sums).toBe('| blue | b |\n| --- | --- |\n| c | blue |');
  expect(slide('one').objects.sums).toMatchObject({ object: { minRowHeights: [10, 20] } });
  // With nothing but a locked target there is no change left, so the operation throws instead of
  // returning a skipped list.
  const locked = () => run({ type: 'replaceText', targets: [target('still', 'Red', [0, 0])] });
  expect(locked).toThrow(PresentationNoChangeError);
});

test('words that have changed meanwhile refuse everything', () => {
  const { run, bytes } = open();
  const before = bytes();
  const replace = target('note', words, [0, 2]);
  const changed = expect.objectContaining({ authorMessage: { code: 'edit.text-changed' } });
  // The title holds "Red" and not "red", so the second target is out of date, and the first, which
  // would fit, must not be written either.
  expect(() => run({ type: 'replaceText', targets: [replace, target('title', 'red', [0, 0])] })).toThrow(changed);
  // The edit in the same batch takes the bold away, so the words that the replacement expects are
  // gone by the time it runs.
  const edited = { type: 'setText', slideId: 'one', objectId: 'note', value: 'A red cat' } as const;
  const batch = { type: 'batch', operations: [edited, { type: 'replaceText', targets: [replace] }] } as const;
  expect(() => run(batch)).toThrow(changed);
  expect(bytes()).toEqual(before);
});
