/** The shape of one entry of `transformObjects`: which kind of change it is, and that it is whole. */
import { isPlainRecord, isRecord, type PlainRecord } from '../base/data/plain-data.ts';
import { finiteNumber } from '../base/numbers/rounding.ts';
import type { KeyPath } from '../messages/any-message.ts';
import { locationText } from '../messages/format-message.ts';
import { canonicalSlidePoint, canonicalSourceForms } from '../objects/catalogue/spatial-values.ts';
import { assertExactKeys, assertFormatKeys } from '../values/record-keys.ts';

export type TransformKind = 'scale' | 'space' | 'iconPosition' | 'frame' | 'line';

/**
 * Scale is settled first and returns early, so `soleKind` and the flag checks deal only with the
 * other four kinds. The entry is checked but never altered; callers get nothing but the kind, and
 * a TypeError naming the place when a check here fails.
 */
export function transformRecordKind(entry: unknown, at: KeyPath): TransformKind {
  const place = locationText(at);
  if (!isPlainRecord(entry)) throw new TypeError(`${place} must be an object`);
  if (has(entry, 'scale')) {
    assertExactKeys(entry, ['objectId', 'scale'], at);
    if (!isPlainRecord(entry.scale)) throw new TypeError(`${place}.scale must be an object`);
    assertFormatKeys(entry.scale, ['x', 'y'], [], [...at, 'scale']);
    return 'scale';
  }
  const kind = soleKind(entry);
  if (!kind) {
    throw new TypeError(
      `${place} must be one complete framed record, an audio icon's position, a 3D object's space or at least one line end`,
    );
  }
  // The kind must be known before the keys can be judged, because each kind allows another list of
  // them.
  CHECKS[kind](entry, at);
  // A flag is either left out or true. False is refused rather than read as left out, so `{ frame,
  // scaleLengths: false }` throws.
  for (const flag of ['scaleLengths', 'withAnimation']) {
    if (entry[flag] !== undefined && entry[flag] !== true)
      throw new TypeError(`${place}.${flag} must be true when present`);
  }
  return kind;
}

type RecordKind = Exclude<TransformKind, 'scale'>;

/**
 * Undefined stands for both no kind and several. `{ frame, start }` marks frame and line, so it
 * gets the same refusal as an entry with nothing but an id.
 */
function soleKind(entry: PlainRecord): RecordKind | undefined {
  const isIcon = has(entry, 'iconPosition');
  // A rotation without a frame still counts as frame, so that the error can say the frame is
  // lacking. Next to an icon position it doesn't count, which leaves iconPosition as the sole kind
  // and its exact key list to judge the rotation.
  const told: Readonly<Record<RecordKind, boolean>> = {
    space: has(entry, 'space'),
    iconPosition: isIcon,
    frame: has(entry, 'frame') || (has(entry, 'rotation') && !isIcon),
    line: has(entry, 'start') || has(entry, 'end'),
  };
  const kinds = (Object.keys(told) as RecordKind[]).filter((kind) => told[kind]);
  return kinds.length === 1 ? kinds[0] : undefined;
}

const CHECKS: Record<RecordKind, (entry: PlainRecord, at: KeyPath) => void> = {
  space(entry, at) {
    assertExactKeys(entry, ['objectId', 'space'], at);
    checkSpaceChange(entry.space, [...at, 'space']);
  },
  iconPosition(entry, at) {
    assertExactKeys(entry, ['objectId', 'iconPosition'], at);
    canonicalSlidePoint(entry.iconPosition, [...at, 'iconPosition']);
  },
  frame(entry, at) {
    const keys = ['objectId', 'frame', 'rotation', 'scaleLengths', 'withAnimation'];
    assertFormatKeys(entry, keys, ['objectId', 'frame'], at);
    checkDrawnFrame(entry.frame, [...at, 'frame']);
  },
  line(entry, at) {
    assertFormatKeys(entry, ['objectId', 'start', 'end', 'withAnimation'], ['objectId'], at);
    // One end is enough, and the one left out isn't checked. That at least one is there follows
    // from `soleKind`, which otherwise wouldn't have chosen line.
    for (const end of ['start', 'end']) {
      if (entry[end] !== undefined) canonicalSourceForms.lineEnd(entry[end], [...at, end]);
    }
  },
};

/** Tables, and texts that grow with their words, find their height by themselves. */
function checkDrawnFrame(frame: unknown, at: KeyPath): void {
  if (isRecord(frame)) assertFormatKeys(frame, ['x', 'y', 'width', 'height'], ['x', 'y', 'width'], at);
  // The height of 1 only lets the check for complete frames run on one without a height. It goes
  // into a copy, so `{ x: 0, y: 0, width: 10 }` passes and the entry still has no height
  // afterwards.
  const whole = isRecord(frame) && frame.height === undefined ? { ...frame, height: 1 } : frame;
  canonicalSourceForms.frame(whole, at);
}

const AXES = ['x', 'y', 'z'];
const SPACE_PARTS = { position: AXES, rotation: ['w', ...AXES], scale: AXES } as const;

/**
 * A rotation is given as a whole, as three angles or as a quaternion; which one the object takes, its rotation mode
 * tells later.
 */
function checkSpaceChange(change: unknown, at: KeyPath): void {
  const place = locationText(at);
  if (!isPlainRecord(change)) {
    throw new TypeError(`${place} must be { position?, rotation?, scale?, width?, height? }`);
  }
  assertFormatKeys(change, ['position', 'rotation', 'scale', 'width', 'height'], [], at);
  // Keys that hold undefined pass the key check but change nothing, so `{ width: undefined }` is
  // refused just like `{}`.
  if (!Object.values(change).some((value) => value !== undefined))
    throw new TypeError(`${place} must change something`);
  for (const [part, axes] of Object.entries(SPACE_PARTS)) {
    if (change[part] !== undefined) checkPart(change[part], axes, `${place}.${part}`);
  }
  const { rotation } = change;
  // All of x, y and z are needed and w is optional: `{ x: 1 }` is refused, while x, y and z pass
  // with or without w. Position and scale may name single axes.
  if (isRecord(rotation) && AXES.some((axis) => rotation[axis] === undefined)) {
    throw new TypeError(`${place}.rotation must be whole`);
  }
  for (const side of ['width', 'height']) {
    if (change[side] !== undefined && !finiteNumber(change[side])) {
      throw new TypeError(`${place}.${side} must be a finite number`);
    }
  }
}

function checkPart(value: unknown, axes: readonly string[], place: string): void {
  if (!isPlainRecord(value)) throw new TypeError(`${place} must be a record of ${axes.join(', ')}`);
  for (const [axis, number] of Object.entries(value)) {
    if (!axes.includes(axis)) throw new TypeError(`${place}.${axis} is unknown`);
    if (!finiteNumber(number)) throw new TypeError(`${place}.${axis} must be a finite number`);
  }
}

/**
 * A key that holds undefined counts as absent, in line with the checks above that skip undefined
 * values.
 */
function has(entry: PlainRecord, key: string): boolean {
  return entry[key] !== undefined;
}
