/**
 * Lays out the islands of a model's textures with room between them, and fills that room with the colors of the nearest
 * island. So nothing else shows at their borders when the model is drawn small.
 */
import type { RepackAnswer, RepackRequest } from '../../shared/model-pictures.ts';
import { CELLS, findIslands, type Islands, type Layout, layOut } from './islands.ts';
import { mendSeams } from './normal-seams.ts';
import { pictureOf, type Pixels, pixelsOf } from './pixels.ts';

/**
 * Counts for lossy types such as JPEG; PNG ignores it.
 */
const QUALITY = 0.95;

/**
 * Answers null where the textures should stay as they are. Otherwise the coordinates move once,
 * for all maps together, and the maps come back in the order of the request.
 */
export async function repackIslands(request: RepackRequest): Promise<RepackAnswer | null> {
  const { indices, uv, geometry } = request;
  // A texture that repeats has no place for each point of the model.
  if (uv.some((each) => !(each >= 0 && each <= 1))) return null;
  const islands = findIslands(indices, uv, geometry?.positions);
  if (islands.count < 2) return null; // nothing to keep apart
  const layout = layOut(indices, uv, islands);
  if (!layout) return null;
  const moved = movedCoordinates(uv, islands, layout);
  const grounds = new Map<string, Ground>();
  const maps = [];
  let seams = 0;
  for (const map of request.maps) {
    const before = await pixelsOf(map);
    const size = `${before.width}×${before.height}`;
    // The ground depends only on the picture's size and the moved coordinates, so maps of one size
    // share it.
    const ground = grounds.get(size) ?? groundOf(before, { indices, uv: moved, islands });
    grounds.set(size, ground);
    const after = movedPixels(before, ground, layout);
    if (geometry && map.triangles) {
      const { nearest } = ground;
      const { triangles } = map;
      seams += mendSeams(after, { indices, uv: moved, geometry, map, triangles, nearest });
    }
    // Comes after the seams are mended, so that the room takes the mended colors of the borders.
    fillRoom(after, ground);
    maps.push(await pictureOf(after, map.mimeType, QUALITY));
  }
  // The scale is 1 when the layout's side equals CELLS, and 0.5 when it is twice as long.
  return { uv: moved, maps, islands: islands.count, scale: CELLS / layout.side, seams };
}

/**
 * Two numbers belong to each corner: at >> 1 is the corner, at % 2 the axis. With a side of twice
 * CELLS and a move of 0, 0.5 becomes 0.25. Without a move for its island, a coordinate stays.
 */
function movedCoordinates(uv: Float32Array, { of }: Islands, { moves, side }: Layout): Float32Array {
  return uv.map((value, at) => {
    const move = moves[of[at >> 1]!];
    return move ? (value * CELLS + move[at % 2]!) / side : value;
  });
}

/** What lies where in the new picture. */
interface Ground {
  /** By pixel: one more than its island, or zero for the room between. */
  readonly islands: Uint32Array;
  /** By pixel, the nearest one that belongs to an island. */
  readonly nearest: Uint32Array;
}

function groundOf(
  { width, height }: Pixels,
  { indices, uv, islands }: { readonly indices: Uint32Array; readonly uv: Float32Array; readonly islands: Islands },
): Ground {
  const owners = new Uint32Array(width * height);
  for (let at = 0; at < indices.length; at += 3) {
    const owner = islands.of[indices[at]!]! + 1;
    const [a, b, c] = [0, 1, 2].map((corner) => {
      const index = indices[at + corner]!;
      // Half a pixel less puts the middles of pixels on whole numbers: u = 0.5 in a width of 512
      // becomes 255.5, between the middles of columns 255 and 256.
      return [uv[2 * index]! * width - 0.5, uv[2 * index + 1]! * height - 0.5] as const;
    }) as [Corner, Corner, Corner];
    fillTriangle([a, b, c], { width, height }, (pixel) => void (owners[pixel] = owner));
    // A triangle may be so thin that it holds no middle of a pixel.
    const x = Math.min(Math.max(Math.round((a[0] + b[0] + c[0]) / 3), 0), width - 1);
    const y = Math.min(Math.max(Math.round((a[1] + b[1] + c[1]) / 3), 0), height - 1);
    // Takes the pixel only if it has no owner yet, so a thin triangle doesn't push out what was
    // filled before it.
    owners[y * width + x] ||= owner;
  }
  return { islands: owners, nearest: nearestOwned(owners, width) };
}

type Corner = readonly [x: number, y: number];

/**
 * Goes row by row and fills from the leftmost to the rightmost crossing, borders included; a
 * triangle has just one such span in a row. For corners (0, 0), (4, 0) and (0, 4), row 1 crosses
 * the sides at 0 and 3 and fills columns 0 to 3.
 */
