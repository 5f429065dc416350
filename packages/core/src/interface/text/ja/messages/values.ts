/**
 * Values and names that can’t be read: what a field, a JSON text, a field of the deck or a name must be.
 */
import type { valueMessages as english } from '../../../../messages/english/values.ts';
import { expectedValueWords, description } from '../../../../messages/expected-value.ts';
import type { MessageCatalogue } from '../../../../messages/format-message.ts';
import { expectedValues, groupedNumber } from '../phrases.ts';

/**
 * Builds the Japanese sentences for values, JSON texts, deck fields and names that are refused.
 * `format.must-be` joins a subject to the phrase that `expectedValueWords` makes from the Japanese
 * `expectedValues`, and にしてください closes the sentence, so those phrases must be nouns. Many entries
 * take an optional place `at`: without it the sentence drops the place or says 値 instead. In
 * `format.requires-key`, `at` "a" with key "b" names "a.b", and an empty `at` names just "b".
 * `format.any-of` words each nested reason and joins them with または. `json.syntax` gives line and
 * column together or, without a line, neither.
 */
export const valueMessages: Pick<MessageCatalogue, keyof typeof english> = {
  'internal.unexpected': () => '問題が起きました。',
  'format.must-be': ({ at, expected }, word) =>
    `${at ? `"${at}"は` : '値は'}${expectedValueWords(expected, expectedValues, word)}にしてください。`,
  'format.style-none': () => '"none"はスタイルにできません。スタイルを使わない場合は、何も設定しないでください。',
  'format.unknown-key': ({ key, at }) =>
    at
      ? `"${at}"の"${key}"は、VelMoraが読み取るキーではありません。`
      : `"${key}"は、VelMoraがここで読み取るキーではありません。`,
  'format.missing-key': ({ key, at }) => (at ? `"${at}"に"${key}"がありません。` : `"${key}"がありません。`),
  'format.requires-key': ({ at, key, needs }) => `"${at ? `${at}.` : ''}${key}"には、"${needs}"も必要です。`,
  'format.map-key': ({ at, key, describe }, word) =>
    `${at ? `"${at}"の` : ''}"${key}"は${word(description(describe))}にしてください。`,
  'format.any-of': ({ reasons }, word) => reasons.map(word).join('または、'),
  'format.repeated': ({ at, value }) => `"${at}"："${value}"が複数回使われています。`,
  'json.syntax': ({ file, line, column }) =>
    `${file}は有効なJSONではありません${line ? `（${line}行${column}列）` : ''}。`,
  'json.not-finite': ({ file, at }) =>
    at ? `${file}："${at}"は有限の数値にしてください。` : `${file}：値は有限の数値にしてください。`,
  'json.too-deep': ({ file, levels }) => `${file}の値の入れ子が${groupedNumber(levels)}段を超えています。`,
  'json.key-twice': ({ file, at }) => `${file}："${at}"が2回書かれています。`,
  'json.not-object': ({ file }) => `${file}は1つのレコードにしてください。`,
  'json.merge-conflict': ({ file, line }) =>
    `${file}の${line}行にマージの競合があります。必要な行を残し、<<<<<<<、=======、>>>>>>>の行を削除してください。`,
  'field.invalid-name': () => 'フィールドの名前は小文字にしてください。',
  'field.footer-one-line': () => 'フッタは、制御文字や改行のない1行のテキストにしてください。',
  'field.invalid-date': () => '日付は、YYYY-MM-DD形式の有効な日付にしてください。',
  'field.invalid-locale': () => 'プレゼンテーションの言語（"locale"）は、"sv"や"sv-SE"のような言語タグにしてください。',
  'field.locale-required': () =>
    'プレゼンテーションの言語（"locale"）はどのプレゼンテーションにも必要なため、削除できません。"en-US"や"sv-SE"のような言語タグを設定してください。',
  'field.unsupported-locale': ({ locale }) =>
    `VelMoraは、プレゼンテーションの言語"${locale}"で日付を書けません。日付フィールドには英語（米国）の日付が表示されます。`,
  'name.empty': () => '名前を入力してください。',
  'folder.drive-full': () => 'ドライブがいっぱいです。空き容量を増やしてから、もう一度お試しください。',
  'folder.read-only': ({ folder }) =>
    `フォルダ“${folder}”は読み出し専用です。書き込めるようにしてから、もう一度お試しください。`,
};
