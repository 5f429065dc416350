/** The fields of the selected keyframes: when they fall, what they hold, and how the values get there. */
import type { AnimationValue } from '@velmora/core/animation/records';
import { animationValueKind, isScaleParameter } from '@velmora/core/animation/target-values';
import { isPresentationPointParameter } from '@velmora/core/animation/targets';
import {
  effectivePresentationAnimationKeyframes,
  keyframeMoveStart,
} from '@velmora/core/animation/values/curve-keyframes';
import { sameData } from '@velmora/core/base/data/plain-data';
import { MAX_PRESENTATION_ANIMATION_TIME } from '@velmora/core/base/limits';
import { LEAST_POSITIVE, wholeMicroseconds } from '@velmora/core/base/numbers/rounding';
import { text } from '@velmora/core/interface/text/current-text';
import type { Easing } from '@velmora/core/objects/motion-defaults';
import { Trash2 } from 'lucide';
import type { CommitAnswer } from '../../kit/control-props.ts';
import { Icon } from '../../kit/controls/icon.tsx';
import { CheckboxRow, SelectRow } from '../../kit/controls/rows.tsx';
import { NumberField } from '../../kit/fields/number-field.tsx';
import {
  type CurveChoice,
  type InterpolationChoice,
  interpolationOptions,
  useCurveChoice,
} from '../controls/interpolation/curve-choice.ts';
import { CurveEditor } from '../controls/interpolation/curve-editor.tsx';
import { TimelineCurveFields } from '../controls/interpolation/curve-fields.tsx';
import { InterpolationCurveGraph } from '../controls/interpolation/curve-graph.tsx';
import { shapeField } from '../controls/interpolation/shape-field.ts';
import type { TimelineEdit } from '../plans/animation/keyframes/timeline-edit.ts';
import { type ResolvedKeyframe, referenceTo } from './chosen-keyframes.ts';
import { tryTimelineEdit, writeTimelineEdit } from './held-keyframes.ts';
import { deleteKeyframes } from './keyframe-list.ts';
import type { ShownStep } from './shown-step.ts';
import { timeOffsetPlan } from './time-offset.ts';
import { valueForm } from './value-form.ts';

/**
 * Shows the fields for the chosen keyframes and turns what is entered into timeline edits. Fields
 * that can be tried out send their edits through preview, and what is committed goes through
 * write; both aim at the shown step. SelectionBar holds one curve choice and hands it to the
 * interpolation fields and the graph, so that the two agree. Delay and loop need a single
 * keyframe, while several get a common offset in place of the time.
 */
export interface SelectionBarProps {
  readonly shown: ShownStep;
  /** At least one. */
  readonly chosen: readonly ResolvedKeyframe[];
  readonly disabled: boolean;
}

interface FieldsProps extends SelectionBarProps {
  /** Fields are keyed by it, so that no typed text lands on other keyframes. */
  readonly id: string;
}

export function SelectionBar(props: SelectionBarProps) {
  const { chosen, disabled } = props;
  // Changes with the selection but not with the values, so a field survives its own edits and is
  // made anew for other keyframes.
  const id = chosen.map(({ keyframe }) => keyframe.id).join(' ');
  const [first, another] = chosen;
  const { interpolation, isMixed } = interpolationOf(chosen);
  // Mixed easings give null, as no single one could stand for them all.
  const curve = useCurveChoice(isMixed ? null : interpolation);
  const fields = { ...props, id };
  const hasValue = sharedValue(props) !== undefined;
  // Four rows stand beside the curve. What would only say no gives way.
  const isLooping = first!.curve.loop !== undefined;
  // The field for the shape takes up a row. Beside a value field, the loop checkbox is then left
  // out unless the curve loops, since without a loop it would be disabled anyway. Without a value
  // field it stands in the first column instead.
  const isFull = !curve.points && shapeField(interpolation) !== undefined;
  return (
    <div className="timeline-selection">
      <div>
        {another ? <SeveralTimes {...fields} /> : <TimeFields {...fields} />}
        <ValueField {...fields} />
        {!another && <DelayField {...fields} />}
        {!another && <LoopField {...fields} />}
        {!another && !hasValue && <LoopKeyframeField {...fields} />}
      </div>
      <div>
        <InterpolationFields {...fields} curve={curve} />
        {!another && hasValue && (isLooping || !isFull) && <LoopKeyframeField {...fields} />}
        <div className="scene-property-row">
          <span />
          <button type="button" className="button" disabled={disabled} onClick={() => void deleteKeyframes()}>
            <Icon of={Trash2} />
            {text.timeline.deleteKeyframes.label}
          </button>
        </div>
      </div>
      <CurveGraph {...fields} curve={curve} />
    </div>
  );
}

