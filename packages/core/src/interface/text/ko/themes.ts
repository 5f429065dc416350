/** Themes and layouts: choosing, editing and naming them. */
import type { Section } from '../english.ts';
import { inputRow } from '../entry-shapes.ts';
import { asWritten } from '../menu-casing.ts';
import { quotedList, groupedNumber, counted } from './phrases.ts';
import { platformVerbs } from './platform-words.ts';

/**
 * Returns five sections that dialogs, panes and menus for themes and layouts read from. Several
 * texts quote titles defined elsewhere in the same object: ‘테마 변경’ is the title of the theme
 * chooser, and ‘슬라이드 추가’ and ‘레이아웃 변경’ are the two titles of the layout chooser. Renaming one of
 * these means changing the sentences that quote it too. Values that depend on the platform are
 * settled when the function is called, while the arrow functions wait for names and counts.
 */
export const themesText: Section<'theme' | 'layouts' | 'themes' | 'layoutName' | 'slideSize'> = (words) => {
  // One verb set serves the whole object, so the theme menu, the layout menu and the rename dialog
  // with its button share the same word. `verbs.rename` is used both alone as a label and after a
  // noun, as in 테마 plus the verb, so it has to read well in both positions.
  const verbs = platformVerbs(words.mac);
  return {
    theme: {
      chooser: {
        title: '테마 변경',
        description:
          '슬라이드에 선택한 테마의 모양이 적용됩니다. 모든 슬라이드는 사용하던 레이아웃을 그대로 사용합니다.',
        themes: '테마',
        ownThemes: '이 프레젠테이션의 테마',
        ownThemesInfo: '이 프레젠테이션에 있는 테마만 표시합니다.',
        missingTheme: '이 프레젠테이션이 사용하는 테마를 찾을 수 없습니다.',
        choose: {
          label: '선택',
          info: '이 테마를 사용합니다.',
          inUse: '프레젠테이션이 이미 이 테마를 사용합니다.',
          loading: 'VelMora가 아직 테마를 로드하고 있습니다.',
        },
        cancel: { info: '테마를 선택하지 않고 닫습니다.' },
        import: { info: '테마 패키지에서 테마를 추가합니다.' },
        export: {
          info: '선택한 테마를 다른 프레젠테이션이나 다른 사람이 사용할 수 있는 테마 패키지로 저장합니다.',
          notOwn: '이 프레젠테이션에 있는 테마만 내보낼 수 있습니다.',
        },
        themeInfo: '모든 슬라이드에 이 테마의 모양이 적용됩니다.',
        currentThemeInfo: '모든 슬라이드에 이 테마의 모양이 적용되어 있습니다.',
        // The suffix brings its own comma: a current theme reads as its name followed by “, 현재
        // 테마”, and any other theme is the bare name.
        theme: (name, current) => `${name}${current ? ', 현재 테마' : ''}`,
        // The list is followed by the fixed noun 레이아웃, which carries the particle, so the last
        // layout name doesn't affect the grammar.
        carries: (layouts) => `${quotedList(layouts)} 레이아웃이 이 테마에 복사됩니다.`,
        menu: {
          newTheme: '새로운 테마…',
          install: '테마 가져오기…',
          rename: `테마 ${verbs.rename}…`,
          delete: '테마 삭제',
          export: '테마 내보내기…',
        },
      },
      rail: {
        label: '테마',
        master: {
          name: '마스터',
          info: '모든 레이아웃이 공유하는 내용을 편집합니다.',
          lockedInfo: '모든 레이아웃이 공유하는 내용을 표시합니다.',
        },
        layout: {
          title: '레이아웃',
          // `label(4)` gives 레이아웃 4 and `label(4, true)` gives 레이아웃 4, 표시할 수 없음. The default lets
          // callers leave out the second argument for a layout that can be shown.
          label: (number, unshowable = false) => `레이아웃 ${number}${unshowable ? ', 표시할 수 없음' : ''}`,
          unavailable: '표시할 수 없음',
          info: '이 레이아웃을 사용하는 모든 슬라이드의 레이아웃을 편집합니다.',
          lockedInfo: '이 레이아웃의 모든 슬라이드가 공유하는 내용을 표시합니다.',
          rows: [
            inputRow(`이름 ${verbs.doubleClick}`, verbs.rename),
            inputRow(words.secondaryClickStart, '복제 또는 삭제'),
          ],
        },
        menu: {
          duplicate: '복제',
          rename: verbs.rename,
          moveUp: '위로 이동',
          moveDown: '아래로 이동',
          delete: '삭제',
        },
        add: { label: '레이아웃 추가', info: '빈 레이아웃을 추가합니다.' },
        layoutName: { label: '레이아웃 이름', info: '‘슬라이드 추가’와 ‘레이아웃 변경’에 이 이름으로 표시됩니다.' },
      },
      workspace: {
        uncommittedField: `편집 중인 필드에 사용할 수 없는 값이 있습니다. 수정하거나 ${words.keyCaps.escape} 키를 누른 다음 다시 시도하십시오.`,
        gone: '테마가 더 이상 이 프레젠테이션에 없어 변경 사항을 적용할 수 없습니다.',
        changedMeanwhile: '프레젠테이션이나 테마가 먼저 변경되어 테마를 변경할 수 없습니다. 테마를 다시 선택하십시오.',
        newTheme: {
          name: '새로운 테마',
          title: '새로운 테마',
          description: '‘테마 변경’에 이 이름으로 표시됩니다.',
          confirm: '생성',
        },
        renameTheme: {
          title: `테마 ${verbs.rename}`,
          description: '‘테마 변경’에 이 이름으로 표시됩니다.',
          confirm: verbs.rename,
        },
      },
    },
    layouts: {
      chooser: {
        insert: '슬라이드 추가',
        change: '레이아웃 변경',
        // A single slide is spoken of without a number. Every other count, 0 included, takes the
        // second text, where 개 is the counter that follows the grouped number.
        changeDescription: (count) =>
          count === 1
            ? '선택한 슬라이드에 선택한 레이아웃이 적용됩니다. 텍스트와 자체 대상체는 유지됩니다.'
            : `선택한 슬라이드 ${groupedNumber(count)}개에 선택한 레이아웃이 적용됩니다. 텍스트와 자체 대상체는 유지됩니다.`,
        insertInSection: '선택한 섹션에 새로운 슬라이드가 추가됩니다.',
        insertAfterCurrent: '현재 슬라이드 뒤에 새로운 슬라이드가 추가됩니다.',
        insertAtEnd: '맨 끝에 새로운 슬라이드가 추가됩니다.',
        layoutsToApply: '적용할 레이아웃',
        slidesToInsert: '추가할 슬라이드',
        rendering: '미리보기 렌더링 중…',
        retry: { label: '다시 시도', info: '레이아웃을 다시 로드합니다.' },
        cancel: { insert: '슬라이드를 추가하지 않고 닫습니다.', apply: '레이아웃을 적용하지 않고 닫습니다.' },
        missingTheme: '이 프레젠테이션이 사용하는 테마를 찾을 수 없습니다. 먼저 테마를 선택하십시오.',
        noLayouts: '이 테마에는 레이아웃이 없습니다.',
        failedPreview: 'VelMora가 이 레이아웃을 표시할 수 없습니다.',
        // Each optional part carries its own leading comma, and falsy parts are filtered out
        // before the join. That is why the join uses no separator: a tile with a scheme, no
        // shortcut and `current` true reads name, scheme, 현재 레이아웃, with no doubled comma. A new
        // part has to follow the same pattern, and the name stays first because it has no comma.
        tile: (name, scheme, shortcut, current) =>
          [name, scheme && `, ${scheme}`, shortcut && `, 단축키 ${shortcut}`, current && ', 현재 레이아웃']
            .filter(Boolean)
            .join(''),
        tileInfo: '이 레이아웃을 사용합니다.',
        keysHint:
          '레이아웃을 사용하려면 번호를 누르십시오. Shift를 누르고 있으면 밝은 레이아웃과 어두운 레이아웃이 서로 바뀝니다.',
        shiftHint: 'Shift를 누르고 있으면 밝은 레이아웃과 어두운 레이아웃이 서로 바뀝니다.',
        tileRows: [
          inputRow('shift', '다른 배색 표시'),
          inputRow(['shift', '클릭'], '다른 배색으로 사용'),
          inputRow(words.secondaryClickStart, '배색 또는 단축키 설정'),
        ],
        menu: {
          scheme: '배색',
          shortcut: '단축키',
          none: '없음',
          moveToTheme: '테마로 이동',
          duplicateToTheme: '테마에 복제',
          noOtherThemes: '다른 테마 없음',
        },
      },
      pane: {
        title: '레이아웃',
        name: {
          label: '이름',
          info: '‘슬라이드 추가’와 ‘레이아웃 변경’에 이 이름으로 표시됩니다.',
        },
        scheme: {
          label: '배색',
          info: '이 레이아웃의 슬라이드가 자체 배색을 선택하지 않았을 때 사용하는 배색입니다.',
        },
        resetBackground: {
          info: '이 레이아웃에 마스터의 배경을 사용합니다.',
          unavailable: '이 레이아웃에는 자체 배경이 없습니다.',
        },
      },
      reset: {
        // The label goes in front of 재설정 without a particle, so 위치 gives 위치 재설정 and a label with
        // any ending fits.
        property: (label) => {
          const text = `${label} 재설정`;
          // The label is joined in before `asWritten` gets the text, so the whole entry passes
          // through it and not just the Korean verb.
          return asWritten(words.mac ? text : text);
        },
        names: {
          file: '미디어',
          frame: '프레임',
          start: '시작 위치',
          visible: '가시성',
          iconPosition: '위치',
          locked: '잠금',
          name: '이름',
          parent: '부모',
          position: '위치',
          rotationMode: '회전 모드',
          'web-video': '비디오',
          text: '텍스트',
          end: '끝 위치',
          type: '유형',
          url: '비디오 URL',
        },
        all: '모든 변경 사항 재설정',
      },
    },
    themes: {
      title: '테마 선택',
      description: '새로운 프레젠테이션에 테마의 서체, 색상 및 레이아웃을 사용합니다.',
      label: '테마',
      // ‘생성…’ is the label of the `create` button further down in this section. The two have to
      // stay the same, ellipsis included, or the instruction points to a button that people can't
      // find.
      theme: (name) => `‘${name}’ 테마를 선택한 다음 ‘생성…’을 클릭하십시오.`,
      createRows: [inputRow(verbs.doubleClick, '이 테마로 프레젠테이션 생성')],
      delete: '삭제',
      deleteHint: '이 테마로 만든 프레젠테이션은 테마를 삭제한 후에도 계속 사용합니다.',
      deleteRows: [inputRow(words.secondaryClickStart, 'VelMora에서 삭제')],
      unavailable: '테마를 로드할 수 없습니다.',
      loading: '테마 로드 중…',
      examples: {
        label: '예제 슬라이드 생성',
        info: '테마의 예제 슬라이드로 새로운 프레젠테이션을 시작합니다.',
        none: '이 테마에는 예제 슬라이드가 없습니다. 새로운 프레젠테이션은 빈 슬라이드 하나로 시작합니다.',
      },
      cancel: { info: '프레젠테이션을 생성하지 않고 닫습니다.' },
      create: { label: '생성…', title: '생성', info: '선택한 테마로 프레젠테이션을 생성합니다.' },
      browse: { info: '온라인에서 테마를 더 찾습니다.' },
      categories: {
        label: '테마 카테고리',
        all: { label: '모두', info: '모든 카테고리의 테마를 표시합니다.' },
        // The category is printed exactly as given, so pass the displayed word and not the key:
        // 비즈니스 rather than `business`. The particle 에 has one form, so any category name fits
        // before it.
        info: (category) => `‘${category}’에 있는 테마만 표시합니다.`,
        names: {
          essentials: '필수',
          business: '비즈니스',
          education: '교육',
          community: '커뮤니티',
          personal: '개인',
        },
        other: '기타',
      },
      // The counting phrase, number and counter together, is left to `counted`; this entry
      // supplies only the noun.
      exampleSlides: (count) => counted(count, '예제 슬라이드'),
    },
    layoutName: {
      dialog: {
        title: '슬라이드를 레이아웃으로 저장',
        description: '‘슬라이드 추가’와 ‘레이아웃 변경’에 이 이름으로 표시됩니다.',
        name: '이름',
        cancel: { info: '닫습니다.' },
        confirm: { label: words.standard.save, info: '이 이름을 사용합니다.' },
      },
      fromSlide: '사용자 설정 레이아웃',
    },
    slideSize: {
      title: '사용자 설정 슬라이드 크기',
      // The limit is printed as it comes, without the grouping that slide counts get, so 4096
      // reads 1부터 4096까지의 픽셀. The text only tells people the range; the check of width and height
      // against `largest` has to use the same value for the sentence to be true.
      description: (largest) =>
        `모든 슬라이드와 대상체가 새 크기로 스케일됩니다. 너비와 높이에는 1부터 ${largest}까지의 픽셀을 정수로 입력하십시오.`,
      width: { label: '너비', title: '슬라이드 너비', info: '모든 슬라이드가 스케일되는 너비입니다.' },
      height: { label: '높이', title: '슬라이드 높이', info: '모든 슬라이드가 스케일되는 높이입니다.' },
      pixels: 'px',
      cancel: { info: '현재 크기를 유지합니다.' },
      change: { label: '크기 변경', title: '슬라이드 크기 변경', info: '모든 슬라이드의 크기를 조절합니다.' },
    },
  };
};
