/**
 * Edits that can’t be made.
 */
import type { editMessages as english } from '../../../../messages/english/edits.ts';
import type { MessageCatalogue } from '../../../../messages/format-message.ts';
import type { PlatformWords } from '../../platform-words.ts';
import { spaced, spaceBefore, spaceAfter, list, measure, groupedNumber } from '../phrases.ts';
import { platformVerbs } from '../platform-words.ts';
import { fixedObject, rescaledSubject } from './words.ts';

/**
 * Explains in Simplified Chinese why an edit, a change of parent, a move between sections or a
 * comment can't go ahead, often with a way round it. Platform words come in once, and the
 * functions built from them later receive the details of one refusal. Small tables and imported
 * helpers turn type names into Chinese nouns, and longer messages assemble their clauses in local
 * constants first. Spacing is added just on the sides where a value touches Chinese characters, so
 * moving a value within a sentence can mean changing its helper.
 */
const CHANGED_THEME_WORDS = { promotion: '布局', layout: '布局', theme: '主题' };

/**
 * Closes over `words` and returns a catalogue whose keys must match the English edit messages.
 * Commands such as copy, paste and undo are read from `words.standard`, while duplicating is
 * written out as “复制” here, which is why some entries choose between the two by `action`.
 */
export const editMessages = (words: PlatformWords): Pick<MessageCatalogue, keyof typeof english> => {
  // Needed by the hint about resizing a group while holding Shift, where the drag wording follows
  // the platform.
  const verbs = platformVerbs(words.mac);
  // The tables for root-only types and group looks are declared below this function. That works
  // because they are read when a message is worded, after the module has finished loading; reading
  // them while the module is still being evaluated would throw. 'edit.slide-refused' passes its
  // nested `reason` to `word`, the second argument, and adds no punctuation after it, so the
  // nested message has to be a complete sentence.
  return {
    'edit.object-locked': ({ id }) => `对象${spaced(id)}已锁定。`,
    'edit.object-beside-kept-words': ({ id, slide, group, words }) =>
      group
        ? `无法更改幻灯片${spaced(slide)}上的对象${spaceBefore(id)}，因为它在群组${spaced(group)}中，而这张幻灯片从先前布局保留下来的文字在文件中使用了该群组的 ID。那段文字显示为对象${spaceBefore(words)}。请在布局或母版中更改对象${spaceBefore(id)}。`
        : `无法更改幻灯片${spaced(slide)}上的对象${spaceBefore(id)}，因为这张幻灯片从先前布局保留下来的文字在文件中使用了相同的 ID。那段文字显示为对象${spaceBefore(words)}。请在布局或母版中更改对象${spaceBefore(id)}。`,
    'edit.group-locked': ({ id }) => `群组${spaced(id)}已锁定。`,
    'edit.slide-refused': ({ slide, reason }, word) => `无法编辑幻灯片${spaceBefore(slide)}。${word(reason)}`,
    'edit.inherited-words': ({ id, slide }) =>
      `幻灯片${spaced(slide)}上的对象${spaced(id)}显示的是主题自己的文字。请在布局或母版中编辑。`,
    'edit.layout-words': ({ id, layout }) =>
      `"${layout}" 幻灯片上的对象${spaced(id)}显示的是主题自己的文字。请在布局或母版中编辑。`,
    'edit.text-not-owned': ({ id, slide }) =>
      `无法替换文本${spaceBefore(id)}，因为幻灯片${spaced(slide)}上没有显示它的文本对象。`,
    'edit.text-changed': () => '找到匹配项后，文本发生了更改。请重新查找。',
    'edit.words-changed': () => '演示文稿已更改。请重试。',
    'edit.fixed-object-flags': ({ type }) => `${fixedObject(type)}不能隐藏或锁定。`,
    'edit.own-object': ({ id }) => `对象${spaced(id)}属于幻灯片自己，没有可还原到的布局。`,
    'edit.mixed-parenting': () =>
      '把模型、灯光、阴影捕捉器或摄像机与其他对象一起移动时，VelMora 无法更改任何对象的群组或父级。请先移动模型、灯光、阴影捕捉器和摄像机，再单独移动其他对象。',
    'edit.inherited-dissolve': ({ id }) => `群组${spaced(id)}来自布局或母版，不能取消成组。`,
    'edit.animated-ungroup': ({ id }) => `群组${spaced(id)}带有动画。请先移除动画，然后再取消成组。`,
    'edit.styled-ungroup': ({ id, looks }) =>
      `群组${spaced(id)}带有${spaceAfter(
        list(
          looks.map((look) => GROUP_LOOK_WORDS[look]),
          'disjunction',
        ),
      )}时，不能取消成组。`,
    'edit.remove-fixed': ({ type }) =>
      type === 'camera'
        ? `幻灯片始终有自己的摄像机。要${words.standard.undo}对它的更改，请将它还原到布局。`
        : '幻灯片始终有自己的世界。要关闭它，请将它的强度设为 0。',
    'edit.all-locked': ({ action, ids }) =>
      `对象${spaced(list(ids))}已锁定，不能${action === 'delete' ? '删除' : '复制'}。`,
    'edit.copy-fixed': ({ type }) => `${fixedObject(type)}不能${words.standard.copy}。一张幻灯片只有一个。`,
    'edit.copy-too-far': ({ action }) =>
      `VelMora 无法${action === 'paste' ? words.standard.paste : '复制'}到离幻灯片那么远的位置。`,
    'edit.reorder-locked': () => '锁定的对象之间不能更改前后顺序。',
    'edit.newer-slides': ({ ids }) =>
      `此版本的 VelMora 无法${words.standard.copy}幻灯片${spaceBefore(list(ids))}。请更新 VelMora，然后重试。`,
    'edit.newer-objects': ({ action, ids }) =>
      `此版本的 VelMora 无法${action === 'copy' ? words.standard.copy : '复制'}对象${spaceBefore(list(ids))}。请更新 VelMora，然后重试。`,
    'edit.unread-objects-inherited': ({ change, ids }) => {
      // Spaced on the left alone, because one use below is followed directly by a Chinese comma.
      // The promotion sentence goes on with Chinese characters instead and adds the right side
      // itself with `spaceAfter`.
      const objects = `对象${spaceBefore(list(ids))}`;
      // Shared ending for both sentences: these objects can't be read, so the remedy is to correct
      // the file by hand.
      const mend = '请在 presentation.velc 中更正，然后重试。';
      // Looked up before the branch, so the table needs an entry for 'promotion' too, even though
      // that sentence spells out “布局” itself.
      const kind = CHANGED_THEME_WORDS[change];
      // The clash runs in opposite directions. Promotion pushes an object into a layout and meets
      // the same ID on another slide that uses it; the other changes bring in a layout or theme
      // that already holds the ID. For `change` of 'theme', `kind` is “主题” and appears twice, as
      // the thing that can't be changed and as the new one with the matching ID.
      return change === 'promotion'
        ? `VelMora 无法把${spaceAfter(objects)}添加到布局，因为使用该布局的另一张幻灯片上有 ID 相同且无法读取的对象。${mend}`
        : `VelMora 无法更改${kind}，因为无法读取${objects}，而新${kind}中有相同的 ID。${mend}`;
    },
    'edit.newer-objects-inherited': ({ change, ids }) => {
      // Spaced on both sides, since Chinese characters follow the IDs in both sentences below.
      const objects = `对象${spaced(list(ids))}`;
      const kind = CHANGED_THEME_WORDS[change];
      // Same two directions as for unreadable objects, but here the objects come from a newer
      // VelMora, so the advice is to update the app and not to correct the file.
      return change === 'promotion'
        ? `此版本的 VelMora 无法把${objects}添加到布局，因为使用该布局的其他幻灯片上有 ID 相同的对象，且来自更新版本的 VelMora。请更新 VelMora，然后重试。`
        : `此版本的 VelMora 无法更改${kind}，因为${objects}来自更新版本的 VelMora，而新${kind}中有 ID 相同的对象。请更新 VelMora，然后重试。`;
    },
    'edit.import-overlap': ({ slides, sections, comments, settings, frontmatter }) => {
      // Collects the changed parts that have no ID to show. A flag that is off adds nothing, and
      // the order written here is the order the reader sees.
      const others = [
        ...(sections ? ['节'] : []),
        ...(comments ? ['批注'] : []),
        ...(settings ? ['演示文稿设置'] : []),
        ...(frontmatter ? ['frontmatter'] : []),
      ];
      // In a mixed list the slides carry their own “幻灯片”, so they can't be confused with the other
      // parts; slides alone share one in front of the list. Slides a and b with comments changed
      // give three items, 幻灯片 a, 幻灯片 b and 批注, while the same slides alone give one “幻灯片” followed
      // by a and b. The wording presumes that at least one slide or flag is present.
      const changed =
        others.length > 0
          ? list([...slides.map((slide) => `幻灯片${spaceBefore(slide)}`), ...others])
          : `幻灯片${spaceBefore(list(slides))}`;
      // `spaceAfter` wraps the finished phrase because it may end in a slide ID or in a Chinese
      // word, depending on the branch above.
      return `${spaceAfter(changed)}在文件夹以及共享演示文稿中都已更改。共享演示文稿的更改传到文件夹后，VelMora 会重新读取文件夹。`;
    },
    'edit.no-text': ({ id, slide }) => `幻灯片${spaced(slide)}上的对象${spaced(id)}没有文字。`,
    'edit.placeholder-filled': ({ id, slide }) =>
      `幻灯片${spaced(slide)}上的占位符${spaced(id)}中有图像或视频。请先移除该图像或视频，再用图表或表格填充占位符。`,
    'edit.world-position': () => '世界从四面八方照明，没有位置。',
    'edit.no-axis-scale': ({ id }) => `对象${spaced(id)}不能沿各轴缩放。`,
    'edit.no-scale': ({ id }) => `对象${spaced(id)}不能缩放。`,
    'edit.web-video-rotation': () => '网络视频不能旋转。',
    'edit.not-web-video': ({ id }) => `对象${spaced(id)}不是网络视频。`,
    'edit.not-media': ({ id }) => `对象${spaced(id)}不是图像、视频或音频对象。`,
    'edit.audio-replacement': () => '音频只能替换为音频文件。图像或视频不能替换为音频。',
    'edit.relink-type': () => '文件只能重新链接到相同类型的文件。',
    'edit.id-taken': ({ at, id }) => `"${at}"："${id}" 已被占用。`,
    'edit.slide-exists': ({ slide }) => `幻灯片 "${slide}" 已存在。`,
    'edit.rescale-limit': ({ value, maximum, ...subject }) =>
      `${spaceAfter(rescaledSubject(subject))}会变为 ${measure(value)}，但不能超过 ${measure(maximum)}。`,
    'edit.rescale-overflow': (subject) => `${spaceAfter(rescaledSubject(subject))}会变得太大。`,
    'edit.group-scale-animated': ({ group, id }) =>
      `群组${spaced(group)}不能缩放，因为对象${spaced(id)}在动画中更改了文本样式或重设了大小。按住 Shift 并${verbs.drag}一个角，可以调整群组大小而不缩放。`,
    'edit.rescale-minimum': ({ value, minimum, ...subject }) =>
      `${spaceAfter(rescaledSubject(subject))}会变为 ${measure(value)}，但不能小于 ${measure(minimum)}。`,
    'edit.keyframe-clash': ({ curve, time }) => `"${curve}" 的两个关键帧会落在 ${time} 秒处。请把它们分开。`,
    'edit.other-presentation': ({ file, shared }) =>
      `这些文件属于另一个演示文稿。它的 ID 是 "${file}"，而不是 "${shared}"。`,
    'edit.group-depth': ({ maximum }) => `群组最多只能嵌套 ${maximum} 层。`,
    'edit.group-two': () => '成组至少需要两个对象。',
    'edit.group-siblings': () => '只有在同一群组中或都不在群组中的对象才能成组。',
    'edit.group-parent-cycle': () => '群组不能包含自己。',
    'edit.group-membership': ({ maximum }) => `群组最多只能嵌套 ${maximum} 层，也不能包含自己。`,
    'edit.root-only': ({ type }) => `${ROOT_ONLY_TYPE_WORDS[type]}不能属于群组。`,
    'edit.not-group': ({ id }) => `对象${spaced(id)}不是群组。`,
    'edit.not-table': ({ id }) => `对象${spaced(id)}不是表格。`,
    'edit.table-track-index': ({ axis, at, last }) =>
      `${axis === 'row' ? '行' : '列'}索引 ${at} 超出范围。请使用 0 到 ${last} 的索引。`,
    'edit.table-last-track': ({ axis }) => `表格至少需要一${axis === 'row' ? '行' : '列'}。`,
    'edit.empty-group': () => '空群组不能移动、调整大小或旋转。',
    'edit.proportional-group': () => '此群组只能按比例调整大小。',
    'edit.insert-fixed': ({ at, type }) => {
      // Held in a constant because the noun appears twice in the sentence, and both places must
      // name the same object.
      const object = fixedObject(type);
      // Tells the reader where the object really lives: the master holds the single one, and a
      // slide changes it under "overrides" instead of inserting another.
      return `"${at}" 不能是${object}。唯一的${object}在母版中。幻灯片在 "overrides" 下更改它。`;
    },
    'edit.replace-field': () => '替换内容不能包含字段。',
    'edit.unclosed-fence': () => 'VelMora 无法进行此更改，因为文本中会留下未闭合的代码块。',
    'edit.text-too-long': ({ limit }) =>
      `VelMora 无法进行此更改。对象文本或幻灯片演讲者注释的 Markdown 最多只能有 ${groupedNumber(limit)} 个字符。`,
    'parent.not-spatial': ({ id }) => `${spaceAfter(id)}不能随 3D 对象移动，因为它不是模型、灯光、阴影捕捉器或摄像机。`,
    'parent.invalid-target': ({ id }) => `${spaceAfter(id)}不是可以跟随移动的模型或灯光。`,
    'parent.nodes-need-model': () => '只有模型才有可以跟随移动的节点。',
    'parent.cycle': ({ id, parent }) => `${spaceAfter(id)}不能随${spaced(parent)}移动，因为${spaced(parent)}随它移动。`,
    'parent.aim': ({ id, parent, model }) => {
      // Adds the missing link when the aiming model isn't the chosen parent itself. With parent
      // `head` and model `robot`, an extra sentence says that head moves with robot; when both are
      // the same ID, that sentence would say something moves with itself, so it is left empty.
      const between = model === parent ? '' : `${spaceAfter(parent)}随${spaced(model)}移动。`;
      // The model aims at the object, or at something moving with it, so following that model
      // would make each depend on the other. `between` ends with its own full stop and sits
      // between the cause and the two ways out.
      return `${spaceAfter(id)}不能随${spaced(parent)}移动，因为${spaced(model)}瞄准${spaced(id)}或随它移动的对象。${between}请从${spaced(model)}移除“瞄准”，或选取另一个父级。`;
    },
    'parent.no-size': ({ parent }) => `这里没有对象能随${spaced(parent)}移动，因为它没有大小。请在它有大小的地方重试。`,
    'parent.too-small': ({ id, parent }) =>
      `${spaceAfter(id)}不能移入${spaceBefore(parent)}，因为${spaced(parent)}在这里太小。请在${spaced(parent)}较大的地方重试。`,
    'parent.past-range': () => 'VelMora 无法进行此更改。要让所有对象保持原位，就得保存对象不可能具有的大小或位置。',
    'parent.too-large': ({ id, parent }) =>
      `${spaceAfter(id)}不能移出${spaceBefore(parent)}，因为${spaced(parent)}在这里太大。请在${spaced(parent)}较小的地方重试。`,
    'parent.rig-unreadable': ({ id }) => `VelMora 无法读取${spaced(id)}的模型文件中的节点。`,
    'parent.node-missing': ({ id, node }) => `${spaceAfter(id)}没有节点“${node}”。`,
    'parent.model-arriving': ({ id }) => `${spaceAfter(id)}的模型文件仍在下载。请在下载完成后重试。`,
    'slides.anchor-section': () => '相邻的幻灯片必须在目标节中。',
    'slides.first-section': () => '第一节不能单独移除。请连同其中的幻灯片一起移除，或使用“移除所有节”。',
    'slides.into-section': () => '演示文稿有了节之后，每张幻灯片都必须在某一节中。',
    'comment.invalid-text': ({ id, reply }) => {
      // One message serves both comments and replies; the noun is the only difference between
      // them.
      const kind = reply ? '回复' : '批注';
      // The spaces belong to the optional ID part. A reply with ID "r1" begins `回复 "r1" 不能为空白`,
      // and without an ID the noun runs straight into “不能” with no gap.
      return `${kind}${id ? ` "${id}" ` : ''}不能为空白，也不能包含除换行符和制表符以外的控制字符。`;
    },
    'comment.reopen-to-reply': () => '重新打开此讨论即可回复。',
    'comment.thread-deleted': () => '此讨论已删除。',
    'comment.reply-deleted': () => '此回复已删除。',
  };
};

/** Objects that stand outside all groups. */
const ROOT_ONLY_TYPE_WORDS = {
  audio: '音频对象',
  'web-video': '网络视频',
  model: '模型',
  light: '灯光',
  'shadow-catcher': '阴影捕捉器',
  floor: '地板',
  world: '世界',
  text: '3D 文本',
};

/** Looks that a group's objects can't take over when the group goes. */
const GROUP_LOOK_WORDS = {
  opacity: '低于 100% 的不透明度',
  blur: '模糊',
  'blend-mode': '“穿透”以外的混合模式',
  wipe: '低于 100% 的划变',
  tilt: '倾斜',
  repeater: '重复器',
};
