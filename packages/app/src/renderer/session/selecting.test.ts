/*
 * Checks the bookkeeping behind selecting and duplicating against small hand-made data, without a
 * host or a window. The list and layout tests pass a complete state into a function and compare
 * what comes back, so their cases stand alone. The tests of steps and of copies each drive one
 * object through a sequence of calls, where every expectation rests on the calls before it: moving
 * or removing a line there changes what the later ones see.
 */
import { expect, test } from 'vitest';
import type { OperationRecord } from '@velmora/core/edits/operations';
import type { ResolvedSlide } from '@velmora/core/scene/resolution-types';
import { navigateTheme, type ThemeNavigation } from './theme-navigation.ts';
import { DuplicateOffsets } from './duplicate-offsets.ts';
import { createEditScopeStore, type StepNavigation } from './edit-scope.ts';
import { type ListAction, reduceListSelection } from './list-selection.ts';

const order = ['1', '2', '3', '4', '5', '6'];

// A range replaces the unbroken run around the cursor and keeps rows apart from it: from 2 with 6
// also selected, a range to 3 gives 2 3 6. A step that meets another selected row takes the cursor
// to the far end of the joined run, hence 5 after stepping to 4.
test.each<readonly [selected: string, cursor: string, action: ListAction, after: string, cursor: string]>([
  ['2', '2', { type: 'toggle', id: '2' }, '2', '2'],
  ['2 4', '4', { type: 'toggle', id: '4' }, '2', '2'],
  ['2', '2', { type: 'range', id: '5' }, '2 3 4 5', '5'],
  ['2 3 4 5', '5', { type: 'range', id: '3' }, '2 3', '3'],
  ['2 6', '2', { type: 'range', id: '3' }, '2 3 6', '3'],
  ['2', '2', { type: 'step', id: '4' }, '2 3 4', '4'],
  ['2 5', '2', { type: 'step', id: '4' }, '2 3 4 5', '5'],
  ['2 3 4', '4', { type: 'step', id: '2' }, '2', '2'],
  ['2', 'gone', { type: 'all' }, '1 2 3 4 5 6', '1'],
])('rows %s from %s with %o are %s', (selected, cursor, action, after, last) => {
  const next = reduceListSelection(order, { selected: new Set(selected.split(' ')), cursor }, action);
  // Sorting leaves the set's insertion order out of the comparison; as text it fits only ids of
  // one digit.
  expect([[...next.selected].sort().join(' '), next.cursor]).toEqual([after, last]);
});

test('keys walk from the slide through its start to its steps, and back', () => {
  const store = createEditScopeStore();
  const slide = { id: 'one', steps: [{ id: 'a' }, { id: 'b' }, { id: 'c' }] };
  // Gives false when the store refuses the action, otherwise the scope and the selected steps run
  // together, such as 'ab'.
  const after = (action: StepNavigation) => {
    const isChosen = store.choose(slide, action);
    const { scope, steps } = store.getState().editing;
    return isChosen && [scope.kind === 'step' ? scope.stepId : scope.kind, steps.join('')];
  };
  expect(after({ type: 'walk', toward: 'up' })).toEqual(['start', '']);
  expect(after({ type: 'walk', toward: 'up' })).toBe(false);
  expect(after({ type: 'walk', toward: 'down' })).toEqual(['a', 'a']);
  expect(after({ type: 'step', toward: 'down' })).toEqual(['b', 'ab']);
  expect(after({ type: 'edge', toward: 'last' })).toEqual(['c', 'abc']);
  store.leaveSteps(slide, ['b', 'c']);
  expect(store.getState().editing).toMatchObject({ scope: { stepId: 'a' }, steps: ['a'] });
  // The slide still lists the step that is left, so its neighbour b can be found from a's place.
  store.leaveSteps(slide, ['a']);
  expect(store.getState().editing).toMatchObject({ scope: { stepId: 'b' } });
  expect(after({ type: 'leave' })).toEqual(['base', '']);

  store.showScope('one', { kind: 'base' }, 'a'); // an effect was added to the slide itself
  store.leaveSteps(slide, ['a']);
  expect(store.getState().editing).toMatchObject({ scope: { kind: 'base' }, timing: 'b' });
});

test('layouts are walked from the master, and one that was deleted leaves its place to the next', () => {
  const order = ['title', 'plain', 'quote'];
  // A null key stands for the master. A shorter `layouts` plays a deletion, while `order` still
  // remembers where the missing layout stood.
  const go = (key: string | null, action: ThemeNavigation, layouts: readonly string[] = order) => {
    const target = key === null ? ({ kind: 'master' } as const) : ({ kind: 'layout', key } as const);
    const editing = { view: { target }, layouts: key === null ? [] : [key], order };
    const step = navigateTheme(editing, { themeKey: 'basic', layouts }, 'basic', action);
    const shown = step?.editing.view.target;
    return step && [shown?.kind === 'layout' ? shown.key : null, step.editing.layouts, step.view !== null];
  };
  expect(go('title', { type: 'walk', toward: 'up' })).toEqual([null, [], true]);
  expect(go(null, { type: 'walk', toward: 'up' })).toBe(null);
  expect(go(null, { type: 'step', toward: 'down' })).toEqual(['title', ['title'], true]);
  expect(go('title', { type: 'select', key: 'title' })).toBe(null);
  // The shown layout stays the same, so the selection grows without a new view.
  expect(go('title', { type: 'all' })).toEqual(['title', order, false]);
  expect(go('plain', { type: 'walk', toward: 'up' }, ['title', 'quote'])).toEqual(['title', ['title'], true]);
});

const box = (id: string, x: number, more = {}) => ({
  id,
  type: 'shape',
  frame: { x, y: 0, width: 10, height: 10 },
  ...more,
});
const slideOf = (...objects: object[]) => ({ id: 'one', objects }) as unknown as ResolvedSlide;

test('copies go on as far apart as the first was moved', () => {
  const offsets = new DuplicateOffsets();
  const first = offsets.plan(slideOf(box('a', 0)), ['a'])!;
  expect(first.offset).toEqual({ x: 20, y: 20 });
  offsets.finish(first, ['b']);
  const slide = slideOf(box('a', 0), box('b', 20));
  const move = (frame: object) =>
    ({ type: 'transformObjects', slideId: 'one', transforms: [{ objectId: 'b', frame }] }) as OperationRecord;
  offsets.observeOperation(move({ ...box('b', 40).frame }), slide);
  const second = offsets.plan(slideOf(box('a', 0), box('b', 40)), ['b'])!;
  // The distance counts from the source at 0 to the moved copy at 40, not from where the copy
  // first lay at 20.
  expect(second.offset).toEqual({ x: 40, y: 0 });
  const narrow = { width: 80, height: 80 };
  // Another 40 would put the copy at 80, outside a slide 80 wide, so the usual offset returns.
  expect(offsets.plan(slideOf(box('a', 0), box('b', 40)), ['b'], narrow)?.offset).toEqual({ x: 20, y: 20 });

  offsets.finish(second, ['c']);
  offsets.observeOperation(
    { ...move({}), transforms: [{ objectId: 'c', frame: { x: 90, y: 0, width: 99 } }] } as OperationRecord,
    slideOf(box('c', 80)),
  );
  // The width went from 10 to 99, so this counts as no move, and the earlier distance of 40 is
  // dropped too.
  expect(offsets.plan(slideOf(box('c', 90)), ['c'])?.offset).toEqual({ x: 20, y: 20 });
  expect(offsets.plan(slideOf(box('d', 0, { locked: true })), ['d'])).toBe(null);
});
