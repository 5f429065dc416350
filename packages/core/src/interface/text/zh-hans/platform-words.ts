/*
 * Supplies the Chinese words that change with the platform: key names, menu commands, places such
 * as the trash, and the verbs for pointing and dragging. `platformWords` assembles one set from a
 * `Platform` and takes its key names from the table above it. The text sections take such a set as
 * `words` and pass its `mac` flag to `platformVerbs` for the verbs that the set does not hold.
 */
import type { Platform } from '../../../messages/interface-platform.ts';
import { MAC_KEY_GLYPHS, type KeyCaps, type PlatformWords } from '../platform-words.ts';
import { spaceBefore } from './phrases.ts';

const NAMED_KEYS = {
  escape: 'Esc',
  tab: 'Tab',
  space: '空格键',
  pageUp: 'Page Up',
  pageDown: 'Page Down',
  home: 'Home',
  end: 'End',
};

/**
 * On macOS the named keys are spread last, so they win over a glyph with the same key. Elsewhere
 * `command` and `control` both read `Ctrl`.
 */
export const keyCaps: Readonly<Record<Platform, KeyCaps>> = {
  macos: { ...MAC_KEY_GLYPHS, ...NAMED_KEYS },
  other: {
    ...NAMED_KEYS,
    shift: 'Shift',
    option: 'Alt',
    command: 'Ctrl',
    control: 'Ctrl',
    meta: 'Windows 键',
    return: 'Enter',
    backspace: 'Backspace',
    delete: 'Delete',
  },
};

export function platformWords(platform: Platform): PlatformWords {
  const mac = platform === 'macos';
  // Used for both the sentence-start and the mid-sentence form, since Chinese has no capital
  // letters.
  const secondaryClick = mac ? '按住 Control 键点按' : '右键单击';
  const undo = mac ? '撤销' : '撤消';
  // `恢复` is redo here but means restore in the macOS verbs below, so the word cannot be matched
  // across platforms.
  const redo = mac ? '重做' : '恢复';
  return {
    mac,
    keyCaps: keyCaps[platform],
    return: mac ? 'Return' : keyCaps.other.return,
    delete: keyCaps.other.delete,
    secondaryClickStart: secondaryClick,
    secondaryClick,
    thisComputer: mac ? '这台 Mac' : '这台电脑',
    fileManager: mac ? '访达' : '文件资源管理器',
    trash: mac ? '废纸篓' : '回收站',
    or: '或',
    ellipsis: '…',
    standard: {
      file: '文件',
      edit: '编辑',
      insert: '插入',
      format: '格式',
      view: mac ? '显示' : '查看',
      window: '窗口',
      help: '帮助',
      settings: '设置',
      quit: mac ? '退出 VelMora' : '退出',
      close: '关闭',
      save: '保存',
      find: '查找',
      undo,
      redo,
      // Step `移动` gives `撤销移动` on macOS; a step that starts with a Latin letter gets a space.
      undoNamed: (step) => `${undo}${spaceBefore(step)}`,
      redoNamed: (step) => `${redo}${spaceBefore(step)}`,
      cut: '剪切',
      copy: mac ? '拷贝' : '复制',
      paste: '粘贴',
      pasteAndMatchStyle: mac ? '粘贴并匹配样式' : '粘贴为纯文本',
      delete: '删除',
      selectAll: '全选',
      minimize: '最小化',
    },
  };
}

/** Verbs that macOS words in its own way. */
export function platformVerbs(mac: boolean) {
  return mac
    ? { click: '点按', doubleClick: '连按', drag: '拖移', rename: '重新命名', restore: '恢复' }
    : { click: '单击', doubleClick: '双击', drag: '拖动', rename: '重命名', restore: '还原' };
}
