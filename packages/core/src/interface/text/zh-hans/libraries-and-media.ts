/** Shapes and icons to insert, chart data, controls of videos and audio, the Media list, and small dialogs that insert. */
import type { Section } from '../english.ts';
import { inputRow, commandRow } from '../entry-shapes.ts';
import { groupedNumber, spaceAfter, spaceBefore, spaced, quotedList } from './phrases.ts';
import { platformVerbs } from './platform-words.ts';

/**
 * Builds the Chinese texts for inserting shapes, icons, web videos, equations and diagrams, and
 * for chart data and media. One call takes the platform words, settles the verbs and the rename
 * key, and returns fixed strings beside small functions that are called later with names, counts
 * or characters. Those functions keep the verbs of that call. Numbers in the sentences have spaces
 * typed around them, while names in unknown script go through spacing helpers or stand inside
 * Chinese quotation marks. Words for a kind of media come from this table for fades and from
 * `trimmedMedia` for trims.
 */
const FADE_MEDIA_WORDS = { audio: '音频', soundtrack: '音轨' };

/**
 * The keys listed in the type are the sections the returned object has to carry, so a new section
 * is added in both places. The body can use `trimmedMedia` although it stands further down,
 * because function declarations are hoisted.
 */
export const librariesAndMediaText: Section<
  | 'shapeLibrary'
  | 'objectLibrary'
  | 'chartData'
  | 'posterFrame'
  | 'mediaTrim'
  | 'mediaFade'
  | 'audio'
  | 'soundtrack'
  | 'mediaDock'
  | 'webVideo'
  | 'equation'
  | 'diagram'
