/** What lies under the pointer, flat or in the slide's space. Presses, help and menus all ask here. */
import type { Point } from '@velmora/core/objects/records/property-values';
import { selectionNow } from '../../state/selection.ts';
import type { CanvasContext } from '../canvas-context.ts';
import { offeredFill } from './fill-offers.ts';
import { canvasHits, type HitScene, objectsUnder } from './hit-test.ts';
import type { CanvasHits } from './intent.ts';
import { spaceHitsAt } from './space-hits.ts';

/** What a press there would meet. */
export function hitsAt(context: CanvasContext, event: MouseEvent): CanvasHits {
  const { scene, client, slide } = placeOf(context, event);
  const flat = canvasHits(scene, client, slide);
  const hits = { ...flat, ...spaceHitsAt(context, slide, flat) };
  return { ...hits, ...offeredFill(scene.root, client, hits) };
}

/** Everything there, in the order in which presses meet it. */
export function objectsAt(context: CanvasContext, event: MouseEvent): readonly string[] {
  const { scene, client, slide } = placeOf(context, event);
  const flat = objectsUnder(scene, client, slide);
  const { textBefore, space } = spaceHitsAt(context, slide, { met: flat[0] ?? null, box: null });
  return [...new Set([...[textBefore, space].flatMap((hit) => hit?.id ?? []), ...flat])];
}

function placeOf({ store, surface, viewport }: CanvasContext, event: MouseEvent) {
  const scene: HitScene = {
    root: surface.root,
    objects: store.getState().objects,
    selected: selectionNow()?.objectIds ?? [],
    scale: viewport.scale,
  };
  const client: Point = { x: event.clientX, y: event.clientY };
  return { scene, client, slide: viewport.slidePoint(event) };
}
