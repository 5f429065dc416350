/** Gives a video or a sound that nothing starts a step of its own. */
import { text } from '@velmora/core/interface/text/current-text';
import { editingUnavailable } from '../../../session/runtime-state.ts';
import { playStepOperation } from '../../plans/animation/steps/added-cues.ts';
import { placeOfNewStep } from '../../state/animation/chosen-effects.ts';
import { commitAnimationChange } from '../../state/animation/commits.ts';
import { useRuntime } from '../../state/editor-page.ts';
import { isThemeShown } from '../../state/theme-editing.ts';
import { useRowFact } from '../moment/row-facts.ts';
import { TextButton } from '../rows/text-button.tsx';

/**
 * The button appears only for a single selected object that can get such a step, and never while a
 * theme is shown.
 */
export function AddPlayStep() {
  const isTheme = useRuntime(isThemeShown);
  const isReadOnly = useRuntime(editingUnavailable);
  const objectId = useRowFact(({ slide, selection: [object, another] }) => {
    // Place 0 serves only to find out whether a step is possible; the operation made here is
    // thrown away.
    const isOffered = slide && object && !another && playStepOperation(slide, object.id, 0) !== null;
    return isOffered ? object.id : null;
  });
  // Stands below the hooks, which have to run in the same order on each render.
  if (isTheme || objectId === null) return null;
  // The operation is built anew from the slide that the commit hands over, now with the real place
  // of the step.
  const add = () =>
    commitAnimationChange((slide) => playStepOperation(slide, objectId, placeOfNewStep(slide)), { stays: true });
  return <TextButton {...text.inspector.startCue} disabled={isReadOnly} onPress={() => void add()} />;
}
