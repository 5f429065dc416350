/*
 * Checks that drawing a slide again with a memo gives what a build without one gives, and that
 * unaffected nodes stay the very same objects. Each test starts from its own view, whose first
 * draw fills the memo that later draws use. Equality shows that the result is right, and identity
 * shows that it was reused.
 */
import { expect, test } from 'vitest';
import { drained } from '../../base/resumable.ts';
import type { SlideObject } from '../resolution-types.ts';
import type { SceneContext } from '../types.ts';
import { newNodeMemo, resolvedSceneNodes } from './node-memo.ts';

const context: SceneContext = {
  slideId: 'one',
  fields: { 'slide-number': '1' },
  locale: 'en-US',
  colorRoles: { text: '#000000', accent: '#FF0000' },
  size: { width: 1920, height: 1080 },
  defaultScale: 1,
  motionParagraphs: [],
};
const frame = { x: 0, y: 0, width: 100, height: 100 };
/**
 * Later fields win, so a case can bring its own frame; otherwise all shapes share one frame
 * record.
 */
const shape = (id: string, more: object = {}) =>
  ({ id, type: 'shape', shapeType: 'rectangle', frame, ...more }) as SlideObject;
const page = { id: 'page', type: 'text', frame, text: '{{slide-number}}' } as SlideObject;
/**
 * Covers what ties objects together: a wiped group, a half transparent one with a blended member,
 * and a line that holds on to a shape.
 */
const slide: readonly SlideObject[] = [
  shape('a'),
  shape('b', { rotation: 30, anchorPoint: { x: 0, y: 0 } }),
  page,
  { id: 'box', type: 'group', wipe: { progress: 0.5, angle: 0, feather: 0 } } as SlideObject,
  shape('in-box', { parent: 'box' }),
  { id: 'faint', type: 'group', opacity: 0.5 } as SlideObject,
  shape('dyed', { parent: 'faint', blendMode: 'multiply' }),
  shape('beside', { parent: 'faint', frame: { ...frame, x: 300 } }),
  shape('held'),
  { id: 'line', type: 'line', start: { object: 'held', side: 'auto' }, end: { x: 500, y: 500 } } as SlideObject,
];

function view() {
  const memo = newNodeMemo();
  const draw = (objects: readonly SlideObject[], given = context) =>
    drained(resolvedSceneNodes(objects, given, { memo }));
  return { draw, first: draw(slide) };
}
/**
 * The other records keep their identity, which is how the memo finds the places that changed.
 */
const changed = (id: string, more: object) =>
  slide.map((each) => (each.id === id ? ({ ...each, ...more } as SlideObject) : each));

// In the half transparent group, "dyed" covers x from 0 to 100 and "beside" moves from 300 to 400,
// so they never overlap.
test.each<[string, string, object]>([
  ['a new colour', 'a', { fill: { type: 'solid', color: 'accent' } }],
  ['a move of an object that turns about its corner', 'b', { frame: { ...frame, x: 40 } }],
  ['a new size', 'a', { frame: { ...frame, width: 10 }, strokeWeight: 30 }],
  ['a move in a group with a wipe', 'in-box', { frame: { ...frame, x: 40 } }],
  ['a move out of the way in a half transparent group', 'beside', { frame: { ...frame, x: 400 } }],
  ['a move of an object that a line holds on to', 'held', { frame: { ...frame, y: 300 } }],
  ['an object that becomes a mask', 'in-box', { useAsMask: true }],
  ['an object that hides', 'a', { visible: false }],
  ['new words with a field', 'page', { text: 'Page {{slide-number}}' }],
])('after %s the nodes are what a first build gives', (_, id, more) => {
  const { draw, first } = view();
  const objects = changed(id, more);
  const { nodes, issues } = draw(objects);
  const anew = drained(resolvedSceneNodes(objects, context));
  expect(nodes).toEqual(anew.nodes);
  expect(issues).toEqual(anew.issues);
  // Compared place by place, so a node that moved to another place in the list would not count as
  // kept.
  const same = nodes.filter((node, at) => node === first.nodes[at]);
  // Two nodes may be new: when "held" moves, its own and that of the line attached to it.
  expect(same.length).toBeGreaterThanOrEqual(nodes.length - 2);
  expect(same.map((node) => node.id)).not.toContain(id);
});

test('the same objects give the same result, and a new page number only new fields', () => {
  const { draw, first } = view();
  // With no changed record, the last result itself comes back.
  expect(draw(slide)).toBe(first);
  // A new context record with equal values must not empty the memo.
  expect(draw(slide, { ...context })).toBe(first);
  const { nodes } = draw(slide, { ...context, fields: { 'slide-number': '2' } });
  // The list must match in length too, so "page" is the one node that differs.
  expect(nodes.filter((node, at) => node !== first.nodes[at])).toMatchObject([
    { id: 'page', fields: { 'slide-number': '2' } },
  ]);
});
