/*
 * Fixed rows and random inputs pin down how two changed texts become one. `mergeWords` gets a
 * common base and two sides, `joinedWords` only the two sides. Without a `typing` a sentence that
 * both wrote anew goes whole to the favoured side, while `mixed` and `apart` keep what two people
 * type into one line. The rows expect exact texts, and the random tests compare sorted letters, so
 * those check that words are neither lost nor doubled, whatever their order.
 */
import { assert, constantFrom, nat, property, shuffledSubarray, subarray } from 'fast-check';
import { expect, test } from 'vitest';
import { joinedWords, mergeWords } from './merge-words.ts';

// Each row is a name, base, live, file and the merged text. Where both add something in one place,
// the words decide the order and not the side: the line for Ada stands before the one for Bob
// because its text sorts first. Bold and italic are separate attributes of one word, so both
// survive.
test.each([
  [
    'changes in different places',
    'One tpyo.\n\nTwo.',
    'One tpyo.\n\nTwo. More.',
    'One typo.\n\nTwo.',
    'One typo.\n\nTwo. More.',
  ],
  ['the same word on both sides', 'One', 'One two', 'One two', 'One two'],
  ['a paragraph each', 'One', 'Zero\n\nOne', 'One\n\nTwo', 'Zero\n\nOne\n\nTwo'],
  ['looks that go together', 'a word', 'a **word**', 'a *word*', 'a ***word***'],
  ['a removed word beside a new one', 'one two three', 'one three', 'one two three four', 'one three four'],
  [
    'a word that a side writes anew, beside one that the other removed',
    'all of x1 the same',
    'all of typed x1 same',
    'all of x2 the same',
    'all of typed x2 same',
  ],
  ['one removed all', 'One', '', 'Two', ''],
  ['more in front of a title, and behind it, than it had', 'One', 'All of One', 'One for two', 'All of One'],
  [
    'words typed at the end while others are put right',
    'Wlecome to our meting',
    'Wlecome to our meting of all who write, in Rome',
    'Welcome to our meeting',
    'Welcome to our meeting of all who write, in Rome',
  ],
  ['a word typed while a formatter wraps the lines', 'a b\nc d', 'a b\nc x d', 'a\nb c\nd', 'a\nb c x\nd'],
  ['words of one, and the blank before the next word of the other', 'One', 'One ', 'One two three', 'One two three '],
  [
    'a line each in the same place',
    'One',
    'One\n\nBudget for Ada',
    'One\n\nBudget for Bob',
    'One\n\nBudget for Ada\n\nBudget for Bob',
  ],
])('%s', (_, base, live, file, merged) => {
  // A side that added only a blank has it put behind the other side's words: `One ` and `One two
  // three` give `One two three `, blank last.
  expect(mergeWords({ base, live, file }, 'live')).toBe(merged);
});

// No base means that a missing word can't count as removed. `a b` and `b n a` meet at b, so the
// later a is already there and goes with its blank. Rust says no and Rust for beginners share 1
// word of 3 each, and 3 > 2 * 1 keeps them two lines. The last row shares 3 of 7, which would part
// them too, but three same words at the start make it one line.
test.each([
  ['One two.', 'One three.', 'One three two.'],
  ['One\n\nTwo', 'One\n\nOne and a half\n\nTwo', 'One\n\nOne and a half\n\nTwo'],
  ['One two three', 'One three', 'One two three'],
  ['', 'One', 'One'],
  ['two three', 'one two', 'one two three'],
  ['a b', 'b n a', 'a b n'],
  ['One two and thr', 'One two and three four', 'One two and three four'],
  ['One mine and mi', 'One mi', 'One mine and mi'],
  ['one\n\ntwo', 'two\n\nnew one', 'one\n\ntwo\n\nnew one'],
  ['Rust says no\n\nBelow', 'Rust for beginners\n\nBelow', 'Rust for beginners\n\nRust says no\n\nBelow'],
  ['All of us a b c d', 'All of us w x y z', 'All of us a b c d w x y z'],
])('texts without a common past give all words of both: %j and %j', (live, file, joined) => {
  expect(joinedWords(live, file)).toBe(joined);
});

