/** The outline of an object that is being placed. */
import { linePoints } from '@velmora/core/objects/geometry/line-route';
import { shapePolygon } from '@velmora/core/objects/geometry/shape-outlines';
import type { ShapeType } from '@velmora/core/objects/records/object-record';
import type { Frame, Point } from '@velmora/core/objects/records/property-values';
import type { SlideSize } from '@velmora/core/themes/records';
import type { PlacedShape } from '../../state/editor-ui-store.ts';
import type { PlacementDraft } from '../canvas-store.ts';
import { connectionOf, isLineTool } from '../gestures/placement-tools.ts';

/**
 * Draws the object being placed as one SVG path over the slide and updates it with each new draft.
 * A draft with a start point becomes a line, and one with a frame becomes an ellipse, the outline
 * of a shape, or a plain box. Outlines are lists of points in a unit square, which are stretched
 * to the frame. A null draft takes the drawing away until the next one.
 */
const SVG = 'http://www.w3.org/2000/svg';

export function createPlacementDraft(layer: HTMLElement): (draft: PlacementDraft | null, size: SlideSize) => void {
  const drawing = document.createElementNS(SVG, 'svg');
  const path = document.createElementNS(SVG, 'path');
  drawing.setAttribute('class', 'materialized-placement-draft');
  drawing.append(path);
  return (draft, { width, height }) => {
    if (!draft) {
      drawing.remove();
      return;
    }
    drawing.setAttribute('viewBox', `0 0 ${width} ${height}`);
    // The presence of "start" tells the two forms of draft apart, for the class here and for the
    // data below.
    path.setAttribute('class', 'start' in draft ? 'is-line' : '');
    path.setAttribute('d', 'start' in draft ? lineData(draft) : frameData(draft));
    if (!drawing.isConnected) layer.append(drawing);
  };
}

function lineData({ tool, start, end }: Extract<PlacementDraft, { start: Point }>): string {
  const connection = isLineTool(tool) ? connectionOf(tool) : 'straight';
  const { quadratic, points } = linePoints({ connection, start, end });
  // The first point follows M and the others follow one command letter. Points 0 0, 50 20 and 100
  // 0 with quadratic set give "M0 0Q50 20 100 0".
  const [first, ...rest] = points.map(numbers);
  return `M${first}${quadratic ? 'Q' : 'L'}${rest.join(' ')}`;
}

function frameData({ tool, frame }: Extract<PlacementDraft, { frame: Frame }>): string {
  const { x, y, width, height } = frame;
  if (tool === 'ellipse') {
    // Two half arcs, since a single arc cannot end where it starts. A frame at 10, 20 of 100 by 60
    // gives "M10 50a50 30 0 1 0 100 0a50 30 0 1 0 -100 0Z".
    const [rx, ry] = [width / 2, height / 2];
    return `M${x} ${y + ry}a${rx} ${ry} 0 1 0 ${width} 0a${rx} ${ry} 0 1 0 ${-width} 0Z`;
  }
  // Text, a tool that is not a string, and a shape without an outline all fall back to the box.
  const outline = typeof tool === 'string' && tool !== 'text' ? outlineOf(tool) : undefined;
  // Unit coordinates are stretched to the frame: with x 10 and width 200, a point at 0.5 lands at
  // 110.
  const points = (outline ?? BOX).map((point) => numbers({ x: x + point.x * width, y: y + point.y * height }));
  return `M${points.join('L')}Z`;
}

const numbers = ({ x, y }: Point): string => `${x} ${y}`;

const BOX: readonly Point[] = [
  { x: 0, y: 0 },
  { x: 1, y: 0 },
  { x: 1, y: 1 },
  { x: 0, y: 1 },
];

/** The library has arrows for all directions; they are one shape, turned. */
const TURNED_ARROWS: Readonly<Record<string, (point: Point) => Point>> = {
  'arrow-left': ({ x, y }) => ({ x: 1 - x, y }),
  'arrow-down': ({ x, y }) => ({ x: 1 - y, y: x }),
  'arrow-up': ({ x, y }) => ({ x: y, y: 1 - x }),
};

function outlineOf(shape: PlacedShape): readonly Point[] | undefined {
  // The own-property test keeps names inherited from Object.prototype from being taken for a turn.
  const turned = Object.hasOwn(TURNED_ARROWS, shape) ? TURNED_ARROWS[shape] : undefined;
  const outline = shapePolygon((turned ? 'arrow' : shape) as ShapeType, {});
  // The turn happens in the unit square, before stretching. For arrow-down, the point 1, 0.5
  // becomes 0.5, 1.
  return outline && turned ? outline.map(turned) : (outline ?? undefined);
}
