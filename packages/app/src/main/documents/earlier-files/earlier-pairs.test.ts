/*
 * Replays short histories of saves into EarlierPairs and checks which state the method behind
 * names as the one that the writer of the next file had read. The histories go in through note,
 * shared or openedAfter, and displaced tells that a save was replaced. The order matters: behind
 * is asked before the file in question is noted, so it can only answer from what came earlier. Its
 * answer is a record, and sometimes one that was never saved, cut down to what the writer can have
 * known.
 */
import { LongText } from '@velmora/core/base/text/long-text';
import type { PresentationRecord } from '@velmora/core/presentation/file/records';
import { expect, test } from 'vitest';
import { newChainKey, newSaveId } from '../../collaboration/save-chain.ts';
import { EarlierPairs, type Readings, type Writer } from './earlier-pairs.ts';

/** The words of a slide, and a setting. Another program's begin with "> ", those that a colleague saved with "= ". */
type Files = string | readonly [words: string, countdown: number];

/**
 * The first two characters decide. Words that begin otherwise count as a save from here.
 */
const WRITERS: Readonly<Record<string, Writer>> = { '> ': 'program', '= ': 'colleague' };

function filesOf(given: Files) {
  const [words, countdown] = typeof given === 'string' ? [given, 0] : given;
  // The mark goes before the words are stored, so it can't count as a difference between texts.
  const text = words.replace(/^[>=] /, '');
  const slides = [{ id: 'a', layout: 'blank', skipped: false, objects: {}, text: { title: text } }];
  const record: PresentationRecord = { format: '1.0', type: 'presentation', id: '', theme: '', countdown, slides };
  // The number stands only in one text and the words only in the other, so a test can change one
  // file and leave the other as it was.
  return {
    record,
    jsonText: String(countdown),
    markdownText: text,
    writer: WRITERS[words.slice(0, 2)] ?? 'here',
  };
}

/**
 * Without either hint, the files themselves have to tell what was read.
 */
const UNREAD: Readings = { areDelivered: false, knew: () => false };

/** What a program had read that writes the last of these files. */
function readBy(files: readonly Files[], readings = UNREAD) {
  const pairs = new EarlierPairs();
  let base: PresentationRecord | undefined;
  for (const [index, given] of files.entries()) {
    const { record, jsonText, markdownText, writer } = filesOf(given);
    const isLast = index === files.length - 1;
    // A program's files are asked about on the way too, each before it is noted. Only the answer
    // for the last file is returned, and only that one is asked with the given readings.
    if (writer === 'program' || isLast)
      base = pairs.behind({ jsonText, markdownText, record }, isLast ? readings : UNREAD);
    const texts = { json: new LongText([jsonText]), markdown: new LongText([markdownText]) };
    pairs.note(texts, record, writer);
  }
  return [base!.slides[0]!.text.title, base!.countdown];
}

const TYPED = ['first\nsecond', 'first\nsecond typed', 'first\nsecond typed word'];

/**
 * These stay below the 250 pairs beyond which thinned drops some. Number 51 would be among those
 * dropped: an odd place in the older half.
 */
const COUNTED = Array.from({ length: 200 }, (_, count) => `first\nsecond ${count}`);

// Each row has a name, the files in their order, and the words that the writer of the last file
// had read. In the first row changesSince counts 3, 4 and 5 for the typed states, since each later
// one has one more word that the file lacks, so the oldest wins. Equal counts go to the latest
// state, as where only the ends of lines differ. A text that comes back exactly is a change of the
// latest state, or of the program's own last one where it takes back its own word.
test.each<readonly [string, readonly Files[], string]>([
  ['with a word of its own', [...TYPED, 'first\nsecond, too'], TYPED[0]!],
  ['with a line, after a word was typed', [...TYPED, 'first\nsecond typed\nthird'], TYPED[1]!],
  ['with a word that was typed last', [...TYPED, 'first!\nsecond typed word'], TYPED[2]!],
  ['with other ends of lines', ['a b c d e', 'a b\nc d\ne', 'a b c\nd e'], 'a b\nc d\ne'],
  ['after two hundred saves', [...COUNTED, 'first!\nsecond 51'], 'first\nsecond 51'],
  ['as they were long ago: somebody wants that back', [...TYPED, TYPED[0]!], TYPED[2]!],
  ['with many words, behind few', ['Slide', 'Slide a1 a2 a3', 'Slide b1 b2 b3 b4'], 'Slide'],
  ['with another line in place of its own', ['One', '> One\nits', '> One\nother'], 'One\nits'],
  ['with another word in place of its own', ['A b c', '> A x1 b c', 'A x1 b c d', 'A x2 b c d'], 'A x1 b c d'],
  [
    'without its own line, beside what was typed',
    ['A', '> A\nits line', 'A typed\nits line', 'A typed'],
    'A typed\nits line',
  ],
  ['as it had read them, which takes its own word back', ['A', '> A word', 'A word\ntyped', 'A'], 'A word'],
])('a program that writes files %s had read these', (_, files, words) => {
  expect(readBy(files)[0]).toBe(words);
});

