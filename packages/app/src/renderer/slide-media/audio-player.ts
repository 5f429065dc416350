/** A sound on a slide. Nobody sees its element; it starts with the slide or when its turn comes. */
import { applyVolumeFades, type VolumeKeeper } from './fades.ts';
import { PlaybackStarter } from './playback-starter.ts';
import { type MediaPlayer, type MediaSample, type SlideMedium, startsByCue } from './slide-medium.ts';
import { applyTrim } from './trim.ts';

export interface AudioHost {
  /** The element that played the object before, or has read ahead for it. */
  take(objectId: string): HTMLMediaElement | undefined;
  element(kind: 'audio'): HTMLMediaElement;
  give(media: HTMLMediaElement): void;
  /** Nothing plays for the moment. */
  stands(): boolean;
  /** The slide is on its way in. */
  entering(): boolean;
  /** What is shown now. */
  frame(): MediaSample | null;
}

/**
 * Several conditions decide together whether the sound may play: the player hasn't been stopped,
 * the object shows, and the host doesn't stand still. The starter asks for them through a
 * function, so it gets their present values. Each sample brings the object's presence and volume
 * up to date.
 */
export class AudioObjectPlayer implements MediaPlayer {
  readonly objectId: string;
  readonly #medium: SlideMedium;
  readonly #host: AudioHost;
  readonly #media: HTMLMediaElement;
  readonly #starter: PlaybackStarter;
  readonly #volumeKeeper: VolumeKeeper;
  readonly #endTrim: () => void;
  #volume: number;
  #isEnabled: boolean;
  #isPresent = false;
  #isActive = true;

  constructor(medium: SlideMedium, container: Element, host: AudioHost) {
    const { objectId, src, autoplay, loop, mediaTrim, volume, fadeIn, fadeOut } = medium;
    this.objectId = objectId;
    this.#medium = medium;
    this.#host = host;
    this.#volume = volume;
    this.#isEnabled = autoplay;
    // An element that played before or has read ahead is taken first; a new one is the fallback.
    const media = host.take(objectId) ?? host.element('audio');
    this.#media = media;
    media.hidden = true;
    media.preload = 'auto';
    media.loop = loop;
    media.dataset.vqAudio = objectId;
    // Setting the source loads it anew, even if it is the same, and would throw away what was read
    // ahead.
    if (media.getAttribute('src') !== src) media.src = src;
    container.append(media);
    const waitsForSlide = () => autoplay && host.entering();
    this.#starter = new PlaybackStarter(
      media,
      () => this.#isActive && this.#isPresent && !host.stands() && !waitsForSlide(),
    );
    media.addEventListener('play', this.#played);
    this.#endTrim = applyTrim(media, mediaTrim, loop);
    this.#volumeKeeper = applyVolumeFades(media, { fadeIn, fadeOut }, mediaTrim, () => this.#volume);
    // Sampling comes before starting, for until then the object counts as not present and the
    // starter may not play it.
    const frame = host.frame();
    if (frame) this.sample(frame);
    if (autoplay) this.#starter.start();
  }

  /** Keys of the keyboard and other programs can play any element. */
  readonly #played = (): void => {
    const mayPlay = this.#isActive && this.#isEnabled && !this.#host.stands() && this.#media.isConnected;
    if (!mayPlay) this.#media.pause();
  };

  sample(sample: MediaSample): void {
    const { autoplay, volume } = this.#medium;
    this.#volume = sample.volumeOf(this.objectId) ?? volume;
    this.#volumeKeeper.apply();
    this.#isPresent = sample.shows(this.objectId);
    // This is for sounds that wait for a cue. When the step isn't running they go back to their
    // start, and need a new cue to be enabled again.
    if (!autoplay && !sample.isRunning) {
      this.#isEnabled = false;
      this.#starter.cancel();
      this.#toStart();
    } else if (!autoplay && startsByCue(sample.cues, this.objectId)) {
      // Enabled before it starts, else the play listener would pause it right away.
      this.#isEnabled = true;
      this.#toStart();
      this.#starter.start();
    }
    this.pause(!this.#isPresent);
  }

  pause(isPaused: boolean): void {
    if (isPaused) this.#starter.suspend();
    else this.#starter.resume();
  }

  /**
   * Nothing makes the player active again, so this is final, unlike pause().
   */
  stop(): void {
    this.#isActive = false;
    this.#starter.cancel();
  }

  retry(): boolean {
    return this.#starter.retry();
  }

  /**
   * Hands the element back to the host, whereas keep() rewinds it and returns it to the caller.
   * Use one or the other.
   */
  close(): void {
    this.#letGo();
    this.#host.give(this.#media);
  }

  /** The element for the next view of the slide. */
  keep(): HTMLMediaElement {
    this.#letGo();
    this.#toStart();
    return this.#media;
  }

  /**
   * Takes off what this player put on the element, so that the next player to use it isn't
   * disturbed by old listeners, trims or fades.
   */
  #letGo(): void {
    this.stop();
    this.#media.removeEventListener('play', this.#played);
    this.#starter.release();
    this.#endTrim();
    this.#volumeKeeper.release();
    this.#media.remove();
  }

  /**
   * A trimmed sound begins where its trim does, not at 0.
   */
  #toStart(): void {
    this.#media.currentTime = this.#medium.mediaTrim?.start ?? 0;
  }
}
