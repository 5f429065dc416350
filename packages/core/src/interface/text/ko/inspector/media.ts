/** The inspector for media, charts and tables. */
import type { InterfaceText, Section } from '../../english.ts';
import { inputRow, commandRow } from '../../entry-shapes.ts';
import { quote } from '../phrases.ts';
import { platformVerbs } from '../platform-words.ts';

/**
 * Builds the Korean text for the parts of the inspector that deal with videos, images, charts and
 * tables. As in the frame section, words.mac selects the platform verbs first, and the returned
 * object mixes finished strings with small functions for text that depends on a number, a name or
 * the kind of media. Where images and videos need different sentences, the text is either a pair
 * keyed by image and video, which the caller indexes, or a function that takes the kind and
 * chooses. Both styles are fixed by InterfaceText['inspector'], so one can't be changed to the
 * other here alone.
 */
export const inspectorMediaText: Section<
  'webVideo' | 'startCue' | 'chart' | 'table' | 'media',
  InterfaceText['inspector']
> = (words) => {
  // Only three forms are used here. replace serves both as a title and, with an ellipsis added, as
  // a label; doubleClick ends the input half of a row; and dragNow stands before a full stop, so
  // it must be a form that can finish a sentence.
  const verbs = platformVerbs(words.mac);
  // The first text of many rows repeats a choice's label, as 한꺼번에 and 요소별로 do for delivery, 변경 and
  // 굴리기 for digits, and 채우기 and 맞추기 for fit. The rows explain those choices by name, so a renamed
  // label must be changed in its row too. The same goes for ‘장식용으로 표시’, which altReason quotes
  // from the label beside it. The 'paste' given to commandRow is left in English, unlike the text
  // next to it.
  return {
    webVideo: {
      title: '비디오',
      replace: { label: `${verbs.replace}…`, title: verbs.replace, info: '이 프레임에 다른 비디오를 넣습니다.' },
      playback: '재생',
      startOnClick: { info: '단계에서 시작합니다.' },
    },
    startCue: { label: '재생 단계 추가', info: '클릭하면 시작하는 단계를 추가합니다.' },
    chart: {
      label: '차트',
      info: '차트의 유형과 데이터입니다.',
      chartType: {
        info: '표를 세로 막대, 가로 막대, 꺾은선, 누적 영역, 원형 또는 카운터로 그립니다.',
        column: '세로 막대',
        stackedColumn: '누적 세로 막대',
        bar: '가로 막대',
        stackedBar: '누적 가로 막대',
        line: '꺾은선',
        stackedArea: '누적 영역',
        pie: '원형',
        donut: '도넛',
        counter: '카운터',
      },
      valueLabels: {
        label: '값 레이블',
        info: '차트에 값을 표시합니다.',
      },
      legend: { label: '범례', info: '각 색상이 나타내는 항목을 표시합니다.' },
      seriesColors: {
        title: '시리즈 색상',
        info: '각 시리즈의 막대, 선 또는 영역의 색상입니다. ‘기본값’은 테마의 색상을 사용합니다.',
        // Stands in for a series without a name. The number is printed as received, so 3 gives 시리즈
        // 3; nothing is added to it, and whether counting starts at 0 or 1 is up to the caller.
        unnamed: (number) => `시리즈 ${number}`,
      },
      categoryColors: {
        title: '카테고리 색상',
        info: '각 카테고리 조각의 색상입니다. ‘기본값’은 테마의 색상을 사용합니다.',
        // The category counterpart of the series fallback, with the number again printed
        // unchanged: 2 gives 카테고리 2.
        unnamed: (number) => `카테고리 ${number}`,
      },
      progress: { label: '진행률', info: '차트가 커진 정도입니다.' },
      delivery: {
        label: '전달 방식',
        info: '막대, 선, 영역 또는 조각이 커지는 방식입니다.',
        rows: [inputRow('한꺼번에', '모두 함께 커짐'), inputRow('요소별로', '차례로 하나씩 커짐')],
        allAtOnce: '한꺼번에',
        byElement: '요소별로',
        spread: {
          label: '분산',
          info: '동시에 커지는 요소의 수입니다. 분산이 높을수록 각 요소가 천천히 커집니다.',
        },
      },
      italicInfo: '차트의 텍스트를 기울임꼴로 만듭니다.',
      sizeInfo: '레이블 크기입니다.',
      counterColorInfo: '카운터의 색상입니다.',
      digits: {
        label: '숫자',
        info: '숫자가 바뀌는 방식입니다.',
        rows: [inputRow('변경', '각 숫자를 제자리에서 바꿈'), inputRow('굴리기', '주행 거리계처럼 굴러감')],
        change: '변경',
        roll: '굴리기',
      },
      leadingZeros: { label: '앞자리 0', info: '사용하지 않는 앞자리 숫자의 불투명도입니다.' },
      counterAlignInfo: '상자 안에서 숫자가 놓이는 위치입니다.',
    },
    table: {
      rows: {
        label: '행',
        info: '행의 수입니다.',
        add: { label: '행 추가', info: '아래쪽에 행을 추가합니다.' },
        remove: { label: '마지막 행 제거', info: '맨 아래 행과 텍스트를 제거합니다.' },
      },
      columns: {
        label: '열',
        info: '열의 수입니다.',
        add: { label: '열 추가', info: '오른쪽에 열을 추가합니다.' },
        remove: { label: '마지막 열 제거', info: '맨 오른쪽 열과 텍스트를 제거합니다.' },
      },
      headers: {
        label: '머리글',
        headerRow: { label: '머리글 행', info: '첫 행에 머리글 스타일을 적용합니다.' },
        headerColumn: { label: '머리글 열', info: '첫 열에 머리글 스타일을 적용합니다.' },
        alternatingRows: { label: '교차 행', info: '한 행씩 걸러 음영을 넣습니다.' },
      },
      gridlines: {
        label: '눈금선',
        info: '전체 눈금선, 가로 눈금선 또는 눈금선 없음.',
        none: '눈금선 없음',
        horizontal: '가로 눈금선',
        all: '전체 눈금선',
      },
    },
    media: {
      playback: {
        volume: { label: '볼륨', ariaLabel: '비디오 볼륨', info: '비디오가 재생되는 소리 크기입니다.' },
        loop: { label: '루프', ariaLabel: '비디오 루프', info: '비디오가 끝날 때마다 다시 재생합니다.' },
        startOnClick: { label: '클릭하면 비디오 시작', info: '재생 버튼이나 단계에서 시작합니다.' },
      },
      crop: {
        label: '자르기',
        info: { image: '이미지의 일부만 표시합니다.', video: '비디오의 일부만 표시합니다.' },
        rows: {
          image: [inputRow(`이미지 ${verbs.doubleClick}`, '이 방법으로도 자르기')],
          video: [inputRow(`비디오 ${verbs.doubleClick}`, '이 방법으로도 자르기')],
        },
      },
      fit: {
        label: '크기 조절 방식',
        info: {
          image: '이미지의 크기를 프레임에 맞추는 방식입니다.',
          video: '비디오의 크기를 프레임에 맞추는 방식입니다.',
        },
        rows: {
          image: [inputRow('채우기', '프레임을 채우고 나머지는 자름'), inputRow('맞추기', '이미지 전체를 표시')],
          video: [inputRow('채우기', '프레임을 채우고 나머지는 자름'), inputRow('맞추기', '비디오 전체를 표시')],
        },
        fill: '채우기',
        fit: '맞추기',
      },
      cropHint: {
        image: `이미지를 이동하려면 자르기 영역 안에서 ${verbs.dragNow}.`,
        video: `비디오를 이동하려면 자르기 영역 안에서 ${verbs.dragNow}.`,
      },
      cropActions: {
        reset: {
          label: '재설정',
          info: '스케일을 1×로 되돌리고 이미지나 비디오를 가운데에 놓습니다.',
          unavailable: '이미지나 비디오가 이미 1×이고 가운데에 있습니다.',
        },
        cancel: { info: '자르기를 이전 상태로 둡니다.' },
        done: { info: '이 자르기를 사용합니다.' },
      },
      generatedImage: '생성된 이미지',
      image: '이미지',
      video: '비디오',
      replace: {
        label: `${verbs.replace}…`,
        title: verbs.replace,
        // The sentence warns what a replacement discards, which depends on what is in the frame
        // now, not on what will be chosen. A video loses its alt text, trim, poster and poster
        // frame. Any other kind gets the image wording, which mentions only alt text but adds that
        // picking a video also removes settings that only images have, such as a mask.
        info: (kind) =>
          kind === 'video'
            ? '프레임에 다른 이미지나 비디오를 넣고 대체 텍스트, 트리밍, 포스터 및 포스터 프레임을 지웁니다.'
            : '프레임에 다른 이미지나 비디오를 넣고 대체 텍스트를 지웁니다. 비디오를 선택하면 VelMora가 마스크처럼 이미지에만 있는 설정을 제거합니다.',
      },
      choose: {
        label: '선택…',
        title: '선택',
        info: '프레임에 이미지나 비디오를 넣습니다.',
        rows: [commandRow('paste', '이미지 붙여넣기')],
      },
      fillChart: '상자를 예시 숫자의 차트로 채웁니다.',
      fillTable: '상자를 빈 셀의 표로 채웁니다.',
      remove: {
        label: { image: '이미지 제거', video: '비디오 제거' },
        // Both sentences say that the frame is emptied while its size and effects stay. Only the
        // image wording also promises that animations are kept, so the two can't be merged into
        // one string without changing what a video's reader is told.
        info: (kind) =>
          kind === 'video'
            ? '프레임을 비웁니다. 크기와 효과는 유지됩니다.'
            : '프레임을 비웁니다. 크기, 효과 및 애니메이션은 유지됩니다.',
      },
      artwork: {
        label: '배색별 아트워크',
        info: '각 배색의 파일입니다.',
        choose: '선택…',
        // The scheme's name is quoted and followed by the fixed noun 배색, which carries the
        // particle 의, so any name fits the sentence.
        chooseFor: (scheme) => `${quote(scheme)} 배색의 아트워크 선택`,
      },
      code: {
        info: '그림의 코드를 편집합니다.',
        edit: '편집…',
        outOfDate: {
          latex: '그림이 코드와 일치하지 않습니다.',
          mermaid: '그림이 코드나 테마의 본문 서체와 일치하지 않습니다.',
        },
        noPicture: '코드에 아직 그림이 없습니다.',
        renderInfo: '코드로 새 그림을 만듭니다.',
      },
      drawingColor: { label: '색상', info: '이미지 전체의 색상입니다.', original: '원본' },
      mask: {
        label: '마스크',
        info: '이미지를 클리핑하는 모양입니다.',
        none: '없음',
        ellipse: '타원',
        triangle: '삼각형',
        diamond: '마름모',
        hexagon: '육각형',
        drawn: '그린 모양',
      },
      altText: '대체 텍스트',
      decorative: {
        label: '장식용으로 표시',
        info: '화면 읽기 프로그램이 건너뜁니다.',
        altReason: '설명을 입력하려면 ‘장식용으로 표시’를 끄십시오.',
      },
      editIn: {
        // The particle 에서 doesn't vary with the sound before it, so the name of any editor can be
        // inserted as it is.
        label: (editor) => `${editor}에서 편집`,
        // Uses the same invariable 에서 after the editor's name, here to say that the image updates
        // on each save in that editor.
        info: (editor) => `${editor}에서 저장할 때마다 이미지가 업데이트됩니다.`,
      },
      editInImageEditor: { label: '이미지 편집기에서 편집…', info: '선택한 이미지 편집기에서 이미지를 엽니다.' },
      revealInMedia: { info: '파일이 선택된 상태로 미디어를 엽니다.' },
    },
  };
};
