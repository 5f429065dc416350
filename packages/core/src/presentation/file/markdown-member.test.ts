/*
 * Checks that a presentation written as Markdown reads back with its blocks intact, and that
 * faulty Markdown gives the expected issues. `written` turns a record into the text of a whole
 * file, and `read` turns such a text into slides and short problem pairs. The tests chain the two
 * in either direction, some with random words or section names, others from a fixed text. Each
 * call of `read` makes its own issue list, so no problems leak from one text into the next.
 */
import { assert, array, constantFrom, property, record, string } from 'fast-check';
import { expect, test } from 'vitest';
import { namedRecord } from '../../base/data/plain-data.ts';
import { readIssues } from '../../issues/issue-list.ts';
import { readMarkdownBody } from './markdown-body.ts';
import type { PresentationRecord, SlideRecord } from './records.ts';
import { markdownOfPieces, writeMarkdownPages } from './write-markdown-member.ts';

const id = '0b8f4c52-6d0e-4f6b-9c1d-2a7e5f3b9d10';

function slide(slideId: string, text: Record<string, string> = {}, rest: Partial<SlideRecord> = {}): SlideRecord {
  return { id: slideId, layout: 'blank', skipped: false, objects: {}, text, ...rest };
}

function written(presentation: Partial<PresentationRecord>): string {
  const record: PresentationRecord = {
    format: '1.0',
    type: 'presentation',
    id,
    theme: 'basic',
    slides: [],
    ...presentation,
  };
  return markdownOfPieces(writeMarkdownPages(record));
}

function read(text: string) {
  const issues = readIssues();
  const body = readMarkdownBody(text, issues);
  // Of several notes blocks only the first is returned, and `notes` is undefined when there is
  // none. `Object.fromEntries` makes own properties, so an object id such as `constructor` is kept
  // like any other.
  const slides = body.blocks.map(({ slideId, section, textBlocks, notesBlocks }) => ({
    id: slideId,
    section,
    text: Object.fromEntries(textBlocks.map(({ objectId, value }) => [objectId, value])),
    notes: notesBlocks[0]?.value,
  }));
  return { body, slides, problems: issues.map(({ code, location }) => [code, location?.line]) };
}

/**
 * Blanks in front don't stop a line from being a marker. `<!-- Text: x` has no end: it counts as
 * one unless a `-->` follows on a later line before the next `<!--`.
 */
const markers = ['<!-- notes -->', '<!--\\ notes -->', ' <!-- slide: b -->', '<!-- Text: x', '<!-- poll -->'];
/**
 * The scan reports a conflict only when a `>>>>>>> ` line follows, so both ends must be among the
 * lines. The opener with two backslashes is written with three and must lose just one when read.
 */
const openers = ['<!--', '-->', '```', '~~~~', '- ```', '<div>', '<<<<<<< a', '\\\\<<<<<<< a', '>>>>>>> a'];
const line = constantFrom(...markers, ...openers, '> a', '    code', '', 'words', '---', '# One');
const words = array(line, { maxLength: 6 }).map((lines) => lines.join('\n'));

test('whatever the words are, they read back and keep every block apart', () => {
  assert(
    property(array(record({ text: words, notes: words }), { minLength: 1, maxLength: 3 }), (contents) => {
      const slides = contents.map(({ text, notes }, index) =>
        slide(`s${index}`, { a: text, constructor: text }, { notes }),
      );
      const first = written({ slides });
      const again = read(first);
      expect(again.problems).toEqual([]);
      expect(again.slides.map((each) => each.id)).toEqual(slides.map((each) => each.id));
      // The two files are compared, not the words: the first writing may change words, but a
      // second one must change nothing more. Missing notes are written as empty ones.
      const rewritten = written({
        slides: again.slides.map(({ notes = '', ...each }) => slide(each.id, each.text, { notes })),
      });
      expect(rewritten).toBe(first);
    }),
    { numRuns: 2000 },
  );
}, 20_000);

test('lines that look like markers come back as the author wrote them', () => {
  const text = 'a\n<!-- notes -->\n<!--\\ notes -->\n```\n<!-- notes -->\n<!--\\ notes -->\n```\n<!-- Slide: x -->';
  let next = text;
  // Several rounds show whether backslashes pile up or get lost. Outside the code block `<!--\
  // notes -->` is written with two backslashes and read with one again; inside it, lines stay as
  // they are. The capital in `Slide` makes no difference to the escaping.
  for (let round = 0; round < 3; round++)
    next = read(written({ slides: [slide('s', { t: next })] })).slides[0]!.text.t!;
  expect(next).toBe(text);
});

test('remarks and the ids of paragraphs are no markers', () => {
  const text = 'a\n<!-- id: a -->\n\n<!-- Check the numbers! -->\n<!-- notes for\nme -->\n<!-- text here -->';
  expect(written({ slides: [slide('s', { t: text })] })).toContain(text);
});

