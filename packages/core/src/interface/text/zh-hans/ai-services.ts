/** Images that can’t be used, and what goes wrong with AI services. */
import { ownEntry } from '../../../base/data/plain-data.ts';
import type { Section } from '../english.ts';
import { valueInSentence, detailInSentence } from '../phrases.ts';
import { groupedNumber, spaceAfter, spaceBefore, spaced } from './phrases.ts';
import { platformVerbs } from './platform-words.ts';

/**
 * Returns the three groups named in the type argument, so the two lists have to stay in step.
 * Plain strings and templates are built once, when this function runs; arrow functions build their
 * sentence at the moment of the message, from the caller's values. A change of platform or of the
 * standard command names therefore needs a new call of this function.
 */
export const aiServicesText: Section<'images' | 'imageService' | 'ai'> = (words) => {
  // The word for a click depends on the platform, so the LM Studio instructions below take it from
  // here instead of spelling it out.
  const verbs = platformVerbs(words.mac);
  return {
    images: {
      // Both limits are arguments, so changing them needs no edit here. They are separate tests:
      // with 100 pixels a side and 5,000 in total, a 100 × 100 image fits by its sides but has
      // 10,000 pixels, so the sentence has to name both.
      tooManyPixels: (side, total) =>
        `此图像太大。上限为每边 ${groupedNumber(side)} 像素，总共 ${groupedNumber(total)} 像素。`,
      tooLargeToDraw: (megabytes) => `此图像的文件太大。上限为 ${groupedNumber(megabytes)} MB。`,
      exceedsSize: '此图像太大，无法绘制。',
      undecodable: '无法读取图像。请尝试其他文件。',
      convertToRead: '无法读取图像。请将其转换为 PNG 或 JPEG，然后重试。',
      notEncoded: '此图像太大，无法保存为 PNG。',
      import: {
        unsupported: (name) => `“${name}”的格式 VelMora 无法使用。`,
        unsupportedPhoto: (name) => `“${name}”的格式 VelMora 无法使用。请先将图像转换为 JPEG。`,
        empty: '文件是空的',
        clipboardUndecodable: `无法读取剪贴板上的图像。请重新${words.standard.copy}。`,
        missing: (name) => `VelMora 在演示文稿的媒体文件夹中找不到“${name}”。`,
        // A kind without an entry falls through `??` to the wording for images or videos, so an
        // unexpected kind still gives a usable title.
        chooseKind: (kind) =>
          ownEntry({ audio: '选取音频文件', image: '选取图像文件', video: '选取视频文件' }, kind) ??
          '选取图像或视频文件',
        // Audio has no entry of its own: it is the fallback, so a kind other than image or video
        // is worded as missing audio.
        locateKind: (kind) =>
          ownEntry({ image: '为缺失的图像选取图像', video: '为缺失的视频选取视频' }, kind) ??
          '为缺失的音频选取音频文件',
        pastedName: '粘贴的图像',
      },
      editor: {
        // The app's name goes through valueInSentence first, so that spaceBefore works on the text
        // as it will stand in the sentence. The name is followed by a full stop, which is why the
        // spacing helper for the front is used.
        missing: (app) =>
          `缺少${spaceBefore(valueInSentence(app))}。请在“${words.standard.settings} › 通用”中重新选取图像编辑器。`,
        // Here the same name opens the sentence and Chinese text follows it, so the spacing goes
        // after it.
        notAnApplication: (app) =>
          `${spaceAfter(valueInSentence(app))}不是可以打开图像的应用。请在“${words.standard.settings} › 通用”中选取其他图像编辑器。`,
        notStarted: `VelMora 无法启动图像编辑器。请在“${words.standard.settings} › 通用”中选取其他图像编辑器。`,
        noFile: '此图像没有可编辑的文件。',
        themeArtwork: '此图像是主题的一部分。请选取“编辑主题”来编辑它。',
        masterArtwork: '此图像来自母版。请选取“母版”来编辑它。',
        noPresentation: '此窗口中没有打开的演示文稿',
        onlyMediaFolder: '只有媒体文件夹中的图像才能在图像编辑器中打开。',
        chooseEditor: `请先在“${words.standard.settings} › 通用”中选取图像编辑器。`,
        slideGone: '这张幻灯片已不在演示文稿中',
        locked: '图像已锁定。请解锁后再编辑。',
        changedMeanwhile: (editor, copy) =>
          `${spaceAfter(editor)}打开了副本“${copy}”。图像尚未使用该副本，因为幻灯片在此期间发生了更改。请选取“替换…”并选择该副本。`,
      },
      styles: {
        gone: '此风格已不在风格库中',
        libraryNewer: '你的风格库是由更新版本的 VelMora 保存的。请更新 VelMora 来使用和更改它。',
        previewRunning: 'VelMora 已在生成此风格的预览。',
        windowClosed: '演示文稿窗口已关闭。',
        unreadablePreview: '图像提供商返回了损坏的预览。请重试。',
      },
      original: {
        tooLarge: (megabytes) => `原始图像太大，无法发送。上限为 ${groupedNumber(megabytes)} MB。`,
        changed: '原始图像已更改。请查看它，然后重新更改风格。',
        unsupported: '不支持原始图像的格式。',
      },
    },
    imageService: {
      detailsExpired: '生成详情已过期。请查看它们，然后重试。',
      alreadyRunning: 'VelMora 已在生成此图像。',
      settingsChanged: '图像设置已更改。请查看详情，然后重试。',
      themeNotOpen: '主题载入之前，VelMora 无法生成图像。',
      masterUnreadable: 'VelMora 无法生成图像，因为无法读取母版。请修正母版文件，然后重试。',
      png: {
        invalid: '提供商返回了损坏的图像。请重试。',
      },
    },
    ai: {
      missingKey: (providerName) =>
        `尚未设置${spaced(providerName)}API 密钥。请在“${words.standard.settings} › AI”中添加。`,
      turnedOff: `你的组织已关闭在${spaced(words.thisComputer)}以外运行的 AI。`,
      provider: {
        keyRejected: (provider) =>
          `${spaceAfter(provider)}拒绝了 API 密钥。请在“${words.standard.settings} › AI”中检查它。`,
        // The status comes in brackets, then afterColon adds the detail, and the full stop closes
        // both. With status 400 and no detail the sentence ends in “(400)。”.
        refused: (provider, status, detail) => `${spaceAfter(provider)}拒绝了请求 (${status})${afterColon(detail)}。`,
        rateLimited: (provider) => `${spaceAfter(provider)}正在限制来自你的 API 密钥的请求。请稍等片刻，然后重试。`,
        overloaded: (provider) => `${spaceAfter(provider)}负载过高。请稍后重试。`,
        failed: (provider, status, detail) =>
          `${spaceAfter(provider)}无法响应 (${status})${afterColon(detail)}。请重试。`,
        unreachable: (provider) => `无法连接到${spaceBefore(provider)}。请检查网络连接，然后重试。`,
        // Says that the image may still have to be paid for, so that nobody takes a lost
        // connection for a free attempt.
        brokenOff: (provider) =>
          `图像送达之前，与${spaced(provider)}的连接中断了。你仍可能需要为它付费。请先检查网络连接，然后重试。`,
        // The provider's name appears twice with different helpers: spaceAfter where it opens the
        // sentence, spaced where text stands on both sides of it.
        limitReached: (provider) =>
          `${spaceAfter(provider)}因账单问题或用量上限而拒绝了请求。请在${spaced(provider)}的网站上检查你的账单和用量上限。`,
      },
      anthropic: {
        declined: `Claude 拒绝了此请求。请在“${words.standard.settings} › AI”中选取其他写作模型。`,
        noPrompt: 'Anthropic 没有返回提示词。请重试。',
        outputLimit: (tokens) => `Anthropic 在达到 ${groupedNumber(tokens)} 个令牌的输出上限时停止。`,
      },
      openAi: {
        noPrompt: 'OpenAI 没有返回提示词。请重试。',
        emptyImage: 'OpenAI 返回了空图像。请重试。',
        noImageData: 'OpenAI 没有返回图像。请重试。',
      },
      local: {
        unreachable: {
          ollama: '无法连接到 Ollama。请打开 Ollama，然后重试。',
          lmstudio: `无法连接到 LM Studio。请在 LM Studio 中${verbs.click}“Model Server”并打开“Status”开关，然后重试。`,
        },
        noModel: (server, model) =>
          `${spaceAfter(server)}没有“${model}”。请在“${words.standard.settings} › AI”中选取其他模型。`,
        failed: (server, status, detail) =>
          `${spaceAfter(server)}无法响应 (${status})${afterColon(detail)}。请重试，或选取其他模型。`,
      },
      meshy: {
        needsKey: `尚未设置 Meshy API 密钥。请在“${words.standard.settings} › AI”中添加。`,
        keyRejected: `Meshy 拒绝了 API 密钥。请在“${words.standard.settings} › AI”中检查它。`,
        tooFewCredits: (detail) => `你的 Meshy 账户的积分不足${afterColon(detail)}。请充值积分，然后重试。`,
        // The status is optional. It is compared with undefined rather than tested for truth, so a
        // status of 0 would still be shown.
        failed: (status, detail) =>
          `Meshy 拒绝了请求${status === undefined ? '' : ` (${status})`}${afterColon(detail)}。`,
        notAnswering: 'Meshy 没有响应。请稍后重试。',
        tasksRunning: 'Meshy 仍在处理你之前的请求。请在其中一个完成后重试。',
        taskStopped: (state, detail) => {
          // States other than these two share the general wording. An expired task without detail
          // reads “Meshy 的工作已过期。请重试。”.
          const stopped =
            ownEntry({ canceled: 'Meshy 的工作已取消', expired: 'Meshy 的工作已过期' }, state) ?? 'Meshy 无法完成';
          return `${stopped}${afterColon(detail)}。请重试。`;
        },
        unreachable: '无法连接到 Meshy。重试不消耗积分。',
        downloadFailed: '无法从 Meshy 下载模型。重试不消耗积分。',
      },
      google: {
        unsupportedImage: (mediaType) => {
          // Turns a media type into a short format name: “image/webp” becomes “WEBP”. The pattern
          // is anchored and ignores case, so “IMAGE/webp” gives the same, and a value without that
          // prefix is shown whole in capitals.
          const format = mediaType.replace(/^image\//i, '').toUpperCase();
          return `Google Gemini 返回的图像格式 VelMora 无法使用 (${format})。请重试。`;
        },
        noImage: 'Google Gemini 没有返回图像。请重试。',
        noPrompt: 'Google Gemini 没有返回提示词。请重试。',
      },
      suggestPrompt: {
        slideGone: '这张幻灯片已不可用。',
        noText: '请在这张幻灯片上添加文本来获得提示词建议。',
        invalidAnswer: '写作模型没有返回可用的提示词。请重试。',
      },
    },
  };
};

/** What a service said about it, if it said anything. */
function afterColon(detail: string | undefined): string {
  // An undefined or empty detail leaves out the colon as well, so no sentence ends in a bare
  // colon. Callers put their own full stop after the result.
  return detail ? `：${detailInSentence(detail)}` : '';
}