// A link is a single attribute with one value, so unlike bold beside italic it can't be kept from
// both sides.
test('where both gave one word another look, one side is favoured', () => {
  const sides = { base: 'a word', live: 'a [word](https://a.test)', file: 'a [word](https://b.test)' };
  expect(mergeWords(sides, 'live')).toBe(sides.live);
  expect(mergeWords(sides, 'file')).toBe(sides.file);
});

test.each([
  ['both wrote it anew', 'And in Rust for beginners', 'Rust in this room', 'Rust says no'],
  ['both began it', '', 'Rust says no', 'Cooking is fun'],
  ['both put another word', 'Budget of the year 2026', 'Budget of the year 2027', 'Budget of the year 2030'],
  ['one kept half of it, the other went on', 'Good year', 'Good year for all', 'Good plans of ours'],
  ['one wrote it anew, the other went on', 'Tables of all kinds', 'Figures', 'Tables of all kinds and sizes'],
  [
    'one put another last word, the other went on',
    'Plans for this year',
    'Plans for all',
    'Plans for this year and more',
  ],
  ['one took the end away, the other went on', 'Tables in rows', 'Tables', 'Tables in rows and columns'],
  ['a word that stands there twice', 'Rust', 'Rust and Rust', 'Why Rust'],
  ['both wrote one word alike', 'The tables our', 'The tables the letters letters', 'Of market the people letters'],
])('no sentence is mixed of two: %s', (_, base, live, file) => {
  // The same sentence is then put amid text that only one side changed each. Just the contested
  // sentence may yield: the file's new first paragraph and the live side's last word must both
  // arrive.
  expect(mergeWords({ base, live, file }, 'live')).toBe(live);
  expect(mergeWords({ base, live, file }, 'file')).toBe(file);
  const among = (line: string) => `Before. ${line}. After.\n\nBelow`;
  const sides = { base: among(base), live: `${among(live)} it`, file: `New\n\n${among(file)}` };
  expect(mergeWords(sides, 'live')).toBe(`New\n\n${among(live)} it`);
});

test.each([
  ['Our year', ' aaa b', ' XXX', 'Our year XXX aaa b'],
  ['Rust', ' for all of us', ' for the team', 'Rust for all of us for the team'],
  ['Our year', ' aaa ', ' XXX', 'Our year XXX aaa '],
  ['A line\n\nOne.', ' Two.', ' Three.', 'A line\n\nOne. Three. Two.'],
])(
  'what an author and a program write behind %j at the same time stands whole: %j and %j',
  (base, ours, theirs, merged) => {
    // Order comes from comparing the added texts, so Three stands before Two whichever side is
    // favoured. A text that ends in a blank goes last, as its writer is about to go on there.
    for (const favoured of ['live', 'file'] as const) {
      expect(mergeWords({ base, live: base + ours, file: base + theirs }, favoured)).toBe(merged);
    }
  },
);

// A last word that begins the other side's word counts as half typed: `be` beside `ben` is
// dropped, and `Plans to ben` remains.
test.each([
  ['at the end', 'Rust', 'Rust for all who begin', 'Rust says no', 'Rust for all who begin says no'],
  ['behind a blank', 'One two three ', 'One two three  x', 'One two three  y', 'One two three  x y'],
  ['a word that both have begun', 'Plans', 'Plans to be', 'Plans to ben', 'Plans to ben'],
  ['behind a word that goes', 'Old title', 'Old new title', 'title', 'new title'],
  ['another word', 'Rust', 'Rust for all who begin', 'Cooking', 'Cooking for all who begin'],
  ['something else', 'Plans of ours', 'Plans of ours again', 'Cooking is fun', 'Cooking is fun'],
  ['beside a word taken back', 'Plans th', 'Plans th for all of us', 'Plans of ours', 'Plans of ours for all of us'],
  ['before the next word', 'Plans', 'Plans for all ', 'Plans by us', 'Plans by us for all '],
  ['in front of one word', 'Plans', 'NewPlans', 'OurPlans', 'New Our Plans'],
  ['behind a saved blank', 'Plans ', 'Plans  for ', 'Plans by us', 'Plans  for by us '],
])('what two people type into one line stays: %s', (_, base, live, file, merged) => {
  expect(mergeWords({ base, live, file }, 'file', 'mixed')).toBe(merged);
});

