/** The sizes in which OpenAI draws pictures: any, within its limits. */
import { aspectOf } from './aspect-ratios.ts';

const STEP = 16;
const PIXELS = { fewest: 655_360, most: 8_294_400 };

/** The longest edge of pictures that are sent to providers, or come from them. */
export const LONGEST_PROVIDER_EDGE = 3840;

/** Wider pictures, and higher ones, are drawn so and then cut. */
const OPENAI_WIDEST = 3;

interface Sides {
  readonly width: number;
  readonly height: number;
}

/**
 * @param size the longer side, in pixels
 * @returns such as `1536x1024`
 */
export function openAiImageSize(ratio: string, size: string, widest = OPENAI_WIDEST): string {
  const long = Number(size);
  if (!Number.isSafeInteger(long) || long < 1 || !Number.isFinite(widest) || widest < 1) {
    throw new TypeError('OpenAI image size settings are invalid');
  }
  const edge = Math.min(long, LONGEST_PROVIDER_EDGE);
  const aspect = Math.min(widest, Math.max(1 / widest, aspectOf(ratio)));
  const wanted = aspect >= 1 ? { width: edge, height: edge / aspect } : { width: edge * aspect, height: edge };
  let sides = within(widest, stepped(wanted, 1, Math.round));
  if (area(sides) < PIXELS.fewest) {
    sides = within(widest, stepped(sides, Math.sqrt(PIXELS.fewest / area(sides)), Math.ceil));
  }
  const longest = Math.max(sides.width, sides.height);
  if (longest > LONGEST_PROVIDER_EDGE) sides = stepped(sides, LONGEST_PROVIDER_EDGE / longest, Math.floor);
  if (area(sides) > PIXELS.most) sides = stepped(sides, Math.sqrt(PIXELS.most / area(sides)), Math.floor);
  if (area(sides) < PIXELS.fewest) throw new RangeError('OpenAI image size cannot satisfy the API pixel floor');
  if (area(sides) > PIXELS.most) throw new RangeError('OpenAI image size cannot satisfy the API pixel ceiling');
  return `${sides.width}x${sides.height}`;
}

const area = ({ width, height }: Sides): number => width * height;

function stepped({ width, height }: Sides, scale: number, round: (steps: number) => number): Sides {
  const side = (length: number) => Math.max(1, round((length * scale) / STEP)) * STEP;
  return { width: side(width), height: side(height) };
}

/** The shorter side grows until the picture isn't too wide or too high. */
function within(widest: number, { width, height }: Sides): Sides {
  const least = (longer: number) => Math.ceil(longer / widest / STEP) * STEP;
  return { width: Math.max(width, least(height)), height: Math.max(height, least(width)) };
}
