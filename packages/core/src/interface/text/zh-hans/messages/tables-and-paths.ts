/**
 * Markdown tables and SVG path data.
 */
import type { tableAndPathMessages as english } from '../../../../messages/english/tables-and-paths.ts';
import type { MessageCatalogue } from '../../../../messages/format-message.ts';
import { groupedNumber } from '../phrases.ts';
import { tableSubject } from './words.ts';

/**
 * Holds the Chinese sentences for faults in Markdown tables and SVG path data, as a plain object
 * because none of them depends on the platform. Two entries wrap another message and word it
 * through `word`: one speaks of the table in general, the other passes its remaining parameters to
 * `tableSubject` to name the object. Row 2 and column 3 give 第 2 行第 3 列 before the reason. Rows,
 * columns and offsets are printed as they arrive, with nothing added, so callers must pass the
 * numbers a reader should see.
 */
export const tableAndPathMessages: Pick<MessageCatalogue, keyof typeof english> = {
  'table.expected-one': () => '此块必须正好是一个 Markdown 表格。',
  'table.comment-after': () => 'HTML 注释不能跟在表格后面。请把它移到文本块中，或将它移除。',
  'table.expected-gfm': () => '此块不是一个带有标题行和分隔行的 Markdown 表格。',
  'table.excess-cells': ({ cells, columns }) => `此行有 ${cells} 个单元格。表格有 ${columns} 列。`,
  'table.too-many-cells': ({ maximum }) => `一个表格最多只能有 ${groupedNumber(maximum)} 个单元格。`,
  'table.no-cells': () => '表格至少需要一个单元格。',
  'table.unequal-rows': () => '表格每一行的单元格数量必须相同。',
  'table.invalid-cell': () => '单元格必须只包含一行文本。单元格不能合并。',
  'table.cell-error': ({ row, column, reason }, word) => `表格第 ${row} 行第 ${column} 列：${word(reason)}`,
  'table.object-error': ({ row, column, reason, ...table }, word) =>
    `${tableSubject(table)}第 ${row} 行第 ${column} 列：${word(reason)}`,
  'path.geometry': ({ at }) => `"${at}" 必须是 SVG 路径数据，其 0 到 1 的坐标对应对象的外框。`,
  'path.number': ({ offset }) => `路径数据的第 ${offset} 个字符处需要一个数字。`,
  'path.non-finite': ({ offset }) => `路径数据的第 ${offset} 个字符处的数字太大。`,
  'path.arc-flag': ({ offset }) => `路径数据的第 ${offset} 个字符处需要值为 0 或 1 的圆弧标志。`,
  'path.too-long': ({ limit }) => `路径数据最多只能有 ${groupedNumber(limit)} 个字符。`,
  'path.no-move': () => '路径数据必须以移动命令 M 或 m 开头。',
  'path.no-command': () => '路径数据的闭合命令 Z 或 z 后面有一个数字。请在该数字前加上命令，例如 M 或 L。',
  'path.command': ({ command }) => `不支持路径数据命令 "${command}"。`,
  'path.empty': () => '路径数据没有画出任何内容。',
  'path.points': ({ limit }) => `一条路径最多只能有 ${groupedNumber(limit)} 个点。`,
};
