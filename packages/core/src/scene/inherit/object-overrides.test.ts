/*
 * Applies overrides to small hand-made objects and checks three things together: the object that
 * results, the properties reported as changed, and the warnings. Most tests go through the helper
 * `overridden`, which runs one object through applyObjectOverrides; removals and web videos call
 * the functions directly. The sample objects are shared between tests, so the code under test must
 * return new records and leave them as they are. Warnings are compared by property and message
 * code, in the order in which they are told.
 */
import { expect, test } from 'vitest';
import { englishAuthorMessage } from '../../messages/author-message.ts';
import type { OverrideProperties, OverrideWarning, SlideObject } from '../resolution-types.ts';
import { applyObjectOverrides, overrideObject } from './object-overrides.ts';

/**
 * Width, height and the quarter turn matter to the anchor test, which works out its corner from
 * them.
 */
const shape: SlideObject = {
  id: 'card',
  type: 'shape',
  shapeType: 'rectangle',
  frame: { x: 100, y: 100, width: 200, height: 100 },
  rotation: 90,
};
const picture: SlideObject = {
  id: 'picture',
  type: 'image',
  frame: { x: 0, y: 0, width: 400, height: 300 },
  file: 'art/logo.png',
  scope: 'theme',
  alt: 'The logo',
};
const text: SlideObject = {
  id: 'title',
  type: 'text',
  frame: { x: 100, y: 50, width: 800, height: 0 },
  autoSize: 'height',
  text: 'Hello',
};

/**
 * The format defaults to a version that is fully known; a test passes a later minor one to see
 * unknown keys go by in silence.
 */
function overridden(object: SlideObject, properties: OverrideProperties, format = '1.0') {
  const {
    objects,
    overridden: changed,
    warnings,
  } = applyObjectOverrides([object], { [object.id]: properties }, { format });
  return { object: objects[0]!, changed: [...(changed.get(object.id) ?? [])], told: told(warnings) };
}

function told(warnings: readonly OverrideWarning[]) {
  return warnings.map(({ property, message }) => [property, message.code]);
}

test('a part of a record changes that part, and null clears a property', () => {
  const { object, changed } = overridden(shape, { frame: { width: 300 }, rotation: null });
  expect(object).toEqual({
    id: 'card',
    type: 'shape',
    shapeType: 'rectangle',
    frame: { x: 100, y: 100, width: 300, height: 100 },
  });
  expect(changed).toEqual(['frame', 'rotation']);
});

test('one bad value costs its neighbours nothing', () => {
  // The unknown key is told first although it is written last: keys are sorted out before any
  // value is tried. Opacity 7 lies outside 0–1, while the fill beside it is still applied.
  const { object, changed, told: warnings } = overridden(shape, { opacity: 7, fill: '#ff0000', volume: 1 });
  expect(object).toMatchObject({ fill: { type: 'solid', color: '#FF0000' } });
  expect(changed).toEqual(['fill']);
  expect(warnings).toEqual([
    ['volume', 'scene.override-property'],
    ['opacity', 'scene.override-invalid'],
  ]);
  // In a file of a newer minor format an unknown key may well mean something, so nothing is told.
  expect(overridden(shape, { volume: 1 }, '1.9').told).toEqual([]);
});

test('what is wrong with a value is told without naming it again', () => {
  const [warning] = applyObjectOverrides([shape], { card: { opacity: 7 } }, { format: '1.0' }).warnings;
  const sentence = '"opacity" on "card" is invalid and ignored. The value must be 0–1.';
  expect(englishAuthorMessage(warning!.message)).toBe(sentence);
});

test('values that are only right together are applied together, although another one is wrong', () => {
  const light: SlideObject = {
    id: 'lamp',
    type: 'light',
    lightType: 'point',
    intensity: 10,
    position: { x: 0, y: 0, z: 0 },
  };
  // A rotation with w can be read only together with its mode, so applying the entries one by one
  // would lose it. The negative intensity fails alone and leaves the old 10.
  const turned = { 'rotation-mode': 'quaternion', rotation: { w: 1, x: 0, y: 0, z: 0 }, intensity: -1 };
  const { object, told: warnings } = overridden(light, turned);
  expect(object).toMatchObject({ rotationMode: 'quaternion', rotation: { w: 1 }, intensity: 10 });
  expect(warnings).toEqual([['intensity', 'scene.override-invalid']]);
});

