/** The sidebar with its slides, sections and outline, and the find bar. */
import type { Section } from '../english.ts';
import { inputRow } from '../entry-shapes.ts';
import { groupedNumber, spaceBefore, list, slideName } from './phrases.ts';
import { platformVerbs } from './platform-words.ts';

/**
 * Supplies the Simplified Chinese wording for the slide sidebar and for find and replace. Platform
 * verbs and key names are resolved when the function is called, while slide numbers, counts and
 * states are filled in later through the function entries. The path to the render command is kept
 * in one local constant, because two hints quote it and must name the same menu item. The longest
 * entry, `thumbnail`, joins a slide's state into one spoken-style phrase and leaves out whatever
 * doesn't apply.
 */
export const slideListText: Section<'slideList' | 'find'> = (words) => {
  const verbs = platformVerbs(words.mac);

  const renderAll = '演示 › 全部渲染';

  return {
    slideList: {
      slideName,
      skippedNumber: (number) => `(${number})`,
      slideInSentence: (number) => `幻灯片 ${number}`,
      // `slide` is put between straight quotes exactly as passed, unlike `slideInSentence`, which
      // prints a bare number.
      missingInSentence: (slide) => `幻灯片 "${slide}"（未找到）`,
      lightTable: '看片台',
      slides: '幻灯片',
      unavailable: '无法显示',
      outline: {
        label: '大纲',
        slideInfo: '显示这张幻灯片。',
        edit: '编辑文本',
        editInfo: '编辑 Markdown。',
        source: 'Markdown',
        sourceInfo: '幻灯片会随着你的键入更新。',
        sourceRows: [
          inputRow(words.keyCaps.tab, '增加列表或代码的缩进，或键入制表符'),
          inputRow(['shift', words.keyCaps.tab], '减少列表或代码的缩进、让第一级的项目离开列表，或移除制表符'),
          inputRow('F6', '前往下一个面板'),
        ],
      },
      view: { label: '边栏视图', info: '边栏显示的内容。' },
      addSlide: { info: '用你选取的布局添加一张幻灯片。' },
      filmstrip: {
        label: '幻灯片条',
        info: '边栏隐藏或显示 Agent 时，幻灯片会显示在这里。',
        section: (number) => `节 ${number}`,
        sectionInfo: '选择该节的幻灯片。',
      },
      section: {
        title: '节',
        // The label names what a click will do, not the present state: a collapsed section reads
        // 展开 and an open one 折叠. The name follows the verb directly, so `spaceBefore` settles the
        // spacing between them.
        disclosure: (collapsed, name) => `${collapsed ? '展开' : '折叠'}${spaceBefore(name)}`,
        disclosureInfo: '展开或折叠该节。',
        info: '选择该节的幻灯片。',
        rows: [inputRow(`${verbs.doubleClick}名称`, verbs.rename), inputRow(verbs.drag, '移动该节')],
      },
      sectionName: { label: '节名称', info: '为该节命名。' },
      // Each piece after the slide name carries its own leading punctuation, so a dropped piece
      // leaves no stray comma. Conditions that fail yield a falsy value, which `filter(Boolean)`
      // removes before the join; an empty title goes the same way. `unshowable` takes the place of
      // the title, so the two never appear together. A showable slide titled `Intro` that has no
      // badges but uses the selected media ends in `：Intro，使用了所选媒体`.
      thumbnail: (state, number, title, badges, usesSelectedMedia, unshowable = false, unrendered3d = false) =>
        [
          slideName(state, number),
          unshowable ? '，无法显示' : title && `：${title}`,
          badges.length > 0 && `，带有${spaceBefore(list(badges))}`,
          usesSelectedMedia && '，使用了所选媒体',
          unrendered3d && '，有尚未渲染的 3D 对象',
        ]
          .filter(Boolean)
          .join(''),
      slide: {
        title: '幻灯片',
        lightTableInfo: `${verbs.click}可选择。${verbs.drag}可移动。`,
        lightTableRows: [inputRow(words.return, '打开它')],
        info: `${verbs.click}可选择。${verbs.drag}可移动。`,
        rows: [inputRow(words.return, '在其后添加一张幻灯片')],
      },
      hideSkipped: { label: '隐藏跳过的幻灯片', info: '只显示未跳过的幻灯片。' },
      thumbnailSize: { label: '缩略图大小', info: '看片台中每张幻灯片显示的大小。' },
      unrendered3d: {
        info: `这张幻灯片的 3D 对象尚未渲染。选取“${renderAll}”可立即渲染。`,
        section: '此节中有 3D 对象尚未渲染',
        sectionInfo: `选取“${renderAll}”可立即渲染。`,
      },
      mediaInSection: {
        label: (count) => `${groupedNumber(count)} 张幻灯片使用了所选媒体`,
        info: '展开该节可查看是哪些幻灯片。',
      },
      sectionMenu: {
        rename: `${verbs.rename}节`,
        remove: '移除节',
        removeAll: '移除所有节',
        collapseAll: '全部折叠',
        expandAll: '全部展开',
        removeWithSlides: '移除节和幻灯片',
        moveUp: '上移节',
        moveDown: '下移节',
      },
      slideMenu: { editLayout: '编辑布局' },
    },
    find: {
      title: '查找与替换',
      close: { label: '关闭查找', info: '关闭查找。' },
      mode: {
        label: '搜索模式',
        info: '在查找和替换之间切换，并选取是否匹配整个单词或大小写。',
        find: '查找',
        replace: '查找与替换',
        wholeWords: '整个单词',
        matchCase: '区分大小写',
      },
      field: {
        label: '查找文本',
        placeholder: '查找',
        info: '搜索每张幻灯片自己的文本及其演讲者注释。',
      },
      previous: { info: '前往上一个匹配项。' },
      next: { info: '前往下一个匹配项。' },
      replaceWith: {
        label: '替换为',
        info: '新文本使用匹配项第一个字符的格式。',
      },
      replaceAll: { label: '全部替换', info: '替换所有未锁定的匹配项。' },
      replaceAndFind: { label: '替换并查找', info: '替换此匹配项，然后前往下一个。' },
      replace: { label: '替换', info: '替换此匹配项。' },
      // The clause about locked matches appears only when some were skipped. With 5 replaced and 2
      // skipped the text is `已替换 5 个匹配项，并跳过 2 个锁定的匹配项`; with 0 skipped it stops after the first
      // part.
      replaced: (replaced, skipped) =>
        `已替换 ${groupedNumber(replaced)} 个匹配项${skipped > 0 ? `，并跳过 ${groupedNumber(skipped)} 个锁定的匹配项` : ''}`,
      position: (number, count) => `${groupedNumber(number)} / ${groupedNumber(count)}`,
      matches: (count) => `${groupedNumber(count)} 个匹配项`,
      replaceFailed: '无法替换文本',
      // Only `locked` is tested, and any other reason reads as hidden. A third reason would need
      // its own branch here, or it would be reported as 隐藏.
      location: (reason) => `此匹配项在${reason === 'locked' ? '锁定' : '隐藏'}的对象中。`,
    },
  };
};
