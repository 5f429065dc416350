/** When the selected step plays, and for how long: all of it, or what it does with the selected objects. */
import { stepEditForm } from '@velmora/core/animation/edits/step-edit-form';
import { presentationStepSharesClick } from '@velmora/core/animation/steps/clicks';
import { LONGEST_DELAY, MAX_STEP_DURATION } from '@velmora/core/objects/motion-defaults';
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
import { slideHierarchy } from '../../../plans/slide-hierarchy.ts';
import { commitAnimationChange } from '../../../state/animation/commits.ts';
import { runtimeNow, useRuntime } from '../../../state/editor-page.ts';
import { useRowFact } from '../../moment/row-facts.ts';
import { RowGroup } from '../../rows/row-group.tsx';

interface StepProps {
  readonly slide: ResolvedSlide;
  readonly stepId: string;
}

interface FieldsProps extends StepProps {
  readonly scene: DrawnScene;
}

export function StepFields({ slide, stepId }: StepProps) {
  const scene = useRuntime((state) => renderEntryOf(state, slide.id)?.section.animationScene);
  const selected = useRowFact(({ selection }) => selection.map(({ id }) => id));
  const step = stepEditForm(slide, stepId);
  if (!scene || !step) return null;
  const moved = new Set(stepObjects(step));
  const chosen = slideHierarchy(slide)
    .expand(selected)
    .flatMap(({ id }) => (moved.has(id) ? [id] : []));
  const isPart = chosen.length > 0 && chosen.length < moved.size;
  const whole = <WholeStepFields slide={slide} stepId={stepId} scene={scene} />;
  if (!isPart) return <RowGroup>{whole}</RowGroup>;
  return (
    <>
      <RowGroup>
        <PartFields slide={slide} stepId={stepId} scene={scene} objectIds={chosen} />
      </RowGroup>
      <RowGroup>
        <h3 className="scene-step-heading">{text.steps.timing.wholeStep}</h3>
        {whole}
      </RowGroup>
    </>
  );
}

type Plan = (slide: ResolvedSlide, scene: DrawnScene) => StepAnswer;

/** Planned at the edit's turn, when the step may have changed. */
function change(plan: Plan): Promise<boolean> {
  return commitAnimationChange((slide) => {
    const scene = renderEntryOf(runtimeNow(), slide.id)?.section.animationScene;
    if (!scene) return null;
    const { operation, refusal } = plan(slide, scene);
    if (refusal !== undefined) showNotice(refusal);
    return operation;
  });
}

const SECONDS = { unit: 's', digits: 2, step: 0.1, min: 0 } as const;

// Some of its objects

type PartStart = 'onClick' | 'withOthers' | 'afterOthers';

function PartFields({ objectIds, ...props }: FieldsProps & { readonly objectIds: readonly string[] }) {
  const { start } = text.steps.timing;
  const { stepId } = props;
  return (
    <>
      <SelectRow<PartStart>
        label={start.label}
        info={start.partInfo}
        infoKeys={start.partRows}
        value="withOthers"
        options={(['onClick', 'withOthers', 'afterOthers'] as const).map((value) => ({ value, label: start[value] }))}
        onChange={(value) => {
          if (value === 'withOthers') return;
          const after = value === 'afterOthers' ? 'after-previous' : undefined;
          void change((slide) => splitStep(slide, stepId, objectIds, after));
        }}
      />
      <LengthFields {...props} objectIds={objectIds} />
    </>
  );
}

function LengthFields({ slide, stepId, scene, objectIds }: FieldsProps & { readonly objectIds?: readonly string[] }) {
  const { delay, duration } = text.steps.timing;
  const timing = stepTiming(slide, stepId, scene, objectIds);
  if (!timing) return null;
  const key = `${stepId} ${objectIds?.join(' ')}`;
  return (
    <>
      <NumberField
        key={`delay ${key}`}
        label={delay.label}
        info={objectIds ? delay.partInfo : delay.info}
        value={timing.delay}
        max={LONGEST_DELAY}
        dragRange={{ min: 0, max: 5 }}
        {...SECONDS}
        onCommit={(value) => change((now, drawn) => setStepDelay(now, stepId, value ?? 0, drawn, objectIds))}
      />
      <NumberField
        key={`duration ${key}`}
        label={duration.label}
        info={objectIds ? duration.partInfo : duration.info}
        reason={timing.fixed && duration[timing.fixed]}
        disabled={timing.fixed !== undefined}
        value={timing.duration}
        max={MAX_STEP_DURATION}
        dragRange={{ min: 0, max: 5 }}
        {...SECONDS}
        onCommit={(value) =>
          value !== null && change((now, drawn) => setStepDuration(now, stepId, value, drawn, objectIds))
        }
      />
    </>
  );
}

