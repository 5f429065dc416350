/*
 * Times parseJsonFile beside a bare JSON.parse of equal text, which shows what the extra checks
 * cost.
 */
import { parseJsonFile } from './read-json.ts';

/** A file of about the size in megabytes, with 27 members in each thousand bytes. */
function deckText(megabytes: number): string {
  const slide = (index: number) => ({
    id: `slide-${index}`,
    objects: Array.from({ length: 4 }, (_, place) => ({
      id: `text-${place}`,
      type: 'text',
      frame: { x: index, y: 0.25, width: 400, height: 20 },
      name: 'A "title" card with some words to say, as most of them have, so that the text is not only made of keys',
    })),
  });
  // One slide stands for a thousand bytes, so 4 MB asks for 4000 slides.
  const slides = Array.from({ length: Math.ceil((megabytes * 1_000_000) / 1000) }, (_, index) => slide(index));
  return JSON.stringify({ velmora: '1.0', slides });
}

export const benchmarks = [
  {
    name: 'JSON: a file read with its checks',
    sizes: [1, 4, 16],
    unit: 'MB',
    // The text is built before the function is returned, so calling that function repeats the
    // reading and not the building.
    prepare(size: number) {
      const text = deckText(size);
      return () => parseJsonFile(text, 'deck');
    },
    reference: {
      name: 'parser alone',
      prepare(size: number) {
        const text = deckText(size);
        return () => JSON.parse(text) as unknown;
      },
    },
  },
];
