/*
 * Compares finished French sentences with exact strings, at points where agreement, number format,
 * spacing or quotation marks depend on the values. Two translations are built once and shared by
 * the rows, which call their entries, the phrase helpers or `told`. The sentences are computed
 * while the table is built, so an entry that throws stops the whole file and not just its own row.
 */
import { expect, test } from 'vitest';
import type { AnyMessage } from '../../../messages/any-message.ts';
import { expectedValueWords } from '../../../messages/expected-value.ts';
import { formatAuthorMessage } from '../../../messages/format-message.ts';
import { translation } from './index.ts';
import { expectedValues, masterAndLayoutWords, slideNumberWords, valueWithUnit } from './phrases.ts';

/**
 * Needed for wording that depends on the platform, such as the menu name of the properties pane.
 */
const mac = translation('macos');
const other = translation('other');

/**
 * Formats an author message with the `other` translation unless one is passed. The last callback
 * returns the bare id, so expected texts can say l’objet a.
 */
function told(code: string, values: NonNullable<AnyMessage['values']>, { authorMessages } = other): string {
  return formatAuthorMessage(authorMessages, { code, values }, (_kind, id) => id);
}

test.each([
  [other.show.stepsLeft(0), '0 étape restante'],
  [other.show.slideOf(3, 1234), 'Diapositive 3 sur 1\u202F234'],
  [slideNumberWords([1, 2, 3, 4, 5, 6, 7, 8, 9]), 'les diapositives 1, 2, 3, 4, 5, 6, 7, 8 et 1 autre'],
  [masterAndLayoutWords(true, ['Titre']), 'le maître et la disposition «\u00A0Titre\u00A0»'],
  [`${valueWithUnit(50, '%')} ${valueWithUnit(2.5, 's')} ${valueWithUnit(90, '°')}`, '50\u00A0% 2,5\u00A0s 90°'],
  [
    expectedValueWords({ kind: 'number', minimum: 0.000001, maximum: 10 }, expectedValues, String),
    'au-dessus de 0 et au plus 10',
  ],
  [
    expectedValueWords({ kind: 'list', minimum: 0, maximum: 1 }, expectedValues, String),
    'une liste d’au plus 1 élément',
  ],
  [other.historySteps.changeProperty(other.master.fonts.infoTitle('body')), 'Modifier «\u00A0Police “Corps”\u00A0»'],
  [mac.menus.showOrHide(true, mac.commands['toggle-properties-pane'].menu), 'Masquer l’inspecteur'],
  [mac.menus.showOrHide(false, 'Autre volet'), 'Afficher Autre volet'],
  [
    told('edit.import-overlap', { slides: ['2'], settings: true }, mac),
    'La diapositive 2 et les Réglages de la présentation ont changé dans le dossier ainsi que dans la présentation partagée. VelMora relit le dossier dès que les modifications de la présentation partagée y arrivent.',
  ],
  [told('edit.root-only', { type: 'world' }), 'Le Monde ne peut pas appartenir à un groupe.'],
  [
    told('scene.effect-size-limit', { place: 'step', id: 'a', step: 2, effect: 'shadow', value: 900.5, maximum: 500 }),
    'Avec cette taille de diapositive, la taille de l’ombre de l’objet a est réglée sur 900,5 dans l’étape 2 mais dessinée à 500. Réduisez l’ombre ou agrandissez la diapositive.',
  ],
  [other.writing.corrected(0, 1), 'La relecture a laissé 1 paragraphe tel quel.'],
])('%s', (sentence, expected) => {
  // Strict equality also catches an ordinary space where a no-break one is due.
  expect(sentence).toBe(expected);
});
