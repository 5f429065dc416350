/** The sidebar with its slides, sections and outline, and the find bar. */
import type { Section } from '../english.ts';
import { inputRow } from '../entry-shapes.ts';
import { slideName, groupedNumber, list } from './phrases.ts';
import { platformVerbs } from './platform-words.ts';

/**
 * Builds the Japanese text for the slide sidebar and the find bar. The function has a body, not
 * just a returned object, because two values are prepared first and shared: the platform's verbs,
 * which give the rename wording in both the section hints and the section menu, and the menu path
 * for rendering everything, which the notes on unrendered 3D objects repeat. Most entries are
 * fixed strings; the functions put numbers, names and states into short phrases, and `thumbnail`
 * assembles a full description from optional parts, starting from the imported `slideName`.
 */
export const slideListText: Section<'slideList' | 'find'> = (words) => {
  const verbs = platformVerbs(words.mac);

  const renderAll = '再生 › すべてをレンダリング';

  return {
    slideList: {
      slideName,
      // The number goes in as it is, without `groupedNumber`: 12 gives (12).
      skippedNumber: (number) => `(${number})`,
      slideInSentence: (number) => `スライド${groupedNumber(number)}`,
      // The slide is quoted as an identifier instead of numbered, since a slide that can't be
      // found has no position to show.
      missingInSentence: (slide) => `スライド"${slide}"（見つかりません）`,
      lightTable: 'ライトテーブル',
      slides: 'スライド',
      unavailable: '表示できません',
      outline: {
        label: 'アウトライン',
        slideInfo: 'このスライドを表示します。',
        edit: 'テキストを編集',
        editInfo: 'Markdownを編集します。',
        source: 'Markdown',
        sourceInfo: '入力に合わせてスライドが更新されます。',
        sourceRows: [
          inputRow(words.keyCaps.tab, 'リストまたはコードのインデントを増やす、またはタブを入力'),
          inputRow(
            ['shift', words.keyCaps.tab],
            'リストまたはコードのインデントを減らす、最初のレベルの項目をリストから外す、またはタブを削除',
          ),
          inputRow('F6', '次のパネルに移動'),
        ],
      },
      view: { label: 'サイドバーの表示', info: 'サイドバーに表示するものです。' },
      addSlide: { info: '選んだレイアウトのスライドを追加します。' },
      filmstrip: {
        label: 'フィルムストリップ',
        info: 'サイドバーが非表示のとき、またはエージェントを表示しているときに、ここにスライドが並びます。',
        section: (number) => `セクション${groupedNumber(number)}`,
        sectionInfo: 'セクションのスライドを選択します。',
      },
      section: {
        title: 'セクション',
        // Names the action a click will perform, not the present state: a collapsed section offers
        // 展開 (expand), an expanded one 折りたたむ (collapse).
        disclosure: (collapsed, name) => `${name}を${collapsed ? '展開' : '折りたたむ'}`,
        disclosureInfo: 'セクションを展開または折りたたみます。',
        info: 'セクションのスライドを選択します。',
        rows: [inputRow('名前をダブルクリック', `${verbs.rename}`), inputRow('ドラッグ', 'セクションを移動')],
      },
      sectionName: { label: 'セクション名', info: 'セクションの名前を付けます。' },
      // Each part carries its own leading punctuation, so the parts join with an empty string and
      // a part that is left out leaves no stray comma. Absent parts come out as false or an empty
      // string, and `filter(Boolean)` drops them. With the title 概要, no badges and
      // `usesSelectedMedia` true, the slide name is followed by ：概要、選択したメディアを使用. When `unshowable`
      // is true, its notice takes the place of the title. The last two flags default to false, so
      // callers may omit them.
      thumbnail: (state, number, title, badges, usesSelectedMedia, unshowable = false, unrendered3d = false) =>
        [
          slideName(state, number),
          unshowable ? '、表示できません' : title && `：${title}`,
          badges.length > 0 && `、${list(badges)}あり`,
          usesSelectedMedia && '、選択したメディアを使用',
          unrendered3d && '、まだレンダリングされていない3Dオブジェクトあり',
        ]
          .filter(Boolean)
          .join(''),
      slide: {
        title: 'スライド',
        lightTableInfo: 'クリックして選択します。ドラッグして移動します。',
        lightTableRows: [inputRow(words.return, 'スライドを開く')],
        info: 'クリックして選択します。ドラッグして移動します。',
        rows: [inputRow(words.return, '後にスライドを追加')],
      },
      hideSkipped: { label: 'スキップしたスライドを隠す', info: 'スキップしていないスライドだけを表示します。' },
      thumbnailSize: { label: 'サムネールのサイズ', info: 'ライトテーブルでのスライドの大きさです。' },
      unrendered3d: {
        info: `このスライドの3Dオブジェクトは、まだレンダリングされていません。今すぐレンダリングするには、“${renderAll}”を選んでください。`,
        section: 'このセクションに、まだレンダリングされていない3Dオブジェクトがあります',
        sectionInfo: `今すぐレンダリングするには、“${renderAll}”を選んでください。`,
      },
      mediaInSection: {
        // The counter 枚 and the verb don't change for number, so both branches read alike.
        label: (count) =>
          count === 1
            ? `${groupedNumber(count)}枚のスライドが選択したメディアを使用`
            : `${groupedNumber(count)}枚のスライドが選択したメディアを使用`,
        info: 'どのスライドかを見るには、セクションを展開してください。',
      },
      sectionMenu: {
        rename: `セクションの${verbs.rename}`,
        remove: 'セクションを解除',
        removeAll: 'すべてのセクションを解除',
        collapseAll: 'すべて折りたたむ',
        expandAll: 'すべて展開',
        removeWithSlides: 'セクションとスライドを削除',
        moveUp: 'セクションを上に移動',
        moveDown: 'セクションを下に移動',
      },
      slideMenu: { editLayout: 'レイアウトを編集' },
    },
    find: {
      title: '検索と置換',
      close: { label: '検索を閉じる', info: '検索を閉じます。' },
      mode: {
        label: '検索モード',
        info: '検索と置換を切り替え、単語全体や大文字と小文字を区別するかどうかを選びます。',
        find: '検索',
        replace: '検索と置換',
        wholeWords: '単語全体に一致',
        matchCase: '大文字と小文字を区別',
      },
      field: {
        label: '検索するテキスト',
        placeholder: '検索',
        info: '各スライド自体のテキストと発表者ノートを検索します。',
      },
      previous: { info: '前の一致に移動します。' },
      next: { info: '次の一致に移動します。' },
      replaceWith: {
        label: '置換後のテキスト',
        info: '新しいテキストには、一致した部分の最初の文字の書式が使われます。',
      },
      replaceAll: { label: 'すべて置換', info: 'ロックされていない一致をすべて置換します。' },
      replaceAndFind: { label: '置換して検索', info: 'この一致を置換し、次の一致に移動します。' },
      replace: { label: '置換', info: 'この一致を置換します。' },
      // The part in brackets appears when `skipped` is above zero: 5 replaced and 2 locked gives
      // 5件の一致を置換しました（ロックされた2件をスキップ）, while 0 locked ends after しました.
      replaced: (replaced, skipped) =>
        `${groupedNumber(replaced)}件の一致を置換しました${skipped > 0 ? `（ロックされた${groupedNumber(skipped)}件をスキップ）` : ''}`,
      position: (number, count) => `${groupedNumber(number)} / ${groupedNumber(count)}`,
      matches: (count) => `${groupedNumber(count)}件の一致`,
      replaceFailed: 'テキストを置換できませんでした',
      // Anything other than 'locked' is described as hidden, so a further reason would need its
      // own wording here.
      location: (reason) =>
        `この一致は${reason === 'locked' ? 'ロックされた' : '非表示の'}オブジェクトの中にあります。`,
    },
  };
};
