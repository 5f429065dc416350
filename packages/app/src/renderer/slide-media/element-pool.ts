/**
 * The media elements of a show. They are made once and go from slide to slide: an element that has played after a press
 * may play by itself later, and one that has read its file ahead starts at once.
 */
import { UNPLAYABLE_ATTRIBUTE } from '@velmora/core/markup/vocabulary';
import type { SlideMedium } from './slide-medium.ts';
import { whenMediaReady } from './when-ready.ts';

type Kind = 'audio' | 'video';

export interface PooledShow {
  /** By the places of the slides. */
  readonly media: readonly (readonly SlideMedium[])[];
  slideRoot(slide: number): ParentNode | null;
  current(): number;
  next(): number | null;
}

export class MediaElementPool {
  readonly #show: PooledShow;
  readonly #free: Record<Kind, HTMLMediaElement[]> = { audio: [], video: [] };
  readonly #made: HTMLMediaElement[] = [];
  readonly #unlocked = new WeakSet<HTMLMediaElement>();
  readonly #waiters = new WeakMap<HTMLMediaElement, Set<() => void>>();
  /** Those that wait for their slide. */
  readonly #kept = new Map<string, HTMLMediaElement>();
  #readied: number | null = null;

  constructor(show: PooledShow) {
    this.#show = show;
  }

  element(kind: Kind): HTMLMediaElement {
    return this.#free[kind].pop() ?? this.#make(kind);
  }

  give(media: HTMLMediaElement): void {
    for (const wake of this.#waiters.get(media) ?? []) wake();
    for (const name of media.getAttributeNames()) media.removeAttribute(name);
    media.muted = false;
    media.load();
    media.currentTime = 0;
    this.#free[media instanceof HTMLVideoElement ? 'video' : 'audio'].push(media);
  }

  /** Two for each medium: one plays while another reads ahead. A press lets all of them play by themselves later. */
  reach(): void {
    const all = this.#show.media.flat();
    for (const kind of ['audio', 'video'] as const) {
      const wanted = 2 * all.filter((medium) => medium.kind === kind).length;
      const there = this.#made.filter((media) => media.localName === kind).length;
      for (let count = there; count < wanted; count += 1) this.#free[kind].push(this.#make(kind));
    }
    const isPressed = navigator.userActivation?.isActive;
    if (isPressed === false) return;
    for (const media of this.#made) {
      const isHeard = !media.paused && media.volume > 0;
      if (isHeard || this.#unlocked.has(media)) continue;
      media.muted = !media.muted;
      media.muted = !media.muted;
      if (isPressed) this.#unlocked.add(media);
    }
  }

  take(slide: number, objectId: string): HTMLMediaElement | undefined {
    const key = keyOf(slide, objectId);
    const media = this.#kept.get(key);
    this.#kept.delete(key);
    return media;
  }

  keep(slide: number, objectId: string, media: HTMLMediaElement): void {
    this.#kept.set(keyOf(slide, objectId), media);
  }

  /** Only the shown slide, the next one and one that was asked for have elements that wait. */
  letGo(): void {
    const current = this.#show.current();
    if (this.#readied === current) this.#readied = null;
    const wanted = new Set([current, this.#show.next(), this.#readied]);
    for (const [key, media] of this.#kept) {
      if (wanted.has(Number(key.slice(0, key.indexOf('\n'))))) continue;
      this.#kept.delete(key);
      this.give(media);
    }
  }

  readAhead(): void {
    this.letGo();
    for (const slide of new Set([this.#show.next(), this.#readied])) {
      if (slide !== null) for (const medium of this.#show.media[slide] ?? []) this.#read(slide, medium);
    }
  }

  /** Settles when the videos that start with the slide can do so; nothing when there are none. */
  ready(slide: number): Promise<unknown> | undefined {
    const readied = slide === this.#show.current() ? null : slide;
    if (readied !== this.#readied) {
      this.#readied = readied;
      this.letGo();
    }
    if (readied === null) return undefined;
    const starting = (this.#show.media[slide] ?? []).filter(({ kind, autoplay }) => kind === 'video' && autoplay);
    const videos = starting.flatMap((medium) => this.#read(slide, medium) ?? []);
    if (videos.length === 0) return undefined;
    return Promise.all(videos.map((video) => whenMediaReady(video, this.#waiters.get(video)!)));
  }

  abandon(slide: number): void {
    if (this.#readied !== slide) return;
    this.#readied = null;
    this.letGo();
  }

  close(): void {
    for (const media of this.#kept.values()) this.give(media);
    this.#kept.clear();
  }

  #make(kind: Kind): HTMLMediaElement {
    const media = document.createElement(kind);
    this.#made.push(media);
    this.#waiters.set(media, new Set());
    return media;
  }

  #read(slide: number, { kind, objectId, src, mediaTrim }: SlideMedium): HTMLMediaElement | undefined {
    if (kind === 'gif') return undefined;
    const known = this.#kept.get(keyOf(slide, objectId));
    if (known) return known;
    if (kind === 'video') {
      const object = this.#show.slideRoot(slide)?.querySelector(`[data-vq-object="${CSS.escape(objectId)}"]`);
      if (!object || object.hasAttribute(UNPLAYABLE_ATTRIBUTE)) return undefined;
    }
    const media = this.element(kind);
    media.preload = 'auto';
    media.src = src;
    if (mediaTrim?.start) media.currentTime = mediaTrim.start;
    this.keep(slide, objectId, media);
    return media;
  }
}

const keyOf = (slide: number, objectId: string): string => `${slide}\n${objectId}`;
