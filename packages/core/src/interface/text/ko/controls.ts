/** Controls that edit a property: numbers, colors, fills, strokes, shadows, crops and curves. */
import { percentText } from '../../../base/locales/sentence-numbers.ts';
import type { Section } from '../english.ts';
import { inputRow } from '../entry-shapes.ts';
import { valueWithUnit, quote } from './phrases.ts';
import { platformVerbs } from './platform-words.ts';

/**
 * Provides the Korean text for the controls that edit a property's value, from number fields and
 * the color picker to gradients, shadows, cropping and interpolation curves. A single call takes
 * the shared words and returns one object with a group for each kind of control. Most entries are
 * fixed labels with a short explanation, and rows add what a gesture or a choice does. Functions
 * take text or numbers from the caller and place them in a sentence; values with a unit or a
 * percentage go through shared helpers, so they are written alike across controls.
 */
export const controlsText: Section<
  | 'propertyControls'
  | 'numberField'
  | 'colorPicker'
  | 'fill'
  | 'stroke'
  | 'textStyle'
  | 'imageEffects'
  | 'shadow'
  | 'imageAdjust'
  | 'crop'
  | 'interpolation'
> = (words) => {
  // Read while the object below is being built, for gesture rows and for the eyedropper. Outside
  // the Mac the eyedropper text promises colors from this window only, so it needs the platform's
  // word for the window.
  const verbs = platformVerbs(words.mac);
  return {
    propertyControls: {
      mixed: '혼합',
      // The label may end in a vowel or a consonant, so the object particle is written in both
      // forms, 을(를).
      chooseInfo: (label) => `${label}을(를) 선택합니다.`,
      // Avoids the particle altogether by putting the label straight before the verbal noun.
      // decrease and reset are built the same way, so the three read as a set.
      increase: (label) => `${label} 늘리기`,
      // Counterpart of increase; only the verb is different.
      decrease: (label) => `${label} 줄이기`,
      // Names the action for a label, while the effect of a reset is told elsewhere, for example
      // by numberField.resetDefault.
      reset: (label) => `${label} 재설정`,
    },
    numberField: {
      // Adds the word for slider, so that it can be told from the number field carrying the same
      // label.
      slider: (label) => `${label} 슬라이더`,
      seconds: '초',
      minutes: '분',
      // Leaves the joining of number and unit to valueWithUnit, the helper resetDefault also uses.
      // A value therefore looks the same in the field and in the hint about its default.
      withUnit: (written, unit) => valueWithUnit(written, unit),
      // The value and unit are built first and then take 을(를), because the last sound depends on
      // the unit and can't be known here.
      resetDefault: (written, unit) => `기본값인 ${valueWithUnit(written, unit)}을(를) 사용합니다.`,
    },
    colorPicker: {
      default: '기본값',
      custom: '사용자 설정',
      // Returns the percentage without adding a space. buttonName puts the space in front of its
      // opacity argument itself, so adding one here could double it.
      opacityAfterName: (opacity) => percentText(opacity, 'ko'),
      // Opacity is left out together with its space when it is empty or absent. Label 채우기, color
      // 빨강 and opacity 50% give "채우기: 빨강 50%"; with no opacity the result is "채우기: 빨강". The text
      // 0% is not empty, so it would still be shown.
      buttonName: (label, color, opacity) => `${label}: ${color}${opacity ? ` ${opacity}` : ''}`,
      button: {
        // The label goes between a colon and a full stop, so it reads as a complete note without a
        // particle.
        info: (label) => `색상: ${label}.`,
        rows: [inputRow(words.secondaryClickStart, '복사, 붙여넣기 또는 모든 곳에서 변경')],
      },
      themeColors: {
        label: '테마 색상',
        info: '테마에 따라 바뀌는 색상입니다.',
        rows: [inputRow(words.secondaryClickStart, '모든 곳에서 색상 변경')],
      },
      // Puts the noun 색상 after the color's name and ends with an ellipsis, as the other entries
      // that lead to a further step do.
      change: (color) => `${color} 색상 변경…`,
      themeColor: {
        // Works as a heading made of the scheme's name and the noun. brand needs no argument
        // because brand colors are not tied to one scheme.
        scheme: (scheme) => `${scheme} 배색`,
        brand: '브랜드 색상',
        // The arguments are role, then scheme, but the sentence names the scheme first, so swapped
        // arguments would still give a fluent but wrong sentence. It tells the user that the
        // change reaches every slide using that scheme.
        schemeInfo: (role, scheme) =>
          `${quote(scheme)} 배색을 사용하는 모든 슬라이드의 ${quote(role)} 색상을 변경합니다.`,
        // Wider in reach than schemeInfo: the change applies in all schemes, so no scheme is
        // named. The color's name is quoted through the same helper.
        brandInfo: (color) => `모든 배색에서 ${quote(color)} 색상을 변경합니다.`,
      },
      back: { label: (name) => `돌아가기: ${name}`, info: '테마 색상 변경을 중단합니다.' },
      saturation: { label: '채도', info: '더 선명하게 또는 더 회색으로.' },
      brightness: { label: '밝기', info: '더 밝게 또는 더 어둡게.' },
      hue: { label: '색조', info: '색상환에서 색상이 놓이는 위치입니다.' },
      opacity: { label: '불투명도', info: '색상을 투명하게 만듭니다.' },
      hex: {
        label: '16진수',
        info: '여섯 자리 또는 불투명도까지 설정하는 여덟 자리입니다.',
        opaqueInfo: '여섯 자리입니다.',
      },
      percent: { label: '불투명도(퍼센트)', info: '0부터 100까지의 불투명도입니다.' },
      eyedropper: words.mac
        ? { label: '화면에서 색상 선택', info: '화면의 어느 지점에 있는 색상이든 사용합니다.' }
        : {
            label: `${verbs.thisWindow}에서 색상 선택`,
            info: `${verbs.thisWindow}의 어느 지점에 있는 색상이든 사용합니다.`,
          },
      actions: { label: '색상 동작', info: '색상을 복사하거나 붙여넣습니다.' },
      copy: '색상 복사',
      paste: '색상 붙여넣기',
      noColor: '색상을 붙여넣을 수 없습니다. 먼저 색상이나 16진수 코드를 복사하십시오.',
      swatches: {
        label: '색상 견본',
        info: '이 프레젠테이션에 저장된 색상입니다.',
        rows: [inputRow(verbs.drag, '순서 변경'), inputRow(words.secondaryClickStart, '바꾸거나 제거')],
        // The number is printed as given, with nothing added, so a caller holding a zero-based
        // index has to convert it first.
        color: (number) => `색상 견본 ${number}`,
        add: '현재 색상 저장',
        addInfo: '색상을 이 프레젠테이션의 색상 견본에 추가합니다.',
        addReason: '저장하려면 색상을 선택하십시오.',
        replace: `현재 색상으로 ${verbs.replace}`,
        moveLeft: '왼쪽으로 이동',
        moveRight: '오른쪽으로 이동',
        remove: '제거',
      },
      // Names the picker after the property it edits, which keeps the fill and border pickers
      // apart, for example.
      picker: (label) => `${label} 선택기`,
    },
    fill: {
      color: { withDefault: (color) => `${color}(기본값)` },
      fill: '채우기',
      colorLabel: '색상',
      noOverride: '기본값',
      none: '없음',
      mode: {
        label: '채우기 방식',
        info: '단색 또는 그레이디언트.',
        solid: '단색',
        solidInfo: '한 가지 색상입니다.',
        gradient: '그레이디언트',
        gradientInfo: '서로 섞이며 이어지는 색상입니다.',
      },
      text: { color: '색상', mode: '텍스트 채우기', modeInfo: '단색 또는 그레이디언트.' },
      colorControls: { info: '채우기의 색상입니다.' },
      line: {
        length: { label: '길이', info: '그레이디언트의 길이입니다.' },
        centerX: { label: '중심 X', info: '가로 중심입니다. 0%는 왼쪽 가장자리입니다.' },
        centerY: { label: '중심 Y', info: '세로 중심입니다. 0%는 상단 가장자리입니다.' },
      },
      gradient: {
        type: {
          label: '그레이디언트 유형',
          short: '유형',
          info: '선형 또는 방사형.',
          linear: '선형',
          linearInfo: '선을 따라 섞이는 색상입니다.',
          radial: '방사형',
          radialInfo: '중심에서 퍼지며 섞이는 색상입니다.',
        },
        angle: { label: '각도', ariaLabel: '각도 °', info: '그레이디언트의 방향입니다.' },
        editOnCanvas: {
          label: '캔버스에서 편집',
          info: `캔버스에 그레이디언트의 선이나 중심을 표시하여 ${verbs.toDrag} 수 있게 합니다.`,
          rows: [
            inputRow(`끝점 ${verbs.drag}`, '회전하고 늘이기'),
            inputRow(`마름모 ${verbs.drag}`, '선 전체 이동'),
            inputRow(['shift', verbs.drag], '45° 단위로 회전'),
          ],
          centerRows: [inputRow(`중심 ${verbs.drag}`, '이동')],
        },
        form: {
          label: '그레이디언트 모양',
          info: '그레이디언트를 모양에 맞게 늘일지 원형을 유지할지 정합니다.',
          rows: [inputRow('타원', '모양에 맞게 늘어남'), inputRow('원', '원형 유지')],
          ellipse: '타원',
          circle: '원',
        },
        stops: {
          heading: '색상점',
          reverse: { label: '그레이디언트 반전', info: '색상의 순서를 반대로 합니다.' },
          add: {
            label: '색상점 추가',
            title: '색상점 추가',
            info: '가장 넓은 간격의 가운데에 색상점을 추가합니다.',
            rows: [inputRow('막대 클릭', '그 위치에 추가')],
          },
          remove: {
            // Carries the number because the button's title and info speak only of the selected
            // stop. When removal isn't possible, lastReason explains that a gradient needs at
            // least two stops.
            label: (number) => `색상점 ${number} 제거`,
            title: '색상점 제거',
            info: '선택한 색상점을 제거합니다.',
            lastReason: '그레이디언트에는 색상점이 두 개 이상 필요합니다.',
          },
          track: {
            label: '색상점 추가',
            title: '그레이디언트 색상',
            info: '클릭하여 색상점을 추가합니다.',
            rows: [inputRow(`핸들 ${verbs.doubleClick}`, '색상 편집')],
          },
          // The short name of a stop, without an action. The remove, title and position texts
          // repeat this wording, so a new term has to be changed in all four.
          stop: (number) => `색상점 ${number}`,
          handle: {
            // Gives the same text as stop, so the hint on a handle and the name of its stop agree.
            title: (number) => `색상점 ${number}`,
            info: `${verbs.dragging} 이동합니다.`,
            rows: [inputRow(verbs.doubleClick, '색상 편집')],
          },
          color: '색상',
          position: {
            label: '위치',
            // Ends with the percent sign to tell the unit of the field, and includes the stop's
            // number because the visible label says only position.
            ariaLabel: (number) => `색상점 ${number} 위치 %`,
            info: '그레이디언트에서의 위치입니다.',
          },
        },
      },
    },
    stroke: {
      lines: {
        label: '선',
        info: '선이 그려지는 방식입니다.',
        style: '선 스타일',
        styleInfo: '실선, 파선, 점선 또는 없음.',
        color: '선 색상',
        colorInfo: '선의 색상입니다.',
        width: '선 두께',
        widthInfo: '선의 두께(픽셀)입니다.',
      },
      objects: {
        label: '테두리',
        info: '대상체 둘레의 선입니다.',
        style: '테두리 스타일',
        styleInfo: '실선, 파선, 점선 또는 없음.',
        color: '테두리 색상',
        colorInfo: '테두리의 색상입니다.',
        width: '테두리 두께',
        widthInfo: '테두리의 두께(픽셀)입니다.',
      },
      styles: { none: '없음', solid: '실선', dashed: '파선', dotted: '점선' },
      drawing: {
        color: '테두리 색상',
        mode: '테두리 채우기',
        modeInfo: '단색 또는 그레이디언트.',
        colorInfo: '테두리의 색상입니다.',
      },
    },
    textStyle: {
      weights: {
        thin: '가장 얇게',
        extraLight: '아주 얇게',
        light: '얇게',
        regular: '보통',
        medium: '중간',
        semibold: '약간 굵게',
        bold: '굵게',
        extraBold: '아주 굵게',
        black: '가장 굵게',
      },
      cases: { none: '입력한 대로', upper: '대문자', lower: '소문자', capitalize: '첫 글자 대문자' },
      bullets: { disc: '● 원판', circle: '○ 원', square: '▪ 사각형' },
    },
    imageEffects: {
      shadow: { info: '이미지의 가장자리를 따라가는 그림자입니다.' },
    },
    shadow: {
      label: '그림자',
      dropInfo: '대상체 뒤의 그림자입니다.',
      size: {
        label: '크기',
        ariaLabel: '그림자 크기',
        info: '그림자가 가장자리 밖으로 퍼지는 거리입니다.',
        resetInfo: '기본값인 서체 크기의 두 배를 사용합니다.',
      },
      spread: {
        label: '확산',
        ariaLabel: '그림자 확산',
        info: '그림자가 흐려지기 전까지 진하게 유지되는 정도입니다.',
      },
      offset: { label: '오프셋', ariaLabel: '그림자 오프셋', info: '그림자의 거리입니다.' },
      angle: { label: '각도', ariaLabel: '그림자 각도', info: '그림자의 방향입니다. 270°는 바로 아래입니다.' },
      color: { label: '색상', info: '그림자의 색상입니다.' },
      opacity: { label: '불투명도', ariaLabel: '그림자 불투명도', info: '그림자의 불투명도입니다.' },
    },
    imageAdjust: {
      title: '조절',
      exposure: { label: '노출', ariaLabel: '노출 %', info: '밝게 또는 어둡게.' },
      contrast: { label: '대비', ariaLabel: '대비 %', info: '대비를 높이거나 낮춥니다.' },
      saturation: { label: '채도', ariaLabel: '채도 %', info: '더 풍부하거나 차분한 색상.' },
      temperature: { label: '색온도', ariaLabel: '색온도 %', info: '더 따뜻하게 또는 더 차갑게.' },
    },
    crop: {
      zoom: {
        label: '스케일',
        info: '자르기 영역 안에 있는 이미지나 비디오의 크기입니다.',
        rows: [
          inputRow(`자르기 영역 안에서 ${verbs.drag}`, '이미지나 비디오 이동'),
          inputRow(`레이블 ${verbs.drag}`, '스케일을 조금씩 변경'),
        ],
        // Takes the scale as a factor, not a percentage, and does no rounding: 1.5 gives "1.5배". A
        // factor of 1 is the value that resetInfo says a reset returns to.
        valueText: (scale) => `${scale}배`,
        resetInfo: '스케일을 1×로 되돌립니다.',
      },
    },
    interpolation: {
      curve: {
        title: '보간 곡선',
        info: '값이 이 키프레임까지 변하는 방식입니다.',
        rows: [inputRow(`핸들 ${verbs.drag}`, '곡선 모양 변경')],
      },
      // The coordinates are inserted exactly as passed, x before y, so any rounding has to be done
      // before the call.
      startHandleAt: (x, y) => `시작 핸들 ${x}, ${y}`,
      // Same form as startHandleAt for the other end of the curve; only the first word tells the
      // two handles apart, so the caller must not mix them up.
      endHandleAt: (x, y) => `끝 핸들 ${x}, ${y}`,
      spring: { title: '스프링', info: '값이 이 키프레임까지 변하는 방식입니다.' },
      choices: {
        hold: '유지',
        linear: '선형',
        easeIn: '가속',
        easeOut: '감속',
        easeInOut: '가속 및 감속',
        smooth: '부드럽게',
        anticipate: '예비 동작',
        overshoot: '지나치기',
        anticipateOvershoot: '예비 동작 및 지나치기',
        bounce: '바운스',
        elastic: '탄성',
        spring: '스프링',
        custom: '사용자 설정 곡선',
      },
      rows: [
        inputRow('유지', '끝에서 바로 바뀜'),
        inputRow('선형', '일정한 속도'),
        inputRow('가속', '천천히 시작'),
        inputRow('감속', '천천히 끝남'),
        inputRow('가속 및 감속', '천천히 시작하고 천천히 끝남'),
        inputRow('부드럽게', '느린 시작과 끝 사이를 일정한 속도로'),
        inputRow('예비 동작', '먼저 뒤로 물러남'),
        inputRow('지나치기', '지나쳤다가 되돌아옴'),
        inputRow('예비 동작 및 지나치기', '뒤로 물러났다가 지나침'),
        inputRow('바운스', '튀다가 멈춤'),
        inputRow('탄성', '앞뒤로 흔들림'),
        inputRow('스프링', '스프링처럼 제자리로 이동'),
      ],
      customRows: [inputRow('사용자 설정 곡선', '직접 만든 곡선')],
    },
  };
};
