/** Icons of our own: the letters before fields that stand side by side, and the forms of connectors. */
import type { IconNode } from 'lucide';

const icon = (...lines: readonly string[]): IconNode => lines.map((d) => ['path', { d }]);

const NARROW_X = 'M4 6l9 12M13 6L4 18';
const NARROW_Y = 'M4 6l4.5 6.5L13 6M8.5 12.5V18';
const ONE = 'M17 9l2.5-2v11';
const TWO = 'M16.5 9.2a2 2 0 1 1 3.6 1.6L16.5 18H21';

export const AXIS_ICONS = {
  x: icon('M7 6l10 12M17 6L7 18'),
  y: icon('M7 6l5 6.5L17 6M12 12.5V18'),
  z: icon('M7 6h10L7 18h10'),
  startX: icon(NARROW_X, ONE),
  startY: icon(NARROW_Y, ONE),
  endX: icon(NARROW_X, TWO),
  endY: icon(NARROW_Y, TWO),
} as const;

export const CONNECTION_ICONS = {
  straight: icon('M4 20L20 4'),
  curved: icon('M4 20C4 10 20 14 20 4'),
  elbow: icon('M4 20V12H20V4'),
} as const;
