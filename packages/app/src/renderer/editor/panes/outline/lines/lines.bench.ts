/** What it costs to read the lines of a block as their author means them. */
import { mergeLineEdits } from './line-merge.ts';
import { settleOutlineText } from './settled-text.ts';

const lines = (count: number, line: (index: number) => string): string =>
  Array.from({ length: count }, (_, index) => line(index)).join('\n');

export const benchmarks = [
  {
    name: 'items that only look like some',
    sizes: [500, 1000, 2000],
    unit: 'lines',
    prepare: (size: number) => {
      // Every odd line is a bare number below a line of words, so settling has to fill it and read
      // all the lines again before it is done.
      const text = lines(size, (index) => (index % 2 ? `${index}. ` : `words ${index}`));
      return () => settleOutlineText(text);
    },
  },
  {
    name: 'changes that come in while somebody types',
    sizes: [250, 500, 1000],
    unit: 'lines',
    prepare: (size: number) => {
      const base = lines(size, (index) => `- point ${index}`);
      // Both sides change many lines, some of them the same: "- point 37" is typed as "- point
      // 3seven" and comes in as "- point three7".
      const [typed, other] = [base.replaceAll('7', 'seven'), base.replaceAll('3', 'three')];
      return () => mergeLineEdits(base, typed, other);
    },
  },
];
