/**
 * Values and names that can’t be read: what a field, a JSON text, a field of the deck or a name must be.
 */
import type { valueMessages as english } from '../../../../messages/english/values.ts';
import { expectedValueWords, description } from '../../../../messages/expected-value.ts';
import type { MessageCatalogue } from '../../../../messages/format-message.ts';
import { spaceBefore, expectedValues, spaceAfter, groupedNumber } from '../phrases.ts';

export const valueMessages: Pick<MessageCatalogue, keyof typeof english> = {
  'internal.unexpected': () => '出了点问题。',
  'format.must-be': ({ at, expected }, word) =>
    `${at ? `"${at}" ` : '该值'}必须是${spaceBefore(expectedValueWords(expected, expectedValues, word))}。`,
  'format.style-none': () => '"none" 不能作为样式。如果不想使用样式，请不要设置它。',
  'format.unknown-key': ({ key, at }) =>
    at ? `"${key}" 不是 VelMora 在 "${at}" 中读取的键。` : `"${key}" 不是 VelMora 在这里读取的键。`,
  'format.missing-key': ({ key, at }) => (at ? `"${at}" 缺少 "${key}"。` : `缺少 "${key}"。`),
  'format.requires-key': ({ at, key, needs }) => `"${at ? `${at}.` : ''}${key}" 旁边需要有 "${needs}"。`,
  'format.map-key': ({ at, key, describe }, word) =>
    `${at ? `"${at}" 中的 ` : ''}"${key}" 必须是${spaceBefore(word(description(describe)))}。`,
  'format.any-of': ({ reasons }, word) => reasons.map(word).join('或者，'),
  'format.repeated': ({ at, value }) => `"${at}"："${value}" 出现了多次。`,
  'json.syntax': ({ file, line, column }) =>
    `${spaceAfter(file)}不是有效的 JSON${line ? `（第 ${line} 行第 ${column} 列）` : ''}。`,
  'json.not-finite': ({ file, at }) =>
    at ? `${file}："${at}" 必须是一个有限的数字。` : `${file}：该值必须是一个有限的数字。`,
  'json.too-deep': ({ file, levels }) => `${spaceAfter(file)}中的值嵌套超过了 ${groupedNumber(levels)} 层。`,
  'json.key-twice': ({ file, at }) => `${file}："${at}" 写了两次。`,
  'json.not-object': ({ file }) => `${spaceAfter(file)}必须是一个记录。`,
  'json.merge-conflict': ({ file, line }) =>
    `${spaceAfter(file)}的第 ${line} 行有合并冲突。请保留你想要的行，并删除 <<<<<<<、======= 和 >>>>>>> 这几行。`,
  'field.invalid-name': () => '字段需要一个小写的名称。',
  'field.footer-one-line': () => '页脚必须只有一行，且不含控制字符或换行符。',
  'field.invalid-date': () => '日期必须是 YYYY-MM-DD 格式的有效日历日期。',
  'field.invalid-locale': () => '演示文稿的语言（"locale"）必须是语言标签，例如 "sv" 或 "sv-SE"。',
  'field.locale-required': () =>
    'VelMora 无法移除演示文稿的语言（"locale"），因为每个演示文稿都有语言。请把它设为一个语言标签，例如 "en-US" 或 "sv-SE"。',
  'field.unsupported-locale': ({ locale }) =>
    `VelMora 无法用演示文稿的语言 "${locale}" 书写日期。日期字段会以美式英语显示日期。`,
  'name.empty': () => '请输入名称。',
  'folder.drive-full': () => '驱动器已满。请释放一些空间，然后重试。',
  'folder.read-only': ({ folder }) => `文件夹“${folder}”是只读的。请将它设为可写，然后重试。`,
};
