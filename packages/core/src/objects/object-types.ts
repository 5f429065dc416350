/**
 * The eighteen kinds of object that a slide, a layout or a master can hold, and the families they fall into. The
 * catalogue says what each kind may hold; here stand only the questions that are asked about a kind itself.
 */
import type { TextSchema } from '../words/rich-text/semantic-tree.ts';

export const PRESENTATION_OBJECT_TYPES = [
  'text',
  'table',
  'image',
  'video',
  'audio',
  'web-video',
  'shape',
  'path',
  'icon',
  'line',
  'group',
  'chart',
  'camera',
  'model',
  'light',
  'shadow-catcher',
  'floor',
  'world',
] as const;

export type ObjectType = (typeof PRESENTATION_OBJECT_TYPES)[number];

/** Kinds that sit in a box on the slide, which may be scaled on each axis. */
export const FRAMED_TYPES = [
  'text',
  'table',
  'chart',
  'shape',
  'image',
  'video',
  'icon',
  'path',
] as const satisfies readonly ObjectType[];

/** Kinds that are drawn on the plane of the slide and may stand in a group. */
export const FLAT_TYPES = [...FRAMED_TYPES, 'line', 'group'] as const satisfies readonly ObjectType[];

/** Kinds that are placed in 3D space, by themselves or on a model or a light. */
export const SPACE_TYPES = ['model', 'light', 'shadow-catcher'] as const satisfies readonly ObjectType[];

/** Kinds that a layout can leave open for the slides to fill. */
const PLACEHOLDER_TYPES = ['text', 'image', 'video', 'chart', 'table'] as const satisfies readonly ObjectType[];

export type FramedType = (typeof FRAMED_TYPES)[number];
export type FlatType = (typeof FLAT_TYPES)[number];

export const LIGHT_TYPES = ['directional', 'spot', 'point', 'area'] as const;

export type LightType = (typeof LIGHT_TYPES)[number];

/** Every master has exactly one camera and one World, under these ids. */
export const CAMERA_ID = 'camera';
export const WORLD_OBJECT_ID = 'world';

/** What an object shows beside its record. */
export type ObjectContent = 'words' | 'file' | 'web-video';

const CONTENTS: Partial<Record<ObjectType, ObjectContent>> = {
  text: 'words',
  table: 'words',
  chart: 'words',
  shape: 'words',
  image: 'file',
  video: 'file',
  audio: 'file',
  model: 'file',
  'web-video': 'web-video',
};

const TYPES: ReadonlySet<unknown> = new Set(PRESENTATION_OBJECT_TYPES);
const FRAMED: ReadonlySet<ObjectType> = new Set(FRAMED_TYPES);
const FLAT: ReadonlySet<ObjectType> = new Set(FLAT_TYPES);
const PLACEHOLDERS: ReadonlySet<ObjectType> = new Set(PLACEHOLDER_TYPES);
const SPACE_PARENTED: ReadonlySet<ObjectType> = new Set([...SPACE_TYPES, 'camera']);
const SPACE_LAYER: ReadonlySet<ObjectType> = new Set([...SPACE_TYPES, 'camera', 'floor', 'world']);

export function isObjectType(value: unknown): value is ObjectType {
  return TYPES.has(value);
}

/** Whether a master always holds the one object of this kind, so that no slide can own or remove one. */
export function isFixedObjectType(type: ObjectType): boolean {
  return type === 'camera' || type === 'world';
}

export function isPlaceholderType(type: ObjectType): boolean {
  return PLACEHOLDERS.has(type);
}

/** What objects of the kind hold; nothing for those that are drawn from their record alone. */
export function presentationObjectHolds(type: ObjectType): ObjectContent | undefined {
  return CONTENTS[type];
}

/** How the words of the kind are read. */
export function presentationTextSchema(type: ObjectType): TextSchema {
  return type === 'table' || type === 'chart' ? 'table' : 'rich-text';
}

/** Whether the kind's box has a scale on each axis. */
export function isAxisScaledObjectType(type: ObjectType): type is FramedType {
  return FRAMED.has(type);
}

/** Whether the object belongs to the 3D scene rather than to the plane of the slide. */
export function isPresentationSpaceObject(object: { readonly type: ObjectType }): boolean {
  return SPACE_LAYER.has(object.type);
}

/** Whether `parent` names a model or a light here, not a group. */
export function takesSpaceParent(type: ObjectType): boolean {
  return SPACE_PARENTED.has(type);
}

/** Whether the kind remembers how to undo the pose of the group it stands in. */
export function takesFlatParentInverse(type: ObjectType): type is FlatType {
  return FLAT.has(type);
}
