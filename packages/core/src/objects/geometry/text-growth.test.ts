/*
 * Checks that a text box changes size while its held point stays put on the slide, and that the
 * frame written to files doesn't depend on how long the words are. Turned texts are compared by
 * where one of their points is drawn, since x and y of the frame alone don't tell that.
 */
import { expect, test } from 'vitest';
import type { TextObject } from '../records/object-record.ts';
import { framePointOnSlide } from './poses.ts';
import { frameHeldAcrossGrowth, grownTextFrame, textFromStoredFrame, writtenTextFrame } from './text-growth.ts';

const frame = { x: 100, y: 200, width: 300, height: 40 };
const text = (settings: Partial<TextObject> = {}): TextObject => ({ id: 'words', type: 'text', frame, ...settings });

test('a box that grows downwards hangs on the middle of its top side, also when it is turned', () => {
  expect(grownTextFrame(text(), { axis: 'height', height: 90 })).toEqual({ ...frame, height: 90 });
  expect(grownTextFrame(text({ minHeight: 120 }), { axis: 'height', height: 90 }).height).toBe(120);

  const turned = text({ rotation: 30, scale: { x: 2, y: 1 } });
  const grown = grownTextFrame(turned, { axis: 'height', height: 90 });
  // The point is the middle of the top side, 300 / 2 = 150. It matches only to about five decimals
  // because the grown frame is rounded to millionths.
  const was = framePointOnSlide(turned, frame, { x: 150, y: 0 });
  const is = framePointOnSlide(turned, grown, { x: 150, y: 0 });
  expect([is.x, is.y]).toEqual([expect.closeTo(was.x, 5), expect.closeTo(was.y, 5)]);
});

test('a wider box keeps the part that it is told to', () => {
  // The right side stays at 100 + 300 = 400, so a width of 400 puts x at 0.
  expect(grownTextFrame(text(), { axis: 'width', width: 400, kept: 1 })).toEqual({ ...frame, x: 0, width: 400 });
});

// Sides that grow are left out, and x and y give the point the box shrinks to: 200 + 40 = 240 for
// the bottom, 100 + 300 / 2 = 250 for the center, 100 + 300 = 400 for right-to-left text. With two
// columns the width is kept, so only the height is missing.
test.each<[Partial<TextObject>, object]>([
  [{ frame: { ...frame, x: 100 / 3, width: 0.1 + 0.2 } }, { ...frame, x: 33.333333, width: 0.3 }],
  [{ autoSize: 'height' }, { x: 100, y: 200, width: 300 }],
  [
    { autoSize: 'height', verticalAlign: 'bottom' },
    { x: 100, y: 240, width: 300 },
  ],
  [
    { autoSize: 'both', align: 'center' },
    { x: 250, y: 200 },
  ],
  [
    { autoSize: 'both', textDirection: 'rtl' },
    { x: 400, y: 200 },
  ],
  [
    { autoSize: 'both', columnCount: 2 },
    { x: 100, y: 200, width: 300 },
  ],
  [
    { autoSize: 'both', align: 'center', rotation: 90 },
    { x: 250, y: 200 },
  ], // it turns about that point
])('of a text with %o, files hold the frame %o', (settings, written) => {
  expect(writtenTextFrame(text(settings))).toEqual(written);
});

test('longer words leave the file as it is', () => {
  const turned = text({ autoSize: 'both', align: 'right', rotation: 30, anchorPoint: { x: 0, y: 1 } });
  // The same settings go in twice, so only the new size moves the frame.
  const longer = { ...turned, frame: frameHeldAcrossGrowth(turned, turned, frame, { width: 720, height: 95 }) };
  expect(longer.frame.width).toBe(720);
  expect(writtenTextFrame(longer)).toEqual(writtenTextFrame(turned));
});

test('another alignment moves the point that a turned text grows from, not the text', () => {
  const before = text({ autoSize: 'both', rotation: 30 });
  const after: TextObject = { ...before, align: 'center' };
  const held = frameHeldAcrossGrowth(before, after, frame);
  const corner = { x: 0, y: 0 };
  const [was, is] = [framePointOnSlide(before, frame, corner), framePointOnSlide(after, held, corner)];
  expect([is.x, is.y]).toEqual([expect.closeTo(was.x, 5), expect.closeTo(was.y, 5)]);
  // Opacity has no part in the anchor point, so the very same frame object comes back, unrounded.
  expect(frameHeldAcrossGrowth(before, { ...before, opacity: 0.5 }, frame)).toBe(frame);
});

test('a least height holds before the words are measured, and saving changes nothing', () => {
  const stored = { x: 0, y: 0, width: 300, height: 0 };
  // Half of this height has seven decimals. Rounding the frame on reading would lose the last one,
  // and y might not return to 0 on writing.
  const read = textFromStoredFrame(
    text({ frame: stored, autoSize: 'height', verticalAlign: 'center', minHeight: 100.000001 }),
  );
  expect(read.frame.height).toBe(100.000001);
  expect(writtenTextFrame(read)).toEqual({ x: 0, y: 0, width: 300 });
});
