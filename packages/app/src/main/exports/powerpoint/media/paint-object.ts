/** Objects as pictures of what the slide shows of them, on nothing. */
import { drawnDeck } from '@velmora/core/render/render-resources';
import { renderSlideSections } from '@velmora/core/render/slide-sections';
import type { Frame } from '@velmora/core/objects/records/property-values';
import type { JoinedSlide } from '@velmora/core/render/joined-slide';
import type { SceneNode } from '@velmora/core/scene/node-types';
import type { SlideScene } from '@velmora/core/scene/types';
import { renderFiles } from '@velmora/storage/resources/render-files';
import type { StagedJoin } from '../../../output/staged-document.ts';
import type { DrawingPage, OpenPage } from './drawing-page.ts';

export interface PaintedPicture {
  readonly png: Uint8Array;
  /** On the slide. */
  readonly frame: Frame;
}

/**
 * Paints these nodes of a slide; nothing when none of them shows.
 *
 * @param part of the slide, to be painted with its ground. Its sides lie on whole pixels.
 */
export type ObjectPainter = (
  joined: JoinedSlide,
  scene: SlideScene,
  nodes: readonly SceneNode[],
  part?: Frame,
) => Promise<PaintedPicture | undefined>;

/** A PNG of a slide with these nodes alone, upon its ground or on nothing. */
export type SlidePainter = (
  joined: JoinedSlide,
  scene: SlideScene,
  nodes: readonly SceneNode[],
  options?: { readonly onNothing: boolean },
) => Promise<Uint8Array>;

export interface Painters {
  readonly paint: ObjectPainter;
  readonly paintSlide: SlidePainter;
}

/** A slide has a ground of its own, which would lie behind every object. */
const WITHOUT_GROUND = 'html,body,.vq-scene-slide{background:none!important}';

function onlyPart({ x, y, width, height }: Frame, slide: SlideScene): string {
  const sides = [y, slide.width - x - width, slide.height - y - height, x].map((side) => `${side}px`);
  return `html,body{background:none!important}.vq-scene-slide{clip-path:inset(${sides.join(' ')})}`;
}

export function slidePainters(
  drawing: DrawingPage,
  { join, addressing }: Pick<StagedJoin, 'join' | 'addressing'>,
): Painters {
  const deck = drawnDeck(join, addressing, renderFiles);
  const draw = async <Drawn>(
    joined: JoinedSlide,
    { painted: _painted, ...given }: SlideScene,
    { onNothing, style = '' }: { readonly onNothing: boolean; readonly style?: string },
    take: (open: OpenPage) => Promise<Drawn>,
  ): Promise<Drawn> => {
    const scene: SlideScene = { ...given, skipped: false, ...(onNothing && { background: { fill: {} } }) };
    // The files are copies already, so there is nothing to verify.
    const verify = async () => undefined;
    const { css, html } = await renderSlideSections(
      { ...deck, slides: [{ ...joined, scene }], verify },
      { surface: 'static', state: 'authored' },
    );
    return drawing.use(async (open) => {
      await open.slides.load(`${css}\n${style}`, html);
      await open.slides.stand(0, drawing.scale);
      return take(open);
    });
  };
  return {
    async paint(joined, scene, nodes, part) {
      const ground = part
        ? { onNothing: false, style: onlyPart(part, scene) }
        : { onNothing: true, style: WITHOUT_GROUND };
      const painted = await draw(joined, { ...scene, nodes }, ground, async ({ slides, page }) => {
        return slides.paintedPart(await page.frame());
      });
      if (!painted) return undefined;
      const { bytes: png, box } = painted;
      const [x, y, width, height] = [box.x, box.y, box.width, box.height].map((length) => length / drawing.scale) as [
        number,
        number,
        number,
        number,
      ];
      return { png, frame: { x, y, width, height } };
    },
    paintSlide: (joined, scene, nodes, { onNothing } = { onNothing: false }) =>
      draw(joined, { ...scene, nodes }, { onNothing, ...(onNothing && { style: WITHOUT_GROUND }) }, ({ page }) =>
        page.frame(),
      ),
  };
}
