/** Themes and layouts: choosing, editing and naming them. */
import type { Section } from '../english.ts';
import { inputRow } from '../entry-shapes.ts';
import { asWritten } from '../menu-casing.ts';
import { labelInSentence } from '../phrases.ts';
import { quotedList, groupedNumber, counted } from './phrases.ts';

/**
 * Returns the French wording for the theme and layout screens as one nested object, with a
 * top-level key for each section named in the type argument. `words` is read while the object is
 * built, so rows and messages that hold a key name or a standard command keep the wording of that
 * call. Fixed texts are plain strings. A text that depends on a name, a count or a state is a
 * function that the caller runs later with its own values. Names quoted inside a sentence stand in
 * guillemets with no-break spaces, so that a line break can't part a mark from its word.
 */
export const themesText: Section<'theme' | 'layouts' | 'themes' | 'layoutName' | 'slideSize'> = (words) => ({
  theme: {
    chooser: {
      title: 'Changer de thème',
      description: 'Les diapositives prennent l’aspect du thème choisi. Chaque diapositive garde sa disposition.',
      themes: 'Thèmes',
      ownThemes: 'Dans cette présentation',
      ownThemesInfo: 'N’afficher que les thèmes de cette présentation.',
      missingTheme: 'Le thème utilisé par cette présentation est introuvable.',
      choose: {
        label: 'Choisir',
        info: 'Utiliser ce thème.',
        inUse: 'La présentation utilise déjà ce thème.',
        loading: 'VelMora charge encore les thèmes.',
      },
      cancel: { info: 'Fermer sans choisir de thème.' },
      import: { info: 'Ajouter un thème depuis un paquet de thème.' },
      export: {
        info: 'Enregistrer le thème sélectionné comme paquet de thème, pour d’autres présentations et d’autres personnes.',
        notOwn: 'Seul un thème de cette présentation peut être exporté.',
      },
      themeInfo: 'Toutes les diapositives prennent l’aspect de ce thème.',
      currentThemeInfo: 'Toutes les diapositives ont l’aspect de ce thème.',
      // The state is added to the name as words, so that one string tells which theme is in use.
      // With the name "Nuit" and `current` true the result is "Nuit, thème actuel". With `current`
      // false it is the bare name.
      theme: (name, current) => `${name}${current ? ', thème actuel' : ''}`,
      // Noun, article, verb and participle all change with the number of layouts, so there are two
      // whole sentences and not one sentence with endings patched in. One name gives "La
      // disposition … est copiée", two or more give "Les dispositions … sont copiées". An empty
      // list would also take the plural sentence with no names in it, so the text makes sense only
      // with at least one layout.
      carries: (layouts) =>
        layouts.length === 1
          ? `La disposition ${quotedList(layouts)} est copiée dans ce thème.`
          : `Les dispositions ${quotedList(layouts)} sont copiées dans ce thème.`,
      menu: {
        newTheme: 'Nouveau thème…',
        install: 'Importer un thème…',
        rename: 'Renommer le thème…',
        delete: 'Supprimer le thème',
        export: 'Exporter le thème…',
      },
    },
    rail: {
      label: 'Thème',
      master: {
        name: 'Maître',
        info: 'Modifier ce que toutes les dispositions ont en commun.',
        lockedInfo: 'Afficher ce que toutes les dispositions ont en commun.',
      },
      layout: {
        title: 'Disposition',
        // `unshowable` defaults to false, so a caller that knows nothing of a problem can pass the
        // number alone. `label(3)` gives "Disposition 3", and `label(3, true)` gives "Disposition
        // 3, ne peut pas être affichée". The wording after the comma matches `unavailable` below,
        // and the two should change together.
        label: (number, unshowable = false) =>
          `Disposition ${number}${unshowable ? ', ne peut pas être affichée' : ''}`,
        unavailable: 'Ne peut pas être affichée',
        info: 'Modifier la disposition pour toutes les diapositives qui l’utilisent.',
        lockedInfo: 'Afficher ce que toutes les diapositives de cette disposition ont en commun.',
        rows: [
          inputRow('Double-cliquer sur le nom', 'Renommer'),
          inputRow(words.secondaryClickStart, 'Dupliquer ou supprimer'),
        ],
      },
      menu: {
        duplicate: 'Dupliquer',
        rename: 'Renommer',
        moveUp: 'Monter',
        moveDown: 'Descendre',
        delete: 'Supprimer',
      },
      add: { label: 'Ajouter une disposition', info: 'Ajouter une disposition vide.' },
      layoutName: {
        label: 'Nom de la disposition',
        info: '«\u00A0Ajouter une diapositive\u00A0» et «\u00A0Changer de disposition\u00A0» présentent la disposition sous ce nom.',
      },
    },
    workspace: {
      uncommittedField: `Le champ que vous modifiez contient une valeur inutilisable. Corrigez-la ou appuyez sur ${words.keyCaps.escape}, puis réessayez.`,
      gone: 'Impossible d’effectuer la modification, car le thème n’est plus dans cette présentation.',
      changedMeanwhile:
        'Impossible de changer de thème, car la présentation ou ses thèmes ont changé entre-temps. Choisissez de nouveau le thème.',
      newTheme: {
        name: 'Nouveau thème',
        title: 'Nouveau thème',
        description: '«\u00A0Changer de thème\u00A0» présente le thème sous ce nom.',
        confirm: 'Créer',
      },
      renameTheme: {
        title: 'Renommer le thème',
        description: '«\u00A0Changer de thème\u00A0» présente le thème sous ce nom.',
        confirm: 'Renommer',
      },
    },
  },
  layouts: {
    chooser: {
      insert: 'Ajouter une diapositive',
      change: 'Changer de disposition',
      // French uses the singular for zero as well as for one, hence the test `count < 2` and not
      // `count === 1`. The singular sentence leaves the number out, so a count of 0 reads like a
      // count of 1. From 2 on, the number is written by `groupedNumber`, and the verb and
      // participle turn plural: 12 gives "Les 12 diapositives sélectionnées reçoivent…". The
      // closing sentence about text and own objects is the same in both, so an edit to one belongs
      // in the other.
      changeDescription: (count) =>
        count < 2
          ? 'La diapositive sélectionnée reçoit la disposition choisie. Le texte et vos propres objets restent.'
          : `Les ${groupedNumber(count)} diapositives sélectionnées reçoivent la disposition choisie. Le texte et vos propres objets restent.`,
      insertInSection: 'La nouvelle diapositive s’ajoute à la section sélectionnée.',
      insertAfterCurrent: 'La nouvelle diapositive s’ajoute après la diapositive actuelle.',
      insertAtEnd: 'La nouvelle diapositive s’ajoute à la fin.',
      layoutsToApply: 'Dispositions à appliquer',
      slidesToInsert: 'Diapositives à ajouter',
      rendering: 'Rendu des aperçus…',
      retry: { label: 'Réessayer', info: 'Charger de nouveau les dispositions.' },
      cancel: { insert: 'Fermer sans ajouter de diapositive.', apply: 'Fermer sans appliquer de disposition.' },
      missingTheme: 'Le thème utilisé par cette présentation est introuvable. Choisissez d’abord un thème.',
      noLayouts: 'Ce thème n’a pas de dispositions.',
      failedPreview: 'VelMora n’a pas pu afficher cette disposition.',
      // The label is built from parts, and each optional part brings its own leading comma. A part
      // whose value is missing turns into a falsy value through `&&`, `filter(Boolean)` drops it,
      // and joining with an empty string then leaves no stray comma. With the name "Titre", no
      // scheme, the shortcut "3" and `current` true, the result is "Titre, raccourci 3,
      // disposition actuelle". The name has no comma before it, so it must stay first and must not
      // be empty. The scheme passes through `labelInSentence` because it stands in the middle of a
      // phrase here, not at the start of a label.
      tile: (name, scheme, shortcut, current) =>
        [
          name,
          scheme && `, ${labelInSentence(scheme)}`,
          shortcut && `, raccourci ${shortcut}`,
          current && ', disposition actuelle',
        ]
          .filter(Boolean)
          .join(''),
      tileInfo: 'Utiliser cette disposition.',
      keysHint:
        'Appuyez sur le numéro d’une disposition pour l’utiliser. Maintenez la touche Maj enfoncée pour permuter les dispositions claires et sombres.',
      shiftHint: 'Maintenez la touche Maj enfoncée pour permuter les dispositions claires et sombres.',
      tileRows: [
        inputRow('shift', 'Afficher l’autre jeu de couleurs'),
        inputRow(['shift', 'cliquer'], 'L’utiliser dans l’autre jeu de couleurs'),
        inputRow(words.secondaryClickStart, 'Définir son jeu de couleurs ou son raccourci'),
      ],
      menu: {
        scheme: 'Jeu de couleurs',
        shortcut: 'Raccourci',
        none: 'Aucun',
        moveToTheme: 'Déplacer vers le thème',
        duplicateToTheme: 'Dupliquer vers le thème',
        noOtherThemes: 'Aucun autre thème',
      },
    },
    pane: {
      title: 'Disposition',
      name: {
        label: 'Nom',
        info: '«\u00A0Ajouter une diapositive\u00A0» et «\u00A0Changer de disposition\u00A0» présentent la disposition sous ce nom.',
      },
      scheme: {
        label: 'Jeu de couleurs',
        info: 'Jeu de couleurs des diapositives de cette disposition, sauf si une diapositive choisit le sien.',
      },
      resetBackground: {
        info: 'Utiliser l’arrière-plan du maître sur cette disposition.',
        unavailable: 'Cette disposition n’a pas d’arrière-plan propre.',
      },
    },
    reset: {
      // Takes the finished label of a property, not its key. The `names` table beside it holds
      // French labels under property keys, so a caller that has only a key needs to turn it into a
      // label first. With the label "Cadre" the text is "Réinitialiser « Cadre »".
      property: (label) => {
        // The guillemets mark where the label begins and ends, which matters for labels of several
        // words such as "Mode de rotation". The label keeps its capital because it is quoted as it
        // appears elsewhere.
        const text = `Réinitialiser «\u00A0${label}\u00A0»`;
        return asWritten(words.mac ? text : text);
      },
      names: {
        file: 'Fichier multimédia',
        frame: 'Cadre',
        start: 'Position de début',
        visible: 'Visibilité',
        iconPosition: 'Position',
        locked: 'Verrouillage',
        name: 'Nom',
        parent: 'Parent',
        position: 'Position',
        rotationMode: 'Mode de rotation',
        'web-video': 'Vidéo',
        text: 'Texte',
        end: 'Position de fin',
        type: 'Type',
        url: 'URL de la vidéo',
      },
      all: 'Réinitialiser toutes les modifications',
    },
  },
  themes: {
    title: 'Choisir un thème',
    description: 'La nouvelle présentation utilise les polices, les couleurs et les dispositions du thème.',
    label: 'Thème',
    // Quotes the theme's name and then the button to press. "Créer…" repeats `create.label` below,
    // with its ellipsis, so a new label for that button has to be carried into this sentence by
    // hand.
    theme: (name) => `Sélectionnez «\u00A0${name}\u00A0», puis cliquez sur «\u00A0Créer…\u00A0».`,
    createRows: [inputRow('Double-cliquer', 'Créer une présentation avec ce thème')],
    delete: 'Supprimer',
    deleteHint: 'Les présentations créées avec ce thème l’utilisent toujours après sa suppression.',
    deleteRows: [inputRow(words.secondaryClickStart, 'Supprimer de VelMora')],
    unavailable: 'Impossible de charger les thèmes.',
    loading: 'Chargement des thèmes…',
    examples: {
      label: 'Créer des diapositives d’exemple',
      info: 'Commencer la nouvelle présentation avec les diapositives d’exemple du thème.',
      none: 'Ce thème n’a pas de diapositives d’exemple. La nouvelle présentation commence avec une diapositive vide.',
    },
    cancel: { info: 'Fermer sans créer de présentation.' },
    create: { label: 'Créer…', title: 'Créer', info: 'Créer une présentation avec le thème sélectionné.' },
    browse: { info: 'Trouver d’autres thèmes en ligne.' },
    categories: {
      label: 'Catégories de thèmes',
      all: { label: 'Tous', info: 'Afficher les thèmes de toutes les catégories.' },
      // The category arrives as a label ready to show, such as "Éducation" from `names` or
      // "Autres" from `other`, and is quoted unchanged. Quoting avoids an article or an agreement
      // that would differ from one category to the next.
      info: (category) => `N’afficher que les thèmes de «\u00A0${category}\u00A0».`,
      names: {
        essentials: 'Essentiels',
        business: 'Entreprise',
        education: 'Éducation',
        community: 'Communauté',
        personal: 'Personnel',
      },
      other: 'Autres',
    },
    // Both forms are handed over whole because the noun changes inside the phrase, not at its end:
    // "diapositive d’exemple" becomes "diapositives d’exemple". Adding an "s" to the end of the
    // singular would give the wrong word. `counted` picks the form that fits the number.
    exampleSlides: (count) => counted(count, 'diapositive d’exemple', 'diapositives d’exemple'),
  },
  layoutName: {
    dialog: {
      title: 'Enregistrer la diapositive comme disposition',
      description:
        '«\u00A0Ajouter une diapositive\u00A0» et «\u00A0Changer de disposition\u00A0» présentent la disposition sous ce nom.',
      name: 'Nom',
      cancel: { info: 'Fermer.' },
      confirm: { label: words.standard.save, info: 'Utiliser ce nom.' },
    },
    fromSlide: 'Disposition personnalisée',
  },
  slideSize: {
    title: 'Taille de diapositive personnalisée',
    // `largest` goes into the sentence as it comes, without `groupedNumber`, so a caller that
    // wants separators in it must add them first. The lower limit of 1 is written into the text
    // itself. If the smallest size that the dialog accepts changes, this sentence has to change
    // too, whereas the upper limit follows the argument.
    description: (largest) =>
      `Toutes les diapositives et leurs objets sont mis à l’échelle de la nouvelle taille. La largeur et la hauteur sont en pixels entiers, de 1 à ${largest}.`,
    width: {
      label: 'Largeur',
      title: 'Largeur des diapositives',
      info: 'Largeur à laquelle toutes les diapositives sont mises à l’échelle.',
    },
    height: {
      label: 'Hauteur',
      title: 'Hauteur des diapositives',
      info: 'Hauteur à laquelle toutes les diapositives sont mises à l’échelle.',
    },
    pixels: 'px',
    cancel: { info: 'Garder la taille actuelle.' },
    change: {
      label: 'Changer la taille',
      title: 'Changer la taille des diapositives',
      info: 'Redimensionner toutes les diapositives.',
    },
  },
});
