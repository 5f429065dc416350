/** SVG drawings as PowerPoint shows them: with a picture beside them for programs that know none, or in other colours. */
import { inkMatrix } from '@velmora/core/objects/paint/diagram-inks';
import { parseHexColor } from '@velmora/core/base/colors/colors';
import type { PictureSize } from '@velmora/core/media/pictures/types';
import type { DiagramInks } from '@velmora/core/scene/node-types';
import type { PackedFile } from '../package/elements.ts';
import type { DrawingPage } from './drawing-page.ts';
import type { ShownPicture } from './picture-element.ts';
import { packed } from './read-resource.ts';

/** More than any display has. */
const LONGEST_SIDE = 4096;

export interface DrawnSvg {
  readonly png: PackedFile;
  /** It has fewer pixels than it needs. */
  readonly isCoarse: boolean;
}

/** @param scale from the drawing's own size to that on the slide */
export async function drawnSvg(
  svg: Uint8Array,
  size: PictureSize,
  scale: number,
  drawing: DrawingPage | undefined,
): Promise<DrawnSvg | undefined> {
  const wanted = Math.max(1, 2 * scale);
  const factor = Math.min(wanted, LONGEST_SIDE / Math.max(size.width, size.height));
  const pixels = { width: size.width * factor, height: size.height * factor };
  const source = { bytes: svg, mime: 'image/svg+xml', drawnMime: 'image/png' };
  const png = await drawing?.redrawn(source, pixels);
  return png && { png: packed(png, 'image/png'), isCoarse: factor < wanted };
}

/** A drawing that was made for the slide, as large as it stands there. */
export async function drawnFile(
  svg: Uint8Array,
  size: PictureSize,
  drawing: DrawingPage | undefined,
): Promise<ShownPicture | undefined> {
  const drawn = await drawnSvg(svg, size, 1, drawing);
  return drawn && { file: drawn.png, svg: packed(svg, 'image/svg+xml') };
}

/** What a drawing is shown in: the inks of a diagram, or one colour instead of all others. */
export type Recoloring = { readonly inks: DiagramInks } | { readonly color: string };

/** A drawing that shows the given one in other colours. */
export function recoloredSvg(svg: Uint8Array, { width, height }: PictureSize, recoloring: Recoloring): Uint8Array {
  const address = `data:image/svg+xml;base64,${Buffer.from(svg).toString('base64')}`;
  const image = (layer: string, filter = '') =>
    `<image href="${address}${layer}" width="${width}" height="${height}"${filter}/>`;
  const themed = ' filter="url(#ink)"';
  const shown =
    'inks' in recoloring
      ? `<g opacity="${recoloring.inks.opacity ?? 1}">${image('#author')}${image('#themed', themed)}</g>`
      : image('', themed);
  const matrix = 'inks' in recoloring ? inkMatrix(recoloring.inks) : oneColor(recoloring.color);
  return Buffer.from(
    `<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}" viewBox="0 0 ${width} ${height}">` +
      `<filter id="ink" x="0" y="0" width="1" height="1" color-interpolation-filters="sRGB">` +
      `<feColorMatrix values="${matrix.join(' ')}"/></filter>${shown}</svg>`,
  );
}

function oneColor(color: string): number[] {
  const { r, g, b, a } = parseHexColor(color) ?? { r: 0, g: 0, b: 0, a: 1 };
  return [0, 0, 0, 0, r, 0, 0, 0, 0, g, 0, 0, 0, 0, b, 0, 0, 0, a, 0];
}
