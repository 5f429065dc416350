/**
 * The pieces that a show needs of its 3D layers, and when they play. A piece is named after all that it shows: whatever
 * changes elsewhere on the slide films nothing again, and equal pieces are one.
 */
import type { SlideSize } from '@velmora/core/themes/records';
import type { MovieManifests } from '../../shared/scene3d-movies/manifest.ts';
import { type PieceSlide, planLayer, type ScenePiece } from './layer-pieces.ts';
import { planTransition } from './transition-pieces.ts';

export interface PlannedPieces {
  /** In the order in which a show comes to them. */
  readonly pieces: readonly ScenePiece[];
  readonly manifests: MovieManifests;
}

/** @param loops the last slide leads back to the first */
export function planPieces(slides: readonly PieceSlide[], size: SlideSize, loops = false): PlannedPieces {
  const layers = slides.map((slide, place) => planLayer(slide, place, size));
  const planned = layers.map((left, place) => {
    const next = loops ? layers[(place + 1) % layers.length] : layers[place + 1];
    const transition =
      left && next && next !== left ? planTransition(left, next, slides.at(place - 1)!.motion?.transition) : undefined;
    if (!left || !transition) return left;
    const manifest = { ...left.manifest, transitions: [transition.transition] };
    return { pieces: [...left.pieces, ...transition.pieces], manifest };
  });
  return {
    pieces: planned.flatMap((each) => each?.pieces ?? []),
    manifests: planned.map((each) => each?.manifest),
  };
}
