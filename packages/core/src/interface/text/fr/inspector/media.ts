/** The inspector for media, charts and tables. */
import type { InterfaceText, Section } from '../../english.ts';
import { inputRow, commandRow } from '../../entry-shapes.ts';
import { labelInSentence } from '../../phrases.ts';

export const inspectorMediaText: Section<
  'webVideo' | 'startCue' | 'chart' | 'table' | 'media',
  InterfaceText['inspector']
> = () => ({
  webVideo: {
    title: 'Vidéo',
    replace: { label: 'Remplacer…', title: 'Remplacer', info: 'Placer une autre vidéo dans ce cadre.' },
    playback: 'Lecture',
    startOnClick: { info: 'Démarrer à partir d’une étape.' },
  },
  startCue: { label: 'Ajouter une étape de lecture', info: 'Ajouter une étape qui lance la lecture d’un clic.' },
  chart: {
    label: 'Graphique',
    info: 'Type et données du graphique.',
    chartType: {
      info: 'Dessiner le tableau en colonnes, en barres, en courbes, en aires empilées, en secteurs ou comme compteur.',
      column: 'Colonnes',
      stackedColumn: 'Colonnes empilées',
      bar: 'Barres',
      stackedBar: 'Barres empilées',
      line: 'Courbes',
      stackedArea: 'Aires empilées',
      pie: 'Secteurs',
      donut: 'Anneau',
      counter: 'Compteur',
    },
    valueLabels: {
      label: 'Étiquettes de valeurs',
      info: 'Afficher les valeurs sur le graphique.',
    },
    legend: { label: 'Légende', info: 'Afficher ce que représente chaque couleur.' },
    seriesColors: {
      title: 'Couleurs des séries',
      info: 'Couleur des colonnes, barres, courbes ou aires de chaque série. «\u00A0Par défaut\u00A0» utilise les couleurs du thème.',
      // Builds a label from the number alone, so 2 gives "Série 2". The number is inserted exactly
      // as received, with no shift from a zero-based index: passing 0 would read "Série 0", so the
      // caller has to pass the number the reader should see. No digit grouping is applied either.
      unnamed: (number) => `Série ${number}`,
    },
    categoryColors: {
      title: 'Couleurs des catégories',
      info: 'Couleur du secteur de chaque catégorie. «\u00A0Par défaut\u00A0» utilise les couleurs du thème.',
      // Works like the series version above, so 3 gives "Catégorie 3", and the caller again
      // supplies the number to be displayed. The noun differs because these colours belong to the
      // sectors, one per category, whereas the colours above belong to whole series. Keeping two
      // functions lets each noun change without touching the other.
      unnamed: (number) => `Catégorie ${number}`,
    },
    progress: { label: 'Progression', info: 'Avancement de la croissance du graphique.' },
    delivery: {
      label: 'Apparition',
      info: 'Façon dont les colonnes, barres, courbes, aires ou secteurs grandissent.',
      rows: [
        inputRow('En une fois', 'Tous grandissent ensemble'),
        inputRow('Par élément', 'Chacun grandit à son tour'),
      ],
      allAtOnce: 'En une fois',
      byElement: 'Par élément',
      spread: {
        label: 'Étalement',
        info: 'Nombre d’éléments qui grandissent à la fois. Plus l’étalement est grand, plus chacun grandit lentement.',
      },
    },
    italicInfo: 'Mettre le texte du graphique en italique.',
    sizeInfo: 'Taille des étiquettes.',
    counterColorInfo: 'Couleur du compteur.',
    digits: {
      label: 'Chiffres',
      info: 'Façon dont les chiffres changent.',
      rows: [
        inputRow('Changement', 'Remplace chaque chiffre sur place'),
        inputRow('Défilement', 'Défile comme un compteur kilométrique'),
      ],
      change: 'Changement',
      roll: 'Défilement',
    },
    leadingZeros: { label: 'Zéros initiaux', info: 'Opacité des chiffres initiaux inutilisés.' },
    counterAlignInfo: 'Place du nombre dans sa zone.',
  },
  table: {
    rows: {
      label: 'Rangs',
      info: 'Nombre de rangs.',
      add: { label: 'Insérer un rang', info: 'Insérer un rang en bas.' },
      remove: { label: 'Retirer le dernier rang', info: 'Retirer le rang du bas et son texte.' },
    },
    columns: {
      label: 'Colonnes',
      info: 'Nombre de colonnes.',
      add: { label: 'Insérer une colonne', info: 'Insérer une colonne à droite.' },
      remove: { label: 'Retirer la dernière colonne', info: 'Retirer la colonne la plus à droite et son texte.' },
    },
    headers: {
      label: 'En-têtes',
      headerRow: { label: 'Rang d’en-tête', info: 'Donner au premier rang le style des en-têtes.' },
      headerColumn: { label: 'Colonne d’en-tête', info: 'Donner à la première colonne le style des en-têtes.' },
      alternatingRows: { label: 'Rangs alternés', info: 'Ombrer un rang sur deux.' },
    },
    gridlines: {
      label: 'Quadrillage',
      info: 'Quadrillage complet, horizontal ou aucun.',
      none: 'Aucun quadrillage',
      horizontal: 'Quadrillage horizontal',
      all: 'Quadrillage complet',
    },
  },
  media: {
    playback: {
      volume: { label: 'Volume', ariaLabel: 'Volume de la vidéo', info: 'Niveau sonore de la vidéo.' },
      loop: { label: 'Boucle', ariaLabel: 'Vidéo en boucle', info: 'Relire la vidéo chaque fois qu’elle se termine.' },
      startOnClick: { label: 'Lancer la vidéo d’un clic', info: 'Démarrer avec son bouton de lecture ou une étape.' },
    },
    crop: {
      label: 'Recadrer',
      info: { image: 'N’afficher qu’une partie de l’image.', video: 'N’afficher qu’une partie de la vidéo.' },
      rows: {
        image: [inputRow('Double-cliquer sur l’image', 'La recadrer aussi')],
        video: [inputRow('Double-cliquer sur la vidéo', 'La recadrer aussi')],
      },
    },
    fit: {
      label: 'Mode d’échelle',
      info: { image: 'Façon dont l’image s’adapte au cadre.', video: 'Façon dont la vidéo s’adapte au cadre.' },
      rows: {
        image: [
          inputRow('Remplir', 'Remplit le cadre et recadre le reste'),
          inputRow('Ajuster', 'Affiche toute l’image'),
        ],
        video: [
          inputRow('Remplir', 'Remplit le cadre et recadre le reste'),
          inputRow('Ajuster', 'Affiche toute la vidéo'),
        ],
      },
      fill: 'Remplir',
      fit: 'Ajuster',
    },
    cropHint: {
      image: 'Glissez à l’intérieur du recadrage pour déplacer l’image.',
      video: 'Glissez à l’intérieur du recadrage pour déplacer la vidéo.',
    },
    cropActions: {
      reset: {
        label: 'Réinitialiser',
        info: 'Remettre l’échelle à 1× et centrer l’image ou la vidéo.',
        unavailable: 'L’image ou la vidéo est déjà à 1× et centrée.',
      },
      cancel: { info: 'Laisser le recadrage inchangé.' },
      done: { info: 'Utiliser ce recadrage.' },
    },
    generatedImage: 'Image générée',
    image: 'Image',
    video: 'Vidéo',
    replace: {
      label: 'Remplacer…',
      title: 'Remplacer',
      // The wording fits only if the kind describes what the frame holds now, not what will
      // replace it. With 'video', the text lists what a video loses: its alternative text, trim,
      // poster and poster image. For any other value it mentions the alternative text, then warns
      // that choosing a video drops options that only images have, such as the mask. The test is
      // for 'video' alone, so a further kind would silently get the image wording.
      info: (kind) =>
        kind === 'video'
          ? 'Placer une autre image ou vidéo dans le cadre et effacer son texte alternatif, sa découpe, son affiche et son image d’affiche.'
          : 'Placer une autre image ou vidéo dans le cadre et effacer son texte alternatif. Si vous choisissez une vidéo, VelMora retire les options propres aux images, comme le masque.',
    },
    choose: {
      label: 'Choisir…',
      title: 'Choisir',
      info: 'Placer une image ou une vidéo dans le cadre.',
      rows: [commandRow('paste', 'Coller une image')],
    },
    fillChart: 'Remplir la zone avec un graphique de nombres d’exemple.',
    fillTable: 'Remplir la zone avec un tableau de cellules vides.',
    remove: {
      label: { image: 'Retirer l’image', video: 'Retirer la vidéo' },
      // Takes the kind as an argument, unlike the label just above, which is looked up by key. The
      // two sentences make different promises: for a video, the size and effects stay in the
      // emptied frame, while for anything else the animation stays too. Folding them into one
      // string would therefore tell the user something untrue for one of the kinds. As with
      // replacing, every value other than 'video' takes the second branch.
      info: (kind) =>
        kind === 'video'
          ? 'Vider le cadre. Sa taille et ses effets restent.'
          : 'Vider le cadre. Sa taille, ses effets et son animation restent.',
    },
    artwork: {
      label: 'Illustration par jeu de couleurs',
      info: 'Fichier de chaque jeu de couleurs.',
      choose: 'Choisir…',
      // The scheme passes through labelInSentence before it goes between the guillemets, because
      // here it sits inside a longer sentence instead of standing alone as a label. The
      // non-breaking spaces are written as escapes so that they stay visible in the source;
      // ordinary spaces could leave a guillemet stranded at a line end. This names the scheme in
      // full, which the bare "Choisir…" above does not.
      chooseFor: (scheme) => `Choisir l’illustration du jeu de couleurs «\u00A0${labelInSentence(scheme)}\u00A0»`,
    },
    code: {
      info: 'Modifier le code de l’image.',
      edit: 'Modifier…',
      outOfDate: {
        latex: 'Le rendu ne correspond pas à son code.',
        mermaid: 'Le rendu ne correspond pas à son code ou à la police de corps du thème.',
      },
      noPicture: 'Le code n’a pas encore de rendu.',
      renderInfo: 'Créer un nouveau rendu à partir du code.',
    },
    drawingColor: { label: 'Couleur', info: 'Couleur de toute l’image.', original: 'Originale' },
    mask: {
      label: 'Masque',
      info: 'Forme selon laquelle l’image est rognée.',
      none: 'Aucun',
      ellipse: 'Ellipse',
      triangle: 'Triangle',
      diamond: 'Losange',
      hexagon: 'Hexagone',
      drawn: 'Dessiné',
    },
    altText: 'Texte alternatif',
    decorative: {
      label: 'Marquer comme décoratif',
      info: 'Les lecteurs d’écran l’ignorent.',
      altReason: 'Désactivez «\u00A0Marquer comme décoratif\u00A0» pour le décrire.',
    },
    editIn: {
      // Inserts the editor name unchanged, so a name of "Studio A" gives "Modifier dans Studio A".
      // The phrase needs no article or agreement after "dans", which lets it take a name of any
      // gender or number. An empty name would leave the sentence unfinished, so callers need a
      // real one; the entry that follows has fixed wording that names no particular editor.
      label: (editor) => `Modifier dans ${editor}`,
      // Should receive the same name as the label, so that the button and its explanation speak of
      // the same editor: "Studio A" ends this sentence with "dans Studio A." The full stop is part
      // of the template, so the name should come without one. The text promises an update on every
      // save, not only when the editor closes, and has to change if that behaviour does.
      info: (editor) => `L’image se met à jour chaque fois que vous l’enregistrez dans ${editor}.`,
    },
    editInImageEditor: {
      label: 'Modifier dans un éditeur d’images…',
      info: 'Ouvrir l’image dans l’éditeur d’images de votre choix.',
    },
    revealInMedia: { info: 'Ouvrir Multimédia avec le fichier sélectionné.' },
  },
});
