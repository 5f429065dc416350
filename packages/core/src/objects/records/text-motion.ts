/**
 * How words come in and go out piece by piece: the `enter` and `exit` of an object.
 *
 * In memory the look that pieces begin or end with is complete, and so are the spread and the progress, which
 * animations read at every moment. Other defaults are left out, in files all of them.
 */
import { sameData, type PlainRecord } from '../../base/data/plain-data.ts';
import { respelledKeys } from '../../base/text/keys.ts';
import type { KeyPath } from '../../messages/any-message.ts';
import { placedRefusal, unknownValue } from '../../messages/author-message.ts';
import { readingKnown, type FormatReading } from '../../values/format-reading.ts';
import { readFormatValue } from '../../values/read-value.ts';
import {
  ENTER_MOTION_VALUE,
  EXIT_MOTION_VALUE,
  TEXT_MOTION_DEFAULTS,
  TEXT_MOTION_LOOKS,
  type Easing,
} from '../motion-defaults.ts';
import { canonicalEasing } from './easings.ts';
import type { EnterMotion, ExitMotion } from './property-values.ts';

export interface TextMotions {
  readonly enter: EnterMotion;
  readonly exit: ExitMotion;
}
export type TextMotionKind = keyof TextMotions;

/** A motion as its format reads it, with every default filled in. */
type MotionSource = PlainRecord & {
  readonly 'based-on': EnterMotion['basedOn'];
  readonly interpolation: Easing;
  readonly delivery?: EnterMotion['delivery'];
  readonly duration?: number;
};

const FORMATS = { enter: ENTER_MOTION_VALUE, exit: EXIT_MOTION_VALUE };

const { interpolation, fade, order, pause, duration: deliveryDuration } = TEXT_MOTION_DEFAULTS;
const SHARED_DEFAULTS = { interpolation, fade, order, pause };

export function readTextMotion<Kind extends TextMotionKind>(
  kind: Kind,
  value: unknown,
  at: KeyPath,
  reading?: FormatReading,
): TextMotions[Kind] {
  const source = readFormatValue(FORMATS[kind], value, at, reading) as MotionSource;
  const isDelivered = readingKnown(() => checkTextMotionKeys(kind, source, at), false, reading);

  const { delivery, duration = deliveryDuration, 'based-on': basedOn, ...turns } = source;
  const motion = { ...turns, interpolation: canonicalEasing(source.interpolation) };
  return {
    basedOn,
    ...(isDelivered && { delivery, duration }),
    ...changesFrom(SHARED_DEFAULTS, motion),
  } as unknown as TextMotions[Kind];
}

/** Refuses keys that don't go together. Tells whether each paragraph waits for its own step. */
function checkTextMotionKeys(kind: TextMotionKind, motion: MotionSource, at: KeyPath): boolean {
  if (motion.seed !== undefined && motion.order !== 'random') {
    throw placedRefusal(new TypeError(), { code: 'file.motion-seed', values: { at } }, [...at, 'seed']);
  }
  if (!motion.delivery) return false;
  if (motion['based-on'] !== 'paragraph') {
    const place = [...at, 'delivery'];
    throw unknownValue(placedRefusal(new TypeError(), { code: 'file.motion-delivery', values: { at } }, place));
  }
  // Paragraphs that are called one by one take no turns.
  const { spread, progress } = TEXT_MOTION_LOOKS[kind].defaults;
  const turns = Object.entries({ order, spread, pause, progress });
  const [key] = turns.find(([each, plain]) => motion[each] !== plain) ?? [];
  if (key === undefined) return true;
  throw placedRefusal(new TypeError(), { code: 'file.motion-delivered', values: { at, key } }, [...at, key]);
}

/** The motion as files hold it. */
export function writtenTextMotion<Kind extends TextMotionKind>(kind: Kind, motion: TextMotions[Kind]): PlainRecord {
  const { look: lookKey, keys, members, defaults } = TEXT_MOTION_LOOKS[kind];
  const { look: plainLook, ...plainTurns } = defaults;
  const { [lookKey]: look, ...turns } = motion as unknown as PlainRecord;
  const lookChanges = changesFrom({ ...plainLook }, look as PlainRecord, members);
  const source = respelledKeys({ ...turns, [lookKey]: lookChanges }, { basedOn: 'based-on' });
  return changesFrom({ ...SHARED_DEFAULTS, ...plainTurns, [lookKey]: {} }, source, keys);
}

/** The entries of the record, in the order of the keys, that say something else than the plain values. */
function changesFrom(plain: PlainRecord, record: PlainRecord, keys: readonly string[] = Object.keys(record)) {
  const changed = keys.filter((key) => record[key] !== undefined && !sameData(record[key], plain[key]));
  return Object.fromEntries(changed.map((key) => [key, record[key]]));
}
