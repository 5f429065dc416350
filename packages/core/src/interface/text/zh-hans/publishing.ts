/** Publishing, exports, presentation settings, and the dialogs for 3D models, versions and media. */
import type { Section } from '../english.ts';
import { inputRow } from '../entry-shapes.ts';
import { valueInSentence } from '../phrases.ts';
import { MOVIE_MAX_LONG_SIDE } from '../shown-limits.ts';
import { groupedNumber, spaceBefore, spaced, quote, quotedList } from './phrases.ts';
import { platformVerbs } from './platform-words.ts';

/**
 * The union lists the same eight keys that the returned object holds, so a new dialog needs an
 * entry in both. Nothing here keeps state: whatever can change while a dialog is open, such as
 * counts, dates and credits, comes in as an argument.
 */
export const publishingText: Section<
  | 'share'
  | 'presentationSettings'
  | 'showRendering'
  | 'movieExport'
  | 'powerPointExport'
  | 'modelSheet'
  | 'saveVersion'
  | 'cleanUp'
> = (words) => {
  const verbs = platformVerbs(words.mac);

  // Shared by the first and last slide of a movie's range. Skipped slides keep their numbers but
  // are left out of the movie, so a range of 2 to 5 in which slide 3 is skipped yields slides 2, 4
  // and 5.
  const slideNumberInfo = '键入幻灯片旁边的编号。跳过的幻灯片也有编号。';

  // In `share.agree.label`, `{license}` and `{privacy}` are markers named like the entries beside
  // them. They may move within the sentence but must keep their exact spelling.
  return {
    share: {
      title: '发布查看链接',
      // The period runs from the latest publishing, not the first, so publishing an update starts
      // it again. With 30 days the last sentence says the link stops `30 天后`.
      description: (days) =>
        `查看者只需要链接。“发布更新”会公开之后的编辑。链接会在你最后一次发布 ${groupedNumber(days)} 天后停止工作。`,
      checking: '正在检查查看链接…',
      link: { label: '查看链接', info: '发送给查看者的链接。' },
      copyLink: {
        label: `${words.standard.copy}链接`,
        copied: `已${words.standard.copy}`,
        title: `${words.standard.copy}链接`,
        info: `把链接${words.standard.copy}到剪贴板。`,
      },
      options: { label: '查看链接选项', info: '永久删除链接。' },
      deleteLink: '删除链接…',
      branding: {
        label: '显示 VelMora 品牌',
        title: 'VelMora 品牌',
        // The brand is set in curly quotation marks, which is why no blank is needed on either
        // side, even for a Latin name.
        info: (brand) => `在幻灯片下方显示${quote(brand)}。`,
      },
      ends: {
        // `spaced` looks at both ends of the time, so `14:30` gives `今天 14:30 停止工作`, while a time
        // that starts with a Chinese word gets no blank in front.
        today: (time) => `链接会在今天${spaced(time)}停止工作。`,
        tomorrow: (time) => `链接会在明天${spaced(time)}停止工作。`,
        // The date is spaced only in front because `spaced(time)` already supplies the gap between
        // the two. Spacing both sides of a date that ends in a digit would leave two blanks before
        // a time such as `14:30`.
        on: (date, time) => `链接会在${spaceBefore(date)}${spaced(time)}停止工作。`,
      },
      notPublished: '演讲者注释和可编辑的源文件不会发布。查看者可以下载媒体文件。',
      publishingAs: '发布身份',
      account: { label: 'VelMora 账户', info: '管理查看链接或退出登录。' },
      manageLinks: '管理查看链接…',
      signOut: '退出登录 VelMora',
      // The limit counts presentations that are published at once, which is why deleting a link
      // makes room for another.
      atLimit: (limit) =>
        `此账户最多可以发布 ${groupedNumber(limit)} 个演示文稿。要发布新的演示文稿，请删除一个查看链接。`,
      signInPrompt: '登录 VelMora 来发布。我们会通过电子邮件把验证码发给你。',
      noAccounts: '发布需要 VelMora 账户，但尚未设置账户服务。',
      // Spacing comes last, on the text that `valueInSentence` returns, so that it judges the
      // characters that really stand next to the Chinese words.
      codeSent: (address) => `请输入发送到${spaced(valueInSentence(address))}的验证码。`,
      email: {
        label: '电子邮件地址',
        info: '你的 VelMora 电子邮件。用新地址登录会创建账户。',
      },
      code: { label: '登录验证码', info: '六位验证码。' },
      sendNewCode: { label: '发送新验证码', info: '向同一地址再发送一个验证码。' },
      changeEmail: { label: '更改电子邮件', info: '返回并输入另一个电子邮件地址。' },
      progress: {
        label: '发布进度',
        canceling: '正在取消…',
        preparing: '正在准备演示文稿…',
        rendering: '正在渲染 3D 对象…',
        uploading: '正在上传演示文稿…',
        publishing: '正在发布演示文稿…',
      },
      refresh: { label: '刷新', title: '刷新查看链接', info: '重新检查链接。' },
      // The flag separates the two actions that can end here: true after an update, false after a
      // deletion. The sentence reports only what has happened to the link.
      cleanupPending: (updated) => (updated ? '链接已更新。' : '链接已删除。'),
      cancel: { info: '停止发布。' },
      done: { info: '关闭。' },
      publish: {
        create: { label: '发布', title: '发布查看链接' },
        update: { label: '发布更新', title: '发布更新' },
        info: '发布演示文稿的当前状态。',
      },
      stopSignIn: { info: '停止登录。' },
      agree: {
        label: '继续即表示你同意{license}，并确认你已阅读{privacy}页面。',
        license: '许可协议',
        privacy: '隐私',
        title: '许可协议和隐私',
        info: '在浏览器中打开许可协议或隐私页面。',
      },
      continueWithEmail: { label: '用电子邮件继续', info: '获取登录验证码。' },
      signIn: { label: '登录', info: '用验证码登录。' },
    },
    presentationSettings: {
      noPresentation: '打开演示文稿来编辑其设置。',
      fields: {
        title: '字段',
        footer: { label: '页脚', info: '“页脚”字段中的文本。' },
        date: { label: '日期', info: '“日期”字段中的日期。', resetInfo: '清除日期。' },
        language: {
          label: '语言',
          info: '此演示文稿的语言决定日期格式、图表中数字的显示方式、断词位置，以及东亚文字的字形。',
          names: { 'nb-NO': '挪威语（挪威）' },
        },
      },
      transitions: {
        title: '幻灯片过渡',
        effect: { label: '效果', info: '默认过渡。' },
        duration: {
          label: '时长',
          ariaLabel: '过渡时长（秒）',
          info: '默认的过渡时长。',
        },
      },
      playback: {
        title: '播放',
        presentationType: {
          label: '演示文稿类型',
          normal: '正常',
          selfPlaying: '自动播放',
          info: '演示文稿如何在幻灯片和步骤之间推进。',
          rows: [
            inputRow('正常', `除非步骤或过渡自动开始，否则等待${verbs.click}`),
            inputRow('自动播放', `无需等待${verbs.click}即可继续`),
          ],
        },
        timer: {
          label: '演讲者定时器',
          elapsed: '已用时间',
          remaining: '剩余时间',
          info: '定时器显示的内容。',
        },
        talkLength: { label: '倒计时起点', ariaLabel: '倒计时起点（分钟）', info: '倒计时的分钟数。' },
        slideDelay: {
          label: '幻灯片延迟',
          ariaLabel: '幻灯片延迟（秒）',
          info: '到下一张幻灯片之前的秒数。',
        },
        clickDelay: {
          label: `${verbs.click}延迟`,
          ariaLabel: `${verbs.click}延迟（秒）`,
          info: `每次${verbs.click}之前的秒数。`,
        },
        loop: { label: '循环', info: '在最后一张幻灯片之后重新开始。' },
      },
      theme: {
        title: '主题',
        change: { title: '更改主题', info: '为此演示文稿使用另一个主题。' },
        edit: { title: '编辑主题', info: '编辑母版和布局。' },
      },
      slideSize: {
        title: '幻灯片大小',
        size: { label: '大小', info: '每张幻灯片的大小。' },
        presets: { widescreen: '宽屏 (16:9)', standard: '标准 (4:3)', portrait: '竖屏 (9:16)' },
        // Shown for a size that is given by its measures rather than by a preset's ratio, in the
        // same form of brackets as the presets: `自定义 (1920 × 1080)`.
        current: (width, height) => `自定义 (${width} × ${height})`,
        custom: '自定义大小…',
      },
      images: {
        title: '图像',
        backgroundStyle: { label: '背景风格', info: '新生成的背景的风格。' },
        imageStyle: { label: '图像风格', info: '新生成的图像的风格。' },
      },
    },
    showRendering: {
      title: '正在准备演示文稿…',
      failed: '无法演示',
      progress: '准备进度',
      cancel: { info: '关闭，不演示。' },
      preview: {
        title: '正在准备预览…',
        failed: '无法预览',
        cancel: { info: '关闭，不预览。' },
      },
    },
    movieExport: {
      title: '导出影片',
      canceling: '正在取消导出…',
      cancelingReason: 'VelMora 正在取消导出。',
      preparing: '正在准备影片…',
      creating: '正在创建影片…',
      finishing: '正在完成影片…',
      description: '影片会自动播放。',
      working: 'VelMora 正在把演示文稿导出为影片。',
      progress: '影片导出进度',
      slides: {
        label: '幻灯片',
        all: { label: '全部', title: '所有幻灯片', info: '除跳过的幻灯片以外的每张幻灯片。' },
        from: {
          label: '从',
          title: '幻灯片范围',
          info: '范围内除跳过的幻灯片以外的每张幻灯片。',
        },
        first: { label: '第一张幻灯片', info: slideNumberInfo },
        to: '到',
        last: { label: '最后一张幻灯片', info: slideNumberInfo },
        // One message covers both mistakes, a number outside the range and a first slide after the
        // last. `count` has to include skipped slides, because they are numbered too.
        rangeError: (count) => `请输入从 1 到 ${count} 的幻灯片编号。第一张不能在最后一张之后。`,
      },
      resolution: {
        label: '分辨率',
        title: '影片分辨率',
        info: `影片的精细程度。其长边最多为 ${MOVIE_MAX_LONG_SIDE} 像素。`,
        rows: [inputRow('4K', '最精细'), inputRow('720p', '最小的影片')],
        uhd: '4K',
        fullHd: '1080p',
        hd: '720p',
      },
      slideDelay: { label: '幻灯片延迟', info: '到下一张幻灯片之前的秒数。' },
      clickDelay: { label: `${verbs.click}延迟`, info: `每次${verbs.click}之前的秒数。` },
      delayError: '请输入秒数。',
      timingHelp: `幻灯片延迟从幻灯片的步骤、视频和音频结束后开始。${verbs.click}延迟从上一个过渡或上一次${verbs.click}结束后开始。`,
      webVideos: '网络视频不会在影片中播放。每个网络视频会显示其预览图像；如果没有，则显示播放图标。',
      advanced: { label: '高级选项', info: '格式和透明背景。' },
      format: {
        label: '格式',
        title: '影片格式',
        info: '影片文件的类型。',
        rows: [inputRow('H.264', '适合共享的小型 MP4'), inputRow('ProRes 4444', '适合视频编辑的大型 QuickTime')],
        h264: 'H.264',
        prores4444: 'ProRes 4444',
      },
      transparent: {
        label: '透明背景',
        info: '去掉背景，以便把幻灯片叠加在其他视频上。',
        reason: '透明影片需要 ProRes 4444。请在“格式”下选取它。',
      },
      // Takes a duration that is already written, so `2:05` gives `时长 2:05`. One that starts with
      // a Chinese character would follow without a blank.
      length: (duration) => `时长${spaceBefore(duration)}`,
      cancel: { info: '关闭，不保存影片。' },
      export: {
        label: '导出…',
        title: '导出影片',
        // Compares with the key `prores4444`, not with the label `ProRes 4444`. Every other value
        // is announced as MP4, so a further format would need its own case here.
        info: (format) => `保存 ${format === 'prores4444' ? 'QuickTime' : 'MP4'} 影片。`,
      },
    },
    powerPointExport: {
      title: '已导出 PowerPoint',
      slides: (count) => `${groupedNumber(count)} 张幻灯片`,
      fonts: '字体',
      fontsNote: '文件包含这些字体。即使电脑上没有这些字体，PowerPoint 也会显示它们。',
      fontsUsed: '使用的字体',
      // The names are quoted and joined with “and”: two fonts A and B give `“A”和“B”不在文件中。` The
      // verb follows the closing quotation mark without a blank. An empty list would leave a
      // sentence without a subject, so call it only when a font is missing.
      fontsMissing: (fonts) => `${quotedList(fonts)}不在文件中。相应文本使用 VelMora 自带的字体。`,
      conversion: '转换',
      conversionNote:
        '文本仍可编辑。使用主题中嵌入字体的文本会显示为常规体或粗体。在 PowerPoint 中，换行的位置可能不同。跳过的幻灯片会变为隐藏的幻灯片。',
      conversionChanges: '转换更改',
      // The full-width brackets bring their own white space, so neither part is padded, whether it
      // ends in Latin or Chinese characters.
      changeAt: (what, where) => `${what}（${where}）`,
      goToObject: '在幻灯片上选择此对象。',
      goToSlide: '显示这张幻灯片。',
      close: {
        label: '关闭导出报告',
        info: '显示检查器；如果“辅助功能”原先已打开，则显示它。',
      },
    },
    modelSheet: {
      title: '生成 3D 模型',
      describe: {
        label: '描述',
        placeholder: '一枚红色玩具火箭',
        characterPlaceholder: '一位身穿橙色飞行服的年轻飞行员',
        info: '模型是什么，看起来怎么样。',
        nextInfo: '下一个预览显示的内容。',
      },
      kind: {
        label: '种类',
        character: '角色',
        object: '对象',
        objectInfo: '制作一个保持形状不变的模型。',
        characterInfo: '制作一个可以绑定骨骼的模型。绑定骨骼的角色可以走路、跑步，并使用 Meshy 库中的动作。',
        info: '只有角色才能绑定骨骼并使用动作。',
      },
      picture: { label: '生成预览', info: '在制作模型之前查看它的正面。' },
      anotherPicture: {
        label: '尝试另一个预览',
        info: '根据描述生成新的预览。已制作的模型会保留在演示文稿的媒体文件夹中。',
      },
      model: { label: '制作此模型', info: '根据此图像制作 3D 模型。' },
      rig: {
        label: '绑定角色骨骼',
        info: '为角色绑定骨骼。它自带“走路”和“跑步”动作。',
        theme: '布局或母版上的角色不能播放动作，因为只有幻灯片才有动画。',
      },
      actions: {
        label: '动作',
        search: '搜索动作',
        info: '勾选要添加到角色的动作。',
      },
      addActions: {
        // The number is dropped only at exactly 1. Three checked actions read `添加 3 个动作`, and 0 is
        // written out in the same form.
        label: (count) => (count === 1 ? '添加动作' : `添加 ${groupedNumber(count)} 个动作`),
        info: '把勾选的动作添加到角色。',
      },
      cost: creditCount,
      loadActions: {
        label: '载入动作',
        info: '重新载入 Meshy 的动作库。载入动作库不消耗积分。',
      },
      insert: { label: '插入', info: '把模型放到画布上。' },
      cancel: {
        label: '取消',
        info: '关闭，不放置模型。已保存的模型会保留在演示文稿的媒体文件夹中。',
      },
      stop: {
        info: '停止等待 Meshy。如果 Meshy 尚未开始，则会退还积分。',
        question: {
          message: 'Meshy 已经开始。',
          // The blank before the amount is fixed because `creditCount` starts with a digit; none
          // follows, as it ends in a Chinese word. Twenty credits read `Meshy 不会退还 20 积分。`
          detail: (credits) => `如果停止，Meshy 不会退还 ${creditCount(credits)}。`,
          stopAnyway: '仍然停止',
          continue: '不停止',
        },
      },
      working: {
        picture: '正在生成预览…',
        model: '正在制作模型…',
        rig: '正在绑定骨骼…',
        actions: '正在载入动作…',
        animate: '正在添加动作…',
      },
      progress: 'Meshy 的进度',
      ready: '模型已保存在演示文稿的媒体文件夹中。',
      slideGone: '这张幻灯片已不在演示文稿中。模型已保存在演示文稿的媒体文件夹中。',
      // Tells the reader that the model still exists although it is not in the presentation. The
      // name of the documents folder differs by platform and is chosen here, as `words` is not
      // asked for it. `file` must be the name it was really saved under, since that is how it will
      // be found.
      kept: (file) =>
        `VelMora 无法把新模型随演示文稿一起保存，因此已将其作为“${file}”保存在你的${words.mac ? '文稿' : '文档'}文件夹中。`,
      // Shares `creditCount` with the cost and the question about stopping, so the three amounts
      // cannot drift apart in wording.
      balance: (credits) => `剩余 ${creditCount(credits)}`,
      fileFilter: '3D 模型',
      preview: '3D 模型',
      picturePreview: '用来制作模型的图像',
    },
    saveVersion: {
      // The number is written without grouping, as a name for the version and not as a quantity.
      title: (number) => `保存版本 ${number}`,
      name: { label: '名称', info: '版本的名称（可选）。' },
      cancel: { info: '关闭，不保存版本。' },
      confirm: { label: '保存', info: '把演示文稿的当前状态保存为带编号的版本。' },
    },
    cleanUp: {
      title: '清理',
      description: '演示文稿及其已保存的版本未使用这些文件。',
      file: { info: `${verbs.click}“删除”时删除此文件。` },
      // `size` arrives already formatted with its unit. Three files of 12 MB read `已勾选 3 个文件，12
      // MB`; for no files there is `noneChecked`, which leaves out both figures.
      checked: (count, size) => `已勾选 ${groupedNumber(count)} 个文件，${size}`,
      noneChecked: '未勾选文件',
      // Explains the order that makes undo possible: deleted files go to the trash only when the
      // presentation closes. Both the trash and the undo command are taken from `words`, so they
      // match the names of the platform, `废纸篓` and `撤销` on macOS.
      hint: () => `演示文稿关闭时，删除的文件会移到${words.trash}。在此之前，可用“${words.standard.undo}”恢复它们。`,
      cancel: { info: '关闭，不删除文件。' },
      confirm: { label: '删除', info: '删除勾选的文件。' },
    },
  };
};

/**
 * A function declaration is hoisted, so the section above can use it, both by calling it and by
 * handing it over directly as `cost`. Its parameter must therefore stay the plain number of
 * credits.
 */
function creditCount(credits: number): string {
  return `${groupedNumber(credits)} 积分`;
}
