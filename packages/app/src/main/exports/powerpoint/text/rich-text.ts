/** The words of a text as PowerPoint's paragraphs, with a record of where each of them stands. */
import { holdsRightToLeftLetters, readingDirection } from '@velmora/core/base/text/writing-direction';
import { text as texts } from '@velmora/core/interface/text/current-text';
import { listStart, saysSomething } from '@velmora/core/markup/text/lists';
import { linesAlignToStart } from '@velmora/core/markup/text/style';
import { SCENE_HEADING_SIZE_SCALES } from '@velmora/core/objects/paint/type-sizes';
import { motionParagraphsForTree } from '@velmora/core/words/rich-text/numbered-paragraphs';
import { headingLevel, type RichTextNode } from '@velmora/core/words/rich-text/record';
import { drawnSemanticTree } from '@velmora/core/words/rich-text/semantic-tree';
import {
  isMarkdownCommentNode,
  keptMarkdown,
  resolvedInlineNodes,
  semanticPlainText,
} from '@velmora/core/words/rich-text/text-blocks';
import { element, type XmlElement } from '../package/elements.ts';
import type { ParagraphIndent, TextLayout } from '../slide-records.ts';
import { codeRuns } from './code-blocks.ts';
import { bulletOf, listStep, numberOf, numberTypeface, spellsNumbers } from './lists.ts';
import { type BlockLook, inlineRuns, runsOf } from './runs.ts';
import { type ParagraphLook, paragraphProperties, plainLook, runProperties, type TextContext } from './text-options.ts';
import { BLANK_WIDTH } from './typefaces.ts';

/**
 * Both lists have the same length and order, so an index in one finds its partner in the other.
 */
export interface WrittenText {
  readonly paragraphs: readonly XmlElement[];
  /** A record for each of them. */
  readonly layout: TextLayout;
}

export function writtenText(markdown: string, context: TextContext): WrittenText {
  const tree = drawnSemanticTree(markdown);
  // Gives a block or list item the index of its motion paragraph, looked up by the node itself.
  // The walk therefore has to run over this same tree, not a second parse of the Markdown.
  const numbers = new Map(motionParagraphsForTree(tree).map(({ node, index }) => [node, index]));
  // Collected before anything is printed, because the space after a paragraph depends on the one
  // that follows.
  const paragraphs = [...blockParagraphs(tree, OUTSIDE, { context, tree, numbers })];
  return {
    paragraphs: paragraphs.map((each, index) => printedParagraph(each, paragraphs[index + 1], context)),
    layout: {
      paragraphs: paragraphs.map(({ indent }) => indent),
      ...(paragraphs.some(({ isNumbered }) => isNumbered) && { numberFont: numberTypeface(context) }),
    },
  };
}

/** The words of a table's cell, which are read in their own direction, whatever the other cells say: "-2.1%" from the left. */
export function inlineParagraph(
  content: readonly RichTextNode[],
  boldBlock: boolean,
  align: ParagraphLook['align'],
  context: TextContext,
): XmlElement {
  const runs = inlineRuns(content, { sizeScale: 1, boldBlock }, context);
  const { fontSize: size, direction: ofTable } = context.style;
  // The table's direction decides where the words don't show one.
  const isRightToLeft = readingDirection(semanticPlainText(content), ofTable === 'rtl') === 'rtl';
  // Without a direction for the table, words from the left get none either.
  const direction = isRightToLeft ? 'rtl' : ofTable && 'ltr';
  return printedParagraph(
    { runs, size, align, direction, indent: { level: 0, start: 0, hang: 0 } },
    undefined,
    context,
  );
}

// Blocks

interface Paragraph extends Pick<ParagraphLook, 'size' | 'align' | 'direction' | 'bullet' | 'stop'> {
  readonly runs: readonly XmlElement[];
  readonly indent: ParagraphIndent;
  readonly isNumbered?: boolean;
}

/**
 * What stays the same through the whole walk, while a `Place` changes from block to block.
 */
interface Walk {
  readonly context: TextContext;
  readonly tree: RichTextNode;
  readonly numbers: ReadonlyMap<RichTextNode, number>;
}

