/** Shapes and icons to insert, chart data, controls of videos and audio, the Media list, and small dialogs that insert. */
import type { Section } from '../english.ts';
import { inputRow, commandRow } from '../entry-shapes.ts';
import { groupedNumber, quotedList } from './phrases.ts';
import { platformVerbs } from './platform-words.ts';

/**
 * Builds the German text for inserting shapes, icons, charts, web videos, formulas and diagrams,
 * and for handling media files. One call takes the platform words, derives the verbs and rename
 * key from them, and returns an object that mixes finished strings with functions. The strings are
 * fixed at that call, while the functions wait for a name, number or media kind and fill it in
 * when a label is needed. File help rows, fade words and the trimming phrase are shared, so one
 * edit changes several labels. Here, the fade words are keyed by media kind and start their
 * labels, hence the capital letters.
 */
const FADE_MEDIA_WORDS = { audio: 'Audio', soundtrack: 'Soundtrack' };

/**
 * The type argument names the same twelve keys that the returned object holds, so a section that
 * is added or dropped has to change in both places. The platform words are read from the one
 * parameter: the Mac flag, key names, the ellipsis and the wording for a secondary click.
 */
export const librariesAndMediaText: Section<
  | 'shapeLibrary'
  | 'objectLibrary'
  | 'chartData'
  | 'posterFrame'
  | 'mediaTrim'
  | 'mediaFade'
  | 'audio'
  | 'soundtrack'
  | 'mediaDock'
  | 'webVideo'
  | 'equation'
  | 'diagram'
