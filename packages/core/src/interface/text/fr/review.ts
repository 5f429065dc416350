/** Version history, comments, notes, the command palette, the list of shortcuts and the info view. */
import { ownEntry } from '../../../base/data/plain-data.ts';
import type { Section } from '../english.ts';
import { inputRow } from '../entry-shapes.ts';
import { ownSentence, objectNameList } from '../phrases.ts';
import { groupedNumber, counted, listingWords } from './phrases.ts';
import { keyCaps } from './platform-words.ts';

const MAC_ARROWS = '↑↓←→';

/**
 * Takes the shared words and builds the French texts for six sections. Plain strings and templates
 * outside arrow functions are fixed when this runs, while the nested functions fill in counts,
 * names and states each time a caller asks. The words argument supplies what varies, such as the
 * trash name and key names, so a text that needs it has to be written inside this function. The
 * Section type names the six keys, so a key left out of the returned object is a type error.
 */
export const reviewText: Section<'versionHistory' | 'comments' | 'notes' | 'palette' | 'shortcuts' | 'infoView'> = (
  words,
) => {
  // Held in a constant because it is used twice: as the text of the checkbox and, in guillemets,
  // inside the hint for resolving a thread. Rewording it here keeps the hint naming the checkbox
  // exactly as it reads.
  const showResolved = 'Afficher les commentaires résolus';
  // These imported key caps come as a macOS set and a set for other systems, because each entry in
  // the shortcut list that needs them gives both forms. The info view rows use words.keyCaps from
  // the argument instead, which holds one set. The two are not interchangeable.
  const { macos, other } = keyCaps;

  return {
    versionHistory: {
      title: 'Historique des versions',
      doneInfo: 'Revenir à l’état actuel de la présentation.',
      restore: {
        label: 'Restaurer',
        info: 'Remplacer la présentation par la version affichée. L’état actuel est d’abord enregistré comme version.',
        choose: 'Affichez la version à restaurer.',
      },
      number: (version) => `v${version}`,
      unreadable: 'Illisible',
      empty: 'Aucune version enregistrée. Choisissez «\u00A0Enregistrer une version…\u00A0» pour en enregistrer une.',
      row: {
        info: 'Afficher cette version en lecture seule.',
        rows: [inputRow(words.secondaryClickStart, 'Supprimer')],
      },
      // French keeps the singular below two, so the test is count < 2 and not count === 1. The
      // singular form leaves the number out: 1 gives «Supprimer la version…», while 3 gives
      // «Supprimer 3 versions…».
      deleteMenu: (count) => (count < 2 ? 'Supprimer la version…' : `Supprimer ${groupedNumber(count)} versions…`),
      // Takes the versions themselves and not a count, because a question about a single version
      // names it. With several, only their number is shown.
      deleteQuestion: (versions) => {
        // For an empty list this is undefined, which does no harm because the length check below
        // returns before the value is read.
        const [version] = versions;
        // Any length other than one leaves here, so the code after it can rely on exactly one
        // version. The no-break space keeps the question mark on the same line as the word before
        // it, as French spacing asks.
        if (versions.length !== 1) return `Supprimer ${groupedNumber(versions.length)} versions\u00A0?`;
        // The type of the entry picks the wording. The number 12 gives «Supprimer la version 12
        // ?», and anything else is inserted as it stands after «la version enregistrée». The
        // number skips groupedNumber because it identifies a version and is not a quantity, just
        // as the v label above writes it ungrouped.
        return typeof version === 'number'
          ? `Supprimer la version ${version}\u00A0?`
          : `Supprimer la version enregistrée ${version}\u00A0?`;
      },
      // Uses the same limit of two as deleteMenu, so the menu and this sentence agree in number.
      // The pronoun is feminine because it stands for «version». Nothing comes between «dans» and
      // words.trash, so that value has to bring its own article.
      deleteDetail: (count) => (count < 2 ? `Elle va dans ${words.trash}.` : `Elles vont dans ${words.trash}.`),
      delete: 'Supprimer',
    },
    comments: {
      title: 'Commentaires',
      // Both sentences are written out in full because «réponse» is feminine and «commentaire»
      // masculine, so the word before the noun changes too. Swapping only the noun would break the
      // grammar.
      notEditable: (isReply) =>
        isReply ? 'Vous ne pouvez plus modifier cette réponse.' : 'Vous ne pouvez plus modifier ce commentaire.',
      authorUnreadable: 'Impossible de lire votre nom pour les commentaires',
      presentationChanged: 'La présentation a changé. Réessayez.',
      showResolved,
      writtenInfo: 'Date de rédaction.',
      editComment: 'Modifier le commentaire',
      editReply: 'Modifier la réponse',
      // Repeats the wording of editReply and editComment above. A change to one of them needs the
      // same change here to keep the names alike.
      editMessage: (isReply) => (isReply ? 'Modifier la réponse' : 'Modifier le commentaire'),
      // The two cases differ in more than the noun. Deleting a reply removes that reply, but
      // deleting the opening comment is announced as deleting the whole thread, so the label must
      // say «fil» and not «commentaire».
      deleteMessage: (isReply) => (isReply ? 'Supprimer la réponse' : 'Supprimer le fil'),
      options: { label: 'Options des commentaires', info: 'Afficher ou masquer les commentaires résolus.' },
      close: { label: 'Fermer les commentaires', info: 'Masquer les commentaires et leurs repères.' },
      onDeletedSlide: 'Diapositive supprimée',
      author: 'Commentaire',
      newComment: 'Nouveau commentaire',
      reply: 'Répondre',
      resolve: {
        // The argument is the present state and the label is the action that reverses it: a
        // resolved thread offers «Rouvrir le fil». The info below follows the same rule, so the
        // two must branch the same way.
        label: (resolved) => (resolved ? 'Rouvrir le fil' : 'Résoudre le fil'),
        // For an open thread the hint warns that it will drop out of view once resolved, and
        // quotes showResolved so that the reader can find the checkbox that brings it back.
        info: (resolved) =>
          resolved
            ? 'Rouvrir le fil pour pouvoir y répondre.'
            : `Marquer le fil comme résolu. Les fils résolus n’apparaissent que si «\u00A0${showResolved}\u00A0» est coché.`,
      },
      messageOptions: {
        // A message that is not a reply opens its thread, so its options are named after the
        // thread. This matches deleteMessage, where the same case deletes the thread.
        label: (isReply) => (isReply ? 'Options de la réponse' : 'Options du fil'),
        title: 'Modifier ou supprimer',
        info: (isReply) =>
          isReply ? 'Modifier ou supprimer votre réponse.' : 'Modifier votre commentaire ou supprimer le fil.',
      },
      open: { title: 'Ouvrir le commentaire', info: 'Aller au commentaire.' },
      resolved: 'Résolu',
      // Both forms go to counted, which chooses between them, so there is no count < 2 test here
      // as there is in the version texts.
      replies: (count) => counted(count, 'réponse', 'réponses'),
      empty: (commentMode) =>
        commentMode ? 'Cliquez sur la diapositive pour ajouter un commentaire.' : 'Aucun commentaire ouvert.',
      composer: {
        placeholder: (isReply) => (isReply ? 'Répondre…' : 'Écrire un commentaire…'),
        info: 'Texte brut.',
        rows: [inputRow(['shift', words.return], 'Nouvelle ligne')],
        cancelInfo: 'Abandonner ce que vous avez saisi.',
        // Only save and reply have entries. Any other action finds none and falls through ?? to
        // «Publier», the text for a new comment, so a new kind of action would read as publishing
        // until it gets an entry.
        action: (action) => ownEntry({ save: 'Enregistrer', reply: 'Répondre' }, action) ?? 'Publier',
        // Uses the same two keys and the same fallback as action above. An action added to one
        // table has to be added to the other, or the button and its description will disagree.
        actionInfo: (action) =>
          ownEntry({ save: 'Enregistrer votre modification.', reply: 'Ajouter votre réponse au fil.' }, action) ??
          'Ajouter votre commentaire à la diapositive.',
      },
      pins: {
        label: 'Commentaires de la diapositive',
        title: 'Commentaires',
        info: (hasComments) =>
          hasComments ? 'Commentaires sur cette diapositive.' : 'Cliquez sur la diapositive pour y commenter.',
        pin: {
          // Author and text are inserted whole, with no shortening here. This form differs from
          // the title below only by its opening «Commentaire de», and the no-break space ties the
          // colon to the name.
          label: (author, text) => `Commentaire de ${author}\u00A0: ${text}`,
          title: (author, text) => `${author}\u00A0: ${text}`,
          // The text is the same for the reader's own pins and for those of others, so the
          // argument goes unused. What differs for an own pin, dragging it, is told by ownRows.
          info: (_own) => 'Ouvrir le commentaire.',
          ownRows: [inputRow('Glisser', 'Déplacer votre repère')],
        },
        draft: {
          label: 'Brouillon de commentaire',
          info: 'Un commentaire que vous n’avez pas encore publié.',
          rows: [inputRow('Glisser', 'Déplacer son repère')],
        },
      },
    },
    notes: {
      title: 'Notes de l’intervenant',
      resizer: { label: 'Redimensionner les notes de l’intervenant', info: 'Glissez pour redimensionner.' },
      info: 'Notes de cette diapositive. Elles apparaissent sur l’affichage de l’intervenant.',
    },
    palette: {
      title: 'Palette de commandes',
      search: {
        label: 'Rechercher une commande',
        info: 'Rechercher parmi les commandes disponibles par leur nom ou par ce qu’elles font.',
      },
      list: 'Commandes',
      empty: 'Aucune commande ne correspond.',
      section: {
        newSlideDetail: 'Insérer une diapositive à la fin de la section',
        addSlideDetail: 'Choisir une disposition pour une diapositive à la fin de la section',
      },
      exitTheme: { label: 'Quitter le thème', detail: 'Revenir aux diapositives' },
    },
    shortcuts: {
      title: 'Raccourcis clavier',
      search: {
        placeholder: 'Rechercher',
        label: 'Rechercher un raccourci',
        info: 'Rechercher des commandes ou des touches.',
      },
      close: { label: 'Fermer les raccourcis clavier', info: 'Fermer les raccourcis.' },
      empty: 'Aucun raccourci ne correspond.',
      groups: {
        file: 'Fichier',
        editing: 'Édition',
        slides: 'Diapositives',
        navigation: 'Navigation',
        view: 'Affichage',
        presenting: 'Lecture',
        canvas: 'Canevas',
      },
      canvasKeys: {
        nudge: { label: 'Décaler la sélection', macos: MAC_ARROWS, other: 'Touches fléchées' },
        nudgeFar: {
          label: 'Décaler la sélection de 10 pixels',
          macos: `${macos.shift} ${MAC_ARROWS}`,
          other: `${other.shift}+Touches fléchées`,
        },
        nextObject: { label: 'Sélectionner l’objet suivant', macos: macos.tab, other: other.tab },
        pane: {
          label: 'Aller au volet suivant ou précédent',
          macos: `F6 / ${macos.shift}F6`,
          other: `F6 / ${other.shift}+F6`,
        },
        pan: { label: 'Faire défiler le canevas', macos: `${macos.space} + glisser`, other: `${other.space}+glisser` },
        zoom: { label: 'Zoomer au pointeur', macos: `${macos.command} + défiler`, other: `${other.command}+défiler` },
        selectGroup: {
          label: 'Sélectionner le groupe de l’objet, ou désélectionner',
          macos: macos.escape,
          other: other.escape,
        },
      },
    },
    infoView: {
      label: 'Vue Info',
      /** A row as assistive technology says it. */
      rowSentence: (keys, effect) => ownSentence(`${keys}\u00A0: ${effect}`),
      toggle: { label: 'Vue Info', info: 'Masquer le volet qui décrit la commande sous le pointeur.' },
      rows: {
        divider: [inputRow('Double-cliquer', 'Réinitialiser')],
        columnDivider: [inputRow('Double-cliquer', 'Largeur standard')],
        slider: [inputRow('Double-cliquer', 'Réinitialiser')],
        canvasObject: [
          inputRow(['shift', 'glisser'], 'Garder des angles de 45°'),
          inputRow(['option', 'glisser'], 'Déposer une copie'),
          inputRow(['command', 'glisser'], 'Ignorer les guides'),
          inputRow(['option', 'command', 'glisser'], 'Déplacer avec son animation'),
          inputRow(['option', 'survoler'], 'Afficher les distances'),
          inputRow([words.keyCaps.space, 'glisser'], 'Faire défiler'),
          inputRow('F6', 'Aller au volet suivant'),
        ],
        canvasClickBehind: [inputRow('Cliquer', 'Sélectionner ce qui est derrière')],
        canvasOpen: {
          group: [inputRow('Double-cliquer', 'Sélectionner l’objet à l’intérieur')],
          text: [inputRow('Double-cliquer', 'Modifier le texte')],
          media: [inputRow('Double-cliquer', 'Recadrer')],
          path: [inputRow('Double-cliquer', 'Modifier le tracé')],
          code: [inputRow('Double-cliquer', 'Modifier le code')],
          fill: [inputRow('Double-cliquer', 'Remplir la zone')],
        },
        canvasFill: [inputRow(['Double-cliquer', words.or, words.return], 'Remplir la zone')],
        canvasCrop: [inputRow(words.keyCaps.escape, 'Terminer le recadrage'), inputRow('F6', 'Aller au volet suivant')],
        canvasSlide: [
          inputRow(['shift', 'glisser'], 'Ajouter à la sélection'),
          inputRow(['option', 'survoler'], 'Afficher les distances'),
          inputRow([words.keyCaps.space, 'glisser'], 'Faire défiler'),
          inputRow('F6', 'Aller au volet suivant'),
        ],
      },
      reasons: {
        locked: 'Cet objet est verrouillé. Déverrouillez-le dans l’onglet Organiser.',
        lockedSelection: 'Ces objets sont verrouillés. Déverrouillez-les dans l’onglet Organiser.',
        lockedSpace: 'Cet objet est verrouillé. Déverrouillez-le dans les calques.',
        lockedObjects: 'Ces objets sont verrouillés. Déverrouillez-les dans les calques.',
        // The group name stands in guillemets with no-break spaces inside them, so a quotation
        // mark cannot be parted from the name at a line end. Unlike hiddenGroup, this reason
        // offers two places to go: the layers and the group's own tab.
        lockedGroup: (group) =>
          `Le groupe «\u00A0${group}\u00A0» est verrouillé. Déverrouillez-le dans les calques ou dans son onglet Organiser.`,
        // Explains a clash of identifiers: the slide still holds its own text from an earlier
        // layout, and that text has the same identifier in the file as the object. The remedy
        // named is therefore to edit the theme, not to unlock or show something.
        besideKeptWords: (object) =>
          `Vous ne pouvez pas modifier «\u00A0${object}\u00A0» sur cette diapositive, car le texte propre à la diapositive, issu d’une disposition précédente, a le même identifiant dans le fichier. Choisissez «\u00A0Modifier le thème\u00A0» pour modifier l’objet.`,
        // Article, noun, verb and pronoun all change with the number, so each case is a complete
        // sentence. One name takes the singular and any other length the plural. The names are
        // joined by objectNameList with the French listing words, and no guillemets are added here
        // as they are for a group.
        lockedNamed: (names) =>
          names.length === 1
            ? `L’objet ${objectNameList(names, listingWords)} est verrouillé. Déverrouillez-le dans les calques.`
            : `Les objets ${objectNameList(names, listingWords)} sont verrouillés. Déverrouillez-les dans les calques.`,
        hidden: 'La sélection est masquée. Affichez-la dans les calques.',
        hiddenGroup: (group) => `Le groupe «\u00A0${group}\u00A0» est masqué. Affichez-le dans les calques.`,
        attached:
          'Chaque ligne est attachée à un objet non sélectionné. Sélectionnez ce à quoi les lignes sont attachées, ou détachez les lignes.',
        attachedLocked:
          'Vous ne pouvez pas déplacer cette ligne, car elle est attachée à un objet verrouillé. Dans les calques, déverrouillez tous les objets auxquels la ligne est attachée.',
        attachedHidden: 'Vous ne pouvez pas déplacer cette ligne, car elle est attachée à un objet masqué.',
      },
    },
  };
};
