/*
 * Checks what becomes of edits that are made while a step of an animation, or the time before the
 * first step, is being edited. Most tests build a slide, pass an edit through `edited`, and then
 * look at the operation, the refusal, or where objects are drawn at given times of the changed
 * slide. The last ones call `keyCurrentValues` directly and apply its operation to a plan
 * themselves. Two questions run through the tests: whether the change lands in the object's
 * record, in the initial values or in the step, and whether the moments that weren't edited stay
 * as they were.
 */
import { heldSample } from '@velmora/core/animation/edits/held-samples';
import type { PresentationStep } from '@velmora/core/animation/records';
import type { OperationOf } from '@velmora/core/edits/operations';
import type { Frame } from '@velmora/core/objects/records/property-values';
import { expect, test } from 'vitest';
import type { AnimationScope } from '../../../../session/edit-scope.ts';
import { applyToPlan } from '../../apply-to-plan.ts';
import { drawnObjects } from '../../../../../shared/plans/drawn-objects.ts';
import { madePlan, madeSlide, SLIDE_ID } from '../../made-slide.ts';
import { moveByVector } from '../../selection-moves.ts';
import { slideOfPlan } from '../seen-slide.ts';
import { keyCurrentValues } from './key-current-values.ts';
import { boxOf, drawnAt, type Edit, edited, playingSlide, setProperty, transform } from './recorded-edits.ts';

const frame = { x: 100, y: 100, width: 200, height: 100 };
const box = { id: 'box', type: 'shape', shapeType: 'rectangle', frame };
/**
 * Half a second long and without curves, so that curves found in this step after an edit come from
 * the edit.
 */
const empty: PresentationStep = { id: 'step', minDuration: 0.5, curves: [] };
const objects = [
  box,
  { id: 'group', type: 'group', rotation: 10 },
  { ...box, id: 'member', parent: 'group', rotation: 30 },
  { ...box, id: 'other', parent: 'group', frame: { ...frame, x: 500 } },
  { id: 'line', type: 'line', start: { x: 0, y: 0 }, end: { x: 50, y: 80 } },
  { id: 'words', type: 'text', text: 'Hello', frame, rotation: 20, anchorPoint: { x: 0, y: 0 }, scale: { x: 2, y: 1 } },
];

/**
 * Without a time the scope means the end of the step: for `empty` that is 0.5 s, as the grouping
 * test below shows.
 */
const atEnd: AnimationScope = { kind: 'step', stepId: 'step' };
const move =
  (id: string, x: number, y: number): Edit =>
  (seen) =>
    moveByVector(seen, [id], { x, y });

test.each(['box', 'group', 'member', 'words'])('%s goes where it is dragged in a step, and stays in Base', (id) => {
  const slide = madeSlide(objects, [empty]);
  // The first drag is kept at the end of the step. The second is made halfway, at 0.25 s, on the
  // slide that the first one left, so it has to add a moment to a motion that is already there.
  const first = edited(slide, atEnd, move(id, 100, 0)).slide;
  const second = edited(first, { kind: 'step', stepId: 'step', time: 0.25 }, move(id, 0, 40)).slide;
  // Both drags became animation, so the records are untouched.
  expect(second.objects).toEqual(slide.objects);
  const [before, middle, end] = [drawnAt(first, 0.25), drawnAt(second, 0.25), drawnAt(second, 0.5)].map((drawn) =>
    boxOf(drawn, id),
  );
  const start = boxOf(drawnObjects(slide.objects), id);
  // Halfway the object is 40 lower than the first drag alone had it; at the end it is still 100 to
  // the right and no lower. For `box`, which starts at (100, 100), that is y 140 at 0.25 s and
  // (200, 100) at 0.5 s.
  expect(middle).toMatchObject({ x: expect.closeTo(before!.x, 1), y: expect.closeTo(before!.y + 40, 1) });
  expect(end).toMatchObject({ x: expect.closeTo(start.x + 100, 1), y: expect.closeTo(start.y, 1) });
});

