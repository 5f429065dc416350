/**
 * Motion blur: a frame of a movie shows its 3D layer at several moments, as long as the camera's shutter is open. The
 * shutter of a click's first frame can reach back into the click before.
 */
import type { AnimationMoment, TimingClick } from '../animation/records.ts';
import { playedMoment, playedSlide } from '../animation/sampling/played-slide.ts';
import { positionInStep, timingClick } from '../animation/schedule/timing-plan.ts';
import { ownEntry } from '../base/data/plain-data.ts';
import { clamp, wholeMicroseconds } from '../base/numbers/rounding.ts';
import type { MotionBlur } from '../objects/records/property-values.ts';
import type { AnimationScene } from './animation-scene.ts';

/** The clock of a movie. */
export interface ShutterTiming {
  readonly frameRate: number;
}

export interface ShutterMoment {
  readonly moment: AnimationMoment;
  /** Seconds from the moment of the frame. */
  readonly at: number;
}

const PLACES = { start: 0, center: 0.5, end: 1 } as const;

/**
 * When a frame is exposed: each sample stands for an equal part of the time that the shutter is open. What lies outside
 * of the span is left out. One time alone is no blur.
 */
export function shutterSampleTimes(
  now: number,
  { frameRate }: ShutterTiming,
  { shutter, shutterPosition, samples }: MotionBlur,
  { from, to }: { readonly from: number; readonly to: number },
): readonly number[] {
  const open = shutter / frameRate;
  const opens = now - open * PLACES[shutterPosition];
  const [first, last] = [clamp(opens, from, to), clamp(opens + open, from, to)];
  if (samples < 2 || first >= last) return [now];
  const part = (last - first) / samples;
  return Array.from({ length: samples }, (_, index) => wholeMicroseconds(first + part * (index + 0.5)));
}

/** Fewer than two where there is nothing to blur: at the slide's Start, and with a shutter that doesn't open. */
export function shutterMoments(
  { animation, objects, actions }: Pick<AnimationScene, 'animation' | 'objects' | 'actions'>,
  moment: AnimationMoment,
  timing: ShutterTiming,
  blur: MotionBlur,
): readonly ShutterMoment[] {
  if (moment.stepId === null) return [];
  const slide = playedSlide(animation, objects, actions);
  const { click, time } = playedMoment(slide, moment);
  const clicks = slide.played.steps.slice(0, click + 1).map((step) => timingClick(step, slide.copyDelays));
  const { waited = {}, rest } = moment;
  const waitOf = ({ id }: TimingClick) => ownEntry(waited, id) ?? 0;

  const own = clicks.at(-1)!;
  const starts = [0]; // of the clicks, from the moment's own backwards
  for (const before of clicks.slice(0, -1).toReversed()) starts.push(starts.at(-1)! - before.length - waitOf(before));

  const now = time + (own.tailLoops ? 0 : waitOf(own));
  const times = shutterSampleTimes(now, timing, blur, { from: starts.at(-1)!, to: Infinity });
  if (times.length < 2) return [];
  return times.map((each) => {
    const back = Math.max(
      0,
      starts.findIndex((start) => start <= each),
    );
    const at = wholeMicroseconds(each - now);
    const seconds = rest && wholeMicroseconds(rest.seconds + at);
    return {
      moment: {
        ...positionInStep(clicks.at(-1 - back)!, each - starts[back]!, waited),
        ...(seconds && seconds > 0 && { rest: { seconds, period: rest!.period } }),
      },
      at,
    };
  });
}
