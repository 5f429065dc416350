/** The open presentation: edits that can’t be made, presenting, and questions before a change of all slides. */
import type { Section } from '../english.ts';
import { groupedNumber, quotedList, sizeWords, letterWords, slideNumberWords } from './phrases.ts';
import { platformVerbs } from './platform-words.ts';

export const presentationRuntimeText: Section<'presentationRuntime'> = (words) => {
  const verbs = platformVerbs(words.mac);
  return {
    presentationRuntime: {
      noLongerOpen: '此窗口中已没有打开该演示文稿',
      // The two quoted words are the buttons the reader must find, so they have to match the
      // labels that are shown.
      versionReadOnly: (version) => `版本 ${version} 是只读的。选取“恢复”可用它替换演示文稿，选取“完成”可返回。`,
      versionUnreadable: (version) => `VelMora 无法恢复该版本。无法读取版本 ${version}。`,
      wordsKept: (version) => `另一个程序更改了你写的内容。版本 ${version} 中保留了原样。`,
      wordsLost: {
        slide: '你正在书写的幻灯片已被删除。',
        text: '你正在书写的文本已被删除。',
        kept: (version) => `版本 ${version} 中有你写的内容。`,
        bringsBack: '找回已删除的内容',
      },
      wordsApart: (version) => `你与其他人的连接已断开。恢复连接之前，版本 ${version} 中会保留你写的内容。`,
      wordsChangedByOthers: (version) => `其他人更改了你写的内容。版本 ${version} 中保留了原样。`,
      wordsFound: (version) => `你最后写的内容无法保存。它在版本 ${version} 中。`,
      activeEditRefused: `无法完成你当前的编辑。请更正它或按 ${words.keyCaps.escape}，然后重试。`,
      slideArriving: '其他人添加的一张幻灯片还有文件未送达。文件送达后，该幻灯片就会显示。其他内容都会保存。',
      // Long lists are cut by `slideNumberWords`: for ten slides it names the first eight and then
      // adds `另外 2 张`.
      wordsClash: (slides) => `${slideNumberWords(slides)} 上现在有文本与其他文本或线条重叠，或超出了幻灯片边缘。`,
      filesArriving: '仍有文件正在添加到演示文稿。请等待添加完毕，然后重试。',
      windowUnresponsive: '演示文稿窗口停止响应',
      changed: '无法进行更改，因为演示文稿先发生了变化。请重试。',
      // `letters` decides which cause is told. With letters, the font lacks them and another font
      // or text helps; with none, which is also the default, making the model failed and a restart
      // is suggested. The letters are joined with “or” because the sentence is negative.
      textModelFlat: (text, letters = []) =>
        letters.length > 0
          ? `VelMora 以平面方式显示“${text}”，因为字体中没有${letterWords(letters)}。请选取其他字体或编辑文字。`
          : `VelMora 以平面方式显示“${text}”，因为无法制作 3D 模型。请重新启动 VelMora 来重试。`,
      present: {
        noVisibleSlides: '没有可演示的幻灯片。请添加幻灯片，或取消跳过幻灯片。',
        webVideosDiffer: '某些网络视频的播放方式会有所不同',
        present: '演示',
        cannotOpenLink: '无法打开链接',
        renderFailed: (slide) => `VelMora 无法渲染幻灯片 ${slide} 上的 3D 对象。请跳过该幻灯片，然后重新演示。`,
        // Serves as a window title, hence the dash and no closing full stop.
        presenterWindow: (presentation) => `${presentation} – 演讲者显示器`,
      },
      rescale: {
        sizeQuestion: (size) => `要把幻灯片大小更改为 ${sizeWords(size)} 吗？`,
        themeQuestion: (theme) => `要把主题更改为“${theme}”吗？`,
        // `size` is the one the slides are laid out for now, not the new one that `sizeQuestion`
        // asks about.
        sizeDetail: (size) =>
          `幻灯片是按 ${sizeWords(size)} 排版的。“适合”会把所有内容保留在幻灯片上，但边缘可能留有空白。“填满”会覆盖整张幻灯片，但边缘的对象可能被裁掉。`,
        // The theme's size comes first and the presentation's second. Both have the same type, so
        // swapped arguments would compile and tell the reader the reverse.
        themeDetail: (themeSize, presentationSize) =>
          `该主题的幻灯片大小为 ${sizeWords(themeSize)}。此演示文稿是按 ${sizeWords(presentationSize)} 排版的。“适合”会把所有内容保留在幻灯片上，但边缘可能留有空白。“填满”会覆盖整张幻灯片，但边缘的对象可能被裁掉。`,
        fit: '适合',
        fill: '填满',
      },
      notCopied: `剪贴板没有接收你${words.standard.copy}的内容。请${verbs.click}幻灯片，然后重试。`,
      slidePaste: {
        // Joined with “or”, since the presentation has none of them: “and” could be read as
        // lacking only the combination.
        question: (layouts) => `此演示文稿没有布局${quotedList(layouts, 'disjunction')}。`,
        detail: '如果使用此演示文稿的布局，每张幻灯片都会采用最接近的布局。',
        useOwn: '使用此演示文稿的布局',
        // Takes no notice of any argument: the label is the same for one layout or several.
        bring: () => '带入布局',
        unreadable: `无法读取剪贴板上的幻灯片。请重新${words.standard.copy}。`,
        notChosen: '幻灯片来源的演示文稿没有打开。请打开它，然后重试。',
        layoutUnreadable: (layout) => `无法读取布局“${layout}”。请更改使用它的幻灯片的布局，然后重试。`,
      },
      theme: {
        noEditableTheme: '演示文稿没有可编辑的主题。',
        // `count` is the number of slides, and at 1 the second sentence speaks of “that slide”
        // instead of “these slides”. Any action other than `delete` is worded as a move. One slide
        // and `delete` give `有 1 张幻灯片使用此布局。请先为该幻灯片换一个布局，再删除此布局。`
        layoutInUse: (count, action) =>
          `有 ${groupedNumber(count)} 张幻灯片使用此布局。请先为${count === 1 ? '该幻灯片' : '这些幻灯片'}换一个布局，再${action === 'delete' ? '删除' : '移动'}此布局。`,
        // Here the layouts are several whatever the count says; `count` still refers to the
        // slides, so only the word for them changes at 1.
        layoutsInUse: (count) =>
          `有 ${groupedNumber(count)} 张幻灯片使用这些布局。请先为${count === 1 ? '该幻灯片' : '这些幻灯片'}换一个布局，再删除这些布局。`,
        selectedGone: 'VelMora 找不到你选取的主题。请选取另一个主题。',
        workspaceChanged: '选取主题期间，主题发生了更改。请重试。',
        // Needs at least one layout, as the names open the sentence. The closing pronoun follows
        // the number of names: `它` for one, `它们` for more.
        missingLayouts: (theme, layouts) =>
          `幻灯片使用了布局${quotedList(layouts)}。主题“${theme}”中没有${layouts.length === 1 ? '它' : '它们'}。`,
        unresolved: '无法绘制主题。',
      },
      history: {
        restoreVersion: '恢复版本',
        othersAdded: `此步骤无法再${words.standard.undo}，因为有人在你制作的内容中添加了其他内容。`,
      },
    },
  };
};
