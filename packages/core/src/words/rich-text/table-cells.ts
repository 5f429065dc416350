/** The cells of a table: one line of words each. */
import type { CellAlignment } from '../markdown/tokens.ts';
import type { RichTextNode, RichTextNodeType } from './record.ts';

export type CellType = 'tableHeader' | 'tableCell';

export function tableCell(type: CellType, align?: CellAlignment | null, words: RichTextNode[] = []): RichTextNode {
  return { type, ...(align && { attrs: { align } }), content: [{ type: 'paragraph', content: words }] };
}

export function cellAlignment(cell: RichTextNode | undefined): CellAlignment | undefined {
  const align = cell?.attrs?.align;
  return align === 'left' || align === 'center' || align === 'right' ? align : undefined;
}

/** Why a cell can't stand in a Markdown table: it holds more than one line, or covers its neighbours. */
export function tableCellProblem({ type, attrs, content = [] }: RichTextNode): 'table.invalid-cell' | undefined {
  const [words, ...more] = content;
  const isOneLine =
    (type === 'tableCell' || type === 'tableHeader') &&
    (attrs?.colspan ?? 1) === 1 &&
    (attrs?.rowspan ?? 1) === 1 &&
    words?.type === 'paragraph' &&
    more.length === 0 &&
    (words.content ?? []).every((node) => CELL_NODES.has(node.type) && !/[\r\n]/.test(node.text ?? node.raw ?? ''));
  return isOneLine ? undefined : 'table.invalid-cell';
}

const CELL_NODES: ReadonlySet<RichTextNodeType> = new Set(['text', 'field', 'hardBreak', 'opaqueInline']);
