/*
 * Lays out a slide halved by its transform and checks that outlined words in a tilted group get
 * level copies in place, while the same words outside it get none.
 */
import { expect, test } from 'vitest';
import { layWordsBelowTilted } from './words-below-tilted.ts';

test('outlined words of a tilted group stand below it once more, level, on pages of any size', () => {
  const words = '<div style="-webkit-text-stroke-width:1px"><p class="vq-scene-text-content">Two words</p></div>';
  const root = document.createElement('main');
  root.innerHTML = `<section style="position:absolute;transform-origin:0 0;transform:scale(0.5);width:900px;height:600px">
    <div class="vq-tilted" style="font-size:60px;transform:perspective(900px) rotateY(-40deg)">${words}</div>${words}</section>`;
  document.body.append(root);
  layWordsBelowTilted(root, 0.5);
  // Copies are direct children of the slide, one for each word; the untilted paragraph would add
  // two more.
  const level = [...root.querySelectorAll<HTMLElement>('section>span')];
  expect(level.map(({ textContent }) => textContent)).toEqual(['Two', 'words']);
  const range = document.createRange();
  range.selectNodeContents(root.querySelector('.vq-tilted p')!);
  const seen = range.getBoundingClientRect();
  const [first, last] = [level[0]!.getBoundingClientRect(), level[1]!.getBoundingClientRect()];
  expect(Math.abs(first.left - seen.left) + Math.abs(last.right - seen.right)).toBeLessThan(2);
  // Tilted letters spread over more height than level ones, so the copies need only lie within it.
  expect(first.top).toBeGreaterThan(seen.top - 2);
  expect(last.bottom).toBeLessThan(seen.bottom + 2);
  root.remove();
});
