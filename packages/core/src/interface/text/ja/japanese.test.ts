/*
 * Compares finished Japanese sentences, character for character, with the text expected. One table
 * holds pairs of produced and expected sentences, and a single test body runs over it. The
 * sentences come from three places: the translations built for two platforms, the phrase helpers
 * called directly, and author messages formatted through `told`. They are all produced while the
 * table is being built, before a test runs, so an exception in one row stops the whole file from
 * loading instead of failing one case.
 */
import { expect, test } from 'vitest';
import type { AnyMessage } from '../../../messages/any-message.ts';
import { expectedValueWords } from '../../../messages/expected-value.ts';
import { formatAuthorMessage } from '../../../messages/format-message.ts';
import { translation } from './index.ts';
import { expectedValues, slideNumberWords } from './phrases.ts';

/**
 * Needed beside `other` because the verbs differ by platform: naming 移動 for undo gives 移動を取り消す
 * here and 元に戻す - 移動 there.
 */
const mac = translation('macos');
/**
 * Also the default translation for `told`, so a row that passes none is checked against the
 * wording used outside macOS.
 */
const other = translation('other');

/**
 * Formats one author message by its code and values. Pass `mac` as the third argument to check
 * macOS wording. The last callback returns the id itself as the object’s name, so no presentation
 * is needed and an id such as 星 appears unchanged in the sentence.
 */
function told(code: string, values: NonNullable<AnyMessage['values']>, { authorMessages } = other): string {
  return formatAuthorMessage(authorMessages, { code, values }, (_kind, id) => id);
}

/**
 * The value 90 exceeds the maximum 50, so the expected sentence has to state both the setting and
 * the size actually drawn, as well as step 2.
 */
const blur = { place: 'step', id: '星', step: 2, effect: 'blur', value: 90, maximum: 50 };

// Rows cover the edges of the wording. Nine slide numbers list eight and fold the last into その他1枚.
// A minimum of 0.000001 reads as “more than 0” and not as that number. A table of 400 rows by 5
// columns gives 2,000 cells, over the limit of 1,500. Counts from 1,000 up carry a comma. `%s`
// puts the produced sentence in the test title.
test.each([
  [mac.keys.standard.undoNamed('移動'), '移動を取り消す'],
  [other.keys.standard.undoNamed('移動'), '元に戻す - 移動'],
  [slideNumberWords([1, 2, 3, 4, 5, 6, 7, 8, 9]), 'スライド1、2、3、4、5、6、7、8、その他1枚'],
  [expectedValueWords({ kind: 'number', minimum: 0.000001, maximum: 1 }, expectedValues, String), '0より大きく1以下'],
  [expectedValueWords({ kind: 'number', minimum: 0.000001 }, expectedValues, String), '0より大きい数値'],
  [expectedValueWords({ kind: 'list', minimum: 1, maximum: 3 }, expectedValues, String), '1〜3項目のリスト'],
  [
    told('scene.table-cell-limit', {
      type: 'table',
      name: 'Q1',
      slide: 4,
      rows: 400,
      columns: 5,
      maximum: 1500,
      shownRows: 1,
      shownColumns: 2,
    }),
    'スライド4の表“Q1”のセルは2,000個ですが、最大1,500個までです。最初の行の先頭2列だけが表示されます。表全体を表示するには、行または列を削除してください。',
  ],
  [
    told('scene.effect-size-limit', blur),
    'このスライドのサイズでは、オブジェクト星のぼかしはステップ2で90に設定されていますが、50で描かれます。ぼかしを小さくするか、スライドを大きくしてください。',
  ],
  [
    told('edit.import-overlap', { slides: [2, 3], sections: true }),
    'スライド2、スライド3、セクションがフォルダと共有プレゼンテーションの両方で変更されました。共有プレゼンテーションの変更がフォルダに届くと、VelMoraはフォルダをもう一度読み込みます。',
  ],
  [told('edit.copy-too-far', { action: 'paste' }, mac), 'スライドからそれほど離れた場所にはペーストできません。'],
  [
    other.mediaFiles.stepRetired('undo', 'exists', 'a.png'),
    '名前“a.png”がメディアフォルダ内ですでに使用されているため、このステップはもう元に戻せません。それ以前のステップは引き続き元に戻せます。',
  ],
  [
    other.mediaFiles.inUse({ folder: null, files: 1, file: 'a.png', slides: 1200, soundtrack: true }),
    'a.pngは1,200枚のスライドとサウンドトラックで使われています。',
  ],
  [other.writing.corrected(1, 1), '校正で1か所を修正し、1段落を元のままにしました。'],
])('%s', (sentence, expected) => {
  // Strict string equality makes punctuation, spaces and full-width or half-width forms count, so
  // any deliberate rewording must be repeated in the table.
  expect(sentence).toBe(expected);
});
