/** Words that PowerPoint can't lay out, as pictures of themselves. */
import { textPiecesGone, textPiecesInFlight } from '@velmora/core/animation/text-motion/piece-looks';
import { text } from '@velmora/core/interface/text/current-text';
import { SCENE_HEADING_SIZE_SCALES } from '@velmora/core/objects/paint/type-sizes';
import type { SceneNode, ShapeNode, TableNode, TextNode } from '@velmora/core/scene/node-types';
import { headingLevel } from '@velmora/core/words/rich-text/record';
import { drawnSemanticTree } from '@velmora/core/words/rich-text/semantic-tree';
import { textBlockNodes } from '@velmora/core/words/rich-text/text-blocks';
import { type SlideContext, warnAbout } from './export-context.ts';
import { addPaintedPicture } from './media/picture-element.ts';
import { packed } from './media/read-resource.ts';
import { HIGHEST_LINE, LARGEST_TYPE, type SlideUnits } from './units.ts';

/**
 * Adds the object as a picture where it must be one. Answers what became of it, and nothing for any other object.
 *
 * @param drawn the object as the slide paints it, before its scale went into its lengths
 */
export async function addPaintedObject(
  drawn: SceneNode,
  node: SceneNode,
  slide: SlideContext,
): Promise<'painted' | 'unseen' | undefined> {
  // Without a painter nothing is painted, and the object goes on as ordinary words.
  const { paint, units } = slide.deck;
  if (!paint || !holdsWords(drawn) || !holdsWords(node)) return undefined;
  const words = drawn.type === 'shape' ? drawn.text : drawn;
  if (!words || ('empty' in words && words.empty)) return undefined;
  // Only unequal scales count: 2 by 2 is merely larger, while 2 by 1 distorts the letters, which
  // no type size can express.
  const isStretched = drawn.scale !== undefined && drawn.scale.x !== drawn.scale.y;
  // Pieces that are gone matter only on a visible node; a hidden one shows no words anyway.
  const isInFlight = textPiecesInFlight(words) || (node.visible && textPiecesGone(words));
  // Measured on `node`, whose lengths include the scale. `drawn` would give too small a size for
  // an enlarged object.
  const isTooLarge = passesLargestType(node, units);
  if (!isStretched && !isInFlight && !isTooLarge) return undefined;

  const warn = warnAbout(node, slide);
  // Given before painting, because it holds whether or not a picture comes of it. The other two
  // warnings wait until the picture is there, since without one the object stays text.
  if (isInFlight) warn(text.pptx.textInFlight);
  // `visible` is forced so that a hidden object gets its picture too.
  const painted = await paint(slide.joined, slide.joined.finalScene, [{ ...drawn, visible: true }]);
  // Words in flight that leave no picture are reported as `unseen`; stretched or large ones fall
  // back to ordinary text.
  if (!painted) return isInFlight ? 'unseen' : undefined;
  addPaintedPicture(slide, node, packed(painted.png, 'image/png'), painted.frame);
  if (isStretched) warn(text.pptx.stretchedText);
  if (isTooLarge) warn(text.pptx.largeType);
  return 'painted';
}

type WordsNode = TextNode | ShapeNode | TableNode;

const holdsWords = (node: SceneNode): node is WordsNode =>
  node.type === 'text' || node.type === 'shape' || node.type === 'table';

/**
 * Tests the largest type among the words, and the height of its line, which can pass its limit
 * first: a size of 100 with a line height of 1.5 needs a line of 150.
 */
function passesLargestType(node: WordsNode, units: SlideUnits): boolean {
  const words = node.type === 'shape' ? node.text : node;
  if (!words) return false;
  const { fontSize, lineHeight } = words.style;
  // Headings grow with the body size. At 40 with a largest scale of 2, the test runs on 80. Words
  // without `content` count at their own size.
  const size = fontSize * ('content' in words ? largestScale(words.content) : 1);
  return units.type(size) > LARGEST_TYPE || units.type(size * lineHeight) > HIGHEST_LINE;
}

/** Of the headings among the words. */
function largestScale(markdown: string): number {
  const blocks = textBlockNodes(drawnSemanticTree(markdown));
  const scales = blocks.map((block) =>
    block.type === 'heading' ? SCENE_HEADING_SIZE_SCALES[headingLevel(block) - 1]! : 1,
  );
  // The 1 stands for body text: it keeps small headings from lowering the result and gives an
  // answer when there are no blocks.
  return Math.max(1, ...scales);
}
