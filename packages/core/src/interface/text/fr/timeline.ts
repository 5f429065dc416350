/** The timeline: keyframes, clips, effects and the graph. Names and times come as the panel writes them. */
import type { Section } from '../english.ts';
import { inputRow, commandRow } from '../entry-shapes.ts';
import { asWritten } from '../menu-casing.ts';

/**
 * Returns the French wording for the timeline panel, from its playback buttons to the settings of
 * a single keyframe. Fixed texts sit in the object as strings, and a text about a particular
 * object, property or time is a function that joins the strings it is given. Those functions do no
 * number or time formatting, so the caller has to pass values that are ready to show. Key names
 * and the click that opens a menu come from `words`, read once when the object is built.
 */
export const timelineText: Section<'timeline'> = (words) => ({
  timeline: {
    label: 'Timeline d’animation',
    title: 'Timeline',
    preview: { label: 'Aperçu de l’animation', info: 'Jouer l’étape sur le canevas.' },
    stop: { label: 'Arrêter l’animation', info: 'Arrêter l’étape.' },
    goToStart: { label: 'Aller au début de l’étape', info: 'Placer la tête de lecture à 0 s.' },
    playheadTime: {
      label: 'Position de la tête de lecture',
      info: 'Saisissez un temps en secondes pour y placer la tête de lecture.',
    },
    onlySelected: {
      label: 'Afficher la sélection seule',
      info: 'N’afficher que les rangs des objets sélectionnés.',
      nothingSelected: 'Sélectionnez un objet pour n’afficher que ses rangs.',
    },
    timeOffset: {
      label: 'Décalage temporel',
      info: 'Les images clés sélectionnées de chaque objet commencent avec ce retard sur celles de l’objet précédent. Celles du premier objet restent en place.',
    },
    close: {
      label: 'Fermer la timeline',
      info: 'Masquer la timeline. «\u00A0Timeline\u00A0» dans l’onglet Animer l’affiche de nouveau.',
    },
    time: 'Temps',
    playhead: {
      label: 'Tête de lecture de l’animation',
      title: 'Tête de lecture',
      info: 'Glissez pour parcourir l’étape.',
      rows: [
        inputRow(['shift', 'glisser'], 'S’aligner sur les images clés'),
        inputRow('J', 'Image clé précédente'),
        inputRow('K', 'Image clé suivante'),
        inputRow(words.keyCaps.space, 'Lire ou arrêter'),
      ],
    },
    // The time falls in the middle of the sentence, so it has to be a bare time such as "1,5 s"
    // with no preposition of its own.
    loopsFrom: (time) => `Boucle à partir de ${time} pendant l’attente`,
    loopNotPlaying: 'Ne se joue pas',
    stretch: {
      // Only 'start' is tested, and whatever else arrives reads as the end. The article is part of
      // each choice because the genders differ: "le début" but "la fin".
      handle: (side) => `Étirer ${side === 'start' ? 'le début' : 'la fin'} de la sélection`,
      title: 'Étirer la sélection',
      info: 'Glissez pour étirer les images clés sélectionnées.',
    },
    keyframes: {
      title: 'Images clés',
      info: 'Glissez pour sélectionner des images clés.',
      rows: [inputRow('Glisser une image clé sélectionnée', 'Déplacer toutes les images clés sélectionnées')],
    },
    // Names the row that holds the keyframes of one property. The object comes first, so that rows
    // for the same property on different objects can be told apart: "Images clés : Logo, Opacité".
    track: (object, property) => `Images clés\u00A0: ${object}, ${property}`,
    keyframe: {
      // The full name of one keyframe, for a place where nothing around it tells the object: "Logo
      // Opacité, 1,5 s". The time is what sets apart two keyframes in the same row.
      label: (object, property, time) => `${object} ${property}, ${time}`,
      // Shorter than `label`: the object is left out, and the time is tied in with "à", as in
      // "Opacité à 1,5 s".
      title: (property, time) => `${property} à ${time}`,
      // Carries neither object nor time, so keyframes of the same property share this title.
      infoTitle: (property) => `Image clé\u00A0: ${property}`,
      info: 'Sélectionner l’image clé. La tête de lecture s’y place.',
      rows: [commandRow('paste', 'Coller à la tête de lecture'), inputRow(words.secondaryClickStart, 'La supprimer')],
    },
    moveStart: {
      // Tells when movement begins, which can be later than the previous keyframe when there is a
      // delay. Object and property come first, as in the other full names.
      label: (object, property, time) => `${object}, ${property}, le mouvement commence à ${time}`,
      // The same statement without object and property. The two wordings should stay in step,
      // since they describe the same moment.
      title: (time) => `Le mouvement commence à ${time}`,
      info: 'Glissez pour changer le début du mouvement.',
    },
    empty: { selection: 'Aucune propriété animée dans cette sélection', step: 'Aucune propriété animée' },
    cue: {
      // `kind` stands between commas as a phrase of its own, so it must be a word ready to show
      // and not an internal key.
      title: (object, kind, time) => `${object}, ${kind}, à ${time}`,
      info: 'Moment où un fichier multimédia démarre ou un paragraphe apparaît.',
    },
    clips: {
      label: 'Actions',
      // The name is quoted because it follows a common noun. Without the guillemets, a clip named
      // "Marche lente" would run into the word "Clip".
      title: (name) => `Clip «\u00A0${name}\u00A0»`,
      info: 'Sélectionner le clip et son modèle. L’Action et le minutage du clip sont dans l’onglet Animer.',
      rows: [
        inputRow('Glisser', 'Le déplacer dans le temps'),
        commandRow('delete', 'Le supprimer'),
        inputRow(words.secondaryClickStart, 'Le supprimer'),
      ],
      // Here the name opens the text, so it needs neither quotes nor the word "Clip": "Marche à 2
      // s".
      bar: (name, time) => `${name} à ${time}`,
      remove: 'Supprimer le clip',
    },
    effect: {
      // Quoted for the same reason as the title of a clip, with "Effet" as the noun before it.
      title: (name) => `Effet «\u00A0${name}\u00A0»`,
      info: 'Sélectionner l’effet et son objet.',
      rows: [
        inputRow('Glisser sa fin', 'Changer sa durée'),
        inputRow(words.secondaryClickStart, 'Le convertir en images clés ou le retirer'),
      ],
      // Follows the pattern of the clip's bar, so clips and effects read alike on the timeline.
      bar: (name, time) => `${name} à ${time}`,
      convert: 'Convertir en images clés',
      remove: 'Retirer l’effet',
    },
    interpolation: {
      label: 'Interpolation',
      mixed: 'Mixte',
      severalInfo: 'Façon dont les valeurs atteignent les images clés sélectionnées.',
      discreteInfo: 'La valeur change d’un coup à l’image clé, car elle ne peut pas changer progressivement.',
      info: 'Façon dont la valeur atteint cette image clé.',
    },
    deleteKeyframes: { label: asWritten(words.standard.delete) },
    graph: {
      label: 'Graphe',
      info: 'Afficher les valeurs sous forme de courbes.',
      rows: [
        inputRow(['shift', 'glisser'], 'Verrouiller sur un axe'),
        inputRow('Glisser une poignée', 'Façonner la courbe'),
      ],
      mode: {
        label: 'Le graphe montre',
        info: 'Valeur ou vitesse.',
        rows: [inputRow('Valeur', 'Valeurs dans le temps'), inputRow('Vitesse', 'Vitesse dans le temps')],
        value: 'Valeur',
        speed: 'Vitesse',
      },
      curves: 'Propriétés du graphe',
      curve: { title: (name, detail) => `${name} (${detail})`, info: 'N’afficher que cette propriété dans le graphe.' },
      area: 'Graphe de l’animation',
      // Adds the value to object, property and time, because a point in the graph stands for a
      // height as well as a moment: "Image clé : Logo, Opacité, à 1,5 s, 40 %". The value comes
      // last and needs its unit already attached.
      keyframe: (object, property, time, value) => `Image clé\u00A0: ${object}, ${property}, à ${time}, ${value}`,
      keyframeInfo: 'Glissez pour changer la valeur et le temps.',
      keyframeRows: [
        inputRow(['shift', 'glisser'], 'Verrouiller sur un axe'),
        inputRow(words.secondaryClickStart, 'La supprimer'),
      ],
      handle: {
        // Index 0 is the handle that leaves a keyframe, and any other index is read as the one
        // that arrives. A caller that orders its handles the other way round would swap the two
        // names without any error.
        label: (name, index) => `Poignée ${index === 0 ? 'sortante' : 'entrante'}\u00A0: ${name}`,
        info: 'Glissez pour façonner la courbe.',
        // Has a wording of its own because this handle belongs to the point where movement begins,
        // and "sortante" or "entrante" would not tell it from a keyframe's handles.
        start: (name) => `Poignée au début du mouvement\u00A0: ${name}`,
      },
      empty:
        'Aucune propriété n’a ici de nombre à représenter. Les images clés de couleur, de remplissage, de tracé et de visibilité n’apparaissent que dans les rangs.',
    },
    keyframeValue: {
      label: 'Valeur',
      info: 'Valeur que la propriété atteint à cette image clé.',
      severalInfo: 'Valeur des images clés sélectionnées.',
    },
    keyframeDelay: { label: 'Délai', info: 'Temps avant le début du mouvement.' },
    keyframeTime: { label: 'Temps', info: 'Moment de l’image clé dans l’étape, en secondes.' },
    loop: {
      label: 'Boucle',
      info: 'Ce qui se passe après la dernière image clé.',
      rows: [
        inputRow('Répéter', 'Rejoue les images clés'),
        inputRow('Aller-retour', 'Les joue dans un sens puis dans l’autre'),
      ],
      none: 'Aucune',
      repeat: 'Répéter',
      pingPong: 'Aller-retour',
    },
    loopKeyframe: {
      label: 'Boucler depuis cette image clé',
      info: 'Chaque boucle commence à cette image clé, ou au début de son mouvement si elle a un délai.',
    },
    exponentialScale: { label: 'Échelle exponentielle', info: 'Zoome à un rythme régulier.' },
    back: { label: 'Recul', info: 'Distance à laquelle le mouvement recule ou dépasse sa place.' },
    elasticAmplitude: {
      label: 'Amplitude',
      ariaLabel: 'Amplitude élastique',
      info: 'Distance à laquelle le mouvement oscille au-delà de l’image clé.',
    },
    period: {
      label: 'Période',
      placeholder: 'Auto',
      info: 'Durée d’une oscillation. Laissez vide pour l’ajuster à l’image clé.',
    },
    bounciness: { label: 'Rebond', info: 'Hauteur de chaque rebond.' },
    springDampingRatio: {
      label: 'Amortissement',
      info: 'À 100\u00A0%, le ressort ne dépasse pas sa place. Moins il y a d’amortissement, plus il la dépasse.',
    },
    response: {
      label: 'Réponse',
      placeholder: 'Auto',
      info: 'Plus le temps est court, plus le ressort réagit vite. Laissez vide pour l’ajuster à l’image clé.',
    },
  },
});
