/**
 * The keys that give an object its identity and its place. Readers and writers know them by name, and no descriptor
 * holds them; but they belong to the keys of each kind, and files check them against these formats.
 */
import type { MediaKind } from '../../base/names/member-paths.ts';
import {
  FORMAT_BOOLEAN,
  formatNumber,
  formatWords,
  NONBLANK_LINE_VALUE,
  type DependentParts,
  type TextFormat,
  type ValueFormat,
} from '../../values/formats.ts';
import {
  FLAT_TYPES,
  FRAMED_TYPES,
  PRESENTATION_OBJECT_TYPES,
  presentationObjectHolds,
  SPACE_TYPES,
  type ObjectType,
} from '../object-types.ts';
import type { GrownSides } from './grown-sides.ts';
import {
  frameFormat,
  LINE_END,
  positionFormat,
  rotationFormat,
  scaleFormat,
  type RotationMode,
} from './spatial-values.ts';
import { objectFileFormat, OBJECT_ID } from './value-formats.ts';

export interface StructuralKey {
  readonly types: readonly ObjectType[];
  /** The kinds that can't do without it. */
  readonly required?: readonly ObjectType[];
}

const FILED_TYPES = PRESENTATION_OBJECT_TYPES.filter((type) => presentationObjectHolds(type) === 'file');

/** In the order in which they are written, before all properties. */
export const STRUCTURAL_KEYS = {
  type: { types: PRESENTATION_OBJECT_TYPES, required: PRESENTATION_OBJECT_TYPES },
  name: { types: PRESENTATION_OBJECT_TYPES },
  parent: { types: [...FLAT_TYPES, ...SPACE_TYPES, 'camera'] },
  file: { types: FILED_TYPES, required: ['audio', 'model'] },
  url: { types: ['web-video'], required: ['web-video'] },
  frame: { types: [...FRAMED_TYPES, 'audio', 'web-video'], required: [...FRAMED_TYPES, 'audio', 'web-video'] },
  start: { types: ['line'], required: ['line'] },
  end: { types: ['line'], required: ['line'] },
  position: { types: [...SPACE_TYPES, 'camera', 'floor'], required: SPACE_TYPES },
  'rotation-mode': { types: [...SPACE_TYPES, 'camera'] },
  rotation: { types: [...FRAMED_TYPES, 'group', ...SPACE_TYPES, 'camera'] },
  scale: { types: [...FRAMED_TYPES, 'model', 'light'] },
  locked: { types: [...FLAT_TYPES, ...SPACE_TYPES, 'floor', 'audio', 'web-video'] },
  visible: { types: [...FLAT_TYPES, ...SPACE_TYPES, 'floor', 'audio', 'web-video'] },
} as const satisfies Readonly<Record<string, StructuralKey>>;

export type StructuralKeyName = keyof typeof STRUCTURAL_KEYS;

const PARENT: TextFormat = { ...OBJECT_ID, refused: { code: 'file.parent-id' } };

const ROTATION_MODE = formatWords(['quaternion'], (at) => ({
  code: 'file.rotation-mode',
  values: { at: at.slice(0, -1) },
}));

const GROWING = (side: 'width' | 'height') => ({ value: formatWords([side, 'both']), required: true });

/** The record of a text leaves out the sides of its frame that grow with its words, and gives the others. */
export const TEXT_FRAME_PARTS: DependentParts = {
  key: 'frame',
  parts: {
    height: { holds: { 'auto-size': GROWING('height') }, lacks: ['text-path'] },
    width: {
      // Several columns need a width to share.
      holds: { 'auto-size': GROWING('width'), 'column-count': { value: formatNumber({ values: [1] }) } },
      lacks: ['text-path'],
    },
  },
};

export interface StructuralContext {
  readonly theme?: boolean;
  readonly rotationMode?: RotationMode;
  readonly grows?: GrownSides;
}

/** What a structural key of a kind may hold. The address of a web video is read where such addresses are known. */
export function structuralKeyFormat(
  key: Exclude<StructuralKeyName, 'url'>,
  type: ObjectType,
  { theme = false, rotationMode, grows }: StructuralContext = {},
): ValueFormat {
  switch (key) {
    case 'type':
      return formatWords([type]);
    case 'name':
      return NONBLANK_LINE_VALUE;
    case 'parent':
      return PARENT;
    case 'locked':
    case 'visible':
      return FORMAT_BOOLEAN;
    case 'file':
      return objectFileFormat(type as MediaKind, theme);
    case 'frame':
      return frameFormat(type, grows);
    case 'position':
      return positionFormat(type);
    case 'rotation-mode':
      return ROTATION_MODE;
    case 'rotation':
      return rotationFormat(type, rotationMode);
    case 'scale':
      return scaleFormat(type);
    case 'start':
    case 'end':
      return LINE_END;
  }
}
