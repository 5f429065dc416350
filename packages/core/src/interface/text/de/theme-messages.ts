/** Changes of themes and layouts that were made or can’t be made, and the theme hub’s answers. */
import { ownEntry } from '../../../base/data/plain-data.ts';
import type { Section } from '../english.ts';
import { valueInSentence } from '../phrases.ts';
import {
  groupedNumber,
  list,
  quotedList,
  masterAndLayoutWords,
  otherFiles,
  sizeWords,
  quote,
  valueWithUnit,
} from './phrases.ts';
import { platformVerbs } from './platform-words.ts';

/**
 * Builds the German messages about themes from one `words` object: one group for work on themes
 * inside a presentation, the other for the theme hub. Messages without details are finished
 * strings. The others are functions that take names, paths, counts or sizes and choose singular or
 * plural wording themselves, so callers hand over raw values rather than prepared phrases. Number
 * formats, lists and quoted names come from the shared German phrase helpers, and the verbs for
 * saving and undoing come from the platform.
 */
export const themeMessagesText: Section<'themeMessages' | 'hubThemes'> = (words) => {
  // Several grammatical forms are used below and can't be swapped: `save` and `undo` as
  // infinitives, `toSave` where the sentence needs the form with „zu“, and `saved` and `undone` as
  // participles. `saved` also gets an „e“ attached before „Versionen“ and „Version“, so it has to
  // be a form that takes this ending.
  const verbs = platformVerbs(words.mac);
  return {
    themeMessages: {
      saveAsLayoutOneSlide: `„Folie als Layout ${verbs.save}${words.ellipsis}“ geht mit einer Folie auf einmal. Wähle eine einzelne Folie aus oder hebe die Auswahl auf, um die aktuelle zu verwenden.`,
      noActiveSlide: `Wähle eine Folie aus, um sie als Layout ${verbs.toSave}.`,
      layoutNotInTheme:
        'Das Layout gehört nicht zum Thema der Präsentation. Wähle eines seiner Layouts oder wechsle zuerst das Thema der Präsentation.',
      // Puts one sentence together from two independent choices, what was refused and where the
      // changes are, so neither fragment may carry its own full stop.
      replacementRefused: (place, kind) => {
        // Looks up `kind` among two named cases; every other value falls back to the wording for
        // ungrouping. A further kind therefore needs its own entry here, or it will be reported as
        // a failed ungroup. Each fragment holds its object, „nicht“ and the infinitive, because
        // the sentence supplies just „VelMora kann“ before it.
        const action =
          ownEntry(
            { chart: 'dieses Diagramm nicht in Objekte konvertieren', shapes: 'diese Formen nicht zusammenfügen' },
            kind,
          ) ?? 'die Gruppierung der Auswahl nicht aufheben';
        // Tests whether the key exists, not what it holds, so `{ slide: 3 }` gives „auf Folie 3“
        // and a place without that key has to carry `layout`. The slide number is shown as passed,
        // without adding 1.
        const where = 'slide' in place ? `auf Folie ${groupedNumber(place.slide)}` : `im Layout „${place.layout}“`;
        return `VelMora kann ${action}, ohne die Änderungen daran ${where} zu verlieren. Entferne diese Änderungen und versuche es dann erneut.`;
      },
      duplicateUnreadable: (file) =>
        `Die Layoutdatei „${file}“ kann nicht gelesen werden. Berichtige sie und versuche es erneut.`,
      created: (theme) => `Das Thema „${theme}“ wurde erstellt.`,
      renameConflict: 'Das Thema hat sich beim Umbenennen geändert. Versuche es erneut.',
      // Takes the new name, since the sentence says what the theme is called from now on.
      renamed: (theme) => `Das Thema heißt jetzt „${theme}“.`,
      sizeConflict: 'Das Thema hat sich geändert, während die Größe gewählt wurde. Wähle die Größe erneut.',
      sizesLimited:
        'Einige Größen im Thema sind an ihre Grenze gestoßen. Sie bleiben kleiner, wenn die Folien ihre alte Größe zurückbekommen.',
      presentationSizeConflict:
        'Die Präsentation hat sich geändert, während die Größe gewählt wurde. Wähle die Größe erneut.',
      // One of two reasons for refusing a deletion: the presentation uses the theme now. The next
      // entry covers use by versions.
      inUse: (theme) => `Das Thema „${theme}“ kann nicht gelöscht werden. Die Präsentation verwendet es.`,
      // Returns two sentences: the refusal, which is the same in every case, and then the reason
      // chosen by the number of versions.
      inVersion: (theme, versions) => {
        // Up to three versions are named and more are just counted. One entry such as 4 gives
        // „Version 4 verwendet es.“, two or three go through `list`, and four or more give their
        // number. The array needs at least one entry, because an empty one would reach the list
        // wording with nothing to name.
        const uses =
          versions.length > 3
            ? `${groupedNumber(versions.length)} ${verbs.saved}e Versionen verwenden es.`
            : versions.length === 1
              ? `Version ${versions[0]} verwendet es.`
              : `Die Versionen ${list(versions)} verwenden es.`;
        return `Das Thema „${theme}“ kann nicht gelöscht werden. ${uses}`;
      },
      versionsUnreadable: `VelMora kann kein Thema löschen, solange eine ${verbs.saved}e Version nicht gelesen werden kann. Der Versionsverlauf zeigt, welche.`,
      deleted: (theme) => `Das Thema „${theme}“ wurde gelöscht.`,
      exportInside: 'Exportiere ein Thema außerhalb des Präsentationsordners.',
      // `quotedList` serves both cases; the split exists because the verb, the word for copies and
      // the closing advice all change with the number. The array needs at least one font, as an
      // empty one would start the plural sentence without a name.
      embeddedFonts: (fonts) =>
        fonts.length === 1
          ? `${quotedList(fonts)} ist in diesem Thema eingebettet. Alle, denen du das Thema schickst, bekämen eine Kopie der Schrift. Wähle im Master eine Schrift, die VelMora mitbringt, und exportiere dann.`
          : `${quotedList(fonts)} sind in diesem Thema eingebettet. Alle, denen du das Thema schickst, bekämen Kopien dieser Schriften. Wähle im Master Schriften, die VelMora mitbringt, und exportiere dann.`,
      // `file` is one missing file and `others` counts the further ones, so three missing files
      // mean one name and `others` = 2. With 0 others the message says where that file is used,
      // built from `inMaster` and `layouts`. With more, those two arguments are ignored and the
      // advice names the master and the layouts in general, since the files may be used in
      // different places.
      filesMissing: (file, others, inMaster, layouts) =>
        others === 0
          ? `VelMora kann das Thema nicht exportieren, weil „${file}“ im Ordner des Themas fehlt. Lege die Datei zurück oder verwende sie ${masterAndLayoutWords(inMaster, layouts)} nicht mehr und exportiere dann.`
          : `VelMora kann das Thema nicht exportieren, weil „${file}“ und ${otherFiles(others)} im Ordner des Themas fehlen. Lege die Dateien zurück oder verwende sie im Master und in den Layouts nicht mehr und exportiere dann.`,
      extension: 'Themenpakete müssen die Endung .vlqtheme haben.',
      notTheme: 'Diese Datei kann nicht als Themenpaket gelesen werden.',
      themeFolder: `VelMora kann diese Datei nicht importieren, weil sie einen Themenordner aus einer Präsentation enthält. Wähle in dieser Präsentation „Thema wechseln${words.ellipsis}“, ${words.secondaryClick} das Thema und wähle „Thema exportieren${words.ellipsis}“, um ein Themenpaket ${verbs.toSave}.`,
      exported: (theme) => `Das Thema „${theme}“ wurde exportiert.`,
      oneFolder: 'Ein Themenpaket muss genau einen Themenordner enthalten.',
      // The key says installed, but the user reads „importiert“, the verb used throughout the
      // import texts below. Keep the wording in line with those.
      installed: (theme) => `Das Thema „${theme}“ wurde importiert.`,
      sameDestination: 'Wähle ein anderes Thema.',
      // The layout comes first and its destination second. Both are inserted the same way, so
      // swapped arguments would still read as a plausible but false sentence. The message for
      // duplicating takes the same order.
      moved: (layout, theme) => `„${layout}“ wurde in das Thema „${theme}“ bewegt.`,
      duplicated: (layout, theme) => `„${layout}“ wurde in das Thema „${theme}“ dupliziert.`,
      // Any direction other than 'undo' gets the wording for redo. Just the undo case adds a
      // second sentence, telling the user that earlier steps can still be undone.
      stepRetired: (direction, theme) =>
        direction === 'undo'
          ? `Dieser Schritt an „${theme}“ kann nicht mehr ${verbs.undone} werden. Frühere Schritte lassen sich weiterhin ${verbs.undo}.`
          : `Dieser Schritt an „${theme}“ kann nicht mehr wiederholt werden.`,
      // The path stands last and the template puts no full stop after it, so sentence punctuation
      // can't be mistaken for part of the path.
      symbolicLink: (path) => `Themenpakete dürfen keine symbolischen Links enthalten: ${valueInSentence(path)}`,
      notFileOrFolder: (path) => `Themenpakete dürfen nur Dateien und Ordner enthalten: ${valueInSentence(path)}`,
      install: {
        title: 'Thema importieren',
        // The theme being imported comes first and the presentation receiving it second.
        question: (theme, presentation) => `„${theme}“ in „${presentation}“ importieren?`,
        // The result of `sizeWords` has to fit between „sind“ and „groß“, so it is a bare
        // measurement without a verb.
        detail: (size) => `Die Folien des Themas sind ${sizeWords(size)} groß.`,
        install: 'Importieren',
        needsPresentation: 'Öffne eine Präsentation, bevor du ein Thema importierst.',
        notInstalled: (theme) => `VelMora hat „${theme}“ nicht importiert.`,
      },
      computerFont: {
        // `words.thisComputer` follows „auf“ and therefore has to be in the dative.
        gone: (font) => `${quote(font)} ist nicht auf ${words.thisComputer}. Wähle eine andere Schrift.`,
        // Both numbers are labelled MB with no conversion here, so the caller passes megabytes,
        // not bytes. `size` belongs to the one font file that was refused, and `limit` applies to
        // each file separately, not to their sum.
        faceTooLarge: (font, size, limit) =>
          `VelMora kann ${quote(font)} nicht in das Thema kopieren, weil die Datei ${valueWithUnit(size, 'MB')} groß ist. Jede Schriftdatei in einem Thema kann höchstens ${valueWithUnit(limit, 'MB')} groß sein. Wähle eine andere Schrift.`,
      },
      promotion: {
        slideGone: 'Die Folie gibt es nicht mehr.',
        noLayout: 'Die Folie hat kein Layout, das sich bearbeiten lässt.',
        objectGone: 'Das Objekt gibt es nicht mehr.',
        // The kind stands in parentheses, where it needs no article or case ending. That lets any
        // noun fit without knowing its gender, and the messages below do the same.
        kindStaysOnSlide: (kind) =>
          `Gruppen und Objekte in einer Gruppe können nicht zu einem Layout hinzugefügt werden. Lass dieses Objekt (${kind}) auf der Folie.`,
        layoutKinds: (kind) =>
          `Dieses Objekt (${kind}) kann nicht zu einem Layout hinzugefügt werden. Lass es auf der Folie.`,
        onlyOwnObjects: 'Nur ein eigenes Objekt der Folie kann zu ihrem Layout hinzugefügt werden.',
        // `choice` is quoted as the option the user should pick, so it has to be the label shown
        // for that option. It is passed in so that the text holds no second copy of the label.
        artworkOnly: (choice) =>
          `Dieses Objekt kann nur als Gestaltungselement zu einem Layout hinzugefügt werden. Wähle dafür „${choice}“.`,
        // The counterpart of the message before it, for objects that can't become artwork. It
        // names the kind as well, so the kind comes first and the label second.
        placeholderOnly: (kind, choice) =>
          `Dieses Objekt (${kind}) kann nur als Platzhalter zu einem Layout hinzugefügt werden. Wähle dafür „${choice}“.`,
        sourceExtensions:
          'VelMora kann dieses Objekt nicht zu einem Layout hinzufügen, weil diese Version einige seiner Einstellungen nicht lesen kann. Lass es auf der Folie.',
        chooseMedia: 'Wähle ein Bild oder Video, bevor du es zum Layout hinzufügst.',
      },
    },
    hubThemes: {
      noCategory: (theme) =>
        `„${theme}“ hat keine Kategorie. Themen werden nach Kategorie aufgeführt, deshalb braucht der Master eine.`,
      // The theme name gets quotation marks written into the sentence, while the font name goes
      // through `quote`, as it does in the font messages above.
      font: (theme, font) =>
        `„${theme}“ verwendet ${quote(font)}. Themen im Themen-Hub können nur Schriften verwenden, die VelMora mitbringt.`,
      noExample: (theme) => `„${theme}“ hat keine Beispielpräsentation.`,
      previews: (theme) => `Die Vorschaubilder von „${theme}“ passen nicht zu seinen Beispielfolien.`,
      unknown: 'Dieses Thema ist nicht mehr im Themen-Hub.',
      unavailable: 'Der Themen-Hub war nicht erreichbar. Versuche es später erneut.',
      download: 'Das Thema wurde nicht vollständig geladen. Versuche es erneut.',
      broken: 'VelMora konnte dieses Thema nicht hinzufügen, weil sich damit keine Präsentation erstellen lässt.',
      publish: {
        nameMissing: 'Gib dem Thema einen Namen.',
        noTheme: 'Diese Präsentation hat kein Thema zum Veröffentlichen.',
        themeChanged: `Nichts wurde veröffentlicht, weil die Präsentation jetzt ein anderes Thema verwendet. Klicke auf „Abbrechen“ und wähle dann erneut „${words.standard.file} › Thema veröffentlichen${words.ellipsis}“.`,
        noSlides: 'Füge eine Folie hinzu, die das Thema zeigt, und veröffentliche es dann.',
        unrenderable:
          'Einige Folien können so nicht gezeichnet werden. Berichtige sie und veröffentliche dann das Thema.',
        // Meant for a theme that is still as VelMora supplies it. The name is followed by a comma
        // and a clause, so it can't be moved to the end without rewording the sentence.
        starter: (theme) =>
          `Das ist „${theme}“, wie VelMora es mitbringt. Bearbeite das Thema und veröffentliche es dann.`,
        // The file name opens the sentence here, so whatever `valueInSentence` returns has to work
        // in first position too, not just after a colon as in the package messages.
        mediaType: (file) =>
          `${valueInSentence(file)} kann nicht mit dem Thema veröffentlicht werden. Ersetze die Datei durch ein JPEG- oder PNG-Bild.`,
        // Follows the same rule as the export message in the other group: one missing file is
        // described with its place of use, several with general advice, and `others` leaves out
        // the named file. The advice ends in publishing instead of exporting, so a change to the
        // shared wording has to be made in both.
        filesMissing: (file, others, inMaster, layouts) =>
          others === 0
            ? `„${file}“ fehlt im Ordner des Themas. Lege die Datei zurück oder verwende sie ${masterAndLayoutWords(inMaster, layouts)} nicht mehr und veröffentliche dann das Thema.`
            : `„${file}“ und ${otherFiles(others)} fehlen im Ordner des Themas. Lege die Dateien zurück oder verwende sie im Master und in den Layouts nicht mehr und veröffentliche dann das Thema.`,
        signedOut: 'Melde dich an, um ein Thema zu veröffentlichen.',
        alreadyPublished: 'Du hast dieses Thema bereits veröffentlicht. Veröffentliche es als Update.',
        invalid: 'Der Themen-Hub kann dieses Thema so nicht annehmen.',
        invalidListing: 'Beschreibung oder Schlagwörter können so nicht veröffentlicht werden.',
        duplicate: 'Jemand anderes hat dieses Thema bereits im Themen-Hub veröffentlicht.',
        olderRelease: 'Das ist eine frühere Version deines Themas. Veröffentliche das Thema in seinem aktuellen Stand.',
        rateLimited: 'Du hast heute so oft veröffentlicht, wie der Themen-Hub erlaubt. Versuche es morgen erneut.',
        notYours: 'Dieses Thema gehört jemand anderem.',
        removed: 'Dieses Thema wurde aus dem Themen-Hub entfernt.',
        paused:
          'Das Veröffentlichen im Themen-Hub ist gerade unterbrochen. Nichts wurde veröffentlicht. Versuche es später erneut.',
        unanswered:
          'Der Themen-Hub hat nicht geantwortet. Veröffentliche erneut, um es abzuschließen. Das Thema wird nicht zweimal veröffentlicht.',
      },
    },
  };
};
