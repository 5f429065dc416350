/*
 * Supplies the Brazilian Portuguese words that depend on the computer: key names, menu words and
 * verb forms. platformWords turns a platform into one object of words, and the text sections
 * receive that object and call platformVerbs with its mac flag for the forms that sentences need.
 * Both choose between macOS and everything else, so a sentence built from them keeps to one
 * vocabulary, such as “Apagar” with “apagado” or “Excluir” with “excluído”.
 */
import type { Platform } from '../../../messages/interface-platform.ts';
import { MAC_KEY_GLYPHS, type KeyCaps, type PlatformWords } from '../platform-words.ts';
import { portugueseCasing } from './casing.ts';

/**
 * Spread into both platforms below, so a cap belongs here only if it reads the same on each.
 * “home” and “space” are left out because their words differ.
 */
const SHARED_KEY_CAPS = { escape: 'Esc', tab: 'Tab', pageUp: 'Page Up', pageDown: 'Page Down', end: 'End' };

/**
 * On macOS the shared caps are spread after the glyphs and win wherever both define the same key.
 * Elsewhere command and control both read “Ctrl”, so two different keys can have the same cap and
 * a cap can't be mapped back to its key.
 */
export const keyCaps: Readonly<Record<Platform, KeyCaps>> = {
  macos: { ...MAC_KEY_GLYPHS, ...SHARED_KEY_CAPS, space: 'Barra de espaço', home: 'Início' },
  other: {
    ...SHARED_KEY_CAPS,
    space: 'Barra de espaços',
    home: 'Home',
    shift: 'Shift',
    option: 'Alt',
    command: 'Ctrl',
    control: 'Ctrl',
    meta: 'Tecla Windows',
    return: 'Enter',
    backspace: 'Backspace',
    delete: 'Delete',
  },
};

/**
 * The computer and the file manager carry their article, so that a preposition joins them by one letter: "n" before
 * them makes "neste Mac" and "no Finder".
 */
export function platformWords(platform: Platform): PlatformWords {
  const mac = platform === 'macos';
  const { menuCase } = portugueseCasing(mac);
  return {
    mac,
    keyCaps: keyCaps[platform],
    return: mac ? 'Return' : keyCaps.other.return,
    delete: mac ? 'Delete' : keyCaps.other.delete,
    secondaryClickStart: mac ? 'Clique com a tecla Control pressionada' : 'Clique com o botão direito',
    secondaryClick: mac ? 'clique com a tecla Control pressionada' : 'clique com o botão direito',
    thisComputer: mac ? 'este Mac' : 'este PC',
    fileManager: mac ? 'o Finder' : 'o Explorador de Arquivos',
    trash: mac ? 'o Lixo' : 'a Lixeira',
    or: 'ou',
    ellipsis: '…',
    standard: {
      file: 'Arquivo',
      edit: 'Editar',
      insert: 'Inserir',
      format: 'Formatar',
      view: mac ? 'Visualizar' : 'Exibir',
      window: 'Janela',
      help: 'Ajuda',
      settings: mac ? 'Ajustes' : 'Configurações',
      quit: mac ? 'Encerrar VelMora' : 'Sair',
      close: 'Fechar',
      save: 'Salvar',
      find: mac ? 'Buscar' : 'Localizar',
      undo: 'Desfazer',
      redo: 'Refazer',
      // The casing is applied after the step's name is joined on, so the name follows the platform
      // too: “Mover Objetos” becomes “Desfazer mover objetos” outside macOS.
      undoNamed: (step) => menuCase(`Desfazer ${step}`),
      redoNamed: (step) => menuCase(`Refazer ${step}`),
      cut: mac ? 'Cortar' : 'Recortar',
      copy: 'Copiar',
      paste: 'Colar',
      pasteAndMatchStyle: menuCase(mac ? 'Colar com o Mesmo Estilo' : 'Colar como Texto sem Formatação'),
      delete: mac ? 'Apagar' : 'Excluir',
      selectAll: menuCase('Selecionar Tudo'),
      minimize: 'Minimizar',
    },
  };
}

/** What macOS says with one word and other systems with another, in the forms that sentences need. */
export function platformVerbs(mac: boolean) {
  // The two tables are constants declared further down, which works because they are read when the
  // function is called. A call made while this module is still loading would throw.
  return mac ? ON_MAC : ELSEWHERE;
}

const ON_MAC = {
  /** Imperatives begin with a capital, infinitives don't. */
  Delete: 'Apague',
  delete: 'apague',
  toDelete: 'apagar',
  deletes: 'apaga',
  /** A participle wants its ending: "apagad" and "os". */
  deleted: 'apagad',
  Deleting: 'Apagando',
  Find: 'Busque',
  toFind: 'buscar',
  Finding: 'Buscando',
  settings: 'ajustes',
  theSettings: 'os ajustes',
  inSettings: 'nos ajustes',
  ofSettings: 'dos ajustes',
  toCut: 'cortar',
  compress: 'comprima',
  Uncompress: 'Descomprima',
};

/**
 * The type is taken from the macOS table, so a form added there must be added here before the code
 * compiles. “excluíd” is a stem like “apagad” and needs its ending from the sentence.
 */
const ELSEWHERE: typeof ON_MAC = {
  Delete: 'Exclua',
  delete: 'exclua',
  toDelete: 'excluir',
  deletes: 'exclui',
  deleted: 'excluíd',
  Deleting: 'Excluindo',
  Find: 'Localize',
  toFind: 'localizar',
  Finding: 'Localizando',
  settings: 'configurações',
  theSettings: 'as configurações',
  inSettings: 'nas configurações',
  ofSettings: 'das configurações',
  toCut: 'recortar',
  compress: 'compacte',
  Uncompress: 'Descompacte',
};

/**
 * Only the first word varies: “Ajustes da apresentação” on macOS, “Configurações da apresentação”
 * elsewhere.
 */
export function presentationSettingsName({ standard }: PlatformWords): string {
  return `${standard.settings} da apresentação`;
}