> = (words) => {
  const verbs = platformVerbs(words.mac);

  // Renaming is shown as Return on a Mac and as F2 elsewhere. File rows and folder rows share this
  // value, so both lists name the same key.
  const renameKey = words.mac ? words.return : 'F2';
  // Two lists of file rows differ only in what placing the file does: one also mentions replacing
  // the selected image or video, the other only placing it on the slide. Keeping the rest here
  // holds both lists in step, and each call makes a new array.
  const fileRows = (placed: string) => [
    inputRow([verbs.doubleClick, words.or, '→'], placed),
    inputRow(`${verbs.drag}到幻灯片上`, '放到该处'),
    inputRow(renameKey, verbs.rename),
    inputRow(`${verbs.drag}到文件夹上`, '移动它'),
    commandRow('delete', '删除它'),
  ];

  return {
    shapeLibrary: {
      categories: { basic: '基本', lines: '线条' },
      shapes: {
        pen: '用钢笔绘制',
        pencil: '用铅笔绘制',
        rectangle: '矩形',
        ellipse: '椭圆',
        triangle: '三角形',
        diamond: '菱形',
        hexagon: '六边形',
        chevron: 'V 形',
        arrow: '右箭头',
        'arrow-down': '下箭头',
        'arrow-left': '左箭头',
        'arrow-up': '上箭头',
        'double-arrow': '双向箭头',
        star: '星形',
        'speech-bubble': '对话气泡',
        line: '直线连接线',
        'curved-line': '曲线连接线',
        'bent-line': '肘形连接线',
      },
    },
    objectLibrary: {
      searchResults: '搜索结果',
      kinds: { label: '库', info: '显示形状或图标。', shapes: '形状', icons: '图标' },
      shape: {
        title: '形状',
        all: '全部',
        search: '搜索形状',
        searchInfo: '按名称或描述词在所有类别中查找形状。',
        categories: '形状类别',
        // An empty or missing category means that everything is shown, so the sentence then speaks
        // of all shapes instead of leaving a gap where the name would be.
        browse: (category) => (category ? `浏览${spaced(category)}类别。` : '浏览所有形状。'),
        // The shape name stands unquoted right after a Chinese character, and it may begin with a
        // Latin letter, as “V 形” does. That is why it goes through `spaceBefore`.
        add: (shape) => `在画布上${verbs.click}或${verbs.drag}的位置添加${spaceBefore(shape)}。`,
        replace: (shape) => `更改为${spaceBefore(shape)}。`,
        pen: `${verbs.click}画布可放置点，${verbs.drag}可绘制曲线。`,
        pencil: `在画布上${verbs.drag}可手绘。`,
        empty: '未找到形状。',
      },
      icon: {
        title: '图标',
        all: '全部',
        search: '搜索图标',
        searchInfo: '按名称或描述词在所有类别中查找图标。',
        categories: '图标类别',
        browse: (category) => (category ? `浏览${spaced(category)}类别。` : '浏览所有图标。'),
        // An icon name is set in quotation marks, which separate it from the Chinese text, so no
        // spacing helper is needed as it is for shapes.
        add: (icon) => `在画布上${verbs.click}或${verbs.drag}的位置添加“${icon}”图标。`,
        replace: (icon) => `更改为“${icon}”图标。`,
        empty: '未找到图标。',
      },
    },
    chartData: {
      title: '数据',
      info: '横向为系列，纵向为类别。',
      number: {
        label: '数字',
        // The first `$` is a literal dollar sign and only the braces are replaced. With 3 and 40
        // the sentence ends in “$3M 或 40%”.
        info: (first, second) => `要计数到的数字。按它应有的样子键入：$${first}M 或 ${second}%。`,
      },
      rows: [inputRow(words.return, '下移一行'), inputRow(['shift', words.return], '上移一行')],
      categoryHeading: '类别标题',
      // The number is printed as passed, with nothing added. A caller that counts from zero would
      // get “系列 0”, so it has to pass the number people should read.
      seriesName: (number) => `系列 ${number} 的名称`,
      categoryName: (number) => `类别 ${number} 的名称`,
      // Each heading falls back on its own when it is empty. With an empty series, series number 2
      // and the category “一月”, the result is “系列 2，一月”.
      cell: (series, seriesNumber, category, categoryNumber) =>
        `${series || `系列 ${seriesNumber}`}，${category || `类别 ${categoryNumber}`}`,
      // New categories and series get the same wording that `cell` uses for empty headings, so a
      // cell is described alike whether its heading was filled in or left blank.
      newCategory: (number) => `类别 ${number}`,
      newSeries: (number) => `系列 ${number}`,
      removeRow: {
        // An empty heading gives way to the row's number, so the label still tells which row goes.
        // With an empty category and number 3, it is 3 that reaches `spaceBefore`.
        label: (category, number) => `移除行${spaceBefore(category || number)}`,
        title: '移除行',
        info: '移除该类别。',
        lastReason: '图表至少需要一个类别。',
      },
      removeColumn: {
        // Works as the row label does, with the series name first and the column's number when
        // that name is empty.
        label: (series, number) => `移除列${spaceBefore(series || number)}`,
        title: '移除列',
        info: '移除该系列。',
        lastReason: '图表至少需要一个系列。',
      },
      addRow: { label: '添加行', info: '添加一个类别。' },
      addColumn: { label: '添加列', info: '添加一个系列。' },
    },
    posterFrame: {
      title: '封面帧',
      info: '视频在播放之前以及导出时显示的帧。',
      choose: '选取帧…',
      preview: '封面帧预览',
      time: { label: '时间', ariaLabel: '封面帧时间', info: '作为封面帧显示的时刻。' },
      cancel: { info: '保留当前的封面帧。' },
      done: { info: '把此帧用作封面帧。' },
      saving: 'VelMora 正在设定封面帧。',
    },
    mediaTrim: {
      title: '修剪',
      // The trim texts share one set of sentences for audio and video; `trimmedMedia` fills in the
      // noun here and in both spoken labels below.
      info: (kind) => `播放${trimmedMedia(kind)}的一部分。`,
      start: {
        label: '开始',
        ariaLabel: (kind) => `修剪${trimmedMedia(kind)}起点`,
        info: '播放开始的位置。',
      },
      end: {
        label: '结束',
        ariaLabel: (kind) => `修剪${trimmedMedia(kind)}终点`,
        info: '播放停止的位置。',
      },
    },
    mediaFade: {
      fadeIn: {
        label: '淡入',
        // The table has entries for `audio` and `soundtrack` only. The sound of a video has its
        // own fixed labels under `audioFadeIn` and `audioFadeOut`, so its kind is not looked up
        // here.
        ariaLabel: (kind) => `${FADE_MEDIA_WORDS[kind]}淡入`,
        info: '淡入的秒数。',
      },
      fadeOut: {
        label: '淡出',
        ariaLabel: (kind) => `${FADE_MEDIA_WORDS[kind]}淡出`,
        info: '淡出的秒数。',
      },
      audioFadeIn: {
        label: '音频淡入',
        ariaLabel: '视频音频淡入',
        info: '音频淡入的秒数。',
      },
      audioFadeOut: {
        label: '音频淡出',
        ariaLabel: '视频音频淡出',
        info: '音频淡出的秒数。',
      },
    },
    audio: {
      previewFailed: '无法预览音频',
      file: '文件',
      replace: { label: '替换…', title: '替换', info: '使用另一个音频文件并清除修剪。' },
      rewind: { label: '后退音频', info: '后退五秒。' },
      fastForward: { label: '快进音频', info: '前进五秒。' },
      play: '播放音频',
      pause: '暂停音频',
      playInfo: '预览。',
      volume: { label: '音量', ariaLabel: '音频音量', info: '音频播放的音量。' },
      loop: {
        label: '循环',
        ariaLabel: '音频循环',
        info: '音频每次结束后重新播放。',
      },
      startOnClick: { label: `${verbs.click}时开始播放音频`, info: '从某个步骤开始播放。' },
    },
    soundtrack: {
      previewFailed: '无法预览音轨',
      title: '音轨',
      play: '播放音轨',
      pause: '暂停音轨',
      playInfo: '预览。',
      add: { label: '添加音频文件…', info: '把文件添加到列表末尾。' },
      files: {
        label: '音轨文件',
        info: '文件从上到下依次播放。没有剩余文件时，音轨会关闭。',
        rows: [inputRow(`把音频文件${verbs.drag}到这里`, '添加它们')],
        missing: '缺失',
        remove: {
          label: (file) => `移除${spaceBefore(file)}`,
          info: '从音轨中移除此文件。没有剩余文件时，音轨会关闭。',
        },
      },
      remove: {
        label: '移除音轨',
        info: '关闭音轨。文件会保留在媒体文件夹中。',
      },
      loop: {
        label: '循环',
        ariaLabel: '音轨循环',
        info: '音轨每次结束后重新播放。',
      },
      volume: {
        label: '音量',
        ariaLabel: '音轨音量',
        info: '音轨播放的音量。',
      },
      choose: {
        label: '选取…',
        title: '选取音轨',
        info: '在整个演示文稿中播放音频文件。',
      },
    },
    mediaDock: {
      title: '媒体',
      columnInfo: '演示文稿的媒体文件。',
      columnRows: [commandRow('toggle-media', '显示或隐藏'), inputRow(words.secondaryClickStart, '移到幻灯片下方')],
      belowInfo: '显示或隐藏媒体列表。',
      belowRows: [commandRow('toggle-media', '显示或隐藏'), inputRow(words.secondaryClickStart, '移到幻灯片左侧')],
      filter: {
        title: '媒体筛选',
        info: '全部、未使用或缺失的文件。',
        all: '全部',
        unused: '未使用',
        missing: '缺失',
      },
      height: { label: '媒体高度', info: `${verbs.drag}可调整大小。` },
      list: { label: '媒体文件', info: '文件后面的数字是使用它的幻灯片数。' },
      empty: {
        unused: '每个文件都已使用。',
        missing: '没有缺失的文件。',
        none: '还没有媒体。',
        folder: '此文件夹是空的。',
      },
      folder: {
        title: '媒体文件夹',
        info: '选择可标记使用它的幻灯片。',
        rows: [
          inputRow(renameKey, verbs.rename),
          inputRow(verbs.drag, '移动它'),
          commandRow('delete', '删除它及其文件'),
        ],
      },
      file: {
        title: '媒体文件',
        info: '选择可标记使用它的幻灯片。',
        rows: fileRows('把它放到幻灯片上，或替换所选图像或视频'),
        newObjectRows: fileRows('把它放到幻灯片上'),
      },
      missingFile: {
        title: '缺失的媒体',
        info: 'VelMora 在演示文稿文件夹中找不到此文件。',
        rows: [inputRow(words.secondaryClickStart, '定位它')],
      },
      unsupportedName: {
        title: '不支持的名称',
        insideTitle: '不支持的文件夹名称',
        // An empty list means there are no characters to name, so the advice turns from removing
        // characters to renaming the file. Without this check the sentence would ask to remove
        // nothing.
        file: (characters) =>
          characters.length > 0
            ? `要使用此文件，请从其名称中移除${spaceBefore(quotedList(characters))}。`
            : `要使用此文件，请将其${verbs.rename}。`,
        folder: (characters) =>
          characters.length > 0
            ? `要使用此文件夹中的文件，请从其名称中移除${spaceBefore(quotedList(characters))}。`
            : `要使用此文件夹中的文件，请将其${verbs.rename}。`,
        // Here a folder's name stands in the way of the file inside it, so the sentence names that
        // folder. The choice between removing characters and renaming is the same as above.
        inside: (folder, characters) =>
          characters.length > 0
            ? `要使用文件夹“${folder}”中的文件，请从其名称中移除${spaceBefore(quotedList(characters))}。`
            : `要使用文件夹“${folder}”中的文件，请将其${verbs.rename}。`,
        rows: [inputRow(words.secondaryClickStart, words.mac ? '在访达中显示' : '在文件资源管理器中显示')],
        label: (name) => `${name}，不支持的名称`,
        insideLabel: (name) => `${name}，不支持的文件夹名称`,
      },
      fileLabel: {
        missing: '缺失',
        // The count has no case for zero, because a file without uses has its own text, `unused`.
        slides: (count) => `用于 ${groupedNumber(count)} 张幻灯片`,
        soundtrack: '用于音轨',
        unused: '未使用',
        // Parts keep the order they are passed in. A single part gets no comma, and an empty list
        // gives an empty string.
        parts: (parts) => parts.join('，'),
      },
      rename: { info: `${verbs.rename}文件或文件夹。` },
    },
    webVideo: {
      insertTitle: '插入网络视频',
      replaceTitle: '替换网络视频',
      description: '输入 YouTube 或 Vimeo 视频的 URL。',
      invalid: '这不是 YouTube 或 Vimeo 视频的 URL。',
      url: {
        label: 'URL',
        title: '视频 URL',
        info: '粘贴 YouTube 或 Vimeo 视频的 URL。',
      },
      cancelInfo: '关闭，不更改。',
      insert: { label: '插入', title: '插入视频', info: '把视频放到画布上。' },
      replace: { label: '替换', title: '替换', info: '用此视频替换旧视频。' },
      saving: 'VelMora 正在把视频放到画布上。',
    },
    equation: {
      insertTitle: '插入 LaTeX 公式',
      title: '编辑 LaTeX 公式',
      code: {
        label: 'LaTeX',
        info: '用 LaTeX 编写公式。',
        rows: [inputRow(['shift', words.return], '换行')],
      },
      // While the formula is still empty the label is the bare word for preview, so it does not
      // begin with a dangling “的”.
      preview: (formula) => (formula ? `${spaceAfter(formula)}的预览` : '预览'),
      cancelInfo: '关闭，不更改。',
      insert: { label: '插入', info: '把公式放到幻灯片上。' },
      update: { label: '更新', info: '把幻灯片上的公式更改为此公式。' },
      saving: 'VelMora 正在保存公式。',
    },
    diagram: {
      insertTitle: '插入 Mermaid 图示',
      title: '编辑 Mermaid 图示',
      code: {
        label: 'Mermaid',
        info: '用 Mermaid 编写图示。',
        rows: [inputRow(['command', words.return], '插入或更新')],
      },
      // The label stays the same whatever the diagram's code is, unlike the equation's label,
      // which repeats the formula.
      preview: () => '图示的预览',
      cancelInfo: '关闭，不更改。',
      insert: { label: '插入', info: '把图示放到幻灯片上。' },
      update: { label: '更新', info: '把幻灯片上的图示更改为此图示。' },
      saving: 'VelMora 正在保存图示。',
    },
  };
};

/**
 * Everything except `audio` is worded as video. The parameter is a plain string, so the compiler
 * will not point here when a kind is added; a kind with another noun needs its own case.
 */
function trimmedMedia(kind: string): string {
  return kind === 'audio' ? '音频' : '视频';
}
