/*
 * Compares finished Korean sentences with their exact wording. Every row builds its sentence from
 * one of two shared translations, macOS or other, or from a phrase helper, while the table is
 * read. An exception while building one therefore stops the file before its tests run.
 */
import { expect, test } from 'vitest';
import type { AnyMessage } from '../../../messages/any-message.ts';
import { expectedValueWords } from '../../../messages/expected-value.ts';
import { formatAuthorMessage } from '../../../messages/format-message.ts';
import { translation } from './index.ts';
import { expectedValues, masterAndLayoutWords, slideNumberWords } from './phrases.ts';

const mac = translation('macos');
const other = translation('other');

/**
 * Uses the wording for other platforms unless a translation is passed third. The callback returns
 * ids unchanged.
 */
function told(code: string, values: NonNullable<AnyMessage['values']>, { authorMessages } = other): string {
  return formatAuthorMessage(authorMessages, { code, values }, (_kind, id) => id);
}

/**
 * 400 rows of 5 columns make 2,000 cells, over the maximum of 1,500.
 */
const table = { rows: 400, columns: 5, maximum: 1500 };

// Boundary rows: a minimum of 0.000001 reads as above 0, equal list limits read as one exact
// count, and nine slides list eight and count one more.
test.each([
  [mac.keys.standard.redoNamed('이동'), '이동 실행 복귀'],
  [other.keys.standard.redoNamed('이동'), '이동 다시 실행'],
  [
    told('scene.table-cell-limit', { ...table, type: 'chart', shownRows: 1, shownColumns: 5 }),
    '차트에는 셀이 2,000개 있지만 최대 1,500개까지만 있을 수 있습니다. 첫 행만 표시됩니다. 차트 전체를 표시하려면 행이나 열을 제거하십시오.',
  ],
  [
    told('scene.table-cell-limit', { ...table, type: 'table', name: 'Q1', slide: 4, shownRows: 3, shownColumns: 2 }),
    '슬라이드 4의 표 ‘Q1’에는 셀이 2,000개 있지만 최대 1,500개까지만 있을 수 있습니다. 처음 3개 행의 처음 2개 열만 표시됩니다. 표 전체를 표시하려면 행이나 열을 삭제하십시오.',
  ],
  [told('edit.fixed-object-flags', { type: 'camera' }, mac), '카메라는 가리거나 잠글 수 없습니다.'],
  [told('edit.fixed-object-flags', { type: 'camera' }), '카메라는 숨기거나 잠글 수 없습니다.'],
  [expectedValueWords({ kind: 'number', minimum: 0.000001, maximum: 10 }, expectedValues, String), '0 초과 10 이하'],
  [expectedValueWords({ kind: 'list', minimum: 1000, maximum: 1000 }, expectedValues, String), '항목이 1000개인 목록'],
  [slideNumberWords([1, 2, 3, 4, 5, 6, 7, 8, 9]), '슬라이드 1, 2, 3, 4, 5, 6, 7, 8 및 1개 더'],
  [masterAndLayoutWords(true, ['제목']), '마스터와 레이아웃 ‘제목’'],
  [other.writing.corrected(1, 1), '교정에서 1곳을 수정하고 단락 1개는 원래대로 두었습니다.'],
  [
    mac.mediaFiles.stepRetired('redo', 'taken', '사진', null),
    '‘사진’ 이름이 미디어 폴더에서 이미 사용 중이므로 이 단계는 더 이상 실행 복귀할 수 없습니다.',
  ],
])('%s', (sentence, expected) => {
  expect(sentence).toBe(expected);
});
