/*
 * Paints small slides that stand laid out in the document, then checks the pixels and markup that
 * staticPainter leaves behind. The slide helper writes the words and a canvas carrying its frame
 * as JSON, paintStatic puts an img in the canvas's place, and the tests read that img back. Words
 * and picture share one slide, so client rectangles can be held against painted pixels. The
 * renderer outlives a test only where keep is passed.
 */
import { AuthorError } from '@velmora/core/messages/author-message';
import {
  PATH_TEXT_CLASS,
  SCENE_3D_CLASS,
  SCENE_3D_FRAME_ATTRIBUTE,
  TEXT_MODEL_CLASS,
} from '@velmora/core/markup/vocabulary';
import { afterAll, afterEach, expect, test, vi } from 'vitest';
import { boxFile, madeLetters, madeModel, madeScene3d, pixelsOf } from '../made-frames.ts';
import { staticPainter } from './static-painting.ts';

const painter = staticPainter();
afterAll(() => painter.dispose());
// Spies on fetch and toBlob would reach into the next test, and a slide left behind would push the
// next one down the page.
afterEach(() => {
  vi.restoreAllMocks();
  document.body.replaceChildren();
});

function slide(nodes: Parameters<typeof madeScene3d>[0], words = ''): HTMLElement {
  const section = document.createElement('section');
  // At half scale, client rectangles are half as large as slide pixels, so the tests double them
  // to compare them with a picture of pixelRatio 1.
  section.style.cssText = 'position:relative;width:480px;height:270px;transform:scale(0.5);transform-origin:0 0';
  section.innerHTML = `${words}<canvas class="${SCENE_3D_CLASS}" aria-hidden="true"></canvas>`;
  section.lastElementChild!.setAttribute(SCENE_3D_FRAME_ATTRIBUTE, JSON.stringify(madeScene3d(nodes)));
  document.body.append(section);
  return section;
}

test('a picture takes the place of each canvas, as sharp as it is wanted', async () => {
  const section = slide([madeModel(boxFile())]);
  await painter.paintStatic(section, { pixelRatio: 0.5, keep: true });
  const picture = section.querySelector('img')!;
  expect(section.innerHTML).toMatch(/^<img class="vq-scene-3d" aria-hidden="true" alt="" src="blob:[^"]+">$/);
  expect([picture.naturalWidth, picture.naturalHeight]).toEqual([240, 135]);
  expect([pixelsOf(picture)(120, 67)[3], pixelsOf(picture)(20, 20)[3]]).toEqual([255, 0]);
});

test.each([0, -300, 200])('letters stand on the baseline of their words, %d pixels before the slide', async (z) => {
  const style =
    'position:absolute;left:100px;top:60px;width:300px;height:150px;font:100px/150px serif;text-align:right';
  const text = `<div data-vq-object="word" style="${style}"><p style="margin:0">I</p></div>`;
  const word = madeLetters({ frame: { x: 100, y: 60, width: 300, height: 150 }, z });
  const file = boxFile({ rest: { nodes: [{ mesh: 0, translation: [-0.5, 0.5, 0], scale: [1, 1, 0.001] }] } });
  const section = slide([{ ...word, file: madeModel(file).file }], text);
  const range = document.createRange();
  range.selectNodeContents(section.querySelector('p')!);

  await painter.paintStatic(section, { pixelRatio: 1, keep: true });
  const line = range.getBoundingClientRect();
  const left = Math.round(2 * line.left);
  const drawn = pixelsOf(section.querySelector('img')!);
  expect([left - 3, left + 3].map((x) => drawn(x, 130)[3])).toEqual([255, 0]);
  // The lowest opaque row in a column through the letters is where they stand. It must lie in the
  // lower half of the line: one from 40 to 90 client pixels asks for a row between 130 and 180.
  const bottom = Array.from({ length: 270 }, (_, y) => drawn(left - 50, y)[3]).lastIndexOf(255);
  expect(bottom).toBeGreaterThan(line.top + line.bottom);
  expect(bottom).toBeLessThan(2 * line.bottom);
  expect(section.querySelector('p')!.innerHTML).toBe('I');
  expect(section.querySelector('[data-vq-object]')!.className).toBe(TEXT_MODEL_CLASS);
});

