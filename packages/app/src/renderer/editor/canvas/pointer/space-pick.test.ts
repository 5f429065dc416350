/*
 * Checks which object in space a press is given to, with made-up hits in place of a drawn scene.
 * Each case presses the same point, (2, 2), and varies the order of the hits, the marks and
 * whether a flat object lies below.
 */
import { expect, test } from 'vitest';
import type { SpaceHit } from '../../../scene3d/page/queries.ts';
import { spacePick } from './space-pick.ts';

const hit = (id: string, type: SpaceHit['type'] = 'model'): SpaceHit => ({
  id,
  type,
  point: { x: 0, y: 0, z: 0 },
  distance: 100,
});
const floor = hit('floor', 'floor');
const word = hit('word', 'text-model');
/**
 * A triangle that holds the pressed point, as 2 + 2 is less than 9. It is there in each case, so
 * the rows also show when it must not be chosen.
 */
const outlines = () => [
  {
    id: 'thin',
    points: [
      { x: 0, y: 0 },
      { x: 9, y: 0 },
      { x: 0, y: 9 },
    ],
  },
];

test.each<[what: string, hits: SpaceHit[], isOverFlat: boolean, marked: string[], space?: string, before?: string]>([
  ['a model over flat objects', [hit('box')], true, [], 'box'],
  ['a model behind a floor', [floor, hit('box')], false, [], 'box'],
  ['an unmarked floor', [floor], false, []],
  ['a selected floor', [floor], false, ['floor'], 'floor'],
  ['a flat object over a selected floor', [floor], true, ['floor']],
  ['words in front of a model', [word, hit('box')], false, [], 'box', 'word'],
  ['words alone, which take their presses themselves', [word, floor], true, []],
  ['what is close to a thin model', [], false, [], 'thin'],
])('a press means %s', (_, hits, isOverFlat, marked, space, before) => {
  const picked = spacePick({ x: 2, y: 2 }, { hits, outlines, marked: new Set(marked), isOverFlat });
  expect([picked.space?.id, picked.textBefore?.id]).toEqual([space, before]);
});

// The model is hit at a distance of 100, so a box at 99 is in front of it and one at 101 isn't.
test.each([
  ['nearer', 99, true],
  ['farther away', 101, false],
])('the box of a selected 3D text that is %s than a model', (_, boxDistance, boxInFront) => {
  const scene = { hits: [hit('box')], outlines, marked: new Set<string>(), isOverFlat: true, boxDistance };
  expect(spacePick({ x: 2, y: 2 }, scene)).toMatchObject({ boxInFront });
});
