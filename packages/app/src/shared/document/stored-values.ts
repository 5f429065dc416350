/**
 * How the shared document stores objects, steps and initial values: as files spell them, so that one set of readers
 * judges both. Keyframes, cues and loops stand beside each other in their step instead of in one value, since people
 * work on different ones at the same time.
 */
import type { AnimationValue, InitialValue, PresentationStep } from '@velmora/core/animation/records';
import { animationValueToSource } from '@velmora/core/animation/target-values';
import { animationCurveName, presentationTargetOrder } from '@velmora/core/animation/targets';
import { compareText } from '@velmora/core/base/data/lists';
import { isPlainRecord, isRecord, namedRecord, type PlainRecord } from '@velmora/core/base/data/plain-data';
import type { ObjectRecord, OwnObjectEntry } from '@velmora/core/objects/records/object-record';
import { objectSourceEntries, type ObjectCompanions } from '@velmora/core/objects/records/write-object';
import {
  animationInitialValueFromFile,
  animationSource,
  animationStepFromFile,
} from '@velmora/core/presentation/file/slide-animation';
import type { FormatReading } from '@velmora/core/values/format-reading';
import { PLACEHOLDER } from './element-registry.ts';
import { DELETED, ORDER } from './layout.ts';
import { curveLoopKey, effectKey, eventKey, initialValueKey, parseSlideKey } from './slide-keys.ts';

// Objects

/** The stored values of an own object. What equals its default isn't among them, nor is the id. */
export function objectSourceValues(
  object: ObjectRecord,
  companions: Pick<ObjectCompanions, 'file' | 'webVideo'> = {},
  kept: PlainRecord = {},
): Record<string, unknown> {
  const entries = objectSourceEntries(object, companions, kept).filter(({ key }) => key !== 'id');
  return namedRecord(entries.map(({ key, value }) => [key, value]));
}

/** The same with what its entry says beside the object. */
export function ownObjectValues({ object, placeholder, retained, ...media }: OwnObjectEntry): PlainRecord {
  return {
    ...objectSourceValues(object, media, retained),
    ...(placeholder !== undefined && { [PLACEHOLDER]: placeholder }),
  };
}

// Steps

export function stepValues(step: PresentationStep): Record<string, unknown> {
  const {
    curves = {},
    cues = {},
    effects = {},
    ...rest
  } = animationSource([], [step]).steps![0] as unknown as StepSource;
  const { id: _id, loop, 'loop-start': loopStart = 0, ...values } = rest;
  const stored = namedRecord<unknown>(Object.entries(values));
  if (loop) stored['loop-start'] = loopStart;
  for (const [target, { keyframes, ...curveLoop }] of Object.entries(curves)) {
    for (const [id, keyframe] of Object.entries(keyframes)) {
      stored[eventKey(id)] = { kind: 'keyframe', target, ...keyframe };
    }
    if (curveLoop.loop) stored[curveLoopKey(target)] = curveLoop;
  }
  for (const [id, { time, ...cue }] of Object.entries(cues)) stored[eventKey(id)] = { kind: 'cue', time, cue };
  for (const [objectId, effect] of Object.entries(effects)) stored[effectKey(objectId)] = effect;
  return stored;
}

interface StepSource {
  readonly id: string;
  readonly loop?: unknown;
  readonly 'loop-start'?: number;
  readonly curves?: Readonly<Record<string, CurveSource>>;
  readonly cues?: Readonly<Record<string, PlainRecord>>;
  readonly effects?: Readonly<Record<string, PlainRecord>>;
}

interface CurveSource {
  readonly keyframes: Readonly<Record<string, PlainRecord>>;
  readonly loop?: unknown;
}

/**
 * The step of stored values; none when not even its own values can be read. One keyframe, cue or effect that can't be
 * read, such as one that two people changed into something impossible, costs no other.
 *
 * @param isLeftOut objects whose animation doesn't count, since they are deleted
 */
export function readStoredStep(
  id: string,
  values: PlainRecord,
  isLeftOut: (objectId: string) => boolean = () => false,
  reading?: FormatReading,
): PresentationStep | undefined {
  return readPieces(id, values, isLeftOut, reading)?.step;
}

/** The step as a file of a newer format holds it, with what only a newer version knows. */
export function newerStepSource(
  id: string,
  values: PlainRecord,
  isLeftOut: (objectId: string) => boolean,
  reading: FormatReading,
): PlainRecord | undefined {
  const read = readPieces(id, values, isLeftOut, reading);
  if (!read) return undefined;
  const newer = Object.entries(values).filter(([key]) => !key.includes(':') && !BESIDE_STEP.has(key));
  const source = [...Object.entries(stepSource(id, values, read.pieces)), ...newer];
  return namedRecord(source.filter(([, value]) => !isRecord(value) || Object.keys(value).length > 0));
}

const BESIDE_STEP: ReadonlySet<string> = new Set([ORDER, DELETED, 'loop-start']);

function readPieces(
  id: string,
  values: PlainRecord,
  isLeftOut: (objectId: string) => boolean,
  reading: FormatReading | undefined,
): { readonly step: PresentationStep; readonly pieces: readonly StepPiece[] } | undefined {
  const read = (pieces: readonly StepPiece[]) => {
    try {
      return { pieces, step: animationStepFromFile(stepSource(id, values, pieces), ['steps', id], reading) };
    } catch {
      return undefined;
    }
  };
  const all = stepPieces(values, isLeftOut);
  return read(all) ?? read(all.filter((piece) => read([piece]) !== undefined));
}

