/*
 * Builds a small deck around a model called man and checks for which model files pageRigs keeps
 * the whole rig. Each case adds an object that hangs on, looks at or follows man, or turns towards
 * it, and lists the models expected to stay posable. All models share one rig with a single node,
 * Head, so the outcome depends on the objects alone.
 */
import { expect, test } from 'vitest';
import { glbRig } from '../media/models/model-rig.ts';
import type { SlideObject } from '../scene/resolution-types.ts';
import { pageRigs } from './slide-rigs.ts';

const model = (id: string, more: object = {}) => ({ id, type: 'model', file: `${id}.glb`, ...more });
const aim = (more: object) => ({ constraints: [{ id: 'look', type: 'aim', axis: 'z', strength: 1, ...more }] });

test.each<[string, readonly object[], readonly string[]]>([
  ['hangs on its head', [model('hat', { parent: 'man', parentNode: 'Head' })], ['man']],
  ['hangs on all of it', [model('bag', { parent: 'man' })], []],
  ['looks at its head', [model('dog', aim({ target: 'man', targetNode: 'Head' }))], ['man']],
  ['turns its own head to it', [model('dog', aim({ target: 'man', node: 'Head' }))], ['dog']],
  [
    'follows its head',
    [{ id: 'camera', type: 'camera', constraints: [{ target: 'man', targetNode: 'Head' }] }],
    ['man'],
  ],
])('a page can pose a model when something %s', (_, others, posed) => {
  const objects = [model('man'), ...others] as unknown as readonly SlideObject[];
  const rig = glbRig({ json: { asset: { version: '2.0' }, nodes: [{ name: 'Head' }] } });
  const keys = objects.map(({ id }) => `model:presentation:${id}.glb`);
  // The keys must match those that pageRigs derives from each model's file, or no rig would count
  // as posed.
  const rigs = pageRigs({ rigs: Object.fromEntries(keys.map((key) => [key, rig])), revision: '' }, { objects });
  const whole = Object.entries(rigs).flatMap(([key, each]) => ('names' in each ? [key] : []));
  expect(whole).toEqual(posed.map((id) => `model:presentation:${id}.glb`));
});
