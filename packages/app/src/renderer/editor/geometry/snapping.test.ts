/*
 * Checks snapping from the single choice up to the whole move. Bare choices go through chooseSnap
 * first, then one repeating guide through repeatInstances. The box tests build real candidates
 * from a slide and one neighbour, send them through snapMove and read the lines and marks from
 * moveGuides. What was held before is passed in by hand, so no test depends on another.
 */
import { describe, expect, it } from 'vitest';
import { gapMarks, moveGuides, snapMove } from './move-snapping.ts';
import { edgeSpacingCandidates, snapCandidates } from './snap-candidates.ts';
import { chooseSnap, repeatInstances, type SnapCandidate, type SnapContext } from './snapping.ts';

/**
 * A held guide lasts up to 6 + 4 = 10 and gives way only to one at least 3 nearer, so 3 against 1
 * stays and 4 against 1 changes.
 */
const tolerance = { threshold: 6, release: 4, takeover: 3 };
const choice = (key: string, distance: number, priority = 3) => ({ key, distance, priority });

describe('choosing a guide', () => {
  it.each([
    ['the nearest', [choice('a', 5), choice('b', 2)], null, 'b'],
    ['the more important of two that are as near', [choice('a', 2, 2), choice('b', 2.00005, 1)], null, 'b'],
    ['nothing that is too far', [choice('a', 6.1)], null, undefined],
    ['the held one until it lets go', [choice('a', 10), choice('b', 7)], 'a', 'a'],
    ['another one beyond that', [choice('a', 10.01), choice('b', 6)], 'a', 'b'],
    ['the held one against a slightly nearer one', [choice('a', 3), choice('b', 1)], 'a', 'a'],
    ['a much nearer one instead of the held one', [choice('a', 4), choice('b', 1)], 'a', 'b'],
  ])('takes %s', (_, matches, held, expected) => {
    expect(chooseSnap(matches, held, tolerance)?.key).toBe(expected);
  });
});

it('offers the lines of a repeating guide that lie around the probe, and the held one', () => {
  const guide: SnapCandidate = { axis: 'x', position: 10, kind: 'static-guide', repeat: { step: 20, end: 95 } };
  const places = (...[held, limit, near = []]: [number?, number?, number[]?]) =>
    repeatInstances(guide, 41, held, limit, near).map(({ position }) => position);
  // (41 - 10) / 20 is 1.55, which rounds to index 2, the line at 50.
  expect(places()).toEqual([50]);
  // The limit adds the lines on both sides of the probe, 30 and 50. Of the near places 70 lies
  // exactly on a line and is added, 71 doesn't.
  expect(places(undefined, 10, [70, 71])).toEqual([50, 30, 70]);
  expect(places(90)).toEqual([50, 90]);
  // The last index is floor((95 - 10) / 20) = 4, so a probe far beyond the end gets 90.
  expect(repeatInstances(guide, 4000, undefined, undefined, []).map(({ position }) => position)).toEqual([90]);
});

describe('moving a box', () => {
  const slide = { width: 1000, height: 560 };
  const neighbour = { rect: { left: 100, top: 200, right: 200, bottom: 300 } };
  const context = (bounds = { x: 600, y: 100, width: 100, height: 50 }): SnapContext => {
    const all = snapCandidates({ ...slide, objects: [neighbour] });
    const spacing = edgeSpacingCandidates([neighbour], 'x', bounds.width, slide);
    return {
      bounds,
      xCandidates: [...all.filter(({ axis }) => axis === 'x'), ...spacing],
      yCandidates: all.filter(({ axis }) => axis === 'y'),
      tolerance,
    };
  };

  it('pulls each axis to its guide and draws it from object to object', () => {
    // The box lands at 102.6 and 203.3, so it is pulled by 2.6 and 3.3, both within 6.
    const moved = snapMove(context(), { dx: -497.4, dy: 103.3 }, false, null, {});
    expect(moved).toMatchObject({ dx: -500, dy: 100 });
    expect(moveGuides(moved, context())).toMatchObject({
      x: { position: 100, span: { start: 200, end: 300 } },
      y: { position: 200, span: { start: 100, end: 200 } },
    });
  });

  it('leaves the author every fraction while the command key is held, else whole units', () => {
    const delta = { dx: 30.25, dy: -40.5 };
    expect(snapMove(context(), delta, true, null, {})).toEqual({ ...delta, guideX: null, guideY: null });
    // Without a context there is nothing to snap to, but the rounding remains; the half in -40.5
    // goes up to -40.
    expect(snapMove(null, delta, false, null, {})).toMatchObject({ dx: 30, dy: -40 });
  });

  it('keeps to the diagonal and prefers the guide that it holds', () => {
    // 1 from the left edge of the neighbour, 4 from its top.
    const near = context({ x: 301, y: 404, width: 10, height: 10 });
    const free = snapMove(near, { dx: -200, dy: -200 }, false, 'diagonal', {});
    expect(free).toMatchObject({ dx: -201, dy: -201, guideY: null });
    const { guideY } = snapMove(near, { dx: -200, dy: -200 }, false, 'y', {});
    // With the guide at y held, the diagonal follows it by 4 although the one at x is only 1 away.
    const held = snapMove(near, { dx: -200, dy: -200 }, false, 'diagonal', { y: guideY });
    expect(held).toMatchObject({ dx: -204, dy: -204, guideX: null });
  });

  it('marks margins that have become equal, each once', () => {
    // The right edge comes to 899, 1 short of the place where the margin equals the neighbour's
    // 100.
    const moved = snapMove(context(), { dx: 199, dy: 0 }, false, 'x', {});
    expect(moved.dx).toBe(200);
    const { marks } = moveGuides(moved, context());
    expect(marks.map(({ value }) => value)).toEqual([100, 100]);
    const [spacing] = edgeSpacingCandidates([neighbour], 'x', 100, slide);
    expect(gapMarks([spacing!, spacing!], 5)).toHaveLength(2);
  });
});
