/*
 * Gathers the Latin-American Spanish names for keys, clicks, menu commands and parts of the
 * system, choosing macOS or other wording. `platformWords` turns a platform into one record that
 * text builders receive and read from. `renameWords` and `toTrash` take that finished record
 * instead of the platform, so they follow the choice already made there.
 */
import { capitalize } from '../../../messages/english/words.ts';
import type { Platform } from '../../../messages/interface-platform.ts';
import { lowerFirst } from '../menu-casing.ts';
import { MAC_KEY_GLYPHS, type KeyCaps, type PlatformWords } from '../platform-words.ts';

const SHARED_KEY_CAPS = { escape: 'Esc', space: 'Barra espaciadora', home: 'Inicio', end: 'Fin' };

/**
 * The order of the spreads matters on macOS: the shared names come after the glyphs, so “Esc” or
 * “Inicio” replaces a glyph under the same key.
 */
export const keyCaps: Readonly<Record<Platform, KeyCaps>> = {
  macos: {
    ...MAC_KEY_GLYPHS,
    ...SHARED_KEY_CAPS,
    tab: 'Tabulador',
    pageUp: 'Retroceder página',
    pageDown: 'Avanzar página',
  },
  other: {
    ...SHARED_KEY_CAPS,
    tab: 'Tab',
    pageUp: 'Re Pág',
    pageDown: 'Av Pág',
    shift: 'Mayús',
    option: 'Alt',
    command: 'Ctrl',
    control: 'Ctrl',
    meta: 'Tecla Windows',
    return: 'Entrar',
    backspace: 'Retroceso',
    delete: 'Supr',
  },
};

const SECONDARY_CLICK = {
  macos: 'haz clic con la tecla Control presionada',
  other: 'haz clic con el botón derecho',
};

/** `secondaryClick` wants "en" after it; the computer, the file manager and the bin carry their article. */
export function platformWords(platform: Platform): PlatformWords {
  const mac = platform === 'macos';
  return {
    mac,
    keyCaps: keyCaps[platform],
    return: mac ? 'Retorno' : keyCaps.other.return,
    delete: mac ? 'Suprimir' : keyCaps.other.delete,
    secondaryClickStart: capitalize(SECONDARY_CLICK[platform]),
    secondaryClick: SECONDARY_CLICK[platform],
    thisComputer: mac ? 'esta Mac' : 'esta PC',
    fileManager: mac ? 'el Finder' : 'el Explorador de archivos',
    trash: mac ? 'el Basurero' : 'la Papelera de reciclaje',
    or: 'o',
    ellipsis: '…',
    standard: {
      file: 'Archivo',
      edit: 'Edición',
      insert: 'Insertar',
      format: 'Formato',
      view: mac ? 'Visualización' : 'Ver',
      window: 'Ventana',
      help: 'Ayuda',
      settings: 'Configuración',
      quit: mac ? 'Salir de VelMora' : 'Salir',
      close: 'Cerrar',
      save: 'Guardar',
      find: 'Buscar',
      undo: 'Deshacer',
      redo: 'Rehacer',
      undoNamed: (step) => `Deshacer ${lowerFirst(step)}`,
      redoNamed: (step) => `Rehacer ${lowerFirst(step)}`,
      cut: 'Cortar',
      copy: 'Copiar',
      paste: 'Pegar',
      pasteAndMatchStyle: mac ? 'Pegar con el mismo estilo' : 'Pegar como texto sin formato',
      delete: 'Eliminar',
      selectAll: 'Seleccionar todo',
      minimize: 'Minimizar',
    },
  };
}

/** "Renombrar" on macOS, "Cambiar nombre" elsewhere; alone or with what gets another name. */
export function renameWords({ mac }: PlatformWords, thing?: string): string {
  // An empty `thing` counts as none, so the label stands alone. The macOS verb takes its object
  // directly, while “Cambiar nombre” needs “de”.
  if (mac) return thing ? `Renombrar ${thing}` : 'Renombrar';
  return thing ? `Cambiar nombre de ${thing}` : 'Cambiar nombre';
}

/** Where something thrown away goes: "al Basurero". */
export function toTrash({ trash }: PlatformWords): string {
  // `trash` carries its article, so the preposition may have to contract: “a el Basurero” becomes
  // “al Basurero”, while “a la Papelera de reciclaje” doesn’t match and stays.
  return `a ${trash}`.replace(/^a el /, 'al ');
}
