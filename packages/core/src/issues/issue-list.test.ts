/*
 * Checks how issue lists decide what a problem leads to, which slide and object it names, and what
 * happens once a list is full. Most cases push issues through `pushIssue` and inspect the stored
 * record, with one shared message so that severity, source, code and path make the difference. The
 * limit case also follows a list through continuing and closing, where the counts kept beside the
 * array matter as much as its contents.
 */
import { expect, test } from 'vitest';
import type { KeyPath } from '../messages/any-message.ts';
import type { AuthorMessage } from '../messages/message-record.ts';
import {
  closeReadIssues,
  continuedReadIssues,
  errorCount,
  issuesNotIn,
  pushIssue,
  readIssues,
  themeFileIssue,
} from './issue-list.ts';
import { IN_MARKDOWN_FILE, inThemeFile } from './issue-places.ts';
import type { Issue, IssueDisposition, IssueSeverity, IssueSource } from './issue.ts';

const MESSAGE: AuthorMessage = { code: 'file.slide-map' };

/**
 * Starts from a plain array, which has no limit, so the issue is stored whatever its disposition.
 */
function pushed(severity: IssueSeverity, source: IssueSource, at: KeyPath, code = 'invalid-value'): Issue | undefined {
  const issues: Issue[] = [];
  pushIssue(issues, severity, source, code, MESSAGE, at);
  return issues[0];
}

test.each<[IssueSeverity, IssueSource, KeyPath, IssueDisposition]>([
  ['warning', 'md', ['slides', 'a'], 'show-presentation'],
  ['error', 'md', ['slides', 'a'], 'refuse-presentation'],
  ['error', 'md', ['frontmatter', 'footer'], 'show-presentation'],
  ['error', 'folder', [], 'refuse-presentation'],
  ['error', 'velc', ['slides', 'a', 'layout'], 'refuse-slide'],
  ['error', 'velc', ['locale'], 'show-presentation'],
  ['error', 'theme', ['slides', 'a', 'layout'], 'refuse-slide'],
  ['error', 'theme', [], 'refuse-presentation'],
])('%s of %s at %j leads to %s', (severity, source, at, disposition) => {
  expect(pushed(severity, source, at)?.disposition).toBe(disposition);
});

test('an issue names the slide and the object that its path leads to', () => {
  expect(pushed('error', 'velc', ['slides', 'a', 'objects', 'card', 'fill'])).toMatchObject({
    slideId: 'a',
    objectId: 'card',
  });
  // Object ids are strings, so a numeric step in the path names no object.
  expect(pushed('error', 'velc', ['slides', 'a', 'objects', 2])).not.toHaveProperty('objectId');
  expect(pushed('error', 'velc', ['slides', 'A'], 'invalid-slide-id')).not.toHaveProperty('slideId');
  expect(pushed('error', 'velc', [])).not.toHaveProperty('at');
  // Paths in a theme file start at the member, without `slides` and an id. The location is what
  // makes `objects` count as the member here, and `card` is found without any slide.
  const inTheme = themeFileIssue('warning', 'x', MESSAGE, ['objects', 'card'], inThemeFile('master.json'));
  expect(inTheme).toMatchObject({ source: 'theme', objectId: 'card' });
});

test('what is told about an issue wins over what its path says', () => {
  const issues: Issue[] = [];
  // Without these details the path would give slide `a` and the `md` error would refuse the
  // presentation, so both overrides are visible in the result.
  pushIssue(issues, 'error', 'md', 'invalid-table', MESSAGE, ['slides', 'a'], {
    target: { slideId: 'b' },
    disposition: 'skip-object',
    location: IN_MARKDOWN_FILE,
    subject: 'card',
    file: { file: 'media/a.png', fileScope: 'presentation' },
  });
  expect(issues).toEqual([
    {
      severity: 'error',
      source: 'md',
      code: 'invalid-table',
      message: expect.any(String),
      authorMessage: MESSAGE,
      disposition: 'skip-object',
      at: ['slides', 'a'],
      slideId: 'b',
      location: { file: 'slides.md' },
      subject: 'card',
      file: 'media/a.png',
      fileScope: 'presentation',
    },
  ]);
});

test('a full list leaves out what only shows, and never what refuses something', () => {
  const issues = readIssues();
  // Fills the list exactly to its limit, so the next issue is the first that can be left out.
  for (let count = 0; count < 1000; count++) pushIssue(issues, 'warning', 'velc', 'unknown-object', MESSAGE);
  const first = continuedReadIssues(issues);
  pushIssue(first, 'warning', 'velc', 'unknown-object', MESSAGE);
  // An error at `locale` only shows, so it is left out like the warning before it, yet still
  // counts as an error. The `md` error refuses the presentation and is stored past the limit,
  // which makes two errors and two issues left out.
  pushIssue(first, 'error', 'velc', 'invalid-value', MESSAGE, ['locale']);
  pushIssue(first, 'error', 'md', 'invalid-marker', MESSAGE);

  expect(errorCount(first)).toBe(2);
  const [refusing, closing, ...more] = closeReadIssues(first).slice(1000);
  expect(refusing).toMatchObject({ code: 'invalid-marker', disposition: 'refuse-presentation' });
  expect(closing?.authorMessage).toEqual({ code: 'file.issue-count-limit', values: { count: 2 } });
  expect(more).toEqual([]);
  // The earlier list keeps its own counts: nothing pushed to the continued one reaches it, and
  // closing it adds no entry.
  expect([errorCount(issues), closeReadIssues(issues)]).toEqual([0, issues]);
});

test('issues are the same when they tell the same of the same place', () => {
  const [a, b] = [pushed('error', 'velc', ['a']), pushed('warning', 'velc', ['b'])] as [Issue, Issue];
  // The key ignores severity, so the copy of `a` still matches. `b` differs by its path and stays.
  expect(issuesNotIn([a, b], [{ ...a, severity: 'warning' }])).toEqual([b]);
});
