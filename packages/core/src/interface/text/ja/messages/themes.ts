/**
 * Themes, their files and their fonts.
 */
import type { themeMessages as english } from '../../../../messages/english/themes.ts';
import type { MessageCatalogue } from '../../../../messages/format-message.ts';
import type { PlatformWords } from '../../platform-words.ts';
import { list, groupedNumber } from '../phrases.ts';

/**
 * Builds the Japanese messages about themes, layouts, theme files and fonts, for one platform at a
 * time. The platform's words are needed by a single sentence, the one saying who may embed a font
 * of this computer; the other entries depend just on their values. Messages that carry a nested
 * reason run it through `word` and append it after their own full stop, so the reason has to read
 * as a sentence of its own. Where the code tests `reason` first, a message without one ends after
 * its first sentence, while `theme.layout-warning` expects a reason to be there. The key set is
 * tied to the English catalogue by type.
 */
export const themeMessages = (words: PlatformWords): Pick<MessageCatalogue, keyof typeof english> => ({
  'theme.invalid-font-role': ({ role }) => `"${role}"はフォントロールではありません。`,
  'theme.font-source-owned-by-app': ({ family }) =>
    `${words.thisComputer}の${family}を埋め込めるのは、VelMoraアプリだけです。`,
  'theme.font-files-required': ({ family }) =>
    `${family}はVelMoraに付属するフォントではありません。使うには、フォントファイルをテーマに埋め込んでください。`,
  'theme.invalid-color-role': ({ role }) => `"${role}"はカラーロールではありません。`,
  'theme.master-scheme-missing': ({ scheme }) => `このマスターに配色"${scheme}"はありません。`,
  'theme.invalid-text-mark': ({ mark }) => `"${mark}"は文字の装飾ではありません。`,
  'theme.invalid-mark-property': ({ property }) => `"${property}"は装飾のキーではありません。`,
  'theme.invalid-text-style-property': ({ property }) => `"${property}"はテキストスタイルのキーではありません。`,
  'theme.unknown-master-setting': ({ type }) => `"${type}"はマスターの設定ではありません。`,
  'theme.unknown-layout-setting': ({ type }) => `"${type}"はレイアウトの設定ではありません。`,
  'theme.layout-own-object-missing': ({ id }) => `レイアウト自体のオブジェクト"${id}"はありません。`,
  'theme.scheme-missing': ({ scheme }) => `テーマに配色"${scheme}"はありません。`,
  'theme.placeholder-type': () => 'プレースホルダにできるのは、テキストボックス、画像、ビデオ、グラフ、表だけです。',
  'theme.placeholder-sample-replace': () =>
    'プレースホルダの画像またはビデオを変更するには、“差し替え…”を選んでください。',
  'theme.not-own-picture': ({ id }) => `テーマ自体の画像またはビデオ"${id}"はありません。`,
  'theme.picture-location': () => 'アートワークは、テーマのフォルダにある画像またはビデオのファイルにしてください。',
  'theme.layout-scheme-undefined': ({ layout, scheme }) =>
    `レイアウト"${layout}"は配色"${scheme}"を使っていますが、マスターにその配色はありません。`,
  'theme.install-inside-destination': () => 'テーマは、追加先のフォルダの中からは追加できません。',
  'theme.already-installed': ({ name }) => `このプレゼンテーションには、テーマ“${name}”がすでにあります。`,
  'theme.package-mismatch': ({ file }) =>
    `テーマのファイルが、パッケージの“manifest.json”と一致しません。最初に一致しないファイルは“${file}”です。`,
  'theme.example-entry': ({ entry }) =>
    `“${entry}”はテーマのサンプルプレゼンテーションの一部ではありません。“example”フォルダに入れられるのは、ファイル“presentation.velc”と“slides.md”、フォルダ“media”と“generated”だけです。`,
  'theme.example-folder': () =>
    '“example”はフォルダではなくファイルです。“example”フォルダに入れられるのは、ファイル“presentation.velc”と“slides.md”、フォルダ“media”と“generated”だけです。',
  'theme.unlisted-folder': ({ folder }) =>
    `“${folder}”には、“manifest.json”に記載されたファイルがありません。テーマパッケージに入れられるのは、“manifest.json”、そこに記載されたファイル、フォルダ“previews”と“example”だけです。`,
  'theme.previews-folder': () =>
    '“previews”はフォルダではなくファイルです。“previews”フォルダに入れられるのは、“cover.jpg”と、“1.jpg”、“2.jpg”などが入った“slides”フォルダだけです。',
  'theme.invalid-preview': ({ entry }) =>
    `“${entry}”はテーマのプレビュー画像ではありません。“previews”フォルダに入れられるのは、“cover.jpg”と、“1.jpg”、“2.jpg”などが入った“slides”フォルダだけです。`,
  'theme.reserved-name': ({ entry, name }) =>
    `“${entry}”は“${name}”の別の表記のため、テーマパッケージに入れられません。名前を変更してください。`,
  'theme.path-too-long': ({ entry }) => `“${entry}”のパスが長すぎます。名前を短くするか、フォルダを減らしてください。`,
  'theme.move-interrupted': ({ source, transaction }) =>
    `レイアウトの移動が中断され、${source}が${transaction}に残っています。元に戻すか、削除してください。`,
  'theme.layout-missing': ({ layout }) => `テーマにレイアウト"${layout}"はありません。`,
  'theme.layout-unread': ({ layout, reason }, word) =>
    `VelMoraはレイアウト"${layout}"を読み取れません。${reason ? word(reason) : ''}`,
  'theme.layout-scheme-stale': ({ layout, scheme }) =>
    `レイアウト"${layout}"は配色"${scheme}"を使っていますが、テーマにその配色はありません。配色が用意されるまで、スライドは“light”の配色で表示されます。`,
  'theme.scheme-stale': ({ scheme, shown }) =>
    `テーマに配色"${scheme}"はありません。配色が用意されるまで、スライドは“${shown}”の配色で表示されます。`,
  'theme.layout-collision': ({ id }) =>
    `オブジェクト"${id}"は、同じIDのオブジェクトがマスターにあるため描かれません。マスターのオブジェクトは、レイアウトの"overrides"で変更してください。`,
  'theme.layout-warning': ({ layout, reason }, word) => `レイアウト"${layout}"：${word(reason)}`,
  'theme-file.layout-key': ({ file, key }) => `${file}："${key}"はレイアウトのキーではありません。`,
  'theme-file.format-version': ({ file, readable }) =>
    `${file}："velmora"は、"${readable}"のような引用符で囲んだバージョンにしてください。`,
  'theme-file.type': ({ file, type }) => `${file}："type"は"${type}"にしてください。`,
  'theme-file.layout-camera': ({ file }) =>
    `${file}：カメラはマスターにあります。レイアウトでは"overrides"で変更してください。`,
  'theme-file.layout-world': ({ file }) =>
    `${file}：ワールドはマスターにあります。レイアウトでは"overrides"で変更してください。`,
  'theme-file.text-map': ({ file }) => `${file}："text"は、オブジェクトのIDとテキストを対応させたものにしてください。`,
  'theme-file.text-object': ({ file, id }) =>
    `${file}："text.${id}"に当たるテキスト、表、グラフ、図形が、このファイルにありません。`,
  'theme-file.text-value': ({ file, id }) => `${file}："text.${id}"はテキストにしてください。`,
  'theme-file.layout-order': ({ at }) => `"${at}"は、重複のないレイアウトキーのリストにしてください。`,
  'theme-file.order-unknown': ({ name, at }) => `"${at}"の"${name}"は、テーマにその名前のものがないため無視されます。`,
  'theme-file.category-unknown': ({ at, category }) =>
    `"${at}"は"${category}"ですが、VelMoraにそのカテゴリはありません。テーマは“その他”に表示されます。`,
  'theme-file.file-scheme-undefined': ({ at, scheme }) =>
    `"${at}"で配色"${scheme}"のファイルが指定されていますが、マスターにその配色はありません。`,
  'theme-file.file-missing': ({ missing, files }) =>
    `“${missing}”がテーマのフォルダにありません。このファイルは${list(files)}で指定されています。`,
  'theme-file.id-kept': () => '"id"は変更できません。元の値に戻してください。',
  'themes.unstable': ({ path, attempts, reason }, word) =>
    `テーマのフォルダ${path}を${groupedNumber(attempts)}回読み取ろうとしましたが、そのたびに変更されました。${reason ? word(reason) : ''}`,
  'themes.unread': ({ path, reason }, word) =>
    `テーマのフォルダ${path}を読み取れませんでした。${reason ? word(reason) : ''}`,
  'themes.unreadable': () => 'テーマを読み取れませんでした。',
  'themes.arriving': () => 'このプレゼンテーションのファイルがまだ届いていません。届くとスライドが表示されます。',
  'discovery.moves-uninspected': ({ path, reason }, word) =>
    `中断されたレイアウトの移動が${path}にあるかどうかを確認できませんでした。${reason ? word(reason) : ''}`,
  'discovery.master-missing': ({ folder }) => `${folder}/に、"type"が"master"のmaster.jsonがありません。`,
  'discovery.master-invalid': ({ path, reason }, word) =>
    `テーマのマスター${path}を読み取れません。${reason ? word(reason) : ''}`,
  'discovery.format-marker': ({ readable }) =>
    `"velmora"は、"${readable}"のような引用符で囲んだバージョンにしてください。`,
  'discovery.master-file': ({ path }) => `${path}："type"は"master"にしてください。`,
  'discovery.layout-file': ({ path }) =>
    `${path}："type"は"layout"にしてください。"master"にできるのはmaster.jsonだけです。`,
  'master.font-unused': ({ at }) =>
    `"${at}"でフォントファミリーが指定されていますが、使っているフォントロールがありません。`,
  'master.same-font-family': ({ at, first, second }) =>
    `"${at}"：“${first}”と“${second}”は同じフォントファミリーとみなされます。すべてのファイルを、どちらか一方の名前にまとめてください。`,
  'master.font-family': ({ at }) => `"${at}"は1つの有効なフォントファミリー名にしてください。`,
  'master.font-file': ({ at }) => `"${at}"には、埋め込みフォントの.eotファイルを指定してください。`,
  'master.hex': ({ at }) => `"${at}"は16進カラーにしてください。`,
  'master.scheme-required': ({ scheme }) =>
    `"schemes.${scheme}"がありません。マスターの"schemes"にはキー"light"と"dark"が必要です。`,
  'master.scheme-name': ({ scheme }) => `"schemes.${scheme}"の配色の名前が無効です。`,
  'master.role-name': ({ at }) => `"${at}"は有効なロール名ではありません。`,
  'master.none-role': ({ at }) => `"${at}.none"："none"は塗りなしを意味するため、カラーロールにできません。`,
  'master.brand-color-undefined': ({ at, name }) => `"${at}"：マスターにブランドカラー"${name}"はありません。`,
  'master.style-name': ({ name }) => `"text-styles.${name}"のスタイル名が無効です。`,
  'master.color': ({ at }) => `"${at}"はカラーロールまたは16進カラーにしてください。`,
  'master.entry-name': ({ at }) => `"${at}"の名前が無効です。`,
  'master.one-line': ({ at }) => `"${at}"は空ではない1行のテキストにしてください。`,
  'font.cut-short': () => 'フォントファイルが不完全です。',
  'font.not-opentype': () => 'これはOpenTypeフォントではありません。',
  'font.table-cut-short': ({ table }) => `フォントの${table}テーブルが不完全です。`,
  'font.collection-cut-short': () => 'フォントコレクションが不完全です。',
  'font.no-such-face': () => 'コレクションにそのフォントフェイスはありません。',
  'font.tables-missing': () => 'フォントに、埋め込みに必要なテーブルがありません。',
  'font.embedded-cut-short': () => '埋め込みフォントが不完全です。',
  'font.not-embedded': () => 'これは埋め込みフォントではありません。',
  'font.compressed': () => 'VelMoraは圧縮された埋め込みフォントを読み取れません。',
  'font.one-face': () => 'フォントファイルのフォントフェイスは1つだけにしてください。',
  'font.not-served': () => 'これはVelMoraに付属するフォントファイルではありません。',
  'font.system-only': ({ family }) => `${family}は、提供元のシステムでの使用だけが許可されています。`,
  'font.view-and-print': ({ family }) => `${family}は、表示とプリントのための埋め込みだけが許可されています。`,
  'font.bitmaps-only': ({ family }) => `${family}は、ビットマップとしての埋め込みだけが許可されています。`,
  'font.restricted': ({ family }) => `${family}の埋め込みは許可されていません。`,
  'font.embedding-unknown': ({ family }) => `${family}には、埋め込みを許可するかどうかの情報がありません。`,
});
