/**
 * The videos of other sites on the slide that shows. Each plays in a frame over the slide, where its picture stands, and
 * only as those sites allow. Whatever keeps one from playing, the picture stays.
 */
import type { Cue } from '@velmora/core/animation/records';
import { text } from '@velmora/core/interface/text/current-text';
import { parseWebVideoUrl } from '@velmora/core/objects/records/web-video-links';
import type { SceneNode, WebVideoNode } from '@velmora/core/scene/node-types';
import type { ShowDeck, VideoChange } from '../../shared/contracts/show-page.ts';
import { canPlayAt, playerPlace, type PlayerPlace } from '../../shared/show/web-video-places.ts';
import { WebVideoPlayer } from '../slide-media/web-video-player.ts';
import { element } from './elements.ts';

/** What stands for the videos of other sites on a page of a show. */
export interface WebVideos {
  /** Lies over the whole slide. */
  readonly element: HTMLElement;
  /** The slide begins anew, or another one does. */
  leave(): void;
  /** @param cues what the step has come to since it was asked last */
  sample(nodes: readonly SceneNode[], cues: readonly Cue[]): void;
  /** Until the next moment is sampled nothing plays. */
  stand(): void;
  /** Answers whether it is such a video. */
  follow(change: Pick<VideoChange, 'objectId' | 'paused'>): boolean;
  close(): void;
}

interface StagedVideo {
  readonly player: WebVideoPlayer;
  readonly isYoutube: boolean;
  /** It can't be where it stands now, and goes on when it can. */
  waits: boolean;
}

export class WebVideoFrames implements WebVideos {
  readonly element = element('div', { class: 'web-videos' });
  readonly #settings: Pick<ShowDeck['settings'], 'width' | 'height'>;
  readonly #changed: (change: VideoChange) => void;
  readonly #density: () => number;
  readonly #videos = new Map<string, StagedVideo>();
  readonly #closing = new AbortController();
  /** A window that becomes larger has room for players that were too small before. */
  readonly #resizing = new ResizeObserver(() => !this.#standing && this.#lay([]));
  /** As they were sampled last. */
  #nodes: readonly SceneNode[] = [];
  /** Of those from YouTube only one may begin by itself. */
  #first: string | undefined;
  /** What played when everything had to stand still. */
  #standing: readonly WebVideoPlayer[] | undefined;

  /** @param density how many pixels that count for a player's size are in one of the page */
  constructor(
    settings: ShowDeck['settings'],
    changed: (change: VideoChange) => void,
    density = () => devicePixelRatio,
  ) {
    this.#settings = settings;
    this.#changed = changed;
    this.#density = density;
    this.#keepKeyboard();
    this.#resizing.observe(this.element);
  }

  leave(): void {
    for (const { player } of this.#videos.values()) player.close();
    this.#videos.clear();
    this.#nodes = [];
    this.#first = undefined;
    this.#standing = undefined;
  }

  sample(nodes: readonly SceneNode[], cues: readonly Cue[]): void {
    this.#goOn();
    this.#nodes = nodes;
    this.#lay(cues);
  }

  stand(): void {
    if (this.#standing) return;
    this.#standing = [...this.#videos.values()].flatMap(({ player }) => (player.isPlaying ? player : []));
    for (const player of this.#standing) player.pause();
  }

  follow({ objectId, paused }: Pick<VideoChange, 'objectId' | 'paused'>): boolean {
    const player = this.#videos.get(objectId)?.player;
    if (paused) player?.pause();
    else player?.play();
    return player !== undefined;
  }

  /** Whether there is a player for the video now, playing or not. */
  plays(objectId: string): boolean {
    const frame = this.#videos.get(objectId)?.player.element;
    return frame !== undefined && frame.style.display !== 'none';
  }

  close(): void {
    this.#closing.abort();
    this.#resizing.disconnect();
    this.leave();
    this.element.remove();
  }

  #lay(cues: readonly Cue[]): void {
    const started = new Set(cues.flatMap((cue) => (cue.type === 'play' ? cue.object : [])));
    const { width, height } = this.#settings;
    const scale = (this.element.getBoundingClientRect().width / width) * this.#density();
    for (const node of this.#nodes) {
      if (node.type !== 'web-video') continue;
      const place = playerPlace(node);
      const isSeen = node.visible && canPlayAt(place, { width, height, scale });
      const known = this.#videos.get(node.id);
      if (!isSeen) {
        if (known) this.#hide(known);
        continue;
      }
      const video = known ?? this.#stage(node);
      if (!video) continue;
      this.#show(video, place);
      if (started.has(node.id) || (!known && node.autoplay)) this.#start(node.id, video);
    }
  }

  #goOn(): void {
    for (const player of this.#standing ?? []) player.play();
    this.#standing = undefined;
  }

  #stage({ id, url }: WebVideoNode): StagedVideo | undefined {
    const link = navigator.onLine ? parseWebVideoUrl(url) : undefined;
    if (!link) return undefined;
    const tell = () => this.#changed({ objectId: id, paused: !player.isPlaying, time: 0 });
    const player = new WebVideoPlayer(link, text.videoImport.frameTitle, tell);
    const video = { player, isYoutube: link.provider === 'youtube', waits: false };
    this.#videos.set(id, video);
    this.element.append(player.element);
    return video;
  }

  #show(video: StagedVideo, place: PlayerPlace): void {
    const { element: frame } = video.player;
    layOnSlide(frame, place, this.#settings);
    frame.style.display = '';
    if (video.waits) video.player.play();
    video.waits = false;
  }

  #hide(video: StagedVideo): void {
    const { player } = video;
    if (player.element.style.display === 'none') return;
    video.waits = player.isPlaying;
    player.pause();
    player.element.style.display = 'none';
  }

  #start(objectId: string, { player, isYoutube }: StagedVideo): void {
    if (isYoutube) this.#first ??= objectId;
    if (!isYoutube || this.#first === objectId) player.play();
  }

  /** A click on a player gives it the keyboard, and with it the keys of the show. Who went there by Tab may stay. */
  #keepKeyboard(): void {
    const { signal } = this.#closing;
    let isTabbing = false;
    window.addEventListener('keydown', ({ key }) => (isTabbing = key === 'Tab'), { signal, capture: true });
    window.addEventListener('pointermove', () => (isTabbing = false), { signal });
    const takeBack = () => {
      const { activeElement } = this.element.getRootNode() as ShadowRoot;
      if (isTabbing || !(activeElement instanceof HTMLIFrameElement)) return;
      activeElement.blur();
      window.focus();
    };
    window.addEventListener('blur', () => setTimeout(takeBack), { signal });
  }
}

/** In parts of the slide: so it stays in its place, however large the slide becomes. */
export function layOnSlide(
  { style }: HTMLElement,
  { corners, width, height, turned }: PlayerPlace,
  slide: Pick<ShowDeck['settings'], 'width' | 'height'>,
): void {
  const [corner] = corners;
  style.left = `${(corner!.x / slide.width) * 100}%`;
  style.top = `${(corner!.y / slide.height) * 100}%`;
  style.width = `${(width / slide.width) * 100}%`;
  style.height = `${(height / slide.height) * 100}%`;
  style.rotate = `${turned}deg`;
}
