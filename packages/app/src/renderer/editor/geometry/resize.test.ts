/*
 * Follows frames from the movement of a handle to the settled result, alone and with guides, and
 * does the same for drawn frames and for turning. Nearly all cases start from one square of 200 at
 * (100, 100) and one context, whose only guide stands at x = 400 and whose only other object is
 * 250 by 80. Expected values therefore follow from a few sums, and a change to these shared values
 * shifts many cases at once.
 */
import { turnedPoint, frameCenter } from '@velmora/core/geometry/plane';
import { describe, expect, it } from 'vitest';
import { snapDrawnFrame } from './drawn-frames.ts';
import { resizeByHandle, type ResizeHandle, settleFrameSize } from './resize.ts';
import { resizeFrame, resizeGuides } from './resize-snapping.ts';
import type { SnapContext } from './snapping.ts';
import { snapAngle, turnedByPointer } from './turns.ts';

const frame = { x: 100, y: 100, width: 200, height: 200 };
const least = { width: 10, height: 10 };
const tolerance = { threshold: 6, release: 4, takeover: 3 };
const context: SnapContext = {
  bounds: frame,
  xCandidates: [{ axis: 'x', position: 400, kind: 'object', span: { start: 0, end: 50 } }],
  yCandidates: [],
  tolerance,
  references: [{ frame: { x: 0, y: 0, width: 250, height: 80 }, rotation: 30 }],
  minimumFrame: 10,
};
const options = { frame, rotation: 0, keepAspect: false, fromCenter: false, suspended: false };

describe('a handle', () => {
  it.each<[string, ResizeHandle, [number, number], boolean, object]>([
    ['stops before it flips the frame', 'w', [500, 0], false, { x: 290, width: 10 }],
    ['keeps the larger of two proportional boxes', 'se', [100, -100], true, { width: 300, height: 300 }],
    ['keeps it when the height is longer, too', 'nw', [100, -100], true, { x: 0, y: 0, width: 300, height: 300 }],
  ])('%s', (_, handle, [x, y], keepAspect, expected) => {
    // In the first case the right edge stays at 300 and the least width is 10, which leaves x at
    // 290. In the other two the sides ask for 300 and 100, and the larger wins.
    expect(resizeByHandle(frame, handle, { x, y }, keepAspect, least)).toMatchObject(expected);
  });

  it.each([0, 30, 90, -135])('leaves the opposite corner where it is at %i degrees', (rotation) => {
    // Each frame turns around its own centre, which moves with a resize. Comparing x and y alone
    // would miss a corner that drifts on the slide.
    const corner = (of: typeof frame) => turnedPoint({ x: of.x, y: of.y }, rotation, frameCenter(of));
    const { frame: resized } = resizeFrame(null, { ...options, handle: 'se', rotation }, { x: 33.3, y: 21.7 }, {});
    expect(corner(resized).x).toBeCloseTo(corner(frame).x, 4);
    expect(corner(resized).y).toBeCloseTo(corner(frame).y, 4);
    expect([resized.width % 1, resized.height % 1]).toEqual([0, 0]);
  });

  it('stops where the rows of a table need the rest, and leaves the other edge where it is', () => {
    const { frame: resized } = resizeFrame(
      context,
      { ...options, handle: 'n', leastHeight: 150 },
      { x: 0, y: 120 },
      {},
    );
    // The pointer asks for a height of 80 but the rows need 150. The lower edge stays at 300, so y
    // stops at 150.
    expect(resized).toEqual({ ...frame, y: 150, height: 150 });
  });

  it('gives sides to a frame that has none, and lets a thin one stay thin', () => {
    const flat = { ...frame, height: 0 };
    const resized = resizeFrame(null, { ...options, frame: flat, handle: 'se', keepAspect: true }, { x: 10, y: 0 }, {});
    // A height of zero would make the proportions infinite and spread NaN through the frame.
    expect(Object.values(resized.frame).every(Number.isFinite)).toBe(true);
    const rule = { ...frame, height: 2 };
    // The minimum is 10, but a line of 2 that grows by 1 must become 3 rather than jump to 10.
    expect(resizeFrame(context, { ...options, frame: rule, handle: 's' }, { x: 0, y: 1 }, {}).frame.height).toBe(3);
  });
});

