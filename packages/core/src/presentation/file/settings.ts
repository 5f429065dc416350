/**
 * How a presentation plays: transitions, soundtrack, countdown and pace, and the author's swatches.
 *
 * Each reader gives the value as memory holds it, without what equals its default, or throws what is wrong. Files and
 * edits are judged by the same formats; an edit only spells its keys in camel case.
 */
import { isPresentationFilePath, mediaFileType } from '../../base/names/member-paths.ts';
import { isRecord } from '../../base/data/plain-data.ts';
import { camelCaseKeys } from '../../base/text/keys.ts';
import { nonblankPattern } from '../../base/text/character-classes.ts';
import type { KeyPath } from '../../messages/any-message.ts';
import { placedRefusal, unknownValue } from '../../messages/author-message.ts';
import { fraction, seconds } from '../../objects/catalogue/number-domains.ts';
import { propertyValueFormat } from '../../objects/catalogue/property-formats.ts';
import { objectFileFormat } from '../../objects/catalogue/value-formats.ts';
import {
  LONGEST_DELAY,
  TRANSITION_DEFAULTS,
  TRANSITION_KEY_KINDS,
  TRANSITION_TYPES,
  TRANSITION_VALUE,
  type TransitionType,
} from '../../objects/motion-defaults.ts';
import type { ColorText } from '../../objects/records/property-values.ts';
import { COLOR_VALUE } from '../../values/colors.ts';
import type { FormatReading } from '../../values/format-reading.ts';
import {
  FORMAT_BOOLEAN,
  formatKeys,
  formatNumber,
  formatRecord,
  formatWords,
  withoutDefaults,
  type ListFormat,
  type NumberFormat,
  type TextFormat,
} from '../../values/formats.ts';
import { sourceKeyedRecord } from '../../values/ids.ts';
import { readFormatValue } from '../../values/read-value.ts';
import { refuseOtherKindKey } from '../../values/record-keys.ts';
import type { SelfPlaying, Soundtrack, Transition } from './records.ts';

// Transitions

type KindKey = keyof typeof TRANSITION_KEY_KINDS;
const KIND_KEYS = Object.keys(TRANSITION_KEY_KINDS) as readonly KindKey[];

/** The transition from a slide to the next, or between all slides that have none of their own. */
export function canonicalPresentationTransition(
  value: unknown,
  at: KeyPath = ['transition'],
  reading?: FormatReading,
): Transition {
  if (isRecord(value)) {
    const type = TRANSITION_TYPES.find((each) => each === value.type);
    const stray = type && KIND_KEYS.find((key) => value[key] !== undefined && !takesKey(type, key));
    if (stray) refuseOtherKindKey(at, stray, { code: 'file.transition-key', values: { at, key: stray } }, reading);
  }
  const read = readFormatValue(TRANSITION_VALUE, value, at, reading) as ReadTransition;
  const { type, duration, start, delay, ...look } = read;
  if (start === TRANSITION_DEFAULTS.start && delay !== undefined) {
    throw placedRefusal(new TypeError(), { code: 'file.transition-delay', values: { at } }, [...at, 'delay']);
  }
  const chosen = Object.entries(look).filter(([key, each]) => each !== TRANSITION_DEFAULTS[key as keyof typeof look]);
  return {
    type,
    ...(type !== 'none' && { duration, ...Object.fromEntries(chosen) }),
    ...(start === 'automatically' && { start }),
    ...(delay !== undefined && delay !== TRANSITION_DEFAULTS.delay && { delay }),
  } as Transition;
}

interface ReadTransition {
  readonly type: TransitionType;
  readonly duration?: number;
  readonly interpolation?: string;
  readonly match?: string;
  readonly direction?: string;
  readonly color?: ColorText;
  readonly start: 'on-click' | 'automatically';
  readonly delay?: number;
}

function takesKey(type: TransitionType, key: KindKey): boolean {
  const types: readonly TransitionType[] = TRANSITION_KEY_KINDS[key];
  return types.includes(type);
}

// The soundtrack

