/*
 * Supplies the Spanish words that depend on the operating system: key names, mouse actions, system
 * places and standard menu commands. `platformWords` turns a platform into one object, taking its
 * key names from `keyCaps`, and the other functions read that object to phrase renaming and
 * settings. Callers therefore choose the platform once and pass the result along.
 */
import type { Platform } from '../../../messages/interface-platform.ts';
import { MAC_KEY_GLYPHS, type KeyCaps, type PlatformWords } from '../platform-words.ts';

/**
 * Key names that both platforms share, kept in one place so that they can't drift apart.
 */
const SHARED_KEY_CAPS = { escape: 'Esc', space: 'Barra espaciadora', home: 'Inicio' };

/**
 * In a spread the later entry wins, so on macOS the shared names replace glyphs for the same keys;
 * the order matters. Elsewhere `command` and `control` both read "Ctrl", so a key can't be told
 * from its name.
 */
export const keyCaps: Readonly<Record<Platform, KeyCaps>> = {
  macos: {
    ...MAC_KEY_GLYPHS,
    ...SHARED_KEY_CAPS,
    tab: 'Tabulador',
    pageUp: 'Página anterior',
    pageDown: 'Página siguiente',
    end: 'Final',
  },
  other: {
    ...SHARED_KEY_CAPS,
    tab: 'Tab',
    pageUp: 'Re Pág',
    pageDown: 'Av Pág',
    end: 'Fin',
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

/** `secondaryClick` goes on with what is clicked; the computer, the file manager and the bin carry their article. */
export function platformWords(platform: Platform): PlatformWords {
  // Anything but "macos" gets the wording of the other platforms.
  const mac = platform === 'macos';
  return {
    mac,
    keyCaps: keyCaps[platform],
    return: mac ? 'Retorno' : keyCaps.other.return,
    delete: mac ? 'Suprimir' : keyCaps.other.delete,
    secondaryClickStart: mac ? 'Control + clic' : 'Clic derecho',
    secondaryClick: mac ? 'haz clic con la tecla Control pulsada en' : 'haz clic con el botón derecho en',
    thisComputer: mac ? 'este Mac' : 'este equipo',
    fileManager: mac ? 'el Finder' : 'el Explorador de archivos',
    trash: mac ? 'la Papelera' : 'la Papelera de reciclaje',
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
      settings: mac ? 'Ajustes' : 'Configuración',
      quit: mac ? 'Salir de VelMora' : 'Salir',
      close: 'Cerrar',
      save: 'Guardar',
      find: 'Buscar',
      undo: 'Deshacer',
      redo: 'Rehacer',
      // The step follows the verb unchanged, so it should be worded to continue a sentence.
      undoNamed: (step) => `Deshacer ${step}`,
      redoNamed: (step) => `Rehacer ${step}`,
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
  // An empty `thing` counts as none, which avoids a trailing space.
  if (mac) return thing ? `Renombrar ${thing}` : 'Renombrar';
  return thing ? `Cambiar nombre de ${thing}` : 'Cambiar nombre';
}

/**
 * Reuses the menu word, giving "Ajustes de la presentación" on macOS and "Configuración de la
 * presentación" elsewhere.
 */
export function presentationSettingsName({ standard }: PlatformWords): string {
  return `${standard.settings} de la presentación`;
}

/** With its article: "los ajustes" is plural, "la configuración" isn't. */
export function settingsPhrase({ mac }: PlatformWords): string {
  return mac ? 'los ajustes' : 'la configuración';
}
