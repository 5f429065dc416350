/*
 * Measures how long a large presentation takes to open, and to save after one slide changed. Both
 * start from the same generated text. Opening parses all of it each time, while saving keeps one
 * cache and one keeper across rounds, so that a round shows the cost of a repeated save and not of
 * the first.
 */
import { drained } from '../../base/resumable.ts';
import { JsonKeeper } from './keep-json-spelling.ts';
import { readPresentationJsonStage } from './read-json-member.ts';
import type { PresentationRecord } from './records.ts';
import { writePresentationJson, writtenJson } from './write-json-member.ts';
import { SlidePageCache } from './write-markdown-member.ts';

/** A file of so many slides with 30 objects each, laid out by somebody else. */
function deckText(slides: number): string {
  const object = (index: number) => ({
    type: index % 3 === 0 ? 'text' : 'shape',
    id: `object-${index}`,
    frame: { x: index, y: 2 * index, width: 400.5, height: 80 },
    fill: '#26d',
    name: 'One "of" many',
  });
  const slide = {
    layout: 'blank',
    objects: Array.from({ length: 30 }, (_, index) => object(index)),
    steps: [{ id: 'a', curves: { 'object-1.opacity': { keyframes: { k: { time: 1, value: 0 } } } } }],
  };
  const head = { velmora: '1.0', type: 'presentation', id: '0b8f4c52-6d0e-4f6b-9c1d-2a7e5f3b9d10', theme: 'basic' };
  // Every id gets the same slide, so the work grows with the number of slides alone: 500 of them
  // hold 15,000 objects.
  const ids = Array.from({ length: slides }, (_, index) => [`slide-${index}`, slide]);
  return JSON.stringify({ ...head, slides: Object.fromEntries(ids) }, undefined, 4);
}

const read = (jsonText: string) => drained(readPresentationJsonStage({ root: '/talk', jsonText }));

export const benchmarks = [
  {
    name: 'presentation.velc: opened',
    sizes: [125, 250, 500],
    unit: 'slides',
    prepare(size: number) {
      const text = deckText(size);
      return () => read(text);
    },
  },
  {
    name: 'presentation.velc: saved after a change of one slide',
    sizes: [250, 500, 1000],
    unit: 'slides',
    prepare(size: number) {
      const cache = new SlidePageCache();
      const written = (deck: PresentationRecord) =>
        writtenJson(drained(writePresentationJson(deck, (slide) => cache.json(slide))));
      const disk = deckText(size);
      let record = read(disk).record!;
      const keeper = new JsonKeeper(disk, written(record).text);
      let round = 0;
      return () => {
        const [first, ...others] = record.slides;
        // The counter gives the first slide a new scheme in each round, so no save finds nothing
        // to do. The other slides stay the very same objects.
        record = { ...record, slides: [{ ...first!, scheme: `scheme-${(round += 1)}` }, ...others] };
        return keeper.save(written(record)).text.length;
      };
    },
  },
];
