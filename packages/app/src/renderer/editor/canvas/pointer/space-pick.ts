/**
 * The object in space that a press means. Everything in space lies over the flat objects, but floors and shadow catchers
 * show nothing of themselves: what is behind them is met first.
 */
import type { Point } from '@velmora/core/objects/records/property-values';
import type { SpaceHit } from '../../../scene3d/page/queries.ts';
import { polygonHolds } from '../../geometry/polygon-holds.ts';
import type { CanvasHits } from './intent.ts';

export interface SpacePickScene {
  /** Front to back. */
  readonly hits: readonly SpaceHit[];
  /** Of the models, in paint order: thin ones are met by whoever comes close. */
  readonly outlines: () => readonly { readonly id: string; readonly points: readonly Point[] }[];
  /** Floors and catchers that are marked on the slide, so that there is something to press. */
  readonly marked: ReadonlySet<string>;
  /** A flat object lies under the pointer. */
  readonly isOverFlat: boolean;
  /** How far away the selected 3D text is whose box lies under the pointer. */
  readonly boxDistance?: number | undefined;
}

export type SpacePick = Pick<CanvasHits, 'space' | 'textBefore' | 'boxInFront'>;

const SEE_THROUGH: ReadonlySet<SpaceHit['type']> = new Set(['floor', 'shadow-catcher']);

export function spacePick(at: Point, scene: SpacePickScene): SpacePick {
  const solid = scene.hits.filter(({ type }) => !SEE_THROUGH.has(type));
  const [front] = solid;
  if (front?.type === 'text-model') {
    // Its words take the press; a click on them reaches what is behind.
    const behind = solid.find(({ type }) => type === 'model');
    return behind ? { space: behind, textBefore: { id: front.id, drawn: true } } : {};
  }
  if (front) return { space: front, boxInFront: (scene.boxDistance ?? Infinity) < front.distance };
  const marked = scene.isOverFlat ? undefined : scene.hits.find(({ id }) => scene.marked.has(id));
  if (marked) return { space: marked };
  const outline = scene.hits.length > 0 || scene.isOverFlat ? undefined : outlineAt(at, scene);
  return outline ? { space: { id: outline.id } } : {};
}

function outlineAt(at: Point, { outlines }: SpacePickScene) {
  return outlines().findLast(({ points }) => polygonHolds(points, at));
}
