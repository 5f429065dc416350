/*
 * Checks that a place given as drawn, taken back by unposedObjectChanges, yields record fields
 * that show the object at that place again. At rest the carrying poses come from the records
 * alone; the other cases sample a slide that has initial values and no steps, so groups, scale and
 * translation come from animation. Expected boxes are mostly compared after drawing, since several
 * records could show the same box.
 */
import { describe, expect, it } from 'vitest';
import { canvasObjectGeometry } from '../../objects/geometry/canvas-objects.ts';
import { restPlacement } from '../../objects/geometry/group-poses.ts';
import type { ObjectRecord } from '../../objects/records/object-record.ts';
import { sampleSlide } from '../sampling/sample-slide.ts';
import { placeAtMoment, placeAtRest, unposedObjectChanges } from './posed-objects.ts';

const frame = { x: 100, y: 50, width: 200, height: 40 };
const parentInverse = { x: 30, y: -20, rotation: 25, scale: 2 };

/**
 * The box as the canvas draws it, with scale worked in and the turn about its middle, which is the
 * form that an edit starts from.
 */
function drawn(objects: readonly ObjectRecord[], id: string) {
  return canvasObjectGeometry(objects).held.get(id) as { frame: typeof frame; rotation?: number };
}

describe('a drawn box', () => {
  it.each([
    ['that stands straight', {}],
    ['of a growing text that is turned', { rotation: 30, autoSize: 'height' }],
    ['that is scaled about a corner', { rotation: -50, scale: { x: 2, y: 0.5 }, anchorPoint: { x: 0, y: 1 } }],
    ['that a group had carried', { rotation: 10, parent: 'group', parentInverse }],
  ])('%s comes back as the record that shows it there', (_, fields) => {
    const text = { id: 'text', type: 'text', frame, ...fields } as ObjectRecord;
    const objects = [{ id: 'group', type: 'group' } as ObjectRecord, text];
    const wanted = { frame: { x: 400, y: 300, width: 120, height: 90 }, rotation: 70 };
    // The place is taken from the records before the change, because the poses and the own scale
    // that have to be undone are those the object was drawn with.
    const change = unposedObjectChanges(wanted, placeAtRest(objects, text));
    const after = objects.with(1, { ...text, ...change } as ObjectRecord);
    const shown = drawn(restPlacement(after).records, 'text');
    // Stored numbers are rounded to millionths, so the round trip is compared to a few decimals
    // and not exactly.
    for (const side of ['x', 'y', 'width', 'height'] as const) {
      expect(shown.frame[side]).toBeCloseTo(wanted.frame[side], 4);
    }
    expect(shown.rotation).toBeCloseTo(70, 5);
  });
});

it('takes out what animation adds, and leaves out what wasn’t changed', () => {
  const shape = { id: 'shape', type: 'shape', shapeType: 'rectangle', frame, parent: 'group' } as ObjectRecord;
  const objects = [{ id: 'group', type: 'group' } as ObjectRecord, shape];
  const at = (objectId: string, parameter: string, value: number) => ({ target: { objectId, parameter }, value });
  const initial = [at('group', 'rotation', 90), at('group', 'scale', 0.5), at('shape', 'translation.x', 60)];
  const sample = sampleSlide({ objects }, { initial, steps: [] }, { stepId: null, time: 0 }, { context: {} });
  const box = drawn(sample.objects, 'shape').frame;
  // On the canvas the box moves down by 10. Undoing the group's quarter turn makes that 10 along
  // x, and undoing its scale of 0.5 makes it 20. The shape's translation of 60 is subtracted, so
  // it doesn't end up in the stored frame.
  const change = unposedObjectChanges({ frame: { ...box, y: box.y + 10 } }, placeAtMoment(sample, 'shape')!);
  expect(change).toEqual({ frame: { ...frame, x: frame.x + 20 } });
});

it('takes the ends of a scaled line back to where they are without the scale', () => {
  const line = {
    id: 'line',
    type: 'line',
    start: { x: 0, y: 0 },
    end: { x: 100, y: 0 },
    strokeWeight: 4,
  } as ObjectRecord;
  const initial = [{ target: { objectId: 'line', parameter: 'scale' }, value: 0.5 }];
  const sample = sampleSlide({ objects: [line] }, { initial, steps: [] }, { stepId: null, time: 0 }, { context: {} });
  const shown = canvasObjectGeometry(sample.objects).held.get('line')!;
  expect(shown).toMatchObject({ start: { x: 25, y: 0 }, end: { x: 75, y: 0 }, strokeWeight: 2 });
  // Just the end is dragged, yet both stored ends change. The drawn ends (25, 0) and (85, 20) have
  // their middle at (55, 10); doubling their distance from it gives (-5, -10) and (115, 30), which
  // a scale of 0.5 draws in the wanted places.
  const change = unposedObjectChanges({ end: { x: 85, y: 20 } }, placeAtMoment(sample, 'line')!);
  const moved = { ...sample.objects[0]!, ...change } as ObjectRecord;
  expect(canvasObjectGeometry([moved]).held.get('line')).toMatchObject({
    start: { x: 25, y: 0 },
    end: { x: 85, y: 20 },
  });
});
