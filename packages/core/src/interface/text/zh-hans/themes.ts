/** Themes and layouts: choosing, editing and naming them. */
import type { Section } from '../english.ts';
import { inputRow } from '../entry-shapes.ts';
import { groupedNumber, spaceBefore, quotedList } from './phrases.ts';
import { platformVerbs } from './platform-words.ts';

/**
 * Provides the Simplified Chinese wording for choosing, renaming and applying themes and layouts,
 * and for setting a custom slide size. The platform's verbs are picked once per call, so menu
 * items, dialog titles and hints about renaming or clicking stay consistent. Fixed labels are
 * plain strings; entries that depend on a name, a number or a state are functions called when the
 * text is shown. Several hints quote the titles of the add-slide and change-layout choosers, so
 * those titles and the quotations must be changed together.
 */
export const themesText: Section<'theme' | 'layouts' | 'themes' | 'layoutName' | 'slideSize'> = (words) => {
  const verbs = platformVerbs(words.mac);
  return {
    theme: {
      chooser: {
        title: '更改主题',
        description: '幻灯片会采用你选取的主题的外观。每张幻灯片仍使用各自的布局。',
        themes: '主题',
        ownThemes: '在此演示文稿中',
        ownThemesInfo: '只显示此演示文稿中的主题。',
        missingTheme: '找不到此演示文稿使用的主题。',
        choose: {
          label: '选取',
          info: '使用此主题。',
          inUse: '演示文稿已在使用此主题。',
          loading: 'VelMora 仍在载入主题。',
        },
        cancel: { info: '关闭，不选取主题。' },
        import: { info: '从主题包添加主题。' },
        export: {
          info: '把所选主题保存为主题包，供其他演示文稿和其他人使用。',
          notOwn: '只能导出此演示文稿中的主题。',
        },
        themeInfo: '每张幻灯片都会采用此主题的外观。',
        currentThemeInfo: '每张幻灯片都采用了此主题的外观。',
        // The suffix tells the current theme apart in words, so the label doesn't depend on how
        // the selection looks.
        theme: (name, current) => `${name}${current ? '，当前主题' : ''}`,
        // Worded for at least one layout name, since the sentence has no form for an empty list.
        carries: (layouts) => `布局${quotedList(layouts)}会复制到此主题中。`,
        menu: {
          newTheme: '新建主题…',
          install: '导入主题…',
          rename: `${verbs.rename}主题…`,
          delete: '删除主题',
          export: '导出主题…',
        },
      },
      rail: {
        label: '主题',
        master: {
          name: '母版',
          info: '编辑每个布局共有的内容。',
          lockedInfo: '显示每个布局共有的内容。',
        },
        layout: {
          title: '布局',
          // `unshowable` may be left out and then counts as false. When true, the label gains
          // `，无法显示`, so layout 4 reads `布局 4，无法显示`.
          label: (number, unshowable = false) => `布局 ${number}${unshowable ? '，无法显示' : ''}`,
          unavailable: '无法显示',
          info: '为使用此布局的每张幻灯片编辑布局。',
          lockedInfo: '显示使用此布局的每张幻灯片共有的内容。',
          rows: [inputRow(`${verbs.doubleClick}名称`, verbs.rename), inputRow(words.secondaryClickStart, '复制或删除')],
        },
        menu: {
          duplicate: '复制',
          rename: verbs.rename,
          moveUp: '上移',
          moveDown: '下移',
          delete: '删除',
        },
        add: { label: '添加布局', info: '添加一个空白布局。' },
        layoutName: {
          label: '布局名称',
          info: '“添加幻灯片”和“更改布局”会以此名称列出该布局。',
        },
      },
      workspace: {
        uncommittedField: `你正在编辑的输入框中有无法使用的值。请更正它或按 ${words.keyCaps.escape}，然后重试。`,
        gone: '无法进行更改，因为该主题已不在此演示文稿中。',
        changedMeanwhile: '无法更改主题，因为演示文稿或其主题先发生了变化。请重新选取主题。',
        newTheme: {
          name: '新主题',
          title: '新建主题',
          description: '“更改主题”会以此名称列出该主题。',
          confirm: '创建',
        },
        renameTheme: {
          title: `${verbs.rename}主题`,
          description: '“更改主题”会以此名称列出该主题。',
          confirm: verbs.rename,
        },
      },
    },
    layouts: {
      chooser: {
        insert: '添加幻灯片',
        change: '更改布局',
        // For a single slide the number is left out: `所选幻灯片会采用…`. For 3 it reads `所选 3 张幻灯片会采用…`.
        // The space before the number sits inside the branch, so the short form has no gap.
        changeDescription: (count) =>
          `所选${count === 1 ? '' : ` ${groupedNumber(count)} 张`}幻灯片会采用你选取的布局。文本和你自己的对象会保留。`,
        insertInSection: '新幻灯片会添加到所选的节中。',
        insertAfterCurrent: '新幻灯片会添加到当前幻灯片之后。',
        insertAtEnd: '新幻灯片会添加到末尾。',
        layoutsToApply: '可应用的布局',
        slidesToInsert: '可添加的幻灯片',
        rendering: '正在渲染预览…',
        retry: { label: '重试', info: '重新载入布局。' },
        cancel: { insert: '关闭，不添加幻灯片。', apply: '关闭，不应用布局。' },
        missingTheme: '找不到此演示文稿使用的主题。请先选取主题。',
        noLayouts: '此主题没有布局。',
        failedPreview: 'VelMora 无法显示此布局。',
        // Works like the slide thumbnail's label: each optional piece brings its own comma, and
        // `filter(Boolean)` drops the ones that don't apply before the join. A layout `标题` with
        // scheme `深色`, shortcut `2` and the current mark gives `标题，深色，快捷键 2，当前布局`; with none of
        // these it is just the name.
        tile: (name, scheme, shortcut, current) =>
          [name, scheme && `，${scheme}`, shortcut && `，快捷键 ${shortcut}`, current && '，当前布局']
            .filter(Boolean)
            .join(''),
        tileInfo: '使用此布局。',
        keysHint: '按布局的编号可使用它。按住 Shift 可切换浅色和深色布局。',
        shiftHint: '按住 Shift 可切换浅色和深色布局。',
        tileRows: [
          inputRow('shift', '显示另一个配色方案'),
          inputRow(['shift', verbs.click], '以另一个配色方案使用它'),
          inputRow(words.secondaryClickStart, '设定它的配色方案或快捷键'),
        ],
        menu: {
          scheme: '配色方案',
          shortcut: '快捷键',
          none: '无',
          moveToTheme: '移到主题',
          duplicateToTheme: '复制到主题',
          noOtherThemes: '没有其他主题',
        },
      },
      pane: {
        title: '布局',
        name: {
          label: '名称',
          info: '“添加幻灯片”和“更改布局”会以此名称列出该布局。',
        },
        scheme: {
          label: '配色方案',
          info: '使用此布局的幻灯片所用的配色方案，除非幻灯片自己选取了方案。',
        },
        resetBackground: {
          info: '在此布局上使用母版的背景。',
          unavailable: '此布局没有自己的背景。',
        },
      },
      reset: {
        // `label` is the displayed name of a property, not its key. The table `names` below turns
        // keys into such words, and `spaceBefore` settles the gap after 还原.
        property: (label) => `还原${spaceBefore(label)}`,
        names: {
          file: '媒体',
          frame: '外框',
          start: '起点位置',
          visible: '可见性',
          iconPosition: '位置',
          locked: '锁定',
          name: '名称',
          parent: '父级',
          position: '位置',
          rotationMode: '旋转模式',
          'web-video': '视频',
          text: '文本',
          end: '终点位置',
          type: '类型',
          url: '视频 URL',
        },
        all: '还原所有更改',
      },
    },
    themes: {
      title: '选取主题',
      description: '新演示文稿会使用主题的字体、颜色和布局。',
      label: '主题',
      // Describes two actions in order, selecting the theme and then pressing the button. The
      // quoted `创建…` must match `create.label` below, or the hint would point to a button that
      // isn't there.
      theme: (name) => `选择“${name}”，然后${verbs.click}“创建…”。`,
      createRows: [inputRow(verbs.doubleClick, '用此主题创建演示文稿')],
      delete: '删除',
      deleteHint: '删除此主题后，用它制作的演示文稿仍会使用它。',
      deleteRows: [inputRow(words.secondaryClickStart, '从 VelMora 中删除')],
      unavailable: '无法载入主题。',
      loading: '正在载入主题…',
      examples: {
        label: '创建示例幻灯片',
        info: '新演示文稿以主题的示例幻灯片开始。',
        none: '此主题没有示例幻灯片。新演示文稿以一张空幻灯片开始。',
      },
      cancel: { info: '关闭，不创建演示文稿。' },
      create: { label: '创建…', title: '创建', info: '用所选主题创建演示文稿。' },
      browse: { info: '在网上查找更多主题。' },
      categories: {
        label: '主题类别',
        all: { label: '全部', info: '显示所有类别的主题。' },
        // `category` should be one of the displayed names from `names` or `other`, since it is put
        // inside the quotes unchanged.
        info: (category) => `只显示“${category}”中的主题。`,
        names: {
          essentials: '基本',
          business: '商务',
          education: '教育',
          community: '社区',
          personal: '个人',
        },
        other: '其他',
      },
      // The same form serves one slide or many. A theme with no examples has its own sentence in
      // `examples.none`.
      exampleSlides: (count) => `${groupedNumber(count)} 张示例幻灯片`,
    },
    layoutName: {
      dialog: {
        title: '把幻灯片保存为布局',
        description: '“添加幻灯片”和“更改布局”会以此名称列出该布局。',
        name: '名称',
        cancel: { info: '关闭。' },
        confirm: { label: words.standard.save, info: '使用此名称。' },
      },
      fromSlide: '自定义布局',
    },
    slideSize: {
      title: '自定义幻灯片大小',
      // Only the upper bound is a parameter; the lower bound of 1 and the demand for whole pixels
      // are written into the text. If the accepted minimum changes, this sentence has to be edited
      // by hand.
      description: (largest) =>
        `每张幻灯片及其对象都会缩放到新的大小。宽度和高度为 1 到 ${groupedNumber(largest)} 的整数像素。`,
      width: { label: '宽度', title: '幻灯片宽度', info: '每张幻灯片缩放到的宽度。' },
      height: { label: '高度', title: '幻灯片高度', info: '每张幻灯片缩放到的高度。' },
      pixels: 'px',
      cancel: { info: '保留当前的大小。' },
      change: {
        label: '更改大小',
        title: '更改幻灯片大小',
        info: '调整每张幻灯片的大小。',
      },
    },
  };
};