test('a group is turned and scaled in a group that moves', () => {
  const inner = [
    { id: 'outer', type: 'group' },
    ...objects.map((each) => (each.id === 'group' ? { ...each, parent: 'outer' } : each)),
  ];
  // The outer group is moved first, so the inner one is drawn away from where its own records
  // place it, and the wanted frame has to be told back through that motion.
  const moved = edited(madeSlide(inner, [empty]), atEnd, move('outer', 50, 70)).slide;
  const wanted = { x: 300, y: 400, width: 300, height: 0 };
  const { width, height } = boxOf(drawnAt(moved, 0.5), 'group');
  // The height follows from the drawn proportions, so that the frame asks for an even scaling: a
  // group drawn 600 by 200 would get 300 by 100.
  wanted.height = (height * 300) / width;
  const turned = edited(moved, atEnd, transform({ objectId: 'group', frame: wanted, rotation: 75 })).slide;
  const group = drawnAt(turned, 0.5).get('group') as { frame: Frame; rotation: number };
  expect(group.rotation).toBeCloseTo(75, 3);
  for (const side of ['x', 'y', 'width', 'height'] as const) expect(group.frame[side]).toBeCloseTo(wanted[side], 2);
});

test('a group is scaled as a whole, about its anchor point', () => {
  const { operation, slide } = edited(
    madeSlide(objects, [empty]),
    atEnd,
    transform({ objectId: 'group', scale: { x: 2, y: 2 } }),
  );
  expect(operation).toMatchObject({ type: 'updateStep' });
  // One number scales both axes, and no curve for a place comes with it. That (2, 2) becomes a
  // single `scale` is due to `transformValues`, which takes the x of a group's scale.
  expect(slide.steps[0]!.curves.map(({ target }) => target)).toEqual([{ objectId: 'group', parameter: 'scale' }]);
});

test('what a step brings in moves itself, and its entrance stays', () => {
  const effects = [{ objectId: 'box', kind: 'enter', effect: 'fade', duration: 0.5 }] as const;
  const { slide } = edited(playingSlide([box], [{ ...empty, effects }]), atEnd, move('box', 30, 0));
  // The box enters in this very step, so there is no earlier place for it to come from: the drag
  // changes its record, from x 100 to 130, instead of adding a keyframe.
  expect(slide.objects[0]).toMatchObject({ frame: { ...frame, x: 130 } });
  expect(slide.steps[0]!.effects).toEqual(effects);
});

test('an object that has risen into its place is moved from there, so that its way can be bent', () => {
  const effects = [{ objectId: 'box', kind: 'enter', effect: 'rise', duration: 0.5 }] as const;
  const { slide } = edited(playingSlide([box], [{ ...empty, id: 'first', effects }, empty]), atEnd, move('box', 30, 0));
  // The entrance belongs to the step before and is over, so the box stands at its place and the
  // drag is told as `frame`, not as `translation`. Both axes are keyed although x alone changes.
  expect(slide.steps[1]!.curves.map(({ target }) => target.parameter)).toEqual(['frame.x', 'frame.y']);
});

test('properties are keyed as far as they animate', () => {
  const slide = madeSlide([box], [empty]);
  const dimmed = edited(slide, atEnd, setProperty('box', 'opacity', 0.5), 'parameter');
  expect(dimmed.operation).toMatchObject({ type: 'updateStep' });
  // The box starts fully opaque and reaches 0.5 at the end of the step, so halfway it is at (1 +
  // 0.5) / 2 = 0.75.
  expect(heldSample(dimmed.slide, { stepId: 'step', time: 0.25 }, {}).parameterObjects[0]).toMatchObject({
    opacity: 0.75,
  });
  // Before the first step there is no step to hold a keyframe, so the same change becomes an
  // initial value.
  expect(edited(slide, { kind: 'start' }, setProperty('box', 'opacity', 0.5), 'parameter').operation).toMatchObject({
    type: 'updateInitial',
    values: [{ target: { objectId: 'box', parameter: 'opacity' }, value: 0.5 }],
  });
  // A blend mode has no values in between, and taking a wipe away is no value to animate to. Both
  // are refused with a hint to leave the animation.
  expect(edited(slide, atEnd, setProperty('box', 'blendMode', 'multiply'), 'parameter').refusal).toContain(
    'Done animating',
  );
  const wiped = madeSlide([{ ...box, wipe: { progress: 0.5, angle: 0, feather: 0 } }], [empty]);
  expect(edited(wiped, atEnd, setProperty('box', 'wipe', null), 'parameter').refusal).toBe(
    'To remove wipe, click “Done animating”.',
  );
  // Alternative text is not part of what moves, so the edit goes through to the record even while
  // a step is being edited.
  const told = edited(slide, atEnd, setProperty('box', 'alt', 'A box'), 'parameter');
  expect(told.slide.objects[0]).toMatchObject({ alt: 'A box' });
});

