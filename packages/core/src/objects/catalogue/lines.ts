/** Lines: their caps and the way they take between their ends. */
import type { PropertyGroup } from './descriptor.ts';

const CAPS = ['none', 'arrow'] as const;

export const lines = {
  capStart: {
    types: ['line'],
    values: CAPS,
    defaultValue: 'none',
    animation: 'discrete',
  },
  capEnd: {
    types: ['line'],
    values: CAPS,
    defaultValue: 'none',
    animation: 'discrete',
  },
  connection: {
    types: ['line'],
    values: ['straight', 'curved', 'elbow'],
    defaultValue: 'straight',
    animation: false,
  },
  /** How far a curved line swings out, to one side or the other. */
  bend: {
    types: ['line'],
    numeric: { minimum: -10, maximum: 10, unit: 'chord lengths' },
    defaultValue: 0.2,
    animation: 'number',
  },
} as const satisfies PropertyGroup;
