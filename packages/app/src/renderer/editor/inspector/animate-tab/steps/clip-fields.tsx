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
import { commitAnimationChange } from '../../../state/animation/commits.ts';
import { useRuntime } from '../../../state/editor-page.ts';
import { useRowFact } from '../../moment/row-facts.ts';
import { RowGroup } from '../../rows/row-group.tsx';

export interface ClipFieldsProps {
  readonly slide: ResolvedSlide;
  readonly stepId: string;
}

type PlacedClip = StepCue & { readonly cue: ClipCue };

const SECONDS = { unit: 's', digits: 2, step: 0.1, min: 0 } as const;
const SCALES = { min: 0.01, max: 100, digits: 2, step: 0.1 } as const;

/** Nothing while no clip of the selected model is chosen. */
export function ClipFields({ slide, stepId }: ClipFieldsProps) {
  const cueId = useStore(chosenItem, ({ item }) => (item?.stepId === stepId ? item.cueId : undefined));
  const selected = useRowFact(({ selection }) => selection.map(({ id }) => id));
  const actions = useRuntime((state) => renderEntryOf(state, slide.id)?.section.animationScene?.actions);
  const step = slide.steps.find(({ id }) => id === stepId);
  const clip = step && clipIn(step, cueId);
  if (!actions || !clip || !selected.includes(clip.cue.object)) return null;
  return <FieldsOfClip key={clip.id} stepId={stepId} clip={clip} actions={actions} />;
}

function clipIn({ cues = [] }: PresentationStep, cueId: string | undefined): PlacedClip | undefined {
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
  const names = Object.keys(ownEntry(actions.lengths, cue.object) ?? {});
  const length = actionLength(actions, cue.object, cue.action);
  const isFollowing = cue.stride !== undefined;
  const write = (change: (clip: PlacedClip) => Pick<StepCue, 'time'> & { readonly cue: ClipCue }) =>
    commit(stepId, id, (slide, _step, clip) => {
      return { operation: { type: 'updateStep', slideId: slide.id, stepId, cues: { [id]: change(clip) } } };
    });
  const set = (values: Partial<ClipCue>) =>
    write((clip) => ({ time: clip.time, cue: without({ ...clip.cue, ...values }) }));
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
          onCommit={(value) => write((clip) => ({ time: wholeMicroseconds(value ?? 0), cue: clip.cue }))}
        />
        {length !== undefined && !isFollowing && (
          <NumberField
            label={duration.label}
            info={duration.clipInfo}
            value={clipPlayLength(cue, length)}
            max={MAX_STEP_DURATION}
            dragRange={{ min: 0, max: 5 }}
            {...SECONDS}
            onCommit={(value) =>
              value !== null &&
              commit(stepId, id, (slide, step) => clipScaleForDuration(slide.id, step, id, value, actions))
            }
          />
        )}
        <CheckboxRow
          {...words.loop}
          checked={cue.loop === 'repeat'}
          onChange={(loops) => void set({ loop: loops ? 'repeat' : undefined } as Partial<ClipCue>)}
        />
        <NumberField
          {...words.blendIn}
          value={cue.blendIn ?? 0}
          max={MAX_STEP_DURATION}
          dragRange={{ min: 0, max: 2 }}
          {...SECONDS}
          onCommit={(value) => set({ blendIn: value || undefined } as Partial<ClipCue>)}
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
          onCommit={(value) =>
            set({ clipScale: value === null || value === 1 ? undefined : millionths(value) } as Partial<ClipCue>)
          }
        />
      </RowGroup>
    </section>
  );
}

/** What says nothing isn't written. */
function without(cue: ClipCue): ClipCue {
  return Object.fromEntries(Object.entries(cue).filter(([, value]) => value !== undefined)) as unknown as ClipCue;
}

type ClipPlan = (slide: ResolvedSlide, step: PresentationStep, clip: PlacedClip) => StepAnswer;

function commit(stepId: string, cueId: string, plan: ClipPlan): Promise<boolean> {
  return commitAnimationChange(
    (slide) => {
      const step = slide.steps.find(({ id }) => id === stepId);
      const clip = step && clipIn(step, cueId);
      if (!clip) return null;
      const { operation, refusal } = plan(slide, step, clip);
      if (refusal !== undefined) showNotice(refusal);
      return operation;
    },
    { stays: true },
  );
}
