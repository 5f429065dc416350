/**
 * Animation steps, their keyframes and their cues.
 */
import { quotedId } from '../../../../messages/any-message.ts';
import type { animationMessages as english } from '../../../../messages/english/animation.ts';
import type { MessageCatalogue } from '../../../../messages/format-message.ts';
import type { PlatformWords } from '../../platform-words.ts';
import { spaceBefore, spaced, list, spaceAfter, groupedNumber } from '../phrases.ts';
import { platformVerbs } from '../platform-words.ts';

/**
 * Builds the Simplified Chinese sentences for problems in animation steps, keyframes, motion paths
 * and cues, keyed by message name. A call fixes the platform wording, and the returned functions
 * then turn the details of one problem into a finished sentence. Object IDs and step names set
 * directly against Chinese characters go through the spacing helpers, while quoted values have
 * their spaces typed into the template. The return type takes its keys from the English set, so a
 * key missing here, or one that set lacks, fails type checking. The functions share no changing
 * state and can run in any order.
 */
export const animationMessages = (words: PlatformWords): Pick<MessageCatalogue, keyof typeof english> => {
  // Worked out once per call and closed over by the functions below, so a catalogue stays tied to
  // the platform it was built for; other platform words need a fresh call. The click wording for a
  // repeating step and for letters that carry a link both read it.
  const verbs = platformVerbs(words.mac);
  // Two entries change shape with their details. In 'animation.setting-needed', an omitted or
  // empty `required` drops the whole “及其” part, so the sentence names just the one key to add. In
  // 'animation.repeat-count-limit', `plays` of 1 gives “播放一次” with no digit or space, while 3
  // takes the other branch, which puts a space before the number and “ 次” after it. Where two
  // animations collide, the sentence also names the one that plays: the later keyframe `next`, the
  // whole `point` over its `axis`, or the effect over the curve. Keep those names in their places
  // when rewording.
  return {
    'animation.path-contour': ({ at }) => `"${at}" 必须是从移动起点到终点的一条轮廓。`,
    'animation.path-open': ({ at }) => `"${at}" 必须是至少有一段的开放轮廓。`,
    'animation.path-ends': ({ at }) => `"${at}" 必须从移动起点 0 0 延伸到终点 1 0。`,
    'animation.object-unknown': ({ id }) => `动画提到了${spaceBefore(id)}，但它所在的幻灯片上没有这个对象。`,
    'animation.parameter': ({ at, parameter }) => `"${at}"："${parameter}" 不是动画参数。`,
    'animation.parameter-type': ({ parameter, type, id }) =>
      `参数 "${parameter}" 不能在${spaced(type)}对象${spaced(id)}上制作动画。`,
    'animation.setting-needed': ({ id, key, required = [] }) =>
      `要播放此动画，请为${spaced(id)}添加 "${key}"${required.length > 0 ? ` 及其 ${list(required.map(quotedId))}` : ''}。`,
    'animation.point-start': ({ at, parameter }) => `"${at}"："${parameter}" 不能有初始值。请为它的每个分量分别设置。`,
    'animation.rotation-whole': ({ at }) =>
      `对于模型、灯光、阴影捕捉器或摄像机，当其 "rotation-mode" 为 "quaternion" 时，"${at}" 必须是四元数 { w, x, y, z }。如果没有 "rotation-mode"，请把每个轴分别写成 "rotation.x"、"rotation.y" 和 "rotation.z"。对于任何其他对象，"${at}" 必须是以度为单位的数字。`,
    'animation.rotation-number': ({ at }) => `"${at}" 必须是以度为单位的数字。`,
    'animation.keyframe-start': ({ at }) => `"${at}"："begin" 必须在 "time" 之前。`,
    'animation.interrupted-time': ({ at }) => `"${at}"："interrupted.time" 不能早于 "time"。`,
    'animation.path-keyframe': ({ at }) =>
      `"${at}"："motion-path" 只能用在 "frame.position"、"translation" 或 "position" 的关键帧上。`,
    'animation.exponential-scale-keyframe': ({ at }) =>
      `"${at}"："exponential-scale" 只能用在 "scale"、"scale.x"、"scale.y"、"scale.z" 或 "crop.scale" 的关键帧上。`,
    'animation.target-repeated': ({ at }) => `"${at}" 多次列出了同一个对象和参数。`,
    'animation.id-repeated': ({ at, id }) => `"${at}"："${id}" 是该步骤中多个关键帧或提示的 ID。`,
    'animation.curve-keyframes': ({ at }) => `"${at}" 至少需要一个关键帧。`,
    'animation.paragraph-id': ({ at }) => `"${at}" 必须是段落 ID，例如 "k3x9a2"。`,
    'animation.paths-clash': ({ keyframe, id }) =>
      `通往关键帧 "${keyframe}" 的 "translation" 路径和一条 "frame.position" 路径都会让${spaced(id)}沿路径转向。只有 "frame.position" 路径会使它转向。`,
    'animation.curves-clash': ({ step, point, axis }) =>
      `步骤${spaced(step)}同时为 "${point}" 及其分量 "${axis}" 制作了动画。只会播放 "${point}"。`,
    'animation.effect-keys': ({ step, id, curve }) =>
      `步骤${spaced(step)}中既有${spaced(id)}的效果，又有 "${curve}" 的关键帧。只会播放效果。`,
    'animation.effect-unseen': ({ id, step }) =>
      `步骤${spaced(step)}中${spaced(id)}的效果不会播放任何内容，因为遮罩只使用它的轮廓。请移除该效果。`,
    'animation.keyframes-same-time': ({ keyframe, next, name, step, time }) =>
      `步骤${spaced(step)}中 "${name}" 的关键帧 "${keyframe}" 和 "${next}" 都在 ${time} 秒处。只会播放 "${next}"。`,
    'animation.repeat-shares-click': ({ step }) =>
      `步骤${spaced(step)}只播放一次。带有 "repeat-count" 的步骤只有在一次${verbs.click}中单独播放时才会重复。`,
    'animation.exit-joins-entrance': ({ id, step }) =>
      `${spaceAfter(id)}不能在进入的同时开始退出。请把步骤${spaced(step)}的 "start" 设为 "after-previous"。`,
    'animation.keyed-before-entrance': ({ step, id }) =>
      `步骤${spaced(step)}用效果让${spaced(id)}进入，因此在该步骤之前，任何初始值、关键帧或段落提示都不能显示或隐藏${spaceBefore(id)}，也不能设置初始值来自该效果的参数。要更改${spaced(id)}的进入方式，请把该效果替换为播放方式相同的初始值和关键帧。`,
    'animation.repeat-count-limit': ({ step, plays, limit }) =>
      `步骤${spaced(step)}播放${plays === 1 ? '一次' : ` ${groupedNumber(plays)} 次`}。一个步骤最长为 ${groupedNumber(limit)} 秒。`,
    'animation.loop-start-past-end': ({ step, loopStart }) =>
      `步骤${spaced(step)}无法从 ${loopStart} 秒处开始循环。请让循环更早开始，或为该步骤设置大于 ${loopStart} 秒的 "min-duration"。`,
    'animation.loop-empty': ({ step, name }) =>
      `步骤${spaced(step)}中 "${name}" 的循环从最后一个关键帧开始，因此不会重复任何内容。请把 "loop-keyframe" 设为更早的关键帧。`,
    'cue.not-text': ({ id }) => `${spaceAfter(id)}不是文本框或形状。`,
    'cue.no-text': ({ id }) => `${spaceAfter(id)}没有文字。`,
    'cue.paragraph': ({ id, paragraph }) => `${spaceAfter(id)}没有 ID 为 "${paragraph}" 的段落。`,
    'cue.media-type': ({ id }) => `${spaceAfter(id)}不是音频对象、视频或网络视频。`,
    'cue.not-model': ({ id }) => `${spaceAfter(id)}不是模型或 3D 文本。`,
    'cue.text-stride': ({ id }) => `${spaceAfter(id)}是 3D 文本。只有模型的片段才能有 "stride"。请移除 "stride"。`,
    'cue.link-letters-away': ({ action, id }) =>
      `“${action}”结束时，${spaceAfter(id)}的字母不在原位。在那里${verbs.click}字母不会打开链接。请选取一个结束时字母在原位的动作。`,
    'cue.unknown-action': ({ action, id }) =>
      `“${action}”片段不会播放任何内容，因为${spaced(id)}的模型文件没有这个动作。请为该片段选取另一个动作。`,
    'cue.extrusion-action': ({ action, id }) =>
      `“${action}”片段不会播放任何内容，因为 VelMora 为${spaced(id)}制作的字母没有动作。请删除该片段。`,
  };
};
