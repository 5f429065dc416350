/** The outlines of shapes, paths, lines and icons. */
import type { PropertyGroup } from './descriptor.ts';
import { fraction } from './number-domains.ts';
import { numbers } from './number-records.ts';
import { ICON_NAME, PATH_DATA } from './value-formats.ts';

/** The tip of a speech bubble: below the box, a little to the left. */
export const DEFAULT_SPEECH_BUBBLE_TAIL = { x: 0.2, y: 1.3 } as const;

const pathFraction = { ...fraction, unit: 'path fraction' } as const;
const frameFraction = { minimum: -100, maximum: 100, unit: 'frame fraction' } as const;

export const outlines = {
  shapeType: {
    types: ['shape'],
    values: [
      'rectangle',
      'ellipse',
      'triangle',
      'diamond',
      'hexagon',
      'chevron',
      'arrow',
      'double-arrow',
      'speech-bubble',
      'star',
    ],
    defaultValue: 'rectangle',
    animation: false,
  },
  // The next three belong to some shape types only. Any shape keeps them, so that a change of its type loses nothing.
  direction: {
    types: ['shape'],
    values: ['right', 'left', 'up', 'down'],
    defaultValue: 'right',
    animation: 'discrete',
  },
  pointCount: {
    types: ['shape'],
    numeric: { minimum: 3, maximum: 20, integer: true, unit: 'points' },
    defaultValue: 5,
    animation: 'number',
  },
  tail: {
    types: ['shape'],
    ...numbers({ x: [frameFraction], y: [frameFraction] }),
    defaultValue: DEFAULT_SPEECH_BUBBLE_TAIL,
  },
  geometry: {
    types: ['path'],
    value: PATH_DATA,
    required: true,
    animation: 'path',
  },
  fillRule: {
    types: ['path'],
    values: ['nonzero', 'evenodd'],
    defaultValue: 'nonzero',
    animation: false,
  },
  trim: {
    types: ['path', 'line'],
    ...numbers({ start: [pathFraction, 0], end: [pathFraction, 1] }),
    defaultValue: { start: 0, end: 1 },
  },
  icon: {
    types: ['icon'],
    value: ICON_NAME,
    animation: 'discrete',
  },
} as const satisfies PropertyGroup;