test.each([
  { tilt: undefined, rotation: 0 },
  { tilt: undefined, rotation: 90 },
  { tilt: { x: 0, y: 20, about: { x: 350, y: 100 } }, rotation: 0 },
])('words reach as far as what is seen of deep letters: %o', async ({ tilt, rotation }) => {
  const style = 'position:absolute;left:300px;top:40px;width:150px;height:120px;font:60px/120px serif';
  const letter = '<i style="display:inline-block;width:60px;height:60px"></i>';
  // textOrigins reads the bottom of its empty mark. As an inline-block that is the baseline; a
  // plain inline span would reach down to the font's descent and miss the tolerance below.
  const baseline = `<style>.${TEXT_MODEL_CLASS}-baseline { display: inline-block }</style>`;
  // The full stop is the only text node, so the mark goes in after the square and the origin lies
  // at its right edge. The box stands to the left of the origin, and so covers the square.
  const text = `${baseline}<div data-vq-object="word" style="${style}">${letter}.</div>`;
  const frame = { x: 300, y: 40, width: 150, height: 120 };
  const word = madeLetters({ frame, size: 60, rotation, ...(tilt && { tilt }) });
  const file = boxFile({ rest: { nodes: [{ mesh: 0, translation: [-0.5, 0.5, 0], scale: [1, 1, 0.5] }] } });
  const section = slide([{ ...word, file: madeModel(file).file }], text);
  await painter.paintStatic(section, { pixelRatio: 1, keep: true });

  const context = new OffscreenCanvas(480, 270).getContext('2d')!;
  context.drawImage(section.querySelector('img')!, 0, 0);
  const { data } = context.getImageData(0, 0, 480, 270);
  const painted = Array.from({ length: 480 * 270 }, (_, at) => at).filter((at) => data[4 * at + 3]! > 127);
  const [xs, ys] = [painted.map((at) => at % 480), painted.map((at) => Math.floor(at / 480))];
  const { left, top, right, bottom } = section.querySelector('i')!.getBoundingClientRect();
  // The last painted pixel ends one further on: columns 300 to 359 reach from 300 to 360.
  const seen = [Math.min(...xs), Math.min(...ys), Math.max(...xs) + 1, Math.max(...ys) + 1];
  const offBy = [left, top, right, bottom].map((side, index) => Math.abs(2 * side - seen[index]!));
  expect(Math.max(...offBy), `${offBy}`).toBeLessThan(2);
});

test('words on a path have no baseline to put letters on, and show themselves', async () => {
  const words = '<div class="vq-scene-text-content">I</div>';
  const section = slide(
    [madeModel(boxFile()), { ...madeLetters(), file: madeModel(boxFile()).file }],
    `<div class="${PATH_TEXT_CLASS} ${TEXT_MODEL_CLASS}" data-vq-object="word">${words}</div>`,
  );
  await painter.paintStatic(section, { keep: true });
  // No origin is found for this text, so giveWay takes the hiding class off again and leaves the
  // path class.
  expect(section.querySelector('[data-vq-object]')!.className).toBe(PATH_TEXT_CLASS);
});

test('a model that can’t be loaded is refused by its name, after a second try', async () => {
  const { file, ...model } = madeModel(new Blob(['no model']));
  const fetched = vi.spyOn(window, 'fetch');
  // Both expectations await this one painting, so the two fetches counted below are its first try
  // and its second.
  const painting = painter.paintStatic(slide([{ ...model, file }]), { keep: true });
  await expect(painting).rejects.toThrow(AuthorError);
  await expect(painting).rejects.toThrow('media/model.glb');
  expect(fetched).toHaveBeenCalledTimes(2);
});

test('a picture that is lost with the GPU process is drawn once more, and refused when that is lost, too', async () => {
  const { toBlob } = HTMLCanvasElement.prototype;
  // The context is lost just before the picture is read, so pictureBy returns null and a new
  // renderer is made. The original toBlob was taken before the spy, or this would call itself.
  const lose: typeof toBlob = function (this: HTMLCanvasElement, ...words) {
    this.getContext('webgl2')!.getExtension('WEBGL_lose_context')!.loseContext();
    toBlob.apply(this, words);
  };
  const pictures = vi.spyOn(HTMLCanvasElement.prototype, 'toBlob').mockImplementation(lose);
  await expect(painter.paintStatic(slide([madeModel(boxFile())]))).rejects.toThrow('ended twice');

  // The single implementation is used up first: attempt one loses its context, attempt two draws
  // normally.
  pictures.mockImplementation(toBlob).mockImplementationOnce(lose);
  const section = slide([madeModel(boxFile())]);
  await painter.paintStatic(section, { pixelRatio: 0.5 });
  expect(pixelsOf(section.querySelector('img')!)(120, 67)[3]).toBe(255);
});
