/** Writing tools: proofreading, rewriting, shortening, translating and drafting notes. */
import type { Section } from '../english.ts';
import { counted } from './phrases.ts';

/**
 * Supplies the Spanish words for the writing tools as one object under `writing`. Fixed texts are
 * plain strings, while `corrected` puts its sentence together on each call because its wording
 * depends on two counts. Each entry of `kinds` pairs a title with the text for work in progress,
 * so a further tool needs both.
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
      label: 'Aceptar',
      info: 'Conservar los cambios.',
      working: 'VelMora sigue trabajando en el texto.',
      chooseLanguage: 'Elige primero un idioma.',
    },
    revert: { label: 'Revertir', info: 'Dejar el texto como estaba.' },
    panel: {
      label: 'Vista previa de las herramientas de escritura',
      info: 'Las palabras tachadas se eliminan. Las resaltadas las reemplazan.',
    },
    invalidResponse: 'El modelo de escritura ha devuelto una respuesta inesperada. Inténtalo de nuevo.',
    noWords: 'Aquí no hay palabras que revisar.',
    noSlideWords: 'Esta diapositiva no tiene palabras de las que redactar notas.',
    drafting: 'Redactando notas del presentador…',
    presentationChanged: 'La presentación ha cambiado. Inténtalo de nuevo.',
    nothingToCorrect: 'La revisión no ha encontrado nada que corregir.',
    leftAsWas:
      'Las herramientas de escritura no pueden hacer ciertos cambios en torno a los campos, los saltos de línea y el Markdown conservado tal cual.',
    corrected: (corrections, paragraphsKept) => {
      const made = `ha hecho ${counted(corrections, 'corrección', 'correcciones')}`;
      // Zero paragraphs kept leaves the second half out, even when `corrections` is 0 as well.
      if (!paragraphsKept) return `La revisión ${made}.`;
      const left = `ha dejado ${counted(paragraphsKept, 'párrafo como estaba', 'párrafos como estaban')}`;
      // With 3 corrections and 1 paragraph kept, both halves are joined by "y". With 0 corrections
      // and 2 paragraphs kept, only the second half follows "La revisión", so the sentence doesn't
      // report zero corrections.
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
