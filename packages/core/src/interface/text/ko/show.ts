/** The show: the presenter’s controls, keys and notes. `keys` is the order of the shortcut sheet. */
import type { Section } from '../english.ts';
import { groupedNumber } from './phrases.ts';
import { platformVerbs } from './platform-words.ts';

/**
 * Supplies the Korean text for presenting: the presenter's controls, shortcut names, notes, timer
 * and video controls. Platform wording enters once through `words` and `verbs`, while slide
 * numbers, counts and times are passed to small functions when shown. Those functions only place
 * values in a phrase and don't check ranges, so numbers must already be the ones the presenter
 * should see.
 */
export const showText: Section<'show' | 'showMedia'> = (words) => {
  const verbs = platformVerbs(words.mac);
  return {
    show: {
      keyboardShortcuts: '키보드 단축키',
      controls: {
        label: '프레젠테이션 컨트롤',
        previous: {
          label: '이전 슬라이드',
          info: '이 슬라이드의 시작이나 이전 슬라이드로 돌아갑니다. 프레젠테이션은 다음 클릭을 기다립니다.',
        },
        goToSlide: { label: '슬라이드로 이동…', info: '전환기를 연 다음 슬라이드를 클릭하거나 번호를 입력합니다.' },
        next: {
          label: '다음',
          info: '다음 단계를 재생합니다. 슬라이드의 마지막 단계 후에는 다음 슬라이드로 이동합니다.',
        },
        end: { label: '프레젠테이션 종료', info: '편집기의 이 슬라이드로 돌아갑니다.' },
        earlier: '앞쪽 슬라이드',
        later: '뒤쪽 슬라이드',
      },
      keys: {
        nextStep: '다음 단계 또는 슬라이드',
        previousSlide: '슬라이드 시작 또는 이전 슬라이드',
        nextStepWithoutAnimation: '애니메이션 없이 다음 단계',
        nextSlideSkippingSteps: '다음 슬라이드로 건너뛰기',
        previousStep: '이전 단계',
        goToSlide: '슬라이드로 이동',
        switcherStep: '전환기에서 다음 또는 이전 슬라이드',
        firstOrLast: '첫 번째 또는 마지막 슬라이드',
        black: '검은 화면',
        white: '흰 화면',
        notes: '발표자 메모',
        notesSize: '메모 텍스트 크기',
        scrollNotes: '메모를 위아래로 스크롤',
        resetTimer: '타이머 재설정',
        laser: '레이저 포인터',
        switchDisplays: '디스플레이 전환',
        end: '프레젠테이션 종료',
        shortcuts: `이 단축키 ${verbs.show} 또는 ${verbs.hide}`,
      },
      // `keys` is the ready name of the key to press after typing a number, and it closes the
      // phrase with no particle.
      goToSlideKeys: (keys) => `번호 입력 후 ${keys}`,
      goToSlide: '슬라이드로 이동',
      // Only the second half of a position: 12 gives "/ 12". The current number has to be shown in
      // front of it, whereas `slideOf` below builds the whole phrase, "슬라이드 3/12" for 3 and 12.
      ofSlides: (count) => `/ ${count}`,
      slideOf: (number, count) => `슬라이드 ${number}/${count}`,
      endOfPresentation: '프레젠테이션 끝',
      lastSlideReached: `마지막 슬라이드입니다. 프레젠테이션을 종료하려면 ${words.keyCaps.escape} 또는 Q를 누르십시오.`,
      clock: '시계',
      elapsed: '경과 시간',
      remaining: '남은 시간',
      steps: '단계',
      resetTimer: { label: '타이머 재설정', info: '지금부터 시간을 다시 셉니다.' },
      smallerNotes: { label: '메모 텍스트 축소', info: '화면에 메모를 더 많이 표시합니다.' },
      largerNotes: { label: '메모 텍스트 확대', info: '멀리서도 메모를 읽기 쉽게 합니다.' },
      presenterNotes: '발표자 메모',
      // With four steps to go this reads "4단계 남음". Nothing special is done for zero, which would
      // read "0단계 남음".
      stepsLeft: (count) => `${groupedNumber(count)}단계 남음`,
      rendering3d: (slide) => `슬라이드 ${slide}의 3D 대상체 렌더링 중…`,
      noNotes: '이 슬라이드에는 메모가 없습니다.',
      next: '다음',
    },
    showMedia: {
      video: '비디오',
      playVideo: '비디오 재생',
      pauseVideo: '비디오 일시 정지',
      unavailable: '비디오를 사용할 수 없음',
      toggleInfo: '비디오를 클릭하여 재생하거나 일시 정지합니다.',
      playInfo: '비디오를 재생하거나 일시 정지합니다.',
      position: { label: '비디오 위치', info: `${verbs.dragging} 비디오의 다른 지점으로 이동합니다.` },
      // Korean names the whole before the part, so the output order is the reverse of the
      // parameters: a time of 0:42 in a video of 3:10 gives "3:10 중 0:42". Both values arrive as
      // formatted text.
      positionOf: (time, duration) => `${duration} 중 ${time}`,
      volume: { label: '비디오 볼륨', info: '비디오가 재생되는 소리 크기.' },
      muteVideo: '비디오 음소거',
      unmuteVideo: '비디오 음소거 해제',
      muteInfo: '비디오를 음소거하거나 음소거를 해제합니다.',
    },
  };
};
