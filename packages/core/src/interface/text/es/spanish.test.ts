/*
 * Compares finished Spanish sentences with the exact text expected, to catch slips in agreement,
 * number format and word order. One table feeds a single test body. Its sentences are built while
 * the table is evaluated, before the tests run, so an exception in one row stops the whole file
 * from loading and not just that case.
 */
import { expect, test } from 'vitest';
import type { AnyMessage } from '../../../messages/any-message.ts';
import { expectedValueWords } from '../../../messages/expected-value.ts';
import { formatAuthorMessage } from '../../../messages/format-message.ts';
import { translation } from './index.ts';
import { expectedValues, masterAndLayoutWords, slideNumberWords, timeOfDay, valueWithUnit } from './phrases.ts';

/**
 * Two platforms are built because some labels differ between them: the theme command is “Renombrar
 * tema…” on one and “Cambiar nombre de tema…” on the other.
 */
const mac = translation('macos');
const other = translation('other');

/**
 * Formats a message code the way an author would read it, with the general platform unless another
 * translation is passed. The naming callback returns the bare id, so expected texts contain
 * “objeto b” and no presentation is needed to look names up.
 */
function told(code: string, values: NonNullable<AnyMessage['values']>, { authorMessages } = other): string {
  return formatAuthorMessage(authorMessages, { code, values }, (_kind, id) => id);
}

// The first column is also the test's title through %s. In the table limit row, 40 rows by 50
// columns must come out as 2000 cells against a maximum of 1000.
test.each([
  [other.show.stepsLeft(0), 'quedan 0 pasos'],
  [other.show.slideOf(3, 12_345), 'Diapositiva 3 de 12.345'],
  [slideNumberWords([1, 2, 3, 4, 5, 6, 7, 8, 9]), 'las diapositivas 1, 2, 3, 4, 5, 6, 7, 8 y 1 más'],
  [masterAndLayoutWords(true, ['Portada']), 'en el patrón y en la disposición “Portada”'],
  [`${timeOfDay('01:30')}, ${timeOfDay('10:00')}`, 'a la 01:30, a las 10:00'],
  [`${valueWithUnit(50, '%')} ${valueWithUnit(2.5, 's')} ${valueWithUnit(90, '°')}`, '50\u00A0% 2,5 s 90°'],
  [
    expectedValueWords({ kind: 'number', minimum: 0.000001, maximum: 10 }, expectedValues, String),
    'superior a 0 e inferior o igual a 10',
  ],
  [expectedValueWords({ kind: 'list', minimum: 1, maximum: 1 }, expectedValues, String), 'una lista de 1 ítem'],
  [
    `${mac.commands['rename-theme'].label} ${other.commands['rename-theme'].label}`,
    'Renombrar tema… Cambiar nombre de tema…',
  ],
  [
    told('edit.import-overlap', { slides: [], settings: true }, mac),
    'Los ajustes de la presentación se han modificado tanto en la carpeta como en la presentación compartida. VelMora volverá a leer la carpeta cuando los cambios de la presentación compartida lleguen a ella.',
  ],
  [
    told('scene.in-object', { id: 'a', reason: { code: 'edit.object-locked', values: { id: 'b' } } }),
    'Objeto a: el objeto b está bloqueado.',
  ],
  [told('edit.copy-fixed', { type: 'world' }), 'El Mundo no se puede copiar. Una diapositiva solo tiene uno.'],
  [
    told('scene.table-cell-limit', {
      type: 'chart',
      rows: 40,
      columns: 50,
      shownRows: 1,
      shownColumns: 20,
      maximum: 1000,
    }),
    'Una gráfica tiene 2000 celdas, pero puede tener como máximo 1000. Solo se muestran las primeras 20 columnas de su primera fila. Quita filas o columnas para mostrar toda la gráfica.',
  ],
  [other.writing.corrected(0, 1), 'La revisión ha dejado 1 párrafo como estaba.'],
])('%s', (sentence, expected) => {
  // Strict equality covers the non-breaking space between 50 and the percent sign, which looks
  // like an ordinary space in a failure report.
  expect(sentence).toBe(expected);
});
