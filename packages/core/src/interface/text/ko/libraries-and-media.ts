/** Shapes and icons to insert, chart data, controls of videos and audio, the Media list, and small dialogs that insert. */
import type { Section } from '../english.ts';
import { inputRow, commandRow } from '../entry-shapes.ts';
import { quotedList, groupedNumber } from './phrases.ts';
import { platformVerbs } from './platform-words.ts';

/**
 * Nouns for the two kinds whose fade labels are built from a kind. The fades of a video's own
 * sound have fixed labels below, so video has no entry here.
 */
const FADE_MEDIA_WORDS = { audio: '오디오', soundtrack: '사운드트랙' };

/**
 * The names in the union match the keys of the returned object, so a section added to one has to
 * be added to the other. Platform words are put into the strings when the function is called,
 * which means that each platform needs its own call and that a finished object does not change
 * afterwards.
 */
export const librariesAndMediaText: Section<
  | 'shapeLibrary'
  | 'objectLibrary'
  | 'chartData'
  | 'posterFrame'
  | 'mediaTrim'
  | 'mediaFade'
  | 'audio'
  | 'soundtrack'
  | 'mediaDock'
  | 'webVideo'
  | 'equation'
  | 'diagram'
> = (words) => {
  // Korean endings fuse with the verb, so each sentence takes a whole inflected form (drag,
  // dragging, toDrag) instead of adding an ending to a stem. Choose the form by the grammar around
  // it: a form that fits before a comma or another verb rarely fits at the end of a sentence.
  const verbs = platformVerbs(words.mac);

  // Shared by the file rows and the folder rows of the Media list, so both show the same key:
  // Return on macOS, F2 elsewhere.
  const renameKey = words.mac ? words.return : 'F2';
  // Builds the shortcut rows of a media file. Only the result of the first row differs between
  // callers: one text also mentions replacing a selected image or video, the other only placing on
  // the slide. The other four rows stay the same for both.
  const fileRows = (placed: string) => [
    inputRow([verbs.doubleClick, words.or, '→'], placed),
    inputRow(`슬라이드로 ${verbs.drag}`, '그 위치에 배치'),
    inputRow(renameKey, verbs.rename),
    inputRow(`폴더로 ${verbs.drag}`, '이동'),
    commandRow('delete', '삭제'),
  ];

  return {
    shapeLibrary: {
      categories: { basic: '기본', lines: '선' },
      shapes: {
        pen: '펜으로 그리기',
        pencil: '연필로 그리기',
        rectangle: '직사각형',
        ellipse: '타원',
        triangle: '삼각형',
        diamond: '마름모',
        hexagon: '육각형',
        chevron: '쉐브론',
        arrow: '오른쪽 화살표',
        'arrow-down': '아래쪽 화살표',
        'arrow-left': '왼쪽 화살표',
        'arrow-up': '위쪽 화살표',
        'double-arrow': '양쪽 화살표',
        star: '별',
        'speech-bubble': '말풍선',
        line: '직선 연결선',
        'curved-line': '곡선 연결선',
        'bent-line': '꺾인 연결선',
      },
    },
    objectLibrary: {
      searchResults: '검색 결과',
      kinds: { label: '보관함', info: '도형 또는 아이콘을 표시합니다.', shapes: '도형', icons: '아이콘' },
      shape: {
        title: '도형',
        all: '모두',
        search: '도형 검색',
        searchInfo: '이름이나 설명하는 단어로 모든 카테고리의 도형을 찾습니다.',
        categories: '도형 카테고리',
        // An empty or absent category selects the sentence about all shapes, so no sentence starts
        // with a blank name.
        browse: (category) => (category ? `${category} 카테고리를 둘러봅니다.` : '모든 도형을 둘러봅니다.'),
        // The shape's name stands in parentheses at the end, where no particle follows it. Korean
        // particles change with the last sound of a word, and the name is not known here.
        add: (shape) => `캔버스에서 클릭하거나 ${verbs.toDrag} 곳에 도형을 추가합니다(${shape}).`,
        replace: (shape) => `모양을 변경합니다(${shape}).`,
        pen: `캔버스를 클릭하여 점을 찍고 ${verbs.dragging} 곡선을 만듭니다.`,
        pencil: `캔버스에서 ${verbs.dragging} 자유롭게 그립니다.`,
        empty: '도형을 찾을 수 없습니다.',
      },
      icon: {
        title: '아이콘',
        all: '모두',
        search: '아이콘 검색',
        searchInfo: '이름이나 설명하는 단어로 모든 카테고리의 아이콘을 찾습니다.',
        categories: '아이콘 카테고리',
        browse: (category) => (category ? `${category} 카테고리를 둘러봅니다.` : '모든 아이콘을 둘러봅니다.'),
        // Here the name can stand inside the sentence because the particle follows the fixed noun
        // 아이콘, not the name.
        add: (icon) => `캔버스에서 클릭하거나 ${verbs.toDrag} 곳에 ‘${icon}’ 아이콘을 추가합니다.`,
        replace: (icon) => `‘${icon}’ 아이콘으로 변경합니다.`,
        empty: '아이콘을 찾을 수 없습니다.',
      },
    },
    chartData: {
      title: '데이터',
      info: '시리즈는 가로로, 카테고리는 세로로 놓입니다.',
      number: {
        label: '숫자',
        // The first dollar sign is literal text and the second opens the placeholder: a first
        // value of 12 reads as $12M.
        info: (first, second) => `끝까지 셀 숫자입니다. $${first}M 또는 ${second}%처럼 보일 모습대로 입력하십시오.`,
      },
      rows: [inputRow(words.return, '아래 행으로 이동'), inputRow(['shift', words.return], '위 행으로 이동')],
      categoryHeading: '카테고리 머리글',
      // The number is inserted as it comes, without an offset, so the caller has to pass the
      // number that people should read.
      seriesName: (number) => `시리즈 ${number} 이름`,
      categoryName: (number) => `카테고리 ${number} 이름`,
      // Names a cell by series, then category. Each half falls back on its own to a numbered name,
      // and an empty string counts as no name: series '' with number 2 and category '서울' gives
      // ‘시리즈 2 서울’.
      cell: (series, seriesNumber, category, categoryNumber) =>
        `${series || `시리즈 ${seriesNumber}`} ${category || `카테고리 ${categoryNumber}`}`,
      // Follows the same pattern as the fallback in cell, so a new category reads the same whether
      // its name is stored or missing. Change the two together; newSeries has the same tie to the
      // series half.
      newCategory: (number) => `카테고리 ${number}`,
      newSeries: (number) => `시리즈 ${number}`,
      removeRow: {
        // A row without a category name is told apart by its number: an empty name with number 3
        // gives ‘행 제거: 3’. The name follows a colon, so it needs no particle.
        label: (category, number) => `행 제거: ${category || number}`,
        title: '행 제거',
        info: '카테고리를 제거합니다.',
        lastReason: '차트에는 카테고리가 하나 이상 필요합니다.',
      },
      removeColumn: {
        label: (series, number) => `열 제거: ${series || number}`,
        title: '열 제거',
        info: '시리즈를 제거합니다.',
        lastReason: '차트에는 시리즈가 하나 이상 필요합니다.',
      },
      addRow: { label: '행 추가', info: '카테고리를 추가합니다.' },
      addColumn: { label: '열 추가', info: '시리즈를 추가합니다.' },
    },
    posterFrame: {
      title: '포스터 프레임',
      info: '비디오가 재생되기 전과 내보낼 때 표시되는 프레임입니다.',
      choose: '프레임 선택…',
      preview: '포스터 프레임 미리보기',
      time: { label: '시간', ariaLabel: '포스터 프레임 시간', info: '포스터 프레임으로 표시되는 순간입니다.' },
      cancel: { info: '현재 포스터 프레임을 유지합니다.' },
      done: { info: '이 프레임을 포스터 프레임으로 사용합니다.' },
      saving: 'VelMora가 포스터 프레임을 설정하고 있습니다.',
    },
    mediaTrim: {
      title: '트리밍',
      // The particle 의 has one form after any word, so the noun for either kind fits without
      // further choice.
      info: (kind) => `${trimmedMedia(kind)}의 일부를 재생합니다.`,
      start: {
        label: '시작',
        ariaLabel: (kind) => `${trimmedMedia(kind)} 트리밍 시작`,
        info: '재생이 시작되는 위치입니다.',
      },
      end: {
        label: '끝',
        ariaLabel: (kind) => `${trimmedMedia(kind)} 트리밍 끝`,
        info: '재생이 끝나는 위치입니다.',
      },
    },
    mediaFade: {
      fadeIn: {
        label: '페이드 인',
        // The kind is looked up directly, without a fallback, so a new kind needs an entry in
        // FADE_MEDIA_WORDS first. For 'soundtrack' this gives ‘사운드트랙 페이드 인’.
        ariaLabel: (kind) => `${FADE_MEDIA_WORDS[kind]} 페이드 인`,
        info: '페이드 인에 걸리는 시간(초)입니다.',
      },
      fadeOut: {
        label: '페이드 아웃',
        ariaLabel: (kind) => `${FADE_MEDIA_WORDS[kind]} 페이드 아웃`,
        info: '페이드 아웃에 걸리는 시간(초)입니다.',
      },
      audioFadeIn: {
        label: '오디오 페이드 인',
        ariaLabel: '비디오의 오디오 페이드 인',
        info: '오디오 페이드 인에 걸리는 시간(초)입니다.',
      },
      audioFadeOut: {
        label: '오디오 페이드 아웃',
        ariaLabel: '비디오의 오디오 페이드 아웃',
        info: '오디오 페이드 아웃에 걸리는 시간(초)입니다.',
      },
    },
    audio: {
      previewFailed: '오디오를 미리 들을 수 없습니다',
      file: '파일',
      replace: {
        label: `${verbs.replace}…`,
        title: verbs.replace,
        info: '다른 오디오 파일을 사용하고 트리밍을 지웁니다.',
      },
      rewind: { label: '오디오 되감기', info: '5초 뒤로 이동합니다.' },
      fastForward: { label: '오디오 빨리 감기', info: '5초 앞으로 이동합니다.' },
      play: '오디오 재생',
      pause: '오디오 일시 정지',
      playInfo: '미리 듣습니다.',
      volume: { label: '볼륨', ariaLabel: '오디오 볼륨', info: '오디오가 재생되는 소리 크기입니다.' },
      loop: { label: '루프', ariaLabel: '오디오 루프', info: '오디오가 끝날 때마다 다시 재생합니다.' },
      startOnClick: { label: '클릭하면 오디오 시작', info: '단계에서 시작합니다.' },
    },
    soundtrack: {
      previewFailed: '사운드트랙을 미리 들을 수 없습니다',
      title: '사운드트랙',
      play: '사운드트랙 재생',
      pause: '사운드트랙 일시 정지',
      playInfo: '미리 듣습니다.',
      add: { label: '오디오 파일 추가…', info: '목록 끝에 파일을 추가합니다.' },
      files: {
        label: '사운드트랙 파일',
        info: '파일은 위에서 아래로 재생됩니다. 남은 파일이 없으면 사운드트랙이 꺼집니다.',
        rows: [inputRow(`오디오 파일을 여기로 ${verbs.drag}`, '추가')],
        missing: '없음',
        remove: {
          label: (file) => `${file} 제거`,
          info: '이 파일을 사운드트랙에서 제거합니다. 남은 파일이 없으면 사운드트랙이 꺼집니다.',
        },
      },
      remove: { label: '사운드트랙 제거', info: '사운드트랙을 끕니다. 파일은 미디어 폴더에 유지됩니다.' },
      loop: { label: '루프', ariaLabel: '사운드트랙 루프', info: '사운드트랙이 끝날 때마다 다시 재생합니다.' },
      volume: { label: '볼륨', ariaLabel: '사운드트랙 볼륨', info: '사운드트랙이 재생되는 소리 크기입니다.' },
      choose: { label: '선택…', title: '사운드트랙 선택', info: '프레젠테이션 전체에 오디오 파일을 재생합니다.' },
    },
    mediaDock: {
      title: '미디어',
      columnInfo: '프레젠테이션의 미디어 파일입니다.',
      columnRows: [
        commandRow('toggle-media', `${verbs.show} 또는 ${verbs.hide}`),
        inputRow(words.secondaryClickStart, '슬라이드 아래로 이동'),
      ],
      belowInfo: `미디어 목록을 표시하거나 ${verbs.hides}.`,
      belowRows: [
        commandRow('toggle-media', `${verbs.show} 또는 ${verbs.hide}`),
        inputRow(words.secondaryClickStart, '슬라이드 왼쪽으로 이동'),
      ],
      filter: {
        title: '미디어 필터',
        info: '모든 파일, 사용하지 않는 파일 또는 없는 파일.',
        all: '모두',
        unused: '사용 안 함',
        missing: '없는 파일',
      },
      height: { label: '미디어 높이', info: `${verbs.dragging} 크기를 조절합니다.` },
      list: { label: '미디어 파일', info: '파일 뒤의 숫자는 파일을 사용하는 슬라이드의 수입니다.' },
      empty: {
        unused: '모든 파일을 사용하고 있습니다.',
        missing: '없는 파일이 없습니다.',
        none: '아직 미디어가 없습니다.',
        folder: '이 폴더는 비어 있습니다.',
      },
      folder: {
        title: '미디어 폴더',
        info: '선택하면 이 항목을 사용하는 슬라이드가 표시됩니다.',
        rows: [
          inputRow(renameKey, verbs.rename),
          inputRow(verbs.drag, '이동'),
          commandRow('delete', '파일과 함께 삭제'),
        ],
      },
      file: {
        title: '미디어 파일',
        info: '선택하면 이 항목을 사용하는 슬라이드가 표시됩니다.',
        rows: fileRows(`슬라이드에 배치하거나 선택한 이미지나 비디오 ${verbs.replace}`),
        newObjectRows: fileRows('슬라이드에 배치'),
      },
      missingFile: {
        title: '없는 미디어',
        info: 'VelMora가 프레젠테이션 폴더에서 이 파일을 찾을 수 없습니다.',
        rows: [inputRow(words.secondaryClickStart, '파일 찾기')],
      },
      unsupportedName: {
        title: '지원되지 않는 이름',
        insideTitle: '지원되지 않는 폴더 이름',
        // Names the characters to remove when there are any. An empty list means that no single
        // character can be pointed out, so the advice becomes to rename the file.
        file: (characters) =>
          characters.length > 0
            ? `이 파일을 사용하려면 이름에서 ${quotedList(characters)} 문자를 제거하십시오.`
            : `이 파일을 사용하려면 ${verbs.renameNow}.`,
        // The fallback sentence places renameNow after 폴더의, a possessive, so that phrase has to
        // begin with a noun.
        folder: (characters) =>
          characters.length > 0
            ? `이 폴더의 파일을 사용하려면 이름에서 ${quotedList(characters)} 문자를 제거하십시오.`
            : `이 폴더의 파일을 사용하려면 폴더의 ${verbs.renameNow}.`,
        // For an item whose problem lies in the name of a folder around it. The folder is named in
        // the text, since the advice is about that folder and not about the item itself.
        inside: (folder, characters) =>
          characters.length > 0
            ? `‘${folder}’ 폴더의 파일을 사용하려면 폴더 이름에서 ${quotedList(characters)} 문자를 제거하십시오.`
            : `‘${folder}’ 폴더의 파일을 사용하려면 폴더의 ${verbs.renameNow}.`,
        rows: [inputRow(words.secondaryClickStart, words.mac ? 'Finder에서 보기' : '파일 탐색기에서 보기')],
        label: (name) => `${name}, 지원되지 않는 이름`,
        insideLabel: (name) => `${name}, 지원되지 않는 폴더 이름`,
      },
      fileLabel: {
        missing: '없음',
        // Korean needs no plural form, so one sentence with the counter 개 serves one slide and
        // many.
        slides: (count) => `슬라이드 ${groupedNumber(count)}개에 있음`,
        soundtrack: '사운드트랙에 있음',
        unused: '사용 안 함',
        // Joins pieces that are already worded: ‘슬라이드 3개에 있음’ and ‘사운드트랙에 있음’ become one label
        // with a comma between them. An empty list gives an empty string.
        parts: (parts) => parts.join(', '),
      },
      rename: { info: `파일이나 폴더의 ${verbs.renames}.` },
    },
    webVideo: {
      insertTitle: '웹 비디오 삽입',
      replaceTitle: `웹 비디오 ${verbs.replace}`,
      description: 'YouTube 또는 Vimeo 비디오 URL을 입력하십시오.',
      invalid: 'YouTube 또는 Vimeo 비디오 URL이 아닙니다.',
      url: { label: 'URL', title: '비디오 URL', info: 'YouTube 또는 Vimeo 비디오 URL을 붙여넣으십시오.' },
      cancelInfo: '변경하지 않고 닫습니다.',
      insert: { label: '삽입', title: '비디오 삽입', info: '캔버스에 비디오를 넣습니다.' },
      replace: {
        label: verbs.replace,
        title: verbs.replace,
        info: `이전 비디오를 이 비디오로 ${verbs.replaces}.`,
      },
      saving: 'VelMora가 캔버스에 비디오를 넣고 있습니다.',
    },
    equation: {
      insertTitle: 'LaTeX 수식 삽입',
      title: 'LaTeX 수식 편집',
      code: {
        label: 'LaTeX',
        info: '수식을 LaTeX으로 작성하십시오.',
        rows: [inputRow(['shift', words.return], '줄 바꿈')],
      },
      // An empty formula leaves only the word for preview, without a leading space.
      preview: (formula) => (formula ? `${formula} 미리보기` : '미리보기'),
      cancelInfo: '변경하지 않고 닫습니다.',
      insert: { label: '삽입', info: '슬라이드에 수식을 넣습니다.' },
      update: { label: '업데이트', info: '슬라이드의 수식을 이 수식으로 변경합니다.' },
      saving: 'VelMora가 수식을 저장하고 있습니다.',
    },
    diagram: {
      insertTitle: 'Mermaid 다이어그램 삽입',
      title: 'Mermaid 다이어그램 편집',
      code: {
        label: 'Mermaid',
        info: '다이어그램을 Mermaid로 작성하십시오.',
        rows: [inputRow(['command', words.return], '삽입 또는 업데이트')],
      },
      // Takes no argument, unlike the equation's preview: the label stays the same whatever the
      // Mermaid code says.
      preview: () => '다이어그램 미리보기',
      cancelInfo: '변경하지 않고 닫습니다.',
      insert: { label: '삽입', info: '슬라이드에 다이어그램을 넣습니다.' },
      update: { label: '업데이트', info: '슬라이드의 다이어그램을 이 다이어그램으로 변경합니다.' },
      saving: 'VelMora가 다이어그램을 저장하고 있습니다.',
    },
  };
};

/**
 * Every kind other than 'audio' reads as video. The parameter is a plain string, so the compiler
 * will not point here when a new kind is added. As a function declaration it is hoisted and can be
 * used by the code above.
 */
function trimmedMedia(kind: string): string {
  return kind === 'audio' ? '오디오' : '비디오';
}