it('settles only what isn’t whole', () => {
  // Compared by identity: a frame with nothing to settle comes back as the same object.
  expect(settleFrameSize(frame, 'se', { x: true, y: true }, { least })).toBe(frame);
  const odd = { ...frame, width: 200.25 };
  // The right edge keeps its 300.25, so the quarter that the width loses goes to x.
  expect(settleFrameSize(odd, 'w', { x: true, y: true }, { least })).toMatchObject({ x: 100.25, width: 200 });
});

describe('a resize snaps', () => {
  it('its edge to a guide', () => {
    const snap = resizeFrame(context, { ...options, handle: 'e' }, { x: 97, y: 0 }, {});
    // The edge lands at 397, 3 short of the guide and within the threshold of 6. The known width
    // of 250 is much too far from 297.
    expect(snap).toMatchObject({ frame: { width: 300 }, guideX: { position: 400 }, width: null });
    expect(resizeGuides(context, snap, 0).x).toMatchObject({ position: 400, span: { start: 0, end: 300 } });
  });

  it('to the size of another object, at any angle and from the centre', () => {
    // The free widths are 253, 245 and 244. From the centre the missing 6 count as 3, because each
    // side moves only half of it.
    for (const [rotation, fromCenter, reach] of [
      [0, false, 53],
      [40, false, 45],
      [0, true, 22],
    ] as const) {
      // Moves the pointer along the width of the turned frame, so that the reach is the same at
      // each angle.
      const delta = turnedPoint({ x: reach, y: 0 }, rotation);
      const snap = resizeFrame(context, { ...options, handle: 'e', rotation, fromCenter }, delta, {});
      expect(snap).toMatchObject({ frame: { width: 250 }, width: { size: { value: 250 } } });
      // One mark for the frame itself and one for the object that has its width.
      expect(resizeGuides(context, snap, rotation).marks).toHaveLength(2);
    }
  });

  it('with both sides while they are bound together, and not while the author holds the command key', () => {
    const locked = { ...options, handle: 'se', keepAspect: true } as const;
    // The larger side gives 298, whose edge at 398 is drawn to 400. The height follows to 300,
    // though the pointer moved only 20 down.
    expect(resizeFrame(context, locked, { x: 98, y: 20 }, {}).frame).toMatchObject({ width: 300, height: 300 });
    expect(resizeFrame(context, { ...locked, suspended: true }, { x: 98.5, y: 20 }, {}).frame.width).toBe(298.5);
  });
});

it('draws a frame in any direction, to guides and to known sizes', () => {
  const free = { square: false, fromCenter: false, suspended: false };
  const drawn = snapDrawnFrame(context, { x: 100, y: 100 }, { x: 403, y: 22 }, free, {});
  // The width of 303 meets the guide and the height of 78 takes the known 80. The start stays the
  // lower left corner, so the top goes to 20.
  expect(drawn).toMatchObject({
    handle: 'ne',
    frame: { x: 100, y: 20, width: 300, height: 80 },
    guideX: {},
    height: {},
  });
  const square = snapDrawnFrame(context, { x: 300, y: 300 }, { x: 396, y: 310 }, { ...free, square: true }, {});
  expect(square.frame).toEqual({ x: 300, y: 300, width: 100, height: 100 });
  const centred = snapDrawnFrame(context, { x: 300, y: 300 }, { x: 310, y: 320 }, { ...free, fromCenter: true }, {});
  // Both sides move away from the start, which doubles the 10 and 20 of the pointer.
  expect(centred.frame).toEqual({ x: 290, y: 280, width: 20, height: 40 });
});

it('turns to the angles of other objects, the more readily the nearer the pointer', () => {
  // 390 is the 30 degrees of the other object after a full turn, and the turn is kept. Being 2
  // degrees off is an arc of about 3.5 at a distance of 100, but of 35 at 1000, beyond the
  // threshold.
  expect(snapAngle(context, 392, 100, false, {})).toEqual({ rotation: 390, angle: 30 });
  expect(snapAngle(context, 392, 1000, false, {})).toEqual({ rotation: 392, angle: null });
  const pivot = { x: 0, y: 0 };
  // The pointer crosses the line where angles jump from 180 to -180. The turn must count as the
  // short 11.42 degrees, not as nearly a full one back.
  expect(turnedByPointer(10, pivot, { x: -10, y: 1 }, { x: -10, y: -1 }, false)).toBeCloseTo(21.42, 1);
  // The pointer turns by about 42 degrees, which makes 52 with the first 10. The last argument
  // brings that to a round angle.
  expect(turnedByPointer(10, pivot, { x: 10, y: 0 }, { x: 10, y: 9 }, true)).toBe(45);
});
