/**
 * Kinds of text. Each phrase completes a sentence after "must be".
 */
import type { descriptionMessages as english } from '../../../../messages/english/descriptions.ts';
import type { MessageCatalogue } from '../../../../messages/format-message.ts';

/**
 * Supplies noun phrases that name the kind of value expected, to be placed inside another
 * message's sentence. They therefore have no closing verb or full stop, and adding one would break
 * the sentence around them. None needs a value, yet each is a function, like the entries of the
 * other catalogues. The phrases only state rules such as "64 lowercase hexadecimal digits" and
 * check nothing, so a changed rule must be reworded here by hand. Parts like <rule> and <hex> are
 * shown to the reader literally, and the doubled backslash before ud800 makes the escape itself
 * appear instead of an unpaired surrogate.
 */
export const descriptionMessages: Pick<MessageCatalogue, keyof typeof english> = {
  'describe.color': () => 'カラーロールまたは16進カラー',
  'describe.hex-color': () => '16進カラー（"#E85D3F"など）',
  'describe.opaque-color': () => 'カラーロール、または不透明度を含まない16進カラー（"#000000"など）',
  'describe.calendar-date': () => 'YYYY-MM-DD形式の有効な日付（"2026-03-14"など）',
  'describe.locale': () => '言語タグ（"sv"や"sv-SE"など）',
  'describe.utc-time': () => 'ミリ秒までのUTCタイムスタンプ（"2026-10-17T19:30:00.000Z"など）',
  'describe.relative-file-path': () => 'プレゼンテーションのフォルダ内のファイルパス',
  'describe.prompt': () => 'NUL文字を含まないテキスト',
  'describe.image-style': () => 'NUL文字を含まない、空白以外のテキスト',
  'describe.image-style-or-none': () => 'NUL文字を含まない、空白以外のテキスト、または"none"',
  'describe.image-style-not-none': () =>
    'NUL文字を含まない、空白以外のテキスト（前後に空白がある場合も含め、"none"は不可）',
  'describe.one-line': () => '制御文字や改行のない1行のテキスト',
  'describe.path-data': () => 'SVGパスデータ',
  'describe.text-model-fingerprint': () => 'velmora/text-model/<rule>:sha256:<hex>の形式',
  'describe.picture-fingerprint': () => 'velmora/<type>/<rule>:sha256:<hex>の形式',
  'describe.text-style-name': () => 'テキストスタイルの名前',
  'describe.model-node-name': () => 'モデルのノードの名前',
  'describe.stable-id': () => 'ID（"title-card"など）',
  'describe.object-id': () => 'オブジェクトのID',
  'describe.sha256': () => '小文字の16進数64桁',
  'describe.format-version': () => '引用符で囲んだ形式バージョン（"1.0"など）',
  'describe.theme-key': () => 'テーマキー（"basic"など）',
  'describe.theme-file-path': () =>
    'テーマのフォルダ内のファイルパス（非表示のファイル、manifest.json、previewsフォルダとexampleフォルダの中は不可）',
  'describe.presentation-audio-file': () =>
    'プレゼンテーションのmediaフォルダまたはgeneratedフォルダにあるオーディオファイル',
  'describe.object-parameter': () => 'オブジェクトのID、ドット、パラメータを続けたもの（"card.opacity"など）',
  'describe.constraint-id': () => 'ID（"look"など）',
  'describe.guide-id': () => 'ID（"guide-a1b2"など）',
  'describe.presentation-image': () => 'プレゼンテーションのmediaフォルダまたはgeneratedフォルダにある画像',
  'describe.scheme-name': () => '配色の名前',
  'describe.scheme-color': () => '16進カラー（"#E85D3F"など）またはブランドカラー（"{brand.colors.coral}"など）',
  'describe.brand-color-name': () => 'ブランドカラーの名前（"coral"など）',
  'describe.step-id': () => 'ID（"show-chart"など）',
  'describe.keyframe-id': () => 'キーフレームのID（"card-settles"など）',
  'describe.glb': () => 'プレゼンテーションのフォルダからのGLBの相対パス',
  'describe.supported-image': () =>
    'プレゼンテーションのmediaフォルダまたはgeneratedフォルダにある対応画像ファイルのパス（"media/photo.png"など）',
  'describe.theme-supported-image': () =>
    'テーマのフォルダにある対応画像ファイルのパス（previewsフォルダとexampleフォルダの中は不可）',
  'describe.icon-name': () => '付属のLucideアイコンの名前',
  'describe.nonblank-line': () => '制御文字や改行のない、空白以外の1行のテキスト',
  'describe.comment-author-id': () =>
    '"local:"に小文字のUUIDを続けたもの、"dropbox:"に"dbid:"で始まるDropboxアカウントIDを続けたもの、または"microsoft:"にMicrosoftアカウントID（小文字のUUIDまたは小文字の16進数16桁）を続けたもの',
  'describe.nonblank-text': () => 'NUL文字を含まない、空白以外のテキスト',
  'describe.well-formed-text': () => '\\ud800のような対になっていないサロゲートを含まないテキスト',
};
