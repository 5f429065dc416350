/**
 * Values and names that can’t be read: what a field, a JSON text, a field of the deck or a name must be.
 */
import type { valueMessages as english } from '../../../../messages/english/values.ts';
import { expectedValueWords, description } from '../../../../messages/expected-value.ts';
import type { MessageCatalogue } from '../../../../messages/format-message.ts';
import { expectedValues, groupedNumber } from '../phrases.ts';

export const valueMessages: Pick<MessageCatalogue, keyof typeof english> = {
  'internal.unexpected': () => 'Etwas ist schiefgelaufen.',
  'format.must-be': ({ at, expected }, word) =>
    `${at ? `"${at}"` : 'Der Wert'} muss ${expectedValueWords(expected, expectedValues, word)} sein.`,
  'format.style-none': () => '"none" kann kein Stil sein. Für keinen Stil lass ihn einfach weg.',
  'format.unknown-key': ({ key, at }) =>
    at
      ? `"${key}" ist kein Schlüssel, den VelMora in "${at}" liest.`
      : `"${key}" ist kein Schlüssel, den VelMora hier liest.`,
  'format.missing-key': ({ key, at }) => (at ? `"${key}" fehlt in "${at}".` : `"${key}" fehlt.`),
  'format.requires-key': ({ at, key, needs }) => `"${at ? `${at}.` : ''}${key}" braucht "${needs}" neben sich.`,
  'format.map-key': ({ at, key, describe }, word) =>
    `"${key}"${at ? ` in "${at}"` : ''} muss ${word(description(describe))} sein.`,
  'format.any-of': ({ reasons }, word) => reasons.map(word).join(' Oder '),
  'format.repeated': ({ at, value }) => `"${at}": "${value}" kommt mehrmals vor.`,
  'json.syntax': ({ file, line, column }) =>
    `${file} ist kein gültiges JSON${line ? ` (Zeile ${line}, Spalte ${column})` : ''}.`,
  'json.not-finite': ({ file, at }) =>
    at ? `${file}: "${at}" muss eine endliche Zahl sein.` : `${file}: Der Wert muss eine endliche Zahl sein.`,
  'json.too-deep': ({ file, levels }) =>
    `${file} hat Werte, die mehr als ${groupedNumber(levels)} Ebenen tief verschachtelt sind.`,
  'json.key-twice': ({ file, at }) => `${file}: "${at}" steht zweimal da.`,
  'json.not-object': ({ file }) => `${file} muss ein einzelner Datensatz sein.`,
  'json.merge-conflict': ({ file, line }) =>
    `${file} hat in Zeile ${line} einen Merge-Konflikt. Behalte die Zeilen, die du brauchst, und lösche die Zeilen mit <<<<<<<, ======= und >>>>>>>.`,
  'field.invalid-name': () => 'Ein Feld braucht einen Namen in Kleinbuchstaben.',
  'field.footer-one-line': () => 'Die Fußzeile muss aus einer Zeile ohne Steuerzeichen und Zeilenumbrüche bestehen.',
  'field.invalid-date': () => 'Das Datum muss ein gültiges Kalenderdatum in der Form JJJJ-MM-TT sein.',
  'field.invalid-locale': () =>
    'Die Sprache der Präsentation ("locale") muss ein Sprachkürzel sein, zum Beispiel "sv" oder "sv-SE".',
  'field.locale-required': () =>
    'VelMora kann die Sprache der Präsentation ("locale") nicht entfernen, weil jede Präsentation eine hat. Setze sie auf ein Sprachkürzel, zum Beispiel "en-US" oder "sv-SE".',
  'field.unsupported-locale': ({ locale }) =>
    `VelMora kann in der Sprache der Präsentation, "${locale}", keine Daten schreiben. Datumsfelder zeigen das Datum auf amerikanisches Englisch.`,
  'name.empty': () => 'Gib einen Namen ein.',
  'folder.drive-full': () => 'Das Laufwerk ist voll. Schaffe Platz und versuche es erneut.',
  'folder.read-only': ({ folder }) =>
    `Der Ordner „${folder}“ ist schreibgeschützt. Hebe den Schreibschutz auf und versuche es erneut.`,
};
