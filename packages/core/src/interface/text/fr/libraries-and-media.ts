/** Shapes and icons to insert, chart data, controls of videos and audio, the Media list, and small dialogs that insert. */
import type { Section } from '../english.ts';
import { inputRow, commandRow } from '../entry-shapes.ts';
import { quotedList, groupedNumber } from './phrases.ts';

/**
 * Supplies the French wording for the shape and icon libraries, chart data, media controls and the
 * dialogs that insert a web video, a formula or a diagram. The section receives the platform
 * words, derives the key hints from them, and returns one object of strings, hint rows and
 * functions that callers complete with names or counts. This table gives the noun for each kind of
 * media that the fade labels can name.
 */
const FADE_MEDIA_WORDS = { audio: 'audio', soundtrack: 'bande-son' };

/**
 * The body is a block and not a bare object because two helpers must first be built from the
 * words. They are rebuilt on each call, so the hints always match the words passed in.
 */
export const librariesAndMediaText: Section<
  | 'shapeLibrary'
  | 'objectLibrary'
  | 'chartData'
  | 'posterFrame'
  | 'mediaTrim'
  | 'mediaFade'
  | 'audio'
  | 'soundtrack'
  | 'mediaDock'
  | 'webVideo'
  | 'equation'
  | 'diagram'
