/**
 * Where the models, lights, shadow catchers and the camera of a slide stand once all of them hang on, aim at and follow
 * each other. Each is placed after whatever it depends on, so it finds that in its place.
 */
import { multiplyMatrix4, type Matrix4 } from '../../base/numbers/matrices.ts';
import { ownEntry } from '../../base/data/plain-data.ts';
import { rigNode, type ModelRig } from '../../media/models/model-rig.ts';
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
import { aimsOnNode, type ConstraintPair } from './dependency-cycles.ts';
import { placingOrder, type PlacingOrder, type SpaceIssue, type SpacePage } from './placing-order.ts';
import type { PlacingRecord } from './placing-records.ts';
import { aimRigNode, nodeMatrix, rigPose, type RigPose } from './rig-pose.ts';

/** Where springs have got to on their way, by the id of their constraint. */
export type SpringPlaces = Readonly<Record<string, { readonly at: SpacePoint }>>;

export interface SpaceConditions {
  readonly size: { readonly width: number; readonly height: number };
  readonly springs?: SpringPlaces | undefined;
  /** What the objects stand on, for what is said about them. */
  readonly page?: SpacePage | undefined;
}

export function solveSpace(placing: readonly PlacingRecord[], conditions: SpaceConditions): PlacedSpace {
  return new PlacedSpace(placingOrder(placing, conditions.page ?? 'slide'), conditions);
}

export class PlacedSpace {
  readonly issues: readonly SpaceIssue[];
  readonly aimsGivenUp: readonly ConstraintPair[];
  readonly #byId: PlacingOrder['byId'];
  readonly #parents: PlacingOrder['parents'];
  readonly #givenUp: ReadonlySet<string>;
  readonly #conditions: SpaceConditions;
  readonly #frames = new Map<string, Matrix4>();
  readonly #origins = new Map<string, Matrix4>();
  readonly #finals = new Map<string, Matrix4>();
  /** Without aims. */
  readonly #poses = new Map<string, RigPose>();

  constructor({ steps, byId, parents, aimsGivenUp, issues }: PlacingOrder, conditions: SpaceConditions) {
    this.issues = issues;
    this.aimsGivenUp = aimsGivenUp;
    this.#byId = byId;
    this.#parents = parents;
    this.#givenUp = new Set(aimsGivenUp.map(({ objectId, constraintId }) => `${objectId} ${constraintId}`));
    this.#conditions = conditions;
    for (const { record, state } of steps) {
      if (state === 'origin') this.#putInFrame(record);
      else this.#constrain(record);
    }
  }

  /** The place of an object in the space of the slide, with all that holds it. */
  final(id: string): Matrix4 | undefined {
    return this.#finals.get(id);
  }

  /** The same before its constraints. */
  origin(id: string): Matrix4 | undefined {
    return this.#origins.get(id);
  }

  /** The space in which it stands; nothing for an object that hangs on nothing. */
  frame(id: string): Matrix4 | undefined {
    return this.#frames.get(id);
  }

