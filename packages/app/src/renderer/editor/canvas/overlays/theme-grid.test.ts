/*
 * Checks the theme grid through the computed style of the slide's `::after`, as the grid exists
 * only in a style sheet adopted by the shadow root.
 */
import { expect, onTestFinished, test } from 'vitest';
import { createThemeGrid } from './theme-grid.ts';

test('the grid and single guides lie behind the objects, and lines that stand too close are left out', () => {
  const host = document.createElement('div');
  host.style.setProperty('--color-guide', 'red');
  const root = host.attachShadow({ mode: 'open' });
  root.innerHTML = '<section class="vq-scene-slide"><div class="vq-scene-fill"></div></section>';
  document.body.append(host);
  onTestFinished(() => host.remove());
  const show = createThemeGrid(root);
  const ground = () => getComputedStyle(root.querySelector('section')!, '::after');
  const baseline = { axis: 'y', position: 20, repeat: { step: 12, end: 1080 } } as const;
  const columns = { axis: 'x', position: 100, repeat: { step: 140, end: 1820 } } as const;

  // At half size the baselines are 6 pixels apart, under the least gap of 12, while the columns
  // keep 70.
  show([baseline, columns, { axis: 'x', position: 5 }], 0.5);
  expect(ground().backgroundImage.match(/repeating-linear-gradient/g)).toHaveLength(1);
  expect(ground().backgroundPosition).toBe('100px 0px, 5px 0px');
  expect(ground().zIndex).toBe('-1');
  // Exactly 12 pixels is still enough, so both grids are drawn.
  show([baseline, columns], 1);
  expect(ground().backgroundImage.match(/repeating-linear-gradient/g)).toHaveLength(2);
  // Without guides the sheet is emptied, and the pseudo-element goes with it.
  show([], 1);
  expect(ground().content).toBe('none');
});
