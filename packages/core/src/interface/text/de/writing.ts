/** Writing tools: proofreading, rewriting, shortening, translating and drafting notes. */
import type { Section } from '../english.ts';
import { pluralWord, groupedNumber, counted } from './phrases.ts';

/**
 * Supplies the German text of the writing tools: the panel, its progress and error messages, and a
 * title with a working message for each kind of tool. Most of it is fixed, with the ellipsis taken
 * from the platform's words. Only the proofreading result is computed, from two counts.
 */
export const writingText: Section<'writing'> = (words) => ({
  writing: {
    menu: 'Schreibtools',
    language: {
      label: 'Sprache',
      placeholder: 'Sprache wählen',
      info: 'Die Sprache, in die der Text übersetzt wird.',
    },
    noChanges: 'Nichts zu ändern.',
    done: {
      label: 'Fertig',
      info: 'Die Änderungen behalten.',
      working: 'VelMora arbeitet noch am Text.',
      chooseLanguage: 'Wähle zuerst eine Sprache.',
    },
    revert: { label: 'Zurücksetzen', info: 'Den Text so lassen, wie er war.' },
    panel: {
      label: 'Vorschau der Schreibtools',
      info: 'Durchgestrichene Wörter werden entfernt. Markierte Wörter ersetzen sie.',
    },
    invalidResponse: 'Das Schreibmodell hat eine unerwartete Antwort geliefert. Versuche es erneut.',
    noWords: 'Hier gibt es keine Wörter zum Überarbeiten.',
    noSlideWords: 'Diese Folie hat keine Wörter, aus denen sich Notizen entwerfen lassen.',
    drafting: `Moderatornotizen werden entworfen${words.ellipsis}`,
    presentationChanged: 'Die Präsentation hat sich geändert. Versuche es erneut.',
    nothingToCorrect: 'Beim Korrekturlesen wurde nichts gefunden.',
    leftAsWas:
      'Die Schreibtools können manche Änderungen rund um Felder, Zeilenumbrüche und wie geschrieben behaltenes Markdown nicht vornehmen.',
    // Chooses among three sentences: corrections only, kept paragraphs only, or both. With 3
    // corrections and 2 kept paragraphs it ends „wurden 3 Fehler korrigiert und 2 Absätze blieben
    // unverändert“.
    corrected: (corrections, paragraphsKept) => {
      // „Fehler“ is the same in singular and plural, so only the verb changes with the count.
      const corrected = `${pluralWord(corrections, 'wurde', 'wurden')} ${groupedNumber(corrections)} Fehler korrigiert`;
      // A count of 0 is falsy and ends here, before any wording about paragraphs is built.
      if (!paragraphsKept) return `Beim Korrekturlesen ${corrected}.`;
      const paragraphs = counted(paragraphsKept, 'Absatz', 'Absätze');
      const stayed = pluralWord(paragraphsKept, 'blieb', 'blieben');
      // With no corrections the verb comes before the paragraphs, since it follows „Beim
      // Korrekturlesen“ directly: „blieben 2 Absätze“. In the joined sentence the paragraphs open
      // a new clause and come before it.
      return corrections === 0
        ? `Beim Korrekturlesen ${stayed} ${paragraphs} unverändert.`
        : `Beim Korrekturlesen ${corrected} und ${paragraphs} ${stayed} unverändert.`;
    },
    kinds: {
      proofread: { title: 'Korrekturlesen', working: `Korrektur läuft${words.ellipsis}` },
      rewrite: { title: 'Umformulieren', working: `Wird umformuliert${words.ellipsis}` },
      shorten: { title: 'Kürzen', working: `Wird gekürzt${words.ellipsis}` },
      translate: { title: 'Übersetzen', working: `Wird übersetzt${words.ellipsis}` },
    },
  },
});
