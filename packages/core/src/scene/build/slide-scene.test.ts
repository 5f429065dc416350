/*
 * Takes made slides through both steps, building and then binding, and checks the nodes and issues
 * that come out. `built` does this for each test: it resolves the slide, builds it against the
 * test theme's master, binds the result to the same deck and record, and offers lookups by id. The
 * nodes from before binding stay reachable, so a test can tell what binding added from what
 * building had already made. Issues are cut down to code, object and property, in the order in
 * which they were told.
 */
import { expect, test } from 'vitest';
import { resolved, theme } from '../made-slides.ts';
import type { SceneNode } from '../node-types.ts';
import { deckContext } from './slide-context.ts';
import { bindSlideScene, buildSlideScene } from './slide-scene.ts';

const frame = { x: 0, y: 0, width: 100, height: 100 };
const shape = (id: string, more: object = {}) => ({ id, type: 'shape', 'shape-type': 'rectangle', frame, ...more });

function built(slide: object, words: Record<string, string> = {}) {
  const { slide: record } = resolved(slide, words);
  const deck = deckContext({ slides: [{ id: 'one' }], footer: 'Harbour' });
  const unbound = buildSlideScene(deck, record, theme.master);
  const bound = bindSlideScene(unbound, deck, record);
  // A refusal has no scene, so it fails the test here; the check also narrows both results to
  // their ready types for the lines below.
  if (bound.status === 'refused' || unbound.status === 'refused') throw new Error('refused');
  const find = (nodes: readonly SceneNode[]) => (id: string) => nodes.find((node) => node.id === id)!;
  const told = bound.issues.map(({ code, objectId, property }) => [code, objectId, property]);
  return { ...bound, node: find(bound.scene.nodes), unboundNode: find(unbound.scene.nodes), told };
}

test('a slide shows its background, what stands on the master and what its layout asks for', () => {
  const { scene, node, told } = built({ background: { fill: 'accent' }, scheme: 'dark' });
  expect(scene).toMatchObject({
    width: 1920,
    schemeName: 'dark',
    background: { fill: { color: 'var(--color-accent)' } },
    masterPlaced: ['camera', 'world', 'logo', 'rule'],
    ghosts: [{ node: { id: 'grid', kind: 'table' } }],
    camera: { focalLength: 50 },
  });
  expect(node('logo')).toMatchObject({ target: { scope: 'theme', path: 'night.png' } });
  expect(told).toEqual([]);
});

test('members of a group share its layer, and an object by itself keeps the node of its kind', () => {
  const { node } = built({
    objects: [
      { id: 'outer', type: 'group', opacity: 0.5 },
      { id: 'inner', type: 'group', parent: 'outer', tilt: { x: 0, y: 30 }, wipe: { progress: 1 } },
      shape('a', { parent: 'inner' }),
      shape('b', { parent: 'inner', frame: { ...frame, x: 100 } }),
      shape('c'),
    ],
  });
  const { groups = [] } = node('a') as { groups?: readonly object[] };
  // The two members lie side by side, x from 0 to 100 and from 100 to 200, so the box of the group
  // is 200 wide and 100 high. The tilt therefore turns around its middle, (100, 50).
  expect(groups).toMatchObject([
    { id: 'outer', opacity: 0.5 },
    { id: 'inner', tilt: { origin: { x: 100, y: 50 }, rotationY: 30 }, wipe: { box: { width: 200 } } },
  ]);
  // Identity matters here, not equal content: both members must point to the very same group
  // record to count as one layer.
  expect((node('b') as { groups?: readonly object[] }).groups?.[1]).toBe(groups[1]);
  expect(node('c')).not.toHaveProperty('groups');
});

test('a hidden group hides what stands in it, at any depth', () => {
  const { node } = built({
    objects: [
      { id: 'outer', type: 'group', visible: false },
      { id: 'inner', type: 'group', parent: 'outer' },
      shape('a', { parent: 'inner' }),
      shape('b'),
    ],
  });
  expect(['a', 'b'].map((id) => (node(id) as { visible?: boolean }).visible)).toEqual([false, true]);
});

test('a mask clips what follows it in its group, around the blur of a group', () => {
  const { node } = built({
    objects: [
      { id: 'card', type: 'group' },
      shape('before', { parent: 'card' }),
      shape('mask', { parent: 'card', 'use-as-mask': true }),
      shape('after', { parent: 'card' }),
      { id: 'soft', type: 'group', parent: 'card', blur: 9 },
      shape('blurred', { parent: 'soft' }),
    ],
  });
  expect(node('before')).not.toHaveProperty('clip');
  expect(node('mask')).toMatchObject({ clipSource: true });
  expect(node('mask')).not.toHaveProperty('clip');
  expect(node('after')).toHaveProperty('clip');
  // The blurred shape follows the mask through its group, so the clip sits on the group and not on
  // the node. On the node it would cut the shape before the blur and leave the blurred edge uncut.
  expect(node('blurred')).toMatchObject({ groups: [{ id: 'card' }, { id: 'soft', clip: [{}] }] });
  expect(node('blurred')).not.toHaveProperty('clip');
});

