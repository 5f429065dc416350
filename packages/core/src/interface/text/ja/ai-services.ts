/** Images that can’t be used, and what goes wrong with AI services. */
import { ownEntry } from '../../../base/data/plain-data.ts';
import type { Section } from '../english.ts';
import { valueInSentence, detailInSentence } from '../phrases.ts';
import { groupedNumber } from './phrases.ts';

/**
 * Builds the Japanese text from `words`. Entries written as plain strings take their platform
 * wording, such as `words.standard.settings`, at the moment of this call, so another `words` needs
 * another call. Entries that depend on a file, a provider or a number stay functions and are
 * filled in when the message is shown. The `Section` type names the three groups that the object
 * has to supply.
 */
export const aiServicesText: Section<'images' | 'imageService' | 'ai'> = (words) => ({
  images: {
    // Both arguments are the limits that the sentence states, not the measurements of the refused
    // image: `side` is the longest edge allowed and `total` the pixel count allowed.
    tooManyPixels: (side, total) =>
      `この画像は大きすぎます。上限は一辺${groupedNumber(side)}ピクセル、合計${groupedNumber(total)}ピクセルです。`,
    // Expects the limit already in megabytes; nothing here converts from bytes.
    tooLargeToDraw: (megabytes) => `この画像のファイルは大きすぎます。上限は${groupedNumber(megabytes)}MBです。`,
    exceedsSize: 'この画像は大きすぎて描けません。',
    undecodable: '画像を読み取れません。別のファイルをお試しください。',
    convertToRead: '画像を読み取れません。PNGまたはJPEGに変換してから、もう一度お試しください。',
    notEncoded: 'この画像は大きすぎて、PNGとして保存できません。',
    import: {
      unsupported: (name) => `“${name}”は、VelMoraが使えない形式です。`,
      // Differs from `unsupported` in giving a way out: save the picture as JPEG first. It suits
      // files that can be converted, while `unsupported` just names the file.
      unsupportedPhoto: (name) => `“${name}”は、VelMoraが使えない形式です。先に画像をJPEG形式で保存してください。`,
      empty: 'ファイルが空です',
      clipboardUndecodable: 'クリップボードの画像を読み取れません。もう一度コピーしてください。',
      missing: (name) => `“${name}”がプレゼンテーションのメディアフォルダに見つかりません。`,
      // Looks the kind up in a small table and falls back through `??` when there is no entry. So
      // 'audio' gives the audio wording, and a kind outside the table gives the wording for images
      // or videos.
      chooseKind: (kind) =>
        ownEntry(
          { audio: 'オーディオファイルを選択', image: '画像ファイルを選択', video: 'ビデオファイルを選択' },
          kind,
        ) ?? '画像またはビデオファイルを選択',
      // Here audio has no entry of its own: the fallback is the audio wording. A new kind would
      // therefore be announced as missing audio until it gets an entry in this table, unlike in
      // `chooseKind`, whose fallback is about images and videos.
      locateKind: (kind) =>
        ownEntry(
          { image: '見つからない画像の代わりの画像を選択', video: '見つからないビデオの代わりのビデオを選択' },
          kind,
        ) ?? '見つからないオーディオの代わりのオーディオファイルを選択',
      pastedName: `${words.standard.paste}した画像`,
    },
    editor: {
      missing: (app) =>
        `${valueInSentence(app)}が見つかりません。“${words.standard.settings} › 一般”で画像エディタを選び直してください。`,
      notAnApplication: (app) =>
        `${valueInSentence(app)}は、画像を開けるアプリではありません。“${words.standard.settings} › 一般”で別の画像エディタを選んでください。`,
      notStarted: `VelMoraは画像エディタを起動できませんでした。“${words.standard.settings} › 一般”で別の画像エディタを選んでください。`,
      noFile: 'この画像には編集できるファイルがありません。',
      themeArtwork: 'この画像はテーマの一部です。編集するには、“テーマを編集”を選んでください。',
      masterArtwork: 'この画像はマスターのものです。編集するには、“マスター”を選んでください。',
      noPresentation: `この${words.standard.window}ではプレゼンテーションが開いていません`,
      onlyMediaFolder: '画像エディタで開けるのは、メディアフォルダの画像だけです。',
      chooseEditor: `先に“${words.standard.settings} › 一般”で画像エディタを選んでください。`,
      slideGone: 'スライドはもうプレゼンテーションにありません',
      locked: '画像がロックされています。編集するには、ロックを解除してください。',
      // The editor has already opened the copy, but the slide changed in the meantime and still
      // shows its old picture. The message has to give the name of the copy, because the user must
      // pick that file by hand to finish the job.
      changedMeanwhile: (editor, copy) =>
        `${editor}がコピー“${copy}”を開きました。その間にスライドが変更されたため、画像はまだこのコピーを使っていません。“差し替え…”を選び、コピーを選択してください。`,
    },
    styles: {
      gone: 'このスタイルはもうライブラリにありません',
      libraryNewer:
        'スタイルライブラリは、より新しいバージョンのVelMoraで保存されています。使ったり変更したりするには、VelMoraをアップデートしてください。',
      previewRunning: 'VelMoraはすでに、このスタイルのプレビューを生成しています。',
      windowClosed: `プレゼンテーションの${words.standard.window}が閉じています。`,
      unreadablePreview: '画像プロバイダから壊れたプレビューが届きました。もう一度お試しください。',
    },
    original: {
      // The number is the sending limit in megabytes, not the size of the original.
      tooLarge: (megabytes) => `元の画像は大きすぎて送信できません。上限は${groupedNumber(megabytes)}MBです。`,
      changed: '元の画像が変更されました。確認してから、もう一度スタイルを変更してください。',
      unsupported: '元の画像の形式には対応していません。',
    },
  },
  imageService: {
    detailsExpired: '生成の詳細は期限切れです。確認してから、もう一度お試しください。',
    alreadyRunning: 'VelMoraはすでにこの画像を生成しています。',
    settingsChanged: '画像の設定が変更されました。詳細を確認してから、もう一度お試しください。',
    themeNotOpen: 'テーマが読み込まれるまで、VelMoraは画像を生成できません。',
    masterUnreadable:
      'マスターを読み取れないため、VelMoraは画像を生成できません。マスターファイルを修正してから、もう一度お試しください。',
    png: {
      invalid: 'プロバイダから壊れた画像が届きました。もう一度お試しください。',
    },
  },
  ai: {
    missingKey: (providerName) =>
      `${providerName}のAPIキーが設定されていません。“${words.standard.settings} › AI”で追加してください。`,
    turnedOff: `${words.thisComputer}の外で動くAIは、組織によってオフにされています。`,
    provider: {
      keyRejected: (provider) =>
        `${provider}がAPIキーを拒否しました。“${words.standard.settings} › AI”で確認してください。`,
      // The status stands in full-width parentheses and the detail follows through `afterColon`,
      // which adds no full stop; the 。 here ends the sentence in both cases. With status 400 and
      // no detail the end reads “（400）。”.
      refused: (provider, status, detail) =>
        `${provider}がリクエストを拒否しました（${status}）${afterColon(detail)}。`,
      rateLimited: (provider) =>
        `${provider}が、このAPIキーからのリクエストを制限しています。少し待ってから、もう一度お試しください。`,
      overloaded: (provider) => `${provider}が混み合っています。少し待ってから、もう一度お試しください。`,
      // Same build as `refused`, but the service failed rather than said no, so a sentence about
      // trying again follows the 。.
      failed: (provider, status, detail) =>
        `${provider}は応答できませんでした（${status}）${afterColon(detail)}。もう一度お試しください。`,
      unreachable: (provider) => `${provider}に接続できませんでした。接続を確認してから、もう一度お試しください。`,
      brokenOff: (provider) =>
        `画像が届く前に${provider}との接続が切れました。それでも料金が発生することがあります。接続を確認してから、もう一度お試しください。`,
      // The provider is named twice, as the one who refused and as the owner of the website to
      // check, so the second sentence makes sense without the first.
      limitReached: (provider) =>
        `${provider}が、請求の問題または使用量の上限のためリクエストを拒否しました。${provider}のWebサイトで、請求と使用量の上限を確認してください。`,
    },
    anthropic: {
      declined: `Claudeがこのリクエストを断りました。“${words.standard.settings} › AI”で別の文章モデルを選んでください。`,
      noPrompt: 'Anthropicからプロンプトが届きませんでした。もう一度お試しください。',
      outputLimit: (tokens) => `Anthropicが、${groupedNumber(tokens)}トークンの出力の上限で停止しました。`,
    },
    openAi: {
      noPrompt: 'OpenAIからプロンプトが届きませんでした。もう一度お試しください。',
      emptyImage: 'OpenAIから空の画像が届きました。もう一度お試しください。',
      noImageData: 'OpenAIから画像が届きませんでした。もう一度お試しください。',
    },
    local: {
      unreachable: {
        ollama: 'Ollamaに接続できませんでした。Ollamaを開いてから、もう一度お試しください。',
        lmstudio:
          'LM Studioに接続できませんでした。LM Studioで“Model Server”をクリックし、“Status”スイッチをオンにしてから、もう一度お試しください。',
      },
      noModel: (server, model) =>
        `${server}に“${model}”がありません。“${words.standard.settings} › AI”で別のモデルを選んでください。`,
      failed: (server, status, detail) =>
        `${server}は応答できませんでした（${status}）${afterColon(detail)}。もう一度試すか、別のモデルを選んでください。`,
    },
    meshy: {
      needsKey: `MeshyのAPIキーが設定されていません。“${words.standard.settings} › AI”で追加してください。`,
      keyRejected: `MeshyがAPIキーを拒否しました。“${words.standard.settings} › AI”で確認してください。`,
      tooFewCredits: (detail) =>
        `Meshyアカウントのクレジットが足りません${afterColon(detail)}。クレジットを追加してから、もう一度お試しください。`,
      // The status may be missing here, and its parentheses must then go with it. The test is
      // against `undefined`, so a status of 0 would still be printed. Without status and detail
      // the text is “Meshyがリクエストを拒否しました。”; with 402 it ends in “（402）。”.
      failed: (status, detail) =>
        `Meshyがリクエストを拒否しました${status === undefined ? '' : `（${status}）`}${afterColon(detail)}。`,
      notAnswering: 'Meshyが応答していません。後でもう一度お試しください。',
      tasksRunning: 'Meshyは前のリクエストを処理中です。どれかが終わってから、もう一度お試しください。',
      // Joins three parts: how the task ended, the detail if there is one, and the advice to try
      // again.
      taskStopped: (state, detail) => {
        // These clauses carry no full stop, because `afterColon` may still add a detail behind
        // them. A state other than 'canceled' or 'expired' gets the general wording that Meshy
        // could not finish.
        const stopped =
          ownEntry(
            { canceled: 'Meshyの作業はキャンセルされました', expired: 'Meshyの作業は期限切れになりました' },
            state,
          ) ?? 'Meshyは完了できませんでした';
        return `${stopped}${afterColon(detail)}。もう一度お試しください。`;
      },
      unreachable: 'Meshyに接続できませんでした。もう一度試しても、クレジットはかかりません。',
      downloadFailed: 'Meshyからモデルをダウンロードできませんでした。もう一度試しても、クレジットはかかりません。',
    },
    google: {
      unsupportedImage: (mediaType) => {
        // Turns a media type into a short format name: the leading “image/” goes, whatever its
        // case, and the rest is put in capitals. 'image/heic' becomes 'HEIC' and 'image/svg+xml'
        // becomes 'SVG+XML'. A type without that prefix is kept whole, so 'application/pdf'
        // becomes 'APPLICATION/PDF'.
        const format = mediaType.replace(/^image\//i, '').toUpperCase();
        return `Google Geminiから、VelMoraが使えない形式（${format}）の画像が届きました。もう一度お試しください。`;
      },
      noImage: 'Google Geminiから画像が届きませんでした。もう一度お試しください。',
      noPrompt: 'Google Geminiからプロンプトが届きませんでした。もう一度お試しください。',
    },
    suggestPrompt: {
      slideGone: 'スライドはもう利用できません。',
      noText: 'プロンプトの提案を受けるには、このスライドにテキストを追加してください。',
      invalidAnswer: '文章モデルから使えるプロンプトが届きませんでした。もう一度お試しください。',
    },
  },
});

/** What a service said about it, if it said anything. */
function afterColon(detail: string | undefined): string {
  // An empty detail counts as no detail, so no colon is left hanging before the caller's 。. The
  // result has no full stop of its own; callers put it directly before theirs.
  return detail ? `：${detailInSentence(detail)}` : '';
}
