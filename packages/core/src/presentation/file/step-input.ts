/**
 * Steps as operations and requests hand them in: in the spelling of memory, with lists whose items carry their ids.
 * They are put into the form of files and read by its reader, so that one reader judges every step.
 */
import type { AnimationKeyframe, AnimationTarget, AnimationValue, PresentationStep } from '../../animation/records.ts';
import { animationValueToSource, canonicalPresentationAnimationTargetSyntax } from '../../animation/target-values.ts';
import { animationCurveName } from '../../animation/targets.ts';
import { isRecord, namedRecord, type PlainRecord } from '../../base/data/plain-data.ts';
import { kebabCaseKey, kebabCaseKeys } from '../../base/text/keys.ts';
import type { KeyPath } from '../../messages/any-message.ts';
import { placedRefusal, refusal } from '../../messages/author-message.ts';
import type { AuthorMessage } from '../../messages/message-record.ts';
import { requireStableId } from '../../values/ids.ts';
import { assertFormatKeys } from '../../values/record-keys.ts';
import { animationStepFromFile } from './slide-animation.ts';

/** The operation that inserts a step names it when nobody else has. */
export type StepInput = Omit<PresentationStep, 'id'> & { readonly id?: string };

/**
 * All of these may be left out here: the empty list in the key check below makes none of them
 * required, and what a step can't do without is left to the file reader.
 */
const STEP_KEYS = ['id', 'name', 'start', 'minDuration', 'repeatCount', 'loopStart', 'curves', 'cues', 'effects'];
const CURVE_KEYS = ['target', 'keyframes', 'loop'];
const LOOP_KEYS = ['mode', 'loopKeyframe'];
/**
 * The `satisfies` clause ties each name to a field of `AnimationKeyframe`, so a field renamed
 * there stops the build. A field added there isn't reported: until it is listed here, the key
 * check doesn't know it.
 */
const KEYFRAME_KEYS = [
  'id',
  'start',
  'time',
  'value',
  'interpolation',
  'interrupted',
  'path',
  'exponentialScale',
] as const satisfies readonly (keyof AnimationKeyframe)[];
const EFFECT_KEYS = ['objectId', 'kind', 'effect', 'duration', 'delay'];

/** Stands for the id while a step without one is read. */
const NO_ID = 'new-step';

/**
 * Turns each list into a map, as files have it: curves under the name of their target, cues under
 * their id, effects under their object's id. `animationStepFromFile` then reads the result as if
 * it came from a file. Checks made here are those that the conversion itself would hide, such as
 * repeated names.
 */
export function canonicalPresentationStepInput(input: unknown, at: KeyPath): StepInput {
  const step = recordAt(input, at);
  assertFormatKeys(step, STEP_KEYS, [], at);
  // The default steps in only for an undefined id. Null or a malformed id goes on to the reader as
  // it is.
  const { id = NO_ID, name, start, minDuration, repeatCount, loopStart, curves, cues, effects } = step;
  // One set serves all curves and the cues, since their ids must differ across the whole step.
  // Curves are converted first, so a cue that takes a keyframe's id is the one refused.
  const ids = new Set<string>();
  const source = {
    id,
    name,
    start,
    'min-duration': minDuration,
    'repeat-count': repeatCount,
    ...(loopStart !== undefined && { loop: 'repeat', 'loop-start': loopStart }),
    curves: mapOf(curves, [...at, 'curves'], (item, place) => curveEntry(item, place, ids), repeatedTarget),
    cues: mapOf(cues, [...at, 'cues'], (item, place) => cueEntry(item, place, ids), repeatedId),
    effects: mapOf(effects, [...at, 'effects'], effectEntry, repeatedObject),
  };
  const { id: readId, ...read } = animationStepFromFile(source, at);
  return step.id === undefined ? read : { id: readId, ...read };
}

type Entry = readonly [name: string, value: PlainRecord];

/** The list as a map; `repeated` tells what is wrong with a name that comes twice. */
function mapOf(
  list: unknown,
  at: KeyPath,
  entryOf: (item: PlainRecord, place: KeyPath) => Entry,
  repeated: (at: KeyPath, name: string) => AuthorMessage,
): PlainRecord | undefined {
  // A missing list stays missing, while an empty one becomes an empty map, so the reader can tell
  // them apart.
  if (list === undefined) return undefined;
  if (!Array.isArray(list)) throw placedRefusal(new TypeError(), { code: 'file.array', values: { at } }, at);
  const map = namedRecord<PlainRecord>();
  list.forEach((item: unknown, index) => {
    const place = [...at, index];
    const [name, value] = entryOf(recordAt(item, place), place);
    // Without this check the later item would silently replace the earlier one. Only own keys
    // count, so a name like `constructor` isn't a repeat just because objects inherit it.
    if (Object.hasOwn(map, name)) throw placedRefusal(new TypeError(), repeated(at, name), at);
    map[name] = value;
  });
  return map;
}

function recordAt(value: unknown, at: KeyPath): PlainRecord {
  if (!isRecord(value)) throw refusal(TypeError, at, { kind: 'record' });
  return value;
}

