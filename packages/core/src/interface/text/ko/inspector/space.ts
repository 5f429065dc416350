/** The inspector for 3D: places in space, lights, constraints and the scene.
 *
 * In space Y is measured from the slide’s bottom edge, and a positive turn about Z is counterclockwise. */
import type { InterfaceText, Section } from '../../english.ts';
import { inputRow } from '../../entry-shapes.ts';

/**
 * Supplies the Korean text for working in 3D, as one fixed object that needs no platform verbs and
 * so ignores the words other sections read. Its directions differ from the flat geometry text: Y
 * starts at the bottom edge, a positive Z turn is counterclockwise, and a positive X turn brings
 * the top nearer, where the flat tilt sends it away, so hints can't be copied between the two.
 * Rows and hints repeat choice labels, such as 엄격 or ‘모델 전체’, and must be renamed with them. The
 * baseOnly sentences send the reader out of animation editing before changing settings.
 */
export const inspectorSpaceText: Section<
  'space' | 'light' | 'constraints' | 'aim' | 'position' | 'scene',
  InterfaceText['inspector']
> = () => ({
  space: {
    x: {
      label: 'X',
      info: '슬라이드의 왼쪽 가장자리부터의 거리입니다.',
      parentedInfo: 'X는 부모 또는 부모 노드와 함께 회전하는 방향으로 대상체를 이동합니다.',
      freedInfo: 'X는 부모가 정한 방향으로 대상체를 이동합니다.',
      mixedInfo:
        'X는 대상체마다 다른 방향으로 이동할 수 있습니다. 부모가 있으면 그 방향이 부모 또는 부모 노드와 함께 회전합니다.',
    },
    y: {
      label: 'Y',
      info: '슬라이드의 하단 가장자리부터의 거리입니다.',
      parentedInfo: 'Y는 부모 또는 부모 노드와 함께 회전하는 방향으로 대상체를 이동합니다.',
      freedInfo: 'Y는 부모가 정한 방향으로 대상체를 이동합니다.',
      mixedInfo:
        'Y는 대상체마다 다른 방향으로 이동할 수 있습니다. 부모가 있으면 그 방향이 부모 또는 부모 노드와 함께 회전합니다.',
    },
    z: {
      label: 'Z',
      info: '슬라이드부터의 거리입니다. 양수는 보는 사람 쪽입니다.',
      parentedInfo: 'Z는 부모 또는 부모 노드와 함께 회전하는 방향으로 대상체를 이동합니다.',
      freedInfo: 'Z는 부모가 정한 방향으로 대상체를 이동합니다.',
      mixedInfo:
        'Z는 대상체마다 다른 방향으로 이동할 수 있습니다. 부모가 있으면 그 방향이 부모 또는 부모 노드와 함께 회전합니다.',
    },
    position: '위치',
    width: { label: '너비', info: '그림자 캐처의 너비입니다.' },
    height: { label: '높이', info: '그림자 캐처의 높이입니다. 눕혀 놓으면 높이가 보는 사람 쪽으로 이어집니다.' },
    orientation: {
      label: '방향',
      info: '회전하기 전에 그림자 캐처가 향하는 방향입니다.',
      y: 'Y',
      z: 'Z',
      rows: [inputRow('Y', '위를 향해 눕힘'), inputRow('Z', '앞을 향해 벽처럼 세움')],
    },
    rotation: '회전',
    xRotation: { info: '가로축을 중심으로 회전합니다. 양수는 위쪽을 보는 사람 쪽으로 가져옵니다.' },
    zRotation: { label: '회전 Z', info: '슬라이드 평면에서 회전합니다. 양수는 시계 반대 방향입니다.' },
    scale: '스케일',
    scaleAxis: {
      x: { label: 'X', info: '모델을 너비를 따라 늘이거나 줄입니다. 음수는 반전합니다.' },
      y: { label: 'Y', info: '모델을 높이를 따라 늘이거나 줄입니다. 음수는 반전합니다.' },
      z: { label: 'Z', info: '모델을 깊이를 따라 늘이거나 줄입니다. 음수는 반전합니다.' },
    },
    relations: '관계',
    parent: {
      label: '부모',
      info: '함께 움직이는 모델 또는 조명입니다. ‘없음’이면 혼자 움직입니다.',
      none: '없음',
    },
    parentNode: {
      label: '부모 노드',
      info: '함께 움직이는 노드입니다. ‘모델 전체’이면 모델 전체와 함께 움직입니다.',
      wholeModel: '모델 전체',
    },
    squashAndStretch: {
      label: '스쿼시 및 스트레치',
      mode: {
        label: '모드',
        info: '스케일할 때 모델이 부피를 유지하는 조건입니다.',
        rows: [
          inputRow('엄격', '항상 부피 유지'),
          inputRow('균일', '모델이 고르게 스케일될 때 부피 유지'),
          inputRow('단일 축', '자유 축만 스케일될 때 부피 유지'),
        ],
      },
      volume: { label: '부피', info: '유지할 부피입니다. 1이면 모델 자체의 스케일에서 갖는 부피입니다.' },
      strength: {
        label: '강도',
        info: '모델이 부피를 유지하는 정도입니다. 0이면 제약 조건이 효과가 없습니다.',
      },
      remove: { label: '‘스쿼시 및 스트레치’ 제거', info: '이 제약 조건과 키프레임을 제거합니다.' },
      strict: '엄격',
      uniform: '균일',
      singleAxis: '단일 축',
      baseOnly: '모드, 자유 축 및 부피는 ‘애니메이션 편집 완료’를 클릭한 다음 변경하십시오.',
    },
    freeAxis: { label: '자유 축', info: '스케일하는 축입니다. 다른 두 축은 부피를 유지하도록 늘어나거나 줄어듭니다.' },
    castShadow: { label: '그림자 드리우기', info: '바닥, 그림자 캐처 및 모델에 그림자를 드리웁니다.' },
    shadowColor: { label: '그림자 색상', info: '받은 그림자의 색상입니다.' },
    reflection: {
      label: '반사',
      info: '바닥이 위에 있는 3D 대상체를 반사하는 정도입니다. 0%이면 아무것도 반사하지 않습니다.',
    },
    roughness: { label: '거칠기', info: '반사의 흐림 정도입니다.' },
    reach: {
      label: '도달 높이',
      info: '3D 대상체가 반사에 보이는 바닥 위의 최대 높이입니다. 높은 부분일수록 반사가 희미해집니다.',
    },
    catcher: {
      title: '그림자 캐처',
      info: '드리워진 그림자만 보이는 평면입니다. 뒤에 있는 3D 대상체를 가립니다.',
    },
    floor: {
      title: '바닥',
      info: '드리워진 그림자와 반사만 보이는 끝없는 수평면입니다. 아래에 있는 3D 대상체를 가립니다.',
    },
    camera: { z: { label: 'Z', info: '슬라이드부터의 거리입니다. 멀수록 3D 대상체가 작아집니다.' } },
    target: {
      title: '관심 지점',
      x: { label: 'X', info: '카메라가 바라보는 슬라이드의 가로 위치입니다.' },
      y: { label: 'Y', info: '카메라가 바라보는 슬라이드의 세로 위치입니다.' },
      z: { label: 'Z', info: '카메라가 바라보는 슬라이드 앞쪽 거리입니다. 음수는 슬라이드 뒤쪽입니다.' },
      add: { label: '관심 지점 추가', info: '카메라가 움직여도 한 점을 계속 향하게 합니다.' },
      remove: {
        label: '관심 지점 제거',
        info: '관심 지점과 키프레임을 제거합니다. 카메라가 자체 회전으로 돌아갑니다.',
      },
      baseOnly: '관심 지점은 ‘애니메이션 편집 완료’를 클릭한 다음 추가하거나 제거하십시오.',
    },
  },
  light: {
    type: {
      label: '유형',
      info: '조명이 비추는 방식입니다.',
      rows: [
        inputRow('점', '모든 방향으로 비춤'),
        inputRow('방향', '한 방향에서 장면 전체를 비춤'),
        inputRow('스폿', '원뿔 모양으로 비춤'),
        inputRow('영역', '평평한 모양에서 비춤'),
      ],
      baseOnly: '유형은 ‘애니메이션 편집 완료’를 클릭한 다음 변경하십시오.',
    },
    types: { point: '점', directional: '방향', spot: '스폿', area: '영역' },
    color: { label: '색상', info: '조명의 색상입니다.' },
    intensity: {
      label: '강도',
      info: '조명이 내는 빛의 양(와트)입니다.',
      directionalInfo: '거리와 관계없는 조명의 밝기입니다.',
    },
    lightRadius: { label: '조명 반경', info: '조명의 크기입니다. 클수록 그림자가 부드러워집니다.' },
    lightAngle: { label: '조명 각도', info: '조명의 크기입니다. 클수록 그림자가 부드러워집니다.' },
    coneAngle: { label: '원뿔 각도', info: '스폿 원뿔의 너비입니다.' },
    falloffAngle: { label: '감쇠 각도', info: '원뿔 가장자리 안쪽에서 빛이 약해지는 너비입니다.' },
    shape: { label: '모양', info: '조명의 모양입니다.', rectangle: '직사각형', disc: '원판' },
    sizeX: { label: '크기 X', info: '조명의 너비입니다. 클수록 그림자가 부드러워집니다.' },
    sizeY: { label: '크기 Y', info: '조명의 높이입니다.' },
    target: {
      x: '조명이 향하는 슬라이드의 가로 위치입니다.',
      y: '조명이 향하는 슬라이드의 세로 위치입니다.',
      z: '조명이 향하는 슬라이드 앞쪽 거리입니다. 음수는 슬라이드 뒤쪽입니다.',
    },
    addTarget: '조명이 움직여도 한 점을 계속 향하게 합니다.',
    removeTarget: '관심 지점과 키프레임을 제거합니다. 조명이 자체 회전으로 돌아갑니다.',
  },
  constraints: {
    title: '제약 조건',
    add: {
      label: '제약 조건 추가',
      info: '모델을 대상 쪽으로 돌리거나 스케일할 때 부피를 유지하는 제약 조건을 추가합니다.',
    },
    baseOnly: '제약 조건은 ‘애니메이션 편집 완료’를 클릭한 다음 추가하거나 제거하십시오.',
  },
  aim: {
    title: '조준',
    remove: { label: '‘조준’ 제거', info: '이 제약 조건과 키프레임을 제거합니다.' },
    node: {
      label: '노드',
      info: '대상 쪽으로 도는 노드입니다. ‘모델 전체’이면 모델 전체가 돕니다.',
      wholeModel: '모델 전체',
    },
    target: {
      label: '대상',
      info: '향할 카메라, 모델 또는 조명입니다.',
      missingReason: '대상이 이 슬라이드에 없습니다. 다른 대상을 선택하십시오.',
    },
    targetNode: {
      label: '대상 노드',
      info: '향할 대상의 노드입니다. ‘모델 전체’이면 대상 전체를 향합니다.',
      wholeModel: '모델 전체',
    },
    axis: {
      label: '축',
      info: '대상을 가리키는 축입니다. 모델은 Z 방향을 향합니다.',
      choices: { x: 'X', y: 'Y', z: 'Z', '-x': '−X', '-y': '−Y', '-z': '−Z' },
    },
    strength: {
      label: '강도',
      info: '노드나 모델이 대상 쪽으로 도는 정도입니다. 0이면 제약 조건이 효과가 없습니다.',
    },
    baseOnly: '노드, 대상, 대상 노드 및 축은 ‘애니메이션 편집 완료’를 클릭한 다음 변경하십시오.',
  },
  position: {
    title: '위치',
    add: {
      info: '카메라를 모델이나 조명과 함께 움직이는 제약 조건을 추가합니다.',
      noTarget: '먼저 슬라이드에 모델이나 조명을 추가하십시오.',
    },
    undoName: '위치 제약 조건',
    remove: { label: '‘위치’ 제거', info: '이 제약 조건과 키프레임을 제거합니다.' },
    target: {
      label: '대상',
      info: '카메라가 따라가는 모델 또는 조명입니다.',
      missingReason: '대상이 이 슬라이드에 없습니다. 다른 대상을 선택하십시오.',
    },
    targetNode: {
      label: '대상 노드',
      info: '카메라가 따라가는 노드입니다. ‘모델 전체’이면 모델 전체를 따라갑니다.',
      wholeModel: '모델 전체',
    },
    axes: { label: '축', info: '카메라가 대상을 따라가는 축입니다.' },
    offset: {
      label: '대상 기준',
      info: '카메라가 슬라이드 중심부터 설정된 거리만큼 대상에서 떨어져 있습니다. 끄면 카메라가 대상의 위치로 이동합니다.',
    },
    strength: {
      label: '강도',
      info: '카메라가 대상을 따라가는 정도입니다. 0이면 제약 조건이 효과가 없습니다.',
    },
    spring: {
      label: '스프링',
      info: '대상의 움직임을 늦게 따라가다가 안정됩니다. 카메라가 스프링으로 같은 대상을 따라가는 슬라이드 사이의 ‘스크롤’에서는 슬라이드가 카메라와 함께 움직입니다.',
    },
    dampingRatio: {
      label: '감쇠',
      info: '100%이면 카메라가 흔들리지 않고 안정됩니다. 감쇠가 작을수록 더 많이 지나칩니다.',
    },
    response: { label: '반응', info: '시간이 짧을수록 스프링이 빨라집니다.' },
    baseOnly: '대상, 대상 노드, 축, ‘대상 기준’ 및 스프링은 ‘애니메이션 편집 완료’를 클릭한 다음 변경하십시오.',
  },
  scene: {
    title: '3D 장면',
    row: {
      camera: '카메라를 선택합니다. 초점 거리, 위치 및 모션 블러는 카메라 탭에 있습니다.',
      light: '조명을 선택합니다. 색상, 강도 및 위치는 조명 탭에 있습니다.',
    },
    addLight: {
      label: '조명 추가',
      info: '점, 방향, 스폿 또는 영역 조명을 추가합니다. 1,000픽셀 떨어진 곳에서 슬라이드의 중심을 비춥니다.',
    },
    world: {
      title: '월드',
      environment: {
        label: '환경',
        info: '장면을 모든 방향에서 비추고 반사에 보이는 환경입니다. ‘색상’이면 한 색상이 장면을 고르게 비춥니다.',
        maps: { studio: '스튜디오', 'photo-studio': '사진 스튜디오', loft: '로프트', sky: '하늘', sunset: '노을' },
        atStep:
          '환경은 ‘애니메이션 편집 완료’를 클릭한 다음 변경하십시오. 여기에서는 ‘색상’으로 전환하거나 되돌릴 수 있습니다.',
      },
      intensity: {
        label: '강도',
        info: '장면 전체를 비추는 빛의 밝기입니다. 0이면 빛을 더하지 않습니다.',
      },
      color: { label: '색상', info: '장면 전체를 비추는 빛의 색상입니다.' },
      rotation: {
        label: '회전',
        info: '환경의 빛과 반사가 장면을 중심으로 회전하는 정도입니다.',
        colored: '색상은 모든 방향에서 장면을 고르게 비춥니다. 빛을 회전하려면 다른 환경을 선택하십시오.',
      },
    },
  },
});
