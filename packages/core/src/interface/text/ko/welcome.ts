/** The frame of the editor’s window, and the welcome screen. */
import { ownEntry } from '../../../base/data/plain-data.ts';
import { percentText } from '../../../base/locales/sentence-numbers.ts';
import type { FilledPlaceholder } from '../en/welcome.ts';
import type { Section } from '../english.ts';
import { inputRow } from '../entry-shapes.ts';
import { asWritten } from '../menu-casing.ts';
import { counted, slideName, groupedNumber, list } from './phrases.ts';
import { platformVerbs } from './platform-words.ts';

/** What slides keep of a placeholder that they fill. */
const KEPT_CONTENT_WORDS = {
  text: '텍스트',
  image: '이미지',
  video: '비디오',
  chart: '차트',
  table: '표',
};

/**
 * Builds the texts of the window frame and the welcome screen for one platform. Menu entries that
 * name the file manager or quitting choose between macOS and other wording here, once per call.
 * The questions about placeholders work in two steps: `message` asks, and `detail` explains what
 * slides keep, using `keptContentSentence` below for both deleting a placeholder and ending its
 * use.
 */
export const welcomeText: Section<'app' | 'welcome'> = (words) => {
  const verbs = platformVerbs(words.mac);
  return {
    app: {
      untitledDocument: '프레젠테이션',
      untitledSection: '무제 섹션',
      newLayout: '새로운 레이아웃',
      placeholderSamples: { title: '제목', content: '콘텐츠' },
      rename: (name) => `${name} ${verbs.rename}`,
      zoom: {
        title: '확대/축소',
        info: '캔버스에 표시되는 슬라이드의 크기입니다.',
        rows: [inputRow(['command', '스크롤'], '포인터 위치에서 확대/축소')],
        label: (percent) => `확대/축소, ${percentText(percent, 'ko')}`,
      },
      theme: {
        master: '마스터',
        layout: '레이아웃',
        done: { title: '완료', info: '슬라이드로 돌아갑니다.' },
      },
      canvasUnavailable: {
        // Only `layout` and `master` have entries; any other scope falls back to the sentence
        // about a slide.
        title: (scope) =>
          ownEntry({ layout: '이 레이아웃을 표시할 수 없습니다', master: '마스터를 표시할 수 없습니다' }, scope) ??
          '이 슬라이드를 표시할 수 없습니다',
        // The sentence promises that position and size can still be edited in the inspector, so it
        // is left empty when `editable` is false.
        detail: (editable) => (editable ? '인스펙터에서 대상체의 위치와 크기는 계속 편집할 수 있습니다.' : ''),
      },
      retrySave: '저장 다시 시도',
      discardAndClose: '버리고 닫기',
      discardAndQuit: words.mac ? '버리고 종료' : '버리고 끝내기',
      discardAndReopen: '버리고 다시 열기',
      inspectorTarget: { slides: (count) => counted(count, '슬라이드'), noSlide: '선택한 슬라이드 없음' },
      mediaMenu: {
        // The dash is added only together with a title, so an untitled slide doesn't end in a
        // loose dash.
        usedOnSlide: (state, number, title) => asWritten(`${slideName(state, number)}${title ? ` – ${title}` : ''}`),
        // A known editor is named in the entry. Without one, the general wording is used, and only
        // that one ends in an ellipsis.
        editIn: (editor) => (editor ? `${editor}에서 편집` : '이미지 편집기에서 편집…'),
        addMedia: asWritten(words.mac ? '미디어 추가…' : '미디어 추가…'),
        mediaFolder: '미디어 폴더',
        rename: verbs.rename,
        moveTo: '다음으로 이동',
        delete: '삭제…',
        deleteNow: '삭제',
        revealInFileManager: words.mac ? 'Finder에서 보기' : '파일 탐색기에서 보기',
        newFolder: '새로운 폴더',
        placeOnSlide: '슬라이드에 배치',
        usedOn: '사용된 곳',
        noSlides: '슬라이드 없음',
        locate: '찾기',
        locateChoose: '선택…',
        locateFile: '찾기…',
      },
      deletePlaceholders: {
        // One placeholder is asked about by name; several are only counted, and `detail` then
        // names each of them.
        message: (names) =>
          names.length === 1
            ? `‘${names[0]}’ 플레이스홀더를 삭제하시겠습니까?`
            : `플레이스홀더 ${groupedNumber(names.length)}개를 삭제하시겠습니까?`,
        // Gives one sentence for each placeholder, in the given order. The function can be passed
        // straight to `map` because it takes a single parameter and ignores the index.
        detail: (placeholders) => placeholders.map(keptContentSentence).join(' '),
        confirm: '삭제',
      },
      stopPlaceholder: {
        message: (placeholder) => `‘${placeholder}’을(를) 더 이상 플레이스홀더로 사용하지 않으시겠습니까?`,
        // The kept content comes first because 해당 슬라이드 in the second half points back to the
        // slides it mentions. `hidden` already ends in its topic particle, so both variants fit
        // the same ending.
        detail: (kind, placeholder) => {
          const hidden = kind === 'text' ? '레이아웃의 상자에 있는 텍스트는' : '레이아웃의 상자는';
          return `${keptContentSentence(placeholder)} ${hidden} 해당 슬라이드에 표시되지 않습니다.`;
        },
        confirm: '사용 중단',
      },
    },
    welcome: {
      newPresentation: '새로운 프레젠테이션',
      openInfo: '폴더에서 프레젠테이션을 엽니다.',
      notOpened: (name) => `‘${name}’ 파일을 열 수 없습니다. VelMora에서 만든 프레젠테이션을 열 수 있습니다.`,
      revealFailed: {
        label: words.mac ? 'Finder에서 보기' : '파일 탐색기에서 보기',
        info: '수정할 파일을 표시합니다. 파일이 없으면 프레젠테이션 폴더를 표시합니다.',
      },
      recent: '최근 항목',
      recentInfo: '이 프레젠테이션을 엽니다.',
      recentRows: [inputRow(words.delete, '최근 항목에서 제거')],
      lines: {
        first: '핵심을 전할 시간==.==',
        firstNote: '슬라이드는 직접 소유하는 Markdown 파일입니다.',
        earlyBird: '상쾌한 이른 아침==.==',
        coffee: '커피 먼저, 그다음 슬라이드==.==',
        monday: '다시 일할 시간==.==',
        // Ends in ==.== like the other greetings in `lines`; keep the signs around the full stop
        // when rewording.
        backTo: (name) => `다시 ${name}==.==`,
        friday: '기다리던 금요일==.==',
        evening: '슬라이드 하나만 더==.==',
        nightOwl: '올빼미의 시간==.==',
        tomorrow: '벌써 내일==.==',
      },
      themes: {
        label: '새로운 프레젠테이션의 테마',
        // The fixed words 키 and 테마 carry the particles, so any key and theme name fit.
        info: (theme, key) => `클릭하거나 ${key} 키를 눌러 ${theme} 테마로 프레젠테이션을 생성합니다.`,
      },
      forget: {
        title: '최근 항목에서 제거',
        menu: '최근 항목에서 제거',
        label: (presentation) => `최근 항목에서 ${presentation} 제거`,
        info: '프레젠테이션의 폴더는 유지됩니다.',
      },
      allThemes: { label: '모든 테마', info: '새로운 프레젠테이션에 사용할 수 있는 모든 테마를 표시합니다.' },
      back: { label: '뒤로', info: '처음 세 테마로 돌아갑니다.' },
      today: '오늘',
      yesterday: '어제',
      stillOpening: `VelMora가 아직 ${verbs.thisWindow}에서 다른 프레젠테이션을 열고 있습니다.`,
    },
  };
};

/**
 * Stands outside `welcomeText` because it needs nothing that depends on the platform. Its `words`
 * is the joined list of content kinds, not the platform words.
 */
function keptContentSentence({ name, slides, kept }: FilledPlaceholder): string {
  // The kinds are joined as alternatives, since one slide may hold text and another an image.
  const words = list(
    kept.map((kind) => KEPT_CONTENT_WORDS[kind]),
    'disjunction',
  );
  // The fixed 는 after the list is right because all five words in `KEPT_CONTENT_WORDS` end in a
  // vowel. A new word that ends in a consonant would need 은 and so a change here.
  return slides === 1
    ? `‘${name}’ 플레이스홀더를 채우는 슬라이드의 ${words}는 그대로 유지됩니다.`
    : `${counted(slides, '슬라이드')}가 ‘${name}’ 플레이스홀더를 채웁니다. 각 슬라이드의 ${words}는 그대로 유지됩니다.`;
}
