/** Files of the media library, imported videos and models, pictures made from code, and the velc command. */
import { ownEntry } from '../../../base/data/plain-data.ts';
import type { Section } from '../english.ts';
import { valueInSentence, ownSentence, detailInSentence } from '../phrases.ts';
import {
  counted,
  groupedNumber,
  mediaFolderWords,
  slideNumberWords,
  quotedList,
  list,
  letterWords,
  quote,
} from './phrases.ts';

/**
 * Supplies the French text for six sections: the media library, importing web videos and models,
 * unreadable video files, pictures rendered from LaTeX or Mermaid, and the velc command. Fixed
 * texts are strings. Texts that depend on a name, a count or a cause are functions, which choose
 * singular or plural and leave numbers, lists and quoting to the helpers of the phrases modules.
 * Some entries have no final full stop, and that has to stay so wherever the caller puts them into
 * a longer text. The preview group repeats the render refusals in a shorter form.
 */
export const mediaFilesText: Section<
  'mediaFiles' | 'videoImport' | 'videoFrames' | 'modelImport' | 'pictureRender' | 'cli'
> = (words) => ({
  mediaFiles: {
    // Builds one sentence from who uses the files and where. versions may be left out and then
    // counts as 0. With slides 2, soundtrack false, versions 1, files 1 and folder null, it says
    // that the named file is used on 2 slides and in 1 saved version.
    inUse: ({ slides, soundtrack, versions = 0, folder, files, file }) => {
      // A use that doesn't apply spreads an empty array, so it leaves no gap or stray comma in the
      // list. The caller needs at least one use, or the sentence would end without saying where.
      const uses = list([
        ...(slides > 0 ? [`sur ${counted(slides, 'diapositive', 'diapositives')}`] : []),
        ...(soundtrack ? ['dans la bande-son'] : []),
        ...(versions > 0 ? [`dans ${counted(versions, 'version enregistrée', 'versions enregistrées')}`] : []),
      ]);
      // Verb and participle agree with the number of files, whatever the number of uses: 1 gives
      // «est utilisé», 3 gives «sont utilisés».
      const isUsed = files === 1 ? 'est utilisé' : 'sont utilisés';
      // A folder takes precedence over the file name: even for one file, the sentence then gives
      // the count and the folder. The folder goes in as passed, without quotes added here.
      if (folder !== null) return `${counted(files, 'fichier', 'fichiers')} dans ${folder} ${isUsed} ${uses}.`;
      // Without a folder, a single file is named, while several are counted and file is ignored.
      return `${files === 1 ? file : `${groupedNumber(files)} fichiers`} ${isUsed} ${uses}.`;
    },
    placeholdersDetail: `«\u00A0Laisser des cadres vides\u00A0» transforme chaque image et chaque vidéo en cadre vide. «\u00A0Retirer des diapositives\u00A0» supprime ces images et ces vidéos. Les fichiers supprimés vont dans ${words.trash} à la fermeture de la présentation. Jusque-là, Annuler les rétablit.`,
    // French uses the singular for 0 as well as 1, hence the test for less than 2. The sentences
    // about the trash are shared by both forms.
    usesRemovedDetail: (count) =>
      `${count < 2 ? 'Il est retiré partout où il est utilisé' : 'Ils sont retirés partout où ils sont utilisés'}. Les fichiers supprimés vont dans ${words.trash} à la fermeture de la présentation. Jusque-là, Annuler les rétablit.`,
    leavePlaceholders: 'Laisser des cadres vides',
    removeFromSlides: 'Retirer des diapositives',
    delete: 'Supprimer',
    cleanUpKeptByVersions:
      'Il n’y a rien à purger. Les versions enregistrées utilisent tous les fichiers que la présentation n’utilise pas.',
    cleanUpUnreadable:
      'VelMora ne peut pas purger les fichiers multimédias tant qu’une version enregistrée est illisible. L’historique des versions montre laquelle.',
    unusedKeptByVersions: 'Rien n’a été supprimé. Les fichiers utilisés par une version enregistrée sont conservés.',
    unusedVersionsUnreadable:
      'Rien n’a été supprimé. Une version enregistrée est illisible. L’historique des versions montre laquelle.',
    // The amount is printed as given. A raw 1.5 would show a decimal point instead of the French
    // comma, so number formatting has to happen before the call.
    kilobytes: (amount) => `${amount} Ko`,
    megabytes: (amount) => `${amount} Mo`,
    // Has no final full stop, like the short refusals below it. stepRetired ends with the same
    // wording in lower case as its fallback, so a change here belongs there too.
    existsIn: (name, folder) => `Le nom «\u00A0${name}\u00A0» est déjà utilisé dans ${mediaFolderWords(folder)}`,
    exists: (name) => `${valueInSentence(name)} existe déjà`,
    notAFolder: (name) => `${valueInSentence(name)} n’est plus un dossier du dossier media`,
    intoItself: (name) => `${valueInSentence(name)} ne peut pas être déplacé dans lui-même`,
    untitledFolder: 'dossier sans titre',
    tooMany: 'Il y a trop de fichiers à la fois. Ajoutez-les en groupes plus petits.',
    notMade: (name) => `${valueInSentence(name)} n’a pas pu être créé`,
    mediaFolderMissing: 'Le dossier media de la présentation est introuvable ou est un lien vers un autre emplacement',
    // About a path that would lead out of the media folder, whereas gone is about something that
    // is no longer in it.
    wouldLeave: (name) => `${valueInSentence(name)} mène hors du dossier media de la présentation`,
    gone: (name) => `${valueInSentence(name)} n’est plus dans le dossier media de la présentation`,
    // A complete text with its own full stops, because a second sentence tells the user what to
    // do. Nothing needs to be added after it.
    openElsewhere: (name) =>
      `${valueInSentence(name)} est ouvert dans une autre app. Fermez-le dans celle-ci, puis réessayez.`,
    folderOpenElsewhere: (folder) =>
      `Le dossier «\u00A0${folder}\u00A0» est ouvert dans une autre app. Fermez-le dans celle-ci, puis réessayez.`,
    ownPresentation: (name) =>
      `VelMora ne peut pas modifier «\u00A0${name}\u00A0», car c’est une autre présentation. Déplacez le dossier «\u00A0${name}\u00A0» hors du dossier de cette présentation, puis ouvrez-le.`,
    // The two names play different parts: folder is what the user tried to rename or move, and
    // presentation is the folder inside it that blocks this. Swapping the arguments would tell the
    // user to move the wrong one out.
    holdsPresentation: (folder, presentation) =>
      `VelMora ne peut ni renommer ni déplacer «\u00A0${folder}\u00A0» tant que la présentation «\u00A0${presentation}\u00A0» s’y trouve. Déplacez le dossier «\u00A0${presentation}\u00A0» hors de «\u00A0${folder}\u00A0».`,
    steps: { rename: 'Renommer', move: 'Déplacer', delete: 'Supprimer', newFolder: 'Nouveau dossier', copy: 'Copier' },
    // Explains why a step in the media history can no longer be undone or redone. The folder
    // matters just for the fallback cause, a name that is already taken, and is null when left
    // out.
    stepRetired: (direction, cause, name, folder = null) => {
      const start =
        direction === 'undo' ? 'Cette étape ne peut plus être annulée' : 'Cette étape ne peut plus être rétablie';
      // This sentence applies to undo alone, since it speaks of earlier steps. It starts with its
      // own space because both returns below append it directly after a full stop.
      const tail = direction === 'undo' ? ' Les étapes antérieures le peuvent toujours.' : '';
      // Handled before the table of causes, since here name isn't put into a «car» clause. It goes
      // through ownSentence and stands as a sentence before the statement about the step.
      if (cause === 'failed') return `${ownSentence(name)} ${start}.${tail}`;
      // Looks the cause up among three known ones. Any other cause falls through to the text about
      // a name in use, so a new cause needs its own entry here or it will be reported as a name
      // clash.
      const why =
        ownEntry(
          {
            changed: `${valueInSentence(name)} a changé hors de VelMora`,
            gone: `${valueInSentence(name)} a disparu`,
            'not-empty': `${valueInSentence(name)} n’est pas vide`,
          },
          cause,
        ) ?? `le nom «\u00A0${name}\u00A0» est déjà utilisé dans ${mediaFolderWords(folder)}`;
      // The reason follows «car», so each one starts in lower case or with the name and has no
      // full stop of its own. For undo and 'gone', the result says that the step can't be undone
      // because the item has disappeared, then that earlier steps still can.
      return `${start}, car ${why}.${tail}`;
    },
  },
  videoImport: {
    enterUrl: 'Saisissez une URL YouTube ou Vimeo qui commence par https://.',
    enterSupportedUrl: 'Saisissez une URL YouTube ou Vimeo prise en charge.',
    infoUnreadable: 'VelMora n’a pas pu lire le titre et l’image d’aperçu de la vidéo.',
    notAVideo: 'Cette URL ne mène pas à une vidéo.',
    notLoaded: 'VelMora n’a pas pu charger la vidéo. Vérifiez l’URL et votre connexion Internet.',
    frameTitle: 'Vidéo web',
    playbackUnavailable: `VelMora ne peut pas lire les vidéos web sur ${words.thisComputer}. Chaque vidéo web affichera son image d’aperçu, ou une icône de lecture si elle n’en a pas.`,
    // Each argument is a list of slide numbers, and each list that isn't empty gives one
    // paragraph. An empty one gives false, which filter(Boolean) drops before the blank lines are
    // put in. So partial [2], autoplay [5] and covering [] give two paragraphs. The paragraphs
    // come in the order partial, covering, autoplay, which differs from the order of the
    // parameters.
    limitations: (partial, autoplay, covering) =>
      [
        partial.length > 0 &&
          `Sur ${slideNumberWords(partial)}, une vidéo web ne se lit que si elle est entièrement sur la diapositive et mesure au moins 200 × 200 pixels sur l’écran de présentation. Sinon, elle affiche son image d’aperçu, ou une icône de lecture si elle n’en a pas.`,
        covering.length > 0 &&
          `Sur ${slideNumberWords(covering)}, une vidéo web recouvre pendant sa lecture les objets placés devant elle.`,
        autoplay.length > 0 &&
          `Sur ${slideNumberWords(autoplay)}, seule la première vidéo YouTube peut démarrer d’elle-même. Cliquez sur Lecture pour démarrer les autres.`,
      ]
        .filter(Boolean)
        .join('\n\n'),
  },
  videoFrames: { undecodable: 'La vidéo est illisible. Convertissez-la en MP4 H.264, puis réessayez.' },
  modelImport: {
    textureUnreadable:
      'Une texture KTX2 du modèle est illisible. Exportez le modèle avec des textures PNG, JPEG ou WebP, puis réessayez.',
    textureNotTranscoded:
      'Une texture KTX2 du modèle n’a pas pu être convertie en PNG. Exportez le modèle avec des textures PNG, JPEG ou WebP, puis réessayez.',
    // French puts a space before a colon. It is a no-break space here, so the colon can't start a
    // line by itself.
    pointsAtUrl: (address) =>
      `Le glTF utilise un fichier provenant d’une URL\u00A0: «\u00A0${address}\u00A0». Exportez le modèle en GLB, puis réessayez.`,
    fileMissing: (file) => `«\u00A0${file}\u00A0» manque dans le dossier du glTF. Ajoutez-l’y, puis réessayez.`,
    outsideFolder: (path) =>
      `Le glTF utilise un fichier situé hors de son dossier\u00A0: «\u00A0${path}\u00A0». Exportez le modèle en GLB, puis réessayez.`,
    // One file is named inside the sentence; otherwise quotedList joins and quotes them, and the
    // verb and pronoun turn plural. An empty list would take the plural form with nothing to name,
    // so the caller passes at least one file.
    glbOutside: (files) =>
      files.length === 1
        ? `Le GLB utilise un fichier qu’il ne contient pas\u00A0: «\u00A0${files[0]}\u00A0». Incorporez-le au GLB, puis réessayez.`
        : `Le GLB utilise des fichiers qu’il ne contient pas\u00A0: ${quotedList(files)}. Incorporez-les au GLB, puis réessayez.`,
    // The list is joined as a disjunction because the sentence is negative: it says that VelMora
    // doesn't import A or B.
    extensionsRequired: (extensions) =>
      extensions.length === 1
        ? `VelMora n’importe pas l’extension glTF ${extensions[0]}. Exportez le modèle sans elle, puis réessayez.`
        : `VelMora n’importe pas les extensions glTF ${list(extensions, 'disjunction')}. Exportez le modèle sans elles, puis réessayez.`,
    gpuInstances: 'VelMora n’importe pas les instances GPU. Exportez le modèle sans elles, puis réessayez.',
    malformed: 'Le fichier du modèle est endommagé. Exportez-le de nouveau, puis importez-le.',
    tooLarge: 'Le modèle est trop volumineux pour être importé. Exportez-le avec moins de géométrie, puis réessayez.',
    jointsBeyondFour:
      'Le modèle lie certains sommets à plus de quatre articulations. Exportez-le avec au plus quatre articulations par sommet, puis réessayez.',
    // Here an empty list is expected input. It means that the formats aren't known by name, and
    // gives a general sentence instead of one with a gap.
    textureTypes: (types) =>
      types.length > 0
        ? `VelMora n’importe pas les textures ${list(types, 'disjunction')}. Exportez le modèle avec des textures PNG, JPEG ou WebP, puis réessayez.`
        : 'Certaines textures du modèle sont dans un format que VelMora n’importe pas. Exportez le modèle avec des textures PNG, JPEG ou WebP, puis réessayez.',
  },
  pictureRender: {
    /** Reasons of a refusal. */
    tooDeep: 'Il y a trop de niveaux imbriqués',
    tooLong: 'Le rendu est trop long',
    // The detail stands between a colon and the template's full stop, so it goes through
    // detailInSentence instead of being inserted as it came.
    latexRefused: (detail) =>
      `VelMora ne peut pas effectuer le rendu du LaTeX\u00A0: ${detailInSentence(detail)}. Corrigez le LaTeX, puis réessayez.`,
    // The words from letterWords follow «n’a pas» directly, so they have to fit there for one
    // letter and for several.
    lettersMissing: (letters) =>
      `VelMora ne peut pas effectuer le rendu du LaTeX, car sa police n’a pas ${letterWords(letters)}. Modifiez le LaTeX, puis réessayez.`,
    // The character is inserted without quotes, so the caller passes it in a form that can be
    // read.
    invalidCharacter: (character) =>
      `VelMora ne peut pas effectuer le rendu du LaTeX, car il contient le caractère non valide ${character}. Corrigez le LaTeX, puis réessayez.`,
    numbered: 'VelMora ne peut pas effectuer le rendu d’un numéro d’équation. Retirez le \\tag, puis réessayez.',
    drawsNothing:
      'VelMora ne peut pas effectuer le rendu de LaTeX qui ne dessine rien. Écrivez la formule, puis réessayez.',
    mermaidRefused: (detail, line) =>
      line > 0
        ? `VelMora ne peut pas effectuer le rendu du code Mermaid\u00A0: ${detailInSentence(detail)}. Corrigez le code à la ligne ${groupedNumber(line)}, puis réessayez.`
        : `VelMora ne peut pas effectuer le rendu du code Mermaid\u00A0: ${detailInSentence(detail)}. Corrigez le code, puis réessayez.`,
    diagramImage:
      'VelMora ne peut pas effectuer le rendu de code Mermaid qui utilise "img". Retirez "img" du code, puis réessayez.',
    diagramDrawsNothing:
      'VelMora ne peut pas effectuer le rendu de code Mermaid qui ne dessine rien. Écrivez le diagramme, puis réessayez.',
    // «police de corps» refers to the font role that the master calls «Corps», so the two terms
    // have to stay alike.
    diagramFontMissing: (font) =>
      `VelMora ne peut pas effectuer le rendu du diagramme, car le thème n’a pas la police ${quote(font)}. Dans le maître, choisissez une autre police de corps, puis réessayez.`,
    diagramLettersMissing: (letters) =>
      `VelMora ne peut pas effectuer le rendu du diagramme, car la police de corps du thème n’a pas ${letterWords(letters)}. Modifiez le code Mermaid ou choisissez une autre police de corps dans le maître, puis réessayez.`,
    // The reason is appended as it is, so it has to be a complete text with its own full stop,
    // such as latexRefused returns.
    refusedFor: (name, reason) => `VelMora n’a effectué aucun des rendus à cause de ${quote(name)}. ${reason}`,
    preview: {
      // The preview group leaves out «puis réessayez», and here the advice too. Its keys mirror
      // those of the full messages above, so a changed reason usually has to be changed in both.
      latexRefused: (detail) => `VelMora ne peut pas effectuer le rendu du LaTeX\u00A0: ${detailInSentence(detail)}.`,
      lettersMissing: (letters) =>
        `VelMora ne peut pas effectuer le rendu du LaTeX, car sa police n’a pas ${letterWords(letters)}.`,
      invalidCharacter: (character) =>
        `VelMora ne peut pas effectuer le rendu du LaTeX, car il contient le caractère non valide ${character}.`,
      numbered: 'VelMora ne peut pas effectuer le rendu d’un numéro d’équation. Retirez le \\tag.',
      drawsNothing: 'VelMora ne peut pas effectuer le rendu de LaTeX qui ne dessine rien.',
      // Keeps the split on the line number, since the position helps while the code is being
      // written. Without a line, just the reason remains.
      mermaidRefused: (detail, line) =>
        line > 0
          ? `VelMora ne peut pas effectuer le rendu du code Mermaid\u00A0: ${detailInSentence(detail)}. Corrigez le code à la ligne ${groupedNumber(line)}.`
          : `VelMora ne peut pas effectuer le rendu du code Mermaid\u00A0: ${detailInSentence(detail)}.`,
      diagramImage: 'VelMora ne peut pas effectuer le rendu de code Mermaid qui utilise "img". Retirez "img" du code.',
      diagramDrawsNothing: 'VelMora ne peut pas effectuer le rendu de code Mermaid qui ne dessine rien.',
      diagramFontMissing: (font) =>
        `VelMora ne peut pas effectuer le rendu du diagramme, car le thème n’a pas la police ${quote(font)}. Dans le maître, choisissez une autre police de corps.`,
      diagramLettersMissing: (letters) =>
        `VelMora ne peut pas effectuer le rendu du diagramme, car la police de corps du thème n’a pas ${letterWords(letters)}.`,
    },
  },
  cli: {
    noLauncher: 'Cette version n’inclut pas la commande velc.',
    launcherMissing: 'Le lanceur velc manque dans cette copie du code source.',
    windowsCheckout:
      'Sous Windows, seul un VelMora installé peut installer la commande. Dans une copie du code source, exécutez «\u00A0npm run velc\u00A0».',
  },
});
