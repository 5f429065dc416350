/**
 * What choosing an effect for the selected objects does. In a step that has such an effect on all of them already, the
 * effect changes; otherwise a new step plays it.
 */
import type { EffectKind, StepEffect } from '@velmora/core/animation/records';
import type { SamplingContext } from '@velmora/core/animation/sampling/sample-slide';
import { authoredAnimation } from '@velmora/core/animation/effects/expansion';
import { mintId } from '@velmora/core/base/text/stable-ids';
import { joinOperations, type OperationRecord } from '@velmora/core/edits/operations';
import { objectDisplayName } from '@velmora/core/interface/naming/object-names';
import { text } from '@velmora/core/interface/text/current-text';
import type { SlideObject } from '@velmora/core/scene/resolution-types';
import { objectsBesideKeptWords } from '../../kept-words.ts';
import { lockedOrHiddenReason } from '../../lock-reasons.ts';
import { slideHierarchy } from '../../../../../shared/plans/slide-hierarchy.ts';
import { PIECE_EFFECTS } from '../names.ts';
import { textPieceUnit } from '@velmora/core/animation/text-motion/text-pieces';
import { type BuiltEffect, type EffectBuilder, effectBuilder, motionOf } from './builders.ts';
import { type EffectChoice, effectLabel, effectsOfKind, takesEffects } from './choices.ts';
import { enterByParagraph } from './delivery.ts';
import { changedDelivery, isCalledIn } from './delivery-look.ts';
import { type AnimatedSlide, type EffectPlacement, placeInNewStep, placeInStep } from './placement.ts';
import { movedPlayCues } from './play-cues.ts';
import { checkStepEffect } from './step-effect.ts';

/**
 * A plan for a new step carries no stepId, since the step it inserts wasn't there before. A null
 * operation with a stepId means that this step already plays the choice; #changed answers so when
 * every object matches.
 */
export interface EffectPlan {
  /** Null when there is nothing to do. */
  readonly operation: OperationRecord | null;
  /** What was left out. */
  readonly notice?: string;
  /** The step that there was already. */
  readonly stepId?: string;
}

/**
 * Both this class and its choices tell the two forms apart by whether the key refusal is present.
 * A plan must therefore never carry that key, not even with the value undefined.
 */
export type EffectAnswer = EffectPlan | { readonly refusal: string };

interface PlannedEffect {
  readonly object: SlideObject;
  readonly built: BuiltEffect;
}

/** How the selected step brings the objects in, or takes them out, so far. */
interface StepChange {
  readonly stepId: string;
  /** Nothing for words whose paragraphs it calls one by one. */
  readonly records?: ReadonlyMap<string, StepEffect>;
  /**
   * Set together with records or not at all: #findChange returns all three fields or the stepId
   * alone, and #changed hands the second form to changedDelivery.
   */
  readonly placement?: EffectPlacement;
}

export interface EffectPlannerOptions {
  /** With the curves of its effects. */
  readonly slide: AnimatedSlide;
  readonly objectIds: readonly string[];
  /** The place that a new step takes. */
  readonly at: number;
  /** The step that is selected in the list. */
  readonly stepId: string | null;
  readonly context: SamplingContext;
  /** The first paragraph of a text needs no click. */
  readonly firstParagraphShown?: boolean;
}

/**
 * Answers for one fixed slide, selection and place. The constructor settles which objects take
 * part, planned tries the selected step before a new one, and choices runs planned for each effect
 * of a kind. Placements are kept after their first use, so a changed slide or selection needs a
 * new planner.
 */
export class EffectPlanner {
  readonly #options: EffectPlannerOptions;
  /**
   * Still holds locked and hidden objects, so that heldReason has something to explain when
   * #objects is empty.
   */
  readonly #roots: readonly SlideObject[];
  readonly #objects: readonly SlideObject[];
  readonly #notice: string | undefined;
  /**
   * Null is a finished answer, that the selected step can't take the change; undefined means that
   * the kind hasn't been looked up yet.
   */
  readonly #changes = new Map<EffectKind, StepChange | null>();
  /**
   * One placement serves every effect in a new step, because it depends only on the slide, the
   * objects, the context and the place, which stay the same here.
   */
  #newStep: EffectPlacement | undefined;

