/** Tells those who have the slides read aloud that another one has come, and what it begins with. */
import { text } from '@velmora/core/interface/text/current-text';
import { element, write } from '../show-page/elements.ts';
import type { ShowPart } from '../show-page/show-part.ts';

/** In characters. Who wants to hear all of it reads the slide. */
const BEGINNING = 100;

/** @param sections the slides as markup */
export function spokenSlide(sections: readonly string[]): ShowPart {
  const line = element('div', { class: 'web-spoken', role: 'status' });
  return {
    element: line,
    update({ state: { slide }, ended }) {
      const words = [text.show.slideOf(slide + 1, sections.length), firstWords(sections[slide]!)];
      write(line, ended ? '' : words.join('\n'));
    },
  };
}

/** In the order in which the slide is read, which its elements needn't have. */
function firstWords(section: string): string {
  const slide = new DOMParser().parseFromString(section, 'text/html');
  const order = slide.querySelector('section')?.getAttribute('aria-owns')?.split(' ');
  const objects = order?.map((id) => slide.getElementById(id)) ?? [...slide.querySelectorAll('[data-vq-object]')];
  const blocks = objects.map((object) => object?.querySelector('p, li, td, th, pre')?.textContent.trim());
  return blocks.find(Boolean)?.slice(0, BEGINNING) ?? '';
}
