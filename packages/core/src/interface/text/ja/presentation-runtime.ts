/** The open presentation: edits that can’t be made, presenting, and questions before a change of all slides. */
import type { Section } from '../english.ts';
import { letterWords, sizeWords, quotedList, groupedNumber, slideNumberWords } from './phrases.ts';
import { platformVerbs } from './platform-words.ts';

/**
 * The wording comes from two sources. Nouns such as the one for a window are read from
 * words.standard, while the refusal in history needs an inflected verb, which words doesn't hold
 * and platformVerbs supplies.
 */
export const presentationRuntimeText: Section<'presentationRuntime'> = (words) => {
  const verbs = platformVerbs(words.mac);
  return {
    presentationRuntime: {
      noLongerOpen: `プレゼンテーションはもうこの${words.standard.window}で開いていません`,
      versionReadOnly: (version) =>
        `バージョン${version}は読み出し専用です。プレゼンテーションをこのバージョンに置き換えるには“復元”を、戻るには“完了”を選んでください。`,
      versionUnreadable: (version) => `バージョンを復元できませんでした。バージョン${version}を読み取れません。`,
      wordsKept: (version) => `書いた内容が別のプログラムで変更されました。元の内容はバージョン${version}にあります。`,
      wordsLost: {
        slide: '書いていたスライドが削除されました。',
        text: '書いていたテキストが削除されました。',
        kept: (version) => `書いた内容はバージョン${version}にあります。`,
        bringsBack: '削除された内容を元に戻す',
      },
      wordsApart: (version) =>
        `ほかの人との接続が切れました。接続が戻るまで、書いた内容はバージョン${version}に残ります。`,
      wordsChangedByOthers: (version) =>
        `書いた内容がほかの人に変更されました。元の内容はバージョン${version}にあります。`,
      wordsFound: (version) => `最後に書いた内容を保存できませんでした。その内容はバージョン${version}にあります。`,
      activeEditRefused: `現在の編集を終えられませんでした。修正するか${words.keyCaps.escape}を押してから、もう一度お試しください。`,
      slideArriving:
        'ほかの人が追加したスライドのファイルがまだ届いていません。届くとスライドが表示されます。それ以外の内容は保存されます。',
      // The slide list opens the sentence and the particle で follows it directly, so
      // slideNumberWords has to return a phrase that can stand before a particle.
      wordsClash: (slides) =>
        `${slideNumberWords(slides)}で、テキストがほかのテキストや線に重なったか、スライドの端からはみ出しました。`,
      filesArriving: 'プレゼンテーションにファイルを追加しています。終わるまで待ってから、もう一度お試しください。',
      windowUnresponsive: `プレゼンテーションの${words.standard.window}が応答しなくなりました`,
      changed: 'プレゼンテーションが先に変更されたため、変更できませんでした。もう一度お試しください。',
      // The letters decide which cause is told. With at least one, the font is blamed and the
      // advice is to pick another font or edit the text. With none, or with the argument left out,
      // the model itself failed and the advice is to restart.
      textModelFlat: (text, letters = []) =>
        letters.length > 0
          ? `フォントに${letterWords(letters)}がないため、“${text}”を平面で表示します。別のフォントを選ぶか、テキストを編集してください。`
          : `3Dモデルを作れなかったため、“${text}”を平面で表示します。もう一度試すには、VelMoraを再起動してください。`,
      present: {
        noVisibleSlides: '再生するスライドがありません。スライドを追加するか、スキップを解除してください。',
        webVideosDiffer: '一部のWebビデオは、異なる形で再生されます',
        present: '再生',
        cannotOpenLink: 'リンクを開けません',
        renderFailed: (slide) =>
          `スライド${slide}の3Dオブジェクトをレンダリングできませんでした。このスライドをスキップしてから、もう一度再生してください。`,
        presenterWindow: (presentation) => `${presentation} - 発表者ディスプレイ`,
      },
      rescale: {
        sizeQuestion: (size) => `スライドのサイズを${sizeWords(size)}に変更しますか？`,
        themeQuestion: (theme) => `テーマを“${theme}”に変更しますか？`,
        // Takes a single size, the one the slides are laid out for now, and explains the two
        // buttons. The quoted names must stay equal to the fit and fill labels below.
        sizeDetail: (size) =>
          `スライドは${sizeWords(size)}に合わせてレイアウトされています。“合わせる”では、すべてがスライド内に収まりますが、端に余白ができることがあります。“埋める”では、スライド全体を覆いますが、端のオブジェクトが切れることがあります。`,
        // The theme's size comes first and the presentation's second. Both go through sizeWords,
        // so swapped arguments would still read well but state the sizes the wrong way round.
        themeDetail: (themeSize, presentationSize) =>
          `テーマのスライドは${sizeWords(themeSize)}です。このプレゼンテーションは${sizeWords(presentationSize)}に合わせてレイアウトされています。“合わせる”では、すべてがスライド内に収まりますが、端に余白ができることがあります。“埋める”では、スライド全体を覆いますが、端のオブジェクトが切れることがあります。`,
        fit: '合わせる',
        fill: '埋める',
      },
      notCopied:
        'コピーしたものをクリップボードに入れられませんでした。スライドをクリックしてから、もう一度お試しください。',
      slidePaste: {
        // Asks quotedList for a disjunction because the sentence denies having one layout or
        // another. The sentence in missingLayouts names layouts that are in use and keeps the
        // default joining.
        question: (layouts) =>
          `このプレゼンテーションに、${quotedList(layouts, 'disjunction')}レイアウトはありません。`,
        detail: 'このプレゼンテーションのレイアウトを使うと、各スライドに最も近いレイアウトが使われます。',
        useOwn: 'このプレゼンテーションのレイアウトを使用',
        // Japanese nouns don't change with number, so one layout and several get the same label.
        bring: (count) => (count === 1 ? 'レイアウトも持ってくる' : 'レイアウトも持ってくる'),
        unreadable: 'クリップボードのスライドを読み取れません。もう一度コピーしてください。',
        notChosen: 'スライドのコピー元のプレゼンテーションが開いていません。開いてから、もう一度お試しください。',
        layoutUnreadable: (layout) =>
          `レイアウト“${layout}”を読み取れません。これを使うスライドのレイアウトを変更してから、もう一度お試しください。`,
      },
      theme: {
        noEditableTheme: 'プレゼンテーションに、編集できるテーマがありません。',
        // Only 'delete' selects 削除, and any other action reads as a move. Both are nouns that する
        // turns into verbs, so a new action needs a noun of that kind.
        layoutInUse: (count, action) =>
          `このレイアウトは${groupedNumber(count)}枚のスライドで使われています。${action === 'delete' ? '削除' : '移動'}する前に、それらのスライドのレイアウトを変更してください。`,
        // The count is of slides, not of layouts, and the sentence has the same form for one slide
        // as for several.
        layoutsInUse: (count) =>
          count === 1
            ? `これらのレイアウトは${groupedNumber(count)}枚のスライドで使われています。削除する前に、それらのスライドのレイアウトを変更してください。`
            : `これらのレイアウトは${groupedNumber(count)}枚のスライドで使われています。削除する前に、それらのスライドのレイアウトを変更してください。`,
        selectedGone: '選んだテーマが見つかりません。別のテーマを選んでください。',
        workspaceChanged: '選んでいる間にテーマが変更されました。もう一度お試しください。',
        // The layouts are those the slides use and the theme lacks. The wording doesn't vary with
        // their number, since quotedList takes care of joining the names.
        missingLayouts: (theme, layouts) =>
          layouts.length === 1
            ? `スライドはレイアウト${quotedList(layouts)}を使っていますが、テーマ“${theme}”にはありません。`
            : `スライドはレイアウト${quotedList(layouts)}を使っていますが、テーマ“${theme}”にはありません。`,
        unresolved: 'テーマを描けません。',
      },
      history: {
        restoreVersion: 'バージョンの復元',
        othersAdded: `あなたが作ったものにほかの人が追加したため、このステップはもう${verbs.cannotUndo}。`,
      },
    },
  };
};
