/** Paint, outline and placement of what is drawn on the plane of the slide. */
import { LEAST_POSITIVE } from '../../base/numbers/rounding.ts';
import { COLOR_VALUE, OPAQUE_COLOR_VALUE } from '../../values/colors.ts';
import { FORMAT_BOOLEAN, formatRecord, type NumberDomain, type RecordFormat } from '../../values/formats.ts';
import { FRAMED_TYPES } from '../object-types.ts';
import type { PropertyGroup } from './descriptor.ts';
import { without } from './kind-lists.ts';
import { boxFraction, degrees, ems, fraction, length, seconds, seed, signedLength } from './number-domains.ts';
import { dottedRecordFields, numbers } from './number-records.ts';
import { FILL, PAINT, PROMPT_TEXT } from './value-formats.ts';

/** Where an object turns and scales about, unless it says otherwise: its middle. */
export const DEFAULT_OBJECT_ANCHOR = { x: 0.5, y: 0.5 } as const;

/**
 * Both formats are built while the module loads, which works because shadowFormat is a hoisted
 * function declaration. The numbers in the second argument fill in a shadow that is written only
 * in part; dropShadow itself has no default, so an object without the key gets none from here.
 */
const SHADOW = shadowFormat({ size: length(0, 720), offset: length(-720, 720) }, { size: 24, below: 12 });
/** The shadow of words is measured by their size. */
const TEXT_SHADOW = shadowFormat({ size: ems(0, 20), offset: ems(-20, 20) }, { size: 2, below: 0.1 });

/**
 * An `undefined` in defaultsByType is not the same as a missing key: descriptorDefault asks
 * Object.hasOwn, so a shape's color has no default, and without that entry it would become 'text'.
 * Where numbers() is spread, it brings its own animation with every part in it, so the animation
 * key has to come after the spread: anchorPoint turns it off, and repeater narrows it to four
 * parts. In repeater, copies is required because its entry has no second member; every other part
 * may be missing. An icon's strokeWeight is in icon units without an exponent, unlike the lengths
 * of the other kinds.
 */
