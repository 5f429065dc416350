/** Effects for the selected objects: what can be chosen, what that does, and the one that was chosen last. */
import { presentationStepJoinsClick } from '@velmora/core/animation/steps/clicks';
import { samplingContext } from '@velmora/core/scene/build/slide-objects';
import type { ResolvedSlide } from '@velmora/core/scene/resolution-types';
import { createStore } from 'zustand/vanilla';
import { showNotice } from '../../../session/notices.ts';
import { renderEntryOf } from '../../../session/render-state.ts';
import { animationView } from '../../../session/step-transport.ts';
import type { EffectChoice } from '../../plans/animation/effects/choices.ts';
import { EffectPlanner } from '../../plans/animation/effects/planner.ts';
import { runtimeNow, windowSession } from '../editor-page.ts';
import { editorSettings } from '../editor-settings.ts';
import { commitAnimationChange } from './commits.ts';

export const lastEffect = createStore<{ readonly choice: EffectChoice | null }>(() => ({ choice: null }));

export interface EffectTargets {
  readonly objectIds: readonly string[];
  /** The step whose effects may be exchanged. */
  readonly stepId: string | null;
}

/** The step that is selected in the list: its author edits it, or has just seen it play. */
export function listedStep(slideId: string): string | null {
  return animationView(slideId, windowSession().scopes.getState().editing, null).listStepId;
}

/** Nothing before the slide was drawn for the first time. */
export function effectPlannerOf(slide: ResolvedSlide, { objectIds, stepId }: EffectTargets): EffectPlanner | undefined {
  const scene = renderEntryOf(runtimeNow(), slide.id)?.section.animationScene;
  if (!scene) return undefined;
  const context = samplingContext(scene.context, scene.actions);
  const { showFirstParagraphWithTextBox: firstParagraphShown } = editorSettings.getState();
  return new EffectPlanner({ slide, objectIds, stepId, at: placeOfNewStep(slide), context, firstParagraphShown });
}

/**
 * Behind the step that is selected, and else at the end. What plays on the same click stays together: a new step waits
 * for a click of its own.
 */
export function placeOfNewStep({ id, steps }: Pick<ResolvedSlide, 'id' | 'steps'>): number {
  const { editing } = windowSession().scopes.getState();
  if (editing.slideId === id && editing.scope.kind === 'start') return 0;
  const selected = listedStep(id);
  let place = steps.findIndex((step) => step.id === selected) + 1;
  if (place === 0) return steps.length;
  while (presentationStepJoinsClick(steps, place)) place += 1;
  return place;
}

export async function applyEffect(choice: EffectChoice, targets: EffectTargets): Promise<void> {
  await commitAnimationChange(
    (slide) => {
      const answer = effectPlannerOf(slide, targets)?.planned(choice);
      if (!answer) return null;
      const sentence = 'refusal' in answer ? answer.refusal : answer.notice;
      if (sentence !== undefined) showNotice(sentence);
      if ('refusal' in answer) return null;
      if (answer.operation) lastEffect.setState({ choice });
      return answer.operation;
    },
    { preview: true, step: 'changeAnimation', played: targets.stepId ?? undefined },
  );
}
