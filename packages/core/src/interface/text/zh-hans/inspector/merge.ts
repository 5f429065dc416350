/** Combining shapes into one. */
import type { Section } from '../../english.ts';
import { inputRow } from '../../entry-shapes.ts';

/**
 * Supplies the fixed Chinese wording for combining shapes: a title, a hint, one row for each of
 * four ways to combine, and the messages for refusals. No platform words are needed, so the
 * function takes no argument.
 */
export const mergeText: Section<'merge'> = () => ({
  merge: {
    title: '组合',
    info: '把多个形状组合成一个。要让结果采用某个形状的样式，请先选择该形状。',
    rows: [
      inputRow('联合', '所有形状合在一起'),
      inputRow('相交', '仅重叠部分'),
      inputRow('减去', '从后面的形状中剪去前面的形状'),
      inputRow('排除', '重叠部分以外的全部'),
    ],
    cannot:
      '组合需要两个或更多未锁定的形状，它们须在同一群组中或都不在群组中，并由同一遮罩裁剪或都未裁剪。其中不能有遮罩、重复的形状、带有文字的形状，也不能有来自布局或母版的形状。',
    animated: '组合需要没有动画的形状。请先移除它们的动画。',
    empty: '这样组合后，这些形状将什么都不剩。请尝试其他组合方式。',
  },
});
