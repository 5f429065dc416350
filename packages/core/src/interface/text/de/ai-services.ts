/** Images that can’t be used, and what goes wrong with AI services. */
import { ownEntry } from '../../../base/data/plain-data.ts';
import type { Section } from '../english.ts';
import { valueInSentence, detailInSentence } from '../phrases.ts';
import { groupedNumber } from './phrases.ts';
import { platformVerbs } from './platform-words.ts';

/**
 * The section is built in one pass from `words`. Entries that depend on platform wording alone
 * become finished strings at that moment, while entries that need a name, a limit or a service's
 * answer stay functions and are filled in at each call. The parameters have no types of their own
 * here; they take them from `Section`, so a changed signature there shows up as a type error in
 * this object. `afterColon` is shared by the entries that can carry a service's own explanation.
 */
export const aiServicesText: Section<'images' | 'imageService' | 'ai'> = (words) => {
  // Asked once for the platform, so the forms used below, `toSave` and `saved`, come from the same
  // choice of verb.
  const verbs = platformVerbs(words.mac);
  return {
    images: {
      // Two separate limits, one for the longer side and one for the whole area. Both arrive as
      // bare numbers, because the sentence itself grouped by `groupedNumber` supplies the word
      // „Pixeln“ after each.
      tooManyPixels: (side, total) =>
        `Dieses Bild ist zu groß. Die Grenze liegt bei ${groupedNumber(side)} Pixeln pro Seite und ${groupedNumber(total)} Pixeln insgesamt.`,
      // The value must already be in megabytes, since nothing is converted here and „MB“ is
      // written into the sentence.
      tooLargeToDraw: (megabytes) =>
        `Die Datei dieses Bilds ist zu groß. Die Grenze liegt bei ${groupedNumber(megabytes)} MB.`,
      exceedsSize: 'Dieses Bild ist zu groß, um gezeichnet zu werden.',
      undecodable: 'Das Bild kann nicht gelesen werden. Versuche es mit einer anderen Datei.',
      convertToRead: 'Das Bild kann nicht gelesen werden. Konvertiere es in PNG oder JPEG und versuche es erneut.',
      notEncoded: `Dieses Bild ist zu groß, um es als PNG ${verbs.toSave}.`,
      import: {
        // The quotation marks belong to the sentence, so the name is passed without any.
        unsupported: (name) => `„${name}“ hat ein Format, das VelMora nicht verwenden kann.`,
        // Opens with the same sentence as `unsupported` and adds a way out, converting to JPEG.
        // The two first sentences should stay alike when one is reworded.
        unsupportedPhoto: (name) =>
          `„${name}“ hat ein Format, das VelMora nicht verwenden kann. Wandle das Bild zuerst in JPEG um.`,
        empty: 'Die Datei ist leer',
        clipboardUndecodable: 'Das Bild in der Zwischenablage kann nicht gelesen werden. Kopiere es erneut.',
        missing: (name) => `VelMora kann „${name}“ im Medienordner der Präsentation nicht finden.`,
        // A kind that `ownEntry` does not find falls through to the wording for image or video.
        // For example, 'audio' gives „Audiodatei wählen“, while an unlisted kind gives „Bild- oder
        // Videodatei wählen“.
        chooseKind: (kind) =>
          ownEntry({ audio: 'Audiodatei wählen', image: 'Bilddatei wählen', video: 'Videodatei wählen' }, kind) ??
          'Bild- oder Videodatei wählen',
        // The fallback differs from the one in `chooseKind`: here audio has no entry of its own
        // and gets its wording from the right side of `??`. A further kind would therefore be
        // described as missing audio until it has an entry in the table.
        locateKind: (kind) =>
          ownEntry(
            { image: 'Ein Bild für das fehlende Bild wählen', video: 'Ein Video für das fehlende Video wählen' },
            kind,
          ) ?? 'Eine Audiodatei für das fehlende Audio wählen',
        pastedName: `${words.mac ? 'Eingesetztes Bild' : 'Eingefügtes Bild'}`,
      },
      editor: {
        // The path to the setting is put together from `words.standard.settings`, so it follows
        // the platform's name for the settings, and from the fixed word „Allgemein“, which has to
        // match the label the user sees there.
        missing: (app) =>
          `${valueInSentence(app)} fehlt. Wähle den Bildeditor unter „${words.standard.settings} › Allgemein“ neu.`,
        // Differs from `missing` in what went wrong: the chosen program exists but can't open
        // images, so the advice is to pick another one instead of choosing the editor again.
        notAnApplication: (app) =>
          `${valueInSentence(app)} ist keine App, die Bilder öffnen kann. Wähle unter „${words.standard.settings} › Allgemein“ einen anderen Bildeditor.`,
        notStarted: `VelMora konnte den Bildeditor nicht starten. Wähle unter „${words.standard.settings} › Allgemein“ einen anderen Bildeditor.`,
        noFile: 'Dieses Bild hat keine Datei zum Bearbeiten.',
        themeArtwork: 'Dieses Bild gehört zum Thema. Wähle „Thema bearbeiten“, um es zu bearbeiten.',
        masterArtwork: 'Dieses Bild kommt aus dem Master. Wähle „Master“, um es zu bearbeiten.',
        noPresentation: 'In diesem Fenster ist keine Präsentation geöffnet',
        onlyMediaFolder: 'Nur Bilder im Medienordner lassen sich in einem Bildeditor öffnen.',
        chooseEditor: `Wähle zuerst unter „${words.standard.settings} › Allgemein“ einen Bildeditor.`,
        slideGone: 'Die Folie gehört nicht mehr zur Präsentation',
        locked: 'Das Bild ist geschützt. Hebe den Schutz auf, um es zu bearbeiten.',
        // The editor already has the copy open, but the slide changed in the meantime, so the
        // picture was not switched over to it. The file name is part of the message because the
        // user has to find that copy by hand in the dialog behind „Ersetzen“.
        changedMeanwhile: (editor, copy) =>
          `${editor} hat die Kopie „${copy}“ geöffnet. Das Bild verwendet die Kopie noch nicht, weil sich die Folie inzwischen geändert hat. Wähle „Ersetzen${words.ellipsis}“ und dann die Kopie.`,
      },
      styles: {
        gone: 'Dieser Stil ist nicht mehr in der Bibliothek',
        libraryNewer: `Eine neuere Version von VelMora hat deine Stilbibliothek ${verbs.saved}. Aktualisiere VelMora, um sie zu verwenden und zu ändern.`,
        previewRunning: 'VelMora generiert bereits eine Vorschau dieses Stils.',
        windowClosed: 'Das Fenster der Präsentation ist geschlossen.',
        unreadablePreview: 'Der Bildanbieter hat eine beschädigte Vorschau zurückgeschickt. Versuche es erneut.',
      },
      original: {
        // As with `tooLargeToDraw`, the limit is expected in megabytes. This one concerns sending
        // the original picture to a service, not drawing it, so the two limits can differ.
        tooLarge: (megabytes) =>
          `Das Originalbild ist zu groß zum Senden. Die Grenze liegt bei ${groupedNumber(megabytes)} MB.`,
        changed: 'Das Originalbild hat sich geändert. Sieh es dir an und gestalte es dann erneut um.',
        unsupported: 'Das Format des Originalbilds wird nicht unterstützt.',
      },
    },
    imageService: {
      detailsExpired: 'Die Angaben zum Generieren sind abgelaufen. Prüfe sie und versuche es erneut.',
      alreadyRunning: 'VelMora generiert dieses Bild bereits.',
      settingsChanged: 'Die Bildeinstellungen haben sich geändert. Prüfe die Angaben und versuche es erneut.',
      themeNotOpen: 'VelMora kann das Bild erst generieren, wenn das Thema geladen ist.',
      masterUnreadable:
        'VelMora kann das Bild nicht generieren, weil der Master nicht gelesen werden kann. Berichtige die Datei des Masters und versuche es erneut.',
      png: {
        invalid: 'Der Anbieter hat ein beschädigtes Bild zurückgeschickt. Versuche es erneut.',
      },
    },
    ai: {
      // The name stands bare after „Für“, without quotation marks, so it should be the provider's
      // display name and not an internal identifier.
      missingKey: (providerName) =>
        `Für ${providerName} ist kein API-Schlüssel gesetzt. Füge unter „${words.standard.settings} › KI“ einen hinzu.`,
      turnedOff: `Deine Organisation hat KI ausgeschaltet, die nicht auf ${words.thisComputer} läuft.`,
      provider: {
        keyRejected: (provider) =>
          `${provider} hat den API-Schlüssel abgelehnt. Prüfe ihn unter „${words.standard.settings} › KI“.`,
        // The period comes after `afterColon`, so the sentence closes properly with or without a
        // detail. With status 400 and no detail it ends in „abgelehnt (400).“; with a detail, a
        // colon and the text stand between the bracket and the period.
        refused: (provider, status, detail) =>
          `${provider} hat die Anfrage abgelehnt (${status})${afterColon(detail)}.`,
        rateLimited: (provider) =>
          `${provider} begrenzt gerade die Anfragen mit deinem API-Schlüssel. Warte einen Moment und versuche es erneut.`,
        overloaded: (provider) => `${provider} ist überlastet. Versuche es gleich erneut.`,
        // Built like `refused`, but it ends with the advice to try again. Choosing between the two
        // therefore decides whether the user is told to repeat the same request.
        failed: (provider, status, detail) =>
          `${provider} konnte nicht antworten (${status})${afterColon(detail)}. Versuche es erneut.`,
        unreachable: (provider) => `${provider} war nicht erreichbar. Prüfe die Verbindung und versuche es erneut.`,
        // Unlike `unreachable`, this is for a connection lost after the request went out. The
        // provider may still be working on the picture, which is why the text warns about it
        // before suggesting another attempt.
        brokenOff: (provider) =>
          `Die Verbindung zu ${provider} ist abgebrochen, bevor das Bild ankam. Es kann trotzdem berechnet werden. Prüfe die Verbindung, bevor du es erneut versuchst.`,
        // The name appears twice, as the subject and after „von“, so it has to read well in both
        // places.
        limitReached: (provider) =>
          `${provider} hat die Anfrage wegen der Abrechnung oder eines Nutzungslimits abgelehnt. Prüfe beides auf der Website von ${provider}.`,
      },
      anthropic: {
        declined: `Claude hat diese Anfrage abgelehnt. Wähle unter „${words.standard.settings} › KI“ ein anderes Schreibmodell.`,
        noPrompt: 'Anthropic hat keinen Prompt zurückgeschickt. Versuche es erneut.',
        outputLimit: (tokens) => `Anthropic hat beim Ausgabelimit von ${groupedNumber(tokens)} Tokens aufgehört.`,
      },
      openAi: {
        noPrompt: 'OpenAI hat keinen Prompt zurückgeschickt. Versuche es erneut.',
        emptyImage: 'OpenAI hat ein leeres Bild zurückgeschickt. Versuche es erneut.',
        noImageData: 'OpenAI hat kein Bild zurückgeschickt. Versuche es erneut.',
      },
      local: {
        unreachable: {
          ollama: 'Ollama war nicht erreichbar. Öffne Ollama und versuche es erneut.',
          lmstudio:
            'LM Studio war nicht erreichbar. Klicke in LM Studio auf „Model Server“, schalte „Status“ ein und versuche es erneut.',
        },
        // The server's name stands bare like a provider's, while the model's name is quoted,
        // because it is an identifier that could otherwise run into the sentence.
        noModel: (server, model) =>
          `${server} hat „${model}“ nicht. Wähle unter „${words.standard.settings} › KI“ ein anderes Modell.`,
        // Offers a second way out that `provider.failed` lacks, choosing another model, since a
        // local server's trouble can lie with the model it was asked to run.
        failed: (server, status, detail) =>
          `${server} konnte nicht antworten (${status})${afterColon(detail)}. Versuche es erneut oder wähle ein anderes Modell.`,
      },
      meshy: {
        needsKey: `Für Meshy ist kein API-Schlüssel gesetzt. Füge unter „${words.standard.settings} › KI“ einen hinzu.`,
        keyRejected: `Meshy hat den API-Schlüssel abgelehnt. Prüfe ihn unter „${words.standard.settings} › KI“.`,
        tooFewCredits: (detail) =>
          `Dein Meshy-Account hat dafür zu wenige Credits${afterColon(detail)}. Lade Credits auf und versuche es erneut.`,
        // The status is optional here. It is compared with undefined and not tested for truth, so
        // a status of 0 would still be shown. The space before the bracket is part of the inserted
        // piece: without a status and a detail the result is „Meshy hat die Anfrage abgelehnt.“
        // with no gap before the period.
        failed: (status, detail) =>
          `Meshy hat die Anfrage abgelehnt${status === undefined ? '' : ` (${status})`}${afterColon(detail)}.`,
        notAnswering: 'Meshy antwortet nicht. Versuche es später erneut.',
        tasksRunning: 'Meshy arbeitet noch an deinen früheren Anfragen. Versuche es erneut, wenn eine fertig ist.',
        // Works in two steps: the state picks the opening words, then the detail and the advice
        // are added in the same way for each state.
        taskStopped: (state, detail) => {
          // Canceled and expired work have wording of their own, and any other state reads as work
          // that could not be finished. The pieces end without a period because the detail may
          // still follow.
          const stopped =
            ownEntry(
              { canceled: 'Die Arbeit von Meshy wurde abgebrochen', expired: 'Die Arbeit von Meshy ist abgelaufen' },
              state,
            ) ?? 'Meshy konnte nicht fertig werden';
          // For the state 'expired' without a detail this gives „Die Arbeit von Meshy ist
          // abgelaufen. Versuche es erneut.“
          return `${stopped}${afterColon(detail)}. Versuche es erneut.`;
        },
        unreachable: 'Meshy war nicht erreichbar. Ein neuer Versuch kostet keine Credits.',
        downloadFailed: 'Das Modell konnte nicht von Meshy geladen werden. Ein neuer Versuch kostet keine Credits.',
      },
      google: {
        unsupportedImage: (mediaType) => {
          // Shortens the media type to what a user would recognize: 'image/tiff' becomes 'TIFF',
          // whatever the case of the prefix. A type that doesn't start with 'image/' keeps both
          // parts, so 'application/pdf' becomes 'APPLICATION/PDF'.
          const format = mediaType.replace(/^image\//i, '').toUpperCase();
          return `Google Gemini hat ein Bild in einem Format zurückgeschickt, das VelMora nicht verwenden kann (${format}). Versuche es erneut.`;
        },
        noImage: 'Google Gemini hat kein Bild zurückgeschickt. Versuche es erneut.',
        noPrompt: 'Google Gemini hat keinen Prompt zurückgeschickt. Versuche es erneut.',
      },
      suggestPrompt: {
        slideGone: 'Die Folie ist nicht mehr verfügbar.',
        noText: 'Füge Text zu dieser Folie hinzu, um einen Prompt vorzuschlagen.',
        invalidAnswer: 'Das Schreibmodell hat keinen brauchbaren Prompt zurückgeschickt. Versuche es erneut.',
      },
    },
  };
};

/** What a service said about it, if it said anything. */
function afterColon(detail: string | undefined): string {
  // An empty string counts as no detail, just like undefined, so no sentence is left with a colon
  // and nothing after it. The callers add the period themselves.
  return detail ? `: ${detailInSentence(detail)}` : '';
}
