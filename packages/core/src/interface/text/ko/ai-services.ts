/** Images that can’t be used, and what goes wrong with AI services. */
import { ownEntry } from '../../../base/data/plain-data.ts';
import type { Section } from '../english.ts';
import { valueInSentence, detailInSentence } from '../phrases.ts';
import { groupedNumber } from './phrases.ts';
import { platformVerbs } from './platform-words.ts';

/**
 * Builds the Korean strings for pictures that can't be used or edited, for generating images, and
 * for failures of AI services. The result has three top-level keys, and the messages of each
 * service sit in their own group under `ai`, beside a general `provider` group that takes the
 * service's name as a parameter. Functions fill in names, limits, HTTP-style statuses and details,
 * while platform words are fixed when the builder runs. Messages that can carry a service's own
 * explanation share `afterColon`, which leaves no trace when there is none.
 */
export const aiServicesText: Section<'images' | 'imageService' | 'ai'> = (words) => {
  const verbs = platformVerbs(words.mac);
  return {
    images: {
      // Two separate limits, both in pixels: the longest side allowed and the area of the whole
      // picture. A long, thin image can break the first while staying under the second.
      tooManyPixels: (side, total) =>
        `이 이미지는 너무 큽니다. 한 변은 최대 ${groupedNumber(side)}픽셀, 전체는 최대 ${groupedNumber(total)}픽셀입니다.`,
      tooLargeToDraw: (megabytes) => `이 이미지의 파일이 너무 큽니다. 최대 ${groupedNumber(megabytes)}MB입니다.`,
      exceedsSize: '이 이미지는 너무 커서 그릴 수 없습니다.',
      undecodable: '이미지를 읽을 수 없습니다. 다른 파일로 시도하십시오.',
      convertToRead: '이미지를 읽을 수 없습니다. PNG 또는 JPEG로 변환한 다음 다시 시도하십시오.',
      notEncoded: '이 이미지는 너무 커서 PNG로 저장할 수 없습니다.',
      import: {
        unsupported: (name) => `‘${name}’은(는) VelMora가 사용할 수 없는 포맷입니다.`,
        unsupportedPhoto: (name) =>
          `‘${name}’은(는) VelMora가 사용할 수 없는 포맷입니다. 먼저 이미지를 JPEG로 저장하세요.`,
        empty: '파일이 비어 있습니다',
        clipboardUndecodable: '클립보드의 이미지를 읽을 수 없습니다. 다시 복사하십시오.',
        missing: (name) => `VelMora가 프레젠테이션의 미디어 폴더에서 ‘${name}’을(를) 찾을 수 없습니다.`,
        // Looks the kind up and falls back to the wording for an image or a video, so an unlisted
        // kind still gets a usable title. For example, `audio` gives 오디오 파일 선택.
        chooseKind: (kind) =>
          ownEntry({ audio: '오디오 파일 선택', image: '이미지 파일 선택', video: '비디오 파일 선택' }, kind) ??
          '이미지 또는 비디오 파일 선택',
        // The fallback differs from `chooseKind`: audio has no entry here and is served by the
        // fallback itself. Any kind other than `image` or `video` therefore reads as missing
        // audio, so a new kind needs its own entry.
        locateKind: (kind) =>
          ownEntry({ image: '없는 이미지를 대신할 이미지 선택', video: '없는 비디오를 대신할 비디오 선택' }, kind) ??
          '없는 오디오를 대신할 오디오 파일 선택',
        pastedName: '붙여넣은 이미지',
      },
      editor: {
        // The application's name goes through `valueInSentence` before it is placed, and takes
        // both particle forms because its last letter isn't known in advance.
        missing: (app) =>
          `${valueInSentence(app)}이(가) 없습니다. ‘${words.standard.settings} › 일반’에서 이미지 편집기를 다시 선택하십시오.`,
        notAnApplication: (app) =>
          `${valueInSentence(app)}은(는) 이미지를 열 수 있는 앱이 아닙니다. ‘${words.standard.settings} › 일반’에서 다른 이미지 편집기를 선택하십시오.`,
        notStarted: `VelMora가 이미지 편집기를 시작할 수 없습니다. ‘${words.standard.settings} › 일반’에서 다른 이미지 편집기를 선택하십시오.`,
        noFile: '이 이미지에는 편집할 파일이 없습니다.',
        themeArtwork: '이 이미지는 테마의 일부입니다. 편집하려면 ‘테마 편집’을 선택하십시오.',
        masterArtwork: '이 이미지는 마스터에서 왔습니다. 편집하려면 ‘마스터’를 선택하십시오.',
        noPresentation: `${verbs.thisWindow}에 열려 있는 프레젠테이션이 없습니다`,
        onlyMediaFolder: '미디어 폴더의 이미지만 이미지 편집기에서 열 수 있습니다.',
        chooseEditor: `먼저 ‘${words.standard.settings} › 일반’에서 이미지 편집기를 선택하십시오.`,
        slideGone: '슬라이드가 더 이상 프레젠테이션에 없습니다',
        locked: '이미지가 잠겨 있습니다. 편집하려면 잠금을 해제하십시오.',
        // The copy was opened, but the slide doesn't use it yet because the slide changed in the
        // meantime. The text therefore has to tell the reader how to put the copy in by hand. The
        // command's name comes from `verbs.replace`, so that it follows the platform's wording.
        changedMeanwhile: (editor, copy) =>
          `${editor}에서 복사본 ‘${copy}’을(를) 열었습니다. 그동안 슬라이드가 변경되어 이미지가 아직 복사본을 사용하지 않습니다. ‘${verbs.replace}…’를 선택한 다음 복사본을 선택하십시오.`,
      },
      styles: {
        gone: '이 스타일은 더 이상 보관함에 없습니다',
        libraryNewer:
          '더 새로운 버전의 VelMora에서 스타일 보관함을 저장했습니다. 보관함을 사용하고 변경하려면 VelMora를 업데이트하십시오.',
        previewRunning: 'VelMora가 이미 이 스타일의 미리보기를 생성하고 있습니다.',
        windowClosed: `프레젠테이션 ${verbs.windowIs} 닫혀 있습니다.`,
        unreadablePreview: '이미지 제공자가 손상된 미리보기를 보냈습니다. 다시 시도하십시오.',
      },
      original: {
        // Takes megabytes, as `tooLargeToDraw` does. This limit is about sending the original, not
        // about drawing it, so the two numbers may differ.
        tooLarge: (megabytes) => `원본 이미지가 너무 커서 보낼 수 없습니다. 최대 ${groupedNumber(megabytes)}MB입니다.`,
        changed: '원본 이미지가 변경되었습니다. 검토한 다음 스타일을 다시 변경하십시오.',
        unsupported: '원본 이미지의 포맷은 지원되지 않습니다.',
      },
    },
    imageService: {
      detailsExpired: '생성 정보가 만료되었습니다. 검토한 다음 다시 시도하십시오.',
      alreadyRunning: 'VelMora가 이미 이 이미지를 생성하고 있습니다.',
      settingsChanged: '이미지 설정이 변경되었습니다. 세부 사항을 검토한 다음 다시 시도하십시오.',
      themeNotOpen: '테마가 로드될 때까지 VelMora가 이미지를 생성할 수 없습니다.',
      masterUnreadable:
        'VelMora가 마스터를 읽을 수 없으므로 이미지를 생성할 수 없습니다. 마스터 파일을 수정한 다음 다시 시도하십시오.',
      png: {
        invalid: '제공자가 손상된 이미지를 보냈습니다. 다시 시도하십시오.',
      },
    },
    ai: {
      missingKey: (providerName) =>
        `${providerName} API 키가 설정되어 있지 않습니다. ‘${words.standard.settings} › AI’에서 추가하십시오.`,
      turnedOff: `조직에서 ${words.thisComputer} 밖에서 실행되는 AI를 껐습니다.`,
      provider: {
        keyRejected: (provider) =>
          `${provider}에서 API 키를 거부했습니다. ‘${words.standard.settings} › AI’에서 확인하십시오.`,
        // With status 400 and no detail the sentence ends …거부했습니다(400). and with a detail the text
        // follows the bracket after a colon. The full stop belongs to the template in both cases.
        refused: (provider, status, detail) => `${provider}에서 요청을 거부했습니다(${status})${afterColon(detail)}.`,
        rateLimited: (provider) =>
          `${provider}에서 이 API 키의 요청을 제한하고 있습니다. 잠시 기다린 다음 다시 시도하십시오.`,
        overloaded: (provider) => `${provider}에 요청이 너무 많습니다. 잠시 후 다시 시도하십시오.`,
        // Ends by inviting another attempt, which `refused` doesn't do. Keep that difference,
        // since it is how the reader tells a service that can't answer from one that turned the
        // request down.
        failed: (provider, status, detail) =>
          `${provider}에서 응답할 수 없습니다(${status})${afterColon(detail)}. 다시 시도하십시오.`,
        unreachable: (provider) => `${provider}에 연결할 수 없습니다. 연결을 확인한 다음 다시 시도하십시오.`,
        // Warns that the request may still be charged, because the connection broke before the
        // picture arrived. The two Meshy messages about connecting and downloading say the
        // opposite, that trying again uses no credits, so neither wording can stand in for the
        // other.
        brokenOff: (provider) =>
          `이미지가 도착하기 전에 ${provider} 연결이 끊어졌습니다. 그래도 요금이 청구될 수 있습니다. 연결을 확인한 다음 다시 시도하십시오.`,
        limitReached: (provider) =>
          `결제 문제나 사용 한도로 인해 ${provider}에서 요청을 거부했습니다. ${provider} 웹 사이트에서 결제 및 사용 한도를 확인하십시오.`,
      },
      anthropic: {
        declined: `Claude가 이 요청을 거절했습니다. ‘${words.standard.settings} › AI’에서 다른 글쓰기 모델을 선택하십시오.`,
        noPrompt: 'Anthropic에서 프롬프트를 보내지 않았습니다. 다시 시도하십시오.',
        outputLimit: (tokens) => `Anthropic이 출력 한도인 ${groupedNumber(tokens)}토큰에서 멈췄습니다.`,
      },
      openAi: {
        noPrompt: 'OpenAI에서 프롬프트를 보내지 않았습니다. 다시 시도하십시오.',
        emptyImage: 'OpenAI에서 빈 이미지를 보냈습니다. 다시 시도하십시오.',
        noImageData: 'OpenAI에서 이미지를 보내지 않았습니다. 다시 시도하십시오.',
      },
      local: {
        unreachable: {
          ollama: 'Ollama에 연결할 수 없습니다. Ollama를 연 다음 다시 시도하십시오.',
          lmstudio:
            'LM Studio에 연결할 수 없습니다. LM Studio에서 ‘Model Server’를 클릭하고 ‘Status’ 스위치를 켠 다음 다시 시도하십시오.',
        },
        // `server` is the name of the local program and `model` the one asked for there. The
        // remedy is to choose another model in the settings, not to add a key.
        noModel: (server, model) =>
          `${server}에 ‘${model}’ 모델이 없습니다. ‘${words.standard.settings} › AI’에서 다른 모델을 선택하십시오.`,
        failed: (server, status, detail) =>
          `${server}에서 응답할 수 없습니다(${status})${afterColon(detail)}. 다시 시도하거나 다른 모델을 선택하십시오.`,
      },
      meshy: {
        needsKey: `Meshy API 키가 설정되어 있지 않습니다. ‘${words.standard.settings} › AI’에서 추가하십시오.`,
        keyRejected: `Meshy에서 API 키를 거부했습니다. ‘${words.standard.settings} › AI’에서 확인하십시오.`,
        tooFewCredits: (detail) =>
          `Meshy 계정의 크레딧이 이 작업에 부족합니다${afterColon(detail)}. 크레딧을 추가한 다음 다시 시도하십시오.`,
        // Both parts are optional and drop out separately. With status 402 and no detail it ends
        // 거부했습니다(402). and with neither it ends 거부했습니다. The test is for undefined rather than
        // falsiness, so any number given as a status is shown.
        failed: (status, detail) =>
          `Meshy에서 요청을 거부했습니다${status === undefined ? '' : `(${status})`}${afterColon(detail)}.`,
        notAnswering: 'Meshy에서 응답하지 않습니다. 나중에 다시 시도하십시오.',
        tasksRunning: 'Meshy가 아직 이전 요청을 처리하고 있습니다. 하나가 끝나면 다시 시도하십시오.',
        // Canceled and expired tasks have their own wording, and any other state is reported as a
        // task that couldn't be completed. The chosen clause has no full stop, so that a detail
        // can be attached before the sentence closes.
        taskStopped: (state, detail) => {
          const stopped =
            ownEntry({ canceled: 'Meshy의 작업이 취소되었습니다', expired: 'Meshy의 작업이 만료되었습니다' }, state) ??
            'Meshy가 작업을 완료할 수 없습니다';
          return `${stopped}${afterColon(detail)}. 다시 시도하십시오.`;
        },
        unreachable: 'Meshy에 연결할 수 없습니다. 다시 시도해도 크레딧이 사용되지 않습니다.',
        downloadFailed: 'Meshy에서 모델을 다운로드할 수 없습니다. 다시 시도해도 크레딧이 사용되지 않습니다.',
      },
      google: {
        unsupportedImage: (mediaType) => {
          // Reduces a media type to the short name people know: `image/tiff` becomes TIFF. The
          // pattern ignores case and is tied to the start, so a type without the prefix is kept
          // whole and put in capitals.
          const format = mediaType.replace(/^image\//i, '').toUpperCase();
          return `Google Gemini에서 VelMora가 사용할 수 없는 포맷(${format})의 이미지를 보냈습니다. 다시 시도하십시오.`;
        },
        noImage: 'Google Gemini에서 이미지를 보내지 않았습니다. 다시 시도하십시오.',
        noPrompt: 'Google Gemini에서 프롬프트를 보내지 않았습니다. 다시 시도하십시오.',
      },
      suggestPrompt: {
        slideGone: '슬라이드를 더 이상 사용할 수 없습니다.',
        noText: '프롬프트를 제안받으려면 이 슬라이드에 텍스트를 추가하십시오.',
        invalidAnswer: '글쓰기 모델이 사용할 수 있는 프롬프트를 보내지 않았습니다. 다시 시도하십시오.',
      },
    },
  };
};

/** What a service said about it, if it said anything. */
function afterColon(detail: string | undefined): string {
  // An empty detail counts as none, as undefined does; otherwise the sentence would end in a colon
  // with nothing after it. The result has no closing full stop, which each caller adds.
  return detail ? `: ${detailInSentence(detail)}` : '';
}
