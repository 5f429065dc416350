/** What stands where a picture or a film should be that isn't there: the same sign as on the slide. */
import { colorHex, resolvedColor } from '@velmora/core/base/colors/colors';
import { type MediaPlaceholderKind, placeholderDrawing } from '@velmora/core/markup/media-placeholder';
import { element, printMarkup } from '@velmora/core/markup/write';
import type { Frame } from '@velmora/core/objects/records/property-values';
import type { ColorRoles, ImageNode, VideoNode, WebVideoNode } from '@velmora/core/scene/node-types';
import { namedFill } from '../colors.ts';
import { objectShapeName } from '../element-names.ts';
import { addShape, type SlideContext } from '../export-context.ts';
import { filledBox, place } from '../package/shape-tree.ts';
import { angleUnits } from '../units.ts';
import { addPicture, type ShownPicture } from './picture-element.ts';
import { pictureRecord } from './picture-records.ts';
import { drawnFile } from './svg-drawings.ts';

/**
 * Tries the drawn sign first and adds it like any picture, with its turn and opacity kept in the
 * record under the same shape name. Without a drawing, a plain box in the separator colour takes
 * the frame's place.
 */
export async function addEmptyFrame(
  kind: MediaPlaceholderKind,
  { id, frame, rotation, opacity, visible }: ImageNode | VideoNode | WebVideoNode,
  slide: SlideContext,
): Promise<void> {
  const name = objectShapeName(id);
  const { emu } = slide.deck.units;
  const { colorRoles } = slide.scene;
  const shown = await emptyPicture(kind, frame, slide);
  if (shown) {
    addPicture(slide, name, shown, { frame, hidden: !visible });
    slide.pictures.set(name, pictureRecord(frame, undefined, { rotation, opacity }));
    return;
  }
  const box = { x: emu(frame.x), y: emu(frame.y), width: emu(frame.width), height: emu(frame.height) };
  // No turn at all is passed as undefined instead of 0.
  const turned = place(box, { rot: angleUnits(rotation) || undefined });
  addShape(slide, name, (shape) => filledBox(shape, turned, namedFill('separator', colorRoles)));
}

/** Nothing where nobody can draw. */
export function emptyPicture(
  kind: MediaPlaceholderKind,
  frame: Frame,
  { deck, scene }: Pick<SlideContext, 'deck' | 'scene'>,
): Promise<ShownPicture | undefined> {
  return drawnFile(emptyFrame(kind, frame, scene.colorRoles), frame, deck.drawing);
}

/** Of the frame's shorter side, and in lengths of the slide. */
const SIGN = { share: 0.25, least: 30, most: 88 };

function emptyFrame(kind: MediaPlaceholderKind, { width, height }: Frame, roles: ColorRoles): Uint8Array {
  // A role that resolves to no colour becomes opaque black, so the drawing has a valid colour in
  // any case.
  const color = (role: string) => colorHex(resolvedColor(role, roles) ?? { r: 0, g: 0, b: 0, a: 1 });
  // A frame of 400 by 200 gives 0.25 × 200 = 50. One that is 80 high would give 20 and is raised
  // to 30; one of 800 by 600 would give 150 and is held at 88.
  const side = Math.min(SIGN.most, Math.max(SIGN.least, SIGN.share * Math.min(width, height)));
  const muted = color('muted');
  // Centred: a side of 50 in a frame of 400 by 200 begins at 175 and 75. The view box stretches 24
  // units to that side, so the stroke grows along, here to 1.75 × 50 / 24, about 3.6.
  const sign = {
    x: (width - side) / 2,
    y: (height - side) / 2,
    width: side,
    height: side,
    viewBox: '0 0 24 24',
    fill: 'none',
    color: muted,
    stroke: muted,
    'stroke-width': 1.75,
  };
  // The background comes first, since SVG paints in document order and it would otherwise cover
  // the sign.
  const drawing = element(
    'svg',
    { xmlns: 'http://www.w3.org/2000/svg', width, height },
    element('rect', { width, height, fill: color('background') }),
    element('svg', sign, ...placeholderDrawing(kind)),
  );
  return Buffer.from(printMarkup(drawing));
}
