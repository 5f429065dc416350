/** The hidden page that paints slides in small. It stays open for a while, since the next slide often follows. */
import { MATERIALIZED_SCENE_CSS } from '@velmora/core/markup/styles/stylesheet';
import type { HiddenPage } from '@velmora/shell/desktop-shell';
import { SLIDES_PAGE_FILE } from '../../../shared/contracts/slides-page.ts';
import type { HeldFolders } from '../../serving/held-folders.ts';
import { exportPixels } from '../capture-slides.ts';
import { type HiddenWork, slidesPageOf } from '../hidden-page.ts';
import type { PaintedSlide, SlideToPaint } from './slide-pictures.ts';

/** Pixels of the longer side: sharp in the widest list of slides, also on a display with small pixels. */
const EDGE = 640;
/** Milliseconds without a slide after which the page goes. */
const IDLE = 20_000;

interface ThumbnailWork extends HiddenWork {
  readonly heldFolders: Pick<HeldFolders, 'isThere'>;
}

export class ThumbnailPainter {
  readonly #hidden: ThumbnailWork;
  readonly #granted = new Set<string>();
  #page: Promise<HiddenPage> | undefined;
  #leaving: NodeJS.Timeout | undefined;

  constructor(hidden: ThumbnailWork) {
    this.#hidden = hidden;
  }

  readonly paint = async ({ style, html, size, fileKey }: SlideToPaint): Promise<PaintedSlide> => {
    clearTimeout(this.#leaving);
    const { scale, ...pixels } = exportPixels(size, EDGE / Math.max(size.width, size.height));
    const page = await (this.#page ??= this.#opened(pixels));
    try {
      await page.setContentSize(pixels);
      if (!this.#granted.has(fileKey)) this.#hidden.serving.grant(page, 'vq-file', fileKey);
      this.#granted.add(fileKey);
      const slides = slidesPageOf(page);
      await slides.load(`${style}\n${MATERIALIZED_SCENE_CSS}`, html);
      const lost = await slides.stand(0, scale);
      const picture = await page.frame('jpeg');
      // Fonts are read from the folder, too, and a slide stands without them.
      return { picture, isWhole: lost.length === 0 && (await this.#hidden.heldFolders.isThere(fileKey)) };
    } finally {
      this.#leaving = setTimeout(() => void this.close(), IDLE).unref();
    }
  };

  async close(): Promise<void> {
    clearTimeout(this.#leaving);
    const opening = this.#page;
    this.#page = undefined;
    await (await opening?.catch(() => undefined))?.close();
  }

  #opened(size: { readonly width: number; readonly height: number }): Promise<HiddenPage> {
    this.#granted.clear();
    const opening = this.#hidden.hiddenPages.open({ size, source: { file: SLIDES_PAGE_FILE } });
    const forget = () => {
      if (this.#page === opening) this.#page = undefined;
    };
    opening.then((page) => page.on('gone', forget), forget);
    return opening;
  }
}
