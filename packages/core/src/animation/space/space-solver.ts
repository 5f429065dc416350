/**
 * Where the models, lights, shadow catchers and the camera of a slide stand once all of them hang on, aim at and follow
 * each other.
 *
 * Each is placed after whatever it depends on. Aims that go round in a circle have no solution: they are given up, and
 * their author is told. The same goes for parents and targets that aren't there.
 */
import { multiplyMatrix4, type Matrix4 } from '../../base/numbers/matrices.ts';
import { ownEntry } from '../../base/data/plain-data.ts';
import { rigNode } from '../../media/models/model-rig.ts';
import type { AuthorMessage } from '../../messages/message-record.ts';
import { WHOLE_SCALE } from '../../objects/catalogue/spatial-values.ts';
import { modelMeshMatrix } from '../../objects/geometry/space-matrices.ts';
import { CAMERA_ID } from '../../objects/object-types.ts';
import { isSpaceParentType } from '../../objects/parents.ts';
import type {
  AimConstraint,
  Constraint,
  PositionConstraint,
  SpacePoint,
} from '../../objects/records/property-values.ts';
import type { NodeAim } from '../../scene/node-types.ts';
import { followingCamera } from './camera-following.ts';
import { constrainedMatrix } from './constrained-matrix.ts';
import { aimsOnNode, solvingOrder, stateVertex, type ConstraintPair } from './dependency-cycles.ts';
import { tellMissing, type WarnOfSpace } from './missing-targets.ts';
import type { PlacingRecord } from './placing-records.ts';
import { aimRigNode, nodeMatrix, rigPose, type RigPose } from './rig-pose.ts';

export interface PlacedSpace {
  /** The place of an object in the space of the slide, with all that holds it. */
  final(id: string): Matrix4 | undefined;
  /** The same before its constraints. */
  origin(id: string): Matrix4 | undefined;
  /** The space in which it stands; nothing for an object that hangs on nothing. */
  frame(id: string): Matrix4 | undefined;
  /** Where the meshes of a model are drawn, whose file counts in meters. */
  holder(id: string): Matrix4 | undefined;
  parentOf(id: string): string | undefined;
  /** What parts of a model look at. */
  nodeAims(id: string): readonly NodeAim[];
  /** What a node of a model gives to objects that hang on it; nothing when there is no such node. */
  node(id: string, name: string): Matrix4 | undefined;
  /** For each constraint of the camera the point that it follows, whether or not a spring has got there. */
  followed(): readonly (SpacePoint | undefined)[];
  readonly issues: readonly SpaceIssue[];
  readonly aimsGivenUp: readonly ConstraintPair[];
}

export interface SpaceIssue {
  readonly code: string;
  readonly objectId: string;
  /** As files spell it. */
  readonly property: string;
  readonly message: AuthorMessage;
}

/** Where springs have got to on their way, by the id of their constraint. */
export type SpringPlaces = Readonly<Record<string, { readonly at: SpacePoint }>>;

export interface SpaceConditions {
  readonly size: { readonly width: number; readonly height: number };
  readonly springs?: SpringPlaces | undefined;
  /** What the objects stand on, for what is said about them. */
  readonly page?: 'slide' | 'layout' | 'master' | undefined;
}

