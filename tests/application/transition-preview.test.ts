/** The inspector plays a transition over the canvas. */
import { expect, test } from 'vitest';
import { copySpaces } from './copy-space.ts';
import { openGallery } from './open-gallery.ts';
import { copyShowDeck } from './show-deck.ts';

/**
 * Both tests open a prepared gallery, start the preview from the Animate tab and watch the element
 * that appears over the page. The first records its coming and going with an observer that must be
 * in place before the first click. The second reads the pixels of a canvas inside the preview
 * while it still plays.
 */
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
  // A third entry means that the second preview is up. Escape pressed sooner would have nothing to
  // end.
  await expect.poll(() => read('previews.length'), PATIENTLY).toBeGreaterThan(2);
  await window.press('Escape');
  await expect.poll(() => read('previews'), PATIENTLY).toEqual(['shown', 'gone', 'shown', 'gone']);
}, 60_000);

test('what stands in space is there, too', async () => {
  // The long duration gives the poll time to find the canvas before the preview is gone.
  const carry = { type: 'carry-over', duration: 10 };
  const { window, read, painted } = await openGallery({ prepare: (folder) => copySpaces(folder, [carry]) });
  await painted();
  await window.click('Animate');
  await window.click('Preview transition');
  const layer = `document.querySelector('.scene-transition-preview>div')?.shadowRoot.querySelector('.layer:not([inert]) canvas')`;
  // The share of pixels with an alpha above 200, which is each fourth byte. A canvas of 100 × 50
  // has 5000 pixels, so more than 150 must be filled. Zero stands for a canvas that isn't there
  // yet.
  const covered = `(() => {
    const layer = ${layer};
    if (!layer?.width) return 0;
    const { data } = layer.getContext('2d').getImageData(0, 0, layer.width, layer.height);
    return data.filter((value, index) => index % 4 === 3 && value > 200).length / (data.length / 4);
  })()`;
  await expect.poll(() => read(covered), PATIENTLY).toBeGreaterThan(0.03);
}, 60_000);
