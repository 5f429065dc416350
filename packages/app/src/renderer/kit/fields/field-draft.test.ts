/*
 * Drives a FieldDraft through submissions whose promise the test settles by hand, to check which
 * text wins once the answer arrives.
 */
import { expect, test } from 'vitest';
import { FieldDraft } from './field-draft.ts';

test('a sent text stays until its answer is there, unless the author types on', async () => {
  const draft = new FieldDraft('a');
  let answer!: () => void;
  const submit = (text: string) => draft.submit(text, true, () => new Promise<void>((settle) => (answer = settle)));

  draft.edit('b ');
  expect(submit('b')).toBe(true);
  expect([draft.shown.text, draft.pending, draft.reuse('b', true)]).toEqual(['b', true, true]);
  draft.outside = 'B';
  answer();
  await Promise.resolve();
  expect([draft.shown.text, draft.pending]).toEqual(['B', false]);

  // Typing on takes the draft away from the running submission, so its answer leaves 'cd' alone. A
  // refused submit changes nothing either.
  submit('c');
  draft.edit('cd');
  answer();
  await Promise.resolve();
  expect(draft.shown).toMatchObject({ text: 'cd', phase: 'edited' });
  expect(draft.submit('x', true, () => false)).toBe(false);
  expect(draft.shown.text).toBe('cd');
});
