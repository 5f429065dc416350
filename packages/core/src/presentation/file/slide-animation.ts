/**
 * The animation of a slide in its file: `initial` holds what parameters are before the first step, `steps` the steps
 * in playing order. Curves, keyframes, cues and effects are maps by name or id there, and lists in memory.
 *
 * A step that can't be read is left out whole: half of it would play something that nobody made.
 */
import { canonicalInitialValue, canonicalPresentationStep } from '../../animation/canonical-step.ts';
import type {
  AnimationCurve,
  AnimationKeyframe,
  AnimationTarget,
  Cue,
  InitialValue,
  PresentationStep,
  StepCue,
  StepEffect,
} from '../../animation/records.ts';
import {
  animationValueToSource,
  isAnimationParameter,
  isConstraintParameter,
  requireAnimationParameter,
} from '../../animation/target-values.ts';
import {
  animationCurveName,
  animationParameterToSource,
  pointParameterOfSource,
  presentationTargetOrder,
} from '../../animation/targets.ts';
import { compareText } from '../../base/data/lists.ts';
import { isRecord, namedRecord, type PlainRecord } from '../../base/data/plain-data.ts';
import { camelCaseKey, camelCaseKeys, kebabCaseKeys } from '../../base/text/keys.ts';
import { validStableId } from '../../base/text/stable-ids.ts';
import { pushIssue } from '../../issues/issue-list.ts';
import type { Issue } from '../../issues/issue.ts';
import { memberRefusalIssue } from '../../issues/refusal-issues.ts';
import type { KeyPath } from '../../messages/any-message.ts';
import { missingKeyRefusal, placedRefusal, refusal } from '../../messages/author-message.ts';
import { leanValue } from '../../objects/catalogue/lean-values.ts';
import type { Easing } from '../../objects/motion-defaults.ts';
import { readingKnown, type FormatReading } from '../../values/format-reading.ts';
import { requireStableId } from '../../values/ids.ts';
import { readFormatValue } from '../../values/read-value.ts';
import { CUE_VALUE, CURVE_VALUE, EFFECT_VALUE, KEYFRAME_VALUE, STEP_VALUE } from './animation-formats.ts';

// The two members

/** `slide` is the place of the slide's record. */
export function readInitialValues(
  initial: unknown,
  slide: KeyPath,
  issues: Issue[],
  reading?: FormatReading,
): readonly InitialValue[] {
  // A slide without the member is no mistake, so there is no issue. `animationSource` leaves an
  // empty list out again.
  if (initial === undefined) return [];
  const at = [...slide, 'initial'];
  if (!isRecord(initial)) {
    const values = { at, expected: { kind: 'record' } } as const;
    pushIssue(issues, 'error', 'velc', 'invalid-initial', { code: 'format.must-be', values }, at);
    return [];
  }
  // Each entry is tried on its own, because one value means something without the others. `?? []`
  // drops the entries for which the reader gives undefined.
  const read = Object.entries(initial).flatMap(([name, value]) => {
    try {
      return animationInitialValueFromFile(name, value, slide, reading) ?? [];
    } catch (error) {
      // `at` is the whole member, but a refusal brings its own, closer place: a bad
      // `card.translation` is reported at that name.
      memberRefusalIssue(error, at, issues, 'invalid-initial', reading);
      return [];
    }
  });
  // The order of the keys in the file doesn't count for initial values; the list is put in the
  // order of its targets.
  return read.sort(presentationTargetOrder);
}

/** Nothing for a parameter that only a newer version knows. */
export function animationInitialValueFromFile(
  name: string,
  value: unknown,
  slide: KeyPath,
  reading?: FormatReading,
): InitialValue | undefined {
  const at = [...slide, 'initial', name];
  // Name and value are both read within this function, so that `readingKnown` covers an unknown
  // parameter as well as an unknown value. Reading the name outside of it would refuse a newer
  // file's parameter.
  const read = () => canonicalInitialValue(targetFromName(name, at), value, at, { spelling: 'file', reading });
  return readingKnown(read, undefined, reading);
}

