/** Notices after a command or a drag, the names of fields, and the progress of exports. */
import { ownEntry } from '../../../base/data/plain-data.ts';
import type { Section } from '../english.ts';
import { objectNameList } from '../phrases.ts';
import { listingWords, otherFiles, groupedNumber } from './phrases.ts';

/**
 * Holds the Japanese wording for short notices after an action, for deck field names, for Markdown
 * that is kept as written, and for export progress. `FIELD_NAMES` stands outside the builder
 * because it depends on no platform words; the builder hands the same object on as `fields.names`.
 * Entries are fixed strings, or functions where a name, count or state changes the sentence. Lists
 * of object names and counts of further files are worded by the helpers in `phrases.ts`, which
 * keeps quotes and counters the same across notices.
 */
export const FIELD_NAMES = {
  'slide-number': 'スライド番号',
  'slide-count': 'スライド数',
  'section-number': 'セクション番号',
  'section-name': 'セクション名',
  date: '日付',
  footer: 'フッタ',
};

/**
 * The platform words affect two notices. `lockedCut` chooses カット on the Mac and 切り取り elsewhere,
 * and `slidesIntoTheme` puts the paste word directly before できません, so that word must be a noun
 * that can stand there.
 */
export const noticesText: Section<'notices' | 'fields' | 'keptMarkdown' | 'output'> = (words) => ({
  notices: {
    dismiss: { label: '通知を閉じる', info: '閉じます。' },
    allSaved: 'すべての変更が保存されています。',
    // The reason follows the full stop without a space, as Japanese sentences do, so it must be a
    // complete sentence with its own ending.
    saveFailed: (reason) => `プレゼンテーションを保存できませんでした。${reason}`,
    videoFrameUnread: 'ビデオの最初のフレームを読み取れませんでした',
    webVideoLost: {
      slide: 'ビデオを挿入できませんでした。スライドはもうプレゼンテーションにありません。',
      video: 'ビデオを差し替えられませんでした。ビデオはもうプレゼンテーションにありません。',
      locked: 'ビデオがロックされています。差し替えるには、ロックを解除してください。',
    },
    webVideoNotSaved: (replacing) =>
      replacing
        ? 'ビデオを差し替えられませんでした。もう一度お試しください。'
        : 'ビデオを挿入できませんでした。もう一度お試しください。',
    chartAnimated: 'グラフをオブジェクトに変換する前に、グラフのアニメーションを取り除いてください。',
    // The object's wording becomes the subject as it stands. No quotes are added here, so the
    // caller must pass a phrase that already has them if they are wanted.
    videoUnplayable: (object) => `${object}は映像なしで再生されます。代わりにH.264のMP4を使ってください。`,
    pictureFileMissing: (object) => `${object}の画像ファイルが見つかりません。選択して“レンダリング”を選んでください。`,
    // These three name two or more objects; a single one has a sentence of its own.
    picturesFileMissing: (names) =>
      `${objectNameList(names, listingWords)}の画像ファイルが見つかりません。選択して“レンダリング”を選んでください。`,
    // `listingWords` gives the shared list builder the Japanese quotes, the joining of names and
    // the その他…件 phrase for names that are counted instead of listed.
    picturesOutOfDate: (names) =>
      `${objectNameList(names, listingWords)}の画像は最新の状態ではありません。選択して“レンダリング”を選んでください。`,
    picturesNotRendered: (names) =>
      `${objectNameList(names, listingWords)}にはまだ画像がありません。選択して“レンダリング”を選んでください。`,
    // `others` must not count the file that is named. With “a.png” and 2 others the sentence
    // begins “a.png”とほか2個のファイル; a count of 0 would still be written out, so this notice suits at
    // least one further file.
    filesMissing: (file, others) => `“${file}”と${otherFiles(others)}が見つかりません。`,
    slidesUnreadable: (count) =>
      count === 1
        ? `${groupedNumber(count)}枚のスライドを読み取れません。ファイルには残っていますが、表示されません。理由を確認するには、インスペクタで“全体”を選んでください。`
        : `${groupedNumber(count)}枚のスライドを読み取れません。ファイルには残っていますが、表示されません。理由を確認するには、インスペクタで“全体”を選んでください。`,
    // Joined with nothing between them, because the 。 at the end of a Japanese sentence already
    // separates it from the next. Each sentence must bring its own 。, and an empty list gives an
    // empty string.
    sentences: (sentences) => sentences.join(''),
    flipAnimated: '反転する前に、これらのオブジェクトを移動、回転、または変形するアニメーションを取り除いてください。',
    flipLocked: '反転する前に、グループのオブジェクトのロックを解除してください。',
    slideOrThemeChanged: 'スライドまたはテーマが変わりました。もう一度お試しください。',
    lockedCut: `ロックされたオブジェクトは${words.mac ? 'カット' : '切り取り'}できません。先にロックを解除してください。`,
    slideSizeQuestionStale: '確認の表示中にプレゼンテーションが変更されました。サイズを選び直してください。',
    textNotMeasured: 'ボックスをテキストに合わせられませんでした。',
    textFontLoading: 'VelMoraはテーマのフォントを読み込んでいます。少し待ってから、もう一度お試しください。',
    columnsKeepWidth: 'テキストが段組みになっているため、ボックスの幅をテキストに合わせられませんでした。',
    copyAnimationSelection: 'アニメーションをコピーするには、アニメーションのあるオブジェクトを1つ選択してください。',
    copyAnimationFirst: '先にアニメーションをコピーしてください。',
    mayBeThousands: (figure) =>
      `“${figure}”は小数として扱われます。千以上の数値の場合は、その記号を入れずに入力してください。`,
    fileReplaced: 'そこにあったファイルを置き換えました。',
    // One object is called この without a number; other counts are grouped and take the counter 個,
    // so 3 gives 3個のオブジェクト.
    objectsLocked: (count) =>
      count === 1
        ? 'このオブジェクトはロックされているため、変更できません。'
        : `${groupedNumber(count)}個のオブジェクトはロックされているため、変更できません。`,
    // Same split as `objectsLocked`, but slides take the counter 枚.
    slidesSkipped: (count) =>
      count === 1
        ? 'このスライドは再生と書き出しでスキップされます。'
        : `${groupedNumber(count)}枚のスライドは再生と書き出しでスキップされます。`,
    picturesNotPasted: 'テキストの間にある画像は追加されませんでした。追加するには、画像だけをコピーしてください。',
    // Two flags give four sentences. The style is decided first, and the colour then picks the
    // wording within each half.
    defaultTextStyle: (hasStyle, hasColor) => {
      if (hasStyle)
        return hasColor
          ? '新しいテキストボックスには、選択したテキストボックスのテキストスタイルとカラーが使われます。'
          : '新しいテキストボックスには、選択したテキストボックスのテキストスタイルが使われます。';
      // Without a style, both sentences say that no text style is used. The colour flag settles
      // whether the selected box's colour or the default colour applies to new text boxes.
      return hasColor
        ? '新しいテキストボックスには、テキストスタイルではなく、選択したテキストボックスのカラーが使われます。'
        : '新しいテキストボックスには、テキストスタイルではなく、デフォルトのカラーが使われます。';
    },
    tableTrackUnavailable: 'その行または列はもう表にないため、変更できませんでした。',
    outlineTextGone: '編集中のテキストはもうプレゼンテーションにありません。最後の変更は反映されませんでした。',
    copyStyleSelection: 'スタイルをコピーするには、オブジェクトを選択してください。',
    copyStyleFirst: '先にスタイルをコピーしてください。',
    fileNotInMedia: 'このオブジェクトのファイルはメディアリストにありません。',
    gestureGeometryChanged: 'ドラッグ中にオブジェクトが変更されました。もう一度お試しください。',
    selectionGeometryChanged:
      '選択したオブジェクトが先に変更されたため、変更できませんでした。もう一度お試しください。',
    slideGeometryChanged: 'スライドが先に変更されたため、変更できませんでした。もう一度お試しください。',
    chooseEffectFirst: '先に開始、強調、または終了エフェクトを選んでください。',
    commandStale: 'コマンドが終わる前にプレゼンテーションが変更されました。もう一度お試しください。',
    mediaNotCopied: '別のプレゼンテーションからメディアファイルをコピーできませんでした',
    webVideoPastedWithoutPoster:
      'Webビデオのポスターをコピーできませんでした。そのビデオには、YouTubeまたはVimeoのプレビュー画像が表示されます。画像を読み込めない場合は、再生アイコンが表示されます。',
    // `command` is shown in quotes as the thing to choose, so it must match the label that the
    // user sees for that command.
    slidesIntoTheme: (command) =>
      `スライドはテーマに${words.standard.paste}できません。スライドからレイアウトを作るには、そのスライドに戻って“${command}”を選択してください。`,
    layoutStale: 'レイアウトの保存中にプレゼンテーションが変更されました。もう一度お試しください。',
    layoutSaved: (layout) => `レイアウト“${layout}”を保存しました。`,
    layoutSavedWithoutAnimation: (layout) => `レイアウト“${layout}”を、スライドのアニメーションなしで保存しました。`,
    textEdit: {
      failed: (newTextBox) =>
        newTextBox
          ? '新しいテキストボックスへの入力を開始できませんでした。'
          : 'テキストの編集を開始できませんでした。',
      // Explains why text editing did not start. A chart gets advice on where to edit its data;
      // other causes are put in front of the failure as a reason.
      refused: (newTextBox, why) => {
        // Kept without a full stop because it is used in two ways: the chart case closes it and
        // adds another sentence, while the general case puts it after a reason and closes it
        // there.
        const failed = newTextBox
          ? '新しいテキストボックスへの入力を開始できませんでした'
          : 'テキストの編集を開始できませんでした';
        // Must return before the lookup below, which has no entry for `chart` and would otherwise
        // report that the object is no longer available.
        if (why === 'chart') return `${failed}。グラフのデータはインスペクタで変更してください。`;
        const reason =
          ownEntry(
            { 'presentation-changed': 'プレゼンテーションが変わった', deselected: 'オブジェクトの選択が解除された' },
            why,
          ) ?? 'オブジェクトがもう利用できない';
        // The reasons are in plain form so that ため can attach to them. With `deselected` and an
        // existing box the result is オブジェクトの選択が解除されたため、テキストの編集を開始できませんでした。 A cause not in the
        // lookup uses the fallback about an unavailable object.
        return `${reason}ため、${failed}。`;
      },
    },
  },
  fields: { names: FIELD_NAMES, info: 'プレゼンテーションに合わせて更新されます。' },
  keptMarkdown: {
    title: 'そのまま残るMarkdown',
    info: 'VelMoraはこのMarkdownに対応していません。書かれたとおりに表示されます。',
    link: {
      title: 'そのまま残るリンク',
      info: 'リンクとそのアドレスが、テキストの別々の場所にあります。スライドにはリンクだけが表示されます。',
    },
    comment: { title: 'Markdownのコメント', info: '編集中にだけ表示される、テキスト内のメモです。' },
  },
  output: {
    exportingPdf: 'PDFを書き出し中…',
    exportingPngs: 'PNGを書き出し中…',
    exportingPowerPoint: 'PowerPointを書き出し中…',
    progress: '書き出しの進行状況',
    cancelInfo: '保存せずに書き出しを停止します。',
  },
});
