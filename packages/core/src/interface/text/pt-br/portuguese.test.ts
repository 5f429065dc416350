/*
 * Checks finished Portuguese sentences against their exact wording, for the places where number,
 * article, preposition or platform changes the words. The two translations are built once and
 * shared by the rows, and told adds the path from a message code with its values to the sentence
 * an author reads. One table holds all cases, and a single assertion compares each pair.
 */
import { expect, test } from 'vitest';
import type { AnyMessage } from '../../../messages/any-message.ts';
import { expectedValueWords } from '../../../messages/expected-value.ts';
import { formatAuthorMessage } from '../../../messages/format-message.ts';
import { translation } from './index.ts';
import {
  expectedValues,
  inPhrase,
  masterAndLayoutWords,
  slideNumberWords,
  timeOfDay,
  valueWithUnit,
} from './phrases.ts';

/**
 * Both platforms are needed because some words change gender: “os ajustes” are “alterados”, but
 * “as configurações” are “alteradas”.
 */
const mac = translation('macos');
const other = translation('other');

/**
 * Formats one author message, with the words of the other platform unless a translation is passed.
 * The last callback gives back the id unchanged, so an id in a sentence would show as it is.
 */
function told(code: string, values: NonNullable<AnyMessage['values']>, { authorMessages } = other): string {
  return formatAuthorMessage(authorMessages, { code, values }, (_kind, id) => id);
}

// The sentences are built while the table is read, before a test runs, so an error thrown by one
// row stops the whole file. Digit grouping differs on purpose between rows: slideOf gives “1.234”,
// while the expected value is formatted with String and stays “65535”.
test.each([
  [`${other.show.stepsLeft(0)}, ${other.show.stepsLeft(1)}`, 'faltam 0 passos, falta 1 passo'],
  [other.show.slideOf(3, 1234), 'Slide 3 de 1.234'],
  [slideNumberWords([1, 2, 3, 4, 5, 6, 7, 8, 9]), 'nos slides 1, 2, 3, 4, 5, 6, 7, 8 e mais 1'],
  [masterAndLayoutWords(true, ['Capa']), 'no mestre e no layout “Capa”'],
  [`${timeOfDay('1:30')}, ${timeOfDay('01:30')}`, 'à 1:30, às 01:30'],
  [`${inPhrase(other.slideList.slideInSentence(3))}, ${inPhrase(other.agent.steps.aSlide)}`, 'no slide 3, em um slide'],
  [`${valueWithUnit(50, '%')} ${valueWithUnit(2.5, 's')} ${valueWithUnit(90, '°')}`, '50% 2,5 s 90°'],
  [
    expectedValueWords({ kind: 'number', whole: true, minimum: 1, maximum: 65_535 }, expectedValues, String),
    'um número inteiro de 1 a 65535',
  ],
  [expectedValueWords({ kind: 'list', minimum: 1, maximum: 1 }, expectedValues, String), 'uma lista de 1 item'],
  [other.writing.corrected(1, 1), 'A revisão fez 1 correção e deixou 1 parágrafo como estava.'],
  [other.menus.undoNamed('Mover Objetos'), 'Desfazer mover objetos'],
  [other.commands['ask-agent'].menu, 'Perguntar ao Agente…'],
  [
    told('edit.import-overlap', { slides: [], settings: true }, mac),
    'Os ajustes da apresentação foram alterados tanto na pasta quanto na apresentação compartilhada. Assim que as alterações da apresentação compartilhada chegarem à pasta, o VelMora a lê novamente.',
  ],
  [
    told('edit.import-overlap', { slides: [], settings: true }),
    'As configurações da apresentação foram alteradas tanto na pasta quanto na apresentação compartilhada. Assim que as alterações da apresentação compartilhada chegarem à pasta, o VelMora a lê novamente.',
  ],
  [told('edit.root-only', { type: 'world' }), 'O Mundo não pode pertencer a um grupo.'],
])('%s', (sentence, expected) => {
  // The comparison is exact, so a changed space, quotation mark or ellipsis character fails as
  // well.
  expect(sentence).toBe(expected);
});
