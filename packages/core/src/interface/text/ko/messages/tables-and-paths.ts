/**
 * Markdown tables and SVG path data.
 */
import type { tableAndPathMessages as english } from '../../../../messages/english/tables-and-paths.ts';
import type { MessageCatalogue } from '../../../../messages/format-message.ts';
import { groupedNumber } from '../phrases.ts';
import { tableSubject } from './words.ts';

/**
 * Turns problems found in Markdown tables and SVG path data into Korean sentences, with keys held
 * to the English catalogue. The two cell errors wrap an inner `reason` through `word` and put its
 * position in front: row 3, column 2 becomes 3행 2열 followed by the reason. One speaks of the table
 * in general; the other hands its remaining parameters to `tableSubject` to name the object. Path
 * offsets are printed as passed and read as ordinals, so 12 means the 12th character and callers
 * must count from 1. Counts and limits are grouped, offsets are not.
 */
export const tableAndPathMessages: Pick<MessageCatalogue, keyof typeof english> = {
  'table.expected-one': () => '이 블록은 Markdown 표 하나여야 합니다.',
  'table.comment-after': () => 'HTML 주석은 표 뒤에 올 수 없습니다. 텍스트 블록으로 옮기거나 제거하십시오.',
  'table.expected-gfm': () => '이 블록은 머리글 행과 구분 행이 있는 Markdown 표가 아닙니다.',
  'table.excess-cells': ({ cells, columns }) =>
    `이 행에는 셀이 ${groupedNumber(cells)}개 있습니다. 표에는 열이 ${groupedNumber(columns)}개 있습니다.`,
  'table.too-many-cells': ({ maximum }) => `표에는 셀이 최대 ${groupedNumber(maximum)}개까지 있을 수 있습니다.`,
  'table.no-cells': () => '표에는 셀이 하나 이상 있어야 합니다.',
  'table.unequal-rows': () => '표의 모든 행에는 같은 수의 셀이 있어야 합니다.',
  'table.invalid-cell': () => '셀에는 텍스트가 한 줄만 있어야 합니다. 셀은 병합할 수 없습니다.',
  'table.cell-error': ({ row, column, reason }, word) =>
    `표의 ${groupedNumber(row)}행 ${groupedNumber(column)}열: ${word(reason)}`,
  'table.object-error': ({ row, column, reason, ...table }, word) =>
    `${tableSubject(table)}의 ${groupedNumber(row)}행 ${groupedNumber(column)}열: ${word(reason)}`,
  'path.geometry': ({ at }) =>
    `"${at}"에는 0부터 1까지의 좌표가 대상체의 프레임 전체에 걸치는 SVG 패스 데이터만 사용할 수 있습니다.`,
  'path.number': ({ offset }) => `패스 데이터의 ${offset}번째 문자에 숫자가 필요합니다.`,
  'path.non-finite': ({ offset }) => `패스 데이터의 ${offset}번째 문자에 있는 숫자가 너무 큽니다.`,
  'path.arc-flag': ({ offset }) => `패스 데이터의 ${offset}번째 문자에 0 또는 1인 호 플래그가 필요합니다.`,
  'path.too-long': ({ limit }) => `패스 데이터는 최대 ${groupedNumber(limit)}자까지 쓸 수 있습니다.`,
  'path.no-move': () => '패스 데이터는 이동 명령인 M 또는 m으로 시작해야 합니다.',
  'path.no-command': () =>
    '패스 데이터의 닫기 명령인 Z 또는 z 뒤에 숫자가 있습니다. 숫자 앞에 M이나 L 같은 명령을 넣으십시오.',
  'path.command': ({ command }) => `패스 데이터 명령 "${command}"은(는) 지원되지 않습니다.`,
  'path.empty': () => '패스 데이터가 아무것도 그리지 않습니다.',
  'path.points': ({ limit }) => `패스에는 점이 최대 ${groupedNumber(limit)}개까지 있을 수 있습니다.`,
};
