/**
 * Agent: its pane, what it refuses, what it did, and the reports of its tools. Those reports are read by a model,
 * so the names in them stand in straight quotes.
 */
import { quotedId } from '../../../messages/any-message.ts';
import type { Section } from '../english.ts';
import { commandRow, inputRow } from '../entry-shapes.ts';
import { detailInSentence, valueInSentence } from '../phrases.ts';
import { list, groupedNumber, counted, placePhrase, duringPhrase } from './phrases.ts';
import { platformVerbs } from './platform-words.ts';

/**
 * Plain strings are put together when this function runs, so the platform's words in them are
 * fixed from then on. Entries that depend on a slide, name or count are functions and get those
 * values with each call. The tool names in the reports, such as `slides_render`, have to stay as
 * they are in any language, because the model calls the tools by them.
 */
export const agentText: Section<'agent'> = (words) => {
  // The forms of a verb aren't interchangeable: `toUndo` brings its own "zu" for clauses with
  // "ohne" or "um", `undone` is the participle before "werden", and `undo` the infinitive that
  // ends a sentence. German may split or join the parts of a verb differently in each, so they
  // can't be built from one another here.
  const verbs = platformVerbs(words.mac);
  return {
    agent: {
      textOverflow: {
        page: 'Textprüfung',
        // The full stop comes after `overlap`, which adds either nothing or a second half to the
        // same sentence. The subject has to stay plural, since the "überlappen" in that half
        // depends on it.
        overflowing: (slide, object, others) =>
          `Folie ${slide}: Die Wörter von "${object}" ragen aus ihrem Rahmen${overlap(others)}.`,
        // "Einige Wörter" limits the report to a part of the words, where the entry above speaks
        // of all of them. It is plural too, so the same `overlap` clause fits.
        overflowingCopy: (slide, object, others) =>
          `Folie ${slide}: Einige Wörter von "${object}" ragen aus ihrem Rahmen${overlap(others)}.`,
        hidden: {
          // Each report in this group says where words get lost and then what to do about it, so
          // that the model can act on the sentence alone.
          slide: (slide, object) =>
            `Folie ${slide}: Der Rand der Folie verbirgt einige Wörter von "${object}". Verschiebe das Objekt oder seine Wörter auf die Folie.`,
          path: (slide, object) =>
            `Folie ${slide}: Die Enden des Textpfads von "${object}" verbergen einige seiner Wörter. Kürze den Text oder verlängere den Pfad.`,
          // Asks for a look at the rendered slide instead of naming a change, unlike the other
          // entries of this group.
          cell: (slide, object) =>
            `Folie ${slide}: Eine Zelle in "${object}" verbirgt einige ihrer Wörter. Rendere die Folie mit slides_render, um die Tabelle zu prüfen.`,
          column: (slide, object) =>
            `Folie ${slide}: Eine Spalte von "${object}" ist so schmal, dass ein Wort oder eine Zahl mittendrin umbricht. Gib der Spalte mehr von der Breite der Tabelle oder der Tabelle eine kleinere Schriftgröße.`,
          letters: (slide, object) =>
            `Folie ${slide}: Keine Schrift der Präsentation hat alle Buchstaben von "${object}". Die fehlenden stehen als Kästchen da. Gib dem Thema eine Schrift, die sie enthält, oder schreib den Text in einem anderen Alphabet.`,
        },
        unchecked:
          'VelMora konnte nicht messen, ob die Wörter in ihre Rahmen passen. Rendere die Folien mit slides_render, um sie zu prüfen.',
        // `step` is null where no click is concerned, and the place is then left out. For slide 3
        // and the step "Intro" the sentence starts `Folie 3, am Ende des Klicks, der mit dem
        // Schritt "Intro" beginnt: Einige Wörter von`; with null it starts `Folie 3: Einige Wörter
        // von`.
        hiddenAt: (slide, step, objects) => {
          // Starts with the comma that sets it off from the slide's number. It needs none at its
          // end, as the colon follows.
          const place = step === null ? '' : `, am Ende des Klicks, der mit dem Schritt "${step}" beginnt`;
          // Names are quoted one by one before they are joined, so the words between them stay
          // outside the quotes. "sind" agrees with "Einige Wörter" and holds for a single object
          // as well.
          return `Folie ${slide}${place}: Einige Wörter von ${list(objects.map(quotedId))} sind verborgen.`;
        },
      },
      imageDetailsExpired: 'Die Angaben zum Generieren sind abgelaufen. Bereite sie mit images_prepare neu vor.',
      modelBuild: {
        // `returned` is set in without quotes or an article, so it has to be a phrase that can
        // follow "hat" as its object. The braces around `model, actions` have no dollar sign in
        // front and are plain text for the model to copy.
        notModel: (returned, refused) =>
          `Der Build hat ${returned} zurückgegeben, kein Modell. Der Standardexport muss { model, actions } mit einem Object3D als model oder die Bytes einer GLB-Datei zurückgeben.${sandbox(refused)}`,
        // The kinds stand without quotes, and the relative clause "die der Build zurückgegeben
        // hat" refers back to them as a plural.
        unread: (kinds, refused) =>
          `VelMora liest ${list(kinds)} nicht, die der Build zurückgegeben hat. Der Standardexport muss { model, actions } mit den AnimationClips des Modells als actions zurückgeben.${sandbox(refused)}`,
        // The template sets its own full stop after the detail and goes on with another sentence,
        // which is why the detail passes through `detailInSentence` first.
        threw: (detail, refused) =>
          `Der Build hat einen Fehler ausgelöst: ${detailInSentence(detail)}. Berichtige das Modul und starte den Build erneut.${sandbox(refused)}`,
      },
      meshy: {
        pictureType: (file) =>
          `Meshy kann aus ${valueInSentence(file)} kein Modell bauen. Verwende ein PNG-, JPEG- oder WebP-Bild.`,
        notRigged: (file) =>
          `Meshy hat ${valueInSentence(file)} kein Rig gegeben. Gib dem Modell zuerst mit models_rig eines.`,
        // The date goes in as it comes, right after "am", so the caller has to format it for
        // German beforehand.
        rigDeleted: (date) =>
          `Meshy hat das Rig dieses Modells am ${date} gelöscht. Gib dem Modell mit models_rig ein neues.`,
      },
      view: {
        label: 'Agent',
        region: 'Chat mit Agent',
        toolbar: {
          title: 'Agent',
          info: 'Agent bitten, diese Präsentation zu ändern.',
          rows: [commandRow('agent-view', 'Ein- oder ausblenden')],
        },
        newChat: { label: 'Neuer Chat', info: 'Einen leeren Chat öffnen.', emptyReason: 'Dieser Chat ist schon leer.' },
        chats: { label: 'Chats', info: 'Die Chats dieser Präsentation zeigen, den neuesten zuerst.' },
        back: { label: 'Zurück zum Chat', info: 'Die Liste der Chats schließen.' },
        noChats: 'Noch keine Chats.',
        deleteChat: 'Chat löschen',
        chat: { title: 'Chat', info: 'Den Chat öffnen.', rows: [inputRow(words.secondaryClickStart, 'Löschen')] },
        suggestion: { info: 'Diese Antwort senden.' },
        copy: 'Kopieren',
        placeholder: `Um eine Änderung bitten${words.ellipsis}`,
        followUp: `Nachfragen${words.ellipsis}`,
        input: {
          label: 'Anfrage',
          info: 'Schreibe, was sich ändern soll.',
          rows: [
            inputRow(['shift', words.return], 'Neue Zeile'),
            inputRow(`Bild ablegen oder ${verbs.paste}`, 'Anhängen'),
          ],
        },
        send: { label: 'Senden', info: 'Die Anfrage an Agent senden.' },
        stop: { label: 'Stoppen', info: `Agent stoppen, ohne seine Änderungen ${verbs.toUndo}.` },
        attach: {
          label: 'Bild anhängen',
          info: 'Agent mit der Anfrage ein Bild zeigen. Agent kann sich an seinem Aussehen orientieren oder es auf eine Folie setzen.',
        },
        // The name comes first because a German infinitive stands at the end. Labels that are
        // built around a name follow this order throughout the section.
        removePicture: (name) => `${name} entfernen`,
        pastedPicture: `${words.mac ? 'Eingesetztes Bild.png' : 'Eingefügtes Bild.png'}`,
        pictureInfo: 'Das Bild wird nur importiert, wenn Agent es verwendet.',
        chips: {
          slide:
            'Die Folie, um die es in der Anfrage geht. Entferne sie, um nach der Präsentation als Ganzem zu fragen.',
          selection: 'Was „das“ in der Anfrage bedeutet. Entferne es, um nach der ganzen Folie zu fragen.',
          playhead: 'Die Position des Abspielkopfs. Agent nimmt die Änderung an dieser Stelle vor.',
          remove: (chip) => `${chip} weglassen`,
          // Only the plural is written here, so the wording is meant for a selection of several
          // objects.
          objects: (count) => `${groupedNumber(count)} Objekte`,
          // `step` has to bring its own noun: "Schritt 3" and 2 give "Schritt 3 bei 2 s", while a
          // bare 3 would read "3 bei 2 s". The seconds are not formatted here either.
          playheadAt: (step, seconds) => `${step} bei ${seconds} s`,
          step: (number) => `Schritt ${groupedNumber(number)}`,
          start: 'Anfang',
        },
        model: {
          label: 'Modell für Agent',
          info: `${words.standard.settings} öffnen, um das Modell zu wechseln, das Agent ausführt.`,
        },
        steps: {
          // Both forms are spelled out because German plurals can't be derived by adding one
          // ending.
          actions: (count) => counted(count, 'Aktion', 'Aktionen'),
          time: (seconds) => `${seconds} s`,
          expand: 'Die Aktionen zeigen',
          collapse: 'Die Aktionen ausblenden',
          title: 'Aktionen',
          info: 'Was Agent gelesen und geändert hat.',
        },
        change: {
          // German adds nothing to the label. The entry is a function all the same, since those
          // who read it call it with a value; `command` below and `change` among the steps work
          // alike.
          slides: (label) => label,
          // The adjective is part of both forms, as it changes along with the noun: "neue Folie",
          // "neue Folien".
          created: (count) => counted(count, 'neue Folie', 'neue Folien'),
          command: (name) => name,
          select: { label: 'Auswählen', info: 'Dieses Objekt auf seiner Folie auswählen.' },
          selectObject: (name) => `${name} auswählen`,
          play: { label: 'Abspielen', info: 'Den Schritt auf der Arbeitsfläche spielen.' },
          timeline: { label: 'Zeitleiste', info: 'Den Schritt in der Zeitleiste zeigen.' },
          hidden: 'Die Objekte des Schritts sind ausgeblendet. Blende sie in den Ebenen ein.',
          show: { label: 'Zeigen', info: 'Zur Folie gehen.' },
          // `slide` must include the noun, as in "Zu Folie 3 gehen". The text reports above are
          // different: they write "Folie" themselves and take what follows it.
          showSlide: (slide) => `Zu ${slide} gehen`,
        },
        undo: { label: words.standard.undo, info: `Alle Änderungen dieser Anfrage ${verbs.undo}.` },
        undone: `${words.mac ? 'Widerrufen' : 'Rückgängig gemacht'}`,
        cost: {
          credits: {
            // One is written out for the singular, and every other count takes the plural, zero
            // included: 1 gives "Etwa 1 Credit", 20 gives "Etwa 20 Credits".
            amount: (count) => (count === 1 ? 'Etwa 1 Credit' : `Etwa ${groupedNumber(count)} Credits`),
            allowed: (count) => (count === 1 ? '1 Credit erlaubt' : `${groupedNumber(count)} Credits erlaubt`),
            allowInfo: 'Agent höchstens so viele Meshy-Credits ausgeben lassen.',
            declineInfo: 'Agent verwendet Meshy dafür nicht.',
          },
          images: {
            amount: (count) => counted(count, 'kostenpflichtiges Bild', 'kostenpflichtige Bilder'),
            // Says just "Bild", without the "kostenpflichtig" of the amount above, so a change to
            // one wording doesn't carry over to the other.
            allowed: (count) => (count === 1 ? '1 Bild erlaubt' : `${groupedNumber(count)} Bilder erlaubt`),
            allowInfo: 'Agent höchstens so viele Bilder mit deinem Schlüssel generieren lassen.',
            declineInfo: 'Agent generiert dafür keine Bilder.',
          },
          allow: 'Erlauben',
          decline: 'Nicht erlauben',
          declined: 'Nicht erlaubt',
        },
        retry: { label: 'Erneut versuchen', info: 'Die Anfrage noch einmal senden.' },
        continue: {
          label: 'Fortsetzen',
          info: 'Dort weitermachen, wo Agent aufgehört hat.',
          message:
            'Lies in der Präsentation noch einmal nach, was du brauchst, und mache dort weiter, wo du aufgehört hast.',
        },
        settings: {
          label: `${words.standard.settings} öffnen${words.ellipsis}`,
          info: `${words.standard.settings} öffnen, um das Modell zu wählen, das Agent ausführt.`,
        },
        working: `Agent arbeitet${words.ellipsis}`,
        readOnly: 'Diese Präsentation ist schreibgeschützt. Agent kann sie nicht ändern.',
      },
      provider: {
        declined: 'Das Modell hat diese Anfrage abgelehnt. Formuliere sie anders oder wähle ein anderes Modell.',
        tooLong: 'Die Antwort war länger, als das Modell ausgeben kann. Bitte um eine kleinere Änderung.',
      },
      busy: 'Agent arbeitet noch an der letzten Anfrage. Stoppe sie zuerst oder warte.',
      emptyRequest: 'Schreibe, was sich ändern soll.',
      // People read this one, so the name stands in German quotation marks. The straight ones are
      // kept for reports that a model reads.
      attachmentType: (name) => `„${name}“ ist kein PNG-, JPEG-, GIF- oder WebP-Bild.`,
      // The limit is a number of megabytes, not of bytes, and the file has to stay under it.
      // `service` follows "für" and so needs the accusative, the case in which `anyService` below
      // is written.
      attachmentSize: (name, service, limit) =>
        `„${name}“ ist zu groß für ${service}. Verwende ein Bild unter ${groupedNumber(limit)} MB.`,
      anyService: 'jeden KI-Dienst',
      // Here the limit is for all pictures of a request together, so it can be exceeded although
      // each picture passes on its own.
      attachmentsSize: (service, limit) =>
        `Zusammen sind diese Bilder zu groß für ${service}. Bleibe insgesamt unter ${groupedNumber(limit)} MB.`,
      // Two kinds of value meet here: the name arrives with the call, while `words.thisComputer`
      // was settled with the platform. The latter follows "auf" and must already be in the dative.
      attachmentGone: (name) =>
        `„${name}“ ist nicht mehr auf ${words.thisComputer}. Hänge das Bild stattdessen an eine neue Anfrage an.`,
      chatGone: `Dieser Chat ist nicht mehr auf ${words.thisComputer}.`,
      chatSwitched: 'Die Anfrage wurde nicht gesendet, weil sich vorher ein anderer Chat geöffnet hat.',
      undoUnavailable: `Diese Änderungen konnten nicht ${verbs.undone} werden, weil danach weitere kamen. Wähle „${words.standard.edit} › ${words.standard.undo}“, um sie Schritt für Schritt ${verbs.toUndo}.`,
      undoPartial: `Nur einige dieser Änderungen konnten ${verbs.undone} werden, weil danach weitere kamen. Wähle „${words.standard.edit} › ${words.standard.undo}“, um den Rest Schritt für Schritt ${verbs.toUndo}.`,
      failed: 'Agent konnte diese Anfrage nicht abschließen. Versuche es erneut.',
      unkept: `Dieser Chat konnte nicht ${verbs.saved} werden. VelMora versucht es bei der nächsten Anfrage wieder.`,
      noModel: `Füge unter „${words.standard.settings} › KI“ einen Schlüssel hinzu oder wähle ein lokales Modell für Agent.`,
      noLocalModel: `Starte in Ollama oder LM Studio ein Modell, das Werkzeuge aufrufen und Bilder lesen kann. Wähle es dann unter „${words.standard.settings} › KI“ für Agent.`,
      stopped: 'Gestoppt.',
      interrupted: 'Agent wurde gestoppt, als VelMora beendet wurde.',
      tooManySteps:
        'Agent hat nach vielen Aktionen aufgehört, ohne fertig zu werden. Versuche es erneut oder bitte um einen kleineren Teil der Änderung.',
      closed: 'Die Präsentation wurde geschlossen, während Agent gearbeitet hat.',
      canvas: {
        label: 'Agent fragen',
        placeholder: `Agent bitten, das zu ändern${words.ellipsis}`,
        info: 'Agent zur Auswahl befragen.',
        rows: [
          inputRow(words.return, 'Senden und den Chat öffnen'),
          inputRow(['shift', words.return], 'Neue Zeile'),
          commandRow('ask-agent', 'Dieses Feld für die ausgewählten Objekte öffnen'),
        ],
        sendInfo: 'Senden und den Chat öffnen.',
        sendingReason: 'VelMora sendet die Anfrage gerade an Agent.',
      },
      placed: { generated: (slide) => `Generiertes Bild ${placePhrase(slide)} platziert` },
      steps: {
        readPresentation: 'Präsentation gelesen',
        // The participle at the end governs `what`, which therefore has to be in the accusative;
        // "eine Folie" and "einen Schritt" at the end of this group have that case.
        lookedAt: (what) => `${what} angesehen`,
        // The two helpers supply their own prepositions, so the template puts only spaces around
        // them.
        measuredStep: (slide, step) => `3D-Modelle ${placePhrase(slide)} ${duringPhrase(step)} vermessen`,
        // Takes no step, because this measurement covers every wait for a click on the slide.
        measuredWaits: (slide) => `3D-Modelle ${placePhrase(slide)} bei jedem Warten auf einen Klick vermessen`,
        measuredContrast: (slide) => `Textkontrast ${placePhrase(slide)} gemessen`,
        lookedUp: 'Nachgesehen, wie die Änderung geht',
        readTheme: 'Thema gelesen',
        imported: (name) => `${name} importiert`,
        preparedImage: 'Bild vorbereitet',
        generatedImage: 'Bild generiert',
        // The name is quoted to set it apart from the noun before it. `imported` above has no such
        // noun and shows the name bare.
        inspectedModel: (name) => `3D-Modell „${name}“ gelesen`,
        builtModel: (name) => `3D-Modell „${name}“ gebaut`,
        listedActions: 'Action-Bibliothek von Meshy gelesen',
        generatedMeshyImage: 'Vorschau mit Meshy generiert',
        generatedModel: (name) => `3D-Modell „${name}“ mit Meshy generiert`,
        // The model is the one that is given something here, so its name is a dative and "ein Rig"
        // the object. The quotes keep the name itself uninflected.
        riggedModel: (name) => `„${name}“ mit Meshy ein Rig gegeben`,
        animatedModel: (name) => `„${name}“ mit Meshy animiert`,
        // `said` is shown unchanged, so it must already be a complete line in the interface's
        // language. `changed` below is the general wording that needs no value.
        change: (said) => said,
        changed: 'Präsentation geändert',
        unknownTool: 'Eine Aktion versucht, die Agent nicht hat',
        aSlide: 'eine Folie',
        aStep: 'einen Schritt',
      },
    },
  };
};

/** What else the words of an object run into. */
function overlap(others: readonly string[]): string {
  // Starts with a space and has no full stop, since it continues a sentence that the caller ends.
  // An empty list gives an empty string, which leaves that sentence whole.
  return others.length > 0 ? ` und überlappen die Wörter von ${list(others.map(quotedId))}` : '';
}

/**
 * Adds what the sandbox refused to a report about a failed build. Unlike `overlap`, this is a
 * sentence of its own with its own full stop, so callers append it after theirs and put nothing
 * behind it.
 */
function sandbox(refused: readonly string[]): string {
  // The leading space separates it from the sentence before. With nothing refused the report ends
  // without a stray space.
  return refused.length > 0 ? ` Die Sandbox hat ${list(refused)} verweigert.` : '';
}
