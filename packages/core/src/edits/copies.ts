/**
 * Copies of objects: new ids, a place at some distance, and references that lead to the copies of what was copied along.
 * What wasn't copied is left alone: a line that held on to it stands free.
 */
import type { AnimationCurve, Cue, InitialValue, PresentationStep, StepCue, StepEffect } from '../animation/records.ts';
import { parentSpaceDelta } from '../animation/space/parent-space-moves.ts';
import {
  presentationAnimationKeyframeOrder,
  presentationEffectOrder,
  presentationTargetOrder,
} from '../animation/targets.ts';
import { millionths } from '../base/numbers/rounding.ts';
import { mintId } from '../base/text/stable-ids.ts';
import type { KeyPath } from '../messages/any-message.ts';
import { authorMessageOf } from '../messages/author-message.ts';
import { PresentationOperationRefusedError } from '../messages/refused-operation.ts';
import { canonicalSourceForms } from '../objects/catalogue/spatial-values.ts';
import { spaceFrames } from '../objects/geometry/space-frames.ts';
import { isPresentationSpaceObject } from '../objects/object-types.ts';
import { hasSpaceParent } from '../objects/parents.ts';
import type { ObjectRecord } from '../objects/records/object-record.ts';
import type { Constraint, Point, SpacePoint } from '../objects/records/property-values.ts';
import {
  transformAnimationValue,
  transformedKeyframe,
  type SlideAnimation,
  type ValueRule,
} from './animation-values.ts';
import { sceneAtRest, type DrawnScene } from './drawn-scene.ts';
import { copiedLineEnds } from './line-ends.ts';

/** How far a copy is from its source, in the form of their records. Flat objects have no `z`. */
export type CopyMove = SpacePoint;
/**
 * Serves as the space offset when none is given, and as the move of a child that its copied parent
 * already carries.
 */
const NO_MOVE: CopyMove = { x: 0, y: 0, z: 0 };

export type CopyAction = 'duplicate' | 'paste';

/** Places that no object can have refuse the copy in words that say so. */
export function guardedCopy<Result>(action: CopyAction, step: () => Result): Result {
  try {
    return step();
  } catch (error) {
    const code = authorMessageOf(error)?.code;
    const isOutOfRange =
      error instanceof RangeError && (code === 'format.must-be' || code?.startsWith('edit.rescale-'));
    // Other failures pass through unchanged, even a RangeError with a different code, so that they
    // aren't reported as a copy that went too far.
    if (!isOutOfRange) throw error;
    throw new PresentationOperationRefusedError({ code: 'edit.copy-too-far', values: { action } });
  }
}

export interface CopySituation {
  /** The line as it stands among the objects that it holds on to. */
  readonly scene: DrawnScene;
  /**
   * The copy already bears its new id, which the scene doesn't know; lookups there need the id of
   * the source.
   */
  readonly sourceId: string;
  readonly copiedIds: ReadonlyMap<string, string>;
}

/** The copy, which has its new id and parent already, in its place. */
export function copyMoved<Copied extends ObjectRecord>(
  copy: Copied,
  move: CopyMove,
  at: KeyPath,
  { scene, sourceId, copiedIds }: CopySituation,
): Copied {
  // Just the fields that change with the place are laid over the copy; id, parent and the rest
  // stay as the caller set them.
  return { ...copy, ...movedFields(copy, move, at, { scene, sourceId, copiedIds }) };
}

/**
 * Gives the fields to replace for each type of object. The points pass through the canonical
 * forms, whose errors `guardedCopy` can turn into a refusal.
 */
function movedFields(copy: ObjectRecord, move: CopyMove, at: KeyPath, situation: CopySituation): object {
  const { framePoint, lineEnd, spacePosition } = canonicalSourceForms;
  // Flat points drop the `z` of the move, so a move in space can't leak a third coordinate into a
  // flat record.
  const flat = ({ x, y }: Point) => ({ x: x + move.x, y: y + move.y });
  const inSpace = (point: SpacePoint) => ({ ...flat(point), z: point.z + move.z });
  switch (copy.type) {
    case 'camera':
    case 'world':
      throw new PresentationOperationRefusedError({ code: 'edit.copy-fixed', values: { type: copy.type } });
    case 'group':
    case 'floor':
      // No field of a group changes here: its members are among the copied objects and are moved
      // one by one. Moving the group as well would count the distance twice.
      return {};
    case 'audio':
      return { iconPosition: framePoint(flat(copy.iconPosition), [...at, 'iconPosition']) };
    case 'model':
    case 'light':
    case 'shadow-catcher': {
      const position = spacePosition(inSpace(copy.position), [...at, 'position']);
      // Not each of these three types has both fields, hence the cast; a field that is absent
      // stays absent in the copy.
      const { constraints, pointOfInterest } = copy as {
        constraints?: readonly Constraint[];
        pointOfInterest?: SpacePoint;
      };
      return {
        position,
        ...(constraints && { constraints: constraints.map((each) => retargeted(each, situation.copiedIds)) }),
        ...(pointOfInterest && {
          pointOfInterest: spacePosition(inSpace(pointOfInterest), [...at, 'pointOfInterest']),
        }),
      };
    }
    case 'line': {
      // The line takes its source's id back for this call, because the scene was made from objects
      // among which the copy isn't found. Just the two ends are used from the result, so that id
      // doesn't reach the copy.
      const source = { ...copy, id: situation.sourceId };
      const { start, end } = copiedLineEnds(source, situation.scene, { offset: move, copiedIds: situation.copiedIds });
      return { start: lineEnd(start, [...at, 'start']), end: lineEnd(end, [...at, 'end']) };
    }
    default:
      // The old frame is spread first, so width and height survive. A frame of 100 by 100 at (0,
      // 0) moved by (10, 20) stands at (10, 20) in the same size.
      return { frame: { ...copy.frame, ...framePoint(flat(copy.frame), [...at, 'frame']) } };
  }
}

