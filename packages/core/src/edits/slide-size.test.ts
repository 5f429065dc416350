/*
 * Checks how objects, overrides and whole themes take on another slide size. For objects a
 * transform is made from two sizes, with one factor and two offsets, and then handed to the
 * function under test. The theme cases pass the sizes themselves and compare the settings or the
 * suggested policy.
 */
import { expect, test } from 'vitest';
import { restPlacement } from '../objects/geometry/group-poses.ts';
import type { ObjectRecord } from '../objects/records/object-record.ts';
import { fitTransform, readRescaleRequest, rescaledObject, rescaledOverrideEntry } from './slide-size.ts';
import type { SlideSize } from '../themes/records.ts';
import { SLIDE_SIZES } from '../themes/slide-sizes.ts';
import { likelyPolicy, rescaledMaster, shortensTheme } from './theme-slide-size.ts';

const [wide, square] = [
  { width: 1280, height: 720 },
  { width: 1024, height: 768 },
];

// To fit, the smaller ratio counts: 1024 / 1280 = 0.8. The slide is then 576 high, 96 remain above
// it, and y is 100 × 0.8 + 96 = 176. To fill, the larger ratio 768 / 720 makes it 1365.33 wide, so
// 170.67 are cut off at the left and x is 106.67 - 170.67 = -64.
test.each([
  ['fit', { x: 80, y: 176, width: 160, height: 80 }],
  ['fill', { x: -64, y: 106.666667, width: 213.333333, height: 106.666667 }],
] as const)('a frame on a slide of another shape: %s', (policy, frame) => {
  const fit = fitTransform(wide, square, policy);
  const shape: ObjectRecord = {
    id: 'a',
    type: 'shape',
    shapeType: 'star',
    frame: { x: 100, y: 100, width: 200, height: 100 },
    rotation: 30,
  };
  // Everything but the frame has to stay, the rotation of 30 included, because one factor serves
  // both axes.
  expect(rescaledObject(shape, { fit })).toEqual({ ...shape, frame });
});

/**
 * Both sizes have the same shape, so the factor is 0.5 and nothing is shifted.
 */
const half = fitTransform({ width: 1000, height: 500 }, { width: 500, height: 250 });

test('lengths shrink and ratios stay', () => {
  const shadow = { color: '#000000', opacity: 0.5, size: 10, spread: 0, offset: { x: 4, y: 6 } };
  const image: ObjectRecord = {
    id: 'a',
    type: 'image',
    frame: { x: 0, y: 0, width: 10, height: 10 },
    strokeWeight: 3,
    scale: { x: 2, y: 2 },
    dropShadow: shadow,
  };
  // The stroke, the shadow's size and its offset are halved. Opacity and scale are numbers too,
  // but not lengths.
  expect(rescaledObject(image, { fit: half })).toMatchObject({
    strokeWeight: 1.5,
    scale: { x: 2, y: 2 },
    dropShadow: { ...shadow, size: 5, offset: { x: 2, y: 3 } },
  });
});

test('models grow by their own measure, and what hangs on them keeps its place there', () => {
  const model: ObjectRecord = { id: 'm', type: 'model', position: { x: 100, y: 50, z: 10 } };
  // The slide shrinks to half while models grow to double, so the two measures can be told apart
  // in the results.
  const rescaling = { fit: half, growth: 2 };
  expect(rescaledObject(model, rescaling)).toMatchObject({
    position: { x: 50, y: 25, z: 5 },
    scale: { x: 2, y: 2, z: 2 },
  });
  // What hangs on a model lives in the measure of its parent, which has grown by 2 already: 100 ×
  // 0.5 / 2 = 25. It gets no scale of its own, as that would count the growth twice.
  expect(rescaledObject({ ...model, parent: 'other' }, rescaling, true)).toEqual({
    ...model,
    parent: 'other',
    position: { x: 25, y: 12.5, z: 2.5 },
  });
});

test('a pose from an earlier group still brings its object to the same place', () => {
  // The turn by 90 and the scale of 2 in `parentInverse` make sure that the offsets of the slide
  // can't simply be added to the object's own frame.
  const objects: ObjectRecord[] = [
    { id: 'g', type: 'group' },
    {
      id: 'a',
      type: 'shape',
      shapeType: 'star',
      parent: 'g',
      parentInverse: { x: 30, y: 40, rotation: 90, scale: 2 },
      frame: { x: 100, y: 100, width: 20, height: 20 },
    },
  ];
  const fit = fitTransform(wide, square);
  const middle = (list: readonly ObjectRecord[]) => {
    const { frame } = restPlacement(list).placed('a') as ObjectRecord & { type: 'shape' };
    return { x: frame.x + frame.width / 2, y: frame.y + frame.height / 2 };
  };
  const before = middle(objects);
  const after = middle(objects.map((object) => rescaledObject(object, { fit })));
  // The new middle has to be the old one sent through the fit. Three decimals leave room for
  // rounded lengths.
  expect(after.x).toBeCloseTo(before.x * fit.factor + fit.offsetX, 3);
  expect(after.y).toBeCloseTo(before.y * fit.factor + fit.offsetY, 3);
});

