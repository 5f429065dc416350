/** One property of an object in the timeline: its keyframes, and what lies between them. It is drawn anew when it changes. */
import type { AnimationCurve } from '@velmora/core/animation/records';
import { effectivePresentationAnimationKeyframes } from '@velmora/core/animation/values/curve-keyframes';
import { objectDisplayName } from '@velmora/core/interface/naming/object-names';
import { parameterLabel } from '@velmora/core/interface/naming/parameter-labels';
import { text } from '@velmora/core/interface/text/current-text';
import type { SlideObject } from '@velmora/core/scene/resolution-types';
import { memo, type MouseEvent, useContext, useMemo } from 'react';
import { useStore } from 'zustand';
import { madeByKeys } from '../../kit/focus/press-handling.ts';
import { encodeInfoRows } from '../../kit/help/info-rows.ts';
import type { KeyframeReference } from '../plans/animation/keyframes/named-keyframes.ts';
import { valuesBefore } from '../plans/animation/steps/spans.ts';
import { chooseKeyframes, chosenKeyframes, toggleKeyframe } from './chosen-keyframes.ts';
import { curveMoves } from './curve-moves.ts';
import { keyframesCopied } from './keyframe-list.ts';
import { openKeyframeMenu } from './keyframe-menu.ts';
import { goToKeyframe, pressKeyframe, pressMoveStart, pressStretch } from './keyframe-presses.ts';
import { BeginDragContext } from './panel-drags.ts';
import { selectTimelineTargets } from './select-targets.ts';
import { shownStep } from './shown-step.ts';
import { at } from './track-places.ts';
import { writtenSeconds } from './value-form.ts';

export interface CurveRowProps {
  readonly object: SlideObject;
  readonly curve: AnimationCurve;
  /** Why its keyframes can't be changed. */
  readonly reason: string | undefined;
  /** The stretch of all selected keyframes, when some of them are here. */
  readonly spanFrom: number | undefined;
  /**
   * Has to be given whenever `spanFrom` is: the handle at the end of the stretch is placed by it
   * without a check.
   */
  readonly spanTo: number | undefined;
}

/**
 * `memo` compares the props one by one, so the stretch comes as two numbers rather than as an
 * object that would be new each time. The selection comes from the store instead, so a change of
 * it redraws only the rows that it touches.
 */
export const CurveRow = memo(function CurveRow({ object, curve, reason, spanFrom, spanTo }: CurveRowProps) {
  const begin = useContext(BeginDragContext);
  // The ids are joined into one string because the store compares answers by identity: a new array
  // each time would count as a change each time. They are split at spaces again below, so an id
  // must not contain one.
  const chosen = useStore(chosenKeyframes, ({ ids }) =>
    curve.keyframes.flatMap(({ id }) => (ids.has(id) ? [id] : [])).join(' '),
  );
  // The keyframe chosen last, if it is in this row. With nothing chosen, or the last one in
  // another row, no keyframe here is primary.
  const primary = useStore(chosenKeyframes, ({ entries }) => {
    const last = entries.at(-1)?.keyframeId;
    return curve.keyframes.some(({ id }) => id === last) ? last : undefined;
  });
  const { target } = curve;
  // What the property holds before the step is read from the shown step at that moment, without
  // subscribing to it. It is worked out again only when the curve is another object, so a curve
  // must be replaced, not changed in place. With no step shown, the value before counts as
  // unknown.
  const { moves, starts } = useMemo(() => {
    const shown = shownStep();
    return curveMoves(curve, shown ? valuesBefore(shown.slide, shown.step.id, shown.scene)(curve.target) : undefined);
  }, [curve]);
  const isChosen = new Set(chosen.split(' '));
  const names = { object: objectDisplayName(object), parameter: nameOfTarget(curve, object) };
  const { timeline } = text;
  // The loop's mark starts at the last effective keyframe; a curve without any gets no mark.
  const last = effectivePresentationAnimationKeyframes(curve).at(-1);
  return (
    <div className={chosen === '' ? 'timeline-row' : 'timeline-row is-selected'}>
      <button
        type="button"
        className="timeline-name is-of-object"
        onClick={(event) => void selectTimelineTargets([target], event.shiftKey || event.metaKey || event.ctrlKey)}
      >
        <span>{names.parameter}</span>
      </button>
      <div
        className="timeline-track"
        role="group"
        aria-label={timeline.track(names.object, names.parameter)}
        data-info-title={timeline.keyframes.title}
        data-info={timeline.keyframes.info}
        data-info-keys={encodeInfoRows(timeline.keyframes.rows)}
      >
        {spanFrom !== undefined && <i className="timeline-span" style={at(spanFrom, spanTo)} />}
        {moves.map(({ keyframeId, from, to, waits }) => (
          <i
            key={`${keyframeId} ${waits}`}
            className={`timeline-move${waits ? ' is-wait' : isChosen.has(keyframeId) ? ' is-selected' : ''}`}
            style={at(from, to)}
          />
        ))}
        {curve.loop && last && <i className="timeline-again" style={at(last.time)} />}
        {starts.map((start) => (
          <button
            key={`start ${start.keyframeId}`}
            type="button"
            tabIndex={-1}
            className={`timeline-move-start at${isChosen.has(start.keyframeId) ? ' is-selected' : ''}`}
            style={at(start.time)}
            disabled={reason !== undefined}
            aria-label={timeline.moveStart.label(names.object, names.parameter, writtenSeconds(start.time))}
            data-info-title={timeline.moveStart.title(writtenSeconds(start.time))}
            data-info={timeline.moveStart.info}
            data-info-reason={reason}
            onPointerDown={(event) => pressMoveStart(event, { target, keyframeId: start.keyframeId }, start, begin)}
          />
        ))}
        {curve.keyframes.map(({ id, time }) => (
          <TimelineKeyframeButton
            key={id}
            {...names}
            reference={{ target, keyframeId: id }}
            time={time}
            pressed={isChosen.has(id)}
            primary={id === primary}
            reason={reason}
          />
        ))}
        {spanFrom !== undefined &&
          (['start', 'end'] as const).map((side) => (
            <i
              key={side}
              className={`timeline-stretch at is-${side}`}
              style={at(side === 'start' ? spanFrom : spanTo!)}
              data-info-title={timeline.stretch.title}
              data-info={timeline.stretch.info}
              onPointerDown={(event) => pressStretch(event, side, begin)}
            />
          ))}
      </div>
    </div>
  );
});

