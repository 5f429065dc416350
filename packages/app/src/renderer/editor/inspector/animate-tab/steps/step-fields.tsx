/** When the selected step plays, and for how long: all of it, or what it does with the selected objects. */
import { stepEditForm } from '@velmora/core/animation/edits/step-edit-form';
import type { PresentationStep } from '@velmora/core/animation/records';
import { presentationStepSharesClick } from '@velmora/core/animation/steps/clicks';
import { LONGEST_DELAY, MAX_STEP_DURATION } from '@velmora/core/objects/motion-defaults';
import { joinOperations } from '@velmora/core/edits/operations';
import { text } from '@velmora/core/interface/text/current-text';
import type { ResolvedSlide } from '@velmora/core/scene/resolution-types';
import { SelectRow } from '../../../../kit/controls/rows.tsx';
import { IntegerStepper } from '../../../../kit/fields/integer-stepper.tsx';
import { NumberField } from '../../../../kit/fields/number-field.tsx';
import { showNotice } from '../../../../session/notices.ts';
import { renderEntryOf } from '../../../../session/render-state.ts';
import type { DrawnScene } from '../../../../session/submit-edit.ts';
import { ORDERS, shownStagger } from '../../../plans/animation/shown-stagger.ts';
import { stepObjects } from '../../../plans/animation/step-objects.ts';
import type { StepAnswer } from '../../../plans/animation/steps/retime.ts';
import { ownStep, rejoinStep } from '../../../plans/animation/steps/rejoin.ts';
import { stepObjectSpans, valuesBefore } from '../../../plans/animation/steps/spans.ts';
import { splitStep } from '../../../plans/animation/steps/split.ts';
import { repeatAndLoopEdit, setStepStart } from '../../../plans/animation/steps/start.ts';
import {
  setStepDelay,
  setStepDuration,
  setStepStagger,
  type StaggerOrder,
  stepTiming,
} from '../../../plans/animation/steps/timing-edits.ts';
import { slideHierarchy } from '../../../../../shared/plans/slide-hierarchy.ts';
import { carryPlayhead, putPlayhead, takePlayhead } from '../../../state/animation/carried-playhead.ts';
import { tryAnimationChange, writeTriedChange } from '../../../state/animation/tried-changes.ts';
import { runtimeNow, useRuntime, windowSession } from '../../../state/editor-page.ts';
import { useRowFact } from '../../moment/row-facts.ts';
import { RowGroup } from '../../rows/row-group.tsx';
import { shared } from '../../slide-tab/slide-edits.ts';
import { PathFields } from './path-fields.tsx';

interface StepsProps {
  readonly slide: ResolvedSlide;
  /** At least one, and all of them on the slide. */
  readonly stepIds: readonly string[];
}

/**
 * StepFields renders nothing until the scene exists, so everything below it can count on one.
 */
interface FieldsProps extends StepsProps {
  readonly scene: DrawnScene;
}

export function StepFields({ slide, stepIds }: StepsProps) {
  const scene = useRuntime((state) => renderEntryOf(state, slide.id)?.section.animationScene);
  const selected = useRowFact(({ selection }) => selection.map(({ id }) => id));
  // Ids without an edit form drop out. A second form is enough to know that several steps are
  // being edited; the rest aren't needed here.
  const [only, another] = stepIds.flatMap((id) => stepEditForm(slide, id) ?? []);
  if (!scene || !only) return null;
  // Left empty when several steps are chosen. Then chosen is empty too, isPart is false and own is
  // undefined, so just the fields for whole steps appear.
  const moved = new Set(another ? [] : stepObjects(only));
  const reached = slideHierarchy(slide)
    .expand(selected)
    .map(({ id }) => id);
  const chosen = reached.filter((id) => moved.has(id));
  // True for some of the step's objects but not all. In a step that moves three, selecting one
  // gives the part's fields, while selecting all three is the same as editing the whole step.
  const isPart = chosen.length > 0 && chosen.length < moved.size;
  // Asked with everything the selection reaches and not with chosen: objects that have left for a
  // step of their own needn't be among those the selected step moves.
  const own = another ? undefined : ownStep(slide, only.id, reached);
  const fields = { slide, stepIds, scene };
  const paths = chosen.length > 0 && <PathFields slide={slide} stepId={only.id} objectIds={chosen} />;
  if (!isPart && !own) {
    return (
      <RowGroup>
        <WholeStepFields {...fields} />
        {paths}
      </RowGroup>
    );
  }
  // The part's fields come first, the whole step's below them under a heading. Once the objects
  // have a step of their own, the part stands for all that is reached; otherwise for the objects
  // this step moves.
  return (
    <>
      <RowGroup>
        <PartFields {...fields} own={own} objectIds={own ? reached : chosen} />
        {paths}
      </RowGroup>
      <RowGroup>
        <h3 className="scene-step-heading">{text.steps.timing.wholeStep}</h3>
        <WholeStepFields {...fields} />
      </RowGroup>
    </>
  );
}

