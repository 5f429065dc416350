/*
 * Checks the three-way merge on whole decks, each described by a short literal. A base deck fills
 * a new shared document, a live deck is merged in to stand for edits made in the app, and a file
 * deck is then merged against the same base. What the document reads as afterwards is compared
 * with an expected deck, both written out as a file pair. The tables cover merges where changes
 * combine or the files win. The last test runs one conflict through refusing, keeping apart and
 * taking from the files.
 */
import { drained } from '@velmora/core/base/resumable';
import { readCompositePresentation } from '@velmora/core/presentation/file/read-pair';
import type { PresentationRecord } from '@velmora/core/presentation/file/records';
import { writePresentationPair } from '@velmora/core/presentation/file/write-pair';
import { expect, test } from 'vitest';
import { buildSharedDocument } from '../../shared/document/build.ts';
import { newSharedDocument } from '../../shared/document/crdt.ts';
import { sharedDocumentHandles } from '../../shared/document/layout.ts';
import { readSharedPresentation } from '../../shared/document/read-presentation.ts';
import { type MergeOptions, planExternalMerge } from './merge-document.ts';
import { inSharedForm } from './shared-form.ts';

/**
 * Shared by all decks, in the JSON as well as in the front matter, because planExternalMerge
 * refuses a file whose id differs from that of the base.
 */
const ID = '4d36292f-bf99-491a-aabe-defa1f9112dc';
const frame = { x: 0, y: 0, width: 100, height: 50 };
const card = { id: 'card', type: 'shape', frame };

/**
 * A presentation in shorthand. The keys of words decide which slides exist and in which order; an
 * entry in slides only adds settings to a slide that words names, and is ignored otherwise.
 */
interface Deck {
  readonly json?: object;
  readonly slides?: Readonly<Record<string, object>>;
  readonly words?: Readonly<Record<string, string>>;
  readonly footer?: string;
  /**
   * Slide ids by section id. Once given, only slides listed here get their words into the
   * Markdown, so a deck with sections has to list each of its slides.
   */
  readonly sections?: Readonly<Record<string, readonly string[]>>;
}

function recordOf({ json = {}, slides = {}, words = {}, footer, sections }: Deck): PresentationRecord {
  const ids = Object.keys(words);
  // Settings of a slide come after the default layout, so they can replace it. The slides
  // themselves are set after the spread json further down, so json cannot replace them.
  const sources = Object.fromEntries(ids.map((id) => [id, { layout: 'blank', ...slides[id] }]));
  const page = (id: string) => `\n<!-- slide: ${id} -->\n\n<!-- text: title -->\n${words[id]}\n`;
  // With sections, pages are written section by section under a heading that repeats the id;
  // without them, in the order of words. For { start: ['a'], end: ['b'] } the text is heading
  // start, page a, heading end, page b.
  const body = sections
    ? Object.entries(sections).map(([id, held]) => `\n<!-- section: ${id} -->\n# ${id}\n${held.map(page).join('')}`)
    : ids.map(page);
  const reading = readCompositePresentation({
    root: '/deck',
    jsonText: JSON.stringify({
      velmora: '1.0',
      type: 'presentation',
      id: ID,
      theme: 'paper',
      ...json,
      slides: sources,
    }),
    markdownText: `---\nvelmora: "1.0"\nid: ${ID}\n${footer ? `footer: ${footer}\n` : ''}---\n${body.join('')}`,
  });
  // A mistyped deck fails here, before any merge, which is also what lets the record be returned
  // as present. Issues below the severity of an error are let through.
  expect(reading.issues.filter(({ severity }) => severity === 'error')).toEqual([]);
  return reading.record!;
}

