import { assert, array, constantFrom, property, shuffledSubarray, subarray } from 'fast-check';
import { expect, test } from 'vitest';
import { joinedWords, mergeWords } from './merge-words.ts';

test.each([
  [
    'changes in different places',
    'One tpyo.\n\nTwo.',
    'One tpyo.\n\nTwo. More.',
    'One typo.\n\nTwo.',
    'One typo.\n\nTwo. More.',
  ],
  ['different words in one place', 'One', 'One two', 'One three', 'One three two'],
  ['the same word on both sides', 'One', 'One two', 'One two', 'One two'],
  ['a paragraph each', 'One', 'Zero\n\nOne', 'One\n\nTwo', 'Zero\n\nOne\n\nTwo'],
  ['looks that go together', 'a word', 'a **word**', 'a *word*', 'a ***word***'],
  ['a removed word beside a new one', 'one two three', 'one three', 'one two three four', 'one three four'],
  ['a word typed behind one that goes', 'Old title', 'Old new title', 'title', 'new title'],
  ['a word that a side writes anew, beside one that the other removed', 'x1 the', 'typed x1', 'x2 the', 'typed x2'],
  ['both removed all', 'One', '', 'Two', 'Two'],
])('%s', (_, base, live, file, merged) => {
  expect(mergeWords({ base, live, file }, 'live')).toBe(merged);
});

test.each([
  ['One two.', 'One three.', 'One three two.'],
  ['One\n\nTwo', 'One\n\nOne and a half\n\nTwo', 'One\n\nOne and a half\n\nTwo'],
  ['One two three', 'One three', 'One two three'],
  ['', 'One', 'One'],
  ['two three', 'one two', 'one two three'],
  ['a b', 'b n a', 'a b n'],
  ['one\n\ntwo', 'two\n\nnew one', 'one\n\ntwo\n\nnew'],
])('texts without a common past give all words of both: %j and %j', (live, file, joined) => {
  expect(joinedWords(live, file)).toBe(joined);
});

test('where both gave one word another look, one side is favoured', () => {
  const sides = { base: 'a word', live: 'a [word](https://a.test)', file: 'a [word](https://b.test)' };
  expect(mergeWords(sides, 'live')).toBe(sides.live);
  expect(mergeWords(sides, 'file')).toBe(sides.file);
});

test('no new word of either side is lost', () => {
  const texts = array(constantFrom('a', 'b', 'c', '\n\n'), { maxLength: 6 });
  const edited = (words: readonly string[], marks: readonly string[]) =>
    words.flatMap((word, index) => (marks[index] ? [word, marks[index]] : [word])).join(' ');
  const marks = (side: string) => array(constantFrom('', `${side}1`, `${side}2`), { maxLength: 6 });
  assert(
    property(texts, marks('x'), marks('y'), (words, ours, theirs) => {
      const [live, file] = [edited(words, ours), edited(words, theirs)];
      const merged = mergeWords({ base: words.join(' '), live, file }, 'live');
      for (const word of `${live} ${file}`.match(/[xy]\d/g) ?? []) expect(merged).toContain(word);
    }),
  );
});

test('what both sides wrote alike stands there once', () => {
  const words = ['a', 'b', 'c', 'd', 'e', 'f'];
  assert(
    property(subarray(words), subarray(words), subarray(words), (base, ours, theirs) => {
      const [live, file] = [ours, theirs].map((own) =>
        words.filter((word) => own.includes(word) || base.includes(word)),
      );
      const merged = words.filter((word) => live!.includes(word) || file!.includes(word));
      const sides = { base: base.join(' '), live: live!.join(' '), file: file!.join(' ') };
      expect(mergeWords(sides, 'live').match(/\w/g)?.toSorted() ?? []).toEqual(merged);
      expect(joinedWords(sides.live, sides.file).match(/\w/g)?.toSorted() ?? []).toEqual(merged);
    }),
  );
});

test('in whatever order two sides have their words, each stands there once', () => {
  const side = shuffledSubarray(['a', 'b', 'c', 'd', 'e', 'f', 'g']);
  assert(
    property(side, side, constantFrom(' ', '\n\n'), (live, file, between) => {
      const joined = joinedWords(live.join(' '), file.join(between));
      expect(joined.match(/\w/g)?.toSorted() ?? []).toEqual([...new Set([...live, ...file])].toSorted());
      expect(joined).not.toMatch(/ {2}|\n{3}/);
    }),
    { numRuns: Number(process.env.WORD_RUNS ?? 100) },
  );
});
