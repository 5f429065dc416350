/**
 * Reading and writing the files of a presentation.
 */
import { quotedId } from '../../../../messages/any-message.ts';
import type { fileMessages as english } from '../../../../messages/english/files.ts';
import { quotedKeyList } from '../../../../messages/english/words.ts';
import type { MessageCatalogue } from '../../../../messages/format-message.ts';
import type { PlatformWords } from '../../platform-words.ts';
import { spaceAfter, spaced, groupedNumber, spaceBefore, list, expectedValues } from '../phrases.ts';
import { platformVerbs } from '../platform-words.ts';
import { textBlockWords } from './words.ts';

/**
 * Words the problems met while reading, checking and writing a presentation's .velc and .md files,
 * its media, models and themes. Lookup tables turn the English kind names carried by a problem
 * into Chinese nouns, and `fileMessages` puts them into sentences once it has the platform words.
 * Some messages wrap others: they receive a nested reason and a `word` function that renders it,
 * so a field or file name can be put in front of any reason. The tables typed by plain strings are
 * read with a fallback, whereas those with fixed keys are read directly and need an entry for
 * every kind.
 */
const MEDIA_TYPE_WORDS: Readonly<Record<string, string>> = { image: '图像', video: '视频', audio: '音频' };
/**
 * Keys are the English kind names as the problem carries them, some with a space inside, so they
 * have to match letter for letter. The two messages about newer formats and newer features read
 * this table and fall back to “文件” for a kind it doesn't list, which still leaves a readable
 * sentence.
 */
const NEWER_FILE_SUBJECTS: Readonly<Record<string, string>> = {
  presentation: '演示文稿',
  layout: '布局',
  master: '母版',
  'styles file': '风格文件',
  'theme package': '主题包',
};
/**
 * Keys match the four marker words that the message about invalid markers shows: slide, section,
 * text and notes. A marker with no entry appears under its own name, which is why the result still
 * goes through a spacing helper: it may be Chinese or Latin text.
 */
const MARKER_KIND_WORDS: Readonly<Record<string, string>> = {
  slide: '幻灯片',
  section: '节',
  text: '文本',
  notes: '注释',
};

/**
 * Returns the file messages for one set of platform words. Beyond the verbs, it reads
 * `words.standard.copy` for a file that changed during copying and `words.thisComputer` for a
 * drive that can't hold a presentation. Keys are checked against the English file messages, so
 * adding a message there means adding it here as well. File syntax inside the sentences, such as
 * marker comments, key names and allowed values, must stay untranslated, because readers copy it
 * into their files.
 */
