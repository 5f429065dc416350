/*
 * Arranging commands are tested here by what they do to a small slide: lining up, spacing,
 * matching sizes, filling the slide, restacking and hiding. Where positions matter, a command
 * becomes a plan, the plan an operation, and the operation is carried out on the slide, so that
 * the bounds of the outcome are compared. Elsewhere the plan, the order or the operation is
 * compared directly. A result of null means that there is nothing to do, which differs from a
 * refusal with its reason.
 */
import { describe, expect, it } from 'vitest';
import { objectBounds } from '../../../shared/plans/object-bounds.ts';
import { arrangeOperation, arrangePlan, type ArrangedSlide, fitToSlidePlan } from '../../../shared/plans/arrange.ts';
import { drawnAfter, madeSlide } from './made-slide.ts';
import { stackingOrder, type StackingDirection } from '../../../shared/plans/stacking.ts';
import { revealInNextStep, toggleHiddenOperation } from './visibility.ts';

const size = { width: 1000, height: 500 };
const generating: ReadonlySet<string> = new Set();
/**
 * The changes are spread last, so a test can turn, lock, hide or nest a box without spelling out
 * the rest. The height of 50 is part of the sums below.
 */
const box = (id: string, x: number, y: number, width = 100, changes: object = {}) => ({
  id,
  type: 'shape',
  shapeType: 'rectangle',
  frame: { x, y, width, height: 50 },
  ...changes,
});

/**
 * Selects whatever is on the slide, group members included, and gives the bounds after the command
 * by object id. Null comes straight from the plan, before any operation is made.
 */
function arranged(command: Parameters<typeof arrangePlan>[0], objects: readonly object[], primaryId?: string) {
  const slide = madeSlide(objects);
  const ids = slide.objects.map(({ id }) => id);
  const plan = arrangePlan(command, { objects: slide.objects, size, primaryId: primaryId ?? null, generating }, ids);
  if (!plan) return null;
  const after = drawnAfter(slide, arrangeOperation(slide, plan));
  return new Map(after.objects.map((object) => [object.id, objectBounds(object)!]));
}

describe('aligning', () => {
  it('lines turned objects up by what is seen, and one alone with the slide', () => {
    // The frame of b says nothing direct about its seen left edge once it is turned, hence the
    // comparison of bounds, and with a tolerance.
    const after = arranged('align-left', [
      box('a', 100, 0),
      box('b', 300, 0, 100, { rotation: 90, anchorPoint: { x: 0, y: 0 } }),
    ])!;
    expect(after.get('b')!.x).toBeCloseTo(after.get('a')!.x, 4);
    // On a slide 500 high, a box of 50 is in the middle at (500 − 50) / 2 = 225. The box in the
    // next check touches the left edge already, so no plan is made.
    expect(arranged('align-middle', [box('a', 100, 0)])!.get('a')!.y).toBe(225);
    expect(arranged('align-left', [box('a', 0, 0)])).toBeNull();
  });

  it('leaves locked objects out of account', () => {
    const slide: ArrangedSlide = {
      objects: madeSlide([box('a', 100, 0), box('b', 300, 0), box('c', 0, 0, 9, { locked: true })]).objects,
      size,
      generating,
    };
    // If c counted, its left edge at 0 would draw the others there. Without it the leftmost is a
    // at 100, which needs no transform of its own; c is reported as skipped.
    const plan = arrangePlan('align-left', slide, ['a', 'b', 'c'])!;
    expect(plan).toMatchObject({ transforms: [{ objectId: 'b', frame: { x: 100 } }], skipped: ['c'] });
  });

  it('spaces objects evenly between the outermost', () => {
    // From 0 to 500 the boxes take 100 + 50 + 100, which leaves two gaps of 125, so b starts at
    // 100 + 125 = 225. With two objects there is none between the outermost to move.
    const after = arranged('distribute-horizontally', [box('a', 0, 0), box('b', 110, 0, 50), box('c', 400, 0)])!;
    expect([...after.values()].map(({ x }) => x)).toEqual([0, 225, 400]);
    expect(arranged('distribute-horizontally', [box('a', 0, 0), box('b', 110, 0)])).toBeNull();
  });

  it('gives the others the size of the primary object, which grouped and turned ones take proportionally', () => {
    // Turned by 30 degrees, a is seen about 100 · 0.866 + 50 · 0.5 = 111.6 wide, not 100. The
    // group has to be scaled by what is seen to come out at 200.
    const group = [{ id: 'g', type: 'group' }, box('a', 0, 0, 100, { parent: 'g', rotation: 30 })];
    const after = arranged('match-width', [box('b', 500, 0, 200), ...group], 'b')!;
    expect(after.get('g')!.width).toBeCloseTo(200, 3);
    expect(after.get('b')!.width).toBe(200);
  });
});

it('lets go of the words of a text that is to be as high as another object', () => {
  const text = { id: 'a', type: 'text', autoSize: 'both', frame: { x: 0, y: 0, width: 80, height: 20 } };
  const slide = madeSlide([text, box('b', 300, 0)]);
  const plan = arrangePlan('match-height', { objects: slide.objects, size, primaryId: 'b', generating }, ['a', 'b'])!;
  // The order of the two operations is part of the expectation: the text first stops fitting its
  // height to its words, then takes the 50 of b. Its width is still left to the words.
  expect(arrangeOperation(slide, plan)).toMatchObject({
    operations: [
      { changes: expect.arrayContaining([{ property: 'autoSize', value: 'width' }]) },
      { transforms: [{ frame: { height: 50 } }] },
    ],
  });
});

