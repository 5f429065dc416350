/** Files of the media library, imported videos and models, pictures made from code, and the velc command. */
import { ownEntry } from '../../../base/data/plain-data.ts';
import type { Section } from '../english.ts';
import { valueInSentence, ownSentence, detailInSentence } from '../phrases.ts';
import {
  groupedNumber,
  spaceBefore,
  spaced,
  quote,
  list,
  quotedList,
  slideNumberWords,
  letterWords,
  mediaFolderWords,
  spaceAfter,
} from './phrases.ts';
import { platformVerbs } from './platform-words.ts';

/**
 * Builds the Chinese messages for media files, web videos, imported models, rendered pictures and
 * the velc command. A call fixes the platform's words; most of what it returns are whole sentences
 * or functions that fill in names, counts and reasons. Values are passed through helpers for
 * quoting, spacing and number grouping before they enter a sentence. Messages that depend on
 * several facts are assembled from pieces, and a piece that does not apply is dropped together
 * with its punctuation. Rendering problems come in two sets, with the shorter one under `preview`.
 */
export const mediaFilesText: Section<
  'mediaFiles' | 'videoImport' | 'videoFrames' | 'modelImport' | 'pictureRender' | 'cli'
> = (words) => {
  const verbs = platformVerbs(words.mac);
  return {
    mediaFiles: {
      // Tells where files are used before they are deleted. `versions` may be left out and then
      // counts as zero, which drops its clause.
      inUse: ({ slides, soundtrack, versions = 0, folder, files, file }) => {
        // Each entry is either a clause or `false`, so the uses keep a fixed order: slides,
        // soundtrack, saved versions.
        const uses = [
          slides > 0 && `用于 ${groupedNumber(slides)} 张幻灯片`,
          soundtrack && '用于音轨',
          versions > 0 && `用于 ${groupedNumber(versions)} 个已保存的版本`,
        ];
        // Removing the `false` entries first keeps stray separators out. With 2 slides, the
        // soundtrack and no versions, this gives “用于 2 张幻灯片，并用于音轨”.
        const used = uses.filter(Boolean).join('，并');
        // Only `null` means that no folder is involved. A folder is reported with its file count
        // even when it holds one file, so this test has to come before the test for a single file.
        if (folder !== null) return `${folder} 中有 ${groupedNumber(files)} 个文件${spaceBefore(used)}。`;
        return files === 1 ? `${file} ${used}。` : `有 ${groupedNumber(files)} 个文件${spaceBefore(used)}。`;
      },
      placeholdersDetail: `“留下空相框”会把每张图像和每个视频变为空相框。“从幻灯片中移除”会删除这些图像和视频。演示文稿关闭时，删除的文件会移到${words.trash}。在此之前，可用“${words.standard.undo}”恢复它们。`,
      // The pronoun is singular for exactly one file and plural otherwise; the rest of the text is
      // the same for both.
      usesRemovedDetail: (count) =>
        `${count === 1 ? '它' : '它们'}会从所有使用位置移除。演示文稿关闭时，删除的文件会移到${words.trash}。在此之前，可用“${words.standard.undo}”恢复。`,
      leavePlaceholders: '留下空相框',
      removeFromSlides: '从幻灯片中移除',
      delete: '删除',
      cleanUpKeptByVersions: '没有可清理的内容。演示文稿未使用的每个文件都有已保存的版本在使用。',
      cleanUpUnreadable: '有已保存的版本无法读取时，VelMora 无法清理媒体。版本历史记录会显示是哪个版本。',
      unusedKeptByVersions: '没有删除任何内容。已保存的版本所用的文件会保留。',
      unusedVersionsUnreadable: '没有删除任何内容。有已保存的版本无法读取。版本历史记录会显示是哪个版本。',
      // The amount is printed as it comes. Converting to the unit and rounding have to be done
      // before the call.
      kilobytes: (amount) => `${amount} KB`,
      megabytes: (amount) => `${amount} MB`,
      existsIn: (name, folder) => `名称“${name}”在${mediaFolderWords(folder)}中已被占用`,
      exists: (name) => `${spaceAfter(valueInSentence(name))}已存在`,
      notAFolder: (name) => `${spaceAfter(valueInSentence(name))}已不是媒体文件夹中的文件夹`,
      intoItself: (name) => `${spaceAfter(valueInSentence(name))}不能移到它自己里面`,
      untitledFolder: '未命名文件夹',
      tooMany: '一次添加的文件太多。请分批添加。',
      notMade: (name) => `无法创建${spaceBefore(valueInSentence(name))}`,
      mediaFolderMissing: '演示文稿的媒体文件夹缺失，或是指向其他位置的链接',
      wouldLeave: (name) => `${spaceAfter(valueInSentence(name))}指向演示文稿的媒体文件夹之外`,
      gone: (name) => `${spaceAfter(valueInSentence(name))}已不在演示文稿的媒体文件夹中`,
      openElsewhere: (name) => `${spaceAfter(valueInSentence(name))}已在另一个应用中打开。请在那里关闭它，然后重试。`,
      folderOpenElsewhere: (folder) => `文件夹“${folder}”已在另一个应用中打开。请在那里关闭它，然后重试。`,
      ownPresentation: (name) =>
        `VelMora 无法更改“${name}”，因为它是另一个演示文稿。请把“${name}”文件夹移出此演示文稿的文件夹，然后打开它。`,
      // The order of the arguments matters: `folder` is what the user tried to move or rename, and
      // `presentation` is what lies inside it and has to be taken out first.
      holdsPresentation: (folder, presentation) =>
        `演示文稿“${presentation}”在“${folder}”中时，VelMora 无法移动“${folder}”或将其${verbs.rename}。请把“${presentation}”文件夹移出“${folder}”。`,
      steps: {
        rename: verbs.rename,
        move: '移动',
        delete: '删除',
        newFolder: '新建文件夹',
        copy: words.standard.copy,
      },
      // Explains why a step on files can no longer be undone or redone. The message runs from the
      // fact to the cause to what remains possible, and `folder` is used only when a name is
      // already taken.
      stepRetired: (direction, cause, name, folder = null) => {
        const verb = direction === 'undo' ? words.standard.undo : words.standard.redo;
        const start = `此步骤无法再${verb}`;
        // Only a failed undo mentions earlier steps. For a redo this is an empty string, so the
        // message ends after the cause.
        const tail = direction === 'undo' ? `更早的步骤仍可${verb}。` : '';
        // For the cause `failed`, `name` holds the text of the failure rather than a file name. It
        // therefore becomes a sentence of its own in front, and the function returns before `name`
        // is treated as a file below.
        if (cause === 'failed') return `${ownSentence(name, '。')}${start}。${tail}`;
        const file = spaced(valueInSentence(name));
        // Three causes have their own wording. When the lookup finds none of them, the reason is
        // that the name is taken, so a new cause needs an entry here or it will be described that
        // way.
        const why =
          ownEntry(
            {
              changed: `${file}在 VelMora 之外已更改`,
              gone: `${file}已不存在`,
              'not-empty': `${file}已不为空`,
            },
            cause,
          ) ?? `名称“${name}”在${mediaFolderWords(folder)}中已被占用`;
        return `${start}，因为${why}。${tail}`;
      },
    },
    videoImport: {
      enterUrl: '请输入以 https:// 开头的 YouTube 或 Vimeo URL。',
      enterSupportedUrl: '请输入受支持的 YouTube 或 Vimeo URL。',
      infoUnreadable: 'VelMora 无法读取视频的标题和预览图像。',
      notAVideo: '此 URL 不指向视频。',
      notLoaded: 'VelMora 无法载入视频。请检查 URL 和你的互联网连接。',
      frameTitle: '网络视频',
      playbackUnavailable: `VelMora 无法在${spaced(words.thisComputer)}上播放网络视频。每个网络视频会显示其预览图像；如果没有，则显示播放图标。`,
      // Each list holds the slides one limitation applies to, and an empty list drops its
      // paragraph. Paragraphs are parted by a blank line, and three empty lists give an empty
      // string. The text puts `covering` before `autoplay`, while the parameters come the other
      // way round, so take care with the order when calling.
      limitations: (partial, autoplay, covering) =>
        [
          partial.length > 0 &&
            `在${slideNumberWords(partial)} 上，只有当网络视频完全位于幻灯片内，且在演示显示器上至少为 200 × 200 像素时才会播放。否则会显示其预览图像；如果没有，则显示播放图标。`,
          covering.length > 0 && `在${slideNumberWords(covering)} 上，网络视频播放时会遮住它前面的对象。`,
          autoplay.length > 0 &&
            `在${slideNumberWords(autoplay)} 上，只有第一个 YouTube 视频能自动开始。请${verbs.click}“播放”来开始其他视频。`,
        ]
          .filter(Boolean)
          .join('\n\n'),
    },
    videoFrames: { undecodable: '无法读取视频。请将其转换为 H.264 MP4，然后重试。' },
    modelImport: {
      textureUnreadable: '无法读取模型中的 KTX2 纹理。请用 PNG、JPEG 或 WebP 纹理导出模型，然后重试。',
      textureNotTranscoded: '无法把模型中的 KTX2 纹理转换为 PNG。请用 PNG、JPEG 或 WebP 纹理导出模型，然后重试。',
      pointsAtUrl: (address) => `该 glTF 使用了来自 URL 的文件：“${address}”。请把模型导出为 GLB，然后重试。`,
      fileMissing: (file) => `glTF 的文件夹中缺少“${file}”。请把它添加到那里，然后重试。`,
      outsideFolder: (path) => `该 glTF 使用了其文件夹之外的文件：“${path}”。请把模型导出为 GLB，然后重试。`,
      glbOutside: (files) => `该 GLB 使用了它不包含的文件：${quotedList(files)}。请把文件嵌入 GLB，然后重试。`,
      // The extensions are joined as alternatives, with “or” rather than “and”, because the
      // sentence says that none of them can be imported.
      extensionsRequired: (extensions) =>
        `VelMora 不能导入 glTF 扩展${spaceBefore(list(extensions, 'disjunction'))}。请导出不含该扩展的模型，然后重试。`,
      gpuInstances: 'VelMora 不能导入 GPU 实例。请导出不含 GPU 实例的模型，然后重试。',
      malformed: '模型文件已损坏。请重新导出，然后导入。',
      tooLarge: '模型太大，无法导入。请导出几何体较少的模型，然后重试。',
      jointsBeyondFour: '模型的某些顶点受四个以上的关节影响。请导出每个顶点最多四个关节的模型，然后重试。',
      // With no types to name, the opening says only that some textures have a format that cannot
      // be imported. The advice after it is the same in both cases.
      textureTypes: (types) =>
        `${types.length > 0 ? `VelMora 不能导入${spaced(list(types, 'disjunction'))}纹理` : '模型中的某些纹理采用了 VelMora 不能导入的格式'}。请用 PNG、JPEG 或 WebP 纹理导出模型，然后重试。`,
    },
    pictureRender: {
      /** Reasons of a refusal. */
      tooDeep: '嵌套太深',
      tooLong: '花费的时间太长',
      latexRefused: (detail) => `VelMora 无法渲染 LaTeX：${detailInSentence(detail)}。请修正 LaTeX，然后重试。`,
      lettersMissing: (letters) =>
        `VelMora 无法渲染 LaTeX，因为它的字体中没有${letterWords(letters)}。请编辑 LaTeX，然后重试。`,
      invalidCharacter: (character) =>
        `VelMora 无法渲染 LaTeX，因为它包含无效字符${spaceBefore(character)}。请修正 LaTeX，然后重试。`,
      numbered: 'VelMora 无法渲染公式编号。请移除 \\tag，然后重试。',
      drawsNothing: 'VelMora 无法渲染不绘制任何内容的 LaTeX。请编写公式，然后重试。',
      mermaidRefused: (detail, line) =>
        `VelMora 无法渲染 Mermaid 代码：${detailInSentence(detail)}。请修正${line > 0 ? `第 ${groupedNumber(line)} 行的` : ''}代码，然后重试。`,
      diagramImage: 'VelMora 无法渲染使用 "img" 的 Mermaid 代码。请从代码中移除 "img"，然后重试。',
      diagramDrawsNothing: 'VelMora 无法渲染不绘制任何内容的 Mermaid 代码。请编写图示，然后重试。',
      diagramFontMissing: (font) =>
        `VelMora 无法渲染图示，因为主题中没有字体${quote(font)}。请在母版中选取其他正文字体，然后重试。`,
      diagramLettersMissing: (letters) =>
        `VelMora 无法渲染图示，因为主题的正文字体中没有${letterWords(letters)}。请编辑 Mermaid 代码，或在母版中选取其他正文字体，然后重试。`,
      // `reason` has to be a complete sentence with its own full stop, since it is added after one
      // and nothing follows it.
      refusedFor: (name, reason) => `VelMora 没有渲染任何图片，原因在于${quote(name)}。${reason}`,
      preview: {
        // The texts under `preview` state the same problems without asking to try again, and some
        // leave out the advice altogether.
        latexRefused: (detail) => `VelMora 无法渲染 LaTeX：${detailInSentence(detail)}。`,
        lettersMissing: (letters) => `VelMora 无法渲染 LaTeX，因为它的字体中没有${letterWords(letters)}。`,
        invalidCharacter: (character) => `VelMora 无法渲染 LaTeX，因为它包含无效字符${spaceBefore(character)}。`,
        numbered: 'VelMora 无法渲染公式编号。请移除 \\tag。',
        drawsNothing: 'VelMora 无法渲染不绘制任何内容的 LaTeX。',
        // Without a known line the whole second sentence goes, so the message ends with the
        // detail. The longer form above keeps its request to fix the code in that case.
        mermaidRefused: (detail, line) =>
          `VelMora 无法渲染 Mermaid 代码：${detailInSentence(detail)}。${line > 0 ? `请修正第 ${groupedNumber(line)} 行的代码。` : ''}`,
        diagramImage: 'VelMora 无法渲染使用 "img" 的 Mermaid 代码。请从代码中移除 "img"。',
        diagramDrawsNothing: 'VelMora 无法渲染不绘制任何内容的 Mermaid 代码。',
        diagramFontMissing: (font) =>
          `VelMora 无法渲染图示，因为主题中没有字体${quote(font)}。请在母版中选取其他正文字体。`,
        diagramLettersMissing: (letters) => `VelMora 无法渲染图示，因为主题的正文字体中没有${letterWords(letters)}。`,
      },
    },
    cli: {
      noLauncher: '此版本不包含 velc 命令。',
      launcherMissing: '此源代码副本中缺少 velc 启动器。',
      windowsCheckout: '在 Windows 上，只有已安装的 VelMora 才能安装该命令。在源代码副本中，请运行“npm run velc”。',
    },
  };
};
