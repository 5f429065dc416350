/*
 * Checks which clicks, dropped cues and rewritten words paragraphCueChanges derives from an edit.
 * The cases share one fixture, in which step one cues paragraph a and step two cues paragraph b,
 * and they differ mostly in the words after the edit.
 */
import { expect, test } from 'vitest';
import { paragraphIdComment } from '../words/rich-text/paragraph-ids.ts';
import { motionTextParagraphs } from '../words/rich-text/numbered-paragraphs.ts';
import { paragraphCueChanges } from './paragraph-cues.ts';

/**
 * The comment in the words carries the id, so the paragraph can be recognised after an edit.
 */
const named = (id: string) => `Words of ${id} ${paragraphIdComment(id)}`;
const text = (...paragraphs: string[]) => paragraphs.join('\n\n');
const cue = (paragraph: string) =>
  ({ id: `cue-${paragraph}`, time: 0, cue: { type: 'paragraph', object: 'text', paragraph } }) as const;
const steps = [
  { id: 'one', cues: [cue('a')] },
  { id: 'two', cues: [cue('b')] },
];
const before = text(named('a'), named('b'));
/**
 * The form in which a click names a neighbour's cue: the cue with its step, but without the
 * paragraph.
 */
const cued = (paragraph: string, stepId: string) => ({ stepId, cueId: `cue-${paragraph}`, time: 0 });

test('a new paragraph comes beside its neighbours, and gets an id', () => {
  const changes = paragraphCueChanges(steps, 'text', { before, after: text(named('a'), 'New', named('b')) })!;
  // The id is minted during the call, so it can only be read back from the returned words.
  const [, added] = motionTextParagraphs(changes.words!);
  expect(changes.clicks).toEqual([
    { kind: 'beside', above: cued('a', 'one'), below: cued('b', 'two'), paragraphs: [added!.id] },
  ]);
});

test('above the first paragraph there is only the one below', () => {
  const { clicks } = paragraphCueChanges(steps, 'text', { before, after: text('New', named('a'), named('b')) })!;
  expect(clicks).toEqual([{ kind: 'beside', below: cued('a', 'one'), paragraphs: [expect.any(String)] }]);
});

test('the cue of a paragraph that is gone goes', () => {
  const changes = paragraphCueChanges(steps, 'text', { before, after: named('a') })!;
  expect([...changes.gone]).toEqual([['two', ['cue-b']]]);
  expect(changes).not.toHaveProperty('words');
});

// With delivered set, One is there from the start and needs no click. Two is new, and with no cue
// to stand beside it goes last.
test('a text without cues is left alone, unless it comes in by paragraph', () => {
  const edit = { before: 'One', after: text('One', 'Two') };
  expect(paragraphCueChanges([], 'text', edit)).toBeNull();
  expect(paragraphCueChanges([], 'text', { ...edit, delivered: true })!.clicks).toEqual([
    { kind: 'last', paragraphs: [expect.any(String)] },
  ]);
});

// One had no id before, so x is unknown, but its text matches an old paragraph without an id.
test('a paragraph that only gets an id isn’t new', () => {
  const edit = {
    before: text('One', 'Two', named('b')),
    after: text(`One ${paragraphIdComment('x')}`, 'Two', named('b')),
  };
  expect(paragraphCueChanges(steps, 'text', edit)).toMatchObject({ clicks: [] });
});
