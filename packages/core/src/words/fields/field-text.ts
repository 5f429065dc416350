/** Rich text with its fields filled in. */
import { sameOrderBy } from '../../base/data/lists.ts';
import { ownEntry } from '../../base/data/plain-data.ts';
import { mergeMarkdownTextNodes, type RichTextNode } from '../rich-text/record.ts';

export interface ResolvedFields {
  readonly tree: RichTextNode;
  /** Whether the text holds fields at all. */
  readonly used: boolean;
  /** The names of fields without a value, which show as they are written. */
  readonly unresolved: readonly string[];
}

export function resolvePresentationFieldTree(
  tree: RichTextNode,
  values: Readonly<Record<string, string | null | undefined>> = {},
): ResolvedFields {
  let used = false;
  const unresolved = new Set<string>();

  function resolved(node: RichTextNode): RichTextNode {
    if (node.type === 'field') return fieldWords(node);
    if (!node.content) return node;
    const content = mergeMarkdownTextNodes(node.content.map(resolved));
    const isSame = sameOrderBy(content, node.content, (each) => each);
    return isSame ? node : { ...node, content };
  }

  function fieldWords({ attrs, marks }: RichTextNode): RichTextNode {
    const name = typeof attrs?.name === 'string' ? attrs.name : '';
    const value = ownEntry(values, name) ?? undefined;
    used = true;
    if (value === undefined) unresolved.add(name);
    return { type: 'text', text: value ?? `{{${name}}}`, ...(marks && { marks }) };
  }

  return { tree: resolved(tree), used, unresolved: [...unresolved] };
}
