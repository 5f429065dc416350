/** Slides as pictures. Most of the time goes into painting and packing their pixels, so hidden pages share the slides. */
import { text } from '@velmora/core/interface/text/current-text';
import type { PictureFormat, Size } from '@velmora/shell/desktop-shell';
import type { HidingSlide } from '../../shared/contracts/slides-page.ts';
import { documentFileRoots, type ExportDocument } from '../output/export-document.ts';
import { hidingSlides, withSlidesPage, type HiddenWork } from './hidden-page.ts';
import { refuseUnloadedPictures } from './picture-check.ts';
import { workSideBySide } from './side-by-side.ts';

export interface CaptureOptions {
  /** Pixels for one of the slide's own. */
  readonly factor?: number;
  readonly signal?: AbortSignal | undefined;
  readonly format?: PictureFormat;
  /** Gets the pictures in the order of the slides. */
  readonly onPicture: (picture: Uint8Array, position: number) => unknown;
  /** Hears of each slide on which objects words are partly hidden, if any; null when nobody can tell. */
  readonly onWordsChecked?: (position: number, hiding: HidingSlide | undefined | null) => void;
}

interface CapturedSlide {
  readonly picture: Uint8Array;
  readonly hiding: HidingSlide | undefined | null;
}

export async function captureSlidePictures(
  hidden: HiddenWork,
  document: ExportDocument,
  { factor = 2, format, signal, onPicture, onWordsChecked }: CaptureOptions,
): Promise<void> {
  const { scale, ...size } = exportPixels(document, factor);
  const fileKeys = documentFileRoots(document).map(({ key }) => key);
  await workSideBySide<CapturedSlide>({
    parts: document.slides.length,
    pages: Math.floor(MOST_PIXELS / (size.width * size.height)),
    signal,
    withPage(work, ending) {
      const needs = { size, fileKeys, name: text.export.names.png, signal: ending };
      return withSlidesPage(hidden, needs, async (slides, page) => {
        await slides.load(document.page.style, document.page.body);
        await work(async (position) => {
          await refuseUnloadedPictures(await slides.stand(position, scale), document);
          const hiding = onWordsChecked && (await hidingSlides(slides, page, ending));
          return { picture: await page.frame(format), hiding: hiding && hiding[0] };
        });
      });
    },
    take({ picture, hiding }, position) {
      onWordsChecked?.(position, hiding);
      return onPicture(picture, position);
    },
  });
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
