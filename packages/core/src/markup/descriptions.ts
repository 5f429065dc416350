/** What is read aloud in place of a drawing. */
import type { Frame } from '../objects/records/property-values.ts';
import type { FlatNode } from '../scene/node-types.ts';
import { element, px, type Declarations, type MarkupElement } from './write.ts';

/** An empty element that stands for the drawing under it, which lies in the box when one is given. */
export function descriptionElement(text: string, box?: Frame): MarkupElement {
  return element('span', {
    class: 'vq-description',
    role: 'img',
    'aria-label': text,
    style: box && chartFrameBox(box),
  });
}

/** The frame of a chart within one of its parts: told as fractions of the chart, since the part may be scaled. */
export function chartFrameBox({ x, y, width, height }: Frame): Declarations {
  return { left: px(x), top: px(y), width: px(width), height: px(height) };
}

/** The description of an object, where the output has any and the object doesn't read itself. */
export function describedText({ type, description }: FlatNode): string | undefined {
  return type === 'table' ? undefined : description;
}
