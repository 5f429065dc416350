/*
 * Builds a slide whose words enter one by one along a path, and compares the text pieces in its
 * SVG before and after layWords.
 */
import { afterEach, expect, test } from 'vitest';
import { madeScene } from '../../shared/show/made-scene.ts';
import { PlayedSlide } from './played-slide.ts';

afterEach(() => document.body.replaceChildren());

test('words that wait on their path stand there whole, before anything moves', async () => {
  const from = { opacity: 0.5, rotation: 20 };
  const arch = {
    id: 'arch',
    type: 'text',
    frame: { x: 0, y: 0, width: 900, height: 300 },
    'text-path': 'M0 1 L1 0',
    enter: { 'based-on': 'word', from, progress: 0 },
  };
  const slide = PlayedSlide.of(await madeScene({ objects: [arch] }, { arch: 'Whole words' }));
  const pieces = () => Array.from(slide.section.querySelectorAll('svg text'), ({ textContent }) => textContent?.trim());
  // Outside the document the section has no layout, and the words could not be measured.
  document.body.append(slide.section);
  // Until then the word stands there in single letters.
  expect(pieces()).not.toContain('Whole');
  slide.layWords();
  expect(pieces()).toEqual(expect.arrayContaining(['Whole', 'words']));
});
