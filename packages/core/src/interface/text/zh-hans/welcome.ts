/** The frame of the editor’s window, and the welcome screen. */
import { ownEntry } from '../../../base/data/plain-data.ts';
import { percentText } from '../../../base/locales/sentence-numbers.ts';
import type { FilledPlaceholder } from '../en/welcome.ts';
import type { Section } from '../english.ts';
import { inputRow } from '../entry-shapes.ts';
import { groupedNumber, spaceBefore, spaced, list, slideName } from './phrases.ts';
import { platformVerbs } from './platform-words.ts';

/** What slides keep of a placeholder that they fill. */
const KEPT_CONTENT_WORDS = {
  text: '文字',
  image: '图像',
  video: '视频',
  chart: '图表',
  table: '表格',
};

export const welcomeText: Section<'app' | 'welcome'> = (words) => {
  const verbs = platformVerbs(words.mac);
  return {
    app: {
      untitledDocument: '演示文稿',
      untitledSection: '未命名节',
      newLayout: '新布局',
      placeholderSamples: { title: '标题', content: '内容' },
      rename: (name) => `${verbs.rename}${spaceBefore(name)}`,
      zoom: {
        title: '缩放',
        info: '画布上幻灯片显示的大小。',
        rows: [inputRow(['command', '滚动'], '在指针处缩放')],
        label: (percent) => `缩放，${percentText(percent, 'zh-hans')}`,
      },
      theme: {
        master: '母版',
        layout: '布局',
        done: { title: '完成', info: '返回幻灯片。' },
      },
      canvasUnavailable: {
        // Only `layout` and `master` have sentences of their own. For another scope the lookup
        // finds nothing and `??` falls back to the slide sentence, so a newly added scope would
        // read as a slide until it gets an entry here.
        title: (scope) => ownEntry({ layout: '无法显示此布局', master: '无法显示母版' }, scope) ?? '无法显示这张幻灯片',
        detail: (editable) => (editable ? '你仍可以在检查器中编辑对象的位置和大小。' : ''),
      },
      retrySave: '重试保存',
      discardAndClose: '放弃并关闭',
      discardAndQuit: '放弃并退出',
      discardAndReopen: '放弃并重新打开',
      inspectorTarget: {
        slides: (count) => `${groupedNumber(count)} 张幻灯片`,
        noSlide: '未选择幻灯片',
      },
      mediaMenu: {
        // An empty or absent title drops the dash along with it, leaving the slide name alone.
        usedOnSlide: (state, number, title) => `${slideName(state, number)}${title ? ` – ${title}` : ''}`,
        editIn: (editor) => (editor ? `在${spaced(editor)}中编辑` : '在图像编辑器中编辑…'),
        addMedia: '添加媒体…',
        mediaFolder: '媒体文件夹',
        rename: verbs.rename,
        moveTo: '移到',
        delete: '删除…',
        deleteNow: '删除',
        revealInFileManager: words.mac ? '在访达中显示' : '在文件资源管理器中显示',
        newFolder: '新建文件夹',
        placeOnSlide: '放到幻灯片上',
        usedOn: '用于',
        noSlides: '没有幻灯片',
        locate: '定位',
        locateChoose: '选取…',
        locateFile: '定位…',
      },
      deletePlaceholders: {
        // A single placeholder is named, while any other number is only counted: three names give
        // 要删除 3 个占位符吗？
        message: (names) =>
          names.length === 1 ? `要删除占位符“${names[0]}”吗？` : `要删除 ${groupedNumber(names.length)} 个占位符吗？`,
        // Each sentence brings its own 。, so they are joined with nothing between them, and an
        // empty list gives an empty string. `map` also passes an index, which
        // `keptContentSentence` ignores; a second parameter added there would receive it.
        detail: (placeholders) => placeholders.map(keptContentSentence).join(''),
        confirm: '删除',
      },
      stopPlaceholder: {
        message: (placeholder) => `要停止把“${placeholder}”用作占位符吗？`,
        detail: (kind, placeholder) => {
          // For a text placeholder it is the words inside the layout's box that stop showing; for
          // other kinds it is the box itself.
          const hidden = kind === 'text' ? '布局的框中的文字' : '布局的框';
          // The first sentence tells what the slides keep and the second what they no longer show.
          // Both choose their wording by `slides === 1`, so that test has to stay the same in the
          // two places.
          return `${keptContentSentence(placeholder)}${hidden}不会显示在${placeholder.slides === 1 ? '该幻灯片' : '这些幻灯片'}上。`;
        },
        confirm: '停止使用',
      },
    },
    welcome: {
      newPresentation: '新建演示文稿',
      openInfo: '从文件夹打开演示文稿。',
      notOpened: (name) => `VelMora 无法打开“${name}”。它可以打开用 VelMora 制作的演示文稿。`,
      revealFailed: {
        label: words.mac ? '在访达中显示' : '在文件资源管理器中显示',
        info: '显示要修正的文件。如果没有，则显示演示文稿文件夹。',
      },
      recent: '最近使用',
      recentInfo: '打开此演示文稿。',
      recentRows: [inputRow(words.delete, '从最近使用中移除')],
      lines: {
        first: '说出你的观点==。==',
        firstNote: '你的幻灯片是属于你自己的 Markdown 文件。',
        earlyBird: '早起的鸟儿==。==',
        coffee: '先喝咖啡，再做幻灯片==。==',
        monday: '开工啦==。==',
        // The closing ==。== matches the fixed lines around it, so a line with a name ends in the
        // same form.
        backTo: (name) => `回到${spaceBefore(name)}==。==`,
        friday: '周五的心情==。==',
        evening: '再做一张幻灯片==。==',
        nightOwl: '夜猫子==。==',
        tomorrow: '已经是明天了==。==',
      },
      themes: {
        label: '新演示文稿的主题',
        info: (theme, key) => `${verbs.click}或按 ${key} 可用${spaced(theme)}创建演示文稿。`,
      },
      forget: {
        title: '从最近使用中移除',
        menu: '从最近使用中移除',
        label: (presentation) => `从最近使用中移除${spaceBefore(presentation)}`,
        info: '演示文稿的文件夹会保留。',
      },
      allThemes: { label: '所有主题', info: '显示可用于新演示文稿的所有主题。' },
      back: { label: '返回', info: '返回前三个主题。' },
      today: '今天',
      yesterday: '昨天',
      stillOpening: 'VelMora 仍在此窗口中打开另一个演示文稿。',
    },
  };
};

function keptContentSentence({ name, slides, kept }: FilledPlaceholder): string {
  // Only the opening depends on the count, and both openings run into the shared ending 仍保留自己的.
  // One slide filling 标题 gives 填充“标题”的那张幻灯片, and three give 有 3 张幻灯片填充了“标题”。每张幻灯片, where the
  // second sentence says that each slide keeps its own content. A kind in `kept` needs an entry in
  // `KEPT_CONTENT_WORDS` to have a word here.
  return `${slides === 1 ? `填充“${name}”的那张幻灯片` : `有 ${groupedNumber(slides)} 张幻灯片填充了“${name}”。每张幻灯片`}仍保留自己的${list(
    kept.map((kind) => KEPT_CONTENT_WORDS[kind]),
    'disjunction',
  )}。`;
}
