/** The inspector plays a transition over the canvas. */
import { expect, test } from 'vitest';
import { openGallery } from './open-gallery.ts';
import { copyShowDeck } from './show-deck.ts';

const PATIENTLY = { timeout: 20_000 };

test('a transition plays over the canvas until it ends, or until the author does something else', async () => {
  const { window, read, painted } = await openGallery({ prepare: copyShowDeck });
  await painted();
  await window.click('Animate');
  // A busy computer may not look while it plays.
  await read(`{
    window.previews = [];
    new MutationObserver((changes) => {
      for (const { addedNodes, removedNodes } of changes) {
        if (addedNodes[0]?.className === 'scene-transition-preview') previews.push('shown');
        if (removedNodes[0]?.className === 'scene-transition-preview') previews.push('gone');
      }
    }).observe(document.body, { childList: true });
  }`);
  await window.click('Preview transition');
  await expect.poll(() => read('previews'), PATIENTLY).toEqual(['shown', 'gone']);
  await window.click('Preview transition');
  await expect.poll(() => read('previews.length'), PATIENTLY).toBeGreaterThan(2);
  await window.press('Escape');
  await expect.poll(() => read('previews'), PATIENTLY).toEqual(['shown', 'gone', 'shown', 'gone']);
}, 60_000);