// All of it

type Start = 'onClick' | 'withPrevious' | 'afterPrevious' | 'afterTransition';

const STARTS = {
  onClick: null,
  withPrevious: 'with-previous',
  afterPrevious: 'after-previous',
  afterTransition: 'after-previous',
} as const satisfies Record<Start, unknown>;

function WholeStepFields(props: FieldsProps) {
  const { slide, stepId, scene } = props;
  const { start } = text.steps.timing;
  const place = slide.steps.findIndex(({ id }) => id === stepId);
  const step = slide.steps[place]!;
  const offered: readonly Start[] =
    place === 0 ? ['onClick', 'afterTransition'] : ['onClick', 'withPrevious', 'afterPrevious'];
  // The first step has nothing before it but the transition.
  const own = place === 0 && step.start !== undefined ? 'after-previous' : (step.start ?? null);
  return (
    <>
      <SelectRow<Start>
        label={start.label}
        info={place === 0 ? start.firstInfo : start.info}
        infoKeys={place === 0 ? undefined : start.rows}
        value={offered.find((each) => STARTS[each] === own)!}
        options={offered.map((value) => ({ value, label: start[value] }))}
        onChange={(value) => void change((now, drawn) => setStepStart(now, stepId, STARTS[value], drawn))}
      />
      <LengthFields slide={slide} stepId={stepId} scene={scene} />
      <StaggerFields {...props} />
      <AgainFields {...props} />
    </>
  );
}

function StaggerFields({ slide, stepId, scene }: FieldsProps) {
  const { stagger: words, order: orders } = text.steps.timing;
  const spans = stepObjectSpans(slide, stepEditForm(slide, stepId)!, valuesBefore(slide, stepId, scene));
  if (spans.length < 2) return null;
  const { seconds, order } = shownStagger(spans);
  const space = (each: number, next: StaggerOrder) =>
    change((now, drawn) => setStepStagger(now, stepId, each, next, drawn));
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
        onCommit={(value) => space(value ?? 0, order)}
      />
      <SelectRow<StaggerOrder>
        label={orders.label}
        info={orders.info}
        value={order}
        options={[...(order === 'custom' ? (['custom'] as const) : []), ...ORDERS].map((value) => ({
          value,
          label: orders[value],
        }))}
        onChange={(next) => void space(seconds ?? 0, next)}
      />
    </>
  );
}

function AgainFields({ slide, stepId }: FieldsProps) {
  const { repeat, loop } = text.steps.timing;
  const step = stepEditForm(slide, stepId)!;
  const { repeatCount = 1, loopStart } = step;
  const place = slide.steps.findIndex(({ id }) => id === stepId);
  const isShared = presentationStepSharesClick(slide.steps, place);
  const play = (times: number) =>
    change((now, drawn) => repeatAndLoopEdit(now, stepId, { repeatCount: times > 1 ? times : null }, drawn));
  return (
    <>
      <IntegerStepper
        key={`repeat ${stepId}`}
        label={repeat.label}
        info={repeat.info}
        addLabel={repeat.increase}
        removeLabel={repeat.decrease}
        value={repeatCount}
        min={1}
        disabled={isShared}
        reason={isShared ? repeat.shared : undefined}
        onCommit={play}
        onStep={(by) => void play(repeatCount + by)}
      />
      <NumberField
        key={`loop ${stepId}`}
        label={loop.label}
        info={loop.info}
        value={loopStart ?? null}
        placeholder={loop.off}
        authored={loopStart !== undefined}
        resetValue={null}
        max={MAX_STEP_DURATION}
        dragRange={{ min: 0, max: 5 }}
        {...SECONDS}
        onCommit={(value) => change((now, drawn) => repeatAndLoopEdit(now, stepId, { loopStart: value }, drawn))}
      />
    </>
  );
}
