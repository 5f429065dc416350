/**
 * The words of 3D texts on a slide. They give way to their letters once these are drawn, and are measured again only when
 * they have changed: to ask where something lies holds up the page.
 */
import { drawsTextModel } from '@velmora/core/markup/scene-3d';
import { TEXT_MODEL_CLASS } from '@velmora/core/markup/vocabulary';
import type { Point } from '@velmora/core/objects/records/property-values';
import { viewsOf, type PageFrame } from '../frame/page-frame.ts';
import type { TextOrigins } from '../frame/text-places.ts';
import { textOrigins } from './text-overlays/text-origins.ts';

interface Measured {
  readonly words: string;
  /** Words on a path have no baseline to put letters on, and show themselves. */
  readonly origin: Point | undefined;
}

export class StagedWords {
  #measured = new Map<string, Measured>();

  /** Fonts have come, and words stand elsewhere. */
  forget(): void {
    this.#measured.clear();
  }

  /**
   * Hides the words of these texts, and shows those of all others.
   *
   * @returns where the hidden ones begin
   */
  giveWay(slide: HTMLElement, lettered: ReadonlySet<string>): TextOrigins {
    const texts = new Map(
      Array.from(lettered).flatMap((id): [string, HTMLElement][] => {
        const text = slide.querySelector<HTMLElement>(`[data-vq-object="${CSS.escape(id)}"]`);
        return text ? [[id, text]] : [];
      }),
    );
    const words = new Map(Array.from(texts, ([id, text]) => [id, laidWords(text)]));
    if (Array.from(words).some(([id, now]) => this.#measured.get(id)?.words !== now)) {
      for (const text of texts.values()) text.classList.add(TEXT_MODEL_CLASS);
      const origins = textOrigins(slide);
      this.#measured = new Map(Array.from(words, ([id, now]) => [id, { words: now, origin: origins.get(id) }]));
    }
    const begin = new Map(
      Array.from(texts.keys()).flatMap((id): [string, Point][] => {
        const origin = this.#measured.get(id)?.origin;
        return origin ? [[id, origin]] : [];
      }),
    );
    for (const text of slide.querySelectorAll<HTMLElement>(`.${TEXT_MODEL_CLASS}`)) {
      if (!begin.has(text.dataset.vqObject ?? '')) text.classList.remove(TEXT_MODEL_CLASS);
    }
    for (const id of begin.keys()) texts.get(id)!.classList.add(TEXT_MODEL_CLASS);
    return begin;
  }
}

/** The texts whose letters a frame draws. */
export function letteredTexts(frame: PageFrame): ReadonlySet<string> {
  return new Set(viewsOf(frame).flatMap(({ nodes }) => nodes.filter(drawsTextModel).map(({ id }) => id)));
}

/** Everything that decides how the words are laid out in their frame, and nothing of where that stands. */
function laidWords({ style, innerHTML }: HTMLElement): string {
  const declarations = Array.from(style).filter((name) => !PLACING.has(name));
  return [...declarations.map((name) => `${name}:${style.getPropertyValue(name)}`), innerHTML].join(';');
}

const PLACING: ReadonlySet<string> = new Set(['left', 'top', 'transform', 'transform-origin', 'opacity', 'z-index']);
