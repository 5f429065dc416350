/** The inspector: its heading and tabs, arranging, geometry, the Slide tab, and the names of properties. */
import type { InterfaceText, Section } from '../../english.ts';
import { inputRow } from '../../entry-shapes.ts';
import { counted, quote } from '../phrases.ts';
import { platformVerbs } from '../platform-words.ts';

/**
 * Builds the Korean text for the inspector's frame: what surrounds and heads its tabs, the
 * arranging and geometry controls, the Slide tab, and the names that properties go by. Calling it
 * with words reads only words.mac, turns that into a set of platform verbs, and returns one nested
 * object whose sentences already contain those verbs. Most entries are finished strings; the few
 * that depend on a count, a name or a condition are functions the caller runs later. The type
 * arguments tie the object to the named keys of InterfaceText['inspector'], so the keys are a
 * contract and only the values are language.
 */
export const inspectorFrameText: Section<
  | 'heading'
  | 'noCanvas'
  | 'tabs'
  | 'section'
  | 'sections'
  | 'words'
  | 'arrange'
  | 'geometry'
  | 'slide'
  | 'selection'
  | 'placeholder'
  | 'textModel'
  | 'kind'
  | 'propertyNames',
  InterfaceText['inspector']
> = (words) => {
  // Each verb form sits in a fixed grammatical slot, so the forms can't be swapped. hides and
  // replaces close a sentence just before its full stop, hidden stands before the noun 대상체 and
  // modifies it, and toDrag is followed by 수 있게 and so needs the form that construction takes. The
  // particles 이 and 을 are typed straight after verbs.selection, which is correct Korean only while
  // that word ends in a consonant; a word ending in a vowel would need 가 and 를 in each of those
  // sentences.
  const verbs = platformVerbs(words.mac);
  // Template strings in this object are evaluated once, when the section is called, so text for
  // the other platform needs a new call with different words. Some sentences quote a label defined
  // elsewhere: ‘비율 고정’ in fitToSlideReasons names the label of constrainProportions, and ‘그림자
  // 드리우기’ in the tabs repeats propertyNames.castShadow. Rename such a label and its quotations
  // together, or the hint points to a control the reader can't find. Hyphenated keys such as
  // 'web-video' and 'top-left' are quoted because they aren't valid bare identifiers, and they
  // stay untranslated.
  return {
    heading: {
      slide: '슬라이드',
      // The noun goes in once, without a separate plural, because Korean nouns don't change with
      // number. How the number and noun are joined is left to counted, so this heading follows the
      // same pattern as other text that uses the helper.
      objects: (count) => counted(count, '대상체'),
      // The particle 의 has the same form after a vowel and after a consonant, so a name can be
      // inserted without checking how it ends. For example, the name 도형 gives 도형의 속성.
      properties: (name) => `${name}의 속성`,
      slideProperties: '슬라이드 속성',
      objectActions: {
        label: '대상체 동작',
        info: '대상체를 테마의 값으로 재설정합니다.',
        addInfo: '대상체를 레이아웃에 추가합니다.',
      },
      // Picks the sentence shown when nothing is selected. The two flags give three outcomes, not
      // four, because noSlides matters only when canAdd is true.
      noSelection: (canAdd, noSlides) => {
        // This test has to come first: both sentences below tell the reader to add a slide, which
        // is no help where adding isn't possible. With canAdd false the result is the same whether
        // noSlides is true or false.
        if (!canAdd) return '표시할 슬라이드가 없습니다.';
        // Selecting is offered only if there is something to select. With canAdd and noSlides both
        // true the reader is told just to add a slide; with canAdd true and noSlides false, to add
        // or select one.
        return noSlides ? '슬라이드를 추가하십시오.' : '슬라이드를 추가하거나 선택하십시오.';
      },
      issues: '문제',
    },
    noCanvas: '먼저 캔버스에 슬라이드를 표시하십시오.',
    tabs: {
      style: { label: '스타일', info: '채우기, 테두리, 효과 및 불투명도.' },
      text: { label: '텍스트', info: '서체, 크기, 색상 및 간격.' },
      media: { label: '미디어', info: '파일, 자르기 및 크기 조절 방식.' },
      audio: { label: '오디오', info: '볼륨, 페이드, 루프 및 트리밍.' },
      'web-video': { label: '웹 비디오', info: '비디오와 로드 시점.' },
      animate: { label: '애니메이션', info: '전환 효과 및 단계.' },
      arrange: { label: '배치', info: '위치, 크기, 회전 및 순서.' },
      space: {
        model: {
          style: '불투명도, 그림자 및 대체 텍스트.',
          arrange: '위치, 회전, 스케일, 관계 및 제약 조건.',
        },
        'shadow-catcher': { style: '그림자 색상 및 불투명도.', arrange: '위치, 회전, 크기 및 방향.' },
        floor: { style: '그림자 색상, 불투명도 및 반사.', arrange: '위치.' },
      },
      codePicture: { media: '코드, 색상 및 대체 텍스트.' },
      spaces: {
        style: '불투명도, 그리고 변경할 수 있는 모든 대상체에 있는 경우 ‘그림자 드리우기’ 또는 ‘그림자 색상’.',
        arrange: '위치, 그리고 변경할 수 있는 모든 대상체에 있는 경우 회전 및 스케일.',
      },
      slide: { label: '슬라이드', info: '레이아웃 및 배경.' },
      camera: { label: '카메라', info: '초점 거리, 위치, 관심 지점, 모션 블러 및 렌더링 효과.' },
      light: { label: '조명', info: '유형, 색상, 강도, 모양, 위치, 관심 지점 및 관계.' },
      presentation: { label: '프레젠테이션', info: '테마, 슬라이드 크기, 사운드트랙 및 기본값.' },
    },
    section: {
      // The title is quoted so that it reads as a name inside the sentence, and the word after it,
      // 설정, is fixed, so no particle depends on how the title ends. The function keeps the verbs
      // chosen when the section was built, so the closing verb matches the platform however late
      // it is called.
      toggleInfo: (title) => `${quote(title)} 설정을 표시하거나 ${verbs.hides}.`,
      more: (title) => `${title} 설정 더 보기`,
    },
    sections: { text: '텍스트', code: '코드', effects: '효과', background: '배경' },
    words: { mixed: '혼합', none: '없음', useDefault: '기본값 사용' },
    arrange: {
      constrainProportions: {
        label: '비율 고정',
        info: '크기를 조절할 때 비율을 유지합니다.',
        generatingReason: '그룹 안의 이미지를 생성하는 동안에는 그룹의 비율을 변경할 수 없습니다.',
        forcedReason: '회전된 대상체나 곡선이 있는 그룹은 비율을 변경할 수 없습니다.',
      },
      fitToSlideInfo: '슬라이드를 채웁니다.',
      fitToSlideReasons: {
        constrained: '‘비율 고정’이 켜져 있는 동안에는 그룹을 늘여 슬라이드를 채울 수 없습니다.',
        generating: '생성하는 동안에는 이미지나 그 이미지가 있는 그룹을 늘여 슬라이드를 채울 수 없습니다.',
        members: '회전된 대상체나 곡선이 있는 그룹은 늘여서 슬라이드를 채울 수 없습니다.',
        fills: `${verbs.selection}이 이미 슬라이드를 채우고 있습니다.`,
        line: '선은 슬라이드를 채울 수 없습니다.',
        audio: '오디오는 슬라이드를 채울 수 없습니다.',
      },
      fitFrameToText: { label: '상자를 텍스트에 맞추기', info: '상자의 높이를 텍스트에 맞춥니다.' },
      connection: {
        label: '연결',
        info: '선을 직선, 곡선 또는 꺾인 연결선으로 만듭니다.',
        rows: [inputRow(`끝점을 대상체 위로 ${verbs.drag}`, '연결')],
        straight: '직선',
        curved: '곡선',
        elbow: '꺾인 선',
        startObject: { label: '시작점 연결', info: '대상체가 움직여도 선의 시작점을 이 대상체에 붙여 둡니다.' },
        endObject: { label: '끝점 연결', info: '대상체가 움직여도 선의 끝점을 이 대상체에 붙여 둡니다.' },
      },
      align: {
        title: '정렬',
        label: '정렬 및 배열',
        info: '대상체가 하나이면 슬라이드에, 여러 개이면 서로 맞춰 정렬됩니다.',
        rows: [inputRow('배열', '세 개 이상을 고르게 배열'), inputRow('…', '기준 대상체의 크기로 맞추기')],
      },
      matchSize: { label: '크기 일치', alreadyMatching: '크기가 이미 일치합니다.' },
      // The minimum is written with native Korean number words rather than a digit. A least of 2
      // gives 두 개 and any other value gives 세 개, so the sentence fits minimums of two and three; a
      // larger minimum would need its own wording here.
      tooFew: (least) => `먼저 대상체를 ${least === 2 ? '두 개' : '세 개'} 이상 선택하십시오.`,
      alreadyThere: `${verbs.selection}이 이미 그 위치에 있습니다.`,
      layer: '레이어',
      order: { label: '순서', info: `${verbs.selection}을 다른 대상체의 앞이나 뒤로 이동합니다.` },
      objectState: '대상체 상태',
      lock: '잠금',
      unlock: '잠금 해제',
      show: verbs.show,
      hide: verbs.hide,
      hiddenInfo: `애니메이션의 이 시점에서 ${verbs.hidden} 대상체는 캔버스에, 그리고 발표하거나 내보낼 때 표시되지 않습니다.`,
    },
    geometry: {
      x: 'X',
      y: 'Y',
      edgeInfo: {
        x: '슬라이드의 왼쪽 가장자리에서 대상체 상자의 왼쪽 가장자리까지의 거리입니다. 대상체는 회전되거나 상자에서 벗어나 그려질 수 있습니다.',
        y: '슬라이드의 상단 가장자리에서 대상체 상자의 상단 가장자리까지의 거리입니다. 대상체는 회전되거나 상자에서 벗어나 그려질 수 있습니다.',
      },
      width: '너비',
      height: '높이',
      sizeInfo: { width: '대상체 상자의 너비입니다.', height: '대상체 상자의 높이입니다.' },
      startX: 'X1',
      startY: 'Y1',
      endX: 'X2',
      endY: 'Y2',
      endInfo: {
        startX:
          '슬라이드의 왼쪽 가장자리에서 선의 시작점까지의 거리입니다. 선은 그 지점에서 벗어나 그려질 수 있습니다.',
        startY:
          '슬라이드의 상단 가장자리에서 선의 시작점까지의 거리입니다. 선은 그 지점에서 벗어나 그려질 수 있습니다.',
        endX: '슬라이드의 왼쪽 가장자리에서 선의 끝점까지의 거리입니다. 선은 그 지점에서 벗어나 그려질 수 있습니다.',
        endY: '슬라이드의 상단 가장자리에서 선의 끝점까지의 거리입니다. 선은 그 지점에서 벗어나 그려질 수 있습니다.',
      },
      transform: '변형',
      threeD: '3D',
      angle: {
        label: '회전',
        info: '슬라이드 평면에서 회전합니다. 양수는 시계 방향입니다.',
      },
      scale: {
        label: '스케일',
        info: '텍스트 줄을 바꾸지 않고 스케일합니다.',
        x: { label: '스케일 X', info: '텍스트 줄을 바꾸지 않고 너비를 따라 늘이거나 줄입니다.' },
        y: { label: '스케일 Y', info: '텍스트 줄을 바꾸지 않고 높이를 따라 늘이거나 줄입니다.' },
        constrain: { label: '비율 고정', info: '스케일할 때 비율을 유지합니다.' },
      },
      flip: { label: '뒤집기', info: `${verbs.selection}을 반전합니다. 텍스트는 읽을 수 있게 유지됩니다.` },
      tiltX: { label: '기울기 X', info: '가로축을 중심으로 회전합니다. 양수는 위쪽을 멀리 보냅니다.' },
      tiltY: { label: '기울기 Y', info: '옆으로 회전합니다. 양수는 왼쪽을 앞으로 가져옵니다.' },
      rotationX: { label: '회전 X' },
      rotationY: { label: '회전 Y', info: '옆으로 회전합니다. 양수는 왼쪽을 앞으로 가져옵니다.' },
      focalLength: {
        label: '초점 거리',
        info: '카메라의 Z를 설정하기 전에는 짧을수록 3D 대상체의 원근감이 강해집니다. Z를 설정한 후에는 짧을수록 대상체가 작아집니다.',
      },
      lensShift: { label: '렌즈 이동', info: '카메라의 렌즈를 위로 이동한 정도입니다.' },
      motionBlur: {
        title: '모션 블러',
        on: {
          info: '내보낸 동영상에서만 움직이는 3D 대상체를 흐리게 합니다.',
          baseOnly: '‘애니메이션 편집 완료’를 클릭한 다음 모션 블러를 켜거나 끄십시오.',
        },
        shutter: { label: '셔터', info: '셔터가 열려 있는 시간(프레임 수)입니다. 길수록 더 흐려집니다.' },
        shutterPosition: {
          label: '셔터 위치',
          info: '셔터가 열려 있는 동안 각 프레임이 놓이는 위치입니다.',
          choices: { start: '프레임에서 시작', center: '프레임이 중앙', end: '프레임에서 끝' },
        },
        samples: {
          label: '샘플',
          info: '각 프레임에서 3D 대상체를 그리는 횟수입니다. 샘플이 많을수록 흐림이 부드러워지고 내보내기가 느려집니다.',
        },
      },
      renderEffects: {
        title: '렌더링 효과',
        globalIllumination: {
          label: '전역 조명',
          info: '빛을 받은 3D 표면의 빛을 가까운 표면에 반사합니다.',
        },
        ambientOcclusion: {
          label: '주변광 차폐',
          info: '3D 표면이 서로 가까운 곳에서 월드의 빛을 줄이고, 바닥이나 그림자 캐처 위에 물체가 놓인 곳을 어둡게 합니다.',
        },
        distance: { label: '거리', info: '표면이 서로의 빛에 영향을 줄 수 있는 최대 거리입니다.' },
      },
      anchorPoint: {
        title: '기준점',
        x: { label: '기준점 X', info: '회전 및 스케일의 중심입니다. 0%는 왼쪽 가장자리입니다.' },
        y: { label: '기준점 Y', info: '회전 및 스케일의 중심입니다. 0%는 상단 가장자리입니다.' },
        edit: { label: '기준점 편집', info: `슬라이드에 기준점을 표시하여 ${verbs.toDrag} 수 있게 합니다.` },
        done: { label: '완료', info: '기준점 편집을 마칩니다.' },
      },
    },
    slide: {
      settings: '슬라이드 설정',
      changeLayout: '레이아웃 변경…',
      resetToLayoutUnavailable: '선택한 슬라이드에 자체 배색이나 레이아웃 대상체에 대한 변경 사항이 없습니다.',
      editLayout: { label: '레이아웃 편집', info: '이 레이아웃을 사용하는 모든 슬라이드의 레이아웃을 편집합니다.' },
      scheme: '배색',
      schemeInfo: '선택한 각 슬라이드가 사용하는 테마의 배색입니다.',
      skip: {
        label: '발표하거나 내보낼 때 건너뛰기',
        title: '슬라이드 건너뛰기',
        info: '선택한 각 슬라이드를 발표와 내보내기에서 제외합니다.',
      },
      background: {
        image: '이미지',
        chooseImage: {
          title: '이미지 선택',
          info: '배경을 이미지로 채웁니다.',
          choose: '선택…',
          replace: { label: `${verbs.replace}…`, title: verbs.replace },
        },
        removeThemeImage: '이미지를 제거합니다. 채우기는 유지됩니다.',
        opacity: {
          label: '이미지 불투명도',
          ariaLabel: '이미지 불투명도 %',
          info: '이미지를 배경 색상과 섞이도록 흐리게 합니다.',
        },
        position: {
          label: '초점',
          ariaLabel: '배경 이미지의 초점',
          info: '이미지에서 계속 보이는 부분입니다.',
          positions: {
            center: '가운데',
            top: '상단',
            bottom: '하단',
            left: '왼쪽',
            right: '오른쪽',
            'top-left': '왼쪽 상단',
            'top-right': '오른쪽 상단',
            'bottom-left': '왼쪽 하단',
            'bottom-right': '오른쪽 하단',
          },
          custom: '사용자 설정',
        },
        applyToAll: {
          info: '이 배경을 모든 슬라이드에 사용합니다.',
          multipleInfo: '먼저 슬라이드 하나를 선택하십시오.',
        },
        resetBackground: {
          label: '배경 재설정',
          info: '선택한 각 슬라이드에 레이아웃의 배경을 사용합니다.',
          unavailable: '선택한 슬라이드에 자체 배경이 없습니다.',
        },
      },
    },
    selection: {
      // The label comes last, after a colon, so no particle has to agree with its final sound. The
      // label 너비, for instance, gives a sentence ending in 값: 너비. The full stop is added here, so
      // a label passed in should not carry one.
      numberInfo: (label) => `선택한 모든 대상체에 적용되는 값: ${label}.`,
      resetInfo: '각 대상체의 기본값을 사용합니다.',
      // Worded the same as numberInfo but kept as its own entry, because the two keys are separate
      // in the contract. A change to one sentence doesn't reach the other, so edit both if they
      // are to stay alike.
      selectInfo: (label) => `선택한 모든 대상체에 적용되는 값: ${label}.`,
      shadowApart:
        'VelMora는 선택한 대상체의 그림자를 함께 변경할 수 없습니다. 평면 텍스트만, 3D 텍스트만 또는 다른 대상체만 선택하십시오.',
      colorInfo: '선택한 모든 대상체의 색상입니다.',
      fillInfo: '선택한 모든 대상체의 채우기입니다.',
    },
    placeholder: {
      use: {
        label: '플레이스홀더로 사용',
        info: '이 레이아웃을 사용하는 각 슬라이드가 이 상자에 자체 콘텐츠를 표시합니다.',
      },
    },
    textModel: {
      stale: '3D 모델이 더 이상 텍스트나 서체와 일치하지 않습니다.',
      askAgentInfo: '에이전트에게 텍스트와 서체에 맞는 새로운 3D 모델을 요청하십시오.',
    },
    kind: {
      shape: { label: '도형', ariaLabel: '도형 종류', info: '도형의 종류입니다.' },
      icon: {
        label: '아이콘',
        // The icon's name is inserted exactly as passed, with no translation or quoting, and the
        // colon keeps it clear of any particle.
        named: (iconName) => `아이콘: ${iconName}`,
        info: `아이콘을 보관함의 아이콘으로 ${verbs.replaces}. 새 아이콘에는 대체 텍스트가 없습니다.`,
        keyedInfo: `아이콘을 보관함의 아이콘으로 ${verbs.replaces}.`,
      },
    },
    propertyNames: {
      width: '너비',
      height: '높이',
      positionX: '위치 X',
      positionY: '위치 Y',
      positionZ: '위치 Z',
      scaleX: '스케일 X',
      scaleY: '스케일 Y',
      scaleZ: '스케일 Z',
      tilt: '기울기',
      squashAndStretch: '스쿼시 및 스트레치',
      aim: '조준',
      aimStrength: '조준 강도',
      squashAndStretchStrength: '스쿼시 및 스트레치 강도',
      positionStrength: '위치 강도',
      squashAndStretchVolume: '스쿼시 및 스트레치 부피',
      parentInverse: '부모 역변환',
      castShadow: '그림자 드리우기',
      lightType: '조명 유형',
      intensity: '강도',
      coneAngle: '원뿔 각도',
      falloffAngle: '감쇠 각도',
      lightRadius: '조명 반경',
      lightAngle: '조명 각도',
      size: '조명 크기',
      sizeX: '조명 크기 X',
      sizeY: '조명 크기 Y',
      shadowColor: '그림자 색상',
      target: '관심 지점',
      targetX: '관심 지점 X',
      targetY: '관심 지점 Y',
      targetZ: '관심 지점 Z',
      textModel: '3D 모델',
      latex: 'LaTeX',
      mermaid: 'Mermaid',
      offsetX: '오프셋 X',
      offsetY: '오프셋 Y',
      offset: '오프셋',
      visible: '가시성',
      verticalAlign: '세로 정렬',
      pathOffset: '패스 오프셋',
      textColor: '텍스트 색상',
      textStrokeColor: '텍스트 테두리 색상',
      textStrokeWeight: '텍스트 테두리 두께',
      cropZoom: '자르기 스케일',
      cropX: '초점 X',
      cropY: '초점 Y',
      arrowDirection: '화살표 방향',
      tailX: '꼬리 X',
      tailY: '꼬리 Y',
      path: '패스',
      repeaterPositionX: '리피터 위치 X',
      repeaterPositionY: '리피터 위치 Y',
      repeaterRotation: '리피터 회전',
      repeaterScale: '리피터 스케일',
      enterProgress: '등장 진행률',
      exitProgress: '퇴장 진행률',
      columnWidths: '열 너비',
      rowHeights: '최소 행 높이',
      chartType: '차트 유형',
      generatedImage: '생성된 이미지',
      poster: '포스터',
    },
  };
};
