/**
 * Markdown tables and SVG path data.
 */
import type { tableAndPathMessages as english } from '../../../../messages/english/tables-and-paths.ts';
import type { MessageCatalogue } from '../../../../messages/format-message.ts';
import { lowerFirstWord } from '../../phrases.ts';
import { counted, groupedNumber } from '../phrases.ts';
import { tableSubject } from './words.ts';

/**
 * Words what is wrong with a Markdown table or with SVG path data. The two cell errors wrap
 * another message: word turns the nested reason into a sentence, and lowerFirstWord adapts its
 * start because it follows a colon, with the reason passed along beside the text.
 * table.object-error separates row, column and reason from its values and gives the remainder to
 * tableSubject, which names the table or chart. Maximums and limits pass through groupedNumber,
 * while rows, columns and character offsets are inserted as they arrive.
 */
export const tableAndPathMessages: Pick<MessageCatalogue, keyof typeof english> = {
  'table.expected-one': () => 'Este bloque debe ser exactamente una tabla de Markdown.',
  'table.comment-after': () =>
    'Un comentario HTML no puede ir después de una tabla. Ponlo en un bloque de texto o quítalo.',
  'table.expected-gfm': () =>
    'Este bloque no es una tabla de Markdown con una fila de encabezado y una fila divisoria.',
  'table.excess-cells': ({ cells, columns }) =>
    `Esta fila tiene ${counted(cells, 'celda', 'celdas')}. La tabla tiene ${counted(columns, 'columna', 'columnas')}.`,
  'table.too-many-cells': ({ maximum }) => `Una tabla puede tener como máximo ${groupedNumber(maximum)} celdas.`,
  'table.no-cells': () => 'Una tabla necesita al menos una celda.',
  'table.unequal-rows': () => 'Todas las filas de una tabla deben tener el mismo número de celdas.',
  'table.invalid-cell': () => 'Una celda debe contener una línea de texto. Las celdas no se pueden combinar.',
  'table.cell-error': ({ row, column, reason }, word) =>
    `Fila ${row} de la tabla, columna ${column}: ${lowerFirstWord(reason, word(reason))}`,
  'table.object-error': ({ row, column, reason, ...table }, word) =>
    `${tableSubject(table)}, fila ${row}, columna ${column}: ${lowerFirstWord(reason, word(reason))}`,
  'path.geometry': ({ at }) =>
    `"${at}" debe ser un trazado SVG cuyas coordenadas de 0 a 1 abarquen el marco del objeto.`,
  'path.number': ({ offset }) => `Los datos del trazado necesitan un número en el carácter ${offset}.`,
  'path.non-finite': ({ offset }) =>
    `Los datos del trazado tienen en el carácter ${offset} un número demasiado grande.`,
  'path.arc-flag': ({ offset }) =>
    `Los datos del trazado necesitan un indicador de arco 0 o 1 en el carácter ${offset}.`,
  'path.too-long': ({ limit }) => `Los datos del trazado pueden tener como máximo ${groupedNumber(limit)} caracteres.`,
  'path.no-move': () => 'Los datos del trazado deben empezar con un comando de movimiento, M o m.',
  'path.no-command': () =>
    'Los datos del trazado tienen un número después de un comando de cierre, Z o z. Pon un comando como M o L antes del número.',
  'path.command': ({ command }) => `El comando "${command}" de los datos del trazado no es compatible.`,
  'path.empty': () => 'Los datos del trazado no dibujan nada.',
  'path.points': ({ limit }) => `Un trazado puede tener como máximo ${groupedNumber(limit)} puntos.`,
};
