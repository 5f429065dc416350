/** Images made or changed by a model: prompts, progress and the style library. */
import type { Section } from '../english.ts';
import { inputRow } from '../entry-shapes.ts';
import { platformVerbs } from './platform-words.ts';

/**
 * Builds the Korean interface text for making, changing and restyling images, as one nested object
 * with three sections. The caller passes in the platform's wording; words.mac picks a set of
 * verbs, and those feed the input hints on a style tile. Fixed sentences are plain strings, ready
 * as soon as the call returns. Sentences that depend on a file name, a style name or a flag are
 * small functions that the interface calls later with the value. The Section type ties the object
 * to the three named sections, so its shape has to keep matching them.
 */
export const imagesText: Section<'imageAuthoring' | 'imageGeneration' | 'imageStyle'> = (words) => {
  // Resolved once per call, before the object is built, because the tile rows near the end put
  // verbs.doubleClick straight into a string. A different platform therefore needs a new call with
  // other words.
  const verbs = platformVerbs(words.mac);
  // Some sentences quote a button by its label: the prompt editor's description names ‘생성’, and
  // two style hints name ‘스타일 사용’. The quotes are typed by hand, so renaming generate or
  // useStyle.label means changing those sentences too. In builtInNames the keys are the English
  // style names and stay in English; only the values are translated.
  return {
    imageAuthoring: {
      removeImage: { label: '이미지 제거', info: '이미지를 제거합니다. 채우기와 프롬프트는 유지됩니다.' },
      editNotSaved:
        '변경 사항을 저장할 수 없습니다. 이미지나 배경이 아직 프레젠테이션에 있고 잠겨 있지 않은지 확인하십시오.',
      editStyle: {
        background: {
          label: '배경 스타일 편집',
          info: '프레젠테이션 설정에서 배경 스타일을 편집합니다. 자체 스타일이 없는 배경에 사용됩니다.',
        },
        image: {
          label: '이미지 스타일 편집',
          info: '프레젠테이션 설정에서 이미지 스타일을 편집합니다. 자체 스타일이 없는 이미지에 사용됩니다.',
        },
      },
      prompt: {
        title: '이미지 프롬프트',
        // The flag changes one word, the kind of style named: true gives "이미지 스타일", false gives
        // "배경 스타일". The rest of the sentence serves both cases.
        info: (isImage) =>
          `이미지와 스타일을 설명하십시오. 프레젠테이션 설정의 ${isImage ? '이미지' : '배경'} 스타일을 사용하려면 스타일을 비워 두십시오.`,
        empty: '이 이미지 설명…',
        edit: '프롬프트 편집…',
        create: '이미지 만들기…',
      },
      style: {
        label: '스타일 변경',
        title: '스타일 변경',
        info: '보관함의 스타일로 이미지를 다시 그립니다.',
        none: '없음',
        choose: '스타일 선택…',
      },
      suggestionUnavailable: '프롬프트를 제안받으려면 이 슬라이드에 텍스트를 추가하십시오.',
      edit: {
        removeBackground: { label: '배경 제거', info: '배경을 투명하게 만듭니다.' },
        describe: { label: '변경 사항 설명…', info: '설명한 변경 사항으로 이미지를 다시 그립니다.' },
        dialog: {
          title: '이미지 변경',
          description: '변경할 내용을 설명하십시오. 모든 변경은 원본 이미지에서 시작합니다.',
          field: '변경',
          fieldInfo: '변경 사항을 설명하십시오.',
          placeholder: '하늘을 폭풍우가 치는 모습으로',
          transparent: '투명한 배경',
          transparentInfo: '투명한 배경으로 생성합니다.',
          applyInfo: '저장하고 생성합니다.',
          cancelInfo: '변경하지 않고 닫습니다.',
        },
      },
    },
    imageGeneration: {
      saved: 'VelMora가 새 이미지를 배치하지 않았습니다. 미디어 목록에 있습니다.',
      changed: '생성하는 동안 이미지나 설정이 변경되어 VelMora가 새 이미지를 미디어 목록에 두었습니다.',
      // The file name sits in quotes and the particle follows the fixed word 파일, so the sentence
      // stays grammatical whatever the name ends in.
      kept: (file) =>
        `새 이미지를 프레젠테이션과 함께 저장할 수 없어 VelMora가 문서 폴더에 ‘${file}’ 파일로 저장했습니다.`,
      editNotSaved: '이미지 생성을 시작할 수 없습니다. 편집 중인 필드의 값을 확인한 다음 다시 시도하십시오.',
      checking: 'VelMora가 이미지 모델을 확인하고 있습니다.',
      disclosure: {
        // The second name is optional, and its plus sign comes with it. Provider A with model B
        // gives "A B"; adding C gives "A B + C". An undefined or empty second leaves no dangling
        // sign.
        model: (provider, model, second) => `${provider} ${model}${second ? ` + ${second}` : ''}`,
      },
      // The added sentence carries its own leading space, so when movable is false the text ends
      // cleanly at the first full stop.
      info: (movable) =>
        `프롬프트와 스타일로 이미지를 생성합니다.${movable ? ' 생성하는 동안 이미지를 이동하거나 크기를 조절할 수 있습니다.' : ''}`,
      generateImage: '이미지 생성',
      generate: '생성',
      progress: '이미지 생성 진행률',
      progressInfo: 'VelMora가 새 이미지를 생성하고 있습니다.',
      promptEditor: {
        title: '이미지 프롬프트',
        description: '이미지에 보일 내용을 설명하십시오. ‘생성’은 프롬프트를 저장하고 이미지를 만듭니다.',
        prompt: '프롬프트',
        restore: { label: '프롬프트 복원', info: '직접 작성한 프롬프트로 되돌립니다.' },
        suggest: {
          label: '슬라이드에서 제안',
          info: '슬라이드의 텍스트로 프롬프트를 작성합니다.',
          busy: '제안하는 중…',
        },
        field: { title: '이미지 프롬프트', info: '새 이미지에 보일 내용입니다.' },
        style: {
          background: {
            label: '배경 스타일',
            info: '이 배경의 스타일입니다. 프레젠테이션 설정의 배경 스타일을 사용하려면 비워 두십시오.',
          },
          image: {
            label: '이미지 스타일',
            info: '이 이미지의 스타일입니다. 프레젠테이션 설정의 이미지 스타일을 사용하려면 비워 두십시오.',
          },
          // The name comes last, after a colon, so no Korean particle has to agree with its
          // ending.
          inherited: (style) => `프레젠테이션의 스타일 사용: ${style}`,
          none: '스타일을 사용하지 않습니다. 여기 또는 프레젠테이션 설정에서 설정하십시오.',
        },
        transparent: { label: '투명한 배경', info: '투명한 배경으로 생성합니다.' },
        cancelInfo: '변경 사항을 취소합니다.',
        doneInfo: '저장하고 생성합니다.',
        emptyReason: '이미지를 생성하려면 프롬프트를 입력하십시오.',
      },
    },
    imageStyle: {
      title: '이미지 스타일 변경',
      info: '스타일을 선택한 다음 ‘스타일 사용’을 선택하십시오.',
      loading: '스타일 로드 중…',
      generatingPreview: '미리보기 생성 중…',
      updating: '스타일 업데이트 중…',
      restoring: '원본 복원 중…',
      applying: '스타일 변경 중…',
      untitled: '무제 스타일',
      builtInNames: {
        'Editorial poster': '에디토리얼 포스터',
        'Thirty years later': '30년 후',
        'Action movie poster': '액션 영화 포스터',
        'Halftone cutout': '하프톤 컷아웃',
        'Paper sculpture': '종이 조각',
        'Clay miniature': '클레이 미니어처',
      },
      libraryMenu: {
        new: '새로운 스타일…',
        import: '스타일 가져오기…',
        exportAll: '모든 스타일 내보내기…',
      },
      styleMenu: {
        edit: '스타일 편집…',
        duplicate: '복제',
        regeneratePreview: '미리보기 다시 생성',
        generatePreview: '미리보기 생성',
        export: '내보내기…',
        delete: '삭제',
      },
      original: { title: '원본 이미지', info: '스타일을 변경하기 전의 이미지입니다.', label: '원본' },
      onThisImage: '이 이미지에 적용됨',
      previewOutdated: '미리보기가 최신이 아님',
      empty: '아직 스타일이 없습니다. 스타일을 만들거나 가져오십시오.',
      newStyle: { label: '새로운 스타일', info: '직접 작성한 프롬프트로 스타일을 만듭니다.' },
      cancelInfo: '변경하지 않고 닫습니다.',
      restoreOriginal: { label: '원본 복원', info: '스타일을 변경하기 전의 이미지를 사용합니다.' },
      useStyle: { label: '스타일 사용', info: '이 스타일로 이미지를 다시 그립니다.' },
      tile: {
        info: '이 스타일을 선택합니다.',
        rows: [
          inputRow(verbs.doubleClick, '편집'),
          inputRow(words.secondaryClickStart, '추가 동작'),
          inputRow('포인터로 가리키기', '스타일이 없는 미리보기 표시'),
        ],
        originalAlt: '스타일이 없는 미리보기',
        // The name stands directly before a noun, which needs no particle, so any style name fits.
        previewAlt: (style) => `${style} 미리보기`,
        original: '스타일 없음',
      },
      editor: {
        editImageStyle: '스타일 편집',
        editLibraryStyle: '보관함 스타일 편집',
        newImageStyle: '새로운 스타일',
        currentDoneInfo: '편집 내용을 유지합니다. 편집한 스타일로 이미지를 다시 그리려면 ‘스타일 사용’을 선택하십시오.',
        doneInfo: '스타일을 저장합니다.',
        doneReason: {
          previewPrompt: '미리보기 프롬프트를 입력하십시오.',
          stylePrompt: '스타일 프롬프트를 입력하십시오.',
        },
        name: { label: '이름', title: '스타일 이름', info: '보관함에 표시되는 이 스타일의 이름입니다.' },
        previewPrompt: { label: '미리보기 프롬프트', info: '미리보기에 이 스타일로 보일 이미지를 설명하십시오.' },
        stylePrompt: { label: '스타일 프롬프트', info: '이미지를 어떻게 변경할지 설명하십시오.' },
        transparent: { label: '투명한 배경', info: '투명한 배경으로 생성합니다.' },
        cancelInfo: '변경 사항을 취소합니다.',
      },
    },
  };
};
