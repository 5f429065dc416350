/** The theme hub: browsing its themes and publishing one. */
import type { Section } from '../english.ts';
import { quote, groupedNumber } from './phrases.ts';

/**
 * Takes the shared words as an argument because some texts embed names that appear elsewhere, such
 * as words.standard.file and words.standard.settings. Written out by hand here, they could drift
 * from the menus they point to. Entries that depend on a name or a number are functions and the
 * rest are fixed strings.
 */
export const themeHubText: Section<'themesWindow' | 'publishTheme'> = (words) => ({
  themesWindow: {
    title: 'テーマ',
    search: {
      label: 'テーマを検索',
      placeholder: '検索',
      info: '選んだカテゴリのテーマを、名前、作者、または説明する言葉で検索します。',
    },
    sort: {
      label: '並べ替え',
      info: 'リストのテーマの順序です。',
      names: { installs: 'インストールの多い順', rating: '評価の高い順', new: '新しい順' },
    },
    card: (name) => `${quote(name)}のページを開きます。`,
    loading: 'テーマを読み込み中…',
    pageLoading: 'テーマを読み込み中…',
    empty: '一致するテーマはありません。',
    // Only null or undefined turns into 匿名. An empty string passes through ?? and would leave
    // nothing after the colon.
    byline: (author) => `作者：${author ?? '匿名'}`,
    // Both branches read the same because 件 does not change with the number, so 1 and 200 differ
    // only in their digits.
    installs: (count) =>
      count === 1 ? `${groupedNumber(count)}件のインストール` : `${groupedNumber(count)}件のインストール`,
    // toFixed(1) keeps one decimal in every case: 4 shows as 4.0 and 4.26 as 4.3. It is a method
    // of numbers, so a null average would throw; the caller needs a real one.
    rating: (average, count) => `★ ${average.toFixed(1)}（${groupedNumber(count)}）`,
    added: '追加済み',
    back: { label: 'すべてのテーマ', info: 'テーマのリストに戻ります。' },
    add: {
      label: 'テーマを追加',
      info: `テーマを“${words.standard.file} › 新規プレゼンテーション…”に追加します。`,
    },
    adding: '追加中…',
    update: { label: 'テーマをアップデート', info: 'このリリースにアップデートします。' },
    newPresentation: {
      label: '新規プレゼンテーション…',
      info: `このテーマを選択して、“${words.standard.file} › 新規プレゼンテーション…”を開きます。`,
    },
    slides: 'サンプルスライド',
    tag: (tag) => `タグ${quote(tag)}のあるテーマを表示します。`,
    retry: { label: 'もう一度試す', info: 'テーマをもう一度読み込みます。' },
    pageRetry: { label: 'もう一度試す', info: 'テーマをもう一度読み込みます。' },
    rate: {
      label: 'あなたの評価',
      // The counter つ goes with 1 to 9, so 3 gives 星3つ. The wording would not suit ten or more.
      star: (count) => `星${groupedNumber(count)}つ`,
      info: 'テーマにこの数の星を付けます。',
      remove: { label: '評価を削除', info: 'このテーマに付けた星を削除します。' },
      pending: 'テーマハブの評価を更新しています。',
      signIn: { label: 'サインインして評価…', info: `${words.standard.settings}を開き、VelMoraにサインインします。` },
      signedOut: 'テーマを評価するには、サインインしてください。',
      own: '自分のテーマは評価できません。',
    },
  },
  publishTheme: {
    title: 'テーマを公開',
    description: '誰でも、このプレゼンテーションのテーマをテーマハブから追加できます。',
    loading: 'テーマを読み取り中…',
    updates: (name) => `公開すると、あなたのテーマ“${name}”が更新されます。`,
    name: { label: '名前', info: 'テーマのリストに表示される名前です。' },
    category: { label: 'カテゴリ', choose: '選択…', info: 'テーマが表示されるカテゴリです。' },
    descriptionField: {
      label: '説明',
      // The limit comes from the caller. The same value has to go to problems.description, or the
      // hint and the error would name different maxima.
      info: (limit) => `テーマの用途です。最大${groupedNumber(limit)}文字です。`,
    },
    tags: {
      label: 'タグ',
      placeholder: 'quarterly, minimal',
      // This limit counts tags, not characters. The length of a single tag, 2 to 24, is written
      // directly into problems.tag.
      info: (limit) => `検索用の言葉です。カンマで区切って最大${groupedNumber(limit)}個です。`,
    },
    // The skipped slides are part of the total, not added to it, which is what うち says. With 12
    // slides, 3 of them skipped, the sentence speaks of 12枚のスライド（うち3枚はスキップ）.
    example: (slides, skipped) => {
      // With nothing skipped the whole bracket drops out, so no 0枚 is shown.
      const shown = `${groupedNumber(slides)}枚のスライド${skipped > 0 ? `（うち${groupedNumber(skipped)}枚はスキップ）` : ''}`;
      return `このプレゼンテーションの${shown}と、その画像と3Dモデルがテーマのサンプルになります。ノートとコメントは公開されません。`;
    },
    // Both branches are alike, since 個 takes no plural form.
    leftOut: (count) =>
      count === 1
        ? `テーマのサンプルに、${groupedNumber(count)}個のビデオまたはオーディオファイルは含まれません。`
        : `テーマのサンプルに、${groupedNumber(count)}個のビデオまたはオーディオファイルは含まれません。`,
    license:
      '商用利用を含め、誰でもこのテーマを使用、変更、共有できます。公開すると、含まれるすべての画像と3Dモデルを共有する権利があると認めたことになります。',
    problems: {
      name: 'テーマに名前を付けてください。',
      category: 'カテゴリを選んでください。',
      description: (limit) => `説明を${groupedNumber(limit)}文字以内にしてください。`,
      // Pairs with tags.info and needs the same limit as that hint.
      tagCount: (limit) => `タグは最大${groupedNumber(limit)}個にしてください。`,
      tag: 'タグはそれぞれ2〜24文字にしてください。使えるのは、英字のa〜z、数字、空白、ハイフンだけです。',
    },
    publish: { label: '公開', info: 'テーマをテーマハブに掲載します。' },
    update: { label: '更新を公開', info: '新しいリリースを公開します。' },
    again: 'もう一度公開',
    checking: 'テーマを確認中… 公開には数分かかることがあります。',
    rejected: 'このテーマはテーマハブに掲載できません。',
    publicName: {
      label: '公開する作者名',
      why: 'テーマには作者が表示されます。この名前は、公開するすべてのテーマに表示されます。',
      info: 'テーマに表示されるあなたの名前です。',
      save: { label: '公開', info: '名前を保存して、テーマハブで公開します。' },
    },
    published: (name) => `“${name}”を公開しました。誰でもテーマハブから追加できます。`,
    updated: (name) => `“${name}”の更新を公開しました。`,
    view: { label: 'テーマハブで見る', info: 'テーマのページを開きます。' },
    done: { info: '閉じます。' },
    cancel: { info: '公開せずに閉じます。', unanswered: '閉じます。テーマがすでに公開されている可能性があります。' },
    needsPresentation: {
      message: '公開したいテーマのプレゼンテーションを開いてください。',
      detail: `次に、その${words.standard.window}で“${words.standard.file} › テーマを公開…”を選んでください。プレゼンテーションはテーマのサンプルになります。`,
    },
    fromThemes: { label: 'テーマを公開…', info: '開いているプレゼンテーションのテーマを、テーマハブで公開します。' },
  },
});
