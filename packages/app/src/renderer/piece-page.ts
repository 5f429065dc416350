/** The hidden page that films 3D layers for shows: `PiecePage` says what it does. */
import { momentOfItem } from '@velmora/core/animation/schedule/timing-plan';
import { SCENE_3D_CLASS } from '@velmora/core/markup/vocabulary';
import { PageConnection } from '../bridge/page-bridge.ts';
import {
  type FilmedPiece,
  PIECE_FRAME_RATE,
  PIECE_PAGE_SERVICE,
  type PiecePage,
} from '../shared/contracts/piece-page.ts';
import { MOVIE_FRAME_RATE } from '../shared/movie/movie-clock.ts';
import type { ShownMoment } from '../shared/show/shown-moment.ts';
import { pageHasGpu } from './scene3d-movies/has-gpu.ts';
import { FilmedSpace } from './show-page/filming/filmed-space.ts';
import { drawSpace } from './show-page/filming/filmed-stage.ts';
import { SlideStage, type StagedSlides } from './show-page/slide-stage.ts';
import { H264Encoder } from './video-encoder/h264-encoder.ts';
import { MattedPicture } from './video-encoder/matted-picture.ts';

const hasCard = pageHasGpu();
/** Where pictures take longer, in milliseconds, a show has as few of them as make a motion. */
const LONG = 100;
const LEAST_PICTURES = 12;

const slideStyle = document.head.appendChild(document.createElement('style'));

let piece: FilmedPiece;
let stage: SlideStage;
let space: FilmedSpace;
let picture: MattedPicture;
/** What is encoded, and those who do it. */
let tracks: readonly OffscreenCanvas[];
let encoders: readonly H264Encoder[];
/** The last frame from which a player can begin. */
let begun = 0;
/** For how many frames each picture stays from there on. */
let stay = 1;
/** How long the quickest picture since then took, in milliseconds. */
let quickest = Infinity;

const piecePage: PiecePage = {
  async prepare(next) {
    const { style, filmed, settings, size } = next;
    piece = next;
    slideStyle.textContent = style; // fonts are of the whole page
    const slides = slidesOf(filmed);
    const host = document.createElement('div');
    host.style.cssText = `width:${size.width}px;height:${size.height}px`;
    document.body.replaceChildren(host);
    stage = new SlideStage(host, { slides, settings });
    space = new FilmedSpace({ slides, settings, size }, undefined, 'scene' in filmed && filmed.seesFlat === true);
    picture = new MattedPicture(size);
    const small = isSparing() ? next.small : undefined;
    tracks = [picture.colors, picture.matte, ...(small ? picture.smallCopies(small) : [])];
    encoders = await Promise.all(
      tracks.map(({ width, height }) => H264Encoder.for({ width, height }, PIECE_FRAME_RATE)),
    );
    begun = 0;
    stay = framesOfPicture();
    await Promise.all(slides.map((_, place) => stage.ready(place)));
  },
  async film({ first, count, ends }) {
    for (let frame = first; frame < first + count; frame += 1) {
      const keyFrame = piece.keyFrames.includes(frame);
      if (keyFrame) {
        begun = frame;
        stay = framesOfPicture();
        quickest = Infinity;
      }
      const isLast = ends && frame === first + count - 1;
      const isDrawn = (frame - begun) % stay === 0 || isLast || !picture.isTaken;
      if (!isDrawn && isSparing()) continue; // to decode the same again would take the time that players need
      const asked = performance.now();
      if (isDrawn && (await stand(frame / PIECE_FRAME_RATE))) quickest = Math.min(quickest, performance.now() - asked);
      const timestamp = microseconds(frame);
      const timing = { timestamp, duration: microseconds(frame + 1) - timestamp, keyFrame };
      for (const [track, encoder] of encoders.entries()) await encoder.add(tracks[track]!, timing);
    }
    return Promise.all(encoders.map((encoder) => (ends ? encoder.takeAll() : encoder.take())));
  },
};

const microseconds = (frame: number) => Math.round((frame * 1e6) / PIECE_FRAME_RATE);

/** Without a graphics card each picture takes its time: there are no more than in a movie. */
function framesOfPicture(): number {
  if (hasCard) return 1;
  return PIECE_FRAME_RATE / (isSparing() && quickest > LONG ? LEAST_PICTURES : MOVIE_FRAME_RATE);
}

const isSparing = () => !hasCard && !piece.isSent;

function slidesOf(filmed: FilmedPiece['filmed']): StagedSlides['slides'] {
  if ('scene' in filmed) return [{ animationScene: filmed.scene }];
  const motion = { transition: filmed.transition };
  return filmed.scenes.map((animationScene) => ({ animationScene, motion }));
}

/** Answers whether there is a new picture. */
async function stand(seconds: number): Promise<boolean> {
  const { filmed } = piece;
  const moment = momentOf(filmed, seconds);
  const place = 'end' in filmed ? filmed.end : 0;
  stage.show(moment);
  if (!(await drawSpace(stage, space, moment, place)) && picture.isTaken) return false;
  picture.take(stage.painted(place)!.section.querySelector<HTMLCanvasElement>(`canvas.${SCENE_3D_CLASS}`));
  return true;
}

function momentOf(filmed: FilmedPiece['filmed'], seconds: number): ShownMoment {
  if ('scene' in filmed) return { slide: 0, moment: momentOfItem(filmed.item, filmed.from + seconds) };
  const { departure, arrival, transition } = filmed;
  return {
    slide: 1,
    moment: arrival ? momentOfItem(arrival, seconds) : { stepId: null, time: 0 },
    transition: {
      progress: Math.min(1, seconds / transition.duration),
      departure: { slide: 0, moment: departure },
    },
  };
}

new PageConnection().offer({ [PIECE_PAGE_SERVICE]: { ...piecePage } });
