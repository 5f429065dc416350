/** Pictures and videos in their frames, and how a picture was made. */
import {
  FORMAT_BOOLEAN,
  formatRecord,
  formatWords,
  NONBLANK_LINE_VALUE,
  type RecordFormat,
} from '../../values/formats.ts';
import type { PropertyGroup } from './descriptor.ts';
import { fraction, signedFraction } from './number-domains.ts';
import { numbers } from './number-records.ts';
import { BLOCK_TEXT, IMAGE_STYLE, PATH_DATA, PICTURE_FILE, PICTURE_MARK, PROMPT_TEXT } from './value-formats.ts';

/**
 * The same range as any fraction, under a unit of its own.
 */
const imageFraction = { ...fraction, unit: 'image fraction' } as const;

/**
 * Only the prompt must be there. A missing "transparent-background" counts as false, while a
 * missing name has no default.
 */
const RESTYLE = formatRecord({
  name: { value: NONBLANK_LINE_VALUE },
  prompt: { value: PROMPT_TEXT, required: true },
  'transparent-background': { value: FORMAT_BOOLEAN, default: false },
});

/**
 * The order of the entries is the order in which files write their keys, so moving one changes
 * what is written. Dotted names such as "focalPoint.x" are paths into the record, and the default
 * nests in the same way. The literal types must survive too, because the types of properties are
 * derived from them.
 */
export const pictures = {
  scaleMode: {
    types: ['image', 'video'],
    values: ['fill', 'fit'],
    defaultValue: 'fill',
    animation: false,
  },
  crop: {
    types: ['image', 'video'],
    ...numbers({
      scale: [{ minimum: 0.01, maximum: 100, unit: 'zoom ratio' }, 1],
      'focalPoint.x': [imageFraction, 0.5],
      'focalPoint.y': [imageFraction, 0.5],
    }),
    defaultValue: { scale: 1, focalPoint: { x: 0.5, y: 0.5 } },
  },
  grayscale: {
    types: ['image', 'video'],
    numeric: fraction,
    defaultValue: 0,
    animation: 'number',
  },
  exposure: imageAdjustment(),
  contrast: imageAdjustment(),
  saturation: imageAdjustment(),
  temperature: imageAdjustment(),
  mask: {
    types: ['image'],
    value: PATH_DATA,
    animation: 'path',
  },
  transparentBackground: {
    types: ['image'],
    value: FORMAT_BOOLEAN,
    defaultValue: false,
    animation: false,
  },
  prompt: {
    types: ['image'],
    value: PROMPT_TEXT,
    animation: false,
  },
  imageStyle: {
    types: ['image'],
    value: IMAGE_STYLE,
    animation: false,
  },
  restyle: {
    types: ['image'],
    value: RESTYLE,
    animation: false,
  },
  restyledFrom: {
    types: ['image'],
    value: PICTURE_FILE,
    animation: false,
  },
  source: {
    types: ['image'],
    value: { kind: 'one-of', key: 'type', records: { latex: codeOf('latex'), mermaid: codeOf('mermaid') } },
    animation: false,
  },
  builtFrom: {
    types: ['image'],
    value: PICTURE_MARK, // without a source it says nothing, but that mustn't cost the picture
    animation: false,
  },
} as const satisfies PropertyGroup;

/**
 * Four properties share this descriptor, so a change here reaches exposure, contrast, saturation
 * and temperature alike. The function needs its own "as const": the one around the table doesn't
 * reach into a call's result, and "image" would widen to string.
 */
function imageAdjustment() {
  return {
    types: ['image'],
    numeric: signedFraction,
    defaultValue: 0,
    silentAtDefault: true,
    animation: 'number',
  } as const;
}

/**
 * The record allows a single word as its type, the same one under which "source" lists it. With
 * "latex", a record must say "type: latex" and must bring its code.
 */
function codeOf(type: string): RecordFormat {
  return formatRecord({
    type: { value: formatWords([type]), required: true },
    code: { value: BLOCK_TEXT, required: true },
  });
}
