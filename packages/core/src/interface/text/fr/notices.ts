/** Notices after a command or a drag, the names of fields, and the progress of exports. */
import { ownEntry } from '../../../base/data/plain-data.ts';
import type { Section } from '../english.ts';
import { objectNameList } from '../phrases.ts';
import { listingWords, otherFiles, groupedNumber } from './phrases.ts';

/** With their articles, as they stand in sentences. */
export const FIELD_NAMES = {
  'slide-number': 'le numéro de diapositive',
  'slide-count': 'le nombre de diapositives',
  'section-number': 'le numéro de section',
  'section-name': 'le nom de la section',
  date: 'la date',
  footer: 'le pied de page',
};

/**
 * Returns four sections of the French interface text, whose shape the Section type checks. Entries
 * are plain strings where the wording is fixed and functions where it depends on a count, a name
 * or a flag. The keys under fields.names match those of FIELD_NAMES, but here they are labels with
 * a capital and no article, while FIELD_NAMES holds the forms for use inside sentences; a field
 * needs both.
 */
export const noticesText: Section<'notices' | 'fields' | 'keptMarkdown' | 'output'> = () => ({
  notices: {
    dismiss: { label: 'Fermer la notification', info: 'Fermer.' },
    allSaved: 'Toutes les modifications sont enregistrées.',
    // The reason follows a full stop, so it must be a complete sentence with its own capital and
    // punctuation. It is appended as it comes, and an empty one would leave a trailing space.
    saveFailed: (reason) => `Impossible d’enregistrer la présentation. ${reason}`,
    videoFrameUnread: 'Impossible de lire la première image de la vidéo',
    webVideoLost: {
      slide: 'Impossible d’insérer la vidéo. La diapositive n’est plus dans la présentation.',
      video: 'Impossible de remplacer la vidéo. Elle n’est plus dans la présentation.',
      locked: 'La vidéo est verrouillée. Déverrouillez-la pour la remplacer.',
    },
    // True means an existing video was to be replaced, false that a new one was to be inserted.
    // Each case has its whole sentence because the verb changes.
    webVideoNotSaved: (replacing) =>
      replacing ? 'Impossible de remplacer la vidéo. Réessayez.' : 'Impossible d’insérer la vidéo. Réessayez.',
    chartAnimated: 'Retirez l’animation du graphique avant de le convertir en objets.',
    // The object text is inserted without quotation marks, so any marks it should have must
    // already be part of it.
    videoUnplayable: (object) => `La vidéo ${object} est lue sans image. Utilisez plutôt un MP4 H.264.`,
    // Used for a single object: "de l’objet" and "Sélectionnez-le" are singular, which is why the
    // list below has a separate entry. As above, the object text comes ready to insert.
    pictureFileMissing: (object) =>
      `Il manque le rendu de l’objet ${object}. Sélectionnez-le, puis choisissez «\u00A0Effectuer le rendu\u00A0».`,
    // These three name two or more objects; a single one has a sentence of its own.
    picturesFileMissing: (names) =>
      `Il manque le rendu des objets ${objectNameList(names, listingWords)}. Sélectionnez-les, puis choisissez «\u00A0Effectuer le rendu\u00A0».`,
    // objectNameList is shared between languages, and listingWords gives it the French words for
    // joining the names. The fixed plural "ont un rendu" and "Sélectionnez-les" agree with that
    // list.
    picturesOutOfDate: (names) =>
      `Les objets ${objectNameList(names, listingWords)} ont un rendu qui n’est plus à jour. Sélectionnez-les, puis choisissez «\u00A0Effectuer le rendu\u00A0».`,
    // Differs from the entry above in what it tells the user: these objects have no render yet,
    // whereas those have one that is out of date. The remedy is the same command in both.
    picturesNotRendered: (names) =>
      `Les objets ${objectNameList(names, listingWords)} n’ont pas encore de rendu. Sélectionnez-les, puis choisissez «\u00A0Effectuer le rendu\u00A0».`,
    // Names one file and leaves the rest to otherFiles, which words the number of others. The
    // plural "sont introuvables" needs at least one other file, so a single missing file does not
    // fit this sentence.
    filesMissing: (file, others) => `«\u00A0${file}\u00A0» et ${otherFiles(others)} sont introuvables.`,
    // A count below 2 takes the singular, so 0 would read as one slide too. The two forms are
    // complete sentences because the verbs, participles and pronouns all change with the number;
    // only the plural shows the count, formatted by groupedNumber.
    slidesUnreadable: (count) =>
      count < 2
        ? 'Une diapositive est illisible. Elle est conservée dans le fichier mais n’est pas affichée. Pour savoir pourquoi, choisissez «\u00A0Présentation\u00A0» dans l’inspecteur.'
        : `${groupedNumber(count)} diapositives sont illisibles. Elles sont conservées dans le fichier mais ne sont pas affichées. Pour savoir pourquoi, choisissez «\u00A0Présentation\u00A0» dans l’inspecteur.`,
    // Joins finished sentences with a single space and adds no punctuation, so each must bring its
    // own full stop. One sentence comes back unchanged, and an empty list gives an empty string.
    sentences: (sentences) => sentences.join(' '),
    flipAnimated: 'Retirez l’animation qui déplace, tourne ou déforme ces objets avant de les retourner.',
    flipLocked: 'Déverrouillez les objets du groupe avant de le retourner.',
    slideOrThemeChanged: 'La diapositive ou le thème a changé. Réessayez.',
    lockedCut: 'Les objets verrouillés ne peuvent pas être coupés. Déverrouillez-les d’abord.',
    slideSizeQuestionStale:
      'La présentation a changé pendant que la question était ouverte. Choisissez de nouveau la taille.',
    textNotMeasured: 'Impossible d’ajuster la zone à son texte.',
    textFontLoading: 'VelMora charge encore les polices du thème. Réessayez dans un instant.',
    columnsKeepWidth: 'Impossible d’ajuster la largeur de la zone à son texte, car le texte est en colonnes.',
    copyAnimationSelection: 'Sélectionnez un seul objet animé pour copier son animation.',
    copyAnimationFirst: 'Copiez d’abord une animation.',
    // The figure is shown exactly as passed, without number formatting, because "ce signe" points
    // to the separator inside it. With "12,345" the user sees that same comma and is told to leave
    // it out if thousands were meant.
    mayBeThousands: (figure) =>
      `«\u00A0${figure}\u00A0» a été collé comme un nombre à décimales. S’il s’agit de milliers, saisissez-le sans ce signe.`,
    fileReplaced: 'Le fichier qui s’y trouvait a été remplacé.',
    // Below 2 the sentence says "Cet objet" and shows no number. From 2 up the count opens the
    // sentence, so 3 gives "3 objets sont verrouillés", with the participles in the plural.
    objectsLocked: (count) =>
      count < 2
        ? 'Cet objet est verrouillé et ne peut pas être modifié.'
        : `${groupedNumber(count)} objets sont verrouillés et ne peuvent pas être modifiés.`,
    // Follows the same threshold as objectsLocked: 1 gives "Cette diapositive est ignorée", and 4
    // gives "4 diapositives sont ignorées". The participle is feminine in both, to agree with
    // "diapositive".
    slidesSkipped: (count) =>
      count < 2
        ? 'Cette diapositive est ignorée à la lecture et à l’exportation.'
        : `${groupedNumber(count)} diapositives sont ignorées à la lecture et à l’exportation.`,
    picturesNotPasted:
      'Les images placées entre ces mots n’ont pas été collées. Copiez une image seule pour la coller.',
    // Two independent flags give four whole sentences, saying what new text boxes take from the
    // selected one. For example, hasStyle true with hasColor false mentions the text style alone,
    // without claiming that a colour was taken.
    defaultTextStyle: (hasStyle, hasColor) => {
      // Both outcomes with a style return inside this branch, so the code after it can rely on
      // there being no style.
      if (hasStyle)
        return hasColor
          ? 'Les nouvelles zones de texte utilisent le style de texte et la couleur de la zone de texte sélectionnée.'
          : 'Les nouvelles zones de texte utilisent le style de texte de la zone de texte sélectionnée.';
      // Without a style the colour is always mentioned: it comes from the selected text box when
      // hasColor is true and is the default otherwise.
      return hasColor
        ? 'Les nouvelles zones de texte n’utilisent aucun style de texte et prennent la couleur de la zone de texte sélectionnée.'
        : 'Les nouvelles zones de texte n’utilisent aucun style de texte et prennent la couleur par défaut.';
    },
    tableTrackUnavailable:
      'Impossible de modifier ce rang ou cette colonne, car cet élément n’est plus dans le tableau.',
    outlineTextGone:
      'Le texte que vous modifiiez n’est plus dans la présentation. Vos dernières modifications n’ont pas été appliquées.',
    copyStyleSelection: 'Sélectionnez un objet pour copier son style.',
    copyStyleFirst: 'Copiez d’abord un style.',
    fileNotInMedia: 'Le fichier de cet objet n’est pas dans la liste Multimédia.',
    gestureGeometryChanged: 'L’objet a changé pendant le glissement. Réessayez.',
    selectionGeometryChanged:
      'Impossible d’effectuer la modification, car l’objet sélectionné a changé entre-temps. Réessayez.',
    slideGeometryChanged: 'Impossible d’effectuer la modification, car la diapositive a changé entre-temps. Réessayez.',
    chooseEffectFirst: 'Choisissez d’abord un effet d’entrée, d’accentuation ou de sortie.',
    commandStale: 'La présentation a changé avant la fin de la commande. Réessayez.',
    mediaNotCopied: 'Impossible de copier un fichier multimédia depuis l’autre présentation',
    webVideoPastedWithoutPoster:
      'Impossible de copier l’affiche d’une vidéo web. Cette vidéo affiche son image d’aperçu de YouTube ou Vimeo, ou une icône de lecture si cette image ne peut pas être chargée.',
    // The command's label is passed in and placed between guillemets, so it must be the exact text
    // that the user sees for that command. If it differed, the instruction would point to
    // something the user cannot find.
    slidesIntoTheme: (command) =>
      `Impossible de coller des diapositives dans le thème. Pour faire d’une diapositive une disposition, revenez à celle-ci et choisissez «\u00A0${command}\u00A0».`,
    layoutStale: 'La présentation a changé pendant l’enregistrement de la disposition. Réessayez.',
    // The layout's name goes in unchanged between guillemets, with non-breaking spaces that keep
    // the marks on the same line as the name's ends.
    layoutSaved: (layout) => `La disposition «\u00A0${layout}\u00A0» est enregistrée.`,
    // Serves instead of layoutSaved when the slide's animation was left out, so the user learns of
    // the omission in the same notice and needs no second one.
    layoutSavedWithoutAnimation: (layout) =>
      `La disposition «\u00A0${layout}\u00A0» est enregistrée sans l’animation de la diapositive.`,
    textEdit: {
      // Covers a failed start for which no cause is given. The flag only separates writing in a
      // new text box from editing existing text; refused below makes the same distinction and adds
      // the cause.
      failed: (newTextBox) =>
        newTextBox
          ? 'Impossible de commencer à écrire dans la nouvelle zone de texte.'
          : 'Impossible de commencer à modifier le texte.',
      // Builds the sentence from a start, chosen by the flag, and an ending, chosen by why. With
      // false and 'deselected' it gives "Impossible de commencer à modifier le texte parce que
      // l’objet n’est plus sélectionné."
      refused: (newTextBox, why) => {
        // The start has no full stop because it continues in two ways: the chart case closes it
        // and adds an instruction, while the others go on with "parce que".
        const start = newTextBox
          ? 'Impossible de commencer à écrire dans la nouvelle zone de texte'
          : 'Impossible de commencer à modifier le texte';
        // Must come before the lookup: 'chart' has no entry there, so it would otherwise fall
        // through to the wording for an object that is no longer available. A chart gets an
        // instruction in place of a cause.
        if (why === 'chart') return `${start}. Modifiez les données du graphique dans l’inspecteur.`;
        // A cause without an entry in this small table falls back to "l’objet n’est plus
        // disponible", so a new value of why still yields a complete sentence, though a general
        // one.
        const reason =
          ownEntry(
            { 'presentation-changed': 'la présentation a changé', deselected: 'l’objet n’est plus sélectionné' },
            why,
          ) ?? 'l’objet n’est plus disponible';
        // Each reason is a lower-case clause without a full stop, since this line supplies it.
        // They begin with "la" or "l’", so "parce que" stands unelided; a clause starting with a
        // vowel, such as "il", would need "parce qu’".
        return `${start} parce que ${reason}.`;
      },
    },
  },
  fields: {
    names: {
      'slide-number': 'Numéro de diapositive',
      'slide-count': 'Nombre de diapositives',
      'section-number': 'Numéro de section',
      'section-name': 'Nom de la section',
      date: 'Date',
      footer: 'Pied de page',
    },
    info: 'Se met à jour avec la présentation.',
  },
  keptMarkdown: {
    title: 'Markdown conservé tel quel',
    info: 'VelMora ne prend pas en charge ce Markdown. Il s’affiche tel quel.',
    link: {
      title: 'Lien conservé tel quel',
      info: 'Le lien et son adresse se trouvent à des endroits différents du texte. La diapositive n’affiche que le lien.',
    },
    comment: {
      title: 'Commentaire Markdown',
      info: 'Une note dans le texte qui n’apparaît que pendant la modification.',
    },
  },
  output: {
    exportingPdf: 'Exportation en PDF…',
    exportingPngs: 'Exportation en PNG…',
    exportingPowerPoint: 'Exportation en PowerPoint…',
    progress: 'Progression de l’exportation',
    cancelInfo: 'Arrêter l’exportation sans enregistrer.',
  },
});