function retargeted(constraint: Constraint, copiedIds: ReadonlyMap<string, string>): Constraint {
  // A constraint without a target, or with one that wasn't copied, is returned as the same object
  // and so goes on aiming at the original.
  const target = 'target' in constraint ? copiedIds.get(constraint.target) : undefined;
  return target === undefined ? constraint : ({ ...constraint, target } as Constraint);
}

// Duplicates

export interface DuplicatePlan<Copied extends ObjectRecord = ObjectRecord> {
  readonly copies: readonly { readonly source: Copied; readonly copy: Copied }[];
  /** The id of each copy by that of its source. */
  readonly copiedIds: ReadonlyMap<string, string>;
  /** How far each copy is from its source, by the id of the source. */
  readonly moves: ReadonlyMap<string, CopyMove>;
}

export interface Duplication {
  /**
   * Measured on the slide, as the author sees it. The planner converts it for each object into the
   * terms of its record.
   */
  readonly offset: Point;
  readonly spaceOffset?: SpacePoint;
  /**
   * Called once for each source, before the first copy is made. The ids must differ from one
   * another and from those on the slide; the planner doesn't check that.
   */
  readonly idOf: (source: ObjectRecord) => string;
  /** Where the objects are drawn; without it they are at rest. */
  readonly scene?: DrawnScene;
}

/** `copied` are the selected objects with all that is in their groups, in the order of the slide. */
export function planDuplicateObjects<Copied extends ObjectRecord>(
  objects: readonly ObjectRecord[],
  copied: readonly Copied[],
  { offset, spaceOffset = NO_MOVE, idOf, scene = sceneAtRest(objects) }: Duplication,
): DuplicatePlan<Copied> {
  // The map has to be complete before any copy is made, since a parent, line end or target may
  // refer to an object that comes later in the order.
  const copiedIds = new Map(copied.map((source) => [source.id, idOf(source)]));
  const frames = spaceFrames(objects);
  const moves = new Map<string, CopyMove>();
  const copies = copied.map((source) => {
    const parent = 'parent' in source ? source.parent : undefined;
    const parentCopy = parent === undefined ? undefined : copiedIds.get(parent);
    // Objects in space take the space offset, converted to their parent's terms; flat ones take
    // the slide offset, converted by the scene for the groups they are in.
    const move = isPresentationSpaceObject(source)
      ? spaceMove(source, parentCopy !== undefined, spaceOffset, frames(source.id))
      : { ...scene.vector(source.id, offset), z: 0 };
    // Kept by source id, because the animation is copied from curves that still name the source.
    moves.set(source.id, move);
    // Without a copied parent the copy keeps the parent of its source and so becomes a sibling in
    // the same group.
    const copy = { ...source, id: copiedIds.get(source.id)!, ...(parentCopy !== undefined && { parent: parentCopy }) };
    const at = ['duplicateObjects', 'objectIds', source.id];
    const situation = { scene, sourceId: source.id, copiedIds };
    return { source, copy: guardedCopy('duplicate', () => copyMoved(copy, move, at, situation)) };
  });
  return { copies, copiedIds, moves };
}

/** What hangs on something that is copied, too, moves with that. */
export function spaceMove(
  object: ObjectRecord,
  movesWithParent: boolean,
  delta: SpacePoint,
  frame: ReturnType<ReturnType<typeof spaceFrames>>,
): CopyMove {
  // Without a parent in space, or without a known frame for it, the record is taken to be in the
  // terms of the slide's space, and the distance holds as it is.
  if (!hasSpaceParent(object) || !frame) return delta;
  // A model on a lamp that is copied too gets no move of its own. The copied lamp has moved
  // already, and adding the distance here would move the model twice.
  if (movesWithParent) return NO_MOVE;
  // The distance is turned into the parent's own space, and rounding then trims the floating-point
  // remainders before they get into a record.
  const { x, y, z } = parentSpaceDelta(frame, delta);
  return { x: millionths(x), y: millionths(y), z: millionths(z) };
}

