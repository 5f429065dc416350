/** Writing tools: proofreading, rewriting, shortening, translating and drafting notes. */
import type { Section } from '../english.ts';
import { groupedNumber, counted } from './phrases.ts';

/**
 * Takes no platform words, as nothing here names a key, a gesture or a standard command.
 */
export const writingText: Section<'writing'> = () => ({
  writing: {
    menu: '글쓰기 도구',
    language: {
      label: '언어',
      placeholder: '언어 선택',
      info: '텍스트를 번역할 언어입니다.',
    },
    noChanges: '변경할 내용이 없습니다.',
    done: {
      label: '완료',
      info: '변경 사항을 유지합니다.',
      working: 'VelMora가 아직 텍스트 작업을 하고 있습니다.',
      chooseLanguage: '먼저 언어를 선택하십시오.',
    },
    revert: { label: '되돌리기', info: '텍스트를 원래대로 유지합니다.' },
    panel: {
      label: '글쓰기 도구 미리보기',
      info: '취소선이 그어진 단어는 제거됩니다. 강조 표시된 단어가 그 자리를 대신합니다.',
    },
    invalidResponse: '글쓰기 모델이 예상치 못한 응답을 반환했습니다. 다시 시도하십시오.',
    noWords: '여기에는 수정할 단어가 없습니다.',
    noSlideWords: '이 슬라이드에는 메모를 작성할 단어가 없습니다.',
    drafting: '발표자 메모 작성 중…',
    presentationChanged: '프레젠테이션이 변경되었습니다. 다시 시도하십시오.',
    nothingToCorrect: '교정에서 수정할 내용을 찾지 못했습니다.',
    leftAsWas:
      '글쓰기 도구는 필드, 줄 바꿈 및 작성된 대로 유지되는 Markdown 주변의 일부 변경 사항을 적용할 수 없습니다.',
    // 3 corrections and 0 kept paragraphs give 교정에서 3곳을 수정했습니다. With 3 and 2, the same sentence
    // goes on to the kept paragraphs; with 0 and 2, only those are mentioned.
    corrected: (corrections, paragraphsKept) => {
      // Stops before the verb ending so that 했습니다 can close it or 하고 can continue it.
      const made = `교정에서 ${groupedNumber(corrections)}곳을 수정`;
      // Comes first, so 0 and 0 would report 0 corrections; `nothingToCorrect` has the wording for
      // that case.
      if (paragraphsKept === 0) return `${made}했습니다.`;
      const left = counted(paragraphsKept, '단락');
      return corrections === 0
        ? `교정에서 ${left}를 원래대로 두었습니다.`
        : `${made}하고 ${left}는 원래대로 두었습니다.`;
    },
    kinds: {
      proofread: { title: '교정', working: '교정 중…' },
      rewrite: { title: '재작성', working: '재작성 중…' },
      shorten: { title: '줄이기', working: '줄이는 중…' },
      translate: { title: '번역', working: '번역 중…' },
    },
  },
});
