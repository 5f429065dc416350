/**
 * The rig of a model: all that is needed to pose it without a 3D engine. Slides place objects on its nodes, time their
 * steps by its Actions, and hand it to the 3D layer, which shows the poses.
 */
import { Memo } from '../../base/caches/carried.ts';
import { isRecord, namedRecord, ownEntry, type PlainRecord } from '../../base/data/plain-data.ts';
import type { Transform } from '../../base/numbers/matrices.ts';
import { finiteNumber } from '../../base/numbers/rounding.ts';
import type { RangeReader } from '../part-readings.ts';
import { compactGlbBuffers, type CheckedGlb, type Glb } from './glb.ts';
import { glbAccessorReader } from './gltf-accessors.ts';
import { glbActions, gltfAnimationTracks, type GltfTrack } from './gltf-tracks.ts';
import type { Gltf, GltfMaterial, GltfNamed, GltfNode } from './gltf.ts';
import { entryAt } from './gltf.ts';
import { glbMeshBox, nodeTransform, type MeshBox, type NodePose } from './node-matrices.ts';
import { gltfNodeOrder, type NodeTree } from './node-tree.ts';
import { ModelLimitError } from './model-refusal.ts';
import { glbNodeNames } from './part-names.ts';

export interface RigAction {
  /** When its last key comes. */
  readonly duration: number;
  /** The file says that it repeats. */
  readonly loop?: true;
  readonly channels: readonly GltfTrack[];
}

export interface ModelRig extends NodeTree {
  /** Of the nodes, by index. No two are the same. */
  readonly names: readonly string[];
  /** By name, in the order of the file. Read with `ownEntry`. */
  readonly actions: Readonly<Record<string, RigAction>>;
  /** By node, what its Actions move as it is without them; null for a node that none moves. */
  readonly rest: readonly (NodePose | null)[];
  /** By node, where it stands in the one above it. */
  readonly local: readonly Transform[];
  /** By node, the box of the mesh that it draws; null where there is none. */
  readonly boxes: readonly (MeshBox | null)[];
  /** Some of it lets light through, bent and tinted. */
  readonly glass?: true;
}

/** The model must have passed the checks: whatever else a file says is taken at its word. */
export function glbRig(glb: Glb): ModelRig {
  const { json } = glb;
  const { nodes = [] } = json;
  const reader = glbAccessorReader(glb);
  const local = nodes.map(nodeTransform);
  const rest: (NodePose | null)[] = nodes.map(() => null);
  const facts = glbActions(json, reader);
  const actions = (json.animations ?? []).map((animation, index): [string, RigAction] => {
    const channels = gltfAnimationTracks(json, animation, reader);
    for (const { node, path, width } of channels) {
      if (rest[node]?.[path]) continue;
      const value = path === 'weights' ? restWeights(json, nodes[node]!, width) : local[node]![path];
      rest[node] = { ...rest[node], [path]: value.map(Math.fround) };
    }
    const loops = velmoraExtras(animation).loop === 'repeat';
    return [facts[index]!.name, { duration: facts[index]!.end, ...(loops && { loop: true }), channels }];
  });
  const boxes = (json.meshes ?? []).map((_, mesh) => glbMeshBox(json, mesh));
  return {
    names: glbNodeNames(json),
    actions: namedRecord(actions),
    rest,
    local,
    ...gltfNodeOrder(json),
    boxes: nodes.map(({ mesh }) => entryAt(boxes, mesh) ?? null),
    ...(json.materials?.some(isGlass) && { glass: true }),
  };
}

function isGlass({ extensions }: GltfMaterial): boolean {
  return Number(extensions?.KHR_materials_transmission?.transmissionFactor) > 0;
}

/** How far each morph target shows without an Action. */
export function restWeights(gltf: Gltf, { mesh, weights }: GltfNode, count: number): number[] {
  const given: readonly unknown[] = weights ?? entryAt(gltf.meshes, mesh)?.weights ?? [];
  return Array.from({ length: count }, (_, target) => (finiteNumber(given[target]) ? given[target] : 0));
}

/** What this application has written on a part of the model. */
export function velmoraExtras({ extras }: GltfNamed): PlainRecord {
  const own = isRecord(extras) ? extras.velmora : undefined;
  return isRecord(own) ? own : {};
}

/** Keys in more bytes than these aren't those of a model for a slide. */
const MOST_KEY_BYTES = 2 ** 28;

/** Reads the rig of a checked file. Of its data only the keys are read, and none of its meshes and pictures. */
export async function readGlbRig(read: RangeReader, { json, bin }: CheckedGlb): Promise<ModelRig> {
  const views = keyViews(json);
  const byteLength = Array.from(views).reduce((sum, view) => sum + json.bufferViews![view]!.byteLength, 0);
  if (byteLength > MOST_KEY_BYTES) {
    throw new ModelLimitError(`The keys of the file's animations take ${byteLength} bytes`, { kind: 'too-large' });
  }
  return glbRig(bin ? await compactGlbBuffers(read, json, bin, views) : { json });
}

/** The buffer views in which the keys of animations lie. */
function keyViews({ animations = [], accessors = [] }: Gltf): Set<number> {
  const keyed = new Set(
    animations.flatMap(({ samplers = [] }) => samplers.flatMap(({ input, output }) => [input, output])),
  );
  const views = Array.from(keyed).flatMap((index) => {
    const { bufferView, sparse } = entryAt(accessors, index) ?? {};
    return [bufferView, sparse?.indices?.bufferView, sparse?.values?.bufferView];
  });
  return new Set(views.filter((view) => view !== undefined));
}

const nodesByName = new Memo<readonly string[], ReadonlyMap<string, number>>();

/** The index of the node with the name; nothing when the model has none. */
export function rigNode({ names }: Pick<ModelRig, 'names'>, name: string): number | undefined {
  return nodesByName.get(names, () => new Map(names.map((each, index) => [each, index]))).get(name);
}

export function rigAction({ actions }: Pick<ModelRig, 'actions'>, name: string): RigAction | undefined {
  return ownEntry(actions, name);
}

// Where the model itself isn't posed

/** What times the steps of a slide. The keys of a rig can take many megabytes, and pages that draw no 3D need none. */
export interface RigFacts {
  readonly actions: Readonly<Record<string, RigActionFacts>>;
}

interface RigActionFacts extends Omit<RigAction, 'channels'> {
  readonly channels: readonly Pick<GltfTrack, 'node' | 'path'>[];
}

const facts = new Memo<ModelRig, RigFacts>();

export function rigFacts(rig: ModelRig): RigFacts {
  return facts.get(rig, ({ actions }) => ({
    actions: namedRecord(
      Object.entries(actions).map(([name, { channels, ...action }]) => {
        return [name, { ...action, channels: channels.map(({ node, path }) => ({ node, path })) }];
      }),
    ),
  }));
}

/** Whether it is a whole rig, by which a model can be posed. */
export function posable(rig: ModelRig | RigFacts | undefined): rig is ModelRig {
  return rig !== undefined && 'names' in rig;
}
