/** Exports: what stops them, and what PowerPoint shows differently. */
import type { Section } from '../english.ts';
import { slideNumberWords, counted } from './phrases.ts';

/**
 * Takes no `words`, because nothing here varies with the platform; TypeScript accepts a function
 * with fewer parameters than its type allows. Messages that mention slides get their list from
 * `slideNumberWords`, which brings its own article and noun, so the templates must not add les
 * diapositives themselves. Most entries are complete sentences with their own full stop and can be
 * shown next to others without more punctuation. The questions, names and button labels are the
 * exceptions.
 */
export const exportsText: Section<'export' | 'movie' | 'pptx'> = () => ({
  export: {
    // The participle stays masculine whatever the name is, since it agrees with the exported file
    // and not with the words inside the guillemets.
    done: (name) => `«\u00A0${name}\u00A0» est exporté.`,
    showInFolder: { label: 'Afficher dans le dossier', info: 'Afficher le fichier exporté dans son dossier.' },
    nothingToExport: 'Il n’y a aucune diapositive à exporter. Ajoutez-en une, ou n’ignorez plus l’une d’elles.',
    // Both ends of the range are included. Equal ends mean a single slide and select the singular:
    // 12 and 12 give pas de diapositive 12, while 12 and 15 give pas de diapositives 12 à 15. The
    // order isn't checked, so `first` must be the lower number.
    noSlide: (first, last) =>
      first === last ? `Il n’y a pas de diapositive ${first}.` : `Il n’y a pas de diapositives ${first} à ${last}.`,
    // More than the noun changes between the two cases, which is why there are two full sentences.
    // For 4 and 4, slide 4 itself is to be unskipped or another one exported. For 4 and 7,
    // unskipping any one of them is enough, because a single slide already gives the export
    // something to write.
    allSkipped: (first, last) =>
      first === last
        ? `La diapositive ${first} est ignorée. Ne l’ignorez plus ou exportez une autre diapositive.`
        : `Toutes les diapositives de ${first} à ${last} sont ignorées. N’ignorez plus l’une d’elles ou exportez d’autres diapositives.`,
    // Expects a finished sentence, with its own capital and full stop, and only puts the slide in
    // front of it. Slide 3 and Le texte est masqué. give Diapositive 3 : Le texte est masqué. The
    // space before the colon doesn't break, so the colon stays on the line of the number.
    onSlide: (slide, sentence) => `Diapositive ${slide}\u00A0: ${sentence}`,
    names: {
      pdf: 'L’exportation en PDF',
      png: 'L’exportation en PNG',
      powerPoint: 'L’exportation en PowerPoint',
      movie: 'L’exportation de la vidéo',
    },
    // Expects one of the `names` above. Each of them is a feminine singular subject with its
    // article and a capital, which is what s’est arrêtée agrees with. A bare PDF or a file name
    // would break both the grammar and the start of the sentence.
    rendererStopped: (name) => `${name} s’est arrêtée pendant le dessin d’une diapositive. Réessayez.`,
    driveFull: 'Impossible d’exporter les diapositives, car le disque est plein. Libérez de l’espace.',
    tooLarge: 'Le fichier ferait 4\u00A0Go ou plus. Utilisez des vidéos plus petites, puis exportez de nouveau.',
    notSymbolicLink: 'Choisissez un emplacement d’exportation qui n’est pas un lien symbolique.',
    newFolderName: 'Choisissez un nouveau nom de dossier pour les diapositives exportées.',
    windowClosed: 'La fenêtre de la présentation est fermée. Ouvrez la présentation, puis exportez de nouveau.',
    incomplete: {
      question: 'Exporter sans certains objets\u00A0?',
      publishQuestion: 'Publier sans certains objets\u00A0?',
      slidesQuestion: 'Exporter sans certaines diapositives\u00A0?',
      publishSlidesQuestion: 'Publier sans certaines diapositives\u00A0?',
      // The phrase from `slideNumberWords` follows Sur directly and starts in lower case. A long
      // list is cut short there: nine slides read as 1 to 8 et 1 autre, so the message stays
      // readable however many slides are affected. The verbs agree with des objets and not with
      // the slides, so they hold for one slide as for several.
      onSlides: (slides) =>
        `Sur ${slideNumberWords(slides)}, des objets sont illisibles et manqueront. Sélectionnez la diapositive pour voir pourquoi.`,
      // For slides of which nothing at all can be shown, whereas `onSlides` covers slides that
      // lose only some of their objects. Mixing them up would understate or overstate what the
      // exported file lacks.
      undrawable: (slides) =>
        `Sur ${slideNumberWords(slides)}, rien ne peut être affiché. Sélectionnez la diapositive pour voir pourquoi.`,
      misreadQuestion: 'Exporter avec des nombres mal lus\u00A0?',
      publishMisreadQuestion: 'Publier avec des nombres mal lus\u00A0?',
      // Covers two outcomes at once, numbers shown wrongly and numbers not shown, so the caller
      // needn't separate them. Des graphiques is indefinite, so no count of charts has to be
      // passed.
      misread: (slides) =>
        `Sur ${slideNumberWords(slides)}, des graphiques affichent mal certains nombres ou ne les affichent pas. Sélectionnez la diapositive pour voir pourquoi.`,
      valuesQuestion: 'Exporter sans certaines valeurs\u00A0?',
      publishValuesQuestion: 'Publier sans certaines valeurs\u00A0?',
      // Here the values are left out for want of room in the chart, not because they were misread,
      // hence a separate message from `misread`. It doesn't send the reader to the slide for the
      // reason, since the sentence already gives it.
      values: (slides) =>
        `Sur ${slideNumberWords(slides)}, des graphiques n’ont pas de place pour certaines de leurs valeurs.`,
      coveredQuestion: 'Exporter avec du texte recouvert\u00A0?',
      publishCoveredQuestion: 'Publier avec du texte recouvert\u00A0?',
      // The consequence reaches beyond the table: its extra rows lie over other text on the slide.
      // The sentence therefore names both the cause and what gets covered.
      covered: (slides) =>
        `Sur ${slideNumberWords(slides)}, des tableaux ont trop de rangs et recouvrent d’autres textes.`,
      confirm: 'Exporter',
    },
    clipped: {
      question: 'Exporter avec du texte partiellement masqué\u00A0?',
      uncheckedQuestion: 'Exporter sans vérifier le texte\u00A0?',
      unchecked: 'VelMora n’a pas pu vérifier si du texte est partiellement masqué.',
      // Returns the text untouched. It takes one string that is already complete, unlike the entry
      // of the same name under `accessibility`, which takes a list and joins it.
      detail: (text) => text,
      // Joins three causes in one sentence: text cut by the edge of the slide, text cut by the
      // edge of a table cell, and a word or number split in two inside a table. The caller passes
      // only the slides, so the wording has to stay true whichever of the causes applies.
      onSlides: (slides) =>
        `Sur ${slideNumberWords(slides)}, le bord de la diapositive ou d’une cellule de tableau masque une partie du texte, ou un mot ou un nombre est coupé en deux dans un tableau.`,
      confirm: 'Exporter',
    },
    accessibility: {
      question: 'Exporter malgré des problèmes d’accessibilité\u00A0?',
      // The list of slides stands in the middle of the sentence here. That works because the
      // helper's phrase starts with a lower-case article and brings no punctuation of its own. The
      // kinds of object are listed in full, so a new kind that needs a description has to be added
      // to this text too.
      noDescription: (slides) =>
        `Des images, vidéos, icônes, graphiques ou modèles 3D sur ${slideNumberWords(slides)} n’ont pas de texte alternatif.`,
      // A whole sentence, like `noDescription`, so that `detail` can set the two side by side.
      hardToRead: (slides) => `Sur ${slideNumberWords(slides)}, du texte se lit mal sur son arrière-plan.`,
      // Joins the sentences in the order given, with an ordinary space at which a line may wrap.
      // Each one must already end with its full stop. A single sentence comes back unchanged, and
      // an empty list gives an empty string.
      detail: (sentences) => sentences.join(' '),
      confirm: 'Exporter',
      review: 'Vérifier l’accessibilité',
    },
  },
  movie: {
    busy: 'VelMora exporte déjà une vidéo dans cette fenêtre. Réessayez une fois cette exportation terminée.',
    encoderMissing: 'L’encodeur vidéo de VelMora est introuvable. Réinstallez VelMora.',
    encodingFailed: 'VelMora n’a pas pu terminer la vidéo. Réessayez.',
    sizeUnsupported: 'Une vidéo ne peut pas être créée à cette taille de diapositive. Choisissez une autre taille.',
    // The argument is the longest duration allowed, in seconds, and not the length of the movie
    // that was refused.
    tooLong: (seconds) => {
      // Rounds down to whole minutes, so the limit that is announced is never above the real one:
      // 5430 seconds are 90.5 minutes and count as 90.
      const minutes = Math.floor(seconds / 60);
      // Splits the minutes into full hours and the rest: 90 gives 1 heure et 30 minutes. Both
      // parts are passed to `counted`, a zero included, and it picks between the two forms
      // supplied, so singular and plural are settled separately for each part.
      const longest = `${counted(Math.floor(minutes / 60), 'heure', 'heures')} et ${counted(minutes % 60, 'minute', 'minutes')}`;
      return `Une vidéo ne peut pas durer plus de ${longest}. Raccourcissez les délais ou exportez moins de diapositives.`;
    },
    // Names the file, since the remedy is to replace that very file. Its kind isn't mentioned, so
    // the sentence suits sound and video alike.
    durationUnreadable: (name) =>
      `VelMora ne peut pas lire la durée de «\u00A0${name}\u00A0». Remplacez le fichier, puis réessayez.`,
    // Only the sound is at fault in this message; a picture that can't be decoded is reported by
    // slide in the entries below.
    soundUndecodable: (name) =>
      `VelMora ne peut pas lire le son de «\u00A0${name}\u00A0» pour la vidéo. Remplacez le fichier, puis exportez de nouveau.`,
    // Points to the slide instead of a file name, and une vidéo leaves open which one is meant if
    // the slide has several. The result is called l’exportation because vidéo already stands for
    // the clip on the slide.
    videoUndecodable: (slide) =>
      `VelMora ne peut pas lire une vidéo de la diapositive ${slide} pour l’exportation. Remplacez la vidéo, puis exportez de nouveau.`,
    // Takes a slide number like `videoUndecodable`. Here la vidéo can mean the movie being made,
    // as the source is called a GIF.
    gifUndecodable: (slide) =>
      `VelMora ne peut pas lire un GIF animé de la diapositive ${slide} pour la vidéo. Remplacez le GIF, puis exportez de nouveau.`,
    recordingUndecodable:
      'VelMora ne peut pas lire un fichier audio de cette présentation pour la vidéo. Remplacez le fichier, puis exportez de nouveau.',
    soundFailed: 'VelMora n’a pas pu ajouter le son à la vidéo. Réessayez.',
  },
  pptx: {
    textPath: 'PowerPoint affiche le texte droit dans sa zone, sans son tracé.',
    pathTrim: 'PowerPoint affiche tout le tracé, sans sa découpe.',
    chartShapes: 'PowerPoint affiche le graphique sous forme de figures. Ses nombres ne peuvent pas y être modifiés.',
    tableRotation: 'PowerPoint ne peut pas pivoter un tableau. Le tableau est exporté droit.',
    tableTextEffects: 'PowerPoint affiche le texte du tableau sans son ombre.',
    steps: 'PowerPoint ne peut pas jouer cette animation. L’objet apparaît dans son état après la dernière étape.',
    nearest: {
      blur: 'PowerPoint joue «\u00A0Mise au point\u00A0» et «\u00A0Perte de netteté\u00A0» comme des fondus.',
      draw: 'PowerPoint joue «\u00A0Dessin\u00A0» comme un balayage.',
      grow: 'PowerPoint joue «\u00A0Croissance\u00A0» comme un balayage.',
      bounce: 'PowerPoint joue «\u00A0Rebond\u00A0» comme une trajectoire aller-retour vers le haut.',
      pulse: 'PowerPoint joue «\u00A0Pulsation\u00A0» avec son effet Agrandir/Rétrécir.',
      look: 'PowerPoint joue certaines entrées et sorties par paragraphe, par mot ou par caractère sans leur rotation, leur flou, leur échelle ou leur balayage.',
      wipe: 'PowerPoint joue «\u00A0Balayage\u00A0» avec le balayage horizontal ou vertical le plus proche, à bord net.',
      simpler: 'PowerPoint joue cette animation sous une forme plus simple.',
    },
    transitions: 'Le fichier PowerPoint n’a pas de transitions entre les diapositives.',
    repeatCut:
      'PowerPoint joue certaines vidéos et certains fichiers audio moins de fois que la diapositive, ou pas du tout.',
    backgroundGrayscale: 'PowerPoint affiche l’image d’arrière-plan avec toutes ses couleurs.',
    backgroundShadowSpread: 'PowerPoint affiche l’image d’arrière-plan avec une ombre plus douce.',
    backgroundUnavailable: 'L’image d’arrière-plan indisponible n’est pas dans le fichier.',
    effectPicture:
      'PowerPoint ne peut pas afficher le masque, le balayage ou le flou de l’objet. L’objet est exporté sous forme d’image.',
    groupMask: 'PowerPoint n’a pas de masques qui rognent d’autres objets. L’objet est exporté en entier.',
    objectBlur: 'PowerPoint ne peut pas rendre un objet flou. L’objet est exporté net.',
    groupOpacity:
      'PowerPoint applique l’opacité d’un groupe à chacun de ses objets. Là où ils se chevauchent, ils se voient par transparence.',
    fadedWords:
      'PowerPoint applique l’opacité séparément au remplissage et aux mots. Le remplissage se voit à travers les lettres.',
    groupBlur: 'PowerPoint ne peut pas rendre un groupe flou. Le groupe est exporté net.',
    groupTilt: 'PowerPoint ne peut pas incliner un groupe. Le groupe est exporté à plat.',
    stretchedText: 'PowerPoint ne peut pas étirer du texte. L’objet est exporté sous forme d’image.',
    largeType: 'PowerPoint n’a pas de taille de police aussi grande. L’objet est exporté sous forme d’image.',
    textInFlight:
      'Une entrée ou une sortie laisse les mots à mi-chemin. L’objet est exporté sous forme d’image, ou pas du tout si rien n’en est visible.',
    objects3d: 'PowerPoint affiche les objets 3D sous forme d’image et joue leur animation sous forme de vidéos.',
    movieBehind3d:
      'PowerPoint affiche la vidéo sous forme d’image fixe dès que les objets 3D placés devant elle bougent.',
    wipe: 'PowerPoint n’a pas de masque de balayage. L’objet partiellement balayé est exporté en entier.',
    blend:
      'PowerPoint n’a pas de modes de fusion. L’objet est exporté sous forme d’image avec ce qui se trouve derrière lui.',
    blendCovers: 'PowerPoint n’a pas de modes de fusion. L’objet cache ce qui se trouve derrière lui.',
    svgPreview: 'Le fichier contient le SVG et un aperçu PNG de moindre résolution.',
    // The format opens the sentence, so it must arrive spelled as it is to be read: WebP gives
    // WebP est converti en PNG à pleine résolution.
    bitmapConverted: (format) => `${format} est converti en PNG à pleine résolution.`,
    lineTrim: 'PowerPoint affiche toute la ligne, sans sa découpe.',
    audioUnavailable: 'Le fichier audio indisponible n’est pas dans le fichier exporté.',
    modelUnavailable: 'Le modèle 3D indisponible n’est pas dans le fichier.',
    audioFormat:
      'PowerPoint ne peut pas lire ce format audio sur certains ordinateurs. Utilisez de l’audio AAC dans un fichier M4A.',
    webVideo: 'La vidéo web est exportée sous forme de lien vers la vidéo.',
    videoFormat: 'PowerPoint ne peut pas lire ce format vidéo sur certains ordinateurs. Utilisez un MP4 H.264.',
    videoPoster: 'PowerPoint affiche un bouton de lecture jusqu’au démarrage de la vidéo.',
    videoShadow: 'PowerPoint affiche la vidéo sans son ombre.',
    shadowSpread: 'PowerPoint affiche l’objet avec une ombre plus douce.',
    videoFade: 'PowerPoint joue la vidéo sans ses fondus audio.',
    // Any kind other than 'audio' gets the video wording. Whole sentences are kept instead of a
    // slot for the noun, as the article and noun differ; the second sentence is the same in both
    // and has to be changed in both. It tells the reader that one volume remains, the loudest:
    // with 40 before the first step and 80 and 60 in later steps, that is 80.
    volume: (kind) =>
      kind === 'audio'
        ? 'PowerPoint joue l’objet audio sans les changements de volume des étapes. Il utilise le volume le plus élevé défini avant la première étape ou dans une étape.'
        : 'PowerPoint joue la vidéo sans les changements de volume des étapes. Il utilise le volume le plus élevé défini avant la première étape ou dans une étape.',
    // Any kind other than 'image' is worded as a video. Both variants announce an empty frame, so
    // a video exported as its poster needs `unavailableVideoPoster` instead.
    unavailableMedia: (kind) =>
      kind === 'image'
        ? 'L’image indisponible est exportée sous forme de cadre vide.'
        : 'La vidéo indisponible est exportée sous forme de cadre vide.',
    unavailableVideoPoster: 'La vidéo indisponible est exportée sous forme d’affiche.',
    partialGrayscale: 'PowerPoint affiche l’objet avec toutes ses couleurs.',
    imageAdjustments: 'PowerPoint affiche l’image sans son exposition, son contraste, sa saturation ni sa température.',
    recoloredSvg: 'PowerPoint affiche le dessin SVG sous forme d’image dans sa couleur. Ce n’est plus un vecteur.',
    inkedDiagram:
      'PowerPoint affiche le diagramme sous forme d’image dans les couleurs du thème et celles que définit son code. Ce n’est plus un vecteur.',
    horizontalRule: 'PowerPoint affiche un filet horizontal dans le texte comme une ligne de caractères.',
    blockQuote: 'PowerPoint affiche la citation sans son trait ni son retrait.',
    notes: 'PowerPoint affiche les notes de l’intervenant en texte brut.',
    notesIncluded: 'Les notes de l’intervenant sont dans le fichier. Toute personne qui l’ouvre peut les lire.',
    unshownObjects:
      'Les objets masqués ou placés à côté de la diapositive sont dans le fichier. Toute personne qui l’ouvre peut les voir.',
    wholeImage:
      'L’image entière est dans le fichier, y compris ce que masque le recadrage. Toute personne qui l’ouvre peut le voir.',
  },
});
