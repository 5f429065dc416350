import { heldSample } from '@velmora/core/animation/edits/held-samples';
import type { PresentationStep } from '@velmora/core/animation/records';
import type { ObjectTransform, OperationRecord } from '@velmora/core/edits/operations';
import type { Frame } from '@velmora/core/objects/records/property-values';
import type { ResolvedSlide } from '@velmora/core/scene/resolution-types';
import { expect, test } from 'vitest';
import type { AnimationScope } from '../../../../session/edit-scope.ts';
import { applyToPlan } from '../../apply-to-plan.ts';
import { type DrawnObjects, drawnObjects } from '../../drawn-objects.ts';
import { madePlan, madeSlide, SLIDE_ID } from '../../made-slide.ts';
import { moveByVector } from '../../selection-moves.ts';
import { seenSlide, slideOfPlan } from '../seen-slide.ts';
import { resolveAimedOperation } from './resolve.ts';

const frame = { x: 100, y: 100, width: 200, height: 100 };
const box = { id: 'box', type: 'shape', shapeType: 'rectangle', frame };
const empty: PresentationStep = { id: 'step', minDuration: 0.5, curves: [] };
const objects = [
  box,
  { id: 'group', type: 'group', rotation: 10 },
  { ...box, id: 'member', parent: 'group', rotation: 30 },
  { ...box, id: 'other', parent: 'group', frame: { ...frame, x: 500 } },
  { id: 'line', type: 'line', start: { x: 0, y: 0 }, end: { x: 50, y: 80 } },
  { id: 'words', type: 'text', text: 'Hello', frame, rotation: 20, anchorPoint: { x: 0, y: 0 }, scale: { x: 2, y: 1 } },
];

type Edit = (seen: ResolvedSlide) => OperationRecord | null;

/** What the edit makes of the slide when it is made in the scope. */
function edited(
  slide: ResolvedSlide,
  scope: AnimationScope,
  edit: Edit,
  geometrySpace: 'canvas' | 'parameter' = 'canvas',
) {
  const scene = madePlan(slide);
  const aim = { sessionId: 'session', slideId: SLIDE_ID, scope, geometrySpace };
  const asked = edit(seenSlide(slide, aim, scene));
  const { operation, refusal } = asked ? resolveAimedOperation(asked, aim, slide, { scene }) : { operation: null };
  return { slide: operation ? slideOfPlan(slide, applyToPlan(scene, operation)) : slide, operation, refusal };
}

function drawnAt(slide: ResolvedSlide, time: number, stepId: string | null = 'step'): DrawnObjects {
  return drawnObjects(heldSample(slide, { stepId, time }, { size: { width: 1920, height: 1080 } }).objects);
}

const boxOf = (objects: DrawnObjects, id: string) => (objects.get(id) as { frame: Frame; rotation?: number }).frame;
const atEnd: AnimationScope = { kind: 'step', stepId: 'step' };
const move =
  (id: string, x: number, y: number): Edit =>
  (seen) =>
    moveByVector(seen, [id], { x, y });

test.each(['box', 'group', 'member', 'words'])('%s goes where it is dragged in a step, and stays in Base', (id) => {
  const slide = madeSlide(objects, [empty]);
  const first = edited(slide, atEnd, move(id, 100, 0)).slide;
  const second = edited(first, { kind: 'step', stepId: 'step', time: 0.25 }, move(id, 0, 40)).slide;
  expect(second.objects).toEqual(slide.objects);
  const [before, middle, end] = [drawnAt(first, 0.25), drawnAt(second, 0.25), drawnAt(second, 0.5)].map((drawn) =>
    boxOf(drawn, id),
  );
  const start = boxOf(drawnObjects(slide.objects), id);
  expect(middle).toMatchObject({ x: expect.closeTo(before!.x, 1), y: expect.closeTo(before!.y + 40, 1) });
  expect(end).toMatchObject({ x: expect.closeTo(start.x + 100, 1), y: expect.closeTo(start.y, 1) });
});

