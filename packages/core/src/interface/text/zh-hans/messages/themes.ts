/**
 * Themes, their files and their fonts.
 */
import type { themeMessages as english } from '../../../../messages/english/themes.ts';
import type { MessageCatalogue } from '../../../../messages/format-message.ts';
import type { PlatformWords } from '../../platform-words.ts';
import { spaced, spaceBefore, spaceAfter, list } from '../phrases.ts';
import { platformVerbs } from '../platform-words.ts';

/**
 * Words problems with themes, their packages, layouts, master files and fonts in Chinese. Calling
 * it with the platform's words returns the whole set of entries, whose keys must match the English
 * catalogue. The platform shows in two of them: the name of the computer in the message about
 * embedding a font, and the verb for renaming in the one about reserved names. Entries that report
 * a failed read or check append the underlying reason through `word`, which turns a nested message
 * into its own sentence. File and folder names that themes must use stand literally in the text
 * and must not be translated.
 */
export const themeMessages = (words: PlatformWords): Pick<MessageCatalogue, keyof typeof english> => {
  // The verbs depend on whether the platform is a Mac and are looked up once per call, before the
  // entries are built. The entries close over the result, so 'theme.reserved-name' reads
  // `verbs.rename` without a lookup of its own. This is also why the function has a body with a
  // return, and not a bare object expression.
  const verbs = platformVerbs(words.mac);
  // Where a reason is optional, as in 'theme.layout-unread' or 'themes.unstable', the first
  // sentence ends with its own 。 and an absent reason adds nothing. 'theme.layout-warning' has a
  // colon instead and calls `word` directly, so it needs a reason. Two similar entries differ in
  // their fallback: 'theme.scheme-stale' prints the scheme given in `shown`, while
  // 'theme.layout-scheme-stale' has “light” fixed in its text and must be edited if that fallback
  // changes.
  return {
    'theme.invalid-font-role': ({ role }) => `"${role}" 不是字体角色。`,
    'theme.font-source-owned-by-app': ({ family }) =>
      `只有 VelMora 应用才能嵌入${spaced(words.thisComputer)}上的${spaceBefore(family)}。`,
    'theme.font-files-required': ({ family }) =>
      `${spaceAfter(family)}不是 VelMora 自带的字体。要使用它，请把它的字体文件嵌入主题。`,
    'theme.invalid-color-role': ({ role }) => `"${role}" 不是颜色角色。`,
    'theme.master-scheme-missing': ({ scheme }) => `此母版没有配色方案 "${scheme}"。`,
    'theme.invalid-text-mark': ({ mark }) => `"${mark}" 不是文本标记。`,
    'theme.invalid-mark-property': ({ property }) => `"${property}" 不是标记的键。`,
    'theme.invalid-text-style-property': ({ property }) => `"${property}" 不是文本样式的键。`,
    'theme.unknown-master-setting': ({ type }) => `"${type}" 不是母版设置。`,
    'theme.unknown-layout-setting': ({ type }) => `"${type}" 不是布局设置。`,
    'theme.layout-own-object-missing': ({ id }) => `布局没有自己的对象 "${id}"。`,
    'theme.scheme-missing': ({ scheme }) => `主题没有配色方案 "${scheme}"。`,
    'theme.placeholder-type': () => '只有文本框、图像、视频、图表或表格才能设为占位符。',
    'theme.placeholder-sample-replace': () => '要更改占位符的图像或视频，请选取“替换…”。',
    'theme.not-own-picture': ({ id }) => `主题没有自己的图像或视频 "${id}"。`,
    'theme.picture-location': () => '素材必须是主题文件夹中的图像或视频文件。',
    'theme.layout-scheme-undefined': ({ layout, scheme }) =>
      `布局 "${layout}" 使用配色方案 "${scheme}"。母版没有这个配色方案。`,
    'theme.install-inside-destination': () => '不能从主题要放入的文件夹中添加主题。',
    'theme.already-installed': ({ name }) => `此演示文稿已有主题“${name}”。`,
    'theme.package-mismatch': ({ file }) => `主题的文件与其主题包的“manifest.json”不符。第一个不符的文件是“${file}”。`,
    'theme.example-entry': ({ entry }) =>
      `“${entry}”不属于主题的示例演示文稿。“example”文件夹中只能有文件“presentation.velc”和“slides.md”，以及文件夹“media”和“generated”。`,
    'theme.example-folder': () =>
      '“example”是文件，不是文件夹。“example”文件夹中只能有文件“presentation.velc”和“slides.md”，以及文件夹“media”和“generated”。',
    'theme.unlisted-folder': ({ folder }) =>
      `“${folder}”中没有“manifest.json”列出的文件。主题包中只能有“manifest.json”、它列出的文件，以及文件夹“previews”和“example”。`,
    'theme.previews-folder': () =>
      '“previews”是文件，不是文件夹。“previews”文件夹中只能有“cover.jpg”和一个“slides”文件夹，其中包含“1.jpg”、“2.jpg”等文件。',
    'theme.invalid-preview': ({ entry }) =>
      `“${entry}”不是主题的预览图像。“previews”文件夹中只能有“cover.jpg”和一个“slides”文件夹，其中包含“1.jpg”、“2.jpg”等文件。`,
    'theme.reserved-name': ({ entry, name }) =>
      `主题包中不能有“${entry}”，因为它是“${name}”的另一种写法。请将它${verbs.rename}。`,
    'theme.path-too-long': ({ entry }) => `“${entry}”的路径太长。请使用更短的名称或更少的文件夹。`,
    'theme.move-interrupted': ({ source, transaction }) =>
      `一次中断的布局移动把${spaced(source)}留在了${spaced(transaction)}中。请把它移回去或删除它。`,
    'theme.layout-missing': ({ layout }) => `主题没有布局 "${layout}"。`,
    'theme.layout-unread': ({ layout, reason }, word) =>
      `VelMora 无法读取布局 "${layout}"。${reason ? word(reason) : ''}`,
    'theme.layout-scheme-stale': ({ layout, scheme }) =>
      `布局 "${layout}" 使用配色方案 "${scheme}"。主题没有这个配色方案。在主题有该方案之前，幻灯片会显示“light”配色方案。`,
    'theme.scheme-stale': ({ scheme, shown }) =>
      `主题没有配色方案 "${scheme}"。在主题有该方案之前，幻灯片会显示“${shown}”配色方案。`,
    'theme.layout-collision': ({ id }) =>
      `对象 "${id}" 没有绘制，因为有一个母版对象使用了相同的 ID。请在布局的 "overrides" 下更改母版的对象。`,
    'theme.layout-warning': ({ layout, reason }, word) => `布局 "${layout}"：${word(reason)}`,
    'theme-file.layout-key': ({ file, key }) => `${file}："${key}" 不是布局的键。`,
    'theme-file.format-version': ({ file, readable }) => `${file}："velmora" 必须是带引号的版本，例如 "${readable}"。`,
    'theme-file.type': ({ file, type }) => `${file}："type" 必须是 "${type}"。`,
    'theme-file.layout-camera': ({ file }) => `${file}：摄像机在母版中。布局在 "overrides" 下更改它。`,
    'theme-file.layout-world': ({ file }) => `${file}：世界在母版中。布局在 "overrides" 下更改它。`,
    'theme-file.text-map': ({ file }) => `${file}："text" 必须把对象 ID 对应到它们的文字。`,
    'theme-file.text-object': ({ file, id }) => `${file}："text.${id}" 没有指向此文件的任何文本、表格、图表或形状。`,
    'theme-file.text-value': ({ file, id }) => `${file}："text.${id}" 必须是文字。`,
    'theme-file.layout-order': ({ at }) => `"${at}" 必须列出布局键，且每个只列一次。`,
    'theme-file.order-unknown': ({ name, at }) => `"${at}" 中的 "${name}" 会被忽略，因为主题中没有这个名称的内容。`,
    'theme-file.category-unknown': ({ at, category }) =>
      `"${at}" 是 "${category}"。VelMora 没有这个类别，会把主题列在“其他”下。`,
    'theme-file.file-scheme-undefined': ({ at, scheme }) =>
      `"${at}" 为配色方案 "${scheme}" 指定了文件。母版没有这个配色方案。`,
    'theme-file.file-missing': ({ missing, files }) =>
      `主题文件夹中缺少“${missing}”。${spaceAfter(list(files))}中提到了它。`,
    'theme-file.id-kept': () => '"id" 不能更改。请把它恢复为原来的值。',
    'themes.unstable': ({ path, attempts, reason }, word) =>
      `在 ${attempts} 次尝试读取主题文件夹${spaced(path)}期间，它一直在更改。${reason ? word(reason) : ''}`,
    'themes.unread': ({ path, reason }, word) =>
      `无法读取主题文件夹${spaceBefore(path)}。${reason ? word(reason) : ''}`,
    'themes.unreadable': () => '无法读取该主题。',
    'themes.arriving': () => '此演示文稿还有文件未送达。文件送达后，幻灯片就会显示。',
    'discovery.moves-uninspected': ({ path, reason }, word) =>
      `无法检查${spaced(path)}中是否有中断的布局移动。${reason ? word(reason) : ''}`,
    'discovery.master-missing': ({ folder }) => `${folder}/ 中没有 "type" 为 "master" 的 master.json。`,
    'discovery.master-invalid': ({ path, reason }, word) =>
      `无法读取主题的母版${spaceBefore(path)}。${reason ? word(reason) : ''}`,
    'discovery.format-marker': ({ readable }) => `"velmora" 必须是带引号的版本，例如 "${readable}"。`,
    'discovery.master-file': ({ path }) => `${path}："type" 必须是 "master"。`,
    'discovery.layout-file': ({ path }) => `${path}："type" 必须是 "layout"。只有 master.json 才能是 "master"。`,
    'master.font-unused': ({ at }) => `"${at}" 指定了一个字体系列，但没有字体角色使用它。`,
    'master.same-font-family': ({ at, first, second }) =>
      `"${at}"：“${first}”和“${second}”被视为同一个字体系列。请把它的所有文件都列在其中一个名称下。`,
    'master.font-family': ({ at }) => `"${at}" 必须是一个有效的字体系列名称。`,
    'master.font-file': ({ at }) => `"${at}" 必须指定一个嵌入的 .eot 字体文件。`,
    'master.hex': ({ at }) => `"${at}" 必须是十六进制颜色。`,
    'master.scheme-required': ({ scheme }) =>
      `缺少 "schemes.${scheme}"。母版的 "schemes" 需要有 "light" 和 "dark" 这两个键。`,
    'master.scheme-name': ({ scheme }) => `"schemes.${scheme}" 的配色方案名称无效。`,
    'master.role-name': ({ at }) => `"${at}" 不是有效的角色名称。`,
    'master.none-role': ({ at }) => `"${at}.none"："none" 不能是颜色角色。它表示不上色。`,
    'master.brand-color-undefined': ({ at, name }) => `"${at}"：母版没有品牌颜色 "${name}"。`,
    'master.style-name': ({ name }) => `"text-styles.${name}" 的样式名称无效。`,
    'master.color': ({ at }) => `"${at}" 必须是颜色角色或十六进制颜色。`,
    'master.entry-name': ({ at }) => `"${at}" 的名称无效。`,
    'master.one-line': ({ at }) => `"${at}" 必须是一行非空的文本。`,
    'font.cut-short': () => '字体文件不完整。',
    'font.not-opentype': () => '这不是 OpenType 字体。',
    'font.table-cut-short': ({ table }) => `字体的${spaced(table)}表不完整。`,
    'font.collection-cut-short': () => '字体集不完整。',
    'font.no-such-face': () => '字体集中没有这个字体。',
    'font.tables-missing': () => '字体缺少嵌入所需的表。',
    'font.embedded-cut-short': () => '嵌入的字体不完整。',
    'font.not-embedded': () => '这不是嵌入的字体。',
    'font.compressed': () => 'VelMora 无法读取压缩的嵌入字体。',
    'font.one-face': () => '一个字体文件只能包含一个字体。',
    'font.not-served': () => '这不是 VelMora 自带的字体文件。',
    'font.system-only': ({ family }) => `${spaceAfter(family)}仅获准在其制造商的系统上使用。`,
    'font.view-and-print': ({ family }) => `${spaceAfter(family)}只能为查看和打印而嵌入。`,
    'font.bitmaps-only': ({ family }) => `${spaceAfter(family)}只能以位图形式嵌入。`,
    'font.restricted': ({ family }) => `${spaceAfter(family)}不允许嵌入。`,
    'font.embedding-unknown': ({ family }) => `${spaceAfter(family)}没有说明是否可以嵌入。`,
  };
};
