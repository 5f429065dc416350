/**
 * What a slide can’t draw as its files say, advice about its layout, links and repeaters.
 */
import { ownEntry } from '../../../../base/data/plain-data.ts';
import type { sceneMessages as english } from '../../../../messages/english/scenes.ts';
import type { MessageCatalogue } from '../../../../messages/format-message.ts';
import type { PlatformWords } from '../../platform-words.ts';
import { spaced, spaceAfter, spaceBefore, groupedNumber, measure, list, quotedList } from '../phrases.ts';
import { placeWords, fixedObject, tableSubject, showStopSentence } from './words.ts';

/**
 * Turns each scene, layout, link and repeater message id into its Chinese sentence, filling in the
 * message's parameters. An entry that quotes another message takes a second argument, `word`, and
 * calls it on the nested reason, so the inner sentence comes out in the same language. Inserted
 * ids go through `spaceAfter` at the start of a sentence, `spaceBefore` ahead of punctuation and
 * `spaced` in the middle. `words` serves the entries that begin with `showStopSentence`. The
 * return type demands the same keys as the English catalogue, so a key added there must be added
 * here too.
 */
export const sceneMessages = (words: PlatformWords): Pick<MessageCatalogue, keyof typeof english> => ({
  'scene.model-file': ({ id }) => `模型${spaced(id)}没有模型文件。`,
  'scene.audio-file': ({ id }) => `音频对象${spaced(id)}没有音频文件。`,
  'scene.web-video-url': ({ id }) => `网络视频${spaced(id)}没有 URL。`,
  'scene.missing-text': ({ id, type }) => {
    // Any type other than table or shape falls through to the noun for a text object, so a new
    // kind of object with text needs its own case here to be named correctly.
    const object = type === 'table' ? '表格' : type === 'shape' ? '形状' : '文本对象';
    // The id stands between Chinese characters on both sides, hence `spaced` and not one of the
    // one-sided helpers.
    return `${object}${spaced(id)}没有文字。`;
  },
  'scene.text-style-undeclared': ({ style }) => `母版没有文本样式 "${style}"。`,
  'scene.field-unknown': ({ name }) => `字段 "${name}" 不存在，将按原样显示。`,
  'scene.field-unresolved': ({ name }) => `字段 "${name}" 没有值，将按原样显示。`,
  'scene.markdown-table': ({ id }) => `VelMora 把${spaced(id)}中的 Markdown 表格显示为纯文本。请把这些行移到表格中。`,
  'scene.markdown-task-list': ({ id }) =>
    `VelMora 把${spaced(id)}中的任务列表框（例如 "[ ]"）显示为纯文本。请删除每个框。`,
  'scene.markdown-math': ({ id }) =>
    `VelMora 把${spaced(id)}中 $ 符号之间的数学式显示为纯文本。请删除 $ 符号，并把数学式移到 LaTeX 公式中。`,
  'scene.extra-table-lengths': ({ count, tracks }) =>
    tracks === 'columns' ? `表格有 ${count} 列。多余的列宽会被忽略。` : `表格有 ${count} 行。多余的最小行高会被忽略。`,
  'scene.color-needs-svg': ({ id }) => `图像${spaced(id)}不是 SVG 绘图。它的颜色不适用。`,
  'scene.role-undeclared': ({ role }) => `配色方案没有颜色角色 "${role}"。`,
  'scene.literal-color-role': ({ value, role }) =>
    `"${value}" 是配色方案的 "${role}" 颜色。如果颜色应随主题更改，请使用 "${role}"。`,
  'scene.literal-own-text-size': ({ style, size }) =>
    `文本样式 "${style}" 已把文本的字体大小设为 ${size}。请移除 "font-size"，让大小随主题更改。`,
  'scene.3d-parent': ({ id, parent, kind }) =>
    `${spaceAfter(id)}不能随${spaced(parent)}移动。只有${placeWords(kind)}的模型或灯光才能成为其他对象的父级。`,
  'scene.3d-parent-cycle': ({ id, parent }) =>
    `${spaceAfter(id)}与其父级${spaced(parent)}形成了循环。${spaceAfter(id)}会独自移动。`,
  'scene.aim-cycle': ({ id, target }) =>
    `模型${spaced(id)}不能瞄准${spaceBefore(target)}。${spaceAfter(target)}随它移动。`,
  'scene.aim-target': ({ id, target, kind }) =>
    `模型${spaced(id)}只能瞄准${placeWords(kind)}的模型、灯光或摄像机，不能瞄准${spaceBefore(target)}。`,
  'scene.aim-node': ({ id, node }) => `模型${spaced(id)}没有节点“${node}”。为该节点设置的“瞄准”没有效果。`,
  'scene.aim-target-node': ({ target, node, id }) =>
    `${spaceAfter(target)}没有节点“${node}”。模型${spaced(id)}会瞄准整个${spaceBefore(target)}。`,
  'scene.position-target': ({ target, kind }) =>
    `摄像机只能跟随${placeWords(kind)}的模型或灯光，不能跟随${spaceBefore(target)}。`,
  'scene.position-target-node': ({ target, node }) =>
    `${spaceAfter(target)}没有节点“${node}”。摄像机会跟随整个${spaceBefore(target)}。`,
  'scene.parent-node': ({ parent, node, id }) =>
    `${spaceAfter(parent)}没有节点“${node}”。${spaceAfter(id)}会随整个${spaced(parent)}移动。`,
  'scene.override-uninherited': ({ id, kind }) =>
    `${spaceAfter(id)}不是${placeWords(kind)}继承的对象。它的覆盖设置会保留，但会被忽略。`,
  'scene.removal-kept': ({ id, kept }) =>
    `${spaceAfter(id)}是母版的${fixedObject(kept)}，不能移除。它的覆盖设置会保留，但会被忽略。`,
  'scene.override-glb': ({ id }) => `对${spaced(id)}的文件覆盖设置不是 GLB，会被忽略。`,
  'scene.override-audio': ({ id }) => `对${spaced(id)}的文件覆盖设置不是受支持的音频，会被忽略。`,
  'scene.override-media': ({ id }) => `对${spaced(id)}的文件覆盖设置不是受支持的图像或视频，会被忽略。`,
  'scene.override-not-media': ({ id }) => `${spaceAfter(id)}不是媒体对象。它的文件覆盖设置会被忽略。`,
  'scene.override-fill-type': ({ id }) =>
    `${spaceAfter(id)}不是图像、视频、图表或表格占位符。它的类型覆盖设置会被忽略。`,
  'scene.override-web-video': ({ id }) => `对${spaced(id)}的 "url" 覆盖设置不是受支持的网络视频，会被忽略。`,
  'scene.override-not-web-video': ({ id }) => `${spaceAfter(id)}不是网络视频。它的 "url" 覆盖设置会被忽略。`,
  'scene.override-with-url': ({ key, id }) => `网络视频${spaced(id)}上的 "${key}" 会被忽略。请将它与 "url" 一起覆盖。`,
  'scene.override-property': ({ key, type, id }) =>
    `"${key}" 会被忽略，因为${spaced(type)}对象${spaced(id)}没有这个键。`,
  'scene.override-invalid': ({ key, id, reason }, word) =>
    `${spaceAfter(id)}上的 "${key}" 无效，会被忽略。${word(reason)}`,
  'scene.retype-failed': ({ id, type, reason }, word) =>
    `${spaceAfter(id)}无法变成${RETYPE_TARGET_WORDS[type]}。${word(reason)}`,
  'scene.in-object': ({ id, reason }, word) => `对象${spaceBefore(id)}：${word(reason)}`,
  'scene.table-cell-limit': ({ rows, columns, shownRows, shownColumns, maximum, ...table }) => {
    // One row is worded as "the first row" because "the first 1 rows" reads badly; 20 rows give 前
    // 20 行.
    const firstRows = shownRows === 1 ? '第一行' : `前 ${groupedNumber(shownRows)} 行`;
    // Columns are mentioned when some are cut off. With 5 of 40 shown the fragment is 的前 5 列,
    // whose leading 的 ties it to the rows before it; with all of them shown it is empty and the
    // sentence ends at the rows.
    const firstColumns = shownColumns < columns ? `的前 ${groupedNumber(shownColumns)} 列` : '';
    // `type` stays inside the rest object `table` because `tableSubject` receives it as well.
    // Charts and tables differ in both the noun and the verb for removing rows.
    const advice = table.type === 'chart' ? '要显示整个图表，请移除行或列。' : '要显示整个表格，请删除行或列。';
    // The count is the size of the whole table, not of the part drawn: 30 rows by 40 columns
    // report 1200 cells. The maximum, the part shown and the advice follow in that order.
    return `${tableSubject(table)}有 ${groupedNumber(rows * columns)} 个单元格，但最多只能有 ${groupedNumber(maximum)} 个。只显示${firstRows}${firstColumns}。${advice}`;
  },
  'scene.area-point-limit': ({ series, shownSeries, ...chart }) =>
    `${tableSubject({ ...chart, type: 'chart' })}只显示 ${groupedNumber(series)} 个系列中的前 ${groupedNumber(shownSeries)} 个，因为它们穿过零点的位置太多。要显示整个图表，请移除列。`,
  'scene.chart-cell-no-value': ({ words, row, column, others, example, ...chart }) => {
    // `words` here is the text of the cell and hides the outer `words` with the platform's terms,
    // so those can't be reached inside this entry. The rest object gets `type: 'chart'` after the
    // spread, which makes the subject a chart whatever the parameters hold.
    const cell = `${tableSubject({ ...chart, type: 'chart' })}无法把第 ${row} 行第 ${column} 列中的 "${words}" 用作数字。`;
    // `others` counts the cells besides the one already named. The sentence is built even for 0
    // and dropped when the parts are joined.
    const alike = `另外 ${groupedNumber(others)} 个单元格有同样的问题。`;
    // With an example, the advice is to retype the number in that form. An absent or empty example
    // leads to the Markdown rule instead: a period for decimals and nothing between thousands.
    const advice = example
      ? `请像 ${example} 这样重新键入数字。`
      : '在 Markdown 中，请用句点表示小数，千位之间不加任何符号，例如 1500.3。';
    // Each part is a full sentence ending in its own 。, so they join without a separator. With
    // `others` at 0 the advice comes straight after the cell; with 3, the sentence about 3 more
    // cells stands between them.
    return `${cell}${others > 0 ? alike : ''}${advice}`;
  },
  'scene.chart-cell-scale': ({ words, row, column, other, ...chart }) =>
    `${tableSubject({ ...chart, type: 'chart' })}把第 ${row} 行第 ${column} 列中的 "${words}" 与 "${other}" 按同一比例绘制。请用同一格式和单位书写所有数字。`,
  'scene.chart-without-numbers': (chart) =>
    `${tableSubject({ ...chart, type: 'chart' })}没有数字。请在其数据中填写数字。`,
  'scene.chart-cell-loss': ({ words, row, column, ...chart }) =>
    `${tableSubject({ ...chart, type: 'chart' })}没有第 ${row} 行第 ${column} 列中 "${words}" 的扇区，因为扇区无法表示负值。请选择其他图表类型来显示它。`,
  'scene.effect-size-limit': ({ place, id, step, effect, value, maximum }) => {
    // The noun is used twice below, in the setting and in the closing advice, so both name the
    // same effect. Anything but blur is worded as shadow size.
    const look = effect === 'blur' ? '模糊' : '阴影大小';
    // A missing or empty id means the effect belongs to the background image, which is named
    // without an id.
    const subject = id ? `对象${spaced(id)}` : '背景图像';
    // Without a step this is empty, and the setting reads as a plain value with no place in the
    // sequence.
    const inStep = step ? `在步骤${spaced(step)}中` : '';
    // A start value ignores the step, since it holds before any step runs. For blur the results
    // are 模糊初始值为 at the start, 模糊设为 without a step, and the step's phrase between 模糊 and 设为
    // otherwise.
    const setting = place === 'start' ? `${look}初始值为` : `${look}${inStep}设为`;
    // The value asked for and the value drawn both go through `measure`, so the two can be
    // compared directly. The effect is drawn at the maximum, which is why the advice offers a
    // smaller effect or a larger slide.
    return `在此幻灯片大小下，${subject}的${setting} ${measure(value)}，但按 ${measure(maximum)} 绘制。请减小${look}或增大幻灯片大小。`;
  },
  'scene.not-on-slide': ({ id }) => `${spaceAfter(id)}不是这张幻灯片上的对象。`,
  'scene.object-count-limit': ({ limit }) =>
    `一张幻灯片最多可容纳来自重复器和图表的 ${limit} 个对象。此更改需要更多对象。`,
  'scene.object-count-left-out': ({ id, limit }) =>
    `对象${spaced(id)}没有生成副本，因为一张幻灯片最多只能容纳来自重复器和图表的 ${limit} 个对象。请减少这张幻灯片上的副本。`,
  'scene.own-collision': ({ id }) => `幻灯片的对象 "${id}" 没有绘制，因为有一个继承的对象使用了相同的 ID。`,
  'scene.text-mask': ({ id }) => `形状${spaced(id)}不能用作遮罩，因为它有文字。遮罩是路径或没有文字的形状。`,
  'scene.root-mask': ({ id }) =>
    `${spaceAfter(id)}没有裁剪任何内容，因为它不在群组中。遮罩会裁剪群组中位于它之后的对象。`,
  'scene.text-block-missing': ({ id, slide }) =>
    `.md 文件中没有幻灯片${spaced(slide)}上${spaced(id)}的文字。该对象不显示文字。`,
  'scene.text-block-theme': ({ id, slide }) =>
    `幻灯片${spaced(slide)}上的文本块${spaced(id)}指向一个显示主题自己文字的对象。请在布局或母版中编辑。`,
  'scene.text-block-unbound': ({ id, slide, placeholders }) => {
    // This is a complete message by itself: the block matches no text object, and it is kept but
    // ignored.
    const ignored = `文本块 "${id}" 没有指向幻灯片${spaced(slide)}上的任何文本对象。该块会保留，但会被忽略。`;
    // Returning early for an empty list avoids a second sentence that would announce placeholders
    // and then name none.
    if (placeholders.length === 0) return ignored;
    // The placeholders are listed as a plain enumeration, without the 'disjunction' used where the
    // reader has to pick one.
    return `${ignored}布局的占位符是${spaceBefore(list(placeholders))}。`;
  },
  'scene.text-in-default-box': ({ id, layout, placeholders }) => {
    // With empty placeholders available, the reader is offered a choice among them, hence
    // 'disjunction'. With none, moving the text is not enough: a new id also needs a text object
    // that uses it in the slide's velc section.
    const advice =
      placeholders.length > 0
        ? `请把它们移到空占位符${spaced(list(placeholders, 'disjunction'))}下。`
        : '请把它们移到一个新 ID 下，并在幻灯片的 velc 部分添加一个使用该 ID 的文本对象。';
    // The id appears twice on purpose, first as the heading the text stands under and then as the
    // placeholder the layout lacks.
    return `"${id}" 下的文字显示在母版的默认文本框中，因为布局 "${layout}" 没有文本占位符 "${id}"。${advice}`;
  },
  'scene.group-order': () => '群组的对象已按从后到前的顺序移到了一起。',
  'scene.group-root': ({ id, reason, depth }) => {
    // Each branch is a predicate without a subject, completed by the object named in the sentence
    // below. `depth` matters in the first branch alone, where a limit of 8 gives 位于超过 8 层群组中; any
    // reason besides depth and cycle is worded as an invalid parent.
    const because =
      reason === 'depth' ? `位于超过 ${depth} 层群组中` : reason === 'cycle' ? '所在的群组互相包含' : '的父级无效';
    // The outcome is the same for each of the reasons: the object is placed outside all groups.
    return `对象${spaced(id)}${because}。VelMora 会将它放在所有群组之外。`;
  },
  'scene.order-unknown': ({ id, kind }) => `"objects" 中的 "${id}" 会被忽略，因为它不是${placeWords(kind)}的对象。`,
  'scene.line-plane': ({ id, target, tilted }) => {
    // The keys say what is tilted by its group: the target alone, the line alone, or both by
    // different groups. All three clauses are built on each call and `tilted` picks one, so a new
    // value of `tilted` needs a clause here.
    const because = {
      target: `${spaceAfter(target)}随其群组倾斜，而线条没有`,
      line: `线条随其群组倾斜，而${spaced(target)}没有`,
      both: `线条和${spaced(target)}随不同的群组倾斜`,
    };
    // The chosen clause may begin with the inserted target name and is followed by a full stop, so
    // it is passed through `spaceBefore`, as a bare name would be.
    return `线条${spaced(id)}没有绘制，因为${spaceBefore(because[tilted])}。`;
  },
  'scene.line-target': ({ id, target, kind }) =>
    `线条${spaced(id)}没有绘制，因为它无法连接到${placeWords(kind)}的${spaceBefore(target)}。`,
  'scene.link-inactive': ({ reason }, word) => `${word(reason)}该链接会保留，但不起作用。`,
  'scene.link-slide-unknown': ({ slide }) => `此演示文稿中没有幻灯片 "${slide}"。该链接会保留，但不起作用。`,
  'scene.text-motion': ({ id, property }) =>
    `对象${spaced(id)}没有文字。只有文本对象或带有文字的形状才能有 "${property}"。`,
  'scene.path-delivery': ({ id }) => `文本${spaced(id)}在路径上排成一行。它的“呈现方式”不能是“逐段”。`,
  'scene.path-extrusion': ({ id }) => `VelMora 无法以 3D 制作文本${spaceBefore(id)}，因为该文本位于路径上。`,
  'scene.picture-out-of-date': ({ id }) => `图像${spaced(id)}的图片不是最新的。请选择它，然后选取“渲染”。`,
  'scene.picture-not-rendered': ({ id }) => `图像${spaced(id)}还没有图片。请选择它，然后选取“渲染”。`,
  'scene.picture-code-prompt-key': ({ id, key }) => `图像${spaced(id)}不能使用 "${key}"，因为它由代码制作。`,
  'scene.picture-fingerprint-alone': ({ id }) => `图像${spaced(id)}不能使用 "built-from"，因为它没有代码。`,
  'scene.picture-code-backslash': ({ id, commands }) =>
    `在图像${spaced(id)}的代码中，${quotedList(commands)}丢失了反斜线。请在“媒体”标签上选取“编辑…”，然后选取“更新”。`,
  'scene.loops-misaligned': ({ ids }) =>
    `${showStopSentence(words)}${spaceAfter(list(ids))}的循环没有对齐。请更改其中一个步骤的“循环开始”。`,
  'scene.loops-misaligned-followed': ({ ids, others = [] }) => {
    // The joined names are kept without outer spacing because they are used in two positions
    // below, once before a full stop and once in mid-sentence.
    const followed = list(ids);
    // The pronoun follows the number of followed objects: 它的 for one, 它们的 for several. Both
    // branches below start with it.
    const its = ids.length === 1 ? '它的' : '它们的';
    // `others` defaults to an empty list, so leaving it out and passing none mean the same: the
    // length of the motion itself can't loop in a show. When others are given, the trouble is that
    // the loops don't line up with theirs.
    const actions =
      others.length === 0 ? `${its}动作长度无法在演示中循环。` : `${its}动作与${spaced(list(others))}的循环没有对齐。`;
    // The advice differs from 'scene.loops-misaligned', which asks for another loop start in one
    // of the steps. Here the thing to change is the clip scaling of the objects the camera
    // follows.
    return `${showStopSentence(words)}摄像机跟随${spaceBefore(followed)}。${actions}请更改${spaced(followed)}的“片段缩放”。`;
  },
  'scene.travel-in-loop': ({ ids }) =>
    `${showStopSentence(words)}${spaceAfter(list(ids))}播放的动作，其速度取决于模型移动的距离。如果某个步骤的循环会移动${spaceBefore(list(ids, 'disjunction'))}，请清除该步骤的“循环开始”。`,
  'scene.camera-spring-unsettled': () =>
    `${showStopSentence(words)}摄像机的弹簧太慢，无法稳定下来。请缩短弹簧的“响应”。`,
  'layout.slide-gone': () => '这张幻灯片已不在演示文稿中。',
  'layout.own-background': () => '有自己背景的幻灯片不能变成布局。布局使用主题的背景。',
  'layout.contrast': ({ id, ratio, required }) =>
    `${spaceAfter(id)}中文字的对比度为 ${ratio}:1，需要达到 ${required}:1。`,
  'layout.enlarged': ({ id, scale, poster }) =>
    `${poster ? `${spaceAfter(id)}的封面` : `图像${spaced(id)}`}以其分辨率的 ${scale} 倍显示。`,
  'layout.alt-text': ({ id, type }) => `${ownEntry(ALT_TEXT_TYPE_WORDS, type) ?? '3D 模型'}${spaced(id)}需要替代文本。`,
  'layout.values-without-room': ({ id }) => `${spaceAfter(id)}中的部分数值没有位置显示。请放大图表或缩小其文本。`,
  'layout.rows-without-room': ({ id }) =>
    `${spaceAfter(id)}的行数过多，遮住了下方的文本。请删除行，或将表格分到两张幻灯片上。`,
  'layout.right-to-left-path': ({ id }) =>
    `在查看链接中，Safari 以及 iPhone 和 iPad 上的所有浏览器都会打乱${spaced(id)}中从右到左书写的字母的顺序，因为该文本沿路径排列。`,
  'layout.text-direction': ({ id, direction }) =>
    direction === 'rtl'
      ? `${spaceAfter(id)}中的文字从右到左书写，但“文本方向”设为“从左到右”。请在“文本”标签上把它设为“从右到左”。`
      : `${spaceAfter(id)}中的文字从左到右书写，但“文本方向”设为“从右到左”。请在“文本”标签上把它设为“从左到右”。`,
  'link.destination': () => '链接需要一个不含空格或控制字符的目标。',
  'link.slide-id': () => '幻灯片链接需要幻灯片的 ID，例如 "intro"。',
  'link.webpage': () => '网页链接需要以 http:// 或 https:// 开头的完整 URL。',
  'link.contact': () => '电子邮件或电话链接需要一个目标。',
  'link.protocol': () => '支持的目标有 http、https、mailto、tel 和 slide。',
  'link.scheme': () =>
    '链接需要 "slide:" 和幻灯片的 ID，例如 "slide:intro"；或完整的 URL，例如 "https://example.com"。',
  'link.url': () => '链接目标不是有效的 URL。',
  'repeater.shape-text': ({ id }) => `重复器不能复制形状${spaceBefore(id)}，因为它有文字。`,
  'repeater.type': ({ type, id }) =>
    `重复器不能复制${spaced(type)}对象${spaceBefore(id)}。它只能复制路径、形状、图标、图像、群组和图表。`,
  'repeater.line-outside': ({ id, target }) =>
    `${spaceAfter(id)}连接到群组外的${spaceBefore(target)}。重复的群组中的线条只能连接到群组内的对象。`,
  'repeater.member': ({ id, type }) =>
    `${type === 'shape' ? `形状${spaced(id)}有文字。重复的群组` : `重复的群组不能包含${spaced(type)}对象${spaceBefore(id)}。它`}只能包含路径、没有文字的形状、图标、图像、线条、群组和图表。`,
});

/**
 * Names for the types an object can be turned into, read by 'scene.retype-failed'. That lookup has
 * no fallback, so a further target type needs its word here.
 */
const RETYPE_TARGET_WORDS = { image: '图像', video: '视频', chart: '图表', table: '表格' };

/**
 * Names for objects that need alternative text, read through `ownEntry` by 'layout.alt-text'. The
 * type is open to any string, and a lookup that yields null or undefined is worded as 3D 模型, which
 * is why 3D models have no entry here.
 */
const ALT_TEXT_TYPE_WORDS: Readonly<Record<string, string>> = {
  image: '图像',
  video: '视频',
  icon: '图标',
  chart: '图表',
};
