/*
 * Checks two ways of keeping advice short: warnings that slides share through a theme file are
 * folded into one, and literal values that the theme already has are reported with their places.
 * The folding tests make issues by hand and look at which slide each remaining one names, with
 * `deck` for none. The advice test resolves real slides and also compares them with an earlier
 * state.
 */
import { expect, test } from 'vitest';
import { themeFileIssue } from '../../issues/issue-list.ts';
import { inThemeFile, IN_PRESENTATION_FILE } from '../../issues/issue-places.ts';
import type { Issue } from '../../issues/issue.ts';
import type { AuthorMessage } from '../../messages/message-record.ts';
import { frame, resolved, theme } from '../made-slides.ts';
import { foldRepeatedThemeWarnings } from './deck-warnings.ts';
import { colorRoleAdvice } from './literal-values.ts';

test('a warning that all slides of a layout have is told once, without a slide', () => {
  const slides = ['a', 'b', 'c'].map((id) => ({ id, layout: id === 'c' ? 'quote' : 'plain' }));
  const warning = (slideId: string, file: string, severity: 'warning' | 'error' = 'warning'): Issue => ({
    ...themeFileIssue(severity, 'unknown-object', { code: 'file.slide-map' }, ['objects'], inThemeFile(file)),
    slideId,
  });
  // The same warning, but placed in the presentation file, so it belongs to its slide and must not
  // be folded.
  const own: Issue = { ...warning('a', 'plain.json'), source: 'velc', location: IN_PRESENTATION_FILE };
  const told = (issues: Issue[]) => foldRepeatedThemeWarnings(issues, slides).map(({ slideId }) => slideId ?? 'deck');
  // Slides `a` and `b` are all that use the plain layout, so their shared warning loses its slide;
  // `c` has another layout and does not count.
  expect(told([warning('a', 'plain.json'), own, warning('b', 'plain.json')])).toEqual(['deck', 'a']);
  // The master serves all three slides, and `c` does not have the warning, so nothing is folded.
  expect(told([warning('a', 'master.json'), warning('b', 'master.json')])).toEqual(['a', 'b']);
  expect(told([warning('a', 'plain.json', 'error'), warning('b', 'plain.json', 'error')])).toEqual(['a', 'b']);
  const { slideId: _slideId, ...deck } = warning('a', 'plain.json');
  // A warning already told without a slide takes in those of the slides.
  expect(told([deck, warning('a', 'plain.json'), warning('b', 'plain.json')])).toEqual(['deck']);

  const bare: Issue = { ...warning('c', 'quote.json', 'error'), disposition: 'refuse-slide' };
  // A refused slide cannot show the warning, so `c` no longer stands in the way and the two others
  // are enough.
  expect(told([bare, warning('a', 'master.json'), warning('b', 'master.json')])).toEqual(['c', 'deck']);
});

test('a file that a theme lacks is told once, by its theme and not by its slides', () => {
  const missing = (message: AuthorMessage): Issue =>
    themeFileIssue('warning', 'missing-media', message, ['objects', 'logo', 'file'], inThemeFile('master.json'));
  const ofTheme = missing({ code: 'theme-file.file-missing', values: { files: ['master.json'], missing: 'a.png' } });
  const unavailable = { code: 'file.unavailable', values: { state: 'missing', kind: 'image', path: 'a.png' } } as const;
  const ofSlide: Issue = { ...missing(unavailable), source: 'file', slideId: 'a', file: 'a.png' };
  // The two messages differ in code and source but name the same missing file, `a.png`; the one of
  // the theme stays.
  expect(foldRepeatedThemeWarnings([ofTheme, ofSlide], [{ id: 'a', layout: 'plain' }])).toEqual([ofTheme]);
});

test('colours and sizes that the theme has are advised against where the slide writes them', () => {
  const dot = (fill: string) => ({ id: 'dot', type: 'shape', 'shape-type': 'ellipse', frame, fill, stroke: fill });
  const note = { id: 'note', type: 'text', frame, 'text-style': 'body', 'font-size': 30 };
  const { slide } = resolved({ objects: [dot('#00f'), note] }, { note: 'Words', title: '[red]{color="#111111"}' });
  const advice = colorRoleAdvice([slide], theme.master);
  expect(advice.written).toEqual(advice.all);
  // The dot has the colour as fill and as stroke, yet is advised once, at the fill.
  expect(advice.all.map(({ code, at }) => [code, at?.slice(2).join('.')])).toEqual([
    ['literal-color-role', 'objects.dot.fill'],
    ['literal-color-role', 'text.title'],
    ['literal-text-style', 'objects.note.font-size'],
  ]);
  // The earlier dot has the same blue, spelled `#0000ff` instead of `#00f`, so it does not count
  // as newly written. The title and the font size remain, which makes two.
  const before = resolved({ objects: [dot('#0000ff')] }).slide;
  expect(colorRoleAdvice([slide], theme.master, [before]).written).toHaveLength(2);
  expect(colorRoleAdvice([slide], theme.master, [slide]).written).toEqual([]);
});
