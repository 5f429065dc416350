/** Which row of the list of slides an event is about, and how a row is found again. */

/** The sidebar, the light table and the filmstrip show the same list. */
export type SlideListForm = 'column' | 'table' | 'strip';

export interface ListRow {
  readonly kind: 'slide' | 'section';
  readonly id: string;
  readonly element: HTMLElement;
}

export function rowAt(target: EventTarget | null): ListRow | null {
  const element = target instanceof Element ? target.closest<HTMLElement>('[data-vq-slide], [data-vq-section]') : null;
  if (!element) return null;
  const { vqSlide, vqSection } = element.dataset;
  return vqSlide === undefined ? { kind: 'section', id: vqSection!, element } : { kind: 'slide', id: vqSlide, element };
}

/** A press on the name of a section is about the section; beside it there is the button that folds it up. */
export function isSectionName(target: EventTarget): boolean {
  return target instanceof Element && target.closest('.scene-section-name') !== null;
}

export function thumbnailOf(list: Element, slideId: string): HTMLElement | null {
  return list.querySelector(`[data-vq-slide="${CSS.escape(slideId)}"]`);
}