test('an object that an effect plays or brings in later takes no keyframes', () => {
  const step = (id: string, kind: 'enter' | 'emphasis', effect: string): PresentationStep => {
    return { id, minDuration: 0.5, curves: [], effects: [{ objectId: 'box', kind, effect, duration: 0.5 }] };
  };
  // The box fades in during the second step and pulses in the third, while the first does nothing
  // with it.
  const steps = [empty, step('in', 'enter', 'fade'), step('pulse', 'emphasis', 'pulse')];
  const played = playingSlide([box], steps);
  const dim: Edit = () => ({ type: 'setObjectFlags', slideId: SLIDE_ID, objectIds: ['box'], visible: false });
  expect(edited(played, { kind: 'step', stepId: 'pulse' }, move('box', 5, 0)).refusal).toContain('Pulse');
  // Visibility in the first step is refused, since the later entrance is what decides it. A move
  // at the same moment is accepted, as the next line shows.
  expect(edited(played, atEnd, dim).refusal).toContain('Fade in');
  expect(edited(played, atEnd, move('box', 5, 0)).refusal).toBeUndefined();
  // The scope may name a step that has gone since the edit was begun. That gives a refusal to
  // show, not an exception.
  expect(edited(played, { kind: 'step', stepId: 'gone' }, move('box', 5, 0)).refusal).toContain('removed');
});

// What the step brings in

const appears: PresentationStep['curves'][number] = {
  target: { objectId: 'box', parameter: 'visible' },
  keyframes: [{ id: 'seen', time: 0, value: true }],
};
const hiddenFirst = { target: appears.target, value: false };

function goesTo(id: string, x: number, path?: { readonly geometry: string }): PresentationStep {
  // The place is one point value, reached at 1 s. The path is spread in when it is given, so a
  // straight move has no `path` key at all.
  const end = { id: `${id}-end`, time: 1, value: { x, y: 100 }, ...(path && { path }) };
  return {
    id,
    minDuration: 1,
    curves: [{ target: { objectId: 'box', parameter: 'frame.position' }, keyframes: [end] }],
  };
}

test.each([0, 0.3, 1])('a new object in motion goes where it is dragged at %d s, and on as before', (time) => {
  const first = goesTo('step', 500, { geometry: 'M0 0 C0.3 0.4 0.7 0.4 1 0' });
  // The box appears in the same step that carries it along a bent path to x 500, and the next step
  // takes it on to x 900. The edit therefore meets an object that is new and already moving.
  const slide = playingSlide(
    [box],
    [{ ...first, curves: [...first.curves, appears] }, goesTo('next', 900)],
    [hiddenFirst],
  );
  const { slide: after } = edited(slide, { kind: 'step', stepId: 'step', time }, move('box', 30, 20));
  const [was, is] = [slide, after].map((each) => boxOf(drawnAt(each, time), 'box')) as [Frame, Frame];
  // The difference is taken at the moment of the drag, so it must be (30, 20) whether the box is
  // at the start, on its way or at the end.
  expect([is.x - was.x, is.y - was.y]).toEqual([expect.closeTo(30, 3), expect.closeTo(20, 3)]);
  // The next step has its own target, which the drag must not take along: the box still ends at
  // (900, 100), not at (930, 120).
  expect(boxOf(drawnAt(after, 1, 'next'), 'box')).toMatchObject({ x: 900, y: 100 });
});

