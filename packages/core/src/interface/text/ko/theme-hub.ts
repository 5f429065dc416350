/** The theme hub: browsing its themes and publishing one. */
import type { Section } from '../english.ts';
import { quote, groupedNumber } from './phrases.ts';

/**
 * Supplies the Korean text for browsing shared themes and for publishing the open presentation's
 * theme. It needs no platform verbs, so the arrow function returns the object directly and takes
 * only menu, settings and window names from `words`. Limits for descriptions and tags are passed
 * in by the caller, not written into the sentences. Hints and error messages print the same kind
 * of limit, so both must be given the same value.
 */
export const themeHubText: Section<'themesWindow' | 'publishTheme'> = (words) => ({
  themesWindow: {
    title: '테마',
    search: {
      label: '테마 검색',
      placeholder: '검색',
      info: '선택한 카테고리에서 이름, 작성자 또는 설명하는 단어로 테마를 찾습니다.',
    },
    sort: {
      label: '정렬',
      info: '목록에서 테마의 순서입니다.',
      names: { installs: '설치 많은 순', rating: '평점 높은 순', new: '최신순' },
    },
    card: (name) => `${quote(name)} 테마의 페이지를 엽니다.`,
    loading: '테마 로드 중…',
    pageLoading: '테마 로드 중…',
    empty: '일치하는 테마가 없습니다.',
    // Only a null or undefined author becomes 익명 (anonymous). An empty string passes through `??`
    // and would leave nothing after the colon.
    byline: (author) => `작성자: ${author ?? '익명'}`,
    installs: (count) => `설치 ${groupedNumber(count)}회`,
    // `toFixed(1)` keeps one decimal even for whole averages, so ratings line up in a list: an
    // average of 4 from 12 ratings reads "★ 4.0 (12)". `average` must be a number, so a theme
    // without ratings needs handling before this call.
    rating: (average, count) => `★ ${average.toFixed(1)} (${groupedNumber(count)})`,
    added: '추가됨',
    back: { label: '모든 테마', info: '테마 목록으로 돌아갑니다.' },
    add: {
      label: '테마 추가',
      info: `테마를 ‘${words.standard.file} › 새로운 프레젠테이션…’에 추가합니다.`,
    },
    adding: '추가 중…',
    update: { label: '테마 업데이트', info: '이 릴리스로 업데이트합니다.' },
    newPresentation: {
      label: '새로운 프레젠테이션…',
      info: `이 테마를 선택한 상태로 ‘${words.standard.file} › 새로운 프레젠테이션…’을 엽니다.`,
    },
    slides: '예제 슬라이드',
    // The particle follows the noun 태그, not the tag itself, so a tag in any script fits the
    // sentence.
    tag: (tag) => `${quote(tag)} 태그가 있는 테마를 표시합니다.`,
    retry: { label: '다시 시도', info: '테마를 다시 로드합니다.' },
    pageRetry: { label: '다시 시도', info: '테마를 다시 로드합니다.' },
    rate: {
      label: '내 평점',
      // One label for each choice of stars: 3 gives "별 3개".
      star: (count) => `별 ${groupedNumber(count)}개`,
      info: '테마에 이만큼의 별을 줍니다.',
      remove: { label: '평점 제거', info: '이 테마에서 내 별을 제거합니다.' },
      pending: 'VelMora가 테마 허브에서 평점을 업데이트하고 있습니다.',
      signIn: { label: '로그인하고 평가…', info: `${words.standard.settings}을 열어 VelMora에 로그인합니다.` },
      signedOut: '테마를 평가하려면 로그인하십시오.',
      own: '자신의 테마는 평가할 수 없습니다.',
    },
  },
  publishTheme: {
    title: '테마 게시',
    description: '누구나 테마 허브에서 이 프레젠테이션의 테마를 추가할 수 있습니다.',
    loading: '테마 읽는 중…',
    // Warns before publishing that a theme of this name belongs to the user already and will be
    // updated, not added a second time.
    updates: (name) => `게시하면 사용자의 ‘${name}’ 테마가 업데이트됩니다.`,
    name: { label: '이름', info: '목록에 표시되는 테마의 이름입니다.' },
    category: { label: '카테고리', choose: '선택…', info: '테마가 표시되는 카테고리입니다.' },
    descriptionField: {
      label: '설명',
      // `limit` counts characters and is the same limit that `problems.description` reports when
      // the text is too long.
      info: (limit) => `테마의 용도입니다. 최대 ${limit}자입니다.`,
    },
    tags: {
      label: '태그',
      placeholder: '분기별, 미니멀',
      info: (limit) => `쉼표로 구분한 최대 ${limit}개의 검색어입니다.`,
    },
    // The skipped slides are mentioned in parentheses only when there are some: 8 slides with 2
    // skipped give "슬라이드 8개(건너뛴 슬라이드 2개)", and 0 skipped gives "슬라이드 8개". The phrase then goes
    // after the colon and begins the list of what becomes public, with images and 3D models
    // following it.
    example: (slides, skipped) => {
      const shown = `슬라이드 ${groupedNumber(slides)}개${skipped > 0 ? `(건너뛴 슬라이드 ${groupedNumber(skipped)}개)` : ''}`;
      return `이 프레젠테이션이 테마의 예제가 됩니다: ${shown} 및 슬라이드에 있는 이미지와 3D 모델. 메모와 주석은 공개되지 않습니다.`;
    },
    // Counts video and audio files together, since the sentence names both kinds and gives a
    // single number.
    leftOut: (count) => `테마의 예제에서 비디오 또는 오디오 파일 ${groupedNumber(count)}개가 제외됩니다.`,
    license:
      '누구나 상업적 용도를 포함하여 이 테마를 사용, 변경 및 공유할 수 있습니다. 게시하면 테마에 있는 모든 이미지와 3D 모델을 공유할 권한이 있음을 확인하는 것입니다.',
    problems: {
      name: '테마의 이름을 지정하십시오.',
      category: '카테고리를 선택하십시오.',
      description: (limit) => `설명을 ${limit}자 이내로 줄이십시오.`,
      // Limits how many tags there are, while `tag` below concerns the length and characters of
      // each one.
      tagCount: (limit) => `태그를 최대 ${limit}개까지 사용하십시오.`,
      tag: '각 태그는 2~24자로 만드십시오. a~z 문자, 숫자, 공백 및 하이픈만 사용하십시오.',
    },
    publish: { label: '게시', info: '테마 허브에 테마를 표시합니다.' },
    update: { label: '업데이트 게시', info: '새로운 릴리스를 게시합니다.' },
    again: '다시 게시',
    checking: '테마 확인 중… 게시하는 데 몇 분 정도 걸릴 수 있습니다.',
    rejected: '테마 허브에 이 테마를 표시할 수 없습니다.',
    publicName: {
      label: '공개 작성자 이름',
      why: '테마에는 만든 사람이 표시됩니다. 이 이름은 게시하는 모든 테마에 나타납니다.',
      info: '테마에 표시되는 사용자의 이름입니다.',
      save: { label: '게시', info: '이름을 저장하고 테마 허브에 게시합니다.' },
    },
    // For a first publication. A new release of a theme already in the hub uses `updated`, which
    // leaves out the invitation to add it.
    published: (name) => `‘${name}’을(를) 게시했습니다. 누구나 테마 허브에서 추가할 수 있습니다.`,
    updated: (name) => `‘${name}’의 업데이트를 게시했습니다.`,
    view: { label: '테마 허브에서 보기', info: '테마의 페이지를 엽니다.' },
    done: { info: '닫습니다.' },
    cancel: { info: '게시하지 않고 닫습니다.', unanswered: '닫습니다. 테마가 이미 게시되었을 수 있습니다.' },
    needsPresentation: {
      message: '게시할 테마가 있는 프레젠테이션을 여십시오.',
      detail: `그런 다음 그 ${words.standard.window}에서 ‘${words.standard.file} › 테마 게시…’를 선택하십시오. 그 프레젠테이션이 테마의 예제가 됩니다.`,
    },
    fromThemes: { label: '테마 게시…', info: '열려 있는 프레젠테이션의 테마를 테마 허브에 게시합니다.' },
  },
});
