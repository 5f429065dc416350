/** Themes and layouts: choosing, editing and naming them. */
import type { Section } from '../english.ts';
import { inputRow } from '../entry-shapes.ts';
import { quotedList, groupedNumber } from './phrases.ts';
import { platformVerbs } from './platform-words.ts';

/**
 * One function supplies five sections, so they share a single set of words and verbs. Texts that
 * quote a command, such as “スライドを追加” or “テーマを変更”, hold it as plain text. When such a title
 * changes, its mentions in the other sections have to change with it.
 */
export const themesText: Section<'theme' | 'layouts' | 'themes' | 'layoutName' | 'slideSize'> = (words) => {
  // Worked out once per call, since the word for renaming recurs in menus, titles, buttons and
  // input rows and has to be the same in all of them.
  const verbs = platformVerbs(words.mac);
  return {
    theme: {
      chooser: {
        title: 'テーマを変更',
        description: 'スライドが、選んだテーマの見た目になります。各スライドのレイアウトは変わりません。',
        themes: 'テーマ',
        ownThemes: 'このプレゼンテーションのテーマ',
        ownThemesInfo: 'このプレゼンテーションのテーマだけを表示します。',
        missingTheme: 'このプレゼンテーションが使うテーマが見つかりません。',
        choose: {
          label: '選択',
          info: 'このテーマを使います。',
          inUse: 'プレゼンテーションはすでにこのテーマを使っています。',
          loading: 'VelMoraがテーマを読み込んでいます。',
        },
        cancel: { info: 'テーマを選ばずに閉じます。' },
        import: { info: 'テーマパッケージからテーマを追加します。' },
        export: {
          info: '選択したテーマを、ほかのプレゼンテーションやほかの人のためにテーマパッケージとして保存します。',
          notOwn: '書き出せるのは、このプレゼンテーションのテーマだけです。',
        },
        themeInfo: 'すべてのスライドがこのテーマの見た目になります。',
        currentThemeInfo: 'すべてのスライドがこのテーマの見た目です。',
        // The comma belongs to the suffix, so a theme that is not current gives just its name with
        // nothing trailing.
        theme: (name, current) => `${name}${current ? '、現在のテーマ' : ''}`,
        // Expects the names of the layouts, not their number; quotedList joins them into the
        // sentence.
        carries: (layouts) => `レイアウト${quotedList(layouts)}が、このテーマにコピーされます。`,
        menu: {
          newTheme: '新規テーマ…',
          install: 'テーマを読み込む…',
          rename: `テーマの${verbs.rename}…`,
          delete: 'テーマを削除',
          export: 'テーマを書き出す…',
        },
      },
      rail: {
        label: 'テーマ',
        master: {
          name: 'マスター',
          info: 'すべてのレイアウトに共通するものを編集します。',
          lockedInfo: 'すべてのレイアウトに共通するものを表示します。',
        },
        layout: {
          title: 'レイアウト',
          // The number is printed as given, so a caller that holds a zero-based index has to add 1
          // first. The second argument may be left out: label(2) gives レイアウト2, and label(2, true)
          // gives レイアウト2、表示できません.
          label: (number, unshowable = false) =>
            `レイアウト${groupedNumber(number)}${unshowable ? '、表示できません' : ''}`,
          unavailable: '表示できません',
          info: 'このレイアウトを使うすべてのスライドのために、レイアウトを編集します。',
          lockedInfo: 'このレイアウトを使うすべてのスライドに共通するものを表示します。',
          rows: [
            inputRow('名前をダブルクリック', `${verbs.rename}`),
            inputRow(words.secondaryClickStart, '複製または削除'),
          ],
        },
        menu: {
          duplicate: '複製',
          rename: `${verbs.rename}`,
          moveUp: '上に移動',
          moveDown: '下に移動',
          delete: '削除',
        },
        add: { label: 'レイアウトを追加', info: '空のレイアウトを追加します。' },
        layoutName: {
          label: 'レイアウトの名前',
          info: '“スライドを追加”と“レイアウトを変更”に、この名前で表示されます。',
        },
      },
      workspace: {
        uncommittedField: `編集中のフィールドの値は使えません。修正するか${words.keyCaps.escape}を押してから、もう一度お試しください。`,
        gone: 'テーマがもうこのプレゼンテーションにないため、変更できませんでした。',
        changedMeanwhile:
          'プレゼンテーションまたはそのテーマが先に変更されたため、テーマを変更できませんでした。テーマを選び直してください。',
        newTheme: {
          name: '新規テーマ',
          title: '新規テーマ',
          description: '“テーマを変更”に、この名前で表示されます。',
          confirm: '作成',
        },
        renameTheme: {
          title: `テーマの${verbs.rename}`,
          description: '“テーマを変更”に、この名前で表示されます。',
          confirm: `${verbs.rename}`,
        },
      },
    },
    layouts: {
      chooser: {
        insert: 'スライドを追加',
        change: 'レイアウトを変更',
        // The two branches are identical because 枚 suits one slide as well as many. Only the
        // number differs between 1 and 12.
        changeDescription: (count) =>
          count === 1
            ? `選択した${groupedNumber(count)}枚のスライドが、選んだレイアウトになります。テキストとスライド自体のオブジェクトは残ります。`
            : `選択した${groupedNumber(count)}枚のスライドが、選んだレイアウトになります。テキストとスライド自体のオブジェクトは残ります。`,
        insertInSection: '新規スライドは、選択したセクションに追加されます。',
        insertAfterCurrent: '新規スライドは、現在のスライドの後に追加されます。',
        insertAtEnd: '新規スライドは、最後に追加されます。',
        layoutsToApply: '適用するレイアウト',
        slidesToInsert: '追加するスライド',
        rendering: 'プレビューをレンダリング中…',
        retry: { label: 'もう一度試す', info: 'レイアウトをもう一度読み込みます。' },
        cancel: { insert: 'スライドを追加せずに閉じます。', apply: 'レイアウトを適用せずに閉じます。' },
        missingTheme: 'このプレゼンテーションが使うテーマが見つかりません。先にテーマを選んでください。',
        noLayouts: 'このテーマにレイアウトはありません。',
        failedPreview: 'このレイアウトを表示できませんでした。',
        // Builds one label from the name and up to three optional parts. Each optional part brings
        // its own leading 、, which is why the join adds no separator. A missing part leaves a
        // falsy value that filter(Boolean) removes; without the filter, false would be printed as
        // a word. For 表紙 with scheme 暗い, shortcut 2 and current set, the result is
        // 表紙、暗い、ショートカット2、現在のレイアウト. With only a name it is 表紙. An empty scheme or shortcut counts
        // as missing.
        tile: (name, scheme, shortcut, current) =>
          [name, scheme && `、${scheme}`, shortcut && `、ショートカット${shortcut}`, current && '、現在のレイアウト']
            .filter(Boolean)
            .join(''),
        tileInfo: 'このレイアウトを使います。',
        keysHint:
          'レイアウトの番号を押すと、そのレイアウトを使います。Shiftキーを押している間は、明るいレイアウトと暗いレイアウトが入れ替わります。',
        shiftHint: 'Shiftキーを押している間は、明るいレイアウトと暗いレイアウトが入れ替わります。',
        tileRows: [
          inputRow('shift', 'もう一方の配色を表示'),
          inputRow(['shift', 'クリック'], 'もう一方の配色で使用'),
          inputRow(words.secondaryClickStart, '配色またはショートカットを設定'),
        ],
        menu: {
          scheme: '配色',
          shortcut: 'ショートカット',
          none: 'なし',
          moveToTheme: 'テーマに移動',
          duplicateToTheme: 'テーマに複製',
          noOtherThemes: 'ほかのテーマはありません',
        },
      },
      pane: {
        title: 'レイアウト',
        name: {
          label: '名前',
          info: '“スライドを追加”と“レイアウトを変更”に、この名前で表示されます。',
        },
        scheme: {
          label: '配色',
          info: 'このレイアウトのスライドが使う配色です。スライドで別の配色を選ぶこともできます。',
        },
        resetBackground: {
          info: 'このレイアウトでマスターの背景を使います。',
          unavailable: 'このレイアウトに独自の背景はありません。',
        },
      },
      reset: {
        // Takes a label that is already translated, like the values in names below: フレーム gives
        // フレームをリセット. The keys of names are identifiers and would read wrongly if passed here.
        property: (label) => `${label}をリセット`,
        names: {
          file: 'メディア',
          frame: 'フレーム',
          start: '始点の位置',
          visible: '表示状態',
          iconPosition: '位置',
          locked: 'ロック',
          name: '名前',
          parent: '親',
          position: '位置',
          rotationMode: '回転モード',
          'web-video': 'ビデオ',
          text: 'テキスト',
          end: '終点の位置',
          type: 'タイプ',
          url: 'ビデオのURL',
        },
        all: 'すべての変更をリセット',
      },
    },
    themes: {
      title: 'テーマを選択',
      description: '新規プレゼンテーションは、テーマのフォント、カラー、レイアウトを使います。',
      label: 'テーマ',
      // The quoted “作成…” repeats create.label further down in this section. The two have to change
      // together, or the hint would name a button that is not there.
      theme: (name) => `“${name}”を選択します。その後、“作成…”をクリックしてください。`,
      createRows: [inputRow('ダブルクリック', 'このテーマでプレゼンテーションを作成')],
      delete: '削除',
      deleteHint: 'このテーマで作ったプレゼンテーションは、テーマを削除した後もこのテーマを使います。',
      deleteRows: [inputRow(words.secondaryClickStart, 'VelMoraから削除')],
      unavailable: 'テーマを読み込めませんでした。',
      loading: 'テーマを読み込み中…',
      examples: {
        label: 'サンプルスライドを作成',
        info: '新規プレゼンテーションにテーマのサンプルスライドを入れます。',
        none: 'このテーマにサンプルスライドはありません。新規プレゼンテーションには、空のスライドが1枚入ります。',
      },
      cancel: { info: 'プレゼンテーションを作成せずに閉じます。' },
      create: { label: '作成…', title: '作成', info: '選択したテーマでプレゼンテーションを作成します。' },
      browse: { info: 'オンラインでほかのテーマを探します。' },
      categories: {
        label: 'テーマのカテゴリ',
        all: { label: 'すべて', info: 'すべてのカテゴリのテーマを表示します。' },
        // The category is shown as it comes, so it has to be a display name such as ビジネス from the
        // names below, not the key business.
        info: (category) => `“${category}”のテーマだけを表示します。`,
        names: {
          essentials: '基本',
          business: 'ビジネス',
          education: '教育',
          community: 'コミュニティ',
          personal: '個人',
        },
        other: 'その他',
      },
      // Meant for a theme that has example slides. For 0 it would still print a count, while
      // examples.none is the sentence for a theme without them.
      exampleSlides: (count) => `${groupedNumber(count)}枚のサンプルスライド`,
    },
    layoutName: {
      dialog: {
        title: 'スライドをレイアウトとして保存',
        description: '“スライドを追加”と“レイアウトを変更”に、この名前で表示されます。',
        name: '名前',
        cancel: { info: '閉じます。' },
        confirm: { label: '保存', info: 'この名前を使います。' },
      },
      fromSlide: 'カスタムレイアウト',
    },
    slideSize: {
      title: 'スライドのカスタムサイズ',
      // The upper bound comes from the caller, but the lower bound of 1 and the demand for whole
      // pixels are written into the text. A change to either rule has to be made here as well. The
      // sentence only tells the rule and checks nothing, so the largest value passed in must be
      // the one that the input is held to.
      description: (largest) =>
        `すべてのスライドとそのオブジェクトが、新しいサイズに合わせて拡大または縮小されます。幅と高さは、1〜${groupedNumber(largest)}の整数のピクセルで指定します。`,
      width: { label: '幅', title: 'スライドの幅', info: 'すべてのスライドの新しい幅です。' },
      height: { label: '高さ', title: 'スライドの高さ', info: 'すべてのスライドの新しい高さです。' },
      pixels: 'px',
      cancel: { info: '現在のサイズのままにします。' },
      change: {
        label: 'サイズを変更',
        title: 'スライドのサイズを変更',
        info: 'すべてのスライドのサイズを変更します。',
      },
    },
  };
};