function repeatedTarget(at: KeyPath): AuthorMessage {
  return { code: 'animation.target-repeated', values: { at } };
}
function repeatedId(at: KeyPath, id: string): AuthorMessage {
  return { code: 'animation.id-repeated', values: { at: at.slice(0, -1), id } };
}
function repeatedObject(at: KeyPath, value: string): AuthorMessage {
  return { code: 'format.repeated', values: { at, value } };
}

function curveEntry(curve: PlainRecord, at: KeyPath, ids: Set<string>): Entry {
  assertFormatKeys(curve, CURVE_KEYS, ['target', 'keyframes'], at);
  // The curve's name is made from the canonical target and not from the raw input, and the same
  // target then serves to convert every value of the keyframes.
  const target = canonicalPresentationAnimationTargetSyntax(curve.target, [...at, 'target']);
  const loop = curve.loop === undefined ? undefined : recordAt(curve.loop, [...at, 'loop']);
  // The keys stand twice because both are allowed and both required: a loop with a mode alone is
  // refused.
  if (loop) assertFormatKeys(loop, LOOP_KEYS, LOOP_KEYS, [...at, 'loop']);
  const keyframes = mapOf(
    curve.keyframes,
    [...at, 'keyframes'],
    (keyframe, place) => keyframeEntry(keyframe, target, place, ids),
    repeatedId,
  );
  // The nested loop becomes two members beside the keyframes: `{ mode: m, loopKeyframe: k }` turns
  // into `loop: m` and `'loop-keyframe': k`.
  return [
    animationCurveName(target),
    { keyframes, ...(loop && { loop: loop.mode, 'loop-keyframe': loop.loopKeyframe }) },
  ];
}

function keyframeEntry(keyframe: PlainRecord, target: AnimationTarget, at: KeyPath, ids: Set<string>): Entry {
  assertFormatKeys(keyframe, KEYFRAME_KEYS, ['id'], at);
  const { id, start, time, value, interpolation, interrupted, path, exponentialScale } = keyframe;
  registerId(id, at, ids);
  const cut = interrupted === undefined ? undefined : recordAt(interrupted, [...at, 'interrupted']);
  if (cut) assertFormatKeys(cut, ['value', 'end'], ['value', 'end'], [...at, 'interrupted']);
  // The path is handed on unchanged, so its keys are checked here. Its place already bears the
  // file's name for it, `motion-path`.
  if (path !== undefined) {
    const place = [...at, 'motion-path'];
    assertFormatKeys(recordAt(path, place), ['geometry', 'orient'], ['geometry'], place);
  }
  // Two names change in meaning between the forms: a keyframe's `start` is written as `begin`, and
  // the `end` of an interruption as its `time`.
  const source = {
    time,
    begin: start,
    value: valueSource(target, value),
    interpolation,
    ...(cut && { interrupted: { value: valueSource(target, cut.value), time: cut.end } }),
    'motion-path': path,
    'exponential-scale': exponentialScale,
  };
  return [id, source];
}

/**
 * A keyframe may come without a value; it stays undefined and the converter isn't called.
 */
function valueSource(target: AnimationTarget, value: unknown): unknown {
  return value === undefined ? value : animationValueToSource(target, value as AnimationValue);
}

function cueEntry(item: PlainRecord, at: KeyPath, ids: Set<string>): Entry {
  assertFormatKeys(item, ['id', 'time', 'cue'], ['id', 'time', 'cue'], at);
  registerId(item.id, at, ids);
  // In a file the cue's own members stand directly beside `time`, so the inner record is
  // dissolved. It is checked first, so that anything else is refused at its place.
  const cue = kebabCaseKeys(recordAt(item.cue, [...at, 'cue'])) as PlainRecord;
  return [item.id, { time: item.time, ...cue }];
}

/** Keyframes and cues of a step share their ids. */
function registerId(id: unknown, at: KeyPath, ids: Set<string>): asserts id is string {
  // Has to come first: it makes sure of the id that the set compares and that callers use as a map
  // key.
  requireStableId(id, [...at, 'id']);
  if (ids.has(id)) throw placedRefusal(new TypeError(), { code: 'animation.id-repeated', values: { at, id } }, at);
  ids.add(id);
}

function effectEntry(item: PlainRecord, at: KeyPath): Entry {
  const { objectId, kind, effect, ...timing } = item;
  // Messages name an effect by its object, as the file's map does: `['effects', 2]` becomes
  // `['effects', 'title']` for the object `title`. Without a string id the index remains.
  const place = typeof objectId === 'string' ? [...at.slice(0, -1), objectId] : at;
  assertFormatKeys(item, EFFECT_KEYS, ['objectId'], place);
  requireStableId(objectId, [...place, 'objectId']);
  const name = typeof effect === 'string' ? kebabCaseKey(effect) : effect;
  // After the key check `timing` can hold only `duration` and `delay`, which are spelled alike in
  // both forms.
  return [objectId, { ...(kind !== undefined && { type: kind }), effect: name, ...timing }];
}
