/** Controls that edit a property: numbers, colors, fills, strokes, shadows, crops and curves. */
import { percentText } from '../../../base/locales/sentence-numbers.ts';
import type { Section } from '../english.ts';
import { inputRow } from '../entry-shapes.ts';
import { valueWithUnit, quote } from './phrases.ts';

/**
 * Builds the French wording once for a given `words`, which supplies the phrase that starts a
 * secondary click row and the `mac` flag. The eyedropper entry is chosen while the object is
 * built, so a result belongs to one platform and can't be shared with another. Entries that need a
 * value are functions, the rest are finished text. Names quoted in help rows, such as those of the
 * interpolation choices or Ellipse and Cercle, are typed a second time there, so renaming a choice
 * means changing its row as well. Typographic apostrophes (’) keep the single-quoted strings free
 * of escapes.
 */
export const controlsText: Section<
  | 'propertyControls'
  | 'numberField'
  | 'colorPicker'
  | 'fill'
  | 'stroke'
  | 'textStyle'
  | 'imageEffects'
  | 'shadow'
  | 'imageAdjust'
  | 'crop'
  | 'interpolation'
> = (words) => ({
  propertyControls: {
    mixed: 'Mixte',
    chooseInfo: (label) => `Choisir «\u00A0${label}\u00A0».`,
    // No full stop here or in the next two entries, since they name an action instead of
    // explaining it. For the label Largeur this gives Augmenter « Largeur ».
    increase: (label) => `Augmenter «\u00A0${label}\u00A0»`,
    // Counterpart of `increase`: it has to receive the same label, or the two halves of one
    // control would be announced as belonging to different properties.
    decrease: (label) => `Diminuer «\u00A0${label}\u00A0»`,
    // Quoting the label avoids any agreement with it: Réinitialiser « Opacité » works whatever the
    // gender or number of the property's name, with no article to choose.
    reset: (label) => `Réinitialiser «\u00A0${label}\u00A0»`,
  },
  numberField: {
    // The word Curseur comes before the quoted label, so a slider can be told apart from another
    // control that carries the same label.
    slider: (label) => `Curseur «\u00A0${label}\u00A0»`,
    seconds: 's',
    minutes: 'min',
    // Leaves the spacing to `valueWithUnit`, because it depends on the unit: 50 with % gets a
    // no-break space between them, while 90 with ° is joined as 90°. Gluing the two strings
    // together here would get one of those cases wrong.
    withUnit: (written, unit) => valueWithUnit(written, unit),
    // Uses the same helper as `withUnit`, so the default reads just as it does in the field. The
    // full stop follows the unit directly: 90 and ° end the sentence with 90°. The colon has a
    // no-break space before it, as French requires.
    resetDefault: (written, unit) => `Utiliser la valeur par défaut\u00A0: ${valueWithUnit(written, unit)}.`,
  },
  colorPicker: {
    default: 'Par défaut',
    custom: 'Personnalisée',
    // The language is fixed to 'fr' because the way a percentage is written differs between
    // languages. The opacity is passed on without scaling, so the caller must supply it in the
    // range `percentText` expects.
    opacityAfterName: (opacity) => percentText(opacity, 'fr'),
    // The space before the opacity sits inside the condition, so leaving the opacity out leaves no
    // trailing space. Fond, Rouge and 50 % give Fond : Rouge 50 %, and without an opacity the
    // result is Fond : Rouge. An empty string counts as left out, but the text 0 % is not empty
    // and is shown.
    buttonName: (label, color, opacity) => `${label}\u00A0: ${color}${opacity ? ` ${opacity}` : ''}`,
    button: {
      // Pour followed by a quoted label needs no article, so one sentence serves labels of either
      // gender.
      info: (label) => `Couleur pour «\u00A0${label}\u00A0».`,
      rows: [inputRow(words.secondaryClickStart, 'Copier, coller ou changer partout')],
    },
    themeColors: {
      label: 'Couleurs du thème',
      info: 'Couleurs qui changent avec le thème.',
      rows: [inputRow(words.secondaryClickStart, 'En changer une partout')],
    },
    // The ellipsis stands outside the guillemets, which makes it part of the command and not of
    // the color's name.
    change: (color) => `Changer la couleur «\u00A0${color}\u00A0»…`,
    themeColor: {
      // Puts the scheme's name in guillemets just as `schemeInfo` does, so the heading and its
      // explanation show the same name in the same form.
      scheme: (scheme) => `Jeu de couleurs «\u00A0${scheme}\u00A0»`,
      brand: 'Couleur de marque',
      // The role comes first and the scheme second. Both end up as quoted text, so swapped
      // arguments would still read as good French while naming the wrong things. With Texte and
      // Sombre, the sentence says that the color « Texte » changes on the slides using the scheme
      // « Sombre ».
      schemeInfo: (role, scheme) =>
        `Change la couleur «\u00A0${role}\u00A0» sur toutes les diapositives qui utilisent le jeu de couleurs «\u00A0${scheme}\u00A0».`,
      // Takes its quotation marks from the shared `quote` helper instead of spelling them out. The
      // sentence speaks of all the schemes, in contrast to `schemeInfo`, which is limited to the
      // slides of one scheme.
      brandInfo: (color) => `Change ${quote(color)} dans tous les jeux de couleurs.`,
    },
    back: { label: (name) => `Retour à ${name}`, info: 'Arrêter de changer la couleur du thème.' },
    saturation: { label: 'Saturation', info: 'Plus vive ou plus grise.' },
    brightness: { label: 'Luminosité', info: 'Plus claire ou plus sombre.' },
    hue: { label: 'Teinte', info: 'Place de la couleur sur la roue chromatique.' },
    opacity: { label: 'Opacité', info: 'Rendre la couleur transparente.' },
    hex: { label: 'Hex', info: 'Six chiffres, ou huit pour définir aussi l’opacité.', opaqueInfo: 'Six chiffres.' },
    percent: { label: 'Opacité en pourcentage', info: 'Opacité, de 0 à 100.' },
    eyedropper: words.mac
      ? { label: 'Prélever une couleur à l’écran', info: 'Utiliser la couleur de n’importe quel point de l’écran.' }
      : {
          label: 'Prélever une couleur dans cette fenêtre',
          info: 'Utiliser la couleur de n’importe quel point de cette fenêtre.',
        },
    actions: { label: 'Actions sur la couleur', info: 'Copier ou coller la couleur.' },
    copy: 'Copier la couleur',
    paste: 'Coller la couleur',
    noColor: 'Impossible de coller une couleur. Copiez d’abord une couleur ou son code hexadécimal.',
    swatches: {
      label: 'Nuancier',
      info: 'Couleurs enregistrées avec cette présentation.',
      rows: [inputRow('Glisser', 'Réordonner'), inputRow(words.secondaryClickStart, 'La remplacer ou la retirer')],
      // The number is shown without any offset, so a caller holding a zero-based index must add
      // one before calling if the first swatch is to read Nuance 1.
      color: (number) => `Nuance ${number}`,
      add: 'Enregistrer la couleur actuelle',
      addInfo: 'Ajouter la couleur au nuancier de cette présentation.',
      addReason: 'Choisissez une couleur à enregistrer.',
      replace: 'Remplacer par la couleur actuelle',
      moveLeft: 'Déplacer vers la gauche',
      moveRight: 'Déplacer vers la droite',
      remove: 'Retirer',
    },
    // The word Sélecteur sets the picker's name apart from that of the button with the same label,
    // which `buttonName` builds without it.
    picker: (label) => `Sélecteur «\u00A0${label}\u00A0»`,
  },
  fill: {
    color: { withDefault: (color) => `${color} (défaut)` },
    fill: 'Remplissage',
    colorLabel: 'Couleur',
    noOverride: 'Par défaut',
    none: 'Aucun',
    mode: {
      label: 'Mode de remplissage',
      info: 'Une seule couleur ou un dégradé.',
      solid: 'Uni',
      solidInfo: 'Une seule couleur.',
      gradient: 'Dégradé',
      gradientInfo: 'Des couleurs qui se fondent les unes dans les autres.',
    },
    text: { color: 'Couleur', mode: 'Remplissage du texte', modeInfo: 'Une seule couleur ou un dégradé.' },
    colorControls: { info: 'Couleur du remplissage.' },
    line: {
      length: { label: 'Longueur', info: 'Longueur du dégradé.' },
      centerX: { label: 'Centre X', info: 'Centre horizontal. 0\u00A0% correspond au bord gauche.' },
      centerY: { label: 'Centre Y', info: 'Centre vertical. 0\u00A0% correspond au bord supérieur.' },
    },
    gradient: {
      type: {
        label: 'Type de dégradé',
        short: 'Type',
        info: 'Linéaire ou radial.',
        linear: 'Linéaire',
        linearInfo: 'Des couleurs qui se fondent le long d’une ligne.',
        radial: 'Radial',
        radialInfo: 'Des couleurs qui se fondent à partir d’un centre.',
      },
      angle: { label: 'Angle', ariaLabel: 'Angle en °', info: 'Direction du dégradé.' },
      editOnCanvas: {
        label: 'Modifier sur le canevas',
        info: 'Afficher la ligne ou le centre du dégradé sur le canevas pour le faire glisser.',
        rows: [
          inputRow('Glisser une extrémité', 'La tourner et l’étirer'),
          inputRow('Glisser le losange', 'Déplacer toute la ligne'),
          inputRow(['shift', 'glisser'], 'Tourner par pas de 45°'),
        ],
        centerRows: [inputRow('Glisser le centre', 'Le déplacer')],
      },
      form: {
        label: 'Forme du dégradé',
        info: 'Le dégradé s’étire pour remplir la forme ou reste rond.',
        rows: [inputRow('Ellipse', 'S’étire pour remplir'), inputRow('Cercle', 'Reste rond')],
        ellipse: 'Ellipse',
        circle: 'Cercle',
      },
      stops: {
        heading: 'Points de couleur',
        reverse: { label: 'Inverser le dégradé', info: 'Inverser l’ordre des couleurs.' },
        add: {
          label: 'Ajouter un point',
          title: 'Ajouter un point de couleur',
          info: 'Ajouter un point au milieu du plus grand écart.',
          rows: [inputRow('Cliquer sur la barre', 'En ajouter un à cet endroit')],
        },
        remove: {
          // Writes the number as given. The entries `stop`, `handle.title` and
          // `position.ariaLabel` write it the same way, so all four must receive the same number
          // for one stop, or a person would hear of point 2 and remove point 3.
          label: (number) => `Retirer le point ${number}`,
          title: 'Retirer le point de couleur',
          info: 'Retirer le point sélectionné.',
          lastReason: 'Un dégradé a besoin d’au moins deux points.',
        },
        track: {
          label: 'Ajouter un point de couleur',
          title: 'Couleurs du dégradé',
          info: 'Cliquez pour ajouter un point de couleur.',
          rows: [inputRow('Double-cliquer sur une poignée', 'Modifier sa couleur')],
        },
        // The short form of a stop's name; `handle.title` spells out Point de couleur for the same
        // stop. The number is again not shifted.
        stop: (number) => `Point ${number}`,
        handle: {
          // The title carries the number so that handles on the same track can be told apart. The
          // help below it is the same for each handle.
          title: (number) => `Point de couleur ${number}`,
          info: 'Glissez pour déplacer.',
          rows: [inputRow('Double-cliquer', 'Modifier sa couleur')],
        },
        color: 'Couleur',
        position: {
          label: 'Position',
          // A function where the visible label is fixed text: Position alone would not say which
          // stop is meant. The unit is part of the name, so stop 2 is announced as Position du
          // point 2 en %.
          ariaLabel: (number) => `Position du point ${number} en %`,
          info: 'Position dans le dégradé.',
        },
      },
    },
  },
  stroke: {
    lines: {
      label: 'Ligne',
      info: 'Aspect de la ligne.',
      style: 'Style de ligne',
      styleInfo: 'Continue, en tirets, en pointillés ou aucune.',
      color: 'Couleur de la ligne',
      colorInfo: 'Couleur de la ligne.',
      width: 'Épaisseur de la ligne',
      widthInfo: 'Épaisseur de la ligne, en pixels.',
    },
    objects: {
      label: 'Contour',
      info: 'Ligne autour de l’objet.',
      style: 'Style du contour',
      styleInfo: 'Continu, en tirets, en pointillés ou aucun.',
      color: 'Couleur du contour',
      colorInfo: 'Couleur du contour.',
      width: 'Épaisseur du contour',
      widthInfo: 'Épaisseur du contour, en pixels.',
    },
    styles: { none: 'Aucun', solid: 'Continu', dashed: 'Tirets', dotted: 'Pointillés' },
    drawing: {
      color: 'Couleur du contour',
      mode: 'Remplissage du contour',
      modeInfo: 'Une seule couleur ou un dégradé.',
      colorInfo: 'Couleur du contour.',
    },
  },
  textStyle: {
    weights: {
      thin: 'Fin',
      extraLight: 'Extra-léger',
      light: 'Léger',
      regular: 'Normal',
      medium: 'Moyen',
      semibold: 'Demi-gras',
      bold: 'Gras',
      extraBold: 'Extra-gras',
      black: 'Noir',
    },
    cases: { none: 'Comme saisi', upper: 'Majuscules', lower: 'Minuscules', capitalize: 'Majuscules aux mots' },
    bullets: { disc: '● Disque', circle: '○ Cercle', square: '▪ Carré' },
  },
  imageEffects: {
    shadow: { info: 'Ombre qui suit les bords de l’image.' },
  },
  shadow: {
    label: 'Ombre',
    dropInfo: 'Ombre derrière l’objet.',
    size: {
      label: 'Taille',
      ariaLabel: 'Taille de l’ombre',
      info: 'Distance à laquelle l’ombre dépasse des bords.',
      resetInfo: 'Utiliser la valeur par défaut, soit deux fois la taille de police.',
    },
    spread: {
      label: 'Étalement',
      ariaLabel: 'Étalement de l’ombre',
      info: 'Part de l’ombre qui reste pleine avant de s’estomper.',
    },
    offset: { label: 'Décalage', ariaLabel: 'Décalage de l’ombre', info: 'Distance de l’ombre.' },
    angle: { label: 'Angle', ariaLabel: 'Angle de l’ombre', info: 'Direction de l’ombre. 270° est droit vers le bas.' },
    color: { label: 'Couleur', info: 'Couleur de l’ombre.' },
    opacity: { label: 'Opacité', ariaLabel: 'Opacité de l’ombre', info: 'Opacité de l’ombre.' },
  },
  imageAdjust: {
    title: 'Régler',
    exposure: { label: 'Exposition', ariaLabel: 'Exposition en %', info: 'Éclaircir ou assombrir.' },
    contrast: { label: 'Contraste', ariaLabel: 'Contraste en %', info: 'Plus ou moins de contraste.' },
    saturation: {
      label: 'Saturation',
      ariaLabel: 'Saturation en %',
      info: 'Des couleurs plus riches ou plus sourdes.',
    },
    temperature: { label: 'Température', ariaLabel: 'Température en %', info: 'Plus chaude ou plus froide.' },
  },
  crop: {
    zoom: {
      label: 'Échelle',
      info: 'Taille de l’image ou de la vidéo à l’intérieur du recadrage.',
      rows: [
        inputRow('Glisser à l’intérieur du recadrage', 'Déplacer l’image ou la vidéo'),
        inputRow('Glisser l’étiquette', 'Changer l’échelle par petits pas'),
      ],
      // Spells the multiplication out as a word, where `resetInfo` uses the × sign. Fois has the
      // same form in singular and plural, so no count has to be checked: 1 gives 1 fois and 3
      // gives 3 fois.
      valueText: (scale) => `${scale} fois`,
      resetInfo: 'Remettre l’échelle à 1×.',
    },
  },
  interpolation: {
    curve: {
      title: 'Courbe d’interpolation',
      info: 'Façon dont la valeur rejoint cette image clé.',
      rows: [inputRow('Glisser une poignée', 'Façonner la courbe')],
    },
    // The coordinates are inserted as they come, so rounding and the choice of decimal mark must
    // be done before the call. The separator is a comma and a space: 0 and 1 give Poignée de début
    // 0, 1.
    startHandleAt: (x, y) => `Poignée de début ${x}, ${y}`,
    // Has the same order of arguments and the same separator as `startHandleAt`; only début or fin
    // tells the two handles of a curve apart.
    endHandleAt: (x, y) => `Poignée de fin ${x}, ${y}`,
    spring: { title: 'Ressort', info: 'Façon dont la valeur rejoint cette image clé.' },
    choices: {
      hold: 'Maintien',
      linear: 'Linéaire',
      easeIn: 'Début lent',
      easeOut: 'Fin lente',
      easeInOut: 'Début et fin lents',
      smooth: 'Lisse',
      anticipate: 'Anticipation',
      overshoot: 'Dépassement',
      anticipateOvershoot: 'Anticipation et dépassement',
      bounce: 'Rebond',
      elastic: 'Élastique',
      spring: 'Ressort',
      custom: 'Courbe personnalisée',
    },
    rows: [
      inputRow('Maintien', 'Saute à la fin'),
      inputRow('Linéaire', 'Une seule allure'),
      inputRow('Début lent', 'Commence lentement'),
      inputRow('Fin lente', 'Finit lentement'),
      inputRow('Début et fin lents', 'Commence et finit lentement'),
      inputRow('Lisse', 'Allure régulière entre des extrémités lentes'),
      inputRow('Anticipation', 'Recule d’abord'),
      inputRow('Dépassement', 'Dépasse, puis revient'),
      inputRow('Anticipation et dépassement', 'Recule, puis dépasse'),
      inputRow('Rebond', 'Rebondit jusqu’à l’arrêt'),
      inputRow('Élastique', 'Oscille'),
      inputRow('Ressort', 'Rejoint sa place comme un ressort'),
    ],
    customRows: [inputRow('Courbe personnalisée', 'Votre propre courbe')],
  },
});
