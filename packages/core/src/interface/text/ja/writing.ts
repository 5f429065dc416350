/** Writing tools: proofreading, rewriting, shortening, translating and drafting notes. */
import type { Section } from '../english.ts';
import { groupedNumber } from './phrases.ts';

/**
 * Builds the Japanese strings for the writing tools as one object under the key `writing`. The
 * entries are fixed text except `corrected`, which composes its sentence from two counts when it
 * is called. Nothing here depends on the platform, so the builder takes no argument.
 */
export const writingText: Section<'writing'> = () => ({
  writing: {
    menu: '作文ツール',
    language: {
      label: '言語',
      placeholder: '言語を選択',
      info: 'テキストを翻訳する先の言語です。',
    },
    noChanges: '変更するものはありません。',
    done: {
      label: '完了',
      info: '変更を残します。',
      working: 'VelMoraがテキストを処理しています。',
      chooseLanguage: '先に言語を選んでください。',
    },
    revert: { label: '元に戻す', info: 'テキストを元のままにします。' },
    panel: {
      label: '作文ツールのプレビュー',
      info: '取り消し線の付いた言葉は取り除かれ、ハイライトされた言葉に置き換わります。',
    },
    invalidResponse: '文章モデルから予期しない応答がありました。もう一度お試しください。',
    noWords: 'ここには見直すテキストがありません。',
    noSlideWords: 'このスライドには、ノートの下書きの元になるテキストがありません。',
    drafting: '発表者ノートを下書き中…',
    presentationChanged: 'プレゼンテーションが変更されました。もう一度お試しください。',
    nothingToCorrect: '校正で修正するものは見つかりませんでした。',
    leftAsWas: '作文ツールは、フィールド、改行、書かれたとおりに残すMarkdownの近くでは、一部の変更を行えません。',
    // The verb stem in `made` is left open so that it can either end the sentence or run on. With
    // 3 and 0 it gives 校正で3か所を修正しました。, with 3 and 2 it gives 校正で3か所を修正し、2段落を元のままにしました。, and with 0
    // and 2 the part about corrections is dropped.
    corrected: (corrections, paragraphsKept) => {
      const made = `校正で${groupedNumber(corrections)}か所を修正し`;
      if (paragraphsKept === 0) return `${made}ました。`;
      const left = `${groupedNumber(paragraphsKept)}段落を元のままにしました。`;
      return corrections === 0 ? `校正で${left}` : `${made}、${left}`;
    },
    kinds: {
      proofread: { title: '校正', working: '校正中…' },
      rewrite: { title: '書き直し', working: '書き直し中…' },
      shorten: { title: '短くする', working: '短くしています…' },
      translate: { title: '翻訳', working: '翻訳中…' },
    },
  },
});