/** The presentation after a merge, and what it told. */
function merged(base: Deck, live: Deck, file: Deck, options: MergeOptions = { overlaps: 'file-wins' }) {
  const handles = sharedDocumentHandles(newSharedDocument());
  drained(buildSharedDocument(handles, { record: recordOf(base) }));
  // Read before the live deck goes in and kept as the base of both merges. Reading it again after
  // the first merge would make the live edits part of the base, and they would no longer count as
  // changes of this side.
  const shared = readSharedPresentation(handles);
  // Both records of a merge have to look as the shared document would give them, so a deck read
  // from text is brought into that form first.
  const form = (deck: Deck) => inSharedForm(recordOf(deck), shared.slides, new Map());
  // The document still equals the base here, so only the given deck has changes and nothing can
  // overlap. This is how the live edits get into the document; the check below makes sure that
  // they arrived whole before the real merge starts.
  planExternalMerge(handles, shared, form(live)).commit();
  expect(pairOf(readSharedPresentation(handles))).toEqual(pairOf(recordOf(live)));
  // Reads the document anew at each call, so a test can look again after it has written the
  // overwrites.
  const read = () => pairOf(readSharedPresentation(handles));
  try {
    // Planning throws on a refusal before commit is reached, so the document still holds the live
    // deck then. The error is returned instead of the report, and read works in both cases.
    return { handles, report: planExternalMerge(handles, shared, form(file), options).commit(), read };
  } catch (refusal) {
    return { handles, refusal, read };
  }
}

/**
 * Decks are compared as the files they would be saved to, not as records in memory.
 */
const pairOf = (record: PresentationRecord) => writePresentationPair(record);

/**
 * Comments on slide a that differ only in their ids, each with one reply. Leaving an id out stands
 * for deleting that comment.
 */
const remarks = (...ids: readonly string[]) => {
  const said = { text: 'Why?', author: { name: 'Ada' }, created: '2026-03-01T09:15:00.000Z' };
  return {
    comments: Object.fromEntries(
      ids.map((id) => [id, { slide: 'a', position: { x: 1, y: 1 }, ...said, replies: { yes: said } }]),
    ),
  };
};
const disc = { ...card, id: 'disc' };
const note = { ...card, type: 'text' };
/**
 * Puts the objects in the same order into the slide and, as texts, into the Markdown below the
 * title. Swapping two of them therefore changes both what lies in front and which text comes
 * first.
 */
const stack = (title: string, objects: readonly (typeof card)[]): Deck => ({
  words: { a: [title, ...objects.map(({ id }) => `<!-- text: ${id} -->\n${id}`)].join('\n\n') },
  slides: { a: { objects } },
});
const two = { a: 'One', b: 'Two' };
/**
 * A table with one row for each number: cells(2, 3) gives the rows Part 0 with 2 and Part 1 with
 * 3.
 */
const cells = (...sold: readonly number[]) =>
  `| Product | Sold |\n| --- | --- |\n${sold.map((number, row) => `| Part ${row} | ${number} |`).join('\n')}`;

