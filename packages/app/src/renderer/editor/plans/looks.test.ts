/*
 * Checks the planning of edits that change how objects look: flipping, fitting boxes to words,
 * typed numbers, copies, paragraph ids and slide fills. Most cases build a small slide with
 * `madeSlide`, ask a planner for an operation or entry, and compare that or the objects it leads
 * to. Flips go through `objectsAfter` or `drawnAfter`, and copies and typed turns through
 * `applyToPlan`, so that the outcome is judged and not only the request. The cases share one frame
 * and change it by spreading, never in place.
 */
import { drawnPoint } from '@velmora/core/objects/geometry/scaled-records';
import type { TextObject } from '@velmora/core/objects/records/object-record';
import type { Frame, Point } from '@velmora/core/objects/records/property-values';
import { describe, expect, it } from 'vitest';
import { drawnObjects } from '../../../shared/plans/drawn-objects.ts';
import { flipOperation, flipRefusal } from '../../../shared/plans/flip.ts';
import { identifyTextParagraphs } from './identify-paragraphs.ts';
import { drawnAfter, madePlan, madeSlide, objectsAfter } from './made-slide.ts';
import { slideFillBackground } from './slide-fill.ts';
import { autoSizeAfterResize } from '../../../shared/plans/auto-size.ts';
import { fitTextOperation, widthWithinSlide } from './text-fits.ts';
import { keepAnchorOnResize, transformEntry } from './typed-transforms.ts';
import { applyToPlan } from './apply-to-plan.ts';

/**
 * Its middle is at 200, 150 and its right edge at 300; the expected numbers below count from
 * these.
 */
const frame = { x: 100, y: 100, width: 200, height: 100 };
/**
 * Changes come last, so a case can replace the frame as well as add to it.
 */
const text = (changes: object = {}) => ({ id: 'text', type: 'text', frame, ...changes }) as TextObject;

describe('flipping', () => {
  it('mirrors a turned group about its box, with everything in it', () => {
    const slide = madeSlide([
      { id: 'group', type: 'group', rotation: 30 },
      { id: 'image', type: 'image', frame, rotation: 50, parent: 'group', flip: 'vertical' },
      { id: 'inner', type: 'group', rotation: 10, parent: 'group' },
      { id: 'arrow', type: 'shape', shapeType: 'arrow', frame: { ...frame, x: 500 }, parent: 'inner', rotation: 10 },
      {
        id: 'line',
        type: 'line',
        connection: 'curved',
        start: { object: 'arrow', side: 'left' },
        end: { x: 0, y: 0 },
        parent: 'group',
      },
    ]);
    // Mirroring across a box turned by 30 takes an angle a to 2 × 30 − a: the image goes from 50
    // to 10, the inner group and its arrow from 10 to 50. The image was already flipped
    // vertically, so it ends as `both`.
    const once = objectsAfter(slide, flipOperation(slide, ['group'], 'horizontal'));
    const find = (id: string) => once.find((object) => object.id === id);
    expect(find('image')).toMatchObject({ flip: 'both', rotation: 10 });
    expect(find('inner')).toMatchObject({ rotation: 50 });
    expect(find('arrow')).toMatchObject({ direction: 'left', rotation: 50 });
    expect(find('line')).toMatchObject({ start: { object: 'arrow', side: 'right' }, bend: -0.2 });

    const flipped = madeSlide(once);
    // The second flip is planned from the flipped slide, since it has to work with the new angles
    // and sides. Places are compared to three decimals because turning leaves small fractions.
    const twice = drawnAfter(flipped, flipOperation(flipped, ['group'], 'horizontal'));
    for (const id of ['image', 'arrow']) {
      const [was, is] = [drawnObjects(slide.objects), twice].map((drawn) => (drawn.get(id) as { frame: Frame }).frame);
      expect([is!.x, is!.y]).toEqual([expect.closeTo(was!.x, 3), expect.closeTo(was!.y, 3)]);
    }
  });

  it('brings everything back to its place when it is done twice, also around a line that is held elsewhere', () => {
    const outside = { id: 'outside', type: 'shape', shapeType: 'rectangle', frame: { ...frame, x: 900, y: 500 } };
    const held = { object: 'outside', side: 'auto' };
    // `tied` and `loose` belong to the group but end at an object outside of it, which the flip of
    // the group doesn't take along. `alone` is flipped by itself, with its start held there.
    const slide = madeSlide([
      outside,
      { id: 'group', type: 'group', rotation: 20 },
      { id: 'box', type: 'shape', shapeType: 'rectangle', frame, parent: 'group' },
      { id: 'tied', type: 'line', start: { object: 'box', side: 'auto' }, end: held, parent: 'group' },
      { id: 'loose', type: 'line', start: { x: 40, y: 90 }, end: held, parent: 'group' },
      { id: 'bent', type: 'line', connection: 'elbow', start: { x: 0, y: 0 }, end: { x: 500, y: 20 }, parent: 'group' },
      { id: 'alone', type: 'line', start: held, end: { x: 700, y: 700 } },
    ]);
    // Boxes have a frame and lines two ends, so whatever an object lacks is skipped. Whole numbers
    // keep fractions of a pixel from counting as a move.
    const places = (drawn: ReturnType<typeof drawnObjects>) =>
      ['box', 'loose', 'alone'].flatMap((id) => {
        const object = drawn.get(id) as { frame?: Frame; start?: Point; end?: Point };
        return [object.frame, object.start, object.end].flatMap((at) =>
          at ? [Math.round(at.x), Math.round(at.y)] : [],
        );
      });
    for (const id of ['group', 'alone']) {
      const once = madeSlide(objectsAfter(slide, flipOperation(slide, [id], 'horizontal')));
      // Without this, a flip that does nothing would pass too: `objectsAfter` hands back the same
      // objects when there is no operation.
      expect(places(drawnObjects(once.objects))).not.toEqual(places(drawnObjects(slide.objects)));
      const twice = drawnAfter(once, flipOperation(once, [id], 'horizontal'));
      expect(places(twice)).toEqual(places(drawnObjects(slide.objects)));
    }
  });

  it('leaves what looks the same, and refuses what animation moves', () => {
    const up = { id: 'a', type: 'shape', shapeType: 'arrow', direction: 'up', frame };
    // An arrow that points up is its own mirror image from left to right, so there is nothing to
    // do.
    expect(flipOperation(madeSlide([up]), ['a'], 'horizontal')).toBeNull();
    const target = { objectId: 'a', parameter: 'frame.x' };
    const curves = [{ target, keyframes: [{ id: 'k', time: 0, value: 1 }] }];
    const animated = madeSlide([up], [{ id: 'step', minDuration: 0, curves }]);
    expect(flipRefusal(animated, ['a'])).toBe('flipAnimated');
    // The curve on `frame.x` belongs to this step. Flipping is refused without a step, but not
    // when the step itself is named.
    expect(flipRefusal(animated, ['a'], 'step')).toBeUndefined();
    expect(flipRefusal(madeSlide([{ ...up, locked: true }]), ['a'])).toBe('flipLocked');
    expect(flipRefusal(madeSlide([up]), ['a'])).toBeUndefined();
  });
});

