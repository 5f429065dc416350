/** Publishing, exports, presentation settings, and the dialogs for 3D models, versions and media. */
import type { Section } from '../english.ts';
import { inputRow } from '../entry-shapes.ts';
import { valueInSentence } from '../phrases.ts';
import { MOVIE_MAX_LONG_SIDE } from '../shown-limits.ts';
import { groupedNumber, counted, quote, quotedList } from './phrases.ts';
import { settingsNoun } from './platform-words.ts';

/**
 * Builds the text of eight sections in one object, from the share dialog to the dialog that
 * removes unused files. `words` matters in just two places: its Mac flag picks the noun for
 * settings, and its `trash` names where deleted files go. Everything else that varies comes in as
 * an argument. Sentences are split by count wherever French changes more than the noun; where only
 * a noun phrase changes, `counted` gets both forms.
 */
export const publishingText: Section<
  | 'share'
  | 'presentationSettings'
  | 'showRendering'
  | 'movieExport'
  | 'powerPointExport'
  | 'modelSheet'
  | 'saveVersion'
  | 'cleanUp'
> = (words) => {
  // Shared by the first and last slide fields of the movie export, so the two hints can't drift
  // apart. It says that skipped slides have numbers too, which means the total given to
  // `rangeError` has to include them for the two texts to agree.
  const slideNumberInfo =
    'Saisissez le numéro affiché à côté de la diapositive. Les diapositives ignorées ont aussi un numéro.';

  return {
    share: {
      title: 'Publier un lien de consultation',
      // The quoted "Publier la mise à jour" is the label of `publish.update` below and has to
      // change with it. With 30 days the last sentence says "30 jours après votre dernière
      // publication": the period runs from the latest publication, so an update starts it again.
      description: (days) =>
        `Les visiteurs n’ont besoin que du lien. «\u00A0Publier la mise à jour\u00A0» rend publiques les modifications ultérieures. Le lien cesse de fonctionner ${counted(days, 'jour', 'jours')} après votre dernière publication.`,
      checking: 'Vérification du lien de consultation…',
      link: { label: 'Lien de consultation', info: 'Le lien à envoyer aux visiteurs.' },
      copyLink: {
        label: 'Copier le lien',
        copied: 'Copié',
        title: 'Copier le lien',
        info: 'Copier le lien dans le presse-papiers.',
      },
      options: { label: 'Options du lien de consultation', info: 'Supprimer définitivement le lien.' },
      deleteLink: 'Supprimer le lien…',
      branding: {
        label: 'Afficher la marque VelMora',
        title: 'Marque VelMora',
        // `quote` adds the guillemets and their no-break spaces, so the brand has to arrive
        // without marks of its own.
        info: (brand) => `Afficher ${quote(brand)} sous les diapositives.`,
      },
      ends: {
        // The time is inserted as finished text; nothing here formats it. The three entries of
        // `ends` differ in how near the day is, and choosing among them is left to the caller.
        today: (time) => `Le lien cesse de fonctionner aujourd’hui à ${time}.`,
        tomorrow: (time) => `Le lien cesse de fonctionner demain à ${time}.`,
        // The date stands after "le", so it must be written in a form that can follow the article:
        // "3 mai" gives "le 3 mai à" and the time. "Aujourd’hui" or "demain" would not fit, which
        // is why those days have entries of their own.
        on: (date, time) => `Le lien cesse de fonctionner le ${date} à ${time}.`,
      },
      notPublished:
        'Les notes de l’intervenant et la source modifiable ne sont pas publiées. Les visiteurs peuvent télécharger les fichiers multimédias.',
      publishingAs: 'Publication en tant que',
      account: { label: 'Compte VelMora', info: 'Gérer les liens de consultation ou se déconnecter.' },
      manageLinks: 'Gérer les liens de consultation…',
      signOut: 'Se déconnecter de VelMora',
      // `counted` makes the noun follow the limit: 1 gives "1 présentation", 5 gives "5
      // présentations". The second sentence has the way out, since removing one link makes room
      // for another.
      atLimit: (limit) =>
        `Ce compte peut publier au plus ${counted(limit, 'présentation', 'présentations')}. Supprimez un lien de consultation pour en publier une autre.`,
      signInPrompt: 'Connectez-vous à VelMora pour publier. Nous vous enverrons un code par e-mail.',
      noAccounts: 'Il faut un compte VelMora pour publier, mais aucun service de comptes n’est configuré.',
      // The address is text typed by the user and has the sentence's full stop directly after it.
      // It goes through `valueInSentence` instead of being inserted raw like the time and date
      // above.
      codeSent: (address) => `Saisissez le code envoyé à ${valueInSentence(address)}.`,
      email: {
        label: 'Adresse e-mail',
        info: 'Votre adresse e-mail VelMora. Se connecter avec une nouvelle adresse crée un compte.',
      },
      code: { label: 'Code de connexion', info: 'Le code à six chiffres.' },
      sendNewCode: { label: 'Envoyer un nouveau code', info: 'Envoyer un autre code à la même adresse.' },
      changeEmail: { label: 'Changer d’adresse', info: 'Revenir en arrière et saisir une autre adresse e-mail.' },
      progress: {
        label: 'Progression de la publication',
        canceling: 'Annulation…',
        preparing: 'Préparation de la présentation…',
        rendering: 'Rendu des objets 3D…',
        uploading: 'Envoi de la présentation…',
        publishing: 'Publication de la présentation…',
      },
      refresh: {
        label: 'Actualiser',
        title: 'Actualiser le lien de consultation',
        info: 'Vérifier de nouveau le lien.',
      },
      // The flag tells which operation came before: true after an update, false after a deletion.
      // The message reports that result as done.
      cleanupPending: (updated) => (updated ? 'Lien mis à jour.' : 'Lien supprimé.'),
      cancel: { info: 'Arrêter la publication.' },
      done: { info: 'Fermer.' },
      publish: {
        create: { label: 'Publier', title: 'Publier un lien de consultation' },
        update: { label: 'Publier la mise à jour', title: 'Publier la mise à jour' },
        info: 'Publier la présentation dans son état actuel.',
      },
      stopSignIn: { info: 'Arrêter la connexion.' },
      agree: {
        label: 'En continuant, vous acceptez la {license} et confirmez avoir lu la page {privacy}.',
        license: 'Licence',
        privacy: 'Confidentialité',
        title: 'Licence et confidentialité',
        info: 'Ouvrir la page Licence ou Confidentialité dans votre navigateur.',
      },
      continueWithEmail: { label: 'Continuer par e-mail', info: 'Recevoir un code de connexion.' },
      signIn: { label: 'Se connecter', info: 'Se connecter avec le code.' },
    },
    presentationSettings: {
      noPresentation: `Ouvrez une présentation pour modifier ses ${settingsNoun(words.mac).many}.`,
      fields: {
        title: 'Champs',
        footer: { label: 'Pied de page', info: 'Texte des champs de pied de page.' },
        date: { label: 'Date', info: 'Date des champs de date.', resetInfo: 'Effacer la date.' },
        language: {
          label: 'Langue',
          info: 'La langue de cette présentation détermine les formats de date, l’affichage des nombres dans les graphiques, la coupure des mots et l’aspect des caractères d’Asie de l’Est.',
          names: { 'nb-NO': 'Norvégien (Norvège)' },
        },
      },
      transitions: {
        title: 'Transitions',
        effect: { label: 'Effet', info: 'Transition par défaut.' },
        duration: {
          label: 'Durée',
          ariaLabel: 'Durée de la transition (s)',
          info: 'Durée par défaut des transitions.',
        },
      },
      playback: {
        title: 'Lecture',
        presentationType: {
          label: 'Type de présentation',
          normal: 'Normal',
          selfPlaying: 'Lecture automatique',
          info: 'Façon dont la présentation parcourt ses diapositives et ses étapes.',
          rows: [
            inputRow('Normal', 'Attend un clic, sauf si une étape ou une transition démarre d’elle-même'),
            inputRow('Lecture automatique', 'Avance sans attendre de clic'),
          ],
        },
        timer: {
          label: 'Minuteur de l’intervenant',
          elapsed: 'Temps écoulé',
          remaining: 'Temps restant',
          info: 'Ce qu’affiche le minuteur.',
        },
        talkLength: {
          label: 'Compte à rebours de',
          ariaLabel: 'Compte à rebours de (min)',
          info: 'Durée du compte à rebours, en minutes.',
        },
        slideDelay: {
          label: 'Délai des diapositives',
          ariaLabel: 'Délai des diapositives (s)',
          info: 'Secondes avant la diapositive suivante.',
        },
        clickDelay: { label: 'Délai des clics', ariaLabel: 'Délai des clics (s)', info: 'Secondes avant chaque clic.' },
        loop: { label: 'Boucle', info: 'Recommencer après la dernière diapositive.' },
      },
      theme: {
        title: 'Thème',
        change: { title: 'Changer de thème', info: 'Utiliser un autre thème pour cette présentation.' },
        edit: { title: 'Modifier le thème', info: 'Modifier le maître et les dispositions.' },
      },
      slideSize: {
        title: 'Taille des diapositives',
        size: { label: 'Taille', info: 'Taille de toutes les diapositives.' },
        presets: { widescreen: 'Écran large (16:9)', standard: 'Standard (4:3)', portrait: 'Portrait (9:16)' },
        // "Personnalisée" is feminine to agree with "taille". The numbers are written without
        // grouping, as in `sizeWords`: 1920 and 1080 give "Personnalisée (1920 × 1080)".
        current: (width, height) => `Personnalisée (${width} × ${height})`,
        custom: 'Taille personnalisée…',
      },
      images: {
        title: 'Images',
        backgroundStyle: { label: 'Style d’arrière-plan', info: 'Style des nouveaux arrière-plans générés.' },
        imageStyle: { label: 'Style d’image', info: 'Style des nouvelles images générées.' },
      },
    },
    showRendering: {
      title: 'Préparation de la présentation…',
      failed: 'Lecture impossible',
      progress: 'Progression de la préparation',
      cancel: { info: 'Fermer sans lancer la présentation.' },
      preview: {
        title: 'Préparation de l’aperçu…',
        failed: 'Aperçu impossible',
        cancel: { info: 'Fermer sans aperçu.' },
      },
    },
    movieExport: {
      title: 'Exporter une vidéo',
      canceling: 'Annulation de l’exportation…',
      cancelingReason: 'VelMora annule l’exportation.',
      preparing: 'Préparation de la vidéo…',
      creating: 'Création de la vidéo…',
      finishing: 'Finalisation de la vidéo…',
      description: 'La vidéo se lit d’elle-même.',
      working: 'VelMora exporte la présentation sous forme de vidéo.',
      progress: 'Progression de l’exportation de la vidéo',
      slides: {
        label: 'Diapositives',
        all: {
          label: 'Toutes',
          title: 'Toutes les diapositives',
          info: 'Toutes les diapositives, sauf celles qui sont ignorées.',
        },
        from: {
          label: 'De',
          title: 'Plage de diapositives',
          info: 'Toutes les diapositives de la plage, sauf celles qui sont ignorées.',
        },
        first: { label: 'Première diapositive', info: slideNumberInfo },
        to: 'à',
        last: { label: 'Dernière diapositive', info: slideNumberInfo },
        // One message covers two mistakes: a number outside the range, and a first slide that
        // comes after the last. With 12 slides it asks for numbers from 1 to 12, so 0 and 13 are
        // both outside, and a range from 8 to 5 is refused by the second sentence.
        rangeError: (count) =>
          `Saisissez des numéros de diapositive de 1 à ${count}. La première ne peut pas suivre la dernière.`,
      },
      resolution: {
        label: 'Résolution',
        title: 'Résolution de la vidéo',
        info: `Finesse de la vidéo. Son plus grand côté mesure au plus ${MOVIE_MAX_LONG_SIDE} pixels.`,
        rows: [inputRow('4K', 'La vidéo la plus fine'), inputRow('720p', 'La vidéo la plus légère')],
        uhd: '4K',
        fullHd: '1080p',
        hd: '720p',
      },
      slideDelay: { label: 'Délai des diapositives', info: 'Secondes avant la diapositive suivante.' },
      clickDelay: { label: 'Délai des clics', info: 'Secondes avant chaque clic.' },
      delayError: 'Saisissez un nombre de secondes.',
      timingHelp:
        'Le délai des diapositives commence une fois les étapes, les vidéos et le son de la diapositive terminés. Le délai des clics commence une fois la transition ou le clic précédent terminé.',
      webVideos:
        'Les vidéos web ne se liront pas dans la vidéo. Chacune affichera son image d’aperçu, ou une icône de lecture si elle n’en a pas.',
      advanced: { label: 'Options avancées', info: 'Format et arrière-plans transparents.' },
      format: {
        label: 'Format',
        title: 'Format de la vidéo',
        info: 'Type du fichier vidéo.',
        rows: [
          inputRow('H.264', 'Petit MP4 pour le partage'),
          inputRow('ProRes 4444', 'Grand fichier QuickTime pour le montage vidéo'),
        ],
        h264: 'H.264',
        prores4444: 'ProRes 4444',
      },
      transparent: {
        label: 'Arrière-plans transparents',
        info: 'Omettre les arrière-plans pour superposer les diapositives à une autre vidéo.',
        reason: 'Une vidéo transparente nécessite ProRes 4444. Choisissez-le sous Format.',
      },
      // The duration is placed as it comes, so it has to be readable text already, not a bare
      // number of seconds.
      length: (duration) => `Durée ${duration}`,
      cancel: { info: 'Fermer sans enregistrer de vidéo.' },
      export: {
        label: 'Exporter…',
        title: 'Exporter une vidéo',
        // Only the exact value "prores4444" gives "QuickTime"; any other format is announced as
        // MP4. That matches the two rows of `format` above, and a third format would need its own
        // case here.
        info: (format) => `Enregistrer la vidéo ${format === 'prores4444' ? 'QuickTime' : 'MP4'}.`,
      },
    },
    powerPointExport: {
      title: 'Exportation PowerPoint terminée',
      // The count and its noun without an article or a verb, so it can stand alone as a line of
      // the report: 1 gives "1 diapositive", 12 gives "12 diapositives".
      slides: (count) => counted(count, 'diapositive', 'diapositives'),
      fonts: 'Polices',
      fontsNote: 'Le fichier contient ces polices. PowerPoint les affiche même sur les ordinateurs qui ne les ont pas.',
      fontsUsed: 'Polices utilisées',
      // The font names open the sentence as its subject, so the verb and the possessive both
      // follow their number: "n’est pas" and "Son texte" for one font, "ne sont pas" and "Leur
      // texte" for two. At least one name is needed, as an empty list would leave the plural
      // sentence without a subject.
      fontsMissing: (fonts) =>
        fonts.length === 1
          ? `${quotedList(fonts)} n’est pas dans le fichier. Son texte utilise les polices incluses dans VelMora.`
          : `${quotedList(fonts)} ne sont pas dans le fichier. Leur texte utilise les polices incluses dans VelMora.`,
      conversion: 'Conversion',
      conversionNote:
        'Le texte reste modifiable. Le texte dans une police incorporée au thème s’affiche en normal ou en gras. Dans PowerPoint, une ligne peut se couper à un autre mot. Les diapositives ignorées deviennent des diapositives masquées.',
      conversionChanges: 'Changements dus à la conversion',
      // Both parts are finished text. The place goes in brackets after the change, so it should be
      // a short phrase without a full stop.
      changeAt: (what, where) => `${what} (${where})`,
      goToObject: 'Sélectionner cet objet sur sa diapositive.',
      goToSlide: 'Afficher cette diapositive.',
      close: {
        label: 'Fermer le rapport d’exportation',
        info: 'Afficher l’inspecteur, ou «\u00A0Accessibilité\u00A0» si ce volet était ouvert.',
      },
    },
    modelSheet: {
      title: 'Générer un modèle 3D',
      describe: {
        label: 'Description',
        placeholder: 'Une fusée rouge en jouet',
        characterPlaceholder: 'Une jeune pilote en combinaison de vol orange',
        info: 'Ce qu’est le modèle et son aspect.',
        nextInfo: 'Ce que montre le prochain aperçu.',
      },
      kind: {
        label: 'Type',
        character: 'Personnage',
        object: 'Objet',
        objectInfo: 'Créer un modèle qui garde sa forme.',
        characterInfo:
          'Créer un modèle qui peut recevoir un rig. Un personnage avec un rig peut marcher, courir et utiliser les Actions de la bibliothèque de Meshy.',
        info: 'Seul un personnage peut recevoir un rig et des Actions.',
      },
      picture: { label: 'Générer l’aperçu', info: 'Voir le modèle de face avant de le construire.' },
      anotherPicture: {
        label: 'Essayer un autre aperçu',
        info: 'Générer un nouvel aperçu à partir de la description. Un modèle déjà construit reste dans le dossier media de la présentation.',
      },
      model: { label: 'Construire ce modèle', info: 'Construire le modèle 3D à partir de cette image.' },
      rig: {
        label: 'Créer le rig',
        info: 'Donner un rig au personnage. Il vient avec les Actions «\u00A0Walk\u00A0» et «\u00A0Run\u00A0».',
        theme:
          'Un personnage sur une disposition ou le maître ne peut pas jouer d’Actions, car seules les diapositives ont des animations.',
      },
      actions: {
        label: 'Actions',
        search: 'Rechercher une Action',
        info: 'Cochez les Actions à ajouter au personnage.',
      },
      addActions: {
        // Below two the label has no number, which also covers a count of 0, when no Action is
        // checked. Twelve checked Actions give "Ajouter 12 Actions".
        label: (count) => (count < 2 ? 'Ajouter l’Action' : `Ajouter ${groupedNumber(count)} Actions`),
        info: 'Ajouter au personnage les Actions cochées.',
      },
      cost: creditCount,
      loadActions: {
        label: 'Charger les Actions',
        info: 'Charger de nouveau la bibliothèque d’Actions de Meshy. Ce chargement ne coûte aucun crédit.',
      },
      insert: { label: 'Insérer', info: 'Placer le modèle sur le canevas.' },
      cancel: {
        label: 'Annuler',
        info: 'Fermer sans placer de modèle. Les modèles déjà enregistrés restent dans le dossier media de la présentation.',
      },
      stop: {
        info: 'Ne plus attendre Meshy. Meshy rembourse les crédits s’il n’a pas encore commencé.',
        question: {
          message: 'Meshy a déjà commencé.',
          // `creditCount` returns the number and noun without an article, so it can follow "ne
          // rembourse pas" directly: 5 gives "ne rembourse pas 5 crédits". The amount should be
          // what stopping now would lose, not the balance.
          detail: (credits) => `Si vous arrêtez, Meshy ne rembourse pas ${creditCount(credits)}.`,
          stopAnyway: 'Arrêter quand même',
          continue: 'Ne pas arrêter',
        },
      },
      working: {
        picture: 'Génération de l’aperçu…',
        model: 'Construction du modèle…',
        rig: 'Création du rig…',
        actions: 'Chargement des Actions…',
        animate: 'Ajout des Actions…',
      },
      progress: 'Progression de Meshy',
      ready: 'Le modèle est enregistré dans le dossier media de la présentation.',
      slideGone:
        'La diapositive n’est plus dans la présentation. Le modèle est enregistré dans le dossier media de la présentation.',
      // Used when the model could not be saved with the presentation, so the file name is how the
      // user finds it again. The name goes between guillemets with no-break spaces and must come
      // without quotation marks.
      kept: (file) =>
        `VelMora a enregistré le nouveau modèle sous «\u00A0${file}\u00A0» dans vos documents, car il n’a pas pu l’enregistrer avec la présentation.`,
      // French puts a space before the colon; the no-break one keeps the colon beside "Solde".
      balance: (credits) => `Solde\u00A0: ${creditCount(credits)}`,
      fileFilter: 'Modèles 3D',
      preview: 'Modèle 3D',
      picturePreview: 'Image à partir de laquelle le modèle est construit',
    },
    saveVersion: {
      // The number goes in as it comes, without grouping: 12 gives "Enregistrer la version 12".
      title: (number) => `Enregistrer la version ${number}`,
      name: { label: 'Nom', info: 'Nom facultatif de la version.' },
      cancel: { info: 'Fermer sans enregistrer de version.' },
      confirm: {
        label: 'Enregistrer',
        info: 'Enregistrer une version numérotée de la présentation dans son état actuel.',
      },
    },
    cleanUp: {
      title: 'Purger',
      description: 'La présentation et ses versions enregistrées n’utilisent pas ces fichiers.',
      file: { info: 'Supprimer ce fichier quand vous cliquez sur «\u00A0Supprimer\u00A0».' },
      // The participle agrees with the noun, so `counted` gets the whole phrase in both forms and
      // not just "fichier". Three files give "3 fichiers cochés", then a comma and the size, which
      // has to arrive as text with its unit. `noneChecked` words the case of no files separately.
      checked: (count, size) => `${counted(count, 'fichier coché', 'fichiers cochés')}, ${size}`,
      noneChecked: 'Aucun fichier coché',
      // `words.trash` carries its own article, so only "dans" stands before it. The verb,
      // participle and pronoun all change with the count, hence two full sentences: "va" and "le
      // rétablit" against "vont" and "les rétablit". "Annuler" is the name of the undo command in
      // `platformWords` and has to stay the same word.
      hint: (count) =>
        count < 2
          ? `Un fichier supprimé va dans ${words.trash} à la fermeture de la présentation. Jusque-là, Annuler le rétablit.`
          : `Les fichiers supprimés vont dans ${words.trash} à la fermeture de la présentation. Jusque-là, Annuler les rétablit.`,
      cancel: { info: 'Fermer sans supprimer de fichiers.' },
      confirm: { label: 'Supprimer', info: 'Supprimer les fichiers cochés.' },
    },
  };
};

/**
 * The one place where credits are put into words. `cost` in the 3D model dialog is this function
 * itself, while the stop question and the balance call it inside their sentences, so a change here
 * shows in all three. As a function declaration it is hoisted, which lets the text above refer to
 * it.
 */
function creditCount(credits: number): string {
  return counted(credits, 'crédit', 'crédits');
}
