/** What is read aloud in place of a drawing. */
import type { Frame } from '../objects/records/property-values.ts';
import type { FlatNode } from '../scene/node-types.ts';
import { element, px, type Declarations, type Markup, type MarkupElement } from './write.ts';

/** An empty element that stands for the drawing under it, which lies in the box when one is given. */
export function descriptionElement(text: string, box?: Frame): MarkupElement {
  return element('span', {
    class: 'vq-description',
    role: 'img',
    'aria-label': text,
    style: box && chartFrameBox(box),
  });
}

/**
 * On paper only what is drawn can carry a description: the object's own drawing, where it has one. Words that stand in an
 * object without a drawing are read themselves; those of a chart are part of what it shows.
 */
export function withDescription(drawn: MarkupElement, text: string, isChart: boolean): MarkupElement {
  const drawing = drawn.children.find(holdsDrawing);
  if (drawing && !isDrawing(drawn)) {
    const described = withDescription(drawing, text, isChart);
    return { ...drawn, children: drawn.children.map((child) => (child === drawing ? described : child)) };
  }
  if (!isChart && !isDrawing(drawn) && drawn.children.some((child) => child)) return drawn;
  return { ...drawn, attributes: { ...drawn.attributes, role: 'img', 'aria-label': text, 'aria-hidden': undefined } };
}

const holdsDrawing = (part: Markup): part is MarkupElement =>
  typeof part === 'object' && 'tag' in part && (isDrawing(part) || part.children.some(holdsDrawing));

/** Definitions stand in drawings without a size. */
const isDrawing = ({ tag, attributes }: MarkupElement): boolean => tag === 'svg' && attributes.width !== 0;

/** The frame of a chart within one of its parts: told as fractions of the chart, since the part may be scaled. */
export function chartFrameBox({ x, y, width, height }: Frame): Declarations {
  return { left: px(x), top: px(y), width: px(width), height: px(height) };
}

/** The description of an object, where the output has any and the object doesn't read itself. */
export function describedText({ type, description }: FlatNode): string | undefined {
  return type === 'table' ? undefined : description;
}