/**
 * Spread into each field of seconds before its own props, so a max that follows it wins.
 */
const SECONDS = { unit: 's', digits: 2, step: 0.1, min: 0, max: MAX_PRESENTATION_ANIMATION_TIME } as const;

/**
 * Only the time field of a single keyframe names one to follow. The answer is returned so that it
 * reaches the field that committed.
 */
const write = (shown: ShownStep, edit: TimelineEdit, followed?: ResolvedKeyframe): CommitAnswer =>
  writeTimelineEdit(shown.aim, edit, { followed: followed?.keyframe });

/**
 * Null is passed on as it is, for a preview that has no edit to try.
 */
const preview = (shown: ShownStep, edit: TimelineEdit | null): void =>
  tryTimelineEdit(shown.aim, edit, { typed: true });

// Times

function TimeFields({ shown, chosen, disabled, id }: FieldsProps) {
  const [only] = chosen;
  // Carries the time alone; the start of the move is left to DelayField, which in turn sends no
  // time.
  const timed = (time: number): TimelineEdit => ({ kind: 'move', keyframes: [{ ...referenceTo(only!), time }] });
  // Typing reaches up to the limit of an animation, but dragging covers one pass and at least a
  // second: a pass of 0.4 still gives 0 to 1. A commit of null writes nothing.
  return (
    <NumberField
      key={`time ${id}`}
      {...text.timeline.keyframeTime}
      {...SECONDS}
      dragRange={{ min: 0, max: Math.max(1, shown.timed.pass) }}
      disabled={disabled}
      value={only!.keyframe.time}
      onPreview={(time) => preview(shown, time === null ? null : timed(time))}
      onCommit={(time) => time !== null && write(shown, timed(time), only)}
    />
  );
}

function SeveralTimes({ shown, chosen, disabled, id }: FieldsProps) {
  // The plan works out the common offset, its limit and the moves that lead to it. Without a plan
  // there is no row; without a common offset the field counts as mixed and has no value, while an
  // offset of 0 is an ordinary value.
  const plan = timeOffsetPlan(chosen);
  if (!plan) return null;
  const offset = (seconds: number): TimelineEdit => ({ kind: 'move', keyframes: plan.moves(seconds) });
  return (
    <NumberField
      key={`offset ${id}`}
      {...text.timeline.timeOffset}
      {...SECONDS}
      max={plan.limit}
      dragRange={{ min: 0, max: 2 }}
      disabled={disabled}
      value={plan.seconds ?? null}
      mixed={plan.seconds === undefined}
      onPreview={(seconds) => preview(shown, seconds === null ? null : offset(seconds))}
      onCommit={(seconds) => seconds !== null && write(shown, offset(seconds))}
    />
  );
}

/**
 * The move to a keyframe can begin at the time of the one before it, or at 0 when it is the first:
 * the index before the first finds nothing. Both the delay and the span of the graph rest on this.
 */
function moveOf({ curve, keyframe }: ResolvedKeyframe) {
  const keyframes = effectivePresentationAnimationKeyframes(curve);
  const earliest = keyframes[keyframes.findIndex(({ id }) => id === keyframe.id) - 1]?.time ?? 0;
  return { earliest, start: keyframeMoveStart(keyframe, earliest) };
}

function DelayField({ shown, chosen, disabled, id }: FieldsProps) {
  const [only] = chosen;
  const { earliest, start } = moveOf(only!);
  const room = only!.keyframe.time - earliest;
  const delayed = (delay: number): TimelineEdit => {
    // The field holds a delay, the edit an absolute start. After a keyframe at 1, a delay of 0.5
    // towards one at 3 starts at 1.5. A delay of 2 would start at 3 itself, so it is held back to
    // just before it and the move keeps some length. No delay is written as 0, not as the time of
    // the keyframe before.
    const begins = delay > 0 ? wholeMicroseconds(Math.min(earliest + delay, only!.keyframe.time - LEAST_POSITIVE)) : 0;
    return { kind: 'move', keyframes: [{ ...referenceTo(only!), start: begins }] };
  };
  // A keyframe at 3 after one at 1 leaves room for 2 seconds; without room the field is disabled.
  // Unlike the time, an emptied delay is committed, as 0.
  return (
    <NumberField
      key={`delay ${id}`}
      {...text.timeline.keyframeDelay}
      {...SECONDS}
      max={Math.max(0, room)}
      disabled={disabled || room <= 0}
      value={wholeMicroseconds(start - earliest)}
      onPreview={(delay) => preview(shown, delay === null ? null : delayed(delay))}
      onCommit={(delay) => write(shown, delayed(delay ?? 0))}
    />
  );
}

