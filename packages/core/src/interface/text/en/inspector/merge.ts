/** Combining shapes into one. */
import { inputRow } from '../../entry-shapes.ts';

/**
 * Returns a new object on each call, with its wording under the single key `merge`. The four
 * `rows` describe the ways to combine, while `cannot`, `animated` and `empty` explain three
 * separate refusals, so they aren't interchangeable: the wrong shapes are selected, a shape is
 * animated, or the result has no area.
 */
export function mergeText() {
  // `empty` fits a case such as “Intersect” on two shapes that don't overlap: the selection itself
  // is allowed, but nothing would remain. `cannot` has to list every condition because one
  // sentence serves all of them.
  return {
    merge: {
      title: 'Combine',
      info: 'Combine shapes into one. To give the result a shape’s style, select that shape first.',
      rows: [
        inputRow('Unite', 'All shapes together'),
        inputRow('Intersect', 'Only the overlap'),
        inputRow('Subtract', 'Front shapes cut out of the back one'),
        inputRow('Exclude', 'All but the overlap'),
      ],
      cannot:
        'Combine needs two or more unlocked shapes in the same group or in no group, clipped by the same mask or not at all. None of them can be a mask, a repeated shape, a shape with text, or a shape from the layout or master.',
      animated: 'Combine needs shapes without animation. Remove their animation first.',
      empty: 'Combine would leave nothing of these shapes. Try another way to combine them.',
    },
  };
}
