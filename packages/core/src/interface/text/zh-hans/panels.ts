/** The link editor, the Layers pane and the accessibility check. */
import { ownEntry } from '../../../base/data/plain-data.ts';
import { percentText } from '../../../base/locales/sentence-numbers.ts';
import type { Section } from '../english.ts';
import { inputRow, commandRow } from '../entry-shapes.ts';
import { spaceBefore } from './phrases.ts';
import { platformVerbs } from './platform-words.ts';

/**
 * Labels of switches in this section name what a click will do, not the present state, so a flag
 * such as `shown` or `locked` selects the opposite verb.
 */
export const panelsText: Section<'link' | 'layers' | 'accessibility'> = (words) => {
  const verbs = platformVerbs(words.mac);

  // The key that renames a layer, offered in the column's rows as the alternative to a double
  // click. It differs in kind as well as in name, so it cannot come from one shared key label.
  const renameKey = words.mac ? words.return : 'F2';

  return {
    link: {
      title: '链接',
      kind: {
        label: '链接到',
        accessibleName: '链接类型',
        info: '链接到网页、电子邮件、电话号码或幻灯片。',
        webpage: '网页',
        email: '电子邮件',
        phone: '电话号码',
        slide: '幻灯片',
      },
      destination: {
        // Only the kinds that need a special label are listed. A web page has no entry and takes
        // the general `链接` after `??`, as would a kind added later.
        label: (kind) => ownEntry({ slide: '幻灯片', email: '收件人', phone: '号码' }, kind) ?? '链接',
        accessibleName: '链接目标',
        webpagePlaceholder: 'https://example.com',
        slideInfo: '要链接到的幻灯片。',
        slideRows: [inputRow('键入它的编号', '选取该幻灯片')],
        slidePlaceholder: '选取幻灯片',
        // Slide 3 titled `Plan` reads `3. Plan`. An empty title leaves the bare number, without a
        // dangling full stop.
        slideChoice: (number, title) => (title ? `${number}. ${title}` : `${number}`),
        info: '链接所指向的地址或号码。',
      },
      display: { label: '显示', accessibleName: '链接显示文本', info: '链接的文本。' },
      remove: {
        label: '移除',
        title: '移除链接',
        info: '移除链接。文本或对象会保留。',
      },
      open: {
        info: '保存你的更改，然后打开链接。',
        // Phrased as the action each kind leads to, so `phone` gives `呼叫`, while a web page falls
        // through to `打开链接`. A new kind should be considered both here and in the destination
        // label.
        label: (kind) => ownEntry({ slide: '前往幻灯片', email: '撰写电子邮件', phone: '呼叫' }, kind) ?? '打开链接',
      },
      chooseSlide: '请选取此演示文稿中的幻灯片。',
      enterDisplay: '请输入要显示的文本。',
      unavailable: '无法更改链接。',
    },
    layers: {
      title: '图层',
      kinds: {
        text: '文本',
        table: '表格',
        image: '图像',
        video: '视频',
        audio: '音频',
        'web-video': '网络视频',
        shape: '形状',
        path: '路径',
        icon: '图标',
        line: '线条',
        chart: '图表',
        group: '群组',
        camera: '摄像机',
        world: '世界',
        model: '3D 模型',
        light: '灯光',
        'shadow-catcher': '阴影捕捉器',
        floor: '地板',
      },
      stageLights: { key: '主光', top: '顶光' },
      camera: {
        title: '摄像机',
        info: '选择摄像机。它的焦距、位置和运动模糊在“摄像机”标签上。',
      },
      visibility: {
        title: (shown) => (shown ? '隐藏' : '显示'),
        // `spaceBefore` sets off a name by its first character: `Logo` gives `隐藏 Logo`, whereas a
        // name that starts with a Chinese character or a curly quotation mark follows the verb
        // directly.
        label: (shown, name) => `${shown ? '隐藏' : '显示'}${spaceBefore(name)}`,
        info: '隐藏的对象不会显示在画布上，演示和导出时也不显示。',
      },
      lock: {
        title: (locked) => (locked ? '解锁' : '锁定'),
        label: (locked, name) => `${locked ? '解锁' : '锁定'}${spaceBefore(name)}`,
        info: '锁定的对象不能移动、编辑或删除。',
        // A lock made in a theme binds the levels below it. One set on the master holds on layouts
        // and slides, one set on a layout holds on slides, and each object stays editable where it
        // was locked. Any scope but `master` gets the layout wording.
        themeInfo: (scope) =>
          scope === 'master'
            ? '锁定的对象在布局或幻灯片上不能移动、编辑或删除。你仍可以在母版上移动、编辑或删除它。'
            : '锁定的对象在幻灯片上不能移动、编辑或删除。你仍可以在此布局上移动、编辑或删除它。',
      },
      group: {
        // `collapsed` is the present state, so true offers `展开`. Passing the wanted state instead
        // would turn the label round.
        label: (collapsed, name) => `${collapsed ? '展开' : '折叠'}${spaceBefore(name)}`,
        title: '群组',
        info: '展开或折叠群组。',
      },
      children: { title: '子级', info: '展开或折叠随它移动的对象。' },
      // The slide sentence is the fallback, so a scope other than `layout` or `master` is
      // described as a slide.
      empty: (scope) =>
        ownEntry({ layout: '此布局上没有对象。', master: '母版上没有对象。' }, scope) ?? '这张幻灯片上没有对象。',
      master: '母版',
      masterObject: {
        title: '母版对象',
        // The two places differ in more than their name: on a layout the reader is sent to the
        // master for editing, while on a slide the object can be selected to edit it.
        info: (scope) =>
          scope === 'layout'
            ? '在此布局上锁定、解锁、显示或隐藏它。请在母版上编辑它。'
            : '在这张幻灯片上锁定、解锁、显示或隐藏它。选择它可进行编辑。',
        // Names the place because the change applies there and not to the master itself. For a
        // shown `Logo` on a layout the result is `在此布局上隐藏 Logo`.
        label: (shown, name, scope) =>
          `在${scope === 'layout' ? '此布局' : '这张幻灯片'}上${shown ? '隐藏' : '显示'}${spaceBefore(name)}`,
        // Takes the state, the name and the scope in the same order as `label`. The first two are
        // easy to confuse with a label that has no scope, so keep the order in both.
        lockLabel: (locked, name, scope) =>
          `在${scope === 'layout' ? '此布局' : '这张幻灯片'}上${locked ? '解锁' : '锁定'}${spaceBefore(name)}`,
      },
      dock: {
        divider: { label: '图层高度', info: `${verbs.drag}可调整大小。` },
        heading: {
          title: '图层',
          info: '显示或隐藏图层。',
          rows: [inputRow(words.secondaryClickStart, '移到检查器左侧')],
        },
        columnInfo: '你所在的幻灯片、布局或母版的对象，包括隐藏的对象。',
        columnRows: [
          inputRow(verbs.drag, '重新排序或成组'),
          inputRow([`${verbs.doubleClick}名称`, words.or, renameKey], verbs.rename),
          commandRow('toggle-layers', '显示或隐藏'),
          inputRow(words.secondaryClickStart, '移到检查器下方'),
        ],
      },
      paneDivider: {
        // The inspector has no entry of its own: its label is what every pane outside the three
        // listed ones receives.
        label: (pane) => ownEntry({ left: '边栏宽度', layers: '图层宽度', media: '媒体宽度' }, pane) ?? '检查器宽度',
        info: `${verbs.drag}可调整大小。`,
      },
    },
    accessibility: {
      title: '辅助功能',
      close: { label: '关闭辅助功能', info: '返回检查器。' },
      empty: '未发现问题。',
      layout: '布局',
      slide: (number) => `幻灯片 ${number}`,
      reveal: '在幻灯片上选择此对象。',
      // Both figures are written exactly as given, so rounding is up to the caller. Ratio 3.2 and
      // needed 4.5 read `对比度为 3.2:1，需要 4.5:1`.
      contrast: (ratio, needed) => `对比度为 ${ratio}:1，需要 ${needed}:1`,
      // The percentage goes through `percentText` for this language, unlike the contrast figures
      // above. The blanks around it are fixed in the sentence.
      enlarged: (percent) => `以其像素的 ${percentText(percent, 'zh-hans')} 显示`,
      description: {
        label: '替代文本',
        placeholder: '描述它显示的内容',
        info: '屏幕阅读器会朗读它。',
        chartInfo: '屏幕阅读器会朗读它，而不是图表的标签和数值。',
      },
      decorative: { label: '标记为装饰性', info: '屏幕阅读器会跳过它。' },
      repair: {
        color: { label: '文本颜色', info: '文本有足够的对比度后，此问题就会消失。' },
        stroke: { info: '描边有足够的对比度后，此问题就会消失。' },
        opacity: {
          label: '不透明度',
          ariaLabel: '文本不透明度 %',
          info: '完全不透明时对比度最大。',
        },
      },
      kinds: {
        'missing-alt': {
          label: '没有替代文本',
          info: '没有替代文本的图像、视频、图标、图表和 3D 模型。',
        },
        'low-text-contrast': { label: '难以阅读', info: '对比度太低的文本。' },
        'image-enlarged': { label: '已放大', info: '显示得比其分辨率所允许的更大的图像。' },
      },
    },
  };
};
