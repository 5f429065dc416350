/** The ruler with the playhead, which is moved without anything being rendered: it follows the pointer and what plays. */
import { text } from '@velmora/core/interface/text/current-text';
import { type KeyboardEvent, type PointerEvent as ReactPointerEvent, useContext, useEffect, useRef } from 'react';
import { numberText } from '../../kit/fields/number-text.ts';
import { isSecondaryClick } from '../../kit/focus/press-handling.ts';
import { takeKey } from '../../kit/focus/taken-keys.ts';
import { encodeInfoRows } from '../../kit/help/info-rows.ts';
import { stopTransport } from '../../session/step-transport.ts';
import { at } from './track-places.ts';
import { BeginDragContext } from './panel-drags.ts';
import { rulerTicks } from './ruler-ticks.ts';
import { followPlayhead, movePlayhead, playheadTime, type ShownStep, shownStep } from './shown-step.ts';
import { writtenSeconds } from './value-form.ts';

/**
 * Draws the time ruler as a slider and moves the playhead along it. Rendering gives the ticks of
 * rulerTicks, while placePlayhead writes position, spoken time and covered ticks straight to the
 * elements. Pointer and keys go the same way: they stop the transport and call movePlayhead, which
 * changes the shared scopes, and followPlayhead then has the marks placed. The handlers therefore
 * move no mark themselves.
 */
export interface TimelineRulerProps {
  readonly shown: ShownStep;
  /** The seconds that the track stands for. */
  readonly seconds: number;
}

/** A number closer to the time of the playhead than this would lie half below it. */
const TOUCHING = 34;
/**
 * In pixels of the track; press turns it into seconds, so that the reach looks the same at each
 * scale.
 */
const SNAP = 8;

export function TimelineRuler({ shown, seconds }: TimelineRulerProps) {
  const begin = useContext(BeginDragContext);
  const ruler = useRef<HTMLDivElement>(null);
  const words = text.timeline.playhead;
  useEffect(() => {
    const show = () => ruler.current && placePlayhead(ruler.current, playheadTime(shown), seconds);
    // The markup gives the playhead no position, so it is placed once here and then after each
    // change.
    show();
    return followPlayhead(show);
  }, [shown, seconds]);

  const press = (event: ReactPointerEvent<HTMLElement>) => {
    if (event.button !== 0 || isSecondaryClick(event)) return;
    // Measured once for the whole press, and on the track rather than the ruler, which has an
    // empty cell before it.
    const { left, width } = event.currentTarget.querySelector('.timeline-track')!.getBoundingClientRect();
    const go = ({ clientX, shiftKey }: Pick<PointerEvent, 'clientX' | 'shiftKey'>) => {
      // Asked anew at each move, since the step may change or go away during a drag.
      const now = shownStep();
      if (!now) return;
      // With a track of 800 pixels that begins at 100 and stands for 4 seconds, a pointer at 300
      // gives 1 second. Beyond the ends this falls outside the step, and movePlayhead brings it
      // back.
      const time = ((clientX - left) / width) * seconds;
      movePlayhead(now, shiftKey ? snapped(now, time, (SNAP * seconds) / width) : Math.round(time * 100) / 100);
    };
    // Comes first, because playheadTime prefers the time of the transport while the step plays.
    stopTransport();
    go(event);
    begin(event, { move: go, release: go, cancel: () => undefined });
  };
  const step = (event: KeyboardEvent) => {
    const by = KEYS.get(event.key);
    if (by === undefined || event.ctrlKey || event.metaKey || event.altKey) return;
    takeKey(event);
    event.preventDefault();
    stopTransport();
    // Rounding to millionths takes off what binary fractions leave behind after many small steps.
    // Infinity passes through it unchanged, and movePlayhead turns it into the start or the end of
    // the pass.
    movePlayhead(shown, Math.round((playheadTime(shown) + by * (event.shiftKey ? 10 : 1)) * 1e6) / 1e6);
  };
  return (
    <div
      ref={ruler}
      className="timeline-ruler"
      role="slider"
      tabIndex={0}
      aria-label={words.label}
      aria-valuemin={0}
      aria-valuemax={shown.timed.pass}
      data-info-title={words.title}
      data-info={words.info}
      data-info-keys={encodeInfoRows(words.rows)}
      onPointerDown={press}
      onKeyDown={step}
    >
      <span />
      <div className="timeline-track">
        {rulerTicks(seconds).map(({ time, label, kind }) => (
          <span key={time} className={`timeline-tick at is-${kind}`} style={at(time)} data-time={time}>
            {label}
          </span>
        ))}
        <i className="timeline-playhead-time" />
      </div>
    </div>
  );
}

const KEYS: ReadonlyMap<string, number> = new Map([
  ['ArrowLeft', -0.01],
  ['ArrowDown', -0.01],
  ['ArrowRight', 0.01],
  ['ArrowUp', 0.01],
  ['PageDown', -0.1],
  ['PageUp', 0.1],
  ['Home', -Infinity],
  ['End', Infinity],
]);

/** The keyframe nearby, when there is one. */
function snapped({ step }: ShownStep, time: number, reach: number): number {
  const times = step.curves.flatMap(({ keyframes }) => keyframes.map((each) => each.time));
  // Without keyframes this stays Infinity, which no reach covers, so the time is only rounded to
  // hundredths. With a reach of 0.04, a time of 1.25 lands on a keyframe at 1.234 exactly.
  const nearest = times.reduce((best, each) => (Math.abs(each - time) < Math.abs(best - time) ? each : best), Infinity);
  return Math.abs(nearest - time) <= reach ? nearest : Math.round(time * 100) / 100;
}

/**
 * Looks in the parent of the ruler, because the line of the playhead isn't among what the ruler
 * renders.
 */
function placePlayhead(ruler: HTMLElement, time: number, seconds: number): void {
  // Only these two move. A custom property would have the styles of all rows worked out again.
  for (const mark of ruler.parentElement!.querySelectorAll<HTMLElement>(
    '.timeline-playhead, .timeline-playhead-time',
  )) {
    mark.style.left = `${(time / seconds) * 100}%`;
  }
  const written = String(Math.round(time * 100) / 100);
  ruler.setAttribute('aria-valuenow', written);
  ruler.setAttribute('aria-valuetext', writtenSeconds(time));
  ruler.querySelector<HTMLElement>('.timeline-playhead-time')!.dataset['time'] = numberText(time, 2);
  const width = ruler.clientWidth;
  for (const tick of ruler.querySelectorAll<HTMLElement>('.timeline-tick')) {
    // At 800 pixels for 4 seconds, a playhead at 1.1 is 20 pixels from the tick at 1 and covers
    // it; at 1.2 it is 40 away and doesn't.
    const away = (Math.abs(Number(tick.dataset['time']) - time) / seconds) * width;
    tick.classList.toggle('is-covered', away < TOUCHING);
  }
}
