/** Publishing, exports, presentation settings, and the dialogs for 3D models, versions and media. */
import type { Section } from '../english.ts';
import { inputRow } from '../entry-shapes.ts';
import { valueInSentence } from '../phrases.ts';
import { MOVIE_MAX_LONG_SIDE } from '../shown-limits.ts';
import { groupedNumber, quote, counted, quotedList } from './phrases.ts';

/**
 * Supplies the Korean texts for publishing a view link, presentation settings, preparing a show,
 * movie and PowerPoint exports, making 3D models, saving versions and cleaning up files. The
 * builder returns one object whose parts follow those dialogs. Fixed labels are plain strings;
 * texts that depend on a count, a date, a format or a file are functions. Counts pass through
 * shared helpers so that the number and its counter word are written alike, and credit amounts go
 * through one function at the end that three different texts use.
 */
export const publishingText: Section<
  | 'share'
  | 'presentationSettings'
  | 'showRendering'
  | 'movieExport'
  | 'powerPointExport'
  | 'modelSheet'
  | 'saveVersion'
  | 'cleanUp'
> = (words) => {
  // Shared by the first and last slide fields of the movie range, so both explain the numbering in
  // the same words. It mentions skipped slides because they keep their numbers even though the
  // movie leaves them out.
  const slideNumberInfo = '슬라이드 옆에 있는 번호를 입력하십시오. 건너뛴 슬라이드에도 번호가 있습니다.';

  return {
    share: {
      title: '보기 링크 게시',
      // The days run from the latest publication, not the first, so publishing an update starts
      // the period again. With 30 it says that the link stops working after "30일".
      description: (days) =>
        `보는 사람에게는 링크만 필요합니다. 이후의 편집 내용은 ‘업데이트 게시’를 선택하면 공개됩니다. 링크는 마지막으로 게시한 날부터 ${groupedNumber(days)}일이 지나면 작동하지 않습니다.`,
      checking: '보기 링크 확인 중…',
      link: { label: '보기 링크', info: '보는 사람에게 보낼 링크입니다.' },
      copyLink: { label: '링크 복사', copied: '복사됨', title: '링크 복사', info: '링크를 클립보드에 복사합니다.' },
      options: { label: '보기 링크 옵션', info: '링크를 영구적으로 삭제합니다.' },
      deleteLink: '링크 삭제…',
      branding: {
        label: 'VelMora 브랜드 표시',
        title: 'VelMora 브랜드',
        // The noun 문구 follows the quoted brand, so the particle 를 doesn't depend on how the brand
        // is spelled.
        info: (brand) => `슬라이드 아래에 ${quote(brand)} 문구를 표시합니다.`,
      },
      ends: {
        // The time arrives already written. The three variants differ in how they name the day,
        // and the particle 에 fits any ending.
        today: (time) => `링크는 오늘 ${time}에 만료됩니다.`,
        // Tomorrow is named in words as well, so no date is passed.
        tomorrow: (time) => `링크는 내일 ${time}에 만료됩니다.`,
        // For a day other than today or tomorrow; the date comes before the time, in Korean order.
        on: (date, time) => `링크는 ${date} ${time}에 만료됩니다.`,
      },
      notPublished:
        '발표자 메모와 편집 가능한 원본은 게시되지 않습니다. 보는 사람은 미디어 파일을 다운로드할 수 있습니다.',
      publishingAs: '게시하는 계정',
      account: { label: 'VelMora 계정', info: '보기 링크를 관리하거나 로그아웃합니다.' },
      manageLinks: '보기 링크 관리…',
      signOut: 'VelMora에서 로그아웃',
      // The limit is the account's number of published presentations, and the way to make room is
      // to delete a view link.
      atLimit: (limit) =>
        `이 계정은 프레젠테이션을 최대 ${groupedNumber(limit)}개까지 게시할 수 있습니다. 다른 것을 게시하려면 보기 링크를 삭제하십시오.`,
      signInPrompt: '게시하려면 VelMora에 로그인하십시오. 이메일로 코드를 보내 드립니다.',
      noAccounts: '게시하려면 VelMora 계정이 필요하지만 계정 서비스가 설정되어 있지 않습니다.',
      // valueInSentence prepares the address for running text, and the noun 주소 after it carries
      // the particle.
      codeSent: (address) => `${valueInSentence(address)} 주소로 보낸 코드를 입력하십시오.`,
      email: { label: '이메일 주소', info: 'VelMora 이메일입니다. 새로운 주소로 로그인하면 계정이 생성됩니다.' },
      code: { label: '로그인 코드', info: '여섯 자리 코드입니다.' },
      sendNewCode: { label: '새로운 코드 보내기', info: '같은 주소로 다른 코드를 보냅니다.' },
      changeEmail: { label: '이메일 변경', info: '돌아가서 다른 이메일 주소를 입력합니다.' },
      progress: {
        label: '게시 진행률',
        canceling: '취소 중…',
        preparing: '프레젠테이션 준비 중…',
        rendering: '3D 대상체 렌더링 중…',
        uploading: '프레젠테이션 업로드 중…',
        publishing: '프레젠테이션 게시 중…',
      },
      refresh: { label: '새로 고침', title: '보기 링크 새로 고침', info: '링크를 다시 확인합니다.' },
      // True means that the link was updated and false that it was deleted; the text confirms that
      // part and doesn't mention cleanup.
      cleanupPending: (updated) => (updated ? '링크가 업데이트되었습니다.' : '링크가 삭제되었습니다.'),
      cancel: { info: '게시를 중단합니다.' },
      done: { info: '닫습니다.' },
      publish: {
        create: { label: '게시', title: '보기 링크 게시' },
        update: { label: '업데이트 게시', title: '업데이트 게시' },
        info: '현재 상태의 프레젠테이션을 게시합니다.',
      },
      stopSignIn: { info: '로그인을 중단합니다.' },
      agree: {
        label: '계속하면 {license}에 동의하고 {privacy} 페이지를 읽었음을 확인하는 것입니다.',
        license: '라이선스',
        privacy: '개인정보 보호',
        title: '라이선스 및 개인정보 보호',
        info: '브라우저에서 라이선스 또는 개인정보 보호 페이지를 엽니다.',
      },
      continueWithEmail: { label: '이메일로 계속', info: '로그인 코드를 받습니다.' },
      signIn: { label: '로그인', info: '코드로 로그인합니다.' },
    },
    presentationSettings: {
      noPresentation: '설정을 편집하려면 프레젠테이션을 여십시오.',
      fields: {
        title: '필드',
        footer: { label: '꼬리말', info: '꼬리말 필드에 표시되는 텍스트입니다.' },
        date: { label: '날짜', info: '날짜 필드에 표시되는 날짜입니다.', resetInfo: '날짜를 지웁니다.' },
        language: {
          label: '언어',
          info: '이 프레젠테이션의 언어는 날짜 형식, 차트의 숫자 표시 방식, 단어가 나뉘는 위치 및 동아시아 문자의 모양을 정합니다.',
          names: { 'nb-NO': '노르웨이어(노르웨이)' },
        },
      },
      transitions: {
        title: '슬라이드 전환 효과',
        effect: { label: '효과', info: '기본 전환 효과입니다.' },
        duration: { label: '재생 시간', ariaLabel: '전환 효과 재생 시간(초)', info: '기본 전환 효과의 길이입니다.' },
      },
      playback: {
        title: '재생',
        presentationType: {
          label: '프레젠테이션 유형',
          normal: '일반',
          selfPlaying: '자동 재생',
          info: '프레젠테이션이 슬라이드와 단계를 진행하는 방식입니다.',
          rows: [
            inputRow('일반', '단계나 전환 효과가 자동으로 시작하지 않으면 클릭을 기다림'),
            inputRow('자동 재생', '클릭을 기다리지 않고 계속 진행'),
          ],
        },
        timer: {
          label: '발표자 타이머',
          elapsed: '경과 시간',
          remaining: '남은 시간',
          info: '타이머에 표시할 내용입니다.',
        },
        talkLength: {
          label: '카운트다운 시간',
          ariaLabel: '카운트다운 시간(분)',
          info: '카운트다운할 시간(분)입니다.',
        },
        slideDelay: {
          label: '슬라이드 지연',
          ariaLabel: '슬라이드 지연(초)',
          info: '다음 슬라이드까지의 시간(초)입니다.',
        },
        clickDelay: { label: '클릭 지연', ariaLabel: '클릭 지연(초)', info: '각 클릭까지의 시간(초)입니다.' },
        loop: { label: '루프', info: '마지막 슬라이드 다음에 처음부터 다시 시작합니다.' },
      },
      theme: {
        title: '테마',
        change: { title: '테마 변경', info: '이 프레젠테이션에 다른 테마를 사용합니다.' },
        edit: { title: '테마 편집', info: '마스터와 레이아웃을 편집합니다.' },
      },
      slideSize: {
        title: '슬라이드 크기',
        size: { label: '크기', info: '모든 슬라이드의 크기입니다.' },
        presets: { widescreen: '와이드스크린(16:9)', standard: '표준(4:3)', portrait: '세로(9:16)' },
        // Width and height are inserted as given, without the digit grouping and no-break spaces
        // that sizeWords uses in sentences.
        current: (width, height) => `사용자 설정(${width} × ${height})`,
        custom: '사용자 설정 크기…',
      },
      images: {
        title: '이미지',
        backgroundStyle: { label: '배경 스타일', info: '새로 생성하는 배경의 스타일입니다.' },
        imageStyle: { label: '이미지 스타일', info: '새로 생성하는 이미지의 스타일입니다.' },
      },
    },
    showRendering: {
      title: '프레젠테이션 준비 중…',
      failed: '발표할 수 없음',
      progress: '준비 진행률',
      cancel: { info: '발표하지 않고 닫습니다.' },
      preview: { title: '미리보기 준비 중…', failed: '미리 볼 수 없음', cancel: { info: '미리 보지 않고 닫습니다.' } },
    },
    movieExport: {
      title: '동영상 내보내기',
      canceling: '내보내기 취소 중…',
      cancelingReason: 'VelMora가 내보내기를 취소하고 있습니다.',
      preparing: '동영상 준비 중…',
      creating: '동영상 만드는 중…',
      finishing: '동영상 마무리 중…',
      description: '동영상은 자동으로 재생됩니다.',
      working: 'VelMora가 프레젠테이션을 동영상으로 내보내고 있습니다.',
      progress: '동영상 내보내기 진행률',
      slides: {
        label: '슬라이드',
        all: { label: '모두', title: '모든 슬라이드', info: '건너뛴 슬라이드를 제외한 모든 슬라이드.' },
        from: { label: '범위', title: '슬라이드 범위', info: '범위 안에서 건너뛴 슬라이드를 제외한 모든 슬라이드.' },
        first: { label: '첫 번째 슬라이드', info: slideNumberInfo },
        to: '~',
        last: { label: '마지막 슬라이드', info: slideNumberInfo },
        // With 12 slides the allowed numbers read "1부터 12까지". The first number may equal the last,
        // which gives a range of one slide; what is ruled out is a first number greater than the
        // last.
        rangeError: (count) =>
          `1부터 ${count}까지의 슬라이드 번호를 입력하십시오. 첫 번째 번호는 마지막 번호보다 클 수 없습니다.`,
      },
      resolution: {
        label: '해상도',
        title: '동영상 해상도',
        info: `동영상의 선명한 정도입니다. 긴 변은 최대 ${MOVIE_MAX_LONG_SIDE}픽셀입니다.`,
        rows: [inputRow('4K', '가장 선명함'), inputRow('720p', '가장 작은 동영상')],
        uhd: '4K',
        fullHd: '1080p',
        hd: '720p',
      },
      slideDelay: { label: '슬라이드 지연', info: '다음 슬라이드까지의 시간(초)입니다.' },
      clickDelay: { label: '클릭 지연', info: '각 클릭까지의 시간(초)입니다.' },
      delayError: '시간(초)을 숫자로 입력하십시오.',
      timingHelp:
        '슬라이드 지연은 슬라이드의 단계, 비디오 및 오디오가 끝난 후에 시작합니다. 클릭 지연은 이전 전환 효과나 클릭이 끝난 후에 시작합니다.',
      webVideos:
        '웹 비디오는 동영상에서 재생되지 않습니다. 각 웹 비디오는 미리보기 이미지를, 없으면 재생 아이콘을 표시합니다.',
      advanced: { label: '고급 옵션', info: '포맷 및 투명한 배경.' },
      format: {
        label: '포맷',
        title: '동영상 포맷',
        info: '동영상 파일의 종류입니다.',
        rows: [inputRow('H.264', '공유하기 좋은 작은 MP4'), inputRow('ProRes 4444', '비디오 편집용 큰 QuickTime')],
        h264: 'H.264',
        prores4444: 'ProRes 4444',
      },
      transparent: {
        label: '투명한 배경',
        info: '슬라이드를 다른 비디오 위에 놓을 수 있도록 배경을 제외합니다.',
        reason: '투명한 동영상에는 ProRes 4444가 필요합니다. ‘포맷’에서 선택하십시오.',
      },
      // Expects a duration that is already text, since no unit is added here.
      length: (duration) => `재생 시간 ${duration}`,
      cancel: { info: '동영상을 저장하지 않고 닫습니다.' },
      export: {
        label: '내보내기…',
        title: '동영상 내보내기',
        // ProRes 4444 is saved as a QuickTime movie; any other format value is described as MP4,
        // so a new format in another container needs its own case here.
        info: (format) => `${format === 'prores4444' ? 'QuickTime' : 'MP4'} 동영상을 저장합니다.`,
      },
    },
    powerPointExport: {
      title: 'PowerPoint로 내보냄',
      // Gives the bare count, such as "슬라이드 12개", with no sentence around it.
      slides: (count) => counted(count, '슬라이드'),
      fonts: '서체',
      fontsNote: '파일에 다음 서체가 포함되어 있습니다. PowerPoint는 이 서체가 없는 컴퓨터에서도 서체를 표시합니다.',
      fontsUsed: '사용한 서체',
      // Lists the fonts absent from the file. The noun 서체 comes after the last name, so 가 fits
      // whatever the fonts are called.
      fontsMissing: (fonts) =>
        `${quotedList(fonts)} 서체가 파일에 없습니다. 해당 텍스트에는 VelMora에 들어 있는 서체를 사용합니다.`,
      conversion: '변환',
      conversionNote:
        '텍스트는 계속 편집할 수 있습니다. 테마에 포함된 서체의 텍스트는 보통 또는 굵게로 표시됩니다. PowerPoint에서는 줄이 다른 단어에서 바뀔 수 있습니다. 건너뛴 슬라이드는 숨긴 슬라이드가 됩니다.',
      conversionChanges: '변환하며 바뀐 내용',
      // The place goes in parentheses after the change, which avoids a particle between two
      // inserted texts.
      changeAt: (what, where) => `${what} (${where})`,
      goToObject: '슬라이드에서 이 대상체를 선택합니다.',
      goToSlide: '이 슬라이드를 표시합니다.',
      close: {
        label: '내보내기 보고서 닫기',
        info: '인스펙터를 표시하거나, ‘손쉬운 사용’이 열려 있었으면 다시 표시합니다.',
      },
    },
    modelSheet: {
      title: '3D 모델 생성',
      describe: {
        label: '설명',
        placeholder: '빨간색 장난감 로켓',
        characterPlaceholder: '주황색 비행복을 입은 젊은 조종사',
        info: '모델이 무엇이고 어떤 모습인지 설명합니다.',
        nextInfo: '다음 미리보기에 보일 내용입니다.',
      },
      kind: {
        label: '종류',
        character: '캐릭터',
        object: '대상체',
        objectInfo: '모양이 그대로 유지되는 모델을 만듭니다.',
        characterInfo:
          '리그를 넣을 수 있는 모델을 만듭니다. 리그가 있는 캐릭터는 걷고 달리며 Meshy 보관함의 액션을 사용할 수 있습니다.',
        info: '캐릭터에만 리그와 액션을 넣을 수 있습니다.',
      },
      picture: { label: '미리보기 생성', info: '모델을 만들기 전에 앞모습을 봅니다.' },
      anotherPicture: {
        label: '다른 미리보기 시도',
        info: '설명으로 새로운 미리보기를 생성합니다. 이미 만든 모델은 프레젠테이션의 미디어 폴더에 유지됩니다.',
      },
      model: { label: '이 모델 만들기', info: '이 이미지로 3D 모델을 만듭니다.' },
      rig: {
        label: '캐릭터에 리그 넣기',
        info: '캐릭터에 리그를 넣습니다. ‘Walk’ 및 ‘Run’ 액션이 함께 제공됩니다.',
        theme: '애니메이션은 슬라이드에만 있으므로 레이아웃이나 마스터의 캐릭터는 액션을 재생할 수 없습니다.',
      },
      actions: { label: '액션', search: '액션 검색', info: '캐릭터에 추가할 액션을 선택하십시오.' },
      addActions: {
        // One action needs no number, so the label is simply 액션 추가. With 3 it becomes "액션 3개 추가",
        // and 0 would also take the numbered form.
        label: (count) => (count === 1 ? '액션 추가' : `액션 ${groupedNumber(count)}개 추가`),
        info: '선택한 액션을 캐릭터에 추가합니다.',
      },
      cost: creditCount,
      loadActions: {
        label: '액션 로드',
        info: 'Meshy의 액션 보관함을 다시 로드합니다. 보관함을 로드해도 크레딧이 사용되지 않습니다.',
      },
      insert: { label: '삽입', info: '모델을 캔버스에 배치합니다.' },
      cancel: {
        label: '취소',
        info: '모델을 배치하지 않고 닫습니다. 이미 저장한 모델은 프레젠테이션의 미디어 폴더에 유지됩니다.',
      },
      stop: {
        info: 'Meshy를 더 기다리지 않습니다. 아직 시작하지 않았으면 Meshy가 크레딧을 환불합니다.',
        question: {
          message: 'Meshy가 이미 시작했습니다.',
          // For 5 credits this reads "중단하면 Meshy가 5크레딧을 환불하지 않습니다." The particle 을 is fixed
          // because creditCount ends in a consonant, so a change to that unit must be checked here
          // too.
          detail: (credits) => `중단하면 Meshy가 ${creditCount(credits)}을 환불하지 않습니다.`,
          stopAnyway: '그래도 중단',
          continue: '중단 안 함',
        },
      },
      working: {
        picture: '미리보기 생성 중…',
        model: '모델 만드는 중…',
        rig: '리그 넣는 중…',
        actions: '액션 로드 중…',
        animate: '액션 추가 중…',
      },
      progress: 'Meshy의 진행률',
      ready: '모델이 프레젠테이션의 미디어 폴더에 저장되었습니다.',
      slideGone: '슬라이드가 더 이상 프레젠테이션에 없습니다. 모델은 프레젠테이션의 미디어 폴더에 저장되었습니다.',
      // The file's name is followed by 파일, which carries the particle. The sentence has to say
      // both that saving with the presentation failed and where the model went instead.
      kept: (file) =>
        `새 모델을 프레젠테이션과 함께 저장할 수 없어 VelMora가 문서 폴더에 ‘${file}’ 파일로 저장했습니다.`,
      // Puts 남음 after the credits, so 20 reads "20크레딧 남음".
      balance: (credits) => `${creditCount(credits)} 남음`,
      fileFilter: '3D 모델',
      preview: '3D 모델',
      picturePreview: '모델을 만드는 데 사용하는 이미지',
    },
    saveVersion: {
      // The number identifies the version about to be saved; the name field below is optional, so
      // the title relies on the number alone.
      title: (number) => `버전 ${number} 저장`,
      name: { label: '이름', info: '버전의 이름입니다. 입력하지 않아도 됩니다.' },
      cancel: { info: '버전을 저장하지 않고 닫습니다.' },
      confirm: { label: '저장', info: '현재 상태의 프레젠테이션을 번호가 있는 버전으로 저장합니다.' },
    },
    cleanUp: {
      title: '정리',
      description: '프레젠테이션과 저장된 버전에서 사용하지 않는 파일입니다.',
      file: { info: '‘삭제’를 클릭할 때 이 파일을 삭제합니다.' },
      // The size is inserted after a comma as given, so it must already carry its unit. The count
      // is of selected files, and an empty selection has its own text in noneChecked.
      checked: (count, size) => `선택한 파일 ${groupedNumber(count)}개, ${size}`,
      noneChecked: '선택한 파일 없음',
      // Deleted files move to the trash when the presentation closes, which is why undo can bring
      // them back until then. The fixed particle 으로 presumes a word for the trash that ends in a
      // consonant other than ㄹ, such as 휴지통.
      hint: () =>
        `삭제된 파일은 프레젠테이션을 닫을 때 ${words.trash}으로 이동합니다. 그때까지는 실행 취소로 되살릴 수 있습니다.`,
      cancel: { info: '파일을 삭제하지 않고 닫습니다.' },
      confirm: { label: '삭제', info: '선택한 파일을 삭제합니다.' },
    },
  };
};

/**
 * Writes an amount of credits for the cost, the balance and the warning before stopping. As a
 * function declaration it is hoisted, so the builder above can refer to it and even pass it
 * directly as cost.
 */
function creditCount(credits: number): string {
  // The unit joins the number without a space, as in "5크레딧", and needs no plural form.
  return `${groupedNumber(credits)}크레딧`;
}
