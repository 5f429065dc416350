/*
 * Notes a series of saves in `EarlierPairs` and asks `behind` which of them another program's
 * files were made from. Outside the first table the record's countdown is the index of its save,
 * so the countdown that comes back names the save that was picked. Saves must be noted oldest
 * first, because the last one noted is the newest that everything is compared with.
 */
import { LongText } from '@velmora/core/base/text/long-text';
import type { PresentationRecord } from '@velmora/core/presentation/file/records';
import { array, assert, constantFrom, integer, property, tuple } from 'fast-check';
import { expect, test } from 'vitest';
import { EarlierPairs } from './earlier-pairs.ts';

/**
 * `note` takes `LongText` while `behind` takes plain strings. Each file is a single piece here;
 * the last test makes its own files of several.
 */
const textsOf = (json: string, markdown: string) => ({
  json: new LongText([json]),
  markdown: new LongText([markdown]),
});

/** Two slides that were swapped, then words that were typed, then a setting. */
const SAVES = [
  ['{ "countdown": 1 }', 'first\nsecond slide\nthird'],
  ['{ "countdown": 1 }', 'second slide\nfirst\nthird'],
  ['{ "countdown": 1 }', 'second slide typed\nfirst\nthird'],
  ['{ "countdown": 2 }', 'second slide typed\nfirst\nthird'],
] as const;

// The last two columns are the countdown of the save expected behind the JSON file and the index
// of the one expected behind the words. They may come from different saves: in the first row the
// JSON text is still the newest, while the words go back to save 0. Old texts that come back
// unchanged are expected to be measured against the newest save, so that their return counts as a
// change.
test.each([
  ['words before the swap', SAVES[3][0], 'first\nsecond slide\nthird, too', 2, 0],
  ['words of a line that was typed in', SAVES[3][0], 'second my slide\nfirst\nthird', 2, 1],
  ['another setting, with the words of then', '{ "countdown": 1, "x": 1 }', SAVES[2][1], 1, 2],
  ['both files from the beginning', '{ "countdown": 1, "x": 1 }', `${SAVES[0][1]}!`, 1, 0],
  ['an old file that comes back', SAVES[3][0], SAVES[0][1], 2, 3],
  ['two old files that come back', SAVES[0][0], SAVES[0][1], 2, 3],
])('what another program had read: %s', (_, jsonText, markdownText, countdown, words) => {
  const pairs = new EarlierPairs();
  for (const [index, [json, markdown]] of SAVES.entries()) {
    // The index is put into the words, as the countdown can't tell the first three saves apart: it
    // is 1 in each of them.
    const slides = [{ id: 'a', layout: 'blank', skipped: false, objects: {}, text: { save: String(index) } }];
    const record = { format: '1.0', type: 'presentation', id: '', theme: '', slides } as const;
    pairs.note(textsOf(json, markdown), { ...record, countdown: JSON.parse(json).countdown }, false);
  }
  const { countdown: found, slides }: PresentationRecord = pairs.behind({ jsonText, markdownText });
  expect([found, slides[0]!.text.save]).toEqual([countdown, String(words)]);
});

/** The title, what a program added to it, and what was typed elsewhere since. */
const TITLES = ['Charts\n\none', 'x1 Charts\n\none', 'x1 Charts\n\none more'];

// The first and the last row write the same text and differ only in who wrote x1. If it was the
// program, x2 replaces its own word and save 1 was read. If it was typed here, the program is
// expected to have read save 0, so x1 isn't taken for deleted.
test.each([
  ['its own word anew, before anything was saved here', true, 'x2 Charts\n\none', 1],
  ['its own word anew, behind what was typed', true, 'x2 Charts\n\none more', 2],
  ['a line of its own anew', true, 'x1 Charts\n\ntwo', 1],
  ['a word beside one that was typed here', false, 'x2 Charts\n\none', 0],
])('what a program had read that writes %s', (_, isOthers, markdownText, read) => {
  const pairs = new EarlierPairs();
  for (const [index, title] of TITLES.entries()) {
    const record = { format: '1.0', type: 'presentation', id: '', theme: '', slides: [], countdown: index } as const;
    pairs.note(textsOf(title, title), record, index === 1 && isOthers);
  }
  expect(pairs.behind({ jsonText: markdownText, markdownText }).countdown).toBe(read);
});

