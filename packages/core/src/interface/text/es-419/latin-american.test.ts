/*
 * Checks finished Spanish sentences where number, gender, order or platform changes the wording.
 * Two translations are built once, one for macOS and one for other systems, and the table draws on
 * them, on the phrase helpers and on formatted author messages. Each row pairs a produced sentence
 * with the exact text expected, so one comparison serves them all.
 */
import { expect, test } from 'vitest';
import type { AnyMessage } from '../../../messages/any-message.ts';
import { expectedValueWords } from '../../../messages/expected-value.ts';
import { formatAuthorMessage } from '../../../messages/format-message.ts';
import { translation } from './index.ts';
import { expectedValues, masterAndLayoutWords, slideNumberWords, timeOfDay, valueWithUnit } from './phrases.ts';

const mac = translation('macos');
const other = translation('other');

/**
 * Formats an author message from its code and values, with the non-Mac wording unless another
 * translation is passed. The last callback returns the id unchanged, so no real lookup of names is
 * needed.
 */
function told(code: string, values: NonNullable<AnyMessage['values']>, { authorMessages } = other): string {
  return formatAuthorMessage(authorMessages, { code, values }, (_kind, id) => id);
}

// The sentences are computed while this table is built, before a test runs, so a helper that
// throws stops the whole file from loading. Ten slide numbers, for example, must come out as the
// first eight and "y 2 más".
test.each([
  [other.show.slideOf(3, 12_345), 'Diapositiva 3 de 12345'],
  [slideNumberWords([1, 2, 3, 4, 5, 6, 7, 8, 9, 10]), 'las diapositivas 1, 2, 3, 4, 5, 6, 7, 8 y 2 más'],
  [masterAndLayoutWords(false, ['Título', 'Cierre']), 'en las disposiciones “Título” y “Cierre”'],
  [`${timeOfDay('01:30')}, ${timeOfDay('11:00')}, ${timeOfDay('0:45')}`, 'a la 01:30, a las 11:00, a las 0:45'],
  [`${valueWithUnit(50, '%')} ${valueWithUnit(2.5, 's')}`, '50% 2.5 s'],
  [
    expectedValueWords({ kind: 'number', minimum: 0.000001, maximum: 10 }, expectedValues, String),
    'mayor que 0 y como máximo 10',
  ],
  [expectedValueWords({ kind: 'list', minimum: 1, maximum: 1 }, expectedValues, String), 'una lista de 1 elemento'],
  [other.keys.standard.undoNamed('Mover'), 'Deshacer mover'],
  [
    `${mac.commands['rename-theme'].label} ${other.commands['rename-theme'].label}`,
    'Renombrar plantilla… Cambiar nombre de plantilla…',
  ],
  [
    `${mac.versionHistory.deleteDetail(1)} ${other.versionHistory.deleteDetail(2)}`,
    'Va al Basurero. Van a la Papelera de reciclaje.',
  ],
  [
    told('edit.import-overlap', { slides: [], settings: true }),
    'La configuración de la presentación cambió tanto en la carpeta como en la presentación compartida. Cuando los cambios de la presentación compartida lleguen a la carpeta, VelMora la vuelve a leer.',
  ],
  [told('edit.copy-fixed', { type: 'world' }), 'El Mundo no se puede copiar. Cada diapositiva tiene solo uno.'],
  [
    other.mediaFiles.inUse({ files: 1, file: 'a.png', folder: 'Fotos', slides: 3, soundtrack: true }),
    '1 archivo de Fotos se usa en 3 diapositivas y en la banda sonora.',
  ],
  [other.writing.corrected(0, 2), 'La revisión dejó 2 párrafos como estaban.'],
])('%s', (sentence, expected) => {
  expect(sentence).toBe(expected);
});
