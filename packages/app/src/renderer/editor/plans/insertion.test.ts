/*
 * Checks where new things land on a slide of 1920 by 1080: tools, tables, charts, pictures and
 * text boxes. Slides come from madeSlide, with a provenance added by hand where the room depends
 * on whether an object belongs to the layout or to the slide. Expected frames are written out as
 * numbers, so a changed margin, gap or default size shows up here. Most checks use toMatchObject
 * and compare only the properties they name.
 */
import { describe, expect, it } from 'vitest';
import { madeSlide } from './made-slide.ts';
import { defaultMediaObject, mediaFrame, mediaInRows } from './media-frames.ts';
import { droppedPictureFrame, freePictureFrame, freeRoom, freeTableRoom, freeTextFrame } from './free-room.ts';
import { insertFrame, joinedEnds, newChart, newTable, newToolObject } from './new-objects.ts';

const size = { width: 1920, height: 1080 };
/**
 * With no objects on it, a line end that names an object can't be resolved.
 */
const place = { size, locale: 'en', objects: [] };

describe('a new object', () => {
  // Without a place, things are centred: text of 480 by 80 gets x = (1920 - 480) / 2 = 720 and y =
  // (1080 - 80) / 2 = 500. A point is the middle of an icon, 200 - 240 / 2 = 80, but for text it
  // is the start of the line at half its height, so x stays 100 and y is 100 - 40 = 60. A drawn
  // frame fixes the width, so autoSize is only 'height'. The line whose start names an object that
  // isn't there falls back to the default start, 180 left of the middle.
  it.each([
    ['text', undefined, { frame: { x: 720, y: 500, width: 480, height: 80 }, autoSize: 'both' }],
    [
      'text',
      { frame: { x: 1, y: 2, width: 3, height: 4 } },
      { frame: { x: 1, y: 2, width: 3, height: 4 }, autoSize: 'height' },
    ],
    ['text', { at: { x: 100, y: 100 } }, { frame: { x: 100, y: 60, width: 480, height: 80 } }],
    [
      'arrow-up',
      undefined,
      { shapeType: 'arrow', direction: 'up', frame: { x: 840, y: 420, width: 240, height: 240 }, align: 'center' },
    ],
    ['bent-line', undefined, { connection: 'elbow', start: { x: 780, y: 600 }, end: { x: 1140, y: 480 } }],
    ['line', { start: { object: 'gone', side: 'auto' }, end: { x: 0, y: 0 } }, { start: { x: 780, y: 540 } }],
    [{ icon: 'star' }, { at: { x: 200, y: 200 } }, { icon: 'star', frame: { x: 80, y: 80, width: 240, height: 240 } }],
  ] as const)('of %j placed at %j', (tool, placed, expected) => {
    expect(newToolObject(tool, placed, place)).toMatchObject(expected);
  });

  it('grows the other way where text runs from right to left', () => {
    // The point is now the right end of the box: 1000 - 480 = 520.
    const text = newToolObject('text', { at: { x: 1000, y: 100 } }, { ...place, locale: 'ar' });
    expect(text).toMatchObject({ textDirection: 'rtl', frame: { x: 520 } });
    expect(newToolObject('arrow', undefined, { ...place, locale: 'ar' })).toMatchObject({ textDirection: 'rtl' });
  });
});

it('joins two selected objects by a line, unless one of them takes none', () => {
  const frame = { x: 0, y: 0, width: 90, height: 90 };
  const slide = madeSlide([
    ...['a', 'b', 'c'].map((id) => ({ id, type: 'shape', frame })),
    { id: 'line', type: 'line', start: { x: 0, y: 0 }, end: { x: 9, y: 9 } },
    { id: 'hidden', type: 'shape', frame, visible: false },
  ]);
  // The set in the last argument holds ids that take no line, here 'c'. The first id becomes the
  // start, so the order of selection gives the direction.
  const joined = (...ids: string[]) => joinedEnds(slide, ids, new Set(['c']));
  expect(joined('b', 'a')).toEqual({ start: { object: 'b', side: 'auto' }, end: { object: 'a', side: 'auto' } });
  // In turn: too few, too many, one that the set excludes, a line, and an object that isn't
  // visible.
  for (const ids of [['a'], ['a', 'b', 'c'], ['a', 'c'], ['a', 'line'], ['a', 'hidden']]) {
    expect(joined(...ids)).toBe(undefined);
  }
});

