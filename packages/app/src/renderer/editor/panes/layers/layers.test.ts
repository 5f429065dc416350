/*
 * Checks the search and the selection moves of the layers pane on one small slide, whose group
 * holds two shapes. Both work on the same row model, built once for all the cases. Each case
 * compares the ids that come out, joined with spaces in the order given.
 */
import { ObjectHierarchy } from '@velmora/core/objects/hierarchy';
import { expect, test } from 'vitest';
import { layerRowsModel } from '../../plans/layer-rows.ts';
import { madeSlide } from '../../plans/made-slide.ts';
import { type LayersMovement, layersMove } from './layer-moves.ts';
import { foundLayers } from './layer-search.ts';

const slide = madeSlide([
  { id: 'sky', type: 'shape' },
  { id: 'tree', type: 'group' },
  { id: 'trunk', type: 'shape', parent: 'tree' },
  { id: 'crown', type: 'shape', parent: 'tree' },
  { id: 'bird', type: 'image' },
]);
const model = layerRowsModel(slide, [], () => true);
/**
 * The last object is the top row: "up" from `bird` stays on `bird`, and "into" `tree` gives
 * `crown`, not `trunk`.
 */
const shown = ({ rows }: typeof model) => rows.map(({ object }) => object.id).join(' ');

test.each([
  ['tru', 'tree trunk'],
  ['imag', 'bird'],
  ['shape sky', 'sky'],
  ['ree', ''],
])('"%s" finds "%s"', (sought, found) => {
  expect(shown(foundLayers(model, sought, ({ id }) => id))).toBe(found);
});

test.each<[readonly string[], LayersMovement, string | null]>([
  [['bird'], { kind: 'move', toward: 'up' }, 'bird'],
  [['tree'], { kind: 'into' }, 'crown'],
  [['trunk'], { kind: 'out' }, 'tree'],
  [['sky'], { kind: 'out' }, null],
  // What stands in a selected group is selected with it.
  [['tree'], { kind: 'step', toward: 'down' }, 'tree sky'],
  [['crown'], { kind: 'end', toward: 'up', extend: true }, 'bird tree'],
  [['bird', 'tree'], { kind: 'toggle', id: 'trunk' }, 'bird'],
])('from %j, %j', (ids, movement, expected) => {
  const next = layersMove(model, new ObjectHierarchy(slide.objects), { ids, primary: ids.at(-1)! }, movement);
  // A null passes through as it is, so a move that leads nowhere is told apart from an empty
  // selection.
  expect(next && next.ids.join(' ')).toBe(expected);
});
