/** The clip that was chosen in the timeline: which Action its model plays, when, and how fast. */
import type { ActionLengths, ClipCue, PresentationStep, StepCue } from '@velmora/core/animation/records';
import { actionLength, clipPlayLength } from '@velmora/core/animation/steps/action-lengths';
import { ownEntry } from '@velmora/core/base/data/plain-data';
import { millionths, wholeMicroseconds } from '@velmora/core/base/numbers/rounding';
import { text } from '@velmora/core/interface/text/current-text';
import { MAX_STEP_DURATION } from '@velmora/core/objects/motion-defaults';
import type { ResolvedSlide } from '@velmora/core/scene/resolution-types';
import { useStore } from 'zustand';
import { CheckboxRow, SelectRow } from '../../../../kit/controls/rows.tsx';
import { NumberField } from '../../../../kit/fields/number-field.tsx';
import { showNotice } from '../../../../session/notices.ts';
import { renderEntryOf } from '../../../../session/render-state.ts';
import { clipScaleForDuration } from '../../../plans/animation/steps/clips.ts';
import type { StepAnswer } from '../../../plans/animation/steps/retime.ts';
import { chosenItem } from '../../../state/animation/chosen-item.ts';
import type { AnimationChange } from '../../../state/animation/commits.ts';
import { tryAnimationChange, writeTriedChange } from '../../../state/animation/tried-changes.ts';
import { useRuntime } from '../../../state/editor-page.ts';
import { useRowFact } from '../../moment/row-facts.ts';
import { RowGroup } from '../../rows/row-group.tsx';

export interface ClipFieldsProps {
  readonly slide: ResolvedSlide;
  readonly stepId: string;
}

/**
 * A step's cue narrowed to one that holds a clip. The guard in clipIn yields this type, so the
 * fields can read the clip's own values without testing the type again.
 */
type PlacedClip = StepCue & { readonly cue: ClipCue };

/**
 * Spread into the number fields below. Times can't go below zero, and the scale's least value of
 * 0.01 keeps it above zero.
 */
const SECONDS = { unit: 's', digits: 2, step: 0.1, min: 0 } as const;
const SCALES = { min: 0.01, max: 100, digits: 2, step: 0.1 } as const;

/** Nothing while no clip of the selected model is chosen. */
export function ClipFields({ slide, stepId }: ClipFieldsProps) {
  // An item chosen in another step gives undefined here, so these fields don't show a clip that
  // belongs elsewhere.
  const cueId = useStore(chosenItem, ({ item }) => (item?.stepId === stepId ? item.cueId : undefined));
  const selected = useRowFact(({ selection }) => selection.map(({ id }) => id));
  const actions = useRuntime((state) => renderEntryOf(state, slide.id)?.section.animationScene?.actions);
  const step = slide.steps.find(({ id }) => id === stepId);
  const clip = step && clipIn(step, cueId);
  // Stands after the hooks, because React needs them to run in the same order on each render.
  // Three things must hold: the slide's scene has Actions, the chosen cue is a clip of this step,
  // and the clip's model is among the selected objects.
  if (!actions || !clip || !selected.includes(clip.cue.object)) return null;
  // The key remounts the fields when another clip is chosen, so their local state doesn't pass
  // from one clip to the next.
  return <FieldsOfClip key={clip.id} stepId={stepId} clip={clip} actions={actions} />;
}

function clipIn({ cues = [] }: PresentationStep, cueId: string | undefined): PlacedClip | undefined {
  // A step without cues counts as having none. A cue with the right id but another type is passed
  // over too.
  return cues.find((cue): cue is PlacedClip => cue.id === cueId && cue.cue.type === 'clip');
}

interface FieldsOfClipProps {
  readonly stepId: string;
  readonly clip: PlacedClip;
  readonly actions: ActionLengths;
}

