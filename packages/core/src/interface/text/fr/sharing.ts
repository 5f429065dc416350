/** The presentation’s folder and the people who edit it together; accounts, cloud drives and publishing. */
import type { Section } from '../english.ts';
import { valueInSentence } from '../phrases.ts';
import { groupedNumber, quotedList } from './phrases.ts';

/**
 * Calling this with `words` builds the ten groups named in the type argument, and those names must
 * stay in step with the keys of the returned object. Plain strings and templates that use `words`
 * are fixed at that call, so the wording for one platform is settled once. Entries that are arrow
 * functions wait for values such as a name, a count or a file and return a finished sentence. The
 * choice of message and the checks behind it belong to the callers; the functions here only pick
 * singular or plural and leave out optional parts.
 */
export const sharingText: Section<
  | 'folderEditing'
  | 'roomPeople'
  | 'presentationFolder'
  | 'collaboration'
  | 'credentials'
  | 'accounts'
  | 'dropbox'
  | 'oneDrive'
  | 'viewLink'
  | 'webPublication'
> = (words) => ({
  folderEditing: {
    viewingTitle: 'Consultation',
    // `drive` stands directly after the plural "les disques", with no quotes or article of its
    // own, so it has to read as a bare name there. `words.thisComputer` follows "sur" and must
    // bring its own determiner.
    unsupportedVolume: (drive) =>
      `VelMora ne peut pas modifier des présentations sur les disques ${drive}. Enregistrez une copie sur ${words.thisComputer} pour modifier celle-ci.`,
    // States the read-only condition without a remedy, unlike the entry above, which also tells
    // the reader to save a copy. Both put `drive` in the same grammatical position, so one value
    // suits both.
    unsupportedVolumeInfo: (drive) => `Les présentations sur les disques ${drive} sont ici en lecture seule.`,
    saveCopy: {
      label: 'Enregistrer une copie…',
      title: 'Enregistrer une copie',
      info: 'Enregistrer une copie modifiable.',
    },
    themeHeld:
      'VelMora ne peut changer ni le thème ni la taille des diapositives pendant que d’autres ont cette présentation ouverte avec vous.',
    closeWaits: 'VelMora attend l’enregistrement d’un collaborateur avant de fermer cette fenêtre.',
    // The verb "se joint" is singular, so `person` has to be one name and not a joined list.
    joining: (person) => `VelMora a suspendu la modification pendant que ${person} se joint à vous.`,
    // "Enregistrée" agrees with the version, not with `person`, so the label is right whatever the
    // person's gender. It has no final period because it is a label and not a sentence.
    awayVersion: (person) => `Enregistrée par ${person} hors connexion`,
    waitingToMatch: `VelMora prépare la présentation sur ${words.thisComputer} pour la modification à plusieurs.`,
    // Names two conditions for reopening: this person has synchronized, and every computer has the
    // same VelMora version. "A synchronisé" takes avoir, so the participle needs no agreement with
    // `person`.
    behind: (person) =>
      `VelMora n’a pas pu préparer la présentation sur ${words.thisComputer} pour la modification à plusieurs. Rouvrez-la une fois que ${person} a synchronisé et que tous les ordinateurs ont la même version de VelMora.`,
    otherVersion:
      'Les autres personnes qui modifient cette présentation utilisent une version différente de VelMora. Mettez VelMora à jour sur tous les ordinateurs pour la modifier ensemble.',
    writerSilent: `VelMora n’a pas pu préparer la présentation sur ${words.thisComputer} pour la modification à plusieurs. Rouvrez-la dans une minute pour réessayer.`,
    // `service` is placed bare after "Votre compte", so it is the service's plain name, without
    // article or quotes.
    accountViews: (service) =>
      `Votre compte ${service} ne peut que consulter cette présentation. Demandez au propriétaire du dossier partagé de vous autoriser à la modifier.`,
  },
  roomPeople: {
    title: 'Collaborateurs',
    // French uses the singular for 0 as well as 1, hence `count < 2` and not `count === 1`. A
    // count of 0 gives "0 collaborateur a", and 2 gives "2 collaborateurs ont". The verb changes
    // along with the noun, so each branch holds the whole sentence.
    label: (count) =>
      count < 2
        ? `${groupedNumber(count)} collaborateur a cette présentation ouverte`
        : `${groupedNumber(count)} collaborateurs ont cette présentation ouverte`,
    info: 'Voir qui d’autre a cette présentation ouverte et sur quelle diapositive se trouve chaque personne.',
    goInfo: 'Aller à la diapositive où se trouve cette personne.',
  },
  presentationFolder: {
    paused: words.mac
      ? 'VelMora ne peut rien commencer de nouveau, car il est en train de quitter.'
      : 'VelMora ne peut rien commencer de nouveau, car il est en train de se fermer.',
    changedTryAgain: 'La présentation a changé. Réessayez.',
    keepsChanging:
      'La présentation ne cesse de changer sur le disque. VelMora l’enregistre dès que les changements s’arrêtent.',
    // Argument order matters: `written` is the id now found in the .velc file, `own` the id of the
    // open presentation. Swapping them would still produce a fluent sentence, but with the two ids
    // reversed. "id" keeps its straight quotes and is not translated because it is the key as it
    // appears in the file.
    anotherPresentation: (written, own) =>
      `L’"id" du fichier .velc est maintenant ${valueInSentence(written)}. L’"id" de cette présentation est ${valueInSentence(own)}. Pour continuer à enregistrer, remettez en place les fichiers de cette présentation.`,
    // `problems` is appended after a full stop, so it has to arrive as complete text with its own
    // punctuation.
    invalidFiles: (problems) => `En attente de fichiers de présentation valides. ${problems}`,
    // The non-breaking spaces inside the guillemets keep each mark on the same line as the title.
    // "Ouverte" agrees with the understood word "présentation", not with the title. `reason`
    // follows as a sentence of its own.
    cantOpen: (presentation, reason) => `«\u00A0${presentation}\u00A0» ne peut pas être ouverte. ${reason}`,
    problem: {
      // Joins a place, in the form that `line` and `slide` below produce, to one of the problem
      // sentences. A place ending in "ligne 12" followed by `notJson` reads "ligne 12 : Ce n’est
      // pas du JSON valide." The space before the colon is non-breaking, as French typography
      // wants.
      located: (place, problem) => `${place}\u00A0: ${problem}`,
      line: (file, line, column) =>
        `${valueInSentence(file)}, ligne ${line}${column === undefined ? '' : `, colonne ${column}`}`,
      // `object` is optional in the same way as `column`: leaving it out points at the slide as a
      // whole. The straight quotes show ids exactly as they are written in the files.
      slide: (file, slide, object) =>
        `${valueInSentence(file)}, diapositive "${slide}"${object === undefined ? '' : `, objet "${object}"`}`,
      // The marker is echoed verbatim so that the reader can search for it in the file.
      notMarker: (marker) => `"${marker}" n’est pas un marqueur que VelMora lit.`,
      // Spells out the id rule but tests nothing, so the wording has to change whenever the rule
      // does. By this text "plan-2" is an id, while "2-plan" (starts with a digit), "plan--2"
      // (double hyphen) and "plan-" (ends with a hyphen) are not.
      notId: (text) =>
        `"${text}" n’est pas un identifiant. Un identifiant ne contient que des minuscules de a à z, des chiffres de 0 à 9 et des traits d’union simples. Il commence par une lettre et se termine par une lettre ou un chiffre.`,
      markerLineBreak: 'Ce marqueur doit être suivi d’un saut de ligne.',
      strayWords: 'Ces mots ne sont pas dans un bloc de texte ou de notes.',
      mergeConflict:
        'Un conflit de fusion commence ici. Gardez les lignes voulues et supprimez les lignes <<<<<<<, ======= et >>>>>>>.',
      markerBeforeSlide: 'Ce marqueur n’est pas sous un marqueur de diapositive.',
      // Here and in the next entry the quoted value is the repeated id, and the sentence always
      // says "deux fois", however many repeats there are.
      sectionTwice: (section) => `La section "${section}" apparaît deux fois.`,
      slideTwice: (slide) => `La diapositive "${slide}" apparaît deux fois.`,
      // `block` identifies the text block inside the slide. Notes need no such argument, which is
      // why `notesTwice` is a plain string.
      textTwice: (block) => `Cette diapositive a deux marqueurs de texte pour "${block}".`,
      notesTwice: 'Cette diapositive a deux marqueurs de notes.',
      // Covers one direction of a mismatch between the two files: the slide is absent from the
      // .velc file. The next entry covers the reverse, where the .velc file has the slide but the
      // .md file has no marker for it.
      slideNotInJson: (slide) => `La diapositive "${slide}" n’est pas dans le fichier .velc.`,
      slideNotInMarkdown: (slide) =>
        `La diapositive "${slide}" du fichier .velc n’a pas de marqueur dans le fichier .md.`,
      // `entry` is the text to paste, so it comes last and no period follows it; a period there
      // could be copied along with it. The marker in the next entry is placed last for the same
      // reason.
      slideNeedsEntry: (slide, entry) =>
        `Pour afficher la diapositive "${slide}", ajoutez ceci à "slides" dans le fichier .velc : ${entry}`,
      slideNeedsMarker: (slide, marker) =>
        `Pour afficher la diapositive "${slide}", ajoutez ce marqueur au fichier .md : ${marker}`,
      // Applies to a slide placed ahead of the first section, and the remedy is to move the slide
      // rather than add anything.
      slideOutsideSection: (slide) =>
        `La diapositive "${slide}" précède la première section. Déplacez-la dans une section.`,
      sectionName: 'Écrivez le nom de cette section sur une ligne sous son marqueur, sous la forme # Nom.',
      idsDiffer: 'Cette valeur "id" diffère de celle du fichier .velc.',
      frontMatterMissing: 'Le fichier doit commencer par un en-tête YAML entre deux lignes ---.',
      frontMatterOpen: 'L’en-tête YAML n’a pas de ligne --- de fin.',
      // Names three conditions together: the key appears once, stays on one line and has the form
      // key: valeur. One message therefore fits whichever of them was broken.
      frontMatterKey: (key) =>
        `Écrivez "${key}" une seule fois, sur une ligne, sous la forme ${valueInSentence(key)}: valeur.`,
      notJson: 'Ce n’est pas du JSON valide.',
      keyTwice: (key) => `La clé "${key}" apparaît deux fois.`,
      // `levels` is the allowed limit, not the depth that was found. The noun is always plural, so
      // the wording expects a limit of at least 2.
      tooDeep: (levels) => `Certaines valeurs sont imbriquées sur plus de ${groupedNumber(levels)} niveaux.`,
      notTable: 'Ce bloc n’est pas un tableau Markdown.',
      newerFormat: 'Une version plus récente de VelMora a écrit ce fichier. Mettez VelMora à jour pour le lire.',
      // "Introuvable" here and "vide" in the next entry have the same form in both genders, so
      // neither sentence depends on the gender of what `file` names.
      fileMissing: (file) => `${valueInSentence(file)} est introuvable.`,
      fileEmpty: (file) => `${valueInSentence(file)} est vide.`,
      fileNotText: (file) => `${valueInSentence(file)} n’est pas du texte UTF-8. Enregistrez-le en UTF-8.`,
      otherFiles: 'VelMora ne peut pas lire les fichiers de la présentation.',
    },
    stalled: 'La présentation ne peut pas être enregistrée.',
    driveFull: 'La présentation ne peut pas être enregistrée, car le disque est plein. Libérez de l’espace.',
    folderMissing: (folder) => `Le dossier «\u00A0${folder}\u00A0» est introuvable.`,
    // `words.trash` follows "dans", so it has to include its article.
    folderInTrash: (folder) => `Le dossier «\u00A0${folder}\u00A0» est dans ${words.trash}.`,
    // Asks nothing of the reader, since it promises that saving goes ahead once the other app
    // closes the file.
    fileInUse: (file) =>
      `${valueInSentence(file)} est ouvert dans une autre app. VelMora enregistre la présentation dès que cette app ferme le fichier.`,
    rename: {
      taken: (name) => `Un fichier ou un dossier nommé «\u00A0${name}\u00A0» existe déjà. Choisissez un autre nom.`,
      // Differs from `taken` in its cause: the clash is with a presentation open in another
      // window, not with something already in the folder.
      openElsewhere: (name) =>
        `Une présentation nommée «\u00A0${name}\u00A0» est ouverte dans une autre fenêtre. Choisissez un autre nom.`,
      characters: words.mac
        ? 'Un nom ne peut pas contenir de deux-points (:).'
        : 'Un nom ne peut pas contenir les caractères suivants :\n\\ /\u00A0: *\u00A0? " < > |',
      unusable: 'Ce nom ne peut pas être utilisé. Choisissez un autre nom.',
      // Windows keeps device names such as CON and NUL for itself. The text has no platform
      // branch, so it is up to the caller to use it only where that applies.
      reserved: (name) => `Windows réserve le nom «\u00A0${name}\u00A0». Choisissez un autre nom.`,
      tooLong: 'Le nom est trop long. Choisissez-en un plus court.',
      permission: 'Vous n’avez pas l’autorisation de renommer le dossier.',
      inUse:
        'Le dossier ou l’un de ses fichiers est ouvert dans une autre app. Fermez-le dans celle-ci, puis réessayez.',
      failed: 'VelMora n’a pas pu renommer le dossier.',
    },
  },
  collaboration: {
    saveCopy: {
      sourceUnavailable:
        'VelMora n’a pas pu enregistrer la copie, car le dossier de la présentation n’est plus à sa place. S’il a été déplacé ou renommé, réessayez.',
      exists: (target) =>
        `VelMora ne peut pas remplacer ${valueInSentence(target)}. Choisissez un autre nom ou un autre dossier.`,
      // `version` is inserted bare after "La version", without digit grouping or quotes.
      versionUnreadable: (version) => `VelMora n’a pas pu enregistrer la copie. La version ${version} est illisible.`,
      notDownloaded: (file) =>
        `VelMora n’a pas pu enregistrer la copie, car ${valueInSentence(file)} n’est pas téléchargé. Réessayez une fois le téléchargement terminé.`,
    },
    // Unlike `presentationFolder.folderMissing`, this one is about the destination of a copy. It
    // says that the copy failed and asks for another folder, so the two are not interchangeable.
    folderMissing: (folder) =>
      `VelMora n’a pas pu enregistrer la copie, car le dossier ${valueInSentence(folder)} n’existe pas. Choisissez un autre dossier.`,
  },
  credentials: {
    newerReadOnly:
      'Une version plus récente de VelMora a enregistré vos clés API et votre connexion. Mettez VelMora à jour pour les utiliser et les modifier.',
    secureStorageUnavailable: words.mac
      ? 'Le stockage sécurisé est indisponible. Déverrouillez votre Mac avant de vous connecter.'
      : 'Le stockage sécurisé est indisponible. Fermez votre session Windows et rouvrez-la, puis connectez-vous ici de nouveau.',
    keyringUnavailable: 'Le stockage sécurisé est indisponible. Déverrouillez votre trousseau, puis réessayez.',
  },
  accounts: {
    serviceUnavailable: 'Le service des comptes est indisponible. Réessayez.',
    waitAMinute: 'Attendez une minute, puis réessayez.',
    invalidEmail: 'Saisissez une adresse e-mail valide.',
    enterCode: 'Saisissez le code à six chiffres.',
    codeExpired: 'Ce code a expiré. Envoyez un nouveau code pour continuer.',
    tooManyAttempts: 'Trop de tentatives. Envoyez un nouveau code pour continuer.',
    codeIncorrect: 'Ce code est incorrect ou a expiré. Vérifiez-le ou envoyez un nouveau code.',
    termsRequired: 'Acceptez la licence pour continuer.',
    signInUnavailable: 'La connexion est indisponible. Réessayez dans une minute.',
    signInFailed: 'VelMora n’a pas pu vous connecter. Réessayez.',
    signInReplaced: 'Une autre fenêtre a commencé une connexion.',
    accountChanged: 'Le compte VelMora a changé. Connectez-vous de nouveau.',
    signInCanceled: 'Connexion annulée.',
    connection: {
      unreadable: 'VelMora a perdu la connexion pendant que vous vous connectiez. Réessayez.',
      timedOut: 'VelMora n’a reçu aucune réponse pendant que vous vous connectiez. Réessayez.',
      failed: 'VelMora n’a pas pu joindre le service pour vous connecter. Réessayez.',
    },
  },
  dropbox: {
    canceled: 'Connexion annulée.',
    failed: 'Impossible de connecter votre compte Dropbox. Réessayez.',
    turnedOff: `Votre organisation a désactivé les comptes Dropbox dans VelMora sur ${words.thisComputer}.`,
    page: {
      connected: 'Votre compte Dropbox est connecté à VelMora.',
      notConnected: 'Votre compte Dropbox n’est pas connecté. Réessayez dans VelMora.',
    },
  },
  oneDrive: {
    canceled: 'Connexion annulée.',
    failed: 'Impossible de connecter votre compte OneDrive. Réessayez.',
    turnedOff: `Votre organisation a désactivé les comptes OneDrive dans VelMora sur ${words.thisComputer}.`,
    adminApproval:
      'Votre organisation n’a pas encore approuvé VelMora. Demandez à votre administrateur de l’approuver, puis connectez-vous de nouveau.',
    page: {
      connected: 'Votre compte OneDrive est connecté à VelMora.',
      notConnected: 'Votre compte OneDrive n’est pas connecté. Réessayez dans VelMora.',
    },
  },
  viewLink: {
    signInAgain: 'Connectez-vous de nouveau à VelMora pour publier.',
    accountChanged:
      'Le compte VelMora a changé. Choisissez de nouveau «\u00A0Publier un lien de consultation…\u00A0», puis publiez.',
    serviceUnavailable: 'Le service de publication est indisponible. Réessayez.',
    preparedChanged: 'VelMora n’a pas pu publier la présentation. Publiez de nouveau.',
    uploadFailed: 'L’envoi de la présentation n’a pas pu se terminer. Publiez de nouveau.',
    notAccepted:
      'Cette version de VelMora ne peut pas publier cette présentation. Mettez VelMora à jour, puis publiez de nouveau.',
    alreadyRunning: 'VelMora travaille encore sur le lien de consultation. Réessayez quand il aura terminé.',
    checkStale: 'VelMora n’a pas pu vérifier le lien de consultation, car la présentation a changé.',
    publishStale: 'VelMora n’a pas pu publier, car la présentation a changé.',
    deleteStale:
      'VelMora n’a pas pu supprimer le lien, car la présentation a changé. Choisissez «\u00A0Gérer les liens de consultation…\u00A0» pour le supprimer.',
    connection: {
      unreadable: 'Impossible de lire la réponse du service de publication. Réessayez.',
      timedOut: 'Le service de publication n’a pas répondu à temps. Réessayez.',
      failed: 'Impossible de joindre le service de publication. Réessayez.',
    },
    replaceDialog: {
      message: (presentation) => `Remplacer «\u00A0${presentation}\u00A0» sur ce lien de consultation\u00A0?`,
      detail: {
        // "Aujourd’hui" and "hier" take no article while a date needs "le", so the three cases are
        // separate sentences rather than one with a slot for the day. "Publiée" agrees with the
        // presentation, not with its name.
        today: (name) => `«\u00A0${name}\u00A0» a été publiée aujourd’hui.`,
        yesterday: (name) => `«\u00A0${name}\u00A0» a été publiée hier.`,
        // `date` comes after "le" and must be formatted without an article: "12 mars" gives "a été
        // publiée le 12 mars."
        on: (name, date) => `«\u00A0${name}\u00A0» a été publiée le ${date}.`,
      },
      replace: 'Remplacer',
      newLink: 'Publier un nouveau lien',
      // Both arguments must be complete sentences, such as one of the `detail` entries above
      // followed by the reason, because only a space is put between them.
      withReason: (detail, reason) => `${detail} ${reason}`,
    },
    deleteDialog: {
      message: 'Supprimer ce lien de consultation\u00A0?',
      detail:
        'Le lien cesse de fonctionner pour toutes les personnes qui l’ont. Publier de nouveau crée un nouveau lien. Les visiteurs gardent les fichiers qu’ils ont téléchargés.',
      delete: 'Supprimer le lien',
    },
  },
  webPublication: {
    turnedOff: `Votre organisation a désactivé la publication sur ${words.thisComputer}.`,
    noVisibleSlides: 'Il n’y a aucune diapositive à publier. Ajoutez-en une, ou n’ignorez plus l’une d’elles.',
    tooLarge:
      'Cette présentation est trop volumineuse pour être publiée. Ignorez des diapositives ou retirez des modèles 3D animés, puis publiez.',
    probeMissing:
      'VelMora ne peut pas lire la durée des vidéos et des fichiers audio de cette présentation. Réinstallez VelMora, puis publiez.',
    // Expects at least one font: the test is for exactly one, so an empty list would take the
    // plural sentence with no names to show. Noun, verb, participle and pronoun all change with
    // the number, so each branch repeats the full text. The names are joined by `quotedList`, and
    // the remedy is to pick fonts included in VelMora in the master.
    embeddedFonts: (fonts) =>
      fonts.length === 1
        ? `${quotedList(fonts)} est incorporée au thème de cette présentation. Toute personne qui ouvre le lien de consultation recevrait une copie de cette police. Dans le maître, choisissez une police incluse dans VelMora, puis publiez.`
        : `${quotedList(fonts)} sont incorporées au thème de cette présentation. Toute personne qui ouvre le lien de consultation recevrait des copies de ces polices. Dans le maître, choisissez des polices incluses dans VelMora, puis publiez.`,
  },
});
