/** The inspector plays a transition over the canvas. */
import { expect, test } from 'vitest';
import { openGallery } from './open-gallery.ts';
import { copyShowDeck } from './show-deck.ts';

const PATIENTLY = { timeout: 20_000, interval: 20 };

test('a transition plays over the canvas until it ends, or until the author does something else', async () => {
  const { window, read, painted } = await openGallery({ prepare: copyShowDeck });
  await painted();
  await window.click('Animate');
  const layers = `document.querySelector('.scene-transition-preview>div')?.shadowRoot.querySelectorAll('.layer:not([inert])').length ?? 0`;
  await window.click('Preview transition');
  await expect.poll(() => read(layers), PATIENTLY).toBe(2);
  await expect.poll(() => read(layers), PATIENTLY).toBe(0);

  await window.click('Preview transition');
  await expect.poll(() => read(layers), PATIENTLY).toBeGreaterThan(0);
  await window.press('Escape');
  await expect.poll(() => read(layers), PATIENTLY).toBe(0);
}, 60_000);
