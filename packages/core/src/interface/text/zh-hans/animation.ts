/** Animation: keyframes, effects and transitions, and why a change of them can’t be made. */
import type { Section } from '../english.ts';
import { inputRow } from '../entry-shapes.ts';
import { spaceAfter, spaceBefore, spaced, quote, quotedList, seconds } from './phrases.ts';
import { platformVerbs } from './platform-words.ts';

/**
 * Builds the animation texts for one platform. Refusals follow a pattern: first why the change
 * fails or would not show, then what to choose instead. Those about a member of a group leave the
 * second half to selectToChange or convertToChange at the end of the file, so that the advice
 * about locked objects is worded in one place. Names of controls quoted in the sentences, such as
 * “第一个步骤之前” and “完成动画制作”, have to match the labels people see.
 */
export const animationText: Section<'animation' | 'effects' | 'transitions' | 'enter'> = (words) => {
  // The click word is used both as a verb and as a noun, as in “等待…” and “同一次…中”, so a replacement
  // has to read well in both positions.
  const verbs = platformVerbs(words.mac);
  return {
    animation: {
      keyframe: {
        // `where === 'here'` is tested before `initial`, so an existing initial value is offered
        // for removal, not for setting. The noun depends on `initial` alone: 'here' with true
        // gives “移除…初始值”, 'elsewhere' with false gives “添加…关键帧”.
        action: (property, where, initial) =>
          `${where === 'here' ? '移除' : initial ? '设定' : '添加'}${spaced(property)}${initial ? '初始值' : '关键帧'}`,
        // The property isn't used in these sentences, but its parameter has to stay because the
        // other two are passed by position after it.
        info: (_property, where, initial) => {
          // Initial values are settled first because they lie before the first step, where the
          // sentences about the playhead below don't apply.
          if (initial) return where === 'here' ? '移除初始值。' : '在第一个步骤之前使用当前值。';
          if (where === 'here') return '移除播放头处的关键帧。';
          // What is left after 'here' and 'elsewhere' is a property without keyframes, so the text
          // speaks of starting the animation rather than of adding to it.
          return where === 'elsewhere' ? '在播放头处添加关键帧。' : '从播放头处的关键帧开始制作动画。';
        },
        constant: (property) =>
          `要编辑${spaceBefore(property)}，请${verbs.click}“完成动画制作”。它在整张幻灯片上保持不变。`,
        effect: (property, step) => `无法添加${spaced(property)}关键帧，因为${quote(step)}在此步骤中已让该对象产生动画`,
        // The arguments arrive as property, effect, step, but Chinese names the step first, then
        // the effect, then the property.
        entrance: (property, effect, step) =>
          `${quote(step)}中的${quote(effect)}效果会让该对象进入，因此在此之前无法制作${spaced(property)}的动画`,
        base: {
          action: (property, animated) =>
            animated ? `显示${spaced(property)}产生动画的位置` : `为${spaced(property)}选择“第一个步骤之前”`,
          // `animated` wins: `settable` matters just for a property that isn't animated, where it
          // adds that an edit made there sets the initial value.
          info: (animated, settable) => {
            if (animated) return '如果该属性有初始值，则选择“第一个步骤之前”；否则选择第一个有其关键帧的步骤。';
            return settable ? '选择“第一个步骤之前”。在那里编辑该属性可设定其初始值。' : '选择“第一个步骤之前”。';
          },
        },
      },
      refusals: {
        slideChanged: '无法进行更改，因为演示文稿或幻灯片先发生了变化。',
        objectUnavailable: '该对象缺失、已隐藏或已锁定。',
        audioPosition: `要编辑音频的位置，请${verbs.click}“完成动画制作”。音频的音量可以有动画。`,
        groupGeometry: '该群组中没有可制作动画的可见内容。',
        groupResize: `按比例调整群组大小可缩放它，也可以${verbs.click}“完成动画制作”后编辑其大小。`,
        connectorAttachments: `要编辑连接线的连接，请${verbs.click}“完成动画制作”。`,
        notAnimated: (label) => `要编辑${spaceBefore(label)}，请${verbs.click}“完成动画制作”。此属性不能有动画。`,
        // A null step stands for the initial value, which belongs to no step. That case sends
        // people to “第一个步骤之前”; otherwise the step is named and they are told to select it.
        keyedBefore: (property, step) =>
          step === null
            ? `此更改不会在这里显示，因为${spaced(property)}有初始值。要更改它，请选择“第一个步骤之前”。`
            : `此更改不会在这里显示，因为${quote(step)}让${spaced(property)}产生动画。要更改它，请选择该步骤。`,
        // Makes two choices from the same null test, the reason and the place to go, and then
        // joins them. With a null step and nothing locked, it says that the member's property has
        // an initial value and asks for “第一个步骤之前” and the member to be selected.
        memberKeyedBefore: (property, member, step, locked) => {
          const why =
            step === null
              ? `${quote(member)}的${spaced(property)}有初始值`
              : `${quote(step)}让${quote(member)}的${spaced(property)}产生动画`;
          // One value carries its own quotation marks because it is the name of a control; the
          // other is ordinary wording. selectToChange inserts either as it is.
          const place = step === null ? '“第一个步骤之前”' : '该步骤';
          return `此更改不会在这里显示，因为${why}。${selectToChange(place, member, locked)}`;
        },
        // An effect has no keyframes to edit, so the advice is to convert it, where
        // memberKeyedBefore above asks for a selection.
        effectBefore: (property, member, step, effect, locked) =>
          `此更改不会在这里显示，因为${quote(step)}中的${quote(effect)}效果让${quote(member)}的${spaced(property)}产生动画。${convertToChange(member, locked)}`,
        // Takes no null step, unlike keyedBefore: an initial value comes before the steps and so
        // can't take over later.
        keyedLater: (property, step) =>
          `在${quote(step)}让${spaced(property)}产生动画之后，此更改不会显示。要更改它，请选择该步骤。`,
        // The place is fixed to “该步骤” because the step has already been named in the first
        // sentence.
        memberKeyedLater: (property, member, step, locked) =>
          `在${quote(step)}让${quote(member)}的${spaced(property)}产生动画之后，此更改不会显示。${selectToChange('该步骤', member, locked)}`,
        effectLater: (property, member, step, effect, locked) =>
          `在${quote(step)}中的${quote(effect)}效果让${quote(member)}的${spaced(property)}产生动画之后，此更改不会显示。${convertToChange(member, locked)}`,
        playedByEffect: (effect, object) =>
          `${quote(effect)}在此步骤中让${quote(object)}产生动画。要用关键帧制作${quote(object)}的动画，请选择它，然后选取“动画”标签上的“转换为关键帧”。`,
        enteredLater: (effect, object, step) =>
          `${quote(object)}稍后才通过${quote(step)}中的${quote(effect)}效果进入。要更改它的进入方式，请选择该步骤和${quote(object)}，然后选取“动画”标签上的“转换为关键帧”。`,
        removeInBase: (what) => `要移除${spaceBefore(what)}，请${verbs.click}“完成动画制作”。`,
        selectionMissing: '所选内容缺失、已隐藏或已锁定。',
        selectionUnavailable: '所选内容已隐藏或已锁定。',
        selectedStepRemoved: '所选步骤已被移除。',
        timingChanged: '无法进行更改，因为演示文稿或步骤先发生了变化。',
        stepRemovedBeforeTiming: '无法进行更改，因为该步骤已被移除。',
        nothingToLoop: '此属性在该步骤中没有可循环的关键帧。',
        loopNeedsKeyframes: '循环需要两个不同时间的关键帧，或一个带延迟的关键帧。',
        notLooping: '此属性没有循环。请先把“循环”设为“重复”或“往返”。',
        keyframeChanged: '无法进行更改，因为有关键帧先被移除或更改。',
        exponentialScaleNeedsScale: '只有缩放关键帧才能使用“指数缩放”。',
        // `time` is the moment at which both keyframes would land, not the distance between them.
        keyframesClash: (label, time) =>
          `${spaceAfter(label)}的两个关键帧会同时落在 ${seconds(time)}处。请把它们分开。`,
      },
      paste: {
        stepGone: `${words.standard.copy}的动画所用的步骤已不存在。请重新${words.standard.copy}动画。`,
        // A function without parameters, so it has to be called, unlike the plain strings around
        // it. Its wording suits one object or several.
        lockedOrHidden: () => '所选对象已锁定或隐藏。请解锁或显示后再粘贴。',
        selectAnother: '请选择另一个对象来粘贴动画。',
        cannotTake: (objects) => `${words.standard.copy}的动画不能粘贴到${quotedList(objects)}上。`,
        nothing: `${words.standard.copy}的动画没有可粘贴的内容。`,
      },
      motionPath: {
        noMove: '此对象没有在此时间结束的移动。',
        noPosition: '该对象在此步骤中没有可移动的位置。',
        keyedApart:
          '该对象的各轴在此步骤中没有一起移动。请把它们的关键帧放在相同的时间，并设定相同的“插值”、“延迟”和“循环”。',
        takenOver: `该对象的各轴在此步骤中不能一起移动，因为同一次${verbs.click}中较早的步骤也会移动该对象。`,
      },
    },
    effects: {
      enter: {
        appear: '出现',
        fade: '淡入',
        rise: '上升进入',
        scale: '放大进入',
        blur: '模糊进入',
        draw: '绘制',
        wipe: '划变',
        grow: '生长',
        paragraphs: '逐段',
        words: '逐词',
        typewriter: '打字机',
      },
      exit: {
        disappear: '消失',
        fade: '淡出',
        sink: '下沉退出',
        scale: '缩小退出',
        blur: '模糊退出',
        paragraphs: '逐段',
        words: '逐词',
        typewriter: '打字机',
      },
      emphasis: { pulse: '脉冲', bounce: '弹跳', blink: '闪烁', spin: '旋转' },
      refusals: {
        cannotTake: (object) => `${quote(object)}不能使用此效果。`,
        alreadyHidden: (object) => `${quote(object)}在这里已经隐藏。`,
        notVisible: (object) => `${quote(object)}在这里不可见。`,
        // Two causes of the same refusal: `hidden` true means the object is hidden, false means
        // that its opacity is 0%. The cause has to be right, since it tells people what to change.
        staysInvisible: (object, hidden) =>
          hidden
            ? `${quote(object)}在这里已隐藏。此效果不会显示它。`
            : `${quote(object)}在这里的不透明度为 0%。此效果不会更改其不透明度。`,
        trimmedToNothing: (object) => `${quote(object)}在这里已完全修剪掉。此效果不会更改其修剪。`,
        wipedToNothing: (object) => `${quote(object)}在这里已完全划去。此效果不会更改其划变。`,
        alreadyVisible: (object) => `${quote(object)}在这里已经可见。请先添加退出效果，或选择更早的步骤。`,
        noChange: (object) => `${quote(object)}在这里不会有变化。`,
        animatesLater: (object) =>
          `${quote(object)}在之后的步骤中已有动画。请选择该步骤来更改它，或在该步骤之后添加效果。`,
        otherPieces: (object, step, pieces, entering) => {
          // A plain lookup without a fallback: `pieces` has to be one of these three keys, and a
          // new kind of piece needs an entry here.
          const way = { paragraph: '逐段', word: '逐词', character: '逐字符' }[pieces];
          // The word serves three times below: as the verb, in “…方式”, and as the quoted heading
          // where “依据” is found. For words that enter, the first part reads “逐词进入” and the heading
          // is “进入”.
          const verb = entering ? '进入' : '退出';
          return `${quote(object)}已在${quote(step)}中${way}${verb}。要更改它的${verb}方式，请在“${verb}”下使用“依据”。`;
        },
      },
    },
    transitions: {
      effects: {
        none: '无',
        'cross-dissolve': '交叉溶解',
        'carry-over': '延续',
        push: '推入',
        scroll: '滚动',
        'move-in': '移入',
        reveal: '揭开',
        wipe: '划变',
        zoom: '缩放',
        'fade-through-color': '颜色淡化',
      },
      direction: {
        label: '方向',
        left: '从右到左',
        right: '从左到右',
        up: '从下到上',
        down: '从上到下',
        info: '过渡穿过屏幕的方向。',
      },
      color: { label: '颜色', info: '两张幻灯片之间的颜色。' },
      interpolation: {
        label: '插值',
        linear: '线性',
        easeIn: '缓入',
        easeOut: '缓出',
        easeInOut: '缓入缓出',
        info: '过渡加速和减速的方式。',
        scrollInfo: '过渡加速和减速的方式。如果两张幻灯片的摄像机都用弹簧跟随同一对象，幻灯片会随摄像机移动。',
      },
      match: {
        label: '匹配',
        object: '按对象',
        word: '按单词',
        character: '按字符',
        info: '两张幻灯片上都有的文本如何变化。',
        rows: [
          inputRow('按对象', '溶解有变化的文本'),
          inputRow('按单词', '移动共有的单词'),
          inputRow('按字符', '移动共有的字母'),
        ],
      },
      start: {
        label: '开始过渡',
        onClick: `${verbs.click}时`,
        automatically: '自动',
        info: `${verbs.click}时，或在幻灯片的步骤之后自动开始。`,
        rows: [inputRow(`${verbs.click}时`, `等待${verbs.click}`), inputRow('自动', '在步骤和延迟之后播放')],
      },
      videos: {
        awaited: `视频等待${verbs.click}时，演示也会停在这里。`,
        cutOff: '延迟结束后幻灯片就会切换，即使视频仍在播放。',
        // A presentation that plays by itself needs one setting; others need the presentation type
        // changed too. The quoted option is built like `onClick` in `start`, so both have to
        // change together.
        whole: (isSelfPlaying) =>
          isSelfPlaying
            ? `要完整播放视频，请选取“${verbs.click}时”。`
            : `要让视频自动完整播放，请在这里选取“${verbs.click}时”，并在“演示文稿类型”中选取“自动播放”。`,
      },
      delay: {
        label: '延迟',
        ariaLabel: '过渡延迟（秒）',
        info: '幻灯片的步骤与过渡之间的时间。',
      },
    },
    enter: {
      pieces: {
        paragraph: '段落',
        word: '单词',
        character: '字符',
        'character-and-space': '字符和空格',
      },
    },
  };
};

/**
 * `locked` names the object to unlock, which is passed apart from `member` because the two can
 * differ. Null means that nothing stands in the way. `place` must come ready for the sentence,
 * with its quotation marks if it needs them.
 */
function selectToChange(place: string, member: string, locked: string | null): string {
  if (locked === null) return `要更改它，请选择${place}和${quote(member)}。`;
  return `要更改它，请先解锁${quote(locked)}，然后选择${place}和${quote(member)}。`;
}

/**
 * The counterpart of selectToChange for effects: the step and the object are selected first,
 * because the conversion acts on what is selected.
 */
function convertToChange(member: string, locked: string | null): string {
  // The fragment ends in “然后” so that the sentence runs on into “选择”. Without a lock it drops out
  // and “请” meets “选择” directly.
  const unlock = locked === null ? '' : `先解锁${quote(locked)}，然后`;
  return `要更改它，请${unlock}选择该步骤和${quote(member)}，再选取“动画”标签上的“转换为关键帧”。`;
}