test('sections have names of any words, and slides that lost theirs stand in the first', () => {
  assert(
    property(string({ unit: 'grapheme', minLength: 1 }), (name) => {
      const sections = [{ id: 'one', name }];
      const { body, problems } = read(written({ sections, slides: [slide('s', {}, { section: 'gone' })] }));
      expect(problems).toEqual([]);
      expect(body.blocks[0]?.section).toBe('one');
      const kept = name.replaceAll('\t', ' ').trim();
      // A tab is a control character itself, so it has to become a space before this check. A name
      // like ` A\tB ` must come back as `A B`; blank names and those with other control characters
      // or line separators need only read without problems.
      if (kept && !/[\p{Cc}\u2028\u2029]/u.test(kept)) expect(body.sections[0]?.name).toBe(kept);
    }),
  );
});

test('blocks of a newer format come back where they stood', () => {
  const front = `---\nvelmora: "1.1"\nid: "${id}"\n---\n`;
  const text =
    `${front}\n<!-- style -->\nx\n<!-- slide: a -->\n\n<!-- poll: p -->\nA or B?\n<!-- text: t -->\nHi\n` +
    '<!-- quiz -->\n```\n<!-- notes -->\n```\n<!-- notes -->\nN\n<!-- end -->\n';
  const { body, slides, problems } = read(text);
  expect(problems).toEqual([]);
  expect(body.keptNewer).toBe(true);
  // `after` names the block that an unread one follows on its page. The style block stands before
  // the first slide and has neither; the poll has a page but no block before it. The notes marker
  // inside the quiz is code, so it opens nothing.
  expect(body.unread.map(({ page, after }) => [page, after])).toEqual([
    [undefined, undefined],
    ['a', undefined],
    ['a', 'text:t'],
    ['a', 'notes'],
  ]);
  const unread = { markdownBlocks: body.unread };
  const record = slides.map((each) => slide(each.id, each.text, { notes: each.notes! }));
  expect(written({ format: '1.1', slides: record, unread })).toBe(text);
});

/**
 * Each row holds a title, a body and then the complete list of expected problems, in order, as
 * code and line. The front matter put before the body takes four lines, so its first line is 5. A
 * third repeat adds no further problem.
 */
const cases: readonly (readonly [name: string, body: string, ...problems: readonly unknown[][]])[] = [
  ['words without markers', 'Hello\n', ['text-outside-block', 5]],
  ['a marker without its line break', '<!-- slide: a -->', ['missing-marker-line-break', 5], ['text-outside-block', 5]],
  ['a capital letter', '<!-- Slide: a -->\n', ['invalid-marker', 5], ['text-outside-block', 5]],
  [
    'notes that lack a letter',
    '<!-- slide: a -->\n<!-- text: t -->\nx\n<!-- note -->\ny\n',
    ['invalid-marker', 8],
    ['text-outside-block', 8],
  ],
  ['an id that is none', '<!-- slide: A b -->\n', ['invalid-marker-id', 5], ['text-outside-block', 5]],
  ['text before any slide', '<!-- text: t -->\nx\n', ['marker-outside-slide', 5], ['text-outside-block', 5]],
  ['an open code block', '<!-- slide: a -->\n<!-- notes -->\n```\n<!-- slide: b -->\n', ['unclosed-code-block', 7]],
  ['notes twice', `<!-- slide: a -->\n${'<!-- notes -->\nx\n'.repeat(3)}`, ['duplicate-notes-block', 8]],
  ['a slide twice', '<!-- slide: a -->\n'.repeat(3), ['duplicate-slide-marker', 6]],
  ['a slide before the sections', '<!-- slide: a -->\n<!-- section: s -->\n# S\n', ['slide-outside-section', 5]],
  ['a heading of the second level', '<!-- section: s -->\n## S\n', ['invalid-section-heading', 5]],
  ['comments', '<!-- slide: a -->\n<!-- notes -->\n<!-- notes for me\nx -->\n<!-- todo -->\n<!-- id: x -->\n'],
  ['a conflict', '<!-- slide: a -->\n<!-- notes -->\n<<<<<<< a\nx\n=======\ny\n>>>>>>> b\n', ['merge-conflict', 7]],
  ['too many words', `<!-- slide: a -->\n<!-- notes -->\n${'x\n'.repeat(500_001)}`, ['block-length-limit', 6]],
  [
    'a repeated paragraph id',
    '<!-- slide: a -->\n<!-- text: t -->\n\na <!-- id: x -->\n\nb <!-- id: x -->\n',
    ['duplicate-paragraph-id', 10],
  ],
];

test.each(cases)('%s', (_, body, ...problems) => {
  expect(read(`---\nvelmora: "1.0"\nid: "${id}"\n---\n${body}`).problems).toEqual(problems);
});

test('a text in which an id stands twice is read without the second one', () => {
  const text = `---\nvelmora: "1.0"\nid: "${id}"\n---\n<!-- slide: a -->\n<!-- text: t -->\na <!-- id: x -->\n\nb <!-- id: x -->\n`;
  // A repeated id is an error, yet the words are still returned: the first `x` stays with its
  // paragraph, and the second paragraph keeps only `b`.
  expect(read(text).slides[0]?.text).toEqual(namedRecord([['t', 'a <!-- id: x -->\n\nb']]));
});
