/**
 * Edits of a theme's page that put other objects in the place of some: a group is taken apart, shapes are combined, a
 * chart becomes shapes.
 *
 * Layouts and slides may have changed the old objects. Where they moved, hid or locked them as one, the new ones are
 * changed alike. Anything else would be lost, so the edit is refused then.
 */
import { ownEntry, sameData } from '../../base/data/plain-data.ts';
import { millionths } from '../../base/numbers/rounding.ts';
import { restPlacement } from '../../objects/geometry/group-poses.ts';
import { ObjectHierarchy } from '../../objects/hierarchy.ts';
import { groupOf } from '../../objects/parents.ts';
import type { ObjectRecord } from '../../objects/records/object-record.ts';
import type { SlideRecord } from '../../presentation/file/records.ts';
import { renameObjectReferences, renameSlideObjects } from '../../scene/references.ts';
import type { SlideObject } from '../../scene/resolution-types.ts';
import { groupFrameChangeTransforms } from '../group-transforms.ts';
import { batchMembers, type OperationRecord } from '../operations.ts';

export interface Replacement {
  readonly kind: 'group' | 'chart' | 'shapes';
  /** The ids of the objects that go. */
  readonly replaced: readonly string[];
  /** Those of the objects that stand for them. */
  readonly pieces: readonly string[];
  /** The object in whose place they are. A group is its members, and has no such place. */
  readonly anchor?: string;
}

/** A page that takes the objects from the one that is edited: a layout, or a slide. */
export interface InheritingPage {
  readonly record: SlideRecord;
  /** The objects as they come from below. */
  readonly inherited: ReadonlyMap<string, SlideObject>;
  /** As the page shows them, from back to front. */
  readonly shown: readonly SlideObject[];
}

/**
 * @param objects of the edited page, before the edit
 * @param created the ids that the edit gave to new objects; none before it is made
 */
export function objectReplacements(
  operation: OperationRecord,
  objects: readonly ObjectRecord[],
  created: readonly string[] = [],
): readonly Replacement[] {
  if (operation.type === 'ungroupObjects') {
    const groups = objects.filter(({ id, type }) => type === 'group' && operation.objectIds.includes(id));
    return groups.map(({ id }) => {
      const pieces = objects.filter((object) => groupOf(object) === id).map((member) => member.id);
      return { kind: 'group', replaced: [id], pieces };
    });
  }
  const [paste, removal, another] = batchMembers(operation);
  if (paste?.type !== 'pasteObjects' || removal?.type !== 'deleteObjects' || another) return [];
  const { beforeObjectId: anchor } = paste;
  if (anchor === undefined || !removal.objectIds.includes(anchor)) return [];
  const isChart = objects.some(({ id, type }) => id === anchor && type === 'chart');
  return [{ kind: isChart ? 'chart' : 'shapes', replaced: removal.objectIds, pieces: created, anchor }];
}

// Refusing

/** Whether a page says anything of the replaced objects: all others have nothing to lose, and nothing to carry over. */
export function speaksOf(slide: SlideRecord, { replaced, pieces }: Replacement): boolean {
  const { objects, text } = slide;
  const isNamed = (id: string): boolean => ownEntry(objects, id) !== undefined || Object.hasOwn(text, id);
  return replaced.some(isNamed) || pieces.some(isNamed) || refersTo(slide, replaced);
}

const CARRIED: ReadonlySet<string> = new Set(['frame', 'rotation', 'visible', 'locked']);

/** Whether the page has changed the objects in a way that can't be told of others. */
export function replacementBlocked({ replaced, kind, anchor }: Replacement, page: InheritingPage): boolean {
  const { record, inherited, shown } = page;
  const there = new ObjectHierarchy(shown);
  const known = replaced.filter((id) => inherited.has(id));
  const left = known.filter((id) => there.get(id));
  if (left.length === 0) return false;
  if (left.length < known.length || refersTo(record, left)) return true;
  const isChanged = left.some((id) => {
    const entry = ownEntry(record.objects, id);
    const keys = entry?.type === 'override' ? Object.keys(entry.properties) : [];
    return Object.hasOwn(record.text, id) || keys.some((key) => !CARRIED.has(key));
  });
  if (isChanged || (kind === 'chart' && left.some((id) => there.get(id)!.type !== inherited.get(id)!.type)))
    return true;
  if (anchor === undefined) return false;
  const disagree = FLAGS.some((flag) => {
    const values = new Set(left.map((id) => hasFlag(there, id, flag)));
    return values.size > 1 && left.some((id) => states(page, id, flag));
  });
  return disagree || !movedTogether(left, page);
}

/** By a line that ends there, a member of its own, a constraint, or an animation. */
function refersTo({ order: _order, ...record }: SlideRecord, ids: readonly string[]): boolean {
  const gone = new Set(ids);
  let isFound = false;
  const look = (id: string): string => {
    isFound ||= gone.has(id);
    return id;
  };
  for (const entry of Object.values(record.objects)) {
    if (entry.type === 'own') renameObjectReferences(entry.object, look, (link) => link);
    if (entry.type === 'override') renameObjectReferences(entry.properties, look, (link) => link);
  }
  if (isFound || !(record.initial ?? record.steps)) return isFound;
  const animation = { ...record, objects: {}, text: {} };
  return !sameData(renameSlideObjects(animation, new Map(ids.map((id) => [id, `${id} `]))), animation);
}

