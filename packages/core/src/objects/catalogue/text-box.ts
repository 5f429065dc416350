/** The box around words: how it grows, its columns and path, its third dimension, and how the words come and go. */
import { MAX_COLUMN_COUNT } from '../../base/limits.ts';
import { LEAST_POSITIVE } from '../../base/numbers/rounding.ts';
import { FORMAT_BOOLEAN, formatRecord, formatWords, type OneOfFormat } from '../../values/formats.ts';
import { ENTER_MOTION_VALUE, EXIT_MOTION_VALUE } from '../motion-defaults.ts';
import type { PropertyGroup } from './descriptor.ts';
import { WORDED } from './kind-lists.ts';
import { anyLength, degrees, ems, fraction, length, signedLength } from './number-domains.ts';
import { dottedRecordFields, numbers } from './number-records.ts';
import { GLB_FILE, PATH_DATA, TEXT_MODEL_MARK } from './value-formats.ts';

/**
 * With both angles at 0, `tilts` in spatial-values.ts gives false, just as it does for a missing
 * tilt, so the default leaves a text or group in the plane of the slide.
 */
export const DEFAULT_TILT = { x: 0, y: 0 } as const;

/**
 * The word in `type` picks the record that the other keys are read against, so `depth` belongs to
 * an extrusion and `file` to a model from a file. An extrusion's depth starts at LEAST_POSITIVE,
 * since a depth of 0 would leave no solid, while its bevel may be 0. A file model can't do without
 * `file`, but may lack `built-from`.
 */
const TEXT_MODEL: OneOfFormat = {
  kind: 'one-of',
  key: 'type',
  records: {
    extrusion: formatRecord({
      type: { value: formatWords(['extrusion']), required: true },
      ...dottedRecordFields({ depth: ems(LEAST_POSITIVE, 10), bevel: ems(0, 1) }, [], { depth: 0.2, bevel: 0.02 }),
    }),
    file: formatRecord({
      type: { value: formatWords(['file']), required: true },
      file: { value: GLB_FILE, required: true },
      'built-from': { value: TEXT_MODEL_MARK },
    }),
  },
};

/**
 * The values of `autoSize`, `columnCount` and `textPath` also decide which sides a text's frame
 * states, through TEXT_FRAME_PARTS in structure.ts, so a change to their words or ranges must be
 * matched there. With 'both' and 2 columns, the frame gives its width and leaves out its height;
 * with a path, it gives both. An entry in `defaultsByType` replaces the general default for that
 * kind: `inset` is 12 for a shape or table and 0 for the rest.
 */
export const textBox = {
  inset: {
    types: WORDED,
    numeric: length(0, 720),
    defaultValue: 0,
    defaultsByType: { shape: 12, table: 12 },
    animation: 'number',
  },
  autoSize: {
    types: ['text'],
    values: ['none', 'width', 'height', 'both'],
    defaultValue: 'none',
    animation: false,
  },
  minHeight: {
    types: ['text'],
    numeric: anyLength,
    animation: false,
  },
  columnCount: {
    types: ['text'],
    numeric: { minimum: 1, maximum: MAX_COLUMN_COUNT, integer: true, unit: 'columns' },
    defaultValue: 1,
    animation: 'discrete',
  },
  columnGutter: {
    types: ['text'],
    numeric: length(0, 512),
    defaultValue: 48,
    animation: false,
  },
  textPath: {
    types: ['text'],
    value: PATH_DATA,
    animation: 'path',
  },
  pathOffset: {
    types: ['text'],
    numeric: { minimum: -1, maximum: 1, unit: 'text path fraction' },
    defaultValue: 0,
    silentAtDefault: true,
    animation: 'number',
  },
  model: {
    types: ['text'],
    value: TEXT_MODEL,
    animation: false,
  },
  z: {
    types: ['text'],
    numeric: signedLength,
    defaultValue: 0,
    silentAtDefault: true,
    animation: 'number',
  },
  tilt: {
    types: ['text', 'group'],
    ...numbers({ x: [degrees], y: [degrees] }),
    defaultValue: DEFAULT_TILT,
    silentAtDefault: true,
  },
  castShadow: {
    types: ['text', 'model', 'light'],
    value: FORMAT_BOOLEAN,
    defaultValue: true,
    defaultsByType: { light: false },
    silentAtDefault: true,
    animation: 'discrete',
  },
  enter: {
    types: ['text', 'shape'],
    value: ENTER_MOTION_VALUE,
    numericComponents: { progress: fraction },
    animation: { components: ['progress'] },
  },
  exit: {
    types: ['text', 'shape'],
    value: EXIT_MOTION_VALUE,
    numericComponents: { progress: fraction },
    animation: { components: ['progress'] },
  },
} as const satisfies PropertyGroup;
