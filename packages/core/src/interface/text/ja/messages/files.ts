/**
 * Reading and writing the files of a presentation.
 */
import { quotedId } from '../../../../messages/any-message.ts';
import type { fileMessages as english } from '../../../../messages/english/files.ts';
import { quotedKeyList } from '../../../../messages/english/words.ts';
import type { MessageCatalogue } from '../../../../messages/format-message.ts';
import type { PlatformWords } from '../../platform-words.ts';
import { groupedNumber, list, expectedValues } from '../phrases.ts';
import { textBlockWords } from './words.ts';

/**
 * Translates media types for 'file.media-type'. The keys are typed as plain strings, so the
 * compiler won't report a type that has no entry; the message falls back to the raw type name
 * instead.
 */
const MEDIA_TYPE_WORDS: Readonly<Record<string, string>> = { image: '画像', video: 'ビデオ', audio: 'オーディオ' };
/**
 * Names the kind of file that a newer version wrote, for 'file.newer-minor-content' and
 * 'file.newer-format'. The keys must match the incoming kind exactly, including the space in
 * "styles file". A kind without an entry is called simply ファイル, so the sentence still reads well
 * but no longer says which file is meant.
 */
const NEWER_FILE_SUBJECTS: Readonly<Record<string, string>> = {
  presentation: 'プレゼンテーション',
  layout: 'レイアウト',
  master: 'マスター',
  'styles file': 'スタイルファイル',
  'theme package': 'テーマパッケージ',
};
/**
 * Names the markers of the .md file for 'file.marker-id' and 'file.marker-line-break'. A marker
 * without an entry appears under its own untranslated name, unlike the kinds of newer files, which
 * fall back to a general word.
 */
const MARKER_KIND_WORDS: Readonly<Record<string, string>> = {
  slide: 'スライド',
  section: 'セクション',
  text: 'テキスト',
  notes: 'ノート',
};

/**
 * Words the problems found while reading and writing a presentation's files. Messages that wrap
 * others, such as 'file.in-field', 'file.in-file' and 'file.unavailable', render the inner reason
 * with the word callback, so that reason arrives as a message and not as finished text.
 * 'file.reasons' joins its parts without a separator, which relies on each part ending its own
 * sentence. Keys and values in straight quotes are file spellings and stay untranslated. The
 * platform's words are needed just for the advice in 'file.unsupported-drive'. The two respelling
 * messages show text through JSON.stringify, so a line break appears as \n and the sentence stays
 * on one line.
 */