export function readSteps(
  steps: unknown,
  slide: KeyPath,
  issues: Issue[],
  reading?: FormatReading,
): readonly PresentationStep[] {
  if (steps === undefined) return [];
  const at = [...slide, 'steps'];
  if (!Array.isArray(steps)) {
    pushIssue(issues, 'error', 'velc', 'invalid-steps', { code: 'file.steps-array', values: { at } }, at);
    return [];
  }
  // Ids of the steps that were read so far. An id is added only once its step has passed, so a
  // broken step doesn't block its id for a later one. Of two good steps with the same id the first
  // stays.
  const ids = new Set<string>();
  return steps.flatMap((item: unknown, index) => {
    // The index counts the steps in the file, also those left out. With the second of three steps
    // refused, the third is still reported at 2, although it is at 1 in the result.
    const place = [...at, index];
    try {
      const step = animationStepFromFile(item, place, reading);
      const { id: value } = step;
      if (ids.has(value)) {
        const idPlace = [...place, 'id'];
        throw placedRefusal(new TypeError(), { code: 'format.repeated', values: { at: idPlace, value } }, idPlace);
      }
      ids.add(value);
      return [step];
    } catch (error) {
      memberRefusalIssue(error, place, issues, 'invalid-steps');
      return [];
    }
  });
}

/** Both members as the file holds them, each only when it says something. */
export function animationSource(
  initial: readonly InitialValue[] = [],
  steps: readonly PresentationStep[] = [],
): { readonly initial?: PlainRecord; readonly steps?: readonly PlainRecord[] } {
  // The value is spelled with the help of its target, since the parameter decides how a value
  // looks in a file.
  const values = initial.map(({ target, value }) => [
    animationCurveName(target),
    animationValueToSource(target, value),
  ]);
  return {
    ...(values.length > 0 && { initial: byName(values as [string, unknown][]) }),
    ...(steps.length > 0 && { steps: steps.map(animationStepToSource) }),
  };
}

/**
 * Sorts a copy by name, so that the same curves or initial values give the same text whatever
 * their order in memory. Keyframes, cues and effects don't pass through here: they keep the order
 * of their lists.
 */
function byName(entries: readonly (readonly [string, unknown])[]): PlainRecord {
  return namedRecord(entries.toSorted(([a], [b]) => compareText(a, b)));
}

// Targets

/** The target that a curve's name tells: `card.text-path`. */
function targetFromName(name: string, at: KeyPath): AnimationTarget {
  // The first dot ends the object's id, and all after it is the parameter: `robot.scale.x` is
  // `scale.x` of `robot`.
  const dot = name.indexOf('.');
  // Without a dot the index is -1, and `slice(0, -1)` would make the id `car` out of `card`. With
  // 0 as the least, the id is empty and the check below refuses the name. A name that ends with
  // its first dot has no parameter and is refused too.
  const objectId = name.slice(0, Math.max(0, dot));
  if (!validStableId(objectId) || dot === name.length - 1) {
    throw placedRefusal(new TypeError(), { code: 'file.curve-name', values: { at, name } }, at);
  }
  // The translation has to come first, because the check after it knows parameters by their names
  // in memory. An unknown one such as `size` comes through the translation unchanged and is
  // refused by the check.
  const parameter = animationParameterFromSource(name.slice(dot + 1), at);
  requireAnimationParameter(parameter, at);
  return { objectId, parameter };
}

/**
 * The parameter as memory calls it. One that nobody knows comes back as it is, for later checks to refuse; one that is
 * only misspelt is refused here, with its spelling.
 */
