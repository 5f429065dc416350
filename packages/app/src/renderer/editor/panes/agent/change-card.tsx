/** What the agent changed on a slide, with the ways to look at it. */
import { text } from '@velmora/core/interface/text/current-text';
import type { ResolvedSlide } from '@velmora/core/scene/resolution-types';
import { Play } from 'lucide';
import type { AgentChange, AgentChangedObject } from '../../../../shared/contracts/agent-chat.ts';
import { Icon } from '../../../kit/controls/icon.tsx';
import { dispatchCommand, offersCommand } from '../../commands/dispatch.ts';
import { slideHierarchy } from '../../../../shared/plans/slide-hierarchy.ts';
import { previewStep } from '../../state/animation/auditions.ts';
import { useRuntime, windowSession } from '../../state/editor-page.ts';
import { editorUi } from '../../state/editor-ui-store.ts';
import { selectionNow, showPlace } from '../../state/selection.ts';
import { AgentSlidePicture } from './slide-picture.tsx';

/** Changes of one slide that follow each other are one card. */
export function AgentChangeCard({ changes }: { readonly changes: readonly AgentChange[] }) {
  const { change: words, chips } = text.agent.view;
  // The list must hold at least one change. The slides are read from the first alone, so the
  // caller has to group changes by slide beforehand.
  const { slides } = changes[0]!;
  const created = changes.reduce((sum, change) => sum + change.created.length, 0);
  const lines = changes.flatMap((change) => change.lines);
  // When several changes can be played, the card offers the latest.
  const play = changes.findLast((change) => change.play)?.play;
  const slide = useRuntime(({ snapshot }) =>
    snapshot?.document.presentation.slides.find(({ id }) => id === play?.slideId),
  );
  // Counts from 1 for display, with 0 for no step: index 2 becomes 3, and -1 becomes 0. A slide or
  // step that has since been deleted also ends at 0, and the card then offers to show the slide
  // instead of playing.
  const step = (slide?.steps.findIndex(({ id }) => id === play?.stepId) ?? -1) + 1;
  // Goes back to the index by taking 1 off. The test for step above 0 must come first, since
  // showsAnything reads the step without checking that it exists.
  const isHidden = slide !== undefined && step > 0 && !showsAnything(slide, step - 1);
  // May be undefined when a change names no slide; the picture and the buttons are then left out.
  const [first] = slides;
  const place = slides.map(({ label }) => label).join(', ');
  // New objects are announced by their number, summed over the changes of the card; without them
  // the title names the slides.
  const title = created > 0 ? words.created(created) : words.slides(place);
  return (
    <div className="agent-change">
      {first && <AgentSlidePicture slideId={first.slideId} />}
      <div>
        {title !== '' && <span>{step > 0 ? `${title}, ${chips.step(step)}` : title}</span>}
        {lines.map(({ said, objects }, index) => (
          <span key={index} className="agent-change-said">
            {said}{' '}
            {objects.map((object) => (
              <ChangedObject key={object.objectId} object={object} />
            ))}
          </span>
        ))}
        {first && (
          <span className="agent-change-does">
            {play && step > 0 ? (
              <>
                <button
                  type="button"
                  className="scene-tool"
                  data-info-title={words.play.label}
                  data-info={words.play.info}
                  data-info-reason={isHidden ? words.hidden : undefined}
                  disabled={isHidden}
                  onClick={() => void playStep(play)}
                >
                  <Icon of={Play} />
                  {words.play.label}
                </button>
                {offersCommand('toggle-timing') && (
                  <button
                    type="button"
                    className="scene-tool"
                    data-info-title={words.timeline.label}
                    data-info={words.timeline.info}
                    onClick={() => void showStep(play)}
                  >
                    {words.timeline.label}
                  </button>
                )}
              </>
            ) : (
              <button
                type="button"
                className="scene-tool"
                aria-label={words.showSlide(first.label)}
                data-info-title={words.show.label}
                data-info={words.show.info}
                onClick={() => void showPlace(first.slideId)}
              >
                {words.show.label}
              </button>
            )}
          </span>
        )}
      </div>
    </div>
  );
}

function ChangedObject({ object: { slideId, objectId, label, gone } }: { readonly object: AgentChangedObject }) {
  const { change } = text.agent.view;
  // An object that is gone keeps its name in the sentence but is no button, as there is nothing
  // left to select.
  if (gone) return <span className="agent-change-object author-words">{label}</span>;
  const select = () => showPlace(slideId, objectId);
  return (
    <button
      type="button"
      className="agent-change-object author-words"
      aria-label={change.selectObject(label)}
      data-info-title={change.select.label}
      data-info={change.select.info}
      onClick={() => void select()}
    >
      {label}
    </button>
  );
}

/** A step that only moves hidden objects would play nothing. */
function showsAnything(slide: ResolvedSlide, index: number): boolean {
  const { curves, cues = [] } = slide.steps[index]!;
  // Collects the targets of curves and of cues alike, so a step made of cues alone is judged too.
  const moved = [...curves.map(({ target }) => target.objectId), ...cues.map(({ cue }) => cue.object)];
  const hierarchy = slideHierarchy(slide);
  // A step without targets counts as showing something and stays playable. Otherwise one visible
  // object is enough: with two hidden and one visible the button is enabled, with three hidden it
  // is not.
  return moved.length === 0 || moved.some((id) => hierarchy.isVisible(id));
}

type PlayedStep = NonNullable<AgentChange['play']>;

/**
 * The step is played only once its slide is the active one, because previewStep gets no slide id
 * and would have no way to tell.
 */
async function playStep({ slideId, stepId }: PlayedStep): Promise<void> {
  if (await goesTo(slideId)) previewStep(stepId);
}

async function showStep({ slideId, stepId }: PlayedStep): Promise<void> {
  // Stops before touching scope or timeline if another slide is active by now.
  if (!(await goesTo(slideId))) return;
  windowSession().scopes.showScope(slideId, { kind: 'step', stepId });
  // The command toggles, so it is sent only while the timeline is hidden; otherwise it would close
  // what the button is meant to show.
  if (!editorUi().timelineVisible) await dispatchCommand('toggle-timing');
}

/** Answers whether the slide is shown then: its author may have gone on to another one. */
async function goesTo(slideId: string): Promise<boolean> {
  // Skips the move when the slide is active already. The selection is read afresh after the wait,
  // since the value from before says nothing about where the editor is now.
  if (selectionNow()?.activeSlideId !== slideId) await showPlace(slideId);
  return selectionNow()?.activeSlideId === slideId;
}