// Each row holds a name, then base, live, file and expected deck. Overlaps are taken from the
// files: where an empty text became One and Three here and Two there, Two replaces One, but Three
// stays because only this side added it. A slide or object deleted here comes back if the files
// changed it, and stays deleted if they did not. Slide c, added here after b, joins the section
// that the files put b into.
test.each<readonly [string, Deck, Deck, Deck, Deck]>([
  ['nothing', { words: two }, { words: two }, { words: two }, { words: two }],
  [
    'words of two slides',
    { words: two },
    { words: { ...two, a: 'Once' } },
    { words: { ...two, b: 'Twice' } },
    { words: { a: 'Once', b: 'Twice' } },
  ],
  [
    'the first lines of an empty text',
    { words: { a: '' } },
    { words: { a: 'One\n\nThree' } },
    { words: { a: 'Two' } },
    { words: { a: 'Two\n\nThree' } },
  ],
  [
    'a table that each side puts into an empty text',
    { words: { a: '' } },
    { words: { a: cells(1) } },
    { words: { a: cells(2, 3) } },
    { words: { a: cells(2, 3) } },
  ],
  [
    'cells of a table that fills a place of the layout',
    { words: { a: cells(7.8, 2) } },
    { words: { a: cells(7.7, 2) } },
    { words: { a: cells(7.8, 36.1) } },
    { words: { a: cells(7.7, 36.1) } },
  ],
  [
    'a new slide on each side',
    { words: two },
    { words: { a: 'One', x: 'X', b: 'Two' } },
    { words: { ...two, y: 'Y' } },
    { words: { a: 'One', x: 'X', b: 'Two', y: 'Y' } },
  ],
  [
    'a slide deleted here',
    { words: two },
    { words: { b: 'Two' } },
    { words: { ...two, b: 'Twice' } },
    { words: { b: 'Twice' } },
  ],
  [
    'a slide deleted here that the files changed',
    { words: two },
    { words: { b: 'Two' } },
    { words: { ...two, a: 'Once' } },
    { words: { a: 'Once', b: 'Two' } },
  ],
  [
    'a slide deleted in the files',
    { words: two },
    { words: { ...two, a: 'Once' } },
    { words: { a: 'One' } },
    { words: { a: 'Once' } },
  ],
  [
    'the order of slides',
    { words: two },
    { words: { ...two, a: 'Once' } },
    { words: { b: 'Two', a: 'One' } },
    { words: { b: 'Two', a: 'Once' } },
  ],
  [
    'an object moved here and resized there',
    { words: two, slides: { a: { objects: [card] } } },
    { words: two, slides: { a: { objects: [{ ...card, frame: { ...frame, x: 9 } }] } } },
    { words: two, slides: { a: { objects: [{ ...card, frame: { ...frame, width: 9 } }] } } },
    { words: two, slides: { a: { objects: [{ ...card, frame: { ...frame, x: 9, width: 9 } }] } } },
  ],
  [
    'an object deleted there and animated here',
    { words: two, slides: { a: { objects: [card] } } },
    { words: two, slides: { a: { objects: [card], initial: { 'card.opacity': 0 } } } },
    { words: two },
    { words: two },
  ],
  [
    'an object deleted there, moved and written into here',
    stack('One', [note]),
    {
      words: { a: 'One\n\n<!-- text: card -->\ncard and more' },
      slides: { a: { objects: [{ ...note, frame: { ...frame, x: 9 } }] } },
    },
    { words: { a: 'One' } },
    { words: { a: 'One' } },
  ],
  [
    'an object deleted here while another one moves there',
    { words: two, slides: { a: { objects: [card, { ...card, id: 'other' }] } } },
    { words: two, slides: { a: { objects: [card] } } },
    {
      words: two,
      slides: {
        a: {
          objects: [
            { ...card, frame: { ...frame, x: 9 } },
            { ...card, id: 'other' },
          ],
        },
      },
    },
    { words: two, slides: { a: { objects: [{ ...card, frame: { ...frame, x: 9 } }] } } },
  ],
  [
    'an object deleted here and moved there',
    { words: two, slides: { a: { objects: [card] } } },
    { words: two },
    { words: two, slides: { a: { objects: [{ ...card, frame: { ...frame, x: 9 } }] } } },
    { words: two, slides: { a: { objects: [{ ...card, frame: { ...frame, x: 9 } }] } } },
  ],
  [
    'what lies in front and which text comes first, beside words',
    stack('One', [card, disc]),
    stack('Once', [card, disc]),
    stack('One', [disc, card]),
    stack('Once', [disc, card]),
  ],
  [
    'a text of which the file says nothing any more',
    stack('One', [note]),
    stack('Once', [note]),
    { ...stack('One', [note]), words: { a: 'One' } },
    { ...stack('One', [note]), words: { a: 'Once' } },
  ],
  [
    'settings, each on one side',
    { words: two },
    { words: two, json: { countdown: 60 } },
    { words: two, footer: 'Foot' },
    { words: two, json: { countdown: 60 }, footer: 'Foot' },
  ],
  [
    'a comment deleted here, words there',
    { words: two, json: remarks('first', 'other') },
    { words: two, json: remarks('other') },
    { words: { ...two, b: 'Twice' }, json: remarks('first', 'other') },
    { words: { ...two, b: 'Twice' }, json: remarks('other') },
  ],
  [
    'sections',
    { words: two },
    { words: { ...two, c: 'Three' } },
    { words: two, sections: { start: ['a'], end: ['b'] } },
    { words: { ...two, c: 'Three' }, sections: { start: ['a'], end: ['b', 'c'] } },
  ],
])('merges %s', (_, base, live, file, expected) => {
  expect(merged(base, live, file).read()).toEqual(pairOf(recordOf(expected)));
});

