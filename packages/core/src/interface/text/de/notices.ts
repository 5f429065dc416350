/** Notices after a command or a drag, the names of fields, and the progress of exports. */
import { ownEntry } from '../../../base/data/plain-data.ts';
import type { Section } from '../english.ts';
import { objectNameList } from '../phrases.ts';
import { listingWords, otherFiles, groupedNumber } from './phrases.ts';
import { platformVerbs } from './platform-words.ts';

/**
 * Holds the German text for notices, text fields, unsupported Markdown and export progress. The
 * field names stand apart as an exported constant and are also placed in the section that
 * noticesText builds. That function takes the platform's words, derives the matching verbs once,
 * and returns fixed strings beside small functions that fill in names, counts and reasons. Counts
 * choose between a singular sentence and a plural one, because German changes the verb and
 * pronouns along with the noun.
 */
export const FIELD_NAMES = {
  'slide-number': 'Foliennummer',
  'slide-count': 'Folienanzahl',
  'section-number': 'Abschnittsnummer',
  'section-name': 'Abschnittsname',
  date: 'Datum',
  footer: 'Fußzeile',
};

/**
 * Builds four sections at once for one platform. The Section type ties the shape to the shared
 * interface text, so an entry added or renamed there has to be matched here.
 */
export const noticesText: Section<'notices' | 'fields' | 'keptMarkdown' | 'output'> = (words) => {
  // Saving and pasting are worded by platform, so sentences below take these verbs instead of
  // spelling them out. They are used as fixed forms: "saved" as a participle before "wurde" or
  // "werden", "paste" as an infinitive at the end of a clause.
  const verbs = platformVerbs(words.mac);
  return {
    notices: {
      dismiss: { label: 'Hinweis schließen', info: 'Schließen.' },
      allSaved: `Alle Änderungen sind ${verbs.saved}.`,
      // The reason follows a full stop, so it must be a complete sentence with its own
      // punctuation. An empty reason would leave a trailing space.
      saveFailed: (reason) => `Die Präsentation konnte nicht ${verbs.saved} werden. ${reason}`,
      videoFrameUnread: 'Das erste Bild des Videos konnte nicht gelesen werden',
      webVideoLost: {
        slide: 'Das Video konnte nicht eingefügt werden. Die Folie gehört nicht mehr zur Präsentation.',
        video: 'Das Video konnte nicht ersetzt werden. Es gehört nicht mehr zur Präsentation.',
        locked: 'Das Video ist geschützt. Hebe den Schutz auf, um es zu ersetzen.',
      },
      // The flag picks the verb: true for a video that was to take the place of another, false for
      // a new one. Both tell the user to try again.
      webVideoNotSaved: (replacing) =>
        replacing
          ? 'Das Video konnte nicht ersetzt werden. Versuche es erneut.'
          : 'Das Video konnte nicht eingefügt werden. Versuche es erneut.',
      chartAnimated: 'Entferne die Animation des Diagramms, bevor du es in Objekte konvertierst.',
      // The object's wording opens the sentence as its subject, so it must be in the nominative
      // and fit a singular verb.
      videoUnplayable: (object) => `${object} wird ohne Bild abgespielt. Verwende stattdessen ein H.264-MP4.`,
      // Here the object is in the dative, since German says the file is missing to it. Wording
      // with an article would need "Dem" or "Der", unlike the nominative in videoUnplayable.
      pictureFileMissing: (object) => `${object} fehlt die Bilddatei. Wähle das Objekt aus und dann „Rendern“.`,
      // These three name two or more objects; a single one has a sentence of its own.
      picturesFileMissing: (names) =>
        `${objectNameList(names, listingWords)} fehlen die Bilddateien. Wähle die Objekte aus und dann „Rendern“.`,
      // The names are the subject here, where picturesFileMissing has them in the dative. That
      // works with one shared list because the names are joined without being declined.
      picturesOutOfDate: (names) =>
        `${objectNameList(names, listingWords)} sind nicht mehr aktuell. Wähle die Objekte aus und dann „Rendern“.`,
      // Kept apart from picturesOutOfDate because these objects have no picture files yet,
      // although the remedy, "Rendern", is the same.
      picturesNotRendered: (names) =>
        `${objectNameList(names, listingWords)} haben noch keine Bilddateien. Wähle die Objekte aus und dann „Rendern“.`,
      // Names one file and lets otherFiles word the rest. The verb is plural throughout, so this
      // needs at least one other file; a single missing file would read wrongly.
      filesMissing: (file, others) => `„${file}“ und ${otherFiles(others)} fehlen.`,
      // A count of 1 needs its own sentence because the pronoun and verbs change too, from "Sie
      // bleibt" to "Sie bleiben". Larger counts are grouped before they go in. Both forms say that
      // the slides stay in the file, so the user does not take them for lost.
      slidesUnreadable: (count) =>
        count === 1
          ? 'Eine Folie kann nicht gelesen werden. Sie bleibt in der Datei, wird aber nicht gezeigt. Den Grund findest du im Informationsfenster unter „Präsentation“.'
          : `${groupedNumber(count)} Folien können nicht gelesen werden. Sie bleiben in der Datei, werden aber nicht gezeigt. Den Grund findest du im Informationsfenster unter „Präsentation“.`,
      // Joins finished sentences with one space, so each must bring its own full stop. A single
      // sentence comes back unchanged, and an empty list gives an empty string.
      sentences: (sentences) => sentences.join(' '),
      flipAnimated: 'Entferne die Animation, die diese Objekte bewegt, dreht oder verformt, bevor du sie spiegelst.',
      flipLocked: 'Hebe den Schutz der Objekte in der Gruppe auf, bevor du sie spiegelst.',
      slideOrThemeChanged: 'Die Folie oder das Thema hat sich geändert. Versuche es erneut.',
      lockedCut: 'Geschützte Objekte können nicht ausgeschnitten werden. Hebe zuerst ihren Schutz auf.',
      slideSizeQuestionStale:
        'Die Präsentation hat sich geändert, während die Frage offen war. Wähle die Größe erneut.',
      textNotMeasured: 'Das Feld konnte nicht an seinen Text angepasst werden.',
      textFontLoading: 'VelMora lädt noch die Schriften des Themas. Versuche es gleich erneut.',
      columnsKeepWidth:
        'Die Breite des Felds konnte nicht an den Text angepasst werden, weil der Text in Spalten steht.',
      copyAnimationSelection: 'Wähle ein animiertes Objekt aus, um seine Animation zu kopieren.',
      copyAnimationFirst: 'Kopiere zuerst eine Animation.',
      // The figure is quoted as it was passed and not regrouped, because the sentence is about the
      // separator inside it. Formatting it again could change or remove the very character the
      // user is told to leave out.
      mayBeThousands: (figure) =>
        `„${figure}“ zählt als Zahl mit Dezimalstellen. Wenn Tausender gemeint sind, schreibe die Zahl ohne dieses Zeichen.`,
      fileReplaced: 'Die Datei, die hier war, wurde ersetzt.',
      // The count selects whole sentences: 1 gives "Dieses Objekt ist geschützt", 3 gives "3
      // Objekte sind geschützt". A count of 0 would fall into the plural form, so callers should
      // have something locked to report.
      objectsLocked: (count) =>
        count === 1
          ? 'Dieses Objekt ist geschützt und kann nicht geändert werden.'
          : `${groupedNumber(count)} Objekte sind geschützt und können nicht geändert werden.`,
      // With a count of 1 the sentence says "Diese Folie", which assumes that the user can tell
      // which slide is meant. Plural counts give a number instead.
      slidesSkipped: (count) =>
        count === 1
          ? 'Diese Folie wird beim Präsentieren und Exportieren ausgelassen.'
          : `${groupedNumber(count)} Folien werden beim Präsentieren und Exportieren ausgelassen.`,
      picturesNotPasted:
        'Die Bilder zwischen diesen Wörtern sind nicht mitgekommen. Kopiere ein Bild allein, um es zu übernehmen.',
      // Covers the four combinations of style and colour on the selected text box. With no style,
      // the message says outright that new boxes get none, since that too is a setting the command
      // passes on.
      defaultTextStyle: (hasStyle, hasColor) => {
        // The style is tested first because it decides the first half of the sentence; the colour
        // then changes what follows.
        if (hasStyle)
          return hasColor
            ? 'Neue Textfelder verwenden Textstil und Farbe des ausgewählten Textfelds.'
            : 'Neue Textfelder verwenden den Textstil des ausgewählten Textfelds.';
        // Reached when the box has no text style. With no colour either, new boxes fall back to
        // the standard colour.
        return hasColor
          ? 'Neue Textfelder verwenden keinen Textstil und die Farbe des ausgewählten Textfelds.'
          : 'Neue Textfelder verwenden keinen Textstil und die Standardfarbe.';
      },
      tableTrackUnavailable:
        'Diese Zeile oder Spalte konnte nicht geändert werden, weil die Tabelle sie nicht mehr hat.',
      outlineTextGone:
        'Der Text, den du bearbeitet hast, gehört nicht mehr zur Präsentation. Deine letzten Änderungen daran wurden nicht übernommen.',
      copyStyleSelection: 'Wähle ein Objekt aus, um seinen Stil zu kopieren.',
      copyStyleFirst: 'Kopiere zuerst einen Stil.',
      fileNotInMedia: 'Die Datei dieses Objekts steht nicht in der Medienliste.',
      gestureGeometryChanged: 'Das Objekt hat sich beim Ziehen geändert. Versuche es erneut.',
      selectionGeometryChanged:
        'Die Änderung war nicht möglich, weil sich das ausgewählte Objekt vorher geändert hat. Versuche es erneut.',
      slideGeometryChanged:
        'Die Änderung war nicht möglich, weil sich die Folie vorher geändert hat. Versuche es erneut.',
      chooseEffectFirst: 'Wähle zuerst einen Eingangs-, Hervorhebungs- oder Ausgangseffekt.',
      commandStale: 'Die Präsentation hat sich geändert, bevor der Befehl fertig war. Versuche es erneut.',
      mediaNotCopied: 'Eine Mediendatei aus der anderen Präsentation konnte nicht kopiert werden',
      webVideoPastedWithoutPoster:
        'Das Poster eines Webvideos konnte nicht kopiert werden. Dieses Video zeigt sein Vorschaubild von YouTube oder Vimeo oder ein Wiedergabesymbol, wenn sich dieses Bild nicht laden lässt.',
      // The command is quoted as the user sees it in the interface, so pass its current German
      // title for the instruction to match. The paste verb follows the platform.
      slidesIntoTheme: (command) =>
        `In das Thema kannst du keine Folien ${verbs.paste}. Um aus einer Folie ein Layout zu machen, geh zu ihr zurück und wähle „${command}“.`,
      layoutStale: `Die Präsentation hat sich geändert, während das Layout ${verbs.saved} wurde. Versuche es erneut.`,
      // The participle closes the sentence after "wurde", so it must stay a bare participle such
      // as the one allSaved uses after "sind".
      layoutSaved: (layout) => `Das Layout „${layout}“ wurde ${verbs.saved}.`,
      // Used in place of layoutSaved when the slide's animation was left behind, so the user
      // learns that the layout differs from the slide.
      layoutSavedWithoutAnimation: (layout) =>
        `Das Layout „${layout}“ wurde ohne die Animation der Folie ${verbs.saved}.`,
      textEdit: {
        // For a failure with no known cause. When the cause is known, refused opens with the same
        // words and adds it.
        failed: (newTextBox) =>
          newTextBox ? 'Im neuen Textfeld konnte nicht getippt werden.' : 'Der Text konnte nicht bearbeitet werden.',
        // Builds one sentence from an opening and a cause. For a new text box and "deselected" it
        // gives "Im neuen Textfeld konnte nicht getippt werden, weil das Objekt nicht mehr
        // ausgewählt ist."
        refused: (newTextBox, why) => {
          // Has no full stop, because what follows is either a new sentence or a ", weil" clause.
          const start = newTextBox
            ? 'Im neuen Textfeld konnte nicht getippt werden'
            : 'Der Text konnte nicht bearbeitet werden';
          // A chart returns early, because it needs advice on where to edit its data and not a
          // cause that would fit after "weil".
          if (why === 'chart') return `${start}. Ändere die Daten des Diagramms im Informationsfenster.`;
          // Each cause is a subordinate clause with its verb last, as "weil" demands; a new entry
          // must keep that order. A cause with no entry here falls back to the object no longer
          // being available.
          const reason =
            ownEntry(
              {
                'presentation-changed': 'sich die Präsentation geändert hat',
                deselected: 'das Objekt nicht mehr ausgewählt ist',
              },
              why,
            ) ?? 'das Objekt nicht mehr verfügbar ist';
          // The comma before "weil" and the closing full stop are added here, so the clauses above
          // carry neither.
          return `${start}, weil ${reason}.`;
        },
      },
    },
    fields: { names: FIELD_NAMES, info: 'Wird mit der Präsentation aktualisiert.' },
    keptMarkdown: {
      title: 'Markdown, wie geschrieben',
      info: 'VelMora unterstützt dieses Markdown nicht. Es erscheint, wie es geschrieben ist.',
      link: {
        title: 'Link, wie geschrieben',
        info: 'Der Link und seine Adresse stehen an verschiedenen Stellen des Texts. Die Folie zeigt nur den Link.',
      },
      comment: { title: 'Markdown-Kommentar', info: 'Eine Anmerkung im Text, die nur beim Bearbeiten erscheint.' },
    },
    output: {
      exportingPdf: `PDF wird exportiert${words.ellipsis}`,
      exportingPngs: `PNGs werden exportiert${words.ellipsis}`,
      exportingPowerPoint: `PowerPoint wird exportiert${words.ellipsis}`,
      progress: 'Fortschritt des Exports',
      cancelInfo: `Den Export stoppen, ohne etwas ${verbs.toSave}.`,
    },
  };
};