test('who writes both files had read them at one moment', () => {
  const files = [
    ['One', 1],
    ['One', 2],
    ['One typed', 2],
    ['One typed', 3],
  ] as const;
  // Words and number together cost 9, 3, 4 and 8, so the second pair wins.
  expect(readBy([...files, ['One new', 2]])).toEqual(['One', 2]);
  // 9 is equally far from each earlier number, so the words decide, and of the two pairs that have
  // them the later one wins.
  expect(readBy([...files, ['One typed', 9]])).toEqual(['One typed', 3]);
  // "One" and 3 never stood together in a pair: the base is put together from two of them.
  expect(readBy([...files, ['One new', 3]], { ...UNREAD, areDelivered: true })).toEqual(['One', 3]); // but a cloud drive brings each by itself
});

test('a program that had read the newest file changed that one, whatever it has in common with older ones', () => {
  const found = (files: readonly Files[]) =>
    [false, true].map((isRead) => readBy(files, { ...UNREAD, knew: () => isRead })[0]);
  const [old, typed] = ['In 2026 we sell', 'In 2027 we sell\nand buy'];
  // Counted, the older text costs 3 and the newest 7. Where the newest is known to have been read,
  // the counts don't matter, and 2026 is a change made to it.
  expect(found([old, typed, `${old} more`])).toEqual([old, typed]);
});

test('a colleague’s file that took the place of a save was made from an older one', () => {
  const pairs = new EarlierPairs();
  const saves = ['One', 'One a1', 'One a1 a2'].map(filesOf);
  for (const { record, jsonText, markdownText } of saves) {
    pairs.note({ json: new LongText([jsonText]), markdown: new LongText([markdownText]) }, record, 'here');
  }
  // By words alone this newest save would win, with 5 against 7 for "One a1". Being replaced, it
  // can't be what the colleague started from.
  pairs.displaced('markdown', 'One a1 a2');
  const files = filesOf('Once more a1 a2');
  expect(pairs.behind(files).slides[0]!.text.title).toBe('One a1');

  // The copy of a save may be found when the colleague's file was taken in long ago.
  pairs.note({ json: new LongText(['0']), markdown: new LongText(['Once more a1 a2']) }, files.record, 'colleague');
  // The same report, coming after the colleague's file was noted, must not make that file an older
  // one.
  pairs.displaced('markdown', 'One a1 a2');
  expect(pairs.file('markdown').isOlder).toBe(false);
});

test('a colleague has deleted nothing that was typed before a new start and that a cloud drive hadn’t sent', () => {
  const readBefore = (words: string, isDisplaced: boolean) => {
    const pairs = new EarlierPairs();
    for (const saved of ['One apple, a pear and berries', 'One apple, a pear and berries, too']) {
      const { record, jsonText, markdownText } = filesOf(saved);
      pairs.note({ json: new LongText([jsonText]), markdown: new LongText([markdownText]) }, record, 'here');
    }
    // The pair from before the start says less than the two saves already noted, and its markdown
    // file came from somebody else.
    pairs.openedAfter([{ ...filesOf('One'), arrived: ['markdown'] }]);
    if (isDisplaced) pairs.displaced('markdown', 'One apple, a pear and berries, too');
    return pairs.behind(filesOf(words)).slides[0]!.text.title;
  };
  // "berries" is missing from the base, so its absence from his file can't count as a deletion.
  // Where no save was replaced, the base keeps the word, and he did delete it.
  expect(readBefore('One apple, a pear and cherries', true)).toBe('One apple, a pear and ');
  expect(readBefore('One apple, a pear and cherries', false)).toBe('One apple, a pear and berries');
});

test('a slide that `slides.md` lacked was known to whoever writes its words now, as far as he has them', () => {
  const readBefore = (words: string) => {
    const pairs = new EarlierPairs();
    const { record, jsonText, markdownText } = filesOf('One of ours');
    const texts = { json: new LongText([jsonText]), markdown: new LongText([markdownText]) };
    // The record has the slide, while the markdown file by itself names none.
    pairs.note(texts, record, 'colleague', { json: record, markdown: { ...record, slides: [] } });
    return pairs.behind(filesOf(words)).slides[0]!.text.title;
  };
  // The three texts share all the words, the first two, or none, and the base is cut down to that.
  // The letters in which "ours" and "theirs" both end don't count.
  expect(['One of ours, too', 'One of theirs', 'Another'].map(readBefore)).toEqual(['One of ours', 'One of ', '']);
  expect(readBefore('One of ourselves')).toBe('One of ours'); // which was saved half written
});

