/** The application’s own windows and questions, its file dialogs, and refusals of files. */
import { ownEntry } from '../../../base/data/plain-data.ts';
import type { Section } from '../english.ts';
import { groupedNumber } from './phrases.ts';
import { settingsNoun } from './platform-words.ts';

/**
 * Turns one `words` object into the French text for the application's windows, its open and save
 * dialogs, and the messages that refuse a file. Fixed sentences are put together when the function
 * is called; texts that depend on a version, a name, a kind or a size are left as functions for
 * the caller to finish. Platform wording comes from `words.mac`, `words.trash` and
 * `words.fileManager`, so a result suits just the platform its `words` describe and must be built
 * again for another. Parameter types come from `Section`, which is why the inner functions carry
 * no annotations.
 */
export const appWindowText: Section<'appWindow' | 'openDialogs' | 'files'> = (words) => ({
  appWindow: {
    ok: 'OK',
    settings: words.standard.settings,
    whatsNew: 'Nouveautés',
    gettingStarted: 'Premiers pas',
    // The “v” is added here, so the caller passes the bare number: '1.2' gives “(v1.2)”, while
    // 'v1.2' would give “(vv1.2)”.
    versionTag: (version) => `(v${version})`,
    // Holds the version and the read-only mark in one pair of parentheses, as in “(v1.2, lecture
    // seule)”. Showing it beside `versionTag` would print the version twice.
    versionReadOnlyTag: (version) => `(v${version}, lecture seule)`,
    settingsReadOnly: `Une version plus récente de VelMora a enregistré vos ${settingsNoun(words.mac).many}. Mettez VelMora à jour pour les utiliser et les modifier.`,
    closeRefused: 'VelMora n’a pas pu fermer la présentation.',
    folderMissing: {
      detail: 'Cette fenêtre contient la seule copie de la présentation. Enregistrez-la dans un nouveau dossier.',
      closeDetail:
        'Cette fenêtre contient la seule copie de la présentation. Si vous ne l’enregistrez pas, elle sera perdue.',
      trashDetail: words.mac
        ? 'Remettez le dossier à sa place pour reprendre l’enregistrement, ou enregistrez la présentation dans un nouveau dossier.'
        : 'Restaurez le dossier pour reprendre l’enregistrement, ou enregistrez la présentation dans un nouveau dossier.',
      trashCloseDetail:
        'Si vous n’enregistrez pas la présentation dans un nouveau dossier, toute modification depuis le dernier enregistrement sera perdue.',
      media:
        'Les fichiers multimédias de la présentation se trouvaient dans l’ancien dossier. Un nouveau dossier ne les contiendra pas.',
      trashMedia: `Les fichiers multimédias de la présentation restent dans le dossier placé dans ${words.trash}. Un nouveau dossier ne les contiendra pas.`,
      save: `${words.standard.save}…`,
    },
    quit: {
      // “Enregistrée” is feminine because it agrees with “la présentation”, whatever the name
      // between the guillemets is. The no-break spaces keep each guillemet on the same line as the
      // name. `words.mac` is read from the object captured when the section was built, not passed
      // again with the name.
      notSaved: (presentation) =>
        words.mac
          ? `VelMora n’a pas pu quitter, car «\u00A0${presentation}\u00A0» n’a pas pu être enregistrée.`
          : `VelMora n’a pas pu se fermer, car «\u00A0${presentation}\u00A0» n’a pas pu être enregistrée.`,
      saveOrClose: words.mac
        ? 'Enregistrez-la ou fermez-la, puis quittez de nouveau.'
        : 'Enregistrez-la ou fermez-la, puis quittez de nouveau.',
      failed: words.mac ? 'VelMora n’a pas pu quitter.' : 'VelMora n’a pas pu se fermer.',
      stopped: words.mac ? 'Fermeture interrompue' : 'Fermeture interrompue',
      meshy: {
        message: 'VelMora n’a pas encore terminé un aperçu ou un modèle 3D de Meshy.',
        detail: words.mac
          ? 'Si vous quittez, le travail de Meshy et les crédits que vous y avez consacrés seront perdus.'
          : 'Si vous quittez, le travail de Meshy et les crédits que vous y avez consacrés seront perdus.',
        quitAnyway: words.mac ? 'Quitter quand même' : 'Quitter quand même',
        cancel: 'Annuler',
      },
    },
    crashed: {
      message: 'La fenêtre a cessé de fonctionner.',
      again: 'La fenêtre a de nouveau cessé de fonctionner.',
      detail: 'Toutes les modifications terminées sont conservées. Une modification encore en cours est perdue.',
      reopen: 'Rouvrir',
      close: 'Fermer',
    },
    startFailed: { message: 'VelMora n’a pas pu démarrer.', detail: 'Réinstallez VelMora, puis ouvrez-le de nouveau.' },
    about: {
      title: 'À propos de VelMora',
      // Spelled out, without the “v” or parentheses of `versionTag`: '1.2' gives “Version 1.2”.
      version: (version) => `Version ${version}`,
      notices: 'Mentions tierces',
      noticesInfo: 'Ouvrir un fichier texte contenant les licences des logiciels libres inclus dans VelMora.',
    },
    updates: {
      ready: 'Une nouvelle version de VelMora est prête à être installée\u00A0!',
      // Ends in a question that `installAndRestart` answers with yes, so the two must keep the
      // same verbs if either is reworded. The no-break space stops the question mark from starting
      // a line by itself, as French puts a space before it.
      readyDetail: (version) =>
        `VelMora ${version} est téléchargé et prêt à l’emploi. Voulez-vous l’installer et redémarrer VelMora maintenant\u00A0?`,
      installAndRestart: 'Installer et redémarrer',
      installOnQuit: words.mac ? 'Installer en quittant' : 'Installer en quittant',
      skip: 'Ignorer cette version',
      automatic: 'Installer automatiquement les mises à jour à l’avenir',
      upToDate: 'VelMora est à jour.',
      // The sentence calls the version it is given the newest one, so it holds only if the caller
      // passes the version that the check found to be current.
      upToDateDetail: (version) => `VelMora ${version} est la version la plus récente.`,
      failed: 'VelMora n’a pas pu rechercher les mises à jour.',
      failedDetail: 'Vérifiez votre connexion Internet, puis réessayez.',
      notInstalled: 'VelMora n’a pas pu installer la mise à jour.',
      notInstalledDetail:
        'Choisissez «\u00A0Rechercher les mises à jour…\u00A0» pour réessayer, ou téléchargez la nouvelle version sur le site web de VelMora.',
      unavailable:
        'VelMora ne peut pas mettre à jour cette copie, car elle n’a pas été téléchargée sur le site web de VelMora.',
    },
  },
  openDialogs: {
    nameField: 'Nom\u00A0:',
    newPresentation: { title: 'Nouvelle présentation', button: 'Créer', defaultName: 'Présentation sans titre' },
    saveCopy: { title: 'Enregistrer une copie', button: 'Enregistrer' },
    exportTheme: { title: 'Exporter le thème', button: 'Exporter' },
    installTheme: { title: 'Importer un thème', button: 'Importer' },
    themeFiles: 'Thème VelMora',
    imageStyles: {
      importTitle: 'Importer des styles',
      exportTitle: 'Exporter les styles',
      files: 'Styles VelMora',
      defaultName: 'Styles',
    },
    chooseMedia: 'Choisir un fichier multimédia',
    // Looks the kind up in a small table: 'video' gives “Vidéos” and 'visual' gives “Images et
    // vidéos”. When the lookup yields null or undefined, `??` supplies the broadest label, which
    // adds audio. A kind without an entry therefore still gets a readable label at run time
    // instead of an empty one.
    mediaFiles: (kind) =>
      ownEntry({ image: 'Images', video: 'Vidéos', audio: 'Audio', visual: 'Images et vidéos' }, kind) ??
      'Images, vidéos et audio',
    exportButton: 'Exporter',
    exportPdf: 'Exporter en PDF',
    exportPngs: 'Exporter les diapositives en PNG',
    exportPowerPoint: 'Exporter en PowerPoint',
    exportMovie: 'Exporter une vidéo',
    folderName: 'Nom du dossier\u00A0:',
    // The presentation's name comes first and unchanged, so 'Bilan' gives “Bilan diapositives”. It
    // has no guillemets or no-break spaces because the result is a name, not a sentence.
    pngFolder: (presentation) => `${presentation} diapositives`,
    pdfFiles: 'PDF',
    powerPointFiles: 'Présentation PowerPoint',
    quickTimeMovies: 'Vidéo QuickTime',
    mp4Movies: 'Vidéo MP4',
  },
  files: {
    themeUnavailable: 'VelMora ne trouve pas le thème choisi. Choisissez un autre thème.',
    // “Ce dossier” points back to the quoted name, so `name` has to be that of the folder itself,
    // not of a presentation title or a file within it.
    openPlace: (name) =>
      `VelMora ne peut pas remplacer «\u00A0${name}\u00A0», car ce dossier est ouvert. Choisissez un autre nom ou un autre dossier.`,
    notExternal: 'Ce lien ne peut pas être ouvert hors de la présentation.',
    // Exactly 4 Go is already refused: the text says “4 Go ou plus” and asks for less than 4 Go.
    // The limit is written into the sentence and not passed in. `packageTooLarge` and
    // `unreadableZip.zip64` state the same limit, so a change to it must reach all three. Plain
    // ZIP keeps sizes in 32-bit fields, which is where a limit of this size comes from.
    tooLargeToPack: (name) =>
      `«\u00A0${name}\u00A0» fait 4\u00A0Go ou plus. Un fichier d’un paquet de thème doit faire moins de 4\u00A0Go.`,
    packageTooLarge: 'Le paquet de thème ferait 4\u00A0Go ou plus. Il doit faire moins de 4\u00A0Go.',
    unreadableZip: {
      password: `VelMora ne peut pas importer ce paquet de thème, car il est protégé par un mot de passe. Décompressez-le avec son mot de passe, compressez le dossier du thème en fichier ZIP dans ${words.fileManager}, puis choisissez «\u00A0Importer un thème…\u00A0» dans la palette de commandes pour importer ce fichier.`,
      method: `VelMora ne peut pas importer ce paquet de thème, car il utilise une méthode de compression autre que Deflate. Décompressez-le, compressez le dossier du thème en fichier ZIP dans ${words.fileManager}, puis choisissez «\u00A0Importer un thème…\u00A0» dans la palette de commandes pour importer ce fichier.`,
      zip64:
        'VelMora ne peut pas importer ce paquet de thème, car c’est un fichier ZIP64. Un paquet de thème doit faire moins de 4\u00A0Go et être compressé sans ZIP64.',
      split: `VelMora ne peut pas importer ce paquet de thème, car il est divisé en plusieurs fichiers. Décompressez-le, compressez le dossier du thème en fichier ZIP dans ${words.fileManager}, puis choisissez «\u00A0Importer un thème…\u00A0» dans la palette de commandes pour importer ce fichier.`,
    },
    oneName: {
      // Quotes both names because they are spelled differently and the reader needs to see which
      // two collide. The closing advice is needed because renaming a file leaves the places that
      // used the old name without it.
      spelled: (first, second) =>
        `«\u00A0${first}\u00A0» et «\u00A0${second}\u00A0» comptent comme un seul nom dans un paquet de thème. Renommez l’un des deux, puis choisissez de nouveau chaque fichier partout où l’ancien nom était utilisé.`,
      // Takes one name, since the two would look the same on screen. Unicode allows this: “é” can
      // be a single character or an “e” followed by a combining accent. The advice also covers
      // files inside a renamed folder, as their paths change with it.
      encoded: (name) =>
        `Deux noms du paquet de thème ressemblent à «\u00A0${name}\u00A0» mais sont écrits avec des caractères différents. Renommez l’un des deux. Partout où vous voulez utiliser le fichier renommé ou un fichier du dossier renommé, choisissez de nouveau ce fichier.`,
    },
    // The unit is fixed in the sentence, so the caller converts to megabytes first. A count of
    // bytes passed here would be shown as that many Mo.
    noSpace: (megabytes) =>
      `Le thème a besoin de ${groupedNumber(megabytes)} Mo d’espace disque libre. Libérez de l’espace, puis réessayez.`,
    notInside: 'Le fichier n’est pas dans le dossier de la présentation.',
    linkOnTheWay: 'Le fichier est dans un dossier qui est un lien. Remplacez le lien par le dossier lui-même.',
    fileMissing: 'Le fichier est absent du dossier de la présentation.',
    notAFile: 'Un lien ou un dossier se trouve à la place du fichier. Remplacez-le par le fichier lui-même.',
  },
});
