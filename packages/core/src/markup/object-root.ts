/** The element that an object's content goes into, and what everything that paints knows of the object. */
import { largest, smallest } from '../base/numbers/rounding.ts';
import type { Rect } from '../base/paths/contours.ts';
import { flatScaleOf } from '../objects/geometry/poses.ts';
import type { FlatNode, FramedNode, PlaceholderNode } from '../scene/node-types.ts';
import type { SlideSize } from '../themes/records.ts';
import { frameDeclarations, pointInFrame } from './attributes.ts';
import type { PaintContext, RootWriter, SceneMarkupOptions } from './types.ts';
import { element, px, type Attributes, type MarkupElement } from './write.ts';

/** An element where the object stands. Its attributes come first, its style last. */
export function objectRoot(attributes: Attributes, node: FramedNode | PlaceholderNode): RootWriter {
  return (content, declarations = {}) =>
    element('div', { ...attributes, style: { ...frameDeclarations(node), ...declarations } }, ...content);
}

export function paintScopeOf({ paintScope, slideId = '' }: SceneMarkupOptions): string {
  return paintScope ?? slideId;
}

/** The scope of an object's generated ids: no other object of the document shares it. */
export function idSeed(scope: string, objectId: string): string {
  return `${scope}\0${objectId}`;
}

export function objectPaintContext(node: FlatNode, options: SceneMarkupOptions, slide: SlideSize): PaintContext {
  const isPlaced = 'frame' in node;
  const scale = flatScaleOf(isPlaced ? node : {});
  const { groups = [] } = node;
  const mayLayer = options.surface !== 'editor' && !groups.some(({ tilt }) => tilt);
  const carried = groups.reduce((factor, group) => factor * (group.carried ?? 1), 1);
  return {
    id: node.id,
    frame: isPlaced ? node.frame : { x: 0, y: 0, ...slide },
    rotation: isPlaced ? node.rotation : 0,
    scale,
    ...(node.blur !== undefined && { blur: node.blur }),
    ...('ownWipe' in node && node.ownWipe && node.wipe && { wipe: node.wipe }),
    scope: paintScopeOf(options),
    slide,
    editor: options.surface === 'editor',
    print: Boolean(options.print),
    ...(mayLayer && { shown: Math.max(Math.abs(scale.x), Math.abs(scale.y)) * carried }),
  };
}

/**
 * All that words may reach, from their frame's corner: the frame, and the slide around it. They can run past their
 * frame, but nobody sees them beyond the slide.
 */
export function wordsReach({ frame, rotation, scale, slide }: PaintContext): Rect {
  const corners = [0, slide.width].flatMap((x) => [0, slide.height].map((y) => ({ x, y })));
  const seen = corners.map((corner) => pointInFrame(corner, { frame, rotation, scale }));
  const [across, down] = [seen.map(({ x }) => x), seen.map(({ y }) => y)];
  const [x, y] = [smallest(across, 0), smallest(down, 0)];
  return { x, y, width: largest(across, frame.width) - x, height: largest(down, frame.height) - y };
}

/** The longest side that a page of a PDF may have, in pixels: 200 inches. */
const LONGEST_PDF_SIDE = 200 * 96;

/** How large a slide is laid on its page of a PDF. */
export function pdfPageScale({ width, height }: SlideSize): number {
  return Math.min(1, LONGEST_PDF_SIDE / Math.max(width, height));
}

/** As a style's `filter`. */
export function blurFilter(blur: number | undefined): string | undefined {
  return blur ? `blur(${px(blur)})` : undefined;
}

/** Several filters as one value: the first works first. */
export function filters(...given: readonly (string | undefined)[]): string | undefined {
  return given.filter(Boolean).join(' ') || undefined;
}

/** Filters take no place where they stand. */
export function filterDefinitions(...definitions: readonly MarkupElement[]): MarkupElement {
  return element('svg', { class: 'vq-text-filters', width: 0, height: 0, 'aria-hidden': 'true' }, ...definitions);
}
