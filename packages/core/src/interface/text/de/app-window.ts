/** The application’s own windows and questions, its file dialogs, and refusals of files. */
import { ownEntry } from '../../../base/data/plain-data.ts';
import { capitalize } from '../../../messages/english/words.ts';
import type { Section } from '../english.ts';
import { groupedNumber } from './phrases.ts';
import { platformVerbs } from './platform-words.ts';

/**
 * The platform shows in two ways: `words` supplies names such as those of the settings and the
 * file manager, and `verbs` the forms of saving. Entries built from these alone are fixed once the
 * section is made. Those that need a version, a name or a size are functions and put that value
 * into the sentence without checking it.
 */
export const appWindowText: Section<'appWindow' | 'openDialogs' | 'files'> = (words) => {
  // Each form fits one place in a sentence: `saveNow` is the command, capitalized where it opens a
  // sentence, `youSave` stands at the end of a clause with „du“, `saved` goes with „hat“ or
  // „werden“, and `saving` is the noun after „seit der letzten“. They can't be exchanged for one
  // another.
  const verbs = platformVerbs(words.mac);
  return {
    appWindow: {
      ok: 'OK',
      settings: words.standard.settings,
      whatsNew: 'Neue Funktionen',
      gettingStarted: 'Erste Schritte',
      // The space in front is part of the tag, so it can be put straight after other text. The
      // version is passed without a „v“: '2.1' becomes ' (v2.1)'.
      versionTag: (version) => ` (v${version})`,
      // Stands in place of `versionTag`, not after it, because it repeats the version and keeps
      // both facts in one pair of brackets.
      versionReadOnlyTag: (version) => ` (v${version}, schreibgeschützt)`,
      settingsReadOnly: `Eine neuere Version von VelMora hat deine Einstellungen ${verbs.saved}. Aktualisiere VelMora, um sie zu verwenden und zu ändern.`,
      closeRefused: 'VelMora konnte die Präsentation nicht schließen.',
      folderMissing: {
        detail: `Dieses Fenster hat die einzige Kopie der Präsentation. ${capitalize(verbs.saveNow)} sie in einem neuen Ordner.`,
        closeDetail: `Dieses Fenster hat die einzige Kopie der Präsentation. Wenn du sie nicht ${verbs.youSave}, geht sie verloren.`,
        trashDetail: words.mac
          ? `Lege den Ordner zurück, damit wieder ${verbs.saved} wird, oder ${verbs.saveNow} die Präsentation in einem neuen Ordner.`
          : `Stelle den Ordner wieder her, damit wieder ${verbs.saved} wird, oder ${verbs.saveNow} die Präsentation in einem neuen Ordner.`,
        trashCloseDetail: `Wenn du die Präsentation nicht in einem neuen Ordner ${verbs.youSave}, gehen alle Änderungen seit der letzten ${verbs.saving} verloren.`,
        media: 'Die Mediendateien der Präsentation lagen im alten Ordner. Ein neuer Ordner enthält sie nicht.',
        trashMedia:
          'Die Mediendateien der Präsentation bleiben im Ordner im Papierkorb. Ein neuer Ordner enthält sie nicht.',
        save: `${words.standard.save}${words.ellipsis}`,
      },
      quit: {
        // Names the presentation because several can be open, and the user has to know which one
        // kept the application from quitting. `saveOrClose` carries the advice that goes with it.
        notSaved: (presentation) =>
          words.mac
            ? `VelMora konnte nicht beendet werden, weil „${presentation}“ nicht ${verbs.saved} werden konnte.`
            : `VelMora konnte nicht beendet werden, weil „${presentation}“ nicht ${verbs.saved} werden konnte.`,
        saveOrClose: words.mac
          ? `${capitalize(verbs.saveNow)} oder schließe die Präsentation und beende VelMora dann erneut.`
          : `${capitalize(verbs.saveNow)} oder schließe die Präsentation und beende VelMora dann erneut.`,
        failed: words.mac ? 'VelMora konnte nicht beendet werden.' : 'VelMora konnte nicht beendet werden.',
        stopped: words.mac ? 'Beenden gestoppt' : 'Beenden gestoppt',
        meshy: {
          message: 'VelMora ist mit einer Vorschau oder einem 3D-Modell von Meshy noch nicht fertig.',
          detail: words.mac
            ? 'Wenn du VelMora beendest, gehen die Arbeit von Meshy und die dafür ausgegebenen Credits verloren.'
            : 'Wenn du VelMora beendest, gehen die Arbeit von Meshy und die dafür ausgegebenen Credits verloren.',
          quitAnyway: words.mac ? 'Trotzdem beenden' : 'Trotzdem beenden',
          cancel: 'Abbrechen',
        },
      },
      crashed: {
        message: 'Das Fenster reagiert nicht mehr.',
        again: 'Das Fenster reagiert wieder nicht mehr.',
        detail:
          'Alle abgeschlossenen Änderungen sind erhalten. Eine Änderung, an der du noch gearbeitet hast, ist verloren.',
        reopen: 'Erneut öffnen',
        close: 'Schließen',
      },
      startFailed: {
        message: 'VelMora konnte nicht gestartet werden.',
        detail: 'Installiere VelMora neu und öffne es erneut.',
      },
      about: {
        title: 'Über VelMora',
        // Writes the word „Version“ out and takes the bare number, unlike the short „v“ of the
        // tags above.
        version: (version) => `Version ${version}`,
        notices: 'Hinweise zu Drittanbietern',
        noticesInfo: 'Eine Textdatei mit den Lizenzen der Open-Source-Software öffnen, die VelMora enthält.',
      },
      updates: {
        ready: 'Eine neue Version von VelMora kann installiert werden!',
        // Asks about installing and restarting in one question, so it belongs to a version that is
        // already downloaded. The buttons that answer it are the entries that follow.
        readyDetail: (version) =>
          `VelMora ${version} wurde geladen und ist bereit. Möchtest du es jetzt installieren und VelMora neu starten?`,
        installAndRestart: 'Installieren und neu starten',
        installOnQuit: words.mac ? 'Beim Beenden installieren' : 'Beim Beenden installieren',
        skip: 'Diese Version überspringen',
        automatic: 'Updates künftig automatisch installieren',
        upToDate: 'Alles auf dem neuesten Stand.',
        // Here the version is the one the user has, whereas in `readyDetail` it is the new one.
        upToDateDetail: (version) => `VelMora ${version} ist die neueste Version.`,
        failed: 'VelMora konnte nicht nach Updates suchen.',
        failedDetail: 'Prüfe deine Internetverbindung und versuche es erneut.',
        notInstalled: 'VelMora konnte das Update nicht installieren.',
        notInstalledDetail: `Wähle „Nach Updates suchen${words.ellipsis}“, um es erneut zu versuchen, oder lade die neue Version von der VelMora-Website.`,
        unavailable: 'VelMora kann diese Kopie nicht aktualisieren, weil sie nicht von der VelMora-Website stammt.',
      },
    },
    openDialogs: {
      nameField: 'Name:',
      newPresentation: { title: 'Neue Präsentation', button: 'Erstellen', defaultName: 'Unbenannte Präsentation' },
      saveCopy: { title: `Kopie ${verbs.save}`, button: words.standard.save },
      exportTheme: { title: 'Thema exportieren', button: 'Exportieren' },
      installTheme: { title: 'Thema importieren', button: 'Importieren' },
      themeFiles: 'VelMora-Thema',
      imageStyles: {
        importTitle: 'Stile importieren',
        exportTitle: 'Stile exportieren',
        files: 'VelMora-Stile',
        defaultName: 'Stile',
      },
      chooseMedia: 'Medien wählen',
      // 'visual' stands for images and videos together. A kind without an entry gets the widest
      // label, „Bilder, Videos und Audio“, so a missing entry shows as a label that is too broad
      // and not as an empty one.
      mediaFiles: (kind) =>
        ownEntry({ image: 'Bilder', video: 'Videos', audio: 'Audio', visual: 'Bilder und Videos' }, kind) ??
        'Bilder, Videos und Audio',
      exportButton: 'Exportieren',
      exportPdf: 'PDF exportieren',
      exportPngs: 'Folien als PNGs exportieren',
      exportPowerPoint: 'PowerPoint exportieren',
      exportMovie: 'Film exportieren',
      folderName: 'Name des Ordners:',
      // Yields a folder name and not a sentence, hence no quotation marks: „Quartal“ becomes
      // „Quartal Folien“. The presentation's name goes in unchanged, so characters that a folder
      // name can't contain are not removed here.
      pngFolder: (presentation) => `${presentation} Folien`,
      pdfFiles: 'PDF',
      powerPointFiles: 'PowerPoint-Präsentation',
      quickTimeMovies: 'QuickTime-Film',
      mp4Movies: 'MP4-Film',
    },
    files: {
      themeUnavailable: 'VelMora kann das gewählte Thema nicht finden. Wähle ein anderes Thema.',
      // Replacing a presentation that is open would pull its folder away from under its window, so
      // another name or place is needed.
      openPlace: (name) =>
        `VelMora kann „${name}“ nicht ersetzen, weil die Präsentation geöffnet ist. Wähle einen anderen Namen oder Ordner.`,
      notExternal: 'Dieser Link kann nicht außerhalb der Präsentation geöffnet werden.',
      // A file of exactly 4 GB is refused too, as the text says „4 GB groß oder größer“. The limit
      // is written into the sentence and not passed in, so a change to it has to be made here, in
      // `packageTooLarge` and in `unreadableZip.zip64` alike.
      tooLargeToPack: (name) =>
        `„${name}“ ist 4 GB groß oder größer. Eine Datei in einem Themenpaket muss kleiner als 4 GB sein.`,
      packageTooLarge: 'Das Themenpaket wäre 4 GB groß oder größer. Es muss kleiner als 4 GB sein.',
      unreadableZip: {
        password: `VelMora kann dieses Themenpaket nicht importieren, weil es ein Passwort hat. Entpacke es mit dem Passwort, komprimiere den Themenordner im ${words.fileManager} als ZIP-Datei und wähle in der Befehlspalette „Thema importieren${words.ellipsis}“, um diese Datei zu importieren.`,
        method: `VelMora kann dieses Themenpaket nicht importieren, weil es anders als mit Deflate komprimiert ist. Entpacke es, komprimiere den Themenordner im ${words.fileManager} als ZIP-Datei und wähle in der Befehlspalette „Thema importieren${words.ellipsis}“, um diese Datei zu importieren.`,
        zip64:
          'VelMora kann dieses Themenpaket nicht importieren, weil es eine ZIP64-Datei ist. Ein Themenpaket muss kleiner als 4 GB und ohne ZIP64 komprimiert sein.',
        split: `VelMora kann dieses Themenpaket nicht importieren, weil es auf mehrere Dateien aufgeteilt ist. Entpacke es, komprimiere den Themenordner im ${words.fileManager} als ZIP-Datei und wähle in der Befehlspalette „Thema importieren${words.ellipsis}“, um diese Datei zu importieren.`,
      },
      oneName: {
        // The two names are spelled differently but count as one inside a package, so both are
        // shown. Renaming a file doesn't update the places that use it, which is why the user is
        // also asked to choose the files again.
        spelled: (first, second) =>
          `„${first}“ und „${second}“ gelten in einem Themenpaket als derselbe Name. Benenne eine der Dateien um und wähle dann jede Datei neu, wo der alte Name verwendet wurde.`,
        // Takes one name because both look the same on screen, and printing them side by side
        // would only puzzle the reader. An „ü“, for instance, can be stored as a single character
        // or as „u“ followed by a combining mark.
        encoded: (name) =>
          `Zwei Namen im Themenpaket sehen aus wie „${name}“, bestehen aber aus verschiedenen Zeichen. Benenne einen davon um. Wähle die umbenannte Datei oder die Datei im umbenannten Ordner überall neu, wo du sie verwenden möchtest.`,
      },
      // The size is the free space the theme needs, in megabytes, and not the amount that is still
      // lacking.
      noSpace: (megabytes) =>
        `Das Thema braucht ${groupedNumber(megabytes)} MB freien Speicherplatz. Schaffe Platz und versuche es erneut.`,
      notInside: 'Die Datei liegt nicht im Ordner der Präsentation.',
      linkOnTheWay: 'Die Datei liegt in einem Ordner, der ein Link ist. Ersetze den Link durch den Ordner selbst.',
      fileMissing: 'Die Datei fehlt im Ordner der Präsentation.',
      notAFile: 'An der Stelle der Datei liegt ein Link oder ein Ordner. Ersetze ihn durch die Datei selbst.',
    },
  };
};
