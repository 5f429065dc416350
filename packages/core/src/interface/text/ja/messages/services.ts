/**
 * The command-line tool, coding agents, exports, image generation and publishing.
 */
import type { serviceMessages as english } from '../../../../messages/english/services.ts';
import type { MessageCatalogue } from '../../../../messages/format-message.ts';
import type { PlatformWords } from '../../platform-words.ts';
import { list, groupedNumber } from '../phrases.ts';

/**
 * Builds the Japanese catalogue for formatting, agents, image generation and publishing from the
 * words of the current platform. It is a function because 'outside.no-program' inserts
 * words.thisComputer; the other entries do not read words, and each call returns a new object.
 * Most entries are fixed sentences, while a few insert an id, a name, a list of providers or a
 * count. The account's presentation limit arrives as a value, but the 4GB upload limit is written
 * into its sentence, so that text must be edited whenever the enforced limit changes. Keys must
 * match the English catalogue exactly, which the return type checks.
 */
export const serviceMessages = (words: PlatformWords): Pick<MessageCatalogue, keyof typeof english> => ({
  'work.too-much': () =>
    '時間がかかりすぎるか、メモリが足りません。もっと小さいもの、または単純なものでお試しください。',
  'format-command.unreadable': () => 'プレゼンテーションを読み取れませんでした。',
  'format-command.layout-failed': () => 'スライドをテーマに合わせてレイアウトできませんでした。',
  'format-command.changed': () => 'プレゼンテーションが整形中に変更されました。もう一度整形してください。',
  'outside.no-program': ({ name }) =>
    `${words.thisComputer}に、“${name}”を開くアプリケーションがありませんでした。システムの設定で開くアプリケーションを選んでから、もう一度お試しください。`,
  'agent.endpoint-failed': () =>
    'VelMoraは、コーディングエージェント用の接続を開けませんでした。VelMoraを再起動してください。',
  'output.files-changed': () =>
    'プレゼンテーションのファイルの1つが読み取り中に変更されました。もう一度お試しください。',
  'image-generation.no-prompt': () => 'プロンプトを追加してください。',
  'image-generation.no-style': () => '画像のスタイルを変えるには、スタイルを選んでください。',
  'image-generation.no-source': () => '先に画像を生成するか選んでください。',
  'image-generation.picture-code': ({ id }) =>
    `画像${id}はコードから作られているため、VelMoraで生成したりスタイルを変えたりできません。`,
  'image-generation.no-transparency': ({ model, providers }) =>
    `画像モデル“${model}”は透明な背景を作れません。${list(providers, 'disjunction')}の画像モデルを選んでください。選ぶ画像モデルには、その提供元のキーが必要です。`,
  'image-styles.invalid-file': () =>
    'VelMoraが読み取れるスタイルファイルではありません。スタイルライブラリから書き出したファイルを選んでください。',
  'image-styles.empty-file': () => 'スタイルファイルには1つ以上のスタイルが必要です。',
  'publication.invalid-request': () => '公開のリクエストが無効です。',
  'publication.upload-limit': () => 'このプレゼンテーションは大きすぎて公開できません。上限は4GBです。',
  'publication.page-limit': () =>
    'このプレゼンテーションは大きすぎて公開できません。スライドをスキップするか、動きのある3Dモデルを取り除いてから公開してください。',
  'publication.file-list-limit': () => 'このプレゼンテーションはファイルが多すぎて公開できません。',
  'publication.sign-in': () => '公開するには、VelMoraにサインインしてください。',
  'publication.sign-in-again': () => '公開するには、VelMoraにもう一度サインインしてください。',
  'publication.invalid-account': () => 'VelMoraのアカウントが無効です。',
  'publication.verify-email': () => '公開するには、VelMoraのメールアドレスを確認してください。',
  'publication.account-verification-unavailable': () => 'アカウントサービスを利用できません。もう一度お試しください。',
  'publication.post-required': () => '公開のリクエストにはPOSTを使ってください。',
  'publication.upload-id-used': () => 'このアップロードはすでに使われています。もう一度公開してください。',
  'publication.upload-unavailable': () => 'このアップロードはもう利用できません。もう一度公開してください。',
  'publication.upload-expired': () => 'このアップロードは期限切れです。もう一度公開してください。',
  'publication.upload-incomplete': () =>
    'プレゼンテーションのアップロードを完了できませんでした。もう一度公開してください。',
  'publication.edition-refused': () =>
    'このバージョンのVelMoraでは、このプレゼンテーションを公開できません。VelMoraをアップデートしてから、もう一度公開してください。',
  'publication.font-unavailable': ({ family }) =>
    `公開サービスには${family}フォントがまだありません。後でもう一度公開してください。`,
  'publication.player-unavailable': () =>
    '公開サービスは、このバージョンのVelMoraのプレゼンテーションを受け付けません。公開するには、リリース版を使ってください。',
  'publication.unavailable': () => '公開サービスを利用できません。もう一度お試しください。',
  'publication.changed': () =>
    'このアカウントの公開中のプレゼンテーションが変更されました。“再読み込み”を選んでから、もう一度お試しください。',
  'publication.invalid-presentation': () => 'プレゼンテーションの識別情報が無効です。',
  'publication.capacity': ({ limit }) =>
    `このアカウントで公開できるプレゼンテーションは最大${groupedNumber(limit)}件です。別のプレゼンテーションを公開するには、表示リンクを削除してください。`,
});
