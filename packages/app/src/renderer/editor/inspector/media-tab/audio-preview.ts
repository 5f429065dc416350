/** Plays the sound of an object beside its settings, and lets its author hear a volume while it is dragged. */
import { sameData } from '@velmora/core/base/data/plain-data';
import { text } from '@velmora/core/interface/text/current-text';
import type { MediaTrim } from '@velmora/core/objects/records/property-values';
import { createStore } from 'zustand/vanilla';
import { showNotice } from '../../../session/notices.ts';
import { applyVolumeFades, type VolumeKeeper } from '../../../slide-media/fades.ts';
import { applyTrim } from '../../../slide-media/trim.ts';

export interface PreviewedSound {
  readonly source: string | null;
  readonly loops: boolean;
  readonly volume: number;
  readonly fadeIn: number;
  readonly fadeOut: number;
  readonly trim: MediaTrim | undefined;
}

const SILENCE: PreviewedSound = { source: null, loops: false, volume: 1, fadeIn: 0, fadeOut: 0, trim: undefined };

export class AudioPreview {
  readonly state = createStore<{ readonly playing: boolean }>(() => ({ playing: false }));
  readonly #audio = new Audio();
  #sound = SILENCE;
  /** A volume that its author tries out. */
  #tried: number | null = null;
  #fades: VolumeKeeper | undefined;
  #endTrim: (() => void) | undefined;

  constructor() {
    this.#audio.preload = 'metadata';
    for (const event of ['play', 'pause', 'ended']) {
      this.#audio.addEventListener(event, () => this.state.setState({ playing: !this.#audio.paused }));
    }
  }

  /** Takes the sound as it is now. Another file ends the playing; anything else is heard at once. */
  follow(sound: PreviewedSound): void {
    if (sameData(sound, this.#sound)) return;
    const before = this.#sound;
    this.#sound = sound;
    const { source, loops, trim, fadeIn, fadeOut } = sound;
    if (source !== before.source) this.#open(source);
    this.#tried = null;
    this.#fades?.release();
    this.#fades = applyVolumeFades(this.#audio, { fadeIn, fadeOut }, trim, () => this.#tried ?? this.#sound.volume);
    if (source === before.source && loops === before.loops && sameData(trim, before.trim)) return;
    this.#endTrim?.();
    this.#audio.loop = loops;
    this.#endTrim = applyTrim(this.#audio, trim, loops);
  }

  /** @returns what ends it */
  open(): () => void {
    const pause = () => this.#audio.pause();
    const pauseHidden = () => document.hidden && pause();
    window.addEventListener('blur', pause);
    document.addEventListener('visibilitychange', pauseHidden);
    return () => {
      window.removeEventListener('blur', pause);
      document.removeEventListener('visibilitychange', pauseHidden);
      this.follow(SILENCE);
    };
  }

  readonly toggle = (): void => {
    if (this.#audio.paused) void this.#play();
    else this.#audio.pause();
  };

  /** By so many seconds. */
  skip(seconds: number): void {
    this.#audio.currentTime = Math.max(this.#sound.trim?.start ?? 0, this.#audio.currentTime + seconds);
  }

  readonly previewVolume = (volume: number | null): void => {
    this.#tried = volume;
    this.#fades?.apply();
  };

  #open(source: string | null): void {
    this.#audio.pause();
    if (source !== null) {
      this.#audio.src = source;
      return;
    }
    this.#audio.removeAttribute('src');
    this.#audio.load(); // lets go of the file
  }

  async #play(): Promise<void> {
    if (this.#audio.ended) this.#audio.currentTime = 0;
    try {
      await this.#audio.play();
    } catch (error) {
      // Pausing before it has begun is no failure.
      if (error instanceof DOMException && error.name === 'AbortError') return;
      showNotice(text.audio.previewFailed, 'transient', { failure: true });
    }
  }
}
