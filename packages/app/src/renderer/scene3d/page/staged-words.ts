/**
 * The words of 3D texts on a slide that somebody edits. They give way to their letters once these are drawn, and are
 * measured again only when they have changed: to ask where something lies holds up the page.
 */
import { TEXT_MODEL_CLASS } from '@velmora/core/markup/vocabulary';
import type { Point } from '@velmora/core/objects/records/property-values';
import type { TextOrigins } from '../frame/text-places.ts';
import { textOrigins } from './text-overlays/text-origins.ts';

interface Measured {
  readonly words: string;
  readonly origin: Point;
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
    for (const text of slide.querySelectorAll<HTMLElement>(`.${TEXT_MODEL_CLASS}`)) {
      if (!lettered.has(text.dataset.vqObject ?? '')) text.classList.remove(TEXT_MODEL_CLASS);
    }
    const words = new Map<string, string>();
    for (const id of lettered) {
      const text = slide.querySelector<HTMLElement>(`[data-vq-object="${CSS.escape(id)}"]`);
      text?.classList.add(TEXT_MODEL_CLASS);
      if (text) words.set(id, laidWords(text));
    }
    if (Array.from(words).some(([id, now]) => this.#measured.get(id)?.words !== now)) {
      const origins = textOrigins(slide);
      this.#measured = new Map(
        Array.from(words).flatMap(([id, now]) => {
          const origin = origins.get(id);
          return origin ? [[id, { words: now, origin }]] : [];
        }),
      );
    }
    return new Map(
      Array.from(this.#measured)
        .filter(([id]) => words.has(id))
        .map(([id, { origin }]) => [id, origin]),
    );
  }
}

/** Everything that decides how the words are laid out in their frame, and nothing of where that stands. */
function laidWords({ style, innerHTML }: HTMLElement): string {
  const declarations = Array.from(style).filter((name) => !PLACING.has(name));
  return [...declarations.map((name) => `${name}:${style.getPropertyValue(name)}`), innerHTML].join(';');
}

const PLACING: ReadonlySet<string> = new Set(['left', 'top', 'transform', 'transform-origin', 'opacity', 'z-index']);
