/** The theme hub: browsing its themes and publishing one. */
import type { Section } from '../english.ts';
import { groupedNumber, quote } from './phrases.ts';

/**
 * Supplies the Simplified Chinese wording for the window that lists hub themes and for the dialog
 * that publishes one. The object is returned directly, since no string here needs the platform's
 * verbs; `words` is read only for the standard names of the File menu and the settings. Theme
 * names, authors, counts and limits are filled in when an entry is called. Limits are parameters
 * and not written into those strings, so the hints and the matching error messages agree as long
 * as callers pass both the same value.
 */
export const themeHubText: Section<'themesWindow' | 'publishTheme'> = (words) => ({
  themesWindow: {
    title: '主题',
    search: {
      label: '搜索主题',
      placeholder: '搜索',
      info: '按名称、作者或描述词在所选类别中查找主题。',
    },
    sort: {
      label: '排序',
      info: '列表中主题的顺序。',
      names: { installs: '安装最多', rating: '评分最高', new: '最新' },
    },
    card: (name) => `打开${quote(name)}的页面。`,
    loading: '正在载入主题…',
    pageLoading: '正在载入主题…',
    empty: '没有匹配的主题。',
    // A null or undefined author is shown as 匿名, so a theme without a public name still gets a
    // complete byline.
    byline: (author) => `作者：${author ?? '匿名'}`,
    installs: (count) => `${groupedNumber(count)} 次安装`,
    // The average is always shown with one decimal, so a score of 4 reads `4.0` and ratings in a
    // list keep the same form. An average of 4.26 from 12 ratings gives `★ 4.3 (12)`. `average`
    // must be a number, because `toFixed` is called on it directly.
    rating: (average, count) => `★ ${average.toFixed(1)} (${groupedNumber(count)})`,
    added: '已添加',
    back: { label: '所有主题', info: '返回主题列表。' },
    add: {
      label: '添加主题',
      info: `把主题添加到“${words.standard.file} › 新建演示文稿…”。`,
    },
    adding: '正在添加…',
    update: { label: '更新主题', info: '更新到此版本。' },
    newPresentation: {
      label: '新建演示文稿…',
      info: `打开“${words.standard.file} › 新建演示文稿…”并选中此主题。`,
    },
    slides: '示例幻灯片',
    tag: (tag) => `显示带有标签${quote(tag)}的主题。`,
    retry: { label: '重试', info: '重新载入主题。' },
    pageRetry: { label: '重试', info: '重新载入该主题。' },
    rate: {
      label: '你的评分',
      // Labels one star button by how many stars it gives, so 3 gives `3 颗星`. Chinese needs no
      // separate form for a single star.
      star: (count) => `${groupedNumber(count)} 颗星`,
      info: '给主题打这么多颗星。',
      remove: { label: '移除评分', info: '移除你给此主题的星。' },
      pending: 'VelMora 正在主题中心更新你的评分。',
      signIn: { label: '登录来评分…', info: `打开${words.standard.settings}来登录 VelMora。` },
      signedOut: '登录后可为主题评分。',
      own: '你不能为自己的主题评分。',
    },
  },
  publishTheme: {
    title: '发布主题',
    description: '任何人都可以从主题中心添加此演示文稿的主题。',
    loading: '正在读取主题…',
    updates: (name) => `发布会更新你的主题“${name}”。`,
    name: { label: '名称', info: '列出主题所用的名称。' },
    category: { label: '类别', choose: '选取…', info: '列出主题的位置。' },
    descriptionField: {
      label: '描述',
      // The limit should be the one that `problems.description` is called with, otherwise the hint
      // and the error would name different lengths.
      info: (limit) => `主题的用途。最多 ${groupedNumber(limit)} 个字符。`,
    },
    tags: {
      label: '标签',
      placeholder: 'quarterly, minimal',
      info: (limit) => `最多 ${groupedNumber(limit)} 个搜索词，用逗号分隔。`,
    },
    // `slides` is the full total and `skipped` a part of it, so the skipped slides must not be
    // subtracted beforehand. 12 slides with 2 skipped give `12 张幻灯片（其中 2 张已跳过）`; with none skipped
    // the bracket is left out.
    example: (slides, skipped) =>
      `此演示文稿会成为主题的示例：${groupedNumber(slides)} 张幻灯片${skipped > 0 ? `（其中 ${groupedNumber(skipped)} 张已跳过）` : ''}，以及其中的图像和 3D 模型。注释和批注不会公开。`,
    // Worded for a count of at least one; 0 would still produce a sentence about files being left
    // out.
    leftOut: (count) => `主题的示例不包含 ${groupedNumber(count)} 个视频或音频文件。`,
    license:
      '任何人都可以使用、更改和共享此主题，包括用于商业用途。发布即表示你确认可以共享其中的每张图像和每个 3D 模型。',
    problems: {
      name: '请为主题命名。',
      category: '请选取类别。',
      description: (limit) => `请把描述缩短到 ${groupedNumber(limit)} 个字符。`,
      // Pairs with the hint in `tags.info` and needs the same limit. The length of a single tag is
      // different: its bounds are written out in `tag` below.
      tagCount: (limit) => `最多使用 ${groupedNumber(limit)} 个标签。`,
      tag: '每个标签的长度应为 2 到 24 个字符，只能使用字母 a 到 z、数字、空格和连字符。',
    },
    publish: { label: '发布', info: '在主题中心列出主题。' },
    update: { label: '发布更新', info: '发布新版本。' },
    again: '重新发布',
    checking: '正在检查主题… 发布可能需要几分钟。',
    rejected: '主题中心无法列出此主题。',
    publicName: {
      label: '公开作者名',
      why: '主题会显示其作者。此名称会出现在你发布的每个主题上。',
      info: '你在主题上的署名。',
      save: { label: '发布', info: '保存名称并在主题中心发布。' },
    },
    published: (name) => `已发布“${name}”。任何人都可以从主题中心添加它。`,
    updated: (name) => `已发布“${name}”的更新。`,
    view: { label: '在主题中心查看', info: '打开主题的页面。' },
    done: { info: '关闭。' },
    cancel: { info: '关闭，不发布。', unanswered: '关闭。主题可能已经发布。' },
    needsPresentation: {
      message: '请打开要发布其主题的演示文稿。',
      detail: `然后在它的窗口中选取“${words.standard.file} › 发布主题…”。演示文稿会成为主题的示例。`,
    },
    fromThemes: { label: '发布主题…', info: '在主题中心发布已打开的演示文稿的主题。' },
  },
});
