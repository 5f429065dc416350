/** The frame of the editor’s window, and the welcome screen. */
import { ownEntry } from '../../../base/data/plain-data.ts';
import { percentText } from '../../../base/locales/sentence-numbers.ts';
import type { FilledPlaceholder } from '../en/welcome.ts';
import type { Section } from '../english.ts';
import { inputRow } from '../entry-shapes.ts';
import { asWritten } from '../menu-casing.ts';
import { counted, slideName, groupedNumber, list } from './phrases.ts';
import { platformVerbs } from './platform-words.ts';

/** What slides keep of a placeholder that they fill. */
const KEPT_CONTENT_WORDS = {
  text: 'ihre Wörter',
  image: 'ihr Bild',
  video: 'ihr Video',
  chart: 'ihr Diagramm',
  table: 'ihre Tabelle',
};

/**
 * Builds the German wording of the editor's frame and of the welcome screen in one call. The
 * platform's words decide the verbs, the key names and whether a file is shown in the Finder or
 * the Explorer. The two placeholder dialogs share keptContentSentence, which says what the slides
 * keep, and add their own wording around it. Names are put into quotation marks by the templates
 * where quotes are wanted, so callers pass them bare.
 */
export const welcomeText: Section<'app' | 'welcome'> = (words) => {
  // Needed for the retry label, where the platform's verb for saving follows „Erneut“.
  const verbs = platformVerbs(words.mac);
  return {
    app: {
      untitledDocument: 'Präsentation',
      untitledSection: 'Unbenannter Abschnitt',
      newLayout: 'Neues Layout',
      placeholderSamples: { title: 'Titel', content: 'Inhalt' },
      // The name comes first because the German infinitive ends the phrase.
      rename: (name) => `${name} umbenennen`,
      zoom: {
        title: 'Zoom',
        info: 'Wie groß die Arbeitsfläche die Folie zeigt.',
        rows: [inputRow(['command', 'scrollen'], 'Am Zeiger zoomen')],
        // Naming the locale leaves the form of the percentage to percentText; adding a sign here
        // would fix it by hand.
        label: (percent) => `Zoom, ${percentText(percent, 'de')}`,
      },
      theme: {
        master: 'Master',
        layout: 'Layout',
        done: { title: 'Fertig', info: 'Zu den Folien zurückkehren.' },
      },
      canvasUnavailable: {
        // Layout and master have sentences of their own. When the lookup yields null or undefined,
        // the ?? supplies the sentence about a slide, so a further scope would read as a slide
        // until it gets an entry.
        title: (scope) =>
          ownEntry(
            { layout: 'Dieses Layout kann nicht gezeigt werden', master: 'Der Master kann nicht gezeigt werden' },
            scope,
          ) ?? 'Diese Folie kann nicht gezeigt werden',
        // An empty string, not undefined, stands for no hint, so the result can be used as text in
        // both cases. The hint appears only when editing is possible.
        detail: (editable) =>
          editable ? 'Position und Größe eines Objekts kannst du weiterhin im Informationsfenster bearbeiten.' : '',
      },
      retrySave: `Erneut ${verbs.save}`,
      discardAndClose: 'Verwerfen und schließen',
      discardAndQuit: 'Verwerfen und beenden',
      discardAndReopen: 'Verwerfen und neu öffnen',
      inspectorTarget: { slides: (count) => counted(count, 'Folie', 'Folien'), noSlide: 'Keine Folie ausgewählt' },
      mediaMenu: {
        // An empty or absent title drops the dash together with the title, so nothing dangles
        // after the slide's name. asWritten wraps the finished string, covering the title as well.
        usedOnSlide: (state, number, title) => asWritten(`${slideName(state, number)}${title ? ` – ${title}` : ''}`),
        // A named editor gives „In … bearbeiten“ without an ellipsis. Without a name the entry
        // refers to the image editor and ends in one.
        editIn: (editor) => (editor ? `In ${editor} bearbeiten` : `Im Bildeditor bearbeiten${words.ellipsis}`),
        addMedia: asWritten(`Medien hinzufügen${words.ellipsis}`),
        mediaFolder: 'Medienordner',
        rename: 'Umbenennen',
        moveTo: 'Bewegen nach',
        delete: `Löschen${words.ellipsis}`,
        deleteNow: 'Löschen',
        revealInFileManager: words.mac ? 'Im Finder zeigen' : 'Im Datei-Explorer zeigen',
        newFolder: 'Neuer Ordner',
        placeOnSlide: 'Auf Folie platzieren',
        usedOn: 'Verwendet auf',
        noSlides: 'Keine Folien',
        locate: 'Suchen',
        locateChoose: `Wählen${words.ellipsis}`,
        locateFile: `Suchen${words.ellipsis}`,
      },
      deletePlaceholders: {
        // One name is quoted in full; any other count is given as a number. Three names therefore
        // ask about „3 Platzhalter“ without listing them, and the detail below names them.
        message: (names) =>
          names.length === 1
            ? `Platzhalter „${names[0]}“ löschen?`
            : `${groupedNumber(names.length)} Platzhalter löschen?`,
        // Gives one sentence per placeholder, in the order received, joined by spaces; an empty
        // list gives an empty string.
        detail: (placeholders) => placeholders.map(keptContentSentence).join(' '),
        confirm: 'Löschen',
      },
      stopPlaceholder: {
        message: (placeholder) => `„${placeholder}“ nicht mehr als Platzhalter verwenden?`,
        // The kind only chooses the subject of the second sentence; how many slides are affected,
        // and what they keep, comes from the placeholder.
        detail: (kind, placeholder) => {
          const where = placeholder.slides === 1 ? 'auf dieser Folie' : 'auf diesen Folien';
          // The verb is stored with its subject because the number differs: „Die Wörter …
          // erscheinen“ but „Das Feld … erscheint“.
          const hidden =
            kind === 'text' ? 'Die Wörter im Feld des Layouts erscheinen' : 'Das Feld des Layouts erscheint';
          // For a text placeholder „Titel“ on 3 slides that keep their text, the second sentence
          // reads „Die Wörter im Feld des Layouts erscheinen auf diesen Folien nicht.“ The closing
          // „nicht“ negates both subjects, so neither may carry a negation.
          return `${keptContentSentence(placeholder)} ${hidden} ${where} nicht.`;
        },
        confirm: 'Nicht mehr verwenden',
      },
    },
    welcome: {
      newPresentation: 'Neue Präsentation',
      openInfo: 'Eine Präsentation aus ihrem Ordner öffnen.',
      notOpened: (name) =>
        `VelMora kann „${name}“ nicht öffnen. Es öffnet Präsentationen, die in VelMora entstanden sind.`,
      revealFailed: {
        label: words.mac ? 'Im Finder zeigen' : 'Im Datei-Explorer zeigen',
        info: 'Die Datei zeigen, die zu berichtigen ist. Gibt es keine, den Ordner der Präsentation zeigen.',
      },
      recent: 'Zuletzt geöffnet',
      recentInfo: 'Diese Präsentation öffnen.',
      recentRows: [inputRow(words.delete, 'Aus der Liste entfernen')],
      lines: {
        first: 'Bring es auf den Punkt==.==',
        firstNote: 'Deine Folien sind Markdown-Dateien, die dir gehören.',
        earlyBird: 'Früher Vogel==.==',
        coffee: 'Erst Kaffee. Dann Folien==.==',
        monday: 'Zurück an die Arbeit==.==',
        // Keeps the same ==.== ending as the fixed headlines around it.
        backTo: (name) => `Zurück zu ${name}==.==`,
        friday: 'Endlich Freitag==.==',
        evening: 'Nur noch eine Folie==.==',
        nightOwl: 'Nachteule==.==',
        tomorrow: 'Es ist schon morgen==.==',
      },
      themes: {
        label: 'Thema für eine neue Präsentation',
        info: (theme, key) => `Klicke oder drücke ${key}, um eine Präsentation mit ${theme} zu erstellen.`,
      },
      forget: {
        title: 'Aus der Liste entfernen',
        menu: 'Aus der Liste entfernen',
        label: (presentation) => `${presentation} aus der Liste entfernen`,
        info: 'Der Ordner der Präsentation bleibt.',
      },
      allThemes: { label: 'Alle Themen', info: 'Alle Themen für eine neue Präsentation zeigen.' },
      back: { label: 'Zurück', info: 'Zu den ersten drei Themen zurückkehren.' },
      today: 'Heute',
      yesterday: 'Gestern',
      stillOpening: 'VelMora öffnet in diesem Fenster noch eine andere Präsentation.',
    },
  };
};

/**
 * Turns one filled placeholder into German. The kept kinds are looked up in KEPT_CONTENT_WORDS, so
 * a new kind needs an entry there. Its possessives agree with the feminine „Folie“, which lets the
 * same phrases follow both „Die Folie“ and „Jede“.
 */
function keptContentSentence({ name, slides, kept }: FilledPlaceholder): string {
  const content = list(
    kept.map((kind) => KEPT_CONTENT_WORDS[kind]),
    'disjunction',
  );
  // Exactly 1 takes the singular sentence; every other count takes the two-sentence form, whose
  // „Jede“ makes clear that each slide keeps its own content.
  return slides === 1
    ? `Die Folie, die „${name}“ füllt, behält ${content}.`
    : `${groupedNumber(slides)} Folien füllen „${name}“. Jede behält ${content}.`;
}
