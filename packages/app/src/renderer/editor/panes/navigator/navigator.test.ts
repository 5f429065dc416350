/*
 * These tests pin down four rules of the slide list: where the arrow keys lead, where dragged
 * slides land, which gap or row end counts as which place, and what stays selected once skipped
 * slides are hidden. The key and selection tests pass plain data. The drop tests put real elements
 * into the document, since places are worked out from their boxes and their data-vq-slide ids.
 * They share one set of groups, with a and b in section one and c in section two.
 */
import type { ResolvedSlide } from '@velmora/core/scene/resolution-types';
import { afterEach, expect, test } from 'vitest';
import { selectionOffSkipped } from '../../plans/selection-off-skipped.ts';
import { dropPlaceAt } from './drop-places.ts';
import { sectionGroups } from './section-groups.ts';
import { type KeyDirection, nextThumbnailKey } from './thumbnail-keys.ts';

// The drop tests append rows with the same ids to the body, so leftovers would be found by the
// next case.
afterEach(() => document.body.replaceChildren());

/** Three in a row, and two in the last one, which is a little out of line. */
const grid = ['a', 'b', 'c', 'd', 'e'].map((key, index) => {
  // The second row is shifted by 70, so d spans 70 to 160 and e 170 to 260. The tops of the first
  // row differ by 0.1, which must still count as one row.
  const left = (index % 3) * 100 + (index > 2 ? 70 : 0);
  return { key, left, top: index < 3 ? index * 0.1 : 60, width: 90, height: 50 };
});

// From c, whose middle is at 245, down leads to e with its middle at 215 and not to d at 115. At
// an edge the key stays where it is, and an unknown key counts as the first slide, so right leads
// to b.
test.each<[string | null, KeyDirection, string]>([
  ['a', 'left', 'a'],
  ['c', 'right', 'd'],
  ['a', 'down', 'd'],
  ['c', 'down', 'e'],
  ['e', 'up', 'c'],
  ['b', 'up', 'b'],
  ['gone', 'right', 'b'],
])('from %s the key %s leads to %s', (from, direction, to) => {
  expect(nextThumbnailKey(grid, from, direction)).toBe(to);
  // An empty list has nowhere to go, whatever the key and the direction.
  expect(nextThumbnailKey([], from, direction)).toBeNull();
});

/**
 * Only the two fields that grouping reads are filled in, hence the cast.
 */
const slide = (id: string, section: string) => ({ id, section }) as ResolvedSlide;
const groups = sectionGroups(
  [slide('a', 'one'), slide('b', 'one'), slide('c', 'two')],
  [
    { id: 'one', name: '' },
    { id: 'two', name: '' },
  ],
);

// After b the target is the end of section one, so beforeSlideId is null and not c, which belongs
// to the next section.
test.each([
  ['a', 'before', { sectionId: 'one', beforeSlideId: 'a' }],
  ['b', 'after', { sectionId: 'one', beforeSlideId: null }],
] as const)('slides that are dropped at %s land %s it, above each other and side by side', (id, side, target) => {
  const row = document.createElement('div');
  row.dataset.vqSlide = id;
  Object.assign(row.style, { position: 'fixed', left: '0', top: '0', width: '100px', height: '50px' });
  document.body.append(row);
  // The coordinate that shouldn't count points to the opposite side. For before, a column gets y 5
  // of 50 and x 90 of 100, and side by side gets x 10 and y 45, so reading the wrong axis fails
  // the test.
  const [near, far] = side === 'before' ? [10, 90] : [90, 10];
  const dropped = (isAcross: boolean) => {
    const point = { target: row, clientX: isAcross ? near : far, clientY: (isAcross ? far : near) / 2 };
    return dropPlaceAt(point, 'slides', groups, { closed: new Set(), isAcross });
  };
  expect(dropped(false)).toEqual({ at: id, side, target: { kind: 'slides', ...target } });
  expect(dropped(true)).toEqual(dropped(false));
});

// The event's target is the list itself here, so the row has to be found by distance. At 85 the
// end of a is 5 away and the start of b 15; at 95 it is the other way round.
test('in a gap a slide lands beside the nearest one', () => {
  const list = document.createElement('div');
  for (const [id, top] of [
    ['a', 0],
    ['b', 100],
    ['c', 200],
  ] as const) {
    const row = document.createElement('div');
    row.dataset.vqSlide = id;
    row.style.cssText = `position:fixed;left:0;top:${top}px;width:80px;height:80px`;
    list.append(row);
  }
  document.body.append(list);
  const dropped = (clientY: number) =>
    dropPlaceAt({ target: list, clientX: 40, clientY }, 'slides', groups, { closed: new Set(), isAcross: false });
  expect([85, 95, 500].map((y) => dropped(y))).toMatchObject([
    { at: 'a', side: 'after' },
    { at: 'b', side: 'before' },
    { at: 'c', side: 'after' },
  ]);
});

// The point at 150, 100 is 20 below b but 60 to the right of c. It is level with c, and that
// decides.
test('behind the last slide of a row one lands there, though one above is nearer', () => {
  const list = document.createElement('div');
  for (const [id, left, top] of [
    ['a', 0, 0],
    ['b', 100, 0],
    ['c', 0, 90],
  ] as const) {
    const row = document.createElement('div');
    row.dataset.vqSlide = id;
    row.style.cssText = `position:fixed;left:${left}px;top:${top}px;width:90px;height:80px`;
    list.append(row);
  }
  document.body.append(list);
  const point = { target: list, clientX: 150, clientY: 100 };
  const shown = { closed: new Set<string>(), isAcross: true };
  expect(dropPlaceAt(point, 'slides', groups, shown)).toMatchObject({ at: 'c', side: 'after' });
});

// Null means that nothing has to change. A skipped active slide gives way to one that is still
// selected, else to the next slide that isn't skipped, as x to c, and at the end of the list to
// the one before, as y to c.
test.each([
  ['a', ['a', 'b'], null],
  ['b', ['b', 'x'], { activeSlideId: 'b', selectedSlideIds: ['b'] }],
  ['x', ['a', 'x'], { activeSlideId: 'a', selectedSlideIds: ['a'] }],
  ['x', ['x'], { activeSlideId: 'c', selectedSlideIds: ['c'] }],
  ['y', ['y'], { activeSlideId: 'c', selectedSlideIds: ['c'] }],
])('with %s shown of %j, hiding skipped slides selects %j', (activeSlideId, selectedSlideIds, expected) => {
  const slides = ['a', 'b', 'x', 'c', 'y'].map((id) => ({ id, skipped: id === 'x' || id === 'y' }));
  const next = selectionOffSkipped({ activeSlideId, selectedSlideIds, objectIds: [], primaryObjectId: null }, slides);
  if (expected) expect(next).toMatchObject(expected);
  else expect(next).toBeNull();
});
