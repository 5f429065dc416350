/** A video in the place of its still. Where it can't be shown, the slide says so. */
import { moveNode } from '../slide-surface/moved-nodes.ts';
import { applyVolumeFades, type VolumeKeeper } from './fades.ts';
import { type MediaPart, partOfMedia } from './media-time.ts';
import { PlaybackStarter } from './playback-starter.ts';
import { type MediaPlayer, type MediaSample, type SlideMedium, startsByCue } from './slide-medium.ts';
import { applyTrim } from './trim.ts';
import { applyVideoView, type VideoView } from './video-view.ts';

/**
 * take may answer nothing, element may not. Whatever came from either goes back through give when
 * the player closes.
 */
export interface VideoHost {
  take(objectId: string): HTMLMediaElement | undefined;
  element(kind: 'video'): HTMLMediaElement;
  give(media: HTMLMediaElement): void;
  stands(): boolean;
}

const PLAY_FAILED_ATTRIBUTE = 'data-vq-play-failed';

export class VideoPlayer implements MediaPlayer {
  readonly objectId: string;
  readonly video: HTMLVideoElement;
  readonly #medium: SlideMedium;
  readonly #host: VideoHost;
  readonly #starter: PlaybackStarter;
  readonly #volumeKeeper: VolumeKeeper;
  readonly #endTrim: () => void;
  #view: VideoView | undefined;
  #volume: number;
  /** How loud its viewer wants it, beside its author. */
  #loudness = 1;
  /**
   * True before the first sample, or a video that starts with its slide would be held back in the
   * constructor.
   */
  #isPresent = true;
  #object: Element;

  /** Nothing when the slide has no such object. */
  static of(medium: SlideMedium, root: ParentNode, host: VideoHost): VideoPlayer | undefined {
    const object = objectOf(root, medium.objectId);
    return object ? new VideoPlayer(medium, object, host) : undefined;
  }

  private constructor(medium: SlideMedium, object: Element, host: VideoHost) {
    const { objectId, src, autoplay, loop, mediaTrim, volume, fadeIn, fadeOut, view } = medium;
    this.objectId = objectId;
    this.#medium = medium;
    this.#host = host;
    this.#volume = volume;
    this.#view = view;
    this.#object = object;
    // An element that was read ahead for this object comes first; otherwise any video will do.
    const video = (host.take(objectId) ?? host.element('video')) as HTMLVideoElement;
    this.video = video;
    video.className = 'vq-present-video';
    video.preload = 'auto';
    video.loop = loop;
    video.playsInline = true;
    // Setting even the same source would load the file again and lose what was read ahead.
    if (video.getAttribute('src') !== src) video.src = src;
    video.addEventListener('loadedmetadata', this.#loaded);
    video.addEventListener('error', this.#failed);
    // Asked anew at each attempt, so a wish to play outlasts the time in which the video is hidden
    // or everything stands still.
    this.#starter = new PlaybackStarter(video, () => this.#isPresent && !host.stands());
    // Has to follow the setting of loop above: with a trim it turns the element's own looping off
    // and repeats the part itself.
    this.#endTrim = applyTrim(video, mediaTrim, loop);
    // Author and viewer multiply: a volume of 0.5 at a loudness of 0.4 plays at 0.2, before the
    // fades.
    this.#volumeKeeper = applyVolumeFades(video, { fadeIn, fadeOut }, mediaTrim, () => this.#volume * this.#loudness);
    // An element that was read ahead may have its metadata already, and then the event doesn't
    // come again.
    this.#loaded();
    this.#stand();
    if (autoplay) this.#starter.start();
  }

  readonly #loaded = (): void => {
    const { videoWidth: width, videoHeight: height } = this.video;
    if (this.#view) applyVideoView(this.video, { width, height }, this.#view);
  };

  readonly #failed = (): void => {
    this.#object.setAttribute(PLAY_FAILED_ATTRIBUTE, '');
    this.video.hidden = true;
  };

  /**
   * Presence is set before the cue is looked at, because the starter asks for it. A cue for a
   * hidden video is kept as a wish and plays once the video is shown.
   */
  sample(sample: MediaSample): void {
    const { autoplay, volume, mediaTrim } = this.#medium;
    this.#volume = sample.volumeOf(this.objectId) ?? volume;
    this.#volumeKeeper.apply();
    this.#isPresent = sample.shows(this.objectId);
    if (!autoplay && startsByCue(sample.cues, this.objectId)) {
      // A further cue begins the part again, even when the video is already playing.
      this.video.currentTime = mediaTrim?.start ?? 0;
      this.#starter.start();
    }
    // Going on plays only what is still wished for, so a video that its viewer has stopped stays
    // stopped through later samples.
    this.pause(!this.#isPresent);
  }

  pause(isPaused: boolean): void {
    if (isPaused) this.#starter.suspend();
    else this.#starter.resume();
  }

  toggle(): void {
    // Stopping cancels instead of suspending: a suspended video would start again with the next
    // sample.
    if (this.video.paused) this.#starter.start();
    else this.#starter.cancel();
  }

  /** What its author has left of the file. */
  get part(): Required<MediaPart> {
    // The end is Infinity while the duration is unknown and the trim names none.
    return partOfMedia(this.video, this.#medium.mediaTrim);
  }

  get loudness(): number {
    return this.#loudness;
  }
  set loudness(loudness: number) {
    this.#loudness = loudness;
    // Without fades nothing else sets the volume between samples, so it is applied at once.
    this.#volumeKeeper.apply();
  }

  place(view: VideoView): void {
    this.#view = view;
    this.#loaded();
  }

  retry(): boolean {
    return this.#starter.retry();
  }

  /** The slide was written anew. */
  rebind(root: ParentNode): boolean {
    const object = objectOf(root, this.objectId);
    // The video stays where it was, and the caller learns that its object is gone.
    if (!object) return false;
    this.#object = object;
    this.#stand();
    return true;
  }

  /**
   * The listeners go before the element is given back, since the pool empties and reloads it for
   * others. Cancelling first also makes a refusal that arrives late count for nothing.
   */
  close(): void {
    this.#starter.cancel();
    this.#starter.release();
    this.#endTrim();
    this.#volumeKeeper.release();
    this.video.removeEventListener('loadedmetadata', this.#loaded);
    this.video.removeEventListener('error', this.#failed);
    this.#object.removeAttribute(PLAY_FAILED_ATTRIBUTE);
    this.video.remove();
    this.#host.give(this.video);
  }

  /** Behind everything that the slide itself wrote there: a new writing compares its elements one by one. */
  #stand(): void {
    // The video joins the still in its parent, or the object itself when there is no still.
    const still = this.#object.querySelector(':scope img, :scope .vq-scene-placeholder');
    const place = still?.parentElement ?? this.#object;
    // Already in place, it isn't touched, so a slide written anew around it doesn't disturb it.
    if (this.video.parentElement === place) return;
    if (this.video.isConnected && place.isConnected) moveNode(place, this.video, null);
    else place.append(this.video);
  }
}

/**
 * Ids are escaped, as they may hold characters that mean something in a selector.
 */
const objectOf = (root: ParentNode, objectId: string): Element | null =>
  root.querySelector(`[data-vq-object="${CSS.escape(objectId)}"]`);
