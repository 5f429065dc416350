/** Exports: what stops them, and what PowerPoint shows differently. */
import type { Section } from '../english.ts';
import { slideNumberWords, groupedNumber } from './phrases.ts';
import { platformVerbs } from './platform-words.ts';

/**
 * Supplies the Korean wording for exporting slides, making a movie and telling what PowerPoint
 * will show differently. It runs once per set of words, and the platform verbs are fetched first
 * because several strings are put together while the returned object is built. Entries without a
 * variable part are finished strings. Entries that depend on a name, a slide or a list of slides
 * are functions that the caller runs when the message is needed. The messages about several slides
 * all go through slideNumberWords, so that lists of numbers read alike in every question. No state
 * is kept between calls.
 */
export const exportsText: Section<'export' | 'movie' | 'pptx'> = (words) => {
  // The verbs follow words.mac, and the fixed strings below take them up immediately. Wording for
  // the other platform therefore needs a new call of this function, not a change to the object it
  // returned.
  const verbs = platformVerbs(words.mac);
  return {
    export: {
      // Korean particles change with the last sound of the word before them, and a name is known
      // only when this runs. Both forms are therefore written, as 을(를), and so are 이(가) and 은(는)
      // wherever a variable comes before them.
      done: (name) => `‘${name}’을(를) 내보냈습니다.`,
      showInFolder: { label: `폴더에서 ${verbs.show}`, info: '내보낸 파일을 폴더에서 표시합니다.' },
      nothingToExport: '내보낼 슬라이드가 없습니다. 슬라이드를 추가하거나 건너뛰기를 취소하십시오.',
      // An equal first and last means one slide and drops the range: 3 and 3 give ‘슬라이드 3이(가)
      // 없습니다.’, while 2 and 5 give ‘슬라이드 2~5이(가) 없습니다.’. The two numbers are neither sorted nor
      // checked, so the caller passes the lower one first.
      noSlide: (first, last) =>
        first === last ? `슬라이드 ${first}이(가) 없습니다.` : `슬라이드 ${first}~${last}이(가) 없습니다.`,
      // The single slide and the range need separate sentences, not just another number. The range
      // says that all (모두) of its slides are skipped and that bringing back one of them is enough,
      // which would make no sense for one slide.
      allSkipped: (first, last) =>
        first === last
          ? `슬라이드 ${first}은(는) 건너뛴 슬라이드입니다. 건너뛰기를 취소하거나 다른 슬라이드를 내보내십시오.`
          : `슬라이드 ${first}~${last}은(는) 모두 건너뛴 슬라이드입니다. 하나의 건너뛰기를 취소하거나 다른 슬라이드를 내보내십시오.`,
      // Puts the slide in front of a finished sentence: slide 4 gives ‘슬라이드 4: …’. The sentence is
      // used as it comes, so it must bring its own full stop.
      onSlide: (slide, sentence) => `슬라이드 ${slide}: ${sentence}`,
      names: {
        pdf: 'PDF 내보내기',
        png: 'PNG 내보내기',
        powerPoint: 'PowerPoint 내보내기',
        movie: '동영상 내보내기',
      },
      rendererStopped: (name) => `슬라이드를 그리는 동안 ${name}가 중단되었습니다. 다시 시도하십시오.`,
      driveFull: '드라이브가 가득 차서 슬라이드를 내보낼 수 없습니다. 공간을 확보하십시오.',
      tooLarge: '파일이 4GB 이상이 됩니다. 더 작은 비디오를 사용한 다음 다시 내보내십시오.',
      notSymbolicLink: '심볼릭 링크가 아닌 내보내기 위치를 선택하십시오.',
      newFolderName: '내보낼 슬라이드의 새 폴더 이름을 선택하십시오.',
      windowClosed: `프레젠테이션 ${verbs.windowIs} 닫혀 있습니다. 프레젠테이션을 연 다음 다시 내보내십시오.`,
      incomplete: {
        question: '일부 대상체 없이 내보내시겠습니까?',
        publishQuestion: '일부 대상체 없이 게시하시겠습니까?',
        slidesQuestion: '일부 슬라이드 없이 내보내시겠습니까?',
        publishSlidesQuestion: '일부 슬라이드 없이 게시하시겠습니까?',
        // The particle 에 is joined straight to the result of slideNumberWords. It keeps one form
        // after any sound, so unlike 을(를) it needs no second spelling, but the phrase must end
        // where a particle can follow, with no space or full stop.
        onSlides: (slides) =>
          `${slideNumberWords(slides)}에 읽을 수 없어 빠지게 될 대상체가 있습니다. 이유를 보려면 슬라이드를 선택하십시오.`,
        // This goes further than onSlides: there some objects would be left out, here the slides
        // have nothing at all that can be shown. That is why separate questions above speak of
        // missing slides and not of missing objects.
        undrawable: (slides) =>
          `${slideNumberWords(slides)}에 표시할 수 있는 내용이 없습니다. 이유를 보려면 슬라이드를 선택하십시오.`,
        misreadQuestion: '일부 숫자가 잘못 표시된 상태로 내보내시겠습니까?',
        publishMisreadQuestion: '일부 숫자가 잘못 표시된 상태로 게시하시겠습니까?',
        // Covers charts that show a number wrongly as well as charts that leave a number out.
        // Charts that merely lack room for a value have their own sentence in values, so the two
        // should stay distinct when either is reworded.
        misread: (slides) =>
          `${slideNumberWords(slides)}에 일부 숫자를 잘못 표시하거나 표시하지 않는 차트가 있습니다. 이유를 보려면 슬라이드를 선택하십시오.`,
        valuesQuestion: '일부 값이 표시되지 않은 상태로 내보내시겠습니까?',
        publishValuesQuestion: '일부 값이 표시되지 않은 상태로 게시하시겠습니까?',
        // Unlike the sentences before it, this one names the cause itself, too little room in the
        // chart, and does not send the reader to the slide to find the reason.
        values: (slides) => `${slideNumberWords(slides)}에 일부 값이 들어갈 자리가 없는 차트가 있습니다.`,
        coveredQuestion: '가려진 텍스트가 있는 상태로 내보내시겠습니까?',
        publishCoveredQuestion: '가려진 텍스트가 있는 상태로 게시하시겠습니까?',
        // Here too the cause is in the sentence: a table has so many rows that it covers other
        // text. It belongs with the two questions about covered text above.
        covered: (slides) => `${slideNumberWords(slides)}에 행이 너무 많아 다른 텍스트를 가리는 표가 있습니다.`,
        confirm: '내보내기',
      },
      clipped: {
        question: '일부가 보이지 않는 텍스트가 있는 상태로 내보내시겠습니까?',
        uncheckedQuestion: '텍스트를 확인하지 않고 내보내시겠습니까?',
        unchecked: 'VelMora가 일부가 보이지 않는 텍스트가 있는지 확인할 수 없습니다.',
        // Returns the text untouched. Korean adds nothing around it, so whatever is passed must
        // already be a complete message.
        detail: (text) => text,
        // One sentence covers two different findings: text cut off by the edge of the slide or of
        // a table cell, and a word or number in a table broken across two lines. Both must stay in
        // it, since the caller passes only slides and not which of the two was found.
        onSlides: (slides) =>
          `${slideNumberWords(slides)}에서 슬라이드나 표 셀의 가장자리 때문에 텍스트 일부가 보이지 않거나, 표의 단어나 숫자가 중간에서 두 줄로 나뉩니다.`,
        confirm: '내보내기',
      },
      accessibility: {
        question: '손쉬운 사용 문제가 있는 상태로 내보내시겠습니까?',
        // The particle 의 makes the slides the owner of the objects listed after it, and like 에 it
        // has one form after any sound. The kinds are joined with ‘or’, so the sentence holds even
        // if just one of them lacks a description.
        noDescription: (slides) =>
          `${slideNumberWords(slides)}의 이미지, 비디오, 아이콘, 차트 또는 3D 모델에 대체 텍스트가 없습니다.`,
        // Ends with a full stop, as noDescription does, so that either sentence can stand alone or
        // be followed by the other.
        hardToRead: (slides) => `${slideNumberWords(slides)}에서 배경 때문에 텍스트를 읽기 어렵습니다.`,
        // Joins finished sentences with one space and adds no punctuation of its own, so each must
        // already end with its full stop. One sentence comes back unchanged, and an empty list
        // gives an empty string.
        detail: (sentences) => sentences.join(' '),
        confirm: '내보내기',
        review: '손쉬운 사용 확인',
      },
    },
    movie: {
      busy: `VelMora가 이미 ${verbs.thisWindow}에서 동영상을 내보내고 있습니다. 내보내기가 끝난 후에 다시 시도하십시오.`,
      encoderMissing: 'VelMora의 동영상 인코더가 없습니다. VelMora를 다시 설치하십시오.',
      encodingFailed: 'VelMora가 동영상을 완료할 수 없습니다. 다시 시도하십시오.',
      sizeUnsupported: '이 슬라이드 크기로는 동영상을 만들 수 없습니다. 다른 슬라이드 크기를 선택하십시오.',
      // The argument is the longest length allowed, not the length of the movie at hand: the
      // sentence says that a movie cannot be longer than this.
      tooLong: (seconds) => {
        // Seconds beyond a whole minute are dropped, so the limit named is never above the real
        // one. For example, 5399 seconds become 89 minutes, not 90.
        const minutes = Math.floor(seconds / 60);
        // Splits the minutes into hours and a remainder: 5400 seconds are 90 minutes and read ‘1시간
        // 30분’. Only the hours go through groupedNumber, because the remainder stays between 0 and
        // 59. Both parts are always written, so 2700 seconds read ‘0시간 45분’.
        const longest = `${groupedNumber(Math.floor(minutes / 60))}시간 ${minutes % 60}분`;
        // The particle 보다 always follows 분 here and has a single form, so the length can be
        // inserted without a second spelling.
        return `동영상은 ${longest}보다 길 수 없습니다. 지연을 줄이거나 더 적은 슬라이드를 내보내십시오.`;
      },
      // The verb for replacing a file differs by platform, 대치한 on a Mac and 바꾼 elsewhere. It is
      // spelled out here because the sentence needs this inflected form before 다음; the messages
      // below make the same choice and should change together with it.
      durationUnreadable: (name) =>
        `VelMora가 ‘${name}’의 길이를 읽을 수 없습니다. 파일을 ${words.mac ? '대치한' : '바꾼'} 다음 다시 시도하십시오.`,
      // This concerns sound that cannot be read for the movie, whereas durationUnreadable concerns
      // a file whose length cannot be read. The advice differs too: here the reader is told to
      // export again, there only to try again.
      soundUndecodable: (name) =>
        `VelMora가 동영상에 넣을 ‘${name}’의 오디오를 읽을 수 없습니다. 파일을 ${words.mac ? '대치한' : '바꾼'} 다음 다시 내보내십시오.`,
      // Takes a slide number and not a file name, so the reader finds the video by its slide. If a
      // slide holds several videos, the message does not tell which one is meant.
      videoUndecodable: (slide) =>
        `VelMora가 동영상에 넣을 슬라이드 ${slide}의 비디오를 읽을 수 없습니다. 비디오를 ${words.mac ? '대치한' : '바꾼'} 다음 다시 내보내십시오.`,
      // Worded like videoUndecodable but for an animated GIF, with GIF also named as the thing to
      // replace. A change to one of the two sentences usually belongs in the other.
      gifUndecodable: (slide) =>
        `VelMora가 동영상에 넣을 슬라이드 ${slide}의 움직이는 GIF를 읽을 수 없습니다. GIF를 ${words.mac ? '대치한' : '바꾼'} 다음 다시 내보내십시오.`,
      recordingUndecodable: `VelMora가 동영상에 넣을 이 프레젠테이션의 오디오 파일을 읽을 수 없습니다. 파일을 ${words.mac ? '대치한' : '바꾼'} 다음 다시 내보내십시오.`,
      soundFailed: 'VelMora가 동영상에 오디오를 추가할 수 없습니다. 다시 시도하십시오.',
    },
    pptx: {
      textPath: 'PowerPoint는 텍스트를 패스 없이 상자 안에 똑바로 표시합니다.',
      pathTrim: 'PowerPoint는 트리밍 없이 패스 전체를 표시합니다.',
      chartShapes: 'PowerPoint는 차트를 도형으로 표시합니다. 거기서는 차트의 숫자를 바꿀 수 없습니다.',
      tableRotation: 'PowerPoint는 표를 회전할 수 없습니다. 표는 회전하지 않은 상태로 내보냅니다.',
      tableTextEffects: 'PowerPoint는 표의 텍스트를 그림자 없이 표시합니다.',
      steps: 'PowerPoint는 이 애니메이션을 재생할 수 없습니다. 대상체는 마지막 단계 후의 모습으로 표시됩니다.',
      nearest: {
        blur: 'PowerPoint는 ‘선명해지기’와 ‘흐려지기’를 페이드로 재생합니다.',
        draw: 'PowerPoint는 ‘그리기’를 닦아내기로 재생합니다.',
        grow: 'PowerPoint는 ‘자라나기’를 닦아내기로 재생합니다.',
        bounce: 'PowerPoint는 ‘바운스’를 위로 갔다가 돌아오는 모션 패스로 재생합니다.',
        pulse: 'PowerPoint는 ‘펄스’를 크게/작게 효과로 재생합니다.',
        look: 'PowerPoint는 일부 단락별, 단어별 또는 글자별 등장과 퇴장을 회전, 흐림, 스케일 또는 닦아내기 없이 재생합니다.',
        wipe: 'PowerPoint는 ‘닦아내기’를 가장 가까운 가로 또는 세로 닦아내기로, 선명한 가장자리로 재생합니다.',
        simpler: 'PowerPoint는 이 애니메이션을 더 단순하게 재생합니다.',
      },
      transitions: 'PowerPoint 파일에는 슬라이드 전환 효과가 없습니다.',
      repeatCut: 'PowerPoint는 일부 비디오와 오디오를 슬라이드보다 적게 재생하거나 전혀 재생하지 않습니다.',
      backgroundGrayscale: 'PowerPoint는 배경 이미지를 원래 색상으로 표시합니다.',
      backgroundShadowSpread: 'PowerPoint는 배경 이미지를 더 부드러운 그림자로 표시합니다.',
      backgroundUnavailable: '사용할 수 없는 배경 이미지는 파일에 없습니다.',
      effectPicture:
        'PowerPoint는 대상체의 마스크, 닦아내기 또는 흐림을 표시할 수 없습니다. 대상체를 이미지로 내보냅니다.',
      groupMask: 'PowerPoint에는 다른 대상체를 클리핑하는 마스크가 없습니다. 대상체를 전체로 내보냅니다.',
      objectBlur: 'PowerPoint에는 대상체 흐림 효과가 없습니다. 대상체를 선명하게 내보냅니다.',
      groupOpacity:
        'PowerPoint는 그룹의 불투명도를 각 대상체에 따로 적용합니다. 겹치는 곳에서 대상체가 서로 비쳐 보입니다.',
      fadedWords: 'PowerPoint는 불투명도를 채우기와 텍스트에 따로 적용합니다. 글자 사이로 채우기가 비쳐 보입니다.',
      groupBlur: 'PowerPoint에는 그룹 흐림 효과가 없습니다. 그룹을 선명하게 내보냅니다.',
      groupTilt: 'PowerPoint에는 그룹 기울기가 없습니다. 그룹을 평평하게 내보냅니다.',
      stretchedText: 'PowerPoint에는 늘인 텍스트가 없습니다. 대상체를 이미지로 내보냅니다.',
      largeType: 'PowerPoint에는 이렇게 큰 서체 크기가 없습니다. 대상체를 이미지로 내보냅니다.',
      textInFlight:
        '등장 또는 퇴장 때문에 텍스트가 중간 상태로 남습니다. 대상체를 이미지로 내보내며, 보이는 부분이 없으면 내보내지 않습니다.',
      objects3d: 'PowerPoint는 3D 대상체를 이미지로 표시하고 애니메이션을 비디오로 재생합니다.',
      movieBehind3d: 'PowerPoint는 앞에 있는 3D 대상체가 움직이기 시작하면 비디오를 정지 이미지로 표시합니다.',
      wipe: 'PowerPoint에는 닦아내기 마스크가 없습니다. 일부가 닦인 대상체를 전체로 내보냅니다.',
      blend: 'PowerPoint에는 혼합 모드가 없습니다. 대상체를 뒤에 있는 것과 함께 이미지로 내보냅니다.',
      blendCovers: 'PowerPoint에는 혼합 모드가 없습니다. 대상체가 뒤에 있는 것을 가립니다.',
      svgPreview: '파일에 SVG와 해상도가 낮은 PNG 미리보기가 들어 있습니다.',
      // The format is inserted as given, so the caller passes a name fit for display. It may end
      // in any sound, hence 을(를).
      bitmapConverted: (format) => `${format}을(를) 원래 해상도의 PNG로 변환합니다.`,
      lineTrim: 'PowerPoint는 트리밍 없이 선 전체를 표시합니다.',
      audioUnavailable: '사용할 수 없는 오디오는 파일에 없습니다.',
      modelUnavailable: '사용할 수 없는 3D 모델은 파일에 없습니다.',
      audioFormat:
        '일부 컴퓨터에서는 PowerPoint가 이 오디오 포맷을 재생할 수 없습니다. M4A 파일의 AAC 오디오를 사용하십시오.',
      webVideo: '웹 비디오를 비디오 링크로 내보냅니다.',
      videoFormat: '일부 컴퓨터에서는 PowerPoint가 이 비디오 포맷을 재생할 수 없습니다. H.264 MP4를 사용하십시오.',
      videoPoster: 'PowerPoint는 비디오가 재생될 때까지 재생 버튼을 표시합니다.',
      videoShadow: 'PowerPoint는 비디오를 그림자 없이 표시합니다.',
      shadowSpread: 'PowerPoint는 대상체를 더 부드러운 그림자로 표시합니다.',
      videoFade: 'PowerPoint는 비디오를 오디오 페이드 없이 재생합니다.',
      // The whole sentence is chosen by kind, so each can be reworded freely. Anything other than
      // 'audio' gets the sentence about video. Both explain which volume replaces the changes: the
      // highest of those set before the first step or at any step.
      volume: (kind) =>
        kind === 'audio'
          ? 'PowerPoint는 단계의 볼륨 변경 없이 오디오를 재생합니다. 첫 단계 전이나 모든 단계에 설정된 오디오 볼륨 중 가장 높은 값을 사용합니다.'
          : 'PowerPoint는 단계의 볼륨 변경 없이 비디오를 재생합니다. 첫 단계 전이나 모든 단계에 설정된 비디오 볼륨 중 가장 높은 값을 사용합니다.',
      // Only 'image' selects the first sentence; any other kind is described as a video. Both say
      // that an empty frame is exported, so a video that still has its poster has a separate text
      // below.
      unavailableMedia: (kind) =>
        kind === 'image'
          ? '사용할 수 없는 이미지를 빈 프레임으로 내보냅니다.'
          : '사용할 수 없는 비디오를 빈 프레임으로 내보냅니다.',
      unavailableVideoPoster: '사용할 수 없는 비디오를 포스터로 내보냅니다.',
      partialGrayscale: 'PowerPoint는 대상체를 원래 색상으로 표시합니다.',
      imageAdjustments: 'PowerPoint는 이미지를 노출, 대비, 채도 및 색온도 설정 없이 표시합니다.',
      recoloredSvg: 'PowerPoint는 SVG 그림을 지정된 색상의 이미지로 표시합니다. 더 이상 벡터가 아닙니다.',
      inkedDiagram:
        'PowerPoint는 다이어그램을 테마의 색상과 코드에서 설정한 색상의 이미지로 표시합니다. 더 이상 벡터가 아닙니다.',
      horizontalRule: 'PowerPoint는 텍스트의 가로줄을 문자로 된 줄로 표시합니다.',
      blockQuote: 'PowerPoint는 인용 블록을 선과 들여쓰기 없이 표시합니다.',
      notes: 'PowerPoint는 발표자 메모를 일반 텍스트로 표시합니다.',
      notesIncluded: '발표자 메모도 파일에 들어 있습니다. 파일을 여는 사람은 누구나 읽을 수 있습니다.',
      unshownObjects:
        '슬라이드에 보이지 않거나 슬라이드 옆에 있는 대상체도 파일에 들어 있습니다. 파일을 여는 사람은 누구나 볼 수 있습니다.',
      wholeImage:
        '자르기로 가려진 부분까지 이미지 전체가 파일에 들어 있습니다. 파일을 여는 사람은 누구나 볼 수 있습니다.',
    },
  };
};
