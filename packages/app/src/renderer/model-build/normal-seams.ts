/**
 * A normal map tells how light falls on a surface, in directions that each island of the texture has for itself. Where a
 * smooth surface goes on in another island, both must come to the same direction, or the light breaks there into a line.
 */
import { cross, dot, type Vector3 } from '@velmora/core/base/numbers/quaternions';
import type { IslandMap, RepackGeometry } from '../../shared/model-pictures.ts';
import type { Pixels } from './pixels.ts';

interface SeamedModel {
  readonly indices: Uint32Array;
  readonly uv: Float32Array;
  readonly geometry: RepackGeometry;
  readonly map: Pick<IslandMap, 'scale'>;
  /** One for each that shows the map. */
  readonly triangles: Uint8Array;
  /** By pixel, the nearest one that belongs to an island. */
  readonly nearest: Uint32Array;
}

/** An edge of a triangle, from corner to corner. */
interface Edge {
  readonly triangle: number;
  readonly from: number;
  readonly to: number;
}

/** Cosines: of normals that are one, and of directions in which nobody sees a difference. */
const SMOOTH = 0.999;
const AGREED = 0.9995;

/** Changes the pixels along the seams. Answers how many were mended. */
export function mendSeams(pixels: Pixels, model: SeamedModel): number {
  return seamsOf(model).filter(([one, other]) => mendSeam(pixels, model, one, other)).length;
}

/** Edges that two triangles share on the model, but not in the texture. */
function seamsOf({ indices, uv, geometry: { positions, normals }, triangles }: SeamedModel): [Edge, Edge][] {
  const open = new Map<string, Edge>();
  const seams: [Edge, Edge][] = [];
  const placeOf = (index: number) => positions.subarray(3 * index, 3 * index + 3).join();
  const isSameInTexture = (one: number, other: number) =>
    uv[2 * one] === uv[2 * other] && uv[2 * one + 1] === uv[2 * other + 1];
  const isSmooth = (one: number, other: number) => dot(triple(normals, one), triple(normals, other)) > SMOOTH;
  for (let triangle = 0; triangle < triangles.length; triangle++) {
    if (triangles[triangle] === 0) continue;
    for (let corner = 0; corner < 3; corner++) {
      const from = indices[3 * triangle + corner]!;
      const to = indices[3 * triangle + ((corner + 1) % 3)]!;
      const [start, end] = [placeOf(from), placeOf(to)];
      const other = open.get(`${end} ${start}`); // a neighbor goes along it the other way
      if (!other) {
        open.set(`${start} ${end}`, { triangle, from, to });
        continue;
      }
      open.delete(`${end} ${start}`);
      const isOne = isSameInTexture(from, other.to) && isSameInTexture(to, other.from);
      if (isOne || !isSmooth(from, other.to) || !isSmooth(to, other.from)) continue;
      seams.push([
        { triangle, from, to },
        { triangle: other.triangle, from: other.to, to: other.from },
      ]);
    }
  }
  return seams;
}

function mendSeam(pixels: Pixels, model: SeamedModel, one: Edge, other: Edge): boolean {
  const { width, height } = pixels;
  const { uv, geometry } = model;
  const length = ({ from, to }: Edge) =>
    Math.hypot((uv[2 * to]! - uv[2 * from]!) * width, (uv[2 * to + 1]! - uv[2 * from + 1]!) * height);
  const steps = Math.max(1, Math.ceil(Math.max(length(one), length(other))));
  let isMended = false;
  for (let step = 0; step <= steps; step++) {
    const share = step / steps;
    const normal = unit(mixed(triple(geometry.normals, one.from), triple(geometry.normals, one.to), share));
    const sides = [one, other].map((edge) => {
      const pixel = model.nearest[pixelAt(pixels, uv, edge, share)]!;
      const frame = frameOf(model, edge, share, normal);
      return { pixel, frame, direction: frame && directionAt(pixels, pixel, frame, model.map.scale) };
    });
    const [here, there] = sides.map(({ direction }) => direction);
    if (!here || !there || dot(here, there) > AGREED) continue;
    const agreed = unit(mixed(here, there, 0.5));
    for (const { pixel, frame } of sides) writeDirection(pixels, pixel, frame!, agreed, model.map.scale);
    isMended = true;
  }
  return isMended;
}