function fillTriangle(
  corners: readonly [Corner, Corner, Corner],
  { width, height }: Pick<Pixels, 'width' | 'height'>,
  fill: (pixel: number) => void,
): void {
  const heights = corners.map(([, y]) => y);
  const last = Math.min(height - 1, Math.floor(Math.max(...heights)));
  for (let y = Math.max(0, Math.ceil(Math.min(...heights))); y <= last; y++) {
    // A row that meets nothing keeps these, and the loop over its columns doesn't run.
    let [from, to] = [Infinity, -Infinity];
    for (const [index, [x, top]] of corners.entries()) {
      const [otherX, bottom] = corners[(index + 1) % 3]!;
      if (top === y) [from, to] = [Math.min(from, x), Math.max(to, x)];
      const share = (y - top) / (bottom - top);
      // Also drops level sides, where the division gives NaN or an infinity. Their ends were
      // counted as corners above.
      if (!(share > 0 && share < 1)) continue;
      const crossing = x + share * (otherX - x);
      [from, to] = [Math.min(from, crossing), Math.max(to, crossing)];
    }
    for (let x = Math.max(0, Math.ceil(from)); x <= Math.min(width - 1, Math.floor(to)); x++) fill(y * width + x);
  }
}

/** Spreads from all islands at once, a pixel at a time. */
function nearestOwned(owners: Uint32Array, width: number): Uint32Array {
  const nearest = new Uint32Array(owners.length);
  const isReached = new Uint8Array(owners.length);
  // Each pixel enters once at most, when it is first reached, so this length is enough.
  const queue = new Uint32Array(owners.length);
  let end = 0;
  const reach = (pixel: number, from: number) => {
    if (isReached[pixel] === 1) return;
    isReached[pixel] = 1;
    nearest[pixel] = from;
    queue[end++] = pixel;
  };
  for (let pixel = 0; pixel < owners.length; pixel++) if (owners[pixel] !== 0) reach(pixel, pixel);
  // First in, first out: nearer pixels are handled before farther ones. Distance is counted in
  // steps across and down, not in a straight line.
  for (let at = 0; at < end; at++) {
    const pixel = queue[at]!;
    const from = nearest[pixel]!;
    const x = pixel % width;
    // The checks of x keep the spreading from jumping to the end of the row above or the start of
    // the one below.
    if (x > 0) reach(pixel - 1, from);
    if (x < width - 1) reach(pixel + 1, from);
    if (pixel >= width) reach(pixel - width, from);
    if (pixel + width < owners.length) reach(pixel + width, from);
  }
  return nearest;
}

/** Each island takes its pixels along. Where nothing shrinks, these are the very same. */
function movedPixels({ width, height, data }: Pixels, { islands }: Ground, { moves, side }: Layout): Pixels {
  const moved = new Uint8ClampedArray(data.length);
  const place = (pixel: number, size: number, move: number) => {
    // Undoes movedCoordinates for the middle of a pixel, to find where it was in the old picture.
    // When side equals CELLS, this is just the pixel less move * size / CELLS.
    const before = (((pixel + 0.5) / size) * side - move) * (size / CELLS) - 0.5;
    return Math.min(Math.max(before, 0), size - 1);
  };
  for (let pixel = 0; pixel < islands.length; pixel++) {
    const owner = islands[pixel]!;
    if (owner === 0) continue;
    const [moveX, moveY] = moves[owner - 1]!;
    const x = place(pixel % width, width, moveX);
    const y = place(Math.floor(pixel / width), height, moveY);
    // The tiny addition catches rounding: 6.9999999 counts as column 7, and its share, slightly
    // below zero, is then raised to 0. So an unshrunk pixel is copied, not blended.
    const [left, top] = [Math.floor(x + 1e-6), Math.floor(y + 1e-6)];
    const [right, bottom] = [Math.min(left + 1, width - 1), Math.min(top + 1, height - 1)];
    const [shareX, shareY] = [Math.max(0, x - left), Math.max(0, y - top)];
    for (let channel = 0; channel < 4; channel++) {
      const at = (column: number, row: number) => data[4 * (row * width + column) + channel]!;
      const upper = at(left, top) * (1 - shareX) + at(right, top) * shareX;
      const lower = at(left, bottom) * (1 - shareX) + at(right, bottom) * shareX;
      // Blends the four old pixels around the place. The clamped array rounds the result to a
      // whole number.
      moved[4 * pixel + channel] = upper * (1 - shareY) + lower * shareY;
    }
  }
  return { width, height, data: moved };
}

function fillRoom({ data }: Pixels, { islands, nearest }: Ground): void {
  // Sees the four bytes of a pixel as one number, to copy them in one go. This needs data to fill
  // its buffer from the start, as the array from movedPixels does.
  const colors = new Uint32Array(data.buffer);
  for (let pixel = 0; pixel < colors.length; pixel++) {
    // Colors are read from pixels of islands, which this loop doesn't change, so working in place
    // mixes nothing up.
    if (islands[pixel] === 0) colors[pixel] = colors[nearest[pixel]!]!;
  }
}
