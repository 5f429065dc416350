/** Publishing, exports, presentation settings, and the dialogs for 3D models, versions and media. */
import type { Section } from '../english.ts';
import { inputRow } from '../entry-shapes.ts';
import { valueInSentence } from '../phrases.ts';
import { MOVIE_MAX_LONG_SIDE } from '../shown-limits.ts';
import { groupedNumber, quote, quotedList } from './phrases.ts';
import { platformVerbs } from './platform-words.ts';

/**
 * Eight sections share this builder, and the returned object needs a key for each name in the
 * union. Most of the text is fixed; the platform matters only to the hint in cleanUp.
 */
export const publishingText: Section<
  | 'share'
  | 'presentationSettings'
  | 'showRendering'
  | 'movieExport'
  | 'powerPointExport'
  | 'modelSheet'
  | 'saveVersion'
  | 'cleanUp'
> = (words) => {
  // Read by the hint in cleanUp alone, which needs the phrase for getting a file back by undoing.
  const verbs = platformVerbs(words.mac);

  // Shared by the first and last slide fields of the movie export, so the two can't drift apart.
  // It tells the user that skipped slides have numbers too, which means that the upper bound given
  // to rangeError must count them as well.
  const slideNumberInfo = 'スライドの横に表示されている番号を入力します。スキップしたスライドにも番号があります。';

  // In share.agree the label holds the placeholders {license} and {privacy}, named like the two
  // entries beside it. A change to the sentence may move them, since Japanese word order differs,
  // but must keep their spelling and braces for the code that fills them in.
  return {
    share: {
      title: '表示リンクを公開',
      // The days run from the last publication, not from the first, so publishing an update
      // extends the life of the link. The quoted button name must stay equal to
      // publish.update.label.
      description: (days) =>
        `閲覧に必要なのはリンクだけです。後の編集は、“更新を公開”で公開されます。リンクは、最後に公開してから${groupedNumber(days)}日後に使えなくなります。`,
      checking: '表示リンクを確認中…',
      link: { label: '表示リンク', info: '閲覧する人に送るリンクです。' },
      copyLink: {
        label: 'リンクをコピー',
        copied: 'コピーしました',
        title: 'リンクをコピー',
        info: 'リンクをクリップボードにコピーします。',
      },
      options: { label: '表示リンクのオプション', info: 'リンクを完全に削除します。' },
      deleteLink: 'リンクを削除…',
      branding: {
        label: 'VelMoraのブランドを表示',
        title: 'VelMoraのブランド',
        // The brand arrives as an argument and gets its quotation marks from quote, so it must be
        // passed without any.
        info: (brand) => `スライドの下に${quote(brand)}と表示します。`,
      },
      ends: {
        // The caller decides which of the three forms applies and passes a time that is already
        // formatted. Today and tomorrow need no date, so these two take the time alone.
        today: (time) => `リンクは今日の${time}に使えなくなります。`,
        tomorrow: (time) => `リンクは明日の${time}に使えなくなります。`,
        // The date comes before the time, joined by の. For example, 5月3日 and 14:00 give
        // リンクは5月3日の14:00に使えなくなります。
        on: (date, time) => `リンクは${date}の${time}に使えなくなります。`,
      },
      notPublished:
        '発表者ノートと編集可能な元ファイルは公開されません。閲覧する人は、メディアファイルをダウンロードできます。',
      publishingAs: '公開するアカウント',
      account: { label: 'VelMoraアカウント', info: '表示リンクの管理またはサインアウトをします。' },
      manageLinks: '表示リンクを管理…',
      signOut: 'VelMoraからサインアウト',
      // The limit is on presentations published by one account at a time, so the way out that the
      // text offers is to delete a link.
      atLimit: (limit) =>
        `このアカウントで公開できるプレゼンテーションは最大${groupedNumber(limit)}件です。別のプレゼンテーションを公開するには、表示リンクを削除してください。`,
      signInPrompt: '公開するには、VelMoraにサインインしてください。メールでコードをお送りします。',
      noAccounts: '公開するにはVelMoraアカウントが必要ですが、アカウントサービスが設定されていません。',
      // The address goes through valueInSentence, as the paths and addresses in the settings text
      // do, rather than straight into the sentence.
      codeSent: (address) => `${valueInSentence(address)}に送られたコードを入力してください。`,
      email: {
        label: 'メールアドレス',
        info: 'VelMoraのメールアドレスです。新しいアドレスでサインインすると、アカウントが作成されます。',
      },
      code: { label: 'サインインコード', info: '6桁のコードです。' },
      sendNewCode: { label: '新しいコードを送信', info: '同じアドレスに別のコードをメールで送ります。' },
      changeEmail: { label: 'メールアドレスを変更', info: '戻って、別のメールアドレスを入力します。' },
      progress: {
        label: '公開の進行状況',
        canceling: 'キャンセル中…',
        preparing: 'プレゼンテーションを準備中…',
        rendering: '3Dオブジェクトをレンダリング中…',
        uploading: 'プレゼンテーションをアップロード中…',
        publishing: 'プレゼンテーションを公開中…',
      },
      refresh: { label: '再読み込み', title: '表示リンクを再読み込み', info: 'リンクをもう一度確認します。' },
      // True means that the link was updated, false that it was deleted. The text reports just
      // that result and says nothing of a cleanup still to come, so a caller that wants the user
      // to know of it has to say so separately.
      cleanupPending: (updated) => (updated ? 'リンクを更新しました。' : 'リンクを削除しました。'),
      cancel: { info: '公開を停止します。' },
      done: { info: '閉じます。' },
      publish: {
        create: { label: '公開', title: '表示リンクを公開' },
        update: { label: '更新を公開', title: '更新を公開' },
        info: 'プレゼンテーションを現在の状態で公開します。',
      },
      stopSignIn: { info: 'サインインをやめます。' },
      agree: {
        label: '続けると、{license}に同意し、{privacy}のページを読んだことになります。',
        license: 'ライセンス',
        privacy: 'プライバシー',
        title: 'ライセンスとプライバシー',
        info: 'ライセンスまたはプライバシーのページをブラウザで開きます。',
      },
      continueWithEmail: { label: 'メールで続ける', info: 'サインインコードを受け取ります。' },
      signIn: { label: 'サインイン', info: 'コードを使ってサインインします。' },
    },
    presentationSettings: {
      noPresentation: '設定を編集するには、プレゼンテーションを開いてください。',
      fields: {
        title: 'フィールド',
        footer: { label: 'フッタ', info: 'フッタフィールドのテキストです。' },
        date: { label: '日付', info: '日付フィールドの日付です。', resetInfo: '日付を消去します。' },
        language: {
          label: '言語',
          info: 'このプレゼンテーションの言語によって、日付の形式、グラフの数値の表示、改行の位置、東アジアの文字の字形が決まります。',
          names: { 'nb-NO': 'ノルウェー語（ノルウェー）' },
        },
      },
      transitions: {
        title: 'スライドのトランジション',
        effect: { label: 'エフェクト', info: 'デフォルトのトランジションです。' },
        duration: {
          label: '継続時間',
          ariaLabel: 'トランジションの継続時間（秒）',
          info: 'デフォルトのトランジションの長さです。',
        },
      },
      playback: {
        title: '再生',
        presentationType: {
          label: 'プレゼンテーションの種類',
          normal: '通常',
          selfPlaying: '自動再生',
          info: 'スライドとステップの進み方です。',
          rows: [
            inputRow('通常', '自動で始まるステップやトランジション以外では、クリックを待つ'),
            inputRow('自動再生', 'クリックを待たずに進む'),
          ],
        },
        timer: {
          label: '発表者のタイマー',
          elapsed: '経過時間',
          remaining: '残り時間',
          info: 'タイマーに表示するものです。',
        },
        talkLength: { label: '持ち時間', ariaLabel: '持ち時間（分）', info: 'カウントダウンする分数です。' },
        slideDelay: {
          label: 'スライドの遅延',
          ariaLabel: 'スライドの遅延（秒）',
          info: '次のスライドまでの秒数です。',
        },
        clickDelay: { label: 'クリックの遅延', ariaLabel: 'クリックの遅延（秒）', info: '各クリックまでの秒数です。' },
        loop: { label: 'ループ', info: '最後のスライドの後、最初から繰り返します。' },
      },
      theme: {
        title: 'テーマ',
        change: { title: 'テーマを変更', info: 'このプレゼンテーションで別のテーマを使います。' },
        edit: { title: 'テーマを編集', info: 'マスターとレイアウトを編集します。' },
      },
      slideSize: {
        title: 'スライドのサイズ',
        size: { label: 'サイズ', info: 'すべてのスライドのサイズです。' },
        presets: { widescreen: 'ワイド（16:9）', standard: '標準（4:3）', portrait: '縦（9:16）' },
        // Width comes first, and both values are inserted as they are, without grouping. So 1920
        // and 1080 give カスタム（1920 × 1080）.
        current: (width, height) => `カスタム（${width} × ${height}）`,
        custom: 'カスタムサイズ…',
      },
      images: {
        title: '画像',
        backgroundStyle: { label: '背景のスタイル', info: '新しく生成する背景のスタイルです。' },
        imageStyle: { label: '画像のスタイル', info: '新しく生成する画像のスタイルです。' },
      },
    },
    showRendering: {
      title: 'プレゼンテーションを準備中…',
      failed: '再生できません',
      progress: '準備の進行状況',
      cancel: { info: '再生せずに閉じます。' },
      preview: {
        title: 'プレビューを準備中…',
        failed: 'プレビューできません',
        cancel: { info: 'プレビューせずに閉じます。' },
      },
    },
    movieExport: {
      title: 'ムービーを書き出す',
      canceling: '書き出しをキャンセル中…',
      cancelingReason: 'VelMoraが書き出しをキャンセルしています。',
      preparing: 'ムービーを準備中…',
      creating: 'ムービーを作成中…',
      finishing: 'ムービーを仕上げ中…',
      description: 'ムービーは自動で再生されます。',
      working: 'VelMoraがプレゼンテーションをムービーとして書き出しています。',
      progress: 'ムービーの書き出しの進行状況',
      slides: {
        label: 'スライド',
        all: { label: 'すべて', title: 'すべてのスライド', info: 'スキップしたものを除くすべてのスライドです。' },
        from: {
          label: '範囲',
          title: 'スライドの範囲',
          info: '範囲内の、スキップしたものを除くすべてのスライドです。',
        },
        first: { label: '最初のスライド', info: slideNumberInfo },
        to: '〜',
        last: { label: '最後のスライド', info: slideNumberInfo },
        // One message serves two mistakes, a number outside the range and a first number after the
        // last. With a count of 12, both an entry of 13 and a range from 5 to 3 are answered by
        // it. The count is the highest number allowed.
        rangeError: (count) =>
          `1〜${groupedNumber(count)}のスライド番号を入力してください。最初の番号は、最後の番号より後にできません。`,
      },
      resolution: {
        label: '解像度',
        title: 'ムービーの解像度',
        info: `ムービーの細かさです。長辺は最大${MOVIE_MAX_LONG_SIDE}ピクセルです。`,
        rows: [inputRow('4K', '最も細かい'), inputRow('720p', '最も小さいムービー')],
        uhd: '4K',
        fullHd: '1080p',
        hd: '720p',
      },
      slideDelay: { label: 'スライドの遅延', info: '次のスライドまでの秒数です。' },
      clickDelay: { label: 'クリックの遅延', info: '各クリックまでの秒数です。' },
      delayError: '秒数を入力してください。',
      timingHelp:
        'スライドの遅延は、スライドのステップ、ビデオ、オーディオが終わってから始まります。クリックの遅延は、前のトランジションまたはクリックが終わってから始まります。',
      webVideos:
        'ムービーではWebビデオは再生されません。各Webビデオには、プレビュー画像が表示されます。プレビュー画像がない場合は、再生アイコンが表示されます。',
      advanced: { label: '詳細オプション', info: '形式と透明な背景です。' },
      format: {
        label: '形式',
        title: 'ムービーの形式',
        info: 'ムービーファイルの種類です。',
        rows: [inputRow('H.264', '共有向けの小さなMP4'), inputRow('ProRes 4444', 'ビデオ編集向けの大きなQuickTime')],
        h264: 'H.264',
        prores4444: 'ProRes 4444',
      },
      transparent: {
        label: '透明な背景',
        info: 'スライドを別のビデオに重ねられるように、背景を省きます。',
        reason: '透明なムービーにはProRes 4444が必要です。“形式”で選んでください。',
      },
      // The duration is inserted unchanged, so it has to arrive as finished text with its units or
      // colons.
      length: (duration) => `長さ ${duration}`,
      cancel: { info: 'ムービーを保存せずに閉じます。' },
      export: {
        label: '書き出す…',
        title: 'ムービーを書き出す',
        // Names the container and not the codec: 'prores4444' gives QuickTime, and any other
        // format gives MP4. This agrees with the rows under format, so a further format with
        // another container needs a case here too.
        info: (format) => `${format === 'prores4444' ? 'QuickTime' : 'MP4'}ムービーを保存します。`,
      },
    },
    powerPointExport: {
      title: 'PowerPointを書き出しました',
      slides: (count) => `${groupedNumber(count)}枚のスライド`,
      fonts: 'フォント',
      fontsNote:
        'ファイルにはこれらのフォントが含まれています。フォントがないコンピュータでも、PowerPointで表示されます。',
      fontsUsed: '使用フォント',
      // The fonts are named by quotedList, and one or several take the same sentence because
      // neither the noun nor the verb changes with number. An empty list would leave the sentence
      // without a subject, so call it with at least one font.
      fontsMissing: (fonts) =>
        fonts.length === 1
          ? `${quotedList(fonts)}はファイルに含まれていません。そのテキストには、VelMoraに付属するフォントが使われます。`
          : `${quotedList(fonts)}はファイルに含まれていません。そのテキストには、VelMoraに付属するフォントが使われます。`,
      conversion: '変換',
      conversionNote:
        'テキストは編集可能なままです。テーマに埋め込まれたフォントのテキストは、標準または太字で表示されます。PowerPointでは、行の折り返し位置が変わることがあります。スキップしたスライドは、非表示スライドになります。',
      conversionChanges: '変換による変更',
      // What changed comes first, and the place follows in brackets. Both are inserted as given.
      changeAt: (what, where) => `${what} (${where})`,
      goToObject: 'スライド上のこのオブジェクトを選択します。',
      goToSlide: 'このスライドを表示します。',
      close: {
        label: '書き出しレポートを閉じる',
        info: 'インスペクタを表示します。“アクセシビリティ”が開いていた場合は、それを表示します。',
      },
    },
    modelSheet: {
      title: '3Dモデルを生成',
      describe: {
        label: '説明',
        placeholder: '赤いおもちゃのロケット',
        characterPlaceholder: 'オレンジ色の飛行服を着た若いパイロット',
        info: 'モデルが何で、どんな見た目かを説明します。',
        nextInfo: '次のプレビューで見せるものです。',
      },
      kind: {
        label: '種類',
        character: 'キャラクター',
        object: '物体',
        objectInfo: '形の変わらないモデルを作ります。',
        characterInfo:
          'リグを付けられるモデルを作ります。リグのあるキャラクターは、歩いたり走ったり、Meshyのライブラリのアクションを使ったりできます。',
        info: 'リグとアクションを付けられるのはキャラクターだけです。',
      },
      picture: { label: 'プレビューを生成', info: 'モデルを作る前に、正面の見た目を確認します。' },
      anotherPicture: {
        label: '別のプレビューを試す',
        info: '説明から新しいプレビューを生成します。すでに作ったモデルは、プレゼンテーションのメディアフォルダに残ります。',
      },
      model: { label: 'このモデルを作る', info: 'この画像から3Dモデルを作ります。' },
      rig: {
        label: 'キャラクターにリグを付ける',
        info: 'キャラクターにリグを付けます。“Walk”と“Run”のアクションも付きます。',
        theme:
          'アニメーションがあるのはスライドだけのため、レイアウトまたはマスターのキャラクターはアクションを再生できません。',
      },
      actions: {
        label: 'アクション',
        search: 'アクションを検索',
        info: 'キャラクターに追加するアクションにチェックを付けます。',
      },
      addActions: {
        // A single action goes without a number, and other counts show it, so 3 gives 3個のアクションを追加.
        // Zero also takes the numbered form, which matters if the button is shown before anything
        // is ticked.
        label: (count) => (count === 1 ? 'アクションを追加' : `${groupedNumber(count)}個のアクションを追加`),
        info: 'チェックを付けたアクションをキャラクターに追加します。',
      },
      cost: creditCount,
      loadActions: {
        label: 'アクションを読み込む',
        info: 'Meshyのアクションライブラリをもう一度読み込みます。読み込んでも、クレジットはかかりません。',
      },
      insert: { label: '挿入', info: 'モデルをキャンバスに配置します。' },
      cancel: {
        label: 'キャンセル',
        info: 'モデルを配置せずに閉じます。すでに保存されたモデルは、プレゼンテーションのメディアフォルダに残ります。',
      },
      stop: {
        info: 'Meshyを待つのをやめます。まだ始まっていない場合、Meshyはクレジットを返金します。',
        question: {
          message: 'Meshyはすでに作業を始めています。',
          // Belongs to the case where work has already begun. The info of stop promises a refund
          // only if it hasn't, so the two texts must change together if the refund rule does.
          detail: (credits) => `停止しても、${creditCount(credits)}は返金されません。`,
          stopAnyway: '停止する',
          continue: '停止しない',
        },
      },
      working: {
        picture: 'プレビューを生成中…',
        model: 'モデルを作成中…',
        rig: 'リグを作成中…',
        actions: 'アクションを読み込み中…',
        animate: 'アクションを追加中…',
      },
      progress: 'Meshyの進行状況',
      ready: 'モデルは、プレゼンテーションのメディアフォルダに保存されています。',
      slideGone:
        'スライドはもうプレゼンテーションにありません。モデルは、プレゼンテーションのメディアフォルダに保存されています。',
      // Reports the fallback taken when the model can't be saved with the presentation: it goes to
      // the documents folder instead. The file name is the user's means of finding it there, so
      // pass the name that was really used.
      kept: (file) =>
        `プレゼンテーションと一緒に保存できなかったため、新しいモデルを書類フォルダに“${file}”として保存しました。`,
      // Puts 残り before the wording of creditCount, so a balance of 20 reads 残り20クレジット.
      balance: (credits) => `残り${creditCount(credits)}`,
      fileFilter: '3Dモデル',
      preview: '3Dモデル',
      picturePreview: 'モデルの元になる画像',
    },
    saveVersion: {
      // The number belongs to the version about to be saved, so the caller has to know it before
      // saving.
      title: (number) => `バージョン${groupedNumber(number)}を保存`,
      name: { label: '名前', info: 'バージョンの名前です。省略できます。' },
      cancel: { info: 'バージョンを保存せずに閉じます。' },
      confirm: { label: '保存', info: 'プレゼンテーションの現在の状態を番号付きのバージョンとして保存します。' },
    },
    cleanUp: {
      title: '整理',
      description: 'これらのファイルは、プレゼンテーションとその保存されたバージョンで使われていません。',
      file: { info: '“削除”をクリックすると、このファイルを削除します。' },
      // The size is inserted as text and needs its unit already, while the count is formatted
      // here. When nothing is ticked, noneChecked words it without numbers.
      checked: (count, size) => `${groupedNumber(count)}個のファイルを選択、${size}`,
      noneChecked: 'ファイルを選択していません',
      // Deletion has two stages. Until the presentation closes, the files can be brought back by
      // undoing; at closing they move to the trash. Both the trash and the undo phrase follow the
      // platform: ゴミ箱 and 取り消しで戻せます on macOS, ごみ箱 and 元に戻せます elsewhere.
      hint: (count) =>
        count === 1
          ? `削除したファイルは、プレゼンテーションを閉じると${words.trash}に移動します。それまでは${verbs.undoBringsBack}。`
          : `削除したファイルは、プレゼンテーションを閉じると${words.trash}に移動します。それまでは${verbs.undoBringsBack}。`,
      cancel: { info: 'ファイルを削除せずに閉じます。' },
      confirm: { label: '削除', info: '選択したファイルを削除します。' },
    },
  };
};

/**
 * Gives a number of credits the same wording in the cost, the balance and the question about
 * stopping. As a function declaration it is hoisted, so the builder above can refer to it, and
 * cost passes it on as the function itself.
 */
function creditCount(credits: number): string {
  // クレジット has no plural form, so one credit and several read alike.
  return credits === 1 ? `${groupedNumber(credits)}クレジット` : `${groupedNumber(credits)}クレジット`;
}
