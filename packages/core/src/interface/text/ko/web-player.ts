/** What a published presentation says to its viewers beside the words of a show. A publication carries these texts. */
import type { Section } from '../english.ts';

export const webPlayerText: Section<'webPlayer'> = () => ({
  webPlayer: {
    play: { label: '프레젠테이션 재생', info: '클릭하지 않고 프레젠테이션을 재생합니다.' },
    stop: { label: '프레젠테이션 중단', info: '이 슬라이드에서 중단합니다.' },
    fullScreen: {
      enter: '전체 화면',
      exit: '전체 화면 종료',
      info: '전체 화면을 시작하거나 종료합니다.',
      refused: '이 브라우저에서는 전체 화면을 시작할 수 없습니다.',
    },
    /** With the name of the application in it. */
    madeWith: 'VelMora로 만듦',
    opening: '프레젠테이션 여는 중…',
    failed: '이 프레젠테이션을 열 수 없습니다. 다시 시도하려면 페이지를 다시 로드하십시오.',
    noScript: '이 프레젠테이션을 재생하려면 브라우저에서 JavaScript를 켜십시오.',
    ended: { title: '이 보기 링크는 더 이상 작동하지 않습니다', info: '게시한 사람에게 새로운 링크를 요청하십시오.' },
    goToSlide: (number) => `슬라이드로 이동: ${number}`,
    webVideo: '웹 비디오',
  },
});