test('a change that something hides is refused, with where to make it', () => {
  const effects = [{ objectId: 'box', kind: 'enter', effect: 'fade', duration: 0.5 }] as const;
  const red = { target: { objectId: 'box', parameter: 'fill' }, value: { type: 'solid', color: '#ff0000' } } as never;
  // The fill is set before the first step, and the fade runs through the whole first step, from 0
  // to 0.5 s.
  const slide = playingSlide([box], [{ ...empty, effects }], [red]);
  const blue = setProperty('box', 'fill', { type: 'solid', color: '#0000ff' });
  // The initial red lies over the fill of the record, so a new blue would not be seen. The refusal
  // names the place where the red was set, and there the same edit succeeds.
  expect(edited(slide, atEnd, blue, 'parameter')).toMatchObject({
    operation: null,
    refusal: expect.stringContaining('Before the first step'),
  });
  expect(edited(slide, { kind: 'start' }, blue, 'parameter').operation).toMatchObject({ type: 'updateInitial' });
  expect(edited(slide, atEnd, setProperty('box', 'opacity', 0.5), 'parameter').refusal).toBeUndefined();
  // At 0.1 s the fade is still running and plays the opacity itself. At the end of the step, in
  // the check above, it is over and the opacity can be keyed.
  const early = edited(slide, { ...atEnd, time: 0.1 }, setProperty('box', 'opacity', 0.5), 'parameter');
  expect(early.refusal).toContain('Fade in');
});

// Texts, tables and groups

test('a text is scaled in a step, and keeps its proportions', () => {
  const slide = madeSlide(objects, [empty]);
  const from = boxOf(drawnAt(slide, 0.5), 'words');
  // The height is left out, so that it is worked out from the width: half as wide again means half
  // as high again. The anchor at the corner, the rotation and the uneven scale of `words` make
  // sure that the place is reckoned with all three.
  const wider = { x: from.x, y: from.y, width: from.width * 1.5 };
  const after = edited(slide, atEnd, transform({ objectId: 'words', frame: wider, rotation: 20 })).slide;
  const text = boxOf(drawnAt(after, 0.5), 'words');
  expect(text.width).toBeCloseTo(wider.width, 2);
  expect(text.height).toBeCloseTo(from.height * 1.5, 2);
  expect(after.objects).toEqual(slide.objects);
  // Now the width grows by half and the height stays, which would distort the words. For a text
  // 100 high the height is 50 off, where the tolerance is 1 × 1.5, so the edit is refused.
  const bent = transform({ objectId: 'words', frame: { ...wider, height: from.height }, rotation: 20 });
  expect(edited(slide, atEnd, bent).refusal).toContain('Done animating');
});

test('a table that is made higher in a step gets higher rows', () => {
  const tracks = { columnWidths: [100, 100], minRowHeights: [50, 50], text: '| a | b |\n| --- | --- |\n| 1 | 2 |' };
  const table = { id: 'table', type: 'table', frame, ...tracks };
  const higher = transform({ objectId: 'table', frame: { ...frame, height: 160 }, rotation: 0 });
  const { operation } = edited(madeSlide([table], [empty]), atEnd, higher);
  // The width stays, so the table isn't scaled as a whole; its rows grow instead. They make up 100
  // and have to make up 160, and the missing 60 is shared equally: 50 + 30 = 80 each. The
  // keyframes are held by id, hence `Object.values`.
  expect(Object.values((operation as OperationOf<'updateStep'>).keyframes!)).toMatchObject([
    { target: { objectId: 'table', parameter: 'minRowHeights' }, value: [80, 80] },
  ]);
});

test('before the first step a group that nothing animates moves itself', () => {
  const slide = madeSlide(objects, [empty]);
  const { operation } = edited(slide, { kind: 'start' }, move('group', 10, 0));
  // There is no earlier moment that the group could come from, so a plain move changes its record,
  // and `withAnimation` marks the transform.
  expect(operation).toMatchObject({ type: 'transformObjects', transforms: [{ withAnimation: true }] });
});

test('objects are grouped as they stand in the step', () => {
  const group: Edit = () => ({ type: 'groupObjects', slideId: SLIDE_ID, objectIds: ['box', 'line'] });
  const { operation } = edited(madeSlide(objects, [empty]), atEnd, group);
  // The operation carries the moment along, here the end of the step, because the members may
  // stand elsewhere then than in their records.
  expect(operation).toMatchObject({ at: { stepId: 'step', time: 0.5 } });
});

// Objects in space

