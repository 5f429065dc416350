/** The inspector for media, charts and tables. */
import type { InterfaceText, Section } from '../../english.ts';
import { inputRow, commandRow } from '../../entry-shapes.ts';
import { groupedNumber } from '../phrases.ts';
import { platformVerbs } from '../platform-words.ts';

/**
 * Builds the German wording for five groups of the inspector in one call, first settling the verbs
 * that depend on the platform and then returning an object that uses them. Text that differs
 * between a picture and a video comes in two shapes. `crop`, `fit` and `cropHint` hold `image` and
 * `video` entries for the caller to look up, while `replace.info` and `remove.info` are functions
 * that take the kind. Functions also serve where a number, a scheme or an editor's name is filled
 * in later.
 */
export const inspectorMediaText: Section<
  'webVideo' | 'startCue' | 'chart' | 'table' | 'media',
  InterfaceText['inspector']
> = (words) => {
  // Read once per call, before the object is built, which is why this function has a body and a
  // `return`. Two entries depend on it: the paste row under `choose` puts its verb in at once, and
  // `editIn.info` keeps hold of `verbs` and reads it when called. An object already built
  // therefore keeps its platform wording, and a different `words.mac` takes effect only through a
  // new call.
  const verbs = platformVerbs(words.mac);
  return {
    webVideo: {
      title: 'Video',
      replace: {
        label: `Ersetzen${words.ellipsis}`,
        title: 'Ersetzen',
        info: 'Ein anderes Video in diesen Rahmen setzen.',
      },
      playback: 'Wiedergabe',
      startOnClick: { info: 'In einem Schritt starten.' },
    },
    startCue: { label: 'Wiedergabeschritt hinzufügen', info: 'Einen Schritt hinzufügen, der mit einem Klick startet.' },
    chart: {
      label: 'Diagramm',
      info: 'Typ und Daten des Diagramms.',
      chartType: {
        info: 'Die Tabelle als Säulen, Balken, Linien, gestapelte Flächen, Torte oder Zähler zeichnen.',
        column: 'Säulen',
        stackedColumn: 'Gestapelte Säulen',
        bar: 'Balken',
        stackedBar: 'Gestapelte Balken',
        line: 'Linien',
        stackedArea: 'Gestapelte Flächen',
        pie: 'Torte',
        donut: 'Ring',
        counter: 'Zähler',
      },
      valueLabels: {
        label: 'Wertebeschriftung',
        info: 'Werte im Diagramm zeigen.',
      },
      legend: { label: 'Legende', info: 'Zeigen, wofür jede Farbe steht.' },
      seriesColors: {
        title: 'Farben der Datenreihen',
        info: 'Die Farbe der Säulen, Balken, Linien oder Flächen jeder Datenreihe. „Standard“ verwendet die Farben des Themas.',
        // Stands in for a data series that has no name. The number is used as passed, with no
        // offset added, so the caller decides where counting starts; a zero-based index would
        // label the first series with zero. How the digits are written is left to `groupedNumber`.
        unnamed: (number) => `Datenreihe ${groupedNumber(number)}`,
      },
      categoryColors: {
        title: 'Farben der Kategorien',
        info: 'Die Farbe des Stücks jeder Kategorie. „Standard“ verwendet die Farben des Themas.',
        // The counterpart of the series text for charts coloured by slice, under the same rule
        // that the number arrives ready to show. Both go through `groupedNumber`, so their numbers
        // are written alike, and only the noun tells series 2 from category 2.
        unnamed: (number) => `Kategorie ${groupedNumber(number)}`,
      },
      progress: { label: 'Fortschritt', info: 'Wie weit das Diagramm gewachsen ist.' },
      delivery: {
        label: 'Abfolge',
        info: 'Wie die Säulen, Balken, Linien, Flächen oder Stücke wachsen.',
        rows: [
          inputRow('Alles auf einmal', 'Alle wachsen zusammen'),
          inputRow('Nach Element', 'Eines wächst nach dem anderen'),
        ],
        allAtOnce: 'Alles auf einmal',
        byElement: 'Nach Element',
        spread: {
          label: 'Überlappung',
          info: 'Wie viele Elemente gleichzeitig wachsen. Je mehr Überlappung, desto langsamer wächst jedes einzelne.',
        },
      },
      italicInfo: 'Den Text des Diagramms kursiv machen.',
      sizeInfo: 'Größe der Beschriftung.',
      counterColorInfo: 'Farbe des Zählers.',
      digits: {
        label: 'Ziffern',
        info: 'Wie die Ziffern wechseln.',
        rows: [
          inputRow('Wechseln', 'Tauscht jede Ziffer an ihrem Platz'),
          inputRow('Rollen', 'Rollt wie ein Kilometerzähler'),
        ],
        change: 'Wechseln',
        roll: 'Rollen',
      },
      leadingZeros: { label: 'Führende Nullen', info: 'Deckkraft der ungenutzten Ziffern davor.' },
      counterAlignInfo: 'Wo die Zahl in ihrem Feld steht.',
    },
    table: {
      rows: {
        label: 'Zeilen',
        info: 'Anzahl der Zeilen.',
        add: { label: 'Zeile hinzufügen', info: 'Unten eine Zeile hinzufügen.' },
        remove: { label: 'Letzte Zeile entfernen', info: 'Die unterste Zeile mit ihrem Text entfernen.' },
      },
      columns: {
        label: 'Spalten',
        info: 'Anzahl der Spalten.',
        add: { label: 'Spalte hinzufügen', info: 'Rechts eine Spalte hinzufügen.' },
        remove: { label: 'Letzte Spalte entfernen', info: 'Die Spalte ganz rechts mit ihrem Text entfernen.' },
      },
      headers: {
        label: 'Überschriften',
        headerRow: { label: 'Kopfzeile', info: 'Die erste Zeile als Überschriften gestalten.' },
        headerColumn: { label: 'Kopfspalte', info: 'Die erste Spalte als Überschriften gestalten.' },
        alternatingRows: { label: 'Wechselnde Zeilen', info: 'Jede zweite Zeile schattieren.' },
      },
      gridlines: {
        label: 'Gitterlinien',
        info: 'Alle, nur horizontale oder keine Gitterlinien.',
        none: 'Keine Gitterlinien',
        horizontal: 'Horizontale Gitterlinien',
        all: 'Alle Gitterlinien',
      },
    },
    media: {
      playback: {
        volume: { label: 'Lautstärke', ariaLabel: 'Videolautstärke', info: 'Wie laut das Video spielt.' },
        loop: { label: 'Schleife', ariaLabel: 'Videoschleife', info: 'Das Video nach jedem Ende erneut spielen.' },
        startOnClick: {
          label: 'Video bei Klick starten',
          info: 'Über die Wiedergabetaste oder einen Schritt starten.',
        },
      },
      crop: {
        label: 'Zuschneiden',
        info: { image: 'Nur einen Teil des Bilds zeigen.', video: 'Nur einen Teil des Videos zeigen.' },
        rows: {
          image: [inputRow('Auf das Bild doppelklicken', 'Schneidet es auch zu')],
          video: [inputRow('Auf das Video doppelklicken', 'Schneidet es auch zu')],
        },
      },
      fit: {
        label: 'Skalierungsart',
        info: {
          image: 'Wie das Bild an den Rahmen angepasst wird.',
          video: 'Wie das Video an den Rahmen angepasst wird.',
        },
        rows: {
          image: [
            inputRow('Füllen', 'Füllt den Rahmen und schneidet den Rest ab'),
            inputRow('Anpassen', 'Zeigt das ganze Bild'),
          ],
          video: [
            inputRow('Füllen', 'Füllt den Rahmen und schneidet den Rest ab'),
            inputRow('Anpassen', 'Zeigt das ganze Video'),
          ],
        },
        fill: 'Füllen',
        fit: 'Anpassen',
      },
      cropHint: {
        image: 'Ziehe im Zuschnitt, um das Bild zu verschieben.',
        video: 'Ziehe im Zuschnitt, um das Video zu verschieben.',
      },
      cropActions: {
        reset: {
          label: 'Zurücksetzen',
          info: 'Die Skalierung auf 1× setzen und das Bild oder Video zentrieren.',
          unavailable: 'Das Bild oder Video steht bereits auf 1× und ist zentriert.',
        },
        cancel: { info: 'Den Zuschnitt lassen, wie er war.' },
        done: { info: 'Diesen Zuschnitt verwenden.' },
      },
      generatedImage: 'Generiertes Bild',
      image: 'Bild',
      video: 'Video',
      replace: {
        label: `Ersetzen${words.ellipsis}`,
        title: 'Ersetzen',
        // `kind` is what the frame holds now, not what will replace it. A video loses its
        // alternative text, trimming and both poster entries, so that sentence lists them. Any
        // other value takes the second sentence, which adds what happens if the new file is a
        // video, since settings such as the mask belong to pictures only. "Maske" should stay the
        // same word as `mask.label` below.
        info: (kind) =>
          kind === 'video'
            ? 'Ein anderes Bild oder Video in den Rahmen setzen und Alternativtext, Trimmen, Poster und Posterbild löschen.'
            : 'Ein anderes Bild oder Video in den Rahmen setzen und den Alternativtext löschen. Wenn du ein Video wählst, entfernt VelMora Einstellungen, die nur ein Bild hat, zum Beispiel die Maske.',
      },
      choose: {
        label: `Wählen${words.ellipsis}`,
        title: 'Wählen',
        info: 'Ein Bild oder Video in den Rahmen setzen.',
        rows: [commandRow('paste', `Bild ${verbs.paste}`)],
      },
      fillChart: 'Das Feld mit einem Diagramm aus Beispielzahlen füllen.',
      fillTable: 'Das Feld mit einer Tabelle aus leeren Zellen füllen.',
      remove: {
        label: { image: 'Bild entfernen', video: 'Video entfernen' },
        // The two sentences differ in one word: "Animation" is named among the things that stay
        // only when the kind is not "video". Keep that difference when rewording, as the texts are
        // otherwise easy to merge. `label` just above is looked up by kind, but this entry has to
        // be called with it.
        info: (kind) =>
          kind === 'video'
            ? 'Den Rahmen leeren. Größe und Effekte bleiben.'
            : 'Den Rahmen leeren. Größe, Effekte und Animation bleiben.',
      },
      artwork: {
        label: 'Gestaltung je Farbschema',
        info: 'Die Datei für jedes Farbschema.',
        choose: `Wählen${words.ellipsis}`,
        // Spells out the whole action for one scheme, where `choose` above is only a short button
        // label. "Dunkel" gives "Gestaltungselement für das Farbschema „Dunkel“ wählen". The
        // quotation marks are part of the template, so the scheme's name must be passed without
        // its own.
        chooseFor: (scheme) => `Gestaltungselement für das Farbschema „${scheme}“ wählen`,
      },
      code: {
        info: 'Den Code des Bilds bearbeiten.',
        edit: `Bearbeiten${words.ellipsis}`,
        outOfDate: {
          latex: 'Das Bild passt nicht zu seinem Code.',
          mermaid: 'Das Bild passt nicht zu seinem Code oder zur Textschrift des Themas.',
        },
        noPicture: 'Zum Code gibt es noch kein Bild.',
        renderInfo: 'Aus dem Code ein neues Bild erstellen.',
      },
      drawingColor: { label: 'Farbe', info: 'Farbe des ganzen Bilds.', original: 'Original' },
      mask: {
        label: 'Maske',
        info: 'Die Form, auf die das Bild beschnitten ist.',
        none: 'Ohne',
        ellipse: 'Ellipse',
        triangle: 'Dreieck',
        diamond: 'Raute',
        hexagon: 'Sechseck',
        drawn: 'Gezeichnet',
      },
      altText: 'Alternativtext',
      decorative: {
        label: 'Als dekorativ markieren',
        info: 'Screenreader überspringen es.',
        altReason: 'Schalte „Als dekorativ markieren“ aus, um es zu beschreiben.',
      },
      editIn: {
        // The editor's name is placed as given, without article or quotation marks, so it must
        // read well after "In". There is no ellipsis here because the editor is already known,
        // whereas `editInImageEditor` below has one and lets the user choose the editor.
        label: (editor) => `In ${editor} bearbeiten`,
        // The verb closes a clause that begins with "wenn du", so `youSave` has to be the form
        // that goes with "du" and must work as the last word; an infinitive would break the
        // sentence. Pass the same editor name as for `label`, so that the two texts agree.
        info: (editor) => `Das Bild wird jedes Mal aktualisiert, wenn du es in ${editor} ${verbs.youSave}.`,
      },
      editInImageEditor: {
        label: `Im Bildeditor bearbeiten${words.ellipsis}`,
        info: 'Das Bild in einem Bildeditor deiner Wahl öffnen.',
      },
      revealInMedia: { info: 'Medien mit der ausgewählten Datei öffnen.' },
    },
  };
};
