import { expect, test } from 'vitest';
import { shippedFontAddress } from '../../packages/app/src/main/serving/shipped-assets.ts';
import { SERVED_FONT_FACES } from '../../packages/core/src/media/fonts/served-font-faces.ts';
import { startApplication } from './start-application.ts';

/** The last one is a code point that no version of Unicode has given a character yet. */
const SAMPLES = ['Zażółć', 'Ελλάδα', '日本語', '한국어', 'مرحبا', 'שלום', 'สวัสดี', 'हिन्दी', '👨‍👩‍👧', '\u{3FFF0}'];

test('the shipped fonts draw the scripts of the world without any font of the system', async () => {
  await using application = await startApplication();
  const { page } = application.windows()[0]!.window;
  const faces = SERVED_FONT_FACES.map((face) => ({ ...face, address: shippedFontAddress(face) }));
  const drawn = await page.runScript(`(async () => {
    const faces = ${JSON.stringify(faces)};
    await Promise.all(faces.map(async ({ family, weight, style, unicodeRange, address }) => {
      const font = new FontFace(family, 'url(' + address + ')', { weight, style, unicodeRange });
      document.fonts.add(await font.load());
    }));
    const families = [...new Set(faces.map(({ family }) => family))].filter((family) => family !== 'Adobe NotDef');
    const context = new OffscreenCanvas(400, 60).getContext('2d', { willReadFrequently: true });
    const draw = (text, fonts) => {
      context.reset();
      context.font = '40px ' + fonts.map((family) => JSON.stringify(family)).join(', ');
      context.fillText(text, 10, 45);
      return context.getImageData(0, 0, 400, 60).data.join();
    };
    return ${JSON.stringify(SAMPLES)}.map((text) =>
      draw(text, [...families, 'Adobe NotDef']) === draw(text, ['Adobe NotDef']) ? 'boxes' : 'drawn');
  })()`);
  expect(drawn).toEqual(SAMPLES.map((_, index) => (index < SAMPLES.length - 1 ? 'drawn' : 'boxes')));
});
