/** Tells those who have the slides read aloud what has come: another slide, or the words that a step has shown. */
import type { ShowSchedule } from '@velmora/core/animation/schedule/show-schedule';
import { text } from '@velmora/core/interface/text/current-text';
import type { PublishedSlide } from '../../shared/web-publication/page-record.ts';
import { element, write } from '../show-page/elements.ts';
import type { ShowPart } from '../show-page/show-part.ts';

/** In characters. Who wants to hear all of a new slide reads it. */
const BEGINNING = 100;
/** In milliseconds. What a step shows is looked for so long after it should be there. */
const SPARE = 100;

/**
 * @param stage holds the slides as they show
 * @param sections has them as markup
 * @param slides tell what stands on all of them, such as their numbers
 */
export function spokenSlide(
  stage: HTMLElement,
  sections: readonly string[],
  schedule: ShowSchedule,
  slides: readonly Pick<PublishedSlide, 'animationScene'>[],
): ShowPart {
  const line = element('div', { class: 'web-spoken', role: 'status' });
  let shown: { readonly slide: number; readonly words: readonly string[] } | undefined;
  let looking: ReturnType<typeof setTimeout> | undefined;
  const look = (slide: number): void => {
    const words = wordsOn(stage);
    const added = shown?.slide === slide ? words.filter((each) => !shown!.words.includes(each)) : [];
    if (added.length > 0) write(line, added.join('\n'));
    shown = { slide, words };
  };
  let last = -1;
  return {
    element: line,
    update({ state: { slide, step }, ended }) {
      if (ended) write(line, '');
      else if (slide !== last) {
        const repeated = slides[slide]!.animationScene.scene.masterPlaced;
        write(line, `${text.show.slideOf(slide + 1, sections.length)}\n${firstWords(sections[slide]!, repeated)}`);
      }
      last = ended ? -1 : slide;
      const { steps, transitionDuration } = schedule[slide]!;
      const duration = steps[step - 1]?.duration ?? transitionDuration;
      clearTimeout(looking);
      looking = setTimeout(look, 1000 * duration + SPARE, slide);
    },
    close: () => clearTimeout(looking),
  };
}

/** In the order in which the slide is read, which its elements needn't have. */
function firstWords(section: string, repeated: readonly string[] = []): string {
  const slide = new DOMParser().parseFromString(section, 'text/html');
  for (const coming of slide.querySelectorAll('[data-vq-visible="false"], [style*="visibility:hidden"]'))
    coming.remove();
  for (const id of repeated) {
    const object = slide.querySelector(`[data-vq-object="${CSS.escape(id)}"]`);
    if (object && !/\p{L}/u.test(object.textContent)) object.remove(); // the number, which is told already
  }
  const order = slide.querySelector('section')?.getAttribute('aria-owns')?.split(' ');
  const objects = order?.map((id) => slide.getElementById(id)) ?? [...slide.querySelectorAll('[data-vq-object]')];
  const blocks = objects.map((object) => object?.querySelector('p, li, td, th, pre')?.textContent.trim());
  return blocks.find(Boolean)?.slice(0, BEGINNING) ?? '';
}

function wordsOn(stage: HTMLElement): readonly string[] {
  const blocks = [...stage.shadowRoot!.querySelectorAll('.layer:not([inert]) :is(p, td, th, pre)')];
  const seen = blocks.filter((each) => each.checkVisibility({ opacityProperty: true, visibilityProperty: true }));
  return seen.flatMap(({ textContent }) => textContent.trim() || []);
}
