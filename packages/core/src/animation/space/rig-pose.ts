/**
 * How a model stands while its Actions play. Each Action is a layer over those that started before it, and shows as far
 * as it has blended in.
 */
import { Memo } from '../../base/caches/carried.ts';
import { ownEntry } from '../../base/data/plain-data.ts';
import { invertMatrix4, multiplyMatrix4, type Matrix4 } from '../../base/numbers/matrices.ts';
import { multiplyQuaternions, type Vector3 } from '../../base/numbers/quaternions.ts';
import { clamp } from '../../base/numbers/rounding.ts';
import { turnedVector } from '../../geometry/rotations.ts';
import { mixedTrackValue, sampleGltfTrack } from '../../media/models/gltf-tracks.ts';
import { rigAction, type ModelRig, type RigAction } from '../../media/models/model-rig.ts';
import { matrixOf, posedNodeTransform, type NodePose } from '../../media/models/node-matrices.ts';
import type { ActionPose, NodeAim } from '../../scene/node-types.ts';
import type { TimedAction, TimedActions } from '../steps/action-lengths.ts';
import { showingClips } from '../steps/showing-clips.ts';
import { aimTurn, aimVector, uprightVector } from './aim-turns.ts';
import { carriedDirection } from './constrained-matrix.ts';

/** What the Actions and aims of a model change of its nodes, by the index of the node. */
export interface RigPose {
  readonly nodes: Map<number, NodePose>;
}

/** The world matrix of the model is only needed to aim. */
export function rigPose(rig: ModelRig, pose?: ActionPose, world?: Matrix4, aims: readonly NodeAim[] = []): RigPose {
  const nodes = new Map(rig.rest.flatMap((rest, node) => (rest ? [[node, rest] as [number, NodePose]] : [])));
  const posed: RigPose = { nodes };
  const offsets = new Map<number, number>();
  for (const layer of layersOf(pose)) {
    const action = rigAction(rig, layer.action);
    if (!action) continue;
    const time = clamp(clipTime(layer, action), 0, action.duration);
    const blend = layer.blend ?? 1;
    for (const track of action.channels) {
      const current = nodes.get(track.node)![track.path]!;
      const sample = sampleGltfTrack(track, time).slice(0, current.length);
      const value = blend >= 1 ? sample : mixedTrackValue(track.path, current, sample, blend);
      nodes.set(track.node, { ...nodes.get(track.node), [track.path]: value });
    }
    if (layer.clipOffset?.y || offsets.size > 0) blendOffsets(offsets, rig, action, layer.clipOffset?.y ?? 0, blend);
  }
  for (const [node, height] of offsets) raiseNode(rig, posed, node, height);
  if (world) for (const aim of aims) aimRigNode(rig, posed, world, aim, aim.node);
  return posed;
}

/** From the bottom up. */
function layersOf(pose: ActionPose | undefined): ActionPose[] {
  const layers: ActionPose[] = [];
  for (let layer = pose; layer; layer = layer.under) layers.push(layer);
  return layers.reverse();
}

/** Where in its Action a clip is. */
function clipTime({ elapsed = 0, cycles, loop, clipTrim, rest }: ActionPose, { duration }: RigAction): number {
  const start = clipTrim?.start ?? 0;
  const length = Math.min(clipTrim?.end ?? duration, duration) - start;
  if (!(length > 0)) return start;
  if (cycles !== undefined) return start + (cycles - Math.floor(cycles)) * length;
  if (loop !== 'repeat') return start + Math.min(elapsed, length);

  // While the show waits, whole plays fill the period of its loop, so that the film of the wait begins where it ends.
  const waited = rest && rest.period > 0 ? rest.seconds : 0;
  const plays = waited > 0 ? Math.max(1, Math.round(rest!.period / length)) / rest!.period : 0;
  const played = (elapsed - waited) / length + waited * plays;
  return start + (played - Math.floor(played)) * length;
}

// Clips that play higher or lower than their file has them

function blendOffsets(
  offsets: Map<number, number>,
  rig: ModelRig,
  action: RigAction,
  height: number,
  blend: number,
): void {
  const carriers = offsetCarriers.get(action, topmostMoved, rig);
  for (const { node, path } of action.channels) {
    if (path !== 'translation') continue;
    const before = offsets.get(node) ?? 0;
    const offset = before + ((carriers.has(node) ? height : 0) - before) * Math.min(blend, 1);
    if (offset === 0) offsets.delete(node);
    else offsets.set(node, offset);
  }
}

const offsetCarriers = new Memo<RigAction, ReadonlySet<number>>();

/** The nodes that an Action moves and that no other node that it moves carries along: most often one, the hips. */
function topmostMoved({ channels }: RigAction, { parents, order }: ModelRig): ReadonlySet<number> {
  const moved = new Set(channels.flatMap(({ node, path }) => (path === 'translation' ? [node] : [])));
  const carried = new Set<number>();
  for (const node of order) if (moved.has(parents[node]!) || carried.has(parents[node]!)) carried.add(node);
  return new Set([...moved].filter((node) => !carried.has(node)));
}

