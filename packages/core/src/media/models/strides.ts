/**
 * What an animation's feet tell about its travel. Most walks are animated on the spot: the body stays, and the feet
 * slide back under it while they are on the ground. So a slide can move the model just as fast the other way, and
 * the feet stand still. The same holds for turns on the spot, where the feet slide round.
 *
 * Lengths are in the model's own units, heights are y, and the model looks along +z.
 */
import { largest, smallest } from '../../base/numbers/rounding.ts';
import type { Vector3 } from '../../base/numbers/quaternions.ts';
import type { SpacePoint } from '../../objects/records/property-values.ts';

/** So many steps are taken through an Action, however long it is. */
export const STRIDE_SAMPLE_COUNT = 120;

/** Places at even times, from the Action's start to its end: one more than there are steps. */
export type Track = readonly Vector3[];

export interface FootTracks {
  /** The seconds of a step. */
  readonly dt: number;
  readonly feet: readonly Track[];
  /** Of the skeleton's root. */
  readonly root: Track;
}

export interface GlbFoot {
  readonly nodeIndex: number;
  readonly name: string;
  /** The part of the Action during which the foot stands and slides the stride's way. */
  readonly contact: number;
  readonly speed: number;
}

export type GlbStride =
  | {
      readonly type: 'inPlace';
      readonly distance: number;
      readonly speed: number;
      readonly forward: SpacePoint;
      readonly certain: boolean;
      readonly feet: readonly GlbFoot[];
    }
  | {
      readonly type: 'turn';
      readonly degrees: number;
      readonly speed: number;
      readonly certain: boolean;
      readonly feet: readonly GlbFoot[];
    }
  | { readonly type: 'rootMotion'; readonly distance: number }
  | { readonly type: 'none' };

/** The stride of an Action of that length in seconds. Feet are given by their nodes, names by all nodes. */
export function strideOf(
  tracks: FootTracks,
  length: number,
  feet: readonly number[],
  names: readonly string[],
  height: number,
): GlbStride {
  const { way, elongation } = mainWay(tracks.feet);
  const progress = tracks.feet.map((track) => track.map(([x, , z]) => x * way.x + z * way.z));
  const returns = largest(tracks.feet.map((track, foot) => returnGap(track, progress[foot]!))) <= 0.05;
  const inStep = areInStep(tracks.feet);
  const travel = floorDistance(tracks.root[0]!, tracks.root.at(-1)!);
  const movesItself = travel > 0.05 * height;
  if (returns && !inStep && !movesItself) {
    const turn = turnStride(tracks, length, feet, names, height);
    if (turn) return turn;
  }

  const slides = tracks.feet.flatMap((track, foot) => {
    const along = progress[foot]!;
    const speeds = plantedSteps(track, height).map((step) => (along[step + 1]! - along[step]!) / tracks.dt);
    const direction = mainDirection(speeds);
    const sameWay = speeds.filter((speed) => direction !== 0 && Math.sign(speed) === direction).map(Math.abs);
    return sameWay.length > 0 ? [{ direction, speeds: sameWay, foot: footOf(feet[foot]!, names, sameWay) }] : [];
  });
  const speed = median(slides.flatMap(({ speeds }) => speeds));
  if (slides.length === 0 || speed < 0.02 * height || travel > 0.25 * speed * length) {
    return movesItself ? { type: 'rootMotion', distance: travel } : { type: 'none' };
  }
  if (elongation < 2 || !returns || inStep) return { type: 'none' };

  const back = slides.reduce((sum, { direction }) => sum + direction, 0) < 0 ? -1 : 1;
  const found = slides.map(({ foot }) => foot);
  return {
    type: 'inPlace',
    distance: speed * length,
    speed,
    forward: { x: -way.x * back, y: 0, z: -way.z * back },
    certain: spread(found.map((foot) => foot.speed)) / speed <= 0.5,
    feet: found,
  };
}

/** A place of a foot on the ground, and how far it slides from there in a step. */
interface Slip {
  readonly x: number;
  readonly z: number;
  readonly dx: number;
  readonly dz: number;
}

/** The turn on the spot that the feet make; nothing when they don't slide round the model's origin. */
function turnStride(
  { feet: feetTracks, dt }: FootTracks,
  length: number,
  feet: readonly number[],
  names: readonly string[],
  height: number,
): GlbStride | undefined {
  const lows = feetTracks.map(lowestPoint);
  const ground = smallest(lows) + 0.05 * height;
  const slips = feetTracks.map((track, foot) => (lows[foot]! <= ground ? slipsOf(track, height) : []));
  if (slips.filter((each) => each.length > 0).length < 2) return undefined;

  const all = slips.flat();
  const rate = turnRate(all, dt);
  const reach = Math.sqrt(all.reduce((sum, { x, z }) => sum + x * x + z * z, 0) / all.length);
  const turns = turnResidual(all, rate * dt) < 0.4 * driftResidual(all);
  if (!turns || Math.abs(rate) * reach < 0.02 * height) return undefined;

  const kept = slips.map((each) => each.filter((slip) => Math.sign(sweep(slip)) === Math.sign(rate)));
  const turning = [...kept.keys()].filter((foot) => kept[foot]!.length > 0);
  const keptRate = turnRate(kept.flat(), dt);
  const degrees = (-keptRate * length * 180) / Math.PI;
  return {
    type: 'turn',
    degrees,
    speed: Math.abs(degrees) / length,
    certain: spread(turning.map((foot) => turnRate(kept[foot]!, dt))) / Math.abs(keptRate) <= 0.5,
    feet: turning.map((foot) => {
      const speeds = kept[foot]!.map(({ dx, dz }) => Math.hypot(dx, dz) / dt);
      return footOf(feet[foot]!, names, speeds);
    }),
  };
}

