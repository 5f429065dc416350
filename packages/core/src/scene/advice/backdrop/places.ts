/** Where nodes stand on the slide, how far their blur reaches, and whether anything changes the colours they paint. */
import { frameCorners, grownRegion } from '../../../geometry/plane.ts';
import { polygonBounds, type Polygon } from '../../../geometry/polygons.ts';
import { flatScaleOf } from '../../../objects/geometry/poses.ts';
import { drawnPoint, pointInDrawnFrame } from '../../../objects/geometry/scaled-records.ts';
import type { Frame } from '../../../objects/records/property-values.ts';
import type { SlideSize } from '../../../themes/records.ts';
import type { FlatNode, Placed, SceneNode, TextNode } from '../../node-types.ts';

/** A polygon of the node's frame, whose points count from its corner, as it lies on the slide. */
export function onSlide(node: Placed, polygon: Polygon): Polygon {
  const { width, height } = node.frame;
  return polygon.map(({ x, y }) => drawnPoint(node, { x: x / (width || 1), y: y / (height || 1) }));
}

export function inFrame(node: Placed, polygon: Polygon): Polygon {
  return polygon.map((point) => pointInDrawnFrame(node, point));
}

/** The frame itself, from its corner. */
export function ownFrame({ frame: { width, height } }: Placed): Frame {
  return { x: 0, y: 0, width, height };
}

/** The box that the words of a text may fill, from the corner of its frame. They can be higher than that is. */
export function wordsBox({
  style,
  frame,
  wordsHeight = 0,
}: Pick<TextNode, 'style' | 'wordsHeight'> & { readonly frame: SlideSize }): Frame {
  const beyond = Math.max(0, wordsHeight - frame.height);
  const above = { top: 0, center: beyond / 2, bottom: beyond }[style.verticalAlign];
  return { x: 0, y: -above, width: frame.width, height: frame.height + beyond };
}

export function hasSize(node: Placed): boolean {
  const { x, y } = flatScaleOf(node);
  return x !== 0 && y !== 0 && node.frame.width > 0 && node.frame.height > 0;
}

export function isInTiltedGroup(node: FlatNode): boolean {
  return node.groups?.some(({ tilt }) => tilt) ?? false;
}

/** Whether its colours are seen as they are painted. What lies in a tilted group is also seen elsewhere. */
export function drawnPlainly(node: FlatNode): boolean {
  const areGroupsPlain = node.groups?.every(({ opacity, blendMode, tilt }) => {
    return opacity === 1 && !tilt && (blendMode === undefined || blendMode === 'normal');
  });
  return !node.blendMode && areGroupsPlain !== false;
}

/** A blur fades to nothing at three deviations. */
const BLUR_REACH = 3;

export function blurReach(node: FlatNode): number {
  const { x, y } = flatScaleOf('frame' in node ? node : {});
  const own = (node.blur ?? 0) * Math.max(Math.abs(x), Math.abs(y));
  return BLUR_REACH * (own + groupBlur(node));
}

/** Of all groups around the node together, at most. */
export function groupBlur({ groups = [] }: FlatNode): number {
  return groups.reduce((sum, { blur = 0 }) => sum + blur, 0);
}

export function grown(region: Polygon, by: number): Polygon {
  return by > 0 ? frameCorners(grownRegion(polygonBounds(region), by)) : region;
}

export function isFlat(node: SceneNode): node is FlatNode {
  return node.type !== 'model' && node.type !== 'shadow-catcher' && node.type !== 'floor';
}
