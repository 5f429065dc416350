/** Which objects are painted over which: moving a selection to the front or back, or by one place. */
import { ObjectHierarchy } from '@velmora/core/objects/hierarchy';
import { isFixedObjectType } from '@velmora/core/objects/object-types';
import type { TreeObject } from '@velmora/core/objects/parents';

export type StackingDirection = 'front' | 'forward' | 'backward' | 'back';

export interface StackingPlan {
  /** All objects of the slide that can be ordered, from back to front. */
  readonly order: readonly string[];
  /** Selected objects that are locked. */
  readonly skipped: readonly string[];
}

export interface StackingOptions {
  /** Objects that nothing goes behind. */
  readonly pinned?: ReadonlySet<string>;
  /** Objects at the top of the slide that are painted as one, such as those of the 3D scene. */
  readonly block?: ReadonlySet<string>;
}

const NONE: ReadonlySet<string> = new Set();

/** Null when nothing would move. */
export function stackingOrder(
  objects: readonly TreeObject[],
  selectedIds: Iterable<string>,
  direction: StackingDirection,
  { pinned = NONE, block = NONE }: StackingOptions = {},
): StackingPlan | null {
  const hierarchy = new ObjectHierarchy(objects.filter(({ type }) => !isFixedObjectType(type)));
  const top = hierarchy.children.get(undefined) ?? [];
  const isLocked = ({ id }: TreeObject) => hierarchy.hasFlag(id, 'locked');
  const gathered = usableBlock(top, block, isLocked);
  const isHeld = (object: TreeObject) =>
    isLocked(object) || (gathered.has(object.id) && top.some((each) => gathered.has(each.id) && isLocked(each)));

  const roots = hierarchy.selectionRoots(selectedIds);
  const movable = new Set(roots.flatMap((root) => (isHeld(root) ? [] : [root.id])));
  if (movable.size === 0) return null;

  const order: string[] = [];
  const emit = (siblings: readonly TreeObject[], isTop: boolean): void => {
    const runs = runsOf(siblings, isTop ? gathered : NONE);
    const floor = isTop ? runs.findLastIndex((run) => run.some(({ id }) => pinned.has(id))) + 1 : 0;
    const isSelected = (run: Run) => run.some(({ id }) => movable.has(id));
    for (const object of restackRuns(runs, isSelected, direction, floor).flat()) {
      order.push(object.id);
      if (object.type === 'group') emit(hierarchy.children.get(object.id) ?? [], false);
    }
  };
  emit(top, true);
  if (order.every((id, index) => id === hierarchy.objects[index]!.id)) return null;
  return { order, skipped: roots.flatMap(({ id }) => (movable.has(id) ? [] : [id])) };
}

/** A block can only be gathered when no locked object would change places with another. */
function usableBlock(
  top: readonly TreeObject[],
  block: ReadonlySet<string>,
  isLocked: (object: TreeObject) => boolean,
): ReadonlySet<string> {
  if (block.size === 0) return block;
  const gathered = runsOf(top, block).flat().filter(isLocked);
  const isKept = top.filter(isLocked).every((object, index) => object === gathered[index]);
  return isKept ? block : NONE;
}

type Run = readonly TreeObject[];

/** The block stands where its frontmost member does. */
function runsOf(siblings: readonly TreeObject[], block: ReadonlySet<string>): readonly Run[] {
  const members = siblings.filter(({ id }) => block.has(id));
  return siblings.flatMap((object): Run[] => {
    if (!block.has(object.id)) return [[object]];
    return object === members.at(-1) ? [members] : [];
  });
}

/** @param floor how many runs at the back stay below all that is moved back */
function restackRuns<Each>(
  runs: readonly Each[],
  isSelected: (run: Each) => boolean,
  direction: StackingDirection,
  floor = 0,
): readonly Each[] {
  const split = (list: readonly Each[]) => [list.filter((run) => !isSelected(run)), list.filter(isSelected)] as const;
  const [lower, upper] = [runs.slice(0, floor), runs.slice(floor)];
  if (direction === 'front') return split(runs).flat();
  if (direction === 'back') return [...lower, ...split(upper).toReversed().flat()];
  if (direction === 'forward') {
    return [...split(lower).flat(), ...movedByOne(upper.toReversed(), isSelected).toReversed()];
  }
  return [...lower, ...movedByOne(upper, isSelected)];
}

/** Each selected run changes places with the one before it, unless that is selected, too. */
function movedByOne<Each>(runs: readonly Each[], isSelected: (run: Each) => boolean): readonly Each[] {
  const moved = [...runs];
  for (let index = 1; index < moved.length; index++) {
    const [before, run] = [moved[index - 1]!, moved[index]!];
    if (isSelected(run) && !isSelected(before)) [moved[index - 1], moved[index]] = [run, before];
  }
  return moved;
}
