/** The film of a 3D layer over a picture of what lies below it: one film, for players that let nothing through. */
import { ALL_FORMATS, Input, UrlSource, type VideoSample, VideoSampleSink } from 'mediabunny';
import type { FilmedPacket } from '../../shared/contracts/movie-page.ts';
import { PIECE_FRAME_RATE } from '../../shared/contracts/piece-page.ts';
import type { FilmOverPicture } from '../../shared/contracts/slides-page.ts';
import { closePicture, newPieceMixer } from '../scene3d-movies/piece-mixer.ts';
import { H264Encoder } from './h264-encoder.ts';

/** How many frames are made before somebody hears of them. */
const RUN = 30;

/**
 * Takes one sample from each of the first two tracks at a time, lays the pair over the still
 * picture and encodes the result. `next` is to be called again only when the last call has
 * settled, until it gives null: all calls share one canvas, one mixer and one count of frames.
 */
export class OverlaidFilm {
  readonly #input: Input;
  readonly #tracks: readonly AsyncGenerator<VideoSample, void>[];
  readonly #below: ImageBitmap;
  readonly #encoder: H264Encoder;
  readonly #picture: OffscreenCanvas;
  readonly #mixer = newPieceMixer();
  /**
   * The number of the next frame to encode. It runs on from call to call, and all timestamps come
   * from it.
   */
  #frame = 0;
  #isOver = false;

  private constructor(
    input: Input,
    tracks: readonly AsyncGenerator<VideoSample, void>[],
    below: ImageBitmap,
    encoder: H264Encoder,
    picture: OffscreenCanvas,
  ) {
    this.#input = input;
    this.#tracks = tracks;
    this.#below = below;
    this.#encoder = encoder;
    this.#picture = picture;
  }

  /**
   * The order of the tracks in the file counts: the first is taken as the picture, the second as
   * its matte.
   */
  static async begin({ film, below, size }: FilmOverPicture): Promise<OverlaidFilm> {
    const input = new Input({ source: new UrlSource(film), formats: ALL_FORMATS });
    const tracks = await input.getVideoTracks();
    return new OverlaidFilm(
      input,
      tracks.map((track) => new VideoSampleSink(track).samples()),
      await createImageBitmap(new Blob([below as Uint8Array<ArrayBuffer>])),
      await H264Encoder.for(size, PIECE_FRAME_RATE),
      new OffscreenCanvas(size.width, size.height),
    );
  }

  /** The next packets; null when there are no more. */
  async next(): Promise<readonly FilmedPacket[] | null> {
    if (this.#isOver) return null;
    // Counts pairs, not frames: a pair that stays for three frames adds three. What is returned
    // may be empty while the encoder still holds its pictures.
    for (let made = 0; made < RUN; made += 1) {
      const [picture, matte] = await Promise.all(this.#tracks.map((track) => track.next()));
      // The shorter track ends the film. The last packets still go out with this call, and only
      // the one after it gives null.
      if (!picture?.value || !matte?.value) {
        this.#isOver = true;
        const last = await this.#encoder.takeAll();
        this.#input.dispose();
        this.#below.close();
        return last;
      }
      await this.#add([picture.value, matte.value]);
    }
    return this.#encoder.take();
  }

  /** A picture may stay for some frames. */
  async #add(pair: readonly [VideoSample, VideoSample]): Promise<void> {
    // The number of the first frame that no longer belongs to this pair. At 30 frames a second, a
    // pair that begins at 0.1 s and lasts 0.1 s ends at 6: frames 3, 4 and 5 show it.
    const end = Math.round((pair[0].timestamp + pair[0].duration) * PIECE_FRAME_RATE);
    const { width, height } = this.#picture;
    const context = this.#picture.getContext('2d')!;
    context.drawImage(this.#below, 0, 0, width, height);
    const picture = (await this.#mixer.ahead?.(pair)) ?? pair;
    this.#mixer.draw(context, picture);
    closePicture(picture);
    // Runs at least once, so that even a pair too short for a frame of its own gets one.
    do {
      const timestamp = microseconds(this.#frame);
      // The difference of two rounded times, so that frames meet without gaps: at 30 a second they
      // begin at 0, 33333 and 66667, and last 33333 and 33334.
      const duration = microseconds(this.#frame + 1) - timestamp;
      await this.#encoder.add(this.#picture, { timestamp, duration, keyFrame: this.#frame % PIECE_FRAME_RATE === 0 });
      this.#frame += 1;
    } while (this.#frame < end);
  }
}

const microseconds = (frame: number): number => Math.round((frame * 1e6) / PIECE_FRAME_RATE);
