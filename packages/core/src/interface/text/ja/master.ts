/** The master of a theme: fonts, colors, text styles, grid and guides. */
import type { Section } from '../english.ts';
import { inputRow } from '../entry-shapes.ts';
import { quote } from './phrases.ts';

/**
 * Repeats the words in `fonts.roles` so that `infoTitle` and `info` can build sentences from a
 * role’s key. Change both together, or a heading and its description would name the role
 * differently.
 */
const FONT_ROLES = { display: '見出し', body: '本文', mono: '等幅' };

/**
 * Works out two labels before the object, because each is both shown as an option and quoted in a
 * sentence telling the user to choose it. The keys of `textStyles.properties` name seven settings,
 * while `lengthInfo` describes five of them; line height and tracking have their own entries,
 * `lineHeightInfo` and `trackingInfo`.
 */
export const masterText: Section<'master'> = (words) => {
  // Serves as the label of the group of fonts on the computer and is quoted in the advice for a
  // missing font, so the two cannot drift apart.
  const computerFonts = `${words.thisComputer}のフォント`;
  // Used for the command and for the message on a locked guide, which tells the user to pick
  // exactly this command.
  const unlockGuide = 'ガイドのロックを解除';

  return {
    master: {
      title: 'マスター',
      previewScheme: {
        label: 'プレビュー',
        title: '配色をプレビュー',
        info: 'キャンバスに表示し、“カラー”で編集する配色です。',
      },
      motion: {
        title: 'モーション',
        stepDuration: {
          label: 'アニメーションのデフォルトの継続時間',
          ariaLabel: 'アニメーションのデフォルトの継続時間（秒）',
          info: '新しいアニメーションの長さです。“描画”など、もっと長いものもあります。',
        },
      },
      fonts: {
        title: 'フォント',
        roles: { display: '見出し', body: '本文', mono: '等幅' },
        // Takes the role’s key, not its label: `body` gives 本文のフォント.
        infoTitle: (role) => `${FONT_ROLES[role]}のフォント`,
        // Also tells the user that choosing a font from the computer copies it into the theme, an
        // effect the font’s name alone does not show.
        info: (role) =>
          `すべての${FONT_ROLES[role]}のフォントです。${words.thisComputer}のフォントを選ぶと、テーマにコピーされます。`,
        included: 'VelMoraに付属',
        computer: computerFonts,
        missingTitle: '見つからないフォント',
        // Joins two parts: the cause, which is the same in both cases, and advice that depends on
        // `available`.
        missing: (font, available) => {
          // When the font is available, the user can pick it from the computer’s group and copy it
          // into the theme, or choose another. Otherwise only another font is suggested, since
          // pointing to the group would lead nowhere.
          const advice = available
            ? `“${computerFonts}”で${quote(font)}を選んでテーマにコピーするか、別のフォントを選んでください。`
            : '別のフォントを選んでください。';
          // The wording covers both a font that is absent from the theme and one lacking only some
          // weights or italics, so the message stays true in either case.
          return `テーマに${quote(font)}、またはその太さや斜体の一部がないため、スライドでは代わりのフォントが使われています。${advice}`;
        },
      },
      colors: {
        title: 'カラー',
        scheme: '配色',
        roles: {
          background: '背景',
          text: 'テキスト',
          muted: '控えめ',
          accent: 'アクセント',
          separator: '区切り線',
          link: 'リンク',
        },
        schemes: { light: 'ライト', dark: 'ダーク' },
        // Expects the translated name, such as 背景, which gives 背景のカラー; a key such as `background`
        // would appear untranslated.
        role: (name) => `${name}のカラー`,
        // Says that the color applies to every slide using the scheme. The background has its own
        // sentence, `backgroundInfo`, because a slide’s own fill or image takes its place.
        info: (role) => `この配色を使うすべてのスライドの${quote(role)}のカラーです。`,
        backgroundInfo: 'この配色を使い、背景の塗りも画像もないすべてのスライドのカラーです。',
        custom: 'カスタム',
        brandColors: {
          label: 'ブランドカラー',
          info: 'このカラーは、選んだブランドカラーに従います。“カスタム”では独自の値になります。',
        },
      },
      textStyles: {
        title: 'テキストスタイル',
        empty: 'このマスターにテキストスタイルはありません。',
        notSet: '未設定',
        // Combines a style’s name with a label from `properties`, ending for example in のフォントサイズ,
        // so controls of different styles can be told apart. Only the style goes through `quote`.
        ofStyle: (style, property) => `${quote(style)}の${property}`,
        properties: {
          'font-size': 'フォントサイズ',
          'line-height': '行の高さ',
          tracking: '字間',
          'paragraph-spacing': '段落の間隔',
          'list-indent': 'リストのインデント',
          'padding-top': '上の余白',
          'padding-bottom': '下の余白',
        },
        lineHeightInfo: 'このスタイルの各行の高さです。フォントサイズに対する倍率で指定します。',
        trackingInfo: '文字の間隔（em単位）です。',
        lengthInfo: {
          'font-size': 'このスタイルのテキスト全体のサイズです。',
          'list-indent': 'このスタイルのリストのレベルごとのインデントです。',
          'paragraph-spacing': 'このスタイルの段落と段落の間の余白です。',
          'padding-top': 'このスタイルの最初の行の上に加える余白です。',
          'padding-bottom': 'このスタイルの最後の行の下に加える余白です。',
        },
        font: { label: 'フォントファミリー', info: 'このスタイルのテキストが使う、テーマのフォントです。' },
        weight: { label: 'フォントの太さ', info: 'このスタイルのテキスト全体の太さです。' },
        case: {
          label: '大文字/小文字',
          info: 'このスタイルのテキスト全体の大文字と小文字です。“語頭を大文字”では、各単語を大文字で始めます。',
        },
        italic: { label: '斜体', info: 'このスタイルのテキスト全体を斜体にします。' },
        align: {
          label: '揃え',
          info: 'このスタイルのテキスト全体の揃えです。“未設定”では、各行が始まる側に揃います。',
          left: '左',
          center: '中央',
          right: '右',
          justify: '両端揃え',
        },
        color: { label: 'カラー', info: 'このスタイルのテキスト全体のカラーです。' },
        bullet: {
          label: '行頭記号',
          subLabel: '下位の行頭記号',
          info: 'このスタイルのリストの最初のレベルの行頭記号です。',
          subInfo: 'このスタイルのリストの2番目のレベルの行頭記号です。',
          default: 'デフォルト',
        },
      },
      grid: {
        title: 'グリッド',
        columns: '列',
        none: 'なし',
        gutter: '間隔',
        margin: '余白',
        baseline: 'ベースライン',
        start: '開始',
        info: {
          columns: 'グリッドの列の数です。列なしにするには消去します。',
          gutter: 'グリッドの列と列の間隔です。',
          margin: 'グリッドと、スライドの左端と右端との間の余白です。',
          baseline: 'ベースライングリッドの線の間隔です。ベースライングリッドなしにするには消去します。',
          start: 'スライドの上端から最初のベースラインまでの距離です。',
        },
      },
      guides: {
        title: 'ガイド',
        info: 'ドラッグして移動します。',
        rows: [inputRow('マスターの外にドラッグ', '削除'), inputRow(words.secondaryClickStart, 'ロックまたは削除')],
        locked: `このガイドはロックされています。ガイドを${words.secondaryClick}して、“${unlockGuide}”を選んでください。`,
        addVertical: '縦のガイドを追加',
        addHorizontal: '横のガイドを追加',
        lock: 'ガイドをロック',
        unlock: unlockGuide,
        delete: 'ガイドを削除',
      },
    },
  };
};