function slipsOf(track: Track, height: number): Slip[] {
  return plantedSteps(track, height).map((step) => {
    const [[x, , z], [nextX, , nextZ]] = [track[step]!, track[step + 1]!];
    return { x, z, dx: nextX - x, dz: nextZ - z };
  });
}

/** Twice the area that the slip sweeps, seen from the origin; positive from +z to +x. */
function sweep({ x, z, dx, dz }: Slip): number {
  return dx * z - dz * x;
}

/** In radians a second: the turn that comes closest to all slips, each of which takes a step. */
function turnRate(slips: readonly Slip[], dt: number): number {
  const swept = slips.reduce((sum, slip) => sum + sweep(slip), 0);
  return swept / (dt * slips.reduce((sum, { x, z }) => sum + x * x + z * z, 0));
}

/** What a turn by the angle leaves of the slips, as a sum of squares. */
function turnResidual(slips: readonly Slip[], angle: number): number {
  return slips.reduce((sum, { x, z, dx, dz }) => sum + (dx - angle * z) ** 2 + (dz + angle * x) ** 2, 0);
}

/** What a straight drift, the mean of the slips, leaves of them. */
function driftResidual(slips: readonly Slip[]): number {
  const meanX = slips.reduce((sum, { dx }) => sum + dx, 0) / slips.length;
  const meanZ = slips.reduce((sum, { dz }) => sum + dz, 0) / slips.length;
  return slips.reduce((sum, { dx, dz }) => sum + (dx - meanX) ** 2 + (dz - meanZ) ** 2, 0);
}

/** The direction on the floor in which the feet move most, and how many times more than across it. */
function mainWay(feet: readonly Track[]) {
  let [xx, zz, xz] = [0, 0, 0];
  for (const track of feet) {
    const meanX = track.reduce((sum, [x]) => sum + x, 0) / track.length;
    const meanZ = track.reduce((sum, [, , z]) => sum + z, 0) / track.length;
    for (const [x, , z] of track) {
      xx += (x - meanX) ** 2;
      zz += (z - meanZ) ** 2;
      xz += (x - meanX) * (z - meanZ);
    }
  }
  const angle = Math.atan2(2 * xz, xx - zz) / 2;
  const difference = Math.hypot(xx - zz, 2 * xz);
  const across = Math.max((xx + zz - difference) / 2, 1e-12);
  return {
    way: { x: Math.cos(angle), z: Math.sin(angle) },
    elongation: Math.sqrt((xx + zz + difference) / 2 / across),
  };
}

/** How far the foot ends from where it began, as a part of its way. */
function returnGap(track: Track, progress: readonly number[]): number {
  const [first, last] = [track[0]!, track.at(-1)!];
  const gap = Math.hypot(last[0] - first[0], last[1] - first[1], last[2] - first[2]);
  return gap / Math.max(spread(progress), 1e-9);
}

/** Whether all feet rise and fall together, as in a jump: then none carries the model while another one swings. */
function areInStep(feet: readonly Track[]): boolean {
  const rises = feet.map(riseAndFall);
  const agree = (a: readonly number[], b: readonly number[]) =>
    a.reduce((sum, height, sample) => sum + height * b[sample]!, 0) > 0.8;
  return rises.length > 1 && rises.every((a, foot) => rises.slice(foot + 1).every((b) => agree(a, b)));
}

/** The foot's heights about their mean, scaled so that the product of two feet's is their correlation. */
function riseAndFall(track: Track): number[] {
  const mean = track.reduce((sum, [, y]) => sum + y, 0) / track.length;
  const heights = track.map(([, y]) => y - mean);
  const size = Math.hypot(...heights);
  return heights.map((height) => (size > 0 ? height / size : 0));
}

/** The steps through which the foot stays near the lowest place it takes. */
export function plantedSteps(track: Track, height: number): number[] {
  const heights = track.map(([, y]) => y);
  const lift = Math.min(Math.max(0.1 * spread(heights), 0.005 * height), 0.03 * height);
  const ground = smallest(heights) + lift;
  return [...heights.slice(1).keys()].filter((step) => heights[step]! <= ground && heights[step + 1]! <= ground);
}

function lowestPoint(track: Track): number {
  return smallest(track.map(([, y]) => y));
}

/** The sign of the sum; 0 where the speeds cancel out but for what rounding leaves. */
function mainDirection(speeds: readonly number[]): number {
  const sum = speeds.reduce((total, speed) => total + speed, 0);
  const way = speeds.reduce((total, speed) => total + Math.abs(speed), 0);
  return Math.abs(sum) > 1e-6 * way ? Math.sign(sum) : 0;
}

function footOf(nodeIndex: number, names: readonly string[], speeds: readonly number[]): GlbFoot {
  const contact = speeds.length / STRIDE_SAMPLE_COUNT;
  return { nodeIndex, name: names[nodeIndex]!, contact, speed: median(speeds) };
}

export function floorDistance([fromX, , fromZ]: Vector3, [toX, , toZ]: Vector3): number {
  return Math.hypot(toX - fromX, toZ - fromZ);
}

/** From the smallest to the largest. */
export function spread(numbers: readonly number[]): number {
  return largest(numbers) - smallest(numbers);
}

export function median(numbers: readonly number[]): number {
  return numbers.toSorted((a, b) => a - b)[Math.floor(numbers.length / 2)] ?? 0;
}
