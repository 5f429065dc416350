/*
 * Checks finished Simplified Chinese sentences against the exact text expected, for the macOS
 * wording and for the other platforms. The sentences come from the two built translations, from
 * the phrase helpers called directly, or from author messages formatted by code and values. They
 * sit in one table of pairs, a built sentence and its expected text, which a single test body
 * compares. The cases lean on the points where Chinese text goes wrong easily: spaces beside Latin
 * letters and digits, shortened lists, number ranges, grouped digits and words that differ by
 * platform.
 */
import { expect, test } from 'vitest';
import type { AnyMessage } from '../../../messages/any-message.ts';
import { expectedValueWords } from '../../../messages/expected-value.ts';
import { formatAuthorMessage } from '../../../messages/format-message.ts';
import { translation } from './index.ts';
import { expectedValues, masterAndLayoutWords, slideNumberWords } from './phrases.ts';

/**
 * Built once and shared by the rows below. The platform changes the words themselves: undo is 撤销
 * here and 撤消 in the other translation, so a row has to name the one it means.
 */
const mac = translation('macos');
const other = translation('other');

/**
 * Formats an author message the way a row needs it: the code picks the sentence and the values
 * fill it. Leaving out the last argument reads the messages of the non-macOS translation, as the
 * rows below do.
 */
function told(code: string, values: NonNullable<AnyMessage['values']>, { authorMessages } = other): string {
  // The callback hands an id back unchanged whatever its kind, so an expected sentence can hold
  // the id just as the row wrote it, such as "a" with its straight quotes.
  return formatAuthorMessage(authorMessages, { code, values }, (_kind, id) => id);
}

/**
 * 4000 rows by 5 columns make the 20,000 cells of the expected sentence, well over the maximum of
 * 1500. The row that uses this adds how many rows and columns are shown.
 */
const table = { type: 'table', name: 'Q1', slide: 4, rows: 4000, columns: 5, maximum: 1500 };

// The sentences are built while this array is evaluated, before a test runs, so an exception in
// one of them stops the whole table and not just its own row. The title takes the first item of
// the pair, so a failure is listed under the sentence that was really produced.
test.each([
  [mac.keys.standard.undoNamed('移动'), '撤销移动'],
  [other.keys.standard.undoNamed('3D 旋转'), '撤消 3D 旋转'],
  [slideNumberWords([1, 2, 3, 4, 5, 6, 7, 8, 9]), '幻灯片 1、2、3、4、5、6、7、8 和另外 1 张'],
  [masterAndLayoutWords(true, ['Title', '内容']), '母版以及布局“Title”和“内容”'],
  [expectedValueWords({ kind: 'number', minimum: 1, whole: true }, expectedValues, String), '1 或更大的整数'],
  [expectedValueWords({ kind: 'number', minimum: 0, maximum: 10, whole: true }, expectedValues, String), '0–10 的整数'],
  [expectedValueWords({ kind: 'number', minimum: 0.000001 }, expectedValues, String), '大于 0'],
  [expectedValueWords({ kind: 'list', minimum: 3, maximum: 3 }, expectedValues, String), '一个包含 3 项的列表'],
  [
    told('scene.table-cell-limit', { ...table, shownRows: 10, shownColumns: 3 }),
    '幻灯片 4 上的表格“Q1”有 20,000 个单元格，但最多只能有 1,500 个。只显示前 10 行的前 3 列。要显示整个表格，请删除行或列。',
  ],
  [
    told('edit.import-overlap', { slides: [2, 3], comments: true }),
    '幻灯片 2、幻灯片 3 和批注在文件夹以及共享演示文稿中都已更改。共享演示文稿的更改传到文件夹后，VelMora 会重新读取文件夹。',
  ],
  [other.mediaFiles.stepRetired('redo', 'gone', 'a.png'), '此步骤无法再恢复，因为 \u2068a.png\u2069 已不存在。'],
  [
    mac.mediaFiles.stepRetired('undo', 'exists', 'a.png', '图片'),
    '此步骤无法再撤销，因为名称“a.png”在文件夹“图片”中已被占用。更早的步骤仍可撤销。',
  ],
  [
    other.mediaFiles.inUse({ folder: null, files: 1, file: 'a.png', slides: 1200, soundtrack: true }),
    'a.png 用于 1,200 张幻灯片，并用于音轨。',
  ],
  [
    other.themeMessages.replacementRefused({ slide: 3 }, 'shapes'),
    'VelMora 不能合并这些形状，否则会丢失幻灯片 3 上对它们所做的更改。请移除这些更改，然后重试。',
  ],
  [
    told('cue.link-letters-away', { action: 'Jump', id: '"a"' }),
    '“Jump”结束时，"a" 的字母不在原位。在那里单击字母不会打开链接。请选取一个结束时字母在原位的动作。',
  ],
  [other.writing.corrected(0, 3), '校对让 3 个段落保持原样。'],
  [mac.iconLibrary.names['grip-vertical'], '垂直拖移手柄'],
])('%s', (sentence, expected) => {
  expect(sentence).toBe(expected);
});
