/** Slides as pictures. Of many slides several hidden pages paint the next ones side by side. */
import { Turns } from '@velmora/core/base/async';
import { text } from '@velmora/core/interface/text/current-text';
import type { PictureFormat, Size } from '@velmora/shell/desktop-shell';
import type { HidingSlide } from '../../shared/contracts/slides-page.ts';
import { documentFileRoots, type ExportDocument } from '../output/export-document.ts';
import { hidingSlides, withSlidesPage, type HiddenWork } from './hidden-page.ts';
import { refuseUnloadedPictures } from './picture-check.ts';

export interface CaptureOptions {
  /** Pixels for one of the slide's own. */
  readonly factor?: number;
  readonly signal?: AbortSignal | undefined;
  readonly format?: PictureFormat;
  /** Takes the pictures one after the other, in the order of the slides. */
  readonly onPicture: (picture: Uint8Array, position: number) => unknown;
  /** Hears of each slide on which objects words are partly hidden, if any; null when nobody can tell. */
  readonly onWordsChecked?: (position: number, hiding: HidingSlide | undefined | null) => void;
}

/** Each page lays out all slides first, so a further one must have some to paint. */
const SLIDES_FOR_A_PAGE = 8;
const MOST_PAGES = 3;

export async function captureSlidePictures(
  hidden: HiddenWork,
  document: ExportDocument,
  { factor = 2, format, signal, onPicture, onWordsChecked }: CaptureOptions,
): Promise<void> {
  const { scale, ...size } = exportPixels(document, factor);
  const fileKeys = documentFileRoots(document).map(({ key }) => key);
  const failure = new AbortController();
  const ending = AbortSignal.any([failure.signal, ...(signal ? [signal] : [])]);
  const needs = { size, fileKeys, name: text.export.names.png, signal: ending };
  const positions = document.slides.keys(); // shared: each page takes the next slide of all
  const handingOn = new Turns();

  const paint = () =>
    withSlidesPage(hidden, needs, async (slides, page) => {
      await slides.load(document.page.style, document.page.body);
      const painted = async (position: number) => {
        await refuseUnloadedPictures(await slides.stand(position, scale), document);
        const hiding = onWordsChecked && (await hidingSlides(slides, page, ending));
        return { hiding, picture: await page.frame(format) };
      };
      for (const position of positions) {
        ending.throwIfAborted();
        const coming = painted(position);
        coming.catch(() => undefined); // heard of below, when it is its turn
        await handingOn.take(async () => {
          const { hiding, picture } = await coming;
          onWordsChecked?.(position, hiding && hiding[0]);
          await onPicture(picture, position);
        });
      }
    }).catch((error: unknown) => failure.abort(error));

  const pages = Math.min(MOST_PAGES, Math.ceil(document.slides.length / SLIDES_FOR_A_PAGE));
  await Promise.all(Array.from({ length: pages }, paint));
  failure.signal.throwIfAborted();
}

/** Of larger pictures a browser leaves parts empty. */
const MOST_PIXELS = 8192 * 8192;

/** Whole pixels for a slide, and the scale that fills them: less than was asked for when there would be too many. */
export function exportPixels({ width, height }: Size, factor: number): Size & { readonly scale: number } {
  const most = Math.sqrt(MOST_PIXELS / (width * height));
  const isTooLarge = factor > most;
  const whole = (length: number) =>
    Math.max(1, (isTooLarge ? Math.floor : Math.round)(length * Math.min(factor, most)));
  const pixels = { width: whole(width), height: whole(height) };
  return { ...pixels, scale: Math.max(pixels.width / width, pixels.height / height) };
}
