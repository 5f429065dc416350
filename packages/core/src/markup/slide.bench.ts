/*
 * Measures how long slides take to write, from their nodes to finished markup. `prepare` makes the
 * input for a size and returns the function to run repeatedly; what it keeps between runs, such as
 * the memo, carries over from one to the next.
 */
import { drained } from '../base/resumable.ts';
import type { TextNode } from '../scene/node-types.ts';
import { madeOptions, madeScene, madeText } from './made-scenes.ts';
import { sceneMarkup } from './slide.ts';
import type { MarkupMemo } from './types.ts';

const WORDS = '## A *heading*\n\n- with [a link](https://example.com)\n- and **some** more words';

const TURNED = { offset: { x: 0, y: 1 }, scale: 2, rotation: 45, blur: 0, opacity: 0, wipe: 1 };

function texts(count: number): TextNode[] {
  return Array.from({ length: count }, (_, index) => madeText({ id: `text-${index}`, content: `${WORDS} ${index}` }));
}

export const benchmarks = [
  {
    name: 'Slides: all objects written',
    sizes: [50, 500],
    unit: 'objects',
    prepare(size: number) {
      const scene = madeScene(texts(size));
      // No memo here, so no run can build on an earlier one. The html is joined when it is read,
      // which makes that part of the work.
      return () => drained(sceneMarkup(scene, madeOptions())).html;
    },
  },
  {
    name: 'Slides: one object dragged',
    sizes: [50, 500],
    unit: 'objects',
    prepare(size: number) {
      const nodes = texts(size);
      const memo: MarkupMemo = {};
      let x = 0;
      return () => {
        const [first, ...others] = nodes;
        x += 1;
        // A new object at a new place in each run, while the other nodes stay the very same
        // objects.
        const dragged = { ...first!, frame: { ...first!.frame, x } };
        return drained(sceneMarkup(madeScene([dragged, ...others]), madeOptions({ memo }))).parts;
      };
    },
  },
  {
    name: 'Slides: a frame of a text that comes in by character',
    sizes: [300, 3000],
    unit: 'characters',
    prepare(size: number) {
      // The phrase has 11 characters and `repeat` drops fractions: 300 gives 27 phrases, or 297
      // characters.
      const content = 'Some words '.repeat(size / 11);
      const memo: MarkupMemo = {};
      let frame = 0;
      return () => {
        // Progress goes from 1/60 to 59/60, then back to 0; it doesn't reach 1.
        frame = (frame + 1) % 60;
        const enter = { basedOn: 'character', from: TURNED, spread: 9, progress: frame / 60, locale: 'en' } as const;
        return drained(sceneMarkup(madeScene([madeText({ content, enter })]), madeOptions({ memo }))).parts;
      };
    },
  },
];
