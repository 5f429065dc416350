/** Reads how the 3D layers of a publication play, each slide's and from one to the next. */
import { isPlainRecord } from '@velmora/core/base/data/plain-data';
import { isSha256Hex } from '@velmora/core/base/digests';
import { type PublicationPage, publishedSlideId } from '../../shared/web-publication/page-record.ts';
import type { PublishedPaths } from './allowed-markup.ts';
import { demand, isAbove, isFile, isFrom, list, record } from './record-checks.ts';

/** @param layered which of the sections have a 3D layer */
export function readLayers(
  { slides, schedule }: Pick<PublicationPage, 'slides' | 'schedule'>,
  layered: readonly boolean[],
  files: PublishedPaths,
): void {
  for (const [index, { scene3d, animationScene }] of slides.entries()) {
    const place = `slide ${index + 1}’s 3D`;
    demand((scene3d !== undefined) === layered[index], place);
    if (scene3d === undefined) continue;
    const steps = animationScene.animation.steps.map(({ id }) => id);
    readLayer(scene3d, { place, slide: publishedSlideId(index + 1), steps, files });
    demand(scene3d.stepMotions.length === schedule[index]!.steps.length + 1, `${place} steps`);
  }
  for (const [index, { scene3d }] of slides.entries()) {
    if (!scene3d) continue;
    const place = `slide ${index + 1}’s 3D transition`;
    demand(scene3d.transitions.length <= 1, `${place}s`);
    const next = slides[(index + 1) % slides.length]!.scene3d; // shows can loop
    for (const { slide, arriving } of scene3d.transitions) {
      demand(next?.slide === slide && isIndex(arriving, next.states.length), place);
    }
  }
}

interface Reading {
  readonly place: string;
  readonly slide: string;
  /** The ids of the slide's steps. */
  readonly steps: readonly string[];
  readonly files: PublishedPaths;
}

function readLayer(value: unknown, reading: Reading): void {
  const { place, slide, steps } = reading;
  const layer = record(value, place, ['slide', 'animation', 'states', 'motions', 'stepMotions', 'transitions']);
  demand(layer.slide === slide, `${place}.slide`);
  readAnimation(layer.animation, reading);
  const [states, motions] = [list(layer.states, `${place}.states`), list(layer.motions, `${place}.motions`)];
  const isState = (index: unknown) => isIndex(index, states.length);
  const isMotion = (index: unknown) => isIndex(index, motions.length);
  for (const each of states) {
    const { still, loop } = record(each, `${place}.states`, ['still'], ['loop']);
    readMovie(still, 'still', reading);
    demand(loop === undefined || isMotion(loop), `${place}.states.loop`);
  }
  for (const each of motions) {
    const motion = record(each, `${place}.motions`, ['video', 'from', 'to', ...TIMING], ['click']);
    readMovie(motion.video, 'video', reading);
    demand(isState(motion.from) && isState(motion.to), `${place}.motions`);
    demand(isIndex(motion.step, steps.length + 1) && isFrom(motion.seconds, 0), `${place}.motions`);
    readMoment(motion.start, reading);
    readClick(motion.click, `${place}.motions.click`);
    readTail(motion.tail, `${place}.motions.tail`);
  }
  const stepMotions = list(layer.stepMotions, `${place} steps`);
  demand(
    stepMotions.every((index) => index === null || isMotion(index)),
    `${place} steps`,
  );
  for (const each of list(layer.transitions, `${place} transitions`)) readTransition(each, isState, reading);
}

const TIMING = ['step', 'seconds', 'start', 'tail'];

const isIndex = (value: unknown, length: number): boolean =>
  Number.isInteger(value) && isFrom(value, 0) && value < length;

/** What moves is in the films: only the steps are named. */
function readAnimation(value: unknown, { place, steps }: Pick<Reading, 'place' | 'steps'>): void {
  const named = list(record(value, `${place}.animation`, ['steps']).steps, `${place}.animation`);
  demand(named.length === steps.length, `${place}.animation`);
  for (const [index, step] of named.entries()) {
    const { id, minDuration, pass, curves } = record(step, `${place}.animation`, [
      'id',
      'minDuration',
      'pass',
      'curves',
    ]);
    demand(id === steps[index] && minDuration === 0 && pass === 0, `${place}.animation`);
    demand(list(curves, `${place}.animation`).length === 0, `${place}.animation`);
  }
}

function readMovie(value: unknown, kind: 'still' | 'video', { place, files }: Reading): void {
  const at = `${place} ${kind}`;
  const movie = record(value, at, ['kind', 'key', 'rendition', 'frames'], ['url', 'bytes', 'loopStart']);
  demand(movie.kind === kind && isSha256Hex(movie.key), at);
  const { width, height, fps, bitrate } = record(movie.rendition, at, ['width', 'height', 'fps', 'bitrate']);
  demand(
    [width, height].every((side) => Number.isInteger(side) && isFrom(side, 1)),
    at,
  );
  demand(isAbove(fps, 0) && isAbove(bitrate, 0), at);
  const { frames, loopStart, url, bytes } = movie;
  demand(kind === 'still' ? frames === 1 : Number.isInteger(frames) && isFrom(frames, 1), `${at}.frames`);
  demand(loopStart === undefined || (kind === 'video' && isIndex(loopStart, frames as number)), `${at}.loopStart`);
  if (url === undefined && kind === 'video') return; // nothing moves, so there is no film
  demand(isFile(url, files) && (url as string).endsWith('.mp4'), `${at}.url`);
  demand(Number.isInteger(bytes) && isFrom(bytes, 1), `${at}.bytes`);
}

function readMoment(value: unknown, { place, steps }: Reading): void {
  const at = `${place} moment`;
  const { stepId, time, waited, running, rest } = record(value, at, ['stepId', 'time'], ['waited', 'running', 'rest']);
  demand(stepId === null || steps.includes(stepId as string), at);
  demand(isFrom(time, 0) && (running === undefined || running === true), at);
  if (waited !== undefined) {
    demand(isPlainRecord(waited), at);
    demand(
      Object.entries(waited).every(([id, seconds]) => steps.includes(id) && isFrom(seconds, 0)),
      at,
    );
  }
  if (rest === undefined) return;
  const { seconds, period } = record(rest, at, ['seconds', 'period']);
  demand(isFrom(seconds, 0) && isAbove(period, 0), at);
}

function readClick(value: unknown, place: string): void {
  if (value === undefined) return;
  const { length, tailLoops, at } = record(value, place, ['length', 'tailLoops', 'at']);
  demand(isFrom(length, 0) && typeof tailLoops === 'boolean' && isFrom(at, 0), place);
}

function readTail(value: unknown, place: string): void {
  const { kind, period } = record(value, place, ['kind'], ['period']);
  demand(kind === 'loop' ? isAbove(period, 0) : kind === 'still' && period === undefined, place);
}

function readTransition(value: unknown, isState: (index: unknown) => boolean, reading: Reading): void {
  const place = `${reading.place} transition`;
  const needed = ['slide', 'kind', 'leaving', 'arriving', 'seconds', 'videos'];
  const { kind, leaving, seconds, videos, setsOutMoving = true } = record(value, place, needed, ['setsOutMoving']);
  demand(kind === 'carry-over' || kind === 'scroll', place);
  demand(isState(leaving) && isFrom(seconds, 0) && setsOutMoving === true, place);
  const films = record(videos, place, ['leaving', 'arriving']);
  for (const film of [films.leaving, films.arriving]) readMovie(film, 'video', reading);
}