const AUDIO_FILE: TextFormat = {
  ...(objectFileFormat('audio', false) as TextFormat),
  describe: 'describe.presentation-audio-file',
  check(file, at) {
    if (!isPresentationFilePath(file)) {
      throw placedRefusal(new TypeError(), { code: 'file.file-location', values: { file } }, at);
    }
    if (mediaFileType(file)?.type === 'audio') return file;
    throw unknownValue(placedRefusal(new TypeError(), { code: 'file.soundtrack-type', values: { at, file } }, at));
  },
};

/** Sounds on slides fade no longer either. */
const FADE = { value: propertyValueFormat('fadeIn', 'audio')!, default: 0 };

export const SOUNDTRACK_VALUE = formatRecord({
  files: { value: { kind: 'list', item: AUDIO_FILE, minimum: 1 }, required: true },
  loop: { value: FORMAT_BOOLEAN, default: false },
  volume: { value: formatNumber(fraction), default: 1 },
  'fade-in': FADE,
  'fade-out': FADE,
});

export function readSoundtrack(value: unknown, at: KeyPath = ['soundtrack'], reading?: FormatReading): Soundtrack {
  const read = readFormatValue(SOUNDTRACK_VALUE, value, at, reading);
  return camelCaseKeys(withoutDefaults(SOUNDTRACK_VALUE, read)) as Soundtrack;
}

/** The soundtrack that an edit gives, in the spelling of memory. */
export function soundtrackFromChange(value: unknown, at: KeyPath = ['soundtrack']): Soundtrack {
  return readSoundtrack(sourceKeyedRecord(value, new Set(formatKeys(SOUNDTRACK_VALUE)), at), at);
}

// The pace

/** The most seconds that the presenter's timer counts down from: a day. */
export const LONGEST_COUNTDOWN = 86_400;
/** What the timer counts down from until the author says otherwise. */
export const DEFAULT_COUNTDOWN = 1800;

export const COUNTDOWN_VALUE: NumberFormat = formatNumber({
  minimum: 1,
  maximum: LONGEST_COUNTDOWN,
  integer: true,
  unit: 'seconds',
});

export function readCountdown(value: unknown, at: KeyPath = ['countdown'], reading?: FormatReading): number {
  return readFormatValue(COUNTDOWN_VALUE, value, at, reading) as number;
}

export const defaultSelfPlaying: SelfPlaying = { slideDelay: 5, clickDelay: 2 };

const DELAY = formatNumber(seconds(0, LONGEST_DELAY));

export const SELF_PLAYING_VALUE = formatRecord({
  'slide-delay': { value: DELAY, default: defaultSelfPlaying.slideDelay },
  'click-delay': { value: DELAY, default: defaultSelfPlaying.clickDelay },
  loop: { value: formatWords(['repeat']) },
});

export function presentationSelfPlayingFromSource(
  value: unknown,
  at: KeyPath = ['self-playing'],
  reading?: FormatReading,
): SelfPlaying {
  return camelCaseKeys(readFormatValue(SELF_PLAYING_VALUE, value, at, reading)) as SelfPlaying;
}

/** The pace that an edit gives, in the spelling of memory. */
export function canonicalPresentationSelfPlaying(value: unknown, at: KeyPath = ['self-playing']): SelfPlaying {
  return presentationSelfPlayingFromSource(sourceKeyedRecord(value, new Set(formatKeys(SELF_PLAYING_VALUE)), at), at);
}

// Looks

export const SWATCHES_VALUE: ListFormat = { kind: 'list', item: COLOR_VALUE };

/** Null for a list without colours. */
export function readSwatches(value: unknown, reading?: FormatReading): readonly ColorText[] | null {
  const swatches = readFormatValue(SWATCHES_VALUE, value, ['swatches'], reading) as readonly ColorText[];
  return swatches.length > 0 ? swatches : null;
}

/** The style in which pictures are made for a presentation, or for the backgrounds of its slides. */
export const PRESENTATION_GENERATION_STYLE_VALUE: TextFormat = {
  kind: 'text',
  pattern: nonblankPattern('\\u0000'),
  describe: 'describe.image-style',
};
