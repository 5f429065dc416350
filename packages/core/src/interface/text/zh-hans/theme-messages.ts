/** Changes of themes and layouts that were made or can’t be made, and the theme hub’s answers. */
import { ownEntry } from '../../../base/data/plain-data.ts';
import type { Section } from '../english.ts';
import { valueInSentence } from '../phrases.ts';
import {
  groupedNumber,
  spaced,
  quote,
  list,
  quotedList,
  otherFiles,
  valueWithUnit,
  sizeWords,
  masterAndLayoutWords,
  spaceAfter,
} from './phrases.ts';
import { platformVerbs } from './platform-words.ts';

/**
 * Words the outcome of theme and layout operations in Simplified Chinese, both successes and
 * refusals, including those met while adding or publishing a hub theme. Callers pass raw facts
 * such as names, paths, sizes and counts, and the entries choose the sentence, the pronoun and the
 * level of detail. Quoting, spacing, lists and units are left to the shared phrase helpers, so
 * names in any script can sit inside a Chinese sentence. The missing-file message exists twice,
 * once for export and once for publishing, and both copies branch the same way.
 */
export const themeMessagesText: Section<'themeMessages' | 'hubThemes'> = (words) => {
  const verbs = platformVerbs(words.mac);
  return {
    themeMessages: {
      saveAsLayoutOneSlide:
        '“把幻灯片保存为布局…”一次只能处理一张幻灯片。请选择一张幻灯片，或清除选择来使用当前幻灯片。',
      noActiveSlide: '请选择要保存为布局的幻灯片。',
      layoutNotInTheme: '该布局不在演示文稿的主题中。请选取其中的一个布局，或先更改演示文稿的主题。',
      // Builds one sentence from three choices: the action refused, the place that holds the
      // changes, and the pronoun. For `{ slide: 3 }` and `chart` it reads `VelMora
      // 不能把此图表转换为对象，否则会丢失幻灯片 3 上对它所做的更改。`, followed by the advice to remove those changes.
      replacementRefused: (place, kind) => {
        // Only `chart` and `shapes` have their own wording. Any other kind falls through `??` to
        // the phrase for ungrouping, so a new kind of replacement must be added to this table or
        // it will be described as ungrouping.
        const action = ownEntry({ chart: '把此图表转换为对象', shapes: '合并这些形状' }, kind) ?? '取消所选内容的成组';
        // The presence of the `slide` key decides, not its value. A place without that key must
        // carry `layout`.
        const where = 'slide' in place ? `幻灯片 ${groupedNumber(place.slide)} 上` : `布局“${place.layout}”上`;
        return `VelMora 不能${action}，否则会丢失${where}对${kind === 'shapes' ? '它们' : '它'}所做的更改。请移除这些更改，然后重试。`;
      },
      duplicateUnreadable: (file) => `无法读取布局文件“${file}”。请修正它，然后重试。`,
      created: (theme) => `已创建主题“${theme}”。`,
      renameConflict: '主题在改名期间发生了更改。请重试。',
      renamed: (theme) => `主题已改名为“${theme}”。`,
      sizeConflict: '选取大小期间，主题发生了更改。请重新选取大小。',
      sizesLimited: '主题中的某些大小已达到上限。幻灯片恢复原来的大小后，这些大小仍会较小。',
      presentationSizeConflict: '选取大小期间，演示文稿发生了更改。请重新选取大小。',
      inUse: (theme) => `无法删除主题“${theme}”。演示文稿正在使用它。`,
      // Up to three versions are listed by name; from four on only the number is given, to keep
      // the message short. Four versions give `有 4 个已保存的版本在使用它`. The space at the end of the other
      // branch separates the listed names from 在使用它.
      inVersion: (theme, versions) =>
        `无法删除主题“${theme}”。${versions.length > 3 ? `有 ${groupedNumber(versions.length)} 个已保存的版本` : `版本 ${list(versions)} `}在使用它。`,
      versionsUnreadable: '有已保存的版本无法读取时，VelMora 无法删除主题。版本历史记录会显示是哪个版本。',
      deleted: (theme) => `已删除主题“${theme}”。`,
      exportInside: '请把主题导出到演示文稿文件夹之外。',
      embeddedFonts: (fonts) =>
        `${quotedList(fonts)}已嵌入此主题。每个收到此主题的人都会得到这些字体的副本。请在母版中选取 VelMora 自带的字体，然后导出。`,
      // `others` counts the missing files besides `file`, so 0 means that one file alone is
      // missing. Only then are `inMaster` and `layouts` used, to say where the file appears; with
      // several files the sentence speaks of the master and layouts in general. The branch for
      // publishing under `hubThemes` has the same structure and should change along with this one.
      filesMissing: (file, others, inMaster, layouts) =>
        others === 0
          ? `VelMora 无法导出主题，因为主题的文件夹中缺少“${file}”。请放回该文件，或停止在${masterAndLayoutWords(inMaster, layouts)}中使用它，然后导出。`
          : `VelMora 无法导出主题，因为主题的文件夹中缺少“${file}”和${otherFiles(others)}。请放回这些文件，或停止在母版和布局中使用它们，然后导出。`,
      extension: '主题包必须使用 .vlqtheme 扩展名。',
      notTheme: '无法把此文件作为主题包读取。',
      themeFolder: `VelMora 无法导入此文件，因为它包含来自某个演示文稿的主题文件夹。请在该演示文稿中选取“更改主题…”，${words.secondaryClick}该主题，然后选取“导出主题…”来保存主题包。`,
      exported: (theme) => `已导出主题“${theme}”。`,
      oneFolder: '主题包必须正好包含一个主题文件夹。',
      installed: (theme) => `已导入主题“${theme}”。`,
      sameDestination: '请选取其他主题。',
      moved: (layout, theme) => `已把“${layout}”移到主题“${theme}”。`,
      duplicated: (layout, theme) => `已把“${layout}”复制到主题“${theme}”。`,
      // Any direction other than `undo` gets the redo wording. Only the undo text adds that
      // earlier steps can still be undone.
      stepRetired: (direction, theme) =>
        direction === 'undo'
          ? `对“${theme}”的此步骤无法再${words.standard.undo}。更早的步骤仍可${words.standard.undo}。`
          : `对“${theme}”的此步骤无法再${words.standard.redo}。`,
      // The path ends the sentence, so no spacing helper is needed after it, unlike in
      // `mediaType`, where the file name comes first.
      symbolicLink: (path) => `主题包不能包含符号链接：${valueInSentence(path)}`,
      notFileOrFolder: (path) => `主题包只能包含文件和文件夹：${valueInSentence(path)}`,
      install: {
        title: '导入主题',
        question: (theme, presentation) => `要把“${theme}”导入“${presentation}”吗？`,
        detail: (size) => `该主题的幻灯片大小为 ${sizeWords(size)}。`,
        install: '导入',
        needsPresentation: '请先打开演示文稿，再导入主题。',
        notInstalled: (theme) => `VelMora 没有导入“${theme}”。`,
      },
      computerFont: {
        gone: (font) => `${quote(font)}不在${spaced(words.thisComputer)}上。请选取其他字体。`,
        // `size` and `limit` must both already be in megabytes, because the unit is only attached
        // here and nothing is converted.
        faceTooLarge: (font, size, limit) =>
          `VelMora 无法把${quote(font)}${words.standard.copy}到主题中，因为它的大小为 ${valueWithUnit(size, 'MB')}。主题中的每个字体文件最大为 ${valueWithUnit(limit, 'MB')}。请选取其他字体。`,
      },
      promotion: {
        slideGone: '这张幻灯片已不存在。',
        noLayout: '这张幻灯片没有可编辑的布局。',
        objectGone: '该对象已不存在。',
        // `kind` is inserted as a displayed word, so the caller passes the Chinese name and not an
        // internal key. `spaced` settles the spacing on both sides of it.
        kindStaysOnSlide: (kind) => `群组和群组中的对象不能添加到布局。请把此${spaced(kind)}保留在幻灯片上。`,
        layoutKinds: (kind) => `此${spaced(kind)}不能添加到布局。请把它保留在幻灯片上。`,
        onlyOwnObjects: '只有幻灯片自己的对象才能添加到其布局。',
        // `choice` must be the exact label of the option in the interface, since the user is told
        // to pick it by that name. The same goes for `placeholderOnly`.
        artworkOnly: (choice) => `此对象只能作为素材添加到布局。请为它选取“${choice}”。`,
        placeholderOnly: (kind, choice) => `此${spaced(kind)}只能作为占位符添加到布局。请为它选取“${choice}”。`,
        sourceExtensions: 'VelMora 无法把此对象添加到布局，因为此版本无法读取它的某些设置。请把它保留在幻灯片上。',
        chooseMedia: '请先选取图像或视频，再把它添加到布局。',
      },
    },
    hubThemes: {
      noCategory: (theme) => `“${theme}”没有类别。主题按类别列出，因此它的母版需要一个类别。`,
      font: (theme, font) => `“${theme}”使用了${quote(font)}。主题中心的主题只能使用 VelMora 自带的字体。`,
      noExample: (theme) => `“${theme}”没有示例演示文稿。`,
      previews: (theme) => `“${theme}”的预览图像与其示例幻灯片不符。`,
      unknown: '此主题已不在主题中心。',
      unavailable: '无法连接到主题中心。请稍后重试。',
      download: '主题没有完整下载。请重试。',
      broken: 'VelMora 无法添加此主题，因为无法用它创建演示文稿。',
      publish: {
        nameMissing: '请为主题命名。',
        noTheme: '此演示文稿没有可发布的主题。',
        themeChanged: `没有发布任何内容，因为演示文稿现在使用了另一个主题。请${verbs.click}“取消”，然后重新选取“${words.standard.file} › 发布主题…”。`,
        noSlides: '请添加一张用来展示主题的幻灯片，然后发布。',
        unrenderable: '有些幻灯片目前无法绘制。请修正它们，然后发布主题。',
        starter: (theme) => `这是 VelMora 自带的“${theme}”。请编辑该主题，然后发布。`,
        // `valueInSentence` prepares the file name first, and `spaceAfter` then works on that
        // result, because Chinese text follows it directly.
        mediaType: (file) => `${spaceAfter(valueInSentence(file))}不能随主题一起发布。请用 JPEG 或 PNG 图像替换它。`,
        filesMissing: (file, others, inMaster, layouts) =>
          others === 0
            ? `主题的文件夹中缺少“${file}”。请放回该文件，或停止在${masterAndLayoutWords(inMaster, layouts)}中使用它，然后发布主题。`
            : `主题的文件夹中缺少“${file}”和${otherFiles(others)}。请放回这些文件，或停止在母版和布局中使用它们，然后发布主题。`,
        signedOut: '请登录来发布主题。',
        alreadyPublished: '你已发布过此主题。请将其作为更新发布。',
        invalid: '主题中心目前无法接受此主题。',
        invalidListing: '描述或标签目前无法发布。',
        duplicate: '其他人已在主题中心发布了此主题。',
        olderRelease: '这是你的主题的较早版本。请发布主题的当前状态。',
        rateLimited: '你今天的发布次数已达到主题中心的上限。请明天重试。',
        notYours: '此主题属于其他人。',
        removed: '此主题已从主题中心移除。',
        paused: '主题中心已暂停发布。没有发布任何内容。请稍后重试。',
        unanswered: '主题中心没有响应。请重新发布来完成。主题不会发布两次。',
      },
    },
  };
};
