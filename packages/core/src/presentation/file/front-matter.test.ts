/*
 * Runs whole front matter texts through the reader and compares the issues by code and line, then
 * tests scalars alone, and last sends written front matter back through the reader. The first and
 * last of these share `read`, which collects the issues in a list and returns them with the start
 * of the body and the values found.
 */
import { expect, test } from 'vitest';
import { readIssues } from '../../issues/issue-list.ts';
import { inMarkdownFile } from '../../issues/issue-places.ts';
import { frontMatterScalar, readFrontMatter, writeFrontMatter } from './front-matter.ts';

const id = '0b8f4c52-6d0e-4f6b-9c1d-2a7e5f3b9d10';

function read(text: string) {
  const issues = readIssues();
  const { bodyStart, own } = readFrontMatter(text, issues, (offset) =>
    inMarkdownFile(text.slice(0, offset).split('\n').length),
  );
  return {
    bodyStart,
    own,
    problems: issues.map(({ authorMessage, location }) => [authorMessage?.code, location?.line]),
  };
}

const own = `velmora: "1.0"\nid: ${id}`;

test.each([
  ['no front matter', 'Hello', ['file.frontmatter-missing', 1]],
  ['blanks behind a fence', `---\n${own}\n--- \n`, ['file.frontmatter-fence-spaces', 4]],
  ['no closing fence', `---\n${own}\n`, ['file.frontmatter-unclosed', 1]],
  ['a version without quotes', `---\nvelmora: 1.0\nid: ${id}\n---`, ['file.format-version', undefined]],
  ['a key twice', `---\n${own}\nid: "${id}"\n---`, ['file.frontmatter-twice', 4]],
  ['no colon', `---\n${own}\n? footer\n---`, ['file.frontmatter-form', 4]],
  [
    'a value of several lines',
    `---\n${own}\nfooter: |\n  a\n---`,
    ['file.frontmatter-one-line', 4],
    ['file.frontmatter-one-line', 5],
  ],
  ['an open quote', `---\n${own}\nfooter: "a\n---`, ['file.frontmatter-one-line', 4]],
  ['an escape that means nothing', `---\n${own}\nfooter: "\\q"\n---`, ['file.frontmatter-escape', 4]],
  ['a footer that YAML reads as a number', `---\n${own}\nfooter: 2026\n---`, ['file.frontmatter-plain', 4]],
  ['a footer of two lines', `---\n${own}\nfooter: "a\\nb"\n---`, ['field.footer-one-line', 4]],
  ['keys of others', `---\n${own}\ntags:\n  - id: 3\n# note\n"cssclass" : x\n---\nBody`],
])('%s', (_, text, ...problems) => {
  expect(read(text).problems).toEqual(problems);
});

test('scalars', () => {
  // The lone surrogate gives undefined, since its escape yields no well-formed text; the last
  // gives null, since text follows the closing quote.
  const scalars = [`"a\\x41\\u00e9\\U0001F600" # c`, `'it''s'`, ' a#b # c', '# c', '"\\ud800"', '"a" b'];
  expect(scalars.map(frontMatterScalar)).toEqual(['aAé😀', "it's", 'a#b', '', undefined, null]);
});

test('what is written reads back, with the lines of others as they were', () => {
  const values = { format: '1.0', id, saveId: id, footer: 'a "b" \\ c: #d é' };
  // The second text starts indented, so the writer puts it ahead of the own keys: behind them it
  // would be read as more of the footer's value.
  for (const frontmatter of ['tags:\n  - a\n\n# note', '  indented: first\nb: c']) {
    const text = writeFrontMatter({ ...values, frontmatter });
    const reading = read(text);
    expect(reading.problems).toEqual([]);
    expect(reading.bodyStart).toBe(text.length);
    expect(reading.own).toMatchObject({ ...values, foreign: frontmatter });
  }
});
