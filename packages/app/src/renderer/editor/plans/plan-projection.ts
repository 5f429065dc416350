/**
 * The drawn plan of a slide after an edit that the host hasn't answered yet. Its objects change at once; its animation
 * is worked out again only where it depends on them.
 */
import { authoredAnimation, playableAnimation } from '@velmora/core/animation/effects/expansion';
import { sampleSlide } from '@velmora/core/animation/sampling/sample-slide';
import { stepSampler } from '@velmora/core/animation/sampling/step-values';
import { namedRecord, ownEntry, sameData } from '@velmora/core/base/data/plain-data';
import { millionths } from '@velmora/core/base/numbers/rounding';
import type { SlideAnimation } from '@velmora/core/edits/animation-values';
import { copyAnimationToCopies, type DuplicatePlan, planDuplicateObjects } from '@velmora/core/edits/copies';
import { type DrawnScene, sceneAtMoment } from '@velmora/core/edits/drawn-scene';
import type { LengthScale } from '@velmora/core/edits/group-transforms';
import type { EditMoment, OperationOf } from '@velmora/core/edits/operations';
import { resolveSlideCamera } from '@velmora/core/objects/geometry/camera';
import { slideRepeaters } from '@velmora/core/objects/geometry/derived-limit';
import { ObjectHierarchy } from '@velmora/core/objects/hierarchy';
import { isFixedObjectType } from '@velmora/core/objects/object-types';
import { tableShape } from '@velmora/core/objects/tables/table-words';
import { standTable, tableShapeOf } from '@velmora/core/objects/tables/tracks';
import type { AnimationScene } from '@velmora/core/render/animation-scene';
import type { SlideObject, TextNeed, TextNeeds } from '@velmora/core/scene/resolution-types';
import { textAtItsWords } from '@velmora/core/scene/measure/measured-slide';
import { samplingContext } from '@velmora/core/scene/build/slide-objects';
import type { SceneContext } from '@velmora/core/scene/types';
import { MAX_TABLE_CELLS } from '@velmora/core/words/markdown/limits';

export interface PlanChange {
  readonly objects: readonly SlideObject[];
  readonly context?: SceneContext;
  /** As its author writes it; without it the animation stays the author's. */
  readonly animation?: SlideAnimation;
}

/** The very same plan when nothing changes. */
export function replanSlide(
  plan: AnimationScene,
  { objects, context = plan.context, animation }: PlanChange,
): AnimationScene {
  const isSame = objects === plan.objects && context === plan.context;
  if (isSame && !animation) return plan;
  const changed = { ...plan, objects, context };
  if (!animation && !playsChangedObjects(plan, objects)) return changed;

  const { initial: _initial, steps: _steps, heldAnimation: _held, ...rest } = plan.animation;
  const authored = animation ?? authoredAnimation({ ...plan.animation, objects });
  const camera = objects.find((object) => object.type === 'camera');
  const values = {
    size: context.size,
    defaultScale: context.defaultScale,
    textStyles: context.textStyles,
    cameraPosition: resolveSlideCamera(context.size, camera).position,
    actions: plan.actions,
  };
  const { initial, steps, heldAnimation } = playableAnimation(
    { ...authored, objects },
    { ...values, stepSampler: stepSampler(values) },
  );
  return {
    ...changed,
    animation: { ...rest, ...(initial && { initial }), steps, ...(heldAnimation && { heldAnimation }) },
  };
}

/** Effects start and end at what their objects look like. */
function playsChangedObjects({ animation, objects }: AnimationScene, after: readonly SlideObject[]): boolean {
  const played = new Set(animation.steps.flatMap(({ effects = [] }) => effects.map(({ objectId }) => objectId)));
  if (played.size === 0) return false;
  const before = new Map(objects.map((object) => [object.id, object]));
  return after.some((object) => played.has(object.id) && before.get(object.id) !== object);
}

// Groups that are scaled with their lengths

/** What the words in groups need that grow with their lengths, until they are measured anew. */
export function contextWithScaledNeeds(
  { objects, context }: Pick<AnimationScene, 'objects' | 'context'>,
  scales: ReadonlyMap<string, LengthScale>,
): SceneContext {
  const needs = objects.flatMap(({ id, type }): [string, TextNeed][] => {
    const factor = scales.get(id)?.factor;
    const need = factor === undefined || type === 'chart' ? undefined : ownEntry(context.textNeeds, id);
    return factor !== undefined && need ? [[id, scaledNeed(need, factor)]] : [];
  });
  return needs.length > 0 ? { ...context, textNeeds: withNeeds(context.textNeeds, new Map(needs)) } : context;
}

function scaledNeed(need: TextNeed, factor: number): TextNeed {
  const scaled = (length: number) => millionths(length * factor);
  if (!('width' in need)) return need.map(scaled);
  return { width: scaled(need.width), height: scaled(need.height) };
}

function withNeeds(needs: TextNeeds | undefined, changed: ReadonlyMap<string, TextNeed>): TextNeeds {
  return namedRecord([...Object.entries(needs ?? {}), ...changed]);
}

