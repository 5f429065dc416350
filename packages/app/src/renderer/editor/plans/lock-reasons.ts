/** Why objects can't be changed, and where their author sets that right. */
import { text } from '@velmora/core/interface/text/current-text';
import type { ObjectHierarchy } from '@velmora/core/objects/hierarchy';
import type { ObjectType } from '@velmora/core/objects/object-types';
import type { SlideObject } from '@velmora/core/scene/resolution-types';

export interface LockedObjects {
  readonly hierarchy: ObjectHierarchy<SlideObject>;
  /** Objects that words of an earlier layout stand in for. */
  readonly keptWordsIds: ReadonlySet<string>;
  readonly nameOf: (object: SlideObject) => string;
}

export interface ReasonOptions {
  /** Hidden objects count as closed, too. */
  readonly hidden?: boolean;
  /** What is selected, when that is something else. */
  readonly selection?: readonly SlideObject[];
}

/** These have no Arrange tab to be unlocked on. */
const WITHOUT_ARRANGE_TAB: ReadonlySet<ObjectType> = new Set(['light', 'camera', 'world']);

/** Nothing as long as one of the objects can be changed. */
export function lockedOrHiddenReason(
  { hierarchy, keptWordsIds, nameOf }: LockedObjects,
  objects: readonly SlideObject[],
  { hidden = false, selection = objects }: ReasonOptions = {},
): string | undefined {
  const isLocked = ({ id }: SlideObject): boolean => hierarchy.hasFlag(id, 'locked') || keptWordsIds.has(id);
  const locked = objects.filter(isLocked);
  const isOpen = (object: SlideObject): boolean => !isLocked(object) && (!hidden || hierarchy.isVisible(object.id));
  if (objects.length === 0 || objects.some(isOpen)) return undefined;

  const { reasons } = text.infoView;
  const beside = locked.find(({ id }) => keptWordsIds.has(id));
  if (beside) return reasons.besideKeptWords(nameOf(beside));
  const groupAbove = (from: readonly SlideObject[], isClosed: (group: SlideObject) => boolean) =>
    from.map(({ id }) => hierarchy.outermostAncestor(id, isClosed)).find((group) => group !== undefined);
  if (locked.length === 0) {
    const group = groupAbove(objects, (each) => 'visible' in each && each.visible === false);
    return group ? reasons.hiddenGroup(nameOf(group)) : reasons.hidden;
  }
  const group = groupAbove(locked, (each) => 'locked' in each && each.locked === true);
  if (group)
    return keptWordsIds.has(group.id) ? reasons.besideKeptWords(nameOf(group)) : reasons.lockedGroup(nameOf(group));

  const selected = new Set(selection.map(({ id }) => id));
  const isArranged =
    locked.every(({ id }) => selected.has(id)) && !selection.some(({ type }) => WITHOUT_ARRANGE_TAB.has(type));
  if (isArranged) return selection.length > 1 ? reasons.lockedSelection : reasons.locked;
  return locked.length > 1 ? reasons.lockedObjects : reasons.lockedSpace;
}

/** The same for objects that their author may not have in front of him: they are called by their names. */
export function lockedObjectsReason(
  locks: LockedObjects,
  objects: readonly SlideObject[],
  selection: readonly SlideObject[],
): string | undefined {
  const { hierarchy, keptWordsIds, nameOf } = locks;
  const locked = objects.filter(({ id }) => hierarchy.hasFlag(id, 'locked'));
  const isHeld = ({ id }: SlideObject) =>
    keptWordsIds.has(id) ||
    hierarchy.outermostAncestor(id, (group) => 'locked' in group && group.locked === true) !== undefined;
  const isSelection = locked.length === selection.length && locked.every((object) => selection.includes(object));
  if (locked.length === 0 || isSelection || objects.some(isHeld)) {
    return lockedOrHiddenReason(locks, objects, { selection });
  }
  return text.infoView.reasons.lockedNamed(locked.map(nameOf));
}