test.each([
  ['deletes slides, brings them back and deletes them once more', 'one\ntwo\nthree', 'one', 'one moved', 'one'],
  ['writes a word, takes it back and writes it with another one', 'one', 'one two', 'one two three', 'one'],
])('a program that %s had read its own last files', (_, first, second, jsonText, markdownText) => {
  const pairs = new EarlierPairs();
  // The first and the last save have the same text, so only the countdown tells them apart. The
  // first doesn't count as another program's despite the flag, since `note` wants an earlier pair
  // for that.
  for (const [countdown, words] of [first, second, first].entries()) {
    const record = { format: '1.0', type: 'presentation', id: '', theme: '', slides: [], countdown } as const;
    pairs.note(textsOf(words, words), record, true);
  }
  expect(pairs.behind({ jsonText, markdownText }).countdown).toBe(2);
});

// The program added the Easter line in save 1, and 5 became 56 here in save 2. A text with 56 but
// without Easter is expected to come from save 2: the program then deletes its own line and leaves
// the 56 alone.
test.each([
  ['nothing else', '| July | 56 |'],
  ['a new line', '| July | 56 |\n| Bonn | 3 |'],
  ['new words far from it', '| July | 56 |\n\nSeen from the tower', 'Seen'],
])(
  'a program that takes a line of its own back had read what was typed here since, and writes %s',
  (_, text, end = '') => {
    const pairs = new EarlierPairs();
    const saves = ['| July | 5 |', '| Easter | 9 | 9 |\n| July | 5 |', '| Easter | 9 | 9 |\n| July | 56 |'];
    for (const [countdown, words] of saves.entries()) {
      const record = { format: '1.0', type: 'presentation', id: '', theme: '', slides: [], countdown } as const;
      // A third column is put below every save, so the new words in that row go on from a "Seen"
      // that was there all along.
      pairs.note(textsOf('{}', end ? `${words}\n\n${end}` : words), record, countdown === 1);
    }
    expect(pairs.behind({ jsonText: '{}', markdownText: text }).countdown).toBe(2);
  },
);

// In the first row "typed here" is missing from the text. With save 1 as the one that was read,
// that line was merely unknown to the program; with save 2 it would count as deleted.
test.each([
  [
    'takes a line back, beside what was typed here since',
    ['One\nTwo', 'One\nits own line\nTwo more', 'One\ntyped here\nits own line\nTwo more'],
    'One\nTwo more',
  ],
  ['takes back all that it wrote', ['One\nTwo', 'One word\nTwo', 'One word\ntyped here\nTwo'], 'One\nTwo'],
  ['takes a word back and writes another anew', ['In the end\nTotal 1', 'In a end\nTotal 2'], 'In the end\nTotal 3'],
  ['writes the other half of the file', ['May 5\nJune 6', 'May 5\nin Jun', 'May 55\nin Jun'], 'May 5\nin June 6'],
])('a program that %s had read its own last files', (_, saves, text) => {
  const pairs = new EarlierPairs();
  for (const [countdown, words] of saves.entries()) {
    const record = { format: '1.0', type: 'presentation', id: '', theme: '', slides: [], countdown } as const;
    // This has to come before `note`: `behind` compares with the pairs noted so far and keeps the
    // one that was read among the program's steps. Later that tells a program taking back its own
    // change from an old text that returns. It needs a noted pair, so it can't run for the first
    // save.
    if (countdown === 1) pairs.behind({ jsonText: '{}', markdownText: words });
    pairs.note(textsOf('{}', words), record, countdown === 1);
  }
  expect(pairs.behind({ jsonText: '{}', markdownText: text }).countdown).toBe(1);
});

