/** Steps: their list, what each of them does, when it plays, and why a change of them can’t be made. */
import type { Section } from '../english.ts';
import { inputRow, commandRow } from '../entry-shapes.ts';
import { groupedNumber, spaceAfter, quote, list, seconds } from './phrases.ts';
import { platformVerbs } from './platform-words.ts';

/**
 * Provides the Simplified Chinese wording for animation steps: the list, the header shown while
 * animating, the summaries, the timing controls and the refusals. The platform's click,
 * double-click and drag verbs are chosen once per call and reused throughout, so a start option
 * and the hints that refer to it use the same word. Names of steps, objects and effects arrive as
 * arguments and mostly pass through `quote`, and times pass through `seconds`. Some timing hints
 * cite other controls by their visible labels, so renaming a label means updating the sentences
 * that quote it.
 */
export const stepsText: Section<'steps'> = (words) => {
  const verbs = platformVerbs(words.mac);
  return {
    steps: {
      list: {
        label: '步骤',
        start: {
          name: '第一个步骤之前',
          // Both variants open with the same sentence. The one for editing adds that changes made
          // here set each object's initial values, which would be pointless to tell someone who
          // can only read.
          info: (readOnly) =>
            readOnly
              ? '显示观众最先看到的幻灯片。'
              : '显示观众最先看到的幻灯片。在这里所做的编辑会设定每个对象的初始值。',
        },
        delete: '删除步骤',
        menu: { delete: '删除' },
        remove: {
          label: (step) => `删除${quote(step)}`,
          info: '删除此步骤。它的对象会保留在幻灯片上。',
        },
        empty: '还没有步骤',
        // The steps are counted as hidden along with their objects, so the count belongs to steps
        // and not to objects. 2 gives `2 个步骤随其对象一起隐藏`.
        hidden: (count) => `${groupedNumber(count)} 个步骤随其对象一起隐藏`,
        unplayed: {
          title: '不播放任何内容',
          name: '不播放任何内容的步骤',
          info: '演示会跳过此步骤。',
        },
        step: {
          title: (number) => `步骤 ${number}`,
          name: (number) => `步骤 ${number}`,
          // The verb changes from 编辑 to 选择 when the presentation is read-only, so the hint doesn't
          // promise an edit that can't be made.
          info: (readOnly) => (readOnly ? `${verbs.click}可选择该步骤。` : `${verbs.click}可编辑该步骤。`),
          rows: [
            inputRow(['option', '↑↓'], '移动它'),
            inputRow(verbs.doubleClick, '为它命名'),
            commandRow('delete', '删除它'),
          ],
        },
      },
      header: {
        // Takes the step's number. The state before the first step has no number, so it uses
        // `animatingStart` instead.
        animating: (number) => `正在制作步骤 ${number} 的动画`,
        animatingStart: '正在制作第一个步骤之前的动画',
        note: '你在幻灯片上所做的更改会在此步骤中播放。',
        startNote: '你在幻灯片上所做的更改会设定每个对象的初始值。',
        doneAnimating: {
          title: '完成动画制作',
          info: '返回整张幻灯片。你在那里所做的更改不会有动画。',
        },
        done: { title: '完成', info: '返回整张幻灯片。' },
      },
      summary: {
        pause: '停顿',
        verbs: {
          appears: '出现',
          disappears: '消失',
          rotates: '旋转',
          scales: '缩放',
          comesIntoFocus: '变清晰',
          blurs: '变模糊',
          fadesIn: '淡入',
          fadesOut: '淡出',
          fades: '淡化',
          rises: '上升',
          sinks: '下沉',
          scalesIn: '放大进入',
          scalesOut: '缩小退出',
          draws: '绘制',
          arrives: '进入',
          leaves: '退出',
          grows: '生长',
          plays: '播放',
          reveals: '显现',
          wipesIn: '划入',
          wipesOut: '划出',
          movesInDepth: '前后移动',
          morphs: '变形',
          changesColor: '变色',
          changes: '改变',
          moves: '移动',
          resizes: '调整大小',
          blinks: '闪烁',
          pulses: '脉冲',
          bounces: '弹跳',
          spins: '转圈',
        },
        paragraph: (number) => `第 ${number} 段`,
        // The curly quotes are written into the string here, whereas other entries leave quoting
        // to `quote`.
        playsAction: (name) => `播放“${name}”`,
        actions: (actions) => list(actions),
        // Each part becomes its name followed by its action, and the parts are joined by a
        // full-width semicolon. That keeps them apart even when an action is itself a list, as
        // `actions` produces. `spaceAfter` settles the spacing where a name meets the action. An
        // empty array gives an empty string.
        parts: (parts) => parts.map(({ name, action }) => `${spaceAfter(name)}${action}`).join('；'),
      },
      timing: {
        start: {
          label: '开始',
          onClick: `${verbs.click}时`,
          withOthers: '与其他同时',
          afterOthers: '在其他之后',
          partInfo: '所选内容何时播放。',
          partRows: [
            inputRow(`${verbs.click}时`, `在自己的步骤中，由单独的${verbs.click}触发`),
            inputRow('与其他同时', '与步骤的其余部分同时'),
            inputRow('在其他之后', '在自己的步骤中，在其余部分结束后'),
          ],
          withPrevious: '与上一步同时',
          afterPrevious: '在上一步之后',
          info: `${verbs.click}时、与上一步同时，或在上一步之后。`,
          rows: [
            inputRow('与上一步同时', '延迟从上一步开始时算起'),
            inputRow('在上一步之后', '延迟从上一步结束时算起'),
          ],
          afterTransition: '在过渡之后',
          firstInfo: `${verbs.click}时或在过渡之后。`,
        },
        delay: {
          label: '延迟',
          partInfo: '所选内容播放前等待的时间。',
          info: '每个所选步骤播放前等待的时间。',
        },
        duration: {
          label: '时长',
          partInfo: '所选内容播放的时间。',
          info: '每个所选步骤播放的时间。每个步骤的关键帧和效果会伸缩来适合新的时长。',
          keptInfo:
            '每个所选步骤播放的时间。以下情况下，步骤会保持原来的时长：时长由其动作决定；步骤只让段落进入，这些段落使用“进入”下的“时长”，且步骤在最后一段进入时结束；或新的时长会更改锁定对象的动画。',
          clipInfo: '动作播放一次所需的时间。动作会加快或放慢来适合此时长。',
          paragraphs: '每个段落都使用“进入”下的“时长”。',
          instant: '没有可伸缩的内容，因为所选内容在此步骤中的所有变化都在同一时刻开始。',
          clips: '每个所选步骤的时长由其动作决定。要更改动作播放的快慢，请选择它的片段并使用“片段缩放”。',
          kept: '每个所选步骤的时长由其动作或“进入”下的“时长”决定。',
        },
        alignToPath: { label: '与路径对齐', info: '让对象转向它移动的方向。' },
        makeStraight: { label: '变为直线', info: '让对象在其关键帧之间沿直线移动。' },
        convertToKeyframes: {
          label: '转换为关键帧',
          info: '把每个效果替换为可逐个编辑的关键帧。幻灯片的播放效果不变。',
          // The arguments come as effect, object, step, but the sentence names the object first,
          // then the step, then the effect, and the object once more in the instruction. All three
          // may be plain strings, so swapping two at the call could go unnoticed and send the user
          // to the wrong step.
          entranceLater: (effect, object, step) =>
            `${quote(object)}稍后才通过${quote(step)}中的${quote(effect)}效果进入。在转换此效果之前，请选择该步骤和${quote(object)}，然后选取“转换为关键帧”。`,
          // Takes its arguments in the same order as `entranceLater`, though this sentence starts
          // with the step. The obstacle differs too: here an exit effect is being converted, and a
          // different effect brings the object back.
          entranceAfter: (effect, object, step) =>
            `${quote(step)}中的${quote(effect)}效果会让${quote(object)}重新出现。在转换此退出效果之前，请选择该步骤和${quote(object)}，然后选取“转换为关键帧”。`,
        },
        stagger: { label: '错开', info: '一个对象开始到下一个对象开始之间的时间。' },
        order: {
          label: '顺序',
          custom: '自定义',
          forward: '向前',
          backward: '向后',
          'center-to-ends': '中间到两端',
          info: '哪个对象最先开始。',
        },
        wholeStep: '整个步骤',
        repeat: {
          label: '重复',
          info: '该步骤播放的次数。',
          increase: '增加播放次数',
          decrease: '减少播放次数',
          shared: `此步骤不能重复，因为另一个步骤也由它的${verbs.click}触发。`,
        },
        loop: {
          label: '循环开始',
          info: `该步骤会从此时间到结束反复循环，直到下一次${verbs.click}。留空则不循环。`,
          off: '关闭',
          paragraphs: '此步骤不能循环。它只显现段落。',
          // 处 follows the formatted time with no space, so `seconds` has to supply the unit and
          // any spacing around it. `loopPastEnd` below relies on the same form.
          pastEnd: (time) => `从 ${seconds(time)}处开始的循环不会播放。清除该时间可移除循环。`,
        },
      },
      refusals: {
        startRemoved: '在更改开始方式之前，此步骤已被移除。',
        // Refuses a new loop start, while `pastEnd` above describes a start that is already set
        // and won't play. The rule behind both is that a loop must begin before its step ends.
        loopPastEnd: (step, time) =>
          `${quote(step)}不能从 ${seconds(time)}处开始循环，因为循环必须在步骤结束之前开始。`,
        // A repeating step needs a click of its own. `repeat.shared` states the same rule from the
        // other side, for a step whose click also starts another one, so the two should be changed
        // together.
        repeatsBesideOthers: (step) => `${quote(step)}会重复。重复的步骤必须由单独的${verbs.click}触发。`,
        exitWithEntrance: (object) => `${quote(object)}不能在进入的同时开始退出。`,
        splitRemoved: '在所选内容离开此步骤之前，此步骤已被移除。',
        // The step is named because its repeating or looping is what blocks the split. The second
        // sentence offers the timeline as the other way to give the selection its own timing.
        splitLoops: (step) =>
          `${quote(step)}重复或循环时，所选内容不能有自己的步骤。请在时间线中编辑所选内容的关键帧。`,
        splitSelection: '要让对象有自己的步骤，请选择此步骤中的部分对象，而不是全部。',
        beforeClick: `有关键帧会在${verbs.click}之前开始。`,
        sameTime: '两个关键帧会落在同一时间。请选取更长的时长。',
        delayRemoved: '在更改延迟之前，此步骤已被移除。',
        delayNegative: '延迟不能为负。',
        durationRemoved: '在更改时长之前，此步骤已被移除。',
        durationZero: '时长必须大于零。',
        durationParagraphs: '段落没有足够的时间进入。请选取更长的时长。',
        staggerRemoved: '在更改错开时间之前，此步骤已被移除。',
        staggerNegative: '错开时间不能为负。',
        staggerObjects: '要设定错开时间，步骤中必须有两个或更多带动画的对象。',
      },
    },
  };
};
