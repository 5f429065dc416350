/** What an edit costs. It should follow from what it changes, not from how much else the presentation holds. */
import type { FrameTransform, OperationRecord } from '@velmora/core/edits/operations';
import { resolvedTheme } from '@velmora/core/themes/records';
import { theme } from '@velmora/core/scene/made-slides';
import { openPresentation } from './edits-fixture.ts';

/**
 * Objects stand in rows of 40, so index 85 gets x 200 and y 80. The ids `box-0` onwards are the
 * ones that the edits below name.
 */
function slideOf(objects: number): object {
  const frameOf = (index: number) => ({ x: (index % 40) * 40, y: Math.floor(index / 40) * 40, width: 30, height: 30 });
  return {
    objects: Array.from({ length: objects }, (_, index) => ({
      id: `box-${index}`,
      type: 'shape',
      'shape-type': 'rectangle',
      frame: frameOf(index),
    })),
  };
}

function deck(slides: number, objects: number, given = {}) {
  const sources = Array.from({ length: slides }, (_, index) => [`slide-${index}`, slideOf(objects)] as const);
  return openPresentation(Object.fromEntries(sources), {}, given);
}

const at = (index: number, x: number): FrameTransform => ({
  objectId: `box-${index}`,
  frame: { x, y: 0, width: 30, height: 30 },
});

/**
 * All benchmarks share this counter and only raise it. Were it to stand still, a run would plan
 * what is already stored and `PresentationNoChangeError` would end it.
 */
let place = 0;
/** Each run moves to another place: an edit that changes nothing is none. */
function moves(count: number): OperationRecord {
  place += 1;
  // With `place` at 250, `box-3` goes to x 5.5; the next run puts it at 5.51.
  const transforms = Array.from({ length: count }, (_, index) => at(index, index + place / 100));
  return { type: 'transformObjects', slideId: 'slide-0', transforms };
}

export const benchmarks = [
  {
    name: 'Edits: one object moved among others',
    sizes: [10, 1000],
    unit: 'slides',
    // Only the number of slides grows. The edit stays one object on `slide-0`.
    prepare(size: number) {
      const { run } = deck(size, 30);
      return () => run(moves(1));
    },
  },
  {
    name: 'Edits: objects of one slide moved together',
    sizes: [50, 500],
    unit: 'objects',
    prepare(size: number) {
      // The slide holds 500 objects at either size, so only the number of moved ones varies. A
      // size above 500 would name objects that don't exist.
      const { run } = deck(1, 500);
      return () => run(moves(size));
    },
  },
  {
    name: 'Edits: a batch of changed properties',
    sizes: [1, 200],
    unit: 'operations',
    prepare(size: number) {
      const { run } = deck(1, 200);
      return () => {
        // The opacity runs from 0 to 0.89 and starts over, so two runs in a row never set the same
        // value.
        place += 1;
        const operations = Array.from({ length: size }, (_, index) => ({
          type: 'updateObjectProperties' as const,
          slideId: 'slide-0',
          objectId: `box-${index}`,
          changes: [{ property: 'opacity' as const, value: (place % 90) / 100 }],
        }));
        run({ type: 'batch', operations });
      };
    },
  },
  {
    name: 'Edits: another theme, half as large',
    sizes: [10, 100],
    unit: 'slides',
    prepare(size: number) {
      const { width, height } = theme.master.size;
      const small = { ...theme.master, size: { width: width / 2, height: height / 2 } };
      const landing = { master: small, theme: resolvedTheme(small, theme.layouts) };
      const { run } = deck(size, 30, { landing });
      // `from` is the full size and `to` the halved one, the same that `landing` is built with.
      const rescale = { from: { width, height }, to: small.size };
      return () => {
        place += 1;
        run({ type: 'setTheme', theme: `theme-${place}`, rescale });
      };
    },
  },
];