function FieldsOfClip({ stepId, clip: { id, time, cue }, actions }: FieldsOfClipProps) {
  const words = text.inspector.animate.clip;
  const { duration } = text.steps.timing;
  const title = text.timeline.clips.title(cue.action);
  // Empty when the lengths have no entry for this object. The select below adds the clip's own
  // Action to these names and removes duplicates, so the current value is among the options even
  // if the model doesn't list it.
  const names = Object.keys(ownEntry(actions.lengths, cue.object) ?? {});
  // When this is undefined there is no length to work out a play time from, and the duration field
  // is left out.
  const length = actionLength(actions, cue.object, cue.action);
  // A clip with a stride shows no duration field, and its scale field is disabled with a reason.
  const isFollowing = cue.stride !== undefined;
  // Makes a plan that lays the values over the clip it receives when it runs, not over the one
  // that was rendered, so values changed in between are kept. Without a time the clip stays where
  // it is. The test is for a missing time, so a start of 0 does move the clip to 0.
  const changed =
    (values: ClipChange, at?: number): ClipPlan =>
    (slide, _step, { time: before, cue: clip }) => {
      // The cue is written whole: its old values, the new ones over them, and those set to
      // undefined left out. Unticking the loop, for example, passes loop as undefined, and the
      // written cue has no loop entry.
      const cues = { [id]: { time: at ?? before, cue: without({ ...clip, ...values }) } };
      return { operation: { type: 'updateStep', slideId: slide.id, stepId, cues } };
    };
  // For the select and the checkbox, which have no preview: one choice is one write.
  const set = (values: ClipChange) => writeTriedChange(changeOf(stepId, id, changed(values)));
  // Gives a number field its two handlers from one plan, so what is previewed and what is written
  // are worked out alike. In a preview null withdraws the trial; on commit null reaches the plan,
  // which decides what an empty field means: start becomes 0, blend-in and scale lose their
  // entries. Refusals are told on commit alone, or a drag could raise a notice at every move.
  const numbered = (plan: (value: number | null) => ClipPlan) => ({
    onPreview: (value: number | null) => tryAnimationChange(value === null ? null : changeOf(stepId, id, plan(value))),
    onCommit: (value: number | null) => writeTriedChange(changeOf(stepId, id, plan(value), { tells: true })),
  });
  return (
    <section className="scene-clip" aria-label={title}>
      <RowGroup>
        <h3 className="scene-step-heading">{title}</h3>
        <SelectRow
          {...words.action}
          value={cue.action}
          options={[...new Set([...names, cue.action])].map((value) => ({ value, label: value, authored: true }))}
          onChange={(action) => void set({ action })}
        />
        <NumberField
          {...words.start}
          value={time}
          max={MAX_STEP_DURATION}
          dragRange={{ min: 0, max: 5 }}
          {...SECONDS}
          {...numbered((value) => changed({}, wholeMicroseconds(value ?? 0)))}
        />
        {length !== undefined && !isFollowing && (
          <NumberField
            label={duration.label}
            info={duration.clipInfo}
            value={clipPlayLength(cue, length)}
            max={MAX_STEP_DURATION}
            dragRange={{ min: 0, max: 5 }}
            {...SECONDS}
            {...numbered((value) => (slide, step) => {
              // An emptied field gives no length to fit, so nothing is written. The number shown
              // isn't stored in the cue but derived from it and the Action's length, which is why
              // the plan needs the lengths as well.
              return value === null ? { operation: null } : clipScaleForDuration(slide.id, step, id, value, actions);
            })}
          />
        )}
        <CheckboxRow
          {...words.loop}
          checked={cue.loop === 'repeat'}
          onChange={(loops) => void set({ loop: loops ? 'repeat' : undefined })}
        />
        <NumberField
          {...words.blendIn}
          value={cue.blendIn ?? 0}
          max={MAX_STEP_DURATION}
          dragRange={{ min: 0, max: 2 }}
          {...SECONDS}
          {...numbered((value) => changed({ blendIn: value || undefined }))}
        />
        <NumberField
          label={words.clipScale.label}
          info={words.clipScale.info}
          reason={isFollowing ? words.clipScale.stride : undefined}
          disabled={isFollowing}
          value={cue.clipScale ?? 1}
          resetValue={1}
          dragRange={{ min: 0.1, max: 4 }}
          {...SCALES}
          {...numbered((value) =>
            changed({ clipScale: value === null || value === 1 ? undefined : millionths(value) }),
          )}
        />
      </RowGroup>
    </section>
  );
}

/**
 * Allows undefined explicitly for each value, which here means that the entry is to be removed. A
 * blend-in of 0, for example, is passed as undefined, and the field then shows 0 again through its
 * fallback.
 */
type ClipChange = { readonly [Key in keyof ClipCue]?: ClipCue[Key] | undefined };

/** What says nothing isn't written. */
function without(cue: ClipChange): ClipCue {
  // Object.fromEntries loses the types of the keys, hence the cast. It holds as long as no caller
  // clears a required value; the changes above clear loop, blendIn and clipScale.
  return Object.fromEntries(Object.entries(cue).filter(([, value]) => value !== undefined)) as unknown as ClipCue;
}

/**
 * Works on the slide, step and clip of the moment at which the change is applied. They can differ
 * from those on screen.
 */
type ClipPlan = (slide: ResolvedSlide, step: PresentationStep, clip: PlacedClip) => StepAnswer;

/** @param tells its author hears why it can't be */
function changeOf(stepId: string, cueId: string, plan: ClipPlan, { tells = false } = {}): AnimationChange {
  // The step and the clip are looked up again by id in the slide that is passed in, because either
  // may have gone since the fields were rendered.
  return (slide) => {
    const step = slide.steps.find(({ id }) => id === stepId);
    const clip = step && clipIn(step, cueId);
    // Without the clip there is nothing to change, and no notice is shown either.
    if (!clip) return null;
    const { operation, refusal } = plan(slide, step, clip);
    // The refusal only affects the notice. The plan's operation is returned either way, so a plan
    // that refuses must itself answer without one.
    if (tells && refusal !== undefined) showNotice(refusal);
    return operation;
  };
}
