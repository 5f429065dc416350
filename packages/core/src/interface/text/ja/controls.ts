/** Controls that edit a property: numbers, colors, fills, strokes, shadows, crops and curves. */
import { percentText } from '../../../base/locales/sentence-numbers.ts';
import type { Section } from '../english.ts';
import { inputRow } from '../entry-shapes.ts';
import { valueWithUnit, quote, groupedNumber } from './phrases.ts';
import { platformVerbs } from './platform-words.ts';

/**
 * Builds the Japanese wording for the property controls as one nested object, whose shape is tied
 * by `Section` to the section names listed here. The outer function takes `words`, the terms that
 * depend on the platform, and strings that use them are filled in during that call, so different
 * terms need a new call. Entries that depend on a label, color, number or value stay functions,
 * which the interface calls later with finished pieces to put around Japanese particles. Helpers
 * keep quoting, number grouping and units the same across the sections, and `inputRow` pairs an
 * input or choice with its effect.
 */
export const controlsText: Section<
  | 'propertyControls'
  | 'numberField'
  | 'colorPicker'
  | 'fill'
  | 'stroke'
  | 'textStyle'
  | 'imageEffects'
  | 'shadow'
  | 'imageAdjust'
  | 'crop'
  | 'interpolation'
> = (words) => {
  // Holds verb forms, which are not interchangeable with the nouns in `words.standard`. The color
  // actions text puts `verbs.paste` straight before ことができます, which needs a verb in its dictionary
  // form, while the failure text puts `words.standard.paste` before できませんでした, which needs a noun.
  const verbs = platformVerbs(words.mac);
  // One entry below changes its meaning with the platform and not just a term: with `words.mac`
  // set, the eyedropper promises a color from anywhere on the screen, otherwise only from the
  // current window. An edit to one branch usually needs a matching look at the other.
  return {
    propertyControls: {
      mixed: '混在',
      // A full sentence ending in 。, unlike the three names after it, which are bare phrases for a
      // control. The label goes straight before を, so it has to be a plain noun without
      // punctuation of its own.
      chooseInfo: (label) => `${label}を選びます。`,
      increase: (label) => `${label}を増やす`,
      decrease: (label) => `${label}を減らす`,
      reset: (label) => `${label}をリセット`,
    },
    numberField: {
      slider: (label) => `${label}のスライダ`,
      seconds: '秒',
      minutes: '分',
      // Leaves the joining of number and unit to `valueWithUnit`, which `resetDefault` also uses,
      // so a value reads the same in the field and in the hint about its default.
      withUnit: (written, unit) => valueWithUnit(written, unit),
      resetDefault: (written, unit) => `デフォルトの${valueWithUnit(written, unit)}を使います。`,
    },
    colorPicker: {
      default: 'デフォルト',
      custom: 'カスタム',
      // Gives the percentage alone, with no separator. `buttonName` writes its own 、 before an
      // opacity, so a separator added here would appear twice when this text is passed on to it.
      opacityAfterName: (opacity) => percentText(opacity, 'ja'),
      // An empty opacity drops the comma along with the value. With 塗り, 赤 and 50% the name is
      // 塗り：赤、50%; with an empty string it is 塗り：赤.
      buttonName: (label, color, opacity) => `${label}：${color}${opacity ? `、${opacity}` : ''}`,
      button: {
        info: (label) => `${label}のカラーです。`,
        rows: [inputRow(words.secondaryClickStart, `コピー、${words.standard.paste}、または全体で変更`)],
      },
      themeColors: {
        label: 'テーマカラー',
        info: 'テーマと一緒に変わるカラーです。',
        rows: [inputRow(words.secondaryClickStart, 'そのカラーを全体で変更')],
      },
      change: (color) => `${color}のカラーを変更…`,
      themeColor: {
        // The word 配色 stays outside the quotation marks, so only the scheme's own name is quoted.
        // `schemeInfo` writes it the same way, which lets a reader match the two.
        scheme: (scheme) => `配色${quote(scheme)}`,
        brand: 'ブランドカラー',
        // The arguments come as role, then scheme, but the sentence names the scheme first because
        // Japanese puts the scope before the object. Swapping them would still give a fluent
        // sentence, about the wrong things.
        schemeInfo: (role, scheme) =>
          `配色${quote(scheme)}を使うすべてのスライドで、${quote(role)}のカラーを変更します。`,
        // Takes no scheme, because a brand color changes in all of them; the sentence says so in
        // place of naming one.
        brandInfo: (color) => `すべての配色で${quote(color)}を変更します。`,
      },
      back: { label: (name) => `${name}に戻る`, info: 'テーマカラーの変更をやめます。' },
      saturation: { label: '彩度', info: '鮮やかにするか、灰色に近づけます。' },
      brightness: { label: '明るさ', info: '明るくするか、暗くします。' },
      hue: { label: '色相', info: '色相環でのカラーの位置です。' },
      opacity: { label: '不透明度', info: 'カラーを透明にします。' },
      hex: { label: '16進', info: '6桁です。不透明度も設定するには8桁です。', opaqueInfo: '6桁です。' },
      percent: { label: '不透明度（パーセント）', info: '0〜100の不透明度です。' },
      eyedropper: words.mac
        ? { label: '画面からカラーを取得', info: '画面上の好きな点のカラーを使います。' }
        : {
            label: `この${words.standard.window}からカラーを取得`,
            info: `この${words.standard.window}の好きな点のカラーを使います。`,
          },
      actions: { label: 'カラーの操作', info: `カラーをコピーするか、${verbs.paste}ことができます。` },
      copy: 'カラーをコピー',
      paste: `カラーを${words.standard.paste}`,
      noColor: `カラーを${words.standard.paste}できませんでした。先にカラーまたはその16進コードをコピーしてください。`,
      swatches: {
        label: 'スウォッチ',
        info: 'このプレゼンテーションに保存したカラーです。',
        rows: [inputRow('ドラッグ', '並べ替え'), inputRow(words.secondaryClickStart, '置き換えるか取り除く')],
        // The number is shown as it is given. Nothing here adds 1, so a caller that holds a
        // zero-based index has to convert it first.
        color: (number) => `スウォッチ${groupedNumber(number)}`,
        add: '現在のカラーを保存',
        addInfo: 'カラーをこのプレゼンテーションのスウォッチに追加します。',
        addReason: '保存するカラーを選んでください。',
        replace: '現在のカラーに置き換える',
        moveLeft: '左に移動',
        moveRight: '右に移動',
        remove: '取り除く',
      },
      picker: (label) => `${label}のピッカー`,
    },
    fill: {
      color: { withDefault: (color) => `${color}（デフォルト）` },
      fill: '塗り',
      colorLabel: 'カラー',
      noOverride: 'デフォルト',
      none: 'なし',
      mode: {
        label: '塗りの種類',
        info: '1つのカラーまたはグラデーションです。',
        solid: '単色',
        solidInfo: '1つのカラーです。',
        gradient: 'グラデーション',
        gradientInfo: 'なめらかに変わる複数のカラーです。',
      },
      text: { color: 'カラー', mode: 'テキストの塗り', modeInfo: '1つのカラーまたはグラデーションです。' },
      colorControls: { info: '塗りのカラーです。' },
      line: {
        length: { label: '長さ', info: 'グラデーションの長さです。' },
        centerX: { label: '中心X', info: '左右の中心です。0%は左端です。' },
        centerY: { label: '中心Y', info: '上下の中心です。0%は上端です。' },
      },
      gradient: {
        type: {
          label: 'グラデーションのタイプ',
          short: 'タイプ',
          info: '線形または円形です。',
          linear: '線形',
          linearInfo: '線に沿って変わるカラーです。',
          radial: '円形',
          radialInfo: '中心から外へ変わるカラーです。',
        },
        angle: { label: '角度', ariaLabel: '角度（°）', info: 'グラデーションの方向です。' },
        editOnCanvas: {
          label: 'キャンバスで編集',
          info: 'グラデーションの線または中心をキャンバスに表示して、ドラッグできるようにします。',
          rows: [
            inputRow('端をドラッグ', '回転して伸縮'),
            inputRow('ひし形をドラッグ', '線全体を移動'),
            inputRow(['shift', 'ドラッグ'], '45°単位で回転'),
          ],
          centerRows: [inputRow('中心をドラッグ', '中心を移動')],
        },
        form: {
          label: 'グラデーションの形',
          info: 'グラデーションを引き伸ばすか、円のまま保つかを選びます。',
          rows: [inputRow('楕円', '合わせて引き伸ばす'), inputRow('円', '円のまま保つ')],
          ellipse: '楕円',
          circle: '円',
        },
        stops: {
          heading: 'カラー分岐点',
          reverse: { label: 'グラデーションを反転', info: 'カラーの順序を逆にします。' },
          add: {
            label: '分岐点を追加',
            title: 'カラー分岐点を追加',
            info: '最も広い間隔の真ん中に分岐点を追加します。',
            rows: [inputRow('バーをクリック', 'その位置に追加')],
          },
          remove: {
            // The stop's number goes through the same helper here, in `stop`, in the handle's
            // title and in the position field. Given 3, they read 分岐点3を取り除く, 分岐点3, カラー分岐点3 and
            // 分岐点3の位置（%）, so callers must count stops the same way for all four.
            label: (number) => `分岐点${groupedNumber(number)}を取り除く`,
            title: 'カラー分岐点を取り除く',
            info: '選択した分岐点を取り除きます。',
            lastReason: 'グラデーションには2つ以上の分岐点が必要です。',
          },
          track: {
            label: 'カラー分岐点を追加',
            title: 'グラデーションのカラー',
            info: 'クリックしてカラー分岐点を追加します。',
            rows: [inputRow('ハンドルをダブルクリック', 'カラーを編集')],
          },
          stop: (number) => `分岐点${groupedNumber(number)}`,
          handle: {
            title: (number) => `カラー分岐点${groupedNumber(number)}`,
            info: 'ドラッグして移動します。',
            rows: [inputRow('ダブルクリック', 'カラーを編集')],
          },
          color: 'カラー',
          position: {
            label: '位置',
            // Carries both the stop's number and the unit, since the visible label says only 位置
            // and would not tell one stop's field from another's when read aloud.
            ariaLabel: (number) => `分岐点${groupedNumber(number)}の位置（%）`,
            info: 'グラデーション上の位置です。',
          },
        },
      },
    },
    stroke: {
      lines: {
        label: '線',
        info: '線の描き方です。',
        style: '線のスタイル',
        styleInfo: '実線、破線、点線、またはなしです。',
        color: '線のカラー',
        colorInfo: '線のカラーです。',
        width: '線の太さ',
        widthInfo: '線の太さ（ピクセル単位）です。',
      },
      objects: {
        label: '線',
        info: 'オブジェクトを囲む線です。',
        style: '線のスタイル',
        styleInfo: '実線、破線、点線、またはなしです。',
        color: '線のカラー',
        colorInfo: '線のカラーです。',
        width: '線の太さ',
        widthInfo: '線の太さ（ピクセル単位）です。',
      },
      styles: { none: 'なし', solid: '実線', dashed: '破線', dotted: '点線' },
      drawing: {
        color: '線のカラー',
        mode: '線の塗り',
        modeInfo: '1つのカラーまたはグラデーションです。',
        colorInfo: '線のカラーです。',
      },
    },
    textStyle: {
      weights: {
        thin: 'シン',
        extraLight: 'エクストラライト',
        light: 'ライト',
        regular: 'レギュラー',
        medium: 'ミディアム',
        semibold: 'セミボールド',
        bold: 'ボールド',
        extraBold: 'エクストラボールド',
        black: 'ブラック',
      },
      cases: { none: '入力どおり', upper: '大文字', lower: '小文字', capitalize: '語頭を大文字' },
      bullets: { disc: '● 黒丸', circle: '○ 白丸', square: '▪ 四角' },
    },
    imageEffects: {
      shadow: { info: '画像の輪郭に沿ったシャドウです。' },
    },
    shadow: {
      label: 'シャドウ',
      dropInfo: 'オブジェクトの背後のシャドウです。',
      size: {
        label: 'サイズ',
        ariaLabel: 'シャドウのサイズ',
        info: 'シャドウが輪郭からどこまで広がるかを決めます。',
        resetInfo: 'デフォルト（フォントサイズの2倍）を使います。',
      },
      spread: {
        label: '広がり',
        ariaLabel: 'シャドウの広がり',
        info: 'シャドウのうち、薄くならずに濃く残る部分の割合です。',
      },
      offset: { label: 'オフセット', ariaLabel: 'シャドウのオフセット', info: 'シャドウまでの距離です。' },
      angle: { label: '角度', ariaLabel: 'シャドウの角度', info: 'シャドウの方向です。270°は真下です。' },
      color: { label: 'カラー', info: 'シャドウのカラーです。' },
      opacity: { label: '不透明度', ariaLabel: 'シャドウの不透明度', info: 'シャドウの不透明度です。' },
    },
    imageAdjust: {
      title: '調整',
      exposure: { label: '露出', ariaLabel: '露出（%）', info: '明るくするか、暗くします。' },
      contrast: { label: 'コントラスト', ariaLabel: 'コントラスト（%）', info: 'コントラストを強めるか、弱めます。' },
      saturation: { label: '彩度', ariaLabel: '彩度（%）', info: '色を濃くするか、淡くします。' },
      temperature: { label: '色温度', ariaLabel: '色温度（%）', info: '暖かい色合いか、冷たい色合いにします。' },
    },
    crop: {
      zoom: {
        label: 'スケール',
        info: 'トリミング枠の中での画像またはビデオの大きさです。',
        rows: [
          inputRow('トリミング枠の中をドラッグ', '画像またはビデオを動かす'),
          inputRow('ラベルをドラッグ', 'スケールを少しずつ変更'),
        ],
        // The scale goes in as it arrives, without rounding or grouping: 1.5 gives 1.5倍. A long
        // fraction would be written out in full, so it has to be shortened before the call.
        valueText: (scale) => `${scale}倍`,
        resetInfo: 'スケールを1×に戻します。',
      },
    },
    interpolation: {
      curve: {
        title: '補間のカーブ',
        info: 'このキーフレームまでの値の変化のしかたです。',
        rows: [inputRow('ハンドルをドラッグ', 'カーブの形を変える')],
      },
      // Both coordinates are inserted unchanged, so 0.25 and 0.1 give 開始ハンドル0.25、0.1. Further
      // down, `rows` and `customRows` repeat the names in `choices` as separate literals; renaming
      // a curve in one place leaves the help rows showing the old name.
      startHandleAt: (x, y) => `開始ハンドル${x}、${y}`,
      // Differs from the start handle only in its first word, which is what tells the two handles
      // apart when their coordinates are equal.
      endHandleAt: (x, y) => `終了ハンドル${x}、${y}`,
      spring: { title: 'ばね', info: 'このキーフレームまでの値の変化のしかたです。' },
      choices: {
        hold: '保持',
        linear: '一定',
        easeIn: 'イーズイン',
        easeOut: 'イーズアウト',
        easeInOut: 'イーズイン/アウト',
        smooth: 'スムーズ',
        anticipate: '予備動作',
        overshoot: 'オーバーシュート',
        anticipateOvershoot: '予備動作とオーバーシュート',
        bounce: 'バウンド',
        elastic: '伸縮',
        spring: 'ばね',
        custom: 'カスタムカーブ',
      },
      rows: [
        inputRow('保持', '最後に一度に変わる'),
        inputRow('一定', '一定の速さ'),
        inputRow('イーズイン', 'ゆっくり始まる'),
        inputRow('イーズアウト', 'ゆっくり終わる'),
        inputRow('イーズイン/アウト', 'ゆっくり始まり、ゆっくり終わる'),
        inputRow('スムーズ', '両端はゆっくり、間は一定の速さ'),
        inputRow('予備動作', '先に少し戻る'),
        inputRow('オーバーシュート', '行き過ぎてから戻る'),
        inputRow('予備動作とオーバーシュート', '先に少し戻り、行き過ぎてから戻る'),
        inputRow('バウンド', '弾んで止まる'),
        inputRow('伸縮', '前後に揺れる'),
        inputRow('ばね', 'ばねのように収まる'),
      ],
      customRows: [inputRow('カスタムカーブ', '自分で作ったカーブ')],
    },
  };
};