// Their animation

export interface CopiedAnimation<Animation extends SlideAnimation> {
  readonly animation: Animation;
  /** Copies that a step shows, plays or starts by a cue. */
  readonly cued: ReadonlySet<string>;
}

/** The animation with that of the copies. A step without any of their sources stays the same object. */
export function copyAnimationToCopies<Animation extends SlideAnimation>(
  animation: Animation,
  { copies, copiedIds, moves }: DuplicatePlan,
): CopiedAnimation<Animation> {
  const sources = new Map(copies.map(({ source }) => [source.id, source]));
  const cued = new Set<string>();
  // Must be asked with the target of the source, as both maps go by source ids. With a move of x
  // 10, a `frame.x` of 1 becomes 11.
  const rule: ValueRule = (target, value) => {
    const move = moves.get(target.objectId);
    return move
      ? transformAnimationValue(target, value, sources.get(target.objectId), { translate: move, move })
      : value;
  };
  const steps = animation.steps.map((step) => copiedStep(step, copiedIds, rule, cued));
  const initial = (animation.initial ?? []).flatMap(({ target, value }): InitialValue[] => {
    const objectId = copiedIds.get(target.objectId);
    // The value is worked out from the old target while the new one gets the copy's id; swapping
    // the id first would make the rule find no move.
    return objectId === undefined ? [] : [{ target: { ...target, objectId }, value: rule(target, value) }];
  });
  // Relies on `copiedStep` returning the very same step when it adds nothing. Then the input
  // itself is returned, and callers can tell by identity that nothing changed.
  const isSame = initial.length === 0 && steps.every((step, index) => step === animation.steps[index]);
  if (isSame) return { animation, cued };
  // The originals and the additions are sorted together, so the list keeps its order by target.
  const values = [...(animation.initial ?? []), ...initial].sort(presentationTargetOrder);
  return { animation: { ...animation, steps, ...(values.length > 0 && { initial: values }) }, cued };
}

function copiedStep(
  step: PresentationStep,
  copiedIds: ReadonlyMap<string, string>,
  rule: ValueRule,
  cued: Set<string>,
): PresentationStep {
  const { curves, cues = [], effects = [] } = step;
  // Keyframes and cues of a step draw on one pool of ids, so a new cue can't take the id of a
  // keyframe either.
  const used = new Set([
    ...curves.flatMap(({ keyframes }) => keyframes.map(({ id }) => id)),
    ...cues.map(({ id }) => id),
  ]);
  const minted = (prefix: string) => {
    const id = mintId(prefix, used);
    // Without this, two mints in a row would start from the same pool and could give the same id.
    used.add(id);
    return id;
  };
  const newCurves = curves.flatMap((curve): AnimationCurve[] => {
    const { target, keyframes, loop } = curve;
    const objectId = copiedIds.get(target.objectId);
    if (objectId === undefined) return [];
    // The new ids are fixed before the curve is built, because both the keyframes and the loop
    // refer to them.
    const ids = new Map(keyframes.map(({ id }) => [id, minted('keyframe')]));
    const loopKeyframe = loop && ids.get(loop.loopKeyframe);
    // The loop is taken out of the rest so that the old keyframe id can't slip into the copy. It
    // is put back with the new id, or left out if its keyframe isn't in this curve.
    const { loop: _, ...rest } = curve;
    // Keyframes are transformed with the source's target, for the reason that holds for `rule`,
    // and get their new ids afterwards.
    return [
      {
        ...rest,
        target: { ...target, objectId },
        keyframes: keyframes.map((each) => ({ ...transformedKeyframe(each, target, rule), id: ids.get(each.id)! })),
        ...(loopKeyframe && { loop: { ...loop, loopKeyframe } }),
      },
    ];
  });
  const newCues = cues.flatMap(({ time, cue }): StepCue[] => {
    const object = copiedIds.get(cue.object);
    if (object === undefined) return [];
    // Noted for the caller across all steps. Curves and effects alone don't put a copy into this
    // set.
    cued.add(object);
    return [{ id: minted('cue'), time, cue: { ...cue, object } as Cue }];
  });
  const newEffects = effects.flatMap((effect): StepEffect[] => {
    const objectId = copiedIds.get(effect.objectId);
    return objectId === undefined ? [] : [{ ...effect, objectId }];
  });
  // Returning the step itself is what lets `copyAnimationToCopies` notice that nothing was added.
  if (newCurves.length + newCues.length + newEffects.length === 0) return step;
  // Sorting again puts the additions among the originals. Cues and effects are written just when
  // some were added; otherwise the step's own lists, or their absence, remain.
  return {
    ...step,
    curves: [...curves, ...newCurves].sort(presentationTargetOrder),
    ...(newCues.length > 0 && { cues: [...cues, ...newCues].sort(presentationAnimationKeyframeOrder) }),
    ...(newEffects.length > 0 && { effects: [...effects, ...newEffects].sort(presentationEffectOrder) }),
  };
}
