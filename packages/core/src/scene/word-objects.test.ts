/*
 * Checks the object ids that stray text blocks get, and the warning when an edit leaves words in a
 * default box.
 */
import { expect, test } from 'vitest';
import { resolved, theme } from './made-slides.ts';
import { orphanTextBlockIds, textInDefaultBoxIssues } from './word-objects.ts';

test('words without an object get one, and the next free id where the theme has theirs', () => {
  const { record } = resolved({}, { title: 'A', note: 'B', logo: 'C', 'logo-2': 'D' });
  const orphans = (held?: ReadonlySet<string>) =>
    Object.fromEntries(orphanTextBlockIds(record.slides[0]!, theme.layouts.get('plain'), theme.master, held));
  // `title` fills a placeholder, so it is no orphan. `logo` is an inherited id and `logo-2` is
  // another block's name, so it becomes `logo-3`.
  expect(orphans()).toEqual({ 'logo-3': 'logo', 'logo-2': 'logo-2', note: 'note' });
  expect(orphans(new Set(['draft']))).toMatchObject({ draft: 'draft' });
});

test('an edit that leaves words without a place is told where they could stand, once', () => {
  const deck = (words: Record<string, string>) => {
    const { record, slide } = resolved({}, words);
    return { record, slides: [slide] };
  };
  const [before, after] = [deck({ title: 'A' }), deck({ note: 'A' })];
  const issues = textInDefaultBoxIssues(after, before, ['one']);
  expect(issues.map(({ authorMessage }) => authorMessage)).toEqual([
    { code: 'scene.text-in-default-box', values: { id: 'note', layout: 'plain', placeholders: ['title'] } },
  ]);
  // Compared with itself, the deck has `note` among its known default boxes, so nothing is
  // reported again.
  expect(textInDefaultBoxIssues(after, after, ['one'])).toEqual([]);
});
