/** Animation: keyframes, effects and transitions, and why a change of them can’t be made. */
import type { Section } from '../english.ts';
import { inputRow } from '../entry-shapes.ts';
import { quote, valueWithUnit, quotedList } from './phrases.ts';

/**
 * Supplies the French words for keyframes, effects and slide transitions, and for the refusals
 * shown when an animation can't be changed. The refusals name the property, object and step that
 * stand in the way and then say what to select instead. Advice shared by several of them comes
 * from the two helpers at the end: `selectToChange` for values set by keyframes or an initial
 * value, and `convertToChange` for values driven by an effect. In both, a null `locked` means that
 * nothing has to be unlocked first.
 */
export const animationText: Section<'animation' | 'effects' | 'transitions' | 'enter'> = () => ({
  animation: {
    keyframe: {
      // Names the button's action from two facts: whether the value in question is the initial
      // one, and whether something is set at this place. Only "here" leads to removal, so the
      // other values of `where` share the verb for adding.
      action: (property, where, initial) => {
        // The initial value is handled first and returns, because it is defined or removed and
        // isn't called a keyframe.
        if (initial)
          return `${where === 'here' ? 'Retirer' : 'Définir'} la valeur initiale de «\u00A0${property}\u00A0»`;
        return `${where === 'here' ? 'Retirer' : 'Ajouter'} l’image clé de «\u00A0${property}\u00A0»`;
      },
      // The property isn't used in these texts, but its parameter has to stay so that `where` and
      // `initial` keep their positions.
      info: (_property, where, initial) => {
        if (initial)
          return where === 'here'
            ? 'Retirer la valeur initiale.'
            : 'Utiliser la valeur actuelle avant la première étape.';
        if (where === 'here') return 'Retirer l’image clé à la tête de lecture.';
        // "elsewhere" adds one more keyframe to a property that has some at other moments. The
        // remaining case starts the animation with its first keyframe, so it is worded as
        // animating the property. `action` doesn't make this distinction.
        return where === 'elsewhere'
          ? 'Ajouter une image clé à la tête de lecture.'
          : 'L’animer à partir d’une image clé à la tête de lecture.';
      },
      // For a value that stays the same over the whole slide, so no keyframe is offered and the
      // way to change it is to leave animation editing.
      constant: (property) =>
        `Pour modifier «\u00A0${property}\u00A0», cliquez sur «\u00A0Terminer l’animation\u00A0». Cette valeur reste la même sur toute la diapositive.`,
      effect: (property, step) =>
        `Impossible d’ajouter une image clé de «\u00A0${property}\u00A0», car ${quote(step)} anime l’objet dans cette étape`,
      // Before an entrance effect has brought the object in, a keyframe is refused, and the
      // message names both the effect and its step so that the user can find the cause.
      entrance: (property, effect, step) =>
        `Impossible d’animer «\u00A0${property}\u00A0» avant ${quote(step)}, car l’effet ${quote(effect)} de cette étape fait entrer l’objet`,
      base: {
        // An animated property leads to the place where it is animated. One that isn't leads to
        // the state before the first step.
        action: (property, animated) =>
          animated
            ? `Montrer où «\u00A0${property}\u00A0» est animé`
            : `Sélectionner «\u00A0Avant la première étape\u00A0» pour «\u00A0${property}\u00A0»`,
        // `settable` counts only for a property that isn't animated, because the animated case
        // returns before it is read.
        info: (animated, settable) => {
          // The text describes an order of preference: the initial value if there is one, and
          // otherwise the first step that has a keyframe for the property.
          if (animated)
            return 'Sélectionner «\u00A0Avant la première étape\u00A0» si la propriété a une valeur initiale, sinon la première étape qui a une image clé pour elle.';
          return settable
            ? 'Sélectionner «\u00A0Avant la première étape\u00A0». Modifiez-y la propriété pour définir sa valeur initiale.'
            : 'Sélectionner «\u00A0Avant la première étape\u00A0».';
        },
      },
    },
    refusals: {
      slideChanged:
        'Impossible d’effectuer la modification, car la présentation ou la diapositive a changé entre-temps.',
      objectUnavailable: 'L’objet est absent, masqué ou verrouillé.',
      audioPosition:
        'Pour modifier la position de l’objet audio, cliquez sur «\u00A0Terminer l’animation\u00A0». Son volume peut être animé.',
      groupGeometry: 'Le groupe n’a rien de visible à animer.',
      groupResize:
        'Redimensionnez un groupe proportionnellement pour le mettre à l’échelle, ou cliquez sur «\u00A0Terminer l’animation\u00A0» pour modifier sa taille.',
      connectorAttachments:
        'Pour modifier les attaches des lignes de connexion, cliquez sur «\u00A0Terminer l’animation\u00A0».',
      notAnimated: (label) =>
        `Pour modifier «\u00A0${label}\u00A0», cliquez sur «\u00A0Terminer l’animation\u00A0». Cette propriété ne s’anime pas.`,
      // A null step stands for the initial value, which belongs to no step. The advice then names
      // "Avant la première étape", and otherwise it points back to the step just named with "cette
      // étape".
      keyedBefore: (property, step) =>
        step === null
          ? `Cette modification ne se verrait pas ici, car «\u00A0${property}\u00A0» a une valeur initiale. Sélectionnez «\u00A0Avant la première étape\u00A0» pour la changer.`
          : `Cette modification ne se verrait pas ici, car ${quote(step)} anime «\u00A0${property}\u00A0». Sélectionnez cette étape pour la changer.`,
      // Does for one member of a selection what `keyedBefore` does for the selected object itself,
      // so it also names the member and, if need be, what has to be unlocked.
      memberKeyedBefore: (property, member, step, locked) => {
        // The cause is chosen by the same null test as `place` below. The two must stay in step,
        // or the message would blame a named step and send the user to the initial state.
        const why =
          step === null
            ? `la propriété «\u00A0${property}\u00A0» de ${quote(member)} a une valeur initiale`
            : `${quote(step)} anime la propriété «\u00A0${property}\u00A0» de ${quote(member)}`;
        // The quotes are part of this value only for the fixed label, since "cette étape" is
        // ordinary wording in the sentence.
        const place = step === null ? '«\u00A0Avant la première étape\u00A0»' : 'cette étape';
        return `Cette modification ne se verrait pas ici, car ${why}. ${selectToChange(place, member, locked)}`;
      },
      // An effect drives the property here, so there is no keyframe to select and edit. The advice
      // is therefore to convert the effect to keyframes, which comes from `convertToChange`.
      effectBefore: (property, member, step, effect, locked) =>
        `Cette modification ne se verrait pas ici, car l’effet ${quote(effect)} de ${quote(step)} anime la propriété «\u00A0${property}\u00A0» de ${quote(member)}. ${convertToChange(member, locked)}`,
      // Here the change would show now and be lost once a later step animates the property, hence
      // "ne se verrait plus" in place of "ne se verrait pas ici".
      keyedLater: (property, step) =>
        `Cette modification ne se verrait plus une fois que ${quote(step)} anime «\u00A0${property}\u00A0». Sélectionnez cette étape pour la changer.`,
      // `step` is treated as a name without a null case, so the place is fixed as "cette étape".
      // An initial value comes before the steps and can't take over later.
      memberKeyedLater: (property, member, step, locked) =>
        `Cette modification ne se verrait plus une fois que ${quote(step)} anime la propriété «\u00A0${property}\u00A0» de ${quote(member)}. ${selectToChange('cette étape', member, locked)}`,
      effectLater: (property, member, step, effect, locked) =>
        `Cette modification ne se verrait plus une fois que l’effet ${quote(effect)} de ${quote(step)} anime la propriété «\u00A0${property}\u00A0» de ${quote(member)}. ${convertToChange(member, locked)}`,
      // The object is named again in the advice because it has to be selected by itself, and the
      // current selection may be something else.
      playedByEffect: (effect, object) =>
        `${quote(effect)} anime ${quote(object)} dans cette étape. Pour animer ${quote(object)} avec des images clés, sélectionnez cet objet, puis choisissez «\u00A0Convertir en images clés\u00A0» dans l’onglet Animer.`,
      // The advice needs both the step and the object selected, since the entrance belongs to that
      // step and not to the current one.
      enteredLater: (effect, object, step) =>
        `${quote(object)} entre plus tard avec l’effet ${quote(effect)} de ${quote(step)}. Pour modifier son entrée, sélectionnez cette étape et ${quote(object)}, puis choisissez «\u00A0Convertir en images clés\u00A0» dans l’onglet Animer.`,
      removeInBase: (what) => `Pour retirer «\u00A0${what}\u00A0», cliquez sur «\u00A0Terminer l’animation\u00A0».`,
      selectionMissing: 'La sélection est absente, masquée ou verrouillée.',
      selectionUnavailable: 'La sélection est masquée ou verrouillée.',
      selectedStepRemoved: 'L’étape sélectionnée a été retirée.',
      timingChanged: 'Impossible d’effectuer la modification, car la présentation ou l’étape a changé entre-temps.',
      stepRemovedBeforeTiming: 'Impossible d’effectuer la modification, car l’étape a été retirée.',
      nothingToLoop: 'Cette propriété n’a aucune image clé à répéter en boucle dans l’étape.',
      loopNeedsKeyframes:
        'Une boucle a besoin de deux images clés à des moments différents ou d’une image clé avec un délai.',
      notLooping:
        'Cette propriété n’est pas en boucle. Réglez d’abord «\u00A0Boucle\u00A0» sur «\u00A0Répéter\u00A0» ou «\u00A0Aller-retour\u00A0».',
      keyframeChanged:
        'Impossible d’effectuer la modification, car une image clé a été retirée ou a changé entre-temps.',
      exponentialScaleNeedsScale:
        'Seules les images clés d’échelle peuvent utiliser «\u00A0Échelle exponentielle\u00A0».',
      // Two keyframes of one property can't share a moment. The time is given with its unit
      // through `valueWithUnit`, so that the user knows where they would meet.
      keyframesClash: (label, time) =>
        `Deux images clés de «\u00A0${label}\u00A0» tomberaient à ${valueWithUnit(time, 's')}. Éloignez-les l’une de l’autre.`,
    },
    paste: {
      stepGone: 'Une étape utilisée par l’animation copiée a disparu. Copiez de nouveau l’animation.',
      // Counts below 2 take the singular. The whole sentence is written twice because the article,
      // the verb, the participles and the pronouns change with the noun.
      lockedOrHidden: (count) =>
        count < 2
          ? 'L’objet sélectionné est verrouillé ou masqué. Déverrouillez-le ou affichez-le pour coller.'
          : 'Les objets sélectionnés sont verrouillés ou masqués. Déverrouillez-les ou affichez-les pour coller.',
      selectAnother: 'Sélectionnez un autre objet sur lequel coller l’animation.',
      cannotTake: (objects) => `L’animation copiée ne peut pas être collée sur ${quotedList(objects)}.`,
      nothing: 'L’animation copiée n’a rien à coller.',
    },
    motionPath: {
      noMove: 'Aucun déplacement de cet objet ne se termine à ce moment.',
      noPosition: 'L’objet n’a aucune position à déplacer dans cette étape.',
      keyedApart:
        'Les axes de l’objet ne se déplacent pas ensemble dans cette étape. Placez leurs images clés aux mêmes moments. Donnez-leur les mêmes valeurs pour «\u00A0Interpolation\u00A0», «\u00A0Délai\u00A0» et «\u00A0Boucle\u00A0».',
      takenOver:
        'Les axes de l’objet ne peuvent pas se déplacer ensemble dans cette étape, car une étape précédente du même clic déplace aussi l’objet.',
    },
  },
  effects: {
    enter: {
      appear: 'Apparition',
      fade: 'Fondu d’entrée',
      rise: 'Montée',
      scale: 'Agrandissement',
      blur: 'Mise au point',
      draw: 'Dessin',
      wipe: 'Balayage',
      grow: 'Croissance',
      paragraphs: 'Paragraphe par paragraphe',
      words: 'Mot par mot',
      typewriter: 'Machine à écrire',
    },
    exit: {
      disappear: 'Disparition',
      fade: 'Fondu de sortie',
      sink: 'Descente',
      scale: 'Rétrécissement',
      blur: 'Perte de netteté',
      paragraphs: 'Paragraphe par paragraphe',
      words: 'Mot par mot',
      typewriter: 'Machine à écrire',
    },
    emphasis: { pulse: 'Pulsation', bounce: 'Rebond', blink: 'Clignotement', spin: 'Tour' },
    refusals: {
      cannotTake: (object) => `${quote(object)} ne peut pas utiliser cet effet.`,
      alreadyHidden: (object) => `${quote(object)} est déjà masqué ici.`,
      notVisible: (object) => `${quote(object)} n’est pas visible ici.`,
      // Tells apart two reasons for not being seen: the object is hidden, or it is shown with an
      // opacity of 0. An effect that leaves that cause alone would play without any visible
      // result.
      staysInvisible: (object, hidden) =>
        hidden
          ? `${quote(object)} est masqué ici. Cet effet ne l’affiche pas.`
          : `${quote(object)} a une opacité de 0\u00A0% ici. Cet effet ne la modifie pas.`,
      // "la" stands for "la découpe", while `wipedToNothing` below needs "le" for "le balayage".
      // Changing either noun means checking the pronoun at the end.
      trimmedToNothing: (object) => `La découpe de ${quote(object)} n’en laisse rien ici. Cet effet ne la modifie pas.`,
      wipedToNothing: (object) => `Le balayage de ${quote(object)} n’en laisse rien ici. Cet effet ne le modifie pas.`,
      alreadyVisible: (object) =>
        `${quote(object)} est déjà visible ici. Ajoutez d’abord une sortie ou sélectionnez une étape précédente.`,
      noChange: (object) => `${quote(object)} ne changerait pas ici.`,
      animatesLater: (object) =>
        `${quote(object)} est déjà animé dans une étape ultérieure. Sélectionnez cette étape pour la modifier, ou ajoutez l’effet après elle.`,
      // Explains that the object already enters or leaves in pieces of another size in the named
      // step, and that the setting there is the one to change.
      otherPieces: (object, step, pieces, entering) => {
        // `pieces` must be one of these three keys. A further kind needs its own entry, because a
        // missing one would put the word "undefined" into the sentence.
        const piecewise = {
          paragraph: 'paragraphe par paragraphe',
          word: 'mot par mot',
          character: 'caractère par caractère',
        }[pieces];
        // The direction changes the verb, the noun and the section to open together, so both
        // sentences are written out in full. For "word" on entering, the text says the object
        // already enters "mot par mot" and points to "Par" under "Entrée".
        return entering
          ? `${quote(object)} entre déjà ${piecewise} dans ${quote(step)}. Pour modifier son entrée, utilisez «\u00A0Par\u00A0» sous «\u00A0Entrée\u00A0».`
          : `${quote(object)} sort déjà ${piecewise} dans ${quote(step)}. Pour modifier sa sortie, utilisez «\u00A0Par\u00A0» sous «\u00A0Sortie\u00A0».`;
      },
    },
  },
  transitions: {
    effects: {
      none: 'Aucun',
      'cross-dissolve': 'Fondu enchaîné',
      'carry-over': 'Continuité',
      push: 'Poussée',
      scroll: 'Défilement',
      'move-in': 'Arrivée',
      reveal: 'Dévoilement',
      wipe: 'Balayage',
      zoom: 'Zoom',
      'fade-through-color': 'Fondu par une couleur',
    },
    direction: {
      label: 'Direction',
      left: 'Vers la gauche',
      right: 'Vers la droite',
      up: 'Vers le haut',
      down: 'Vers le bas',
      info: 'Sens dans lequel la transition traverse l’écran.',
    },
    color: { label: 'Couleur', info: 'Couleur entre les diapositives.' },
    interpolation: {
      label: 'Interpolation',
      linear: 'Linéaire',
      easeIn: 'Début lent',
      easeOut: 'Fin lente',
      easeInOut: 'Début et fin lents',
      info: 'Façon dont la transition accélère et ralentit.',
      scrollInfo:
        'Façon dont la transition accélère et ralentit. Quand les caméras des deux diapositives suivent le même objet avec un ressort, les diapositives se déplacent avec la caméra.',
    },
    match: {
      label: 'Correspondance',
      object: 'Par objet',
      word: 'Par mot',
      character: 'Par caractère',
      info: 'Façon dont change le texte présent sur les deux diapositives.',
      rows: [
        inputRow('Par objet', 'Fond le texte modifié'),
        inputRow('Par mot', 'Déplace les mots communs'),
        inputRow('Par caractère', 'Déplace les lettres communes'),
      ],
    },
    start: {
      label: 'Lancer la transition',
      onClick: 'Au clic',
      automatically: 'Automatiquement',
      info: 'Au clic ou d’elle-même après les étapes de la diapositive.',
      rows: [
        inputRow('Au clic', 'Attend un clic'),
        inputRow('Automatiquement', 'Se joue après les étapes et le délai'),
      ],
    },
    videos: {
      awaited: 'Une vidéo attend un clic, et la présentation avec elle.',
      cutOff: 'La diapositive change après le délai, même si une vidéo est encore en cours.',
      // Videos play to the end only if the transition waits for a click. In a show that already
      // plays by itself that one setting is enough. Otherwise the videos would still need clicks
      // to start, so the text also asks for automatic playback as the type of show.
      whole: (isSelfPlaying) =>
        isSelfPlaying
          ? 'Pour lire les vidéos jusqu’au bout, choisissez «\u00A0Au clic\u00A0».'
          : 'Pour que les vidéos se lancent seules et aillent jusqu’au bout, choisissez ici «\u00A0Au clic\u00A0» et, dans «\u00A0Type de présentation\u00A0», «\u00A0Lecture automatique\u00A0».',
    },
    delay: {
      label: 'Délai',
      ariaLabel: 'Délai de la transition (s)',
      info: 'Temps entre les étapes de la diapositive et la transition.',
    },
  },
  enter: {
    pieces: {
      paragraph: 'Paragraphe',
      word: 'Mot',
      character: 'Caractère',
      'character-and-space': 'Caractère et espace',
    },
  },
});