test('a group is turned and scaled in a group that moves', () => {
  const inner = [
    { id: 'outer', type: 'group' },
    ...objects.map((each) => (each.id === 'group' ? { ...each, parent: 'outer' } : each)),
  ];
  const moved = edited(madeSlide(inner, [empty]), atEnd, move('outer', 50, 70)).slide;
  const wanted = { x: 300, y: 400, width: 300, height: 0 };
  const turned = edited(moved, atEnd, (seen) => {
    const { width, height } = boxOf(drawnObjects(seen.objects), 'group');
    wanted.height = (height * 300) / width;
    const transforms = [{ objectId: 'group', frame: wanted, rotation: 75 }] as ObjectTransform[];
    return { type: 'transformObjects', slideId: SLIDE_ID, transforms };
  }).slide;
  const group = drawnAt(turned, 0.5).get('group') as { frame: Frame; rotation: number };
  expect(group.rotation).toBeCloseTo(75, 3);
  for (const side of ['x', 'y', 'width', 'height'] as const) expect(group.frame[side]).toBeCloseTo(wanted[side], 2);
});

test('what a step brings in moves itself, and its entrance stays', () => {
  const effects = [{ objectId: 'box', kind: 'enter', effect: 'fade', duration: 0.5 }] as const;
  const slide = madeSlide([box], []);
  const inserted = applyToPlan(madePlan(slide), {
    type: 'insertSteps',
    slideId: SLIDE_ID,
    steps: [{ ...empty, effects }],
  });
  const { slide: after } = edited(slideOfPlan(slide, inserted), atEnd, move('box', 30, 0));
  expect(after.objects[0]).toMatchObject({ frame: { ...frame, x: 130 } });
  expect(after.steps[0]!.effects).toEqual(effects);
});

test('properties are keyed as far as they animate', () => {
  const slide = madeSlide([box], [empty]);
  const set = (property: string, value: unknown): Edit => {
    const changes = [{ property, value }] as never;
    return () => ({ type: 'updateObjectProperties', slideId: SLIDE_ID, objectId: 'box', changes });
  };
  const dimmed = edited(slide, atEnd, set('opacity', 0.5), 'parameter');
  expect(dimmed.operation).toMatchObject({ type: 'updateStep' });
  expect(heldSample(dimmed.slide, { stepId: 'step', time: 0.25 }, {}).parameterObjects[0]).toMatchObject({
    opacity: 0.75,
  });
  expect(edited(slide, { kind: 'start' }, set('opacity', 0.5), 'parameter').operation).toMatchObject({
    type: 'updateInitial',
    values: [{ target: { objectId: 'box', parameter: 'opacity' }, value: 0.5 }],
  });
  expect(edited(slide, atEnd, set('blendMode', 'multiply'), 'parameter').refusal).toContain('in Base');
  expect(edited(slide, atEnd, set('alt', 'A box'), 'parameter').slide.objects[0]).toMatchObject({ alt: 'A box' });
});

test('an object that an effect plays or brings in later takes no keyframes', () => {
  const step = (id: string, kind: 'enter' | 'emphasis', effect: string): PresentationStep => {
    return { id, minDuration: 0.5, curves: [], effects: [{ objectId: 'box', kind, effect, duration: 0.5 }] };
  };
  const steps = [empty, step('in', 'enter', 'fade'), step('pulse', 'emphasis', 'pulse')];
  const slide = madeSlide([box], []);
  const played = slideOfPlan(slide, applyToPlan(madePlan(slide), { type: 'insertSteps', slideId: SLIDE_ID, steps }));
  const dim: Edit = () => ({ type: 'setObjectFlags', slideId: SLIDE_ID, objectIds: ['box'], visible: false });
  expect(edited(played, { kind: 'step', stepId: 'pulse' }, move('box', 5, 0)).refusal).toContain('Pulse');
  expect(edited(played, atEnd, dim).refusal).toContain('Fade in');
  expect(edited(played, atEnd, move('box', 5, 0)).refusal).toBeUndefined();
  expect(edited(played, { kind: 'step', stepId: 'gone' }, move('box', 5, 0)).refusal).toContain('removed');
});
