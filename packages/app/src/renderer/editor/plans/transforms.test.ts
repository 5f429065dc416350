/*
 * Runs moves, group resizes and handle commits on small made slides and checks the edits that come
 * out. Slides go through `drawnObjects` first, since gestures reckon with boxes as they are drawn.
 * Some cases compare the transforms themselves, others apply them with `drawnAfter` and measure
 * the result. Where an edit waits for its turn, a second made slide stands for what the objects
 * have become since the gesture began.
 */
import { describe, expect, it } from 'vitest';
import { drawnObjects } from '../../../shared/plans/drawn-objects.ts';
import { gestureCommit, type HandleCommit } from './handle-commit.ts';
import { groupResizeTransforms, heldGroup } from './held-group.ts';
import { drawnAfter, madeSlide, SLIDE_ID } from './made-slide.ts';
import { moveByVector, withHeldObjects } from './selection-moves.ts';
import { scopedTransforms, transformRecord, transformsThatApply } from './transforms.ts';

const frame = { x: 100, y: 100, width: 200, height: 100 };
const box = { type: 'shape', shapeType: 'rectangle', frame };

describe('moving a selection', () => {
  // The group has no frame here, so its box comes from its members. `inner` runs from (300, 150)
  // to (150, 150), within the box of `inside`, which leaves the group with exactly `frame`.
  const slide = madeSlide([
    { id: 'group', type: 'group' },
    { id: 'inside', ...box, parent: 'group' },
    { id: 'inner', type: 'line', parent: 'group', start: { object: 'inside', side: 'right' }, end: { x: 150, y: 150 } },
    { id: 'turned', ...box, rotation: 30, anchorPoint: { x: 0, y: 0 }, scale: { x: 2, y: 1 } },
    { id: 'fixed', ...box, locked: true },
    { id: 'line', type: 'line', start: { object: 'fixed', side: 'right' }, end: { x: 900, y: 300 } },
    { id: 'tied', type: 'line', start: { object: 'fixed', side: 'right' }, end: { object: 'inside', side: 'left' } },
    { id: 'loose', type: 'line', start: { object: 'inside', side: 'right' }, end: { x: 900, y: 300 } },
    { id: 'sound', type: 'audio', iconPosition: { x: 5, y: 5 } },
  ]);

  it('moves groups once, free ends of lines, and nothing that is locked', () => {
    // `inside` gets no transform of its own, or it would move twice, once with its group. `tied`
    // has no free end to move. `line` gives only its end: 900 + 10 and 300 - 20.
    const move = moveByVector(slide, ['group', 'inside', 'fixed', 'line', 'tied', 'sound'], { x: 10, y: -20 });
    expect(move?.transforms).toEqual([
      { objectId: 'group', frame: { ...frame, x: 110, y: 80 }, rotation: 0, withAnimation: true },
      { objectId: 'line', end: { x: 910, y: 280 }, withAnimation: true },
      { objectId: 'sound', iconPosition: { x: 15, y: -15 } },
    ]);
    // Null, not an operation with an empty list, when nothing selected can move.
    expect(moveByVector(slide, ['fixed', 'tied'], { x: 1, y: 1 })).toBeNull();
  });

  // Each row holds the title, the dragged ids and the ids that move. `loose` hangs on `inside`,
  // whose place belongs to the group, so the whole group comes along.
  it.each([
    ['a line by itself takes along what it is attached to', ['loose'], ['group', 'loose']],
    ['which moves once, also with a line of its own', ['loose', 'inner'], ['group', 'loose']],
    ['and stays when that is locked', ['tied'], []],
    ['but follows whatever is dragged with it', ['tied', 'turned'], ['tied', 'turned']],
  ])('%s', (_, dragged, moving) => {
    expect(withHeldObjects(drawnObjects(slide.objects), dragged)).toEqual(moving);
  });

  it('moves a turned and scaled object just as far as it was told', () => {
    const was = slide.objects.find(({ id }) => id === 'turned') as unknown as typeof box;
    // Compares drawn boxes, because the record keeps scale apart from the frame: the written width
    // of 200 is drawn as 400 at a scale of 2.
    const after = drawnAfter(slide, moveByVector(slide, ['turned'], { x: 10, y: -20 }));
    const before = drawnObjects(slide.objects).get('turned') as typeof was;
    const { x, y, width } = (after.get('turned') as typeof was).frame;
    expect([x, y, width]).toEqual(
      [before.frame.x + 10, before.frame.y - 20, 400].map((each) => expect.closeTo(each, 4)),
    );
  });
});

