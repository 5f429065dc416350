/** The shapes and lines of the library as small pictures. */
import { shapePolygon } from '@velmora/core/objects/geometry/shape-outlines';
import type { ShapeType } from '@velmora/core/objects/records/object-record';
import { Pen, Pencil } from 'lucide';
import { Icon } from '../../../kit/controls/icon.tsx';
import type { ShapeKey } from './library-items.ts';

const LINES: Readonly<Record<string, string>> = {
  'curved-line': 'M2 18Q10 3 22 6',
  'bent-line': 'M2 20V12H22V4',
  line: 'M2 18L22 6',
};
/**
 * With the inset on both sides this fills the view box: 2 + 20 + 2 = 24.
 */
const SIZE = 20;
const INSET = 2;

export function PrimitiveGlyph({ kind }: { readonly kind: ShapeKey }) {
  if (kind === 'pen' || kind === 'pencil') return <Icon of={kind === 'pen' ? Pen : Pencil} />;
  // Kinds without a path of their own go on to FilledShape.
  const line = Object.hasOwn(LINES, kind) ? LINES[kind] : undefined;
  if (line !== undefined) {
    return (
      <svg className="scene-primitive-glyph" viewBox="0 0 24 24" aria-hidden="true">
        <path d={line} fill="none" stroke="currentColor" strokeWidth="2" strokeLinejoin="round" />
      </svg>
    );
  }
  return (
    <svg className="scene-primitive-glyph" viewBox="0 0 24 24" fill="currentColor" aria-hidden="true">
      <FilledShape kind={kind} />
    </svg>
  );
}

function FilledShape({ kind }: { readonly kind: ShapeKey }) {
  if (kind === 'ellipse') return <circle cx="12" cy="12" r={SIZE / 2} />;
  // "arrow-left" splits into arrow and left. Anything else doesn't match and keeps its whole name,
  // hyphens included, so a plain "arrow" points right.
  const [, type = kind, direction = 'right'] = /^(arrow)-(down|left|up)$/.exec(kind) ?? [];
  // The cast only satisfies the type; the value can be any of the four directions.
  const settings = type === 'arrow' ? { direction: direction as 'right' } : {};
  const polygon = shapePolygon(type as ShapeType, settings);
  if (!polygon) return <rect x={INSET} y={INSET} width={SIZE} height={SIZE} rx="1" />;
  // Moves fractions of the box into the view box: 0 becomes 2, 0.5 becomes 12 and 1 becomes 22.
  return <polygon points={polygon.map(({ x, y }) => `${INSET + x * SIZE},${INSET + y * SIZE}`).join(' ')} />;
}
