/*
 * Checks, by exact text, what a keeper makes of three spellings of one Markdown file: the disk's,
 * our own of what was read, and the planned one. Small helpers put markers and words behind the
 * front matter of a real sample, so each test builds its texts from the same parts and lets them
 * differ in few places. Nearly all tests take the one-shot way through `retain`. The last one
 * drives `save` with random edits and holds every result against a fresh `retain`.
 */
import { readFileSync } from 'node:fs';
import { array, assert, constantFrom, integer, property, tuple } from 'fast-check';
import { expect, test, vi } from 'vitest';
import { retainMarkdownSpelling } from './keep-markdown-spelling.ts';
import * as markdownBody from './markdown-body.ts';
import { writtenMarkdown } from './write-markdown-member.ts';

const sample = readFileSync(new URL('../../../fixtures/first-presentation/slides.md', import.meta.url), 'utf8');
/**
 * The search starts behind the opening fence, so it finds the closing one, and the cut takes that
 * line in.
 */
const front = sample.slice(0, sample.indexOf('---\n', 4) + 4);

/**
 * Each helper begins with a line break and adds none at its end. Behind words without one, that
 * break only ends their line; behind a marker or the front matter it makes an empty line.
 */
const slide = (id: string, ...blocks: string[]) => `\n<!-- slide: ${id} -->\n${blocks.join('')}`;
const text = (id: string, words: string) => `\n<!-- text: ${id} -->\n${words}`;
const notes = (words: string) => `\n<!-- notes -->\n${words}`;

test('what was not changed stays as its author spelled it', () => {
  const saved =
    front + slide('a', text('t', 'Hello **you**'), notes('N')) + slide('b', text('t', '- x'), text('u', 'U'));
  const disk =
    front.replace('"Quarterly review"', "'Quarterly review' # ours\ntags: [a]") +
    '\n\n<!--slide: a-->\n<!-- notes -->\n\nN\n\n<!-- text: t -->\nHello __you__\n\n' +
    '<!-- slide: b -->\n<!-- text: u -->\nU\n\n<!-- text: t -->\n* x\n';
  // Only the first capital U is replaced, so nothing in front of the block `u` may hold one.
  const ours = saved.replace('U', 'Changed');
  const { text: written, kept } = retainMarkdownSpelling(disk, saved).retain(ours);
  expect(written).toBe(disk.replace('\nU\n', '\nChanged\n'));
  // Slide `a` is the same in both of our texts and is kept whole. In `b` only `u` changed, so `t`
  // is listed alone.
  expect([...kept!]).toEqual(['a', 'b/t']);
  expect(retainMarkdownSpelling(disk, saved).retain(saved).text).toBe(disk);
  // `saved` has neither the byte order mark nor these line ends. They must not count as changes,
  // and must come back in the result.
  const windows = `\ufeff${disk.replaceAll('\n', '\r\n')}`;
  expect(retainMarkdownSpelling(windows, saved).retain(ours).text).toBe(`\ufeff${written.replaceAll('\n', '\r\n')}`);
});

test.each([
  [
    'emphasis',
    'One __bold__\n\n\nTwo _old_',
    'One **bold**\n\nTwo *old*',
    ['*old*', 'new'],
    'One __bold__\n\n\nTwo new',
  ],
  ['a list', '* a\n* b', '- a\n- b', ['- b', '- b2\n- c'], '* a\n* b2\n* c'],
  [
    'a table',
    '| a   | b |\n|-----|---|\n| old | 1 |\n| x   | 2 |',
    '| a | b |\n| --- | --- |\n| old | 1 |\n| x | 2 |',
    ['old', 'newer'],
    '| a   | b |\n|-----|---|\n| newer | 1 |\n| x   | 2 |',
  ],
  ['a heading that its next line makes', 'A\n===\n\n__b__', '# A\n\n**b**', ['A', 'B'], '# B\n\n**b**'],
  ['lists told apart by their bullets', '+ a\n\n* b\n* c', '- a\n\n* b\n* c', ['* b', '- b'], undefined],
])('%s: the lines that were not changed keep their spelling', (_, disk, saved, [old, fresh], merged) => {
  const file = (words: string) => front + slide('a', text('t', words), notes('N\n'));
  // In the list, `- b` becomes two lines. The first replaces `* b` and the second has no line of
  // its own to replace, so both take the bullet of `* b`.
  const planned = saved.replace(old!, fresh!);
  // Without a merged text the planned one is expected: the heading has three lines on disk but two
  // in ours, and keeping `+ a` above `- b` would split one list into two.
  expect(retainMarkdownSpelling(file(disk), file(saved)).retain(file(planned)).text).toBe(file(merged ?? planned));
});

