/** The application’s own windows and questions, its file dialogs, and refusals of files. */
import { ownEntry } from '../../../base/data/plain-data.ts';
import type { Section } from '../english.ts';
import { quotedList, groupedNumber } from './phrases.ts';
import { platformVerbs } from './platform-words.ts';

/**
 * Builds the Korean wording for the application's own messages, the open and save dialogs, and the
 * reasons a file or theme is refused. The caller passes in the shared words, and one call returns
 * a plain object with three groups. Sentences without arguments are settled during that call,
 * while entries that need a name, version or size are functions that complete their sentence
 * later. Platform differences come in three ways: ready verb forms from the verbs object, shared
 * terms such as the trash or file manager name, and direct choices on words.mac where a whole
 * phrase differs.
 */
export const appWindowText: Section<'appWindow' | 'openDialogs' | 'files'> = (words) => {
  // Has to run before the object is built, because many template strings below read a verb form
  // straight away. The later functions, such as openPlace and the oneName pair, close over the
  // same object, so every sentence from one call agrees on the platform.
  const verbs = platformVerbs(words.mac);
  return {
    appWindow: {
      ok: '확인',
      settings: words.standard.settings,
      whatsNew: '새로운 기능',
      gettingStarted: '시작하기',
      // The leading space belongs to the result, so the tag can be joined straight onto a name:
      // version 1.2 gives " (v1.2)".
      versionTag: (version) => ` (v${version})`,
      // Keeps the leading space and the v of versionTag and puts the read-only note inside the
      // same parentheses: 1.2 gives " (v1.2 읽기 전용)".
      versionReadOnlyTag: (version) => ` (v${version} 읽기 전용)`,
      settingsReadOnly:
        '더 새로운 버전의 VelMora에서 설정을 저장했습니다. 설정을 사용하고 변경하려면 VelMora를 업데이트하십시오.',
      closeRefused: 'VelMora가 프레젠테이션을 닫을 수 없습니다.',
      folderMissing: {
        detail: `프레젠테이션이 ${verbs.thisWindow}에만 남아 있습니다. 새 폴더에 저장하십시오.`,
        closeDetail: `프레젠테이션이 ${verbs.thisWindow}에만 남아 있습니다. 저장하지 않으면 프레젠테이션이 없어집니다.`,
        trashDetail: words.mac
          ? '계속 저장하려면 폴더를 원래 위치로 되돌리거나 프레젠테이션을 새 폴더에 저장하십시오.'
          : '계속 저장하려면 폴더를 복원하거나 프레젠테이션을 새 폴더에 저장하십시오.',
        trashCloseDetail: '프레젠테이션을 새 폴더에 저장하지 않으면 마지막으로 저장한 이후의 변경 사항이 없어집니다.',
        media: '프레젠테이션의 미디어 파일은 이전 폴더에 있었습니다. 새 폴더에는 미디어 파일이 없습니다.',
        trashMedia: `프레젠테이션의 미디어 파일은 ${words.trash}에 있는 폴더에 남습니다. 새 폴더에는 미디어 파일이 없습니다.`,
        save: `${words.standard.save}…`,
      },
      quit: {
        // The Mac wording uses 종료 for quitting and the other one 끝내다, so the whole sentence is
        // chosen, not one word. The other quit entries make the same choice and have to change
        // together with this one. The noun 프레젠테이션 follows the quoted name, so no particle depends
        // on how the name ends.
        notSaved: (presentation) =>
          words.mac
            ? `‘${presentation}’ 프레젠테이션을 저장할 수 없어 VelMora를 종료할 수 없습니다.`
            : `‘${presentation}’ 프레젠테이션을 저장할 수 없어 VelMora를 끝낼 수 없습니다.`,
        saveOrClose: words.mac ? '저장하거나 닫은 다음 다시 종료하십시오.' : '저장하거나 닫은 다음 다시 끝내십시오.',
        failed: words.mac ? 'VelMora를 종료할 수 없습니다.' : 'VelMora를 끝낼 수 없습니다.',
        stopped: words.mac ? '종료가 중단됨' : '끝내기가 중단됨',
        meshy: {
          message: 'VelMora가 아직 Meshy의 미리보기 또는 3D 모델을 처리하고 있습니다.',
          detail: words.mac
            ? '종료하면 Meshy의 작업과 여기에 사용한 크레딧이 없어집니다.'
            : '끝내면 Meshy의 작업과 여기에 사용한 크레딧이 없어집니다.',
          quitAnyway: words.mac ? '그래도 종료' : '그래도 끝내기',
          cancel: '취소',
        },
      },
      crashed: {
        message: `${words.standard.window} 작동이 중단되었습니다.`,
        again: `${words.standard.window} 작동이 다시 중단되었습니다.`,
        detail: '완료한 변경 사항은 모두 유지됩니다. 진행 중이던 변경 사항은 없어집니다.',
        reopen: '다시 열기',
        close: '닫기',
      },
      startFailed: { message: 'VelMora를 시작할 수 없습니다.', detail: 'VelMora를 다시 설치한 다음 여십시오.' },
      about: {
        title: 'VelMora에 관하여',
        // Here the word for version is written out before the number, so no v is added: 1.2 gives
        // "버전 1.2".
        version: (version) => `버전 ${version}`,
        notices: '타사 고지 사항',
        noticesInfo: 'VelMora에 포함된 오픈 소스 소프트웨어의 라이선스가 있는 텍스트 파일을 엽니다.',
      },
      updates: {
        ready: '새로운 버전의 VelMora를 설치할 준비가 되었습니다!',
        // The subject particle is 이 after a consonant and 가 after a vowel. A version can end in
        // either sound when read aloud, so both forms are written.
        readyDetail: (version) =>
          `VelMora ${version}이(가) 다운로드되어 사용할 준비가 되었습니다. 지금 설치하고 VelMora를 다시 시작하시겠습니까?`,
        installAndRestart: '설치 및 다시 시작',
        installOnQuit: words.mac ? '종료할 때 설치' : '끝낼 때 설치',
        skip: '이 버전 건너뛰기',
        automatic: '앞으로 업데이트 자동 설치',
        upToDate: '최신 버전입니다.',
        // The version is again directly before the subject particle, so the 이(가) pair is needed
        // here too.
        upToDateDetail: (version) => `VelMora ${version}이(가) 최신 버전입니다.`,
        failed: 'VelMora가 업데이트를 확인할 수 없습니다.',
        failedDetail: '인터넷 연결을 확인한 다음 다시 시도하십시오.',
        notInstalled: 'VelMora가 업데이트를 설치할 수 없습니다.',
        notInstalledDetail:
          '다시 시도하려면 ‘업데이트 확인…’을 선택하거나 VelMora 웹 사이트에서 새로운 버전을 다운로드하십시오.',
        unavailable: '이 복사본은 VelMora 웹 사이트에서 다운로드한 것이 아니므로 VelMora가 업데이트할 수 없습니다.',
      },
    },
    openDialogs: {
      nameField: '이름:',
      newPresentation: { title: '새로운 프레젠테이션', button: '생성', defaultName: '무제 프레젠테이션' },
      saveCopy: { title: '복사본 저장', button: '저장' },
      exportTheme: { title: '테마 내보내기', button: '내보내기' },
      installTheme: { title: '테마 가져오기', button: '가져오기' },
      themeFiles: 'VelMora 테마',
      imageStyles: {
        importTitle: '스타일 가져오기',
        exportTitle: '스타일 내보내기',
        files: 'VelMora 스타일',
        defaultName: '스타일',
      },
      chooseMedia: '미디어 선택',
      // When the lookup gives null or undefined for a kind, the label falls back to the one naming
      // images, videos and audio together. The visual entry covers only images and videos.
      mediaFiles: (kind) =>
        ownEntry({ image: '이미지', video: '비디오', audio: '오디오', visual: '이미지 및 비디오' }, kind) ??
        '이미지, 비디오 및 오디오',
      exportButton: '내보내기',
      exportPdf: 'PDF 내보내기',
      exportPngs: '슬라이드를 PNG로 내보내기',
      exportPowerPoint: 'PowerPoint 내보내기',
      exportMovie: '동영상 내보내기',
      folderName: '폴더 이름:',
      // A presentation called Sales gives "Sales 슬라이드". The noun follows after a space, so the
      // name needs no particle.
      pngFolder: (presentation) => `${presentation} 슬라이드`,
      pdfFiles: 'PDF',
      powerPointFiles: 'PowerPoint 프레젠테이션',
      quickTimeMovies: 'QuickTime 동영상',
      mp4Movies: 'MP4 동영상',
    },
    files: {
      themeUnavailable: '선택한 테마를 VelMora가 찾을 수 없습니다. 다른 테마를 선택하십시오.',
      // The verb form is placed before " 수 없습니다" (cannot), so toReplace must be a form that can
      // stand before 수. A dictionary or command form would break the sentence.
      openPlace: (name) =>
        `‘${name}’이(가) 열려 있어 VelMora가 ${verbs.toReplace} 수 없습니다. 다른 이름이나 폴더를 선택하십시오.`,
      notExternal: '이 링크는 프레젠테이션 밖에서 열 수 없습니다.',
      // The wording treats exactly 4GB as too large: 이상 means that size or more, and the second
      // sentence asks for less than 4GB. packageTooLarge states the same limit for the package as
      // a whole.
      tooLargeToPack: (name) => `‘${name}’ 파일이 4GB 이상입니다. 테마 패키지의 파일은 4GB보다 작아야 합니다.`,
      packageTooLarge: '테마 패키지가 4GB 이상이 됩니다. 4GB보다 작아야 합니다.',
      unreadableZip: {
        password: `이 테마 패키지에는 암호가 있어 VelMora가 가져올 수 없습니다. 암호로 압축을 풀고 ${words.fileManager}에서 테마 폴더를 ZIP 파일로 압축한 다음 명령 팔레트에서 ‘테마 가져오기…’를 선택하여 그 파일을 가져오십시오.`,
        method: `이 테마 패키지는 Deflate가 아닌 압축 방식을 사용하므로 VelMora가 가져올 수 없습니다. 압축을 풀고 ${words.fileManager}에서 테마 폴더를 ZIP 파일로 압축한 다음 명령 팔레트에서 ‘테마 가져오기…’를 선택하여 그 파일을 가져오십시오.`,
        zip64:
          '이 테마 패키지는 ZIP64 파일이므로 VelMora가 가져올 수 없습니다. 테마 패키지는 4GB보다 작고 ZIP64 없이 압축되어 있어야 합니다.',
        split: `이 테마 패키지는 여러 파일로 분할되어 있어 VelMora가 가져올 수 없습니다. 압축을 풀고 ${words.fileManager}에서 테마 폴더를 ZIP 파일로 압축한 다음 명령 팔레트에서 ‘테마 가져오기…’를 선택하여 그 파일을 가져오십시오.`,
      },
      oneName: {
        // renameNow follows "하나의" (of one) and is followed by a full stop, so it has to bring its
        // own object and end the sentence as a request. The topic particle is written as 은(는)
        // because the second name may end in any sound.
        spelled: (first, second) =>
          `테마 패키지에서 ${quotedList([first, second])}은(는) 같은 이름입니다. 둘 중 하나의 ${verbs.renameNow}. 그런 다음 이전 이름이 사용된 곳마다 각 파일을 다시 선택하십시오.`,
        // Takes a single name, unlike spelled, because the two names look alike on screen and
        // printing both would show the same text twice.
        encoded: (name) =>
          `테마 패키지에 ‘${name}’처럼 보이지만 서로 다른 문자로 쓰인 이름이 두 개 있습니다. 둘 중 하나의 ${verbs.renameNow}. 이름이 바뀐 파일이나 폴더 안의 파일을 사용하려는 곳마다 그 파일을 다시 선택하십시오.`,
      },
      // The unit is fixed in the sentence, so the caller must pass megabytes, not bytes.
      // groupedNumber writes the figure and MB follows it without a space.
      noSpace: (megabytes) =>
        `테마를 추가하려면 디스크 여유 공간이 ${groupedNumber(megabytes)}MB 필요합니다. 공간을 확보한 다음 다시 시도하십시오.`,
      notInside: '파일이 프레젠테이션 폴더 안에 없습니다.',
      linkOnTheWay: `파일이 링크인 폴더 안에 있습니다. 링크를 실제 폴더로 ${verbs.replaceNow}.`,
      fileMissing: '프레젠테이션 폴더에 파일이 없습니다.',
      notAFile: `파일이 있어야 할 곳에 링크나 폴더가 있습니다. 실제 파일로 ${verbs.replaceNow}.`,
    },
  };
};
