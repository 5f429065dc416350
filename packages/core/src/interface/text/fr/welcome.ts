/** The frame of the editor’s window, and the welcome screen. */
import { ownEntry } from '../../../base/data/plain-data.ts';
import { percentText } from '../../../base/locales/sentence-numbers.ts';
import type { FilledPlaceholder } from '../en/welcome.ts';
import type { Section } from '../english.ts';
import { inputRow } from '../entry-shapes.ts';
import { asWritten } from '../menu-casing.ts';
import { counted, slideName, groupedNumber, list, pluralWord } from './phrases.ts';

/** What slides keep of a placeholder that they fill. */
const KEPT_CONTENT_WORDS = {
  text: 'son texte',
  image: 'son image',
  video: 'sa vidéo',
  chart: 'son graphique',
  table: 'son tableau',
};

/**
 * Returns the French wording for the editor's window and for its welcome screen. Most entries are
 * strings fixed when the object is built, some of them chosen by `words.mac`, such as Finder or
 * the file explorer. The others are functions for names, counts and states. The two dialogs about
 * placeholders share `keptContentSentence`, which turns the kinds of content that slides keep into
 * a sentence through `KEPT_CONTENT_WORDS`. A new kind therefore needs an entry in that table
 * before either dialog can name it.
 */
export const welcomeText: Section<'app' | 'welcome'> = (words) => ({
  app: {
    untitledDocument: 'Présentation',
    untitledSection: 'Section sans titre',
    newLayout: 'Nouvelle disposition',
    placeholderSamples: { title: 'Titre', content: 'Contenu' },
    // The name follows the verb without quotes or article, so it fits any gender.
    rename: (name) => `Renommer ${name}`,
    zoom: {
      title: 'Zoom',
      info: 'Taille de la diapositive sur le canevas.',
      rows: [inputRow(['command', 'défiler'], 'Zoomer au pointeur')],
      // The percentage is formatted with the locale 'fr' given outright, so it follows the
      // language of these texts and not the system's.
      label: (percent) => `Zoom, ${percentText(percent, 'fr')}`,
    },
    theme: {
      master: 'Maître',
      layout: 'Disposition',
      done: { title: 'Terminé', info: 'Revenir aux diapositives.' },
    },
    canvasUnavailable: {
      // The table covers only the two special scopes, and `??` gives the slide's sentence to any
      // other scope. A new kind of canvas would therefore be called a slide until it has an entry
      // here.
      title: (scope) =>
        ownEntry(
          { layout: 'Cette disposition ne peut pas être affichée', master: 'Le maître ne peut pas être affiché' },
          scope,
        ) ?? 'Cette diapositive ne peut pas être affichée',
      // The hint is offered only where the inspector can change something. Otherwise the empty
      // string leaves the message without a second part.
      detail: (editable) =>
        editable ? 'Vous pouvez toujours modifier la position et la taille d’un objet dans l’inspecteur.' : '',
    },
    retrySave: 'Réessayer l’enregistrement',
    discardAndClose: 'Abandonner et fermer',
    discardAndQuit: words.mac ? 'Abandonner et quitter' : 'Abandonner et quitter',
    discardAndReopen: 'Abandonner et rouvrir',
    inspectorTarget: {
      // Zero has its own sentence in `noSlide`, so this one is meant for a selection that holds
      // something.
      slides: (count) => counted(count, 'diapositive', 'diapositives'),
      noSlide: 'Aucune diapositive sélectionnée',
    },
    mediaMenu: {
      // The dash belongs to the title and disappears with it, so a slide without a title shows
      // just its name and number.
      usedOnSlide: (state, number, title) => asWritten(`${slideName(state, number)}${title ? ` – ${title}` : ''}`),
      // A known editor is named in the text. Without one the wording turns general and ends in an
      // ellipsis, since a choice is still to come.
      editIn: (editor) => (editor ? `Modifier dans ${editor}` : 'Modifier dans un éditeur d’images…'),
      addMedia: asWritten(words.mac ? 'Ajouter un fichier multimédia…' : 'Ajouter un fichier multimédia…'),
      mediaFolder: 'Dossier multimédia',
      rename: 'Renommer',
      moveTo: 'Déplacer vers',
      delete: 'Supprimer…',
      deleteNow: 'Supprimer',
      revealInFileManager: words.mac ? 'Afficher dans le Finder' : 'Afficher dans l’Explorateur de fichiers',
      newFolder: 'Nouveau dossier',
      placeOnSlide: 'Placer sur la diapositive',
      usedOn: 'Utilisé sur',
      noSlides: 'Aucune diapositive',
      locate: 'Localiser',
      locateChoose: 'Choisir…',
      locateFile: 'Localiser…',
    },
    deletePlaceholders: {
      // A single placeholder is named, so that the user sees what will go. Several are only
      // counted, and the names are left out.
      message: (names) =>
        names.length === 1
          ? `Supprimer le paramètre fictif «\u00A0${names[0]}\u00A0»\u00A0?`
          : `Supprimer ${groupedNumber(names.length)} paramètres fictifs\u00A0?`,
      // Gives one sentence or pair of sentences per placeholder, in the order received, joined
      // into one paragraph. An empty list gives an empty string.
      detail: (placeholders) => placeholders.map(keptContentSentence).join(' '),
      confirm: 'Supprimer',
    },
    stopPlaceholder: {
      message: (placeholder) => `Ne plus utiliser «\u00A0${placeholder}\u00A0» comme paramètre fictif\u00A0?`,
      // First tells what the slides keep, then what stops showing. For a text placeholder "Titre"
      // on one slide that keeps its text: "La diapositive qui remplit « Titre » conserve son
      // texte. Les mots de la zone de la disposition n’apparaissent pas sur cette diapositive."
      detail: (kind, placeholder) => {
        // Subject and verb are chosen together, because "les mots" needs a plural verb and "la
        // zone" a singular one.
        const hidden =
          kind === 'text'
            ? 'Les mots de la zone de la disposition n’apparaissent pas'
            : 'La zone de la disposition n’apparaît pas';
        // The full stop after the first sentence comes from `keptContentSentence`, so only a space
        // is added between the two.
        return `${keptContentSentence(placeholder)} ${hidden} sur ${placeholder.slides === 1 ? 'cette diapositive' : 'ces diapositives'}.`;
      },
      confirm: 'Ne plus utiliser',
    },
  },
  welcome: {
    newPresentation: 'Nouvelle présentation',
    openInfo: 'Ouvrir une présentation depuis son dossier.',
    notOpened: (name) =>
      `VelMora ne peut pas ouvrir «\u00A0${name}\u00A0». L’app ouvre les présentations créées dans VelMora.`,
    revealFailed: {
      label: words.mac ? 'Afficher dans le Finder' : 'Afficher dans l’Explorateur de fichiers',
      info: 'Afficher le fichier à corriger. S’il n’y en a pas, afficher le dossier de la présentation.',
    },
    recent: 'Récentes',
    recentInfo: 'Ouvrir cette présentation.',
    recentRows: [inputRow(words.delete, 'Retirer des présentations récentes')],
    lines: {
      first: 'Allez droit au but==.==',
      firstNote: 'Vos diapositives sont des fichiers Markdown qui vous appartiennent.',
      earlyBird: 'Lève-tôt==.==',
      coffee: 'D’abord un café. Puis les diapositives==.==',
      monday: 'On s’y remet==.==',
      // The name goes before the same `==.==` ending that the fixed lines carry.
      backTo: (name) => `Retour à ${name}==.==`,
      friday: 'Enfin vendredi==.==',
      evening: 'Encore une petite diapositive==.==',
      nightOwl: 'Oiseau de nuit==.==',
      tomorrow: 'Il est déjà demain==.==',
    },
    themes: {
      label: 'Thème d’une nouvelle présentation',
      // The key's name comes from the caller, while the theme is put in unquoted after "avec".
      info: (theme, key) => `Cliquez ou appuyez sur ${key} pour créer une présentation avec ${theme}.`,
    },
    forget: {
      title: 'Retirer des présentations récentes',
      menu: 'Retirer des présentations récentes',
      label: (presentation) => `Retirer ${presentation} des présentations récentes`,
      info: 'Le dossier de la présentation reste.',
    },
    allThemes: { label: 'Tous les thèmes', info: 'Afficher tous les thèmes pour une nouvelle présentation.' },
    back: { label: 'Retour', info: 'Revenir aux trois premiers thèmes.' },
    today: 'Aujourd’hui',
    yesterday: 'Hier',
    stillOpening: 'VelMora est encore en train d’ouvrir une autre présentation dans cette fenêtre.',
  },
});

/**
 * Takes the whole placeholder but reads only its name, the number of slides and the kinds kept.
 */
function keptContentSentence({ name, slides, kept }: FilledPlaceholder): string {
  // The words are joined as alternatives, because a given slide may keep just one of these kinds:
  // text and image give "son texte ou son image".
  const content = list(
    kept.map((kind) => KEPT_CONTENT_WORDS[kind]),
    'disjunction',
  );
  // The plural is two sentences, so that "son" can still refer to a single slide through
  // "Chacune".
  return pluralWord(
    slides,
    `La diapositive qui remplit «\u00A0${name}\u00A0» conserve ${content}.`,
    `${groupedNumber(slides)} diapositives remplissent «\u00A0${name}\u00A0». Chacune conserve ${content}.`,
  );
}
