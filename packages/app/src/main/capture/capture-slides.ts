/** Slides as pictures, one after the other, in one hidden page. */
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
  /** Takes each picture before the next slide is shown. */
  readonly onPicture: (picture: Uint8Array, position: number) => unknown;
  /** Hears of each slide on which objects words are partly hidden, if any; null when nobody can tell. */
  readonly onWordsChecked?: (position: number, hiding: HidingSlide | undefined | null) => void;
}

export async function captureSlidePictures(
  hidden: HiddenWork,
  document: ExportDocument,
  { factor = 2, format, signal, onPicture, onWordsChecked }: CaptureOptions,
): Promise<void> {
  const { scale, ...size } = exportPixels(document, factor);
  const fileKeys = documentFileRoots(document).map(({ key }) => key);
  const needs = { size, fileKeys, name: text.export.names.png, signal };
  await withSlidesPage(hidden, needs, async (slides, page) => {
    await slides.load(document.page.style, document.page.body);
    for (const position of document.slides.keys()) {
      signal?.throwIfAborted();
      await refuseUnloadedPictures(await slides.stand(position, scale), document);
      if (onWordsChecked) {
        const hiding = await hidingSlides(slides, page, signal);
        onWordsChecked(position, hiding && hiding[0]);
      }
      await onPicture(await page.frame(format), position);
    }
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
