/** The inspector for media, charts and tables. */
import type { InterfaceText, Section } from '../../english.ts';
import { inputRow, commandRow } from '../../entry-shapes.ts';
import { spaced } from '../phrases.ts';
import { platformVerbs } from '../platform-words.ts';

/**
 * Builds the inspector texts for web videos, the step that starts playback, charts, tables, and
 * images or videos in a frame. Where a text differs between image and video, two shapes are used:
 * some entries are small tables with an `image` and a `video` key, others are functions that take
 * the kind and choose. Callers therefore look up the first sort and call the second. Names of
 * editors and colour schemes are inserted when the text is shown, while platform verbs are fixed
 * when the section is built.
 */
export const inspectorMediaText: Section<
  'webVideo' | 'startCue' | 'chart' | 'table' | 'media',
  InterfaceText['inspector']
> = (words) => {
  // Supplies the click, double-click and drag wording for the playback step, the start-on-click
  // label, the crop rows and the crop hints.
  const verbs = platformVerbs(words.mac);
  // Labels are repeated inside explanations and must stay in step: `decorative.altReason` quotes
  // “标记为装饰性”, the label beside it, and the rows for `fit`, `digits` and `delivery` open with the
  // same words as the choices they explain, such as 填满 and 适合.
  return {
    webVideo: {
      title: '视频',
      replace: { label: '替换…', title: '替换', info: '把另一个视频放入此框。' },
      playback: '播放',
      startOnClick: { info: '从某个步骤开始播放。' },
    },
    startCue: { label: '添加播放步骤', info: `添加一个在${verbs.click}时开始播放的步骤。` },
    chart: {
      label: '图表',
      info: '图表的类型和数据。',
      chartType: {
        info: '把表格绘制成柱形图、条形图、折线图、堆叠面积图、饼图或计数器。',
        column: '柱形图',
        stackedColumn: '堆叠柱形图',
        bar: '条形图',
        stackedBar: '堆叠条形图',
        line: '折线图',
        stackedArea: '堆叠面积图',
        pie: '饼图',
        donut: '环形图',
        counter: '计数器',
      },
      valueLabels: {
        label: '数值标签',
        info: '在图表上显示数值。',
      },
      legend: { label: '图例', info: '显示每种颜色代表的内容。' },
      seriesColors: {
        title: '系列颜色',
        info: '每个系列的柱形、条形、折线或面积的颜色。“默认”使用主题的颜色。',
        // Stands in for a series without a name. The number is shown exactly as passed, with no
        // offset added, so a caller counting from 0 has to add 1 first: 1 reads 系列 1, but 0 would
        // read 系列 0.
        unnamed: (number) => `系列 ${number}`,
      },
      categoryColors: {
        title: '类别颜色',
        info: '每个类别的扇区的颜色。“默认”使用主题的颜色。',
        // The counterpart of the series fallback for categories, with the same rule that the
        // caller passes the number to be shown.
        unnamed: (number) => `类别 ${number}`,
      },
      progress: { label: '进度', info: '图表生长到什么程度。' },
      delivery: {
        label: '呈现方式',
        info: '柱形、条形、折线、面积或扇区的生长方式。',
        rows: [inputRow('一次全部', '全部同时生长'), inputRow('逐个元素', '每个元素依次生长')],
        allAtOnce: '一次全部',
        byElement: '逐个元素',
        spread: {
          label: '重叠',
          info: '同时生长的元素数量。重叠越大，每个元素生长得越慢。',
        },
      },
      italicInfo: '把图表的文本设为斜体。',
      sizeInfo: '标签大小。',
      counterColorInfo: '计数器的颜色。',
      digits: {
        label: '数字',
        info: '数字变化的方式。',
        rows: [inputRow('更改', '在原位切换每个数字'), inputRow('滚动', '像里程表一样滚动')],
        change: '更改',
        roll: '滚动',
      },
      leadingZeros: { label: '前导零', info: '未使用的前导数字的不透明度。' },
      counterAlignInfo: '数字在其框中的位置。',
    },
    table: {
      rows: {
        label: '行',
        info: '行数。',
        add: { label: '添加行', info: '在底部添加一行。' },
        remove: { label: '移除最后一行', info: '移除最下面的一行及其文本。' },
      },
      columns: {
        label: '列',
        info: '列数。',
        add: { label: '添加列', info: '在右侧添加一列。' },
        remove: { label: '移除最后一列', info: '移除最右边的一列及其文本。' },
      },
      headers: {
        label: '标题',
        headerRow: { label: '标题行', info: '把第一行设为标题样式。' },
        headerColumn: { label: '标题列', info: '把第一列设为标题样式。' },
        alternatingRows: { label: '交替行', info: '为每隔一行添加底纹。' },
      },
      gridlines: {
        label: '网格线',
        info: '全部、水平或无网格线。',
        none: '无网格线',
        horizontal: '水平网格线',
        all: '全部网格线',
      },
    },
    media: {
      playback: {
        volume: { label: '音量', ariaLabel: '视频音量', info: '视频播放的音量。' },
        loop: { label: '循环', ariaLabel: '视频循环', info: '视频每次结束后重新播放。' },
        startOnClick: { label: `${verbs.click}时开始播放视频`, info: '通过播放按钮或某个步骤开始播放。' },
      },
      crop: {
        label: '裁剪',
        info: { image: '只显示图像的一部分。', video: '只显示视频的一部分。' },
        rows: {
          image: [inputRow(`${verbs.doubleClick}图像`, '也可裁剪')],
          video: [inputRow(`${verbs.doubleClick}视频`, '也可裁剪')],
        },
      },
      fit: {
        label: '缩放模式',
        info: { image: '图像适应相框的方式。', video: '视频适应相框的方式。' },
        rows: {
          image: [inputRow('填满', '填满相框并裁掉其余部分'), inputRow('适合', '显示整张图像')],
          video: [inputRow('填满', '填满相框并裁掉其余部分'), inputRow('适合', '显示整个视频')],
        },
        fill: '填满',
        fit: '适合',
      },
      cropHint: { image: `在裁剪范围内${verbs.drag}来移动图像。`, video: `在裁剪范围内${verbs.drag}来移动视频。` },
      cropActions: {
        reset: {
          label: '还原',
          info: '把缩放还原为 1×，并让图像或视频居中。',
          unavailable: '图像或视频已是 1× 并居中。',
        },
        cancel: { info: '保留原来的裁剪。' },
        done: { info: '使用此裁剪。' },
      },
      generatedImage: '生成的图像',
      image: '图像',
      video: '视频',
      replace: {
        label: '替换…',
        title: '替换',
        // `kind` is what the frame holds now, not what will replace it. For a video the text lists
        // what is cleared along with it: alt text, trim, poster and poster frame. Any other kind
        // gets the image text, which warns that picking a video drops settings such as the mask,
        // since those exist for images alone.
        info: (kind) =>
          kind === 'video'
            ? '把另一张图像或另一个视频放入相框，并清除其替代文本、修剪、封面和封面帧。'
            : '把另一张图像或一个视频放入相框，并清除其替代文本。如果选取视频，VelMora 会移除只有图像才有的设置，例如遮罩。',
      },
      choose: {
        label: '选取…',
        title: '选取',
        info: '把图像或视频放入相框。',
        rows: [commandRow('paste', '粘贴图像')],
      },
      fillChart: '用示例数字的图表填充此框。',
      fillTable: '用空单元格的表格填充此框。',
      remove: {
        label: { image: '移除图像', video: '移除视频' },
        // Both versions say that the frame is emptied but stays. They differ in what is promised
        // to survive: size and effects for a video, size, effects and animation for an image. Do
        // not merge them into one sentence, as that would change the promise for one kind.
        info: (kind) =>
          kind === 'video' ? '清空相框。它的大小和效果会保留。' : '清空相框。它的大小、效果和动画会保留。',
      },
      artwork: {
        label: '每个配色方案的素材',
        info: '每个配色方案使用的文件。',
        choose: '选取…',
        // The scheme name stands between 为 and 配色方案, with Chinese text on both sides, so it is
        // passed through `spaced`.
        chooseFor: (scheme) => `为${spaced(scheme)}配色方案选取素材`,
      },
      code: {
        info: '编辑图片的代码。',
        edit: '编辑…',
        outOfDate: {
          latex: '图片与其代码不符。',
          mermaid: '图片与其代码或主题的正文字体不符。',
        },
        noPicture: '该代码还没有图片。',
        renderInfo: '根据代码制作新图片。',
      },
      drawingColor: { label: '颜色', info: '整张图像的颜色。', original: '原始' },
      mask: {
        label: '遮罩',
        info: '用来裁剪图像的形状。',
        none: '无',
        ellipse: '椭圆',
        triangle: '三角形',
        diamond: '菱形',
        hexagon: '六边形',
        drawn: '手绘',
      },
      altText: '替代文本',
      decorative: {
        label: '标记为装饰性',
        info: '屏幕阅读器会跳过它。',
        altReason: '关闭“标记为装饰性”可添加描述。',
      },
      editIn: {
        // An editor's name is often in Latin letters and sits between 在 and 中, so it needs spacing
        // on both sides.
        label: (editor) => `在${spaced(editor)}中编辑`,
        // Uses the same `spaced` treatment as the label, so the editor's name looks identical in
        // the button and in its explanation.
        info: (editor) => `每次你在${spaced(editor)}中保存图像时，图像都会更新。`,
      },
      editInImageEditor: { label: '在图像编辑器中编辑…', info: '在你选取的图像编辑器中打开图像。' },
      revealInMedia: { info: '打开媒体并选中该文件。' },
    },
  };
};
