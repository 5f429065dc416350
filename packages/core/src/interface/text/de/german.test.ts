/*
 * Checks German sentences whose wording depends on their values: singular or plural, grouped
 * numbers, the platform's verbs and the limits of a range. Two translations are built first, one
 * for macOS and one for other platforms, and each row of the table pairs a sentence made from them
 * with the text expected. The told function turns a message code and its values into such a
 * sentence, while other rows call the translation or expectedValueWords directly. The single test
 * body then compares the two strings.
 */
import { expect, test } from 'vitest';
import type { AnyMessage } from '../../../messages/any-message.ts';
import { expectedValueWords } from '../../../messages/expected-value.ts';
import { formatAuthorMessage } from '../../../messages/format-message.ts';
import { translation } from './index.ts';
import { expectedValues } from './phrases.ts';

/**
 * Both translations are made once and shared by the rows, so that the same message can be compared
 * across platforms, as edit.copy-too-far is: „einsetzen“ here, „einfügen“ with other.
 */
const mac = translation('macos');
/**
 * The default for told, so a row passes a translation only when it wants the macOS words.
 */
const other = translation('other');

/**
 * Takes just authorMessages out of the translation, so a whole translation such as mac can be
 * passed as the last argument.
 */
function told(code: string, values: NonNullable<AnyMessage['values']>, { authorMessages } = other): string {
  // The callback ignores the kind and returns the id itself, so whatever the formatter looks up
  // through it appears as the raw id and needs no lookup of names.
  return formatAuthorMessage(authorMessages, { code, values }, (_kind, id) => id);
}

/**
 * 400 rows of 5 columns make 2000 cells, above the maximum of 1500. Rows that spread this add what
 * is shown: with 5 of 5 columns the sentence speaks of rows alone, with 2 of 5 it has to name the
 * columns too.
 */
const table = { rows: 400, columns: 5, maximum: 1500 };

// The sentences are computed while the table is built, before a test runs, so an error thrown in
// told stops the whole file and not one case. The values sit on edges: a minimum of 0.000001 has
// to read „größer als 0“, an equal minimum and maximum of 1000 becomes one exact count, and
// others: 1 needs the singular. The title is the computed sentence, since %s takes the first
// argument.
test.each([
  [mac.keys.standard.undoNamed('Text'), 'Text widerrufen'],
  [other.keys.standard.undoNamed('Text'), 'Rückgängig: Text'],
  [
    told('scene.table-cell-limit', { ...table, type: 'chart', shownRows: 1, shownColumns: 5 }),
    'Ein Diagramm hat 2.000 Zellen, kann aber höchstens 1.500 haben. Nur seine erste Zeile wird angezeigt. Entferne Zeilen oder Spalten, um das ganze Diagramm anzuzeigen.',
  ],
  [
    told('scene.table-cell-limit', { ...table, type: 'table', name: 'Q1', slide: 4, shownRows: 3, shownColumns: 2 }),
    'Die Tabelle „Q1“ auf Folie 4 hat 2.000 Zellen, kann aber höchstens 1.500 haben. Nur die ersten 2 Spalten ihrer ersten 3 Zeilen werden angezeigt. Lösche Zeilen oder Spalten, um die ganze Tabelle anzuzeigen.',
  ],
  [
    told('edit.import-overlap', { slides: [], frontmatter: true }),
    'Das Frontmatter wurde sowohl im Ordner als auch in der geteilten Präsentation geändert. VelMora liest den Ordner erneut ein, sobald ihn die Änderungen der geteilten Präsentation erreichen.',
  ],
  [
    told('edit.copy-too-far', { action: 'paste' }, mac),
    'VelMora kann so weit von der Folie entfernt nichts einsetzen.',
  ],
  [told('edit.copy-too-far', { action: 'paste' }), 'VelMora kann so weit von der Folie entfernt nichts einfügen.'],
  [told('edit.root-only', { type: 'world' }), 'Die Welt kann zu keiner Gruppe gehören.'],
  [
    expectedValueWords({ kind: 'number', minimum: 0.000001, maximum: 10 }, expectedValues, String),
    'größer als 0 und höchstens 10',
  ],
  [
    expectedValueWords({ kind: 'list', minimum: 1000, maximum: 1000 }, expectedValues, String),
    'eine Liste mit 1.000 Einträgen',
  ],
  [
    told('scene.chart-cell-no-value', { words: 'viel', row: 2, column: 3, others: 1, example: '1500.3' }),
    'Ein Diagramm kann "viel" in Zeile 2, Spalte 3 nicht als Zahl verwenden. Eine weitere Zelle hat dasselbe Problem. Schreibe die Zahl wie 1500.3.',
  ],
  [other.themesWindow.rating(4, 1200), '★ 4,0 (1.200)'],
])('%s', (sentence, expected) => {
  // Compares the whole string exactly, so a different quotation mark, space or thousands dot fails
  // the row.
  expect(sentence).toBe(expected);
});
