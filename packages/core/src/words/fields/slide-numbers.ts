/**
 * The numbers of slides and sections. In lists and commands every slide counts; what the audience reads counts
 * only the slides that are presented.
 */
import { Carried } from '../../base/caches/carried.ts';

/** The numbers of the slides in their list, from 1. */
export function slideListNumbers(slides: readonly { readonly id: string }[]): ReadonlyMap<string, number> {
  const known = listNumbers.get(slides);
  if (known) return known;
  const numbers = new Map(slides.map(({ id }, index) => [id, index + 1]));
  listNumbers.set(slides, numbers);
  return numbers;
}

const listNumbers = new Carried<readonly { readonly id: string }[], ReadonlyMap<string, number>>();

/** The slides numbered from `first` to `last`. */
export function slidesInListRange<Slide extends { readonly id: string }>(
  slides: readonly Slide[],
  first: number,
  last: number,
): Slide[] {
  return slides.filter((_, index) => first <= index + 1 && index + 1 <= last);
}

export function isPresentedSlide(slide: { readonly skipped?: boolean | undefined }): boolean {
  return !slide.skipped;
}

/** What the numbers of slides and sections depend on. */
export interface NumberedSlide {
  readonly id: string;
  readonly section?: string | undefined;
  readonly skipped?: boolean | undefined;
}

/** Numbers by slide id; skipped slides have none. */
export function presentedSlideNumbers(slides: readonly NumberedSlide[]): ReadonlyMap<string, number> {
  return new Map(slides.filter(isPresentedSlide).map(({ id }, index) => [id, index + 1]));
}

/** Numbers by section id; a section has one when a slide of it is presented. */
export function numberedSections(
  sections: readonly { readonly id: string }[],
  slides: readonly NumberedSlide[],
): ReadonlyMap<string, number> {
  const presented = new Set(slides.filter(isPresentedSlide).map(({ section }) => section));
  return new Map(sections.filter(({ id }) => presented.has(id)).map(({ id }, index) => [id, index + 1]));
}
