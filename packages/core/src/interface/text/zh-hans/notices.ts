/** Notices after a command or a drag, the names of fields, and the progress of exports. */
import { ownEntry } from '../../../base/data/plain-data.ts';
import type { Section } from '../english.ts';
import { objectNameList } from '../phrases.ts';
import { listingWords, otherFiles, groupedNumber } from './phrases.ts';
import { platformVerbs } from './platform-words.ts';

/**
 * The same object is returned below as `fields.names`, so a label changed here changes in both
 * places.
 */
export const FIELD_NAMES = {
  'slide-number': '幻灯片编号',
  'slide-count': '幻灯片总数',
  'section-number': '节编号',
  'section-name': '节名称',
  date: '日期',
  footer: '页脚',
};

/**
 * Platform wording is fixed when this is called with `words`. Entries that depend on a count, a
 * name or a cause stay functions and build their sentence when the notice is needed.
 */
export const noticesText: Section<'notices' | 'fields' | 'keptMarkdown' | 'output'> = (words) => {
  const verbs = platformVerbs(words.mac);
  return {
    notices: {
      dismiss: { label: '关闭通知', info: '关闭。' },
      allSaved: '所有更改均已保存。',
      // The reason follows a finished sentence with no space, so it has to be a whole sentence
      // with its own full stop. An empty reason still leaves a complete notice.
      saveFailed: (reason) => `无法保存演示文稿。${reason}`,
      videoFrameUnread: '无法读取视频的第一帧',
      webVideoLost: {
        slide: '无法插入视频。这张幻灯片已不在演示文稿中。',
        video: '无法替换视频。它已不在演示文稿中。',
        locked: '该视频已锁定。请解锁后再替换。',
      },
      webVideoNotSaved: (replacing) => (replacing ? '无法替换视频。请重试。' : '无法插入视频。请重试。'),
      chartAnimated: '请先移除图表的动画，再把它转换为对象。',
      // Nothing is spaced here: the Chinese text follows `object` at once, so any blank it needs
      // at its end must already be in it.
      videoUnplayable: (object) => `${object}播放时没有画面。请改用 H.264 MP4。`,
      pictureFileMissing: (object) => `${object}缺少图片。请选择它，然后选取“渲染”。`,
      // These three name two or more objects; a single one has a sentence of its own.
      picturesFileMissing: (names) => `${objectNameList(names, listingWords)}缺少图片。请选择它们，然后选取“渲染”。`,
      // `listingWords` hands the Chinese quoting, joining and “more” phrases to the shared
      // `objectNameList`, which decides how the names are put together.
      picturesOutOfDate: (names) =>
        `${objectNameList(names, listingWords)}的图片不是最新的。请选择它们，然后选取“渲染”。`,
      picturesNotRendered: (names) => `${objectNameList(names, listingWords)}还没有图片。请选择它们，然后选取“渲染”。`,
      // Needs at least one other file, because the count is always written: `a.png` and 2 give
      // `缺少“a.png”和另外 2 个文件。`, and 0 would still be announced as 0 more files.
      filesMissing: (file, others) => `缺少“${file}”和${otherFiles(others)}。`,
      slidesUnreadable: (count) =>
        `有 ${groupedNumber(count)} 张幻灯片无法读取。它们会保留在文件中，但不显示。要了解原因，请在检查器中选取“演示文稿”。`,
      // Joined without a separator because the Chinese full stop that ends a sentence already
      // carries its own white space.
      sentences: (sentences) => sentences.join(''),
      flipAnimated: '请先移除让这些对象移动、旋转或变形的动画，再进行翻转。',
      flipLocked: '请先解锁群组中的对象，再进行翻转。',
      slideOrThemeChanged: '幻灯片或主题已更改。请重试。',
      lockedCut: '锁定的对象不能剪切。请先解锁。',
      slideSizeQuestionStale: '在询问期间，演示文稿发生了更改。请重新选取大小。',
      textNotMeasured: '无法让文本框适合其文本。',
      textFontLoading: 'VelMora 仍在载入主题的字体。请稍后重试。',
      columnsKeepWidth: '无法让文本框的宽度适合其文本，因为文本分了栏。',
      copyAnimationSelection: `请选择一个带动画的对象来${words.standard.copy}其动画。`,
      copyAnimationFirst: `请先${words.standard.copy}动画。`,
      // A figure such as `1.234` can be read as a decimal or as a grouped thousand. The notice
      // says which reading was used and how to enter the other.
      mayBeThousands: (figure) => `“${figure}”已作为小数粘贴。如果它是上千的数字，请不带该符号重新输入。`,
      fileReplaced: '已替换此处原有的文件。',
      // The split at 1 is not about plural forms: a single object is pointed at as “this object”,
      // without a number. Any other count is written out.
      objectsLocked: (count) =>
        count === 1 ? '此对象已锁定，无法更改。' : `${groupedNumber(count)} 个对象已锁定，无法更改。`,
      slidesSkipped: (count) =>
        count === 1 ? '演示和导出时会跳过这张幻灯片。' : `演示和导出时会跳过 ${groupedNumber(count)} 张幻灯片。`,
      picturesNotPasted: `文字之间的图片未粘贴。请单独${words.standard.copy}图片再粘贴。`,
      // The two flags are independent, which gives four sentences. With a style but no color, only
      // the style is mentioned; without a style, the color is always stated, either as the
      // selected text box's or as the default.
      defaultTextStyle: (hasStyle, hasColor) => {
        if (hasStyle)
          return hasColor ? '新文本框会使用所选文本框的文本样式和颜色。' : '新文本框会使用所选文本框的文本样式。';
        return hasColor
          ? '新文本框不使用文本样式，并使用所选文本框的颜色。'
          : '新文本框不使用文本样式，并使用默认颜色。';
      },
      tableTrackUnavailable: '无法更改该行或列，因为它已不在表格中。',
      outlineTextGone: '你正在编辑的文本已不在演示文稿中。你对它所做的最后更改没有应用。',
      copyStyleSelection: `请选择一个对象来${words.standard.copy}其样式。`,
      copyStyleFirst: `请先${words.standard.copy}样式。`,
      fileNotInMedia: '此对象的文件不在媒体列表中。',
      gestureGeometryChanged: `对象在${verbs.drag}期间发生了更改。请重试。`,
      selectionGeometryChanged: '无法进行更改，因为所选对象先发生了变化。请重试。',
      slideGeometryChanged: '无法进行更改，因为幻灯片先发生了变化。请重试。',
      chooseEffectFirst: '请先选取一个进入、强调或退出效果。',
      commandStale: '命令完成之前，演示文稿发生了更改。请重试。',
      mediaNotCopied: `无法从另一个演示文稿${words.standard.copy}媒体文件`,
      webVideoPastedWithoutPoster: `无法${words.standard.copy}网络视频的封面。该视频会显示来自 YouTube 或 Vimeo 的预览图像；如果无法载入，则显示播放图标。`,
      // `command` is quoted as the label to look for, so it must match the wording shown in the
      // menu exactly.
      slidesIntoTheme: (command) =>
        `无法将幻灯片粘贴到主题中。要用幻灯片制作布局，请返回该幻灯片，然后选取“${command}”。`,
      layoutStale: '保存布局期间，演示文稿发生了更改。请重试。',
      layoutSaved: (layout) => `已保存布局“${layout}”。`,
      layoutSavedWithoutAnimation: (layout) => `已保存布局“${layout}”，但不含幻灯片的动画。`,
      textEdit: {
        failed: (newTextBox) => (newTextBox ? '无法开始在新文本框中键入。' : '无法开始编辑文本。'),
        // Traced for a new text box and `deselected`: the stem is `无法开始在新文本框中键入`, the lookup gives
        // `该对象不再处于选中状态`, and the result joins them with `，因为`. A cause that has no entry in the
        // lookup ends as “the object is no longer available”.
        refused: (newTextBox, why) => {
          // Repeats the wording of `failed` without its full stop, since either a new sentence or
          // a clause with the cause is added to it. Change the two together.
          const start = newTextBox ? '无法开始在新文本框中键入' : '无法开始编辑文本';
          // Has to return before the lookup: a chart is still available, so the fallback cause
          // would be untrue, and here the reader gets told where to edit the data instead.
          if (why === 'chart') return `${start}。请在检查器中更改图表的数据。`;
          const reason =
            ownEntry({ 'presentation-changed': '演示文稿已更改', deselected: '该对象不再处于选中状态' }, why) ??
            '该对象已不可用';
          return `${start}，因为${reason}。`;
        },
      },
    },
    fields: { names: FIELD_NAMES, info: '随演示文稿更新。' },
    keptMarkdown: {
      title: 'Markdown 按原样保留',
      info: 'VelMora 不支持此 Markdown。它会按原样显示。',
      link: {
        title: '链接按原样保留',
        info: '链接和它的地址在文本中位于不同的位置。幻灯片只显示链接。',
      },
      comment: { title: 'Markdown 注释', info: '文本中的附注，仅在你编辑时显示。' },
    },
    output: {
      exportingPdf: '正在导出 PDF…',
      exportingPngs: '正在导出 PNG…',
      exportingPowerPoint: '正在导出 PowerPoint…',
      progress: '导出进度',
      cancelInfo: '停止导出，不保存。',
    },
  };
};
