/** The presentation’s folder and the people who edit it together; accounts, cloud drives and publishing. */
import type { Section } from '../english.ts';
import { valueInSentence } from '../phrases.ts';
import { groupedNumber, spaceAfter, spaced, quotedList, spaceBefore } from './phrases.ts';
import { platformVerbs } from './platform-words.ts';

/**
 * Supplies the Chinese texts for editing a presentation with others, keeping its files readable,
 * signing in and publishing. Much of it reports a failure and then says what the reader can do
 * next, with people, files and services filled in by the caller. Problems in the presentation's
 * files are made from small pieces: one function words the place, another the problem, and a third
 * joins the two. Pieces that are joined carry their own punctuation or leave it out on purpose, so
 * check where a text is inserted before changing how it ends.
 */
export const sharingText: Section<
  | 'folderEditing'
  | 'roomPeople'
  | 'presentationFolder'
  | 'collaboration'
  | 'credentials'
  | 'accounts'
  | 'dropbox'
  | 'oneDrive'
  | 'viewLink'
  | 'webPublication'
> = (words) => {
  // Needed here for the renaming verb alone, which appears in the `rename` failures after 将此文件夹
  // and 将文件夹. The other platform differences come from `words` directly.
  const verbs = platformVerbs(words.mac);
  return {
    folderEditing: {
      viewingTitle: '查看',
      // `drive` is placed before 驱动器, so it should be the bare name or kind of the drive without
      // that noun. The second sentence offers the way out, a copy on this computer, because
      // editing in place is refused.
      unsupportedVolume: (drive) =>
        `VelMora 无法编辑${spaced(drive)}驱动器上的演示文稿。要编辑此演示文稿，请在${spaced(words.thisComputer)}上保存副本。`,
      unsupportedVolumeInfo: (drive) => `${spaceAfter(drive)}驱动器上的演示文稿在这里是只读的。`,
      saveCopy: { label: '保存副本…', title: '保存副本', info: '保存一个你可以编辑的副本。' },
      themeHeld: '其他人与你同时打开此演示文稿时，VelMora 无法更改主题或幻灯片大小。',
      closeWaits: 'VelMora 正在等待协作者保存，然后才会关闭此窗口。',
      joining: (person) => `${spaceAfter(person)}正在加入，VelMora 已暂停编辑。`,
      // A label and not a sentence: it has no 。 and names who saved the version while
      // disconnected.
      awayVersion: (person) => `由${spaced(person)}在断开连接时保存`,
      waitingToMatch: `VelMora 正在让${spaced(words.thisComputer)}上的演示文稿准备好与他人一起编辑。`,
      // Used when one person is known to be holding things up, as it names them and asks to wait
      // for their sync. `writerSilent` covers the case with nobody to name and advises trying
      // again after a minute.
      behind: (person) =>
        `VelMora 无法让${spaced(words.thisComputer)}上的演示文稿准备好与他人一起编辑。请等${spaced(person)}完成同步，且每台电脑都使用相同版本的 VelMora 后，重新打开演示文稿。`,
      otherVersion: '正在编辑此演示文稿的其他人使用了不同版本的 VelMora。请在每台电脑上更新 VelMora 来一起编辑。',
      writerSilent: `VelMora 无法让${spaced(words.thisComputer)}上的演示文稿准备好与他人一起编辑。请在一分钟后重新打开演示文稿来重试。`,
      accountViews: (service) => `你的${spaced(service)}账户只能查看此演示文稿。请让共享文件夹的所有者允许你编辑。`,
    },
    roomPeople: {
      title: '协作者',
      // Chinese needs no separate singular, so one pattern serves all counts: 1 gives 1 位协作者 and 2
      // gives 2 位协作者.
      label: (count) => `${groupedNumber(count)} 位协作者已打开此演示文稿`,
      info: '查看还有谁打开了此演示文稿，以及每个人所在的幻灯片。',
      goInfo: '前往对方所在的幻灯片。',
    },
    presentationFolder: {
      paused: 'VelMora 正在退出，因此无法开始新的操作。',
      changedTryAgain: '演示文稿已更改。请重试。',
      keepsChanging: '演示文稿在磁盘上不断更改。更改停止后，VelMora 会保存它。',
      // The order of the arguments matters: first the id found in the file, then the one this
      // presentation owns. Both are shown the same way, so swapping them would give a fluent
      // message that tells the reader the reverse.
      anotherPresentation: (written, own) =>
        `.velc 文件中的 "id" 现在是${spaceBefore(valueInSentence(written))}。此演示文稿的 "id" 是${spaceBefore(valueInSentence(own))}。要继续保存，请放回此演示文稿自己的文件。`,
      // `problems` follows a full stop directly, with no space or line break added, so it has to
      // arrive as finished sentences. `cantOpen` below treats its `reason` the same way.
      invalidFiles: (problems) => `正在等待有效的演示文稿文件。${problems}`,
      cantOpen: (presentation, reason) => `无法打开“${presentation}”。${reason}`,
      problem: {
        // Puts a place before a problem with a full-width colon. The texts from `line` and `slide`
        // suit the first slot because they end without 。; the problem texts bring their own.
        located: (place, problem) => `${place}：${problem}`,
        line: (file, line, column) =>
          `${valueInSentence(file)}，第 ${line} 行${column === undefined ? '' : `，第 ${column} 列`}`,
        // Works like `line` but points by id, with the object added only when one is given. Ids
        // are set in straight quotes, as they are typed in the files, while names shown in the
        // interface get curly ones.
        slide: (file, slide, object) =>
          `${valueInSentence(file)}，幻灯片 "${slide}"${object === undefined ? '' : `，对象 "${object}"`}`,
        notMarker: (marker) => `"${marker}" 不是 VelMora 能读取的标记。`,
        // Spells out the whole rule for an id: lowercase letters, digits and single hyphens,
        // starting with a letter and ending in a letter or digit. So intro-2 fits, while 2-intro,
        // intro- and a--b don't. This text only describes the rule; the check itself is made
        // elsewhere and must agree with it.
        notId: (text) =>
          `"${text}" 不是 id。id 只能包含小写字母 a 到 z、数字 0 到 9 和单个连字符。它必须以字母开头，以字母或数字结尾。`,
        markerLineBreak: '此标记后面需要换行。',
        strayWords: '这些文字不在文本块或注释块中。',
        mergeConflict: '合并冲突从这里开始。请保留你想要的行，并删除 <<<<<<<、======= 和 >>>>>>> 行。',
        markerBeforeSlide: '此标记不在幻灯片标记下。',
        sectionTwice: (section) => `节 "${section}" 出现了两次。`,
        slideTwice: (slide) => `幻灯片 "${slide}" 出现了两次。`,
        textTwice: (block) => `这张幻灯片有两个 "${block}" 的文本标记。`,
        notesTwice: '这张幻灯片有两个注释标记。',
        slideNotInJson: (slide) => `幻灯片 "${slide}" 不在 .velc 文件中。`,
        // The mirror of `slideNotInJson`: there the slide is lacking in the .velc file, here its
        // marker is lacking in the .md file. Mixing them up would send the reader to the wrong
        // file.
        slideNotInMarkdown: (slide) => `.velc 文件中的幻灯片 "${slide}" 在 .md 文件中没有标记。`,
        // `entry` is the exact text to paste, so it ends the message with no 。 after it; a full
        // stop could be copied along with it. `slideNeedsMarker` does the same with a marker.
        slideNeedsEntry: (slide, entry) => `要显示幻灯片 "${slide}"，请在 .velc 文件的 "slides" 中添加：${entry}`,
        slideNeedsMarker: (slide, marker) => `要显示幻灯片 "${slide}"，请在 .md 文件中添加此标记：${marker}`,
        slideOutsideSection: (slide) => `幻灯片 "${slide}" 在第一节之前。请把它移到某个节中。`,
        sectionName: '请在此节的标记下用一行写出节的名称，格式为 # 名称。',
        idsDiffer: '此 "id" 值与 .velc 文件中的不同。',
        frontMatterMissing: '文件必须以两个 --- 行之间的 frontmatter 开头。',
        frontMatterOpen: 'frontmatter 没有结束的 --- 行。',
        // Shows the expected shape of the line, with the key followed by an ASCII colon and value.
        // Only the leading side is spaced, because a gap before the colon would show the reader a
        // wrong format.
        frontMatterKey: (key) => `"${key}" 只能写一次并占一行，格式为${spaceBefore(valueInSentence(key))}: value。`,
        notJson: '这不是有效的 JSON。',
        keyTwice: (key) => `键 "${key}" 出现了两次。`,
        // The number is the limit, not the depth that was found: a limit of 100 reads as nested
        // deeper than 100 levels.
        tooDeep: (levels) => `有些值的嵌套超过了 ${groupedNumber(levels)} 层。`,
        notTable: '此块不是单个 Markdown 表格。',
        newerFormat: '此文件是由更新版本的 VelMora 写入的。请更新 VelMora 来读取它。',
        fileMissing: (file) => `缺少${spaceBefore(valueInSentence(file))}。`,
        fileEmpty: (file) => `${spaceAfter(valueInSentence(file))}是空的。`,
        fileNotText: (file) => `${spaceAfter(valueInSentence(file))}不是 UTF-8 文本。请将其保存为 UTF-8。`,
        otherFiles: 'VelMora 无法读取演示文稿的文件。',
      },
      stalled: '无法保存演示文稿。',
      driveFull: '无法保存演示文稿，因为驱动器已满。请释放一些空间。',
      folderMissing: (folder) => `找不到文件夹“${folder}”。`,
      folderInTrash: (folder) => `文件夹“${folder}”在${words.trash}中。`,
      // Promises that saving goes on once the other app closes the file, so it suits a save that
      // is retried and not one that has been given up.
      fileInUse: (file) =>
        `${spaceAfter(valueInSentence(file))}已在另一个应用中打开。该应用关闭此文件后，VelMora 会保存演示文稿。`,
      rename: {
        // The name is already used by a file or folder. `openElsewhere` is a separate case, where
        // the presentation of that name is open in another window; both advise choosing another
        // name.
        taken: (name) => `已有名为“${name}”的文件或文件夹。请选取其他名称。`,
        openElsewhere: (name) => `名为“${name}”的演示文稿已在另一个窗口中打开。请选取其他名称。`,
        characters: words.mac ? '名称不能包含冒号 (:)。' : '名称不能包含以下字符：\n\\ / : * ? " < > |',
        unusable: '不能使用此名称。请选取其他名称。',
        reserved: (name) => `“${name}”是 Windows 保留的名称。请选取其他名称。`,
        tooLong: '名称太长。请选取更短的名称。',
        permission: `你没有权限将此文件夹${verbs.rename}。`,
        inUse: '该文件夹或其中的文件已在另一个应用中打开。请在那里关闭它，然后重试。',
        failed: `VelMora 无法将文件夹${verbs.rename}。`,
      },
    },
    collaboration: {
      saveCopy: {
        sourceUnavailable: 'VelMora 无法保存副本，因为演示文稿的文件夹已不在原处。如果文件夹已移动或改名，请重试。',
        // `target` ends its sentence and is spaced in front only; in `notDownloaded` the file
        // stands mid-sentence and is spaced on both sides.
        exists: (target) => `VelMora 无法替换${spaceBefore(valueInSentence(target))}。请选取其他名称或文件夹。`,
        versionUnreadable: (version) => `VelMora 无法保存副本。无法读取版本 ${version}。`,
        notDownloaded: (file) => `VelMora 无法保存副本，因为${spaced(valueInSentence(file))}尚未下载。请在下载后重试。`,
      },
      folderMissing: (folder) =>
        `VelMora 无法保存副本，因为文件夹${spaced(valueInSentence(folder))}不存在。请选取其他文件夹。`,
    },
    credentials: {
      newerReadOnly: '你的 API 密钥和登录信息是由更新版本的 VelMora 保存的。请更新 VelMora 来使用和更改它们。',
      secureStorageUnavailable: words.mac
        ? '安全存储不可用。请先解锁你的 Mac，再登录。'
        : '安全存储不可用。请退出 Windows 并重新登录，然后在这里重新登录。',
      keyringUnavailable: '安全存储不可用。请解锁你的密钥环，然后重试。',
    },
    accounts: {
      serviceUnavailable: '账户服务不可用。请重试。',
      waitAMinute: '请等待一分钟，然后重试。',
      invalidEmail: '请输入有效的电子邮件地址。',
      enterCode: '请输入六位验证码。',
      codeExpired: '此验证码已过期。请发送新验证码来继续。',
      tooManyAttempts: '尝试次数过多。请发送新验证码来继续。',
      codeIncorrect: '验证码错误或已过期。请检查它，或发送新验证码。',
      termsRequired: '请同意许可协议来继续。',
      signInUnavailable: '登录不可用。请在一分钟后重试。',
      signInFailed: 'VelMora 无法让你登录。请重试。',
      signInReplaced: '另一个窗口已开始登录。',
      accountChanged: 'VelMora 账户已更改。请重新登录。',
      signInCanceled: '已取消登录。',
      connection: {
        unreadable: 'VelMora 在登录过程中断开了连接。请重试。',
        timedOut: 'VelMora 在登录过程中没有收到响应。请重试。',
        failed: 'VelMora 无法连接来让你登录。请重试。',
      },
    },
    dropbox: {
      canceled: '已取消连接。',
      failed: '无法连接你的 Dropbox 账户。请重试。',
      turnedOff: `你的组织已在${spaced(words.thisComputer)}上关闭 VelMora 中的 Dropbox 账户。`,
      page: {
        connected: '你的 Dropbox 账户已连接到 VelMora。',
        notConnected: '你的 Dropbox 账户未连接。请在 VelMora 中重试。',
      },
    },
    oneDrive: {
      canceled: '已取消连接。',
      failed: '无法连接你的 OneDrive 账户。请重试。',
      turnedOff: `你的组织已在${spaced(words.thisComputer)}上关闭 VelMora 中的 OneDrive 账户。`,
      adminApproval: '你的组织尚未批准 VelMora。请让你的管理员批准它，然后重新连接。',
      page: {
        connected: '你的 OneDrive 账户已连接到 VelMora。',
        notConnected: '你的 OneDrive 账户未连接。请在 VelMora 中重试。',
      },
    },
    viewLink: {
      signInAgain: '请重新登录 VelMora 来发布。',
      accountChanged: 'VelMora 账户已更改。请重新选取“发布查看链接…”，然后发布。',
      serviceUnavailable: '发布服务不可用。请重试。',
      preparedChanged: 'VelMora 无法发布演示文稿。请重新发布。',
      uploadFailed: '演示文稿无法完成上传。请重新发布。',
      notAccepted: '此版本的 VelMora 无法发布此演示文稿。请更新 VelMora，然后重新发布。',
      alreadyRunning: 'VelMora 仍在处理查看链接。请在完成后重试。',
      checkStale: 'VelMora 无法检查查看链接，因为演示文稿已更改。',
      publishStale: 'VelMora 无法发布，因为演示文稿已更改。',
      deleteStale: 'VelMora 无法删除链接，因为演示文稿已更改。请选取“管理查看链接…”来删除它。',
      connection: {
        unreadable: '无法读取发布服务的响应。请重试。',
        timedOut: '发布服务没有及时响应。请重试。',
        failed: '无法连接到发布服务。请重试。',
      },
      replaceDialog: {
        message: (presentation) => `要替换此查看链接上的“${presentation}”吗？`,
        detail: {
          // The three forms share one pattern and differ in the day. Each ends in 。, which
          // `withReason` relies on when it adds more text.
          today: (name) => `“${name}”于今天发布。`,
          yesterday: (name) => `“${name}”于昨天发布。`,
          on: (name, date) => `“${name}”于${spaced(date)}发布。`,
        },
        replace: '替换',
        newLink: '发布为新链接',
        // Joins the two with nothing between them, since `detail` already ends in a full stop. A
        // detail without one would run into the reason.
        withReason: (detail, reason) => `${detail}${reason}`,
      },
      deleteDialog: {
        message: '要删除此查看链接吗？',
        detail: '所有拥有该链接的人都将无法再使用它。重新发布会创建新链接。查看者已下载的文件会保留。',
        delete: '删除链接',
      },
    },
    webPublication: {
      turnedOff: `你的组织已在${spaced(words.thisComputer)}上关闭发布功能。`,
      noVisibleSlides: '没有可发布的幻灯片。请添加幻灯片，或取消跳过幻灯片。',
      tooLarge: '此演示文稿太大，无法发布。请跳过幻灯片或移除带动画的 3D 模型，然后发布。',
      probeMissing: 'VelMora 无法读取此演示文稿中视频和音频的长度。请重新安装 VelMora，然后发布。',
      // The quoted list of fonts opens the sentence, and the verb after it fits one font or
      // several. The text explains why publishing stops: everyone who opens the link would get a
      // copy of the fonts.
      embeddedFonts: (fonts) =>
        `${quotedList(fonts)}已嵌入此演示文稿的主题。每个打开查看链接的人都会得到这些字体的副本。请在母版中选取 VelMora 自带的字体，然后发布。`,
    },
  };
};
