/** The application’s own windows and questions, its file dialogs, and refusals of files. */
import { ownEntry } from '../../../base/data/plain-data.ts';
import type { Section } from '../english.ts';
import { groupedNumber } from './phrases.ts';
import { platformVerbs } from './platform-words.ts';

/**
 * Texts that differ by platform are mostly settled here, when `words.mac` is read during the call,
 * so the result belongs to one platform. Names such as the trash and the file manager come from
 * `words` too, which keeps them equal to those in other sections.
 */
export const appWindowText: Section<'appWindow' | 'openDialogs' | 'files'> = (words) => {
  // Supplies the verb form for the update command that `notInstalledDetail` quotes; the rest of
  // that command's name is chosen there by platform.
  const verbs = platformVerbs(words.mac);
  return {
    appWindow: {
      ok: 'OK',
      settings: words.standard.settings,
      whatsNew: '新機能',
      gettingStarted: 'はじめに',
      // Expects the version without its “v”, which is added here: '2.1' gives “（v2.1）”. The
      // full-width parentheses bring their own spacing, so no space stands before the tag.
      versionTag: (version) => `（v${version}）`,
      // Keeps the version and the note in one pair of parentheses, so it replaces `versionTag` and
      // is not appended to it.
      versionReadOnlyTag: (version) => `（v${version}、読み出し専用）`,
      settingsReadOnly:
        '設定はより新しいバージョンのVelMoraで保存されています。設定を使ったり変更したりするには、VelMoraをアップデートしてください。',
      closeRefused: 'VelMoraはプレゼンテーションを閉じられませんでした。',
      folderMissing: {
        detail: `プレゼンテーションはこの${words.standard.window}にしか残っていません。新しいフォルダに保存してください。`,
        closeDetail: `プレゼンテーションはこの${words.standard.window}にしか残っていません。保存しないと失われます。`,
        trashDetail: words.mac
          ? 'フォルダを元に戻して保存を再開するか、プレゼンテーションを新しいフォルダに保存してください。'
          : 'フォルダを復元して保存を再開するか、プレゼンテーションを新しいフォルダに保存してください。',
        trashCloseDetail: 'プレゼンテーションを新しいフォルダに保存しないと、最後に保存した後の変更は失われます。',
        media: 'プレゼンテーションのメディアファイルは古いフォルダにありました。新しいフォルダには入りません。',
        trashMedia: `プレゼンテーションのメディアファイルは、${words.trash}のフォルダに残ります。新しいフォルダには入りません。`,
        save: '保存…',
      },
      quit: {
        // The platform is read each time the message is made. Both arms have the same wording, so
        // a change must go into both to reach both platforms. The name is needed because several
        // presentations may be open when the application quits.
        notSaved: (presentation) =>
          words.mac
            ? `“${presentation}”を保存できなかったため、VelMoraを終了できませんでした。`
            : `“${presentation}”を保存できなかったため、VelMoraを終了できませんでした。`,
        saveOrClose: words.mac
          ? '保存するか閉じてから、もう一度終了してください。'
          : '保存するか閉じてから、もう一度終了してください。',
        failed: words.mac ? 'VelMoraを終了できませんでした。' : 'VelMoraを終了できませんでした。',
        stopped: words.mac ? '終了を中止しました' : '終了を中止しました',
        meshy: {
          message: 'Meshyのプレビューまたは3Dモデルがまだ完了していません。',
          detail: words.mac
            ? '終了すると、Meshyの作業とそれに使ったクレジットが失われます。'
            : '終了すると、Meshyの作業とそれに使ったクレジットが失われます。',
          quitAnyway: words.mac ? '終了する' : '終了する',
          cancel: 'キャンセル',
        },
      },
      crashed: {
        message: `${words.standard.window}が動作しなくなりました。`,
        again: `${words.standard.window}がまた動作しなくなりました。`,
        detail: '完了した変更はすべて残っています。途中だった変更は失われました。',
        reopen: '開き直す',
        close: '閉じる',
      },
      startFailed: {
        message: 'VelMoraを起動できませんでした。',
        detail: 'VelMoraを再インストールしてから、もう一度開いてください。',
      },
      about: {
        title: 'VelMoraについて',
        // Adds no “v”, unlike the tags above, as the word バージョン already introduces the number.
        version: (version) => `バージョン${version}`,
        notices: 'サードパーティのライセンス情報',
        noticesInfo: 'VelMoraに含まれるオープンソースソフトウェアのライセンスが書かれたテキストファイルを開きます。',
      },
      updates: {
        ready: '新しいバージョンのVelMoraをインストールできます',
        // Says that the download is complete and asks about installing and restarting in one go,
        // which matches the button `installAndRestart`. Changing one of them alone would make the
        // question and its answer disagree.
        readyDetail: (version) =>
          `VelMora ${version}をダウンロードしました。今すぐインストールしてVelMoraを再起動しますか？`,
        installAndRestart: 'インストールして再起動',
        installOnQuit: words.mac ? '終了時にインストール' : '終了時にインストール',
        skip: 'このバージョンをスキップ',
        automatic: '今後のアップデートを自動的にインストール',
        upToDate: '最新の状態です。',
        upToDateDetail: (version) => `VelMora ${version}は最新のバージョンです。`,
        failed: 'VelMoraはアップデートを確認できませんでした。',
        failedDetail: 'インターネット接続を確認してから、もう一度お試しください。',
        notInstalled: 'VelMoraはアップデートをインストールできませんでした。',
        notInstalledDetail: `“${verbs.update}${words.mac ? 'を確認' : 'のチェック'}…”を選んでもう一度試すか、VelMoraのWebサイトから新しいバージョンをダウンロードしてください。`,
        unavailable: 'このVelMoraはVelMoraのWebサイトからダウンロードしたものではないため、アップデートできません。',
      },
    },
    openDialogs: {
      nameField: '名前：',
      newPresentation: { title: '新規プレゼンテーション', button: '作成', defaultName: '名称未設定プレゼンテーション' },
      saveCopy: { title: 'コピーを保存', button: '保存' },
      exportTheme: { title: 'テーマを書き出す', button: '書き出す' },
      installTheme: { title: 'テーマを読み込む', button: '読み込む' },
      themeFiles: 'VelMoraテーマ',
      imageStyles: {
        importTitle: 'スタイルを読み込む',
        exportTitle: 'スタイルを書き出す',
        files: 'VelMoraスタイル',
        defaultName: 'スタイル',
      },
      chooseMedia: 'メディアを選択',
      // 'visual' stands for images and videos together. A kind without an entry gets the widest
      // label, which names all three sorts: 'video' gives “ビデオ”, while an unknown kind gives
      // “画像、ビデオ、オーディオ”.
      mediaFiles: (kind) =>
        ownEntry({ image: '画像', video: 'ビデオ', audio: 'オーディオ', visual: '画像とビデオ' }, kind) ??
        '画像、ビデオ、オーディオ',
      exportButton: '書き出す',
      exportPdf: 'PDFを書き出す',
      exportPngs: 'スライドをPNGで書き出す',
      exportPowerPoint: 'PowerPointを書き出す',
      exportMovie: 'ムービーを書き出す',
      folderName: 'フォルダの名前：',
      // Suggests a folder name from the presentation's name: 'Demo' becomes “Demoのスライド”.
      pngFolder: (presentation) => `${presentation}のスライド`,
      pdfFiles: 'PDF',
      powerPointFiles: 'PowerPointプレゼンテーション',
      quickTimeMovies: 'QuickTimeムービー',
      mp4Movies: 'MP4ムービー',
    },
    files: {
      themeUnavailable: '選んだテーマが見つかりません。別のテーマを選んでください。',
      // Refuses to overwrite something that is open, so the advice is about choosing another
      // place, not about closing it.
      openPlace: (name) =>
        `“${name}”は開いているため、VelMoraは置き換えられません。別の名前またはフォルダを選んでください。`,
      notExternal: 'このリンクは、プレゼンテーションの外では開けません。',
      // The limit is written into the text and not passed in. It is the size that a ZIP file can
      // hold without ZIP64, whose plain size fields have 32 bits. `packageTooLarge` and `zip64`
      // state the same 4GB, so the three have to change together.
      tooLargeToPack: (name) => `“${name}”は4GB以上あります。テーマパッケージのファイルは4GB未満にしてください。`,
      packageTooLarge: 'テーマパッケージが4GB以上になります。4GB未満にしてください。',
      unreadableZip: {
        password: `このテーマパッケージにはパスワードがあるため、VelMoraは読み込めません。パスワードを使って展開し、${words.fileManager}でテーマのフォルダをZIPファイルに圧縮してから、コマンドパレットの“テーマを読み込む…”でそのファイルを読み込んでください。`,
        method: `このテーマパッケージはDeflate以外の圧縮方式を使っているため、VelMoraは読み込めません。展開し、${words.fileManager}でテーマのフォルダをZIPファイルに圧縮してから、コマンドパレットの“テーマを読み込む…”でそのファイルを読み込んでください。`,
        zip64:
          'このテーマパッケージはZIP64ファイルのため、VelMoraは読み込めません。テーマパッケージは4GB未満にし、ZIP64を使わずに圧縮してください。',
        split: `このテーマパッケージは複数のファイルに分割されているため、VelMoraは読み込めません。展開し、${words.fileManager}でテーマのフォルダをZIPファイルに圧縮してから、コマンドパレットの“テーマを読み込む…”でそのファイルを読み込んでください。`,
      },
      oneName: {
        // Shows both names, because their spelling differs visibly although the package treats
        // them as one. Renaming breaks the places that used the old name, which is why the message
        // also asks to choose the file again there.
        spelled: (first, second) =>
          `“${first}”と“${second}”は、テーマパッケージでは同じ名前とみなされます。どちらかの名前を変更し、古い名前を使っていたところでファイルを選び直してください。`,
        // Takes a single name, since the two look alike on screen and showing both would print the
        // same text twice. A が stored as one character and one stored as か plus a separate mark
        // are such a pair. A folder may be the thing renamed, so the advice covers the files
        // inside it too.
        encoded: (name) =>
          `テーマパッケージに、“${name}”のように見えても別の文字で書かれた2つの名前があります。どちらかの名前を変更してください。名前を変更したファイル、または名前を変更したフォルダのファイルを使うところでは、ファイルを選び直してください。`,
      },
      // The number is the space required, in megabytes, not the space that is left.
      noSpace: (megabytes) =>
        `テーマには、${groupedNumber(megabytes)}MBのディスクの空き容量が必要です。空き容量を増やしてから、もう一度お試しください。`,
      notInside: 'ファイルがプレゼンテーションのフォルダの中にありません。',
      linkOnTheWay: 'ファイルのあるフォルダがリンクになっています。リンクをフォルダそのものに置き換えてください。',
      fileMissing: 'プレゼンテーションのフォルダにファイルがありません。',
      notAFile: 'ファイルがあるはずの場所に、リンクまたはフォルダがあります。ファイルそのものに置き換えてください。',
    },
  };
};
