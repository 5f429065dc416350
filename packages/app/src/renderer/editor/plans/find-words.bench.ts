/*
 * Times a search over made-up slides of three texts and notes, once with slides whose texts nobody
 * has read yet and once with the same slides searched again. What findWords keeps is tied to the
 * slide objects, so whether slides are made anew decides which cost is measured.
 */
import { drained } from '@velmora/core/base/resumable';
import type { ResolvedSlide } from '@velmora/core/scene/resolution-types';
import { findWords } from './find-words.ts';

const WORDS =
  'One grown **tree** cools the pavement by *eleven* degrees.\n\n- Water, 80 l a week\n- Room for its roots';

const madeSlides = (count: number) =>
  Array.from({ length: count }, (_, index) => {
    const objects = ['title', 'left', 'right'].map((id) => ({ id, type: 'text', text: `${WORDS} ${id} ${index}` }));
    const provenance = { objects: Object.fromEntries(objects.map(({ id }) => [id, { level: 'slide' }])) };
    return { id: `slide-${index}`, objects, provenance, notes: `Say ${index}.` } as unknown as ResolvedSlide;
  });

const search = { wholeWords: false, matchCase: false, replaces: false };

export const benchmarks = [
  {
    name: 'Find: the first letter, which reads all slides',
    sizes: [50, 500],
    unit: 'slides',
    prepare(size: number) {
      let slides = madeSlides(size);
      const find = () => drained(findWords(slides, { ...search, query: 't' }));
      // New slide objects carry nothing from the run before, though their words are equal.
      return Object.assign(find, { between: () => (slides = madeSlides(size)) });
    },
  },
  {
    name: 'Find: one more letter',
    sizes: [50, 500],
    unit: 'slides',
    prepare(size: number) {
      const slides = madeSlides(size);
      let typed = 0;
      return () => {
        typed += 1;
        // Odd calls look for "tr" and even ones for "tre", so the pattern differs from that of the
        // call before.
        return drained(findWords(slides, { ...search, query: typed % 2 ? 'tr' : 'tre' }));
      };
    },
  },
];
