/** Changes of themes and layouts that were made or can’t be made, and the theme hub’s answers. */
import { ownEntry } from '../../../base/data/plain-data.ts';
import type { Section } from '../english.ts';
import { valueInSentence } from '../phrases.ts';
import {
  groupedNumber,
  list,
  quotedList,
  masterAndLayoutWords,
  otherFiles,
  sizeWords,
  quote,
  valueWithUnit,
} from './phrases.ts';
import { platformVerbs } from './platform-words.ts';

/**
 * Has a function body, unlike a section that returns its object directly, because the platform's
 * verbs are worked out first and then used inside the messages.
 */
export const themeMessagesText: Section<'themeMessages' | 'hubThemes'> = (words) => {
  const verbs = platformVerbs(words.mac);
  return {
    themeMessages: {
      saveAsLayoutOneSlide:
        '“スライドをレイアウトとして保存…”は、一度に1枚のスライドにだけ使えます。スライドを1枚選択するか、選択を解除して現在のスライドを使ってください。',
      noActiveSlide: 'レイアウトとして保存するスライドを選択してください。',
      layoutNotInTheme:
        'このレイアウトはプレゼンテーションのテーマにありません。テーマのレイアウトを選ぶか、先にプレゼンテーションのテーマを変更してください。',
      // Builds one sentence from three parts: the thing acted on, the place whose changes would be
      // lost, and the action. For place { slide: 3 } and kind chart it reads:
      // VelMoraは、このグラフにスライド3で加えられた変更を失わずに、グラフをオブジェクトに変換することはできません。
      replacementRefused: (place, kind) => {
        // The test is for the key, not its value, so a place counts as a slide whatever its
        // number. Without a slide key it is taken to have a layout name.
        const where = 'slide' in place ? `スライド${groupedNumber(place.slide)}` : `レイアウト“${place.layout}”`;
        // Ends in a connective, “without losing”, so it has to stand between the object, which
        // ends in に, and the verb. Moving it to either end of the sentence would break the
        // grammar.
        const kept = `${where}で加えられた変更を失わずに、`;
        // Chart and shapes have their own wording. A kind without an entry falls through ?? to the
        // text about ungrouping, so a new kind needs an entry here unless that text fits it.
        const action =
          ownEntry(
            {
              chart: `このグラフに${kept}グラフをオブジェクトに変換する`,
              shapes: `これらの図形に${kept}図形を結合する`,
            },
            kind,
          ) ?? `選択したグループに${kept}グループを解除する`;
        // Each action ends in a plain verb, such as 変換する, because ことはできません follows it directly.
        return `VelMoraは、${action}ことはできません。その変更を取り除いてから、もう一度お試しください。`;
      },
      duplicateUnreadable: (file) =>
        `レイアウトファイル“${file}”を読み取れません。修正してから、もう一度お試しください。`,
      created: (theme) => `テーマ“${theme}”を作成しました。`,
      renameConflict: '名前の変更中にテーマが変更されました。もう一度お試しください。',
      renamed: (theme) => `テーマの名前を“${theme}”に変更しました。`,
      sizeConflict: 'サイズを選んでいる間にテーマが変更されました。サイズを選び直してください。',
      sizesLimited: 'テーマの一部のサイズが上限に達しました。スライドを元のサイズに戻しても、小さいままになります。',
      presentationSizeConflict:
        'サイズを選んでいる間にプレゼンテーションが変更されました。サイズを選び直してください。',
      inUse: (theme) => `テーマ“${theme}”はプレゼンテーションで使われているため、削除できません。`,
      // Tells which saved versions block the deletion, by name while the list is short and by
      // number once it grows.
      inVersion: (theme, versions) => {
        // More than three versions are only counted: five give 5件の保存されたバージョン. One is named alone,
        // and two or three go through list. An empty array would also reach the list branch and
        // name nothing, so the message needs at least one version.
        const uses =
          versions.length > 3
            ? `${groupedNumber(versions.length)}件の保存されたバージョン`
            : versions.length === 1
              ? `バージョン${versions[0]}`
              : `バージョン${list(versions)}`;
        return `テーマ“${theme}”は${uses}で使われているため、削除できません。`;
      },
      versionsUnreadable:
        '保存されたバージョンに読み取れないものがある間は、テーマを削除できません。どのバージョンかは、バージョン履歴で確認できます。',
      deleted: (theme) => `テーマ“${theme}”を削除しました。`,
      exportInside: 'テーマは、プレゼンテーションのフォルダの外に書き出してください。',
      // The fonts are joined by quotedList, and both branches share one sentence, as Japanese
      // needs no change between one font and several.
      embeddedFonts: (fonts) =>
        fonts.length === 1
          ? `${quotedList(fonts)}は、このテーマに埋め込まれています。テーマを送ると、受け取った人は誰でもフォントのコピーを入手できてしまいます。マスターでVelMoraに付属するフォントを選んでから書き出してください。`
          : `${quotedList(fonts)}は、このテーマに埋め込まれています。テーマを送ると、受け取った人は誰でもフォントのコピーを入手できてしまいます。マスターでVelMoraに付属するフォントを選んでから書き出してください。`,
      // The count in others leaves out the file that is named, so three missing files mean a name
      // and 2. Only when others is 0 does the text say where the file is used, from inMaster and
      // layouts. With more files it speaks of the master and layouts in general and ignores both
      // arguments.
      filesMissing: (file, others, inMaster, layouts) =>
        others === 0
          ? `“${file}”がテーマのフォルダにないため、テーマを書き出せません。ファイルを元に戻すか、${masterAndLayoutWords(inMaster, layouts)}で使うのをやめてから書き出してください。`
          : `“${file}”と${otherFiles(others)}がテーマのフォルダにないため、テーマを書き出せません。ファイルを元に戻すか、マスターとレイアウトで使うのをやめてから書き出してください。`,
      extension: 'テーマパッケージの拡張子は.vlqthemeにしてください。',
      notTheme: 'このファイルをテーマパッケージとして読み取れません。',
      themeFolder: `このファイルにはプレゼンテーションのテーマフォルダが入っているため、読み込めません。テーマパッケージを保存するには、そのプレゼンテーションで“テーマを変更…”を選び、テーマを${words.secondaryClick}して、“テーマを書き出す…”を選んでください。`,
      exported: (theme) => `テーマ“${theme}”を書き出しました。`,
      oneFolder: 'テーマパッケージには、テーマフォルダを1つだけ入れてください。',
      installed: (theme) => `テーマ“${theme}”を読み込みました。`,
      sameDestination: '別のテーマを選んでください。',
      moved: (layout, theme) => `“${layout}”をテーマ“${theme}”に移動しました。`,
      duplicated: (layout, theme) => `“${layout}”をテーマ“${theme}”に複製しました。`,
      // The wording for undo comes from platformVerbs, while the one for redo is fixed here. Any
      // direction other than 'undo' gets the redo sentence.
      stepRetired: (direction, theme) =>
        direction === 'undo'
          ? `“${theme}”のこのステップはもう${verbs.cannotUndo}。それ以前のステップは引き続き${verbs.canUndo}。`
          : `“${theme}”のこのステップはもうやり直せません。`,
      // The path stands last, after a colon, so a long one does not split the sentence.
      symbolicLink: (path) => `テーマパッケージにシンボリックリンクは入れられません：${valueInSentence(path)}`,
      notFileOrFolder: (path) =>
        `テーマパッケージに入れられるのは、ファイルとフォルダだけです：${valueInSentence(path)}`,
      install: {
        title: 'テーマを読み込む',
        // The theme comes first and the presentation second. Both are names, so swapped arguments
        // would still give a sentence that reads well but asks the wrong question.
        question: (theme, presentation) => `“${theme}”を“${presentation}”に読み込みますか？`,
        detail: (size) => `テーマのスライドは${sizeWords(size)}です。`,
        install: '読み込む',
        needsPresentation: 'テーマを読み込む前に、プレゼンテーションを開いてください。',
        notInstalled: (theme) => `“${theme}”は読み込まれませんでした。`,
      },
      computerFont: {
        gone: (font) => `${quote(font)}は${words.thisComputer}にありません。別のフォントを選んでください。`,
        // Both numbers are labelled MB with no conversion in this function, so they have to arrive
        // in megabytes: 30 for a file of 30 MB, not its count of bytes.
        faceTooLarge: (font, size, limit) =>
          `${quote(font)}は${valueWithUnit(size, 'MB')}あるため、テーマにコピーできません。テーマのフォントファイルは、それぞれ最大${valueWithUnit(limit, 'MB')}です。別のフォントを選んでください。`,
      },
      promotion: {
        slideGone: 'スライドはもうありません。',
        noLayout: 'スライドに、編集できるレイアウトがありません。',
        objectGone: 'オブジェクトはもうありません。',
        // Here kind is a word for the reader, placed right after この. It is not an identifier like
        // the kind of replacementRefused, which is only looked up, so a raw 'chart' would show
        // untranslated.
        kindStaysOnSlide: (kind) =>
          `グループとその中のオブジェクトは、レイアウトに追加できません。この${kind}はスライドに残してください。`,
        layoutKinds: (kind) => `この${kind}はレイアウトに追加できません。スライドに残してください。`,
        onlyOwnObjects: 'レイアウトに追加できるのは、スライド自体のオブジェクトだけです。',
        // The choice is quoted as something to pick, so it has to match the label the reader sees
        // on that control.
        artworkOnly: (choice) =>
          `このオブジェクトは、アートワークとしてだけレイアウトに追加できます。“${choice}”を選んでください。`,
        // Takes both a translated kind and the label of the choice, in that order.
        placeholderOnly: (kind, choice) =>
          `この${kind}は、プレースホルダとしてだけレイアウトに追加できます。“${choice}”を選んでください。`,
        sourceExtensions:
          'このバージョンのVelMoraでは一部の設定を読み取れないため、このオブジェクトをレイアウトに追加できません。スライドに残してください。',
        chooseMedia: 'レイアウトに追加する前に、画像またはビデオを選んでください。',
      },
    },
    hubThemes: {
      noCategory: (theme) =>
        `“${theme}”にカテゴリがありません。テーマはカテゴリ別に掲載されるため、マスターにカテゴリが必要です。`,
      font: (theme, font) =>
        `“${theme}”は${quote(font)}を使っています。テーマハブのテーマに使えるのは、VelMoraに付属するフォントだけです。`,
      noExample: (theme) => `“${theme}”にサンプルプレゼンテーションがありません。`,
      previews: (theme) => `“${theme}”のプレビュー画像が、サンプルスライドと一致しません。`,
      unknown: 'このテーマはもうテーマハブにありません。',
      unavailable: 'テーマハブに接続できませんでした。後でもう一度お試しください。',
      download: 'テーマを最後までダウンロードできませんでした。もう一度お試しください。',
      broken: 'このテーマではプレゼンテーションを作成できないため、追加できませんでした。',
      publish: {
        nameMissing: 'テーマに名前を付けてください。',
        noTheme: 'このプレゼンテーションには、公開するテーマがありません。',
        themeChanged: `プレゼンテーションのテーマが変わったため、何も公開されませんでした。“キャンセル”をクリックしてから、“${words.standard.file} › テーマを公開…”をもう一度選んでください。`,
        noSlides: 'テーマを見せるためのスライドを追加してから公開してください。',
        unrenderable: '現在の状態では描けないスライドがあります。修正してから、テーマを公開してください。',
        starter: (theme) => `これはVelMoraに付属する“${theme}”そのままです。テーマを編集してから公開してください。`,
        // The file name opens the sentence and goes through valueInSentence, where most neighbours
        // write the marks “ ” themselves.
        mediaType: (file) =>
          `${valueInSentence(file)}は、テーマと一緒に公開できません。JPEGまたはPNGの画像に差し替えてください。`,
        // Follows the same rules as themeMessages.filesMissing, with publishing in place of
        // exporting: others leaves out the named file, and the places of use are told only when
        // that file is the single one. A change to how the arguments are read belongs in both.
        filesMissing: (file, others, inMaster, layouts) =>
          others === 0
            ? `“${file}”がテーマのフォルダにありません。ファイルを元に戻すか、${masterAndLayoutWords(inMaster, layouts)}で使うのをやめてから、テーマを公開してください。`
            : `“${file}”と${otherFiles(others)}がテーマのフォルダにありません。ファイルを元に戻すか、マスターとレイアウトで使うのをやめてから、テーマを公開してください。`,
        signedOut: 'テーマを公開するには、サインインしてください。',
        alreadyPublished: 'このテーマはすでに公開しています。更新として公開してください。',
        invalid: 'このテーマは、現在の状態ではテーマハブに掲載できません。',
        invalidListing: '説明またはタグを、現在のままでは公開できません。',
        duplicate: 'このテーマは、すでにほかの人がテーマハブで公開しています。',
        olderRelease: 'これはあなたのテーマの以前のリリースです。テーマを現在の状態で公開してください。',
        rateLimited: '今日テーマハブで公開できる回数の上限に達しました。明日もう一度お試しください。',
        notYours: 'このテーマはほかの人のものです。',
        removed: 'このテーマはテーマハブから削除されました。',
        paused: 'テーマハブでの公開は一時停止中です。何も公開されませんでした。後でもう一度お試しください。',
        unanswered:
          'テーマハブから応答がありませんでした。完了するには、もう一度公開してください。テーマが二重に公開されることはありません。',
      },
    },
  };
};
