/**
 * Kinds of text. Each phrase completes a sentence after "must be".
 */
import type { descriptionMessages as english } from '../../../../messages/english/descriptions.ts';
import type { MessageCatalogue } from '../../../../messages/format-message.ts';

/**
 * Supplies noun phrases that name the kind of text a value has to be, for use inside another
 * sentence. The functions take no details and return a fragment without a closing full stop,
 * because the surrounding sentence brings its own ending; adding “。” here would break that
 * sentence in two. Nothing depends on the platform, so this is a plain object and not a function
 * of platform words. Sample values, field spellings and the two fingerprint patterns stay in their
 * literal form, since a reader has to type or match them exactly. Phrases differ in small limits,
 * such as whether "none" is allowed, so similar ones can't be merged.
 */
export const descriptionMessages: Pick<MessageCatalogue, keyof typeof english> = {
  'describe.color': () => '颜色角色或十六进制颜色',
  'describe.hex-color': () => '十六进制颜色，例如 "#E85D3F"',
  'describe.opaque-color': () => '颜色角色或不带 alpha 的十六进制颜色，例如 "#000000"',
  'describe.calendar-date': () => 'YYYY-MM-DD 格式的有效日历日期，例如 "2026-03-14"',
  'describe.locale': () => '语言标签，例如 "sv" 或 "sv-SE"',
  'describe.utc-time': () => '精确到毫秒的 UTC 时间戳，例如 "2026-10-17T19:30:00.000Z"',
  'describe.relative-file-path': () => '演示文稿文件夹中的文件路径',
  'describe.prompt': () => '不含 NUL 字符的文本',
  'describe.image-style': () => '非空白且不含 NUL 字符的文本',
  'describe.image-style-or-none': () => '非空白且不含 NUL 字符的文本，或 "none"',
  'describe.image-style-not-none': () => '非空白、不含 NUL 字符，且不是 "none"（无论前后有无空白）的文本',
  'describe.one-line': () => '不含控制字符或换行符的一行文本',
  'describe.path-data': () => 'SVG 路径数据',
  'describe.text-model-fingerprint': () => 'velmora/text-model/<rule>:sha256:<hex>',
  'describe.picture-fingerprint': () => 'velmora/<type>/<rule>:sha256:<hex>',
  'describe.text-style-name': () => '文本样式的名称',
  'describe.model-node-name': () => '该模型某个节点的名称',
  'describe.stable-id': () => 'ID，例如 "title-card"',
  'describe.object-id': () => '对象的 ID',
  'describe.sha256': () => '64 位小写十六进制数字',
  'describe.format-version': () => '带引号的格式版本，例如 "1.0"',
  'describe.theme-key': () => '主题键，例如 "basic"',
  'describe.theme-file-path': () =>
    '位于主题文件夹中的文件路径，且该文件未隐藏、不是 manifest.json，也不在 previews 或 example 文件夹中',
  'describe.presentation-audio-file': () => '演示文稿的 media 或 generated 文件夹中的音频文件',
  'describe.object-parameter': () => '对象的 ID、一个点和一个参数，例如 "card.opacity"',
  'describe.constraint-id': () => 'ID，例如 "look"',
  'describe.guide-id': () => 'ID，例如 "guide-a1b2"',
  'describe.presentation-image': () => '演示文稿的 media 或 generated 文件夹中的图像',
  'describe.scheme-name': () => '配色方案的名称',
  'describe.scheme-color': () => '十六进制颜色，例如 "#E85D3F"；或品牌颜色，例如 "{brand.colors.coral}"',
  'describe.brand-color-name': () => '品牌颜色的名称，例如 "coral"',
  'describe.step-id': () => 'ID，例如 "show-chart"',
  'describe.keyframe-id': () => '关键帧的 ID，例如 "card-settles"',
  'describe.glb': () => 'GLB 相对于演示文稿文件夹的路径',
  'describe.supported-image': () =>
    '演示文稿的 media 或 generated 文件夹中受支持的图像文件的路径，例如 "media/photo.png"',
  'describe.theme-supported-image': () => '位于主题文件夹中、但不在 previews 或 example 文件夹中的受支持图像文件的路径',
  'describe.icon-name': () => '内置 Lucide 图标的名称',
  'describe.nonblank-line': () => '非空白且不含控制字符或换行符的一行文本',
  'describe.comment-author-id': () =>
    '"local:" 后接小写 UUID，"dropbox:" 后接以 "dbid:" 开头的 Dropbox 账户 ID，或 "microsoft:" 后接 Microsoft 账户 ID（小写 UUID 或 16 位小写十六进制数字）',
  'describe.nonblank-text': () => '非空白且不含 NUL 字符的文本',
  'describe.well-formed-text': () => '不含未配对代理项（例如 \\ud800）的文本',
};
