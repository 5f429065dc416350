/** What lights a 3D scene, and what its light falls on. */
import { LEAST_POSITIVE } from '../../base/numbers/rounding.ts';
import { OPAQUE_COLOR_VALUE } from '../../values/colors.ts';
import { formatWords, type NumberDomain } from '../../values/formats.ts';
import { LIGHT_TYPES } from '../object-types.ts';
import type { PropertyGroup } from './descriptor.ts';
import { anyLength, degrees, fraction, positiveLength } from './number-domains.ts';
import { numbers } from './number-records.ts';

/**
 * The falloffAngle below has no defaultValue of its own, because it follows from the cone: a
 * quarter of 90 gives 22.5 degrees.
 */
const DEFAULT_CONE_ANGLE = 90;
/** The soft edge of a spot light's cone, unless it sets its own. */
export const FALLOFF_PER_CONE_ANGLE = 0.25;

/**
 * Shared by falloffAngle and lightAngle, so a change here moves both ranges.
 */
const quarterTurn: NumberDomain = { minimum: 0, maximum: 90, unit: 'degrees' };

/**
 * Intensity is required for spot, point and area lights only, so a directional light may leave out
 * its 1 and the world its 0. The meterExponent of 2 means that a scene twice as large needs four
 * times the watts; the ranges for the world and for directional lights don't carry it. In size,
 * null makes x and y optional without a fallback for either, and the 200 by 200 applies where the
 * whole property is missing. Size and reach are lengths above 0, so files keep them even at their
 * defaults, while a lightRadius of 0 may go.
 */
export const lights = {
  lightType: {
    types: ['light'],
    value: formatWords(LIGHT_TYPES, (at) => ({
      code: 'file.light-type',
      values: { at: at.slice(0, -1), words: [...LIGHT_TYPES] },
    })),
    values: LIGHT_TYPES,
    required: true,
    animation: false,
  },
  intensity: {
    types: ['light', 'world'],
    required: ['spot', 'point', 'area'],
    // Light falls with the square of the distance, so a scene that grows needs that much more.
    numeric: { minimum: 0, maximum: 1_000_000, unit: 'watts', meterExponent: 2 },
    numericByType: { world: { minimum: 0, maximum: 100 } },
    numericByLightType: { directional: { minimum: 0, maximum: 1000 } },
    defaultValue: 1,
    defaultsByType: { world: 0 },
    silentAtDefault: true,
    animation: 'number',
  },
  coneAngle: {
    types: ['light'],
    lightTypes: ['spot'],
    numeric: { minimum: LEAST_POSITIVE, maximum: 180 - LEAST_POSITIVE, unit: 'degrees' },
    defaultValue: DEFAULT_CONE_ANGLE,
    silentAtDefault: true,
    animation: 'number',
  },
  falloffAngle: {
    types: ['light'],
    lightTypes: ['spot'],
    numeric: quarterTurn,
    animation: 'number',
  },
  lightRadius: {
    types: ['light'],
    lightTypes: ['spot', 'point'],
    numeric: anyLength,
    defaultValue: 0,
    silentAtDefault: true,
    animation: 'number',
  },
  lightAngle: {
    types: ['light'],
    lightTypes: ['directional'],
    numeric: quarterTurn,
    defaultValue: 0,
    silentAtDefault: true,
    animation: 'number',
  },
  shape: {
    types: ['light'],
    lightTypes: ['area'],
    values: ['rectangle', 'disc'],
    defaultValue: 'rectangle',
    silentAtDefault: true,
    animation: false,
  },
  size: {
    types: ['light'],
    lightTypes: ['area'],
    ...numbers({ x: [positiveLength, null], y: [positiveLength, null] }),
    defaultValue: { x: 200, y: 200 },
  },
  environment: {
    types: ['world'],
    values: ['studio', 'photo-studio', 'loft', 'sky', 'sunset'],
    defaultValue: 'studio',
    silentAtDefault: true,
    animation: false,
  },
  environmentRotation: {
    types: ['world'],
    numeric: degrees,
    defaultValue: 0,
    silentAtDefault: true,
    animation: 'number',
  },
  shadowColor: {
    types: ['floor', 'shadow-catcher'],
    value: OPAQUE_COLOR_VALUE,
    defaultValue: '#000000',
    silentAtDefault: true,
    animation: 'color',
  },
  reflection: {
    types: ['floor'],
    numeric: fraction,
    defaultValue: 0,
    silentAtDefault: true,
    animation: 'number',
  },
  roughness: {
    types: ['floor'],
    numeric: fraction,
    defaultValue: 0.2,
    silentAtDefault: true,
    animation: 'number',
  },
  reach: {
    types: ['floor'],
    numeric: positiveLength,
    defaultValue: 400,
    animation: 'number',
  },
  width: shadowCatcherSide(),
  height: shadowCatcherSide(), // of one that lies flat it runs toward the viewer
  orientation: {
    types: ['shadow-catcher'],
    values: ['y', 'z'],
    defaultValue: 'y',
    silentAtDefault: true,
    animation: false,
  },
} as const satisfies PropertyGroup;

/** It changes with the places in space, not with the lengths on the slide. */
function shadowCatcherSide() {
  // Taking the exponent out leaves the limits and the unit as they are, and positiveLength itself
  // is not changed. Since withLength scales only numbers whose range has an exponent of 1, these
  // sides stay the same at any default scale.
  const { exponent: _, ...numeric } = positiveLength;
  // Being required, the sides have no default, and objectPropertyDefault answers that they must be
  // written. The `as const` keeps the literal types; without it `types` would widen to a list of
  // strings and fail the check against PropertyGroup.
  return { types: ['shadow-catcher'], numeric, required: true, animation: 'number' } as const;
}
