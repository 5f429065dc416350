/** The master of a theme: fonts, colors, text styles, grid and guides. */
import type { Section } from '../english.ts';
import { inputRow } from '../entry-shapes.ts';
import { spaceAfter, spaced, quote } from './phrases.ts';
import { platformVerbs } from './platform-words.ts';

/**
 * Builds the Chinese texts for editing a theme's master, from fonts and colors to text styles,
 * grid and guides. A call first prepares the verbs and two phrases that occur more than once, then
 * returns one object of fixed strings and small functions that take a role, a font or a style.
 * This table serves the font sentences, which need the role's name inside them. The same three
 * names are also written out under `fonts.roles`, so a change to one has to be made in both.
 */
const FONT_ROLES = { display: '标题', body: '正文', mono: '等宽' };

export const masterText: Section<'master'> = (words) => {
  const verbs = platformVerbs(words.mac);
  // The heading of the font list and the advice about a missing font both use this phrase. Sharing
  // it keeps the advice pointing at a heading that the reader can find.
  const computerFonts = `${spaceAfter(words.thisComputer)}上的字体`;
  // The command and the sentence that tells how to free a locked guide share this label, so the
  // quoted name cannot drift from the command.
  const unlockGuide = '解锁参考线';

  return {
    master: {
      title: '母版',
      previewScheme: {
        label: '预览',
        title: '预览配色方案',
        info: '画布显示且“颜色”所编辑的配色方案。',
      },
      motion: {
        title: '动画',
        stepDuration: {
          label: '默认动画时长',
          ariaLabel: '默认动画时长（秒）',
          info: '新动画所需的时间。“绘制”和其他一些效果需要更长时间。',
        },
      },
      fonts: {
        title: '字体',
        roles: { display: '标题', body: '正文', mono: '等宽' },
        // The role is a key of the table, not a word to show: `mono` gives “等宽字体”.
        infoTitle: (role) => `${FONT_ROLES[role]}字体`,
        info: (role) =>
          `所有${FONT_ROLES[role]}文本的字体。选取${spaced(words.thisComputer)}上的字体会把它${words.standard.copy}到主题中。`,
        included: 'VelMora 自带',
        computer: computerFonts,
        missingTitle: '缺失的字体',
        // The message has two parts, the reason and then the advice. Only the advice depends on
        // `available`, which decides whether the reader can be sent to this computer's fonts or
        // has to choose another font.
        missing: (font, available) => {
          const advice = available
            ? `请在“${computerFonts}”下选取${quote(font)}来把它${words.standard.copy}到主题中，或选取其他字体。`
            : '请选取其他字体。';
          return `幻灯片使用了替代字体，因为主题缺少${quote(font)}或它的某些字重和斜体。${advice}`;
        },
      },
      colors: {
        title: '颜色',
        scheme: '配色方案',
        roles: {
          background: '背景',
          text: '文本',
          muted: '弱化',
          accent: '强调色',
          separator: '分隔线',
          link: '链接',
        },
        schemes: { light: '浅色', dark: '深色' },
        // The name is already a word to show, such as “背景”, since it is inserted without a lookup.
        // This differs from the font functions, which take a key.
        role: (name) => `${spaceAfter(name)}颜色`,
        info: (role) => `使用此配色方案的每张幻灯片上的${spaced(role)}颜色。`,
        backgroundInfo: '使用此配色方案且没有背景填充或图像的每张幻灯片的颜色。',
        custom: '自定义',
        brandColors: {
          label: '品牌颜色',
          info: '此颜色跟随你选取的品牌颜色。“自定义”会赋予它自己的值。',
        },
      },
      textStyles: {
        title: '文本样式',
        empty: '此母版没有文本样式。',
        notSet: '未设定',
        // The style is quoted because it is a name, while the property goes in as passed. Callers
        // should give the label, such as “行高”, rather than the key `line-height`, which would
        // appear as it is.
        ofStyle: (style, property) => `${quote(style)}的${property}`,
        properties: {
          'font-size': '字体大小',
          'line-height': '行高',
          tracking: '字间距',
          'paragraph-spacing': '段落间距',
          'list-indent': '列表缩进',
          'padding-top': '上内边距',
          'padding-bottom': '下内边距',
        },
        lineHeightInfo: '此样式中每行的高度，以字体大小的倍数表示。',
        trackingInfo: '字母间距，以 em 为单位。',
        lengthInfo: {
          'font-size': '此样式中所有文本的大小。',
          'list-indent': '此样式中列表每一级的缩进。',
          'paragraph-spacing': '此样式中段落之间的间距。',
          'padding-top': '此样式中第一行上方的额外空间。',
          'padding-bottom': '此样式中最后一行下方的额外空间。',
        },
        font: { label: '字体系列', info: '此样式的文本使用主题的哪个字体。' },
        weight: { label: '字重', info: '此样式中所有文本的字重。' },
        case: {
          label: '大小写',
          info: '此样式中所有文本的字母大小写。“首字母大写”会让每个单词以大写字母开头。',
        },
        italic: { label: '斜体', info: '把此样式的所有文本设为斜体。' },
        align: {
          label: '对齐',
          info: '此样式中所有文本的对齐方式。“未设定”会让每行与其开始的一侧对齐。',
          left: '左对齐',
          center: '居中对齐',
          right: '右对齐',
          justify: '两端对齐',
        },
        color: { label: '颜色', info: '此样式中所有文本的颜色。' },
        bullet: {
          label: '项目符号',
          subLabel: '次级项目符号',
          info: '此样式中列表第一级的项目符号。',
          subInfo: '此样式中列表第二级的项目符号。',
          default: '默认',
        },
      },
      grid: {
        title: '网格',
        columns: '栏',
        none: '无',
        gutter: '栏间距',
        margin: '边距',
        baseline: '基线',
        start: '起点',
        info: {
          columns: '网格的栏数。清除则没有栏。',
          gutter: '网格各栏之间的间距。',
          margin: '网格与幻灯片左右边缘之间的空间。',
          baseline: '基线网格各行之间的间距。清除则没有基线网格。',
          start: '从幻灯片上边缘到第一条基线的距离。',
        },
      },
      guides: {
        title: '参考线',
        info: `${verbs.drag}可移动。`,
        rows: [inputRow(`${verbs.drag}出母版`, '删除'), inputRow(words.secondaryClickStart, '锁定或删除')],
        locked: `此参考线已锁定。${words.secondaryClickStart}它，然后选取“${unlockGuide}”。`,
        addVertical: '添加垂直参考线',
        addHorizontal: '添加水平参考线',
        lock: '锁定参考线',
        unlock: unlockGuide,
        delete: '删除参考线',
      },
    },
  };
};