/**
 * A parameter that has no label for this object is shown by its own name.
 */
export const nameOfTarget = ({ target }: Pick<AnimationCurve, 'target'>, object: SlideObject): string =>
  parameterLabel(target.parameter, object.type, object) ?? target.parameter;

interface TimelineKeyframeButtonProps {
  readonly object: string;
  readonly parameter: string;
  readonly reference: KeyframeReference;
  readonly time: number;
  /**
   * True for every chosen keyframe of the row, while `primary` holds for at most the one chosen
   * last.
   */
  readonly pressed: boolean;
  readonly primary: boolean;
  readonly reason: string | undefined;
}

/**
 * A component of its own because each keyframe uses hooks, and the number of keyframes in a row
 * changes, which hooks called in a loop wouldn't allow.
 */
function TimelineKeyframeButton(props: TimelineKeyframeButtonProps) {
  const { object, parameter, reference, time, pressed, primary, reason } = props;
  const begin = useContext(BeginDragContext);
  const words = text.timeline.keyframe;
  // Whether keyframes were copied. While there are none, the rows of help that name a command are
  // left out.
  const canPaste = useStore(keyframesCopied, ({ any }) => any);
  // Only for clicks made with the keyboard. The pointer is dealt with on pointer down by
  // `pressKeyframe`, which also has to tell a click from a drag, so answering its click here would
  // choose a second time.
  const choose = (event: MouseEvent) => {
    if (!madeByKeys(event.nativeEvent)) return;
    // With Shift the keyframe joins the selection or leaves it, and the others stay chosen.
    // Without it, this one replaces them all and is gone to.
    if (event.shiftKey) toggleKeyframe(reference);
    else {
      chooseKeyframes([reference]);
      goToKeyframe(reference);
    }
  };
  return (
    <button
      type="button"
      className={primary ? 'timeline-keyframe at is-primary' : 'timeline-keyframe at'}
      style={at(time)}
      data-keyframe={reference.keyframeId}
      aria-pressed={pressed}
      aria-label={words.label(object, parameter, writtenSeconds(time))}
      data-info-title={words.infoTitle(parameter)}
      data-info={words.info}
      data-info-keys={encodeInfoRows(canPaste ? words.rows : words.rows.filter((row) => !('command' in row)))}
      data-info-reason={reason}
      disabled={reason !== undefined}
      onPointerDown={(event) => pressKeyframe(event, reference, begin)}
      onClick={choose}
      onContextMenu={(event) => openKeyframeMenu(event, reference)}
    />
  );
}
