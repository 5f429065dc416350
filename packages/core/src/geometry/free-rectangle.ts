/** The most room that is left on an area between the things that stand there. */
import type { Rect } from '../base/paths/contours.ts';

/** For a few obstacles. Nothing when they leave no room at all. */
export function largestFreeRectangle(area: Rect, obstacles: readonly Rect[]): Rect | undefined {
  let free: readonly Rect[] = hasRoom(area) ? [area] : [];
  for (const obstacle of obstacles) {
    const left = free.flatMap((each) => around(each, obstacle));
    free = left.filter((each, at) => !left.some((other, place) => place !== at && covers(other, each, place < at)));
  }
  const [first, ...others] = free;
  return others.reduce((most, each) => (sizeOf(each) > sizeOf(most!) ? each : most), first);
}

/** The parts above, below, left and right of the obstacle. They overlap at the corners. */
function around(free: Rect, obstacle: Rect): Rect[] {
  const [right, bottom] = [free.x + free.width, free.y + free.height];
  const [farSide, underside] = [obstacle.x + obstacle.width, obstacle.y + obstacle.height];
  const isClear = obstacle.x >= right || farSide <= free.x || obstacle.y >= bottom || underside <= free.y;
  if (isClear) return [free];
  return [
    { ...free, height: obstacle.y - free.y },
    { ...free, y: underside, height: bottom - underside },
    { ...free, width: obstacle.x - free.x },
    { ...free, x: farSide, width: right - farSide },
  ].filter(hasRoom);
}

/** Of two equal rectangles only the first covers the other. */
function covers(a: Rect, b: Rect, isFirst: boolean): boolean {
  const isAround = a.x <= b.x && a.y <= b.y && a.x + a.width >= b.x + b.width && a.y + a.height >= b.y + b.height;
  return isAround && (isFirst || sizeOf(a) > sizeOf(b));
}

function hasRoom({ width, height }: Rect): boolean {
  return width > 0 && height > 0;
}

function sizeOf({ width, height }: Rect): number {
  return width * height;
}
