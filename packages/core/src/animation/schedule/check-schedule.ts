/** Whether a schedule that came from outside fits the slides that are to play by it. */
import { isPlainRecord, type PlainRecord } from '../../base/data/plain-data.ts';
import { finiteNumber } from '../../base/numbers/rounding.ts';
import type { ShowSchedule } from './show-schedule.ts';

/**
 * What the check compares with. A slide without an animation scene counts as one with no steps.
 */
export interface PlayedPageSlide {
  readonly media: readonly { readonly objectId: string; readonly kind: string }[];
  readonly animationScene?: { readonly animation: { readonly steps: readonly { readonly id: string }[] } };
}

/** The schedule as it is. The first thing that doesn't fit is refused by its place. */
export function checkShowSchedule(schedule: unknown, slides: readonly PlayedPageSlide[]): ShowSchedule {
  // Schedules and slides pair up by index, so the counts must match before any slide is looked at.
  demand(Array.isArray(schedule) && schedule.length === slides.length, 'slides');
  for (const [index, slide] of slides.entries()) checkSlide((schedule as unknown[])[index], slide, `slide ${index}`);
  return schedule as ShowSchedule;
}

/**
 * The assertion signature lets the compiler narrow what was demanded: after the first demand in
 * checkedRecord, the value counts as a record.
 */
function demand(holds: boolean, place: string): asserts holds {
  if (!holds) throw new TypeError(`The schedule's ${place} isn't one the page's slides have`);
}

/**
 * Refuses unknown keys, but not missing ones: those come out as undefined, and the check of each
 * field decides whether that will do.
 */
function checkedRecord(value: unknown, keys: readonly string[], place: string): PlainRecord {
  demand(isPlainRecord(value), place);
  for (const key of Object.keys(value)) demand(keys.includes(key), `${place}.${key}`);
  return value;
}

/**
 * A field added to the schedule's types is refused here until its key is listed, too.
 */
const SLIDE_KEYS = ['id', 'autoStart', 'transitionDuration', 'scroll', 'automaticTransition', 'steps', 'sounds'];
const STEP_KEYS = ['id', 'duration', 'tailLoops', 'sounds', 'shownSounds'];
const SOUND_KEYS = ['objectId', 'start', 'end'];

function checkSlide(value: unknown, { media, animationScene }: PlayedPageSlide, place: string): void {
  const slide = checkedRecord(value, SLIDE_KEYS, place);
  demand(slide.id === undefined || typeof slide.id === 'string', `${place}.id`);
  demand(isFlag(slide.autoStart), `${place}.autoStart`);
  demand(isFlag(slide.scroll), `${place}.scroll`);
  demand(isTime(slide.transitionDuration), `${place}.transitionDuration`);
  // Sounds may name audio and video objects of this very slide; for other kinds the empty list
  // adds nothing to the set.
  const audible = new Set(
    media.flatMap(({ objectId, kind }) => (kind === 'audio' || kind === 'video' ? objectId : [])),
  );
  checkSounds(slide.sounds, audible, `${place}.sounds`);
  if (slide.automaticTransition !== undefined) {
    const { delay } = checkedRecord(slide.automaticTransition, ['delay'], `${place}.automaticTransition`);
    demand(isTime(delay), `${place}.automaticTransition.delay`);
  }
  // Even without an animation the steps must be there, as an empty list.
  const steps = animationScene?.animation.steps ?? [];
  demand(Array.isArray(slide.steps) && slide.steps.length === steps.length, `${place}.steps`);
  for (const [index, { id }] of steps.entries()) {
    const at = `${place}.steps[${index}]`;
    const step = checkedRecord((slide.steps as unknown[])[index], STEP_KEYS, at);
    // Steps are compared place by place, so the right ids in another order are refused.
    demand(step.id === id, `${at}.id`);
    demand(isTime(step.duration), `${at}.duration`);
    demand(isFlag(step.tailLoops), `${at}.tailLoops`);
    checkSounds(step.sounds, audible, `${at}.sounds`);
    checkSounds(step.shownSounds, audible, `${at}.shownSounds`);
  }
}

/**
 * No list is fine, an empty one isn't: slideShowSchedule leaves the field out when nothing plays.
 */
function checkSounds(value: unknown, audible: ReadonlySet<unknown>, place: string): void {
  if (value === undefined) return;
  demand(Array.isArray(value) && value.length > 0, place);
  for (const [index, item] of (value as unknown[]).entries()) {
    const at = `${place}[${index}]`;
    // The default stands in for undefined alone, so a start of null still reaches isTime and is
    // refused.
    const { objectId, start = 0, end } = checkedRecord(item, SOUND_KEYS, at);
    demand(audible.has(objectId), `${at}.objectId`);
    demand(isTime(start), `${at}.start`);
    // A span of no length passes; one from 2 to 1 doesn't.
    demand(isTime(end) && start <= end, `${at}.end`);
  }
}

/**
 * An explicit false is refused, since a flag of the schedule is either true or left out.
 */
function isFlag(value: unknown): boolean {
  return value === undefined || value === true;
}

function isTime(value: unknown): value is number {
  return finiteNumber(value) && value >= 0;
}
