/*
 * Checks how single values are read from object records and written back, and that records keep
 * their identity while nothing in them changes. Reading cases compare effectiveValue with what the
 * record, the context or a default supplies; writing cases compare the whole resulting record.
 * Both draw on one shared set of partial records, so every write has to leave its input untouched.
 */
import { describe, expect, it } from 'vitest';
import type { ObjectRecord } from '../../objects/records/object-record.ts';
import type { AnimationValue } from '../records.ts';
import { clearedValue, effectiveValue, recordWithStates, writeValue } from './object-values.ts';

const frame = { x: 10, y: 20, width: 100, height: 50 };
const OBJECTS = {
  shape: { id: 'box', type: 'shape', shapeType: 'rectangle', frame, opacity: 0.5 },
  text: { id: 'words', type: 'text', frame, textStyle: 'title' },
  group: { id: 'group', type: 'group', rotation: 30 },
  line: { id: 'line', type: 'line', start: { object: 'box', side: 'auto' }, end: { x: 1, y: 2 } },
  camera: { id: 'camera', type: 'camera', position: { x: 5 } },
  floor: { id: 'floor', type: 'floor', position: { y: 1 } },
  model: { id: 'robot', type: 'model', position: { x: 0, y: 0, z: 0 }, constraints: [] },
  light: { id: 'lamp', type: 'light', lightType: 'spot', position: { x: 0, y: 0, z: 0 }, intensity: 10 },
} as unknown as Record<string, ObjectRecord>;

/**
 * The camera record sets only x, so y and z of its position come from here, and the text takes its
 * fontSize of 60 from the title style.
 */
const context = {
  defaultScale: 2,
  textStyles: { title: { properties: { fontSize: 60 } } },
  cameraPosition: { x: 1, y: 2, z: 3 },
};

describe('effectiveValue', () => {
  // Undefined marks a target without a value: the line's start holds on to an object and has no x,
  // and the model's rotation as a whole exists only in quaternion mode.
  it.each([
    ['shape', 'translation', { x: 0, y: 0 }],
    ['shape', 'frame.position', { x: 10, y: 20 }],
    ['shape', 'scale.x', 1],
    ['shape', 'wipe.progress', 1],
    ['shape', 'opacity', 0.5],
    ['shape', 'fill', { type: 'solid', color: 'accent' }],
    ['text', 'fontSize', 60],
    ['text', 'lineHeight', 1.2],
    ['group', 'rotation', 30],
    ['group', 'scale', 1],
    ['line', 'start.x', undefined],
    ['line', 'strokeWeight', 8],
    ['camera', 'position.xyz', { x: 5, y: 2, z: 3 }],
    ['light', 'falloffAngle', 22.5],
    ['model', 'rotation', undefined],
  ] as const)('finds of a %s its %s', (type, parameter, value) => {
    expect(effectiveValue(OBJECTS[type]!, parameter, context)).toEqual(value);
  });

  it('knows what is left when a property is cleared', () => {
    expect(clearedValue(OBJECTS.shape!, 'opacity')).toBe(1);
  });
});

describe('writeValue', () => {
  it.each([
    ['shape', 'frame.position', { x: 1, y: 2 }, { frame: { ...frame, x: 1, y: 2 } }],
    ['shape', 'scale.y', 3, { scale: { x: 1, y: 3 } }],
    ['shape', 'wipe.progress', 0.5, { wipe: { progress: 0.5, angle: 90, feather: 0 } }],
    ['shape', 'opacity', null, { opacity: undefined }],
    ['line', 'end.x', 9, { end: { x: 9, y: 2 } }],
    ['floor', 'position.y', 2, { position: { y: 2 } }],
    ['model', 'scale.x', 2, { scale: { x: 2, y: 1, z: 1 }, baseScale: { x: 1, y: 1, z: 1 } }],
  ] as const)('puts into a %s its %s', (type, parameter, value, fields) => {
    const written = writeValue(OBJECTS[type]!, parameter, value as AnimationValue);
    // toEqual treats an undefined field like a missing one, so the cleared opacity matches a
    // record that no longer has the key.
    expect(written).toEqual({ ...OBJECTS[type], ...fields });
  });

  // toBe compares identity. The last case writes the opacity that the shape already has, which
  // must not produce a copy either.
  it('gives back the very record where a value has no place', () => {
    const { group, line, shape } = OBJECTS;
    const world = { id: 'world', type: 'world' } as ObjectRecord;
    expect(writeValue(group!, 'rotation', 5)).toBe(group);
    expect(writeValue(line!, 'start.x', 5)).toBe(line);
    expect(writeValue(world, 'position.x', 5)).toBe(world);
    expect(writeValue(shape!, 'opacity', 0.5)).toBe(shape);
  });

  // The first write turns the scale into 2, 1, 1 and notes 1, 1, 1 as baseScale; the second must
  // keep that note instead of taking 2, 1, 1.
  it('keeps the scale that a model had before its first change', () => {
    const once = writeValue(OBJECTS.model!, 'scale.x', 2);
    expect(writeValue(once, 'scale.y', 3)).toMatchObject({ baseScale: { x: 1, y: 1, z: 1 } });
  });
});

it('gives the same record for the same values', () => {
  const states = (opacity: number) => [{ target: { objectId: 'box', parameter: 'opacity' }, value: opacity }];
  const record = recordWithStates(OBJECTS.shape!, states(0.1));
  // states builds a new array on each call, so the match rests on equal data, not on the same
  // list.
  expect(recordWithStates(OBJECTS.shape!, states(0.1))).toBe(record);
  expect(recordWithStates(OBJECTS.shape!, states(0.2))).not.toBe(record);
});
