/** The open presentation: edits that can’t be made, presenting, and questions before a change of all slides. */
import type { Section } from '../english.ts';
import { letterWords, sizeWords, quotedList, counted, groupedNumber, slideNumberWords } from './phrases.ts';

/**
 * Builds the messages of one section. `words` is needed only for the name of the Escape key;
 * versions, slides, themes and sizes arrive as arguments. The helpers from the phrases module join
 * lists and write counts, while the sentences here supply the articles, verbs and pronouns that
 * agree with them.
 */
export const presentationRuntimeText: Section<'presentationRuntime'> = (words) => ({
  presentationRuntime: {
    noLongerOpen: 'La présentation n’est plus ouverte dans cette fenêtre',
    versionReadOnly: (version) =>
      `La version ${version} est en lecture seule. Choisissez «\u00A0Restaurer\u00A0» pour remplacer la présentation par celle-ci, ou «\u00A0Terminé\u00A0» pour revenir.`,
    versionUnreadable: (version) => `VelMora n’a pas pu restaurer la version. La version ${version} est illisible.`,
    // Shares its second sentence with `wordsChangedByOthers`. The two differ in the cause, another
    // program here and other people there, so a change to the shared wording belongs in both.
    wordsKept: (version) =>
      `Un autre programme a modifié ce que vous avez écrit. La version ${version} le conserve tel que vous l’aviez écrit.`,
    wordsLost: {
      slide: 'La diapositive sur laquelle vous écriviez a été supprimée.',
      text: 'Le texte dans lequel vous écriviez a été supprimé.',
      kept: (version) => `La version ${version} contient ce que vous avez écrit.`,
      bringsBack: 'Récupérer ce qui a été supprimé',
    },
    wordsApart: (version) =>
      `La connexion avec les autres est interrompue. Jusqu’à son retour, la version ${version} contient ce que vous écrivez.`,
    wordsChangedByOthers: (version) =>
      `D’autres personnes ont modifié ce que vous avez écrit. La version ${version} le conserve tel que vous l’aviez écrit.`,
    wordsFound: (version) =>
      `Ce que vous avez écrit en dernier n’a pas pu être enregistré. La version ${version} le contient.`,
    activeEditRefused: `Votre modification en cours n’a pas pu se terminer. Corrigez-la ou appuyez sur ${words.keyCaps.escape}, puis réessayez.`,
    slideArriving:
      'Un fichier d’une diapositive ajoutée par d’autres personnes est encore en chemin. La diapositive apparaîtra dès son arrivée. Tout le reste est enregistré.',
    // `slideNumberWords` brings its own article, so only "Sur" stands before it. One slide gives
    // "la diapositive 4". Of ten slides, the first eight are listed and the other two are counted.
    // The list needs at least one slide, since an empty one would give the plural with no number.
    wordsClash: (slides) =>
      `Sur ${slideNumberWords(slides)}, du texte en recouvre maintenant un autre, est barré par une ligne ou dépasse du bord.`,
    filesArriving:
      'Des fichiers sont encore en cours d’ajout à la présentation. Attendez qu’ils soient là, puis réessayez.',
    windowUnresponsive: 'La fenêtre de la présentation ne répond plus',
    changed: 'Impossible d’effectuer la modification, car la présentation a changé entre-temps. Réessayez.',
    // The cause is chosen by `letters`. With letters, the font lacks them and the advice is
    // another font; without, which is also the default, building the model failed and the advice
    // is to restart. The letters are joined as alternatives because they follow a negation, "n’a
    // pas".
    textModelFlat: (text, letters = []) =>
      letters.length > 0
        ? `VelMora affiche «\u00A0${text}\u00A0» à plat, car la police n’a pas ${letterWords(letters)}. Choisissez une autre police ou modifiez les mots.`
        : `VelMora affiche «\u00A0${text}\u00A0» à plat, car il n’a pas pu construire le modèle 3D. Redémarrez VelMora pour réessayer.`,
    present: {
      noVisibleSlides: 'Il n’y a aucune diapositive à lire. Ajoutez-en une, ou n’ignorez plus l’une d’elles.',
      webVideosDiffer: 'Certaines vidéos web se liront autrement',
      present: 'Lancer la présentation',
      cannotOpenLink: 'Impossible d’ouvrir le lien',
      renderFailed: (slide) =>
        `VelMora n’a pas pu effectuer le rendu des objets 3D de la diapositive ${slide}. Ignorez la diapositive, puis relancez la présentation.`,
      presenterWindow: (presentation) => `${presentation} – Affichage de l’intervenant`,
    },
    rescale: {
      // A size of 1920 by 1080 gives "1920 × 1080" followed by a no-break space, which keeps the
      // question mark off a line of its own.
      sizeQuestion: (size) => `Passer la taille des diapositives à ${sizeWords(size)}\u00A0?`,
      themeQuestion: (theme) => `Passer au thème «\u00A0${theme}\u00A0»\u00A0?`,
      // "Ajuster" and "Remplir" are the labels `fit` and `fill` below. Renaming either one means
      // changing this sentence and `themeDetail` too.
      sizeDetail: (size) =>
        `Les diapositives sont mises en page pour ${sizeWords(size)}. Ajuster garde tout sur la diapositive et peut laisser de l’espace vide sur les bords. Remplir couvre toute la diapositive et peut couper des objets sur les bords.`,
      // The theme's size comes first, the presentation's second. Both go through `sizeWords`, so
      // swapping them would still compile and state the sizes the wrong way round.
      themeDetail: (themeSize, presentationSize) =>
        `Les diapositives du thème mesurent ${sizeWords(themeSize)}. Cette présentation est mise en page pour ${sizeWords(presentationSize)}. Ajuster garde tout sur la diapositive et peut laisser de l’espace vide sur les bords. Remplir couvre toute la diapositive et peut couper des objets sur les bords.`,
      fit: 'Ajuster',
      fill: 'Remplir',
    },
    notCopied: 'Le presse-papiers n’a pas pris ce que vous avez copié. Cliquez sur la diapositive, puis réessayez.',
    slidePaste: {
      // The names are joined as alternatives after the negation, which lets the singular
      // "disposition" serve for one layout or several.
      question: (layouts) => `Cette présentation n’a pas de disposition ${quotedList(layouts, 'disjunction')}.`,
      detail: 'Si vous utilisez les dispositions de cette présentation, chaque diapositive reçoit la plus proche.',
      useOwn: 'Utiliser les dispositions de cette présentation',
      // French uses the singular for 0 and 1, hence `< 2` and not `=== 1`.
      bring: (count) => (count < 2 ? 'Importer la disposition' : 'Importer les dispositions'),
      unreadable: 'Les diapositives du presse-papiers sont illisibles. Copiez-les de nouveau.',
      notChosen: 'La présentation d’où viennent les diapositives copiées n’est pas ouverte. Ouvrez-la, puis réessayez.',
      layoutUnreadable: (layout) =>
        `La disposition «\u00A0${layout}\u00A0» est illisible. Changez la disposition des diapositives qui l’utilisent, puis réessayez.`,
    },
    theme: {
      noEditableTheme: 'La présentation n’a pas de thème modifiable.',
      // Puts three agreeing parts together. A count of 3 with "delete" gives "utilisée par 3
      // diapositives", then "à ces diapositives" and "supprimer". Any other action reads as a
      // move.
      layoutInUse: (count, action) => {
        const others = count < 2 ? 'à cette diapositive' : 'à ces diapositives';
        const doing = action === 'delete' ? 'supprimer' : 'déplacer';
        return `Cette disposition est utilisée par ${counted(count, 'diapositive', 'diapositives')}. Donnez une autre disposition ${others} avant de la ${doing}.`;
      },
      // Both sentences are written out because the pronoun changes along with the noun:
      // "Donnez-lui" for one slide, "Donnez-leur" for more.
      layoutsInUse: (count) =>
        count < 2
          ? `Ces dispositions sont utilisées par ${groupedNumber(count)} diapositive. Donnez-lui une autre disposition avant de supprimer les dispositions.`
          : `Ces dispositions sont utilisées par ${groupedNumber(count)} diapositives. Donnez-leur une autre disposition avant de supprimer les dispositions.`,
      selectedGone: 'VelMora ne trouve pas le thème choisi. Choisissez un autre thème.',
      workspaceChanged: 'Le thème a changé pendant que vous le choisissiez. Réessayez.',
      // Here the number of layouts decides, not the number of slides, and the closing pronoun
      // follows it: "ne l’a pas" for one, "ne les a pas" for two. An empty list would take the
      // plural, so at least one name is expected.
      missingLayouts: (theme, layouts) =>
        layouts.length === 1
          ? `Les diapositives utilisent la disposition ${quotedList(layouts)}. Le thème «\u00A0${theme}\u00A0» ne l’a pas.`
          : `Les diapositives utilisent les dispositions ${quotedList(layouts)}. Le thème «\u00A0${theme}\u00A0» ne les a pas.`,
      unresolved: 'Le thème ne peut pas être dessiné.',
    },
    history: {
      restoreVersion: 'Restaurer la version',
      othersAdded: 'Cette étape ne peut plus être annulée, car quelqu’un a complété ce que vous avez créé.',
    },
  },
});
