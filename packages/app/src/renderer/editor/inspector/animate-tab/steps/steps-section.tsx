/** The steps of the slide's animation: which of them is edited, and new ones. */
import { Plus } from 'lucide';
import { useStore } from 'zustand';
import type { OperationRecord } from '@velmora/core/edits/operations';
import { text } from '@velmora/core/interface/text/current-text';
import { IconButton } from '../../../../kit/controls/icon-button.tsx';
import { InspectorTitle } from '../../../../kit/controls/section.tsx';
import { editingUnavailable } from '../../../../session/runtime-state.ts';
import { useRuntime, windowSession } from '../../../state/editor-page.ts';
import { runStepEdit } from '../../../state/run-step-edit.ts';
import { activeSlide, activeSlideOf } from '../../../state/shown-objects.ts';
import { isThemeShown } from '../../../state/theme-editing.ts';
import { StepList } from './step-list.tsx';

export function StepsSection() {
  const { scopes } = windowSession();
  const slide = useRuntime(activeSlideOf);
  const isReadOnly = useRuntime(editingUnavailable);
  const editing = useStore(scopes, (state) => state.editing);
  const isTheme = useRuntime(isThemeShown);
  if (!slide || isTheme) return null;
  const { steps, addStep } = text.inspector.animate;
  const add = (
    <IconButton {...addStep} icon={Plus} disabled={isReadOnly} onClick={() => void runStepEdit(insertStep)} />
  );
  return (
    <section aria-label={steps}>
      <InspectorTitle actions={add}>{steps}</InspectorTitle>
      <StepList slide={slide} editing={editing} isReadOnly={isReadOnly} />
    </section>
  );
}

/** Behind the step that is edited, else at the end. */
async function insertStep() {
  const slide = activeSlide();
  if (!slide) return null;
  const { scopes, submitEdit } = windowSession();
  const { slideId, scope } = scopes.getState().editing;
  const after = slideId === slide.id && scope.kind === 'step' ? { afterStepId: scope.stepId } : {};
  const step = { minDuration: slide.stepDuration, curves: [] };
  const operation: OperationRecord = { type: 'insertSteps', slideId: slide.id, steps: [step], ...after };
  return submitEdit(operation);
}