/**
 * A slide with a table whose columns are named by single letters, with widths by position. 'ABC'
 * becomes the header A, B, C, a line of dashes and a row a, b, c, so a column can be recognised by
 * its header and its cell when it moves.
 */
const prices = (widths: readonly number[], columns: string, title = 'One'): Deck => {
  const row = columns.split('').join(' | ');
  const lines = [row, row.replaceAll(/\w/g, '---'), row.toLowerCase()].map((line) => `| ${line} |`);
  const table = { id: 'prices', type: 'table', frame: { x: 0, y: 0 }, 'column-widths': widths };
  return {
    words: { a: `${title}\n\n<!-- text: prices -->\n${lines.join('\n')}` },
    slides: { a: { objects: [table] } },
  };
};
// Rows hold live, file and expected deck. Widths are listed by position, so a program that moves
// columns but leaves the list alone would give them to the wrong ones: for 'BCA' with 300, 50, 200
// the expected list is 50, 200, 300. A column X in the place of B keeps its 50, while N, put in
// without a width, is expected at 320 and the others keep theirs.
test.each<readonly [string, Deck, Deck, Deck]>([
  [
    'a column with its width',
    prices([300, 50, 200], 'ABC', 'Once'),
    prices([300, 310, 50, 200], 'ANBC'),
    prices([300, 310, 50, 200], 'ANBC', 'Once'),
  ],
  [
    'a column without one',
    prices([300, 50, 200], 'ABC'),
    prices([300, 50, 200], 'ANBC'),
    prices([300, 320, 50, 200], 'ANBC'),
  ],
  [
    'another column in place of one',
    prices([300, 50, 200], 'ABC'),
    prices([300, 50, 200], 'AXC'),
    prices([300, 50, 200], 'AXC'),
  ],
  ['a column that moves', prices([300, 50, 200], 'ABC'), prices([300, 50, 200], 'BCA'), prices([50, 200, 300], 'BCA')],
  [
    'a column that moves beside a new one',
    prices([300, 50, 200], 'ABC'),
    prices([300, 50, 200], 'CAX'),
    prices([200, 300], 'CAX'),
  ],
  ['a column that goes', prices([300, 50, 200], 'ABC'), prices([300, 200], 'AC'), prices([300, 200], 'AC')],
  ['widths on both sides', prices([350, 50, 200], 'ABC'), prices([300, 50, 250], 'ABC'), prices([350, 50, 250], 'ABC')],
  [
    'a width here, a column there',
    prices([350, 50, 200], 'ABC'),
    prices([320, 300, 50, 200], 'NABC'),
    prices([320, 350, 50, 200], 'NABC'),
  ],
])('widths stay with their columns: %s', (_, live, file, expected) => {
  // The common base of all rows: A is 300 wide, B 50 and C 200. A live or file deck with other
  // numbers has changed a width.
  const base = prices([300, 50, 200], 'ABC');
  expect(merged(base, live, file).read()).toEqual(pairOf(recordOf(expected)));
});

