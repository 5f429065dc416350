/*
 * Supplies the French words that depend on the operating system: key names, menu commands and the
 * names of system places. `platformWords` turns the platform into one Mac flag, picks each word by
 * it and hands the result to the text sections. Off the Mac it takes its Return and Delete names
 * from the key cap table, so those agree in both places. `settingsNoun` needs just the flag, while
 * `presentationSettingsName` builds on the finished words.
 */
import type { Platform } from '../../../messages/interface-platform.ts';
import { MAC_KEY_GLYPHS, type KeyCaps, type PlatformWords } from '../platform-words.ts';

/**
 * Names common to both platforms. Home and Space are left out because their French names differ.
 */
const NAMED_KEYS = {
  escape: 'Échap',
  tab: 'Tab',
  pageUp: 'Page précédente',
  pageDown: 'Page suivante',
  end: 'Fin',
};

/**
 * The order of the spreads matters on macOS: `NAMED_KEYS` comes after the glyphs, so a written
 * name replaces the glyph of the same key. Elsewhere `command` and `control` both read "Ctrl".
 */
export const keyCaps: Readonly<Record<Platform, KeyCaps>> = {
  macos: { ...MAC_KEY_GLYPHS, ...NAMED_KEYS, home: 'Début', space: 'Barre d’espace' },
  other: {
    ...NAMED_KEYS,
    home: 'Origine',
    space: 'Espace',
    shift: 'Maj',
    option: 'Alt',
    command: 'Ctrl',
    control: 'Ctrl',
    meta: 'Touche Windows',
    return: 'Entrée',
    backspace: 'Retour arrière',
    delete: 'Suppr',
  },
};

/** `secondaryClick` wants "sur" after it; the others carry their article. */
export function platformWords(platform: Platform): PlatformWords {
  const mac = platform === 'macos';
  return {
    mac,
    keyCaps: keyCaps[platform],
    return: mac ? 'Retour' : keyCaps.other.return,
    delete: mac ? 'Supprimer' : keyCaps.other.delete,
    secondaryClickStart: mac ? 'Contrôle + clic' : 'Clic droit',
    secondaryClick: mac ? 'Contrôle + clic' : 'clic droit',
    thisComputer: mac ? 'ce Mac' : 'ce PC',
    fileManager: mac ? 'le Finder' : 'l’Explorateur de fichiers',
    trash: mac ? 'la corbeille' : 'la Corbeille',
    or: 'ou',
    ellipsis: '…',
    standard: {
      file: 'Fichier',
      edit: 'Édition',
      insert: mac ? 'Insérer' : 'Insertion',
      format: 'Format',
      view: mac ? 'Présentation' : 'Affichage',
      window: 'Fenêtre',
      help: 'Aide',
      settings: mac ? 'Réglages' : 'Paramètres',
      quit: mac ? 'Quitter VelMora' : 'Quitter',
      close: 'Fermer',
      save: 'Enregistrer',
      find: 'Rechercher',
      undo: 'Annuler',
      redo: 'Rétablir',
      undoNamed: (step) => `Annuler ${step}`,
      redoNamed: (step) => `Rétablir ${step}`,
      cut: 'Couper',
      copy: 'Copier',
      paste: 'Coller',
      pasteAndMatchStyle: mac ? 'Coller et adapter le style' : 'Coller en tant que texte brut',
      delete: 'Supprimer',
      selectAll: mac ? 'Tout sélectionner' : 'Sélectionner tout',
      minimize: mac ? 'Minimiser' : 'Réduire',
    },
  };
}

/** What macOS calls "réglages" and other systems "paramètres". */
export function settingsNoun(mac: boolean) {
  return mac ? { one: 'réglage', many: 'réglages' } : { one: 'paramètre', many: 'paramètres' };
}

/**
 * "Réglages de la présentation" on a Mac, "Paramètres de la présentation" elsewhere.
 */
export function presentationSettingsName({ standard }: PlatformWords): string {
  return `${standard.settings} de la présentation`;
}
