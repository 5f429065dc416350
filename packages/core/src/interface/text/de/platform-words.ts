/*
 * Supplies the German words that depend on the platform: key names, menu commands, and verb forms
 * that fit into sentences. `platformWords` reduces the platform to one yes-or-no choice, `mac`,
 * and picks each wording by it, taking the key names from a table that is built once and shared by
 * its results. Sentence builders pass that same `mac` to `platformVerbs`, so that a sentence and
 * the menu item it mentions use the same verb. Whatever is not `macos` gets the other wording.
 */
import type { Platform } from '../../../messages/interface-platform.ts';
import { MAC_KEY_GLYPHS, type KeyCaps, type PlatformWords } from '../platform-words.ts';

/**
 * Spread into both key tables below, so a change here shows on both platforms.
 */
const NAMED_KEYS = { escape: 'Esc', space: 'Leertaste', home: 'Pos1', end: 'Ende' };

/**
 * Later entries win: on macOS the names from `NAMED_KEYS` and the three written out replace glyphs
 * under the same keys. The other table takes no glyphs, so it has to name the modifier and editing
 * keys itself. There `command` and `control` both read "Strg".
 */
export const keyCaps: Readonly<Record<Platform, KeyCaps>> = {
  macos: {
    ...MAC_KEY_GLYPHS,
    ...NAMED_KEYS,
    tab: 'Tabulator',
    pageUp: 'Seite nach oben',
    pageDown: 'Seite nach unten',
  },
  other: {
    ...NAMED_KEYS,
    tab: 'Tab',
    pageUp: 'Bild-Auf',
    pageDown: 'Bild-Ab',
    shift: 'Umschalt',
    option: 'Alt',
    command: 'Strg',
    control: 'Strg',
    meta: 'Windows-Taste',
    return: 'Eingabetaste',
    backspace: 'Rücktaste',
    delete: 'Entf',
  },
};

/** `secondaryClick` wants an object after it, `thisComputer` is dative, `trash` accusative. */
export function platformWords(platform: Platform): PlatformWords {
  // The single test of the platform; the choices below follow it.
  const mac = platform === 'macos';
  // On other platforms `return` and `delete` reuse the key caps, so running text and shortcuts
  // name a key alike. The macOS ellipsis brings its own space: text before it must end without
  // one, giving "Link löschen …" there and "Link löschen…" elsewhere.
  return {
    mac,
    keyCaps: keyCaps[platform],
    return: mac ? 'Zeilenschalter' : keyCaps.other.return,
    delete: mac ? 'Rückschritttaste' : keyCaps.other.delete,
    secondaryClickStart: mac ? 'Control-Klick' : 'Rechtsklick',
    secondaryClick: mac ? 'klicke bei gedrückter Control-Taste auf' : 'klicke mit der rechten Maustaste auf',
    thisComputer: mac ? 'diesem Mac' : 'diesem PC',
    fileManager: mac ? 'Finder' : 'Datei-Explorer',
    trash: 'den Papierkorb',
    or: 'oder',
    ellipsis: mac ? ' …' : '…',
    standard: {
      file: mac ? 'Ablage' : 'Datei',
      edit: 'Bearbeiten',
      insert: 'Einfügen',
      format: 'Format',
      view: mac ? 'Darstellung' : 'Ansicht',
      window: 'Fenster',
      help: 'Hilfe',
      settings: 'Einstellungen',
      quit: mac ? 'VelMora beenden' : 'Beenden',
      close: 'Schließen',
      save: mac ? 'Sichern' : 'Speichern',
      find: 'Suchen',
      undo: mac ? 'Widerrufen' : 'Rückgängig',
      redo: 'Wiederholen',
      // The step is inserted unchanged, before the verb on macOS and after a colon elsewhere:
      // "Löschen widerrufen" or "Rückgängig: Löschen".
      undoNamed: (step) => (mac ? `${step} widerrufen` : `Rückgängig: ${step}`),
      redoNamed: (step) => (mac ? `${step} wiederholen` : `Wiederholen: ${step}`),
      cut: 'Ausschneiden',
      copy: 'Kopieren',
      paste: mac ? 'Einsetzen' : 'Einfügen',
      pasteAndMatchStyle: mac ? 'Einsetzen und Stil anpassen' : 'Als unformatierten Text einfügen',
      delete: 'Löschen',
      selectAll: mac ? 'Alles auswählen' : 'Alles markieren',
      minimize: mac ? 'Im Dock ablegen' : 'Minimieren',
    },
  };
}

/** Verbs that macOS words in its own way, in the forms that sentences need. */
export function platformVerbs(mac: boolean) {
  // Both branches need the same keys, since sentences pick a form without knowing the platform.
  // The forms with "zu" are stored whole because the word moves inside some verbs: "zu sichern",
  // but "einzusetzen" and "rückgängig zu machen".
  return mac
    ? {
        save: 'sichern',
        toSave: 'zu sichern',
        saveNow: 'sichere',
        youSave: 'sicherst',
        saved: 'gesichert',
        saving: 'Sicherung',
        paste: 'einsetzen',
        toPaste: 'einzusetzen',
        pasted: 'eingesetzt',
        undo: 'widerrufen',
        toUndo: 'zu widerrufen',
        undone: 'widerrufen',
        undoneChange: 'widerrufene',
      }
    : {
        save: 'speichern',
        toSave: 'zu speichern',
        saveNow: 'speichere',
        youSave: 'speicherst',
        saved: 'gespeichert',
        saving: 'Speicherung',
        paste: 'einfügen',
        toPaste: 'einzufügen',
        pasted: 'eingefügt',
        undo: 'rückgängig machen',
        toUndo: 'rückgängig zu machen',
        undone: 'rückgängig gemacht',
        undoneChange: 'rückgängig gemachte',
      };
}