test.each(['json', 'markdown'] as const)(
  'a colleague whose files never named a slide from here hasn’t deleted it: %s',
  (member) => {
    const pairs = new EarlierPairs();
    const { record } = filesOf('One');
    const both: PresentationRecord = { ...record, slides: [...record.slides, { ...record.slides[0]!, id: 'ours' }] };
    const note = (text: string, writer: Writer, named = both) => {
      // The computed key comes last and replaces one of the two texts, so the other file says the
      // same in each save.
      const texts = { json: new LongText(['0']), markdown: new LongText(['One']), [member]: new LongText([text]) };
      pairs.note(texts, both, writer, { json: both, markdown: both, [member]: named });
    };
    note('ours', 'here');
    note('theirs', 'program', record); // the slide was joined from here
    note('both', 'here');
    pairs.displaced(member, 'both');
    const files = { jsonText: '0', markdownText: 'One', [`${member}Text`]: 'theirs, later', record };
    // Each noted record has "ours", but the base must not, or its absence from this file would
    // look like a deletion.
    expect(pairs.behind(files).slides.map(({ id }) => id)).toEqual(['a']);
  },
);

test('a colleague in a room has deleted nothing of what was typed while its connection broke', () => {
  const pairs = new EarlierPairs();
  const { record, jsonText, markdownText } = filesOf('One apple');
  pairs.note({ json: new LongText([jsonText]), markdown: new LongText([markdownText]) }, record, 'here');
  for (const words of ['One apple', 'One apple and berries, too']) pairs.shared(filesOf(words).record);
  const readBefore = (words: string) =>
    pairs.behind(filesOf(words), undefined, { key: newChainKey(), heard: 0 }).slides[0]!.text.title;
  // The first text has only the "t" of "too", so the base ends there and the rest counts as
  // unread. The second has the very end, so all had arrived: the missing "apple" is a real
  // deletion, and the base stays whole.
  expect(['One apple and berries, t theirs', 'One and berries, too'].map(readBefore)).toEqual([
    'One apple and berries, t',
    'One apple and berries, too',
  ]);
});

test('a slide that was joined from here tells nothing of what a colleague had read', () => {
  const pairs = new EarlierPairs();
  const withSlide = (record: PresentationRecord, title: string): PresentationRecord => ({
    ...record,
    slides: [...record.slides, { ...record.slides[0]!, id: 'ours', text: { title } }],
  });
  // The last two saves differ only in the words of the added slide. These also go into the
  // markdown text, so that the texts differ as well.
  for (const [words, later] of [['One'], ['One a1'], ['One a1 a2', 'many'], ['One a1 a2', 'many new words']]) {
    const { record, jsonText, markdownText } = filesOf(words!);
    const texts = { json: new LongText([jsonText]), markdown: new LongText([markdownText, later ?? '']) };
    pairs.note(texts, later ? withSlide(record, later) : record, 'here');
  }
  const files = filesOf('One a1 theirs'); // only `presentation.velc` names the slide
  const record = withSlide(files.record, 'many new words');
  // In the joined record "many new words" matches the newest save exactly and would draw the
  // answer there. The markdown file by itself doesn't name the slide, so the first title has to
  // decide: 3 for "One a1" against 4 for "One a1 a2".
  const saidBy = { json: record, markdown: files.record };
  const base = pairs.behind({ ...files, record, saidBy }, undefined, { key: newChainKey(), heard: 0 });
  expect(base.slides[0]!.text.title).toBe('One a1');
});

test('whoever takes back what a colleague’s window had merged went on from his own last file', () => {
  const pairs = new EarlierPairs();
  const key = newChainKey();
  for (const words of ['One', '= One apple', 'One apple cherry']) {
    const { record, jsonText, markdownText, writer } = filesOf(words);
    const texts = { json: new LongText([jsonText]), markdown: new LongText([markdownText]) };
    // The colleague's save gets its id from the key that behind is given below. Each save from
    // here gets one from a fresh key.
    const saveId = newSaveId(writer === 'here' ? newChainKey() : key);
    pairs.note(texts, { ...record, saveId }, writer);
  }
  const base = pairs.behind(filesOf('One berry'), undefined, { key, heard: 0 });
  // By words "One" would be nearer, with 3 against 4. The key leads to his own last file instead,
  // so the missing "apple" is his deletion.
  expect(base.slides[0]!.text.title).toBe('One apple');
});
