/** The feet of a model's skeleton, and where they go while an Action plays. */
import type { Vector3 } from '../../base/numbers/quaternions.ts';
import { glbPoseAt, type GltfTrack } from './gltf-tracks.ts';
import type { Gltf } from './gltf.ts';
import { glbWorldMatrices } from './node-matrices.ts';
import { gltfNodeOrder } from './node-tree.ts';
import { STRIDE_SAMPLE_COUNT, type FootTracks, type Track } from './strides.ts';

export interface ModelFeet {
  /** The joints of the feet, by the indices of their nodes. */
  readonly feet: readonly number[];
  /** The joint that carries all others. */
  readonly root: number;
}

/** What skeletons call the joint on which a leg stands. The first of these that a skeleton has counts. */
const FOOT_NAMES = [/foot|feet|hoof|paw(?!n)/i, /ankle/i, /toe/i];

/** Nothing for a model without a skeleton, or whose joints don't say that they are feet. */
export function modelFeet(gltf: Gltf): ModelFeet | undefined {
  const { parents, order } = gltfNodeOrder(gltf);
  const joints = new Set((gltf.skins ?? []).flatMap((skin) => skin.joints ?? []));
  const drawn = order.filter((node) => joints.has(node));
  const root = drawn.find((node) => !joints.has(parents[node]!));
  if (root === undefined) return undefined;

  for (const name of FOOT_NAMES) {
    const isFoot = new Set(drawn.filter((node) => name.test(String(gltf.nodes![node]!.name))));
    const below = new Set<number>(); // toes and ends of feet are called after them
    for (const node of drawn) {
      const parent = parents[node]!;
      if (isFoot.has(parent) || below.has(parent)) below.add(node);
    }
    const feet = [...isFoot].filter((node) => !below.has(node));
    if (feet.length > 0) return { feet, root };
  }
  return undefined;
}

/** Nothing for an Action that takes no time. */
export function footTracks(
  gltf: Gltf,
  { feet, root }: ModelFeet,
  tracks: readonly GltfTrack[],
  length: number,
): FootTracks | undefined {
  if (!(length > 0)) return undefined;
  const places = Array.from({ length: STRIDE_SAMPLE_COUNT + 1 }, (_, sample) => {
    const worlds = glbWorldMatrices(gltf, glbPoseAt(tracks, (length * sample) / STRIDE_SAMPLE_COUNT));
    return [root, ...feet].map((node): Vector3 => {
      const matrix = worlds.get(node)!;
      return [matrix[12], matrix[13], matrix[14]];
    });
  });
  const trackOf = (index: number): Track => places.map((sample) => sample[index]!);
  return {
    dt: length / STRIDE_SAMPLE_COUNT,
    feet: feet.map((_, foot) => trackOf(foot + 1)),
    root: trackOf(0),
  };
}
