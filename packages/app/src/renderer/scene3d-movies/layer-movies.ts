/**
 * Plays the films of the 3D layers of a page's slides. Each slide keeps the film that shows and those that may come next,
 * whose first frames are there before they are wanted.
 */
import type { SlideSize } from '@velmora/core/themes/records';
import type { PieceMovie, PieceNews, Scene3dMovieManifest } from '../../shared/scene3d-movies/manifest.ts';
import type { ShownLayer } from '../../shared/scene3d-movies/shown-layer.ts';
import { fitMount } from './mounted-picture.ts';
import { newPieceMixer, type PieceMixer, type PiecePicture, pictureSize } from './piece-mixer.ts';
import { PieceTrack } from './piece-track.ts';

interface PlayingSlide {
  readonly tracks: Map<string, PieceTrack>;
  /** The film that was last asked for shows. */
  isThere: boolean;
  /** What was drawn last, and where. */
  drawn?: { readonly mount: HTMLCanvasElement; readonly picture: PiecePicture; readonly fading: number };
}

interface ShownMovie {
  readonly movie: PieceMovie;
  readonly seconds: number;
}

/** So long, in seconds, the picture fades that a layer had when it was left while it moved. Its film begins with another. */
const FADE = 0.2;

let mixer: PieceMixer | undefined;

export class LayerMovies {
  readonly #slide: SlideSize;
  readonly #landed: () => void;
  readonly #looksAhead: boolean;
  readonly #urls = new Map<string, string>();
  readonly #failed = new Set<string>();
  readonly #playing = new Map<number, PlayingSlide>();
  /** What the films are decoded for. */
  #mixer: PieceMixer;

  /**
   * @param landed called when there is something new to paint, or nothing to wait for any more
   * @param looksAhead whether what may play next is decoded before it does
   */
  constructor(slide: SlideSize, news: readonly PieceNews[], landed: () => void, looksAhead = true) {
    this.#slide = slide;
    this.#landed = landed;
    this.#looksAhead = looksAhead;
    this.#mixer = mixer ??= newPieceMixer(); // the page would stand still for it later
    this.take(news);
  }

  take(news: readonly PieceNews[]): void {
    for (const each of news) {
      if ('url' in each) this.#urls.set(each.key, each.url);
      else this.#failed.add(each.key);
    }
  }

