/** Going from slide to slide with the keys, in a column or in a grid of thumbnails. */

export interface PlacedThumbnail {
  /** The id of its slide. */
  readonly key: string;
  readonly top: number;
  readonly left: number;
  readonly width: number;
  readonly height: number;
}

export type KeyDirection = 'left' | 'right' | 'up' | 'down';

/** Thumbnails whose tops differ by less stand in one row. */
const SAME_ROW = 0.5;

/** Up and down go to the nearest one in the next row, left and right along the list. Null: there are none. */
export function nextThumbnailKey(
  items: readonly PlacedThumbnail[],
  currentKey: string | null,
  direction: KeyDirection,
): string | null {
  const place = Math.max(
    0,
    items.findIndex(({ key }) => key === currentKey),
  );
  const current = items[place];
  if (!current) return null;
  if (direction === 'left' || direction === 'right') {
    return (items[place + (direction === 'left' ? -1 : 1)] ?? current).key;
  }
  const way = direction === 'up' ? -1 : 1;
  const beyond = items.filter(({ top }) => (top - current.top) * way >= SAME_ROW);
  const distance = Math.min(...beyond.map(({ top }) => (top - current.top) * way));
  const row = beyond.filter(({ top }) => Math.abs((top - current.top) * way - distance) < SAME_ROW);
  const middle = middleOf(current);
  let nearest: PlacedThumbnail | undefined;
  for (const item of row) {
    if (!nearest || Math.abs(middleOf(item) - middle) < Math.abs(middleOf(nearest) - middle)) nearest = item;
  }
  return (nearest ?? current).key;
}

const middleOf = ({ left, width }: PlacedThumbnail): number => left + width / 2;

export const KEY_DIRECTIONS: ReadonlyMap<string, KeyDirection> = new Map([
  ['ArrowLeft', 'left'],
  ['ArrowRight', 'right'],
  ['ArrowUp', 'up'],
  ['ArrowDown', 'down'],
]);

export function placedThumbnails(list: Element): readonly PlacedThumbnail[] {
  return [...list.querySelectorAll<HTMLElement>('[data-vq-slide]')].map((thumbnail) => {
    const { top, left, width, height } = thumbnail.getBoundingClientRect();
    return { key: thumbnail.dataset.vqSlide!, top, left, width, height };
  });
}
