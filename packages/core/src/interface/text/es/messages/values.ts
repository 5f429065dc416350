/**
 * Values and names that can’t be read: what a field, a JSON text, a field of the deck or a name must be.
 */
import type { valueMessages as english } from '../../../../messages/english/values.ts';
import { expectedValueWords, description } from '../../../../messages/expected-value.ts';
import type { MessageCatalogue } from '../../../../messages/format-message.ts';
import { expectedValues, groupedNumber } from '../phrases.ts';

/**
 * Says in Spanish what a value, key or name must be when it can't be read. Most format messages
 * work with or without a location: given at "a", key "b" and needs "c", 'format.requires-key'
 * writes "a.b" necesita "c", and without at it writes just "b". Expected values are put into words
 * by shared code that receives the Spanish expectedValues and word, so nested descriptions come
 * out in Spanish too. 'format.any-of' renders each reason with word and joins them with " O ".
 * 'json.syntax' leaves out line and column together when there is no line.
 */
export const valueMessages: Pick<MessageCatalogue, keyof typeof english> = {
  'internal.unexpected': () => 'Algo ha salido mal.',
  'format.must-be': ({ at, expected }, word) =>
    `${at ? `"${at}"` : 'El valor'} debe ser ${expectedValueWords(expected, expectedValues, word)}.`,
  'format.style-none': () => '"none" no puede ser un estilo. Para no usar ningún estilo, no definas ninguno.',
  'format.unknown-key': ({ key, at }) =>
    at ? `"${key}" no es una clave que VelMora lea en "${at}".` : `"${key}" no es una clave que VelMora lea aquí.`,
  'format.missing-key': ({ key, at }) => (at ? `Falta "${key}" en "${at}".` : `Falta "${key}".`),
  'format.requires-key': ({ at, key, needs }) => `"${at ? `${at}.` : ''}${key}" necesita "${needs}" a su lado.`,
  'format.map-key': ({ at, key, describe }, word) =>
    `"${key}"${at ? ` en "${at}"` : ''} debe ser ${word(description(describe))}.`,
  'format.any-of': ({ reasons }, word) => reasons.map(word).join(' O '),
  'format.repeated': ({ at, value }) => `"${at}": "${value}" aparece más de una vez.`,
  'json.syntax': ({ file, line, column }) =>
    `${file} no es JSON válido${line ? ` en la línea ${line}, columna ${column}` : ''}.`,
  'json.not-finite': ({ file, at }) =>
    at ? `${file}: "${at}" debe ser un número finito.` : `${file}: el valor debe ser un número finito.`,
  'json.too-deep': ({ file, levels }) =>
    `${file} tiene valores anidados a más de ${groupedNumber(levels)} niveles de profundidad.`,
  'json.key-twice': ({ file, at }) => `${file}: "${at}" está escrito dos veces.`,
  'json.not-object': ({ file }) => `${file} debe ser un solo registro.`,
  'json.merge-conflict': ({ file, line }) =>
    `${file} tiene un conflicto de fusión en la línea ${line}. Conserva las líneas que quieras y elimina las líneas <<<<<<<, ======= y >>>>>>>.`,
  'field.invalid-name': () => 'Un campo necesita un nombre en minúsculas.',
  'field.footer-one-line': () =>
    'El pie de página debe ser una sola línea sin caracteres de control ni saltos de línea.',
  'field.invalid-date': () => 'La fecha debe ser una fecha válida del calendario con el formato YYYY-MM-DD.',
  'field.invalid-locale': () =>
    'El idioma de la presentación ("locale") debe ser una etiqueta de idioma, como "sv" o "sv-SE".',
  'field.locale-required': () =>
    'VelMora no puede quitar el idioma de la presentación ("locale") porque todas las presentaciones tienen uno. Pon una etiqueta de idioma, como "en-US" o "sv-SE".',
  'field.unsupported-locale': ({ locale }) =>
    `VelMora no puede escribir fechas en el idioma de la presentación, "${locale}". Los campos de fecha muestran la fecha en inglés de EE. UU.`,
  'name.empty': () => 'Escribe un nombre.',
  'folder.drive-full': () => 'La unidad está llena. Libera espacio e inténtalo de nuevo.',
  'folder.read-only': ({ folder }) =>
    `La carpeta “${folder}” es de solo lectura. Permite la escritura e inténtalo de nuevo.`,
};
