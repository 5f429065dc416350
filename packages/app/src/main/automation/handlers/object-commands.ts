/** Commands of programs that arrange objects, by the very plans that the editor makes for its author. */
import type { CommandParams, ObjectCommandId } from '@velmora/core/automation/methods/command';
import type { OperationRecord } from '@velmora/core/edits/operations';
import type { PathBoolean } from '@velmora/core/geometry/path-booleans';
import type { ArrangeCommand } from '@velmora/core/interface/commands/menu-state';
import { text } from '@velmora/core/interface/text/current-text';
import { AgentError } from '@velmora/core/messages/request-errors';
import type { ResolvedSlide } from '@velmora/core/scene/resolution-types';
import type { SlideSize } from '@velmora/core/themes/records';
import {
  type ArrangedSlide,
  arrangeOperation,
  type ArrangePlan,
  arrangePlan,
  fitToSlidePlan,
} from '../../../shared/plans/arrange.ts';
import { combineShapes } from '../../../shared/plans/combine-shapes.ts';
import { type FlipDirection, flipOperation, flipRefusal } from '../../../shared/plans/flip.ts';
import { possibleMasks, toggledMask } from '../../../shared/plans/mask-toggle.ts';
import { maskPair, maskWithShape } from '../../../shared/plans/mask-with-shape.ts';
import { inOwnTerms } from '../../../shared/plans/own-terms.ts';
import { slideHierarchy } from '../../../shared/plans/slide-hierarchy.ts';
import { type StackingDirection, stackingOrder } from '../../../shared/plans/stacking.ts';

export interface ObjectPlan {
  /** Null when nothing would change. */
  readonly operation: OperationRecord | null;
  /** Locked objects, which stay as they are. */
  readonly skipped: readonly string[];
}

/**
 * What a row of the table gives back. If it leaves `skipped` out, `objectPlan` fills in the locked
 * objects itself.
 */
interface Planned {
  readonly operation: OperationRecord | null;
  readonly skipped?: readonly string[];
}

/**
 * A function rather than a value, so that a size is looked up only for the command that needs one,
 * and only for the picture concerned.
 */
export type PictureSizes = (objectId: string) => Promise<SlideSize | undefined>;

interface Subject {
  readonly slide: ResolvedSlide;
  readonly objectIds: readonly string[];
  readonly arranged: ArrangedSlide;
  /** Of the file that an object shows. */
  readonly pictureSize: PictureSizes;
}

interface PlanRow {
  /** How many objects it takes. */
  readonly least: number;
  /**
   * May answer at once or with a promise; `objectPlan` awaits both alike. It can rely on known ids
   * and on at least `least` of them.
   */
  readonly plan: (subject: Subject) => Planned | Promise<Planned>;
}

/**
 * The record's type demands a row for every command id, so a new id won't compile without one. The
 * rows are built while the module loads, which works because `arranging` and its like are hoisted
 * function declarations. `refused` and `NONE` are constants further down, so they may be used only
 * inside functions that run later.
 */
const PLANS: Readonly<Record<ObjectCommandId, PlanRow>> = {
  'align-left': arranging('align-left', 1),
  'align-center': arranging('align-center', 1),
  'align-right': arranging('align-right', 1),
  'align-top': arranging('align-top', 1),
  'align-middle': arranging('align-middle', 1),
  'align-bottom': arranging('align-bottom', 1),
  'distribute-horizontally': arranging('distribute-horizontally', 3),
  'distribute-vertically': arranging('distribute-vertically', 3),
  'match-width': arranging('match-width', 2),
  'match-height': arranging('match-height', 2),
  'match-width-and-height': arranging('match-width-and-height', 2),
  'fit-to-slide': {
    least: 1,
    plan({ slide, objectIds, arranged }) {
      const { refusal, ...plan } = fitToSlidePlan(arranged, objectIds);
      // 'fills' isn't an error: the program gets a null operation, as for any command that changes
      // nothing. Other reasons are refused in the words of the author's inspector.
      if (refusal && refusal !== 'fills') throw refused(text.inspector.arrange.fitToSlideReasons[refusal]);
      // The empty lists come first, so whatever the plan brings replaces them.
      return moved(slide, refusal ? null : { transforms: [], skipped: [], ...plan });
    },
  },
  'bring-to-front': restacking('front'),
  'bring-forward': restacking('forward'),
  'send-backward': restacking('backward'),
  'send-to-back': restacking('back'),
  'flip-horizontally': flipping('horizontal'),
  'flip-vertically': flipping('vertical'),
  'unite-shapes': combining('unite'),
  'subtract-shapes': combining('subtract'),
  'intersect-shapes': combining('intersect'),
  'exclude-shapes': combining('exclude'),
  'use-as-mask': {
    least: 1,
    plan({ slide, objectIds }) {
      // Asked first, so `toggledMask` runs only for objects among which a mask is possible.
      if (possibleMasks(slide, objectIds).length > 0) return { operation: toggledMask(slide, objectIds) };
      throw refused('"use-as-mask" can’t act on these objects. The author’s command is grayed out for them.');
    },
  },
  'mask-with-selection': {
    least: 2,
    async plan({ slide, objectIds, pictureSize }) {
      const pair = maskPair(slide, objectIds);
      if (!pair) throw refused('"mask-with-selection" takes a picture and a shape.');
      // The picture's size is read only once the pair is known, and only for its target. It may be
      // undefined, which `maskWithShape` has to accept.
      return { operation: await maskWithShape(slide, pair, await pictureSize(pair.target)) };
    },
  },
};