it('fills the slide, or says why not', () => {
  // The second argument names the objects whose picture is being made, so the same empty image can
  // be tried with and without that.
  const plan = (object: object, made = generating) =>
    fitToSlidePlan({ objects: madeSlide([object]).objects, size, generating: made }, ['a']);
  expect(plan(box('a', 3, 4))).toMatchObject({ transforms: [{ frame: { x: 0, y: 0, ...size } }] });
  const empty = { id: 'a', type: 'image', prompt: 'A lighthouse', frame: { x: 0, y: 0, width: 9, height: 9 } };
  expect(plan(empty).refusal).toBeUndefined();
  expect(plan(empty, new Set(['a']))).toEqual({ refusal: 'generating' });
  // A box that covers the slide gets a reason here, not null as with aligning.
  expect(plan({ ...box('a', 0, 0), frame: { x: 0, y: 0, ...size } })).toEqual({ refusal: 'fills' });
  expect(plan({ id: 'a', type: 'line', start: { x: 0, y: 0 }, end: { x: 9, y: 9 } })).toEqual({ refusal: 'line' });
});

describe('stacking', () => {
  // Listed from back to front, each group directly before its members. Moves must keep the members
  // behind their group's entry.
  const objects = [
    { id: 'a', type: 'shape' },
    { id: 'b', type: 'shape' },
    { id: 'group', type: 'group' },
    { id: 'm', type: 'shape', parent: 'group' },
    { id: 'n', type: 'shape', parent: 'group' },
    { id: 'c', type: 'shape' },
  ] as const;

  // Steps go past whole siblings: a and b moved forward pass the group together with m and n. A
  // member stays in its group, so n sent to the back lands before m, not before a. Null stands for
  // an order that wouldn't change, as with c, which is in front already.
  it.each<[StackingDirection, string[], string | null]>([
    ['front', ['a'], 'b group m n c a'],
    ['back', ['c'], 'c a b group m n'],
    ['forward', ['a', 'b'], 'group m n a b c'],
    ['backward', ['b', 'group'], 'b group m n a c'],
    ['forward', ['c'], null],
    ['back', ['n'], 'a b group n m c'],
  ])('to the %s moves %j among its siblings', (direction, selected, expected) => {
    expect(stackingOrder(objects, selected, direction)?.order.join(' ') ?? null).toBe(expected);
  });

  it('skips locked objects, stays above pinned ones and moves a block as one', () => {
    const locked = objects.map((object) => (object.id === 'a' ? { ...object, locked: true } : object));
    expect(stackingOrder(locked, ['a', 'b'], 'front')).toEqual({
      order: ['a', 'group', 'm', 'n', 'c', 'b'],
      skipped: ['a'],
    });
    // The pinned a keeps the very back, so c gets the second place. In the next check b isn't
    // selected, but goes along with a because both belong to the block.
    expect(stackingOrder(objects, ['c'], 'back', { pinned: new Set(['a']) })?.order[1]).toBe('c');
    expect(stackingOrder(objects, ['a'], 'front', { block: new Set(['a', 'b']) })?.order.slice(-2)).toEqual(['a', 'b']);
  });
});

describe('visibility', () => {
  it('hides a mix of objects, and shows them once all are hidden', () => {
    // One visible object is enough for the selection to count as not hidden, so the first toggle
    // hides. An empty selection doesn't count as hidden either, and yields no operation.
    const slide = madeSlide([box('a', 0, 0), box('b', 0, 0, 9, { visible: false })]);
    expect(toggleHiddenOperation(slide, ['a', 'b'])).toMatchObject({ hidden: false, operation: { visible: false } });
    expect(toggleHiddenOperation(slide, ['b'])).toMatchObject({ hidden: true, operation: { visible: true } });
    expect(toggleHiddenOperation(slide, [])).toEqual({ hidden: false, held: 'hidden', operation: null });
  });

  it('shows objects from a new step on, unless steps show them already', () => {
    const effects = [{ objectId: 'b', kind: 'enter', effect: 'fade', duration: 1 }] as const;
    const steps = [{ id: 'first', minDuration: 0, curves: [], effects }];
    const slide = madeSlide([box('a', 0, 0), box('b', 0, 0)], steps);
    // Since b enters in the step 'first', a alone is given values. It needs both: hidden at the
    // start, or it would be seen before its step, and a keyframe at time 0 of the new step that
    // shows it.
    const batch = revealInNextStep(slide, ['a', 'b'], 1);
    expect(batch?.operations).toMatchObject([
      { values: [{ target: { objectId: 'a', parameter: 'visible' }, value: false }] },
      { afterStepId: 'first', steps: [{ curves: [{ keyframes: [{ time: 0, value: true }] }] }] },
    ]);
    expect(revealInNextStep(slide, ['b'], 0)).toBeNull();
  });
});
