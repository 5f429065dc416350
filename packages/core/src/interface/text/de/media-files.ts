/** Files of the media library, imported videos and models, pictures made from code, and the velc command. */
import { ownEntry } from '../../../base/data/plain-data.ts';
import { capitalize } from '../../../messages/english/words.ts';
import type { Section } from '../english.ts';
import { valueInSentence, ownSentence, detailInSentence } from '../phrases.ts';
import {
  counted,
  pluralWord,
  groupedNumber,
  mediaFolderWords,
  slideNumberWords,
  quotedList,
  list,
  letterWords,
  quote,
} from './phrases.ts';
import { platformVerbs } from './platform-words.ts';

/**
 * Builds the German wording for media library actions, web video and model imports, rendered
 * pictures and the velc command. A call with the platform words returns one object. Plain strings
 * are fixed during that call, while entries with details are functions that build their sentence
 * later from the arguments. Both draw on the same words and verbs, so another platform needs a new
 * call. Number, list and quoting forms come from the shared phrase helpers, and the templates
 * choose the German endings around them.
 */
export const mediaFilesText: Section<
  'mediaFiles' | 'videoImport' | 'videoFrames' | 'modelImport' | 'pictureRender' | 'cli'
> = (words) => {
  // The verbs depend on the platform and are worked out once per call. verbs.saved is a stem
  // without an ending: the templates attach "e" or "en" to suit the noun, as in "eine …e Version"
  // and "in …en Versionen". A replacement value has to accept both endings.
  const verbs = platformVerbs(words.mac);
  return {
    mediaFiles: {
      // Builds one sentence from a subject and a shared predicate. At least one of slides,
      // soundtrack and versions has to report a use, because the predicate has no other source for
      // its place. A missing versions counts as 0.
      inUse: ({ slides, soundtrack, versions = 0, folder, files, file }) => {
        // Each use brings its own preposition, so the parts can be joined in any combination. With
        // slides 2, soundtrack true and versions 0, the array holds a slide phrase and "im
        // Soundtrack", and the versions part drops out.
        const uses = [
          ...(slides > 0 ? [`auf ${counted(slides, 'Folie', 'Folien')}`] : []),
          ...(soundtrack ? ['im Soundtrack'] : []),
          ...(versions > 0
            ? [`in ${counted(versions, `${verbs.saved}en Version`, `${verbs.saved}en Versionen`)}`]
            : []),
        ];
        // The verb agrees with the number of files, not with the number of uses: one file on five
        // slides still takes "wird". The predicate also carries the closing period, so the returns
        // below add none.
        const used = `${pluralWord(files, 'wird', 'werden')} ${list(uses)} verwendet.`;
        // A folder takes precedence over a file name. Even a single file is then counted rather
        // than named, and file is ignored.
        if (folder !== null) return `${counted(files, 'Datei', 'Dateien')} in ${folder} ${used}`;
        // Without a folder, one file is called by its name and any other number is shown as a
        // count, so file matters only when files is 1.
        return files === 1 ? `${file} ${used}` : `${groupedNumber(files)} Dateien ${used}`;
      },
      placeholdersDetail: `„Leere Rahmen lassen“ macht aus jedem Bild und Video einen leeren Rahmen. „Von Folien entfernen“ löscht diese Bilder und Videos. Gelöschte Dateien kommen in ${words.trash}, wenn die Präsentation geschlossen wird. Bis dahin holt „${words.standard.undo}“ sie zurück.`,
      // The whole clause is chosen by count, because pronoun and verb change in both of its
      // halves. Any count other than 1, including 0, reads as plural.
      usesRemovedDetail: (count) =>
        `${count === 1 ? 'Sie wird überall entfernt, wo sie verwendet wird' : 'Sie werden überall entfernt, wo sie verwendet werden'}. Gelöschte Dateien kommen in ${words.trash}, wenn die Präsentation geschlossen wird. Bis dahin holt „${words.standard.undo}“ sie zurück.`,
      leavePlaceholders: 'Leere Rahmen lassen',
      removeFromSlides: 'Von Folien entfernen',
      delete: 'Löschen',
      cleanUpKeptByVersions: `Es gibt nichts aufzuräumen. ${capitalize(verbs.saved)}e Versionen verwenden jede Datei, die die Präsentation nicht verwendet.`,
      cleanUpUnreadable: `VelMora kann keine Medien aufräumen, solange eine ${verbs.saved}e Version nicht gelesen werden kann. Der Versionsverlauf zeigt, welche.`,
      unusedKeptByVersions: `Nichts wurde gelöscht. Dateien, die eine ${verbs.saved}e Version verwendet, bleiben.`,
      unusedVersionsUnreadable: `Nichts wurde gelöscht. Eine ${verbs.saved}e Version kann nicht gelesen werden. Der Versionsverlauf zeigt, welche.`,
      // The amount is inserted as it comes, with no rounding or number format here, so the caller
      // has to pass it ready to show. The same holds for megabytes.
      kilobytes: (amount) => `${amount} KB`,
      megabytes: (amount) => `${amount} MB`,
      // mediaFolderWords supplies the whole place phrase between "ist" and "bereits". The sentence
      // has no closing period, and neither do the short refusals down to gone, so a caller that
      // shows one as a full sentence has to add it.
      existsIn: (name, folder) => `Der Name „${name}“ ist ${mediaFolderWords(folder)} bereits vergeben`,
      // The template puts no quotation marks around the name. Its form is left to valueInSentence,
      // whereas existsIn writes the marks itself.
      exists: (name) => `${valueInSentence(name)} gibt es bereits`,
      notAFolder: (name) => `${valueInSentence(name)} ist kein Ordner im Medienordner mehr`,
      intoItself: (name) => `${valueInSentence(name)} kann nicht in sich selbst bewegt werden`,
      untitledFolder: 'Neuer Ordner',
      tooMany: 'Das sind zu viele Dateien auf einmal. Füge sie in kleineren Gruppen hinzu.',
      notMade: (name) => `${valueInSentence(name)} konnte nicht erstellt werden`,
      mediaFolderMissing: 'Der Medienordner der Präsentation fehlt oder ist ein Link zu einem anderen Ort',
      wouldLeave: (name) => `${valueInSentence(name)} zeigt aus dem Medienordner der Präsentation heraus`,
      gone: (name) => `${valueInSentence(name)} liegt nicht mehr im Medienordner der Präsentation`,
      // Files and folders need separate entries because German gender differs: a file is closed
      // with "die Datei", a folder with "ihn".
      openElsewhere: (name) =>
        `${valueInSentence(name)} ist in einer anderen App geöffnet. Schließe die Datei dort und versuche es erneut.`,
      folderOpenElsewhere: (folder) =>
        `Der Ordner „${folder}“ ist in einer anderen App geöffnet. Schließe ihn dort und versuche es erneut.`,
      // The refused item and the folder to move are the same, so one name fills both places.
      ownPresentation: (name) =>
        `VelMora kann „${name}“ nicht ändern, weil es eine andere Präsentation ist. Verschiebe den Ordner „${name}“ aus dem Ordner dieser Präsentation heraus und öffne ihn dann.`,
      // Here folder is the outer item the user wanted to change and presentation is the one inside
      // it. Swapping the arguments would tell the user to move the outer folder out of the inner
      // one.
      holdsPresentation: (folder, presentation) =>
        `VelMora kann „${folder}“ nicht umbenennen oder bewegen, solange die Präsentation „${presentation}“ darin liegt. Verschiebe den Ordner „${presentation}“ aus „${folder}“ heraus.`,
      steps: { rename: 'Umbenennen', move: 'Bewegen', delete: 'Löschen', newFolder: 'Neuer Ordner', copy: 'Kopieren' },
      // Explains why an undo or redo step is no longer available. The cause decides the sentence
      // shape: "failed" puts a separate sentence first, and other causes become a "weil" clause.
      // The folder matters only for the wording about a name already in use.
      stepRetired: (direction, cause, name, folder = null) => {
        // Left without a period because it is used in two ways: as a complete clause after another
        // sentence, and as the main clause before ", weil". Each return adds its own punctuation.
        const start = `Dieser Schritt kann nicht mehr ${direction === 'undo' ? verbs.undone : 'wiederholt'} werden`;
        // Only undo gets the hint about earlier steps. The leading space belongs to the hint, so
        // the empty case leaves no stray space at the end.
        const tail = direction === 'undo' ? ` Frühere Schritte lassen sich weiterhin ${verbs.undo}.` : '';
        // For this cause, name goes through ownSentence and stands in front as a sentence of its
        // own. The return must come before the lookup, which has no "failed" entry and would
        // otherwise end in the wording for a name already taken.
        if (cause === 'failed') return `${ownSentence(name)} ${start}.${tail}`;
        // Every phrase ends with its verb, as German requires after "weil". A cause without an
        // entry falls through ?? to the wording for a taken name, so a new cause needs its own
        // entry here or it will be reported as a name conflict.
        const why =
          ownEntry(
            {
              changed: `${valueInSentence(name)} außerhalb von VelMora geändert wurde`,
              gone: `${valueInSentence(name)} weg ist`,
              'not-empty': `${valueInSentence(name)} nicht mehr leer ist`,
            },
            cause,
          ) ?? `der Name „${name}“ ${mediaFolderWords(folder)} bereits vergeben ist`;
        // For direction "undo" and cause "gone", this gives the start, then ", weil", the name
        // with "weg ist", a period and the hint about earlier steps. For a redo, the text stops at
        // that period.
        return `${start}, weil ${why}.${tail}`;
      },
    },
    videoImport: {
      enterUrl: 'Gib eine URL von YouTube oder Vimeo ein, die mit https:// beginnt.',
      enterSupportedUrl: 'Gib eine unterstützte URL von YouTube oder Vimeo ein.',
      infoUnreadable: 'VelMora konnte Titel und Vorschaubild des Videos nicht lesen.',
      notAVideo: 'Diese URL führt nicht zu einem Video.',
      notLoaded: 'VelMora konnte das Video nicht laden. Prüfe die URL und deine Internetverbindung.',
      frameTitle: 'Webvideo',
      playbackUnavailable: `VelMora kann Webvideos auf ${words.thisComputer} nicht abspielen. Jedes Webvideo zeigt sein Vorschaubild oder ein Wiedergabesymbol, wenn es keines hat.`,
      // Each non-empty array of slides adds a paragraph. Empty ones leave false, which the filter
      // removes before the blank lines go in, so three empty arrays give an empty string. The
      // arguments come as partial, autoplay, covering, but the paragraphs appear as partial,
      // covering, autoplay. With partial [2], autoplay [] and covering [5], two paragraphs result,
      // slide 2 first.
      limitations: (partial, autoplay, covering) =>
        [
          partial.length > 0 &&
            `Auf ${slideNumberWords(partial)} spielt ein Webvideo nur, solange es ganz auf der Folie liegt und auf dem Bildschirm der Präsentation mindestens 200 × 200 Pixel groß ist. Sonst zeigt es sein Vorschaubild oder ein Wiedergabesymbol, wenn es keines hat.`,
          covering.length > 0 &&
            `Auf ${slideNumberWords(covering)} verdeckt ein Webvideo beim Spielen die Objekte davor.`,
          autoplay.length > 0 &&
            `Auf ${slideNumberWords(autoplay)} kann nur das erste YouTube-Video von selbst starten. Klicke auf die Wiedergabetaste, um die anderen zu starten.`,
        ]
          .filter(Boolean)
          .join('\n\n'),
    },
    videoFrames: {
      undecodable: 'Das Video kann nicht gelesen werden. Konvertiere es in ein H.264-MP4 und versuche es erneut.',
    },
    modelImport: {
      textureUnreadable:
        'Eine KTX2-Textur im Modell kann nicht gelesen werden. Exportiere das Modell mit PNG-, JPEG- oder WebP-Texturen und versuche es erneut.',
      textureNotTranscoded:
        'Eine KTX2-Textur im Modell konnte nicht in PNG konvertiert werden. Exportiere das Modell mit PNG-, JPEG- oder WebP-Texturen und versuche es erneut.',
      // A GLB export is the advice here because GLB packs a glTF model and its resources into a
      // single file, which removes the outside reference.
      pointsAtUrl: (address) =>
        `Die glTF-Datei verwendet eine Datei von einer URL: „${address}“. Exportiere das Modell als GLB und versuche es erneut.`,
      // Unlike the two neighbouring reference messages, this one can be solved without a new
      // export: the file only has to be put into the folder.
      fileMissing: (file) => `„${file}“ fehlt im Ordner der glTF-Datei. Lege die Datei dort ab und versuche es erneut.`,
      outsideFolder: (path) =>
        `Die glTF-Datei verwendet eine Datei außerhalb ihres Ordners: „${path}“. Exportiere das Modell als GLB und versuche es erneut.`,
      // Noun, pronoun and verb all change with the number, so there are two full sentences. The
      // first puts its own marks around files[0], and the second leaves them to quotedList. The
      // array needs at least one name, as an empty one would take the plural sentence with nothing
      // to list.
      glbOutside: (files) =>
        files.length === 1
          ? `Die GLB-Datei verwendet eine Datei, die sie nicht enthält: „${files[0]}“. Bette sie in die GLB-Datei ein und versuche es erneut.`
          : `Die GLB-Datei verwendet Dateien, die sie nicht enthält: ${quotedList(files)}. Bette sie in die GLB-Datei ein und versuche es erneut.`,
      // The names are joined as alternatives because the sentence denies each of them. Unlike
      // textureTypes, there is no wording for an empty array, so at least one extension is
      // expected.
      extensionsRequired: (extensions) =>
        extensions.length === 1
          ? `VelMora importiert die glTF-Erweiterung ${extensions[0]} nicht. Exportiere das Modell ohne sie und versuche es erneut.`
          : `VelMora importiert die glTF-Erweiterungen ${list(extensions, 'disjunction')} nicht. Exportiere das Modell ohne sie und versuche es erneut.`,
      gpuInstances: 'VelMora importiert keine GPU-Instanzen. Exportiere das Modell ohne sie und versuche es erneut.',
      malformed: 'Die Modelldatei ist beschädigt. Exportiere sie neu und importiere sie dann.',
      tooLarge: 'Das Modell ist zu groß zum Importieren. Exportiere es mit weniger Geometrie und versuche es erneut.',
      jointsBeyondFour:
        'Das Modell verbindet einige Eckpunkte mit mehr als vier Gelenken. Exportiere es mit höchstens vier Gelenken pro Eckpunkt und versuche es erneut.',
      // An empty array means that no type can be named and selects a general sentence. One or
      // several types share the other sentence, since "vom Typ" fits both.
      textureTypes: (types) =>
        types.length > 0
          ? `VelMora importiert keine Texturen vom Typ ${list(types, 'disjunction')}. Exportiere das Modell mit PNG-, JPEG- oder WebP-Texturen und versuche es erneut.`
          : 'Einige Texturen im Modell haben ein Format, das VelMora nicht importiert. Exportiere das Modell mit PNG-, JPEG- oder WebP-Texturen und versuche es erneut.',
    },
    pictureRender: {
      /** Reasons of a refusal. */
      tooDeep: 'Die Verschachtelung ist zu tief',
      tooLong: 'Es dauert zu lange',
      // The detail sits in the middle of the sentence and the template adds the period after it,
      // so detailInSentence has to return it without needing further punctuation.
      latexRefused: (detail) =>
        `VelMora kann das LaTeX nicht rendern: ${detailInSentence(detail)}. Berichtige das LaTeX und versuche es erneut.`,
      // "kein" stands directly before the result of letterWords, so that helper's phrase has to be
      // one that can follow it.
      lettersMissing: (letters) =>
        `VelMora kann das LaTeX nicht rendern, weil seine Schrift kein ${letterWords(letters)} hat. Bearbeite das LaTeX und versuche es erneut.`,
      // The character is inserted without quotes or escaping, so the caller passes it in the form
      // the user should read.
      invalidCharacter: (character) =>
        `VelMora kann das LaTeX nicht rendern, weil es das ungültige Zeichen ${character} enthält. Berichtige das LaTeX und versuche es erneut.`,
      numbered: 'VelMora kann keine Gleichungsnummer rendern. Entferne \\tag und versuche es erneut.',
      drawsNothing: 'VelMora kann kein LaTeX rendern, das nichts zeichnet. Schreibe die Formel und versuche es erneut.',
      mermaidRefused: (detail, line) =>
        line > 0
          ? `VelMora kann den Mermaid-Code nicht rendern: ${detailInSentence(detail)}. Berichtige den Code in Zeile ${groupedNumber(line)} und versuche es erneut.`
          : `VelMora kann den Mermaid-Code nicht rendern: ${detailInSentence(detail)}. Berichtige den Code und versuche es erneut.`,
      diagramImage:
        'VelMora kann keinen Mermaid-Code rendern, der "img" verwendet. Entferne "img" aus dem Code und versuche es erneut.',
      diagramDrawsNothing:
        'VelMora kann keinen Mermaid-Code rendern, der nichts zeichnet. Schreibe das Diagramm und versuche es erneut.',
      diagramFontMissing: (font) =>
        `VelMora kann das Diagramm nicht rendern, weil das Thema die Schrift ${quote(font)} nicht hat. Wähle im Master eine andere Textschrift und versuche es erneut.`,
      // Offers two ways out because this font comes from the theme and can be changed in the
      // master. The LaTeX counterpart offers only an edit of the source.
      diagramLettersMissing: (letters) =>
        `VelMora kann das Diagramm nicht rendern, weil die Textschrift des Themas kein ${letterWords(letters)} hat. Bearbeite den Mermaid-Code oder wähle im Master eine andere Textschrift und versuche es erneut.`,
      // The reason is appended after the period, so it must be a complete sentence with its own
      // punctuation. The name identifies the one picture that stopped the whole batch.
      refusedFor: (name, reason) => `VelMora hat wegen ${quote(name)} keines der Bilder gerendert. ${reason}`,
      preview: {
        // The preview entries reuse the keys above with shorter advice and no request to try
        // again. A change to the reason in one set normally belongs in the other too.
        latexRefused: (detail) => `VelMora kann das LaTeX nicht rendern: ${detailInSentence(detail)}.`,
        lettersMissing: (letters) =>
          `VelMora kann das LaTeX nicht rendern, weil seine Schrift kein ${letterWords(letters)} hat.`,
        invalidCharacter: (character) =>
          `VelMora kann das LaTeX nicht rendern, weil es das ungültige Zeichen ${character} enthält.`,
        numbered: 'VelMora kann keine Gleichungsnummer rendern. Entferne \\tag.',
        drawsNothing: 'VelMora kann kein LaTeX rendern, das nichts zeichnet.',
        // With a known line, the preview still says where to correct the code. Without one, it
        // gives only the reason, while the longer version keeps its advice in both cases.
        mermaidRefused: (detail, line) =>
          line > 0
            ? `VelMora kann den Mermaid-Code nicht rendern: ${detailInSentence(detail)}. Berichtige den Code in Zeile ${groupedNumber(line)}.`
            : `VelMora kann den Mermaid-Code nicht rendern: ${detailInSentence(detail)}.`,
        diagramImage: 'VelMora kann keinen Mermaid-Code rendern, der "img" verwendet. Entferne "img" aus dem Code.',
        diagramDrawsNothing: 'VelMora kann keinen Mermaid-Code rendern, der nichts zeichnet.',
        // Keeps the hint about the master because the cause lies in the theme, not in the code
        // being previewed.
        diagramFontMissing: (font) =>
          `VelMora kann das Diagramm nicht rendern, weil das Thema die Schrift ${quote(font)} nicht hat. Wähle im Master eine andere Textschrift.`,
        diagramLettersMissing: (letters) =>
          `VelMora kann das Diagramm nicht rendern, weil die Textschrift des Themas kein ${letterWords(letters)} hat.`,
      },
    },
    cli: {
      noLauncher: 'Dieser Build enthält den Befehl velc nicht.',
      launcherMissing: 'Der Launcher von velc fehlt in diesem Checkout.',
      windowsCheckout:
        'Unter Windows kann nur ein installiertes VelMora den Befehl installieren. Führe in einem Checkout „npm run velc“ aus.',
    },
  };
};
