/** Plays the transition from the selected slide to the one that a show goes on with. */
import { Play, Square } from 'lucide';
import { text } from '@velmora/core/interface/text/current-text';
import { defaultTransition } from '@velmora/core/objects/motion-defaults';
import type { ResolvedSlide } from '@velmora/core/scene/resolution-types';
import { useStore } from 'zustand';
import { Icon } from '../../../kit/controls/icon.tsx';
import { PREVIEW_BUTTON, previewTransition, transitionPreview } from '../../state/animation/transition-preview.ts';
import { runtimeNow, useRuntimeData } from '../../state/editor-page.ts';
import { editorUi, useEditorUi } from '../../state/editor-ui-store.ts';
import { chosenSlides } from '../slide-tab/slide-edits.ts';
import './transition-preview.css';

/**
 * Plays the transition out of the one selected slide, and offers to stop it while a preview runs.
 * slidesToPlay decides what is possible, and its answer takes three forms: undefined hides the
 * button, a string is the reason why it is disabled, and a pair of slides can be played. Rendering
 * and clicking each ask it anew, so a click plays the slides as they are at that moment, not as
 * they were when the button was drawn.
 */
export function TransitionPreviewButton() {
  const { label, info, stopInfo } = text.inspector.animate.transitionPreview;
  const stop = useStore(transitionPreview, (preview) => preview.stop);
  const lightTable = useEditorUi((ui) => ui.lightTable);
  const found = useRuntimeData((state) => {
    const slides = slidesToPlay(state);
    // A playable pair becomes null, so the button depends on whether it can play and not on which
    // slides it would play. Undefined passes through as it is.
    return typeof slides === 'string' ? slides : slides && null;
  });
  if (found === undefined) return null;
  // Null falls through to the check of the light table, so a reason from slidesToPlay comes first.
  const reason = found ?? (lightTable ? text.inspector.noCanvas : undefined);
  return (
    <button
      type="button"
      className="button"
      {...{ [PREVIEW_BUTTON]: '' }}
      aria-label={stop ? text.stopTask(label) : undefined}
      disabled={!stop && reason !== undefined}
      data-info-title={label}
      data-info={stop ? stopInfo : info}
      data-info-reason={stop ? undefined : reason}
      onClick={stop ?? playChosenTransition}
    >
      <Icon of={stop ? Square : Play} />
      {label}
    </button>
  );
}

/** That of the one slide that is selected; nothing where there is none to see. */
export function playChosenTransition(): void {
  const slides = editorUi().lightTable ? undefined : slidesToPlay(runtimeNow());
  // Array.isArray doesn't narrow a readonly tuple, hence the cast. A reason or undefined plays
  // nothing.
  if (Array.isArray(slides)) void previewTransition(...(slides as [ResolvedSlide, ResolvedSlide]));
}

/** Or why there is nothing to play. Nothing at all unless one slide is selected. */
function slidesToPlay({
  snapshot,
}: Parameters<typeof chosenSlides>[0]): readonly [ResolvedSlide, ResolvedSlide] | string | undefined {
  const { skipped, last, none } = text.inspector.animate.transitionPreview;
  const [slide, another] = chosenSlides({ snapshot });
  if (!slide || another) return undefined;
  if (slide.skipped) return skipped;
  const { slides } = snapshot!.document.presentation;
  // The slide is found by identity, so it has to come from this same snapshot. With slides A, B, C
  // and D, B selected and C skipped, the search starts at C and gives D.
  const next = slides.slice(slides.indexOf(slide) + 1).find((each) => !each.skipped);
  if (!next) return last;
  return (slide.transition ?? defaultTransition).type === 'none' ? none : [slide, next];
}
