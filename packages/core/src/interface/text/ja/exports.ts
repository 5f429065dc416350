/** Exports: what stops them, and what PowerPoint shows differently. */
import type { Section } from '../english.ts';
import { groupedNumber, slideNumberWords } from './phrases.ts';

/**
 * Supplies the Japanese sentences for exporting: general problems and confirmations, movie
 * failures, and differences in the PowerPoint file. The outer function fills in
 * `words.standard.window` when it is called, while messages about particular slides, files or
 * kinds remain functions. Those that take a list of slides hand it to `slideNumberWords` and
 * attach the particle themselves, so callers pass slide numbers and not finished text. Most
 * confirmations pair a fixed question with such a sentence, and questions with a publish twin
 * share that sentence between exporting and publishing.
 */
export const exportsText: Section<'export' | 'movie' | 'pptx'> = (words) => ({
  export: {
    // The quotation marks are part of the template, so the name is passed without any.
    done: (name) => `“${name}”を書き出しました。`,
    showInFolder: { label: 'フォルダに表示', info: '書き出したファイルをフォルダに表示します。' },
    nothingToExport: '書き出すスライドがありません。スライドを追加するか、スキップを解除してください。',
    // Equal ends mean a single slide and avoid a range such as 3〜3: 3 and 3 give スライド3はありません。,
    // while 3 and 5 give スライド3〜5はありません。 The order is not checked, so the lower number has to come
    // first.
    noSlide: (first, last) =>
      first === last
        ? `スライド${groupedNumber(first)}はありません。`
        : `スライド${groupedNumber(first)}〜${groupedNumber(last)}はありません。`,
    // Splits on equal ends like `noSlide`, but the advice changes too. One slide has to be
    // unskipped itself, whereas for a range the text says all are skipped and that unskipping any
    // one of them is enough.
    allSkipped: (first, last) =>
      first === last
        ? `スライド${groupedNumber(first)}はスキップされています。スキップを解除するか、別のスライドを書き出してください。`
        : `スライド${groupedNumber(first)}〜${groupedNumber(last)}はすべてスキップされています。どれかのスキップを解除するか、別のスライドを書き出してください。`,
    // Expects a complete sentence with its own 。, as nothing is added after it. The slide is
    // inserted without grouping, unlike in `noSlide`.
    onSlide: (slide, sentence) => `スライド${slide}：${sentence}`,
    names: {
      pdf: 'PDFの書き出し',
      png: 'PNGの書き出し',
      powerPoint: 'PowerPointの書き出し',
      movie: 'ムービーの書き出し',
    },
    // The name stands directly before が as the subject. The entries of `names` fit this slot: the
    // PDF one gives PDFの書き出しが、 followed by the rest.
    rendererStopped: (name) => `${name}が、スライドを描いている途中で停止しました。もう一度お試しください。`,
    driveFull: 'ドライブがいっぱいのため、スライドを書き出せませんでした。空き容量を増やしてください。',
    tooLarge: 'ファイルが4GB以上になります。もっと小さいビデオを使ってから、もう一度書き出してください。',
    notSymbolicLink: 'シンボリックリンクではない書き出し先を選んでください。',
    newFolderName: '書き出すスライドのために、新しいフォルダの名前を選んでください。',
    windowClosed: `プレゼンテーションの${words.standard.window}が閉じています。プレゼンテーションを開いてから、もう一度書き出してください。`,
    incomplete: {
      question: '一部のオブジェクトなしで書き出しますか？',
      publishQuestion: '一部のオブジェクトなしで公開しますか？',
      slidesQuestion: '一部のスライドなしで書き出しますか？',
      publishSlidesQuestion: '一部のスライドなしで公開しますか？',
      // Covers objects that go missing from slides that are otherwise drawn; `undrawable` covers
      // slides that can show nothing at all. The sentence has no wording for an empty list, so it
      // needs at least one slide.
      onSlides: (slides) =>
        `${slideNumberWords(slides)}に、読み取れないため表示されなくなるオブジェクトがあります。スライドを選択すると、その理由がわかります。`,
      undrawable: (slides) =>
        `${slideNumberWords(slides)}には何も表示できません。スライドを選択すると、その理由がわかります。`,
      misreadQuestion: '一部の数値が正しく表示されないまま書き出しますか？',
      publishMisreadQuestion: '一部の数値が正しく表示されないまま公開しますか？',
      // Covers charts whose numbers come out wrong or not at all, and points to the slide for the
      // reason. `values` is for charts that merely lack room, so it states that reason itself and
      // omits the pointer.
      misread: (slides) =>
        `${slideNumberWords(slides)}に、一部の数値が正しく表示されない、または表示されないグラフがあります。スライドを選択すると、その理由がわかります。`,
      valuesQuestion: '一部の値が表示されないまま書き出しますか？',
      publishValuesQuestion: '一部の値が表示されないまま公開しますか？',
      values: (slides) => `${slideNumberWords(slides)}に、一部の値が入りきらないグラフがあります。`,
      coveredQuestion: 'テキストの一部が表に隠れたまま書き出しますか？',
      publishCoveredQuestion: 'テキストの一部が表に隠れたまま公開しますか？',
      // Names the cause, a table with too many rows, so it needs no hint to select the slide.
      covered: (slides) => `${slideNumberWords(slides)}に、行が多すぎてほかのテキストに重なっている表があります。`,
      confirm: '書き出す',
    },
    clipped: {
      question: 'テキストの一部が隠れたまま書き出しますか？',
      uncheckedQuestion: 'テキストを確認せずに書き出しますか？',
      unchecked: '隠れているテキストがあるかどうかを確認できませんでした。',
      // Returns its text unchanged: one finished sentence needs no joining here, unlike the list
      // that the accessibility `detail` receives.
      detail: (text) => text,
      // One sentence covers two problems: text cut off by the edge of a slide or table cell, and a
      // word or number in a table broken across two lines. It therefore holds when only one of
      // them occurs.
      onSlides: (slides) =>
        `${slideNumberWords(slides)}で、スライドまたは表のセルの端によってテキストの一部が隠れているか、表の単語または数値が途中で2行に分かれています。`,
      confirm: '書き出す',
    },
    accessibility: {
      question: 'アクセシビリティの問題があるまま書き出しますか？',
      noDescription: (slides) =>
        `${slideNumberWords(slides)}の画像、ビデオ、アイコン、グラフ、または3Dモデルに、代替テキストがありません。`,
      hardToRead: (slides) => `${slideNumberWords(slides)}で、背景に対してテキストが読みにくくなっています。`,
      // Joins with nothing between, because Japanese puts no space after 。 Each sentence must
      // bring its own full stop, as `noDescription` and `hardToRead` do; an empty list gives an
      // empty string.
      detail: (sentences) => sentences.join(''),
      confirm: '書き出す',
      review: 'アクセシビリティを確認',
    },
  },
  movie: {
    busy: `この${words.standard.window}では、すでにムービーを書き出し中です。書き出しが終わってから、もう一度お試しください。`,
    encoderMissing: 'VelMoraのムービーエンコーダが見つかりません。VelMoraを再インストールしてください。',
    encodingFailed: 'VelMoraはムービーを完成できませんでした。もう一度お試しください。',
    sizeUnsupported: 'このスライドのサイズではムービーを作れません。別のスライドのサイズを選んでください。',
    // Takes the limit in seconds, not the length of the movie that exceeded it.
    tooLong: (seconds) => {
      // Rounding down drops leftover seconds, so the stated limit is not longer than the real one:
      // 5,459 seconds count as 90 minutes.
      const minutes = Math.floor(seconds / 60);
      // Splits whole minutes into hours and a remainder, so 90 becomes 1時間30分. Both parts are
      // written even when zero: 60 gives 1時間0分 and 45 gives 0時間45分.
      const longest = `${groupedNumber(Math.floor(minutes / 60))}時間${groupedNumber(minutes % 60)}分`;
      return `ムービーは最長${longest}です。遅延を短くするか、書き出すスライドを減らしてください。`;
    },
    // Identifies the problem by file name, as `soundUndecodable` does. The video and GIF messages
    // take a slide number instead, so the arguments are not interchangeable.
    durationUnreadable: (name) => `“${name}”の長さを読み取れません。ファイルを差し替えてから、もう一度お試しください。`,
    soundUndecodable: (name) =>
      `ムービーに使う“${name}”のオーディオを読み取れません。ファイルを差し替えてから、もう一度書き出してください。`,
    videoUndecodable: (slide) =>
      `ムービーに使うスライド${slide}のビデオを読み取れません。ビデオを差し替えてから、もう一度書き出してください。`,
    gifUndecodable: (slide) =>
      `ムービーに使うスライド${slide}のアニメーションGIFを読み取れません。GIFを差し替えてから、もう一度書き出してください。`,
    recordingUndecodable:
      'ムービーに使うこのプレゼンテーションのオーディオファイルを読み取れません。ファイルを差し替えてから、もう一度書き出してください。',
    soundFailed: 'ムービーにオーディオを追加できませんでした。もう一度お試しください。',
  },
  pptx: {
    textPath: 'PowerPointでは、テキストがパスに沿わず、ボックスの中にまっすぐ表示されます。',
    pathTrim: 'PowerPointでは、トリムされずにパス全体が表示されます。',
    chartShapes: 'PowerPointでは、グラフが図形として表示されます。数値を変更することはできません。',
    tableRotation: 'PowerPointは表を回転できません。表は回転せずに書き出されます。',
    tableTextEffects: 'PowerPointでは、表のテキストにシャドウが表示されません。',
    steps:
      'PowerPointでは、このアニメーションを再生できません。オブジェクトは、最後のステップの後の状態で表示されます。',
    nearest: {
      blur: 'PowerPointでは、“ぼかしイン”と“ぼかしアウト”がフェードとして再生されます。',
      draw: 'PowerPointでは、“描画”がワイプとして再生されます。',
      grow: 'PowerPointでは、“伸長”がワイプとして再生されます。',
      bounce: 'PowerPointでは、“バウンド”が上下に動くモーションパスとして再生されます。',
      pulse: 'PowerPointでは、“パルス”がPowerPointの拡大/収縮の効果として再生されます。',
      look: 'PowerPointでは、段落、単語、または文字ごとの一部の開始と終了が、回転、ぼかし、スケール、ワイプなしで再生されます。',
      wipe: 'PowerPointでは、“ワイプ”が最も近い横または縦のワイプとして、境界がはっきりした状態で再生されます。',
      simpler: 'PowerPointでは、このアニメーションが簡略化されて再生されます。',
    },
    transitions: 'PowerPointファイルには、スライドのトランジションがありません。',
    repeatCut: 'PowerPointでは、一部のビデオとオーディオの再生回数がスライドより少なくなるか、再生されません。',
    backgroundGrayscale: 'PowerPointでは、背景画像がフルカラーで表示されます。',
    backgroundShadowSpread: 'PowerPointでは、背景画像のシャドウが柔らかくなります。',
    backgroundUnavailable: '利用できない背景画像は、ファイルに入っていません。',
    effectPicture:
      'PowerPointでは、オブジェクトのマスク、ワイプ、ぼかしを表示できません。オブジェクトは画像として書き出されます。',
    groupMask:
      'PowerPointには、ほかのオブジェクトを切り抜くマスクがありません。オブジェクトは切り抜かれずに書き出されます。',
    objectBlur: 'PowerPointには、オブジェクトのぼかしがありません。オブジェクトはぼかしなしで書き出されます。',
    groupOpacity:
      'PowerPointでは、グループの不透明度が各オブジェクトに別々に適用されます。重なるところでは、下のオブジェクトが透けて見えます。',
    fadedWords: 'PowerPointでは、不透明度が塗りとテキストに別々に適用されます。文字を通して塗りが透けて見えます。',
    groupBlur: 'PowerPointには、グループのぼかしがありません。グループはぼかしなしで書き出されます。',
    groupTilt: 'PowerPointには、グループの傾きがありません。グループは平らな状態で書き出されます。',
    stretchedText: 'PowerPointには、引き伸ばしたテキストがありません。オブジェクトは画像として書き出されます。',
    largeType: 'PowerPointには、これほど大きなフォントサイズがありません。オブジェクトは画像として書き出されます。',
    textInFlight:
      '開始または終了の途中で、テキストの一部だけが見えています。オブジェクトは画像として書き出されます。何も見えていない場合は書き出されません。',
    objects3d: 'PowerPointでは、3Dオブジェクトが画像として表示され、そのアニメーションがビデオとして再生されます。',
    movieBehind3d: 'PowerPointでは、前面の3Dオブジェクトが動き始めると、ビデオが静止画像になります。',
    wipe: 'PowerPointには、ワイプのマスクがありません。一部だけワイプされたオブジェクトは、全体が書き出されます。',
    blend:
      'PowerPointには、ブレンドモードがありません。オブジェクトは、背後にあるものと一緒に画像として書き出されます。',
    blendCovers: 'PowerPointには、ブレンドモードがありません。オブジェクトの背後にあるものは隠れます。',
    svgPreview: 'ファイルには、SVGと、解像度の低いPNGのプレビューが入ります。',
    // The format is the subject before は, so a short name works: TIFF gives TIFFは、 and then the
    // conversion.
    bitmapConverted: (format) => `${format}は、フル解像度のPNGに変換されます。`,
    lineTrim: 'PowerPointでは、トリムされずに線全体が表示されます。',
    audioUnavailable: '利用できないオーディオは、ファイルに入っていません。',
    modelUnavailable: '利用できない3Dモデルは、ファイルに入っていません。',
    audioFormat:
      'PowerPointは、一部のコンピュータでこのオーディオ形式を再生できません。M4AファイルのAACオーディオを使ってください。',
    webVideo: 'Webビデオは、ビデオへのリンクとして書き出されます。',
    videoFormat: 'PowerPointは、一部のコンピュータでこのビデオ形式を再生できません。H.264のMP4を使ってください。',
    videoPoster: 'PowerPointでは、ビデオを再生するまで再生ボタンが表示されます。',
    videoShadow: 'PowerPointでは、ビデオにシャドウが表示されません。',
    shadowSpread: 'PowerPointでは、オブジェクトのシャドウが柔らかくなります。',
    videoFade: 'PowerPointでは、ビデオがオーディオのフェードなしで再生されます。',
    // Whatever is not `audio` gets the video sentence, so a further kind would need its own branch
    // to be described correctly.
    volume: (kind) =>
      kind === 'audio'
        ? 'PowerPointでは、ステップでのオーディオの音量の変化が再生されません。最初のステップの前とすべてのステップのうち、最も大きい音量が使われます。'
        : 'PowerPointでは、ステップでのビデオの音量の変化が再生されません。最初のステップの前とすべてのステップのうち、最も大きい音量が使われます。',
    // Tests for `image` and treats the rest as video, the reverse of a default to the first
    // wording. `unavailableVideoPoster` is the separate text for a video that is replaced by its
    // poster and not by an empty frame.
    unavailableMedia: (kind) =>
      kind === 'image'
        ? '利用できない画像は、空のフレームとして書き出されます。'
        : '利用できないビデオは、空のフレームとして書き出されます。',
    unavailableVideoPoster: '利用できないビデオは、そのポスターとして書き出されます。',
    partialGrayscale: 'PowerPointでは、オブジェクトがフルカラーで表示されます。',
    imageAdjustments: 'PowerPointでは、露出、コントラスト、彩度、色温度の設定なしで画像が表示されます。',
    recoloredSvg: 'PowerPointでは、SVG画像がそのカラーの画像として表示されます。ベクターではなくなります。',
    inkedDiagram:
      'PowerPointでは、ダイアグラムがテーマのカラーとコードで設定したカラーの画像として表示されます。ベクターではなくなります。',
    horizontalRule: 'PowerPointでは、テキストの水平線が文字の線として表示されます。',
    blockQuote: 'PowerPointでは、引用ブロックの線とインデントが表示されません。',
    notes: 'PowerPointでは、発表者ノートが標準テキストとして表示されます。',
    notesIncluded: '発表者ノートもファイルに含まれます。ファイルを開いた人は読むことができます。',
    unshownObjects:
      '非表示のオブジェクトやスライドの外にあるオブジェクトもファイルに含まれます。ファイルを開いた人は見ることができます。',
    wholeImage:
      'トリミングで隠れた部分も含め、画像全体がファイルに含まれます。ファイルを開いた人は見ることができます。',
  },
});
