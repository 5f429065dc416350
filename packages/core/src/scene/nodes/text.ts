/** Texts, and the words of shapes. */
import { grownSides } from '../../objects/catalogue/grown-sides.ts';
import { textTiltOf } from '../../objects/geometry/scaled-records.ts';
import { fittedBuiltInLength } from '../../objects/paint/built-in-lengths.ts';
import type { ShapeText, TextNode } from '../node-types.ts';
import { fillFields, shadeFields, shownFill } from './colors-and-fills.ts';
import type { FramedBase } from './media.ts';
import type { NodeFrame, ObjectMeasures, ShownObjectOf } from './node-input.ts';
import { textModelOf } from './text-model.ts';
import type { ResolvedText } from './text-style.ts';
import { measuredWords, textExtrasOf } from './words.ts';

/**
 * Lays the fields of a text over its framed base. Besides returning the node, it writes warnings
 * and field bindings into the frame, so a call has effects even when its result is dropped.
 */
export function textNodeOf(
  object: ShownObjectOf<'text'>,
  framed: FramedBase,
  { text, styleName, style, marks }: ResolvedText,
  frame: NodeFrame,
  measures: ObjectMeasures,
): TextNode {
  // For words with fields this stores how many issues there are so far, so its place among the
  // calls that push warnings matters.
  const extras = textExtrasOf(object, text, frame);
  const { id, fill, inset, textPath, paragraphsAhead, wheels, chartName, runsOn, model, z, minHeight } = object;
  const grows = grownSides(object);
  const tilt = textTiltOf(object);
  // The extras carry unknownRoles, from which letters in a color that the scheme lacks get that of
  // text. The motion is read from the object itself, not from the extras.
  const textModel = model && textModelOf(object, { style, content: text, ...extras }, frame.context);
  // Its shadow is that of the letters, and stands in their style.
  const { ownWipe } = shadeFields(object, frame, { object, property: 'drop-shadow' });
  // Settings that don't apply leave no key. An inset gives way to a text path, z is kept only
  // beside a model, and growing in height without a minimum is marked by an empty object, which is
  // still truthy. Text made of blanks doesn't count as empty.
  return {
    ...framed,
    type: 'text',
    ...(textModel && { model: textModel }),
    ...(model && z && { z }),
    ...(tilt && { tilt }),
    ...(frame.motionParagraphs.has(id) && { motionParagraphs: true }),
    ...(ownWipe && { ownWipe }),
    ...extras,
    ...(measures.lettersApart && { lettersApart: true }),
    ...(paragraphsAhead && { paragraphsAhead }),
    content: text,
    ...(wheels && { wheels: wheels.map((wheel) => ({ ...wheel })) }),
    ...(fill && fill.type !== 'none' && fillFields(shownFill(fill, frame, { object, property: 'fill' }))),
    ...(inset && !textPath && { inset }),
    ...(textPath && { textPath: { geometry: textPath, offset: object.pathOffset ?? 0 } }),
    ...(grows.width && { fitsWidth: true }),
    ...(grows.height && { fitsHeight: minHeight === undefined ? {} : { minHeight } }),
    ...(chartName !== undefined && { chartName }),
    ...(runsOn && { runsOn }),
    ...measuredWords(measures),
    empty: text === '',
    ...(styleName !== undefined && { styleName }),
    style,
    marks,
  };
}

/** The words of a shape, or the place where typing puts some. */
export function shapeTextOf(
  object: ShownObjectOf<'shape'>,
  { text, styleName, style, marks }: ResolvedText,
  frame: NodeFrame,
  measures: ObjectMeasures,
): ShapeText {
  const { id, paragraphsAhead } = object;
  // Unlike in a text node, the inset is worked out here even where the shape sets none, and it
  // comes with the default scale of the context.
  return {
    ...textExtrasOf(object, text, frame),
    content: text,
    empty: text === '',
    inset: fittedBuiltInLength('shape', object, 'inset', frame.context.defaultScale),
    ...(paragraphsAhead && { paragraphsAhead }),
    ...(frame.motionParagraphs.has(id) && { motionParagraphs: true }),
    ...measuredWords(measures),
    ...(styleName !== undefined && { styleName }),
    style,
    marks,
  };
}
