/** The nodes of a table: rows and columns have ids, so that a cell is the same one wherever they move to. */
import { Node } from '@tiptap/core';
import { inner } from './nodes.ts';

export const TableDocument = Node.create({ name: 'doc', topNode: true, content: 'table' });

/** By these the table helper knows its nodes. */
const TABLE_ROLES = new Map([
  ['table', 'table'],
  ['tableRow', 'row'],
  ['tableHeader', 'header_cell'],
  ['tableCell', 'cell'],
]);

export const Table = Node.create({
  name: 'table',
  content: 'tableRow+',
  isolating: true,
  parseHTML: () => [{ tag: 'table' }],
  renderHTML: () => ['table', ['tbody', 0]],
  extendNodeSchema({ name }) {
    const tableRole = TABLE_ROLES.get(name);
    return tableRole ? { tableRole } : {};
  },
});

export const TableRow = Node.create({
  name: 'tableRow',
  content: '(tableCell | tableHeader)+',
  addAttributes: () => ({ rowId: inner(null) }),
  parseHTML: () => [{ tag: 'tr' }],
  renderHTML: () => ['tr', 0],
});

const ALIGNMENTS: readonly (string | null)[] = ['left', 'center', 'right'];

function cellNode(name: 'tableCell' | 'tableHeader', tag: 'td' | 'th') {
  return Node.create({
    name,
    content: 'paragraph',
    isolating: true,
    addAttributes: () => ({
      columnId: inner(null),
      align: {
        default: null,
        parseHTML: (element) => {
          const align = element.style.textAlign || element.getAttribute('align');
          return ALIGNMENTS.includes(align) ? align : null;
        },
        renderHTML: ({ align }) => (ALIGNMENTS.includes(align) ? { style: `text-align:${align}` } : {}),
      },
      // Markdown holds no merged cells. The table helper asks for these, and builds as many columns as they say.
      colspan: inner(1),
      rowspan: inner(1),
      colwidth: inner(null),
    }),
    parseHTML: () => [{ tag }],
    renderHTML: ({ HTMLAttributes }) => [tag, HTMLAttributes, ['div', { class: 'vq-table-cell-content' }, 0]],
  });
}

export const TableCell = cellNode('tableCell', 'td');
export const TableHeader = cellNode('tableHeader', 'th');

/** The words of a cell are one paragraph. */
export const CellParagraph = Node.create({
  name: 'paragraph',
  priority: 1000,
  content: 'inline*',
  parseHTML: () => [{ tag: 'p' }],
  renderHTML: () => ['p', { class: 'vq-table-cell-text' }, 0],
});