export function animationParameterFromSource<Parameter>(parameter: Parameter, at: KeyPath): Parameter | string {
  // Parameters of constraints are spelled alike in both places: `constraints.look-at` keeps its
  // hyphen, which camel case would take away.
  if (typeof parameter !== 'string' || isConstraintParameter(parameter)) return parameter;
  // A point goes by a short name in files, so `position` becomes `position.xyz`. Other names only
  // change their case, as `text-path` to `textPath`.
  const name = pointParameterOfSource(parameter) ?? camelCaseKey(parameter);
  if (!isAnimationParameter(name)) return parameter;
  // Translating back shows whether the name was spelled as files spell it. `textPath` also leads
  // to a known parameter, but its spelling is `text-path`, so it is refused with that as the hint.
  // Otherwise one target could stand under two names in the same step.
  const spelling = animationParameterToSource(name);
  if (spelling === parameter) return name;
  throw placedRefusal(new TypeError(), { code: 'file.parameter-spelled', values: { at, parameter, spelling } }, at);
}

// Steps

interface StepSource {
  readonly id: string;
  readonly name?: string;
  readonly start?: 'with-previous' | 'after-previous';
  readonly 'min-duration': number;
  readonly 'repeat-count'?: number;
  readonly loop?: 'repeat';
  readonly 'loop-start'?: number;
  readonly curves?: PlainRecord;
  readonly cues?: PlainRecord;
  readonly effects?: PlainRecord;
}

/**
 * Reads a step in three stages: the format judges the step's own keys, then each entry of the
 * three maps becomes an item of a list, and at last the step is judged as a whole. A refusal at
 * any stage is thrown, and `readSteps` then leaves out the step.
 */
export function animationStepFromFile(item: unknown, at: KeyPath, reading?: FormatReading): PresentationStep {
  const source = readFormatValue(STEP_VALUE, item, at, reading) as StepSource;
  const { id, name, start, loop, curves = {}, cues = {}, effects = {} } = source;
  // Turns one map into a list. The key goes to `readOne` as the item's name or id and also ends
  // its place, so that a refusal points at the very entry.
  const read = <Item>(
    member: string,
    entries: PlainRecord,
    readOne: (key: string, value: unknown, place: KeyPath) => Item,
  ) =>
    Object.entries(entries).flatMap(([key, value]) => {
      // An entry that only a newer version understands is dropped alone, and the step goes on
      // without it. Other refusals pass through and end the step.
      const one = readingKnown(() => readOne(key, value, [...at, member, key]), undefined, reading);
      return one === undefined ? [] : [one];
    });
  // Memory has no separate mark for a loop: `loopStart` being there is the mark. So `loop:
  // 'repeat'` without a `loop-start` has to become 0 and not stay undefined, or the loop would be
  // lost.
  const step = {
    id,
    ...(name !== undefined && { name }),
    ...(start && { start }),
    minDuration: source['min-duration'],
    ...(source['repeat-count'] !== undefined && { repeatCount: source['repeat-count'] }),
    ...(loop && { loopStart: source['loop-start'] ?? 0 }),
    curves: read('curves', curves, (key, value, place) => curveFromFile(key, value, place, reading)),
    cues: read('cues', cues, (key, value, place) => animationCueFromFile(key, value, place, reading)),
    effects: read('effects', effects, (key, value, place) => effectFromFile(key, value, place, reading)),
  };
  // The values of keyframes are judged only here, where they stand beside their targets. They are
  // still spelled as in the file, and `spelling` says so.
  return canonicalPresentationStep(step, at, { spelling: 'file', reading });
}

/**
 * Leaves out what reading fills in again: a `minDuration` of 0, empty lists and a loop's start at
 * 0. A `loopStart` of 0 still writes `loop: 'repeat'`, so it is compared with undefined and not
 * just tested for truth.
 */
