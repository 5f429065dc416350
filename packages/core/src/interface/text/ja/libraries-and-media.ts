/** Shapes and icons to insert, chart data, controls of videos and audio, the Media list, and small dialogs that insert. */
import type { Section } from '../english.ts';
import { inputRow, commandRow } from '../entry-shapes.ts';
import { groupedNumber, quote, quotedList } from './phrases.ts';
import { platformVerbs } from './platform-words.ts';

/**
 * Names the two kinds that share `fadeIn` and `fadeOut`. A kind without an entry would put
 * “undefined” into the label. The sound of a video has its own fixed strings, `audioFadeIn` and
 * `audioFadeOut`, and so no entry here.
 */
const FADE_MEDIA_WORDS = { audio: 'オーディオ', soundtrack: 'サウンドトラック' };

/**
 * Has a block body because the platform-dependent pieces, the rename verb, the rename key and the
 * file rows, are worked out once from `words` and then used in several entries of `mediaDock`.
 * Elsewhere platform wording is read straight from `words`. Names that may be empty fall back to a
 * number or to a general sentence, so callers can pass them as they are.
 */
export const librariesAndMediaText: Section<
  | 'shapeLibrary'
  | 'objectLibrary'
  | 'chartData'
  | 'posterFrame'
  | 'mediaTrim'
  | 'mediaFade'
  | 'audio'
  | 'soundtrack'
  | 'mediaDock'
  | 'webVideo'
  | 'equation'
  | 'diagram'
