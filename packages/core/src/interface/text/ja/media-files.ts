/** Files of the media library, imported videos and models, pictures made from code, and the velc command. */
import { ownEntry } from '../../../base/data/plain-data.ts';
import type { Section } from '../english.ts';
import { valueInSentence, ownSentence, detailInSentence } from '../phrases.ts';
import { groupedNumber, mediaFolderWords, slideNumberWords, quotedList, list, letterWords, quote } from './phrases.ts';
import { platformVerbs } from './platform-words.ts';

/**
 * Builds the Japanese wording for six sections of the interface once it is given the platform's
 * words. Entries whose text depends on values are functions, and the rest are finished strings.
 * Names, lists and counts mostly pass through the shared phrase helpers, which keeps quoting and
 * number style the same across messages. Many sentences are assembled from fragments that begin
 * with a particle or end with a full stop, so changing one fragment means checking each sentence
 * that uses it.
 */
export const mediaFilesText: Section<
  'mediaFiles' | 'videoImport' | 'videoFrames' | 'modelImport' | 'pictureRender' | 'cli'
> = (words) => {
  // The platform is settled here, once per call. Strings such as placeholdersDetail and
  // steps.rename take their verbs at this moment and stay fixed afterwards, so another platform
  // needs another call of the builder.
  const verbs = platformVerbs(words.mac);
  return {
    mediaFiles: {
      // Says where files are used by listing the uses, then choosing a subject. With slides 2, a
      // soundtrack and no versions, the ending is "2枚のスライドとサウンドトラックで使われています。". At least one use
      // has to be given, because an empty list would leave the ending with nothing before its
      // particle.
      inUse: ({ slides, soundtrack, versions = 0, folder, files, file }) => {
        // A zero count or a missing soundtrack spreads an empty array, so it leaves no gap and no
        // stray と when the uses are joined. The order here is the order in the sentence.
        const uses = [
          ...(slides > 0 ? [`${groupedNumber(slides)}枚のスライド`] : []),
          ...(soundtrack ? ['サウンドトラック'] : []),
          ...(versions > 0 ? [`${groupedNumber(versions)}件の保存されたバージョン`] : []),
        ];
        // Starts with the uses and ends with its own full stop. The returns below therefore add
        // just a subject and が or は in front.
        const used = `${uses.join('と')}で使われています。`;
        // Tested before the file count, so a folder holding one file is still described by the
        // folder and its count rather than by the file's name.
        if (folder !== null) return `${folder}内の${groupedNumber(files)}個のファイルが${used}`;
        // A file is named only when it is the single one; two or more are given as a count, and
        // the file value is then ignored.
        return files === 1 ? `${file}は${used}` : `${groupedNumber(files)}個のファイルが${used}`;
      },
      placeholdersDetail: `“空のフレームを残す”では、画像とビデオがそれぞれ空のフレームになります。“スライドから取り除く”では、画像とビデオが削除されます。削除したファイルは、プレゼンテーションを閉じると${words.trash}に移動します。それまでは${verbs.undoBringsBack}。`,
      // Needs no argument, but callers still have to call it to get the text. Its last two
      // sentences match the end of placeholdersDetail, so a change to what is said about the trash
      // or undo belongs in both.
      usesRemovedDetail: () =>
        `使われているすべての場所から取り除かれます。削除したファイルは、プレゼンテーションを閉じると${words.trash}に移動します。それまでは${verbs.undoBringsBack}。`,
      leavePlaceholders: '空のフレームを残す',
      removeFromSlides: 'スライドから取り除く',
      delete: '削除',
      cleanUpKeptByVersions:
        '整理するものはありません。プレゼンテーションで使われていないファイルは、すべて保存されたバージョンで使われています。',
      cleanUpUnreadable:
        '保存されたバージョンに読み取れないものがある間は、メディアを整理できません。どのバージョンかは、バージョン履歴で確認できます。',
      unusedKeptByVersions: '何も削除されませんでした。保存されたバージョンで使われているファイルは残ります。',
      unusedVersionsUnreadable:
        '何も削除されませんでした。保存されたバージョンに読み取れないものがあります。どのバージョンかは、バージョン履歴で確認できます。',
      // The amount goes in as it comes, without grouping or rounding, so it has to be prepared
      // before the call. The same holds for megabytes.
      kilobytes: (amount) => `${amount}KB`,
      megabytes: (amount) => `${amount}MB`,
      // Uses the same folder phrase as the fallback reason in stepRetired, so a name clash reads
      // alike in both places.
      existsIn: (name, folder) => `名前“${name}”は、${mediaFolderWords(folder)}内ですでに使用されています`,
      exists: (name) => `${valueInSentence(name)}はすでに存在します`,
      notAFolder: (name) => `${valueInSentence(name)}は、もうメディアフォルダ内のフォルダではありません`,
      intoItself: (name) => `${valueInSentence(name)}をそれ自体の中に移動することはできません`,
      untitledFolder: '名称未設定フォルダ',
      tooMany: '一度に追加するファイルが多すぎます。少しずつ分けて追加してください。',
      notMade: (name) => `${valueInSentence(name)}を作成できませんでした`,
      mediaFolderMissing: 'プレゼンテーションのメディアフォルダがないか、別の場所へのリンクになっています',
      wouldLeave: (name) => `${valueInSentence(name)}は、プレゼンテーションのメディアフォルダの外を指しています`,
      gone: (name) => `${valueInSentence(name)}は、もうプレゼンテーションのメディアフォルダにありません`,
      openElsewhere: (name) =>
        `${valueInSentence(name)}は別のアプリで開いています。そこで閉じてから、もう一度お試しください。`,
      folderOpenElsewhere: (folder) =>
        `フォルダ“${folder}”は別のアプリで開いています。そこで閉じてから、もう一度お試しください。`,
      // The name appears twice, first as the presentation that can't be changed and then as the
      // folder to move out.
      ownPresentation: (name) =>
        `“${name}”は別のプレゼンテーションのため、VelMoraは変更できません。“${name}”フォルダをこのプレゼンテーションのフォルダの外に移動してから開いてください。`,
      // The folder is what the user tried to rename or move, and the presentation is what lies
      // inside it. Swapping the two arguments would tell the user to move the outer folder out of
      // the inner one.
      holdsPresentation: (folder, presentation) =>
        `プレゼンテーション“${presentation}”が中にある間は、“${folder}”の名前を変更したり移動したりできません。“${presentation}”フォルダを“${folder}”の外に移動してください。`,
      steps: { rename: `${verbs.rename}`, move: '移動', delete: '削除', newFolder: '新規フォルダ', copy: 'コピー' },
      // Explains why an undo or redo step was dropped, as a cause followed by its consequence. For
      // a redo with cause "gone", the file's name is followed by "がなくなったため、このステップはもうやり直せません。".
      stepRetired: (direction, cause, name, folder = null) => {
        // Any direction other than "undo" gets the redo sentence. Just the undo text adds that
        // earlier steps can still be undone, and it takes its verbs from the platform.
        const retired =
          direction === 'undo'
            ? `このステップはもう${verbs.cannotUndo}。それ以前のステップは引き続き${verbs.canUndo}。`
            : 'このステップはもうやり直せません。';
        // For this cause, name is handled as a sentence of its own instead of a name inside one,
        // so it stands in front without ため. The return has to come before the lookup, where
        // "failed" has no entry and would be reported as a name clash.
        if (cause === 'failed') return `${ownSentence(name, '。')}${retired}`;
        // A cause without an entry in this table falls through to the message that the name is
        // already in use, the one case that reads folder. A new cause therefore needs its own
        // entry, or it will be explained as a name clash.
        const why =
          ownEntry(
            {
              changed: `${valueInSentence(name)}がVelMoraの外で変更された`,
              gone: `${valueInSentence(name)}がなくなった`,
              'not-empty': `${valueInSentence(name)}が空ではなくなった`,
            },
            cause,
          ) ?? `名前“${name}”が${mediaFolderWords(folder)}内ですでに使用されている`;
        // Each reason ends in a plain verb form without a full stop, because ため has to attach
        // directly to it.
        return `${why}ため、${retired}`;
      },
    },
    videoImport: {
      enterUrl: 'https://で始まるYouTubeまたはVimeoのURLを入力してください。',
      enterSupportedUrl: '対応しているYouTubeまたはVimeoのURLを入力してください。',
      infoUnreadable: 'VelMoraはビデオのタイトルとプレビュー画像を読み取れませんでした。',
      notAVideo: 'このURLはビデオのものではありません。',
      notLoaded: 'VelMoraはビデオを読み込めませんでした。URLとインターネット接続を確認してください。',
      frameTitle: 'Webビデオ',
      playbackUnavailable: `VelMoraは${words.thisComputer}でWebビデオを再生できません。各Webビデオには、プレビュー画像が表示されます。プレビュー画像がない場合は、再生アイコンが表示されます。`,
      // Writes one paragraph per limitation that affects at least one slide. Paragraphs come out
      // as partial, covering, autoplay, which differs from the parameter order. An empty list
      // yields false, which the filter removes before the blank lines are added: partial [3],
      // autoplay [5] and no covering give two paragraphs, and three empty lists give an empty
      // string.
      limitations: (partial, autoplay, covering) =>
        [
          partial.length > 0 &&
            `${slideNumberWords(partial)}では、発表用ディスプレイでスライドの中に完全に収まり、200 × 200ピクセル以上で表示されているときにだけ、Webビデオが再生されます。それ以外では、プレビュー画像が表示されます。プレビュー画像がない場合は、再生アイコンが表示されます。`,
          covering.length > 0 && `${slideNumberWords(covering)}では、再生中のWebビデオが前面のオブジェクトを隠します。`,
          autoplay.length > 0 &&
            `${slideNumberWords(autoplay)}では、自動で始まるのは最初のYouTubeビデオだけです。ほかのビデオは、再生をクリックして始めてください。`,
        ]
          .filter(Boolean)
          .join('\n\n'),
    },
    videoFrames: { undecodable: 'ビデオを読み取れません。H.264のMP4に変換してから、もう一度お試しください。' },
    modelImport: {
      textureUnreadable:
        'モデルのKTX2テクスチャを読み取れません。PNG、JPEG、またはWebPのテクスチャを使ってモデルを書き出してから、もう一度お試しください。',
      textureNotTranscoded:
        'モデルのKTX2テクスチャをPNGに変換できませんでした。PNG、JPEG、またはWebPのテクスチャを使ってモデルを書き出してから、もう一度お試しください。',
      pointsAtUrl: (address) =>
        `glTFがURLのファイルを使っています：“${address}”。モデルをGLBとして書き出してから、もう一度お試しください。`,
      fileMissing: (file) => `glTFのフォルダに“${file}”がありません。フォルダに追加してから、もう一度お試しください。`,
      outsideFolder: (path) =>
        `glTFがフォルダの外のファイルを使っています：“${path}”。モデルをGLBとして書き出してから、もう一度お試しください。`,
      // One file is quoted in place, while several go through quotedList. The list should hold at
      // least one file, since an empty one would also take the second path.
      glbOutside: (files) =>
        files.length === 1
          ? `GLBが、中に含まれていないファイルを使っています：“${files[0]}”。GLBに埋め込んでから、もう一度お試しください。`
          : `GLBが、中に含まれていないファイルを使っています：${quotedList(files)}。GLBに埋め込んでから、もう一度お試しください。`,
      // The two branches differ in more than the list: the advice says これ for one extension and
      // これら for several.
      extensionsRequired: (extensions) =>
        extensions.length === 1
          ? `VelMoraは、glTFの拡張機能${extensions[0]}を読み込めません。これを使わずにモデルを書き出してから、もう一度お試しください。`
          : `VelMoraは、glTFの拡張機能${list(extensions)}を読み込めません。これらを使わずにモデルを書き出してから、もう一度お試しください。`,
      gpuInstances:
        'VelMoraはGPUインスタンスを読み込めません。これを使わずにモデルを書き出してから、もう一度お試しください。',
      malformed: 'モデルファイルが壊れています。もう一度書き出してから、読み込んでください。',
      tooLarge: 'モデルが大きすぎて読み込めません。ジオメトリを減らして書き出してから、もう一度お試しください。',
      jointsBeyondFour:
        'モデルの一部の頂点に、5つ以上のジョイントがスキニングされています。頂点ごとのジョイントを4つまでにして書き出してから、もう一度お試しください。',
      // An empty list is allowed here and means that the format can't be named, so the sentence
      // then speaks of an unsupported format in general.
      textureTypes: (types) =>
        types.length > 0
          ? `VelMoraは${list(types)}のテクスチャを読み込めません。PNG、JPEG、またはWebPのテクスチャを使ってモデルを書き出してから、もう一度お試しください。`
          : 'モデルに、VelMoraが読み込めない形式のテクスチャがあります。PNG、JPEG、またはWebPのテクスチャを使ってモデルを書き出してから、もう一度お試しください。',
    },
    pictureRender: {
      /** Reasons of a refusal. */
      tooDeep: '入れ子が深すぎます',
      tooLong: '時間がかかりすぎます',
      // The detail comes from elsewhere and passes through detailInSentence, because the template
      // adds the full stop and the advice after it.
      latexRefused: (detail) =>
        `VelMoraはLaTeXをレンダリングできません：${detailInSentence(detail)}。LaTeXを修正してから、もう一度お試しください。`,
      lettersMissing: (letters) =>
        `フォントに${letterWords(letters)}がないため、VelMoraはLaTeXをレンダリングできません。LaTeXを編集してから、もう一度お試しください。`,
      invalidCharacter: (character) =>
        `無効な文字${character}があるため、VelMoraはLaTeXをレンダリングできません。LaTeXを修正してから、もう一度お試しください。`,
      numbered: 'VelMoraは数式番号をレンダリングできません。\\tagを取り除いてから、もう一度お試しください。',
      drawsNothing: 'VelMoraは、何も描かないLaTeXをレンダリングできません。数式を書いてから、もう一度お試しください。',
      mermaidRefused: (detail, line) =>
        line > 0
          ? `VelMoraはMermaidのコードをレンダリングできません：${detailInSentence(detail)}。${groupedNumber(line)}行目のコードを修正してから、もう一度お試しください。`
          : `VelMoraはMermaidのコードをレンダリングできません：${detailInSentence(detail)}。コードを修正してから、もう一度お試しください。`,
      diagramImage:
        'VelMoraは、"img"を使うMermaidのコードをレンダリングできません。コードから"img"を取り除いてから、もう一度お試しください。',
      diagramDrawsNothing:
        'VelMoraは、何も描かないMermaidのコードをレンダリングできません。ダイアグラムを書いてから、もう一度お試しください。',
      diagramFontMissing: (font) =>
        `テーマにフォント${quote(font)}がないため、VelMoraはダイアグラムをレンダリングできません。マスターで別の本文フォントを選んでから、もう一度お試しください。`,
      diagramLettersMissing: (letters) =>
        `テーマの本文フォントに${letterWords(letters)}がないため、VelMoraはダイアグラムをレンダリングできません。Mermaidのコードを編集するか、マスターで別の本文フォントを選んでから、もう一度お試しください。`,
      // The reason follows a full stop and is added unchanged, so it has to be a complete sentence
      // with its own ending.
      refusedFor: (name, reason) => `${quote(name)}のため、画像は1つもレンダリングされませんでした。${reason}`,
      preview: {
        // The preview entries reuse key names from the level above but leave out the request to
        // try again. This one drops the advice to correct the LaTeX too. A change to the cause
        // should be made in both versions.
        latexRefused: (detail) => `VelMoraはLaTeXをレンダリングできません：${detailInSentence(detail)}。`,
        lettersMissing: (letters) =>
          `フォントに${letterWords(letters)}がないため、VelMoraはLaTeXをレンダリングできません。`,
        invalidCharacter: (character) => `無効な文字${character}があるため、VelMoraはLaTeXをレンダリングできません。`,
        numbered: 'VelMoraは数式番号をレンダリングできません。\\tagを取り除いてください。',
        drawsNothing: 'VelMoraは、何も描かないLaTeXをレンダリングできません。',
        // Without a line number this version gives the reason alone, whereas the longer message
        // above still asks for a correction.
        mermaidRefused: (detail, line) =>
          line > 0
            ? `VelMoraはMermaidのコードをレンダリングできません：${detailInSentence(detail)}。${groupedNumber(line)}行目のコードを修正してください。`
            : `VelMoraはMermaidのコードをレンダリングできません：${detailInSentence(detail)}。`,
        diagramImage:
          'VelMoraは、"img"を使うMermaidのコードをレンダリングできません。コードから"img"を取り除いてください。',
        diagramDrawsNothing: 'VelMoraは、何も描かないMermaidのコードをレンダリングできません。',
        diagramFontMissing: (font) =>
          `テーマにフォント${quote(font)}がないため、VelMoraはダイアグラムをレンダリングできません。マスターで別の本文フォントを選んでください。`,
        // Names the missing letters and stops there, while diagramFontMissing keeps its advice to
        // pick another body font even in the preview.
        diagramLettersMissing: (letters) =>
          `テーマの本文フォントに${letterWords(letters)}がないため、VelMoraはダイアグラムをレンダリングできません。`,
      },
    },
    cli: {
      noLauncher: 'このビルドにはvelcコマンドが含まれていません。',
      launcherMissing: 'このチェックアウトにvelcのランチャーがありません。',
      windowsCheckout:
        'Windowsでは、インストールしたVelMoraだけがコマンドをインストールできます。チェックアウトでは、“npm run velc”を実行してください。',
    },
  };
};