function animationStepToSource(step: PresentationStep): PlainRecord {
  const { id, name, start, minDuration, repeatCount, loopStart, curves, cues = [], effects = [] } = step;
  const curveEntries = curves.map((curve) => [animationCurveName(curve.target), curveToSource(curve)] as const);
  return {
    id,
    ...(name !== undefined && { name }),
    ...(start && { start }),
    ...(minDuration > 0 && { 'min-duration': minDuration }),
    ...(repeatCount !== undefined && { 'repeat-count': repeatCount }),
    ...(loopStart !== undefined && { loop: 'repeat', ...(loopStart > 0 && { 'loop-start': loopStart }) }),
    ...(curves.length > 0 && { curves: byName(curveEntries) }),
    ...(cues.length > 0 && { cues: namedRecord(cues.map((cue) => [cue.id, cueToSource(cue)])) }),
    ...(effects.length > 0 && {
      effects: namedRecord(effects.map((effect) => [effect.objectId, animationEffectToSource(effect)])),
    }),
  };
}

// Curves

interface CurveSource {
  readonly keyframes: PlainRecord;
  readonly loop?: 'repeat' | 'ping-pong';
  readonly 'loop-keyframe'?: string;
}

/**
 * The name is read before the value, so a curve with a wrong name is reported for its name. Memory
 * holds the loop's mode and its keyframe as one value, which is made only when both are there.
 */
function curveFromFile(name: string, value: unknown, at: KeyPath, reading: FormatReading | undefined): AnimationCurve {
  const target = targetFromName(name, at);
  const source = readFormatValue(CURVE_VALUE, value, at, reading) as CurveSource;
  const { keyframes, loop: mode, 'loop-keyframe': loopKeyframe } = source;
  return {
    target,
    keyframes: Object.entries(keyframes).map(([id, keyframe]) =>
      keyframeDraft(id, keyframe, [...at, 'keyframes', id], reading),
    ),
    ...(mode && loopKeyframe !== undefined && { loop: { mode, loopKeyframe } }),
  };
}

/**
 * The target itself isn't written, since it is the curve's key in the step. It is handed on
 * because the keyframes need it to spell their values.
 */
function curveToSource({ target, keyframes, loop }: AnimationCurve): PlainRecord {
  return {
    keyframes: namedRecord(keyframes.map((keyframe) => [keyframe.id, keyframeToSource(keyframe, target)])),
    ...(loop && { loop: loop.mode, 'loop-keyframe': loop.loopKeyframe }),
  };
}

/**
 * What the format gives for a keyframe once `keyframeDraft` has taken the values out. That is why
 * no `value` stands here, not even in `interrupted`.
 */
interface KeyframeSource {
  readonly time: number;
  readonly begin?: number;
  readonly interpolation?: Easing;
  readonly interrupted?: { readonly time: number };
  readonly 'motion-path'?: { readonly geometry: string; readonly orient: boolean };
  readonly 'exponential-scale': boolean;
}

/** A keyframe whose values are still spelled as in the file. */
function keyframeDraft(id: string, value: unknown, at: KeyPath, reading: FormatReading | undefined): AnimationKeyframe {
  requireStableId(id, at);
  // Has to come before the values are taken out: null can't be taken apart, and text or a list
  // would be reported for a missing `value` instead of for its kind.
  if (!isRecord(value)) throw refusal(TypeError, at, { kind: 'record' });
  // What a value may be depends on the parameter, which isn't known here. So the values go round
  // the format unread, and the format judges the other keys.
  const [own, cut] = [withoutValue(value, at), value.interrupted];
  // An `interrupted` that isn't a record is left among the other keys, where the format gets to
  // judge it.
  const interrupted = isRecord(cut) ? withoutValue(cut, [...at, 'interrupted']) : undefined;
  const source = readFormatValue(
    KEYFRAME_VALUE,
    interrupted ? { ...own.rest, interrupted: interrupted.rest } : own.rest,
    at,
    reading,
  ) as KeyframeSource;
  // The file's names change here: `begin` becomes `start`, and the `time` of `interrupted` becomes
  // `end`. A keyframe with `begin` 0.5, `time` 1 and an interruption at 3 is held as start 0.5,
  // time 1 and end 3.
  const { time, begin, interpolation, 'motion-path': path } = source;
  return {
    id,
    ...(begin !== undefined && { start: begin }),
    time,
    value: own.value as AnimationKeyframe['value'],
    ...(interpolation !== undefined && { interpolation }),
    ...(source.interrupted &&
      interrupted && {
        interrupted: { value: interrupted.value as AnimationKeyframe['value'], end: source.interrupted.time },
      }),
    ...(path && { path: { geometry: path.geometry, ...(path.orient && { orient: true as const }) } }),
    ...(source['exponential-scale'] && { exponentialScale: true as const }),
  };
}

