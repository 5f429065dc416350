/** The words of 3D texts are there without being seen. Where nobody draws their letters, they must show themselves. */
import { TEXT_MODEL_CLASS } from '@velmora/core/markup/vocabulary';

/** @param drawn the ids of the texts whose letters are drawn */
export function showFlatWords(slide: Element, drawn: { has(id: string): boolean }): void {
  for (const text of slide.querySelectorAll<HTMLElement>(`.${TEXT_MODEL_CLASS}[data-vq-object]`)) {
    if (!drawn.has(text.dataset.vqObject!)) text.classList.remove(TEXT_MODEL_CLASS);
  }
}
