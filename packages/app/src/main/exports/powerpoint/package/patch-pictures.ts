/** Pictures as they lie in their frames: cut, turned, mirrored, faded and framed. */
import { cornerRadiusDrawn } from '@velmora/core/objects/geometry/shape-outlines';
import type { ColorRoles, SceneNode } from '@velmora/core/scene/node-types';
import { pathGeometryContours } from '@velmora/core/values/path-data';
import { contoursGeometry, presetGeometry } from '../media/custom-geometry.ts';
import { outlineOf } from '../outlines.ts';
import type { PictureRecord } from '../slide-records.ts';
import { angleUnits, fractionUnits, type SlideUnits } from '../units.ts';
import { changeChild, element, withAttributes, withChild, type XmlElement } from './elements.ts';

export function patchPicture(picture: XmlElement, record: PictureRecord): XmlElement {
  const { crop, rotation, flipH, flipV, opacity, grayscale } = record;
  const cut = Object.entries(crop).map(([side, part]) => [side, fractionUnits(part)] as const);
  const isCut = cut.some(([, part]) => part !== 0);
  const filled = changeChild(picture, 'p:blipFill', (fill) => {
    const shown = changeChild(fill, 'a:blip', (given) => {
      const faded = opacity < 1 ? withChild(given, element('a:alphaModFix', { amt: fractionUnits(opacity) })) : given;
      // PowerPoint has nothing between colours and none.
      return grayscale >= 1 ? withChild(faded, element('a:grayscl')) : faded;
    });
    return isCut ? withChild(shown, element('a:srcRect', Object.fromEntries(cut))) : shown;
  });
  return changeChild(filled, 'p:spPr', (look) => {
    const attributes = { rot: angleUnits(rotation) || undefined, flipH: flipH || undefined, flipV: flipV || undefined };
    const turned = changeChild(look, 'a:xfrm', (place) => withAttributes(place, attributes));
    const outline = pictureGeometry(record);
    return outline ? withChild(turned, outline) : turned;
  });
}

/** Of a path in hundred thousandths of the frame. */
const WHOLE = 100_000;

function pictureGeometry({ mask, cornerRadius, frame, flipH, flipV }: PictureRecord): XmlElement | undefined {
  if (mask !== undefined) {
    // The picture is mirrored with its outline, which stays as it is.
    return contoursGeometry(pathGeometryContours(mask), { w: WHOLE, h: WHOLE }, ({ x, y }) => ({
      x: WHOLE * (flipH ? 1 - x : x),
      y: WHOLE * (flipV ? 1 - y : y),
    }));
  }
  if (!(cornerRadius > 0)) return undefined;
  const corner = cornerRadiusDrawn(cornerRadius, frame) / Math.min(frame.width, frame.height);
  return presetGeometry('roundRect', { adj: fractionUnits(corner) });
}

/** The stroke around a picture or a film, or around the empty frame that stands for it. */
export function pictureOutline(shape: XmlElement, node: SceneNode, roles: ColorRoles, units: SlideUnits): XmlElement {
  if (node.type !== 'image' && node.type !== 'video' && node.type !== 'web-video') return shape;
  return changeChild(shape, 'p:spPr', (look) => withChild(look, outlineOf(node, roles, units)));
}