function withoutValue(record: PlainRecord, at: KeyPath): { readonly value: unknown; readonly rest: PlainRecord } {
  const { value, ...rest } = record;
  // Only a missing value is refused. Null is a value of its own, as for a `text-path` that is
  // none.
  if (value === undefined) throw missingKeyRefusal(at, 'value');
  return { value, rest };
}

/**
 * The reverse of `keyframeDraft`, but with finished values, which the target helps to spell. The
 * path is written as it is, because its keys have the same names in both places and `orient` is
 * there only when true.
 */
function keyframeToSource(keyframe: AnimationKeyframe, target: AnimationTarget): PlainRecord {
  const { time, start, value, interpolation, interrupted, path, exponentialScale } = keyframe;
  return {
    time,
    ...(start !== undefined && { begin: start }),
    value: animationValueToSource(target, value),
    ...(interpolation !== undefined && { interpolation }),
    ...(interrupted && {
      interrupted: { value: animationValueToSource(target, interrupted.value), time: interrupted.end },
    }),
    ...(path && { 'motion-path': path }),
    ...(exponentialScale && { 'exponential-scale': true }),
  };
}

// Cues and effects

/** `time` stands among the keys of the record. */
function animationCueFromFile(id: string, value: unknown, at: KeyPath, reading?: FormatReading): StepCue {
  requireStableId(id, at);
  // The format knows the file's keys, so the case changes only after it has read them. `time` is
  // then split off, because memory keeps it beside the cue and not in it.
  const { time, ...cue } = camelCaseKeys(readFormatValue(CUE_VALUE, value, at, reading)) as Cue & {
    readonly time: number;
  };
  const trim = cue.type === 'clip' ? cue.clipTrim : undefined;
  // A trim has to keep some of the clip: from 1 to 2 passes, from 2 to 2 is refused. One without
  // an end isn't compared. The refusal stands at `end`, while its message names the whole trim.
  if (trim?.end !== undefined && trim.end <= trim.start) {
    const place = [...at, 'clip-trim'];
    throw placedRefusal(new TypeError(), { code: 'file.trim-end', values: { at: place } }, [...place, 'end']);
  }
  return { id, time, cue };
}

function cueToSource({ time, cue }: StepCue): PlainRecord {
  // Puts `time` back among the keys, as `animationCueFromFile` expects it. The id is missing here
  // because it becomes the key in the step's map.
  return leanValue(CUE_VALUE, { time, ...(kebabCaseKeys(cue) as PlainRecord) }) as PlainRecord;
}

/**
 * The key is the object's id, so in a file an object has at most one effect in a step. The file's
 * `type` is called `kind` in memory.
 */
function effectFromFile(objectId: string, value: unknown, at: KeyPath, reading: FormatReading | undefined): StepEffect {
  requireStableId(objectId, at);
  const { type, effect, duration, delay } = readFormatValue(EFFECT_VALUE, value, at, reading) as EffectSource;
  return { objectId, kind: type, effect, duration, delay };
}

interface EffectSource {
  readonly type: StepEffect['kind'];
  readonly effect: string;
  readonly duration: number;
  readonly delay: number;
}

/**
 * Takes no `objectId`, since the caller uses it as the key. A delay of 0 is left out like a
 * missing one, but the duration is written even when it is usual.
 */
function animationEffectToSource({ kind, effect, duration, delay }: Omit<StepEffect, 'objectId'>): PlainRecord {
  return { type: kind, effect, duration, ...(delay !== undefined && delay > 0 && { delay }) };
}
