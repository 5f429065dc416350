/*
 * Checks the spoken line against small hand-made slides. The section markup supplies the words
 * told when a slide arrives, and the stage's shadow root supplies those compared after a step.
 * Both tests drive the line through update and end with close, which cancels a look still waiting.
 */
import { expect, onTestFinished, test } from 'vitest';
import { spokenSlide } from './spoken-slide.ts';

test('another slide is told by its number and first words, and a step by the words that it shows', async () => {
  const stage = document.body.appendChild(document.createElement('div'));
  stage.attachShadow({ mode: 'open' }).innerHTML =
    '<div class="layer" inert><p>Next</p></div><div class="layer"><p>7</p><p>Title</p><p style="opacity:0">Point</p></div>';
  // aria-owns puts b before a, so Title is found first although 7 stands first in the markup.
  const section = `<section aria-owns="b a"><div id="a"><p>7</p></div><div id="b"><p>Title</p></div></section>`;
  const schedule = [{ transitionDuration: 0, steps: [{ id: 'a', duration: 0.1 }] }];
  const spoken = spokenSlide(stage, [section], schedule, [withNumber('none')]);
  onTestFinished(() => {
    spoken.close!();
    stage.remove();
  });
  const show = (step: number) => spoken.update({ state: { slide: 0, step, blankScreen: null, notesVisible: false } });
  show(0);
  expect(spoken.element.textContent).toBe('Slide 1 of 1\nTitle');
  // The look after show(0) comes at 1000 × 0 + 100 = 100 ms. It must record 7 and Title before the
  // step, or Point would have nothing to be compared with.
  await new Promise((settle) => setTimeout(settle, 200));
  show(1);
  stage.shadowRoot!.querySelector<HTMLElement>('[style]')!.style.opacity = '1';
  await expect.poll(() => spoken.element.textContent).toBe('Point');
});

test('a slide whose words are still to come is told by its number once', () => {
  const coming = ['data-vq-visible="false"', 'style="visibility:hidden"'];
  const hidden = coming.map((look, index) => `<div data-vq-object="c${index}" ${look}><p>Answer</p></div>`).join('');
  const section = `<section><div data-vq-object="o1"><p>1</p></div>${hidden}</section>`;
  const stage = document.createElement('div');
  const spoken = spokenSlide(stage, [section], [{ transitionDuration: 0, steps: [] }], [withNumber('o1')]);
  onTestFinished(() => spoken.close!());
  spoken.update({ state: { slide: 0, step: 0, blankScreen: null, notesVisible: false } });
  // The 1 in o1 has no letter and is dropped as the number, and the hidden answers are dropped
  // too. A line break is left after the number, hence the trim.
  expect(spoken.element.textContent.trim()).toBe('Slide 1 of 1');
});

/** A slide that shows its number in this object. */
const withNumber = (id: string) =>
  ({ animationScene: { scene: { masterPlaced: [id] } } }) as unknown as Parameters<typeof spokenSlide>[3][number];