// Copies

/**
 * The plan with the copies in it, each behind its sources as the host puts them. Null when they can't be made, or when
 * some are there already: a drawing can arrive before the answer. The host also refuses what the slide has no room for.
 */
export function planDuplicate(
  plan: AnimationScene,
  { objectIds, copyIds = {}, offset, spaceOffset, at }: OperationOf<'duplicateObjects'>,
): AnimationScene | null {
  const hierarchy = new ObjectHierarchy<SlideObject>(plan.objects);
  const roots = hierarchy.selectionRoots(objectIds).filter(({ id }) => !hierarchy.hasFlag(id, 'locked'));
  const copied = hierarchy.expand(roots.map(({ id }) => id));
  const isPlanned = copied.every(({ id, type }) => {
    const copy = ownEntry(copyIds, id);
    return copy !== undefined && !hierarchy.get(copy) && !isFixedObjectType(type);
  });
  if (copied.length === 0 || !isPlanned || objectIds.some((id) => !hierarchy.get(id))) return null;
  if (at && at.stepId !== null && !plan.animation.steps.some(({ id }) => id === at.stepId)) return null;

  const duplicates = planDuplicateObjects<SlideObject>(plan.objects, copied, {
    offset,
    ...(spaceOffset && { spaceOffset }),
    idOf: ({ id }) => ownEntry(copyIds, id)!,
    ...(at && { scene: drawnSceneAt(plan, at) }),
  });
  const objects = [...plan.objects, ...duplicates.copies.map(({ copy }) => copy)];
  const [withoutRoom, before] = [objects, plan.objects].map((each) => slideRepeaters(each).leftOut.length);
  if (copied.some(hasTooManyCells) || withoutRoom! > before!) return null;
  const authored = authoredAnimation({ ...plan.animation, objects: plan.objects });
  const { animation } = copyAnimationToCopies<SlideAnimation>(authored, duplicates);
  return replanSlide(plan, {
    objects,
    context: contextWithCopies(plan.context, duplicates),
    ...(animation !== authored && { animation }),
  });
}

function drawnSceneAt({ objects, animation, context, actions }: AnimationScene, at: EditMoment): DrawnScene {
  const sample = sampleSlide({ objects }, animation, at, { context: samplingContext(context, actions) });
  return sceneAtMoment(objects, sample);
}

/** Of tables, and of charts, which have their numbers from one. */
function hasTooManyCells({ type, text = '' }: SlideObject): boolean {
  if ((type !== 'table' && type !== 'chart') || text.length < MAX_TABLE_CELLS) return false; // each has a sign of its own
  const { rows = 0, columns = 0 } = tableShape(text);
  return rows * columns > MAX_TABLE_CELLS;
}

const FACTS_BY_ID = ['textNeeds', 'letterModels'] as const;
const LISTED_IDS = ['motionParagraphs', 'textModels', 'lettersApart'] as const;

/** What the context knows of the sources holds for the copies, too. */
function contextWithCopies(context: SceneContext, { copiedIds }: DuplicatePlan): SceneContext {
  const facts = FACTS_BY_ID.flatMap((name) => {
    const known: Readonly<Record<string, unknown>> | undefined = context[name];
    const copied = Array.from(copiedIds).flatMap(([id, copy]) => {
      const fact = ownEntry(known, id);
      return fact === undefined ? [] : [[copy, fact] as const];
    });
    return copied.length > 0 ? [[name, namedRecord([...Object.entries(known ?? {}), ...copied])]] : [];
  });
  const lists = LISTED_IDS.flatMap((name) => {
    const known = context[name] ?? [];
    const copied = known.flatMap((id) => copiedIds.get(id) ?? []);
    return copied.length > 0 ? [[name, [...known, ...copied]]] : [];
  });
  const changes = [...facts, ...lists];
  return changes.length > 0 ? { ...context, ...(Object.fromEntries(changes) as Partial<SceneContext>) } : context;
}

// Measured words

/** The plan with texts and tables in the sizes that a page has just measured; the very same one when nothing changes. */
export function applyTextSizesToPlan(plan: AnimationScene, sizes: ReadonlyMap<string, TextNeed>): AnimationScene {
  const { defaultScale, textNeeds } = plan.context;
  const needs = new Map<string, TextNeed>();
  const objects = plan.objects.map((object) => {
    const size = sizes.get(object.id);
    if (!size) return object;
    if (object.type === 'text' && 'width' in size) return textAtItsWords(object, size);
    if (object.type !== 'table' || 'width' in size) return object;
    if (!sameData(ownEntry(textNeeds, object.id), size)) needs.set(object.id, size);
    return standTable(object, tableShapeOf(object), size, defaultScale);
  });
  if (needs.size === 0 && objects.every((object, at) => object === plan.objects[at])) return plan;
  const context = needs.size > 0 ? { ...plan.context, textNeeds: withNeeds(textNeeds, needs) } : plan.context;
  return replanSlide(plan, { objects, context });
}
