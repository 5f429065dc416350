/** The inspector for style and text. */
import type { InterfaceText, Section } from '../../english.ts';
import { inputRow, commandRow } from '../../entry-shapes.ts';
import { labelInSentence } from '../../phrases.ts';
import { quote, list } from '../phrases.ts';

/**
 * Supplies the French wording for the style, text outline, appearance, repeater and trim groups of
 * the inspector. The section is a function that takes no arguments and builds a new object on each
 * call. Fixed wording is stored as plain strings, while sentences that depend on a label, a role
 * or a font family are functions the caller completes. Hint rows come from inputRow, given a
 * written gesture, or commandRow, given a command id such as 'format-bold'. Keys and command ids
 * are identifiers, so a translator changes only the values. Sentences that enumerate labels share
 * the labelList helper at the end.
 */
export const inspectorStyleText: Section<
  'style' | 'outline' | 'appearance' | 'repeater' | 'trim',
  InterfaceText['inspector']
> = () => ({
  style: {
    rows: {
      textStyle: {
        label: 'Style de texte',
        info: 'Style de texte du thème utilisé par le texte.',
        tableInfo: 'Style de texte du thème utilisé par le tableau.',
      },
      font: {
        label: 'Famille de polices',
        info: 'Police de tout le texte.',
        tableInfo: 'Police du texte du tableau.',
        search: 'Rechercher une police',
        empty: 'Aucune police trouvée.',
      },
      size: {
        label: 'Taille de police',
        info: 'Taille de tout le texte. Effacez-la pour utiliser la valeur par défaut.',
        tableInfo: 'Taille du texte du tableau. Effacez-la pour utiliser la valeur par défaut.',
      },
      weight: {
        label: 'Graisse',
        info: 'Graisse de tout le texte.',
        tableInfo: 'Graisse du texte du tableau. Les en-têtes sont en gras par défaut.',
      },
      color: {
        label: 'Couleur',
        info: 'Couleur de tout le texte.',
        tableInfo: 'Couleur du texte du tableau.',
        iconInfo: 'Couleur de l’icône.',
      },
      wordColor: {
        label: 'Couleur',
        info: 'Couleur des mots que vous sélectionnez ou saisissez.',
        boxColor: 'Comme l’objet',
        linked: (role) => `Les liens utilisent toujours la couleur «\u00A0${labelInSentence(role)}\u00A0» du thème.`,
      },
      wordWeight: { label: 'Graisse', info: 'Graisse des mots que vous sélectionnez ou saisissez.' },
      align: {
        label: 'Alignement',
        info: 'Aligner à gauche, au centre ou à droite. «\u00A0Justifier\u00A0» aligne le texte des deux côtés.',
        tableInfo: 'Aligner le texte dans toutes les colonnes.',
        left: 'Aligner à gauche',
        center: 'Centrer',
        right: 'Aligner à droite',
        justify: 'Justifier',
      },
      direction: {
        label: 'Sens du texte',
        info: 'Côté où commence chaque ligne. Les lignes s’alignent de ce côté, sauf si vous définissez un alignement.',
        ltr: 'De gauche à droite',
        rtl: 'De droite à gauche',
      },
      vertical: {
        label: 'Vertical',
        info: 'Aligner en haut, au centre ou en bas.',
        tableInfo: 'Aligner en haut, au centre ou en bas de chaque cellule.',
        columnsReason: 'Le texte en colonnes commence toujours en haut.',
        pathReason: 'Le texte sur un tracé suit toujours le tracé.',
        top: 'Haut',
        center: 'Centre',
        bottom: 'Bas',
      },
      fit: {
        label: 'Ajustement auto',
        info: 'Sens dans lequel la zone s’agrandit pour contenir le texte. Le texte ne rétrécit jamais.',
        rows: [
          inputRow('Largeur', 'Une ligne par paragraphe'),
          inputRow('Hauteur', 'De la place pour chaque ligne'),
          inputRow('Glisser une poignée', 'Arrête l’ajustement dans ce sens'),
        ],
        width: 'Largeur',
        height: 'Hauteur',
      },
      minHeight: {
        label: 'Hauteur minimale',
        info: 'La zone n’est jamais moins haute. Elle s’agrandit au-delà pour contenir le texte.',
        resetInfo: 'Retirer le minimum.',
      },
      columns: { label: 'Colonnes', info: 'Nombre de colonnes de texte.' },
      columnSpacing: { label: 'Gouttière', info: 'Espace entre les colonnes.' },
      path: {
        label: 'Tracé',
        info: 'Forme que suit le texte.',
        rows: [
          inputRow('Redimensionner la zone', 'Déformer le tracé'),
          inputRow('Modifier le tracé', 'Déplacer ses points'),
        ],
        none: 'Aucun',
        arch: 'Arc',
        archDown: 'Arc vers le bas',
        circle: 'Cercle',
        wave: 'Vague',
        custom: 'Personnalisé',
        extrudedReason: 'VelMora ne peut pas construire en 3D un texte sur un tracé.',
      },
      pathOffset: { label: 'Décalage', info: 'Déplacer le texte le long du tracé.' },
      editPath: {
        label: 'Modifier le tracé',
        info: 'Déformer le tracé sur le canevas.',
        rows: [
          inputRow('Glisser entre deux points', 'En ajouter un'),
          inputRow('Double-cliquer sur un point', 'En faire un angle'),
        ],
      },
      case: {
        label: 'Casse',
        info: 'Casse de tout le texte. «\u00A0Majuscules aux mots\u00A0» commence chaque mot par une majuscule.',
      },
      italic: { label: 'Italique', info: 'Mettre le texte de la sélection en italique.' },
      marks: {
        label: 'Format',
        info: 'Gras, italique, barré et surligné.',
        emptyReason: 'Saisissez d’abord du texte.',
        codeReason: 'Le code ne peut être mis qu’en gras.',
        bold: {
          label: 'Gras',
          info: 'Mettre en gras le texte sélectionné ou celui que vous allez saisir.',
          rows: [commandRow('format-bold', 'Activer ou désactiver')],
        },
        italic: {
          label: 'Italique',
          info: 'Mettre en italique le texte sélectionné ou celui que vous allez saisir.',
          rows: [commandRow('format-italic', 'Activer ou désactiver')],
        },
        strikethrough: {
          label: 'Barré',
          info: 'Barrer le texte sélectionné ou celui que vous allez saisir.',
          rows: [commandRow('format-strikethrough', 'Activer ou désactiver')],
        },
        highlight: {
          label: 'Surligné',
          info: 'Colorer le texte sélectionné ou celui que vous allez saisir. Le texte surligné utilise la couleur d’accent, sauf si son style de texte en définit une autre.',
          rows: [commandRow('format-highlight', 'Activer ou désactiver')],
        },
      },
      list: {
        label: 'Liste',
        info: 'Liste à puces, liste numérotée ou aucune liste.',
        bullet: {
          label: 'Liste à puces',
          info: 'Faire des paragraphes sélectionnés une liste à puces. Cliquez de nouveau pour retirer les puces.',
        },
        number: {
          label: 'Liste numérotée',
          info: 'Faire des paragraphes sélectionnés une liste numérotée. Cliquez de nouveau pour retirer les numéros.',
        },
      },
      indent: {
        label: 'Retrait',
        info: 'Déplacer les éléments de liste sélectionnés d’un niveau vers l’intérieur ou l’extérieur. Un élément de premier niveau déplacé vers l’extérieur quitte la liste.',
        rows: [commandRow('list-outdent', 'Sortir d’un niveau'), commandRow('list-indent', 'Entrer d’un niveau')],
        editReason: 'Cliquez dans un élément de liste pour changer son niveau.',
        listReason: 'Faites d’abord du texte une liste.',
        levelReason:
          'Un élément ne peut entrer d’un niveau que si celui du dessus est au même niveau ou plus à l’intérieur.',
      },
      numberSpacing: {
        label: 'Chiffres tabulaires',
        info: 'Donner à tous les chiffres la même largeur pour aligner les nombres en colonnes.',
      },
      kerning: { label: 'Crénage', info: 'Utiliser l’espacement des paires de lettres prévu par la police.' },
      paragraphSpacing: { label: 'Espace entre paragraphes', info: 'Espace entre les paragraphes.' },
      paddingTop: { label: 'Marge du haut', info: 'Espace supplémentaire au-dessus de la première ligne.' },
      paddingBottom: { label: 'Marge du bas', info: 'Espace supplémentaire sous la dernière ligne.' },
      bullet: { label: 'Puce', info: 'Puce du premier niveau de la liste.' },
      subBullet: { label: 'Sous-puce', info: 'Puce du deuxième niveau de la liste.' },
      codeLanguage: { label: 'Langage', info: 'Colorer le code selon son langage.' },
      lineNumbers: { label: 'Numéros de ligne', info: 'Afficher un numéro à côté de chaque ligne de code.' },
      listIndent: { label: 'Retrait de liste', info: 'Retrait par niveau de liste.' },
      lineHeight: { label: 'Interligne', info: 'Hauteur de chaque ligne, en multiple de la taille de police.' },
      tracking: { label: 'Interlettrage', info: 'Espacement des lettres.' },
      textInset: {
        label: 'Marge du texte',
        info: 'Espace entre le texte et les bords de la zone de texte ou de la zone réservée au texte dans la figure.',
      },
      shadow: { label: 'Ombre', iconInfo: 'Ombre derrière l’icône.' },
      strokeWeight: { label: 'Épaisseur du contour', iconInfo: 'Épaisseur du contour, de 1 à 3.' },
      opacity: {
        label: 'Opacité',
        ariaLabel: 'Opacité en %',
        info: 'Opacité de tout l’objet.',
        tableInfo: 'Opacité de tout le tableau.',
        iconInfo: 'Opacité de l’icône et de son ombre.',
      },
      cornerRadius: { label: 'Rayon des coins' },
      grayscale: { label: 'Niveaux de gris', ariaLabel: 'Niveaux de gris en %' },
      padding: { label: 'Marge des cellules', tableInfo: 'Espace à l’intérieur de chaque cellule.' },
      fillRule: {
        label: 'Règle de remplissage',
        info: 'Zones qui appartiennent au tracé là où il se croise ou se chevauche.',
      },
      startCap: { label: 'Point de départ', info: 'Pointe de flèche au début de la ligne, ou aucune.' },
      endCap: { label: 'Point d’arrivée', info: 'Pointe de flèche à la fin de la ligne, ou aucune.' },
    },
    // The label opens the sentence here, so it is inserted exactly as given and not passed through
    // labelInSentence, unlike the labels in the sentences below. With 'Opacité' the result is
    // 'Opacité de l’objet sélectionné.' The text supplies its own full stop, so a label passed in
    // must not end with one. The wording speaks of one selected object, whatever the label is.
    adjust: (label) => `${label} de l’objet sélectionné.`,
    // Marks a choice as the default by adding a suffix to its unchanged label, so 'Aucune' becomes
    // 'Aucune (défaut)'. The result is still a label and not a sentence, which is why it has no
    // full stop, in contrast to adjust above. The space before the parenthesis is an ordinary one,
    // so a narrow control may wrap there.
    inheritedChoice: (label) => `${label} (défaut)`,
    followsTextStyle: 'Le style de texte fixe cette valeur.',
    // The number of labels decides between singular and plural, and possessive, adjective and noun
    // must change together, so the whole phrase is switched instead of adding an ending. One label
    // gives 'sa propre valeur', two or more give 'ses propres valeurs'. An empty array also takes
    // the plural branch and leaves nothing to name after 'pour', so the sentence makes sense only
    // with at least one label. The plus sign sits in guillemets with no-break spaces, which keeps
    // the three characters together on one line.
    overridesTextStyle: (labels) =>
      `Le «\u00A0+\u00A0» signifie que le texte a ${labels.length === 1 ? 'sa propre valeur' : 'ses propres valeurs'} pour ${labelList(labels)}.`,
    // The counterpart of overridesTextStyle for a selection of objects. The owners are now 'un ou
    // plusieurs objets', so the verb is fixed as 'ont' and the possessive becomes 'leur' or
    // 'leurs'. The test still counts labels, not objects: five selected objects that differ in one
    // property give 'leur propre valeur', while one property more gives 'leurs propres valeurs'.
    // Change the wording of both functions together, since they explain the same plus sign in two
    // situations.
    overridesTextStyleSelection: (labels) =>
      `Le «\u00A0+\u00A0» signifie qu’un ou plusieurs objets sélectionnés ont ${labels.length === 1 ? 'leur propre valeur' : 'leurs propres valeurs'} pour ${labelList(labels)}.`,
    codeLanguages: {
      '': 'Texte brut',
      bash: 'Bash',
      c: 'C',
      cpp: 'C++',
      csharp: 'C#',
      css: 'CSS',
      diff: 'Diff',
      go: 'Go',
      java: 'Java',
      javascript: 'JavaScript',
      json: 'JSON',
      kotlin: 'Kotlin',
      markdown: 'Markdown',
      php: 'PHP',
      python: 'Python',
      ruby: 'Ruby',
      rust: 'Rust',
      sql: 'SQL',
      swift: 'Swift',
      typescript: 'TypeScript',
      xml: 'HTML et XML',
      yaml: 'YAML',
    },
    inheritedResetInfo: 'Utiliser la valeur du thème.',
    themeWords: {
      layout: {
        text: 'Ce texte vient de la disposition. Choisissez «\u00A0Modifier la disposition\u00A0» pour changer ses mots.',
        chart:
          'Ce graphique vient de la disposition. Choisissez «\u00A0Modifier la disposition\u00A0» pour changer ses données.',
        table:
          'Ce tableau vient de la disposition. Choisissez «\u00A0Modifier la disposition\u00A0» pour changer ses rangs, ses colonnes et son alignement.',
      },
      master: {
        text: 'Ce texte vient du maître. Choisissez «\u00A0Modifier la disposition\u00A0», puis «\u00A0Maître\u00A0», pour changer ses mots.',
        chart:
          'Ce graphique vient du maître. Choisissez «\u00A0Modifier la disposition\u00A0», puis «\u00A0Maître\u00A0», pour changer ses données.',
        table:
          'Ce tableau vient du maître. Choisissez «\u00A0Modifier la disposition\u00A0», puis «\u00A0Maître\u00A0», pour changer ses rangs, ses colonnes et son alignement.',
      },
      masterInTheme: {
        text: 'Ce texte vient du maître. Choisissez «\u00A0Maître\u00A0» pour changer ses mots.',
        chart: 'Ce graphique vient du maître. Choisissez «\u00A0Maître\u00A0» pour changer ses données.',
        table:
          'Ce tableau vient du maître. Choisissez «\u00A0Maître\u00A0» pour changer ses rangs, ses colonnes et son alignement.',
      },
    },
    // The labels follow a colon inside the sentence, so they get the same treatment as in the
    // override sentences, through labelList. French typography also wants a space before a colon,
    // and the no-break form stops the colon from wrapping to the start of the next line. The final
    // full stop is added here, after the joined list, so neither the labels nor labelList should
    // bring one.
    textMoreInfo: (labels) => `Afficher ou masquer\u00A0: ${labelList(labels)}.`,
    // Both parts are inserted unchanged because this is a compact label, not a sentence: the role
    // keeps its own capital and the family gets no quotation marks. For a role 'Titres' and a
    // family 'Georgia' the result is 'Titres · Georgia'. The middle dot has ordinary spaces around
    // it, so the text may wrap on either side. The sentence form of the same pair is
    // fontRoleSetIn.
    fontRoleWithFamily: (role, family) => `${role} · ${family}`,
    // The two names are handled differently on purpose of grammar. The role is a word of the
    // interface, so it is adapted with labelInSentence and then set between guillemets written out
    // here. The family is a proper name, so its spelling must stay as it is and it goes straight
    // to quote. Passing the family through labelInSentence as well would treat a font name like an
    // ordinary interface label.
    fontRoleSetIn: (role, family) => `La police «\u00A0${labelInSentence(role)}\u00A0» du thème est ${quote(family)}.`,
    fillRules: { nonzero: 'Non nul', evenodd: 'Pair-impair' },
    caps: { none: 'Aucune', arrow: 'Flèche' },
    fill: {
      label: 'Remplissage',
      shapeInfo: 'Couleur ou dégradé à l’intérieur de la figure.',
      pathInfo: 'Couleur ou dégradé à l’intérieur du tracé.',
      textInfo: 'Couleur ou dégradé à l’intérieur de la zone de texte.',
    },
    tableFill: { title: 'Remplissage du tableau', info: 'Couleur ou dégradé derrière les cellules.' },
    useAsMask: {
      label: 'Utiliser comme masque',
      info: 'Rogner selon sa forme les objets placés au-dessus dans le groupe.',
    },
  },
  outline: {
    label: 'Contour du texte',
    info: 'Dessiner une ligne autour des lettres.',
    color: { label: 'Couleur', info: 'Couleur du contour du texte.' },
    width: { label: 'Épaisseur', info: 'Épaisseur du contour du texte, en pixels.' },
  },
  appearance: {
    blend: {
      label: 'Mode de fusion',
      info: 'Façon dont les couleurs se mélangent avec ce qui est en dessous.',
      rows: [
        inputRow('Superposition', 'Éclaircit'),
        inputRow('Produit', 'Assombrit'),
        inputRow('Incrustation', 'Renforce le contraste'),
      ],
      groupInfo: 'Façon dont le groupe se mélange avec ce qui est en dessous.',
      groupRows: [
        inputRow('Transfert', 'Les objets fusionnent avec ce qui est en dessous'),
        inputRow('Normal', 'Les objets ne fusionnent qu’à l’intérieur du groupe'),
        inputRow('Tout autre mode', 'Le groupe fusionne comme un seul calque'),
        inputRow('Flou, balayage ou inclinaison', 'Le groupe fusionne toujours comme un seul calque'),
      ],
      passThrough: 'Transfert',
      modes: {
        normal: 'Normal',
        darken: 'Obscurcir',
        multiply: 'Produit',
        'color-burn': 'Densité couleur +',
        lighten: 'Éclaircir',
        screen: 'Superposition',
        'color-dodge': 'Densité couleur −',
        overlay: 'Incrustation',
        'soft-light': 'Lumière tamisée',
        'hard-light': 'Lumière crue',
        difference: 'Différence',
        exclusion: 'Exclusion',
        hue: 'Teinte',
        saturation: 'Saturation',
        color: 'Couleur',
        luminosity: 'Luminosité',
      },
    },
    blur: { label: 'Flou', info: 'Intensité du flou de l’objet, en pixels.' },
    wipe: { label: 'Balayage', info: 'Part révélée par le balayage. 0\u00A0% masque l’objet.' },
    wipeAngle: { label: 'Angle du balayage', info: 'Direction du balayage. 90° balaie de gauche à droite.' },
    wipeFeather: { label: 'Douceur du balayage', info: 'Douceur du bord du balayage.' },
  },
  repeater: {
    title: 'Répéteur',
    info: 'Répéter l’objet. Chaque copie se déplace, tourne et change d’échelle davantage que la précédente.',
    copies: { label: 'Copies', info: 'Nombre de copies. L’original compte pour une.' },
    positionX: { label: 'Position X', info: 'Déplacement de chaque copie vers la droite.' },
    positionY: { label: 'Position Y', info: 'Déplacement de chaque copie vers le bas.' },
    rotation: { label: 'Rotation', info: 'Rotation de chaque copie.' },
    scale: { label: 'Échelle', info: 'Changement d’échelle de chaque copie.' },
    anchorPointX: {
      label: 'Ancrage X',
      info: 'Centre de la rotation et de l’échelle. 0\u00A0% correspond au bord gauche, 100\u00A0% au bord droit.',
    },
    anchorPointY: {
      label: 'Ancrage Y',
      info: 'Centre de la rotation et de l’échelle. 0\u00A0% correspond au bord supérieur, 100\u00A0% au bord inférieur.',
    },
    stagger: { label: 'Échelonnement', info: 'Chaque copie s’anime avec ce retard sur la précédente.' },
    endOpacity: { label: 'Opacité finale', info: 'Opacité de la dernière copie.' },
    randomness: 'Hasard',
    positionRandomness: {
      label: 'Position',
      name: 'Hasard de la position',
      info: 'Chaque copie se déplace dans une direction aléatoire, au plus de cette distance.',
    },
    rotationRandomness: {
      label: 'Rotation',
      name: 'Hasard de la rotation',
      info: 'Chaque copie tourne au hasard, au plus de cet angle dans un sens ou dans l’autre.',
    },
    scaleRandomness: {
      label: 'Échelle',
      name: 'Hasard de l’échelle',
      info: 'Chaque copie grandit ou rétrécit au hasard, au plus de cette valeur.',
    },
    staggerRandomness: {
      label: 'Échelonnement',
      name: 'Hasard de l’échelonnement',
      info: 'Chaque copie commence plus tard au hasard, au plus de cette durée.',
    },
    seed: { label: 'Graine', info: 'Changez-la pour obtenir un autre motif aléatoire.' },
  },
  trim: {
    label: 'Découpe',
    info: 'Afficher une partie du contour.',
    start: { label: 'Début de la découpe', info: 'Endroit où commence le contour.' },
    end: { label: 'Fin de la découpe', info: 'Endroit où se termine le contour.' },
  },
});

/**
 * Turns several control labels into one enumeration that can stand inside a French sentence. It
 * serves overridesTextStyle, overridesTextStyleSelection and textMoreInfo, so a change here alters
 * all three. As a function declaration it is hoisted, which is why it can sit below the section
 * that uses it. The parameter is readonly, and map builds a new array, so the caller's labels are
 * never reordered or rewritten.
 */
function labelList(labels: readonly string[]): string {
  // Each label is adapted before the joining, because afterwards the individual labels could no
  // longer be told apart. The arrow function passes only the label: handing labelInSentence
  // directly to map would also give it the index and the array as extra arguments. Separators and
  // the final conjunction are left to the French list helper, called here without a second
  // argument, whereas the message catalogue asks the same helper for a 'disjunction'.
  return list(labels.map((label) => labelInSentence(label)));
}
