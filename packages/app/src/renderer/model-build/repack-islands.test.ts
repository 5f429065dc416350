/*
 * Runs repackIslands on small made-up models and pictures, and looks at the colors it leaves at
 * places of the new texture. Each picture is drawn from a function of place and encoded as PNG,
 * which loses nothing, so a color read through the answer's coordinates can be compared with the
 * one put in. The canvas and bitmap calls behind pictureOf and pixelsOf need an environment that
 * has them, as browsers do.
 */
import { expect, test } from 'vitest';
import { packed, unpacked } from '../../shared/model-pictures.ts';
import { pictureOf, type Pixels, pixelsOf } from './pixels.ts';
import { repackIslands } from './repack-islands.ts';

const SIDE = 512;

/** A picture whose pixels are told by their place. */
async function picture(colorAt: (x: number, y: number) => readonly number[]) {
  const data = new Uint8ClampedArray(4 * SIDE * SIDE);
  for (let pixel = 0; pixel < SIDE * SIDE; pixel++) {
    // Full opacity keeps the colors exact, since a canvas may lose some of them where a pixel is
    // partly transparent.
    data.set([...colorAt(pixel % SIDE, Math.floor(pixel / SIDE)), 255], 4 * pixel);
  }
  return pictureOf({ width: SIDE, height: SIDE, data }, 'image/png', 1);
}

/**
 * Takes the pixel that holds the place, without blending: u = 0.5 in a width of 512 is column 256.
 * Both numbers must stay below 1, or the index runs into the next row or past the end.
 */
const colorAt = ({ width, height, data }: Pixels, u: number, v: number) => {
  const pixel = Math.floor(v * height) * width + Math.floor(u * width);
  return Array.from(data.subarray(4 * pixel, 4 * pixel + 3));
};

/** Two squares beside each other, which touch in the texture and lie apart on the model, unless told otherwise. */
function squares({ apart = 5 } = {}) {
  const square = (left: number) => [left, 0.25, left + 0.25, 0.25, left + 0.25, 0.5, left, 0.5];
  // The corners go around in the same order as in the texture. With apart = 1, the first square's
  // right edge and the second's left edge both lie at x = 1.
  const corners = (x: number) => [x, 0, 0, x + 1, 0, 0, x + 1, 1, 0, x, 1, 0];
  return {
    indices: Uint32Array.of(0, 1, 2, 0, 2, 3, 4, 5, 6, 4, 6, 7),
    uv: Float32Array.from([...square(0.25), ...square(0.5)]),
    geometry: {
      positions: Float32Array.from([...corners(0), ...corners(apart)]),
      normals: Float32Array.from(Array.from({ length: 8 }, () => [0, 0, 1]).flat()),
    },
  };
}

test('islands that touch get room between them, filled with their own colors', async () => {
  const before = squares();
  const map = await picture((x) => (x < SIDE / 2 ? [200, 0, 0] : [0, 0, 200]));
  const request = { ...before, maps: [{ ...map, kind: 'color' as const }] };
  // Packing and unpacking takes the request through the form in which mendPictures gets it.
  const { uv, maps, islands, scale, seams } = (await repackIslands(unpacked(packed(request)) as typeof request))!;
  expect([islands, scale, seams]).toEqual([2, 1, 0]);
  const after = await pixelsOf(maps[0]!);
  for (const [first, color] of [
    [0, [200, 0, 0]],
    [4, [0, 0, 200]],
  ] as const) {
    const [left, top, right, , , bottom] = uv.subarray(2 * first);
    // More than one pixel and a half, to look into the filled room as well as into the island.
    const beyond = 1.6 / SIDE;
    for (const u of [left! - beyond, left! + beyond, right! - beyond, right! + beyond]) {
      if (u > 0) expect(colorAt(after, u, (top! + bottom!) / 2)).toEqual(color);
    }
  }
});

