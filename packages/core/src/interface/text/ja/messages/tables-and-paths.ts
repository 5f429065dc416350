/**
 * Markdown tables and SVG path data.
 */
import type { tableAndPathMessages as english } from '../../../../messages/english/tables-and-paths.ts';
import type { MessageCatalogue } from '../../../../messages/format-message.ts';
import { groupedNumber } from '../phrases.ts';
import { tableSubject } from './words.ts';

/**
 * Builds the Japanese sentences for problems with Markdown tables and SVG path data, one function
 * per message key. Picking the keys from the English catalogue makes the compiler reject a key
 * that is absent here or that English lacks. A function takes the message's values, and where a
 * reason is itself a message it also takes `word`, which turns that reason into text before it is
 * put after the position. `table.object-error` takes out row, column and reason and passes the
 * remaining values to `tableSubject`, so a chart on slide 4 at row 2, column 3 starts with
 * スライド4のグラフの2行3列. Maximums are written through `groupedNumber`, while rows, columns and offsets
 * are inserted as they come.
 */
export const tableAndPathMessages: Pick<MessageCatalogue, keyof typeof english> = {
  'table.expected-one': () => 'このブロックは、Markdownの表1つだけにしてください。',
  'table.comment-after': () => '表の後にHTMLコメントは置けません。テキストブロックに移動するか、取り除いてください。',
  'table.expected-gfm': () => 'このブロックは、見出し行と区切り行のある1つのMarkdownの表ではありません。',
  'table.excess-cells': ({ cells, columns }) => `この行にはセルが${cells}個あります。表の列は${columns}列です。`,
  'table.too-many-cells': ({ maximum }) => `表のセルは最大${groupedNumber(maximum)}個までです。`,
  'table.no-cells': () => '表には1つ以上のセルが必要です。',
  'table.unequal-rows': () => '表のすべての行のセルを同じ数にしてください。',
  'table.invalid-cell': () => 'セルに入れられるのは1行のテキストです。セルは結合できません。',
  'table.cell-error': ({ row, column, reason }, word) => `表の${row}行${column}列：${word(reason)}`,
  'table.object-error': ({ row, column, reason, ...table }, word) =>
    `${tableSubject(table)}の${row}行${column}列：${word(reason)}`,
  'path.geometry': ({ at }) =>
    `"${at}"は、0〜1の座標がオブジェクトのフレーム全体に対応するSVGパスデータにしてください。`,
  'path.number': ({ offset }) => `パスデータの${offset}文字目には数値が必要です。`,
  'path.non-finite': ({ offset }) => `パスデータの${offset}文字目にある数値が大きすぎます。`,
  'path.arc-flag': ({ offset }) => `パスデータの${offset}文字目には、円弧のフラグ0または1が必要です。`,
  'path.too-long': ({ limit }) => `パスデータは最大${groupedNumber(limit)}文字までです。`,
  'path.no-move': () => 'パスデータは移動コマンドMまたはmで始めてください。',
  'path.no-command': () =>
    'パスデータの閉じるコマンドZまたはzの後に数値があります。数値の前にMやLなどのコマンドを入れてください。',
  'path.command': ({ command }) => `パスデータのコマンド"${command}"には対応していません。`,
  'path.empty': () => 'パスデータで描かれるものがありません。',
  'path.points': ({ limit }) => `パスのポイントは最大${groupedNumber(limit)}個までです。`,
};
