/** Texts that several windows share: first steps, the toolbar, tools over the canvas, failures, common buttons. */
import type { Section } from '../english.ts';
import { commandRow, inputRow } from '../entry-shapes.ts';
import { ownSentence } from '../phrases.ts';
import { platformVerbs } from './platform-words.ts';

/**
 * Supplies the Korean texts used across several windows, from the release news and first steps to
 * the toolbar, canvas tools, rulers, failures and small dialogs. The platform verbs and the hint
 * about logged details are made first, because the strings of the returned object are built from
 * them. Menu and settings names come from words.standard, so a sentence that sends the reader
 * there uses the same name as the rest of the interface. In the rows of help, commandRow receives
 * a command’s identifier, which must stay untranslated, and inputRow receives the key or gesture
 * as shown; the second argument of both is the Korean label. Messages with a variable part are
 * functions, and none of them keeps state.
 */
export const generalText: Section<
  | 'language'
  | 'whatsNew'
  | 'gettingStarted'
  | 'toolbar'
  | 'labelled'
  | 'heldBySurface'
  | 'stopTask'
  | 'copyName'
  | 'canvasTools'
  | 'rulers'
  | 'failure'
  | 'dialog'
  | 'goToSlide'
> = (words) => {
  // Holds the platform’s verbs in several ready inflected forms, such as hide and hides, because
  // Korean endings cannot be added to a bare verb within a template. Pick the form that fits the
  // sentence around it.
  const verbs = platformVerbs(words.mac);

  // Shared by both failure messages that point to the developer tools, so the path to that menu
  // item is written once. It is a complete sentence with its own full stop and is added after
  // another one. The menu’s name comes from words.standard.view, which is why this is made inside
  // the function.
  const detailsLogged = `자세한 내용은 ‘${words.standard.view} › 개발자 도구 켜기/끄기’에 있습니다.`;

  // Strings with a verb or a menu name in them are fixed at this point, while the functions among
  // them fill in their arguments at each call.
  return {
    language: 'ko',
    whatsNew: {
      title: 'VelMora의 새로운 기능',
      // The version is placed as given after 버전, so it is passed without a word or letter in
      // front: 2.1 gives ‘버전 2.1’.
      version: (version) => `버전 ${version}`,
      kinds: { new: '신규', improved: '향상됨', changed: '변경됨', fixed: '수정됨' },
      // Describes the picture in words and names the version, so that the pictures of different
      // releases can be told apart.
      banner: (version) => `버전 ${version}의 새로운 기능 이미지`,
      // Differs from banner only in its last word, video instead of image; keep the two alike when
      // rewording.
      video: (version) => `버전 ${version}의 새로운 기능 비디오`,
      /** What releases brought. Which one brought what stands beside the page that tells it. */
      changes: {
        copyElsewhere: '프레젠테이션의 복사본을 다른 폴더에 저장할 수 있습니다.',
        lostFolder: '프레젠테이션의 폴더가 없어지면 프레젠테이션을 새 폴더에 저장하고 계속할 수 있습니다.',
        velc: '설정에서 터미널용 velc 명령을 설치할 수 있습니다.',
        firstSlideSooner: '큰 프레젠테이션은 나머지를 읽는 동안 첫 번째 슬라이드를 먼저 표시합니다.',
        keptTabs: '스프레드시트의 행과 코드 줄을 붙여넣을 때 탭과 공백이 유지됩니다.',
      },
      none: '안정성 향상 및 버그 수정.',
      allReleases: '모든 릴리스',
      thanks: '감사합니다!',
    },
    gettingStarted: {
      title: 'VelMora 시작하기',
      words: {
        title: '텍스트부터',
        body: `슬라이드의 텍스트를 ${verbs.doubleClick}하여 변경하십시오. 개요에는 모든 슬라이드의 텍스트가 차례로 표시됩니다.`,
        rows: [commandRow('outline-view', '개요'), commandRow('new-slide', '새로운 슬라이드')],
      },
      help: {
        title: '보는 곳에 있는 도움말',
        body: '사이드바 아래쪽의 정보 패널은 포인터로 가리키는 항목과 해당 키를 설명합니다.',
        rows: [commandRow('command-palette', '모든 명령 찾기')],
      },
      files: {
        title: '일반 파일',
        body: '프레젠테이션은 폴더입니다. 텍스트는 slides.md에 있으며 모든 텍스트 편집기에서 열 수 있습니다. 양쪽에서 동시에 작업할 수 있습니다.',
      },
      agent: {
        title: '에이전트',
        body: `에이전트에게 프레젠테이션을 변경하도록 요청하십시오. ${words.standard.settings}에서 AI 제공자의 키를 추가하거나 에이전트가 사용할 로컬 모델을 선택하십시오.`,
        localBody: `에이전트에게 프레젠테이션을 변경하도록 요청하십시오. Ollama 또는 LM Studio에서 도구를 호출하고 이미지를 읽을 수 있는 모델을 실행하십시오. 그런 다음 ${words.standard.settings}에서 에이전트에 그 모델을 선택하십시오.`,
      },
      codingAgents: {
        title: '코딩 에이전트',
        body: `Claude Code, Codex, Antigravity 같은 코딩 에이전트가 프레젠테이션을 만들고 변경할 수 있습니다. ${words.standard.settings}에서 velc 명령과 VelMora 스킬을 설치하십시오.`,
      },
      obsidian: {
        title: 'Obsidian',
        body: '무료 VelMora 플러그인은 Obsidian에서 슬라이드의 텍스트와 메모를 이어진 하나의 초안으로 표시합니다. 두 앱은 같은 파일을 편집합니다.',
        page: '플러그인 페이지 열기',
      },
      openSettings: `${words.standard.settings} 열기…`,
      continue: '계속',
    },
    toolbar: {
      label: '프레젠테이션 도구 막대',
      output: '공유 및 발표',
      menu: { label: '메뉴', info: '응용 프로그램의 메뉴를 엽니다.', rows: [inputRow('F10', '메뉴')] },
      present: {
        title: '발표',
        info: '이 슬라이드부터 발표합니다.',
        runningInfo: '진행 중인 발표에 변경 사항을 보여 줍니다. 발표는 보고 있던 슬라이드에 머무릅니다.',
        starting: '시작 중…',
        startingInfo: '발표를 시작하는 중입니다.',
        stop: '중단',
        stopInfo: '발표 시작을 중단합니다.',
      },
      presentOptions: {
        label: '발표 옵션',
        info: `전체 화면으로, ${verbs.thisWindow}에서 또는 처음부터 발표하거나 리허설합니다.`,
      },
      showSidebar: `사이드바 ${verbs.show}`,
      hideSidebar: `사이드바 ${verbs.hide}`,
      sidebar: { title: '사이드바', info: `사이드바를 표시하거나 ${verbs.hides}.` },
      showInspector: `인스펙터 ${verbs.show}`,
      hideInspector: `인스펙터 ${verbs.hide}`,
      inspector: { title: '인스펙터', info: `인스펙터를 표시하거나 ${verbs.hides}.` },
      rename: {
        label: '프레젠테이션 이름',
        info: `프레젠테이션 폴더의 ${verbs.renames}. 이름을 유지하려면 ${words.keyCaps.escape} 키를 누르십시오.`,
      },
    },
    /** A control, a step or a page with what it shows or is called. */
    labelled: (label, value) => `${label}: ${value}`,
    heldBySurface: '먼저 하던 작업을 마치십시오.',
    // The task’s name goes in quotation marks, which keep it apart from the verb 중단 that follows:
    // a task called ‘PDF 내보내기’ gives ‘‘PDF 내보내기’ 중단’.
    stopTask: (task) => `‘${task}’ 중단`,
    // Korean puts the word for copy after the name, so ‘보고서’ becomes ‘보고서 복사본’. No number is added
    // and nothing is checked here: copying the same name twice gives the same result twice, and
    // copying a copy adds the word again.
    copyName: (name) => `${name} 복사본`,
    canvasTools: {
      label: '캔버스 도구',
      text: {
        title: '텍스트',
        info: `클릭하거나 ${verbs.toDrag} 곳에 텍스트 상자를 추가합니다.`,
        rows: [commandRow('insert-text', '텍스트 상자')],
      },
      table: {
        title: '표',
        info: '3×3 표를 추가합니다.',
        rows: [inputRow('셀 클릭', '기존 내용 위에 입력'), inputRow(verbs.doubleClick, '텍스트 편집')],
      },
      chart: { title: '차트', info: '숫자 표로 그린 차트를 추가합니다.' },
      shape: {
        title: '도형',
        info: '도형, 선 또는 아이콘을 그립니다.',
        rows: [commandRow('insert-rectangle', '직사각형'), commandRow('insert-ellipse', '타원')],
      },
      media: { title: '미디어', info: '이미지, 비디오, 오디오 파일 또는 웹 비디오를 추가합니다.' },
      model: { title: '3D', info: `3D 모델을 가져옵니다. 3D 와이어프레임을 표시하거나 ${verbs.hides}.` },
      comment: {
        title: '주석',
        info: '주석을 읽고 작성합니다.',
        rows: [commandRow('open-comments', '주석 모드')],
      },
    },
    rulers: {
      title: '눈금자',
      info: '왼쪽 상단 모서리부터 슬라이드 픽셀 단위로 측정합니다.',
      rows: [commandRow('toggle-rulers', `${verbs.show} 또는 ${verbs.hide}`)],
      themeInfo: '왼쪽 상단 모서리부터 슬라이드 픽셀 단위로 측정합니다.',
      themeRows: [
        inputRow(`마스터로 ${verbs.drag}`, '안내선 추가'),
        inputRow(`안내선을 마스터 밖으로 ${verbs.drag}`, '안내선 삭제'),
      ],
    },
    failure: {
      unexpected: `문제가 발생했습니다. ${detailsLogged}`,
      // The full stop after the first part is added here, so it must be passed without one. For
      // instance ‘저장할 수 없습니다’ becomes ‘저장할 수 없습니다.’ followed by the sentence about the developer
      // tools.
      withDetailsLogged: (what) => `${what}. ${detailsLogged}`,
      // As above, the first part comes without a full stop. The reason passes through ownSentence
      // and nothing is added after it, so this template does not supply any closing punctuation
      // for the reason. Use this one when the reason can be told to the reader, and
      // withDetailsLogged when it can only be looked up.
      withReason: (what, reason) => `${what}. ${ownSentence(reason)}`,
    },
    dialog: { cancel: '취소', done: '완료' },
    goToSlide: {
      title: '슬라이드로 이동',
      number: {
        label: '슬라이드 번호',
        info: '슬라이드 옆에 있는 번호를 입력하십시오. 건너뛴 슬라이드에도 번호가 있습니다.',
      },
      // Gives only the total with its slash: 12 gives ‘/ 12’. The number in front of the slash is
      // not part of this text.
      of: (count) => `/ ${count}`,
      cancel: { info: '이 슬라이드에 머무릅니다.' },
      go: { label: '이동', info: '입력한 번호의 슬라이드를 표시합니다.' },
    },
  };
};
