/** The presentation’s folder and the people who edit it together; accounts, cloud drives and publishing. */
import { capitalize } from '../../../messages/english/words.ts';
import type { Section } from '../english.ts';
import { valueInSentence } from '../phrases.ts';
import { groupedNumber, quotedList } from './phrases.ts';
import { platformVerbs } from './platform-words.ts';

/**
 * Builds the German wording for these sections from the platform words it is handed. Fixed
 * sentences are plain strings, while a sentence that needs a name, count or file is a function the
 * caller runs later. The choices that hang on words.mac, words.thisComputer and words.ellipsis are
 * made once, during this call, so a returned object keeps the platform it was built for. Inserted
 * values go straight into finished German grammar, so each function relies on its argument having
 * the form its sentence expects, such as a bare name, a whole sentence or a count.
 */
export const sharingText: Section<
  | 'folderEditing'
  | 'roomPeople'
  | 'presentationFolder'
  | 'collaboration'
  | 'credentials'
  | 'accounts'
  | 'dropbox'
  | 'oneDrive'
  | 'viewLink'
  | 'webPublication'
> = (words) => {
  // German needs a different verb for saving on the Mac than on Windows, so the sentences take it
  // from here in three forms: save as the infinitive closing a clause, saved as the participle
  // before "sind" or "werden", and saveNow as the imperative opening a sentence. Swapping one form
  // for another still compiles but breaks the grammar.
  const verbs = platformVerbs(words.mac);
  return {
    folderEditing: {
      viewingTitle: 'Nur Ansicht',
      // The argument is the name of the disk format, not of the drive: exFAT gives "Laufwerken mit
      // dem Format exFAT". The imperative opens the second sentence, which is why it passes
      // through capitalize.
      unsupportedVolume: (drive) =>
        `VelMora kann auf Laufwerken mit dem Format ${drive} keine Präsentationen bearbeiten. ${capitalize(verbs.saveNow)} eine Kopie auf ${words.thisComputer}, um diese zu bearbeiten.`,
      // Says only that such presentations are read-only and leaves out the advice to make a copy,
      // which unsupportedVolume gives.
      unsupportedVolumeInfo: (drive) =>
        `Präsentationen auf Laufwerken mit dem Format ${drive} sind hier schreibgeschützt.`,
      saveCopy: {
        label: `Kopie ${verbs.save}${words.ellipsis}`,
        title: `Kopie ${verbs.save}`,
        info: `Eine Kopie ${verbs.save}, die du bearbeiten kannst.`,
      },
      themeHeld:
        'VelMora kann das Thema und die Foliengröße nicht ändern, solange andere diese Präsentation mit dir geöffnet haben.',
      closeWaits: `VelMora wartet, bis die Änderungen eines Mitarbeitenden ${verbs.saved} sind, bevor es dieses Fenster schließt.`,
      // The verb "dazukommt" is singular, so this takes one person's name and not a joined list.
      joining: (person) => `VelMora hat das Bearbeiten unterbrochen, während ${person} dazukommt.`,
      // A label rather than a sentence, so it has no full stop. The participle comes before "von",
      // which lets the name stand at the end without being inflected.
      awayVersion: (person) => `Ohne Verbindung ${verbs.saved} von ${person}`,
      waitingToMatch: `VelMora bereitet die Präsentation auf ${words.thisComputer} darauf vor, mit anderen bearbeitet zu werden.`,
      // The person is the one whose synchronising is being waited for, and "synchronisiert hat"
      // again needs a single name. writerSilent below covers the same failure without naming
      // anyone and asks for a retry after a minute instead.
      behind: (person) =>
        `VelMora konnte die Präsentation auf ${words.thisComputer} nicht für das gemeinsame Bearbeiten vorbereiten. Öffne die Präsentation erneut, sobald ${person} synchronisiert hat und alle Computer dieselbe Version von VelMora haben.`,
      otherVersion:
        'Die anderen, die diese Präsentation bearbeiten, verwenden eine andere Version von VelMora. Aktualisiert VelMora auf allen Computern, um sie gemeinsam zu bearbeiten.',
      writerSilent: `VelMora konnte die Präsentation auf ${words.thisComputer} nicht für das gemeinsame Bearbeiten vorbereiten. Öffne die Präsentation in einer Minute erneut, um es noch einmal zu versuchen.`,
      // The service stands after "bei" with no article, so it has to be a proper name that reads
      // well there.
      accountViews: (service) =>
        `Dein Account bei ${service} darf diese Präsentation nur ansehen. Bitte den Eigentümer des geteilten Ordners, dir das Bearbeiten zu erlauben.`,
    },
    roomPeople: {
      title: 'Mitarbeitende',
      // "weitere" means the count leaves out the reader. Noun and verb both change with the
      // number, so 1 has its own sentence: 1 gives "1 weitere Person hat" and 2 gives "2 weitere
      // Personen haben". Zero would take the plural branch.
      label: (count) =>
        count === 1
          ? '1 weitere Person hat diese Präsentation geöffnet'
          : `${groupedNumber(count)} weitere Personen haben diese Präsentation geöffnet`,
      info: 'Sehen, wer diese Präsentation noch geöffnet hat und auf welcher Folie jede Person ist.',
      goInfo: 'Zu der Folie gehen, auf der die Person ist.',
    },
    presentationFolder: {
      paused: 'VelMora kann nichts Neues beginnen, weil es gerade beendet wird.',
      changedTryAgain: 'Die Präsentation hat sich geändert. Versuche es erneut.',
      keepsChanging: `Die Präsentation ändert sich auf dem Laufwerk immer wieder. VelMora ${words.mac ? 'sichert' : 'speichert'} sie, sobald das aufhört.`,
      // The order of the arguments matters: written is the id now found in the .velc file, own is
      // the id this presentation goes by. Swapped, the message would tell the reader to put back
      // the wrong files. Saving is described as blocked until the ids agree again.
      anotherPresentation: (written, own) =>
        `Die "id" in der .velc-Datei ist jetzt ${valueInSentence(written)}. Die "id" dieser Präsentation ist ${valueInSentence(own)}. Lege die eigenen Dateien dieser Präsentation zurück, damit wieder ${verbs.saved} werden kann.`,
      // The problems follow a full stop, so they must arrive as complete sentences with their own
      // punctuation.
      invalidFiles: (problems) => `Warten auf gültige Präsentationsdateien. ${problems}`,
      // As with invalidFiles, the reason is a sentence of its own placed after the full stop, not
      // a clause to be joined on.
      cantOpen: (presentation, reason) => `„${presentation}“ kann nicht geöffnet werden. ${reason}`,
      problem: {
        // Puts a place in front of a problem. The line and slide functions below return fragments
        // without a full stop, which fit as the place, and the other entries in this group supply
        // sentences for the problem: a place ending in "Zeile 12" gives "Zeile 12: Das ist kein
        // gültiges JSON."
        located: (place, problem) => `${place}: ${problem}`,
        line: (file, line, column) =>
          `${valueInSentence(file)}, Zeile ${line}${column === undefined ? '' : `, Spalte ${column}`}`,
        // Narrows the place to a slide and, if given, to an object on it. Only undefined drops the
        // object part; an empty string would print as an empty pair of quotes. Slide and object
        // stand in straight quotes, as strings do in the JSON of the .velc file.
        slide: (file, slide, object) =>
          `${valueInSentence(file)}, Folie "${slide}"${object === undefined ? '' : `, Objekt "${object}"`}`,
        // The marker is quoted exactly as passed in, so the reader can search the file for it.
        notMarker: (marker) => `"${marker}" ist keine Marke, die VelMora liest.`,
        // Spells out the whole rule for ids, so it has to change together with whatever check
        // reports it. By this rule "folie-2" is an id, while "2-folie" starts with a digit,
        // "folie--2" has a double hyphen and "folie-" ends in one.
        notId: (text) =>
          `"${text}" ist keine ID. Eine ID besteht nur aus Kleinbuchstaben von a bis z, 0 bis 9 und einzelnen Bindestrichen. Sie beginnt mit einem Buchstaben und endet mit einem Buchstaben oder einer Ziffer.`,
        markerLineBreak: 'Nach dieser Marke fehlt ein Zeilenumbruch.',
        strayWords: 'Diese Wörter stehen in keinem Text- oder Notizenblock.',
        mergeConflict:
          'Hier beginnt ein Merge-Konflikt. Behalte die Zeilen, die du brauchst, und lösche die Zeilen mit <<<<<<<, ======= und >>>>>>>.',
        markerBeforeSlide: 'Diese Marke steht nicht unter einer Folienmarke.',
        sectionTwice: (section) => `Der Abschnitt "${section}" kommt zweimal vor.`,
        slideTwice: (slide) => `Die Folie "${slide}" kommt zweimal vor.`,
        // The block named here is the text block that two markers on the same slide claim. Notes
        // have no name to tell them apart, which is why notesTwice takes no argument.
        textTwice: (block) => `Diese Folie hat zwei Textmarken für "${block}".`,
        notesTwice: 'Diese Folie hat zwei Notizenmarken.',
        // The counterpart of slideNotInMarkdown: here the slide has a marker but no entry in the
        // .velc file, there it has an entry but no marker. Exchanging the two would send the
        // reader to the wrong file.
        slideNotInJson: (slide) => `Die Folie "${slide}" steht nicht in der .velc-Datei.`,
        slideNotInMarkdown: (slide) => `Die Folie "${slide}" in der .velc-Datei hat keine Marke in der .md-Datei.`,
        // The entry is text to be pasted into the JSON, so it comes last, after a colon and with
        // no full stop that could be copied along with it.
        slideNeedsEntry: (slide, entry) =>
          `Damit die Folie "${slide}" erscheint, füge das in der .velc-Datei unter "slides" ein: ${entry}`,
        // Same layout as slideNeedsEntry, for the other file: the marker closes the message
        // unpunctuated so that it can be copied as it stands.
        slideNeedsMarker: (slide, marker) =>
          `Damit die Folie "${slide}" erscheint, füge diese Marke in die .md-Datei ein: ${marker}`,
        slideOutsideSection: (slide) =>
          `Die Folie "${slide}" steht vor dem ersten Abschnitt. Verschiebe sie in einen Abschnitt.`,
        sectionName: 'Schreibe den Namen dieses Abschnitts in eine Zeile unter seine Marke, als # Name.',
        idsDiffer: 'Dieser Wert von "id" weicht von dem in der .velc-Datei ab.',
        frontMatterMissing: 'Die Datei muss mit Frontmatter zwischen zwei Zeilen mit --- beginnen.',
        frontMatterOpen: 'Das Frontmatter hat keine schließende Zeile mit ---.',
        // The key appears twice, first quoted as the name of the field and then as the start of
        // the line to type. The word "value" is a placeholder for the reader's own value.
        frontMatterKey: (key) => `Schreibe "${key}" nur einmal und in eine Zeile, als ${valueInSentence(key)}: value.`,
        notJson: 'Das ist kein gültiges JSON.',
        keyTwice: (key) => `Der Schlüssel "${key}" kommt zweimal vor.`,
        // The number is the permitted limit, not the depth that was found, because the sentence
        // says "mehr als": a limit of 100 reads "mehr als 100 Ebenen".
        tooDeep: (levels) => `Einige Werte sind mehr als ${groupedNumber(levels)} Ebenen tief verschachtelt.`,
        notTable: 'Dieser Block ist keine einzelne Markdown-Tabelle.',
        newerFormat:
          'Eine neuere Version von VelMora hat diese Datei geschrieben. Aktualisiere VelMora, um sie zu lesen.',
        // The file name opens the sentence but is not passed through capitalize, since changing
        // its first letter would name a different file.
        fileMissing: (file) => `${valueInSentence(file)} fehlt.`,
        fileEmpty: (file) => `${valueInSentence(file)} ist leer.`,
        // Only the verb in the second sentence is capitalized, for the reason given at
        // fileMissing. The advice repeats UTF-8 because saving again in the old encoding would
        // bring the same message back.
        fileNotText: (file) =>
          `${valueInSentence(file)} ist kein UTF-8-Text. ${capitalize(verbs.saveNow)} die Datei als UTF-8.`,
        otherFiles: 'VelMora kann die Dateien der Präsentation nicht lesen.',
      },
      stalled: `Die Präsentation kann nicht ${verbs.saved} werden.`,
      driveFull: `Die Präsentation kann nicht ${verbs.saved} werden, weil das Laufwerk voll ist. Schaffe Platz.`,
      // The folder is named in German low and high quotation marks. Its sibling folderInTrash is
      // for a folder whose whereabouts are known, so the reader can fetch it back rather than
      // search for it.
      folderMissing: (folder) => `Der Ordner „${folder}“ wurde nicht gefunden.`,
      folderInTrash: (folder) => `Der Ordner „${folder}“ liegt im Papierkorb.`,
      // The present tense "sichert" or "speichert" is chosen here directly, as in keepsChanging,
      // while the platform verbs used elsewhere in this function are infinitive, participle and
      // imperative. A change of the saving verb therefore has to reach these two sentences as
      // well.
      fileInUse: (file) =>
        `${valueInSentence(file)} ist in einer anderen App geöffnet. VelMora ${words.mac ? 'sichert' : 'speichert'} die Präsentation, sobald diese App die Datei schließt.`,
      rename: {
        // "Eine Datei oder einen Ordner" is the object of "gibt es" and so in the accusative,
        // although it opens the sentence. The word "namens" lets the name follow without
        // inflection.
        taken: (name) => `Eine Datei oder einen Ordner namens „${name}“ gibt es bereits. Wähle einen anderen Namen.`,
        // Separate from taken because the clash is with a presentation open in another window, not
        // merely with something lying in the folder.
        openElsewhere: (name) =>
          `Eine Präsentation namens „${name}“ ist in einem anderen Fenster geöffnet. Wähle einen anderen Namen.`,
        characters: words.mac
          ? 'Ein Name kann keinen Doppelpunkt (:) enthalten.'
          : 'Ein Name kann diese Zeichen nicht enthalten:\n\\ / : * ? " < > |',
        unusable: 'Dieser Name ist nicht möglich. Wähle einen anderen.',
        // Names Windows on either platform: unlike characters above, this text does not branch on
        // words.mac.
        reserved: (name) => `Windows reserviert den Namen „${name}“. Wähle einen anderen.`,
        tooLong: 'Der Name ist zu lang. Wähle einen kürzeren.',
        permission: 'Du hast keine Berechtigung, den Ordner umzubenennen.',
        inUse:
          'Der Ordner oder eine Datei darin ist in einer anderen App geöffnet. Schließe sie dort und versuche es erneut.',
        failed: 'VelMora konnte den Ordner nicht umbenennen.',
      },
    },
    collaboration: {
      saveCopy: {
        sourceUnavailable: `VelMora konnte die Kopie nicht ${verbs.save}, weil der Ordner der Präsentation nicht mehr an seinem Ort liegt. Wenn er verschoben oder umbenannt wurde, versuche es erneut.`,
        // The target is what already stands where the copy should go. The advice offers a new name
        // or a new folder because either one avoids the clash.
        exists: (target) =>
          `VelMora kann ${valueInSentence(target)} nicht ersetzen. Wähle einen anderen Namen oder Ordner.`,
        // The reason is a second sentence instead of a "weil" clause, so the version can be
        // inserted as it comes without affecting the word order.
        versionUnreadable: (version) =>
          `VelMora konnte die Kopie nicht ${verbs.save}. Version ${version} kann nicht gelesen werden.`,
        // "danach" refers to the end of the download, so this text suits a file that is still on
        // its way and not one that is lost.
        notDownloaded: (file) =>
          `VelMora konnte die Kopie nicht ${verbs.save}, weil ${valueInSentence(file)} noch nicht geladen ist. Versuche es danach erneut.`,
      },
      // Concerns the folder chosen for the copy, whereas sourceUnavailable above is about the
      // folder of the presentation itself. That is why the advice here is to pick another folder.
      folderMissing: (folder) =>
        `VelMora konnte die Kopie nicht ${verbs.save}, weil es den Ordner ${valueInSentence(folder)} nicht gibt. Wähle einen anderen Ordner.`,
    },
    credentials: {
      newerReadOnly: `Eine neuere Version von VelMora hat deine API-Schlüssel und deine Anmeldung ${verbs.saved}. Aktualisiere VelMora, um sie zu verwenden und zu ändern.`,
      secureStorageUnavailable: words.mac
        ? 'Der sichere Speicher ist nicht verfügbar. Entsperre deinen Mac, bevor du dich anmeldest.'
        : 'Der sichere Speicher ist nicht verfügbar. Melde dich bei Windows ab und wieder an und melde dich dann hier erneut an.',
      keyringUnavailable:
        'Der sichere Speicher ist nicht verfügbar. Entsperre deinen Schlüsselbund und versuche es erneut.',
    },
    accounts: {
      serviceUnavailable: 'Der Accountdienst ist nicht verfügbar. Versuche es erneut.',
      waitAMinute: 'Warte eine Minute und versuche es erneut.',
      invalidEmail: 'Gib eine gültige E-Mail-Adresse ein.',
      enterCode: 'Gib den sechsstelligen Code ein.',
      codeExpired: 'Dieser Code ist abgelaufen. Fordere einen neuen Code an, um weiterzumachen.',
      tooManyAttempts: 'Zu viele Versuche. Fordere einen neuen Code an, um weiterzumachen.',
      codeIncorrect: 'Dieser Code ist falsch oder abgelaufen. Prüfe ihn oder fordere einen neuen an.',
      termsRequired: 'Stimme der Lizenz zu, um weiterzumachen.',
      signInUnavailable: 'Die Anmeldung ist nicht verfügbar. Versuche es in einer Minute erneut.',
      signInFailed: 'VelMora konnte dich nicht anmelden. Versuche es erneut.',
      signInReplaced: 'In einem anderen Fenster hat eine Anmeldung begonnen.',
      accountChanged: 'Der VelMora-Account hat sich geändert. Melde dich erneut an.',
      signInCanceled: 'Anmeldung abgebrochen.',
      connection: {
        unreadable: 'VelMora hat bei der Anmeldung die Verbindung verloren. Versuche es erneut.',
        timedOut: 'VelMora hat bei der Anmeldung keine Antwort bekommen. Versuche es erneut.',
        failed: 'VelMora konnte für die Anmeldung keine Verbindung herstellen. Versuche es erneut.',
      },
    },
    dropbox: {
      canceled: 'Verbinden abgebrochen.',
      failed: 'Dein Dropbox-Account konnte nicht verbunden werden. Versuche es erneut.',
      turnedOff: `Deine Organisation hat Dropbox-Accounts in VelMora auf ${words.thisComputer} ausgeschaltet.`,
      page: {
        connected: 'Dein Dropbox-Account ist mit VelMora verbunden.',
        notConnected: 'Dein Dropbox-Account ist nicht verbunden. Versuche es in VelMora erneut.',
      },
    },
    oneDrive: {
      canceled: 'Verbinden abgebrochen.',
      failed: 'Dein OneDrive-Account konnte nicht verbunden werden. Versuche es erneut.',
      turnedOff: `Deine Organisation hat OneDrive-Accounts in VelMora auf ${words.thisComputer} ausgeschaltet.`,
      adminApproval:
        'Deine Organisation hat VelMora noch nicht genehmigt. Bitte deinen Administrator darum und verbinde dich dann erneut.',
      page: {
        connected: 'Dein OneDrive-Account ist mit VelMora verbunden.',
        notConnected: 'Dein OneDrive-Account ist nicht verbunden. Versuche es in VelMora erneut.',
      },
    },
    viewLink: {
      signInAgain: 'Melde dich erneut bei VelMora an, um zu veröffentlichen.',
      accountChanged: `Der VelMora-Account hat sich geändert. Wähle erneut „Ansichtslink veröffentlichen${words.ellipsis}“ und veröffentliche dann.`,
      serviceUnavailable: 'Der Veröffentlichungsdienst ist nicht verfügbar. Versuche es erneut.',
      preparedChanged: 'VelMora konnte die Präsentation nicht veröffentlichen. Veröffentliche erneut.',
      uploadFailed: 'Die Präsentation konnte nicht vollständig hochgeladen werden. Veröffentliche erneut.',
      notAccepted:
        'Diese Version von VelMora kann diese Präsentation nicht veröffentlichen. Aktualisiere VelMora und veröffentliche erneut.',
      alreadyRunning: 'VelMora arbeitet noch am Ansichtslink. Versuche es danach erneut.',
      checkStale: 'VelMora konnte den Ansichtslink nicht prüfen, weil sich die Präsentation geändert hat.',
      publishStale: 'VelMora konnte nicht veröffentlichen, weil sich die Präsentation geändert hat.',
      deleteStale: `VelMora konnte den Link nicht löschen, weil sich die Präsentation geändert hat. Wähle „Ansichtslinks verwalten${words.ellipsis}“, um ihn zu löschen.`,
      connection: {
        unreadable: 'Die Antwort des Veröffentlichungsdiensts konnte nicht gelesen werden. Versuche es erneut.',
        timedOut: 'Der Veröffentlichungsdienst hat nicht rechtzeitig geantwortet. Versuche es erneut.',
        failed: 'Der Veröffentlichungsdienst war nicht erreichbar. Versuche es erneut.',
      },
      replaceDialog: {
        // The opening question of the dialog; the functions under detail supply the sentence that
        // says when something was published at this link.
        message: (presentation) => `„${presentation}“ unter diesem Ansichtslink ersetzen?`,
        detail: {
          // today, yesterday and on each return a finished sentence ending in a full stop, which
          // is what withReason needs as its detail.
          today: (name) => `„${name}“ wurde heute veröffentlicht.`,
          yesterday: (name) => `„${name}“ wurde gestern veröffentlicht.`,
          // The date stands after a colon so that it needs no preposition or case ending, and an
          // already formatted date can be inserted unchanged.
          on: (name, date) => `„${name}“ wurde veröffentlicht: ${date}.`,
        },
        replace: 'Ersetzen',
        newLink: 'Als neuen Link veröffentlichen',
        // Joins two complete sentences with one space. With a detail from today and a reason "Der
        // Link ist älter." the result ends in "wurde heute veröffentlicht. Der Link ist älter." An
        // empty reason would leave a trailing space.
        withReason: (detail, reason) => `${detail} ${reason}`,
      },
      deleteDialog: {
        message: 'Diesen Ansichtslink löschen?',
        detail:
          'Der Link funktioniert danach bei niemandem mehr. Wenn du erneut veröffentlichst, entsteht ein neuer Link. Schon geladene Dateien bleiben bei denen, die sie geladen haben.',
        delete: 'Link löschen',
      },
    },
    webPublication: {
      turnedOff: `Deine Organisation hat das Veröffentlichen auf ${words.thisComputer} ausgeschaltet.`,
      noVisibleSlides: 'Es gibt keine Folie zum Veröffentlichen. Füge eine hinzu oder blende eine ein.',
      tooLarge:
        'Diese Präsentation ist zu groß zum Veröffentlichen. Blende Folien aus oder entferne animierte 3D-Modelle und veröffentliche sie dann.',
      probeMissing:
        'VelMora kann die Länge von Video und Audio in dieser Präsentation nicht lesen. Installiere VelMora neu und veröffentliche dann.',
      // The verb, the number of copies and the advice all change between one font and several, so
      // both versions are written out whole. An empty list would fall into the plural branch and
      // name no font, so call this only with at least one.
      embeddedFonts: (fonts) =>
        fonts.length === 1
          ? `${quotedList(fonts)} ist im Thema dieser Präsentation eingebettet. Alle, die den Ansichtslink öffnen, bekämen eine Kopie der Schrift. Wähle im Master eine Schrift, die VelMora mitbringt, und veröffentliche dann.`
          : `${quotedList(fonts)} sind im Thema dieser Präsentation eingebettet. Alle, die den Ansichtslink öffnen, bekämen Kopien dieser Schriften. Wähle im Master Schriften, die VelMora mitbringt, und veröffentliche dann.`,
    },
  };
};
