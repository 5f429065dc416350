/**
 * Markdown tables and SVG path data.
 */
import type { tableAndPathMessages as english } from '../../../../messages/english/tables-and-paths.ts';
import type { MessageCatalogue } from '../../../../messages/format-message.ts';
import { counted, groupedNumber } from '../phrases.ts';
import { tableSubject } from './words.ts';

/**
 * A plain constant, not a function of the platform words, because no sentence here names a key, a
 * setting or the computer. `table.cell-error` and `table.object-error` wrap a nested reason
 * through `word`; the second passes its leftover values to `tableSubject` to name the table, while
 * the first says just "da tabela". Row 2, column 3 opens as "Linha 2 da tabela, coluna 3:" and the
 * reason follows. Rows, columns and offsets are printed as received, so the caller fixes where
 * counting starts, while maximums go through `groupedNumber`.
 */
export const tableAndPathMessages: Pick<MessageCatalogue, keyof typeof english> = {
  'table.expected-one': () => 'Este bloco deve ser exatamente uma tabela Markdown.',
  'table.comment-after': () =>
    'Um comentário HTML não pode vir depois de uma tabela. Mova-o para um bloco de texto ou remova-o.',
  'table.expected-gfm': () => 'Este bloco não é uma tabela Markdown com uma linha de cabeçalho e uma linha divisória.',
  'table.excess-cells': ({ cells, columns }) =>
    `Esta linha tem ${counted(cells, 'célula', 'células')}. A tabela tem ${counted(columns, 'coluna', 'colunas')}.`,
  'table.too-many-cells': ({ maximum }) => `Uma tabela pode ter no máximo ${groupedNumber(maximum)} células.`,
  'table.no-cells': () => 'Uma tabela precisa de pelo menos uma célula.',
  'table.unequal-rows': () => 'Todas as linhas da tabela devem ter o mesmo número de células.',
  'table.invalid-cell': () => 'Uma célula deve conter uma só linha de texto. Células não podem ser mescladas.',
  'table.cell-error': ({ row, column, reason }, word) => `Linha ${row} da tabela, coluna ${column}: ${word(reason)}`,
  'table.object-error': ({ row, column, reason, ...table }, word) =>
    `${tableSubject(table)}, linha ${row}, coluna ${column}: ${word(reason)}`,
  'path.geometry': ({ at }) =>
    `"${at}" deve conter dados de caminho SVG cujas coordenadas de 0 a 1 abranjam a moldura do objeto.`,
  'path.number': ({ offset }) => `Os dados do caminho precisam de um número no caractere ${offset}.`,
  'path.non-finite': ({ offset }) => `Os dados do caminho têm um número grande demais no caractere ${offset}.`,
  'path.arc-flag': ({ offset }) =>
    `Os dados do caminho precisam de um indicador de arco 0 ou 1 no caractere ${offset}.`,
  'path.too-long': ({ limit }) => `Os dados do caminho podem ter no máximo ${groupedNumber(limit)} caracteres.`,
  'path.no-move': () => 'Os dados do caminho devem começar com um comando de movimento, M ou m.',
  'path.no-command': () =>
    'Os dados do caminho têm um número depois de um comando de fechamento, Z ou z. Coloque um comando como M ou L antes do número.',
  'path.command': ({ command }) => `O comando "${command}" dos dados do caminho não é compatível.`,
  'path.empty': () => 'Os dados do caminho não desenham nada.',
  'path.points': ({ limit }) => `Um caminho pode ter no máximo ${groupedNumber(limit)} pontos.`,
};
