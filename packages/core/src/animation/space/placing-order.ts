/**
 * The order in which the objects of a 3D space get their places: each comes after whatever it depends on. Parents and
 * aims that lead round in a circle have no such order. They are given up, and their author is told; the same goes for
 * parents and targets that aren't there.
 */
import type { AuthorMessage } from '../../messages/message-record.ts';
import { CAMERA_ID } from '../../objects/object-types.ts';
import { isSpaceParentType } from '../../objects/parents.ts';
import type { AimConstraint } from '../../objects/records/property-values.ts';
import { solvingOrder, stateVertex, type ConstraintPair } from './dependency-cycles.ts';
import { tellMissing, type WarnOfSpace } from './missing-targets.ts';
import type { PlacingRecord } from './placing-records.ts';

export interface PlacingOrder {
  readonly steps: readonly PlacingStep[];
  readonly byId: ReadonlyMap<string, PlacingRecord>;
  /** The parents that objects really hang on. */
  readonly parents: ReadonlyMap<string, string>;
  readonly aimsGivenUp: readonly ConstraintPair[];
  readonly issues: readonly SpaceIssue[];
}

/** An object gets its origin first, and what its constraints make of that later. */
export interface PlacingStep {
  readonly record: PlacingRecord;
  readonly state: 'origin' | 'frame';
}

export interface SpaceIssue {
  readonly code: string;
  readonly objectId: string;
  /** As files spell it. */
  readonly property: string;
  readonly message: AuthorMessage;
}

/** What objects stand on. */
export type SpacePage = 'slide' | 'layout' | 'master';

export function placingOrder(placing: readonly PlacingRecord[], page: SpacePage): PlacingOrder {
  const byId = new Map(placing.map((record) => [record.id, record]));
  const issues: SpaceIssue[] = [];
  const warn: WarnOfSpace = (objectId, property, message) => {
    issues.push({ code: message.code.replace('scene.', ''), objectId, property, message });
  };
  const parents = soundParents(placing, byId, page, warn);
  const { steps, aimsGivenUp } = stepsInOrder(placing, parents);
  for (const record of placing) tellMissing(record, byId, parents, page, warn);
  for (const { objectId: id, constraintId } of aimsGivenUp) {
    const aim = byId.get(id)!.constraints!.find((constraint) => constraint.id === constraintId) as AimConstraint;
    warn(id, 'constraints', { code: 'scene.aim-cycle', values: { id, target: aim.target } });
  }
  return { steps, byId, parents, aimsGivenUp, issues };
}

/** Objects that hang on each other in a ring hang on nothing. */
function soundParents(
  placing: readonly PlacingRecord[],
  byId: ReadonlyMap<string, PlacingRecord>,
  kind: SpacePage,
  warn: WarnOfSpace,
): Map<string, string> {
  const parents = new Map<string, string>();
  for (const { id, parent, frame } of placing) {
    if (parent === undefined || frame) continue;
    if (isSpaceParentType(byId.get(parent)?.type)) parents.set(id, parent);
    else warn(id, 'parent', { code: 'scene.3d-parent', values: { id, parent, kind } });
  }
  const metFrom = new Map<string, string>();
  for (const start of parents.keys()) {
    let id: string | undefined = start;
    while (id !== undefined && !metFrom.has(id)) {
      metFrom.set(id, start);
      id = parents.get(id);
    }
    if (id === undefined || metFrom.get(id) !== start) continue;
    for (let parent = parents.get(id); parent !== undefined; parent = parents.get(id)) {
      warn(id, 'parent', { code: 'scene.3d-parent-cycle', values: { id, parent } });
      parents.delete(id);
      id = parent;
    }
  }
  return parents;
}

/** Two models can aim at each other: each turns once both are in their places. */
function stepsInOrder(
  placing: readonly PlacingRecord[],
  parents: ReadonlyMap<string, string>,
): Pick<PlacingOrder, 'steps' | 'aimsGivenUp'> {
  const steps = placing.flatMap((record): PlacingStep[] => [
    { record, state: 'origin' },
    { record, state: 'frame' },
  ]);
  const isSimple = parents.size === 0 && placing.every(({ constraints = [] }) => constraints.length === 0);
  if (isSimple) return { steps, aimsGivenUp: [] };

  const camera = placing.find(({ id }) => id === CAMERA_ID);
  const followed = (camera?.constraints ?? []).filter((constraint) => constraint.type === 'position');
  const { order, aimsGivenUp } = solvingOrder(placing, parents, followed);
  const byVertex = new Map(steps.map((step) => [stateVertex(step.record.id, step.state), step]));
  return { steps: Array.from(order).flatMap((vertex) => byVertex.get(vertex) ?? []), aimsGivenUp };
}
