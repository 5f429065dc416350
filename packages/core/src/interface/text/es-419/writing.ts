/** Writing tools: proofreading, rewriting, shortening, translating and drafting notes. */
import type { Section } from '../english.ts';
import { counted } from './phrases.ts';

/**
 * Builds the Latin American Spanish texts of the writing tools as one object under `writing`, with
 * its shape checked against the `Section` type of the English module. Apart from `corrected`, the
 * entries are fixed strings. That one function turns two counts into a sentence when it is called,
 * and takes its singular and plural forms from `counted`. Nothing here keeps state, so the texts
 * can be read in any order.
 */
export const writingText: Section<'writing'> = () => ({
  writing: {
    menu: 'Herramientas de escritura',
    language: {
      label: 'Idioma',
      placeholder: 'Elige un idioma',
      info: 'El idioma al que traducir el texto.',
    },
    noChanges: 'No hay nada que cambiar.',
    done: {
      label: 'OK',
      info: 'Conservar los cambios.',
      working: 'VelMora todavía está trabajando en el texto.',
      chooseLanguage: 'Primero elige un idioma.',
    },
    revert: { label: 'Restaurar', info: 'Dejar el texto como estaba.' },
    panel: {
      label: 'Previsualización de las herramientas de escritura',
      info: 'Las palabras tachadas se quitan. Las palabras resaltadas las reemplazan.',
    },
    invalidResponse: 'El modelo de escritura devolvió una respuesta inesperada. Vuelve a intentarlo.',
    noWords: 'Aquí no hay palabras que revisar.',
    noSlideWords: 'Esta diapositiva no tiene palabras a partir de las cuales redactar notas.',
    drafting: 'Redactando las notas del presentador…',
    presentationChanged: 'La presentación cambió. Vuelve a intentarlo.',
    nothingToCorrect: 'La revisión no encontró nada que corregir.',
    leftAsWas:
      'Las herramientas de escritura no pueden hacer algunos cambios cerca de los campos, los saltos de línea y el Markdown conservado tal como se escribió.',
    // Both counts have to be known before the sentence is put together, because either half can be
    // dropped. The function doesn't switch to `nothingToCorrect` by itself, so the caller picks
    // between the two texts.
    corrected: (corrections, paragraphsKept) => {
      // The verb is part of the fragment, so it can follow “La revisión” directly or be joined to
      // the second half with “y”.
      const made = `hizo ${counted(corrections, 'corrección', 'correcciones')}`;
      // Zero paragraphs kept ends the sentence here, even when the corrections are zero too.
      if (!paragraphsKept) return `La revisión ${made}.`;
      // “como estaba” has to agree with the noun, so the whole phrase is passed in both forms, not
      // the noun alone.
      const left = `dejó ${counted(paragraphsKept, 'párrafo como estaba', 'párrafos como estaban')}`;
      // With 0 corrections and 2 paragraphs kept, the sentence has just the “dejó” half. With 3
      // and 2 it has both halves, joined by “y”.
      return `La revisión ${corrections === 0 ? left : `${made} y ${left}`}.`;
    },
    kinds: {
      proofread: { title: 'Revisar', working: 'Revisando…' },
      rewrite: { title: 'Reescribir', working: 'Reescribiendo…' },
      shorten: { title: 'Acortar', working: 'Acortando…' },
      translate: { title: 'Traducir', working: 'Traduciendo…' },
    },
  },
});
