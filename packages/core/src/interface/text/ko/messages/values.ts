/**
 * Values and names that can’t be read: what a field, a JSON text, a field of the deck or a name must be.
 */
import type { valueMessages as english } from '../../../../messages/english/values.ts';
import { expectedValueWords, description } from '../../../../messages/expected-value.ts';
import type { MessageCatalogue } from '../../../../messages/format-message.ts';
import { expectedValues, groupedNumber } from '../phrases.ts';

/**
 * Maps message keys to functions that write the Korean sentence from the message's values. The
 * Pick over the English table's keys makes a key that is missing here a type error. Some functions
 * also take word, which turns a nested description or reason into text before it is joined in. A
 * path in at is optional in several sentences: with at "a", key "b" and needs "c",
 * format.requires-key names "a.b" and "c", and without at it names "b" alone. Likewise json.syntax
 * adds its row and column in parentheses when line is truthy. Inserted values are followed by a
 * noun or by both particle forms, as in 이(가).
 */
export const valueMessages: Pick<MessageCatalogue, keyof typeof english> = {
  'internal.unexpected': () => '문제가 발생했습니다.',
  'format.must-be': ({ at, expected }, word) =>
    `${at ? `"${at}"` : '값'}에는 ${expectedValueWords(expected, expectedValues, word)}만 사용할 수 있습니다.`,
  'format.style-none': () => '"none"은 스타일이 될 수 없습니다. 스타일을 사용하지 않으려면 지정하지 마십시오.',
  'format.unknown-key': ({ key, at }) =>
    at
      ? `"${key}" 키는 VelMora가 "${at}"에서 읽는 키가 아닙니다.`
      : `"${key}" 키는 VelMora가 여기에서 읽는 키가 아닙니다.`,
  'format.missing-key': ({ key, at }) => (at ? `"${at}"에 "${key}" 키가 없습니다.` : `"${key}" 키가 없습니다.`),
  'format.requires-key': ({ at, key, needs }) =>
    `"${at ? `${at}.` : ''}${key}" 키는 "${needs}" 키와 함께 사용해야 합니다.`,
  'format.map-key': ({ at, key, describe }, word) =>
    `${at ? `"${at}"의 ` : ''}"${key}" 키에는 ${word(description(describe))}만 사용할 수 있습니다.`,
  'format.any-of': ({ reasons }, word) => reasons.map(word).join(' 또는 '),
  'format.repeated': ({ at, value }) => `"${at}": "${value}"이(가) 두 번 이상 나옵니다.`,
  'json.syntax': ({ file, line, column }) =>
    `${file}이(가) 유효한 JSON이 아닙니다${line ? `(${line}행 ${column}열)` : ''}.`,
  'json.not-finite': ({ file, at }) =>
    at ? `${file}: "${at}"에는 유한한 숫자만 사용할 수 있습니다.` : `${file}: 값에는 유한한 숫자만 사용할 수 있습니다.`,
  'json.too-deep': ({ file, levels }) => `${file}의 값이 ${groupedNumber(levels)}겹보다 깊게 중첩되어 있습니다.`,
  'json.key-twice': ({ file, at }) => `${file}: "${at}"이(가) 두 번 쓰여 있습니다.`,
  'json.not-object': ({ file }) => `${file}에는 레코드 하나만 있어야 합니다.`,
  'json.merge-conflict': ({ file, line }) =>
    `${file}의 ${line}행에 병합 충돌이 있습니다. 원하는 줄만 남기고 <<<<<<<, =======, >>>>>>> 줄을 삭제하십시오.`,
  'field.invalid-name': () => '필드 이름은 소문자로 써야 합니다.',
  'field.footer-one-line': () => '꼬리말은 제어 문자나 줄 바꿈이 없는 한 줄이어야 합니다.',
  'field.invalid-date': () => '날짜는 YYYY-MM-DD 형식의 유효한 날짜여야 합니다.',
  'field.invalid-locale': () => '프레젠테이션의 언어("locale")는 "sv" 또는 "sv-SE" 같은 언어 태그여야 합니다.',
  'field.locale-required': () =>
    '모든 프레젠테이션에는 언어가 있어야 하므로 VelMora가 프레젠테이션의 언어("locale")를 제거할 수 없습니다. "en-US" 또는 "sv-SE" 같은 언어 태그로 설정하십시오.',
  'field.unsupported-locale': ({ locale }) =>
    `VelMora는 프레젠테이션의 언어("${locale}")로 날짜를 쓸 수 없습니다. 날짜 필드는 날짜를 미국 영어로 표시합니다.`,
  'name.empty': () => '이름을 입력하십시오.',
  'folder.drive-full': () => '드라이브가 가득 찼습니다. 공간을 확보한 다음 다시 시도하십시오.',
  'folder.read-only': ({ folder }) => `‘${folder}’ 폴더는 읽기 전용입니다. 쓸 수 있게 변경한 다음 다시 시도하십시오.`,
};
