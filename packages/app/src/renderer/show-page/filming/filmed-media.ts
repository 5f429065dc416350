/** What moves on the slides of a movie beside their animation: films and pictures, each at the frame of its moment. */
import { UNPLAYABLE_ATTRIBUTE } from '@velmora/core/markup/vocabulary';
import { croppedImageBox } from '@velmora/core/scene/picture-box';
import type { FilmedMovie, UnplayableMedium } from '../../../shared/contracts/movie-page.ts';
import { keptTimeClock, type MediaPlay } from '../../../shared/movie/media-plays.ts';
import type { MovingPicture, SlideMovie } from '../../../shared/show/played-media.ts';
import { DecodedPicture } from '../../video-encoder/decoded-picture.ts';
import { DecodedVideo } from '../../video-encoder/decoded-video.ts';

/**
 * The place is the index of the slide in the movie. The section is where its objects are looked up
 * at each frame.
 */
export interface FilmedSlide {
  readonly place: number;
  readonly section: HTMLElement;
  /** It is on its way out: its films keep their picture. */
  readonly leaves: boolean;
}

/** A film or a moving picture in its place on a slide. */
interface MediumOnSlide {
  /** Answers whether it looks different from before. */
  show(slide: FilmedSlide, seconds: number): Promise<boolean>;
  close(): void;
}

/**
 * Media are opened when their slide is first shown, kept while it is among the slides shown, and
 * closed with it. A slide that comes back opens them anew.
 */
export class FilmedMedia {
  readonly #movie: FilmedMovie;
  /** By the places of the slides that are to be seen. */
  readonly #slides = new Map<number, readonly MediumOnSlide[]>();

  constructor(movie: FilmedMovie) {
    this.#movie = movie;
  }

  /** Answers whether anything looks different from before. */
  async show(slides: readonly FilmedSlide[], seconds: number): Promise<boolean> {
    // Closing comes first, so media of a slide that has gone aren't held while others are opened.
    // Deleting from a map while going through it is allowed.
    for (const [place, media] of this.#slides) {
      if (slides.some((slide) => slide.place === place)) continue;
      for (const medium of media) medium.close();
      this.#slides.delete(place);
    }
    let isChanged = false;
    for (const slide of slides) {
      // The awaited call stands before the "or": the other way round, the first change would keep
      // all later media from being shown.
      for (const medium of this.#mediaOf(slide.place)) isChanged = (await medium.show(slide, seconds)) || isChanged;
    }
    return isChanged;
  }

  #mediaOf(place: number): readonly MediumOnSlide[] {
    let media = this.#slides.get(place);
    if (!media) this.#slides.set(place, (media = this.#opened(place)));
    return media;
  }

  /**
   * Audio has nothing to be seen, and a film without a play of its own keeps its still. The scale
   * is movie pixels for one of the slide: a movie 3840 wide of slides 1920 wide gives 2.
   */
  #opened(place: number): readonly MediumOnSlide[] {
    const { slides, plays, timeline, size, settings } = this.#movie;
    return (slides[place]!.media ?? []).flatMap((medium): readonly MediumOnSlide[] => {
      if (medium.kind === 'audio') return [];
      // A picture begins to move when the transition to its slide has ended.
      if (medium.kind === 'gif') return [new PictureOnSlide(medium, timeline.slides[place]!.transitionEnd)];
      const own = plays[place]!.filter(({ item }) => item.objectId === medium.objectId);
      return own.length > 0 ? [new VideoOnSlide(medium, own, size.width / settings.width)] : [];
    });
  }
}