describe('room for a table', () => {
  const text = (id: string, y: number, height: number) => ({
    id,
    type: 'text',
    frame: { x: 100, y, width: 1700, height },
  });
  // Marking every text as a placeholder makes its box count as room that the layout offers.
  const slide = (...objects: ReturnType<typeof text>[]) => ({
    ...madeSlide(objects),
    provenance: { objects: Object.fromEntries(objects.map(({ id }) => [id, { placeholder: true }])) } as never,
  });

  it('is the largest text of the layout, or below the title', () => {
    expect(insertFrame(slide(text('title', 100, 200), text('body', 320, 600)), size)).toMatchObject({
      y: 320,
      height: 600,
    });
    // The title ends at 100 + 300 = 400, and the room starts right there.
    expect(insertFrame(slide(text('title', 100, 300)), size).y).toBe(400);
    expect(newTable({ x: 0, y: 0, width: 900, height: 1 })).toMatchObject({ columnWidths: [300, 300, 300] });
  });

  // The body is 1280 wide and the table wants 1500. It may only grow past the body when the column
  // to the left, which belongs to the layout, has no words to cover.
  it('is as wide as the table, but leaves the words of the layout beside it free', () => {
    const column = (id: string, x: number, width: number, words: string) =>
      ({ id, type: 'text', frame: { x, y: 340, width, height: 600 }, text: words }) as const;
    const body = column('body', 540, 1280, '');
    const layout = (words: string) => ({
      ...madeSlide([column('section-name', 100, 400, words), body]),
      provenance: { objects: { 'section-name': { level: 'layout' }, body: { placeholder: true } } } as never,
    });
    const wanted = { width: 1500, height: 200 };
    expect(freeTableRoom(wanted, layout('{{section-name}}'), size)).toEqual(body.frame);
    expect(freeTableRoom(wanted, layout(''), size).width).toBe(1500);
  });

  it('is beside what the slide shows, and below its words', () => {
    const holding = (object: object, provenance: object) =>
      ({ ...madeSlide([{ id: 'first', ...object }]), provenance: { objects: { first: provenance } } }) as never;
    const chart = { type: 'chart', frame: { x: 480, y: 270, width: 960, height: 200 } };
    // The chart ends at 270 + 200 = 470. A gap of 20 gives y = 490, and the 320 left reach down to
    // 810, where a centred box of 960 by 540 would end.
    expect(freeRoom(holding(chart, { level: 'slide' }), size)).toEqual({ x: 480, y: 490, width: 960, height: 320 });
    const whole = { type: 'image', frame: { x: 480, y: 270, width: 960, height: 540 } };
    // The image fills that centred box, so the room moves to its side: 480 less a margin of 80 and
    // a gap of 20 is 380.
    expect(freeRoom(holding(whole, { level: 'slide' }), size)).toMatchObject({ y: 270, width: 380 });
    const body = { ...text('first', 300, 600), text: 'Two words' };
    // The size the words really take, as opposed to the box of 600 they stand in. Room below them
    // starts at 300 + 60 + 20 = 380 and ends with the box at 900.
    const needs = { first: { width: 200, height: 60 } };
    expect(freeRoom(holding(body, { placeholder: true }), size, needs)).toMatchObject({ y: 380, height: 520 });
    // Words at the bottom take 840 to 900, so the room lies above them, from 300 to 820.
    const low = { ...body, verticalAlign: 'bottom' };
    expect(freeRoom(holding(low, { placeholder: true }), size, needs)).toMatchObject({ y: 300, height: 520 });
    const photo = { x: 240, y: 0, width: 1440, height: 1080 };
    expect(freePictureFrame(photo, madeSlide([]), size)).toEqual(photo);
    // 520 high at 4:3 gives a width of 693.
    const below = freePictureFrame(photo, holding(body, { placeholder: true }), size, needs);
    expect(below).toMatchObject({ y: 380, width: 693, height: 520 });
    // The ink is narrower than the measured width. Words fill the full height but end at 100 + 900
    // = 1000, so the picture goes beside them from 1020 to the edge of the box at 1800.
    const lines = { first: { width: 1700, height: 600, ink: { x: 0, y: 0, width: 900, height: 590 } } };
    const beside = freePictureFrame(photo, holding(body, { placeholder: true }), size, lines);
    expect(beside).toMatchObject({ x: 1020, width: 780 });
    const dropped = (x: number, y: number) =>
      droppedPictureFrame(photo, { x, y }, holding(body, { placeholder: true }), size, needs);
    // Centred on the pointer, the left edge would be near 1153; it moves to 1147 so that the right
    // edge stays at 1840, 80 from the side of the slide.
    expect(dropped(1500, 700)).toMatchObject({ x: 1147, width: 693 });
    expect(dropped(150, 320)).toEqual(photo); // on the words
    // Where a photo leaves a strip, a second one doesn't arrive as a dot.
    const most = { type: 'image', frame: { x: 100, y: 60, width: 1720, height: 910 } };
    // Only 110 are left below the image, so the picture takes half its size instead of shrinking
    // into that strip.
    expect(freePictureFrame(photo, holding(most, { level: 'slide' }), size)).toMatchObject({ width: 720, height: 540 });
    const words = { x: 720, y: 320, width: 480, height: 80 };
    // The text box keeps its size and moves to the left edge of the body, 20 below the words.
    expect(freeTextFrame(words, holding(body, { placeholder: true }), size, needs)).toEqual({
      ...words,
      x: 100,
      y: 380,
    });
  });
});