test('a model that walks is turned where it stands, and sets off as before', () => {
  const position = { x: 0, y: 0, z: 0 };
  const model = {
    id: 'model',
    type: 'model',
    file: 'a.glb',
    position,
    rotation: position,
    scale: { x: 1, y: 1, z: 1 },
  };
  const path = { geometry: 'M0 0 C0.3 0.4 0.7 0.4 1 0', orient: true as const };
  // The way begins at 1 s and ends at 2 s, and `orient` turns the model along the path. So it is
  // drawn turned although its record has no rotation.
  const way = { id: 'way', start: 1, time: 2, value: { x: 500, y: 0, z: 100 }, path };
  const step = {
    id: 'step',
    minDuration: 2,
    curves: [{ target: { objectId: 'model', parameter: 'position.xyz' }, keyframes: [way] }],
  };
  const slide = playingSlide([model], [step]);
  const turnAt = (each: typeof slide, time: number) => {
    const sample = heldSample(each, { stepId: 'step', time }, {});
    return (sample.objects[0] as unknown as { rotation: typeof position }).rotation;
  };
  const [before, drawn] = [turnAt(slide, 1), turnAt(slide, 2)];
  // The turn is asked for as it is drawn: 40 degrees on top of what the path gives, not on top of
  // the zero in the record.
  const rotation = { ...drawn, y: drawn.y + 40 };
  const { slide: after } = edited(slide, atEnd, transform({ objectId: 'model', space: { rotation } }));
  expect(turnAt(after, 2).y).toBeCloseTo(drawn.y + 40, 2);
  // At 1 s the model is about to set off and at 0.5 s it still waits. The new turn must not reach
  // back into either.
  expect(turnAt(after, 1).y).toBeCloseTo(before.y, 2);
  expect(turnAt(after, 0.5).y).toBeCloseTo(turnAt(slide, 0.5).y, 2);
});

// Values that stay

// A bounce can't be cut in two: it begins anew behind the keyframe.
test.each([
  ['linear', 1],
  ['ease-in-out', 1],
  ['bounce', 0.4],
] as const)('keyframes for what is seen change nothing of a bent move (%s)', (interpolation, end) => {
  const step = goesTo('step', 500, { geometry: 'M0 0 C0.3 0.4 0.7 0.4 1 0' });
  const [{ target, keyframes }] = step.curves as [(typeof step.curves)[number]];
  const eased = { ...step, curves: [{ target, keyframes: keyframes.map((each) => ({ ...each, interpolation })) }] };
  const slide = playingSlide([box], [eased]);
  const scene = madePlan(slide);
  const scope = { ...atEnd, time: 0.4 };
  const aim = { sessionId: 'session', slideId: SLIDE_ID, scope, geometrySpace: 'canvas' } as const;
  // One target lies inside the curve that moves the box as a whole point, the other has no curve
  // yet. Both get a keyframe at 0.4 s, in the middle of the bent move.
  const targets = ['frame.x', 'opacity'].map((parameter) => ({ objectId: 'box', parameter }));
  const operation = keyCurrentValues(slide, aim, targets, { scene }).operation as OperationOf<'updateStep'>;
  expect(Object.values(operation.keyframes!).filter((each) => each?.time === 0.4)).toHaveLength(2);
  const after = slideOfPlan(slide, applyToPlan(scene, operation));
  // The path is compared in small steps, up to the end of the move or, for the bounce, up to the
  // new keyframe. A tenth of a pixel is allowed, since cutting a curve involves rounding.
  for (let time = 0; time <= end; time += 0.05) {
    const [was, is] = [slide, after].map((each) => boxOf(drawnAt(each, time), 'box')) as [Frame, Frame];
    expect(Math.hypot(is.x - was.x, is.y - was.y)).toBeLessThan(0.1);
  }
});

test('keyframes for what is seen need a step that is there', () => {
  const slide = playingSlide([box], [empty]);
  const scope = { kind: 'step', stepId: 'gone' } as const;
  const aim = { sessionId: 'session', slideId: SLIDE_ID, scope, geometrySpace: 'canvas' } as const;
  const targets = [{ objectId: 'box', parameter: 'opacity' }];
  // `keyCurrentValues` meets a step that is gone in the same way as an edit does: with a refusal.
  expect(keyCurrentValues(slide, aim, targets, { scene: madePlan(slide) }).refusal).toContain('removed');
});
