/**
 * Films of what moves in the 3D layers of slides, one for each click that moves something. PowerPoint's films let nothing
 * through, so each shows all that lies below its layer, too.
 */
import { randomUUID } from 'node:crypto';
import { basename, dirname } from 'node:path';
import { drained } from '@velmora/core/base/resumable';
import type { AnimationScene } from '@velmora/core/render/animation-scene';
import { drawMoment, resolveMoment } from '@velmora/core/render/moment';
import { standsInScene3dLayer } from '@velmora/core/scene/built-scene';
import type { SlideScene } from '@velmora/core/scene/types';
import { schemeAddress } from '@velmora/shell/addresses';
import { PIECE_FRAME_RATE } from '../../../../shared/contracts/piece-page.ts';
import {
  type LayerMotion,
  type Scene3dMovieManifest,
  standsStill,
} from '../../../../shared/scene3d-movies/manifest.ts';
import type { HiddenWork } from '../../../capture/hidden-page.ts';
import { buildExportDocument, type ExportDocument } from '../../../output/export-document.ts';
import type { JoinedPresentation, StagedJoin } from '../../../output/staged-document.ts';
import type { PublishedPieces, ScenePieceCache } from '../../../scene3d-pieces/piece-cache.ts';
import { planPieces } from '../../../scene3d-pieces/piece-planner.ts';
import type { HeldFolders } from '../../../serving/held-folders.ts';
import { writeMp4 } from '../../../video-files/mp4-file.ts';
import type { PackedFile } from '../package/elements.ts';
import type { DrawingPage } from './drawing-page.ts';
import type { MadeMedia } from './made-media.ts';

export interface LayerFilm {
  /** The slide as its layer stands when the film begins. */
  readonly start: SlideScene;
  /** The click that it plays with, from 1; 0 as the slide comes. */
  readonly step: number;
  readonly loops: boolean;
  /** A piece, which lets through what lies behind it. */
  readonly path: string;
  readonly movie: LayerMotion['video'];
}

/** By the ids of the slides, in the order in which they play. Where one couldn't be made, the layer stands still. */
export type FilmedLayers = ReadonlyMap<string, readonly LayerFilm[]>;

export async function filmedLayers(
  pieces: Pick<ScenePieceCache, 'publish'>,
  { join, addressing, reuse, fileKey, fileRoot }: StagedJoin,
  { root, presentationName }: Pick<JoinedPresentation, 'root' | 'presentationName'>,
  signal: AbortSignal,
): Promise<FilmedLayers> {
  const in3d = join.slides.filter(({ scene }) => scene.nodes.some(standsInScene3dLayer));
  if (in3d.length === 0) return new Map();
  const slideIds = new Set(in3d.map(({ slideId }) => slideId));
  const choice = { state: 'authored', includeSkipped: true, slideIds } as const;
  const page = await buildExportDocument(join, addressing, choice, { reuse, signal });
  const flatly = page.slides.map(({ motion: _motion, ...slide }) => slide); // PowerPoint has no transitions in 3D
  const { manifests } = planPieces(flatly, page);
  const slides = flatly.filter((_slide, place) => !manifests[place]?.motions.every(standsStill));
  if (slides.length === 0) return new Map();
  const cleanup = async () => undefined;
  const document: ExportDocument = { root, presentationName, fileKey, fileRoot, ...page, slides, cleanup };
  const filmed = await pieces.publish(document, { signal, progress: () => undefined });
  const layers = slides.flatMap(({ slideId, animationScene }, place) => {
    const manifest = filmed?.manifests[place];
    const films = manifest && animationScene && filmsOf(manifest, animationScene, filmed!);
    return films ? [[slideId, films] as const] : [];
  });
  return new Map(layers);
}

/** Nothing unless all are there. */
function filmsOf(
  { motions }: Scene3dMovieManifest,
  plan: AnimationScene,
  { files }: PublishedPieces,
): readonly LayerFilm[] | undefined {
  const moving = motions.filter((motion) => !standsStill(motion));
  if (!moving.every(({ video }) => files.has(video.key))) return undefined;
  return moving.map(({ start, step, seconds, tail, video }) => {
    const { scene } = drained(drawMoment(drained(resolveMoment(plan, start)), { surface: 'static' }));
    const loops = seconds === 0 && tail.kind === 'loop';
    return { start: scene, step, loops, path: files.get(video.key)!, movie: video };
  });
}

/** Gives the film with what lies below it. */
export type FilmLayer = (film: LayerFilm, below: Uint8Array) => Promise<PackedFile>;

export function layerFilmer(
  drawing: DrawingPage,
  made: MadeMedia,
  { heldFolders, serving }: Pick<HiddenWork, 'serving'> & { readonly heldFolders: Pick<HeldFolders, 'hold'> },
): FilmLayer {
  return async ({ path, movie: { frames, rendition } }, below) => {
    const key = randomUUID();
    const letGo = heldFolders.hold(key, () => dirname(path));
    try {
      return await drawing.use(({ slides, page }) => {
        serving.grant(page, 'vq-file', key);
        return made.film(async (file) => {
          const { width, height } = rendition;
          const film = schemeAddress('vq-file', key, basename(path), 'v=1');
          await writeMp4({ path: file, fps: PIECE_FRAME_RATE, frames }, async (write) => {
            await slides.beginFilm({ film, below, size: { width, height } });
            for (let packets = await slides.filmOn(); packets; packets = await slides.filmOn()) await write(packets);
          });
        });
      });
    } finally {
      letGo();
    }
  };
}
