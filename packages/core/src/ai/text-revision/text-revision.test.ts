import { expect, test } from 'vitest';
import { frame, resolved } from '../../scene/made-slides.ts';
import { replaceMarkdownText } from '../../words/rich-text/text-ranges.ts';
import { revisionReplacements } from './map-answer.ts';
import { minimalReplacements } from './minimal-changes.ts';
import { revisableTexts, revisedPart, type RevisionTarget } from './revisable-texts.ts';
import { RevisionPrompt } from './revision-prompt.ts';
import { wordRange } from './word-range.ts';

const note = { id: 'note', type: 'text', frame };
const textsOf = (words: string, target?: RevisionTarget) =>
  revisableTexts(resolved({ objects: [note] }, { note: words }).slide, target);

/** What becomes of a text when a model answers with these paragraphs. */
function revised(before: string, ...answer: string[]) {
  // Only the first text is taken, so `before` needs a letter outside code; without one the list is
  // empty.
  const [text] = textsOf(before);
  const { replacements, refused } = revisionReplacements(text!, answer);
  return { after: replacements.length > 0 ? replaceMarkdownText(before, 'rich-text', replacements) : before, refused };
}

test('what belongs to the slide and says something is revised, in reading order', () => {
  // The figure has no letter, the code object holds nothing but code, and `held` inherits the lock
  // of its group. None of the three may turn up.
  const objects = [
    { ...note, id: 'low', frame: { ...frame, y: 800 } },
    { ...note, id: 'figure', frame: { ...frame, y: 900 } },
    { ...note, id: 'code' },
    { id: 'group', type: 'group', locked: true },
    { ...note, id: 'held', parent: 'group' },
  ];
  const words = { title: 'Hello', low: 'World', figure: '42 %', code: '```\nlet a\n```', held: 'Locked' };
  const { slide } = resolved({ objects }, words);
  expect(revisableTexts({ ...slide, notes: 'Say hello' }).map(({ objectId }) => objectId)).toEqual([
    'title',
    'low',
    null,
  ]);
  expect(revisableTexts({ ...slide, notes: 'Say hello' }, { objectId: null })).toHaveLength(1);
  expect(revisableTexts(resolved({}).slide)).toEqual([]); // the layout's own title
});

test('selected words are revised as whole words, while they are still there', () => {
  // Offsets 6 to 8 cover "ld" in the plain text "Some old words" and grow to the whole word at 5
  // to 8.
  const words = { markdown: 'Some **old** words', ranges: [{ block: 0, start: 6, end: 8 }] };
  const target = { objectId: 'note', words };
  // Other marks around the same words leave the offsets valid, so this isn't refused.
  expect(textsOf('Some *old* words', target)[0]!.blocks.map(revisedPart)).toEqual(['old']);
  expect(() => textsOf('Some new words', target)).toThrow('The presentation changed. Try again.');
  expect(wordRange('a  b', { start: 1, end: 3 })).toBeUndefined();
});

test.each<[string, string, string, refused?: boolean]>([
  ['On {{date}} we mets in Berlin', 'On \ufffc we met in Berlin', 'On {{date}} we met in Berlin'],
  ['On {{date}} we met', 'We met on \ufffc', 'On {{date}} we met', true],
  ['Seen on {{date}} today', 'Seen on today \ufffc', 'Seen on {{date}} today', true],
  ['On {{date}} we met', 'On Monday we met', 'On {{date}} we met', true],
  ['{{date}} is here', 'Now \ufffc is here', '{{date}} is here', true],
  ['A **bold** wrod', 'A **bold** word', 'A **bold** word'],
  ['one\\\ntwo', 'One\nTwo', 'One\\\nTwo'],
  ['one\\\ntwo', 'one two', 'one\\\ntwo'],
  ['one two', 'one\n two', 'one two'],
  ['It costs 5', 'It costs *5*', 'It costs \\*5\\*'],
])('%j answered with %j', (before, answer, after, refused = false) => {
  // Blocks hold plain text, so the answer goes in without marks. The bold survives because only
  // "wrod" is replaced.
  const text = answer === 'A **bold** word' ? 'A bold word' : answer;
  expect(revised(before, text)).toEqual({ after, refused: refused ? [0] : [] });
});

test('only the words that differ are replaced', () => {
  // The segment begins at 10 in its block; taking 10 off again gives places within `old`.
  const changes = (old: string, next: string) =>
    minimalReplacements(2, 10, old, next).map(({ start, end, value }) => [start - 10, end - 10, value]);
  expect(changes('It is a long way', 'It is a short way')).toEqual([[8, 12, 'short']]);
  // A full stop that is only inserted has no range of its own, so the token before it is replaced
  // along with it.
  expect(changes('the end', 'the end.')).toEqual([[4, 7, 'end.']]);
  // Both brackets hang on "a": "(a" and "a)" cover the same range and are merged into one
  // replacement.
  expect(changes('a', '(a)')).toEqual([[0, 1, '(a)']]);
  expect(changes('', 'new')).toEqual([]);
  expect(changes('我喜欢猫', '我喜欢狗')).toEqual([[3, 4, '狗']]);
});

test('a model is asked for as many paragraphs as it gets', () => {
  const input = {
    kind: 'translate',
    language: 'de',
    paragraphs: ['On \ufffc'],
    cut: { start: false, end: true },
  } as const;
  const prompt = RevisionPrompt.describe(input);
  expect(prompt).toContain('into German.');
  expect(prompt).toContain('exactly 1 string,');
  // The paragraphs are the last line of the prompt, as JSON.
  const sent = JSON.parse(prompt.split('\n').at(-1)!) as string[];
  expect(sent[0]).not.toContain('\ufffc');
  const answer = (paragraphs: unknown) => `Here:\n\`\`\`json\n${JSON.stringify({ paragraphs })}\n\`\`\``;
  expect(RevisionPrompt.read(answer(sent), input)).toEqual(input.paragraphs);
  // Too few, too many, not a string, not a list.
  for (const wrong of [[], ['a', 'b'], [1], 'a']) expect(RevisionPrompt.read(answer(wrong), input)).toBeUndefined();
  expect(RevisionPrompt.read('I can’t', input)).toBeUndefined();
});
