/** Objects that are drawn larger or smaller than they are, as large as they are seen: PowerPoint knows no scale. */
import { isWholeFlatScale } from '@velmora/core/objects/catalogue/spatial-values';
import {
  axislessScale,
  scaledFrame,
  scaledProperties,
  scaleTransformedNumbers,
} from '@velmora/core/objects/geometry/scaled-records';
import type { DropShadow } from '@velmora/core/objects/records/property-values';
import type { PaintedTextStyle, SceneNode, ShapeText } from '@velmora/core/scene/node-types';

export function withBakedScale(given: SceneNode): SceneNode {
  // Hands back the very same object where there is nothing to bake: it has no frame, no scale, or
  // one that isWholeFlatScale accepts.
  if (!('frame' in given) || !given.scale || isWholeFlatScale(given.scale)) return given;
  // The scale is taken off here, so that nothing later applies it a second time.
  const { scale, ...unscaled } = given;
  // A single number for lengths that belong to neither axis, such as a stroke's weight. The frame
  // goes by the scale itself and is put in last, so it wins.
  const factor = axislessScale(scale);
  const frame = scaledFrame(given.frame, scale);
  const node = { ...scaledProperties(unscaled, scaleTransformedNumbers(given.type), factor), frame };
  switch (node.type) {
    case 'text':
      return { ...node, style: scaledStyle(node.style, factor) };
    case 'table': {
      // Taken from the object before scaling, and each by its own axis, so that columns and rows
      // still fill the frame: with a scale of 2 by 1, a column of 100 becomes 200 and a row of 40
      // stays.
      const { columnWidths, rowHeights } = unscaled as typeof node;
      return {
        ...node,
        style: scaledStyle(node.style, factor),
        columnWidths: columnWidths.map((width) => width * scale.x),
        rowHeights: rowHeights.map((height) => height * scale.y),
      };
    }
    case 'shape':
      return { ...node, ...(node.text && { text: scaledWords(node.text, factor) }) };
    default:
      return node;
  }
}

function scaledWords(words: ShapeText, factor: number): ShapeText {
  return { ...words, inset: words.inset * factor, style: scaledStyle(words.style, factor) };
}

/** The lengths of a text's look that no property of its object is called like. */
const BUILT_IN_LENGTHS = ['columnGutter', 'quoteRule', 'quoteGap', 'ruleWeight'] as const;

/**
 * All factors are applied to the given style, not to the one already scaled, and the results are
 * spread over it. So no length is multiplied twice, whichever of them scaledProperties has
 * touched.
 */
function scaledStyle(given: PaintedTextStyle, factor: number): PaintedTextStyle {
  const style = scaledProperties(given, scaleTransformedNumbers('shape'), factor);
  const lengths = BUILT_IN_LENGTHS.map((name) => [name, given[name] * factor]);
  const { textStroke, dropShadow } = given;
  return {
    ...style,
    ...Object.fromEntries(lengths),
    ...(textStroke && { textStroke: { ...textStroke, weight: textStroke.weight * factor } }),
    ...(dropShadow && { dropShadow: scaledShadow(dropShadow, factor) }),
  };
}

function scaledShadow(shadow: DropShadow, factor: number): DropShadow {
  const { size, offset } = shadow;
  return { ...shadow, size: size * factor, offset: { x: offset.x * factor, y: offset.y * factor } };
}
