/** The blocks of a text, each as its element. */
import { codeFence } from '../../words/markdown/code-fence.ts';
import { headingLevel, type RichTextNode } from '../../words/rich-text/record.ts';
import { keptMarkdown } from '../../words/rich-text/text-blocks.ts';
import { SOURCE_ATTRIBUTE } from '../vocabulary.ts';
import { element, type Declarations, type Markup } from '../write.ts';
import { codeLinesMarkup } from './code.ts';
import type { RenderOptions } from './content.ts';
import { inlineRunMarkup } from './inline-runs.ts';
import { textListMarkup } from './lists.ts';

const HEADINGS = ['h1', 'h2', 'h3', 'h4', 'h5', 'h6'] as const;

export function textBlockMarkup(block: RichTextNode, options: RenderOptions): Markup[] {
  const { content = [] } = block;
  const place = { ...paragraphAttributes(block, options), [SOURCE_ATTRIBUTE]: options.sourceByNode?.get(block) };
  switch (block.type) {
    case 'paragraph': {
      const words = inlineRunMarkup(content, options);
      return [element('p', place, ...(words.length > 0 ? words : [element('br', {})]))];
    }
    case 'heading':
      return [element(HEADINGS[headingLevel(block) - 1]!, place, ...inlineRunMarkup(content, options))];
    case 'blockquote':
      return [element('blockquote', {}, ...content.flatMap((each) => textBlockMarkup(each, options)))];
    case 'bulletList':
    case 'orderedList':
      return [textListMarkup(block, options)];
    case 'horizontalRule':
      return [element('hr', {})];
    case 'codeBlock':
      return [codeBlock(block, place)];
    case 'opaque':
      return [element('p', place, keptMarkdown(block))];
    default:
      return inlineRunMarkup(content, options);
  }
}

/** The number of a paragraph or an item that animations count. */
export function paragraphAttributes(
  node: RichTextNode,
  { paragraphByNode }: RenderOptions,
  style?: Declarations,
): { readonly 'data-vq-motion-paragraph'?: number | undefined; readonly style?: Declarations | undefined } {
  return { 'data-vq-motion-paragraph': paragraphByNode?.get(node), style };
}

function codeBlock({ attrs, text = '' }: RichTextNode, place: Readonly<Record<string, unknown>>): Markup {
  const info = typeof attrs?.language === 'string' ? attrs.language : '';
  const { language, lineNumbers } = codeFence(info);
  return element(
    'pre',
    { 'data-vq-line-numbers': lineNumbers || undefined, ...place },
    element('code', { class: language ? `language-${language}` : undefined }, ...codeLinesMarkup(text, info)),
  );
}
