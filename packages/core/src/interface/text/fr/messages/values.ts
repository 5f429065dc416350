/**
 * Values and names that can’t be read: what a field, a JSON text, a field of the deck or a name must be.
 */
import type { valueMessages as english } from '../../../../messages/english/values.ts';
import { expectedValueWords, description } from '../../../../messages/expected-value.ts';
import type { MessageCatalogue } from '../../../../messages/format-message.ts';
import { expectedValues, groupedNumber } from '../phrases.ts';

/**
 * Turns failures to read values into French sentences, adapting each to how much is known about
 * the place. An empty or absent at drops the path: 'format.must-be' then starts with "La valeur",
 * and 'format.requires-key' joins at "a" and key "b" as "a.b" but otherwise writes "b" alone.
 * 'json.syntax' gives a column only together with a line, so a line of 0 counts as unknown.
 * Expected values and descriptions are themselves worded through word. 'format.any-of' passes word
 * straight to map, so a second parameter on word would receive the index, and it joins the results
 * with " Ou ".
 */
export const valueMessages: Pick<MessageCatalogue, keyof typeof english> = {
  'internal.unexpected': () => 'Une erreur s’est produite.',
  'format.must-be': ({ at, expected }, word) =>
    `${at ? `"${at}"` : 'La valeur'} doit être ${expectedValueWords(expected, expectedValues, word)}.`,
  'format.style-none': () => '"none" ne peut pas être un style. Pour n’utiliser aucun style, n’en définissez pas.',
  'format.unknown-key': ({ key, at }) =>
    at ? `"${key}" n’est pas une clé que VelMora lit dans "${at}".` : `"${key}" n’est pas une clé que VelMora lit ici.`,
  'format.missing-key': ({ key, at }) => (at ? `"${key}" manque dans "${at}".` : `"${key}" manque.`),
  'format.requires-key': ({ at, key, needs }) => `"${at ? `${at}.` : ''}${key}" a besoin de "${needs}" à côté.`,
  'format.map-key': ({ at, key, describe }, word) =>
    `"${key}"${at ? ` dans "${at}"` : ''} doit être ${word(description(describe))}.`,
  'format.any-of': ({ reasons }, word) => reasons.map(word).join(' Ou '),
  'format.repeated': ({ at, value }) => `"${at}"\u00A0: "${value}" apparaît plusieurs fois.`,
  'json.syntax': ({ file, line, column }) =>
    `${file} n’est pas du JSON valide${line ? ` à la ligne ${line}, colonne ${column}` : ''}.`,
  'json.not-finite': ({ file, at }) =>
    at ? `${file}\u00A0: "${at}" doit être un nombre fini.` : `${file}\u00A0: la valeur doit être un nombre fini.`,
  'json.too-deep': ({ file, levels }) =>
    `${file} contient des valeurs imbriquées sur plus de ${groupedNumber(levels)} niveaux.`,
  'json.key-twice': ({ file, at }) => `${file}\u00A0: "${at}" est écrit deux fois.`,
  'json.not-object': ({ file }) => `${file} doit être une seule fiche.`,
  'json.merge-conflict': ({ file, line }) =>
    `${file} contient un conflit de fusion à la ligne ${line}. Gardez les lignes voulues et supprimez les lignes <<<<<<<, ======= et >>>>>>>.`,
  'field.invalid-name': () => 'Un champ doit avoir un nom en minuscules.',
  'field.footer-one-line': () =>
    'Le pied de page doit tenir sur une ligne, sans caractère de contrôle ni saut de ligne.',
  'field.invalid-date': () => 'La date doit être une date valide du calendrier au format AAAA-MM-JJ.',
  'field.invalid-locale': () =>
    'La langue de la présentation ("locale") doit être une balise de langue, comme "sv" ou "sv-SE".',
  'field.locale-required': () =>
    'VelMora ne peut pas retirer la langue de la présentation ("locale"), car chaque présentation en a une. Indiquez une balise de langue, comme "en-US" ou "sv-SE".',
  'field.unsupported-locale': ({ locale }) =>
    `VelMora ne peut pas écrire les dates dans la langue de la présentation, "${locale}". Les champs de date affichent la date en anglais des États-Unis.`,
  'name.empty': () => 'Saisissez un nom.',
  'folder.drive-full': () => 'Le disque est plein. Libérez de l’espace, puis réessayez.',
  'folder.read-only': ({ folder }) =>
    `Le dossier «\u00A0${folder}\u00A0» est en lecture seule. Autorisez-y l’écriture, puis réessayez.`,
};