/**
 * One step's share of an edit. It gets the slide and scene of the moment it runs, so a plan
 * shouldn't close over those that were rendered.
 */
type Plan = (slide: ResolvedSlide, stepId: string, scene: DrawnScene) => StepAnswer;

/** The same for each of the steps; nothing before the slide was drawn for the first time. */
function planned(slide: ResolvedSlide, stepIds: readonly string[], plan: Plan): readonly StepAnswer[] {
  // Looked up when the plan runs, for the same slide that is being edited.
  const scene = renderEntryOf(runtimeNow(), slide.id)?.section.animationScene;
  return scene ? stepIds.map((stepId) => plan(slide, stepId, scene)) : [];
}

/** All of the steps change, or none. */
function joined(answers: readonly StepAnswer[]) {
  // One refusal is enough to drop the whole edit. An answer that merely has no operation is
  // skipped instead: of three steps, one refused gives null, while one with nothing to do leaves
  // the other two joined.
  const isRefused = answers.some(({ refusal }) => refusal !== undefined);
  return isRefused ? null : joinOperations(answers.flatMap(({ operation }) => operation ?? []));
}

/**
 * Relies on planned answering in the order of the ids, one answer for each. A step that isn't
 * among them has index -1, which finds no answer and gives undefined.
 */
const timeAfterIn = (stepIds: readonly string[], answers: readonly StepAnswer[]) => (stepId: string) =>
  answers[stepIds.indexOf(stepId)]?.timeAfter;

/** Planned at the edit's turn, when the steps may have changed. */
async function change(stepIds: readonly string[], plan: Plan): Promise<boolean> {
  // Taken before the write, so that it can be put back afterwards at a time that fits the changed
  // step.
  const playhead = takePlayhead();
  // Kept to compare by identity after the write. A different object then means that the editing
  // scope has changed in the meantime.
  const { editing } = windowSession().scopes.getState();
  // Filled inside the callback and read after the await, because the playhead needs the same
  // answers that led to the written operation.
  let answers: readonly StepAnswer[] = [];
  const isChanged = await writeTriedChange((slide) => {
    answers = planned(slide, stepIds, plan);
    const operation = joined(answers);
    const refusal = answers.find((answer) => answer.refusal !== undefined)?.refusal;
    // A refusal comes first. The held reason is told only if there is no operation at all, so an
    // edit that does something for one step stays silent about another that was held.
    const reason = refusal ?? (operation ? undefined : answers.find(({ held }) => held !== undefined)?.held);
    if (reason !== undefined) showNotice(reason);
    return operation;
  });
  // Unless its author has moved it meanwhile.
  if (playhead && windowSession().scopes.getState().editing === editing) {
    // After a change the playhead goes back with its step's own mapping of times, if there is one.
    // If nothing was written it gets none.
    putPlayhead(playhead, isChanged ? timeAfterIn(stepIds, answers)(playhead.stepId) : undefined);
  }
  return isChanged;
}

/** Canvas and timeline show a number while it is dragged or typed. */
const tried = (stepIds: readonly string[], plan: (value: number) => Plan) => (value: number | null) => {
  // The trial ends: the playhead is taken and put back without a new time, then the tried change
  // is withdrawn. Nothing is planned.
  if (value === null) {
    const playhead = takePlayhead();
    if (playhead) putPlayhead(playhead);
    tryAnimationChange(null);
    return;
  }
  tryAnimationChange((slide) => {
    // Every value is planned afresh, with the same functions that the commit uses. Refusals and
    // held reasons aren't told here, as a drag may pass through many such values.
    const answers = planned(slide, stepIds, plan(value));
    const edit = joined(answers);
    // The playhead follows the tried timing. When the edit is refused or empty, the mapping
    // answers undefined for any step.
    carryPlayhead(edit ? timeAfterIn(stepIds, answers) : () => undefined);
    return edit;
  });
};

