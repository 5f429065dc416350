/** Texts that several windows share: first steps, the toolbar, tools over the canvas, failures, common buttons. */
import type { Section } from '../english.ts';
import { commandRow, inputRow } from '../entry-shapes.ts';
import { ownSentence } from '../phrases.ts';
import { groupedNumber } from './phrases.ts';
import { platformVerbs } from './platform-words.ts';

/**
 * The union names the keys this section has to deliver, so a text for a new key needs both an
 * entry here and one in the object below. The parameter brings what differs between platforms:
 * menu words in standard, key names in keyCaps, and the ellipsis. Those are built into the strings
 * when the section is made, while texts that depend on a version, a name or a count stay
 * functions.
 */
export const generalText: Section<
  | 'language'
  | 'whatsNew'
  | 'gettingStarted'
  | 'toolbar'
  | 'labelled'
  | 'heldBySurface'
  | 'stopTask'
  | 'copyName'
  | 'canvasTools'
  | 'rulers'
  | 'failure'
  | 'dialog'
  | 'goToSlide'
> = (words) => {
  // The two sentences in whatsNew.changes that use verbs.save put it after „kannst“, so they need
  // the bare infinitive. The form with „zu“ that the file dialog uses would be wrong there.
  const verbs = platformVerbs(words.mac);
  // A finished sentence with its full stop, shared by unexpected and withDetailsLogged so that
  // both point to the same menu. The menu's title comes from words.standard, because a path that
  // differs from the menu on screen would lead nowhere.
  const detailsLogged = `Die Details stehen unter „${words.standard.view} › Entwicklerwerkzeuge ein-/ausblenden“.`;

  // In the rows, the first argument of commandRow is the id of a command, such as outline-view,
  // and must stay untranslated; the second is the German text. inputRow instead takes a gesture or
  // key first, and a gesture such as „Doppelklicken“ is itself translated.
  return {
    language: 'de',
    whatsNew: {
      title: 'Neue Funktionen in VelMora',
      // The version goes in as it comes, without groupedNumber, which is meant for counts. As a
      // string, 1.10 keeps its final zero.
      version: (version) => `Version ${version}`,
      kinds: { new: 'Neu', improved: 'Verbessert', changed: 'Geändert', fixed: 'Behoben' },
      // Names the version as well as the kind of picture, so that the texts for two versions can
      // be told apart.
      banner: (version) => `Bild zu den neuen Funktionen in Version ${version}`,
      // Same sentence as banner with another first word; a change to one should be made in the
      // other too.
      video: (version) => `Video zu den neuen Funktionen in Version ${version}`,
      changes: {
        copyElsewhere: `Du kannst eine Kopie einer Präsentation in einem anderen Ordner ${verbs.save}.`,
        lostFolder: `Ist der Ordner einer Präsentation verschwunden, kannst du sie in einem neuen ${verbs.save} und weiterarbeiten.`,
        velc: 'In den Einstellungen kannst du den Befehl velc für dein Terminal installieren.',
        firstSlideSooner: 'Eine große Präsentation zeigt ihre erste Folie, während der Rest noch gelesen wird.',
        keptTabs: `Tabellenzeilen und Codezeilen behalten beim ${words.standard.paste} ihre Tabulatoren und Leerzeichen.`,
      },
      none: 'Höhere Stabilität und behobene Fehler.',
      allReleases: 'Alle Versionen',
      thanks: 'Danke!',
    },
    gettingStarted: {
      title: 'Erste Schritte mit VelMora',
      words: {
        title: 'Erst die Wörter',
        body: 'Doppelklicke auf Text auf einer Folie, um ihn zu ändern. Die Gliederung zeigt die Wörter aller Folien untereinander.',
        rows: [commandRow('outline-view', 'Gliederung'), commandRow('new-slide', 'Neue Folie')],
      },
      help: {
        title: 'Hilfe, wo du hinschaust',
        body: 'Die Kurzhilfe unten in der Seitenleiste beschreibt, worauf du zeigst, und nennt die Tasten dazu.',
        rows: [commandRow('command-palette', 'Jeden Befehl finden')],
      },
      files: {
        title: 'Einfache Dateien',
        body: 'Eine Präsentation ist ein Ordner. Ihre Wörter stehen in slides.md und lassen sich in jedem Texteditor öffnen. Du kannst in beiden gleichzeitig arbeiten.',
      },
      agent: {
        title: 'Agent',
        body: `Bitte Agent, deine Präsentation zu ändern. Füge in den ${words.standard.settings} den Schlüssel eines KI-Anbieters hinzu oder wähle ein lokales Modell für Agent.`,
        localBody: `Bitte Agent, deine Präsentation zu ändern. Starte in Ollama oder LM Studio ein Modell, das Werkzeuge aufrufen und Bilder lesen kann. Wähle es dann in den ${words.standard.settings} für Agent.`,
      },
      codingAgents: {
        title: 'Coding-Agenten',
        body: `Ein Coding-Agent wie Claude Code, Codex oder Antigravity kann deine Präsentationen erstellen und ändern. Installiere in den ${words.standard.settings} den Befehl velc und den VelMora-Skill.`,
      },
      obsidian: {
        title: 'Obsidian',
        body: 'Das kostenlose VelMora-Plugin zeigt Text und Notizen deiner Folien in Obsidian als einen durchgehenden Entwurf. Beide Apps bearbeiten dieselben Dateien.',
        page: 'Plugin-Seite öffnen',
      },
      openSettings: `${words.standard.settings} öffnen${words.ellipsis}`,
      continue: 'Weiter',
    },
    toolbar: {
      label: 'Symbolleiste der Präsentation',
      output: 'Teilen und präsentieren',
      menu: { label: 'Menü', info: 'Die Menüs der App öffnen.', rows: [inputRow('F10', 'Menü')] },
      present: {
        title: 'Präsentieren',
        info: 'Ab dieser Folie präsentieren.',
        runningInfo: 'Deine Änderungen in der laufenden Präsentation zeigen. Sie bleibt auf ihrer Folie.',
        starting: `Startet${words.ellipsis}`,
        startingInfo: 'Die Präsentation startet gerade.',
        stop: 'Stoppen',
        stopInfo: 'Den Start der Präsentation abbrechen.',
      },
      presentOptions: {
        label: 'Präsentationsoptionen',
        info: 'Im Vollbild, in diesem Fenster oder von Anfang an präsentieren oder proben.',
      },
      showSidebar: 'Seitenleiste einblenden',
      hideSidebar: 'Seitenleiste ausblenden',
      sidebar: { title: 'Seitenleiste', info: 'Die Seitenleiste ein- oder ausblenden.' },
      showInspector: 'Informationsfenster einblenden',
      hideInspector: 'Informationsfenster ausblenden',
      inspector: { title: 'Informationen', info: 'Das Informationsfenster ein- oder ausblenden.' },
      rename: {
        label: 'Name der Präsentation',
        info: `Den Ordner der Präsentation umbenennen. Drücke ${words.keyCaps.escape}, um den Namen zu behalten.`,
      },
    },
    // German puts no space before the colon, so „Breite“ and 40 give „Breite: 40“. An empty value
    // would leave the colon and a space at the end.
    labelled: (label, value) => `${label}: ${value}`,
    heldBySurface: 'Schließe erst ab, was du gerade tust.',
    // The verb comes last in German, so the task goes in front of it. In quotation marks it keeps
    // its own form, whatever its gender or number.
    stopTask: (task) => `„${task}“ stoppen`,
    // Adds the word after the name: Umsatz becomes „Umsatz Kopie“, and a copy of that „Umsatz
    // Kopie Kopie“. Nothing here looks at names already in use, so a caller that needs a unique
    // name has to see to that.
    copyName: (name) => `${name} Kopie`,
    canvasTools: {
      label: 'Werkzeuge der Arbeitsfläche',
      text: {
        title: 'Text',
        info: 'Ein Textfeld hinzufügen, wo du klickst oder ziehst.',
        rows: [commandRow('insert-text', 'Textfeld')],
      },
      table: {
        title: 'Tabelle',
        info: 'Eine Tabelle mit 3 × 3 Zellen hinzufügen.',
        rows: [inputRow('Auf Zelle klicken', 'Inhalt überschreiben'), inputRow('Doppelklicken', 'Text bearbeiten')],
      },
      chart: { title: 'Diagramm', info: 'Ein Diagramm aus einer Tabelle mit Zahlen hinzufügen.' },
      shape: {
        title: 'Form',
        info: 'Eine Form, eine Linie oder ein Symbol zeichnen.',
        rows: [commandRow('insert-rectangle', 'Rechteck'), commandRow('insert-ellipse', 'Ellipse')],
      },
      media: { title: 'Medien', info: 'Ein Bild, ein Video, eine Audiodatei oder ein Webvideo hinzufügen.' },
      model: { title: '3D', info: 'Ein 3D-Modell importieren. 3D-Drahtgitter ein- oder ausblenden.' },
      comment: {
        title: 'Kommentar',
        info: 'Kommentare lesen und schreiben.',
        rows: [commandRow('open-comments', 'Kommentarmodus')],
      },
    },
    rulers: {
      title: 'Lineale',
      info: 'In Folienpixeln ab der linken oberen Ecke messen.',
      rows: [commandRow('toggle-rulers', 'Ein- oder ausblenden')],
      themeInfo: 'In Folienpixeln ab der linken oberen Ecke messen.',
      themeRows: [
        inputRow('Auf den Master ziehen', 'Hilfslinie hinzufügen'),
        inputRow('Hilfslinie vom Master ziehen', 'Hilfslinie löschen'),
      ],
    },
    failure: {
      unexpected: `Etwas ist schiefgelaufen. ${detailsLogged}`,
      // The full stop after the first part is added here, so what has to come without one. The
      // second sentence is already complete in detailsLogged.
      withDetailsLogged: (what) => `${what}. ${detailsLogged}`,
      // Treats its two parts differently: what comes without a full stop and gets one here, while
      // the reason passes through ownSentence, whose result has to end the text by itself because
      // nothing follows it.
      withReason: (what, reason) => `${what}. ${ownSentence(reason)}`,
    },
    dialog: { cancel: 'Abbrechen', done: 'Fertig' },
    goToSlide: {
      title: 'Gehe zur Folie',
      number: {
        label: 'Foliennummer',
        info: 'Tippe die Nummer, die neben der Folie steht. Auch ausgeblendete Folien haben Nummern.',
      },
      // Uses groupedNumber because a bare number in a template has no separator: 1200 would appear
      // as 1200, not in the German form 1.200.
      of: (count) => `von ${groupedNumber(count)}`,
      cancel: { info: 'Auf dieser Folie bleiben.' },
      go: { label: 'Los', info: 'Die Folie mit der getippten Nummer zeigen.' },
    },
  };
};
