/** The node of a flat object. Groups have none: their members carry what they do. */
import type { FlatNode, Outlined, PlaceholderNode } from '../node-types.ts';
import { isUnfilledPlaceholder } from '../slide-facts.ts';
import { audioNodeOf, imageNodeOf, videoNodeOf, webVideoNodeOf, type FramedBase } from './media.ts';
import { framedBase, nodeBase, nodeStroke } from './node-base.ts';
import type { NodeFrame, ObjectMeasures, PlacedObject, ShownObjectOf } from './node-input.ts';
import { iconNodeOf, lineNodeOf, pathNodeOf, shapeNodeOf } from './outlines.ts';
import { tableNodeOf } from './table.ts';
import { textNodeOf } from './text.ts';
import { textStyleOf } from './text-style.ts';

/** Nothing for objects that draw nothing of their own, and for those that lack what they need. */
export function sceneNodeOf(
  object: PlacedObject,
  frame: NodeFrame,
  measures: ObjectMeasures,
): FlatNode | PlaceholderNode | undefined {
  // Nothing is returned both for objects that draw nothing here and for those left out by a fault.
  // Only the issues in the frame tell the two apart.
  const { size } = frame.context;
  // This first switch settles what needs no stroke and no framed base. The types it doesn't name,
  // and tables with content, go on to the second one.
  switch (object.type) {
    case 'line':
      return lineNodeOf(object, nodeBase(object, size), frame);
    case 'audio':
      return audioNodeOf(object, nodeBase(object, size), frame);
    case 'chart':
      // A chart with data has no node of its own; its parts are objects derived from it.
      return isUnfilledPlaceholder(object) || object.blank ? placeholderNodeOf(object, frame) : undefined;
    case 'table':
      if (isUnfilledPlaceholder(object)) return placeholderNodeOf(object, frame);
      break;
    case 'group':
    case 'model':
    case 'light':
    case 'shadow-catcher':
    case 'floor':
    case 'camera':
    case 'world':
      return undefined;
  }

  // Worked out once and used twice: for the framed base and for the outline of paths, shapes and
  // tables. It comes after the early returns, so placeholders never get here.
  const stroke = nodeStroke(object, frame);
  const framed: FramedBase = framedBase(object, nodeBase(object, size), stroke);
  switch (object.type) {
    case 'web-video':
      return webVideoNodeOf(object, framed, frame);
    case 'image':
      return imageNodeOf(object, framed, frame);
    case 'video':
      return videoNodeOf(object, framed, frame);
    case 'icon':
      return iconNodeOf(object, framed, frame);
    case 'path':
      return pathNodeOf(object, { framed, stroke: stroke as Outlined }, frame);
    case 'shape':
      return shapeNodeOf(object, { framed, stroke: stroke as Outlined }, frame, measures);
    case 'text': {
      // Without a resolved style there is no node. A text without words ends here, with its issue
      // already in the frame.
      const text = textStyleOf(object, frame);
      return text && textNodeOf(object, framed, text, frame, measures);
    }
    // Only tables with content get this far, as unfilled ones were returned above.
    case 'table': {
      const text = textStyleOf(object, frame);
      return text && tableNodeOf(object, { framed, stroke: stroke as Outlined }, text, frame, measures);
    }
  }
}

/**
 * The base is made with an empty stroke, so an outline set on the chart or table doesn't reach its
 * placeholder.
 */
function placeholderNodeOf(object: ShownObjectOf<'chart' | 'table'>, frame: NodeFrame): PlaceholderNode {
  return {
    ...framedBase(object, nodeBase(object, frame.context.size), {}),
    type: 'placeholder',
    kind: object.type,
  };
}
