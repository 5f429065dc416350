/** The rows of the timeline: each object with what the step does to it. */
import { textCueParagraphNumber } from '@velmora/core/animation/sampling/paragraph-cues';
import type { StepCue } from '@velmora/core/animation/records';
import { readableLines } from '@velmora/core/base/text/writing-direction';
import { objectDisplayName } from '@velmora/core/interface/naming/object-names';
import { text } from '@velmora/core/interface/text/current-text';
import type { SlideObject } from '@velmora/core/scene/resolution-types';
import { Pilcrow, Play, Repeat } from 'lucide';
import { memo, useContext, useRef, useState } from 'react';
import { Icon } from '../../kit/controls/icon.tsx';
import { ObjectKindIcon } from '../controls/object-kind-icon.tsx';
import type { ResolvedKeyframe } from './chosen-keyframes.ts';
import { ClipRow } from './clip-row.tsx';
import { CurveRow } from './curve-row.tsx';
import { at } from './track-places.ts';
import { EffectRow } from './effect-row.tsx';
import { chosenSpan } from './keyframe-presses.ts';
import { pressBesideKeyframes } from './marquee.ts';
import { nearRows } from './near-rows.ts';
import { BeginDragContext } from './panel-drags.ts';
import { selectTimelineTargets } from './select-targets.ts';
import type { ShownStep } from './shown-step.ts';
import type { ObjectRows } from './step-rows.ts';
import { writtenSeconds } from './value-form.ts';

export interface TimelineRowsProps {
  readonly shown: ShownStep;
  readonly rows: readonly ObjectRows[];
  /**
   * Resolved from the same step as the rows, because the curves of both are compared by identity
   * below.
   */
  readonly chosen: readonly ResolvedKeyframe[];
  readonly selected: ReadonlySet<string>;
  /**
   * Gives why an object can't be changed, or undefined when it can.
   */
  readonly reasonOf: (objectId: string) => string | undefined;
}

/**
 * Draws one section for each object: its name and cues, then its effect, its curves and its clips,
 * as far as it has them. The container also takes the presses for the marquee, whose element is
 * its last child.
 */
export function TimelineRows({ shown, rows, chosen, selected, reasonOf }: TimelineRowsProps) {
  const { slide, step, timed, scene } = shown;
  const begin = useContext(BeginDragContext);
  const marquee = useRef<HTMLElement>(null);
  // The function nearRows is itself the initial state, so React calls it once and keeps the ref
  // callback that it returns. All sections share that callback and with it one observer. A new
  // callback in each render would make React detach and attach every row again. The observer takes
  // the parent of the first row as its root, so the sections have to be direct children of the
  // element that scrolls.
  const [followRow] = useState(nearRows);
  const span = chosenSpan(chosen);
  // A single keyframe, or several at the same time, has no length that could be stretched: from
  // equals to, and no curve gets a span.
  const isStretchable = span.to > span.from;
  // Only curves with a chosen keyframe get the span, and it is that of the whole choice: with
  // keyframes chosen at 1 on one curve and at 3 on another, both are given 1 to 3. The others get
  // undefined.
  const chosenCurves = new Set(isStretchable ? chosen.map(({ curve }) => curve) : []);
  // Effects of this step as the slide has them. An effect row whose object is missing here is
  // marked as unplayed; a step that isn't found, or has no effects, marks them all.
  const played = slide.steps.find(({ id }) => id === step.id)?.effects ?? [];
  return (
    <div className="timeline-rows" onPointerDown={(event) => pressBesideKeyframes(event, marquee.current!, begin)}>
      {step.loopStart !== undefined && <StepLoop start={step.loopStart} end={timed.pass} />}
      {rows.map(({ object, curves, effect, playsClips, cues }) => {
        const { id } = object;
        // Asked once for each object and handed to its effect, curves and clips, which are
        // therefore locked together.
        const reason = reasonOf(id);
        return (
          <section key={id} ref={followRow}>
            <ObjectRow object={object} selected={selected.has(id)} cues={cues} />
            {effect && (
              <EffectRow
                slideId={slide.id}
                stepId={step.id}
                object={object}
                effect={effect}
                isUnplayed={!played.some(({ objectId }) => objectId === id)}
                reason={reason}
              />
            )}
            {curves.map((curve) => (
              <CurveRow
                key={curve.target.parameter}
                object={object}
                curve={curve}
                reason={reason}
                spanFrom={chosenCurves.has(curve) ? span.from : undefined}
                spanTo={chosenCurves.has(curve) ? span.to : undefined}
              />
            ))}
            {playsClips && (
              <ClipRow
                slideId={slide.id}
                step={step}
                stepEnd={timed.pass}
                objectId={id}
                lengths={scene.actions}
                reason={reason}
              />
            )}
          </section>
        );
      })}
      <i ref={marquee} className="timeline-marquee" hidden />
    </div>
  );
}

