/** The canvas: tools, handles, marks on objects, and the numbers shown while something is dragged. */
import { readoutNumber } from '../../../base/locales/sentence-numbers.ts';
import type { Section } from '../english.ts';
import { inputRow, commandRow } from '../entry-shapes.ts';
import { list, more, counted } from './phrases.ts';

/**
 * Supplies the French text for working on a slide: tips for tools and handles, labels for the
 * marks on objects, and the readouts shown during a drag. Rows of keys and gestures are built once
 * through `inputRow` and `commandRow`, with platform key names taken from `words`, while labels
 * that name an object, a handle or a number stay functions. Those functions join ready-made
 * phrases, so French grammar sets what callers may pass: some need an object with its article,
 * others put it after a colon to avoid agreement. The phrases in `handles` are made to be passed
 * back into the resize and crop labels.
 */
export const canvasText: Section<'canvas'> = (words) => ({
  canvas: {
    // When `further` is above zero, the phrase from `more` becomes the last item of a new array,
    // so the caller's `names` stays unchanged. With extra 5, names Ana and Luc, and further 3, the
    // text is “+5 ” followed by a list of Ana, Luc and the phrase for 3 more. With further 0 it
    // lists the names alone. `extra` is printed as given and not worked out from the other two, so
    // the caller keeps the three in step.
    morePeople: (extra, names, further) => `+${extra} ${list(further > 0 ? [...names, more(further)] : names)}`,
    slide: {
      title: 'Diapositive',
      info: 'Glissez pour sélectionner des objets.',
      // An empty or absent title drops the colon as well: 3 with 'Bilan' gives “Diapositive 3 :
      // Bilan”, and 3 alone gives “Diapositive 3”. The number is printed as passed, so an index
      // that starts at zero must be raised by one first.
      label: (number, title) => `Diapositive ${number}${title ? `\u00A0: ${title}` : ''}`,
      loading: (number) => `Diapositive ${number}, en cours de chargement`,
    },
    object: {
      info: 'Glissez pour déplacer.',
      editing: 'Glissez pour sélectionner du texte.',
      readOnly: 'Cliquez pour sélectionner.',
      tilted:
        'Un objet d’un groupe incliné ne peut pas être glissé. Déplacez-le avec les touches fléchées, ou définissez sa position et sa taille dans l’onglet Organiser.',
    },
    placement: {
      text: {
        info: 'Cliquez pour écrire, ou glissez pour définir la largeur.',
        rows: [
          inputRow('Cliquer sur une zone de texte', 'La modifier'),
          inputRow(['option', 'glisser'], 'Dessiner depuis le centre'),
          inputRow(['command', 'glisser'], 'Ignorer les guides'),
          inputRow(words.return, 'Ajouter au centre'),
        ],
      },
      shape: {
        info: 'Cliquez pour placer, ou glissez pour dessiner.',
        rows: [
          inputRow(['shift', 'glisser'], 'Largeur et hauteur égales'),
          inputRow(['option', 'glisser'], 'Dessiner depuis le centre'),
          inputRow(['command', 'glisser'], 'Ignorer les guides'),
          inputRow(words.return, 'Ajouter au centre'),
        ],
      },
      icon: {
        info: 'Cliquez pour placer, ou glissez pour dessiner.',
        rows: [
          inputRow(['shift', 'glisser'], 'Libérer les proportions'),
          inputRow(['option', 'glisser'], 'Dessiner depuis le centre'),
          inputRow(['command', 'glisser'], 'Ignorer les guides'),
          inputRow(words.return, 'Ajouter au centre'),
        ],
      },
      line: {
        info: 'Cliquez pour placer, ou glissez pour dessiner.',
        rows: [
          inputRow(['shift', 'glisser'], 'Garder des angles de 45°'),
          inputRow(['command', 'glisser'], 'Ignorer le magnétisme'),
          inputRow(words.return, 'Ajouter au centre'),
        ],
        connectRows: [
          inputRow(['shift', 'glisser'], 'Garder des angles de 45°'),
          inputRow(['command', 'glisser'], 'Ignorer le magnétisme'),
          inputRow(words.return, 'Relier les objets sélectionnés'),
        ],
      },
    },
    drawing: {
      pen: {
        info: 'Cliquez pour placer des points, et glissez pour les courber.',
        rows: [
          inputRow('Cliquer sur le premier point', 'Fermer le tracé'),
          inputRow([words.return, words.or, words.keyCaps.escape], 'Terminer sans fermer'),
          inputRow(words.delete, 'Retirer le dernier point'),
        ],
      },
      pencil: {
        info: 'Glissez pour dessiner à main levée.',
        rows: [inputRow(words.keyCaps.escape, 'Annuler le dessin')],
      },
    },
    cameraTools: {
      label: 'Caméra',
      move: {
        title: 'Déplacer la caméra',
        info: 'Glissez pour déplacer la caméra de la diapositive vers le haut, le bas ou les côtés.',
      },
      dolly: { title: 'Avancer la caméra', info: 'Glissez pour avancer ou reculer la caméra de la diapositive.' },
      orbit: {
        title: 'Tourner la caméra',
        info: 'Glissez pour tourner la caméra de la diapositive autour du point qu’elle regarde.',
      },
    },
    objectTools: {
      label: 'Transformer',
      reasons: {
        floor: 'Le sol ne se déplace que vers le haut ou le bas.',
        target: 'Pour pivoter la lumière, glissez son viseur.',
        lightSize: 'Seule une lumière surfacique a une taille.',
      },
      move: { title: 'Outil Déplacement', info: 'Afficher des flèches sur la sélection pour la déplacer.' },
      rotate: { title: 'Outil Rotation', info: 'Afficher des anneaux sur la sélection pour la pivoter.' },
      scale: { title: 'Outil Échelle', info: 'Afficher des poignées sur la sélection pour la mettre à l’échelle.' },
    },
    historyTools: {
      label: 'Annuler et rétablir',
      undo: {
        info: 'Annuler votre dernière modification.',
        rows: [commandRow('undo', words.standard.undo)],
        nothing: 'Il n’y a rien à annuler.',
      },
      redo: {
        info: 'Rétablir la dernière modification annulée.',
        rows: [commandRow('redo', words.standard.redo)],
        nothing: 'Il n’y a rien à rétablir.',
      },
    },
    space: {
      rows: [
        inputRow(['shift', 'glisser'], 'Ajouter à la sélection'),
        inputRow([words.keyCaps.space, 'glisser'], 'Faire défiler'),
      ],
      toolRows: [
        commandRow('move-tool', 'Outil Déplacement'),
        commandRow('rotate-tool', 'Outil Rotation'),
        commandRow('scale-tool', 'Outil Échelle'),
      ],
    },
    manipulator: {
      moveView: {
        title: 'Déplacer à l’écran',
        info: 'Glissez pour déplacer vers le haut, le bas ou les côtés de l’écran.',
      },
      aim: { title: 'Orienter la lumière', info: 'Glissez pour orienter la lumière vers un objet 3D ou le sol.' },
      aimRows: [inputRow(['command', 'glisser'], 'Déplacer la lumière sans la tourner')],
      offView: 'Cette lumière est hors de vue. Faites un zoom arrière pour atteindre ses poignées.',
      behindCamera: 'Cette lumière est derrière la caméra. Modifiez-la dans l’inspecteur.',
      moveRows: [inputRow(['shift', 'glisser'], 'Déplacer par pas de 10\u00A0px')],
      rotateRows: [inputRow(['shift', 'glisser'], 'Tourner par pas de 45°')],
      scaleRows: [inputRow(['shift', 'glisser'], 'Mettre à l’échelle par pas de 10\u00A0%')],
      moveAxis: { title: (axis) => `Déplacer le long de ${axis}`, info: 'Glissez pour déplacer.' },
      moveAxisEndOn: {
        // Shares its title with `moveAxis` because the movement is the same and only the drag
        // differs. When an axis points towards the viewer, it gives no direction to follow on
        // screen, so the info ties down and up to nearer and farther.
        title: (axis) => `Déplacer le long de ${axis}`,
        info: 'Glissez vers le bas pour le rapprocher de vous, ou vers le haut pour l’éloigner.',
      },
      moveAxisEndOnAbove: {
        // The directions are the reverse of those in `moveAxisEndOn`: here up brings the object
        // nearer. Swapping the two entries would tell the user to drag the wrong way.
        title: (axis) => `Déplacer le long de ${axis}`,
        info: 'Glissez vers le haut pour le rapprocher de vous, ou vers le bas pour l’éloigner.',
      },
      movePlane: { title: (plane) => `Déplacer dans ${plane}`, info: 'Glissez pour déplacer.' },
      rotateAxis: { title: (axis) => `Pivoter autour de ${axis}`, info: 'Glissez pour pivoter.' },
      rotateView: { title: 'Pivoter à l’écran', info: 'Glissez pour pivoter autour de la ligne de visée.' },
      rotateFree: { title: 'Pivoter librement', info: 'Glissez pour pivoter dans toutes les directions.' },
      scaleAxis: { title: (axis) => `Mettre à l’échelle le long de ${axis}`, info: 'Glissez pour mettre à l’échelle.' },
      scaleAxisEndOn: {
        // Up and down stand for larger and smaller here, not nearer and farther, so the wording
        // doesn't turn round the way it does between the two end-on move entries.
        title: (axis) => `Mettre à l’échelle le long de ${axis}`,
        info: 'Glissez vers le haut pour agrandir, ou vers le bas pour réduire.',
      },
      scalePlane: { title: (plane) => `Mettre à l’échelle dans ${plane}`, info: 'Glissez pour mettre à l’échelle.' },
      scaleCenter: {
        title: 'Mettre à l’échelle uniformément',
        info: 'Glissez vers la droite pour agrandir, ou vers la gauche pour réduire.',
      },
    },
    // The object follows the verb directly, so it must bring its own article: 'le titre' gives
    // “Modifier le titre”.
    editText: (object) => `Modifier ${object}`,
    imageStatus: {
      label: 'Image non générée',
      info: 'Sélectionnez l’image. Sa consigne et «\u00A0Générer\u00A0» sont dans son onglet Multimédia.',
    },
    textModelStatus: {
      label: 'Modèle 3D désynchronisé',
      info: 'Sélectionnez le texte. Seul Agent peut construire un nouveau modèle 3D à partir de ses mots et de sa police.',
    },
    overflow: {
      title: 'Ce texte dépasse de son cadre.',
      fitInfo: 'Ajuster la zone au texte.',
      path: 'Les extrémités du tracé masquent une partie de ce texte. Raccourcissez le texte ou allongez le tracé.',
      onPath: {
        title: 'Les extrémités du tracé masquent une partie de ce texte.',
        // The colon lets the object's phrase stand unchanged. Joined with “de”, 'le titre' would
        // have to become “du titre”, which simple insertion can't do. The other labels here that
        // end in a colon and an object work the same way.
        label: (object) => `Afficher les options du tracé du texte\u00A0: ${object}`,
      },
      counter: {
        marked: 'Ce nombre dépasse de son cadre.',
        title: 'La taille de police ne change pas.',
        // Says “nombre” where `fit` says “texte”, in keeping with `marked`, which also speaks of a
        // number. The object again follows a colon, so its article needs no contraction.
        label: (object) => `Ajuster la zone au nombre\u00A0: ${object}`,
      },
      // Names the action, fitting the box to its text, whereas `label` below names the problem.
      // Reword the two separately, as they answer different questions.
      fit: (object) => `Ajuster la zone au texte\u00A0: ${object}`,
      // States the condition and promises no action, so it also suits text for which fitting the
      // box isn't offered.
      label: (object) => `Texte trop long\u00A0: ${object}`,
      letters: {
        // Names the problem for one object; `choose` names the remedy. Likewise `info` only
        // reports the missing letters, while `chooseInfo` goes on to ask for a font, so each
        // belongs with its counterpart.
        title: (object) => `Lettres manquantes\u00A0: ${object}`,
        choose: (object) => `Choisir une police pour ces lettres\u00A0: ${object}`,
        info: 'Aucune police de cette présentation ne contient toutes ces lettres.',
        chooseInfo:
          'Aucune police de cette présentation ne contient toutes ces lettres. Choisissez-en une qui les contient dans les polices du thème.',
      },
      hidden: {
        slide: 'Le bord de la diapositive masque une partie de ce texte. Déplacez-le sur la diapositive.',
        tooLarge:
          'Le bord de la diapositive masque une partie de ce texte. Choisissez une taille de police plus petite ou une disposition dont le texte est plus petit.',
        cell: 'Une cellule de ce tableau masque une partie de son texte.',
        column:
          'Une colonne de ce tableau est trop étroite pour un mot ou un nombre, qui se retrouve coupé en deux. Élargissez la colonne.',
        // Says that text is hidden but not why, so one label can go with any of the reasons above
        // it: the slide's edge, a text too large, a cell or a column.
        label: (object) => `Texte partiellement masqué\u00A0: ${object}`,
      },
    },
    playVideo: {
      play: 'Lire la vidéo',
      pause: 'Mettre la vidéo en pause',
      info: 'Lire la vidéo sur la diapositive ou la mettre en pause. Elle s’arrête quand vous sélectionnez autre chose.',
    },
    editLink: {
      // The link's text goes in as it is, after the colon. It needs no article, because it is
      // quoted content and not part of the sentence's grammar.
      label: (linkText) => `Modifier le lien\u00A0: ${linkText}`,
      title: 'Modifier le lien…',
      info: 'Afficher les options du lien pour le modifier, le retirer ou l’ouvrir.',
    },
    tableTrack: {
      // The article is chosen together with the noun because the genders differ: 'column' and 2
      // give “Redimensionner la colonne 2”, and any other kind gives “Redimensionner le rang 2”.
      label: (kind, number) => `Redimensionner ${kind === 'column' ? 'la colonne' : 'le rang'} ${number}`,
      // Switches the whole phrase and not just the noun. The measure changes from width to height,
      // and “de” with “le rang” contracts to “du rang” while “de la colonne” stays open.
      title: (kind, number) => (kind === 'column' ? `Largeur de la colonne ${number}` : `Hauteur du rang ${number}`),
      // The sentence fits columns and rows alike, so the kind is accepted and left unused; the
      // underscore marks that.
      info: (_kind) => 'Glissez pour redimensionner.',
      columnRows: [inputRow(['shift', 'glisser'], 'Garder la largeur du tableau')],
      rowRows: [inputRow(['shift', 'glisser'], 'Garder la hauteur du tableau')],
    },
    spacing: {
      // `paragraph` comes right after “avant”, so it has to be a full phrase such as 'le
      // paragraphe 2', not a bare number.
      label: (paragraph) => `Régler l’espacement avant ${paragraph}`,
      title: 'Espacement',
      info: 'Glissez pour modifier tous les écarts à la fois.',
    },
    motionPath: {
      label: 'Courber la trajectoire',
      title: 'Trajectoire',
      info: 'Chemin que suit l’objet.',
      rows: [inputRow('Glisser le point', 'La courber')],
    },
    handles: {
      nw: 'coin supérieur gauche',
      n: 'bord supérieur',
      ne: 'coin supérieur droit',
      e: 'bord droit',
      se: 'coin inférieur droit',
      s: 'bord inférieur',
      sw: 'coin inférieur gauche',
      w: 'bord gauche',
    },
    resize: {
      // “Par le” works because the eight phrases in `handles` are masculine, begin with a
      // consonant and carry no article. 'le titre' with `handles.nw` gives “Redimensionner le
      // titre par le coin supérieur gauche”. A feminine phrase, or one that starts with a vowel,
      // would need “la” or “l’” here and in the other labels that take a handle.
      label: (object, handle) => `Redimensionner ${object} par le ${handle}`,
      title: (isGroup) => (isGroup ? 'Redimensionner le groupe' : 'Redimensionner l’objet'),
      info: 'Glissez pour redimensionner.',
      rows: [
        inputRow(['shift', 'glisser'], 'Verrouiller ou libérer les proportions'),
        inputRow(['option', 'glisser'], 'Redimensionner depuis le centre'),
        inputRow(['command', 'glisser'], 'Ignorer les guides'),
      ],
      textRows: [
        inputRow('Double-cliquer sur le bas', 'Ajuster la hauteur au texte'),
        inputRow('Double-cliquer sur un côté', 'Ajuster la largeur au texte'),
      ],
      generatingInfo: 'Les proportions restent fixes pendant la génération d’une image.',
      generatingRows: [inputRow(['command', 'glisser'], 'Ignorer les guides')],
      groupInfo: 'Glissez pour redimensionner. Les tailles de police et les épaisseurs de contour ne changent pas.',
      groupRows: [
        inputRow(['shift', 'glisser'], 'Garder les proportions'),
        inputRow(['option', 'glisser'], 'Redimensionner depuis le centre'),
        inputRow(['command', 'glisser'], 'Ignorer les guides'),
      ],
      groupScale: {
        title: 'Mettre le groupe à l’échelle',
        info: 'Glissez pour mettre à l’échelle. Les tailles de police et les épaisseurs de contour changent aussi.',
        rows: [
          inputRow(['shift', 'glisser'], 'Redimensionner sans mettre à l’échelle'),
          inputRow(['option', 'glisser'], 'Mettre à l’échelle depuis le centre'),
          inputRow(['command', 'glisser'], 'Ignorer les guides'),
        ],
      },
      selection: {
        // Needs only the handle, since the selection may hold several objects and is named as a
        // whole. The handle follows the same rule as in `resize.label`: masculine and without an
        // article.
        label: (handle) => `Redimensionner la sélection par le ${handle}`,
        title: 'Redimensionner la sélection',
        info: 'Glissez pour redimensionner les objets ensemble. Les tailles de police et les épaisseurs de contour ne changent pas.',
      },
      objectScale: {
        title: 'Mettre l’objet à l’échelle',
        info: 'Glissez pour mettre à l’échelle l’objet et son texte.',
        rows: [
          inputRow(['option', 'glisser'], 'Mettre à l’échelle depuis le centre'),
          inputRow(['command', 'glisser'], 'Ignorer les guides'),
        ],
      },
    },
    rotate: {
      // As in `resize.label`, the object arrives with its article: 'le titre' gives “Pivoter le
      // titre”.
      label: (object) => `Pivoter ${object}`,
      title: (isGroup) => (isGroup ? 'Pivoter le groupe' : 'Pivoter l’objet'),
      // Only the group text names the centre as the pivot. A single object turns about its anchor
      // point, which the `anchor` entry below lets the user move, so naming the centre there could
      // be untrue.
      info: (isGroup) => (isGroup ? 'Glissez pour pivoter autour du centre du groupe.' : 'Glissez pour pivoter.'),
      rows: [
        inputRow(['shift', 'glisser'], 'Tourner par pas de 45°'),
        inputRow(['command', 'glisser'], 'Tourner librement'),
      ],
    },
    anchor: {
      // Uses a colon because “le point d’ancrage de” would need a contraction before an object
      // phrase that starts with “le”.
      label: (object) => `Déplacer le point d’ancrage\u00A0: ${object}`,
      title: 'Point d’ancrage',
      info: 'Point autour duquel l’objet pivote et change d’échelle.',
      rows: [inputRow(['command', 'glisser'], 'Placer librement')],
    },
    starPoints: {
      label: 'Régler les branches de l’étoile',
      title: 'Branches de l’étoile',
      info: 'Nombre de branches de l’étoile, de 3 à 20.',
      rows: [
        inputRow('Glisser dans le sens horaire', 'Ajouter des branches'),
        inputRow('Glisser dans le sens antihoraire', 'Retirer des branches'),
      ],
    },
    speechBubbleTail: {
      label: 'Déplacer la pointe de la bulle',
      title: 'Pointe de la bulle',
      info: 'Glissez pour orienter la bulle.',
    },
    bend: {
      label: 'Régler la courbure',
      title: 'Courbure',
      info: 'Écart de la ligne par rapport à une droite.',
      rows: [inputRow(['command', 'glisser'], 'Ignorer le magnétisme')],
    },
    path: {
      midpoint: {
        // Identifies the segment by the point before it: the middle between points 2 and 3 is
        // “Ajouter un point après le point 2”. Passing the number of the later point would
        // describe the next segment.
        label: (point) => `Ajouter un point après le point ${point}`,
        title: 'Milieu du segment',
        info: 'Glissez pour ajouter un point lisse.',
        rows: [inputRow(['command', 'glisser'], 'Ajouter un angle')],
      },
      handle: {
        // Only 'in' gives “entrante”; any other side reads as “sortante”. Both are feminine to
        // agree with “poignée”, so 'in' and 3 give “Déplacer la poignée entrante du point 3”.
        label: (side, point) => `Déplacer la poignée ${side === 'in' ? 'entrante' : 'sortante'} du point ${point}`,
        title: 'Poignée de courbe',
        info: 'Glissez pour modifier la courbe.',
        rows: [inputRow(['option', 'glisser'], 'Ne courber que ce côté')],
      },
      point: {
        // The contour is left out only when it is undefined: 4 alone gives “Point 4”, and 4 with
        // contour 2 gives “Point 4 du contour 2”. The strict comparison matters, since a plain
        // truth test would also drop a contour numbered 0.
        label: (point, contour) => `Point ${point}${contour === undefined ? '' : ` du contour ${contour}`}`,
        title: 'Point du tracé',
        info: 'Glissez pour déplacer.',
        rows: [inputRow('Double-cliquer', 'En faire un angle')],
        cornerRows: [
          inputRow('Double-cliquer', 'Le rendre lisse'),
          inputRow(['option', 'glisser'], 'Faire sortir ses poignées de courbe'),
        ],
      },
    },
    endpoint: {
      // 'start' gives “le début” and any other value “la fin”. The article is part of each choice
      // because the genders differ, and the line's phrase follows the colon unchanged.
      label: (line, end) => `Déplacer ${end === 'start' ? 'le début' : 'la fin'}\u00A0: ${line}`,
      title: 'Extrémité de connexion',
      info: 'Glissez sur un objet pour attacher, ou à l’écart pour détacher.',
      rows: [
        inputRow(['shift', 'glisser'], 'Garder des angles de 45°'),
        inputRow(['command', 'glisser'], 'Ignorer le magnétisme'),
      ],
    },
    // One text holds both the name of the state and the keys to use. The object sits between a
    // colon and a full stop, so its phrase should bring no punctuation of its own. A kind other
    // than 'video' is called “l’image”.
    crop: (object, kind) =>
      `Recadrage\u00A0: ${object}. Utilisez les touches fléchées pour déplacer ${kind === 'video' ? 'la vidéo' : 'l’image'}.`,
    cropTrim: {
      // Takes the same handle phrases as `resize.label`, so a change of gender or article in
      // `handles` affects this label too.
      label: (object, handle) => `Recadrer ${object} par le ${handle}`,
      title: 'Recadrer',
      info: 'Glissez pour recadrer.',
      rows: [
        inputRow(['shift', 'glisser'], 'Garder les proportions'),
        inputRow(['option', 'glisser'], 'Recadrer depuis le centre'),
      ],
    },
    readout: {
      // The locale is fixed to 'fr' here and in the readouts below, so that numbers shown during
      // one drag share a format. A number put straight into the template would skip that
      // formatting and could differ from its neighbours.
      position: (x, y) => `X ${readoutNumber(x, 'fr')}  Y ${readoutNumber(y, 'fr')}`,
      // Shows one coordinate with the letter that `position` uses for it, so a guide can be
      // compared with the object's own readout. An axis other than 'x' is shown as Y.
      guide: (axis, position) => `${axis === 'x' ? 'X' : 'Y'} ${readoutNumber(position, 'fr')}`,
      // Width comes first, in keeping with X before Y in `position`; swapping the arguments would
      // still look plausible on screen.
      size: (width, height) => `${readoutNumber(width, 'fr')} × ${readoutNumber(height, 'fr')}`,
      // Expects degrees and converts nothing: 90 is shown with the sign “°” right after it, while
      // a quarter turn given in radians would read as less than two degrees.
      angle: (degrees) => `${readoutNumber(degrees, 'fr')}°`,
      // Gives the number without a unit; `pixels` below formats a distance the same way and adds
      // “px”.
      gap: (distance) => readoutNumber(distance, 'fr'),
      pixels: (distance) => `${readoutNumber(distance, 'fr')} px`,
      // Passes both the singular and the plural to `counted`, which chooses between them. French
      // uses the singular for 0 as well as 1, so adding an “s” here for anything but 1 would be
      // wrong.
      points: (count) => counted(count, 'point', 'points'),
    },
    objectMenu: { pasteHere: 'Coller ici' },
    gradient: {
      start: { label: 'Déplacer le début du dégradé', title: 'Début du dégradé' },
      line: { label: 'Déplacer le dégradé', title: 'Ligne du dégradé' },
      end: { label: 'Déplacer la fin du dégradé', title: 'Fin du dégradé' },
      center: { label: 'Déplacer le centre du dégradé', title: 'Centre du dégradé' },
      lineInfo: 'Glissez pour déplacer le dégradé.',
      endInfo: 'Glissez pour déplacer cette extrémité.',
      centerInfo: 'Glissez pour déplacer le centre.',
      endRows: [inputRow(['shift', 'glisser'], 'Tourner par pas de 45°')],
    },
  },
});