test('a new slide stands as far from the others as they do from each other', () => {
  const [a, b, c] = ['a', 'b', 'c'].map((id) => `<!-- slide: ${id} -->\n<!-- notes -->\n${id}`) as [
    string,
    string,
    string,
  ];
  const fresh = '<!-- slide: new -->\n';
  // The slides end without a line break, so these gaps are zero, one and two empty lines. `saved`
  // has one throughout.
  for (const gap of ['\n', '\n\n', '\n\n\n']) {
    const disk = `${front}\n${[a, b, c].join(gap)}\n`;
    const saved = `${front}\n${[a, b, c].join('\n\n')}\n`;
    const planned = `${front}\n${a}\n\n${fresh}\n${b}\n\n${c}\n`;
    const merged = `${front}\n${a}${gap}${fresh.trimEnd()}${gap}${b}${gap}${c}\n`;
    expect(retainMarkdownSpelling(disk, saved).retain(planned).text).toBe(merged);
  }
});

test('slides that only the file has stay in their section, and those deleted here go', () => {
  const section = (id: string) => `\n<!-- section: ${id} -->\n# ${id}\n`;
  const [a, b, c, refused] = ['a', 'b', 'c', 'refused'].map((id) => slide(id, notes(id))) as [
    string,
    string,
    string,
    string,
  ];
  const saved = front + section('one') + a + section('two') + b + c;
  const disk = front + section('one') + refused + a + section('two') + b + c;
  // `c` was read and is now left out, so it goes. `refused` is missing from `saved` too, so it
  // counts as never read and moves along with section `one`.
  const planned = front + section('two') + b + slide('new', notes('```\nopen\n```')) + section('one') + a;
  const merged = front + section('two') + b + slide('new', notes('```\nopen\n```')) + section('one') + refused + a;
  expect(retainMarkdownSpelling(disk, saved).retain(planned)).toMatchObject({ text: merged });
  // `refused` stood first in its file, yet no slide may precede the first section, so it moves
  // behind it, with no empty line, as between the slides on disk.
  const sectioned = front + section('first') + a;
  expect(retainMarkdownSpelling(front + refused + a, front + a).retain(sectioned).text).toBe(
    front + section('first').trimEnd() + refused + a,
  );
});

test('a code block that the file leaves open is closed when something follows it', () => {
  const [saved, disk] = ['```\nx\n```', '```\nx'].map((words) => front + slide('a', notes(words))) as [string, string];
  expect(retainMarkdownSpelling(disk, saved).retain(saved).text).toBe(disk);
  // Left open, the fence would swallow the markers of `b`.
  expect(retainMarkdownSpelling(disk, saved).retain(saved + slide('b')).text).toBe(saved + slide('b'));
  // Here `a` was never read. It follows nothing, so the new slide goes in front of it, and `a` may
  // stay open as the last one.
  expect(retainMarkdownSpelling(disk, front).retain(front + slide('b')).text).toBe(
    front + slide('b') + slide('a', notes('```\nx')),
  );
});

test('the front matter changes only where its values do', () => {
  const disk = front.replace('footer: "Quarterly review"', 'x: 1\nfooter: |\n  a').replace('id: ', 'id:   ');
  // `saved` has no footer, as if the disk's could not be read. It stays until a footer is planned,
  // which then replaces both of its lines where they stand.
  const saved = front.replace('footer: "Quarterly review"', 'x: 1');
  const kept = retainMarkdownSpelling(disk, saved);
  expect(kept.retain(saved + slide('a')).text).toBe(disk + slide('a'));
  const footer = saved.replace('x: 1', 'footer: "New"\nx: 1');
  expect(kept.retain(footer).text).toBe(disk.replace('footer: |\n  a', 'footer: "New"'));
});

