/** Texts that several windows share: first steps, the toolbar, tools over the canvas, failures, common buttons. */
import type { Section } from '../english.ts';
import { commandRow, inputRow } from '../entry-shapes.ts';
import { ownSentence } from '../phrases.ts';
import { settingsNoun } from './platform-words.ts';

/**
 * Builds the French wording for the sections named in the type argument, as one object made from
 * the `words` it is given. `words` supplies the parts that vary, such as the names of the view
 * menu and the settings, the escape key cap and whether the wording is for a Mac. Those parts are
 * put into the strings during the call, so an object already returned keeps its old wording and
 * other `words` need another call. Entries that depend on a value known only later, such as a
 * version, a task or a reason, are functions that return the finished text.
 */
export const generalText: Section<
  | 'language'
  | 'whatsNew'
  | 'gettingStarted'
  | 'toolbar'
  | 'labelled'
  | 'heldBySurface'
  | 'stopTask'
  | 'copyName'
  | 'canvasTools'
  | 'rulers'
  | 'failure'
  | 'dialog'
  | 'goToSlide'
> = (words) => {
  const detailsLogged = `Les détails se trouvent dans «\u00A0${words.standard.view} › Afficher/masquer les outils de développement\u00A0».`;

  // Everything written as a plain or template string below is fixed at this point, while the arrow
  // functions run each time somebody needs their text. Their parameters carry no type here because
  // they take it from `Section`, so the shape of an entry, string or function, has to agree with
  // that type. The helpers `commandRow`, `inputRow` and `settingsNoun` are also called now, once
  // for each place they appear.
  return {
    language: 'fr',
    whatsNew: {
      title: 'Nouveautés de VelMora',
      // The version goes in exactly as passed, with no prefix added or removed: `1.4` gives
      // "Version 1.4", and `v1.4` would give "Version v1.4".
      version: (version) => `Version ${version}`,
      kinds: { new: 'Nouveau', improved: 'Amélioré', changed: 'Modifié', fixed: 'Corrigé' },
      // The number follows "la version", so the sentence needs no agreement or elision whatever
      // the version is: `1.4` gives "Image des nouveautés de la version 1.4". There is no final
      // full stop, since this is a description and not a sentence.
      banner: (version) => `Image des nouveautés de la version ${version}`,
      // Same wording as `banner` except for the first word, which tells a reader whether a picture
      // or a video is described. A change to the phrase belongs in both.
      video: (version) => `Vidéo des nouveautés de la version ${version}`,
      /** What releases brought. Which one brought what stands beside the page that tells it. */
      changes: {
        copyElsewhere: 'Enregistrez une copie d’une présentation dans un autre dossier.',
        lostFolder:
          'Quand le dossier d’une présentation a disparu, enregistrez-la dans un nouveau dossier et poursuivez.',
        velc: `Installez la commande velc pour votre terminal depuis les ${settingsNoun(words.mac).many}.`,
        firstSlideSooner: 'Une présentation volumineuse affiche sa première diapositive pendant la lecture du reste.',
        keptTabs:
          'Les rangs de feuilles de calcul et les lignes de code gardent leurs tabulations et leurs espaces au collage.',
      },
      none: 'Améliorations de la stabilité et corrections de bogues.',
      allReleases: 'Toutes les versions',
      thanks: 'Merci\u00A0!',
    },
    gettingStarted: {
      title: 'Premiers pas avec VelMora',
      words: {
        title: 'Le texte d’abord',
        body: 'Double-cliquez sur le texte d’une diapositive pour le modifier. La structure réunit le texte de toutes les diapositives, l’une sous l’autre.',
        rows: [commandRow('outline-view', 'Structure'), commandRow('new-slide', 'Nouvelle diapositive')],
      },
      help: {
        title: 'De l’aide là où vous regardez',
        body: 'La vue Info, au pied de la barre latérale, décrit ce que vous pointez et ses touches.',
        rows: [commandRow('command-palette', 'Trouver une commande')],
      },
      files: {
        title: 'De simples fichiers',
        body: 'Une présentation est un dossier. Son texte se trouve dans slides.md, qui s’ouvre dans tout éditeur de texte. Vous pouvez travailler dans les deux à la fois.',
      },
      agent: {
        title: 'Agent',
        body: `Demandez à Agent de modifier votre présentation. Dans ${words.standard.settings}, ajoutez la clé d’un fournisseur d’IA ou choisissez un modèle local pour Agent.`,
        localBody: `Demandez à Agent de modifier votre présentation. Dans Ollama ou LM Studio, exécutez un modèle capable d’appeler des outils et de lire des images. Choisissez ensuite ce modèle pour Agent dans ${words.standard.settings}.`,
      },
      codingAgents: {
        title: 'Agents de codage',
        body: `Un agent de codage comme Claude Code, Codex ou Antigravity peut créer et modifier vos présentations. Dans ${words.standard.settings}, installez la commande velc et la compétence VelMora.`,
      },
      obsidian: {
        title: 'Obsidian',
        body: 'Le module gratuit VelMora affiche dans Obsidian le texte et les notes de vos diapositives comme un seul brouillon continu. Les deux apps modifient les mêmes fichiers.',
        page: 'Ouvrir la page du module',
      },
      openSettings: `Ouvrir ${words.standard.settings}…`,
      continue: 'Continuer',
    },
    toolbar: {
      label: 'Barre d’outils de la présentation',
      output: 'Partager et lancer',
      menu: { label: 'Menu', info: 'Ouvrir les menus de l’application.', rows: [inputRow('F10', 'Menu')] },
      present: {
        title: 'Lancer',
        info: 'Lancer la présentation depuis cette diapositive.',
        runningInfo: 'Montrer vos modifications dans la présentation en cours. Elle reste sur sa diapositive.',
        starting: 'Lancement…',
        startingInfo: 'La présentation se lance.',
        stop: 'Arrêter',
        stopInfo: 'Arrêter le lancement de la présentation.',
      },
      presentOptions: {
        label: 'Options de lecture',
        info: 'Lancer en plein écran, dans cette fenêtre ou depuis le début, ou tester la présentation.',
      },
      showSidebar: 'Afficher la barre latérale',
      hideSidebar: 'Masquer la barre latérale',
      sidebar: { title: 'Barre latérale', info: 'Afficher ou masquer la barre latérale.' },
      showInspector: 'Afficher l’inspecteur',
      hideInspector: 'Masquer l’inspecteur',
      inspector: { title: 'Inspecteur', info: 'Afficher ou masquer l’inspecteur.' },
      rename: {
        label: 'Nom de la présentation',
        info: `Renommer le dossier de la présentation. Appuyez sur ${words.keyCaps.escape} pour garder son nom.`,
      },
    },
    /** A control, a step or a page with what it shows or is called. */
    labelled: (label, value) => `${label}\u00A0: ${value}`,
    heldBySurface: 'Terminez d’abord l’opération en cours.',
    // The quotation marks let any task name stand unchanged in the sentence, with no article or
    // agreement to work out: `Export` gives "Arrêter « Export »". The caller passes the bare name,
    // because a name that already has guillemets would show them twice. The no-break spaces keep
    // each mark on the same line as the word it touches.
    stopTask: (task) => `Arrêter «\u00A0${task}\u00A0»`,
    // French puts the word after the name, so `Plan` becomes "Plan copie". The function only
    // appends: it doesn't look for an earlier suffix or for names already taken. Copying `Plan
    // copie` gives "Plan copie copie", and two calls with `Plan` give the same result, so a caller
    // that needs distinct names must tell them apart itself. An empty name leaves " copie" with
    // its leading space.
    copyName: (name) => `${name} copie`,
    canvasTools: {
      label: 'Outils du canevas',
      text: {
        title: 'Texte',
        info: 'Ajouter une zone de texte là où vous cliquez ou glissez.',
        rows: [commandRow('insert-text', 'Zone de texte')],
      },
      table: {
        title: 'Tableau',
        info: 'Ajouter un tableau 3 × 3.',
        rows: [
          inputRow('Cliquer sur une cellule', 'Remplacer son texte'),
          inputRow('Double-cliquer', 'Modifier son texte'),
        ],
      },
      chart: { title: 'Graphique', info: 'Ajouter un graphique dessiné à partir d’un tableau de nombres.' },
      shape: {
        title: 'Figure',
        info: 'Dessiner une figure, une ligne ou une icône.',
        rows: [commandRow('insert-rectangle', 'Rectangle'), commandRow('insert-ellipse', 'Ellipse')],
      },
      media: { title: 'Multimédia', info: 'Ajouter une image, une vidéo, un fichier audio ou une vidéo web.' },
      model: { title: '3D', info: 'Importer un modèle 3D. Afficher ou masquer les filaires 3D.' },
      comment: {
        title: 'Commentaire',
        info: 'Lire et écrire des commentaires.',
        rows: [commandRow('open-comments', 'Mode commentaire')],
      },
    },
    rulers: {
      title: 'Règles',
      info: 'Mesurer en pixels de diapositive depuis le coin supérieur gauche.',
      rows: [commandRow('toggle-rulers', 'Afficher ou masquer')],
      themeInfo: 'Mesurer en pixels de diapositive depuis le coin supérieur gauche.',
      themeRows: [
        inputRow('Glisser vers le maître', 'Ajouter un guide'),
        inputRow('Glisser un guide hors du maître', 'Le supprimer'),
      ],
    },
    failure: {
      unexpected: `Une erreur s’est produite. ${detailsLogged}`,
      // `what` must arrive without a final full stop, because one is added here: `Export
      // impossible` gives "Export impossible." followed by the sentence that says where the
      // details are. A text that already ends in a full stop would show two. This form suits a
      // failure for which the message itself gives no reason.
      withDetailsLogged: (what) => `${what}. ${detailsLogged}`,
      // The two parts are treated differently. `what` is inserted as it is and gets its full stop
      // here, so it must come without one. `reason` passes through `ownSentence` first, and
      // nothing is added after it, so the end of the whole message is whatever that helper
      // returns. Unlike `withDetailsLogged`, this message doesn't point to the developer tools,
      // since the reason is already in the text.
      withReason: (what, reason) => `${what}. ${ownSentence(reason)}`,
    },
    dialog: { cancel: 'Annuler', done: 'Terminé' },
    goToSlide: {
      title: 'Aller à la diapositive',
      number: {
        label: 'Numéro de diapositive',
        info: 'Saisissez le numéro affiché à côté de la diapositive. Les diapositives ignorées ont aussi un numéro.',
      },
      // Completes a number shown before it, as in "3" then "sur 12". No noun follows the count, so
      // singular and plural need no separate forms: 1 gives "sur 1" and 12 gives "sur 12".
      of: (count) => `sur ${count}`,
      cancel: { info: 'Rester sur cette diapositive.' },
      go: { label: 'Aller', info: 'Afficher la diapositive dont vous avez saisi le numéro.' },
    },
  };
};
