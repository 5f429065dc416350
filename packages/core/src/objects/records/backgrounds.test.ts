/*
 * Checks that backgrounds read from files and from memory end in the same pair of forms, and that
 * bad input is refused with a code and a place. Slides and themes are read by different functions,
 * and each has one for either spelling. Passing the `model` of one reading to the record reader
 * has to give that reading again, which is how the tests show that nothing is lost on the way.
 */
import { expect, test } from 'vitest';
import {
  canonicalThemeBackground,
  readBackgroundRecord,
  readSlideBackground,
  readThemeBackgroundRecord,
} from './backgrounds.ts';

const at = ['slides', 'intro', 'background'];

test('a background has a form in files and one in memory, and each gives the other', () => {
  const source = {
    fill: { type: 'radial', stops: [{ color: '#112233' }, { color: 'accent' }] },
    image: {
      file: 'media/sea.jpg',
      crop: { 'focal-point': { x: 0.2 } },
      opacity: 0.4,
      'drop-shadow': { size: 9 },
      restyle: { prompt: 'Oil', 'transparent-background': true },
      'restyled-from': 'media/photo.jpg',
    },
  };
  const read = readSlideBackground(source, at);
  // The file form gains no defaults, while the model below has them filled in: the focal point's
  // missing `y` becomes 0.5 and the crop's scale 1.
  expect(read.value).toEqual(source);
  expect(read.model).toMatchObject({
    fill: { shape: 'ellipse' },
    image: {
      crop: { scale: 1, focalPoint: { x: 0.2, y: 0.5 } },
      dropShadow: { size: 9, spread: 0 },
      restyle: { transparentBackground: true },
      restyledFrom: 'media/photo.jpg',
    },
  });
  // The defaults that the model gained must drop out again on the way back, or `value` would
  // differ.
  expect(readBackgroundRecord(read.model, at)).toEqual(read);
});

test('a plain fill is a word in files', () => {
  const read = readBackgroundRecord({ fill: { type: 'solid', color: 'accent' } }, at);
  expect(read).toEqual({ value: { fill: 'accent' }, model: { fill: { type: 'solid', color: 'accent' } } });
});

test('a theme has a picture for each scheme', () => {
  const file = { 'high-contrast': 'b.png', light: 'a.png' };
  const read = canonicalThemeBackground({ image: { file } }, ['background']);
  expect(read.model).toEqual({ image: { file } });
  // `toEqual` doesn't look at the order of keys, so the order of the schemes is compared by
  // itself.
  expect(Object.keys(read.model.image?.file ?? {})).toEqual(['light', 'high-contrast']);
  expect(readThemeBackgroundRecord(read.model, ['background'])).toEqual(read);
});

const image = [...at, 'image'];

// Each place must lead to the very member that is wrong. The hyphenated `drop-shadow` is refused
// because this reader takes the spelling of memory, and `media/a.mp4` has a fitting path but isn't
// a picture.
test.each([
  [readBackgroundRecord, 'red', 'file.background-record', at],
  [readBackgroundRecord, { image: { 'drop-shadow': {} } }, 'file.background-key', [...image, 'drop-shadow']],
  [readBackgroundRecord, { fill: null }, 'file.background-null', [...at, 'fill']],
  [readSlideBackground, { image: { file: 'sea.jpg' } }, 'file.background-image', [...image, 'file']],
  [readSlideBackground, { image: { file: 'media/../a.jpg' } }, 'file.background-image', [...image, 'file']],
  [readSlideBackground, { image: { file: 'media/a.mp4' } }, 'file.background-type', [...image, 'file']],
  [
    canonicalThemeBackground,
    { image: { prompt: 'A sea' } },
    'file.background-generation-in-theme',
    [...image, 'prompt'],
  ],
])('%o refuses %o: %s', (read, value, code, place) => {
  expect(() => read(value, at)).toThrow(
    expect.objectContaining({ at: place, authorMessage: expect.objectContaining({ code }) }),
  );
});
