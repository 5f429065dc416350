/** Combining shapes into one. */
import type { Section } from '../../english.ts';
import { inputRow } from '../../entry-shapes.ts';

/**
 * Returns the fixed German wording for merging shapes: one row for each of four ways to combine,
 * and a sentence for each case the text rules out. It takes no platform words, so the result is
 * the same on macOS and Windows. The order rules live in the sentences: the first selected shape
 * gives the style, and subtracting cuts front shapes out of the rear one.
 */
export const mergeText: Section<'merge'> = () => ({
  merge: {
    title: 'Zusammenfügen',
    info: 'Formen zu einer zusammenfügen. Die Form, deren Stil das Ergebnis haben soll, zuerst auswählen.',
    rows: [
      inputRow('Verbinden', 'Alle Formen zusammen'),
      inputRow('Überschneiden', 'Nur die Überlappung'),
      inputRow('Subtrahieren', 'Vordere Formen aus der hinteren ausgeschnitten'),
      inputRow('Ausschließen', 'Alles außer der Überlappung'),
    ],
    cannot:
      'Zusammenfügen braucht zwei oder mehr ungeschützte Formen in derselben Gruppe oder in keiner Gruppe, die alle von derselben Maske oder gar nicht beschnitten sind. Keine davon darf eine Maske, eine wiederholte Form, eine Form mit Text oder eine Form aus Layout oder Master sein.',
    animated: 'Zusammenfügen braucht Formen ohne Animation. Entferne zuerst ihre Animation.',
    empty:
      'Zusammenfügen würde von diesen Formen nichts übrig lassen. Versuche, sie auf eine andere Art zusammenzufügen.',
  },
});
