/** Writing tools: proofreading, rewriting, shortening, translating and drafting notes. */
import type { Section } from '../english.ts';
import { groupedNumber } from './phrases.ts';

export const writingText: Section<'writing'> = () => ({
  writing: {
    menu: '写作工具',
    language: {
      label: '语言',
      placeholder: '选取语言',
      info: '要把文本翻译成的语言。',
    },
    noChanges: '没有需要更改的内容。',
    done: {
      label: '完成',
      info: '保留更改。',
      working: 'VelMora 仍在处理文本。',
      chooseLanguage: '请先选取语言。',
    },
    revert: { label: '复原', info: '保留原来的文本。' },
    panel: {
      label: '写作工具预览',
      info: '带删除线的文字会被移除，并替换为突出显示的文字。',
    },
    invalidResponse: '写作模型返回了意外的回答。请重试。',
    noWords: '这里没有可修改的文字。',
    noSlideWords: '这张幻灯片没有可用来起草注释的文字。',
    drafting: '正在起草演讲者注释…',
    presentationChanged: '演示文稿已更改。请重试。',
    nothingToCorrect: '校对没有发现需要更正的内容。',
    leftAsWas: '写作工具无法在字段、换行和按原样保留的 Markdown 附近进行某些更改。',
    // Joins two counts into one sentence. With 3 corrections and 0 paragraphs kept it reads 校对已更正
    // 3 处。; with 3 and 2, 校对已更正 3 处，并让 2 个段落保持原样。; with 0 and 2, 校对让 2 个段落保持原样。, which leaves out
    // the zero.
    corrected: (corrections, paragraphsKept) => {
      // Has no closing mark, because either 。 or ，并 follows. `left` below is the opposite: it
      // carries its 。 but lacks a subject, which the last line supplies.
      const made = `校对已更正 ${groupedNumber(corrections)} 处`;
      if (paragraphsKept === 0) return `${made}。`;
      const left = `让 ${groupedNumber(paragraphsKept)} 个段落保持原样。`;
      return corrections === 0 ? `校对${left}` : `${made}，并${left}`;
    },
    kinds: {
      proofread: { title: '校对', working: '正在校对…' },
      rewrite: { title: '改写', working: '正在改写…' },
      shorten: { title: '缩短', working: '正在缩短…' },
      translate: { title: '翻译', working: '正在翻译…' },
    },
  },
});
