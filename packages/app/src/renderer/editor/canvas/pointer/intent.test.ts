/*
 * Gives made-up hits to the press logic and compares just the named fields of the intent. No group
 * is entered, as `primary` is null, so a plain press climbs to the outermost group.
 */
import { expect, test } from 'vitest';
import { drawnObjects } from '../../../../shared/plans/drawn-objects.ts';
import { NO_MODIFIERS, pointerIntent } from './intent.ts';

const frame = { x: 0, y: 0, width: 100, height: 100 };
const objects = drawnObjects([
  { id: 'group', type: 'group' },
  { id: 'member', type: 'shape', shapeType: 'rectangle', parent: 'group', frame },
  { id: 'alone', type: 'shape', shapeType: 'rectangle', frame },
]);
const context = { tool: null, readOnly: false, objects, spaceObjects: new Map(), primary: null, editingId: null };

// The command key reaches the object itself, and toggles it only if it has no group around it.
// Together with animation it is no deep press, so the group is meant again.
test.each([
  ['a press on a member means its group', 'member', {}, { id: 'group', toggle: false }],
  ['with the command key it means the member', 'member', { primary: true }, { id: 'member', toggle: false }],
  ['which takes an object that stands alone into the selection', 'alone', { primary: true }, { toggle: true }],
  ['a move with animation means the group', 'member', { primary: true, animation: true }, { id: 'group' }],
  ['and leaves all else alone', 'alone', { primary: true, animation: true }, { id: 'alone', toggle: false }],
])('%s', (_, met, modifiers, meant) => {
  const hits = { met, box: null };
  expect(pointerIntent(hits, context, { ...NO_MODIFIERS, ...modifiers })).toMatchObject(meant);
});

test('the box of the selection is held where it lies in front of a model, which is pressed otherwise', () => {
  const spaceObjects = new Map([['tree', { type: 'model' }]]);
  const hits = { met: 'alone', box: 'alone', space: { id: 'tree' } };
  const pressed = (boxInFront: boolean) => pointerIntent({ ...hits, boxInFront }, { ...context, spaceObjects });
  // The box takes the drag, while a click still goes to the model behind it.
  expect(pressed(true)).toMatchObject({ kind: 'object', id: 'alone', boxed: true, clicked: 'tree' });
  // Without the box in front, the model rules out boxing and becomes the target itself.
  expect(pressed(false)).toMatchObject({ kind: 'space', id: 'tree' });
});