describe('fitting a box to its words', () => {
  it.each<[string, object, number, object | null]>([
    ['a box of its own height', { autoSize: 'none' }, 160, { transforms: [{ frame: { ...frame, height: 160 } }] }],
    ['one that nearly fits', { autoSize: 'none' }, 100.4, null],
    ['one that follows its words', { autoSize: 'height' }, 160, null],
    [
      'one that is held higher',
      { autoSize: 'height', minHeight: 120 },
      80,
      { changes: [{ property: 'minHeight', value: null }] },
    ],
  ])('of %s', (_, changes, height, expected) => {
    // The frame is 100 high: words of 160 make it grow, while 100.4 is too close to be worth an
    // edit. A box that follows its words needs no new height, only the end of a `minHeight` that
    // holds it above them.
    const operation = fitTextOperation(madeSlide([text(changes)]), 'text', { axis: 'height', height });
    if (expected) expect(operation).toMatchObject(expected);
    else expect(operation).toBeNull();
  });

  it('stops at the edge of the slide', () => {
    const slide = { width: 400, height: 400 };
    // From x = 100 there are 300 left to the edge at 400, so a wish for 500 is cut down to 301.
    // The wish for 250 fits and needs no limit, and a box that starts left of the slide gets none.
    expect(widthWithinSlide(text(), { width: 500, kept: 0 }, slide)).toBe(301);
    expect(widthWithinSlide(text(), { width: 250, kept: 0 }, slide)).toBeNull();
    expect(widthWithinSlide(text({ frame: { ...frame, x: -50 } }), { width: 500, kept: 0 }, slide)).toBeNull();
  });

  it('ends for the sides that were dragged, also of turned texts in a group', () => {
    const slide = madeSlide([
      { id: 'group', type: 'group' },
      text({ autoSize: 'both', parent: 'group', rotation: 90 }),
    ]);
    // Dragging the text's own width fixes that side, so only its height still follows the words.
    // The width of the group runs along the height of the text, which is turned by 90, so there
    // the width is what keeps following.
    const sides = { width: true, height: false };
    expect(autoSizeAfterResize(slide, [{ id: 'text', sides }])[0]?.changes[0]).toEqual({
      property: 'autoSize',
      value: 'height',
    });
    expect(autoSizeAfterResize(slide, [{ id: 'group', sides }])[0]?.changes[0]).toEqual({
      property: 'autoSize',
      value: 'width',
    });
  });
});

