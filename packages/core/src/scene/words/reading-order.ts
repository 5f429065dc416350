/**
 * The order in which people read what lies on a slide: what stands above something comes first, and columns are read one
 * after the other, from the side where most of its words begin.
 */
import { compareText } from '../../base/data/lists.ts';
import type { Frame } from '../../objects/records/property-values.ts';

export interface FramedItem {
  readonly id: string;
  readonly frame: Frame;
}

/** Comparing all with all takes too long for more; these are read in lines. */
const MOST_COMPARED = 2000;

export function readingOrderOf<Item extends FramedItem>(
  items: readonly Item[],
  { fromRight = false }: { readonly fromRight?: boolean } = {},
): Item[] {
  const start = ({ frame }: Item): number => (fromRight ? -frame.x - frame.width : frame.x);
  const ahead = [...items].sort((a, b) => start(a) - start(b) || a.frame.y - b.frame.y || compareText(a.id, b.id));
  if (items.length > MOST_COMPARED) return ahead.sort((a, b) => a.frame.y - b.frame.y);

  const before = ahead.map((item) => ahead.filter((other) => other !== item && comesBefore(other, item)).length);
  const left = new Set(ahead.keys());
  const ordered: Item[] = [];
  while (left.size > 0) {
    // Flat items on one line can wait for each other. Then the first of them goes on.
    const next = [...left].find((index) => before[index] === 0) ?? [...left][0]!;
    left.delete(next);
    const item = ahead[next]!;
    ordered.push(item);
    for (const index of left) if (comesBefore(item, ahead[index]!)) before[index]! -= 1;
  }
  return ordered;
}

/** @param directions of the texts on a slide */
export function readsFromRight(directions: readonly ('ltr' | 'rtl' | undefined)[]): boolean {
  return 2 * directions.filter((direction) => direction === 'rtl').length > directions.length;
}

function comesBefore({ frame: a }: FramedItem, { frame: b }: FramedItem): boolean {
  return a.y + a.height / 2 <= b.y && a.x < b.x + b.width && b.x < a.x + a.width;
}
