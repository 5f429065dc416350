/**
 * The solid middle of a drop shadow. A shadow is soft at its edge; where words lie wholly in its middle, it is what they
 * stand on.
 */
import type { RgbaColor } from '../../../base/colors/color-math.ts';
import { resolvedColor } from '../../../base/colors/colors.ts';
import { frameCorners } from '../../../geometry/plane.ts';
import type { Polygon } from '../../../geometry/polygons.ts';
import { flatScaleOf } from '../../../objects/geometry/poses.ts';
import type { FlatNode } from '../../node-types.ts';
import type { SlideScene } from '../../types.ts';
import { encloses, meets } from './covering.ts';
import { fillColor } from './fill-colors.ts';
import { blurReach, drawnPlainly, groupBlur, grown, hasSize, inFrame, onSlide, ownFrame } from './places.ts';
import { shapeOutline } from './shape-outline.ts';

export interface ShadowMiddle {
  /** How far the shadow's outline goes on the slide. */
  readonly reach: Polygon;
  /**
   * Its alpha is the shadow's opacity alone. The node's own opacity is multiplied in by whoever
   * lays the colour down: 0.5 on a node at 0.5 gives 0.25.
   */
  readonly color: RgbaColor;
  covers(region: Polygon): boolean;
}

export function shadowMiddle(
  scene: Pick<SlideScene, 'colorRoles'>,
  node: FlatNode,
  paints: readonly Polygon[],
): ShadowMiddle | undefined {
  const caster = shadowCaster(node);
  if (!caster) return undefined;
  const { shadow, outline } = caster;
  const { colorRoles: roles } = scene;
  const color = resolvedColor(shadow.color, roles);
  // A fill that lets anything through, or isn't one known colour, gives no solid middle. A text
  // without a fill on its box falls out here too.
  const isSolid = shadow.opacity > 0 && fillColor(caster.node.fill, roles)?.a === 1;
  if (!color || !isSolid || !hasSize(caster.node) || !drawnPlainly(node) || isCut(node)) return undefined;

  const { size, spread, offset } = shadow;
  // Spread turns part of the size into solid growth, and the rest is blur. Size 20 with spread
  // 0.25 grows by 5 and blurs by 7.5, so the margin below is 3 × 7.5 − 5 = 17.5.
  const growth = size * spread;
  const scale = flatScaleOf(caster.node);
  // Blurs applied in turn add up as squares. The group's is in slide units and is divided by the
  // smaller scale to fit the frame: 4 at scale 0.5 counts as 8. The hasSize check above keeps that
  // scale from being 0.
  const softness = Math.hypot(
    (size - growth) / 2,
    node.blur ?? 0,
    groupBlur(node) / Math.min(Math.abs(scale.x), Math.abs(scale.y)),
  );
  const margin = Math.max(0, 3 * softness - growth);
  return {
    reach: onSlide(
      caster.node,
      outline.map(({ x, y }) => ({ x: x + offset.x, y: y + offset.y })),
    ),
    color: { ...color, a: shadow.opacity },
    // The region is moved back by the offset, so it can be compared with the unshifted outline.
    // The node's own paint, blur included, must stay off it, or that would show instead of the
    // shadow.
    covers(region) {
      const points = inFrame(caster.node, region).map(({ x, y }) => ({ x: x - offset.x, y: y - offset.y }));
      const reached = grown(region, blurReach(node));
      return encloses([outline], points, { margin }) && !paints.some((polygon) => meets(polygon, reached));
    },
  };
}

/**
 * A text casts from its whole frame, not from its letters, which is why its box has to be filled.
 */
function shadowCaster(node: FlatNode) {
  if (node.type === 'shape' && node.dropShadow) return { node, shadow: node.dropShadow, outline: shapeOutline(node) };
  if (node.type !== 'text' || node.model || !node.style.dropShadow) return undefined;
  return { node, shadow: node.style.dropShadow, outline: frameCorners(ownFrame(node)) };
}

/** Masks would cut the shadow as well. */
function isCut({ clip, clipSource, wipe, groups = [] }: FlatNode): boolean {
  return Boolean(clip || clipSource || wipe) || groups.some((group) => group.clip || group.wipe);
}