type StepPiece =
  | { readonly kind: 'keyframe'; readonly id: string; readonly target: string; readonly fields: PlainRecord }
  | { readonly kind: 'cue' | 'effect'; readonly id: string; readonly fields: PlainRecord };

function stepPieces(values: PlainRecord, isLeftOut: (objectId: string) => boolean): StepPiece[] {
  return Object.entries(values).flatMap(([key, value]): StepPiece[] => {
    const name = parseSlideKey(key);
    if (!isPlainRecord(value) || !name) return [];
    if (name.kind === 'effect') {
      return isLeftOut(name.objectId) ? [] : [{ kind: 'effect', id: name.objectId, fields: value }];
    }
    if (name.kind !== 'event') return [];
    const { kind, target, time, cue, ...rest } = value;
    if (kind === 'cue' && isRecord(cue) && cue.time === undefined && Object.keys(rest).length === 0) {
      const { object } = cue;
      if (typeof object === 'string' && isLeftOut(object)) return [];
      return [{ kind, id: name.id, fields: { time, ...cue } }];
    }
    if (kind !== 'keyframe' || typeof target !== 'string' || isLeftOut(objectOf(target))) return [];
    return [{ kind, id: name.id, target, fields: { time, ...rest } }];
  });
}

function objectOf(target: string): string {
  return target.slice(0, Math.max(0, target.indexOf('.')));
}

/** The step as a file would hold it, with some of its pieces. */
function stepSource(id: string, values: PlainRecord, pieces: readonly StepPiece[]): PlainRecord {
  const curves = new Map<string, [string, PlainRecord][]>();
  for (const piece of pieces) {
    if (piece.kind !== 'keyframe') continue;
    const keyframes = curves.get(piece.target) ?? [];
    keyframes.push([piece.id, piece.fields]);
    curves.set(piece.target, keyframes);
  }
  const recordOf = (kind: StepPiece['kind']): PlainRecord =>
    namedRecord(pieces.filter((piece) => piece.kind === kind).map((piece) => [piece.id, piece.fields]));
  const { 'loop-start': loopStart } = values;
  const own = Object.entries(values).filter(([key]) => OWN_STEP_KEYS.has(key));
  return {
    id,
    ...Object.fromEntries(own),
    ...(loopStart !== undefined && { loop: 'repeat', 'loop-start': loopStart }),
    curves: namedRecord(
      Array.from(curves, ([target, keyframes]) => [
        target,
        { ...loopOf(values[curveLoopKey(target)], keyframes), keyframes: namedRecord(keyframes) },
      ]),
    ),
    cues: recordOf('cue'),
    effects: recordOf('effect'),
  };
}

const OWN_STEP_KEYS: ReadonlySet<string> = new Set(['name', 'start', 'min-duration', 'repeat-count']);

/** A loop goes with the keyframe that it returns to. */
function loopOf(loop: unknown, keyframes: readonly (readonly [string, unknown])[]): PlainRecord {
  return isPlainRecord(loop) && keyframes.some(([id]) => id === loop['loop-keyframe']) ? loop : {};
}

// Initial values

/** The field of a stored initial value that lists the steps whose removal took the value along. */
export const REMOVED_WITH = 'removed-with';

export interface StoredInitialValue extends InitialValue {
  /** Removed together with these steps, and back with them. */
  readonly removedWith?: readonly string[];
}

export function initialValueSource({ target, value, removedWith }: StoredInitialValue): readonly [string, PlainRecord] {
  const source = animationValueToSource(target, value as AnimationValue);
  return [
    initialValueKey(animationCurveName(target)),
    { value: source, ...(removedWith && { [REMOVED_WITH]: [...removedWith] }) },
  ];
}

/** The initial values of a slide, in the order of their targets. One that can't be read is left out. */
export function readStoredInitialValues(values: PlainRecord, reading?: FormatReading): StoredInitialValue[] {
  const read = Object.entries(values).flatMap(([key, stored]): StoredInitialValue[] => {
    const name = parseSlideKey(key);
    if (name?.kind !== 'initial' || !isPlainRecord(stored)) return [];
    const { value, [REMOVED_WITH]: removedWith, ...rest } = stored;
    const isTaken = Array.isArray(removedWith) && removedWith.length > 0;
    if (Object.keys(rest).length > 0 || (removedWith !== undefined && !isTaken)) return [];
    try {
      const initial = animationInitialValueFromFile(name.target, value, [], reading);
      return initial ? [{ ...initial, ...(isTaken && { removedWith: removedWith.map(String) }) }] : [];
    } catch {
      return [];
    }
  });
  return read.sort(presentationTargetOrder);
}

/** The same as a file of a newer format holds them, with what only a newer version knows. */
export function newerInitialSource(
  values: PlainRecord,
  isLeftOut: (objectId: string, removedWith?: readonly string[]) => boolean,
  reading: FormatReading,
): PlainRecord {
  const held = Object.entries(values).flatMap(([key, stored]): [string, unknown][] => {
    const name = parseSlideKey(key);
    if (name?.kind !== 'initial' || !isPlainRecord(stored)) return [];
    const removedWith = stored[REMOVED_WITH] as readonly string[] | undefined;
    if (isLeftOut(name.objectId, removedWith)) return [];
    try {
      animationInitialValueFromFile(name.target, stored.value, [], reading);
      return [[name.target, stored.value]];
    } catch {
      return [];
    }
  });
  return namedRecord(held.sort(([a], [b]) => compareText(a, b)));
}
