/**
 * Paints the 3D layers of slides completely, once, for pictures and paper. An output without some of its objects would
 * be a wrong one: what can't be loaded or drawn is refused.
 */
import { modelRefusal } from '@velmora/core/media/models/model-refusal';
import type { PageFrame } from '../frame/page-frame.ts';
import type { TextOrigins } from '../frame/text-places.ts';
import { Scene3dRenderer } from '../renderer.ts';
import { LEAST_PAINTED_SHARE } from '../values.ts';
import { canvasPng, paintedShare, replaceByPicture } from './print-pictures.ts';
import { flatPicture } from './flat-picture.ts';
import { slideCanvases, type SlideCanvas } from './slide-canvases.ts';
import { layWordsOverLetters } from './text-overlays/words-over-letters.ts';
import { letteredTexts, StagedWords } from './staged-words.ts';

export interface StaticPaintOptions {
  /** Pixels for one of the slide's own. */
  readonly pixelRatio?: number;
  /** For paper. */
  readonly print?: boolean;
  /** Others will follow: what they share with these slides is made only once. */
  readonly keep?: boolean;
}

export interface StaticPainter {
  /** Settles when a picture stands in the place of each 3D canvas below the root, whose fonts must be there. */
  paintStatic(root: Element, options?: StaticPaintOptions): Promise<void>;
  dispose(): void;
}

export function staticPainter(): StaticPainter {
  let renderer: Scene3dRenderer | undefined;
  const dispose = () => {
    renderer?.dispose();
    renderer = undefined;
  };

  async function pictureOf({ frame, slide }: SlideCanvas, pixelRatio: number): Promise<Blob> {
    const origins = new StagedWords().giveWay(slide, letteredTexts(frame));
    const attempt = async () => {
      renderer ??= new Scene3dRenderer();
      renderer.pixelRatio = pixelRatio;
      renderer.sweep([frame]);
      const png = await pictureBy(renderer, frame, { origins, slide });
      if (!png) dispose();
      return png;
    };
    const png = (await attempt()) ?? (await attempt());
    if (!png) throw new Error('The 3D layer of a slide could not be drawn: the GPU process ended twice');
    const { loaded } = renderer!.files;
    layWordsOverLetters(slide, frame, ({ id, file }) => {
      const [origin, letters] = [origins.get(id), file && loaded.get(file.url)];
      return origin && letters && { origin, box: letters.restBox() };
    });
    return png;
  }

  return {
    async paintStatic(root, { pixelRatio = 2, print = false, keep = false } = {}) {
      try {
        for (const each of slideCanvases(root)) {
          const png = await pictureOf(each, pixelRatio);
          const isBare = print && (await paintedShare(png)) < LEAST_PAINTED_SHARE;
          if (!isBare) await replaceByPicture(each.canvas, png);
        }
      } finally {
        if (!keep) dispose();
      }
    },
    dispose,
  };
}

/** Nothing when the context was lost: a draw says nothing of it, and right afterwards even the context denies it. */
async function pictureBy(
  renderer: Scene3dRenderer,
  frame: PageFrame,
  { origins, slide }: { readonly origins: TextOrigins; readonly slide: HTMLElement },
): Promise<Blob | null> {
  const { losses } = renderer;
  await loadAll(renderer, frame);
  const ground = renderer.showsGlass(frame) ? await flatPicture(slide, frame, renderer.drawnRatio(frame)) : undefined;
  renderer.draw(frame, { origins, ground });
  const png = await canvasPng(renderer.canvas);
  return renderer.lost || renderer.losses !== losses ? null : png;
}

/** A file that couldn't be loaded gets a second chance: the machine may have been busy. */
async function loadAll(renderer: Scene3dRenderer, frame: PageFrame): Promise<void> {
  if ((await renderer.prepare(frame)).length === 0) return;
  renderer.files.letGo(new Set(renderer.files.loaded.keys()));
  const [refused] = await renderer.prepare(frame);
  if (refused) throw modelRefusal(refused.error, refused.file.path);
}