// 600 × 2 = 1200 is above 720, and the change is refused instead of being cut to the maximum.
test('a number that would leave its range refuses the change, and says whose it is', () => {
  const text: ObjectRecord = { id: 'a', type: 'text', frame: { x: 0, y: 0, width: 9, height: 9 }, fontSize: 600 };
  const fit = fitTransform({ width: 100, height: 100 }, { width: 200, height: 200 });
  expect(() => rescaledObject(text, { fit, slide: 's' })).toThrow(
    expect.objectContaining({
      authorMessage: {
        code: 'edit.rescale-limit',
        values: { id: 'a', slide: 's', key: 'font-size', value: 1200, maximum: 720 },
      },
    }),
  );
});

// An override may hold part of a frame, and no other parts are added to it. A property that isn't
// known stays untouched, even where it has a `width` inside.
test('overrides keep their spelling and what isn’t a length', () => {
  const properties = { frame: { x: 10 }, 'stroke-weight': 4, file: 'media/a.png', 'from-the-future': { width: 3 } };
  const facts = { id: 'a', type: 'image', hangs: false } as const;
  expect(rescaledOverrideEntry({ type: 'override', properties }, facts, { fit: half }).properties).toEqual({
    ...properties,
    frame: { x: 5 },
    'stroke-weight': 2,
  });
});

// `toThrow` looks for a part of the message, so the second case only asks that the faulty size is
// named by its path.
test.each([
  [{ from: wide, to: square, policy: 'stretch' }, 'setTheme.rescale.policy must be "fit" or "fill"'],
  [{ from: wide, to: { width: 0, height: 5 } }, 'setTheme.rescale.to'],
  [null, 'setTheme.rescale must be an object'],
])('%j is no request', (request, message) => {
  expect(() => readRescaleRequest(request, ['setTheme', 'rescale'])).toThrow(message);
});

test('a theme takes its sizes along, and loses the guides that are cut off', () => {
  const master = {
    type: 'master',
    format: '1.0',
    themeKey: 'basic',
    id: 'x',
    settings: {
      size: { width: 1920, height: 1080 },
      'text-styles': { title: { 'font-size': 100, 'line-height': 1.2 } },
      guides: { left: { axis: 'x', offset: 100 }, middle: { axis: 'x', offset: 960 } },
    },
    scene: { objects: {}, text: {} },
  } as const;
  const to = { width: 1080, height: 1080 };
  // To fill, the height decides and the factor is 1080 / 1080 = 1, so the text styles stay. Of the
  // width 1920 - 1080 = 840 are cut, 420 on each side: the guide at 960 moves to 540, and the one
  // at 100 would stand at -320 and is dropped.
  expect(rescaledMaster(master, to, { policy: 'fill' }).settings).toEqual({
    size: to,
    'default-scale': 1,
    'text-styles': master.settings['text-styles'],
    guides: { middle: { axis: 'x', offset: 540 } },
  });
  // Going to a smaller size and back must leave no trace of a scale, also when the detour is as
  // small as 128.
  for (const width of [1280, 128]) {
    const small = { width, height: (width * 9) / 16 };
    expect(rescaledMaster(rescaledMaster(master, small), master.settings.size).settings).not.toHaveProperty(
      'default-scale',
    );
  }
  // Here the width decides, with 1080 / 1920 = 0.5625. The title's 100 would be 56.25 and is
  // written as 56, while the line height is a ratio and stays.
  const fitted = rescaledMaster(master, to).settings;
  expect(fitted['unit-scale']).toBeCloseTo(0.01 / 0.5625, 9);
  expect(fitted).toMatchObject({ 'text-styles': { title: { 'font-size': 56, 'line-height': 1.2 } } });
  const shortens = (height: number) => shortensTheme(master, [], { width: (height * 16) / 9, height }, 'fit');
  // The factors are 1, 2 and 8. Only at 8 would the title, with 800, pass the maximum of 720 for a
  // font size.
  expect([1080, 2160, 8640].map(shortens)).toEqual([false, false, true]);
});

test('slides that were fitted into another shape are likely to fill the next one, unless that cuts their words off', () => {
  const [usual, old, tall] = SLIDE_SIZES as [SlideSize, SlideSize, SlideSize];
  const words = { x: 100, width: 800, height: 200 };
  expect(likelyPolicy({ size: usual }, old, [])).toBe('fit');
  expect(likelyPolicy({ size: old }, tall, [])).toBe('fit');
  expect(likelyPolicy({ size: tall }, usual, [])).toBe('fill');
  // The same words at y 135 still allow filling, and at y 60 they don't. A policy passed as the
  // last argument outweighs that, but not for the words at y 10 with a height of 40.
  expect(likelyPolicy({ size: old }, usual, [{ ...words, y: 135 }])).toBe('fill');
  expect(likelyPolicy({ size: old }, usual, [{ ...words, y: 60 }])).toBe('fit');
  expect(likelyPolicy({ size: old }, usual, [{ ...words, y: 60 }], 'fill')).toBe('fill');
  expect(likelyPolicy({ size: old }, usual, [{ ...words, y: 10, height: 40 }], 'fill')).toBe('fit');
  expect(likelyPolicy({ size: old }, usual, [], 'fit')).toBe('fit');
});