interface ObjectRowProps {
  readonly object: SlideObject;
  readonly selected: boolean;
  readonly cues: readonly StepCue[];
}

/**
 * Memoized, so a drag that only changes curves can leave this row alone as long as object,
 * selected and cues are the same values as before.
 */
const ObjectRow = memo(function ObjectRow({ object, selected, cues }: ObjectRowProps) {
  const name = objectDisplayName(object);
  // A click on the name passes this target alone; with Shift, Command or Control held, true goes
  // along as the second argument.
  const target = { objectId: object.id, parameter: '' };
  return (
    <div className={selected ? 'timeline-row is-object is-selected' : 'timeline-row is-object'}>
      <button
        type="button"
        className="timeline-name"
        onClick={(event) => void selectTimelineTargets([target], event.shiftKey || event.metaKey || event.ctrlKey)}
      >
        <ObjectKindIcon object={object} />
        <span className="author-words">{readableLines(name)}</span>
      </button>
      <div className="timeline-track">
        {cues.map(({ id, time, cue }) => (
          <span
            key={id}
            className="timeline-cue at"
            style={at(time)}
            data-info-title={text.timeline.cue.title(name, cueWords(cue, object), writtenSeconds(time))}
            data-info={text.timeline.cue.info}
          >
            <Icon of={cue.type === 'play' ? Play : Pilcrow} />
          </span>
        ))}
      </div>
    </div>
  );
});

/**
 * The words for a cue's title. A play cue is settled first; everything else reveals something,
 * either a numbered paragraph or the object as such.
 */
function cueWords(cue: StepCue['cue'], object: SlideObject): string {
  const { verbs, paragraph } = text.steps.summary;
  if (cue.type === 'play') return verbs.plays;
  // Undefined for cues of another type, and also when no number is found for the paragraph. Both
  // fall back to the plain verb.
  const number = cue.type === 'paragraph' ? textCueParagraphNumber(cue, object as never) : undefined;
  return number === undefined ? verbs.reveals : paragraph(number);
}

/** The step plays this part again while the show waits. */
function StepLoop({ start, end }: { readonly start: number; readonly end: number }) {
  // A start before the end, say 2 of 5, draws the bar from 2 to 5 and names the start. A start at
  // or after the end, say 6 of 5, is a loop that doesn't play: the bar then goes from 5 to 6, as
  // the two are sorted, and the words say so. A start of 0 is a loop as well, since the caller
  // only leaves out undefined.
  const { loopsFrom, loopNotPlaying } = text.timeline;
  return (
    <div className="timeline-row">
      <span className="timeline-name">
        <span>{text.steps.timing.loop.label}</span>
      </span>
      <div className="timeline-track">
        <span className="timeline-loop" style={at(Math.min(start, end), Math.max(end, start))}>
          <Icon of={Repeat} />
          <span>{start < end ? loopsFrom(writtenSeconds(start)) : loopNotPlaying}</span>
        </span>
      </div>
    </div>
  );
}
