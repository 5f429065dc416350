/*
 * Chooses the Japanese wording that depends on the operating system, from key names to menu
 * commands. One test for macOS decides the whole set: platformWords turns the platform into a
 * flag, takes its key names from keyCaps and its undo wording from platformVerbs, and returns a
 * single object. Text builders that need an inflected verb which that object doesn't hold call
 * platformVerbs themselves with its mac flag, so both routes agree on the platform.
 */
import type { Platform } from '../../../messages/interface-platform.ts';
import { MAC_KEY_GLYPHS, type KeyCaps, type PlatformWords } from '../platform-words.ts';

/**
 * The glyphs are spread first, so the names written after them win wherever a key occurs in both.
 * Outside macOS, command and control both read Ctrl, so a shortcut's text can't tell these two
 * apart there.
 */
export const keyCaps: Readonly<Record<Platform, KeyCaps>> = {
  macos: {
    ...MAC_KEY_GLYPHS,
    escape: 'esc',
    tab: 'tab',
    space: 'スペースバー',
    pageUp: 'page up',
    pageDown: 'page down',
    home: 'home',
    end: 'end',
  },
  other: {
    escape: 'Esc',
    tab: 'Tab',
    space: 'Space',
    pageUp: 'PageUp',
    pageDown: 'PageDown',
    home: 'Home',
    end: 'End',
    shift: 'Shift',
    option: 'Alt',
    command: 'Ctrl',
    control: 'Ctrl',
    meta: 'Windowsキー',
    return: 'Enter',
    backspace: 'BackSpace',
    delete: 'Delete',
  },
};

export function platformWords(platform: Platform): PlatformWords {
  const mac = platform === 'macos';
  const verbs = platformVerbs(mac);
  const secondaryClick = mac ? 'Controlキーを押したままクリック' : '右クリック';
  return {
    mac,
    keyCaps: keyCaps[platform],
    return: mac ? 'return' : keyCaps.other.return,
    delete: mac ? 'delete' : keyCaps.other.delete,
    secondaryClickStart: secondaryClick,
    secondaryClick,
    thisComputer: mac ? 'このMac' : 'このPC',
    fileManager: mac ? 'Finder' : 'エクスプローラー',
    trash: mac ? 'ゴミ箱' : 'ごみ箱',
    or: 'または',
    ellipsis: '…',
    standard: {
      file: 'ファイル',
      edit: '編集',
      insert: '挿入',
      format: mac ? 'フォーマット' : '書式',
      view: '表示',
      window: mac ? 'ウインドウ' : 'ウィンドウ',
      help: 'ヘルプ',
      settings: '設定',
      quit: mac ? 'VelMoraを終了' : '終了',
      close: '閉じる',
      save: mac ? '保存' : '上書き保存',
      find: '検索',
      undo: verbs.undo,
      redo: mac ? 'やり直す' : 'やり直し',
      // The step's name changes sides with the platform. For a step X, macOS gives Xを取り消す and
      // other systems give 元に戻す - X.
      undoNamed: (step) => (mac ? `${step}を${verbs.undo}` : `${verbs.undo} - ${step}`),
      redoNamed: (step) => (mac ? `${step}をやり直す` : `やり直し - ${step}`),
      cut: mac ? 'カット' : '切り取り',
      copy: 'コピー',
      paste: mac ? 'ペースト' : '貼り付け',
      pasteAndMatchStyle: mac ? 'ペーストしてスタイルを合わせる' : 'プレーン テキストとして貼り付ける',
      delete: '削除',
      selectAll: mac ? 'すべてを選択' : 'すべて選択',
      minimize: mac ? 'しまう' : '最小化',
    },
  };
}

/** Words that macOS has of its own, in the forms that sentences need. */
export function platformVerbs(mac: boolean) {
  // Both branches must keep the same keys. The return type is inferred, and a form present on one
  // side only would read as undefined on the other.
  return mac
    ? {
        undo: '取り消す',
        undone: '取り消した',
        undoes: '取り消します',
        withoutUndoing: '取り消さずに',
        alreadyUndone: '取り消し済み',
        undoable: '取り消せる',
        canUndo: '取り消せます',
        cannotUndo: '取り消せません',
        couldNotUndo: '取り消せませんでした',
        noLongerUndo: '取り消せなくなりました',
        undoBringsBack: '取り消しで戻せます',
        paste: 'ペーストする',
        rename: '名称変更',
        fullScreen: 'フルスクリーン',
        update: 'アップデート',
      }
    : {
        undo: '元に戻す',
        undone: '元に戻した',
        undoes: '元に戻します',
        withoutUndoing: '元に戻さずに',
        alreadyUndone: '元に戻し済み',
        undoable: '元に戻せる',
        canUndo: '元に戻せます',
        cannotUndo: '元に戻せません',
        couldNotUndo: '元に戻せませんでした',
        noLongerUndo: '元に戻せなくなりました',
        undoBringsBack: '元に戻せます',
        paste: '貼り付ける',
        rename: '名前の変更',
        fullScreen: '全画面表示',
        update: '更新プログラム',
      };
}
