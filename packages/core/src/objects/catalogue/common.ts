/** The look that nearly every object has: how opaque it is, how it mixes with what lies below, where it hangs. */
import { LEAST_POSITIVE } from '../../base/numbers/rounding.ts';
import { formatNumber, NONBLANK_LINE_VALUE, type ListFormat, type NumberDomain } from '../../values/formats.ts';
import { FLAT_TYPES, SPACE_TYPES } from '../object-types.ts';
import type { PropertyGroup } from './descriptor.ts';
import { without } from './kind-lists.ts';
import { coordinate, degrees, fraction, length } from './number-domains.ts';
import { numbers } from './number-records.ts';
import { NODE_NAME } from './value-formats.ts';

/** The most that an object can be blurred on any slide. */
export const MAX_OBJECT_BLUR = 1000;

/** The blend mode of groups whose members mix with what lies below the group. */
export const PASS_THROUGH = 'pass-through';

/** All of the object shows. A wipe that moves without saying where to goes from left to right. */
export const DEFAULT_WIPE = { progress: 1, angle: 90, feather: 0 } as const;

const BLEND_MODES = [
  'normal',
  'darken',
  'multiply',
  'color-burn',
  'lighten',
  'screen',
  'color-dodge',
  'overlay',
  'soft-light',
  'hard-light',
  'difference',
  'exclusion',
  'hue',
  'saturation',
  'color',
  'luminosity',
] as const;

/** Undoes the pose of a group about the slide's origin. */
const FLAT_PARENT_INVERSE = numbers({
  x: [coordinate, 0],
  y: [coordinate, 0],
  rotation: [degrees, 0],
  scale: [{ minimum: LEAST_POSITIVE, maximum: 1000, unit: 'ratio' }, 1],
}).value;

/** Rounded, a matrix would let an object drift from its parent a little with every change. */
const SPACE_PARENT_INVERSE_NUMBER: NumberDomain = {
  minimum: coordinate.minimum!,
  maximum: coordinate.maximum!,
  exact: true,
};

const SPACE_PARENT_INVERSE: ListFormat = {
  kind: 'list',
  item: formatNumber(SPACE_PARENT_INVERSE_NUMBER),
  minimum: 16,
  maximum: 16,
  positional: true,
};

export const common = {
  opacity: {
    types: [...FLAT_TYPES, 'model', 'shadow-catcher', 'floor'],
    numeric: fraction,
    defaultValue: 1,
    animation: 'number',
  },
  blur: {
    types: [...FLAT_TYPES, ...SPACE_TYPES],
    undrawn: SPACE_TYPES,
    numeric: length(0, MAX_OBJECT_BLUR),
    defaultValue: 0,
    silentAtDefault: true,
    animation: 'number',
  },
  blendMode: {
    types: [...without(FLAT_TYPES, 'chart'), ...SPACE_TYPES],
    undrawn: SPACE_TYPES,
    values: BLEND_MODES,
    valuesByType: { group: [...BLEND_MODES, PASS_THROUGH] },
    defaultValue: 'normal',
    defaultsByType: { group: PASS_THROUGH },
    animation: false,
  },
  wipe: {
    types: [...without(FLAT_TYPES, 'chart', 'line'), ...SPACE_TYPES],
    undrawn: SPACE_TYPES,
    ...numbers({
      progress: [fraction, DEFAULT_WIPE.progress],
      angle: [degrees, DEFAULT_WIPE.angle],
      feather: [length(0, 720), DEFAULT_WIPE.feather],
    }),
    defaultValue: DEFAULT_WIPE,
  },
  link: {
    types: [...FLAT_TYPES, ...SPACE_TYPES],
    undrawn: SPACE_TYPES,
    value: NONBLANK_LINE_VALUE, // where it leads is checked with the slide: a bad link mustn't cost the object
    animation: false,
  },
  parentNode: {
    types: [...SPACE_TYPES, 'camera'],
    value: NODE_NAME,
    requires: ['parent'],
    animation: false,
  },
  parentInverse: {
    types: [...FLAT_TYPES, ...SPACE_TYPES, 'camera'],
    value: FLAT_PARENT_INVERSE,
    valueByType: {
      model: SPACE_PARENT_INVERSE,
      light: SPACE_PARENT_INVERSE,
      'shadow-catcher': SPACE_PARENT_INVERSE,
      camera: SPACE_PARENT_INVERSE,
    },
    requires: ['parent'],
    animation: false,
  },
} as const satisfies PropertyGroup;

/** How much an object can be blurred on a slide of this size. */
export function objectBlurLimit(size?: { readonly width: number; readonly height: number }): number {
  return size ? Math.min(MAX_OBJECT_BLUR, Math.max(size.width, size.height) / 4) : MAX_OBJECT_BLUR;
}
