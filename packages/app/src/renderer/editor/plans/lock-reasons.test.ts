/*
 * Checks the sentence given for locked objects: none, their names, the selected object or the
 * group above them, depending on what is asked about and what is selected.
 */
import { expect, test } from 'vitest';
import { slideHierarchy } from '../../../shared/plans/slide-hierarchy.ts';
import { lockedObjectsReason } from './lock-reasons.ts';
import { madeSlide } from './made-slide.ts';

const box = (id: string, more: object = {}) => ({ id, type: 'shape', shapeType: 'rectangle', frame: {}, ...more });
/**
 * `member` carries no lock of its own; only its group does, so its reason has to come from the
 * hierarchy.
 */
const slide = madeSlide([
  box('open'),
  box('one', { locked: true }),
  box('two', { locked: true }),
  { id: 'group', type: 'group', locked: true },
  box('member', { parent: 'group' }),
]);

test.each<[string, string[], string[], string | undefined]>([
  ['nothing that can be changed', ['open'], [], undefined],
  [
    'objects elsewhere by their names',
    ['open', 'one', 'two'],
    ['open'],
    '“one” and “two” are locked. Unlock them in Layers.',
  ],
  ['the selection where it is unlocked', ['one'], ['one'], 'This object is locked. Unlock it on the Arrange tab.'],
  [
    'a group for its members',
    ['member'],
    [],
    'The group “group” is locked. Unlock it in Layers or on its Arrange tab.',
  ],
])('the reason names %s', (_name, asked, selected, reason) => {
  const hierarchy = slideHierarchy(slide);
  const objects = (ids: readonly string[]) => ids.map((id) => hierarchy.get(id)!);
  // Ids serve as names, so the expected sentences quote them. With no kept words, only locks can
  // decide the reason.
  const locks = { hierarchy, keptWordsIds: new Set<string>(), nameOf: ({ id }: { readonly id: string }) => id };
  expect(lockedObjectsReason(locks, objects(asked), objects(selected))).toBe(reason);
});
