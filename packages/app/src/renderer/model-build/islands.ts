/**
 * The islands of a texture: pieces of a model's surface that hang together in it. Where two of them touch, the colors of
 * one run into the other as soon as the model is drawn small.
 */

export interface Islands {
  readonly count: number;
  /** Of each coordinate; -1 for one that no triangle uses. */
  readonly of: Int32Array;
}

/** Places that are the same in the texture and on the model hang together, though the file lists them twice. */
export function findIslands(indices: Uint32Array, uv: Float32Array, positions?: Float32Array): Islands {
  const total = uv.length / 2;
  const above = Int32Array.from({ length: total }, (_, index) => index);
  const top = (index: number): number => {
    let at = index;
    while (above[at] !== at) at = above[at] = above[above[at]!]!;
    return at;
  };
  const join = (one: number, other: number) => void (above[top(one)] = top(other));
  const known = new Map<string, number>();
  for (let index = 0; index < total; index++) {
    const place = positions ? positions.subarray(3 * index, 3 * index + 3).join() : '';
    const key = `${uv[2 * index]},${uv[2 * index + 1]},${place}`;
    const same = known.get(key);
    if (same === undefined) known.set(key, index);
    else join(index, same);
  }
  for (let at = 0; at < indices.length; at += 3) {
    join(indices[at]!, indices[at + 1]!);
    join(indices[at]!, indices[at + 2]!);
  }
  const numbers = new Map<number, number>();
  const of = new Int32Array(total).fill(-1);
  for (const index of indices) {
    const island = top(index);
    if (!numbers.has(island)) numbers.set(island, numbers.size);
    of[index] = numbers.get(island)!;
  }
  return { count: numbers.size, of };
}

/** A texture is laid out in cells, this many on each side. */
export const CELLS = 512;

export interface Layout {
  /** By island, how far it moves, in cells. */
  readonly moves: readonly (readonly [x: number, y: number])[];
  /** The side of the new texture in cells of the old one. */
  readonly side: number;
}

/** Islands that would lose more of their detail than this stay where they are. */
const LEAST_SCALE = 0.75;

/** Free cells between two islands: as many as there is room for, before anything is shrunk. */
const GAPS = [4, 3, 2] as const;

/** Nothing when there is no room between the islands unless they lose too much. */
export function layOut(indices: Uint32Array, uv: Float32Array, islands: Islands): Layout | undefined {
  const shapes = shapesOf(indices, uv, islands);
  for (let side = CELLS; side * LEAST_SCALE <= CELLS; side = Math.ceil(side * 1.05)) {
    for (const gap of side === CELLS ? GAPS : GAPS.slice(-1)) {
      const moves = placed(shapes, side, gap);
      if (moves) return { moves, side };
    }
  }
  return undefined;
}

/** What an island covers: in each row of cells from one to another. */
interface Shape {
  readonly left: number;
  readonly top: number;
  /** From the left of the shape, the end excluded. */
  readonly rows: readonly (readonly [start: number, end: number])[];
}

function shapesOf(indices: Uint32Array, uv: Float32Array, { count, of }: Islands): Shape[] {
  const spans = Array.from({ length: count }, () => new Map<number, [number, number]>());
  const cover = (island: number, row: number, from: number, to: number) => {
    const span = spans[island]!.get(row);
    if (!span) spans[island]!.set(row, [from, to]);
    else [span[0], span[1]] = [Math.min(span[0], from), Math.max(span[1], to)];
  };
  for (let at = 0; at < indices.length; at += 3) {
    const corners = [0, 1, 2].map((corner) => {
      const index = indices[at + corner]!;
      return [uv[2 * index]! * CELLS, uv[2 * index + 1]! * CELLS] as const;
    });
    const island = of[indices[at]!]!;
    const [first, last] = [Math.min(...corners.map(([, y]) => y)), Math.max(...corners.map(([, y]) => y))];
    for (let row = Math.floor(first); row < Math.max(Math.ceil(last), Math.floor(first) + 1); row++) {
      const [from, to] = widthBetween(corners, row, row + 1);
      cover(island, row, Math.floor(from), Math.max(Math.ceil(to), Math.floor(from) + 1));
    }
  }
  return spans.map((rows) => {
    const [top, bottom] = [Math.min(...rows.keys()), Math.max(...rows.keys())];
    const left = Math.min(...Array.from(rows.values(), ([start]) => start));
    const own = Array.from({ length: bottom - top + 1 }, (_, row): [number, number] => {
      const [start, end] = rows.get(top + row) ?? [left, left];
      return [start - left, end - left];
    });
    return { left, top, rows: own };
  });
}

