/** Images that can’t be used, and what goes wrong with AI services. */
import { ownEntry } from '../../../base/data/plain-data.ts';
import type { Section } from '../english.ts';
import { valueInSentence, detailInSentence } from '../phrases.ts';
import { groupedNumber, ofMaker } from './phrases.ts';

/**
 * Builds the French messages for pictures that can't be used and for failed calls to AI services,
 * under `images`, `imageService` and `ai`. The menu paths and the name of the computer come from
 * `words` and are filled in when this function runs, while the function entries add providers,
 * limits and details on each call. Where a service may have sent an explanation, the sentence
 * passes it through `afterColon`, which adds nothing if there is none. Entries chosen by a kind or
 * state look it up in a small table with a fallback sentence, so an unlisted value still gets a
 * text.
 */
export const aiServicesText: Section<'images' | 'imageService' | 'ai'> = (words) => ({
  images: {
    // Two limits apply at once, the length of a side and the number of pixels in all, so a long
    // narrow picture can break the first while it keeps the second.
    tooManyPixels: (side, total) =>
      `Cette image est trop grande. La limite est de ${groupedNumber(side)} pixels de côté et de ${groupedNumber(total)} pixels au total.`,
    // Concerns the size of the file in megabytes, not the dimensions that `tooManyPixels` reports.
    tooLargeToDraw: (megabytes) =>
      `Le fichier de cette image est trop volumineux. La limite est de ${groupedNumber(megabytes)} Mo.`,
    exceedsSize: 'Cette image est trop grande pour être dessinée.',
    undecodable: 'L’image est illisible. Essayez un autre fichier.',
    convertToRead: 'L’image est illisible. Convertissez-la en PNG ou JPEG, puis réessayez.',
    notEncoded: 'Cette image est trop grande pour être enregistrée en PNG.',
    import: {
      unsupported: (name) => `«\u00A0${name}\u00A0» est dans un format que VelMora ne peut pas utiliser.`,
      // Adds to `unsupported` the advice to save the picture as JPEG, for cases where a conversion
      // is a way out.
      unsupportedPhoto: (name) =>
        `«\u00A0${name}\u00A0» est dans un format que VelMora ne peut pas utiliser. Enregistrez d’abord l’image au format JPEG.`,
      empty: 'Le fichier est vide',
      clipboardUndecodable: 'L’image du presse-papiers est illisible. Copiez-la de nouveau.',
      missing: (name) => `VelMora ne trouve pas «\u00A0${name}\u00A0» dans le dossier media de la présentation.`,
      // A kind missing from the table gets the sentence after `??`, which asks for an image or a
      // video. So "audio" asks for an audio file, while an unlisted kind doesn't mention audio at
      // all.
      chooseKind: (kind) =>
        ownEntry(
          {
            audio: 'Choisissez un fichier audio',
            image: 'Choisissez un fichier image',
            video: 'Choisissez un fichier vidéo',
          },
          kind,
        ) ?? 'Choisissez un fichier image ou vidéo',
      // The fallback differs from that of `chooseKind`: audio has no entry here, and whatever is
      // neither image nor video gets the audio sentence. A new kind would therefore ask for an
      // audio file until it has its own entry.
      locateKind: (kind) =>
        ownEntry(
          {
            image: 'Choisissez une image pour remplacer l’image manquante',
            video: 'Choisissez une vidéo pour remplacer la vidéo manquante',
          },
          kind,
        ) ?? 'Choisissez un fichier audio pour remplacer le fichier manquant',
      pastedName: 'Image collée',
    },
    editor: {
      // The app's name opens the sentence, so the result of `valueInSentence` has to work at its
      // start too. `notAnApplication` places it the same way.
      missing: (app) =>
        `${valueInSentence(app)} est introuvable. Choisissez de nouveau l’éditeur d’images dans «\u00A0${words.standard.settings} › Général\u00A0».`,
      notAnApplication: (app) =>
        `${valueInSentence(app)} n’est pas une app capable d’ouvrir des images. Choisissez un autre éditeur d’images dans «\u00A0${words.standard.settings} › Général\u00A0».`,
      notStarted: `VelMora n’a pas pu démarrer l’éditeur d’images. Choisissez un autre éditeur d’images dans «\u00A0${words.standard.settings} › Général\u00A0».`,
      noFile: 'Cette image n’a pas de fichier à modifier.',
      themeArtwork: 'Cette image fait partie du thème. Choisissez «\u00A0Modifier le thème\u00A0» pour la modifier.',
      masterArtwork: 'Cette image vient du maître. Choisissez «\u00A0Maître\u00A0» pour la modifier.',
      noPresentation: 'Aucune présentation n’est ouverte dans cette fenêtre',
      onlyMediaFolder: 'Seule une image du dossier media s’ouvre dans un éditeur d’images.',
      chooseEditor: `Choisissez d’abord un éditeur d’images dans «\u00A0${words.standard.settings} › Général\u00A0».`,
      slideGone: 'La diapositive n’est plus dans la présentation',
      locked: 'L’image est verrouillée. Déverrouillez-la pour la modifier.',
      // The editor already has its copy open, but the slide changed before the picture could be
      // pointed at it. The user has to link the copy by hand, which is why both its name and the
      // command are given. "Remplacer…" is written out here, so it won't follow if that command
      // gets a new label.
      changedMeanwhile: (editor, copy) =>
        `${editor} a ouvert la copie «\u00A0${copy}\u00A0». L’image n’utilise pas encore cette copie, car la diapositive a changé entre-temps. Choisissez «\u00A0Remplacer…\u00A0» et sélectionnez la copie.`,
    },
    styles: {
      gone: 'Ce style n’est plus dans la bibliothèque',
      libraryNewer:
        'Une version plus récente de VelMora a enregistré votre bibliothèque de styles. Mettez VelMora à jour pour l’utiliser et la modifier.',
      previewRunning: 'VelMora génère déjà un aperçu de ce style.',
      windowClosed: 'La fenêtre de la présentation est fermée.',
      unreadablePreview: 'Le fournisseur d’images a renvoyé un aperçu endommagé. Réessayez.',
    },
    original: {
      tooLarge: (megabytes) =>
        `L’image d’origine est trop volumineuse pour être envoyée. La limite est de ${groupedNumber(megabytes)} Mo.`,
      changed: 'L’image d’origine a changé. Vérifiez-la, puis restylez-la de nouveau.',
      unsupported: 'Le format de l’image d’origine n’est pas pris en charge.',
    },
  },
  imageService: {
    detailsExpired: 'Les détails de génération ont expiré. Vérifiez-les, puis réessayez.',
    alreadyRunning: 'VelMora génère déjà cette image.',
    settingsChanged: 'Les options de l’image ont changé. Vérifiez les détails, puis réessayez.',
    themeNotOpen: 'VelMora ne peut pas générer l’image avant le chargement du thème.',
    masterUnreadable:
      'VelMora ne peut pas générer l’image, car il ne peut pas lire le maître. Corrigez le fichier du maître, puis réessayez.',
    png: {
      invalid: 'Le fournisseur a renvoyé une image endommagée. Réessayez.',
    },
  },
  ai: {
    missingKey: (providerName) =>
      `Aucune clé API ${providerName} n’est définie. Ajoutez-en une dans «\u00A0${words.standard.settings} › IA\u00A0».`,
    turnedOff: `Votre organisation a désactivé l’IA exécutée hors de ${words.thisComputer}.`,
    provider: {
      keyRejected: (provider) =>
        `${provider} a refusé la clé API. Vérifiez-la dans «\u00A0${words.standard.settings} › IA\u00A0».`,
      // The status is shown in each case and the detail only if there is one. With 400 and no
      // detail the sentence ends in "(400).", and with a detail a colon and the detail come before
      // the full stop.
      refused: (provider, status, detail) => `${provider} a refusé la demande (${status})${afterColon(detail)}.`,
      rateLimited: (provider) =>
        `${provider} limite les demandes de votre clé API. Patientez un instant, puis réessayez.`,
      overloaded: (provider) => `${provider} est surchargé. Réessayez dans un instant.`,
      // Ends with advice to try again, which `refused` leaves out because it reports a request the
      // provider turned down.
      failed: (provider, status, detail) =>
        `${provider} n’a pas pu répondre (${status})${afterColon(detail)}. Réessayez.`,
      unreachable: (provider) => `Impossible de joindre ${provider}. Vérifiez la connexion, puis réessayez.`,
      // Kept apart from `unreachable` because the request may have been carried out before the
      // connection broke. The picture can still be billed, so the text asks for a check before a
      // retry instead of simply suggesting one.
      brokenOff: (provider) =>
        `La connexion à ${provider} a été interrompue avant l’arrivée de l’image. Celle-ci peut tout de même vous être facturée. Vérifiez la connexion avant de réessayer.`,
      // No preposition stands before `ofMaker`, so its result has to include "de" or the elided
      // "d’" along with the name.
      limitReached: (provider) =>
        `${provider} a refusé la demande en raison d’un problème de facturation ou d’une limite d’utilisation. Vérifiez votre facturation et vos limites sur le site web ${ofMaker(provider)}.`,
    },
    anthropic: {
      declined: `Claude a refusé cette demande. Choisissez un autre modèle d’écriture dans «\u00A0${words.standard.settings} › IA\u00A0».`,
      noPrompt: 'Anthropic n’a renvoyé aucune consigne. Réessayez.',
      outputLimit: (tokens) => `Anthropic s’est arrêté à la limite de ${groupedNumber(tokens)} jetons.`,
    },
    openAi: {
      noPrompt: 'OpenAI n’a renvoyé aucune consigne. Réessayez.',
      emptyImage: 'OpenAI a renvoyé une image vide. Réessayez.',
      noImageData: 'OpenAI n’a renvoyé aucune image. Réessayez.',
    },
    local: {
      unreachable: {
        ollama: 'Impossible de joindre Ollama. Ouvrez Ollama, puis réessayez.',
        lmstudio:
          'Impossible de joindre LM Studio. Dans LM Studio, cliquez sur «\u00A0Model Server\u00A0» et activez l’interrupteur «\u00A0Status\u00A0», puis réessayez.',
      },
      noModel: (server, model) =>
        `${server} n’a pas «\u00A0${model}\u00A0». Choisissez un autre modèle dans «\u00A0${words.standard.settings} › IA\u00A0».`,
      // Offers another model as a way out besides a retry, which the provider version of `failed`
      // doesn't.
      failed: (server, status, detail) =>
        `${server} n’a pas pu répondre (${status})${afterColon(detail)}. Réessayez ou choisissez un autre modèle.`,
    },
    meshy: {
      needsKey: `Aucune clé API Meshy n’est définie. Ajoutez-en une dans «\u00A0${words.standard.settings} › IA\u00A0».`,
      keyRejected: `Meshy a refusé la clé API. Vérifiez-la dans «\u00A0${words.standard.settings} › IA\u00A0».`,
      tooFewCredits: (detail) =>
        `Votre compte Meshy n’a pas assez de crédits pour cela${afterColon(detail)}. Ajoutez des crédits, puis réessayez.`,
      // The status is compared with undefined rather than tested for truth, so a status of 0 would
      // still be shown. With neither status nor detail the text is just "Meshy a refusé la
      // demande."
      failed: (status, detail) =>
        `Meshy a refusé la demande${status === undefined ? '' : ` (${status})`}${afterColon(detail)}.`,
      notAnswering: 'Meshy ne répond pas. Réessayez plus tard.',
      tasksRunning: 'Meshy travaille encore sur vos demandes précédentes. Réessayez quand l’une d’elles sera terminée.',
      // Words the end of a task that didn't succeed. "expired" without a detail gives "Le travail
      // de Meshy a expiré. Réessayez."
      taskStopped: (state, detail) => {
        // The table's sentences and the fallback have no full stop, since a detail may still
        // follow them. States other than canceled and expired are reported as work that Meshy
        // couldn't finish.
        const stopped =
          ownEntry({ canceled: 'Le travail de Meshy a été annulé', expired: 'Le travail de Meshy a expiré' }, state) ??
          'Meshy n’a pas pu terminer';
        return `${stopped}${afterColon(detail)}. Réessayez.`;
      },
      unreachable: 'Impossible de joindre Meshy. Réessayer ne coûte aucun crédit.',
      downloadFailed: 'Impossible de télécharger le modèle depuis Meshy. Réessayer ne coûte aucun crédit.',
    },
    google: {
      unsupportedImage: (mediaType) => {
        // Turns a media type into a short format name: "image/tiff" becomes "TIFF". The match
        // ignores case and is tied to the start, so a type without that prefix is kept whole and
        // only put in capitals.
        const format = mediaType.replace(/^image\//i, '').toUpperCase();
        return `Google Gemini a renvoyé une image dans un format que VelMora ne peut pas utiliser (${format}). Réessayez.`;
      },
      noImage: 'Google Gemini n’a renvoyé aucune image. Réessayez.',
      noPrompt: 'Google Gemini n’a renvoyé aucune consigne. Réessayez.',
    },
    suggestPrompt: {
      slideGone: 'La diapositive n’est plus disponible.',
      noText: 'Ajoutez du texte à cette diapositive pour suggérer une consigne.',
      invalidAnswer: 'Le modèle d’écriture n’a renvoyé aucune consigne utilisable. Réessayez.',
    },
  },
});

/** What a service said about it, if it said anything. */
function afterColon(detail: string | undefined): string {
  // An empty detail counts as none, just like undefined, so no colon is left hanging. The no-break
  // space keeps the colon on the line of the word before it, as French sets a space there. The
  // caller supplies the full stop.
  return detail ? `\u00A0: ${detailInSentence(detail)}` : '';
}
