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

/** Without a graphics card each picture takes its time: one stays for so many frames, as in a movie. */
const PICTURE_FRAMES = pageHasGpu() ? 1 : PIECE_FRAME_RATE / MOVIE_FRAME_RATE;

const slideStyle = document.head.appendChild(document.createElement('style'));

let piece: FilmedPiece;
let stage: SlideStage;
let space: FilmedSpace;
let picture: MattedPicture;
let encoders: readonly [H264Encoder, H264Encoder];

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
    encoders = await Promise.all([
      H264Encoder.for(size, PIECE_FRAME_RATE),
      H264Encoder.for(picture.matteSize, PIECE_FRAME_RATE),
    ]);
    await Promise.all(slides.map((_, place) => stage.ready(place)));
  },
  async film({ first, count, ends }) {
    for (let frame = first; frame < first + count; frame += 1) {
      const keyFrame = piece.keyFrames.includes(frame);
      const isLast = ends && frame === first + count - 1;
      const isDrawn = frame % PICTURE_FRAMES === 0 || keyFrame || isLast || !picture.isTaken;
      if (isDrawn) await stand(frame / PIECE_FRAME_RATE);
      const timestamp = microseconds(frame);
      const timing = { timestamp, duration: microseconds(frame + 1) - timestamp, keyFrame };
      await encoders[0].add(picture.colors, timing);
      await encoders[1].add(picture.matte, timing);
    }
    const [colors, matte] = encoders.map((encoder) => (ends ? encoder.takeAll() : encoder.take()));
    return [await colors!, await matte!];
  },
};

const microseconds = (frame: number) => Math.round((frame * 1e6) / PIECE_FRAME_RATE);

function slidesOf(filmed: FilmedPiece['filmed']): StagedSlides['slides'] {
  if ('scene' in filmed) return [{ animationScene: filmed.scene }];
  const motion = { transition: filmed.transition };
  return filmed.scenes.map((animationScene) => ({ animationScene, motion }));
}

async function stand(seconds: number): Promise<void> {
  const { filmed } = piece;
  const moment = momentOf(filmed, seconds);
  const place = 'end' in filmed ? filmed.end : 0;
  stage.show(moment);
  if (!(await drawSpace(stage, space, moment, place)) && picture.isTaken) return;
  picture.take(stage.painted(place)!.section.querySelector<HTMLCanvasElement>(`canvas.${SCENE_3D_CLASS}`));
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
