/** What a published presentation says to its viewers beside the words of a show. A publication carries these texts. */
import type { Section } from '../english.ts';
import { groupedNumber } from './phrases.ts';

export const webPlayerText: Section<'webPlayer'> = () => ({
  webPlayer: {
    play: { label: 'プレゼンテーションを再生', info: 'クリックせずにプレゼンテーションを再生します。' },
    stop: { label: 'プレゼンテーションを停止', info: 'このスライドで停止します。' },
    fullScreen: {
      enter: '全画面表示',
      exit: '全画面表示を終了',
      info: '全画面表示を開始または終了します。',
      refused: 'このブラウザでは全画面表示にできませんでした。',
    },
    /** With the name of the application in it. */
    madeWith: 'VelMoraで作成',
    opening: 'プレゼンテーションを開いています…',
    failed: 'このプレゼンテーションを開けませんでした。もう一度試すには、ページを再読み込みしてください。',
    noScript: 'このプレゼンテーションを再生するには、ブラウザでJavaScriptをオンにしてください。',
    ended: { title: 'この表示リンクは使えなくなりました', info: '公開した人に、新しいリンクを頼んでください。' },
    goToSlide: (number) => `スライド${groupedNumber(number)}に移動`,
    webVideo: 'Webビデオ',
  },
});
