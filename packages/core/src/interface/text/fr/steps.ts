/** Steps: their list, what each of them does, when it plays, and why a change of them can’t be made. */
import type { Section } from '../english.ts';
import { inputRow, commandRow } from '../entry-shapes.ts';
import { groupedNumber, list, quote, valueWithUnit } from './phrases.ts';

export const stepsText: Section<'steps'> = () => ({
  steps: {
    list: {
      label: 'Étapes',
      start: {
        name: 'Avant la première étape',
        // Both answers begin with the same sentence. When editing is allowed, a second one warns
        // that changes made here set the starting values of each object, which a read-only viewer
        // has no use for. A change to the shared sentence has to be made in both branches.
        info: (readOnly) =>
          readOnly
            ? 'Montre la diapositive telle que le public la voit d’abord.'
            : 'Montre la diapositive telle que le public la voit d’abord. Les modifications faites ici définissent les valeurs initiales de chaque objet.',
      },
      delete: 'Supprimer l’étape',
      menu: { delete: 'Supprimer' },
      remove: {
        // The step arrives as text and is quoted, so a name made of several words still reads as
        // one unit after the verb.
        label: (step) => `Supprimer ${quote(step)}`,
        info: 'Supprimer cette étape. Ses objets restent sur la diapositive.',
      },
      empty: 'Aucune étape',
      // French uses the singular for 0 as well as 1, hence `count < 2` and not `count === 1`. The
      // verb, the participle and the possessive change with the noun, so each form is a whole
      // sentence: 1 gives « étape est masquée avec ses objets », 2 gives « étapes sont masquées
      // avec leurs objets ».
      hidden: (count) =>
        count < 2
          ? `${groupedNumber(count)} étape est masquée avec ses objets`
          : `${groupedNumber(count)} étapes sont masquées avec leurs objets`,
      unplayed: { title: 'Ne joue rien', name: 'l’étape qui ne joue rien', info: 'La lecture ignore cette étape.' },
      step: {
        // Heading form, with a capital and no article: 3 gives « Étape 3 ».
        title: (number) => `Étape ${number}`,
        // Form for use inside a sentence, with the elided article and a small letter: 3 gives «
        // l’étape 3 ». Swapping it with the title would break the grammar around it.
        name: (number) => `l’étape ${number}`,
        // Only the verb differs: a read-only presentation lets the click select the step,
        // otherwise the click leads to editing it.
        info: (readOnly) => (readOnly ? 'Cliquez pour sélectionner l’étape.' : 'Cliquez pour modifier l’étape.'),
        rows: [
          inputRow(['option', '↑↓'], 'La déplacer'),
          inputRow('Double-cliquer', 'La nommer'),
          commandRow('delete', 'La supprimer'),
        ],
      },
    },
    header: {
      // Needs a step number. The state before the first step has none, so it has its own fixed
      // text in `animatingStart`.
      animating: (number) => `Animation de l’étape ${number}`,
      animatingStart: 'Animation avant la première étape',
      note: 'Les modifications faites sur la diapositive se jouent dans cette étape.',
      startNote: 'Les modifications faites sur la diapositive définissent les valeurs initiales de chaque objet.',
      doneAnimating: {
        title: 'Terminer l’animation',
        info: 'Revenir à la diapositive entière. Les modifications faites là ne s’animent pas.',
      },
      done: { title: 'Terminé', info: 'Revenir à la diapositive entière.' },
    },
    summary: {
      pause: 'Pause',
      verbs: {
        appears: 'apparaît',
        disappears: 'disparaît',
        rotates: 'pivote',
        scales: 'change d’échelle',
        comesIntoFocus: 'devient net',
        blurs: 'devient flou',
        fadesIn: 'apparaît en fondu',
        fadesOut: 'disparaît en fondu',
        fades: 'change d’opacité',
        rises: 'monte',
        sinks: 'descend',
        scalesIn: 's’agrandit',
        scalesOut: 'rétrécit',
        draws: 'se dessine',
        arrives: 'arrive',
        leaves: 'part',
        grows: 'grandit',
        plays: 'se joue',
        reveals: 'se révèle',
        wipesIn: 'apparaît par balayage',
        wipesOut: 'disparaît par balayage',
        movesInDepth: 'se déplace en profondeur',
        morphs: 'se transforme',
        changesColor: 'change de couleur',
        changes: 'change',
        moves: 'se déplace',
        resizes: 'change de taille',
        blinks: 'clignote',
        pulses: 'pulse',
        bounces: 'rebondit',
        spins: 'fait un tour',
      },
      // Starts with a small letter and has no article, so it can stand within a longer
      // description.
      paragraph: (number) => `paragraphe ${number}`,
      // The quotation marks are written out here with non-breaking spaces inside, so a line break
      // can’t separate a mark from the name.
      playsAction: (name) => `joue «\u00A0${name}\u00A0»`,
      // Takes verbs that are already worded, such as those under `verbs`, and leaves the
      // separators and the final conjunction to the shared `list` helper.
      actions: (verbs) => list(verbs),
      // Puts each name before its action, then joins the pairs with a semicolon. French sets a
      // space before that mark, and the non-breaking one stops the semicolon from starting a new
      // line. « Titre » with « apparaît » and « Image » with « pivote » give « Titre apparaît ;
      // Image pivote ». A single part gets no separator, and an empty array gives an empty text.
      parts: (parts) => parts.map(({ name, action }) => `${name} ${action}`).join('\u00A0; '),
    },
    timing: {
      start: {
        label: 'Début',
        onClick: 'Au clic',
        withOthers: 'Avec les autres',
        afterOthers: 'Après les autres',
        partInfo: 'Moment où la sélection se joue.',
        partRows: [
          inputRow('Au clic', 'Dans sa propre étape, à son propre clic'),
          inputRow('Avec les autres', 'Avec le reste de l’étape'),
          inputRow('Après les autres', 'Dans sa propre étape, après la fin du reste'),
        ],
        withPrevious: 'Avec l’étape précédente',
        afterPrevious: 'Après l’étape précédente',
        info: 'Au clic, avec l’étape précédente ou après elle.',
        rows: [
          inputRow('Avec l’étape précédente', 'Le délai compte à partir de son début'),
          inputRow('Après l’étape précédente', 'Le délai compte à partir de sa fin'),
        ],
        afterTransition: 'Après la transition',
        firstInfo: 'Au clic ou après la transition.',
      },
      delay: {
        label: 'Délai',
        partInfo: 'Temps d’attente de la sélection avant de se jouer.',
        info: 'Temps d’attente de chaque étape sélectionnée avant de se jouer.',
      },
      duration: {
        label: 'Durée',
        partInfo: 'Durée de la sélection.',
        info: 'Durée de chaque étape sélectionnée. Les images clés et les effets de chaque étape s’étirent selon la nouvelle durée.',
        keptInfo:
          'Durée de chaque étape sélectionnée. Une étape garde sa durée quand ses Actions la fixent, quand elle ne fait entrer que des paragraphes qui utilisent la «\u00A0Durée\u00A0» sous «\u00A0Entrée\u00A0» et se termine à l’arrivée du dernier, ou quand la nouvelle durée modifierait l’animation d’un objet verrouillé.',
        clipInfo: 'Temps que met l’Action à se jouer une fois. L’Action accélère ou ralentit en conséquence.',
        paragraphs: 'Chaque paragraphe utilise la «\u00A0Durée\u00A0» sous «\u00A0Entrée\u00A0».',
        instant:
          'La durée n’a rien à étirer, car tout ce que fait la sélection dans cette étape commence au même moment.',
        clips:
          'La durée de chaque étape sélectionnée est fixée par ses Actions. Pour changer la vitesse d’une Action, sélectionnez son clip et utilisez «\u00A0Échelle du clip\u00A0».',
        kept: 'La durée de chaque étape sélectionnée est fixée par ses Actions ou par la «\u00A0Durée\u00A0» sous «\u00A0Entrée\u00A0».',
      },
      alignToPath: {
        label: 'Aligner sur la trajectoire',
        info: 'Tourner l’objet dans la direction de son déplacement.',
      },
      makeStraight: { label: 'Rendre droite', info: 'Déplacer l’objet en ligne droite entre ses images clés.' },
      convertToKeyframes: {
        label: 'Convertir en images clés',
        info: 'Remplacer chaque effet par des images clés modifiables une à une. La diapositive se joue comme avant.',
        // The arguments come as effect, object, step, but the sentence names the object first and
        // repeats it in the advice. Exchanged arguments would still form a readable sentence with
        // the wrong meaning, so keep the order. The step named is the one with the later entrance,
        // which is why the advice says to select that step.
        entranceLater: (effect, object, step) =>
          `${quote(object)} entre plus tard avec l’effet ${quote(effect)} de ${quote(step)}. Avant de convertir cet effet, sélectionnez cette étape et ${quote(object)}, puis choisissez «\u00A0Convertir en images clés\u00A0».`,
        // Same argument order as `entranceLater`, for an exit that is followed by an effect
        // bringing the object back. Here the effect and its step open the sentence, and the
        // entrance has to be converted before the exit.
        entranceAfter: (effect, object, step) =>
          `L’effet ${quote(effect)} de ${quote(step)} fait revenir ${quote(object)}. Avant de convertir cette sortie, sélectionnez cette étape et ${quote(object)}, puis choisissez «\u00A0Convertir en images clés\u00A0».`,
      },
      stagger: { label: 'Échelonnement', info: 'Temps entre le début d’un objet et celui du suivant.' },
      order: {
        label: 'Ordre',
        custom: 'Personnalisé',
        forward: 'Vers l’avant',
        backward: 'Vers l’arrière',
        'center-to-ends': 'Du centre aux extrémités',
        info: 'Objet qui commence en premier.',
      },
      wholeStep: 'Toute l’étape',
      repeat: {
        label: 'Répéter',
        info: 'Nombre de fois où l’étape se joue.',
        increase: 'Jouer plus de fois',
        decrease: 'Jouer moins de fois',
        shared: 'Cette étape ne peut pas se répéter. Une autre étape se joue à son clic.',
      },
      loop: {
        label: 'Début de boucle',
        info: 'L’étape se répète de ce moment à sa fin jusqu’au clic suivant. Laissez vide pour n’avoir aucune boucle.',
        off: 'Désactivé',
        paragraphs: 'Cette étape ne peut pas se répéter en boucle. Elle ne révèle que des paragraphes.',
        // `time` is in seconds, as the fixed unit shows. The second sentence tells the user to
        // clear the value, which matches the loop’s `info`: an empty field means no loop.
        pastEnd: (time) =>
          `La boucle à partir de ${valueWithUnit(time, 's')} ne se joue pas. Effacez ce temps pour retirer la boucle.`,
      },
    },
    refusals: {
      startRemoved: 'Cette étape a été retirée avant que son début puisse changer.',
      // `time` is the refused loop start in seconds. The wording asks for a start before the end
      // of the step, so a start exactly at the end is excluded too.
      loopPastEnd: (step, time) =>
        `${quote(step)} ne peut pas se répéter à partir de ${valueWithUnit(time, 's')}, car une boucle doit commencer avant la fin de l’étape.`,
      // The name appears only in the first sentence; the second gives the general rule that a
      // repeating step has its click to itself. `repeat.shared` states the same rule from the
      // other side, so the two should change together.
      repeatsBesideOthers: (step) =>
        `${quote(step)} se répète. Une étape qui se répète est seule à se jouer à son clic.`,
      // « sa » and « son » agree with « sortie » and « entrée », not with the object, so the
      // sentence is correct for a name of either gender.
      exitWithEntrance: (object) => `${quote(object)} ne peut pas commencer sa sortie en même temps que son entrée.`,
      splitRemoved: 'Cette étape a été retirée avant que la sélection puisse la quitter.',
      // One message covers both a repeating step and a looping one, so it names both causes. It
      // also points to the timeline, because the selection’s keyframes can still be edited there
      // without splitting the step.
      splitLoops: (step) =>
        `La sélection ne peut pas avoir sa propre étape tant que ${quote(step)} se répète ou tourne en boucle. Modifiez les images clés de la sélection dans la timeline.`,
      splitSelection:
        'Pour donner à des objets leur propre étape, sélectionnez une partie seulement des objets de cette étape.',
      beforeClick: 'Une image clé commencerait avant le clic.',
      sameTime: 'Deux images clés tomberaient au même moment. Choisissez une durée plus longue.',
      delayRemoved: 'Cette étape a été retirée avant que son délai puisse changer.',
      delayNegative: 'Le délai ne peut pas être négatif.',
      durationRemoved: 'Cette étape a été retirée avant que sa durée puisse changer.',
      durationZero: 'La durée doit être supérieure à zéro.',
      durationParagraphs: 'Les paragraphes n’auraient pas le temps d’arriver. Choisissez une durée plus longue.',
      staggerRemoved: 'Cette étape a été retirée avant que son échelonnement puisse changer.',
      staggerNegative: 'L’échelonnement ne peut pas être négatif.',
      staggerObjects: 'L’échelonnement a besoin d’une étape qui anime au moins deux objets.',
    },
  },
});