const SECONDS = { unit: 's', digits: 2, step: 0.1, min: 0 } as const;

// Some of its objects

type PartStart = 'onClick' | 'withOthers' | 'afterOthers';

/**
 * The fields for some of a step's objects, whether they still play within it or already have their
 * own step.
 */
interface PartProps extends FieldsProps {
  readonly objectIds: readonly string[];
  /** They have left the selected step for this one. */
  readonly own: PresentationStep | undefined;
}

function PartFields({ objectIds, own, ...props }: PartProps) {
  const { start } = text.steps.timing;
  const { stepIds } = props;
  // Matters only when own exists. Any start other than 'after-previous' shows as a click; without
  // an own step the row shows 'withOthers'.
  const apart = own?.start === 'after-previous' ? 'afterOthers' : 'onClick';
  return (
    <>
      <SelectRow<PartStart>
        label={start.label}
        info={start.partInfo}
        infoKeys={start.partRows}
        value={own ? apart : 'withOthers'}
        options={(['onClick', 'withOthers', 'afterOthers'] as const).map((value) => ({ value, label: start[value] }))}
        onChange={(value) => {
          // Stays undefined for 'onClick', which splitStep takes as it is. setStepStart gets null
          // in its place.
          const after = value === 'afterOthers' ? 'after-previous' : undefined;
          void change(stepIds, (slide, stepId, scene) => {
            // Looked up again in the current slide, since the objects may have gained or lost
            // their own step after the render.
            const standing = ownStep(slide, stepId, objectIds);
            // Must come before the other two cases: playing with the others means going back into
            // the step, whether or not an own one is found.
            if (value === 'withOthers') return rejoinStep(slide, stepId, objectIds);
            // The objects already stand apart, so just the start of their step changes. Splitting
            // is left for objects that are still in the shared step.
            if (standing) return setStepStart(slide, standing.id, after ?? null, scene);
            return splitStep(slide, stepId, objectIds, after);
          });
        }}
      />
      <LengthFields {...props} stepIds={own ? [own.id] : stepIds} objectIds={objectIds} />
    </>
  );
}

function LengthFields({ slide, stepIds, scene, objectIds }: FieldsProps & { readonly objectIds?: readonly string[] }) {
  const { delay, duration } = text.steps.timing;
  // With objectIds the timing is that of these objects; without them, of the whole step.
  const timings = stepIds.flatMap((id) => stepTiming(slide, id, scene, objectIds) ?? []);
  // Steps with a fixed duration are left out of duration edits, though the delay still applies to
  // them. Of two steps with one fixed, the field stays enabled and changes the other.
  const stretched = stepIds.filter((_, place) => timings[place]?.fixed === undefined);
  // Set only if no step can be stretched. The field is then disabled, and the first step's reason
  // explains why.
  const fixed = stretched.length === 0 ? timings[0]?.fixed : undefined;
  // The other text appears as soon as at least one step keeps its duration.
  const durationInfo = stretched.length < stepIds.length ? duration.keptInfo : duration.info;
  // Changes with the steps as well as with the objects, so both fields remount for a new selection
  // and don't carry a half-typed number over to it.
  const key = [...stepIds, ...(objectIds ?? [])].join(' ');
  // Like the plan for the duration below, this uses the slide and scene given when it runs. An
  // undefined objectIds passes through and leaves the edit to the whole step. An emptied delay is
  // committed as 0, whereas an emptied duration commits nothing.
  const delayed =
    (value: number): Plan =>
    (now, stepId, drawn) =>
      setStepDelay(now, stepId, value, drawn, objectIds);
  const lasting =
    (value: number): Plan =>
    (now, stepId, drawn) =>
      setStepDuration(now, stepId, value, drawn, objectIds);
  return (
    <>
      <NumberField
        key={`delay ${key}`}
        label={delay.label}
        info={objectIds ? delay.partInfo : delay.info}
        {...fieldValue(timings.map((each) => each.delay))}
        max={LONGEST_DELAY}
        dragRange={{ min: 0, max: 5 }}
        {...SECONDS}
        onPreview={tried(stepIds, delayed)}
        onCommit={(value) => change(stepIds, delayed(value ?? 0))}
      />
      <NumberField
        key={`duration ${key}`}
        label={duration.label}
        info={objectIds ? duration.partInfo : durationInfo}
        reason={fixed && duration[fixed]}
        disabled={fixed !== undefined}
        {...fieldValue(timings.map((each) => each.duration))}
        max={MAX_STEP_DURATION}
        dragRange={{ min: 0, max: 5 }}
        {...SECONDS}
        onPreview={tried(stretched, lasting)}
        onCommit={(value) => value !== null && change(stretched, lasting(value))}
      />
    </>
  );
}

