/*
 * Checks which blurs are split for paper.
 */
import { expect, test } from 'vitest';
import { splitWideBlurs } from './prepare-print.ts';

// For 300px, (300 / 170)² is about 3.1, so four blurs of 300 / √4 = 150px.
test.each([
  ['grayscale(1) blur(40px)', 'grayscale(1) blur(40px)'],
  ['blur(300px)', 'blur(150px) blur(150px) blur(150px) blur(150px)'],
])('%s is drawn on paper as %s', (blurred, drawn) => {
  const root = document.createElement('div');
  root.innerHTML = `<p style="filter:${blurred}"></p>`;
  splitWideBlurs(root);
  expect(root.querySelector('p')!.style.filter).toBe(drawn);
});
