/** The application’s own windows and questions, its file dialogs, and refusals of files. */
import { ownEntry } from '../../../base/data/plain-data.ts';
import type { Section } from '../english.ts';
import { spaceAfter, groupedNumber } from './phrases.ts';
import { platformVerbs } from './platform-words.ts';

/**
 * Builds the texts for windows, file dialogs and refused files. Names that differ by system, such
 * as the trash, the file manager and the standard commands, come from `words`, and one sentence
 * about restoring a folder is chosen whole by `words.mac`, because the action itself is described
 * differently there.
 */
export const appWindowText: Section<'appWindow' | 'openDialogs' | 'files'> = (words) => {
  // Used for the renaming advice in `oneName`, where the verb follows “将其中一个” and so has to work
  // without an object after it.
  const verbs = platformVerbs(words.mac);
  return {
    appWindow: {
      ok: '好',
      settings: words.standard.settings,
      whatsNew: '新功能',
      gettingStarted: '新手入门',
      // Starts with its own space, so it is appended straight to the text before it: “2.1” gives “
      // (v2.1)”.
      versionTag: (version) => ` (v${version})`,
      // Puts the version and the read-only mark in one pair of brackets, so it replaces versionTag
      // rather than following it.
      versionReadOnlyTag: (version) => ` (v${version} 只读)`,
      settingsReadOnly: '你的设置是由更新版本的 VelMora 保存的。请更新 VelMora 来使用和更改它们。',
      closeRefused: 'VelMora 无法关闭演示文稿。',
      folderMissing: {
        detail: '此窗口中有演示文稿的唯一副本。请将它保存到新文件夹。',
        closeDetail: '此窗口中有演示文稿的唯一副本。如果不保存，它将会丢失。',
        trashDetail: words.mac
          ? '把文件夹放回原处可继续保存，或将演示文稿保存到新文件夹。'
          : '还原文件夹可继续保存，或将演示文稿保存到新文件夹。',
        trashCloseDetail: '如果不将演示文稿保存到新文件夹，自上次保存以来的所有更改都将丢失。',
        media: '演示文稿的媒体文件在旧文件夹中。新文件夹中不会有这些文件。',
        trashMedia: `演示文稿的媒体文件仍在${words.trash}的文件夹中。新文件夹中不会有这些文件。`,
        save: `${words.standard.save}…`,
      },
      quit: {
        notSaved: (presentation) => `VelMora 无法退出，因为“${presentation}”无法保存。`,
        saveOrClose: '请保存或关闭它，然后重新退出。',
        failed: 'VelMora 无法退出。',
        stopped: '已停止退出',
        meshy: {
          message: 'VelMora 尚未处理完来自 Meshy 的预览或 3D 模型。',
          detail: '如果退出，Meshy 的工作以及你为此花费的积分都将丢失。',
          quitAnyway: '仍然退出',
          cancel: '取消',
        },
      },
      crashed: {
        message: '此窗口已停止工作。',
        again: '此窗口再次停止工作。',
        detail: '你已完成的所有更改都会保留。尚未完成的更改将会丢失。',
        reopen: '重新打开',
        close: '关闭',
      },
      startFailed: { message: 'VelMora 无法启动。', detail: '请重新安装 VelMora，然后再打开。' },
      about: {
        title: '关于 VelMora',
        version: (version) => `版本 ${version}`,
        notices: '第三方声明',
        noticesInfo: '打开一个文本文件，其中包含 VelMora 所用开源软件的许可证。',
      },
      updates: {
        ready: '新版本的 VelMora 已准备好安装！',
        readyDetail: (version) => `VelMora ${version} 已下载完毕，可以使用。现在要安装并重新启动 VelMora 吗？`,
        installAndRestart: '安装并重新启动',
        installOnQuit: '退出时安装',
        skip: '跳过此版本',
        automatic: '以后自动安装更新',
        upToDate: '已是最新版本。',
        upToDateDetail: (version) => `VelMora ${version} 是最新版本。`,
        failed: 'VelMora 无法检查更新。',
        failedDetail: '请检查你的互联网连接，然后重试。',
        notInstalled: 'VelMora 无法安装更新。',
        notInstalledDetail: '请选取“检查更新…”来重试，或从 VelMora 网站下载新版本。',
        unavailable: 'VelMora 无法更新此副本，因为它不是从 VelMora 网站下载的。',
      },
    },
    openDialogs: {
      nameField: '名称：',
      newPresentation: { title: '新建演示文稿', button: '创建', defaultName: '未命名演示文稿' },
      saveCopy: { title: '保存副本', button: '保存' },
      exportTheme: { title: '导出主题', button: '导出' },
      installTheme: { title: '导入主题', button: '导入' },
      themeFiles: 'VelMora 主题',
      imageStyles: {
        importTitle: '导入风格',
        exportTitle: '导出风格',
        files: 'VelMora 风格',
        defaultName: '风格',
      },
      chooseMedia: '选取媒体',
      // 'visual' means images and videos together. A kind without an entry is described as all
      // three types, the widest wording.
      mediaFiles: (kind) =>
        ownEntry({ image: '图像', video: '视频', audio: '音频', visual: '图像和视频' }, kind) ?? '图像、视频和音频',
      exportButton: '导出',
      exportPdf: '导出 PDF',
      exportPngs: '把幻灯片导出为 PNG',
      exportPowerPoint: '导出 PowerPoint',
      exportMovie: '导出影片',
      folderName: '文件夹名称：',
      // The presentation's name comes first and Chinese follows directly, hence the spacing after
      // it.
      pngFolder: (presentation) => `${spaceAfter(presentation)}幻灯片`,
      pdfFiles: 'PDF',
      powerPointFiles: 'PowerPoint 演示文稿',
      quickTimeMovies: 'QuickTime 影片',
      mp4Movies: 'MP4 影片',
    },
    files: {
      themeUnavailable: 'VelMora 找不到你选取的主题。请选取另一个主题。',
      // The name stands in quotation marks, which set it off from the Chinese, so no spacing
      // helper is used.
      openPlace: (name) => `VelMora 无法替换“${name}”，因为它已打开。请选取其他名称或文件夹。`,
      notExternal: '无法在演示文稿之外打开此链接。',
      // Exactly 4 GB is refused as well. Sizes in a ZIP file without ZIP64 have 32 bits and so
      // can't hold 4,294,967,296 bytes, and the `zip64` message below rules that format out.
      tooLargeToPack: (name) => `“${name}”的大小为 4 GB 或更大。主题包中的文件必须小于 4 GB。`,
      packageTooLarge: '主题包的大小将为 4 GB 或更大。它必须小于 4 GB。',
      unreadableZip: {
        password: `VelMora 无法导入此主题包，因为它有密码。请用密码解压它，在${words.fileManager}中把主题文件夹压缩为 ZIP 文件，然后在命令面板中选取“导入主题…”来导入该文件。`,
        method: `VelMora 无法导入此主题包，因为它使用了 Deflate 以外的压缩方式。请解压它，在${words.fileManager}中把主题文件夹压缩为 ZIP 文件，然后在命令面板中选取“导入主题…”来导入该文件。`,
        zip64: 'VelMora 无法导入此主题包，因为它是 ZIP64 文件。主题包必须小于 4 GB，且压缩时不使用 ZIP64。',
        split: `VelMora 无法导入此主题包，因为它被分割成了多个文件。请解压它，在${words.fileManager}中把主题文件夹压缩为 ZIP 文件，然后在命令面板中选取“导入主题…”来导入该文件。`,
      },
      oneName: {
        // Both spellings are shown because they look different, and people need to see which two
        // names collide.
        spelled: (first, second) =>
          `在主题包中，“${first}”和“${second}”被视为同一个名称。请将其中一个${verbs.rename}，然后在使用旧名称的每个地方重新选取相应文件。`,
        // Shows one name because both would look the same on screen, as “é” does when written as
        // one code point or as two. Renaming breaks references, so the advice covers files inside
        // a renamed folder too.
        encoded: (name) =>
          `主题包中有两个名称看起来都像“${name}”，但使用了不同的字符。请将其中一个${verbs.rename}。在要使用已改名的文件或已改名文件夹中的文件的地方，请重新选取该文件。`,
      },
      // The figure is the space the theme needs, not the amount still to be freed.
      noSpace: (megabytes) => `主题需要 ${groupedNumber(megabytes)} MB 的可用磁盘空间。请释放一些空间，然后重试。`,
      notInside: '该文件不在演示文稿文件夹中。',
      linkOnTheWay: '该文件位于一个链接形式的文件夹中。请用文件夹本身替换该链接。',
      fileMissing: '演示文稿文件夹中缺少该文件。',
      notAFile: '文件应在的位置是一个链接或文件夹。请用文件本身替换它。',
    },
  };
};
