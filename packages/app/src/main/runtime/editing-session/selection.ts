/** What is selected in the window. Slides and objects that are gone are no longer selected. */
import { sameData } from '@velmora/core/base/data/plain-data';
import {
  type CompositeSelection,
  normalizeCompositeSelection,
  onlySlide,
  type SelectableSlides,
} from '@velmora/core/edits/selection';
import type { ResolvedPresentation } from '@velmora/core/render/resolved-pair';
import type { TextPlace } from '../../../shared/contracts/runtime-edits.ts';
import { selectableSlides } from '../../../shared/selectable-slides.ts';

export class WindowSelection {
  #current: CompositeSelection;
  /** The slides for which it was made. */
  #slides: SelectableSlides;

  /** Begins with the first slide. */
  constructor({ slides }: ResolvedPresentation) {
    this.#slides = selectableSlides(slides);
    this.#current = onlySlide(this.#slides.slides[0]?.id ?? null);
  }

  get current(): CompositeSelection {
    return this.#current;
  }

  /** Whether words there may be open. Notes are beside whatever is selected on their slide. */
  isAt({ slideId, objectId }: TextPlace): boolean {
    const { activeSlideId, objectIds } = this.#current;
    return activeSlideId === slideId && (objectId === undefined || objectIds.includes(objectId));
  }

  /** False when that is selected already. */
  choose(selection: CompositeSelection): boolean {
    const next = normalizeCompositeSelection(this.#slides, selection);
    if (sameData(next, this.#current)) return false;
    this.#current = next;
    return true;
  }

  /** Selects what comes with the next state of the slides: `follow` must be told of it. */
  take(selection: CompositeSelection): void {
    this.#current = selection;
  }

  follow({ slides }: ResolvedPresentation): void {
    const before = this.#slides;
    this.#slides = selectableSlides(slides);
    const next = this.#underNewId(before) ?? normalizeCompositeSelection(this.#slides, this.#current, before);
    if (!sameData(next, this.#current)) this.#current = next;
  }

  /** Another program gave the slide another id: a new one stands in its place. */
  #underNewId({ slides: before }: SelectableSlides): CompositeSelection | undefined {
    const { slides } = this.#slides;
    const place = before.findIndex(({ id }) => id === this.#current.activeSlideId);
    const now = slides[place];
    if (!now || slides.length !== before.length || slides.some(({ id }) => id === before[place]!.id)) return undefined;
    return before.some(({ id }) => id === now.id) ? undefined : onlySlide(now.id);
  }
}
