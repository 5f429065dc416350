/**
 * The command-line tool, coding agents, exports, image generation and publishing.
 */
import type { serviceMessages as english } from '../../../../messages/english/services.ts';
import type { MessageCatalogue } from '../../../../messages/format-message.ts';
import type { PlatformWords } from '../../platform-words.ts';
import { spaceAfter, spaced, list, groupedNumber } from '../phrases.ts';

/**
 * Supplies the Chinese sentences for formatting, opening files in other apps, agents, image
 * generation, image styles and publishing. Most entries take no parameters and return fixed text;
 * the rest insert an id, a name, a model or a limit. `words` is needed in two places: the name of
 * the computer when no app opens a file, and the name of the settings when a model can't make
 * transparent backgrounds. That second message joins the providers with 'disjunction', since a
 * model from any one of them will do. No entry quotes another message, so none takes the `word`
 * argument. The keys must match the English catalogue.
 */
export const serviceMessages = (words: PlatformWords): Pick<MessageCatalogue, keyof typeof english> => ({
  'work.too-much': () => '这需要的时间太长或内存太多。请尝试更小或更简单的内容。',
  'format-command.unreadable': () => '无法读取该演示文稿。',
  'format-command.layout-failed': () => '幻灯片无法用其主题排版。',
  'format-command.changed': () => '演示文稿在格式化过程中发生了更改。请重新格式化。',
  'outside.no-program': ({ name }) =>
    `${spaceAfter(words.thisComputer)}上没有应用打开“${name}”。请在系统设置中为它选取一个应用，然后重试。`,
  'agent.endpoint-failed': () => 'VelMora 无法打开与编程智能体的连接。请重新启动 VelMora。',
  'output.files-changed': () => '演示文稿的一个文件在读取过程中发生了更改。请重试。',
  'image-generation.no-prompt': () => '请添加提示词。',
  'image-generation.no-style': () => '请选取一种风格来更改图像的风格。',
  'image-generation.no-source': () => '请先生成或选取一张图像。',
  'image-generation.picture-code': ({ id }) => `VelMora 无法生成图像${spaced(id)}或更改其风格，因为该图像由代码制作。`,
  'image-generation.no-transparency': ({ model, providers }) =>
    `图像模型“${model}”无法制作透明背景。请在“${words.standard.settings} › AI”中选取${spaced(list(providers, 'disjunction'))}的图像模型。你选取的图像模型需要其提供商的密钥。`,
  'image-styles.invalid-file': () => '这不是 VelMora 能读取的风格文件。请选取从风格库导出的文件。',
  'image-styles.empty-file': () => '风格文件至少需要一种风格。',
  'publication.invalid-request': () => '发布请求无效。',
  'publication.upload-limit': () => '此演示文稿太大，无法发布。上限为 4 GB。',
  'publication.page-limit': () => '此演示文稿太大，无法发布。请跳过一些幻灯片或移除带动画的 3D 模型，然后再发布。',
  'publication.file-list-limit': () => '此演示文稿的文件太多，无法发布。',
  'publication.sign-in': () => '请登录 VelMora 以发布。',
  'publication.sign-in-again': () => '请重新登录 VelMora 以发布。',
  'publication.invalid-account': () => 'VelMora 账户无效。',
  'publication.verify-email': () => '请验证你的 VelMora 电子邮件以发布。',
  'publication.account-verification-unavailable': () => '账户服务不可用。请重试。',
  'publication.post-required': () => '发布请求请使用 POST。',
  'publication.upload-id-used': () => '此次上传已被使用。请重新发布。',
  'publication.upload-unavailable': () => '此次上传已不可用。请重新发布。',
  'publication.upload-expired': () => '此次上传已过期。请重新发布。',
  'publication.upload-incomplete': () => '演示文稿未能完成上传。请重新发布。',
  'publication.edition-refused': () => '此版本的 VelMora 无法发布此演示文稿。请更新 VelMora，然后重新发布。',
  'publication.font-unavailable': ({ family }) => `发布服务还没有 ${family} 字体。请稍后重新发布。`,
  'publication.player-unavailable': () => '发布服务不接受来自此版本 VelMora 的演示文稿。请使用正式发布的版本来发布。',
  'publication.unavailable': () => '发布服务不可用。请重试。',
  'publication.changed': () => '此账户已发布的演示文稿有更改。请选取“刷新”，然后重试。',
  'publication.invalid-presentation': () => '演示文稿标识无效。',
  'publication.capacity': ({ limit }) =>
    `此账户最多可以发布 ${groupedNumber(limit)} 个演示文稿。请删除一个查看链接，再发布另一个。`,
});
