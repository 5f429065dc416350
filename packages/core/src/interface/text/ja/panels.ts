/** The link editor, the Layers pane and the accessibility check. */
import { ownEntry } from '../../../base/data/plain-data.ts';
import { percentText } from '../../../base/locales/sentence-numbers.ts';
import type { Section } from '../english.ts';
import { inputRow, commandRow } from '../entry-shapes.ts';
import { groupedNumber } from './phrases.ts';
import { platformVerbs } from './platform-words.ts';

/**
 * Builds the Japanese text of the link editor, the Layers pane with its dock and dividers, and the
 * accessibility check. It first works out what differs by platform, the rename verb and key, and
 * then returns one nested object whose three sections follow the shape set by `Section`. Choices
 * by kind, scope or pane go through `ownEntry` with a fallback after `??`, so a value without an
 * entry still gets a label. Toggle labels take the current state and name the action that changes
 * it, which is why their two words look reversed at first sight.
 */
export const panelsText: Section<'link' | 'layers' | 'accessibility'> = (words) => {
  const verbs = platformVerbs(words.mac);

  // Shown in the dock's column rows beside double-clicking a name, as the other way to rename:
  // Return on the Mac, F2 elsewhere.
  const renameKey = words.mac ? words.return : 'F2';

  return {
    link: {
      title: 'リンク',
      kind: {
        label: 'リンク先の種類',
        accessibleName: 'リンクの種類',
        info: 'Webページ、メール、電話番号、またはスライドへのリンクです。',
        webpage: 'Webページ',
        email: 'メール',
        phone: '電話番号',
        slide: 'スライド',
      },
      destination: {
        // A web page has no entry and gets the fallback リンク, as does any other kind not listed
        // here.
        label: (kind) => ownEntry({ slide: 'スライド', email: '宛先', phone: '番号' }, kind) ?? 'リンク',
        accessibleName: 'リンク先',
        webpagePlaceholder: 'https://example.com',
        slideInfo: 'リンク先のスライドです。',
        slideRows: [inputRow('番号を入力', 'そのスライドを選択')],
        slidePlaceholder: 'スライドを選択',
        // A slide with an empty title is shown by its number alone, so no dangling full stop is
        // left: 3 with 概要 gives “3. 概要”, 3 without a title gives “3”.
        slideChoice: (number, title) => (title ? `${number}. ${title}` : `${number}`),
        info: 'リンク先のアドレスまたは番号です。',
      },
      display: { label: '表示', accessibleName: 'リンクの表示テキスト', info: 'リンクのテキストです。' },
      remove: {
        label: '削除',
        title: 'リンクを削除',
        info: 'リンクを削除します。テキストまたはオブジェクトは残ります。',
      },
      open: {
        info: '変更を保存してから、リンクを開きます。',
        // The button says what opening does for the kind of link. A web page takes the general
        // fallback リンクを開く.
        label: (kind) =>
          ownEntry({ slide: 'スライドに移動', email: 'メールを作成', phone: '電話をかける' }, kind) ?? 'リンクを開く',
      },
      chooseSlide: 'このプレゼンテーションのスライドを選んでください。',
      enterDisplay: '表示するテキストを入力してください。',
      unavailable: 'リンクを変更できませんでした。',
    },
    layers: {
      title: 'レイヤー',
      kinds: {
        text: 'テキスト',
        table: '表',
        image: '画像',
        video: 'ビデオ',
        audio: 'オーディオ',
        'web-video': 'Webビデオ',
        shape: '図形',
        path: 'パス',
        icon: 'アイコン',
        line: '線',
        chart: 'グラフ',
        group: 'グループ',
        camera: 'カメラ',
        world: 'ワールド',
        model: '3Dモデル',
        light: 'ライト',
        'shadow-catcher': 'シャドウキャッチャー',
        floor: '床',
      },
      stageLights: { key: 'キーライト', top: 'トップライト' },
      camera: {
        title: 'カメラ',
        info: 'カメラを選択します。焦点距離、位置、モーションブラーは“カメラ”タブにあります。',
      },
      visibility: {
        // Names what a click will do, not the present state: a shown object offers 非表示.
        title: (shown) => (shown ? '非表示' : '表示'),
        // Adds the object's name to the same action, so controls for different objects can be told
        // apart. The order of the two words must stay the same as in `title`.
        label: (shown, name) => `${name}を${shown ? '非表示' : '表示'}`,
        info: '非表示のオブジェクトは、キャンバスにも、再生と書き出しでも表示されません。',
      },
      lock: {
        // Follows the same rule as visibility: a locked object offers ロック解除.
        title: (locked) => (locked ? 'ロック解除' : 'ロック'),
        label: (locked, name) => `${name}を${locked ? 'ロック解除' : 'ロック'}`,
        info: 'ロックされたオブジェクトは、移動、編集、削除ができません。',
        // The lock is described by where it takes effect. One set on the master binds layouts and
        // slides but not the master; for another scope the text says that it binds slides but not
        // this layout.
        themeInfo: (scope) =>
          scope === 'master'
            ? 'ロックされたオブジェクトは、レイアウトとスライドで移動、編集、削除ができません。マスターではできます。'
            : 'ロックされたオブジェクトは、スライドで移動、編集、削除ができません。このレイアウトではできます。',
      },
      group: {
        // A collapsed group offers 展開, an expanded one 折りたたむ.
        label: (collapsed, name) => `${name}を${collapsed ? '展開' : '折りたたむ'}`,
        title: 'グループ',
        info: 'グループを展開または折りたたみます。',
      },
      children: { title: '子', info: '一緒に動くオブジェクトを展開または折りたたみます。' },
      // `layout` and `master` have their own sentence; any other scope is treated as a slide.
      empty: (scope) =>
        ownEntry(
          { layout: 'このレイアウトにオブジェクトはありません。', master: 'マスターにオブジェクトはありません。' },
          scope,
        ) ?? 'このスライドにオブジェクトはありません。',
      master: 'マスター',
      masterObject: {
        title: 'マスターのオブジェクト',
        // Also differs in how to edit: from a layout the user is sent to the master, while from a
        // slide the user is told to select the object.
        info: (scope) =>
          scope === 'layout'
            ? 'このレイアウトで、ロック、ロック解除、表示、または非表示にします。編集はマスターで行ってください。'
            : 'このスライドで、ロック、ロック解除、表示、または非表示にします。編集するには選択してください。',
        // Says where the change applies, since the object belongs to the master but is shown or
        // hidden for this slide or layout. With `shown` true, the name ロゴ and scope `layout`, it
        // reads このレイアウトでロゴを非表示.
        label: (shown, name, scope) =>
          `この${scope === 'layout' ? 'レイアウト' : 'スライド'}で${name}を${shown ? '非表示' : '表示'}`,
        // The lock counterpart of the label above, with the same scope wording and the action
        // again opposite to the state.
        lockLabel: (locked, name, scope) =>
          `この${scope === 'layout' ? 'レイアウト' : 'スライド'}で${name}を${locked ? 'ロック解除' : 'ロック'}`,
      },
      dock: {
        divider: { label: 'レイヤーの高さ', info: 'ドラッグしてサイズを変更します。' },
        heading: {
          title: 'レイヤー',
          info: 'レイヤーを表示または非表示にします。',
          rows: [inputRow(words.secondaryClickStart, 'インスペクタの左に移動')],
        },
        columnInfo: '現在のスライド、レイアウト、またはマスターのオブジェクトです。非表示のものも含みます。',
        columnRows: [
          inputRow('ドラッグ', '並べ替えまたはグループ'),
          inputRow(['名前をダブルクリック', words.or, renameKey], `${verbs.rename}`),
          commandRow('toggle-layers', '表示/非表示'),
          inputRow(words.secondaryClickStart, 'インスペクタの下に移動'),
        ],
      },
      paneDivider: {
        // The inspector is the fallback, so a pane without an entry here is announced as the
        // inspector's width.
        label: (pane) =>
          ownEntry({ left: 'サイドバーの幅', layers: 'レイヤーの幅', media: 'メディアの幅' }, pane) ??
          'インスペクタの幅',
        info: 'ドラッグしてサイズを変更します。',
      },
    },
    accessibility: {
      title: 'アクセシビリティ',
      close: { label: 'アクセシビリティを閉じる', info: 'インスペクタに戻ります。' },
      empty: '問題は見つかりませんでした。',
      layout: 'レイアウト',
      slide: (number) => `スライド${groupedNumber(number)}`,
      reveal: 'スライド上のこのオブジェクトを選択します。',
      // Both figures are inserted as given, so any rounding has to happen before the call. A ratio
      // of 3.2 against 4.5 reads コントラスト3.2:1（4.5:1が必要）.
      contrast: (ratio, needed) => `コントラスト${ratio}:1（${needed}:1が必要）`,
      // The percent sign and number format come from `percentText` for Japanese, so the sentence
      // must not add a sign of its own.
      enlarged: (percent) => `元のピクセルの${percentText(percent, 'ja')}で表示`,
      description: {
        label: '代替テキスト',
        placeholder: '何が見えるかを説明',
        info: 'スクリーンリーダーで読み上げます。',
        chartInfo: 'スクリーンリーダーが、グラフのラベルと値の代わりに読み上げます。',
      },
      decorative: { label: '装飾としてマーク', info: 'スクリーンリーダーで読み上げません。' },
      repair: {
        color: { label: 'テキストのカラー', info: 'テキストのコントラストが十分になると、この問題は消えます。' },
        stroke: { info: '線のコントラストが十分になると、この問題は消えます。' },
        opacity: {
          label: '不透明度',
          ariaLabel: 'テキストの不透明度（%）',
          info: '完全に不透明にすると、コントラストが最も高くなります。',
        },
      },
      kinds: {
        'missing-alt': {
          label: '代替テキストなし',
          info: '代替テキストのない画像、ビデオ、アイコン、グラフ、3Dモデルです。',
        },
        'low-text-contrast': { label: '読みにくい', info: 'コントラストの低いテキストです。' },
        'image-enlarged': { label: '拡大されている', info: '解像度を超えて大きく表示されている画像です。' },
      },
    },
  };
};
