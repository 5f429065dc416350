/*
 * Supplies the English words that change with the platform: key caps, names of system places and
 * standard menu items. The key caps sit in one table built when the module loads, and the function
 * picks the entry for its platform. It asks englishCasing for the matching menu casing and puts
 * the rest of the words together around that.
 */
import type { Platform } from '../../../messages/interface-platform.ts';
import { MAC_KEY_GLYPHS, type KeyCaps, type PlatformWords } from '../platform-words.ts';
import { englishCasing } from './casing.ts';

/**
 * Spread last into the macOS table, so a name here wins over a glyph stored under the same key.
 */
const NAMED_KEYS = {
  escape: 'Esc',
  tab: 'Tab',
  space: 'Space',
  pageUp: 'Page Up',
  pageDown: 'Page Down',
  home: 'Home',
  end: 'End',
};

/**
 * Off the Mac, command and control both read “Ctrl”, so a cap alone doesn’t tell which of the two
 * was meant.
 */
export const englishKeyCaps: Readonly<Record<Platform, KeyCaps>> = {
  macos: { ...MAC_KEY_GLYPHS, ...NAMED_KEYS },
  other: {
    ...NAMED_KEYS,
    shift: 'Shift',
    option: 'Alt',
    command: 'Ctrl',
    control: 'Ctrl',
    meta: 'Windows',
    return: 'Enter',
    backspace: 'Backspace',
    delete: 'Delete',
  },
};

/**
 * The two secondary-click entries differ only off the Mac, where “Right-click” starts a sentence
 * and “right-click” stands inside one. Places such as “the Trash” carry their own article.
 */
export function englishPlatformWords(platform: Platform): PlatformWords {
  const mac = platform === 'macos';
  const { menuCase } = englishCasing(mac);
  return {
    mac,
    keyCaps: englishKeyCaps[platform],
    return: mac ? 'Return' : englishKeyCaps.other.return,
    delete: mac ? 'Delete' : englishKeyCaps.other.delete,
    secondaryClickStart: mac ? 'Control-click' : 'Right-click',
    secondaryClick: mac ? 'Control-click' : 'right-click',
    thisComputer: mac ? 'this Mac' : 'this PC',
    fileManager: mac ? 'the Finder' : 'File Explorer',
    trash: mac ? 'the Trash' : 'the Recycle Bin',
    or: 'or',
    ellipsis: '…',
    standard: {
      file: 'File',
      edit: 'Edit',
      insert: 'Insert',
      format: 'Format',
      view: 'View',
      window: 'Window',
      help: 'Help',
      settings: 'Settings',
      quit: mac ? 'Quit VelMora' : 'Exit',
      close: 'Close',
      save: 'Save',
      find: 'Find',
      undo: 'Undo',
      redo: 'Redo',
      // The names of steps are written in title case, so they are cased with the verb.
      undoNamed: (step) => menuCase(`Undo ${step}`),
      redoNamed: (step) => menuCase(`Redo ${step}`),
      cut: 'Cut',
      copy: 'Copy',
      paste: 'Paste',
      pasteAndMatchStyle: menuCase(mac ? 'Paste and Match Style' : 'Paste as Plain Text'),
      delete: 'Delete',
      selectAll: menuCase('Select All'),
      minimize: 'Minimize',
    },
  };
}