// Values

/** Only of numbers of one property. All others are changed where the object has them. */
function sharedValue({ shown, chosen }: Pick<SelectionBarProps, 'shown' | 'chosen'>) {
  // The first keyframe decides form and value for all, which is why the others must have the same
  // property. They may belong to other objects.
  const { curve, keyframe } = chosen[0]!;
  const { objectId, parameter } = curve.target;
  const form = valueForm(curve, shown.slide.objects.find(({ id }) => id === objectId)?.type);
  const isOne = chosen.every((each) => each.curve.target.parameter === parameter);
  const { value } = keyframe;
  return form && isOne && typeof value === 'number' ? { form, value } : undefined;
}

function ValueField({ shown, chosen, disabled, id }: FieldsProps) {
  const shared = sharedValue({ shown, chosen });
  if (!shared) return null;
  const { form, value } = shared;
  // Compares the values as they are stored, before the form converts them for showing.
  const isMixed = chosen.some(({ keyframe }) => keyframe.value !== value);
  // Gives each chosen keyframe the same value, so a commit also ends a mixed state.
  const valued = (next: AnimationValue): TimelineEdit => ({
    kind: 'values',
    keyframes: chosen.map((each) => ({ ...referenceTo(each), value: next })),
  });
  // The form converts both ways: its shown goes from the stored value to the field, its kept from
  // the field to the edit. The rest are props of the field. Passing on a number without kept would
  // store it in the unit of the field.
  const { shown: shownValue, kept, ...range } = form;
  const { label, info, severalInfo } = text.timeline.keyframeValue;
  return (
    <NumberField
      key={`value ${id}`}
      label={label}
      info={chosen.length > 1 ? severalInfo : info}
      {...range}
      digits={2}
      disabled={disabled}
      value={shownValue(value)}
      mixed={isMixed}
      onPreview={(next) => preview(shown, next === null ? null : valued(kept(next)))}
      onCommit={(next) => next !== null && write(shown, valued(kept(next)))}
    />
  );
}

// How the values get there

interface CurveProps extends FieldsProps {
  /**
   * The one made in SelectionBar. A second one here would not know what was picked in the other
   * part.
   */
  readonly curve: CurveChoice;
}

function interpolationOf(chosen: readonly ResolvedKeyframe[]) {
  const easings = chosen.map(({ keyframe }) => keyframe.interpolation ?? 'linear');
  // A keyframe without an interpolation counts as linear, so it doesn't mix with one that says so.
  // Easings can be objects, hence the comparison by content.
  return { interpolation: easings[0]!, isMixed: easings.some((each) => !sameData(each, easings[0])) };
}

/** Colours and numbers change gradually; what only jumps has no way of its own. */
function onlyJumps({ slide }: ShownStep, chosen: readonly ResolvedKeyframe[]): boolean {
  // One curve that changes gradually is enough to keep the fields in use for the whole selection.
  return chosen.every(({ curve: { target } }) => {
    // Points are settled before the kind of the value is asked for.
    if (isPresentationPointParameter(target.parameter)) return false;
    return animationValueKind(target, slide.objects.find(({ id }) => id === target.objectId)?.type) === 'discrete';
  });
}

