/** The show: the presenter’s controls, keys and notes. `keys` is the order of the shortcut sheet. */
import type { Section } from '../english.ts';
import { groupedNumber } from './phrases.ts';
import { platformVerbs } from './platform-words.ts';

/**
 * Builds the Simplified Chinese wording for running a presentation and for the videos played in
 * it. The call picks the platform's verbs from `words.mac` once, and strings that mention a click,
 * a drag or the Escape key are fixed then, so another word set needs a new call. Entries that
 * depend on a slide, a count or a time stay functions, filled in with their arguments at each
 * call.
 */
export const showText: Section<'show' | 'showMedia'> = (words) => {
  const verbs = platformVerbs(words.mac);
  return {
    show: {
      keyboardShortcuts: '键盘快捷键',
      controls: {
        label: '演示控制',
        previous: {
          label: '上一张幻灯片',
          info: `返回这张幻灯片的开头或上一张幻灯片。演示会等待下一次${verbs.click}。`,
        },
        goToSlide: {
          label: '前往幻灯片…',
          info: `打开切换器，然后${verbs.click}幻灯片或键入其编号。`,
        },
        next: {
          label: '下一步',
          info: '播放下一个步骤。在幻灯片的最后一个步骤之后，前往下一张幻灯片。',
        },
        end: { label: '结束演示', info: '返回编辑器中的这张幻灯片。' },
        earlier: '之前的幻灯片',
        later: '之后的幻灯片',
      },
      keys: {
        nextStep: '下一步或下一张幻灯片',
        previousSlide: '幻灯片开头或上一张幻灯片',
        nextStepWithoutAnimation: '不带动画的下一步',
        nextSlideSkippingSteps: '跳到下一张幻灯片',
        previousStep: '上一步',
        goToSlide: '前往某张幻灯片',
        switcherStep: '切换器中的下一张或上一张幻灯片',
        firstOrLast: '第一张或最后一张幻灯片',
        black: '黑屏',
        white: '白屏',
        notes: '演讲者注释',
        notesSize: '注释文字大小',
        scrollNotes: '上下滚动注释',
        resetTimer: '重设定时器',
        laser: '激光笔',
        switchDisplays: '切换显示器',
        end: '结束演示',
        shortcuts: '显示或隐藏这些快捷键',
      },
      goToSlideKeys: (keys) => `键入编号，然后按 ${keys}`,
      goToSlide: '前往幻灯片',
      // Gives only the total, so whatever shows it has to put the current number before the slash.
      // A count of 12 gives `/ 12`.
      ofSlides: (count) => `/ ${groupedNumber(count)}`,
      // The slide's number comes first and the total second: 3 and 12 give `第 3 张幻灯片，共 12 张`. The
      // measure word 张 is the same for one slide or many, so no singular case is needed.
      slideOf: (number, count) => `第 ${groupedNumber(number)} 张幻灯片，共 ${groupedNumber(count)} 张`,
      endOfPresentation: '演示结束',
      lastSlideReached: `最后一张幻灯片。按 ${words.keyCaps.escape} 或 Q 可结束演示。`,
      clock: '时钟',
      elapsed: '已用时间',
      remaining: '剩余时间',
      steps: '步骤',
      resetTimer: { label: '重设定时器', info: '从现在开始计时。' },
      smallerNotes: { label: '缩小注释文字', info: '在屏幕上显示更多注释。' },
      largerNotes: { label: '放大注释文字', info: '让注释在远处更容易阅读。' },
      presenterNotes: '演讲者注释',
      stepsLeft: (count) => `剩余 ${groupedNumber(count)} 步`,
      // The number is printed as passed, with no offset added, so it must already be the number
      // the reader knows the slide by.
      rendering3d: (slide) => `正在渲染第 ${groupedNumber(slide)} 张幻灯片上的 3D 对象…`,
      noNotes: '这张幻灯片没有注释。',
      next: '下一张',
    },
    showMedia: {
      video: '视频',
      playVideo: '播放视频',
      pauseVideo: '暂停视频',
      unavailable: '视频不可用',
      toggleInfo: `${verbs.click}视频可播放或暂停。`,
      playInfo: '播放或暂停视频。',
      position: { label: '视频位置', info: `${verbs.drag}可在视频中移动。` },
      // Both values go in untouched, so they must arrive already formatted as text.
      positionOf: (time, duration) => `${time} / ${duration}`,
      volume: { label: '视频音量', info: '视频播放的音量。' },
      muteVideo: '视频静音',
      unmuteVideo: '取消视频静音',
      muteInfo: '让视频静音或取消静音。',
    },
  };
};
