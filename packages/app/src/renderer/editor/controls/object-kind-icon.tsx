/** What kind of object something is, as an icon. Shapes and icons show themselves. */
import { polygonBounds } from '@velmora/core/geometry/polygons';
import { shapePolygon, type ShapeSettings } from '@velmora/core/objects/geometry/shape-outlines';
import type { ObjectType } from '@velmora/core/objects/object-types';
import type { ShapeType } from '@velmora/core/objects/records/object-record';
import type { SlideObject } from '@velmora/core/scene/resolution-types';
import {
  Box,
  Camera,
  ChartColumn,
  Eclipse,
  Film,
  Globe,
  Grid3x3,
  Group,
  Image,
  Lightbulb,
  Slash,
  Smile,
  Spline,
  Square,
  Table,
  Type,
  Volume2,
} from 'lucide';
import { Icon, type IconNode } from '../../kit/controls/icon.tsx';
import { useIconDrawings } from './icon-drawings.ts';

/**
 * The type demands an entry for each object type, so a new one can't go without an icon. Smile
 * also stands in for icons that have no name or no drawing.
 */
const KINDS: Readonly<Record<ObjectType, IconNode>> = {
  text: Type,
  table: Table,
  image: Image,
  video: Film,
  'web-video': Film,
  path: Spline,
  audio: Volume2,
  line: Slash,
  group: Group,
  chart: ChartColumn,
  camera: Camera,
  world: Globe,
  model: Box,
  light: Lightbulb,
  'shadow-catcher': Eclipse,
  floor: Grid3x3,
  shape: Square,
  icon: Smile,
};

export function ObjectKindIcon({ object }: { readonly object: SlideObject }) {
  if (object.type === 'shape') {
    const { shapeType, direction, pointCount } = object;
    return <ShapeIcon kind={shapeType} direction={direction} pointCount={pointCount} />;
  }
  // An icon object without a name falls through to the table.
  if (object.type === 'icon' && object.icon) return <NamedIcon name={object.icon} />;
  return <Icon of={KINDS[object.type]} />;
}

/**
 * A component of its own, so that the hook runs only for named icons and never behind a condition.
 */
function NamedIcon({ name }: { readonly name: string }) {
  const drawing = useIconDrawings(true)?.(name);
  // Covers both drawings that aren't there yet and a name that isn't among them.
  return <Icon of={(drawing as IconNode | undefined) ?? KINDS.icon} />;
}

export interface ShapeIconProps extends Pick<ShapeSettings, 'direction' | 'pointCount'> {
  readonly kind: ShapeType;
  readonly filled?: boolean;
}

const MIDDLE = 12;

function ShapeIcon({ kind, direction, pointCount, filled = false }: ShapeIconProps) {
  const look = filled
    ? ({ fill: 'currentColor', stroke: 'none' } as const)
    : ({ fill: 'none', stroke: 'currentColor', strokeWidth: 2, strokeLinejoin: 'round' } as const);
  return (
    <svg className="icon" viewBox="0 0 24 24" aria-hidden="true" {...look}>
      <Outline kind={kind} direction={direction} pointCount={pointCount} />
    </svg>
  );
}

/**
 * Draws around the middle of the 24-unit view box: an ellipse directly, other kinds from their
 * polygon, and a rounded rectangle where shapePolygon gives none.
 */
function Outline({ kind, direction, pointCount }: Omit<ShapeIconProps, 'filled'>) {
  const { width, height } = boxOf(kind, direction);
  const [x, y] = [MIDDLE - width / 2, MIDDLE - height / 2];
  if (kind === 'ellipse') return <ellipse cx={MIDDLE} cy={MIDDLE} rx={width / 2} ry={height / 2} />;
  const polygon = shapePolygon(kind, { direction, pointCount });
  if (!polygon) return <rect x={x} y={y} width={width} height={height} rx="1" />;
  // The tail of a speech bubble leaves its box, so the whole is fitted.
  const around = kind === 'speech-bubble' ? polygonBounds(polygon) : { x: 0, y: 0, width: 1, height: 1 };
  // One factor for both axes keeps the proportions, and the tighter side decides. Bounds of 1 by
  // 1.25 in the 20 by 14 box measure 20 by 17.5, so the factor is min(1, 1.14) = 1.
  const scale = kind === 'speech-bubble' ? Math.min(20 / (around.width * width), 20 / (around.height * height)) : 1;
  const points = polygon.map((point) => {
    // Polygon points are fractions of the box, measured here from its centre. In a 20 by 14 box
    // the point 0,0 lands at 12 − 10 = 2 across and 12 − 7 = 5 down.
    const across = (point.x - around.x - around.width / 2) * width * scale;
    const down = (point.y - around.y - around.height / 2) * height * scale;
    return `${MIDDLE + across},${MIDDLE + down}`;
  });
  return <polygon points={points.join(' ')} />;
}

/**
 * Diamonds and stars get a square, others a lying box of 20 by 14. Arrows up or down swap its
 * sides; an arrow without a direction counts as lying.
 */
function boxOf(kind: ShapeType, direction: ShapeSettings['direction']): { width: number; height: number } {
  if (kind === 'diamond' || kind === 'star') return { width: 20, height: 20 };
  const isUpright = kind === 'arrow' && (direction === 'up' || direction === 'down');
  return isUpright ? { width: 14, height: 20 } : { width: 20, height: 14 };
}
