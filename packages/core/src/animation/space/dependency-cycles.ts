/**
 * What the places of 3D objects depend on. An object stands where its parent takes it, and turns toward what it aims
 * at; both can be a node of a model, which only stands where it does once that model has been posed and turned.
 *
 * An object has three states, each made from the one before: its origin, where its parent puts it; its frame, with all
 * that its constraints do to the whole of it; and itself posed, with what they do to its nodes.
 */
import { rigNode, type ModelRig } from '../../media/models/model-rig.ts';
import { CAMERA_ID } from '../../objects/object-types.ts';
import type { AimConstraint, Constraint, PositionConstraint } from '../../objects/records/property-values.ts';

/** An object whose place is looked for. */
export interface DependentObject {
  readonly id: string;
  readonly parentNode?: string | undefined;
  readonly constraints?: readonly Constraint[] | undefined;
  readonly rig?: Pick<ModelRig, 'names' | 'parents'> | undefined;
}

export interface ConstraintPair {
  readonly objectId: string;
  readonly constraintId: string;
}

/** What each state depends on. */
export type DependencyGraph = ReadonlyMap<string, readonly string[]>;

type ObjectState = 'origin' | 'frame' | 'posed';

/** Ids hold no such character, and whatever follows the last one may. */
const vertex = (...parts: readonly (string | number)[]) => parts.join('\0');

export function stateVertex(id: string, state: ObjectState): string {
  return vertex(state, id);
}

/**
 * @param parents the space parent of each object that hangs on one
 * @param followed what the camera follows
 * @param isLeftOut for constraints that count for nothing
 */
function dependencyGraph(
  objects: readonly DependentObject[],
  parents: ReadonlyMap<string, string>,
  followed: readonly PositionConstraint[],
  isLeftOut: (objectId: string, constraint: AimConstraint) => boolean = () => false,
): DependencyGraph {
  const byId = new Map(objects.map((object) => [object.id, object]));
  const graph = new Map<string, string[]>();
  const nodes = new Map<string, { readonly object: DependentObject; readonly node: number }>();
  const targetVertex = ({ target, targetNode }: AimConstraint | PositionConstraint): string[] => {
    const object = byId.get(target);
    if (!object) return [];
    if (target === CAMERA_ID) return [stateVertex(target, 'frame')];
    const node = targetNode === undefined || !object.rig ? undefined : rigNode(object.rig, targetNode);
    if (node === undefined) return [stateVertex(target, 'origin')];
    const name = vertex('node', node, target);
    nodes.set(name, { object, node });
    return [name];
  };

  for (const object of objects) {
    const { id, parentNode } = object;
    const parent = byId.get(parents.get(id) ?? '');
    const isOnNode = parentNode !== undefined && parent?.rig && rigNode(parent.rig, parentNode) !== undefined;
    graph.set(stateVertex(id, 'origin'), parent ? [stateVertex(parent.id, isOnNode ? 'posed' : 'frame')] : []);
    const frame = [stateVertex(id, 'origin')];
    const posed = [stateVertex(id, 'frame')];
    if (id === CAMERA_ID) {
      frame.push(...followed.flatMap((constraint) => (constraint.strength > 0 ? targetVertex(constraint) : [])));
    } else {
      for (const constraint of aimsOf(object)) {
        const target = isLeftOut(id, constraint) ? [] : targetVertex(constraint);
        if (target.length === 0) continue;
        graph.set(aimVertex(id, constraint), target);
        (constraint.node === undefined ? frame : posed).push(aimVertex(id, constraint));
      }
    }
    graph.set(stateVertex(id, 'frame'), frame);
    graph.set(stateVertex(id, 'posed'), posed);
  }
  for (const [name, { object, node }] of nodes) {
    const acting = aimsOnNode(object, node).map((constraint) => aimVertex(object.id, constraint));
    graph.set(name, [stateVertex(object.id, 'frame'), ...acting.filter((aim) => graph.has(aim))]);
  }
  return graph;
}