function raiseNode(rig: ModelRig, pose: RigPose, node: number, height: number): void {
  const parent = rig.parents[node]!;
  const up: Vector3 = [0, height, 0];
  const [x, y, z] = parent === -1 ? up : carriedDirection(invertMatrix4(nodeMatrix(rig, pose, parent)), up);
  const values = pose.nodes.get(node)!;
  const [left, low, near] = values.translation!;
  const translation = [left! + x, low! + y, near! + z].map(Math.fround);
  pose.nodes.set(node, { ...values, translation });
}

// Nodes

/** Where a node stands in the space of the model. */
export function nodeMatrix(rig: ModelRig, { nodes }: RigPose, node: number): Matrix4 {
  const own = (index: number) => matrixOf(posedNodeTransform(rig.local[index]!, nodes.get(index) ?? {}));
  let matrix = own(node);
  for (let above = rig.parents[node]!; above !== -1; above = rig.parents[above]!) {
    matrix = multiplyMatrix4(own(above), matrix);
  }
  return matrix;
}

/** Where all nodes stand in the space of the model. */
export function posedMatrices(rig: ModelRig, { nodes }: RigPose): Map<number, Matrix4> {
  const matrices = new Map<number, Matrix4>();
  for (const node of rig.order) {
    const own = matrixOf(posedNodeTransform(rig.local[node]!, nodes.get(node) ?? {}));
    const above = matrices.get(rig.parents[node]!);
    matrices.set(node, above ? multiplyMatrix4(above, own) : own);
  }
  return matrices;
}

/** A target this near to the node gives it no direction: that part of its distance from the middle of space. */
const AIM_TOLERANCE = 1e-6;

/** Turns a node of the pose toward the target of the aim. */
export function aimRigNode(
  rig: ModelRig,
  pose: RigPose,
  world: Matrix4,
  { axis, target, strength }: Omit<NodeAim, 'node'>,
  node: number,
): void {
  const parent = rig.parents[node]!;
  const space = parent === -1 ? world : multiplyMatrix4(world, nodeMatrix(rig, pose, parent));
  const values = pose.nodes.get(node);
  const { translation, rotation, scale } = posedNodeTransform(rig.local[node]!, values ?? {});
  const origin = carriedDirection(space, translation);
  const distance = Math.hypot(
    target.x - origin[0] - space[12],
    target.y - origin[1] - space[13],
    target.z - origin[2] - space[14],
  );
  if (!(distance > AIM_TOLERANCE * Math.max(1, Math.hypot(target.x, target.y, target.z)))) return;

  const inside = carriedDirection(invertMatrix4(space), [
    target.x - space[12],
    target.y - space[13],
    target.z - space[14],
  ]);
  const [x, y, z] = aimVector(axis);
  const turn = aimTurn(
    turnedVector(rotation, [x * Math.sign(scale[0]), y * Math.sign(scale[1]), z * Math.sign(scale[2])]),
    turnedVector(rotation, uprightVector(axis)),
    [inside[0] - translation[0], inside[1] - translation[1], inside[2] - translation[2]],
    strength,
  );
  if (!turn) return;
  const turned = multiplyQuaternions(turn, rotation);
  pose.nodes.set(node, { ...values, rotation: turned.map(Math.fround) });
}

// Settling

/** The pose without Actions that no longer show, and without time that passes after an Action has ended. */
export function settledPose(pose: ActionPose | undefined, actions: TimedActions): ActionPose | undefined {
  const showing = showingClips(
    layersOf(pose).filter(({ blend = 1 }) => blend > 0),
    ({ action }) => movedParts(ownEntry(actions, action)),
    ({ blend = 1 }) => blend >= 1,
  );
  return showing.reduce<ActionPose | undefined>((under, layer) => {
    const elapsed = settledTime(layer, ownEntry(actions, layer.action));
    if (elapsed === layer.elapsed && under === layer.under) return layer;
    const { under: _, ...own } = layer;
    return { ...own, ...(elapsed !== undefined && { elapsed }), ...(under && { under }) };
  }, undefined);
}

const parts = new Memo<TimedAction, readonly string[] | undefined>();

/** An Action that the model lacks moves nothing. */
function movedParts(action: TimedAction | undefined): readonly string[] | undefined {
  return action ? parts.get(action, ({ channels }) => channels?.map(({ node, path }) => `${node} ${path}`)) : [];
}

function settledTime({ elapsed, loop, clipTrim }: ActionPose, action: TimedAction | undefined) {
  if (elapsed === undefined || loop || !action) return elapsed;
  const length = (clipTrim?.end ?? action.duration) - (clipTrim?.start ?? 0);
  return length > 0 ? Math.min(elapsed, length) : elapsed;
}