describe('a gesture whose turn has come', () => {
  const before = drawnObjects(
    madeSlide([
      { id: 'a', ...box },
      { id: 'b', ...box },
    ]).objects,
  );
  const update = (objectId: string) => ({ objectId, frame: { ...frame, width: 300 } });

  it('resizes all or nothing, and moves what is left', () => {
    // `b` is gone by now, so one transform is left for two updates. The strict function answers
    // null to that, the other keeps `a`.
    const now = drawnObjects(madeSlide([{ id: 'a', ...box }]).objects);
    const updates = [update('a'), update('b')];
    expect(scopedTransforms(updates, { before, now })).toBeNull();
    expect(transformsThatApply(updates, { before, now }).map(({ objectId }) => objectId)).toEqual(['a']);
    // The width went from 200 to 90 meanwhile, far beyond the tolerance of 0.001. Only the lenient
    // call skips that comparison.
    const resized = drawnObjects(madeSlide([{ id: 'a', ...box, frame: { ...frame, width: 90 } }]).objects);
    expect(scopedTransforms([update('a')], { before, now: resized })).toBeNull();
    expect(scopedTransforms([update('a')], { before, now: resized }, true)).toHaveLength(1);
  });

  it('goes on when the words of a text were only measured meanwhile', () => {
    // With `both` the width follows the words and is left out of the comparison, so 90 against 200
    // passes. With `height` the width is a written one, and the same difference counts as a
    // change.
    const text = (width: number, autoSize: string) =>
      drawnObjects(madeSlide([{ id: 'a', type: 'text', autoSize, frame: { ...frame, width } }]).objects);
    const resized = [{ objectId: 'a', frame }];
    expect(scopedTransforms(resized, { before: text(90, 'both'), now: text(200, 'both') })).toHaveLength(1);
    expect(scopedTransforms(resized, { before: text(90, 'height'), now: text(200, 'height') })).toBeNull();
  });

  it('gives sounds a place only', () => {
    const [sound] = drawnObjects(
      madeSlide([{ id: 'sound', type: 'audio', iconPosition: { x: 1, y: 2 } }]).objects,
    ).objects;
    // A size of zero passes as no size; any other width or height would throw, as the rotation
    // does below.
    const at = { x: 7, y: 8, width: 0, height: 0 };
    expect(transformRecord(sound!, { objectId: 'sound', frame: at })).toMatchObject({ iconPosition: { x: 7, y: 8 } });
    expect(() => transformRecord(sound!, { objectId: 'sound', rotation: 5 })).toThrow('requires position geometry');
  });
});

describe('several objects held as one', () => {
  it('fill the new box, turned and scaled ones too', () => {
    // The line spans 0 to 500 in height and the text ends at 600 + 200 = 800, so these two set the
    // outer edges. `other` is not a member and must not count.
    const slide = madeSlide([
      { id: 'a', ...box, rotation: 90, scale: { x: 0.5, y: 1 } },
      { id: 'text', type: 'text', frame: { ...frame, x: 600 }, autoSize: 'height' },
      { id: 'line', type: 'line', start: { x: 0, y: 0 }, end: { x: 50, y: 500 } },
      { id: 'other', ...box },
    ]);
    const members = ['a', 'text', 'line'];
    const held = heldGroup(slide.objects, members)!;
    const wanted = { x: 10, y: 20, width: held.box.width * 2, height: held.box.height * 3 };
    // The update names the held group's own id, as if it were one object; the answer has
    // transforms for its members.
    const { transforms } = groupResizeTransforms(held, SLIDE_ID, [{ objectId: held.id, frame: wanted, rotation: 0 }]);
    const after = drawnAfter(slide, { type: 'transformObjects', slideId: SLIDE_ID, transforms });
    expect(heldGroup(after.objects as never, members)!.box).toEqual(wanted);
    expect(held.proportional).toBe(false);
  });

  it('must be there, and have one parent', () => {
    const { objects } = madeSlide([
      { id: 'group', type: 'group' },
      { id: 'a', ...box, parent: 'group' },
      { id: 'b', ...box },
    ]);
    expect(heldGroup(objects, ['a', 'gone'])).toBeUndefined();
    expect(heldGroup(objects, ['a', 'b'])).toBeUndefined();
  });
});

it('commits a handle only while the object is as the gesture found it', () => {
  const star = { id: 'star', type: 'shape', shapeType: 'star', frame };
  const drawn = (changes: object) => drawnObjects(madeSlide([{ ...star, ...changes }]).objects);
  const commit: HandleCommit = {
    before: drawn({}).get('star')!,
    changes: [{ property: 'pointCount', value: 7 }],
    frame,
  };
  // A count of 5 passes although the gesture found none written, while 6 is refused below: a
  // missing count compares as 5. Opacity isn't compared at all. The frame comes before the
  // property in the operations.
  expect(gestureCommit(SLIDE_ID, commit, drawn({ pointCount: 5, opacity: 0.5 }))).toMatchObject({
    operations: [{ transforms: [{ objectId: 'star', frame }] }, { changes: commit.changes }],
  });
  for (const change of [
    { pointCount: 6 },
    { locked: true },
    { visible: false },
    { rotation: 3 },
    { shapeType: 'ellipse' },
  ]) {
    expect(gestureCommit(SLIDE_ID, commit, drawn(change))).toBeNull();
  }
  // The last argument makes the check lenient, so a count changed meanwhile no longer stops the
  // commit.
  expect(gestureCommit(SLIDE_ID, commit, drawn({ pointCount: 6 }), [], true)).not.toBeNull();
});
