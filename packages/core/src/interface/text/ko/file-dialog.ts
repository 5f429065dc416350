/**
 * File dialogs, and the bar of the application’s menus as a screen reader names it. The desktop shell draws both but
 * knows no language: the host hands it this section when it starts.
 */
import type { Section } from '../english.ts';
import { platformVerbs } from './platform-words.ts';

/**
 * Supplies the Korean labels, questions and error sentences of the dialogs for opening and saving
 * files, along with the spoken name of the menu bar. Labels are fixed strings, while messages
 * about a certain file or folder are functions that put its name in quotation marks. Wherever
 * replacing a file is mentioned, the verb follows words.mac, so the button, the question and the
 * warning agree on each platform. Nothing is remembered between calls.
 */
export const fileDialogText: Section<'fileDialog'> = (words) => {
  // Used only for the label of the replace button. The question and the warning below need
  // inflected forms of the same verb and choose them from words.mac themselves, so a change of
  // verb must be made in all three places.
  const verbs = platformVerbs(words.mac);
  return {
    fileDialog: {
      open: '열기',
      save: '저장',
      cancel: '취소',
      name: '이름:',
      fileType: '파일 유형',
      up: '상위 폴더로',
      location: '위치',
      typeLocation: '경로 입력 또는 붙여넣기',
      newFolder: '새로운 폴더',
      create: '생성',
      folderName: '폴더 이름:',
      columns: { name: '이름', size: '크기', modified: '수정일' },
      places: '위치',
      placeNames: {
        home: '홈',
        desktop: '데스크탑',
        documents: '문서',
        downloads: '다운로드',
        music: '음악',
        pictures: '사진',
        videos: '비디오',
        computer: '컴퓨터',
      },
      emptyFolder: '이 폴더는 비어 있습니다.',
      noneOfType: '이 폴더에는 이 유형의 파일이 없습니다.',
      replace: verbs.replace,
      // Only the verb is chosen by platform; the question mark stands outside the choice and
      // serves both.
      replaceQuestion: (name) => `‘${name}’이(가) 이미 있습니다. ${words.mac ? '대치하시겠습니까' : '바꾸시겠습니까'}?`,
      // Takes the folder, not the file, and so completes replaceQuestion, which has already named
      // the file. The conditional form, ‘if you replace it’, is what the choice between 대치하면 and
      // 바꾸면 provides.
      replaceFile: (folder) =>
        `‘${folder}’ 폴더에 이름이 같은 파일이 있습니다. ${words.mac ? '대치하면' : '바꾸면'} 그 파일의 내용이 없어집니다.`,
      // For a name that was not found, hence the advice to check it. The next two messages are for
      // items that cannot be opened and give no such advice.
      missing: (name) => `VelMora가 ‘${name}’을(를) 찾을 수 없습니다. 이름을 확인하거나 다른 폴더를 선택하십시오.`,
      // States the lack of permission as the whole reason, so it takes no detail, unlike
      // unreadable.
      forbidden: (name) => `‘${name}’을(를) 열 권한이 없습니다.`,
      // The detail follows a colon and the full stop is added here, so the detail must come
      // without one or the sentence ends in two.
      unreadable: (name, detail) => `VelMora가 ‘${name}’을(를) 열 수 없습니다: ${detail}.`,
      // Offers only another name, whereas replaceQuestion asks whether to replace what is there.
      // The two start with the same words, so they should be reworded together.
      nameTaken: (name) => `‘${name}’이(가) 이미 있습니다. 다른 이름을 선택하십시오.`,
      nameRefused: '이 이름은 사용할 수 없습니다. 다른 이름을 선택하십시오.',
      nameTooLong: '이 이름은 너무 깁니다. 더 짧은 이름을 선택하십시오.',
      // Names the folder because the remedy is to choose another one. Its counterpart for opening,
      // forbidden, names the item instead.
      writeProtected: (folder) => `‘${folder}’ 폴더에 저장할 권한이 없습니다. 다른 폴더를 선택하십시오.`,
      // Built like unreadable: the full stop comes from here, so the detail is passed without its
      // own.
      notCreated: (name, detail) => `VelMora가 ‘${name}’을(를) 만들 수 없습니다: ${detail}.`,
      menuBar: '응용 프로그램 메뉴',
    },
  };
};
