/*
 * Runs the typing follow-up against an opened presentation: the follower is asked for before the
 * words change, the shared text is edited directly, and then the follower is called with the
 * context. The tests look at the steps and the Markdown that result, for a new paragraph and for
 * one that is deleted and put back.
 */
import { resolveSlide } from '@velmora/core/scene/resolve-slide';
import { expect, test } from 'vitest';
import { elementRegistry } from '../../../shared/document/element-registry.ts';
import { openPresentation } from '../edits-fixture.ts';
import { followParagraphCues } from './paragraph-cues.ts';

const note = { id: 'note', type: 'text', frame: { x: 100, y: 100, width: 600, height: 200 } };
const steps = [{ id: 'one', cues: { a: { time: 0, type: 'paragraph', object: 'note', paragraph: 'first' } } }];

test('a paragraph that is typed gets its cue right after', () => {
  const { handles, context, read, slide } = openPresentation(
    { one: { objects: [note, { ...note, id: 'still' }], steps } },
    { one: { note: 'One <!-- id: first -->' } },
  );
  const shown = resolveSlide(read(), slide('one'), context.theme).slide;
  // No cue names this copy of the note, so there is nothing to follow.
  expect(followParagraphCues(handles, 'still', shown)).toBeUndefined();
  const registry = elementRegistry(handles.doc, 'one');
  const text = registry.words(registry.own('note')!);

  // Must come before the insertion, because the follower remembers the words as they are at this
  // moment.
  const followWord = followParagraphCues(handles, 'note', shown)!;
  // The paragraph ids stay the same, so the follower returns without adding a step.
  text.insert(text.length, ' word');
  followWord(context);
  expect(slide('one').steps).toHaveLength(1);

  const followParagraph = followParagraphCues(handles, 'note', shown)!;
  text.insert(text.length, '\n', { block: 'paragraph' });
  text.insert(text.length, 'Two', { block: null });
  followParagraph(context);
  expect(slide('one').steps!.map(({ cues }) => cues?.length)).toEqual([1, 1]);
  expect(slide('one').text.note).toMatch(/^One word <!-- id: first -->\n\nTwo <!-- id: paragraph-\w+ -->$/);
});

test('a paragraph that comes back comes in as before', () => {
  const second = { time: 0, type: 'paragraph', object: 'note', paragraph: 'second' };
  const { handles, context, read, slide } = openPresentation(
    { one: { objects: [note], steps: [{ id: 'other', cues: { b: second } }, ...steps] } },
    { one: { note: 'One <!-- id: first -->\n\nTwo <!-- id: second -->\n\nThree' } },
  );
  const registry = elementRegistry(handles.doc, 'one');
  const text = registry.words(registry.own('note')!);
  const edit = (change: () => void): void => {
    const shown = resolveSlide(read(), slide('one'), context.theme).slide;
    const follow = followParagraphCues(handles, 'note', shown)!;
    change();
    follow(context);
  };
  const cuesOfSteps = () => slide('one').steps!.map(({ cues }) => cues);
  const before = cuesOfSteps();
  // Each paragraph begins with its own line break, so this skips the 4 characters of the first and
  // deletes the 4 of the second.
  edit(() => text.delete('\nOne'.length, '\nTwo'.length));
  expect(slide('one').steps).toHaveLength(1);
  edit(() => {
    text.insert(text.length, '\n', { block: 'paragraph', id: 'second' });
    text.insert(text.length, 'Two', { block: null, id: null });
  });
  expect(slide('one').text.note).toBe('One <!-- id: first -->\n\nThree\n\nTwo <!-- id: second -->');
  // The step comes back in first place, although its paragraph is now last in the text. Only cues
  // are compared, since the step that returns gets a newly minted id.
  expect(cuesOfSteps()).toEqual(before);
});
