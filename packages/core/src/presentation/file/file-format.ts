/**
 * What `presentation.velc` holds, as value formats. Readers ask for single fields, so that one bad value costs no
 * other; the whole is needed to save a file of a newer minor format, and to describe the format to others.
 */
import { lazily } from '../../base/caches/carried.ts';
import { STABLE_ID } from '../../base/text/stable-ids.ts';
import { OBJECT_ID } from '../../objects/catalogue/value-formats.ts';
import { TRANSITION_VALUE } from '../../objects/motion-defaults.ts';
import { SLIDE_BACKGROUND } from '../../objects/records/backgrounds.ts';
import { OBJECT_VALUE, OVERRIDES_VALUE } from '../../objects/records/slide-object-formats.ts';
import { FORMAT_VERSION_FIELD } from '../../values/format-version.ts';
import {
  FORMAT_BOOLEAN,
  FORMAT_NULL,
  UUID_VALUE,
  formatNumber,
  formatRecord,
  formatWords,
  type AnyOfFormat,
  type MapFormat,
  type RecordFields,
  type RecordFormat,
  type ValueFormat,
} from '../../values/formats.ts';
import { PRESENTATION_FIELD_FORMATS } from '../../words/fields/field-properties.ts';
import { CUE_VALUE, CURVE_VALUE, EFFECT_VALUE, idFormat, KEYFRAME_VALUE, STEP_VALUE } from './animation-formats.ts';
import { COMMENT_VALUE } from './comments.ts';
import {
  COUNTDOWN_VALUE,
  PRESENTATION_GENERATION_STYLE_VALUE,
  SELF_PLAYING_VALUE,
  SOUNDTRACK_VALUE,
  SWATCHES_VALUE,
} from './settings.ts';

/** The members of the file that hold single values, with the settings. */
export const FILE_FIELDS = {
  velmora: FORMAT_VERSION_FIELD,
  type: { value: formatWords(['presentation']), required: true },
  id: { value: UUID_VALUE, required: true },
  'save-id': { value: UUID_VALUE },
  'md-save-id': { value: UUID_VALUE },
  theme: { value: idFormat('describe.theme-key'), required: true },
  transition: { value: TRANSITION_VALUE },
  soundtrack: { value: SOUNDTRACK_VALUE },
  'self-playing': { value: SELF_PLAYING_VALUE },
  countdown: { value: COUNTDOWN_VALUE },
  'image-style': { value: PRESENTATION_GENERATION_STYLE_VALUE },
  'background-image-style': { value: PRESENTATION_GENERATION_STYLE_VALUE },
  swatches: { value: SWATCHES_VALUE },
  date: { value: PRESENTATION_FIELD_FORMATS.date },
  locale: { value: PRESENTATION_FIELD_FORMATS.locale },
} as const satisfies RecordFields;

/** The members of a slide that hold single values. */
export const SLIDE_FIELDS = {
  layout: { value: idFormat('describe.stable-id'), required: true },
  scheme: { value: idFormat('describe.scheme-name') },
  background: { value: SLIDE_BACKGROUND },
  skipped: { value: FORMAT_BOOLEAN, default: false },
  transition: { value: TRANSITION_VALUE },
} as const satisfies RecordFields;

export const FILE_KEYS: ReadonlySet<string> = new Set([...Object.keys(FILE_FIELDS), 'slides', 'comments']);
export const SLIDE_KEYS: ReadonlySet<string> = new Set([
  ...Object.keys(SLIDE_FIELDS),
  'overrides',
  'objects',
  'initial',
  'steps',
]);

const ANY_VALUE: AnyOfFormat = {
  kind: 'any-of',
  of: [
    FORMAT_NULL,
    FORMAT_BOOLEAN,
    formatNumber({}),
    { kind: 'text' },
    { kind: 'json', type: 'object' },
    { kind: 'json', type: 'array' },
  ],
};

/** The value of a slide. What keyframes and initial values hold depends on their targets and is left open. */
export const slideFormat = lazily((): RecordFormat => {
  const { time, begin, ...others } = KEYFRAME_VALUE.fields;
  const value = { value: ANY_VALUE, required: true };
  const interrupted = { value: formatRecord({ value, time: time! }) };
  const keyframe = formatRecord({ time: time!, begin: begin!, value, ...others, interrupted });
  const curve = formatRecord({ ...CURVE_VALUE.fields, keyframes: { value: entries(keyframe), required: true } });
  const step = formatRecord({
    ...STEP_VALUE.fields,
    curves: { value: { ...entries(curve), key: /^[^.]+\../, describe: 'describe.object-parameter' } },
    cues: { value: entries(CUE_VALUE) },
    effects: { value: entries(EFFECT_VALUE) },
  });
  return formatRecord({
    ...SLIDE_FIELDS,
    overrides: { value: OVERRIDES_VALUE },
    objects: { value: { kind: 'list', item: { kind: 'any-of', of: [OBJECT_ID, OBJECT_VALUE] } } },
    initial: { value: { kind: 'json', type: 'object' } },
    steps: { value: { kind: 'list', item: step } },
  });
});

export const presentationFileFormat = lazily((): RecordFormat =>
  formatRecord({
    ...FILE_FIELDS,
    slides: { value: entries(slideFormat()), required: true },
    comments: { value: entries(COMMENT_VALUE) },
  }),
);

/** Records by id, each of which stands alone. */
function entries(value: ValueFormat): MapFormat {
  return { kind: 'map', key: STABLE_ID, describe: 'describe.stable-id', value, independent: true };
}