> = (words) => {
  // Only the paste verb is used, at the end of the help for the web video URL. It has to be a form
  // that can close a German sentence after its object.
  const verbs = platformVerbs(words.mac);

  // Follows the file manager of each platform: Return renames on a Mac, F2 elsewhere. File rows
  // and folder rows both use this value, so the two lists can't name different keys.
  const renameKey = words.mac ? words.return : 'F2';
  // Builds the help rows for a media file, where only the first result varies. It runs twice: once
  // with text that mentions replacing the selected picture or video, and once with plain placing
  // for the case where a new object is made. Each call returns its own array, so changing one list
  // leaves the other alone.
  const fileRows = (placed: string) => [
    inputRow(['Doppelklicken', words.or, '→'], placed),
    inputRow('Auf die Folie ziehen', 'Dort platzieren'),
    inputRow(renameKey, 'Umbenennen'),
    inputRow('Auf einen Ordner ziehen', 'Dorthin bewegen'),
    commandRow('delete', 'Löschen'),
  ];

  // Template strings directly in this object are filled in now, from the words passed in. Text for
  // another platform therefore needs another call, since an object already built keeps its
  // wording.
  return {
    shapeLibrary: {
      categories: { basic: 'Grundformen', lines: 'Linien' },
      shapes: {
        pen: 'Mit dem Stift zeichnen',
        pencil: 'Mit dem Bleistift zeichnen',
        rectangle: 'Rechteck',
        ellipse: 'Ellipse',
        triangle: 'Dreieck',
        diamond: 'Raute',
        hexagon: 'Sechseck',
        chevron: 'Winkel',
        arrow: 'Pfeil nach rechts',
        'arrow-down': 'Pfeil nach unten',
        'arrow-left': 'Pfeil nach links',
        'arrow-up': 'Pfeil nach oben',
        'double-arrow': 'Doppelpfeil',
        star: 'Stern',
        'speech-bubble': 'Sprechblase',
        line: 'Gerade Verbindungslinie',
        'curved-line': 'Gebogene Verbindungslinie',
        'bent-line': 'Gewinkelte Verbindungslinie',
      },
    },
    objectLibrary: {
      searchResults: 'Suchergebnisse',
      kinds: { label: 'Bibliothek', info: 'Formen oder Symbole zeigen.', shapes: 'Formen', icons: 'Symbole' },
      shape: {
        title: 'Formen',
        all: 'Alle',
        search: 'Formen suchen',
        searchInfo: 'In allen Kategorien Formen nach Name oder einem beschreibenden Wort suchen.',
        categories: 'Formenkategorien',
        // An empty or absent category stands for the whole library and gives the sentence about
        // all shapes. Otherwise the name is quoted as given, so „Linien“ yields „Die Kategorie
        // „Linien“ durchsehen.“
        browse: (category) => (category ? `Die Kategorie „${category}“ durchsehen.` : 'Alle Formen durchsehen.'),
        // The shape name is inserted unchanged, so it should be the displayed German name, such as
        // „Raute“, and not the key 'diamond'.
        add: (shape) => `„${shape}“ dort hinzufügen, wo du auf der Arbeitsfläche klickst oder ziehst.`,
        // The noun „Form“ stands before the quoted name so that the article fits whatever the
        // gender of the name: „Raute“ and „Stern“ both work without a case ending.
        replace: (shape) => `In die Form „${shape}“ ändern.`,
        pen: 'Auf die Arbeitsfläche klicken, um Punkte zu setzen, und ziehen, um Kurven zu formen.',
        pencil: 'Auf der Arbeitsfläche ziehen, um freihändig zu zeichnen.',
        empty: 'Keine Formen gefunden.',
      },
      icon: {
        title: 'Symbole',
        all: 'Alle',
        search: 'Symbole suchen',
        searchInfo: 'In allen Kategorien Symbole nach Name oder einem beschreibenden Wort suchen.',
        categories: 'Symbolkategorien',
        // Uses the same fallback as the shape categories: no category means the sentence about all
        // icons, with no empty quotation marks left in the text.
        browse: (category) => (category ? `Die Kategorie „${category}“ durchsehen.` : 'Alle Symbole durchsehen.'),
        // „Das Symbol“ carries the grammar here, so an icon name of any gender, or one in another
        // language, can follow it in quotation marks.
        add: (icon) => `Das Symbol „${icon}“ dort hinzufügen, wo du auf der Arbeitsfläche klickst oder ziehst.`,
        // Differs from the shape wording only in its noun, which keeps the two replace actions
        // distinguishable when a shape and an icon share a name.
        replace: (icon) => `In das Symbol „${icon}“ ändern.`,
        empty: 'Keine Symbole gefunden.',
      },
    },
    chartData: {
      title: 'Daten',
      info: 'Datenreihen nebeneinander, Kategorien untereinander.',
      number: {
        label: 'Zahl',
        // Both examples arrive already written out, and the units are added here. With '1,2' and
        // '45' the sentence ends in „1,2 Mio. € oder 45 %.“, so the caller must pass numbers
        // without a unit and with the decimal sign the reader should type.
        info: (first, second) =>
          `Die Zahl, bis zu der gezählt wird. Tippe sie, wie sie aussehen soll: ${first} Mio. € oder ${second} %.`,
      },
      rows: [
        inputRow(words.return, 'Eine Zeile nach unten gehen'),
        inputRow(['shift', words.return], 'Eine Zeile nach oben gehen'),
      ],
      categoryHeading: 'Überschrift der Kategorien',
      // Names the field that holds a series heading, by position and not by content, so the label
      // stays usable while the heading is blank.
      seriesName: (number) => `Name von Datenreihe ${groupedNumber(number)}`,
      // The counterpart for category headings. The number is the position to show to the reader,
      // and nothing is added to it here, so a caller that counts from zero must add one first.
      categoryName: (number) => `Name von Kategorie ${groupedNumber(number)}`,
      // Joins series and category into one name for a cell, and each half falls back by itself. A
      // blank series numbered 2 with the category „Mai“ gives „Datenreihe 2 Mai“, and two blank
      // names with numbers 2 and 5 give „Datenreihe 2 Kategorie 5“. The numbers are needed even
      // when names exist, because only this function decides which to use.
      cell: (series, seriesNumber, category, categoryNumber) =>
        `${series || `Datenreihe ${seriesNumber}`} ${category || `Kategorie ${categoryNumber}`}`,
      // Uses the same word as the fallback in the cell label, so a blank category and a freshly
      // named one are described alike. Uniqueness isn't checked here: the same number gives the
      // same name again.
      newCategory: (number) => `Kategorie ${groupedNumber(number)}`,
      // Matches the series fallback of the cell label in the same way. A change to „Datenreihe“
      // has to be made in both, or a cell would be announced under another term than its column.
      newSeries: (number) => `Datenreihe ${groupedNumber(number)}`,
      removeRow: {
        // Prefers the category name and uses the number only when the name is blank: „Umsatz“
        // gives „Zeile Umsatz entfernen“, while a blank name in row 3 gives „Zeile 3 entfernen“.
        // This keeps the remove buttons of several unnamed rows apart.
        label: (category, number) => `Zeile ${category || number} entfernen`,
        title: 'Zeile entfernen',
        info: 'Die Kategorie entfernen.',
        lastReason: 'Ein Diagramm braucht mindestens eine Kategorie.',
      },
      removeColumn: {
        // Works like the row label, with the series name first and the column number as the
        // fallback. A name made only of spaces counts as present, because only an empty value
        // triggers the fallback.
        label: (series, number) => `Spalte ${series || number} entfernen`,
        title: 'Spalte entfernen',
        info: 'Die Datenreihe entfernen.',
        lastReason: 'Ein Diagramm braucht mindestens eine Datenreihe.',
      },
      addRow: { label: 'Zeile hinzufügen', info: 'Eine Kategorie hinzufügen.' },
      addColumn: { label: 'Spalte hinzufügen', info: 'Eine Datenreihe hinzufügen.' },
    },
    posterFrame: {
      title: 'Posterbild',
      info: 'Das Bild, das das Video vor der Wiedergabe und in Exporten zeigt.',
      choose: `Einzelbild wählen${words.ellipsis}`,
      preview: 'Vorschau des Posterbilds',
      time: {
        label: 'Zeit',
        ariaLabel: 'Zeitpunkt des Posterbilds',
        info: 'Der Moment, der als Posterbild erscheint.',
      },
      cancel: { info: 'Das aktuelle Posterbild behalten.' },
      done: { info: 'Dieses Bild als Posterbild verwenden.' },
      saving: 'VelMora setzt das Posterbild.',
    },
    mediaTrim: {
      title: 'Trimmen',
      // The helper supplies article and noun together, so 'audio' gives „Nur einen Teil des Audios
      // abspielen.“
      info: (kind) => `Nur einen Teil ${trimmedMedia(kind)} abspielen.`,
      start: {
        label: 'Start',
        // The visible label is just „Start“. This longer name adds the medium, for example
        // „Trimmanfang des Videos“, so the field makes sense when read out without its
        // surroundings.
        ariaLabel: (kind) => `Trimmanfang ${trimmedMedia(kind)}`,
        info: 'Wo die Wiedergabe beginnt.',
      },
      end: {
        label: 'Ende',
        // Must use the same helper as the start field, so that both ends of the trim name the same
        // medium.
        ariaLabel: (kind) => `Trimmende ${trimmedMedia(kind)}`,
        info: 'Wo die Wiedergabe endet.',
      },
    },
    mediaFade: {
      fadeIn: {
        label: 'Einblenden',
        // The kind has to be a key of the fade word table: 'soundtrack' gives „Soundtrack
        // einblenden“, and an unknown key would print „undefined einblenden“. The sound of a video
        // isn't in that table and has its own fixed labels below.
        ariaLabel: (kind) => `${FADE_MEDIA_WORDS[kind]} einblenden`,
        info: 'Sekunden zum Einblenden.',
      },
      fadeOut: {
        label: 'Ausblenden',
        // Reads the same table as the fade-in label, so a new media kind needs just one new entry
        // there to serve both.
        ariaLabel: (kind) => `${FADE_MEDIA_WORDS[kind]} ausblenden`,
        info: 'Sekunden zum Ausblenden.',
      },
      audioFadeIn: {
        label: 'Ton einblenden',
        ariaLabel: 'Ton des Videos einblenden',
        info: 'Sekunden zum Einblenden des Tons.',
      },
      audioFadeOut: {
        label: 'Ton ausblenden',
        ariaLabel: 'Ton des Videos ausblenden',
        info: 'Sekunden zum Ausblenden des Tons.',
      },
    },
    audio: {
      previewFailed: 'Die Vorschau des Audios war nicht möglich',
      file: 'Datei',
      replace: {
        label: `Ersetzen${words.ellipsis}`,
        title: 'Ersetzen',
        info: 'Eine andere Audiodatei verwenden und das Trimmen löschen.',
      },
      rewind: { label: 'Audio zurückspulen', info: 'Fünf Sekunden zurück.' },
      fastForward: { label: 'Audio vorspulen', info: 'Fünf Sekunden vor.' },
      play: 'Audio abspielen',
      pause: 'Audio anhalten',
      playInfo: 'Probehören.',
      volume: { label: 'Lautstärke', ariaLabel: 'Lautstärke des Audios', info: 'Wie laut das Audio spielt.' },
      loop: { label: 'Schleife', ariaLabel: 'Audioschleife', info: 'Das Audio nach jedem Ende erneut spielen.' },
      startOnClick: { label: 'Audio bei Klick starten', info: 'In einem Schritt starten.' },
    },
    soundtrack: {
      previewFailed: 'Die Vorschau des Soundtracks war nicht möglich',
      title: 'Soundtrack',
      play: 'Soundtrack abspielen',
      pause: 'Soundtrack anhalten',
      playInfo: 'Probehören.',
      add: { label: `Audiodateien hinzufügen${words.ellipsis}`, info: 'Dateien am Ende der Liste hinzufügen.' },
      files: {
        label: 'Dateien des Soundtracks',
        info: 'Die Dateien spielen von oben nach unten. Ohne Dateien schaltet sich der Soundtrack aus.',
        rows: [inputRow('Audiodateien hierher ziehen', 'Hinzufügen')],
        missing: 'Fehlt',
        remove: {
          // The file name comes first and without quotation marks, which sets apart the otherwise
          // identical buttons of the soundtrack list at the first word.
          label: (file) => `${file} entfernen`,
          info: 'Diese Datei aus dem Soundtrack entfernen. Ohne Dateien schaltet sich der Soundtrack aus.',
        },
      },
      remove: {
        label: 'Soundtrack entfernen',
        info: 'Den Soundtrack ausschalten. Die Dateien bleiben im Medienordner.',
      },
      loop: {
        label: 'Schleife',
        ariaLabel: 'Schleife des Soundtracks',
        info: 'Den Soundtrack nach jedem Ende erneut spielen.',
      },
      volume: { label: 'Lautstärke', ariaLabel: 'Lautstärke des Soundtracks', info: 'Wie laut der Soundtrack spielt.' },
      choose: {
        label: `Wählen${words.ellipsis}`,
        title: 'Soundtrack wählen',
        info: 'Audiodateien unter der ganzen Präsentation abspielen.',
      },
    },
    mediaDock: {
      title: 'Medien',
      columnInfo: 'Die Mediendateien der Präsentation.',
      columnRows: [
        commandRow('toggle-media', 'Ein- oder ausblenden'),
        inputRow(words.secondaryClickStart, 'Unter die Folien bewegen'),
      ],
      belowInfo: 'Die Medienliste ein- oder ausblenden.',
      belowRows: [
        commandRow('toggle-media', 'Ein- oder ausblenden'),
        inputRow(words.secondaryClickStart, 'Links neben die Folien bewegen'),
      ],
      filter: {
        title: 'Medienfilter',
        info: 'Alle, unbenutzte oder fehlende Dateien.',
        all: 'Alle',
        unused: 'Unbenutzt',
        missing: 'Fehlend',
      },
      height: { label: 'Höhe der Medien', info: 'Ziehen, um die Größe zu ändern.' },
      list: { label: 'Mediendateien', info: 'Die Zahl hinter einer Datei nennt, wie viele Folien sie verwenden.' },
      empty: {
        unused: 'Jede Datei wird verwendet.',
        missing: 'Keine Dateien fehlen.',
        none: 'Noch keine Medien.',
        folder: 'Dieser Ordner ist leer.',
      },
      folder: {
        title: 'Medienordner',
        info: 'Auswählen, um die Folien zu markieren, die ihn verwenden.',
        rows: [
          inputRow(renameKey, 'Umbenennen'),
          inputRow('Ziehen', 'Dorthin bewegen'),
          commandRow('delete', 'Mit seinen Dateien löschen'),
        ],
      },
      file: {
        title: 'Mediendatei',
        info: 'Auswählen, um die Folien zu markieren, die sie verwenden.',
        rows: fileRows('Auf der Folie platzieren oder das ausgewählte Bild oder Video ersetzen'),
        newObjectRows: fileRows('Auf der Folie platzieren'),
      },
      missingFile: {
        title: 'Fehlende Mediendatei',
        info: 'VelMora kann diese Datei im Ordner der Präsentation nicht finden.',
        rows: [inputRow(words.secondaryClickStart, 'Suchen')],
      },
      unsupportedName: {
        title: 'Nicht unterstützter Name',
        insideTitle: 'Nicht unterstützter Ordnername',
        // The list of characters decides the advice. When it has entries, the sentence names them
        // for removal. When it is empty, there is nothing to name, so the reader is simply asked
        // to rename the file.
        file: (characters) =>
          characters.length > 0
            ? `Um diese Datei zu verwenden, entferne ${quotedList(characters)} aus ihrem Namen.`
            : 'Um diese Datei zu verwenden, benenne sie um.',
        // Same choice for a folder, but the benefit is worded for the files in it, since the
        // folder’s name is what keeps them from being used.
        folder: (characters) =>
          characters.length > 0
            ? `Um die Dateien in diesem Ordner zu verwenden, entferne ${quotedList(characters)} aus seinem Namen.`
            : 'Um die Dateien in diesem Ordner zu verwenden, benenne ihn um.',
        // For a file whose own name isn't the problem: the sentence names the folder that has to
        // change, because the reader is looking at the file and wouldn't know where to act. An
        // empty character list again leads to plain renaming advice.
        inside: (folder, characters) =>
          characters.length > 0
            ? `Um die Dateien im Ordner „${folder}“ zu verwenden, entferne ${quotedList(characters)} aus seinem Namen.`
            : `Um die Dateien im Ordner „${folder}“ zu verwenden, benenne ihn um.`,
        rows: [inputRow(words.secondaryClickStart, words.mac ? 'Im Finder zeigen' : 'Im Datei-Explorer zeigen')],
        // Puts the name before the problem, so that a list of files can be told apart from the
        // first word.
        label: (name) => `${name}, nicht unterstützter Name`,
        // Says that the folder name is at fault, in step with the separate title for that case.
        // Using the file wording here would send the reader to rename the wrong item.
        insideLabel: (name) => `${name}, nicht unterstützter Ordnername`,
      },
      fileLabel: {
        missing: 'fehlt',
        // German needs the singular for exactly one, so 1 gives „auf 1 Folie“. Every other count
        // takes the plural branch, zero included, and only that branch groups digits for large
        // numbers.
        slides: (count) => (count === 1 ? 'auf 1 Folie' : `auf ${groupedNumber(count)} Folien`),
        soundtrack: 'im Soundtrack',
        unused: 'unbenutzt',
        // Joins the fragments above in the order given: „fehlt“ and „im Soundtrack“ become „fehlt,
        // im Soundtrack“. The fragments start in lower case because they follow one another inside
        // a label. An empty list gives an empty string.
        parts: (parts) => parts.join(', '),
      },
      rename: { info: 'Die Datei oder den Ordner umbenennen.' },
    },
    webVideo: {
      insertTitle: 'Webvideo einfügen',
      replaceTitle: 'Webvideo ersetzen',
      description: 'Gib die URL eines YouTube- oder Vimeo-Videos ein.',
      invalid: 'Das ist nicht die URL eines YouTube- oder Vimeo-Videos.',
      url: { label: 'URL', title: 'URL des Videos', info: `Die URL eines YouTube- oder Vimeo-Videos ${verbs.paste}.` },
      cancelInfo: 'Ohne Änderungen schließen.',
      insert: { label: 'Einfügen', title: 'Video einfügen', info: 'Das Video auf die Arbeitsfläche setzen.' },
      replace: { label: 'Ersetzen', title: 'Ersetzen', info: 'Das alte Video durch dieses ersetzen.' },
      saving: 'VelMora setzt das Video auf die Arbeitsfläche.',
    },
    equation: {
      insertTitle: 'LaTeX-Formel einfügen',
      title: 'LaTeX-Formel bearbeiten',
      code: {
        label: 'LaTeX',
        info: 'Die Formel in LaTeX schreiben.',
        rows: [inputRow(['shift', words.return], 'Neue Zeile')],
      },
      // With no formula typed yet, the label is just „Vorschau“, which avoids a dangling „von“.
      // Otherwise the LaTeX source is included as typed, so x^2 gives „Vorschau von x^2“.
      preview: (formula) => (formula ? `Vorschau von ${formula}` : 'Vorschau'),
      cancelInfo: 'Ohne Änderungen schließen.',
      insert: { label: 'Einfügen', info: 'Die Formel auf die Folie setzen.' },
      update: { label: 'Aktualisieren', info: 'Die Formel auf der Folie durch diese ersetzen.' },
      saving: `VelMora ${words.mac ? 'sichert' : 'speichert'} die Formel.`,
    },
    diagram: {
      insertTitle: 'Mermaid-Diagramm einfügen',
      title: 'Mermaid-Diagramm bearbeiten',
      code: {
        label: 'Mermaid',
        info: 'Das Diagramm in Mermaid schreiben.',
        rows: [inputRow(['command', words.return], 'Einfügen oder aktualisieren')],
      },
      // Takes no source text, unlike the formula preview, so the label stays the same whatever
      // diagram is being written.
      preview: () => 'Vorschau des Diagramms',
      cancelInfo: 'Ohne Änderungen schließen.',
      insert: { label: 'Einfügen', info: 'Das Diagramm auf die Folie setzen.' },
      update: { label: 'Aktualisieren', info: 'Das Diagramm auf der Folie durch dieses ersetzen.' },
      saving: `VelMora ${words.mac ? 'sichert' : 'speichert'} das Diagramm.`,
    },
  };
};

/**
 * Returns article and noun in the genitive, ready to follow „Teil“, „Trimmanfang“ or „Trimmende“.
 * Being a function declaration, it can be used by the code above it.
 */
function trimmedMedia(kind: string): string {
  // Everything other than 'audio' is treated as video. The parameter is a plain string, so the
  // compiler won't point here when a new media kind is added, and that kind would read „des
  // Videos“.
  return kind === 'audio' ? 'des Audios' : 'des Videos';
}
