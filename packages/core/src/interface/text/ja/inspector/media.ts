/** The inspector for media, charts and tables. */
import type { InterfaceText, Section } from '../../english.ts';
import { inputRow, commandRow } from '../../entry-shapes.ts';
import { groupedNumber, quote } from '../phrases.ts';

/**
 * Builds the wording for five inspector sections from `words`, which this function reads once, for
 * the paste verb in `media.choose.rows`. Keys are lookup names shared with the `Section` type, so
 * only the values are Japanese. Several terms are written twice and must change together: the row
 * names 一度に, 要素ごと, 切り替え, 回転, 埋める and 合わせる repeat the option labels beside them, and
 * `decorative.altReason` quotes the label 装飾としてマーク. Text that depends on the media is either an
 * `image`/`video` pair or a function of `kind`, and the two forms are not interchangeable for
 * callers.
 */
export const inspectorMediaText: Section<
  'webVideo' | 'startCue' | 'chart' | 'table' | 'media',
  InterfaceText['inspector']
> = (words) => ({
  webVideo: {
    title: 'ビデオ',
    replace: { label: '差し替え…', title: '差し替え', info: 'このフレームに別のビデオを入れます。' },
    playback: '再生',
    startOnClick: { info: 'ステップで再生を始めます。' },
  },
  startCue: { label: '再生ステップを追加', info: 'クリックで再生を始めるステップを追加します。' },
  chart: {
    label: 'グラフ',
    info: 'グラフの種類とデータです。',
    chartType: {
      info: '表を縦棒、横棒、折れ線、積み上げ面、円、またはカウンターで表します。',
      column: '縦棒',
      stackedColumn: '積み上げ縦棒',
      bar: '横棒',
      stackedBar: '積み上げ横棒',
      line: '折れ線',
      stackedArea: '積み上げ面',
      pie: '円',
      donut: 'ドーナツ',
      counter: 'カウンター',
    },
    valueLabels: {
      label: '値のラベル',
      info: 'グラフに値を表示します。',
    },
    legend: { label: '凡例', info: '各カラーが何を表すかを表示します。' },
    seriesColors: {
      title: '系列のカラー',
      info: '各系列の縦棒、横棒、折れ線、または面のカラーです。“デフォルト”ではテーマのカラーを使います。',
      // Stands in for the name of a series that has none, so series 3 reads 系列3. The chart data
      // dialog builds `newSeries` and the fallback in `cell` by the same pattern; keep the three
      // alike, or one series would carry different names in the two places.
      unnamed: (number) => `系列${groupedNumber(number)}`,
    },
    categoryColors: {
      title: '項目のカラー',
      info: '各項目の扇形のカラーです。“デフォルト”ではテーマのカラーを使います。',
      // Follows the same rule as the unnamed series, with 項目 for a category: the second one reads
      // 項目2. It has to match `newCategory` and the category half of `cell` in the chart data text.
      unnamed: (number) => `項目${groupedNumber(number)}`,
    },
    progress: { label: '進行度', info: 'グラフがどこまで伸びたかを表します。' },
    delivery: {
      label: '進め方',
      info: '縦棒、横棒、折れ線、面、または扇形の伸び方です。',
      rows: [inputRow('一度に', 'すべてが同時に伸びる'), inputRow('要素ごと', '1つずつ順に伸びる')],
      allAtOnce: '一度に',
      byElement: '要素ごと',
      spread: {
        label: '広がり',
        info: '同時に伸びる要素の数です。大きいほど、それぞれがゆっくり伸びます。',
      },
    },
    italicInfo: 'グラフのテキストを斜体にします。',
    sizeInfo: 'ラベルのサイズです。',
    counterColorInfo: 'カウンターのカラーです。',
    digits: {
      label: '数字',
      info: '数字の変わり方です。',
      rows: [inputRow('切り替え', 'その場で数字を入れ替える'), inputRow('回転', 'メーターのように回る')],
      change: '切り替え',
      roll: '回転',
    },
    leadingZeros: { label: '先頭のゼロ', info: '使っていない先頭の桁の不透明度です。' },
    counterAlignInfo: 'ボックス内での数字の位置です。',
  },
  table: {
    rows: {
      label: '行',
      info: '行の数です。',
      add: { label: '行を追加', info: '下に行を追加します。' },
      remove: { label: '最後の行を取り除く', info: '一番下の行とそのテキストを取り除きます。' },
    },
    columns: {
      label: '列',
      info: '列の数です。',
      add: { label: '列を追加', info: '右に列を追加します。' },
      remove: { label: '最後の列を取り除く', info: '右端の列とそのテキストを取り除きます。' },
    },
    headers: {
      label: 'ヘッダ',
      headerRow: { label: 'ヘッダ行', info: '最初の行をヘッダのスタイルにします。' },
      headerColumn: { label: 'ヘッダ列', info: '最初の列をヘッダのスタイルにします。' },
      alternatingRows: { label: '1行おきの網かけ', info: '1行おきに色を付けます。' },
    },
    gridlines: {
      label: 'グリッド線',
      info: 'すべてのグリッド線、横のグリッド線、またはグリッド線なしを選びます。',
      none: 'グリッド線なし',
      horizontal: '横のグリッド線',
      all: 'すべてのグリッド線',
    },
  },
  media: {
    playback: {
      volume: { label: '音量', ariaLabel: 'ビデオの音量', info: 'ビデオを再生する音の大きさです。' },
      loop: { label: 'ループ', ariaLabel: 'ビデオのループ', info: 'ビデオが終わるたびに、もう一度再生します。' },
      startOnClick: { label: 'クリックでビデオを開始', info: '再生ボタンまたはステップで開始します。' },
    },
    crop: {
      label: 'トリミング',
      info: { image: '画像の一部だけを表示します。', video: 'ビデオの一部だけを表示します。' },
      rows: {
        image: [inputRow('画像をダブルクリック', '同じくトリミング')],
        video: [inputRow('ビデオをダブルクリック', '同じくトリミング')],
      },
    },
    fit: {
      label: 'スケールモード',
      info: { image: '画像をフレームに合わせる方法です。', video: 'ビデオをフレームに合わせる方法です。' },
      rows: {
        image: [inputRow('埋める', 'フレームを埋め、はみ出す部分を切り取る'), inputRow('合わせる', '画像全体を表示')],
        video: [inputRow('埋める', 'フレームを埋め、はみ出す部分を切り取る'), inputRow('合わせる', 'ビデオ全体を表示')],
      },
      fill: '埋める',
      fit: '合わせる',
    },
    cropHint: {
      image: '画像を動かすには、トリミング枠の中をドラッグしてください。',
      video: 'ビデオを動かすには、トリミング枠の中をドラッグしてください。',
    },
    cropActions: {
      reset: {
        label: 'リセット',
        info: 'スケールを1×に戻し、画像またはビデオを中央に置きます。',
        unavailable: '画像またはビデオはすでに1×で中央にあります。',
      },
      cancel: { info: 'トリミングを元のままにします。' },
      done: { info: 'このトリミングを使います。' },
    },
    generatedImage: '生成画像',
    image: '画像',
    video: 'ビデオ',
    replace: {
      label: '差し替え…',
      title: '差し替え',
      // Only `'video'` selects the first sentence; any other kind gets the image sentence. The two
      // differ in what they say is lost: replacing a video also clears its trim, poster and poster
      // frame, while replacing an image clears the alternative text and, if a video is picked,
      // drops image-only settings such as the mask. Update the matching branch when the set of
      // cleared settings changes.
      info: (kind) =>
        kind === 'video'
          ? '別の画像またはビデオをフレームに入れ、代替テキスト、トリム、ポスター、ポスターフレームを消去します。'
          : '別の画像またはビデオをフレームに入れ、代替テキストを消去します。ビデオを選ぶと、マスクなど画像だけの設定は取り除かれます。',
    },
    choose: {
      label: '選択…',
      title: '選択',
      info: '画像またはビデオをフレームに入れます。',
      rows: [commandRow('paste', `画像を${words.standard.paste}`)],
    },
    fillChart: 'サンプルの数値のグラフでボックスを埋めます。',
    fillTable: '空のセルの表でボックスを埋めます。',
    remove: {
      label: { image: '画像を取り除く', video: 'ビデオを取り除く' },
      // The branches differ in one promise: for an image the sentence says that size, effects and
      // animations stay, while for a video it names only size and effects. Keep that difference
      // when rewording, since merging the sentences would tell users of one kind something untrue.
      info: (kind) =>
        kind === 'video'
          ? 'フレームを空にします。サイズとエフェクトは残ります。'
          : 'フレームを空にします。サイズ、エフェクト、アニメーションは残ります。',
    },
    artwork: {
      label: '配色ごとのアートワーク',
      info: '配色ごとのファイルです。',
      choose: '選択…',
      // Passes the scheme name through `quote` instead of typing the marks into the template, so
      // the way a name is set off inside a Japanese sentence is decided in `phrases.ts`.
      chooseFor: (scheme) => `配色${quote(scheme)}のアートワークを選択`,
    },
    code: {
      info: '画像のコードを編集します。',
      edit: '編集…',
      outOfDate: {
        latex: '画像がコードと一致していません。',
        mermaid: '画像がコードまたはテーマの本文フォントと一致していません。',
      },
      noPicture: 'コードの画像がまだありません。',
      renderInfo: 'コードから新しい画像を作ります。',
    },
    drawingColor: { label: 'カラー', info: '画像全体のカラーです。', original: '元のカラー' },
    mask: {
      label: 'マスク',
      info: '画像を切り抜く形です。',
      none: 'なし',
      ellipse: '楕円',
      triangle: '三角形',
      diamond: 'ひし形',
      hexagon: '六角形',
      drawn: '描画した形',
    },
    altText: '代替テキスト',
    decorative: {
      label: '装飾としてマーク',
      info: 'スクリーンリーダーで読み上げません。',
      altReason: '説明を入力するには、“装飾としてマーク”をオフにしてください。',
    },
    editIn: {
      // Puts the editor’s name in front of で unchanged, with no marks or space added. The caller
      // must therefore pass a name ready for display.
      label: (editor) => `${editor}で編集`,
      // Takes the same name as the label above, so the button and its description refer to one
      // editor. The sentence ties the update to saving: the picture changes each time the file is
      // saved there, not while it is being edited.
      info: (editor) => `${editor}で保存するたびに、画像が更新されます。`,
    },
    editInImageEditor: { label: '画像エディタで編集…', info: '選んだ画像エディタで画像を開きます。' },
    revealInMedia: { info: 'メディアを開き、ファイルを選択します。' },
  },
});