/** The pixel in which the edge lies there. */
function pixelAt({ width, height }: Pixels, uv: Float32Array, { from, to }: Edge, share: number): number {
  const at = (axis: 0 | 1, size: number) => {
    const place = uv[2 * from + axis]! * (1 - share) + uv[2 * to + axis]! * share;
    return Math.min(Math.max(Math.floor(place * size), 0), size - 1);
  };
  return at(1, height) * width + at(0, width);
}

/** The directions of red, green and blue. */
type Frame = readonly [Vector3, Vector3, Vector3];

/** As the file gives it, or else as drawing makes it of the texture's coordinates. */
function frameOf(
  { indices, uv, geometry }: SeamedModel,
  edge: Edge,
  share: number,
  normal: Vector3,
): Frame | undefined {
  const { positions, tangents } = geometry;
  if (tangents) {
    const [from, to] = [edge.from, edge.to].map((index) => tangents.subarray(4 * index, 4 * index + 4));
    const tangent = unit(mixed([from![0]!, from![1]!, from![2]!], [to![0]!, to![1]!, to![2]!], share));
    return [tangent, times(cross(normal, tangent), from![3]!), normal];
  }
  const [a, b, c] = [0, 1, 2].map((corner) => indices[3 * edge.triangle + corner]!) as [number, number, number];
  const [first, second] = [b, c].map((index) => minus(triple(positions, index), triple(positions, a)));
  const [u1, u2] = [uv[2 * b]! - uv[2 * a]!, uv[2 * c]! - uv[2 * a]!];
  const [v1, v2] = [uv[2 * b + 1]! - uv[2 * a + 1]!, uv[2 * c + 1]! - uv[2 * a + 1]!];
  const [across, along] = [cross(second!, normal), cross(normal, first!)];
  const side = Math.sign(dot(cross(first!, second!), normal));
  const red = times(plus(times(across, u1), times(along, u2)), side);
  const green = times(plus(times(across, v1), times(along, v2)), -side); // up is where the texture's second number falls
  const longest = Math.sqrt(Math.max(dot(red, red), dot(green, green)));
  return longest > 0 ? [times(red, 1 / longest), times(green, 1 / longest), normal] : undefined;
}

function directionAt({ data }: Pixels, pixel: number, [red, green, blue]: Frame, scale = 1): Vector3 {
  const [x, y, z] = [0, 1, 2].map((channel) => (data[4 * pixel + channel]! / 255) * 2 - 1) as [number, number, number];
  return unit(plus(plus(times(red, x * scale), times(green, y * scale)), times(blue, z)));
}

/** Red and green may lean towards each other, so their shares are solved for together. */
function writeDirection(
  { data }: Pixels,
  pixel: number,
  [red, green, blue]: Frame,
  direction: Vector3,
  scale = 1,
): void {
  const [rr, rg, gg] = [dot(red, red), dot(red, green), dot(green, green)];
  const room = rr * gg - rg * rg;
  const z = dot(direction, blue);
  if (room < 1e-9 || z <= 0 || scale === 0) return;
  const [r, g] = [dot(direction, red), dot(direction, green)];
  const told = unit([(r * gg - g * rg) / room / scale, (g * rr - r * rg) / room / scale, z]);
  for (const [channel, part] of told.entries()) data[4 * pixel + channel] = ((part + 1) / 2) * 255;
}

// Vectors

const triple = (numbers: Float32Array, index: number): Vector3 => [
  numbers[3 * index]!,
  numbers[3 * index + 1]!,
  numbers[3 * index + 2]!,
];
const times = ([x, y, z]: Vector3, factor: number): Vector3 => [x * factor, y * factor, z * factor];
const plus = (a: Vector3, b: Vector3): Vector3 => [a[0] + b[0], a[1] + b[1], a[2] + b[2]];
const minus = (a: Vector3, b: Vector3): Vector3 => [a[0] - b[0], a[1] - b[1], a[2] - b[2]];
const mixed = (a: Vector3, b: Vector3, share: number): Vector3 => plus(times(a, 1 - share), times(b, share));
const unit = (vector: Vector3): Vector3 => times(vector, 1 / (Math.hypot(...vector) || 1));
