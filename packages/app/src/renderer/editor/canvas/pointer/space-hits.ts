/** What of the slide's space lies under the pointer, asked of the layer that is drawn. */
import { isPresentationSpaceObject } from '@velmora/core/objects/object-types';
import type { Point } from '@velmora/core/objects/records/property-values';
import type { CanvasContext } from '../canvas-context.ts';
import { spaceViewNow } from '../gestures/space-selection.ts';
import { outlineOf } from '../overlays/space-outlines.ts';
import { selectionNow } from '../../state/selection.ts';
import type { CanvasHits, PressContext } from './intent.ts';
import { spacePick } from './space-pick.ts';

/** In pixels, from a thin line. */
const REACH = 4;

export function spaceHitsAt(
  context: CanvasContext,
  at: Point,
  isOverFlat: boolean,
): Pick<CanvasHits, 'space' | 'textBefore'> {
  const { space } = context.store.getState();
  const view = spaceViewNow(context);
  if (!space || !view || space.nodes.length === 0) return {};
  const selected = selectionNow()?.objectIds ?? [];
  return spacePick(at, {
    hits: context.space.queries?.hitsAt(at, REACH * view.pixel) ?? [],
    outlines: () =>
      space.nodes.flatMap((node) => {
        const points = node.type === 'model' ? outlineOf(context, node, view) : undefined;
        return points ? [{ id: node.id, points }] : [];
      }),
    marked: new Set(selected),
    isOverFlat,
  });
}

export function spaceObjectsOf({ painter }: CanvasContext): PressContext['spaceObjects'] {
  const objects = painter.painted?.objects.filter(isPresentationSpaceObject) ?? [];
  return new Map(objects.map((object) => [object.id, object]));
}
