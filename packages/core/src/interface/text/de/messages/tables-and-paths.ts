/**
 * Markdown tables and SVG path data.
 */
import type { tableAndPathMessages as english } from '../../../../messages/english/tables-and-paths.ts';
import type { MessageCatalogue } from '../../../../messages/format-message.ts';
import { counted, groupedNumber } from '../phrases.ts';
import { tableSubject } from './words.ts';

/**
 * Turns problems found in Markdown tables and in path data into German text. It is a plain object
 * and not a function, since no sentence here depends on the platform. The two table entries that
 * take word put a position in front of a nested reason: table.cell-error starts with a bare
 * "Tabelle", while table.object-error passes its remaining values to tableSubject to name the
 * object.
 */
export const tableAndPathMessages: Pick<MessageCatalogue, keyof typeof english> = {
  'table.expected-one': () => 'Dieser Block muss genau eine Markdown-Tabelle sein.',
  'table.comment-after': () =>
    'Nach einer Tabelle kann kein HTML-Kommentar stehen. Verschiebe ihn in einen Textblock oder entferne ihn.',
  'table.expected-gfm': () => 'Dieser Block ist keine einzelne Markdown-Tabelle mit Kopfzeile und Trennzeile.',
  'table.excess-cells': ({ cells, columns }) =>
    `Diese Zeile hat ${counted(cells, 'Zelle', 'Zellen')}. Die Tabelle hat ${counted(columns, 'Spalte', 'Spalten')}.`,
  'table.too-many-cells': ({ maximum }) => `Eine Tabelle kann höchstens ${groupedNumber(maximum)} Zellen haben.`,
  'table.no-cells': () => 'Eine Tabelle braucht mindestens eine Zelle.',
  'table.unequal-rows': () => 'Alle Zeilen einer Tabelle müssen gleich viele Zellen haben.',
  'table.invalid-cell': () =>
    'Eine Zelle muss eine einzelne Textzeile enthalten. Zellen können nicht verbunden werden.',
  'table.cell-error': ({ row, column, reason }, word) =>
    `Tabelle, Zeile ${groupedNumber(row)}, Spalte ${groupedNumber(column)}: ${word(reason)}`,
  'table.object-error': ({ row, column, reason, ...table }, word) =>
    `${tableSubject(table)}, Zeile ${groupedNumber(row)}, Spalte ${groupedNumber(column)}: ${word(reason)}`,
  'path.geometry': ({ at }) =>
    `"${at}" muss SVG-Pfaddaten enthalten, deren Koordinaten von 0 bis 1 den Rahmen des Objekts umspannen.`,
  'path.number': ({ offset }) => `Die Pfaddaten brauchen bei Zeichen ${offset} eine Zahl.`,
  'path.non-finite': ({ offset }) => `Die Pfaddaten enthalten bei Zeichen ${offset} eine zu große Zahl.`,
  'path.arc-flag': ({ offset }) => `Die Pfaddaten brauchen bei Zeichen ${offset} ein Bogen-Flag von 0 oder 1.`,
  'path.too-long': ({ limit }) => `Pfaddaten können höchstens ${groupedNumber(limit)} Zeichen lang sein.`,
  'path.no-move': () => 'Pfaddaten müssen mit einem Move-Befehl beginnen, M oder m.',
  'path.no-command': () =>
    'Die Pfaddaten enthalten eine Zahl nach einem Close-Befehl, Z oder z. Setze einen Befehl wie M oder L vor die Zahl.',
  'path.command': ({ command }) => `Der Pfadbefehl "${command}" wird nicht unterstützt.`,
  'path.empty': () => 'Die Pfaddaten zeichnen nichts.',
  'path.points': ({ limit }) => `Ein Pfad kann höchstens ${groupedNumber(limit)} Punkte haben.`,
};
