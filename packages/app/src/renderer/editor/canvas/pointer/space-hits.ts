/** What of the slide's space lies under the pointer, asked of the layer that is drawn. */
import { isPresentationSpaceObject } from '@velmora/core/objects/object-types';
import type { Point } from '@velmora/core/objects/records/property-values';
import type { CanvasContext } from '../canvas-context.ts';
import { spaceViewNow } from '../gestures/space-selection.ts';
import { outlineOf } from '../overlays/space-outlines.ts';
import { selectionNow } from '../../state/selection.ts';
import type { CanvasHits, PressContext } from './intent.ts';
import { spacePick, type SpacePick } from './space-pick.ts';

/** In pixels, from a thin line. */
const REACH = 4;

/**
 * Collects what spacePick decides on, and answers with an empty pick when the slide has no space,
 * no view or no nodes. While there are no queries yet the hits are empty, but a model can still be
 * found by its outline. Outlines are handed over as a function, so they are worked out only if the
 * choice comes to them.
 */
export function spaceHitsAt(context: CanvasContext, at: Point, { met, box }: CanvasHits): SpacePick {
  const { space } = context.store.getState();
  const view = spaceViewNow(context);
  if (!space || !view || space.nodes.length === 0) return {};
  const selected = selectionNow()?.objectIds ?? [];
  const { queries } = context.space;
  return spacePick(at, {
    hits: queries?.hitsAt(at, REACH * view.pixel) ?? [],
    outlines: () =>
      space.nodes.flatMap((node) => {
        const points = node.type === 'model' ? outlineOf(context, node, view) : undefined;
        return points ? [{ id: node.id, points }] : [];
      }),
    marked: new Set(selected),
    isOverFlat: met !== null,
    boxDistance: box === null ? undefined : queries?.textDistance(box, at),
  });
}

/**
 * Taken from what is painted, by id. Before anything is painted the map is empty, so no object
 * counts as one in space.
 */
export function spaceObjectsOf({ painter }: CanvasContext): PressContext['spaceObjects'] {
  const objects = painter.painted?.objects.filter(isPresentationSpaceObject) ?? [];
  return new Map(objects.map((object) => [object.id, object]));
}
