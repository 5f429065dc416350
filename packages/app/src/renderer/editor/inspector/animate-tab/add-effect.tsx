/** Brings the selection in, draws attention to it or takes it out. An effect plays while the pointer rests on it. */
import type { EffectKind } from '@velmora/core/animation/records';
import { text } from '@velmora/core/interface/text/current-text';
import type { MenuSection } from '../../../kit/control-props.ts';
import { MenuButton } from '../../../kit/controls/menu-button.tsx';
import { editingUnavailable } from '../../../session/runtime-state.ts';
import { type EffectChoice, takesEffects } from '../../plans/animation/effects/choices.ts';
import { auditionEffect } from '../../state/animation/auditions.ts';
import { applyEffect, effectPlannerOf, type EffectTargets, listedStep } from '../../state/animation/chosen-effects.ts';
import { useRuntime } from '../../state/editor-page.ts';
import { selectionNow } from '../../state/selection.ts';
import { activeSlide } from '../../state/shown-objects.ts';
import { useRowFact } from '../moment/row-facts.ts';

/**
 * Also the order of the sections in the menu.
 */
const KINDS = ['enter', 'emphasis', 'exit'] as const satisfies readonly EffectKind[];

export function AddEffectMenu() {
  const { label, info, rows } = text.inspector.animate.addEffect;
  const isReadOnly = useRuntime(editingUnavailable);
  // One fitting object in the selection is enough for the menu to be shown.
  const isOffered = useRowFact(({ selection }) => selection.some(takesEffects));
  const reason = useRowFact(({ slide, selection }) => heldReason(slide && selection.map(({ id }) => id)));
  if (!isOffered) return null;
  // A null id, no planner and a refused plan all end in an audition of null, so the effect pointed
  // at before doesn't go on playing.
  const preview = (id: string | null) => {
    const choice = id === null ? null : choiceOf(id);
    const answer = choice && plannerNow()?.planned(choice);
    const plan = answer && 'operation' in answer ? answer : null;
    auditionEffect(plan?.operation ?? null, plan?.stepId);
  };
  return (
    <div className="scene-step-effects">
      <MenuButton
        label={label}
        info={info}
        infoKeys={[...rows.pulse, ...rows.bounce, ...rows.blink, ...rows.spin, ...rows.preview]}
        reason={reason}
        disabled={isReadOnly}
        loadSections={offeredEffects}
        onPreview={preview}
        onChoose={(id) => {
          // The audition ends before the effect is applied. The targets are read at the press, not
          // taken from the last render.
          auditionEffect(null);
          void applyEffect(choiceOf(id), targetsNow());
        }}
      />
    </div>
  );
}

/**
 * Read from the state at the time of the call, for the preview, the choice and the list of effects
 * alike. A null stepId means that no step is listed.
 */
function targetsNow(): EffectTargets {
  const slide = activeSlide();
  return { objectIds: selectionNow()?.objectIds ?? [], stepId: slide && listedStep(slide.id) };
}

function plannerNow() {
  const slide = activeSlide();
  return slide ? effectPlannerOf(slide, targetsNow()) : undefined;
}

/**
 * Leaves the listed step out, unlike plannerNow. What that step rules out is told inside the menu
 * by offeredEffects, while this reason belongs to the button.
 */
function heldReason(objectIds: readonly string[] | null): string | undefined {
  const slide = activeSlide();
  return slide && objectIds ? effectPlannerOf(slide, { objectIds, stepId: null })?.heldReason() : undefined;
}

function offeredEffects(): readonly MenuSection[] {
  const planner = plannerNow();
  if (!planner) return [];
  // Each id carries its kind in front, as in enter:fade, since the menu hands back nothing but the
  // id. Kinds with no choices are dropped, heading included.
  const sections = KINDS.map((kind) => ({
    title: text.inspector.animate[kind].label,
    items: planner.choices(kind).map(({ id, label }) => ({ id: `${kind}:${id}`, label })),
  })).filter(({ items }) => items.length > 0);
  if (sections.length > 0) return sections;
  // Nothing fits here, as before a step that brings the object in: the menu says why.
  const answer = planner.planned({ kind: 'enter', effect: 'fade' });
  // The sample plan serves only to get the refusal in words. Its item is disabled, because the id
  // none has no effect that choiceOf could read from it.
  return 'refusal' in answer ? [{ items: [{ id: 'none', label: answer.refusal, enabled: false }] }] : [];
}

/**
 * Undoes the joining in offeredEffects: enter:fade becomes the kind enter and the effect fade. An
 * effect id must not contain a colon itself, or all that follows it would be lost.
 */
function choiceOf(id: string): EffectChoice {
  const [kind, effect] = id.split(':') as [EffectKind, string];
  return { kind, effect };
}
