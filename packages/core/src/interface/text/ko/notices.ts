/** Notices after a command or a drag, the names of fields, and the progress of exports. */
import { ownEntry } from '../../../base/data/plain-data.ts';
import type { Section } from '../english.ts';
import { objectNameList } from '../phrases.ts';
import { listingWords, otherFiles, groupedNumber } from './phrases.ts';
import { platformVerbs } from './platform-words.ts';

/**
 * Supplies the Korean notices shown after commands and drags, along with the names of fields, the
 * texts about kept Markdown and the export progress. The builder takes the platform's words once,
 * derives its verbs from them and returns one object of fixed strings and small functions. Those
 * functions receive names, counts or flags when a notice is needed and pick or fill a sentence.
 * The field names sit outside the builder because they don't depend on the platform, and the
 * builder hands the same object out under fields.
 */
export const FIELD_NAMES = {
  'slide-number': '슬라이드 번호',
  'slide-count': '슬라이드 수',
  'section-number': '섹션 번호',
  'section-name': '섹션 이름',
  date: '날짜',
  footer: '꼬리말',
};

/**
 * The Section type ties the returned object to the four named sections, so a key that is absent or
 * misshapen here fails type checking.
 */
export const noticesText: Section<'notices' | 'fields' | 'keptMarkdown' | 'output'> = (words) => {
  // Verbs that differ between the Mac and other platforms are chosen here, so the strings below
  // that contain them are already settled when the object is returned.
  const verbs = platformVerbs(words.mac);
  return {
    notices: {
      dismiss: { label: '알림 닫기', info: '닫습니다.' },
      allSaved: '모든 변경 사항이 저장되었습니다.',
      // The reason comes after a full stop, so it has to be a complete sentence with its own
      // punctuation.
      saveFailed: (reason) => `프레젠테이션을 저장할 수 없습니다. ${reason}`,
      videoFrameUnread: '비디오의 첫 프레임을 읽을 수 없습니다',
      webVideoLost: {
        slide: '비디오를 삽입할 수 없습니다. 슬라이드가 더 이상 프레젠테이션에 없습니다.',
        video: `비디오를 ${verbs.toReplace} 수 없습니다. 비디오가 더 이상 프레젠테이션에 없습니다.`,
        locked: `비디오가 잠겨 있습니다. ${verbs.toReplace} 수 있도록 잠금을 해제하십시오.`,
      },
      // True means an existing video was being replaced, false that a new one was being inserted;
      // both sentences end with the same advice to try again.
      webVideoNotSaved: (replacing) =>
        replacing
          ? `비디오를 ${verbs.toReplace} 수 없습니다. 다시 시도하십시오.`
          : '비디오를 삽입할 수 없습니다. 다시 시도하십시오.',
      chartAnimated: '차트를 대상체로 변환하기 전에 차트의 애니메이션을 제거하십시오.',
      // The particle 의 has one form whatever sound comes before it, so the object's name can be
      // inserted without knowing its ending.
      videoUnplayable: (object) => `${object}의 화면이 재생되지 않습니다. 대신 H.264 MP4를 사용하십시오.`,
      pictureFileMissing: (object) => `${object}의 그림이 없습니다. 선택한 다음 ‘렌더링’을 선택하십시오.`,
      // These three name two or more objects; a single one has a sentence of its own.
      picturesFileMissing: (names) =>
        `${objectNameList(names, listingWords)}의 그림이 없습니다. 선택한 다음 ‘렌더링’을 선택하십시오.`,
      // listingWords supplies the Korean quotation marks, the joining of names and the phrase for
      // objects left unnamed, such as "다른 3개".
      picturesOutOfDate: (names) =>
        `${objectNameList(names, listingWords)}의 그림이 최신 상태가 아닙니다. 선택한 다음 ‘렌더링’을 선택하십시오.`,
      // Says that the pictures don't exist yet (아직), as distinct from a picture that is out of
      // date.
      picturesNotRendered: (names) =>
        `${objectNameList(names, listingWords)}의 그림이 아직 없습니다. 선택한 다음 ‘렌더링’을 선택하십시오.`,
      // One file is named and others counts the rest, without the named one. With "a.png" and 2 it
      // reads "‘a.png’ 및 다른 파일 2개가 없습니다." The particle 가 is right because otherFiles ends in 개.
      filesMissing: (file, others) => `‘${file}’ 및 ${otherFiles(others)}가 없습니다.`,
      // Needs no singular branch, since the counter 개 reads the same after 1 as after 5.
      slidesUnreadable: (count) =>
        `슬라이드 ${groupedNumber(count)}개를 읽을 수 없습니다. 파일에는 유지되지만 표시되지 않습니다. 이유를 보려면 인스펙터에서 ‘프레젠테이션’을 선택하십시오.`,
      // Joins finished sentences with a space and adds no punctuation; an empty list gives an
      // empty string.
      sentences: (sentences) => sentences.join(' '),
      flipAnimated: '이 대상체를 뒤집기 전에 이동, 회전 또는 모양 변경 애니메이션을 제거하십시오.',
      flipLocked: '그룹을 뒤집기 전에 그룹에 있는 대상체의 잠금을 해제하십시오.',
      slideOrThemeChanged: '슬라이드나 테마가 변경되었습니다. 다시 시도하십시오.',
      lockedCut: `잠긴 대상체는 ${words.mac ? '오려둘' : '잘라낼'} 수 없습니다. 먼저 잠금을 해제하십시오.`,
      slideSizeQuestionStale: '질문이 열려 있는 동안 프레젠테이션이 변경되었습니다. 크기를 다시 선택하십시오.',
      textNotMeasured: '상자를 텍스트에 맞출 수 없습니다.',
      textFontLoading: 'VelMora가 아직 테마의 서체를 로드하고 있습니다. 잠시 후 다시 시도하십시오.',
      columnsKeepWidth: '텍스트가 여러 열로 되어 있어 상자의 너비를 텍스트에 맞출 수 없습니다.',
      copyAnimationSelection: '애니메이션을 복사하려면 애니메이션이 있는 대상체 하나를 선택하십시오.',
      copyAnimationFirst: '먼저 애니메이션을 복사하십시오.',
      // Both forms of the particle, 은(는), follow the figure because its last digit decides which
      // one would be spoken.
      mayBeThousands: (figure) =>
        `‘${figure}’은(는) 소수로 붙여넣었습니다. 천 단위의 숫자라면 그 기호 없이 입력하십시오.`,
      fileReplaced: '그 자리에 있던 파일을 대치했습니다.',
      // A count of 1 says "this object" without a number. Other counts are written out, so 3 gives
      // "대상체 3개가 잠겨 있어 변경할 수 없습니다."
      objectsLocked: (count) =>
        count === 1
          ? '이 대상체는 잠겨 있어 변경할 수 없습니다.'
          : `대상체 ${groupedNumber(count)}개가 잠겨 있어 변경할 수 없습니다.`,
      // Follows the same split as objectsLocked: 1 refers to this slide, and other counts give the
      // number of slides.
      slidesSkipped: (count) =>
        count === 1
          ? '발표하거나 내보낼 때 이 슬라이드를 건너뜁니다.'
          : `발표하거나 내보낼 때 슬라이드 ${groupedNumber(count)}개를 건너뜁니다.`,
      picturesNotPasted: '텍스트 사이의 그림은 붙여넣지 않았습니다. 그림만 따로 복사하여 붙여넣으십시오.',
      // The two flags are independent, so there are four sentences: style and color, style alone,
      // color alone, or neither.
      defaultTextStyle: (hasStyle, hasColor) => {
        // The style is tested first because the sentences without one must say that new boxes get
        // no text style.
        if (hasStyle)
          return hasColor
            ? '새 텍스트 상자에 선택한 텍스트 상자의 텍스트 스타일과 색상을 사용합니다.'
            : '새 텍스트 상자에 선택한 텍스트 상자의 텍스트 스타일을 사용합니다.';
        // Without a color of its own the sentence names the default color, so the result is stated
        // even when both flags are false.
        return hasColor
          ? '새 텍스트 상자에 텍스트 스타일 없이 선택한 텍스트 상자의 색상을 사용합니다.'
          : '새 텍스트 상자에 텍스트 스타일 없이 기본 색상을 사용합니다.';
      },
      tableTrackUnavailable: '행이나 열이 더 이상 표에 없어 변경할 수 없습니다.',
      outlineTextGone: '편집하던 텍스트가 더 이상 프레젠테이션에 없습니다. 마지막 변경 사항이 적용되지 않았습니다.',
      copyStyleSelection: '스타일을 복사하려면 대상체를 선택하십시오.',
      copyStyleFirst: '먼저 스타일을 복사하십시오.',
      fileNotInMedia: '이 대상체의 파일이 미디어 목록에 없습니다.',
      gestureGeometryChanged: `${verbs.whileDragging} 대상체가 변경되었습니다. 다시 시도하십시오.`,
      selectionGeometryChanged: '선택한 대상체가 먼저 변경되어 변경 사항을 적용할 수 없습니다. 다시 시도하십시오.',
      slideGeometryChanged: '슬라이드가 먼저 변경되어 변경 사항을 적용할 수 없습니다. 다시 시도하십시오.',
      chooseEffectFirst: '먼저 등장, 강조 또는 퇴장 효과를 선택하십시오.',
      commandStale: '명령이 끝나기 전에 프레젠테이션이 변경되었습니다. 다시 시도하십시오.',
      mediaNotCopied: '다른 프레젠테이션에서 미디어 파일을 복사할 수 없습니다',
      webVideoPastedWithoutPoster:
        '웹 비디오의 포스터를 복사할 수 없습니다. 이 비디오는 YouTube 또는 Vimeo의 미리보기 이미지를 표시하며, 이미지를 로드할 수 없으면 재생 아이콘을 표시합니다.',
      // The fixed particle 을 after the closing quotation mark presumes a command label that ends
      // in a consonant.
      slidesIntoTheme: (command) =>
        `테마에는 슬라이드를 붙여넣을 수 없습니다. 슬라이드로 레이아웃을 만들려면 해당 슬라이드로 돌아가서 ‘${command}’을 선택하십시오.`,
      layoutStale: '레이아웃을 저장하는 동안 프레젠테이션이 변경되었습니다. 다시 시도하십시오.',
      // The noun 레이아웃 stands between the name and the particle, so 을 agrees with the noun and the
      // layout's name may end in any sound.
      layoutSaved: (layout) => `‘${layout}’ 레이아웃을 저장했습니다.`,
      // Used in place of layoutSaved when the slide's animations were left out of the layout.
      layoutSavedWithoutAnimation: (layout) => `슬라이드의 애니메이션 없이 ‘${layout}’ 레이아웃을 저장했습니다.`,
      textEdit: {
        // These are complete sentences with a full stop, unlike the similar fragments in refused,
        // which still have text to be joined to them.
        failed: (newTextBox) =>
          newTextBox ? '새 텍스트 상자에 입력을 시작할 수 없습니다.' : '텍스트 편집을 시작할 수 없습니다.',
        // Builds the notice from what was being started and why it was refused. With newTextBox
        // false and why "deselected" it gives "대상체가 더 이상 선택되어 있지 않아 텍스트 편집을 시작할 수 없습니다."
        refused: (newTextBox, why) => {
          // Left without a full stop because both returns below add their own.
          const start = newTextBox ? '새 텍스트 상자에 입력을 시작할 수 없습니다' : '텍스트 편집을 시작할 수 없습니다';
          // A chart returns early: its notice puts the refusal first and then sends the reader to
          // the inspector, so it doesn't fit the pattern of reason before refusal.
          if (why === 'chart') return `${start}. 차트의 데이터는 인스펙터에서 변경하십시오.`;
          // Each reason ends in a connective form meaning "because", so it must be followed by the
          // refusal. A why without an entry here falls back to the object no longer being
          // available.
          const reason =
            ownEntry(
              { 'presentation-changed': '프레젠테이션이 변경되어', deselected: '대상체가 더 이상 선택되어 있지 않아' },
              why,
            ) ?? '대상체를 더 이상 사용할 수 없어';
          // The reason leads, then a space, the refusal and its full stop.
          return `${reason} ${start}.`;
        },
      },
    },
    fields: { names: FIELD_NAMES, info: '프레젠테이션과 함께 업데이트됩니다.' },
    keptMarkdown: {
      title: '작성된 대로 유지되는 Markdown',
      info: 'VelMora는 이 Markdown을 지원하지 않습니다. 작성된 그대로 표시됩니다.',
      link: {
        title: '작성된 대로 유지되는 링크',
        info: '링크와 주소가 텍스트의 서로 다른 위치에 있습니다. 슬라이드에는 링크만 표시됩니다.',
      },
      comment: { title: 'Markdown 주석', info: '편집하는 동안에만 표시되는 텍스트 안의 메모입니다.' },
    },
    output: {
      exportingPdf: 'PDF 내보내는 중…',
      exportingPngs: 'PNG 내보내는 중…',
      exportingPowerPoint: 'PowerPoint 내보내는 중…',
      progress: '내보내기 진행률',
      cancelInfo: '저장하지 않고 내보내기를 중단합니다.',
    },
  };
};
