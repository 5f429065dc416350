/** The sidebar with its slides, sections and outline, and the find bar. */
import type { Section } from '../english.ts';
import { inputRow } from '../entry-shapes.ts';
import { slideName, list, groupedNumber } from './phrases.ts';
import { platformVerbs } from './platform-words.ts';

/**
 * Supplies the Korean text for the slide sidebar and the find bar. Platform verbs are looked up
 * once and reused in labels, hints and input rows, so a command keeps the same name wherever it
 * appears. Most entries are fixed for the platform; the functions add slide numbers, names and
 * counts at display time. The thumbnail description is the one entry with real assembly, putting a
 * sentence together from optional fragments.
 */
export const slideListText: Section<'slideList' | 'find'> = (words) => {
  const verbs = platformVerbs(words.mac);

  // Shared by the two hints that send the user to this command, so they can't drift apart. Both
  // put 을 right after the closing quote, which fits because 렌더링 ends in a consonant; a new label
  // ending in a vowel would need 를.
  const renderAll = '발표 › 모두 렌더링';

  return {
    slideList: {
      slideName,
      // Parentheses alone mark the number of a skipped slide: slide 4 shows as "(4)".
      skippedNumber: (number) => `(${number})`,
      slideInSentence: (number) => `슬라이드 ${number}`,
      // A slide that can't be found has no position to show, so its identifying text stands in
      // quotes where `slideInSentence` would put a number.
      missingInSentence: (slide) => `슬라이드 "${slide}"(찾을 수 없음)`,
      lightTable: '라이트 테이블',
      slides: '슬라이드',
      unavailable: '표시할 수 없음',
      outline: {
        label: '개요',
        slideInfo: '이 슬라이드를 표시합니다.',
        edit: '텍스트 편집',
        editInfo: 'Markdown을 편집합니다.',
        source: 'Markdown',
        sourceInfo: '입력하는 대로 슬라이드가 업데이트됩니다.',
        sourceRows: [
          inputRow(words.keyCaps.tab, '목록이나 코드에서 들여쓰기 늘리기 또는 탭 입력'),
          inputRow(
            ['shift', words.keyCaps.tab],
            '목록이나 코드에서 들여쓰기 줄이기, 첫 수준 항목을 목록에서 빼기 또는 탭 제거',
          ),
          inputRow('F6', '다음 패널로 이동'),
        ],
      },
      view: { label: '사이드바 보기 방식', info: '사이드바에 표시할 내용입니다.' },
      addSlide: { info: '선택한 레이아웃으로 슬라이드를 추가합니다.' },
      filmstrip: {
        label: '필름스트립',
        info: `사이드바가 ${words.mac ? '가려져' : '숨겨져'} 있거나 에이전트를 표시하는 동안 슬라이드가 여기에 표시됩니다.`,
        section: (number) => `섹션 ${number}`,
        sectionInfo: '섹션의 슬라이드를 선택합니다.',
      },
      section: {
        title: '섹션',
        // Names the action a click will perform, not the present state: a collapsed section offers
        // 펼치기 (expand) and an open one offers 접기 (collapse).
        disclosure: (collapsed, name) => `${name} ${collapsed ? '펼치기' : '접기'}`,
        disclosureInfo: '섹션을 펼치거나 접습니다.',
        info: '섹션의 슬라이드를 선택합니다.',
        rows: [inputRow(`이름 ${verbs.doubleClick}`, verbs.rename), inputRow(verbs.drag, '섹션 이동')],
      },
      sectionName: { label: '섹션 이름', info: '섹션의 이름을 지정합니다.' },
      // Builds one description from optional fragments. Each fragment brings its own leading comma
      // or colon, hence the join with an empty string. The filter must stay: conditions that don't
      // hold leave `false` in the array, which `join` would print as a word. `unshowable` takes
      // precedence over the title, and an empty title adds nothing. With the title 매출, no badges
      // and the selected media in use, the result is the slide name followed by ": 매출, 선택한 미디어
      // 사용".
      thumbnail: (state, number, title, badges, usesSelectedMedia, unshowable = false, unrendered3d = false) =>
        [
          slideName(state, number),
          unshowable ? ', 표시할 수 없음' : title && `: ${title}`,
          badges.length > 0 && `, ${list(badges)} 있음`,
          usesSelectedMedia && ', 선택한 미디어 사용',
          unrendered3d && ', 아직 렌더링하지 않은 3D 대상체 있음',
        ]
          .filter(Boolean)
          .join(''),
      slide: {
        title: '슬라이드',
        lightTableInfo: `클릭하여 선택하고 ${verbs.dragging} 이동합니다.`,
        lightTableRows: [inputRow(words.return, '열기')],
        info: `클릭하여 선택하고 ${verbs.dragging} 이동합니다.`,
        rows: [inputRow(words.return, '뒤에 슬라이드 추가')],
      },
      hideSkipped: { label: `건너뛴 슬라이드 ${verbs.hide}`, info: '건너뛰지 않은 슬라이드만 표시합니다.' },
      thumbnailSize: { label: '축소판 크기', info: '라이트 테이블에 표시되는 슬라이드의 크기입니다.' },
      unrendered3d: {
        info: `슬라이드의 3D 대상체를 아직 렌더링하지 않았습니다. 지금 렌더링하려면 ‘${renderAll}’을 선택하십시오.`,
        section: '이 섹션의 일부 3D 대상체를 아직 렌더링하지 않았습니다',
        sectionInfo: `지금 렌더링하려면 ‘${renderAll}’을 선택하십시오.`,
      },
      mediaInSection: {
        // `count` is the number of slides that use the selected media, not the number of media
        // items; 개 counts the slides.
        label: (count) => `슬라이드 ${groupedNumber(count)}개가 선택한 미디어를 사용함`,
        info: '어떤 슬라이드인지 보려면 섹션을 펼치십시오.',
      },
      sectionMenu: {
        rename: `섹션 ${verbs.rename}`,
        remove: '섹션 제거',
        removeAll: '모든 섹션 제거',
        collapseAll: '모두 접기',
        expandAll: '모두 펼치기',
        removeWithSlides: '섹션 및 슬라이드 제거',
        moveUp: '섹션을 위로 이동',
        moveDown: '섹션을 아래로 이동',
      },
      slideMenu: { editLayout: '레이아웃 편집' },
    },
    find: {
      title: `찾기 및 ${verbs.replace}`,
      close: { label: '찾기 닫기', info: '찾기를 닫습니다.' },
      mode: {
        label: '검색 방식',
        info: `찾기와 ${verbs.replace} 사이를 전환하고 전체 단어나 대소문자를 일치시킵니다.`,
        find: '찾기',
        replace: `찾기 및 ${verbs.replace}`,
        wholeWords: '전체 단어',
        matchCase: '대소문자 일치',
      },
      field: {
        label: '찾을 텍스트',
        placeholder: '찾기',
        info: '각 슬라이드의 자체 텍스트와 발표자 메모를 검색합니다.',
      },
      previous: { info: '이전 항목으로 이동합니다.' },
      next: { info: '다음 항목으로 이동합니다.' },
      replaceWith: { label: `${verbs.toReplace} 텍스트`, info: '새 텍스트는 찾은 항목의 첫 글자 서식을 사용합니다.' },
      replaceAll: { label: `모두 ${verbs.replace}`, info: `잠기지 않은 항목을 모두 ${verbs.replaces}.` },
      replaceAndFind: {
        label: `${verbs.replace} 및 찾기`,
        info: `이 항목을 ${words.mac ? '대치하고' : '바꾸고'} 다음 항목으로 이동합니다.`,
      },
      replace: { label: verbs.replace, info: `이 항목을 ${verbs.replaces}.` },
      // Replacing 3 items with 1 locked gives, on a Mac, "항목 3개를 대치했습니다. 잠긴 항목 1개는 건너뛰었습니다". With
      // nothing skipped the second sentence and the full stop before it both vanish, so the text
      // ends without a period in either case.
      replaced: (replaced, skipped) =>
        `항목 ${groupedNumber(replaced)}개를 ${words.mac ? '대치했습니다' : '바꿨습니다'}${skipped > 0 ? `. 잠긴 항목 ${groupedNumber(skipped)}개는 건너뛰었습니다` : ''}`,
      // The total is printed first although it is the second parameter: item 2 of 5 reads "5개 중
      // 2번째". `number` counts from 1, since it is shown unchanged as an ordinal.
      position: (number, count) => `${count}개 중 ${number}번째`,
      matches: (count) => `항목 ${groupedNumber(count)}개`,
      replaceFailed: `텍스트를 ${verbs.toReplace} 수 없습니다`,
      // Only 'locked' is tested, and any other reason is worded as hidden. A third reason would
      // need its own branch here, or it would be described wrongly.
      location: (reason) => `이 항목은 ${reason === 'locked' ? '잠긴' : verbs.hidden} 대상체에 있습니다.`,
    },
  };
};