function fieldValue(values: readonly (number | undefined)[]) {
  // The number field takes null for no value, so a missing value is turned into it. The mixed flag
  // passes through as it is.
  const { value, mixed } = shared(values);
  return { value: value ?? null, mixed };
}

// All of it

type Start = 'onClick' | 'withPrevious' | 'afterPrevious' | 'afterTransition';

/**
 * Two starts write the same value, so it can't be turned back into a name by itself. That works
 * because the offered lists contain just one of the two.
 */
const STARTS = {
  onClick: null,
  withPrevious: 'with-previous',
  afterPrevious: 'after-previous',
  afterTransition: 'after-previous',
} as const satisfies Record<Start, unknown>;

function WholeStepFields(props: FieldsProps) {
  const { slide, stepIds } = props;
  const { start } = text.steps.timing;
  // One index per step, in the order of stepIds; an id that isn't on the slide gives -1.
  const places = stepIds.map((stepId) => slide.steps.findIndex(({ id }) => id === stepId));
  // The first step has nothing before it but the transition.
  const isFirst = places.length === 1 && places[0] === 0;
  // 'afterTransition' and 'afterPrevious' are stored alike. What differs is the label, since a
  // first step follows the transition and not another step.
  const offered: readonly Start[] = isFirst
    ? ['onClick', 'afterTransition']
    : ['onClick', 'withPrevious', 'afterPrevious'];
  const starts = places.map((place) => {
    const own = slide.steps[place]?.start ?? null;
    // A stored start that isn't offered falls back to the second option. A first step with
    // 'with-previous', for example, finds no match among its two options and shows as
    // 'afterTransition'.
    return offered.find((each) => STARTS[each] === own) ?? offered[1]!;
  });
  return (
    <>
      <SelectRow<Start>
        label={start.label}
        info={isFirst ? start.firstInfo : start.info}
        infoKeys={isFirst ? undefined : start.rows}
        {...shared(starts)}
        options={offered.map((value) => ({ value, label: start[value] }))}
        onChange={(value) =>
          void change(stepIds, (now, stepId, drawn) => setStepStart(now, stepId, STARTS[value], drawn))
        }
      />
      <LengthFields {...props} />
      {stepIds.length === 1 && <StaggerFields {...props} />}
      <AgainFields {...props} />
    </>
  );
}

function StaggerFields({ slide, stepIds, scene }: FieldsProps) {
  const { stagger: words, order: orders } = text.steps.timing;
  // WholeStepFields renders this for exactly one step, and StepFields has already found its edit
  // form, so both assertions hold.
  const stepId = stepIds[0]!;
  // The spans are worked out from the objects' values before the step.
  const spans = stepObjectSpans(slide, stepEditForm(slide, stepId)!, valuesBefore(slide, stepId, scene));
  // A stagger needs at least two objects to lie between.
  if (spans.length < 2) return null;
  // Seconds are undefined when the spans have no common gap to show; the field then appears as
  // mixed.
  const { seconds, order } = shownStagger(spans);
  // Dragging the number keeps the current order, while choosing an order passes its own and keeps
  // the gap. Without a common gap, a new order is written with 0 seconds. 'custom' is among the
  // options only while it is the current order.
  const spaced =
    (each: number, next = order): Plan =>
    (now, id, drawn) =>
      setStepStagger(now, id, each, next, drawn);
  return (
    <>
      <NumberField
        key={`stagger ${stepId}`}
        {...words}
        value={seconds ?? null}
        mixed={seconds === undefined}
        max={LONGEST_DELAY}
        dragRange={{ min: 0, max: 2 }}
        {...SECONDS}
        onPreview={tried(stepIds, spaced)}
        onCommit={(value) => change(stepIds, spaced(value ?? 0))}
      />
      <SelectRow<StaggerOrder>
        label={orders.label}
        info={orders.info}
        value={order}
        options={[...(order === 'custom' ? (['custom'] as const) : []), ...ORDERS].map((value) => ({
          value,
          label: orders[value],
        }))}
        onChange={(next) => void change(stepIds, spaced(seconds ?? 0, next))}
      />
    </>
  );
}

