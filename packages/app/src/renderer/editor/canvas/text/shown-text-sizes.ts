/**
 * Texts that grow with their words, on a slide that came before the host had measured them. Without their size they have
 * no height: handles, guides and words that stand at the bottom would all be wrong until it comes. The slide stands here
 * with all its words, so the window measures them in the same turn in which it paints them, and tells the host.
 */
import { Memo } from '@velmora/core/base/caches/carried';
import { ownEntry } from '@velmora/core/base/data/plain-data';
import type { AnimationScene } from '@velmora/core/render/animation-scene';
import { textMeasureKey } from '@velmora/core/scene/measure/measuring-boxes';
import type { SlideObject, TextNeed } from '@velmora/core/scene/resolution-types';
import type { ProjectionSlide } from '../../../../shared/contracts/runtime-snapshot.ts';
import type { WindowTextSizes } from '../../../session/window-text-sizes.ts';
import { measureTextObjects } from '../../../slide-text/text-sizes.ts';
import { applyTextSizesToPlan } from '../../plans/plan-projection.ts';
import type { CanvasContext } from '../canvas-context.ts';

const sized = new Memo<AnimationScene, AnimationScene>();

/** The scene as the host has drawn it, with what the window has measured since. */
export function sceneInOwnSizes(section: ProjectionSlide, sizes: WindowTextSizes): AnimationScene | undefined {
  const { animationScene: scene } = section;
  const needs = sizes.needsOf(section);
  if (!scene || needs.size === 0) return scene;
  return sized.get<[ReadonlyMap<string, TextNeed>]>(scene, applyTextSizesToPlan, needs);
}

/** @param editingId the text that is open: it is measured with each key */
export function measureShownTextSizes(
  { painter, session, surface }: Pick<CanvasContext, 'painter' | 'session' | 'surface'>,
  editingId: string | null,
): void {
  const section = painter.page?.section;
  const slide = surface.dom?.section;
  if (!section?.unmeasured || !section.animationScene || !slide?.isConnected) return;
  if (document.fonts.status === 'loading') return; // in another font words have other sizes
  if (session.runtime.getState().snapshot?.editedTheme) return;

  const known = session.runtime.textSizes.needsOf(section);
  const wanted = Object.entries(section.unmeasured).filter(([id]) => id !== editingId && !known.has(id));
  if (wanted.length === 0) return;
  const [drawn, painted] = [section.animationScene.objects, painter.painted?.objects ?? []].map(byId);
  const isAsDrawn = ([id]: readonly [string, string]) => sameWords(drawn!.get(id), painted!.get(id));
  const measured = wanted.filter(isAsDrawn);
  const needs = measureTextObjects(slide, new Set(measured.map(([id]) => id)));
  const measures = measured.flatMap(([id, signature]) => {
    const measure = ownEntry<TextNeed>(needs, id);
    return measure ? [{ signature, measure }] : [];
  });
  if (measures.length === 0) return;
  session.runtime.measureTextSizes(measures);
  painter.paint();
}

const byId = (objects: readonly SlideObject[]) => new Map(objects.map((object) => [object.id, object]));

/** An edit that the host doesn't know yet can have changed the words, or the width in which they stand. */
function sameWords(drawn: SlideObject | undefined, painted: SlideObject | undefined): boolean {
  if (!drawn || !painted) return false;
  return drawn === painted || textMeasureKey(drawn, drawn.text) === textMeasureKey(painted, painted.text);
}