test.each([
  { across: 12, size: 0.7, shrinks: false },
  { across: 46, size: 1, shrinks: true },
])('each place of the model keeps its color among $across × $across islands', async ({ across, size, shrinks }) => {
  // Triangles of many forms, in pictures whose colors change slowly.
  const map = await picture((x, y) => [x / 2, y / 2, (x + y) / 4]);
  const uv: number[] = [];
  for (let cell = 0; cell < across * across; cell++) {
    const [left, top] = [(cell % across) / across, Math.floor(cell / across) / across];
    const [width, height] = [size / across, (size * (1 + (cell % 3))) / 3 / across];
    // The heights go through a third, two thirds and the whole of the size. At size 1 neighboring
    // cells leave no room, so the layout has to shrink them.
    uv.push(left, top, left + width, top + height / 2, left + width / 3, top + height);
  }
  const indices = Uint32Array.from({ length: uv.length / 2 }, (_, index) => index);
  const before = Float32Array.from(uv);
  const answer = (await repackIslands({ indices, uv: before, maps: [{ ...map, kind: 'color' }] }))!;
  expect([answer.islands, answer.scale < 1]).toEqual([across * across, shrinks]);
  const [old, after] = [await pixelsOf(map), await pixelsOf(answer.maps[0]!)];
  const middle = (places: Float32Array, at: number) =>
    [0, 1].map((axis) => (places[at + axis]! + places[at + 2 + axis]! + places[at + 4 + axis]!) / 3);
  let largest = 0;
  for (let at = 0; at < uv.length; at += 6) {
    // A triangle's middle is the same point of the model before and after, wherever its island
    // went.
    const [was, is] = [colorAt(old, ...pair(middle(before, at))), colorAt(after, ...pair(middle(answer.uv, at)))];
    for (const [channel, value] of was.entries()) largest = Math.max(largest, Math.abs(value - is[channel]!));
  }
  expect(largest).toBeLessThan(shrinks ? 3 : 2);
});

const pair = (numbers: readonly number[]) => numbers as unknown as readonly [number, number];

test('light goes on smoothly where a surface goes on in another island', async () => {
  // The left half leans to one side, and the right one to the other.
  const map = await picture((x) => (x < SIDE / 2 ? [168, 128, 249] : [88, 128, 249]));
  const joined = squares({ apart: 1 });
  // Moves only the second square, to u = 0.625 through 0.875. The edge at x = 1 then lies at two
  // places in the texture, which makes it a seam.
  const uv = joined.uv.map((value, at) => (at >= 8 && at % 2 === 0 ? value + 0.125 : value));
  const maps = [{ ...map, kind: 'normal' as const, triangles: Uint8Array.of(1, 1, 1, 1) }];
  const answer = (await repackIslands({ ...joined, uv, maps }))!;
  expect([answer.islands, answer.seams]).toEqual([2, 1]);
  const after = await pixelsOf(answer.maps[0]!);
  const inside = 0.5 / SIDE;
  const height = answer.uv[1]! + 0.1;
  const seam = [
    colorAt(after, answer.uv[2]! - inside, height),
    colorAt(after, answer.uv[8]! + inside, answer.uv[9]! + 0.1),
  ];
  // Red 168 and 88 tell of leanings of about 0.32 and -0.31. Halfway between is nearly 0, which is
  // written as about 128.
  for (const [red] of seam) expect(Math.abs(red! - 128)).toBeLessThan(3);
});

test('a texture that repeats, and one without islands to keep apart, stay as they are', async () => {
  const map = { ...(await picture(() => [1, 2, 3])), kind: 'color' as const };
  const { uv, ...others } = squares();
  // Times 3, the first square's right edge goes from 0.5 to 1.5, beyond the picture.
  expect(await repackIslands({ ...others, uv: uv.map((each) => 3 * each), maps: [map] })).toBeNull();
  expect(await repackIslands({ ...squares({ apart: 1 }), maps: [map] })).toBeNull();
});
