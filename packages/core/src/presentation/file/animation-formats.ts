/**
 * What files hold for steps, keyframes, cues and effects. The value of a keyframe depends on what it animates, so it
 * isn't part of any format here; and lists of records are maps by id, whose entries are read one by one.
 */
import { EFFECT_NAMES } from '../../animation/effect-names.ts';
import type { EffectKind } from '../../animation/records.ts';
import { LEAST_POSITIVE } from '../../base/numbers/rounding.ts';
import { STABLE_ID } from '../../base/text/stable-ids.ts';
import { seconds } from '../../objects/catalogue/number-domains.ts';
import { propertyValueFormat } from '../../objects/catalogue/property-formats.ts';
import { FRAME_VALUE } from '../../objects/catalogue/spatial-values.ts';
import { NODE_NAME, OBJECT_ID } from '../../objects/catalogue/value-formats.ts';
import { INTERPOLATION_VALUE, MAX_STEP_DURATION, standardAnimationDuration } from '../../objects/motion-defaults.ts';
import {
  FORMAT_BOOLEAN,
  NONBLANK_LINE_VALUE,
  formatNumber,
  formatRecord,
  formatWords,
  numberRecordFormat,
  type JsonFormat,
  type OneOfFormat,
  type RecordFields,
  type TextFormat,
  type ValueFormat,
  type WordsFormat,
} from '../../values/formats.ts';

const MAP: JsonFormat = { kind: 'json', type: 'object' };
/**
 * One format for every plain time in this module, so begin, delay and loop start keep to the same
 * range as the time of a keyframe or cue.
 */
const TIME = formatNumber(seconds());

/** A loop that can't play back and forth. */
const REPEAT: WordsFormat = {
  kind: 'words',
  words: ['repeat'],
  // `ping-pong` is a valid loop for curves, so it gets a message of its own here; any other value
  // gets the general one that names the expected word.
  refused: (at, value) =>
    value === 'ping-pong'
      ? { code: 'file.repeat-loop', values: { at } }
      : { code: 'format.must-be', values: { at, expected: { kind: 'words', words: ['repeat'] } } },
};

/**
 * The intersection with `string` makes the description mandatory and rules out other forms that
 * `describe` may have.
 */
export function idFormat(describe: TextFormat['describe'] & string): TextFormat {
  return { kind: 'text', pattern: STABLE_ID, describe };
}

/**
 * A `loop-start` means nothing without a `loop`, so it requires one. Curves, cues and effects are
 * only described as objects at this level.
 */
export const STEP_VALUE = formatRecord({
  id: { value: idFormat('describe.step-id'), required: true },
  name: { value: NONBLANK_LINE_VALUE },
  start: { value: formatWords(['with-previous', 'after-previous']) },
  'min-duration': { value: formatNumber(seconds(0, MAX_STEP_DURATION)), default: 0 },
  'repeat-count': { value: formatNumber({ minimum: 1, integer: true }) },
  loop: { value: REPEAT },
  'loop-start': { value: TIME, requires: ['loop'] },
  curves: { value: MAP },
  cues: { value: MAP },
  effects: { value: MAP },
});

/**
 * Each of the two loop fields requires the other, so a curve has both or neither.
 */
export const CURVE_VALUE = formatRecord({
  keyframes: { value: MAP, required: true },
  loop: { value: formatWords(['repeat', 'ping-pong']), requires: ['loop-keyframe'] },
  'loop-keyframe': { value: idFormat('describe.keyframe-id'), requires: ['loop'] },
});

/** A keyframe without its values. */
export const KEYFRAME_VALUE = formatRecord({
  time: { value: TIME, required: true },
  begin: { value: TIME },
  interpolation: { value: INTERPOLATION_VALUE },
  interrupted: { value: formatRecord({ time: { value: TIME, required: true } }) },
  'motion-path': {
    value: formatRecord({
      geometry: { value: { kind: 'text' }, required: true },
      orient: { value: FORMAT_BOOLEAN, default: false },
    }),
  },
  'exponential-scale': { value: FORMAT_BOOLEAN, default: false },
});

/**
 * The same pattern as in `idFormat`, but a refused value gets its own error code instead of a
 * description.
 */
const PARAGRAPH_ID: TextFormat = {
  kind: 'text',
  pattern: STABLE_ID,
  refused: (at) => ({ code: 'animation.paragraph-id', values: { at } }),
};

/**
 * The word under `type` chooses the record that the other fields are held against. `PARAGRAPH_ID`
 * and `REPEAT` have to stand above, since they are read as soon as the module loads; `cueFormat`
 * is a function declaration and may follow.
 */
export const CUE_VALUE: OneOfFormat = {
  kind: 'one-of',
  key: 'type',
  records: {
    paragraph: cueFormat('paragraph', { paragraph: { value: PARAGRAPH_ID, required: true } }),
    play: cueFormat('play', {}),
    clip: cueFormat('clip', {
      action: { value: NODE_NAME, required: true },
      loop: { value: REPEAT },
      'clip-trim': { value: propertyValueFormat('mediaTrim', 'video')! },
      stride: { value: formatNumber({ minimum: LEAST_POSITIVE }) },
      'blend-in': { value: TIME },
      'clip-scale': { value: formatNumber({ minimum: LEAST_POSITIVE }) },
      'clip-offset': { value: numberRecordFormat({ y: FRAME_VALUE }) },
    }),
  },
};

/**
 * What all cues share, with the fields of one type added. These are spread last, so one called
 * `time`, `type` or `object` would replace the shared field.
 */
function cueFormat(type: string, fields: RecordFields) {
  // The list for `type` holds a single word, so it must match the key under which the record is
  // listed in `CUE_VALUE`.
  return formatRecord({
    time: { value: TIME, required: true },
    type: { value: formatWords([type]), required: true },
    object: { value: OBJECT_ID, required: true },
    ...fields,
  });
}

/**
 * Built from `EFFECT_NAMES`, so a kind or name that is added there is accepted here without
 * another change. `Object.entries` gives its keys as plain strings, hence the cast.
 */
export const EFFECT_VALUE: OneOfFormat = {
  kind: 'one-of',
  key: 'type',
  records: Object.fromEntries(
    Object.entries(EFFECT_NAMES).map(([kind, names]) => [kind, effectFormat(kind as EffectKind, formatWords(names))]),
  ),
};

/**
 * Each kind gets a record that takes only its own names, so an effect's name under the wrong kind
 * is refused.
 */
function effectFormat(kind: EffectKind, effect: ValueFormat) {
  // A duration has the same upper limit as the `min-duration` of a step; the delay is a plain time
  // and is 0 when left out.
  return formatRecord({
    type: { value: formatWords([kind]), required: true },
    effect: { value: effect, required: true },
    duration: { value: formatNumber(seconds(0, MAX_STEP_DURATION)), default: standardAnimationDuration },
    delay: { value: TIME, default: 0 },
  });
}
