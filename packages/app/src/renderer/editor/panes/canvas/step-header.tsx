/** Says above the slide that changes land in a step of its animation, and leads back to the slide itself. */
import { text } from '@velmora/core/interface/text/current-text';
import { useStore } from 'zustand';
import { editingUnavailable } from '../../../session/runtime-state.ts';
import { transportState } from '../../../session/step-transport.ts';
import { canvasSlot } from '../../state/canvas-slots.ts';
import { windowSession, useRuntime } from '../../state/editor-page.ts';
import { useEditorUi } from '../../state/editor-ui-store.ts';
import { activeSlideOf } from '../../state/shown-objects.ts';

/**
 * Shows a bar while edits go to the start or a step of the slide's animation, and nothing while
 * they go to the base. It joins the editing scope of the window session with the active slide, the
 * playback and the editor's mode, and words itself by them. Its button ends the scope through the
 * same store that it reads from.
 */
export function StepHeader() {
  const { scopes } = windowSession();
  const { scope, slideId } = useStore(scopes, ({ editing }) => editing);
  const isPlaying = useStore(transportState, ({ playback }) => playback !== null);
  const slide = useRuntime(activeSlideOf);
  const isReadOnly = useRuntime(editingUnavailable);
  const isCommenting = useEditorUi((ui) => ui.commentMode);
  // The scope names the slide it belongs to. If another slide is active by now, the bar stays away
  // and its step isn't looked up among the wrong steps.
  if (!slide || slide.id !== slideId || scope.kind === 'base') return null;
  // Its row stays, so that the slide doesn't move when a step plays.
  if (isPlaying) return <div className="scene-canvas-header is-playing" />;

  const { header, list } = text.steps;
  const isStart = scope.kind === 'start';
  // Steps are counted from 1: the step at index 2 is number 3. The start has no number, and its 0
  // isn't shown because the start has words of its own.
  const number = isStart ? 0 : slide.steps.findIndex(({ id }) => id === scope.stepId) + 1;
  // When the slide can't be edited, or comments are being made, the bar names the step only and
  // doesn't claim that changes are animated.
  const isPlain = isReadOnly || isCommenting;
  const done = isPlain ? header.done : header.doneAnimating;
  return (
    <header
      className={`scene-canvas-header is-step${isPlain ? '' : ' is-animating'}`}
      onContextMenu={(event) => event.stopPropagation()}
    >
      {isPlain ? (
        <span className="scene-theme-breadcrumb">{isStart ? list.start.name : list.step.title(number)}</span>
      ) : (
        <p className="scene-step-animating">
          <strong>{isStart ? header.animatingStart : header.animating(number)}</strong>{' '}
          {isStart ? header.startNote : header.note}
        </p>
      )}
      <button
        type="button"
        className={`button scene-theme-done${isPlain ? ' primary' : ''}`}
        data-info-title={done.title}
        data-info={done.info}
        onClick={() => {
          // Comes before the scope is left, while the button is still there: the viewport takes
          // the keys first, so they don't depend on an element that is about to vanish.
          canvasSlot('viewport')?.takeKeys(); // this button goes
          scopes.choose(slide, { type: 'leave' });
        }}
      >
        {done.title}
      </button>
    </header>
  );
}