test('another anchor alone moves nothing that is drawn', () => {
  // The centre is 200, 150 and the corner lies 100 left and 50 above it. A clockwise quarter turn
  // brings it to 50 right and 100 above, which is 250, 50.
  const { object } = overridden(shape, { 'anchor-point': { x: 0, y: 0 } });
  // Turned by 90 degrees about its centre, the top left corner is drawn at 250, 50.
  expect(object).toMatchObject({ frame: { x: 250, y: 50 }, anchorPoint: { x: 0, y: 0 } });
  // A position given along with the anchor is taken as written.
  const placed = overridden(shape, { 'anchor-point': { x: 0, y: 0 }, frame: { x: 1, y: 2 } });
  expect(placed.object).toMatchObject({ frame: { x: 1, y: 2 } });
});

test('words set the side of a text that grows', () => {
  // The refused height doesn't take x with it, although both are parts of the same property.
  const { object, told: warnings } = overridden(text, { frame: { x: 5, height: 90 } });
  expect(object).toMatchObject({ frame: { x: 5, y: 50, width: 800, height: 0 }, text: 'Hello' });
  expect(warnings).toEqual([['frame', 'scene.override-invalid']]);
});

test('another file leaves behind what was said about the old one, and a movie makes the picture a video', () => {
  // The result is compared in full, to show that the alt text and the theme scope are gone.
  const { object, changed } = overridden(picture, { file: 'media/trip.mp4', poster: 'media/trip.png' });
  expect(object).toEqual({
    id: 'picture',
    type: 'video',
    frame: picture.type === 'image' ? picture.frame : undefined,
    file: 'media/trip.mp4',
    poster: 'media/trip.png',
  });
  expect(changed).toEqual(['file', 'poster']);
  expect(overridden(picture, { file: 'media/notes.txt' }).told).toEqual([['file', 'scene.override-media']]);
  expect(overridden(shape, { file: 'media/a.png' }).told).toEqual([['file', 'scene.override-not-media']]);
});

test('removals take objects away, but never the camera', () => {
  const camera: SlideObject = { id: 'camera', type: 'camera' };
  // Three outcomes of null: the camera is kept and told, the card goes, and an id that nobody has
  // is told.
  const result = applyObjectOverrides([camera, shape], { camera: null, card: null, gone: null });
  expect(result.objects).toEqual([camera]);
  expect(result.removed).toEqual(['card']);
  expect(told(result.warnings)).toEqual([
    [undefined, 'scene.removal-kept'],
    [undefined, 'scene.override-uninherited'],
  ]);
});

test('a web video changes its address and poster together', () => {
  const link = { provider: 'youtube', id: 'aaaaaaaaaaa', url: 'https://www.youtube.com/watch?v=aaaaaaaaaaa' } as const;
  const video: SlideObject = {
    id: 'clip',
    type: 'web-video',
    frame: { x: 0, y: 0, width: 160, height: 90 },
    webVideo: { ...link, embedUrl: 'https://www.youtube.com/embed/aaaaaaaaaaa' },
  };
  const warnings: OverrideWarning[] = [];
  const { object } = overrideObject(video, { url: 'https://youtu.be/bbbbbbbbbbb', poster: 'media/b.png' }, warnings);
  expect(object.webVideo).toMatchObject({ id: 'bbbbbbbbbbb', poster: 'media/b.png' });
  // Both calls share one list of warnings, so the single entry expected below also proves that the
  // first call told nothing.
  overrideObject(video, { poster: 'media/b.png' }, warnings);
  expect(told(warnings)).toEqual([['poster', 'scene.override-with-url']]);
});
