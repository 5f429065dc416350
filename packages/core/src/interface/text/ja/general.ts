/** Texts that several windows share: first steps, the toolbar, tools over the canvas, failures, common buttons. */
import type { Section } from '../english.ts';
import { commandRow, inputRow } from '../entry-shapes.ts';
import { ownSentence } from '../phrases.ts';
import { groupedNumber } from './phrases.ts';
import { platformVerbs } from './platform-words.ts';

/**
 * Builds the Japanese wording for one set of platform words. The call first works out two shared
 * pieces, the platform's verbs and a closing sentence about logged details, then returns an object
 * whose keys are the ones named in the type argument. Names of standard menus, windows and
 * settings come in through `words`, so they are not spelled out in Japanese here. Plain entries
 * are finished strings; entries that depend on a version, name, count or reason are functions the
 * caller runs later.
 */
export const generalText: Section<
  | 'language'
  | 'whatsNew'
  | 'gettingStarted'
  | 'toolbar'
  | 'labelled'
  | 'heldBySurface'
  | 'stopTask'
  | 'copyName'
  | 'canvasTools'
  | 'rulers'
  | 'failure'
  | 'dialog'
  | 'goToSlide'
> = (words) => {
  // Picked by the `mac` flag once per call. The full-screen wording in `presentOptions` starts
  // with this verb, so that sentence has to read well with either platform's form.
  const verbs = platformVerbs(words.mac);

  // A complete sentence with its own 。, shared by `failure.unexpected` and `withDetailsLogged`.
  // Both append it directly after another 。, since Japanese puts no space between sentences.
  const detailsLogged = `詳しくは、“${words.standard.view} › デベロッパツールを切り替える”で確認できます。`;

  // Template strings that use `words`, `verbs` or `detailsLogged` are filled in while this object
  // is built. Other platform words therefore need a new call of `generalText`; changing `words`
  // afterwards does not alter these strings.
  return {
    language: 'ja',
    whatsNew: {
      title: 'VelMoraの新機能',
      // The version is joined without a space or prefix: '1.4' gives 'バージョン1.4'.
      version: (version) => `バージョン${version}`,
      kinds: { new: '新機能', improved: '改善', changed: '変更', fixed: '修正' },
      // Spells out バージョン itself instead of calling `version`, as does `video`, so a change to that
      // word has to be made in all three.
      banner: (version) => `バージョン${version}の新機能の画像`,
      video: (version) => `バージョン${version}の新機能のビデオ`,
      /** What releases brought. Which one brought what stands beside the page that tells it. */
      changes: {
        copyElsewhere: 'プレゼンテーションのコピーを別のフォルダに保存できます。',
        lostFolder: 'プレゼンテーションのフォルダがなくなっても、新しいフォルダに保存して作業を続けられます。',
        velc: 'ターミナルで使うvelcコマンドを、設定からインストールできます。',
        firstSlideSooner: '大きなプレゼンテーションは、残りを読み取っている間に最初のスライドが表示されます。',
        keptTabs: `スプレッドシートの行やコードを${words.standard.paste}しても、タブと空白がそのまま残ります。`,
      },
      none: '安定性を高め、不具合を修正しました。',
      allReleases: 'すべてのリリース',
      thanks: 'ありがとうございます！',
    },
    gettingStarted: {
      title: 'VelMoraをはじめよう',
      words: {
        title: 'まずは言葉から',
        body: 'スライドのテキストは、ダブルクリックして変更できます。アウトラインには、すべてのスライドのテキストが順に並びます。',
        rows: [commandRow('outline-view', 'アウトライン'), commandRow('new-slide', '新規スライド')],
      },
      help: {
        title: '見ている場所でヘルプ',
        body: 'サイドバーの下にある情報ビューに、ポインタの下にあるものとそのキーの説明が表示されます。',
        rows: [commandRow('command-palette', 'コマンドを探す')],
      },
      files: {
        title: '普通のファイル',
        body: 'プレゼンテーションは1つのフォルダです。テキストはslides.mdに入っていて、どのテキストエディタでも開けます。両方で同時に作業できます。',
      },
      agent: {
        title: 'エージェント',
        body: `プレゼンテーションの変更をエージェントに頼めます。${words.standard.settings}でAIプロバイダのキーを追加するか、エージェントが使うローカルモデルを選んでください。`,
        localBody: `プレゼンテーションの変更をエージェントに頼めます。OllamaまたはLM Studioで、ツールの呼び出しと画像の読み取りができるモデルを実行し、${words.standard.settings}でエージェントが使うモデルとして選んでください。`,
      },
      codingAgents: {
        title: 'コーディングエージェント',
        body: `Claude Code、Codex、Antigravityなどのコーディングエージェントは、プレゼンテーションを作成したり変更したりできます。${words.standard.settings}で、velcコマンドとVelMoraスキルをインストールしてください。`,
      },
      obsidian: {
        title: 'Obsidian',
        body: '無料のVelMoraプラグインを使うと、スライドのテキストとノートがObsidianで1つの続いた原稿として表示されます。どちらのアプリも同じファイルを編集します。',
        page: 'プラグインのページを開く',
      },
      openSettings: `${words.standard.settings}を開く…`,
      continue: '続ける',
    },
    toolbar: {
      label: 'プレゼンテーションのツールバー',
      output: '共有と再生',
      menu: { label: 'メニュー', info: 'アプリケーションのメニューを開きます。', rows: [inputRow('F10', 'メニュー')] },
      present: {
        title: '再生',
        info: 'このスライドから再生します。',
        runningInfo: '再生中のプレゼンテーションに変更を反映します。表示中のスライドはそのままです。',
        starting: '開始中…',
        startingInfo: 'プレゼンテーションを開始しています。',
        stop: '停止',
        stopInfo: 'プレゼンテーションの開始をやめます。',
      },
      presentOptions: {
        label: '再生オプション',
        info: `${verbs.fullScreen}、この${words.standard.window}、または最初から再生するか、リハーサルします。`,
      },
      showSidebar: 'サイドバーを表示',
      hideSidebar: 'サイドバーを非表示',
      sidebar: { title: 'サイドバー', info: 'サイドバーを表示または非表示にします。' },
      showInspector: 'インスペクタを表示',
      hideInspector: 'インスペクタを非表示',
      inspector: { title: 'インスペクタ', info: 'インスペクタを表示または非表示にします。' },
      rename: {
        label: 'プレゼンテーションの名前',
        info: `プレゼンテーションのフォルダの名前を変更します。${words.keyCaps.escape}を押すと、元の名前のままになります。`,
      },
    },
    /** A control, a step or a page with what it shows or is called. */
    labelled: (label, value) => `${label}：${value}`,
    heldBySurface: '先に現在の操作を終えてください。',
    // The task stands in quotation marks before を停止, so it must be a name or noun phrase, without
    // marks or a full stop of its own.
    stopTask: (task) => `“${task}”を停止`,
    // Copying a copy stacks the ending: '売上' gives '売上のコピー', then '売上のコピーのコピー'. The same name
    // gives the same result each time, so this text alone does not tell two copies apart.
    copyName: (name) => `${name}のコピー`,
    canvasTools: {
      label: 'キャンバスツール',
      text: {
        title: 'テキスト',
        info: 'クリックまたはドラッグした場所にテキストボックスを追加します。',
        rows: [commandRow('insert-text', 'テキストボックス')],
      },
      table: {
        title: '表',
        info: '3 × 3の表を追加します。',
        rows: [inputRow('セルをクリック', '上書き入力'), inputRow('ダブルクリック', 'テキストを編集')],
      },
      chart: { title: 'グラフ', info: '数値の表から描くグラフを追加します。' },
      shape: {
        title: '図形',
        info: '図形、線、またはアイコンを描きます。',
        rows: [commandRow('insert-rectangle', '長方形'), commandRow('insert-ellipse', '楕円')],
      },
      media: { title: 'メディア', info: '画像、ビデオ、オーディオファイル、またはWebビデオを追加します。' },
      model: { title: '3D', info: '3Dモデルを読み込みます。3Dワイヤーフレームを表示または非表示にします。' },
      comment: {
        title: 'コメント',
        info: 'コメントを読み書きします。',
        rows: [commandRow('open-comments', 'コメントモード')],
      },
    },
    rulers: {
      title: 'ルーラ',
      info: '左上の角からの距離をスライドのピクセル単位で測ります。',
      rows: [commandRow('toggle-rulers', '表示/非表示')],
      themeInfo: '左上の角からの距離をスライドのピクセル単位で測ります。',
      themeRows: [
        inputRow('マスターにドラッグ', 'ガイドを追加'),
        inputRow('ガイドをマスターの外にドラッグ', 'ガイドを削除'),
      ],
    },
    failure: {
      unexpected: `問題が起きました。${detailsLogged}`,
      // `what` must come without its closing 。, which is added here. '保存できませんでした' becomes
      // '保存できませんでした。' followed directly by the sentence on where to find details.
      withDetailsLogged: (what) => `${what}。${detailsLogged}`,
      // As above, `what` has no closing 。. The reason goes through `ownSentence` with the Japanese
      // full stop, because it follows as a separate sentence and must not be run into the first.
      withReason: (what, reason) => `${what}。${ownSentence(reason, '。')}`,
    },
    dialog: { cancel: 'キャンセル', done: '完了' },
    goToSlide: {
      title: 'スライドに移動',
      number: {
        label: 'スライド番号',
        info: 'スライドの横に表示されている番号を入力します。スキップしたスライドにも番号があります。',
      },
      // The slash and space belong to the text, so the caller passes just the total: 24 gives '/
      // 24'.
      of: (count) => `/ ${groupedNumber(count)}`,
      cancel: { info: 'このスライドにとどまります。' },
      go: { label: '移動', info: '入力した番号のスライドを表示します。' },
    },
  };
};