/** Whether the page has moved all of them by the same way, and changed neither their sizes nor their angles. */
function movedTogether(ids: readonly string[], { record, inherited, shown }: InheritingPage): boolean {
  const places = ids.flatMap((id) => {
    const entry = ownEntry(record.objects, id);
    return entry?.type === 'override' ? [entry.properties.frame, entry.properties.rotation] : [];
  });
  if (ids.length < 2 || places.every((place) => place === undefined)) return true;
  const [was, is] = [[...inherited.values()], shown].map(restPlacement);
  const moves = ids.map((id) => {
    const [before, after] = [was!.placed(id), is!.placed(id)];
    if (!before || !after || !('frame' in before) || !('frame' in after)) return undefined;
    const [from, to] = [before.frame, after.frame];
    const angles = [before, after].map((object) => ('rotation' in object && object.rotation) || 0);
    const isSame = before.type === after.type && angles[0] === angles[1];
    const sizes = [to.width - from.width, to.height - from.height].map(millionths);
    return isSame && sizes.every((change) => change === 0)
      ? [to.x - from.x, to.y - from.y].map(millionths).join(' ')
      : undefined;
  });
  return moves[0] !== undefined && new Set(moves).size === 1;
}

// Carrying over

const FLAGS = ['visible', 'locked'] as const;
type Flag = (typeof FLAGS)[number];

/** What does to the new objects what the page did to the old ones. */
export function replacementFollowUps(
  { replaced, pieces: made, anchor }: Replacement,
  before: InheritingPage,
  after: InheritingPage,
): readonly OperationRecord[] {
  const slideId = after.record.id;
  const there = new ObjectHierarchy(after.shown);
  const [was, below] = [before.shown, [...before.inherited.values()]].map((objects) => new ObjectHierarchy(objects));
  const pieces = made.filter((id) => there.get(id));
  const isGone = (id: string): boolean => before.inherited.has(id) && !was!.get(id);
  const gone = anchor === undefined ? pieces.filter(isGone) : replaced.every(isGone) ? pieces : [];

  const lockersOf = (ids: readonly string[]): readonly string[] => {
    const around = ids.flatMap((id) => [id, ...there.ancestorChain(id).map((group) => group.id)]);
    return [...new Set(around)].filter((id) => (there.get(id) as { readonly locked?: boolean }).locked === true);
  };
  const flagged = (flag: Flag, objectIds: readonly string[], value: boolean): OperationRecord[] =>
    objectIds.length > 0 ? [{ type: 'setObjectFlags', slideId, objectIds, [flag]: value }] : [];
  const lockedAgain = (lockers: readonly string[]): OperationRecord[] => {
    const own = lockers.filter((id) => states(after, id, 'locked'));
    const others = lockers.filter((id) => !own.includes(id));
    const given: OperationRecord = { type: 'revertObjects', slideId, objectIds: others, properties: ['locked'] };
    return [...flagged('locked', own, true), ...(others.length > 0 ? [given] : [])];
  };
  const removal: OperationRecord[] = [];
  if (gone.length > 0) {
    const lockers = lockersOf(gone);
    removal.push(...flagged('locked', lockers, false), { type: 'deleteObjects', slideId, objectIds: gone });
    removal.push(...lockedAgain(lockers.filter((id) => !gone.includes(id))));
  }
  const left = pieces.filter((id) => !gone.includes(id));

  /** What the page wants of each piece, where that isn't what it gets from below. */
  const wanted = (flag: Flag, value: boolean): readonly string[] =>
    left.filter((id) => {
      const sources = (anchor === undefined ? [id] : replaced).filter((source) => was!.get(source));
      const isOwn = sources.some(
        (source) => states(before, source, flag) || hasFlag(below!, source, flag) !== hasFlag(was!, source, flag),
      );
      return isOwn && sources.some((source) => hasFlag(was!, source, flag)) === value;
    });
  const differing = (flag: Flag, value: boolean) =>
    flagged(
      flag,
      wanted(flag, value).filter((id) => hasFlag(there, id, flag) !== value),
      value,
    );

  const [from, to] = anchor === undefined ? [] : [before.inherited.get(anchor), was!.get(anchor)];
  const transforms = from && to ? groupFrameChangeTransforms(after.shown, left, from, to) : [];
  const lockers = transforms.length > 0 ? lockersOf(transforms.map(({ objectId }) => objectId)) : [];
  const unlocked = new Set(wanted('locked', false));
  return [
    ...removal,
    ...flagged('locked', lockers, false),
    ...(transforms.length > 0 ? [{ type: 'transformObjects', slideId, transforms } as const] : []),
    ...differing('visible', true),
    ...differing('visible', false),
    ...lockedAgain(lockers.filter((id) => !unlocked.has(id))),
    ...differing('locked', true),
    ...differing('locked', false),
  ];
}

/** Whether the object is shown, or locked, with all the groups around it. */
function hasFlag(objects: ObjectHierarchy<ObjectRecord>, id: string, flag: Flag): boolean {
  return flag === 'visible' ? objects.isVisible(id) : objects.hasFlag(id, flag);
}

function states({ record }: InheritingPage, id: string, flag: Flag): boolean {
  const entry = ownEntry(record.objects, id);
  return entry?.type === 'own' || (entry?.type === 'override' && Object.hasOwn(entry.properties, flag));
}