test('fields are filled in after the nodes are built, and their problems stand first', () => {
  const note = { id: 'note', type: 'text', frame, color: 'brand' };
  const { node, unboundNode, told } = built(
    { objects: [note, shape('plain')] },
    { note: '{{footer}} {{slide-number}} {{date}} {{weather}}\n\n- [ ] task' },
  );
  expect(unboundNode('note')).not.toHaveProperty('fields');
  expect(node('note')).toMatchObject({ fields: { footer: 'Harbour', 'slide-number': '1', date: null } });
  // Binding hands back the same node object where there is no field to fill in, so comparing by
  // identity still works for unchanged nodes.
  expect(node('plain')).toBe(unboundNode('plain'));
  // `date` is a known field without a value here, so it is unresolved, while `weather` is no field
  // at all. Both stand before the Markdown problem, though binding finds them after the build.
  expect(told).toEqual([
    ['unknown-color-role', 'note', 'color'],
    ['unresolved-field', 'note', undefined],
    ['unknown-field', 'note', undefined],
    ['unsupported-markdown', 'note', undefined],
  ]);
});

test('a transition through a color that the scheme lacks is told', () => {
  const { told } = built({ transition: { type: 'fade-through-color', duration: 1, color: 'brand' } });
  expect(told).toEqual([['unknown-color-role', undefined, 'transition.color']]);
});

test('a colour that the scheme lacks is told once, though two parts of a text or a chart have it', () => {
  const note = { id: 'note', type: 'text', frame, 'drop-shadow': { color: 'brand' } };
  const sales = { id: 'sales', type: 'chart', 'chart-type': 'line', frame, 'series-colors': ['brand'] };
  const words = { note: 'Hi', sales: '| | A |\n| - | - |\n| x | 1 |\n| y | 2 |' };
  // One issue for each object remains: the objects differ, so the two are not taken for repeats of
  // each other.
  expect(built({ objects: [note, sales] }, words).told.map(([code]) => code)).toEqual([
    'unknown-color-role',
    'unknown-color-role',
  ]);
});

test('a clip of letters that have no Actions is told', () => {
  const { told } = built(
    {
      objects: [{ id: 'word', type: 'text', frame, model: { type: 'extrusion' } }],
      steps: [{ id: 'go', cues: { walk: { time: 0, type: 'clip', object: 'word', action: 'Walk' } } }],
    },
    { word: 'Hi' },
  );
  // The slide is built at rest, without a moment, which is when the cues of clips are checked.
  expect(told).toEqual([['unknown-action', 'word', undefined]]);
});

test('a half transparent group lets its members blend with the slide where they stand apart', () => {
  // `a` covers x from 0 to 100 and `b` starts at `x`, so 200 keeps them apart and 50 makes them
  // overlap.
  const groupsOf = (x: number, more: object = {}) => {
    const objects = [
      { id: 'outer', type: 'group', opacity: 0.5, ...more },
      { id: 'inner', type: 'group', parent: 'outer', opacity: 0.8, 'blend-mode': 'normal' },
      shape('a', { parent: 'outer', 'blend-mode': 'multiply', opacity: 0.6 }),
      shape('b', { parent: 'inner', frame: { ...frame, x } }),
    ];
    const { node } = built({ objects });
    const [a, b] = [node('a'), node('b')] as { opacity: number; groups: readonly object[] }[];
    return { a: a!.opacity, groups: b!.groups };
  };
  // Apart, the opacity of the outer group moves into its members: 0.5 × 0.6 gives 0.3 for `a`, and
  // 0.5 × 0.8 gives 0.4 for the inner group. The outer group is left at 1 and keeps its share as
  // `fade`.
  expect(groupsOf(200)).toMatchObject({ a: 0.3, groups: [{ opacity: 1, fade: 0.5 }, { opacity: 0.4 }] });
  const whole = { a: 0.6, groups: [{ opacity: 0.5 }, { opacity: 0.8 }] };
  // Where members overlap, separate opacities would let one show through the other, so the group
  // stays one layer with its own 0.5. A wipe has the same effect even when they stand apart.
  expect(groupsOf(50)).toMatchObject(whole);
  expect(groupsOf(200, { wipe: { progress: 0.5 } })).toMatchObject(whole);
});
