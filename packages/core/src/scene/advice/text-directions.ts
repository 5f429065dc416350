/** Words whose letters run another way than their text is set, and letters that some browsers put on a path backwards. */
import { pathLine } from '../../animation/text-motion/path-line.ts';
import { holdsRightToLeftLetters, writtenDirection } from '../../base/text/writing-direction.ts';
import { authoredId } from '../../objects/derived-ids.ts';
import { drawnSemanticTree } from '../../words/rich-text/semantic-tree.ts';
import { textSourceBlocks } from '../../words/rich-text/text-blocks.ts';
import type { SceneNode, ShapeText, TextNode } from '../node-types.ts';
import { derivedNames } from '../nodes/node-base.ts';
import type { SlideScene } from '../types.ts';
import { inAdviceOrder, layoutAdvice, type LayoutAdvice } from './advice-record.ts';
import { shownObjectsPredicate, type AnimatedObjects } from './shown-objects.ts';
import type { IsUnsettled } from './unsettled.ts';

/** What animation does to the paths of texts. */
export interface TextPathFacts {
  /** The objects that get a path, and those whose own path is taken away, by their ids. */
  readonly given: ReadonlySet<string>;
  readonly cleared: ReadonlySet<string>;
  /**
   * Answers for one node id. It is made from the whole slide, so that both advices below ask the
   * same predicate.
   */
  readonly shown: (nodeId: string) => boolean;
}

/**
 * Gathers the facts once for a slide, so that the advices needn't walk its steps again. Only a
 * string counts as a path. Any other starting value of 'textPath' puts the object among the
 * cleared ones, while a curve without a string in its keyframes adds nothing to either set.
 */
export function textPathFacts(slide: AnimatedObjects): TextPathFacts {
  const { initial = [], steps } = slide;
  const first = initial.filter(({ target }) => target.parameter === 'textPath');
  const curves = steps.flatMap((step) => step.curves.filter(({ target }) => target.parameter === 'textPath'));
  const isPath = ({ value }: { readonly value: unknown }) => typeof value === 'string';
  // One keyframe with a string is enough, even where the curve starts or ends without a path. An
  // object can therefore be in both sets: cleared at first and given a path by a later step.
  const given = [...first.filter(isPath), ...curves.filter(({ keyframes }) => keyframes.some(isPath))];
  return {
    given: new Set(given.map(({ target }) => target.objectId)),
    cleared: new Set(first.filter((each) => !isPath(each)).map(({ target }) => target.objectId)),
    shown: shownObjectsPredicate(slide),
  };
}

export function rightToLeftOnPathAdvice(
  slideId: string,
  { nodes }: Pick<SlideScene, 'nodes'>,
  facts: TextPathFacts,
  isUnsettled: IsUnsettled,
): LayoutAdvice[] {
  const advice = nodes.flatMap((node) => {
    if (node.type !== 'text' || node.empty || !isSeen(node, facts, isUnsettled)) return [];
    // The letters are looked for in the line as it runs along the path, with its fields filled in,
    // and not in the paragraphs of the source.
    if (!followsPath(node, facts) || !holdsRightToLeftLetters(lineOf(node))) return [];
    const message = { code: 'layout.right-to-left-path', values: { id: authoredId(node) } } as const;
    return [layoutAdvice('right-to-left-on-path', { slideId, objectId: node.id }, message, { ...derivedNames(node) })];
  });
  return inAdviceOrder(advice);
}

export function textDirectionAdvice(
  slideId: string,
  { nodes }: Pick<SlideScene, 'nodes'>,
  facts: TextPathFacts,
  isUnsettled: IsUnsettled,
): LayoutAdvice[] {
  const advice = nodes.flatMap((node) => {
    // A text is its own words, a shape brings them along in its text, and other kinds of nodes
    // drop out on the next line. Whether they are seen is still asked of the node.
    const words = node.type === 'text' ? node : node.type === 'shape' ? node.text : undefined;
    if (!words || words.empty || node.original !== undefined || !isSeen(node, facts, isUnsettled)) return [];
    const isLine = node.type === 'text' && followsPath(node, facts);
    // A style without a direction counts as 'ltr', so right-to-left words in it are a mismatch
    // too.
    const { direction: set = 'ltr' } = words.style;
    // Words on a path are judged as one line, all others paragraph by paragraph. Only a text can
    // follow a path here; the words of a shape are taken as paragraphs.
    const direction = writtenDirection(isLine ? [lineOf(words)] : paragraphsOf(words), set === 'rtl');
    // Words that tell no direction give no advice.
    if (!direction || direction === set) return [];
    const { id } = node;
    const message = { code: 'layout.text-direction', values: { id, direction } } as const;
    return [layoutAdvice('text-direction-mismatch', { slideId, objectId: id }, message, { direction })];
  });
  return inAdviceOrder(advice);
}

/**
 * A node that rests invisible still counts when it is unsettled, since animation may bring it into
 * view. The predicate of shown objects has to agree in both cases.
 */
function isSeen(node: SceneNode, { shown }: TextPathFacts, isUnsettled: IsUnsettled): boolean {
  return shown(node.id) && (node.visible || isUnsettled(node));
}

/**
 * A path from animation wins over everything, also over a cleared start. The node's own path
 * counts only as long as no starting value takes it away.
 */
function followsPath(node: TextNode, { given, cleared }: TextPathFacts): boolean {
  const id = authoredId(node);
  return given.has(id) || (node.textPath !== undefined && !cleared.has(id));
}

/**
 * The spans are joined with nothing between them, so that a word whose letters differ in style
 * stays one word.
 */
function lineOf({ content, fields }: TextNode | ShapeText): string {
  return pathLine(content, fields && { fields })
    .spans.map(({ text }) => text)
    .join('');
}

export function paragraphsOf({ content, fields }: TextNode | ShapeText): string[] {
  return textSourceBlocks(drawnSemanticTree(content), fields).map(({ text }) => text);
}
