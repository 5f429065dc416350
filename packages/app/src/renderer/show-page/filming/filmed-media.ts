/** What moves on the slides of a movie beside their animation: films and pictures, each at the frame of its moment. */
import { UNPLAYABLE_ATTRIBUTE } from '@velmora/core/markup/vocabulary';
import { croppedImageBox } from '@velmora/core/scene/picture-box';
import type { FilmedMovie, UnplayableMedium } from '../../../shared/contracts/movie-page.ts';
import { keptTimeClock, type MediaPlay } from '../../../shared/movie/media-plays.ts';
import type { MovingPicture, SlideMovie } from '../../../shared/show/played-media.ts';
import { DecodedPicture } from '../../video-encoder/decoded-picture.ts';
import { DecodedVideo } from '../../video-encoder/decoded-video.ts';

export interface FilmedSlide {
  readonly place: number;
  readonly section: HTMLElement;
  /** It is on its way out: its films keep their picture. */
  readonly leaves: boolean;
}

export class FilmedMedia {
  readonly #movie: FilmedMovie;
  readonly #videos = new Map<SlideMovie, VideoOnSlide>();
  readonly #pictures = new Map<MovingPicture, PictureOnSlide>();

  constructor(movie: FilmedMovie) {
    this.#movie = movie;
  }

  /** Answers whether anything looks different from before. */
  async show(slides: readonly FilmedSlide[], seconds: number): Promise<boolean> {
    this.#keep(new Set(slides.map(({ place }) => place)));
    let isChanged = false;
    for (const slide of slides) {
      for (const medium of this.#movie.slides[slide.place]!.media ?? []) {
        if (medium.kind === 'audio') continue;
        const shows =
          medium.kind === 'gif'
            ? await this.#pictureOf(medium, slide).show(slide, seconds)
            : await this.#videoOf(medium, slide).show(slide, seconds);
        isChanged = shows || isChanged;
      }
    }
    return isChanged;
  }

  #videoOf(medium: SlideMovie, { place }: FilmedSlide): VideoOnSlide {
    let video = this.#videos.get(medium);
    if (!video) {
      const plays = this.#movie.plays[place]!.filter(({ item }) => item.objectId === medium.objectId);
      video = new VideoOnSlide(medium, place, plays, this.#movie.size.width / this.#movie.settings.width);
      this.#videos.set(medium, video);
    }
    return video;
  }

  #pictureOf(medium: MovingPicture, { place }: FilmedSlide): PictureOnSlide {
    let picture = this.#pictures.get(medium);
    if (!picture) {
      picture = new PictureOnSlide(medium, place, this.#movie.timeline.slides[place]!.transitionEnd);
      this.#pictures.set(medium, picture);
    }
    return picture;
  }

  /** What stands on other slides isn't needed any longer. */
  #keep(places: ReadonlySet<number>): void {
    for (const kept of [this.#videos, this.#pictures] as const) {
      for (const [medium, { place, close }] of kept as Map<unknown, { place: number; close: () => void }>) {
        if (places.has(place)) continue;
        close();
        (kept as Map<unknown, unknown>).delete(medium);
      }
    }
  }
}

/** Looks at everything that will play before anything is filmed. */
export async function unplayableMedium({ slides, plays }: FilmedMovie): Promise<UnplayableMedium | null> {
  for (const [slide, { media = [] }] of slides.entries()) {
    for (const medium of media) {
      if (medium.kind === 'audio') continue;
      if (medium.kind === 'video' && !plays[slide]!.some(({ item }) => item.objectId === medium.objectId)) continue;
      const opened = await open(medium).catch(() => undefined);
      if (!opened) return { kind: medium.kind, slide };
      opened.close();
    }
  }
  return null;
}

async function open(medium: SlideMovie | MovingPicture): Promise<{ close(): void } | undefined> {
  if (medium.kind === 'gif') return DecodedPicture.open(medium.src);
  const video = await DecodedVideo.open(medium.src);
  (await video?.at(medium.mediaTrim?.start ?? 0))?.close();
  return video;
}

class VideoOnSlide {
  readonly place: number;
  readonly #medium: SlideMovie;
  readonly #plays: readonly MediaPlay[];
  readonly #scale: number;
  readonly #canvas = document.createElement('canvas');
  #video: Promise<DecodedVideo | undefined> | undefined;
  #shown: number | undefined;

