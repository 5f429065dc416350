/** The settings window, and the failures of saving a setting. Texts that end in `Failed` begin a longer sentence. */
import { ownEntry } from '../../../base/data/plain-data.ts';
import { capitalize } from '../../../messages/english/words.ts';
import type { Section } from '../english.ts';
import { inputRow } from '../entry-shapes.ts';
import { valueInSentence } from '../phrases.ts';
import { groupedNumber } from './phrases.ts';
import { platformVerbs } from './platform-words.ts';

/**
 * Platform wording is fixed once, when the builder runs, and the entries that are functions wait
 * for values such as an app or a path. Entries ending in Failed have no closing 。 because more
 * text follows them, so keep it off when adding one.
 */
export const settingsText: Section<'settings'> = (words) => {
  // Needed for fullScreen alone, which names a place to present and a presenter display option.
  // Taking both from here keeps the two labels in step.
  const verbs = platformVerbs(words.mac);
  // The macos branch is built on any platform, and its texts say このMac outright instead of using
  // words.thisComputer. Whoever shows them has to check the platform first.
  return {
    settings: {
      label: words.standard.settings,
      categories: '設定のカテゴリ',
      panes: {
        general: {
          label: '一般',
          info: words.mac
            ? 'VelMoraの言語、画像エディタ、3Dレンダリング、再生、ローカルデータ。'
            : 'VelMoraの言語、画像エディタ、3Dレンダリング、再生。',
        },
        defaults: { label: 'デフォルト', info: '新規のプレゼンテーションとスライドの初期設定。' },
        ai: { label: 'AI', info: 'AIツールと、それが使うモデル。' },
        'coding-agents': { label: 'コーディングエージェント', info: 'velcコマンドとVelMoraスキル。' },
        account: { label: 'アカウント', info: 'VelMora、Dropbox、OneDriveのアカウント。' },
      },
      readFailed: '設定を読み取れませんでした',
      saveModelFailed: 'モデルの選択を保存できませんでした',
      saveShowAiToolsFailed: 'AIツールの設定を保存できませんでした',
      saveInterfaceLanguageFailed: `メニューと${words.standard.window}の言語を保存できませんでした`,
      saveShowFirstParagraphWithTextBoxFailed: '最初の段落の設定を保存できませんでした',
      saveBackgroundOpacityFailed: '背景画像の不透明度の設定を保存できませんでした',
      saveNewPresentationLocaleFailed: '新規プレゼンテーションの言語を保存できませんでした',
      saveRendering3dFailed: '3Dレンダリングの設定を保存できませんでした',
      savePresentInFailed: 'プレゼンテーションの再生場所を保存できませんでした',
      savePresenterDisplayFailed: '発表者ディスプレイの設定を保存できませんでした',
      macos: {
        localData: {
          title: 'ローカルデータ',
          label: 'このMacのデータ',
          remove: { label: '削除…', title: 'ローカルデータを削除' },
          info: 'このMacからVelMoraのデータを削除して終了します。プレゼンテーションのフォルダは残ります。',
          hint: '設定、保存されたサインイン情報とAPIキー、ダウンロードしたテーマ、チャットの履歴、キャッシュ、共有プレゼンテーションのローカルコピー、velcコマンド、Claude Code、Codex、Antigravityにインストールしたスキル。',
          question: 'VelMoraのローカルデータを削除しますか？',
          detail: [
            'このMacから、設定、保存されたサインイン情報とAPIキー、ダウンロードしたテーマ、チャットの履歴、キャッシュ、共有プレゼンテーションのローカルコピーを完全に削除します。共有プレゼンテーションのまだ送信されていない変更は失われます。velcコマンドと、Claude Code、Codex、Antigravityにインストールしたスキルも削除します。~/.zprofileにあるvelcの行は、~/.local/binのほかのコマンドに必要な場合を除いて削除します。',
            'プレゼンテーションのフォルダ、選んだフォルダにインストールしたスキル、ほかのデバイスやオンラインのデータは残ります。その後VelMoraが終了し、アプリをゴミ箱に移動できるようになります。',
          ].join('\n\n'),
          confirm: 'データを削除して終了',
          cancel: 'キャンセル',
          failed: 'ローカルデータを削除できませんでした',
          quitStopped: 'VelMoraは終了しませんでした',
          cleanupFailure:
            '一部のローカルデータを削除できませんでした。VelMoraを開いて、もう一度お試しください。残っている項目：',
          customLocation:
            'カスタムデータフォルダを使っている間は、ローカルデータを削除できません。何も削除されませんでした。',
        },
      },
      interfaceLanguage: {
        label: '言語',
        info: `VelMoraのメニューと${words.standard.window}の言語です。`,
        // Shows the computer first and then the language that following it leads to, for example
        // このPC – 日本語. The language name must come already worded for display.
        system: (language) => `${capitalize(words.thisComputer)} – ${language}`,
        restartHint: '選んだ言語は、VelMoraの再起動後に使われます。',
        restart: {
          label: '今すぐ再起動',
          title: 'VelMoraを再起動',
          info: words.mac
            ? '開いているプレゼンテーションを保存して終了し、選んだ言語でVelMoraを開き直します。'
            : '開いているプレゼンテーションを保存して終了し、選んだ言語でVelMoraを開き直します。',
        },
      },
      pictures: 'メディア',
      imageEditor: {
        label: '画像エディタ',
        none: 'なし',
        choose: {
          label: '選択…',
          title: '画像エディタを選択',
          info: '画像の“メディア”タブから編集するときに開くアプリを選びます。',
        },
        anotherApp: words.mac ? 'その他…' : '別のアプリを選択…',
        // Quotes the command as the user will find it in the tab. With an editor A chosen it reads
        // Aで編集; without one, or with an empty name, it is the general 画像エディタで編集…, whose ellipsis
        // belongs to the name. A renamed command has to be changed here too.
        hint: (editor) =>
          `画像の“メディア”タブの“${editor ? `${editor}で編集` : '画像エディタで編集…'}”を選ぶと、ファイルを編集できます。保存するたびに、画像が更新されます。`,
      },
      rendering3d: {
        title: '3Dレンダリング',
        resolution: {
          label: '解像度',
          title: '3Dレンダリングの解像度',
          info: `${words.thisComputer}での3Dオブジェクトの鮮明さです。`,
        },
        startAfter: {
          label: 'レンダリングの開始',
          immediately: 'すぐに',
          // Starting without a wait has its own text in immediately, so this is meant for real
          // waits; zero would read 0秒後. One second and several share a form.
          after: (seconds) => (seconds === 1 ? `${groupedNumber(seconds)}秒後` : `${groupedNumber(seconds)}秒後`),
          info: '操作していないときに、3Dオブジェクトのレンダリングを始めるまで待つ時間です。',
          rows: [inputRow('すぐに', '入力やドラッグの間もレンダリング')],
        },
      },
      presenting: {
        title: '再生',
        presentIn: {
          label: '再生場所',
          info: `“再生”と“最初から再生”で再生する場所です。ビデオ通話では、プレゼンテーションの${words.standard.window}での再生を共有できます。`,
          fullScreen: `${verbs.fullScreen}`,
          window: `${words.standard.window}`,
        },
        presenterDisplay: {
          fullScreen: {
            label: `${verbs.fullScreen}で発表者ディスプレイを使用`,
            info: '別のディスプレイでスライドを再生する間、自分のディスプレイにノート、次のスライド、タイマーを表示します。ディスプレイが1台の場合は、Nを押すとスライドの上に表示されます。',
          },
          window: {
            label: `${words.standard.window}で発表者ディスプレイを使用`,
            info: `ノート、次のスライド、タイマーを、再生の横の${words.standard.window}に表示します。`,
          },
        },
      },
      commandLine: {
        title: 'コマンドライン',
        readFailed: 'velcがインストールされているかどうかを確認できませんでした',
        checking: '確認中…',
        unavailable: '利用できません',
        blocked: '使用できません',
        install: { label: 'インストール', title: 'コマンドラインツールをインストール' },
        remove: { label: '削除', title: 'コマンドラインツールを削除' },
        info: `“インストール”でvelcコマンドを${words.thisComputer}に追加し、“削除”で取り除きます。`,
        // The install state may be absent, for instance before it has been read, so the hint must
        // make sense without it. Only the last sentence depends on the state.
        hint: (install) => {
          // Falls back to the usual link path when there is no install state or it has no path.
          // The fallback is applied before valueInSentence, so both kinds of path are treated
          // alike.
          const path = valueInSentence(install?.linkPath ?? '~/.local/bin/velc');
          // With via equal to 'path', installing extends PATH, and only terminals opened
          // afterwards notice. Any other value, and an absent state too, is described as creating
          // a link. So without a state the hint promises a link at ~/.local/bin/velc.
          const installing =
            install?.via === 'path'
              ? `インストールすると${path}がPATHに追加され、その後に開いたターミナルでvelcを使えます。`
              : `インストールすると、${path}にリンクが作成されます。`;
          // The fixed explanation of what velc is for comes first, and the sentence on installing
          // is added without a space, as Japanese needs none between sentences.
          return `コーディングエージェントは、velcでプレゼンテーションを作成したり変更したりします。“velc mcp”はMCPサーバを起動します。${installing}`;
        },
        // Installing doesn't replace a file that is already there, according to this text, and
        // leaves it to the user to move or rename it. The skill has a conflict text of its own
        // with the same advice.
        conflict: (path) =>
          `${valueInSentence(path)}にはすでに別のファイルがあります。移動するか名前を変更してから、velcをインストールしてください。`,
        shellPath: 'シェルのPATH',
        addToPath: {
          label: 'PATHに追加',
          title: 'コマンドをPATHに追加',
          info: '~/.zprofileのPATHに~/.local/binを追加します。新しいターミナルでvelcを使えるようになります。',
        },
        pathHint: 'ターミナルでvelcが見つかりません。シェルが~/.local/binを検索していません。',
      },
      agentSkill: {
        title: 'VelMoraスキル',
        agents: { 'claude-code': 'Claude Code', codex: 'Codex', antigravity: 'Antigravity' },
        readFailed: 'スキルのあるエージェントを読み取れませんでした',
        install: {
          label: 'インストール',
          title: 'スキルをインストール',
          // Expects the name for display, as listed under agents, and not its key. Codex gives
          // Codexのスキルフォルダに、スキルをインストールします。
          info: (agent) => `${agent}のスキルフォルダに、スキルをインストールします。`,
        },
        remove: {
          label: '削除',
          title: 'スキルを削除',
          info: (agent) => `${agent}のスキルフォルダから、スキルを削除します。`,
        },
        folder: {
          label: 'その他のエージェント',
          button: 'フォルダにインストール…',
          title: 'フォルダにスキルをインストール',
          info: '別のコーディングエージェントのスキルフォルダに、スキルをインストールします。VelMoraのアップデート後に、もう一度インストールしてください。',
          dialogTitle: 'スキルフォルダを選択',
          dialogButton: 'インストール',
        },
        // A complete sentence with its own 。, so nothing should be added after it.
        installedIn: (path) => `${valueInSentence(path)}にインストール済み。`,
        hint: 'このスキルは、velcでプレゼンテーションを作成したり変更したりする方法をコーディングエージェントに教えます。velcのインストールが必要です。',
        blocked: '使用できません',
        // Differs from the conflict over velc in what occupies the place: here it is another skill
        // and not a file.
        conflict: (path) =>
          `${valueInSentence(path)}にはすでに別のスキルがあります。移動するか名前を変更してから、VelMoraスキルをインストールしてください。`,
      },
      defaults: {
        newPresentations: '新規プレゼンテーション',
        language: {
          label: 'プレゼンテーションの言語',
          info: '別の言語を選ばない限り、新規プレゼンテーションの言語はVelMoraの表示言語になります。プレゼンテーションの言語によって、日付の形式、グラフの数値の表示、改行の位置、東アジアの文字の字形が決まります。',
        },
        slides: 'スライド',
        showFirstParagraphWithTextBox: {
          label: '最初の段落はクリックなし',
          use: '“進め方”を“段落ごと”にしたときに適用されます。',
          info: '最初の段落は、テキストボックスと一緒に現れます。クリックは2つ目の段落から始まります。',
        },
        backgroundOpacity: {
          label: '背景画像の不透明度',
          ariaLabel: '背景画像の不透明度（%）',
          info: '新しい背景画像の最初の不透明度です。',
        },
      },
      showAiTools: {
        label: 'AIツール',
        use: 'エージェント、作文ツール、画像の生成、3Dモデルの生成',
        useLocal: 'エージェントと作文ツール',
        info: 'メニュー、ツールバー、インスペクタにAIツールを表示します。',
      },
      models: {
        image: { name: '画像', title: '画像', model: '生成画像を描くモデルです。' },
        writing: {
          name: '文章',
          title: '文章',
          model: '作文ツール、発表者ノート、画像のプロンプトに使うモデルです。',
          modelLocal: '作文ツールと発表者ノートに使うモデルです。',
        },
        agent: {
          name: 'エージェント',
          title: 'エージェント',
          model: 'エージェントを動かすモデルです。ツールの呼び出しと画像の読み取りができるモデルが必要です。',
        },
        model: 'モデル',
        // Joins a model and its reasoning level in full-width brackets without a space. For a
        // model M and the level 高 the result is M（高）.
        choiceName: (model, level) => `${model}（${level}）`,
        reasoning: {
          label: '推論の強さ',
          info: 'モデルが考える長さです。',
          rows: [inputRow('高い', '質が上がり、遅く、費用も高くなる')],
        },
        size: {
          label: '解像度',
          info: '画像のサイズです。',
          rows: [inputRow('デフォルト', '全幅のスライドを埋める'), inputRow('大きい', '遅く、費用も高くなる')],
        },
        quality: {
          label: '品質',
          info: '画像の品質です。',
          rows: [inputRow('自動', 'プロバイダが選択'), inputRow('高い', '遅く、費用も高くなる')],
        },
        levels: {
          auto: '自動',
          none: 'なし',
          minimal: '最小',
          low: '低',
          medium: '中',
          high: '高',
          xhigh: '最高',
          max: '最大',
        },
        // Adds the unit if the caller says that the value is in pixels or if it consists of digits
        // alone. So 1024 becomes 1024 px, while 2K stays as it is unless inPixels is set. The
        // pattern is anchored at both ends, so a value like 1024x1024 also needs the flag to get
        // its unit.
        sizeValue: (value, inPixels) => (inPixels || /^\d+$/.test(value) ? `${value} px` : value),
        // Marks the suggested choice with the word for default in brackets, where choiceName would
        // put a level.
        recommended: (name) => `${name}（デフォルト）`,
        // Stands for a choice that moves on to new releases by itself, as latestRows explains, so
        // the name should be that of a model family and not of one release.
        latest: (name) => `最新の${name}`,
        latestRows: [inputRow('最新', '新しいリリースに自動で切り替わる')],
        none: 'なし',
        noneListed: {
          image: '“プロバイダ”で、OpenAIまたはGoogle Geminiのキーを追加してください。',
          imageNotListed:
            '“プロバイダ”のキーで使える画像モデルは、まだ見つかっていません。表示されない場合は、画像モデルを使えるOpenAIまたはGoogle Geminiのキーを追加してください。',
          text: '“プロバイダ”でキーを追加するか、OllamaまたはLM Studioでモデルを実行してください。',
          local: 'OllamaまたはLM Studioでモデルを実行してください。',
          agent:
            '“プロバイダ”でキーを追加するか、OllamaまたはLM Studioで、エージェントが使えるモデルを実行してください。',
          agentLocal: 'OllamaまたはLM Studioで、エージェントが使えるモデルを実行してください。',
        },
        firstKeyHint: 'キーを追加すると、まだモデルを選んでいないところに、そのプロバイダのモデルが設定されます。',
        unavailable: {
          label: '利用できません',
          info: '“プロバイダ”でこのモデルのキーを追加するか、別のモデルを選んでください。',
          // For a model that the provider doesn't offer. Adding a key wouldn't help, so unlike the
          // info above it suggests just another model.
          notListed: (provider) => `このモデルは${provider}で提供されていません。別のモデルを選んでください。`,
          // For models run by a local app, where the remedy is to get more models in that app and
          // not to add a key.
          appInfo: (app) => `${app}でほかのモデルを入手するか、別のモデルを選んでください。`,
        },
      },
      providers: {
        openai: 'OpenAI',
        gemini: 'Google Gemini',
        anthropic: 'Anthropic',
        meshy: 'Meshy',
        ollama: 'Ollama',
        lmstudio: 'LM Studio',
      },
      // Only 'image' is told apart, and any other kind reads as a text model. The quoted path
      // starts with words.standard.settings, so it follows the name of the settings window.
      noModel: (kind) =>
        `${kind === 'image' ? '画像' : '文章'}モデルがまだ選ばれていません。“${words.standard.settings} › AI”でキーを追加するかモデルを選んでください。`,
      noImageModelListed: `現在のキーで使える画像モデルがありません。“${words.standard.settings} › AI”で、画像モデルを使えるOpenAIまたはGoogle Geminiのキーを追加してください。`,
      noLocalModel: `文章モデルがまだ選ばれていません。OllamaまたはLM Studioでモデルを実行してから、“${words.standard.settings} › AI”で選んでください。`,
      // The looked-up word stands directly before モデル, which is why the agent's entry carries の
      // and the image's doesn't. A kind without an entry falls back to 文章, the word for text
      // models.
      unavailableModel: (kind, model) =>
        `${ownEntry({ image: '画像', agent: 'エージェントの' }, kind) ?? '文章'}モデル“${model}”は利用できなくなりました。“${words.standard.settings} › AI”で別のモデルを選んでください。`,
      providerGroup: 'プロバイダ',
      providerHint: `キーは${words.thisComputer}に保存されます。`,
      localGroup: 'ローカルモデル',
      local: {
        running: '実行中',
        notFound: '見つかりません',
        turnedOff: 'オフ',
        status: {
          title: '状態',
          // Names the app and the address that answered, which matters once the address has been
          // changed from its default.
          running: (app, address) => `${app}が${valueInSentence(address)}で応答しています。`,
          notFound: {
            // The two apps have separate texts because the remedy differs. For Ollama it is enough
            // to open the app, and changing the address is the alternative in both.
            ollama: (address) =>
              `${valueInSentence(address)}から応答がありません。Ollamaを開くか、アドレスを変更してください。`,
            // An open LM Studio isn't enough, since its server has a switch of its own. The quoted
            // “Model Server” and “Status” are left in English as names of that app's controls and
            // shouldn't be translated.
            lmstudio: (address) =>
              `${valueInSentence(address)}から応答がありません。LM Studioで“Model Server”をクリックして“Status”スイッチをオンにするか、アドレスを変更してください。`,
          },
        },
        changeAddress: {
          label: 'アドレスを変更…',
          title: 'アドレスを変更',
          // Offers another port or another computer. The variant below is for when just this
          // computer is possible, and leaves the second choice out.
          info: (app) => `別のポート、または別のコンピュータの${app}に接続します。`,
          infoLocal: (app) => `${words.thisComputer}の別のポートの${app}に接続します。`,
        },
        input: {
          label: (app) => `${app}のアドレス`,
          title: (app) => `${app}のアドレス`,
          info: 'アドレスとポートを入力します。デフォルトを使うには空のままにします。',
        },
        save: { title: 'アドレスを保存', info: (app) => `このアドレスを${app}に使います。` },
        cancel: { title: 'アドレスの入力をキャンセル', info: '保存せずにフィールドを閉じます。' },
        invalid: 'localhost:8080のように、アドレスとポートを入力してください。',
        // Begins a longer message, so it stops without 。.
        saveFailed: (app) => `${app}のアドレスを保存できませんでした`,
        help: {
          label: 'ローカルAIモデルの使い方',
          title: 'ローカルAIモデルの使い方',
          info: 'OllamaとLM Studioを設定するためのガイドを開きます。',
        },
        // Mentions prompts for images among the uses. The variant below omits them, like the other
        // texts whose names end in Local, so a new use of the writing model has to be added to
        // both if it applies to both.
        model: (app) =>
          `作文ツール、発表者ノート、画像のプロンプトに使う${app}のモデルです。ほかのモデルは${app}で入手できます。`,
        modelLocal: (app) => `作文ツールと発表者ノートに使う${app}のモデルです。ほかのモデルは${app}で入手できます。`,
        // States a condition that the writing model doesn't have: the agent's model must be able
        // to call tools and read images. The general agent text under models says the same, and
        // the two should change together.
        agentModel: (app) =>
          `エージェントを動かす${app}のモデルです。ツールの呼び出しと画像の読み取りができるモデルが必要です。`,
      },
      credential: {
        storeFailed: (provider) => `${provider}のキーを保存できませんでした`,
        removeFailed: (provider) => `${provider}のキーを削除できませんでした`,
        // The provider appears twice, as the one refusing the key and as the site where to check
        // it, so the advice leads away from VelMora's own settings.
        rejected: (provider) => `${provider}がこのキーを拒否しました。${provider}のWebサイトで確認してください。`,
        input: {
          // The field's label spells out APIキー, while the title below shortens it to キー.
          label: (provider) => `${provider}のAPIキー`,
          placeholder: `キーを${words.standard.paste}`,
          title: (provider) => `${provider}のキー`,
          keyInfo: `プロバイダのWebサイトにあるAPIキーを${words.standard.paste}します。`,
        },
        save: {
          label: '保存',
          title: 'キーを保存',
          // Promises that the key is encrypted and kept on this computer. If the way of storing
          // keys changes, this sentence has to change with it.
          info: (provider) => `${provider}のキーを暗号化して、${words.thisComputer}に保存します。`,
        },
        cancel: { title: 'キーの入力をキャンセル', info: '保存せずにフィールドを閉じます。' },
        environment: {
          label: '環境変数を使用中',
          title: 'キーの取得元',
          openaiInfo: '保存されたキーより、OPENAI_API_KEYが優先されます。',
          keyInfo: '環境変数より、保存されたキーが優先されます。',
        },
        remove: {
          label: 'キーを削除',
          title: '保存されたキーを削除',
          // Limits the removal to this computer, so the user can tell that the key itself isn't
          // revoked at the provider.
          info: (provider) => `${provider}のキーを${words.thisComputer}から削除します。`,
        },
        add: {
          label: 'キーを追加',
          title: 'キーを追加',
          // Uses the noun from words.standard, to which します is added; on macOS that gives ペーストします.
          // The form in platformVerbs already ends as a verb and wouldn't fit before します.
          info: (provider) => `${provider}のキーを${words.standard.paste}します。`,
        },
      },
      velmoraAccount: {
        title: 'VelMoraアカウント',
        label: 'アカウント',
        intro: 'サインインすると、プレゼンテーションとテーマをWebで公開したり、テーマを評価したりできます。',
        ratingIntro: 'テーマを評価するには、サインインしてください。',
        signIn: {
          label: 'サインイン…',
          title: 'VelMoraにサインイン',
          info: 'メールで送られるコードを使ってサインインします。',
        },
        signInPrompt: 'VelMoraにサインインしてください。メールでコードをお送りします。',
        cancel: { info: 'サインインせずに閉じます。' },
        signOut: {
          label: 'サインアウト',
          title: 'VelMoraからサインアウト',
          info: `${words.thisComputer}で、アカウントからサインアウトします。`,
        },
        manage: {
          label: 'アカウントを管理…',
          title: 'VelMoraアカウントを管理',
          info: '名前、公開する作者名、写真をオンラインで編集します。',
        },
        card: { title: 'サインイン中のVelMoraアカウント', info: '公開したテーマには、公開する作者名が表示されます。' },
        viewLinks: {
          title: '表示リンク',
          checking: '表示リンクを確認中…',
          empty: '表示リンクはありません。',
          published: {
            today: '今日公開',
            yesterday: '昨日公開',
            // Used for dates before yesterday, as today and yesterday have words of their own. The
            // date arrives formatted, so 5月3日 gives 5月3日に公開.
            on: (date) => `${date}に公開`,
          },
          delete: {
            label: 'リンクを削除…',
            title: 'リンクを削除',
            info: 'この表示リンクを削除します。リンクを持っている人は誰も使えなくなります。',
          },
          refresh: { label: '再読み込み', title: '表示リンクを再読み込み', info: '表示リンクをもう一度確認します。' },
        },
      },
      dropboxAccount: {
        title: 'Dropbox',
        label: 'アカウント',
        intro: 'Dropboxアカウントを接続すると、共有フォルダのプレゼンテーションをほかの人と編集できます。',
        connect: {
          label: 'Dropboxに接続…',
          title: 'Dropboxに接続',
          info: 'ブラウザでDropboxを開き、ファイルとフォルダの情報の表示をVelMoraに許可します。',
        },
        waiting: 'ブラウザで続けてください。',
        stop: 'Dropboxアカウントの接続をやめます。',
        disconnect: {
          label: '接続を解除',
          title: 'Dropboxの接続を解除',
          info: `${words.thisComputer}のVelMoraから、Dropboxアカウントの接続を解除します。`,
        },
        card: {
          title: '接続中のDropboxアカウント',
          info: '共有のDropboxフォルダのプレゼンテーションを編集するときに、このアカウントを使います。',
        },
      },
      oneDriveAccount: {
        title: 'OneDrive',
        label: 'アカウント',
        intro: 'OneDriveアカウントを接続すると、共有フォルダのプレゼンテーションをほかの人と編集できます。',
        connect: {
          label: 'OneDriveに接続…',
          title: 'OneDriveに接続',
          info: 'ブラウザでOneDriveにサインインし、アクセスできるすべてのファイルの読み取りをVelMoraに許可します。',
        },
        waiting: 'ブラウザで続けてください。',
        stop: 'OneDriveアカウントの接続をやめます。',
        disconnect: {
          label: '接続を解除',
          title: 'OneDriveの接続を解除',
          info: `${words.thisComputer}から、OneDriveアカウントの情報を消します。`,
        },
        card: {
          title: '接続中のOneDriveアカウント',
          info: '共有のOneDriveフォルダのプレゼンテーションを編集するときに、このアカウントを使います。',
        },
      },
    },
  };
};
