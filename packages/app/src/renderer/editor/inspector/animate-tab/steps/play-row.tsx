/** Plays a step on the canvas: the selected one, else the first that moves the selection, else the slide's first. */
import { ChartGantt, Play, Square } from 'lucide';
import { useStore } from 'zustand';
import { text } from '@velmora/core/interface/text/current-text';
import type { ResolvedSlide } from '@velmora/core/scene/resolution-types';
import { Icon } from '../../../../kit/controls/icon.tsx';
import { stopTransport, transportState } from '../../../../session/step-transport.ts';
import { stepObjects } from '../../../plans/animation/step-objects.ts';
import { slideHierarchy } from '../../../../../shared/plans/slide-hierarchy.ts';
import { previewStep } from '../../../state/animation/auditions.ts';
import { setEditorUi, useEditorUi } from '../../../state/editor-ui-store.ts';
import { useRowFact } from '../../moment/row-facts.ts';

export interface StepPlayRowProps {
  readonly slide: ResolvedSlide;
  /** The step that is selected in the list. */
  readonly listed: string | null;
}

export function StepPlayRow({ slide, listed }: StepPlayRowProps) {
  const { preview, timing, noStep } = text.inspector.animate;
  // Counts playback in preview mode only. During any other playback the button still offers to
  // play.
  const isPlaying = useStore(transportState, ({ playback }) => playback?.mode === 'preview');
  const selected = useRowFact(({ selection }) => selection.map(({ id }) => id));
  // The light table keeps a preview from being started, but not a running one from being stopped.
  const lightTable = useEditorUi((ui) => ui.lightTable);
  const showsTimeline = useEditorUi((ui) => ui.timelineVisible);
  // The listed step wins even if it moves none of the selected objects.
  const stepId = listed ?? firstStep(slide, selected);
  // Set exactly when there is no step to play. The button is then disabled unless something is
  // playing, and in that case a click stops it, so the click handler can rely on stepId when it
  // starts a preview. The wording depends on whether the slide has steps at all.
  const reason = stepId === undefined ? noStep(slide.steps.length > 0) : undefined;
  return (
    <div className="scene-step-actions">
      <button
        type="button"
        className="button"
        aria-label={isPlaying ? text.stopTask(preview.label) : undefined}
        disabled={!isPlaying && (reason !== undefined || lightTable)}
        data-info-title={preview.label}
        data-info={isPlaying ? preview.stopInfo : preview.info}
        data-info-reason={reason}
        onClick={() => (isPlaying ? stopTransport() : previewStep(stepId!))}
      >
        <Icon of={isPlaying ? Square : Play} />
        {preview.label}
      </button>
      <button
        type="button"
        className="button"
        aria-pressed={showsTimeline && listed !== null}
        disabled={listed === null}
        data-info-title={text.timeline.title}
        data-info={timing.info}
        data-info-reason={listed === null ? noStep(slide.steps.length > 0) : undefined}
        onClick={() => setEditorUi({ timelineVisible: !showsTimeline })}
      >
        <Icon of={ChartGantt} />
        {text.timeline.title}
      </button>
    </div>
  );
}

function firstStep(slide: ResolvedSlide, selected: readonly string[]): string | undefined {
  // With nothing selected the slide's first step is taken, or undefined on a slide without steps.
  if (selected.length === 0) return slide.steps[0]?.id;
  // Matches against the expanded selection rather than the bare ids, so a step can also be found
  // through objects that the hierarchy adds. A set keeps the search through all steps cheap.
  const moved = new Set(
    slideHierarchy(slide)
      .expand(selected)
      .map(({ id }) => id),
  );
  // Goes by the order of the slide. With B selected, and steps that move A, then B, then B again,
  // the second one is played. If no step moves the selection the answer is undefined, though the
  // slide has steps.
  return slide.steps.find((step) => stepObjects(step).some((id) => moved.has(id)))?.id;
}