  /** @param scale pixels of the movie for one of the slide */
  constructor(medium: SlideMovie, place: number, plays: readonly MediaPlay[], scale: number) {
    this.place = place;
    this.#medium = medium;
    this.#plays = plays;
    this.#scale = scale;
    const { width, height } = medium.frame;
    const pixels = { width: Math.ceil(width * scale), height: Math.ceil(height * scale) };
    Object.assign(this.#canvas, pixels);
    // Drawn pixel by pixel, whatever its box: so it has the pixels of the movie.
    const [across, down] = [width / pixels.width, height / pixels.height];
    this.#canvas.style.cssText =
      `position:absolute;left:0;top:0;width:${pixels.width}px;height:${pixels.height}px;max-width:none;` +
      `transform-origin:0 0;transform:scale(${across},${down}) translateZ(0)`;
  }

  async show({ section }: FilmedSlide, seconds: number): Promise<boolean> {
    const { objectId, src, mediaTrim, loop } = this.#medium;
    const object = section.querySelector(`[data-vq-object="${CSS.escape(objectId)}"]`);
    const play = this.#plays.findLast(({ intervals: [first] }) => first !== undefined && first.start <= seconds);
    if (!object || !play || object.hasAttribute(UNPLAYABLE_ATTRIBUTE)) return false; // its still is to be seen
    this.#video ??= DecodedVideo.open(src);
    const video = await this.#video;
    if (!video) return false;
    const { start = 0, end = video.duration } = mediaTrim ?? {};
    const clock = keptTimeClock(play.intervals, Math.min(end, video.duration) - start, loop);
    const sample = await video.at(start + clock(seconds)!);
    if (!sample) return false;
    const isNew = sample.timestamp !== this.#shown || !this.#canvas.isConnected;
    if (isNew) {
      this.#draw(sample);
      const still = object.querySelector(':scope img, :scope .vq-scene-placeholder');
      (still?.parentElement ?? object).append(this.#canvas);
    }
    this.#shown = sample.timestamp;
    sample.close();
    return isNew;
  }

  readonly close = (): void => {
    this.#canvas.remove();
    void this.#video?.then((video) => video?.close());
  };

  #draw(sample: NonNullable<Awaited<ReturnType<DecodedVideo['at']>>>): void {
    const { frame, flip } = this.#medium;
    const natural = { width: sample.displayWidth, height: sample.displayHeight };
    const box = croppedImageBox(frame, natural, this.#medium);
    const context = this.#canvas.getContext('2d')!;
    context.reset();
    context.scale(this.#scale, this.#scale);
    const [across, down] = [flip === 'horizontal' || flip === 'both', flip === 'vertical' || flip === 'both'];
    context.translate(across ? frame.width : 0, down ? frame.height : 0);
    context.scale(across ? -1 : 1, down ? -1 : 1);
    sample.draw(context, box.x, box.y, box.width, box.height);
  }
}

class PictureOnSlide {
  readonly place: number;
  readonly #medium: MovingPicture;
  readonly #start: number;
  readonly #stills = new WeakMap<HTMLImageElement, string>();
  #picture: Promise<DecodedPicture> | undefined;

  /** @param start when it begins to move, in seconds of the movie */
  constructor(medium: MovingPicture, place: number, start: number) {
    this.place = place;
    this.#medium = medium;
    this.#start = start;
  }

  /** In a show it moves from when its slide has come until the slide leaves. */
  async show({ section, leaves }: FilmedSlide, seconds: number): Promise<boolean> {
    const { target, src } = this.#medium;
    const images = section.querySelectorAll<HTMLImageElement>(
      'objectId' in target ? `[data-vq-object="${CSS.escape(target.objectId)}"] img` : '.vq-scene-background img',
    );
    const moves = !leaves && seconds >= this.#start;
    if (moves) this.#picture ??= DecodedPicture.open(src);
    const shown = moves ? await (await this.#picture!).at(seconds - this.#start) : undefined;
    const changed = [...images].filter((image) => {
      const now = image.getAttribute('src') ?? '';
      if (!this.#stills.has(image)) this.#stills.set(image, now);
      const next = shown ?? this.#stills.get(image)!;
      if (next === now) return false;
      image.src = next;
      return true;
    });
    await Promise.all(changed.map((image) => image.decode().catch(() => undefined)));
    return changed.length > 0;
  }

  readonly close = (): void => void this.#picture?.then((picture) => picture.close());
}
