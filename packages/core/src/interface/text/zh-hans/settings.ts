/** The settings window, and the failures of saving a setting. Texts that end in `Failed` begin a longer sentence. */
import { ownEntry } from '../../../base/data/plain-data.ts';
import type { Section } from '../english.ts';
import { inputRow } from '../entry-shapes.ts';
import { valueInSentence } from '../phrases.ts';
import { groupedNumber, spaceAfter, spaceBefore, spaced } from './phrases.ts';
import { platformVerbs } from './platform-words.ts';

/**
 * Turns the shared `words` into the Chinese texts of the settings window. Fixed labels sit beside
 * functions that the caller finishes with a provider, app, path or model name, and platform
 * differences are settled through `words.mac`, `words.thisComputer` and `platformVerbs`. Names in
 * Latin script meet Chinese text in many of these sentences, so values pass through a spacing
 * helper chosen by where they stand, with `valueInSentence` applied first to paths and addresses.
 * The functions keep no state and depend only on their arguments and the `words` they were built
 * with.
 */
export const settingsText: Section<'settings'> = (words) => {
  // Verbs from here land inside sentences such as 将其…，然后安装, so they must fit after 将其 and before a
  // comma. A phrase with its own object or full stop would break those texts.
  const verbs = platformVerbs(words.mac);
  return {
    settings: {
      label: words.standard.settings,
      categories: '设置类别',
      panes: {
        general: {
          label: '通用',
          info: words.mac
            ? 'VelMora 的语言、图像编辑器、3D 渲染、演示和本地数据。'
            : 'VelMora 的语言、图像编辑器、3D 渲染和演示。',
        },
        defaults: { label: '默认值', info: '新演示文稿和新幻灯片的初始设置。' },
        ai: { label: 'AI', info: 'AI 工具及其使用的模型。' },
        'coding-agents': { label: '编程智能体', info: 'velc 命令和 VelMora 技能。' },
        account: { label: '账户', info: '你的 VelMora、Dropbox 和 OneDrive 账户。' },
      },
      readFailed: '无法读取设置',
      saveModelFailed: '无法保存模型选择',
      saveShowAiToolsFailed: '无法保存 AI 工具设置',
      saveInterfaceLanguageFailed: '无法保存菜单和窗口的语言',
      saveShowFirstParagraphWithTextBoxFailed: '无法保存第一段的设置',
      saveBackgroundOpacityFailed: '无法保存背景图像不透明度的设置',
      saveNewPresentationLocaleFailed: '无法保存新演示文稿的语言',
      saveRendering3dFailed: '无法保存 3D 渲染设置',
      savePresentInFailed: '无法保存演示的播放位置',
      savePresenterDisplayFailed: '无法保存演讲者显示器的设置',
      macos: {
        localData: {
          title: '本地数据',
          label: '这台 Mac 上的数据',
          remove: { label: '移除…', title: '移除本地数据' },
          info: '从这台 Mac 上移除 VelMora 的数据并退出。你的演示文稿文件夹会保留。',
          hint: '设置、已保存的登录信息和 API 密钥、已下载的主题、聊天记录、缓存、共享演示文稿的本地副本、velc 命令，以及为 Claude Code、Codex 和 Antigravity 安装的技能。',
          question: '要移除 VelMora 的本地数据吗？',
          detail: [
            '这会从这台 Mac 上永久移除设置、已保存的登录信息和 API 密钥、已下载的主题、聊天记录、缓存，以及共享演示文稿的本地副本。对共享演示文稿所做但尚未发送的更改将会丢失。velc 命令以及为 Claude Code、Codex 和 Antigravity 安装的技能也会被移除。除非 ~/.local/bin 中的其他命令需要，否则 ~/.zprofile 中的 velc 行也会被移除。',
            '你的演示文稿文件夹会保留，安装在你所选文件夹中的技能以及其他设备上或网上的数据也会保留。随后 VelMora 会退出，你可以把应用移到废纸篓。',
          ].join('\n\n'),
          confirm: '移除数据并退出',
          cancel: '取消',
          failed: '无法移除本地数据',
          quitStopped: 'VelMora 没有退出',
          cleanupFailure: 'VelMora 无法移除部分本地数据。请打开 VelMora，然后重试。以下项目仍然存在：',
          customLocation: 'VelMora 使用自定义数据文件夹时，无法移除本地数据。没有移除任何内容。',
        },
      },
      interfaceLanguage: {
        label: '语言',
        info: 'VelMora 菜单和窗口的语言。',
        // Joins the computer's name and the language it resolves to with a spaced dash, so the
        // entry for following the system also shows what that currently means. The language
        // arrives as display text; nothing is looked up here.
        system: (language) => `${words.thisComputer} – ${language}`,
        restartHint: 'VelMora 会在重新启动后使用所选的语言。',
        restart: {
          label: '立即重新启动',
          title: '重新启动 VelMora',
          info: '保存打开的演示文稿，退出并以所选的语言重新打开 VelMora。',
        },
      },
      pictures: '媒体',
      imageEditor: {
        label: '图像编辑器',
        none: '无',
        choose: {
          label: '选取…',
          title: '选取图像编辑器',
          info: '选取从图像的“媒体”标签编辑图像时打开的应用。',
        },
        anotherApp: words.mac ? '其他…' : '选取其他应用…',
        // The hint quotes the button on the image's tab, whose label depends on the editor. With
        // an editor named Foo the quotation is built from 在, the spaced name and 中编辑; with none it
        // is 在图像编辑器中编辑…, ellipsis included. If that button's wording changes, this quotation has
        // to follow, or the hint points to a label that isn't there.
        hint: (editor) =>
          `图像“媒体”标签上的“${editor ? `在${spaced(editor)}中编辑` : '在图像编辑器中编辑…'}”会打开图像的文件以供编辑。每次你保存文件时，图像都会更新。`,
      },
      rendering3d: {
        title: '3D 渲染',
        resolution: {
          label: '分辨率',
          title: '3D 渲染分辨率',
          info: `3D 对象在${spaceAfter(words.thisComputer)}上显示的清晰程度。`,
        },
        startAfter: {
          label: '开始渲染',
          immediately: '立即',
          // `time` is in seconds, so 5 gives 5 秒后. Zero seconds would read as 0 秒后; the separate
          // `immediately` text covers starting at once.
          after: (time) => `${groupedNumber(time)} 秒后`,
          info: '你停止操作后，VelMora 等待多久才渲染 3D 对象。',
          rows: [inputRow('立即', `在你键入和${verbs.drag}时渲染`)],
        },
      },
      presenting: {
        title: '演示',
        presentIn: {
          label: '演示位置',
          info: '“演示”和“从头开始演示”在哪里播放。在视频通话中，你可以共享在演示文稿窗口中播放的演示。',
          fullScreen: '全屏幕',
          window: '窗口',
        },
        presenterDisplay: {
          fullScreen: {
            label: '全屏幕时使用演讲者显示器',
            info: '幻灯片在另一台显示器上播放时，在你的显示器上显示注释、下一张幻灯片和定时器。如果只有一台显示器，按 N 可在幻灯片上显示它们。',
          },
          window: {
            label: '在窗口中使用演讲者显示器',
            info: '在演示旁边的窗口中显示你的注释、下一张幻灯片和定时器。',
          },
        },
      },
      commandLine: {
        title: '命令行',
        readFailed: '无法检查是否已安装 velc',
        checking: '正在检查…',
        unavailable: '不可用',
        blocked: '被阻止',
        install: { label: '安装', title: '安装命令行工具' },
        remove: { label: '移除', title: '移除命令行工具' },
        info: `“安装”会把 velc 命令添加到${spaceBefore(words.thisComputer)}。“移除”会将其删除。`,
        // `install` may be missing, and the hint still has to make sense then. In that case the
        // path falls back to ~/.local/bin/velc and the sentence about placing a link is used, as
        // neither `linkPath` nor `via` is there to say otherwise.
        hint: (install) => {
          // The value is wrapped once and then used by whichever sentence is picked. Both
          // sentences write the spaces around it themselves, so no spacing helper is applied here.
          const path = valueInSentence(install?.linkPath ?? '~/.local/bin/velc');
          // Only `via` equal to `path` selects the text about adding to PATH, which also says that
          // terminals opened later will find the command. Every other value, and a missing
          // `install`, gives the link text.
          const installing =
            install?.via === 'path'
              ? `安装时会把 ${path} 添加到你的 PATH。之后打开的终端都能找到 velc。`
              : `安装时会在 ${path} 放置一个链接。`;
          // `installing` is appended with no space, since the sentence before it already ends in 。
          // and the chosen one brings its own full stop.
          return `编程智能体用 velc 制作和更改演示文稿。“velc mcp”会启动 MCP 服务器。${installing}`;
        },
        // The path opens the sentence, hence spacing on its trailing side only. `valueInSentence`
        // runs first and the spacing helper receives its result; keep that nesting, so that the
        // spacing is judged on the text as it will appear.
        conflict: (path) =>
          `${spaceAfter(valueInSentence(path))}已有另一个文件。请移动它或将其${verbs.rename}，然后安装 velc。`,
        shellPath: 'Shell 路径',
        addToPath: {
          label: '添加到 PATH',
          title: '把命令添加到 PATH',
          info: '把 ~/.local/bin 添加到 ~/.zprofile 中的 PATH。之后新的终端窗口就能找到 velc。',
        },
        pathHint: '终端找不到 velc。你的 shell 不会在 ~/.local/bin 中查找。',
      },
      agentSkill: {
        title: 'VelMora 技能',
        agents: { 'claude-code': 'Claude Code', codex: 'Codex', antigravity: 'Antigravity' },
        readFailed: '无法读取哪些智能体有此技能',
        install: {
          label: '安装',
          title: '安装技能',
          // The agent's name stands between 到 and 的, with Chinese on both sides, so it takes
          // `spaced`. `remove.info` below puts the name between 从 and 的 and follows the same rule.
          info: (agent) => `把技能安装到${spaced(agent)}的技能文件夹。`,
        },
        remove: {
          label: '移除',
          title: '移除技能',
          info: (agent) => `从${spaced(agent)}的技能文件夹中移除技能。`,
        },
        folder: {
          label: '其他智能体',
          button: '安装到文件夹…',
          title: '把技能安装到文件夹',
          info: '把技能安装到另一个编程智能体的技能文件夹。VelMora 更新后，请重新安装。',
          dialogTitle: '选取技能文件夹',
          dialogButton: '安装',
        },
        // Full-width 。 follows the path, so space is asked for only in front of it. Using `spaced`
        // here would ask for a gap before the punctuation as well.
        installedIn: (path) => `已安装在${spaceBefore(valueInSentence(path))}。`,
        hint: '此技能教编程智能体用 velc 制作和更改演示文稿。它需要先安装 velc。',
        blocked: '被阻止',
        // Mirrors the conflict text of the command line tool but speaks of a skill in the way, not
        // a file. The platform's verb for renaming is shared by both.
        conflict: (path) =>
          `${spaceAfter(valueInSentence(path))}已有另一个技能。请移动它或将其${verbs.rename}，然后安装 VelMora 技能。`,
      },
      defaults: {
        newPresentations: '新演示文稿',
        language: {
          label: '演示文稿语言',
          info: '除非你选取其他语言，否则新演示文稿会以 VelMora 显示的语言开始。演示文稿的语言决定日期格式、图表中数字的显示方式、断词位置，以及东亚文字的字形。',
        },
        slides: '幻灯片',
        showFirstParagraphWithTextBox: {
          label: `第一段无需${verbs.click}`,
          use: '把“呈现方式”设为“逐段”时适用。',
          info: `第一段随文本框一起进入。从第二段开始需要${verbs.click}。`,
        },
        backgroundOpacity: {
          label: '背景图像不透明度',
          ariaLabel: '背景图像不透明度 %',
          info: '新背景图像的初始不透明度。',
        },
      },
      showAiTools: {
        label: 'AI 工具',
        use: 'Agent、写作工具、生成的图像和生成的 3D 模型',
        useLocal: 'Agent 和写作工具',
        info: '在菜单、工具栏和检查器中显示 AI 工具。',
      },
      models: {
        image: { name: '图像', title: '图像', model: '用来绘制生成图像的模型。' },
        writing: {
          name: '写作',
          title: '写作',
          model: '用于写作工具、演讲者注释和图像提示词的模型。',
          modelLocal: '用于写作工具和演讲者注释的模型。',
        },
        agent: {
          name: 'Agent',
          title: 'Agent',
          model: '运行 Agent 的模型。Agent 需要一个能调用工具并读取图像的模型。',
        },
        model: '模型',
        // Model and level are joined with full-width brackets, which need no spaces: a model X at
        // level 高 gives X（高）. The level is expected as display text, such as those in `levels`,
        // not as the key.
        choiceName: (model, level) => `${model}（${level}）`,
        reasoning: {
          label: '推理强度',
          info: '模型思考的时间。',
          rows: [inputRow('更高', '更好、更慢，也更贵')],
        },
        size: {
          label: '分辨率',
          info: '图像大小。',
          rows: [inputRow('默认', '填满整张幻灯片的宽度'), inputRow('更大', '更慢，也更贵')],
        },
        quality: {
          label: '质量',
          info: '图像质量。',
          rows: [inputRow('自动', '由提供商选取'), inputRow('更高', '更慢，也更贵')],
        },
        levels: {
          auto: '自动',
          none: '无',
          minimal: '极低',
          low: '低',
          medium: '中',
          high: '高',
          xhigh: '超高',
          max: '最高',
        },
        // The unit is added when the caller says the value is in pixels, or when the value
        // consists of digits alone. So 1024 becomes 1024 px even with `inPixels` false, 2K stays
        // 2K, and 1024x1024 gets px only when `inPixels` is true. The pattern is anchored at both
        // ends; without the anchors 2K would also match and gain a unit.
        sizeValue: (value, inPixels) => (inPixels || /^\d+$/.test(value) ? `${value} px` : value),
        // Marks the default with a bracketed suffix, built the same way as the level in
        // `choiceName`. A full-width bracket follows the name, so no spacing helper is needed.
        recommended: (name) => `${name}（默认）`,
        // The name ends the text, so only its leading side touches Chinese. `latestRows` just
        // below explains the same word 最新 to the reader; keep the two in step.
        latest: (name) => `最新的${spaceBefore(name)}`,
        latestRows: [inputRow('最新', '随每次新发布更新')],
        none: '无',
        noneListed: {
          image: '请在“提供商”下添加 OpenAI 或 Google Gemini 密钥。',
          imageNotListed:
            '“提供商”下的密钥还没有列出图像模型。如果一直没有出现，请添加能使用图像模型的 OpenAI 或 Google Gemini 密钥。',
          text: '请在“提供商”下添加密钥，或在 Ollama 或 LM Studio 中运行模型。',
          local: '请在 Ollama 或 LM Studio 中运行模型。',
          agent: '请在“提供商”下添加密钥，或在 Ollama 或 LM Studio 中运行 Agent 可以使用的模型。',
          agentLocal: '请在 Ollama 或 LM Studio 中运行 Agent 可以使用的模型。',
        },
        firstKeyHint: '添加密钥后，VelMora 会在尚未选取模型的地方选用该提供商的模型。',
        unavailable: {
          label: '不可用',
          info: '请在“提供商”下为此模型添加密钥，或选取另一个模型。',
          // Differs from the `info` text above in its cause: there a key is lacking, here the
          // provider doesn't offer the model. Adding a key wouldn't help, so the reader is told
          // only to pick another model.
          notListed: (provider) => `${spaceAfter(provider)}没有为你提供此模型。请选取另一个模型。`,
          // For a model that comes from a local app. The advice is to get more models in that app
          // or choose another, with no mention of keys.
          appInfo: (app) => `请在${spaced(app)}中获取更多模型，或选取另一个模型。`,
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
      // Picks between two nouns only: `image` gives 图像, and any other kind reads as 写作. The
      // settings path is built from `words.standard.settings`, so it matches the name the window
      // itself carries.
      noModel: (kind) =>
        `尚未选取${kind === 'image' ? '图像' : '写作'}模型。请在“${words.standard.settings} › AI”中添加密钥或选取模型。`,
      noImageModelListed: `你的密钥没有可用的图像模型。请在“${words.standard.settings} › AI”中添加有图像模型的 OpenAI 或 Google Gemini 密钥。`,
      noLocalModel: `尚未选取写作模型。请在 Ollama 或 LM Studio 中运行模型，然后在“${words.standard.settings} › AI”中选取它。`,
      // Three nouns are possible: 图像, Agent and, through `??`, 写作 for the rest. The trailing space
      // inside 'Agent ' is deliberate text, not a slip to trim: it separates the Latin word from
      // 模型, giving Agent 模型, while 图像模型 needs none.
      unavailableModel: (kind, model) =>
        `${ownEntry({ image: '图像', agent: 'Agent ' }, kind) ?? '写作'}模型“${model}”已不可用。请在“${words.standard.settings} › AI”中选取另一个模型。`,
      providerGroup: '提供商',
      providerHint: `密钥保存在${spaced(words.thisComputer)}上。`,
      localGroup: '本地模型',
      local: {
        running: '正在运行',
        notFound: '未找到',
        turnedOff: '已关闭',
        status: {
          title: '状态',
          // Both values sit in one sentence: the app opens it and is spaced on its trailing side,
          // while the address stands between 在 and 响应 and is spaced on both. The address goes
          // through `valueInSentence`; the app, a name and not a typed value, does not.
          running: (app, address) => `${spaceAfter(app)}在${spaced(valueInSentence(address))}响应。`,
          notFound: {
            ollama: (address) => `${spaceAfter(valueInSentence(address))}没有响应。请打开 Ollama，或更改地址。`,
            // Has its own text because the remedy differs by app: here a switch has to be turned
            // on, while for Ollama opening the app is enough. “Model Server” and “Status” are left
            // in English as labels the reader has to find in that app.
            lmstudio: (address) =>
              `${spaceAfter(valueInSentence(address))}没有响应。请在 LM Studio 中${verbs.click}“Model Server”并打开“Status”开关，或更改地址。`,
          },
        },
        changeAddress: {
          label: '更改地址…',
          title: '更改地址',
          info: (app) => `通过另一个端口或在另一台电脑上连接${spaceBefore(app)}。`,
          // The narrower counterpart of `info`: it offers another port on this computer and leaves
          // out connecting to another one. Choose between them by what the caller allows; the text
          // makes no check.
          infoLocal: (app) => `通过${spaced(words.thisComputer)}上的另一个端口连接${spaceBefore(app)}。`,
        },
        input: {
          // The app's name begins the label, so only the side before 地址 is spaced. `saveFailed`
          // below has Chinese before the name as well and uses `spaced`.
          label: (app) => `${spaceAfter(app)}地址`,
          title: (app) => `${spaceAfter(app)}地址`,
          info: '输入地址和端口。留空则使用默认值。',
        },
        save: { title: '保存地址', info: (app) => `把此地址用于${spaceBefore(app)}。` },
        cancel: { title: '取消输入地址', info: '关闭输入框，不保存。' },
        invalid: '请输入地址和端口，例如 localhost:8080。',
        // Has no closing 。, like the fixed texts with this ending above. Adding one would cut the
        // longer sentence in two.
        saveFailed: (app) => `无法保存${spaced(app)}地址`,
        help: {
          label: '使用本地 AI 模型',
          title: '使用本地 AI 模型',
          info: '打开 Ollama 和 LM Studio 的设置指南。',
        },
        // The app is named twice, so both places must receive the same argument. This form lists
        // image prompts among the uses; `modelLocal` is the same sentence without them.
        model: (app) => `用于写作工具、演讲者注释和图像提示词的${spaced(app)}模型。可在${spaced(app)}中获取更多模型。`,
        modelLocal: (app) => `用于写作工具和演讲者注释的${spaced(app)}模型。可在${spaced(app)}中获取更多模型。`,
        // States the two abilities the agent needs, calling tools and reading images, in the same
        // words as `models.agent.model`. Change both together so the requirement doesn't differ
        // between the two places.
        agentModel: (app) => `运行 Agent 的${spaced(app)}模型。Agent 需要一个能调用工具并读取图像的模型。`,
      },
      credential: {
        // Storing and removing fail with separate texts, since after a failed removal the key may
        // still be there. Both take the provider's display name, not the key used in `providers`.
        storeFailed: (provider) => `无法保存${spaced(provider)}密钥`,
        removeFailed: (provider) => `无法移除${spaced(provider)}密钥`,
        // The provider appears at the start and again in the middle, so the same name takes
        // `spaceAfter` first and `spaced` second. The choice follows the position, not the value.
        rejected: (provider) => `${spaceAfter(provider)}拒绝了此密钥。请在${spaced(provider)}的网站上检查它。`,
        input: {
          // Ends in API 密钥, so Latin text follows the provider here: the join is Latin against
          // Latin and depends on what `spaceAfter` returns. In `title` the provider is followed by
          // Chinese.
          label: (provider) => `${spaceAfter(provider)}API 密钥`,
          placeholder: '粘贴密钥',
          title: (provider) => `${spaceAfter(provider)}密钥`,
          keyInfo: '从提供商的网站粘贴 API 密钥。',
        },
        save: {
          label: '保存',
          title: '保存密钥',
          info: (provider) => `加密${spaced(provider)}密钥并将其保存在${spaced(words.thisComputer)}上。`,
        },
        cancel: { title: '取消输入密钥', info: '关闭输入框，不保存。' },
        environment: {
          label: '正在使用环境变量',
          title: '密钥来源',
          openaiInfo: 'OPENAI_API_KEY 优先于已保存的密钥。',
          keyInfo: '已保存的密钥优先于环境变量。',
        },
        remove: {
          label: '移除密钥',
          title: '移除已保存的密钥',
          // Reverses the order of `save.info`: the computer comes first and the provider second.
          // Both stand between Chinese characters, so swapping the arguments would still read
          // smoothly and easily go unnoticed.
          info: (provider) => `从${spaced(words.thisComputer)}上移除${spaced(provider)}密钥。`,
        },
        add: {
          label: '添加密钥',
          title: '添加密钥',
          info: (provider) => `粘贴${spaced(provider)}的密钥。`,
        },
      },
      velmoraAccount: {
        title: 'VelMora 账户',
        label: '账户',
        intro: '登录后可把演示文稿和主题发布到网上，并为主题评分。',
        ratingIntro: '登录后可为主题评分。',
        signIn: {
          label: '登录…',
          title: '登录 VelMora',
          info: '用我们通过电子邮件发给你的验证码登录。',
        },
        signInPrompt: '登录 VelMora。我们会通过电子邮件把验证码发给你。',
        cancel: { info: '关闭，不登录。' },
        signOut: {
          label: '退出登录',
          title: '退出登录 VelMora',
          info: `在${spaced(words.thisComputer)}上退出登录你的账户。`,
        },
        manage: {
          label: '管理账户…',
          title: '管理你的 VelMora 账户',
          info: '在网上编辑你的姓名、公开作者名和照片。',
        },
        card: { title: '已登录的 VelMora 账户', info: '你发布的主题会显示你的公开作者名。' },
        viewLinks: {
          title: '查看链接',
          checking: '正在检查查看链接…',
          empty: '没有查看链接。',
          published: {
            today: '今天发布',
            yesterday: '昨天发布',
            // Takes a date already written out as text and is meant for days other than the two
            // above, which have fixed wording. The caller decides which of the three applies.
            on: (date) => `${spaceAfter(date)}发布`,
          },
          delete: {
            label: '删除链接…',
            title: '删除链接',
            info: '删除此查看链接。所有拥有它的人都将无法再使用它。',
          },
          refresh: { label: '刷新', title: '刷新查看链接', info: '重新检查查看链接。' },
        },
      },
      dropboxAccount: {
        title: 'Dropbox',
        label: '账户',
        intro: '连接你的 Dropbox 账户，与他人一起编辑共享文件夹中的演示文稿。',
        connect: {
          label: '连接 Dropbox…',
          title: '连接 Dropbox',
          info: '在浏览器中打开 Dropbox，并允许 VelMora 查看有关你的文件和文件夹的信息。',
        },
        waiting: '请在浏览器中继续。',
        stop: '停止连接你的 Dropbox 账户。',
        disconnect: {
          label: '断开连接',
          title: '断开 Dropbox 连接',
          info: `在${spaced(words.thisComputer)}上断开你的 Dropbox 账户与 VelMora 的连接。`,
        },
        card: {
          title: '已连接的 Dropbox 账户',
          info: '编辑共享 Dropbox 文件夹中的演示文稿时，VelMora 会使用此账户。',
        },
      },
      oneDriveAccount: {
        title: 'OneDrive',
        label: '账户',
        intro: '连接你的 OneDrive 账户，与他人一起编辑共享文件夹中的演示文稿。',
        connect: {
          label: '连接 OneDrive…',
          title: '连接 OneDrive',
          info: '在浏览器中登录 OneDrive，并允许 VelMora 读取你可以访问的所有文件。',
        },
        waiting: '请在浏览器中继续。',
        stop: '停止连接你的 OneDrive 账户。',
        disconnect: {
          label: '断开连接',
          title: '断开 OneDrive 连接',
          info: `从${spaced(words.thisComputer)}上移除你的 OneDrive 账户。`,
        },
        card: {
          title: '已连接的 OneDrive 账户',
          info: '编辑共享 OneDrive 文件夹中的演示文稿时，VelMora 会使用此账户。',
        },
      },
    },
  };
};
