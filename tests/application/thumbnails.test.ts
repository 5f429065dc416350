/** Slides in small are painted once their author rests. */
import { expect, test } from 'vitest';
import { openGallery } from './open-gallery.ts';

const PATIENTLY = { timeout: 30_000 };

test('the slides in the list become painted pictures, and follow an edit', async () => {
  const { window, read } = await openGallery();
  // Undefined until the list has a picture for the slide, which makes the polls go on.
  const painted = (id: string) => read(`document.querySelector('[data-vq-slide="${id}"] img')?.src`);
  await expect.poll(() => painted('texts'), PATIENTLY).toMatch('data:image');
  await expect.poll(() => painted('shapes'), PATIENTLY).toMatch('data:image');
  // Both are kept, so that the edit can be shown to repaint one slide and not the other.
  const [texts, shapes] = [await painted('texts'), await painted('shapes')];
  await window.click('[data-vq-layer=star]');
  await window.press('Delete');
  // This also passes while there is no picture at all, so the next poll makes sure that a new one
  // has been painted.
  await expect.poll(() => painted('shapes'), PATIENTLY).not.toBe(shapes);
  await expect.poll(() => painted('shapes'), PATIENTLY).toMatch('data:image');
  expect(await painted('texts')).toBe(texts);
}, 60_000);
