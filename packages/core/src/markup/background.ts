/** What lies behind the objects of a slide: its fill, and the picture on it. */
import type { SlideScene } from '../scene/types.ts';
import { element, type Declarations, type MarkupElement } from './write.ts';
import type { CssPaint } from '../scene/node-types.ts';

export function backgroundLayers({ background }: SlideScene): MarkupElement[] {
  const { fill } = background;
  const hasFill = fill.color !== undefined || fill.image !== undefined;
  return hasFill ? [element('div', { class: 'vq-scene-fill', style: fillDeclarations(fill) })] : [];
}

/** Both are always written: an object may lie in an element that has the other. */
export function fillDeclarations({ color = 'transparent', image = 'none' }: CssPaint): Declarations {
  return { 'background-color': color, 'background-image': image };
}
