/**
 * Markdown tables and SVG path data.
 */
import type { tableAndPathMessages as english } from '../../../../messages/english/tables-and-paths.ts';
import type { MessageCatalogue } from '../../../../messages/format-message.ts';
import { counted, groupedNumber } from '../phrases.ts';
import { tableSubject } from './words.ts';

/**
 * Maps table and path message keys to French sentences, as a plain constant because no entry
 * depends on the platform. Entries that carry a nested reason receive word as second argument and
 * call it to turn that reason into text after the colon. 'table.object-error' takes out row,
 * column and reason and hands the remaining values to tableSubject: a chart without a name on
 * slide 3, at row 2 and column 4, begins "Un graphique sur la diapositive 3, rang 2, colonne 4".
 * Limits go through groupedNumber with a fixed plural noun, while counted receives both noun forms
 * because a row may have one cell.
 */
export const tableAndPathMessages: Pick<MessageCatalogue, keyof typeof english> = {
  'table.expected-one': () => 'Ce bloc doit être un seul tableau Markdown.',
  'table.comment-after': () =>
    'Un commentaire HTML ne peut pas suivre un tableau. Déplacez-le dans un bloc de texte ou retirez-le.',
  'table.expected-gfm': () => 'Ce bloc n’est pas un tableau Markdown avec un rang d’en-tête et un rang de séparation.',
  'table.excess-cells': ({ cells, columns }) =>
    `Ce rang a ${counted(cells, 'cellule', 'cellules')}. Le tableau a ${counted(columns, 'colonne', 'colonnes')}.`,
  'table.too-many-cells': ({ maximum }) => `Un tableau peut avoir au plus ${groupedNumber(maximum)} cellules.`,
  'table.no-cells': () => 'Un tableau a besoin d’au moins une cellule.',
  'table.unequal-rows': () => 'Tous les rangs d’un tableau doivent avoir le même nombre de cellules.',
  'table.invalid-cell': () =>
    'Une cellule doit contenir une seule ligne de texte. Les cellules ne peuvent pas être fusionnées.',
  'table.cell-error': ({ row, column, reason }, word) =>
    `Tableau, rang ${row}, colonne ${column}\u00A0: ${word(reason)}`,
  'table.object-error': ({ row, column, reason, ...table }, word) =>
    `${tableSubject(table)}, rang ${row}, colonne ${column}\u00A0: ${word(reason)}`,
  'path.geometry': ({ at }) =>
    `"${at}" doit être des données de tracé SVG dont les coordonnées de 0 à 1 couvrent le cadre de l’objet.`,
  'path.number': ({ offset }) => `Les données du tracé ont besoin d’un nombre au caractère ${offset}.`,
  'path.non-finite': ({ offset }) => `Les données du tracé contiennent un nombre trop grand au caractère ${offset}.`,
  'path.arc-flag': ({ offset }) =>
    `Les données du tracé ont besoin d’un indicateur d’arc de 0 ou 1 au caractère ${offset}.`,
  'path.too-long': ({ limit }) => `Les données du tracé peuvent compter au plus ${groupedNumber(limit)} caractères.`,
  'path.no-move': () => 'Les données du tracé doivent commencer par une commande de déplacement, M ou m.',
  'path.no-command': () =>
    'Les données du tracé contiennent un nombre après une commande de fermeture, Z ou z. Placez une commande comme M ou L avant ce nombre.',
  'path.command': ({ command }) => `La commande de tracé "${command}" n’est pas prise en charge.`,
  'path.empty': () => 'Les données du tracé ne dessinent rien.',
  'path.points': ({ limit }) => `Un tracé peut avoir au plus ${groupedNumber(limit)} points.`,
};