> = (words) => {
  // Only the rename verb is used here, in the rows for files and for folders, so both show the
  // same platform’s term.
  const verbs = platformVerbs(words.mac);

  // Shared by the file rows and the folder rows, so the hint names one key for both: Return on a
  // Mac, F2 elsewhere.
  const renameKey = words.mac ? words.return : 'F2';
  // Builds the five hints for a file, of which only the result of double-clicking or pressing →
  // varies, through `placed`. `file.rows` says that the file is placed or replaces the selected
  // picture or video; `newObjectRows` says only that it is placed. Deleting uses `commandRow` with
  // a command’s name, where the other rows spell out their key or gesture.
  const fileRows = (placed: string) => [
    inputRow(['ダブルクリック', words.or, '→'], placed),
    inputRow('スライドにドラッグ', 'スライドに配置'),
    inputRow(renameKey, `${verbs.rename}`),
    inputRow('フォルダにドラッグ', 'フォルダに移動'),
    commandRow('delete', 'ファイルを削除'),
  ];

  // Templates that use `words` are filled in when this object is created, so a different platform
  // needs a new call. The arrow functions are filled in at each call.
  return {
    shapeLibrary: {
      categories: { basic: '基本', lines: '線' },
      shapes: {
        pen: 'ペンで描く',
        pencil: '鉛筆で描く',
        rectangle: '長方形',
        ellipse: '楕円',
        triangle: '三角形',
        diamond: 'ひし形',
        hexagon: '六角形',
        chevron: '山形',
        arrow: '右矢印',
        'arrow-down': '下矢印',
        'arrow-left': '左矢印',
        'arrow-up': '上矢印',
        'double-arrow': '両方向矢印',
        star: '星',
        'speech-bubble': '吹き出し',
        line: '直線コネクタ',
        'curved-line': '曲線コネクタ',
        'bent-line': 'カギ線コネクタ',
      },
    },
    objectLibrary: {
      searchResults: '検索結果',
      kinds: { label: 'ライブラリ', info: '図形またはアイコンを表示します。', shapes: '図形', icons: 'アイコン' },
      shape: {
        title: '図形',
        all: 'すべて',
        search: '図形を検索',
        searchInfo: 'すべてのカテゴリの図形を、名前または説明する言葉で検索します。',
        categories: '図形のカテゴリ',
        // An empty or absent category means no filter, and the text then speaks of all shapes
        // instead of showing an empty pair of quotation marks.
        browse: (category) => (category ? `カテゴリ“${category}”を表示します。` : 'すべての図形を表示します。'),
        // Inserts the shape’s name without marks, so 楕円 gives に楕円を追加します. Icon names are quoted in
        // the matching entry below.
        add: (shape) => `キャンバス上でクリックまたはドラッグした場所に${shape}を追加します。`,
        // Expects a display name such as 星, which gives 図形を星に変更します, and not a key such as
        // `arrow-down`.
        replace: (shape) => `図形を${shape}に変更します。`,
        pen: 'キャンバスをクリックしてポイントを置き、ドラッグして曲線にします。',
        pencil: 'キャンバス上でドラッグしてフリーハンドで描きます。',
        empty: '図形が見つかりません。',
      },
      icon: {
        title: 'アイコン',
        all: 'すべて',
        search: 'アイコンを検索',
        searchInfo: 'すべてのカテゴリのアイコンを、名前または説明する言葉で検索します。',
        categories: 'アイコンのカテゴリ',
        // Uses the same fallback as the shape version: without a category, the sentence covers all
        // icons.
        browse: (category) => (category ? `カテゴリ“${category}”を表示します。` : 'すべてのアイコンを表示します。'),
        // Quotes the icon’s name, which keeps its start and end visible inside the sentence
        // whatever words it contains.
        add: (icon) => `キャンバス上でクリックまたはドラッグした場所に、アイコン“${icon}”を追加します。`,
        replace: (icon) => `アイコン“${icon}”に変更します。`,
        empty: 'アイコンが見つかりません。',
      },
    },
    chartData: {
      title: 'データ',
      info: '系列を横に、項目を縦に並べます。',
      number: {
        label: '数値',
        // The first dollar sign is literal text and the second opens the placeholder. With 12 and
        // 85 the examples read $12M and 85%, showing that a prefix or suffix may be typed with the
        // number.
        info: (first, second) => `この数まで数えます。$${first}Mや${second}%のように、表示したい形で入力します。`,
      },
      rows: [inputRow(words.return, '下の行に移動'), inputRow(['shift', words.return], '上の行に移動')],
      categoryHeading: '項目の見出し',
      // Identifies the field by position, not by the name being typed, so the label stays the same
      // during editing: the second field is 系列2の名前.
      seriesName: (number) => `系列${groupedNumber(number)}の名前`,
      categoryName: (number) => `項目${groupedNumber(number)}の名前`,
      // Names a cell by series, then category. `||` treats an empty name as missing, so an unnamed
      // second series with category Q1 reads 系列2、Q1; `??` would let the empty name through and
      // leave nothing before the comma.
      cell: (series, seriesNumber, category, categoryNumber) =>
        `${series || `系列${groupedNumber(seriesNumber)}`}、${category || `項目${groupedNumber(categoryNumber)}`}`,
      // Equals the fallback in `cell`, so a category reads the same whether it holds this name or
      // has been left empty.
      newCategory: (number) => `項目${groupedNumber(number)}`,
      // Must stay in step with the series fallback in `cell` and with `seriesColors.unnamed` in
      // the inspector.
      newSeries: (number) => `系列${groupedNumber(number)}`,
      removeRow: {
        // Rows hold categories, so the label uses the category’s name if there is one and
        // otherwise the number, without `quote`: an unnamed third row gives 行3を取り除く.
        label: (category, number) => `行${category ? quote(category) : groupedNumber(number)}を取り除く`,
        title: '行を取り除く',
        info: 'この項目を取り除きます。',
        lastReason: 'グラフには1つ以上の項目が必要です。',
      },
      removeColumn: {
        // Mirrors `removeRow` for columns, which hold series. An empty name again falls back to
        // the number.
        label: (series, number) => `列${series ? quote(series) : groupedNumber(number)}を取り除く`,
        title: '列を取り除く',
        info: 'この系列を取り除きます。',
        lastReason: 'グラフには1つ以上の系列が必要です。',
      },
      addRow: { label: '行を追加', info: '項目を追加します。' },
      addColumn: { label: '列を追加', info: '系列を追加します。' },
    },
    posterFrame: {
      title: 'ポスターフレーム',
      info: '再生前と書き出しで、ビデオに表示されるフレームです。',
      choose: 'フレームを選択…',
      preview: 'ポスターフレームのプレビュー',
      time: { label: '時間', ariaLabel: 'ポスターフレームの時間', info: 'ポスターフレームとして表示される時点です。' },
      cancel: { info: '現在のポスターフレームのままにします。' },
      done: { info: 'このフレームをポスターフレームにします。' },
      saving: 'VelMoraがポスターフレームを設定しています。',
    },
    mediaTrim: {
      title: 'トリム',
      // The title, start and end texts all take the media word from `trimmedMedia`, so they agree
      // for any one kind.
      info: (kind) => `${trimmedMedia(kind)}の一部を再生します。`,
      start: {
        label: '開始',
        // Adds the kind because the visible label is only 開始; audio gives オーディオのトリムの開始.
        ariaLabel: (kind) => `${trimmedMedia(kind)}のトリムの開始`,
        info: '再生を始める位置です。',
      },
      end: {
        label: '終了',
        ariaLabel: (kind) => `${trimmedMedia(kind)}のトリムの終了`,
        info: '再生を止める位置です。',
      },
    },
    mediaFade: {
      fadeIn: {
        label: 'フェードイン',
        // Looks the kind up in `FADE_MEDIA_WORDS`, not `trimmedMedia`, because the choice here is
        // between audio and soundtrack: the latter gives サウンドトラックのフェードイン.
        ariaLabel: (kind) => `${FADE_MEDIA_WORDS[kind]}のフェードイン`,
        info: 'フェードインにかかる秒数です。',
      },
      fadeOut: {
        label: 'フェードアウト',
        ariaLabel: (kind) => `${FADE_MEDIA_WORDS[kind]}のフェードアウト`,
        info: 'フェードアウトにかかる秒数です。',
      },
      audioFadeIn: {
        label: '音声のフェードイン',
        ariaLabel: 'ビデオの音声のフェードイン',
        info: '音声のフェードインにかかる秒数です。',
      },
      audioFadeOut: {
        label: '音声のフェードアウト',
        ariaLabel: 'ビデオの音声のフェードアウト',
        info: '音声のフェードアウトにかかる秒数です。',
      },
    },
    audio: {
      previewFailed: 'オーディオをプレビューできませんでした',
      file: 'ファイル',
      replace: { label: '差し替え…', title: '差し替え', info: '別のオーディオファイルを使い、トリムを消去します。' },
      rewind: { label: 'オーディオを巻き戻す', info: '5秒戻ります。' },
      fastForward: { label: 'オーディオを早送り', info: '5秒進みます。' },
      play: 'オーディオを再生',
      pause: 'オーディオを一時停止',
      playInfo: 'プレビューします。',
      volume: { label: '音量', ariaLabel: 'オーディオの音量', info: 'オーディオを再生する音の大きさです。' },
      loop: {
        label: 'ループ',
        ariaLabel: 'オーディオのループ',
        info: 'オーディオが終わるたびに、もう一度再生します。',
      },
      startOnClick: { label: 'クリックでオーディオを開始', info: 'ステップで再生を始めます。' },
    },
    soundtrack: {
      previewFailed: 'サウンドトラックをプレビューできませんでした',
      title: 'サウンドトラック',
      play: 'サウンドトラックを再生',
      pause: 'サウンドトラックを一時停止',
      playInfo: 'プレビューします。',
      add: { label: 'オーディオファイルを追加…', info: 'リストの最後にファイルを追加します。' },
      files: {
        label: 'サウンドトラックのファイル',
        info: 'ファイルは上から順に再生されます。ファイルがなくなると、サウンドトラックはオフになります。',
        rows: [inputRow('ここにオーディオファイルをドラッグ', 'ファイルを追加')],
        missing: '不明',
        remove: {
          // Includes the file name so that the remove buttons of a list can be told apart by
          // label: a.png gives a.pngを取り除く.
          label: (file) => `${file}を取り除く`,
          info: 'このファイルをサウンドトラックから取り除きます。ファイルがなくなると、サウンドトラックはオフになります。',
        },
      },
      remove: {
        label: 'サウンドトラックを取り除く',
        info: 'サウンドトラックをオフにします。ファイルはメディアフォルダに残ります。',
      },
      loop: {
        label: 'ループ',
        ariaLabel: 'サウンドトラックのループ',
        info: 'サウンドトラックが終わるたびに、もう一度再生します。',
      },
      volume: {
        label: '音量',
        ariaLabel: 'サウンドトラックの音量',
        info: 'サウンドトラックを再生する音の大きさです。',
      },
      choose: {
        label: '選択…',
        title: 'サウンドトラックを選択',
        info: 'プレゼンテーション全体でオーディオファイルを再生します。',
      },
    },
    mediaDock: {
      title: 'メディア',
      columnInfo: 'プレゼンテーションのメディアファイルです。',
      columnRows: [
        commandRow('toggle-media', '表示/非表示'),
        inputRow(words.secondaryClickStart, 'スライドの下に移動'),
      ],
      belowInfo: 'メディアリストを表示または非表示にします。',
      belowRows: [commandRow('toggle-media', '表示/非表示'), inputRow(words.secondaryClickStart, 'スライドの左に移動')],
      filter: {
        title: 'メディアのフィルタ',
        info: 'すべてのファイル、未使用のファイル、または見つからないファイルです。',
        all: 'すべて',
        unused: '未使用',
        missing: '不明',
      },
      height: { label: 'メディアの高さ', info: 'ドラッグしてサイズを変更します。' },
      list: { label: 'メディアファイル', info: 'ファイルの後の数字は、それを使うスライドの枚数です。' },
      empty: {
        unused: 'すべてのファイルが使われています。',
        missing: '見つからないファイルはありません。',
        none: 'メディアはまだありません。',
        folder: 'このフォルダは空です。',
      },
      folder: {
        title: 'メディアフォルダ',
        info: '選択すると、それを使うスライドに印が付きます。',
        rows: [
          inputRow(renameKey, `${verbs.rename}`),
          inputRow('ドラッグ', 'フォルダに移動'),
          commandRow('delete', 'フォルダとファイルを削除'),
        ],
      },
      file: {
        title: 'メディアファイル',
        info: '選択すると、それを使うスライドに印が付きます。',
        rows: fileRows('スライドに配置、または選択した画像やビデオを差し替え'),
        newObjectRows: fileRows('スライドに配置'),
      },
      missingFile: {
        title: '見つからないメディア',
        info: 'このファイルがプレゼンテーションのフォルダに見つかりません。',
        rows: [inputRow(words.secondaryClickStart, '場所を指定')],
      },
      unsupportedName: {
        title: '対応していない名前',
        insideTitle: '対応していないフォルダ名',
        // Lists the characters to remove when there are some. An empty list means that no single
        // character can be blamed, so the advice becomes simply to rename the file.
        file: (characters) =>
          characters.length > 0
            ? `このファイルを使うには、名前から${quotedList(characters)}を取り除いてください。`
            : 'このファイルを使うには、名前を変更してください。',
        // Follows the same rule for a folder, but gives the use of its files as the reason, since
        // it is the folder’s name that holds them back.
        folder: (characters) =>
          characters.length > 0
            ? `このフォルダのファイルを使うには、フォルダの名前から${quotedList(characters)}を取り除いてください。`
            : 'このフォルダのファイルを使うには、フォルダの名前を変更してください。',
        // Names the folder, because this message concerns something inside it: without the name,
        // the user could not tell which folder to rename. The empty list again leads to plain
        // advice to rename.
        inside: (folder, characters) =>
          characters.length > 0
            ? `フォルダ“${folder}”のファイルを使うには、フォルダの名前から${quotedList(characters)}を取り除いてください。`
            : `フォルダ“${folder}”のファイルを使うには、フォルダの名前を変更してください。`,
        rows: [inputRow(words.secondaryClickStart, words.mac ? 'Finderに表示' : 'エクスプローラーに表示')],
        // Appends the reason to the name, so the label carries what the title of this entry says.
        // Its wording repeats `title` and should change with it.
        label: (name) => `${name}、対応していない名前`,
        // Pairs with `insideTitle` in the same way, telling a bad folder name apart from a bad
        // name of the item itself.
        insideLabel: (name) => `${name}、対応していないフォルダ名`,
      },
      fileLabel: {
        missing: '不明',
        // The counter 枚 does not change between one and many: 1 gives 1枚のスライドで使用 and 3 gives
        // 3枚のスライドで使用.
        slides: (count) =>
          count === 1 ? `${groupedNumber(count)}枚のスライドで使用` : `${groupedNumber(count)}枚のスライドで使用`,
        soundtrack: 'サウンドトラックで使用',
        unused: '未使用',
        // Joins the pieces in the order given, for example 3枚のスライドで使用、サウンドトラックで使用. An empty list
        // gives an empty string.
        parts: (parts) => parts.join('、'),
      },
      rename: { info: 'ファイルまたはフォルダの名前を変更します。' },
    },
    webVideo: {
      insertTitle: 'Webビデオを挿入',
      replaceTitle: 'Webビデオを差し替え',
      description: 'YouTubeまたはVimeoのビデオのURLを入力してください。',
      invalid: 'YouTubeまたはVimeoのビデオのURLではありません。',
      url: {
        label: 'URL',
        title: 'ビデオのURL',
        info: `YouTubeまたはVimeoのビデオのURLを${words.standard.paste}します。`,
      },
      cancelInfo: '変更せずに閉じます。',
      insert: { label: '挿入', title: 'ビデオを挿入', info: 'ビデオをキャンバスに置きます。' },
      replace: { label: '差し替え', title: '差し替え', info: '古いビデオをこのビデオに差し替えます。' },
      saving: 'VelMoraがビデオをキャンバスに置いています。',
    },
    equation: {
      insertTitle: 'LaTeX数式を挿入',
      title: 'LaTeX数式を編集',
      code: {
        label: 'LaTeX',
        info: '数式をLaTeXで書きます。',
        rows: [inputRow(['shift', words.return], '改行')],
      },
      // Leaves out the possessive の when the formula is empty, so the label is never a dangling
      // のプレビュー.
      preview: (formula) => (formula ? `${formula}のプレビュー` : 'プレビュー'),
      cancelInfo: '変更せずに閉じます。',
      insert: { label: '挿入', info: '数式をスライドに置きます。' },
      update: { label: 'アップデート', info: 'スライドの数式をこの数式に変更します。' },
      saving: 'VelMoraが数式を保存しています。',
    },
    diagram: {
      insertTitle: 'Mermaidダイアグラムを挿入',
      title: 'Mermaidダイアグラムを編集',
      code: {
        label: 'Mermaid',
        info: 'ダイアグラムをMermaidで書きます。',
        rows: [inputRow(['command', words.return], '挿入またはアップデート')],
      },
      // Ignores any argument, so the label does not read out Mermaid source, whereas the
      // equation’s label includes its formula.
      preview: () => 'ダイアグラムのプレビュー',
      cancelInfo: '変更せずに閉じます。',
      insert: { label: '挿入', info: 'ダイアグラムをスライドに置きます。' },
      update: { label: 'アップデート', info: 'スライドのダイアグラムをこのダイアグラムに変更します。' },
      saving: 'VelMoraがダイアグラムを保存しています。',
    },
  };
};

/**
 * Treats every kind except `'audio'` as video. A new kind would silently be called ビデオ until it is
 * handled here. As a function declaration it is hoisted, so the text above can call it.
 */
function trimmedMedia(kind: string): string {
  return kind === 'audio' ? 'オーディオ' : 'ビデオ';
}