/** Where a block stands, and what its first paragraph begins with. */
interface Place {
  /**
   * How many lists are around the block; 0 is outside of them.
   */
  readonly level: number;
  readonly start: number;
  /**
   * The room for the mark, which hangs to the left of `start`.
   */
  readonly step: number;
  readonly bullet?: readonly XmlElement[] | undefined;
  readonly isNumbered?: boolean;
  /** A number that PowerPoint can't count to. */
  readonly spelled?: string | undefined;
  /**
   * Set for blocks of an item after its first, which stand below the mark without one of their
   * own.
   */
  readonly continues?: boolean;
  /**
   * The motion index of the item around the block. Outside lists it is missing, and
   * `wordsParagraph` looks up the block itself.
   */
  readonly paragraph?: number | undefined;
}

const OUTSIDE: Place = { level: 0, start: 0, step: 0 };
const PLAIN: BlockLook = { sizeScale: 1, boldBlock: false };
/** What stands for a rule. */
const RULE = '─'.repeat(8);
/** Of pages, in blanks. */
const TAB_BLANKS = 8;

/**
 * Yields the paragraphs of a block in reading order. Containers such as items and quotes fall to
 * the default case, which walks their children; lists go through `listParagraphs`, which comes
 * back here for its items.
 */
function* blockParagraphs(block: RichTextNode, place: Place, walk: Walk): Generator<Paragraph> {
  const { context } = walk;
  const { content = [] } = block;
  const look = plainLook(context.style);
  switch (block.type) {
    case 'heading': {
      // Levels count from 1, the scales from 0.
      const sizeScale = SCENE_HEADING_SIZE_SCALES[headingLevel(block) - 1]!;
      return yield wordsParagraph(block, { sizeScale, boldBlock: true }, place, walk);
    }
    case 'paragraph':
      return yield wordsParagraph(block, PLAIN, place, walk);
    case 'bulletList':
    case 'orderedList':
      return yield* listParagraphs(block, place, walk);
    case 'codeBlock': {
      const { runs, stop } = codeRuns(block, context);
      // Code is read from the left, so where lines begin at one side, that side is the left even
      // among words from right to left.
      const align = linesAlignToStart(context.style) ? 'left' : context.style.align;
      const direction = context.style.direction && 'ltr';
      const written = { ...stillParagraph(runs, place, context), direction, align } as const;
      // `codeRuns` measures its stop from the beginning of the code, so the indent is added: 84 in
      // a list that starts at 32 gives 116.
      return yield { ...written, ...(stop !== undefined && { stop: place.start + stop }) };
    }
    case 'opaque':
      if (isMarkdownCommentNode(block)) return;
      // Its source is shown as it was written. The last line end goes, as it would leave an empty
      // line below.
      return yield stillParagraph(runsOf(keptMarkdown(block).replace(/\n$/, ''), look, context), place, context);
    case 'horizontalRule':
      context.warn(texts.pptx.horizontalRule);
      return yield stillParagraph(runsOf(RULE, look, context), place, context);
    default:
      if (block.type === 'blockquote') context.warn(texts.pptx.blockQuote);
      for (const [index, child] of content.entries()) {
        // The mark belongs to the first child alone. `paragraph` stays, so the further blocks of
        // an item share its motion index.
        const first = index === 0 ? place : { ...place, bullet: undefined, isNumbered: false, spelled: undefined };
        const continues = place.continues === true || (index > 0 && place.level > 0);
        yield* blockParagraphs(child, { ...first, continues }, walk);
      }
  }
}

/**
 * Takes just the level and start of its place: an inner list has its own marks and doesn't
 * continue the item around it.
 */
