/**
 * The colour behind words, where it is one and certain. From the words down, each node either doesn't show there, or
 * lays one colour over what lies deeper, or leaves the question open. An opaque colour ends the search.
 */
import type { RgbaColor } from '../../../base/colors/color-math.ts';
import { colorHex, resolvedColor } from '../../../base/colors/colors.ts';
import { frameCorners } from '../../../geometry/plane.ts';
import type { Polygon } from '../../../geometry/polygons.ts';
import type { ResourceLookup } from '../advice-record.ts';
import type { SlideScene } from '../../types.ts';
import type { IsUnsettled } from '../unsettled.ts';
import type { BackdropIndex, NodeRegions } from './backdrop-index.ts';
import { encloses, meets } from './covering.ts';
import { fillColor, isOpaque, withOpacityOver } from './fill-colors.ts';
import { showsThroughMasks } from './mask-test.ts';
import { blurReach, drawnPlainly, grown } from './places.ts';
import { insideShapeFill } from './shape-outline.ts';

/** Words over more pieces than these aren't judged: it would take long, and nobody could tell what they stand on. */
const MOST_UNDER = 200;
const MOST_REGIONS = 400;

/** Nothing behind a gradient, or a picture that shows. */
export function slideBackgroundColor(scene: SlideScene, resourceOf: ResourceLookup): RgbaColor | undefined {
  const { fill, image } = scene.background;
  const role = resolvedColor('background', scene.colorRoles);
  const paint = fillColor(fill, scene.colorRoles);
  if (!paint) return undefined;
  const color = withOpacityOver(paint, 1, isOpaque(role) ? role : undefined);
  const showsPicture =
    image && image.opacity > 0 && (resourceOf(image.target, 'image')?.status ?? 'available') === 'available';
  return showsPicture ? undefined : color;
}

export interface Backdrop {
  readonly scene: SlideScene;
  readonly index: BackdropIndex;
  readonly background: RgbaColor | undefined;
  readonly isUnsettled: IsUnsettled;
}

/** The colour below the node at the paint index, the same in all regions. */
export function backdropColor(
  backdrop: Backdrop,
  paintIndex: number,
  regions: readonly Polygon[],
): RgbaColor | undefined {
  const { width, height } = backdrop.scene;
  if (regions.length > MOST_REGIONS) return undefined;
  const slide = [frameCorners({ x: 0, y: 0, width, height })];
  let found: RgbaColor | undefined;
  for (const region of regions) {
    const color = encloses(slide, region) ? colorBehind(backdrop, paintIndex, region, regions) : undefined;
    if (!isOpaque(color) || (found && colorHex(color) !== colorHex(found))) return undefined;
    found ??= color;
  }
  return found;
}

function colorBehind(
  backdrop: Backdrop,
  paintIndex: number,
  region: Polygon,
  regions: readonly Polygon[],
): RgbaColor | undefined {
  const below = backdrop.index.under(paintIndex, region);
  if (below.length > MOST_UNDER) return undefined;
  const layers: RgbaColor[] = [];
  let ground = backdrop.background;
  for (const node of below) {
    const layer = node && colorOverRegion(backdrop, node, region, regions);
    if (layer === 'nothing') continue;
    if (!layer) return undefined;
    layers.push(layer);
    if (!isOpaque(layer)) continue;
    ground = layer;
    break;
  }
  return layers.reduceRight<RgbaColor | undefined>((under, layer) => under && withOpacityOver(layer, 1, under), ground);
}

/** What the node lays over the region. Null: it can't be told. */
function colorOverRegion(
  { scene, isUnsettled }: Backdrop,
  { node, stands, paints, middle }: NodeRegions,
  region: Polygon,
  regions: readonly Polygon[],
): RgbaColor | 'nothing' | null {
  const isSettled = !isUnsettled(node);
  const reached = isSettled ? paints : [...paints, ...stands];
  if (!reached.some((polygon) => meets(polygon, region))) {
    const isInShadow = middle && regions.every((each) => middle.covers(each));
    return isInShadow ? { ...middle.color, a: middle.color.a * node.opacity } : 'nothing';
  }
  if (!isSettled || node.type !== 'shape' || !drawnPlainly(node)) return null;
  const fill = fillColor(node.fill, scene.colorRoles);
  if (!fill || !insideShapeFill(node, grown(region, blurReach(node)))) return null;
  if (fill.a === 0) return 'nothing';
  return showsThroughMasks(node, region) ? { ...fill, a: fill.a * node.opacity } : null;
}