/**
 * Ends a refusal by saying what to select. `place` is inserted as finished wording, either "cette
 * étape" or the quoted label of the initial state. The closing "la" refers to "la propriété",
 * which both callers mention just before.
 */
function selectToChange(place: string, member: string, locked: string | null): string {
  // `locked` is a name and not a flag, so only null means that nothing is locked.
  if (locked === null) return `Sélectionnez ${place} et ${quote(member)} pour la changer.`;
  // What is locked is named separately from the member, as the two can differ. Unlocking comes
  // first in the sentence because the selection depends on it.
  return `Déverrouillez ${quote(locked)}, puis sélectionnez ${place} et ${quote(member)} pour la changer.`;
}

/**
 * Ends a refusal caused by an effect. Both callers have just named the step, so "cette étape" is
 * enough here.
 */
function convertToChange(member: string, locked: string | null): string {
  // A fragment for the middle of the sentence: it starts in lower case and brings its own comma
  // and space, so nothing is left over when it is empty.
  const unlock = locked === null ? '' : `déverrouillez ${quote(locked)}, `;
  // With the member "Titre" and the lock on "Groupe", the order is to unlock Groupe, select the
  // step and Titre, and then convert. Without a lock the sentence goes from "Pour la changer,"
  // straight to the selection.
  return `Pour la changer, ${unlock}sélectionnez cette étape et ${quote(member)}, puis choisissez «\u00A0Convertir en images clés\u00A0» dans l’onglet Animer.`;
}
