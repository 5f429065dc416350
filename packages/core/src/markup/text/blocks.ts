/** The blocks of a text, each as its element. */
import { holdsRightToLeftLetters } from '../../base/text/writing-direction.ts';
import { codeFence } from '../../words/markdown/code-fence.ts';
import { headingLevel, type RichTextNode } from '../../words/rich-text/record.ts';
import { keptMarkdown, resolvedInlineNodes, semanticPlainText } from '../../words/rich-text/text-blocks.ts';
import { LEFT_TO_RIGHT_CLASS, LIST_DIGITS_ATTRIBUTE, SOURCE_ATTRIBUTE, TEXT_PIECE_BLOCK_CLASS } from '../vocabulary.ts';
import { classes, type Declarations, element, type Markup, type MarkupElement } from '../write.ts';
import { codeLinesMarkup } from './code.ts';
import { inlineRunMarkup } from './inline-runs.ts';
import { listBullet, listNumberDeclaration, listStart, saysSomething, WITHOUT_MARK } from './lists.ts';
import { movingRunMarkup, type WrittenRun } from './pieces/moving-run.ts';
import type { RenderOptions } from './render-options.ts';

/**
 * Turns one block of rich text into markup, recursing through quotes and lists. Options pass down
 * unchanged except in lists, which hand their items a copy one level deeper. Paragraphs and
 * headings get either a plain inline run or, while pieces move, a line followed by copies drawn
 * apart; quotes, rules, code and opaque blocks take a still style instead.
 */
const HEADINGS = ['h1', 'h2', 'h3', 'h4', 'h5', 'h6'] as const;

export function textBlockMarkup(block: RichTextNode, options: RenderOptions): Markup[] {
  const { content = [] } = block;
  const place = { ...paragraphAttributes(block, options), [SOURCE_ATTRIBUTE]: options.sourceByNode?.get(block) };
  // Where both are spread, this comes after `place`, so its `style` key replaces the paragraph's,
  // even when it is undefined.
  const still = { style: options.moving?.stillStyle(block) };
  switch (block.type) {
    case 'paragraph': {
      const { line, copies } = blockWords(block, options);
      // `some` is false for an empty array as well as for one of empty strings, so both get the
      // `br` that gives the paragraph a line's height.
      const words = line.some((each) => each !== '') ? line : [element('br', {})]; // also where only an empty field stands
      return [
        { ...element('p', { ...blockClass(block, copies, options), ...place }), children: [...words, ...copies] },
      ];
    }
    case 'heading': {
      const { line, copies } = blockWords(block, options);
      // Level 1 picks index 0, `h1`; the assertion relies on levels from 1 to 6.
      const heading = element(HEADINGS[headingLevel(block) - 1]!, { ...blockClass(block, copies, options), ...place });
      return [{ ...heading, children: [...line, ...copies] }];
    }
    case 'blockquote':
      // A quote doesn't raise the list depth, so a list inside it gets the bullet of the level
      // around it.
      return [element('blockquote', still, ...content.flatMap((each) => textBlockMarkup(each, options)))];
    case 'bulletList':
    case 'orderedList':
      return [textListMarkup(block, options)];
    case 'horizontalRule':
      return [element('hr', still)];
    case 'codeBlock':
      return [codeBlock(block, { ...place, ...still })];
    case 'opaque':
      return [element('p', { ...place, ...still }, keptMarkdown(block))];
    default:
      // Other types get no element of their own, only their inline content, which may be several
      // nodes; hence the array as result.
      return inlineRunMarkup(content, options);
  }
}

function textListMarkup(list: RichTextNode, options: RenderOptions): MarkupElement {
  const { listDepth = 0, listDigits = 1 } = options;
  const isOrdered = list.type === 'orderedList';
  const start = isOrdered ? listStart(list) : 1;
  const inside = { ...options, listDepth: listDepth + 1 };
  const items = (list.content ?? []).map((item, index) => {
    // Counted by index: in a list that starts at 3 the second item is 4, and an item without words
    // still uses up its number.
    const number = isOrdered ? listNumberDeclaration(start + index) : undefined;
    // `WITHOUT_MARK` is spread last so that it wins over the number; for bullets `number` is
    // undefined and spreads to nothing.
    const mark = saysSomething(item, options.fields) ? number : { ...number, ...WITHOUT_MARK };
    const blocks = (item.content ?? []).flatMap((block) => textBlockMarkup(block, inside));
    return element('li', paragraphAttributes(item, options, mark), ...blocks);
  });
  if (!isOrdered) {
    // The role is explicit because some browsers stop announcing lists whose `list-style` is none,
    // as the stylesheet sets it.
    return element('ul', { role: 'list', style: { '--vq-list-bullet': listBullet(listDepth) } }, ...items);
  }
  return element(
    'ol',
    {
      role: 'list',
      start: start === 1 ? undefined : start,
      [LIST_DIGITS_ATTRIBUTE]: listDigits > 1 ? listDigits : undefined,
    },
    ...items,
  );
}

/** The words of a block, and those of its pieces that are drawn apart. */
function blockWords(block: RichTextNode, options: RenderOptions): WrittenRun {
  const { content = [] } = block;
  // Undefined when nothing moves or this content has no stretches; then the plain run is written.
  const stretches = options.moving?.stretchesOf(content);
  return stretches
    ? movingRunMarkup(block, stretches, options)
    : { line: inlineRunMarkup(content, options), copies: [] };
}

function blockClass(block: RichTextNode, copies: readonly Markup[], options: RenderOptions) {
  // This class scopes anchor names to the block, so copies find the anchors of their own block and
  // not those of another.
  const hasCopies = copies.length > 0 && TEXT_PIECE_BLOCK_CLASS;
  return { class: classes(hasCopies, readsLeftToRight(block, options) && LEFT_TO_RIGHT_CLASS) || undefined };
}

/** Among Arabic words "+25%" and "Horizon Inc." keep their order. Only where a letter says otherwise is the text's right. */
function readsLeftToRight({ content = [] }: RichTextNode, { isRightToLeft, fields }: RenderOptions): boolean {
  // Fields are resolved first, so letters that a field brings in count too. A block without any
  // letters, such as "25%", also reads left to right.
  return isRightToLeft === true && !holdsRightToLeftLetters(semanticPlainText(resolvedInlineNodes(content, fields)));
}

/** The number of a paragraph or an item that animations count, and how it moves. */
function paragraphAttributes(
  node: RichTextNode,
  { paragraphByNode, moving }: RenderOptions,
  style?: Declarations,
): { readonly 'data-vq-motion-paragraph'?: number | undefined; readonly style?: Declarations | undefined } {
  // Motion is merged over the given style, so a list item keeps its number while it moves unless
  // both set the same property.
  const moved = moving?.paragraphStyle(node);
  return { 'data-vq-motion-paragraph': paragraphByNode?.get(node), style: moved ? { ...style, ...moved } : style };
}

function codeBlock({ attrs, text = '' }: RichTextNode, place: Readonly<Record<string, unknown>>): Markup {
  // An info that isn't a string counts as empty. The whole of it goes on to `codeLinesMarkup`,
  // which reads the fence again: `js {lines:true}` gives the class `language-js` and numbered
  // lines.
  const info = typeof attrs?.language === 'string' ? attrs.language : '';
  const { language, lineNumbers } = codeFence(info);
  return element(
    'pre',
    { 'data-vq-line-numbers': lineNumbers || undefined, ...place },
    element('code', { class: language ? `language-${language}` : undefined }, ...codeLinesMarkup(text, info)),
  );
}
