import { expect, test } from 'vitest';
import { assignAccessKeys } from './access-keys.ts';

const marked = (labels: readonly string[]) =>
  assignAccessKeys(labels.map((label) => ({ label }))).map(({ label }) => label);

test('menus get their customary letters, and the others share what is left', () => {
  expect(marked(['File', 'Edit', 'Format', 'Present'])).toEqual(['&File', '&Edit', 'F&ormat', '&Present']);
  // Both want "C"; the second one takes another letter of its own.
  expect(marked(['Close', 'Copy', 'Q & A'])).toEqual(['&Close', 'C&opy', '&Q && A']);
  // The first gives way, so that all three have a letter.
  expect(marked(['ab', 'a', 'b c'])).toEqual(['a&b', '&a', 'b &c']);
});

test('labels in other scripts carry their letter behind them, and recent presentations a number', () => {
  const copy = { id: 'export-pdf', label: '書き出す…' };
  expect(assignAccessKeys([copy, { label: '形' }]).map(({ label }) => label)).toEqual(['書き出す(&E)…', '形(&A)']);
  const recent = [{ id: 'open-recent:0', label: 'Plan & Co' }, { type: 'separator' }, { label: 'Plan' }];
  expect(assignAccessKeys(recent).map(({ label }) => label)).toEqual(['&1 Plan && Co', undefined, '&Plan']);
});