export const fileMessages = (words: PlatformWords): Pick<MessageCatalogue, keyof typeof english> => ({
  'file.read-only': ({ file }) => `${file}は読み出し専用です。書き込めるようにしてから、もう一度お試しください。`,
  'file.changed-while-copied': ({ file }) => `“${file}”は、コピー中に変更されました。もう一度お試しください。`,
  'file.file-location': ({ file }) =>
    `"${file}"は、プレゼンテーションのmediaフォルダまたはgeneratedフォルダにあるファイルにしてください。`,
  'file.type': () => '"type"は"presentation"にしてください。',
  'file.slide-map': () => '"slides"は、各スライドをIDごとに収めたレコードにしてください。',
  'file.slide-id': ({ id }) => `スライドを識別する"${id}"は、"title-card"のようなIDにしてください。`,
  'file.layout-key': ({ at }) => `"${at}.layout"はレイアウトキーにしてください。`,
  'file.comments-object': () => '"comments"はレコードにしてください。',
  'file.steps-array': ({ at }) => `"${at}"はステップのリストにしてください。`,
  'file.object-id': ({ id }) => `オブジェクトを識別する"${id}"は、"title-card"のようなIDにしてください。`,
  'file.override-type': ({ at }) =>
    `"${at}"は継承したオブジェクトを変更するもので、タイプは指定できません。新しいオブジェクトは"objects"に入れてください。`,
  'file.override-fill': ({ at }) =>
    `"${at}"に"file"と"type"の両方は指定できません。ファイルを表示する場合は"type"を、グラフまたは表を表示する場合は"file"を削除してください。`,
  'file.override-fill-type': ({ at }) =>
    `"${at}"の"type"は"chart"または"table"にしてください。画像またはビデオを表示する場合は、"type"を削除して"file"を使ってください。`,
  'file.objects-array': ({ at }) => `"${at}"は、背面から前面の順に並べたオブジェクトのリストにしてください。`,
  'file.uninherited-order-id': ({ at, id }) =>
    `"${at}"に"${id}"がありますが、ここで継承しているオブジェクトはありません。`,
  'file.object-entry': ({ at }) => `"${at}"は、オブジェクトのレコードまたは継承したオブジェクトのIDにしてください。`,
  'file.object-repeated': ({ id, at }) => `オブジェクト"${id}"が"${at}"に複数回あります。`,
  'file.object-owned-and-overridden': ({ id }) => `オブジェクト"${id}"が"overrides"と"objects"の両方にあります。`,
  'file.inherited-change': () => '継承したオブジェクトの変更は"overrides"に入れてください。',
  'file.own-camera': () =>
    'スライドに"type": "camera"は指定できません。マスターのカメラは、スライドの"overrides"で変更してください。',
  'file.own-world': () =>
    'スライドに"type": "world"は指定できません。マスターのワールドは、スライドの"overrides"で変更してください。',
  'file.generation-in-theme': ({ id }) =>
    `オブジェクト${id}に画像の生成方法が記録されています。テーマに入れられるのは完成した画像だけです。`,
  'file.text-model-in-theme': ({ id }) =>
    `オブジェクト${id}にテキストの3Dモデルがあります。3Dモデルを付けられるのは、スライドのテキストだけです。`,
  'file.placeholder-boolean': ({ at }) => `"${at}.placeholder"はtrueまたはfalseにしてください。`,
  'file.placeholder-layout': ({ at }) => `"${at}.placeholder-layout"はレイアウトキーにしてください。`,
  'file.theme-path': ({ at }) =>
    `"${at}"は、テーマのフォルダ内のファイルパスにしてください。非表示のファイル、manifest.json、previewsフォルダとexampleフォルダの中は指定できません。`,
  'file.master-placeholder': ({ id }) =>
    `オブジェクト${id}はプレースホルダです。プレースホルダを置けるのはレイアウトだけです。`,
  'file.placeholder-type': ({ id }) =>
    `オブジェクト${id}はプレースホルダです。タイプはtext、image、video、chart、tableのいずれかにしてください。`,
  'file.placeholder-single-file': ({ at }) => `"${at}.file"はプレースホルダの見本です。1つのファイルにしてください。`,
  'file.id-mismatch': () => '.mdファイルのフロントマターの"id"の値が、.velcファイルの値と異なります。',
  'file.slide-marker-repeated': ({ id }) => `.mdファイルに、スライド"${id}"のマーカーが複数あります。`,
  'file.slide-missing': ({ id }) =>
    `.mdファイルにスライド"${id}"のマーカーがありますが、.velcファイルにそのスライドがありません。`,
  'file.slide-marker-missing': ({ id }) =>
    `.velcファイルにスライド"${id}"がありますが、.mdファイルにそのマーカーがありません。`,
  'file.notes-repeated': ({ id }) => `.mdファイルに、スライド"${id}"のノートブロックが複数あります。`,
  'file.text-block-repeated': ({ object, slide }) =>
    `.mdファイルに、スライド"${slide}"の<!-- text: ${object} -->ブロックが複数あります。`,
  'file.paragraph-id-repeated': ({ name, id }) =>
    `テキストブロック"${name}"の段落のID"${id}"は、前の段落で使われています。新しい段落として読み取ります。`,
  'file.paragraph-id-misspelled': ({ comment, name }) =>
    `テキストブロック"${name}"の"${comment}"は、段落のIDではなくメモとして読み取ります。段落のIDは、<!-- id: k3x9a2 -->のように段落の最後の行の末尾に書きます。IDは小文字の英字で始まり、小文字の英字と数字を使い、ハイフンは1つずつ間に入れられます。`,
  'file.paragraph-id-later': ({ id, name }) =>
    `テキストブロック"${name}"のID"${id}"は、リスト項目の2つ目以降の段落にあるため、どのステップからも参照できません。リスト項目のIDは、最初の段落の末尾に書いてください。`,
  'file.span-key-unknown': ({ block, name, key }) =>
    `${textBlockWords(block, name)}の文字範囲に"${key}"があります。文字範囲に使えるキーは"color"、"font-weight"、"font-style"だけのため、VelMoraは無視します。`,
  'file.span-value-invalid': ({ block, name, key, value }) =>
    `${textBlockWords(block, name)}の文字範囲で"${key}"が"${value}"に設定されています。VelMoraはこの値を無視します。${spanRule(key)}`,
  'file.span-key-repeated': ({ block, name, key }) =>
    `${textBlockWords(block, name)}の文字範囲に"${key}"が複数回あります。VelMoraは2つ目以降を無視します。`,
  'file.media-type': ({ at, type, file }) =>
    `"${at}"は、"${file}"ではなく、対応している${MEDIA_TYPE_WORDS[type] ?? type}ファイルにしてください。`,
  'file.media-file': ({ file }) => `ファイル"${file}"は、画像、ビデオ、オーディオファイル、GLBのいずれでもありません。`,
  'file.media-required': ({ type }) => `オブジェクトのタイプ${type}にはファイルが必要です。`,
  'file.key-drawn-without': ({ key, object }) => {
    // Each branch tells what is drawn when the key is absent, and the key alone decides the type
    // of object named. Without "icon" nothing appears at all.
    if (key === 'icon') return `アイコン"${object}"は、"icon"がないため何も表示されません。`;
    // A video without a file still occupies its place as an empty picture, so the text says that
    // it is shown empty and not that it is missing.
    if (key === 'file') return `ビデオ"${object}"は、"file"がないため空の画像が表示されます。`;
    // Every key besides "icon" and "file" ends here and is explained as a shape without
    // "shape-type" that becomes a rectangle. Another key with a default of its own needs a branch
    // above this line, or its object will be called a shape.
    return `図形"${object}"は、"shape-type"がないため長方形になります。`;
  },
  'file.model-file-required': () => 'モデルにはGLBファイルが必要です。',
  'file.model-file-type': ({ file }) => `モデルのファイルは、"${file}"ではなくGLBにしてください。`,
  'file.web-video-url': ({ at }) => `"${at}"はYouTubeまたはVimeoのビデオのURLにしてください。`,
  'file.object-type': () =>
    'オブジェクトのタイプは、"text"、"table"、"image"、"video"、"audio"、"web-video"、"shape"、"path"、"icon"、"line"、"group"、"chart"、"camera"、"model"、"light"、"shadow-catcher"、"floor"、"world"のいずれかにしてください。',
  'file.camera-elsewhere': ({ id }) => `カメラのIDは、"${id}"ではなく"camera"にしてください。`,
  'file.camera-id-taken': ({ type }) =>
    `IDを"camera"にできるのはカメラだけです。タイプ${type}のオブジェクトには使えません。`,
  'file.world-elsewhere': ({ id }) => `ワールドのIDは、"${id}"ではなく"world"にしてください。`,
  'file.world-id-taken': ({ type }) =>
    `IDを"world"にできるのはワールドだけです。タイプ${type}のオブジェクトには使えません。`,
  'file.parent-id': () => '"parent"はオブジェクトのIDにしてください。',
  'file.3d-position': () => 'モデル、ライト、シャドウキャッチャーには"position": { x, y, z }が必要です。',
  'file.floor-parent': () => '床に親は設定できません。',
  'file.floor-position': ({ at }) => `"${at}"：床は"y"に沿って上下にだけ動きます。`,
  'file.light-key': ({ at, key, type }) =>
    at ? `"${at}.${key}"は${type}ライトのキーではありません。` : `"${key}"は${type}ライトのキーではありません。`,
  'file.shape-key': ({ at, key, kind }) =>
    at ? `"${at}.${key}"は${kind}図形のキーではありません。` : `"${key}"は${kind}図形のキーではありません。`,
  'file.object-key': ({ at, key, type }) =>
    at
      ? `"${at}.${key}"は${type}オブジェクトのキーではありません。`
      : `"${key}"は${type}オブジェクトのキーではありません。`,
  'file.frame-height-auto-size': ({ at }) =>
    `"${at}"に高さは指定できません。"text-path"がない限り、ボックスの高さは"auto-size"によってテキストに合わせて広がります。`,
  'file.frame-width-auto-size': ({ at }) =>
    `"${at}"に幅は指定できません。"text-path"または2以上の"column-count"がない限り、ボックスの幅は"auto-size"によってテキストに合わせて広がります。`,
  'file.frame-height-table': ({ at }) => `"${at}"に高さは指定できません。表の高さは行で決まります。`,
  'file.frame-width-table': ({ at }) => `"${at}"に幅は指定できません。表の幅は列で決まります。`,
  'file.light-intensity': ({ at, type }) =>
    `${at ? `"${at}"：` : ''}${type}ライトにはワット単位の"intensity"が必要です。`,
  'file.3d-parent': () => '"parent"はモデルまたはライトのIDにしてください。',
  'file.parent-node-without-parent': () =>
    '"parent-node"には"parent"が必要です。"parent-node"は親のノードを指定します。',
  'file.boolean': ({ at }) => `"${at}"はtrueまたはfalseにしてください。`,
  'file.frontmatter-missing': () => '.mdファイルはYAMLのフロントマターで始めてください。',
  'file.frontmatter-unclosed': () => '.mdファイルのフロントマターに、終わりの---の行がありません。',
  'file.frontmatter-too-long': ({ limit }) => `.mdファイルのフロントマターは最大${groupedNumber(limit)}文字までです。`,
  'file.frontmatter-fence-spaces': () =>
    '.mdファイルのフロントマターに、空白またはタブで終わる---の行があります。空白やタブを取り除いてください。',
  'file.frontmatter-carriage-returns': () =>
    '.mdファイルのフロントマターに、キャリッジリターンだけで終わる行があります。改行コードをLFまたはCRLFにしてファイルを保存してください。',
  'file.section-heading': ({ id }) => `セクション"${id}"のマーカーの下には、見出しが1行必要です（例：# 名前）。`,
  'file.section-heading-comment': ({ id, line }) =>
    `セクション"${id}"の見出し行にコメントがあります。"${line}"からコメントを取り除いてください。`,
  'file.section-repeated': ({ id }) => `セクション"${id}"が複数回あります。`,
  'file.marker-outside-slide': () =>
    'テキストまたはノートのマーカーが、スライドのマーカーの下にありません。該当するスライドの下に移動してください。',
  'file.slide-outside-section': ({ id }) =>
    `スライド"${id}"が最初のセクションより前にあります。セクションを使う場合は、すべてのスライドをセクションに入れてください。`,
  'file.frontmatter-one-line': ({ key }) => `.mdファイルのフロントマターの"${key}"は1行にしてください。`,
  'file.frontmatter-twice': ({ key }) => `.mdファイルのフロントマターに"${key}"が複数回あります。`,
  'file.frontmatter-escape': ({ key }) =>
    `.mdファイルのフロントマターの"${key}"に、無効なYAMLエスケープシーケンスがあります。`,
  'file.frontmatter-form': ({ key }) =>
    `.mdファイルのフロントマターの"${key}"は、"${key}: value"の形で書いてください。`,
  'file.frontmatter-plain': ({ key, quoted }) => `"${key}"の値は、${quoted}のように引用符で囲んでください。`,
  'file.format-version': ({ at, readable }) =>
    `"${at}"は、"${readable}"のような引用符で囲んだバージョンにしてください。`,
  'file.newer-minor-content': ({ kind }) =>
    `この${NEWER_FILE_SUBJECTS[kind] ?? 'ファイル'}は、より新しいVelMoraの機能を使っています。その部分はそのまま残ります。`,
  'file.rounded-number': () =>
    'このプレゼンテーションには、小数点以下が6桁を超える数値があります。VelMoraは6桁に丸めます。',
  'file.respelled-markdown': ({ written, rewritten }) =>
    `VelMoraは、返す部分で${JSON.stringify(written)}を${JSON.stringify(rewritten)}と書きます。次の編集の"old"は、その部分からコピーしてください。記号をそのまま表示する場合は、前にバックスラッシュを付けてください。`,
  'file.respelled-chart-number': ({ written, rewritten }) =>
    `VelMoraは、返す部分で${JSON.stringify(written)}を${JSON.stringify(rewritten)}と書きます。次の編集の"old"は、その部分からコピーしてください。グラフの数値では、カンマは桁区切り、ピリオドは小数点です。`,
  'file.issue-count-limit': ({ count }) =>
    `ほかにも${groupedNumber(count)}件の問題がありますが、VelMoraは表示を省略しています。`,
  'file.uuid': ({ at }) => `"${at}"は小文字のUUIDにしてください。`,
  'file.theme-key': ({ at }) =>
    `"${at}"は"basic"のようなテーマキーにしてください。テーマキーは、プレゼンテーションのthemesフォルダにあるテーマのフォルダの名前です。`,
  'file.scheme-name': ({ at }) => `"${at}"は配色の名前にしてください。`,
  'file.file-path': ({ at }) => `"${at}"は、プレゼンテーションまたはテーマのフォルダ内のファイルパスにしてください。`,
  'file.marker-id': ({ marker, id }) =>
    `${MARKER_KIND_WORDS[marker] ?? marker}のマーカーの"${id}"は、"title-card"のようなIDにしてください。`,
  'file.marker-line-break': ({ marker }) => `${MARKER_KIND_WORDS[marker] ?? marker}のマーカーは改行で終えてください。`,
  'file.marker-unsupported': ({ line }) =>
    `.mdファイルのマーカーに終了マーカーは不要なため、VelMoraは"${line}"を読み取れません。終了マーカーを削除してください。`,
  'file.marker-invalid': ({ line }) =>
    `マーカーは独立した行に、<!-- slide: intro -->、<!-- section: intro -->、<!-- text: intro -->、<!-- notes -->のいずれかの形で小文字で書くため、VelMoraは"${line}"を読み取れません。マーカーを修正してください。`,
  'file.code-block-unclosed': () =>
    'ここから始まるコードブロックが閉じられていないため、この行より後のマーカーはすべてコードの一部になっています。次のマーカーの前でコードブロックを閉じてください。',
  'file.block-too-long': ({ limit }) => `ここから始まるブロックは最大${groupedNumber(limit)}文字までです。`,
  'file.merge-conflict': () =>
    'ここからマージの競合が始まっています。必要な行を残し、<<<<<<<、=======、>>>>>>>の行を削除してください。',
  'file.words-before-slide': () =>
    '最初のスライドのマーカーより前にあるテキストは、どのスライドにも属しません。スライドのテキストまたはノートのマーカーの下に移動してください。',
  'file.words-outside-slide': () =>
    'スライドブロックの外にあるテキストは、どのスライドにも属しません。スライドのテキストまたはノートのマーカーの下に移動してください。',
  'file.text-outside-blocks': ({ id }) => `スライド"${id}"に、テキストとノートのマーカーの外にあるテキストがあります。`,
  'file.record-keys': ({ at, unknown, missing }) => {
    // Gathers up to two complete sentences, unknown keys before missing ones. An empty list adds
    // no sentence, so a record with just one kind of problem gets just that sentence. With
    // "colour" unknown and "type" missing, both appear, each quoted through quotedKeyList.
    const problems = [
      ...(unknown.length > 0 ? [`不明なキー${quotedKeyList(unknown)}があります。`] : []),
      ...(missing.length > 0 ? [`${quotedKeyList(missing)}がありません。`] : []),
    ];
    // The sentences bring their own full stops, so they are joined with nothing between them. If
    // both lists were empty, just the location and a colon would remain; the caller should have at
    // least one key to report.
    return `"${at}"：${problems.join('')}`;
  },
  'file.in-field': ({ at, reason }, word) => `${at ? `"${at}": ` : ''}${word(reason)}`,
  'file.in-file': ({ file, reason }, word) => `${file}：${word(reason)}`,
  'file.newer-format': ({ kind, declared, readable }) =>
    `この${NEWER_FILE_SUBJECTS[kind] ?? 'ファイル'}は形式"${declared}"を使っています。このバージョンのVelMoraが読み取れる形式は${readable}です。開くには、VelMoraをアップデートしてください。`,
  'file.incomplete': ({ file }) => `${file}が空または不完全なため、読み取れませんでした。`,
  'file.waiting-icloud': ({ file }) => `iCloudから${file}がダウンロードされるのを待っています…`,
  'file.not-downloaded': ({ file }) =>
    `${file}はダウンロードされていません。ダウンロードされてから、もう一度お試しください。`,
  'file.read-failed': ({ file }) => `${file}を読み取れませんでした。`,
  'file.not-utf8': ({ file }) => `${file}はUTF-8のテキストではありません。UTF-8で保存してください。`,
  'file.pair-read-failed': ({ file }) => `${file}またはその.mdファイルを読み取れませんでした。`,
  'file.pair-unreadable': () => 'プレゼンテーションのファイルを読み取れませんでした。',
  'file.pair-changed': () => 'プレゼンテーションのファイルが確認中に変更されました。もう一度確認してください。',
  'file.presentation-missing': ({ folder }) => `“${folder}”にpresentation.velcが現れるのを待っています…`,
  'file.pair-file-missing': ({ folder, file }) => `“${folder}”に“${file}”がありません。`,
  'file.presentation-renamed': ({ file, name }) => `“${file}”の名前を“${name}”に変更してください。`,
  'file.duplicates': ({ files, name }) =>
    `フォルダに${list(files.map((file) => `“${file}”`))}があります。1つだけ残し、名前を“${name}”にしてください。`,
  'file.saved-version': ({ presentation }) =>
    `保存されたバージョンは、そのプレゼンテーションからだけ開けます。“${presentation}”を開き、“バージョン履歴”でバージョンを選んでください。`,
  'file.nested-presentation': ({ presentation, outer }) =>
    `“${presentation}”は“${outer}”の中にあるため、VelMoraで開けません。“${presentation}”フォルダを“${outer}”の外に移動してから開いてください。`,
  'file.folder-missing': ({ folder }) => `“${folder}”が見つかりません。`,
  'file.inside-presentation': ({ presentation }) =>
    `VelMoraは“${presentation}”の中にプレゼンテーションを作成できません。その外のフォルダを選んでください。`,
  'file.name-too-long': ({ name }) => `“${name}”はフォルダの名前として長すぎます。短い名前を選んでください。`,
  'file.location-not-folder': ({ location }) => `プレゼンテーションの場所がフォルダではありません：${location}`,
  'file.exists-in': ({ name, folder }) => `“${name}”という名前のファイルまたはフォルダが${folder}にすでにあります。`,
  'file.unsupported-drive': ({ format }) =>
    `VelMoraは、${format}形式のドライブにプレゼンテーションを作成できません。${words.thisComputer}のフォルダを選んでください。`,
  'file.unavailable': ({ state, kind, path, reason }, word) =>
    `${FILE_KIND_WORDS[kind]}“${path}”${state === 'missing' ? 'が見つかりません' : 'を読み取れません'}。${reason ? word(reason) : ''}`,
  'file.linked': ({ path }) =>
    `“${path}”はリンクのため、VelMoraは読み取れません。リンクを元のファイルのコピーに置き換えてください。`,
  'file.spelled-otherwise': ({ kind, path, listed }) =>
    `${FILE_KIND_WORDS[kind]}“${path}”のディスク上の名前は“${listed}”です。大文字と小文字やアクセント記号を区別するシステムでは見つかりません。2つの名前を同じにしてください。`,
  'file.model-too-large': ({ model }) => `3Dモデル“${model}”は大きすぎて表示できません。`,
  'file.model-extension': ({ model, extension }) =>
    `3Dモデル“${model}”は、glTFの拡張機能${extension}を使っているため表示できません。この拡張機能を使わずにモデルを書き出してください。`,
  'file.model-version': ({ model }) =>
    `3Dモデル“${model}”はglTF 2のファイルではありません。glTF 2で書き出してください。`,
  'file.fill-spelling': ({ at }) =>
    `"${at}"は、カラー、"none"、または各分岐点にカラーがあるグラデーションにしてください。`,
  'file.property-required': ({ at }) => `"${at}"は必須です。`,
  'file.property-unknown': ({ at }) => `"${at}"はオブジェクトのキーではありません。`,
  'file.motion-seed': ({ at }) => `"${at}.seed"が有効なのは、"${at}.order"が"random"のときだけです。`,
  'file.motion-delivery': ({ at }) => `"${at}.delivery"が有効なのは、"${at}.based-on"が"paragraph"のときだけです。`,
  'file.transition-delay': ({ at }) => `"${at}.delay"が有効なのは、"${at}.start"が"automatically"のときだけです。`,
  'file.motion-delivered': ({ at, key }) => `"${at}.delivery"が"by-paragraph"のとき、"${at}.${key}"は無効です。`,
  'file.background-record': ({ at }) => `"${at}"は背景のレコードにしてください。`,
  'file.background-key': ({ at }) => `"${at}"は背景のキーではありません。`,
  'file.background-null': ({ at, key }) => `"${at}.${key}"はnullにできません。`,
  'file.background-image': ({ at }) =>
    `"${at}.image.file"は、プレゼンテーションのmediaフォルダまたはgeneratedフォルダにあるファイルにしてください。`,
  'file.background-generation-in-theme': ({ at }) =>
    `"${at}"に背景画像の生成方法が記録されています。テーマに入れられるのは完成した画像だけです。`,
  'file.background-type': ({ at, file }) => `"${at}"は、"${file}"ではなく、対応している画像ファイルにしてください。`,
  'file.soundtrack-type': ({ at, file }) =>
    `"${at}"は、"${file}"ではなく、対応しているオーディオファイルにしてください。`,
  'file.light-type': ({ at, words }) =>
    `"${at}.light-type"は${expectedValues.oneOf(words.map(quotedId))}にしてください。`,
  'file.rotation-mode': ({ at }) => `"${at}.rotation-mode"は"quaternion"にするか、省略してください。`,
  'file.transition-key': ({ at, key }) => `"${at}.${key}"を使えるのは${TRANSITION_KEY_WORDS[key]}だけです。`,
  'file.constraint-list': ({ at }) => `"${at}"は制約のリストにしてください。`,
  'file.constraint-repeated': ({ at, id }) => `"${at}"："${id}"はすでに別の制約のIDです。`,
  'file.spelled': ({ at, spelling }) => `"${at}"は"${spelling}"と書いてください。`,
  'file.parameter-spelled': ({ at, parameter, spelling }) => `"${at}"："${parameter}"は"${spelling}"と書いてください。`,
  'file.curve-name': ({ at, name }) =>
    `"${at}"："${name}"には、"card.opacity"のようにオブジェクトとパラメータを指定してください。`,
  'file.repeat-loop': ({ at }) =>
    `"${at}"は"ping-pong"にできません。このループは前方向にだけ再生されます。"repeat"を使ってください。`,
  'file.trim-end': ({ at }) => `"${at}.end"は開始より後にしてください。`,
  'file.object-name-text': () => 'オブジェクトの名前は、テキストまたはnullにしてください。',
  'file.stable-id': ({ at }) => `"${at}"は"title-card"のようなIDにしてください。`,
  'file.line-bend': ({ limit }) => `"bend"は±${limit}以内の数値にしてください。`,
  'file.quaternion': ({ at }) => `クォータニオンモードの"${at}"は{ w, x, y, z }にしてください。`,
  'file.quaternion-zero': ({ at }) =>
    `"${at}"の"w"、"x"、"y"、"z"をすべて0にはできません。回転なしにするには、"w"を1にしてください。`,
  'file.euler-w': ({ at }) =>
    `"${at}.w"はクォータニオンモード専用です。"${at}.w"を削除するか、"rotation-mode"を"quaternion"にしてください。`,
  'file.reasons': ({ reasons }, word) => reasons.map(word).join(''),
  'file.array': ({ at }) => `"${at}"はリストにしてください。`,
  'file.collaborator-value': ({ key }) =>
    `共同作業者が"${key}"に設定した値を、VelMoraは読み取れません。この値は保存されません。`,
});

