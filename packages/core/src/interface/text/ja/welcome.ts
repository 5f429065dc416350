/** The frame of the editor’s window, and the welcome screen. */
import { ownEntry } from '../../../base/data/plain-data.ts';
import { percentText } from '../../../base/locales/sentence-numbers.ts';
import type { FilledPlaceholder } from '../en/welcome.ts';
import type { Section } from '../english.ts';
import { inputRow } from '../entry-shapes.ts';
import { groupedNumber, slideName, list } from './phrases.ts';
import { platformVerbs } from './platform-words.ts';

/** What slides keep of a placeholder that they fill. */
const KEPT_CONTENT_WORDS = {
  text: 'テキスト',
  image: '画像',
  video: 'ビデオ',
  chart: 'グラフ',
  table: '表',
};

/**
 * Some texts depend on the platform through words.mac, such as Finder or エクスプローラー for showing a
 * file. The flag is read when the object is built, so another platform needs a new call rather
 * than a change to the result.
 */
export const welcomeText: Section<'app' | 'welcome'> = (words) => {
  const verbs = platformVerbs(words.mac);
  return {
    app: {
      untitledDocument: 'プレゼンテーション',
      untitledSection: '名称未設定のセクション',
      newLayout: '新規レイアウト',
      placeholderSamples: { title: 'タイトル', content: '本文' },
      // The word for renaming follows の here and stands alone in mediaMenu.rename, so it has to
      // work as a noun in both places.
      rename: (name) => `${name}の${verbs.rename}`,
      zoom: {
        title: '表示倍率',
        info: 'キャンバスでのスライドの大きさです。',
        rows: [inputRow(['command', 'スクロール'], 'ポインタの位置を拡大/縮小')],
        label: (percent) => `表示倍率、${percentText(percent, 'ja')}`,
      },
      theme: {
        master: 'マスター',
        layout: 'レイアウト',
        done: { title: '完了', info: 'スライドに戻ります。' },
      },
      canvasUnavailable: {
        // Layout and master have their own wording. Any other scope gets the sentence about a
        // slide, so a new scope would be called a slide until it has an entry.
        title: (scope) =>
          ownEntry({ layout: 'このレイアウトは表示できません', master: 'マスターを表示できません' }, scope) ??
          'このスライドは表示できません',
        // Gives an empty string, not undefined, when nothing can be edited, so the result is text
        // in both cases.
        detail: (editable) => (editable ? 'オブジェクトの位置とサイズは、インスペクタで編集できます。' : ''),
      },
      retrySave: 'もう一度保存',
      discardAndClose: '破棄して閉じる',
      discardAndQuit: words.mac ? '破棄して終了' : '破棄して終了',
      discardAndReopen: '破棄して開き直す',
      inspectorTarget: {
        slides: (count) => `${groupedNumber(count)}枚のスライド`,
        noSlide: 'スライドが選択されていません',
      },
      mediaMenu: {
        // The colon belongs to the title, so a slide with an empty or missing title ends after its
        // name.
        usedOnSlide: (state, number, title) => `${slideName(state, number)}${title ? `：${title}` : ''}`,
        // A known editor is named. Without one, or with an empty name, the text falls back to the
        // general image editor.
        editIn: (editor) => (editor ? `${editor}で編集` : '画像エディタで編集…'),
        addMedia: 'メディアを追加…',
        mediaFolder: 'メディアフォルダ',
        rename: `${verbs.rename}`,
        moveTo: '移動先',
        delete: '削除…',
        deleteNow: '削除',
        revealInFileManager: words.mac ? 'Finderに表示' : 'エクスプローラーに表示',
        newFolder: '新規フォルダ',
        placeOnSlide: 'スライドに配置',
        usedOn: '使用先',
        noSlides: 'スライドなし',
        locate: '場所を指定',
        locateChoose: '選択…',
        locateFile: '場所を指定…',
      },
      deletePlaceholders: {
        // Exactly one placeholder is asked about by name, and any other number is counted. An
        // empty list would ask about 0, so the question needs at least one name.
        message: (names) =>
          names.length === 1
            ? `プレースホルダ“${names[0]}”を削除しますか？`
            : `${groupedNumber(names.length)}個のプレースホルダを削除しますか？`,
        // Gives one sentence for each placeholder. They are joined without a space because each
        // already ends in 。.
        detail: (placeholders) => placeholders.map(keptContentSentence).join(''),
        confirm: '削除',
      },
      stopPlaceholder: {
        message: (placeholder) => `“${placeholder}”をプレースホルダとして使うのをやめますか？`,
        // Joins two statements: what the slides keep, then what will no longer show on them. With
        // one slide the second part begins with そのスライドでは, with more it begins with それらのスライドでは.
        detail: (kind, placeholder) => {
          // For a text placeholder it is the text of the layout's box that stops showing; for
          // other kinds it is the box itself.
          const hidden =
            kind === 'text' ? 'レイアウトのボックスのテキストは表示されません' : 'レイアウトのボックスは表示されません';
          return `${keptContentSentence(placeholder)}${placeholder.slides === 1 ? 'そのスライド' : 'それらのスライド'}では、${hidden}。`;
        },
        confirm: '使うのをやめる',
      },
    },
    welcome: {
      newPresentation: '新規プレゼンテーション',
      openInfo: 'プレゼンテーションをそのフォルダから開きます。',
      notOpened: (name) => `VelMoraでは、“${name}”を開けません。開けるのは、VelMoraで作成したプレゼンテーションです。`,
      revealFailed: {
        label: words.mac ? 'Finderに表示' : 'エクスプローラーに表示',
        info: '修正するファイルを表示します。ファイルがない場合は、プレゼンテーションのフォルダを表示します。',
      },
      recent: '最近使った項目',
      recentInfo: 'このプレゼンテーションを開きます。',
      recentRows: [inputRow(words.delete, '履歴から取り除く')],
      lines: {
        first: '伝えたいことを、かたちに==。==',
        firstNote: 'スライドはMarkdownファイル。いつまでもあなたのものです。',
        earlyBird: '早起きですね==。==',
        coffee: 'まずはコーヒー。スライドはそれから==。==',
        monday: 'さあ、はじめましょう==。==',
        // Ends in the same marked full stop as the lines around it, which has to stay when the
        // wording changes.
        backTo: (name) => `${name}の続きを==。==`,
        friday: 'もうすぐ週末==。==',
        evening: 'あと1枚だけ==。==',
        nightOwl: '夜ふかしですね==。==',
        tomorrow: 'もう明日になりました==。==',
      },
      themes: {
        label: '新規プレゼンテーションのテーマ',
        // The sentence names the key before the theme, the reverse of the parameters, so take care
        // with the order when editing either.
        info: (theme, key) => `クリックするか${key}を押すと、${theme}でプレゼンテーションを作成します。`,
      },
      forget: {
        title: '履歴から取り除く',
        menu: '履歴から取り除く',
        label: (presentation) => `${presentation}を履歴から取り除く`,
        info: 'プレゼンテーションのフォルダは残ります。',
      },
      allThemes: { label: 'すべてのテーマ', info: '新規プレゼンテーションのすべてのテーマを表示します。' },
      back: { label: '戻る', info: '最初の3つのテーマに戻ります。' },
      today: '今日',
      yesterday: '昨日',
      stillOpening: `この${words.standard.window}では、別のプレゼンテーションを開いている途中です。`,
    },
  };
};

/**
 * For the name 本文, 3 slides and kept text and image, it says that 3枚のスライド fill “本文” and that the
 * text or image of 各スライド stays. With 1 slide the second sentence speaks of そのスライド. It needs at
 * least one kept kind, or that sentence would have no subject.
 */
function keptContentSentence({ name, slides, kept }: FilledPlaceholder): string {
  // Each kind is looked up without a fallback, unlike the ownEntry lookups above, so a new kind of
  // content needs its word in KEPT_CONTENT_WORDS first.
  return `${groupedNumber(slides)}枚のスライドが“${name}”を埋めています。${slides === 1 ? 'そのスライド' : '各スライド'}の${list(
    kept.map((kind) => KEPT_CONTENT_WORDS[kind]),
    'disjunction',
  )}はそのまま残ります。`;
}