export function solveSpace(placing: readonly PlacingRecord[], conditions: SpaceConditions): PlacedSpace {
  const { size, springs, page: kind = 'slide' } = conditions;
  const byId = new Map(placing.map((record) => [record.id, record]));
  const issues: SpaceIssue[] = [];
  const warn: WarnOfSpace = (objectId, property, message) => {
    issues.push({ code: message.code.replace('scene.', ''), objectId, property, message });
  };
  const parents = soundParents(placing, byId, (id, parent, loops) => {
    warn(
      id,
      'parent',
      loops
        ? { code: 'scene.3d-parent-cycle', values: { id, parent } }
        : { code: 'scene.3d-parent', values: { id, parent, kind } },
    );
  });
  const { order, aimsGivenUp } = placingOrder(placing, parents);
  const givenUp = new Set(aimsGivenUp.map(({ objectId, constraintId }) => `${objectId} ${constraintId}`));

  const origins = new Map<string, Matrix4>();
  const finals = new Map<string, Matrix4>();
  const frames = new Map<string, Matrix4>();
  /** Without aims. */
  const poses = new Map<string, RigPose>();

  function target({ target: id, targetNode }: AimConstraint | PositionConstraint): SpacePoint | undefined {
    const node = targetNode === undefined ? undefined : nodeOf(id, targetNode);
    const matrix = node ?? (id === CAMERA_ID ? finals : origins).get(id);
    if (byId.get(id)?.type === 'shadow-catcher') return undefined;
    return matrix && { x: matrix[12], y: matrix[13], z: matrix[14] };
  }

  function activeAims({ id, constraints = [] }: PlacingRecord): AimConstraint[] {
    return constraints.filter(
      (constraint) => constraint.type === 'aim' && !givenUp.has(`${id} ${constraint.id}`),
    ) as AimConstraint[];
  }

  function aimsAt(record: PlacingRecord, aims: readonly AimConstraint[]): NodeAim[] {
    const active = new Set(activeAims(record));
    return aims.flatMap((aim) => {
      const node = aim.node === undefined || !record.rig ? undefined : rigNode(record.rig, aim.node);
      const point = node !== undefined && aim.strength > 0 && active.has(aim) ? target(aim) : undefined;
      return point ? [{ node: node!, axis: aim.axis, target: point, strength: aim.strength }] : [];
    });
  }

  function nodeOf(id: string, name: string): Matrix4 | undefined {
    const record = byId.get(id);
    const world = finals.get(id);
    const node = record?.rig && rigNode(record.rig, name);
    if (node === undefined || !record?.rig || !world) return undefined;
    const { rig, unitScale = 1 } = record;
    const holder = modelMeshMatrix(world, unitScale);
    let posed = poses.get(id) ?? rigPose(rig, record.pose);
    poses.set(id, posed);
    const aims = aimsAt(record, aimsOnNode(record, node));
    if (aims.length > 0) posed = { nodes: new Map(posed.nodes) };
    for (const aim of aims) aimRigNode(rig, posed, holder, aim, aim.node);
    // In canvas units again, like everything that hangs on the model as a whole.
    return finite(modelMeshMatrix(multiplyMatrix4(holder, nodeMatrix(rig, posed, node)), 1 / unitScale));
  }

  function frameOf({ id, parentNode, parentInverse, frame }: PlacingRecord): Matrix4 | undefined {
    if (frame) return frame;
    const parent = parents.get(id);
    if (parent === undefined) return undefined;
    const world = (parentNode !== undefined && nodeOf(parent, parentNode)) || finals.get(parent)!;
    return finite(parentInverse ? multiplyMatrix4(world, parentInverse as unknown as Matrix4) : world);
  }

  function constrained(record: PlacingRecord, origin: Matrix4): Matrix4 {
    const { type, constraints = [], base = WHOLE_SCALE } = record;
    if (constraints.length === 0) return origin;
    if (type === 'camera') return followingCamera(origin, constraints, size, pulls(constraints));
    const aims = new Set<Constraint>(activeAims(record));
    return constrainedMatrix(origin, constraints, {
      frame: frames.get(record.id),
      base,
      target: (constraint) => (aims.has(constraint) ? target(constraint as AimConstraint) : undefined),
    });
  }

  function followedPoints(constraints: readonly Constraint[]) {
    return constraints.map((constraint) => {
      if (constraint.type !== 'position') return undefined;
      return isSpaceParentType(byId.get(constraint.target)?.type) ? target(constraint) : undefined;
    });
  }

  /** The camera goes with the spring, and the spring with what is followed. */
  function pulls(constraints: readonly Constraint[]) {
    return followedPoints(constraints).map(
      (point, index) => point && (ownEntry(springs, constraints[index]!.id)?.at ?? point),
    );
  }

  for (const { record, state } of order) {
    if (state === 'origin') {
      const frame = frameOf(record);
      if (frame) frames.set(record.id, frame);
      origins.set(record.id, (frame && finite(multiplyMatrix4(frame, record.local))) ?? record.local);
    } else {
      const origin = origins.get(record.id)!;
      finals.set(record.id, finite(constrained(record, origin)) ?? origin);
    }
  }
  for (const record of placing) tellMissing(record, byId, parents, kind, warn);
  for (const { objectId: id, constraintId } of aimsGivenUp) {
    const aim = byId.get(id)!.constraints!.find((constraint) => constraint.id === constraintId) as AimConstraint;
    warn(id, 'constraints', { code: 'scene.aim-cycle', values: { id, target: aim.target } });
  }

  return {
    final: (id) => finals.get(id),
    origin: (id) => origins.get(id),
    frame: (id) => frames.get(id),
    holder: (id) => {
      const { unitScale } = byId.get(id) ?? {};
      return unitScale === undefined ? undefined : modelMeshMatrix(finals.get(id)!, unitScale);
    },
    parentOf: (id) => parents.get(id),
    nodeAims: (id) => {
      const record = byId.get(id);
      return record?.rig ? aimsAt(record, activeAims(record)) : [];
    },
    node: nodeOf,
    followed: () => followedPoints(byId.get(CAMERA_ID)?.constraints ?? []),
    issues,
    aimsGivenUp,
  };
}

