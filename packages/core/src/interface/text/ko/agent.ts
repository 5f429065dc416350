/**
 * Agent: its pane, what it refuses, what it did, and the reports of its tools. Those reports are read by a model,
 * so the names in them stand in straight quotes.
 */
import { quotedId } from '../../../messages/any-message.ts';
import type { Section } from '../english.ts';
import { commandRow, inputRow } from '../entry-shapes.ts';
import { detailInSentence, valueInSentence } from '../phrases.ts';
import { list, groupedNumber, counted, placePhrase } from './phrases.ts';
import { platformVerbs } from './platform-words.ts';

/**
 * Builds the Korean strings for the agent: warnings about text that doesn't fit, model build
 * errors, the chat pane, refusals of a request and the log of steps taken. A call receives the
 * platform's words, derives the verbs that differ between platforms, and returns one object in
 * which those words are already filled in. Entries that need a name, a count or a reason are
 * functions, called later with those values. `overlap` and `sandbox` at the end supply optional
 * tails for several of the sentences, and return an empty string when there is nothing to add.
 */
export const agentText: Section<'agent'> = (words) => {
  // Worked out once per call and captured by the strings below, so a different platform needs a
  // new call of the builder rather than a change to the object it returned.
  const verbs = platformVerbs(words.mac);
  return {
    agent: {
      textOverflow: {
        page: '텍스트 확인',
        // The full stop after `overlap(others)` closes the sentence in both cases. With no others
        // it ends the sentence about the frame. With some, `overlap` has already ended that
        // sentence and begun a second, which this full stop then closes.
        overflowing: (slide, object, others) =>
          `슬라이드 ${slide}: "${object}"의 텍스트가 프레임을 벗어납니다${overlap(others)}.`,
        // Differs from `overflowing` in saying that some of the object's text leaves the frame,
        // not simply that its text does. The tail about overlaps works the same way.
        overflowingCopy: (slide, object, others) =>
          `슬라이드 ${slide}: "${object}"의 일부 텍스트가 프레임을 벗어납니다${overlap(others)}.`,
        hidden: {
          // Each sentence in this group pairs one cause of hidden text with its own remedy, so the
          // two halves have to be changed together. Here the slide's edge cuts the text off, and
          // the remedy is to move the object or the text inside.
          slide: (slide, object) =>
            `슬라이드 ${slide}: 슬라이드 가장자리에서 "${object}"의 텍스트 일부가 보이지 않습니다. 대상체나 텍스트를 슬라이드 안으로 옮기십시오.`,
          path: (slide, object) =>
            `슬라이드 ${slide}: 텍스트 패스의 양 끝에서 "${object}"의 텍스트 일부가 보이지 않습니다. 텍스트를 줄이거나 패스를 늘이십시오.`,
          // Names the tool `slides_render` literally. The name is an identifier for the reader of
          // the report to use, so it stays untranslated and must match the tool's real name.
          cell: (slide, object) =>
            `슬라이드 ${slide}: "${object}"의 셀에서 텍스트 일부가 보이지 않습니다. slides_render로 슬라이드를 렌더링하여 표를 확인하십시오.`,
          column: (slide, object) =>
            `슬라이드 ${slide}: "${object}"의 열이 너무 좁아 단어나 숫자가 중간에서 두 줄로 나뉩니다. 그 열의 너비를 늘리거나 표의 서체 크기를 줄이십시오.`,
          letters: (slide, object) =>
            `슬라이드 ${slide}: 프레젠테이션의 어떤 서체에도 "${object}"의 일부 글자가 없어 네모로 표시됩니다. 그 글자가 있는 서체를 테마에 넣거나 텍스트를 다른 문자로 쓰십시오.`,
        },
        unchecked:
          'VelMora가 텍스트가 프레임에 맞는지 측정할 수 없습니다. slides_render로 슬라이드를 렌더링하여 확인하십시오.',
        // A null `step` leaves the place as the slide alone. Otherwise the text adds the end of
        // the click that begins with that step: slide 4 with step "Intro" opens with 슬라이드 4,
        // "Intro" 단계로 시작하는 클릭의 끝. The object names are quoted one by one before `list` joins them,
        // so the joining words stay outside the quotes.
        hiddenAt: (slide, step, objects) => {
          const place = step === null ? '' : `, "${step}" 단계로 시작하는 클릭의 끝`;
          return `슬라이드 ${slide}${place}: ${list(objects.map(quotedId))}의 텍스트 일부가 보이지 않습니다.`;
        },
      },
      imageDetailsExpired: '생성 정보가 만료되었습니다. images_prepare로 다시 준비하십시오.',
      modelBuild: {
        // `sandbox(refused)` comes after the closing full stop because it adds a whole sentence
        // with its own leading space. A space typed before it here would be left dangling whenever
        // nothing was refused.
        notModel: (returned, refused) =>
          `빌드가 모델이 아니라 ${returned}을(를) 반환했습니다. 기본 내보내기가 Object3D를 model로 하는 { model, actions } 또는 GLB의 바이트를 반환하게 하십시오.${sandbox(refused)}`,
        // `kinds` lists what the build returned that isn't read. The words `actions`, `model` and
        // `AnimationClip` are code that the module has to export, so they stay in English.
        unread: (kinds, refused) =>
          `VelMora는 빌드가 반환한 ${list(kinds)}을(를) 읽지 않습니다. 기본 내보내기가 모델의 AnimationClip을 actions로 하는 { model, actions }를 반환하게 하십시오.${sandbox(refused)}`,
        // The error's text lands in the middle of a sentence, with a full stop and an instruction
        // after it. It therefore goes through `detailInSentence` rather than being inserted raw.
        threw: (detail, refused) =>
          `빌드에서 오류가 발생했습니다: ${detailInSentence(detail)}. 모듈을 수정한 다음 다시 빌드하십시오.${sandbox(refused)}`,
      },
      meshy: {
        pictureType: (file) =>
          `Meshy는 ${valueInSentence(file)} 파일로 모델을 만들 수 없습니다. PNG, JPEG 또는 WebP 이미지를 사용하십시오.`,
        notRigged: (file) =>
          `Meshy가 ${valueInSentence(file)}에 리그를 넣지 않았습니다. 먼저 models_rig로 리그를 넣으십시오.`,
        // The date is inserted as it comes, so the caller has to pass it already written out for a
        // Korean reader. The particle 에 after it suits any ending.
        rigDeleted: (date) => `Meshy가 ${date}에 이 모델의 리그를 삭제했습니다. models_rig로 다시 리그를 넣으십시오.`,
      },
      view: {
        label: '에이전트',
        region: '에이전트 채팅',
        toolbar: {
          title: '에이전트',
          info: '에이전트에게 이 프레젠테이션을 변경하도록 요청합니다.',
          rows: [commandRow('agent-view', `${verbs.show} 또는 ${verbs.hide}`)],
        },
        newChat: { label: '새로운 채팅', info: '빈 채팅을 엽니다.', emptyReason: '이 채팅은 이미 비어 있습니다.' },
        chats: { label: '채팅', info: '이 프레젠테이션의 채팅을 최신순으로 표시합니다.' },
        back: { label: '채팅으로 돌아가기', info: '채팅 목록을 닫습니다.' },
        noChats: '아직 채팅이 없습니다.',
        deleteChat: '채팅 삭제',
        chat: { title: '채팅', info: '채팅을 엽니다.', rows: [inputRow(words.secondaryClickStart, '삭제')] },
        suggestion: { info: '이 답장을 보냅니다.' },
        copy: '복사',
        placeholder: '변경 요청…',
        followUp: '추가 요청…',
        input: {
          label: '요청',
          info: '무엇을 변경할지 말하십시오.',
          rows: [inputRow(['shift', words.return], '줄 바꿈'), inputRow('이미지를 놓거나 붙여넣기', '첨부')],
        },
        send: { label: '보내기', info: '에이전트에게 요청을 보냅니다.' },
        stop: { label: '중단', info: '변경한 내용을 되돌리지 않고 에이전트를 중단합니다.' },
        attach: {
          label: '이미지 첨부',
          info: '요청과 함께 에이전트에게 이미지를 보여 줍니다. 에이전트는 그 모습을 따르거나 이미지를 슬라이드에 추가할 수 있습니다.',
        },
        removePicture: (name) => `${name} 제거`,
        pastedPicture: '붙여넣은 이미지.png',
        pictureInfo: '에이전트가 사용할 때만 이미지를 가져옵니다.',
        chips: {
          slide: '요청하는 슬라이드입니다. 프레젠테이션 전체에 대해 요청하려면 제거하십시오.',
          selection: '요청에서 ‘이것’이 뜻하는 대상입니다. 슬라이드 전체에 대해 요청하려면 제거하십시오.',
          playhead: '재생헤드의 위치입니다. 에이전트가 그 시점에 변경합니다.',
          remove: (chip) => `${chip} 제외`,
          objects: (count) => `대상체 ${groupedNumber(count)}개`,
          // The step's name and the seconds are inserted untouched, so any rounding has to happen
          // before the call. With 도입 and 1.5 it reads 도입, 1.5초.
          playheadAt: (step, seconds) => `${step}, ${seconds}초`,
          step: (number) => `${groupedNumber(number)}단계`,
          start: '시작',
        },
        model: {
          label: '에이전트 모델',
          info: `${words.standard.settings}을 열어 에이전트를 실행하는 모델을 변경합니다.`,
        },
        steps: {
          actions: (count) => counted(count, '동작'),
          time: (seconds) => `${seconds}초`,
          expand: '동작 표시',
          collapse: `동작 ${verbs.hide}`,
          title: '동작',
          info: '에이전트가 읽고 변경한 내용입니다.',
        },
        change: {
          // Returns the label unchanged, since Korean adds nothing around it. It remains a
          // function because callers pass the label in; `command` below and `change` among the
          // steps do the same.
          slides: (label) => label,
          created: (count) => counted(count, '새로운 슬라이드'),
          command: (name) => name,
          select: { label: '선택', info: '슬라이드에서 이 대상체를 선택합니다.' },
          selectObject: (name) => `${name} 선택`,
          play: { label: '재생', info: '캔버스에서 단계를 재생합니다.' },
          timeline: { label: '타임라인', info: '타임라인에 단계를 표시합니다.' },
          hidden: `단계의 대상체가 ${verbs.isHidden}. 레이어에서 표시하십시오.`,
          show: { label: verbs.show, info: '슬라이드로 이동합니다.' },
          showSlide: (slide) => `이동: ${slide}`,
        },
        undo: { label: '실행 취소', info: '이 요청으로 변경된 모든 내용을 실행 취소합니다.' },
        undone: '실행 취소됨',
        cost: {
          credits: {
            // The estimate carries 약, meaning "about", while `allowed` states its number without
            // it. For 30 credits the two read 약 30크레딧 and 30크레딧 허용됨.
            amount: (count) => `약 ${groupedNumber(count)}크레딧`,
            allowed: (count) => `${groupedNumber(count)}크레딧 허용됨`,
            allowInfo: '에이전트가 Meshy 크레딧을 이만큼까지 사용하도록 허용합니다.',
            declineInfo: '에이전트가 이 작업에 Meshy를 사용하지 않습니다.',
          },
          images: {
            amount: (count) => counted(count, '유료 이미지'),
            allowed: (count) => `이미지 ${groupedNumber(count)}개 허용됨`,
            allowInfo: '에이전트가 사용자의 키로 이미지를 이만큼까지 생성하도록 허용합니다.',
            declineInfo: '에이전트가 이 작업에 이미지를 생성하지 않습니다.',
          },
          allow: '허용',
          decline: '허용 안 함',
          declined: '허용되지 않음',
        },
        retry: { label: '다시 시도', info: '요청을 다시 보냅니다.' },
        continue: {
          label: '계속',
          info: '에이전트가 중단한 곳부터 계속합니다.',
          message: '프레젠테이션에서 필요한 내용을 다시 읽은 다음 중단한 곳부터 계속하십시오.',
        },
        settings: {
          label: `${words.standard.settings} 열기…`,
          info: `${words.standard.settings}을 열어 에이전트를 실행하는 모델을 선택합니다.`,
        },
        working: '작업 중…',
        readOnly: '이 프레젠테이션은 읽기 전용입니다. 에이전트가 변경할 수 없습니다.',
      },
      provider: {
        declined: '모델이 이 요청을 거절했습니다. 요청을 다르게 표현하거나 다른 모델을 선택하십시오.',
        tooLong: '답변이 모델의 출력 한도를 초과했습니다. 더 작은 변경을 요청하십시오.',
      },
      busy: '에이전트가 아직 마지막 요청을 처리하고 있습니다. 먼저 중단하거나 기다리십시오.',
      emptyRequest: '변경할 내용을 작성하십시오.',
      // Korean particles depend on whether the word before them ends in a consonant. A file name
      // can end either way, so both forms are written, as 은(는) here and 이(가) or 을(를) elsewhere.
      // Fixed words can take the one form that fits.
      attachmentType: (name) => `‘${name}’은(는) PNG, JPEG, GIF 또는 WebP 이미지가 아닙니다.`,
      // The unit MB is part of the text, so `limit` has to be in megabytes, not bytes. 미만 means
      // "less than", which words the limit itself as already too large.
      attachmentSize: (name, service, limit) =>
        `‘${name}’은(는) ${service}에서 사용하기에 너무 큽니다. ${groupedNumber(limit)}MB 미만의 이미지를 사용하십시오.`,
      anyService: 'AI 서비스',
      // Here the limit applies to the pictures of a request added together, where `attachmentSize`
      // speaks of a single file. Each picture can pass on its own and the sum still be too large.
      attachmentsSize: (service, limit) =>
        `이 이미지를 모두 합치면 ${service}에서 사용하기에 너무 큽니다. 전체 크기를 ${groupedNumber(limit)}MB 미만으로 유지하십시오.`,
      attachmentGone: (name) =>
        `‘${name}’이(가) 더 이상 ${words.thisComputer}에 없습니다. 대신 새로운 요청에 첨부하십시오.`,
      chatGone: `이 채팅은 더 이상 ${words.thisComputer}에 없습니다.`,
      chatSwitched: '다른 채팅이 먼저 열려 요청을 보내지 않았습니다.',
      undoUnavailable: `이후에 다른 편집이 있어 이 변경 사항을 실행 취소할 수 없습니다. 단계별로 실행 취소하려면 ‘${words.standard.edit} › ${words.standard.undo}’를 선택하십시오.`,
      undoPartial: `이후에 다른 편집이 있어 이 변경 사항 중 일부만 실행 취소할 수 있었습니다. 나머지를 단계별로 실행 취소하려면 ‘${words.standard.edit} › ${words.standard.undo}’를 선택하십시오.`,
      failed: '에이전트가 이 요청을 완료할 수 없습니다. 다시 시도하십시오.',
      unkept: '이 채팅을 저장할 수 없습니다. VelMora가 다음 요청 때 다시 시도합니다.',
      noModel: `‘${words.standard.settings} › AI’에서 키를 추가하거나 에이전트가 사용할 로컬 모델을 선택하십시오.`,
      noLocalModel: `Ollama 또는 LM Studio에서 도구를 호출하고 이미지를 읽을 수 있는 모델을 실행하십시오. 그런 다음 ‘${words.standard.settings} › AI’에서 에이전트에 그 모델을 선택하십시오.`,
      stopped: '중단되었습니다.',
      interrupted: 'VelMora가 닫힐 때 에이전트가 중단되었습니다.',
      tooManySteps:
        '에이전트가 여러 동작 후에도 완료하지 못하고 중단했습니다. 다시 시도하거나 변경의 일부만 요청하십시오.',
      closed: '에이전트가 작업하는 동안 프레젠테이션이 닫혔습니다.',
      canvas: {
        label: '에이전트에게 요청',
        placeholder: '에이전트에게 이 항목의 변경 요청…',
        info: `${verbs.selection}에 대해 에이전트에게 요청합니다.`,
        rows: [
          inputRow(words.return, '보내고 채팅 열기'),
          inputRow(['shift', words.return], '줄 바꿈'),
          commandRow('ask-agent', '선택한 대상체에 대해 이 상자 열기'),
        ],
        sendInfo: '보내고 채팅을 엽니다.',
        sendingReason: 'VelMora가 에이전트에게 요청을 보내고 있습니다.',
      },
      placed: { generated: (slide) => `${slide}에 생성한 이미지 배치` },
      steps: {
        readPresentation: '프레젠테이션 읽음',
        lookedAt: (what) => `${what} 살펴봄`,
        // The step is inserted as given, while the slide goes through `placePhrase`, which has to
        // yield a phrase that can stand directly before the thing measured. The two entries below
        // use it in the same position.
        measuredStep: (slide, step) => `${step} 동안 ${placePhrase(slide)} 3D 모델 측정`,
        measuredWaits: (slide) => `${placePhrase(slide)} 클릭을 기다릴 때마다 3D 모델 측정`,
        measuredContrast: (slide) => `${placePhrase(slide)} 텍스트 대비 측정`,
        lookedUp: '변경 방법 찾아봄',
        readTheme: '테마 읽음',
        imported: (name) => `${name} 가져옴`,
        preparedImage: '이미지 준비',
        generatedImage: '이미지 생성',
        // Names in these step lines stand in curly quotes, unlike the straight quotes in the
        // `textOverflow` reports above. Keep the two styles apart when adding a line.
        inspectedModel: (name) => `‘${name}’ 3D 모델 읽음`,
        builtModel: (name) => `‘${name}’ 3D 모델 만듦`,
        listedActions: 'Meshy의 액션 보관함 읽음',
        generatedMeshyImage: 'Meshy로 미리보기 생성',
        // The particles after the closing quote belong to fixed words such as 3D 모델 in this line.
        // Where the name itself takes a particle, as in the next two lines, 에 is used, which has
        // one form for every ending.
        generatedModel: (name) => `Meshy로 ‘${name}’ 3D 모델 생성`,
        riggedModel: (name) => `Meshy로 ‘${name}’에 리그 추가`,
        animatedModel: (name) => `Meshy로 ‘${name}’에 애니메이션 추가`,
        change: (said) => said,
        changed: '프레젠테이션 변경',
        unknownTool: '에이전트에 없는 동작 시도',
        aSlide: '한 슬라이드',
        aStep: '한 단계',
      },
    },
  };
};

/** What else the words of an object run into. */
function overlap(others: readonly string[]): string {
  // Starts with a full stop and leaves its own sentence unclosed, because the caller's template
  // supplies the last full stop. Adding one here would double it.
  return others.length > 0 ? `. ${list(others.map(quotedId))}의 텍스트와도 겹칩니다` : '';
}

/**
 * Unlike `overlap`, this returns a complete sentence with a space in front, to follow text that
 * has already ended. An empty `refused` gives an empty string, so callers can append the result
 * without a check.
 */
function sandbox(refused: readonly string[]): string {
  return refused.length > 0 ? ` 샌드박스가 ${list(refused)}을(를) 거부했습니다.` : '';
}
