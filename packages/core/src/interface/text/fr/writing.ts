/** Writing tools: proofreading, rewriting, shortening, translating and drafting notes. */
import type { Section } from '../english.ts';
import { counted } from './phrases.ts';

/**
 * Returns the French wording for the writing tools: their menu, the states while text is being
 * worked on, and the messages when nothing can be done. It takes no platform words, and
 * `corrected` is the one entry that computes its text.
 */
export const writingText: Section<'writing'> = () => ({
  writing: {
    menu: 'Outils d’écriture',
    language: {
      label: 'Langue',
      placeholder: 'Choisir une langue',
      info: 'Langue dans laquelle traduire le texte.',
    },
    noChanges: 'Rien à modifier.',
    done: {
      label: 'Terminé',
      info: 'Garder les modifications.',
      working: 'VelMora travaille encore sur le texte.',
      chooseLanguage: 'Choisissez d’abord une langue.',
    },
    revert: { label: 'Rétablir', info: 'Garder le texte tel qu’il était.' },
    panel: {
      label: 'Aperçu des outils d’écriture',
      info: 'Les mots barrés sont retirés. Les mots surlignés les remplacent.',
    },
    invalidResponse: 'Le modèle d’écriture a renvoyé une réponse inattendue. Réessayez.',
    noWords: 'Il n’y a ici aucun mot à réviser.',
    noSlideWords: 'Cette diapositive n’a aucun mot à partir duquel rédiger des notes.',
    drafting: 'Rédaction des notes de l’intervenant…',
    presentationChanged: 'La présentation a changé. Réessayez.',
    nothingToCorrect: 'La relecture n’a rien trouvé à corriger.',
    leftAsWas:
      'Les outils d’écriture ne peuvent pas effectuer certaines modifications autour des champs, des sauts de ligne et du Markdown conservé tel quel.',
    // Sums up a proofreading from two counts. 3 corrections and 1 paragraph kept give "La
    // relecture a apporté 3 corrections et laissé 1 paragraphe tel quel."
    corrected: (corrections, paragraphsKept) => {
      // Has no full stop yet, because the sentence may go on.
      const made = `La relecture a apporté ${counted(corrections, 'correction', 'corrections')}`;
      if (paragraphsKept === 0) return `${made}.`;
      // Both words agree in number, so "tel quel" has to be part of each form.
      const left = counted(paragraphsKept, 'paragraphe tel quel', 'paragraphes tels quels');
      // With no corrections, the first half is dropped, so that the sentence doesn't report zero
      // corrections before the paragraphs left alone.
      return corrections === 0 ? `La relecture a laissé ${left}.` : `${made} et laissé ${left}.`;
    },
    kinds: {
      proofread: { title: 'Relire', working: 'Relecture…' },
      rewrite: { title: 'Réécrire', working: 'Réécriture…' },
      shorten: { title: 'Raccourcir', working: 'Raccourcissement…' },
      translate: { title: 'Traduire', working: 'Traduction…' },
    },
  },
});
