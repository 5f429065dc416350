/** The inspector: its heading and tabs, arranging, geometry, the Slide tab, and the names of properties. */
import type { InterfaceText, Section } from '../../english.ts';
import { inputRow } from '../../entry-shapes.ts';
import { lowerFirst } from '../../menu-casing.ts';
import { counted } from '../phrases.ts';

/**
 * Supplies the French wording for the inspector's general parts: its heading and tabs, arranging
 * and geometry, the slide options, mixed selections and the names of properties. The builder takes
 * no platform words, and most entries are plain strings that can be read straight from the result.
 * The functions are for text that needs a count, a title, a label or a flag, and they return
 * finished wording, so callers should not add punctuation or endings. Where a name supplied by the
 * caller is inserted, the sentence is shaped with a colon, quotation marks or a leading position,
 * so that French gender and articles do not depend on it.
 */
export const inspectorFrameText: Section<
  | 'heading'
  | 'noCanvas'
  | 'tabs'
  | 'section'
  | 'sections'
  | 'words'
  | 'arrange'
  | 'geometry'
  | 'slide'
  | 'selection'
  | 'placeholder'
  | 'textModel'
  | 'kind'
  | 'propertyNames',
  InterfaceText['inspector']
> = () => ({
  heading: {
    slide: 'Diapositive',
    // Hands both forms to `counted`, so the choice between singular and plural is made in the
    // French phrases module and not here. That is enough because only the noun changes; the
    // notices about skipped objects in the animation section also change adjectives and
    // participles, which is why they pass whole sentences to `pluralWord` instead.
    objects: (count) => counted(count, 'objet', 'objets'),
    // The colon avoids a choice between « du », « de la » and « de l’ », which would depend on the
    // gender and first letter of a name known only at run time. With 'Figure' the heading reads «
    // Propriétés : Figure ». `slideProperties` can use the natural « de la diapositive » because
    // its noun is fixed. The no-break space keeps the colon on the same line as the word before
    // it.
    properties: (name) => `Propriétés\u00A0: ${name}`,
    slideProperties: 'Propriétés de la diapositive',
    objectActions: {
      label: 'Actions sur l’objet',
      info: 'Rendre à l’objet les valeurs du thème.',
      addInfo: 'Ajouter l’objet à sa disposition.',
    },
    // Chooses the text for an inspector with nothing selected from two flags, and the order of the
    // tests matters. `canAdd` is read first because both later messages tell the reader to add a
    // slide, which is useless advice to someone who cannot. That leaves three results for four
    // combinations of flags, since `noSlides` makes no difference when `canAdd` is false.
    noSelection: (canAdd, noSlides) => {
      // Leaves before `noSlides` is looked at, so (false, true) and (false, false) give the same
      // sentence. It states a fact and suggests no action.
      if (!canAdd) return 'Il n’y a aucune diapositive à afficher.';
      // Reached only when slides can be added. With `noSlides` true, adding is the only way
      // forward, so selecting is not mentioned: (true, true) gives « Ajoutez une diapositive. »
      // With it false there is something to select, and (true, false) offers both choices.
      return noSlides ? 'Ajoutez une diapositive.' : 'Ajoutez une diapositive ou sélectionnez-en une.';
    },
    issues: 'Problèmes',
  },
  noCanvas: 'Affichez d’abord la diapositive sur le canevas.',
  tabs: {
    style: { label: 'Style', info: 'Remplissage, contour, effets et opacité.' },
    text: { label: 'Texte', info: 'Police, taille, couleur et espacement.' },
    media: { label: 'Multimédia', info: 'Fichier, recadrage et mode d’échelle.' },
    audio: { label: 'Audio', info: 'Volume, fondus, boucle et découpe.' },
    'web-video': { label: 'Vidéo web', info: 'La vidéo et le moment où elle se charge.' },
    animate: { label: 'Animer', info: 'Transition et étapes.' },
    arrange: { label: 'Organiser', info: 'Position, taille, rotation et ordre.' },
    space: {
      model: {
        style: 'Opacité, ombres et texte alternatif.',
        arrange: 'Position, rotation, échelle, relations et contraintes.',
      },
      'shadow-catcher': {
        style: 'Couleur et opacité de l’ombre.',
        arrange: 'Position, rotation, taille et orientation.',
      },
      floor: { style: 'Couleur de l’ombre, opacité et reflet.', arrange: 'Position.' },
    },
    codePicture: { media: 'Code, couleur et texte alternatif.' },
    spaces: {
      style:
        'Opacité, et «\u00A0Projeter une ombre\u00A0» ou «\u00A0Couleur de l’ombre\u00A0» quand tous les objets modifiables l’ont.',
      arrange: 'Position, et rotation et échelle quand tous les objets modifiables les ont.',
    },
    slide: { label: 'Diapositive', info: 'Disposition et arrière-plan.' },
    camera: { label: 'Caméra', info: 'Focale, position, point d’intérêt, flou de mouvement et effets de rendu.' },
    light: { label: 'Lumière', info: 'Type, couleur, intensité, forme, position, point d’intérêt et relations.' },
    presentation: { label: 'Présentation', info: 'Thème, taille des diapositives, bande-son et valeurs par défaut.' },
  },
  section: {
    // Quotes the section title exactly as it appears on screen, capital letter included, so that
    // the reader can match the hint to the heading: 'Effets' gives « Afficher ou masquer les
    // options « Effets ». » The marks also remove the need for « de » or « des » before the title.
    // One text covers both directions, so the caller does not have to say whether the section is
    // open.
    toggleInfo: (title) => `Afficher ou masquer les options «\u00A0${title}\u00A0».`,
    // Here the title is not quoted but continues the phrase after a colon, where French goes on in
    // lower case, hence `lowerFirst`: 'Effets' gives « Plus d’options : effets ». Pass the title
    // as displayed and leave the casing to the helper. This is the opposite of `toggleInfo`, which
    // must keep the capital, so the two should not share one prepared title.
    more: (title) => `Plus d’options\u00A0: ${lowerFirst(title)}`,
  },
  sections: { text: 'Texte', code: 'Code', effects: 'Effets', background: 'Arrière-plan' },
  words: { mixed: 'Mixte', none: 'Aucun', useDefault: 'Valeur par défaut' },
  arrange: {
    constrainProportions: {
      label: 'Conserver les proportions',
      info: 'Garder les proportions au redimensionnement.',
      generatingReason: 'Un groupe ne peut pas changer de proportions pendant la génération d’une de ses images.',
      forcedReason: 'Un groupe qui contient des objets pivotés ou des courbes ne peut pas changer de proportions.',
    },
    fitToSlideInfo: 'Remplir la diapositive.',
    fitToSlideReasons: {
      constrained:
        'Un groupe ne peut pas s’étirer pour remplir la diapositive quand «\u00A0Conserver les proportions\u00A0» est activé.',
      generating:
        'Une image ne peut pas s’étirer pour remplir la diapositive pendant sa génération, ni un groupe qui la contient.',
      members:
        'Un groupe qui contient des objets pivotés ou des courbes ne peut pas s’étirer pour remplir la diapositive.',
      fills: 'La sélection remplit déjà la diapositive.',
      line: 'Une ligne ne peut pas remplir la diapositive.',
      audio: 'Un objet audio ne peut pas remplir la diapositive.',
    },
    fitFrameToText: { label: 'Ajuster la zone au texte', info: 'Donner à la zone la hauteur de son texte.' },
    connection: {
      label: 'Connexion',
      info: 'Faire de la ligne une connexion droite, courbe ou en angle.',
      rows: [inputRow('Glisser une extrémité sur un objet', 'L’attacher')],
      straight: 'Droite',
      curved: 'Courbe',
      elbow: 'En angle',
      startObject: {
        label: 'Attacher le début à',
        info: 'Garder le début de la ligne sur cet objet quand il se déplace.',
      },
      endObject: { label: 'Attacher la fin à', info: 'Garder la fin de la ligne sur cet objet quand il se déplace.' },
    },
    align: {
      title: 'Aligner',
      label: 'Aligner et répartir',
      info: 'Un seul objet s’aligne sur la diapositive, plusieurs s’alignent entre eux.',
      rows: [
        inputRow('Répartir', 'Espacer également trois objets ou plus'),
        inputRow('…', 'Donner à tous la taille de l’objet principal'),
      ],
    },
    matchSize: { label: 'Égaliser la taille', alreadyMatching: 'Les tailles sont déjà égales.' },
    // Writes the minimum as a word, and only two minimums are covered: 2 gives « deux », and any
    // other value gives « trois ». Callers must therefore pass 2 or 3. Three is the number that «
    // Répartir » asks for in the rows above, since spacing objects evenly takes at least that
    // many. An action with a higher minimum needs a new case here first, or the sentence would
    // state the wrong number.
    tooFew: (least) => `Sélectionnez d’abord au moins ${least === 2 ? 'deux' : 'trois'} objets.`,
    alreadyThere: 'La sélection y est déjà.',
    layer: 'Plan',
    order: { label: 'Ordre', info: 'Placer la sélection devant ou derrière d’autres objets.' },
    objectState: 'État de l’objet',
    lock: 'Verrouiller',
    unlock: 'Déverrouiller',
    show: 'Afficher',
    hide: 'Masquer',
    hiddenInfo:
      'À ce moment de l’animation, un objet masqué n’apparaît ni sur le canevas, ni à la lecture, ni à l’exportation.',
  },
  geometry: {
    x: 'X',
    y: 'Y',
    edgeInfo: {
      x: 'Distance entre le bord gauche de la diapositive et le bord gauche du cadre de l’objet. L’objet peut être dessiné pivoté ou hors de ce cadre.',
      y: 'Distance entre le bord supérieur de la diapositive et le bord supérieur du cadre de l’objet. L’objet peut être dessiné pivoté ou hors de ce cadre.',
    },
    width: 'L',
    height: 'H',
    sizeInfo: { width: 'Largeur du cadre de l’objet.', height: 'Hauteur du cadre de l’objet.' },
    startX: 'X1',
    startY: 'Y1',
    endX: 'X2',
    endY: 'Y2',
    endInfo: {
      startX:
        'Distance entre le bord gauche de la diapositive et le début de la ligne. La ligne peut être dessinée loin de ce point.',
      startY:
        'Distance entre le bord supérieur de la diapositive et le début de la ligne. La ligne peut être dessinée loin de ce point.',
      endX: 'Distance entre le bord gauche de la diapositive et la fin de la ligne. La ligne peut être dessinée loin de ce point.',
      endY: 'Distance entre le bord supérieur de la diapositive et la fin de la ligne. La ligne peut être dessinée loin de ce point.',
    },
    transform: 'Transformer',
    threeD: '3D',
    angle: {
      label: 'Rotation',
      info: 'Tourner dans le plan de la diapositive. Une valeur positive tourne dans le sens horaire.',
    },
    scale: {
      label: 'Échelle',
      info: 'Mettre à l’échelle sans redistribuer le texte.',
      x: { label: 'Échelle X', info: 'Étirer ou comprimer en largeur sans redistribuer le texte.' },
      y: { label: 'Échelle Y', info: 'Étirer ou comprimer en hauteur sans redistribuer le texte.' },
      constrain: { label: 'Conserver les proportions', info: 'Garder les proportions à la mise à l’échelle.' },
    },
    flip: { label: 'Retourner', info: 'Inverser la sélection en miroir. Les mots restent lisibles.' },
    tiltX: { label: 'Inclinaison X', info: 'Tourner autour de l’axe horizontal. Une valeur positive éloigne le haut.' },
    tiltY: { label: 'Inclinaison Y', info: 'Tourner latéralement. Une valeur positive rapproche la gauche.' },
    rotationX: { label: 'Rotation X' },
    rotationY: { label: 'Rotation Y', info: 'Tourner latéralement. Une valeur positive rapproche la gauche.' },
    focalLength: {
      label: 'Focale',
      info: 'Une focale courte accentue la perspective des objets 3D tant que le Z de la caméra n’est pas défini. Une fois Z défini, elle les rapetisse.',
    },
    lensShift: { label: 'Décentrement', info: 'Décalage de l’objectif de la caméra vers le haut.' },
    motionBlur: {
      title: 'Flou de mouvement',
      on: {
        info: 'Rendre flous les objets 3D en mouvement, uniquement dans les vidéos exportées.',
        baseOnly: 'Cliquez sur «\u00A0Terminer l’animation\u00A0», puis activez ou désactivez le flou de mouvement.',
      },
      shutter: {
        label: 'Obturateur',
        info: 'Durée d’ouverture de l’obturateur, en images. Plus elle est longue, plus le flou est marqué.',
      },
      shutterPosition: {
        label: 'Position de l’obturateur',
        info: 'Moment où tombe chaque image pendant l’ouverture de l’obturateur.',
        choices: { start: 'Début sur l’image', center: 'Centre sur l’image', end: 'Fin sur l’image' },
      },
      samples: {
        label: 'Échantillons',
        info: 'Nombre de fois où les objets 3D sont dessinés pour chaque image. Plus il y a d’échantillons, plus le flou est lisse et l’exportation lente.',
      },
    },
    renderEffects: {
      title: 'Effets de rendu',
      globalIllumination: {
        label: 'Illumination globale',
        info: 'Renvoyer la lumière des surfaces 3D éclairées sur les surfaces voisines.',
      },
      ambientOcclusion: {
        label: 'Occlusion ambiante',
        info: 'Atténuer la lumière du Monde là où des surfaces 3D se rapprochent, et assombrir un sol ou un récepteur d’ombres là où un objet y repose.',
      },
      distance: {
        label: 'Distance',
        info: 'Distance jusqu’à laquelle les surfaces influencent mutuellement leur lumière.',
      },
    },
    anchorPoint: {
      title: 'Point d’ancrage',
      x: { label: 'Ancrage X', info: 'Centre de la rotation et de l’échelle. 0\u00A0% correspond au bord gauche.' },
      y: { label: 'Ancrage Y', info: 'Centre de la rotation et de l’échelle. 0\u00A0% correspond au bord supérieur.' },
      edit: {
        label: 'Modifier le point d’ancrage',
        info: 'Afficher le point d’ancrage sur la diapositive pour le faire glisser.',
      },
      done: { label: 'Terminé', info: 'Arrêter la modification du point d’ancrage.' },
    },
  },
  slide: {
    settings: 'Options de la diapositive',
    changeLayout: 'Changer de disposition…',
    resetToLayoutUnavailable:
      'Aucune diapositive sélectionnée n’a son propre jeu de couleurs ni de modifications des objets de sa disposition.',
    editLayout: {
      label: 'Modifier la disposition',
      info: 'Modifier la disposition pour toutes les diapositives qui l’utilisent.',
    },
    scheme: 'Jeu de couleurs',
    schemeInfo: 'Jeu de couleurs du thème utilisé par chaque diapositive sélectionnée.',
    skip: {
      label: 'Ignorer à la lecture et à l’exportation',
      title: 'Ignorer la diapositive',
      info: 'Exclure chaque diapositive sélectionnée de la lecture et des exportations.',
    },
    background: {
      image: 'Image',
      chooseImage: {
        title: 'Choisir une image',
        info: 'Remplir l’arrière-plan avec une image.',
        choose: 'Choisir…',
        replace: { label: 'Remplacer…', title: 'Remplacer' },
      },
      removeThemeImage: 'Retirer l’image. Le remplissage reste.',
      opacity: {
        label: 'Opacité de l’image',
        ariaLabel: 'Opacité de l’image en %',
        info: 'Fondre l’image dans la couleur d’arrière-plan.',
      },
      position: {
        label: 'Point focal',
        ariaLabel: 'Point focal de l’image d’arrière-plan',
        info: 'Partie de l’image qui reste visible.',
        positions: {
          center: 'Centre',
          top: 'Haut',
          bottom: 'Bas',
          left: 'Gauche',
          right: 'Droite',
          'top-left': 'En haut à gauche',
          'top-right': 'En haut à droite',
          'bottom-left': 'En bas à gauche',
          'bottom-right': 'En bas à droite',
        },
        custom: 'Personnalisé',
      },
      applyToAll: {
        info: 'Utiliser cet arrière-plan sur toutes les diapositives.',
        multipleInfo: 'Sélectionnez d’abord une seule diapositive.',
      },
      resetBackground: {
        label: 'Rétablir l’arrière-plan',
        info: 'Utiliser l’arrière-plan de la disposition sur chaque diapositive sélectionnée.',
        unavailable: 'Aucune diapositive sélectionnée n’a son propre arrière-plan.',
      },
    },
  },
  selection: {
    // The label opens the sentence, so it keeps its capital and must be a noun phrase without an
    // article: 'Largeur' gives « Largeur de chaque objet sélectionné. » Because « chaque » is
    // always singular, the text needs no count and reads the same for two objects or twenty. A
    // label that starts with a verb would not fit this pattern.
    numberInfo: (label) => `${label} de chaque objet sélectionné.`,
    resetInfo: 'Utiliser la valeur par défaut de chaque objet.',
    // Produces the same sentence as `numberInfo`, under a separate key, so the wording for one can
    // change without touching the other. With 'Alignement vertical' it gives « Alignement vertical
    // de chaque objet sélectionné. » The same condition applies to the label. `colorInfo` and
    // `fillInfo` follow this pattern too but have a fixed noun, so they are plain strings; a
    // change of phrasing should be carried through all four.
    selectInfo: (label) => `${label} de chaque objet sélectionné.`,
    shadowApart:
      'VelMora ne peut pas modifier ensemble les ombres des objets sélectionnés. Sélectionnez uniquement du texte plat, du texte en 3D ou d’autres objets.',
    colorInfo: 'Couleur de chaque objet sélectionné.',
    fillInfo: 'Remplissage de chaque objet sélectionné.',
  },
  placeholder: {
    use: {
      label: 'Utiliser comme paramètre fictif',
      info: 'Chaque diapositive qui utilise cette disposition affiche son propre contenu dans cette zone.',
    },
  },
  textModel: {
    stale: 'Le modèle 3D ne correspond plus aux mots ou à la police.',
    askAgentInfo: 'Demander à Agent un nouveau modèle 3D qui correspond aux mots et à la police.',
  },
  kind: {
    shape: { label: 'Figure', ariaLabel: 'Type de figure', info: 'Choix de la figure.' },
    icon: {
      label: 'Icône',
      // Adds the icon's name after the general word, as in « Icône : star » for 'star'. The name
      // is inserted as received, neither translated nor put in lower case, so a caller that has a
      // French name must pass that one. The colon keeps the phrase correct whatever language the
      // name is in, and the plain `label` above remains for places where no name is available.
      named: (iconName) => `Icône\u00A0: ${iconName}`,
      info: 'Remplacer l’icône par une autre de la bibliothèque. La nouvelle icône n’a pas de texte alternatif.',
      keyedInfo: 'Remplacer l’icône par une autre de la bibliothèque.',
    },
  },
  propertyNames: {
    width: 'Largeur',
    height: 'Hauteur',
    positionX: 'Position X',
    positionY: 'Position Y',
    positionZ: 'Position Z',
    scaleX: 'Échelle X',
    scaleY: 'Échelle Y',
    scaleZ: 'Échelle Z',
    tilt: 'Inclinaison',
    squashAndStretch: 'Écrasement et étirement',
    aim: 'Visée',
    aimStrength: 'Force de la visée',
    squashAndStretchStrength: 'Force de l’écrasement et étirement',
    positionStrength: 'Force de la position',
    squashAndStretchVolume: 'Volume de l’écrasement et étirement',
    parentInverse: 'Inverse du parent',
    castShadow: 'Projeter une ombre',
    lightType: 'Type de lumière',
    intensity: 'Intensité',
    coneAngle: 'Angle du cône',
    falloffAngle: 'Angle d’atténuation',
    lightRadius: 'Rayon de la lumière',
    lightAngle: 'Angle de la lumière',
    size: 'Taille de la lumière',
    sizeX: 'Taille X de la lumière',
    sizeY: 'Taille Y de la lumière',
    shadowColor: 'Couleur de l’ombre',
    target: 'Point d’intérêt',
    targetX: 'Point d’intérêt X',
    targetY: 'Point d’intérêt Y',
    targetZ: 'Point d’intérêt Z',
    textModel: 'Modèle 3D',
    latex: 'LaTeX',
    mermaid: 'Mermaid',
    offsetX: 'Décalage X',
    offsetY: 'Décalage Y',
    offset: 'Décalage',
    visible: 'Visibilité',
    verticalAlign: 'Alignement vertical',
    pathOffset: 'Décalage sur le tracé',
    textColor: 'Couleur du texte',
    textStrokeColor: 'Couleur du contour du texte',
    textStrokeWeight: 'Épaisseur du contour du texte',
    cropZoom: 'Échelle du recadrage',
    cropX: 'Point focal X',
    cropY: 'Point focal Y',
    arrowDirection: 'Direction de la flèche',
    tailX: 'Pointe X',
    tailY: 'Pointe Y',
    path: 'Tracé',
    repeaterPositionX: 'Position X du répéteur',
    repeaterPositionY: 'Position Y du répéteur',
    repeaterRotation: 'Rotation du répéteur',
    repeaterScale: 'Échelle du répéteur',
    enterProgress: 'Progression de l’entrée',
    exitProgress: 'Progression de la sortie',
    columnWidths: 'Largeurs des colonnes',
    rowHeights: 'Hauteurs minimales des rangs',
    chartType: 'Type de graphique',
    generatedImage: 'Image générée',
    poster: 'Affiche',
  },
});
