/** Plays everything on a slide that plays: of a whole show one slide after the other, on the canvas a single video. */
import { AudioObjectPlayer } from './audio-player.ts';
import { MediaElementPool } from './element-pool.ts';
import { GifPlayer } from './gif-player.ts';
import type { MediaPart } from './media-time.ts';
import type { MediaPlayer, MediaSample, SlideMedium } from './slide-medium.ts';
import { VideoPlayer } from './video-player.ts';
import type { VideoView } from './video-view.ts';

export interface PlayedSlides {
  /** By the places of the slides. */
  readonly media: readonly (readonly SlideMedium[])[];
  slideRoot(slide: number): Element | null;
  /** The slide is on its way in. */
  entering?(): boolean;
}

export class SlideMediaPlayback {
  readonly #slides: PlayedSlides;
  readonly #pool: MediaElementPool;
  #slide: number | null = null;
  #players: readonly MediaPlayer[] = [];
  #frame: MediaSample | null = null;
  #isStanding = false;

  constructor(slides: PlayedSlides) {
    this.#slides = slides;
    this.#pool = new MediaElementPool({
      ...slides,
      slideRoot: (slide) => slides.slideRoot(slide),
      current: () => this.#slide ?? 0,
      next: () => (this.#slide !== null && this.#slide + 1 < slides.media.length ? this.#slide + 1 : null),
    });
  }

  /** Somebody has pressed something: from now on media may play by themselves. */
  start(): void {
    this.#pool.reach();
    for (const player of this.#players) player.retry();
  }

  /** @param isPlaying false: everything stands still for the moment */
  update(slide: number, isPlaying: boolean): void {
    this.#isStanding = !isPlaying;
    if (slide !== this.#slide) {
      this.#leave();
      this.#slide = slide;
      this.#players = this.#enter(slide);
      this.#pool.readAhead();
    } else for (const player of this.#players) player.pause(!isPlaying);
  }

  sample(sample: MediaSample): void {
    this.#frame = sample;
    for (const player of this.#players) player.sample?.(sample);
  }

  /** Settles when the slide can be shown with its videos running; nothing when it can be at once. */
  ready(slide: number): Promise<unknown> | undefined {
    return this.#pool.ready(slide);
  }

  video(objectId: string): HTMLVideoElement | undefined {
    return this.#videoPlayer(objectId)?.video;
  }

  toggle(objectId: string): void {
    this.#isStanding = false;
    this.#videoPlayer(objectId)?.toggle();
  }

  /** The part of its file that a video plays, in seconds. */
  part(objectId: string): Required<MediaPart> {
    return this.#videoPlayer(objectId)?.part ?? { start: 0, end: 0 };
  }

  /** How loud its viewer wants a video, from 0 to 1. */
  loudness(objectId: string): number {
    return this.#videoPlayer(objectId)?.loudness ?? 1;
  }

  setLoudness(objectId: string, loudness: number): void {
    const player = this.#videoPlayer(objectId);
    if (player) player.loudness = loudness;
  }

  place(objectId: string, view: VideoView): void {
    this.#videoPlayer(objectId)?.place(view);
  }

  /** The slide was written anew. Answers whether all that plays is still there. */
  rebind(): boolean {
    const root = this.#slide === null ? null : this.#slides.slideRoot(this.#slide);
    return this.#players.every((player) => {
      const isSeen = player instanceof VideoPlayer || player instanceof GifPlayer;
      return !isSeen || (root !== null && player.rebind(root));
    });
  }

  close(): void {
    this.#leave();
    this.#slide = null;
    this.#pool.close();
  }

  #videoPlayer(objectId: string): VideoPlayer | undefined {
    const player = this.#players.find((each) => each.objectId === objectId);
    return player instanceof VideoPlayer ? player : undefined;
  }

  #enter(slide: number): readonly MediaPlayer[] {
    const root = this.#slides.slideRoot(slide);
    if (!root) return [];
    const host = {
      take: (objectId: string) => this.#pool.take(slide, objectId),
      element: (kind: 'audio' | 'video') => this.#pool.element(kind),
      give: (media: HTMLMediaElement) => this.#pool.give(media),
      stands: () => this.#isStanding,
      entering: () => this.#slides.entering?.() ?? false,
      frame: () => this.#frame,
    };
    return (this.#slides.media[slide] ?? []).flatMap((medium): readonly MediaPlayer[] => {
      if (medium.kind === 'audio') return [new AudioObjectPlayer(medium, root, host)];
      const player = medium.kind === 'gif' ? GifPlayer.of(medium, root) : VideoPlayer.of(medium, root, host);
      return player ? [player] : [];
    });
  }

  #leave(): void {
    for (const player of this.#players) player.close();
    this.#players = [];
    this.#frame = null;
  }
}