export const fileMessages = (words: PlatformWords): Pick<MessageCatalogue, keyof typeof english> => {
  // Supplies the rename wording in the request to give a presentation file its expected name.
  const verbs = platformVerbs(words.mac);
  // Entries with an optional `at` have two forms. With `at` "lamp" and key "angle", the light
  // message starts with "lamp.angle"; without `at`, it quotes "angle" alone. 'file.in-field',
  // 'file.in-file', 'file.unavailable' and 'file.reasons' render nested reasons through `word` and
  // add no full stop, so those reasons must be whole sentences; that is also why several can be
  // joined with nothing between them. The two respelling messages use `JSON.stringify`, which
  // brings its own quotes and shows a line break as \n, keeping the message on one line.
  return {
    'file.read-only': ({ file }) => `${spaceAfter(file)}是只读的。请将它设为可写，然后重试。`,
    'file.changed-while-copied': ({ file }) => `“${file}”在${words.standard.copy}过程中发生了更改。请重试。`,
    'file.file-location': ({ file }) => `"${file}" 必须是演示文稿的 media 或 generated 文件夹中的文件。`,
    'file.type': () => '"type" 必须是 "presentation"。',
    'file.slide-map': () => '"slides" 必须是一个记录，每张幻灯片都在自己的 ID 下。',
    'file.slide-id': ({ id }) => `"${id}" 用于标识幻灯片，必须是 ID，例如 "title-card"。`,
    'file.layout-key': ({ at }) => `"${at}.layout" 必须是布局键。`,
    'file.comments-object': () => '"comments" 必须是一个记录。',
    'file.steps-array': ({ at }) => `"${at}" 必须是步骤的列表。`,
    'file.object-id': ({ id }) => `"${id}" 用于标识对象，必须是 ID，例如 "title-card"。`,
    'file.override-type': ({ at }) => `"${at}" 更改的是继承的对象，不能为它指定类型。请把新对象放在 "objects" 下。`,
    'file.override-fill': ({ at }) =>
      `"${at}" 不能同时有 "file" 和 "type"。要显示文件，请移除 "type"；要显示图表或表格，请移除 "file"。`,
    'file.override-fill-type': ({ at }) =>
      `"${at}" 中的 "type" 必须是 "chart" 或 "table"。要显示图像或视频，请移除 "type" 并使用 "file"。`,
    'file.objects-array': ({ at }) => `"${at}" 必须是按从后到前的顺序排列的对象列表。`,
    'file.uninherited-order-id': ({ at, id }) => `"${at}" 提到了 "${id}"，但这里没有继承任何对象。`,
    'file.object-entry': ({ at }) => `"${at}" 必须是对象的记录，或继承的对象的 ID。`,
    'file.object-repeated': ({ id, at }) => `对象 "${id}" 在 "${at}" 中出现了多次。`,
    'file.object-owned-and-overridden': ({ id }) => `对象 "${id}" 同时出现在 "overrides" 和 "objects" 下。`,
    'file.inherited-change': () => '对继承的对象所做的更改应放在 "overrides" 下。',
    'file.own-camera': () => '幻灯片中不能有 "type": "camera"。请在幻灯片的 "overrides" 下更改母版的摄像机。',
    'file.own-world': () => '幻灯片中不能有 "type": "world"。请在幻灯片的 "overrides" 下更改母版的世界。',
    'file.generation-in-theme': ({ id }) => `对象${spaced(id)}记录了其图像的制作方式。主题中只能有完成的图像。`,
    'file.text-model-in-theme': ({ id }) => `对象${spaced(id)}有其文本的 3D 模型。只有幻灯片上的文本才能有 3D 模型。`,
    'file.placeholder-boolean': ({ at }) => `"${at}.placeholder" 必须是 true 或 false。`,
    'file.placeholder-layout': ({ at }) => `"${at}.placeholder-layout" 必须是布局键。`,
    'file.theme-path': ({ at }) =>
      `"${at}" 必须是位于主题文件夹中的文件路径，且该文件未隐藏、不是 manifest.json，也不在 previews 或 example 文件夹中。`,
    'file.master-placeholder': ({ id }) => `对象${spaced(id)}是占位符。只有布局才能有占位符。`,
    'file.placeholder-type': ({ id }) =>
      `对象${spaced(id)}是占位符。它的类型必须是 text、image、video、chart 或 table。`,
    'file.placeholder-single-file': ({ at }) => `"${at}.file" 是占位符的示例，必须是一个文件。`,
    'file.id-mismatch': () => '.md 文件的 frontmatter 中的 "id" 值与 .velc 文件中的不同。',
    'file.slide-marker-repeated': ({ id }) => `.md 文件中幻灯片 "${id}" 的标记不止一个。`,
    'file.slide-missing': ({ id }) => `.md 文件中有幻灯片 "${id}" 的标记，但 .velc 文件中没有这张幻灯片。`,
    'file.slide-marker-missing': ({ id }) => `.velc 文件中有幻灯片 "${id}"，但 .md 文件中没有它的标记。`,
    'file.notes-repeated': ({ id }) => `.md 文件中幻灯片 "${id}" 的注释块不止一个。`,
    'file.text-block-repeated': ({ object, slide }) =>
      `.md 文件中幻灯片 "${slide}" 的 <!-- text: ${object} --> 块不止一个。`,
    'file.paragraph-id-repeated': ({ name, id }) =>
      `文本块 "${name}" 中有一个段落重复使用了前面段落的 ID "${id}"。它会被读取为新段落。`,
    'file.paragraph-id-misspelled': ({ comment, name }) =>
      `文本块 "${name}" 中的 "${comment}" 会被读取为附注，而不是段落 ID。段落 ID 应放在段落最后一行的末尾，例如 <!-- id: k3x9a2 -->。ID 以小写字母开头，后面是小写字母和数字，中间可以用单个连字符隔开。`,
    'file.paragraph-id-later': ({ id, name }) =>
      `文本块 "${name}" 中的 ID "${id}" 位于列表项靠后的段落上。步骤无法在那里引用它。列表项的 ID 应放在其第一段的末尾。`,
    'file.span-key-unknown': ({ block, name, key }) =>
      `${textBlockWords(block, name)}有一个 span 带有 "${key}"。VelMora 会忽略该键，因为 span 只能有 "color"、"font-weight" 和 "font-style"。`,
    'file.span-value-invalid': ({ block, name, key, value }) =>
      `${textBlockWords(block, name)}有一个 span 把 "${key}" 设为 "${value}"。VelMora 会忽略该值，因为 ${spanRule(key)}`,
    'file.span-key-repeated': ({ block, name, key }) =>
      `${textBlockWords(block, name)}有一个 span 多次使用了 "${key}"。VelMora 只采用第一个，忽略其余的。`,
    'file.media-type': ({ at, type, file }) =>
      `"${at}" 必须是受支持的${spaced(MEDIA_TYPE_WORDS[type] ?? type)}文件，而不是 "${file}"。`,
    'file.media-file': ({ file }) => `文件 "${file}" 不是图像、视频、音频文件或 GLB。`,
    'file.media-required': ({ type }) => `对象类型${spaced(type)}需要一个文件。`,
    'file.key-drawn-without': ({ key, object }) => {
      // These sentences describe how an object appears without the key, not a refusal to read it.
      // An icon has no default picture to fall back on, so it shows nothing.
      if (key === 'icon') return `图标 "${object}" 没有 "icon"，因此不显示图形。`;
      // A video keeps its place on the slide and shows an empty frame, so the wording differs from
      // that for an icon.
      if (key === 'file') return `视频 "${object}" 没有 "file"，因此显示为空画面。`;
      // Reached by whatever key the two checks above let through, and worded for "shape-type".
      // Another key needs its own check above this line, or it would be described as a shape that
      // became a rectangle.
      return `形状 "${object}" 没有 "shape-type"，因此是矩形。`;
    },
    'file.model-file-required': () => '模型需要一个 GLB 文件。',
    'file.model-file-type': ({ file }) => `模型的文件必须是 GLB，而不是 "${file}"。`,
    'file.web-video-url': ({ at }) => `"${at}" 必须是 YouTube 或 Vimeo 视频的 URL。`,
    'file.object-type': () =>
      '对象类型必须是 "text"、"table"、"image"、"video"、"audio"、"web-video"、"shape"、"path"、"icon"、"line"、"group"、"chart"、"camera"、"model"、"light"、"shadow-catcher"、"floor" 或 "world" 之一。',
    'file.camera-elsewhere': ({ id }) => `摄像机的 ID 必须是 "camera"，而不是 "${id}"。`,
    'file.camera-id-taken': ({ type }) => `只有摄像机才能使用 ID "camera"，类型为${spaced(type)}的对象不能使用。`,
    'file.world-elsewhere': ({ id }) => `世界的 ID 必须是 "world"，而不是 "${id}"。`,
    'file.world-id-taken': ({ type }) => `只有世界才能使用 ID "world"，类型为${spaced(type)}的对象不能使用。`,
    'file.parent-id': () => '"parent" 必须是对象的 ID。',
    'file.3d-position': () => '模型、灯光或阴影捕捉器需要 "position": { x, y, z }。',
    'file.floor-parent': () => '地板不能有父级。',
    'file.floor-position': ({ at }) => `"${at}"：地板只能沿 "y" 上下移动。`,
    'file.light-key': ({ at, key, type }) =>
      at ? `"${at}.${key}" 不是${spaced(type)}灯光的键。` : `"${key}" 不是${spaced(type)}灯光的键。`,
    'file.shape-key': ({ at, key, kind }) =>
      at ? `"${at}.${key}" 不是${spaced(kind)}形状的键。` : `"${key}" 不是${spaced(kind)}形状的键。`,
    'file.object-key': ({ at, key, type }) =>
      at ? `"${at}.${key}" 不是${spaced(type)}对象的键。` : `"${key}" 不是${spaced(type)}对象的键。`,
    'file.frame-height-auto-size': ({ at }) =>
      `"${at}" 不能有高度。"auto-size" 会增加文本框的高度以适合文本，除非文本框有 "text-path"。`,
    'file.frame-width-auto-size': ({ at }) =>
      `"${at}" 不能有宽度。"auto-size" 会增加文本框的宽度以适合文本，除非文本框有 "text-path"，或 "column-count" 为 2 或更大。`,
    'file.frame-height-table': ({ at }) => `"${at}" 不能有高度。表格的高度由各行决定。`,
    'file.frame-width-table': ({ at }) => `"${at}" 不能有宽度。表格的宽度由各列决定。`,
    'file.light-intensity': ({ at, type }) =>
      `${at ? `"${at}"：` : ''}${spaceAfter(type)}灯光需要以瓦为单位的 "intensity"。`,
    'file.3d-parent': () => '"parent" 必须是模型或灯光的 ID。',
    'file.parent-node-without-parent': () => '"parent-node" 需要 "parent"。它指定父级的一个节点。',
    'file.boolean': ({ at }) => `"${at}" 必须是 true 或 false。`,
    'file.frontmatter-missing': () => '.md 文件必须以 YAML frontmatter 开头。',
    'file.frontmatter-unclosed': () => '.md 文件的 frontmatter 没有结尾的 --- 行。',
    'file.frontmatter-too-long': ({ limit }) => `.md 文件的 frontmatter 最多只能有 ${groupedNumber(limit)} 个字符。`,
    'file.frontmatter-fence-spaces': () => '.md 文件的 frontmatter 中有一个 --- 行以空格或制表符结尾。请移除它们。',
    'file.frontmatter-carriage-returns': () =>
      '.md 文件的 frontmatter 中有一行仅以回车符结尾。请用 LF 或 CRLF 换行符保存该文件。',
    'file.section-heading': ({ id }) => `节 "${id}" 的标记下需要有一行标题，例如 # Name。`,
    'file.section-heading-comment': ({ id, line }) => `节 "${id}" 的标题行中有注释。请把它从 "${line}" 中移除。`,
    'file.section-repeated': ({ id }) => `节 "${id}" 出现了多次。`,
    'file.marker-outside-slide': () => '有一个文本或注释标记不在幻灯片标记下。请把它移到所属的幻灯片下。',
    'file.slide-outside-section': ({ id }) => `幻灯片 "${id}" 位于第一节之前。有了节之后，每张幻灯片都必须在某一节中。`,
    'file.frontmatter-one-line': ({ key }) => `.md 文件的 frontmatter 中的 "${key}" 必须写在一行中。`,
    'file.frontmatter-twice': ({ key }) => `"${key}" 在 .md 文件的 frontmatter 中出现了多次。`,
    'file.frontmatter-escape': ({ key }) => `.md 文件的 frontmatter 中的 "${key}" 有无效的 YAML 转义序列。`,
    'file.frontmatter-form': ({ key }) => `.md 文件的 frontmatter 中的 "${key}" 必须写成 "${key}: value"。`,
    'file.frontmatter-plain': ({ key, quoted }) => `"${key}" 的值需要加引号，例如 ${quoted}。`,
    'file.format-version': ({ at, readable }) => `"${at}" 必须是带引号的版本，例如 "${readable}"。`,
    'file.newer-minor-content': ({ kind }) =>
      `此${NEWER_FILE_SUBJECTS[kind] ?? '文件'}使用了更新版本的 VelMora 的功能。这些内容会原样保留。`,
    'file.rounded-number': () => '此演示文稿中有些数字的小数位数超过六位。VelMora 会把它们舍入到六位。',
    'file.respelled-markdown': ({ written, rewritten }) =>
      `VelMora 在返回的部分中把 ${JSON.stringify(written)} 写成 ${JSON.stringify(rewritten)}。请从该部分复制下一次编辑的 "old"。如果标点符号应按原样显示，请在它前面加上反斜线。`,
    'file.respelled-chart-number': ({ written, rewritten }) =>
      `VelMora 在返回的部分中把 ${JSON.stringify(written)} 写成 ${JSON.stringify(rewritten)}。请从该部分复制下一次编辑的 "old"。在图表的数字中，逗号用于数字分组，句点表示小数。`,
    'file.issue-count-limit': ({ count }) => `VelMora 省略了另外 ${groupedNumber(count)} 个问题。`,
    'file.uuid': ({ at }) => `"${at}" 必须是小写的 UUID。`,
    'file.theme-key': ({ at }) =>
      `"${at}" 必须是主题键，例如 "basic"。主题的键是其文件夹在演示文稿的 themes 文件夹中的名称。`,
    'file.scheme-name': ({ at }) => `"${at}" 必须是配色方案的名称。`,
    'file.file-path': ({ at }) => `"${at}" 必须是演示文稿或主题的文件夹中的文件路径。`,
    'file.marker-id': ({ marker, id }) =>
      `在${spaced(MARKER_KIND_WORDS[marker] ?? marker)}标记中，"${id}" 必须是 ID，例如 "title-card"。`,
    'file.marker-line-break': ({ marker }) =>
      `${spaceAfter(MARKER_KIND_WORDS[marker] ?? marker)}标记必须以换行符结尾。`,
    'file.marker-unsupported': ({ line }) =>
      `VelMora 无法读取 "${line}"，因为 .md 文件中的标记不需要结束标记。请删除该结束标记。`,
    'file.marker-invalid': ({ line }) =>
      `VelMora 无法读取 "${line}"，因为标记必须单独成行，并以小写写成以下形式之一：<!-- slide: intro -->、<!-- section: intro -->、<!-- text: intro --> 或 <!-- notes -->。请更正该标记。`,
    'file.code-block-unclosed': () =>
      '从这里开始的代码块没有闭合，因此此行之后的所有标记都成了代码的一部分。请在下一个标记之前闭合它。',
    'file.block-too-long': ({ limit }) => `从这里开始的块最多只能有 ${groupedNumber(limit)} 个字符。`,
    'file.merge-conflict': () => '从这里开始有合并冲突。请保留你想要的行，并删除 <<<<<<<、======= 和 >>>>>>> 这几行。',
    'file.words-before-slide': () =>
      '第一个幻灯片标记之前的文本不属于任何幻灯片。请把它移到某张幻灯片的文本或注释标记下。',
    'file.words-outside-slide': () => '幻灯片块以外的文本不属于任何幻灯片。请把它移到某张幻灯片的文本或注释标记下。',
    'file.text-outside-blocks': ({ id }) => `幻灯片 "${id}" 有文本位于其文本和注释标记之外。`,
    'file.record-keys': ({ at, unknown, missing }) => {
      // Holds up to two clauses, unknown keys first and missing keys second. An empty list adds no
      // clause, so the sentence doesn't mention a problem that isn't there. The clauses have no
      // subject and no full stop, because the line below supplies both.
      const problems = [
        ...(unknown.length > 0 ? [`有未知的键 ${quotedKeyList(unknown)}`] : []),
        ...(missing.length > 0 ? [`缺少 ${quotedKeyList(missing)}`] : []),
      ];
      // The joiner shows up just when both clauses exist. For a record `card` with unknown key
      // `colour` and missing key `time`, the sentence says that card has the unknown key colour,
      // then “，且”, then that it lacks time; with one clause, `join` returns it unchanged. At least
      // one of the lists has to be non-empty, since otherwise the subject would stand without a
      // statement.
      return `"${at}" ${problems.join('，且')}。`;
    },
    'file.in-field': ({ at, reason }, word) => `${at ? `"${at}"：` : ''}${word(reason)}`,
    'file.in-file': ({ file, reason }, word) => `${file}：${word(reason)}`,
    'file.newer-format': ({ kind, declared, readable }) =>
      `此${NEWER_FILE_SUBJECTS[kind] ?? '文件'}使用格式 "${declared}"。此版本的 VelMora 读取格式 ${readable}。请更新 VelMora 来打开它。`,
    'file.incomplete': ({ file }) => `无法读取${spaceBefore(file)}，因为它是空的或不完整。`,
    'file.waiting-icloud': ({ file }) => `正在等待 iCloud 下载${spaceBefore(file)}…`,
    'file.not-downloaded': ({ file }) => `${spaceAfter(file)}尚未下载。请在下载完成后重试。`,
    'file.read-failed': ({ file }) => `无法读取${spaceBefore(file)}。`,
    'file.not-utf8': ({ file }) => `${spaceAfter(file)}不是 UTF-8 文本。请将它保存为 UTF-8。`,
    'file.pair-read-failed': ({ file }) => `无法读取${spaced(file)}或其 .md 文件。`,
    'file.pair-unreadable': () => '无法读取演示文稿的文件。',
    'file.pair-changed': () => '演示文稿的文件在检查过程中发生了更改。请重新检查。',
    'file.presentation-missing': ({ folder }) => `正在等待“${folder}”中的 presentation.velc…`,
    'file.pair-file-missing': ({ folder, file }) => `“${folder}”中没有“${file}”。`,
    'file.presentation-renamed': ({ file, name }) => `请把“${file}”${verbs.rename}为“${name}”。`,
    'file.duplicates': ({ files, name }) =>
      `文件夹中有${list(files.map((file) => `“${file}”`))}。请保留其中一个，并将它命名为“${name}”。`,
    'file.saved-version': ({ presentation }) =>
      `VelMora 只能从所属的演示文稿中打开保存的版本。请打开“${presentation}”，然后在“版本历史记录”中选取一个版本。`,
    'file.nested-presentation': ({ presentation, outer }) =>
      `“${presentation}”位于“${outer}”中时，VelMora 无法打开它。请把“${presentation}”文件夹移出“${outer}”，然后再打开。`,
    'file.folder-missing': ({ folder }) => `找不到“${folder}”。`,
    'file.inside-presentation': ({ presentation }) =>
      `VelMora 无法在“${presentation}”中创建演示文稿。请选取它以外的文件夹。`,
    'file.name-too-long': ({ name }) => `“${name}”作为文件夹名称太长。请选取更短的名称。`,
    'file.location-not-folder': ({ location }) => `演示文稿的位置不是文件夹：${location}`,
    'file.exists-in': ({ name, folder }) => `${spaceAfter(folder)}中已有名为“${name}”的文件或文件夹。`,
    'file.unsupported-drive': ({ format }) =>
      `VelMora 无法在${spaced(format)}驱动器上创建演示文稿。请选取${spaced(words.thisComputer)}上的文件夹。`,
    'file.unavailable': ({ state, kind, path, reason }, word) =>
      `${FILE_KIND_WORDS[kind]}“${path}”${state === 'missing' ? '缺失' : '无法读取'}。${reason ? word(reason) : ''}`,
    'file.linked': ({ path }) => `VelMora 无法读取“${path}”，因为它是一个链接。请用原始文件的副本替换该链接。`,
    'file.spelled-otherwise': ({ kind, path, listed }) =>
      `${FILE_KIND_WORDS[kind]}“${path}”在磁盘上的名称是“${listed}”。在区分大小写和重音符号的系统上会找不到它。请让两个名称一致。`,
    'file.model-too-large': ({ model }) => `3D 模型“${model}”太大，无法显示。`,
    'file.model-extension': ({ model, extension }) =>
      `3D 模型“${model}”使用了 glTF 扩展${spaceBefore(extension)}，因此无法显示。请导出不含该扩展的模型。`,
    'file.model-version': ({ model }) => `3D 模型“${model}”不是 glTF 2 文件。请将它导出为 glTF 2。`,
    'file.fill-spelling': ({ at }) => `"${at}" 必须是颜色、"none"，或各色标都指定了颜色的渐变。`,
    'file.property-required': ({ at }) => `"${at}" 是必需的。`,
    'file.property-unknown': ({ at }) => `"${at}" 不是对象的键。`,
    'file.motion-seed': ({ at }) => `"${at}.seed" 仅在 "${at}.order" 为 "random" 时适用。`,
    'file.motion-delivery': ({ at }) => `"${at}.delivery" 仅在 "${at}.based-on" 为 "paragraph" 时适用。`,
    'file.transition-delay': ({ at }) => `"${at}.delay" 仅在 "${at}.start" 为 "automatically" 时适用。`,
    'file.motion-delivered': ({ at, key }) => `"${at}.delivery" 为 "by-paragraph" 时，"${at}.${key}" 不适用。`,
    'file.background-record': ({ at }) => `"${at}" 必须是背景记录。`,
    'file.background-key': ({ at }) => `"${at}" 不是背景的键。`,
    'file.background-null': ({ at, key }) => `"${at}.${key}" 不能为 null。`,
    'file.background-image': ({ at }) => `"${at}.image.file" 必须是演示文稿的 media 或 generated 文件夹中的文件。`,
    'file.background-generation-in-theme': ({ at }) => `"${at}" 记录了背景图像的制作方式。主题中只能有完成的图像。`,
    'file.background-type': ({ at, file }) => `"${at}" 必须是受支持的图像文件，而不是 "${file}"。`,
    'file.soundtrack-type': ({ at, file }) => `"${at}" 必须是受支持的音频文件，而不是 "${file}"。`,
    'file.light-type': ({ at, words }) => `"${at}.light-type" 必须是 ${expectedValues.oneOf(words.map(quotedId))}。`,
    'file.rotation-mode': ({ at }) => `"${at}.rotation-mode" 必须是 "quaternion"，或者省略。`,
    'file.transition-key': ({ at, key }) => `"${at}.${key}" 仅适用于${spaceBefore(TRANSITION_KEY_WORDS[key])}。`,
    'file.constraint-list': ({ at }) => `"${at}" 必须是约束的列表。`,
    'file.constraint-repeated': ({ at, id }) => `"${at}"："${id}" 已是另一个约束的 ID。`,
    'file.spelled': ({ at, spelling }) => `"${at}" 必须写成 "${spelling}"。`,
    'file.parameter-spelled': ({ at, parameter, spelling }) => `"${at}"："${parameter}" 必须写成 "${spelling}"。`,
    'file.curve-name': ({ at, name }) => `"${at}"："${name}" 必须指明一个对象和一个参数，例如 "card.opacity"。`,
    'file.repeat-loop': ({ at }) => `"${at}" 不能是 "ping-pong"。此循环只能向前播放。请使用 "repeat"。`,
    'file.trim-end': ({ at }) => `"${at}.end" 必须在其开始之后。`,
    'file.object-name-text': () => '对象名称必须是文本或 null。',
    'file.stable-id': ({ at }) => `"${at}" 必须是 ID，例如 "title-card"。`,
    'file.line-bend': ({ limit }) => `"bend" 必须是 ±${limit} 以内的数字。`,
    'file.quaternion': ({ at }) => `四元数模式下的 "${at}" 必须是 { w, x, y, z }。`,
    'file.quaternion-zero': ({ at }) => `"${at}" 的 "w"、"x"、"y" 和 "z" 不能都为 0。如果不需要旋转，请把 "w" 设为 1。`,
    'file.euler-w': ({ at }) => `"${at}.w" 仅用于四元数模式。请将它移除，或把 "rotation-mode" 设为 "quaternion"。`,
    'file.reasons': ({ reasons }, word) => reasons.map(word).join(''),
    'file.array': ({ at }) => `"${at}" 必须是一个列表。`,
    'file.collaborator-value': ({ key }) => `协作者把 "${key}" 设成了 VelMora 无法读取的值。该值未保存。`,
  };
};