test('a program that writes other figures gives each name its own colour, also when it comes back', () => {
  // Colours belong to names by position, and the figures count down to 1, so the same name gets
  // another figure when the list changes.
  const votes = (colors: readonly (string | null)[], ...names: string[]): Deck => {
    const rows = ['Party | Votes', '--- | ---', ...names.map((name, at) => `${name} | ${names.length - at}`)];
    const chart = { id: 'votes', type: 'chart', frame, 'category-colors': colors };
    return {
      words: { a: `One\n\n<!-- text: votes -->\n${rows.map((row) => `| ${row} |`).join('\n')}` },
      slides: { a: { objects: [chart] } },
    };
  };
  const colors = ['#FF0000', '#0000FF', '#00FF00', '#FFFF00'];
  const before = votes(colors, 'Red', 'Blue', 'Green', 'Yellow');
  // The names are new but the colours still stand in their old order, as from a program that
  // rewrites only the table. Taken by position, Blue would turn red.
  const file = votes(colors, 'Blue', 'Red', 'Grey', 'Others', 'Yellow');
  // Blue, Red and Yellow take their colours along. Grey and Others have none of their own, so they
  // get null and not the colour of Green, which is gone.
  const colorsNow = ['#0000FF', '#FF0000', null, null, '#FFFF00'];
  const expected = votes(colorsNow, 'Blue', 'Red', 'Grey', 'Others', 'Yellow');
  const { handles, read } = merged(before, before, file);
  expect(read()).toEqual(pairOf(recordOf(expected)));

  // Read again, so that the result of the first merge is the base of the second and only the next
  // file brings changes.
  const shared = readSharedPresentation(handles);
  // The green is no longer in this list. That Green gets #00FF00 back shows that its colour was
  // kept on the side of the shared document while the name was away.
  const next = recordOf(votes(colorsNow, 'Green', 'Blue', 'Red', 'Yellow'));
  planExternalMerge(handles, shared, inSharedForm(next, shared.slides, new Map())).commit();
  const back = votes(['#00FF00', '#0000FF', '#FF0000', '#FFFF00'], 'Green', 'Blue', 'Red', 'Yellow');
  expect(read()).toEqual(pairOf(recordOf(back)));
});

test('two groups that were put into each other stay apart', () => {
  const groups = (p: object, q: object) => {
    const objects = [
      { id: 'p', type: 'group', ...p },
      { id: 'q', type: 'group', ...q },
    ];
    // One card inside each group, so neither is empty.
    const members = ['p', 'q'].map((parent) => ({ ...card, id: `in-${parent}`, parent }));
    return { words: two, slides: { a: { objects: [...objects, ...members] } } };
  };
  // Each side changes the parent of another group, so neither change contradicts the other for a
  // single object. Keeping both would put p into q and q into p, a circle.
  const [ours, theirs] = [groups({ parent: 'q' }, {}), groups({}, { parent: 'p' })];
  const { objects } = JSON.parse(merged(groups({}, {}), ours, theirs).read().jsonText).slides.a;
  const parents = new Map(objects.map(({ id, parent }: { id: string; parent?: string }) => [id, parent]));
  // The parent from the files stands and the one set here is dropped, which leaves p at the top
  // with q in it.
  expect([parents.get('p'), parents.get('q')]).toEqual([undefined, 'p']);
});

/**
 * Base, live and file in this order: both sides moved away from 10, to 20 here and to 30 in the
 * files.
 */
const countdowns = [10, 20, 30].map((countdown) => ({ words: two, json: { countdown } }));
/**
 * Slide a is gone here and reworded in the files, while b is the same on all sides.
 */
const deleted = [{ words: two }, { words: { b: 'Two' } }, { words: { ...two, a: 'Once' } }];
test.each([
  ['settings that both changed', 'The presentation settings were changed in the folder', countdowns],
  ['a slide that was deleted here and changed there', 'Slide "a" was changed in the folder', deleted],
])('%s: refused, kept apart, or taken from the files', (_, reason, [base, live, file]) => {
  const sides = [base!, live!, file!] as const;
  const refused = merged(...sides, { overlaps: 'refuse' });
  expect(refused.refusal).toMatchObject({ message: expect.stringContaining(reason) });
  // A refusal leaves the live deck as it was, without a part of the merge written.
  expect(refused.read()).toEqual(pairOf(recordOf(sides[1])));
  // The result can equal the file deck as a whole because this side changed nothing besides the
  // conflict.
  expect(merged(...sides).read()).toEqual(pairOf(recordOf(sides[2])));

  const apart = merged(...sides, { overlaps: 'apart' });
  // The conflict is the only difference, and the first answer keeps what stands here, so the
  // commit has nothing to write.
  expect(apart.report!.changed).toBe(false);
  expect(apart.read()).toEqual(pairOf(recordOf(sides[1])));
  // The overwrites open no transaction themselves, so the caller wraps them in one. They are
  // present only when the plan found an overlap under 'apart'.
  apart.handles.doc.transact(() => apart.report!.overwrites!());
  expect(apart.read()).toEqual(pairOf(recordOf(sides[2])));
});