function AgainFields({ slide, stepIds }: FieldsProps) {
  const { repeat, loop } = text.steps.timing;
  const steps = stepIds.flatMap((id) => stepEditForm(slide, id) ?? []);
  // A step without a count plays once, so it compares equal to one that stores 1.
  const counts = shared(steps.map(({ repeatCount = 1 }) => repeatCount));
  const loops = steps.map(({ loopStart }) => loopStart);
  // One looped step is enough to mark the field as set, even when the others don't loop.
  const isLooped = loops.some((time) => time !== undefined);
  // Finds a loop start among the held steps for any of the chosen ones. The first one found
  // supplies the time in the warning.
  const unplayed = slide.heldAnimation?.steps.find(
    ({ stepId, loopStart }) => loopStart !== undefined && stepIds.includes(stepId),
  );
  // One step that shares its click disables repeating for the whole choice.
  const isShared = slide.steps.some(
    ({ id }, place) => stepIds.includes(id) && presentationStepSharesClick(slide.steps, place),
  );
  // A count of 1 is written as null, so stepping from 2 down to 1 removes the entry. With mixed
  // counts the buttons reckon from 1: one press of increase gives 2 to all chosen steps.
  const play = (times: number) =>
    change(stepIds, (now, stepId, drawn) =>
      repeatAndLoopEdit(now, stepId, { repeatCount: times > 1 ? times : null }, drawn),
    );
  // Null goes through to the edit and clears the loop. That differs from the delay, where an
  // emptied field means 0, because a loop start of 0 is a value of its own.
  const looping =
    (loopStart: number | null): Plan =>
    (now, stepId, drawn) =>
      repeatAndLoopEdit(now, stepId, { loopStart }, drawn);
  const key = stepIds.join(' ');
  return (
    <>
      <IntegerStepper
        key={`repeat ${key}`}
        label={repeat.label}
        info={repeat.info}
        addLabel={repeat.increase}
        removeLabel={repeat.decrease}
        value={counts.value ?? null}
        mixed={counts.mixed}
        min={1}
        disabled={isShared}
        reason={isShared ? repeat.shared : undefined}
        onCommit={play}
        onStep={(by) => void play((counts.value ?? 1) + by)}
      />
      <NumberField
        key={`loop ${key}`}
        label={loop.label}
        info={loop.info}
        warning={unplayed && loop.pastEnd(unplayed.loopStart!)}
        reason={!isLooped && steps.every(onlyReveals) ? loop.paragraphs : undefined}
        {...fieldValue(loops)}
        placeholder={loop.off}
        authored={isLooped}
        resetValue={null}
        max={MAX_STEP_DURATION}
        dragRange={{ min: 0, max: 5 }}
        {...SECONDS}
        onPreview={tried(stepIds, looping)}
        onCommit={(value) => change(stepIds, looping(value))}
      />
    </>
  );
}

/** Paragraphs come in once, however often the step plays. */
function onlyReveals({ curves, cues = [], effects = [] }: PresentationStep): boolean {
  const isStill = curves.length === 0 && effects.length === 0;
  // The test for length is needed, as every() is true for an empty list: a step with nothing in it
  // would otherwise count as one that only brings in paragraphs.
  return isStill && cues.length > 0 && cues.every(({ cue }) => cue.type === 'paragraph');
}
