/** The timeline: keyframes, clips, effects and the graph. Names and times come as the panel writes them. */
import type { Section } from '../english.ts';
import { inputRow, commandRow } from '../entry-shapes.ts';
import { spaceAfter, spaceBefore, spaced } from './phrases.ts';
import { platformVerbs } from './platform-words.ts';

/**
 * Builds the whole section in one call from `words`, which supplies the platform flag, key cap
 * names and shared entries such as the delete label. Plain entries are fixed strings; those that
 * need a name or a time are functions to call later. They insert their arguments as given apart
 * from spacing, so rounding and units have to be settled by the caller.
 */
export const timelineText: Section<'timeline'> = (words) => {
  // Gesture words are resolved once here, so every hint in the section follows the same platform.
  // `verbs.drag` stands alone as a row's input, opens sentences before 可 and takes an object
  // directly, as before 所选关键帧, so its wording has to read well in all three positions.
  const verbs = platformVerbs(words.mac);
  return {
    timeline: {
      label: '动画时间线',
      title: '时间线',
      preview: { label: '预览动画', info: '在画布上播放该步骤。' },
      stop: { label: '停止动画', info: '停止播放步骤。' },
      goToStart: { label: '前往步骤开头', info: '把播放头移到 0 秒。' },
      playheadTime: { label: '播放头时间', info: '键入以秒为单位的时间，把播放头移到该处。' },
      onlySelected: {
        label: '仅显示所选对象',
        info: '只显示所选对象的行。',
        nothingSelected: '请先选择对象，才能只显示它的行。',
      },
      timeOffset: {
        label: '时间偏移',
        info: '每个对象的所选关键帧比前一个对象的晚这么久开始。第一个对象的关键帧保持不动。',
      },
      close: {
        label: '关闭时间线',
        info: '隐藏时间线。“动画”标签上的“时间线”可重新显示它。',
      },
      time: '时间',
      playhead: {
        label: '动画播放头',
        title: '播放头',
        info: `${verbs.drag}可在步骤中移动。`,
        rows: [
          inputRow(['shift', verbs.drag], '与关键帧对齐'),
          inputRow('J', '上一个关键帧'),
          inputRow('K', '下一个关键帧'),
          inputRow(words.keyCaps.space, '播放或停止'),
        ],
      },
      // The gap on the left is written in the template itself, and `spaceAfter` is left to deal
      // with the side where the time meets 处.
      loopsFrom: (time) => `等待时从 ${spaceAfter(time)}处开始循环`,
      loopNotPlaying: '不播放',
      stretch: {
        handle: (side) => `拉伸所选内容${spaceBefore(side)}`,
        title: '拉伸所选内容',
        info: `${verbs.drag}可拉伸所选关键帧。`,
      },
      keyframes: {
        title: '关键帧',
        info: `${verbs.drag}可选择关键帧。`,
        rows: [inputRow(`${verbs.drag}所选关键帧`, '移动所有所选关键帧')],
      },
      // The helper follows the edges where a value meets Chinese text: `spaceAfter` for the
      // object, which opens the label, and `spaced` for the property, which has 的 on one side and
      // 关键帧 on the other. Moving a value within a sentence means choosing its helper again.
      track: (object, property) => `${spaceAfter(object)}的${spaced(property)}关键帧`,
      keyframe: {
        // Here the property is followed by a full-width comma, so it takes `spaceBefore` alone,
        // unlike in `track`, and the time after the comma takes no helper.
        label: (object, property, time) => `${spaceAfter(object)}的${spaceBefore(property)}，${time}`,
        title: (property, time) => `${property}，${time}`,
        infoTitle: (property) => `${spaceAfter(property)}关键帧`,
        info: '选择该关键帧。播放头会移到该处。',
        rows: [commandRow('paste', '在播放头处粘贴'), inputRow(words.secondaryClickStart, '删除它')],
      },
      moveStart: {
        label: (object, property, time) => `${spaceAfter(object)}的${spaceBefore(property)}，移动开始于 ${time}`,
        title: (time) => `移动开始于 ${time}`,
        info: `${verbs.drag}可更改移动开始的时间。`,
      },
      empty: { selection: '所选内容中没有带动画的属性', step: '还没有带动画的属性' },
      cue: {
        title: (object, kind, time) => `${spaceAfter(object)}的${spaceBefore(kind)}，${time}`,
        info: '媒体开始播放或段落出现的位置。',
      },
      clips: {
        label: '动作',
        title: (name) => `“${name}”片段`,
        info: '选择该片段及其模型。片段的动作和时间在“动画”标签上。',
        rows: [
          inputRow(verbs.drag, '更改它的时间'),
          commandRow('delete', '删除它'),
          inputRow(words.secondaryClickStart, '删除它'),
        ],
        bar: (name, time) => `${name}，${time}`,
        remove: '删除片段',
      },
      effect: {
        title: (name) => `“${name}”效果`,
        info: '选择该效果及其对象。',
        rows: [
          inputRow(`${verbs.drag}其末端`, '更改它的时长'),
          inputRow(words.secondaryClickStart, '把它转换为关键帧或移除'),
        ],
        bar: (name, time) => `${name}，${time}`,
        convert: '转换为关键帧',
        remove: '移除效果',
      },
      interpolation: {
        label: '插值',
        mixed: '多种',
        severalInfo: '数值到达所选关键帧的方式。',
        discreteInfo: '数值会在该关键帧处跳变，因为它不能逐渐变化。',
        info: '数值到达此关键帧的方式。',
      },
      deleteKeyframes: { label: words.standard.delete },
      graph: {
        label: '曲线图',
        info: '以曲线显示数值。',
        rows: [inputRow(['shift', verbs.drag], '锁定到一个轴'), inputRow(`${verbs.drag}手柄`, '调整曲线形状')],
        mode: {
          label: '曲线图显示',
          info: '数值或速度。',
          rows: [inputRow('数值', '数值随时间的变化'), inputRow('速度', '速度随时间的变化')],
          value: '数值',
          speed: '速度',
        },
        curves: '曲线图中的属性',
        curve: { title: (name, detail) => `${name}（${detail}）`, info: '在曲线图中只显示此属性。' },
        area: '动画曲线图',
        // Repeats the `track` wording and adds the time and value, which tell apart the points of
        // one property's curve.
        keyframe: (object, property, time, value) =>
          `${spaceAfter(object)}的${spaced(property)}关键帧，${time}，${value}`,
        keyframeInfo: `${verbs.drag}可更改数值和时间。`,
        keyframeRows: [inputRow(['shift', verbs.drag], '锁定到一个轴'), inputRow(words.secondaryClickStart, '删除它')],
        handle: {
          // Index 0 reads as the outgoing handle, 传出, and every other index as the incoming one,
          // 传入. Callers have to number the handles in that order; swapping them would give each
          // the other's label without any error.
          label: (name, index) => `${spaceAfter(name)}的${index === 0 ? '传出' : '传入'}手柄`,
          info: `${verbs.drag}可调整曲线形状。`,
          // Takes no index, because this label names the handle by its place at the start of the
          // move and not by direction.
          start: (name) => `${spaceAfter(name)}在移动开始处的手柄`,
        },
        empty: '这里没有可用数字绘制曲线图的属性。颜色、填充、路径和可见性的关键帧只显示在各行中。',
      },
      keyframeValue: {
        label: '数值',
        info: '属性在此关键帧处达到的数值。',
        severalInfo: '所选关键帧的数值。',
      },
      keyframeDelay: { label: '延迟', info: '移动开始前的时间。' },
      keyframeTime: { label: '时间', info: '关键帧在步骤中的时间，以秒为单位。' },
      loop: {
        label: '循环',
        info: '最后一个关键帧之后的行为。',
        rows: [inputRow('重复', '重新播放关键帧'), inputRow('往返', '来回播放关键帧')],
        none: '无',
        repeat: '重复',
        pingPong: '往返',
      },
      loopKeyframe: {
        label: '从此关键帧循环',
        info: '每次循环从此关键帧开始；如果它有延迟，则从其移动开始处开始。',
      },
      exponentialScale: { label: '指数缩放', info: '以均匀的速率缩放。' },
      back: { label: '回拉', info: '移动回拉或过冲的距离。' },
      elasticAmplitude: {
        label: '振幅',
        ariaLabel: '弹性振幅',
        info: '移动越过关键帧摆动的距离。',
      },
      period: {
        label: '周期',
        placeholder: '自动',
        info: '一次摆动持续的时间。留空则适合关键帧。',
      },
      bounciness: { label: '弹性', info: '每次弹起的高度。' },
      springDampingRatio: {
        label: '阻尼',
        info: '为 100% 时，弹簧不会过冲。阻尼越小，过冲越多。',
      },
      response: {
        label: '响应',
        placeholder: '自动',
        info: '时间越短，弹动越快。留空则适合关键帧。',
      },
    },
  };
};
