/** Combining shapes into one. */
import type { Section } from '../../english.ts';
import { inputRow } from '../../entry-shapes.ts';

/**
 * Builds the French wording for combining shapes: the heading and hint, a row for each of the four
 * ways to combine, and the messages for when it can't be done. The refusals cover separate cases:
 * "cannot" packs all the selection rules into one text, "animated" asks for animations to be
 * removed first, and "empty" concerns a result with nothing left. A change to those rules must be
 * reflected here. The row for "Soustraire" also fixes the order: the rearmost shape is the one
 * that gets cut.
 */
export const mergeText: Section<'merge'> = () => ({
  merge: {
    title: 'Combiner',
    info: 'Réunir des figures en une seule. Pour donner au résultat le style d’une figure, sélectionnez d’abord celle-ci.',
    rows: [
      inputRow('Unir', 'Toutes les figures ensemble'),
      inputRow('Croiser', 'Seulement le chevauchement'),
      inputRow('Soustraire', 'Les figures de devant découpées dans celle de derrière'),
      inputRow('Exclure', 'Tout sauf le chevauchement'),
    ],
    cannot:
      '«\u00A0Combiner\u00A0» nécessite au moins deux figures déverrouillées, dans le même groupe ou hors de tout groupe, rognées par le même masque ou par aucun. Aucune ne peut être un masque, une figure répétée, une figure avec du texte, ni une figure de la disposition ou du maître.',
    animated: '«\u00A0Combiner\u00A0» nécessite des figures sans animation. Retirez d’abord leur animation.',
    empty: '«\u00A0Combiner\u00A0» ne laisserait rien de ces figures. Essayez une autre façon de les combiner.',
  },
});
