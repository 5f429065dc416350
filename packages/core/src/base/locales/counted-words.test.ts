/*
 * Checks number grouping and word forms together in languages whose plural rules differ, above all
 * for zero, fractions and large round counts.
 */
import { expect, test } from 'vitest';
import { countingWords } from './counted-words.ts';

const de = countingWords('de');
const es = countingWords('es');
const fr = countingWords('fr');
/**
 * Portuguese rules put 0 with "one", so without this option the count of no slides would take the
 * singular.
 */
const pt = countingWords('pt-BR', { zeroIsSeveral: true });

// French keeps the singular for 0, and Portuguese for 1.5, as the option changes zero alone.
// Spanish has a plural class of its own for a million; whatever isn't "one" takes the second form.
test.each([
  [de.counted(1, 'Folie', 'Folien'), '1 Folie'],
  [de.counted(1200, 'Folie', 'Folien'), '1.200 Folien'],
  [es.counted(1_000_000, 'vez', 'veces'), '1.000.000 veces'],
  [fr.counted(0, 'élément', 'éléments'), '0 élément'],
  [pt.counted(0, 'slide', 'slides'), '0 slides'],
  [pt.counted(1.5, 'crédito', 'créditos'), '1,5 crédito'],
])('%s', (written, expected) => {
  expect(written).toBe(expected);
});
