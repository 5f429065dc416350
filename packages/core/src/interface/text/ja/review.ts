/** Version history, comments, notes, the command palette, the list of shortcuts and the info view. */
import { ownEntry } from '../../../base/data/plain-data.ts';
import type { Section } from '../english.ts';
import { inputRow } from '../entry-shapes.ts';
import { ownSentence, objectNameList } from '../phrases.ts';
import { groupedNumber, listingWords } from './phrases.ts';
import { keyCaps } from './platform-words.ts';

/**
 * Used by both nudging shortcuts in their macOS form. Other systems spell out 矢印キー instead.
 */
const MAC_ARROWS = '↑↓←→';

/**
 * Two sources of key names are in use. The rows of hints take theirs from words, which fits the
 * running platform, while the list of canvas shortcuts carries macOS and other forms side by side
 * and reads keyCaps directly.
 */
export const reviewText: Section<'versionHistory' | 'comments' | 'notes' | 'palette' | 'shortcuts' | 'infoView'> = (
  words,
) => {
  // Held in a constant because the info for resolving a thread quotes this menu item. Sharing it
  // keeps the quotation equal to the item's real label.
  const showResolved = '解消したコメントを表示';
  // Both sets are needed whatever the platform, since each canvas shortcut that differs has a
  // macos and an other text. With words.keyCaps, one of the two would show the wrong keys. On
  // other systems nudgeFar becomes Shift+矢印キー.
  const { macos, other } = keyCaps;

  return {
    versionHistory: {
      title: 'バージョン履歴',
      doneInfo: 'プレゼンテーションの現在の状態に戻ります。',
      restore: {
        label: '復元',
        info: 'プレゼンテーションを、表示中のバージョンに置き換えます。先に現在の状態がバージョンとして保存されます。',
        choose: '復元したいバージョンを表示してください。',
      },
      number: (version) => `v${version}`,
      unreadable: '読み取れません',
      empty: '保存されたバージョンはありません。保存するには、“バージョンを保存…”を選んでください。',
      row: { info: 'このバージョンを読み出し専用で表示します。', rows: [inputRow(words.secondaryClickStart, '削除')] },
      // One version is left uncounted, and other counts are stated. The ellipsis marks that a
      // question follows, worded by deleteQuestion.
      deleteMenu: (count) => (count === 1 ? 'バージョンを削除…' : `${groupedNumber(count)}件のバージョンを削除…`),
      // Takes the versions themselves and not a count, because the question about a single one has
      // to identify it.
      deleteQuestion: (versions) => {
        const [version] = versions;
        // Handles an empty list as well as several versions, so past this line there is exactly
        // one element and version is set.
        if (versions.length !== 1) return `${groupedNumber(versions.length)}件のバージョンを削除しますか？`;
        // A number names the version directly, so 3 gives バージョン3を削除しますか？ Anything else is read as
        // the time it was saved, and must be text that fits before に保存された.
        return typeof version === 'number'
          ? `バージョン${version}を削除しますか？`
          : `${version}に保存されたバージョンを削除しますか？`;
      },
      deleteDetail: (count) => (count === 1 ? `${words.trash}に移動します。` : `${words.trash}に移動します。`),
      delete: '削除',
    },
    comments: {
      title: 'コメント',
      notEditable: (isReply) => (isReply ? 'この返信はもう変更できません。' : 'このコメントはもう変更できません。'),
      authorUnreadable: 'コメント用の名前を読み取れませんでした',
      presentationChanged: 'プレゼンテーションが変更されました。もう一度お試しください。',
      showResolved,
      writtenInfo: '書かれた日時です。',
      editComment: 'コメントを編集',
      editReply: '返信を編集',
      editMessage: (isReply) => (isReply ? '返信を編集' : 'コメントを編集'),
      // Deleting the comment that starts a thread removes the thread, hence スレッド here, although
      // editing the same message says コメント. The options below make the same distinction.
      deleteMessage: (isReply) => (isReply ? '返信を削除' : 'スレッドを削除'),
      options: { label: 'コメントのオプション', info: '解消したコメントを表示または非表示にします。' },
      close: { label: 'コメントを閉じる', info: 'コメントとそのピンを非表示にします。' },
      onDeletedSlide: '削除されたスライド',
      author: 'コメント',
      newComment: '新規コメント',
      reply: '返信',
      resolve: {
        // Names what the button will do and not the present state, so a resolved thread offers
        // reopening.
        label: (resolved) => (resolved ? 'スレッドを再開' : 'スレッドを解消'),
        info: (resolved) =>
          resolved
            ? '返信できるように、スレッドを再開します。'
            : `スレッドを解消済みにします。解消したスレッドは、“${showResolved}”がオンのときにだけ表示されます。`,
      },
      messageOptions: {
        label: (isReply) => (isReply ? '返信のオプション' : 'スレッドのオプション'),
        title: '編集または削除',
        info: (isReply) => (isReply ? '返信を編集または削除します。' : 'コメントを編集するか、スレッドを削除します。'),
      },
      open: { title: 'コメントを開く', info: 'コメントに移動します。' },
      resolved: '解消済み',
      replies: (count) => `${groupedNumber(count)}件の返信`,
      // In comment mode the empty list explains how to add a comment. Otherwise it speaks of
      // unresolved comments only, because resolved ones may exist but be hidden.
      empty: (commentMode) =>
        commentMode ? 'コメントを追加するには、スライドをクリックしてください。' : '未解消のコメントはありません。',
      composer: {
        placeholder: (isReply) => (isReply ? '返信…' : 'コメントを書く…'),
        info: '標準テキストです。',
        rows: [inputRow(['shift', words.return], '改行')],
        cancelInfo: '入力した内容を破棄します。',
        // An action other than save or reply has no entry, and ?? then supplies 投稿, the wording
        // for a new comment.
        action: (action) => ownEntry({ save: '保存', reply: '返信' }, action) ?? '投稿',
        // Has the same two keys and the same kind of fallback as action. An action added to one
        // needs an entry in the other, or the button and its explanation will disagree.
        actionInfo: (action) =>
          ownEntry({ save: '編集を保存します。', reply: '返信をスレッドに追加します。' }, action) ??
          'コメントをスライドに追加します。',
      },
      pins: {
        label: 'スライドのコメント',
        title: 'コメント',
        info: (hasComments) =>
          hasComments ? 'このスライドのコメントです。' : 'スライドをクリックして、その場所にコメントします。',
        pin: {
          // The label says in words that this is a comment, while the title below leaves that out
          // and gives just author and text.
          label: (author, text) => `${author}のコメント：${text}`,
          title: (author, text) => `${author}：${text}`,
          // The argument is ignored, since opening works alike for one's own pins and those of
          // others. What differs for one's own is dragging, and ownRows holds that hint.
          info: (_own) => 'コメントを開きます。',
          ownRows: [inputRow('ドラッグ', '自分のピンを移動')],
        },
        draft: {
          label: 'コメントの下書き',
          info: 'まだ投稿していないコメントです。',
          rows: [inputRow('ドラッグ', 'ピンを移動')],
        },
      },
    },
    notes: {
      title: '発表者ノート',
      resizer: { label: '発表者ノートのサイズを変更', info: 'ドラッグしてサイズを変更します。' },
      info: 'このスライドのノートです。発表者ディスプレイに表示されます。',
    },
    palette: {
      title: 'コマンドパレット',
      search: { label: 'コマンドを検索', info: '今使えるコマンドを、名前または機能で検索します。' },
      list: 'コマンド',
      empty: '一致するコマンドはありません。',
      section: {
        newSlideDetail: 'セクションの最後にスライドを挿入',
        addSlideDetail: 'セクションの最後に追加するスライドのレイアウトを選択',
      },
      exitTheme: { label: 'テーマの編集を終了', detail: 'スライドに戻る' },
    },
    shortcuts: {
      title: 'キーボードショートカット',
      search: { placeholder: '検索', label: 'ショートカットを検索', info: 'コマンドまたはキーを検索します。' },
      close: { label: 'キーボードショートカットを閉じる', info: 'ショートカットを閉じます。' },
      empty: '一致するショートカットはありません。',
      groups: {
        file: 'ファイル',
        editing: '編集',
        slides: 'スライド',
        navigation: 'ナビゲーション',
        view: '表示',
        presenting: '再生',
        canvas: 'キャンバス',
      },
      canvasKeys: {
        nudge: { label: '選択部分を少し移動', macos: MAC_ARROWS, other: '矢印キー' },
        nudgeFar: {
          label: '選択部分を10ピクセル移動',
          macos: `${macos.shift} ${MAC_ARROWS}`,
          other: `${other.shift}+矢印キー`,
        },
        nextObject: { label: '次のオブジェクトを選択', macos: macos.tab, other: other.tab },
        pane: {
          label: '次または前のパネルに移動',
          macos: `F6 / ${macos.shift}F6`,
          other: `F6 / ${other.shift}+F6`,
        },
        pan: {
          label: 'キャンバスの表示範囲を移動',
          macos: `${macos.space}-ドラッグ`,
          other: `${other.space}+ドラッグ`,
        },
        zoom: {
          label: 'ポインタの位置を拡大/縮小',
          macos: `${macos.command}-スクロール`,
          other: `${other.command}+スクロール`,
        },
        selectGroup: {
          label: 'オブジェクトのグループを選択、または選択を解除',
          macos: macos.escape,
          other: other.escape,
        },
      },
    },
    infoView: {
      label: '情報ビュー',
      /** A row as assistive technology says it. */
      rowSentence: (keys, effect) => ownSentence(`${keys}：${effect}`, '。'),
      toggle: { label: '情報ビュー', info: 'ポインタの下にあるコントロールを説明するパネルを隠します。' },
      rows: {
        divider: [inputRow('ダブルクリック', 'リセット')],
        columnDivider: [inputRow('ダブルクリック', '標準の幅')],
        slider: [inputRow('ダブルクリック', 'リセット')],
        canvasObject: [
          inputRow(['shift', 'ドラッグ'], '45°単位に制限'),
          inputRow(['option', 'ドラッグ'], 'コピーを配置'),
          inputRow(['command', 'ドラッグ'], 'ガイドを無視'),
          inputRow(['option', 'command', 'ドラッグ'], 'アニメーションごと移動'),
          inputRow(['option', 'ポインタを合わせる'], '距離を表示'),
          inputRow([words.keyCaps.space, 'ドラッグ'], '表示範囲を移動'),
          inputRow('F6', '次のパネルに移動'),
        ],
        canvasClickBehind: [inputRow('クリック', '背後にあるものを選択')],
        canvasOpen: {
          group: [inputRow('ダブルクリック', '中のオブジェクトを選択')],
          text: [inputRow('ダブルクリック', 'テキストを編集')],
          media: [inputRow('ダブルクリック', 'トリミング')],
          path: [inputRow('ダブルクリック', 'パスを編集')],
          code: [inputRow('ダブルクリック', 'コードを編集')],
          fill: [inputRow('ダブルクリック', 'ボックスを埋める')],
        },
        canvasFill: [inputRow(['ダブルクリック', words.or, words.return], 'ボックスを埋める')],
        canvasCrop: [inputRow(words.keyCaps.escape, 'トリミングを終える'), inputRow('F6', '次のパネルに移動')],
        canvasSlide: [
          inputRow(['shift', 'ドラッグ'], '選択に追加'),
          inputRow(['option', 'ポインタを合わせる'], '距離を表示'),
          inputRow([words.keyCaps.space, 'ドラッグ'], '表示範囲を移動'),
          inputRow('F6', '次のパネルに移動'),
        ],
      },
      reasons: {
        locked: 'このオブジェクトはロックされています。“配置”タブでロックを解除してください。',
        lockedSelection: 'これらのオブジェクトはロックされています。“配置”タブでロックを解除してください。',
        lockedSpace: 'このオブジェクトはロックされています。レイヤーでロックを解除してください。',
        lockedObjects: 'これらのオブジェクトはロックされています。レイヤーでロックを解除してください。',
        // Names the group because the lock sits on it and not on the object the user chose. It
        // therefore points to the group's tab as well as to the layers.
        lockedGroup: (group) =>
          `グループ“${group}”はロックされています。レイヤーまたはグループの“配置”タブでロックを解除してください。`,
        // The cause is an ID shared with text left on the slide from an earlier layout, so
        // unlocking wouldn't help. The advice leads to editing the theme instead.
        besideKeptWords: (object) =>
          `以前のレイアウトから残ったスライドのテキストがファイル内で同じIDを使っているため、このスライドで“${object}”を変更できません。オブジェクトを変更するには、“テーマを編集”を選んでください。`,
        // The joining is done by the shared objectNameList, which gets its Japanese list words
        // from listingWords. The sentence adds no quotation marks of its own.
        lockedNamed: (names) =>
          `${objectNameList(names, listingWords)}はロックされています。レイヤーでロックを解除してください。`,
        hidden: '選択部分は非表示です。レイヤーで表示してください。',
        hiddenGroup: (group) => `グループ“${group}”は非表示です。レイヤーで表示してください。`,
        attached:
          '線が、選択していないオブジェクトに接続されています。接続先を選択するか、線の接続を解除してください。',
        attachedLocked:
          'この線は、ロックされたオブジェクトに接続されているため移動できません。レイヤーで、接続先のオブジェクトのロックをすべて解除してください。',
        attachedHidden: 'この線は、非表示のオブジェクトに接続されているため移動できません。',
      },
    },
  };
};