describe('typed numbers', () => {
  it('keep the side from which a turned object grows where it is drawn', () => {
    const shape = { id: 'a', type: 'shape', shapeType: 'ellipse', frame, rotation: 40 } as const;
    // Turned about its middle, a box that only got 100 wider would see its left side drift by
    // about 12 across and 32 down or up. The returned frame has to make up for that.
    const wider = keepAnchorOnResize(shape, { ...frame, width: 300 });
    const left = (of: Frame): Point => drawnPoint({ frame: of, rotation: 40 }, { x: 0, y: 0.5 });
    expect(left(wider).x).toBeCloseTo(left(frame).x, 4);
    expect(left(wider).y).toBeCloseTo(left(frame).y, 4);
    const plan = madePlan(madeSlide([shape]));
    // Only `y` is typed, yet the other sides have to survive, and a turn of 370 has to arrive as
    // 10.
    const transforms = [transformEntry(shape, { rotation: 370, frame: { y: 7 } })];
    expect(applyToPlan(plan, { type: 'transformObjects', slideId: 'slide', transforms }).objects[0]).toMatchObject({
      rotation: 10,
      frame: { ...frame, y: 7 },
    });
  });

  it('fit the kind of the object', () => {
    const line = { id: 'l', type: 'line', start: { x: 1, y: 2 }, end: { x: 3, y: 4 } } as const;
    // The end is completed with its old `y`, and the untouched start stays out of the entry.
    expect(transformEntry(line, { end: { x: 9 } })).toEqual({ objectId: 'l', end: { x: 9, y: 4 } });
    expect(() => transformEntry(line, { rotation: 9 })).toThrow('requires endpoint geometry');
  });
});

describe('copies that the host hasn’t made yet', () => {
  const duplicate = { type: 'duplicateObjects', slideId: 'slide', offset: { x: 40, y: 0 } } as const;

  it('are as far from their sources as it was seen at a moment of the animation', () => {
    // The group is drawn twice as large during the step, so the 40 seen on the slide are 20 inside
    // of it: the copy lies at 120 there, but at 140 without a step. For a step that doesn't exist
    // no copy is shown.
    const target = { objectId: 'group', parameter: 'scale' };
    const curves = [{ target, keyframes: [{ id: 'k', time: 0, value: 2 }] }];
    const objects = [
      { id: 'group', type: 'group' },
      { id: 'a', type: 'shape', shapeType: 'ellipse', frame, parent: 'group' },
    ];
    const plan = madePlan(madeSlide(objects, [{ id: 'grows', minDuration: 0, curves }]));
    const copyAt = (stepId: string | null) => {
      const at = { stepId, time: 1 };
      const { objects: all } = applyToPlan(plan, { ...duplicate, objectIds: ['a'], copyIds: { a: 'b' }, at });
      return all.find(({ id }) => id === 'b');
    };
    expect(copyAt(null)).toHaveProperty('frame.x', 140);
    expect(copyAt('grows')).toHaveProperty('frame.x', 120);
    expect(copyAt('gone')).toBeUndefined();
  });

  it('aren’t shown when the slide has no room for them', () => {
    const repeater = { copies: 300, position: { x: 1, y: 0 }, rotation: 0, scale: 1 };
    const plan = madePlan(madeSlide([{ id: 'a', type: 'shape', shapeType: 'ellipse', frame, repeater }]));
    // The one object already stands for 300 copies, and its duplicate would bring as many again.
    // `toBe` asks for the very same plan, not an equal one.
    expect(applyToPlan(plan, { ...duplicate, objectIds: ['a'], copyIds: { a: 'b' } })).toBe(plan);
  });
});

it('gives paragraphs ids, but for those of a layout', () => {
  const slide = madeSlide([text({ text: 'One\n\nTwo <!-- p: two -->' })]);
  // The second paragraph brings its id along, so only the first needs a new one, which the changed
  // text must contain.
  const { ids, identify } = identifyTextParagraphs(slide, 'text')!;
  expect(ids).toHaveLength(2);
  expect(identify?.value).toContain(ids[0]!);
  const provenance = { objects: { text: { level: 'layout', overridden: [] } } };
  expect(identifyTextParagraphs({ ...slide, provenance } as never, 'text')).not.toHaveProperty('identify');
});

it('paints the fill of a slide on a card', () => {
  const fill = { type: 'solid', color: 'accent' } as const;
  // CSS allows a plain colour only in the last background layer, so the fill is written as a
  // gradient between equal colours above white. A role without a known colour turns white.
  expect(slideFillBackground({ fill }, { colorRoles: { accent: '#112233' } })).toBe(
    'linear-gradient(#112233,#112233), #ffffff',
  );
  expect(slideFillBackground({ fill })).toBe('linear-gradient(#ffffff,#ffffff), #ffffff');
  expect(slideFillBackground(undefined)).toBe('#ffffff');
});
