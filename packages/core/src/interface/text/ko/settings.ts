/** The settings window, and the failures of saving a setting. Texts that end in `Failed` begin a longer sentence. */
import { ownEntry } from '../../../base/data/plain-data.ts';
import { capitalize } from '../../../messages/english/words.ts';
import type { Section } from '../english.ts';
import { inputRow } from '../entry-shapes.ts';
import { lowerFirst } from '../menu-casing.ts';
import { valueInSentence } from '../phrases.ts';
import { platformVerbs } from './platform-words.ts';

/**
 * Builds the Korean texts of the settings window from the platform words it is given. Fixed texts
 * are filled in once per call, while texts that depend on a provider, app, path, model or date are
 * functions called when that value is known. The window's own name comes from
 * words.standard.settings both in its label and in the messages that direct the user to its AI
 * pane, so those stay in step. Other quoted names, such as ‘제공자’ and ‘미디어’, are written out and
 * must be changed together with the labels they refer to. Where a particle follows an inserted
 * name, the wording either uses a particle that never varies or shows both forms.
 */
export const settingsText: Section<'settings'> = (words) => {
  // Only the row about the rendering delay takes a verb from here. The other platform differences
  // in this section come straight from words.
  const verbs = platformVerbs(words.mac);
  // The macos group is built on every platform and its wording names the Mac outright, so choosing
  // whether to show it is left to the code that uses these texts.
  return {
    settings: {
      label: words.standard.settings,
      categories: '설정 카테고리',
      panes: {
        general: {
          label: '일반',
          info: words.mac
            ? 'VelMora의 언어, 이미지 편집기, 3D 렌더링, 발표 및 로컬 데이터.'
            : 'VelMora의 언어, 이미지 편집기, 3D 렌더링 및 발표.',
        },
        defaults: { label: '기본값', info: '새로운 프레젠테이션과 슬라이드의 처음 상태.' },
        ai: { label: 'AI', info: 'AI 도구와 사용하는 모델.' },
        'coding-agents': { label: '코딩 에이전트', info: 'velc 명령과 VelMora 스킬.' },
        account: { label: '계정', info: 'VelMora, Dropbox 및 OneDrive 계정.' },
      },
      readFailed: '설정을 읽을 수 없습니다',
      saveModelFailed: '모델 선택을 저장할 수 없습니다',
      saveShowAiToolsFailed: 'AI 도구 설정을 저장할 수 없습니다',
      saveInterfaceLanguageFailed: `메뉴와 ${words.standard.window}의 언어를 저장할 수 없습니다`,
      saveShowFirstParagraphWithTextBoxFailed: '첫 단락 설정을 저장할 수 없습니다',
      saveBackgroundOpacityFailed: '배경 이미지 불투명도 설정을 저장할 수 없습니다',
      saveNewPresentationLocaleFailed: '새로운 프레젠테이션의 언어를 저장할 수 없습니다',
      saveRendering3dFailed: '3D 렌더링 설정을 저장할 수 없습니다',
      savePresentInFailed: '프레젠테이션을 재생하는 위치를 저장할 수 없습니다',
      savePresenterDisplayFailed: '발표자 디스플레이 설정을 저장할 수 없습니다',
      macos: {
        localData: {
          title: '로컬 데이터',
          label: '이 Mac의 데이터',
          remove: { label: '제거…', title: '로컬 데이터 제거' },
          info: '이 Mac에서 VelMora의 데이터를 제거하고 종료합니다. 프레젠테이션 폴더는 유지됩니다.',
          hint: '설정, 저장된 로그인 및 API 키, 다운로드한 테마, 채팅 기록, 캐시, 공유 프레젠테이션의 로컬 복사본, velc 명령, 그리고 Claude Code, Codex 및 Antigravity용으로 설치한 스킬.',
          question: 'VelMora의 로컬 데이터를 제거하시겠습니까?',
          detail: [
            '이 Mac에서 설정, 저장된 로그인 및 API 키, 다운로드한 테마, 채팅 기록, 캐시 및 공유 프레젠테이션의 로컬 복사본을 영구적으로 제거합니다. 보내지 않은 공유 프레젠테이션의 변경 사항은 없어집니다. velc 명령과 Claude Code, Codex 및 Antigravity용으로 설치한 스킬도 제거합니다. ~/.local/bin의 다른 명령에 필요하지 않으면 ~/.zprofile의 velc 행도 제거합니다.',
            '프레젠테이션 폴더는 유지되며 직접 선택한 폴더에 설치한 스킬과 다른 기기 또는 온라인의 데이터도 유지됩니다. 그런 다음 VelMora가 종료되며 앱을 휴지통으로 이동할 수 있습니다.',
          ].join('\n\n'),
          confirm: '데이터 제거 및 종료',
          cancel: '취소',
          failed: '로컬 데이터를 제거할 수 없습니다',
          quitStopped: 'VelMora가 종료되지 않았습니다',
          cleanupFailure:
            'VelMora가 일부 로컬 데이터를 제거할 수 없습니다. VelMora를 열고 다시 시도하십시오. 남은 항목:',
          customLocation:
            '사용자 설정 데이터 폴더를 사용하는 동안에는 VelMora가 로컬 데이터를 제거할 수 없습니다. 아무것도 제거하지 않았습니다.',
        },
      },
      interfaceLanguage: {
        label: '언어',
        info: `VelMora의 메뉴와 ${words.standard.window}에 사용하는 언어입니다.`,
        // The language is the one the system setting resolves to, shown after the name of the
        // computer. Hangul has no upper or lower case, so capitalize matters only if the phrase
        // starts with a Latin letter.
        system: (language) => `${capitalize(words.thisComputer)} – ${language}`,
        restartHint: 'VelMora를 다시 시작하면 선택한 언어가 사용됩니다.',
        restart: {
          label: '지금 다시 시작',
          title: 'VelMora 다시 시작',
          info: words.mac
            ? '열려 있는 프레젠테이션을 저장하고 종료한 다음 선택한 언어로 VelMora를 다시 엽니다.'
            : '열려 있는 프레젠테이션을 저장하고 끝낸 다음 선택한 언어로 VelMora를 다시 엽니다.',
        },
      },
      pictures: '미디어',
      imageEditor: {
        label: '이미지 편집기',
        none: '없음',
        choose: {
          label: '선택…',
          title: '이미지 편집기 선택',
          info: '이미지의 ‘미디어’ 탭에서 이미지를 편집할 때 여는 앱을 선택합니다.',
        },
        anotherApp: words.mac ? '기타…' : '다른 앱 선택…',
        // With an editor chosen, the hint quotes a command containing its name; with none, or an
        // empty name, it quotes the general command with an ellipsis. Both commands end in 편집, so
        // the single particle 을 after the closing quote fits either.
        hint: (editor) =>
          `이미지의 ‘미디어’ 탭에서 ${editor ? `‘${editor}에서 편집’` : '‘이미지 편집기에서 편집…’'}을 선택하면 파일을 편집할 수 있게 엽니다. 저장할 때마다 이미지가 업데이트됩니다.`,
      },
      rendering3d: {
        title: '3D 렌더링',
        resolution: {
          label: '해상도',
          title: '3D 렌더링 해상도',
          info: `${words.thisComputer}에서 3D 대상체가 보이는 선명도입니다.`,
        },
        startAfter: {
          label: '렌더링 시작',
          immediately: '즉시',
          // Expects a delay in whole or decimal seconds, so 5 gives 5초 후. Starting at once has its
          // own text, immediately, because 0초 후 would read oddly.
          after: (seconds) => `${seconds}초 후`,
          info: 'VelMora가 3D 대상체를 렌더링하기 전에 사용자의 작업이 없는 동안 기다리는 시간입니다.',
          rows: [inputRow('즉시', `입력하고 ${verbs.whileDragging} 렌더링`)],
        },
      },
      presenting: {
        title: '발표',
        presentIn: {
          label: '발표 위치',
          info: `‘발표’와 ‘처음부터 발표’를 재생하는 위치입니다. 영상 통화에서는 프레젠테이션 ${words.standard.window}에서 재생되는 발표를 공유할 수 있습니다.`,
          fullScreen: '전체 화면',
          window: words.standard.window,
        },
        presenterDisplay: {
          fullScreen: {
            label: '전체 화면에서 발표자 디스플레이 사용',
            info: '슬라이드가 다른 디스플레이에서 재생되는 동안 사용자의 디스플레이에 메모, 다음 슬라이드 및 타이머를 표시합니다. 디스플레이가 하나이면 N을 눌러 슬라이드 위에 표시하십시오.',
          },
          window: {
            label: `${words.standard.window}에서 발표자 디스플레이 사용`,
            info: `발표 옆의 별도 ${words.standard.window}에 메모, 다음 슬라이드 및 타이머를 표시합니다.`,
          },
        },
      },
      commandLine: {
        title: '명령줄',
        readFailed: 'velc가 설치되어 있는지 확인할 수 없습니다',
        checking: '확인 중…',
        unavailable: '사용할 수 없음',
        blocked: '차단됨',
        install: { label: '설치', title: '명령줄 도구 설치' },
        remove: { label: '제거', title: '명령줄 도구 제거' },
        info: `‘설치’는 ${words.thisComputer}에 velc 명령을 추가합니다. ‘제거’는 명령을 없앱니다.`,
        // Accepts a missing install and still gives a full hint. The path and the way of
        // installing are settled separately, so a missing path does not change which sentence is
        // chosen.
        hint: (install) => {
          // Falls back to the usual link location when there is no install information or it has
          // no linkPath. An empty string is kept, since ?? replaces only null and undefined.
          const path = valueInSentence(install?.linkPath ?? '~/.local/bin/velc');
          // Only via equal to path speaks of extending PATH and of terminals opened afterwards.
          // Other values, and a missing install, describe a link: with no argument the sentence
          // names ~/.local/bin/velc as the place of the link.
          const installing =
            install?.via === 'path'
              ? `설치하면 ${path}이(가) PATH에 추가됩니다. 이후에 여는 터미널에서 velc를 찾을 수 있습니다.`
              : `설치하면 ${path}에 링크가 만들어집니다.`;
          // The installation sentence comes last, after two that hold for either way of
          // installing, so installing must be a complete sentence with its own period.
          return `코딩 에이전트는 velc로 프레젠테이션을 만들고 변경합니다. ‘velc mcp’는 MCP 서버를 시작합니다. ${installing}`;
        },
        // The path takes 에, a particle that does not vary with the preceding sound. Both rename
        // phrases mean the same and end in the form that 다음 requires, so a replacement must keep
        // that ending.
        conflict: (path) =>
          `${valueInSentence(path)}에 다른 파일이 이미 있습니다. 파일을 옮기거나 ${words.mac ? '이름을 변경한' : '이름을 바꾼'} 다음 velc를 설치하십시오.`,
        shellPath: '셸 경로',
        addToPath: {
          label: 'PATH에 추가',
          title: '명령을 PATH에 추가',
          info: `~/.zprofile의 PATH에 ~/.local/bin을 추가합니다. 그러면 새로운 터미널 ${words.standard.window}에서 velc를 찾을 수 있습니다.`,
        },
        pathHint: '터미널에서 velc를 찾을 수 없습니다. 셸이 ~/.local/bin을 확인하지 않습니다.',
      },
      agentSkill: {
        title: 'VelMora 스킬',
        agents: { 'claude-code': 'Claude Code', codex: 'Codex', antigravity: 'Antigravity' },
        readFailed: '어떤 에이전트에 스킬이 있는지 읽을 수 없습니다',
        install: {
          label: '설치',
          title: '스킬 설치',
          // The particle 의 is the same after a vowel or a consonant, so Claude Code, Codex and
          // Antigravity all fit without a special case.
          info: (agent) => `${agent}의 스킬 폴더에 스킬을 설치합니다.`,
        },
        remove: {
          label: '제거',
          title: '스킬 제거',
          // Mirrors the install text, with 에서 for taking away from the folder instead of 에 for
          // putting into it.
          info: (agent) => `${agent}의 스킬 폴더에서 스킬을 제거합니다.`,
        },
        folder: {
          label: '다른 에이전트',
          button: '폴더에 설치…',
          title: '폴더에 스킬 설치',
          info: '다른 코딩 에이전트의 스킬 폴더에 스킬을 설치합니다. VelMora를 업데이트한 후에는 다시 설치하십시오.',
          dialogTitle: '스킬 폴더 선택',
          dialogButton: '설치',
        },
        // A complete sentence with a period, unlike the Failed texts, so it can stand alone beside
        // the agent.
        installedIn: (path) => `${valueInSentence(path)}에 설치했습니다.`,
        hint: '스킬은 코딩 에이전트에게 velc로 프레젠테이션을 만들고 변경하는 방법을 알려 줍니다. velc가 설치되어 있어야 합니다.',
        blocked: '차단됨',
        // Parallel to the conflict text for the command line tool, but about another skill in the
        // way rather than another file. Keep the platform rename phrases the same in both.
        conflict: (path) =>
          `${valueInSentence(path)}에 다른 스킬이 이미 있습니다. 스킬을 옮기거나 ${words.mac ? '이름을 변경한' : '이름을 바꾼'} 다음 VelMora 스킬을 설치하십시오.`,
      },
      defaults: {
        newPresentations: '새로운 프레젠테이션',
        language: {
          label: '프레젠테이션 언어',
          info: '다른 언어를 선택하지 않으면 새로운 프레젠테이션은 VelMora가 표시되는 언어로 시작합니다. 프레젠테이션의 언어는 날짜 형식, 차트의 숫자 표시 방식, 단어가 나뉘는 위치 및 동아시아 문자의 모양을 정합니다.',
        },
        slides: '슬라이드',
        showFirstParagraphWithTextBox: {
          label: '첫 단락은 클릭 없이',
          use: '‘전달 방식’을 ‘단락별로’로 설정할 때 적용됩니다.',
          info: '첫 단락이 텍스트 상자와 함께 등장합니다. 클릭은 둘째 단락부터 시작합니다.',
        },
        backgroundOpacity: {
          label: '배경 이미지 불투명도',
          ariaLabel: '배경 이미지 불투명도 %',
          info: '새로운 배경 이미지의 처음 불투명도입니다.',
        },
      },
      showAiTools: {
        label: 'AI 도구',
        use: '에이전트, 글쓰기 도구, 생성된 이미지 및 생성된 3D 모델',
        useLocal: '에이전트 및 글쓰기 도구',
        info: '메뉴, 도구 막대 및 인스펙터에 AI 도구를 표시합니다.',
      },
      models: {
        image: { name: '이미지', title: '이미지', model: '생성된 이미지를 그리는 모델입니다.' },
        writing: {
          name: '글쓰기',
          title: '글쓰기',
          model: '글쓰기 도구, 발표자 메모 및 이미지 프롬프트에 사용하는 모델입니다.',
          modelLocal: '글쓰기 도구와 발표자 메모에 사용하는 모델입니다.',
        },
        agent: {
          name: '에이전트',
          title: '에이전트',
          model:
            '에이전트를 실행하는 모델입니다. 에이전트에는 도구를 호출하고 이미지를 읽을 수 있는 모델이 필요합니다.',
        },
        model: '모델',
        // Joins the model and its reasoning level with a space, as in a model name followed by 높음.
        // The Korean levels have no letter case, so lowerFirst is there for a level that begins
        // with a Latin letter.
        choiceName: (model, level) => `${model} ${lowerFirst(level)}`,
        reasoning: {
          label: '추론 강도',
          info: '모델이 생각하는 시간입니다.',
          rows: [inputRow('높을수록', '품질이 좋고 느리며 비용이 많이 듦')],
        },
        size: {
          label: '해상도',
          info: '이미지 크기입니다.',
          rows: [inputRow('기본값', '전체 너비의 슬라이드를 채움'), inputRow('클수록', '느리고 비용이 많이 듦')],
        },
        quality: {
          label: '품질',
          info: '이미지 품질입니다.',
          rows: [inputRow('자동', '제공자가 선택'), inputRow('높을수록', '느리고 비용이 많이 듦')],
        },
        levels: {
          auto: '자동',
          none: '없음',
          minimal: '최소',
          low: '낮음',
          medium: '중간',
          high: '높음',
          xhigh: '아주 높음',
          max: '최대',
        },
        // Adds the unit when the caller says the value is in pixels or when it consists of digits
        // alone. With inPixels false, 1024 becomes 1024 px, while 2K, 1024x1536 and auto stay as
        // they are because the pattern must match the whole value. An empty value also stays
        // empty, since the pattern needs at least one digit.
        sizeValue: (value, inPixels) => (inPixels || /^\d+$/.test(value) ? `${value} px` : value),
        // Korean sets the bracket directly against the word before it, so the missing space is
        // intended.
        recommended: (name) => `${name}(기본값)`,
        // The word 최신 is also the term explained in latestRows; change both together so that the
        // explanation still matches the choice.
        latest: (name) => `최신 ${name}`,
        latestRows: [inputRow('최신', '새로운 릴리스가 나올 때마다 바뀜')],
        none: '없음',
        noneListed: {
          image: '‘제공자’에서 OpenAI 또는 Google Gemini 키를 추가하십시오.',
          imageNotListed:
            '‘제공자’의 키로 사용할 수 있는 이미지 모델이 아직 목록에 없습니다. 계속 나타나지 않으면 이미지 모델을 사용할 수 있는 OpenAI 또는 Google Gemini 키를 추가하십시오.',
          text: '‘제공자’에서 키를 추가하거나 Ollama 또는 LM Studio에서 모델을 실행하십시오.',
          local: 'Ollama 또는 LM Studio에서 모델을 실행하십시오.',
          agent:
            '‘제공자’에서 키를 추가하거나 Ollama 또는 LM Studio에서 에이전트가 사용할 수 있는 모델을 실행하십시오.',
          agentLocal: 'Ollama 또는 LM Studio에서 에이전트가 사용할 수 있는 모델을 실행하십시오.',
        },
        firstKeyHint: '키를 추가하면 아직 선택한 모델이 없는 곳에 VelMora가 그 제공자의 모델을 선택합니다.',
        unavailable: {
          label: '사용할 수 없음',
          info: '‘제공자’에서 이 모델의 키를 추가하거나 다른 모델을 선택하십시오.',
          // Says that the provider does not offer the model, so it suggests only another choice;
          // the info text above, about a missing key, suggests adding one as well.
          notListed: (provider) => `${provider}에서 이 모델을 제공하지 않습니다. 다른 모델을 선택하십시오.`,
          // For models run by a local app the remedy is to get more models in that app, so no key
          // is mentioned.
          appInfo: (app) => `${app}에서 모델을 더 받거나 다른 모델을 선택하십시오.`,
        },
      },
      providers: {
        openai: 'OpenAI',
        gemini: 'Google Gemini',
        anthropic: 'Anthropic',
        meshy: 'Meshy',
        ollama: 'Ollama',
        lmstudio: 'LM Studio',
      },
      // Only image is told apart; another kind reads as the writing model. Agents have a name of
      // their own in unavailableModel below, not here.
      noModel: (kind) =>
        `선택한 ${kind === 'image' ? '이미지' : '글쓰기'} 모델이 아직 없습니다. ‘${words.standard.settings} › AI’에서 키를 추가하거나 모델을 선택하십시오.`,
      noImageModelListed: `사용자의 키로 사용할 수 있는 이미지 모델이 없습니다. ‘${words.standard.settings} › AI’에서 이미지 모델이 있는 OpenAI 또는 Google Gemini 키를 추가하십시오.`,
      noLocalModel: `선택한 글쓰기 모델이 아직 없습니다. Ollama 또는 LM Studio에서 모델을 실행한 다음 ‘${words.standard.settings} › AI’에서 선택하십시오.`,
      // Image and agent are looked up, and a kind without an entry falls back to 글쓰기. The model
      // name ends in an unknown sound, so the particle is written 을(를) to cover both cases.
      unavailableModel: (kind, model) =>
        `${ownEntry({ image: '이미지', agent: '에이전트' }, kind) ?? '글쓰기'} 모델 ‘${model}’을(를) 더 이상 사용할 수 없습니다. ‘${words.standard.settings} › AI’에서 다른 모델을 선택하십시오.`,
      providerGroup: '제공자',
      providerHint: `키는 ${words.thisComputer}에 저장됩니다.`,
      localGroup: '로컬 모델',
      local: {
        running: '실행 중',
        notFound: '찾을 수 없음',
        turnedOff: '꺼짐',
        status: {
          title: '상태',
          // The app name stands directly before its particle, hence 이(가), which is right for a
          // name ending in a vowel or a consonant. The address is followed by 에서, which needs no
          // such care.
          running: (app, address) => `${app}이(가) ${valueInSentence(address)}에서 응답합니다.`,
          notFound: {
            // The two functions are keyed by the same ids as in providers, ollama and lmstudio,
            // because the remedy differs: here, opening the app or changing the address is enough.
            ollama: (address) =>
              `${valueInSentence(address)}에서 응답이 없습니다. Ollama를 열거나 주소를 변경하십시오.`,
            // Model Server and Status stay in English because they quote labels inside LM Studio,
            // where the user has to find them.
            lmstudio: (address) =>
              `${valueInSentence(address)}에서 응답이 없습니다. LM Studio에서 ‘Model Server’를 클릭하고 ‘Status’ 스위치를 켜거나 주소를 변경하십시오.`,
          },
        },
        changeAddress: {
          label: '주소 변경…',
          title: '주소 변경',
          // Offers both another port and another computer; infoLocal is the narrower wording for
          // when only this computer is meant.
          info: (app) => `다른 포트나 다른 컴퓨터의 ${app}에 연결합니다.`,
          // Leaves out other computers and names this one through words.thisComputer, so the
          // phrase follows the platform.
          infoLocal: (app) => `${words.thisComputer}의 다른 포트에 있는 ${app}에 연결합니다.`,
        },
        input: {
          // Label and title have the same wording, so a change to one normally belongs in the
          // other too.
          label: (app) => `${app} 주소`,
          title: (app) => `${app} 주소`,
          info: '주소와 포트를 입력하십시오. 기본값을 사용하려면 비워 두십시오.',
        },
        save: { title: '주소 저장', info: (app) => `${app}에 이 주소를 사용합니다.` },
        cancel: { title: '주소 입력 취소', info: '저장하지 않고 필드를 닫습니다.' },
        invalid: 'localhost:8080 같은 주소와 포트를 입력하십시오.',
        // Has no closing period, because the reason for the failure is added after it.
        saveFailed: (app) => `${app} 주소를 저장할 수 없습니다`,
        help: {
          label: '로컬 AI 모델 사용',
          title: '로컬 AI 모델 사용',
          info: 'Ollama 및 LM Studio 설정 안내를 엽니다.',
        },
        // The app name is used twice: first to say whose model this is, then to say where more can
        // be had. The list of uses includes image prompts, which modelLocal omits.
        model: (app) =>
          `글쓰기 도구, 발표자 메모 및 이미지 프롬프트에 사용하는 ${app} 모델입니다. ${app}에서 모델을 더 받을 수 있습니다.`,
        // Used where image prompts do not apply. The rest must stay the same as in model, and the
        // shorter list needs 와 to join its two items.
        modelLocal: (app) =>
          `글쓰기 도구와 발표자 메모에 사용하는 ${app} 모델입니다. ${app}에서 모델을 더 받을 수 있습니다.`,
        // States the same requirements as the agent text under models, that the model can call
        // tools and read images, so the two should change together.
        agentModel: (app) =>
          `에이전트를 실행하는 ${app} 모델입니다. 에이전트에는 도구를 호출하고 이미지를 읽을 수 있는 모델이 필요합니다.`,
      },
      credential: {
        // Like removeFailed, it starts a sentence that the caller completes, so neither ends in a
        // period.
        storeFailed: (provider) => `${provider} 키를 저장할 수 없습니다`,
        removeFailed: (provider) => `${provider} 키를 제거할 수 없습니다`,
        // A full message of its own, unlike the two above. It names the provider twice so that the
        // user knows both who refused the key and where to look it up.
        rejected: (provider) => `${provider}에서 이 키를 거부했습니다. ${provider} 웹 사이트에서 키를 확인하십시오.`,
        input: {
          // The label says API 키 in full, while the title below shortens it to 키, as the other
          // texts for keys do.
          label: (provider) => `${provider} API 키`,
          placeholder: '키 붙여넣기',
          title: (provider) => `${provider} 키`,
          keyInfo: '제공자 웹 사이트의 API 키를 붙여넣으십시오.',
        },
        save: {
          label: '저장',
          title: '키 저장',
          // The place comes from words.thisComputer, the same phrase that providerHint and the
          // remove text use, so storing and removing name the same location.
          info: (provider) => `${provider} 키를 암호화하여 ${words.thisComputer}에 저장합니다.`,
        },
        cancel: { title: '키 입력 취소', info: '저장하지 않고 필드를 닫습니다.' },
        environment: {
          label: '환경 변수 사용 중',
          title: '키 출처',
          openaiInfo: 'OPENAI_API_KEY가 저장된 키보다 우선합니다.',
          keyInfo: '저장된 키가 환경 변수보다 우선합니다.',
        },
        remove: {
          label: '키 제거',
          title: '저장된 키 제거',
          // Names only the computer as the place the key is taken from; an environment variable is
          // covered by the separate environment texts.
          info: (provider) => `${words.thisComputer}에서 ${provider} 키를 제거합니다.`,
        },
        add: { label: '키 추가', title: '키 추가', info: (provider) => `${provider} 키를 붙여넣습니다.` },
      },
      velmoraAccount: {
        title: 'VelMora 계정',
        label: '계정',
        intro: '프레젠테이션과 테마를 웹에 게시하고 테마를 평가하려면 로그인하십시오.',
        ratingIntro: '테마를 평가하려면 로그인하십시오.',
        signIn: { label: '로그인…', title: 'VelMora에 로그인', info: '이메일로 받은 코드로 로그인합니다.' },
        signInPrompt: 'VelMora에 로그인하십시오. 이메일로 코드를 보내 드립니다.',
        cancel: { info: '로그인하지 않고 닫습니다.' },
        signOut: {
          label: '로그아웃',
          title: 'VelMora에서 로그아웃',
          info: `${words.thisComputer}에서 계정을 로그아웃합니다.`,
        },
        manage: {
          label: '계정 관리…',
          title: 'VelMora 계정 관리',
          info: '온라인에서 이름, 공개 작성자 이름 및 사진을 편집합니다.',
        },
        card: { title: '로그인한 VelMora 계정', info: '게시한 테마에 공개 작성자 이름이 표시됩니다.' },
        viewLinks: {
          title: '보기 링크',
          checking: '보기 링크 확인 중…',
          empty: '보기 링크가 없습니다.',
          published: {
            today: '오늘 게시함',
            yesterday: '어제 게시함',
            // The date is inserted as given, so the caller must pass text already formatted for
            // Korean readers. Today and yesterday have fixed texts of their own above and should
            // not come through here.
            on: (date) => `${date}에 게시함`,
          },
          delete: {
            label: '링크 삭제…',
            title: '링크 삭제',
            info: '이 보기 링크를 삭제합니다. 링크가 있는 모든 사람에게 작동하지 않게 됩니다.',
          },
          refresh: { label: '새로 고침', title: '보기 링크 새로 고침', info: '보기 링크를 다시 확인합니다.' },
        },
      },
      dropboxAccount: {
        title: 'Dropbox',
        label: '계정',
        intro: '공유 폴더의 프레젠테이션을 다른 사람과 함께 편집하려면 Dropbox 계정을 연결하십시오.',
        connect: {
          label: 'Dropbox 연결…',
          title: 'Dropbox 연결',
          info: '브라우저에서 Dropbox를 열고 VelMora가 파일과 폴더에 대한 정보를 볼 수 있도록 허용합니다.',
        },
        waiting: '브라우저에서 계속하십시오.',
        stop: 'Dropbox 계정 연결을 중단합니다.',
        disconnect: {
          label: '연결 해제',
          title: 'Dropbox 연결 해제',
          info: `${words.thisComputer}의 VelMora에서 Dropbox 계정 연결을 해제합니다.`,
        },
        card: {
          title: '연결된 Dropbox 계정',
          info: 'VelMora가 공유 Dropbox 폴더의 프레젠테이션을 편집할 때 이 계정을 사용합니다.',
        },
      },
      oneDriveAccount: {
        title: 'OneDrive',
        label: '계정',
        intro: '공유 폴더의 프레젠테이션을 다른 사람과 함께 편집하려면 OneDrive 계정을 연결하십시오.',
        connect: {
          label: 'OneDrive 연결…',
          title: 'OneDrive 연결',
          info: '브라우저에서 OneDrive에 로그인하고 액세스할 수 있는 모든 파일을 VelMora가 읽도록 허용합니다.',
        },
        waiting: '브라우저에서 계속하십시오.',
        stop: 'OneDrive 계정 연결을 중단합니다.',
        disconnect: {
          label: '연결 해제',
          title: 'OneDrive 연결 해제',
          info: `${words.thisComputer}에서 OneDrive 계정을 제거합니다.`,
        },
        card: {
          title: '연결된 OneDrive 계정',
          info: 'VelMora가 공유 OneDrive 폴더의 프레젠테이션을 편집할 때 이 계정을 사용합니다.',
        },
      },
    },
  };
};
