/*
 * Times the menu's work on large selections, on made slides of 50 and 500 shapes. Each prepare
 * builds its slide once, outside the function it returns, so that only the commands are repeated.
 * The first benchmark calls objectCommandStates without the memory that the menu record puts
 * around it, so every run computes in full. The second runs two arrange plans by themselves.
 */
import type { ResolvedSlide } from '@velmora/core/scene/resolution-types';
import { arrangePlan } from '../../../../shared/plans/arrange.ts';
import { stackingOrder } from '../../../../shared/plans/stacking.ts';
import { objectCommandStates } from './object-states.ts';

const size = { width: 1920, height: 1080 };

function madeSlide(count: number): ResolvedSlide {
  const objects = Array.from({ length: count }, (_, index) => {
    // Forty shapes make a row: number 41 stands at x 47, y 70 and is 41 wide. All 500 fit within
    // the size above.
    const frame = { x: (index % 40) * 47, y: Math.floor(index / 40) * 70, width: 40 + (index % 5), height: 60 };
    return { id: `shape-${index}`, type: 'shape', shapeType: 'rectangle', frame };
  });
  const provenance = { objects: Object.fromEntries(objects.map(({ id }) => [id, { level: 'slide' }])) };
  // The cast is needed because the slide has only the fields listed here.
  return { id: 'slide', objects, provenance, steps: [] } as unknown as ResolvedSlide;
}

const idsOf = (slide: ResolvedSlide) => slide.objects.map(({ id }) => id);

export const benchmarks = [
  {
    name: 'Commands: what can be done once one more object is selected',
    sizes: [50, 500],
    unit: 'objects',
    prepare(count: number) {
      const slide = madeSlide(count);
      const ids = idsOf(slide);
      let turn = 0;
      return () => {
        turn += 1;
        // Runs alternate between all ids and all but the first. The primary object is the second
        // one, so it is selected in both.
        const objectIds = turn % 2 ? ids : ids.slice(1);
        return objectCommandStates({
          slide,
          seen: slide.objects,
          objectIds,
          primaryObjectId: ids[1]!,
          size,
          readOnly: false,
          scope: 'base',
          generating: new Set(),
          openId: null,
        });
      };
    },
  },
  {
    name: 'Commands: align and bring forward',
    sizes: [50, 500],
    unit: 'objects',
    prepare(count: number) {
      const slide = madeSlide(count);
      const ids = idsOf(slide);
      return () => [
        arrangePlan('align-left', { objects: slide.objects, size, primaryId: null, generating: new Set() }, ids),
        stackingOrder(slide.objects, ids.slice(0, -1), 'forward'),
      ];
    },
  },
];
