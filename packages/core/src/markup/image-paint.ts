/** The filters of a picture: its colour, its light, its warmth. */
import { colorMatrix, inkMatrix } from '../objects/paint/diagram-inks.ts';
import type { DiagramInks, ImageAdjustments } from '../scene/node-types.ts';
import { idSeed } from './object-root.ts';
import { renderedName } from './vocabulary.ts';
import { element, numbers, svgNumber, type MarkupElement } from './write.ts';

export interface PaintedImage {
  readonly adjustments?: ImageAdjustments | undefined;
  readonly grayscale: number;
  /** Replaces every colour of the picture. */
  readonly color?: string | undefined;
  readonly inks?: DiagramInks | undefined;
}

export interface ImagePaint {
  /** As a style's `filter`; empty when the picture stays as it is. */
  readonly filter: string;
  /** The filter without the colour: for the parts of a diagram that keep their own. */
  readonly adjustments: string;
  /** What the filters refer to. It must stand in the same document. */
  readonly definitions: MarkupElement | undefined;
}

/** What the names of an object's filters begin with. */
export function objectFilterName(scope: string, objectId: string): string {
  return renderedName('filter', idSeed(scope, objectId));
}

export function imagePaint({ adjustments, grayscale, color, inks }: PaintedImage, filterName: string): ImagePaint {
  const { exposure = 0, contrast = 0, saturation = 0, temperature = 0 } = adjustments ?? {};
  const matrices = [inks ? inkMatrix(inks) : color && colorMatrix(color), temperature && warmthMatrix(temperature)];
  const reference = (index: number) => matrices[index] && `url(#${filterName}-${index})`;
  const adjusted = [
    exposure && `brightness(${svgNumber(2 ** exposure)})`,
    contrast && `contrast(${svgNumber(1 + contrast)})`,
    saturation && `saturate(${svgNumber(1 + saturation)})`,
    reference(1),
    grayscale > 0 && `grayscale(${svgNumber(grayscale)})`,
  ].filter(Boolean);
  const filters = matrices.flatMap((matrix, index) => (matrix ? [matrixFilter(`${filterName}-${index}`, matrix)] : []));
  return {
    filter: [reference(0), ...adjusted].filter(Boolean).join(' '),
    adjustments: adjusted.join(' '),
    definitions:
      filters.length > 0
        ? element('svg', { class: 'vq-image-filters', width: 0, height: 0, 'aria-hidden': 'true' }, ...filters)
        : undefined,
  };
}

function matrixFilter(id: string, matrix: readonly number[]): MarkupElement {
  return element(
    'filter',
    { id, 'color-interpolation-filters': 'sRGB' },
    element('feColorMatrix', { values: numbers(...matrix) }),
  );
}

function warmthMatrix(temperature: number): number[] {
  const shift = temperature / 4;
  return [1 + shift, 0, 0, 0, 0, 0, 1, 0, 0, 0, 0, 0, 1 - shift, 0, 0, 0, 0, 0, 1, 0];
}
