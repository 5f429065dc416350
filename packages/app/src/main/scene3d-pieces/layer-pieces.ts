/** The pieces of a slide's own 3D layer: each state in which it rests, and each motion from one to the next. */
import type { TimingItem } from '@velmora/core/animation/records';
import { motionKeyJson, type Scene3dMotionPlan, scene3dMotionPlan } from '@velmora/core/animation/schedule/motion-plan';
import { momentOfItem } from '@velmora/core/animation/schedule/timing-plan';
import { domainHash } from '@velmora/core/base/digests';
import type { AnimationScene } from '@velmora/core/render/animation-scene';
import type { SlideSize } from '@velmora/core/themes/records';
import { type FilmedPiece, PIECE_FRAME_RATE } from '../../shared/contracts/piece-page.ts';
import {
  type LayerMotion,
  type LayerState,
  type PieceMovie,
  type Scene3dMovieManifest,
  standsStill,
  type StillMovie,
  type VideoMovie,
} from '../../shared/scene3d-movies/manifest.ts';
import { timedScene } from '../../shared/show/slide-rest.ts';
import type { ExportSlide } from '../output/export-document.ts';

export type PieceSlide = Pick<
  ExportSlide,
  'slideId' | 'motion' | 'animationScene' | 'scene3dObjects' | 'scene3dRevision' | 'scene3dSeesFlat'
>;

export interface ScenePiece {
  readonly movie: PieceMovie;
  /** Of its slide among those that were planned. */
  readonly place: number;
  readonly filmed: FilmedPiece['filmed'];
}

/** What a slide's own motions need. */
export interface PlannedLayer {
  readonly slide: PieceSlide;
  readonly place: number;
  readonly plan: Scene3dMotionPlan;
  /** Only the 3D layer of it moves. */
  readonly scene: AnimationScene;
  readonly rendition: PieceMovie['rendition'];
  /**
   * The same key can occur more than once here, so whoever films them has to go by key. Motions
   * that stand still have no video among them.
   */
  readonly pieces: readonly ScenePiece[];
  readonly manifest: Scene3dMovieManifest;
}

/** Nothing for a slide without a 3D layer. */
export function planLayer(slide: PieceSlide, place: number, size: SlideSize): PlannedLayer | undefined {
  const { slideId, animationScene: authored, scene3dObjects = [], scene3dRevision: revision } = slide;
  if (!authored || revision === undefined) return undefined;
  const seen = slide.scene3dSeesFlat && { seesFlat: true as const };
  const plan = planOf(authored, scene3dObjects);
  const scene = { ...authored, animation: plan.animation };
  // One bit for each pixel of each frame: at 1280 × 720 that makes 921,600 bits a frame.
  const rendition = { ...size, fps: PIECE_FRAME_RATE, bitrate: size.width * size.height * PIECE_FRAME_RATE };
  // Films are stored and found by this key, so what changes the picture has to go into it: the
  // revision, the size and rate, what the plan keys for all its pieces, and the piece itself.
  // Slides that agree in all of these share one film. The kind keeps stills and motions apart.
  const keyOf = (kind: string, what: unknown) => {
    const shown = [motionKeyJson(plan, plan.keyed), motionKeyJson(plan, what)];
    return domainHash(`velmora-scene-${kind}-v1`, [revision, JSON.stringify(rendition), ...shown]);
  };

  const pieces: ScenePiece[] = [];
  const still = (item: TimingItem, from: number): StillMovie => {
    const movie = { kind: 'still', key: keyOf('still', momentOfItem(item, from)), rendition, frames: 1 } as const;
    pieces.push({ movie, place, filmed: { scene, item, from, ...seen } });
    return movie;
  };
  const [entry] = plan.motions;
  // The first state is the entry motion at its start, so a plan needs at least one motion. Each
  // motion then adds the state in which it ends: three motions make four states.
  const states: LayerState[] = [{ still: still(entry!, 0) }];
  const motions = plan.motions.map((item, index): LayerMotion => {
    const { seconds, start, click, tail } = item;
    const video: VideoMovie = { kind: 'video', key: keyOf('motion', item), rendition, ...framesOf(item) };
    // A motion that stands still keeps its video in the manifest, but isn't queued for filming.
    if (!standsStill(item)) pieces.push({ movie: video, place, filmed: { scene, item, from: 0, ...seen } });
    // With a looping tail the state also names the motion whose film holds the loop.
    states.push({ still: still(item, seconds), ...(tail.kind === 'loop' && { loop: index }) });
    // The indices hold because each motion pushes exactly one state. Steps count from 1, and 0
    // means that no click starts the motion.
    return {
      video,
      from: index,
      to: index + 1,
      step: click ? plan.animation.steps.findIndex(({ id }) => id === click.id) + 1 : 0,
      seconds,
      start,
      ...(click && { click: { length: click.length, tailLoops: click.tailLoops, at: click.at } }),
      tail: tail.kind === 'loop' ? tail : { kind: 'still' },
    };
  });
  const { animation, stepMotions } = plan;
  const manifest = { slide: slideId, animation, states, motions, stepMotions, transitions: [] };
  return { slide, place, plan, scene, rendition, pieces, manifest };
}

function planOf(scene: AnimationScene, in3d: readonly string[]): Scene3dMotionPlan {
  return scene3dMotionPlan({ ...timedScene(scene), scene3d: new Set(in3d) });
}

/** A film that ends has one more frame, which stands at its very end. */
function framesOf({ seconds, tail }: TimingItem): Pick<VideoMovie, 'frames' | 'loopStart'> {
  // If the rate were 30, two seconds would give 60 frames: 61 with the end frame, or 75 and a
  // loopStart of 60 with a tail that repeats every half second.
  const frames = Math.round(seconds * PIECE_FRAME_RATE);
  if (tail.kind === 'still') return { frames: frames + 1 };
  // Even the shortest period gets one frame, so the loop is never empty.
  return { frames: frames + Math.max(1, Math.round(tail.period * PIECE_FRAME_RATE)), loopStart: frames };
}

/** The shorter side has as many pixels as the author wants. A matte has half of its rows, and films only even ones. */
export function filmSize({ width, height }: SlideSize, lines: number): SlideSize {
  const scale = lines / Math.min(width, height);
  // Multiples of four stay even when halved. For 1000 × 700 at 500 lines, the width of 714.3
  // becomes 716.
  const side = (length: number) => Math.max(16, Math.round((length * scale) / 4) * 4);
  return { width: side(width), height: side(height) };
}
