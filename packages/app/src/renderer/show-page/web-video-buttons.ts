/** Where the videos of other sites play for the audience, their presenter has a button that plays them or pauses them. */
import { text } from '@velmora/core/interface/text/current-text';
import type { SceneNode } from '@velmora/core/scene/node-types';
import { Pause, Play } from 'lucide';
import type { ShowDeck, VideoChange } from '../../shared/contracts/show-page.ts';
import { playerPlace } from '../../shared/show/web-video-places.ts';
import { button, element, icon } from './elements.ts';
import { layOnSlide, type WebVideos } from './web-videos.ts';

/**
 * The buttons belong to the slide that shows, while the set of playing videos outlives it. A press
 * merely asks for a change; the icon turns when follow() hears of it.
 */
export class WebVideoButtons implements WebVideos {
  readonly element = element('div', { class: 'web-videos' });
  readonly #settings: ShowDeck['settings'];
  readonly #press: (change: VideoChange) => void;
  readonly #buttons = new Map<string, HTMLButtonElement>();
  /** The audience's page tells of a video that plays, maybe before its slide shows here. */
  readonly #playing = new Set<string>();

  constructor(settings: ShowDeck['settings'], press: (change: VideoChange) => void) {
    this.#settings = settings;
    this.#press = press;
  }

  /**
   * What is known to play stays, so a button that is made anew starts with the right icon.
   */
  leave(): void {
    this.element.replaceChildren();
    this.#buttons.clear();
  }

  sample(nodes: readonly SceneNode[]): void {
    for (const node of nodes) {
      if (node.type !== 'web-video') continue;
      // A video gets its button when it is first sampled, and keeps it until the slide is left. An
      // invisible one is just hidden.
      const shown = this.#buttons.get(node.id) ?? this.#add(node.id);
      shown.hidden = !node.visible;
      layOnSlide(shown, playerPlace(node), this.#settings);
    }
  }

  stand(): void {}

  /**
   * Remembers the state even without a button, and then answers false.
   */
  follow({ objectId, paused }: Pick<VideoChange, 'objectId' | 'paused'>): boolean {
    if (paused) this.#playing.delete(objectId);
    else this.#playing.add(objectId);
    this.#draw(objectId);
    return this.#buttons.has(objectId);
  }

  close(): void {
    this.element.remove();
  }

  #add(objectId: string): HTMLButtonElement {
    // Asks for the opposite of what is known at the time of the press: a playing video is told to
    // pause, another one to play.
    const press = () => this.#press({ objectId, paused: this.#playing.has(objectId), time: 0 });
    const added = button('', '', press);
    this.#buttons.set(objectId, added);
    this.element.append(added);
    // The button must already be in the map, since drawing looks it up there.
    this.#draw(objectId);
    return added;
  }

  #draw(objectId: string): void {
    const isPlaying = this.#playing.has(objectId);
    const shown = this.#buttons.get(objectId);
    shown?.setAttribute('aria-label', isPlaying ? text.showMedia.pauseVideo : text.showMedia.playVideo);
    shown?.replaceChildren(icon(isPlaying ? Pause : Play));
  }
}
