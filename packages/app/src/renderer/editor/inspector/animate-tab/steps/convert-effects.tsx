/** For the selected objects that an effect moves in the selected step: turns it into keyframes. */
import { text } from '@velmora/core/interface/text/current-text';
import { samplingContext } from '@velmora/core/scene/build/slide-objects';
import type { ResolvedSlide } from '@velmora/core/scene/resolution-types';
import { showNotice } from '../../../../session/notices.ts';
import { renderEntryOf } from '../../../../session/render-state.ts';
import { editingUnavailable } from '../../../../session/runtime-state.ts';
import { conversionRefusal, convertEffectsToKeyframes } from '../../../plans/animation/effects/to-keyframes.ts';
import { newKeyframeId } from '../../../plans/animation/recording/resolve.ts';
import { slideHierarchy } from '../../../../../shared/plans/slide-hierarchy.ts';
import { commitAnimationChange } from '../../../state/animation/commits.ts';
import { runtimeNow, useRuntime } from '../../../state/editor-page.ts';
import { useRowFact } from '../../moment/row-facts.ts';
import { TextButton } from '../../rows/text-button.tsx';

export interface ConvertEffectsProps {
  readonly slide: ResolvedSlide;
  readonly stepId: string;
}

export function ConvertEffects({ slide, stepId }: ConvertEffectsProps) {
  const { label, info } = text.steps.timing.convertToKeyframes;
  const isReadOnly = useRuntime(editingUnavailable);
  const selected = useRowFact(({ selection }) => selection.map(({ id }) => id));
  const hierarchy = slideHierarchy(slide);
  // An unknown step counts as one without effects, and the button then doesn't appear.
  const effects = slide.steps.find(({ id }) => id === stepId)?.effects ?? [];
  // Keeps the objects that are both selected and not locked. An object with two effects in the
  // step is listed twice.
  const played = effects.flatMap(({ objectId }) =>
    selected.includes(objectId) && !hierarchy.hasFlag(objectId, 'locked') ? [objectId] : [],
  );
  if (played.length === 0) return null;
  // The objects are those from the render, while the slide is the one handed over when the change
  // runs.
  const convert = () =>
    commitAnimationChange(
      (now) => {
        // Read at that same moment rather than taken from the render, so the conversion samples
        // the scene that is current then. Without a scene there is nothing to sample, and nothing
        // changes.
        const scene = renderEntryOf(runtimeNow(), now.id)?.section.animationScene;
        if (!scene) return null;
        // The check and the conversion share this context, so both judge the same scene and the
        // same Actions.
        const context = samplingContext(scene.context, scene.actions);
        const refusal = conversionRefusal(now, stepId, played, context);
        // Tells the reason but doesn't end the function: the conversion is still asked, and its
        // answer decides whether anything is written.
        if (refusal !== undefined) showNotice(refusal);
        return convertEffectsToKeyframes(now, stepId, played, context, newKeyframeId);
      },
      { stays: true, step: 'convertToKeyframes' },
    );
  return (
    <div className="scene-step-actions">
      <TextButton label={label} info={info} disabled={isReadOnly} onPress={() => void convert()} />
    </div>
  );
}
