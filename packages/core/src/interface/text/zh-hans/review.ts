/** Version history, comments, notes, the command palette, the list of shortcuts and the info view. */
import { ownEntry } from '../../../base/data/plain-data.ts';
import type { Section } from '../english.ts';
import { inputRow } from '../entry-shapes.ts';
import { ownSentence, objectNameList } from '../phrases.ts';
import { groupedNumber, spaceAfter, spaced, listingWords } from './phrases.ts';
import { platformVerbs, keyCaps } from './platform-words.ts';

/**
 * Builds the Chinese texts for the review and help surfaces as one function of the shared `words`.
 * Calling it reads the platform once, works out the verbs for that platform, and returns a nested
 * object whose entries are plain strings, hint rows, or functions that finish a sentence from a
 * count, name or flag. The callbacks close over `verbs`, `words` and `showResolved`, so an object
 * built for one platform keeps that platform's wording; build a new one when `words` changes.
 * Nothing is stored between calls.
 */
const MAC_ARROWS = '↑↓←→';

/**
 * The type argument picks the sections this function must supply, so a section moved elsewhere has
 * to leave both the union and the returned object. The sentences are assembled when an entry is
 * read or called, but the platform choice is already fixed by then.
 */
export const reviewText: Section<'versionHistory' | 'comments' | 'notes' | 'palette' | 'shortcuts' | 'infoView'> = (
  words,
) => {
  // These verbs are spliced straight into Chinese sentences and hint rows, for example before 幻灯片
  // in `empty`, so they must read as bare verbs with no punctuation of their own.
  const verbs = platformVerbs(words.mac);
  // Held in one place because the text is both the label of the option and a quotation inside
  // `resolve.info`. If the two were typed separately, a changed label would leave the hint naming
  // an option the reader can't find.
  const showResolved = '显示已解决的批注';
  // Both platforms' key names are taken here, whatever `words.mac` says, because each entry of
  // `canvasKeys` carries a `macos` and an `other` form side by side. The info view rows instead
  // use `words.keyCaps`, which belongs to the current `words`.
  const { macos, other } = keyCaps;

  return {
    versionHistory: {
      title: '版本历史记录',
      doneInfo: '返回演示文稿的当前状态。',
      restore: {
        label: '恢复',
        info: '把演示文稿替换为所显示的版本。当前状态会先保存为一个版本。',
        choose: '请先显示要恢复的版本。',
      },
      // The version is written as bare digits, without `groupedNumber`: version 1200 gives v1200.
      // Counts of versions are grouped, since they are amounts and not labels.
      number: (version) => `v${version}`,
      unreadable: '无法读取',
      empty: '没有已保存的版本。选取“保存版本…”可保存一个。',
      row: { info: '以只读方式显示此版本。', rows: [inputRow(words.secondaryClickStart, '删除')] },
      // A count of 1 drops the number and gives 删除版本…, while 3 gives 删除 3 个版本…. The ellipsis stays
      // in both forms.
      deleteMenu: (count) => (count === 1 ? '删除版本…' : `删除 ${groupedNumber(count)} 个版本…`),
      // Takes the list of versions itself, not a count, because a single version is named in the
      // question. Each item is either a number or a text that describes the save.
      deleteQuestion: (versions) => {
        const [version] = versions;
        // The length is tested before `version` is used, so the naming below runs only for a list
        // of exactly one. Two or more get the count, and an empty list would also take this branch
        // and read as 0.
        if (versions.length !== 1) return `要删除 ${groupedNumber(versions.length)} 个版本吗？`;
        // A number 12 gives 要删除版本 12 吗？ with the spaces written out. A text is placed before 保存的版本
        // and leaves its spacing to `spaced`, as it may start or end in either script.
        return typeof version === 'number'
          ? `要删除版本 ${version} 吗？`
          : `要删除${spaced(version ?? '')}保存的版本吗？`;
      },
      deleteDetail: () => `删除后会移到${words.trash}。`,
      delete: '删除',
    },
    comments: {
      title: '批注',
      // The flag separates a reply from the comment that opens the discussion. The same flag
      // steers the edit, delete, options and placeholder texts below, so a new wording for one
      // kind should be carried through all of them.
      notEditable: (isReply) => (isReply ? '你已不能更改此回复。' : '你已不能更改此批注。'),
      authorUnreadable: '无法读取你用于批注的名称',
      presentationChanged: '演示文稿已更改。请重试。',
      showResolved,
      writtenInfo: '撰写的时间。',
      editComment: '编辑批注',
      editReply: '编辑回复',
      editMessage: (isReply) => (isReply ? '编辑回复' : '编辑批注'),
      // Deleting the opening comment is worded as deleting the discussion, 删除讨论, not the comment,
      // whereas editing it is still called editing a comment. Keep that difference: the two acts
      // reach different amounts of content.
      deleteMessage: (isReply) => (isReply ? '删除回复' : '删除讨论'),
      options: { label: '批注选项', info: '显示或隐藏已解决的批注。' },
      close: { label: '关闭批注', info: '隐藏批注及其图钉。' },
      onDeletedSlide: '已删除的幻灯片',
      author: '批注',
      newComment: '新批注',
      reply: '回复',
      resolve: {
        label: (resolved) => (resolved ? '重新打开讨论' : '解决讨论'),
        // The text describes what the button will do next, so it is the opposite of the current
        // state: a resolved discussion offers reopening. The unresolved text quotes
        // `showResolved`, to tell the reader where the discussion goes.
        info: (resolved) =>
          resolved
            ? '重新打开讨论，以便回复。'
            : `把讨论标记为已解决。只有勾选“${showResolved}”时，才会显示已解决的讨论。`,
      },
      messageOptions: {
        label: (isReply) => (isReply ? '回复选项' : '讨论选项'),
        title: '编辑或删除',
        info: (isReply) => (isReply ? '编辑或删除你的回复。' : '编辑你的批注，或删除讨论。'),
      },
      open: { title: '打开批注', info: '前往该批注。' },
      resolved: '已解决',
      replies: (count) => `${groupedNumber(count)} 条回复`,
      // Two kinds of emptiness: in comment mode the text says how to add a comment, otherwise it
      // says only that no unresolved ones are there. Resolved ones may still exist in the second
      // case.
      empty: (commentMode) => (commentMode ? `${verbs.click}幻灯片可添加批注。` : '没有未解决的批注。'),
      composer: {
        placeholder: (isReply) => (isReply ? '回复…' : '撰写批注…'),
        info: '纯文本。',
        rows: [inputRow(['shift', words.return], '换行')],
        cancelInfo: '放弃你键入的内容。',
        // The table holds just `save` and `reply`; any other action falls through `??` to 发布. A
        // newly added action would therefore read as posting until it gets an entry here.
        action: (action) => ownEntry({ save: '保存', reply: '回复' }, action) ?? '发布',
        // Uses the same keys and the same fallback as `action` above. Change both together, or the
        // button's label and its explanation will describe different acts.
        actionInfo: (action) =>
          ownEntry({ save: '保存你的编辑。', reply: '把你的回复添加到讨论中。' }, action) ?? '把你的批注添加到幻灯片。',
      },
      pins: {
        label: '幻灯片批注',
        title: '批注',
        info: (hasComments) => (hasComments ? '这张幻灯片上的批注。' : `${verbs.click}幻灯片可在该处添加批注。`),
        pin: {
          // The author's name opens the sentence, so only its trailing side needs spacing against
          // the Chinese that follows. `title` needs no helper, because a full-width colon comes
          // right after the name.
          label: (author, text) => `${spaceAfter(author)}的批注：${text}`,
          title: (author, text) => `${author}：${text}`,
          info: () => '打开该批注。',
          ownRows: [inputRow(verbs.drag, '移动你的图钉')],
        },
        draft: {
          label: '批注草稿',
          info: '你尚未发布的批注。',
          rows: [inputRow(verbs.drag, '移动它的图钉')],
        },
      },
    },
    notes: {
      title: '演讲者注释',
      resizer: { label: '调整演讲者注释大小', info: `${verbs.drag}可调整大小。` },
      info: '这张幻灯片的注释。它们会显示在演讲者显示器上。',
    },
    palette: {
      title: '命令面板',
      search: { label: '搜索命令', info: '按名称或功能搜索现在可用的命令。' },
      list: '命令',
      empty: '没有匹配的命令。',
      section: {
        newSlideDetail: '在节的末尾插入一张幻灯片',
        addSlideDetail: '为节末尾的幻灯片选取布局',
      },
      exitTheme: { label: '退出主题编辑', detail: '返回幻灯片' },
    },
    shortcuts: {
      title: '键盘快捷键',
      search: { placeholder: '搜索', label: '搜索快捷键', info: '搜索命令或按键。' },
      close: { label: '关闭键盘快捷键', info: '关闭快捷键。' },
      empty: '没有匹配的快捷键。',
      groups: {
        file: '文件',
        editing: '编辑',
        slides: '幻灯片',
        navigation: '导航',
        view: words.standard.view,
        presenting: '演示',
        canvas: '画布',
      },
      canvasKeys: {
        nudge: { label: '微移所选内容', macos: MAC_ARROWS, other: '箭头键' },
        nudgeFar: {
          label: '把所选内容微移 10 像素',
          macos: `${macos.shift} ${MAC_ARROWS}`,
          other: `${other.shift}+箭头键`,
        },
        nextObject: { label: '选择下一个对象', macos: macos.tab, other: other.tab },
        pane: {
          label: '前往下一个或上一个面板',
          macos: `F6 / ${macos.shift}F6`,
          other: `F6 / ${other.shift}+F6`,
        },
        pan: {
          label: '平移画布',
          macos: `${macos.space}–${verbs.drag}`,
          other: `${other.space}+${verbs.drag}`,
        },
        zoom: {
          label: '在指针处缩放',
          macos: `${macos.command}-滚动`,
          other: `${other.command}+滚动`,
        },
        selectGroup: {
          label: '选择对象所在的群组，或取消选择',
          macos: macos.escape,
          other: other.escape,
        },
      },
    },
    infoView: {
      label: '信息视图',
      /** A row as assistive technology says it. */
      rowSentence: (keys, effect) => ownSentence(`${keys}：${effect}`, '。'),
      toggle: { label: '信息视图', info: '隐藏说明指针所指控件的面板。' },
      rows: {
        divider: [inputRow(verbs.doubleClick, '还原')],
        columnDivider: [inputRow(verbs.doubleClick, '标准宽度')],
        slider: [inputRow(verbs.doubleClick, '还原')],
        canvasObject: [
          inputRow(['shift', verbs.drag], '保持 45° 的倍数'),
          inputRow(['option', verbs.drag], '放置一个副本'),
          inputRow(['command', verbs.drag], '忽略参考线'),
          inputRow(['option', 'command', verbs.drag], '连同动画一起移动'),
          inputRow(['option', '悬停'], '显示距离'),
          inputRow([words.keyCaps.space, verbs.drag], '平移'),
          inputRow('F6', '前往下一个面板'),
        ],
        canvasClickBehind: [inputRow(verbs.click, '选择后面的对象')],
        canvasOpen: {
          group: [inputRow(verbs.doubleClick, '选择其中的对象')],
          text: [inputRow(verbs.doubleClick, '编辑文本')],
          media: [inputRow(verbs.doubleClick, '裁剪')],
          path: [inputRow(verbs.doubleClick, '编辑路径')],
          code: [inputRow(verbs.doubleClick, '编辑代码')],
          fill: [inputRow(verbs.doubleClick, '填充此框')],
        },
        canvasFill: [inputRow([verbs.doubleClick, words.or, words.return], '填充此框')],
        canvasCrop: [inputRow(words.keyCaps.escape, '完成裁剪'), inputRow('F6', '前往下一个面板')],
        canvasSlide: [
          inputRow(['shift', verbs.drag], '添加到所选内容'),
          inputRow(['option', '悬停'], '显示距离'),
          inputRow([words.keyCaps.space, verbs.drag], '平移'),
          inputRow('F6', '前往下一个面板'),
        ],
      },
      reasons: {
        locked: '此对象已锁定。请在“排列”标签上解锁。',
        lockedSelection: '这些对象已锁定。请在“排列”标签上解锁。',
        lockedSpace: '此对象已锁定。请在“图层”中解锁。',
        lockedObjects: '这些对象已锁定。请在“图层”中解锁。',
        lockedGroup: (group) => `群组“${group}”已锁定。请在“图层”中或它的“排列”标签上解锁。`,
        // The object name is quoted as given, and the sentence explains the refusal by a clash of
        // ids between the slide's own text and its layout. It sends the reader to theme editing,
        // because the change can't be made on this slide.
        besideKeptWords: (object) =>
          `无法在这张幻灯片上更改“${object}”，因为幻灯片自己来自先前布局的文本在文件中有相同的 id。请选取“编辑主题”来更改该对象。`,
        // The list is joined with this language's `listingWords`, and the helper's result opens
        // the sentence directly. Quotation marks are not added here, unlike in `lockedGroup`,
        // which quotes its single name itself.
        lockedNamed: (names) => `${objectNameList(names, listingWords)}已锁定。请在“图层”中解锁。`,
        hidden: '所选内容已隐藏。请在“图层”中显示它。',
        hiddenGroup: (group) => `群组“${group}”已隐藏。请在“图层”中显示它。`,
        attached: '每条线都连接着未选中的对象。请选择线条所连接的对象，或断开线条。',
        attachedLocked: '无法移动此线条，因为它连接着锁定的对象。请在“图层”中解锁该线条连接的每个对象。',
        attachedHidden: '无法移动此线条，因为它连接着隐藏的对象。',
      },
    },
  };
};