function aimVertex(objectId: string, { id }: AimConstraint): string {
  return vertex('aim', objectId, id);
}

function aimsOf({ constraints = [] }: DependentObject): AimConstraint[] {
  return constraints.filter((constraint) => constraint.type === 'aim');
}

/** The aims that can turn the node: its own, and those of the nodes that carry it. */
export function aimsOnNode({ constraints, rig }: DependentObject, node: number): AimConstraint[] {
  if (!rig || !constraints?.some((constraint) => constraint.type === 'aim' && constraint.node !== undefined)) return [];
  const carrying = new Set<number>();
  for (let above = node; above !== -1; above = rig.parents[above]!) carrying.add(above);
  return aimsOf({ id: '', constraints }).filter((aim) => {
    const turned = aim.node === undefined ? undefined : rigNode(rig, aim.node);
    return turned !== undefined && carrying.has(turned);
  });
}

/** All states, each after those that it depends on, once the aims that depend on themselves are given up. */
export function solvingOrder(
  objects: readonly DependentObject[],
  parents: ReadonlyMap<string, string>,
  followed: readonly PositionConstraint[],
): { readonly order: Iterable<string>; readonly aimsGivenUp: readonly ConstraintPair[] } {
  const graph = dependencyGraph(objects, parents, followed);
  const components = stronglyConnectedComponents(graph);
  const aimsGivenUp = constraintCycles(objects, graph, components);
  if (aimsGivenUp.length === 0) return { order: components.keys(), aimsGivenUp };

  const givenUp = new Set(aimsGivenUp.map(({ objectId, constraintId }) => vertex(objectId, constraintId)));
  const sound = dependencyGraph(objects, parents, followed, (id, aim) => givenUp.has(vertex(id, aim.id)));
  return { order: stronglyConnectedComponents(sound).keys(), aimsGivenUp };
}

/** The aims that depend on themselves, through what moves with the object that they turn. */
function constraintCycles(
  objects: readonly DependentObject[],
  graph: DependencyGraph,
  components: ReadonlyMap<string, number>,
): ConstraintPair[] {
  return objects.flatMap((object) =>
    aimsOf(object).flatMap((constraint): ConstraintPair[] => {
      const aim = aimVertex(object.id, constraint);
      const [target] = graph.get(aim) ?? [];
      const isOnCycle = target !== undefined && components.get(aim) === components.get(target);
      return isOnCycle ? [{ objectId: object.id, constraintId: constraint.id }] : [];
    }),
  );
}

/**
 * Numbers the vertices so that those that depend on each other share a number, and all others come after what they
 * depend on (Tarjan's algorithm, with a stack of its own: a chain can be longer than calls may nest).
 */
function stronglyConnectedComponents(graph: DependencyGraph): Map<string, number> {
  const indices = new Map<string, number>();
  const lowest = new Map<string, number>();
  const components = new Map<string, number>();
  const open: string[] = [];
  let found = 0;
  const enter = (name: string) => {
    indices.set(name, indices.size);
    lowest.set(name, indices.size - 1);
    open.push(name);
    return { name, next: 0 };
  };
  const lower = (name: string, to: number) => lowest.set(name, Math.min(lowest.get(name)!, to));

  for (const start of graph.keys()) {
    if (indices.has(start)) continue;
    const path = [enter(start)];
    while (path.length > 0) {
      const at = path.at(-1)!;
      const dependency = graph.get(at.name)?.[at.next++];
      if (dependency !== undefined) {
        if (!indices.has(dependency)) path.push(enter(dependency));
        else if (!components.has(dependency)) lower(at.name, indices.get(dependency)!);
        continue;
      }
      path.pop();
      const above = path.at(-1);
      if (above) lower(above.name, lowest.get(at.name)!);
      if (lowest.get(at.name) !== indices.get(at.name)) continue;
      for (let member; member !== at.name;) components.set((member = open.pop()!), found);
      found += 1;
    }
  }
  return components;
}
