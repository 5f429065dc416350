/** The master of a theme: fonts, colors, text styles, grid and guides. */
import type { Section } from '../english.ts';
import { inputRow } from '../entry-shapes.ts';
import { quote } from './phrases.ts';
import { platformVerbs } from './platform-words.ts';

/**
 * Used to build sentences from a role's key. The same three words appear again as fonts.roles
 * below, so change both together or the labels and their explanations will differ.
 */
const FONT_ROLES = { display: '디스플레이', body: '본문', mono: '고정폭' };

/**
 * Builds the text for one platform per call. Phrases that appear both as a label and inside a
 * sentence are made first, so that the two cannot drift apart.
 */
export const masterText: Section<'master'> = (words) => {
  const verbs = platformVerbs(words.mac);

  // Serves as the heading of a group of fonts and is quoted in the advice for a missing font,
  // which sends people to that heading.
  const computerFonts = `${words.thisComputer}의 서체`;
  // Both the command's label and the hint on a locked guide, which tells people to choose the
  // command by this name.
  const unlockGuide = '안내선 잠금 해제';

  return {
    master: {
      title: '마스터',
      previewScheme: {
        label: '미리보기',
        title: '미리보기 배색',
        info: '캔버스에 표시되고 ‘색상’에서 편집하는 배색입니다.',
      },
      motion: {
        title: '모션',
        stepDuration: {
          label: '기본 애니메이션 재생 시간',
          ariaLabel: '기본 애니메이션 재생 시간(초)',
          info: '새 애니메이션에 걸리는 시간입니다. ‘그리기’를 비롯한 일부 효과는 더 오래 걸립니다.',
        },
      },
      fonts: {
        title: '서체',
        roles: { display: '디스플레이', body: '본문', mono: '고정폭' },
        // Takes the key of a role, not its label: 'body' gives ‘본문 서체’.
        infoTitle: (role) => `${FONT_ROLES[role]} 서체`,
        // Says that choosing a font of the computer copies it to the theme; the advice in missing
        // relies on the same effect.
        info: (role) =>
          `모든 ${FONT_ROLES[role]} 텍스트의 서체입니다. ${words.thisComputer}의 서체를 선택하면 테마에 복사됩니다.`,
        included: 'VelMora에 포함됨',
        computer: computerFonts,
        missingTitle: '없는 서체',
        // The first sentence is the same in both cases: the theme lacks the font, or some of its
        // weights or italics, and slides use a substitute. Only the advice depends on available.
        missing: (font, available) => {
          // When the font is available, it can be picked under the computer's heading, which
          // copies it to the theme, or another can be chosen. Otherwise choosing another font is
          // the only advice.
          const advice = available
            ? `테마에 복사하려면 ‘${computerFonts}’ 아래에서 ${quote(font)} 서체를 선택하거나 다른 서체를 선택하십시오.`
            : '다른 서체를 선택하십시오.';
          return `테마에 ${quote(font)} 서체나 일부 두께 및 기울임꼴이 없어 슬라이드에 대체 서체를 사용합니다. ${advice}`;
        },
      },
      colors: {
        title: '색상',
        scheme: '배색',
        roles: {
          background: '배경',
          text: '텍스트',
          muted: '흐린 색',
          accent: '강조',
          separator: '구분선',
          link: '링크',
        },
        schemes: { light: '밝게', dark: '어둡게' },
        // Unlike the font texts above, this does no lookup: the name goes in as passed. It needs
        // the label, so ‘배경’ gives ‘배경 색상’, while a key would show up untranslated.
        role: (name) => `${name} 색상`,
        // Also expects the label of the role, here set in quotes; the particle belongs to the
        // fixed word 색상 after it.
        info: (role) => `이 배색을 사용하는 모든 슬라이드의 ${quote(role)} 색상입니다.`,
        backgroundInfo: '이 배색을 사용하고 배경 채우기나 이미지가 없는 모든 슬라이드의 색상입니다.',
        custom: '사용자 설정',
        brandColors: {
          label: '브랜드 색상',
          info: '이 색상은 선택한 브랜드 색상을 따릅니다. ‘사용자 설정’을 선택하면 자체 값을 갖습니다.',
        },
      },
      textStyles: {
        title: '텍스트 스타일',
        empty: '이 마스터에는 텍스트 스타일이 없습니다.',
        notSet: '설정 안 함',
        // Puts the style's name in quotes and the property after it as passed. The property
        // therefore has to be a label from properties, such as ‘자간’, not the key 'tracking'.
        ofStyle: (style, property) => `${quote(style)} ${property}`,
        properties: {
          'font-size': '서체 크기',
          'line-height': '줄 높이',
          tracking: '자간',
          'paragraph-spacing': '단락 간격',
          'list-indent': '목록 들여쓰기',
          'padding-top': '상단 여백',
          'padding-bottom': '하단 여백',
        },
        lineHeightInfo: '이 스타일에서 각 줄의 높이를 서체 크기의 배수로 나타냅니다.',
        trackingInfo: '글자 사이의 간격(em)입니다.',
        lengthInfo: {
          'font-size': '이 스타일의 모든 텍스트 크기입니다.',
          'list-indent': '이 스타일에서 목록 수준마다 들여 쓰는 거리입니다.',
          'paragraph-spacing': '이 스타일에서 단락 사이의 공간입니다.',
          'padding-top': '이 스타일에서 첫 줄 위의 추가 공간입니다.',
          'padding-bottom': '이 스타일에서 마지막 줄 아래의 추가 공간입니다.',
        },
        font: { label: '서체 모음', info: '이 스타일의 텍스트가 사용하는 테마 서체입니다.' },
        weight: { label: '서체 두께', info: '이 스타일의 모든 텍스트 두께입니다.' },
        case: {
          label: '대소문자',
          info: '이 스타일의 모든 텍스트의 대소문자입니다. ‘첫 글자 대문자’는 각 단어를 대문자로 시작합니다.',
        },
        italic: { label: '기울임꼴', info: '이 스타일의 모든 텍스트를 기울임꼴로 만듭니다.' },
        align: {
          label: '정렬',
          info: '이 스타일의 모든 텍스트 정렬입니다. ‘설정 안 함’은 각 줄을 시작하는 쪽에 맞춥니다.',
          left: '왼쪽',
          center: '가운데',
          right: '오른쪽',
          justify: '양쪽 정렬',
        },
        color: { label: '색상', info: '이 스타일의 모든 텍스트 색상입니다.' },
        bullet: {
          label: '글머리 기호',
          subLabel: '하위 글머리 기호',
          info: '이 스타일에서 목록의 첫 수준에 사용하는 글머리 기호입니다.',
          subInfo: '이 스타일에서 목록의 둘째 수준에 사용하는 글머리 기호입니다.',
          default: '기본값',
        },
      },
      grid: {
        title: '격자',
        columns: '열',
        none: '없음',
        gutter: '열 간격',
        margin: '여백',
        baseline: '기준선',
        start: '시작',
        info: {
          columns: '격자의 열 수입니다. 열을 사용하지 않으려면 지우십시오.',
          gutter: '격자의 열 사이 공간입니다.',
          margin: '격자와 슬라이드의 왼쪽 및 오른쪽 가장자리 사이 공간입니다.',
          baseline: '기준선 격자의 줄 사이 공간입니다. 기준선 격자를 사용하지 않으려면 지우십시오.',
          start: '슬라이드의 상단 가장자리에서 첫 기준선까지의 거리입니다.',
        },
      },
      guides: {
        title: '안내선',
        info: `${verbs.dragging} 이동합니다.`,
        rows: [inputRow(`마스터 밖으로 ${verbs.drag}`, '삭제'), inputRow(words.secondaryClickStart, '잠금 또는 삭제')],
        locked: `이 안내선은 잠겨 있습니다. 안내선을 ${words.secondaryClick}하고 ‘${unlockGuide}’를 선택하십시오.`,
        addVertical: '세로 안내선 추가',
        addHorizontal: '가로 안내선 추가',
        lock: '안내선 잠금',
        unlock: unlockGuide,
        delete: '안내선 삭제',
      },
    },
  };
};
