/** An author links objects and words, and follows the links, with a real host behind the window. */
import { readFile } from 'node:fs/promises';
import { join } from 'node:path';
import { expect, test } from 'vitest';
import { found } from './found.ts';
import { openGallery } from './open-gallery.ts';
import type { PagePoint } from './start-application.ts';

const PATIENTLY = { timeout: 20_000 };

async function openEditor() {
  // The size matters: a test clicks at fixed coordinates beside the slide.
  const { window, folder, read, painted } = await openGallery({ displays: '{1440x900}' });
  await painted();
  /** Not while its slide is still being built, unseen. */
  const middleOf = (selector: string) =>
    read(`(() => {
      const found = document.querySelector('.materialized-slide-host')?.shadowRoot.querySelector(${JSON.stringify(selector)});
      const { x, y, width, height } = found?.getBoundingClientRect() ?? {};
      return found?.checkVisibility({ visibilityProperty: true }) ? { x: x + width / 2, y: y + height / 2 } : null;
    })()`) as Promise<PagePoint | null>;
  return {
    window,
    /** Clicks something on the slide once it is drawn. */
    clickSlide: async (selector: string) => window.click(await found(() => middleOf(selector))),
    // Empty while no thumbnail is current, so that a poll simply asks again.
    slide: () => read(`document.querySelector('.scene-thumbnail[aria-current="true"]')?.ariaLabel ?? ''`),
    saved: async (file: 'presentation.velc' | 'slides.md') => {
      await window.press('Control+s');
      return readFile(join(folder, file), 'utf8');
    },
    read,
  };
}

test('an object gets a link that is safe, and loses it by undo', async () => {
  const { window, clickSlide, saved } = await openEditor();
  await clickSlide('[data-vq-object="hexagon"]');
  await window.shows('Gradient shape'); // the inspector has it
  await window.press('Control+k');
  await window.shows('Link to');
  // This destination is refused with a message. The field keeps the focus, so the next keys
  // replace its content.
  await window.type('javascript:alert(1)');
  await window.press('Enter');
  await window.shows('Supported destinations are');
  await window.press('Control+a');
  await window.type('example.org/a');
  await window.click({ x: 1090, y: 720 }); // beside the slide, which also takes the selection away
  // Each attempt of a poll presses Control+s before it reads, so the undo below reaches the file
  // as well.
  const file = () => saved('presentation.velc');
  await expect.poll(file, PATIENTLY).toContain('"link":"https://example.org/a"');
  await window.press('Control+z');
  await expect.poll(file, PATIENTLY).not.toContain('https://example.org/a');
});

test('words lead to a slide, in their editor as well', async () => {
  const { window, clickSlide, slide, saved, read } = await openEditor();
  // The words with links are on another slide than the first, which is why arriving at slide 1
  // proves something at the end.
  await window.press('PageDown');
  // The label of the focused field tells which part of the link's editor takes the next keys.
  const field = () => read(`document.activeElement?.ariaLabel`);
  await clickSlide('[data-vq-object="marks"] .vq-inline-link');
  await expect.poll(field, PATIENTLY).toBe('Link destination');
  await window.press('Control+a');
  await window.type('example.com');
  // From the destination to the field with the linked words. They become "page", which stands
  // between the square brackets in Markdown.
  await window.press('Tab');
  await window.press('Control+a');
  await window.type('page');
  await window.press('Enter');
  await expect.poll(() => saved('slides.md'), PATIENTLY).toContain('[page](https://example.com)');

  // It matches just while the words are being edited, so the click waits until their editor is
  // open.
  const toSlide = '[contenteditable] [data-vq-link="slide:shapes"]';
  await clickSlide(toSlide);
  await expect.poll(field, PATIENTLY).toBe('Link type');
  // The event is made in the page to carry the Control key. It has to be composed, or it would end
  // at the border of the shadow root and not reach listeners outside.
  await read(`document.querySelector('.materialized-slide-host').shadowRoot
    .querySelector('${toSlide}')
    .dispatchEvent(new MouseEvent('click', { ctrlKey: true, bubbles: true, composed: true }))`);
  await expect.poll(slide, PATIENTLY).toContain('Slide 1');
});