  /**
   * Answers whether a film shows there, or is about to. Otherwise its caller draws the layer.
   *
   * @param place of the slide in the show
   * @param arrival the film with which the show comes to the slide
   */
  paint(
    place: number,
    mount: HTMLCanvasElement,
    manifest: Scene3dMovieManifest,
    layer: ShownLayer,
    arrival?: PieceMovie,
  ): boolean {
    const shown = this.#shownMovie(manifest, layer);
    if (!shown) {
      this.leave(place);
      return false;
    }
    this.#requireMixer();
    const playing: PlayingSlide = this.#playing.get(place) ?? { tracks: new Map(), isThere: false };
    this.#playing.set(place, playing);
    const after = 'after' in layer ? this.#shownMovie(manifest, layer.after) : undefined;
    const ahead = this.#looksAhead ? [...moviesAhead(manifest, layer), ...(arrival ? [arrival] : [])] : [];
    const wanted = [shown.movie, ...(after ? [after.movie] : []), ...ahead.filter(({ key }) => this.has(key))];
    const keys = new Set(wanted.map(({ key }) => key));
    for (const [key, track] of playing.tracks) {
      if (keys.has(key)) continue;
      track.close();
      playing.tracks.delete(key);
    }
    for (const movie of wanted) if (!playing.tracks.has(movie.key)) playing.tracks.set(movie.key, this.#open(movie));

    const own = after && playing.tracks.get(after.movie.key)!.at(after.seconds); // it goes on from there
    const track = playing.tracks.get(shown.movie.key)!;
    const picture = track.at(shown.seconds);
    playing.isThere = picture !== undefined && !track.isLate;
    const fading = own && 'wasMoving' in layer ? Math.max(0, 1 - layer.seconds / FADE) : 0;
    const { drawn } = playing;
    if (picture && (drawn?.picture !== picture || drawn.mount !== mount || drawn.fading !== fading)) {
      this.#draw(mount, picture);
      if (fading > 0) this.#drawOver(mount, own!, fading);
      playing.drawn = { mount, picture, fading };
    }
    return true;
  }

  /** Whether the slide shows what it was last asked to, and can go on from there. Until then it keeps its picture. */
  isThere(place: number): boolean {
    const playing = this.#playing.get(place);
    return playing !== undefined && playing.isThere && [...playing.tracks.values()].every((track) => track.isThere);
  }

  leave(place: number): void {
    for (const track of this.#playing.get(place)?.tracks.values() ?? []) track.close();
    this.#playing.delete(place);
  }

  keep(places: ReadonlySet<number>): void {
    for (const place of this.#playing.keys()) if (!places.has(place)) this.leave(place);
  }

  close(): void {
    this.keep(new Set());
  }

  /** Whether the film can be played. */
  has(key: string): boolean {
    return this.#urls.has(key) && !this.#failed.has(key);
  }

  /** Whether what shows there is still being filmed. */
  awaits(manifest: Scene3dMovieManifest, layer: ShownLayer): boolean {
    const { key } = this.#chosenMovie(manifest, layer).movie;
    return !this.#urls.has(key) && !this.#failed.has(key);
  }

  #shownMovie(manifest: Scene3dMovieManifest, layer: ShownLayer): ShownMovie | undefined {
    const chosen = this.#chosenMovie(manifest, layer);
    return this.has(chosen.movie.key) ? chosen : undefined;
  }

  /** A motion without its film is left out: the layer stands as before it, or as after it when the film will never come. */
  #chosenMovie({ motions, states }: Scene3dMovieManifest, layer: ShownLayer): ShownMovie {
    const still = (state: number) => ({ movie: states[state]!.still, seconds: 0 });
    if ('passage' in layer) return { movie: layer.passage, seconds: layer.seconds };
    if ('state' in layer) return still(layer.state);
    const { video, from, to, seconds } = motions[layer.motion]!;
    if (this.has(video.key)) return { movie: video, seconds: layer.seconds };
    return still(this.#failed.has(video.key) || layer.seconds >= seconds ? to : from);
  }

  #open(movie: PieceMovie): PieceTrack {
    const failed = (error: unknown) => {
      reportError(error); // the show goes on with a still
      this.#failed.add(movie.key);
      this.#landed();
    };
    return new PieceTrack(this.#urls.get(movie.key)!, movie, {
      ahead: this.#mixer.ahead,
      landed: this.#landed,
      failed,
    });
  }

  /** A browser can lose its graphics card at any time. The next one may want its pictures otherwise. */
  #requireMixer(): void {
    if (!mixer || mixer.isLost) mixer = newPieceMixer();
    if (this.#mixer === mixer) return;
    this.#mixer = mixer;
    this.close();
  }

  #draw(mount: HTMLCanvasElement, picture: PiecePicture): void {
    const { width, height } = pictureSize(picture);
    if (mount.width !== width || mount.height !== height) fitMount(mount, { width, height }, this.#slide);
    const context = mount.getContext('2d')!;
    context.globalCompositeOperation = 'copy';
    this.#mixer.draw(context, picture);
  }

  /** @param share how much of the other picture is seen, from 0 to 1 */
  #drawOver(mount: HTMLCanvasElement, other: PiecePicture, share: number): void {
    const context = mount.getContext('2d')!;
    context.save();
    context.globalCompositeOperation = 'destination-out';
    context.globalAlpha = share;
    context.fillRect(0, 0, mount.width, mount.height);
    context.globalCompositeOperation = 'lighter';
    this.#mixer.draw(context, other);
    context.restore();
  }
}

/** The rest to which a motion leads; from a rest the next motion, or the way to the next slide. */
function moviesAhead({ motions, states, transitions }: Scene3dMovieManifest, shown: ShownLayer): readonly PieceMovie[] {
  const layer = 'after' in shown ? shown.after : shown;
  const motion = 'motion' in layer ? motions[layer.motion]! : undefined;
  const rested = 'state' in layer ? layer.state : motion!.to;
  const next = motions.find(({ from, seconds }) => from === rested && seconds > 0);
  const onward = transitions.find(({ leaving }) => leaving === rested);
  return [
    ...(motion?.tail.kind === 'still' ? [states[rested]!.still] : []),
    ...(next ? [next.video] : []),
    ...(onward ? [onward.videos.leaving] : []),
  ];
}
