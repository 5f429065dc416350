/** Images made or changed by a model: prompts, progress and the style library. */
import type { Section } from '../english.ts';
import { inputRow } from '../entry-shapes.ts';

/**
 * Supplies the Japanese wording for describing an image, generating it and restyling it from a
 * library. The result is one object literal, mostly fixed strings, with small functions where a
 * file, model, style or state changes the sentence. `words` is read in a single place, the style
 * tile's row for the secondary click, whose name depends on the platform. In `builtInNames` the
 * keys stay in English, because they are what a style is looked up by, and just the values are
 * translated.
 */
export const imagesText: Section<'imageAuthoring' | 'imageGeneration' | 'imageStyle'> = (words) => ({
  imageAuthoring: {
    removeImage: { label: '画像を取り除く', info: '画像を取り除きます。塗りとプロンプトは残ります。' },
    editNotSaved:
      '変更を保存できませんでした。画像または背景がまだプレゼンテーションにあり、ロックされていないことを確認してください。',
    editStyle: {
      background: {
        label: '背景のスタイルを編集',
        info: 'プレゼンテーションの設定で、背景のスタイルを編集します。独自のスタイルのない背景に使われます。',
      },
      image: {
        label: '画像のスタイルを編集',
        info: 'プレゼンテーションの設定で、画像のスタイルを編集します。独自のスタイルのない画像に使われます。',
      },
    },
    prompt: {
      title: '画像のプロンプト',
      // The flag changes one word near the end: true gives '画像のスタイル' and false '背景のスタイル'. The
      // opening about describing the image is the same for both, so it has to suit a background
      // too.
      info: (isImage) =>
        `画像とそのスタイルを説明します。スタイルを空のままにすると、プレゼンテーションの設定の${isImage ? '画像' : '背景'}のスタイルが使われます。`,
      empty: 'この画像を説明…',
      edit: 'プロンプトを編集…',
      create: '画像を作成…',
    },
    style: {
      label: 'スタイル変更',
      title: 'スタイル変更',
      info: 'ライブラリのスタイルで画像を描き直します。',
      none: 'なし',
      choose: 'スタイルを選択…',
    },
    suggestionUnavailable: 'プロンプトの提案を受けるには、このスライドにテキストを追加してください。',
    edit: {
      removeBackground: { label: '背景を削除', info: '背景を透明にします。' },
      describe: { label: '変更を説明…', info: '説明した変更を加えて、画像を描き直します。' },
      dialog: {
        title: '画像を変更',
        description: '変更したい点を説明してください。毎回、元の画像から変更します。',
        field: '変更',
        fieldInfo: '変更を説明します。',
        placeholder: '空を嵐にする',
        transparent: '透明な背景',
        transparentInfo: '透明な背景で生成します。',
        applyInfo: '保存して生成します。',
        cancelInfo: '変更せずに閉じます。',
      },
    },
  },
  imageGeneration: {
    saved: '新しい画像は配置されていません。メディアリストにあります。',
    changed: '生成中に画像またはその設定が変更されたため、新しい画像はメディアリストに残されました。',
    // Speaks of a save that has already happened, so the file must be written before this is
    // shown. The sentence names the Documents folder itself; pass the file's name rather than its
    // whole path.
    kept: (file) =>
      `プレゼンテーションと一緒に保存できなかったため、新しい画像を書類フォルダに“${file}”として保存しました。`,
    editNotSaved: '画像の生成を開始できませんでした。編集中のフィールドの値を確認してから、もう一度お試しください。',
    checking: 'VelMoraが画像モデルを確認しています。',
    disclosure: {
      // A second model is joined with a plus sign and no provider: 'P', 'm1', 'm2' give 'P m1 +
      // m2'. Without `second`, or with an empty one, the result is 'P m1', with no sign left
      // dangling.
      model: (provider, model, second) => `${provider} ${model}${second ? ` + ${second}` : ''}`,
    },
    // The sentence about moving and resizing during generation is added just when `movable` is
    // true. Otherwise an empty string follows, and the first sentence stands complete because it
    // carries its own 。.
    info: (movable) =>
      `プロンプトとスタイルから画像を生成します。${movable ? '生成中も、画像を移動したりサイズを変更したりできます。' : ''}`,
    generateImage: '画像を生成',
    generate: '生成',
    progress: '画像生成の進行状況',
    progressInfo: 'VelMoraが新しい画像を生成しています。',
    promptEditor: {
      title: '画像のプロンプト',
      description: '画像で見せたいものを説明してください。“生成”を選ぶと、プロンプトを保存して画像を作ります。',
      prompt: 'プロンプト',
      restore: { label: 'プロンプトを復元', info: '自分で書いたプロンプトに戻します。' },
      suggest: { label: 'スライドから提案', info: 'スライドのテキストからプロンプトを書きます。', busy: '提案中…' },
      field: { title: '画像のプロンプト', info: '新しい画像で見せたいものです。' },
      style: {
        background: {
          label: '背景のスタイル',
          info: 'この背景のスタイルです。空のままにすると、プレゼンテーションの設定の背景のスタイルが使われます。',
        },
        image: {
          label: '画像のスタイル',
          info: 'この画像のスタイルです。空のままにすると、プレゼンテーションの設定の画像のスタイルが使われます。',
        },
        // Ends in the style's own text with no full stop, so a prompt that has punctuation does
        // not get a second mark. An empty style would leave the colon with nothing after it;
        // `none` below is the wording for that case.
        inherited: (style) => `プレゼンテーションのスタイルを使用：${style}`,
        none: 'スタイルは使われません。ここ、またはプレゼンテーションの設定でスタイルを設定してください。',
      },
      transparent: { label: '透明な背景', info: '透明な背景で生成します。' },
      cancelInfo: '変更を破棄します。',
      doneInfo: '保存して生成します。',
      emptyReason: '画像を生成するには、プロンプトを入力してください。',
    },
  },
  imageStyle: {
    title: '画像のスタイルを変更',
    info: 'スタイルを選択してから、“スタイルを使用”を選んでください。',
    loading: 'スタイルを読み込み中…',
    generatingPreview: 'プレビューを生成中…',
    updating: 'スタイルを更新中…',
    restoring: '元の画像に戻しています…',
    applying: 'スタイルを変更中…',
    untitled: '名称未設定のスタイル',
    builtInNames: {
      'Editorial poster': '雑誌風ポスター',
      'Thirty years later': '30年後',
      'Action movie poster': 'アクション映画のポスター',
      'Halftone cutout': '網点の切り抜き',
      'Paper sculpture': '紙の彫刻',
      'Clay miniature': '粘土のミニチュア',
    },
    libraryMenu: {
      new: '新規スタイル…',
      import: 'スタイルを読み込む…',
      exportAll: 'すべてのスタイルを書き出す…',
    },
    styleMenu: {
      edit: 'スタイルを編集…',
      duplicate: '複製',
      regeneratePreview: 'プレビューを再生成',
      generatePreview: 'プレビューを生成',
      export: '書き出す…',
      delete: '削除',
    },
    original: { title: '元の画像', info: 'スタイルを変更する前の画像です。', label: '元の画像' },
    onThisImage: 'この画像で使用中',
    previewOutdated: 'プレビューが最新ではありません',
    empty: 'スタイルはまだありません。スタイルを作成するか、読み込んでください。',
    newStyle: { label: '新規スタイル', info: '自分のプロンプトからスタイルを作成します。' },
    cancelInfo: '変更せずに閉じます。',
    restoreOriginal: { label: '元の画像に戻す', info: 'スタイルを変更する前の画像を使います。' },
    useStyle: { label: 'スタイルを使用', info: 'このスタイルで画像を描き直します。' },
    tile: {
      info: 'このスタイルを選択します。',
      rows: [
        inputRow('ダブルクリック', 'スタイルを編集'),
        inputRow(words.secondaryClickStart, 'その他の操作'),
        inputRow('ポインタを合わせる', 'スタイルなしのプレビューを表示'),
      ],
      originalAlt: 'スタイルなしのプレビュー',
      // Inserts the name as given, so a built-in style has to be translated through `builtInNames`
      // first: '紙の彫刻' gives '紙の彫刻のプレビュー', whereas the key 'Paper sculpture' would stay in English.
      previewAlt: (style) => `${style}のプレビュー`,
      original: 'スタイルなし',
    },
    editor: {
      editImageStyle: 'スタイルを編集',
      editLibraryStyle: 'ライブラリのスタイルを編集',
      newImageStyle: '新規スタイル',
      currentDoneInfo: 'この編集を保存します。これを使って画像を描き直すには、“スタイルを使用”を選んでください。',
      doneInfo: 'スタイルを保存します。',
      doneReason: {
        previewPrompt: 'プレビューのプロンプトを入力してください。',
        stylePrompt: 'スタイルのプロンプトを入力してください。',
      },
      name: { label: '名前', title: 'スタイルの名前', info: 'ライブラリに表示されるスタイルの名前です。' },
      previewPrompt: { label: 'プレビューのプロンプト', info: 'このスタイルのプレビューで見せる画像を説明します。' },
      stylePrompt: { label: 'スタイルのプロンプト', info: '画像をどう変えるかを説明します。' },
      transparent: { label: '透明な背景', info: '透明な背景で生成します。' },
      cancelInfo: '変更を破棄します。',
    },
  },
});
