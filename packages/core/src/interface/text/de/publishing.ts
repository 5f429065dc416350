/** Publishing, exports, presentation settings, and the dialogs for 3D models, versions and media. */
import type { Section } from '../english.ts';
import { inputRow } from '../entry-shapes.ts';
import { valueInSentence } from '../phrases.ts';
import { MOVIE_MAX_LONG_SIDE } from '../shown-limits.ts';
import { counted, quote, groupedNumber, quotedList, pluralWord } from './phrases.ts';
import { platformVerbs } from './platform-words.ts';

/**
 * Builds eight sections in one call. Strings that depend on the platform are fixed at that moment
 * through `words`, while the function entries are filled in later with counts, dates or names.
 * Where an option has both a label and an `inputRow` that explains it, such as "Selbstablaufend",
 * "4K" or "H.264", the name is written twice and both have to change together.
 */
export const publishingText: Section<
  | 'share'
  | 'presentationSettings'
  | 'showRendering'
  | 'movieExport'
  | 'powerPointExport'
  | 'modelSheet'
  | 'saveVersion'
  | 'cleanUp'
> = (words) => {
  // Besides standing alone, `saved` gets endings attached below: "gespeichert" becomes
  // "gespeicherte Modelle" and "gespeicherten Versionen". Both platforms' participles therefore
  // have to accept a plain "e" or "en".
  const verbs = platformVerbs(words.mac);

  // Shared by the first and last slide fields of the movie range, so both give the same advice.
  // That hidden slides are numbered too matters for `rangeError`, whose upper bound is in the same
  // numbering.
  const slideNumberInfo = 'Tippe die Nummer, die neben der Folie steht. Auch ausgeblendete Folien haben Nummern.';

  // `words.ellipsis` is attached without a space, because it carries one where the platform wants
  // it. Some texts quote labels from elsewhere in this object, such as „Update veröffentlichen“ in
  // the description of `share`, and have to follow them. In `agree.label` the braces are literal
  // text, not template slots: they name the neighboring keys `license` and `privacy`, and the
  // words around them have the articles that "Lizenz" and "Datenschutz" need there.
  return {
    share: {
      title: 'Ansichtslink veröffentlichen',
      // `counted` chooses between the two forms given here, so they have to be in the case that
      // the sentence needs: 30 days read "bis 30 Tage nach der letzten Veröffentlichung", not
      // "Tagen".
      description: (days) =>
        `Zum Ansehen genügt der Link. „Update veröffentlichen“ macht spätere Änderungen öffentlich. Der Link funktioniert bis ${counted(days, 'Tag', 'Tage')} nach der letzten Veröffentlichung.`,
      checking: `Ansichtslink wird geprüft${words.ellipsis}`,
      link: { label: 'Ansichtslink', info: 'Der Link, den du an andere schickst.' },
      copyLink: {
        label: 'Link kopieren',
        copied: 'Kopiert',
        title: 'Link kopieren',
        info: 'Den Link in die Zwischenablage kopieren.',
      },
      options: { label: 'Optionen des Ansichtslinks', info: 'Den Link endgültig löschen.' },
      deleteLink: `Link löschen${words.ellipsis}`,
      branding: {
        label: 'VelMora-Branding zeigen',
        title: 'VelMora-Branding',
        // The quotation marks come from `quote`, so the text passed in must not bring its own.
        info: (brand) => `${quote(brand)} unter den Folien zeigen.`,
      },
      ends: {
        // The caller decides which of the three sentences fits the day; nothing here compares
        // dates. The time arrives already written and follows "um", so `today('14:30')` ends in
        // "bis heute um 14:30."
        today: (time) => `Der Link funktioniert noch bis heute um ${time}.`,
        tomorrow: (time) => `Der Link funktioniert noch bis morgen um ${time}.`,
        // For days that are neither today nor tomorrow. The date stands right after "bis", so it
        // has to be written in a form that needs no article.
        on: (date, time) => `Der Link funktioniert noch bis ${date} um ${time}.`,
      },
      notPublished:
        'Moderatornotizen und die bearbeitbare Quelle werden nicht veröffentlicht. Wer den Link hat, kann die Mediendateien laden.',
      publishingAs: 'Veröffentlichen als',
      account: { label: 'VelMora-Account', info: 'Ansichtslinks verwalten oder dich abmelden.' },
      manageLinks: `Ansichtslinks verwalten${words.ellipsis}`,
      signOut: 'Von VelMora abmelden',
      // A limit of 1 takes "Präsentation" and a higher one "Präsentationen". The closing "eine
      // weitere" refers back to that noun and fits both.
      atLimit: (limit) =>
        `Dieser Account kann höchstens ${counted(limit, 'Präsentation', 'Präsentationen')} veröffentlichen. Lösche einen Ansichtslink, um eine weitere zu veröffentlichen.`,
      signInPrompt: 'Melde dich bei VelMora an, um zu veröffentlichen. Wir schicken dir einen Code per E-Mail.',
      noAccounts: 'Zum Veröffentlichen brauchst du einen VelMora-Account, aber es ist kein Accountdienst eingerichtet.',
      codeSent: (address) => `Gib den Code ein, den wir an ${valueInSentence(address)} geschickt haben.`,
      email: {
        label: 'E-Mail-Adresse',
        info: 'Deine VelMora-E-Mail. Wenn du dich mit einer neuen Adresse anmeldest, entsteht ein Account.',
      },
      code: { label: 'Anmeldecode', info: 'Der sechsstellige Code.' },
      sendNewCode: { label: 'Neuen Code senden', info: 'Einen weiteren Code an dieselbe Adresse schicken.' },
      changeEmail: { label: 'E-Mail ändern', info: 'Zurückgehen und eine andere E-Mail-Adresse eingeben.' },
      progress: {
        label: 'Fortschritt der Veröffentlichung',
        canceling: `Wird abgebrochen${words.ellipsis}`,
        preparing: `Präsentation wird vorbereitet${words.ellipsis}`,
        rendering: `3D-Objekte werden gerendert${words.ellipsis}`,
        uploading: `Präsentation wird hochgeladen${words.ellipsis}`,
        publishing: `Präsentation wird veröffentlicht${words.ellipsis}`,
      },
      refresh: { label: 'Aktualisieren', title: 'Ansichtslink aktualisieren', info: 'Den Link erneut prüfen.' },
      // True tells of an updated link, false of a deleted one.
      cleanupPending: (updated) => (updated ? 'Link aktualisiert.' : 'Link gelöscht.'),
      cancel: { info: 'Das Veröffentlichen abbrechen.' },
      done: { info: 'Schließen.' },
      publish: {
        create: { label: 'Veröffentlichen', title: 'Ansichtslink veröffentlichen' },
        update: { label: 'Update veröffentlichen', title: 'Update veröffentlichen' },
        info: 'Den aktuellen Stand der Präsentation veröffentlichen.',
      },
      stopSignIn: { info: 'Die Anmeldung abbrechen.' },
      agree: {
        label:
          'Wenn du fortfährst, stimmst du der {license} zu und bestätigst, dass du die Seite {privacy} gelesen hast.',
        license: 'Lizenz',
        privacy: 'Datenschutz',
        title: 'Lizenz und Datenschutz',
        info: 'Die Seite zu Lizenz oder Datenschutz in deinem Browser öffnen.',
      },
      continueWithEmail: { label: 'Mit E-Mail fortfahren', info: 'Einen Anmeldecode bekommen.' },
      signIn: { label: 'Anmelden', info: 'Mit dem Code anmelden.' },
    },
    presentationSettings: {
      noPresentation: 'Öffne eine Präsentation, um ihre Einstellungen zu bearbeiten.',
      fields: {
        title: 'Felder',
        footer: { label: 'Fußzeile', info: 'Der Text in Fußzeilenfeldern.' },
        date: { label: 'Datum', info: 'Das Datum in Datumsfeldern.', resetInfo: 'Das Datum löschen.' },
        language: {
          label: 'Sprache',
          info: 'Die Sprache dieser Präsentation bestimmt Datumsformate, wie Diagramme Zahlen zeigen, wo Wörter umbrechen und wie ostasiatische Schriftzeichen aussehen.',
          names: { 'nb-NO': 'Norwegisch (Norwegen)' },
        },
      },
      transitions: {
        title: 'Folienübergänge',
        effect: { label: 'Effekt', info: 'Übergang, wenn eine Folie keinen eigenen hat.' },
        duration: {
          label: 'Dauer',
          ariaLabel: 'Dauer des Übergangs (s)',
          info: 'Dauer, wenn eine Folie keine eigene hat.',
        },
      },
      playback: {
        title: 'Wiedergabe',
        presentationType: {
          label: 'Präsentationsart',
          normal: 'Normal',
          selfPlaying: 'Selbstablaufend',
          info: 'Wie sich die Präsentation durch ihre Folien und Schritte bewegt.',
          rows: [
            inputRow('Normal', 'Wartet auf einen Klick, außer ein Schritt oder Übergang startet von selbst'),
            inputRow('Selbstablaufend', 'Geht weiter, ohne auf einen Klick zu warten'),
          ],
        },
        timer: {
          label: 'Moderatortimer',
          elapsed: 'Verstrichene Zeit',
          remaining: 'Verbleibende Zeit',
          info: 'Was der Timer zeigt.',
        },
        talkLength: {
          label: 'Herunterzählen ab',
          ariaLabel: 'Herunterzählen ab (min)',
          info: 'Minuten, die heruntergezählt werden.',
        },
        slideDelay: {
          label: 'Folienverzögerung',
          ariaLabel: 'Folienverzögerung (s)',
          info: 'Sekunden bis zur nächsten Folie.',
        },
        clickDelay: {
          label: 'Klickverzögerung',
          ariaLabel: 'Klickverzögerung (s)',
          info: 'Sekunden bis zu jedem Klick.',
        },
        loop: { label: 'Schleife', info: 'Nach der letzten Folie von vorne beginnen.' },
      },
      theme: {
        title: 'Thema',
        change: { title: 'Thema wechseln', info: 'Für diese Präsentation ein anderes Thema verwenden.' },
        edit: { title: 'Thema bearbeiten', info: 'Den Master und die Layouts bearbeiten.' },
      },
      slideSize: {
        title: 'Foliengröße',
        size: { label: 'Größe', info: 'Die Größe jeder Folie.' },
        presets: { widescreen: 'Breitbild (16:9)', standard: 'Standard (4:3)', portrait: 'Hochformat (9:16)' },
        // Both values go in as they are given, without the grouping and no-break spaces of
        // `sizeWords`: 1600 and 900 give "Individuell (1600 × 900)".
        current: (width, height) => `Individuell (${width} × ${height})`,
        custom: `Eigene Größe${words.ellipsis}`,
      },
      images: {
        title: 'Bilder',
        backgroundStyle: { label: 'Hintergrundstil', info: 'Stil für neu generierte Hintergründe.' },
        imageStyle: { label: 'Bildstil', info: 'Stil für neu generierte Bilder.' },
      },
    },
    showRendering: {
      title: `Präsentation wird vorbereitet${words.ellipsis}`,
      failed: 'Präsentieren nicht möglich',
      progress: 'Fortschritt der Vorbereitung',
      cancel: { info: 'Schließen, ohne zu präsentieren.' },
      preview: {
        title: `Vorschau wird vorbereitet${words.ellipsis}`,
        failed: 'Vorschau nicht möglich',
        cancel: { info: 'Ohne Vorschau schließen.' },
      },
    },
    movieExport: {
      title: 'Film exportieren',
      canceling: `Export wird abgebrochen${words.ellipsis}`,
      cancelingReason: 'VelMora bricht den Export ab.',
      preparing: `Film wird vorbereitet${words.ellipsis}`,
      creating: `Film wird erstellt${words.ellipsis}`,
      finishing: `Film wird fertiggestellt${words.ellipsis}`,
      description: 'Der Film läuft von selbst ab.',
      working: 'VelMora exportiert die Präsentation als Film.',
      progress: 'Fortschritt des Filmexports',
      slides: {
        label: 'Folien',
        all: { label: 'Alle', title: 'Alle Folien', info: 'Alle Folien außer ausgeblendeten.' },
        from: { label: 'Von', title: 'Folienbereich', info: 'Alle Folien des Bereichs außer ausgeblendeten.' },
        first: { label: 'Erste Folie', info: slideNumberInfo },
        to: 'bis',
        last: { label: 'Letzte Folie', info: slideNumberInfo },
        // One message covers a number out of range and a reversed range. `count` is the highest
        // number that can be typed, so it has to include hidden slides: 12 gives "von 1 bis 12".
        // The same slide as first and last is allowed by the wording.
        rangeError: (count) =>
          `Gib Foliennummern von 1 bis ${groupedNumber(count)} ein. Die erste darf nicht hinter der letzten liegen.`,
      },
      resolution: {
        label: 'Auflösung',
        title: 'Auflösung des Films',
        info: `Wie viele Details der Film hat. Seine lange Seite hat höchstens ${groupedNumber(MOVIE_MAX_LONG_SIDE)} Pixel.`,
        rows: [inputRow('4K', 'Die meisten Details'), inputRow('720p', 'Der kleinste Film')],
        uhd: '4K',
        fullHd: '1080p',
        hd: '720p',
      },
      slideDelay: { label: 'Folienverzögerung', info: 'Sekunden bis zur nächsten Folie.' },
      clickDelay: { label: 'Klickverzögerung', info: 'Sekunden bis zu jedem Klick.' },
      delayError: 'Gib eine Anzahl von Sekunden ein.',
      timingHelp:
        'Die Folienverzögerung beginnt, wenn Schritte, Videos und Audio einer Folie zu Ende sind. Die Klickverzögerung beginnt, wenn der vorige Übergang oder Klick zu Ende ist.',
      webVideos:
        'Webvideos spielen im Film nicht. Jedes Webvideo zeigt sein Vorschaubild oder ein Wiedergabesymbol, wenn es keines hat.',
      advanced: { label: 'Erweiterte Optionen', info: 'Format und transparente Hintergründe.' },
      format: {
        label: 'Format',
        title: 'Format des Films',
        info: 'Die Art der Filmdatei.',
        rows: [
          inputRow('H.264', 'Kleines MP4 zum Teilen'),
          inputRow('ProRes 4444', 'Großer QuickTime-Film für den Videoschnitt'),
        ],
        h264: 'H.264',
        prores4444: 'ProRes 4444',
      },
      transparent: {
        label: 'Transparente Hintergründe',
        info: 'Die Hintergründe weglassen, um die Folien über anderes Video zu legen.',
        reason: 'Ein transparenter Film braucht ProRes 4444. Wähle es unter „Format“.',
      },
      // The duration arrives already written, with its units.
      length: (duration) => `Dauer ${duration}`,
      cancel: { info: `Schließen, ohne einen Film ${verbs.toSave}.` },
      export: {
        label: `Exportieren${words.ellipsis}`,
        title: 'Film exportieren',
        // `prores4444` is called a QuickTime film and any other format an MP4, in line with the
        // rows of `format` above. A further format that is not an MP4 needs its own case here.
        info: (format) => `Den ${format === 'prores4444' ? 'QuickTime' : 'MP4'}-Film ${verbs.save}.`,
      },
    },
    powerPointExport: {
      title: 'PowerPoint exportiert',
      slides: (count) => counted(count, 'Folie', 'Folien'),
      fonts: 'Schriften',
      fontsNote: 'Die Datei enthält diese Schriften. PowerPoint zeigt sie auch auf Computern, die sie nicht haben.',
      fontsUsed: 'Verwendete Schriften',
      // The names open the sentence as its subject, so the verb has to agree: "fehlt" for one
      // font, "fehlen" for several. It needs at least one font, or the sentence has no subject.
      fontsMissing: (fonts) =>
        fonts.length === 1
          ? `${quotedList(fonts)} fehlt in der Datei. Der Text verwendet die Schriften, die VelMora mitbringt.`
          : `${quotedList(fonts)} fehlen in der Datei. Der Text verwendet die Schriften, die VelMora mitbringt.`,
      conversion: 'Konvertierung',
      conversionNote:
        'Text bleibt bearbeitbar. Text in einer im Thema eingebetteten Schrift erscheint normal oder fett. In PowerPoint kann eine Zeile an einem anderen Wort umbrechen. Ausgeblendete Folien bleiben ausgeblendet.',
      conversionChanges: 'Änderungen durch die Konvertierung',
      // Both parts arrive as finished text. The place stands alone in parentheses, so it takes no
      // preposition: "Folie 3", not "auf Folie 3".
      changeAt: (what, where) => `${what} (${where})`,
      goToObject: 'Dieses Objekt auf seiner Folie auswählen.',
      goToSlide: 'Diese Folie zeigen.',
      close: {
        label: 'Exportbericht schließen',
        info: 'Das Informationsfenster zeigen oder „Barrierefreiheit“, wenn sie geöffnet war.',
      },
    },
    modelSheet: {
      title: '3D-Modell generieren',
      describe: {
        label: 'Beschreibung',
        placeholder: 'Eine rote Spielzeugrakete',
        characterPlaceholder: 'Eine junge Pilotin in einem orangefarbenen Fliegeranzug',
        info: 'Was das Modell ist und wie es aussieht.',
        nextInfo: 'Was die nächste Vorschau zeigt.',
      },
      kind: {
        label: 'Art',
        character: 'Figur',
        object: 'Objekt',
        objectInfo: 'Ein Modell erstellen, das seine Form behält.',
        characterInfo:
          'Ein Modell erstellen, das ein Rig bekommen kann. Eine Figur mit Rig kann gehen, rennen und Actions aus der Bibliothek von Meshy verwenden.',
        info: 'Nur eine Figur kann ein Rig und Actions bekommen.',
      },
      picture: { label: 'Vorschau generieren', info: 'Die Vorderseite des Modells ansehen, bevor du es baust.' },
      anotherPicture: {
        label: 'Andere Vorschau versuchen',
        info: 'Aus der Beschreibung eine neue Vorschau generieren. Ein schon gebautes Modell bleibt im Medienordner der Präsentation.',
      },
      model: { label: 'Dieses Modell bauen', info: 'Aus diesem Bild das 3D-Modell bauen.' },
      rig: {
        label: 'Figur ein Rig geben',
        info: 'Der Figur ein Rig geben. Die Actions „Walk“ und „Run“ sind dabei.',
        theme:
          'Eine Figur auf einem Layout oder im Master kann keine Actions spielen, weil nur Folien Animation haben.',
      },
      actions: {
        label: 'Actions',
        search: 'Actions suchen',
        info: 'Die Actions ankreuzen, die die Figur bekommen soll.',
      },
      addActions: {
        // The number is left out for a single action and shown otherwise: 1 gives "Action
        // hinzufügen", 3 gives "3 Actions hinzufügen". Zero takes the plural as well.
        label: (count) => (count === 1 ? 'Action hinzufügen' : `${groupedNumber(count)} Actions hinzufügen`),
        info: 'Der Figur die angekreuzten Actions geben.',
      },
      cost: creditCount,
      loadActions: {
        label: 'Actions laden',
        info: 'Die Action-Bibliothek von Meshy erneut laden. Das kostet keine Credits.',
      },
      insert: { label: 'Einfügen', info: 'Das Modell auf die Arbeitsfläche setzen.' },
      cancel: {
        label: 'Abbrechen',
        info: `Schließen, ohne ein Modell zu platzieren. Schon ${verbs.saved}e Modelle bleiben im Medienordner der Präsentation.`,
      },
      stop: {
        info: 'Nicht länger auf Meshy warten. Wenn Meshy noch nicht begonnen hat, bekommst du die Credits zurück.',
        question: {
          message: 'Meshy hat schon begonnen.',
          // The credits are the object of the sentence, but "Credit" and "Credits" look the same
          // in that case, so `creditCount` can be shared with `cost` and `balance`. One credit
          // reads "bekommst du von Meshy 1 Credit nicht zurück".
          detail: (credits) => `Wenn du stoppst, bekommst du von Meshy ${creditCount(credits)} nicht zurück.`,
          stopAnyway: 'Trotzdem stoppen',
          continue: 'Nicht stoppen',
        },
      },
      working: {
        picture: `Vorschau wird generiert${words.ellipsis}`,
        model: `Modell wird gebaut${words.ellipsis}`,
        rig: `Rig wird erstellt${words.ellipsis}`,
        actions: `Actions werden geladen${words.ellipsis}`,
        animate: `Actions werden hinzugefügt${words.ellipsis}`,
      },
      progress: 'Fortschritt von Meshy',
      ready: `Das Modell ist im Medienordner der Präsentation ${verbs.saved}.`,
      slideGone: `Die Folie gehört nicht mehr zur Präsentation. Das Modell ist im Medienordner der Präsentation ${verbs.saved}.`,
      // The participle appears twice with different meanings: first where the file did go, then
      // what failed. The file name gets its quotation marks here.
      kept: (file) =>
        `VelMora hat das neue Modell als „${file}“ in deinen Dokumenten ${verbs.saved}, weil es nicht mit der Präsentation ${verbs.saved} werden konnte.`,
      // The amount that is left: 250 gives "Noch 250 Credits".
      balance: (credits) => `Noch ${creditCount(credits)}`,
      fileFilter: '3D-Modelle',
      preview: '3D-Modell',
      picturePreview: 'Bild, aus dem das Modell gebaut wird',
    },
    saveVersion: {
      // The verb comes last and in lower case, so it is taken from `verbs`: "Version 3 sichern" on
      // macOS, "Version 3 speichern" elsewhere. The confirm button stands alone and needs a
      // capital, so it takes `words.standard.save` instead.
      title: (number) => `Version ${groupedNumber(number)} ${verbs.save}`,
      name: { label: 'Name', info: 'Ein Name für die Version, wenn du möchtest.' },
      cancel: { info: `Schließen, ohne eine Version ${verbs.toSave}.` },
      confirm: {
        label: words.standard.save,
        info: `Den aktuellen Stand der Präsentation als nummerierte Version ${verbs.save}.`,
      },
    },
    cleanUp: {
      title: 'Aufräumen',
      description: `Die Präsentation und ihre ${verbs.saved}en Versionen verwenden diese Dateien nicht.`,
      file: { info: 'Diese Datei löschen, wenn du auf „Löschen“ klickst.' },
      // The plural choice covers just the files; the size is appended to either form as text that
      // is already written. Three files of 12 MB read "3 angekreuzte Dateien, 12 MB". For no files
      // there is separate wording in `noneChecked`.
      checked: (count, size) =>
        `${pluralWord(count, '1 angekreuzte Datei', `${groupedNumber(count)} angekreuzte Dateien`)}, ${size}`,
      noneChecked: 'Keine Dateien angekreuzt',
      // "in" tells of a movement here and needs the accusative, which is why `words.trash` already
      // includes "den". The undo command is taken from the menu words, so the hint quotes
      // „Widerrufen“ on macOS and „Rückgängig“ elsewhere. The closing "sie" fits one file and
      // several alike.
      hint: (count) =>
        count === 1
          ? `Eine gelöschte Datei kommt in ${words.trash}, wenn die Präsentation geschlossen wird. Bis dahin holt „${words.standard.undo}“ sie zurück.`
          : `Gelöschte Dateien kommen in ${words.trash}, wenn die Präsentation geschlossen wird. Bis dahin holt „${words.standard.undo}“ sie zurück.`,
      cancel: { info: 'Schließen, ohne Dateien zu löschen.' },
      confirm: { label: 'Löschen', info: 'Die angekreuzten Dateien löschen.' },
    },
  };
};

/**
 * Words an amount of credits for the model dialog. `cost` hands out the function itself, while the
 * stop question and the balance put its result into their sentences, so a change here reaches all
 * three.
 */
function creditCount(credits: number): string {
  // Exactly 1 is singular; 0 gives "0 Credits". The amount is not rounded here, only handed to
  // `groupedNumber` to be written.
  return credits === 1 ? '1 Credit' : `${groupedNumber(credits)} Credits`;
}
