/** How the slides, objects and steps of a presentation are called in what its author reads of the agent's work. */
import { objectDisplayName } from '@velmora/core/interface/naming/object-names';
import { text } from '@velmora/core/interface/text/current-text';
import type { ResolvedPresentation } from '@velmora/core/render/resolved-pair';
import type { ResolvedSlide } from '@velmora/core/scene/resolution-types';

export class SlideNames {
  readonly #slides: ReadonlyMap<unknown, { readonly slide: ResolvedSlide; readonly number: number }>;

  constructor({ slides }: Pick<ResolvedPresentation, 'slides'>) {
    this.#slides = new Map(slides.map((slide, index) => [slide.id, { slide, number: index + 1 }]));
  }

  /** By itself, such as "Slide 4". Nothing for a slide that isn't there. */
  label(slideId: string): string | undefined {
    const found = this.#slides.get(slideId);
    return found && text.canvas.slide.label(found.number);
  }

  /** Within a sentence. */
  slide(slideId: unknown): string {
    const found = this.#slides.get(slideId);
    if (found) return text.slideList.slideInSentence(found.number);
    return typeof slideId === 'string' ? text.slideList.missingInSentence(slideId) : text.agent.steps.aSlide;
  }

  step(slideId: unknown, stepId: unknown): string {
    const place = this.#slides.get(slideId)?.slide.steps.findIndex(({ id }) => id === stepId) ?? -1;
    return place < 0 ? text.agent.steps.aStep : text.agent.view.chips.step(place + 1);
  }

  object(slideId: string, objectId: string): string | undefined {
    const object = this.#slides.get(slideId)?.slide.objects.find(({ id }) => id === objectId);
    return object && objectDisplayName(object);
  }
}
