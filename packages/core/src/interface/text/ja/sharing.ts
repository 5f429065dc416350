/** The presentation’s folder and the people who edit it together; accounts, cloud drives and publishing. */
import type { Section } from '../english.ts';
import { valueInSentence } from '../phrases.ts';
import { groupedNumber, quotedList } from './phrases.ts';

/**
 * Builds the Japanese text for ten sections of the interface from one `words` argument. Text that
 * never varies is a plain string, while text that needs a name, count, place or reason is an arrow
 * function returning the finished sentence or fragment. `words` supplies the terms that depend on
 * the platform, such as the names for the computer, a window and the trash, and its `mac` flag
 * picks between alternative strings when the object is built, so a result stays tied to the
 * platform it was built for. No state is kept and the entries can be read in any order. `Section`
 * ties the keys to the English text.
 */
export const sharingText: Section<
  | 'folderEditing'
  | 'roomPeople'
  | 'presentationFolder'
  | 'collaboration'
  | 'credentials'
  | 'accounts'
  | 'dropbox'
  | 'oneDrive'
  | 'viewLink'
  | 'webPublication'
> = (words) => ({
  folderEditing: {
    viewingTitle: '閲覧中',
    // `drive` stands directly before 形式 (format), so it has to be a bare format name: "FAT32"
    // reads FAT32形式のドライブ.
    unsupportedVolume: (drive) =>
      `VelMoraは${drive}形式のドライブにあるプレゼンテーションを編集できません。編集するには、${words.thisComputer}にコピーを保存してください。`,
    unsupportedVolumeInfo: (drive) => `${drive}形式のドライブにあるプレゼンテーションは、ここでは読み出し専用です。`,
    saveCopy: { label: 'コピーを保存…', title: 'コピーを保存', info: '編集できるコピーを保存します。' },
    themeHeld: 'ほかの人が一緒にこのプレゼンテーションを開いている間は、テーマとスライドのサイズを変更できません。',
    closeWaits: `共同作業者の保存が終わってから、この${words.standard.window}を閉じます。`,
    joining: (person) => `${person}が参加する間、編集を一時停止しています。`,
    // A noun phrase without a closing 。, unlike the neighbouring sentences, so it reads as a label
    // and shouldn't be joined to further text as a sentence.
    awayVersion: (person) => `${person}が接続していない間に保存`,
    waitingToMatch: `${words.thisComputer}のプレゼンテーションを、ほかの人と編集できるように準備しています。`,
    // Names the person whose syncing has to finish. Two conditions come before reopening: that
    // sync, and the same VelMora version on every computer. Keep both if the wording changes.
    behind: (person) =>
      `${words.thisComputer}のプレゼンテーションを、ほかの人と編集できるように準備できませんでした。${person}の同期が終わり、すべてのコンピュータでVelMoraが同じバージョンになってから、プレゼンテーションを開き直してください。`,
    otherVersion:
      'このプレゼンテーションを編集しているほかの人が、別のバージョンのVelMoraを使っています。一緒に編集するには、すべてのコンピュータでVelMoraをアップデートしてください。',
    writerSilent: `${words.thisComputer}のプレゼンテーションを、ほかの人と編集できるように準備できませんでした。もう一度試すには、1分ほど待ってからプレゼンテーションを開き直してください。`,
    accountViews: (service) =>
      `この${service}アカウントでは、このプレゼンテーションの閲覧だけができます。共有フォルダの所有者に、編集の許可を頼んでください。`,
  },
  roomPeople: {
    title: '共同作業者',
    // A count of 1 and a count of 3 get the same wording, because neither the noun nor the counter
    // 人 changes for number in Japanese. The two branches keep the singular and plural split that
    // other languages need.
    label: (count) =>
      count === 1
        ? `${groupedNumber(count)}人の共同作業者がこのプレゼンテーションを開いています`
        : `${groupedNumber(count)}人の共同作業者がこのプレゼンテーションを開いています`,
    info: 'ほかに誰がこのプレゼンテーションを開き、どのスライドにいるかを表示します。',
    goInfo: 'その人がいるスライドに移動します。',
  },
  presentationFolder: {
    paused: words.mac
      ? 'VelMoraは終了中のため、新しい処理を始められません。'
      : 'VelMoraは終了中のため、新しい処理を始められません。',
    changedTryAgain: 'プレゼンテーションが変更されました。もう一度お試しください。',
    keepsChanging: 'ディスク上のプレゼンテーションが変更され続けています。変更が止まってから、VelMoraが保存します。',
    // The order of arguments matters: `written` is the id found in the .velc file and `own` is the
    // id this presentation has. Swapped, the message would blame the wrong id.
    anotherPresentation: (written, own) =>
      `.velcファイルの"id"が${valueInSentence(written)}になっています。このプレゼンテーションの"id"は${valueInSentence(own)}です。保存を続けるには、このプレゼンテーション自体のファイルを元に戻してください。`,
    // `problems` follows a full stop with nothing between, so it should arrive as finished
    // sentences; Japanese needs no space there.
    invalidFiles: (problems) => `プレゼンテーションのファイルが有効になるのを待っています。${problems}`,
    cantOpen: (presentation, reason) => `“${presentation}”を開けません。${reason}`,
    problem: {
      // Joins a place and a problem with a full-width colon. The fragments from `line` and `slide`
      // below suit `place`, as they end without 。, and the sentences after them suit `problem`.
      located: (place, problem) => `${place}：${problem}`,
      line: (file, line, column) => `${valueInSentence(file)}、${line}行${column === undefined ? '' : `${column}列`}`,
      // The object part is added unless `object` is undefined; an empty string would still print a
      // pair of empty quotes. Straight quotes mark text as it is written in the files, while curly
      // quotes elsewhere mark names of presentations and folders.
      slide: (file, slide, object) =>
        `${valueInSentence(file)}、スライド"${slide}"${object === undefined ? '' : `、オブジェクト"${object}"`}`,
      notMarker: (marker) => `"${marker}"は、VelMoraが読み取るマーカーではありません。`,
      // States the whole rule for an id: "intro-2" fits, while "2-intro" starts with a digit,
      // "a--b" doubles the hyphen and "intro-" ends with one. It must stay in step with whatever
      // check leads to this message.
      notId: (text) =>
        `"${text}"はIDではありません。IDに使えるのは、小文字のa〜z、0〜9、1つずつのハイフンだけです。英字で始まり、英字または数字で終わります。`,
      markerLineBreak: 'このマーカーの後には改行が必要です。',
      strayWords: 'このテキストは、テキストブロックにもノートブロックにも入っていません。',
      mergeConflict:
        'ここからマージの競合が始まっています。必要な行を残し、<<<<<<<、=======、>>>>>>>の行を削除してください。',
      markerBeforeSlide: 'このマーカーは、スライドのマーカーの下にありません。',
      sectionTwice: (section) => `セクション"${section}"が2回あります。`,
      slideTwice: (slide) => `スライド"${slide}"が2回あります。`,
      textTwice: (block) => `このスライドには、"${block}"のテキストのマーカーが2つあります。`,
      notesTwice: 'このスライドには、ノートのマーカーが2つあります。',
      // The counterpart of `slideNotInMarkdown`: here the .velc file lacks the slide, there the
      // .md file lacks the marker. Mixing them up would send the user to the wrong file.
      slideNotInJson: (slide) => `スライド"${slide}"が.velcファイルにありません。`,
      slideNotInMarkdown: (slide) => `.velcファイルのスライド"${slide}"のマーカーが、.mdファイルにありません。`,
      // `entry` comes last, after the full stop, so that it can be copied into "slides" without
      // picking up punctuation. `slideNeedsMarker` places its marker the same way.
      slideNeedsEntry: (slide, entry) =>
        `スライド"${slide}"を表示するには、.velcファイルの"slides"に次の内容を追加してください。${entry}`,
      slideNeedsMarker: (slide, marker) =>
        `スライド"${slide}"を表示するには、.mdファイルに次のマーカーを追加してください。${marker}`,
      slideOutsideSection: (slide) =>
        `スライド"${slide}"が最初のセクションより前にあります。セクションの中に移動してください。`,
      sectionName: 'このセクションの名前を、マーカーの下に1行で書いてください（例：# 名前）。',
      idsDiffer: 'この"id"の値が、.velcファイルの値と異なります。',
      frontMatterMissing: 'ファイルは、2つの---の行で囲んだフロントマターで始めてください。',
      frontMatterOpen: 'フロントマターに、終わりの---の行がありません。',
      // The key appears twice: first quoted as a name, then inside a pattern of the expected line.
      // The word "value" in the pattern is a placeholder and is left untranslated.
      frontMatterKey: (key) => `"${key}"は、${valueInSentence(key)}: valueの形で1回だけ、1行で書いてください。`,
      notJson: '有効なJSONではありません。',
      keyTwice: (key) => `キー"${key}"が2回あります。`,
      // `levels` is the limit that was exceeded, not the depth found: with 20 the message says
      // that nesting goes beyond 20 levels.
      tooDeep: (levels) => `値の入れ子が${groupedNumber(levels)}段を超えています。`,
      notTable: 'このブロックは、1つのMarkdownの表ではありません。',
      newerFormat:
        'このファイルは、より新しいバージョンのVelMoraで書かれています。読み取るには、VelMoraをアップデートしてください。',
      fileMissing: (file) => `${valueInSentence(file)}がありません。`,
      fileEmpty: (file) => `${valueInSentence(file)}が空です。`,
      fileNotText: (file) => `${valueInSentence(file)}はUTF-8のテキストではありません。UTF-8で保存してください。`,
      otherFiles: 'VelMoraはプレゼンテーションのファイルを読み取れません。',
    },
    stalled: 'プレゼンテーションを保存できません。',
    driveFull: 'ドライブがいっぱいのため、プレゼンテーションを保存できません。空き容量を増やしてください。',
    folderMissing: (folder) => `フォルダ“${folder}”が見つかりません。`,
    folderInTrash: (folder) => `フォルダ“${folder}”は${words.trash}に入っています。`,
    // Says that saving follows once the other app closes the file, so the user is not told to
    // retry, unlike in `rename.inUse`.
    fileInUse: (file) =>
      `${valueInSentence(file)}は別のアプリで開いています。そのアプリがファイルを閉じてから、VelMoraがプレゼンテーションを保存します。`,
    rename: {
      // Covers a file or folder that already has the name, whereas `openElsewhere` covers a
      // presentation of that name open in another window.
      taken: (name) => `“${name}”という名前のファイルまたはフォルダがすでにあります。別の名前を選んでください。`,
      openElsewhere: (name) =>
        `“${name}”という名前のプレゼンテーションが別の${words.standard.window}で開いています。別の名前を選んでください。`,
      characters: words.mac ? '名前にコロン（:）は使えません。' : '次の文字は名前に使えません：\n\\ / : * ? " < > |',
      unusable: 'この名前は使えません。別の名前を選んでください。',
      // Windows reserves device names such as CON and NUL. The text doesn't depend on `words.mac`,
      // so the message names Windows itself.
      reserved: (name) => `“${name}”はWindowsで予約されている名前です。別の名前を選んでください。`,
      tooLong: '名前が長すぎます。短い名前を選んでください。',
      permission: 'フォルダの名前を変更するアクセス権がありません。',
      inUse: 'フォルダまたはその中のファイルが別のアプリで開いています。そこで閉じてから、もう一度お試しください。',
      failed: 'VelMoraはフォルダの名前を変更できませんでした。',
    },
  },
  collaboration: {
    saveCopy: {
      sourceUnavailable:
        'プレゼンテーションのフォルダが元の場所にないため、コピーを保存できませんでした。フォルダを移動したか名前を変更した場合は、もう一度お試しください。',
      exists: (target) =>
        `VelMoraは${valueInSentence(target)}を置き換えられません。別の名前またはフォルダを選んでください。`,
      versionUnreadable: (version) => `コピーを保存できませんでした。バージョン${version}を読み取れません。`,
      notDownloaded: (file) =>
        `${valueInSentence(file)}がダウンロードされていないため、コピーを保存できませんでした。ダウンロードされてから、もう一度お試しください。`,
    },
    // Concerns the folder chosen for the copy, so it asks for another one; `sourceUnavailable`
    // above concerns the presentation's own folder and suggests trying again.
    folderMissing: (folder) =>
      `フォルダ${valueInSentence(folder)}が存在しないため、コピーを保存できませんでした。別のフォルダを選んでください。`,
  },
  credentials: {
    newerReadOnly:
      'APIキーとサインイン情報は、より新しいバージョンのVelMoraで保存されています。使ったり変更したりするには、VelMoraをアップデートしてください。',
    secureStorageUnavailable: words.mac
      ? '安全な保管場所を利用できません。サインインする前に、Macのロックを解除してください。'
      : '安全な保管場所を利用できません。Windowsからサインアウトしてサインインし直してから、ここでもう一度サインインしてください。',
    keyringUnavailable: '安全な保管場所を利用できません。キーリングのロックを解除してから、もう一度お試しください。',
  },
  accounts: {
    serviceUnavailable: 'アカウントサービスを利用できません。もう一度お試しください。',
    waitAMinute: '1分ほど待ってから、もう一度お試しください。',
    invalidEmail: '有効なメールアドレスを入力してください。',
    enterCode: '6桁のコードを入力してください。',
    codeExpired: 'このコードは期限切れです。続けるには、新しいコードを送信してください。',
    tooManyAttempts: '試した回数が多すぎます。続けるには、新しいコードを送信してください。',
    codeIncorrect: 'コードが違うか、期限切れです。コードを確認するか、新しいコードを送信してください。',
    termsRequired: '続けるには、ライセンスに同意してください。',
    signInUnavailable: 'サインインを利用できません。1分ほど待ってから、もう一度お試しください。',
    signInFailed: 'サインインできませんでした。もう一度お試しください。',
    signInReplaced: `別の${words.standard.window}でサインインが始まりました。`,
    accountChanged: 'VelMoraアカウントが変わりました。もう一度サインインしてください。',
    signInCanceled: 'サインインをキャンセルしました。',
    connection: {
      unreadable: 'サインイン中に接続が切れました。もう一度お試しください。',
      timedOut: 'サインイン中に応答がありませんでした。もう一度お試しください。',
      failed: 'サインインのために接続できませんでした。もう一度お試しください。',
    },
  },
  dropbox: {
    canceled: '接続をキャンセルしました。',
    failed: 'Dropboxアカウントに接続できませんでした。もう一度お試しください。',
    turnedOff: `${words.thisComputer}のVelMoraでは、Dropboxアカウントが組織によってオフにされています。`,
    page: {
      connected: 'DropboxアカウントがVelMoraに接続されました。',
      notConnected: 'Dropboxアカウントは接続されていません。VelMoraでもう一度お試しください。',
    },
  },
  oneDrive: {
    canceled: '接続をキャンセルしました。',
    failed: 'OneDriveアカウントに接続できませんでした。もう一度お試しください。',
    turnedOff: `${words.thisComputer}のVelMoraでは、OneDriveアカウントが組織によってオフにされています。`,
    adminApproval: 'VelMoraはまだ組織に承認されていません。管理者に承認を頼んでから、もう一度接続してください。',
    page: {
      connected: 'OneDriveアカウントがVelMoraに接続されました。',
      notConnected: 'OneDriveアカウントは接続されていません。VelMoraでもう一度お試しください。',
    },
  },
  viewLink: {
    signInAgain: '公開するには、VelMoraにもう一度サインインしてください。',
    accountChanged: 'VelMoraアカウントが変わりました。“表示リンクを公開…”をもう一度選んでから、公開してください。',
    serviceUnavailable: '公開サービスを利用できません。もう一度お試しください。',
    preparedChanged: 'プレゼンテーションを公開できませんでした。もう一度公開してください。',
    uploadFailed: 'プレゼンテーションのアップロードを完了できませんでした。もう一度公開してください。',
    notAccepted:
      'このバージョンのVelMoraでは、このプレゼンテーションを公開できません。VelMoraをアップデートしてから、もう一度公開してください。',
    alreadyRunning: 'VelMoraは表示リンクの作業中です。終わってから、もう一度お試しください。',
    checkStale: 'プレゼンテーションが変更されたため、表示リンクを確認できませんでした。',
    publishStale: 'プレゼンテーションが変更されたため、公開できませんでした。',
    deleteStale:
      'プレゼンテーションが変更されたため、リンクを削除できませんでした。削除するには、“表示リンクを管理…”を選んでください。',
    connection: {
      unreadable: '公開サービスの応答を読み取れませんでした。もう一度お試しください。',
      timedOut: '公開サービスから時間内に応答がありませんでした。もう一度お試しください。',
      failed: '公開サービスに接続できませんでした。もう一度お試しください。',
    },
    replaceDialog: {
      message: (presentation) => `この表示リンクの“${presentation}”を置き換えますか？`,
      detail: {
        today: (name) => `“${name}”は今日公開されました。`,
        yesterday: (name) => `“${name}”は昨日公開されました。`,
        // Used for dates other than today and yesterday. `date` is inserted as it is and followed
        // by the particle に, so it must already be formatted for a Japanese sentence.
        on: (name, date) => `“${name}”は${date}に公開されました。`,
      },
      replace: '置き換える',
      newLink: '新しいリンクとして公開',
      // Puts the reason straight after the detail. No space is needed because each detail above
      // ends with 。, which already separates sentences in Japanese.
      withReason: (detail, reason) => `${detail}${reason}`,
    },
    deleteDialog: {
      message: 'この表示リンクを削除しますか？',
      detail:
        'リンクを持っている人は誰も使えなくなります。もう一度公開すると、新しいリンクが作成されます。ダウンロードされたファイルは、閲覧した人の手元に残ります。',
      delete: 'リンクを削除',
    },
  },
  webPublication: {
    turnedOff: `${words.thisComputer}では、公開が組織によってオフにされています。`,
    noVisibleSlides: '公開するスライドがありません。スライドを追加するか、スキップを解除してください。',
    tooLarge:
      'このプレゼンテーションは大きすぎて公開できません。スライドをスキップするか、動きのある3Dモデルを取り除いてから公開してください。',
    probeMissing:
      'このプレゼンテーションのビデオとオーディオの長さを読み取れません。VelMoraを再インストールしてから公開してください。',
    // One font and several fonts get the same sentence, since the verb doesn't change for number;
    // `quotedList` does the joining. An empty list would take the second branch and leave the
    // sentence without a subject, so call this with at least one font.
    embeddedFonts: (fonts) =>
      fonts.length === 1
        ? `${quotedList(fonts)}は、このプレゼンテーションのテーマに埋め込まれています。表示リンクを開くと、誰でもフォントのコピーを入手できてしまいます。マスターでVelMoraに付属するフォントを選んでから公開してください。`
        : `${quotedList(fonts)}は、このプレゼンテーションのテーマに埋め込まれています。表示リンクを開くと、誰でもフォントのコピーを入手できてしまいます。マスターでVelMoraに付属するフォントを選んでから公開してください。`,
  },
});
