/*
 * Turns several objects about one middle through the same edit path as the tool, then samples the
 * step along the way and measures how far each object is from that middle. The distance has to
 * stay nearly what it was at the start, which a straight move would not keep. Models are checked
 * by their position, and a 3D text by the corner of its frame. Samples between the keyframes
 * matter most, since the arrival alone would also be right for a move straight through the middle.
 */
import { heldSample } from '@velmora/core/animation/edits/held-samples';
import { presentationShadowedComponents } from '@velmora/core/animation/steps/point-curves';
import type { Vector3 } from '@velmora/core/base/numbers/quaternions';
import { turnAbout } from '@velmora/core/geometry/turned-rotation';
import type { SpacePoint } from '@velmora/core/objects/records/property-values';
import type { ResolvedSlide } from '@velmora/core/scene/resolution-types';
import { expect, test } from 'vitest';
import { memberSpaceEntries } from '../../../geometry/manipulator/changes.ts';
import { WORLD_AXES } from '../../../geometry/manipulator/handles.ts';
import { vectorOf } from '../../../geometry/manipulator/view.ts';
import { madeSlide } from '../../made-slide.ts';
import { spaceOperation } from '../../space-writes.ts';
import { edited } from '../recording/recorded-edits.ts';

const origin = [900, 500, 0] as const;
/**
 * Left and right are 300 away from the origin on either side. The high one is off the level in two
 * directions, about 224 away, so it also moves when the others lie on the axis of the turn.
 */
const places = { left: { x: 600, y: 500, z: 0 }, right: { x: 1200, y: 500, z: 0 }, high: { x: 900, y: 700, z: 100 } };
const still = madeSlide(
  Object.entries(places).map(([id, position]) => ({ id, type: 'model', file: 'a.glb', position })),
  [{ id: 'step', minDuration: 1, curves: [] }],
);

const placeAt = (slide: ResolvedSlide, id: string, time: number): SpacePoint =>
  (heldSample(slide, { stepId: 'step', time }, {}).parameterObjects.find((each) => each.id === id) as never)[
    'position'
  ];

/** Turns all of them about their middle, as the tool does. */
function turn(slide: ResolvedSlide, axis: Vector3, degrees: number): ResolvedSlide {
  // The members are read from the slide as the edit sees it, so a second turn starts where the
  // first one has brought them.
  return edited(slide, { kind: 'step', stepId: 'step' }, (seen) => {
    const members = seen.objects.map((object) => {
      const place = vectorOf((object as unknown as { position: SpacePoint }).position);
      return { id: object.id, origin: place, axes: WORLD_AXES, turns: true, sizes: true };
    });
    const change = { turn: turnAbout(axis as [number, number, number], (degrees * Math.PI) / 180) };
    return spaceOperation(seen, memberSpaceEntries(members, change, { origin, axes: WORLD_AXES }));
  }).slide;
}

// The last number is the part of the distance by which an object may stray. Turns about the
// upright axis keep their height and are held to 1 percent; the others rise or sink on the way and
// may stray by 15.
test.each([
  ['upright', [0, 1, 0], [180], 0.01],
  ['upright, in two goes', [0, 1, 0], [100, 140], 0.01],
  ['level', [1, 0, 0], [90], 0.15],
  ['toward the viewer', [0, 0, 1], [100], 0.15],
] as const)('objects that are turned together go around their middle: %s', (_, axis, turns, tolerance) => {
  const slide = turns.reduce((before, degrees) => turn(before, axis, degrees), still);
  expect(presentationShadowedComponents(slide.steps[0]!)).toEqual([]);
  for (const [id, place] of Object.entries(places)) {
    const away = ({ x, y, z }: SpacePoint) => Math.hypot(x - origin[0], y - origin[1], z - origin[2]);
    for (const time of [0.25, 0.4, 0.5, 0.6, 0.75, 1]) {
      // For an object 300 away, a tolerance of 0.01 allows 297 to 303. Half a turn taken straight
      // on would be at distance 0 halfway, which gives 1 here and fails.
      expect(Math.abs(away(placeAt(slide, id, time)) / away(place) - 1), `${id} ${time}`).toBeLessThan(tolerance);
    }
  }
});

test.each([
  ['upright', [0, 1, 0], 90],
  ['upright, to the other side', [0, 1, 0], 180],
  ['toward the viewer', [0, 0, 1], 90],
] as const)('a 3D text that is turned together with a model goes around, too: %s', (_, axis, degrees) => {
  const frame = { x: 1100, y: 450, width: 200, height: 100 };
  const text = { id: 'text', type: 'text', frame, model: { type: 'extrusion', depth: 0.2 } };
  const model = { id: 'left', type: 'model', file: 'a.glb', position: { x: 600, y: 500, z: 0 } };
  const before = madeSlide([model, text], [{ id: 'step', minDuration: 1, curves: [] }]);
  const { slide } = edited(before, { kind: 'step', stepId: 'step' }, (seen) => {
    // The middle of the text frame is 1100 + 200 / 2 = 1200 and 450 + 100 / 2 = 500, so text and
    // model face each other across the origin.
    const places = { left: [600, 500, 0], text: [1200, 500, 0] } as const;
    const members = seen.objects.map(({ id }) => {
      return { id, origin: places[id as 'left' | 'text'], axes: WORLD_AXES, turns: true, sizes: true };
    });
    const change = { turn: turnAbout(axis as unknown as [number, number, number], (degrees * Math.PI) / 180) };
    return spaceOperation(seen, memberSpaceEntries(members, change, { origin, axes: WORLD_AXES }));
  });
  for (const time of [0.25, 0.4, 0.5, 0.6, 0.75, 1]) {
    const objects = heldSample(slide, { stepId: 'step', time }, {}).parameterObjects;
    const placed = objects.find(({ id }) => id === 'text') as unknown as { frame: typeof frame; z?: number };
    // The frame tells its corner, not its middle. So the origin is shifted by half the size as
    // well, to 900 - 100 = 800 and 500 - 50 = 450, and the text begins 1100 - 800 = 300 away.
    const away = Math.hypot(placed.frame.x - 800, placed.frame.y - 450, placed.z ?? 0);
    expect(Math.abs(away / 300 - 1), `${time}`).toBeLessThan(0.1);
  }
});