/** What the command does to the objects as they stand now. */
export async function objectPlan(
  { id, objectIds, primaryObjectId }: CommandParams<ObjectCommandId>,
  slide: ResolvedSlide,
  size: SlideSize,
  pictureSize: PictureSizes,
): Promise<ObjectPlan> {
  const { least, plan } = PLANS[id];
  const hierarchy = slideHierarchy(slide);
  // The primary object is checked like the others, but only for being on the slide, not for being
  // among `objectIds`. The error names the first id that isn't found.
  const unknown = [...objectIds, ...(primaryObjectId === undefined ? [] : [primaryObjectId])].find(
    (each) => !hierarchy.get(each),
  );
  if (unknown !== undefined) {
    throw new AgentError('unknown-target', `The slide "${slide.id}" has no object "${unknown}".`);
  }
  // Comes after the search for unknown ids, so a single misspelled id is reported as unknown and
  // not as too few objects. One good id for "match-width" gives "takes 2 objects or more".
  if (objectIds.length < least) {
    throw refused(`"${id}" takes ${least} ${least === 1 ? 'object' : 'objects'} or more.`);
  }
  // The same subject that the editor's plans take. No object counts as being generated here, hence
  // the empty set.
  const arranged = { objects: slide.objects, size, primaryId: primaryObjectId ?? null, generating: NONE };
  const { operation, skipped } = await plan({ slide, objectIds, arranged, pictureSize });
  // Looks at the roots of the selection rather than at each given id. The result is used only if
  // the plan didn't say what it skipped.
  const locked = hierarchy.selectionRoots(objectIds).filter((each) => hierarchy.hasFlag(each.id, 'locked'));
  // `??` fills in only a missing list, so an empty `skipped` from a plan stays empty. Masking, for
  // example, names none and gets the locked roots. A null operation passes through as null.
  return {
    operation: operation && inOwnTerms(operation, slide),
    skipped: skipped ?? locked.map((each) => each.id),
  };
}

const NONE: ReadonlySet<string> = new Set();

const refused = (words: string) => new AgentError('refused', words);

/**
 * Makes a row whose work is all done by the shared arrange plan; only the command and the least
 * number of objects differ.
 */
function arranging(command: ArrangeCommand, least: number): PlanRow {
  return {
    least,
    plan: ({ slide, objectIds, arranged }) => moved(slide, arrangePlan(command, arranged, objectIds)),
  };
}

/**
 * A null plan means that nothing would move. Its `skipped` is then left out too, so `objectPlan`
 * still reports locked objects.
 */
function moved(slide: ResolvedSlide, plan: ArrangePlan | null): Planned {
  return plan ? { operation: arrangeOperation(slide, plan), skipped: plan.skipped } : { operation: null };
}

function restacking(direction: StackingDirection): PlanRow {
  return {
    least: 1,
    plan({ slide, objectIds }) {
      // Gets all objects of the slide along with the chosen ids, because a place in the stack only
      // has meaning among the others. No plan means that the order would stay as it is.
      const plan = stackingOrder(slide.objects, objectIds, direction);
      if (!plan) return { operation: null };
      const { order, skipped } = plan;
      return { operation: { type: 'reorderObjects', slideId: slide.id, order }, skipped };
    },
  };
}

function flipping(direction: FlipDirection): PlanRow {
  return {
    least: 1,
    plan({ slide, objectIds }) {
      const refusal = flipRefusal(slide, objectIds);
      // This reason gets words of its own, since a program can't do what an author would do about
      // it. The others use the editor's notices.
      if (refusal === 'flipLocked') throw refused('Some of these objects are locked. Only the author can unlock them.');
      if (refusal) throw refused(text.notices[refusal]);
      return { operation: flipOperation(slide, objectIds, direction) };
    },
  };
}

function combining(operation: PathBoolean): PlanRow {
  return {
    least: 2,
    async plan({ slide, objectIds, arranged }) {
      // The primary object leads if one is named, otherwise the first id. That one exists, as
      // `least` is 2 and was checked before.
      const combined = await combineShapes(slide, objectIds, operation, arranged.primaryId ?? objectIds[0]);
      // A string is the reason why the shapes can't be combined and serves as the key to its text.
      // Anything else is the finished operation.
      if (typeof combined === 'string') throw refused(text.merge[combined]);
      return { operation: combined };
    },
  };
}
