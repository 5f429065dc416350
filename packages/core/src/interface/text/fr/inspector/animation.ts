/** The inspector for animation: text that arrives and leaves in pieces, and the Animate tab. */
import type { InterfaceText, Section } from '../../english.ts';
import { inputRow } from '../../entry-shapes.ts';
import { objectNameList } from '../../phrases.ts';
import { pluralWord, groupedNumber, listingWords } from '../phrases.ts';

/**
 * Supplies the French wording for text that enters or leaves piece by piece and for the steps and
 * transitions of a slide. The builder takes no platform words, so its text is the same on each
 * platform, and `Section` is given the inspector's type because these keys sit one level down in
 * the catalogue. `enter` and `exit` mirror each other, and each effect name appears both in the
 * help `rows` and in the `effects` choices, so a renamed effect has to change in both places. The
 * order names are likewise repeated under `textMotion`. Functions appear only in `animate`, where
 * wording depends on counts, names or flags.
 */
export const inspectorAnimationText: Section<
  'textMotion' | 'enter' | 'exit' | 'animate',
  InterfaceText['inspector']
> = () => ({
  textMotion: {
    basedOn: {
      rows: [
        inputRow('Paragraphe', 'Chaque paragraphe ou élément de liste'),
        inputRow('Mot', 'Chaque mot'),
        inputRow('Caractère', 'Chaque lettre ou emoji'),
        inputRow('Caractère et espace', 'Les espaces comptent aussi'),
      ],
    },
    order: {
      rows: [
        inputRow('Vers l’avant', 'Du premier au dernier'),
        inputRow('Vers l’arrière', 'Du dernier au premier'),
        inputRow('Du centre aux extrémités', 'Du milieu vers l’extérieur'),
        inputRow('Des extrémités au centre', 'Des bords vers l’intérieur'),
        inputRow('Aléatoire', 'En ordre mélangé'),
      ],
    },
  },
  enter: {
    title: 'Entrée',
    info: 'Faire entrer le texte par paragraphe, par mot ou par caractère.',
    more: {
      label: 'Plus d’options d’entrée',
      info: 'Afficher ou masquer les options de l’aspect initial des morceaux et de leur arrivée.',
    },
    basedOn: { label: 'Par', info: 'Ce qui arrive tour à tour.', off: 'Désactivé' },
    effect: {
      label: 'Effet',
      info: 'Façon dont chaque morceau arrive.',
      rows: [
        inputRow('Coupe', 'Apparaît sur place'),
        inputRow('Fondu', 'Apparaît en fondu'),
        inputRow('Montée', 'Monte à sa place'),
        inputRow('Chute', 'Tombe à sa place'),
        inputRow('Échelle', 'Grandit'),
        inputRow('Rotation', 'Tourne jusqu’à sa place'),
        inputRow('Flou', 'Devient net'),
        inputRow('Balayage', 'Apparaît par balayage'),
        inputRow('Personnalisé', 'Part d’un aspect que vous définissez'),
      ],
      custom: 'Personnalisé',
      effects: {
        cut: 'Coupe',
        fade: 'Fondu',
        rise: 'Montée',
        drop: 'Chute',
        scale: 'Échelle',
        rotate: 'Rotation',
        blur: 'Flou',
        wipe: 'Balayage',
      },
    },
    delivery: {
      label: 'Apparition',
      info: 'Façon dont les paragraphes arrivent.',
      rows: [inputRow('En une fois', 'En une seule étape'), inputRow('Par paragraphe', 'Un clic par paragraphe')],
      allAtOnce: 'En une fois',
      byParagraph: 'Par paragraphe',
      duration: { label: 'Durée', info: 'Durée d’arrivée de chaque paragraphe.' },
      firstParagraph: {
        label: 'Premier paragraphe sans clic',
        info: 'Le premier paragraphe arrive avec la zone de texte ou la figure. Les clics commencent au deuxième paragraphe.',
      },
    },
    offsetX: { label: 'Décalage X', info: 'Distance vers la droite d’où part chaque morceau, en tailles de police.' },
    offsetY: { label: 'Décalage Y', info: 'Distance vers le bas d’où part chaque morceau, en tailles de police.' },
    lookScale: {
      label: 'Échelle initiale',
      info: 'Échelle d’où part chaque morceau. À 0, chaque morceau grandit à partir de rien.',
    },
    lookRotation: { label: 'Rotation initiale', info: 'Angle d’où part chaque morceau.' },
    lookBlur: { label: 'Flou initial', info: 'Flou d’où part chaque morceau, en tailles de police.' },
    lookOpacity: { label: 'Opacité initiale', info: 'Opacité d’où part chaque morceau.' },
    lookWipe: {
      label: 'Balayage initial',
      info: 'Part visible de chaque morceau au début. Chaque morceau utilise l’«\u00A0Angle du balayage\u00A0» et la «\u00A0Douceur du balayage\u00A0» de l’objet.',
    },
    ease: { label: 'Interpolation', info: 'Façon dont chaque morceau rejoint sa place.' },
    springDampingRatio: {
      label: 'Amortissement',
      ariaLabel: 'Amortissement de l’interpolation d’entrée',
      info: 'À 100\u00A0%, aucun morceau ne dépasse sa place. Moins il y a d’amortissement, plus chaque morceau la dépasse.',
    },
    back: {
      label: 'Recul',
      ariaLabel: 'Recul de l’interpolation d’entrée',
      info: 'Distance à laquelle chaque morceau recule ou dépasse sa place.',
    },
    amplitude: {
      label: 'Amplitude',
      ariaLabel: 'Amplitude de l’interpolation d’entrée',
      info: 'Distance d’oscillation de chaque morceau.',
    },
    bounciness: {
      label: 'Rebond',
      ariaLabel: 'Rebond de l’interpolation d’entrée',
      info: 'Hauteur de rebond de chaque morceau.',
    },
    graph: {
      title: 'Courbe d’interpolation',
      info: 'Avancement de chaque morceau dans son mouvement à chaque instant.',
    },
    fade: {
      label: 'Fondu',
      info: 'Part du mouvement occupée par le fondu. Le fondu commence avec le mouvement et suit son interpolation.',
    },
    order: {
      label: 'Ordre',
      info: 'Morceau qui arrive en premier.',
      forward: 'Vers l’avant',
      backward: 'Vers l’arrière',
      'center-to-ends': 'Du centre aux extrémités',
      'ends-to-center': 'Des extrémités au centre',
      random: 'Aléatoire',
    },
    seed: { label: 'Graine', info: 'Changez-la pour obtenir un autre mélange.' },
    spread: {
      label: 'Étalement',
      info: 'Nombre de morceaux en mouvement à la fois. Une valeur élevée est plus douce.',
    },
    pause: {
      label: 'Pause',
      info: 'Attente du texte entre les paragraphes qui ne commencent pas ensemble. 1 correspond au temps qui sépare le début de deux morceaux.',
    },
    progress: {
      label: 'Progression',
      ariaLabel: 'Progression de l’entrée en %',
      info: 'Avancement de l’entrée du texte.',
    },
  },
  exit: {
    title: 'Sortie',
    info: 'Faire sortir le texte par paragraphe, par mot ou par caractère.',
    more: {
      label: 'Plus d’options de sortie',
      info: 'Afficher ou masquer les options de l’aspect final des morceaux et de leur départ.',
    },
    basedOn: { label: 'Par', info: 'Ce qui part tour à tour.', off: 'Désactivé' },
    effect: {
      label: 'Effet',
      info: 'Façon dont chaque morceau part.',
      rows: [
        inputRow('Coupe', 'Disparaît sur place'),
        inputRow('Fondu', 'Disparaît en fondu'),
        inputRow('Descente', 'Descend et disparaît'),
        inputRow('Montée', 'Monte et disparaît'),
        inputRow('Échelle', 'Rétrécit et disparaît'),
        inputRow('Rotation', 'Tourne et disparaît'),
        inputRow('Flou', 'Devient flou'),
        inputRow('Personnalisé', 'Finit dans un aspect que vous définissez'),
      ],
      custom: 'Personnalisé',
      effects: {
        cut: 'Coupe',
        fade: 'Fondu',
        sink: 'Descente',
        rise: 'Montée',
        scale: 'Échelle',
        rotate: 'Rotation',
        blur: 'Flou',
      },
    },
    offsetX: { label: 'Décalage X', info: 'Distance vers la droite où finit chaque morceau, en tailles de police.' },
    offsetY: { label: 'Décalage Y', info: 'Distance vers le bas où finit chaque morceau, en tailles de police.' },
    lookScale: {
      label: 'Échelle finale',
      info: 'Échelle où finit chaque morceau. À 0, chaque morceau rétrécit jusqu’à disparaître.',
    },
    lookRotation: { label: 'Rotation finale', info: 'Angle où finit chaque morceau.' },
    lookBlur: { label: 'Flou final', info: 'Flou où finit chaque morceau, en tailles de police.' },
    lookOpacity: { label: 'Opacité finale', info: 'Opacité où finit chaque morceau.' },
    lookWipe: {
      label: 'Balayage final',
      info: 'Part visible de chaque morceau à la fin. Chaque morceau utilise l’«\u00A0Angle du balayage\u00A0» et la «\u00A0Douceur du balayage\u00A0» de l’objet.',
    },
    ease: { label: 'Interpolation', info: 'Façon dont chaque morceau s’éloigne.' },
    springDampingRatio: {
      label: 'Amortissement',
      ariaLabel: 'Amortissement de l’interpolation de sortie',
      info: 'À 100\u00A0%, aucun morceau ne dépasse sa place. Moins il y a d’amortissement, plus chaque morceau la dépasse.',
    },
    back: {
      label: 'Recul',
      ariaLabel: 'Recul de l’interpolation de sortie',
      info: 'Distance à laquelle chaque morceau recule ou dépasse sa place.',
    },
    amplitude: {
      label: 'Amplitude',
      ariaLabel: 'Amplitude de l’interpolation de sortie',
      info: 'Distance d’oscillation de chaque morceau.',
    },
    bounciness: {
      label: 'Rebond',
      ariaLabel: 'Rebond de l’interpolation de sortie',
      info: 'Hauteur de rebond de chaque morceau.',
    },
    graph: {
      title: 'Courbe d’interpolation',
      info: 'Avancement de chaque morceau dans son mouvement à chaque instant.',
    },
    fade: {
      label: 'Fondu',
      info: 'Part du mouvement occupée par le fondu. Le fondu se termine avec le mouvement et suit son interpolation.',
    },
    order: {
      label: 'Ordre',
      info: 'Morceau qui part en premier.',
      forward: 'Vers l’avant',
      backward: 'Vers l’arrière',
      'center-to-ends': 'Du centre aux extrémités',
      'ends-to-center': 'Des extrémités au centre',
      random: 'Aléatoire',
    },
    seed: { label: 'Graine', info: 'Changez-la pour obtenir un autre mélange.' },
    spread: {
      label: 'Étalement',
      info: 'Nombre de morceaux en mouvement à la fois. Une valeur élevée est plus douce.',
    },
    pause: {
      label: 'Pause',
      info: 'Attente du texte entre les paragraphes qui ne commencent pas ensemble. 1 correspond au temps qui sépare le début de deux morceaux.',
    },
    progress: { label: 'Progression', ariaLabel: 'Progression de la sortie en %', info: 'Avancement de la sortie.' },
  },
  animate: {
    // Passes two whole sentences to `pluralWord` instead of adding an « s » to one word, because
    // the noun, the adjective and the participle all agree: « objet verrouillé laissé » becomes «
    // objets verrouillés laissés ». With 3 the plural sentence reads « 3 objets verrouillés
    // laissés de côté. » Both sentences are built before the choice is made, so `groupedNumber`
    // runs twice, and each must carry its own number.
    skippedLocked: (count) =>
      pluralWord(
        count,
        `${groupedNumber(count)} objet verrouillé laissé de côté.`,
        `${groupedNumber(count)} objets verrouillés laissés de côté.`,
      ),
    // Works like `skippedLocked` but takes a separate count, so locked and hidden objects are
    // reported in sentences of their own and neither number includes the other unless the caller
    // adds them up. Keep the closing words « laissé de côté » the same in both, so that two
    // notices shown together read as a pair. The full stop is part of each sentence, so a caller
    // that joins them needs to add only a space.
    skippedHidden: (count) =>
      pluralWord(
        count,
        `${groupedNumber(count)} objet masqué laissé de côté.`,
        `${groupedNumber(count)} objets masqués laissés de côté.`,
      ),
    addEffect: {
      label: 'Ajouter un effet',
      info: 'Ajouter une étape qui fait entrer la sélection, attire l’attention sur elle ou la fait sortir. Si l’étape sélectionnée a déjà un effet d’entrée ou de sortie sur la sélection, un nouvel effet du même type remplace l’ancien.',
      rows: {
        pulse: [inputRow('Pulsation', 'Grandit puis rétrécit')],
        bounce: [inputRow('Rebond', 'Sautille')],
        blink: [inputRow('Clignotement', 'Disparaît en fondu et revient')],
        spin: [inputRow('Tour', 'Fait un tour')],
        preview: [inputRow('Pointer un effet', 'En voir un aperçu')],
      },
    },
    enter: { label: 'Entrée' },
    emphasis: { label: 'Accentuation' },
    exit: { label: 'Sortie' },
    action: {
      label: 'Ajouter une Action',
      info: 'Ajouter une des Actions du modèle 3D à l’étape sélectionnée, à la tête de lecture. Si aucune étape n’est sélectionnée, ajouter une étape qui joue cette Action.',
      rows: [inputRow('Pointer une Action', 'En voir un aperçu')],
    },
    clip: {
      action: { label: 'Action', info: 'L’Action que joue le clip.' },
      start: { label: 'Début du clip', info: 'Commencer l’Action après ce nombre de secondes dans l’étape.' },
      loop: { label: 'Boucle', info: 'Rejouer l’Action chaque fois qu’elle se termine.' },
      blendIn: { label: 'Fondu d’entrée', info: 'Nombre de secondes que prend l’Action pour s’installer en fondu.' },
      clipScale: {
        label: 'Échelle du clip',
        info: 'Ralentir ou accélérer l’Action. À 2, elle se joue à mi-vitesse.',
        stride: 'La vitesse de l’Action dépend de la distance que parcourt le modèle.',
      },
    },
    steps: 'Étapes',
    preview: {
      label: 'Aperçu',
      info: 'Jouer l’étape sélectionnée sur le canevas. Si aucune étape n’est sélectionnée dans la liste, jouer la première étape de la sélection, ou celle de la diapositive si aucun objet n’est sélectionné.',
      stopInfo: 'Arrêter l’étape.',
    },
    timing: { info: 'Les images clés de l’étape s’affichent sur une timeline sous le canevas.' },
    // Explains why there is no step to work on, and the two cases call for different answers. When
    // `hasSteps` is true the slide has steps and the reader just has to pick one from the list;
    // when it is false, selecting is impossible, so the text states that no step plays on this
    // slide. Swapping the branches would send the reader to look for an entry in an empty list.
    noStep: (hasSteps) =>
      hasSteps ? 'Sélectionnez d’abord une étape dans la liste.' : 'Aucune étape ne se joue sur cette diapositive.',
    addStep: {
      label: 'Ajouter une étape',
      info: 'Ajouter une étape vide après celle qui est sélectionnée, ou à la fin.',
    },
    slideTransition: 'Transition vers la diapositive suivante',
    transitionPreview: {
      label: 'Aperçu de la transition',
      info: 'Jouer la transition sur le canevas.',
      stopInfo: 'Arrêter la transition.',
      skipped: 'La lecture ignore cette diapositive. Aucune transition n’en part.',
      last: 'La lecture se termine après cette diapositive. Aucune transition n’en part.',
      none: 'Choisissez un effet pour voir un aperçu de la transition vers la diapositive suivante.',
    },
    effect: {
      label: 'Effet',
      info: 'Façon dont la diapositive passe à la suivante.',
      rows: [
        inputRow('Continuité', 'Déplace les objets communs vers leur nouvelle place'),
        inputRow('Poussée, Arrivée ou Dévoilement', 'Une diapositive ou les deux traversent l’écran'),
        inputRow('Défilement', 'La première étape de la diapositive suivante commence pendant le mouvement'),
        inputRow('Balayage', 'Un bord découvre la diapositive suivante'),
        inputRow('Zoom', 'La diapositive suivante grandit depuis le centre'),
        inputRow('Fondu par une couleur', 'Fond vers une couleur, puis vers la diapositive suivante'),
      ],
      // Short form that marks one effect as the presentation's default, for example « Zoom
      // (défaut) ». « défaut » is a noun here, so it stays the same after a masculine name such as
      // « Zoom » and a feminine one such as « Continuité »; an adjective would need to agree with
      // each name. The effect name comes first and unchanged, so it still matches the name used
      // elsewhere.
      presentationDefault: (effect) => `${effect} (défaut)`,
      // Full-sentence counterpart of `presentationDefault`. With 'Balayage' it gives « L’effet par
      // défaut de la présentation est « Balayage ». » The quotation marks present the name as a
      // label, which spares the sentence an article and keeps the capital letter correct in the
      // middle of it. The final stop stays outside the marks because they enclose only the name.
      isDefault: (effect) => `L’effet par défaut de la présentation est «\u00A0${effect}\u00A0».`,
    },
    duration: { label: 'Durée', ariaLabel: 'Durée (s)', info: 'Durée de la transition, en secondes.' },
    carryOver: {
      label: 'Continuité',
      // The number itself is not printed, so a direct comparison is enough and `pluralWord` is not
      // used. `count < 2` follows the French rule that zero takes the singular like one: 0 and 1
      // give « cet objet », 2 and above give « ces objets ». Both sentences are written out in
      // full because the pronoun in the second part has to change as well, from « le déplace » to
      // « les déplace ».
      info: (count) =>
        count < 2
          ? 'Afficher cet objet dès le début de la diapositive suivante. La transition le déplace alors.'
          : 'Afficher ces objets dès le début de la diapositive suivante. La transition les déplace alors.',
      // Explains why objects cannot be seen once the transition ends: they have an entrance on the
      // next slide. It receives the names rather than a count, since the sentence opens with them,
      // and it has two stages: the names are first joined into one phrase, then the length of the
      // array decides the grammar around that phrase. The caller should pass at least one name,
      // because the sentence has no other subject.
      builtIn: (names) => {
        // `objectNameList` is shared between languages and comes from the common phrases module,
        // so the French `listingWords` must be passed in for the joining words to match the rest
        // of the sentence. The result is plain text, and the number of objects can no longer be
        // read from it reliably, as a name may itself contain a comma or « et ».
        const objects = objectNameList(names, listingWords);
        // Tests the array, not the joined phrase. One name gives « n’est plus visible » and « cet
        // objet entre »; two or more give « ne sont plus visibles » and « ces objets entrent ».
        // Unlike the `count < 2` tests beside it, an empty array would take the plural branch. «
        // visible » has the same form in both genders, and « cet objet » stands in for the name,
        // so the gender of the name never matters.
        return names.length === 1
          ? `${objects} n’est plus visible à la fin de la transition, car cet objet entre sur la diapositive suivante.`
          : `${objects} ne sont plus visibles à la fin de la transition, car ces objets entrent sur la diapositive suivante.`;
      },
      // Uses the same `count < 2` limit as `info` above, and the two must stay in step: otherwise
      // the label could say « Les afficher » while its explanation speaks of « cet objet ». For 0
      // or 1 the result is « L’afficher dès le début », for 2 « Les afficher dès le début ». The
      // elided « L’ » serves both genders, so the label needs no knowledge of what is selected.
      showFromStart: (count) => (count < 2 ? 'L’afficher dès le début' : 'Les afficher dès le début'),
    },
  },
});
