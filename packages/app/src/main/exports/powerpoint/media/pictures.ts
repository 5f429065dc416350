/** Pictures and icons of a slide, and what stands in for those that aren't there. */
import { colorHex, resolvedColor } from '@velmora/core/base/colors/colors';
import { text } from '@velmora/core/interface/text/current-text';
import { iconDrawing } from '@velmora/core/markup/icon-set';
import { iconSvg, SPEAKER_GLYPH } from '@velmora/core/markup/icons';
import { printMarkup } from '@velmora/core/markup/write';
import type { PictureSize } from '@velmora/core/media/pictures/types';
import type { IconNode, ImageNode } from '@velmora/core/scene/node-types';
import { objectShapeName } from '../element-names.ts';
import { type SlideContext, warnAbout } from '../export-context.ts';
import type { PackedFile } from '../package/elements.ts';
import type { DrawingPage } from './drawing-page.ts';
import { addEmptyFrame } from './empty-frame.ts';
import { addPicture, type ShownPicture } from './picture-element.ts';
import { pictureRecord } from './picture-records.ts';
import type { MediaResource } from './read-resource.ts';
import { drawnFile, drawnSvg, type Recoloring, recoloredSvg } from './svg-drawings.ts';

export async function addImage(node: ImageNode, slide: SlideContext): Promise<void> {
  if (node.empty) return;
  const warn = warnAbout(node, slide);
  const resource = await slide.deck.media.read(node.target, 'image');
  // A file that is there may still fail to be drawn, as an SVG without a known size does. Both
  // cases end in the empty frame and the same warning.
  const shown = resource && (await imageOf(node, resource, slide));
  if (!resource || !shown) {
    await addEmptyFrame('image', node, slide);
    return warn(text.pptx.unavailableMedia('image'));
  }
  const name = objectShapeName(node.id);
  addPicture(slide, name, shown, { frame: node.frame, hidden: !node.visible });
  slide.pictures.set(name, pictureRecord(node.frame, resource.size, node));
  if (resource.warning) warn(resource.warning);
  if (node.grayscale > 0 && node.grayscale < 1) warn(text.pptx.partialGrayscale);
  if (node.adjustments) warn(text.pptx.imageAdjustments);
}

async function imageOf(
  node: ImageNode,
  resource: MediaResource,
  slide: SlideContext,
): Promise<ShownPicture | undefined> {
  const { record, svg, size } = resource;
  const { frame, crop, color, inks } = node;
  const { drawing } = slide.deck;
  const warn = warnAbout(node, slide);
  // A layered drawing takes only inks and any other only a color; a setting of the wrong sort is
  // passed over.
  const recoloring: Recoloring | undefined =
    record.layered && inks ? { inks } : !record.layered && color !== undefined ? { color } : undefined;
  if (svg && size && recoloring) {
    const scale = shownScale(frame, size, crop.scale);
    const recolored = await drawnSvg(recoloredSvg(svg, size, recoloring), size, scale, drawing);
    if (recolored) {
      warn(color === undefined ? text.pptx.inkedDiagram : text.pptx.recoloredSvg);
      // Only the bitmap is handed on, without the drawing beside it, because the file's own SVG
      // still has its old colors. If the recolored one can't be drawn, the picture goes on below
      // in the colors it has.
      return { file: recolored.png };
    }
  }
  const shown = await shownPicture(resource, frame, crop.scale, drawing);
  if (shown?.isCoarse) warn(text.pptx.svgPreview);
  return shown;
}

/**
 * The greater ratio counts, so that the picture has enough pixels along both sides. A picture of
 * 100 by 100 in a frame of 300 by 100 with a zoom of 2 is drawn at 6 times its size.
 */
const shownScale = (frame: PictureSize, size: PictureSize, zoom: number): number =>
  Math.max(frame.width / size.width, frame.height / size.height) * zoom;

/** The file itself; of a drawing also a picture, for programs that know no drawings. */
export async function shownPicture(
  { svg, size, file }: MediaResource,
  frame: PictureSize,
  zoom: number,
  drawing: DrawingPage | undefined,
): Promise<(ShownPicture & { readonly isCoarse?: boolean }) | undefined> {
  if (!svg) return { file };
  // Without a size there is no scale to draw at, and the caller gets nothing rather than an SVG
  // without its bitmap.
  const drawn = size && (await drawnSvg(svg, size, shownScale(frame, size, zoom), drawing));
  return drawn && { file: drawn.png, svg: file, isCoarse: drawn.isCoarse };
}

// Icons

export async function addIcon(node: IconNode, slide: SlideContext): Promise<void> {
  const { icon, frame, color, strokeWeight, flip, rotation, opacity } = node;
  const drawing = icon === undefined ? undefined : iconDrawing(icon);
  const ink = resolvedColor(color, slide.scene.colorRoles);
  // An unknown icon, a color that doesn't resolve or a frame without area adds nothing, and no
  // warning is given.
  if (!drawing || !ink || !(frame.width > 0 && frame.height > 0)) return;
  const { width, height } = frame;
  // The opacity follows the color as two hex digits: 0.5 becomes 128 and so 80. Small values need
  // the leading zero, as 5 has to be written 05.
  const alpha = Math.round(ink.a * 255)
    .toString(16)
    .padStart(2, '0');
  const svg = iconSvg(drawing, { width, height, color: colorHex(ink) + alpha, strokeWeight });
  const shown = await drawnFile(Buffer.from(printMarkup(svg)), frame, slide.deck.drawing);
  if (!shown) return;
  const name = objectShapeName(node.id);
  addPicture(slide, name, shown, { frame, hidden: !node.visible });
  // No size is given because the icon was drawn to the measure of its frame. Turning, mirroring
  // and opacity aren't in the drawing and come with the record.
  slide.pictures.set(name, pictureRecord(frame, undefined, { rotation, opacity, ...(flip && { flip }) }));
}

/** The sides of the sign that stands for a sound. */
export const AUDIO_MARKER_SIZE = 60;

/**
 * Gives nothing when the sign can't be drawn, and then the sound isn't added either.
 */
export async function audioMarker({ deck }: SlideContext): Promise<PackedFile | undefined> {
  const size = { width: AUDIO_MARKER_SIZE, height: AUDIO_MARKER_SIZE };
  const glyph = printMarkup(iconSvg(SPEAKER_GLYPH, { width: 40, height: 40, color: '#fff', strokeWeight: 1.8 }));
  // The glyph of 40 is moved by 10 to stand in the middle of the 60. These numbers are written
  // out, so they have to change together with the size of the marker.
  const svg =
    `<svg xmlns="http://www.w3.org/2000/svg" width="60" height="60"><circle cx="30" cy="30" r="30" fill="#55585e"/>` +
    `<g transform="translate(10 10)">${glyph}</g></svg>`;
  return (await drawnSvg(Buffer.from(svg), size, 1, deck.drawing))?.png;
}
