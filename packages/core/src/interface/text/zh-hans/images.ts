/** Images made or changed by a model: prompts, progress and the style library. */
import type { Section } from '../english.ts';
import { inputRow } from '../entry-shapes.ts';
import { spaceAfter } from './phrases.ts';
import { platformVerbs } from './platform-words.ts';

/**
 * The wording depends on the platform, so this is a function of `words` and not a constant: each
 * call builds a new object from the `words` it is given. Entries are either finished strings or
 * arrow functions that still need a value, such as a file or style name, so changing one kind into
 * the other also changes how callers must use it. In `builtInNames` the keys stay in English and
 * only the values are translated; translating a key would break a lookup by the English name.
 */
export const imagesText: Section<'imageAuthoring' | 'imageGeneration' | 'imageStyle'> = (words) => {
  // Worked out once per call from `words.mac`, then used for the double-click row of the style
  // tile further down.
  const verbs = platformVerbs(words.mac);
  return {
    imageAuthoring: {
      removeImage: { label: '移除图像', info: '移除图像。填充和提示词会保留。' },
      editNotSaved: '无法保存你的更改。请检查图像或背景是否仍在演示文稿中且未锁定。',
      editStyle: {
        background: {
          label: '编辑背景风格',
          info: '在“演示文稿设置”中编辑背景风格。没有自己风格的背景会使用它。',
        },
        image: {
          label: '编辑图像风格',
          info: '在“演示文稿设置”中编辑图像风格。没有自己风格的图像会使用它。',
        },
      },
      prompt: {
        title: '图像提示词',
        // True names “图像风格” and false names “背景风格”. The same two words are written out again as
        // the style labels under `imageGeneration.promptEditor`, so a change to one needs the
        // other changed by hand.
        info: (isImage) => `描述图像及其风格。风格留空则使用“演示文稿设置”中的“${isImage ? '图像风格' : '背景风格'}”。`,
        empty: '描述此图像…',
        edit: '编辑提示词…',
        create: '创建图像…',
      },
      style: {
        label: '更改风格',
        title: '更改风格',
        info: '以风格库中的风格重新绘制图像。',
        none: '无',
        choose: '选取风格…',
      },
      suggestionUnavailable: '请在这张幻灯片上添加文本来获得提示词建议。',
      edit: {
        removeBackground: { label: '移除背景', info: '让背景变为透明。' },
        describe: { label: '描述更改…', info: '按你描述的更改重新绘制图像。' },
        dialog: {
          title: '更改图像',
          description: '描述要更改的内容。每次更改都从原始图像开始。',
          field: '更改',
          fieldInfo: '描述更改。',
          placeholder: '让天空变成暴风雨',
          transparent: '透明背景',
          transparentInfo: '以透明背景生成。',
          applyInfo: '保存并生成。',
          cancelInfo: '关闭，不更改。',
        },
      },
    },
    imageGeneration: {
      saved: 'VelMora 没有放置新图像。它在媒体列表中。',
      changed: 'VelMora 把新图像留在媒体列表中，因为在生成期间图像或其设置发生了更改。',
      // The folder name follows the system's own Chinese name for Documents: 文稿 on a Mac, 文档
      // elsewhere. `file` goes between the quotation marks unchanged.
      kept: (file) =>
        `VelMora 无法把新图像随演示文稿一起保存，因此已将其作为“${file}”保存在你的${words.mac ? '文稿' : '文档'}文件夹中。`,
      editNotSaved: '无法开始生成图像。请检查你正在编辑的输入框中的值，然后重试。',
      checking: 'VelMora 正在检查图像模型。',
      disclosure: {
        // `second` is optional: when it is undefined or empty, the plus sign goes too. With "P",
        // "M" and "N" the result is "P M + N"; without the third it is "P M".
        model: (provider, model, second) => `${provider} ${model}${second ? ` + ${second}` : ''}`,
      },
      // When `movable` is false the second part is an empty string, leaving one complete sentence.
      // No space joins the two, since the full-width stop already gives the gap.
      info: (movable) => `根据图像的提示词和风格生成图像。${movable ? '图像生成期间，你可以移动它或调整其大小。' : ''}`,
      generateImage: '生成图像',
      generate: '生成',
      progress: '图像生成进度',
      progressInfo: 'VelMora 正在生成新图像。',
      promptEditor: {
        title: '图像提示词',
        description: '描述图像应显示的内容。“生成”会保存提示词并制作图像。',
        prompt: '提示词',
        restore: { label: '恢复提示词', info: '恢复你自己的提示词。' },
        suggest: { label: '根据幻灯片建议', info: '根据幻灯片的文本撰写提示词。', busy: '正在生成建议…' },
        field: { title: '图像提示词', info: '新图像应显示的内容。' },
        style: {
          background: {
            label: '背景风格',
            info: '此背景的风格。留空则使用“演示文稿设置”中的背景风格。',
          },
          image: {
            label: '图像风格',
            info: '此图像的风格。留空则使用“演示文稿设置”中的图像风格。',
          },
          // An empty `style` would leave nothing after the colon; the `none` text below is the
          // wording for having no style.
          inherited: (style) => `使用演示文稿的风格：${style}`,
          none: '不使用风格。请在这里或“演示文稿设置”中设定。',
        },
        transparent: { label: '透明背景', info: '以透明背景生成。' },
        cancelInfo: '放弃更改。',
        doneInfo: '保存并生成。',
        emptyReason: '请输入提示词来生成图像。',
      },
    },
    imageStyle: {
      title: '更改图像风格',
      info: '选择一种风格，然后选取“使用风格”。',
      loading: '正在载入风格…',
      generatingPreview: '正在生成预览…',
      updating: '正在更新风格…',
      restoring: '正在恢复原始图像…',
      applying: '正在更改风格…',
      untitled: '未命名风格',
      builtInNames: {
        'Editorial poster': '杂志海报',
        'Thirty years later': '三十年后',
        'Action movie poster': '动作电影海报',
        'Halftone cutout': '半色调剪贴',
        'Paper sculpture': '纸雕',
        'Clay miniature': '黏土微缩',
      },
      libraryMenu: {
        new: '新建风格…',
        import: '导入风格…',
        exportAll: '导出所有风格…',
      },
      styleMenu: {
        edit: '编辑风格…',
        duplicate: '复制',
        regeneratePreview: '重新生成预览',
        generatePreview: '生成预览',
        export: '导出…',
        delete: '删除',
      },
      original: { title: '原始图像', info: '更改风格之前的图像。', label: '原始' },
      onThisImage: '在此图像上',
      previewOutdated: '预览已过时',
      empty: '还没有风格。请创建风格或导入风格。',
      newStyle: { label: '新建风格', info: '根据你自己的提示词创建风格。' },
      cancelInfo: '关闭，不更改。',
      restoreOriginal: { label: '恢复原始图像', info: '使用更改风格之前的图像。' },
      useStyle: { label: '使用风格', info: '以此风格重新绘制图像。' },
      tile: {
        info: '选择此风格。',
        rows: [
          inputRow(verbs.doubleClick, '编辑它'),
          inputRow(words.secondaryClickStart, '更多操作'),
          inputRow('悬停', '显示不带风格的预览'),
        ],
        originalAlt: '不带风格的预览',
        // The join is left to `spaceAfter` because style names can be Chinese or Latin: a fixed
        // space would look wrong after 纸雕, while Latin letters are usually set apart from Chinese
        // text.
        previewAlt: (style) => `${spaceAfter(style)}预览`,
        original: '不带风格',
      },
      editor: {
        editImageStyle: '编辑风格',
        editLibraryStyle: '编辑风格库中的风格',
        newImageStyle: '新建风格',
        currentDoneInfo: '保留这些编辑。选取“使用风格”可据此重新绘制图像。',
        doneInfo: '保存风格。',
        doneReason: {
          previewPrompt: '请输入预览提示词。',
          stylePrompt: '请输入风格提示词。',
        },
        name: { label: '名称', title: '风格名称', info: '风格库中显示的此风格的名称。' },
        previewPrompt: { label: '预览提示词', info: '描述预览以此风格显示的图像。' },
        stylePrompt: { label: '风格提示词', info: '描述如何更改图像。' },
        transparent: { label: '透明背景', info: '以透明背景生成。' },
        cancelInfo: '放弃更改。',
      },
    },
  };
};
