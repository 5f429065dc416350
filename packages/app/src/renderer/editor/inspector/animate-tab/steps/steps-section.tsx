/** The steps of the slide's animation: which of them is edited, new ones, and how they play. */
import { Plus } from 'lucide';
import { useStore } from 'zustand';
import { text } from '@velmora/core/interface/text/current-text';
import type { ResolvedSlide } from '@velmora/core/scene/resolution-types';
import { IconButton } from '../../../../kit/controls/icon-button.tsx';
import { InspectorTitle } from '../../../../kit/controls/section.tsx';
import { editingUnavailable } from '../../../../session/runtime-state.ts';
import { animationView } from '../../../../session/step-transport.ts';
import { commitAnimationChange } from '../../../state/animation/commits.ts';
import { placeOfNewStep } from '../../../state/animation/chosen-effects.ts';
import { useRuntime, windowSession } from '../../../state/editor-page.ts';
import { activeSlideOf } from '../../../state/shown-objects.ts';
import { isThemeShown } from '../../../state/theme-editing.ts';
import { EditableOnly } from '../../frame/editable-only.tsx';
import { AddActionMenu } from '../add-action.tsx';
import { AddEffectMenu } from '../add-effect.tsx';
import { ClipFields } from './clip-fields.tsx';
import { ConvertEffects } from './convert-effects.tsx';
import { StepPlayRow } from './play-row.tsx';
import { StepFields } from './step-fields.tsx';
import { StepList } from './step-list.tsx';

/**
 * Ties the list, the play row and the fields to one slide. The listed step decides whether fields
 * appear at all, and the number of chosen steps decides which ones.
 */
export function StepsSection() {
  const { scopes } = windowSession();
  const slide = useRuntime(activeSlideOf);
  const isReadOnly = useRuntime(editingUnavailable);
  const editing = useStore(scopes, (state) => state.editing);
  const isTheme = useRuntime(isThemeShown);
  // Stands below the hooks, which must run in the same order on every render, even when nothing is
  // drawn.
  if (!slide || isTheme) return null;
  const { steps, addStep } = text.inspector.animate;
  // Null when the view lists no step; then only the menus, the list and the play row remain.
  const listed = animationView(slide.id, editing, null).listStepId;
  // A choice made on another slide doesn't count here. With two or more chosen steps the step
  // fields edit them all and the clip fields go away; with one or none, both work on the listed
  // step.
  const chosen = editing.slideId === slide.id ? editing.steps : [];
  const add = (
    <IconButton {...addStep} icon={Plus} disabled={isReadOnly} onClick={() => void commitAnimationChange(insertStep)} />
  );
  return (
    <section aria-label={steps}>
      <AddEffectMenu />
      <AddActionMenu />
      <InspectorTitle actions={add}>{steps}</InspectorTitle>
      <StepList slide={slide} editing={editing} isReadOnly={isReadOnly} />
      <StepPlayRow slide={slide} listed={listed} />
      {listed !== null && (
        <EditableOnly label={text.steps.list.label}>
          <ConvertEffects slide={slide} stepId={listed} />
          <StepFields slide={slide} stepIds={chosen.length > 1 ? chosen : [listed]} />
          {chosen.length < 2 && <ClipFields slide={slide} stepId={listed} />}
        </EditableOnly>
      )}
    </section>
  );
}

/**
 * Handed to the commit as a plan, so it works from the slide it is given there and not from the
 * one that was drawn.
 */
function insertStep(slide: ResolvedSlide) {
  const { id: slideId, steps, stepDuration } = slide;
  // The place counts the steps that come before the new one. Place 3 gives `steps[2]`, so the new
  // step follows the third; place 0 reads `steps[-1]`, which is undefined, and the null that
  // results means no step goes before it.
  const afterStepId = steps[placeOfNewStep(slide) - 1]?.id ?? null;
  return { type: 'insertSteps', slideId, steps: [{ minDuration: stepDuration, curves: [] }], afterStepId } as const;
}
