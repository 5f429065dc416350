/** The link editor, the Layers pane and the accessibility check. */
import { ownEntry } from '../../../base/data/plain-data.ts';
import { percentText } from '../../../base/locales/sentence-numbers.ts';
import type { Section } from '../english.ts';
import { inputRow, commandRow } from '../entry-shapes.ts';
import { platformVerbs } from './platform-words.ts';

/**
 * Supplies the Korean texts of the link editor, the Layers pane and the accessibility check. The
 * builder settles the platform's verbs and rename key first, then returns fixed strings and
 * functions that take the current state. Functions over a kind, scope or pane look the value up in
 * a small table and use a general phrase when it has no entry. Labels of toggles name what a click
 * will do, not the present state, so their conditions read as reversed: something shown offers to
 * be hidden.
 */
export const panelsText: Section<'link' | 'layers' | 'accessibility'> = (words) => {
  // Show, hide, drag and similar verbs vary by platform; taking them from one place keeps titles,
  // labels and help rows in agreement.
  const verbs = platformVerbs(words.mac);

  // The key that starts renaming is Return on the Mac and F2 elsewhere. It appears in the Layers
  // help beside double-clicking the name.
  const renameKey = words.mac ? words.return : 'F2';

  return {
    link: {
      title: '링크',
      kind: {
        label: '연결 대상',
        accessibleName: '링크 유형',
        info: '웹페이지, 이메일, 전화번호 또는 슬라이드로 연결합니다.',
        webpage: '웹페이지',
        email: '이메일',
        phone: '전화번호',
        slide: '슬라이드',
      },
      destination: {
        // Slides, emails and phone numbers have their own labels; another kind, such as a webpage,
        // gets the general 링크.
        label: (kind) => ownEntry({ slide: '슬라이드', email: '받는 사람', phone: '번호' }, kind) ?? '링크',
        accessibleName: '링크 대상',
        webpagePlaceholder: 'https://example.com',
        slideInfo: '연결할 슬라이드입니다.',
        slideRows: [inputRow('번호 입력', '그 슬라이드 선택')],
        slidePlaceholder: '슬라이드 선택',
        // Slide 3 titled "소개" reads "3. 소개". With an empty or absent title the number stands
        // alone, without the dot.
        slideChoice: (number, title) => (title ? `${number}. ${title}` : `${number}`),
        info: '링크가 연결되는 주소 또는 번호입니다.',
      },
      display: { label: '표시', accessibleName: '링크 표시 텍스트', info: '링크의 텍스트입니다.' },
      remove: { label: '제거', title: '링크 제거', info: '링크를 제거합니다. 텍스트나 대상체는 유지됩니다.' },
      open: {
        info: '변경 사항을 저장한 다음 링크로 이동합니다.',
        // Falls back in the same way as the destination label, so a webpage link offers 링크 열기.
        label: (kind) =>
          ownEntry({ slide: '슬라이드로 이동', email: '이메일 작성', phone: '전화 걸기' }, kind) ?? '링크 열기',
      },
      chooseSlide: '이 프레젠테이션의 슬라이드를 선택하십시오.',
      enterDisplay: '표시할 텍스트를 입력하십시오.',
      unavailable: '링크를 변경할 수 없습니다.',
    },
    layers: {
      title: '레이어',
      kinds: {
        text: '텍스트',
        table: '표',
        image: '이미지',
        video: '비디오',
        audio: '오디오',
        'web-video': '웹 비디오',
        shape: '도형',
        path: '패스',
        icon: '아이콘',
        line: '선',
        chart: '차트',
        group: '그룹',
        camera: '카메라',
        world: '월드',
        model: '3D 모델',
        light: '조명',
        'shadow-catcher': '그림자 캐처',
        floor: '바닥',
      },
      stageLights: { key: '주 조명', top: '위쪽 조명' },
      camera: {
        title: '카메라',
        info: '카메라를 선택합니다. 초점 거리, 위치 및 모션 블러는 카메라 탭에 있습니다.',
      },
      visibility: {
        // A visible object offers hiding and a hidden one offers showing.
        title: (shown) => (shown ? verbs.hide : verbs.show),
        // The object's name comes before the verb, in Korean word order, with no particle that
        // would depend on the name's ending.
        label: (shown, name) => `${name} ${shown ? verbs.hide : verbs.show}`,
        info: `${verbs.hidden} 대상체는 캔버스에, 그리고 발표하거나 내보낼 때 표시되지 않습니다.`,
      },
      lock: {
        // A locked object offers unlocking, so the argument is the present state and the text is
        // the action.
        title: (locked) => (locked ? '잠금 해제' : '잠금'),
        // Adds the object's name to the same action as title; the two conditions have to stay in
        // step.
        label: (locked, name) => `${name} ${locked ? '잠금 해제' : '잠금'}`,
        info: '잠긴 대상체는 이동, 편집 또는 삭제할 수 없습니다.',
        // An object locked in a theme stays editable where it is defined. The master's sentence
        // therefore names layouts and slides as the places where the lock holds, and the sentence
        // for other scopes names slides.
        themeInfo: (scope) =>
          scope === 'master'
            ? '잠긴 대상체는 레이아웃이나 슬라이드에서 이동, 편집 또는 삭제할 수 없습니다. 마스터에서는 계속 이동, 편집 또는 삭제할 수 있습니다.'
            : '잠긴 대상체는 슬라이드에서 이동, 편집 또는 삭제할 수 없습니다. 이 레이아웃에서는 계속 이동, 편집 또는 삭제할 수 있습니다.',
      },
      group: {
        // A collapsed group offers to expand, and an expanded one to collapse.
        label: (collapsed, name) => `${name} ${collapsed ? '펼치기' : '접기'}`,
        title: '그룹',
        info: '그룹을 펼치거나 접습니다.',
      },
      children: { title: '하위 대상체', info: '함께 움직이는 대상체를 펼치거나 접습니다.' },
      // Layouts and the master have their own sentences; a different scope gets the one about this
      // slide.
      empty: (scope) =>
        ownEntry({ layout: '이 레이아웃에 대상체가 없습니다.', master: '마스터에 대상체가 없습니다.' }, scope) ??
        '이 슬라이드에 대상체가 없습니다.',
      master: '마스터',
      masterObject: {
        title: '마스터 대상체',
        // On a layout the reader is sent to the master for editing, while on a slide selecting the
        // object is the way to edit it. Both sentences say that locking and visibility apply to
        // the place being viewed.
        info: (scope) =>
          scope === 'layout'
            ? `이 레이아웃에서 잠그거나 잠금을 해제하고, 표시하거나 ${verbs.hides}. 편집은 마스터에서 합니다.`
            : `이 슬라이드에서 잠그거나 잠금을 해제하고, 표시하거나 ${verbs.hides}. 편집하려면 선택하십시오.`,
        // Names the place first, because hiding a master object here affects this layout or slide:
        // "이 슬라이드에서", then the name, then the action.
        label: (shown, name, scope) =>
          `이 ${scope === 'layout' ? '레이아웃' : '슬라이드'}에서 ${name} ${shown ? verbs.hide : verbs.show}`,
        // Takes the locked state and phrases the action against it, with the same place wording as
        // label.
        lockLabel: (locked, name, scope) =>
          `이 ${scope === 'layout' ? '레이아웃' : '슬라이드'}에서 ${name} ${locked ? '잠금 해제' : '잠금'}`,
      },
      dock: {
        divider: { label: '레이어 높이', info: `${verbs.dragging} 크기를 조절합니다.` },
        heading: {
          title: '레이어',
          info: `레이어를 표시하거나 ${verbs.hides}.`,
          rows: [inputRow(words.secondaryClickStart, '인스펙터 왼쪽으로 이동')],
        },
        columnInfo: `현재 슬라이드, 레이아웃 또는 마스터의 대상체입니다. ${verbs.hidden} 대상체도 포함됩니다.`,
        columnRows: [
          inputRow(verbs.drag, '순서 변경 또는 그룹화'),
          inputRow([`이름 ${verbs.doubleClick}`, words.or, renameKey], verbs.rename),
          commandRow('toggle-layers', `${verbs.show} 또는 ${verbs.hide}`),
          inputRow(words.secondaryClickStart, '인스펙터 아래로 이동'),
        ],
      },
      paneDivider: {
        // The sidebar, Layers and media dividers are looked up by pane; a pane without an entry is
        // called the inspector's width.
        label: (pane) =>
          ownEntry({ left: '사이드바 너비', layers: '레이어 너비', media: '미디어 너비' }, pane) ?? '인스펙터 너비',
        info: `${verbs.dragging} 크기를 조절합니다.`,
      },
    },
    accessibility: {
      title: '손쉬운 사용',
      close: { label: '손쉬운 사용 닫기', info: '인스펙터로 돌아갑니다.' },
      empty: '문제를 찾을 수 없습니다.',
      layout: '레이아웃',
      // The number is inserted as given, without digit grouping.
      slide: (number) => `슬라이드 ${number}`,
      reveal: '슬라이드에서 이 대상체를 선택합니다.',
      // Neither figure is rounded here, so callers pass them ready to show: 3.2 and 4.5 give "대비
      // 3.2:1, 4.5:1 필요".
      contrast: (ratio, needed) => `대비 ${ratio}:1, ${needed}:1 필요`,
      // percentText writes the figure for Korean, and the particle 로 after it suits the percent
      // sign read aloud as 퍼센트.
      enlarged: (percent) => `원래 픽셀의 ${percentText(percent, 'ko')}로 표시됨`,
      description: {
        label: '대체 텍스트',
        placeholder: '보이는 내용을 설명하십시오',
        info: '화면 읽기 프로그램이 소리 내어 읽습니다.',
        chartInfo: '화면 읽기 프로그램이 차트의 레이블과 값 대신 읽습니다.',
      },
      decorative: { label: '장식용으로 표시', info: '화면 읽기 프로그램이 건너뜁니다.' },
      repair: {
        color: { label: '텍스트 색상', info: '텍스트의 대비가 충분해지면 이 문제가 사라집니다.' },
        stroke: { info: '테두리의 대비가 충분해지면 이 문제가 사라집니다.' },
        opacity: { label: '불투명도', ariaLabel: '텍스트 불투명도 %', info: '완전히 불투명하면 대비가 가장 높습니다.' },
      },
      kinds: {
        'missing-alt': {
          label: '대체 텍스트 없음',
          info: '대체 텍스트가 없는 이미지, 비디오, 아이콘, 차트 및 3D 모델.',
        },
        'low-text-contrast': { label: '읽기 어려움', info: '대비가 너무 낮은 텍스트.' },
        'image-enlarged': { label: '확대됨', info: '해상도가 허용하는 것보다 크게 표시된 이미지.' },
      },
    },
  };
};
