/** Texts that several windows share: first steps, the toolbar, tools over the canvas, failures, common buttons. */
import type { Section } from '../english.ts';
import { commandRow, inputRow } from '../entry-shapes.ts';
import { ownSentence } from '../phrases.ts';
import { spaceAfter, groupedNumber } from './phrases.ts';
import { platformVerbs } from './platform-words.ts';

/**
 * Takes the platform's words and returns thirteen entries under the keys named in this type. Most
 * are groups of texts, but language and heldBySurface are plain strings, and labelled, stopTask
 * and copyName are functions that put a name into a phrase. Texts with a platform word inside,
 * such as the name of the settings or of the Escape key, are fixed when this runs, so each
 * platform needs its own call.
 */
export const generalText: Section<
  | 'language'
  | 'whatsNew'
  | 'gettingStarted'
  | 'toolbar'
  | 'labelled'
  | 'heldBySurface'
  | 'stopTask'
  | 'copyName'
  | 'canvasTools'
  | 'rulers'
  | 'failure'
  | 'dialog'
  | 'goToSlide'
> = (words) => {
  // Besides the pointer actions, the toolbar's hint takes its verb for renaming from here, because
  // that word may also depend on the platform.
  const verbs = platformVerbs(words.mac);

  // A whole sentence with its own full stop, shared by two of the failure texts so that both send
  // the reader to the same menu item. The menu's name comes from the platform's words, to match
  // what the menu shows.
  const detailsLogged = `详情在“${words.standard.view} › 切换开发者工具”中。`;

  // Two kinds of rows appear below. commandRow takes the id of a command, such as new-slide, and
  // that id must stay untranslated; inputRow takes the input itself as text, such as F10 or a
  // click on a cell, and that part is translated or built from verbs.
  return {
    language: 'zh-Hans',
    whatsNew: {
      title: 'VelMora 的新功能',
      // The version is inserted as given, after a plain space because it follows Chinese text.
      version: (version) => `版本 ${version}`,
      kinds: { new: '新增', improved: '改进', changed: '更改', fixed: '修复' },
      // Repeats the wording of the version's title, so the picture is named after the release it
      // belongs to.
      banner: (version) => `版本 ${version} 新功能的图像`,
      // The counterpart for a release that has a video; it differs from the image's text in the
      // last word alone.
      video: (version) => `版本 ${version} 新功能的视频`,
      /** What releases brought. Which one brought what stands beside the page that tells it. */
      changes: {
        copyElsewhere: '把演示文稿的副本保存到另一个文件夹。',
        lostFolder: '演示文稿的文件夹不见了时，可以保存到新文件夹并继续工作。',
        velc: '在设置中为终端安装 velc 命令。',
        firstSlideSooner: '打开大型演示文稿时，其余内容仍在读取，第一张幻灯片就会显示。',
        keptTabs: '粘贴时，电子表格的行和代码行会保留制表符和空格。',
      },
      none: '稳定性改进和错误修复。',
      allReleases: '所有版本',
      thanks: '谢谢！',
    },
    gettingStarted: {
      title: 'VelMora 新手入门',
      words: {
        title: '先写文字',
        body: `${verbs.doubleClick}幻灯片上的文本即可更改。大纲依次列出了所有幻灯片的文字。`,
        rows: [commandRow('outline-view', '大纲'), commandRow('new-slide', '新建幻灯片')],
      },
      help: {
        title: '随处可见的帮助',
        body: '边栏底部的信息视图会说明指针所指的内容及其按键。',
        rows: [commandRow('command-palette', '查找任何命令')],
      },
      files: {
        title: '普通文件',
        body: '演示文稿是一个文件夹。文字在 slides.md 中，可以用任何文本编辑器打开。你可以同时在两边工作。',
      },
      agent: {
        title: 'Agent',
        body: `让 Agent 更改你的演示文稿。请在“${words.standard.settings}”中添加 AI 提供商的密钥，或为 Agent 选取本地模型。`,
        localBody: `让 Agent 更改你的演示文稿。请在 Ollama 或 LM Studio 中运行一个能调用工具并读取图像的模型，然后在“${words.standard.settings}”中为 Agent 选取该模型。`,
      },
      codingAgents: {
        title: '编程智能体',
        body: `Claude Code、Codex 或 Antigravity 等编程智能体可以制作和更改你的演示文稿。请在“${words.standard.settings}”中安装 velc 命令和 VelMora 技能。`,
      },
      obsidian: {
        title: 'Obsidian',
        body: '免费的 VelMora 插件会在 Obsidian 中把幻灯片的文本和注释显示为一份连续的草稿。两个应用编辑的是相同的文件。',
        page: '打开插件页面',
      },
      openSettings: `打开${words.standard.settings}…`,
      continue: '继续',
    },
    toolbar: {
      label: '演示文稿工具栏',
      output: '共享和演示',
      menu: { label: '菜单', info: '打开应用的菜单。', rows: [inputRow('F10', '菜单')] },
      present: {
        title: '演示',
        info: '从这张幻灯片开始演示。',
        runningInfo: '在正在进行的演示中显示你的更改。演示停留在当前幻灯片。',
        starting: '正在启动…',
        startingInfo: '演示正在启动。',
        stop: '停止',
        stopInfo: '停止启动演示。',
      },
      presentOptions: {
        label: '演示选项',
        info: '全屏幕演示、在此窗口中演示、从头开始演示，或进行预演。',
      },
      showSidebar: '显示边栏',
      hideSidebar: '隐藏边栏',
      sidebar: { title: '边栏', info: '显示或隐藏边栏。' },
      showInspector: '显示检查器',
      hideInspector: '隐藏检查器',
      inspector: { title: '检查器', info: '显示或隐藏检查器。' },
      rename: {
        label: '演示文稿名称',
        info: `${verbs.rename}演示文稿的文件夹。按 ${words.keyCaps.escape} 可保留原名称。`,
      },
    },
    /** A control, a step or a page with what it shows or is called. */
    labelled: (label, value) => `${label}：${value}`,
    heldBySurface: '请先完成正在进行的操作。',
    // The quotation marks show where the task's name begins and ends, so no spacing is needed
    // around it: 导出 gives 停止“导出”.
    stopTask: (task) => `停止“${task}”`,
    // The name comes first, with a space decided on its right side before 副本. No number is added,
    // so copying the same name twice gives the same text, and a caller that needs distinct names
    // has to see to that itself.
    copyName: (name) => `${spaceAfter(name)}副本`,
    canvasTools: {
      label: '画布工具',
      text: {
        title: '文本',
        info: `在你${verbs.click}或${verbs.drag}的位置添加文本框。`,
        rows: [commandRow('insert-text', '文本框')],
      },
      table: {
        title: '表格',
        info: '添加 3 × 3 表格。',
        rows: [inputRow(`${verbs.click}单元格`, '键入以覆盖内容'), inputRow(verbs.doubleClick, '编辑其中的文本')],
      },
      chart: { title: '图表', info: '添加根据数字表格绘制的图表。' },
      shape: {
        title: '形状',
        info: '绘制形状、线条或图标。',
        rows: [commandRow('insert-rectangle', '矩形'), commandRow('insert-ellipse', '椭圆')],
      },
      media: { title: '媒体', info: '添加图像、视频、音频文件或网络视频。' },
      model: { title: '3D', info: '导入 3D 模型。显示或隐藏 3D 线框。' },
      comment: {
        title: '批注',
        info: '阅读和撰写批注。',
        rows: [commandRow('open-comments', '批注模式')],
      },
    },
    rulers: {
      title: '标尺',
      info: '从左上角开始以幻灯片像素为单位测量。',
      rows: [commandRow('toggle-rulers', '显示或隐藏')],
      themeInfo: '从左上角开始以幻灯片像素为单位测量。',
      themeRows: [
        inputRow(`${verbs.drag}到母版上`, '添加参考线'),
        inputRow(`把参考线${verbs.drag}出母版`, '删除参考线'),
      ],
    },
    failure: {
      unexpected: `出了点问题。${detailsLogged}`,
      // Adds the full stop after the failure itself, so the text passed in must come without one:
      // 无法保存 becomes 无法保存。 followed by the sentence about the details. A text that already ended
      // in 。 would show two.
      withDetailsLogged: (what) => `${what}。${detailsLogged}`,
      // The two arguments follow different rules. The failure must come without a closing mark,
      // because one is added here, while the reason goes through ownSentence, which is shared with
      // the other languages and so is handed the Chinese full stop to use.
      withReason: (what, reason) => `${what}。${ownSentence(reason, '。')}`,
    },
    dialog: { cancel: '取消', done: '完成' },
    goToSlide: {
      title: '前往幻灯片',
      number: { label: '幻灯片编号', info: '键入幻灯片旁边的编号。跳过的幻灯片也有编号。' },
      // Gives the total with its slash, to stand after a number typed by the reader. Large totals
      // are grouped as elsewhere in these texts, where 1200 slides are written as 1,200.
      of: (count) => `/ ${groupedNumber(count)}`,
      cancel: { info: '留在这张幻灯片。' },
      go: { label: '前往', info: '显示你键入的编号所对应的幻灯片。' },
    },
  };
};
