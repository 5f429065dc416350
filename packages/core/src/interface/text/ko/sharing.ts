/** The presentation’s folder and the people who edit it together; accounts, cloud drives and publishing. */
import type { Section } from '../english.ts';
import { valueInSentence } from '../phrases.ts';
import { groupedNumber, quotedList } from './phrases.ts';
import { platformVerbs } from './platform-words.ts';

/**
 * Builds the Korean wording for ten sharing sections from the `words` it is given. The result is
 * one object whose fixed sentences are strings and whose sentences with a runtime value are
 * functions. Platform choices are settled when the outer function runs: `words.mac` picks between
 * whole sentences, `verbs` supplies the platform's word for replacing, and the inner functions
 * close over both. Callers therefore need a new object if the platform words change. Inserted
 * names may end in a vowel or a consonant, so many sentences write both particle forms, as in
 * 이(가), 은(는) and 을(를).
 */
export const sharingText: Section<
  | 'folderEditing'
  | 'roomPeople'
  | 'presentationFolder'
  | 'collaboration'
  | 'credentials'
  | 'accounts'
  | 'dropbox'
  | 'oneDrive'
  | 'viewLink'
  | 'webPublication'
> = (words) => {
  const verbs = platformVerbs(words.mac);
  return {
    folderEditing: {
      viewingTitle: '보기 전용',
      // The noun 드라이브 follows the inserted name and carries the particle, so a drive name with any
      // ending fits without the 이(가) style of alternative.
      unsupportedVolume: (drive) =>
        `VelMora는 ${drive} 드라이브의 프레젠테이션을 편집할 수 없습니다. 이 프레젠테이션을 편집하려면 ${words.thisComputer}에 복사본을 저장하십시오.`,
      unsupportedVolumeInfo: (drive) => `${drive} 드라이브의 프레젠테이션은 여기에서 읽기 전용입니다.`,
      saveCopy: { label: '복사본 저장…', title: '복사본 저장', info: '편집할 수 있는 복사본을 저장합니다.' },
      themeHeld:
        '다른 사람이 이 프레젠테이션을 함께 열고 있는 동안에는 VelMora가 테마나 슬라이드 크기를 변경할 수 없습니다.',
      closeWaits: `VelMora가 ${words.standard.window} 닫기 전에 공동 작업자의 저장을 기다리고 있습니다.`,
      // Korean picks the subject particle by the last sound: 사과 takes 가 and 책 takes 이. The ending
      // of `person` isn't known here, so both are written. Keep the pair when rewording a sentence
      // that puts a particle straight after an inserted name.
      joining: (person) => `${person}이(가) 참여하는 동안 VelMora가 편집을 일시 정지했습니다.`,
      awayVersion: (person) => `연결이 끊긴 동안 ${person}이(가) 저장함`,
      waitingToMatch: `VelMora가 ${words.thisComputer}의 프레젠테이션을 다른 사람과 함께 편집할 수 있도록 준비하고 있습니다.`,
      // Names the person whose computer has to catch up, which sets it apart from `writerSilent`:
      // that one reports the same failure with nobody to name and only asks the user to reopen the
      // presentation later.
      behind: (person) =>
        `VelMora가 ${words.thisComputer}의 프레젠테이션을 다른 사람과 함께 편집할 수 있도록 준비할 수 없습니다. ${person}이(가) 동기화하고 모든 컴퓨터의 VelMora 버전이 같아지면 프레젠테이션을 다시 여십시오.`,
      otherVersion:
        '이 프레젠테이션을 편집하는 다른 사람들이 다른 버전의 VelMora를 사용하고 있습니다. 함께 편집하려면 모든 컴퓨터에서 VelMora를 업데이트하십시오.',
      writerSilent: `VelMora가 ${words.thisComputer}의 프레젠테이션을 다른 사람과 함께 편집할 수 있도록 준비할 수 없습니다. 다시 시도하려면 잠시 후 프레젠테이션을 다시 여십시오.`,
      accountViews: (service) =>
        `${service} 계정으로는 이 프레젠테이션을 볼 수만 있습니다. 공유 폴더의 소유자에게 편집 권한을 요청하십시오.`,
    },
    roomPeople: {
      title: '공동 작업자',
      // Korean needs no separate plural, so one sentence serves a count of 1 and a count of 12
      // alike; 명 is the counter for people.
      label: (count) => `공동 작업자 ${groupedNumber(count)}명이 이 프레젠테이션을 열고 있음`,
      info: '이 프레젠테이션을 열고 있는 다른 사람과 각자 보고 있는 슬라이드를 확인합니다.',
      goInfo: '그 사람이 보고 있는 슬라이드로 이동합니다.',
    },
    presentationFolder: {
      paused: words.mac
        ? 'VelMora가 종료 중이므로 새로운 작업을 시작할 수 없습니다.'
        : 'VelMora를 끝내는 중이므로 새로운 작업을 시작할 수 없습니다.',
      changedTryAgain: '프레젠테이션이 변경되었습니다. 다시 시도하십시오.',
      keepsChanging: '디스크의 프레젠테이션이 계속 변경되고 있습니다. 변경이 멈추면 VelMora가 저장합니다.',
      // `written` is the id now found in the .velc file and `own` is the id of the open
      // presentation. Swapped arguments would still give a fluent sentence, but one that names the
      // wrong id as the presentation's own.
      anotherPresentation: (written, own) =>
        `.velc 파일의 "id"가 이제 ${valueInSentence(written)}입니다. 이 프레젠테이션의 "id"는 ${valueInSentence(own)}입니다. 계속 저장하려면 이 프레젠테이션의 원래 파일을 되돌려 놓으십시오.`,
      // `problems` is placed after a finished sentence and a space, so it has to be complete text
      // with its own punctuation. The entries under `problem` below supply wording of that kind.
      invalidFiles: (problems) => `유효한 프레젠테이션 파일을 기다리는 중입니다. ${problems}`,
      // `reason` stands as a sentence of its own after the full stop. A bare noun or a fragment
      // would read as broken text.
      cantOpen: (presentation, reason) => `‘${presentation}’ 프레젠테이션을 열 수 없습니다. ${reason}`,
      problem: {
        // Joins a position and a complaint. `place` is a ready phrase of the sort `line` and
        // `slide` build, and `problem` is one of the sentences below. Several of those say only
        // "this slide" or "this marker", so they need the place in front to be understood.
        located: (place, problem) => `${place}: ${problem}`,
        line: (file, line, column) =>
          `${valueInSentence(file)}, ${line}행${column === undefined ? '' : ` ${column}열`}`,
        // Used for a position inside the slide data, where a slide and perhaps an object say more
        // than a line number. An `object` left `undefined` drops the last phrase together with its
        // comma.
        slide: (file, slide, object) =>
          `${valueInSentence(file)}, "${slide}" 슬라이드${object === undefined ? '' : `, "${object}" 대상체`}`,
        notMarker: (marker) => `"${marker}"은(는) VelMora가 읽는 마커가 아닙니다.`,
        // By the rule this sentence states, "intro-2" is an id, while "2-intro", "intro--2",
        // "intro-" and "Intro" are not. The text only describes the rule, so a change to what
        // counts as an id has to be repeated here.
        notId: (text) =>
          `"${text}"은(는) id가 아닙니다. id에는 소문자 a~z, 숫자 0~9 및 하나씩 쓴 하이픈만 사용할 수 있습니다. 문자로 시작하고 문자나 숫자로 끝납니다.`,
        markerLineBreak: '이 마커 뒤에는 줄 바꿈이 필요합니다.',
        strayWords: '이 단어들이 텍스트 또는 메모 블록에 있지 않습니다.',
        mergeConflict:
          '여기에서 병합 충돌이 시작됩니다. 원하는 줄만 남기고 <<<<<<<, =======, >>>>>>> 줄을 삭제하십시오.',
        markerBeforeSlide: '이 마커가 슬라이드 마커 아래에 있지 않습니다.',
        sectionTwice: (section) => `"${section}" 섹션이 두 번 나옵니다.`,
        slideTwice: (slide) => `"${slide}" 슬라이드가 두 번 나옵니다.`,
        textTwice: (block) => `이 슬라이드에 "${block}"의 텍스트 마커가 두 개 있습니다.`,
        notesTwice: '이 슬라이드에 메모 마커가 두 개 있습니다.',
        // A slide is described in two places, the .velc file and the .md file. This message covers
        // a slide that the .velc file lacks, and the next one covers the opposite case, a slide
        // listed there whose marker the .md file lacks.
        slideNotInJson: (slide) => `"${slide}" 슬라이드가 .velc 파일에 없습니다.`,
        slideNotInMarkdown: (slide) => `.velc 파일에 있는 "${slide}" 슬라이드의 마커가 .md 파일에 없습니다.`,
        // `entry` comes last, after the full stop and with nothing behind it, so the user can copy
        // it as it stands. `slideNeedsMarker` ends the same way with the marker for the .md file.
        slideNeedsEntry: (slide, entry) =>
          `"${slide}" 슬라이드를 표시하려면 .velc 파일의 "slides"에 다음을 추가하십시오. ${entry}`,
        slideNeedsMarker: (slide, marker) =>
          `"${slide}" 슬라이드를 표시하려면 .md 파일에 다음 마커를 추가하십시오. ${marker}`,
        // Once a presentation has sections, a slide placed ahead of the first one belongs to none
        // of them, which is why the sentence asks for the slide to be moved into a section.
        slideOutsideSection: (slide) => `"${slide}" 슬라이드가 첫 번째 섹션보다 앞에 있습니다. 섹션 안으로 옮기십시오.`,
        sectionName: '이 섹션의 이름을 마커 아래 한 줄에 # 이름처럼 쓰십시오.',
        idsDiffer: '이 "id" 값이 .velc 파일의 값과 다릅니다.',
        frontMatterMissing: '파일은 두 --- 줄 사이의 프런트매터로 시작해야 합니다.',
        frontMatterOpen: '프런트매터에 닫는 --- 줄이 없습니다.',
        // The key appears twice: first quoted as a name, then as the start of the sample line
        // `key: value` that shows the expected form.
        frontMatterKey: (key) => `"${key}" 키를 한 줄에 한 번만 ${valueInSentence(key)}: value처럼 쓰십시오.`,
        notJson: '유효한 JSON이 아닙니다.',
        keyTwice: (key) => `"${key}" 키가 두 번 나옵니다.`,
        // `levels` is the limit, not the depth that was found: the sentence says that some values
        // are nested deeper than this number. With a limit of 20 it reads "20겹보다 깊게".
        tooDeep: (levels) => `일부 값이 ${groupedNumber(levels)}겹보다 깊게 중첩되어 있습니다.`,
        notTable: '이 블록은 Markdown 표가 아닙니다.',
        newerFormat: '더 새로운 버전의 VelMora에서 이 파일을 작성했습니다. 읽으려면 VelMora를 업데이트하십시오.',
        fileMissing: (file) => `${valueInSentence(file)}이(가) 없습니다.`,
        fileEmpty: (file) => `${valueInSentence(file)}이(가) 비어 있습니다.`,
        fileNotText: (file) => `${valueInSentence(file)}이(가) UTF-8 텍스트가 아닙니다. UTF-8로 저장하십시오.`,
        otherFiles: 'VelMora가 프레젠테이션의 파일을 읽을 수 없습니다.',
      },
      stalled: '프레젠테이션을 저장할 수 없습니다.',
      driveFull: '드라이브가 가득 차서 프레젠테이션을 저장할 수 없습니다. 공간을 확보하십시오.',
      folderMissing: (folder) => `‘${folder}’ 폴더를 찾을 수 없습니다.`,
      folderInTrash: (folder) => `‘${folder}’ 폴더가 ${words.trash}에 있습니다.`,
      // Promises that saving follows once the other app closes the file, so the user is not asked
      // to do anything in VelMora. The `inUse` text under `rename` differs on this point and asks
      // for another try.
      fileInUse: (file) =>
        `${valueInSentence(file)}이(가) 다른 앱에서 열려 있습니다. 그 앱에서 파일을 닫으면 VelMora가 프레젠테이션을 저장합니다.`,
      rename: {
        taken: (name) => `이름이 ‘${name}’인 파일이나 폴더가 이미 있습니다. 다른 이름을 선택하십시오.`,
        openElsewhere: (name) =>
          `이름이 ‘${name}’인 프레젠테이션이 다른 ${words.standard.window}에 열려 있습니다. 다른 이름을 선택하십시오.`,
        characters: words.mac
          ? '이름에는 콜론(:)을 사용할 수 없습니다.'
          : '이름에는 다음 문자를 사용할 수 없습니다:\n\\ / : * ? " < > |',
        unusable: '이 이름은 사용할 수 없습니다. 다른 이름을 선택하십시오.',
        // Windows keeps some names, such as CON and NUL, for devices. Unlike `characters`, this
        // entry isn't chosen by `words.mac`, so whoever picks the message decides when it applies.
        reserved: (name) => `‘${name}’은(는) Windows에서 예약한 이름입니다. 다른 이름을 선택하십시오.`,
        tooLong: '이름이 너무 깁니다. 더 짧은 이름을 선택하십시오.',
        permission: '폴더의 이름을 변경할 권한이 없습니다.',
        inUse: '폴더나 그 안의 파일이 다른 앱에서 열려 있습니다. 그 앱에서 닫은 다음 다시 시도하십시오.',
        failed: 'VelMora가 폴더의 이름을 변경할 수 없습니다.',
      },
    },
    collaboration: {
      saveCopy: {
        sourceUnavailable:
          '프레젠테이션의 폴더가 더 이상 원래 위치에 없어 VelMora가 복사본을 저장할 수 없습니다. 폴더를 옮겼거나 이름을 변경했으면 다시 시도하십시오.',
        // `verbs.toReplace` stands before "수 없습니다", which needs the verb form ending in ㄹ. The
        // plain noun in `verbs.replace` would be ungrammatical in this position.
        exists: (target) =>
          `VelMora가 ${valueInSentence(target)}을(를) ${verbs.toReplace} 수 없습니다. 다른 이름이나 폴더를 선택하십시오.`,
        versionUnreadable: (version) =>
          `VelMora가 복사본을 저장할 수 없습니다. 버전 ${version}을(를) 읽을 수 없습니다.`,
        notDownloaded: (file) =>
          `${valueInSentence(file)}이(가) 다운로드되지 않아 VelMora가 복사본을 저장할 수 없습니다. 다운로드된 후에 다시 시도하십시오.`,
      },
      // Concerns the folder chosen to receive the copy, hence the advice to pick another. The
      // presentation's own folder going away is covered by `sourceUnavailable` above.
      folderMissing: (folder) =>
        `${valueInSentence(folder)} 폴더가 없어 VelMora가 복사본을 저장할 수 없습니다. 다른 폴더를 선택하십시오.`,
    },
    credentials: {
      newerReadOnly:
        '더 새로운 버전의 VelMora에서 API 키와 로그인 정보를 저장했습니다. 사용하고 변경하려면 VelMora를 업데이트하십시오.',
      secureStorageUnavailable: words.mac
        ? '보안 저장소를 사용할 수 없습니다. 로그인하기 전에 Mac의 잠금을 해제하십시오.'
        : '보안 저장소를 사용할 수 없습니다. Windows에서 로그아웃했다가 다시 로그인한 다음 여기에서 다시 로그인하십시오.',
      keyringUnavailable: '보안 저장소를 사용할 수 없습니다. 키링의 잠금을 해제한 다음 다시 시도하십시오.',
    },
    accounts: {
      serviceUnavailable: '계정 서비스를 사용할 수 없습니다. 다시 시도하십시오.',
      waitAMinute: '1분 정도 기다린 다음 다시 시도하십시오.',
      invalidEmail: '유효한 이메일 주소를 입력하십시오.',
      enterCode: '여섯 자리 코드를 입력하십시오.',
      codeExpired: '이 코드는 만료되었습니다. 계속하려면 새로운 코드를 보내십시오.',
      tooManyAttempts: '시도 횟수가 너무 많습니다. 계속하려면 새로운 코드를 보내십시오.',
      codeIncorrect: '코드가 잘못되었거나 만료되었습니다. 코드를 확인하거나 새로운 코드를 보내십시오.',
      termsRequired: '계속하려면 라이선스에 동의하십시오.',
      signInUnavailable: '로그인할 수 없습니다. 잠시 후 다시 시도하십시오.',
      signInFailed: 'VelMora가 로그인할 수 없습니다. 다시 시도하십시오.',
      signInReplaced: `다른 ${words.standard.window}에서 로그인을 시작했습니다.`,
      accountChanged: 'VelMora 계정이 변경되었습니다. 다시 로그인하십시오.',
      signInCanceled: '로그인을 취소했습니다.',
      connection: {
        unreadable: '로그인하는 동안 VelMora의 연결이 끊어졌습니다. 다시 시도하십시오.',
        timedOut: '로그인하는 동안 VelMora가 응답을 받지 못했습니다. 다시 시도하십시오.',
        failed: 'VelMora가 로그인을 위해 연결할 수 없습니다. 다시 시도하십시오.',
      },
    },
    dropbox: {
      canceled: '연결을 취소했습니다.',
      failed: 'Dropbox 계정을 연결할 수 없습니다. 다시 시도하십시오.',
      turnedOff: `조직에서 ${words.thisComputer}의 VelMora에서 Dropbox 계정을 사용할 수 없도록 했습니다.`,
      page: {
        connected: 'Dropbox 계정이 VelMora에 연결되었습니다.',
        notConnected: 'Dropbox 계정이 연결되지 않았습니다. VelMora에서 다시 시도하십시오.',
      },
    },
    oneDrive: {
      canceled: '연결을 취소했습니다.',
      failed: 'OneDrive 계정을 연결할 수 없습니다. 다시 시도하십시오.',
      turnedOff: `조직에서 ${words.thisComputer}의 VelMora에서 OneDrive 계정을 사용할 수 없도록 했습니다.`,
      adminApproval: '조직에서 아직 VelMora를 승인하지 않았습니다. 관리자에게 승인을 요청한 다음 다시 연결하십시오.',
      page: {
        connected: 'OneDrive 계정이 VelMora에 연결되었습니다.',
        notConnected: 'OneDrive 계정이 연결되지 않았습니다. VelMora에서 다시 시도하십시오.',
      },
    },
    viewLink: {
      signInAgain: '게시하려면 VelMora에 다시 로그인하십시오.',
      accountChanged: 'VelMora 계정이 변경되었습니다. ‘보기 링크 게시…’를 다시 선택한 다음 게시하십시오.',
      serviceUnavailable: '게시 서비스를 사용할 수 없습니다. 다시 시도하십시오.',
      preparedChanged: 'VelMora가 프레젠테이션을 게시할 수 없습니다. 다시 게시하십시오.',
      uploadFailed: '프레젠테이션 업로드를 완료할 수 없습니다. 다시 게시하십시오.',
      notAccepted:
        '이 버전의 VelMora는 이 프레젠테이션을 게시할 수 없습니다. VelMora를 업데이트한 다음 다시 게시하십시오.',
      alreadyRunning: 'VelMora가 아직 보기 링크를 처리하고 있습니다. 끝나면 다시 시도하십시오.',
      checkStale: '프레젠테이션이 변경되어 VelMora가 보기 링크를 확인할 수 없습니다.',
      publishStale: '프레젠테이션이 변경되어 VelMora가 게시할 수 없습니다.',
      deleteStale:
        '프레젠테이션이 변경되어 VelMora가 링크를 삭제할 수 없습니다. 삭제하려면 ‘보기 링크 관리…’를 선택하십시오.',
      connection: {
        unreadable: '게시 서비스의 응답을 읽을 수 없습니다. 다시 시도하십시오.',
        timedOut: '게시 서비스가 제시간에 응답하지 않았습니다. 다시 시도하십시오.',
        failed: '게시 서비스에 연결할 수 없습니다. 다시 시도하십시오.',
      },
      replaceDialog: {
        // The polite question needs its own ending, so the two verbs are spelled out here and not
        // taken from `verbs`. If the platform's word for replacing changes, this sentence must be
        // changed by hand to keep matching the `replace` button below.
        message: (presentation) =>
          `이 보기 링크의 ‘${presentation}’ 프레젠테이션을 ${words.mac ? '대치하시겠습니까' : '바꾸시겠습니까'}?`,
        detail: {
          today: (name) => `‘${name}’을(를) 오늘 게시했습니다.`,
          yesterday: (name) => `‘${name}’을(를) 어제 게시했습니다.`,
          // The caller picks among `today`, `yesterday` and `on`. Only this one takes a date,
          // which must arrive already formatted, because the particle 에 is attached directly to
          // it.
          on: (name, date) => `‘${name}’을(를) ${date}에 게시했습니다.`,
        },
        replace: verbs.replace,
        newLink: '새로운 링크로 게시',
        // Both parts are finished sentences joined by a space. `detail` is meant to be the result
        // of one of the functions in `detail` above, with the reason following it.
        withReason: (detail, reason) => `${detail} ${reason}`,
      },
      deleteDialog: {
        message: '이 보기 링크를 삭제하시겠습니까?',
        detail:
          '링크가 있는 모든 사람에게 작동하지 않게 됩니다. 다시 게시하면 새로운 링크가 만들어집니다. 보는 사람이 다운로드한 파일은 유지됩니다.',
        delete: '링크 삭제',
      },
    },
    webPublication: {
      turnedOff: `조직에서 ${words.thisComputer}의 게시 기능을 껐습니다.`,
      noVisibleSlides: '게시할 슬라이드가 없습니다. 슬라이드를 추가하거나 건너뛰기를 취소하십시오.',
      tooLarge:
        '이 프레젠테이션은 게시하기에 너무 큽니다. 슬라이드를 건너뛰거나 애니메이션이 있는 3D 모델을 제거한 다음 게시하십시오.',
      probeMissing:
        'VelMora가 이 프레젠테이션의 비디오와 오디오 길이를 읽을 수 없습니다. VelMora를 다시 설치한 다음 게시하십시오.',
      // The noun 서체 after the list takes the particle, so the list can end in a font name of any
      // sound and can hold one font or several.
      embeddedFonts: (fonts) =>
        `이 프레젠테이션의 테마에 ${quotedList(fonts)} 서체가 포함되어 있습니다. 보기 링크를 여는 모든 사람이 서체의 복사본을 받게 됩니다. 마스터에서 VelMora에 들어 있는 서체를 선택한 다음 게시하십시오.`,
    },
  };
};
