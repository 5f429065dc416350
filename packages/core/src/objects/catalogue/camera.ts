/** The camera, and the constraints that hold it and models to other objects. */
import { LEAST_POSITIVE } from '../../base/numbers/rounding.ts';
import { STABLE_ID } from '../../base/text/stable-ids.ts';
import {
  FORMAT_BOOLEAN,
  formatNumber,
  formatRecord,
  formatWords,
  type ListFormat,
  type NumberDomain,
  type RecordFields,
  type RecordFormat,
} from '../../values/formats.ts';
import { MIN_DAMPING_RATIO } from '../motion-defaults.ts';
import type { PropertyGroup } from './descriptor.ts';
import { coordinate, fraction, positiveLength, seconds, signedLength } from './number-domains.ts';
import { numbers } from './number-records.ts';
import { NODE_NAME, OBJECT_ID } from './value-formats.ts';

/** Millimeters: a normal lens. */
export const DEFAULT_FOCAL_LENGTH = 50;

/** How far surfaces change each other's light, where render effects don't say, at a default scale of 1. */
export const DEFAULT_RENDER_EFFECTS_DISTANCE = 200;

/**
 * These lists, like the defaults and `shutter` below, must stand before `camera`: its constraint
 * formats are built while the module loads and read them then. The functions at the end are
 * hoisted and may come later.
 */
const AXES = ['x', 'y', 'z'] as const;
const AIM_AXES = [...AXES, '-x', '-y', '-z'] as const;
const STRETCH_MODES = ['strict', 'uniform', 'single-axis'] as const;

/** What files leave out of a constraint. */
export const CONSTRAINT_DEFAULTS = {
  axis: 'z',
  axes: AXES,
  relativeToTarget: true,
  mode: 'strict',
  freeAxis: 'y',
  volume: 1,
  strength: 1,
} as const;

/**
 * One range for both the record in files and the animated component, so that a sampled shutter
 * can't leave what a file may say.
 */
const shutter: NumberDomain = { minimum: 0, maximum: 10, unit: 'frames' };

/**
 * `satisfies` checks the shape of the group while `as const` keeps its literal types. `motionBlur`
 * has defaults within its record but none for the whole, so `motionBlur.shutter` can move only on
 * a camera that holds the record. Under `renderEffects`, files spell keys with hyphens, and the
 * default value uses the names in memory.
 */
export const camera = {
  focalLength: {
    types: ['camera'],
    numeric: { minimum: 10, maximum: 1000, unit: 'millimeters' },
    defaultValue: DEFAULT_FOCAL_LENGTH,
    silentAtDefault: true,
    animation: 'number',
  },
  lensShift: {
    types: ['camera'],
    numeric: signedLength,
    animation: false,
  },
  motionBlur: {
    types: ['camera'],
    value: formatRecord({
      shutter: { value: formatNumber(shutter), default: 0.5 },
      'shutter-position': { value: formatWords(['start', 'center', 'end']), default: 'center' },
      samples: { value: formatNumber({ minimum: 1, maximum: 64, integer: true }), default: 8 },
    }),
    numericComponents: { shutter },
    animation: { components: ['shutter'] },
  },
  renderEffects: {
    types: ['camera'],
    value: formatRecord({
      'global-illumination': { value: FORMAT_BOOLEAN, default: false },
      'ambient-occlusion': { value: FORMAT_BOOLEAN, default: false },
      distance: { value: formatNumber(positiveLength) },
    }),
    defaultValue: { globalIllumination: false, ambientOcclusion: false },
    animation: false,
  },
  pointOfInterest: {
    types: ['camera', 'light'],
    lightTypes: ['directional', 'spot', 'area'], // a point light shines all around
    ...numbers({ x: [coordinate], y: [coordinate], z: [coordinate] }),
  },
  constraints: {
    types: ['camera', 'model'],
    value: constraintList({ position: positionConstraint() }),
    valueByType: {
      model: constraintList({
        aim: aimConstraint(),
        position: positionConstraint(),
        'squash-and-stretch': squashAndStretchConstraint(),
      }),
    },
    animation: false, // only the strength of each, under its id
  },
} as const satisfies PropertyGroup;

/**
 * The word under `type` picks the record, so each key in `records` must equal the word given to
 * `constraint`: an entry with `type: 'aim'` is read by the record under `aim`, which accepts no
 * other type.
 */
function constraintList(records: Readonly<Record<string, RecordFormat>>): ListFormat {
  return { kind: 'list', item: { kind: 'one-of', key: 'type', records } };
}

/**
 * Without `axes` all three are held; a list that is given names at least one axis and none twice.
 * The spring takes only the `value` of what `numbers` returns, since a record's field needs a
 * format and not the rest of a property.
 */
function positionConstraint(): RecordFormat {
  return constraint('position', {
    target: { value: OBJECT_ID, required: true },
    'target-node': { value: NODE_NAME },
    axes: { value: { kind: 'list', item: formatWords(AXES), minimum: 1, unique: true }, default: AXES },
    'relative-to-target': { value: FORMAT_BOOLEAN, default: CONSTRAINT_DEFAULTS.relativeToTarget },
    spring: {
      value: numbers({
        dampingRatio: [{ minimum: MIN_DAMPING_RATIO, maximum: 1, unit: 'ratio' }],
        response: [seconds(LEAST_POSITIVE)],
      }).value,
    },
  });
}

function aimConstraint(): RecordFormat {
  return constraint('aim', {
    node: { value: NODE_NAME },
    target: { value: OBJECT_ID, required: true },
    'target-node': { value: NODE_NAME },
    axis: { value: formatWords(AIM_AXES), default: CONSTRAINT_DEFAULTS.axis },
  });
}

/**
 * The only constraint without a target: it works on the model alone. The free axis takes no sign,
 * unlike the axis of an aim, and the volume starts above zero.
 */
function squashAndStretchConstraint(): RecordFormat {
  return constraint('squash-and-stretch', {
    mode: { value: formatWords(STRETCH_MODES), default: CONSTRAINT_DEFAULTS.mode },
    'free-axis': { value: formatWords(AXES), default: CONSTRAINT_DEFAULTS.freeAxis },
    volume: {
      value: formatNumber({ minimum: LEAST_POSITIVE, maximum: 1_000_000 }),
      default: CONSTRAINT_DEFAULTS.volume,
    },
  });
}

/**
 * The order of the spread matters: `fields` could replace `id` or `type`, but never `strength`.
 * That range, `fraction`, is also what `parameterBounds` gives for `constraints.look`, so an
 * animated strength stays within what the record allows.
 */
function constraint(type: string, fields: RecordFields): RecordFormat {
  return formatRecord({
    id: { value: { kind: 'text', pattern: STABLE_ID, describe: 'describe.constraint-id' }, required: true },
    type: { value: formatWords([type]), required: true },
    ...fields,
    strength: { value: formatNumber(fraction), default: CONSTRAINT_DEFAULTS.strength },
  });
}
