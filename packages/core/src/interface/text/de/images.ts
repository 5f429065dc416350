/** Images made or changed by a model: prompts, progress and the style library. */
import { capitalize } from '../../../messages/english/words.ts';
import type { Section } from '../english.ts';
import { inputRow } from '../entry-shapes.ts';
import { platformVerbs } from './platform-words.ts';

/**
 * Builds the German wording for three parts of the interface: authoring an image on a slide,
 * generating it from a prompt, and redrawing it in a style from the library. The caller's words
 * supply the ellipsis, the name of the secondary click and the Mac flag, and the save verbs are
 * derived from that flag before the object is built. Plain strings are fixed during this call,
 * while entries that need a file, model or style name stay functions to be called later. Another
 * platform therefore needs another call with its own words.
 */
export const imagesText: Section<'imageAuthoring' | 'imageGeneration' | 'imageStyle'> = (words) => {
  // The texts below need two forms of the save verb: verbs.save, capitalized where it opens a
  // sentence, and verbs.saved, the participle in front of "werden". The third person form isn't
  // taken from here. The prompt editor's description picks 'sichert' or 'speichert' from words.mac
  // itself, so a change of verb has to be made there too.
  const verbs = platformVerbs(words.mac);
  // The ellipsis is appended with no space before it, so it attaches to the last word of a label.
  // In builtInNames the keys are the English style names and only the values are German. Changing
  // a key would break its match with the style, so translate the right-hand side alone.
  return {
    imageAuthoring: {
      removeImage: { label: 'Bild entfernen', info: 'Das Bild entfernen. Füllung und Prompt bleiben.' },
      editNotSaved: `Deine Änderungen konnten nicht ${verbs.saved} werden. Prüfe, ob das Bild oder der Hintergrund noch zur Präsentation gehört und nicht geschützt ist.`,
      editStyle: {
        background: {
          label: 'Hintergrundstil bearbeiten',
          info: 'Den „Hintergrundstil“ in den Präsentationseinstellungen bearbeiten. Hintergründe ohne eigenen Stil verwenden ihn.',
        },
        image: {
          label: 'Bildstil bearbeiten',
          info: 'Den „Bildstil“ in den Präsentationseinstellungen bearbeiten. Bilder ohne eigenen Stil verwenden ihn.',
        },
      },
      prompt: {
        title: 'Bildprompt',
        // Only the quoted setting name depends on isImage: true gives „Bildstil“, false gives
        // „Hintergrundstil“. Both nouns are masculine, so the "den" before the quote fits either
        // one. The same two names are quoted in editStyle and in the prompt editor's style hints,
        // so rename them together or the hints point to different settings.
        info: (isImage) =>
          `Das Bild und seinen Stil beschreiben. Lass den Stil leer, um den „${isImage ? 'Bildstil' : 'Hintergrundstil'}“ aus den Präsentationseinstellungen zu verwenden.`,
        empty: `Beschreibe dieses Bild${words.ellipsis}`,
        edit: `Prompt bearbeiten${words.ellipsis}`,
        create: `Bild erstellen${words.ellipsis}`,
      },
      style: {
        label: 'Neu gestalten',
        title: 'Neu gestalten',
        info: 'Das Bild in einem Stil aus der Bibliothek neu zeichnen.',
        none: 'Ohne',
        choose: `Stil wählen${words.ellipsis}`,
      },
      suggestionUnavailable: 'Füge Text zu dieser Folie hinzu, um einen Prompt vorzuschlagen.',
      edit: {
        removeBackground: { label: 'Hintergrund entfernen', info: 'Den Hintergrund transparent machen.' },
        describe: {
          label: `Änderung beschreiben${words.ellipsis}`,
          info: 'Das Bild mit einer Änderung neu zeichnen, die du beschreibst.',
        },
        dialog: {
          title: 'Bild ändern',
          description: 'Beschreibe, was sich ändern soll. Jede Änderung beginnt beim Originalbild.',
          field: 'Änderung',
          fieldInfo: 'Die Änderung beschreiben.',
          placeholder: 'Mach den Himmel stürmisch',
          transparent: 'Transparenter Hintergrund',
          transparentInfo: 'Mit transparentem Hintergrund generieren.',
          applyInfo: `${capitalize(verbs.save)} und generieren.`,
          cancelInfo: 'Ohne Änderungen schließen.',
        },
      },
    },
    imageGeneration: {
      saved: 'VelMora hat das neue Bild nicht platziert. Es steht in der Medienliste.',
      changed:
        'VelMora hat das neue Bild in der Medienliste gelassen, weil sich das Bild oder seine Einstellungen beim Generieren geändert haben.',
      // Unlike the two messages above, which leave the image in the media list, this one reports a
      // file outside the presentation. The file name goes between German quotation marks as it is,
      // so pass it without quotes. The participle appears twice, first for where the image went
      // and then for what failed, and both must use the same platform verb.
      kept: (file) =>
        `VelMora hat das neue Bild als „${file}“ in deinen Dokumenten ${verbs.saved}, weil es nicht mit der Präsentation ${verbs.saved} werden konnte.`,
      editNotSaved:
        'Das Generieren des Bilds konnte nicht beginnen. Prüfe den Wert im Feld, das du gerade bearbeitest, und versuche es erneut.',
      checking: 'VelMora prüft das Bildmodell.',
      disclosure: {
        // A missing or empty second drops the plus sign along with the name. With provider "A",
        // model "B" and second "C" the result is "A B + C", and without second it is "A B". The
        // provider is written only before the first model, so second has to make sense without it.
        model: (provider, model, second) => `${provider} ${model}${second ? ` + ${second}` : ''}`,
      },
      // The optional sentence carries its own leading space, so the text ends cleanly at the full
      // stop when movable is false. Its "es" refers back to "Das Bild", which is why it has to
      // follow the first sentence.
      info: (movable) =>
        `Das Bild aus seinem Prompt und Stil generieren.${movable ? ' Du kannst es dabei bewegen und seine Größe ändern.' : ''}`,
      generateImage: 'Bild generieren',
      generate: 'Generieren',
      progress: 'Fortschritt beim Generieren des Bilds',
      progressInfo: 'VelMora generiert das neue Bild.',
      promptEditor: {
        title: 'Bildprompt',
        description: `Beschreibe, was das Bild zeigen soll. „Generieren“ ${words.mac ? 'sichert' : 'speichert'} den Prompt und erstellt das Bild.`,
        prompt: 'Prompt',
        restore: { label: 'Prompt wiederherstellen', info: 'Deinen eigenen Prompt zurückholen.' },
        suggest: {
          label: 'Aus Folie vorschlagen',
          info: 'Aus dem Text der Folie einen Prompt schreiben.',
          busy: `Vorschlag läuft${words.ellipsis}`,
        },
        field: { title: 'Bildprompt', info: 'Was das neue Bild zeigen soll.' },
        style: {
          background: {
            label: 'Hintergrundstil',
            info: 'Stil für diesen Hintergrund. Lass ihn leer, um den „Hintergrundstil“ aus den Präsentationseinstellungen zu verwenden.',
          },
          image: {
            label: 'Bildstil',
            info: 'Stil für dieses Bild. Lass ihn leer, um den „Bildstil“ aus den Präsentationseinstellungen zu verwenden.',
          },
          // The style name closes the text after the colon, without quotes or a full stop. An
          // empty name would leave the colon with nothing behind it; the case of no style has its
          // own text in none.
          inherited: (style) => `Verwendet den Stil der Präsentation: ${style}`,
          none: 'Verwendet keinen Stil. Setze hier oder in den Präsentationseinstellungen einen.',
        },
        transparent: { label: 'Transparenter Hintergrund', info: 'Mit transparentem Hintergrund generieren.' },
        cancelInfo: 'Änderungen verwerfen.',
        doneInfo: `${capitalize(verbs.save)} und generieren.`,
        emptyReason: 'Gib einen Prompt ein, um das Bild zu generieren.',
      },
    },
    imageStyle: {
      title: 'Bild neu gestalten',
      info: 'Wähle einen Stil aus und dann „Stil verwenden“.',
      loading: `Stile werden geladen${words.ellipsis}`,
      generatingPreview: `Vorschau wird generiert${words.ellipsis}`,
      updating: `Stile werden aktualisiert${words.ellipsis}`,
      restoring: `Original wird wiederhergestellt${words.ellipsis}`,
      applying: `Wird neu gestaltet${words.ellipsis}`,
      untitled: 'Unbenannter Stil',
      builtInNames: {
        'Editorial poster': 'Magazinplakat',
        'Thirty years later': 'Dreißig Jahre später',
        'Action movie poster': 'Actionfilmplakat',
        'Halftone cutout': 'Rasterausschnitt',
        'Paper sculpture': 'Papierskulptur',
        'Clay miniature': 'Knetminiatur',
      },
      libraryMenu: {
        new: `Neuer Stil${words.ellipsis}`,
        import: `Stile importieren${words.ellipsis}`,
        exportAll: `Alle Stile exportieren${words.ellipsis}`,
      },
      styleMenu: {
        edit: `Stil bearbeiten${words.ellipsis}`,
        duplicate: 'Duplizieren',
        regeneratePreview: 'Vorschau neu generieren',
        generatePreview: 'Vorschau generieren',
        export: `Exportieren${words.ellipsis}`,
        delete: 'Löschen',
      },
      original: { title: 'Originalbild', info: 'Das Bild, wie es vor jedem Umgestalten war.', label: 'Original' },
      onThisImage: 'Auf diesem Bild',
      previewOutdated: 'Vorschau veraltet',
      empty: 'Noch keine Stile. Erstelle oder importiere Stile.',
      newStyle: { label: 'Neuer Stil', info: 'Aus deinen eigenen Prompts einen Stil erstellen.' },
      cancelInfo: 'Ohne Änderungen schließen.',
      restoreOriginal: {
        label: 'Original wiederherstellen',
        info: 'Das Bild verwenden, wie es vor jedem Umgestalten war.',
      },
      useStyle: { label: 'Stil verwenden', info: 'Das Bild in diesem Stil neu zeichnen.' },
      tile: {
        info: 'Diesen Stil auswählen.',
        rows: [
          inputRow('Doppelklicken', 'Bearbeiten'),
          inputRow(words.secondaryClickStart, 'Weitere Aktionen'),
          inputRow('Darauf zeigen', 'Vorschau ohne den Stil zeigen'),
        ],
        originalAlt: 'Vorschau ohne den Stil',
        // The name is inserted unchanged after "von", with no German case ending added, so
        // "Papierskulptur" gives "Vorschau von Papierskulptur". The counterpart without a style,
        // originalAlt, needs no name and is a fixed string.
        previewAlt: (style) => `Vorschau von ${style}`,
        original: 'Ohne den Stil',
      },
      editor: {
        editImageStyle: 'Stil bearbeiten',
        editLibraryStyle: 'Bibliotheksstil bearbeiten',
        newImageStyle: 'Neuer Stil',
        currentDoneInfo: 'Diese Änderungen behalten. Wähle „Stil verwenden“, um das Bild damit neu zu zeichnen.',
        doneInfo: `Den Stil ${verbs.save}.`,
        doneReason: {
          previewPrompt: 'Gib einen Prompt für die Vorschau ein.',
          stylePrompt: 'Gib einen Prompt für den Stil ein.',
        },
        name: { label: 'Name', title: 'Name des Stils', info: 'Der Name, den die Bibliothek für diesen Stil zeigt.' },
        previewPrompt: {
          label: 'Vorschauprompt',
          info: 'Das Bild beschreiben, das die Vorschau in diesem Stil zeigt.',
        },
        stylePrompt: { label: 'Stilprompt', info: 'Beschreiben, wie sich das Bild ändern soll.' },
        transparent: { label: 'Transparenter Hintergrund', info: 'Mit transparentem Hintergrund generieren.' },
        cancelInfo: 'Änderungen verwerfen.',
      },
    },
  };
};