  constructor(options: EffectPlannerOptions) {
    this.#options = options;
    const { slide, objectIds } = options;
    const hierarchy = slideHierarchy(slide);
    const beside = objectsBesideKeptWords(slide);
    this.#roots = hierarchy.selectionRoots(objectIds).filter(takesEffects);
    const unlocked = this.#roots.filter(({ id }) => !hierarchy.hasFlag(id, 'locked') && !beside.has(id));
    this.#objects = unlocked.filter(({ id }) => hierarchy.isVisible(id));
    const { skippedLocked, skippedHidden } = text.inspector.animate;
    // Only one reason is told, and locks come first. With 5 roots, of which 2 are held and 1 of
    // the others is hidden, unlocked has 3 and #objects 2: the notice counts the 2 and leaves the
    // hidden one out.
    if (unlocked.length < this.#roots.length) this.#notice = skippedLocked(this.#roots.length - unlocked.length);
    else if (this.#objects.length < unlocked.length) {
      this.#notice = skippedHidden(unlocked.length - this.#objects.length);
    }
  }

  /**
   * Stays true when everything is locked or hidden; it is false only if no selected root is of a
   * sort that takes effects.
   */
  get takesEffects(): boolean {
    return this.#roots.length > 0;
  }

  /** Why nothing of the selection can be animated. */
  heldReason(): string | undefined {
    const { slide } = this.#options;
    const facts = {
      hierarchy: slideHierarchy(slide),
      keptWordsIds: objectsBesideKeptWords(slide),
      nameOf: (object: SlideObject) => objectDisplayName(object),
    };
    // Asks about the roots, since the objects in question have already been dropped from #objects.
    return lockedOrHiddenReason(facts, this.#roots, { hidden: true });
  }

  /** What all objects can take here. */
  choices(kind: EffectKind): readonly { readonly id: string; readonly label: string }[] {
    // Without objects, planned gives a plan with a null operation and no refusal, so the filter
    // below would let every effect through.
    if (this.#objects.length === 0) return [];
    return effectsOfKind(kind)
      .filter((effect) => !('refusal' in this.planned({ kind, effect })))
      .map((effect) => ({ id: effect, label: effectLabel({ kind, effect }) }));
  }

  planned(choice: EffectChoice): EffectAnswer {
    const notice = this.#notice === undefined ? {} : { notice: this.#notice };
    if (this.#objects.length === 0) return { operation: null, ...notice };
    // An emphasis never replaces one in the selected step; it gets a new step each time.
    const change = choice.kind === 'emphasis' ? null : this.#changeOf(choice.kind);
    const answer = change ? this.#changed(change, choice) : this.#inNewStep(choice);
    if ('refusal' in answer) return answer;
    // An answer without an operation is left alone, so choosing what plays already doesn't split
    // the paragraphs. Otherwise the paragraph plan replaces the operation but keeps the stepId and
    // the notice.
    const called = answer.operation && choice.kind === 'enter' ? this.#byParagraph(choice, answer.stepId) : null;
    return { ...answer, ...(called && { operation: called }), ...notice };
  }

  /** Paragraphs come with a click each, where steps can call them. */
  #byParagraph({ effect }: EffectChoice, exchanged: string | undefined): OperationRecord | null {
    const { slide, at, firstParagraphShown: firstShown = false } = this.#options;
    if (effect !== PIECE_EFFECTS.paragraph) return null;
    // exchanged names the existing step whose entrance is being changed; it is undefined when the
    // entrance would have had a new step.
    return enterByParagraph(slide, this.#objects, { firstShown, at, exchanged });
  }

  // In the selected step

  #changeOf(kind: EffectKind): StepChange | null {
    let change = this.#changes.get(kind);
    if (change === undefined) this.#changes.set(kind, (change = this.#findChange(kind)));
    return change;
  }

  #findChange(kind: EffectKind): StepChange | null {
    const { slide, stepId, context } = this.#options;
    // With no step selected, or an id that no step has, this is -1 and steps[-1] is undefined. The
    // null that follows sends the choice to a new step.
    const at = slide.steps.findIndex(({ id }) => id === stepId);
    const step = slide.steps[at];
    if (!step || stepId === null) return null;
    const records = new Map(
      step.effects?.flatMap((effect) => (effect.kind === kind ? [[effect.objectId, effect] as const] : [])),
    );
    // One object without an effect of this kind is enough to fail. An empty selection would pass,
    // but planned returns before it gets here.
    if (this.#objects.every(({ id }) => records.has(id))) {
      // The new effect is placed at the old one's times: a record with delay 0.2 and duration 0.5
      // gives start 0.2 and duration 0.5, and without a delay it starts at 0.
      const placement = placeInStep({ slide, objects: this.#objects, context }, at, (id) => {
        const { delay: start = 0, duration } = records.get(id)!;
        return { start, duration };
      });
      return { stepId, records, placement };
    }
    return kind === 'enter' && this.#objects.every((object) => isCalledIn(slide, step, object)) ? { stepId } : null;
  }

  #changed({ stepId, records, placement }: StepChange, choice: EffectChoice): EffectAnswer {
    const { slide } = this.#options;
    if (!records || !placement) return { stepId, ...changedDelivery(slide, this.#objects, choice.effect) };
    const builder = effectBuilder(choice, placement.building);
    // Asked before any effect is checked, so that choosing what already plays is no change instead
    // of a possible refusal.
    const isSame = this.#objects.every((object) => isPlaying(object, records.get(object.id)!, choice, builder));
    if (isSame) return { operation: null, stepId };
    const planned = this.#plannedEffects(builder, placement);
    if ('refusal' in planned) return planned;
    const effects = this.#objects.map(({ id }) => {
      // The update is keyed by object id, so the id leaves the record. Everything else stays: kind
      // enter, effect fade, duration 0.5 becomes kind enter, effect rise, duration 0.5 when the
      // builder's effect is rise.
      const { objectId: _objectId, ...record } = records.get(id)!;
      return [id, { ...record, effect: builder.effect }] as const;
    });
    const update = { type: 'updateStep', slideId: slide.id, stepId, effects: Object.fromEntries(effects) } as const;
    return { operation: joinOperations([...preparations(planned), update]), stepId };
  }

  // In a step of its own

  #inNewStep(choice: EffectChoice): EffectAnswer {
    const { slide, at, context } = this.#options;
    this.#newStep ??= placeInNewStep({ slide, objects: this.#objects, context }, at);
    const builder = effectBuilder(choice, this.#newStep.building);
    const planned = this.#plannedEffects(builder, this.#newStep);
    if ('refusal' in planned) return planned;
    const { kind, effect } = builder;
    // The new id and the step to insert after come from the authored steps, while the placement
    // above uses the slide's own. The same place must mean the same step in both.
    const { steps } = authoredAnimation(slide);
    const cues = kind === 'enter' ? movedPlayCues({ ...slide, steps }, at, this.#objects) : undefined;
    const step = {
      id: mintId('step', new Set(steps.map(({ id }) => id))),
      minDuration: 0,
      curves: [],
      effects: this.#objects.map(({ id }) => ({ objectId: id, kind, effect, duration: slide.stepDuration })),
      ...(cues && { cues: cues.here }),
    };
    // At place 0 there is no step before, so steps[-1] gives undefined and the id becomes null.
    const afterStepId = steps[at - 1]?.id ?? null;
    const insert: OperationRecord = { type: 'insertSteps', slideId: slide.id, steps: [step], afterStepId };
    // The insertion comes before the cues are taken out, because that can also remove an emptied
    // step, possibly the one that afterStepId names.
    return { operation: joinOperations([...preparations(planned), insert, ...(cues?.left ?? [])]) };
  }

  /** The effects on all objects, or why the first of them can't have its own. */
  #plannedEffects(
    builder: EffectBuilder,
    placement: EffectPlacement,
  ): readonly PlannedEffect[] | { readonly refusal: string } {
    const planned: PlannedEffect[] = [];
    // The first refusal ends the loop and refuses the choice for all, so no plan animates just a
    // part of #objects.
    for (const object of this.#objects) {
      const built = checkStepEffect(this.#options.slide, object, builder, placement);
      if (built.refusal !== undefined) return { refusal: built.refusal };
      planned.push({ object, built });
    }
    return planned;
  }
}

const preparations = (planned: readonly PlannedEffect[]): readonly OperationRecord[] =>
  planned.flatMap(({ built }) => built.prepare ?? []);

/**
 * Several choices share the effect name pieces and differ only in the unit of text that moves. For
 * those the unit of the object's motion must match the choice too; without a motion the name alone
 * decides.
 */
function isPlaying(object: SlideObject, record: StepEffect, { kind, effect }: EffectChoice, builder: EffectBuilder) {
  if (record.effect !== builder.effect) return false;
  const motion = record.effect === 'pieces' && kind !== 'emphasis' ? motionOf(object, kind) : undefined;
  return !motion || PIECE_EFFECTS[textPieceUnit(motion)] === effect;
}