> = (words) => {
  // The key that renames differs by platform: the return key on a Mac, F2 elsewhere. File and
  // folder hints both read this constant, so they cannot disagree.
  const renameKey = words.mac ? words.return : 'F2';
  // Builds the hint rows shared by the two variants of a media file. Only the result of the first
  // gesture differs, so it is the parameter: one variant mentions replacing the selected image or
  // video, the other only placing the file. Folders have their own shorter rows below, because
  // deleting a folder also deletes its files.
  const fileRows = (placed: string) => [
    inputRow(['Double-cliquer', words.or, '→'], placed),
    inputRow('Glisser sur la diapositive', 'L’y placer'),
    inputRow(renameKey, 'Renommer'),
    inputRow('Glisser sur un dossier', 'Le déplacer'),
    commandRow('delete', 'Le supprimer'),
  ];

  return {
    shapeLibrary: {
      categories: { basic: 'Base', lines: 'Lignes' },
      shapes: {
        pen: 'Dessiner au stylo',
        pencil: 'Dessiner au crayon',
        rectangle: 'Rectangle',
        ellipse: 'Ellipse',
        triangle: 'Triangle',
        diamond: 'Losange',
        hexagon: 'Hexagone',
        chevron: 'Chevron',
        arrow: 'Flèche droite',
        'arrow-down': 'Flèche vers le bas',
        'arrow-left': 'Flèche gauche',
        'arrow-up': 'Flèche vers le haut',
        'double-arrow': 'Flèche double',
        star: 'Étoile',
        'speech-bubble': 'Bulle',
        line: 'Ligne de connexion droite',
        'curved-line': 'Ligne de connexion courbe',
        'bent-line': 'Ligne de connexion en angle',
      },
    },
    objectLibrary: {
      searchResults: 'Résultats de la recherche',
      kinds: { label: 'Bibliothèque', info: 'Afficher les figures ou les icônes.', shapes: 'Figures', icons: 'Icônes' },
      shape: {
        title: 'Figures',
        all: 'Toutes',
        search: 'Rechercher',
        searchInfo: 'Trouver des figures dans toutes les catégories par leur nom ou par un mot qui les décrit.',
        categories: 'Catégories de figures',
        // A missing or empty category stands for the whole library, which needs another sentence
        // instead of empty guillemets.
        browse: (category) =>
          category ? `Parcourir la catégorie «\u00A0${category}\u00A0».` : 'Parcourir toutes les figures.',
        add: (shape) => `Ajouter «\u00A0${shape}\u00A0» là où vous cliquez ou glissez sur le canevas.`,
        replace: (shape) => `Remplacer par «\u00A0${shape}\u00A0».`,
        pen: 'Cliquez sur le canevas pour placer des points, et glissez pour les courber.',
        pencil: 'Glissez sur le canevas pour dessiner à main levée.',
        empty: 'Aucune figure trouvée.',
      },
      icon: {
        title: 'Icônes',
        all: 'Toutes',
        search: 'Rechercher',
        searchInfo: 'Trouver des icônes dans toutes les catégories par leur nom ou par un mot qui les décrit.',
        categories: 'Catégories d’icônes',
        // Follows the same rule as the browse text for shapes; only the sentence for all
        // categories names icons.
        browse: (category) =>
          category ? `Parcourir la catégorie «\u00A0${category}\u00A0».` : 'Parcourir toutes les icônes.',
        // The word 'icône' precedes the name here, whereas the shape sentence quotes the name
        // alone.
        add: (icon) => `Ajouter l’icône «\u00A0${icon}\u00A0» là où vous cliquez ou glissez sur le canevas.`,
        replace: (icon) => `Remplacer par l’icône «\u00A0${icon}\u00A0».`,
        empty: 'Aucune icône trouvée.',
      },
    },
    chartData: {
      title: 'Données',
      info: 'Les séries en colonnes, les catégories en rangs.',
      number: {
        label: 'Nombre',
        // The first dollar sign is literal text and the second opens the placeholder, so both are
        // needed. With 4 and 80 the examples read '$4M ou 80%'. The examples are spelled as the
        // user would type them, hence no French spacing before the percent sign.
        info: (first, second) =>
          `Nombre jusqu’auquel compter. Saisissez-le tel qu’il doit apparaître\u00A0: $${first}M ou ${second}%.`,
      },
      rows: [inputRow(words.return, 'Descendre d’un rang'), inputRow(['shift', words.return], 'Monter d’un rang')],
      categoryHeading: 'Titre des catégories',
      seriesName: (number) => `Nom de la série ${number}`,
      categoryName: (number) => `Nom de la catégorie ${number}`,
      // Names a cell by its series and category, using a number for whichever name is empty. A
      // series 'Ventes' with an unnamed third category gives 'Ventes catégorie 3'; with the second
      // series unnamed too, it gives 'Série 2 catégorie 3'. Only the series fallback has a
      // capital, since it opens the text. The || operator matters: ?? would let an empty string
      // through.
      cell: (series, seriesNumber, category, categoryNumber) =>
        `${series || `Série ${seriesNumber}`} ${category || `catégorie ${categoryNumber}`}`,
      // Capitalised, unlike the fallback in cell, because this text stands alone as a name.
      newCategory: (number) => `Catégorie ${number}`,
      newSeries: (number) => `Série ${number}`,
      removeRow: {
        // Falls back to the number when the category has no name, so the label still tells rows
        // apart: 'Retirer le rang 3'.
        label: (category, number) => `Retirer le rang ${category || number}`,
        title: 'Retirer le rang',
        info: 'Retirer la catégorie.',
        lastReason: 'Un graphique a besoin d’au moins une catégorie.',
      },
      removeColumn: {
        // Same fallback as for rows, with the series name or its number.
        label: (series, number) => `Retirer la colonne ${series || number}`,
        title: 'Retirer la colonne',
        info: 'Retirer la série.',
        lastReason: 'Un graphique a besoin d’au moins une série.',
      },
      addRow: { label: 'Insérer un rang', info: 'Ajouter une catégorie.' },
      addColumn: { label: 'Insérer une colonne', info: 'Ajouter une série.' },
    },
    posterFrame: {
      title: 'Image d’affiche',
      info: 'Image que la vidéo affiche avant sa lecture et dans les exportations.',
      choose: 'Choisir l’image…',
      preview: 'Aperçu de l’image d’affiche',
      time: { label: 'Temps', ariaLabel: 'Temps de l’image d’affiche', info: 'Moment montré comme image d’affiche.' },
      cancel: { info: 'Garder l’image d’affiche actuelle.' },
      done: { info: 'Utiliser cette image comme image d’affiche.' },
      saving: 'VelMora définit l’image d’affiche.',
    },
    mediaTrim: {
      title: 'Découpe',
      // The branches include the article, because French needs 'du' for the file and 'de la' for
      // the video. Every kind other than 'audio' gets the video wording.
      info: (kind) => `Lire une partie ${kind === 'audio' ? 'du fichier audio' : 'de la vidéo'}.`,
      start: {
        label: 'Début',
        // Repeats the choice of article made in info above. A new kind of media would need a
        // branch in all three texts of this group.
        ariaLabel: (kind) => `Début de la découpe ${kind === 'audio' ? 'du fichier audio' : 'de la vidéo'}`,
        info: 'Endroit où commence la lecture.',
      },
      end: {
        label: 'Fin',
        ariaLabel: (kind) => `Fin de la découpe ${kind === 'audio' ? 'du fichier audio' : 'de la vidéo'}`,
        info: 'Endroit où s’arrête la lecture.',
      },
    },
    mediaFade: {
      fadeIn: {
        label: 'Fondu d’ouverture',
        // The noun goes in parentheses, so no article has to agree with it: 'soundtrack' gives
        // 'Fondu d’ouverture (bande-son)'. The sound of a video has fixed labels of its own below.
        ariaLabel: (kind) => `Fondu d’ouverture (${FADE_MEDIA_WORDS[kind]})`,
        info: 'Durée du fondu d’ouverture, en secondes.',
      },
      fadeOut: {
        label: 'Fondu de fermeture',
        // Uses the same lookup as the opening fade, so a new kind needs just one entry in the
        // table.
        ariaLabel: (kind) => `Fondu de fermeture (${FADE_MEDIA_WORDS[kind]})`,
        info: 'Durée du fondu de fermeture, en secondes.',
      },
      audioFadeIn: {
        label: 'Ouverture audio',
        ariaLabel: 'Fondu d’ouverture du son de la vidéo',
        info: 'Durée du fondu d’ouverture du son, en secondes.',
      },
      audioFadeOut: {
        label: 'Fermeture audio',
        ariaLabel: 'Fondu de fermeture du son de la vidéo',
        info: 'Durée du fondu de fermeture du son, en secondes.',
      },
    },
    audio: {
      previewFailed: 'Impossible de lire l’aperçu audio',
      file: 'Fichier',
      replace: {
        label: 'Remplacer…',
        title: 'Remplacer',
        info: 'Utiliser un autre fichier audio et effacer la découpe.',
      },
      rewind: { label: 'Reculer dans le fichier audio', info: 'Reculer de cinq secondes.' },
      fastForward: { label: 'Avancer dans le fichier audio', info: 'Avancer de cinq secondes.' },
      play: 'Lire le fichier audio',
      pause: 'Mettre le fichier audio en pause',
      playInfo: 'Écouter un aperçu.',
      volume: { label: 'Volume', ariaLabel: 'Volume du fichier audio', info: 'Niveau sonore du fichier audio.' },
      loop: {
        label: 'Boucle',
        ariaLabel: 'Fichier audio en boucle',
        info: 'Relire le fichier audio chaque fois qu’il se termine.',
      },
      startOnClick: { label: 'Lancer l’audio d’un clic', info: 'Démarrer à partir d’une étape.' },
    },
    soundtrack: {
      previewFailed: 'Impossible de lire l’aperçu de la bande-son',
      title: 'Bande-son',
      play: 'Lire la bande-son',
      pause: 'Mettre la bande-son en pause',
      playInfo: 'Écouter un aperçu.',
      add: { label: 'Ajouter des fichiers audio…', info: 'Ajouter des fichiers à la fin de la liste.' },
      files: {
        label: 'Fichiers de la bande-son',
        info: 'Les fichiers se jouent de haut en bas. La bande-son se désactive quand il ne reste aucun fichier.',
        rows: [inputRow('Glisser des fichiers audio ici', 'Les ajouter')],
        missing: 'Manquants',
        remove: {
          // The file name is inserted unchanged and unquoted, which gives each remove button a
          // distinct label.
          label: (file) => `Retirer ${file}`,
          info: 'Retirer ce fichier de la bande-son. La bande-son se désactive quand il ne reste aucun fichier.',
        },
      },
      remove: {
        label: 'Retirer la bande-son',
        info: 'Désactiver la bande-son. Les fichiers restent dans le dossier media.',
      },
      loop: {
        label: 'Boucle',
        ariaLabel: 'Bande-son en boucle',
        info: 'Relire la bande-son chaque fois qu’elle se termine.',
      },
      volume: { label: 'Volume', ariaLabel: 'Volume de la bande-son', info: 'Niveau sonore de la bande-son.' },
      choose: {
        label: 'Choisir…',
        title: 'Choisir une bande-son',
        info: 'Jouer des fichiers audio pendant toute la présentation.',
      },
    },
    mediaDock: {
      title: 'Multimédia',
      columnInfo: 'Les fichiers multimédias de la présentation.',
      columnRows: [
        commandRow('toggle-media', 'Afficher ou masquer'),
        inputRow(words.secondaryClickStart, 'Déplacer sous les diapositives'),
      ],
      belowInfo: 'Afficher ou masquer la liste Multimédia.',
      belowRows: [
        commandRow('toggle-media', 'Afficher ou masquer'),
        inputRow(words.secondaryClickStart, 'Déplacer à gauche des diapositives'),
      ],
      filter: {
        title: 'Filtre de la liste Multimédia',
        info: 'Tous les fichiers, ceux qui sont inutilisés ou ceux qui manquent.',
        all: 'Tous',
        unused: 'Inutilisés',
        missing: 'Manquants',
      },
      height: { label: 'Hauteur de la liste Multimédia', info: 'Glissez pour redimensionner.' },
      list: {
        label: 'Fichiers multimédias',
        info: 'Le nombre affiché après un fichier indique combien de diapositives l’utilisent.',
      },
      empty: {
        unused: 'Tous les fichiers sont utilisés.',
        missing: 'Aucun fichier ne manque.',
        none: 'Aucun fichier multimédia.',
        folder: 'Ce dossier est vide.',
      },
      folder: {
        title: 'Dossier multimédia',
        info: 'Sélectionnez-le pour marquer les diapositives qui l’utilisent.',
        rows: [
          inputRow(renameKey, 'Renommer'),
          inputRow('Glisser', 'Le déplacer'),
          commandRow('delete', 'Le supprimer avec ses fichiers'),
        ],
      },
      file: {
        title: 'Fichier multimédia',
        info: 'Sélectionnez-le pour marquer les diapositives qui l’utilisent.',
        rows: fileRows('Le placer sur la diapositive, ou remplacer l’image ou la vidéo sélectionnée'),
        newObjectRows: fileRows('Le placer sur la diapositive'),
      },
      missingFile: {
        title: 'Fichier manquant',
        info: 'VelMora ne trouve pas ce fichier dans le dossier de la présentation.',
        rows: [inputRow(words.secondaryClickStart, 'Le localiser')],
      },
      unsupportedName: {
        title: 'Nom non pris en charge',
        insideTitle: 'Nom de dossier non pris en charge',
        // When particular characters are to blame, the sentence lists them. An empty array means
        // there are none to point at, so the advice becomes simply to rename the file; without
        // this branch the sentence would have a gap after 'retirez'.
        file: (characters) =>
          characters.length > 0
            ? `Pour utiliser ce fichier, retirez ${quotedList(characters)} de son nom.`
            : 'Pour utiliser ce fichier, renommez-le.',
        // Here 'son nom' refers to the folder, since renaming it is what makes its files usable.
        folder: (characters) =>
          characters.length > 0
            ? `Pour utiliser les fichiers de ce dossier, retirez ${quotedList(characters)} de son nom.`
            : 'Pour utiliser les fichiers de ce dossier, renommez-le.',
        // Names the folder explicitly, because this text concerns something inside it and 'its
        // name' alone could be read as the file's own name.
        inside: (folder, characters) =>
          characters.length > 0
            ? `Pour utiliser les fichiers du dossier «\u00A0${folder}\u00A0», retirez ${quotedList(characters)} de son nom.`
            : `Pour utiliser les fichiers du dossier «\u00A0${folder}\u00A0», renommez-le.`,
        rows: [
          inputRow(
            words.secondaryClickStart,
            words.mac ? 'Afficher dans le Finder' : 'Afficher dans l’Explorateur de fichiers',
          ),
        ],
        // The name comes first and the problem follows after a comma, so entries can be told apart
        // from their first word.
        label: (name) => `${name}, nom non pris en charge`,
        insideLabel: (name) => `${name}, nom de dossier non pris en charge`,
      },
      fileLabel: {
        missing: 'manquant',
        // French uses the singular for zero as well as one, hence the test for less than 2: 0
        // gives 'sur 0 diapositive' and 2 gives 'sur 2 diapositives'. The comparison uses the raw
        // count; groupedNumber only formats it for display.
        slides: (count) =>
          count < 2 ? `sur ${groupedNumber(count)} diapositive` : `sur ${groupedNumber(count)} diapositives`,
        soundtrack: 'dans la bande-son',
        unused: 'inutilisé',
        // Joins with plain commas and no conjunction, because the parts are separate remarks and
        // not a list in a sentence: 'sur 2 diapositives, dans la bande-son'. An empty array gives
        // an empty string.
        parts: (parts) => parts.join(', '),
      },
      rename: { info: 'Renommer le fichier ou le dossier.' },
    },
    webVideo: {
      insertTitle: 'Insérer une vidéo web',
      replaceTitle: 'Remplacer la vidéo web',
      description: 'Saisissez l’URL d’une vidéo YouTube ou Vimeo.',
      invalid: 'Ce n’est pas l’URL d’une vidéo YouTube ou Vimeo.',
      url: { label: 'URL', title: 'URL de la vidéo', info: 'Collez l’URL d’une vidéo YouTube ou Vimeo.' },
      cancelInfo: 'Fermer sans modifier.',
      insert: { label: 'Insérer', title: 'Insérer la vidéo', info: 'Placer la vidéo sur le canevas.' },
      replace: { label: 'Remplacer', title: 'Remplacer', info: 'Remplacer l’ancienne vidéo par celle-ci.' },
      saving: 'VelMora place la vidéo sur le canevas.',
    },
    equation: {
      insertTitle: 'Insérer une formule LaTeX',
      title: 'Modifier la formule LaTeX',
      code: {
        label: 'LaTeX',
        info: 'Écrivez la formule en LaTeX.',
        rows: [inputRow(['shift', words.return], 'Nouvelle ligne')],
      },
      // An empty formula gets the bare word, which avoids a label ending in 'de'. With 'x^2' the
      // label is 'Aperçu de x^2'.
      preview: (formula) => (formula ? `Aperçu de ${formula}` : 'Aperçu'),
      cancelInfo: 'Fermer sans modifier.',
      insert: { label: 'Insérer', info: 'Placer la formule sur la diapositive.' },
      update: { label: 'Mettre à jour', info: 'Remplacer la formule de la diapositive par celle-ci.' },
      saving: 'VelMora enregistre la formule.',
    },
    diagram: {
      insertTitle: 'Insérer un diagramme Mermaid',
      title: 'Modifier le diagramme Mermaid',
      code: {
        label: 'Mermaid',
        info: 'Écrivez le diagramme en Mermaid.',
        rows: [inputRow(['command', words.return], 'Insérer ou mettre à jour')],
      },
      // Stays a function like the formula preview but ignores any argument, so the label never
      // contains the diagram's source.
      preview: () => 'Aperçu du diagramme',
      cancelInfo: 'Fermer sans modifier.',
      insert: { label: 'Insérer', info: 'Placer le diagramme sur la diapositive.' },
      update: { label: 'Mettre à jour', info: 'Remplacer le diagramme de la diapositive par celui-ci.' },
      saving: 'VelMora enregistre le diagramme.',
    },
  };
};
