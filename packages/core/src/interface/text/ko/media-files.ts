/** Files of the media library, imported videos and models, pictures made from code, and the velc command. */
import { ownEntry } from '../../../base/data/plain-data.ts';
import type { Section } from '../english.ts';
import { valueInSentence, ownSentence, detailInSentence } from '../phrases.ts';
import {
  counted,
  list,
  mediaFolderWords,
  slideNumberWords,
  quotedList,
  letterWords,
  groupedNumber,
  quote,
} from './phrases.ts';
import { platformVerbs } from './platform-words.ts';

/**
 * Builds the text for one platform per call. Several texts are pieces of a sentence and have no
 * closing period, such as exists, gone and tooDeep; keep them so, since a period inside a longer
 * sentence would break it.
 */
export const mediaFilesText: Section<
  'mediaFiles' | 'videoImport' | 'videoFrames' | 'modelImport' | 'pictureRender' | 'cli'
> = (words) => {
  const verbs = platformVerbs(words.mac);
  return {
    mediaFiles: {
      // Says where files are used before they are deleted. A folder takes precedence over single
      // files, and versions counts as 0 when it is left out.
      inUse: ({ slides, soundtrack, versions = 0, folder, files, file }) => {
        // Each entry is either its words or false. Comparing with 0 matters: a count of 0 turns
        // into false and drops out below, instead of being read as a place.
        const places = [
          slides > 0 && counted(slides, '슬라이드'),
          soundtrack && '사운드트랙',
          versions > 0 && counted(versions, '저장된 버전'),
        ];
        // The particle 에서 is added once, after the whole list. The sentence needs at least one
        // place, because an empty list would leave the particle without a noun.
        const where = `${list(places.filter((place) => place !== false))}에서`;
        if (folder !== null) return `${folder}의 ${counted(files, '파일')}가 ${where} 사용됩니다.`;
        // One file is named, several are counted. A particle after a name is written in both
        // forms, 이(가), because the choice depends on whether the name ends in a consonant, which
        // is not known here.
        return files === 1 ? `${file}이(가) ${where} 사용됩니다.` : `${counted(files, '파일')}가 ${where} 사용됩니다.`;
      },
      placeholdersDetail: `‘빈 프레임 남기기’는 각 이미지와 비디오를 빈 프레임으로 만듭니다. ‘슬라이드에서 제거’는 해당 이미지와 비디오를 삭제합니다. 삭제된 파일은 프레젠테이션을 닫을 때 ${words.trash}으로 이동합니다. 그때까지는 실행 취소로 되살릴 수 있습니다.`,
      usesRemovedDetail: () =>
        `사용된 모든 곳에서 제거됩니다. 삭제된 파일은 프레젠테이션을 닫을 때 ${words.trash}으로 이동합니다. 그때까지는 실행 취소로 되살릴 수 있습니다.`,
      leavePlaceholders: '빈 프레임 남기기',
      removeFromSlides: '슬라이드에서 제거',
      delete: '삭제',
      cleanUpKeptByVersions:
        '정리할 파일이 없습니다. 프레젠테이션에서 사용하지 않는 파일을 모두 저장된 버전에서 사용합니다.',
      cleanUpUnreadable:
        '저장된 버전을 읽을 수 없는 동안에는 VelMora가 미디어를 정리할 수 없습니다. 버전 기록에서 어떤 버전인지 확인할 수 있습니다.',
      unusedKeptByVersions: '아무것도 삭제하지 않았습니다. 저장된 버전에서 사용하는 파일은 유지됩니다.',
      unusedVersionsUnreadable:
        '아무것도 삭제하지 않았습니다. 저장된 버전을 읽을 수 없습니다. 버전 기록에서 어떤 버전인지 확인할 수 있습니다.',
      kilobytes: (amount) => `${amount}KB`,
      megabytes: (amount) => `${amount}MB`,
      // A null folder stands for the media folder itself, as the test of stepRetired shows for the
      // same helper.
      existsIn: (name, folder) => `‘${name}’ 이름이 ${mediaFolderWords(folder)}에서 이미 사용 중입니다`,
      exists: (name) => `${valueInSentence(name)}이(가) 이미 있습니다`,
      notAFolder: (name) => `${valueInSentence(name)}이(가) 더 이상 미디어 폴더의 폴더가 아닙니다`,
      intoItself: (name) => `${valueInSentence(name)}을(를) 그 자신 안으로 이동할 수 없습니다`,
      untitledFolder: '무제 폴더',
      tooMany: '한 번에 추가하기에는 파일이 너무 많습니다. 몇 번에 나누어 추가하십시오.',
      notMade: (name) => `${valueInSentence(name)}을(를) 만들 수 없습니다`,
      mediaFolderMissing: '프레젠테이션의 미디어 폴더가 없거나 다른 위치로 연결된 링크입니다',
      wouldLeave: (name) => `${valueInSentence(name)}이(가) 프레젠테이션의 미디어 폴더 밖을 가리킵니다`,
      gone: (name) => `${valueInSentence(name)}이(가) 더 이상 프레젠테이션의 미디어 폴더에 없습니다`,
      openElsewhere: (name) =>
        `${valueInSentence(name)}이(가) 다른 앱에서 열려 있습니다. 그 앱에서 닫은 다음 다시 시도하십시오.`,
      folderOpenElsewhere: (folder) =>
        `‘${folder}’ 폴더가 다른 앱에서 열려 있습니다. 그 앱에서 닫은 다음 다시 시도하십시오.`,
      // The name serves twice, as the presentation and as the folder to move out, so both must
      // have the same name.
      ownPresentation: (name) =>
        `‘${name}’은(는) 다른 프레젠테이션이므로 VelMora가 변경할 수 없습니다. ‘${name}’ 폴더를 이 프레젠테이션의 폴더 밖으로 옮긴 다음 여십시오.`,
      holdsPresentation: (folder, presentation) =>
        `‘${folder}’ 폴더 안에 ‘${presentation}’ 프레젠테이션이 있는 동안에는 VelMora가 폴더의 이름을 변경하거나 이동할 수 없습니다. ‘${presentation}’ 폴더를 ‘${folder}’ 밖으로 옮기십시오.`,
      steps: { rename: verbs.rename, move: '이동', delete: '삭제', newFolder: '새로운 폴더', copy: '복사' },
      // Explains why a step of the media history can no longer be undone or redone: the cause
      // first, then the refusal, then what is still possible. For redo, 'taken', ‘사진’ and null on
      // macOS it gives the sentence in the test, with 실행 복귀 as the verb.
      stepRetired: (direction, cause, name, folder = null) => {
        const cannot = `이 단계는 더 이상 ${direction === 'undo' ? words.standard.undo : words.standard.redo}할 수 없습니다.`;
        // Only undo has this addition. The leading space belongs to it, so a redo adds nothing,
        // not even a trailing space.
        const still = direction === 'undo' ? ` 이전 단계는 여전히 ${words.standard.undo}할 수 있습니다.` : '';
        // For a failure, name holds the text of the failure and not a file name. It stands as a
        // sentence of its own, so this has to return before the clauses below put it in front of a
        // particle.
        if (cause === 'failed') return `${ownSentence(name)} ${cannot}${still}`;
        // Each clause ends in 므로 and leads into the refusal. A cause without an entry falls
        // through to the wording for a name already in use, as 'taken' does; a new cause therefore
        // needs its own entry or it will be explained wrongly.
        const because =
          ownEntry(
            {
              changed: `${valueInSentence(name)}이(가) VelMora 밖에서 변경되었으므로`,
              gone: `${valueInSentence(name)}이(가) 없으므로`,
              'not-empty': `${valueInSentence(name)}이(가) 이제 비어 있지 않으므로`,
            },
            cause,
          ) ?? `‘${name}’ 이름이 ${mediaFolderWords(folder)}에서 이미 사용 중이므로`;
        return `${because} ${cannot}${still}`;
      },
    },
    videoImport: {
      enterUrl: 'https://로 시작하는 YouTube 또는 Vimeo URL을 입력하십시오.',
      enterSupportedUrl: '지원되는 YouTube 또는 Vimeo URL을 입력하십시오.',
      infoUnreadable: 'VelMora가 비디오의 제목과 미리보기 이미지를 읽을 수 없습니다.',
      notAVideo: '이 URL은 비디오로 연결되지 않습니다.',
      notLoaded: 'VelMora가 비디오를 로드할 수 없습니다. URL과 인터넷 연결을 확인하십시오.',
      frameTitle: '웹 비디오',
      playbackUnavailable: `VelMora가 ${words.thisComputer}에서 웹 비디오를 재생할 수 없습니다. 각 웹 비디오는 미리보기 이미지를, 없으면 재생 아이콘을 표시합니다.`,
      // Each list of slide numbers adds one paragraph, and an empty list adds none; with all three
      // empty the result is an empty string. The paragraphs come in the order partial, covering,
      // autoplay, which is not the order of the parameters.
      limitations: (partial, autoplay, covering) =>
        [
          partial.length > 0 &&
            `${slideNumberWords(partial)}의 웹 비디오는 전체가 슬라이드 위에 있고 발표 디스플레이에서 200×200픽셀 이상일 때만 재생됩니다. 그렇지 않으면 미리보기 이미지를, 없으면 재생 아이콘을 표시합니다.`,
          covering.length > 0 &&
            `${slideNumberWords(covering)}의 웹 비디오는 재생되는 동안 앞에 있는 대상체를 가립니다.`,
          autoplay.length > 0 &&
            `${slideNumberWords(autoplay)}에서는 첫 번째 YouTube 비디오만 자동으로 시작할 수 있습니다. 다른 비디오를 시작하려면 재생을 클릭하십시오.`,
        ]
          .filter(Boolean)
          .join('\n\n'),
    },
    videoFrames: { undecodable: '비디오를 읽을 수 없습니다. H.264 MP4로 변환한 다음 다시 시도하십시오.' },
    modelImport: {
      textureUnreadable:
        '모델의 KTX2 텍스처를 읽을 수 없습니다. PNG, JPEG 또는 WebP 텍스처로 모델을 내보낸 다음 다시 시도하십시오.',
      textureNotTranscoded:
        '모델의 KTX2 텍스처를 PNG로 변환할 수 없습니다. PNG, JPEG 또는 WebP 텍스처로 모델을 내보낸 다음 다시 시도하십시오.',
      pointsAtUrl: (address) =>
        `glTF가 URL의 파일을 사용합니다: ‘${address}’. 모델을 GLB로 내보낸 다음 다시 시도하십시오.`,
      fileMissing: (file) => `glTF의 폴더에 ‘${file}’ 파일이 없습니다. 폴더에 추가한 다음 다시 시도하십시오.`,
      outsideFolder: (path) =>
        `glTF가 폴더 밖의 파일을 사용합니다: ‘${path}’. 모델을 GLB로 내보낸 다음 다시 시도하십시오.`,
      glbOutside: (files) =>
        `GLB가 그 안에 들어 있지 않은 파일을 사용합니다: ${quotedList(files)}. GLB에 포함한 다음 다시 시도하십시오.`,
      // The list is joined with ‘or’, since the sentence is negative: none of these extensions is
      // imported.
      extensionsRequired: (extensions) =>
        `VelMora는 glTF 확장 ${list(extensions, 'disjunction')}을(를) 가져오지 않습니다. 확장 없이 모델을 내보낸 다음 다시 시도하십시오.`,
      gpuInstances: 'VelMora는 GPU 인스턴스를 가져오지 않습니다. 인스턴스 없이 모델을 내보낸 다음 다시 시도하십시오.',
      malformed: '모델 파일이 손상되었습니다. 다시 내보낸 다음 가져오십시오.',
      tooLarge: '모델이 너무 커서 가져올 수 없습니다. 지오메트리를 줄여 내보낸 다음 다시 시도하십시오.',
      jointsBeyondFour:
        '모델의 일부 꼭짓점이 네 개가 넘는 관절에 연결되어 있습니다. 꼭짓점마다 관절이 최대 네 개가 되도록 내보낸 다음 다시 시도하십시오.',
      // With no known types the sentence speaks of some textures, so that it never names an empty
      // list. The advice is the same in both cases.
      textureTypes: (types) =>
        types.length > 0
          ? `VelMora는 ${list(types, 'disjunction')} 텍스처를 가져오지 않습니다. PNG, JPEG 또는 WebP 텍스처로 모델을 내보낸 다음 다시 시도하십시오.`
          : '모델의 일부 텍스처가 VelMora에서 가져오지 않는 포맷입니다. PNG, JPEG 또는 WebP 텍스처로 모델을 내보낸 다음 다시 시도하십시오.',
    },
    pictureRender: {
      /** Reasons of a refusal. */
      tooDeep: '너무 깊게 중첩되어 있습니다',
      tooLong: '너무 오래 걸립니다',
      // The detail ends the first sentence and the period is added here, so reasons such as
      // tooDeep have to come without one.
      latexRefused: (detail) =>
        `VelMora가 LaTeX을 렌더링할 수 없습니다: ${detailInSentence(detail)}. LaTeX을 수정한 다음 다시 시도하십시오.`,
      lettersMissing: (letters) =>
        `LaTeX의 서체에 ${letterWords(letters)} 글자가 없어 VelMora가 렌더링할 수 없습니다. LaTeX을 편집한 다음 다시 시도하십시오.`,
      invalidCharacter: (character) =>
        `LaTeX에 유효하지 않은 문자 ${character}이(가) 있어 VelMora가 렌더링할 수 없습니다. LaTeX을 수정한 다음 다시 시도하십시오.`,
      numbered: 'VelMora는 수식 번호를 렌더링할 수 없습니다. \\tag를 제거한 다음 다시 시도하십시오.',
      drawsNothing:
        'VelMora는 아무것도 그리지 않는 LaTeX을 렌더링할 수 없습니다. 수식을 작성한 다음 다시 시도하십시오.',
      mermaidRefused: (detail, line) =>
        line > 0
          ? `VelMora가 Mermaid 코드를 렌더링할 수 없습니다: ${detailInSentence(detail)}. ${groupedNumber(line)}행의 코드를 수정한 다음 다시 시도하십시오.`
          : `VelMora가 Mermaid 코드를 렌더링할 수 없습니다: ${detailInSentence(detail)}. 코드를 수정한 다음 다시 시도하십시오.`,
      diagramImage:
        'VelMora는 "img"를 사용하는 Mermaid 코드를 렌더링할 수 없습니다. 코드에서 "img"를 제거한 다음 다시 시도하십시오.',
      diagramDrawsNothing:
        'VelMora는 아무것도 그리지 않는 Mermaid 코드를 렌더링할 수 없습니다. 다이어그램을 작성한 다음 다시 시도하십시오.',
      diagramFontMissing: (font) =>
        `테마에 ${quote(font)} 서체가 없어 VelMora가 다이어그램을 렌더링할 수 없습니다. 마스터에서 다른 본문 서체를 선택한 다음 다시 시도하십시오.`,
      diagramLettersMissing: (letters) =>
        `테마의 본문 서체에 ${letterWords(letters)} 글자가 없어 VelMora가 다이어그램을 렌더링할 수 없습니다. Mermaid 코드를 편집하거나 마스터에서 다른 본문 서체를 선택한 다음 다시 시도하십시오.`,
      // The reason follows as a separate sentence, so it needs its own closing period, which the
      // full messages above have.
      refusedFor: (name, reason) => `${quote(name)} 때문에 VelMora가 그림을 하나도 렌더링하지 않았습니다. ${reason}`,
      preview: {
        // The preview texts repeat the refusals above in shorter form: some name the remedy, but
        // none asks to try again. A change to one wording usually belongs in its counterpart too.
        latexRefused: (detail) => `VelMora가 LaTeX을 렌더링할 수 없습니다: ${detailInSentence(detail)}.`,
        lettersMissing: (letters) =>
          `LaTeX의 서체에 ${letterWords(letters)} 글자가 없어 VelMora가 렌더링할 수 없습니다.`,
        invalidCharacter: (character) =>
          `LaTeX에 유효하지 않은 문자 ${character}이(가) 있어 VelMora가 렌더링할 수 없습니다.`,
        numbered: 'VelMora는 수식 번호를 렌더링할 수 없습니다. \\tag를 제거하십시오.',
        drawsNothing: 'VelMora는 아무것도 그리지 않는 LaTeX을 렌더링할 수 없습니다.',
        // Follows the same rule for line as the longer text, but without a line it gives no advice
        // at all.
        mermaidRefused: (detail, line) =>
          line > 0
            ? `VelMora가 Mermaid 코드를 렌더링할 수 없습니다: ${detailInSentence(detail)}. ${groupedNumber(line)}행의 코드를 수정하십시오.`
            : `VelMora가 Mermaid 코드를 렌더링할 수 없습니다: ${detailInSentence(detail)}.`,
        diagramImage: 'VelMora는 "img"를 사용하는 Mermaid 코드를 렌더링할 수 없습니다. 코드에서 "img"를 제거하십시오.',
        diagramDrawsNothing: 'VelMora는 아무것도 그리지 않는 Mermaid 코드를 렌더링할 수 없습니다.',
        diagramFontMissing: (font) =>
          `테마에 ${quote(font)} 서체가 없어 VelMora가 다이어그램을 렌더링할 수 없습니다. 마스터에서 다른 본문 서체를 선택하십시오.`,
        diagramLettersMissing: (letters) =>
          `테마의 본문 서체에 ${letterWords(letters)} 글자가 없어 VelMora가 다이어그램을 렌더링할 수 없습니다.`,
      },
    },
    cli: {
      noLauncher: '이 빌드에는 velc 명령이 포함되어 있지 않습니다.',
      launcherMissing: '이 체크아웃에 velc 실행기가 없습니다.',
      windowsCheckout:
        'Windows에서는 설치된 VelMora만 명령을 설치할 수 있습니다. 체크아웃에서는 ‘npm run velc’를 실행하십시오.',
    },
  };
};