/** Looks at everything that will play before anything is filmed. */
export async function unplayableMedium({ slides, plays }: FilmedMovie): Promise<UnplayableMedium | null> {
  // Goes through the slides in order and answers with the first medium that fails. What did open
  // is closed before the next is tried.
  for (const [slide, { media = [] }] of slides.entries()) {
    for (const medium of media) {
      if (medium.kind === 'audio') continue;
      // The same choice as when filming: a film that never plays can't spoil the movie.
      if (medium.kind === 'video' && !plays[slide]!.some(({ item }) => item.objectId === medium.objectId)) continue;
      // A rejection and an answer of undefined count alike as unplayable.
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
  // Opening alone doesn't decode a picture. The first one to be shown is asked for, so that a
  // failure to decode comes up here as well.
  (await video?.at(medium.mediaTrim?.start ?? 0))?.close();
  return video;
}

class VideoOnSlide implements MediumOnSlide {
  readonly #medium: SlideMovie;
  readonly #plays: readonly MediaPlay[];
  readonly #scale: number;
  readonly #canvas = document.createElement('canvas');
  /**
   * The promise is kept, not the film, so that the file is opened once, at the first frame that
   * needs it.
   */
  #video: Promise<DecodedVideo | undefined> | undefined;
  /**
   * Timestamp of the picture now on the canvas.
   */
  #shown: number | undefined;

  /** @param scale pixels of the movie for one of the slide */
  constructor(medium: SlideMovie, plays: readonly MediaPlay[], scale: number) {
    this.#medium = medium;
    this.#plays = plays;
    this.#scale = scale;
    const { width, height } = medium.frame;
    // Canvases have whole pixels, so sizes are rounded up and the transform takes the excess back.
    // A frame 33.3 wide at a scale of 1.5 needs 49.95, gets 50, and is scaled by 33.3 / 50 to be
    // 33.3 wide again.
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
    // The last play in the list that has begun. With plays starting at 2 and 8 seconds, second 5
    // takes the first and second 9 the other. Before 2 there is none, and the still stays.
    const play = this.#plays.findLast(({ intervals: [first] }) => first !== undefined && first.start <= seconds);
    if (!object || !play || object.hasAttribute(UNPLAYABLE_ATTRIBUTE)) return false; // its still is to be seen
    this.#video ??= DecodedVideo.open(src);
    const video = await this.#video;
    if (!video) return false;
    // A trim may end after the film does. Trimmed from 2 to 10, a film of 8 seconds plays for 6,
    // and 1.5 seconds into it the picture at 3.5 is asked for.
    const { start = 0, end = video.duration } = mediaTrim ?? {};
    const clock = keptTimeClock(play.intervals, Math.min(end, video.duration) - start, loop);
    const sample = await video.at(start + clock(seconds)!);
    if (!sample) return false;
    // The same picture is drawn again if the canvas is no longer in the page, as when the object's
    // elements were replaced.
    const isNew = sample.timestamp !== this.#shown || !this.#canvas.isConnected;
    if (isNew) {
      this.#draw(sample);
      // The canvas goes into the parent of the still, after it, and so covers it within the same
      // box. Appending a canvas that is already placed moves it.
      const still = object.querySelector(':scope img, :scope .vq-scene-placeholder');
      (still?.parentElement ?? object).append(this.#canvas);
    }
    this.#shown = sample.timestamp;
    // By now it is drawn and its timestamp noted; nothing may use the sample after this.
    sample.close();
    return isNew;
  }

  close(): void {
    // The canvas goes at once. A film still being opened is closed as soon as it is there.
    this.#canvas.remove();
    void this.#video?.then((video) => video?.close());
  }

  #draw(sample: NonNullable<Awaited<ReturnType<DecodedVideo['at']>>>): void {
    const { frame, flip } = this.#medium;
    const natural = { width: sample.displayWidth, height: sample.displayHeight };
    const box = croppedImageBox(frame, natural, this.#medium);
    const context = this.#canvas.getContext('2d')!;
    // Clears the last picture and its transforms, which would otherwise add up from frame to
    // frame. From here on, lengths are those of the slide.
    context.reset();
    context.scale(this.#scale, this.#scale);
    const [across, down] = [flip === 'horizontal' || flip === 'both', flip === 'vertical' || flip === 'both'];
    // Mirrors within the frame: at a width of 300, x 100 lands at 300 - 100 = 200. Without the
    // shift the picture would fall outside the canvas.
    context.translate(across ? frame.width : 0, down ? frame.height : 0);
    context.scale(across ? -1 : 1, down ? -1 : 1);
    sample.draw(context, box.x, box.y, box.width, box.height);
  }
}

/**
 * Needs no canvas: the frames are written into the source of the images that the slide already
 * has.
 */
class PictureOnSlide implements MediumOnSlide {
  readonly #medium: MovingPicture;
  readonly #start: number;
  /**
   * The source that each image had when first seen, to go back to. Held weakly, so that images the
   * slide has dropped can be freed.
   */
  readonly #stills = new WeakMap<HTMLImageElement, string>();
  #picture: Promise<DecodedPicture> | undefined;

  /** @param start when it begins to move, in seconds of the movie */
  constructor(medium: MovingPicture, start: number) {
    this.#medium = medium;
    this.#start = start;
  }

  /** In a show it moves from when its slide has come until the slide leaves. */
  async show({ section, leaves }: FilmedSlide, seconds: number): Promise<boolean> {
    const { target, src } = this.#medium;
    const images = section.querySelectorAll<HTMLImageElement>(
      'objectId' in target ? `[data-vq-object="${CSS.escape(target.objectId)}"] img` : '.vq-scene-background img',
    );
    // Starting at second 4, second 5.5 shows the picture at 1.5. Before the start and while the
    // slide leaves, the still is put back.
    const moves = !leaves && seconds >= this.#start;
    if (moves) this.#picture ??= DecodedPicture.open(src);
    const shown = moves ? await (await this.#picture!).at(seconds - this.#start) : undefined;
    const changed = [...images].filter((image) => {
      const now = image.getAttribute('src') ?? '';
      // Noted only once: later the source may be a frame of the movement.
      if (!this.#stills.has(image)) this.#stills.set(image, now);
      const next = shown ?? this.#stills.get(image)!;
      if (next === now) return false;
      image.src = next;
      return true;
    });
    // A new source isn't decoded at once, so the frame waits until the images can be painted. One
    // that fails is let pass and doesn't stop the movie.
    await Promise.all(changed.map((image) => image.decode().catch(() => undefined)));
    return changed.length > 0;
  }

  /**
   * A picture that never moved was never opened, and there is nothing to close.
   */
  close(): void {
    void this.#picture?.then((picture) => picture.close());
  }
}
