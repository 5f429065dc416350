/** A text object: its words in their box, between its fill and its link. */
import type { Rect } from '../../base/paths/contours.ts';
import type { DropShadow } from '../../objects/records/property-values.ts';
import type { TextNode } from '../../scene/node-types.ts';
import { frameDeclarations, markVariables, objectAttributes } from '../attributes.ts';
import { objectLink } from '../links.ts';
import { blurFilter, filterDefinitions, filters, idSeed, wordsReach } from '../object-root.ts';
import { shadowLayer, shadowRegion } from '../shadows.ts';
import { objectFillLayer, objectStrokeLayer } from '../strokes.ts';
import type { ElementResult, ObjectDrawing, PaintContext } from '../types.ts';
import { PATH_TEXT_CLASS, renderedName, TEXT_MODEL_CLASS } from '../vocabulary.ts';
import { wipedContent } from '../wipes.ts';
import {
  classes,
  element,
  joinedDeclarations,
  px,
  type Declarations,
  type Markup,
  type MarkupElement,
} from '../write.ts';
import { textContentBox } from './content-box.ts';
import { gradientLettersFilter, readableLetters } from './paint/gradient-letters.ts';
import { wordsRegion } from './paint/words-region.ts';
import { textPathLine } from './path/path-line.ts';
import { movesCharacters } from './pieces/moving-words.ts';
import { textStyleDeclarations } from './style.ts';
import { objectWords } from './words.ts';

export function textObjectElement(text: TextNode, { context, paint }: ObjectDrawing): ElementResult {
  // For a modelled text the shadow, fill and blur are gone from the node, so the branches below
  // that ask for them take the plain way.
  const isModeled = context.modeled.has(text.id);
  const node = isModeled ? withoutPaint(text) : text;
  const { style, wheels, blur } = node;
  const { dropShadow, fill } = style;
  // The words refer to the filter by this name and the definition below carries it, so both must
  // use the same one. The object's scope and id go into it to keep texts apart.
  const name = renderedName('filter', `${idSeed(paint.scope, node.id)}\0letters`);
  // An empty text gets no line, even where it has a path.
  const line =
    node.textPath && !node.empty ? textPathLine({ ...node, textPath: node.textPath }, context, paint) : undefined;
  // Words along a path get no gradient filter here, so neither its definition nor the readable
  // letters for print are written for them.
  const letters = line ? undefined : fill;
  const spoken = objectWords(node, context);
  const oneLine = Boolean(node.fitsWidth);
  const words = textContentBox(spoken, style, {
    oneLine,
    counter: wheels !== undefined,
    unread: node.unread,
    more: { filter: filters(letters && `url(#${name})`, dropShadow ? undefined : blurFilter(blur)) },
  });
  // A shadow falls from all of it at once, and so does the blur of what casts one.
  const stroke = objectStrokeLayer(node, context.options, dropShadow && 'unblurred');
  // Words are shown while they are typed, and measured later.
  const region = paint.editor ? wordsReach(paint) : wordsRegion(node, node.frame, wordsReach(paint));
  // With a shadow, fill, words and stroke all come without their own blur. One that kept it would
  // be blurred a second time along with the whole.
  const content = [
    objectFillLayer(dropShadow ? withoutBlur(node) : node),
    words,
    line,
    objectLink(node.link, context.options),
    stroke,
    letters && filterDefinitions(gradientLettersFilter(name, letters, node.frame, region)),
  ];
  // The readable letters for print stand beside the shadowed content and not in it, so they cast
  // no shadow and are not wiped with it.
  return {
    element: element(
      'div',
      {
        ...objectAttributes(node),
        class: classes('vq-scene-object', 'vq-scene-text', line && PATH_TEXT_CLASS, isModeled && TEXT_MODEL_CLASS),
        style: textElementDeclarations(node),
      },
      ...(dropShadow ? shadowedWords(content, paint, dropShadow, region) : content),
      letters && paint.print ? readableLetters(spoken, style, oneLine) : undefined,
    ),
  };
}

/** The 3D layer blurs and colours the letters, and casts their shadow. */
function withoutPaint(node: TextNode): TextNode {
  // The style is copied without the two keys, so the scene's own node stays as it was. Without a
  // fill, the style declarations also fall back to the plain text colour.
  const { dropShadow: _shadow, fill: _fill, ...style } = node.style;
  return { ...withoutBlur(node), style };
}

function withoutBlur(node: TextNode): TextNode {
  const { blur: _, ...sharp } = node;
  return sharp;
}

/**
 * The wipe goes inside the shadow layer, so the shadow falls from what the wipe shows at this
 * moment. Both work on the same region, which is made from the reach of the words, the shadow and
 * the blur.
 */
function shadowedWords(
  content: readonly Markup[],
  paint: PaintContext,
  shadow: DropShadow,
  words: Rect,
): MarkupElement[] {
  const { frame, blur, wipe, print } = paint;
  const region = shadowRegion(words, shadow, blur);
  const shown = wipe ? [wipedContent(content, wipe, frame, region, print)] : content;
  return shadowLayer(shown, paint, shadow, region);
}

/**
 * An inset of 0 writes no variable. The column height is written only when the height of the words
 * is known, a height of 0 included, and there is more than one column.
 */
function textElementDeclarations(node: TextNode): Declarations {
  const { style, marks, inset, wordsHeight } = node;
  return joinedDeclarations(frameDeclarations(node), textStyleDeclarations(style), markVariables(marks), {
    '--vq-text-inset': inset ? px(inset) : undefined,
    'font-variant-ligatures': movesCharacters(node) ? 'none' : undefined,
    '--vq-column-height': wordsHeight !== undefined && style.columnCount > 1 ? px(wordsHeight) : undefined,
  });
}
