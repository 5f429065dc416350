/** Version history, comments, notes, the command palette, the list of shortcuts and the info view. */
import { ownEntry } from '../../../base/data/plain-data.ts';
import type { Section } from '../english.ts';
import { inputRow } from '../entry-shapes.ts';
import { objectNameList, ownSentence } from '../phrases.ts';
import { groupedNumber, counted, listingWords } from './phrases.ts';
import { platformVerbs, keyCaps } from './platform-words.ts';

/**
 * Used by both the nudge and the nudgeFar rows, so the two show the same glyphs. Only their macos
 * texts take it; the other texts say „Pfeiltasten“.
 */
const MAC_ARROWS = '↑↓←→';

/**
 * Returns one object of German texts for the six named sections. Wording that depends on the
 * platform comes in through words and is filled in during this call, so a different words value
 * needs a new call. Members that are functions wait for values known only at display time, such as
 * a count, a name or a flag.
 */
export const reviewText: Section<'versionHistory' | 'comments' | 'notes' | 'palette' | 'shortcuts' | 'infoView'> = (
  words,
) => {
  // The participle verbs.saved is used bare at the end of a sentence and with an ending attached,
  // as in the empty text, so it has to stay uninflected.
  const verbs = platformVerbs(words.mac);

  // Kept in a constant because the resolve info further down quotes this label. Changing it here
  // keeps the quotation and the label the same.
  const showResolved = 'Aufgelöste Kommentare einblenden';
  // The shortcut rows carry a macos and an other text side by side whatever the platform, so both
  // sets of key caps are needed here. The infoView rows use words.keyCaps instead.
  const { macos, other } = keyCaps;

  return {
    versionHistory: {
      title: 'Versionsverlauf',
      doneInfo: 'Zum aktuellen Stand der Präsentation zurückkehren.',
      restore: {
        label: 'Wiederherstellen',
        info: `Die Präsentation durch die gezeigte Version ersetzen. Der aktuelle Stand wird vorher als Version ${verbs.saved}.`,
        choose: 'Zeige die Version, die du wiederherstellen möchtest.',
      },
      // The number is inserted as it is, without groupedNumber, because it identifies a version
      // and is not a count: 12 gives „v12“.
      number: (version) => `v${version}`,
      unreadable: 'Kann nicht gelesen werden',
      empty: `Keine ${verbs.saved}en Versionen. Wähle „Version ${verbs.save}${words.ellipsis}“, um eine anzulegen.`,
      row: { info: 'Diese Version schreibgeschützt zeigen.', rows: [inputRow(words.secondaryClickStart, 'Löschen')] },
      // Only a count of exactly 1 gets the singular, which leaves the number out. Any other count,
      // 0 included, takes the plural: 3 gives „3 Versionen löschen“ plus the ellipsis.
      deleteMenu: (count) =>
        count === 1 ? `Version löschen${words.ellipsis}` : `${groupedNumber(count)} Versionen löschen${words.ellipsis}`,
      // Takes the versions themselves rather than a count, because the question about a single one
      // names it: [7] gives „Version 7 löschen?“, while [3, 4] gives „2 Versionen löschen?“.
      deleteQuestion: (versions) => {
        const [version] = versions;
        // This test has to come before the next line: for an empty list version is undefined, and
        // returning here keeps that out of the text.
        if (versions.length !== 1) return `${groupedNumber(versions.length)} Versionen löschen?`;
        // A version that is not a number is set in brackets after „Die Version“, since it would
        // not read as a number following the noun.
        return typeof version === 'number' ? `Version ${version} löschen?` : `Die Version (${version}) löschen?`;
      },
      // The verb changes with the count, „kommt“ or „kommen“. The trash wording follows „in“
      // directly, so it must bring its own article in the matching case.
      deleteDetail: (count) => (count === 1 ? `Sie kommt in ${words.trash}.` : `Sie kommen in ${words.trash}.`),
      delete: 'Löschen',
    },
    comments: {
      title: 'Kommentare',
      // Two whole sentences instead of a swapped noun, because „Antwort“ and „Kommentar“ differ in
      // gender and change the word before them.
      notEditable: (isReply) =>
        isReply ? 'Du kannst diese Antwort nicht mehr ändern.' : 'Du kannst diesen Kommentar nicht mehr ändern.',
      authorUnreadable: 'Dein Name für Kommentare konnte nicht gelesen werden',
      presentationChanged: 'Die Präsentation hat sich geändert. Versuche es erneut.',
      showResolved,
      writtenInfo: 'Wann es geschrieben wurde.',
      editComment: 'Kommentar bearbeiten',
      editReply: 'Antwort bearbeiten',
      editMessage: (isReply) => (isReply ? 'Antwort bearbeiten' : 'Kommentar bearbeiten'),
      // Anything that is not a reply is the message that starts the thread, so the text names the
      // whole thread as what gets deleted.
      deleteMessage: (isReply) => (isReply ? 'Antwort löschen' : 'Thread löschen'),
      options: { label: 'Kommentaroptionen', info: 'Aufgelöste Kommentare ein- oder ausblenden.' },
      close: { label: 'Kommentare schließen', info: 'Die Kommentare und ihre Markierungen ausblenden.' },
      onDeletedSlide: 'Gelöschte Folie',
      author: 'Kommentar',
      newComment: 'Neuer Kommentar',
      reply: 'Antworten',
      resolve: {
        // The flag is the present state and the label names the action that reverses it: true
        // gives „Thread wieder öffnen“.
        label: (resolved) => (resolved ? 'Thread wieder öffnen' : 'Thread auflösen'),
        info: (resolved) =>
          resolved
            ? 'Den Thread wieder öffnen, damit du antworten kannst.'
            : `Den Thread als aufgelöst markieren. Aufgelöste Threads erscheinen nur, solange „${showResolved}“ aktiviert ist.`,
      },
      messageOptions: {
        label: (isReply) => (isReply ? 'Optionen der Antwort' : 'Optionen des Threads'),
        title: 'Bearbeiten oder löschen',
        info: (isReply) =>
          isReply ? 'Deine Antwort bearbeiten oder löschen.' : 'Deinen Kommentar bearbeiten oder den Thread löschen.',
      },
      open: { title: 'Kommentar öffnen', info: 'Zum Kommentar gehen.' },
      resolved: 'Aufgelöst',
      // Both noun forms are handed over, and counted chooses between them and adds the number.
      replies: (count) => counted(count, 'Antwort', 'Antworten'),
      // In comment mode an empty list explains how to add a comment; otherwise it just says that
      // none are open.
      empty: (commentMode) =>
        commentMode ? 'Klicke auf die Folie, um einen Kommentar hinzuzufügen.' : 'Keine offenen Kommentare.',
      composer: {
        placeholder: (isReply) => (isReply ? `Antworten${words.ellipsis}` : `Kommentar schreiben${words.ellipsis}`),
        info: 'Reiner Text.',
        rows: [inputRow(['shift', words.return], 'Neue Zeile')],
        cancelInfo: 'Verwerfen, was du getippt hast.',
        // An action without an entry in the table falls through to „Senden“, which is the wording
        // for a new comment.
        action: (action) => ownEntry({ save: words.standard.save, reply: 'Antworten' }, action) ?? 'Senden',
        // Uses the same two keys and the same kind of fallback as action above. A key added to one
        // table needs its partner in the other, or button and explanation will disagree.
        actionInfo: (action) =>
          ownEntry({ save: `Deine Änderung ${verbs.save}.`, reply: 'Deine Antwort zum Thread hinzufügen.' }, action) ??
          'Deinen Kommentar zur Folie hinzufügen.',
      },
      pins: {
        label: 'Kommentare zur Folie',
        title: 'Kommentare',
        info: (hasComments) =>
          hasComments ? 'Kommentare auf dieser Folie.' : 'Klicke auf die Folie, um dort zu kommentieren.',
        pin: {
          label: (author, text) => `Kommentar von ${author}: ${text}`,
          title: (author, text) => `${author}: ${text}`,
          // The wording is the same for one's own and other people's comments, so the argument is
          // ignored. What differs for one's own pin is the extra row in ownRows.
          info: (_own) => 'Den Kommentar öffnen.',
          ownRows: [inputRow('Ziehen', 'Deine Markierung bewegen')],
        },
        draft: {
          label: 'Kommentarentwurf',
          info: 'Ein Kommentar, den du noch nicht gesendet hast.',
          rows: [inputRow('Ziehen', 'Seine Markierung bewegen')],
        },
      },
    },
    notes: {
      title: 'Moderatornotizen',
      resizer: { label: 'Höhe der Moderatornotizen ändern', info: 'Ziehen, um die Größe zu ändern.' },
      info: 'Notizen zu dieser Folie. Sie erscheinen auf dem Moderatormonitor.',
    },
    palette: {
      title: 'Befehlspalette',
      search: {
        label: 'Befehle suchen',
        info: 'Die jetzt verfügbaren Befehle nach ihrem Namen oder ihrer Wirkung durchsuchen.',
      },
      list: 'Befehle',
      empty: 'Kein passender Befehl.',
      section: {
        newSlideDetail: 'Eine Folie am Ende des Abschnitts einfügen',
        addSlideDetail: 'Ein Layout für eine Folie am Ende des Abschnitts wählen',
      },
      exitTheme: { label: 'Thema verlassen', detail: 'Zu den Folien zurückkehren' },
    },
    shortcuts: {
      title: 'Tastaturkurzbefehle',
      search: { placeholder: 'Suchen', label: 'Kurzbefehle suchen', info: 'Befehle oder Tasten suchen.' },
      close: { label: 'Tastaturkurzbefehle schließen', info: 'Kurzbefehle schließen.' },
      empty: 'Kein passender Kurzbefehl.',
      groups: {
        file: words.standard.file,
        editing: 'Bearbeitung',
        slides: 'Folien',
        navigation: 'Navigation',
        view: words.standard.view,
        presenting: 'Präsentieren',
        canvas: 'Arbeitsfläche',
      },
      canvasKeys: {
        nudge: { label: 'Die Auswahl ein Stück bewegen', macos: MAC_ARROWS, other: 'Pfeiltasten' },
        nudgeFar: {
          label: 'Die Auswahl um 10 Pixel bewegen',
          macos: `${macos.shift} ${MAC_ARROWS}`,
          other: `${other.shift}+Pfeiltasten`,
        },
        nextObject: { label: 'Das nächste Objekt auswählen', macos: macos.tab, other: other.tab },
        pane: {
          label: 'Zum nächsten oder vorigen Bereich gehen',
          macos: `F6 / ${macos.shift}F6`,
          other: `F6 / ${other.shift}+F6`,
        },
        pan: { label: 'Die Ansicht verschieben', macos: `${macos.space} und ziehen`, other: `${other.space}+Ziehen` },
        zoom: { label: 'Am Zeiger zoomen', macos: `${macos.command} und scrollen`, other: `${other.command}+Scrollen` },
        selectGroup: {
          label: 'Die Gruppe des Objekts auswählen oder die Auswahl aufheben',
          macos: macos.escape,
          other: other.escape,
        },
      },
    },
    infoView: {
      label: 'Kurzhilfe',
      // Joins keys and effect with a colon, so an F6 row starts as „F6: Zum nächsten Bereich
      // gehen“, and then passes the result through ownSentence.
      rowSentence: (keys, effect) => ownSentence(`${keys}: ${effect}`),
      toggle: {
        label: 'Kurzhilfe',
        info: 'Den Bereich ausblenden, der das Steuerelement unter dem Zeiger beschreibt.',
      },
      rows: {
        divider: [inputRow('Doppelklicken', 'Zurücksetzen')],
        columnDivider: [inputRow('Doppelklicken', 'Standardbreite')],
        slider: [inputRow('Doppelklicken', 'Zurücksetzen')],
        canvasObject: [
          inputRow(['shift', 'ziehen'], 'Auf 45° einrasten'),
          inputRow(['option', 'ziehen'], 'Kopie ablegen'),
          inputRow(['command', 'ziehen'], 'Hilfslinien ignorieren'),
          inputRow(['option', 'command', 'ziehen'], 'Mit der Animation bewegen'),
          inputRow(['option', 'zeigen'], 'Abstände zeigen'),
          inputRow([words.keyCaps.space, 'ziehen'], 'Ansicht verschieben'),
          inputRow('F6', 'Zum nächsten Bereich gehen'),
        ],
        canvasClickBehind: [inputRow('Klicken', 'Dahinter\u00ADliegendes auswählen')],
        canvasOpen: {
          group: [inputRow('Doppelklicken', 'Das Objekt darin auswählen')],
          text: [inputRow('Doppelklicken', 'Text bearbeiten')],
          media: [inputRow('Doppelklicken', 'Zuschneiden')],
          path: [inputRow('Doppelklicken', 'Pfad bearbeiten')],
          code: [inputRow('Doppelklicken', 'Code bearbeiten')],
          fill: [inputRow('Doppelklicken', 'Feld füllen')],
        },
        canvasFill: [inputRow(['Doppelklicken', words.or, words.return], 'Feld füllen')],
        canvasCrop: [
          inputRow(words.keyCaps.escape, 'Zuschneiden beenden'),
          inputRow('F6', 'Zum nächsten Bereich gehen'),
        ],
        canvasSlide: [
          inputRow(['shift', 'ziehen'], 'Zur Auswahl hinzufügen'),
          inputRow(['option', 'zeigen'], 'Abstände zeigen'),
          inputRow([words.keyCaps.space, 'ziehen'], 'Ansicht verschieben'),
          inputRow('F6', 'Zum nächsten Bereich gehen'),
        ],
      },
      reasons: {
        locked: 'Dieses Objekt ist geschützt. Hebe den Schutz im Tab „Anordnen“ auf.',
        lockedSelection: 'Diese Objekte sind geschützt. Hebe den Schutz im Tab „Anordnen“ auf.',
        lockedSpace: 'Dieses Objekt ist geschützt. Hebe den Schutz in den Ebenen auf.',
        lockedObjects: 'Diese Objekte sind geschützt. Hebe den Schutz in den Ebenen auf.',
        lockedGroup: (group) =>
          `Die Gruppe „${group}“ ist geschützt. Hebe den Schutz in den Ebenen oder in ihrem Tab „Anordnen“ auf.`,
        // States the cause before the remedy: text of the slide's own, left from an earlier
        // layout, has the same ID as this object in the file. That is why the reader is sent to
        // the theme.
        besideKeptWords: (object) =>
          `Du kannst „${object}“ auf dieser Folie nicht ändern, weil in der Datei der eigene Text der Folie aus einem früheren Layout dieselbe ID hat. Wähle „Thema bearbeiten“, um das Objekt zu ändern.`,
        // Needs the names as a list, since its length also picks the verb: one name takes „ist“,
        // any other number „sind“. The list is joined with the German listingWords.
        lockedNamed: (names) =>
          `${objectNameList(names, listingWords)} ${names.length === 1 ? 'ist' : 'sind'} geschützt. Hebe den Schutz in den Ebenen auf.`,
        hidden: 'Die Auswahl ist ausgeblendet. Blende sie in den Ebenen ein.',
        hiddenGroup: (group) => `Die Gruppe „${group}“ ist ausgeblendet. Blende sie in den Ebenen ein.`,
        attached:
          'Jede Linie ist an ein Objekt geheftet, das nicht ausgewählt ist. Wähle aus, woran die Linien geheftet sind, oder löse sie.',
        attachedLocked:
          'Du kannst diese Linie nicht bewegen, weil sie an ein geschütztes Objekt geheftet ist. Hebe in den Ebenen den Schutz aller Objekte auf, an die sie geheftet ist.',
        attachedHidden: 'Du kannst diese Linie nicht bewegen, weil sie an ein ausgeblendetes Objekt geheftet ist.',
      },
    },
  };
};