type Corner = readonly [x: number, y: number];

/** How far the triangle reaches to both sides between two heights. */
function widthBetween(corners: readonly Corner[], top: number, bottom: number): [number, number] {
  let [from, to] = [Infinity, -Infinity];
  const take = (x: number) => void ([from, to] = [Math.min(from, x), Math.max(to, x)]);
  for (const [index, [x, y]] of corners.entries()) {
    if (y >= top && y <= bottom) take(x);
    const [otherX, otherY] = corners[(index + 1) % 3]!;
    for (const height of [top, bottom]) {
      const share = (height - y) / (otherY - y);
      if (share > 0 && share < 1) take(x + share * (otherX - x));
    }
  }
  return [from, to];
}

/** Large ones first, each at the highest free place. */
function placed(shapes: readonly Shape[], side: number, gap: number): Layout['moves'] | undefined {
  const moves: [number, number][] = shapes.map(() => [0, 0]);
  /** How many cells are free from a cell on to the right. */
  const free = new Uint16Array(side * side);
  const measureRow = (row: number, taken: (cell: number) => boolean) => {
    for (let cell = side - 1, run = 0; cell >= 0; cell--) {
      run = taken(cell) ? 0 : run + 1;
      free[row * side + cell] = run;
    }
  };
  for (let row = 0; row < side; row++) measureRow(row, () => false);
  const size = ({ rows }: Shape) => rows.reduce((sum, [start, end]) => sum + end - start, rows.length);
  const order = Array.from(shapes.keys()).sort((one, other) => size(shapes[other]!) - size(shapes[one]!));
  /** Where the last shape of a height and width found its place: one as large finds none before. */
  const begin = new Map<string, number>();
  for (const index of order) {
    const { left, top, rows } = shapes[index]!;
    const width = Math.max(...rows.map(([, end]) => end));
    const isFull = rows.every(([start, end]) => start === 0 && end === width);
    const key = isFull ? `${width},${rows.length}` : '';
    const place = freePlace(rows, { free, side, width, from: isFull ? (begin.get(key) ?? 0) : 0 });
    if (!place) return undefined;
    const [x, y] = place;
    if (isFull) begin.set(key, y);
    moves[index] = [x - left, y - top];
    for (let row = -gap; row < rows.length + gap; row++) {
      const at = y + row;
      if (at < 0 || at >= side) continue;
      const near = rows.slice(Math.max(0, row - gap), row + gap + 1);
      const [start, end] = [Math.min(...near.map(([from]) => from)), Math.max(...near.map(([, to]) => to))];
      const [first, last] = [x + start - gap, x + end + gap - 1];
      const was = free.slice(at * side, (at + 1) * side);
      measureRow(at, (cell) => was[cell] === 0 || (cell >= first && cell <= last));
    }
  }
  return moves;
}

function freePlace(
  rows: Shape['rows'],
  {
    free,
    side,
    width,
    from,
  }: { readonly free: Uint16Array; readonly side: number; readonly width: number; readonly from: number },
): [number, number] | undefined {
  for (let y = from; y + rows.length <= side; y++) {
    for (let x = 0; x + width <= side;) {
      const blocked = rows.findIndex(
        ([start, end], row) => end > start && free[(y + row) * side + x + start]! < end - start,
      );
      if (blocked < 0) return [x, y];
      // Behind what is in the way.
      const [start, end] = rows[blocked]!;
      const line = (y + blocked) * side;
      let cell = x + start + free[line + x + start]!;
      while (cell < side && free[line + cell] === 0) cell++;
      x = Math.max(x + 1, cell - start);
      if (cell >= side && end > start) break;
    }
  }
  return undefined;
}