export const flatLook = {
  anchorPoint: {
    types: [...FRAMED_TYPES, 'group'],
    ...numbers({ x: [boxFraction], y: [boxFraction] }),
    defaultValue: DEFAULT_OBJECT_ANCHOR,
    animation: false,
  },
  constrainProportions: {
    types: [...FRAMED_TYPES, 'group'],
    value: FORMAT_BOOLEAN,
    defaultValue: false,
    silentAtDefault: true,
    animation: false,
  },
  alt: {
    types: [...FRAMED_TYPES, 'web-video', 'model'],
    value: PROMPT_TEXT,
    animation: false,
  },
  decorative: {
    types: [...without(FRAMED_TYPES, 'table'), 'web-video', 'model'],
    value: FORMAT_BOOLEAN,
    defaultValue: false,
    animation: false,
  },
  fill: {
    types: ['text', 'table', 'shape', 'path'],
    value: FILL,
    defaultValue: { type: 'none' },
    defaultsByType: { shape: { type: 'solid', color: 'accent' } },
    animation: 'fill',
  },
  color: {
    types: ['text', 'table', 'shape', 'chart', 'icon', 'image', 'light', 'world'],
    value: COLOR_VALUE,
    valueByType: {
      text: PAINT,
      shape: PAINT,
      chart: PAINT,
      light: OPAQUE_COLOR_VALUE, // light has no alpha
      world: OPAQUE_COLOR_VALUE,
    },
    defaultValue: 'text',
    defaultsByType: {
      shape: undefined, // what reads on its fill
      light: '#FFFFFF',
      image: undefined, // its own colours
      world: undefined, // the environment's
    },
    fromTextStyle: true,
    animation: 'paint',
  },
  stroke: {
    types: [...FRAMED_TYPES, 'web-video', 'line'],
    undrawn: ['chart', 'icon'],
    value: COLOR_VALUE,
    valueByType: { path: PAINT },
    defaultValue: 'text',
    defaultsByType: { table: 'separator' },
    animation: 'paint',
  },
  strokeWeight: {
    types: [...FRAMED_TYPES, 'web-video', 'line'],
    undrawn: ['chart'],
    numeric: length(0, 720),
    numericByType: { icon: { minimum: 1, maximum: 3, unit: 'icon units' } },
    defaultValue: 0,
    defaultsByType: { path: 4, line: 4, table: 2, icon: 2 },
    animation: 'number',
  },
  strokeStyle: {
    types: [...FRAMED_TYPES, 'web-video', 'line'],
    undrawn: ['chart', 'icon'],
    values: ['solid', 'dashed', 'dotted'],
    defaultValue: 'solid',
    animation: 'discrete',
  },
  cornerRadius: {
    types: ['shape', 'image', 'video'],
    numeric: length(0, 720),
    defaultValue: 0,
    animation: 'number',
  },
  dropShadow: {
    types: ['text', 'table', 'shape', 'path', 'icon', 'image', 'video', 'line'],
    value: SHADOW,
    valueByType: { text: TEXT_SHADOW, table: TEXT_SHADOW },
    animation: 'discrete', // how far it reaches is known from its keyframes alone
  },
  flip: {
    types: ['shape', 'icon', 'image', 'video'],
    values: ['horizontal', 'vertical', 'both'],
    animation: 'discrete',
  },
  useAsMask: {
    types: ['shape', 'path'],
    value: FORMAT_BOOLEAN,
    defaultValue: false,
    animation: 'discrete',
  },
  repeater: {
    types: ['shape', 'path', 'icon', 'image', 'group', 'chart'],
    ...numbers({
      copies: [{ minimum: 1, maximum: 512, integer: true, unit: 'copies' }], // the object itself counts
      'position.x': [signedLength, 0],
      'position.y': [signedLength, 0],
      rotation: [degrees, 0],
      scale: [{ minimum: LEAST_POSITIVE, maximum: 100, unit: 'ratio' }, 1],
      'anchorPoint.x': [boxFraction, DEFAULT_OBJECT_ANCHOR.x],
      'anchorPoint.y': [boxFraction, DEFAULT_OBJECT_ANCHOR.y],
      stagger: [seconds(), 0],
      staggerRandomness: [seconds(), 0],
      endOpacity: [fraction, 1],
      positionRandomness: [length(0), 0],
      rotationRandomness: [{ ...degrees, minimum: 0 }, 0],
      scaleRandomness: [{ minimum: 0, maximum: 100, unit: 'ratio' }, 0],
      seed: [seed, 0],
    }),
    animation: { components: ['position.x', 'position.y', 'rotation', 'scale'] },
  },
} as const satisfies PropertyGroup;

/**
 * Only size and offset differ between the two kinds of shadow, so only their ranges and fallbacks
 * are passed in; color, opacity and spread are the same for both. `below` becomes the fallback of
 * offset.y, while offset.x falls back to 0. With SHADOW, an empty record therefore stands for
 * opacity 0.25, size 24, spread 0 and an offset of x 0, y 12.
 */
function shadowFormat(
  ranges: { readonly size: NumberDomain; readonly offset: NumberDomain },
  missing: { readonly size: number; readonly below: number },
): RecordFormat {
  // The dotted names share the head `offset`, so dottedRecordFields nests them as x and y in one
  // record. Spread stays a fraction whatever unit the size has.
  const lengths = { size: ranges.size, spread: fraction, 'offset.x': ranges.offset, 'offset.y': ranges.offset };
  // Color is added by hand since dottedRecordFields handles numbers only. The empty list means
  // that no part is required. Each path in the ranges needs its twin in the defaults: if
  // 'offset.y' had none, y would lose its fallback, and so would the offset record as a whole,
  // because a nested record has a default only when all its fields do.
  return formatRecord({
    color: { value: COLOR_VALUE, default: '#000000' },
    ...dottedRecordFields({ opacity: fraction, ...lengths }, [], {
      opacity: 0.25,
      size: missing.size,
      spread: 0,
      'offset.x': 0,
      'offset.y': missing.below,
    }),
  });
}
