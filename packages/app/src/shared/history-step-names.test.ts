/*
 * Checks the names that steps of the history get, from the operation behind them or from the kind
 * of a text edit. Small builders make bare operations, and a table pairs each with its expected
 * name and sometimes a step kind. The names depend on what the objects were before, so the
 * operations are read against a fixed set of objects. A last test covers typing and which strings
 * count as step kinds.
 */
import type { OperationRecord } from '@velmora/core/edits/operations';
import type { ObjectRecord } from '@velmora/core/objects/records/object-record';
import { expect, test } from 'vitest';
import { isStepKind, operationStepName, type StepKind, textEditStepName } from './history-step-names.ts';

const frame = { x: 0, y: 0, width: 100, height: 50 };
const aim = { id: 'look', type: 'aim', target: 'box', strength: 1 };
/**
 * Each object is there for a case: `label` sizes itself, so its new width and height still make a
 * "Move"; `robot` has an aim to remove or weaken; `turner` keeps its rotation as a quaternion. The
 * cast lets them lack fields that a full record has.
 */
const objects = [
  { id: 'box', type: 'shape', frame, rotation: 0 },
  { id: 'label', type: 'text', autoSize: 'both', frame: { x: 0, y: 0, width: 0, height: 0 } },
  { id: 'robot', type: 'model', position: { x: 0, y: 0, z: 0 }, constraints: [aim] },
  { id: 'turner', type: 'model', position: { x: 0, y: 0, z: 0 }, rotationMode: 'quaternion' },
] as unknown as ObjectRecord[];
const objectsOf = () => new Map(objects.map((object) => [object.id, object]));

const slideId = 'one';
const properties = (objectId: string, ...changes: readonly (readonly [property: string, value: unknown])[]) => ({
  type: 'updateObjectProperties',
  slideId,
  objectId,
  changes: changes.map(([property, value]) => ({ property, value })),
});
const transform = (...transforms: readonly object[]) => ({ type: 'transformObjects', slideId, transforms });
const batch = (...operations: readonly object[]) => ({ type: 'batch', operations });
const step = { type: 'updateStep', slideId, stepId: 's' };
const paste = (...types: readonly string[]) => ({
  type: 'pasteObjects',
  slideId,
  objects: types.map((type) => ({ type })),
});
/**
 * A turn about Y as a quaternion. Dividing by 360 gives the half angle in radians: 90 degrees make
 * `y` and `w` both about 0.707.
 */
const degrees = (y: number) => ({ x: 0, y: Math.sin((y * Math.PI) / 360), z: 0, w: Math.cos((y * Math.PI) / 360) });

// One changed property or axis is named itself, several share a wider name: `x` alone is "Change
// Position X", `x` and `y` are "Move". In a batch, step updates don't hide the one property that
// changed. A turn of 0.004 degrees is too small to name its axis.
test.each<readonly [operation: object, name: string, kind?: StepKind]>([
  [transform({ objectId: 'box', frame: { ...frame, x: 9, y: 9 } }), 'Move'],
  [transform({ objectId: 'label', frame: { ...frame, x: 9, y: 9 } }), 'Move'],
  [transform({ objectId: 'box', frame: { ...frame, x: 9 } }), 'Change Position X'],
  [transform({ objectId: 'box', frame: { ...frame, width: 9 } }), 'Change Width'],
  [
    transform({ objectId: 'box', frame: { ...frame, x: 9 } }, { objectId: 'box', frame: { ...frame, width: 9 } }),
    'Resize',
  ],
  [transform({ objectId: 'box', frame, rotation: 20 }), 'Rotate'],
  [transform({ objectId: 'robot', space: { position: { x: 4 } } }), 'Change Position X'],
  [transform({ objectId: 'robot', space: { rotation: { x: 4, y: 5, z: 0 } } }), 'Rotate'],
  [transform({ objectId: 'turner', space: { rotation: degrees(3) } }), 'Change Rotation Y'],
  [transform({ objectId: 'turner', space: { rotation: degrees(0.004) } }), 'Rotate'],
  [properties('box', ['cornerRadius', 4]), 'Change Corner Radius'],
  [properties('box', ['cornerRadius', 4], ['opacity', 1]), 'Change Style'],
  [properties('robot', ['constraints', []]), 'Remove Aim'],
  [properties('robot', ['constraints', [{ ...aim, strength: 0 }]]), 'Change Aim Strength'],
  [batch(properties('box', ['opacity', 1]), step, step), 'Change Opacity'],
  [batch(properties('box', ['opacity', 1]), properties('box', ['blur', 1])), 'Change Style'],
  [
    batch(transform({ objectId: 'box', frame: { ...frame, width: 9 } }), properties('box', ['columnWidths', [9]])),
    'Change Column Widths',
  ],
  [batch({ type: 'deleteObjects', slideId, objectIds: ['box'] }, step), 'Change'],
  [batch(paste('image', 'model')), 'Insert 3D Model', 'placeFiles'],
  [properties('box', ['dropShadow', null]), 'Remove Shadow', 'remove'],
  [step, 'Add Point', 'addPoint'],
])('%o is called %s', (operation, name, kind) => {
  expect(operationStepName(operation as OperationRecord, objectsOf, kind as StepKind | undefined)).toBe(name);
});

test('steps of typing are named by what was done to the words', () => {
  expect([undefined, 'weight', 'insert-date'].map((kind) => textEditStepName(kind as 'weight'))).toEqual([
    'Typing',
    'Change Font Weight',
    'Insert Date',
  ]);
  // `constructor` is a name that plain objects inherit, so a bare `in` lookup among the kinds
  // would wrongly accept it.
  expect(['crop', 'opacity', 'turnOn', 'insert', 'constructor'].map(isStepKind)).toEqual([
    true,
    true,
    true,
    false,
    false,
  ]);
});
