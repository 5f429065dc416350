/** The hidden page that films a show: `MoviePage` says what it does. */
import { PageConnection } from '../bridge/page-bridge.ts';
import { type FilmedMovie, MOVIE_PAGE_SERVICE, type MoviePage } from '../shared/contracts/movie-page.ts';
import {
  frameMicroseconds,
  frameSeconds,
  MOVIE_FRAME_RATE,
  MOVIE_KEY_FRAME_DISTANCE,
} from '../shared/movie/movie-clock.ts';
import { unplayableMedium } from './show-page/filming/filmed-media.ts';
import { FilmedShow } from './show-page/filming/filmed-show.ts';
import { FilmedCanvas } from './slide-surface/filmed-canvas.ts';
import { H264Encoder } from './video-encoder/h264-encoder.ts';

const slideStyle = document.head.appendChild(document.createElement('style'));

let movie: FilmedMovie | undefined;
let canvas: FilmedCanvas;
let show: FilmedShow;
let encoder: H264Encoder | undefined;
/** For how many frames nothing has moved. Slow films stand for some, too. */
let still = 0;
const AT_REST = MOVIE_FRAME_RATE / 3;

const moviePage: MoviePage = {
  async prepare(next) {
    movie = next;
    slideStyle.textContent = next.style; // fonts are of the whole page
    canvas = new FilmedCanvas(document.body, next.size, next.settings);
    show = new FilmedShow(canvas.host, next);
  },
  findUnplayable: async () => unplayableMedium(movie!),
  async film({ first, count, ends }) {
    encoder ??= await H264Encoder.for(movie!.size, MOVIE_FRAME_RATE);
    for (let frame = first; frame < first + count; frame += 1) {
      still = (await stand(frame)) ? 0 : still + 1;
      const timestamp = frameMicroseconds(frame);
      const duration = frameMicroseconds(frame + 1) - timestamp;
      // Encoders leave specks where something moved. What stands still is looked at: it comes anew, without them.
      const keyFrame = frame % MOVIE_KEY_FRAME_DISTANCE === 0 || still === AT_REST;
      await encoder.add(canvas.canvas, { timestamp, duration, keyFrame });
    }
    return ends ? encoder.takeAll() : encoder.take();
  },
  async pixels(frame) {
    return (await stand(frame)) ? canvas.pixels() : null;
  },
  async picture(seconds) {
    await show.show(seconds);
    await canvas.paint();
    return canvas.png();
  },
};

/** Answers whether the canvas changed. */
async function stand(frame: number): Promise<boolean> {
  const isChanged = await show.show(frameSeconds(frame));
  if (isChanged) await canvas.paint();
  return isChanged;
}

new PageConnection().offer({ [MOVIE_PAGE_SERVICE]: { ...moviePage } });
