/** Changes of themes and layouts that were made or can’t be made, and the theme hub’s answers. */
import { ownEntry } from '../../../base/data/plain-data.ts';
import type { Section } from '../english.ts';
import { valueInSentence } from '../phrases.ts';
import {
  groupedNumber,
  list,
  quotedList,
  masterAndLayoutWords,
  otherFiles,
  sizeWords,
  quote,
  valueWithUnit,
} from './phrases.ts';
import { platformVerbs } from './platform-words.ts';

/**
 * Builds both sections for one platform from `words`. Plain strings and templates that quote
 * `words` or `verbs` are settled during this call, so another platform needs another call; the
 * arrow functions fill in names and numbers later, each time a message is shown. Korean particles
 * change with the last sound of the word before them. The texts meet this by writing both forms,
 * as in 을(를), by putting a fixed noun such as 테마 between a name and its particle, or by placing
 * the value after a colon.
 */
export const themeMessagesText: Section<'themeMessages' | 'hubThemes'> = (words) => {
  const verbs = platformVerbs(words.mac);
  return {
    themeMessages: {
      saveAsLayoutOneSlide:
        '‘슬라이드를 레이아웃으로 저장…’은 한 번에 한 슬라이드에만 사용할 수 있습니다. 슬라이드 하나를 선택하거나, 현재 슬라이드를 사용하려면 선택을 해제하십시오.',
      noActiveSlide: '레이아웃으로 저장할 슬라이드를 선택하십시오.',
      layoutNotInTheme:
        '이 레이아웃은 프레젠테이션의 테마에 없습니다. 테마의 레이아웃 중 하나를 선택하거나 먼저 프레젠테이션의 테마를 변경하십시오.',
      // For place `{ slide: 3 }` and kind `chart` the parts read: VelMora가 + 슬라이드 3에 있는 + 차트를 …
      // 변환할 + 수 없습니다. Both parts are unfinished Korean, so neither can be reworded without
      // checking the joined sentence.
      replacementRefused: (place, kind) => {
        // Each phrase has to end in a form like 변환할, 결합할 or 해제할, because 수 없습니다 follows directly.
        // A kind with no entry in the table falls through `??` to the ungrouping phrase, so a new
        // kind gets that wording until it has its own entry.
        const action =
          ownEntry(
            {
              chart: '차트를 변경 사항을 잃지 않고 대상체로 변환할',
              shapes: '도형을 변경 사항을 잃지 않고 결합할',
            },
            kind,
          ) ?? `${verbs.selection}의 그룹화를 변경 사항을 잃지 않고 해제할`;
        // The test asks whether the key `slide` is present, not whether its value is truthy, and
        // it also narrows the type so that `place.layout` can be read in the other branch.
        const where = 'slide' in place ? `슬라이드 ${place.slide}에 있는` : `‘${place.layout}’ 레이아웃에 있는`;
        return `VelMora가 ${where} ${action} 수 없습니다. 변경 사항을 제거한 다음 다시 시도하십시오.`;
      },
      // A file name can end in any sound, so both object particles are written out.
      duplicateUnreadable: (file) => `레이아웃 파일 ‘${file}’을(를) 읽을 수 없습니다. 수정한 다음 다시 시도하십시오.`,
      created: (theme) => `‘${theme}’ 테마를 만들었습니다.`,
      renameConflict: '이름을 변경하는 동안 테마가 변경되었습니다. 다시 시도하십시오.',
      renamed: (theme) => `테마의 이름을 변경했습니다: ‘${theme}’.`,
      sizeConflict: '크기를 선택하는 동안 테마가 변경되었습니다. 크기를 다시 선택하십시오.',
      sizesLimited: '테마의 일부 크기가 한도에 도달했습니다. 슬라이드를 이전 크기로 되돌려도 더 작은 상태로 남습니다.',
      presentationSizeConflict: '크기를 선택하는 동안 프레젠테이션이 변경되었습니다. 크기를 다시 선택하십시오.',
      inUse: (theme) => `‘${theme}’ 테마는 프레젠테이션에서 사용하고 있으므로 삭제할 수 없습니다.`,
      // Five versions give a count, 저장된 버전 5개에서; one gives its own name; two or three are listed.
      // An empty array would also reach the list branch and leave the sentence without a version,
      // so pass at least one.
      inVersion: (theme, versions) => {
        const uses =
          versions.length > 3
            ? `저장된 버전 ${groupedNumber(versions.length)}개에서 사용합니다.`
            : versions.length === 1
              ? `버전 ${versions[0]}에서 사용합니다.`
              : `버전 ${list(versions)}에서 사용합니다.`;
        return `‘${theme}’ 테마를 삭제할 수 없습니다. ${uses}`;
      },
      versionsUnreadable:
        '저장된 버전을 읽을 수 없는 동안에는 VelMora가 테마를 삭제할 수 없습니다. 버전 기록에서 어떤 버전인지 확인할 수 있습니다.',
      deleted: (theme) => `‘${theme}’ 테마를 삭제했습니다.`,
      exportInside: '테마는 프레젠테이션 폴더 밖으로 내보내십시오.',
      // The particle belongs to the fixed noun 서체, so the quoted list may end in any font name.
      embeddedFonts: (fonts) =>
        `이 테마에 ${quotedList(fonts)} 서체가 포함되어 있습니다. 테마를 받는 모든 사람이 서체의 복사본을 받게 됩니다. 마스터에서 VelMora에 들어 있는 서체를 선택한 다음 내보내십시오.`,
      // `others` counts the missing files besides `file`. With 0, the sentence says where that one
      // file is used, through `inMaster` and `layouts`. With 1 or more, those two arguments are
      // ignored and the text speaks of the master and layouts in general. The particle 가 after
      // `otherFiles(others)` is fixed, so that phrase has to end in a vowel.
      filesMissing: (file, others, inMaster, layouts) =>
        others === 0
          ? `테마 폴더에 ‘${file}’ 파일이 없어 VelMora가 테마를 내보낼 수 없습니다. 파일을 되돌려 놓거나 ${masterAndLayoutWords(inMaster, layouts)}에서 사용하지 않도록 한 다음 내보내십시오.`
          : `테마 폴더에 ‘${file}’ 및 ${otherFiles(others)}가 없어 VelMora가 테마를 내보낼 수 없습니다. 파일을 되돌려 놓거나 마스터와 레이아웃에서 사용하지 않도록 한 다음 내보내십시오.`,
      extension: '테마 패키지에는 .vlqtheme 확장자를 사용해야 합니다.',
      notTheme: '이 파일은 테마 패키지로 읽을 수 없습니다.',
      themeFolder: `이 파일에는 프레젠테이션의 테마 폴더가 들어 있어 VelMora가 가져올 수 없습니다. 테마 패키지를 저장하려면 그 프레젠테이션에서 ‘테마 변경…’을 선택하고 테마를 ${words.secondaryClick}한 다음 ‘테마 내보내기…’를 선택하십시오.`,
      exported: (theme) => `‘${theme}’ 테마를 내보냈습니다.`,
      oneFolder: '테마 패키지에는 테마 폴더가 하나만 있어야 합니다.',
      installed: (theme) => `‘${theme}’ 테마를 가져왔습니다.`,
      sameDestination: '다른 테마를 선택하십시오.',
      moved: (layout, theme) => `‘${layout}’ 레이아웃을 ‘${theme}’ 테마로 이동했습니다.`,
      duplicated: (layout, theme) => `‘${layout}’ 레이아웃을 ‘${theme}’ 테마에 복제했습니다.`,
      // 할 is attached straight to the platform's word for undo or redo, so that word has to be a
      // noun that takes 하다. Only the undo text adds that earlier steps can still be undone.
      stepRetired: (direction, theme) =>
        direction === 'undo'
          ? `‘${theme}’ 테마의 이 단계는 더 이상 ${words.standard.undo}할 수 없습니다. 이전 단계는 여전히 ${words.standard.undo}할 수 있습니다.`
          : `‘${theme}’ 테마의 이 단계는 더 이상 ${words.standard.redo}할 수 없습니다.`,
      // The path stands after a colon at the end, so no particle has to agree with it.
      symbolicLink: (path) => `테마 패키지에는 심볼릭 링크가 있을 수 없습니다: ${valueInSentence(path)}`,
      notFileOrFolder: (path) => `테마 패키지에는 파일과 폴더만 있을 수 있습니다: ${valueInSentence(path)}`,
      install: {
        title: '테마 가져오기',
        question: (theme, presentation) => `‘${theme}’ 테마를 ‘${presentation}’ 프레젠테이션으로 가져오시겠습니까?`,
        detail: (size) => `테마의 슬라이드 크기는 ${sizeWords(size)}입니다.`,
        install: '가져오기',
        needsPresentation: '테마를 가져오기 전에 프레젠테이션을 여십시오.',
        notInstalled: (theme) => `VelMora가 ‘${theme}’ 테마를 가져오지 않았습니다.`,
      },
      computerFont: {
        gone: (font) => `${quote(font)} 서체가 ${words.thisComputer}에 없습니다. 다른 서체를 선택하십시오.`,
        // Nothing in this method converts the numbers, so `size` and `limit` are both expected in
        // megabytes.
        faceTooLarge: (font, size, limit) =>
          `${quote(font)} 서체는 ${valueWithUnit(size, 'MB')}이므로 VelMora가 테마에 복사할 수 없습니다. 테마의 각 서체 파일은 최대 ${valueWithUnit(limit, 'MB')}입니다. 다른 서체를 선택하십시오.`,
      },
      promotion: {
        slideGone: '슬라이드가 더 이상 없습니다.',
        noLayout: '슬라이드에 편집할 수 있는 레이아웃이 없습니다.',
        objectGone: '대상체가 더 이상 없습니다.',
        // The particle after the bracket agrees with 대상체, not with `kind`, so any kind word fits
        // without a change to the sentence.
        kindStaysOnSlide: (kind) =>
          `그룹과 그룹 안의 대상체는 레이아웃에 추가할 수 없습니다. 이 대상체(${kind})는 슬라이드에 두십시오.`,
        layoutKinds: (kind) => `이 대상체(${kind})는 레이아웃에 추가할 수 없습니다. 슬라이드에 두십시오.`,
        onlyOwnObjects: '슬라이드 자체의 대상체만 레이아웃에 추가할 수 있습니다.',
        // The object particle 를 is fixed here, which suits a `choice` whose last syllable ends in
        // a vowel.
        artworkOnly: (choice) => `이 대상체는 아트워크로만 레이아웃에 추가할 수 있습니다. ‘${choice}’를 선택하십시오.`,
        placeholderOnly: (kind, choice) =>
          `이 대상체(${kind})는 플레이스홀더로만 레이아웃에 추가할 수 있습니다. ‘${choice}’를 선택하십시오.`,
        sourceExtensions:
          '이 버전의 VelMora가 이 대상체의 일부 설정을 읽을 수 없으므로 레이아웃에 추가할 수 없습니다. 슬라이드에 두십시오.',
        chooseMedia: '레이아웃에 추가하기 전에 이미지나 비디오를 선택하십시오.',
      },
    },
    hubThemes: {
      noCategory: (theme) =>
        `‘${theme}’ 테마에 카테고리가 없습니다. 테마는 카테고리별로 표시되므로 마스터에 카테고리가 필요합니다.`,
      font: (theme, font) =>
        `‘${theme}’ 테마가 ${quote(font)} 서체를 사용합니다. 테마 허브의 테마에는 VelMora에 들어 있는 서체만 사용할 수 있습니다.`,
      noExample: (theme) => `‘${theme}’ 테마에 예제 프레젠테이션이 없습니다.`,
      previews: (theme) => `‘${theme}’ 테마의 미리보기 이미지가 예제 슬라이드와 일치하지 않습니다.`,
      unknown: '이 테마는 더 이상 테마 허브에 없습니다.',
      unavailable: '테마 허브에 연결할 수 없습니다. 나중에 다시 시도하십시오.',
      download: '테마가 완전히 다운로드되지 않았습니다. 다시 시도하십시오.',
      broken: '이 테마로 프레젠테이션을 만들 수 없어 VelMora가 테마를 추가할 수 없습니다.',
      publish: {
        nameMissing: '테마의 이름을 지정하십시오.',
        noTheme: '이 프레젠테이션에는 게시할 테마가 없습니다.',
        themeChanged: `프레젠테이션이 이제 다른 테마를 사용하므로 아무것도 게시하지 않았습니다. ‘취소’를 클릭한 다음 ‘${words.standard.file} › 테마 게시…’를 다시 선택하십시오.`,
        noSlides: '테마를 보여 줄 슬라이드를 추가한 다음 게시하십시오.',
        unrenderable: '일부 슬라이드를 현재 상태로는 그릴 수 없습니다. 수정한 다음 테마를 게시하십시오.',
        starter: (theme) => `VelMora에 들어 있는 ‘${theme}’ 테마 그대로입니다. 테마를 편집한 다음 게시하십시오.`,
        // `verbs.replaceNow` closes the sentence, with only the full stop after it, so it has to
        // be a complete request and not a bare noun like `verbs.rename`.
        mediaType: (file) =>
          `${valueInSentence(file)}은(는) 테마와 함께 게시할 수 없습니다. JPEG 또는 PNG 이미지로 ${verbs.replaceNow}.`,
        // Branches in the same way as `filesMissing` in `themeMessages`, but ends by asking to
        // publish rather than to export. A change to how one or several files are worded belongs
        // in both.
        filesMissing: (file, others, inMaster, layouts) =>
          others === 0
            ? `테마 폴더에 ‘${file}’ 파일이 없습니다. 파일을 되돌려 놓거나 ${masterAndLayoutWords(inMaster, layouts)}에서 사용하지 않도록 한 다음 테마를 게시하십시오.`
            : `테마 폴더에 ‘${file}’ 및 ${otherFiles(others)}가 없습니다. 파일을 되돌려 놓거나 마스터와 레이아웃에서 사용하지 않도록 한 다음 테마를 게시하십시오.`,
        signedOut: '테마를 게시하려면 로그인하십시오.',
        alreadyPublished: '이 테마는 이미 게시했습니다. 업데이트로 게시하십시오.',
        invalid: '테마 허브에서 이 테마를 현재 상태로 받을 수 없습니다.',
        invalidListing: '설명이나 태그를 현재 상태로 게시할 수 없습니다.',
        duplicate: '다른 사람이 이미 이 테마를 테마 허브에 게시했습니다.',
        olderRelease: '이 테마는 사용자의 이전 릴리스입니다. 현재 상태의 테마를 게시하십시오.',
        rateLimited: '테마 허브에서 오늘 허용하는 횟수만큼 게시했습니다. 내일 다시 시도하십시오.',
        notYours: '이 테마는 다른 사람의 것입니다.',
        removed: '이 테마는 테마 허브에서 제거되었습니다.',
        paused: '테마 허브의 게시가 일시 중단되었습니다. 아무것도 게시하지 않았습니다. 나중에 다시 시도하십시오.',
        unanswered:
          '테마 허브에서 응답하지 않았습니다. 완료하려면 다시 게시하십시오. 테마가 두 번 게시되지는 않습니다.',
      },
    },
  };
};
