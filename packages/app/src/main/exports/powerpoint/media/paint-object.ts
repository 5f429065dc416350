/** Objects as pictures of what the slide shows of them, on nothing. */
import { drawnDeck } from '@velmora/core/render/render-resources';
import { renderSlideSections } from '@velmora/core/render/slide-sections';
import type { Frame } from '@velmora/core/objects/records/property-values';
import type { JoinedSlide } from '@velmora/core/render/joined-slide';
import type { SceneNode } from '@velmora/core/scene/node-types';
import type { SlideScene } from '@velmora/core/scene/types';
import { renderFiles } from '@velmora/storage/resources/render-files';
import type { StagedJoin } from '../../../output/staged-document.ts';
import type { DrawingPage } from './drawing-page.ts';

export interface PaintedPicture {
  readonly png: Uint8Array;
  /** On the slide. */
  readonly frame: Frame;
}

/** Paints these nodes of a slide; nothing when none of them shows. */
export type ObjectPainter = (
  joined: JoinedSlide,
  scene: SlideScene,
  nodes: readonly SceneNode[],
) => Promise<PaintedPicture | undefined>;

/** A slide has a ground of its own, which would lie behind every object. */
const WITHOUT_GROUND = 'html,body,.vq-scene-slide{background:none!important}';

export function objectPainter(
  drawing: DrawingPage,
  { join, addressing }: Pick<StagedJoin, 'join' | 'addressing'>,
): ObjectPainter {
  const deck = drawnDeck(join, addressing, renderFiles);
  return async (joined, given, nodes) => {
    const { painted: _, ...scene } = given;
    const alone: SlideScene = { ...scene, skipped: false, nodes, background: { fill: {} } };
    // The files are copies already, so there is nothing to verify.
    const verify = async () => undefined;
    const { css, html } = await renderSlideSections(
      { ...deck, slides: [{ ...joined, scene: alone }], verify },
      { surface: 'static', state: 'authored' },
    );
    const painted = await drawing.use(async ({ slides, page }) => {
      await slides.load(`${css}\n${WITHOUT_GROUND}`, html);
      await slides.stand(0, drawing.scale);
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
  };
}
