/** Changes of themes and layouts that were made or can’t be made, and the theme hub’s answers. */
import { ownEntry } from '../../../base/data/plain-data.ts';
import type { Section } from '../english.ts';
import { valueInSentence, labelInSentence } from '../phrases.ts';
import {
  groupedNumber,
  list,
  quotedList,
  masterAndLayoutWords,
  otherFiles,
  sizeWords,
  quote,
  valueWithUnit,
} from './phrases.ts';

/**
 * Builds the French wording of `themeMessages` and `hubThemes`. `words` supplies the names for the
 * secondary click, the computer and the File menu, and the plain texts that use them are fixed
 * when the factory runs. Themes, layouts and most files are set in written-out French quotation
 * marks, fonts go through `quote` or `quotedList`, and paths through `valueInSentence`. Several
 * messages are assembled from parts that must agree in number and gender, so edit those parts
 * together.
 */
export const themeMessagesText: Section<'themeMessages' | 'hubThemes'> = (words) => ({
  themeMessages: {
    saveAsLayoutOneSlide:
      '«\u00A0Enregistrer la diapositive comme disposition…\u00A0» fonctionne avec une seule diapositive à la fois. Sélectionnez-en une, ou effacez la sélection pour utiliser la diapositive actuelle.',
    noActiveSlide: 'Sélectionnez une diapositive à enregistrer comme disposition.',
    layoutNotInTheme:
      'La disposition n’est pas dans le thème de la présentation. Choisissez l’une de ses dispositions, ou changez d’abord de thème.',
    // Joins two independent choices into one sentence: what can’t be done, from `kind`, and where,
    // from `place`.
    replacementRefused: (place, kind) => {
      // Each phrase starts with an infinitive, because it follows « ne peut pas ». A kind with no
      // entry in the table falls back through `??` to the general wording about ungrouping the
      // selection, so a new kind still gets a full sentence. « lui » refers to one chart or
      // selection, « leur » to several shapes.
      const action =
        ownEntry(
          {
            chart: 'convertir ce graphique en objets sans perdre les modifications qui lui ont été apportées',
            shapes: 'combiner ces figures sans perdre les modifications qui leur ont été apportées',
          },
          kind,
        ) ?? 'dissocier la sélection sans perdre les modifications qui lui ont été apportées';
      // Checks whether the key `slide` is present, not what its value is. A place with that key
      // gives « sur la diapositive 3 » for slide 3; any other place is read as a layout and has to
      // carry its name.
      const where =
        'slide' in place ? `sur la diapositive ${place.slide}` : `sur la disposition «\u00A0${place.layout}\u00A0»`;
      // For a chart on slide 3 the first sentence ends « …les modifications qui lui ont été
      // apportées sur la diapositive 3. » The place comes last, so both parts must stay free of
      // final punctuation.
      return `VelMora ne peut pas ${action} ${where}. Retirez ces modifications, puis réessayez.`;
    },
    // Names the file rather than the layout, since the user has to correct that file before trying
    // again.
    duplicateUnreadable: (file) =>
      `Le fichier de disposition «\u00A0${file}\u00A0» est illisible. Corrigez-le, puis réessayez.`,
    // The noun « Le thème » comes before the name so that « créé » has something to agree with,
    // whatever the theme is called.
    created: (theme) => `Le thème «\u00A0${theme}\u00A0» est créé.`,
    renameConflict: 'Le thème a changé pendant que vous le renommiez. Réessayez.',
    // Takes the new name, as « maintenant » implies; the old one isn’t mentioned.
    renamed: (theme) => `Le thème s’appelle maintenant «\u00A0${theme}\u00A0».`,
    sizeConflict: 'Le thème a changé pendant le choix de la taille. Choisissez de nouveau la taille.',
    sizesLimited:
      'Certaines tailles du thème ont atteint leur limite. Elles resteront plus petites quand les diapositives retrouveront leur ancienne taille.',
    presentationSizeConflict:
      'La présentation a changé pendant le choix de la taille. Choisissez de nouveau la taille.',
    // Covers use by the presentation itself. Use by saved versions is reported by `inVersion`.
    inUse: (theme) => `Le thème «\u00A0${theme}\u00A0» ne peut pas être supprimé. La présentation l’utilise.`,
    // Says which saved versions prevent the deletion, as long as there are few enough to name.
    inVersion: (theme, versions) => {
      // More than three versions are only counted, to keep the message short. One is named in the
      // singular, and two or three are listed: 5 entries give a count of 5, while the single entry
      // 4 gives « La version 4 l’utilise. » An empty array would reach the last branch with
      // nothing to name, so callers need at least one version.
      const uses =
        versions.length > 3
          ? `${groupedNumber(versions.length)} versions enregistrées l’utilisent.`
          : versions.length === 1
            ? `La version ${versions[0]} l’utilise.`
            : `Les versions ${list(versions)} l’utilisent.`;
      // The reason is already a full sentence with its own period, so it is simply added after the
      // refusal.
      return `Le thème «\u00A0${theme}\u00A0» ne peut pas être supprimé. ${uses}`;
    },
    versionsUnreadable:
      'VelMora ne peut pas supprimer de thème tant qu’une version enregistrée est illisible. L’historique des versions montre laquelle.',
    deleted: (theme) => `Le thème «\u00A0${theme}\u00A0» est supprimé.`,
    exportInside: 'Exportez le thème hors du dossier de la présentation.',
    // Needs at least one font. The array’s length decides the number of the verb, of « copie » and
    // of the advice at the end, so each form is written out whole. « incorporée » is feminine
    // because it refers to « police ».
    embeddedFonts: (fonts) =>
      fonts.length === 1
        ? `${quotedList(fonts)} est incorporée à ce thème. Toute personne à qui vous envoyez le thème recevrait une copie de cette police. Dans le maître, choisissez une police incluse dans VelMora, puis exportez.`
        : `${quotedList(fonts)} sont incorporées à ce thème. Toute personne à qui vous envoyez le thème recevrait des copies de ces polices. Dans le maître, choisissez des polices incluses dans VelMora, puis exportez.`,
    // `file` is one missing file and `others` counts the rest, so 0 means that it is the only one.
    // Three missing files are passed as one name and `others` 2. `inMaster` and `layouts` say
    // where the single file is used and are ignored in the other branch, which speaks of the
    // master and layouts in general.
    filesMissing: (file, others, inMaster, layouts) =>
      others === 0
        ? `VelMora ne peut pas exporter le thème, car «\u00A0${file}\u00A0» manque dans son dossier. Remettez le fichier en place, ou ne l’utilisez plus dans ${masterAndLayoutWords(inMaster, layouts)}, puis exportez.`
        : `VelMora ne peut pas exporter le thème, car «\u00A0${file}\u00A0» et ${otherFiles(others)} manquent dans son dossier. Remettez les fichiers en place, ou ne les utilisez plus dans le maître et les dispositions, puis exportez.`,
    extension: 'Les paquets de thème doivent avoir l’extension .vlqtheme.',
    notTheme: 'Ce fichier n’est pas lisible comme paquet de thème.',
    themeFolder: `VelMora ne peut pas importer ce fichier, car il contient le dossier de thème d’une présentation. Dans cette présentation, choisissez «\u00A0Changer de thème…\u00A0», faites un ${words.secondaryClick} sur le thème et choisissez «\u00A0Exporter le thème…\u00A0» pour enregistrer un paquet de thème.`,
    // Confirms the export by the theme’s name, not by the name of the package that was written.
    exported: (theme) => `Le thème «\u00A0${theme}\u00A0» est exporté.`,
    oneFolder: 'Un paquet de thème doit contenir exactement un dossier de thème.',
    installed: (theme) => `Le thème «\u00A0${theme}\u00A0» est importé.`,
    sameDestination: 'Choisissez un autre thème.',
    // No noun precedes the layout’s name, so the feminine « déplacée » alone agrees with the
    // implied « disposition ». The theme named is the destination.
    moved: (layout, theme) => `«\u00A0${layout}\u00A0» est déplacée vers le thème «\u00A0${theme}\u00A0».`,
    // Parallel to `moved`, with the same argument order: the layout first, then the theme that
    // receives the copy.
    duplicated: (layout, theme) => `«\u00A0${layout}\u00A0» est dupliquée vers le thème «\u00A0${theme}\u00A0».`,
    // Every direction other than `'undo'` gets the redo wording. Only the undo text adds that
    // earlier steps can still be undone, so losing one step doesn’t look like losing the whole
    // history.
    stepRetired: (direction, theme) =>
      direction === 'undo'
        ? `Cette étape sur «\u00A0${theme}\u00A0» ne peut plus être annulée. Les étapes antérieures le peuvent toujours.`
        : `Cette étape sur «\u00A0${theme}\u00A0» ne peut plus être rétablie.`,
    // The path comes last, after a colon, where its length can’t disturb the sentence. The
    // non-breaking space keeps the colon on the line of the word before it.
    symbolicLink: (path) =>
      `Les paquets de thème ne peuvent pas contenir de liens symboliques\u00A0: ${valueInSentence(path)}`,
    // Covers entries that are neither file nor folder; symbolic links have their own message
    // above.
    notFileOrFolder: (path) =>
      `Les paquets de thème ne peuvent contenir que des fichiers et des dossiers\u00A0: ${valueInSentence(path)}`,
    install: {
      title: 'Importer un thème',
      // The theme comes first and the presentation that receives it second. French also sets a
      // space before a question mark, non-breaking here so that the mark never starts a line.
      question: (theme, presentation) => `Importer «\u00A0${theme}\u00A0» dans «\u00A0${presentation}\u00A0»\u00A0?`,
      // The dimensions are worded by `sizeWords`, which has to return a phrase that fits after «
      // mesurent ».
      detail: (size) => `Les diapositives du thème mesurent ${sizeWords(size)}.`,
      install: 'Importer',
      needsPresentation: 'Ouvrez une présentation avant d’importer un thème.',
      notInstalled: (theme) => `VelMora n’a pas importé «\u00A0${theme}\u00A0».`,
    },
    computerFont: {
      // `words.thisComputer` follows « sur » directly, so it has to bring its own determiner.
      gone: (font) => `${quote(font)} n’est pas sur ${words.thisComputer}. Choisissez une autre police.`,
      // Both `size` and `limit` are shown in « Mo », so they have to be passed on the same scale.
      // The limit applies to each font file and not to the theme as a whole, as the second
      // sentence says. « elle » stands for « police ».
      faceTooLarge: (font, size, limit) =>
        `VelMora ne peut pas copier ${quote(font)} dans le thème, car elle fait ${valueWithUnit(size, 'Mo')}. Chaque fichier de police d’un thème peut faire au plus ${valueWithUnit(limit, 'Mo')}. Choisissez une autre police.`,
    },
    promotion: {
      slideGone: 'La diapositive n’existe plus.',
      noLayout: 'La diapositive n’a pas de disposition modifiable.',
      objectGone: 'L’objet n’existe plus.',
      // The kind is put in parentheses after « cet objet », so its label needs no article and the
      // sentence needs no agreement with its gender. The same device is used in `layoutKinds` and
      // `placeholderOnly`.
      kindStaysOnSlide: (kind) =>
        `Les groupes et leurs objets ne peuvent pas être ajoutés à une disposition. Laissez cet objet (${labelInSentence(kind)}) sur la diapositive.`,
      // For kinds that a layout can’t take at all. Groups and their objects are explained
      // separately in `kindStaysOnSlide`.
      layoutKinds: (kind) =>
        `Cet objet (${labelInSentence(kind)}) ne peut pas être ajouté à une disposition. Laissez-le sur la diapositive.`,
      onlyOwnObjects: 'Seul un objet propre à une diapositive peut être ajouté à sa disposition.',
      // `choice` is the label of the option to pick, so it has to match the text that the user
      // sees on that option.
      artworkOnly: (choice) =>
        `Cet objet ne peut être ajouté à une disposition que comme illustration. Choisissez «\u00A0${choice}\u00A0» pour lui.`,
      // Opposite case to `artworkOnly`: the object may become a placeholder but not artwork. The
      // kind comes before the choice in the arguments.
      placeholderOnly: (kind, choice) =>
        `Cet objet (${labelInSentence(kind)}) ne peut être ajouté à une disposition que comme paramètre fictif. Choisissez «\u00A0${choice}\u00A0» pour lui.`,
      sourceExtensions:
        'VelMora ne peut pas ajouter cet objet à une disposition, car cette version ne peut pas lire toutes ses propriétés. Laissez-le sur la diapositive.',
      chooseMedia: 'Choisissez une image ou une vidéo avant de l’ajouter à la disposition.',
    },
  },
  hubThemes: {
    // Gives the reason along with the refusal: themes are filed by category, and the category is
    // set on the theme’s master.
    noCategory: (theme) =>
      `«\u00A0${theme}\u00A0» n’a pas de catégorie. Les thèmes sont classés par catégorie, et son maître doit donc en avoir une.`,
    // Names the font as well as the theme, since the user has to find and replace that font.
    font: (theme, font) =>
      `«\u00A0${theme}\u00A0» utilise ${quote(font)}. Les thèmes de la plateforme ne peuvent utiliser que les polices incluses dans VelMora.`,
    // Reports an example that is absent; `previews` covers one whose images don’t match its
    // slides.
    noExample: (theme) => `«\u00A0${theme}\u00A0» n’a pas de présentation d’exemple.`,
    // Concerns the agreement between preview images and example slides, so changing either of them
    // can lead to this message.
    previews: (theme) =>
      `Les images d’aperçu de «\u00A0${theme}\u00A0» ne correspondent pas à ses diapositives d’exemple.`,
    unknown: 'Ce thème n’est plus sur la plateforme de thèmes.',
    unavailable: 'Impossible de joindre la plateforme de thèmes. Réessayez plus tard.',
    download: 'Le téléchargement du thème est incomplet. Réessayez.',
    broken: 'VelMora n’a pas pu ajouter ce thème, car il ne permet pas de créer une présentation.',
    publish: {
      nameMissing: 'Donnez un nom au thème.',
      noTheme: 'Cette présentation n’a pas de thème à publier.',
      themeChanged: `Rien n’a été publié, car la présentation utilise maintenant un autre thème. Cliquez sur «\u00A0Annuler\u00A0», puis choisissez de nouveau «\u00A0${words.standard.file} › Publier le thème…\u00A0».`,
      noSlides: 'Ajoutez une diapositive qui montre le thème, puis publiez-le.',
      unrenderable:
        'Certaines diapositives ne peuvent pas être dessinées telles quelles. Corrigez-les, puis publiez le thème.',
      // Refers to a theme still identical to the one that VelMora provides, which is why the
      // advice is to change it before publishing.
      starter: (theme) =>
        `C’est «\u00A0${theme}\u00A0» tel que VelMora le fournit. Modifiez le thème, puis publiez-le.`,
      // The file name opens the sentence and is worded by `valueInSentence`. The remedy lists the
      // image formats to use instead, so it has to follow what publishing accepts.
      mediaType: (file) =>
        `${valueInSentence(file)} ne peut pas être publié avec le thème. Remplacez-le par une image JPEG ou PNG.`,
      // Works like `filesMissing` in `themeMessages`, with the same four arguments and the same
      // test for 0 others, but ends with publishing instead of exporting. A change to how missing
      // files are described belongs in both.
      filesMissing: (file, others, inMaster, layouts) =>
        others === 0
          ? `«\u00A0${file}\u00A0» manque dans le dossier du thème. Remettez le fichier en place, ou ne l’utilisez plus dans ${masterAndLayoutWords(inMaster, layouts)}, puis publiez le thème.`
          : `«\u00A0${file}\u00A0» et ${otherFiles(others)} manquent dans le dossier du thème. Remettez les fichiers en place, ou ne les utilisez plus dans le maître et les dispositions, puis publiez le thème.`,
      signedOut: 'Connectez-vous pour publier un thème.',
      alreadyPublished: 'Vous avez déjà publié ce thème. Publiez-le comme mise à jour.',
      invalid: 'La plateforme de thèmes ne peut pas accepter ce thème tel quel.',
      invalidListing: 'La description ou les étiquettes ne peuvent pas être publiées telles quelles.',
      duplicate: 'Quelqu’un d’autre a déjà publié ce thème sur la plateforme de thèmes.',
      olderRelease: 'C’est une version antérieure de votre thème. Publiez le thème dans son état actuel.',
      rateLimited:
        'Vous avez publié autant de fois que la plateforme de thèmes l’autorise aujourd’hui. Réessayez demain.',
      notYours: 'Ce thème appartient à quelqu’un d’autre.',
      removed: 'Ce thème a été retiré de la plateforme de thèmes.',
      paused: 'La publication est suspendue sur la plateforme de thèmes. Rien n’a été publié. Réessayez plus tard.',
      unanswered:
        'La plateforme de thèmes n’a pas répondu. Publiez de nouveau pour terminer. Le thème ne sera pas publié deux fois.',
    },
  },
});
