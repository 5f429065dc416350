/** Runs of words with their marks: the inside of a paragraph, a heading or a table's cell. */
import { colorCss } from '../../base/colors/color-css.ts';
import { BASELINE_TAGS } from '../../words/markdown/inline-stretches.ts';
import {
  isBaselineMark,
  isMarkdownColorMark,
  isMarkdownLinkMark,
  isMarkdownSlantMark,
  isMarkdownWeightMark,
  sortedByNesting,
} from '../../words/rich-text/marks.ts';
import type { FlagMark, LinkMark, RichTextNode, TextMark } from '../../words/rich-text/record.ts';
import { resolvedInlineNodes } from '../../words/rich-text/text-blocks.ts';
import { linkHref, linkTitleAttributes } from '../links.ts';
import { WORD_SLANT_CLASS } from '../vocabulary.ts';
import { element, type Markup, type MarkupElement } from '../write.ts';
import { nestedRuns, type RunItem } from './nested-runs.ts';
import type { RenderOptions } from './render-options.ts';

/** The elements of marks that are only themselves. */
export const SCENE_MARK_TAGS = {
  bold: 'strong',
  italic: 'em',
  highlight: 'mark',
  strikethrough: 's',
  code: 'code',
} as const satisfies Partial<Record<FlagMark, string>>;

export function inlineRunMarkup(content: readonly RichTextNode[], options: RenderOptions): Markup[] {
  const items = resolvedInlineNodes(content, options.fields).map((node) => markedWords(node, options));
  return [...nestedRuns(items), ...lastBreak(content)];
}

/** A line that ends with a break has nothing after it to show that there is one more. */
export function lastBreak(content: readonly RichTextNode[]): Markup[] {
  return content.at(-1)?.type === 'hardBreak' ? [element('br', {})] : [];
}

/** A node whose fields are filled in, with the elements of its marks. */
export function markedWords(node: RichTextNode, options: RenderOptions): RunItem {
  if (node.type === 'hardBreak') {
    return { wrappers: [], words: element('br', { 'data-vq-break': options.sourceByNode && true }) };
  }
  const marks = sortedByNesting(node.marks ?? []);
  const wrappers = marks.flatMap((mark) => markWrapper(mark, marks, options) ?? []);
  return { wrappers, words: node.text ?? node.raw ?? '' };
}

/** The empty element that a mark puts around its words; none for marks that show nothing here. */
function markWrapper(mark: TextMark, marks: readonly TextMark[], options: RenderOptions): MarkupElement | undefined {
  if (isBaselineMark(mark)) return element(BASELINE_TAGS[mark], {});
  if (typeof mark === 'string') {
    const isOverruled = mark !== 'code' && marks.includes('code');
    return isOverruled ? undefined : element(SCENE_MARK_TAGS[mark], {});
  }
  if (isMarkdownLinkMark(mark)) return linkWrapper(mark, options);
  if (isMarkdownColorMark(mark)) {
    const color = wordColorCss(mark.color, options.unknownRoles);
    return element('span', { class: 'vq-text-color', 'data-vq-color': mark.color, style: { color } });
  }
  if (isMarkdownSlantMark(mark)) return element('span', { class: WORD_SLANT_CLASS });
  if (isMarkdownWeightMark(mark)) {
    return element('span', { class: 'vq-text-weight', style: { '--vq-word-weight': mark.weight } });
  }
  return undefined;
}

function linkWrapper({ href: link, title }: LinkMark, { linkSlideIds, linkTitles }: RenderOptions): MarkupElement {
  const told = linkTitles ? { title } : { 'data-vq-link-title': title };
  const attributes = { class: 'vq-inline-link', 'data-vq-link': link, ...told };
  const href = linkHref(link, linkSlideIds);
  if (!href) return element('span', attributes);
  return element('a', { ...attributes, href, ...(linkTitles && !title && linkTitleAttributes(link)) });
}

/** The colour of marked words. A role that the scheme lacks leaves them as the words around them are. */
export function wordColorCss(color: string, unknownRoles: readonly string[] = []): string {
  return unknownRoles.includes(color) ? 'inherit' : colorCss(color);
}
