/**
 * What the Actions of a model move: tracks of keys, one for each property of a node. Numbers of poses are in single
 * precision, as the file has them and as the 3D layer draws with them.
 */
import { slerpQuaternion, type Turn } from '../../base/numbers/quaternions.ts';
import { clamp, largest, smallest } from '../../base/numbers/rounding.ts';
import { partitionPoint } from '../../base/data/lists.ts';
import { fractionBase, type AccessorReader } from './gltf-accessors.ts';
import type { Gltf, GltfAnimation } from './gltf.ts';
import { entryAt, existing, nodeTargetCount } from './gltf.ts';
import { distinctNames } from './part-names.ts';
import type { NodePose } from './node-matrices.ts';

export type TrackPath = 'translation' | 'rotation' | 'scale' | 'weights';

/** Published pages have them as plain lists. */
type TrackNumbers = Float32Array | readonly number[];

export interface GltfTrack {
  readonly node: number;
  readonly path: TrackPath;
  /** The times of the keys, in seconds. */
  readonly input: TrackNumbers;
  /** `width` numbers for each key; three times as many for a spline, which has a tangent on either side. */
  readonly output: TrackNumbers;
  readonly interpolation: 'STEP' | 'LINEAR' | 'CUBICSPLINE';
  readonly width: number;
}

const PATHS: ReadonlySet<string | undefined> = new Set<TrackPath>(['translation', 'rotation', 'scale', 'weights']);

/** Channels without keys, or that move nothing, give no track. */
export function gltfAnimationTracks(gltf: Gltf, animation: GltfAnimation, reader: AccessorReader): GltfTrack[] {
  return (animation.channels ?? []).flatMap(({ sampler, target }): GltfTrack[] => {
    const node = entryAt(gltf.nodes, target?.node);
    const path = target?.path as TrackPath;
    if (!node || !PATHS.has(path)) return [];
    const keys = existing(animation.samplers, sampler, 'Animation sampler');
    const input = reader.single(keys.input!);
    const width = path === 'rotation' ? 4 : path === 'weights' ? nodeTargetCount(gltf, node) : 3;
    if (input.length === 0 || width === 0) return [];

    const { normalized, componentType } = existing(gltf.accessors, keys.output, 'Accessor');
    const one = normalized === true ? fractionBase(componentType) : undefined;
    const output = reader.single(keys.output!, one && 1 / one);
    const interpolation =
      keys.interpolation === 'STEP' || keys.interpolation === 'CUBICSPLINE' ? keys.interpolation : 'LINEAR';
    if (output.length < input.length * width * (interpolation === 'CUBICSPLINE' ? 3 : 1)) {
      throw new Error(`Accessor ${keys.output}: it has fewer values than accessor ${keys.input} has times`);
    }
    return [{ node: target!.node!, path, input, output, interpolation, width }];
  });
}

/** Before its first key a track stands still, and after its last one too. */
export function sampleGltfTrack(track: GltfTrack, time: number): number[] {
  const { input, path, interpolation } = track;
  const last = input.length - 1;
  if (time < input[0]!) return keyValue(track, 0);
  if (!(time < input[last]!)) return keyValue(track, last);

  const key = partitionPoint(0, input.length, (index) => input[index]! <= time) - 1;
  const from = keyValue(track, key);
  if (interpolation === 'STEP') return from;
  const seconds = input[key + 1]! - input[key]!;
  const progress = seconds > 0 ? clamp((time - input[key]!) / seconds, 0, 1) : 0; // a file may have its keys in disorder
  const to = keyValue(track, key + 1);
  if (interpolation === 'LINEAR') return mixedTrackValue(path, from, to, progress);

  const [leaving, arriving] = [keyValue(track, key, 2), keyValue(track, key + 1, 0)];
  const [square, cube] = [progress ** 2, progress ** 3];
  const value = from.map((start, part) =>
    Math.fround(
      (2 * cube - 3 * square + 1) * start +
        (cube - 2 * square + progress) * seconds * leaving[part]! +
        (3 * square - 2 * cube) * to[part]! +
        (cube - square) * seconds * arriving[part]!,
    ),
  );
  return path === 'rotation' ? unitRotation(value) : value;
}

/** Of a spline, the group says which: the tangent before the key, its value or the tangent after it. */
function keyValue({ output, width, interpolation }: GltfTrack, key: number, group = 1): number[] {
  const start = width * (interpolation === 'CUBICSPLINE' ? 3 * key + group : key);
  return Array.from(output.slice(start, start + width));
}

/** The value at a fraction of the way to another; rotations turn there at even speed. */
export function mixedTrackValue(
  path: TrackPath,
  from: readonly number[],
  to: readonly number[],
  fraction: number,
): number[] {
  const mixed =
    path === 'rotation'
      ? slerpQuaternion(from as unknown as Turn, to as unknown as Turn, fraction)
      : from.map((start, part) => start * (1 - fraction) + to[part]! * fraction);
  return mixed.map(Math.fround);
}

function unitRotation(value: readonly number[]): number[] {
  const length = Math.hypot(...value);
  return length > 0 ? value.map((part) => Math.fround(part / length)) : [0, 0, 0, 1];
}

// Actions

export interface GlbAction {
  /** No two Actions of a model share one. */
  readonly name: string;
  /** When its first and its last key come, on the clock of the file. */
  readonly start: number;
  readonly end: number;
}

export function glbActions(gltf: Gltf, reader: AccessorReader): GlbAction[] {
  const animations = gltf.animations ?? [];
  const names = distinctNames(animations, (index) => `Animation ${index + 1}`, 'all');
  return animations.map((animation, index) => {
    const tracks = gltfAnimationTracks(gltf, animation, reader);
    return {
      name: names[index]!,
      start: tracks.length === 0 ? 0 : Math.max(0, smallest(tracks.map(({ input }) => input[0]!))),
      end: largest(
        tracks.map(({ input }) => input.at(-1)!),
        0,
      ),
    };
  });
}

/** What the Action gives the nodes that it moves, at a time on the clock of the file. */
export function glbPoseAt(tracks: readonly GltfTrack[], time: number): Map<number, NodePose> {
  const poses = new Map<number, { [Path in TrackPath]?: readonly number[] }>();
  for (const track of tracks) {
    const pose = poses.get(track.node) ?? {};
    pose[track.path] = sampleGltfTrack(track, time);
    poses.set(track.node, pose);
  }
  return poses;
}
