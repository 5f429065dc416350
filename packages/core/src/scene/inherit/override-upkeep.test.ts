/*
 * Checks how overrides on an inherited text are rewritten when the object beneath them changes,
 * and how they are cut down to what still makes a difference. Small builders make the text before
 * and after the change, and fixed measuring functions stand in for layout, so each expected
 * position follows from plain arithmetic on the frames.
 */
import { expect, test } from 'vitest';
import type { SlideObject } from '../resolution-types.ts';
import { minimalOverride, textFrameGrowthOverride, textOverrideKeepingPlace } from './override-upkeep.ts';

const text = (more: object = {}): SlideObject =>
  ({ id: 'title', type: 'text', frame: { x: 100, y: 50, width: 800, height: 200 }, ...more }) as SlideObject;
/**
 * The stored x is the point the text grows from: its left edge or its middle. The sizes are 0
 * because the measured words set them.
 */
const growing = (align: string, x = 100) => text({ autoSize: 'both', align, frame: { x, y: 50, width: 0, height: 0 } });
const measures = { below: () => ({ width: 300, height: 40 }), level: () => ({ width: 300, height: 40 }) };

test('a text that now grows from its middle stays where it is drawn', () => {
  // The theme's text is centred where it was: its own point moved by half its width, and so does the slide's.
  const kept = textOverrideKeepingPlace(growing('left'), growing('center', 250), { frame: { x: 500 } }, measures);
  expect(kept).toEqual({ override: { frame: { x: 650 } }, unmeasured: false, moved: { translate: { x: 150, y: 0 } } });
  // Without a place of its own it follows the theme's.
  const following = textOverrideKeepingPlace(growing('left'), growing('center', 250), { opacity: 0.5 }, measures);
  // The left edge at 100 plus half of 300 gives 250, which the theme already stores, so no frame
  // is written.
  expect(following.override).toEqual({ opacity: 0.5 });
  const unknown = { ...measures, level: () => undefined };
  const later = textOverrideKeepingPlace(growing('left'), growing('center', 250), { frame: { x: 500 } }, unknown);
  expect(later).toEqual({ override: { frame: { x: 500 } }, unmeasured: true, moved: { translate: { x: 0, y: 0 } } });
});

test('a text whose box begins to grow, or stops, keeps its words where they are', () => {
  const fixed = text({ verticalAlign: 'bottom' });
  const grown = text({ autoSize: 'height', verticalAlign: 'bottom', frame: { x: 100, y: 250, width: 800, height: 0 } });
  const sizes = (shown: SlideObject) => ('autoSize' in shown ? { height: 40 } : undefined);
  const keep = (was: SlideObject, is: SlideObject, y: number) =>
    textOverrideKeepingPlace(was, is, { frame: { y } }, { below: sizes, level: sizes });
  // The fixed box spans 600 to 800, and a text aligned to the bottom stores its lower edge once it
  // grows.
  expect(keep(fixed, grown, 600)).toMatchObject({ override: { frame: { y: 800 } }, unmeasured: false });
  expect(keep(grown, fixed, 800)).toMatchObject({ override: { frame: { y: 600 } }, unmeasured: false });
});

test('an override has sizes for the sides that don’t grow', () => {
  const grown = text({ autoSize: 'height', frame: { x: 100, y: 50, width: 800, height: 0 } });
  expect(textFrameGrowthOverride(text(), grown, { frame: { x: 1, height: 300 } })).toEqual({ frame: { x: 1 } });
  // The override stops the growth, so it has to carry the height of 200 that was shown before.
  expect(textFrameGrowthOverride(text(), grown, { 'auto-size': 'none' })).toEqual({
    'auto-size': 'none',
    frame: { height: 200 },
  });
});

test('what an override says for nothing goes, and what can’t be read stays', () => {
  expect(minimalOverride(text(), { frame: { x: 100, y: 60 }, visible: true })).toEqual({ frame: { y: 60 } });
  expect(minimalOverride(text(), { frame: { x: 100 }, opacity: 1 })).toBeUndefined();
  // Refused keys are skipped before any trial removal.
  expect(minimalOverride(text(), { volume: 3, align: 'nowhere' })).toEqual({ volume: 3, align: 'nowhere' });
});
