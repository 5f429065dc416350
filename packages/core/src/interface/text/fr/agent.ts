/**
 * Agent: its pane, what it refuses, what it did, and the reports of its tools. Those reports are read by a model,
 * so the names in them stand in straight quotes.
 */
import { quotedId } from '../../../messages/any-message.ts';
import type { Section } from '../english.ts';
import { commandRow, inputRow } from '../entry-shapes.ts';
import { detailInSentence, valueInSentence } from '../phrases.ts';
import { list, groupedNumber, counted } from './phrases.ts';

/**
 * Builds the French words around Agent from `words`, which supplies the names of keys, menus and
 * the computer. Plain strings that use `words` are fixed when this function runs, so other `words`
 * need a new call, while the function entries fill in names and counts each time they are called.
 * Reports for the model use straight quotes and keep tool names such as slides_render
 * untranslated, and the chat view uses guillemets. The helpers at the end, `overlap` and
 * `sandbox`, return an empty string when there is nothing to add, so callers append them without a
 * test.
 */
export const agentText: Section<'agent'> = (words) => ({
  agent: {
    textOverflow: {
      page: 'Vérification du texte',
      // The full stop comes after `overlap`, because that helper continues this sentence rather
      // than starting one. With no others the text ends at "son cadre.", and otherwise it goes on
      // with "et chevauchent les mots de" and the names.
      overflowing: (slide, object, others) =>
        `Diapositive ${slide}\u00A0: les mots de "${object}" dépassent de son cadre${overlap(others)}.`,
      // Says that only some of the words stick out, where `overflowing` speaks of the words as a
      // whole. Both have a plural subject, which the verb "chevauchent" from `overlap` has to
      // agree with.
      overflowingCopy: (slide, object, others) =>
        `Diapositive ${slide}\u00A0: certains mots de "${object}" dépassent de leur cadre${overlap(others)}.`,
      hidden: {
        // The entries of `hidden` are split by what covers the words, since each cause has its own
        // remedy: move the object, shorten the text or lengthen its path, render the slide, widen
        // the column, or change the font. A new cause needs its own advice, not only its own
        // description.
        slide: (slide, object) =>
          `Diapositive ${slide}\u00A0: le bord de la diapositive masque des mots de "${object}". Déplacez l’objet ou ses mots sur la diapositive.`,
        path: (slide, object) =>
          `Diapositive ${slide}\u00A0: les extrémités du tracé du texte de "${object}" masquent certains de ses mots. Raccourcissez le texte ou allongez le tracé.`,
        // slides_render is the name of a tool and the reader is a model, so the name must stay
        // exactly as it is when the sentence around it is reworded.
        cell: (slide, object) =>
          `Diapositive ${slide}\u00A0: une cellule de "${object}" masque certains de ses mots. Effectuez le rendu de la diapositive avec slides_render pour vérifier le tableau.`,
        column: (slide, object) =>
          `Diapositive ${slide}\u00A0: une colonne de "${object}" est trop étroite pour un mot ou un nombre, qui se retrouve coupé en deux. Donnez à la colonne une plus grande part de la largeur du tableau, ou au tableau une taille de police plus petite.`,
        // Covers letters that no font of the presentation has, which show up as squares. It is
        // about missing glyphs and not about space, so the advice is another font or another
        // alphabet, not a new size.
        letters: (slide, object) =>
          `Diapositive ${slide}\u00A0: aucune police de la présentation ne contient toutes les lettres de "${object}", et celles qui manquent apparaissent sous forme de carrés. Donnez au thème une police qui les contient, ou écrivez le texte dans un autre alphabet.`,
      },
      unchecked:
        'VelMora n’a pas pu mesurer si les mots tiennent dans leurs cadres. Effectuez le rendu des diapositives avec slides_render pour les vérifier.',
      // Reports hidden words for several objects at once. The sentence expects at least one
      // object, as it has no wording for an empty list.
      hiddenAt: (slide, step, objects) => {
        // A null step means no moment is named, so the text goes straight from the slide to the
        // colon. Otherwise the moment is the end of the click that the named step begins, not the
        // end of that step. The leading comma belongs to this fragment so that it vanishes along
        // with it.
        const place = step === null ? '' : `, à la fin du clic qui commence par l’étape "${step}"`;
        // `map` also hands `quotedId` the index and the array, so a second parameter added to that
        // function would receive the index here. The same holds for the call in `overlap`.
        return `Diapositive ${slide}${place}\u00A0: des mots de ${list(objects.map(quotedId))} sont masqués.`;
      },
    },
    imageDetailsExpired: 'Les détails de génération ont expiré. Préparez-les de nouveau avec images_prepare.',
    modelBuild: {
      // The braces in "{ model, actions }" are plain text, since only a dollar sign before the
      // brace opens a substitution in a template. The names inside them, like Object3D, are code
      // the model has to write, so they stay untranslated. `returned` goes in as it comes and must
      // read well after "a renvoyé".
      notModel: (returned, refused) =>
        `La construction a renvoyé ${returned}, pas un modèle. Son exportation par défaut doit renvoyer { model, actions } avec un Object3D comme model, ou les octets d’un GLB.${sandbox(refused)}`,
      // Used when the build returned something with content of kinds that VelMora doesn't read.
      // `kinds` is joined by `list` without quotes, so its items have to read as words after "ne
      // lit pas".
      unread: (kinds, refused) =>
        `VelMora ne lit pas ${list(kinds)} dans ce que la construction a renvoyé. Son exportation par défaut doit renvoyer { model, actions } avec les AnimationClips du modèle comme actions.${sandbox(refused)}`,
      // The error text goes through `detailInSentence` because it stands in the middle of a
      // sentence that adds its own full stop. Whatever the sandbox refused follows as a separate
      // sentence, after the advice.
      threw: (detail, refused) =>
        `La construction a échoué avec ${detailInSentence(detail)}. Corrigez le module, puis relancez la construction.${sandbox(refused)}`,
    },
    meshy: {
      pictureType: (file) =>
        `Meshy ne peut pas construire de modèle à partir de ${valueInSentence(file)}. Utilisez une image PNG, JPEG ou WebP.`,
      // Points the model to models_rig as the next tool to call. `rigDeleted` gives the same
      // remedy for a rig that existed once and was removed by Meshy.
      notRigged: (file) =>
        `Meshy n’a pas donné de rig à ${valueInSentence(file)}. Créez-en d’abord un avec models_rig.`,
      // The date is inserted unformatted after "le", so the caller has to pass it as French text
      // that fits there.
      rigDeleted: (date) => `Meshy a supprimé le rig de ce modèle le ${date}. Créez-en un nouveau avec models_rig.`,
    },
    view: {
      label: 'Agent',
      region: 'Discussion avec Agent',
      toolbar: {
        title: 'Agent',
        info: 'Demander à Agent de modifier cette présentation.',
        rows: [commandRow('agent-view', 'Afficher ou masquer')],
      },
      newChat: {
        label: 'Nouvelle discussion',
        info: 'Ouvrir une discussion vide.',
        emptyReason: 'Cette discussion est déjà vide.',
      },
      chats: {
        label: 'Discussions',
        info: 'Afficher les discussions de cette présentation, les plus récentes d’abord.',
      },
      back: { label: 'Retour à la discussion', info: 'Fermer la liste des discussions.' },
      noChats: 'Aucune discussion.',
      deleteChat: 'Supprimer la discussion',
      chat: {
        title: 'Discussion',
        info: 'Ouvrir la discussion.',
        rows: [inputRow(words.secondaryClickStart, 'La supprimer')],
      },
      suggestion: { info: 'Envoyer cette réponse.' },
      copy: 'Copier',
      placeholder: 'Demandez une modification…',
      followUp: 'Posez une autre question…',
      input: {
        label: 'Demande',
        info: 'Dites ce qu’il faut modifier.',
        rows: [
          inputRow(['shift', words.return], 'Nouvelle ligne'),
          inputRow('Déposer ou coller une image', 'La joindre'),
        ],
      },
      send: { label: 'Envoyer', info: 'Envoyer la demande à Agent.' },
      stop: { label: 'Arrêter', info: 'Arrêter Agent sans annuler ce qu’il a modifié.' },
      attach: {
        label: 'Joindre une image',
        info: 'Montrer à Agent une image avec la demande. Agent peut s’inspirer de son aspect ou l’ajouter à une diapositive.',
      },
      removePicture: (name) => `Retirer ${name}`,
      pastedPicture: 'Image collée.png',
      pictureInfo: 'L’image n’est importée que si Agent l’utilise.',
      chips: {
        slide: 'La diapositive concernée par la demande. Retirez-la pour parler de toute la présentation.',
        selection:
          'Ce que «\u00A0ceci\u00A0» signifie dans la demande. Retirez-le pour parler de toute la diapositive.',
        playhead: 'Position de la tête de lecture. Agent effectue la modification à ce moment.',
        remove: (chip) => `Exclure ${chip}`,
        // The noun is plural whatever the count, so the wording suits two objects or more.
        objects: (count) => `${groupedNumber(count)} objets`,
        // Neither value is formatted here: the step's name and the seconds appear as passed, so
        // rounding and the decimal sign are up to the caller.
        playheadAt: (step, seconds) => `${step} à ${seconds} s`,
        step: (number) => `Étape ${number}`,
        start: 'Début',
      },
      model: { label: 'Modèle d’Agent', info: `Ouvrir ${words.standard.settings} pour changer le modèle d’Agent.` },
      steps: {
        // Both noun forms are passed because `counted` needs the singular and the plural for the
        // same count.
        actions: (count) => counted(count, 'action', 'actions'),
        time: (seconds) => `${seconds} s`,
        expand: 'Afficher les actions',
        collapse: 'Masquer les actions',
        title: 'Actions',
        info: 'Ce qu’Agent a lu et modifié.',
      },
      change: {
        // Returned unchanged, as French adds no words around the label. `command` below and
        // `change` under `steps` do the same with text that arrives already worded.
        slides: (label) => label,
        created: (count) => counted(count, 'nouvelle diapositive', 'nouvelles diapositives'),
        command: (name) => name,
        select: { label: 'Sélectionner', info: 'Sélectionner cet objet sur sa diapositive.' },
        selectObject: (name) => `Sélectionner ${name}`,
        play: { label: 'Lire', info: 'Jouer l’étape sur le canevas.' },
        timeline: { label: 'Timeline', info: 'Afficher l’étape dans la timeline.' },
        hidden: 'Les objets de l’étape sont masqués. Affichez-les dans les calques.',
        show: { label: 'Afficher', info: 'Aller à la diapositive.' },
        // The no-break spaces inside the guillemets keep the marks from being parted from the name
        // at the end of a line.
        showSlide: (slide) => `Aller à «\u00A0${slide}\u00A0»`,
      },
      undo: { label: 'Annuler', info: 'Annuler tout ce que cette demande a modifié.' },
      undone: 'Annulé',
      cost: {
        credits: {
          // French uses the singular below 2, so 0 and 1 take "crédit" and 2 takes "crédits". A
          // test for exactly 1, as in English, would give the wrong form for 0 and for fractions
          // such as 1.5.
          amount: (count) =>
            count < 2 ? `Environ ${groupedNumber(count)} crédit` : `Environ ${groupedNumber(count)} crédits`,
          // Noun and participle change together: 1 gives "1 crédit autorisé" and 2 gives "2
          // crédits autorisés".
          allowed: (count) =>
            count < 2 ? `${groupedNumber(count)} crédit autorisé` : `${groupedNumber(count)} crédits autorisés`,
          allowInfo: 'Autoriser Agent à dépenser au plus ce nombre de crédits Meshy.',
          declineInfo: 'Agent n’utilisera pas Meshy pour cela.',
        },
        images: {
          amount: (count) => counted(count, 'image payante', 'images payantes'),
          // Follows the same limit of 2 as the credits, but "autorisée" is feminine to agree with
          // "image", so the two wordings can't share one participle.
          allowed: (count) =>
            count < 2 ? `${groupedNumber(count)} image autorisée` : `${groupedNumber(count)} images autorisées`,
          allowInfo: 'Autoriser Agent à générer au plus ce nombre d’images avec votre clé.',
          declineInfo: 'Agent ne générera pas d’images pour cela.',
        },
        allow: 'Autoriser',
        decline: 'Ne pas autoriser',
        declined: 'Non autorisé',
      },
      retry: { label: 'Réessayer', info: 'Renvoyer la demande.' },
      continue: {
        label: 'Continuer',
        info: 'Reprendre là où Agent s’est arrêté.',
        message: 'Relisez ce dont vous avez besoin dans la présentation, puis reprenez là où vous vous êtes arrêté.',
      },
      settings: {
        label: `Ouvrir ${words.standard.settings}…`,
        info: `Ouvrir ${words.standard.settings} pour choisir le modèle d’Agent.`,
      },
      working: 'En cours…',
      readOnly: 'Cette présentation est en lecture seule. Agent ne peut pas la modifier.',
    },
    provider: {
      declined: 'Le modèle a refusé cette demande. Reformulez-la ou choisissez un autre modèle.',
      tooLong: 'La réponse a dépassé la limite du modèle. Demandez une modification plus petite.',
    },
    busy: 'Agent travaille encore sur la dernière demande. Arrêtez-la d’abord ou attendez.',
    emptyRequest: 'Écrivez ce que vous voulez modifier.',
    attachmentType: (name) => `«\u00A0${name}\u00A0» n’est pas une image PNG, JPEG, GIF ou WebP.`,
    // `limit` is in megabytes, as "Mo" follows it, and holds for a single picture. `service` comes
    // after "pour", a place where the phrase in `anyService` reads as well as a service's name.
    attachmentSize: (name, service, limit) =>
      `«\u00A0${name}\u00A0» est trop volumineux pour ${service}. Utilisez une image de moins de ${groupedNumber(limit)} Mo.`,
    anyService: 'tout service d’IA',
    // Here the limit is for the pictures of a request taken together, so each may be small enough
    // alone and this text still apply.
    attachmentsSize: (service, limit) =>
      `Ensemble, ces images sont trop volumineuses pour ${service}. Restez en dessous de ${groupedNumber(limit)} Mo au total.`,
    // `words.thisComputer` follows "sur" directly, so it has to bring its own determiner.
    // `chatGone` relies on the same form.
    attachmentGone: (name) =>
      `«\u00A0${name}\u00A0» n’est plus sur ${words.thisComputer}. Joignez plutôt ce fichier à une nouvelle demande.`,
    chatGone: `Cette discussion n’est plus sur ${words.thisComputer}.`,
    chatSwitched: 'La demande n’a pas été envoyée, car une autre discussion s’est ouverte entre-temps.',
    undoUnavailable: `Ces modifications n’ont pas pu être annulées, car d’autres les ont suivies. Choisissez «\u00A0${words.standard.edit} › ${words.standard.undo}\u00A0» pour les annuler étape par étape.`,
    undoPartial: `Seule une partie de ces modifications a pu être annulée, car d’autres les ont suivies. Choisissez «\u00A0${words.standard.edit} › ${words.standard.undo}\u00A0» pour annuler le reste étape par étape.`,
    failed: 'Agent n’a pas pu terminer cette demande. Réessayez.',
    unkept: 'Cette discussion n’a pas pu être enregistrée. VelMora réessaiera à la prochaine demande.',
    noModel: `Dans «\u00A0${words.standard.settings} › IA\u00A0», ajoutez une clé ou choisissez un modèle local pour Agent.`,
    noLocalModel: `Dans Ollama ou LM Studio, exécutez un modèle capable d’appeler des outils et de lire des images. Choisissez ensuite ce modèle pour Agent dans «\u00A0${words.standard.settings} › IA\u00A0».`,
    stopped: 'Arrêté.',
    interrupted: 'Agent s’est arrêté à la fermeture de VelMora.',
    tooManySteps:
      'Agent s’est arrêté après de nombreuses actions sans avoir terminé. Réessayez ou demandez une plus petite partie de la modification.',
    closed: 'La présentation s’est fermée pendant qu’Agent travaillait.',
    canvas: {
      label: 'Demander à Agent',
      placeholder: 'Demandez à Agent de modifier ceci…',
      info: 'Interroger Agent au sujet de la sélection.',
      rows: [
        inputRow(words.return, 'Envoyer et ouvrir la discussion'),
        inputRow(['shift', words.return], 'Nouvelle ligne'),
        commandRow('ask-agent', 'Ouvrir cette zone pour les objets sélectionnés'),
      ],
      sendInfo: 'Envoyer et ouvrir la discussion.',
      sendingReason: 'VelMora envoie la demande à Agent.',
    },
    placed: { generated: (slide) => `A placé une image générée sur ${slide}` },
    steps: {
      readPresentation: 'A lu la présentation',
      // `what` needs its own article, as the sentence adds none. The fallback `aSlide` is in lower
      // case with an article, so it would read "A examiné une diapositive".
      lookedAt: (what) => `A examiné ${what}`,
      // Names one step in parentheses, while `measuredWaits` covers the moments at which the slide
      // waits for a click and so takes no step.
      measuredStep: (slide, step) => `A mesuré les modèles 3D sur ${slide} (${step})`,
      measuredWaits: (slide) => `A mesuré les modèles 3D sur ${slide} à chaque attente d’un clic`,
      measuredContrast: (slide) => `A mesuré le contraste du texte sur ${slide}`,
      lookedUp: 'A cherché comment effectuer la modification',
      readTheme: 'A lu le thème',
      imported: (name) => `A importé ${name}`,
      preparedImage: 'A préparé une image',
      generatedImage: 'A généré une image',
      inspectedModel: (name) => `A lu le modèle 3D «\u00A0${name}\u00A0»`,
      builtModel: (name) => `A construit le modèle 3D «\u00A0${name}\u00A0»`,
      listedActions: 'A lu la bibliothèque d’Actions de Meshy',
      generatedMeshyImage: 'A généré un aperçu avec Meshy',
      generatedModel: (name) => `A généré le modèle 3D «\u00A0${name}\u00A0» avec Meshy`,
      riggedModel: (name) => `A donné un rig à «\u00A0${name}\u00A0» avec Meshy`,
      animatedModel: (name) => `A animé «\u00A0${name}\u00A0» avec Meshy`,
      // Passes on a sentence that is already complete, whereas `changed` after it is a fixed text
      // that names no particular change.
      change: (said) => said,
      changed: 'A modifié la présentation',
      unknownTool: 'A tenté une action dont Agent ne dispose pas',
      aSlide: 'une diapositive',
      aStep: 'une étape',
    },
  },
});

/** What else the words of an object run into. */
function overlap(others: readonly string[]): string {
  // Starts with a space and has no full stop, because it continues the caller's sentence. The
  // names are quoted here, so callers pass them bare.
  return others.length > 0 ? ` et chevauchent les mots de ${list(others.map(quotedId))}` : '';
}

/**
 * Adds what the sandbox refused as a sentence of its own, with a leading space and a full stop, so
 * it must come after the caller's full stop. An empty list gives an empty string.
 */
function sandbox(refused: readonly string[]): string {
  // The items are listed without added quotes, unlike the object names in `overlap`, so they
  // appear just as they were passed.
  return refused.length > 0 ? ` Le bac à sable a refusé ${list(refused)}.` : '';
}