/** Nothing for a matrix in which numbers have grown beyond all measure: files can ask for any size, many times over. */
function finite(matrix: Matrix4): Matrix4 | undefined {
  return matrix.every(Number.isFinite) ? matrix : undefined;
}

// What depends on what

/** The parents that objects really hang on. Objects that hang on each other in a ring hang on nothing. */
function soundParents(
  placing: readonly PlacingRecord[],
  byId: ReadonlyMap<string, PlacingRecord>,
  refuse: (id: string, parent: string, loops: boolean) => void,
): Map<string, string> {
  const parents = new Map<string, string>();
  for (const { id, parent, frame } of placing) {
    if (parent === undefined || frame) continue;
    if (isSpaceParentType(byId.get(parent)?.type)) parents.set(id, parent);
    else refuse(id, parent, false);
  }
  const metFrom = new Map<string, string>();
  for (const start of parents.keys()) {
    let id: string | undefined = start;
    while (id !== undefined && !metFrom.has(id)) {
      metFrom.set(id, start);
      id = parents.get(id);
    }
    if (id === undefined || metFrom.get(id) !== start) continue;
    for (let next = parents.get(id); next !== undefined; next = parents.get(id)) {
      refuse(id, next, true);
      parents.delete(id);
      id = next;
    }
  }
  return parents;
}

interface PlacingStep {
  readonly record: PlacingRecord;
  readonly state: 'origin' | 'frame';
}

/** Two models can aim at each other: each turns once both are in their places. */
function placingOrder(placing: readonly PlacingRecord[], parents: ReadonlyMap<string, string>) {
  const steps = placing.flatMap((record): PlacingStep[] => [
    { record, state: 'origin' },
    { record, state: 'frame' },
  ]);
  const isSimple = parents.size === 0 && placing.every(({ constraints = [] }) => constraints.length === 0);
  if (isSimple) return { order: steps, aimsGivenUp: [] };

  const camera = placing.find(({ id }) => id === CAMERA_ID);
  const followed = (camera?.constraints ?? []).filter((constraint) => constraint.type === 'position');
  const { order, aimsGivenUp } = solvingOrder(placing, parents, followed);
  const byVertex = new Map(steps.map((step) => [stateVertex(step.record.id, step.state), step]));
  return { order: Array.from(order).flatMap((vertex) => byVertex.get(vertex) ?? []), aimsGivenUp };
}