test('text that does not read without errors is not merged', () => {
  const saved = front + slide('a', notes('N'));
  // Even an unchanged save returns our own text here, since a disk that can't be cut into parts
  // offers nothing to merge.
  expect(retainMarkdownSpelling(`${saved}\n<!-- Notes -->`, saved).retain(saved)).toMatchObject({
    text: saved,
    refused: 'the slides and blocks could not be told apart',
  });
});

test('an edit in a long presentation is saved without reading the other slides again', () => {
  const deck = (words: string) =>
    front +
    Array.from({ length: 500 }, (_, index) =>
      slide(`s${index}`, text('t', index === 250 ? words : 'x'.repeat(99))),
    ).join('');
  // An extra empty line before each slide makes the disk differ from `saved`, so the spacing has
  // to survive the merge.
  const disk = deck('one').replaceAll('<!-- slide', '\n<!-- slide');
  const first = retainMarkdownSpelling(disk, deck('one'));
  const written = first.retain(deck('two')).text;
  expect(written).toBe(disk.replace('one', 'two'));

  const read = vi.spyOn(markdownBody, 'markdownBodySteps');
  const second = retainMarkdownSpelling(written, deck('two'), first);
  expect(second.retain(deck('three')).text).toBe(disk.replace('one', 'three'));
  // The other 499 slides hold 49,401 characters of words, so a single full reading would break
  // this limit. The sum covers all readings of the second keeper, which gets the cuts of the
  // first.
  expect(read.mock.calls.reduce((length, [stretch]) => length + stretch.length, 0)).toBeLessThan(3000);
});

/** Words as we write them, and as others do. */
const WORDS = [
  ['', ''],
  ['One', 'One  \n\n'],
  ['**b** and *i*', '__b__ and _i_'],
  ['- a\n- b', '* a\n* b\n'],
  ['# A\n\nText', 'A\n===\n\n\nText'],
  ['```\ncode\n```', '~~~\ncode'],
  ['Lost\n\n<!-- what: else -->\n\nwords', 'Lost\n\n<!-- what: else -->\nwords'],
] as const;

test('one save of words after the other gives the same file as a single one', () => {
  const words = constantFrom(...WORDS);
  const pages = (said: readonly string[]) => {
    const slides = said.map((each, at) => ({ text: slide(`s${at}`, text('t', `${each}\n`)), page: `s${at}` }));
    return writtenMarkdown([{ text: front }, ...slides]);
  };
  // A slide may be edited repeatedly, or given the words it already has.
  const edits = array(tuple(integer({ min: 0, max: 3 }), words), { maxLength: 6 });
  const spaces = constantFrom('', '\n', '\n\n');
  assert(
    property(array(words, { minLength: 4, maxLength: 4 }), edits, spaces, spaces, (given, changes, gap, end) => {
      const disk = front + given.map(([, theirs], at) => slide(`s${at}`, text('t', theirs)) + gap).join('\n') + end;
      const saved = String(pages(given.map(([ours]) => ours)).text);
      const keeper = retainMarkdownSpelling(disk, saved);
      let said: readonly string[] = given.map(([ours]) => ours);
      for (const [at, [ours]] of changes) {
        said = said.with(at, ours);
        const next = pages(said);
        // The reference always starts from the first disk and `saved`, so anything the long-lived
        // keeper wrongly carries over from earlier saves shows up.
        const once = retainMarkdownSpelling(disk, saved).retain(String(next.text));
        const { text: kept, refused } = keeper.save(next);
        // The pieces are compared because they are what `save` swaps page by page. A refusal must
        // agree as well.
        expect([kept.pieces.join(''), refused]).toEqual([once.text, once.refused]);
      }
    }),
    { numRuns: 300 },
  );
});
