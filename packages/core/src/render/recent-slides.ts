/**
 * What the slides that were drawn last were built and written from. An edit of one object then builds and writes that
 * object alone.
 */
import type { MarkupMemo } from '../markup/types.ts';
import { newKeptNodes } from '../scene/build/node-memo.ts';
import type { SceneMemo } from '../scene/build/slide-scene.ts';

export interface RecentSlide {
  readonly scene: SceneMemo;
  readonly markup: MarkupMemo;
}

/** Authors and agents go back and forth between a few. */
const MOST = 8;

export class RecentSlides {
  readonly #slides = new Map<string, RecentSlide>();

  of(slideId: string): RecentSlide {
    const slide = this.#slides.get(slideId) ?? {
      scene: { objects: newKeptNodes(), painted: newKeptNodes() },
      markup: {},
    };
    this.#slides.delete(slideId);
    this.#slides.set(slideId, slide);
    const [oldest] = this.#slides.keys();
    if (this.#slides.size > MOST) this.#slides.delete(oldest!);
    return slide;
  }
}
