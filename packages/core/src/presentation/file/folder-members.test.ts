/*
 * Checks how a plain list of entry names is accepted as a presentation's folder or refused, and
 * which paths count as the author's work. Both functions judge strings alone, so the cases need no
 * folder on disk.
 */
import { expect, test } from 'vitest';
import { discoverPresentationFolder, isAuthoredPath } from './folder-members.ts';

// Several candidates are reported before a single wrong name, and `.velc` names before Markdown
// ones, so the row with two of each lists just the `.velc` names. A placeholder counts under the
// name it stands for: `slides.md` beside `.slides.md.icloud` is one member, not two.
test.each([
  [['presentation.velc', 'slides.md', 'notes.md'], { kind: 'pair', json: 'presentation.velc', markdown: 'slides.md' }],
  [['Presentation.VELC'], { kind: 'pair', json: 'Presentation.VELC', markdown: null }],
  [
    ['.presentation.velc.icloud', 'slides.md', '.slides.md.icloud'],
    { kind: 'pair', json: 'presentation.velc', markdown: 'slides.md' },
  ],
  [['slides.md'], { kind: 'missing' }],
  [['Talk.velc', 'slides.md'], { kind: 'renamed', name: 'Talk.velc', expected: 'presentation.velc' }],
  [['presentation.velc', 'slides 2.md'], { kind: 'renamed', name: 'slides 2.md', expected: 'slides.md' }],
  [
    ['presentation.velc', 'old.velc', 'slides.md', 'slides copy.md'],
    { kind: 'many', names: ['old.velc', 'presentation.velc'], expected: 'presentation.velc' },
  ],
  [['slides.md', 'slides (1).md'], { kind: 'many', names: ['slides (1).md', 'slides.md'], expected: 'slides.md' }],
])('the members among %j', (entries, members) => {
  expect(discoverPresentationFolder(entries)).toEqual(members);
});

test('a subfolder that is called like a member is passed over', () => {
  // Without the predicate, these two `.velc` names would give `many`.
  const entries = ['presentation.velc', 'old.velc'];
  expect(discoverPresentationFolder(entries, (entry) => entry === 'old.velc').kind).toBe('pair');
});

test('the two members, media and themes are authored; nothing else is', () => {
  const files = ['Slides.md', 'notes.md', 'media/a.png', 'media/.a.png', 'media/Thumbs.db', 'versions/1/slides.md'];
  expect(files.filter((path) => isAuthoredPath(path))).toEqual(['Slides.md', 'media/a.png']);
  // The folder `slides.md` fails because member names are compared for files only.
  const folders = ['media', 'themes/plain/art', 'themes/.old', 'versions', 'slides.md'];
  expect(folders.filter((path) => isAuthoredPath(path, 'folder'))).toEqual(['media', 'themes/plain/art']);
});