/** Which transitions a key is for. */
const TRANSITION_KEY_WORDS = {
  duration: '再生されるトランジション',
  interpolation: 'carry-overとscroll',
  match: 'carry-over',
  direction: 'push、scroll、move-in、reveal、wipe',
  color: 'fade-through-color',
};

/**
 * Names the file in 'file.unavailable' and 'file.spelled-otherwise', where it stands directly
 * before the quoted path. Those lookups have no fallback, unlike the ones in the tables at the
 * top, so a new kind of file needs an entry here or the word undefined would appear in the
 * message. A poster and a poster frame are kept apart: the second refers to the source file from
 * which the frame comes.
 */
const FILE_KIND_WORDS = {
  image: '画像',
  video: 'ビデオ',
  audio: 'オーディオ',
  poster: 'ポスター',
  'poster-frame': 'ポスターフレームの元ファイル',
  font: 'フォント',
  model: '3Dモデル',
};

/**
 * Supplies the closing sentence of 'file.span-value-invalid', after the message has said that the
 * value is ignored. It covers the three keys that 'file.span-key-unknown' lists as usable, so a
 * key added to that list needs a rule here as well.
 */
function spanRule(key: string): string {
  // Accepts the same two forms that 'describe.color' names, a color role or a hexadecimal color,
  // so the two texts should change together.
  if (key === 'color') return '"color"はカラーロールまたは16進カラーにしてください。';
  // The rule has two parts, a range and a step: 400 fits, while 450 lies within 100 to 900 but
  // isn't a multiple of 100.
  if (key === 'font-weight') return '"font-weight"は100〜900の100の倍数にしてください。';
  // Reached for "font-style", but also for any key not tested above. Since "normal" is the one
  // value allowed, the text adds how to get italics, which is by asterisks in the Markdown and not
  // by this key.
  return '"font-style"は"normal"にしてください。斜体の文字はアスタリスクで囲みます。';
}
