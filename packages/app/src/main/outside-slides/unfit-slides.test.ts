/*
 * Checks which slides can't take both sides' changes and are therefore taken whole from the file.
 * The search looks at a plan that is never committed; its result then goes into a second plan,
 * which is. Each row names the objects here, those in the file, the slides expected and, if it
 * differs, the title typed here.
 */
import { theme } from '@velmora/core/scene/made-slides';
import { expect, test } from 'vitest';
import { openPresentation } from '../edits/edits-fixture.ts';
import { planExternalMerge } from '../outside-changes/merge-document.ts';
import { unfitSlides } from './unfit-slides.ts';

const frame = { x: 0, y: 0, width: 100, height: 50 };
const inGroup = { id: 'inside', type: 'shape', frame, parent: 'group' };
const { parent: _parent, ...outside } = inGroup;
const others = [
  { id: 'group', type: 'group' },
  { id: 'other', type: 'shape', frame, parent: 'group' },
];
const added = { id: 'added', type: 'shape', frame };

// The first row joins a new mask with a lost parent, leaving a mask outside any group. The next
// two add an object or words that would be lost if the slide came whole from the file, so none is
// expected.
test.each<[string, object[], object[], string[], string?]>([
  ['a mask here that lost its group there', [{ ...inGroup, 'use-as-mask': true }], [outside], ['one']],
  ['the same beside a new object', [{ ...inGroup, 'use-as-mask': true }, added], [outside], []],
  ['the same beside new words', [{ ...inGroup, 'use-as-mask': true }], [outside], [], 'Words and more'],
  ['changes that go together', [{ ...inGroup, opacity: 0.5 }], [outside], []],
])('%s', (_, ours, theirs, unfit, typed = 'Words') => {
  const open = (objects: readonly object[], title = 'Words') =>
    openPresentation({ one: { objects: [...others, ...objects] } }, { one: { title } });
  const { handles, read, slide } = open(ours, typed);
  const sides = { base: open([inGroup]).read(), live: read(), file: open(theirs).read() };
  const found = unfitSlides(sides, planExternalMerge(handles, sides.base, sides.file, { theme }), { theme });
  expect([...found]).toEqual(unfit);

  planExternalMerge(handles, sides.base, sides.file, { theme, whole: found }).commit();
  expect(slide('one').text.title).toBe(typed);
  // Otherwise the slide must differ from the file's, as changes made here are still in it.
  if (found.size > 0) expect(slide('one')).toEqual(sides.file.slides[0]);
  else expect(slide('one')).not.toEqual(sides.file.slides[0]);
});
