/** Where something new goes that nobody has placed, so that it doesn't lie on what was inserted before it. */
import { ownEntry } from '@velmora/core/base/data/plain-data';
import { grownSides } from '@velmora/core/objects/catalogue/grown-sides';
import type { Frame } from '@velmora/core/objects/records/property-values';
import type { ResolvedSlide } from '@velmora/core/scene/resolution-types';
import type { SlideSize } from '@velmora/core/themes/records';

const GAP = 20;

/**
 * The frame itself unless an object of the slide's own stands there, or words would be hidden. Then below it, above it, or
 * else a little aside.
 */
export function freeFrame(wanted: Frame, { objects, provenance }: ResolvedSlide, size: SlideSize): Frame {
  const words: Frame[] = [];
  const standing = objects.flatMap((object) => {
    const isOwn = ownEntry(provenance.objects, object.id)?.level === 'slide';
    const frame = isOwn && 'frame' in object ? (object.frame as Partial<Frame> | undefined) : undefined;
    if (!frame?.width || !frame.height) return [];
    const isBackground = frame.width >= size.width && frame.height >= size.height;
    // Most texts are larger than their words, unless they grow with them.
    const isGrown = object.type === 'text' && grownSides(object).height;
    if (isGrown) words.push(frame as Frame);
    const isLoose = object.type === 'text' && !isGrown && !isSamePlace(frame as Frame, wanted);
    return isBackground || isLoose ? [] : [frame as Frame];
  });
  const isTaken = (frame: Frame) => standing.some((each) => isSamePlace(each, frame));
  if (!isTaken(wanted) && !words.some((each) => overlap(each, wanted))) return wanted;
  for (const way of ['down', 'up'] as const) {
    const free = clearOf(wanted, standing, way);
    if (free.y >= 0 && free.y + free.height <= size.height) return free;
  }
  let aside = wanted;
  while (isTaken(aside)) aside = { ...aside, x: aside.x + GAP, y: aside.y + GAP };
  return aside;
}

/** The same middle, or the same corner: a text grows from there. */
function isSamePlace(one: Frame, other: Frame): boolean {
  const [across, down] = [other.x - one.x, other.y - one.y];
  const isCorner = Math.abs(across) < 1 && Math.abs(down) < 1;
  const [wider, higher] = [(other.width - one.width) / 2, (other.height - one.height) / 2];
  return isCorner || (Math.abs(across + wider) < 1 && Math.abs(down + higher) < 1);
}

function clearOf(frame: Frame, others: readonly Frame[], way: 'down' | 'up'): Frame {
  for (let free = frame; ;) {
    const met = others.filter((other) => overlap(other, free));
    if (met.length === 0) return free;
    const y =
      way === 'down'
        ? Math.max(...met.map((each) => each.y + each.height)) + GAP
        : Math.min(...met.map((each) => each.y)) - GAP - free.height;
    free = { ...free, y };
  }
}

const overlap = (one: Frame, other: Frame): boolean =>
  one.x < other.x + other.width &&
  other.x < one.x + one.width &&
  one.y < other.y + other.height &&
  other.y < one.y + one.height;
