/**
 * One object as one element. The writer of its kind draws it; what all kinds share is added here: how it blends, what
 * it is called, where it leads.
 */
import type { FlatNode } from '../scene/node-types.ts';
import { chartFrameBox, describedText, descriptionElement, withDescription } from './descriptions.ts';
import { kindElement } from './kind-elements.ts';
import { objectLink } from './links.ts';
import { idSeed, objectPaintContext, paintScopeOf } from './object-root.ts';
import { shadowCastingObject } from './shadows.ts';
import { maskClipPath, objectStrokeLayer, ownBorder } from './strokes.ts';
import { textObjectElement } from './text/text-object.ts';
import type { ElementResult, NodeContext, ObjectDrawing, SceneMarkupOptions } from './types.ts';
import { CHART_PRESS_CLASS, renderedName } from './vocabulary.ts';
import { element, px, withDeclarations, type Declarations, type Markup, type MarkupElement } from './write.ts';

/** An object in a wipe's element doesn't blend by itself: the wipe's element does. */
export function objectElement(node: FlatNode, context: NodeContext, isInWipe = false): ElementResult {
  const { options, slide } = context;
  const isEditor = options.surface === 'editor';
  if (node.clipSource && !isEditor) return { element: undefined };

  const paint = objectPaintContext(node, options, slide);
  const gradient = renderedName('gradient', idSeed(paintScopeOf(options), node.id));
  const shadow = 'dropShadow' in node ? node.dropShadow : undefined;
  const { inside, outside } = overlays(node, options);
  const drawing: ObjectDrawing = {
    context,
    paint,
    gradientNames: [gradient, `${gradient}-1`],
    ...(shadow && { layer: (root, body) => shadowCastingObject(root, paint, body, shadow) }),
    trailing: inside,
  };
  const result = node.type === 'text' ? textObjectElement(node, drawing) : kindElement(node, drawing);
  if (!result.element || result.isAwaited) return result;
  const { blendMode } = node;
  const blends = blendMode && !isInWipe;
  const blended = blends ? withDeclarations(result.element, { 'mix-blend-mode': blendMode }) : result.element;
  const shown = node.isAway ? withDeclarations(blended, { visibility: 'hidden' }) : blended;
  return { ...result, element: completed(shown, node, options, outside) };
}

/**
 * The link and the stroke that lie on the content of most kinds. The stroke of a picture casts a shadow too, so it
 * lies inside of what casts it. Texts place both themselves: their words lie over the link.
 */
function overlays(
  node: FlatNode,
  options: SceneMarkupOptions,
): { readonly inside: readonly Markup[]; readonly outside: readonly Markup[] } {
  if (node.type === 'text') return { inside: [], outside: [] };
  const link = objectLink(node.link, options, linkPlace(node));
  const isPicture = node.type === 'image' || node.type === 'video';
  const stroke = isPicture || node.type === 'web-video' ? objectStrokeLayer(node, options) : undefined;
  const castsShadow = isPicture && !node.empty && node.dropShadow;
  return castsShadow ? { inside: [stroke], outside: [link] } : { inside: [], outside: [link, stroke] };
}

/** A link covers what is seen of its object: also the border, and nothing that a mask cuts off. */
function linkPlace(node: FlatNode): Declarations | undefined {
  if (node.type === 'image' && node.mask) return { 'clip-path': maskClipPath(node.mask, node.frame) };
  const border = ownBorder(node);
  return border > 0 ? { inset: px(-border) } : undefined;
}

function completed(
  drawn: MarkupElement,
  node: FlatNode,
  options: SceneMarkupOptions,
  last: readonly Markup[],
): MarkupElement {
  const { chartFrame, clipSource } = node;
  if (clipSource) return withClass(drawn, 'is-clip-source');

  const first: Markup[] = [];
  const description = describedText(node);
  if (description && !options.print) first.push(descriptionElement(description, chartFrame));
  if (chartFrame && options.surface === 'editor') {
    first.push(element('span', { class: CHART_PRESS_CLASS, style: chartFrameBox(chartFrame) }));
  }
  const shown = description && options.print ? withDescription(drawn, description, chartFrame !== undefined) : drawn;
  return { ...shown, children: [...first, ...shown.children, ...last] };
}

/** The class goes right behind the first one, which every object has. */
function withClass(drawn: MarkupElement, name: string): MarkupElement {
  const [first, ...others] = String(drawn.attributes.class).split(' ');
  return { ...drawn, attributes: { ...drawn.attributes, class: [first, name, ...others].join(' ') } };
}