/** Which transitions a key is for. */
const TRANSITION_KEY_WORDS = {
  duration: '会播放的过渡',
  interpolation: 'carry-over 和 scroll',
  match: 'carry-over',
  direction: 'push、scroll、move-in、reveal 和 wipe',
  color: 'fade-through-color',
};

/**
 * Names the role a file plays where it is used, for files that are missing, unreadable or spelled
 * differently on disk. It is read without a fallback, so a new kind needs an entry here, or the
 * sentence would begin with "undefined" if type checking were bypassed. 'poster-frame' is worded
 * as a video because the file to look for is the video that the frame is taken from, while
 * 'poster' is a picture file of its own. Declared after `fileMessages`, it is read later, when a
 * message is worded.
 */
const FILE_KIND_WORDS = {
  image: '图像',
  video: '视频',
  audio: '音频',
  poster: '封面',
  'poster-frame': '封面帧所用的视频',
  font: '字体',
  model: '3D 模型',
};

/**
 * Gives the rule that a rejected span value broke, as the second half of
 * 'file.span-value-invalid'. That message stops after “因为” with a space and adds no full stop, so
 * the results here must start with the quoted key and end with “。”. The branches cover the three
 * keys that the message about unknown span keys lists as allowed; a change to that list has to be
 * made in both places.
 */
function spanRule(key: string): string {
  // Offers the same two choices as the color phrase in the descriptions, a color role or a hex
  // color, so the two wordings should change together.
  if (key === 'color') return '"color" 必须是颜色角色或十六进制颜色。';
  // Both halves of the rule matter: 400 satisfies it, 450 lies in the range but isn't a multiple
  // of 100, and 1000 is a multiple but lies above 900.
  if (key === 'font-weight') return '"font-weight" 必须是 100 到 900 之间的 100 的倍数。';
  // The last case has no check of its own, so a key other than the two above gets the "font-style"
  // rule; a further span key needs a branch before it. The second sentence is there because
  // someone who tried to set italics through a span needs the other route: italic text is written
  // between asterisks in the Markdown, and the key serves to set text to "normal".
  return '"font-style" 必须是 "normal"。斜体文字应放在星号之间。';
}
