/** Keys that belong together: what changes with what, what may be given in part, what a theme can't hold. */
import type { ObjectType } from '../object-types.ts';
import {
  OBJECT_PROPERTIES,
  OBJECT_PROPERTY_DESCRIPTORS,
  type ObjectProperty,
  type ObjectSourceKey,
} from './object-properties.ts';

export const RELATION_KEYS = ['parent', 'parent-node', 'parent-inverse'] as const satisfies readonly ObjectSourceKey[];
/** Those that mean nothing beside another parent. */
export const PARENT_DEPENDENT_KEYS = ['parent-node', 'parent-inverse'] as const satisfies readonly ObjectSourceKey[];

export const FRAME_KEYS = ['x', 'y', 'width', 'height'] as const;

/** What decides which sides a text's frame may set. */
export const TEXT_FRAME_KEYS = [
  'frame',
  'auto-size',
  'column-count',
  'text-path',
] as const satisfies readonly ObjectSourceKey[];

/** What can move the point of a text's box that stays in place while the box grows. */
export const TEXT_POINT_KEYS = [
  'auto-size',
  'align',
  'vertical-align',
  'text-direction',
  'column-count',
  'text-path',
  'text-style',
] as const satisfies readonly ObjectSourceKey[];

/** What an object without a value of its own takes from its text style. */
export const INHERITED_TEXT_PROPERTIES = OBJECT_PROPERTIES.filter(
  (property) => OBJECT_PROPERTY_DESCRIPTORS[property].fromTextStyle,
);

/** The lengths of a text style, in canvas units. */
export const TEXT_LENGTHS = [
  'fontSize',
  'paddingTop',
  'paddingBottom',
  'paragraphSpacing',
  'listIndent',
] as const satisfies readonly ObjectProperty[];

export const TEXT_LENGTH_RANGES = Object.fromEntries(
  TEXT_LENGTHS.map((property) => {
    const { minimum, maximum } = OBJECT_PROPERTY_DESCRIPTORS[property].numeric!;
    return [property, [minimum!, maximum!]] as const;
  }),
) as Readonly<Record<(typeof TEXT_LENGTHS)[number], readonly [minimum: number, maximum: number]>>;

export const IMAGE_ADJUSTMENTS = [
  'exposure',
  'contrast',
  'saturation',
  'temperature',
] as const satisfies readonly ObjectProperty[];

/** A picture that was generated from words. They don't stand beside the code of a picture. */
export const PROMPT_PICTURE_KEYS = [
  'prompt',
  'image-style',
  'transparent-background',
  'restyle',
  'restyled-from',
] as const satisfies readonly ObjectSourceKey[];

/** How a picture was made. Themes hold finished pictures only. */
export const IMAGE_MAKING_KEYS = [
  ...PROMPT_PICTURE_KEYS,
  'source',
  'built-from',
] as const satisfies readonly ObjectSourceKey[];

/** What objects of a theme can't have: pictures in the making and words in 3D. */
export const KEYS_BEYOND_THEMES = ['model', ...IMAGE_MAKING_KEYS] as const satisfies readonly ObjectSourceKey[];

/** What says something about a certain file, and goes when another takes its place. */
export const FILE_DEPENDENT_KEYS: Partial<Record<ObjectType, readonly ObjectSourceKey[]>> = {
  image: ['alt', ...IMAGE_MAKING_KEYS],
  video: ['alt', 'poster', 'poster-time', 'media-trim'],
  audio: ['media-trim'],
};

/** What needs a file beside it. */
export const FILE_BOUND_KEYS = [
  'poster',
  'poster-time',
  'media-trim',
  'restyle',
  'restyled-from',
] as const satisfies readonly ObjectSourceKey[];

/** What belongs to the address of a web video. */
export const URL_BOUND_KEYS = ['poster'] as const satisfies readonly ObjectSourceKey[];

/** One excludes the other, so that an override which sets one replaces both. */
export const REPLACED_TOGETHER_KEYS = ['poster', 'poster-time'] as const satisfies readonly ObjectSourceKey[];

/** Records whose parts an override may give alone. */
export const PARTIAL_OVERRIDE_KEYS = [
  'frame',
  'position',
  'rotation',
  'scale',
  'point-of-interest',
  'anchor-point',
  'tail',
  'tilt',
  'size',
  'render-effects',
] as const satisfies readonly ObjectSourceKey[];
