/**
 * The hidden page in which an export draws what PowerPoint can't: one for the whole file, and none for a presentation
 * without such things.
 */
import { text } from '@velmora/core/interface/text/current-text';
import type { HiddenPage, Size } from '@velmora/shell/desktop-shell';
import { sha256 } from '@velmora/storage/files/digests';
import type { PictureToDraw, SlidesPage } from '../../../../shared/contracts/slides-page.ts';
import { exportPixels } from '../../../capture/capture-slides.ts';
import { type HiddenWork, withSlidesPage } from '../../../capture/hidden-page.ts';
import { drawnPicture } from '../../../media/redraw-picture.ts';
import type { StagedJoin } from '../../../output/staged-document.ts';

/** Pixels for one of the slide's own. */
const SHARPNESS = 2;

export interface OpenPage {
  readonly slides: SlidesPage;
  readonly page: HiddenPage;
}

export class DrawingPage {
  readonly scale: number;
  readonly #work: (use: (open: OpenPage) => Promise<void>) => Promise<void>;
  readonly #drawn = new Map<string, Promise<Uint8Array | undefined>>();
  #open: Promise<OpenPage> | undefined;
  /** Settles when the page is gone, which it shouldn't be before it is closed. */
  #gone: Promise<void> = Promise.resolve();
  #finish: () => void = () => undefined;

  constructor(
    hidden: HiddenWork,
    { join, fileKey }: Pick<StagedJoin, 'join' | 'fileKey'>,
    signal: AbortSignal | undefined,
  ) {
    const { scale, ...size } = exportPixels(join.selectedMaster.master.size, SHARPNESS);
    const needs = { size, fileKeys: [fileKey], name: text.export.names.powerPoint, transparent: true, signal };
    this.scale = scale;
    this.#work = (use) => withSlidesPage(hidden, needs, (slides, page) => use({ slides, page }));
  }

  /** A picture file anew, or nothing when it can't be read. What many slides show is drawn once. */
  redrawn(picture: Omit<PictureToDraw, 'size'>, { width, height }: Size): Promise<Uint8Array | undefined> {
    const size = { width: Math.max(1, Math.round(width)), height: Math.max(1, Math.round(height)) };
    const key = [sha256(picture.bytes), picture.mime, picture.drawnMime, size.width, size.height].join(' ');
    if (!this.#drawn.has(key)) {
      const drawn = this.use(({ slides }) => drawnPicture(slides, picture, size).catch(() => undefined));
      this.#drawn.set(key, drawn);
    }
    return this.#drawn.get(key)!;
  }

  async use<Result>(work: (open: OpenPage) => Promise<Result>): Promise<Result> {
    const open = await (this.#open ??= this.#opened());
    const gone = this.#gone.then(() => {
      throw new Error('The page for pictures is closed already');
    });
    return Promise.race([work(open), gone]);
  }

  async close(): Promise<void> {
    if (!this.#open) return;
    await this.#open.catch(() => undefined);
    this.#finish();
    await this.#gone.catch(() => undefined); // whoever worked with the page has heard of it
  }

  #opened(): Promise<OpenPage> {
    return new Promise((settle, fail) => {
      const finished = new Promise<void>((finish) => (this.#finish = finish));
      this.#gone = this.#work((open) => {
        settle(open);
        return finished;
      });
      this.#gone.catch(fail);
    });
  }
}
