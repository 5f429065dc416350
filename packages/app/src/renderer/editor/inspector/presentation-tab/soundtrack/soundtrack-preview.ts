/** Listening to the soundtrack while it is put together. It pauses whenever the window isn't in front. */
import { sameData } from '@velmora/core/base/data/plain-data';
import { text } from '@velmora/core/interface/text/current-text';
import { createStore } from 'zustand/vanilla';
import { showNotice } from '../../../../session/notices.ts';
import { type PlayedSoundtrack, SoundtrackPlayer } from '../../../../show-page/soundtrack-player.ts';

/**
 * Holds at most one player. A paused player is kept and goes on where toggle finds it; once it is
 * closed, the next toggle makes a new one from the soundtrack last given to follow.
 */
export class SoundtrackPreview {
  readonly state = createStore<{ readonly playing: boolean }>(() => ({ playing: false }));
  #soundtrack: PlayedSoundtrack = { sources: [], loop: false, fadeIn: 0, fadeOut: 0 };
  #volume = 1;
  /** A volume that its author tries out. */
  #tried: number | null = null;
  #player: SoundtrackPlayer | null = null;

  /** Takes the soundtrack as it is now. Another volume is heard at once; anything else ends the playing. */
  follow(soundtrack: PlayedSoundtrack, volume: number): void {
    // Compared before the new soundtrack is stored, since a player keeps the one it was made with.
    if (!sameData(soundtrack, this.#soundtrack)) this.#close();
    this.#soundtrack = soundtrack;
    if (volume === this.#volume) return;
    this.#volume = volume;
    // A new volume replaces the one being tried out and is passed to a running player.
    this.previewVolume(null);
  }

  /** @returns what ends it */
  open(): () => void {
    const pauseHidden = () => document.hidden && this.#pause();
    window.addEventListener('blur', this.#pause);
    document.addEventListener('visibilitychange', pauseHidden);
    return () => {
      window.removeEventListener('blur', this.#pause);
      document.removeEventListener('visibilitychange', pauseHidden);
      this.#close();
    };
  }

  /**
   * An existing player is held or let go on, depending on the state before the press. With no
   * player and no sources it returns without touching the state.
   */
  readonly toggle = (): void => {
    const { playing } = this.state.getState();
    if (this.#player) this.#player.stand(playing);
    else if (this.#soundtrack.sources.length > 0) this.#start();
    else return;
    this.state.setState({ playing: !playing });
  };

  previewVolume(volume: number | null): void {
    this.#tried = volume;
    this.#player?.volumeChanged();
  }

  #start(): void {
    const player = new SoundtrackPlayer(this.#soundtrack, {
      // Asked for as a function, so a volume can change without a new player.
      level: () => this.#tried ?? this.#volume,
      ended: (error) => {
        // A player that was closed or replaced may still report its end, which must not close its
        // successor.
        if (this.#player !== player) return;
        this.#close();
        if (error) showNotice(text.soundtrack.previewFailed, 'transient', { failure: true });
      },
    });
    this.#player = player;
    player.start();
  }

  /**
   * An arrow in a field, so that open adds and removes the very same listener.
   */
  readonly #pause = (): void => {
    this.#player?.stand(true);
    this.state.setState({ playing: false });
  };

  #close(): void {
    this.#player?.close();
    this.#player = null;
    this.state.setState({ playing: false });
  }
}
