/**
 * The words of an object as viewers may have them: with the values of fields, and without comments, marks that nothing
 * applies and links that lead to slides which aren't published.
 */
import { presentationTextSchema } from '@velmora/core/objects/object-types';
import type { SlideObject } from '@velmora/core/scene/resolution-types';
import type { PresentationFieldValues } from '@velmora/core/words/fields/field-table';
import { resolvePresentationFieldTree } from '@velmora/core/words/fields/field-text';
import type { RichTextNode, TextMark } from '@velmora/core/words/rich-text/record';
import { drawnSemanticTree } from '@velmora/core/words/rich-text/semantic-tree';
import { MarkdownTableError } from '@velmora/core/words/rich-text/table-issue';
import { serializeVelMoraSemanticTree } from '@velmora/core/words/rich-text/write-blocks';

export interface WordNames {
  /** What the publication calls a link's target; nothing where it doesn't lead anywhere any more. */
  readonly link: (link: string) => string | undefined;
  readonly paragraph: (id: string) => string;
}

export function publishedWords(
  { type, text = '' }: Pick<SlideObject, 'type' | 'text'>,
  fields: Readonly<Partial<PresentationFieldValues>>,
  names: WordNames,
): string {
  const schema = presentationTextSchema(type);
  if (schema === 'table' && text.trim() === '') return text;
  if (schema === 'rich-text' && !PRIVATE.test(text)) return text;
  try {
    const shown = drawnSemanticTree(text, schema);
    const tree = type === 'chart' ? shown : resolvePresentationFieldTree(shown, fields).tree;
    return serializeVelMoraSemanticTree(publishedNode(tree, names), schema);
  } catch (error) {
    if (error instanceof MarkdownTableError) return ''; // it isn't drawn either
    throw error;
  }
}

/** Comments, fields, links and names are all written with one of these. */
const PRIVATE = /[<{[]/;

function publishedNode(node: RichTextNode, names: WordNames): RichTextNode {
  const { content, marks, attrs, raw, ...rest } = node;
  return {
    ...rest,
    ...(attrs && { attrs: typeof attrs.id === 'string' ? { ...attrs, id: names.paragraph(attrs.id) } : attrs }),
    ...(marks && { marks: marks.flatMap((mark) => publishedMark(mark, names)) }),
    ...(content && { content: content.map((child) => publishedNode(child, names)) }),
    ...(raw !== undefined && { raw: raw.replace(/<!--[^]*?(?:-->|$)/g, '<!---->') }),
  };
}

/** Marks as they show, without the way in which they were written. */
function publishedMark(mark: TextMark, { link }: WordNames): TextMark[] {
  if (typeof mark === 'string') return [mark];
  switch (mark.type) {
    case 'link': {
      const href = link(mark.href);
      return href === undefined ? [] : [{ type: 'link', href, ...(mark.title && { title: mark.title }) }];
    }
    case 'color':
      return mark.color === undefined ? [] : [{ type: 'color', color: mark.color }];
    case 'weight':
      return mark.weight === undefined ? [] : [{ type: 'weight', weight: mark.weight }];
    case 'slant':
      return mark.slant === undefined ? [] : [{ type: 'slant', slant: mark.slant }];
    case 'attributes':
      return [];
  }
}