function InterpolationFields({ shown, chosen, disabled, id, curve }: CurveProps) {
  const { interpolation: words, exponentialScale } = text.timeline;
  const { rows, customRows } = text.interpolation;
  const { interpolation, isMixed } = interpolationOf(chosen);
  const keyframes = chosen.map(referenceTo);
  const jumps = onlyJumps(shown, chosen);
  // The easing may also be a function from the present one to the next. It is put into the edit as
  // it is and not called here.
  const eased = (easing: Easing | ((now: Easing) => Easing)): TimelineEdit => {
    return { kind: 'interpolation', keyframes, interpolation: easing };
  };
  const isScale = chosen.every(({ curve: { target } }) => isScaleParameter(target.parameter));
  // A missing flag counts as off. One keyframe with it and one without show the checkbox as mixed,
  // and a click then sets all of them alike.
  const isEven = chosen.map(({ keyframe }) => keyframe.exponentialScale === true);
  return (
    <>
      <SelectRow<InterpolationChoice>
        label={words.label}
        info={jumps ? words.discreteInfo : chosen.length > 1 ? words.severalInfo : words.info}
        infoKeys={jumps ? undefined : [...rows, ...customRows]}
        value={jumps ? 'hold' : curve.choice}
        mixed={!jumps && isMixed && words.mixed}
        disabled={disabled || jumps}
        options={interpolationOptions()}
        onChange={(next) => {
          // A choice may bring no easing with it. Then only the choice itself changes, and nothing
          // is written.
          const easing = curve.choose(next);
          if (easing !== undefined) void write(shown, eased(easing));
        }}
      />
      {!isMixed && !jumps && !curve.points && (
        <TimelineCurveFields
          key={`curve ${id}`}
          interpolation={interpolation}
          disabled={disabled}
          onChange={(change) => write(shown, eased(change))}
          onHold={(easing) => preview(shown, easing && eased(easing))}
        />
      )}
      {isScale && (
        <CheckboxRow
          {...exponentialScale}
          disabled={disabled}
          checked={isEven.every(Boolean)}
          mixed={isEven.some(Boolean) && !isEven.every(Boolean)}
          onChange={(on) => void write(shown, { kind: 'exponentialScale', keyframes, exponentialScale: on })}
        />
      )}
    </>
  );
}

function CurveGraph({ shown, chosen, id, curve, disabled }: CurveProps) {
  const { interpolation, isMixed } = interpolationOf(chosen);
  // The empty box keeps the third place of the bar filled when there is no single curve to draw.
  if (isMixed || onlyJumps(shown, chosen)) return <div className="timeline-curve" />;
  const { curve: words, spring } = text.interpolation;
  const help = typeof interpolation === 'object' && interpolation.type === 'spring' ? spring : words;
  const keyframes = chosen.map(referenceTo);
  const [first] = chosen;
  const eased = (easing: Easing): TimelineEdit => ({ kind: 'interpolation', keyframes, interpolation: easing });
  // The editor needs points of its own and a bar that isn't disabled; otherwise the curve is only
  // drawn. Its span is the length of the move without the delay: from a start at 1.5 to a keyframe
  // at 3 it is 1.5 seconds.
  return (
    <div className="timeline-curve">
      {curve.points && !disabled ? (
        <CurveEditor
          key={id}
          points={curve.points}
          infoTitle={words.title}
          info={words.info}
          onPreview={(easing) => preview(shown, easing && eased(easing))}
          onCommit={(easing) => {
            // Called on a commit only, before the write; a preview leaves the choice alone.
            curve.shape();
            return write(shown, eased(easing));
          }}
        />
      ) : (
        <InterpolationCurveGraph
          interpolation={interpolation}
          span={first!.keyframe.time - moveOf(first!).start}
          infoTitle={help.title}
          info={help.info}
        />
      )}
    </div>
  );
}

// Loops

type Loop = 'none' | 'repeat' | 'ping-pong';

/**
 * A loop belongs to the whole curve, so the edit names the target and no keyframe. The entry for
 * none exists only in this field and is written as null.
 */
function LoopField({ shown, chosen, disabled }: FieldsProps) {
  const { label, info, rows, none, repeat, pingPong } = text.timeline.loop;
  const { target, loop } = chosen[0]!.curve;
  return (
    <SelectRow<Loop>
      label={label}
      info={info}
      infoKeys={rows}
      disabled={disabled}
      value={loop?.mode ?? 'none'}
      options={[
        { value: 'none', label: none },
        { value: 'repeat', label: repeat },
        { value: 'ping-pong', label: pingPong },
      ]}
      onChange={(mode) => void write(shown, { kind: 'loop', target, loop: mode === 'none' ? null : mode })}
    />
  );
}

/**
 * The loop holds the id of one keyframe at most, so the box is ticked for that one alone. The edit
 * names the keyframe when the box is cleared too. Without a loop there is nothing to hold the id,
 * and the row is disabled.
 */
function LoopKeyframeField({ shown, chosen, disabled }: FieldsProps) {
  const { loop, target } = chosen[0]!.curve;
  const { id: keyframeId } = chosen[0]!.keyframe;
  return (
    <CheckboxRow
      {...text.timeline.loopKeyframe}
      className={disabled || !loop ? 'is-disabled' : undefined}
      disabled={disabled || !loop}
      checked={loop?.loopKeyframe === keyframeId}
      onChange={(on) => void write(shown, { kind: 'loopKeyframe', target, keyframeId, loopKeyframe: on })}
    />
  );
}
