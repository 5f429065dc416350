/** An edit made outside of Base, told in keyframes of the step or in initial values. */
import type { TargetValue } from '@velmora/core/animation/values/object-values';
import { presentationAnimationTargetKey } from '@velmora/core/animation/targets';
import { batchMembers, joinOperations, type OperationRecord, type OperationType } from '@velmora/core/edits/operations';
import type { ResolvedSlide } from '@velmora/core/scene/resolution-types';
import { slideHierarchy } from '../../../../../shared/plans/slide-hierarchy.ts';
import type { ObjectShift, Recorded, Recorder, RecordingContext } from './context.ts';
import { FRAME_AXES } from './placing-values.ts';
import { recordProperties } from './properties.ts';
import { shiftKeyedValues } from './shift-values.ts';
import { recordTransforms } from './transforms.ts';
import { recordVisibility } from './visibility.ts';
import { emitRecordedValues } from './emit-values.ts';

/** Groups change what carries their members, so they have to know when these stay where they are drawn. */
const keepDrawn: Recorder<'groupObjects' | 'ungroupObjects' | 'reparentObjects' | 'duplicateObjects'> = (
  { moment },
  operation,
) => ({ operations: [{ at: moment, ...operation }] });

/** Whatever has no recorder here changes the slide in every scope alike. */
const RECORDERS: { readonly [Type in OperationType]?: Recorder<Type> } = {
  transformObjects: recordTransforms,
  updateObjectProperties: recordProperties,
  setObjectFlags: recordVisibility,
  groupObjects: keepDrawn,
  ungroupObjects: keepDrawn,
  reparentObjects: keepDrawn,
  duplicateObjects: keepDrawn,
};

export interface RecordedEdit {
  readonly operation: OperationRecord | null;
  /** A part of the edit was left out, or all of it. */
  readonly refusal?: string;
}

export function recordEdit(operation: OperationRecord, given: RecordingContext): RecordedEdit {
  const context = { ...given, slide: withUnlocked(given.slide, operation) };
  const edited = new Map<string, TargetValue>();
  const shifts = new Map<string, ObjectShift>();
  const refusals: string[] = [];
  const operations = withoutSideReleases(batchMembers(operation), context).flatMap((member) => {
    const recorded = recordOperation({ ...context, edited }, member);
    for (const value of recorded.values ?? []) edited.set(presentationAnimationTargetKey(value.target), value);
    for (const shift of recorded.shifts ?? []) shifts.set(shift.objectId, shift);
    if (recorded.refusal !== undefined) refusals.push(recorded.refusal);
    return recorded.operations ?? [];
  });
  const { operation: written, refusal = refusals[0] } = emitRecordedValues(context, [...edited.values()]);
  return {
    operation: joinOperations([
      ...operations.filter((each) => !locks(each)),
      ...shiftOperations(context, shifts),
      ...(written ? [written] : []),
      ...operations.filter(locks),
    ]),
    ...(refusal !== undefined && { refusal }),
  };
}

/** Nothing more happens to what is locked. */
const locks = (operation: OperationRecord): boolean => operation.type === 'setObjectFlags' && operation.locked === true;

/** An edit that unlocks objects can go on with them. */
function withUnlocked(slide: ResolvedSlide, operation: OperationRecord): ResolvedSlide {
  const freed = new Set(
    batchMembers(operation).flatMap((member) =>
      member.type === 'setObjectFlags' && member.locked === false ? member.objectIds : [],
    ),
  );
  if (freed.size === 0) return slide;
  const objects = slide.objects.map((object) => (freed.has(object.id) ? { ...object, locked: false } : object));
  return { ...slide, objects: objects as ResolvedSlide['objects'] };
}

function recordOperation(context: RecordingContext, operation: OperationRecord): Recorded {
  const recorder = RECORDERS[operation.type] as Recorder<OperationType> | undefined;
  const isHere = 'slideId' in operation && operation.slideId === context.slide.id;
  return recorder && isHere ? recorder(context, operation) : { operations: [operation] };
}

/** What steps do with objects that were moved at rest moves along. */
function shiftOperations(
  { slide }: RecordingContext,
  shifts: ReadonlyMap<string, ObjectShift>,
): readonly OperationRecord[] {
  const isMoved = ({ by }: ObjectShift) => Object.values(by).some((each) => each !== 0);
  if (![...shifts.values()].some(isMoved)) return [];
  return shiftKeyedValues(slide, (value, parameter) => {
    const { by, places } = shifts.get(value.target.objectId) ?? {};
    const axis = FRAME_AXES[parameter];
    const isHeld = places && axis && !places(value, axis);
    return isHeld ? 0 : (by?.[parameter] ?? 0);
  });
}

/**
 * Whoever drags a side of a text also says that it no longer follows the words. In a step its side stays as it is, and
 * the text is scaled: only a text that the step brings in gets another box.
 */
function withoutSideReleases(members: readonly OperationRecord[], { slide, isNew }: RecordingContext) {
  const resized = new Set(
    members.flatMap((member) =>
      member.type === 'transformObjects' ? member.transforms.map(({ objectId }) => objectId) : [],
    ),
  );
  if (resized.size === 0) return members;
  const hierarchy = slideHierarchy(slide);
  return members.filter((member) => {
    if (member.type !== 'updateObjectProperties' || isNew(member.objectId)) return true;
    const isRelease = member.changes.some(({ property }) => property === 'autoSize');
    const line = [member.objectId, ...hierarchy.ancestorChain(member.objectId).map(({ id }) => id)];
    return !isRelease || !line.some((id) => resized.has(id));
  });
}