function* listParagraphs(list: RichTextNode, { level, start }: Place, walk: Walk): Generator<Paragraph> {
  const { context, tree, numbers } = walk;
  const { style } = context;
  const items = list.content ?? [];
  const isOrdered = list.type === 'orderedList';
  const first = isOrdered ? listStart(list) : 1;
  // Decided for the list as a whole, so that counted and spelled numbers don't mix. Two items from
  // 32767 on would reach 32768, and both are spelled.
  const isSpelled = isOrdered && spellsNumbers(first, items.length);
  const step = listStep(list, tree, style);
  for (const [index, item] of items.entries()) {
    const isMarked = saysSomething(item, context.fields);
    // A list without an indent has no room for bullets and shows none.
    const hasMark = isMarked && step > 0 && !isSpelled;
    // Made only when it is shown, since `numberOf` also asks `typefaces` for a typeface. `level`
    // is still that of the list, so the outermost one takes the first bullet style.
    const mark = isOrdered ? () => numberOf(first + index, context) : () => bulletOf(context, level);
    yield* blockParagraphs(
      item,
      {
        level: level + 1,
        start: start + step,
        step,
        bullet: hasMark ? mark() : undefined,
        isNumbered: hasMark && isOrdered,
        spelled: isMarked && isSpelled ? `${first + index}. ` : undefined,
        paragraph: numbers.get(item),
      },
      walk,
    );
  }
}

/** Around words that keep their order in a paragraph from right to left: "+25%". Its bullet stays on the right. */
const LEFT_TO_RIGHT: RichTextNode = { type: 'text', text: '\u200E' };

function wordsParagraph(block: RichTextNode, look: BlockLook, place: Place, { context, numbers }: Walk): Paragraph {
  const { spelled, bullet, isNumbered = false } = place;
  const { style } = context;
  const content: readonly RichTextNode[] = block.content ?? [];
  // A spelled number becomes part of the words and takes the look of their block.
  const words = spelled === undefined ? content : [{ type: 'text' as const, text: spelled }, ...content];
  // Fields are filled in first, because their values can bring letters from right to left, or
  // tabs.
  const plain = semanticPlainText(resolvedInlineNodes(words, context.fields));
  const isOther = style.direction === 'rtl' && !holdsRightToLeftLetters(plain);
  const hasTabs = plain.includes('\t');
  return {
    runs: inlineRuns(isOther ? [LEFT_TO_RIGHT, ...words, LEFT_TO_RIGHT] : words, look, context),
    size: style.fontSize * look.sizeScale,
    align: style.align,
    direction: style.direction,
    bullet,
    isNumbered,
    indent: {
      ...indentOf({ ...place, paragraph: place.paragraph ?? numbers.get(block) }),
      ...(hasTabs && { tab: TAB_BLANKS * BLANK_WIDTH * style.fontSize }),
    },
  };
}

/** Comes with what stands before it. */
function stillParagraph(runs: readonly XmlElement[], place: Place, { style }: TextContext): Paragraph {
  const { bullet, isNumbered = false, level, continues } = place;
  // In a list, such a block belongs to its item and moves with that.
  const still = level === 0 && !continues ? { still: true as const } : {};
  const { fontSize: size, align, direction } = style;
  return { runs, size, align, direction, bullet, isNumbered, indent: { ...indentOf(place), ...still } };
}

function indentOf({ level, start, step, bullet, continues, paragraph }: Place): ParagraphIndent {
  return {
    level,
    start,
    hang: bullet ? step : 0,
    ...(continues && { continues }),
    ...(paragraph !== undefined && { paragraph }),
  };
}

// Printing

function printedParagraph(paragraph: Paragraph, next: Paragraph | undefined, context: TextContext): XmlElement {
  const { runs, size, indent, ...look } = paragraph;
  const { level, start, hang, tab } = indent;
  // Nothing follows the last one, and the items of inner lists stand closer together.
  const spacing = next ? context.style.paragraphSpacing / (next.indent.level > 1 ? 2 : 1) : 0;
  const properties = paragraphProperties({ ...look, size, spacing, level, start, hang, tab }, context);
  // The properties at the end carry the size too: a paragraph without runs, such as an empty item,
  // takes the height of its line from them.
  return element(
    'a:p',
    {},
    properties,
    runs,
    runProperties('a:endParaRPr', { ...plainLook(context.style), size }, context),
  );
}