// In the first row the program wrote save 2 on top of save 1, so "One" from save 0 is none of its
// own steps. The newest save is expected, which makes the loss of the later words a real change.
test.each([
  ['from before what was typed here', ['One', 'One typed', 'One typed word', 'One typed word here'], 'One'],
  ['with words that were deleted here', ['', 'One\nTwo', 'One word\nTwo', 'One word'], 'One\nTwo'],
])('old words that come back after those of another program are wanted: %s', (_, saves, text) => {
  const pairs = new EarlierPairs();
  for (const [countdown, words] of saves.entries()) {
    const record = { format: '1.0', type: 'presentation', id: '', theme: '', slides: [], countdown } as const;
    if (countdown === 2) pairs.behind({ jsonText: '{}', markdownText: words });
    pairs.note(textsOf('{}', words), record, countdown === 2);
  }
  expect(pairs.behind({ jsonText: '{}', markdownText: text }).countdown).toBe(3);
});

// The last two saves have the same words and differ only in the JSON file, so the title is checked
// and not the countdown: either save would do.
test('a word that another instance types on had been read as it stood, also when only the other file was saved here since', () => {
  const pairs = new EarlierPairs();
  const saves = [
    ['{}', 'Title', false],
    ['{}', 'Title gro', true],
    ['{ "x": 1 }', 'Title gro', false],
  ] as const;
  for (const [countdown, [json, words, isOthers]] of saves.entries()) {
    const text = { title: words };
    const slides = [{ id: 'a', layout: 'blank', skipped: false, objects: {}, text }];
    const record = { format: '1.0', type: 'presentation', id: '', theme: '', slides, countdown } as const;
    pairs.note(textsOf(json, words), record, isOthers);
  }
  const { slides } = pairs.behind({ jsonText: '{ "x": 1 }', markdownText: 'Title growing' });
  expect(slides[0]!.text.title).toBe('Title gro');
});

// Pieces may be empty or end in the middle of a line, so their borders needn't fall where lines or
// words end.
test('files that are held in pieces are found as whole ones are', () => {
  const piece = constantFrom('', 'a ', 'b\n', '\n', 'one\ntwo\n', 'two\n');
  const edit = tuple(integer({ min: 0, max: 7 }), piece);
  const begun = array(piece, { minLength: 8, maxLength: 8 });
  assert(
    property(
      begun,
      array(edit, { minLength: 1, maxLength: 6 }),
      integer({ min: 0, max: 6 }),
      edit,
      (first, edits, read, [at, to]) => {
        const [whole, inPieces] = [new EarlierPairs(), new EarlierPairs()];
        const saves = [first];
        // Each save replaces one piece of the save before and shares the others. Places run from 0
        // to 7, within the eight pieces, as `with` throws outside them.
        for (const [place, text] of edits) saves.push(saves.at(-1)!.with(place, text));
        for (const [index, pieces] of saves.entries()) {
          const record = {
            format: '1.0',
            type: 'presentation',
            id: '',
            theme: '',
            slides: [],
            countdown: index,
          } as const;
          const json = new LongText(pieces);
          whole.note(textsOf(String(json), ''), record, index === 1);
          inPieces.note({ json, markdown: new LongText(['']) }, record, index === 1);
        }
        // The remainder keeps the choice within the saves: with three of them, 5 picks index 2.
        // One more edit then stands for the other program's change, and both instances must name
        // the same save.
        const files = { jsonText: saves[read % saves.length]!.with(at, to).join(''), markdownText: '' };
        expect(inPieces.behind(files).countdown).toBe(whole.behind(files).countdown);
      },
    ),
    { numRuns: 1000 },
  );
});