// Here a short word is no beginning of a longer one: 1 and 15 both stay, where `mixed` would take
// the 1 for a half-typed 15.
test.each([
  ['Sales rose.', 'They fell in June.', 'They were flat in May.'],
  ['Agenda:', 'better tools for the office', 'more money for the team'],
  ['Total', '1', '15'],
  ['Note:', 'We', 'We need'],
])('sentences that two people write at the same time are no mix of both: %s', (base, first, second) => {
  // The sides are swapped together with the favoured one, so both calls must give the same text
  // wherever the two versions meet.
  const [one, other] = [`${base} ${first}`, `${base} ${second}`];
  const merged = `${base} ${first} ${second}`;
  expect(mergeWords({ base, live: one, file: other }, 'file', 'apart')).toBe(merged);
  expect(mergeWords({ base, live: other, file: one }, 'live', 'apart')).toBe(merged);
});

// The additions share their first three words, for all of, which makes them one text even when
// `apart`. Then `an` is only the beginning of `and` and goes.
test('what one of two people has surely read of the other one stands once', () => {
  const [live, file] = ['Plans for all of us and more', 'Plans for all of us an'];
  expect(mergeWords({ base: 'Plans', live, file }, 'file', 'apart')).toBe(live);
  expect(mergeWords({ base: 'Plans', live: file, file: live }, 'live', 'apart')).toBe(live);
});

test('no new word is lost where two people add one each to a sentence', () => {
  const words = ['a', 'b', 'c', 'd'];
  const place = nat(words.length);
  assert(
    property(place, place, constantFrom('live', 'file'), (ours, theirs, favoured) => {
      // `toSpliced` copies, so both sides start from the same four words, and places 0 to 4
      // include both ends. Neither x nor y begins the other, so neither may be dropped as half
      // typed.
      const [live, file] = [words.toSpliced(ours, 0, 'x'), words.toSpliced(theirs, 0, 'y')].map((all) => all.join(' '));
      const merged = mergeWords({ base: words.join(' '), live: live!, file: file! }, favoured, 'mixed');
      expect(merged.match(/\w/g)?.toSorted()).toEqual([...words, 'x', 'y']);
    }),
  );
});

test('what both sides wrote alike stands there once', () => {
  const words = ['a', 'b', 'c', 'd', 'e', 'f'];
  assert(
    property(subarray(words), subarray(words), subarray(words), (base, ours, theirs) => {
      // Each side keeps all of the base and only adds to it, so no removal can take a word away.
      const [live, file] = [ours, theirs].map((own) =>
        words.filter((word) => own.includes(word) || base.includes(word)),
      );
      const merged = words.filter((word) => live!.includes(word) || file!.includes(word));
      const lines = (all: readonly string[]) => ['Title', ...all].join('\n\n');
      const versions = { base: lines(base), live: lines(live!), file: lines(file!) };
      expect(
        mergeWords(versions, 'live')
          .match(/\b\w\b/g)
          ?.toSorted() ?? [],
      ).toEqual(merged);
    }),
  );
});

// Two picks of at least 5 out of 7 letters share at least 3. That is enough for `joinedWords` to
// keep them in one line, which is why no line break may appear; with 4 letters each, a single
// shared one would part them.
test('in whatever order two sides have their words, each stands there once', () => {
  const side = shuffledSubarray(['a', 'b', 'c', 'd', 'e', 'f', 'g'], { minLength: 5 });
  assert(
    property(side, side, (live, file) => {
      const joined = joinedWords(live.join(' '), file.join(' '));
      expect(joined.match(/\w/g)?.toSorted() ?? []).toEqual([...new Set([...live, ...file])].toSorted());
      expect(joined).not.toMatch(/ {2}|\n/);
    }),
    { numRuns: Number(process.env.WORD_RUNS ?? 100) },
  );
});

// Spreading so long a run into `push` could exceed the engine's limit on arguments. The merge
// therefore collects runs as arrays and flattens them at the end.
test('a program may write more words in one line than a call takes arguments', () => {
  const file = `One${' a'.repeat(70_000)}`;
  expect(mergeWords({ base: 'One', live: 'Zero One', file }, 'file')).toBe(`Zero ${file}`);
});