  /** Where the meshes of a model are drawn, whose file counts in meters. */
  holder(id: string): Matrix4 | undefined {
    const { unitScale } = this.#byId.get(id) ?? {};
    return unitScale === undefined ? undefined : modelMeshMatrix(this.#finals.get(id)!, unitScale);
  }

  parentOf(id: string): string | undefined {
    return this.#parents.get(id);
  }

  /** What parts of a model look at. */
  nodeAims(id: string): readonly NodeAim[] {
    const record = this.#byId.get(id);
    return record ? this.#nodeAims(record, record.constraints) : [];
  }

  /** What a node of a model gives to objects that hang on it; nothing when there is no such node. */
  node(id: string, name: string): Matrix4 | undefined {
    const record = this.#byId.get(id);
    const world = this.#finals.get(id);
    const node = record?.rig && rigNode(record.rig, name);
    if (node === undefined || !record?.rig || !world) return undefined;
    const { rig, unitScale = 1 } = record;
    const holder = modelMeshMatrix(world, unitScale);
    const matrix = nodeMatrix(rig, this.#poseAt(node, record, rig, holder), node);
    // In canvas units again, like everything that hangs on the model as a whole.
    return finite(modelMeshMatrix(multiplyMatrix4(holder, matrix), 1 / unitScale));
  }

  /** For each constraint of the camera the point that it follows, whether or not a spring has got there. */
  followed(): readonly (SpacePoint | undefined)[] {
    const { constraints = [] } = this.#byId.get(CAMERA_ID) ?? {};
    return constraints.map((constraint) => {
      if (constraint.type !== 'position') return undefined;
      return isSpaceParentType(this.#byId.get(constraint.target)?.type) ? this.#target(constraint) : undefined;
    });
  }

  // One object after the other

  #putInFrame(record: PlacingRecord): void {
    const { id, local } = record;
    const frame = record.frame ?? this.#parentFrame(record);
    if (frame) this.#frames.set(id, frame);
    this.#origins.set(id, (frame && finite(multiplyMatrix4(frame, local))) ?? local);
  }

  #parentFrame({ id, parentNode, parentInverse }: PlacingRecord): Matrix4 | undefined {
    const parent = this.#parents.get(id);
    if (parent === undefined) return undefined;
    const world = (parentNode !== undefined && this.node(parent, parentNode)) || this.#finals.get(parent)!;
    return finite(parentInverse ? multiplyMatrix4(world, parentInverse as unknown as Matrix4) : world);
  }

  #constrain(record: PlacingRecord): void {
    const origin = this.#origins.get(record.id)!;
    this.#finals.set(record.id, finite(this.#constrained(record, origin)) ?? origin);
  }

  #constrained(record: PlacingRecord, origin: Matrix4): Matrix4 {
    const { id, type, constraints = [], base = WHOLE_SCALE } = record;
    if (constraints.length === 0) return origin;
    if (type === 'camera') return followingCamera(origin, constraints, this.#conditions.size, this.#pulls(constraints));
    return constrainedMatrix(origin, constraints, {
      frame: this.#frames.get(id),
      base,
      target: (constraint) => (this.#isActiveAim(id, constraint) ? this.#target(constraint) : undefined),
    });
  }

  /** The camera goes with the spring, and the spring with what is followed. */
  #pulls(constraints: readonly Constraint[]): readonly (SpacePoint | undefined)[] {
    const { springs } = this.#conditions;
    return this.followed().map((point, index) => point && (ownEntry(springs, constraints[index]!.id)?.at ?? point));
  }

  // Aims

  #isActiveAim(objectId: string, constraint: Constraint): constraint is AimConstraint {
    return constraint.type === 'aim' && !this.#givenUp.has(`${objectId} ${constraint.id}`);
  }

  #target({ target: id, targetNode }: AimConstraint | PositionConstraint): SpacePoint | undefined {
    if (this.#byId.get(id)?.type === 'shadow-catcher') return undefined;
    const node = targetNode === undefined ? undefined : this.node(id, targetNode);
    const matrix = node ?? (id === CAMERA_ID ? this.#finals : this.#origins).get(id);
    return matrix && { x: matrix[12], y: matrix[13], z: matrix[14] };
  }

  /** Those of the constraints that turn a node of the model. */
  #nodeAims({ id, rig }: PlacingRecord, constraints: readonly Constraint[] = []): readonly NodeAim[] {
    if (!rig) return [];
    return constraints.flatMap((aim) => {
      if (!this.#isActiveAim(id, aim) || aim.node === undefined || aim.strength <= 0) return [];
      const node = rigNode(rig, aim.node);
      const target = node !== undefined && this.#target(aim);
      return target ? [{ node, axis: aim.axis, target, strength: aim.strength }] : [];
    });
  }

  /** How the model stands as far as the node can tell. */
  #poseAt(node: number, record: PlacingRecord, rig: ModelRig, holder: Matrix4): RigPose {
    const pose = this.#poses.get(record.id) ?? rigPose(rig, record.pose);
    this.#poses.set(record.id, pose);
    const aims = this.#nodeAims(record, aimsOnNode(record, node));
    if (aims.length === 0) return pose;
    const aimed = { nodes: new Map(pose.nodes) };
    for (const aim of aims) aimRigNode(rig, aimed, holder, aim, aim.node);
    return aimed;
  }
}

/** Nothing for a matrix in which numbers have grown beyond all measure: files can ask for any size, many times over. */
function finite(matrix: Matrix4): Matrix4 | undefined {
  return matrix.every(Number.isFinite) ? matrix : undefined;
}