it('gives a new chart words that can be read, however little room the slide had for it', () => {
  const chart = (width: number, height: number) => newChart({ x: 0, y: 0, width, height }, size);
  expect(chart(400, 300)).toMatchObject({ fontSize: 37 });
  // A large chart must not carry the property at all, so a value of undefined would fail too.
  expect(chart(1600, 800)).not.toHaveProperty('fontSize');
});

describe('a new medium', () => {
  it('keeps its proportions and stays on the slide', () => {
    // 3000 is cut to the slide's 1080, and the width follows: 4000 * 1080 / 3000 = 1440.
    expect(mediaFrame({ width: 4000, height: 3000 }, { x: 960, y: 540 }, size)).toEqual({
      x: 240,
      y: 0,
      width: 1440,
      height: 1080,
    });
    // A medium of unknown size gets 960 by 540. Centred on the corner it would hang off the slide,
    // so it is pushed in to a margin of 80.
    expect(mediaFrame(undefined, { x: 0, y: 0 }, size)).toEqual({ x: 80, y: 80, width: 960, height: 540 });
    const picture = { type: 'image', file: 'media/a.png', size: { width: 200, height: 100 } } as const;
    // A corner is the top left of the picture, and the margin doesn't apply: x is only pulled back
    // to 1920 - 200 = 1720, and y stays 5.
    expect(defaultMediaObject(picture, size, { corner: { x: 1900, y: 5 } })).toMatchObject({
      frame: { x: 1720, y: 5 },
    });
  });

  it('stands beside the others that come with it', () => {
    const pictures = [1, 2, 3].map((each) => ({ type: 'image', file: `media/${each}.png`, size }) as const);
    const frames = mediaInRows(pictures, size).map(({ frame }) => frame as { x: number; y: number; width: number });
    expect(new Set(frames.map(({ x, y }) => `${x} ${y}`)).size).toBe(3);
    expect(frames[0]!.x + frames[0]!.width).toBeLessThanOrEqual(frames[1]!.x);
    const low = { x: 80, y: 700, width: 1760, height: 300 };
    const inLine = mediaInRows(pictures, size, low).map(({ frame }) => frame as { y: number; height: number });
    // Comparing whole lists shows the values of every frame when one fails. All three must lie
    // between 700 and 1000 and share one y.
    expect(inLine.map(({ y, height }) => [y >= 700, y + height <= 1000, y])).toEqual(
      inLine.map(() => [true, true, inLine[0]!.y]),
    );
  });

  // Drawings can grow without loss, so those of 20 rise to the 160 of the largest bitmap, while
  // the small bitmap keeps its 40.
  it('is as high as the others when it is a drawing, and none is larger than the largest file', () => {
    const logos = ['a.svg', 'b.png', 'c.svg', 'd.png'].map((file) => {
      const size = file.endsWith('svg') ? { width: 60, height: 20 } : { width: 480, height: 160 };
      return { type: 'image', file, size } as const;
    });
    const placed = mediaInRows([...logos, { type: 'image', file: 'small.png', size: { width: 40, height: 40 } }], size);
    expect(placed.map(({ frame }) => (frame as { height: number }).height)).toEqual([160, 160, 160, 160, 40]);
  });
});
