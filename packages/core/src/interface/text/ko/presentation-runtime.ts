/** The open presentation: edits that can’t be made, presenting, and questions before a change of all slides. */
import type { Section } from '../english.ts';
import { letterWords, sizeWords, quotedList, counted, slideNumberWords } from './phrases.ts';
import { platformVerbs } from './platform-words.ts';

/**
 * Supplies the Korean messages for an open presentation: refused edits, versions that keep
 * someone's words, presenting, and the questions asked before a change that affects many slides.
 * The builder takes the platform's words and returns fixed strings beside functions that insert
 * versions, sizes, layouts and counts. Phrase helpers format those values, and the sentence around
 * them supplies a noun or particle that fits. This explanation of fitting and filling is kept
 * apart because the slide size question and the theme question both end with it.
 */
const FIT_OR_FILL =
  '맞추기는 모든 내용을 슬라이드 안에 유지하며 가장자리에 빈 공간이 남을 수 있습니다. 채우기는 슬라이드 전체를 덮으며 가장자리의 대상체가 잘릴 수 있습니다.';

/**
 * Depends on the platform's words for window wording, the verb for replacing and the name of the
 * Escape key.
 */
export const presentationRuntimeText: Section<'presentationRuntime'> = (words) => {
  const verbs = platformVerbs(words.mac);
  return {
    presentationRuntime: {
      noLongerOpen: `프레젠테이션이 더 이상 ${verbs.thisWindow}에 열려 있지 않습니다`,
      // The version may end in any sound, so both particle forms are written. The verb for
      // replacing is 대치 on the Mac and 바꾸기 elsewhere.
      versionReadOnly: (version) =>
        `버전 ${version}은(는) 읽기 전용입니다. 프레젠테이션을 이 버전으로 ${words.mac ? '대치하려면' : '바꾸려면'} ‘복원’을, 돌아가려면 ‘완료’를 선택하십시오.`,
      // Reports a failed restore; 을(를) covers either ending of the version.
      versionUnreadable: (version) => `VelMora가 버전을 복원할 수 없습니다. 버전 ${version}을(를) 읽을 수 없습니다.`,
      // Blames another program for the change, whereas wordsChangedByOthers blames another person.
      // Both point to the version that holds the original words.
      wordsKept: (version) => `다른 프로그램에서 작성한 내용을 변경했습니다. 버전 ${version}에 원래 내용이 있습니다.`,
      wordsLost: {
        slide: '작성하던 슬라이드가 삭제되었습니다.',
        text: '작성하던 텍스트가 삭제되었습니다.',
        // Doesn't say whether a slide or a text was deleted, so it can follow either sentence
        // above.
        kept: (version) => `작성한 내용은 버전 ${version}에 있습니다.`,
        bringsBack: '삭제된 항목 되돌리기',
      },
      // While disconnected, what the user writes stays in the named version until the connection
      // returns.
      wordsApart: (version) =>
        `다른 사람들과의 연결이 끊어졌습니다. 다시 연결될 때까지 작성하는 내용은 버전 ${version}에 남습니다.`,
      wordsChangedByOthers: (version) =>
        `다른 사람이 작성한 내용을 변경했습니다. 버전 ${version}에 원래 내용이 있습니다.`,
      wordsFound: (version) => `마지막으로 작성한 내용을 저장할 수 없습니다. 버전 ${version}에 그 내용이 있습니다.`,
      activeEditRefused: `현재 편집을 마칠 수 없습니다. 수정하거나 ${words.keyCaps.escape} 키를 누른 다음 다시 시도하십시오.`,
      slideArriving:
        '다른 사람이 추가한 슬라이드의 파일이 아직 도착하지 않았습니다. 파일이 도착하면 슬라이드가 나타납니다. 나머지는 모두 저장됩니다.',
      // The list stops after eight slides: for ten, slideNumberWords names the first eight and
      // ends with "2개 더". The particle 에서 fits any ending.
      wordsClash: (slides) =>
        `${slideNumberWords(slides)}에서 텍스트가 다른 텍스트나 선과 겹치거나 슬라이드 밖으로 벗어났습니다.`,
      filesArriving: '아직 프레젠테이션에 파일을 추가하고 있습니다. 추가가 끝날 때까지 기다린 다음 다시 시도하십시오.',
      windowUnresponsive: `프레젠테이션 ${verbs.windowIs} 응답하지 않습니다`,
      changed: '프레젠테이션이 먼저 변경되어 변경 사항을 적용할 수 없습니다. 다시 시도하십시오.',
      // Two causes share this notice. Letters that the font lacks lead to advice about fonts or
      // wording; an empty or omitted list means the model couldn't be made, and the advice is to
      // restart.
      textModelFlat: (text, letters = []) =>
        letters.length > 0
          ? `서체에 ${letterWords(letters)} 글자가 없어 VelMora가 ‘${text}’ 텍스트를 평면으로 표시합니다. 다른 서체를 선택하거나 단어를 편집하십시오.`
          : `3D 모델을 만들 수 없어 VelMora가 ‘${text}’ 텍스트를 평면으로 표시합니다. 다시 시도하려면 VelMora를 다시 시작하십시오.`,
      present: {
        noVisibleSlides: '발표할 슬라이드가 없습니다. 슬라이드를 추가하거나 건너뛰기를 취소하십시오.',
        webVideosDiffer: '일부 웹 비디오가 다르게 재생됩니다',
        present: '발표',
        cannotOpenLink: '링크를 열 수 없음',
        renderFailed: (slide) =>
          `VelMora가 슬라이드 ${slide}의 3D 대상체를 렌더링할 수 없습니다. 슬라이드를 건너뛴 다음 다시 발표하십시오.`,
        presenterWindow: (presentation) => `${presentation} – 발표자 디스플레이`,
      },
      rescale: {
        // The noun 크기 follows the measurements, so the particle 로 doesn't depend on the last
        // digit.
        sizeQuestion: (size) => `슬라이드 크기를 ${sizeWords(size)} 크기로 변경하시겠습니까?`,
        themeQuestion: (theme) => `테마를 ‘${theme}’ 테마로 변경하시겠습니까?`,
        // Gives the size the slides are laid out in now, while sizeQuestion gives the size asked
        // for.
        sizeDetail: (size) => `슬라이드가 ${sizeWords(size)} 크기로 배치되어 있습니다. ${FIT_OR_FILL}`,
        // The order of arguments matters: the theme's slide size comes first and the
        // presentation's second, and swapping them would still type-check.
        themeDetail: (themeSize, presentationSize) =>
          `테마의 슬라이드 크기는 ${sizeWords(themeSize)}입니다. 이 프레젠테이션은 ${sizeWords(presentationSize)} 크기로 배치되어 있습니다. ${FIT_OR_FILL}`,
        fit: '맞추기',
        fill: '채우기',
      },
      notCopied: '복사한 내용이 클립보드에 들어가지 않았습니다. 슬라이드를 클릭한 다음 다시 시도하십시오.',
      slidePaste: {
        // The names are joined as alternatives, since the sentence says that none of these layouts
        // is present.
        question: (layouts) => `이 프레젠테이션에는 ${quotedList(layouts, 'disjunction')} 레이아웃이 없습니다.`,
        detail: '이 프레젠테이션의 레이아웃을 사용하면 각 슬라이드에 가장 비슷한 레이아웃이 적용됩니다.',
        useOwn: '이 프레젠테이션의 레이아웃 사용',
        // Takes no argument because the Korean label is the same however many layouts come along,
        // yet it is still called as a function.
        bring: () => '레이아웃 함께 가져오기',
        unreadable: '클립보드의 슬라이드를 읽을 수 없습니다. 다시 복사하십시오.',
        notChosen: '슬라이드를 복사한 프레젠테이션이 열려 있지 않습니다. 프레젠테이션을 연 다음 다시 시도하십시오.',
        layoutUnreadable: (layout) =>
          `‘${layout}’ 레이아웃을 읽을 수 없습니다. 이 레이아웃을 사용하는 슬라이드의 레이아웃을 변경한 다음 다시 시도하십시오.`,
      },
      theme: {
        noEditableTheme: '프레젠테이션에 편집할 수 있는 테마가 없습니다.',
        // With 3 and "delete" it begins "슬라이드 3개가" and speaks of deleting. Any other action is
        // worded as moving the layout. The particle 가 is right because counted ends in 개.
        layoutInUse: (count, action) =>
          `${counted(count, '슬라이드')}가 이 레이아웃을 사용합니다. 레이아웃을 ${action === 'delete' ? '삭제하기' : '이동하기'} 전에 해당 슬라이드에 다른 레이아웃을 적용하십시오.`,
        // Has no action argument: its wording covers deletion alone.
        layoutsInUse: (count) =>
          `${counted(count, '슬라이드')}가 이 레이아웃을 사용합니다. 레이아웃을 삭제하기 전에 해당 슬라이드에 다른 레이아웃을 적용하십시오.`,
        selectedGone: '선택한 테마를 VelMora가 찾을 수 없습니다. 다른 테마를 선택하십시오.',
        workspaceChanged: '선택하는 동안 테마가 변경되었습니다. 다시 시도하십시오.',
        // The layouts named are those that slides use and the chosen theme lacks; the particle
        // attaches to the noun 레이아웃, not to the last name.
        missingLayouts: (theme, layouts) =>
          `슬라이드에서 ${quotedList(layouts)} 레이아웃을 사용합니다. ‘${theme}’ 테마에는 이 레이아웃이 없습니다.`,
        unresolved: '테마를 그릴 수 없습니다.',
      },
      history: {
        restoreVersion: '버전 복원',
        othersAdded: '만든 내용에 다른 사람이 추가한 것이 있어 이 단계는 더 이상 실행 취소할 수 없습니다.',
      },
    },
  };
};
